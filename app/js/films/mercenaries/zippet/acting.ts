import { stressesOf } from '#kits/films/speech.ts';
import { pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { wristOf } from '../kit/cast-hands.ts';
import { handleOf } from '../kit/cast-hold.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { VossikZippet, zippetHeight } from '../kit/heroes/zippet.ts';
import {
  body,
  clamp,
  ease,
  type Gesture,
  gestureHands as gestureIn,
  type Hands,
  heroState,
  lerpObj as lerpIn,
  mixHands,
  talking,
  track as trackIn,
} from '../kit/stage.ts';
import type { Hand, HeroFace, HeroState, Point, PoseRecord, Side } from '../kit/types.ts';
import { speech } from './script.ts';

const { D } = VossikZippet;

// ── Faces ──

export const FACE_REST = { lidU: 0.58, lidL: 0.34, browUp: 0.12 } as const satisfies HeroFace;
export const track = (keys: Parameters<typeof trackIn<HeroFace>>[0], seconds = 0.25) =>
  trackIn<HeroFace>(keys, seconds, FACE_REST);
export const lerpObj = (a: HeroFace, b: HeroFace, k: number): HeroFace => lerpIn<HeroFace>(a, b, k, FACE_REST);

export const presets = {
  /** Under fire: teeth together, and never in doubt. */
  grit: { browDown: 0.5, wide: 0.55, smileL: 0.35, smileR: 0.15, sneer: 0.25, lidU: 0.5, lidL: 0.18 },
  yell: { browUp: 0.9, wide: 0.5, jaw: 0.95, smileL: 0.7, smileR: 0.7, lidU: 0.95, lidL: 0.4 },
  bigGrin: { browUp: 0.55, smileL: 1, smileR: 0.85, wide: 0.7, jaw: 0.12, lidU: 0.62, lidL: 0.14 },
} as const satisfies Record<string, HeroFace>;

export const ZIPPET_BLINKS = [
  5.9, 12.4, 13.1, 35.4, 36.35, 37.4, 38.7, 39.8, 43.3, 45.4, 46.6, 49.9, 51.1, 54.2, 57.8, 59.5, 60.8, 61.9, 63.8,
  64.6, 66.5, 67.1, 69.9,
];
export function zippetFace(t: number, expression: HeroFace = {}, extra: HeroFace = {}): HeroFace {
  const said = talking({ ...FACE_REST, ...expression }, speech, 'zippet', t, { share: 0.8 });
  const blink = Math.max(0, ...ZIPPET_BLINKS.map((at) => pulse(t, at, at + 0.15)));
  return { look: [0, 0], ...said, blink: Math.max(blink, expression.blink ?? 0), ...extra };
}
export const hulmarFace = (t: number, expression: HeroFace = {}, extra: HeroFace = {}): HeroFace => ({
  ...talking({ lidU: 0.55, lidL: 0.35, ...expression }, speech, 'hulmar', t, {
    gain: 0.9,
    share: 0.5,
    round: 0,
    wide: 0,
  }),
  ...extra,
});

// ── The runner with his gun, or without ──

export interface Runner extends HeroState {
  /** His scattergun; none when he has left it somewhere. */
  scatter?: Matrix;
  bat?: Matrix;
  /** The parcel on his back. */
  parcel?: Matrix;
}

/** Where the parcel hangs: its label looks away from him. */
export const onBack = (chest: Matrix): Matrix =>
  M4.chain(chest, M4.translate(0.01, 0.16, -0.172), M4.rotZ(-0.06), M4.rotY(Math.PI));

/** His chest begins lower than the places of the gun are written for. */
const gunRise = 0.17;
const turned = (chest: Matrix, [x, y, z]: Point, [rx = 0, ry = 0, rz = 0]: Point): Matrix =>
  M4.chain(chest, M4.translate(x!, y!, z!), M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz));

function onGun(M: Matrix, side: Side): Hand {
  const handle = handleOf('scatter', side)!;
  return {
    target: M4.point(M, wristOf(handle)),
    fingers: V3.norm(M4.dir(M, handle.fingers)),
    palm: V3.norm(M4.dir(M, handle.palm)),
    pose: side === 'R' ? 'grip' : 'hold',
  };
}

