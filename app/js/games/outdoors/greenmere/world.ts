// The land, its only road, its clouds and birds: the same ones on every flight.
import { clouds as softly } from '#lib/noise.ts';
import { clamp, smooth } from '#lib/numbers.ts';
import { mulberry32, type Random } from '#lib/random.ts';

type Point = readonly [x: number, z: number];

export const WORLD = {
  hmN: 385,
  hmStep: 16,
  hmHalf: 192 * 16,
  cloudDrift: 7,
  roadPts: [
    [-2500, 900],
    [-2050, 520],
    [-1500, 640],
    [-1050, 320],
    [-620, 380],
    [-260, 60],
    [120, 180],
    [520, -120],
    [820, 160],
    [1260, 60],
    [1600, -380],
    [2050, -260],
    [2600, -700],
  ] as readonly Point[],
};
const { hmN, hmStep, hmHalf } = WORLD;

/** The hills without their road. */
export function H(x: number, z: number): number {
  const broad = softly(x / 1150 + 7.3, z / 1150 + 2.1, 11, { count: 3 });
  const fine = softly(x / 310, z / 310, 29, { count: 3 });
  const ridge = 1 - Math.abs(softly(x / 1700 + 3, z / 1700, 57, { count: 2 }) * 2 - 1);
  // Two steep flanks with a pass between them, in the north-east.
  const gorge = Math.exp(-(((x - 1330) / 420) ** 2) - ((z + 980) / 360) ** 2);
  const pass = smooth(8, 74, Math.abs(x - 1330 + (z + 980) * 0.34));
  return 18 + broad * 168 + (fine - 0.5) * 46 + ridge ** 4 * 96 + gorge * pass * 190;
}

// ── The road ──

export function roadPolyline(points: readonly Point[] = WORLD.roadPts): Point[] {
  const line: Point[] = [];
  for (let at = 0; at < points.length - 1; at++) {
    const [p1, p2] = [points[at]!, points[at + 1]!];
    const [p0, p3] = [points[at - 1] ?? p1, points[at + 2] ?? p2];
    for (let step = 0; step < 20; step++) {
      const t = step / 20;
      const along = (axis: 0 | 1) =>
        0.5 *
        (2 * p1[axis] +
          (p2[axis] - p0[axis]) * t +
          (2 * p0[axis] - 5 * p1[axis] + 4 * p2[axis] - p3[axis]) * t * t +
          (3 * p1[axis] - p0[axis] - 3 * p2[axis] + p3[axis]) * t * t * t);
      line.push([along(0), along(1)]);
    }
  }
  line.push(points.at(-1)!);
  return line;
}
function distToSegment([ax, az]: Point, [bx, bz]: Point, x: number, z: number): number {
  const [dx, dz] = [bx - ax, bz - az];
  const share = clamp(((x - ax) * dx + (z - az) * dz) / (dx * dx + dz * dz || 1));
  return Math.hypot(x - ax - dx * share, z - az - dz * share);
}
export function distToPolyline(line: readonly Point[], x: number, z: number): number {
  let least = 1e9;
  for (let at = 1; at < line.length; at++) least = Math.min(least, distToSegment(line[at - 1]!, line[at]!, x, z));
  return least;
}

export const road = roadPolyline();
/** Width of the shoulders over which hills come down to the road. */
const shoulder = 110;

// ── Heights ──

export interface Land {
  heights: Float32Array<ArrayBuffer>;
  /** How far the road is from each sample, up to the end of its shoulders. */
  near: Float32Array<ArrayBuffer>;
  /** The same, below 0 on the left of the road: between two samples it is then narrower than their distance, yet whole. */
  across: Float32Array<ArrayBuffer>;
}
/** Beyond the two ends of the road nobody is on its left, or it would go on there. */
function isLeft(at: number, x: number, z: number): boolean {
  const [[ax, az], [bx, bz]] = [road[at - 1]!, road[at]!];
  const [dx, dz] = [bx - ax, bz - az];
  const share = ((x - ax) * dx + (z - az) * dz) / (dx * dx + dz * dz || 1);
  if ((at === 1 && share < 0) || (at === road.length - 1 && share > 1)) return false;
  return dx * (z - az) - dz * (x - ax) < 0;
}
function roadDistances(): Pick<Land, 'near' | 'across'> {
  const near = new Float32Array(hmN * hmN).fill(shoulder);
  const across = near.slice();
  const column = (x: number) => clamp(Math.round((x + hmHalf) / hmStep), 0, hmN - 1);
  for (let at = 1; at < road.length; at++) {
    const [a, b] = [road[at - 1]!, road[at]!];
    for (let j = column(Math.min(a[1], b[1]) - shoulder); j <= column(Math.max(a[1], b[1]) + shoulder); j++)
      for (let i = column(Math.min(a[0], b[0]) - shoulder); i <= column(Math.max(a[0], b[0]) + shoulder); i++) {
        const far = distToSegment(a, b, i * hmStep - hmHalf, j * hmStep - hmHalf);
        if (far >= near[j * hmN + i]!) continue;
        near[j * hmN + i] = far;
        across[j * hmN + i] = isLeft(at, i * hmStep - hmHalf, j * hmStep - hmHalf) ? -far : far;
      }
  }
  return { near, across };
}
const around = [
  [90, 0],
  [-90, 0],
  [0, 90],
  [0, -90],
] as const;
const broadly = (x: number, z: number): number => around.reduce((sum, [dx, dz]) => sum + H(x + dx, z + dz) / 4, 0);

