export interface Spot {
  x: number;
  z: number;
  y?: number;
  /** Where somebody looks who stands there. */
  yaw?: number;
}
export interface Place extends Spot {
  r: number;
  name: string;
}
export type Shape = 'box' | 'cyl' | 'prism' | 'ramp' | 'cone' | 'sphere';

/** A visible block of a building; `y` is the height of its bottom. */
export interface Part {
  s: Shape;
  x: number;
  z: number;
  y: number;
  w: number;
  h: number;
  d: number;
  rot: number;
  mat: string;
  burn: string | null;
  solid: boolean;
  gate: string | null;
  top?: string | undefined;
  dec?: boolean | undefined;
}
/** Where and how a building stands, in whose own measures its parts are told. */
export interface Site extends Spot {
  rot?: number;
  burn?: string;
}
export type PartPlan = Partial<Omit<Part, 'w' | 'h' | 'd'>> & {
  w: number;
  h: number;
  d: number;
  /** Its height counts from 0 and not from the ground. */
  abs?: boolean;
};

export interface Collider {
  t: 'box' | 'ramp' | 'cyl';
  x: number;
  z: number;
  hw: number;
  hd: number;
  c: number;
  s: number;
  r: number;
  y0: number;
  y1: number;
  burn: string | null;
  gate: string | null;
  roof: boolean;
  br: number;
}
export type Goods = [id: string, n: number];

export interface Container extends Required<Omit<Spot, 'yaw'>> {
  id: string;
  name: string;
  items: Goods[];
  gold: number;
  fac: string | null;
  open: boolean;
}
export interface Gate extends Spot {
  id: string;
  name: string;
  closed: boolean;
  hp: number;
  max: number;
}
export interface Burnable extends Spot {
  state: 'ok' | 'fire' | 'ruin';
  fire: number;
  by: number | null;
  t: number;
}
export interface Use extends Spot {
  kind: 'bed' | 'chronicle' | 'wartable' | 'well' | 'fire' | 'board';
  bed?: 'house' | 'inn' | 'barracks' | 'fort' | 'elfhome';
}
export interface Sign extends Required<Omit<Spot, 'yaw'>> {
  text: string;
  rot: number;
}
export interface Road {
  id: string;
  pts: readonly (readonly [x: number, z: number])[];
  dense: (readonly [x: number, z: number])[];
}
export interface RoadSeg {
  ax: number;
  az: number;
  bx: number;
  bz: number;
  ha: number;
  hb: number;
}
export interface Field extends Spot {
  w: number;
  d: number;
  rot: number;
}
export interface Species {
  name: string;
  /** Height and radius of the trunk of a grown one. */
  h: number;
  r: number;
}
