import type { MeshData, ObjectData, SceneObject } from './data/types.ts';
import type { App } from './frame/app.ts';
import type { Area } from './frame/screen.ts';
import type { Mat4, Vec3 } from './math.ts';
import type { Raster } from './raster/raster.ts';
import type { Block } from './ui/block.ts';
import type { View } from './view3d/view.ts';

/** What every operation of the suite receives first: the application itself. */
export type Ctx = App;

/** A press, movement, release or key, in canvas pixels from the lower left. */
export interface SuiteEvent {
  type: 'down' | 'up' | 'move' | 'key' | 'wheel';
  x: number;
  y: number;
  /** 0 left, 1 middle, 2 right; for the wheel 1 towards the user, −1 away. */
  button: number;
  shift: boolean;
  ctrl: boolean;
  alt: boolean;
  /** Of a key: its name (`G`, `PAD1`, `ESC`) and the typed character. */
  key?: string;
  char?: string;
  raw?: Event;
}

/** What an area can show. `T` is the record it keeps in `area.space`. */
// biome-ignore lint/suspicious/noExplicitAny: each space knows its own record
export interface Space<T = any> {
  title: string;
  headerTop?: boolean;
  /** The record of an area that shows this space for the first time. */
  create(ctx: Ctx): T;
  /** Adds the header's buttons after the standard ones, beginning at `x`. */
  header?(ctx: Ctx, area: Area, block: Block, x: number): void;
  /** Draws the window; the clip is set to `area.win`. Buttons go into the block, which is drawn afterwards. */
  draw(ctx: Ctx, area: Area, raster: Raster, block: Block): void;
  /** Answers whether the event was taken. Buttons have had it before. */
  event?(ctx: Ctx, area: Area, event: SuiteEvent): boolean;
}

/** What objects of a type can do beyond what all objects do. */
export interface ObType {
  /** Adds one at the 3D cursor; the toolbox gives the kind that was chosen there. */
  add?(ctx: Ctx, kind?: string): void;
  /** What the toolbox offers to add, by kind: `{ bezier: 'Bezier Curve' }`. One that has no kinds is offered by itself. */
  kinds?: Record<string, string>;
  /** Adds its own panels to the edit buttons: from x 100 on, beside its draw type, in the units of every panel. */
  editButtons?(ctx: Ctx, block: Block, object: SceneObject): void;
  /** The mesh that shows the object; `render` asks for the fine one. */
  dispMesh?(object: SceneObject, ctx: Ctx, render?: boolean): MeshData | null;
  /** What is drawn of an object that has no mesh, in its own space: there it is clicked. */
  lines?(object: SceneObject, ctx: Ctx): [Vec3, Vec3][];
  /** Fills the faces by itself, with the raster's depth test on, instead of being drawn as a mesh. */
  drawFaces?(ctx: Ctx, raster: Raster, view: View, object: SceneObject, shaded: boolean): void;
  /** Bends the mesh of a child (lattices do). */
  deformMesh?(child: SceneObject, mesh: MeshData, parent: SceneObject, ctx?: Ctx): MeshData;
  /** Where a child hangs, if not on the object's own place (limbs, paths). */
  parentMatrix?(parent: SceneObject, child: SceneObject): Mat4;
  /** Called before an object is hung on one of this type. */
  takeChild?(parent: SceneObject, child: SceneObject): void;
  /** Called afterwards: the child may have to stand elsewhere. */
  placeChild?(parent: SceneObject, child: SceneObject): void;
  /** Bakes a matrix into the data. */
  applyMat?(data: ObjectData, matrix: Mat4): void;
  /** Takes over what others of the same type have; they go afterwards. */
  join?(object: SceneObject, others: readonly SceneObject[]): void;
  convertMenu?: string;
  convert?(ctx: Ctx, object: SceneObject, choice: number): void;
}

/** A point that the transform tool moves; `apply` and `restore` write it where it is kept. */
export interface EditPoint {
  sel: boolean;
  co: Vec3;
  apply?(co: Vec3): void;
  restore?(co: Vec3): void;
}

/** Edit mode of an object type that is no mesh. */
export interface EditHook {
  enter(ctx: Ctx, object: SceneObject): void;
  exit(ctx: Ctx, save: boolean): void;
  /** Writes the working copy into the object's data; editing goes on. */
  store?(ctx: Ctx): void;
  /** One for each point that can be selected. */
  points?(ctx: Ctx): EditPoint[];
  /** What a transform moves, if not the same points (handles). */
  transPoints?(ctx: Ctx): EditPoint[];
  /** Selects, or deselects, what lies nearest to the pointer; `extend` keeps the rest. Answers whether there was any. */
  pick?(ctx: Ctx, view: View, event: SuiteEvent, extend: boolean): boolean;
  /** Adds a point at a place of the object's space, joined to what is selected; answers whether it could. */
  addAt?(ctx: Ctx, co: Vec3): boolean;
  borderSelect?(ctx: Ctx, view: View, inside: (co: Vec3) => boolean, select: boolean): void;
  /** What the toolbox offers while such an object is edited: `['Toggle Cyclic', 'C']`. */
  tools?: readonly (readonly [label: string, keys: string])[];
  /** Keys of the 3D window while such an object is edited; false leaves them to the window. */
  key?(ctx: Ctx, area: Area, event: SuiteEvent): boolean;
}

/** Draws an object that is no mesh; the raster's `mvp` is the view's: set the object's own first. */
export type DrawHook = (
  ctx: Ctx,
  raster: Raster,
  view: View,
  base: { object: SceneObject; sel: boolean },
  colour: number,
  drawType: SceneObject['dt'],
  editing: boolean,
) => void;

/**
 * The state of the suite. Modules add their own fields:
 * `declare module '../hooks.ts' { interface GlobalState { editCurve?: Curve | null } }`.
 */
export interface GlobalState {
  activeVert: number | null;
  toolboxPage: number;
  /** How far proportional editing reaches. */
  propSize: number;
  rendered: import('./raster/surface.ts').Image | null;
  playing: { stop(): void } | null;
  radio?: import('./radiosity/hook.ts').RadioState | null;
}

/** Switches that hold for the whole suite. */
export interface Flags {
  vertexpaint: boolean;
  faceselect: boolean;
  proportional: boolean;
  propSmooth: boolean;
  gridSnapCursor: boolean;
}

declare module './mw204.ts' {
  interface Suite {
    SPACES: Record<string, Space>;
    ObTypes: Record<string, ObType>;
    EditExtra: Record<string, EditHook>;
    DrawExtra: Record<string, DrawHook>;
    /** Modules of neighbours; each gains its members where it is written. */
    Anim?: typeof import('./anim/hook.ts').Anim;
    Render?: typeof import('./render/hook.ts').Render;
    Game?: typeof import('./game/hook.ts').Game;
    FileOps?: typeof import('./files/hook.ts').FileOps;
    FileSpace?: typeof import('./browser/hook.ts').FileSpace;
    Toolbox?: typeof import('./info/hook.ts').Toolbox;
    Radio?: typeof import('./radiosity/hook.ts').Radio;
    Paint?: typeof import('./paint/hook.ts').Paint;
    Shading?: typeof import('./shading/hook.ts').Shading;
  }
}
