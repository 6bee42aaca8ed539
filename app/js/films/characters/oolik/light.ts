/*
 * Holds three named light settings and builds from them the lighting of one picture. A shot's
 * request picks a base, may blend it towards a second setting, and may then put in its own sun and
 * lamps. Nothing is kept from one call to the next.
 */
import { V3 } from '#lib/gpu/matrices.ts';
import type { Lighting, PointLight } from '#lib/gpu/renderer.ts';
import { mixValues } from '#lib/key-tracks.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

/** What a shot wants of the light. */
export interface LightRequest {
  base?: LightName;
  to?: LightName;
  k?: number;
  sunDir?: Point;
  sun?: number;
  points?: readonly PointLight[];
}

export const LIGHTS = {
  day: {
    sunDir: V3.norm([0.42, -0.62, -0.66]),
    sunColor: [0.62, 0.58, 0.5],
    ambTop: [0.62, 0.64, 0.68],
    ambBottom: [0.6, 0.57, 0.54],
    fogColor: [0.8, 0.88, 0.9],
    fogNear: 9,
    fogFar: 40,
    clear: [0.7, 0.82, 0.88],
  },
  /** The record plays: gold in the air. */
  haze: {
    sunDir: V3.norm([0.35, 0.1, -0.9]),
    sunColor: [0.56, 0.42, 0.22],
    ambTop: [0.5, 0.4, 0.26],
    ambBottom: [0.68, 0.52, 0.32],
    fogColor: [0.95, 0.7, 0.32],
    fogNear: 1.2,
    fogFar: 11,
    clear: [0.8, 0.56, 0.24],
  },
  /** What the jukebox sees: the window is behind everybody, and its own lamps are on their faces. */
  juke: {
    sunDir: V3.norm([0.3, -0.55, 0.78]),
    sunColor: [0.6, 0.5, 0.46],
    ambTop: [0.58, 0.58, 0.64],
    ambBottom: [0.62, 0.56, 0.54],
    fogColor: [0.82, 0.88, 0.9],
    fogNear: 8,
    fogFar: 30,
    clear: [0.7, 0.82, 0.88],
  },
} satisfies Record<string, Lighting>;
export type LightName = keyof typeof LIGHTS;

const mixEnv = (a: Lighting, b: Lighting, k: number): Lighting => mixValues(a, b, k) as Lighting;

export function envOf({ light = {} }: { light?: LightRequest }): Lighting {
  const { base = 'day', to, k = 0, sunDir, sun, points = [] } = light;
  // The copy matters: the lines below write into env, and without it a shot's sunDir would
  // overwrite the shared setting.
  let env: Lighting = { ...LIGHTS[base] };
  if (to) env = mixEnv(env, LIGHTS[to], clamp(k));
  // These come after the blend, so a shot's own sunDir is used as given, neither mixed nor
  // normalised. A sun of 0 counts as absent and leaves the colour alone.
  if (sunDir) env.sunDir = sunDir;
  if (sun) env.sunColor = V3.mul(env.sunColor!, sun);
  return { ...env, points };
}
