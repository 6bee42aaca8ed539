// On the telephone, up the tower, at home, and at work. `FarselAct2`.
import { pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { boltM } from '../kit/farsel-props.ts';
import { VossikFarsel } from '../kit/heroes/farsel.ts';
import { cam, ease, freeHand, type Shot, seg, shake, track } from '../kit/stage.ts';
import type { Actor, ClassId, Hand, HeroFace, Point } from '../kit/types.ts';
import { boxM, driving, hutLight } from './act1.ts';
import {
  clamped,
  cordFrom,
  emphasis,
  type FarselState,
  farselFace,
  farselState,
  type GestureName,
  headPos,
  listening,
  placeHead,
  rifleHands,
  sitPose,
  standPose,
  X,
} from './acting.ts';
import { MAST } from './sets.ts';
import {
  birdAt,
  CLOCK_M,
  type FarselShot,
  type Maker,
  type Other,
  recoil,
  type Spurt,
  scopeCam,
  tarqHit,
  ticking,
} from './shot.ts';

/**
 * No clamping: a k above 1 runs past b. With k 0.5, lerp(50, 33, k) gives 41.5.
 */
const lerp = (a: number, b: number, k: number) => a + (b - a) * k;

// ── On the telephone ──

export const BOX_M = boxM();
/**
 * These keys run on the same clock as phoneLeft and the rage in phoneState. The outburst, for one,
 * is the key at 42, the gesture change at 42.2 and the pulse from 41.9 to 43.7; shift them
 * together.
 */
const phoneFaces = track<HeroFace>(
  [
    [0, X.polite],
    [17.5, X.rest, 0.2],
    [18.9, X.doubt, 0.25],
    [20.9, X.tired, 0.4],
    [39.9, X.polite],
    [40.9, X.doubt, 0.2],
    [42, X.rage, 0.18],
    [43.2, X.held, 0.5],
    [43.8, X.polite, 0.25],
    [45.5, X.rest, 0.4],
    [46.2, X.whistle, 0.3],
  ],
  0.3,
);
/**
 * The tests go upwards in time and the first that holds wins, so their order matters: t 20 gives
 * 'count', t 30 gives 'hip'.
 */
const phoneLeft = (t: number): GestureName =>
  t < 17.4 ? 'explain' : t < 19.2 ? 'calm' : t < 20.9 ? 'count' : t < 41 ? 'hip' : t < 42.2 ? 'explain' : 'hip';
export function phoneState(t: number): FarselState {
  const rage = pulse(t, 41.9, 43.7);
  // The fast tremble of the head is multiplied by the rage, so it swells and fades with it and
  // leaves no twitch outside the outburst.
  const pose = standPose([0.72, 0, 0.12], -0.05, {
    sp: [0.02 + 0.05 * rage, 0.06, 0],
    nk: [0.04 + emphasis(t) + 0.05 * rage * Math.sin(t * 47), -0.12, -0.1],
    spread: 0.05,
  });
  // The state has to come with a handset, since phoneStage starts the cord there without checking.
  return listening(pose, phoneLeft(t));
}
/** What he stands with: box, handset, and a cord that sways when he thinks. */
export function phoneStage(t: number, _id: string, camera: Shot, extra: Partial<FarselShot> = {}): FarselShot {
  const farsel = phoneState(t);
  const from: V = [0.06, 1.07, 0.3];
  const low: V = [0.32, 0.92 + 0.01 * Math.sin(t * 2.1), 0.42];
  // Callers' extras are spread last and win over whatever stands here. The box uses the fixed
  // BOX_M, built without a time, so it does not tremble as it does in shotCordRuns.
  return {
    set: 'phone',
    env: 'phone',
    farsel,
    face: farselFace(t, phoneFaces(t), { look: [-0.1, -0.15] }),
    camera,
    props: [
      { kind: 'phoneBox', M: BOX_M, tint: [0.72, 0.68, 0.64] },
      { kind: 'cord', pts: cordFrom(farsel.handset!, low, from) },
    ],
    ...extra,
  };
}
const atPhone =
  (id: string, eye: (u: number) => Point, at: Point, fov: number, extra: Partial<FarselShot> = {}): Maker =>
  (t, u) => {
    // Eye and target are offsets from his head at this t, so the framing leans and shakes with
    // him. shotPhoneA and shotWaits use fixed cameras instead.
    const h = headPos(phoneState(t));
    return phoneStage(t, id, cam(V3.add(h, eye(u) as V), V3.add(h, at as V), fov), extra);
  };
export const shotPhoneA: Maker = (t, u) =>
  phoneStage(t, 'phoneA', cam([-0.75 + 0.05 * u, 1.42, 2.5 - 0.06 * u], [0.42, 1.36, 0], 38), { blur: 0.35 });
export const shotPhoneB = atPhone('phoneB', (u) => [0.34, -0.04, 0.8 - 0.02 * u], [-0.02, -0.07, 0], 36, { blur: 0.5 });
export const shotPhoneC = atPhone('phoneC', (u) => [-0.42, -0.16, 0.98 - 0.02 * u], [-0.08, -0.16, 0], 38, {
  blur: 0.45,
});
export const shotPhoneD = atPhone('phoneD', (u) => [0.12, -0.02, 0.72 - 0.02 * u], [0, -0.03, 0], 32, { blur: 0.6 });

export function shotPhoneWide(t: number): FarselShot {
  // A calm drift until 41.95, then a whip to his face that ends at 42.42, as the rage sets in.
  const whip = seg(t, 41.95, 42.42);
  if (whip <= 0) {
    const drift = seg(t, 39.96, 41.95);
    return phoneStage(t, 'phoneWide', cam([lerp(1.3, 1.36, drift), 1.3, 2.25], [0.76, 1.25, 0], 36), { blur: 0.35 });
  }
  const a = ease(whip);
  const h = headPos(phoneState(t));
  const eye = V3.lerp([1.3, 1.3, 2.25], V3.add(h, [-0.42, -0.36, 0.78]), a);
  // The sine throws the target up to 1.4 sideways in the middle of the whip and is zero at both
  // ends, so start and finish are framed exactly.
  const at = V3.add(V3.lerp([0.76, 1.25, 0], V3.add(h, [-0.2, -0.3, 0]), a), [1.4 * Math.sin(a * Math.PI), 0, 0]);
  // Peaks halfway, at about t 42.19, with full blur and half the red tint. Once the whip is over
  // the tint is gone and a blur of 0.1 remains.
  const wash = Math.sin(whip * Math.PI);
  return phoneStage(t, 'phoneWide', cam(eye, at, lerp(36, 40, a)), {
    blurAll: 0.9 * wash + 0.1,
    tintAll: [0.9, 0.35, 0.3, Math.max(0, 0.5 * wash)],
  });
}
/** Everything that he does not say. */
export const shotSilence = atPhone('silence', (u) => [0.03, 0.015, 0.5 - 0.03 * u], [0, 0.012, 0], 21, { blur: 0.6 });
export const shotPolite = atPhone('polite', (u) => [0.3, -0.06, 0.86 - 0.02 * u], [-0.03, -0.08, 0], 36, { blur: 0.5 });
/** He waits. The day does not. */
export const shotWaits =
  (night: boolean): Maker =>
  (t, u) => ({
    ...phoneStage(t, 'waits', cam([-2.4 + 0.06 * u, 0.9, 7.4], [1.1, 1.9, 0], 40)),
    ...(night && { env: 'night' as const }),
  });

// ── Up the tower ──

export function climbState(t: number): FarselState {
  // He gains 0.62 a second, starting from 5.5 at t 48.3. Limbs, hips and camera all derive from
  // this height.
  const up = 5.5 + 0.62 * (t - 48.3);
  /** Each limb waits on its rung and takes the next but one. */
  const rung = (offset: number, above: number) => {
    // One cycle is 0.6, two rungs of 0.3. The limb holds still for the first 45 percent and
    // reaches for its next hold in the rest. At up 5.5 with offset 0, c is 9.17, so it still rests
    // at 5.4 plus above.
    const c = (up + offset) / 0.6;
    const n = Math.floor(c);
    // Taking the offset off again moves the holds themselves: an offset of 0.3 uses the rungs in
    // between and reaches half a cycle later.
    return (n + ease(Math.max(0, (c - n - 0.45) / 0.55))) * 0.6 - offset + above;
  };
  // The mast tapers, by 0.1 over its full height, so hands and feet come closer in as he climbs.
  const z = (y: number) => 0.62 - (0.1 * y) / MAST;
  const foot = (side: 1 | -1, offset: number): V => {
    // Snapped to the nearest multiple of 0.3 and then pulled 0.4 of the way back to the smooth
    // height. With 4.58 from rung this gives 4.5, then 4.532, and 4.622 with the 0.09 added below.
    const y = Math.round((rung(offset, -0.82) - 0.3) / 0.3) * 0.3 + 0.3;
    return [-side * 0.11, lerp(y, rung(offset, -0.82), 0.4) + 0.09, z(up) + 0.1];
  };
  const hand = (side: 1 | -1, offset: number): Hand => {
    const y = rung(offset, 0.62);
    return {
      target: [-side * 0.19, y - 0.05, z(y) + 0.075],
      fingers: [side * 0.25, 0.75, -0.6],
      palm: [0, -0.3, -1],
      pose: 'grip',
    };
  };
  const p: V = [0, up, 1.02];
  // Left foot and right hand share offset 0, right foot and left hand offset 0.3. He climbs in
  // diagonal pairs, and one pair holds while the other moves.
  const st = farselState(
    {
      p,
      fwd: [0, 0, -1],
      up: V3.norm([0, 1, -0.1]),
      sp: [0.1, 0.06 * Math.sin(up * 5.2), 0],
      nk: [-0.3, 0.1, -0.3],
      eL: [0.8, -0.7, -0.2],
      eR: [-0.8, -0.7, -0.2],
      fLw: foot(1, 0),
      fRw: foot(-1, 0.3),
      kLw: [-0.6, up + 0.2, -0.6],
      kRw: [0.6, up + 0.2, -0.6],
    },
    { L: hand(1, 0.3), R: hand(-1, 0) },
  );
  return clamped(st);
}
export function shotClimb(t: number): FarselShot {
  // The camera leaves his side at 49.04 and by 49.5 stands far off at a fixed spot. At k 0 eye and
  // target follow the climbing head, at k 1 neither does.
  const k = ease(seg(t, 49.04, 49.5));
  const farsel = climbState(t);
  const h = headPos(farsel);
  // Starts when the pull back has ended, so the wide view keeps moving a little.
  const drift = seg(t, 49.5, 50.62);
  const eye = V3.add(V3.lerp(V3.add(h, [0.9, -2.2, 2]), [3.5, 2.2, 36], k), [0.6 * drift, 0, 0]);
  // The blur is strongest close to him, at 0.9, and is cut to nothing from k 0.95 on, so the wide
  // view is sharp.
  return {
    set: 'tower',
    env: 'tower',
    farsel,
    face: farselFace(t, X.firm),
    camera: cam(eye, V3.lerp(V3.add(h, [0, 0.2, 0]), [-0.4, 7.4, 0], k), lerp(50, 33, k)),
    blurAll: k < 0.95 ? 0.9 * (1 - k) : 0,
    // All the way down, and on to the horizon.
    props: [
      {
        kind: 'cord',
        pts: cordFrom(
          farsel.handset!,
          V3.add(h, [0.5, -1.4, 0.3]),
          [0.95, 2.6, 0.9],
          [1.8, 0.05, 2.2],
          [9, 0.03, 9],
          [24, 0.03, 12],
        ),
        curl: 0.03,
      },
    ],
  };
}

export interface PerchState {
  st: FarselState;
  yaw: number;
  side: V;
  /**
   * The plain ramp from 0 to 1, not eased like yaw. shotPerch blurs the picture by it, most in the
   * middle of the turn.
   */
  turn: number;
}
export function perchState(t: number): PerchState {
  const turn = seg(t, 51.75, 52.15);
  // Eased, so he starts and stops softly between 51.75 and 52.15. The body, the rifle and both
  // camera axes take this yaw and turn as one.
  const yaw = lerp(2.5, 3.35, ease(turn));
  const pose = standPose([0, 0, 0], yaw, {
    sp: [0.06, 0.05, 0],
    nk: [0.06, 0.06 * Math.sin(t * 1.7), -0.26],
    spread: 0.08,
  });
  // The rifle needs the eye before the arms can be placed, so the bare pose is solved first.
  // ledgeState uses the same offset from the head.
  const eye = VossikFarsel.headPoint(VossikFarsel.solve({ ...pose }), [-0.034, 0.024, 0.1]);
  // Built outward from the eye: turn with him, pitch by 0.1, then go 0.058 down and 0.245 forward.
  // The hands are fitted to the rifle afterwards, never the other way round.
  const rifle = M4.chain(M4.translate(...eye), M4.rotY(yaw), M4.rotX(0.1), M4.translate(0, -0.058, 0.245));
  const st = clamped(
    farselState({ ...pose, eR: [-0.3, -1, 0.1], eL: [0.4, -1, 0.2] }, rifleHands(rifle), { rifle }),
    1,
  );
  // To his right.
  return { st, yaw, side: [-Math.cos(yaw), 0, Math.sin(yaw)], turn };
}
export function shotPerch(t: number): FarselShot {
  const { st, yaw, side, turn } = perchState(t);
  const h = headPos(st);
  const forward: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  // Over his right shoulder: 0.3 behind the head, 0.38 to the side and a little lower. Since both
  // axes come from yaw, the camera swings round with him.
  const eye = V3.add(V3.add(V3.add(h, V3.mul(forward, -0.3)), V3.mul(side, 0.38)), [0, -0.12, 0]);
  const at = V3.add(V3.add(V3.add(h, V3.mul(forward, 0.9)), V3.mul(side, -0.22)), [0, -0.3, 0]);
  return {
    set: 'perch',
    env: 'tower',
    farsel: st,
    face: farselFace(t, X.squint, { look: [0.05, -0.1] }),
    camera: cam(eye, at, 44),
    blurAll: 0.85 * Math.sin(turn * Math.PI),
    props: [
      { kind: 'cord', pts: cordFrom(st.handset!, V3.add(h, [0.2, -0.7, 0.1]), [0.9, 0.1, 0.7], [1.6, -0.6, 1.2]) },
    ],
  };
}
/** A finger that has time. */
export const shotFinger: Maker = (t, u) => {
  const { st, side, yaw } = perchState(t);
  const M = st.rifle!;
  // A spot in the rifle's own space, so the close view stays on it while he sways. perchState sets
  // the rifle, so the ! holds.
  const at = M4.point(M, [-0.02, -0.02, -0.06]);
  // Mostly out to his right and a little up. As u grows, the camera creeps in by 6 percent of this
  // distance.
  const out = V3.add(V3.mul(side, 0.42), [0.1 * Math.sin(yaw), 0.1, 0.16 * Math.cos(yaw)]);
  return {
    set: 'perch',
    env: 'tower',
    farsel: st,
    face: farselFace(t, X.squint),
    camera: cam(V3.add(at, V3.mul(out, 1 - 0.06 * u)), at, 34),
    blur: 0.7,
  };
};

// ── At home ──

/** He sits on the large crate, between a full jar and an empty one. */
const hutFaces = track<HeroFace>(
  [
    [0, X.soft],
    [57.4, X.awake, 0.15],
    [58.4, X.soft, 0.4],
    [59.7, X.doubt, 0.2],
    [61.9, X.rest, 0.25],
    [63.35, X.awake, 0.08],
    [64.6, X.polite, 0.3],
  ],
  0.3,
);
export function hutState(t: number): { st: FarselState; mug: Matrix } {
  // One sip between 58.75 and 59.75. It lifts the mug, tips it and leans the head back, and the
  // same number drives each of them.
  const sip = pulse(t, 58.75, 59.75);
  const pose = sitPose([-0.82, 0.72, -1.02], 0.22, {
    sp: [0.1, 0, 0],
    nk: [0.02 + emphasis(t) - 0.1 * sip, 0.06, -0.06],
    reach: 0.4,
  });
  // Solved before the arms, because the mug's path runs from a point on the chest to one under the
  // face.
  const m = VossikFarsel.solve({ ...pose });
  const low = M4.point(m.chest, [0.15, 0.03, 0.36]);
  const high = V3.add(m.pts.head, M4.dir(m.head, [0.045, -0.17, 0.17]));
  // Goes at most 0.85 of the way up, so the mug stops short of the upper point.
  const at = V3.lerp(low, high, 0.85 * sip);
  const mug = M4.chain(M4.translate(...at), M4.rotY(0.22 + 2.7), M4.rotX(0.35 * sip));
  // Given relative to the mug, so the hand goes with it through the sip. The same matrix is
  // returned for the prop; move the mug elsewhere and the grip would be empty.
  const L: Hand = {
    target: V3.add(at, [0.085, 0.035, -0.06]),
    fingers: [-0.35, 0.1, 1],
    palm: [-1, 0, -0.25],
    pose: 'hold',
  };
  const st = listening(pose, L, { mug });
  // Fresh objects for state and pose, so a caller who sets a field on them does not touch what
  // listening returned.
  return { st: { ...st, pose: { ...st.pose } }, mug };
}
/**
 * The clock runs on birdAt and ticking as in shotClock, so it tells the same time from shot to
 * shot. Without an aim the key is left out altogether.
 */
const hutThings = (t: number, aim?: Point): NonNullable<FarselShot['props']> => [
  { kind: 'pot', M: M4.chain(M4.translate(0.18, 0.67, 0.3), M4.rotY(0.6), M4.scale(1.3)) },
  { kind: 'jar', M: M4.translate(-1.5, 0.6, 0.75), fill: 'full' },
  { kind: 'jar', M: M4.translate(-1.38, 0.6, 0.88), fill: 'low' },
  { kind: 'jar', M: M4.translate(-0.62, 0.6, -1.3), fill: 'empty' },
  { kind: 'clock', M: CLOCK_M, bird: birdAt(t), swing: ticking(t), ...(aim && { aim }) },
];
export function shotHut(t: number): FarselShot {
  const { st, mug } = hutState(t);
  return {
    set: 'hut',
    setOpts: { outside: true },
    env: 'hut',
    farsel: st,
    face: farselFace(t, hutFaces(t), { look: [0.05, -0.05] }),
    camera: cam([-0.38, 0.76, 0.95], [-0.68, 1.05, 0.2], 56),
    props: [
      { kind: 'mug', M: mug },
      ...hutThings(t),
      {
        kind: 'cord',
        pts: cordFrom(st.handset!, [-1.1, 0.75, -0.6], [-0.4, 0.1, -0.3], [0.4, 0.04, -0.9], [1.9, 0.05, -0.6]),
      },
    ],
    shafts: [hutLight],
  };
}

/** The slices have been getting thinner since October. He stops when somebody says yes. */
export const shotLemon: Maker = (t, u) => {
  // Up to 59.25 the blade goes up and down about every 0.42 seconds, highest at 58.7. After that
  // the cosine is dropped and it hangs in the upper half, rising from 0.62.
  const cuts = t < 59.25 ? 0.5 + 0.5 * Math.cos((t - 58.7) * 15) : 0.62 + 0.1 * ease((t - 59.25) / 0.3);
  const hand = M4.chain(M4.translate(0.235, 0.715 + 0.05 * cuts, 0.44), M4.rotY(Math.PI), M4.rotZ(-0.1 - 0.12 * cuts));
  // Chained to the hand, so the blade takes over its lift and its tilt. Its place in the grip is
  // set here alone.
  const kukri = M4.chain(hand, M4.translate(0, -0.082, 0.034), M4.rotX(Math.PI / 2), M4.rotZ(Math.PI / 2));
  const slice = (x: number, z: number, turn: number) =>
    ({ kind: 'lemon', M: M4.chain(M4.translate(x, 0.6, z), M4.rotY(turn), M4.rotX(-0.5)) }) as const;
  return {
    set: 'hut',
    setOpts: { outside: true },
    env: 'hut',
    camera: cam([0.36, 0.98, 1.2 - 0.02 * u], [0.37, 0.665, 0.4], 32),
    blur: 0.25,
    props: [
      { kind: 'hand', side: 'R', M: hand, pose: 'grip' },
      { kind: 'kukri', M: kukri },
      { kind: 'lemonHalf', M: M4.chain(M4.translate(0.42, 0.63, 0.41), M4.rotY(0.12)) },
      slice(0.5, 0.5, 0.2),
      slice(0.53, 0.42, 1.2),
      slice(0.49, 0.34, 2),
      { kind: 'jar', M: M4.translate(0.64, 0.6, 0.36), fill: 'full' },
      { kind: 'jar', M: M4.translate(0.08, 0.6, 0.24), fill: 'low' },
      { kind: 'pot', M: M4.chain(M4.translate(0.18, 0.67, 0.14), M4.rotY(0.6), M4.scale(1.3)) },
    ],
    shafts: [hutLight],
  };
};

/** Where the courier means to hand over what he has brought. */
export const SLINQUE_AT: readonly [number, number] = [-1.02, -0.84];
/**
 * The other two users take his pose from here: courier for the picture and atHome for the aim of
 * the bird. Change the stance and the beak still finds him.
 */
export function slinqueActor(t: number): Actor {
  const fall = ease(seg(t, 63.55, 64.32));
  const pose = GlimmetPose.stand('slinque', SLINQUE_AT[0], SLINQUE_AT[1], 0.15, {
    sp: [lerp(-0.18, 0.9, fall), 0.1, 0.08],
    nk: [lerp(-0.22, 0.2, fall), 0.2, 0.15],
    hR: [-0.22, 0.3, 0.32],
    hL: [0.24, -0.22, 0.26],
  });
  // While he falls, the body drops by 0.5 and moves 0.55 forward as its upright axis leans over,
  // to about 42 degrees at the end.
  const p = V3.add(pose.p as V, [0, -0.5 * fall, 0.55 * fall]);
  return {
    cls: 'slinque',
    team: 'tarq',
    pose: { ...pose, p, up: V3.norm([0, 1, 0.9 * fall]) },
    itemR: 'knife',
    grips: { R: 'fist', L: 'fist' },
    face: { eyes: 'wide', brows: 'up', mouth: 'open', open: 0.25 },
  };
}
/** Before that he comes up from behind the crates. */
function courier(t: number): Other {
  const { pose } = slinqueActor(t);
  // Up from a low crouch between 61.5 and 62.7. With rise at 1 the blend hands over to the
  // slinqueActor pose, and the fall comes through it.
  const rise = ease(seg(t, 61.5, 62.7));
  const low = GlimmetPose.crouch('slinque', SLINQUE_AT[0], SLINQUE_AT[1], 0.15, { depth: 0.75 });
  // Serves as a switch for the face: the smile turns to shock at 63.46, a moment before the fall
  // starts at 63.55.
  const hit = seg(t, 63.46, 63.56);
  const face: HeroFace =
    hit > 0
      ? { browUp: 1, lidU: 1, lidL: 0.8, jaw: 0.5, round: 0.6 }
      : { browDown: 0.5, smileL: 0.7, smileR: 0.3, lidU: 0.4 };
  // The crate has broken his fall, and his plans.
  if (t > 64.5) {
    // The fall has ended at 64.32, so the change to lying happens at rest. The y of 0.6 is the
    // height at which the jars stand.
    const lies = GlimmetPose.prone('slinque', -0.86, 0.2, -1.75, {
      y: 0.6,
      hL: [0.24, -0.1, 0.42],
      hR: [-0.24, -0.05, 0.42],
    });
    return { cls: 'slinque', team: 'tarq', pose: lies, face: { blink: 1, round: 0.3, jaw: 0.2 } };
  }
  return { cls: 'slinque', team: 'tarq', pose: GlimmetPose.blend(low, pose!, rise), face, item: 'knife' };
}
function standsAtHome(t: number): FarselState {
  // He turns his head to the fallen one from 64.45, about when courier lays him down at 64.5.
  const turns = ease(seg(t, 64.45, 64.75));
  const startled = pulse(t, 63.45, 63.8);
  // Until then he looks idly from side to side. That sway is faded out by 62.9, before the start
  // at 63.45, so it does not mix with the turn later.
  const pose = standPose([-0.3, 0, 0.58], -0.38, {
    sp: [0.04 - 0.05 * startled + 0.06 * turns, 0.1 - 0.3 * turns, 0],
    nk: [
      0.03 + emphasis(t) + 0.2 * turns,
      0.28 * Math.sin((t - 61.4) * 2.4) * (1 - seg(t, 62.6, 62.9)) - 0.5 * turns,
      -0.08,
    ],
    spread: 0.02,
  });
  return listening(pose, t < 63.4 ? 'explain' : 'calm');
}
const atHome = (t: number, camera: Shot, more: Partial<FarselShot> = {}): FarselShot => {
  const farsel = standsAtHome(t);
  const other = courier(t);
  // The time stops at 63.55, where the fall begins. Without the cap the bird would follow the head
  // down; so it points at where the head was when it struck.
  const aim = V3.add(GlimmetCast.solve('slinque', slinqueActor(Math.min(t, 63.55)).pose!).pts.head, [-0.12, 0.03, 0]);
  // The aim is handed over from 63.2 on, before the blow. More is spread last, which is how
  // shotBeak removes him with farsel null and adds its flash.
  return {
    set: 'hut',
    setOpts: { outside: true },
    env: 'hut',
    farsel,
    face: farselFace(t, hutFaces(t), { look: [0, -0.05] }),
    camera,
    others: [other],
    props: [
      ...hutThings(t, t > 63.2 ? aim : undefined),
      { kind: 'cord', pts: cordFrom(farsel.handset!, [-0.1, 1.05, 0.66], [0.3, 0.63, 0.6], [1.2, 0.6, 0.4]) },
    ],
    shafts: [hutLight],
    ...more,
  };
};
export const shotNobody: Maker = (t, u) => atHome(t, cam([-0.94, 1.56, 1.78 - 0.02 * u], [-0.7, 1.4, -0.6], 44));
/** The minute hand goes the last bit. */
export const shotDoor: Maker = (t, u) => ({
  set: 'hut',
  setOpts: { outside: true },
  env: 'hut',
  camera: cam([-1.28 - 0.1 * u, 1.43 + 0.004 * Math.sin(t * 60) * u, -0.46], [-1.72, 1.42, -0.6], 36),
  props: [
    {
      kind: 'clock',
      M: CLOCK_M,
      bird: 0.02 + 0.05 * Math.max(0, Math.sin(t * 26)) * seg(t, 62.85, 63.2),
      swing: ticking(t),
    },
  ],
  shafts: [hutLight],
});
/**
 * The picture shakes from 64.1 to 64.5, around the end of the fall at 64.32.
 */
export const shotStrikes: Maker = (t) =>
  atHome(t, cam(V3.add([-0.94, 1.56, 1.74], shake(t * 3, 0.02 * pulse(t, 64.1, 64.5), 4)), [-0.74, 1.34, -0.6], 44));
/** From the wall to a temple in a tenth of a second. */
export const shotBeak: Maker = (t, u) =>
  atHome(
    t,
    cam(V3.add([-1.4 + 0.03 * u, 1.6, 0.62], shake(t * 3, 0.03 * pulse(t, 63.46, 63.9), 4)), [-1.38, 1.52, -0.8], 36),
    {
      farsel: null,
      white: 0.5 * pulse(t, 63.47, 63.58),
    },
  );
export const shotFell: Maker = (t, u) => atHome(t, cam([-0.86, 1.7, 1.76 - 0.03 * u], [-0.66, 1.16, -0.2], 46));

/** On tiptoe past somebody's windows, with a form to sign. */
export const shotCourier: Maker = (t, u) => {
  const x = -3.6;
  const z = -2.7 + 2.1 * u;
  // One unit is one step, so he takes 2.2 a second.
  const step = t * 2.2;
  // Half a sine and then flat: a foot is in the air for one step and on the ground for the next.
  // The other is called with a shift of pi, so they take turns.
  const lift = (at: number) => 0.24 * Math.max(0, Math.sin(step * Math.PI + at));
  // The knees give once per step, since 6.28 is about one full turn, while each foot needs two
  // steps for its cycle.
  const pose = GlimmetPose.crouch('slinque', x, z, 0.05, {
    y: -0.2,
    depth: 0.3 + 0.05 * Math.sin(step * 6.28),
    hR: [-0.2, 0.2, 0.3],
    hL: [0.2, 0.16, 0.34],
  });
  // The feet are raised from where crouch put them and spread over the pose below, so they have to
  // come after it.
  const feet = { fLw: V3.add(pose.fLw as V, [0, lift(0), 0.1]), fRw: V3.add(pose.fRw as V, [0, lift(Math.PI), 0.1]) };
  return {
    set: 'hall',
    env: 'tower',
    camera: cam([-1.4, 1.25, 1.9 - 0.1 * u], [-3.9, 0.95, -2 + 0.9 * u], 44),
    others: [
      {
        cls: 'slinque',
        team: 'tarq',
        pose: { ...pose, ...feet, nk: [-0.3, 0.5 + 0.3 * Math.sin(t * 3), 0] },
        face: { browUp: 0.4, press: 0.6, smileL: 0.3, lidU: 0.75, look: [0.4, 0] },
        item: 'knife',
      },
    ],
  };
};

// ── The third drive ──

const drive3Faces = track<HeroFace>(
  [
    [0, X.firm],
    [67.9, X.doubt, 0.25],
    [69, X.soft, 0.3],
  ],
  0.3,
);
/**
 * The head follows the face by 0.3 seconds: the keys 68.2 and 69.3 answer 67.9 and 69 in
 * drive3Faces. The first value is the one shotDrive2c starts with.
 */
const drive3Neck = track<{ nk: readonly number[] }>(
  [
    [0, { nk: [0.02, -0.42, 0.26] }],
    [68.2, { nk: [0.08, -0.55, 0.3] }, 0.4],
    [69.3, { nk: [0.02, -0.38, 0.24] }, 0.4],
  ],
  0.3,
);
/**
 * Eye and target are offsets from the head, as driving wants them, and its own lean sp replaces
 * the default of driverPose.
 */
export const shotDrive3: Maker = (t) =>
  driving(t, {
    eye: [0.68, -0.05, -0.42],
    at: [0, -0.1, -0.24],
    fov: 40,
    nk: drive3Neck(t).nk,
    sp: [-0.1, -0.02, 0],
    face: drive3Faces(t),
    calls: true,
  });

// ── The ledge ──

const HEAD_AT: V = [0, 0.4, -0.12];
export function ledgeState(t: number, bolt: number): FarselState {
  // The same two moments that shotScope3 and shotScope4 give as hits. Change a shot in one place
  // and it has to change in the other.
  const kick = recoil(t, [74, 75.4]);
  const breath = 0.004 * Math.sin(t * 1.8);
  const lying = GlimmetPose.prone('farsel', 0, 0.7, Math.PI, { tilt: 0.1 });
  // The head is put at a fixed spot, with a breath of 0.004 up and down and a push of up to 0.03
  // backwards from the recoil. He faces -z, so back is +z.
  const pose = placeHead(
    { ...lying, sp: [-0.3, 0, 0], nk: [-0.78, 0, 0.08], eL: [0.9, -0.3, 0.7], eR: [-0.9, -0.3, 0.7] },
    V3.add(HEAD_AT, [0, breath, 0.03 * kick]),
  );
  // Taken after placeHead, so the scope gets breath and recoil along with the eye.
  const eye = VossikFarsel.headPoint(VossikFarsel.solve({ ...pose }), [-0.034, 0.024, 0.1]);
  // The scope stands before his right eye and looks where he looks.
  const rifle = M4.chain(
    M4.translate(eye[0], eye[1] - 0.058, eye[2] - 0.245),
    M4.rotY(Math.PI),
    M4.rotX(0.05 - 0.07 * kick),
  );
  // The grip is told the bolt twice, as a number and as its place on the rifle. The state gets the
  // number too, so hand and bolt move together.
  return farselState(pose, rifleHands(rifle, bolt, boltM(rifle, bolt), 0.06), { rifle, bolt });
}
const onLedge = (
  t: number,
  bolt: number,
  face: HeroFace,
  camera: (st: FarselState) => Shot,
  blur: number,
): FarselShot => {
  // The camera comes as a function because several shots hang it on the solved state: on his head,
  // a shoulder or the rifle. The handset lies beside him as a prop while both hands are busy.
  const farsel = ledgeState(t, bolt);
  const handset = M4.chain(M4.translate(-0.42, 0.07, -0.32), M4.rotY(0.5), M4.rotX(Math.PI / 2), M4.rotZ(1.2));
  return {
    set: 'ledge',
    env: 'road',
    farsel,
    face: farselFace(t, face),
    camera: camera(farsel),
    blur,
    props: [
      { kind: 'handset', M: handset },
      { kind: 'cord', pts: cordFrom(handset, [-0.6, 0.06, 0], [-0.9, 0.05, 0.6], [-1.5, 0.04, 1.8]) },
    ],
  };
};
export const shotLedge: Maker = (t, u) =>
  onLedge(t, 0, X.polite, () => cam([1.35 - 0.05 * u, 0.62, -1.75], [-0.1, 0.28, 0.35], 42), 0.2);
export const shotSees: Maker = (t, u) =>
  onLedge(
    t,
    0,
    X.squint,
    (st) => cam(V3.add(headPos(st), [-0.34, 0.0, -0.62 + 0.03 * u]), V3.add(headPos(st), [0.03, -0.02, 0]), 32),
    0.4,
  );
/**
 * Out and back in one half sine: 0 at a, 1 halfway, 0 again at b, so the bolt is closed before and
 * after. For 73.25 to 73.7 it is fully open at 73.475.
 */
const stroke = (t: number, a: number, b: number) => Math.sin(Math.PI * seg(t, a, b));
export const shotBolt1: Maker = (t) =>
  onLedge(
    t,
    stroke(t, 73.25, 73.7),
    X.squint,
    ({ m }) => cam(V3.add(m.pts.shoulderL, [-0.13, 0.07, 0.2]), V3.add(m.pts.shoulderL, [0.2, -0.3, -1.2]), 48),
    0.7,
  );
/**
 * The bolt is worked from 74.42 to 74.75, between the shots at 74 and 75.4.
 */
export const shotBolt2: Maker = (t) =>
  onLedge(
    t,
    stroke(t, 74.42, 74.75),
    X.squint,
    ({ rifle }) => cam(M4.point(rifle!, [-0.3, 0.13, -0.14]), M4.point(rifle!, [0, 0.03, 0]), 50),
    0.8,
  );
/** Nobody says anything any more. */
export const shotHungUp: Maker = (t, u) => {
  // From the plain ledge pose, before the neck is changed below, so the new tilt of the head does
  // not move the camera.
  const h = headPos(ledgeState(t, 0));
  // Taken for its set, face and camera; his state and the props are replaced further down.
  const made = onLedge(
    t,
    0,
    t < 76.1 ? X.awake : X.doubt,
    () => cam(V3.add(h, [-0.3, 0.1, -0.85 + 0.04 * u]), V3.add(h, [0, -0.05, 0]), 38),
    0.3,
  );
  // The handset is at his ear again.
  const pose = { ...made.farsel!.pose, nk: [-0.85, 0.18, -0.12] };
  // The arms must let go of the rifle, so any hand targets from that grip are removed before
  // listening places the hands anew. The pose is a copy, and the state in made keeps its own.
  delete pose.hLw;
  delete pose.hRw;
  const farsel = listening(pose, freeHand([-0.3, 0.12, h[2] - 0.2], 'relax'), {
    rifle: M4.chain(M4.translate(0.32, 0.1, -0.35), M4.rotY(Math.PI + 0.15), M4.rotZ(1.5)),
  });
  // The new list replaces the old one whole. Otherwise a second handset would still be lying on
  // the ledge.
  return {
    ...made,
    farsel,
    props: [{ kind: 'cord', pts: cordFrom(farsel.handset!, [0.2, 0.06, 0.1], [0.9, 0.05, 0.8]) }],
  };
};

// ── Through the scope ──

const scoped = (
  t: number,
  aim: Point,
  more: Partial<FarselShot>,
  half = 1.05,
  shots: readonly number[] = [],
): FarselShot => ({
  set: 'fort',
  env: 'scope',
  scope: true,
  camera: scopeCam(aim, t, half, recoil(t, shots)),
  ...more,
});
/**
 * The flip turns the sign about its own upright axis, since the turn is applied before the move.
 */
const signM = (x: number, y: number, z: number, flip = 0): Matrix => M4.chain(M4.translate(x, y, z), M4.rotY(flip));
/** The office: open, or at lunch. */
const office = (t: number, y = 1.96): NonNullable<FarselShot['props']> => {
  // During lunch the sign stands at half a turn, and the flip takes it on to a full one, which
  // equals the 0 used after 56.65, so nothing jumps. The lettering changes at 56.5, when the sign
  // is edge-on.
  const flip = ease(seg(t, 56.35, 56.65));
  return [
    {
      kind: 'sign',
      M: M4.chain(signM(1.27, y, -18.76, Math.PI * (t > 39 && t < 56.65 ? 1 + flip : 0)), M4.scale(0.8)),
      lunch: t > 39 && t < 56.5,
    },
  ];
};

/** Somebody who would have been a very good target. */
export const shotScope1: Maker = (t) => {
  // He looks up at 23.5 and runs at 23.95. Away is zero until then, so the run begins at x 0.75,
  // exactly where he stood, and goes 7.5 a second towards -x.
  const away = Math.max(0, t - 23.95);
  const looks = ease(seg(t, 23.5, 23.65));
  const x = 0.75 - 7.5 * away;
  const pose =
    away > 0
      ? GlimmetPose.run('zippet', x, -21.7, -Math.PI / 2, away * 3.4)
      : GlimmetPose.stand('zippet', x, -21.7, 0.25, {
          sp: [0.1 - 0.12 * looks, 0, 0],
          nk: [0.25 - 0.55 * looks, 0.3 * looks, 0],
          hR: [-0.08, 0.18 - 0.1 * looks, 0.24],
          hL: [0.1, 0.14 - 0.1 * looks, 0.24],
        });
  const face: HeroFace =
    looks > 0.4 ? { browUp: 1, lidU: 1, lidL: 0.7, round: 0.6, jaw: 0.3 } : { browUp: 0.2, smile: 0.3 };
  return scoped(t, [0.85, 1.42, -21], {
    others: [{ cls: 'zippet', team: 'tarq', pose, face }],
    props: office(t),
    fx: { dust: away > 0 ? [[[0.5, 0.2, -21.5], 23.97]] : [] },
  });
};
/** Three at a table. Then it strikes, and their lunch is over. */
export const shotScope2: Maker = (t) => {
  // Class, x, z and how late each of them reacts.
  const people: readonly (readonly [ClassId, number, number, number])[] = [
    ['tinkrel', -0.62, -21.9, 0],
    ['hulmar', 0.2, -23, 0.12],
    ['salvik', 0.93, -21.85, 0.24],
  ];
  const others = people.map(([cls, x, z, late]): Other => {
    // The delay goes into looking up as well as into leaving, so they react one after the other
    // with a gap of 0.12 seconds.
    const watch = ease(seg(t, 55.35 + late, 55.6 + late));
    const go = Math.max(0, t - 56.1 - late);
    const chews = 0.5 + 0.5 * Math.sin(t * 9 + x * 5);
    if (go > 0.05) {
      // Each leaves to his own side and nobody crosses the table. The first, from x -0.62, is at
      // -3.22 a second after he set off; the third goes to the right.
      const way = x < 0.5 ? -1 : 1;
      return {
        cls,
        team: 'tarq',
        pose: GlimmetPose.run(cls, x + way * 2.6 * go, z, (way * Math.PI) / 2, go * 1.7),
        face: { browUp: 0.7, press: 0.4 },
      };
    }
    const hL = V3.lerp([0.16, 0.02, 0.3], [0.04, 0.26, 0.3], watch);
    // The x doubles as a phase, so they do not lift their hands in step. Watching drives this to
    // zero: whoever looks up stops eating.
    const eat = (1 - watch) * Math.max(0, Math.sin(t * 2.2 + x * 3));
    const pose = GlimmetPose.stand(cls, x, z, -0.3 * x, {
      nk: [0.1 + 0.3 * watch, 0.15 * watch, 0],
      hL,
      hR: [-0.1, lerp(0.05, 0.34, eat), 0.3],
    });
    return {
      cls,
      team: 'tarq',
      pose,
      face: watch > 0.5 ? { browUp: 0.8, lidU: 0.7 } : { jaw: 0.25 * chews, smile: 0.3 },
      eats: true,
    };
  });
  // A wider view than the usual 1.05, to hold the three of them, with the sign hung higher.
  return scoped(t, [0.42, 1.45, -21], { others, props: office(t, 2.32) }, 1.5);
};

const targetOf = (t: number, actor: Actor, hit: number, offset: Point): FarselShot => {
  // Solved from the pose given for this t, so the aim and the start of the spurt go with the head
  // when the actor falls.
  const head = GlimmetCast.solve(actor.cls, actor.pose!).pts.head;
  const spurt = tarqHit(t, hit, 0, head);
  // Without a spurt the list is empty, so fx keeps its shape. The same hit also makes the scope
  // kick.
  const blood: Spurt[] = spurt ? [spurt] : [];
  // Where he stood when he was aimed at.
  return scoped(t, V3.add(head, offset as V), { actors: [actor], fx: { blood } }, 1.05, [hit]);
};
export function shotScope3(t: number): FarselShot {
  // Begins 0.05 seconds after the hit at 74 and takes 0.35.
  const fall = ease(seg(t, 74.05, 74.4));
  const pose = GlimmetPose.stand('korvash', 4.5, -21.9, 0.35, {
    sp: [-0.05 - 0.4 * fall, 0, 0.3 * fall],
    nk: [-0.5 * fall, 0, 0],
  });
  // The aimGun fields go over the stance, and p comes after them, so the fall has the last word on
  // where the body is. The gun's own matrix is passed separately.
  const actor: Actor = {
    cls: 'korvash',
    team: 'tarq',
    pose: {
      ...pose,
      ...GlimmetPose.aimGun('korvash', 'rocket'),
      p: V3.add(pose.p as V, [0, -0.3 * fall, -0.3 * fall]),
    },
    gun: 'rocket',
    gunM: GlimmetPose.aimGun('korvash', 'rocket').gunM,
    face: { mouth: fall > 0.1 ? 'o' : 'frown' },
  };
  // Turned upside down first and then swung by up to 0.25 radians about the point where it hangs.
  const dangles = M4.chain(M4.translate(3.72, 1.02, -21.9), M4.rotZ(0.25 * Math.sin(t * 5)), M4.rotX(Math.PI));
  return {
    ...targetOf(t, actor, 74, [0.05, -0.18, 0]),
    // Somebody has just put down a receiver here.
    props: [
      { kind: 'phoneBox', M: M4.translate(3.82, 1.5, -22.3), tint: [0.62, 0.72, 0.84] },
      { kind: 'handset', M: dangles },
      { kind: 'sign', M: M4.chain(signM(4.36, 2.12, -22.4), M4.scale(0.62)), lunch: false },
    ],
  };
}
export function shotScope4(t: number): FarselShot {
  const fall = ease(seg(t, 75.45, 75.62));
  // He is well hidden until he wants to know what strikes.
  const hides = 1 - ease(seg(t, 75.12, 75.32));
  const pose = GlimmetPose.crouch('torchel', -0.35, -19.6, 1.1, {
    depth: 0.4 + 0.34 * hides,
    sp: [0.3 - 0.5 * fall, 0, 0.6 * fall],
    nk: [-0.1 - 0.5 * fall, 0, 0],
  });
  const actor: Actor = {
    cls: 'torchel',
    team: 'tarq',
    pose: { ...pose, ...GlimmetPose.aimGun('torchel', 'shotgun') },
    gun: 'shotgun',
    gunM: GlimmetPose.aimGun('torchel', 'shotgun').gunM,
    face: {},
  };
  return targetOf(t, actor, 75.4, [0.1, -0.2, 0]);
}
