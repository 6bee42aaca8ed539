// What he sees: meadows, rainbows, winged babies, and somebody to be nice to.
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { cam, seg, track } from '../kit/stage.ts';
import type { Point } from '../kit/types.ts';
import {
  airPose,
  chestHand,
  chestOf,
  hand,
  hipFlamer,
  holding,
  kneelPose,
  landTorchel,
  lolliTorchel,
  nozzleOf,
  runPose,
  type StandOptions,
  standPose,
  torchelState,
  walkPose,
} from './acting.ts';
import { babyAt, giggle } from './babies.ts';
import { LAND } from './light.ts';
import { ROOM_CHAIR, STOVE, TorchelSets, ZIPPET_SEAT } from './sets.ts';
import type { Baby, BabyKind, Flat, Prop, Sparkle, TorchelShot, TorchelState } from './shot.ts';

const { pathCurve, pathH } = TorchelSets;
const { frac } = K;
const { PI } = Math;

// ── Builders ──

const flowers = ['flowerPink', 'flowerBlue', 'flowerWhite'] as const;
export function flowersAround(
  cx: number,
  cy: number,
  cz: number,
  n: number,
  r: number,
  seed: number,
  s = 0.28,
): Flat[] {
  // The seed makes the scatter repeat, which keeps the flowers in place though the list is rebuilt
  // for a new frame. The order of the g() calls is part of the picture: one more call would move
  // every flower after it.
  const g = rand(seed);
  return Array.from({ length: n }, (_, at): Flat => {
    // The square root spreads the flowers evenly over the disc; a plain random distance would
    // crowd them at the centre.
    const [a, d] = [2 * PI * g(), r * Math.sqrt(g())];
    const y = cy + 0.12 + 0.1 * g();
    // Sizes lie between 0.7 and 1.3 times s, so 0.28 gives about 0.2 to 0.36.
    const size = s * (0.7 + 0.6 * g());
    return {
      p: [cx + Math.cos(a) * d, y, cz + Math.sin(a) * d],
      s: size,
      tex: flowers[at % 3]!,
      spin: 6 * g(),
      fog: true,
    };
  });
}
const tints: readonly Point[] = [
  [1, 1, 1],
  [1, 0.8, 0.95],
  [0.8, 0.95, 1],
  [1, 1, 0.8],
];
/**
 * Sends sparkles along a line of points, once through in about 6.7 seconds, after which they begin
 * again at the first point. Needs two points or more, because a sparkle lies between a point and
 * its successor.
 */
export function sparkTrail(pts: readonly V[], t: number, n: number, seed: number, size = 0.5): Sparkle[] {
  const g = rand(seed);
  return Array.from({ length: n }, (_, at) => {
    // The whole part of x picks the stretch and the rest the place on it: with three points and a
    // fraction of 0.75, x is 1.5, halfway between the second and the third. The cap on j keeps
    // pts[j + 1] within the list.
    const x = frac(g() + 0.15 * t) * (pts.length - 1);
    const j = Math.min(pts.length - 2, Math.floor(x));
    const off: V = [(g() - 0.5) * 1.6, (g() - 0.3) * 1.4, (g() - 0.5) * 1.6];
    return { p: V3.add(V3.lerp(pts[j]!, pts[j + 1]!, x - j), off), s: size * (0.5 + g()), tint: tints[at % 4]! };
  });
}
const balloonTints: readonly Point[] = [
  [1, 0.35, 0.35],
  [0.4, 0.7, 1],
  [0.5, 0.9, 0.5],
  [1, 0.85, 0.3],
  [0.9, 0.5, 0.9],
];
/**
 * The bunch spreads 1.2 to either side of base, up to 1.6 above it and 0.6 in depth. The index
 * shifts the sway, so neighbours do not rise and sink together.
 */
export function balloons(t: number, base: Point, n: number, seed: number): Prop[] {
  const g = rand(seed);
  return Array.from({ length: n }, (_, at) => {
    const off: V = [(g() - 0.5) * 2.4, 1.6 * g() + 0.1 * Math.sin(1.3 * t + at), (g() - 0.5) * 1.2];
    return {
      kind: 'balloon',
      M: M4.mul(M4.translate(...V3.add(base, off)), M4.scale(1.6)),
      tint: balloonTints[at % 5]!,
    };
  });
}
const tree = (which: string, x: number, z: number, scale: Point = [1, 1, 1], y = 0): Prop => ({
  kind: 'tree',
  which: `tree${which}`,
  M: M4.mul(M4.translate(x, y, z), M4.scale(scale[0]!, scale[1], scale[2])),
});
/**
 * A point on the path that both the cottage and the shot of the baby Hulmar are placed from;
 * moving it moves the two together.
 */
export const COT = pathCurve(0.52);
/**
 * The ground height is taken at the cottage's own x, 4.2 beside the path, and not at the path, so
 * that it does not float or sink on the slope.
 */
const cottageAt: V = [COT[0] - 4.2, pathH(COT[0] - 4.2, COT[2]), COT[2]];
/**
 * Trees here need pathH for their height, unlike those of the meadow, because this ground is not
 * level.
 */
export const pathProps = (): Prop[] => [
  { kind: 'cottage', M: M4.mul(M4.translate(...cottageAt), M4.rotY(0.6 + PI)) },
  ...(
    [
      ['Pink', -3, 9],
      ['Blue', -4.5, 11],
      ['Purple', 3.5, 14],
      ['Yellow', -6.5, 15],
      ['Orange', 5, 18],
      ['Pink', -2.2, 17],
    ] as const
  ).map(([which, x, z]) => tree(which, x, z, [1, 1, 1], pathH(x, z))),
];
/**
 * The hill is let down by 4.4 and stretched to 4.6, a difference of 0.2 above cy. shotHill adds
 * the same 0.2 beneath his feet, so these numbers have to change together. The lollipops turn a
 * little according to their side: dx -3.6 gives 0.29 radians.
 */
export const hillProps = (cx: number, cy: number, cz: number): Prop[] => [
  { kind: 'hill', M: M4.mul(M4.translate(cx, cy - 4.4, cz), M4.scale(7, 4.6, 7)) },
  ...(
    [
      [-3.6, 2.4, 1, 'swirlY', 1.3],
      [-2.5, 1.4, 2.2, 'swirl', 0.6],
      [3.2, 1.9, 1.4, 'swirlR', 0.95],
      [4, 1.1, 2.4, 'swirlG', 0.65],
      [2, 0.8, 3, 'swirlY', 0.35],
      [-1.4, 0.8, 3.2, 'swirlP', 0.35],
    ] as const
  ).map(([dx, dy, dz, key, R]) => ({
    kind: 'lolli',
    M: M4.mul(M4.translate(cx + dx, cy + dy, cz + dz), M4.rotY(-0.08 * dx)),
    key,
    R,
  })),
];
/**
 * Tree sizes follow from the place in the list: width and depth repeat after three, height after
 * two. The sixth tree gets 1.4, 1.3, 1.4. A tree put in the middle of the list therefore changes
 * the shape of those behind it.
 */