/**
 * His gun lies before his chest: `off` and `rot` tell where. `aim` takes it into both hands; while he runs it hangs low on
 * his right, out of reach for his left arm, which swings. `handL: null` frees that one in any case.
 */
export function armed(pose: PoseRecord, off: Point, rot: Point, aim = false, options: { handL?: null } = {}): Runner {
  const { chest } = VossikZippet.solve({ ...pose });
  const scatter = turned(chest, V3.add(off, [0, gunRise, 0]), rot);
  const elbows: PoseRecord = aim ? {} : { eR: [-0.7, -0.5, -0.7] };
  const hands: Hands = { R: onGun(scatter, 'R'), ...(aim && options.handL !== null && { L: onGun(scatter, 'L') }) };
  const state = heroState(VossikZippet, { ...pose, ...elbows }, hands, { scatter });
  return { ...state, parcel: onBack(state.m.chest) };
}
export const unarmed = (pose: PoseRecord, hands: Hands = {}, withParcel = true): Runner => {
  const state = heroState(VossikZippet, pose, hands);
  return withParcel ? { ...state, parcel: onBack(state.m.chest) } : state;
};

export const runPose = (
  [x, y, z]: Point,
  yaw: number,
  phase: number,
  lean = 0.3,
  stride = 1,
  more: Partial<PoseRecord> = {},
): PoseRecord => {
  const pose = GlimmetPose.run('zippet', x!, z!, yaw, phase, { lean, y: y! });
  if (stride === 1) return { ...pose, ...more };
  // A walk is a run that has lost its temper: shorter steps, lower heels.
  const foot = ([fx, fy, fz]: Point): V => [
    x! + (fx! - x!) * (0.35 + stride),
    y! + 0.075 + (fy! - y! - 0.075) * stride,
    z! + (fz! - z!) * (0.35 + stride),
  ];
  return { ...pose, fLw: foot(pose.fLw!), fRw: foot(pose.fRw!), aL: pose.aL! * stride, aR: pose.aR! * stride, ...more };
};

export interface AirOptions {
  p: Point;
  fwd?: Point;
  up?: Point;
  sp?: Point;
  nk?: Point;
  tuck?: number;
  hL?: Point;
  hR?: Point;
}
/** A running leap: the left leg is pulled up, the right one stays behind. */
export function airPose({ p, fwd = [0, 0, 1], up = [0, 1, 0], sp, nk, tuck = 0.5, hL, hR }: AirOptions): PoseRecord {
  const leg = D.thigh + D.shin;
  const mix = (a: number, c: number) => a + (c - a) * tuck;
  return {
    p,
    fwd: V3.norm(fwd),
    up: V3.norm(up),
    sp: sp ?? [0.3, 0, 0],
    nk: nk ?? [-0.2, 0, 0],
    fL: [D.hipX + 0.04, -leg * mix(0.95, 0.45), mix(0.1, 0.35)],
    fR: [-(D.hipX + 0.04), -leg * mix(0.9, 0.7), mix(-0.3, -0.25)],
    kL: [0.1, 0, 1],
    kR: [-0.1, 0, 1],
    hL: hL ?? [D.shX + 0.2, 0.05, 0.1],
    hR: hR ?? [-(D.shX + 0.15), -0.05, 0.25],
    eL: [0.6, -0.3, -0.5],
    eR: [-0.6, -0.3, -0.5],
  };
}

// ── Hands that talk ──

type OneHand = NonNullable<Gesture['L']>;
const mirror = ([tips, fingers, palm, pose, elbow]: OneHand): OneHand => {
  const flip = ([x, y, z]: Point): Point => [-x!, y!, z!];
  return [flip(tips), flip(fingers), flip(palm), pose, ...(elbow ? ([flip(elbow)] as const) : [])] as OneHand;
};
const both = (left: OneHand): Gesture => ({ L: left, R: mirror(left) });
const low: OneHand = [[0.27, -0.02, 0.26], [-0.1, -0.35, 1], [-0.9, -0.3, 0], 'relax', [0.7, -0.8, -0.5]];
const pointing: OneHand = [[-0.09, 0.27, 0.44], [0.1, 0.08, 1], [0.2, -1, 0.1], 'point', [-0.7, -0.7, -0.3]];

