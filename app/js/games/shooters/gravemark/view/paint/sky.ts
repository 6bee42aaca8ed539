/*
 * Paints backdrops of 1024 by 128 pixels from seeded noise. Each column gets two ridge heights
 * first; the fill then decides for every pixel whether it is near hill, far hill or cloud. The
 * works are drawn straight into that finished picture, so they cover hills and clouds alike. The
 * exported table holds functions: a sky is painted when its entry is called, and anew at each
 * call.
 */
import { fbm } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

const WIDTH = 1024;
const HEIGHT = 128;

/** Two ridges of hills or heaps under clouds. */
export function sky(top: number, bottom: number, farRamp: number, nearRamp: number, seed: number, isHell = false): Pic {
  const noise = (cells: readonly (readonly [number, number])[], at: number) => fbm(WIDTH, HEIGHT, cells, at);
  const far = noise(
    [
      [64, 0.6],
      [16, 0.25],
      [4, 0.15],
    ],
    seed,
  );
  const near = noise(
    [
      [32, 0.6],
      [8, 0.3],
      [4, 0.1],
    ],
    seed + 1,
  );
  const clouds = noise(
    [
      [64, 0.5],
      [16, 0.3],
      [8, 0.2],
    ],
    seed + 2,
  );
  const grain = noise([[4, 1]], seed + 3);
  // Sampling row 0 alone gives one height per column. With noise from 0 to 1 the far ridge lies in
  // rows 60 to 104 and the near one in rows 84 to 124.
  const ridges = Array.from({ length: WIDTH }, (_, x) => [60 + 44 * far(x, 0), 84 + 40 * near(x, 0)] as const);
  return new Pic(WIDTH, HEIGHT).fill((x, y) => {
    const [farRidge, nearRidge] = ridges[x]!;
    // The near ridge is tested first, or the far hills would be painted over it.
    if (y > nearRidge) return C(nearRamp, 2 + 0.05 * (y - nearRidge) + 2 * grain(x, y));
    if (y > farRidge) return C(farRamp, 4 + 0.02 * (farRidge - y) + 2 * grain(x, y));
    const cloud = clouds(x, y);
    const shade = top + (y / 90) * (bottom - top);
    if (isHell) return C(cloud > 0.55 ? R.ORANGE : R.RED, shade + (cloud - 0.5) * 8);
    return C(R.STEEL, shade + (cloud - 0.5) * 3);
  });
}

/** Headframes, chimneys and a slag heap on the skyline: the works, seen from its own yard. */
function withWorks(pic: Pic, ramp: number, seed: number): Pic {
  const dark = (shade: number) => C(ramp, shade);
  for (let at = 0; at < 6; at++) {
    // The remainder is at most 963 and the widest building takes 54 columns, so nothing crosses
    // the right edge. Seed 3 gives 111, 282, 453, 624, 795 and 2.
    const x = (seed * 37 + at * 171) % (WIDTH - 60);
    const base = 112;
    if (at % 3 === 0) {
      for (let y = 44; y < base; y++) {
        const spread = Math.round((y - 44) * 0.28);
        pic.rect(x + 20 - spread, y, 2, 1, dark(3)).rect(x + 22 + spread, y, 2, 1, dark(3));
        if (y % 12 === 0) pic.rect(x + 20 - spread, y, spread * 2 + 4, 1, dark(3));
      }
      for (let step = 0; step < 60; step++)
        pic.set(Math.round(x + 22 + 7 * Math.cos(step / 9.5)), Math.round(46 + 7 * Math.sin(step / 9.5)), dark(4));
    } else if (at % 3 === 1) {
      pic.rect(x, 40, 7, base - 40, (column) => dark(3 + (column === x + 1 ? 2 : 0))).rect(x - 1, 40, 9, 2, dark(5));
      pic.rect(x, 52, 7, 3, C(R.RED, 5));
    } else
      pic.rect(x, 84, 54, base - 84, (column, y) =>
        (column - x) % 9 === 4 && y % 8 === 4 ? C(R.YELLOW, 10) : dark(3),
      );
  }
  return pic;
}

export const skies: Readonly<Record<string, () => Pic>> = {
  SKY1: () => withWorks(sky(5, 11, R.STEEL, R.GRAY, 501), R.GRAY, 3),
  SKY2: () => withWorks(sky(2, 5, R.STEEL, R.GRAY, 511), R.GRAY, 5),
  SKY3: () => sky(5, 11, R.RUST, R.RUST, 521, true),
};
