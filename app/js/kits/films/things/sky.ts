/*
 * Builds the far surroundings of a scene as geometry added to the builder it is given: a graded
 * dome, clouds, stars, a sun or moon and rings of hills. The table of daytimes keeps sky colours
 * and lighting side by side, and dome, clouds and disc look their values up in it, so one name
 * given to all three keeps them in step. Everything is set around the origin, and the default
 * distances nest: hills from 80 to 130, the rest beyond them, within a dome of 200.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';

interface Daytime {
  /** Colours from under the horizon up to the zenith. */
  stops: readonly (readonly [height: number, colour: number])[];
  clouds: number;
  light: Lighting;
}
/**
 * The fog colour doubles as the clear colour, so whatever is left undrawn matches things lost in
 * the fog. Only the grey day passes its own fog distances, 14 to 95 instead of 25 to 160, which
 * closes the view sooner.
 */
const light = (
  sunDir: readonly number[],
  sunColor: readonly number[],
  ambTop: readonly number[],
  ambBottom: readonly number[],
  fogColor: readonly number[],
  fogNear = 25,
  fogFar = 160,
): Lighting => ({ sunDir, sunColor, ambTop, ambBottom, fogColor, fogNear, fogFar, clear: fogColor });

/** Times of the day: what the sky looks like and the light that belongs to it. `r.begin(daytimes.evening.light, camera)` */
export const daytimes = {
  morning: {
    stops: [
      [-0.1, 0xe8d8c0],
      [0.02, 0xffe6c4],
      [0.2, 0xbfdcec],
      [0.6, 0x7fb4e0],
      [1, 0x5a94cc],
    ],
    clouds: 0xfff2e2,
    light: light([0.62, -0.5, -0.6], [1, 0.86, 0.66], [0.5, 0.56, 0.66], [0.38, 0.35, 0.32], [0.9, 0.88, 0.82]),
  },
  noon: {
    stops: [
      [-0.1, 0xc8dcea],
      [0.02, 0xd6eaf6],
      [0.25, 0x8cc4ee],
      [0.6, 0x4f9ae0],
      [1, 0x2f78c8],
    ],
    clouds: 0xffffff,
    light: light([-0.35, -0.85, -0.4], [0.98, 0.94, 0.84], [0.52, 0.58, 0.66], [0.38, 0.37, 0.34], [0.78, 0.87, 0.94]),
  },
  evening: {
    stops: [
      [-0.1, 0x8a5a5a],
      [0.02, 0xffb070],
      [0.12, 0xf08a78],
      [0.32, 0xa878a8],
      [1, 0x38427c],
    ],
    clouds: 0xffb48c,
    light: light([-0.75, -0.36, -0.5], [1.1, 0.66, 0.4], [0.44, 0.4, 0.56], [0.36, 0.28, 0.3], [0.86, 0.58, 0.5]),
  },
  night: {
    stops: [
      [-0.1, 0x161c34],
      [0.02, 0x28345c],
      [0.25, 0x18224a],
      [0.6, 0x0c1230],
      [1, 0x060a1e],
    ],
    clouds: 0x2a3458,
    light: light([0.4, -0.75, -0.5], [0.36, 0.44, 0.66], [0.24, 0.28, 0.44], [0.16, 0.16, 0.24], [0.1, 0.13, 0.24]),
  },
  grey: {
    stops: [
      [-0.1, 0xb8bec4],
      [0.05, 0xc8ced4],
      [0.4, 0xa8b2bc],
      [1, 0x8a96a4],
    ],
    clouds: 0x9aa4ae,
    light: light(
      [-0.2, -0.95, -0.3],
      [0.5, 0.52, 0.56],
      [0.62, 0.65, 0.7],
      [0.42, 0.42, 0.42],
      [0.74, 0.77, 0.8],
      14,
      95,
    ),
  },
} as const satisfies Record<string, Daytime>;
export type DaytimeName = keyof typeof daytimes;

/** The dome over everything. Draw it with `glows` and `noFog`, moved along with the camera. */
export function sky(b: Builder, time: DaytimeName | Daytime['stops'] = 'noon', radius = 200): void {
  const stops = typeof time === 'string' ? daytimes[time].stops : time;
  const colours = stops.map(([height, colour]) => [height, readColour(colour)] as const);
  b.ellipsoid(radius, radius, radius, 20, 40, 0, {
    colorAt([, y]) {
      const height = y / radius;
      // Stops must rise in height, since the first one above the point ends the span. At noon a
      // height of 0.4 falls between 0.25 and 0.6, a share of 0.15 / 0.35, about 0.43. Under the
      // lowest or over the highest stop both ends are the same entry, and the share is set to 0
      // instead of dividing by zero.
      const next = colours.findIndex(([at]) => at > height);
      const above = colours[next < 0 ? colours.length - 1 : next]!;
      const below = colours[next < 0 ? colours.length - 1 : Math.max(0, next - 1)]!;
      const share = above === below ? 0 : (height - below[0]) / (above[0] - below[0]);
      return [...V3.lerp(below[1], above[1], share), 1];
    },
  });
}