/** Seen from his chest. */
export const GESTURES = {
  down: both([[0.285, -0.24, 0.07], [0.06, -1, 0.14], [-1, 0, 0.1], 'relax', [0.6, -0.2, -0.8]]),
  pray: both([[0.028, 0.24, 0.29], [-0.08, 1, 0.2], [-1, -0.06, 0], 'flat', [1, -0.5, -0.1]]),
  prayUp: both([[0.028, 0.37, 0.28], [-0.08, 0.9, 0.45], [-1, -0.06, 0], 'flat', [1, -0.45, 0]]),
  shrug: both([[0.39, 0.2, 0.24], [0.75, 0.35, 0.5], [-0.1, 1, 0.2], 'open', [0.5, -1, -0.1]]),
  shrugLow: both([[0.35, 0.03, 0.25], [0.7, 0.12, 0.6], [-0.1, 1, 0.2], 'open', [0.5, -1, -0.2]]),
  loose: { L: low, R: mirror([[0.25, 0.02, 0.27], [-0.15, -0.3, 1], [-0.9, -0.3, 0], 'relax', [0.7, -0.8, -0.5]]) },
  explain: {
    L: [[0.2, 0.16, 0.37], [-0.12, 0.4, 1], [-1, 0.15, 0], 'flat', [0.8, -0.8, -0.2]],
    R: [[-0.18, 0.09, 0.36], [0.16, 0.2, 1], [1, 0.2, 0], 'flat', [-0.8, -0.8, -0.2]],
  },
  claws: both([[0.22, 0.35, 0.32], [-0.22, 0.9, 0.4], [-0.1, -0.4, 1], 'claw', [0.9, -0.6, -0.1]]),
  present: both([[0.27, 0.13, 0.36], [0.4, 0.2, 1], [-0.25, 1, 0], 'open', [0.8, -0.9, -0.1]]),
  pointMe: { L: low, R: [[-0.12, 0.21, 0.2], [0.75, 0.05, -0.65], [-0.1, -1, -0.1], 'point', [-1, -0.3, 0.2]] },
  fists: both([[0.14, 0.25, 0.33], [-0.45, 0.35, 0.8], [-0.7, -0.6, -0.3], 'fist', [1, -0.6, -0.1]]),
  flex: both([[0.36, 0.5, 0.07], [-0.55, 0.8, 0.1], [-0.8, -0.55, 0], 'fist', [1, 0.05, 0.1]]),
  count: {
    L: [[0.17, 0.38, 0.31], [0.05, 1, 0.06], [-0.1, 0, 1], 'two', [0.8, -0.8, -0.2]],
    R: [[0.03, 0.4, 0.36], [0.95, 0.3, -0.1], [0.1, -0.4, -1], 'point', [-0.9, -0.6, 0.1]],
  },
  pointYou: { L: low, R: pointing },
  thumbs: both([[0.17, 0.26, 0.34], [-0.15, 0.05, 1], [-1, 0, -0.15], 'thumb', [0.9, -0.7, -0.2]]),
  reach: { L: low, R: [[-0.1, 0.3, 0.5], [0.12, 0.2, 1], [0.3, -1, 0.2], 'open', [-0.8, -0.6, -0.2]] },
  temple: {
    L: [[0.33, 0.06, 0.25], [0.65, 0.1, 0.6], [-0.1, 1, 0.2], 'open', [0.5, -1, -0.2]],
    R: [[-0.165, 0.51, 0.1], [0.5, 0.84, -0.12], [0.84, -0.5, -0.1], 'point', [-1, -0.25, 0.2]],
  },
  wide: both([[0.56, 0.37, 0.2], [0.95, 0.3, 0.25], [-0.1, 0.3, 1], 'open', [0.5, -1, -0.1]]),
  /** Something flat between both hands. */
  sandwich: both([[0.168, 0.12, 0.31], [-0.04, 0.1, 1], [-1, 0, 0], 'sandwich', [0.9, -0.8, -0.2]]),
} as const satisfies Record<string, Gesture>;
export type GestureName = keyof typeof GESTURES;
type Placed = ReturnType<typeof gestureIn>;
export const gestureHands = (chest: Matrix, name: GestureName): Placed => gestureIn(chest, GESTURES[name], 0.075);

