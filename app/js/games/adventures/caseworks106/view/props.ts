/*
 * Paints the props and backdrops, from the rainbow wheel to the ground of the Moon. Most functions
 * build their object from shapes on a Pen, back to front, so the order of the calls decides what
 * covers what. Backdrops, the beam and the tube also write pixels straight into a Buf. Nothing is
 * remembered between calls: turning, running colours and flames follow from the t, k or frame
 * passed in, and scattered things take their places from hash and a seed. The colour ramps at the
 * top are shared by many of the objects.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf, type Mask } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { dith, fill, grad, hash, line } from '../../kit/paint/tools.ts';

/** The rainbow as ramps, and as six single colours. */
export const BOW: readonly Ramp[] = [C.red, C.orange, C.yellow, C.green, C.sky, C.blue, C.purple];
/**
 * Six entries against the seven of BOW, since sky is left out. Whoever steps through one of the
 * lists has to wrap at its own length.
 */
export const RAINBOW = [C.red[3], C.orange[3], C.yellow[3], C.green[3], C.blue[3], C.purple[3]] as const;
/** Glass and lenses, a lit window, a lit green panel. */
const GLOW: Ramp = [C.sky[1], C.sky[3], C.sky[4], C.white, C.white];
const LAMP: Ramp = [C.orange[2], C.yellow[2], C.yellow[4], C.lamp, C.white];
const NEON_G: Ramp = [C.green[1], C.slime[2], C.slime[3], C.slime[4], C.white];

// ── What turns ──

function sectors(pen: Pen, x: number, y: number, r: number, t: number, points: number): void {
  // One seventh of a turn for each ramp in BOW. A change in the number of ramps has to be made
  // here too, or the disc gets a gap or an overlap.
  const step = (2 * Math.PI) / 7;
  for (const [at, ramp] of BOW.entries()) {
    const from = t + at * step;
    // The first and last points lie exactly on the edges of the sector, so neighbours meet. With 5
    // points they fall at 0, 0.25, 0.5, 0.75 and 1 of the step. At least 2 points are needed, as 1
    // would divide by zero.
    const arc = Array.from({ length: points }, (_, i) => from + (i / (points - 1)) * step);
    pen.part(pen.poly([x, y, ...arc.flatMap((a) => [x + Math.cos(a) * r, y + Math.sin(a) * r])]), ramp, flat(2));
  }
}

/** The rainbow wheel on its stand; it turns by `t`. */
export function wheel(pen: Pen, x: number, y: number, r: number, t: number): void {
  // The stand comes first and disappears behind the wheel. The gold disc is 2 larger than the
  // sectors, which leaves a rim around them, and the hub goes on last to cover the point where
  // they meet.
  pen.part(pen.poly([x - 3, y, x + 3, y, x + 6, y + r + 14, x - 6, y + r + 14]), C.grey, { b: 2 });
  pen.part(pen.rect(x - 12, y + r + 12, 24, 4), C.grey, { b: 3, sh: 0 });
  pen.part(pen.ell(x, y, r + 2, r + 2), C.gold, { b: 2 });
  sectors(pen, x, y, r, t, 5);
  pen.part(pen.ell(x, y, 2.4, 2.4), C.gold, { b: 4 });
}

/** A disc of seven colours, for pockets. */
export function disc(pen: Pen, x: number, y: number, r: number, t: number): void {
  pen.part(pen.ell(x, y, r + 1.4, r + 1.4), C.gold, { b: 2 });
  sectors(pen, x, y, r, t, 4);
}

/** A beam of colours that run along it, wider towards its end. */
export function beam(frame: Buf, x0: number, y0: number, x1: number, y1: number, t: number, wd = 3): void {
  // Equal ends would give a length of 0 and a division by it. With 1 instead, the direction is
  // zero, n is 1 and a short row of dots remains.
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const n = Math.ceil(length);
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  for (let i = 0; i <= n; i++) {
    // Half the width grows from 0.4 to 1.4 times wd, so the usual 3 starts at 1.2 and ends at 4.2.
    const half = wd * (0.4 + i / n);
    // Walks across the beam at a right angle to its direction. bandOf picks the colour, and as t
    // grows the bands run back towards the start. It takes the remainder twice because a negative
    // t would give a negative index: -3 becomes 5.
    for (let j = -half; j <= half; j++)
      frame.set(x0 + dx * i - dy * j, y0 + dy * i + dx * j, C.cycle[bandOf(j, half, i, t)]!);
  }
}
/** Which of the eight colours lies at an offset across the beam. */
export const bandOf = (j: number, half: number, i: number, t: number): number =>
  ((Math.floor(j + half + 0.3 * i + 9 * t) % 8) + 8) % 8;

