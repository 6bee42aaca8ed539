/*
 * Builds the scenery of the sea and of the climb out of it: the ground with stones and weeds, a
 * television set, a lattice tower and bubbles. Each function adds its shapes to the Builder it is
 * given. What is scattered comes from a fixed seed, so the order of the draws is part of the
 * layout.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { truss } from './props.ts';

export function seabed(b: Builder): void {
  const g = rand(71);
  const height = (x: number, z: number) => 0.35 * Math.sin(x * 0.5) * Math.cos(z * 0.4) + 0.2 * Math.sin(x * 1.3 + z);
  b.grid(40, 40, (u, v) => {
    const [x, z] = [(u - 0.5) * 60, 12 - v * 50];
    // The normal comes from the heights half a unit to either side: where the ground rises towards
    // positive x, its x is negative and it leans back from the hill.
    const slope = [height(x - 0.5, z) - height(x + 0.5, z), 1, height(x, z - 0.5) - height(x, z + 0.5)];
    return b.vertex([x, height(x, z), z], slope, [0.72, 0.68, 0.5, 0], x * 0.2, z * 0.2);
  });
  for (let stone = 0; stone < 46; stone++) {
    const [x, z, size] = [(g() - 0.5) * 34, 6 - g() * 36, 0.2 + g() * 0.9];
    // Keeps the ground around z -10 free, where the tv camera aims. All three draws are already
    // made, so a skipped stone doesn't shift the later ones.
    if (Math.abs(x) < 2.4 && z < -7 && z > -13) continue;
    b.at(x, 0.1, z, () => b.ellipsoid(size, size * 0.6, size * 0.8, 7, 5, [0.3, 0.34, 0.36, 0], { flat: true }));
  }
  for (let weed = 0; weed < 60; weed++) {
    const [x, z, h] = [(g() - 0.5) * 30, 4 - g() * 34, 0.8 + g() * 2.2];
    // Here the skip comes before the draws for turn and colour, so changing this strip rearranges
    // every weed after it.
    if (Math.abs(x) < 2.2 && z < -6) continue;
    b.push(M4.translate(x, 0, z), M4.rotY(g() * 6), M4.rotZ((g() - 0.5) * 0.3));
    b.prism(3, 0.1, 0.1, 0, 0.01, 0.01, h, [0.12, 0.5 + g() * 0.2, 0.3, 0]);
    b.pop();
  }
}

/** The old television set that somebody threw away, and its lamp. */
export function television(b: Builder): void {
  b.at(0, 0.75, 0, () => b.box(2.1, 1.5, 1.1, 0x6a4428));
  b.at(0, 0.78, 0.56, () => b.box(1.95, 1.34, 0.04, 0x2a2420));
  for (const x of [-0.7, 0.7]) {
    b.push(M4.translate(x * 0.3, 1.5, 0), M4.rotZ(-x));
    b.box(0.03, 1.1, 0.03, 0xb0b4bc, { base: true });
    b.pop();
  }
  for (const y of [1.15, 0.85]) {
    b.push(M4.translate(0.82, y, 0.6), M4.rotX(Math.PI / 2));
    b.prism(10, 0.08, 0.08, 0, 0.07, 0.07, 0.05, 0xd8c890);
    b.pop();
  }
}

/** A lattice tower that stands in the sea; it has something to climb on. */
export function tower(b: Builder): void {
  truss(b, [0, -6, 0], [0, 16, 0], 1.1, 0xa84a34);
  // The last rung is at -6 + 63 * 0.34 = 15.42, just below the top of the truss at 16.
  for (let rung = 0; rung < 64; rung++) {
    for (const x of [-0.55, 0.55]) b.at(x, -6 + rung * 0.34, 0.6, () => b.box(0.5, 0.045, 0.045, 0xc8ccd4));
  }
  // Centred at 5 and 22 long, the rails reach from -6 to 16, as the truss does.
  for (const x of [-0.8, -0.3, 0.3, 0.8]) b.at(x, 5, 0.6, () => b.box(0.05, 22, 0.05, 0xc8ccd4));
}

export function bubbles(b: Builder): void {
  const g = rand(15);
  for (let at = 0; at < 90; at++) {
    const size = 0.02 + g() * 0.05;
    b.at((g() - 0.5) * 12, g() * 10, 4 - g() * 18, () => b.ellipsoid(size, size, size, 6, 4, [0.75, 0.95, 1, 0.5]));
  }
}
