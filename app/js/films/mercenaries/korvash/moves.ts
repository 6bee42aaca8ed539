// How the trooper stands, runs and carries what he brings, and how others are thrown about.
import { mouthOf } from '#kits/films/speech.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikKorvash } from '../kit/heroes/korvash.ts';
import { D } from '../kit/korvash-measures.ts';
import { gripHand, type WeaponKind } from '../kit/korvash-props.ts';
import { clamp, freeHand, type Gesture, gestureHands, type Hands, heroState, mixHands, steps } from '../kit/stage.ts';
import type { Actor, CastId, ClassId, HeroFace, HeroState, Point, PoseRecord } from '../kit/types.ts';
import { speech } from './script.ts';

/** From the pelvis down to the floor, as somebody runs. */
export const LEG = 0.945;
const { hipX } = D;
/**
 * k mirrors a leg: +1 for the left, which lies towards +x in the body's own frame, and -1 for the
 * right.
 */
const sides = [
  ['L', 1],
  ['R', -1],
] as const;

// ── Legs ──

const ahead = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
/**
 * At yaw 0 he looks along +z and his left is +x; at yaw pi, as before the gate, he looks along -z
 * and his left is -x.
 */
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];

/**
 * The feet are set in world places under p, their height coming from ground and not from p. The
 * knee entries lie well ahead of the feet and give the direction in which the knees bend. stagger
 * moves the left foot forward and the right one back by the same amount.
 */
export function legsStanding(pose: PoseRecord, p: Point, yaw: number, spread = 0, ground = 0, stagger = 0): void {
  const [fwd, left] = [ahead(yaw), leftOf(yaw)];
  for (const [side, k] of sides) {
    const f = V3.add(V3.add(p, V3.mul(left, k * (0.14 + spread))), V3.mul(fwd, 0.04 + stagger * k));
    pose[`f${side}w`] = [f[0], ground + 0.075, f[2]];
    pose[`k${side}w`] = [
      f[0] + 1.4 * fwd[0] + 0.2 * k * left[0],
      ground + 0.6,
      f[2] + 1.4 * fwd[2] + 0.2 * k * left[2],
    ];
  }
}
/**
 * These places are relative to the pelvis, so they travel with p. phase counts whole cycles and k
 * sets the legs half a cycle apart. At 0.25 with amp 0.34 the left foot is 0.32 ahead, the right
 * 0.32 behind, and neither is lifted; at 0 the left passes below the body at its highest, 0.24.
 */
export function legsRun(pose: PoseRecord, phase: number, amp = 0.34): void {
  for (const [side, k] of sides) {
    const swing = Math.sin(2 * Math.PI * phase) * k;
    const lift = 0.24 * Math.max(0, Math.cos(2 * Math.PI * phase) * k);
    pose[`f${side}`] = [k * (hipX + 0.02), -LEG + 0.07 + lift, swing * amp * LEG];
    pose[`k${side}`] = [0.15 * k, 0, 1];
    pose[`a${side}`] = -0.25 * swing;
  }
}
export function legsCrouch(pose: PoseRecord, p: Point, yaw: number, depth: number, ground = 0): void {
  const [fwd, left] = [ahead(yaw), leftOf(yaw)];
  for (const [side, k] of sides) {
    // depth just moves both feet forward, at 1 to 0.38 and 0.08; the lowering itself has to come
    // from the caller's p.
    const forward = (k > 0 ? 0.18 : -0.12) + 0.2 * depth;
    const f = V3.add(V3.add(p, V3.mul(left, 0.2 * k)), V3.mul(fwd, forward));
    pose[`f${side}w`] = [f[0], ground + 0.075, f[2]];
    pose[`k${side}w`] = [f[0] + 2 * fwd[0] + 0.5 * k * left[0], ground + 0.5, f[2] + 2 * fwd[2] + 0.5 * k * left[2]];
  }
}
function legsAir(pose: PoseRecord): void {
  pose.fL = [hipX + 0.06, -0.72 * LEG, 0.2];
  pose.fR = [-hipX - 0.04, -0.88 * LEG, -0.15];
  pose.kL = [0.2, 0, 1];
  pose.kR = [-0.2, 0, 1];
}

