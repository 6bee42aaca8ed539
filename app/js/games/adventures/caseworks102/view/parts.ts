/*
 * Paints pieces that several studio pictures share: a name plate, a door, a lit ceiling and a row
 * of heads. The functions draw straight into the buffer or pen they are handed and keep no state,
 * so the caller's order decides what covers what. The heads alone depend on time.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { textOn } from '../../kit/places/scenery.ts';

/** Lenses of studio lamps. */
export const LAMP: Ramp = [C.gold[2], C.yellow[3], C.yellow[4], C.lamp, C.white];

/** A name plate with one line or two. */
export function plaque(pen: Pen, { x, y, w }: { x: number; y: number; w: number }, first: string, second = ''): void {
  const h = second ? 22 : 13;
  pen.part(pen.rect(x, y, w, h), C.gold, { b: 3 });
  pen.part(pen.rect(x + 2, y + 2, w - 4, h - 4), C.night, flat(1));
  const middle = (text: string) => x + Math.floor((w - font.measure(text)) / 2);
  textOn(pen.b, first, middle(first), y + 3, C.yellow[4]);
  if (second) textOn(pen.b, second, middle(second), y + 12, C.yellow[3]);
}

/**
 * The frame sticks out three pixels left, right and above but not below, so y + h is the floor
 * line for door and frame alike.
 */
export function studioDoor(_buf: Buf, pen: Pen, x: number, y: number, w: number, h: number, ramp: Ramp): void {
  pen.part(pen.rect(x - 3, y - 3, w + 6, h + 3), C.grey, { b: 2 });
  pen.part(pen.rect(x, y, w, h), ramp, { b: 2 });
  // Panel heights follow the door: with h = 76 the upper one runs from y + 5 to about y + 34, the
  // lower from y + 38 to about y + 71.
  for (const [top, high] of [
    [y + 5, 0.38 * h],
    [y + 0.5 * h, 0.44 * h],
  ] as const)
    pen.part(pen.rect(x + 4, top, w - 8, high), ramp, { b: 2, sh: 1, hi: 1, ol: ramp[0]! });
  pen.part(pen.ell(x + w - 6, y + 0.5 * h, 1.8, 1.8), C.gold, { b: 3 });
}

/** A dark ceiling with lamps that look down, one every `step` pixels. */
export function spotlights(buf: Buf, pen: Pen, w: number, step: number, y0: number): void {
  pen.part(pen.rect(0, 0, w, y0), C.grey, flat(1));
  rectFill(buf, 0, y0, w, 1, C.black);
  // Half a step at the start centres the row: w = 320 and step = 80 give lamps at 40, 120, 200 and
  // 280.
  for (let x = step / 2; x < w; x += step) {
    pen.part(pen.poly([x - 7, y0 + 1, x + 7, y0 + 1, x + 5, y0 + 8, x - 5, y0 + 8]), C.grey, { b: 1 });
    pen.part(pen.ell(x, y0 + 8, 4, 1.6), LAMP, { ...flat(3), ol: C.black });
  }
}

/** A row of heads before a screen or a stage; those who are free have no rings in their eyes. */
export function audience(f: Buf, t: number, y0: number, free = false): void {
  const pen = new Pen(f);
  const cards = [C.red, C.blue, C.gold] as const;
  for (let i = 0; i <= 8; i++) {
    const [x, y] = [60 + 21 * i, y0 + 4 * (i % 2)];
    pen.part(pen.ell(x, y, 8, 7), [C.night, C.hair, C.fur][i % 3]!, { b: 2 });
    // The right eye runs three colours ahead of the left, and both move on six times per unit of
    // t. A negative t could make the index negative, so t has to start at zero or later.
    if (!free)
      for (const [dx, on] of [
        [-3, 0],
        [3, 3],
      ] as const)
        f.set(x + dx, y + 3, C.cycle[(i + Math.floor(6 * t) + on) % 8]!);
    if (i % 2 === 0) pen.part(pen.rect(x + 3, y - 6, 7, 6), cards[i % 3]!, { b: 3 });
  }
}
