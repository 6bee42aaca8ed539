/*
 * Puts the rendered picture on screen: in a shell window where a window manager exists, and
 * otherwise as a canvas laid over the suite's own page. `ctx.renderWin` is the shared state.
 * `openWindow` sets it to a canvas and its drawing context, `showPartial` and `showFinal` paint
 * into it and do nothing while it is null, and closing sets it back to null. So a window has to be
 * opened before a picture can appear. The canvas takes on the size of each picture that it is
 * given.
 */
import type { WindowManager } from '#shell/windows.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { clampByte } from '../raster/colour.ts';
import type { Image } from '../raster/surface.ts';
import { imageToCanvas } from './image.ts';
import type { RenderResult } from './painter.ts';

const ID = 'app_meshwright204_render';
const PLAY_ID = 'app_meshwright204_play';
const SUITE_ID = 'app_meshwright204';

/** The suite's page of its own has no windows. */
const manager = (): WindowManager | undefined => window.winManager;

function newCanvas(w: number, h: number): { canvas: HTMLCanvasElement; g: CanvasRenderingContext2D } {
  const canvas = document.createElement('canvas');
  canvas.width = w;
  canvas.height = h;
  canvas.style.cssText = 'display:block;margin:0 auto;image-rendering:pixelated';
  return { canvas, g: canvas.getContext('2d')! };
}

/** What the suite says or asks would stand behind the picture. */
export const showSuite = (): void => manager()?.bringToTop(SUITE_ID);

/** Nine places, three in a row, beginning at the lower left. */
function placeOf(winpos: number, w: number, h: number): { x: number; y: number } {
  // The column counts from the left and the row from below, while page places count from the top,
  // hence `2 - row`. For 4 both are 1, which is the middle; for 0 x is 0 and y is the whole room.
  // The room never falls below 0, so a large picture begins at the upper left.
  const [column, row] = [winpos % 3, Math.floor(winpos / 3)];
  const room = { x: Math.max(0, innerWidth - w - 8), y: Math.max(0, innerHeight - 28 - h - 27) };
  return { x: Math.round((room.x * column) / 2), y: Math.round((room.y * (2 - row)) / 2) };
}

const keys: Record<string, (ctx: Ctx) => void> = {
  Escape: (ctx) => MW204.Render?.escape(ctx),
  F11: (ctx) => toggleWindow(ctx),
  F12: (ctx) => void MW204.Render?.render(ctx),
  F3(ctx) {
    showSuite();
    MW204.FileOps?.saveImage(ctx);
  },
  'Ctrl w'(ctx) {
    showSuite();
    MW204.FileOps?.save(ctx);
  },
};

/** Opens the window that shows what is rendered, or brings it forward. */
export function openWindow(ctx: Ctx, w = 320, h = 256): void {
  const windows = manager();
  // With a canvas already there, `w` and `h` are not used; `fit` gives it the right size when the
  // next picture is drawn.
  if (ctx.renderWin) {
    windows?.createWindow({ id: ID });
    return;
  }
  const shown = newCanvas(w, h);
  ctx.renderWin = shown;
  if (!windows) {
    openOnPage(ctx, shown.canvas);
    return;
  }
  const frame = document.createElement('div');
  frame.tabIndex = 0;
  frame.style.cssText =
    'max-width:calc(100vw - 8px);max-height:calc(100vh - 62px);overflow:auto;outline:none;background:#000';
  frame.append(shown.canvas);
  const opened = windows.createWindow({
    id: ID,
    title: 'Render',
    icon: 'meshwright204',
    width: 'auto',
    height: 'auto',
    resizable: false,
    maximizable: false,
    ...placeOf(ctx.scene.r.winpos, w, h),
    content: frame,
    onClose() {
      // `closeWindow` sets `renderWin` to null before it closes the window, so this handler then
      // returns and does not stop the render a second time. The comparison also keeps a late close
      // of an old window from clearing a newer canvas.
      if (ctx.renderWin !== shown) return;
      ctx.renderWin = null;
      MW204.Render?.stop();
    },
  });
  frame.focus({ preventScroll: true });
  opened.element.addEventListener('keydown', (event) => {
    // Ctrl W is matched by the physical key, so Shift or Caps Lock makes no difference; the other
    // entries are looked up by `event.key`. Keys without an entry pass on untouched.
    const act = keys[event.ctrlKey && event.code === 'KeyW' ? 'Ctrl w' : event.key];
    if (!act) return;
    event.preventDefault();
    event.stopPropagation();
    act(ctx);
  });
}

