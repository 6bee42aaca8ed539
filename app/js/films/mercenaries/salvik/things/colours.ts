/*
 * Holds the shared palette, as 0xRRGGBB numbers, and three sets of draw options that differ in
 * highlight and rim, so that builders and draw calls agree.
 */
import type { DrawOptions } from '#lib/gpu/renderer.ts';

export const COL = {
  red: 0xa8342a,
  metal: 0x9aa09e,
  metalDk: 0x4a4e50,
  metalLt: 0xd4d8d6,
  enamel: 0xe6dcc4,
  fridge: 0xe2dcc8,
  fridgeDk: 0xb4b8aa,
  mask: 0x7a2a26,
  dove: 0xf2f0ea,
  doveDk: 0xc4c2c0,
  crow: 0x1c1a1e,
  rock: 0x8a8078,
  chair: 0xc8843a,
  chairDk: 0x7a4c22,
  crust: 0xc8843c,
  wood: 0xb08454,
} as const;

export const METAL: DrawOptions = { spec: [0.7, 26], rim: 0.4 };
export const PAINT: DrawOptions = { spec: [0.3, 16], rim: 0.3 };
export const WET: DrawOptions = { spec: [0.5, 30], rim: 0.25 };