function makeLand(): Land {
  const { near, across } = roadDistances();
  const heights = new Float32Array(hmN * hmN);
  for (let j = 0; j < hmN; j++)
    for (let i = 0; i < hmN; i++) {
      const [x, z] = [i * hmStep - hmHalf, j * hmStep - hmHalf];
      const height = H(x, z);
      const far = near[j * hmN + i]!;
      // A road takes the broad slope and leaves out the bumps.
      const even = far < shoulder ? broadly(x, z) - 1.5 : 0;
      heights[j * hmN + i] = far < shoulder ? even + (height - even) * smooth(9, shoulder, far) : height;
    }
  return { heights, near, across };
}
let made: Land | undefined;
export const land = (): Land => {
  made ??= makeLand();
  return made;
};

export function groundHeight(x: number, z: number, heights = land().heights): number {
  const [fx, fz] = [(x + hmHalf) / hmStep, (z + hmHalf) / hmStep];
  if (fx < 0 || fz < 0 || fx >= hmN - 1 || fz >= hmN - 1) return H(x, z);
  const [i, j] = [Math.floor(fx), Math.floor(fz)];
  const [tx, tz] = [fx - i, fz - j];
  const at = j * hmN + i;
  const [h00, h10, h01, h11] = [heights[at]!, heights[at + 1]!, heights[at + hmN]!, heights[at + hmN + 1]!];
  return tx > tz ? h00 + (h10 - h00) * tx + (h11 - h10) * tz : h00 + (h11 - h01) * tx + (h01 - h00) * tz;
}

/** How far the road is, as far as the ground that is drawn knows. */
export function roadFrom(x: number, z: number): number {
  if (Math.max(Math.abs(x), Math.abs(z)) > hmHalf - hmStep) return shoulder;
  const { near, across } = land();
  const around = near[Math.round((z + hmHalf) / hmStep) * hmN + Math.round((x + hmHalf) / hmStep)]!;
  return around > 2 * hmStep ? around : Math.abs(groundHeight(x, z, across));
}

// ── The sky ──

export interface Puff {
  dx: number;
  dy: number;
  dz: number;
  r: number;
  shade: number;
}
export interface Cloud {
  x: number;
  y: number;
  z: number;
  x0: number;
  size: number;
  puffs: Puff[];
  drift: boolean;
  fade: number;
}
export function makeCloud(random: Random, x: number, base: number, z: number, size: number, drift: boolean): Cloud {
  const count = Math.round(10 + size / 7);
  const height = size * (0.55 + 0.3 * random());
  const puffs = Array.from({ length: count }, (): Puff => {
    const angle = 2 * Math.PI * random();
    const out = Math.sqrt(random());
    const central = 1 - out;
    const r = size * (0.22 + 0.17 * random()) * (0.75 + 0.55 * central);
    const dy = 0.55 * r + central * height * (0.3 + 0.55 * random());
    return {
      dx: Math.cos(angle) * out * 0.85 * size,
      dy,
      dz: Math.sin(angle) * out * 0.6 * size,
      r,
      shade: clamp(dy / (height + 0.4 * r)),
    };
  });
  return { x, y: base, z, x0: x, size, puffs, drift, fade: 1 };
}

export interface Thermal {
  x: number;
  z: number;
  /** How fast it lifts in its middle, and how wide it is. */
  lift: number;
  r: number;
}
export const thermals: readonly Thermal[] = [
  { x: 640, z: 620, lift: 15, r: 95 },
  { x: -880, z: -260, lift: 13, r: 85 },
  { x: 1900, z: 500, lift: 14, r: 90 },
  { x: -1700, z: -1250, lift: 16, r: 100 },
  { x: 200, z: -1500, lift: 13, r: 85 },
];
/** Clouds that stand over the thermals, and one in which something hangs. */
export const standing: readonly (readonly [x: number, y: number, z: number, size: number])[] = [
  ...thermals.map(({ x, z }) => [x, 520, z, 88] as const),
  [-420, 430, -1080, 120],
];
export function makeClouds(): Cloud[] {
  const random = mulberry32(12);
  const fixed = standing.map(([x, y, z, size]) => makeCloud(random, x, y, z, size, false));
  const moving = Array.from({ length: 30 }, () => {
    const [x, z] = [(random() * 2 - 1) * 4000, (random() * 2 - 1) * 3600];
    return makeCloud(random, x, 460 + random() * 210, z, 75 + random() * 120, true);
  });
  return [...fixed, ...moving];
}

