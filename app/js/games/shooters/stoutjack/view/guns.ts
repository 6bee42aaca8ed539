import { M4 } from '#lib/gpu/matrices.ts';
import type { Meshes } from '#lib/gpu/meshes.ts';
import type { WeaponId } from '../rules/records.ts';

type Build = (m: Meshes) => void;
type Place = readonly [x: number, y: number, z: number];

const steel = [0.34, 0.36, 0.4, -0.9];
const dark = [0.14, 0.14, 0.17, -0.6];
const brass = [0.86, 0.64, 0.22, -0.8];
const wood = 0x8a4a22;
const skin = 0xd89a78;

/** Along the barrel, away from the eye. */
const barrel = (
  m: Meshes,
  x: number,
  y: number,
  from: number,
  to: number,
  r: number,
  colour: number | readonly number[],
  r1 = r,
  sides = 10,
) =>
  m.with(M4.chain(M4.translate(x, y, from), M4.rotX(-Math.PI / 2)), (b) =>
    b.cyl(0, 0, 0, r, r1, from - to, sides, colour),
  );

/** A broad fist, a wrist-watch, and a rolled-up sleeve with stripes; it comes from below. */
const fist =
  (x: number, y: number, z: number, side: 1 | -1): Build =>
  (m) => {
    m.with(M4.translate(x, y, z), (h) => {
      h.sphere(0, 0, 0, 0.04, 0.045, 0.052, 9, 7, skin);
      for (let finger = 0; finger < 4; finger++)
        h.sphere(-side * 0.028, 0.024 - finger * 0.018, -0.022, 0.022, 0.0105, 0.019, 6, 4, skin);
      h.with(M4.chain(M4.rotZ(side * 0.28), M4.rotX(1.05)), (a) => {
        a.cyl(0, -0.3, 0, 0.056, 0.036, 0.28, 9, skin);
        a.cyl(0, -0.11, 0, 0.046, 0.045, 0.025, 9, 0x3a2414);
        for (let stripe = 0; stripe < 4; stripe++)
          a.cyl(0, -0.36 - stripe * 0.06, 0, 0.075, 0.07, 0.06, 9, stripe % 2 ? 0xe8e0d0 : 0x2a4a7a);
      });
    });
  };

