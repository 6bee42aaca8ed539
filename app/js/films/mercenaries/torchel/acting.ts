// How he stands, walks, leaps and carries things; how the others sit before the office's stove.
import { ease, lerp } from '#kits/films/frame.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { hash, pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { torchelHeight, VossikTorchel } from '../kit/heroes/torchel.ts';
import { type Hands, heroState, track as keyed } from '../kit/stage.ts';
import type { Hand, HeroFace, Point, PoseRecord, Side } from '../kit/types.ts';
import { speech } from './script.ts';
import type { TorchelState, WeaponKind } from './shot.ts';

/** What one of two records lacks counts as 0. */
export const track = keyed;

const { D } = VossikTorchel;
export const STAND_Y = torchelHeight;
const LEG = D.thigh + D.shin;
const ahead = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];
const along = (g: Point, yaw: number, aside: number, forward: number): V =>
  V3.add(V3.add(g, V3.mul(leftOf(yaw), aside)), V3.mul(ahead(yaw), forward));
const sides = [
  ['L', 1],
  ['R', -1],
] as const;
const elbows = { eL: [0.7, -0.5, -0.4], eR: [-0.7, -0.5, -0.4] };

export interface StandOptions extends Partial<Pick<PoseRecord, 'p' | 'up' | 'sp' | 'nk' | 'eL' | 'eR' | 'hL' | 'hR'>> {
  at?: Point;
  yaw?: number;
  sway?: number;
  drop?: number;
  spread?: number;
  fL?: Point;
  fR?: Point;
  liftL?: number;
  liftR?: number;
}
export function standPose(o: StandOptions = {}): PoseRecord {
  const { at = [0, 0, 0], yaw = 0, sway = 0, drop = 0, spread = 0.07, sp = [0.06, 0, 0], nk = [0, 0, 0] } = o;
  const pose: PoseRecord = {
    p: o.p ?? V3.add(along(at, yaw, sway, 0), [0, STAND_Y - drop, 0]),
    fwd: ahead(yaw),
    up: o.up ?? [0, 1, 0],
    sp,
    nk,
    eL: o.eL ?? elbows.eL,
    eR: o.eR ?? elbows.eR,
    ...(o.hL && { hL: o.hL }),
    ...(o.hR && { hR: o.hR }),
  };
  for (const [side, k] of sides) {
    const [lift, off] = [o[`lift${side}`] ?? 0, o[`f${side}`] ?? [0, 0]];
    const ground = along(at, yaw, k * (D.hipX + spread) + off[0]!, 0.03 + off[1]!);
    pose[`f${side}w`] = V3.add(ground, [0, 0.075 + lift, 0]);
    pose[`k${side}w`] = V3.add(along(ground, yaw, 0.3 * k, 1.5), [0, 0.6 + lift, 0]);
  }
  return pose;
}

export interface AirOptions extends Pick<PoseRecord, 'hL' | 'hR' | 'eL' | 'eR' | 'up' | 'sp' | 'nk'> {
  p: Point;
  fwd?: Point;
  tuck?: number;
}
export function airPose({ p, fwd = [0, 0, 1], tuck = 0.5, ...o }: AirOptions): PoseRecord {
  const { hipX, shX } = D as { hipX: number; shX: number };
  return {
    p,
    fwd: V3.norm(fwd),
    up: o.up ?? [0, 1, 0],
    sp: o.sp ?? [0.3, 0, 0],
    nk: o.nk ?? [-0.2, 0, 0],
    eL: o.eL ?? [0.6, -0.3, -0.5],
    eR: o.eR ?? [-0.6, -0.3, -0.5],
    hL: o.hL ?? [shX + 0.2, 0.05, 0.1],
    hR: o.hR ?? [-(shX + 0.15), -0.05, 0.25],
    fL: [hipX + 0.05, -LEG * lerp(0.95, 0.5, tuck), lerp(0.1, 0.38, tuck)],
    fR: [-(hipX + 0.05), -LEG * lerp(0.9, 0.72, tuck), lerp(-0.3, -0.22, tuck)],
    kL: [0.1, 0, 1],
    kR: [-0.1, 0, 1],
  };
}