export const meadowProps = (): Prop[] => [
  { kind: 'shell', M: M4.chain(M4.translate(4.2, 1, 10), M4.rotY(-PI / 2 + 0.5 + PI / 2), M4.scale(1.4)) },
  { kind: 'shell', M: M4.mul(M4.translate(8, 0.75, 14), M4.rotY(0.3)) },
  { kind: 'shell', M: M4.chain(M4.translate(1.2, 0.5, 18), M4.rotY(0.6), M4.scale(0.7)) },
  ...(
    [
      ['Blue', 6.5, 9],
      ['Pink', 3, 7],
      ['Purple', 9, 12],
      ['Orange', -4, 14],
      ['Yellow', -7, 18],
      ['Pink', -9, 11],
      ['Blue', -12, 24],
      ['Orange', 12, 22],
      ['Pink', -2, 26],
      ['Purple', 5, 28],
    ] as const
  ).map(([which, x, z], at) => tree(which, x, z, [1 + 0.2 * (at % 3), 1 + 0.3 * (at % 2), 1 + 0.2 * (at % 3)])),
];
/**
 * Six trees close together, for shots near the faces. Heights alternate between 1.5 and 1.8 so the
 * tops do not form a line.
 */
export const forestProps = (): Prop[] =>
  (
    [
      ['Pink', -1.6, 1.5],
      ['Orange', -2.6, 3.5],
      ['Purple', 1.8, 2.5],
      ['Pink', 3, 4.5],
      ['Blue', -0.5, 5],
      ['Yellow', 1, 6.5],
    ] as const
  ).map(([which, x, z], at) => tree(which, x, z, [1.3, 1.5 + 0.3 * (at % 2), 1.3]));
/** Gifts that wait for somebody; the first one is open, or as high as a table. */
const giftProps = (isOpen: boolean): Prop[] => [
  { kind: isOpen ? 'giftOpen' : 'gift', M: isOpen ? M4.ident() : M4.scale(0.95, 1.36, 0.95) },
  { kind: 'gift', M: M4.chain(M4.translate(-1.3, 0, 0.9), M4.rotY(0.5), M4.scale(0.8)), tint: [0.75, 0.95, 1.1] },
  { kind: 'gift', M: M4.chain(M4.translate(1.35, 0, 1.2), M4.rotY(-0.4), M4.scale(1.05)), tint: [0.85, 1.1, 0.8] },
  { kind: 'gift', M: M4.chain(M4.translate(-0.7, 0, 2.3), M4.rotY(0.2), M4.scale(1.2)), tint: [1.02, 0.9, 1.15] },
];

/**
 * The fourth number of an entry is half the size of the cloud: 13 becomes a sprite of 26.
 */
export const cloudsAt = (list: readonly Point[]): Flat[] =>
  list.map(([x, y, z, s]) => ({ p: [x!, y!, z!], s: 2 * s!, tex: 'landCloud' }));
/** An arch over the way from one place to another. */
export const arc = (a: V, b: V, h: number, n: number): V[] => {
  // h is the height of the arch for a span of 7 and grows with the distance. From [-26, 0, 46] to
  // [30, 0, 52] the span is about 56.3, so an h of 2.4 rises some 19.3 in the middle. n must be at
  // least 2, as the steps are divided by n - 1.
  const high = (h * V3.len(V3.sub(b, a))) / 7;
  return Array.from({ length: n }, (_, at) => {
    const k = at / (n - 1);
    return V3.add(V3.lerp(a, b, k), [0, high * Math.sin(PI * k), 0]);
  });
};
const bob = (t: number, rate: number, amp: number): number => amp * Math.sin(rate * t);

/**
 * Marks a shot as his view. The land flag makes the film use his recoloured figure, the frame over
 * the picture and the softer background. The shot's own values are spread last and win, so one
 * without a torchel keeps null, and the office can bring its own light.
 */
const land = (o: TorchelShot): TorchelShot => ({ kind: '3d', env: LAND, land: true, torchel: null, ...o });
const meadowClouds = cloudsAt([
  [-26, 24, 90, 13],
  [14, 30, 100, 16],
  [44, 22, 90, 11],
]);
/**
 * Props given by a shot replace the whole meadow here, which is how the forest and the gifts do
 * away with its trees and shells.
 */
const meadowBase = (o: TorchelShot): TorchelShot =>
  land({ set: 'meadow', props: meadowProps(), backSprites: meadowClouds, ...o });
const townProps = (t: number): Prop[] => [
  { kind: 'garland', M: M4.translate(0, 4.1, 7.6) },
  { kind: 'garland', M: M4.mul(M4.translate(0, 4.6, 12), M4.rotY(0.12)) },
  ...balloons(t, [-3.4, 3.2, 7.4], 4, 27),
];
/**
 * Props are taken out of the shot first and then added to the garlands and balloons. Left inside
 * o, they would replace the street's own at the final spread.
 */
const townBase = (t: number, { props = [], ...o }: TorchelShot): TorchelShot =>
  land({ set: 'town', props: [...townProps(t), ...props], backSprites: meadowClouds, blurFar: 0.1, ...o });

export interface BlowerOptions extends StandOptions {
  pitch?: number;
  gunYaw?: number;
  gy?: number;
}
/**
 * Takes the stance first, then hangs the blower at the hip of that finished pose, then puts it
 * into his hands. yaw turns the body and gunYaw the blower, so he can look one way and blow
 * another. The defaults are spread after o, so a value passed as undefined still gets its default.
 */
