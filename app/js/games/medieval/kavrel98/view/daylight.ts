/*
 * Turns an hour and the weather into light directions, colours and viewing distance, without
 * keeping any state. The sun's height gives the shares of day and of low sun, and cloud gives the
 * share of overcast; the sky colours are mixed from clear to overcast first and from night to day
 * last.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import type { Weather } from '../land/weather.ts';
import type { Colour, Place } from '../types.ts';

export interface Daylight {
  /** To the sun, or at night to the moon. */
  sunDir: Place;
  sun: Colour;
  sky: Colour;
  ground: Colour;
  fog: Colour;
  far: number;
  top: Colour;
  horizon: Colour;
  /** 1 at night. */
  night: number;
  moon: Place;
}

const blend = (a: Colour, b: Colour, share: number): Colour => [
  mix(a[0], b[0], share),
  mix(a[1], b[1], share),
  mix(a[2], b[2], share),
];
const times = (a: Colour, by: number): Colour => [a[0] * by, a[1] * by, a[2] * by];

const [dawn, dusk] = [5, 21];

/** The light of an hour and its weather. */
export function daylight(
  hour: number,
  { cloud, rain, mist, storm }: Pick<Weather, 'cloud' | 'rain' | 'mist' | 'storm'>,
): Daylight {
  // -1 at hour 5, 0 at 13 and 1 at 21, so `high` is 1 at 13, 0 at both ends and below 0 in the
  // night.
  const t = (hour - (dawn + dusk) / 2) / ((dusk - dawn) / 2);
  const high = Math.cos((t * Math.PI) / 2);
  const up = high * 0.95;
  const day = smooth(-0.1, 0.16, high);
  const low = smooth(0.62, 0.06, Math.abs(high)) * day;
  const [x, z] = [-Math.sin((t * Math.PI) / 2), 0.42 + 0.3 * high];
  const long = Math.hypot(x, up, z);
  // Adding 24 first keeps the remainder from going negative: hour 3 gives 12 / 24 = 0.5, which
  // puts the moon at x -0.7 before scaling.
  const moonTurn = ((hour + 24 - 15) % 24) / 24;
  const moon: Place = [Math.cos(moonTurn * Math.PI * 2) * 0.7, 0.62, -0.36];
  const moonLong = Math.hypot(...moon);
  const toMoon: Place = [moon[0] / moonLong, moon[1] / moonLong, moon[2] / moonLong];
  const cover = clamp(cloud);
  const veil = 1 - 0.86 * smooth(0.3, 1, cover);
  const sunlight = blend([1.06, 0.98, 0.84], [1.24, 0.6, 0.28], low);
  const night = 1 - day;
  // The direction below switches at the same 0.02; both tests must agree, or moonlight would come
  // from the sun's place.
  const sun = day > 0.02 ? times(sunlight, day * veil) : times([0.25, 0.31, 0.46], 0.35 + 0.65 * veil);
  const clear = {
    top: blend([0.2, 0.42, 0.76], [0.3, 0.34, 0.56], low),
    horizon: blend([0.66, 0.77, 0.88], [0.98, 0.64, 0.4], low),
  };
  const grey = times([0.56, 0.6, 0.65], 1 - 0.36 * rain - 0.14 * storm);
  const dark = { top: [0.015, 0.024, 0.06] as Colour, horizon: [0.05, 0.07, 0.13] as Colour };
  const cast = smooth(0.35, 0.95, cover);
  const top = blend(dark.top, blend(clear.top, times(grey, 0.82), cast), day);
  const horizon = blend(dark.horizon, blend(clear.horizon, grey, cast), day);
  const sky = blend(
    [0.26, 0.31, 0.47],
    blend(blend([0.47, 0.56, 0.7], [0.56, 0.46, 0.46], low), times([0.74, 0.77, 0.8], 1 - 0.14 * rain), cast),
    day,
  );
  const ground = blend([0.13, 0.14, 0.18], blend([0.3, 0.27, 0.2], [0.38, 0.38, 0.36], cast), day);
  const fog = blend(horizon, times(sky, 1.08), mist * 0.5);
  const far = mix(mix(980, 420, rain), 58, smooth(0, 0.9, mist)) * mix(1, 0.62, night);
  // The sun's height is held at 0.04 or more, so its light does not come from below the ground.
  return {
    sunDir: day > 0.02 ? [x / long, Math.max(0.04, up / long), z / long] : toMoon,
    sun,
    sky,
    ground,
    fog,
    far,
    top,
    horizon,
    night,
    moon: toMoon,
  };
}
