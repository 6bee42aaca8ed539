import type { Builder } from '#lib/gpu/builder.ts';
import { panelX, panelZ, wallQuad } from './lab.ts';

/** Two doors of 0.72 each; their seam. */
export const DOORS = { x: 1.2, half: 0.73, h: 2.12, z: -3.5 } as const;

export function waitingWalls(b: Builder): void {
  const { x, half, h, z } = DOORS;
  panelZ(b, -4.5, x - half, 0, 3, z, 1, 2);
  panelZ(b, x + half, 4.5, 0, 3, z, 1, 2);
  panelZ(b, x - half, x + half, h, 3, z, 1, 2);
  panelX(b, z, 3.5, 0, 3, -4.5, 1, 2);
  panelX(b, z, 3.5, 0, 3, 4.5, -1, 2);
  wallQuad(b, [-4.5, 3, z], [4.5, 3, z], [4.5, 3, 3.5], [-4.5, 3, 3.5], 2);
}
export function waitingFloor(b: Builder): void {
  wallQuad(b, [-4.5, 0, 3.5], [4.5, 0, 3.5], [4.5, 0, -6], [-4.5, 0, -6], 1.6);
}
/** What stands along the walls, and the corridor behind the doors. */
export function waitingBits(b: Builder): void {
  const { x, half, h, z } = DOORS;
  b.at(-1.9, 1.12, z + 0.02, () => b.box(5.1, 0.09, 0.04, 0x8a6a4a));
  b.at(0, 0.06, z + 0.03, () => b.box(0.7, 0.12, 0.05, 0x5a4a3c));
  for (const side of [-1, 1]) b.at(x + side * (half + 0.04), h / 2, z + 0.03, () => b.box(0.08, h, 0.1, 0x4a5a52));
  b.at(x, h + 0.04, z + 0.03, () => b.box(2 * half + 0.16, 0.08, 0.1, 0x4a5a52));
  b.at(x, h + 0.42, z + 0.08, () => b.ellipsoid(0.09, 0.07, 0.07, 12, 8, [1, 0.25, 0.18, 0.9]));
  const light = [0.96, 0.94, 0.84, 0.9];
  b.quad([x - 1.3, 0, -5.9], [x + 1.3, 0, -5.9], [x + 1.3, 2.8, -5.9], [x - 1.3, 2.8, -5.9], light);
  for (const side of [-1, 1]) {
    const wall = x + side * 1.3;
    b.quad([wall, 0, z], [wall, 0, -5.9], [wall, 2.8, -5.9], [wall, 2.8, z], 0xa8b4a8);
  }
  // A lamp that has seen better nights, and a plant that has not.
  b.at(-2.2, 2.97, -1.4, () => b.box(1.5, 0.05, 0.24, [0.98, 1, 0.92, 1]));
  b.at(1.9, 2.97, -1.4, () => b.box(1.5, 0.05, 0.24, [0.98, 1, 0.92, 1]));
  b.at(2.75, 0, -3.1, () => {
    b.prism(14, 0.13, 0.13, 0, 0.18, 0.18, 0.34, 0xa8583a);
    for (let leaf = 0; leaf < 7; leaf++) {
      const angle = (leaf / 7) * 6.28;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      b.tri(
        [0.03 * c, 0.34, -0.03 * s],
        [-0.03 * c, 0.34, 0.03 * s],
        [0.34 * s, 0.62 - 0.05 * leaf, 0.34 * c],
        0x6a7a3c,
      );
      b.tri(
        [-0.03 * c, 0.34, 0.03 * s],
        [0.03 * c, 0.34, -0.03 * s],
        [0.34 * s, 0.62 - 0.05 * leaf, 0.34 * c],
        0x4a5a2c,
      );
    }
  });
}
