import { byStem } from './pix.ts';

/** Pictures of cones. Each is a whole PNG as a data address; `paint/` has made the files. */
export const CONE_PIX = byStem(
  import.meta.glob<string>('../../../../../content/lumeway98/cones/*.png', {
    query: '?inline',
    import: 'default',
    eager: true,
  }),
);
