/*
 * Turns a compact call into a `Topic`, sorting the loose arguments by type.
 */
import { keywords } from '../../lib/talk-rules.ts';
import type { Topic } from './types.ts';

/** `topic('модем, =связь', 'Answer', 'Second answer', { set: 'modem' })` */
export function topic(words: string, ...rest: (string | Omit<Topic, 'say' | 'k'>)[]): Topic {
  const say = rest.filter((part) => typeof part === 'string');
  const rules = rest.filter((part) => typeof part === 'object');
  // Empty `words` leave `k` out; a later rules object overrides an earlier one.
  return Object.assign({ say, ...(words && { k: keywords(words) }) }, ...rules);
}