/** Parts of each weapon as the player sees it: −z is ahead. A part may turn by itself. */
export const VIEW: Readonly<Record<WeaponId, Readonly<Record<string, Build>>>> = {
  shovel: {
    body(m) {
      barrel(m, 0, 0, 0.35, -0.5, 0.017, wood);
      m.with(M4.chain(M4.translate(0, 0, -0.62), M4.rotX(0.18)), (b) => {
        b.cbox(0, 0, 0, 0.1, 0.008, 0.13, steel);
        b.cbox(0, 0, -0.15, 0.07, 0.007, 0.03, steel);
        b.cbox(0, 0.014, 0.06, 0.014, 0.012, 0.09, dark);
      });
      m.cbox(0, 0, 0.36, 0.06, 0.015, 0.015, wood);
    },
    hand: fist(0, -0.01, 0.12, 1),
  },
  colt: {
    frame(m) {
      barrel(m, 0, 0.055, -0.07, -0.3, 0.0135, steel, 0.0125);
      m.cbox(0, 0.073, -0.17, 0.006, 0.006, 0.12, steel);
      m.cbox(0, 0.085, -0.288, 0.003, 0.009, 0.008, brass);
      m.cbox(0, 0.036, -0.12, 0.009, 0.009, 0.06, dark);
      m.cbox(0, 0.084, -0.025, 0.011, 0.007, 0.055, steel);
      m.cbox(0, 0.012, -0.025, 0.011, 0.007, 0.055, steel);
      m.cbox(0, 0.047, 0.022, 0.014, 0.036, 0.013, steel);
      m.with(M4.chain(M4.translate(0, -0.03, 0.045), M4.rotX(-0.35)), (g) => {
        g.cbox(0, 0, 0, 0.0165, 0.055, 0.021, wood);
        g.sphere(0, -0.055, 0.006, 0.02, 0.015, 0.026, 8, 5, wood);
        g.sphere(0.017, 0.01, 0, 0.004, 0.008, 0.008, 6, 4, brass);
      });
      m.cbox(0, -0.012, -0.012, 0.003, 0.014, 0.003, brass);
      m.cbox(0, -0.024, -0.008, 0.005, 0.003, 0.022, steel);
    },
    cylinder(m) {
      barrel(m, 0, 0, 0.036, -0.04, 0.029, steel, 0.029, 12);
      for (let at = 0; at < 6; at++) {
        const angle = (at * Math.PI) / 3;
        barrel(m, Math.sin(angle) * 0.018, Math.cos(angle) * 0.018, 0.039, 0.035, 0.0068, brass, 0.0068, 7);
        barrel(m, Math.sin(angle + 0.52) * 0.029, Math.cos(angle + 0.52) * 0.029, 0.02, -0.041, 0.006, dark, 0.006, 6);
      }
    },
    hammer: (m) => void m.with(M4.rotX(0.4), (h) => h.cbox(0, 0.014, 0, 0.005, 0.018, 0.007, dark)),
    hand: fist(0, -0.038, 0.05, 1),
  },
  shotgun: {
    body(m) {
      barrel(m, 0, 0.05, -0.05, -0.68, 0.019, steel);
      barrel(m, 0, 0.012, -0.05, -0.56, 0.016, dark);
      m.cbox(0, 0.03, 0, 0.024, 0.038, 0.1, steel);
      m.with(M4.chain(M4.translate(0, -0.018, 0.2), M4.rotX(-0.22)), (b) => b.cbox(0, 0, 0, 0.021, 0.034, 0.15, wood));
      m.cbox(0.025, 0.035, 0, 0.002, 0.014, 0.04, brass);
      m.sphere(0, 0.075, -0.66, 0.006, 0.006, 0.006, 5, 4, brass);
    },
    pump(m) {
      barrel(m, 0, 0.012, -0.24, -0.42, 0.031, wood, 0.029, 8);
      fist(-0.01, -0.022, -0.32, -1)(m);
    },
    hand: fist(0, -0.025, 0.07, 1),
  },
  double: {
    body(m) {
      for (const x of [-0.024, 0.024]) {
        barrel(m, x, 0.05, 0, -0.58, 0.025, steel, 0.023);
        barrel(m, x, 0.05, -0.575, -0.585, 0.027, dark, 0.027);
      }
      m.cbox(0, 0.035, 0.03, 0.042, 0.045, 0.08, steel);
      m.cbox(0, 0.012, -0.2, 0.036, 0.022, 0.13, wood);
      m.with(M4.chain(M4.translate(0, -0.02, 0.2), M4.rotX(-0.25)), (b) => b.cbox(0, 0, 0, 0.026, 0.04, 0.15, wood));
      for (const x of [-0.02, 0.02]) m.cbox(x, 0.09, 0.06, 0.005, 0.016, 0.008, brass);
      m.cbox(0.043, 0.04, 0.03, 0.002, 0.02, 0.04, brass);
    },
    handL: fist(-0.01, -0.018, -0.22, -1),
    hand: fist(0, -0.03, 0.09, 1),
  },
  tommy: {
    body(m) {
      barrel(m, 0, 0.05, -0.1, -0.5, 0.014, steel);
      for (let at = 0; at < 9; at++) barrel(m, 0, 0.05, -0.14 - at * 0.024, -0.151 - at * 0.024, 0.022, dark);
      barrel(m, 0, 0.05, -0.48, -0.54, 0.022, steel, 0.02);
      m.cbox(0, 0.048, 0, 0.023, 0.03, 0.13, steel);
      m.with(M4.chain(M4.translate(0, -0.02, -0.07), M4.rotZ(Math.PI / 2)), (d) =>
        d.cyl(0, -0.03, 0, 0.075, 0.075, 0.06, 14, dark),
      );
      m.cbox(0, 0.01, 0.2, 0.018, 0.035, 0.1, wood);
      m.cbox(0, -0.03, -0.24, 0.016, 0.045, 0.018, wood);
      m.cbox(0, 0.09, -0.05, 0.004, 0.01, 0.02, brass);
    },
    handL: fist(0, -0.05, -0.24, -1),
    hand: fist(0, -0.035, 0.08, 1),
  },
  launcher: {
    body(m) {
      barrel(m, 0, 0.04, -0.08, -0.42, 0.05, [0.3, 0.42, 0.26, -0.4], 0.05, 12);
      barrel(m, 0, 0.04, -0.42, -0.45, 0.057, dark, 0.057, 12);
      barrel(m, 0, 0.04, -0.449, -0.452, 0.042, 0x080808, 0.042, 12);
      m.cbox(0, 0.02, 0.04, 0.028, 0.04, 0.12, dark);
      m.cbox(0, -0.01, 0.22, 0.02, 0.04, 0.09, wood);
      m.cbox(0, 0.11, -0.14, 0.003, 0.028, 0.003, brass);
    },
    drum(m) {
      barrel(m, 0, 0, 0.05, -0.07, 0.072, [0.24, 0.34, 0.22, -0.4], 0.072, 12);
      for (let at = 0; at < 6; at++)
        barrel(m, Math.sin(at * 1.047) * 0.045, Math.cos(at * 1.047) * 0.045, 0.055, 0.05, 0.017, brass, 0.017, 8);
    },
    handL: fist(-0.01, -0.045, -0.26, -1),
    hand: fist(0, -0.045, 0.1, 1),
  },
  rocket: {
    body(m) {
      barrel(m, 0, 0.05, 0.25, -0.5, 0.06, [0.66, 0.18, 0.12, -0.3], 0.06, 14);
      barrel(m, 0, 0.05, -0.5, -0.56, 0.06, steel, 0.078, 14);
      barrel(m, 0, 0.05, -0.545, -0.562, 0.058, 0x0a0808, 0.058, 12);
      for (const z of [-0.36, -0.05, 0.18]) barrel(m, 0, 0.05, z, z - 0.03, 0.064, brass, 0.064, 14);
      m.cbox(0, 0.05, -0.2, 0.0625, 0.032, 0.07, 0xf4ecd8);
      m.cbox(0, 0.05, -0.2, 0.0632, 0.02, 0.05, [0.16, 0.3, 0.6]);
      m.cbox(-0.03, 0.13, -0.22, 0.012, 0.02, 0.05, dark);
    },
    handL: fist(-0.02, -0.04, -0.3, -1),
    hand: fist(0, -0.04, 0.06, 1),
  },
  flamer: {
    body(m) {
      barrel(m, 0, 0.05, 0, -0.5, 0.019, steel);
      barrel(m, 0, 0.05, -0.46, -0.56, 0.03, dark, 0.036);
      barrel(m, 0.06, 0.015, 0.14, -0.2, 0.042, [0.78, 0.42, 0.1, -0.4], 0.042, 12);
      m.sphere(0.06, 0.015, 0.14, 0.042, 0.042, 0.042, 10, 6, [0.78, 0.42, 0.1, -0.4]);
      for (let at = 0; at < 4; at++) m.cbox(0, 0.082, -0.14 - at * 0.07, 0.05, 0.003, 0.004, steel);
      for (const x of [-0.045, 0.045]) m.cbox(x, 0.082, -0.25, 0.003, 0.003, 0.13, steel);
      m.cbox(0, 0.01, 0.03, 0.02, 0.04, 0.06, dark);
      m.sphere(0, 0.05, -0.58, 0.011, 0.011, 0.016, 6, 4, [1, 0.7, 0.25, 1]);
    },
    handL: fist(-0.01, -0.005, -0.28, -1),
    hand: fist(0, -0.035, 0.06, 1),
  },
  laser: {
    body(m) {
      m.cbox(0, 0.045, 0.02, 0.034, 0.038, 0.16, 0xe8e4d8);
      barrel(m, 0, 0.055, -0.12, -0.46, 0.02, dark);
      for (let at = 0; at < 5; at++)
        barrel(m, 0, 0.055, -0.16 - at * 0.06, -0.172 - at * 0.06, 0.035, [0.2, 1, 0.55, 0.8], 0.035, 10);
      m.sphere(0, 0.055, -0.47, 0.016, 0.016, 0.02, 7, 5, [0.5, 1, 0.75, 1]);
      m.cbox(0, 0.086, 0.04, 0.02, 0.004, 0.05, [0.1, 0.5, 0.3, 0.7]);
      m.cbox(0.036, 0.045, 0.03, 0.002, 0.015, 0.08, 0xb83a28);
      m.cbox(0, -0.02, 0.05, 0.018, 0.04, 0.026, dark);
    },
    handL: fist(-0.01, 0, -0.14, -1),
    hand: fist(0, -0.035, 0.06, 1),
  },
  cannon: {
    body(m) {
      barrel(m, 0, 0.02, 0.2, -0.42, 0.12, [0.44, 0.32, 0.16, -0.8], 0.095, 16);
      for (const [z, r] of [
        [0.2, 0.13],
        [0.02, 0.125],
        [-0.2, 0.115],
        [-0.4, 0.118],
      ] as const)
        barrel(m, 0, 0.02, z, z - 0.04, r, brass, r, 16);
      barrel(m, 0, 0.02, -0.42, -0.445, 0.075, 0x080604, 0.075, 12);
      m.sphere(0, 0.02, 0.22, 0.05, 0.05, 0.05, 9, 6, brass);
      m.cyl(0, 0.13, 0.12, 0.006, 0.006, 0.05, 5, 0x604020);
      m.cbox(0, 0.16, -0.1, 0.03, 0.014, 0.08, brass);
    },
    handL: fist(-0.09, -0.06, -0.24, -1),
    hand: fist(0.03, -0.1, 0.12, 1),
  },
};

