import { scattered } from '#lib/pixels.ts';

export const SW = 320;
export const SH = 200;

let order: Uint32Array | undefined;

/** Every pixel of the screen once, in the order in which fades paint them. */
export const fizzleOrder = (): Uint32Array => (order ??= scattered(SW * SH));
