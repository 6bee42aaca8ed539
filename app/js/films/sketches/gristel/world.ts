// What the zone is built of, beside the pieces of the village, and its light.
import { K } from '#kits/films/kit.ts';
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { box, bush, deadTree, flat, oak, type Polyline, poplar, postsAlong, wheel } from '../kit/village.ts';

export const setNames = [
  ...(['bunker', 'road', 'army', 'wheel', 'cellar', 'village', 'ctrlIn', 'ctrlOut'] as const),
  ...(['gate', 'hill', 'bugs', 'barrel', 'monument', 'sign', 'plant', 'factory'] as const),
] as const;
/**
 * The union follows the list, so a name added above becomes valid here at once. It needs no entry
 * in ENV, because that record is partial for set names and lightOf has a fallback.
 */
export type SetName = (typeof setNames)[number];

// ── Light ──

export interface Weather {
  /**
   * The way the light travels, so y is negative in the entries here. It need not have unit length,
   * since lightOf normalises it.
   */
  sun: readonly number[];
  sunCol: readonly number[];
  ambTop: readonly number[];
  ambBot: readonly number[];
  fog: readonly number[];
  /**
   * Fog distances, not clipping planes: lightOf passes near and far on as fogNear and fogFar.
   */
  near: number;
  far: number;
  /** The sky's picture. */
  sky?: string;
}

/**
 * Besides being a setting of its own, this is the base that blue, dusk, green, bunker and night
 * spread, and the fallback of lightOf. Changing a field here changes those that do not override
 * it: blue, for example, keeps this sun direction and ambBot.
 */
const road: Weather = {
  sun: [-0.5, -0.8, -0.45],
  sunCol: [0.62, 0.58, 0.5],
  ambTop: [0.66, 0.68, 0.7],
  ambBot: [0.4, 0.38, 0.34],
  fog: [0.66, 0.67, 0.63],
  near: 22,
  far: 120,
  sky: 'skyGrey',
};
const blue: Weather = {
  ...road,
  sunCol: [0.86, 0.78, 0.62],
  ambTop: [0.56, 0.62, 0.72],
  fog: [0.78, 0.81, 0.78],
  near: 40,
  far: 220,
  sky: 'skyBlue',
};
const dusk: Weather = {
  ...road,
  sun: [-0.55, -0.42, -0.72],
  sunCol: [1, 0.66, 0.38],
  ambTop: [0.5, 0.48, 0.58],
  ambBot: [0.36, 0.28, 0.26],
  fog: [0.76, 0.56, 0.42],
  near: 40,
  far: 240,
  sky: 'skyDusk',
};
const green: Weather = {
  ...road,
  sunCol: [0.66, 0.64, 0.42],
  ambTop: [0.58, 0.64, 0.52],
  fog: [0.64, 0.66, 0.46],
  sky: 'skyGreen',
};
/**
 * Light from below is derived as 0.6 of the light from above, so a top of 0.5 gives 0.3. No sky is
 * set, and the fog is nearly black and closes in by 60.
 */
const inside = (top: readonly number[], sunCol: readonly number[] = [0.3, 0.28, 0.25]): Weather => ({
  sun: [-0.4, -0.9, -0.5],
  sunCol,
  ambTop: top,
  ambBot: V3.mul(top, 0.6),
  fog: [0.05, 0.055, 0.06],
  near: 12,
  far: 60,
});

/**
 * Some sets share one object, such as army, road and sign, so an entry must not be changed in
 * place. The keys invModel and night are not set names but have to exist.
 */
export const ENV: Readonly<Partial<Record<SetName, Weather>> & Record<'road' | 'invModel' | 'night', Weather>> = {
  road,
  bunker: { ...road, near: 16, far: 70 },
  army: road,
  gate: blue,
  village: blue,
  ctrlOut: blue,
  wheel: dusk,
  bugs: green,
  barrel: dusk,
  monument: dusk,
  plant: { ...green, near: 40, far: 340 },
  sign: road,
  hill: { ...dusk, sun: [-0.5, -0.55, -0.66] },
  cellar: inside([0.26, 0.25, 0.25], [0.2, 0.17, 0.12]),
  factory: inside([0.5, 0.54, 0.52], [0.56, 0.5, 0.4]),
  ctrlIn: inside([0.62, 0.64, 0.66], [0.4, 0.38, 0.34]),
  invModel: {
    sun: [-0.4, -0.6, -0.7],
    sunCol: [0.8, 0.76, 0.68],
    ambTop: [0.6, 0.62, 0.68],
    ambBot: [0.36, 0.36, 0.4],
    fog: [0.1, 0.12, 0.14],
    near: 20,
    far: 50,
  },
  /** The world after closing time. */
  night: {
    ...road,
    sunCol: [0.05, 0.06, 0.1],
    ambTop: [0.1, 0.12, 0.19],
    ambBot: [0.05, 0.05, 0.08],
    fog: [0.04, 0.05, 0.08],
  },
};

