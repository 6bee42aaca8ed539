import { type Colour, hex, mix, Picture, rgb, shade } from '#lib/pixels.ts';
import type { Sky } from '../rules/level.ts';
import { rng, valueNoise } from './surfaces.ts';

/** All around, and from the horizon up to the upper edge of the largest view. */
export const SKY_WIDTH = 2048;
export const SKY_HEIGHT = 80;

interface Weather {
  above: string;
  horizon: string;
  clouds: string;
  /** Share of the sky that is covered. */
  cover: number;
  hills: string;
  /** Sun or moon: its colour and height. */
  disc?: readonly [colour: string, height: number];
  stars?: number;
}

const weathers: Readonly<Record<Sky, Weather>> = {
  day: {
    above: '#3c6cac',
    horizon: '#b8d0dc',
    clouds: '#f0f4f4',
    cover: 0.46,
    hills: '#5c7890',
    disc: ['#fff4c8', 54],
  },
  dusk: {
    above: '#241c4c',
    horizon: '#e89050',
    clouds: '#a84c60',
    cover: 0.48,
    hills: '#2c2040',
    disc: ['#ffd070', 13],
  },
  night: {
    above: '#050818',
    horizon: '#24346c',
    clouds: '#303c68',
    cover: 0.36,
    hills: '#080c20',
    disc: ['#f4f0dc', 46],
    stars: 620,
  },
  storm: { above: '#30343c', horizon: '#8c8c88', clouds: '#50545c', cover: 0.78, hills: '#34343c' },
};

/** The noise of a texture, stretched once around the horizon. */
const around = (seed: number, cells: number, flatness: number) => {
  const noise = valueNoise(seed, cells);
  return (x: number, y: number) => noise((x * 64) / SKY_WIDTH, y * flatness);
};

/** A view all around: the weather, a disc in the south, and hills with the lights of a few windows. */
export function* paintSky(kind: Sky): Generator<void, Picture> {
  const { above, horizon, clouds, cover, hills, disc, stars = 0 } = weathers[kind];
  const [top, bottom, cloud] = [hex(above), hex(horizon), hex(clouds)];
  const pic = new Picture(SKY_WIDTH, SKY_HEIGHT).map((_, _x, y) => mix(top, bottom, (y / (SKY_HEIGHT - 1)) ** 1.7));
  yield;
  const random = rng(303);
  for (let star = 0; star < stars; star++) {
    const [x, y] = [random() * SKY_WIDTH, random() ** 1.4 * 62];
    pic.set(x, y, mix(pic.get(x | 0, y | 0), rgb(240, 240, 255), 0.25 + 0.75 * random()));
  }
  if (disc) shine(pic, hex(disc[0]), SKY_HEIGHT - disc[1], kind);
  const large = around(301, 16, 0.16);
  const small = around(302, 64, 0.13);
  for (let y = 0; y < SKY_HEIGHT; y++) {
    for (let x = 0; x < SKY_WIDTH; x++) {
      const thick = 0.62 * large(x, y) + 0.38 * small(x, y) - (1 - cover);
      if (thick <= 0) continue;
      const lit = small(x, y + 3) - small(x, y - 3);
      pic.set(x, y, mix(pic.get(x, y), shade(cloud, 0.94 + 0.5 * lit), Math.min(0.86, thick * 4.5)));
    }
    if (y % 8 === 7) yield; // So much work is not done between two frames.
  }
  return ridges(pic, hex(hills), bottom, kind === 'night' || kind === 'dusk');
}

function shine(pic: Picture, colour: Colour, middle: number, kind: Sky): void {
  const x = SKY_WIDTH / 4;
  const radius = kind === 'night' ? 7 : 6;
  pic.ellipse(x, middle, 44, 30, (px, py, dx, dy) =>
    mix(pic.get(px, py), colour, 0.34 * Math.max(0, 1 - Math.hypot(dx, dy)) ** 1.6),
  );
  pic.ellipse(x, middle, radius, radius, () => colour);
  if (kind !== 'night') return;
  for (const [dx, dy, r] of [
    [-2, -2, 2],
    [3, 1, 1.6],
    [-1, 4, 1.3],
  ] as const) {
    pic.ellipse(x + dx, middle + dy, r, r, () => shade(colour, 0.84));
  }
}

/** Two rows of hills, the farther one half lost in the haze. */
function ridges(pic: Picture, colour: Colour, haze: Colour, hasLights: boolean): Picture {
  const random = rng(304);
  for (const [seed, height, far] of [
    [305, 25, 0.5],
    [306, 17, 0],
  ] as const) {
    const long = around(seed, 16, 0);
    const short = around(seed + 10, 64, 0);
    const own = mix(colour, haze, far);
    for (let x = 0; x < SKY_WIDTH; x++) {
      const peak = Math.round(height * (0.25 + 0.75 * long(x, 0)) + 4 * short(x, 0));
      pic.rect(x, SKY_HEIGHT - peak, 1, peak, own);
      if (!far) pic.set(x, SKY_HEIGHT - peak, shade(own, 1.15));
    }
  }
  for (let light = 0; hasLights && light < 26; light++)
    pic.set(random() * SKY_WIDTH, SKY_HEIGHT - 4 - random() * 6, hex('#ffc860'));
  return pic;
}
