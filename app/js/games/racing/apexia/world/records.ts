import type { Bounds, Point } from '../core/math.ts';
import type { RoadKind, RoadName } from '../map/kinds.ts';

/** Metres; a heading of 0 faces −z, which is north, and +x lies to its right. */
export interface Edge extends Bounds {
  id: number;
  name: string;
  kind: RoadName;
  k: RoadKind;
  pts: Point[];
  /** Height of the carriageway at each point. */
  y: number[];
  /** How far along each point lies. */
  s: Float32Array;
  len: number;
  hw: number;
  surf: number;
  bridge?: string;
  outer?: boolean;
  /** The nodes at its start and its far end. */
  nodes: [number, number];
  walks: Walk[];
  /** Laid out by a plan and not by hand. */
  isLocal?: boolean;
}

/** A pavement from one corner to the next. */
export interface Walk {
  side: -1 | 1;
  a: CornerEnd;
  b: CornerEnd;
}
export interface CornerEnd {
  /** Where kerb and wall leave the straight line, measured from the node. */
  sIn: number;
  sOut: number;
  cap: boolean;
}
export interface Corner {
  type: 'fillet' | 'join' | 'none';
  A: Arm;
  B: Arm;
  a: CornerEnd;
  b: CornerEnd;
  /** From A to B, as many points on both lines. */
  kerb: Point[];
  outer: Point[];
}
export interface Arm {
  nd: RoadNode;
  e: Edge;
  end: 0 | 1;
  /** Turns the sides of the edge into those of the arm, which looks away from its node. */
  lat: 1 | -1;
  hw: number;
  side: number;
  band: number;
  dx: number;
  dz: number;
  ang: number;
  lim: number;
  mouth: number;
}
export interface RoadNode {
  id: number;
  x: number;
  z: number;
  y: number;
  r: number;
  edges: Edge[];
  arms: Arm[];
  corners: Corner[];
}
export interface Segment {
  e: Edge;
  i: number;
  ax: number;
  az: number;
  ay: number;
  bx: number;
  bz: number;
  by: number;
  hw: number;
  side: number;
}

export interface PlacePoint {
  x: number;
  z: number;
  y: number;
  tx: number;
  tz: number;
  rx: number;
  rz: number;
  i: number;
}
export interface RoadPoint extends PlacePoint {
  d: number;
  e: Edge;
  t: number;
  side: 1 | -1;
  s: number;
}

export interface Collider {
  k: 'box' | 'circ' | 'seg' | 'poly';
  x: number;
  z: number;
  r?: number;
  hx?: number;
  hz?: number;
  /** Cosine and sine of its heading. */
  c?: number;
  s?: number;
  x1?: number;
  z1?: number;
  x2?: number;
  z2?: number;
  pts?: readonly Point[];
  y0?: number;
  y1?: number;
  /** Gives way: it breaks, bends or lets a car through. */
  soft?: boolean;
  src?: object;
  board?: boolean;
  sign?: boolean;
  rail?: boolean;
}

export type HouseStyle = 'hansa' | 'jugend' | 'wood' | 'panel' | 'villa' | 'industry' | 'garden';
export interface Building {
  id: number;
  x: number;
  z: number;
  tx: number;
  tz: number;
  w: number;
  d: number;
  poly: Point[];
  /** s looks at a street or a yard, p is shared with the neighbour. */
  faces: string;
  y: number;
  h: number;
  party: (PartyRun[] | null)[];
  style: HouseStyle;
  /** Of its facade, its colour and its roof. */
  seed: number;
  /** The sides that look at the street. */
  front: readonly number[];
  roof: 'gable' | 'mansard' | 'flat' | 'hip' | 'saw';
  fac?: string;
  col?: string;
  jv?: { fx: number; fz: number; veranda: boolean; turret: boolean; gable: boolean; roof: string };
}
/** From and to, as shares of the side, and how high the neighbour stands there. */
export type PartyRun = [from: number, to: number, top: number];

export interface Tree {
  x: number;
  z: number;
  y: number;
  kind: string;
  s: number;
  street?: boolean;
}
export interface Flora {
  type: 'bush' | 'rock' | 'log' | 'stump' | 'pile' | 'hedge';
  kind: string;
  x: number;
  z: number;
  y: number;
  h: number;
  w: number;
  r?: number;
  len?: number;
  yaw: number;
  seed: number;
  moss?: number;
  col?: Collider;
}
/** Street furniture, built by the entry of its type. */
export interface Prop {
  type: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  sign?: string;
  go?: string;
  kind?: string;
  len?: number;
  text?: number;
  outer?: boolean;
  isBroken?: boolean;
}
/** Something large that stands in a yard: so many garages, or metres from its middle. */
export interface Struct {
  type: 'garages' | 'stack' | 'timber' | 'heap' | 'tank' | 'plane' | 'fountain';
  x: number;
  z: number;
  y: number;
  yaw: number;
  n: number;
  seed: number;
}
/** Something that the festival, the market or somebody with a poster has put there. */
export interface Piece {
  kind:
    | 'light'
    | 'column'
    | 'span'
    | 'roof'
    | 'wall'
    | 'gateway'
    | 'stalls'
    | 'panels'
    | 'autoosta'
    | 'vehicle'
    | 'crates'
    | 'cart'
    | 'radar'
    | 'tank'
    | 'trolleys'
    | 'windsock'
    | 'afence'
    | 'festival'
    | 'ramp'
    | 'barn';
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** How long it is, or how wide. */
  n: number;
  seed: number;
  /** What a poster is about, or which vehicle it is. */
  theme: string;
}
/** Planks that lead up towards their heading. */
export interface Ramp {
  x: number;
  y: number;
  z: number;
  /** Where it leads, as a direction. */
  fx: number;
  fz: number;
}
/** It breaks for whoever drives through it, and once only. */
export interface Board {
  id: string;
  prop: Prop;
  col: Collider;
}
/** A board over the road, and where it sends people. */
export interface Signpost {
  id: number;
  x: number;
  z: number;
  y: number;
  yaw: number;
  ways: { arrow: 'left' | 'on' | 'right'; name: string }[];
}
/** The name of a street on a house at its corner. */
export interface NamePlate {
  x: number;
  z: number;
  y: number;
  yaw: number;
  text: number;
}
export interface Patch {
  kind: string;
  surf: number;
  poly?: readonly Point[];
  pts?: readonly Point[];
  w?: number;
  occ?: boolean;
  margin?: number;
  plaza?: string;
}
export interface Parked {
  id: string;
  x: number;
  z: number;
  y: number;
  yaw: number;
  col: string;
  lot: string;
  dmg?: object;
}
export interface Landmark {
  type: string;
  name: string;
  x: number;
  z: number;
  y: number;
  yaw: number;
  def: { r?: number; box?: readonly [number, number]; soft?: boolean };
}
export interface Paint {
  a: Point;
  b: Point;
  w: number;
  col: string;
  y?: number;
}
export interface Crossing {
  x: number;
  z: number;
  y: number;
  tx: number;
  tz: number;
  hw: number;
  side: number;
  A: Arm;
}
export interface Lot {
  id?: string;
  x: number;
  z: number;
  tx: number;
  tz: number;
  len: number;
  dep: number;
}
export interface Block {
  poly: Point[];
  area: number;
  district: number;
  /** Sides between sharp corners, each a line of points. */
  sides: Point[][];
  park?: string;
}
