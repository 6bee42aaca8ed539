import { C as family } from '../kit/paint/palette.ts';

/** The colours of two years; some have other names here than in the series. */
export const C = {
  ...family,
  snow: family.plimbw,
  /** What shines: lamps, a moon. */
  glow: family.lamp,
  peri: family.lilac,
  police: family.blue,
  salmon: family.rose,
  mustard: family.gold,
  denim: family.suit,
  tan: family.sand,
  cocoa: family.dskin,
  sage: family.pistachio,
};
