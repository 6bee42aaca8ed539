/** Longer ones stand first, so that the first one found at a place is the longest. */
export const OPS: readonly string[] = ['>=', '<=', '!=', '==', '>', '<', '='];

export interface Condition {
  not: boolean;
  name: string;
  op: string | null;
  val: string | number | null;
}

/**
 * Splits `!gold>=50` into not, 'gold', '>=' and the number 50. Were '>' tried before '>=', the
 * value would be '=50'.
 */
export function parseCond(text: string): Condition {
  const not = text.startsWith('!');
  const rest = not ? text.slice(1) : text;
  // The search starts at 1, so a name has at least one character.
  const op = OPS.find((one) => rest.indexOf(one, 1) > 0) ?? null;
  if (!op) return { not, name: rest, op: null, val: null };
  // What follows becomes a number if it reads as one; an empty value stays a string, since Number
  // would make it 0.
  const at = rest.indexOf(op, 1);
  const value = rest.slice(at + op.length);
  return {
    not,
    name: rest.slice(0, at),
    op,
    val: value !== '' && !Number.isNaN(Number(value)) ? Number(value) : value,
  };
}

interface Tokens {
  conds: string[];
  acts: string[];
  to?: string;
  bad?: string;
  once?: boolean;
  check?: { kind: string; dc: number; fail: string };
}

/** `page ?condition !deed %persuade:8:failed once`. */
export function parseTokens<Record extends Tokens>(text: string, record: Record): Record {
  // Fills and returns the record it was given. The first bare word is the target; further ones
  // gather in `bad`.
  for (const token of text.split(/\s+/).filter(Boolean)) {
    const rest = token.slice(1);
    if (token.startsWith('?')) record.conds.push(rest);
    else if (token.startsWith('!')) record.acts.push(rest);
    else if (token.startsWith('%')) {
      // A check without a node for failure ends the talk.
      const [kind = '', dc, fail] = rest.split(':');
      record.check = { kind, dc: Number(dc), fail: fail || 'end' };
    } else if (token === 'once') record.once = true;
    else if (record.to === undefined) record.to = token;
    else record.bad = `${record.bad ?? ''} ${token}`;
  }
  return record;
}
