/*
 * Holds the measures and colours from which the cast's bodies are built: bone lengths, limb radii,
 * head shapes and palettes by class and team. Most of it is plain tables that start from a shared
 * default and override what differs, so a change to a default reaches whoever does not override
 * it. Two functions sit on top: one derives the standing height of the pelvis from the leg bones,
 * the other builds a palette on first use and hands out the same object afterwards.
 */
import type { Dimensions } from '#kits/films/rig.ts';
import type { CastId, HeadShape, Point, Team } from './types.ts';

/**
 * Both a member of the cast and the default for the others. The aimed poses in holdFor are
 * measured against shX 0.178 and shY 0.335, so those numbers have to change there as well.
 */
const man = {
  upper: 0.275,
  fore: 0.255,
  thigh: 0.42,
  shin: 0.42,
  hipX: 0.09,
  hipY: -0.03,
  chestY: 0.12,
  shX: 0.178,
  shY: 0.335,
  neckY: 0.43,
  headY: 0.14,
  head: 0.25,
};

/** Lengths of the bones. Nobody stands like another: the brute fills a door, the mechanic walks under a table. */
export const D: Readonly<Record<CastId, Dimensions>> = {
  zippet: {
    ...man,
    upper: 0.265,
    fore: 0.25,
    thigh: 0.435,
    shin: 0.445,
    hipX: 0.075,
    shX: 0.15,
    shY: 0.315,
    neckY: 0.41,
  },
  korvash: { ...man, thigh: 0.39, shin: 0.39, hipX: 0.105, shX: 0.225, shY: 0.345, headY: 0.14 },
  torchel: { ...man, thigh: 0.385, shin: 0.385, hipX: 0.11, shX: 0.2, shY: 0.32, neckY: 0.41, headY: 0.15 },
  grennik: {
    ...man,
    upper: 0.29,
    fore: 0.27,
    thigh: 0.42,
    shin: 0.425,
    shX: 0.22,
    shY: 0.36,
    neckY: 0.455,
    headY: 0.13,
  },
  hulmar: {
    ...man,
    upper: 0.315,
    fore: 0.305,
    thigh: 0.45,
    shin: 0.45,
    hipX: 0.13,
    chestY: 0.15,
    shX: 0.305,
    shY: 0.41,
    neckY: 0.51,
    headY: 0.15,
  },
  tinkrel: {
    ...man,
    upper: 0.245,
    fore: 0.23,
    thigh: 0.325,
    shin: 0.32,
    hipX: 0.105,
    shX: 0.19,
    shY: 0.31,
    neckY: 0.4,
  },
  salvik: { ...man, upper: 0.285, fore: 0.265, thigh: 0.45, shin: 0.46, shX: 0.18, shY: 0.35, neckY: 0.455 },
  farsel: {
    ...man,
    upper: 0.3,
    fore: 0.285,
    thigh: 0.485,
    shin: 0.495,
    hipX: 0.08,
    shX: 0.168,
    shY: 0.36,
    neckY: 0.47,
    headY: 0.15,
  },
  slinque: { ...man, thigh: 0.455, shin: 0.46, hipX: 0.078, shX: 0.17, shY: 0.345, neckY: 0.445 },
  man,
};

/** Height of the pelvis of whoever stands: soles lie 0.075 under the ankles. */
export function standY(cls: CastId): number {
  const { thigh, shin, hipY = 0 } = D[cls];
  // The factor 0.988 leaves the legs a little short of straight. For man this is 0.075 + 0.84 *
  // 0.988 + 0.03, about 0.935; for tinkrel, with 0.645 of leg, about 0.742.
  return 0.075 + (thigh + shin) * 0.988 - hipY;
}

/** Radii at both ends of thigh and shin; half the width, the height and the length of a foot. */
export const LIMBS: Readonly<Record<CastId, Readonly<Record<'thigh' | 'shin' | 'foot', Point>>>> = {
  zippet: { thigh: [0.072, 0.05], shin: [0.048, 0.034], foot: [0.049, 0.066, 0.32] },
  korvash: { thigh: [0.102, 0.074], shin: [0.072, 0.056], foot: [0.057, 0.067, 0.3] },
  torchel: { thigh: [0.115, 0.094], shin: [0.09, 0.078], foot: [0.062, 0.067, 0.3] },
  grennik: { thigh: [0.094, 0.07], shin: [0.066, 0.052], foot: [0.054, 0.067, 0.3] },
  hulmar: { thigh: [0.138, 0.1], shin: [0.096, 0.074], foot: [0.074, 0.067, 0.36] },
  tinkrel: { thigh: [0.1, 0.078], shin: [0.074, 0.062], foot: [0.06, 0.067, 0.28] },
  salvik: { thigh: [0.082, 0.062], shin: [0.06, 0.05], foot: [0.05, 0.066, 0.3] },
  farsel: { thigh: [0.076, 0.054], shin: [0.052, 0.04], foot: [0.048, 0.066, 0.31] },
  slinque: { thigh: [0.074, 0.052], shin: [0.05, 0.038], foot: [0.042, 0.064, 0.29] },
  man: { thigh: [0.09, 0.066], shin: [0.062, 0.048], foot: [0.05, 0.066, 0.29] },
};