export interface BodyOptions {
  p: Point;
  yaw?: number;
  up?: Point;
  sp?: Point;
  nk?: Point;
  eL?: Point;
  eR?: Point;
  hL?: Point;
  hR?: Point;
  /** Running, in cycles. */
  run?: number;
  /**
   * Read together with run; left undefined, legsRun keeps its own 0.34.
   */
  stride?: number;
  crouch?: number;
  ground?: number;
  air?: boolean;
  spread?: number;
  stagger?: number;
}
export function body(options: BodyOptions): PoseRecord {
  const { p, yaw = 0, up = [0, 1, 0], sp = [0, 0, 0], nk = [0, 0, 0], hL, hR, run, crouch, ground = 0 } = options;
  const pose: PoseRecord = {
    p,
    fwd: ahead(yaw),
    up,
    sp,
    nk,
    eL: options.eL ?? [0.75, -0.55, -0.35],
    eR: options.eR ?? [-0.75, -0.55, -0.35],
    ...(hL && { hL }),
    ...(hR && { hR }),
  };
  // One stance is chosen, in this order: run, crouch, air, standing. The first two are compared
  // with undefined because 0 is a valid phase and a valid depth.
  if (run !== undefined) legsRun(pose, run, options.stride);
  else if (crouch !== undefined) legsCrouch(pose, p, yaw, crouch, ground);
  else if (options.air) legsAir(pose);
  else legsStanding(pose, p, yaw, options.spread, ground, options.stagger);
  return pose;
}

// ── The trooper ──

export interface Weapon {
  kind: WeaponKind;
  M: Matrix;
}
export interface Grenade {
  M?: ArrayLike<number> | null;
  slot?: number;
  /** Where its cord ends. */
  tether?: Point;
}
export interface Korvash extends HeroState {
  weapon?: Weapon;
  grenades?: readonly Grenade[];
}
export const korvashState = (
  pose: PoseRecord,
  hands: Hands = {},
  extra: Partial<Pick<Korvash, 'weapon' | 'grenades'>> = {},
): Korvash => heroState(VossikKorvash, pose, hands, extra);

export interface Carried {
  at: Point;
  rot: Point;
}
export const SHOULDER: Carried = { at: [-0.235, 0.5, 0.1], rot: [0, 0.04, 0] };
/** Where a weapon is that hangs on somebody's chest. */
export function carry(pose: PoseRecord, _kind: WeaponKind, { at, rot }: Carried): Matrix {
  // The hands are left out before solving, because here the weapon hangs from the chest and the
  // hands are then placed on the weapon.
  const { hL: _l, hR: _r, hLw: _lw, hRw: _rw, ...free } = pose;
  const { chest } = VossikKorvash.solve(free);
  return M4.chain(chest, M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(rot[1]!), M4.rotX(rot[0]!), M4.rotZ(rot[2]!));
}
function armedWith(pose: PoseRecord, kind: WeaponKind, mode: Carried, grenades?: readonly Grenade[]): Korvash {
  // Grips and weapon use the same matrix, so the hands stay on it however the chest moves.
  const M = carry(pose, kind, mode);
  const hands = { L: gripHand(kind, 'L', M), R: gripHand(kind, 'R', M) };
  return korvashState(pose, hands, { weapon: { kind, M }, ...(grenades && { grenades }) });
}
export const withLauncher = (pose: PoseRecord, mode: Carried = SHOULDER): Korvash => armedWith(pose, 'launcher', mode);
export const withShotgun = (pose: PoseRecord, aim = 0): Korvash =>
  armedWith(pose, 'shotgun', { at: [-0.09, 0.2, 0.36], rot: [aim, 0.04, 0] });