/** A rainbow in small dots, over the heads of those who feel good. */
export function halo(pen: Pen, x: number, y: number, radius: number, frame = 0): void {
  // Nine dots cover the upper half of a flattened circle, from the left end over the top to the
  // right. For radius 8 the top is 4 above y. There are eight colours, so both ends share one, and
  // frame must be a whole number from 0 up to serve as an index.
  for (let dot = 0; dot < 9; dot++) {
    const angle = Math.PI + (dot / 8) * Math.PI;
    pen.dot(
      x - 0.5 + Math.cos(angle) * radius,
      y + Math.sin(angle) * radius * 0.5,
      2,
      1.4,
      C.cycle[(dot + frame) % 8]!,
    );
  }
}

/** Shut, and glad of it. */
export function calmEyes(pen: Pen, eyes: readonly (readonly [number, number])[], ramp: Ramp): void {
  for (const [x, y] of eyes) {
    // A patch of the ramp hides the open eye before the lid is drawn, so the face must be there
    // already and the ramp should be that of its skin.
    pen.part(pen.ell(x, y, 2.8, 2.6), ramp, flat(3));
    pen.curve(`M${x - 2.4} ${y - 0.4} Q${x} ${y + 2.2} ${x + 2.4} ${y - 0.4}`, ramp[0]!);
  }
}

// ── Sky and ground ──

/** So many stars, and only where the sky is. */
export function stars(buf: Buf, mask: Mask, seed: number, n: number): void {
  // Here n counts attempts. Places are drawn from the box around the mask, and those outside the
  // mask itself are dropped, so an irregular sky ends up with fewer stars.
  for (let i = 0; i < n; i++) {
    const [x, y] = [mask.x0 + Math.floor(hash(i, seed, 1) * mask.w), mask.y0 + Math.floor(hash(i, seed, 2) * mask.h)];
    if (!mask.has(x, y)) continue;
    const v = hash(i, seed, 3);
    buf.set(x, y, v > 0.8 ? C.lamp : v > 0.4 ? C.grey[5] : C.grey[3]);
    // The brightest few also light the pixel to the right and the one below. Each of these is
    // checked against the mask again, or a star at the edge would spill onto whatever borders the
    // sky.
    if (v <= 0.93) continue;
    if (mask.has(x + 1, y)) buf.set(x + 1, y, C.grey[4]);
    if (mask.has(x, y + 1)) buf.set(x, y + 1, C.grey[4]);
  }
}

/**
 * Fills the whole buffer with a cloudy dark and then sets the stars; the other way round the
 * gradient would paint over them. The level stays between 0.2 and 0.7, and its grain comes in
 * blocks of 8 by 8 pixels.
 */
export function space(buf: Buf, seed: number, n: number): void {
  const all = new Pen(buf).rect(0, 0, buf.w, buf.h);
  const night: Ramp = [C.black, C.night[0], C.night[0], C.night[1]];
  grad(
    buf,
    all,
    night,
    (x, y) => 0.2 + 0.5 * Math.max(0, Math.sin(x / 70 + y / 40 + seed)) * (hash(x >> 3, y >> 3, seed) * 0.3 + 0.7),
  );
  stars(buf, all, seed, n);
}

const MOON: Ramp = [C.stone[0], C.stone[1], C.stone[2], C.grey[4], C.grey[5]];