export type GestureKey = readonly [at: number, name: GestureName, seconds?: number];
export function gestureAt(chest: Matrix, keys: readonly GestureKey[], t: number, duration = 0.3): Placed {
  const at = Math.max(
    0,
    keys.findLastIndex(([from]) => from <= t),
  );
  const [from, name, seconds = duration] = keys[at]!;
  const now = gestureHands(chest, name);
  const k = ease((t - from) / seconds);
  if (at === 0 || k >= 1) return now;
  const before = gestureHands(chest, keys[at - 1]![1]);
  const hands = mixHands(before.hands, now.hands, k);
  // Hands that change sides of the body go around it, not through it.
  const arc = 0.05 * Math.sin(Math.PI * k);
  for (const side of ['L', 'R'] as const) {
    const hand = hands[side];
    if (hand) hands[side] = { ...hand, target: V3.add(hand.target, M4.dir(chest, [0, 0, arc])) };
  }
  return { hands, elbows: lerpIn(before.elbows, now.elbows, k) };
}

// ── He talks ──

const stresses = stressesOf(speech, 'zippet');
/** Every stressed syllable goes through all of him. */
export const beatAt = (t: number): number =>
  stresses.reduce((sum, { at, loud }) => sum + loud * pulse(t, at - 0.05, at + 0.19), 0);

export interface Talk {
  spot: Point;
  yaw?: number;
  sp?: Point;
  nk?: Point;
  keys: readonly GestureKey[];
  /** He holds what he should have handed over. */
  holds?: boolean;
}
/** He stands, as far as he can. */
export function talker(t: number, { spot, yaw = 0, sp = [0, 0, 0], nk = [0, 0, 0], keys }: Talk): Runner {
  const beat = Math.min(1.4, beatAt(t));
  const sway = [0.035 * Math.sin(t * 2.1), 0.022 * Math.sin(t * 5.3), 0.03 * Math.sin(t * 2.1 + 0.6)] as const;
  // He springs on his toes: there is always somewhere to go.
  const spring = 0.014 * Math.abs(Math.sin(t * 6.4));
  const [x, y, z] = spot as V;
  const pose = body({
    p: [x + sway[0] * 0.6, y + zippetHeight - 0.028 + spring, z],
    yaw,
    spread: 0.03,
    height: zippetHeight - 0.028 + spring,
    sp: [0.05 + sp[0]! + 0.045 * beat, sp[1]! + sway[1], sp[2]! - sway[0]],
    nk: [nk[0]! + 0.07 * beat - 0.03, nk[1]! - sway[1], nk[2]! + sway[2]],
  });
  const narrow = standing(pose, [x, y, z], yaw);
  const { chest } = VossikZippet.solve({ ...narrow });
  const { hands, elbows } = gestureAt(chest, keys, t);
  return heroState(VossikZippet, { ...narrow, ...elbows }, hands);
}
/** Feet under his own hips, which are narrower than those of the brute. */
function standing(pose: PoseRecord, [x, y, z]: V, yaw: number): PoseRecord {
  const foot = (k: number, ahead: number): V => [
    x + k * 0.125 * Math.cos(yaw) + ahead * Math.sin(yaw),
    y + 0.075,
    z - k * 0.125 * Math.sin(yaw) + ahead * Math.cos(yaw),
  ];
  return { ...pose, fLw: foot(1, 0.05), fRw: foot(-1, -0.02) };
}