export function blowerTorchel(o: BlowerOptions): TorchelState {
  const { sp = [0.08, 0.1, 0], nk = [-0.05, 0, 0], spread = 0.12, fL = [0, 0.14], fR = [0, -0.1] } = o;
  const pose = standPose({ ...o, sp, nk, spread, fL, fR });
  const G = hipFlamer(pose, { pitch: o.pitch ?? 0, yaw: o.gunYaw ?? 0.1, y: o.gy ?? -0.06, z: 0.26 });
  return landTorchel(holding(pose, G, 'pluffer'));
}
/** What comes out of a bubble blower. */
function blown(state: TorchelState, t: number, length = 2.4): Pick<TorchelShot, 'rainbows' | 'bubbles' | 'sparkles'> {
  // The stream starts from the nozzle of the weapon as it is held, so the caller must finish the
  // figure before asking for this, and spread the result into the same shot.
  const { tip, dir } = nozzleOf(state);
  const end = V3.add(tip, V3.mul(dir, length));
  // The far end is lifted by 0.2 and the arch is flat: a level stream of 2.4 rises by about 0.38
  // at its middle.
  const pts = arc(tip, V3.add(end, [0, 0.2, 0]), 1.1, 14);
  const g = rand(33);
  const bubbles = Array.from({ length: 14 }, () => {
    // k is the way a bubble has gone, from the nozzle at 0 to the end at 1, in about 2.2 seconds.
    // The scatter is multiplied by k, so bubbles leave from one point and drift apart, and their
    // size grows from 0.4 to 1.4 times its base.
    const k = frac(g() + 0.45 * t);
    const off: V = [(g() - 0.5) * 0.8 * k, (g() - 0.2) * 0.9 * k, (g() - 0.5) * 0.8 * k];
    return { p: V3.add(V3.add(tip, V3.mul(dir, length * k)), off), s: (0.08 + 0.2 * g()) * (0.4 + k), spin: 6 * g() };
  });
  return { rainbows: [{ pts, width: 0.34, alpha: 0.75 }], bubbles, sparkles: sparkTrail([tip, end], t, 10, 35, 0.2) };
}

// ── Shots ──

/** For the first time through his eyepieces. */
export function shotFirstSight(t: number): TorchelShot {
  // Three clocks start together at the cut: the white flash is gone by 53.9, the bright rim of the
  // lenses by 55, and the camera goes on gliding forward until 56.3. He is not in the picture,
  // because we look out of his own eyes.
  const k = seg(t, 53.3, 56.3);
  return land({
    set: 'vista',
    camera: cam([0, 1.7 + 0.03 * Math.sin(3 * t), -4 + 1.2 * k], [0.6 * Math.sin(0.9 * t), 2.6, 10], 52),
    props: [tree('Pink', -5, 7), tree('Blue', 5.4, 8.5), tree('Yellow', -2.4, 13), tree('Purple', 3.4, 15)],
    babies: [
      babyAt('hulmar', t, {
        at: [1.1 - 0.5 * k, 2.1, 3.4],
        yaw: PI - 0.2,
        seed: 2,
        arms: { L: [0.6, 1, 0.2], R: [-0.6, 1, 0.2] },
      }),
      babyAt('zippet', t, { at: [-1.9 + 0.4 * k, 2.6, 5], yaw: PI + 0.3, seed: 6 }),
    ],
    rainbows: [{ pts: arc([-26, 0, 46], [30, 0, 52], 2.4, 30), width: 3.4, alpha: 0.6 }],
    sprites: flowersAround(0, 0, 1.5, 30, 5, 13, 0.3),
    backSprites: meadowClouds,
    lens: true,
    rim: clamp(1 - seg(t, 53.3, 55)),
    white: 0.9 * (1 - seg(t, 53.3, 53.9)),
  });
}
export function shotVista(t: number): TorchelShot {
  const k = seg(t, 56.3, 58.7);
  // He walks 0.9 sideways and 1.9 ahead, a heading of about 0.44, and yaw 0.42 follows that. If
  // the way is changed without the yaw, he slides.
  const pose = walkPose({ at: [-0.9 + 0.9 * k, 0, 2.4 + 1.9 * k], yaw: 0.42, phase: 0.95 * t, stride: 0.26 });
  return land({
    set: 'vista',
    camera: cam([0.4, 1.5 + 0.5 * k, -1.6 - 0.7 * k], [0.6, 2.4, 10], 54),
    props: [
      tree('Pink', -5, 7),
      tree('Blue', 5.4, 8.5),
      tree('Yellow', -2.4, 13),
      tree('Purple', 3.4, 15),
      { kind: 'sandwich', M: M4.chain(M4.translate(-8.6, 0, 15), M4.rotY(0.5), M4.scale(0.8)) },
      ...balloons(t, [2.6, 2.4, 6], 4, 23),
    ],
    torchel: lolliTorchel(pose, 0.75, 0.2),
    rainbows: [{ pts: arc([-26, 0, 46], [30, 0, 52], 2.4, 30), width: 3.4, alpha: 0.6 }],
    sprites: flowersAround(0.5, 0, 2, 34, 5, 14, 0.3),
    backSprites: meadowClouds,
  });
}
/** King of the candy hill, for as long as he likes. */
export function shotHill(t: number): TorchelShot {
  // Time since the shot began, so that the hops start from the ground however the shot is moved.
  const u = t - 58.7;
  // The absolute value makes bounces with a hard landing, one in about 0.92 seconds. The neck uses
  // the same sine with its sign, so the head leans to the other side at the next hop.
  const hop = Math.abs(Math.sin(3.4 * u));
  const [cx, cy, cz] = [0, 1.3, 8];
  // Height at rest is 1.3 + 0.2 + 0.92 = 2.42: the hill, its top and his own height above it. A
  // full hop adds 0.55.
  const p: V = [cx, cy + 0.2 + 0.92 + 0.55 * hop, cz];
  const pose = airPose({
    p,
    fwd: [Math.sin(PI + 0.8 * Math.sin(1.7 * u)), 0, Math.cos(PI + 0.8 * Math.sin(1.7 * u))],
    tuck: 0.15 + 0.5 * hop,
    sp: [0.05, 0, 0],
    nk: [0, 0, 0.15 * Math.sin(3.4 * u)],
  });
  return land({
    set: 'vista',
    camera: cam([0.8 - 0.3 * u, 1.4, 1.4], [0, 3, 8], 50),
    props: [...hillProps(cx, cy, cz), ...balloons(t, [4.4, 4.4, 9.5], 5, 25)],
    torchel: lolliTorchel(pose, 1, 1),
    babies: [
      babyAt('tinkrel', t, {
        at: [-2.2, 3.6, 6.8],
        yaw: PI - 0.4,
        seed: 23,
        arms: { L: [0.5, 1, 0], R: [-0.5, 1, 0] },
      }),
      babyAt('slinque', t, { at: [2.1, 4.2, 7.4], yaw: PI + 0.5, seed: 24 }),
    ],
    sparkles: sparkTrail(
      [
        [-4, 2, 7],
        [0, 5.4, 8],
        [4, 2, 7],
      ],
      t,
      14,
      26,
      0.5,
    ),
    backSprites: meadowClouds,
  });
}
/** As large as a dog, and it hops whenever he does. */
const hamster = (t: number, x: number, z: number): Prop => ({
  kind: 'hamster',
  M: M4.chain(
    M4.translate(x, pathH(x, z) + 0.4 + 0.3 * Math.abs(Math.sin(4.9 * t)), z),
    M4.rotY(PI + 0.2 * x),
    M4.scale(1.2),
  ),
});
/** He skips, and the flowers count along. */
export function shotSkip(t: number): TorchelShot {
  const u = t - 60.9;
  // He comes towards the camera at 1.45 a second. Both he and the camera are placed from x and z,
  // so it draws back at his pace and stays 3 ahead of him.
  const z = 7.4 - 1.45 * u;
  // pathCurve wants a fraction and not a distance, so z is turned into one: 7.4 becomes 9.4 / 42,
  // about 0.22. This keeps his feet on the path through its bends.
  const [x] = pathCurve((z + 2) / 42);
  // The phase grows by one in 0.645 seconds, and a hamster hops once in 0.641, so their rhythms
  // agree for the length of a shot. A new speed here needs a new one there.
  const pose = runPose({ at: [x, pathH(x, z), z], yaw: PI - 0.1, phase: 1.55 * u, lean: 0.04 });
  return land({
    set: 'path',
    props: [...pathProps(), hamster(t, 1.9, 6.4), hamster(t + 0.5, -2.2, 8.4)],
    camera: cam([x - 0.9, 1.05, z - 3], [x + 0.1, 1.15, z], 44),
    torchel: lolliTorchel(pose, 0.8 + 0.2 * Math.sin(6 * u), 0.6),
    sprites: flowersAround(0, 0.05, 3, 40, 6, 12, 0.3),
    backSprites: meadowClouds,
    sparkles: sparkTrail(
      [
        [x, 0.6, z + 1.6],
        [x, 1.6, z],
      ],
      t,
      10,
      28,
      0.3,
    ),
  });
}
export function shotPath(t: number): TorchelShot {
  // The baby flies from 7.5 to 1.8 in depth with a soft start and stop, and ends 3 in front of the
  // eye at z -1.2. The blur lasts only for the first 0.044 seconds, to soften the cut.
  const k = ease(seg(t, 63.396, 65.064));
  return land({
    set: 'path',
    props: pathProps(),
    camera: cam([0.4, 1.2, -1.2], [1, 1.9, 8], 44),
    babies: [
      babyAt('hulmar', t, {
        at: V3.lerp([1, 2.3, 7.5], [0.5, 1.55, 1.8], k),
        yaw: PI - 0.15,
        arms: { L: [0.95, 0.4, 0.2], R: [-0.95, 0.4, 0.2] },
        seed: 2,
        face: { ...giggle(t, 2), jaw: 0.6 },
      }),
    ],
    sprites: flowersAround(0, 0.05, 2, 26, 5, 11, 0.3),
    backSprites: cloudsAt([
      [10, 18, 60, 10],
      [-14, 22, 70, 12],
    ]),
    blur: t < 63.44 ? 0.7 : 0,
  });
}
/** Arms wide, too. */
export function shotOpenArms(t: number): TorchelShot {
  const u = t - 66.5;
  const pose = standPose({
    at: [0.35, 0, 3.2],
    yaw: PI - 0.25,
    sp: [-0.05, 0, 0.05 * Math.sin(5 * u)],
    nk: [0, 0.05, 0.14 * Math.sin(5 * u)],
  });
  const chest = chestOf(pose);
  // The arms open within less than half a second and then stay wide: the hands go from 0.3 to 0.62
  // sideways and from -0.1 to 0.34 in height, measured from the chest.
  const out = ease(seg(u, 0.05, 0.5));
  // One recipe serves both arms; s mirrors the sideways parts. As the places belong to the chest,
  // the hands sway along with it.
  const arm = (s: 1 | -1) =>
    chestHand(chest, [s * lerp(0.3, 0.62, out), lerp(-0.1, 0.34, out), 0.2], [s, 0.35, 0.35], [0, 0.25, 1], 'open');
  return land({
    set: 'path',
    props: pathProps(),
    camera: cam([-0.1, 1.35, 0.9], [0.25, 1.3, 3.2], 46),
    torchel: landTorchel(torchelState({ ...pose, eL: [0.8, -0.6, 0], eR: [-0.8, -0.6, 0] }, { L: arm(1), R: arm(-1) })),
    sprites: flowersAround(0.3, 0.05, 3, 26, 4, 16, 0.3),
    sparkles: sparkTrail(
      [
        [-0.8, 1.3, 3],
        [1.4, 1.6, 3],
      ],
      t,
      8,
      29,
      0.26,
    ),
    backSprites: meadowClouds,
  });
}
export function shotBabyHulmar(t: number): TorchelShot {
  // Everything is placed from the cottage point, with the camera 7.4 before it and the baby 4.4
  // before it, which leaves 3 between the two. The height of the point is not used.
  const [x, , z] = COT;
  return land({
    set: 'path',
    props: pathProps(),
    camera: cam([x + 0.25, 1.35, z - 7.4], [x - 1.1, 1.95, z], 40),
    babies: [
      babyAt('hulmar', t, {
        at: [x - 0.7, 1.65 + 0.6 * seg(t, 68.4, 69.27), z - 4.4],
        yaw: PI + 0.2,
        arms: { L: [0.6, 1, 0.2], R: [-0.6, 1, 0.2] },
        seed: 3,
        face: { ...giggle(t, 3), browUp: 0.9, browInUp: 0.6, jaw: 0.75 },
      }),
    ],
    sprites: flowersAround(x, 0.1, z - 4, 18, 3, 15, 0.3),
    backSprites: cloudsAt([[20, 22, 60, 12]]),
  });
}
/**
 * Made once and used for both the run and the jump, so the flowers stay the same across that cut.
 */
