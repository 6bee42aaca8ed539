/*
 * Lays a shell of hair over the head of each class that has a cut. The columns of the grid run
 * around the head by yaw, its rows climb from the hairline to the crown. `place` puts a vertex on
 * the head and lifts it along the normal there. The grid calls it again for neighbouring points,
 * because the lift changes the slope and so the shading.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { HEAD, type Palette } from './cast-measures.ts';
import { headVert } from './cast-surface.ts';
import type { CastId } from './types.ts';

interface Cut {
  /** How far down it grows at the brow, at the ears and at the neck, as pitches. */
  line: readonly [brow: number, ear: number, neck: number];
  thick: number;
  /** More of it above the brow, or on one side. */
  shape?(yaw: number, pitch: number): number;
}
/**
 * A bell: 1 at x = 0, about 0.61 at x = s.
 */
const bump = (x: number, s: number) => Math.exp((-x * x) / (2 * s * s));

const CUTS: Partial<Record<CastId, Cut>> = {
  zippet: {
    line: [0.66, -0.12, -0.42],
    thick: 0.013,
    shape: (yaw, pitch) =>
      0.03 * bump(yaw - 0.2, 0.5) * bump(pitch - 0.95, 0.3) + 0.004 * Math.sin(yaw * 13 + pitch * 5),
  },
  korvash: {
    line: [0.7, 0.02, -0.3],
    thick: 0.005,
    shape: (yaw, pitch) => 0.012 * bump(pitch - 1.2, 0.35) * bump(yaw, 1),
  },
  grennik: {
    line: [0.6, -0.1, -0.4],
    thick: 0.013,
    shape: (yaw, pitch) => 0.004 * Math.sin(yaw * 17) * Math.cos(pitch * 15),
  },
  salvik: {
    line: [0.74, 0, -0.5],
    thick: 0.01,
    shape: (yaw, pitch) =>
      0.014 * bump(yaw + 0.35, 0.55) * bump(pitch - 0.98, 0.3) - 0.006 * bump(yaw - 0.5, 0.09) * bump(pitch - 1, 0.4),
  },
  farsel: { line: [0.7, -0.5, -0.55], thick: 0.01 },
  man: {
    line: [0.62, -0.05, -0.4],
    thick: 0.013,
    // At yaw 0 and pitch 0.86 this adds 0.05 to the 0.013 of `thick`, so the tuft stands 0.063 off
    // the head.
    shape: (yaw, pitch) => 0.05 * bump(yaw, 0.6) * bump(pitch - 0.86, 0.24),
  },
};
/**
 * Ask this before `buildHair`, which takes the cut for granted.
 */
export const hasHair = (cls: CastId): boolean => cls in CUTS;

/** Hair; `flat` is what is left of it under a hat. */
export function buildHair(b: Builder, cls: CastId, p: Palette, flat: boolean): void {
  const cut = CUTS[cls]!;
  const h = HEAD[cls];
  const [brow, ear, neck] = cut.line;
  const low = (yaw: number) => {
    const far = Math.abs(yaw);
    if (far < 1.16)
      return brow - 0.5 * Math.max(0, far - 0.66) ** 1.5 + 0.035 * Math.sin(yaw * 9 + 1) * Math.min(1, far * 3);
    // Before the ear it reaches down, behind it to the neck.
    if (far < 1.42) return ear;
    // A gap above the ear: the edge jumps up to 0.3, then slopes to the neck between yaw 1.78 and
    // 2.18.
    if (far < 1.78) return 0.3;
    return 0.3 + (neck - 0.3) * Math.min(1, (far - 1.78) / 0.4);
  };
  const [r, g, bl] = readColour(p.hair);
  const place = (yaw: number, v: number): V => {
    const edge = low(yaw);
    // A hat hides the rest.
    const top = flat ? Math.max(edge + 0.1, 0.85) : Math.PI / 2;
    const pitch = edge + (top - edge) * v;
    const { point, normal } = headVert(h, yaw, pitch);
    const rise = Math.min(1, v * 6 + 0.12);
    // At the hairline only 0.12 of the thickness is left, so the edge lies close. `shape` fades
    // out over the last eighth, since the columns meet at the crown and must agree there.
    const thick = flat ? 0.003 : (cut.thick + (cut.shape?.(yaw, pitch) ?? 0) * Math.min(1, (1 - v) * 8)) * rise;
    return V3.add(point, V3.mul(normal, thick));
  };
  b.grid(flat ? 36 : 44, flat ? 4 : 8, (u, v) => {
    const yaw = (u * 2 - 1) * Math.PI;
    const across = V3.sub(place(yaw + 0.04, v), place(yaw - 0.04, v));
    const normal = V3.cross(across, V3.sub(place(yaw, Math.min(1, v + 0.05)), place(yaw, Math.max(0, v - 0.05))));
    const strand = 0.88 + 0.12 * Math.sin(yaw * 29 + v * 4) + 0.08 * v;
    return b.vertex(
      place(yaw, v),
      (v > 0.97 && !flat) || V3.len(normal) < 1e-9 ? [0, 1, 0] : normal,
      [r * strand, g * strand, bl * strand, 0],
      u,
      v,
    );
  });
}
