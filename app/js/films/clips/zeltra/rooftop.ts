/*
 * Builds the roof on which people walk, what stands on it, and the shaft beneath its hatch. Each
 * function adds to the builder it is given and can be called by itself or merged with others in
 * one mesh. The walking surface is at y 10, and the hatch is a square hole around x 0, z 0. Hole,
 * rim and shaft take their size from `roofEdges` and so stay aligned, while tanks, aerials and the
 * rest have fixed places that do not follow a change of the edges.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';

/**
 * The roof is 16 wide and 12 deep. `hatch` is half the side of the hole, which is therefore 1.5
 * across.
 */
const roofEdges = { left: -9, right: 7, back: -5, front: 7, hatch: 0.75 };

export function roofTop(b: Builder): void {
  const { left, right, back, front, hatch } = roofEdges;
  // Takes edges and turns them into a centre and a size, so the first of each pair must be the
  // smaller. A thickness of 0.4 around 9.8 puts the top at 10.
  const slab = (x0: number, x1: number, z0: number, z1: number) =>
    b.at((x0 + x1) / 2, 9.8, (z0 + z1) / 2, () => b.box(x1 - x0, 0.4, z1 - z0, 0xffffff, { uvScale: 0.22 }));
  // Two strips run the full depth on either side of the hatch, then two short ones fill the middle
  // before and behind it. They meet without overlapping and leave the hole open.
  slab(left, -hatch, back, front);
  slab(hatch, right, back, front);
  slab(-hatch, hatch, hatch, front);
  slab(-hatch, hatch, back, -hatch);
  // Centred on the roof's edge, so half of its 0.25 stands outside the slab. Walls overlap at the
  // corners, which leaves no notch.
  const wall = (x: number, z: number, w: number, d: number) =>
    b.at(x, 10, z, () => b.box(w, 0.45, d, 0xc8c8d4, { base: true, uvScale: 0.3 }));
  const [w, d] = [right - left, front - back];
  wall((left + right) / 2, back, w, 0.25);
  wall((left + right) / 2, front, w, 0.25);
  wall(left, (back + front) / 2, 0.25, d);
  wall(right, (back + front) / 2, 0.25, d);
}

export function roofThings(b: Builder): void {
  const { hatch } = roofEdges;
  for (const side of [-1, 1]) {
    // The rim is centred on the edge of the hole, so it covers the cut sides of the slabs.
    b.at(side * hatch, 10, 0, () => b.box(0.1, 0.22, hatch * 2, 0xd0a020, { base: true }));
    b.at(0, 10, side * hatch, () => b.box(hatch * 2, 0.22, 0.1, 0x24242a, { base: true }));
  }
  // A water tank on legs, a lift house with a lamp, aerials, and boxes that hum.
  b.at(-6.4, 10, -2.6, () => {
    // Heights count from the roof here: the legs end at 1.4, where the tank begins, and the tank
    // ends at 3.2, where a slightly wider cone closes it.
    for (const x of [-0.8, 0.8])
      for (const z of [-0.8, 0.8]) b.at(x, 0, z, () => b.box(0.12, 1.4, 0.12, 0x3a2c24, { base: true }));
    b.prism(14, 1.2, 1.2, 1.4, 1.2, 1.2, 3.2, 0x7a5236);
    b.prism(14, 1.3, 1.3, 3.2, 0, 0, 4, 0x54382a);
  });
  b.at(4.6, 10, -3.4, () => {
    b.box(2.6, 2.4, 2, 0x5a5c6c, { base: true });
    // The house is 2 deep, so its front is at z 1; door and lamp sit just ahead of it.
    b.at(-0.3, 0, 1.01, () => b.box(0.9, 1.9, 0.05, 0x8a3a30, { base: true }));
    b.at(-0.3, 2.12, 1.08, () => b.box(0.36, 0.12, 0.1, [1, 0.8, 0.45, 1]));
  });
  for (const [x, z, h] of [
    [-2.4, -4.2, 3.4],
    [6, 4.6, 2.6],
    [1.8, -4.4, 2.2],
  ] as const) {
    b.at(x, 10, z, () => {
      b.box(0.05, h, 0.05, 0x8a8c98, { base: true });
      // The longest rung is at the top, 0.9 wide, and the fourth is 0.54 wide and 0.72 lower.
      for (let rung = 0; rung < 4; rung++)
        b.at(0, h - 0.2 - rung * 0.24, 0, () => b.box(0.9 - rung * 0.12, 0.03, 0.03, 0x8a8c98));
    });
  }
  for (const [x, z] of [
    [-7.4, 4.8],
    [-5.8, 5.4],
    [3.6, 5.6],
  ] as const) {
    b.at(x, 10, z, () => {
      b.box(1.1, 0.8, 0.8, 0x8a90a0, { base: true });
      b.at(0, 0.45, 0.41, () => b.box(0.8, 0.5, 0.02, 0x2a2c34));
    });
  }
}

