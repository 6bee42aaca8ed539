// Where the montage's sets lie in its world, and the spots in them that more than one shot needs.
import { daytimes } from '#kits/films/things/sky.ts';
import type { V } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';

/**
 * SetKey is drawn from this list, and ORIGIN and LIGHT must have an entry for every key, so a new
 * set does not compile until it has both a place and a light.
 */
export const setKeys = [
  'dark',
  'dust',
  'ambush',
  'mush',
  'coin',
  'gtr',
  'barn',
  'ledge',
  'corner',
  'workshop',
  'final',
  'lesson',
  'recap',
] as const;
export type SetKey = (typeof setKeys)[number];

/** The farmyard, the ledge, the corridor, the workshop, the hill at night, the lesson. */
export const BN: V = [0, 0, 0];
export const LG: V = [-40, 0, -40];
/**
 * The farmyard, the corridor and the workshop share one origin. Their spots therefore overlap in
 * the world, and places given without an offset fit all three.
 */
export const CR: V = [0, 0, 0];
export const WS: V = [0, 0, 0];
export const FN: V = [80, 0, 0];
export const LS: V = [0, 0, -60];

/**
 * The helpers in scene.ts add these origins to places given within a set. Moving a set here moves
 * what goes through them, but not what is written straight in world places.
 */
export const ORIGIN: Readonly<Record<SetKey, V>> = {
  dark: [0, 0, 0],
  dust: [0, 0, 0],
  ambush: [40, 0, -40],
  mush: [-40, 0, 60],
  coin: [-6, 0, 32],
  gtr: [-60, 0, 40],
  barn: BN,
  ledge: LG,
  corner: CR,
  workshop: WS,
  final: FN,
  lesson: LS,
  recap: [0, 0, 0],
};

/**
 * Spots are relative to their set and have no height, so whoever uses one supplies y and the
 * origin. The V places further down have all three numbers.
 */
type Spot = readonly [x: number, z: number];
/** In the farmyard: where he dances, and where they let each other go first. */
export const SPYD: Spot = [1.6, 4.4];
export const PILE: Spot = [-1.2, 0.2];
/** On the ledge: where lunch is. */
export const SODA: Spot = [2.6, 0];
export const CORNER: Spot = [2.7, 0.1];
/** In the world. */
export const HAY: V = [4.2, 0, 1.5];
export const PEN: V = [-8, 0, 3.4];
export const DESK: V = [0, 0, 20];
/** The crates of the lesson: the brute's and the mechanic's. */
export const HC: Spot = [-1.15, -1.1];
export const VC: Spot = [1.0, -1.1];
export const PRESS: Spot = [1.4, -0.7];
/**
 * The yaw is in radians, with 0 facing +z. The small positive turns face these four slightly
 * towards +x.
 */
export const SEAT: readonly (readonly [x: number, z: number, yaw: number])[] = [
  [-1.9, -0.1, 0.35],
  [-0.75, -0.75, 0.2],
  [0.45, -0.7, 0.05],
  [-0.9, 0.75, 0.3],
];

const { light: noon } = daytimes.noon;
const { light: morning } = daytimes.morning;
const { light: evening } = daytimes.evening;
/**
 * One fog and one background for the indoor sets; a set that needs another direction of light lays
 * its own sunDir over the result, as the workshop does.
 */
const indoors = (sunColor: readonly number[], ambTop: readonly number[], ambBottom: readonly number[]): Lighting => ({
  sunDir: [0.4, -0.78, 0.5],
  sunColor,
  ambTop,
  ambBottom,
  fogColor: [0.06, 0.06, 0.08],
  fogNear: 16,
  fogFar: 60,
  clear: [0.04, 0.04, 0.05],
});

/**
 * Where a daytime is spread, it must come first: the later keys replace its own, and the other way
 * round the set's sunDir would be lost. In the dark and the dust the fog has the colour of the
 * background, so distant things melt into it with no visible edge.
 */
export const LIGHT: Readonly<Record<SetKey, Lighting>> = {
  dark: {
    sunDir: [-0.35, -0.72, -0.62],
    sunColor: [1.1, 0.92, 0.68],
    ambTop: [0.42, 0.4, 0.44],
    ambBottom: [0.28, 0.23, 0.19],
    fogColor: [0.012, 0.01, 0.014],
    fogNear: 6.4,
    fogFar: 16,
    clear: [0.012, 0.01, 0.014],
  },
  dust: {
    sunDir: [-0.5, -0.6, -0.62],
    sunColor: [1.05, 0.84, 0.6],
    ambTop: [0.5, 0.46, 0.46],
    ambBottom: [0.36, 0.28, 0.22],
    fogColor: [0.82, 0.66, 0.5],
    fogNear: 14,
    fogFar: 120,
    clear: [0.82, 0.66, 0.5],
  },
  ambush: { ...evening, sunDir: [-0.5, -0.62, -0.6] },
  mush: { ...noon, sunDir: [-0.5, -0.72, -0.48] },
  coin: { ...noon, sunDir: [-0.42, -0.72, -0.55] },
  gtr: { ...daytimes.grey.light, sunDir: [-0.3, -0.8, -0.5], sunColor: [0.7, 0.68, 0.64] },
  barn: { ...evening, sunDir: [-0.42, -0.6, -0.68] },
  ledge: { ...morning, sunDir: [-0.45, -0.66, 0.6] },
  corner: { ...indoors([0.92, 0.89, 0.78], [0.5, 0.52, 0.56], [0.34, 0.32, 0.3]) },
  workshop: { ...indoors([1.02, 0.86, 0.64], [0.5, 0.47, 0.48], [0.38, 0.33, 0.3]), sunDir: [-0.4, -0.8, -0.45] },
  final: {
    ...daytimes.night.light,
    sunDir: [-0.45, -0.62, -0.6],
    sunColor: [0.86, 0.9, 1.08],
    ambTop: [0.42, 0.47, 0.66],
    ambBottom: [0.26, 0.27, 0.36],
  },
  lesson: { ...noon, sunDir: [-0.46, -0.74, -0.5] },
  recap: { ...morning, sunDir: [-0.4, -0.66, -0.6], sunColor: [1.1, 0.94, 0.76] },
};
