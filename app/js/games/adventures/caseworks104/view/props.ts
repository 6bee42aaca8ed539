/*
 * Draws the small pictures that the scenes share, from trees and bunting to explosions and sashes.
 * Each function paints round an anchor point or inside a box it is given and keeps nothing between
 * calls. Irregular shapes come from `hash` or from the loop index, and moving ones take their time
 * or progress as an argument, so equal arguments give the same picture. Shapes are laid from back
 * to front, which makes the order of the calls part of the drawing.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf, Mask } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import { hash, rectFill, vgrad } from '../../kit/paint/tools.ts';

/** Lamplight, from its edge to its middle. */
export const LAMP: Ramp = [C.orange[2], C.orange[4], C.yellow[4], C.lamp, C.white];

/** A trunk with a crown of five blobs. */
export function tree(pen: Pen, x: number, y: number, r: number, seed: number): void {
  pen.part(pen.rect(x - 1.5, y, 3, r * 0.9), C.wood, flat(1));
  for (let i = 0; i < 5; i++) {
    // The seed fixes where the blobs go, so a tree redrawn with the same seed does not change
    // shape. The crown is painted over the top of the trunk.
    const [angle, far] = [hash(i, seed, 1) * 6.28, 0.5 * r * hash(i, seed, 2)];
    const [bx, by] = [x + Math.cos(angle) * far, y - 0.2 * r + Math.sin(angle) * far * 0.7];
    pen.part(pen.ell(bx, by, 0.72 * r, 0.62 * r), C.green, { b: 1 + (i % 2), ol: C.green[0] });
  }
}

/** A window of the house, with the sky in it. */
export function pane(pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.part(pen.rect(x - 2, y - 2, w + 4, h + 4), C.grey, { b: 5, sh: 0, ol: C.grey[2] });
  // `vgrad` works on the buffer itself, so its top and bottom must be converted with `pen.Y`.
  // Plain y values would misplace the gradient under a shifted pen.
  vgrad(pen.b, pen.rect(x, y, w, h), C.navy, pen.Y(y), pen.Y(y + h), 0.35, 0.8);
  pen.line(x + w / 2, y, x + w / 2, y + h - 1, C.grey[4]);
  pen.line(x, y + h / 2, x + w - 1, y + h / 2, C.grey[4]);
  pen.line(x + 2, y + h - 3, x + w - 4, y + 2, C.sky[2]);
}

/** Swags in three colours, as many as fit. */
export function bunting(pen: Pen, x0: number, x1: number, y: number, drop: number): void {
  // The width is rounded to whole swags of about 22 pixels and then shared out evenly, so they end
  // exactly at `x1`. A span of 320 gives 15 swags of 21.3 each, and a very short one still gets
  // one.
  const count = Math.max(1, Math.round((x1 - x0) / 22));
  const wide = (x1 - x0) / count;
  // A quadratic curve reaches only half as deep as its control point, so the control point is set
  // at twice `deep` to make the swag hang exactly `deep` pixels.
  const scallop = (at: number, inset: number, deep: number, ramp: Ramp, b: number) => {
    const [left, right] = [x0 + at * wide + inset, x0 + (at + 1) * wide - inset];
    pen.part(
      pen.path(`M${left} ${y} L${right} ${y} Q${(left + right) / 2} ${y + deep * 2} ${left} ${y} Z`),
      ramp,
      flat(b),
    );
  };
  for (let at = 0; at < count; at++) {
    // The deepest colour goes first and each later one is shallower and further inset, which
    // leaves the earlier ones showing as bands. In the opposite order the blue would hide the
    // rest.
    scallop(at, 0, drop * 2.2, C.blue, 2);
    scallop(at, 1.6, drop * 1.5, C.grey, 5);
    scallop(at, 3.4, drop * 0.8, C.red, 2);
  }
}

/** April as the president has it; `today` is the day he has chosen. */
export function calendarArt(buf: Buf, today: number, holidays: readonly number[]): void {
  const { w, h } = buf;
  rectFill(buf, 0, 0, w, h, C.white);
  rectFill(buf, 0, 0, w, 9, C.red[2]);
  font.drawCentered(buf, 'АПРЕЛЬ', w / 2, 1, C.grey[5], 0);
  // Thirty days in rows of seven need five rows, and day 1 sits in the first column. On a 48 by 40
  // page a cell is about 6.6 by 5.8, and day 30 lands in the second column of the last row.
  const [cw, ch] = [(w - 2) / 7, (h - 11) / 5];
  for (let day = 1; day <= 30; day++) {
    const [x, y] = [1 + ((day - 1) % 7) * cw, 10 + Math.floor((day - 1) / 7) * ch];
    // The chosen day gets a filled cell in place of a dot, so a holiday loses its red mark on that
    // day. A `today` outside 1 to 30 highlights nothing.
    if (day === today) rectFill(buf, Math.round(x), Math.round(y), Math.ceil(cw), Math.ceil(ch), C.yellow[3]);
    else buf.set(x + cw / 2, y + ch / 2, holidays.includes(day) ? C.red[3] : C.grey[2]);
  }
}