/** Radii at both ends of upper arm and forearm, and the size of the hand. */
export const ARMS: Readonly<Record<CastId, { upper: Point; fore: Point; hand: number }>> = {
  zippet: { upper: [0.046, 0.037], fore: [0.038, 0.029], hand: 1.05 },
  korvash: { upper: [0.08, 0.066], fore: [0.066, 0.052], hand: 1.2 },
  torchel: { upper: [0.078, 0.07], fore: [0.07, 0.062], hand: 1.28 },
  grennik: { upper: [0.076, 0.058], fore: [0.06, 0.046], hand: 1.15 },
  hulmar: { upper: [0.118, 0.092], fore: [0.096, 0.068], hand: 1.5 },
  tinkrel: { upper: [0.07, 0.058], fore: [0.06, 0.048], hand: 1.18 },
  salvik: { upper: [0.062, 0.052], fore: [0.052, 0.044], hand: 1.1 },
  farsel: { upper: [0.052, 0.042], fore: [0.044, 0.034], hand: 1.14 },
  slinque: { upper: [0.056, 0.043], fore: [0.043, 0.034], hand: 1.04 },
  man: { upper: [0.06, 0.05], fore: [0.05, 0.04], hand: 1.08 },
};

/**
 * Man uses this object itself, not a copy, so editing it changes him along with the defaults.
 * `neck` is the radius that buildNeck scales.
 */
const head: HeadShape = {
  rx: 0.098,
  ry: 0.125,
  rz: 0.11,
  jaw: 0.18,
  chinIn: 0.06,
  chinDrop: 0.03,
  crown: 1,
  back: 1.02,
  brow: 0.005,
  cheek: 0.04,
  neck: 0.055,
};
export const HEAD: Readonly<Record<CastId, HeadShape>> = {
  zippet: { ...head, rx: 0.092, ry: 0.122, jaw: 0.2, chinDrop: 0.06, brow: 0.003, neck: 0.042 },
  korvash: { ...head, rx: 0.106, ry: 0.125, rz: 0.116, jaw: 0, chinDrop: 0.1, chinIn: 0, brow: 0.008, neck: 0.07 },
  torchel: { ...head, rx: 0.118, ry: 0.128, rz: 0.12, jaw: 0.12, neck: 0.076 },
  grennik: { ...head, jaw: 0.08, chinDrop: 0.1, cheek: 0.08, neck: 0.068 },
  hulmar: {
    ...head,
    rx: 0.105,
    ry: 0.118,
    rz: 0.112,
    jaw: -0.14,
    chinDrop: 0.1,
    chinIn: 0,
    crown: 0.9,
    brow: 0.012,
    neck: 0.084,
  },
  tinkrel: { ...head, rx: 0.103, ry: 0.115, jaw: 0.04, cheek: 0.09, neck: 0.066 },
  salvik: { ...head, rx: 0.09, ry: 0.132, jaw: 0.26, chinDrop: 0.1, cheek: 0.07, neck: 0.046 },
  farsel: { ...head, rx: 0.088, ry: 0.136, jaw: 0.22, chinDrop: 0.14, cheek: 0.08, neck: 0.045 },
  slinque: { ...head, rx: 0.09, ry: 0.13, jaw: 0.2, chinDrop: 0.04, cheek: 0.06, neck: 0.046 },
  man: head,
};

export interface Palette {
  skin: number;
  /** The cloth over the chest, and its darker neighbour. */
  cloth: number;
  /**
   * Not one fixed place: it colours korvash's cuffs and torchel's belt, for example.
   */
  trim: number;
  pants: number;
  boot: number;
  /**
   * Share of the shin at which the boot begins, counted from the knee; without it buildLeg picks
   * one by class.
   */
  bootTop?: number;
  sole: number;
  /**
   * Overrides the choice that buildNeck otherwise makes by class.
   */
  neck?: number;
  /**
   * Needed for slinque, whose neck is drawn in it.
   */
  mask?: number;
  sleeve: number;
  /** Hands: skin unless they wear something. */
  glove: number;
  leather: number;
  hair: number;
}

/** What a side wears: full colour, a darker and a lighter one. */
export const TEAMS: Readonly<Record<Team, Readonly<Record<'main' | 'dark' | 'light', number>>>> = {
  red: { main: 0xb23c30, dark: 0x7c2f29, light: 0xd87a5c },
  tarq: { main: 0x4a86ac, dark: 0x335c7b, light: 0x86b6cc },
};

/**
 * Spread first in the palettes below, so that their own values win.
 */
const plain = { boot: 0x2c2622, sole: 0x171412, leather: 0x5a4028, hair: 0x4a3422 };