/** Where a weapon is held, in metres from the eye, and where its muzzle is from there. */
export const VIEW_POS: Readonly<Record<WeaponId, { at: Place; muzzle: Place }>> = {
  shovel: { at: [0.26, -0.24, -0.4], muzzle: [0, 0, -0.6] },
  colt: { at: [0.2, -0.19, -0.5], muzzle: [0, 0.055, -0.32] },
  shotgun: { at: [0.17, -0.2, -0.42], muzzle: [0, 0.05, -0.7] },
  double: { at: [0.16, -0.21, -0.42], muzzle: [0, 0.05, -0.6] },
  tommy: { at: [0.17, -0.2, -0.42], muzzle: [0, 0.05, -0.56] },
  launcher: { at: [0.18, -0.2, -0.42], muzzle: [0, 0.04, -0.47] },
  rocket: { at: [0.2, -0.17, -0.4], muzzle: [0, 0.05, -0.58] },
  flamer: { at: [0.17, -0.2, -0.42], muzzle: [0, 0.05, -0.6] },
  laser: { at: [0.17, -0.2, -0.44], muzzle: [0, 0.055, -0.48] },
  cannon: { at: [0.2, -0.23, -0.5], muzzle: [0, 0.02, -0.46] },
};

const coin =
  (colour: readonly number[] | number): Build =>
  (m) =>
    m.with(M4.rotX(Math.PI / 2), (c) => c.cyl(0, -0.03, 0, 0.16, 0.16, 0.06, 14, colour));
