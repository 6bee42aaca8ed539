import type { Mat4, Vec3 } from '../math.ts';

/** What every data-block has. Others refer to it directly; each reference counts as a user. */
export interface Id {
  code: Code;
  uid: number;
  name: string;
  us: number;
  /** The library file it comes from: such data cannot be edited. */
  lib?: string | null;
}

export interface Vert {
  co: Vec3;
  sel: boolean;
  hide: boolean;
}

/** Two indices make a loose edge. */
export interface Face {
  v: number[];
  mat: number;
  smooth: boolean;
  uv?: [number, number][];
  col?: Vec3[];
  tf?: TexFace;
  sel?: boolean;
  hideFace?: boolean;
}

export interface TexFace {
  mode: Record<string, boolean>;
  transp: string;
  image: Image | null;
}

/** The geometry alone: what is drawn, edited and rendered. Whoever changes it raises `stamp`. */
export interface MeshData {
  verts: Vert[];
  faces: Face[];
  mats: (Material | null)[];
  stamp: number;
  /** One colour for each vertex, 0 to 1. */
  vcols?: Vec3[] | null;
  /** For each vertex its place in the window from which it was taken. */
  sticky?: [number, number][] | null;
  twoSided?: boolean;
  _edgeCache?: { faces: Face[]; count: number; stamp: number; edges: [number, number][] };
}

export interface Mesh extends Id, MeshData {
  key: Key | null;
  texspace: { center: Vec3; size: Vec3 } | null;
  tfaces?: boolean;
  actface?: number;
  /** Shown and rendered as the smooth surface that its faces hold in. */
  smesh?: boolean;
  subdiv: number;
}

export interface Key extends Id {
  blocks: { pos: number; data: Vec3[] }[];
  type: 'normal';
  /** By how many frames the last vertex lags behind the first. */
  slurph: number;
  ipo: Ipo | null;
  /** The frame of the blocks that is shown, where a curve says so instead of the scene. */
  ctime?: number;
}

/** Curves, animation, materials and the rest gain their fields where they are used. */
export interface Ipo extends Id {
  curves: IpoCurve[];
}
export type HandleType = 'auto' | 'vect' | 'align' | 'free';
/** Left handle, key and right handle, each a frame and a value. */
export interface Keyframe {
  vec: [Pair, Pair, Pair];
  h1: HandleType;
  h2: HandleType;
  sel: boolean;
}
export interface IpoCurve {
  name: string;
  bezt: Keyframe[];
  sel: boolean;
  hide: boolean;
  ipo: 'bezier' | 'linear' | 'constant';
  /** How it goes on before the first and after the last key; constant when left out. */
  extrap?: 'constant' | 'linear' | 'cyclic' | 'cyclicOffset';
}
export type Pair = [number, number];

export interface Material extends Id {
  r: number;
  g: number;
  b: number;
  specr: number;
  specg: number;
  specb: number;
  mirr: number;
  mirg: number;
  mirb: number;
  ref: number;
  spec: number;
  hard: number;
  alpha: number;
  emit: number;
  amb: number;
  ang: number;
  add: number;
  zoffs: number;
  mode: Record<
    | 'traceable'
    | 'shadow'
    | 'shadeless'
    | 'wire'
    | 'halo'
    | 'vcolLight'
    | 'vcolPaint'
    | 'ztransp'
    | 'onlyshadow'
    | 'texface'
    | 'nomist'
    | 'env',
    boolean
  >;
  haloSize: number;
  mtex: (MTex | null)[];
  texact: number;
  ipo: Ipo | null;
}

export interface MTex {
  tex: Texture | null;
  texco: 'orco' | 'glob' | 'object' | 'uv' | 'sticky' | 'win' | 'nor' | 'refl' | 'view';
  mapto: Record<'col' | 'nor' | 'csp' | 'cmir' | 'ref' | 'spec' | 'hard' | 'alpha' | 'emit', boolean>;
  blendtype: 'mix' | 'mul' | 'add' | 'sub';
  r: number;
  g: number;
  b: number;
  def_var: number;
  colfac: number;
  norfac: number;
  varfac: number;
  ofs: Vec3;
  size: Vec3;
  proj: Vec3;
  mapping: 'flat' | 'cube' | 'tube' | 'sphe';
  stencil: boolean;
  neg: boolean;
  noRGB: boolean;
  object: SceneObject | null;
}

export interface ColorBand {
  keys: { pos: number; col: [number, number, number, number] }[];
  ipo: 'linear' | 'ease' | 'constant';
  cur: number;
}

export interface Texture extends Id {
  type: string;
  stype: number;
  noisesize: number;
  noisedepth: number;
  noisetype: 'soft' | 'hard';
  turbul: number;
  bright: number;
  contrast: number;
  rfac: number;
  gfac: number;
  bfac: number;
  image: Image | null;
  extend: 'repeat' | 'clip' | 'extend' | 'clipcube';
  xrepeat: number;
  yrepeat: number;
  crop: [number, number, number, number];
  imaflag: Record<
    'interpol' | 'mipmap' | 'usealpha' | 'calcalpha' | 'negalpha' | 'fields' | 'rot90' | 'movie' | 'anti',
    boolean
  >;
  colorband: ColorBand | null;
  useColorband: boolean;
  flipXY: boolean;
  frames: number;
  offset: number;
  fie_ima: number;
  sfra: number;
  len: number;
  cyclic: boolean;
  filtersize: number;
  ipo: Ipo | null;
  /** The picture of a film that belongs to the frame that is shown. */
  _shown?: Image | null;
}

