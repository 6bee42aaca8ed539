import { Buf, Mask } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { ellipseMask, type PartOptions, type Pen } from '../paint/pen.ts';
import { clamp, grad, hash, light, line, outerLine, shade } from '../paint/tools.ts';

/** All of a picture as one shape. */
export function whole({ w, h }: Buf): Mask {
  const mask = new Mask(0, 0, w, h);
  mask.m.fill(1);
  return mask;
}

/** A thing of the background: its outline is its own darkest colour, so that people stand out before it. */
export const thing = (pen: Pen, mask: Mask, ramp: Ramp, options: PartOptions = {}): Mask =>
  pen.part(mask, ramp, { ol: ramp[0]!, ...options });

// ── Walls ──

/** Bricks in running bond, with a lit upper lip and a shadowed lower edge. */
export function bricks(buf: Buf, mask: Mask, bw: number, bh: number, ramp: Ramp, mortar: number, seed = 1): void {
  mask.each((x, y) => {
    const row = Math.floor(y / bh);
    const along = x + (row % 2 ? Math.floor(bw / 2) : 0);
    const column = Math.floor(along / bw);
    const [lx, ly] = [along - column * bw, y - row * bh];
    if (lx === 0 || ly === 0) {
      buf.set(x, y, mortar);
      return;
    }
    const chance = hash(column, row, seed);
    let colour = ramp[chance < 0.2 ? 1 : chance > 0.85 ? 3 : 2]!;
    if (ly === 1 && hash(column, row, 5) > 0.5) colour = ramp[3]!;
    if (ly === bh - 1) colour = ramp[1]!;
    buf.set(x, y, colour);
  });
}

/** Wallpaper: fine lines so far apart, and between them a small figure, given as rows of "#". */
export function wallpaper(
  buf: Buf,
  mask: Mask,
  ramp: Ramp,
  base: number,
  wide: number,
  figure: readonly string[],
): void {
  const high = figure.length + 8;
  mask.each((x, y) => {
    const column = Math.floor(x / wide);
    const lx = (x % wide) - Math.floor((wide - figure[0]!.length) / 2);
    const ly = (y + (column % 2 ? Math.floor(high / 2) : 0)) % high;
    const step = x % wide === 0 ? base - 1 : figure[ly]?.[lx] === '#' ? base + 1 : base;
    buf.set(x, y, ramp[step]!);
  });
}

/** Boards up to the height of a chair, with a ledge above and a skirting below. */
export function wainscot(
  buf: Buf,
  pen: Pen,
  left: number,
  right: number,
  top: number,
  bottom: number,
  ramp: Ramp,
  base = 2,
): void {
  const panel = pen.rect(left, top, right - left, bottom - top);
  panel.each((x, y) =>
    buf.set(
      x,
      y,
      ramp[x % 12 === 0 ? base - 1 : x % 12 === 1 ? base + 1 : hash(x, y >> 3, 4) < 0.08 ? base - 1 : base]!,
    ),
  );
  for (const [y, high, b] of [
    [top - 3, 3, base + 1],
    [bottom - 5, 5, base],
  ] as const) {
    const ledge = pen.rect(left, y, right - left, high);
    ledge.each((px, py) => buf.set(px, py, ramp[py === y ? b + 1 : b]!));
    line(buf, left, y + high, right - 1, y + high, ramp[Math.max(0, base - 2)]!);
  }
}

// ── Floors ──

/** Boards that run away from us towards a point above the floor. */
export function boards(
  buf: Buf,
  top: number,
  ramp: Ramp,
  { base = 2, wide = 26, eyeX = buf.w / 2, eyeY = top - 70 } = {},
): void {
  for (let y = top; y < buf.h; y++) {
    const depth = (y - eyeY) / (buf.h - eyeY);
    for (let x = 0; x < buf.w; x++) {
      const across = (x - eyeX) / depth / wide + 500;
      const board = Math.floor(across);
      const isGap = across - board < 1 / (wide * depth);
      const along = Math.log(depth) * 7 + hash(board, 2, 7) * 6 + 60;
      const isEnd = (along % 3) * depth < 0.045 && hash(board, Math.floor(along / 3), 4) > 0.35;
      const tone = hash(board, Math.floor(along / 3), 3);
      const grain = hash(board * 31 + Math.floor((across - board) * 5), Math.floor(along * 3), 9) < 0.07;
      const step = isGap || isEnd ? base - 2 : base + (tone > 0.88 ? 1 : tone < 0.16 ? -1 : 0) - (grain ? 1 : 0);
      buf.set(x, y, ramp[clamp(step, 0, ramp.length - 1)]!);
    }
  }
}