/** How somebody's entry lights the world; a set without one is lit like the road. */
export function lightOf(key: string): Lighting {
  const { sun, sunCol, ambTop, ambBot, fog, near, far } = (ENV as Readonly<Record<string, Weather>>)[key] ?? road;
  // Colours are raised slightly on the way out: a sun red of 0.62 becomes about 0.69. Fog and
  // clear colour are the same, so distant things fade into the background, and both are copies so
  // that a caller can alter them without touching ENV.
  return {
    sunDir: V3.norm(sun),
    sunColor: V3.mul(sunCol, 1.12),
    ambTop: V3.mul(ambTop, 1.1),
    ambBottom: V3.mul(ambBot, 1.06),
    fogColor: [...fog],
    fogNear: near,
    fogFar: far,
    clear: [...fog],
    points: [],
  };
}

// ── The sky, and a plate ──

export const buildDome = (r: Renderer): Mesh =>
  r.build((b) => {
    // A radius of 400 lies beyond the farthest fog distance in ENV, 340.
    const [around, up, radius] = [32, 12, 400];
    b.grid(around, up, (u, v) => {
      // The elevation runs from 0.3 radians below the horizon to straight overhead, so the dome's
      // lower edge stays hidden beneath the ground line.
      const [az, el] = [2 * Math.PI * u, -0.3 + (Math.PI / 2 + 0.3) * v];
      const point = [Math.sin(az) * Math.cos(el), Math.sin(el), -Math.cos(az) * Math.cos(el)];
      // The horizon lands at 0.1 of the picture's height, and the top is reached at an elevation
      // of about 0.99 radians; above that the value stays the same. Stopping at 0.005 and 0.995
      // keeps sampling off the picture's outermost edges.
      const high = Math.min(0.995, Math.max(0.005, 0.1 + 0.9 * el));
      // With 2 * u the picture goes round the dome twice.
      return b.vertex(V3.mul(point, radius), [0, -1, 0], [1, 1, 1, 1], 2 * u, high);
    });
  });

/** One by one metre, standing on the origin. */
export const buildQuad = (r: Renderer): Mesh =>
  r.build((b) => b.quad([-0.5, 0, 0], [0.5, 0, 0], [0.5, 1, 0], [-0.5, 1, 0], [1, 1, 1, 1]));

// ── Plants and roads ──

/** `poplar`, `dead`, `bush`, or the leaves of an oak. */
export function ringOfTrees(
  B: Batches,
  cx: number,
  cz: number,
  r0: number,
  r1: number,
  count: number,
  seed: number,
  kinds: readonly string[],
): void {
  // One generator supplies angle, radius, kind and height in that order, so the same seed plants
  // the same ring. An extra draw anywhere in the loop would move the trees that follow.
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    const angle = 2 * Math.PI * g();
    const radius = r0 + g() * (r1 - r0);
    // Repeating a name raises its odds: two poplars and one dead tree in the list make two thirds
    // poplars. The list must not be empty.
    const kind = kinds[Math.floor(g() * kinds.length)]!;
    // Angle 0 points towards -z and a quarter turn towards +x.
    const [x, z] = [cx + Math.sin(angle) * radius, cz - Math.cos(angle) * radius];
    if (kind === 'poplar') poplar(B, x, z, 14 + 6 * g(), seed + at);
    else if (kind === 'dead') deadTree(B, x, z, 9 + 4 * g(), seed + at);
    else if (kind === 'bush') bush(B, x, z, 2 + 2 * g(), seed + at);
    else oak(B, x, z, 10 + 5 * g(), seed + at, kind);
  }
}

