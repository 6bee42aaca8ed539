/*
 * Helpers that paint straight into the frame the shots share: backdrops, figures, and light laid
 * over what is already there. The figures get the time `T` and derive step, swing and mouth from
 * it, so the same `T` gives the same picture. Light works on colour numbers through lookup tables
 * and dithering, without mixing, and changes pixels in place; it therefore has to come after
 * whatever it should fall on, and the order of the calls shows in the result.
 */
import { Art } from '../../kit/art.ts';
import { flat } from '../../kit/cast/figure.ts';
import { harnicHead, sleeve, suit } from '../../kit/cast/state.ts';
import { Buf, type Mask } from '../../kit/paint/buffer.ts';
import { C, DARKER, LIGHTER, PAL0, type Ramp } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { blit, clamp, dith } from '../../kit/paint/tools.ts';
import type { Pose } from '../../kit/records.ts';
import { costumes } from '../view/people.ts';
import { starMask as star } from '../view/props.ts';
import { singing } from './olvaris.ts';

// What the shots of the number are put together with.

const art = new Art({ COSTUMES: costumes });

/** Copies a backdrop, seen so far to the right and below. */
export function bg(frame: Buf, picture: Buf, camX = 0, camY = 0): void {
  // Whole pixels only, as the sums below are indices into the picture.
  const [left, top] = [Math.round(camX), Math.round(camY)];
  if (!left && !top) {
    blit(frame, picture, 0, 0);
    return;
  }
  // Beyond the edge of the picture its last row or column is repeated: in one 320 wide, with
  // `camX` 5, column 319 of the frame would read 324 and gets 319. Colour 0 leaves the frame as it
  // was.
  for (let y = 0; y < frame.h; y++) {
    const row = clamp(y + top, 0, picture.h - 1) * picture.w;
    for (let x = 0; x < frame.w; x++) {
      const colour = picture.px[row + clamp(x + left, 0, picture.w - 1)]!;
      if (colour) frame.px[y * frame.w + x] = colour;
    }
  }
}

/**
 * The pose is spread last, so its own `dir` wins over the one towards the viewer.
 */
export const put = (frame: Buf, id: string, x: number, y: number, s: number, pose: Pose = {}): void =>
  art.spr(frame, id, { dir: 's', ...pose }, s, x, y);

/** The same, but only within some columns: whoever goes through a door is seen in the door. */
export function clipPut(
  frame: Buf,
  id: string,
  x: number,
  y: number,
  s: number,
  pose: Pose,
  [x0, x1]: readonly [number, number],
): void {
  // An unknown costume draws nothing.
  if (!art.costumes[id]) return;
  const { buf, ox, oy } = art.sprite(id, { dir: 's', ...pose }, s);
  // `ox` and `oy` are the point of the sprite that comes to lie on x, y.
  const [left, top] = [Math.round(x - ox), Math.round(y - oy)];
  // The first column of the door counts, the last does not. With the sprite's left side at 90 and
  // a door from 100 to 140, its columns 10 to 49 are drawn.
  for (let row = 0; row < buf.h; row++)
    for (let column = Math.max(0, x0 - left); column < Math.min(buf.w, x1 - left); column++) {
      const colour = buf.px[row * buf.w + column]!;
      if (colour) frame.set(left + column, top + row, colour);
    }
}

type Act = 'sing' | 'point' | 'dance' | 'squat' | 'kick' | 'up' | 'block' | 'wave' | 'thumb' | '';

/** One of the chorus. `T` gives his movement; a little more of it puts him out of step. */
export function agent(frame: Buf, x: number, y: number, s: number, act: Act, T: number, pose: Pose = {}): void {
  // At `T` 0.5 this is 0.533 of a round, so frame 4.
  const frameOf = Math.floor(((T * 1.0667) % 1) * 8) % 8; // Once round in two beats.
  const isMute = act === 'block' || act === 'thumb';
  // The mouth follows the same `T` as the legs, so an agent put out of step also sings out of
  // step. Whatever `pose` names overrides the values worked out here.
  put(frame, 'harnic', x, y, s, { act, frame: frameOf, talk: !isMute && singing(T), ...pose });
}

