// How he sits, plays, looks and drinks.
import { mouthOf, stressesOf } from '#kits/films/speech.ts';
import { curve, pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { tinkrelHeight, VossikTinkrel } from '../kit/heroes/tinkrel.ts';
import { clamp, ease, type Hands, heroState, mixHands, steps } from '../kit/stage.ts';
import type { Hand, HeroFace, HeroState, Point, PoseRecord } from '../kit/types.ts';
import { PLACES, SEAT } from './camp.ts';
import { beatPhase, changesOfChord, grips, plays, strumOffset } from './piece.ts';
import { speech } from './script.ts';
import { fretX } from './things/guitar.ts';

export interface TinkrelState extends HeroState {
  guitar?: Matrix;
  wrench?: Matrix;
  bottle?: Matrix;
}

// ── Poses ──

export interface SeatOptions {
  p?: Point;
  yaw?: number;
  up?: Point;
  sp?: Point;
  nk?: Point;
  eL?: Point;
  eR?: Point;
  spread?: number;
  reachL?: number;
  reachR?: number;
  fL?: Point;
  fR?: Point;
  kL?: Point;
  kR?: Point;
}
/** On something low, with his feet before him. */
export function seatedPose(o: SeatOptions = {}): PoseRecord {
  const { yaw = 0, p = SEAT.p, spread = 0.08 } = o;
  const f: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const s: V = [Math.cos(yaw), 0, -Math.sin(yaw)];
  const leg = (k: 1 | -1, reach = 0.32) => {
    const hip = V3.add(p, V3.mul(s, 0.15 * k));
    const foot = V3.add(V3.add(hip, V3.mul(f, reach)), V3.mul(s, k * spread));
    const knee = V3.add(hip, V3.add(V3.mul(f, 1.4), V3.mul(s, 0.42 * k)));
    return { foot: [foot[0], 0.075, foot[2]], knee: [knee[0], knee[1] + 0.75, knee[2]] };
  };
  const [left, right] = [leg(1, o.reachL), leg(-1, o.reachR)];
  return {
    p,
    fwd: f,
    up: o.up ?? [0, 1, 0],
    sp: o.sp ?? [0.32, 0, 0],
    nk: o.nk ?? [0, 0, 0],
    eL: o.eL ?? [0.7, -0.75, 0],
    eR: o.eR ?? [-1, 0.25, -0.65],
    fLw: o.fL ?? left.foot,
    fRw: o.fR ?? right.foot,
    kLw: o.kL ?? left.knee,
    kRw: o.kR ?? right.knee,
  };
}

export interface StandOptions {
  p: Point;
  yaw?: number;
  sp?: Point;
  nk?: Point;
  liftL?: number;
  liftR?: number;
}
export function standPose({
  p,
  yaw = 0,
  sp = [0.04, 0, 0],
  nk = [0, 0, 0],
  liftL = 0,
  liftR = 0,
}: StandOptions): PoseRecord {
  const floor = p[1]! - tinkrelHeight;
  const f: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const s: V = [Math.cos(yaw), 0, -Math.sin(yaw)];
  const leg = (k: 1 | -1, lift: number) => {
    const c = V3.add(V3.add(p, V3.mul(s, 0.17 * k)), V3.mul(f, 0.04 + 0.5 * lift));
    const knee = V3.add(c, V3.add(V3.mul(f, 1.5), V3.mul(s, 0.2 * k)));
    return { foot: [c[0], floor + 0.075 + lift, c[2]], knee: [knee[0], floor + 0.6 + lift, knee[2]] };
  };
  const [left, right] = [leg(1, liftL), leg(-1, liftR)];
  const pose: PoseRecord = { p, fwd: f, up: [0, 1, 0], sp, nk, eL: [0.8, -0.6, -0.2], eR: [-0.8, -0.6, -0.2] };
  return { ...pose, fLw: left.foot, fRw: right.foot, kLw: left.knee, kRw: right.knee };
}

// ── The guitar ──

export interface GuitarOptions {
  neck?: Point;
  face?: Point;
  at?: Point;
}
/** It lies in his lap, its neck to his left and a little up. */
export function guitarM(pelvis: Matrix, o: GuitarOptions = {}): Matrix {
  const X = V3.norm(o.neck ?? [0.95, 0.22, 0.2]);
  const Y = V3.norm(V3.cross(o.face ?? [0.04, 0.3, 1], X));
  const Z = V3.cross(X, Y);
  const at = o.at ?? [-0.07, 0.06, 0.34];
  return M4.chain(pelvis, new Float32Array([...X, 0, ...Y, 0, ...Z, 0, ...at, 1]), M4.scale(0.9));
}
const axis = (G: Matrix, i: number): V => V3.norm([G[4 * i]!, G[4 * i + 1]!, G[4 * i + 2]!]);
const along = (G: Matrix, x: number, y: number, z: number): V =>
  V3.norm(V3.add(V3.add(V3.mul(axis(G, 0), x), V3.mul(axis(G, 1), y)), V3.mul(axis(G, 2), z)));

/** A hand whose finger tips touch a point: the wrist lies back along the fingers, and off the palm. */
const gripOn = (contact: Point, fingers: V, palm: V, pose: string, back: number, off: number): Hand => ({
  target: V3.sub(V3.sub(contact, V3.mul(fingers, back)), V3.mul(palm, off)),
  fingers,
  palm,
  pose,
});
export function strumHand(G: Matrix, t: number, amp = 0.04): Hand {
  const contact = M4.point(G, [-0.04, strumOffset(t) * amp - 0.05, 0.05]);
  return gripOn(contact, along(G, 0.25, -0.85, -0.3), along(G, 0, -0.15, -0.85), 'strum', 0.15, 0.04);
}

/** Where on the neck his left hand is: it leaves in time for the next chord. */
export function chordAt(t: number): number {
  const at = Math.max(
    0,
    changesOfChord.findLastIndex(([from]) => from - 0.16 <= t),
  );
  const x = (index: number) => fretX(grips[changesOfChord[Math.max(0, index)]![1]]![0] - 0.4);
  return x(at - 1) + (x(at) - x(at - 1)) * ease((t - changesOfChord[at]![0] + 0.16) / 0.15);
}
export function fretHand(G: Matrix, t: number, xo?: number): Hand {
  const chord = (changesOfChord.findLast(([from]) => from - 0.08 <= t) ?? changesOfChord[0]!)[1];
  const contact = M4.point(G, [xo ?? chordAt(t), 0.012, 0.03]);
  return gripOn(contact, along(G, -0.25, 0.9, 0.15), along(G, 0, -0.3, -0.85), grips[chord]![1], 0.13, 0.03);
}

export const tinkrelState = (pose: PoseRecord, hands: Hands, extra: Partial<TinkrelState> = {}): TinkrelState =>
  heroState(VossikTinkrel, pose, hands, extra);

/** His head goes along with the beat while he plays. */
export const NOD = (t: number): number => (plays(t) ? 0.05 * (1 - beatPhase(t).u) ** 2 : 0);

export function playState(t: number, o: SeatOptions = {}): TinkrelState {
  const breath = 0.008 * Math.sin(t * 1.6);
  const sp = o.sp ?? [0.32, 0, 0];
  const pose = seatedPose({ ...o, sp: [sp[0]! + breath, sp[1]!, sp[2]!] });
  const guitar = guitarM(VossikTinkrel.solve({ ...pose }).pelvis);
  return tinkrelState(pose, { R: strumHand(guitar, t), L: fretHand(guitar, t) }, { guitar });
}

/** His left hand takes the bottle from the crate to his mouth and back. */
export const drinks = { reach: 59.15, takes: 59.5, lips: 60.05, down: 60.95, back: 61.5 } as const;
export function drinkState(t: number, o: SeatOptions = {}): TinkrelState {
  const playing = playState(t, o);
  const guitar = playing.guitar!;
  const { reach, takes, lips, down, back } = drinks;
  const up = ease((t - takes) / (lips - takes)) * (1 - ease((t - down) / (back - down)));
  // From the crate to his lips; there it is tilted over them.
  const lipsAt = M4.point(playing.m.head, [0.004, -0.05, 0.118]);
  const tilted = V3.norm([-0.12, -0.3, -0.9]);
  const tip = V3.norm(V3.lerp([0, 1, 0], tilted, up));
  const foot = V3.lerp(M4.point(PLACES.bottle, [0, 0, 0]), V3.sub(lipsAt, V3.mul(tilted, 0.256)), up);
  const base = V3.add(foot, [
    0.05 * Math.sin(Math.PI * up),
    0.1 * Math.sin(Math.PI * up),
    0.2 * Math.sin(Math.PI * up),
  ]);
  const x = V3.norm(V3.cross(tip, [0, 0.25, 1]));
  const bottle = new Float32Array([...x, 0, ...tip, 0, ...V3.cross(x, tip), 0, ...base, 1]);
  const held = V3.add(base, V3.mul(tip, 0.09));
  const fingers = V3.norm(V3.lerp([-0.35, 0.1, -0.9], [-0.95, 0.25, -0.1], up));
  const palm = V3.norm(V3.lerp([-0.9, 0, 0.35], [0.15, 0.9, -0.35], up));
  const hand = gripOn(held, fingers, palm, 'hold', 0.09, 0.045);
  const k = ease((t - reach) / (takes - reach)) * (1 - ease((t - back) / 0.4));
  const L = mixHands({ L: fretHand(guitar, t) }, { L: hand }, k).L!;
  const pose = { ...playing.pose, eL: [0.9, -0.5, 0.1] };
  const rest = M4.point(guitar, [-0.02, 0.06, 0.05]);
  const R = gripOn(rest, along(guitar, 0.4, -0.8, -0.2), along(guitar, 0, -0.1, -0.9), 'drape', 0.12, 0.035);
  const has = t >= takes && t < back;
  return tinkrelState(pose, { R, L }, { guitar, bottle: has ? bottle : PLACES.bottle });
}

// ── His face: all of it below the goggles ──

type Face8 = readonly [
  smileL: number,
  smileR: number,
  wide: number,
  round: number,
  frown: number,
  press: number,
  sneer: number,
  jaw: number,
];
const FACE = steps<readonly number[]>(
  [
    [0, [0.4, 0.25, 0, 0, 0, 0.1, 0, 0]],
    [9.9, [0, 0, 0, 0, 0.35, 0.7, 0.2, 0], 0.15],
    [13.7, [0, 0, 0, 0.25, 0.1, 0, 0, 0.05], 0.2],
    [15.2, [0, 0, 0, 0, 0.45, 0.3, 0.35, 0], 0.2],
    [18, [0.55, 0.35, 0, 0, 0, 0.2, 0, 0], 0.5],
    [22.7, [0.7, 0.5, 0.2, 0, 0, 0, 0, 0], 0.25],
    [25.6, [0, 0, 0, 0, 0.7, 0.3, 0, 0], 0.4],
    [27.2, [0.3, 0.3, 0, 0, 0, 0.3, 0, 0], 0.3],
    [33.1, [0, 0, 0, 0, 0.75, 0.35, 0, 0], 0.2],
    [35.7, [0, 0, 0, 0.2, 0.2, 0, 0.25, 0.04], 0.25],
    [37.2, [0.15, 0, 0, 0, 0.1, 0.6, 0, 0], 0.3],
    [39.5, [0.75, 0.5, 0.15, 0, 0, 0, 0, 0.02], 0.3],
    [43.3, [0.35, 0.7, 0.1, 0, 0, 0, 0, 0.02], 0.3],
    [45.6, [0.2, 0.2, 0, 0, 0, 0, 0, 0], 0.3],
    [47.3, [0.6, 0.45, 0.1, 0, 0, 0.2, 0, 0], 0.3],
    [49.5, [0.85, 0.7, 0.25, 0, 0, 0, 0, 0.06], 0.25],
    [51.9, [0.2, 0.2, 0, 0, 0.2, 0.2, 0, 0], 0.5],
    [52.5, [0, 0, 0, 0, 0.85, 0.3, 0, 0], 0.4],
    [55.3, [0, 0, 0.7, 0, 0.4, 0, 0.7, 0.05], 0.08],
    [56.2, [0, 0, 0, 0, 0.3, 0.8, 0, 0], 0.2],
    [56.8, [0, 0, 1, 0, 0.6, 0, 0.9, 0.1], 0.08],
    [57.6, [0, 0, 0, 0.3, 0.5, 0, 0, 0.08], 0.3],
    [58.9, [0.1, 0, 0, 0, 0.3, 0.6, 0, 0], 0.3],
    [59.9, [0, 0, 0, 0.75, 0, 0, 0, 0.1], 0.15],
    [61, [0.3, 0.3, 0, 0, 0, 0.6, 0, 0], 0.2],
    [63, [0.4, 0.3, 0, 0, 0, 0.2, 0, 0], 0.4],
    [64.7, [0, 0, 0, 0, 0.8, 0.2, 0, 0], 0.1],
    [65.7, [0.35, 0.15, 0, 0, 0.15, 0, 0, 0], 0.4],
    [67.5, [0.45, 0.3, 0, 0, 0, 0.3, 0, 0], 0.5],
    [68.75, [0.3, 0.3, 0, 0.35, 0, 0, 0, 0.1], 0.15],
    [69.1, [0.9, 0.9, 0.4, 0, 0, 0, 0, 0.15], 0.25],
  ],
  0.3,
);

/** `smileL` to `jaw`, with his voice in it. */
export function faceAt(t: number, extra: HeroFace = {}): HeroFace {
  const e = FACE(t) as unknown as Face8;
  const voice = mouthOf(speech, 'tinkrel', t);
  const talk = clamp(0.95 * voice.open);
  const rounds = Math.max(0, -voice.wide) * Math.min(1, voice.open * 2);
  return {
    smileL: e[0],
    smileR: e[1],
    wide: e[2],
    round: clamp(e[3] + 0.8 * rounds),
    frown: e[4],
    press: e[5] * (1 - 0.8 * talk),
    sneer: e[6],
    jaw: clamp(e[7] + talk * (0.75 - 0.4 * e[7]), 0, 1.15),
    ...extra,
  };
}

const stresses = stressesOf(speech, 'tinkrel');
/** What he stresses, his head says, too. */
export const emphasis = (t: number): number =>
  stresses.reduce((sum, { at, loud }) => sum + 0.045 * loud * pulse(t, at - 0.05, at + 0.3), 0);

/** A smooth curve through keys of a time and three angles. */
export const spline = (keys: readonly (readonly [u: number, value: Point])[]) => {
  const through = curve(keys.map(([u, value]) => [u, ...value]));
  return (u: number): V => through(u) as unknown as V;
};