export interface WalkOptions extends Pick<PoseRecord, 'sp' | 'nk'> {
  at: Point;
  yaw: number;
  /** Double steps so far. */
  phase: number;
  /** How far a foot lands before him: a quarter of the way of a double step, and it does not slide. */
  stride?: number;
  lean?: number;
}
export function walkPose({ at, yaw, phase, stride = 0.33, lean = 0.06, sp, nk }: WalkOptions): PoseRecord {
  const bob = Math.cos(4 * Math.PI * phase);
  const pose: PoseRecord = {
    p: V3.add(at, [0, STAND_Y - 0.62 * stride ** 2 - 0.012 - 0.012 * bob, 0]),
    fwd: ahead(yaw),
    up: V3.norm(V3.add([0, 1, 0], V3.mul(ahead(yaw), 0.3 * lean))),
    sp: sp ?? [lean, 0.1 * Math.cos(2 * Math.PI * phase), 0],
    nk: nk ?? [-0.5 * lean, -0.08 * Math.cos(2 * Math.PI * phase), 0],
    ...elbows,
  };
  for (const [side, k] of sides) {
    const u = phase + (k > 0 ? 0 : 0.5) - Math.floor(phase + (k > 0 ? 0 : 0.5));
    const w = clamp(2 * u - 1);
    const forward = u < 0.5 ? stride * (1 - 4 * u) : stride * (2 * ease(w) - 1);
    const ground = along(at, yaw, k * (D.hipX! + 0.015), forward);
    pose[`f${side}w`] = V3.add(ground, [0, 0.075 + 0.12 * Math.sin(Math.PI * w), 0]);
    pose[`k${side}w`] = V3.add(along(at, yaw, 0.16 * k, 1.5), [0, 0.5, 0]);
    pose[`a${side}`] = u < 0.5 ? 0 : 0.5 * (1 - w) ** 2 * Math.min(1, 6 * w) - 0.25 * w ** 2 * (1 - w);
  }
  return pose;
}
export const runPose = ({ at, yaw, phase, ...o }: WalkOptions): PoseRecord =>
  GlimmetPose.run('torchel', at[0]!, at[2]!, yaw, phase, { y: at[1]!, ...o });

/** On one knee, before something low. */
export const kneelPose = (at: Point, yaw: number, o: StandOptions = {}): PoseRecord => {
  const pose = standPose({
    at,
    yaw,
    drop: 0.36,
    fL: [0.03, 0.28],
    fR: [0, -0.34],
    sp: [0.3, 0, 0],
    nk: [-0.2, 0, 0],
    ...o,
  });
  return { ...pose, aR: 1.2, kRw: along(at, yaw, -0.14, 0.5) };
};

export const torchelState = (pose: PoseRecord, hands: Hands = {}, extra: Partial<TorchelState> = {}): TorchelState =>
  heroState(VossikTorchel, pose, hands, extra);
export const chestOf = (pose: PoseRecord): Matrix => VossikTorchel.solve({ ...pose }).chest;
export const hand = (target: Point, fingers: Point, palm: Point, pose = 'relax'): Hand => ({
  target,
  fingers: V3.norm(fingers),
  palm: V3.norm(palm),
  pose,
});
/** The same, seen from his chest. */
export const chestHand = (chest: Matrix, at: Point, fingers: Point, palm: Point, pose = 'relax'): Hand =>
  hand(M4.point(chest, at), M4.dir(chest, fingers), M4.dir(chest, palm), pose);

// ── Things in his hands ──

type Grip = readonly [at: Point, fingers: Point, palm: Point, pose: string];
/** Guns lie along z, with the muzzle ahead; sticks stand along y. */
export const GRIPS: Readonly<Record<WeaponKind, Partial<Record<Side, Grip>>>> = {
  flamer: {
    R: [[0, -0.06, -0.1], [0.1, -0.25, 1], [1, 0, 0], 'grip'],
    L: [[0, -0.03, 0.1], [-1, 0.1, 0.35], [0, 1, 0], 'grip'],
  },
  pluffer: {
    R: [[0, -0.06, -0.1], [0.1, -0.25, 1], [1, 0, 0], 'grip'],
    L: [[0, -0.03, 0.1], [-1, 0.1, 0.35], [0, 1, 0], 'grip'],
  },
  lolli: { R: [[0, 0, 0], [0.1, 0, 1], [1, 0, 0], 'grip'] },
  axe: { R: [[0, -0.05, 0], [0, 0, 1], [1, 0, 0], 'grip'], L: [[0, -0.3, 0], [0, 0, 1], [-1, 0, 0], 'grip'] },
  flare: { R: [[0, -0.03, 0], [0, -0.2, 1], [1, 0, 0], 'grip'] },
};
export function gripOn(G: Matrix, kind: WeaponKind, side: Side): Hand | undefined {
  const grip = GRIPS[kind][side];
  if (!grip) return undefined;
  const [fingers, palm] = [V3.norm(M4.dir(G, grip[1])), V3.norm(M4.dir(G, grip[2]))];
  const target = V3.sub(V3.sub(M4.point(G, grip[0]), V3.mul(fingers, 0.055)), V3.mul(palm, 0.03));
  return { target, fingers, palm, pose: grip[3] };
}
export interface HoldExtra extends Hands, Pick<PoseRecord, 'eL' | 'eR'> {
  key?: string;
}
export function holding(pose: PoseRecord, G: Matrix, kind: WeaponKind, extra: HoldExtra = {}): TorchelState {
  const R = extra.R ?? gripOn(G, kind, 'R');
  const L = extra.L ?? gripOn(G, kind, 'L');
  const own = { ...pose, eR: extra.eR ?? [-0.6, -0.5, -0.4], ...(L && { eL: extra.eL ?? [0.7, -0.4, -0.2] }) };
  const weapon = { kind, M: G, ...(extra.key && { key: extra.key }) };
  return torchelState(own, { ...(L && { L }), ...(R && { R }) }, { weapon });
}
export interface HipOptions {
  pitch?: number;
  yaw?: number;
  y?: number;
  z?: number;
}
/** Before his belly; a positive pitch looks down. */
export const hipFlamer = (pose: PoseRecord, { pitch = 0, yaw = 0.1, y = -0.06, z = 0.26 }: HipOptions = {}): Matrix =>
  M4.chain(chestOf(pose), M4.translate(-0.08, 0.13 + y, 0.04 + z), M4.rotY(yaw + 0.12), M4.rotX(pitch));
