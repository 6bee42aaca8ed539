import type { Main } from '../data/main.ts';
import type { SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Image } from '../raster/surface.ts';
import { error, notice, okee } from '../ui/messages.ts';
import { setMatrices } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import { imageSize } from './eye.ts';
import { toImage } from './image.ts';
import { type RenderJob, renderJob, runSync } from './job.ts';
import type { RenderResult } from './painter.ts';
import { closeWindow, openWindow, setTitle, showFinal, showPartial, showSuite } from './window.ts';

interface Job {
  cancel: boolean;
}
/** The job that runs now. */
export const running: { job: Job | null } = { job: null };

/** Tells the running job to stop. */
export function stop(): void {
  if (running.job) running.job.cancel = true;
}

/** Escape stops the rendering; when nothing is rendered, it puts the picture away. */
export function escape(ctx: Ctx): void {
  if (running.job) stop();
  else if (ctx.renderWin) closeWindow(ctx);
}

/** How long the renderer works before the page has its turn. */
const SLICE = 16;
const SHOW = 120;

const channel = new MessageChannel();
const waiting: (() => void)[] = [];
channel.port1.onmessage = () => waiting.shift()?.();
/** Timers are slowed down where nobody looks; messages are not. */
const pause = (): Promise<void> =>
  new Promise((resolve) => {
    waiting.push(resolve);
    channel.port2.postMessage(null);
  });

/** Textures need their pictures first. */
const imagesReady = (ctx: Ctx): Promise<unknown> =>
  Promise.all(
    ctx.main
      .list('IM')
      .filter(({ src, pix }) => src && !pix)
      .map((image) => new Promise<void>((resolve) => MW204.FileOps!.decodeImage(image, resolve))),
  );

/** The last thing that was rendered, or still is. */
let last: Promise<void> = Promise.resolve();

/** Stops what is rendered now; as soon as it has put the scene back, the work begins. */
function inTurn(work: (job: Job) => Promise<void>): Promise<void> {
  stop();
  const job = { cancel: false };
  running.job = job;
  const before = last.catch(() => {}); // Whoever asked for it has heard of it.
  last = before
    .then(() => (job.cancel ? undefined : work(job)))
    .finally(() => {
      if (running.job === job) running.job = null;
    });
  return last;
}

/** Renders in small pieces and shows how far it is; null when it was stopped. */
async function follow(ctx: Ctx, job: Job, start: () => RenderJob, prefix: string): Promise<RenderResult | null> {
  await imagesReady(ctx);
  const steps = start();
  let turn = performance.now();
  let shown = turn;
  for (let step = steps.next(); ; step = steps.next()) {
    if (step.done) return step.value;
    const now = performance.now();
    if (now - turn < SLICE) continue;
    const { part, acc, what } = step.value;
    if (part && now - shown > SHOW) {
      showPartial(ctx, part, acc);
      shown = now;
    } else if (!part) setTitle(`Render  ${prefix}${what}`);
    await pause();
    if (job.cancel || ctx.destroyed) {
      steps.return(undefined as never);
      return null;
    }
    turn = performance.now();
  }
}

function ready(ctx: Ctx): boolean {
  if (ctx.scene.camera || ctx.scene.r.doSequence) {
    const { W, H } = imageSize(ctx.scene.r);
    const { mode, xparts } = ctx.scene.r;
    openWindow(ctx, mode.panorama ? W * xparts : W, H);
    return true;
  }
  error(ctx, 'No camera');
  return false;
}

/** The current frame as the strips of the sequence editor show it when the scene says so, else as the camera sees it. */
async function currentPicture(ctx: Ctx, job: Job, prefix = ''): Promise<Image | null> {
  const { scene } = ctx;
  if (scene.r.doSequence && MW204.Sequence) {
    await imagesReady(ctx);
    await pause();
    if (job.cancel || ctx.destroyed) return null;
    const { W, H } = imageSize(scene.r);
    const image = MW204.Sequence.frameImage(ctx, scene.cfra, W, H, true);
    if (image) return image;
  }
  const result = await follow(ctx, job, () => renderJob(ctx, scene), prefix);
  return result && toImage(result);
}

/** Renders the current frame. */
export const render = (ctx: Ctx): Promise<void> =>
  inTurn(async (job) => {
    if (!ready(ctx)) return;
    const begun = performance.now();
    const image = await currentPicture(ctx, job);
    if (!image) {
      setTitle('Render  (stopped)');
      return;
    }
    ctx.G.rendered = image;
    showFinal(ctx, image, (performance.now() - begun) / 1000);
  });

/** Renders what a 3D window shows, at once. */
export function renderWithWin(ctx: Ctx, camera: SceneObject | null, view: View): void {
  const through = view.persp === 2;
  const result = runSync(renderJob(ctx, ctx.scene, { camera, viewWin: through ? null : view }));
  const image: Image = toImage(result);
  ctx.G.rendered = image;
  openWindow(ctx, image.w, image.h);
  showFinal(ctx, image);
}

