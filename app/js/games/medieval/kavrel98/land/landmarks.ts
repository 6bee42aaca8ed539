/*
 * Adds fixed landmarks and scattered boulders to a layout. The function landmarks first walks the
 * builds table, gives each entry its own Mason set at its x, z and turn, and passes the terrain
 * height there as y, so a build function works in local u and v. It then tries 900 seeded spots
 * and lays a boulder where slope, height or the river bank lets one through and isKept does not
 * claim the place. Table entries are not tested by isKept, so their coordinates have to agree by
 * hand with the roads, houses and trees in places.ts.
 */
import type { Colour } from '../types.ts';
import { type Layout, Mason, type Material } from './blocks.ts';
import { builtUp } from './flora.ts';
import { lattice } from './noise.ts';
import { fieldAt, inTown } from './places.ts';
import { N, STEP, type Terrain } from './terrain.ts';

/**
 * Here y is the ground height at the landmark's origin only. Builders that spread over uneven
 * ground call m.ground for their own pieces instead.
 */
type Build = (m: Mason, y: number) => void;
const ochre: Colour = [0.86, 0.44, 0.12];

/** A grown stone, not a hewn one. */
function boulder(m: Mason, u: number, v: number, wide: number, high: number, tint: Colour = [1, 1, 1], turn = 0): void {
  // The ground is read under this stone, not at the landmark's origin, and the foot is sunk 0.35
  // below it so that a gentle slope does not show a gap.
  const y = m.ground(u, v);
  m.block(u, v, wide, wide * 0.84, y - 0.35, y + high, 'rock', { roof: 'rock', kind: false, turn, tint });
  // The solid is narrower than the drawn stone and stops at nine tenths of its height. Stones no
  // higher than 0.35 get none, as with the third one of the salt stone at 0.34.
  if (high > 0.35) m.solid(u, v, wide * 0.72, wide * 0.6, y - 0.5, y + high * 0.9, 'stone', turn);
}
/**
 * Without a tint the key is left out of the options altogether, not passed as undefined.
 */
const plain = (
  m: Mason,
  at: readonly [number, number, number, number],
  y0: number,
  y1: number,
  mat: Material,
  tint?: Colour,
) => m.block(...at, y0, y1, mat, { kind: false, ...(tint && { tint }) });

