import { ease, lerp } from '#kits/films/frame.ts';
import { path3 } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Entry } from './procession.ts';
import type { Kind } from './props.ts';
import { moments } from './script.ts';
import type { SetName } from './track.ts';

type Point = readonly number[];
const { hides, returns, tinLands, tinJumps, shut, lift } = moments;

/** From one place to another at even speed. */
const across =
  (from: number, to: number, a: Point, b: Point) =>
  (t: number): V =>
    V3.lerp(a, b, (t - from) / (to - from));

const way = (kind: Kind, from: number, to: number, a: Point, b: Point, more: Partial<Entry> = {}): Entry => ({
  kind,
  from,
  to,
  pos: across(from, to, a, b),
  ...more,
});
const stays = (kind: Kind, at: Point, more: Partial<Entry> = {}): Entry => ({
  kind,
  from: 0,
  to: 999,
  pos: () => at,
  ...more,
});

/** A morning without anything special. */
const road: readonly Entry[] = [
  way('basin', 11.6, 15.2, [-5.4, 0.4, 1.8], [5.4, 0.5, 0.2], { hop: 0.55, pitch: 0.3, tilt: 0.1 }),
  stays('horn', [-3, 0, 2.6]),
];

/** The washing machine comes from the left, has a rest before the fence, and thinks better of it. */
const washerWay = (t: number): Point => {
  if (t < 41.2) return V3.lerp([-6.6, 0, -3.7], [-0.4, 0, -3.7], (t - 39.9) / 1.3);
  if (t < 43) return [-0.4, 0, -3.7];
  return path3(
    [
      [-0.4, 0, -3.7],
      [2, 0, -3.9],
      [4.4, 0, -4.1],
      [6.6, 0, -4.1],
    ],
    (t - 43) / 2.2,
  );
};
const yard: readonly Entry[] = [
  stays('horn', [4.3, 0, -0.9]),
  { kind: 'washer', from: 39.9, to: hides + 1.8, pos: washerWay, hop: 0.5, pitch: 0.12, yaw: 0.1 },
  {
    kind: 'washerBasin',
    from: returns,
    to: 49.7,
    pos: (t) =>
      path3(
        [
          [6.6, 0, -4.1],
          [4.3, 0, -4],
          [2.4, 0, -2.9],
          [1, 0, -0.9],
          [0.7, 0, 0.9],
          [1.4, 0, 4],
          [2, 0, 9],
        ],
        (t - returns) / 3.7,
      ),
    hop: 0.42,
    pitch: 0.1,
    yaw: -0.3,
  },
  // Three in a second, as announced.
  way('washer', 53.1, 55.5, [-6, 0, -3.4], [7, 0, -3.6], { hop: 0.7, pitch: 0.2, yaw: 0.5 }),
  way('washer', 53.4, 55.7, [-6, 0, -2.2], [8, 0, -2.6], { hop: 0.9, tumble: 1.6 }),
  way('washer', 53.7, 55.9, [-6, 0, -1.2], [8, 0.2, -0.8], { hop: 0.6, pitch: 0.2, yaw: 0.9 }),
  way('television', 54.2, 56, [-5, 0.9, -0.2], [7, 1.4, -1.4], { hop: 0.5, tumble: 1.4 }),
];