export const withFlamer = (pose: PoseRecord, hip: HipOptions = {}, extra: HoldExtra = {}): TorchelState =>
  holding(pose, hipFlamer(pose, hip), 'flamer', extra);
/** Legs apart, and what he holds looks up by `pitch`. */
export function infernoPose(
  at: Point,
  yaw: number,
  pitch: number,
  nk: Point = [0, 0, 0],
  sp: Point = [0, 0, 0],
): TorchelState {
  const pose = standPose({ at, yaw, spread: 0.16, drop: 0.04, nk, sp: V3.add(sp, [-0.25 * pitch, 0, 0]) });
  return withFlamer(pose, { pitch: -0.75 * pitch, y: 0 });
}
/** What comes out of it comes out here. */
export const NOZZLE = [0, 0.1, 0.75] as const;
export const nozzleOf = ({ weapon }: TorchelState): { tip: V; dir: V } => ({
  tip: M4.point(weapon!.M, NOZZLE),
  dir: V3.norm(M4.dir(weapon!.M, [0, 0.02, 1])),
});

// ── In his own world ──

export const landTorchel = (state: TorchelState): TorchelState => ({ ...state, land: true });
/** `a` is how high he holds it up, `b` does the same for his free hand. */
export function lolliTorchel(pose: PoseRecord, a: number, b: number): TorchelState {
  const chest = chestOf(pose);
  const G = M4.chain(chest, M4.translate(-0.31, lerp(-0.02, 0.44, a), 0.3), M4.rotX(0.2), M4.rotZ(0.2 - 0.15 * a));
  const L =
    pose.hL && b === 0
      ? undefined
      : chestHand(chest, [0.42, lerp(0, 0.5, b), 0.16], [0.5, 0.4, 0.4], [0, 0, 1], 'open');
  return landTorchel(holding(pose, G, 'lolli', { ...(L && { L }), key: 'swirl' }));
}

// ── The others ──

const blinkAt = (t: number, seed: number): number => {
  const turn = Math.floor(t / 2.7);
  const at = turn * 2.7 + 0.3 + 2 * hash(turn, seed);
  return pulse(t, at, at + 0.17) ** 0.6;
};
/** What somebody feels, with what he says. */
function spoken(who: string, t: number, e: HeroFace, jaw: number, round: number, wide: number, seed: number): HeroFace {
  const voice = mouthOf(speech, who, t);
  const v = clamp(voice.open * 1.2);
  const lips = Math.min(1, 2 * voice.open);
  return {
    ...e,
    jaw: clamp((e.jaw ?? 0) + jaw * v, 0, 1.15),
    round: clamp((e.round ?? 0) + round * Math.max(0, -voice.wide) * lips),
    wide: clamp((e.wide ?? 0) + wide * Math.max(0, voice.wide) * lips, 0, 1.2),
    blink: Math.max(e.blink ?? 0, blinkAt(t, seed)),
  };
}
export const hulmarFace = (t: number, e: HeroFace = {}): HeroFace =>
  spoken('hulmar', t, { lidU: 0.55, lidL: 0.35, ...e }, 0.75, 0.6, 0, 3);
export const zippetFace = (t: number, e: HeroFace = {}): HeroFace =>
  spoken('zippet', t, { lidU: 0.5, lidL: 0.35, ...e }, 0.8, 0.8, 0.35, 8);
export const otherFace = (who: string, t: number, e: HeroFace = {}): HeroFace => spoken(who, t, e, 0.75, 0.7, 0.3, 5);
/** A mouth that screams around a value. */
export const scream = (t: number, base: number): number =>
  clamp(base + 0.2 * Math.sin(11 * t) + 0.12 * Math.sin(23 * t + 1), 0, 1.1);