/** Dust, stones and craters, from a gently waving line down. */
export function moonGround(buf: Buf, seed: number, top = 140): void {
  // The horizon is the sum of two waves and strays at most 7.4 from top + 8. For the usual 140
  // that is between 140.6 and 155.4. What lies above it is left untouched, so a sky can be painted
  // first.
  const rim = (x: number) => top + 8 + Math.sin(x / 31 + seed) * 5 + Math.sin(x / 11 + seed * 2) * 2.4;
  for (let x = 0; x < buf.w; x++) {
    const from = Math.floor(rim(x));
    for (let y = from; y < buf.h; y++) {
      // Grain is shared by cells 4 wide and 2 high. The rare extremes make light and dark stones
      // in the level below.
      const grain = hash(x >> 2, y >> 1, seed);
      const dune = Math.sin(x / 37 + (y - from) / 9 + seed) * 0.35;
      // The ground starts at 3.2 and loses one step every 46 rows. At 46 rows down, without dune
      // or stone, the level is 2.2: the whole part picks step 2, and the fraction lets dith raise
      // some pixels to 3.
      const level = 3.2 - (y - from) / 46 + dune + (grain > 0.965 ? 0.8 : grain < 0.035 ? -0.8 : 0);
      const dither = dith(x, y, level % 1) ? 1 : 0;
      // The top row takes the lightest step as a lit edge. Elsewhere the index is held between 1
      // and 4, however deep the ground goes.
      buf.set(x, y, y === from ? MOON[4]! : MOON[Math.max(1, Math.min(4, Math.floor(level) + dither))]!);
    }
  }
  // About one crater for each 34 pixels of width, so a buffer 320 wide gets 10. Their centres lie
  // between top + 24 and 4 rows above the bottom.
  for (let i = 0; i < buf.w / 34; i++) {
    const [x, y] = [hash(i, 1, seed) * buf.w, top + 24 + hash(i, 2, seed) * (buf.h - top - 28)];
    const r = 4 + hash(i, 3, seed) * 9;
    fill(buf, ellipseMask(x, y, r, r * 0.34), C.stone[1]);
    fill(buf, ellipseMask(x + 1, y + 1, r * 0.8, r * 0.25), C.stone[2]);
    // Lights the lower edge of the crater along half an ellipse. The maximum with 0 keeps rounding
    // at the ends from giving the root of a negative number.
    for (let dx = -r; dx <= r; dx++)
      buf.set(x + dx, y + Math.sqrt(Math.max(0, 1 - (dx / r) ** 2)) * r * 0.34 + 1, C.grey[5]);
  }
}

/**
 * Greenmere adds the smiling face, ring the circle of dots, and k moves the colours along that
 * circle.
 */
interface EarthLook {
  greenmere?: boolean;
  ring?: boolean;
  k?: number;
}

/** Home, from outside. While it is calm it smiles, and one can see that from the Moon. */
export function earth(pen: Pen, x: number, y: number, r: number, { greenmere, ring, k = 0 }: EarthLook = {}): void {
  // The mask of the globe is kept so that the land can be cut to it; several patches would
  // otherwise stick out over the edge.
  const globe = pen.part(pen.ell(x, y, r, r), C.blue, { b: 3, sh: 2, hi: 1 });
  // Centres and radii are fractions of r, so the map grows with the globe. The last patch is the
  // one above -0.8 and becomes grey instead of green.
  for (const [dx, dy, rx, ry] of [
    [-0.45, -0.35, 0.38, 0.3],
    [-0.28, 0.4, 0.2, 0.34],
    [0.4, -0.2, 0.3, 0.42],
    [0.55, 0.5, 0.2, 0.16],
    [0, -0.9, 0.4, 0.14],
  ] as const)
    pen.part(
      pen.ell(x + dx * r, y + dy * r, rx * r, ry * r).and(globe),
      dy < -0.8 ? C.grey : C.green,
      flat(dy < -0.8 ? 5 : 3),
    );
  if (greenmere) {
    // The face is designed for a radius of 12 and scaled from there. Each curve is drawn twice,
    // one pixel apart, which keeps the lines two pixels thick at any size.
    const s = r / 12;
    for (const side of [-1, 1])
      for (const low of [0, 1])
        pen.curve(
          `M${x + side * 5 * s - 2.6 * s} ${y - s + low} Q${x + side * 5 * s} ${y + 1.6 * s + low} ${x + side * 5 * s + 2.6 * s} ${y - s + low}`,
          C.black,
        );
    for (const low of [0, 1])
      pen.curve(`M${x - 5 * s} ${y + 4 * s + low} Q${x} ${y + 8.6 * s + low} ${x + 5 * s} ${y + 4 * s + low}`, C.black);
  }
  if (!ring) return;
  // With 56 dots and eight colours the sequence fits exactly seven times, so no seam shows where
  // the circle closes.
  for (let dot = 0; dot < 56; dot++) {
    const angle = (dot / 56) * Math.PI * 2;
    const [px, py] = [x + Math.cos(angle) * r * 1.42, y + Math.sin(angle) * r * 0.42];
    // Dots in the upper half that would fall across the globe are left out, while those in the
    // lower half are painted over it. That makes the ring pass behind and in front.
    if (py < y && Math.abs(px - x) < r) continue; // Behind.
    pen.dot(px - 1, py - 1, 2, 2, C.cycle[(dot + k) % 8]!);
  }
}

