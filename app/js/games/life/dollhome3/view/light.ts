/*
 * Reckons the light of the town from the clock, the weather and the lamps. Daylight takes two
 * steps: weatherLook turns the weather into a set of factors, and skyAt blends two rows of the
 * hour table and dims them by those factors. Lamplight goes its own way, written by lampLight
 * straight into a byte picture that the caller owns. Nothing here keeps state between calls.
 */
import type { Colour, Point } from '../../kit/geo.ts';
import type { Game } from '../rules/game.ts';
import type { World } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';

export interface Sky {
  sunDir: Point;
  sun: Colour;
  sky: Colour;
  ground: Colour;
  indoors: Colour;
  clear: Colour;
  isNight: boolean;
  /** Which way shadows fall changes by steps. */
  step: number;
}

/** Light for each hour: sun, sky above, light from below, indoors without lamps, the far sky. */
const hours: readonly (readonly [
  hour: number,
  sun: Colour,
  sky: Colour,
  ground: Colour,
  indoors: Colour,
  clear: Colour,
])[] = [
  [0, [0.1, 0.12, 0.2], [0.2, 0.24, 0.4], [0.1, 0.11, 0.19], [0.3, 0.29, 0.36], [0.04, 0.06, 0.13]],
  [4.5, [0.1, 0.12, 0.2], [0.22, 0.26, 0.42], [0.11, 0.12, 0.2], [0.3, 0.3, 0.37], [0.07, 0.09, 0.18]],
  [6, [0.62, 0.42, 0.32], [0.48, 0.46, 0.54], [0.26, 0.24, 0.26], [0.52, 0.48, 0.48], [0.72, 0.56, 0.52]],
  [8, [0.76, 0.66, 0.5], [0.58, 0.6, 0.66], [0.34, 0.33, 0.31], [0.9, 0.87, 0.82], [0.66, 0.78, 0.88]],
  [12, [0.78, 0.73, 0.62], [0.62, 0.65, 0.7], [0.38, 0.37, 0.34], [0.98, 0.96, 0.91], [0.6, 0.77, 0.9]],
  [17, [0.82, 0.66, 0.46], [0.58, 0.58, 0.62], [0.36, 0.33, 0.29], [0.94, 0.88, 0.79], [0.68, 0.76, 0.84]],
  [19.5, [0.78, 0.4, 0.22], [0.46, 0.42, 0.52], [0.26, 0.22, 0.24], [0.7, 0.6, 0.54], [0.84, 0.52, 0.4]],
  [21, [0.16, 0.14, 0.22], [0.25, 0.27, 0.43], [0.13, 0.13, 0.2], [0.4, 0.37, 0.4], [0.16, 0.15, 0.28]],
  [24, [0.1, 0.12, 0.2], [0.2, 0.24, 0.4], [0.1, 0.11, 0.19], [0.3, 0.29, 0.36], [0.04, 0.06, 0.13]],
];

/**
 * A share of 0 gives `a`, 1 gives `b`. It isn't clamped, so callers keep it within that range.
 */
export const mix = (a: Colour, b: Colour, share: number): Colour => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];
const times = (a: Colour, k: number): Colour => [a[0] * k, a[1] * k, a[2] * k];

/**
 * Factors for the light, not colours: `sun` and `amb` multiply, while `sky` is the share by which
 * the sky turns grey.
 */
export interface WeatherLook {
  sun: number;
  amb: number;
  sky: number;
  wet: number;
  rain: number;
  storm: number;
}

const kinds: Readonly<Record<string, WeatherLook>> = {
  clear: { sun: 1, amb: 1, sky: 0, wet: 0, rain: 0, storm: 0 },
  cloudy: { sun: 0.45, amb: 0.93, sky: 0.45, wet: 0, rain: 0, storm: 0 },
  rain: { sun: 0.28, amb: 0.82, sky: 0.65, wet: 1, rain: 0.6, storm: 0 },
  storm: { sun: 0.14, amb: 0.68, sky: 0.8, wet: 1, rain: 1, storm: 1 },
};

/** A change of weather takes half an hour to be seen. */
export function weatherLook({ weather, t }: Pick<Game, 't' | 'weather'>): WeatherLook {
  // Without any weather the look is that of a clear day, and so it is for a kind the table doesn't
  // know.
  if (!weather) return kinds.clear!;
  const to = kinds[weather.kind] ?? kinds.clear!;
  const from = kinds[weather.prev ?? weather.kind] ?? kinds.clear!;
  // Clamped, so the look stays put once 30 minutes are over. Fifteen minutes from clear into rain,
  // k is 0.5 and the sun 1 + (0.28 - 1) × 0.5 = 0.64. With no `prev` both ends are the same and
  // nothing fades.
  const k = Math.max(0, Math.min(1, (t - (weather.since ?? 0)) / 30));
  return Object.fromEntries(
    Object.keys(to).map((key) => [key, from[key as 'sun'] + (to[key as 'sun'] - from[key as 'sun']) * k]),
  ) as unknown as WeatherLook;
}

