/*
 * Turns the hour and the weather into the colours, directions and fog that make up an Env. envAt
 * first finds the height of the sun, then weights for day, low sun and cloud, and mixes fixed
 * colours by them. insideEnv fills the same shape for rooms from one light colour, so whoever
 * takes an Env needs no second case.
 */
import { clamp, lerp, smooth } from '../rules/core.ts';
import type { Triple3, Weather } from '../rules/records.ts';

export interface Env {
  fogCol: Triple3;
  /** Cloud, dark, day, wind. */
  sky: readonly [number, number, number, number];
  sunDir: Triple3;
  sunCol: Triple3;
  moonDir: Triple3;
  ambSky: Triple3;
  ambGround: Triple3;
  /** Thickness, haze, wetness, night. */
  fog: readonly [number, number, number, number];
  waterDeep: Triple3;
  waterShallow: Triple3;
  /** How dark it is, from 0 to 1, for those who look for somebody. */
  dark: number;
}

const mix = (a: Triple3, b: Triple3, t: number): Triple3 => [
  lerp(a[0], b[0], t),
  lerp(a[1], b[1], t),
  lerp(a[2], b[2], t),
];
const by = (a: Triple3, k: number): Triple3 => [a[0] * k, a[1] * k, a[2] * k];
/**
 * Divides by the length, so the vector must not be zero.
 */
const unit = ([x, y, z]: Triple3): Triple3 => {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
};

/** The light of an hour in this weather. */
export function envAt(minutes: number, { cloud, dark, fog, haze, wind, rain = 0 }: Weather): Env {
  // Minute 0 gives −π/2, 360 gives 0 and 720 gives π/2, where height reaches its top value of 1.
  const turn = ((minutes / 1440) * 2 - 0.5) * Math.PI;
  // Summer: the sun is up from five to twenty.
  const height = (Math.sin(turn) + 0.26) / 1.26;
  const sun = unit([Math.cos(turn) * 0.9, height * 0.95 + 0.03, 0.46]);
  const day = smooth(-0.1, 0.2, height);
  const low = smooth(0.42, 0.02, height) * smooth(-0.16, 0.02, height);
  const moon = unit([-Math.cos(turn) * 0.8, Math.max(0.25, -height * 0.8), -0.5]);
  const night = 1 - day;
  // Full cloud without dark gives 0.72; the cap of 0.95 lets a twentieth of the light through in
  // the worst weather.
  const veil = clamp(cloud * 0.72 + dark * 0.6, 0, 0.95);
  const gold = mix([1.42, 1.26, 1.0], [1.6, 0.74, 0.3], low);
  // Sun and moon share one light. This line and the next test day against the same 0.04, so colour
  // and direction change over together.
  const sunCol = day > 0.04 ? by(gold, day * (1 - veil)) : by([0.2, 0.27, 0.42], 0.55 * (1 - veil));
  // The floor of 0.06 keeps the light of a low sun coming from above the horizon.
  const sunDir = day > 0.04 ? unit([sun[0], Math.max(0.06, sun[1]), sun[2]]) : moon;
  const sky = mix(mix([0.035, 0.05, 0.1], [0.3, 0.37, 0.47], day), [0.52, 0.4, 0.42], low * 0.7);
  const grey: Triple3 = by([0.5, 0.52, 0.55], 0.12 + 0.72 * day);
  const ambSky = mix(sky, grey, veil * 0.6);
  const horizon = mix(mix([0.018, 0.026, 0.05], [0.5, 0.6, 0.7], day), [0.86, 0.46, 0.24], low * (1 - veil * 0.8));
  const dust = mix(horizon, by([0.62, 0.5, 0.34], 0.1 + 0.9 * day), haze > 0.8 ? 0.5 : haze * 0.12);
  const fogCol = mix(dust, by([0.56, 0.58, 0.6], 0.08 + 0.8 * day), clamp(veil * 0.6 + fog * 0.4, 0, 1));
  return {
    fogCol,
    sunDir,
    sunCol,
    moonDir: moon,
    ambSky,
    ambGround: by(mix([0.3, 0.26, 0.2], ambSky, 0.25), 0.16 + 0.5 * day),
    sky: [cloud, dark, day, wind],
    fog: [0.00022 + fog * 0.011 + haze * 0.0006 + rain * 0.0009, haze, rain, night],
    waterDeep: [0.02, 0.07, 0.09],
    waterShallow: [0.12, 0.19, 0.15],
    dark: clamp(night * 0.9 + dark * 0.3 + fog * 0.2, 0, 1),
  };
}

/** Rooms have one light of their own, and no weather. */
export const insideEnv = (light: Triple3): Env => ({
  fogCol: [0.01, 0.009, 0.008],
  sky: [0, 0, 0, 0],
  sunDir: unit([0.3, 0.9, 0.25]),
  sunCol: by(light, 0.34),
  moonDir: [0, 1, 0],
  ambSky: by(light, 0.36),
  ambGround: by(light, 0.22),
  fog: [0.004, 0, 0, 0],
  waterDeep: [0, 0, 0],
  waterShallow: [0, 0, 0],
  dark: 0,
});
