// Things of a winter case. They know nothing of its story: the next case shows them again.
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';

/** A painter at a foot point, at any size. */
type Prop<Option = void> = (pen: Pen, x: number, y: number, option: Option, scale?: number) => void;
/**
 * Painters draw around 0, 0 as the foot and count upwards in negative y, because the pen is moved
 * to the foot point first and then scaled about it. A top edge at -18 lands on y 132 for a foot at
 * 150, or on 114 at scale 2. The option stands before the scale, so a prop that has none takes
 * undefined there when it is resized.
 */
const prop =
  <Option = void>(paint: (pen: Pen, option: Option) => void): Prop<Option> =>
  (pen, x, y, option, scale = 1) =>
    paint(pen.moved(x, y).scaled(0, 0, scale), option);

export const windKey = prop((P) => {
  P.part(P.rect(-10, -8, 16, 4), C.gold, { b: 3 });
  P.part(P.rect(-12, -10, 3, 8), C.gold, { b: 2 });
  P.part(P.ell(9, -6, 6, 6), C.gold, { b: 3 });
  // Painted last, so that the dark dot shows as a hole in the gold disc.
  P.part(P.ell(9, -6, 2.4, 2.4), C.night, { ...flat(0) });
});
export const maze = prop<boolean>((P, mary) => {
  P.part(P.rect(-11, -10, 22, 10), C.oak, { b: 2 });
  P.part(P.poly([-11, -10, 11, -10, 7, -15, -7, -15]), C.oak, { b: 3 });
  P.part(P.rect(-2, -6, 4, 6), C.night, flat(0));
  // The empty box ends here; what follows sits on the roof edge at -15 and must be painted over
  // it.
  if (!mary) return;
  P.part(P.ell(3, -16, 4, 3.4), C.rat, { b: 3 });
  P.part(P.ell(1, -19, 2, 2.2), C.pink, { b: 3 });
  P.px(5, -17, C.pupil);
});
export const can = prop<boolean>((P, full) => {
  P.part(P.rect(-6, -12, 12, 12), C.green, { b: 2 });
  P.part(P.cap(6, -4, 14, -12, 1.6), C.green, { b: 2 });
  P.part(P.ell(15, -13, 3, 2), C.green, { b: 3 });
  P.curve('M-5 -12 Q-14 -14 -7 -4', C.green[3]);
  // The drops stand at -8 and -4, below the spout's end at -13.
  if (full) for (const y of [-8, -4]) P.part(P.ell(17, y, 1.2, 1.6), C.sky, { b: 3, ol: 0 });
});
export const record = prop((P) => {
  P.part(P.rect(-9, -18, 18, 18), C.red, { b: 2 });
  // The discs share the centre 0, -9 and go from large to small, since each covers the middle of
  // the one before.
  P.part(P.ell(0, -9, 8, 8), C.grey, flat(0));
  P.part(P.ell(0, -9, 5, 5), C.grey, flat(1));
  P.part(P.ell(0, -9, 2.4, 2.4), C.yellow, flat(3));
  P.part(P.poly([-4, -13, -2, -17, -1, -13, 1, -13, 2, -17, 4, -13, 3, -7, -3, -7]), C.night, flat(0));
  for (const x of [-2, 1]) P.px(x, -11, C.yellow[4]);
});
export const sock = prop<boolean>((P, coal) => {
  P.part(P.path('M-5 -18 L4 -18 L4 -7 Q5 -4 10 -3 L9 0 L-1 0 Q-5 -2 -5 -7 Z'), C.pink, { b: 3 });
  P.part(P.rect(-6, -20, 11, 4), C.grey, { b: 5 });
  for (const [x, y] of [
    [-2, -12],
    [1, -7],
  ] as const)
    P.part(P.ell(x, y, 1.4, 1.4), C.teal, flat(3));
  // Each lump reaches from -24 to -20, so it rests on the upper edge of the cuff.
  if (coal) for (const x of [-4, 0, 3]) P.part(P.ell(x, -22, 2.4, 2), C.grey, { b: 0 });
});
export const tags = prop((P) => {
  // Counts down so that the hindmost tag is painted first. Each step back lies 2 higher: tag 2
  // spans -16 to -8 and tag 0 spans -12 to -4, which leaves a strip of each visible.
  for (let i = 2; i >= 0; i--) {
    P.part(P.poly([-9, -4 - i * 2, 6, -4 - i * 2, 10, -8 - i * 2, 6, -12 - i * 2, -9, -12 - i * 2]), C.cream, { b: 3 });
    P.px(6, -8 - i * 2, C.oak[0]);
  }
  P.curve('M7 -12 Q14 -18 9 -22', C.red[3]);
  P.part(P.ell(9, -22, 1.6, 1.4), C.red, flat(3));
});
export const footbath = prop<number>((P, k) => {
  P.part(P.path('M-15 -11 L15 -11 L12 0 L-12 0 Z'), C.sky, { b: 2 });
  P.part(P.ell(0, -11, 15, 3.4), C.teal, { b: 3 });
  // k is the phase of the bobbing. The left shape sways between -7 and -3 and the right one
  // between 3 and 7; with a half width of 2.6 they never touch.
  for (const i of [0, 1])
    P.part(P.ell(-5 + i * 10 + 2 * Math.sin(k + 2 * i), -11, 2.6, 1.4), C.orange, { b: 3, ol: 0 });
});
export const stopwatch = prop((P) => {
  P.part(P.rect(-1.5, -18, 3, 4), C.gold, { b: 3 });
  P.part(P.ell(0, -7, 7, 7), C.gold, { b: 3 });
  P.part(P.ell(0, -7, 5, 5), C.grey, flat(5));
  P.line(0, -7, 0, -11, C.black);
  P.line(0, -7, 3, -6, C.red[2]);
});
export const parcel = prop<number>((P, k) => {
  // The whole part of k decides: 2.9 gives 0 and the parcel rests, 3.2 gives 1 and everything on
  // it moves one pixel to the right. The two strokes beside it appear only in the moved state and
  // keep their own place.
  const shake = Math.floor(k) % 2;
  P.part(P.rect(-10 + shake, -14, 20, 14), C.sand, { b: 2 });
  P.line(shake, -14, shake, -1, C.red[2]);
  P.line(-10 + shake, -8, 9 + shake, -8, C.red[2]);
  P.part(P.rect(2 + shake, -13, 7, 4), C.cream, flat(4));
  if (shake) for (const x of [-13, 13]) P.line(x, -12, x, -6, C.lamp);
});
export const topiary = prop<boolean>((P, big) => {
  if (!big) {
    P.part(P.rect(-5, -6, 10, 6), C.brick, { b: 2 });
    P.part(P.ell(0, -10, 5, 5), C.green, { b: 2 });
    return;
  }
  // The trunk runs down to -8 and the pot, painted next, begins at -10, so the pot hides the
  // trunk's foot.
  P.part(P.rect(-2, -112, 4, 104), C.wood, { b: 2 });
  P.part(P.rect(-7, -10, 14, 10), C.brick, { b: 2 });
  for (let i = 0; i < 6; i++) {
    // The balls lean left and right by turns and shrink on the way up: the first has its centre at
    // -3, -20 and radius 16, the sixth at 3, -120 and radius 9.
    const [x, y, r] = [i % 2 ? 3 : -3, -20 - 20 * i, 16 - 1.4 * i];
    P.part(P.ell(x, y, r, r * 0.72), C.green, { b: 2 });
    // These offsets are the same for every ball, so they have to fit the smallest, which is 9 wide
    // and 6.48 high from its centre. A smaller top ball would leave leaves hanging in the air.
    for (const [dx, dy] of [
      [-6, -3],
      [3, -5],
      [6, 2],
      [-2, 4],
    ] as const)
      P.px(x + dx, y + dy, C.green[4]);
  }
});
export const tree = prop((P) => {
  P.part(P.rect(-5, -24, 10, 24), C.wood, { b: 1 });
  for (let i = 0; i < 4; i++) {
    // Tiers are 30 high but only 22 apart, so each overlaps the one below by 8. The half width
    // falls from 42 to 15.
    const y = -24 - i * 22;
    P.part(P.poly([0, y - 30, 42 - 9 * i, y, -42 + 9 * i, y]), C.green, { b: 2 });
  }
  const balls: readonly Ramp[] = [C.red, C.gold, C.sky, C.pink];
  for (let i = 0; i < 14; i++) {
    const y = -28 - i * 6.4;
    // The sine throws the balls from side to side while its reach narrows from 34 to 8, following
    // the tree as it tapers. The ramps repeat after four balls.
    P.part(P.ell(Math.sin(i * 1.9) * (34 - i * 2), y, 2.2, 2.2), balls[i % 4]!, { b: 3 });
  }
  P.part(
    P.poly([0, -131, 2.4, -124, 9, -124, 4, -120, 6, -113, 0, -117, -6, -113, -4, -120, -9, -124, -2.4, -124]),
    C.gold,
    { b: 4 },
  );
});
/**
 * The option is the height of the shaft alone; the knob rises another 10 above it.
 */
