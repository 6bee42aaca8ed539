/**
 * Holds the palettes and body measures that the builders of the figure share. `COL` has a full set
 * of colours, whereas `tarqColours` has only five, so `pants` or `boot` are undefined there unless
 * it is laid over `COL`. Lengths and joint offsets in `D` serve both limbs and skirt.
 */
export type Colours = Readonly<Record<string, number>>;

export const COL: Record<string, number> = {
  skin: 0xd09468,
  coat: 0x9c382c,
  coatDk: 0x6c2822,
  lining: 0x3a1c18,
  trim: 0xc8a45a,
  button: 0xb8963e,
  pants: 0x62583f,
  puttee: 0x7a6a4a,
  boot: 0x2a211a,
  sole: 0x120f0d,
  belt: 0x3c2b1c,
  buckle: 0xb08c3c,
  pouch: 0x4a3c2a,
  pouchTop: 0x33281c,
  strap: 0x503a22,
  grenade: 0x5e6a3c,
  grenadeBand: 0xb89a3c,
  helmet: 0x5a5c44,
  helmetDk: 0x34352a,
  chin: 0x2e2218,
  glove: 0x3a2c20,
};
/** What the blue one wears. */
export const tarqColours: Colours = {
  coat: 0x3c6c90,
  coatDk: 0x284a64,
  lining: 0x182a3a,
  trim: 0xc4ccd2,
  helmet: 0x4e5a64,
};

export const D = {
  upper: 0.3,
  fore: 0.285,
  thigh: 0.44,
  shin: 0.435,
  hipX: 0.125,
  hipY: -0.03,
  chestY: 0.265,
  shX: 0.262,
  shY: 0.35,
  neckY: 0.49,
  headY: 0.155,
  head: 0.26,
};
