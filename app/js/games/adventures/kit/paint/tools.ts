import type { Rect } from '../records.ts';
import { Buf, type Mask } from './buffer.ts';
import { C, DARKER, LIGHTER, type Ramp } from './palette.ts';

export const clamp = (value: number, least: number, most: number): number => Math.max(least, Math.min(most, value));

/** A number from 0 up to 1, fixed for each place and seed. */
export function hash(x: number, y: number, seed = 1): number {
  let mixed = Math.imul(x | 0, 374761393) ^ Math.imul(y | 0, 668265263) ^ Math.imul(seed | 0, 2246822519);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}

/** Sixteenths from 0 to 15/16. */
export const BAYER = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5].map((step) => step / 16);

/** True for about this share of all pixels, in a fixed order. */
export const dith = (x: number, y: number, share: number): boolean => share > BAYER[(y & 3) * 4 + (x & 3)]!;

function stepped(buf: Buf, mask: Mask, table: Uint8Array, amountAt: (x: number, y: number) => number, spared: number) {
  mask.each((x, y) => {
    const amount = amountAt(x, y);
    let colour = buf.get(x, y);
    if (amount <= 0 || colour === 0 || colour === spared) return;
    const steps = Math.floor(amount) + (dith(x, y, amount % 1) ? 1 : 0);
    for (let step = 0; step < steps; step++) colour = table[colour]!;
    buf.set(x, y, colour);
  });
}

/** Darkens by steps of the palette; a part of a step is dithered. */
export const shade = (
  buf: Buf,
  mask: Mask,
  amount: number,
  at: (x: number, y: number) => number = () => amount,
): void => stepped(buf, mask, DARKER, at, 0);

export const light = (
  buf: Buf,
  mask: Mask,
  amount: number,
  at: (x: number, y: number) => number = () => amount,
): void => stepped(buf, mask, LIGHTER, at, C.black);

export const fill = (buf: Buf, mask: Mask, colour: number): void => mask.each((x, y) => buf.set(x, y, colour));

/** Fills by a level from 0, the ramp's first step, to 1, its last. */
export function grad(buf: Buf, mask: Mask, ramp: Ramp, levelAt: (x: number, y: number) => number): void {
  const last = ramp.length - 1;
  mask.each((x, y) => {
    const level = clamp(levelAt(x, y), 0, 1) * last;
    const step = Math.floor(level) + (dith(x, y, level % 1) ? 1 : 0);
    buf.set(x, y, ramp[Math.min(last, step)]!);
  });
}

/** The same, with a level that runs evenly from one row to another. */
export const vgrad = (buf: Buf, mask: Mask, ramp: Ramp, top: number, bottom: number, from: number, to: number): void =>
  grad(buf, mask, ramp, (_, y) => from + (to - from) * clamp((y - top) / (bottom - top || 1), 0, 1));

const around = [-1, 0, 1].flatMap((y) => [-1, 0, 1].map((x) => [x, y] as const)).filter(([x, y]) => x || y);

/** The ring of pixels just outside a shape. */
export const outerLine = (buf: Buf, mask: Mask, colour: number): void =>
  mask.each((x, y) => {
    for (const [dx, dy] of around) if (!mask.has(x + dx, y + dy)) buf.set(x + dx, y + dy, colour);
  });

/** A finer one, without its corners. */
export const ring = (buf: Buf, mask: Mask, colour: number): void =>
  mask.each((x, y) => {
    if (!mask.has(x - 1, y)) buf.set(x - 1, y, colour);
    if (!mask.has(x + 1, y)) buf.set(x + 1, y, colour);
    if (!mask.has(x, y - 1)) buf.set(x, y - 1, colour);
    if (!mask.has(x, y + 1)) buf.set(x, y + 1, colour);
  });

/** The outermost pixels of a shape. */
export const outline = (buf: Buf, mask: Mask, colour: number): void =>
  mask.each((x, y) => {
    const isInner = mask.has(x - 1, y) && mask.has(x + 1, y) && mask.has(x, y - 1) && mask.has(x, y + 1);
    if (!isInner) buf.set(x, y, colour);
  });

export function rectFill(buf: Buf, x: number, y: number, w: number, h: number, colour: number): void {
  for (let row = 0; row < h; row++) for (let column = 0; column < w; column++) buf.set(x + column, y + row, colour);
}

export function frameRect(buf: Buf, x: number, y: number, w: number, h: number, colour: number): void {
  rectFill(buf, x, y, w, 1, colour);
  rectFill(buf, x, y + h - 1, w, 1, colour);
  rectFill(buf, x, y, 1, h, colour);
  rectFill(buf, x + w - 1, y, 1, h, colour);
}

const longestLine = 4000;

export function line(buf: Buf, x0: number, y0: number, x1: number, y1: number, colour: number): void {
  let [x, y] = [Math.round(x0), Math.round(y0)];
  const [endX, endY] = [Math.round(x1), Math.round(y1)];
  const [dx, dy] = [Math.abs(endX - x), -Math.abs(endY - y)];
  let error = dx + dy;
  for (let plotted = 0; plotted < longestLine; plotted++) {
    buf.set(x, y, colour);
    if (x === endX && y === endY) return;
    const twice = 2 * error;
    if (twice >= dy) {
      error += dy;
      x += Math.sign(endX - x);
    }
    if (twice <= dx) {
      error += dx;
      y += Math.sign(endY - y);
    }
  }
}

