// The launcher of the explosives expert, which he takes along wherever he is a guest.
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Point } from './types.ts';
import { cyl } from './zippet-props.ts';

const G = { iron: 0x4a4c4e, dark: 0x26282a, wood: 0x7a5232, brass: 0xb8923e } as const;

export const GRIPS = { R: [0, 0, -0.17], L: [0, 0.01, 0.07] } as const satisfies Record<string, Point>;
/** Barrels look along +z; the right hand holds the hind grip, the left one the other. */
export function grips(b: Builder): void {
  for (const [z, tilt] of [
    [-0.17, 0.2],
    [0.07, -0.06],
  ] as const) {
    b.push(M4.translate(0, 0.005, z), M4.rotX(tilt));
    b.box(0.034, 0.125, 0.042, G.wood);
    b.pop();
  }
}
export function buildLauncher(b: Builder): void {
  grips(b);
  cyl(b, [0, 0.105, 0.02], [0, 0.105, 0.42], 0.036, G.iron, 14);
  cyl(b, [0, 0.105, 0.39], [0, 0.105, 0.44], [0.044, 0.048], G.dark, 14);
  cyl(b, [0, 0.105, 0.4385], [0, 0.105, 0.4405], 0.034, 0x060606, 12);
  cyl(b, [0, 0.095, -0.13], [0, 0.095, 0.02], 0.074, G.dark, 16);
  for (let chamber = 0; chamber < 6; chamber++) {
    const a = (chamber / 6) * 2 * Math.PI;
    const [x, y] = [0.05 * Math.cos(a), 0.095 + 0.05 * Math.sin(a)];
    cyl(b, [x, y, 0.015], [x, y, 0.024], 0.018, G.brass, 8);
  }
  b.at(0, 0.09, -0.22, () => b.box(0.046, 0.07, 0.2, G.wood));
  b.at(0, 0.075, -0.34, () => b.box(0.048, 0.12, 0.07, G.wood));
  b.at(0, 0.18, -0.02, () => b.box(0.012, 0.03, 0.05, G.iron));
  b.at(0, 0.158, 0.37, () => b.box(0.01, 0.026, 0.014, G.brass));
}