/** Squares in two colours that run into the distance. */
export function tiles(buf: Buf, top: number, dark: number, bright: number, { size = 34, eyeX = buf.w / 2 } = {}): void {
  for (let y = top; y < buf.h; y++) {
    const depth = (y - top + 26) / 90;
    for (let x = 0; x < buf.w; x++) {
      const across = Math.floor((x - eyeX) / (size * depth) + 100);
      const away = Math.floor(9 * Math.log(depth) + 100);
      buf.set(x, y, (across + away) % 2 ? dark : bright);
    }
  }
}

// ── Light ──

/** Darkens towards the edges of the picture. */
export function vignette(buf: Buf, k: number, cx = buf.w / 2, cy = buf.h * 0.55): void {
  if (k)
    shade(buf, whole(buf), 0, (x, y) => {
      const [dx, dy] = [(x - cx) / (0.62 * buf.w), (y - cy) / (0.75 * buf.h)];
      return (dx * dx + dy * dy - 0.45) * k;
    });
}

/** Light, or shadow, that is strongest in its middle. */
export function pool(buf: Buf, cx: number, cy: number, rx: number, ry: number, k: number, dark = false): void {
  const amount = (x: number, y: number) => (1 - Math.hypot((x + 0.5 - cx) / rx, (y + 0.5 - cy) / ry)) * k;
  (dark ? shade : light)(buf, ellipseMask(cx, cy, rx, ry), 0, amount);
}

/** Where a thing meets the floor. */
export const shadowUnder = (buf: Buf, x: number, y: number, rx: number, ry = 3): void =>
  shade(buf, ellipseMask(x, y, rx, ry), 1);

// ── Things ──

/** A box seen a little from above and from the side where `dx` points. */
export function box(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  dx: number,
  dy: number,
  ramp: Ramp,
  { b, sh = 2, hi = 1 }: PartOptions = {},
): Mask {
  const base = b || 3;
  const edge = dx >= 0 ? x + w : x;
  const plain = { sh: 0, hi: 0 };
  pen.part(pen.poly([edge, y, edge + dx, y - dy, edge + dx, y + h - dy, edge, y + h]), ramp, { ...plain, b: base - 1 });
  const top = pen.poly([x, y, x + dx, y - dy, x + w + dx, y - dy, x + w, y]);
  pen.part(top, ramp, { ...plain, b: Math.min(ramp.length - 1, base + 1) });
  return pen.part(pen.rect(x, y, w, h), ramp, { b: base, sh, hi });
}

/** A text on a wall, a sign, or, mirrored, the other side of a window. */
export function textOn(
  buf: Buf,
  text: string,
  x: number,
  y: number,
  colour: number,
  outline = 0,
  mirror = false,
): void {
  const scratch = new Buf(font.measure(text) + 4, 14);
  font.draw(scratch, text, 2, 2, colour, outline);
  const [left, top] = [Math.round(x) - 2, Math.round(y) - 2];
  for (let row = 0; row < scratch.h; row++) {
    for (let column = 0; column < scratch.w; column++) {
      const pixel = scratch.get(mirror ? scratch.w - 1 - column : column, row);
      if (pixel) buf.set(left + column, top + row, pixel);
    }
  }
}

export const textCentred = (buf: Buf, text: string, cx: number, y: number, colour: number, outline = 0): void =>
  textOn(buf, text, cx - font.measure(text) / 2, y, colour, outline);

interface PaneOptions {
  frame?: Ramp;
  glass?: Ramp;
  lit?: boolean;
}

export function windowPane(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  { frame = C.stone, glass = C.sky, lit = false }: PaneOptions = {},
): void {
  const buf = pen.b;
  thing(pen, pen.rect(x - 3, y - 3, w + 6, h + 6), frame, { b: 3 });
  const pane = pen.rect(x, y, w, h);
  const down = (py: number) => (py - pen.Y(y)) / h;
  grad(buf, pane, glass, (px, py) => 0.2 + 0.5 * down(py) + 0.15 * (hash(px, py, 3) - 0.5));
  if (lit) grad(buf, pane, [C.orange[3], C.yellow[3], C.lamp], (_, py) => 0.3 + 0.4 * down(py));
  for (let i = 0; i < 3; i++)
    pen.line(x + 2 + 4 * i, y + h - 2, x + w - 2, y + 2 + 4 * i, lit ? C.yellow[4] : C.sky[4]);
  pen.line(x + w / 2, y, x + w / 2, y + h - 1, frame[1]!);
  pen.line(x, y + h / 2, x + w - 1, y + h / 2, frame[1]!);
  outerLine(buf, pane, C.black);
  thing(pen, pen.rect(x - 5, y + h + 2, w + 10, 4), frame, { b: 4, sh: 0 });
}

