/*
 * Works out all light of one moment from the time in minutes and the weather, without keeping
 * anything between calls. The time gives the direction of the sun, and the sine of its height
 * picks colours from a table, mixed between two rows. Clouds and fog then grey and darken them, an
 * emission reddens them and lightning brightens them. Once it is dark enough, the moon takes the
 * sun's place as the source of direct light. The result also carries the fog and light settings in
 * the form of an `Environment`.
 */
import { clamp, lerp, smoothstep } from '../land/maths.ts';
import type { Environment, Sky, Vec } from '../types.ts';

type Rgb = readonly [r: number, g: number, b: number];
const blend = (a: Rgb, b: Rgb, k: number): Rgb => [lerp(a[0], b[0], k), lerp(a[1], b[1], k), lerp(a[2], b[2], k)];
const times = ([r, g, b]: Rgb, k: number): Rgb => [r * k, g * k, b * k];
const plus = (a: Rgb, b: Rgb): Rgb => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];

const unit = ([x, y, z]: Vec): Vec => {
  // A vector of length 0 stays 0 instead of becoming NaN.
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
};

/** Light of one moment. Colours of the sky on the scale to 255, lights as factors. */
export interface Daylight {
  /** Towards the sun, or at night towards the moon. */
  sun: Vec;
  /** Height of the sun's sine, below 0 at night. */
  height: number;
  direct: Rgb;
  ambient: Rgb;
  zenith: Rgb;
  horizon: Rgb;
  /** Around the sun, low over the land. */
  glow: Rgb;
  cloudLit: Rgb;
  cloudShade: Rgb;
  /** 0 by day, 1 in the depth of the night. */
  night: number;
  /** Where the moon stands. */
  moon: Vec;
  env: Environment;
  /** How thick the mist lies over wet ground. */
  mist: number;
}

/**
 * Red goes into the lowest byte. The clamp keeps a colour brightened by lightning from spilling
 * into its neighbour.
 */
const pack = ([r, g, b]: Rgb): number =>
  (0xff000000 | (clamp(b, 0, 255) << 16) | (clamp(g, 0, 255) << 8) | clamp(r, 0, 255)) >>> 0;

/** Over the course of the sun: its sine, and the colours of that height. */
const course: readonly { at: number; zenith: Rgb; horizon: Rgb; glow: Rgb; direct: Rgb; ambient: Rgb }[] = [
  {
    at: -0.3,
    zenith: [7, 9, 20],
    horizon: [16, 20, 32],
    glow: [0, 0, 0],
    direct: [0, 0, 0],
    ambient: [0.19, 0.225, 0.32],
  },
  {
    at: -0.12,
    zenith: [18, 24, 50],
    horizon: [52, 50, 70],
    glow: [70, 36, 30],
    direct: [0, 0, 0],
    ambient: [0.28, 0.3, 0.4],
  },
  {
    at: 0,
    zenith: [46, 62, 102],
    horizon: [168, 118, 96],
    glow: [170, 84, 30],
    direct: [0.42, 0.17, 0.07],
    ambient: [0.42, 0.4, 0.5],
  },
  {
    at: 0.1,
    zenith: [72, 100, 146],
    horizon: [212, 172, 128],
    glow: [150, 88, 30],
    direct: [0.92, 0.54, 0.26],
    ambient: [0.5, 0.49, 0.57],
  },
  {
    at: 0.3,
    zenith: [82, 120, 168],
    horizon: [192, 190, 172],
    glow: [84, 60, 26],
    direct: [0.98, 0.8, 0.54],
    ambient: [0.55, 0.56, 0.6],
  },
  {
    at: 0.8,
    zenith: [72, 116, 172],
    horizon: [176, 190, 196],
    glow: [40, 34, 18],
    direct: [0.94, 0.88, 0.72],
    ambient: [0.58, 0.6, 0.62],
  },
];

function atHeight(height: number) {
  // Relies on the rows standing in rising order. Below the first or above the last row, that row
  // is taken as it is. A height of 0.2 lies halfway between 0.1 and 0.3, so the red of the direct
  // light is 0.95.
  const next = course.findIndex(({ at }) => at > height);
  if (next === 0) return course[0]!;
  if (next < 0) return course.at(-1)!;
  const [a, b] = [course[next - 1]!, course[next]!];
  const k = (height - a.at) / (b.at - a.at);
  const mixed = (key: 'zenith' | 'horizon' | 'glow' | 'direct' | 'ambient') => blend(a[key], b[key], k);
  return {
    zenith: mixed('zenith'),
    horizon: mixed('horizon'),
    glow: mixed('glow'),
    direct: mixed('direct'),
    ambient: mixed('ambient'),
  };
}