/** Seen from straight above, where an agent is mostly shoulders. */
export function topAgent(
  frame: Buf,
  x: number,
  y: number,
  angle: number,
  s: number,
  T: number,
  { ph = 0, prop = '' } = {},
): void {
  const pen = new Pen(frame);
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  // Turns and scales a point of the body into the frame. `along` is the way he faces, `aside` lies
  // across it; at angle 0 they are right and down.
  const at = (along: number, aside: number) =>
    [x + (cos * along - sin * aside) * s, y + (sin * along + cos * aside) * s] as const;
  // A full swing takes about 0.94 seconds, two beats of the song. `ph` counts half turns, so 1
  // puts him in opposite step.
  const swing = Math.sin(T * 6.7 + ph * Math.PI) * 6;
  // Hand and foot of one side go opposite ways: at a swing of 6, side 1 has its foot at 7.4 and
  // its hand at 1.6, the other side -3.4 and 18.4. Both are painted before the shoulders, which
  // cover where the arms begin.
  for (const side of [-1, 1]) {
    const [fx, fy] = at(side * swing * 0.9 + 2, side * 4);
    pen.part(pen.ell(fx, fy, 4.6 * s, 2.6 * s, angle), C.night, { b: 0 });
    const [sx, sy] = at(0, side * 11);
    const [hx, hy] = at(10 - side * swing * 1.4, side * 14);
    pen.part(pen.ell(hx, hy, 2.4 * s, 2.4 * s), C.skin, { b: 3 });
    pen.part(pen.cap(sx, sy, hx - cos * 2 * s, hy - sin * 2 * s, 3.4 * s, 2.6 * s), C.grey, { b: side > 0 ? 1 : 2 });
  }
  pen.part(pen.ell(x, y, 6.6 * s, 13.4 * s, angle), C.grey, { b: 2 });
  const [tx, ty] = at(4, 0);
  pen.part(pen.ell(tx, ty, 2.6 * s, 2 * s, angle), C.red, flat(2));
  pen.part(pen.ell(x + cos * s, y + sin * s, 5 * s, 5 * s), C.hair, { b: 2 });
  const [gx, gy] = at(6, 0);
  pen.part(pen.ell(gx, gy, 1.2 * s, 4 * s, angle), C.night, { b: 0, sh: 0 });
  if (!prop) return;
  // Only the place turns with him; the box itself stays upright. Any name but 'gas' gives the
  // green one.
  const [px, py] = at(15, 9);
  if (prop === 'gas') {
    pen.part(pen.rect(px - 5 * s, py - 5 * s, 10 * s, 10 * s), C.red, { b: 2 });
    pen.part(pen.ell(px + 2 * s, py - 2 * s, 2 * s, 2 * s), C.grey, { b: 3 });
  } else {
    pen.part(pen.rect(px - 6 * s, py - 4 * s, 12 * s, 8 * s), C.green, { b: 3 });
    pen.part(pen.ell(px, py, 2.4 * s, 2.4 * s), C.green, flat(1));
  }
}

/** From the waist up, as large as the number needs him. */
export function bust(
  frame: Buf,
  x: number,
  y: number,
  s: number,
  T: number,
  { flip = false, talk = singing(T), wide = true, chest = false, cup = false } = {},
): void {
  // Everything below is measured from x, y in units of `s`; a negative width mirrors the whole
  // figure.
  const pen = new Pen(frame, x, y, flip ? -s : s, s);
  suit(pen, 4, 60, 15);
  if (chest) sleeve(pen, [13, 10], [-7, 18], 2);
  // With `cup` the sleeves go under the head and the hands are painted after it, so they lie on
  // top.
  if (cup) for (const side of [-1, 1]) sleeve(pen, [side * 13, 10], [side * 5, -1], side < 0 ? 2 : 1);
  harnicHead(pen, 0, -8, { talk, act: wide ? 'sing' : '' });
  if (cup) for (const side of [-1, 1]) pen.part(pen.ell(side * 5.6, 0, 2.8, 2.6), C.skin, { b: 4 });
}

// ── Light ──

/** What each colour becomes in light of another one. */
function tinted(ramp: Ramp): Uint8Array {
  // Brightness as the eye weighs it, from the three values the palette holds for each colour.
  const bright = (at: number) => PAL0[at * 3]! * 0.3 + PAL0[at * 3 + 1]! * 0.59 + PAL0[at * 3 + 2]! * 0.11;
  const levels = ramp.map(bright);
  return Uint8Array.from({ length: 256 }, (_, colour) => {
    // Colour 0 and black stay what they are in any light.
    if (colour === 0 || colour === C.black) return colour;
    // A little darker than the original; then the nearest step of the ramp is taken, and of two
    // equally near the earlier one.
    const wanted = bright(colour) * 0.86;
    return ramp[
      levels.reduce((best, level, at) => (Math.abs(level - wanted) < Math.abs(levels[best]! - wanted) ? at : best), 0)
    ]!;
  });
}
export const LUT = {
  red: tinted([C.black, C.red[0], C.red[1], C.red[2], C.red[3], C.red[4]]),
  pink: tinted([C.black, C.plum[0], C.neonA[0], C.neonA[1], C.neonA[2], C.neonA[3], C.pink[4]]),
  blue: tinted([C.black, C.navy[0], C.blue[0], C.blue[1], C.blue[2], C.blue[3], C.blue[4]]),
  gold: tinted([C.black, C.oak[0], C.gold[0], C.gold[1], C.gold[2], C.gold[3], C.gold[4]]),
} as const;

