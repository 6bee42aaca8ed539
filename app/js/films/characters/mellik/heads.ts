// Hair of three people who can be told apart by their outlines.
import { lerp } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { hp, lock } from '../kit/heads.ts';

export interface HairLook {
  hair: number;
}

/**
 * Lays a shell of hair over the head, from a lower edge that runs from `lowFront` to `lowBack` up
 * to just short of the top.
 */
export function capGrid(
  b: Builder,
  R: number,
  sc: number,
  lowFront: number,
  lowBack: number,
  colour: Colour,
  gap = 0,
): void {
  const paint = readColour(colour);
  b.grid(28, 9, (u, v) => {
    // Runs from -π to π, so the two ends of the grid meet at the back of the head, away from the
    // face.
    const yaw = -Math.PI + 2 * Math.PI * u;
    // The share is 0 in front and 1 behind. At the side it is 0.5 ** 0.8, about 0.57, so 0.55 and
    // -1 give an edge near -0.34.
    const low = lerp(lowFront, lowBack, ((1 - Math.cos(yaw)) / 2) ** 0.8);
    // The sine lifts the middle of the shell by `gap` and leaves its lower edge and its top in
    // place.
    const point = hp(R, yaw, lerp(low, Math.PI / 2 - 0.02, v), sc + gap * Math.sin(Math.PI * v));
    return b.vertex(point, V3.norm(point), paint, u, v);
  });
}

export type Bang = readonly [yaw: number, len: number, w: number, curl: number, rootPitch?: number];
/**
 * Roots sit at 0.3 of the yaw, so strands start close together and spread. `curl` shifts each
 * further point more, and a larger `len` lowers the tip: from 0.34 at 0 to -0.14 at 1.
 */
export function bangs(b: Builder, R: number, { hair }: HairLook, list: readonly Bang[], k = 1): void {
  for (const [yaw, len, w, curl, rootPitch = 1.12] of list) {
    const points = [
      hp(R, 0.3 * yaw, rootPitch, k),
      hp(R, 0.8 * yaw + 0.12 * curl, 0.62, 1.085 * k),
      hp(R, yaw + 0.22 * curl, lerp(0.4, 0.04, len), 1.07 * k),
      hp(R, yaw + 0.36 * curl, lerp(0.34, -0.14, len), 1.04 * k),
    ];
    lock(b, points, 1.35 * w, 0.008, hair, { tip: hair, taper: 1.15, rootW: 1.3, out: (point) => point });
  }
}

const nine = Array.from({ length: 9 }, (_, i) => i);
const behind = () => [0, 0, -1];

export function hairMorikumoBack(b: Builder, { hair }: HairLook): void {
  for (const i of nine) {
    // Runs from -0.136 to 0.136, with strand 4 in the middle.
    const x = (i - 4) * 0.034;
    // The middle strand lies at -0.1 and the outer two at -0.07, which rounds the back.
    const z = -0.07 - (1 - Math.abs(i - 4) / 4) * 0.03;
    const points = [
      [0.8 * x, 0.34, z + 0.01],
      [x, 0.16, z - 0.014],
      [1.12 * x, -0.06, z - 0.006],
      [1.16 * x, -0.26, z + 0.004],
      [1.08 * x, -0.4, z + 0.016],
    ];
    // Every second strand is shaded, so that neighbours stand apart.
    lock(b, points, 0.046, 0.016, i % 2 ? hair : shade(hair, 0.86), {
      center: [0, 0, 0.02],
      out: behind,
      taper: 1.25,
    });
  }
}

/**
 * Curls are negative on one side and positive on the other, so the hair falls away from a parting
 * between -0.12 and 0.14.
 */
const parting: readonly Bang[] = [
  [-0.85, 0.85, 0.04, -0.4],
  [-0.6, 1, 0.044, -0.3],
  [-0.36, 1.05, 0.044, -0.25],
  [-0.12, 1, 0.04, -0.2],
  [0.14, 0.9, 0.044, 0.3],
  [0.42, 0.85, 0.044, 0.4],
  [0.7, 0.75, 0.04, 0.45],
];
export function hairTamsy(b: Builder, R: number, cfg: HairLook): void {
  const { hair } = cfg;
  capGrid(b, R, 1.055, 0.55, -1, hair);
  bangs(b, R, cfg, parting);
  // `s` mirrors one long strand to both sides.
  for (const s of [-1, 1]) {
    const points = [
      hp(R, 1.02 * s, 0.7, 1.03),
      hp(R, 1.14 * s, 0.08, 1.12),
      [1.04 * s * R, -0.8 * R, 0.32 * R],
      [s * R, -2 * R, 0.3 * R],
      [0.92 * s * R, -2.9 * R, 0.36 * R],
    ];
    lock(b, points, 0.052, 0.016, hair, { taper: 1, swell: 0.2 });
  }
  for (const i of nine) {
    // Fans the strands from 1.2 before π to 1.2 after it, around the back.
    const yaw = Math.PI + (i - 4) * 0.3;
    const points = [
      hp(R, yaw, 0.85),
      hp(R, yaw, 0, 1.12),
      hp(R, yaw, -0.75, 1.14),
      [Math.sin(yaw) * 0.9 * R, -1.5 * R, Math.cos(yaw) * 1.05 * R],
    ];
    lock(b, points, 0.065, 0.02, i % 2 ? hair : shade(hair, 0.88), { blunt: true, swell: 0.25 });
  }
}
