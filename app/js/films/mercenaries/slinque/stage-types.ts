import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Shot } from '../kit/stage.ts';
import type { Actor, ClassId, Env, HeroFace, HeroState, Point, Team } from '../kit/types.ts';
import type { SetName, SetOptions } from './sets.ts';

/** Somebody with a model, or with the cast's body where he has none yet. */
export interface HeroEntry {
  who: ClassId;
  team: Team;
  st: HeroState;
  face?: HeroFace;
  shotgun?: Matrix;
  rotary?: { M: Matrix; spin: number };
  bat?: Matrix;
  cig?: boolean;
  opts?: { noHead?: boolean; tint?: Point };
  /** What the cast wears and holds when it stands in. */
  as?: Partial<Actor>;
  /** Whose shadow it is, when it is not his own. */
  isSomebodyElse?: boolean;
}
export interface PropRecord {
  kind: string;
  M: Matrix;
  tex?: string;
  swing?: number;
  yaw?: number;
  pitch?: number;
  dead?: boolean;
  open?: number;
}
export interface DoorRecord {
  open?: boolean;
  M?: Matrix;
  debris?: readonly { big: boolean; M: Matrix }[];
}
export interface SlinqueStage {
  shot: string;
  kind: '3d' | 'card' | 'lineup';
  set?: SetName;
  setOpts?: SetOptions;
  env?: Env;
  camera?: Shot & { up?: Point; near?: number; far?: number };
  door?: DoorRecord;
  /** Hard shadows: on the floor at `y`, or on the wall at `wall` from a lamp. Only infiltrators throw them. */
  floorShadow?: { heroes: readonly HeroEntry[]; dir?: Point; y?: number; wall?: number; lamp?: Point };
  back?: readonly HeroEntry[];
  blur?: number;
  props?: readonly PropRecord[];
  actors?: readonly Actor[];
  heroes?: readonly HeroEntry[];
  hideHeroes?: boolean;
  shafts?: boolean;
  motion?: number;
  blood?: readonly { p: V; s: number; a: number; spin?: number }[];
  sparks?: readonly { p: V; r: number; n: number }[];
  /** `s` makes puffs larger, for what has to hide a man. */
  smoke?: readonly { p: V; n: number; a: number; rise: number; s?: number }[];
  flashes?: readonly { p: V; s: number }[];
  glows?: readonly { p: V; s: number; tint: Point; a: number }[];
  dissolve?: { k: number; to: SlinqueStage };
  dark?: number;
  fade?: number;
  white?: number;
  whiteCol?: Point;
  letterbox?: number;
  cards?: readonly { tex: string; zoom?: number; alpha?: number }[];
}
export type ShotOf = (t: number) => SlinqueStage;
