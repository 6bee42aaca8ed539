// What the montage shows at a moment, and what every shot is written with.

import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { lin } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from '../kit/cast.ts';
import type { Actor, CastFace, CastId, HoldOptions, Point, PoseRecord, Team } from '../kit/types.ts';
import type { valueCards } from './cards.ts';
import { type cast, speech } from './lines.ts';
import { ORIGIN, type SetKey } from './places.ts';
import type { ThingKey } from './things.ts';

export { clamp, ease, lerp, lin };

export interface ShotCamera {
  eye: Point;
  at: Point;
  fov: number;
  near?: number;
  far?: number;
  up?: Point;
  roll?: number;
  shake?: number;
  shakeT?: number;
}
export interface SceneProp {
  kind: string;
  /** Where it is; or its place, its turns and its size. */
  M?: ArrayLike<number>;
  at?: Point;
  yaw?: number;
  pitch?: number;
  roll?: number;
  s?: number;
  sc?: Point;
  /** The picture of its label. */
  tex?: string;
  opts?: DrawOptions;
}
/** What only the montage has, made by things.ts. */
export interface SceneThing extends Omit<SceneProp, 'kind' | 'tex'> {
  thing: ThingKey;
}
export interface SceneFx {
  kind: 'glow' | 'flame' | 'puff' | 'flash' | 'shaft';
  p: Point;
  s: number | readonly [number, number];
  col: Point;
  alpha: number;
  spin?: number;
}
/** In a frame of 960 by 540. */
export interface SceneCard {
  tex?: string;
  /** A display whose number is `value`. */
  display?: keyof typeof valueCards;
  value?: number;
  flat?: Point;
  x: number;
  y: number;
  w: number;
  h: number;
  rot?: number;
  alpha?: number;
  additive?: boolean;
}
export interface Bubble {
  at?: Point;
  screen?: Point;
  kind?: string;
  size?: number;
}
export interface Hud {
  timer?: string;
  team?: Team;
  chat?: readonly string[];
  bubbles?: readonly Bubble[];
}
/** A blast, sparks or smoke of the kit, beginning at a time. */
export interface SceneBlast {
  at: Point;
  from: number;
  size?: number;
  kind?: 'blast' | 'dust' | 'sparks' | 'smoke' | 'fire';
  seed?: number;
  colour?: Point;
}
export interface Scene {
  set: SetKey | null;
  bg?: Point;
  camera?: ShotCamera;
  actors?: readonly Actor[];
  props?: readonly SceneProp[];
  things?: readonly SceneThing[];
  fx?: readonly SceneFx[];
  blasts?: readonly SceneBlast[];
  cards?: readonly SceneCard[];
  post?: { black?: number; flash?: number; zoom?: number };
  grade?: Point;
  vignette?: number;
  grain?: number;
  envOver?: Pick<Lighting, 'fogColor' | 'sunColor' | 'sunDir' | 'ambTop'>;
  hud?: Hud | null;
}

// ── Cameras and places ──

export const cam = (eye: Point, at: Point, fov: number, options: Partial<ShotCamera> = {}): ShotCamera => ({
  eye,
  at,
  fov,
  ...options,
});
const originOf = (set: SetKey | Point): Point => (typeof set === 'string' ? ORIGIN[set] : set);
/** A place of a set, in the world. */
export const zp = (set: SetKey | Point, x: number, y: number, z: number): V => V3.add(originOf(set), [x, y, z]);
/** A camera whose places are those of a set. */
export const zcam = (
  set: SetKey | Point,
  eye: Point,
  at: Point,
  fov: number,
  options?: Partial<ShotCamera>,
): ShotCamera => cam(V3.add(originOf(set), eye), V3.add(originOf(set), at), fov, options);
export function zpose(set: SetKey | Point, pose: PoseRecord): PoseRecord {
  const origin = originOf(set);
  const moved: PoseRecord = { ...pose };
  for (const key of ['p', 'fLw', 'fRw', 'hLw', 'hRw', 'eLw', 'eRw', 'kLw', 'kRw'] as const) {
    const place = pose[key];
    if (place) moved[key] = V3.add(place, origin);
  }
  return moved;
}
export const zprop = (
  set: SetKey | Point,
  kind: string,
  x: number,
  y: number,
  z: number,
  options: Omit<SceneProp, 'kind' | 'at'> = {},
): SceneProp => ({ kind, at: zp(set, x, y, z), ...options });