/** What somebody sees who comes to a place that has a name. */
const builds: Readonly<Record<string, { x: number; z: number; rot: number; build: Build }>> = {
  'mill-pond': {
    x: 806,
    z: 846,
    rot: 20,
    build: (m, y) => {
      for (const [u, v, w, d, high] of [
        [-2.4, 0, 0.5, 4, 1.6],
        [0, 2, 4.6, 0.5, 0.8],
        [2.3, -0.6, 0.5, 2.4, 2.2],
      ] as const)
        m.block(u, v, w, d, y - 1, y + high, 'stone');
      m.block(0, -0.6, 4.9, 0.26, y + 1.5, y + 1.76, 'beam', { kind: false });
      m.prop('w.cartWheel', -3.2, 0.4, y + 1.5, 0.2, 2.7);
      boulder(m, 5, 3, 1.6, 0.4, [1, 0.98, 0.92]);
    },
  },
  'toll-pole': {
    x: 767,
    z: 941,
    rot: 0,
    build: (m, y) => {
      m.block(0, 0, 0.26, 0.26, y - 0.5, y + 3.6, 'beam');
      // The bands are 0.29 wide on a pole of 0.26, so they stand out from its faces. Index 2, the
      // band at 1.75, gets the red tint.
      for (const [k, at] of [0.7, 1.1, 1.75, 2.2, 2.9].entries())
        plain(m, [0, 0, 0.29, 0.29], y + at, y + at + 0.07, 'cloth', k === 2 ? [0.8, 0.2, 0.14] : [0.9, 0.86, 0.76]);
      plain(m, [1.5, 0, 3, 0.12], y + 1, y + 1.12, 'beam', [1, 0.5, 0.4]);
    },
  },
  'south-gate': {
    x: 880,
    z: 1064,
    rot: 0,
    build: (m, y) => {
      // Posts at 3.2 either side leave 5.9 clear between them, enough for the 4.6 of a road. The
      // log walls sit at 4.32 and start at 3.47, just past the outer face of a post at 3.45.
      for (const u of [-3.2, 3.2]) {
        m.block(u, 0, 0.5, 0.5, y - 0.5, y + 4.2, 'beam');
        m.block(u * 1.35, 0, 1.7, 0.3, y - 0.5, y + 1.5, 'log');
      }
      plain(m, [0, 0, 7.6, 0.42], y + 3.9, y + 4.3, 'beam');
      for (const u of [-2.7, -2.4]) plain(m, [u, 0.1, 0.05, 0.05], y + 1.6, y + 3.9, 'straw');
    },
  },
  willow: {
    x: 818,
    z: 1010,
    rot: 0,
    build: (m, y) => {
      // The ribbons climb in a spiral of radius 0.62, 0.9 radians and 0.22 up per knot. The willow
      // itself is the first entry of KNOWN_TREES, at the same x and z, so the two must move
      // together.
      for (let knot = 0; knot < 7; knot++) {
        const a = knot * 0.9;
        plain(
          m,
          [Math.cos(a) * 0.62, Math.sin(a) * 0.62, 0.16, 0.16],
          y + 1.1 + 0.22 * knot,
          y + 1.5 + 0.22 * knot,
          'cloth',
          [
            [0.9, 0.86, 0.76],
            [0.7, 0.24, 0.2],
            [0.3, 0.4, 0.62],
          ][knot % 3] as Colour,
        );
      }
    },
  },
  lake: {
    x: 1086,
    z: 1225,
    rot: 62,
    build: (m, y) => {
      // Boards are 0.56 deep every 0.62, which leaves gaps of 0.06. The deck is level and its top
      // never drops below 7.8: with y at 7.2 it lies at 7.8, with y at 9 it lies at 9. The posts
      // below use absolute heights as well.
      for (let board = 0; board < 12; board++)
        m.block(0, 4 + board * 0.62, 1.7, 0.56, Math.max(7.7, y - 0.1), Math.max(7.8, y), 'plank');
      for (const v of [5, 8, 11]) for (const u of [-0.8, 0.8]) plain(m, [u, v, 0.16, 0.16], 5.5, 8.5, 'beam');
    },
  },
  'burnt-yard': {
    x: 1010,
    z: 1330,
    rot: -12,
    build: (m, y) => {
      // This entry has the same x, z and turn as the burnt building in places.ts, so the chimney
      // and beams share that ruin's axes.
      m.block(1.4, 1, 1.8, 1.4, y - 0.5, y + 1.3, 'brick');
      m.block(1.6, 1.3, 0.8, 0.7, y + 1.3, y + 4, 'brick');
      for (const [u, v, turn] of [
        [-2, 0, 0.4],
        [0.5, -2, -0.7],
        [3.4, -1, 1.2],
      ] as const)
        m.block(u, v, 3.2, 0.24, y + 0.05, y + 0.3, 'beam', { kind: false, turn, tint: [0.2, 0.18, 0.17] });
    },
  },
  'salt-stone': {
    x: 1240,
    z: 1100,
    rot: 25,
    build: (m) => {
      boulder(m, 0, 0, 2.6, 1.3, [1.5, 1.46, 1.38]);
      boulder(m, 2.1, 0.9, 1.1, 0.5, [1.42, 1.4, 1.32], 1);
      boulder(m, -1.6, 1.5, 0.8, 0.34, [1.4, 1.36, 1.3], 2);
    },
  },
  'three-birches': {
    x: 1016,
    z: 1104,
    rot: 0,
    build: (m, y) => m.block(2.4, 1.6, 0.42, 0.42, y - 0.3, y + 0.45, 'log', { tint: [1.3, 1.28, 1.2] }),
  },
  'crow-field': {
    x: 1004,
    z: 1176,
    rot: -20,
    build: (m, y) => {
      plain(m, [0, 0, 0.1, 0.1], y - 0.2, y + 2, 'beam');
      plain(m, [0, 0, 1.7, 0.09], y + 1.4, y + 1.49, 'beam');
      plain(m, [0, 0, 0.62, 0.3], y + 0.75, y + 1.55, 'cloth', [0.48, 0.36, 0.22]);
      for (const u of [-0.6, 0.6]) plain(m, [u, 0, 0.5, 0.2], y + 1.3, y + 1.55, 'cloth', [0.5, 0.4, 0.26]);
      plain(m, [0, 0, 0.3, 0.3], y + 1.62, y + 1.95, 'hay');
      m.block(0, 0, 0.56, 0.56, y + 1.92, y + 2.2, 'iron', { roof: 'peak', kind: false });
    },
  },
  'deaf-log': {
    x: 600,
    z: 1000,
    rot: 74,
    build: (m) => {
      // Each log takes its own ground height, so the track follows the land. The sines vary
      // offset, length and turn without random numbers, giving the same track each time; lengths
      // stay between 2.2 and 3.
      for (let log = 0; log < 22; log++) {
        const v = (log - 11) * 0.62;
        const y = m.ground(0, v);
        m.block(0.1 * Math.sin(log * 2.3), v, 2.6 + 0.4 * Math.sin(log * 5), 0.5, y - 0.3, y + 0.1, 'log', {
          kind: 'log',
          turn: 0.05 * Math.sin(log * 3),
        });
      }
    },
  },
  'marked-tree': {
    x: 642,
    z: 715,
    rot: 0,
    build: (m, y) => plain(m, [0, 0, 0.56, 0.56], y + 1.45, y + 1.56, 'cloth', ochre),
  },
  ford: {
    x: 764,
    z: 634,
    rot: 80,
    build: (m) => {
      for (const [u, v] of [
        [-13, 2.4],
        [-13, -2.4],
        [12, 2.4],
        [12, -2.4],
      ] as const)
        plain(m, [u, v, 0.12, 0.12], m.ground(u, v) - 0.3, m.ground(u, v) + 1.8, 'beam', [1.1, 0.8, 0.6]);
    },
  },
  'wolf-lair': {
    x: 510,
    z: 640,
    rot: 40,
    build: (m) => {
      boulder(m, 0, 0, 3, 1.7);
      boulder(m, 2.4, 0.4, 2.3, 1.3, [0.92, 0.94, 0.9], 1);
      boulder(m, 1.1, -0.6, 2.6, 2.2, [0.9, 0.9, 0.88], 2);
      for (let bone = 0; bone < 7; bone++) {
        const [u, v] = [1 + 1.6 * Math.sin(bone * 2.1), 2.6 + Math.cos(bone * 1.7)];
        m.block(u, v, 0.34, 0.07, m.ground(u, v), m.ground(u, v) + 0.06, 'white', { kind: false, turn: bone });
      }
    },
  },
  'bear-rock': {
    x: 420,
    z: 460,
    rot: 10,
    build: (m) => {
      boulder(m, 0, 0, 4.4, 4.6, [0.96, 0.97, 0.94]);
      boulder(m, 2.8, 1.4, 1.8, 0.9, [0.9, 0.92, 0.88], 1);
    },
  },
  'bald-hill': { x: 370, z: 330, rot: 0, build: (m) => cairn(m, 7) },
  'goat-pass': { x: 604, z: 190, rot: 0, build: (m) => cairn(m, 5) },
  spring: {
    x: 796,
    z: 262,
    rot: 0,
    build: (m) => {
      // The stone's number serves as its angle in radians, so the ring has steps of about 57
      // degrees and a wider opening of about 73 between the last and the first.
      for (let stone = 0; stone < 6; stone++)
        boulder(m, 2.6 * Math.cos(stone), 2.6 * Math.sin(stone), 1.2, 0.6, [0.84, 0.88, 0.86], stone);
    },
  },
  ridge: {
    x: 820,
    z: 96,
    rot: 30,
    build: (m) => {
      boulder(m, 0, 0, 3.4, 9.5, [1.2, 1.24, 1.3]);
      boulder(m, 2.6, 0.8, 2, 3.4, [1.1, 1.14, 1.2], 1);
    },
  },
  larks: { x: 1000, z: 560, rot: 30, build: (m, y) => m.block(0, 0, 1.9, 0.4, y - 0.3, y + 0.42, 'log') },
  mushroom: {
    x: 540,
    z: 760,
    rot: 0,
    build: (m, y) => m.block(0, 0, 3.6, 0.6, y - 0.2, y + 0.4, 'log', { tint: [0.7, 0.8, 0.56] }),
  },
  'stone-hand': {
    x: 1300,
    z: 420,
    rot: 0,
    build: (m) => {
      for (const [finger, high] of [2.1, 3.4, 3.9, 3.5, 2.7].entries()) {
        // The five fingers spread from -0.3 to 2.18 radians on a radius of 4.4. Finger 0 is the
        // short, thick one.
        const a = -0.3 + finger * 0.62;
        boulder(m, 4.4 * Math.cos(a), 4.4 * Math.sin(a), finger === 0 ? 1.7 : 1.35, high, [1, 0.99, 0.96], a);
      }
    },
  },
};