/** A car wheel with a white wall. */
export function whitewall(pen: Pen, x: number, y: number): void {
  pen.part(pen.ell(x, y, 9.5, 9.5), C.grey, { b: 0 });
  pen.part(pen.ell(x, y, 6.5, 6.5), C.grey, { b: 5, sh: 0, hi: 0 });
  pen.part(pen.ell(x, y, 4.5, 4.5), C.grey, { b: 1, sh: 0 });
  for (let spoke = 0; spoke < 5; spoke++) {
    const angle = (2 * Math.PI * spoke) / 5 - 0.3;
    pen.line(x, y, x + Math.cos(angle) * 3.5, y + Math.sin(angle) * 3.5, C.grey[3]);
  }
  pen.part(pen.ell(x, y, 1.4, 1.4), C.grey, { b: 4, sh: 0, ol: 0 });
}

/** A parked car, its front to the left. */
export function sedan(pen: Pen, x: number, y: number, ramp: Ramp): void {
  pen.part(
    pen.path(
      `M${x + 26} ${y + 14} L${x + 34} ${y + 4} Q${x + 36} ${y + 3} ${x + 40} ${y + 3} L${x + 58} ${y + 3} Q${x + 62} ${y + 3} ${x + 65} ${y + 6} L${x + 74} ${y + 14} Z`,
    ),
    ramp,
    { b: 2 },
  );
  pen.part(
    pen.path(
      `M${x} ${y + 25} L${x} ${y + 18} Q${x + 2} ${y + 14} ${x + 12} ${y + 13} L${x + 96} ${y + 12} Q${x + 102} ${y + 13} ${x + 102} ${y + 18} L${x + 102} ${y + 25} Z`,
    ),
    ramp,
    { b: 2 },
  );
  pen.part(pen.poly([x + 31, y + 13, x + 37, y + 5, x + 46, y + 5, x + 46, y + 13]), C.sky, { b: 3, sh: 0 });
  pen.part(pen.poly([x + 50, y + 13, x + 50, y + 5, x + 59, y + 5, x + 68, y + 13]), C.sky, { b: 3, sh: 0 });
  pen.part(pen.rect(x, y + 21, 102, 2.6), C.grey, { b: 4, sh: 1, hi: 0 });
  for (const wheel of [20, 82]) {
    pen.part(pen.ell(x + wheel, y + 26, 8, 8), C.grey, { b: 0 });
    pen.part(pen.ell(x + wheel, y + 26, 3.5, 3.5), C.grey, { b: 4 });
  }
  pen.part(pen.rect(x + 98, y + 16, 4, 4), C.red, { b: 3, sh: 0 });
}

// ── Winter, which later cases bring ──

/** Snow along a roof, thick in the middle and hanging over a little. */
export function snowCap(buf: Buf, x0: number, x1: number, y: number): void {
  for (let x = x0; x <= x1; x++) {
    const thick = Math.round(2 + 2 * Math.sin(((x - x0) / (x1 - x0 || 1)) * Math.PI) + hash(x >> 2, y, 2) * 1.4);
    const drip = hash(x >> 1, y, 6) > 0.7 ? 1 : 0;
    line(buf, x, y - thick, x, y + drip, C.grey[5]);
    buf.set(x, y + drip, C.sky[3]);
  }
}

/** A street or a field under snow, from its top row down. */
export function snowGround(buf: Buf, width: number, top: number): void {
  for (let y = top; y < buf.h; y++) {
    for (let x = 0; x < width; x++) {
      const drift = Math.sin(x / 23 + y / 5) + Math.sin(x / 9 - y / 11) * 0.5 + hash(x, y, 3) * 0.5;
      buf.set(x, y, drift > 0.9 ? C.white : drift < -0.9 ? C.sky[3] : hash(x, y, 8) < 0.01 ? C.sky[4] : C.grey[5]);
    }
  }
}