const meadowFlowers = flowersAround(0, 0.05, 4, 24, 5, 17, 0.3);
export function shotMeadow(t: number): TorchelShot {
  // k carries the baby away through the whole shot, while run begins only at 72.6 and brings
  // Torchel in after it. Until then he is null, or he would stand waiting at the start of his way.
  // The power of 0.8 puts the top of the baby's arc early, at k 0.42.
  const k = ease(seg(t, 69.277, 73.489));
  const run = seg(t, 72.6, 73.49);
  const pose = runPose({ at: [lerp(3.5, 1.8, run), 0, lerp(2, 4.6, run)], yaw: -0.5, phase: 1.9 * t });
  return meadowBase({
    props: [...meadowProps(), hamster(t, -1.6, 6.2)],
    camera: cam([1.2, 1.2, -1.5], [-1.5, 1.7, 12], 46),
    babies: [
      babyAt('hulmar', t, {
        at: V3.add(V3.lerp([-3, 2.2, 9], [-10, 2.6, 26], k), [0, 2.6 * Math.sin(PI * k ** 0.8), 0]),
        yaw: -0.6,
        arms: { L: [0.9, 0.3, 0.3], R: [-0.9, 0.3, 0.3] },
        seed: 4,
        scale: 1,
      }),
    ],
    torchel: run > 0 ? lolliTorchel(pose, 0.4, 0) : null,
    sprites: meadowFlowers,
    blur: t < 69.32 ? 0.6 : 0,
  });
}
export function shotJump(t: number): TorchelShot {
  const k = seg(t, 73.489, 74.907);
  // Takes over where shotMeadow stops: he was at x 1.8, z 4.6 and starts here at 1.6, 4.4, and the
  // baby waits close to where its flight ended. The jump rises from 1 to 2.3 at half way.
  const p: V = [lerp(1.6, -1.8, k), 1 + 1.3 * Math.sin(PI * k), lerp(4.4, 7.5, k)];
  return meadowBase({
    camera: cam([0.6, 1.3, -0.5], [-1.2, 2, 8], 46),
    torchel: lolliTorchel(airPose({ p, fwd: [-0.6, 0.1, 0.8], sp: [0.2, -0.2, 0], tuck: 0.6 }), 1, 0),
    babies: [babyAt('hulmar', t, { at: [-10.5, 2.6, 26], yaw: 0.5, seed: 4 })],
    sprites: meadowFlowers,
    blur: t < 73.53 ? 0.6 : 0,
  });
}
/** Both worlds see this jump from the same place. */
export const LEAP = { eye: [1.4, 1.5, 0.5], at: [-4, 2.8, 16], fov: 44 } as const;
/**
 * The path is apart from the shot so that the same k gives the same place in either world. Half
 * way he is at [-4.5, 3.4, 14.5], close to the point the camera of LEAP looks at.
 */
