// What panels, buttons and letters of this house look like.

import { Pictures } from '#kits/games/pictures.ts';
import { wrapText } from '#lib/canvas.ts';
import { H, W } from '../tables/room.ts';
import { ell, finish, grad, rrect } from '../view/art.ts';
import { canvas, FINE, INK, ikat, type Pen, patternOf, rng, shade } from '../view/ornament.ts';

export const FONT = 'Verdana, "DejaVu Sans", sans-serif';
export const SERIF = 'Georgia, "DejaVu Serif", serif';
export const BROWN = '#3b2417';

const memos = new Pictures<HTMLCanvasElement>(40, 'unused');
/**
 * Paints once per key and hands out the kept canvas after that, so the key must name everything
 * the painting depends on, size included. The canvas has FINE times the pixels each way, while
 * `paint` still works in plain units; draw it back with w and h given, or it comes out too large.
 */
export function memoCanvas(key: string, w: number, h: number, paint: (pen: Pen) => void): HTMLCanvasElement {
  return memos.get(key, () => {
    const { c, pen } = canvas(w * FINE, h * FINE);
    pen.scale(FINE, FINE);
    paint(pen);
    return c;
  });
}

/**
 * Measures with whatever font the pen holds, so set the font before calling. Line breaks in the
 * text are kept, and an empty part stays as an empty line: 'a\n\nb' gives three lines.
 */
export const wrap = (pen: Pen, text: string, most: number): string[] =>
  text.split('\n').flatMap((part) => (part ? wrapText(part, most, (piece) => pen.measureText(piece).width) : ['']));

export interface LabelOptions {
  font?: string;
  size?: number;
  serif?: boolean;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  outline?: string;
  ow?: number;
  shadow?: string;
  color?: string;
}
/**
 * A given `font` wins over `size` and `serif`. The pen keeps the font, alignment and colours set
 * here; only the baseline goes back to alphabetic, so callers that measure or write afterwards
 * must set their own font.
 */
export function label(pen: Pen, text: string, x: number, y: number, options: LabelOptions = {}): void {
  const { size = 14, serif, align = 'center', base = 'middle', outline, ow = 3, shadow, color = '#fff' } = options;
  pen.font = options.font ?? `bold ${size}px ${serif ? SERIF : FONT}`;
  pen.textAlign = align;
  pen.textBaseline = base;
  // The outline goes first because a stroke lies half inside the letters: the fill drawn later
  // covers that half, and about ow / 2 stays visible around them.
  if (outline) {
    pen.lineJoin = 'round';
    pen.strokeStyle = outline;
    pen.lineWidth = ow;
    pen.strokeText(text, x, y);
  }
  if (shadow) {
    pen.fillStyle = shadow;
    pen.fillText(text, x + 1, y + 1.5);
  }
  pen.fillStyle = color;
  pen.fillText(text, x, y);
  pen.textBaseline = 'alphabetic';
}
/** Several lines; answers where the next one would begin. */
export function paragraph(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  most: number,
  step: number,
  options: LabelOptions = {},
): number {
  // The same font that label will choose from these options, set early because wrap measures with
  // it. If the two differed, lines would break at the wrong width.
  pen.font = options.font ?? `bold ${options.size ?? 14}px ${options.serif ? SERIF : FONT}`;
  const lines = wrap(pen, text, most);
  for (const [at, line] of lines.entries()) label(pen, line, x, y + at * step, options);
  // Three lines from y = 100 with a step of 18 answer 154. An empty text still counts as one line.
  return y + lines.length * step;
}