/**
 * Functions instead of finished palettes, since part of the colours depends on the team.
 */
const PALETTES: Readonly<Record<CastId, (team: Team) => Palette>> = {
  zippet: (team) => ({
    ...plain,
    skin: 0xeab592,
    cloth: TEAMS[team].main,
    trim: TEAMS[team].dark,
    pants: 0x8f8062,
    boot: 0x2a2a2e,
    sole: 0xe8e2d4,
    sleeve: 0x3a3634,
    glove: 0xe8dcc8,
    hair: 0x7a4a24,
  }),
  // The glove repeats the skin colour, which is how bare hands are written; the two have to be
  // changed together.
  korvash: (team) => ({
    ...plain,
    skin: 0xdca07a,
    cloth: TEAMS[team].main,
    trim: TEAMS[team].dark,
    pants: 0x6a6048,
    sleeve: TEAMS[team].main,
    glove: 0xdca07a,
    hair: 0x6a5236,
  }),
  // Cloth and sleeve have their own muted pair of colours instead of the team's main one, and must
  // match each other for the suit to look like one piece.
  torchel: (team) => ({
    ...plain,
    skin: 0x2c2a2a,
    cloth: team === 'red' ? 0x9c4a34 : 0x4c748c,
    trim: 0x2a2826,
    pants: TEAMS[team].dark,
    bootTop: 0.62,
    sleeve: team === 'red' ? 0x9c4a34 : 0x4c748c,
    glove: 0x242222,
  }),
  grennik: (team) => ({
    ...plain,
    skin: 0x8a5638,
    cloth: TEAMS[team].main,
    trim: 0x34302c,
    pants: 0x4a443c,
    sleeve: TEAMS[team].main,
    glove: 0x8a5638,
    hair: 0x1e1a18,
  }),
  hulmar: (team) => ({
    ...plain,
    skin: 0xe4ac88,
    cloth: TEAMS[team].main,
    trim: 0x40342a,
    pants: 0x3e3833,
    bootTop: 0.66,
    sleeve: TEAMS[team].main,
    glove: 0x3a302a,
    hair: 0x4a3a30,
  }),
  // The glove colour is meant for his right arm; the left forearm ends in skin.
  tinkrel: (team) => ({
    ...plain,
    skin: 0xe2a680,
    cloth: TEAMS[team].main,
    trim: 0x94703e,
    pants: 0x94703e,
    boot: 0x5a3e26,
    sleeve: TEAMS[team].main,
    glove: 0xc98a2c,
    hair: 0x6a4626,
  }),
  // The shirt is the same on both sides, so the team shows in trim and gloves. A bootTop of 0.16
  // on a shin of 0.46 starts the boots about 0.074 below the knee.
  salvik: (team) => ({
    ...plain,
    skin: 0xeebb9c,
    cloth: 0xe8e3d4,
    trim: TEAMS[team].main,
    pants: 0x4a4844,
    boot: 0x262322,
    bootTop: 0.16,
    sleeve: 0xe8e3d4,
    glove: TEAMS[team].main,
    hair: 0x201c1c,
  }),
  farsel: (team) => ({
    ...plain,
    skin: 0xd99c74,
    cloth: TEAMS[team].main,
    trim: 0x6e5236,
    pants: 0x66563f,
    boot: 0x4a3422,
    sleeve: TEAMS[team].main,
    glove: 0xd99c74,
    hair: 0x5a3c22,
  }),
  // Cloth, trousers, mask and sleeves each have a red and a blue shade of their own; sleeve and
  // cloth are equal.
  slinque: (team) => ({
    ...plain,
    skin: 0xe8b796,
    cloth: team === 'red' ? 0x7e3432 : 0x3c5c78,
    trim: 0xe8e4dc,
    pants: team === 'red' ? 0x6c2e2c : 0x34506a,
    boot: 0x18161a,
    mask: team === 'red' ? 0x642624 : 0x2c465e,
    sleeve: team === 'red' ? 0x7e3432 : 0x3c5c78,
    glove: 0x1e1a1c,
  }),
  man: (team) => ({
    ...plain,
    skin: 0xe6ae8a,
    cloth: team === 'red' ? 0xa08a5c : 0x72806c,
    trim: TEAMS[team].dark,
    pants: 0x4c5260,
    sleeve: team === 'red' ? 0xa08a5c : 0x72806c,
    glove: 0xe6ae8a,
    hair: 0x3a2a1e,
  }),
};

/**
 * Keyed by class and team, so it cannot grow beyond one entry for each pair.
 */
const known = new Map<string, Palette>();
export function paletteOf(cls: CastId, team: Team): Palette {
  const key = `${cls} ${team}`;
  // Callers share the returned object: writing to it would recolour everybody of that class and
  // team from then on.
  const palette = known.get(key) ?? PALETTES[cls](team);
  known.set(key, palette);
  return palette;
}