export function wash(frame: Buf, lookup: Uint8Array, mask?: Mask): void {
  const { px, w } = frame;
  // The bounds are checked first because a column outside the frame would land in a neighbouring
  // row.
  if (mask) mask.each((x, y) => x >= 0 && y >= 0 && x < w && y < frame.h && (px[y * w + x] = lookup[px[y * w + x]!]!));
  else for (let at = 0; at < px.length; at++) px[at] = lookup[px[at]!]!;
}

/** Pools of light of a strength in steps, in a frame that is a little darker for them. */
export function spots(frame: Buf, masks: readonly Mask[], strength: number): void {
  const { px, w, h } = frame;
  // A strength of 4 gives 1.8: one step lighter everywhere, and a second one for the dithered
  // share of 0.8.
  const k = strength * 0.45; // More, and faces are only white.
  for (const mask of masks)
    mask.each((x, y) => {
      if (x < 0 || y < 0 || x >= w || y >= h) return;
      // Read anew for each mask, so where two pools overlap their light adds up. Black is never
      // lightened.
      let colour = px[y * w + x]!;
      for (let steps = Math.floor(k) + (dith(x, y, k % 1) ? 1 : 0); steps > 0; steps--)
        if (colour !== C.black) colour = LIGHTER[colour]!;
      px[y * w + x] = colour;
    });
}
export const spotMask = (x: number, y: number, rx: number, ry: number): Mask => ellipseMask(x, y, rx, ry);
export const starMask = (frame: Buf, x: number, y: number, r: number): Mask => star(new Pen(frame), x, y, r);

export function redPulse(frame: Buf, phase: number, k: number): void {
  // `phase` counts half turns: with `k` 1 the red share is largest at 0.5, with 0.4 of the pixels,
  // and gone at 1.5.
  const share = clamp((0.5 + 0.5 * Math.sin(phase * Math.PI)) * 0.4 * k, 0, 1);
  const { px, w } = frame;
  for (let at = 0; at < px.length; at++) if (dith(at % w, Math.floor(at / w), share)) px[at] = LUT.red[px[at]!]!;
}

/** Darkens towards both sides. */
const edge = new Float32Array(320);
// Nothing happens within some 45 columns of the middle; column 80 gets 0.3 and column 0 the full
// 1. The table has 320 entries, so the frame may not be wider.
for (let x = 0; x < 320; x++) edge[x] = Math.max(0, (1.4 * Math.abs(x - 160)) / 160 - 0.4);
export function darkSides(frame: Buf): void {
  const { px, w } = frame;
  for (let at = 0; at < px.length; at++) {
    const x = at % w;
    if (dith(x, Math.floor(at / w), edge[x]!)) px[at] = DARKER[px[at]!]!;
  }
}

/** A quarter turn to the right: what was on top lies on the right. */
export function rotBuf(buf: Buf): Buf {
  // Width and height change places: the top left pixel of a buffer 40 wide and 10 high goes to
  // column 9 of row 0.
  const turned = new Buf(buf.h, buf.w);
  for (let y = 0; y < buf.h; y++) for (let x = 0; x < buf.w; x++) turned.set(buf.h - 1 - y, x, buf.get(x, y));
  return turned;
}

export function globeArt(frame: Buf, x: number, y: number, r: number, T: number): void {
  const pen = new Pen(frame);
  pen.part(pen.cap(x, y + r, x, y + r + 40, 5), C.oak, { b: 2 });
  pen.part(pen.ell(x, y, r + 5, r + 5), C.gold, { b: 2 });
  // The mask of the sea is kept to cut the land off at the rim.
  const sea = pen.part(pen.ell(x, y, r, r), C.sky, { b: 1, sh: 2 });
  const turn = T * 9;
  for (const [lx, ly, rx, ry] of [
    [0, -18, 26, 15],
    [16, 12, 14, 20],
    [72, -14, 32, 18],
    [84, 16, 17, 14],
    [128, 4, 18, 24],
  ] as const) {
    // Runs from -80 up to 80 and begins again, a round in about 18 seconds; adding 160 keeps
    // negative sums in range. The places of the land do not scale with `r`: the jump back stays
    // out of sight up to a radius of about 63.
    const across = ((((lx + turn) % 160) + 160) % 160) - 80;
    // Land grows narrower towards the rim, as on a ball: full width in the middle, about a quarter
    // at the ends.
    const land = pen.ell(x + across * 0.9, y + ly, rx * Math.max(0.2, Math.cos((across / 80) * 1.3)), ry).and(sea);
    pen.part(land, C.green, { b: 2, sh: 1, hi: 0, ol: C.green[0] });
  }
}