/** Hands that hang, or talk: places are seen from the chest. */
export function withHands(pose: PoseRecord, gesture: Gesture = {}, grenades?: readonly Grenade[], k = 1): Korvash {
  const { chest } = VossikKorvash.solve({ ...pose });
  const { hands, elbows } = gestureHands(chest, gesture);
  const rest = {
    L: freeHand(M4.point(chest, [0.37, -0.19, 0.08])),
    R: freeHand(M4.point(chest, [-0.37, -0.19, 0.08])),
  };
  return korvashState({ ...pose, ...elbows }, mixHands(rest, { ...rest, ...hands }, k), grenades ? { grenades } : {});
}
/** What his hands say; the right one leads. */
export const gestures = {
  rule: { R: [[-0.34, 0.72, 0.26], [0, 1, 0.05], [0, 0, 1], 'point', [-0.9, -0.5, 0.1]] },
  poke: { R: [[-0.12, 0.36, 0.66], [0.1, 0.02, 1], [0, -1, 0], 'poke', [-0.9, -0.6, -0.2]] },
  handUp: { R: [[-0.36, 0.98, 0.1], [0, 1, 0], [0, 0, 1], 'flat', [-0.9, 0.1, 0.2]] },
  hips: {
    L: [[0.24, -0.12, 0.16], [-0.7, -0.4, 0.4], [-0.3, 0, -1], 'fist', [1, 0, -0.3]],
    R: [[-0.24, -0.12, 0.16], [0.7, -0.4, 0.4], [0.3, 0, -1], 'fist', [-1, 0, -0.3]],
  },
  open: {
    L: [[0.5, 0.16, 0.36], [0.5, 0.1, 0.8], [0, 1, 0], 'open'],
    R: [[-0.5, 0.16, 0.36], [-0.5, 0.1, 0.8], [0, 1, 0], 'open'],
  },
} as const satisfies Record<string, Gesture>;

// ── His face ──

/** Smile, frown, wide, (free), sneer, lower lip, jaw. */
const FACE = steps<readonly number[]>(
  [
    [0, [0, 0.4, 0, 0, 0.1, 0, 0]],
    [2.2, [0, 0.2, 0.4, 0, 0.35, 0.3, 0.1]],
    [3.9, [0.35, 0, 0.2, 0, 0, 0, 0]],
    [5.9, [0, 0.55, 0, 0, 0.25, 0, 0]],
    [8.1, [0.3, 0, 0.1, 0, 0, 0, 0]],
    [10.7, [0, 0.2, 0, 0, 0, 0, 0]],
    [11.8, [0.7, 0, 0.2, 0, 0, 0, 0]],
    [13.4, [0, 0.2, 0.4, 0, 0.35, 0.3, 0.1]],
    [15.7, [0.35, 0, 0, 0, 0, 0, 0]],
    [22.9, [0.65, 0, 0.2, 0, 0, 0, 0]],
    [24.3, [0, 0.5, 0, 0, 0.3, 0, 0]],
    [27.1, [0, 0.4, 0.6, 0, 0.6, 0.5, 0.2]],
    [28.4, [0, 0.2, 0.3, 0, 0.3, 0.2, 0]],
    [31.1, [0, 0.7, 0, 0, 0, 0, 0]],
    [33.2, [0.8, 0, 0.3, 0, 0, 0, 0]],
    [40, [0, 0.8, 0, 0, 0, 0.2, 0]],
    [41.7, [0.5, 0, 0.4, 0, 0.3, 0, 0.1]],
    [49.3, [0, 0.9, 0, 0, 0, 0.3, 0]],
    [50.9, [0, 0.3, 0.4, 0, 0.4, 0.3, 0.1]],
    [53.1, [0, 0.6, 0, 0, 0.3, 0, 0]],
    [54.3, [0, 0.4, 0.7, 0, 0.6, 0.5, 0.2]],
    [55.3, [0.3, 0, 0, 0, 0.2, 0, 0]],
    [56.7, [0, 0.5, 0.6, 0, 0, 0.4, 0.3]],
    [59.8, [0.6, 0, 0.7, 0, 0.2, 0.4, 0.5]],
    [61.4, [0.9, 0, 0.4, 0, 0, 0, 0]],
    [67.3, [0.5, 0, 0, 0, 0, 0, 0]],
    [68.4, [0.35, 0, 0.1, 0, 0, 0, 0]],
    [71.4, [0, 0.3, 0, 0, 0.15, 0, 0]],
    [73.1, [0.5, 0, 0, 0, 0, 0, 0]],
    [76.2, [0, 0.3, 0.1, 0, 0.3, 0.1, 0]],
    [77.5, [0, 0.45, 0.2, 0, 0.4, 0.2, 0]],
    [79.8, [0.6, 0, 0.4, 0, 0.2, 0, 0.1]],
  ],
  0.16,
);
export function faceAt(t: number, extra: HeroFace = {}): HeroFace {
  // The fourth number of a row is skipped; extra comes last in the result and overrides whatever
  // it names.
  const [e0, e1, e2, , e4, e5, e6] = FACE(t) as [number, number, number, number, number, number, number];
  const voice = mouthOf(speech, 'korvash', t);
  // Two thirds of a full opening already counts as full talk. The jaw gives way to a base that is
  // open already: at talk 1 a base of 0 gives 0.75, and a base of 0.5 gives 1.05 rather than 1.25.
  const talk = clamp(voice.open * 1.5);
  return {
    smile: e0,
    frown: e1,
    wide: clamp(e2 + 0.3 * talk * Math.max(0, voice.wide), 0, 1.2),
    round: clamp(0.75 * Math.max(0, -voice.wide) * Math.min(1, 2 * talk) * (1 - 0.6 * e2)),
    sneer: e4,
    lower: clamp(e5 + 0.2 * talk, 0, 1.2),
    jaw: clamp(e6 + talk * (0.75 - 0.4 * e6), 0, 1.15),
    ...extra,
  };
}

