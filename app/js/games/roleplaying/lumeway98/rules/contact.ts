import { CONTACT } from '../data/contact.ts';
import { ENEMIES } from '../data/enemies.ts';
import type { Mood, Tag } from './types.ts';

/** How a foe takes what is said to it. */
export const reactionOf = (id: string, tag: Tag): Mood | undefined =>
  ENEMIES[id]?.g.map((family) => CONTACT[family].react[tag]).find((mood) => mood !== undefined);
