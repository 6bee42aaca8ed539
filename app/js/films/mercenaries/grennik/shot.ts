import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Shot } from '../kit/stage.ts';
import type { SentryState } from '../kit/tinkrel-props.ts';
import type { Actor, Env, HeroFace, HeroState, Stage } from '../kit/types.ts';
import type { EffectLists } from './effects.ts';
import type { Grennik } from './moves.ts';
import type { SetLook, SetName } from './sets.ts';
import type { TapeState, ToasterState } from './things.ts';

export interface Sentry extends SentryState {
  at: V;
  broken?: boolean;
}

export interface GrennikStage extends Omit<Stage, 'set' | 'camera'>, EffectLists {
  t: number;
  camera?: Shot;
  set?: SetName;
  look?: SetLook;
  zoom?: number;
  /** A card that fills the frame, and how bright it is. */
  tex?: string;
  grennik?: Grennik | null;
  /** How black he is by now. */
  soot?: number;
  /** Cranberry, above his lip. */
  kissel?: boolean;
  bottle?: { M: Matrix };
  /** The brute, in blue. */
  tarqHulmar?: HeroState & { face: HeroFace };
  sentry?: Sentry;
  sentryFire?: { tracers: boolean; s: number } | null;
  bench?: { M?: Matrix; soot?: number; tools?: number; papers?: 'plan' | 'covered' };
  toaster?: ToasterState;
  tape?: TapeState;
  /** Held upside down, and pouring. */
  sack?: Matrix;
  plunger?: { M: Matrix; down: number };
  timer?: Matrix;
  bread?: Matrix;
  stickies?: readonly Matrix[];
  /** What he sees: his hand and the launcher. */
  pov?: { M: Matrix; hand: { target: V; fingers: V; palm: V } };
  fullFlash?: number;
  windowView?: boolean;
}

export type Made = Omit<GrennikStage, 'shot' | 't' | 'kind' | 'camera'> & {
  camera?: Shot;
  kind?: GrennikStage['kind'];
};
export interface Moment {
  t: number;
  /** Seconds since the shot began, and its share. */
  u: number;
  f: number;
}
export type Make = (moment: Moment) => Made;
export interface ShotRow {
  from: number;
  shot: string;
  make: Make;
}
export type { Actor, Env };
