import { readTalks } from '../../kit/talks.ts';

export interface Check {
  k: string;
  n: number;
  fail: string;
}
export interface Option {
  text: string;
  to: string;
  conds: readonly string[];
  acts: readonly string[];
  check?: Check;
}
export interface Node {
  /** Ways to another page instead of this one: none of it is said or done then. */
  instead: readonly { to: string; conds: readonly string[]; acts: readonly string[] }[];
  lines: readonly string[];
  who?: string;
  acts: readonly string[];
  opts: readonly Option[];
  redirects: readonly { to: string; conds: readonly string[]; acts: readonly string[] }[];
  /** Somebody who knows the guest finds his own words here: who. */
  greets?: string;
}
export interface Topic {
  nodes: Readonly<Record<string, Node>>;
}

const parts = (text: string, separator: RegExp): string[] =>
  text
    .split(separator)
    .map((one) => one.trim())
    .filter(Boolean);

/** `(conditions) [skill 45 node] What is said -> node {deeds}`: all but the words may be left out. */
export function readOption(words: string): Option | undefined {
  const found = /^(?:\(([^)]*)\)\s*)?(?:\[(\w+) (\d+) (\w+)\]\s*)?(.*?)(?:\s*->\s*(\w+))?\s*(?:\{([^}]*)\})?$/.exec(
    words,
  );
  if (!found) return undefined;
  const [, conds = '', k, n, fail, text = '', to = 'END', acts = ''] = found;
  if (!text && !conds) return undefined;
  return {
    text,
    to,
    conds: parts(conds, /,/),
    acts: parts(acts, /;/),
    ...(k && { check: { k, n: Number(n), fail: fail! } }),
  };
}

/** Inside a page, `? conditions {deeds} -> node` goes elsewhere instead; the reader is told so by an answer. */
function marked(text: string): string {
  let isInside = false;
  const lines = text.split('\n').map((line) => {
    if (line.startsWith('=== ')) isInside = false;
    else if (line.startsWith('# ')) isInside = true;
    const [, conds = '', acts = '', to] = /^\? (.*?)\s*(?:\{([^}]*)\}\s*)?-> (\w+)$/.exec(line) ?? [];
    return isInside && to ? `* (${conds}) ^ -> ${to} {${acts}}` : line;
  });
  return lines.join('\n');
}

export function topicsOf(text: string): Record<string, Topic> {
  const topics: Record<string, Topic> = {};
  for (const [id, { starts, nodes }] of Object.entries(readTalks(marked(text), readOption))) {
    const made: Record<string, Node> = {
      start: {
        lines: [],
        acts: [],
        opts: [],
        instead: [],
        redirects: starts.map(({ node, conds, acts }) => ({ to: node, conds, acts })),
      },
    };
    for (const [name, { who, text: said, acts, cont, replies }] of Object.entries(nodes))
      made[name] = {
        lines: said ? said.split('\n') : [],
        acts,
        opts: replies.filter((one) => one.text !== '^'),
        instead: replies.filter((one) => one.text === '^'),
        redirects: cont ? [{ to: cont, conds: [], acts: [] }] : [],
        ...(who !== 'self' && { who }),
      };
    topics[id] = { nodes: made };
  }
  return topics;
}
