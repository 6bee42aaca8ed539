import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { HairStyle } from '../person/hair.ts';
import type { PersonLook } from '../person/look.ts';
import type { Size } from './bones.ts';

/** What somebody looks like. */
export interface Look {
  skin: Colour;
  /** Shirt or jacket. */
  top: Colour;
  sleeves?: Colour;
  shortSleeves?: boolean;
  /** Open at the front, over the shirt. */
  coat?: Colour;
  dress?: Colour;
  cuffs?: Colour;
  pants?: Colour;
  belt?: Colour;
  shoes?: Colour;
  eyes?: Colour;
  lips?: Colour;
  hair?: HairStyle;
  hairColour?: Colour;
  brows?: Colour;
  /** A key of `DIM`. */
  size?: string;
  scale?: number;
  /** Further things on the head, the chest, the hips and the right shin, built in the frame of that bone. */
  extras?: Partial<Record<'head' | 'torso' | 'hips' | 'foreL' | 'foreR', (b: Builder, d: Size) => void>>;
  /** Whatever else a person can have; it goes before the words above. */
  more?: Partial<PersonLook>;
  /** Somebody without a face of skin: neither brows, lids nor a mouth. */
  isMasked?: boolean;
}