// ── The others ──

export const tarq = (cls: CastId, pose: PoseRecord, extra: Partial<Actor> = {}): Actor => ({
  cls,
  team: 'tarq',
  pose,
  ...extra,
});
/**
 * The actor should have its pose by now, since its hands are replaced and the rest is kept. Hands
 * and gunM come from one aimGun call and belong together.
 */
export function armed(actor: Actor, gun: string): Actor {
  const { hR, hL, gunM } = GlimmetPose.aimGun(actor.cls, gun);
  return { ...actor, pose: { ...actor.pose!, hR, hL }, gun, gunM };
}

/** Somebody whom a blast has thrown at `t0`. */
export function flung(
  cls: ClassId,
  base: Point,
  t0: number,
  t: number,
  seed: number,
  { v, ...extra }: { v?: Point } & Partial<Actor> = {},
): Actor {
  // The generator starts afresh from the seed on each call, so every frame of a throw draws the
  // same numbers and the flight depends on t alone. Giving v skips three draws, which also changes
  // the spin.
  const g = rand(seed);
  const u = t - t0;
  const [vx, vy, vz] = v ?? [(g() - 0.5) * 4, 6 + 2.5 * g(), (g() - 0.5) * 4];
  const spin = u * (6 + 4 * g());
  // The body starts 1 above base and falls by 6.86 * u * u. With an upward speed of 6 it peaks
  // after about 0.44 s, some 1.3 higher. The height never goes below 0.35, so it does not sink
  // into level ground at 0.
  const p = [base[0]! + vx! * u, Math.max(0.35, base[1]! + 1 + vy! * u - 0.7 * 9.8 * u * u), base[2]! + vz! * u];
  const pose = GlimmetPose.airborne(cls, p, [0.9 * Math.sin(spin), Math.cos(spin), 0.3], [0, -0.2, 1]);
  return tarq(cls, pose, { face: { eyes: 'wide', mouth: 'scream', open: 1 }, ...extra });
}