export const leapAt = (k: number): V => [lerp(-1.5, -7.5, k), 1.2 + 2.2 * Math.sin(PI * k), lerp(9, 20, k)];
export function shotLeap(t: number): TorchelShot {
  const p = leapAt(seg(t, 74.907, 75.742));
  // The tree is recognised by its x alone, which is element 12 of its matrix. Only the orange one
  // stands at -4; whoever moves it in meadowProps must change the number here too, or it comes
  // back into the way.
  return meadowBase({
    // One tree would stand between him and us.
    props: meadowProps().filter(({ M }) => M[12] !== -4),
    camera: cam(LEAP.eye, LEAP.at, LEAP.fov),
    torchel: lolliTorchel(airPose({ p, fwd: [-0.5, 0.1, 0.85], sp: [0.25, 0, 0], tuck: 0.5 }), 1, 0),
    babies: [
      babyAt('hulmar', t, {
        at: [-10.5, 2.4, 26],
        yaw: PI - 0.5,
        seed: 4,
        arms: { L: [0.7, 0.9, 0.2], R: [-0.7, 0.9, 0.2] },
      }),
    ],
  });
}
export function shotBabyZippet(t: number): TorchelShot {
  // The drift is slight, 0.6 sideways over the whole shot; the life comes from the bob of 0.15
  // around a height of 6.95. The eye is up at 7.6 and looks down into the valley, so the baby
  // hangs in the air before it.
  const k = seg(t, 78.828, 80.872);
  return land({
    set: 'valley',
    camera: cam([0, 7.6, -1.5], [0.4, 5.4, 12], 46),
    babies: [
      babyAt('zippet', t, {
        at: [lerp(0.3, -0.3, k), 6.95 + bob(t, 6, 0.15), 2],
        yaw: PI - 0.3,
        pitch: 0.2,
        arms: { L: [0.8, 0.4, 0.3], R: [-0.8, 0.4, 0.3] },
        seed: 6,
      }),
    ],
    rainbows: [
      { pts: arc([-30, 1, 30], [30, 1, 50], 2, 30), width: 3, alpha: 0.6 },
      { pts: arc([-20, 1, 60], [40, 1, 35], 3, 30), width: 2.4, alpha: 0.5 },
    ],
    backSprites: cloudsAt([
      [-12, 14, 50, 10],
      [20, 16, 60, 12],
    ]),
  });
}
export function shotForest(t: number): TorchelShot {
  // Made before the shot because blown() needs the nozzle. His body faces the camera, but gunYaw
  // 0.55 turns the blower aside, so the rainbow passes the lens instead of covering it.
  const torchel = blowerTorchel({ at: [0.1, 0, 0.5], yaw: PI - 0.1, pitch: -0.1, gunYaw: 0.55, sp: [0.05, 0.25, 0] });
  return meadowBase({
    props: forestProps(),
    camera: cam([0, 1.4, -2.2], [0.1, 1.35, 0.5], 46),
    torchel,
    ...blown(torchel, t, 1.5),
    babies: [
      babyAt('hulmar', t, {
        at: [1.1, 1.75, 1.8],
        yaw: PI + 0.3,
        seed: 7,
        arms: { L: [0.5, 0.9, 0.3], R: [-0.7, 0.2, 0.3] },
      }),
      babyAt('zippet', t, { at: [-0.8, 1.95, 2.6], yaw: PI - 0.3, seed: 8 }),
    ],
    sprites: flowersAround(0, 0.02, 1, 16, 2.4, 18, 0.24),
  });
}
/** The runner is offered something: the same place, the same step. */
export const CLOSE = { eye: [-0.15, 1.6, -0.75], at: [0, 1.58, 0.4], fov: 44 } as const;
/**
 * Takes no time, so he holds quite still, and a shot in the other world can call it and get the
 * very same stance.
 */
export const closePose = () =>
  standPose({ at: [-0.45, 0, 0.4], yaw: PI - 0.35, sp: [0.05, 0, 0], nk: [-0.1, 0.25, -0.1] });