/** Over the suite itself; a press takes it away. */
function openOnPage(ctx: Ctx, canvas: HTMLCanvasElement): void {
  canvas.style.cssText += ';position:fixed;left:50%;top:50%;transform:translate(-50%,-50%);outline:1px solid #000';
  canvas.addEventListener('pointerdown', () => closeWindow(ctx));
  ctx.root.append(canvas);
}

function fit({ canvas }: NonNullable<Ctx['renderWin']>, w: number, h: number): void {
  // Setting the width or height of a canvas wipes it, even with the same value. The checks keep
  // the picture in place between passes of equal size.
  if (canvas.width !== w) canvas.width = w;
  if (canvas.height !== h) canvas.height = h;
}

/** Shows a picture as far as it is; the colours of earlier passes are added. */
export function showPartial(ctx: Ctx, part: RenderResult, acc?: Float32Array | null): void {
  const { renderWin } = ctx;
  if (!renderWin) return;
  const { W, H, img } = part;
  fit(renderWin, W, H);
  const picture = new ImageData(W, H);
  const words = new Uint32Array(picture.data.buffer);
  for (let y = 0; y < H; y++) {
    // `img` begins with the lowest row and ImageData with the highest. With W 320 and H 256, the
    // first row drawn reads from 255 * 320 * 4 = 326400.
    let from = (H - 1 - y) * W * 4;
    for (let at = y * W; at < (y + 1) * W; at++, from += 4) {
      const red = img[from]! + (acc?.[from] ?? 0);
      const green = img[from + 1]! + (acc?.[from + 1] ?? 0);
      const blue = img[from + 2]! + (acc?.[from + 2] ?? 0);
      // On a little-endian machine the lowest byte of a word is red and the highest is alpha,
      // which is always full here. The `|` gives a negative number, and the Uint32Array wraps it
      // back to the same bits.
      words[at] = 0xff000000 | (clampByte(blue * 255) << 16) | (clampByte(green * 255) << 8) | clampByte(red * 255);
    }
  }
  renderWin.g.putImageData(picture, 0, 0);
}

export const setTitle = (title: string): void => manager()?.setTitle(ID, title);

export function showFinal(ctx: Ctx, image: Image, secs?: number | null, label?: string): void {
  const { renderWin } = ctx;
  if (!renderWin) return;
  fit(renderWin, image.w, image.h);
  renderWin.g.drawImage(imageToCanvas(image), 0, 0);
  // A label takes the place of the time. The `typeof` test lets a time of 0 show as 0.00 sec.
  if (label) setTitle(`Render  ${label}`);
  else setTitle(typeof secs === 'number' ? `Render  (${secs.toFixed(2)} sec)` : 'Render');
}

/** Shows the last picture, or puts it aside. */
export function toggleWindow(ctx: Ctx): void {
  const windows = manager();
  if (!windows) return;
  const open = windows.windows.get(ID);
  const { rendered } = ctx.G;
  // The order matters: a minimized window is restored before its place in the stack is asked for.
  // With no window open, one is made at the size of the last picture, or nothing happens if there
  // is none.
  if (open?.isMinimized) windows.restoreWindow(ID);
  else if (open && windows.isTopWindow(ID)) windows.minimizeWindow(ID);
  else if (open) windows.bringToTop(ID);
  else if (rendered) {
    openWindow(ctx, rendered.w, rendered.h);
    showFinal(ctx, rendered);
  }
}

export function closeWindow(ctx: Ctx): void {
  const { renderWin } = ctx;
  MW204.Render?.stop();
  ctx.renderWin = null;
  // On a page without windows this is what takes the picture away; the loop below then finds
  // nothing to close.
  renderWin?.canvas.remove();
  const windows = manager();
  for (const id of [ID, PLAY_ID]) if (windows?.windows.has(id)) windows.closeWindow(id);
}