export const pole = prop<number>((P, height) => {
  P.part(P.ell(0, -1, 12, 3), C.grey, { b: 3 });
  const shaft = P.part(P.rect(-4, -height, 8, height), C.grey, { b: 5 });
  shaft.each((x, y) => {
    // Slanted stripes, 4 of every 8 pixels. The remainder is made positive first, because in
    // JavaScript -3 % 8 is -3: that would pass the test and paint a solid red area wherever x
    // exceeds y. With the correction it becomes 5 and stays grey.
    if ((((y - x) % 8) + 8) % 8 < 4) P.b.set(x, y, C.red[2]);
  });
  // Comes after the stripes, since it overlaps the top of the shaft by 2.
  P.part(P.ell(0, -height - 4, 6, 6), C.gold, { b: 3 });
});
export const plane = prop<boolean>((P, ball) => {
  P.line(0, -34, 0, -22, C.grey[4]);
  P.part(P.cap(-16, -16, 16, -16, 3, 5), C.olive, { b: 2 });
  P.part(P.poly([-4, -16, 6, -16, 2, -4, -6, -4]), C.olive, { b: 3 });
  P.part(P.poly([-16, -16, -22, -24, -12, -19]), C.olive, { b: 3 });
  P.part(P.ell(6, -20, 4, 3), C.sky, { b: 3 });
  P.part(P.rect(20, -24, 2, 16), C.wood, { b: 3 });
  P.part(P.ell(-6, -16, 2, 2), C.red, flat(3));
  // The ball hangs from the wing's lower edge at -4 and reaches 8 below the foot point, so leave
  // room there.
  if (ball) P.part(P.ell(0, 2, 6, 6), C.grey, { b: 1 });
});
export const pounder = prop<boolean>((P, swing) => {
  P.part(P.rect(-10, -8, 20, 8), C.sky, { b: 2 });
  P.part(P.rect(-2, -40, 4, 32), C.wood, { b: 2 });
  const a = swing ? 1.3 : 0;
  // The arm turns about the top of the post at 0, -40. At rest a is 0 and the head stands upright
  // at 0, -70; in the swing a is 1.3 and the head comes to about -28.9, -26, left of the post and
  // below the pivot.
  const [x, y] = [-30 * Math.sin(a), -40 + 30 * (1 - Math.cos(a)) - (swing ? 0 : 30) + (swing ? -8 : 0)];
  P.part(P.cap(0, -40, x, y, 2), C.wood, { b: 3 });
  P.part(P.ell(x, y, 10, 7).or(P.poly([x - 8, y, x - 16, y - 6, x - 16, y + 6])), C.orange, { b: 3 });
  P.px(x + 4, y - 2, C.pupil);
});
export const jelly = prop((P) => {
  P.part(P.ell(0, -2, 16, 3.4), C.grey, { b: 4 });
  P.part(P.path('M-12 -3 Q-11 -20 0 -20 Q11 -20 12 -3 Z'), C.sky, { b: 3 });
  for (const x of [-4, 4]) {
    P.part(P.ell(x, -12, 2.4, 2.8), C.yellow, flat(4));
    P.px(x, -12, C.red[2]);
  }
  for (const [x, y, ramp] of [
    [-8, -6, C.orange],
    [7, -5, C.green],
    [0, -5, C.orange],
  ] as const)
    P.part(P.ell(x, y, 1.5, 1.2), ramp, flat(3));
});