export function shotZippetClose(t: number): TorchelShot {
  // Drives the jaw, which opens from 0.25 to 0.45 and back about twice a second, on top of the
  // giggle it is spread over.
  const u = t - 81.914;
  return meadowBase({
    props: forestProps(),
    camera: cam(CLOSE.eye, CLOSE.at, CLOSE.fov),
    torchel: lolliTorchel(closePose(), 0.55, 0),
    babies: [
      babyAt('zippet', t, {
        at: [0.32, 1.12, 0.05],
        yaw: PI + 0.55,
        seed: 9,
        scale: 1,
        bob: 0.02,
        face: { ...giggle(t, 9), jaw: 0.25 + 0.2 * Math.abs(Math.sin(6 * u)) },
      }),
    ],
  });
}
export function shotBubbles(t: number): TorchelShot {
  const k = seg(t, 84.917, 88.004);
  // Camera and bubbles are both placed from the baby's x, so it stays in the middle while the
  // meadow passes behind. It rises by 0.5 and sinks again as it tumbles.
  const P: V = [lerp(-1.2, 1.4, k), 1.2 + 0.5 * Math.sin(PI * k), 2];
  const g = rand(19);
  const bubbles = Array.from({ length: 26 }, () => {
    const [phase, rate] = [g(), g()];
    // Bubbles have their own speeds, between 0.04 and 0.12 of the way a second, and climb from 0.4
    // to 3.4 before starting anew below. Phase and rate are drawn before the place, and that order
    // has to stay if the pattern is to stay.
    const q = frac(phase + 0.08 * t * (0.5 + rate));
    const p: V = [P[0] + (g() - 0.5) * 3, 0.4 + 3 * q, P[2] + (g() - 0.5) * 2];
    return { p, s: 0.12 + 0.3 * g(), spin: 6 * g() };
  });
  return meadowBase({
    camera: cam([P[0] - 0.2, 1.4, 0.6], [P[0], 1.3, 2], 46),
    babies: [babyAt('zippet', t, { at: P, yaw: PI + 8 * k, roll: 5 * k, pitch: 0.6, seed: 10, tumbles: true })],
    bubbles,
    blur: t < 84.96 ? 0.7 : 0.25,
  });
}
export function shotGift(t: number): TorchelShot {
  // The baby comes up out of the open box by 0.3 within half a second and then remains there, for
  // the rest of the shot, with a very small bob.
  const k = ease(seg(t, 88, 88.5));
  return meadowBase({
    props: giftProps(true),
    camera: cam([0.05, 1.3, -2.1], [0, 1.15, 0], 40),
    babies: [
      babyAt('salvik', t, {
        at: [0, lerp(0.2, 0.5, k), 0],
        yaw: PI,
        seed: 11,
        bob: 0.02,
        arms: { L: [0.9, 0.6, -0.2], R: [-0.9, 0.6, -0.2] },
      }),
    ],
    sparkles: sparkTrail(
      [
        [-0.9, 1.2, 0.2],
        [0, 1.7, 0.2],
        [0.9, 1.2, 0.2],
      ],
      t,
      12,
      37,
      0.3,
    ),
    sprites: flowersAround(0, 0.02, 0.6, 20, 2.6, 38, 0.24),
  });
}
export function shotWave(t: number): TorchelShot {
  const u = t - 89.547;
  const pose = standPose({
    at: [0.35, 0, 0],
    yaw: PI - 0.2,
    sp: [0.05, -0.15, 0],
    nk: [-0.05, 0.2, -0.1],
    eL: [0.9, -0.2, -0.3],
  });
  const ch = chestOf(pose);
  // The waving hand swings 0.08 to both sides, nearly twice a second. It is measured from the
  // chest, so turning the body carries the wave along.
  const w = 0.08 * Math.sin(12 * u);
  const hands = {
    L: chestHand(ch, [0.52 + w, 0.5, 0.26], [0.3, 1, 0.1], [0, 0, 1], 'wave'),
    R: chestHand(ch, [-0.3, -0.25, 0.15], [0, -1, 0.2], [1, 0, 0], 'relax'),
  };
  return meadowBase({
    camera: cam([-0.1, 1.5, -1.25], [0.25, 1.42, 0.2], 46),
    torchel: landTorchel(torchelState(pose, hands)),
    babies: [
      babyAt('zippet', t, { at: [-1.1, 1.42, 1.1], yaw: PI - 0.5, seed: 12 }),
      babyAt('hulmar', t, { at: [1.45, 1.62, 1.7], yaw: PI + 0.4, seed: 13 }),
    ],
  });
}
export const GIFT_BACK = { eye: [-0.55, 1.55, -1.9], at: [0.15, 1.2, 0.2], fov: 46 } as const;
/**
 * The hands are given as places in the scene and not from the chest, so that they rest at height 1
 * whatever the body does. If the stance at z -0.9 is moved, the hands at -0.42 must be moved by
 * the same amount.
 */
export function giftHands(): TorchelState {
  const pose = standPose({
    at: [0, 0, -0.9],
    yaw: 0,
    sp: [0.3, 0, 0],
    nk: [-0.2, 0, 0],
    eL: [0.8, -0.5, -0.2],
    eR: [-0.8, -0.5, -0.2],
  });
  return torchelState(pose, {
    L: hand([0.32, 1, -0.42], [0.1, -0.3, 1], [0, -1, 0.1], 'flat'),
    R: hand([-0.32, 1, -0.42], [-0.1, -0.3, 1], [0, -1, 0.1], 'flat'),
  });
}
export function shotGiftBack(t: number): TorchelShot {
  // The box is closed here and stretched to 1.36 high, to be something he can lay his hands
  // against. The baby keeps the seed it had in the box.
  return meadowBase({
    props: giftProps(false),
    camera: cam(GIFT_BACK.eye, GIFT_BACK.at, GIFT_BACK.fov),
    torchel: landTorchel(giftHands()),
    babies: [
      babyAt('salvik', t, {
        at: [0.95, 1.55, 1.6],
        yaw: PI + 0.2,
        seed: 11,
        arms: { L: [0.6, 0.9, 0.2], R: [-0.6, 0.9, 0.2] },
      }),
    ],
    sparkles: sparkTrail(
      [
        [-0.5, 1.1, 0],
        [0.5, 1.3, 0],
      ],
      t,
      8,
      39,
      0.24,
    ),
    blur: t < 90.72 ? 0.7 : 0,
  });
}
/** Down the middle of the street, in either world. */
export const TOWN = { eye: [0.1, 1.3, 1.2], at: [0.2, 1.6, 8], fov: 50 } as const;
/**
 * Time moves the legs and k moves him down the street, from 4.2 to 3.2, so a caller sets the
 * length of the walk without changing the step.
 */
export const townWalk = (t: number, k: number) =>
  walkPose({ at: [0.15, 0, lerp(4.2, 3.2, k)], yaw: PI + 0.1, phase: 0.9 * t, stride: 0.3 });