export interface Image extends Id {
  path: string;
  /** The picture as a data URL. */
  src: string | null;
  w: number;
  h: number;
  pix: { w: number; h: number; buf: Uint32Array; flipY: boolean } | null;
  packed?: boolean;
}

export interface Lamp extends Id {
  type: 'lamp' | 'sun' | 'spot' | 'hemi';
  r: number;
  g: number;
  b: number;
  energy: number;
  dist: number;
  spotsize: number;
  spotblend: number;
  haint: number;
  quad1: number;
  quad2: number;
  mode: Record<'shadow' | 'halo' | 'layer' | 'quad' | 'negative' | 'onlyshadow' | 'sphere' | 'square', boolean>;
  bufsize: number;
  clipsta: number;
  clipend: number;
  samp: number;
  bias: number;
  soft: number;
  buffers: number;
  haloStep: number;
  mtex: (MTex | null)[];
  texact: number;
  ipo: Ipo | null;
}

export interface Camera extends Id {
  lens: number;
  clipsta: number;
  clipend: number;
  drawsize: number;
  ortho: boolean;
  showlimits: boolean;
  showmist: boolean;
  ipo: Ipo | null;
}

export interface World extends Id {
  horr: number;
  horg: number;
  horb: number;
  zenr: number;
  zeng: number;
  zenb: number;
  ambr: number;
  ambg: number;
  ambb: number;
  exposure: number;
  grav: number;
  skytype: Record<'blend' | 'real' | 'paper', boolean>;
  mist: { on: boolean; type: 'quad' | 'lin' | 'sqr'; sta: number; dist: number; height: number; intensity: number };
  stars: { on: boolean; size: number; mindist: number; dist: number; colnoise: number };
  mtex: (MTex | null)[];
  texact: number;
  ipo: Ipo | null;
}

export interface Text extends Id {
  lines: string[];
  curl: number;
  curc: number;
  sell: number;
  selc: number;
  filename: string;
}

export type Axis = 'X' | 'Y' | 'Z';
export type TrackAxis = Axis | '-X' | '-Y' | '-Z';

export interface SceneObject extends Id {
  /** `mesh`, `curve`, `surf`, `font`, `mball`, `lattice`, `ika`, `camera`, `lamp`, `empty`. */
  type: string;
  /** The data-block that holds its shape or settings; an empty has none. */
  data: ObjectData | null;
  loc: Vec3;
  rot: Vec3;
  size: Vec3;
  dloc: Vec3;
  drot: Vec3;
  dsize: Vec3;
  /** From the object's space to the world's, kept by `whereIs`. */
  obmat: Mat4;
  parent: SceneObject | null;
  parentInv: Mat4;
  track: SceneObject | null;
  trackaxis: TrackAxis;
  upaxis: Axis;
  lay: number;
  dt: 'bounds' | 'wire' | 'solid' | 'shaded';
  dtx: Record<'bounds' | 'axis' | 'name', boolean>;
  mats: (Material | null)[];
  colbits: number;
  actcol: number;
  ipo: Ipo | null;
  ctime?: number;
  gameflag: Record<string, boolean>;
}

/** Any data-block that an object can hold. */
// biome-ignore lint/suspicious/noExplicitAny: each object type has its own fields, known to its own module
export type ObjectData = Id & Record<string, any>;

export interface Base {
  object: SceneObject;
  sel: boolean;
  edit?: boolean;
}

type RenderMode =
  | 'shadow'
  | 'osa'
  | 'mblur'
  | 'panorama'
  | 'fields'
  | 'odd'
  | 'notimediff'
  | 'edge'
  | 'edgeShift'
  | 'edgeAll'
  | 'border'
  | 'extensions'
  | 'crop'
  | 'unified'
  | 'backbuf'
  | 'ftype'
  | 'gamma';

export interface RenderSettings {
  xsch: number;
  ysch: number;
  xasp: number;
  yasp: number;
  size: number;
  osa: number;
  mode: Record<RenderMode, boolean>;
  alphamode: string;
  winpos: number;
  rt: number;
  framapto: number;
  xparts: number;
  yparts: number;
  blurfac: number;
  edgeint: number;
  edgeR: number;
  edgeG: number;
  edgeB: number;
  sfra: number;
  efra: number;
  frs_sec: number;
  imtype: string;
  planes: string;
  quality: number;
  pic: string;
  backbuf: string;
  ftype: string;
  dispwin: boolean;
  border: [number, number, number, number];
  doSequence: boolean;
  maplen: number;
  mapnew: number;
}

export interface Scene extends Id {
  bases: Base[];
  basact: Base | null;
  lay: number;
  layact: number;
  cfra: number;
  cursor: Vec3;
  camera: SceneObject | null;
  world: World | null;
  r: RenderSettings;
  radio: Record<string, number | string | boolean>;
}

/**
 * The kinds of data-blocks, by code. A module that brings a kind gives it its type here:
 * `declare module './types.ts' { interface Blocks { CU: Curve } }` (and its list in `LISTS`).
 */
export interface Blocks {
  SC: Scene;
  OB: SceneObject;
  ME: Mesh;
  MA: Material;
  TE: Texture;
  IM: Image;
  LA: Lamp;
  CA: Camera;
  WO: World;
  IP: Ipo;
  KE: Key;
  TX: Text;
}
export type Code = keyof Blocks | (string & {});
export type BlockOf<C extends string> = C extends keyof Blocks ? Blocks[C] : ObjectData;
