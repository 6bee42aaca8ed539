import type { Grip } from '#kits/films/hands.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { Matrix, V } from '#lib/gpu/matrices.ts';

export type Triple = readonly [number, number, number];

/** Lengths of a body in metres; widths and depths are halves. */
export interface Dimensions {
  torso: number;
  chest: number;
  waist: number;
  depth: number;
  shoulder: number;
  upper: number;
  fore: number;
  hipX: number;
  hips: number;
  thigh: number;
  shin: number;
}

export type BodyMaker = (b: Builder, d: Dimensions) => void;
export type HeadMaker = (b: Builder) => void;
/** Colours along a limb: from one fraction of its length to another. */
export type Bands = readonly (readonly [from: number, to: number, colour: Colour])[];

export interface FaceColours {
  iris: string;
  brow: string;
  lip: string;
  mouth: string;
  blush?: string;
  /** Width of the brows' strokes, and of the mouth, 1 as usual. */
  browW?: number;
  mouthW?: number;
  lipHex?: number;
}
/** Pieces of a face that a cast file paints itself; whoever answers `false` leaves the piece to the kit. */
export interface FacePieces {
  brow?(pen: CanvasRenderingContext2D, face: FaceColours, x: number, side: number, expression: string): boolean | void;
  mouth?(pen: CanvasRenderingContext2D, face: FaceColours, expression: string): boolean | void;
  /** Over everything: paint, scars, stars on a cheek. */
  over?(pen: CanvasRenderingContext2D, face: FaceColours, expression: string): void;
}

/** How somebody is built and dressed. */
export interface Form {
  person?: string;
  body: 'him' | 'her';
  skin: number;
  hair: string;
  bust?: number;
  face: FaceColours;
  pieces?: FacePieces;
  torso: { body: Colour };
  torsoExtras?: readonly BodyMaker[];
  hips: Colour;
  /** Seen from the hips; they follow the legs. */
  hipExtras?: readonly BodyMaker[];
  skirt?: { type: 'pleat'; col: Colour; dark: Colour } | HeadMaker;
  /** Names of painters for pictures on the clothes. */
  prints?: Partial<Record<'torso' | 'arms' | 'legs', string>>;
  arm: {
    upper: Bands;
    fore: Bands;
    hand?: Colour;
    upperExtras?: readonly BodyMaker[];
    foreExtras?: readonly BodyMaker[];
  };
  leg: { thigh: Bands; shin: Bands; shoe: { type: 'sneaker'; col: Colour; sole: Colour } };
  gear?: readonly HeadMaker[];
  tails?: { hair: string };
}

export const partNames = [
  'hips',
  'torso',
  'head',
  'upperL',
  'upperR',
  'foreL',
  'foreR',
  'thighL',
  'thighR',
  'shinL',
  'shinR',
] as const;
export type Part = (typeof partNames)[number];
/** The feet are no parts on which things hang; they stay as level as an ankle allows. */
export type Solved = Record<Part, Matrix> & Partial<Record<'footL' | 'footR', Matrix>>;

type Joint = Triple | readonly number[];
/** Joints in radians; what is left out hangs at rest. */
export interface CastPose {
  x?: number;
  z?: number;
  y?: number;
  ry?: number;
  /** The whole body turned forward and aside, around a point at this height. */
  rx?: number;
  rz?: number;
  pivot?: number;
  /** `false` lifts the figure off the floor to its height `y`. */
  ground?: boolean;
  lift?: number;
  spine?: Joint;
  neck?: Joint;
  shL?: Joint;
  shR?: Joint;
  elL?: Joint;
  elR?: Joint;
  hipL?: Joint;
  hipR?: Joint;
  knL?: Joint;
  knR?: Joint;
  /** Name of an expression, or eyes and mouth apart: `happy|kiss`. */
  face?: string;
  /** How far the hair swings. */
  hair?: number;
  blink?: boolean | number;
  hatch?: number;
  noMask?: boolean;
  skirtSwing?: number;
  grips?: Grip | Partial<Record<'L' | 'R', Grip>>;
}

export interface CarriedProp {
  id: string;
  part: Part;
  at?: Triple;
  rot?: Triple;
}

export interface CastActor {
  id: string;
  form: string;
  pose: CastPose;
  props?: CarriedProp[];
  hidden?: boolean;
  /** Made of light, so strongly. */
  holo?: number;
  /** What the actor stands on, when it moves: the floor of a bus. */
  base?: Matrix;
  stick?: number;
  m?: Solved;
  head?: V;
  hips?: V;
}