function cairn(m: Mason, stones: number): void {
  const y = m.ground(0, 0);
  for (let at = 0; at < stones; at++) {
    // Dividing by stones + 1 keeps the top stone from shrinking to nothing: with 7 stones the
    // widths run from 1.7 down to about 0.43.
    const wide = 1.7 * (1 - at / (stones + 1));
    m.block(
      0.1 * Math.sin(at * 3),
      0.1 * Math.cos(at * 5),
      wide,
      wide * 0.84,
      y - 0.2 + at * 0.36,
      y + 0.3 + at * 0.36,
      'rock',
      { roof: 'rock', kind: false, turn: at },
    );
  }
  // One solid stands for the whole pile instead of one per stone.
  m.solid(0, 0, 1.2, 1.1, y - 0.4, y + stones * 0.36, 'stone');
}

/**
 * Places where no loose stone may lie. The circles take in the palace, the fort and the middle of
 * Korni; the palace wall corners are about 88 from the centre of theirs, so 90 barely covers them.
 * The grid index has no bounds check, so x and z must lie on the map.
 */
const isKept = (T: Terrain, x: number, z: number) =>
  (T.ROAD[Math.round(z / STEP) * N + Math.round(x / STEP)]! & 63) > 3 ||
  inTown(x, z) ||
  builtUp(x, z) ||
  fieldAt(x, z) !== undefined ||
  Math.hypot(x - 1208, z - 700) < 90 ||
  Math.hypot(x - 229, z - 190) < 80 ||
  Math.hypot(x - 438, z - 864) < 45;

