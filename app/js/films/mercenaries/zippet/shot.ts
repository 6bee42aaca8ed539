import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Shot } from '../kit/stage.ts';
import type { Actor, HeroFace, HeroState, Point, Prop } from '../kit/types.ts';
import type { SentryState } from '../kit/zippet-props.ts';
import type { Runner } from './acting.ts';
import type { ENVS, SetName } from './sets.ts';

export type Trooper = HeroState & { launcher: Matrix };
/** `sentry` may be half unfolded. */
export type Thing = Prop & { state?: SentryState };

/** A moment in one of the four places. */
export interface Shot3d {
  set: SetName;
  env: keyof typeof ENVS;
  /** Two lights: what is outside has this one. */
  envOut?: keyof typeof ENVS;
  inside?: boolean;
  camera: Shot;
  /** Height of the door's lower edge; left out, there is no door. */
  door?: number;
  zippet?: Runner | null;
  face?: HeroFace;
  korvash?: Trooper;
  korvashFace?: HeroFace;
  korvashTint?: V;
  /** In blue. */
  hulmar?: HeroState | null;
  hulmarFace?: HeroFace;
  /** How many plasters he has by now. */
  plasters?: number;
  /** Layers of the place that are in the way of this camera. */
  without?: readonly string[];
  pads?: boolean;
  actors?: readonly Actor[];
  props?: readonly Thing[];
  tracers?: readonly { a: V; b: V; k: number }[];
  /** A parcel that nobody carries on his back. */
  parcel?: Matrix;
  blur?: number;
  blurZippet?: boolean;
  dark?: number;
  fade?: number;
  wash?: Point;
  /** Where dust rises, and since when. */
  dust?: readonly [at: V, since: number];
}