export interface Hawk {
  t: Thermal;
  r: number;
  h0: number;
  phase: number;
  climb: number;
  flap: number;
}
export interface Flock {
  cx: number;
  cz: number;
  alt: number;
  birds: { o: readonly [number, number, number]; flap: number; w: number }[];
  speed: number;
  phase: number;
}
const flocks = [
  [-400, 420, 45],
  [700, -700, 80],
  [-1500, -600, 60],
] as const;
export function buildBirds(over: readonly Thermal[]): { hawks: Hawk[]; flocks: Flock[] } {
  const random = mulberry32(31);
  const turn = 6.28;
  const hawks = over.flatMap((t) =>
    Array.from({ length: 6 }, (): Hawk => {
      const r = 25 + 35 * random();
      const h0 = 60 + 260 * random();
      const phase = turn * random();
      const climb = 0.6 + 0.8 * random();
      const flap = turn * random();
      return { t, r, h0, phase, climb, flap };
    }),
  );
  return {
    hawks,
    flocks: flocks.map(([cx, cz, alt]): Flock => {
      const birds = Array.from({ length: 14 }, () => {
        const o = [18 * (random() - 0.5), 6 * (random() - 0.5), 18 * (random() - 0.5)] as const;
        return { o, flap: turn * random(), w: 0.8 + 0.4 * random() };
      });
      return { cx, cz, alt, birds, speed: 0.045 + 0.02 * random(), phase: turn * random() };
    }),
  };
}
/** How wide the circles of a flock are. */
export const flockCircle = 150;
export function flockAt(
  { cx, cz, alt, speed, phase }: Flock,
  time: number,
): { x: number; y: number; z: number; yaw: number } {
  const angle = phase + speed * time;
  const [x, z] = [cx + Math.cos(angle) * flockCircle, cz + Math.sin(angle) * flockCircle];
  return { x, z, y: groundHeight(x, z) + alt, yaw: -angle - Math.PI };
}

/** The only bus there is. It goes to and fro, and waits a little at both ends. */
export function busAt(time: number): { x: number; y: number; z: number; yaw: number } {
  const last = road.length - 1;
  const trip = (time * 0.32) % (last * 2);
  const isBack = trip > last;
  const at = clamp(isBack ? last * 2 - trip : trip, 0, last - 0.001);
  const [from, to] = [road[Math.floor(at)]!, road[Math.floor(at) + 1]!];
  const share = at % 1;
  const [x, z] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
  const side = isBack ? -1 : 1;
  return { x, z, y: groundHeight(x, z), yaw: Math.atan2(-(to[0] - from[0]) * side, -(to[1] - from[1]) * side) };
}

/** Where trees stand: in groves, along the road at one place, and never on it. */
export function makeTrees(): Float32Array<ArrayBuffer> {
  const random = mulberry32(77);
  const trees: number[] = [];
  const plant = (x: number, z: number, size: number) => {
    if (distToPolyline(road, x, z) > 9) trees.push(x, groundHeight(x, z) - 0.3, z, size);
  };
  for (let grove = 0; grove < 46; grove++) {
    const [gx, gz, wide] = [(random() * 2 - 1) * 2700, (random() * 2 - 1) * 2700, 30 + random() * 90];
    for (let tree = 0; tree < 16; tree++) {
      const [angle, far] = [random() * 6.28, Math.sqrt(random()) * wide];
      plant(gx + Math.cos(angle) * far, gz + Math.sin(angle) * far, 0.7 + random() * 0.8);
    }
  }
  // An avenue: two rows, as straight as a road can be here.
  for (const [at, [x, z]] of road.entries()) {
    if (at < 64 || at > 92) continue;
    const [nextX, nextZ] = road[at + 1]!;
    const length = Math.hypot(nextX - x, nextZ - z);
    for (const side of [-13, 13]) plant(x - ((nextZ - z) / length) * side, z + ((nextX - x) / length) * side, 1.25);
  }
  return new Float32Array(trees);
}
/** A village of nine houses, and sheep on the hill behind it. */
export const village = { x: 820, z: 160 };