// ── Hands ──

/** How high a strumming hand is. It falls faster than it rises, and rests on every fourth stroke. */
export function strum(t: number, rate = 2.4): number {
  const beat = t * rate;
  const k = beat - Math.floor(beat);
  const far = Math.floor(beat) % 4 === 3 ? 0.25 : 1;
  return 0.05 * far * (k < 0.35 ? Math.cos((k / 0.35) * Math.PI) : -Math.cos(((k - 0.35) / 0.65) * Math.PI));
}
/** Holds the gun of a record in both hands. What a pose did with its hands before gives way. */
export function armed(actor: Actor): Actor {
  const { M, hR, hL } = GlimmetCast.twoHanded(actor.gun!, actor.gunOpts);
  return { ...actor, gunM: M, ...(actor.pose && { pose: { ...actor.pose, hR, hL } }) };
}
export const playing = (t: number, rate: number): HoldOptions => ({ hROff: [0, strum(t, rate), 0.01] });

// ── Faces ──

/** A mouth that moves as if somebody spoke. */
export function talk(t: number, rate = 1, base: CastFace = {}): CastFace {
  const wave = Math.sin(t * 9.1 * rate) * 0.6 + Math.sin(t * 5.3 * rate + 1) * 0.5;
  return { ...base, open: clamp(0.35 + 0.4 * wave) };
}
/** What somebody really says at a time; his resting face when he is silent. */
export function says(who: keyof typeof cast, t: number, base: CastFace = {}): CastFace {
  const { open } = mouthOf(speech, who, t);
  if (open < 0.04) return base;
  return { ...base, mouth: base.mouth === 'scream' ? 'scream' : 'open', open: clamp(open * 1.25) };
}
export const isSpeaking = (who: keyof typeof cast, t: number): boolean =>
  speech.some((line) => line.who === who && t >= line.at - 0.05 && t <= line.end + 0.05);

// ── People of the montage ──

type Fields = Omit<Partial<Actor>, 'cls'>;
/** The mechanic as the hero of his own lesson. */
export const tinkrelHero = (fields: Fields = {}): Actor => ({
  cls: 'tinkrel',
  team: 'tarq',
  eyewear: 'none',
  ...fields,
});
/** Some time later he has a beard. */
export const hero = (fields: Fields = {}): Actor => ({
  ...tinkrelHero(fields),
  face: { beard: true, ...fields.face },
});
export const baldHero = (fields: Fields = {}): Actor => hero({ hat: 'none', ...fields });
export const lightsTinkrel = (fields: Fields = {}): Actor => ({
  cls: 'tinkrel',
  team: 'tarq',
  hat: 'hardlights',
  ...fields,
});
export const man = (look: 'tovrin' | 'thug', fields: Fields = {}): Actor =>
  look === 'tovrin'
    ? { cls: 'man', team: 'tarq', hat: 'fedora', ...fields, face: { eyes: 'half', mouth: 'smirk', ...fields.face } }
    : { cls: 'man', team: 'red', hat: 'knit', ...fields };
export const hooded = (fields: Fields = {}): Actor => ({ cls: 'man', team: 'red', hat: 'hood', ...fields });

/** Somebody of a class with his own hat, on his feet. */
export const merc = (cls: CastId, team: Team, pose: PoseRecord, fields: Fields = {}): Actor => ({
  cls,
  team,
  pose,
  ...fields,
});

/** Turned so that one at (x, z) looks at (tx, tz). */
export const towards = (x: number, z: number, tx: number, tz: number): number => Math.atan2(tx - x, tz - z);
export const wobble = K.wobble;
export type { Actor, CastFace, CastId, Fields, Point, PoseRecord, Team, V };
export { M4, V3 };
