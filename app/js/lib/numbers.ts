export const clamp = (value: number, least = 0, most = 1): number => Math.min(most, Math.max(least, value));

export const mix = (from: number, to: number, share: number): number => from + (to - from) * share;

/** The way from 0 to 1 without a jerk at either end. */
export const ease = (share: number): number => share * share * (3 - 2 * share);

/** 0 up to `from`, 1 after `to`, and eased in between. */
export const smooth = (from: number, to: number, value: number): number => ease(clamp((value - from) / (to - from)));