/**
 * The two circles and the triangle are joined into one mask before painting, so they are coloured
 * as one shape without inner edges. It reaches 3.4 times `s` above and below y.
 */
export const heart = (pen: Pen, x: number, y: number, s: number, ramp: Ramp = C.red): Mask =>
  pen.part(
    pen
      .ell(x - 1.8 * s, y - 1.4 * s, 2 * s, 2 * s)
      .or(
        pen.ell(x + 1.8 * s, y - 1.4 * s, 2 * s, 2 * s),
        pen.poly([x - 3.7 * s, y - 0.8 * s, x + 3.7 * s, y - 0.8 * s, x, y + 3.4 * s]),
      ),
    ramp,
    flat(3),
  );

/** Paper on a wall, with a line at its top and one at its foot. */
export function poster(
  pen: Pen,
  box: readonly [x: number, y: number, w: number, h: number],
  ramp: Ramp,
  top: string,
  bottom: string,
  ink: number,
): void {
  const [x, y, w, h] = box;
  pen.part(pen.rect(x, y, w, h), ramp, { b: 4, sh: 0, ol: ramp[1]! });
  // The font writes to the buffer directly, hence `pen.X` and `pen.Y`. A text 30 wide on paper 40
  // wide starts 5 pixels in, while one that is too wide starts 1 pixel in and runs over the right
  // edge.
  for (const [text, row] of [
    [top, y + 1],
    [bottom, y + h - 9],
  ] as const)
    font.draw(pen.b, text, Math.round(pen.X(x) + Math.max(1, (w - font.measure(text)) / 2)), pen.Y(row), ink, 0);
}

/** He points at whoever looks, and a little past him. */
export function sergeant(pen: Pen, x: number, y: number): void {
  pen.part(
    pen.path(`M${x - 7} ${y + 14} Q${x - 6} ${y + 5} ${x} ${y + 4} Q${x + 6} ${y + 5} ${x + 7} ${y + 14} Z`),
    C.olive,
    { b: 2 },
  );
  // The arm is painted after the body and ends beside the face, where the fist is put on its tip.
  pen.part(pen.cap(x + 4, y + 8, x + 10, y + 1, 2, 1.6), C.olive, { b: 3 });
  pen.part(pen.ell(x + 11, y - 0.4, 1.8, 1.8), C.skin, { b: 3, sh: 0 });
  pen.part(pen.ell(x, y, 3.4, 3.8), C.skin, { b: 3, sh: 0 });
  // The hat covers the top of the face and stops at y - 2, just above the eyes.
  pen.part(pen.rect(x - 4, y - 4.6, 8, 2.6), C.olive, { b: 2, sh: 0 });
  pen.dot(x - 2, y - 1, 1, 1, C.black);
  pen.dot(x + 1, y - 1, 1, 1, C.black);
  pen.dot(x - 1, y + 2, 3, 1, C.red[1]);
}

/**
 * The flame hangs down from a flat top at y to a point below. Its length flickers by 15 percent
 * either way, so at `s` 1 the outer tongue measures between 22.1 and 29.9. The bright inner tongue
 * is painted second and flickers in step.
 */
export function flame(pen: Pen, x: number, y: number, s: number, t: number): void {
  const k = 1 + 0.15 * Math.sin(40 * t);
  const tongue = (half: number, deep: number) =>
    pen.path(
      `M${x - half} ${y} L${x + half} ${y} Q${x + half} ${y + deep * 0.5} ${x} ${y + deep} Q${x - half} ${y + deep * 0.5} ${x - half} ${y} Z`,
    );
  pen.part(tongue(5 * s, 26 * s * k), C.orange, { b: 3, sh: 0, ol: C.red[2] });
  pen.part(tongue(2.6 * s, 15 * s * k), LAMP, flat(3));
}

export function smoke(pen: Pen, x: number, y: number, r: number, n: number, t: number): void {
  for (let i = 0; i < n; i++) {
    // The index spreads the puffs round a flattened ring at 0.4, 0.7 or 1 times `r`, and `t` turns
    // them all together. With `n` at 0 nothing is drawn.
    const [angle, far] = [2.4 * i + 0.7 * t, r * (0.4 + 0.3 * (i % 3))];
    const [px, py] = [x + Math.cos(angle) * far * 1.6, y + Math.sin(angle) * far * 0.4 - (i % 2) * 3];
    pen.part(pen.ell(px, py, r * (0.5 + 0.12 * (i % 4)), r * 0.42), C.grey, { b: 4 + (i % 2), ol: 0 });
  }
}