// ── Talismans ──

/** A pendant of one colour. */
export function talismanOn(pen: Pen, x: number, y: number, ramp: Ramp, size: number): void {
  // Gold first, then a smaller disc at 0.68 of the size, so a rim stays visible. At size 3.6 the
  // coloured part has a radius of about 2.4.
  pen.part(pen.ell(x, y, size, size), C.gold, { b: 2 });
  pen.part(pen.ell(x, y, size * 0.68, size * 0.68), ramp, { b: 3, sh: 0, ol: ramp[0]! });
  pen.dot(x - size * 0.4, y - size * 0.4, 1, 1, C.white);
}

export type Talisman = 'spoon' | 'mtal' | 'gastro';

/**
 * Picks the colour and the sign from the kind, with the strokes laid out for size 4 and scaled
 * from there. Gastro is the last case in both choices, so a kind added to the type looks like
 * gastro until it gets branches of its own.
 */
export function talisman(pen: Pen, x: number, y: number, kind: Talisman, size: number): void {
  talismanOn(pen, x, y, kind === 'spoon' ? C.purple : kind === 'mtal' ? C.neonB : C.slime, size);
  const s = size / 4;
  if (kind === 'spoon') {
    pen.dot(x - 0.5, y - 2 * s, 1.6 * s, 2 * s, C.grey[5]);
    pen.line(x, y, x + s, y + 2.2 * s, C.grey[5]);
  } else if (kind === 'mtal') {
    pen.line(x - 2 * s, y - s, x + 2 * s, y - s, C.navy[0]);
    pen.line(x - 2 * s, y + s, x + 2 * s, y + s, C.navy[0]);
  } else pen.curve(`M${x - 1.6 * s} ${y - 1.4 * s} Q${x + 3 * s} ${y} ${x - s} ${y + 1.6 * s}`, C.green[0]);
}

// ── Things of the Moon ──

/** An exhibit that nobody can open, or four pieces of it. */
export function caseArt(pen: Pen, x: number, y: number, broken = false): void {
  pen.part(pen.rect(x - 8, y - 3, 16, 3), C.grey, { b: 3, sh: 0 });
  if (broken) {
    // Four shards stand on the base, each with its tip leaning one pixel away from the middle. The
    // intact glass and its contents are skipped.
    for (const [dx, h] of [
      [-6, 5],
      [-2, 3],
      [2, 4],
      [5, 7],
    ] as const)
      pen.part(pen.poly([x + dx - 1.6, y - 3, x + dx + 1.6, y - 3, x + dx + (dx < 0 ? -1 : 1), y - 3 - h]), GLOW, {
        b: 2,
        sh: 0,
        ol: C.sky[1],
      });
    return;
  }
  const glass = pen.part(pen.rect(x - 7, y - 17, 14, 14), GLOW, { b: 1, sh: 0, hi: 0 });
  talisman(pen, x, y - 10, 'spoon', 4);
  // The sheen goes over the talisman as well, so that it seems to lie behind glass. One pixel in
  // four is tinted, shifted by two from row to row, and black ones are spared to keep the outlines
  // whole.
  glass.each((px, py) => {
    if ((px + 2 * py) % 4 === 0 && pen.b.get(px, py) !== C.black) pen.b.set(px, py, C.sky[2]);
  });
  pen.dot(x - 6, y - 16, 2, 2, C.white);
}