export function shotTown(t: number): TorchelShot {
  const pose = townWalk(t, seg(t, 95.011, 96.971));
  // The blower is hung on the pose of this very moment, so it moves with his stride. blown() is
  // given the same finished figure, which keeps the stream at the nozzle.
  const torchel = landTorchel(holding(pose, hipFlamer(pose, { pitch: 0.1, yaw: 0.35, y: -0.04 }), 'pluffer'));
  // With blurFar at 0 and blur at 0.15, the street alone is softened; the blur is too small to
  // reach the people on the land side.
  return townBase(t, {
    camera: cam(TOWN.eye, TOWN.at, TOWN.fov),
    torchel,
    ...blown(torchel, t, 1.3),
    props: [
      ...balloons(t, [1.5, 3, 5.4], 5, 21),
      { kind: 'lolli', M: M4.mul(M4.translate(1.7, 0.25, 2.6), M4.rotX(-1.25)), key: 'swirl', R: 0.5, stick: false },
    ],
    babies: [
      babyAt('korvash', t, {
        at: [1.4, 2.6, 5.5],
        yaw: PI + 0.4,
        seed: 22,
        arms: { L: [0.3, 1, 0.1], R: [-0.4, 1, 0.1] },
      }),
    ],
    blurFar: 0,
    blur: 0.15,
  });
}
export function shotPlaza(t: number): TorchelShot {
  const u = t - 96.971;
  // One arch serves both the rainbow and the sparkles, so the sparks run along the band. Its span
  // of about 5.4 makes it 1.7 high.
  const rb = arc([6, 0.6, 3], [1.5, 0.5, 6], 2.2, 16);
  return townBase(t, {
    camera: cam([0.2, 1.6, 0.4], [0, 1.9, 8], 50),
    rainbows: [{ pts: rb, width: 1.4, alpha: 0.7, grow: 1 }],
    sparkles: sparkTrail(rb, t, 16, 25, 0.35),
    props: [
      {
        kind: 'flumbet',
        M: M4.chain(
          M4.translate(-1.2, 1.1 + 0.12 * Math.sin(1.6 * u), 4.4),
          M4.rotY(-PI / 2 + 0.5 + PI / 2),
          M4.scale(1.7),
        ),
      },
    ],
    babies: [
      babyAt('tinkrel', t, { at: [1.6, 2.4, 4.6], yaw: PI + 0.3, seed: 23 }),
      babyAt('slinque', t, {
        at: [-0.4, 2.2, 6.2],
        yaw: PI - 0.2,
        seed: 24,
        arms: { L: [0.4, 0.9, 0.2], R: [-0.9, 0.2, 0.3] },
      }),
    ],
  });
}
/**
 * The order counts: it is the order round the ring and the order in which the faces come by.
 * ringOf divides by a written 7, and shotGiggles spaces its row for this many, so another name
 * means changing both.
 */
const SEVEN: readonly BabyKind[] = ['hulmar', 'zippet', 'salvik', 'korvash', 'tinkrel', 'slinque', 'grennik'];
/** All seven, hand in hand as far as their arms are long enough. */
export const ringOf = (t: number, [cx, cy, cz]: V, R: number, speed: number): Baby[] =>
  SEVEN.map((kind, at) => {
    // The babies stand a seventh of a turn apart, and speed is in radians a second: 0.55 takes
    // about 11.4 seconds for a round. Depth is pressed to 0.62 of the width, so a radius of 2.15
    // is only 1.33 deep and the far ones stay large. The yaw sways around PI instead of following
    // the circle, which keeps the faces towards the camera.
    const a = speed * t + (at / 7) * 2 * PI;
    return babyAt(kind, t, {
      at: [cx + R * Math.sin(a), cy + 0.12 * Math.sin(5 * t + at), cz + 0.62 * R * Math.cos(a)],
      yaw: PI + 0.5 * Math.sin(a),
      seed: 40 + at,
      plain: true,
      arms: { L: [1, 0.15, 0], R: [-1, 0.15, 0] },
    });
  });
export const RING = { eye: [0, 1.75, 1], at: [0, 1.62, 6], fov: 50 } as const;
/**
 * Holds just the body, without pitch or turn of a weapon, so that each user can add his own. He
 * stands at z 5.3, almost at the centre of the ring at 5.4.
 */
export const blowPose = (t: number): StandOptions => ({
  at: [0, 0, 5.3],
  yaw: PI + 0.35 * Math.sin(1.5 * t),
  nk: [0, 0, 0.14 * Math.sin(3 * t)],
});
export function shotRing(t: number): TorchelShot {
  // The blower points off by 0.2 and is tilted by -0.3 on top of the swaying body, so the stream
  // sweeps from side to side with him.
  const torchel = blowerTorchel({ ...blowPose(t), pitch: -0.3, gunYaw: 0.2 });
  return townBase(t, {
    camera: cam(RING.eye, RING.at, RING.fov),
    torchel,
    ...blown(torchel, t, 1.4),
    babies: ringOf(t, [0, 1.55, 5.4], 2.15, 0.55),
  });
}
/** The faces come by, one after another, and each has his own way to laugh. */
export function shotGiggles(t: number): TorchelShot {
  const u = t - 102.1;
  // The row is fixed, 0.74 apart from x 2.5 down to -1.94, and they are drawn at 0.86 to fit
  // beside one another. Their seeds are those of the ring.
  const babies = SEVEN.map((kind, at) =>
    babyAt(kind, t, {
      at: [2.35 - 0.74 * (at - 0.2) + 0, 1.1 + 0.14 * Math.sin(2 * t + 2 * at), 3.2],
      yaw: PI + 0.08 * (at - 3),
      seed: 40 + at,
      scale: 0.86,
    }),
  );
  // Camera and target share this x, so the view slides past the row without turning. It goes from
  // 1.9 to -1.5 in 2.9 seconds, slow at both ends, and follows the order of the list.
  const x = lerp(1.9, -1.5, ease(seg(u, 0, 2.9)));
  return townBase(t, {
    camera: cam([x, 1.55, 1.2], [x, 1.4, 3.2], 44),
    babies,
    blur: 0.3,
    sparkles: sparkTrail(
      [
        [-2, 2, 3.4],
        [2, 2, 3.4],
      ],
      t,
      10,
      45,
      0.2,
    ),
  });
}
export function shotGrennikLaugh(t: number): TorchelShot {
  // The yellowish flash stays at 0.85 for the first 0.166 seconds and then goes out at once,
  // without a fade. The face is written out rather than taken from giggle(), with a jaw that
  // shakes between 0.7 and 1.
  const u = t - 107.357;
  return townBase(t, {
    camera: cam([-0.25, 1.45, 0.55], [-0.45, 1.45, 1.5], 44),
    props: [{ kind: 'flumbet', M: M4.chain(M4.translate(0.4, 1.2, 4.2), M4.rotY(PI), M4.scale(1.1)) }],
    babies: [
      babyAt('grennik', t, {
        at: [-0.5, 1.08, 1.5],
        yaw: PI - 0.45,
        seed: 31,
        face: { smile: 1, jaw: 0.7 + 0.3 * Math.abs(Math.sin(14 * u)), wide: 0.7 },
      }),
      babyAt('korvash', t, { at: [0.9, 1.2, 2.6], yaw: PI + 0.3, seed: 32 }),
    ],
    white: t < 107.523 ? 0.85 : 0,
    whiteCol: [1, 0.95, 0.6, 1],
    blur: 0.35,
  });
}

// ── The kind deed ──

/** The office as he sees it. Whoever sits there is cold, and so is the sun. */
const cold: Point = [0.72, 0.86, 1.12];
/**
 * Draws a seat 18 percent towards the middle and 0.1 forward, so a chair at x 1 gives 0.82. Its
 * own height is ignored, since the babies float at one that depends on warmth.
 */