/** Renders the first 3D window's view. */
export function renderView(ctx: Ctx): void {
  const area = MW204.Edit.viewArea(ctx);
  if (area) renderWithWin(ctx, ctx.scene.camera, setMatrices(ctx, area));
}

/** The frames of the last animation, as data URLs: also those that found no room on the disk. */
const film: { of: Main | null; frames: string[]; speed: number } = { of: null, frames: [], speed: 25 };

/** Renders all frames from the first to the last and writes each to the disk, over those of others only after a question. */
export async function renderAnimation(ctx: Ctx): Promise<void> {
  const others = MW204.FileOps?.foreignFrames(ctx) ?? 0;
  if (others === 0 || (await okee(ctx, `Save over ${others} frame(s) in ${frameFolder(ctx)}`)))
    await inTurn((job) => renderFrames(ctx, job));
}

function frameFolder(ctx: Ctx): string {
  const { partsToPath, splitFile, framePath } = MW204.FileOps!;
  return partsToPath(splitFile(framePath(ctx, ctx.scene.r.sfra)).dir);
}

async function renderFrames(ctx: Ctx, job: Job): Promise<void> {
  const { scene, main } = ctx;
  const { sfra, efra, frs_sec } = scene.r;
  if (!ready(ctx) || !MW204.Anim || !MW204.FileOps) return;
  const back = scene.cfra;
  const count = { written: 0, large: 0, failed: 0 };
  Object.assign(film, { of: main, frames: [], speed: frs_sec });
  let stopped = false;
  for (let frame = sfra; frame <= efra && !stopped; frame++) {
    MW204.Anim.setFrame(ctx, frame);
    const image = await currentPicture(ctx, job, `${frame} of ${efra}: `);
    stopped = image === null || !ctx.renderWin;
    if (!image) break;
    ctx.G.rendered = image;
    showFinal(ctx, image, null, `${frame} of ${efra}`);
    film.frames.push(MW204.FileOps.imageDataURL(image, 75));
    if (count.failed === 0) count[MW204.FileOps.writeAnimFrame(ctx, image, frame)]++;
    else count.failed++;
  }
  if (ctx.destroyed || ctx.main !== main) return; // Another file was opened.
  MW204.Anim.setFrame(ctx, back);
  const faults = [
    count.large > 0 && `${count.large} left out: together they are too large`,
    count.failed > 0 && `${count.failed} could not be written`,
  ].filter(Boolean);
  const done = `${count.written} frames in ${frameFolder(ctx)}`;
  if (faults.length > 0) {
    showSuite();
    error(ctx, `${done}, ${faults.join(', ')}`);
  } else notice(ctx, stopped ? `Stopped: ${done}` : done);
}

const loadPicture = (src: string): Promise<HTMLImageElement | null> =>
  new Promise((resolve) => {
    const picture = new Image();
    picture.onload = () => resolve(picture);
    picture.onerror = () => resolve(null);
    picture.src = src;
  });

/** The frames that lie on the disk, as far as they follow one another. */
function storedFrames(ctx: Ctx): string[] {
  const files = MW204.FileOps!;
  const { sfra, efra } = ctx.scene.r;
  const frames: string[] = [];
  for (let frame = sfra; frame <= efra; frame++) {
    const { dir, name } = files.splitFile(files.framePath(ctx, frame));
    const content = files.readVFS(dir, name)?.content;
    if (typeof content !== 'string') break;
    frames.push(content);
  }
  return frames;
}

/** Shows the rendered animation over and over, until Escape or until something else is rendered. */
export async function playRendered(ctx: Ctx): Promise<void> {
  const isOurs = film.of === ctx.main && film.frames.length > 0;
  const sources = isOurs ? film.frames : storedFrames(ctx);
  const pictures = (await Promise.all(sources.map(loadPicture))).filter((picture) => picture !== null);
  if (pictures.length === 0) {
    error(ctx, 'No animation rendered');
    return;
  }
  stop();
  const mine = { cancel: false };
  running.job = mine;
  openWindow(ctx, pictures[0]!.naturalWidth, pictures[0]!.naturalHeight);
  const speed = isOurs ? film.speed : ctx.scene.r.frs_sec;
  const begun = performance.now();
  const end = ctx.life.frames(() => {
    const { renderWin } = ctx;
    if (mine.cancel || !renderWin) {
      end();
      if (running.job === mine) running.job = null;
      return;
    }
    const at = Math.floor(((performance.now() - begun) / 1000) * speed) % pictures.length;
    const { canvas, g } = renderWin;
    const picture = pictures[at]!;
    if (canvas.width !== picture.naturalWidth) canvas.width = picture.naturalWidth;
    if (canvas.height !== picture.naturalHeight) canvas.height = picture.naturalHeight;
    g.drawImage(picture, 0, 0);
  });
  setTitle(`Render  ${pictures.length} frames`);
}
