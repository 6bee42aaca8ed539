import type { Side } from '#kits/games/level-builder.ts';
import { mulberry32 } from '#lib/random.ts';
import type { Area, Builder } from '../rules/builder.ts';
import type { BreedId, Deed, Env, Group, ItemId, Trigger } from '../rules/records.ts';

type Spot = readonly [x: number, z: number];

interface Doors {
  at: readonly Spot[];
  /** Seconds between two guests, and before the first. */
  every?: number;
  after?: number;
  r?: number;
}
/** So many guests through several doors, one after the other. */
export function from(t: BreedId, n: number, { at: spots, every = 0.4, after = 0, r = 3 }: Doors): Group[] {
  const doors = spots.slice(0, n);
  return doors.map(([x, z], at) => {
    const own = Math.floor(n / doors.length) + Number(at < n % doors.length);
    return { t, n: own, x, z, r, every: every * doors.length, after: after + at * every };
  });
}

/** A fight: whoever walks into the area brings it upon himself. The next wave begins when the last guest has gone. */
export function fight(
  b: Builder,
  id: string,
  area: Area,
  waves: readonly (readonly Group[])[],
  ...then: Deed[]
): Trigger {
  const name = (at: number) => `${id}${at + 1}`;
  waves.forEach((groups, at) => {
    b.wave(name(at), groups, ...(at + 1 < waves.length ? [['wave', name(at + 1)] as const] : then));
  });
  return b.trigger(area, ['wave', name(0)]);
}

/** What is laid out in a row between two waves. */
export const supplies = (x: number, z: number, ...kinds: ItemId[]): Deed[] =>
  kinds.map((kind, at) => ['item', kind, x + (at - (kinds.length - 1) / 2) * 4, z]);

/** A temple's wall along x with a gate in its middle and a tower on each side of it. */
export function pylon(
  b: Builder,
  z: number,
  x0: number,
  x1: number,
  gate: string,
  { h = 9, at = (x0 + x1) / 2, wide = 8, thick = 4, tex = 'glyphs' } = {},
): void {
  const [left, right] = [at - wide / 2, at + wide / 2];
  b.box(x0, z - thick / 2, left - 7, z + thick / 2, -1, h * 0.72, 'block');
  b.box(right + 7, z - thick / 2, x1, z + thick / 2, -1, h * 0.72, 'block');
  for (const [from, to] of [
    [left - 7, left],
    [right, right + 7],
  ] as const) {
    b.box(from, z - thick * 0.8, to, z + thick * 0.8, -1, h * 1.3, tex, { top: 'lime' });
    b.box(from + 0.6, z - thick * 0.62, to - 0.6, z + thick * 0.62, h * 1.3, h * 1.42, 'lime');
  }
  b.box(left, z - thick / 2, right, z + thick / 2, h * 0.82, h * 1.05, 'winged', { uvs: wide });
  b.gate(gate, left, z - 0.7, right, z + 0.7, h * 0.82);
}

/** Fallen columns, stones and scraps of wall, where nobody walks. */
export function litter(b: Builder, [x0, z0, x1, z1]: Area, count: number, seed: number): void {
  const random = mulberry32(seed);
  for (let tries = count * 4, left = count; left > 0 && tries > 0; tries--) {
    const [x, z, kind] = [x0 + random() * (x1 - x0), z0 + random() * (z1 - z0), random()];
    if (!b.freeSpot(x, z, 3.5)) continue;
    left--;
    if (kind < 0.4) b.rock(x, z, 0.5 + random() * 0.5, 0.3 + random() * 0.2);
    else if (kind < 0.6) b.rock(x, z, 1.6 + random() * 1.2, 2.6 + random() * 2, { collide: true });
    else if (kind < 0.8) b.prop('bush', x, z, { rot: random() * 6, s: 0.6 + random() * 0.8 });
    else b.column(x, z, 0.9, 2.4 + random() * 2.2, { broken: true });
  }
}

/** A wall round an area, with gaps of so many metres in the middle of chosen sides. */
export function yard(
  b: Builder,
  [x0, z0, x1, z1]: Area,
  h: number,
  gaps: Partial<Record<'n' | 's' | 'e' | 'w', number>> = {},
  tex = 'block',
): void {
  const thick = 2;
  const side = (dir: 'x' | 'z', from: number, to: number, c: number, gap = 0) => {
    const middle = (from + to) / 2;
    for (const [a, z] of gap
      ? ([
          [from, middle - gap / 2],
          [middle + gap / 2, to],
        ] as const)
      : ([[from, to]] as const))
      if (dir === 'x') b.box(a, c - thick / 2, z, c + thick / 2, -1, h, tex, { top: 'lime' });
      else b.box(c - thick / 2, a, c + thick / 2, z, -1, h, tex, { top: 'lime' });
  };
  side('x', x0, x1, z0, gaps.s);
  side('x', x0, x1, z1, gaps.n);
  side('z', z0, z1, x0, gaps.w);
  side('z', z0, z1, x1, gaps.e);
}