const box =
  (colour: number, label: number): Build =>
  (m) => {
    m.cbox(0, 0, 0, 0.26, 0.17, 0.18, colour);
    m.cbox(0, 0.04, 0, 0.27, 0.05, 0.185, label);
    m.cbox(0, 0.175, 0, 0.1, 0.015, 0.03, 0x302418);
  };

/** What lies about, and what flies; weapons that lie about are the weapons themselves. */
export const PICKUPS: Readonly<Record<string, Build>> = {
  bread(m) {
    m.sphere(0, 0, 0, 0.26, 0.07, 0.26, 12, 5, 0xd89a50);
    for (let at = 0; at < 7; at++)
      m.sphere(Math.sin(at * 2.4) * 0.15, 0.06, Math.cos(at * 2.4) * 0.15, 0.05, 0.016, 0.04, 5, 3, 0xf0c880);
  },
  melon(m) {
    m.sphere(0, 0, 0, 0.24, 0.22, 0.32, 12, 8, 0x90b838);
    for (let at = 0; at < 6; at++)
      m.with(M4.rotZ((at * Math.PI) / 6), (s) => s.cyl(0, -0.225, 0, 0.02, 0.02, 0.45, 5, 0x5a8020));
  },
  feast(m) {
    m.cyl(0, -0.12, 0, 0.42, 0.46, 0.04, 16, 0xe8ecf4);
    m.sphere(0, 0.04, 0, 0.24, 0.17, 0.18, 10, 7, 0xc87a30);
    for (const x of [-0.2, 0.2]) m.sphere(x, 0.08, 0.1, 0.07, 0.05, 0.05, 6, 4, 0xe09a48);
    for (let at = 0; at < 8; at++)
      m.sphere(
        Math.sin(at * 0.785) * 0.33,
        -0.04,
        Math.cos(at * 0.785) * 0.33,
        0.06,
        0.06,
        0.06,
        6,
        4,
        at % 2 ? 0xc83028 : 0x68a030,
      );
  },
  vest(m) {
    m.cyl(0, -0.26, 0, 0.21, 0.28, 0.5, 10, 0x2a5a9a, false);
    for (let at = 0; at < 4; at++) m.sphere(0, -0.17 + at * 0.11, 0.26, 0.025, 0.025, 0.02, 5, 4, brass);
    m.cbox(0, 0.1, 0.24, 0.05, 0.14, 0.02, 0xf4f0e4);
  },
  plate(m) {
    m.with(M4.rotX(Math.PI / 2), (p) => {
      p.cyl(0, -0.03, 0, 0.34, 0.38, 0.06, 18, brass);
      p.cyl(0, 0.03, 0, 0.28, 0.28, 0.01, 18, [0.95, 0.8, 0.4, -1]);
    });
  },
  power(m) {
    m.cyl(0, -0.2, 0, 0.1, 0.18, 0.26, 12, 0xf8f4ec);
    m.cyl(0, 0.055, 0, 0.16, 0.16, 0.01, 12, [0.3, 0.12, 0.04, 0.4]);
    m.cyl(0, -0.23, 0, 0.24, 0.27, 0.03, 14, 0xd84a30);
    m.cbox(0.22, -0.06, 0, 0.05, 0.07, 0.02, 0xf8f4ec);
    m.sphere(0, 0.18, 0, 0.06, 0.1, 0.06, 6, 5, [1, 0.3, 0.9, 1]);
  },
  a_shells: box(0xa83028, 0xf0c050),
  a_bullets: box(0x4a6a3a, 0xe8e0c0),
  a_grenades: box(0x3a5a3a, 0xf0a030),
  a_rockets: box(0x8a2418, 0xf4f0e0),
  a_fuel(m) {
    m.cyl(0, -0.22, 0, 0.17, 0.17, 0.4, 12, 0xd87a18);
    m.cyl(0, 0.18, 0, 0.06, 0.05, 0.07, 8, 0x302418);
    m.sphere(0, 0, 0.165, 0.06, 0.09, 0.02, 6, 5, [1, 0.85, 0.3, 0.6]);
  },
  a_cells(m) {
    for (const x of [-0.13, 0, 0.13]) {
      m.cyl(x, -0.2, 0, 0.058, 0.058, 0.34, 9, x ? 0xe8e4d8 : 0x2a9a5a);
      m.cyl(x, 0.14, 0, 0.022, 0.022, 0.035, 7, brass);
    }
  },
  a_balls(m) {
    for (const [x, y, z] of [
      [-0.17, -0.1, 0.1],
      [0.17, -0.1, 0.1],
      [0, -0.1, -0.18],
      [0, 0.16, 0],
    ] as const)
      m.sphere(x, y, z, 0.17, 0.17, 0.17, 10, 7, dark);
  },
  stone: (m) => void m.sphere(0, 0, 0, 0.2, 0.2, 0.2, 8, 6, [1, 0.7, 0.3, 0.8]),
  coal(m) {
    m.sphere(0, 0, 0, 0.32, 0.3, 0.32, 7, 5, [1, 0.4, 0.08, 1]);
    m.sphere(0, 0.08, 0, 0.26, 0.28, 0.26, 6, 4, 0x30140c);
  },
  disc: coin(0xf8f4ec),
  grenade(m) {
    m.sphere(0, 0, 0, 0.13, 0.13, 0.13, 9, 6, 0x3a5a34);
    m.cyl(0, 0.11, 0, 0.04, 0.04, 0.07, 7, brass);
  },
  rocket(m) {
    m.with(M4.rotX(Math.PI / 2), (r) => {
      r.cyl(0, -0.3, 0, 0.08, 0.08, 0.5, 9, 0xf0e8d8);
      r.cyl(0, 0.2, 0, 0.085, 0.01, 0.2, 9, 0xc83020);
      for (let at = 0; at < 4; at++)
        r.with(M4.rotY((at * Math.PI) / 2), (f) => f.cbox(0.12, -0.24, 0, 0.07, 0.08, 0.008, 0xc83020));
    });
  },
  ball: (m) => void m.sphere(0, 0, 0, 0.7, 0.7, 0.7, 14, 10, [0.2, 0.2, 0.23, -0.9]),
};

/** The fire at a muzzle, ahead of it. */
export const muzzleFire: Build = (m) => {
  for (let at = 0; at < 3; at++)
    m.with(M4.rotZ((at * Math.PI) / 3), (f) =>
      f.poly4([-0.09, 0, -0.02], [0.09, 0, -0.02], [0.03, 0, -0.28], [-0.03, 0, -0.28], [1, 0.78, 0.35, 1, 0.85]),
    );
  m.sphere(0, 0, -0.03, 0.045, 0.045, 0.07, 7, 5, [1, 0.95, 0.75, 1]);
};