const seat = ([x, z]: readonly [number, number], y: number): V => [x * 0.82, y, z + 0.1];
/**
 * A tremble of 0.012 at most, about seven times a second. k is the cold that is left, so it dies
 * down as the warmth grows.
 */
const shiver = (t: number, k: number): number => 0.012 * k * Math.sin(46 * t);
/**
 * warmth goes from 0 to 1. Height, bob and shiver follow it smoothly: the babies rise from 0.72 to
 * 1.17 and stop trembling. Zippet's shiver is shifted in time, so the two do not shake as one.
 */
function coldBabies(t: number, warmth: number): Baby[] {
  const sad = {
    smile: 0,
    jaw: 0.08 + 0.08 * Math.abs(Math.sin(17 * t)),
    browInUp: 1,
    browUp: 0.1,
    wide: 0.3,
    lidU: 0.6,
  };
  const arms = { L: [-0.35, -0.25, 0.85], R: [0.35, -0.25, 0.85] } as const;
  // The mood turns at once when warmth passes 0.4: the sad face, the crossed arms and the blue
  // tint leave together, because the happy look simply does not mention them.
  const look = (seed: number) => (warmth > 0.4 ? { face: giggle(t, seed) } : { face: sad, arms, tint: cold });
  const height = 0.72 + 0.45 * ease(warmth);
  return [
    babyAt('hulmar', t, {
      at: V3.add(seat(ROOM_CHAIR, height), [shiver(t, 1 - warmth), 0, 0]),
      yaw: 0.45,
      seed: 51,
      bob: 0.05 * warmth,
      ...look(51),
    }),
    babyAt('zippet', t, {
      at: V3.add(seat(ZIPPET_SEAT, height), [shiver(t + 0.4, 1 - warmth), 0, 0]),
      yaw: -0.45,
      seed: 52,
      bob: 0.05 * warmth,
      ...look(52),
    }),
  ];
}
const officeLand = (t: number, warmth: number, o: TorchelShot): TorchelShot => {
  // The sun climbs from 0.66 to 1.46 out of its pot and grows with warmth. At 0 it has no size and
  // no glow at all. The light of the room does not blend but changes over above 0.3, a little
  // before the babies begin to laugh.
  const sunY = 0.66 + 0.8 * ease(warmth);
  const [x, , z] = STOVE;
  return land({
    set: 'vista',
    props: [
      { kind: 'sunPot', M: M4.translate(...STOVE) },
      {
        kind: 'sun',
        M: M4.chain(M4.translate(x + 0.12 * warmth, sunY, z), M4.rotZ(0.25 * warmth * Math.sin(2 * t))),
        R: warmth,
      },
      tree('Blue', -3.4, -3.2),
      tree('Pink', 3.2, -3.6),
      tree('Purple', 1.4, -6),
    ],
    backSprites: cloudsAt([
      [-20, 20, -70, 12],
      [22, 24, -80, 14],
    ]),
    env:
      warmth > 0.3
        ? LAND
        : { ...LAND, key: { dir: LAND.key!.dir, col: [0.36, 0.42, 0.55] }, ambTop: [0.56, 0.64, 0.8] },
    ...(warmth > 0 && { glows: [{ p: [x, sunY, z + 0.1], s: 2.6 * warmth, a: 0.4 * warmth, tint: [1, 0.8, 0.35] }] }),
    ...o,
  });
};
export function shotFreezing(t: number): TorchelShot {
  const g = rand(71);
  const snow: Flat[] = Array.from({ length: 40 }, () => {
    // The minus makes the flakes fall, 3 in height within about nine seconds. This late in the
    // film the value is below zero, so the snow relies on frac giving 0 to 1 for negative numbers
    // as well.
    const k = frac(g() - 0.11 * t);
    return { p: [(g() - 0.5) * 5, 3 * k, -1.6 + 2.4 * g()], s: 0.05 + 0.05 * g(), tex: 'puff' };
  });
  // He looks from one side to the other by 0.35, starting from the middle at 127. Only the target
  // moves, so it reads as a turn of his head.
  const pan = 0.35 * Math.sin(1.6 * (t - 127));
  return officeLand(t, 0, {
    camera: cam([1.2, 1.6, 1.9], [pan, 0.95, -0.6], 50),
    babies: coldBabies(t, 0),
    sprites: snow,
    lens: true,
    rim: 0.2,
  });
}
/** What he does at the stove looks the same from both sides. */
export const HELP = { eye: [0.28, 1.38, 2.2], at: [0, 0.93, -0.7], fov: 46 } as const;
/**
 * The depth is tied to the stove, 0.5 before it, but the x is a plain number and would not follow
 * if the stove moved sideways.
 */
export const helpPose = (t: number) =>
  kneelPose([-0.4, 0, STOVE[2] - 0.5], 0.42, {
    nk: [0.12, 0, 0.08 * Math.sin(1.4 * t)],
    sp: [0.18, 0, 0],
    drop: 0.26,
  });
export const helpTrack = track<{ k: number }>([
  [0, { k: 0 }],
  [133.6, { k: 1 }, 1.9],
]);
export function shotSunrise(t: number): TorchelShot {
  // This one number leads the whole deed, in a fixed order: sparkles appear above 0.2, the rainbow
  // begins to grow and the light turns warm from 0.3, and the babies laugh above 0.4. Another
  // timing belongs in helpTrack, not in these steps.
  const warmth = helpTrack(t).k ?? 0;
  const pose = helpPose(t);
  const chest = chestOf(pose);
  const up = ease(warmth);
  // The open hands lift the sun: they rise from 0.02 to 0.36 above the chest point with the same
  // easing that sunY uses, so the two go up together.
  const arm = (s: 1 | -1) =>
    chestHand(chest, [s * 0.34, lerp(0.02, 0.36, up), 0.36], [0.1 * s, 0.8, 0.7], [-s, 0, 0.3], 'open');
  return officeLand(t, warmth, {
    camera: cam(HELP.eye, HELP.at, HELP.fov),
    torchel: landTorchel(torchelState(pose, { L: arm(1), R: arm(-1) })),
    babies: coldBabies(t, warmth),
    sparkles:
      warmth > 0.2
        ? sparkTrail(
            [
              [-1.4, 1.2, -0.4],
              [0, 2, -0.4],
              [1.4, 1.2, -0.4],
            ],
            t,
            14,
            53,
            0.24,
          )
        : [],
    rainbows: [
      { pts: arc([-3.4, 0.4, -3], [3.4, 0.4, -3], 2.6, 24), width: 0.6, alpha: 0.7, grow: ease(seg(warmth, 0.3, 1)) },
    ],
  });
}
