import type { V } from '#lib/gpu/matrices.ts';

/** The farm's points; only x and z are used. */
export const FARM = {
  alley: [-14, 0, -20],
  balcony: [8, 0, -12],
  pipe: [33, 0, -52],
  bridge: [33, 0, -46.4],
} as const satisfies Record<string, V>;
/** Floors above the ground. */
export const DECK = 2.72;
export const BALCONY = 2.8;
/** Of the hut with the door: half its width, half its depth, its height. */
export const HUT = { w: 2.2, d: 2, h: 2.7, door: 0.5, lintel: 2.12 } as const;
/** Full of maize, until something hot comes in. */
export const SILO: V = [-14, 0, 25];
