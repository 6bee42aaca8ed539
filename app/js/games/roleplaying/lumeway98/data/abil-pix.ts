import { byStem } from './pix.ts';

/** Pictures of abilities: q is the basic attack, e the skill, t the technique on the map, r the ultimate. Each is a whole PNG as a data address; `paint/` has made the files. */
export const ABIL_PIX = byStem(
  import.meta.glob<string>('../../../../../content/lumeway98/abilities/*.png', {
    query: '?inline',
    import: 'default',
    eager: true,
  }),
);
