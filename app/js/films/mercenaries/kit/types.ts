// What the films of the mercenaries agree on. Metres, y up; yaw 0 faces +z, a body's left is +x. README.md says who makes what.
import type { Dimensions, Pose, Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Camera, DrawOptions, Mesh, PointLight, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';

export type Point = readonly number[];
export type Side = 'L' | 'R';

// ── Who ──

/** Runner, trooper, flame suit, explosives expert, brute, mechanic, healer, marksman, infiltrator. */
export const classes = [
  'zippet',
  'korvash',
  'torchel',
  'grennik',
  'hulmar',
  'tinkrel',
  'salvik',
  'farsel',
  'slinque',
] as const;
export type ClassId = (typeof classes)[number];
/** `man` is anybody else. */
export type CastId = ClassId | 'man';
/** `tarq` is the blue one. */
export type Team = 'red' | 'tarq';

// ── Drawing ──

/** Whatever can be drawn to: the renderer, `Fx`, a filter, or `{ draw() {} }`, which only builds meshes beforehand. */
export interface Drawer {
  draw(mesh: Mesh, matrix?: ArrayLike<number> | null, options?: DrawOptions | null): void;
}

/** The light of a pass. */
export interface Env {
  /** `dir` is where the light travels. */
  key?: { dir: Point; col: Point };
  ambTop?: Point;
  ambBot?: Point;
  fogCol?: Point;
  fogNear?: number;
  /** Without it there is no fog. */
  fogFar?: number;
  clear?: Point;
  /** `k` here is how fast a light fades: strength ÷ (1 + k · distance²). */
  points?: readonly (Pick<PointLight, 'pos' | 'radius'> & { col: Point; k?: number })[];
}

// ── Poses and bones ──

/** A body's pose, as `GlimmetPose` makes it and every `solve` takes it. */
export interface PoseRecord extends Pose {
  /** A two-handed gun, seen from the chest. */
  gunM?: Matrix;
}
export type Bones = Solved;
/** A caller may know only some bones; the others are not drawn. */
export type SomeBones = Partial<Omit<Solved, 'pts'>> & { pts?: Partial<Solved['pts']> };

// ── The shared cast (kit/cast.ts exports `GlimmetCast`) ──

export type CastMouth = 'shut' | 'open' | 'grin' | 'smile' | 'o' | 'frown' | 'scream' | 'teeth' | 'smirk';
export type CastEyes = 'half' | 'wide' | 'shut' | 'crazy' | 'angry';
export type CastBrows = 'sad' | 'flat' | 'angry' | 'up';
export interface CastFace {
  mouth?: CastMouth;
  /** 0 to 1, laid over the mouth: what somebody who speaks does. */
  open?: number;
  /** Awake and looking ahead when left out. */
  eyes?: CastEyes;
  brows?: CastBrows;
  beard?: boolean;
  mask?: number;
}
export type CastHand = 'grip' | 'fist' | 'open' | 'relax' | 'point';

export interface HoldOptions {
  off?: Point;
  pitch?: number;
  yaw?: number;
  roll?: number;
  hROff?: Point;
  hLOff?: Point;
}
/** A gun in two hands, all of it seen from the chest. */
export interface Hold {
  M: Matrix;
  hR: V;
  hL: V;
}

export interface Actor {
  cls: CastId;
  team?: Team;
  /** `draw` needs only bones. */
  pose?: PoseRecord | null;
  face?: CastFace;
  /** A key of the cast's hats; `none` bares the head, without it the class wears its own. */
  hat?: string;
  eyewear?: string;
  grips?: { L?: CastHand; R?: CastHand };
  /** A two-handed gun; `gunM` (seen from the chest) is stronger than `gunOpts`. */
  gun?: string;
  gunOpts?: HoldOptions;
  gunM?: ArrayLike<number>;
  /** What the right hand holds. */
  itemR?: string;
  /** 0.001 hides the head, so that another can be drawn in its place. */
  headScale?: number;
  tint?: Point;
  /** False: no soft shadow below. */
  shadow?: boolean;
  drawOpts?: { tint?: Point; pre?: ArrayLike<number> };
}

/** Meshes of a cast, made when they are first drawn. */
export interface CastParts {
  r: Renderer;
  parts: Map<string, Mesh>;
  faces: Map<string, Mesh>;
  guns: Map<string, Mesh>;
  props: Map<string, Mesh>;
  hats: Map<string, Mesh>;
  torsoTex: Map<string, Texture>;
}

export interface HeadShape {
  rx: number;
  ry: number;
  rz: number;
  jaw: number;
  chinIn: number;
  chinDrop: number;
  crown: number;
  back: number;
  brow: number;
  cheek: number;
  neck: number;
}

export interface MercenaryCast {
  build(r: Renderer): CastParts;
  solve(cls: CastId, pose: PoseRecord): Bones;
  draw(
    target: Drawer,
    parts: CastParts,
    actor: Actor,
    bones: SomeBones,
    options?: { tint?: Point; pre?: ArrayLike<number> },
  ): void;
  /** Height of the pelvis of whoever stands. */
  standY(cls: CastId): number;
  twoHanded(gun: string, options?: HoldOptions): Hold;
  gunMesh(parts: CastParts, gun: string): Mesh;
  propMesh(parts: CastParts, prop: string): Mesh;
  /** A thing and its label apart, so that the label can be drawn with a texture. */
  propParts(parts: CastParts, prop: string): { body: Mesh; label: Mesh };
  D: Readonly<Record<CastId, Dimensions>>;
  HEAD: Readonly<Record<CastId, HeadShape>>;
  TWO: Readonly<Record<string, { at: Point; rot: Point; hR: Point; hL: Point }>>;
  GUNS: Readonly<Record<string, (b: Builder) => void>>;
  PROPS: Readonly<Record<string, (b: Builder) => void>>;
}

// ── The pose library (kit/cast-pose.ts exports `GlimmetPose`) ──

export interface PoseOptions extends Partial<Pick<PoseRecord, 'sp' | 'nk' | 'hL' | 'hR' | 'eL' | 'eR'>> {
  /** Lifts the whole body, as onto a ledge. */
  y?: number;
}
export interface StandOptions extends PoseOptions {
  /** Lowers the pelvis alone: with −0.4 somebody sits on a crate. */
  dy?: number;
  spread?: number;
  fl?: number;
  fr?: number;
  liftL?: number;
  liftR?: number;
}
export interface MercenaryPoses {
  stand(cls: CastId, x: number, z: number, yaw: number, options?: StandOptions): PoseRecord;
  sitFloor(cls: CastId, x: number, z: number, yaw: number, options?: PoseOptions & { splay?: number }): PoseRecord;
  prone(cls: CastId, x: number, z: number, yaw: number, options?: PoseOptions & { tilt?: number }): PoseRecord;
  supine(cls: CastId, x: number, z: number, yaw: number, options?: PoseOptions & { tilt?: number }): PoseRecord;
  airborne(
    cls: CastId,
    p: Point,
    up: Point,
    fwd: Point,
    options?: PoseOptions & Partial<Pick<PoseRecord, 'fL' | 'fR'>>,
  ): PoseRecord;
  /** `phase` counts double steps. */
  run(
    cls: CastId,
    x: number,
    z: number,
    yaw: number,
    phase: number,
    options?: PoseOptions & { lean?: number },
  ): PoseRecord;
  crouch(cls: CastId, x: number, z: number, yaw: number, options?: PoseOptions & { depth?: number }): PoseRecord;
  /** Can be spread into a pose; a negative pitch raises the aim. */
  aimGun(cls: CastId, gun: string, options?: { pitch?: number }): { hR: V; hL: V; gunM: Matrix };
  blend(a: PoseRecord, b: PoseRecord, k: number): PoseRecord;
  /** Each pose holds until `blend` seconds before the next one starts. */
  seq(
    list: readonly (readonly [start: number, pose: (t: number) => PoseRecord, blend?: number])[],
    t: number,
  ): PoseRecord;
}

// ── Heroes (kit/heroes/<class>.ts exports `VossikHulmar`, `VossikZippet` …) ──

/** A face of muscles; what is left out is 0. */
export interface HeroFace {
  browDown?: number;
  browUp?: number;
  browInUp?: number;
  smile?: number;
  smileL?: number;
  smileR?: number;
  frown?: number;
  wide?: number;
  round?: number;
  sneer?: number;
  press?: number;
  lower?: number;
  /** How far the lids are open; at rest 0.55 and 0.35, also when left out. */
  lidU?: number;
  lidL?: number;
  blink?: number;
  jaw?: number;
  /** Where the eyes look: to its left and up, −1 to 1. */
  look?: Point;
}

/** Where a hand lies: from the wrist to the finger tips, and where the palm looks. */
export interface Hand {
  /** The wrist, in the world. */
  target: Point;
  fingers: Point;
  palm: Point;
  /** A name of `HAND_POSES`. */
  pose: string;
  /** The hand follows its forearm. */
  free?: boolean;
}
export interface PlacedHand {
  pose: string;
  /** From `handBasis`; without it the hand follows its forearm. */
  M: Matrix | null;
}
export type PlacedHands = Partial<Record<Side, PlacedHand>>;

export interface HeroOptions {
  /** Acts after every other matrix, as the projection of a shadow does. */
  pre?: ArrayLike<number>;
  tint?: Point;
}
export interface HeroLook<Options extends HeroOptions = HeroOptions> {
  m: Bones;
  face?: HeroFace;
  hands?: PlacedHands;
  opts?: Options;
}
/** All meshes of a hero in one colouring. */
export interface HeroParts {
  r: Renderer;
  /** By side and pose: `L grip`. */
  hands: Map<string, Mesh>;
}

export interface HeroModule<
  Parts extends HeroParts = HeroParts,
  Options extends HeroOptions = HeroOptions,
  Look extends HeroLook<Options> = HeroLook<Options>,
> {
  /** Read by `build`; `recoloured` of heroes.ts changes it for one building. */
  COL: Record<string, number>;
  /** Lengths, with those that `solve` needs and any others. */
  D: Dimensions & Readonly<Record<string, number>>;
  HAND_POSES: Readonly<Record<string, unknown>>;
  build(r: Renderer): Parts;
  handMesh(parts: Parts, side: Side, pose: string): Mesh;
  /** Also takes poses of the cast's library. */
  solve(pose: PoseRecord): Bones;
  draw(target: Drawer, parts: Parts, look: Look): void;
  handBasis(wrist: Point, fingers: Point, palm: Point): Matrix;
}

/** Somebody on a stage: solved, with his hands placed. */
export interface HeroState {
  pose: PoseRecord;
  m: Bones;
  hands: PlacedHands;
  face?: HeroFace;
  /** The brute's rotary gun: how it is carried, how far its barrels have turned. */
  gun?: { M: Matrix; spin: number; fire?: boolean };
}

// ── A moment of a film ──

export interface Prop {
  kind: string;
  M?: ArrayLike<number>;
}
/** The word mark before the line-up. */
export interface Logo {
  flip: number;
  y: number;
  emblem: number;
  emblemFly: boolean;
}

/** All that is to be seen at a time. Films add fields of their own: `interface HutStage extends Stage { clock: number }`. */
export interface Stage extends Partial<Record<ClassId, HeroState | null>> {
  shot: string;
  /** `3d` when left out. */
  kind?: '3d' | 'black' | 'card' | 'flash' | 'title' | 'lineup';
  /** Seconds since the shot began. */
  u?: number;
  set?: string;
  env?: Env;
  camera?: Camera;
  /** Of the film's own hero. */
  face?: HeroFace;
  actors?: readonly Actor[];
  props?: readonly Prop[];
  /** Softens what is behind. */
  blur?: number;
  /** Softens the whole picture. */
  motionBlur?: number;
  cards?: readonly { tex: string; zoom?: number; alpha?: number }[];
  logo?: Logo;
  shafts?: boolean;
  dark?: number;
  fade?: number;
  white?: number;
  whiteCol?: Point;
  wash?: Point;
}

// ── Textures ──

/** A film's painters. `artOf` of art.ts makes one, with its place in the chain. */
export interface Art {
  DRAW: Readonly<Record<string, TexturePainter>>;
  /** 256 by 256 when left out. */
  SIZES: Readonly<Record<string, readonly [number, number]>>;
  REPEAT: readonly string[];
  tex(r: Renderer, cache: TextureCache, key: string): Texture | null;
}
/** One for each playing of a film. */
export type TextureCache = Map<string, Texture | null>;
