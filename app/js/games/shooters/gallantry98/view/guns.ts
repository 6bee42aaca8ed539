import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import type { WeaponId } from '../rules/arms.ts';

export const BLUE = 0x2c3038;
export const METAL = 0x44484c;
const METAL2 = 0x5c6064;
const WOOD = 0x6e4a2a;
const WOOD2 = 0x543820;
export const BLACK = 0x1c1c1e;
const OLIVE = 0x4c5234;
const DGREY = 0x303234;

/** Lies along −z, from a point. */
function barrel(
  m: Meshes,
  x: number,
  y: number,
  z: number,
  r0: number,
  r1: number,
  length: number,
  sides: number,
  colour: number,
): void {
  m.with(M4.chain(M4.translate(x, y, z), M4.rotX(-Math.PI / 2)), (inner) =>
    inner.cyl(0, 0, 0, r0, r1, length, sides, colour),
  );
}

function angled(m: Meshes, angle: number, fill: (meshes: Meshes) => void): void {
  m.with(M4.rotX(angle), fill);
}

/** Each in a frame of its own: the muzzle looks to −z, the stock to +z. */
export const GUNS: Readonly<Partial<Record<WeaponId, (m: Meshes) => void>>> = {
  colt(m) {
    m.cbox(0, 0.045, -0.05, 0.013, 0.016, 0.09, BLUE);
    m.cbox(0, 0.022, -0.03, 0.012, 0.01, 0.08, METAL);
    angled(m, -0.22, (g) => g.cbox(0, -0.035, 0.02, 0.013, 0.045, 0.02, WOOD2));
    m.cbox(0, 0.064, -0.14, 0.002, 0.004, 0.004, METAL2);
    m.cbox(0, 0.064, 0.02, 0.006, 0.004, 0.004, METAL2);
    m.cbox(0, 0.002, -0.045, 0.003, 0.012, 0.016, METAL);
  },
  p38(m) {
    m.cbox(0, 0.045, -0.05, 0.012, 0.014, 0.1, BLACK);
    barrel(m, 0, 0.045, -0.13, 0.008, 0.008, 0.07, 6, BLACK);
    m.cbox(0, 0.022, -0.02, 0.012, 0.01, 0.08, METAL);
    angled(m, -0.25, (g) => g.cbox(0, -0.035, 0.02, 0.013, 0.045, 0.019, BLACK));
    m.cbox(0, 0.062, -0.185, 0.002, 0.005, 0.004, METAL2);
    m.cbox(0, 0.002, -0.04, 0.003, 0.012, 0.016, BLACK);
  },
  thompson(m) {
    m.cbox(0, 0.04, -0.02, 0.022, 0.034, 0.15, BLUE);
    barrel(m, 0, 0.045, -0.17, 0.011, 0.011, 0.2, 6, METAL);
    m.cbox(0, 0.028, -0.22, 0.02, 0.018, 0.05, WOOD);
    m.cbox(0, -0.05, -0.07, 0.013, 0.06, 0.02, BLACK);
    angled(m, -0.35, (g) => g.cbox(0, -0.05, 0.07, 0.014, 0.05, 0.02, WOOD2));
    m.cbox(0, 0.02, 0.23, 0.02, 0.035, 0.12, WOOD);
    m.cbox(0, 0, 0.34, 0.022, 0.055, 0.012, WOOD2);
    m.cbox(0, 0.083, 0.08, 0.008, 0.012, 0.012, METAL2);
    m.cbox(0, 0.08, -0.34, 0.003, 0.01, 0.004, METAL2);
    m.cbox(0.024, 0.05, -0.02, 0.004, 0.006, 0.02, METAL2);
  },
  mp40(m) {
    m.cbox(0, 0.04, -0.01, 0.019, 0.026, 0.15, BLACK);
    barrel(m, 0, 0.045, -0.16, 0.01, 0.01, 0.2, 6, METAL);
    m.cbox(0, -0.075, -0.08, 0.011, 0.09, 0.017, BLACK);
    angled(m, -0.3, (g) => g.cbox(0, -0.05, 0.07, 0.013, 0.048, 0.018, 0x3a2a20));
    for (const x of [-0.02, 0.02]) m.cbox(x, 0.03, 0.2, 0.003, 0.004, 0.09, METAL);
    m.cbox(0, 0.01, 0.29, 0.022, 0.04, 0.005, METAL);
    m.cbox(0, 0.076, 0.06, 0.007, 0.01, 0.006, METAL2);
    m.cbox(0, 0.072, -0.33, 0.003, 0.014, 0.004, METAL2);
  },
  stg44(m) {
    m.cbox(0, 0.038, -0.02, 0.018, 0.032, 0.17, METAL);
    m.cbox(0, 0.04, -0.21, 0.018, 0.024, 0.06, METAL2);
    barrel(m, 0, 0.04, -0.2, 0.009, 0.009, 0.25, 6, METAL);
    angled(m, 0.22, (g) => g.cbox(0, -0.085, -0.055, 0.011, 0.085, 0.024, BLACK));
    angled(m, -0.32, (g) => g.cbox(0, -0.05, 0.08, 0.013, 0.046, 0.019, WOOD2));
    m.cbox(0, 0.02, 0.275, 0.018, 0.038, 0.125, WOOD);
    m.cbox(0, 0.082, 0.02, 0.007, 0.01, 0.01, METAL2);
    m.cbox(0, 0.074, -0.4, 0.003, 0.018, 0.005, METAL2);
  },
  garand(m) {
    m.cbox(0, 0.02, -0.14, 0.019, 0.024, 0.28, WOOD);
    m.cbox(0, 0.046, -0.26, 0.016, 0.011, 0.13, WOOD2);
    m.cbox(0, 0.046, -0.02, 0.018, 0.017, 0.11, METAL);
    barrel(m, 0, 0.042, -0.38, 0.009, 0.009, 0.3, 6, METAL);
    m.cbox(0, -0.005, 0.28, 0.018, 0.038, 0.13, WOOD);
    m.cbox(0.02, 0.036, -0.08, 0.004, 0.006, 0.09, METAL2);
    m.cbox(0, 0.077, 0.08, 0.008, 0.01, 0.006, METAL2);
    m.cbox(0, 0.07, -0.64, 0.003, 0.016, 0.004, METAL2);
    m.cbox(0, -0.022, 0.02, 0.004, 0.016, 0.03, METAL);
  },
  kar98(m) {
    m.cbox(0, 0.02, -0.17, 0.017, 0.022, 0.31, WOOD);
    m.cbox(0, 0.042, 0, 0.015, 0.015, 0.12, METAL);
    barrel(m, 0, 0.042, -0.42, 0.009, 0.008, 0.34, 6, METAL);
    m.cbox(-0.03, 0.04, 0.05, 0.016, 0.004, 0.004, METAL2);
    m.sphere(-0.05, 0.034, 0.05, 0.009, 0.009, 0.009, 6, 4, METAL2);
    m.cbox(0, -0.008, 0.28, 0.017, 0.036, 0.14, WOOD);
    m.cbox(0, 0.068, -0.2, 0.007, 0.008, 0.014, METAL2);
    m.cbox(0, 0.066, -0.72, 0.003, 0.014, 0.004, METAL2);
  },
  bar(m) {
    m.cbox(0, 0.036, -0.02, 0.021, 0.035, 0.16, METAL);
    m.cbox(0, 0.026, -0.26, 0.022, 0.024, 0.09, WOOD);
    barrel(m, 0, 0.045, -0.22, 0.012, 0.011, 0.42, 6, METAL);
    m.cbox(0, -0.05, -0.06, 0.016, 0.05, 0.04, BLACK);
    angled(m, -0.32, (g) => g.cbox(0, -0.05, 0.08, 0.014, 0.045, 0.02, WOOD2));
    m.cbox(0, 0.01, 0.27, 0.02, 0.042, 0.13, WOOD);
    m.cbox(0, 0.08, 0.08, 0.008, 0.011, 0.008, METAL2);
    m.cbox(0, 0.074, -0.62, 0.003, 0.018, 0.004, METAL2);
  },
  bazooka(m) {
    barrel(m, 0, 0.04, 0.55, 0.045, 0.045, 1.35, 10, OLIVE);
    barrel(m, 0, 0.04, 0.57, 0.055, 0.055, 0.05, 10, DGREY);
    barrel(m, 0, 0.04, -0.77, 0.05, 0.05, 0.05, 10, DGREY);
    for (const z of [-0.16, 0.08]) m.cbox(0, -0.06, z, 0.014, 0.05, 0.018, WOOD2);
    m.cbox(0, -0.03, 0.3, 0.018, 0.04, 0.07, WOOD);
    m.cbox(0.05, 0.07, -0.3, 0.004, 0.022, 0.012, METAL2);
  },
  grenade(m) {
    m.sphere(0, 0, 0, 0.03, 0.042, 0.03, 8, 6, 0x4a5234);
    for (const y of [-0.016, 0, 0.016]) m.cyl(0, y - 0.001, 0, 0.031, 0.031, 0.003, 8, 0x3a4228);
    m.cyl(0, 0.036, 0, 0.012, 0.01, 0.022, 6, METAL2);
    m.cbox(0.018, 0.03, 0, 0.003, 0.03, 0.006, METAL2);
    m.cyl(-0.02, 0.05, 0, 0.009, 0.009, 0.003, 8, METAL2);
  },
  stick(m) {
    m.cyl(0, -0.1, 0, 0.011, 0.011, 0.16, 6, WOOD);
    m.cyl(0, 0.06, 0, 0.03, 0.03, 0.09, 8, 0x4a4e46);
  },
  papers(m) {
    m.with(M4.chain(M4.translate(-0.052, 0, 0), M4.rotZ(0.12)), (page) => {
      page.cbox(0, 0, 0, 0.05, 0.003, 0.07, 0x6a6a5a);
      page.cbox(0, 0.004, -0.025, 0.02, 0.001, 0.026, 0x2a2a2a);
    });
    m.with(M4.chain(M4.translate(0.052, 0, 0), M4.rotZ(-0.12)), (page) => {
      page.cbox(0, 0, 0, 0.05, 0.003, 0.07, 0xd8d0b8);
      for (let line = 0; line < 5; line++)
        page.cbox(0, 0.004, -0.05 + line * 0.018, 0.038 - (line % 2) * 0.008, 0.001, 0.002, 0x3a3a3a);
      page.cyl(0.02, 0.004, 0.045, 0.016, 0.016, 0.001, 10, 0x8a2a2a);
    });
  },
  mg42(m) {
    m.cbox(0, 0.04, 0, 0.024, 0.034, 0.25, BLACK);
    barrel(m, 0, 0.045, -0.25, 0.025, 0.025, 0.4, 8, METAL);
    barrel(m, 0, 0.045, -0.65, 0.012, 0.012, 0.12, 6, BLACK);
    m.cbox(0, 0.02, 0.34, 0.018, 0.05, 0.1, BLACK);
    m.cbox(0.05, 0, -0.04, 0.03, 0.04, 0.05, 0x5a5a44);
    for (const x of [-0.06, 0.06]) {
      m.with(M4.chain(M4.translate(x, 0.02, -0.55), M4.rotX(0.8)), (leg) =>
        leg.cbox(0, -0.15, 0, 0.006, 0.15, 0.006, METAL),
      );
    }
    m.cbox(0, 0.083, -0.3, 0.003, 0.012, 0.004, METAL2);
  },
};

/** Spikes of fire before a muzzle. */
export function muzzleFire(m: Meshes): void {
  for (let spike = 0; spike < 5; spike++) {
    m.with(M4.chain(M4.rotZ(spike * 1.257), M4.rotX(-0.9)), (s) =>
      s.cyl(0, 0, 0, 0.016, 0.001, 0.1, 4, [1, 0.7, 0.3, 1]),
    );
  }
  m.with(M4.rotX(-Math.PI / 2), (s) => s.cyl(0, 0, 0, 0.024, 0.002, 0.22, 5, [1, 0.85, 0.5, 1]));
}