/**
 * The order counts: portal picks the first colour for the low part of its wave, the second for the
 * middle and the third for the crest.
 */
const portalColours: Readonly<Record<string, readonly [number, number, number]>> = {
  past: [C.sand[2], C.oak[3], C.cream[4]],
  present: [C.green[2], C.red[3], C.gold[4]],
  future: [C.purple[2], C.night[2], C.sky[4]],
};
/**
 * Unlike the props, this takes its centre and not a foot point, and writes straight to the frame.
 * An unknown kind is painted in greys. The width is fixed at 22 to each side; only the height
 * follows half.
 */
export function portal(frame: Buf, cx: number, cy: number, kind: string, t: number, half = 34): void {
  const colours = portalColours[kind] ?? [C.grey[2], C.grey[3], C.grey[5]];
  for (let y = -half; y <= half; y++)
    for (let x = -22; x <= 22; x++) {
      const [u, v] = [x / 22, y / half];
      // A squared distance, 1 at the edge of the ellipse. The black rim from 0.86 therefore begins
      // at about 0.93 of the radius.
      const d = u * u + v * v;
      if (d > 1) continue;
      // Three arms, wound by 6 * d and turned by t. The factor 3 must stay whole, or a seam would
      // show on the left, where atan2 jumps by a full turn. At x 11, y 0, t 0 the sine of 4.5
      // gives a turn of about 0.01, hence the first colour.
      const turn = (Math.sin(3 * (Math.atan2(v, u) + 6 * d - 3 * t)) + 1) / 2;
      frame.set(
        Math.round(cx + x),
        Math.round(cy + y),
        d > 0.86 ? C.black : colours[turn < 0.33 ? 0 : turn < 0.75 ? 1 : 2]!,
      );
    }
}