export function keycap(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  { size = 10, min = 17, h = size + 7 }: { size?: number; min?: number; h?: number } = {},
): number {
  pen.font = `bold ${size}px ${FONT}`;
  // The width grows with the text but not below `min`: at the default size a text 7 wide gives 16
  // and is raised to 17, a square cap, while one 20 wide gives 29. The result is returned so that
  // the caller can place what follows.
  const w = Math.max(min, Math.ceil(pen.measureText(text).width) + 9);
  rrect(pen, x, y + 1.6, w, h, 3, '#140a04');
  rrect(pen, x, y, w, h, 3, grad(pen, 0, y, 0, y + h, ['#fffaf0', '#d4c4a0']), '#140a04', 1);
  pen.fillStyle = 'rgba(255,255,255,0.9)';
  pen.fillRect(x + 2.5, y + 1.4, w - 5, 1);
  label(pen, text, x + w / 2, y + h / 2 + 0.5, { size, color: '#2a1a0c' });
  return w;
}
export function bevel(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  top: string,
  bottom: string,
): void {
  // The middle of the gradient is transparent, so a single stroke shows `top` along the upper edge
  // and `bottom` along the lower one and fades out on the sides.
  const line = pen.createLinearGradient(0, y, 0, y + h);
  line.addColorStop(0, top);
  line.addColorStop(0.42, 'transparent');
  line.addColorStop(0.62, 'transparent');
  line.addColorStop(1, bottom);
  pen.beginPath();
  // Set 1.5 inside the shape, with the radius reduced to match so that the curves run parallel;
  // the floor of 1 keeps a small `r` from turning negative, which roundRect refuses.
  pen.roundRect(x + 1.5, y + 1.5, w - 3, h - 3, Math.max(1, r - 1.5));
  pen.strokeStyle = line;
  pen.lineWidth = 1.4;
  pen.stroke();
}
export function glaze(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  base: string,
  { r = 6, focus = false } = {},
): void {
  // Painted from back to front: shadow, body, edge, sheen over the upper third, focus ring. The
  // shadow reaches 3 below the given box and the ring lies 2 outside it, so neighbours need some
  // room.
  rrect(pen, x + 1, y + 3, w, h, r, 'rgba(30,15,5,0.42)');
  const body = pen.createLinearGradient(0, y, 0, y + h);
  body.addColorStop(0, shade(base, 0.24));
  body.addColorStop(0.55, base);
  body.addColorStop(1, shade(base, -0.32));
  rrect(pen, x, y, w, h, r, body, '#241006', 1.4);
  bevel(pen, x, y, w, h, r, 'rgba(255,248,225,0.85)', 'rgba(20,6,0,0.6)');
  rrect(pen, x + 3, y + 3, w - 6, h * 0.3, Math.max(1, r - 3), 'rgba(255,250,235,0.14)');
  if (focus) rrect(pen, x - 2, y - 2, w + 4, h + 4, r + 2, undefined, '#ffd23a', 2.2);
}
export function plaque(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  { r = 5, fill = '#f2dfb4', shadow = true, line = '#241006' } = {},
): void {
  if (shadow) rrect(pen, x + 1, y + 2, w, h, r, 'rgba(20,8,0,0.45)');
  rrect(pen, x, y, w, h, r, grad(pen, 0, y, 0, y + h, [shade(fill, 0.14), shade(fill, -0.12)]), line, 1.3);
  bevel(pen, x, y, w, h, r, 'rgba(255,255,245,0.8)', 'rgba(60,30,8,0.4)');
}
export function ikatBorder(pen: Pen, x: number, y: number, w: number, h: number, seed: number, thick = 10): void {
  // Everything that shapes the frame stands in the key. A further parameter has to join it, or the
  // first frame painted would serve for all its values.
  const frame = memoCanvas(`ikb:${seed}:${w}:${h}:${thick}`, w, h, (inner) => {
    const strip = ikat(seed, 40, 2 * thick, ['#b3262e', '#e8b64a', '#1f4f8f', '#f3e6c8', '#2a6a3a'], {
      kind: 'amulet',
      tileW: 20,
      tileH: 2 * thick,
      feather: 0.1,
    });
    // Two nested rectangles in one path: the even-odd rule fills only the ring between them. At 60
    // by 40 with a thickness of 10, the hole is 40 by 20.
    inner.beginPath();
    inner.rect(0, 0, w, h);
    inner.rect(thick, thick, w - 2 * thick, h - 2 * thick);
    inner.fillStyle = patternOf(inner, strip);
    inner.fill('evenodd');
    rrect(inner, 0.7, 0.7, w - 1.4, h - 1.4, 2, undefined, BROWN, 1.4);
    rrect(inner, thick, thick, w - 2 * thick, h - 2 * thick, 1, undefined, BROWN, 1.2);
  });
  pen.drawImage(frame, x, y, w, h);
}
export function drawDesk(pen: Pen, _time: number, seed = 5): void {
  // The size is fixed at W by H, so the seed alone tells one desk from another.
  const desk = memoCanvas(`desk:${seed}`, W, H, (inner) => {
    inner.fillStyle = grad(inner, 0, 0, 0, H, ['#7a4424', '#4a2410']);
    inner.fillRect(0, 0, W, H);
    const random = rng(seed);
    // A shift between -most and +most. It draws from the same seeded row as the heights, so an
    // extra call anywhere in the loop changes all the grain after it.
    const off = (most: number) => (random() - 0.5) * 2 * most;
    for (let line = 0; line < 70; line++) {
      const y = random() * H;
      inner.beginPath();
      inner.moveTo(0, y);
      inner.bezierCurveTo(0.3 * W, y + off(10), 0.7 * W, y + off(10), W, y + off(6));
      finish(inner, undefined, 'rgba(30,12,4,0.35)', 1);
    }
    inner.fillStyle = 'rgba(0,0,0,0.25)';
    for (let seam = 0; seam < W; seam += 160) inner.fillRect(seam, 0, 2, H);
  });
  pen.drawImage(desk, 0, 0, W, H);
}
export function wood(pen: Pen, x: number, y: number, w: number, h: number): void {
  rrect(pen, x, y, w, h, 8, '#8a5a2a', INK, 2);
  // Grain lines swing up to 5 units and would run over the edge and the round corners without the
  // clip. The restore at the end lifts it again; otherwise all later drawing would stay cut to
  // this board.
  pen.save();
  pen.beginPath();
  pen.roundRect(x, y, w, h, 8);
  pen.clip();
  // This board is painted afresh on each call. The fixed seed, started anew here, gives the same
  // grain every time; a running generator would make it flicker.
  const random = rng(4);
  for (let line = 0; line < 30; line++) {
    const at = y + random() * h;
    pen.beginPath();
    pen.moveTo(x, at);
    pen.bezierCurveTo(x + 0.3 * w, at + random() * 10 - 5, x + 0.7 * w, at + random() * 10 - 5, x + w, at);
    finish(pen, undefined, 'rgba(60,30,10,0.3)', 1);
  }
  pen.restore();
}
/** A paper card with a woven edge: large questions, stories and results stand on it. */
export function paper(pen: Pen, x: number, y: number, w: number, h: number, seed = 3): void {
  rrect(pen, x + 3, y + 6, w, h, 6, 'rgba(20,8,0,0.5)');
  rrect(pen, x, y, w, h, 4, grad(pen, 0, y, 0, y + h, ['#fff4d8', '#f0dcae']), '#241006', 1.4);
  // The border comes last and covers 9 units on each side, so what stands on the card has to keep
  // further in than that.
  ikatBorder(pen, x, y, w, h, seed, 9);
}
export function well(pen: Pen, x: number, y: number, w: number, h: number, { r = 4, fill = '#26140a' } = {}): void {
  rrect(pen, x, y, w, h, r, fill, '#120803', 1.2);
  // Dark along the top and light along the bottom, the reverse of a raised button, which makes the
  // box look sunken.
  pen.fillStyle = 'rgba(0,0,0,0.35)';
  pen.fillRect(x + 2, y + 1.5, w - 4, 2.4);
  pen.fillStyle = 'rgba(255,220,170,0.14)';
  pen.fillRect(x + 2, y + h - 2.4, w - 4, 1.2);
}
export function step(
  pen: Pen,
  x: number,
  y: number,
  number: number,
  text: string,
  icon?: (x: number, y: number) => void,
): number {
  ell(pen, x + 12, y + 2, 11, 11, '#c8432a', INK, 1.2);
  label(pen, String(number), x + 12, y + 2.5, { size: 12 });
  icon?.(x + 44, y + 10);
  // Set again because the label with the number left its own font on the pen, and wrap would
  // measure with that.
  pen.font = `13px ${FONT}`;
  const lines = wrap(pen, text, icon ? 260 : 300);
  for (const [at, line] of lines.entries())
    label(pen, line, x + (icon ? 70 : 32), y + 6 + at * 16, {
      font: `13px ${FONT}`,
      color: INK,
      align: 'left',
      base: 'alphabetic',
    });
  // The height used up, for placing the next step: one line gives 28 and is raised to 40, so that
  // number and icon have room; two lines give 44, three give 60.
  return Math.max(40, 16 * lines.length + 12);
}
