import type { Random } from '#lib/random.ts';

/** What a saver draws on. */
export interface Stage {
  context: CanvasRenderingContext2D;
  width: number;
  height: number;
  random: Random;
}

/** Draws the next frame, so many seconds after the last one. */
type DrawFrame = (seconds: number) => void;

/** Sets a scene up and answers what moves it. */
export type Saver = (stage: Stage) => DrawFrame;