/** What lies between his hands: x leads from the right one to the left one, z away from him. */
export function sandwichM({ m }: Pick<HeroState, 'm'>): Matrix {
  const [L, R] = [m.pts.wristL, m.pts.wristR];
  const across = V3.norm(V3.sub(L, R));
  // Forward is a right angle to both; seen from above it leads away from the chest.
  const forward = V3.norm(V3.cross(across, [0, 1, 0]));
  const up = V3.norm(V3.cross(forward, across));
  const at = V3.add(V3.add(V3.lerp(L, R, 0.5), V3.mul(forward, 0.06)), V3.mul(up, -0.05));
  return new Float32Array([...across, 0, ...up, 0, ...forward, 0, ...at, 1]);
}

// ── The blue brute ──

/** He lies where something has laid him: his head points along `yaw`. */
export function koHulmar(p: Point, yaw: number, prone: boolean): PoseRecord {
  const dir: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const side = V3.mul([Math.cos(yaw), 0, -Math.sin(yaw)], prone ? 1 : -1);
  const foot = (k: number): V => {
    const [x, , z] = V3.add(V3.sub(p, V3.mul(dir, 0.86)), V3.mul(side, 0.3 * k));
    return [x, p[1]! - 0.17, z];
  };
  return {
    p,
    up: V3.norm([dir[0], 0.08, dir[2]]),
    fwd: [0, prone ? -1 : 1, 0],
    sp: [0, 0, 0],
    nk: prone ? [-1.15, 0.2, 0.55] : [0.15, 0.35, 0.1],
    eL: [0.6, 0, 0.6],
    eR: [-0.6, 0, 0.6],
    fLw: foot(1),
    fRw: foot(-1),
    kL: [0.3, 0, 1],
    kR: [-0.3, 0, 1],
    hL: [0.62, -0.05, 0.25],
    hR: [-0.62, 0, 0.3],
  };
}
/** Height of his pelvis when he lies on a floor. */
export const lying = 0.27;

export const hulmarRuns = ([x, y, z]: Point, yaw: number, phase: number, eager = 1): PoseRecord => {
  const pose = GlimmetPose.run('hulmar', x!, z!, yaw, phase, { lean: 0.2, y: y! });
  const wave = 0.08 * Math.sin(phase * 12.5);
  return {
    ...pose,
    p: V3.add(pose.p!, [0, 0.04, 0]),
    // Both arms towards what he has been waiting for.
    hL: [0.34, 0.36 * eager + wave, 0.52],
    hR: [-0.34, 0.36 * eager - wave, 0.52],
    eL: [0.8, -0.6, -0.2],
    eR: [-0.8, -0.6, -0.2],
  };
};

/** From his feet to his chest, over whatever it was this time. `k` 0 to 1; he flies before he lies. */
export function trips(from: PoseRecord, to: PoseRecord, k: number): PoseRecord {
  if (k <= 0) return from;
  if (k >= 1) return to;
  const fall = k ** 1.35;
  const pose = GlimmetPose.blend(from, to, fall);
  const flies = 0.3 * Math.sin(Math.PI * clamp(k * 1.05));
  const lift = (foot: Point | undefined, much: number): Point | undefined =>
    foot && V3.add(foot, [0, much * Math.sin(Math.PI * k), 0]);
  return {
    ...pose,
    p: V3.add(pose.p!, [0, flies, 0]),
    ...(pose.fLw && { fLw: lift(pose.fLw, 0.75)! }),
    ...(pose.fRw && { fRw: lift(pose.fRw, 0.5)! }),
    hL: [0.55, 0.5, 0.35],
    hR: [-0.5, 0.55, 0.35],
    ...(k > 0.75 && { hL: V3.lerp([0.55, 0.5, 0.35], to.hL!, (k - 0.75) * 4) }),
    ...(k > 0.75 && { hR: V3.lerp([-0.5, 0.55, 0.35], to.hR!, (k - 0.75) * 4) }),
  };
}
export const brute = (pose: PoseRecord, hands: Hands = {}): HeroState => heroState(VossikHulmar, pose, hands);
