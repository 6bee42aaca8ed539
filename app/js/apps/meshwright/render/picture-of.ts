import type { Main } from '../data/main.ts';
import { imageDataURL } from '../files/pictures.ts';
import type { Ctx } from '../hooks.ts';
import { toImage } from './image.ts';
import { renderJob, runSync } from './job.ts';

/** What rendering needs of the suite, around a file that nobody has open. */
function around(main: Main): Ctx {
  const scene = main.curscene!;
  const f = { vertexpaint: false, faceselect: false, proportional: false, propSmooth: true, gridSnapCursor: false };
  const G = { main, scene, obedit: null, editMesh: null, editOrig: null, f };
  return { main, scene, G, redrawAll() {}, changed() {} } as unknown as Ctx;
}

/** The scene of a file as a picture of this size: a data URL, rendered at once. */
export function pictureOf(main: Main, w: number, h: number): string {
  const { r } = main.curscene!;
  Object.assign(r, { xsch: w, ysch: h, xasp: 1, yasp: 1, size: 100, xparts: 1, yparts: 1 });
  const ctx = around(main);
  return imageDataURL(toImage(runSync(renderJob(ctx, ctx.scene))));
}