/** A tin takes three leaps, and a fourth one over the player. */
const tinWay = (t: number): Point => {
  const step = (from: number, a: number, b: number, high: number, seconds: number) => {
    const k = (t - from) / seconds;
    return [0, Math.max(0, 4 * k * (1 - k)) * high, lerp(a, b, k)];
  };
  if (t < tinLands - 2) return step(tinLands - 3, -54, -44, 3.2, 1);
  if (t < tinLands - 1) return step(tinLands - 2, -44, -34, 3, 1);
  if (t < tinLands) return step(tinLands - 1, -34, -23.9, 2.6, 1);
  if (t < tinJumps) return [0, 0, -23.9];
  return step(tinJumps, -23.9, -6, 6.6, 2.1);
};
const lane: readonly Entry[] = [
  stays('horn', [2.7, 0, -26.4]),
  way('outhouse', 55.5, 59.2, [1.9, 0, -21], [1.5, 0, 0], { hop: 0.5, pitch: 0.1, yaw: -0.1 }),
  way('car', 57.4, 61, [-1.7, 0, -34], [-2, 0.2, -3], { hop: 0.9, pitch: 0.24, yaw: 0.06 }),
  way('fridge', 57.8, 61, [1.6, 0.4, -34], [2.2, 0.8, -6], { hop: 0.7, tumble: 1.2 }),
  way('bicycle', 58.6, 62.4, [-0.4, 0.3, -40], [-2.6, 0.5, -12], { hop: 0.6, pitch: 0.2, yaw: 0.1 }),
  way('carUp', 62.6, 68.6, [1.9, 0, -50], [2.5, 0, -18], { hop: 0.3, pitch: 0.1, yaw: 0.1 }),
  way('cistern', 64.4, 69.6, [2.4, 0, -58], [2.5, 0, -16], { hop: 0.3, roll: true }),
  { kind: 'can', from: tinLands - 3, to: tinJumps + 2.1, pos: tinWay },
  way('heli', 75.9, 78, [-1.6, 11, -62], [0.6, 8.6, -23], { yaw: Math.PI + 0.2, pitch: 0.1, tilt: 0.14 }),
];

// ── The field: all of it comes through the gate ──

export const gateAt: Point = [0, 0, -40];
/** Hinges of the gate, which hangs in the yard first. */
export const yardHinge = [3.2, -5] as const;
export const fieldHinge = [0.6, -40] as const;

/**
 * Out of the gate towards a place where it is at `then`, and on. What comes through a gate is no wider than a gate, and it
 * goes around whoever stands in the way.
 */
const outOfGate = (
  kind: Kind,
  then: number,
  there: Point,
  seconds: number,
  to: number,
  more: Partial<Entry> = {},
): Entry => {
  const start = V3.add(gateAt, [0, 0.1, 0.8]);
  const from = then - seconds;
  const side = there[0]! < 0 ? -1 : 1;
  return {
    kind,
    from,
    to,
    pos(t) {
      const k = (t - from) / seconds;
      const [x, y, z] = V3.lerp(start, there, k);
      return [x + side * 2.2 * Math.sin(Math.PI * Math.min(1, k)) * (k < 1 ? 1 - k * k : 0), y, z];
    },
    size: (t) => lerp(0.2, 1, ease((t - from) / 1.3)),
    ...more,
  };
};