export function guardrail(B: Batches, line: Polyline): void {
  for (let at = 1; at < line.length; at++) {
    const [[x0, z0], [x1, z1]] = [line[at - 1]!, line[at]!];
    // Half the length serves as the texture coordinate, so the rail's picture repeats every two
    // metres: a 10 metre stretch shows it five times.
    const along = Math.hypot(x1 - x0, z1 - z0) / 2;
    B.on('rail').quad([x0, 0.55, z0], [x1, 0.55, z1], [x1, 0.85, z1], [x0, 0.85, z0], 0xffffff, [
      [0, 0],
      [along, 0],
      [along, 1],
      [0, 1],
    ]);
    // The posts stand on the ground and end at 0.85, level with the rail's upper edge.
    for (const [x, z] of postsAlong(x0, z0, x1, z1, 2.2)) box(B.on(flat), x, 0, z, 0.12, 0.85, 0.12, 0x2a2a28);
  }
}

// ── Vehicles: on the origin, with their front towards +z ──

const glass = 0x283036;
const tyre = 0x1e1e1c;

/** A pane between two edges, seen from the front: half its width below and above, heights, depths. */
const screen = (b: Builder, x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, colour = glass) =>
  b.quad([-x0, y0, z0], [x0, y0, z0], [x1, y1, z1], [-x1, y1, z1], colour);

export function lorry(b: Builder): void {
  box(b, 0, 0.55, 2.2, 2.2, 0.9, 1.6);
  box(b, 0, 1.45, 1.7, 2.1, 1.05, 1.6);
  screen(b, 1, 1.65, 2.52, 1, 2.35, 2.45);
  box(b, 0, 0.85, -1.2, 2.3, 0.15, 4.4, 0x5a4a3a);
  // The bed is 0.15 thick from 0.85, so its top is at 1, where these boards and the tailboard
  // stand.
  for (const x of [-1.15, 1.15]) box(b, x, 1, -1.2, 0.06, 0.7, 4.4, 0x6a5a46);
  box(b, 0, 1, -3.4, 2.3, 0.7, 0.06, 0x6a5a46);
  // The axle height equals the wheel's radius, which puts the tyre on the ground; the other
  // vehicles keep to this too.
  for (const z of [2.2, -0.6, -1.9]) for (const x of [-1, 1]) wheel(b, x, 0.48, z, 0.48, 0.32, tyre);
}

export function jeep(b: Builder): void {
  box(b, 0, 0.45, 0, 1.9, 1.5, 4.3);
  screen(b, 0.85, 1.25, 2.16, 0.8, 1.8, 2);
  // The body's sides are at 0.95, so panes at 0.96 lie just outside them and do not flicker.
  for (const x of [-0.96, 0.96]) b.quad([x, 1.3, 1.5], [x, 1.3, -1.8], [x, 1.75, -1.8], [x, 1.75, 1.5], 0x2a3438);
  for (const z of [-1.4, 1.4]) for (const x of [-0.85, 0.85]) wheel(b, x, 0.38, z, 0.38, 0.25, tyre);
}

export function tractor(b: Builder): void {
  box(b, 0, 0.9, 0.9, 1.1, 0.9, 1.8);
  box(b, 0, 0.9, -0.6, 1.5, 1.8, 1.4);
  // The cabin's front is at z = 0.1, a centimetre behind this pane.
  screen(b, 0.7, 1.6, 0.11, 0.7, 2.5, 0.11, 0x26303a);
  for (const x of [-0.85, 0.85]) wheel(b, x, 0.75, -0.7, 0.75, 0.4, tyre);
  for (const x of [-0.6, 0.6]) wheel(b, x, 0.45, 1.3, 0.45, 0.25, tyre);
}

export function excavator(b: Builder): void {
  for (const x of [-1.2, 1.2]) box(b, x, 0, 0, 0.8, 0.9, 4.2, 0x2a2824);
  box(b, 0, 0.9, -0.3, 2.8, 1.5, 3.6);
  box(b, 0.75, 2.4, 0.6, 1.2, 1.4, 1.3);
  // The cabin spans x from 0.15 to 1.35 with its front at 1.25, so the pane is inset by 0.01 and
  // stands 0.01 proud.
  b.quad([0.16, 2.6, 1.26], [1.34, 2.6, 1.26], [1.34, 3.6, 1.26], [0.16, 3.6, 1.26], glass);
  K.tube(
    b,
    [
      [-0.3, 2.2, 1],
      [-0.3, 4.6, 3.6],
      [-0.3, 3, 6.4],
    ],
    [0.25, 0.22, 0.18],
    6,
    0xffffff,
  );
  // The bucket hangs just past the arm's last point at z = 6.4. This push needs the pop at the end
  // of the next line, or later shapes would inherit the transform.
  b.push(M4.translate(-0.3, 2.2, 6.6), M4.rotX(0.5));
  b.box(1.2, 0.9, 0.8, 0x4a4a44).pop();
}
