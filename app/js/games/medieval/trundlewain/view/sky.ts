import { clamp, mix, smooth } from '#lib/numbers.ts';

type Colour = readonly [r: number, g: number, b: number];

export interface Env {
  sun: Colour;
  sunCol: Colour;
  amb: Colour;
  fogCol: Colour;
  fog: number;
  hor: Colour;
  top: Colour;
  /** 0 by day, 1 in the middle of the night. */
  night: number;
}

const blend = (a: Colour, b: Colour, share: number): Colour => [
  mix(a[0], b[0], share),
  mix(a[1], b[1], share),
  mix(a[2], b[2], share),
];

/** The light of an hour: a long golden morning, a high noon, a red evening, and a night in which one still finds home. */
export function envAt(minutes: number): Env {
  const hour = (minutes / 60) % 24;
  const way = (hour - 4.8) / 16.2;
  const height = Math.sin(clamp(way) * Math.PI);
  const night = 1 - smooth(0, 0.16, height);
  const low = smooth(0.62, 0.05, height);
  const angle = clamp(way) * Math.PI;
  const sun: Colour = night > 0.85 ? [-0.35, 0.8, 0.42] : [Math.cos(angle) * 0.9, Math.max(0.12, height), 0.46];
  const length = Math.hypot(...sun);
  const day = blend([0.86, 0.8, 0.66], [1.02, 0.6, 0.32], low);
  const hor = blend(blend([0.7, 0.81, 0.9], [0.98, 0.72, 0.5], low * 0.85), [0.07, 0.1, 0.19], night);
  return {
    sun: [sun[0] / length, sun[1] / length, sun[2] / length],
    sunCol: blend(day, [0.22, 0.27, 0.42], night),
    amb: blend(blend([0.42, 0.47, 0.54], [0.42, 0.38, 0.43], low), [0.2, 0.235, 0.35], night),
    fogCol: hor,
    fog: mix(0.0021, 0.0036, Math.max(night * 0.6, low * 0.8)),
    hor,
    top: blend(blend([0.2, 0.42, 0.74], [0.26, 0.3, 0.52], low), [0.015, 0.025, 0.075], night),
    night,
  };
}
