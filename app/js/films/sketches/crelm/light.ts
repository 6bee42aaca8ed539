/*
 * Picks the light of a shot from its set, a dark flag, a glow level and the lamps given by the
 * caller. Lit sets take a fixed entry from a table built on three base moods, and a set without an
 * entry falls back to the room. A dark shot ignores its set and computes its colours from the
 * glow. Either way the result is a new object, so the shared tables stay as they are.
 */
import type { Lighting, PointLight } from '#lib/gpu/renderer.ts';
import type { SetKey } from './sets.ts';

/** From the left, the front and above: all of them look towards the camera. */
const room: Lighting = {
  sunDir: [-0.42, -0.5, -0.75],
  sunColor: [0.72, 0.66, 0.56],
  ambTop: [0.5, 0.49, 0.5],
  ambBottom: [0.36, 0.32, 0.29],
  clear: [0.6, 0.5, 0.38],
};
const day: Lighting = {
  sunDir: [-0.55, -0.62, -0.55],
  sunColor: [0.98, 0.9, 0.72],
  ambTop: [0.44, 0.5, 0.6],
  ambBottom: [0.38, 0.32, 0.25],
  fogColor: [0.82, 0.78, 0.68],
  fogNear: 30,
  fogFar: 90,
  clear: [0.7, 0.75, 0.78],
};
const store: Lighting = {
  sunDir: [0.5, -0.55, -0.67],
  sunColor: [0.62, 0.74, 0.72],
  ambTop: [0.38, 0.44, 0.46],
  ambBottom: [0.24, 0.24, 0.26],
  clear: [0.08, 0.09, 0.1],
};

/**
 * Entries spread a base first and override after it; the other way round the base would win. The
 * junk entry thus keeps the fog of the day.
 */
const lights: Partial<Record<SetKey, Lighting>> = {
  drive: day,
  desert: day,
  fence: day,
  junk: { ...day, sunColor: [1, 0.8, 0.55], clear: [0.8, 0.72, 0.6] },
  kelbrantAd: { ...room, sunColor: [0.95, 0.8, 0.55], clear: [0.5, 0.35, 0.16] },
  tent: { ...store, sunColor: [0.72, 0.7, 0.56], clear: [0.13, 0.12, 0.1] },
  leather: { ...store, sunColor: [0.8, 0.62, 0.44], ambTop: [0.36, 0.32, 0.32], clear: [0.025, 0.022, 0.02] },
  blinds: { ...room, ambTop: [0.56, 0.55, 0.52], clear: [0.66, 0.74, 0.78] },
  hospital: { ...room, sunColor: [0.6, 0.64, 0.62], ambTop: [0.56, 0.6, 0.6], clear: [0.7, 0.69, 0.65] },
  blueRoom: { ...store, sunColor: [0.46, 0.56, 0.82], ambTop: [0.3, 0.36, 0.52], clear: [0.16, 0.16, 0.2] },
  ringTable: { ...room, clear: [0.2, 0.2, 0.2] },
  shelves: { ...store, sunColor: [0.86, 0.74, 0.6], ambTop: [0.42, 0.42, 0.42] },
  drums: store,
};

/** Without its lamps the laboratory has the moon, and whatever shines in a glass. */
const night = (glow: number): Lighting => ({
  sunDir: [0.75, -0.45, -0.35],
  sunColor: [0.1 + 0.04 * glow, 0.13 + 0.08 * glow, 0.24],
  ambTop: [0.06 + 0.12 * glow, 0.075 + 0.17 * glow, 0.13 + 0.02 * glow],
  ambBottom: [0.05 + 0.2 * glow, 0.06 + 0.28 * glow, 0.1],
  clear: [0.012, 0.014, 0.026],
});

/**
 * Being last, the lamps replace whatever points the chosen light might bring.
 */
export const lightOf = (set: SetKey, isDark: boolean, glow: number, points: readonly PointLight[]): Lighting => ({
  ...(isDark ? night(glow) : (lights[set] ?? room)),
  points,
});
