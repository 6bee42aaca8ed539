import { byStem } from './pix.ts';

/** Large portraits. Each is a whole PNG as a data address; `paint/` has made the files. */
export const SPLASH_PIX = byStem(
  import.meta.glob<string>('../../../../../content/lumeway98/splash/*.png', {
    query: '?inline',
    import: 'default',
    eager: true,
  }),
);