/** The sun rises a little before six in the east (+x), stands in the south (−y), and sets after eight. */
function sunAt(hour: number): Vec {
  // The angle is 0 at 13 o'clock, when the sun is highest with a sine of about 0.7; twelve hours
  // away it is about -0.5.
  const turn = ((hour - 13) / 24) * 2 * Math.PI;
  const [tilt, season] = [Math.cos(0.92), 0.12];
  const up = Math.cos(turn) * tilt * Math.cos(season) + Math.sin(0.92) * Math.sin(season);
  const east = -Math.sin(turn);
  const south = Math.cos(turn) * 0.8 - 0.1;
  // Scales the flat part to what the height leaves over, so that the vector has length 1.
  const flat = Math.sqrt(Math.max(0, 1 - up * up)) / (Math.hypot(east, south) || 1);
  return [east * flat, -south * flat, up];
}

export function daylight(time: number, sky: Sky, extra: { emission?: number; lightning?: number } = {}): Daylight {
  // The second remainder brings negative times into the day as well: -60 minutes becomes 23
  // o'clock.
  const hour = (((time / 60) % 24) + 24) % 24;
  const sun = sunAt(hour);
  const height = sun[2];
  const colors = atHeight(height);
  const night = smoothstep(0.02, -0.2, height) ** 1 || 0;
  const dark = clamp(1 - smoothstep(-0.2, 0.02, height));
  const overcast = smoothstep(0.55, 1, sky.cloud);
  const gloom = 1 - 0.42 * sky.dark;
  // Clouds take the colour out of the sky, and most of the direct light.
  const grey = (color: Rgb, k: number): Rgb => {
    // Brightness by weights that add up to 1; the grey made from it leans slightly to blue.
    const tone = color[0] * 0.34 + color[1] * 0.42 + color[2] * 0.24;
    return blend(color, [tone * 0.98, tone * 1.01, tone * 1.03], k);
  };
  const moon = unit([-sun[0] * 0.8, sun[1] * 0.55 - 0.3, clamp(-height * 0.9 + 0.22, -1, 0.8)]);
  // Clouds and fog do not add up: the stronger of the two counts.
  const veil = Math.max(overcast, sky.fogK * 0.8);
  const red = extra.emission ?? 0;
  const flash = extra.lightning ?? 0;
  // Mixes in the red of an emission and adds lightning on top, so the result may go beyond 255.
  const tint = (color: Rgb, k = 1): Rgb =>
    plus(blend(color, [150, 34, 18], red * 0.7 * k), times([150, 160, 190], flash));
  const horizon = tint(times(grey(colors.horizon, 0.85 * veil), gloom));
  // Needs the finished horizon, since under a veil the zenith drifts up to 35 percent towards it.
  const zenith = tint(times(blend(grey(colors.zenith, 0.85 * veil), horizon, 0.35 * veil), gloom));
  // A full veil leaves 7 percent of the sunlight, and a full emission halves what remains.
  const direct = times(colors.direct, (1 - 0.93 * veil) * (1 - 0.5 * red));
  const moonlight = times([0.16, 0.2, 0.3], dark * (1 - 0.9 * veil) * clamp(moon[2] * 3));
  const ambient = plus(
    plus(times(grey(colors.ambient, 0.6 * veil), gloom * (1 + 0.34 * veil)), times([0.32, 0.05, 0.02], red)),
    times([0.55, 0.6, 0.72], flash),
  );
  // Rain draws the end of the fog in from 460 to 270, and fog draws it on to 74. Half the rain
  // without fog gives 365.
  const fogEnd = lerp(lerp(460, 270, sky.rain), 74, sky.fogK);
  const fogColor = blend(horizon, zenith, 0.12);
  // Direction and direct light switch to the moon by the same test and must do so together, or
  // shadows would fall from the wrong body. At that point the sun is below -0.12, where the table
  // gives no direct light, so no sunshine is cut off.
  return {
    sun: dark > 0.9 ? moon : sun,
    height,
    direct: dark > 0.9 ? moonlight : direct,
    ambient,
    zenith,
    horizon,
    glow: times(colors.glow, 1 - 0.9 * veil),
    cloudLit: tint(
      plus(
        times(grey([248, 236, 220], 0.3), 0.1 + 0.9 * (1 - dark) * (0.45 + 0.55 * smoothstep(-0.05, 0.3, height))),
        times(colors.glow, 0.6),
      ),
    ),
    cloudShade: tint(times(blend(zenith, horizon, 0.6), 0.8 - 0.3 * sky.dark)),
    night: clamp(night || dark),
    moon,
    mist: clamp(smoothstep(0.34, 0.02, Math.abs(height - 0.06)) * 0.5 * (1 - sky.wind * 0.8) + sky.fogK * 0.4),
    env: {
      fogStart: lerp(fogEnd * 0.12, 2, sky.fogK),
      fogEnd,
      fogMax: 0.97,
      fogColor: pack(fogColor),
      light: [ambient[0] + direct[0] * 0.5, ambient[1] + direct[1] * 0.5, ambient[2] + direct[2] * 0.5],
      wet: sky.wet,
    },
  };
}
