import { type Dimensions, loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';

/** What somebody wears. */
export interface Clothes {
  /** Wide sleeves when there is one. */
  robe?: { col: number; trim: number };
  shirt: number;
  skirt?: boolean;
  /** Bare legs or tights under a skirt. */
  legs: number;
  pants: number;
  shoe: number;
  body: 'pupil' | 'warlock';
}

const ring = (col: number, y: number, rx: number, rz: number, cz = 0): Ring => ({ y, rx, rz, cz, col });

export function buildUpper(b: Builder, look: Clothes, d: Dimensions): void {
  const colour = look.robe ? look.robe.col : look.shirt;
  const k = look.robe ? 1.18 : 1;
  b.ellipsoid(0.074 * k, 0.07, 0.072 * k, 8, 5, colour);
  const rings = [
    ring(colour, -d.upper - 0.01, 0.054 * k, 0.052 * k),
    ring(colour, -0.58 * d.upper, 0.058 * k, 0.056 * k),
    ring(colour, -0.04, 0.066 * k, 0.064 * k),
    ring(colour, 0.03, 0.07 * k, 0.066 * k),
  ];
  loft(b, rings, 10, { capBottom: true });
}

/** Robes have sleeves like bells, with their trim at the end. */
export function buildFore(b: Builder, look: Clothes, d: Dimensions): void {
  if (!look.robe) {
    b.ellipsoid(0.054, 0.05, 0.052, 10, 6, look.shirt);
    loft(
      b,
      [
        ring(look.shirt, -d.fore + 0.004, 0.036, 0.033),
        ring(look.shirt, -0.1, 0.046, 0.043),
        ring(look.shirt, 0, 0.054, 0.052),
      ],
      10,
      { capBottom: true },
    );
    return;
  }
  const { col, trim } = look.robe;
  b.ellipsoid(0.063, 0.06, 0.061, 10, 6, col);
  const rings = [
    ring(trim, -d.fore + 0.01, 0.088, 0.082),
    ring(trim, -d.fore + 0.03, 0.085, 0.08),
    ring(col, -d.fore + 0.031, 0.085, 0.08),
    ring(col, -0.12, 0.068, 0.065),
    ring(col, 0, 0.063, 0.061),
  ];
  loft(b, rings, 14, { hard: true });
  loft(b, [ring(0x141016, -d.fore + 0.015, 0.08, 0.075), ring(0x141016, -0.1, 0.05, 0.05)], 12, { capTop: true });
  loft(b, [ring(look.shirt, -d.fore + 0.002, 0.034, 0.031), ring(look.shirt, -0.08, 0.042, 0.04)], 10, {
    capBottom: true,
  });
}

export function buildThigh(b: Builder, look: Clothes, d: Dimensions): void {
  const [colour, r] = look.skirt ? [look.legs, 0.84] : [look.pants, 1];
  const rings = [
    ring(colour, -d.thigh - 0.02, 0.06 * r, 0.058 * r),
    ring(colour, -0.3, 0.07 * r, 0.068 * r),
    ring(colour, -0.1, 0.082 * r, 0.08 * r, 0.006),
    ring(colour, 0.05, 0.088 * r, 0.085 * r),
  ];
  loft(b, rings, 10, { capTop: true, capBottom: true });
}

export function buildShin(b: Builder, look: Clothes, d: Dimensions): void {
  const [colour, r] = look.skirt ? [look.legs, 0.8] : [look.pants, 1];
  b.ellipsoid(0.062 * r, 0.05, 0.06 * r, 8, 4, colour);
  const rings = [
    ring(colour, -d.shin + 0.02, 0.05 * r, 0.048 * r),
    ring(colour, -0.25, 0.054 * r, 0.056 * r, -0.006),
    ring(colour, -0.1, 0.058 * r, 0.058 * r),
    ring(colour, 0, 0.06 * r, 0.058 * r),
  ];
  loft(b, rings, 10, { capBottom: true });
}

export function buildFoot(b: Builder, look: Clothes): void {
  const { shoe } = look;
  if (look.body === 'warlock') {
    b.at(0, -0.02, 0, () => b.prism(10, 0.058, 0.062, -0.04, 0.056, 0.058, 0.12, shoe, { capTop: false }));
  }
  b.at(0, -0.035, 0, () => b.ellipsoid(0.05, 0.04, 0.06, 8, 4, shoe));
  b.at(0, -0.052, 0.07, () => b.box(0.1, 0.055, 0.26, shoe));
  b.at(0, -0.075, 0.07, () => b.box(0.104, 0.012, 0.266, 0x060606));
}