/** Neither spoon nor fork, and proud of both. */
export function spork(pen: Pen, x0: number, y0: number, x1: number, y1: number, ramp: Ramp = C.grey): void {
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  // Gives the point d before the tip, measured along the handle; a negative d lies beyond the tip.
  const back = (d: number) => [x1 - dx * d, y1 - dy * d] as const;
  // The handle stops 12 before the tip, so the two ends should be further apart than that, or it
  // would point backwards.
  pen.part(pen.cap(x0, y0, ...back(12), 2, 1.6), ramp, { b: 3 });
  pen.part(pen.ell(...back(8), 6.4, 5, Math.atan2(dy, dx)), ramp, { b: 3 });
  // Three prongs, set side by side at a right angle to the handle, run from 4 before the tip to 2
  // beyond it.
  for (const across of [-3.4, 0, 3.4]) {
    const [fromX, fromY] = back(4);
    const [toX, toY] = back(-2);
    pen.part(pen.cap(fromX - dy * across, fromY + dx * across, toX - dy * across, toY + dx * across, 1, 0.8), ramp, {
      b: 4,
      sh: 0,
    });
  }
}

/**
 * The wheels touch the ground at y. Seven fields of 3 pixels start at x - 10.5 and end at x +
 * 10.5, which centres the rainbow on the car.
 */
export function coasterCar(pen: Pen, x: number, y: number): void {
  pen.part(pen.poly([x - 14, y - 12, x + 14, y - 12, x + 12, y - 3, x - 12, y - 3]), C.purple, { b: 2 });
  for (const [at, ramp] of BOW.entries()) pen.part(pen.rect(x - 10.5 + at * 3, y - 9, 3, 2.4), ramp, flat(3));
  pen.part(pen.rect(x - 15, y - 13, 30, 2), C.gold, { b: 3, sh: 0 });
  for (const side of [-8, 8]) pen.part(pen.ell(x + side, y - 3, 3, 3), C.grey, { b: 2 });
}

/** The crystal in which the guru sits; it stands on (x, y). */
export function crystal(pen: Pen, x: number, y: number, s = 1, lit = false): void {
  const ramp: Ramp = lit ? [C.tvB[3], C.tvB[4], C.tvA[3], C.tvA[4], C.glow[4]] : C.sky;
  // Scaling happens around the foot, so the crystal keeps its place on the ground at any size.
  const own = pen.scaled(x, y, s);
  own.part(
    own.poly([x, y - 78, x + 14, y - 60, x + 19, y - 16, x + 9, y, x - 9, y, x - 19, y - 16, x - 14, y - 60]),
    ramp,
    { b: 2 },
  );
  // Three flat facets cover the body, bright on the left and dark on the right, as if lit from the
  // left. The edges follow last, as the facets would hide them.
  own.part(own.poly([x, y - 77, x - 6, y - 54, x - 7, y - 2, x - 18, y - 16, x - 13, y - 60]), ramp, flat(4));
  own.part(own.poly([x, y - 77, x + 6, y - 54, x + 7, y - 2, x - 7, y - 2, x - 6, y - 54]), ramp, flat(3));
  own.part(own.poly([x, y - 77, x + 13, y - 60, x + 18, y - 16, x + 7, y - 2, x + 6, y - 54]), ramp, flat(1));
  own.line(x - 6, y - 54, x - 7, y - 2, C.sky[4]);
  own.line(x + 6, y - 54, x + 7, y - 2, C.sky[2]);
  own.line(x - 6, y - 54, x + 6, y - 54, C.sky[4]);
}