/** Lays one picture on another; `solid` makes it a silhouette of that colour. */
export function blit(dst: Buf, src: Buf, dx: number, dy: number, flip = false, solid = 0): void {
  const [left, top] = [Math.round(dx), Math.round(dy)];
  const [fromX, toX] = [Math.max(0, -left), Math.min(src.w, dst.w - left)];
  const [fromY, toY] = [Math.max(0, -top), Math.min(src.h, dst.h - top)];
  const { px: from, w } = src;
  const { px: to, w: wide } = dst;
  const step = flip ? -1 : 1;
  for (let y = fromY; y < toY; y++) {
    let at = y * w + (flip ? w - 1 - fromX : fromX);
    const row = (top + y) * wide + left;
    for (let x = fromX; x < toX; x++, at += step) {
      const colour = from[at]!;
      if (colour) to[row + x] = solid || colour;
    }
  }
}

/** The part of a picture, as high as the frame and at least as wide, that begins at a column. */
export function pan(dst: Buf, src: Buf, column: number): void {
  const first = Math.max(0, Math.min(src.w - dst.w, Math.round(column)));
  for (let y = 0; y < dst.h; y++) dst.px.set(src.px.subarray(y * src.w + first, y * src.w + first + dst.w), y * dst.w);
}

/** The smallest box with all that is drawn, and where it lay. */
export function crop(buf: Buf): { buf: Buf; x: number; y: number } {
  let [left, top, right, bottom] = [buf.w, buf.h, -1, -1];
  for (let y = 0; y < buf.h; y++) {
    for (let x = 0; x < buf.w; x++) {
      if (!buf.px[y * buf.w + x]) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = y;
    }
  }
  if (right < 0) return { buf: new Buf(1, 1), x: 0, y: 0 };
  const cut = new Buf(right - left + 1, bottom - top + 1);
  blit(cut, buf, -left, -top);
  return { buf: cut, x: left, y: top };
}

export function scaleBuf(buf: Buf, scale: number): Buf {
  const scaled = new Buf(Math.round(buf.w * scale), Math.round(buf.h * scale));
  for (let y = 0; y < scaled.h; y++) {
    for (let x = 0; x < scaled.w; x++) scaled.set(x, y, buf.get(Math.floor(x / scale), Math.floor(y / scale)));
  }
  return scaled;
}

const grown = new WeakMap<Buf, Buf>();
/** Twice as large, with corners rounded as a steady hand would have drawn them. */
export function enlarged(buf: Buf, zoom: 1 | 2): Buf {
  if (zoom === 1) return buf;
  let made = grown.get(buf);
  if (made) return made;
  made = new Buf(buf.w * 2, buf.h * 2);
  for (let y = 0; y < buf.h; y++)
    for (let x = 0; x < buf.w; x++) {
      const own = buf.get(x, y);
      const [up, down, left, right] = [buf.get(x, y - 1), buf.get(x, y + 1), buf.get(x - 1, y), buf.get(x + 1, y)];
      const isPlain = up === down || left === right;
      made.set(2 * x, 2 * y, !isPlain && left === up ? left : own);
      made.set(2 * x + 1, 2 * y, !isPlain && up === right ? right : own);
      made.set(2 * x, 2 * y + 1, !isPlain && left === down ? left : own);
      made.set(2 * x + 1, 2 * y + 1, !isPlain && down === right ? right : own);
    }
  grown.set(buf, made);
  return made;
}

export const inRect = ([left, top, w, h]: Rect, x: number, y: number): boolean =>
  x >= left && y >= top && x < left + w && y < top + h;

/** A point and a polygon given as x0, y0, x1, y1 … */
export function inPoly(polygon: readonly number[], x: number, y: number): boolean {
  let isInside = false;
  for (let at = 0, last = polygon.length - 2; at < polygon.length; last = at, at += 2) {
    const [x0, y0, x1, y1] = [polygon[at]!, polygon[at + 1]!, polygon[last]!, polygon[last + 1]!];
    if (y0 > y !== y1 > y && x < ((x1 - x0) * (y - y0)) / (y1 - y0) + x0) isInside = !isInside;
  }
  return isInside;
}

/** A board with a lit upper edge, as menus and bars are made of. */
export function panel(buf: Buf, x: number, y: number, w: number, h: number, ramp: Ramp): void {
  for (let row = y; row < y + h; row++) {
    for (let column = x; column < x + w; column++) buf.set(column, row, ramp[hash(column, row, 5) < 0.08 ? 1 : 2]!);
  }
  frameRect(buf, x, y, w, h, C.black);
  rectFill(buf, x + 1, y + 1, w - 2, 1, ramp[4]!);
  rectFill(buf, x + 1, y + h - 2, w - 2, 1, ramp[0]!);
  rectFill(buf, x + 1, y + 1, 1, h - 2, ramp[4]!);
  rectFill(buf, x + w - 2, y + 1, 1, h - 2, ramp[0]!);
}