export function skyAt(t: number, look: WeatherLook): Sky {
  const hour = (t / 60) % 24;
  // The first row later than the hour; the row before it is the other end of the blend. At 7:00
  // these are the rows for 6 and 8 with a share of 0.5, so the red of the sun is 0.69. This needs
  // the rows in rising order, and the last, for 24, equals the first so that midnight shows no
  // jump.
  const next = hours.findIndex(([at]) => at > hour);
  const [a, b] = [hours[Math.max(0, next - 1)]!, hours[next < 0 ? hours.length - 1 : next]!];
  const share = b[0] === a[0] ? 0 : (hour - a[0]) / (b[0] - a[0]);
  const [sun, sky, ground, indoors, clear] = [1, 2, 3, 4, 5].map((at) =>
    mix(a[at] as Colour, b[at] as Colour, share),
  ) as [Colour, Colour, Colour, Colour, Colour];
  const isNight = hour < 6.2 || hour > 19.8;
  // It rises in the east and passes over the south; a map has no other sun.
  const arc = isNight ? 0.62 : Math.max(0.06, Math.min(0.94, (hour - 5.6) / 14.6));
  // Half a turn from one horizon to the other. Halfway, at 12.9 hours, the cosine is 0 and the
  // height 0.35 + 0.75 = 1.1, the greatest there is. By night the angle stands still.
  const angle = Math.PI * arc;
  const high = 0.35 + 0.75 * Math.sin(angle);
  // Dividing by the length makes the direction a unit vector.
  const length = Math.hypot(Math.cos(angle), 0.55, high);
  const sunDir: Point = [Math.cos(angle) / length, 0.55 / length, high / length];
  const grey = (sky[0] + sky[1] + sky[2]) / 3;
  const dull = mix(sky, [grey, grey, grey * 1.06], look.sky);
  return {
    sunDir,
    sun: times(sun, look.sun),
    sky: times(dull, look.amb + 0.12 * look.sky),
    ground: times(ground, look.amb),
    indoors: times(indoors, 0.8 + 0.2 * look.amb),
    clear: mix(clear, times([0.62, 0.66, 0.71], isNight ? 0.25 : 1), look.sky),
    isNight,
    step: Math.floor(t / 12),
  };
}

/**
 * In tiles, to each side of a lamp.
 */
const reach = 5;

/** How much lamplight falls on each tile of each storey, and which lie indoors. Light does not pass walls. */
export function lampLight(world: World, isNight: boolean, picture: Uint8Array): void {
  const { W, H, L } = world;
  // The buffer is used again and `add` only ever adds, so old light has to go first.
  picture.fill(0);
  for (let lv = 0; lv < L; lv++)
    for (let y = 0; y < H; y++)
      for (let x = 0; x < W; x++) if (world.room[(lv * H + y) * W + x]!) picture[((lv * H + y) * W + x) * 4 + 3] = 255;
  const warm: Colour = [1, 0.8, 0.5];
  const add = (x: number, y: number, lv: number, strength: number, tone: Colour) => {
    const at = ((lv * H + y) * W + x) * 4;
    for (let part = 0; part < 3; part++)
      picture[at + part] = Math.min(255, picture[at + part]! + strength * tone[part]! * 255);
  };
  for (const ob of world.objects.values()) {
    const def = OBJECTS[ob.t]!;
    const isFire = ob.t === 'fire' || (ob.t === 'fireplace' && ob.st.on);
    // Fire shines by day and night. A lamp shines only at night, and counts as lit unless it is
    // expressly off; a television must be expressly on, but then glows by day as well.
    const power = isFire ? 1.1 : isNight && ob.st.on !== false && def.light ? def.light : def.tv && ob.st.on ? 0.35 : 0;
    if (!power) continue;
    const tone: Colour = isFire ? [1, 0.5, 0.2] : def.tv ? [0.5, 0.7, 1] : def.light! > 1.4 ? [1, 0.88, 0.66] : warm;
    const { x: cx, y: cy } = world.center(ob);
    const [ox, oy] = [Math.floor(cx), Math.floor(cy)];
    const room = world.roomAt(ox, oy, ob.lv);
    for (let y = Math.max(0, oy - reach); y <= Math.min(H - 1, oy + reach); y++)
      for (let x = Math.max(0, ox - reach); x <= Math.min(W - 1, ox + reach); x++) {
        // Light stays among tiles with the room number of the lamp's own tile.
        if (world.room[(ob.lv * H + y) * W + x] !== room) continue;
        const away = Math.hypot(x + 0.5 - cx, y + 0.5 - cy) / (reach + 0.4);
        // The test does more than save work: in the corners of the square `away` passes 1, and a
        // negative number to the power 1.6 is NaN, which the byte array would store as 0, wiping
        // out light already there. Two tiles off, a lamp of power 1 adds about 0.17, or 43 in red.
        if (away < 1) add(x, y, ob.lv, 0.36 * power * (1 - away) ** 1.6, tone);
      }
  }
  if (!isNight) return;
  // Windows throw a little of it into the garden.
  for (const wall of world.walls) {
    if (!wall?.win) continue;
    const [one, other] = world.edgeTiles(wall.o, wall.x, wall.y);
    for (const [inn, out] of [
      [one!, other!],
      [other!, one!],
    ] as const) {
      // Tried both ways round, but at most one passes: the light must go from indoors to a tile
      // outdoors and on the map.
      if (!world.indoor(inn[0], inn[1], wall.lv) || world.indoor(out[0], out[1], wall.lv) || !world.inb(out[0], out[1]))
        continue;
      // Read from the red part, after every lamp has been added. Windows light only outdoor tiles
      // and read only indoor ones, so none feeds another.
      const glow = picture[((wall.lv * H + inn[1]) * W + inn[0]) * 4]! / 255;
      const [dx, dy] = [out[0] - inn[0], out[1] - inn[1]];
      // The shares are 0.5, 0.35 and 0.2; a glow of 0.4 gives 0.2, 0.14 and 0.08.
      for (let step = 0; step < 3; step++) {
        const [x, y] = [out[0] + dx * step, out[1] + dy * step];
        if (world.inb(x, y) && !world.indoor(x, y, wall.lv)) add(x, y, wall.lv, glow * (0.5 - step * 0.15), warm);
      }
    }
  }
}
