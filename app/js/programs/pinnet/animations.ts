import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';

/** How long each lasts, in milliseconds. */
export const animations: Readonly<Record<PinnetAnimation, number>> = {
  writing: 3200,
  search: 2600,
  save: 1900,
  mail: 1800,
  trash: 2000,
  think: 3000,
  congratulate: 2200,
  wave: 1800,
  lookAround: 2400,
  stretch: 1400,
  spin: 1200,
  greet: 1200,
};

export const isAnimation = (name: string): name is PinnetAnimation => Object.hasOwn(animations, name);