const parade: readonly Entry[] = [
  stays('heliTree', [-8.6, 4.6, -4], { yaw: 0.7, pitch: 0.03, tilt: -0.16 }),
  stays('horn', [2.5, 0, -0.6]),
  stays('horn', [-3.2, 0, -31]),
  outOfGate('basin', 84.2, [-2.4, 0.6, 2], 6.8, 88, { hop: 0.5, pitch: 0.3 }),
  outOfGate('car', 88, [4.4, 0, -3], 6.2, 92, { hop: 0.8, pitch: 0.2, yaw: -0.1 }),
  outOfGate('wardrobe', 92, [-4.6, 0.5, -6], 6.2, 96, { hop: 0.8, tumble: 0.9 }),
  outOfGate('btr', 95.6, [-4.8, 0, -13], 4.9, 99.6, { hop: 1, pitch: 0.16, yaw: 0.2 }),
  outOfGate('ybtr', 98, [4.6, 0, -15], 4.6, 102.6, { hop: 1.3, pitch: 0.2, yaw: -0.3 }),
  outOfGate('carUp', 100, [-2.8, 0, -17], 5.1, 103.6, { hop: 0.4, pitch: 0.12 }),
  outOfGate('carUp', 100.8, [-4.6, 0, -19], 4.8, 104.4, { hop: 0.4, pitch: 0.12 }),
  outOfGate('outhouse', 103, [1.8, 0.1, -20.6], 4.3, 106.4, { hop: 0.5, pitch: 0.1, yaw: -0.2 }),
  outOfGate('washer', 104.6, [-1.7, 0.2, -24], 2.9, 106.6, { hop: 0.6, tumble: 1.1 }),
  outOfGate('television', 106.4, [1.6, 1.2, -29], 1.7, 108.4, { hop: 0.4, tumble: 1.4 }),
  // And everything once more.
  outOfGate('wardrobe', 138.6, [2.6, 1.6, -31], 3.2, 143, { hop: 0.4, tumble: 1.2 }),
  outOfGate('washer', 140.6, [1, 3.6, -31], 3.4, 144, { hop: 0.4, tumble: 1.5 }),
  outOfGate('basin', 141, [0.9, 4.4, -29.6], 3.6, 144.6, { tumble: 1.8 }),
  outOfGate('bed', 142, [1.4, 2.9, -31], 4, 146, { hop: 0.4, yaw: 0.7, pitch: 0.12 }),
  outOfGate('outhouse', 143.2, [-7, 1.4, -27], 4, 146, { hop: 0.5, pitch: 0.14, yaw: 0.2 }),
  outOfGate('carUp', 144, [2.8, 1, -24], 4, 146, { hop: 0.5, pitch: 0.2 }),
  outOfGate('btr', 145, [-10, 4, -18], 5, 146, { hop: 0.8, pitch: 0.2 }),
  outOfGate('piano', 145, [3, 7, -14], 5, 146, { tumble: 0.8 }),
  outOfGate('fridge', 145.4, [-1, 9, -12], 5, 146, { tumble: 1.2 }),
];

/** What is in the air when the gate is shut, and where it hangs: composed for somebody who turns around there. */
const hanging: readonly (readonly [Kind, Point, Partial<Entry>?])[] = [
  ['piano', [-2.1, 2.6, -27.4], { tilt: 0.25, yaw: 0.5 }],
  ['washer', [1.1, 1.5, -30.4], { tilt: -0.3, yaw: -0.4 }],
  ['bed', [2.9, 1.5, -26.6], { yaw: 0.9, pitch: 0.08 }],
  ['fridge', [-5.6, 1.2, -28.4], { tilt: 0.5, yaw: 0.5 }],
  ['outhouse', [-5.2, 1.6, -24], { tilt: -0.12, yaw: 2.8 }],
  ['car', [4.6, 3, -20], { tilt: 0.35, yaw: 2.4 }],
  ['btr', [-6.8, 3.4, -13], { tilt: 0.2, yaw: 2.2 }],
  ['ybtr', [7.6, 4.6, -10], { tilt: -0.4, yaw: -2 }],
  ['carUp', [0.8, 1.1, -16], { yaw: 2.9 }],
  ['sofa', [0.1, 4.2, -22.4], { tilt: 3, yaw: 0.3 }],
  ['wardrobe', [-1.1, 1, -20], { tilt: 0.7, yaw: 1 }],
  ['television', [0.5, 2.7, -31.6], { tilt: -0.4, yaw: 2.8 }],
  ['bicycle', [2.2, 3.4, -29.6], { tilt: 0.6, yaw: 1.1 }],
  ['can', [-9.6, 4.4, -20], { tilt: 0.5 }],
  ['washer', [5.6, 1.3, -28.8], { tilt: 0.8, yaw: 2 }],
  ['car', [-3.4, 5.6, -9], { tilt: -0.3, yaw: 1.4 }],
  // The last to come down.
  ['basin', [0.7, 7.6, -32], { pitch: 0.4 }],
];
export const aloft: readonly Entry[] = hanging.map(([kind, there, more], at) => ({
  ...outOfGate(kind, shut, there, 5.4 + (at % 5) * 0.9, 999, more),
  hop: 0.3,
}));

export const tables: Readonly<Record<SetName, readonly Entry[]>> = { road, yard, lane, field: parade };

/** The air stands still while there is no wind. */
export const airTime = (t: number): number =>
  t < shut ? t : shut + 0.3 * Math.max(0, t - lift) * ease((t - lift) / 4);
