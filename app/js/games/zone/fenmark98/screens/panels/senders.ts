import { NAMES } from '../../story/names.ts';
import { PEOPLE } from '../../story/people.ts';

/** Whoever writes and has a face of his own. */
export const SENDER_LOOK: Readonly<Record<string, string>> = {
  Коврин: 'kovrin',
  ...Object.fromEntries(PEOPLE.map(({ name, look }) => [name, look])),
};
const strangers = ['loner', 'loner2', 'solvane'] as const;

/** The system's own messages have no face; a stranger always has the same one. */
export function senderLook(name: string): string | undefined {
  if (Object.hasOwn(SENDER_LOOK, name)) return SENDER_LOOK[name];
  if (NAMES.bandit.includes(name)) return 'bandit';
  if (name === 'КПК' || name === 'Центр') return undefined;
  let h = 0;
  for (const letter of name) h = (Math.imul(h, 31) + letter.charCodeAt(0)) >>> 0;
  return strangers[h % 3];
}