/** What lies before whoever sits inside: the same edges, at the scale of the hall. */
export function crystalFront(frame: Buf, x: number, y: number, s = 1.25): void {
  // The offsets repeat the edges drawn in crystal, so both have to be changed together, and s has
  // to match the scale the crystal was drawn at.
  const at = (dx: number, dy: number) => [x + dx * s, y + dy * s] as const;
  for (const [from, to, colour] of [
    [at(-6, -54), at(-7, -2), C.eye[4]],
    [at(6, -54), at(7, -2), C.sky[3]],
    [at(-6, -54), at(6, -54), C.eye[4]],
    [at(0, -77), at(-6, -54), C.sky[4]],
    [at(0, -77), at(6, -54), C.sky[4]],
  ] as const)
    line(frame, ...from, ...to, colour);
  // Ten glints in five pairs, even ones on the left and odd ones on the right, going down in steps
  // of 9 from -50 to -14.
  for (let i = 0; i < 10; i++) frame.set(x + (i % 2 ? 12 : -11) * s, y + (-50 + Math.floor(i / 2) * 9) * s, C.eye[4]);
}

/** A module that has landed once and is now admired. */
export function landerSprite({ fire = false, k = 0 }: { fire?: boolean; k?: number } = {}): Buf {
  // The extra 38 rows make room for the flame. Its longest tip is aimed at 101 + 42 = 143, while
  // the feet end above row 107.
  const buf = new Buf(80, fire ? 146 : 108);
  const pen = new Pen(buf);
  if (fire)
    for (const [wide, long, ramp, b] of [
      [13, 42, C.red, 3],
      [10, 34, C.orange, 4],
      [6, 24, C.yellow, 4],
    ] as const) {
      // The tip sways through four positions, and a higher k also shortens the flame. k has to be
      // a whole number from 0 up. All three layers are drawn before the hull, which covers their
      // upper ends.
      const sway = [0, 2, -1, -2][k % 4]!;
      pen.part(
        pen.path(
          `M${40 - wide} 99 Q${40 - wide - 3} ${110 + k} ${40 + sway} ${101 + long - k} Q${40 + wide + 3} ${110 + k} ${40 + wide} 99 Z`,
        ),
        ramp,
        flat(b),
      );
    }
  // Legs, struts and feet are mirrored around x 40, the middle of the 80 columns.
  for (const side of [-1, 1]) {
    const x = 40 + side * 26;
    pen.part(pen.cap(x, 68, x + side * 9, 103, 1.6), C.grey, { b: 3, sh: 0 });
    pen.part(pen.cap(40 + side * 12, 86, x + side * 6, 92, 1.2), C.grey, { b: 2, sh: 0 });
    pen.part(pen.ell(x + side * 9, 104.4, 4.4, 2), C.grey, { b: 4, sh: 0 });
  }
  pen.part(pen.poly([34, 84, 46, 84, 52, 100, 28, 100]), C.grey, { b: 1 });
  pen.part(pen.poly([16, 62, 64, 62, 68, 74, 60, 86, 20, 86, 12, 74]), C.gold, { b: 3 });
  for (const x of [24, 34, 46, 56]) pen.line(x, 63, x + (x > 40 ? 3 : -3), 85, C.gold[1]);
  pen.part(pen.poly([26, 20, 54, 20, 64, 34, 62, 62, 18, 62, 16, 34]), C.grey, { b: 4 });
  pen.part(pen.rect(29, 25, 22, 37), C.night, { ...flat(0), ol: C.grey[1] });
  for (const side of [-1, 1])
    pen.part(pen.poly([40 + side * 14, 38, 40 + side * 20, 38, 40 + side * 20, 46, 40 + side * 15, 46]), GLOW, {
      b: 1,
      sh: 0,
    });
  pen.part(pen.rect(36, 14, 8, 6), C.grey, { b: 2, sh: 0 });
  pen.part(pen.poly([56, 12, 64, 16, 57, 21]), C.gold, { b: 4, sh: 0 });
  pen.line(56, 18, 52, 22, C.grey[2]);
  return buf;
}

/** The same picture, a quarter turned. */
export function rot90(buf: Buf): Buf {
  // Width and height change places, and the turn is clockwise: from a picture 80 by 108, the top
  // left pixel goes to column 107 of row 0. The source is left as it was.
  const made = new Buf(buf.h, buf.w);
  for (let y = 0; y < buf.h; y++)
    for (let x = 0; x < buf.w; x++) made.px[x * made.w + (buf.h - 1 - y)] = buf.px[y * buf.w + x]!;
  return made;
}

// ── Things of the Earth ──

