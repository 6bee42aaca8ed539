import type { Person } from './types.ts';

/** The bare address of "Мишка <mishka@mail98.nom>". */
export const addressOf = (text: string): string => (/<([^<>]*)>/.exec(text)?.[1] ?? text).trim().toLowerCase();

/** The name before the angle brackets, or the address itself. */
export function nameOf(text: string): string {
  const name = /^([^<]*)<[^<>]*>/.exec(text.trim())?.[1]?.trim().replace(/^"|"$/g, '');
  return name || addressOf(text);
}

/** Whom letters to an address reach. */
export const personAt = (people: readonly Person[], address: string): Person | undefined =>
  people.find(({ addr, alsoAt }) => addr === address || alsoAt?.includes(address));

/** Commas may stand in names, so they divide recipients only where there is an address on each side. */
export const recipientsOf = (to: string): string[] =>
  to
    .split(';')
    .flatMap((part) => (part.split(',').every((piece) => piece.includes('@')) ? part.split(',') : [part]))
    .map((part) => part.trim())
    .filter(Boolean);

interface MailtoParts {
  to: string;
  subject: string;
  body: string;
}

const decoded = (text: string, original = text): string => {
  try {
    return decodeURIComponent(text);
  } catch {
    return original;
  }
};

/** Reads `mailto:a@b.nom?subject=Hello+there`. What cannot be decoded stays as it was written. */
export function readMailto(address: string): MailtoParts {
  const [to = '', ...rest] = address
    .trim()
    .replace(/^mailto:/i, '')
    .split('?');
  const fields = new Map<string, string>();
  for (const pair of rest.join('?').split('&')) {
    const [key = '', ...value] = pair.split('=');
    const text = value.join('=');
    fields.set(key.toLowerCase(), decoded(text.replaceAll('+', ' '), text));
  }
  return { to: decoded(to), subject: fields.get('subject') ?? '', body: fields.get('body') ?? '' };
}
