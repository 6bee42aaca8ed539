import { takeScreenPicture } from '#shell/screen-picture.ts';
import type { Shot } from './pictures.ts';

/** Takes the picture of the machine that a report may take along. */
export const BugShot = {
  capture: async (): Promise<Shot> => ({ canvas: await takeScreenPicture() }),
};

declare global {
  interface Window {
    BugShot?: typeof BugShot;
  }
}
window.BugShot = BugShot;