/** Who lives under the roof: washing on a line, a skylight with light in it, a dish, and pipes that smoke. */
export function roofLife(b: Builder): void {
  b.at(-4.2, 10, 4.4, () => {
    for (const x of [-1.6, 1.6]) b.at(x, 0, 0, () => b.box(0.05, 1.7, 0.05, 0x8a8c98, { base: true }));
    b.at(0, 1.66, 0, () => b.box(3.2, 0.012, 0.012, 0xd0d0d8));
    for (const [x, w, h, colour] of [
      [-1.2, 0.5, 0.62, 0xe8e8f0],
      [-0.55, 0.34, 0.8, 0x3a6ad0],
      [0.05, 0.5, 0.55, 0xd84a5a],
      [0.62, 0.2, 0.34, 0xf0d060],
      [0.9, 0.2, 0.34, 0xf0d060],
      [1.25, 0.3, 0.7, 0x58a868],
    ] as const) {
      // The turn is made at the height of the line and the cloth is moved down by half its height,
      // so it tilts from its upper edge. The angle comes from `x`, so neighbours differ but each
      // build gives the same picture: at x −1.2 it is about 0.045.
      b.push(M4.translate(x, 1.66, 0), M4.rotX(0.16 * Math.sin(x * 5)));
      b.at(0, -h / 2, 0, () => b.box(w, h, 0.015, colour));
      b.pop();
    }
  });
  b.at(4.6, 10, 2.2, () => {
    b.box(1.8, 0.35, 1.3, 0x4a4c58, { base: true });
    for (const x of [-0.44, 0.44]) {
      // The panes lean in opposite directions and form a ridge, their inner edges at about 0.52
      // above the roof.
      b.push(M4.translate(x, 0.42, 0), M4.rotZ(x > 0 ? -0.25 : 0.25));
      b.box(0.8, 0.03, 1.15, [1, 0.8, 0.45, 0.95]);
      b.box(0.03, 0.05, 1.2, 0x30323c);
      b.pop();
    }
  });
  b.push(M4.translate(-1.6, 10.9, -4.4), M4.rotX(0.9));
  // Widens from 0.1 to 0.42 and has no top face, which leaves an open bowl. The turn before it
  // tips the opening towards +z.
  b.prism(16, 0.1, 0.1, 0, 0.42, 0.42, 0.16, 0xc8ccd8, { capTop: false });
  b.pop();
  b.at(-1.6, 10, -4.5, () => b.box(0.06, 0.9, 0.06, 0x8a8c98, { base: true }));
  for (const [x, z, h] of [
    [2.6, -1.2, 0.9],
    [2.95, -1.2, 0.65],
    [-3.3, -1.4, 0.8],
  ] as const)
    b.at(x, 10, z, () => {
      b.prism(10, 0.11, 0.11, 0, 0.11, 0.11, h, 0x9a9ca8);
      // The cap begins 0.06 above the pipe, so a gap stays open under it.
      b.prism(10, 0.2, 0.2, h + 0.06, 0.02, 0.02, h + 0.2, 0x7a7c88);
    });
}

/** Under the hatch: thirty feet of brick, with a ladder and two lamps. */
export function shaft(b: Builder): void {
  const half = roofEdges.hatch;
  const faces = { top: null, bottom: null };
  // Ends at 9.8, inside the slab's thickness from 9.6 to 10, so no slit shows between shaft and
  // roof. Without a top face one can look and pass in through the hatch; the floor is the thin box
  // that follows.
  b.box(half * 2, 9.8, half * 2, 0x7a4a3c, { base: true, uvScale: 0.5, faces });
  b.box(half * 2, 0.05, half * 2, 0x2a2a30, { base: true });
  // Thirty rungs from 0.4 to 9.68, set 0.06 off the back wall.
  for (let rung = 0; rung < 30; rung++)
    b.at(0, 0.4 + rung * 0.32, -half + 0.06, () => b.box(0.42, 0.035, 0.05, 0x9a9ca8));
  for (const y of [3, 6.6]) b.at(-half + 0.05, y, 0.2, () => b.box(0.06, 0.14, 0.1, [1, 0.35, 0.2, 1]));
}