export function micro(pen: Pen, x: number, y: number, on: boolean): void {
  // Here (x, y) is the upper left corner and not the foot. The switch changes the ramps of window
  // and display and the colour of the bars, while the shapes stay the same.
  pen.part(pen.rect(x, y, 28, 16), C.grey, { b: 4 });
  pen.part(pen.rect(x + 2, y + 2, 17, 12), on ? LAMP : C.night, { b: on ? 2 : 1, sh: 0, hi: 0 });
  for (let bar = 0; bar < 4; bar++) pen.dot(x + 4 + bar * 4, y + 3, 1, 10, on ? C.yellow[3] : C.night[2]);
  pen.part(pen.rect(x + 21, y + 2, 5, 3), on ? NEON_G : C.green, { b: on ? 3 : 1, sh: 0, hi: 0 });
  // Two columns of three: button 5 lands at x + 24, y + 11.
  for (let button = 0; button < 6; button++)
    pen.dot(x + 21 + (button % 2) * 3, y + 7 + Math.floor(button / 2) * 2, 1, 1, C.grey[1]);
}

/**
 * Centred on (x, y), which is also the point it is scaled around. The aerial is drawn before the
 * case.
 */
export function remote(pen: Pen, x: number, y: number, s = 1): void {
  const own = pen.scaled(x, y, s);
  own.line(x + 2, y - 7, x + 5, y - 13, C.grey[4]);
  own.dot(x + 5, y - 14, 2, 2, C.neonA[3]);
  own.part(own.rect(x - 4, y - 7, 8, 14), C.grey, { b: 2 });
  own.part(own.ell(x, y - 2, 2.6, 2.6), C.red, { b: 3, sh: 0 });
  own.dot(x - 3, y + 3, 6, 1, C.yellow[3]);
}

/** It takes coins, standing or lying. */
export function meter(pen: Pen, x: number, y: number, bent: boolean): void {
  pen.part(pen.rect(x - 3, y - 2, 6, 2), C.grey, { b: 2, sh: 0 });
  // The head has to follow the post: straight up it sits 44 above the foot, bent it is 28 to the
  // side and tilted by 0.6.
  const [hx, hy] = bent ? [x + 28, y - 41] : [x, y - 44];
  if (bent) {
    // Three curves side by side take the greys 2, 3 and 4, which gives the bent post a dark and a
    // light side.
    for (const dx of [-1, 0, 1])
      pen.curve(
        `M${x + dx} ${y - 2} L${x + dx} ${y - 26} Q${x + dx} ${y - 50} ${x + 26} ${y - 46 + dx}`,
        C.grey[dx + 3]!,
      );
  } else pen.part(pen.rect(x - 1.5, y - 40, 3, 38), C.grey, { b: 3, sh: 0 });
  pen.part(pen.ell(hx, hy, 6, 6.6, bent ? 0.6 : 0), C.grey, { b: 3 });
  pen.part(pen.ell(hx, hy - 1, 3.4, 3), C.cream, { ...flat(4), ol: C.grey[1] });
  pen.line(hx, hy, hx + (bent ? 2 : 0), hy - 3, C.red[2]);
}

/** A top hat, which may hold a contract artist. */
export function hat(pen: Pen, x: number, y: number, rat = false, s = 1): void {
  const own = pen.scaled(x, y, s);
  // The rat is drawn first, so the crown of the hat hides everything of it below y - 14.
  if (rat) {
    for (const side of [-1, 1]) own.part(own.ell(x + side * 4, y - 20, 3, 3.2), C.rat, { b: 2 });
    own.part(own.ell(x, y - 16, 4.6, 4), C.rat, { b: 3 });
    own.part(own.ell(x, y - 15, 1.4, 1.1), C.pink, flat(2));
    for (const side of [-1, 1]) own.dot(x + side * 2 - 0.5, y - 18, 1, 2, C.pupil);
  }
  own.part(own.poly([x - 6.6, y - 14, x + 6.6, y - 14, x + 6, y, x - 6, y]), C.night, { b: 1 });
  own.part(own.rect(x - 6, y - 5, 12, 3), C.red, flat(2));
  own.part(own.ell(x, y, 9.4, 2.2), C.night, { b: 2 });
}

