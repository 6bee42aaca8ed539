import { evaluate } from '../anim/evaluate.ts';
import type { Main } from '../data/main.ts';
import { imageDataURL } from '../files/pictures.ts';
import type { Ctx } from '../hooks.ts';
import { toImage } from './image.ts';
import { renderJob } from './job.ts';

/** What rendering needs of the suite, around a file that nobody has open. */
function around(main: Main): Ctx {
  const scene = main.curscene!;
  const f = { vertexpaint: false, faceselect: false, proportional: false, propSmooth: true, gridSnapCursor: false };
  const G = { main, scene, obedit: null, editMesh: null, editOrig: null, f };
  return { main, scene, G, redrawAll() {}, changed() {} } as unknown as Ctx;
}

const SLICE = 14;

/** The scene of a file as a picture of this size: a data URL, or nothing as soon as nobody waits for it any more. */
export async function pictureOf(
  main: Main,
  w: number,
  h: number,
  { frame = 1, isWanted = () => true }: { frame?: number; isWanted?(): boolean } = {},
): Promise<string | null> {
  const { r } = main.curscene!;
  Object.assign(r, { xsch: w, ysch: h, xasp: 1, yasp: 1, size: 100, xparts: 1, yparts: 1 });
  const ctx = around(main);
  evaluate(ctx, frame);
  const job = renderJob(ctx, ctx.scene);
  let turn = performance.now();
  for (let step = job.next(); ; step = job.next()) {
    if (step.done) return imageDataURL(toImage(step.value));
    if (performance.now() - turn < SLICE) continue;
    await new Promise((resolve) => setTimeout(resolve)); // The page has its turn.
    if (!isWanted()) return null;
    turn = performance.now();
  }
}