/** What a shot leaves in the snow, for a moment. */
export function snowPuff(pen: Pen, x: number, y: number, age: number): void {
  // The radii shrink with age, and the smaller would reach zero at 0.65; stopping at 0.5 keeps
  // them positive.
  if (age > 0.5) return;
  // The middle flake rises almost twice as fast as its neighbours: at age 0.5 it is 17 above the
  // point, they are 11 above it and 10 to the sides.
  for (const way of [-1, 0, 1])
    pen.part(pen.ell(x + way * (3 + age * 14), y - 4 - age * (way ? 14 : 26), 3 - age * 4, 2.6 - age * 4), C.grey, {
      ...flat(5),
      ol: 0,
    });
}

/** A toy as tall as a house: body and head by themselves, since one first sees only the head. */
export const robot = prop<{ face?: boolean; eye?: boolean; k?: number; body?: boolean }>(
  (P, { face = true, eye = true, k = 0, body = true }) => {
    // Body and head share one foot point, so a head painted alone already hangs at its full
    // height. The option may be an empty object but not undefined, as it is taken apart at once.
    if (body) {
      for (const x of [-22, 22]) {
        P.part(P.rect(x - 11, -60, 22, 52), C.tvA, { b: 2 });
        P.part(P.rect(x - 15, -12, 30, 12), C.red, { b: 2 });
      }
      P.part(P.rect(-44, -150, 88, 94), C.red, { b: 2 });
      P.part(P.rect(-30, -136, 60, 40), C.gold, { b: 2 });
      // k is a whole frame number; its parity makes neighbouring dials change between b 3 and 4 in
      // opposite beats.
      for (let dial = 0; dial < 3; dial++)
        P.part(P.ell(-18 + dial * 18, -116, 6, 6), [C.green, C.sky, C.yellow][dial]!, { b: 3 + ((k + dial) % 2) });
      for (const way of [-1, 1]) {
        P.part(P.cap(way * 50, -138, way * 58, -84, 9, 8), C.tvA, { b: 2 });
        P.part(P.ell(way * 59, -76, 12, 10), C.red, { b: 3 });
      }
    }
    if (!face) return;
    // The neck reaches down to -148 and overlaps the body, which is why the body has to be painted
    // first.
    P.part(P.rect(-12, -162, 24, 14), C.grey, { b: 3 });
    P.part(P.rect(-34, -220, 68, 60), C.tvA, { b: 3 });
    for (const way of [-1, 1]) {
      P.part(P.rect(way * 38 - 5, -204, 10, 26), C.red, { b: 3 });
      P.part(P.ell(way * 15, -196, 10, 10), C.grey, { b: 1 });
      P.part(P.ell(way * 15, -196, 7, 7), eye ? C.yellow : C.grey, flat(eye ? 4 : 2));
      // The pupil steps through -1, 0 and 1 as k counts on. With eye off there is no pupil, the
      // teeth keep their full length and the lamp is darker.
      if (eye) P.part(P.ell(way * 15 + (k % 3) - 1, -196, 2.6, 2.6), C.red, flat(1));
    }
    P.part(P.rect(-20, -178, 40, 10), C.grey, { b: 0 });
    for (let x = -16; x < 18; x += 8) P.part(P.rect(x, -177, 5, k % 2 && eye ? 4 : 8), C.plimbw, flat(4));
    P.part(P.cap(0, -220, 0, -236, 2), C.grey, { b: 3 });
    P.part(P.ell(0, -238, 5, 5), C.red, { b: eye ? 4 : 1 });
  },
);
