import type { Conversation } from '../kit/records.ts';
import { talks31 } from './talks31.ts';
import { talks86 } from './talks86.ts';

const most = 6;
/** What the story needs stands first; of all else, so much as can be taken in at a glance. */
const few = (id: string, talk: Conversation): Conversation => {
  const { options } = talk;
  return {
    ...talk,
    options(g, dialog) {
      const all = typeof options === 'function' ? options(g, dialog) : options;
      const open = all.filter((one) => (!one.when || one.when(g, dialog)) && !(one.once && g.used[`${id}.${one.id}`]));
      return open.length <= most ? open : [...open.slice(0, most - 1), open.at(-1)!];
    },
  };
};

export const talks: Readonly<Record<string, Conversation>> = Object.fromEntries(
  Object.entries({ ...talks86, ...talks31 }).map(([id, talk]) => [id, few(id, talk)]),
);
