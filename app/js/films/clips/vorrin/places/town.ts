/*
 * Makes a night town out of seeded chance and draws it in layers: the night sky, the day sky faded
 * in over it, the towers, and then their lit windows. The windows are split into groups, each a
 * model of its own, so that the town can go dark in steps without any geometry being rebuilt.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Tools } from '../../kit/places.ts';
import { townAt } from '../neon.ts';

const groups = 8;

interface Tower {
  x: number;
  z: number;
  w: number;
  h: number;
  tone: number;
}
const g = rand(41);
/**
 * The draws from `g` follow the order of these properties, so one more or one fewer reshapes each
 * tower after it. `at % 3` sets the row: the further back, the taller, so the rear roofs show over
 * the front ones.
 */
const towers: readonly Tower[] = Array.from({ length: 26 }, (_, at) => ({
  x: -19 + at * 1.55 + g(),
  z: -15 - (at % 3) * 5 - g() * 2,
  w: 1.9 + g() * 1.6,
  h: 3.2 + (at % 3) * 1.9 + g() * 2.6,
  tone: 0.06 + (at % 3) * 0.035 + g() * 0.02,
}));

/** The town behind the window: roofs, and below them everybody who would like to sleep. */
export function town(b: Builder): void {
  for (const { x, z, w, h, tone } of towers)
    b.at(x, -4, z, () => b.box(w, h + 4, 2, [tone, tone * 1.05, tone * 1.9, 0.7], { base: true }));
}

/** A part of its windows. */
export const townWindows =
  (group: number) =>
  (b: Builder): void => {
    // Each group starts the same sequence again and takes two numbers for every window, even for
    // those it skips. Thus all groups agree on who owns a window, and each window is built exactly
    // once.
    const own = rand(7);
    for (const { x, z, w, h } of towers) {
      const columns = Math.floor(w / 0.42);
      for (let y = -1; y < h - 0.4; y += 0.55)
        for (let column = 0; column < columns; column++) {
          const [mine, warm] = [Math.floor(own() * groups), own()];
          if (mine !== group) continue;
          const left = x + ((column + 0.5) / columns - 0.5) * w - 0.1;
          const colour = [1, 0.72 + warm * 0.2, 0.35 + warm * 0.35, 1];
          b.quad(
            [left, y, z + 1.02],
            [left + 0.2, y, z + 1.02],
            [left + 0.2, y + 0.3, z + 1.02],
            [left, y + 0.3, z + 1.02],
            colour,
          );
        }
    }
  };

/** The sky, from the horizon up; by day and by night. */
export const sky =
  (isDay: boolean) =>
  (b: Builder): void => {
    const stops = isDay
      ? [[-4, 0xffb070] as const, [3, 0xffc890] as const, [8, 0xf090a0] as const, [20, 0x6a80c8] as const]
      : [[-4, 0x2a2c58] as const, [3, 0x232650] as const, [8, 0x141838] as const, [20, 0x080a20] as const];
    stops.slice(1).forEach(([high, top], at) => {
      const [low, bottom] = stops[at]!;
      const paint = (colour: number) => [
        ((colour >> 16) & 255) / 255,
        ((colour >> 8) & 255) / 255,
        (colour & 255) / 255,
        1,
      ];
      b.quad(
        [-50, low, -34],
        [50, low, -34],
        [50, high, -34],
        [-50, high, -34],
        [paint(bottom), paint(bottom), paint(top), paint(top)],
      );
    });
  };

export const townThings = {
  town,
  night: sky(false),
  day: sky(true),
  ...Object.fromEntries(Array.from({ length: groups }, (_, group) => [`windows${group}`, townWindows(group)])),
};

export function drawTown({ draw }: Tools, t: number, dawn: number): void {
  draw('night', null, { glows: true, noFog: true });
  if (dawn > 0) draw('day', null, { glows: true, noFog: true, blend: true, alpha: dawn });
  draw('town', null, { noFog: true });
  // With `townAt` at 0.5, `lit` is 4 and groups 0 to 3 are drawn, since 4 > 3.2 but not 4.2. At 0
  // none is lit, at 1 all eight are.
  const lit = townAt(t) * groups;
  for (let group = 0; group < groups; group++)
    if (lit > group + 0.2) draw(`windows${group}`, null, { glows: true, noFog: true });
}
