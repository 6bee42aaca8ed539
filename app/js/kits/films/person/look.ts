import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import type { FaceLook } from '../face.ts';
import type { HeadShape } from '../head.ts';
import type { BeardStyle, HairStyle } from './hair.ts';
import type { HatKind } from './hats.ts';
import type { Size, SizeLook } from './sizes.ts';

/** What is worn on the trunk. */
export interface Top {
  colour: Colour;
  /** Share of the arm that is covered: 0 none, 0.35 a T-shirt, 1 (when left out) down to the wrist. */
  sleeves?: number;
  sleeveColour?: Colour;
  cuffs?: Colour;
  neck?: 'round' | 'collar' | 'v' | 'turtle' | 'low';
  collar?: Colour;
  /** Bands around it: from one share of its height to another. */
  stripes?: readonly (readonly [from: number, to: number, colour: Colour])[];
  buttons?: Colour;
  /** One colour, or two for stripes. */
  tie?: Colour | readonly [number, number];
  bowTie?: Colour;
  /** How loosely it hangs, in metres. */
  loose?: number;
  /** Painted on the chest; what stays transparent is cloth. `size` is its width in metres. */
  print?: TexturePainter;
  printSize?: number;
}
export interface Over {
  kind: 'coat' | 'jacket' | 'robe' | 'vest' | 'cape' | 'apron' | 'armour' | 'braces';
  colour: Colour;
  trim?: Colour;
  lining?: Colour;
  /** How far it hangs below the pelvis, in metres. */
  length?: number;
  /** Half the width of its opening. */
  open?: number;
  collar?: 'lapels' | 'high' | 'hood' | 'fur' | 'none';
  sleeves?: number;
  buttons?: Colour;
}
export interface Legs {
  kind?: 'trousers' | 'shorts' | 'skirt' | 'dress' | 'tights' | 'bare';
  colour: Colour;
  /** Share of the leg that is covered. */
  length?: number;
  /** How much wider it is at its lower end, in metres. */
  flare?: number;
  pleats?: number;
  stripe?: Colour;
  belt?: Colour;
  /** Under a skirt or shorts. */
  socks?: Colour;
  /** Share of the shin under the socks. */
  sockHeight?: number;
}
export interface Shoes {
  kind?: 'shoes' | 'sneakers' | 'boots' | 'heels' | 'bare';
  colour: Colour;
  sole?: Colour;
}

export const pieceNames = [
  'head',
  'hair',
  'face',
  'neck',
  'torso',
  'arms',
  'hands',
  'hips',
  'legs',
  'feet',
  'hat',
] as const;
export type Piece = (typeof pieceNames)[number];
/** Bones on which further things are built. */
export type Place = 'head' | 'chest' | 'pelvis' | 'armL' | 'armR' | 'legL' | 'legR' | 'footL' | 'footR';
export type Make = (b: Builder, size: Size) => unknown;

/** What somebody looks like. Only the colour of the skin is needed; everything else has a pleasant default. */
export interface PersonLook {
  size?: SizeLook;
  skin: number;
  face?: Partial<Omit<FaceLook, 'skin'>>;
  head?: Partial<HeadShape>;
  hair?: HairStyle | readonly [style: HairStyle, colour: number];
  beard?: BeardStyle | readonly [style: BeardStyle, colour: number];
  top?: Top;
  over?: Over | readonly Over[];
  legs?: Legs;
  shoes?: Shoes;
  gloves?: number;
  hat?: HatKind | readonly [kind: HatKind, colour: Colour, band?: Colour];
  glasses?: readonly [kind: 'round' | 'square' | 'dark' | 'monocle', colour: Colour];
  earrings?: Colour;
  scarf?: Colour;
  /** Things that are built on bones, in metres: on the head seen from its middle, on limbs hanging from their joint. */
  extras?: Partial<Record<Place, Make>>;
  /** Pieces that a film builds itself, in the same frames; `null` leaves one out. */
  pieces?: Partial<Record<Piece, Partial<Record<Place, Make>> | null>>;
}