const env = (one: Partial<Env>): Env => ({
  sky: [0x2f74c0, 0xe8d2a4],
  sun: [0.45, -0.8, 0.35],
  sunCol: [1.05, 0.92, 0.7],
  above: [0.42, 0.45, 0.52],
  below: [0.34, 0.27, 0.18],
  fog: [70, 260],
  sand: [0.93, 0.76, 0.47],
  rock: [0.66, 0.47, 0.3],
  ...one,
});

export const weather = {
  morning: env({ sky: [0x3f86c8, 0xf4dcb0], sun: [0.7, -0.55, 0.3] }),
  noon: env({}),
  canyon: env({ sky: [0x2a66b4, 0xe0a070], sun: [0.25, -0.9, 0.2], sand: [0.86, 0.56, 0.34], rock: [0.62, 0.34, 0.2] }),
  haze: env({ sky: [0x7a98a8, 0xe8d8b8], fog: [12, 74], sunCol: [0.9, 0.82, 0.66] }),
  night: env({
    sky: [0x0a1230, 0x2a3a66],
    sun: [-0.3, -0.8, 0.45],
    sunCol: [0.34, 0.42, 0.64],
    above: [0.18, 0.22, 0.38],
    below: [0.1, 0.1, 0.16],
    fog: [45, 190],
    sand: [0.72, 0.68, 0.62],
    night: true,
  }),
  quarry: env({ sky: [0x3a80c4, 0xf0e4c8], sand: [0.94, 0.86, 0.68], rock: [0.8, 0.72, 0.56] }),
  evening: env({
    sky: [0x3a3a80, 0xf09050],
    sun: [0.8, -0.32, -0.3],
    sunCol: [1.15, 0.68, 0.36],
    above: [0.36, 0.32, 0.46],
    below: [0.3, 0.2, 0.16],
    sand: [0.92, 0.66, 0.42],
  }),
  storm: env({
    sky: [0x8a6a3a, 0xd8a458],
    fog: [25, 120],
    sunCol: [0.85, 0.66, 0.4],
    above: [0.5, 0.4, 0.26],
    sand: [0.86, 0.64, 0.36],
  }),
  dusk: env({
    sky: [0x28204c, 0xc86a78],
    sun: [-0.7, -0.4, 0.4],
    sunCol: [0.95, 0.55, 0.5],
    above: [0.34, 0.28, 0.44],
    below: [0.24, 0.17, 0.2],
    sand: [0.84, 0.62, 0.5],
  }),
  last: env({
    sky: [0x1c2a5c, 0xffb060],
    sun: [0.1, -0.35, -0.85],
    sunCol: [1.2, 0.78, 0.42],
    above: [0.36, 0.36, 0.5],
    fog: [90, 330],
    sand: [0.95, 0.74, 0.46],
    horizon: [26, 12],
  }),
} as const;

/** A step of stone with something on it that one is meant to find. */
export function altar(b: Builder, x: number, z: number, kind: ItemId): void {
  const y = b.h(x, z);
  b.box(x - 1.4, z - 1.4, x + 1.4, z + 1.4, y - 1, y + 0.35, 'tiles');
  b.box(x - 0.8, z - 0.8, x + 0.8, z + 0.8, y - 1, y + 0.6, 'lime');
  b.item(kind, x, z, y + 0.6);
}

/** Stairs between two cheeks of stone: nobody gets onto them from the side. */
export function ramp(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y0: number,
  y1: number,
  dir: Side,
  tex = 'lime',
): void {
  b.stairs(x0, z0, x1, z1, y0, y1, dir, tex);
  const isAlongX = dir === 'e' || dir === 'w';
  for (const side of [0, 1]) {
    const [x, z] = [side ? x1 : x0, side ? z1 : z0];
    if (isAlongX) b.box(x0, z - 0.4, x1, z + 0.4, -1, y1 + 1, 'block', { top: 'lime' });
    else b.box(x - 0.4, z0, x + 0.4, z1, -1, y1 + 1, 'block', { top: 'lime' });
  }
}

/** Closes the ground beside a yard, so that nobody walks round it. */
export function flanks(b: Builder, z: number, x0: number, x1: number, h = 7): void {
  const [left, , right] = b.options.bounds;
  if (x0 > left) b.box(left, z - 1, x0, z + 1, -1, h, 'block', { top: 'lime' });
  if (x1 < right) b.box(x1, z - 1, right, z + 1, -1, h, 'block', { top: 'lime' });
}
