import type { Dimensions } from '../rig.ts';

/** Lengths of a whole person in metres; widths and depths are halves. */
export interface Size extends Dimensions {
  hipY: number;
  shY: number;
  /** The trunk at hips, waist and chest, and how deep it is. */
  hips: number;
  waist: number;
  chest: number;
  depth: number;
  /** Further out to the front. */
  belly: number;
  bust: number;
  /** Thickness of neck, arms and legs, 1 as usual. */
  neck: number;
  arms: number;
  legs: number;
  /** Heads are larger than life, so that faces can be read. */
  headScale: number;
  hands: number;
  feet: number;
}

const man: Size = {
  upper: 0.27,
  fore: 0.245,
  thigh: 0.42,
  shin: 0.42,
  hipX: 0.085,
  hipY: -0.03,
  chestY: 0.15,
  shX: 0.158,
  shY: 0.25,
  neckY: 0.36,
  headY: 0.17,
  hips: 0.146,
  waist: 0.126,
  chest: 0.17,
  depth: 0.098,
  belly: 0,
  bust: 0,
  neck: 1,
  arms: 1,
  legs: 1,
  headScale: 1.36,
  hands: 1.08,
  feet: 1,
};
const woman: Size = {
  ...man,
  upper: 0.255,
  fore: 0.228,
  hipX: 0.082,
  shX: 0.13,
  shY: 0.24,
  neckY: 0.345,
  headY: 0.166,
  hips: 0.146,
  waist: 0.1,
  chest: 0.138,
  depth: 0.088,
  bust: 0.024,
  neck: 0.82,
  arms: 0.82,
  legs: 0.92,
  headScale: 1.34,
  hands: 0.95,
  feet: 0.9,
};

/** Bodies by name; any length can be replaced in a look. */
export const sizes = {
  man,
  woman,
  lad: {
    ...man,
    upper: 0.262,
    fore: 0.235,
    thigh: 0.405,
    shin: 0.4,
    hipX: 0.082,
    chestY: 0.14,
    shX: 0.14,
    shY: 0.24,
    neckY: 0.352,
    chest: 0.15,
    waist: 0.115,
    hips: 0.138,
    depth: 0.09,
    neck: 0.85,
    arms: 0.88,
    legs: 0.9,
    headScale: 1.38,
  },
  girl: { ...woman, thigh: 0.4, shin: 0.4, shX: 0.124, chest: 0.13, hips: 0.14, bust: 0.014, headScale: 1.38 },
  big: {
    ...man,
    shX: 0.194,
    chest: 0.215,
    waist: 0.22,
    hips: 0.19,
    depth: 0.15,
    belly: 0.07,
    hipX: 0.105,
    neck: 1.35,
    arms: 1.3,
    legs: 1.3,
    headScale: 1.4,
    hands: 1.16,
  },
  strong: {
    ...man,
    shX: 0.2,
    chest: 0.215,
    waist: 0.14,
    depth: 0.122,
    neck: 1.45,
    arms: 1.42,
    legs: 1.2,
    hands: 1.2,
  },
  thin: {
    ...man,
    thigh: 0.45,
    shin: 0.46,
    chest: 0.142,
    waist: 0.104,
    hips: 0.115,
    shX: 0.15,
    depth: 0.078,
    arms: 0.8,
    legs: 0.82,
    neck: 0.8,
  },
  child: {
    ...man,
    upper: 0.185,
    fore: 0.165,
    thigh: 0.27,
    shin: 0.27,
    hipX: 0.062,
    chestY: 0.11,
    shX: 0.099,
    shY: 0.178,
    neckY: 0.255,
    headY: 0.156,
    hips: 0.105,
    waist: 0.098,
    chest: 0.108,
    depth: 0.08,
    belly: 0.012,
    neck: 0.68,
    arms: 0.76,
    legs: 0.8,
    headScale: 1.34,
    hands: 0.8,
    feet: 0.78,
  },
} satisfies Record<string, Size>;
export type SizeName = keyof typeof sizes;

/** A body by its name, or one with some lengths of its own. `base` names whose other lengths it has. */
export type SizeLook = SizeName | (Partial<Size> & { base?: SizeName });
export function sizeOf(look: SizeLook = 'man'): Size {
  if (typeof look === 'string') return sizes[look] ?? man;
  const { base = 'man', ...own } = look;
  return { ...(sizes[base] ?? man), ...own };
}
/** How high the pelvis of somebody is who stands upright: soles are 0.078 below the ankles. */
export const standing = ({ thigh, shin }: Size): number => (thigh + shin) * 0.985 + 0.078;