export function goggles(pen: Pen, x: number, y: number, s = 1): void {
  const own = pen.scaled(x, y, s);
  own.dot(x - 8, y - 0.5, 16, 1.6, C.grey[1]);
  // The notch in the lower edge, up to y + 1, leaves room for the nose.
  own.part(
    own.poly([x - 7, y - 3, x + 7, y - 3, x + 7, y + 3, x + 2, y + 3, x, y + 1, x - 2, y + 3, x - 7, y + 3]),
    C.grey,
    { b: 3, sh: 0 },
  );
  own.part(own.rect(x - 5.6, y - 1.6, 11.2, 3), GLOW, flat(1));
}

/**
 * A flat list of x and y in turn, around a centre at 0. The count has to stay even, because leaf
 * tells the two apart by position.
 */
const leafShape = [
  0, -6, 1, -3, 3, -4, 2.6, -1, 6, -1.6, 5, 0.4, 6, 1.4, 2.4, 3, 2.6, 4.4, 0.4, 4, 0.4, 6, -0.4, 6, -0.4, 4, -2.6, 4.4,
  -2.4, 3, -6, 1.4, -2.6, -1,
];
export function leaf(pen: Pen, x: number, y: number, s = 1, ramp: Ramp = C.red): void {
  // Even places are moved by x and odd ones by y. At (10, 20) with s 2 the first pair, 0 and -6,
  // becomes 10 and 8.
  pen.part(pen.poly(leafShape.map((value, at) => value * s + (at % 2 ? y : x))), ramp, { b: 2, sh: 0 });
}

/** The rainbow lift, a tube of glass from the ceiling to the floor. */
export function tube(buf: Buf, pen: Pen, x: number, w: number, h: number): void {
  // The glass is lightest in the middle, where the level reaches 0.95, and falls to 0.5 at both
  // walls.
  grad(buf, pen.rect(x, 0, w, h), C.sky, (px) => 0.5 + 0.45 * Math.sin((Math.PI * (px - x)) / w));
  for (let y = 8; y <= h - 8; y += 12) {
    // Rows are 12 apart and start at 8, so each one moves on to the next ramp: row 8 gives 0, row
    // 20 gives 1, and after seven it begins again.
    const ramp = BOW[Math.floor(y / 12) % 7]!;
    for (let px = x; px < x + w; px++) {
      // The stripe hangs 3 pixels lower in the middle than at the walls, which makes the tube look
      // round.
      const bow = Math.round(3 * Math.sin((Math.PI * (px - x)) / w));
      buf.set(px, y + bow, ramp[3]!);
      buf.set(px, y + bow + 1, ramp[2]!);
    }
  }
  // The walls come after the stripes, so they stay unbroken; the doorway and the gold base then
  // cover the lower end.
  line(buf, x, 0, x, h, C.black);
  line(buf, x + w, 0, x + w, h, C.black);
  line(buf, x + 3, 0, x + 3, h, C.sky[4]);
  const middle = x + w / 2;
  pen.part(
    pen.path(
      `M${x + 8} ${h - 6} L${x + 8} ${h - 44} Q${middle} ${h - 58} ${x + w - 8} ${h - 44} L${x + w - 8} ${h - 6} Z`,
    ),
    C.night,
    { b: 1, sh: 0, hi: 0 },
  );
  pen.part(pen.rect(x - 4, h - 8, w + 8, 8), C.gold, { b: 3 });
}

/** Where the partner's ears would be, if one saw no more of him. */
export function plimbEars(pen: Pen, x: number, y: number, s: number): void {
  // Both ears rise from y and are mirrored around x, and scaling around that point keeps their
  // roots in place.
  const own = pen.scaled(x, y, s);
  for (const side of [-1, 1]) {
    own.part(
      own.path(
        `M${x + side * 2} ${y} Q${x + side * 1} ${y - 16} ${x + side * 6} ${y - 24} Q${x + side * 11} ${y - 14} ${x + side * 7} ${y} Z`,
      ),
      C.plimbw,
      { b: 3 },
    );
    own.line(x + side * 5, y - 3, x + side * 6, y - 18, C.pink[3]);
  }
}