/** Heaps of cloud, flat below, far away. */
export function clouds(b: Builder, time: DaytimeName = 'noon', seed = 1, count = 12, far = 150): void {
  const g = rand(seed);
  const white = readColour(daytimes[time].clouds);
  for (let at = 0; at < count; at++) {
    const [angle, height, size] = [g() * 2 * Math.PI, 0.16 + g() * 0.34, 0.6 + g() * 0.9];
    b.push(M4.rotY(angle), M4.translate(0, far * height, far), M4.scale(size));
    const balls = 5 + Math.floor(g() * 4);
    for (let ball = 0; ball < balls; ball++) {
      const x = (ball - (balls - 1) / 2) * 6.5 + g() * 2;
      // The heap thins toward its ends: with 5 balls the outer ones lie near x 13 and lose about
      // 2.9 of their size. Even the farthest possible x, 24.75 with 8 balls, leaves about 2, so no
      // radius turns negative.
      const round = 7.5 - Math.abs(x) * 0.22 + g() * 2;
      b.at(x, g() * 1.2, g() * 3, () =>
        b.ellipsoid(round, round * 0.62, round * 0.6, 12, 8, 0, {
          colorAt: ([, y]) => [...V3.mul(white, 0.84 + 0.16 * Math.min(1, Math.max(0, 0.5 + y / round))), 1],
        }),
      );
    }
    b.pop();
  }
}

export function stars(b: Builder, seed = 1, count = 260, far = 170): void {
  const g = rand(seed);
  for (let at = 0; at < count; at++) {
    // The fourth power favours small stars: a draw of 0.5 adds only 0.047 to the 0.2, a draw near
    // 1 adds almost 0.75.
    const size = 0.2 + g() ** 4 * 0.75;
    const tone = 0.55 + g() * 0.45;
    b.push(M4.rotY(g() * 2 * Math.PI), M4.rotX(-0.08 - g() * 1.4), M4.translate(0, 0, far), M4.rotZ(0.78));
    b.quad([size, -size, 0], [-size, -size, 0], [-size, size, 0], [size, size, 0], [tone, tone, tone * 1.05, 1]);
    b.pop();
  }
}

/** The sun or the moon, where the light comes from. */
export function disc(b: Builder, time: DaytimeName = 'night', radius = 7, far = 160): void {
  // The light travels along sunDir, so the disc goes the opposite way, far out.
  const [x, y, z] = V3.mul(V3.norm(daytimes[time].light.sunDir!), -far);
  const isMoon = time === 'night';
  const colour: Colour = isMoon ? [0.94, 0.95, 0.88, 1] : [1, 0.95, 0.8, 1];
  b.at(x, y, z, () => {
    b.ellipsoid(radius, radius, radius, 20, 12, colour);
    if (!isMoon) return;
    const back = V3.norm([-x, -y, -z]);
    for (const [u, v, size] of [
      [0.3, 0.35, 0.2],
      [-0.35, 0.1, 0.26],
      [0.05, -0.4, 0.16],
      [0.45, -0.15, 0.12],
    ] as const) {
      const side = V3.norm(V3.cross([0, 1, 0], back));
      const place = V3.add(V3.add(V3.mul(side, u), V3.mul(V3.cross(back, side), v)), V3.mul(back, 0.78));
      // Each spot is a small ball on the side that faces the origin, sunk by 0.35 of its own size
      // so that only part of it shows. With radius 7 and size 0.2 its centre is at 6.51 and it
      // stands 0.91 proud.
      const at = V3.mul(V3.norm(place), radius * (1 - size * 0.35));
      b.at(at[0], at[1], at[2], () =>
        b.ellipsoid(radius * size, radius * size, radius * size, 10, 6, [0.82, 0.84, 0.78, 1]),
      );
    }
  });
}

/** Rows of hills around the place; the farther ones are paler by the fog. */
export function hills(b: Builder, seed = 1, colour = 0x5f8a58, far = 80, high = 9): void {
  const g = rand(seed);
  const paint = readColour(colour);
  for (let row = 0; row < 2; row++) {
    const phases = [g() * 6, g() * 6, g() * 6];
    const distance = far * (1 + row * 0.45);
    b.grid(72, 3, (u, v) => {
      const angle = u * 2 * Math.PI;
      // Whole numbers of waves fit the circle, so the ring closes without a step. The sines sum to
      // at most 0.45 either way, which keeps the factor between 0.1 and 1 and the crest above its
      // foot.
      const wave =
        0.55 +
        0.25 * Math.sin(3 * angle + phases[0]!) +
        0.14 * Math.sin(7 * angle + phases[1]!) +
        0.06 * Math.sin(17 * angle + phases[2]!);
      const y = -1 + v * high * (1 + row * 0.6) * wave;
      const reach = distance + v * 14;
      const tone = V3.mul(paint, 0.84 + v * 0.2 + row * 0.08);
      return b.vertex(
        [-Math.sin(angle) * reach, y, Math.cos(angle) * reach],
        [Math.sin(angle) * 0.4, 1, -Math.cos(angle) * 0.4],
        [...tone, 0.15],
      );
    });
  }
}