/** Landmarks, and the stones that lie about on hills and along the river. */
export function landmarks(layout: Layout, T: Terrain): void {
  for (const { x, z, rot, build } of Object.values(builds))
    build(new Mason(layout, T, { x, z, w: 1, d: 1, rot }), T.heightAt(x, z));
  // Every draw is keyed by the candidate's number and a channel from 11 to 15, so rejecting one
  // candidate does not shift the others. Reusing a channel would tie two properties together.
  for (let at = 0; at < 900; at++) {
    const [x, z] = [20 + 1496 * lattice(at, 11), 20 + 1496 * lattice(at, 12)];
    const h = T.heightAt(x, z);
    const steep = 1 - T.normalAt(x, z)[1];
    // True from 9 to 15 from the river's middle on either side, measured along x.
    const isShore = Math.abs(Math.abs(x - T.riverX(z)) - 12) < 3;
    if (isKept(T, x, z) || T.waterAt(x, z) > h || h > 180) continue;
    // The threshold is the chance to stay: 0.9 on the shore, 0.05 on low flat ground, 0.3 on flat
    // ground above 80. A steepness of 0.2 adds 0.32.
    if (lattice(at, 13) > (isShore ? 0.9 : 0.05 + 1.6 * steep + (h > 80 ? 0.25 : 0))) continue;
    // Cubing makes large stones rare: a draw of 0.5 gives 0.875, and only a draw near 1 comes
    // close to 2.8.
    const size = 0.6 + 2.2 * lattice(at, 14) ** 3;
    boulder(
      new Mason(layout, T, { x, z, w: 1, d: 1 }),
      0,
      0,
      size,
      size * (0.3 + 0.5 * lattice(at, 15)),
      [0.95, 0.97, 0.93],
      at,
    );
  }
}