/** `k` runs from 0 to 1. */
export function boom(pen: Pen, x: number, y: number, k: number): void {
  for (let i = 0; i < 9; i++) {
    // The blobs fly outwards as they shrink. The nearest goes from 8 to 62 while its half width
    // falls from 20 to 12. The lower limits on size take effect only if `k` goes past 2.
    const [angle, far] = [(i * 2 * Math.PI) / 9, 8 + 54 * k + 7 * (i % 3)];
    const blob = pen.ell(
      x + Math.cos(angle) * far * 0.8,
      y + Math.sin(angle) * far * 0.5,
      Math.max(4, 20 - 8 * k),
      Math.max(3, 16 - 6 * k),
    );
    pen.part(blob, i % 2 ? C.orange : C.gold, { b: 3 });
  }
  // The bright core grows with `k` and is painted over the blobs, so at the start it hides much of
  // them.
  pen.part(pen.ell(x, y, 30 + 26 * k, 22 + 16 * k), LAMP, { b: 2, sh: 0, ol: 0 });
  pen.part(pen.ell(x - 3, y - 3, 18 + 18 * k, 13 + 10 * k), LAMP, { b: 3, sh: 0, ol: 0 });
}

export function penguin(pen: Pen, x: number, y: number, isUp = false): void {
  for (const side of [-1, 1]) pen.part(pen.ell(x + side * 2.4, y - 0.6, 2, 1.2), C.orange, { b: 3, sh: 0 });
  pen.part(pen.ell(x, y - 7.4, 4.4, 7.4), C.night, { b: 0 });
  pen.part(pen.ell(x, y - 6.4, 2.8, 5.4), C.grey, flat(5));
  const up = isUp ? 1 : 0;
  pen.part(pen.ell(x, y - 15 - up, 3.2, 3), C.night, { b: 0 });
  pen.dot(x - 1, y - 16 - up, 1, 1, C.white);
  // When `isUp` is set the base of the beak rises by 2 and its tip by 3, so it tilts upwards as
  // well as moving with the head.
  pen.part(pen.poly([x + 2, y - 15 - up * 2, x + 6, y - 14 - up * 3, x + 2, y - 13 - up * 2]), C.orange, {
    b: 3,
    sh: 0,
  });
}

/** Three stripes from one point to another, `wide` together. */
export function sash(pen: Pen, from: readonly [number, number], to: readonly [number, number], wide: number): void {
  const [x0, y0] = from;
  const [x1, y1] = to;
  // The fallback to 1 avoids dividing by zero when both ends are the same point. The stripes then
  // collapse to nothing instead of getting NaN corners.
  const long = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [nx, ny] = [-(y1 - y0) / long, (x1 - x0) / long];
  for (const [at, [ramp, b]] of (
    [
      [C.red, 2],
      [C.grey, 5],
      [C.blue, 2],
    ] as const
  ).entries()) {
    // Each stripe takes a third of the width, measured sideways from the middle line. For a width
    // of 4 the edges fall at -2, -0.67, 0.67 and 2, so neighbours share an edge.
    const [one, other] = [(at / 3 - 0.5) * wide, ((at + 1) / 3 - 0.5) * wide];
    pen.part(
      pen.poly([
        x0 + nx * one,
        y0 + ny * one,
        x1 + nx * one,
        y1 + ny * one,
        x1 + nx * other,
        y1 + ny * other,
        x0 + nx * other,
        y0 + ny * other,
      ]),
      ramp,
      flat(b),
    );
  }
}

/** A star with five points. */
export function starShape(pen: Pen, x: number, y: number, outer: number, inner: number, ramp: Ramp, b: number): Mask {
  return pen.part(starMask(pen, x, y, outer, inner), ramp, { b, sh: 0 });
}
/**
 * Ten corners alternate between the outer and inner radius, a tenth of a turn apart. Starting a
 * quarter turn back puts the first tip straight up. The pairs are flattened because `pen.poly`
 * takes one plain list of numbers.
 */
export const starMask = (pen: Pen, x: number, y: number, outer: number, inner = outer * 0.42): Mask =>
  pen.poly(
    Array.from({ length: 10 }, (_, at) => {
      const [angle, far] = [(at * Math.PI) / 5 - Math.PI / 2, at % 2 ? inner : outer];
      return [x + Math.cos(angle) * far, y + Math.sin(angle) * far];
    }).flat(),
  );
