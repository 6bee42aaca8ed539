import { clamp, mix, smooth } from '#lib/numbers.ts';
import { daylight, hourOf } from '../rules/daylight.ts';

type Triple = readonly [number, number, number];
const blend = (a: Triple, b: Triple, share: number): [number, number, number] => [
  mix(a[0], b[0], share),
  mix(a[1], b[1], share),
  mix(a[2], b[2], share),
];
const hex = (colour: number): Triple => [(colour >> 16) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255];
const scaled = ([r, g, b]: Triple, by: number): Triple => [r * by, g * by, b * by];

export interface Sky {
  top: Triple;
  horizon: Triple;
  /** The way its light travels. */
  sun: Triple;
  sunCol: Triple;
  above: Triple;
  below: Triple;
  stars: number;
  /** Factor on how far one sees. */
  clear: number;
}

const noon: Triple = [0.4, 0.45, 0.49];
const dusk: Triple = [0.86, 0.52, 0.3];
const night: Triple = [0.06, 0.08, 0.125];

/** What hangs over the zone at an hour, in a weather. Red skies are beautiful from a cellar. */
export function skyOf(time: number, rain: number, haze: number): Sky {
  const hour = hourOf(time);
  const day = daylight(time);
  const glow = Math.max(smooth(5, 7, hour) * smooth(9.5, 7.5, hour), smooth(15.5, 18, hour) * smooth(20.5, 18.8, hour));
  const far = hex(haze);
  const horizon = blend(blend(scaled(night, 1.25), far, day), dusk, glow * 0.5 * (1 - rain));
  const top = blend(blend(scaled(night, 0.7), noon, day), [0.38, 0.3, 0.42], glow * 0.4);
  const grey = blend(scaled(night, 1.1), [0.42, 0.45, 0.46], day);
  // The sun goes from +x, the west of the map, in a flat arc: it is November. At night the moon takes its place.
  const way = clamp((hour - 6) / 14);
  const angle = day > 0.05 ? Math.PI * way : 2;
  const sun: Triple = [Math.cos(angle) * 0.8, -(0.25 + 0.5 * Math.sin(angle)), 0.55];
  const light = blend([0.36, 0.43, 0.58], blend([0.92, 0.84, 0.68], [1.1, 0.62, 0.36], glow), day);
  return {
    top: blend(top, scaled(grey, 0.8), rain * 0.85),
    horizon: blend(horizon, grey, rain * 0.7),
    sun,
    sunCol: scaled(light, 1 - 0.72 * rain),
    above: scaled(blend([0.27, 0.32, 0.43], [0.46, 0.5, 0.53], day), 1 - 0.2 * rain),
    below: scaled(blend([0.13, 0.15, 0.19], [0.27, 0.25, 0.2], day), 1 - 0.1 * rain),
    stars: (1 - day) * (1 - rain),
    clear: (0.62 + 0.38 * day) * (1 - 0.38 * rain),
  };
}
