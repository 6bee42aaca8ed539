// The alarm, the door that was open, and who comes through it.
import { ease } from '#kits/films/frame.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { Hands } from '../kit/stage.ts';
import type { Hand, HeroFace, Point, PoseRecord } from '../kit/types.ts';
import { DOOR_FLOOR, KEY1, stairY, TOP } from './sets.ts';
import {
  alarmLight,
  alive,
  axes,
  CX,
  cam,
  chestOf,
  ENV,
  gestureAt,
  gripHand,
  HX,
  hallLight,
  hand,
  headPos,
  hulmarFace,
  korvashFace,
  korvashHolding,
  person,
  runPose,
  SX,
  seg,
  shake,
  slinqueFace,
  standPose,
  stateOf,
  walkPose,
  withGesture,
  withRotary,
  X,
  zippetFace,
  zippetWithBat,
} from './shots.ts';
import type { HeroEntry, SlinqueStage } from './stage-types.ts';

/** Whoever has the brute's face until the real one comes for his mustard. */
export const HE = { isSomebodyElse: true } as const;

// ── The corridor ──

export function bellShot(t: number): SlinqueStage {
  // The camera leaves the bell during these 0.18 seconds, and both its place and its target follow
  // this one value, so they arrive together.
  const tilt = ease(seg(t, 1.36, 1.542));
  // 72 radians a second is about eleven and a half strokes a second. The swing of the bell uses
  // the same sine, so the camera trembles in step with it.
  const ring = 0.003 * Math.sin(72 * t);
  // The motion value is zero at both ends of the tilt and highest, 0.75, halfway through it.
  return {
    shot: 'bell',
    kind: '3d',
    set: 'alarm',
    ...alarmLight(t),
    camera: cam(
      V3.lerp([-0.4 + ring, 2.86, 0.6], [-1.2, 2.4, 1.2], tilt),
      V3.lerp([0, 2.47, 0.02], [-1.7, 1.7, 0], tilt),
      36,
      -0.03 + ring,
    ),
    props: [{ kind: 'bell', M: M4.translate(0, 2.5, 0.016), swing: 0.3 * Math.sin(72 * t) }],
    motion: 3 * tilt * (1 - tilt),
  };
}

/** It stops where there is something to read, and hurries past the rest. */
const stops = [
  [1.66, -1.9, 1.7],
  [1.86, -2.6, 1.7],
  [2.28, -2.6, 1.7],
  [2.44, -4.15, 1.83],
  [2.72, -4.15, 1.83],
  [2.88, -5.55, 1.66],
  [3.3, -5.55, 1.66],
  [3.46, -7.95, 1.72],
  [3.9, -7.95, 1.72],
] as const;
/**
 * Makes a function of time out of one column of stops: 1 is x, 2 is y, and column 0 holds the
 * time. Two rows with the same place are a halt, as from 1.86 to 2.28 at x = -2.6.
 */
const along = (which: 1 | 2) => (t: number) => {
  // Finds the first stop still ahead. Before the first stop the search gives 0 and after the last
  // it gives -1; raising both to 1 keeps next - 1 a valid index.
  const next = Math.max(
    1,
    stops.findIndex(([at]) => at > t),
  );
  // At t = 2.3 next is 3, so the way leads from x = -2.6 to x = -4.15 and takes from 2.28 to 2.44.
  const [from, to] = [stops[next - 1]!, stops[next]!];
  // Past the last stop the pair chosen above is the first two rows again, so this test has to come
  // before the blend and hold the final value.
  return t >= stops.at(-1)![0]
    ? stops.at(-1)![which]
    : from[which] + (to[which] - from[which]) * ease(seg(t, from[0], to[0]));
};
export const SIGN_X = along(1);
export const SIGN_Y = along(2);
/**
 * The camera has no path of its own: it hangs in front of the point that SIGN_X and SIGN_Y give,
 * and looks at it.
 */
export function signsShot(t: number): SlinqueStage {
  const [x, y] = [SIGN_X(t), SIGN_Y(t)];
  const k = ease(seg(t, 1.66, 2.29));
  // By 2.29 the distance has come down to 1.30, and at 2.3 it steps to 1.25. The track is then
  // already hurrying from the second halt to the third.
  const dist = t < 2.3 ? 1.42 - 0.12 * k : t < 3 ? 1.25 : 1.22;
  const side = t < 2.3 ? -0.35 + 0.25 * k : 0.03;
  // Speed in units a second, measured from 0.02 seconds before to 0.02 after. On a halt it is 0
  // and nothing blurs; from 2.28 to 2.44 x covers 1.55 in 0.16 seconds, nearly 10 a second, and
  // the division by 9 brings that to about 1.
  const rate = (track: (at: number) => number) => Math.abs(track(t + 0.02) - track(t - 0.02)) / 0.04;
  return {
    shot: 'signs',
    kind: '3d',
    set: 'alarm',
    ...alarmLight(t),
    camera: cam([x + side, y - 0.08, dist], [x, y, 0], 38, -0.16 * (1 - ease(seg(t, 1.66, 1.75)))),
    motion: clamp((rate(SIGN_X) + rate(SIGN_Y)) / 9),
  };
}

/** Who turns on an alarm stands with his back to us. The lamp behind the camera sees more than we do. */
export function boardShot(t: number): SlinqueStage {
  // One slow push over the shot; the camera's target stays fixed while its place moves nearer.
  const k = ease(seg(t, 3.875, 5.625));
  // The right hand goes up to 0.48 and back to 0.36. Cutting the sine at zero leaves a pause of
  // the same length between two lifts.
  const pose = GlimmetPose.stand('tinkrel', 30.15, 2.45, Math.PI, {
    hR: [-0.3, 0.36 + 0.12 * Math.max(0, Math.sin((t - 4.1) * 5)), 0.3],
  });
  // This entry goes only into floorShadow, not among the actors, so he casts a shadow but is not
  // himself in the picture. His place and yaw repeat those of the figure that is seen; change one
  // without the other and the shadow parts from its feet.
  const thin: HeroEntry = {
    who: 'slinque',
    team: 'red',
    st: stateOf('slinque', standPose('slinque', { at: [30.15, 0, 2.45], yaw: Math.PI })),
  };
  return {
    shot: 'board',
    kind: '3d',
    set: 'alarm',
    ...alarmLight(t, ENV.alarm, 0.5),
    camera: cam(V3.lerp([30.15, 1.25, 4.6], [30.1, 1.3, 4.1], k), [30, 1.95, 0], 52),
    actors: [{ cls: 'tinkrel', team: 'tarq', pose, tint: [0.12, 0.13, 0.16], drawOpts: { tint: [0.12, 0.13, 0.16] } }],
    floorShadow: { heroes: [thin], wall: 0.112, lamp: [28.4, 0.75, 6.4] },
    motion: 0.8 * (1 - seg(t, 3.875, 3.96)),
  };
}

/** He looks into the only mirror of the house: a steel cabinet. */
export function likeMeShot(t: number): SlinqueStage {
  // Two separate movements: a start at 6, which jerks back spine and neck and brings the camera
  // 0.15 closer, and then the turn of the whole body from 6.55.
  const start = ease(seg(t, 6, 6.12));
  const turn = ease(seg(t, 6.55, 6.9));
  const pose = standPose('korvash', {
    at: [2.9, 0, 1.3],
    yaw: -0.25 + 1.2 * turn,
    sp: [0.1 - 0.2 * start, 0, 0],
    nk: [-0.12 * start, 0.2, 0.1 * start],
  });
  // The face changes at once at 6, just as the start begins.
  const man = korvashHolding(t, pose, 'rest', t < 6 ? SX.calm : SX.shout);
  // Read from the finished figure, so the camera keeps to the head while he jerks and turns. The
  // offsets are in world axes and do not turn with him.
  const h = headPos(man);
  return {
    shot: 'likeMe',
    kind: '3d',
    set: 'alarm',
    ...alarmLight(t),
    heroes: [man],
    camera: cam(V3.add(h, [-0.28, -0.05, 0.95 - 0.15 * start]), V3.add(h, [0.04, -0.08, 0]), 40, 0.04),
    blur: 0.35,
    motion: 0.5 * turn,
  };
}

// ── Stairs and hall ──

export const STAIR_Z = (t: number): number => 1.5 + 1.75 * (t - 7);
/**
 * Works in the space of the head and converts to the world, so the hand stays on the helmet
 * however the head moves. The target is drawn back 0.07 along the fingers, because the hand has to
 * end before the spot its fingers touch.
 */
const helmetUp = (m: HeroEntry['st']['m']): Hand => {
  const fingers = V3.norm(M4.dir(m.head, [-0.2, -0.35, 1]));
  const target = V3.add(V3.sub(M4.point(m.head, [0.05, 0.21, 0]), V3.mul(fingers, 0.07)), [0, 0.03, 0]);
  return { target, fingers, palm: [0, -1, 0], pose: 'claw' };
};
/** His shotgun in one hand, his helmet under the other. */
export function helmetHold(pose: PoseRecord, expression: HeroFace, t: number): HeroEntry {
  // The elbow is set on a copy, so the caller's pose stays as it was.
  const own = { ...pose, eL: [0.9, 0.35, 0.1] };
  // The gun hangs from the chest, and the right hand takes its grip from this same matrix. Moving
  // the gun here moves the hand with it.
  const G = M4.chain(chestOf('korvash', own), M4.translate(-0.3, -0.12, 0.24), M4.rotY(0.15), M4.rotX(0.55));
  // The body is solved twice. This first pass only tells where the head is, which helmetUp must
  // know before the second can place the left hand.
  const { m } = stateOf('korvash', own);
  const st = stateOf('korvash', own, { R: gripHand('shotgun', 'R', G), L: helmetUp(m) });
  return { who: 'korvash', team: 'tarq', st, face: korvashFace(t, expression), shotgun: G };
}
/**
 * Stairs need their own runner: the body's height follows stairY at z, and the feet are corrected
 * before helmetHold solves the figure. After that the correction would come too late.
 */
function stairRunner(t: number, z: number, phase: number): HeroEntry {
  const pose = runPose('korvash', { at: [0, stairY(z) + 0.06, z], yaw: 0, phase, lean: 0.35 });
  // Feet land on treads.
  for (const side of ['L', 'R'] as const) {
    // Reads the world target of each foot, fLw and then fRw.
    const [x, y, fz] = pose[`f${side}w`]!;
    // Lowers the foot by 0.04, but never to less than 0.075 above the tread just ahead of it. With
    // a tread at 0.95, a foot at 1.00 would come down to 0.96 and is held at 1.025 instead.
    pose[`f${side}w`] = [x!, Math.max(y! - 0.04, stairY(fz! + 0.05) + 0.075), fz!];
  }
  return helmetHold(pose, SX.yell, t);
}
/**
 * Holds a cut of its own at 7.48, which the camera makes while the runner goes on without a break.
 */
export function legsShot(t: number): SlinqueStage {
  // The same line serves climbShot, so a new speed on the stairs has to suit both. At 7.48 it
  // gives 2.34.
  const z = STAIR_Z(t);
  const low = t < 7.48;
  // First the eye is 0.85 ahead of him on the stairs and looks back; then it is beside him and
  // slightly behind. Its height is counted from the stairs near it, so it climbs as he does.
  const eye: V = low ? [0.1, stairY(z + 0.85) + 0.18, z + 0.85] : [0.55, stairY(z - 0.1) + 0.28, z - 0.15];
  const at: V = low ? [0.05, stairY(z) + 0.5, z] : [0, stairY(z) + 0.4, z + 0.1];
  return {
    shot: 'legs',
    kind: '3d',
    set: 'stairs',
    ...alarmLight(t, ENV.stairs),
    heroes: [stairRunner(t, z, 1.9 * t)],
    camera: cam(V3.add(eye, shake(t, 0.01, 3)), at, 48),
    motion: 0.15,
  };
}
/** All of him, from above: one man, twenty-two steps, no breath left for the twenty-third. */
export function climbShot(t: number): SlinqueStage {
  // He is kept 0.35 behind STAIR_Z here. The camera stands still and only its target climbs with
  // him.
  const z = STAIR_Z(t) - 0.35;
  return {
    shot: 'climb',
    kind: '3d',
    set: 'stairs',
    ...alarmLight(t, ENV.stairs),
    heroes: [stairRunner(t, z, 1.9 * t)],
    camera: cam(V3.add([-0.35, 1.75, 7.7], shake(t, 0.012, 5)), [0, stairY(z) + 1.25, z], 40, 0.05),
  };
}
export function whipShot(t: number): SlinqueStage {
  // He runs from z = 6.2 to 7.6, while the camera at 7.9 swings its target from 6.2 to 8.8. The
  // look passes him and ends on the other side of the camera.
  const k = seg(t, 9.5, 9.875);
  const pose = runPose('korvash', { at: [0.2, 0, 6.2 + 1.4 * k], yaw: 0.2, phase: 1.9 * t, lean: 0.3 });
  return {
    shot: 'whip',
    kind: '3d',
    set: 'stairs',
    ...alarmLight(t, ENV.stairs),
    heroes: [helmetHold(pose, SX.yell, t)],
    camera: cam([-0.35, 1.55, 7.9], V3.lerp([0.3, 1.6, 6.2], [0.6, 1.5, 8.8], ease(k)), 44),
    motion: 0.85,
  };
}
/** The runner stands. It happens. */
export function fireShot(t: number): SlinqueStage {
  // The fright starts at 11.15, the moment at which the face below turns to shock; the two times
  // belong together.
  const jump = ease(seg(t, 11.15, 11.3));
  const pose = alive(
    standPose('zippet', {
      at: [-8.5, 0, -0.75],
      yaw: -0.5 - 0.7 * ease(seg(t, 10.45, 10.7)),
      sp: [-0.05 * jump, 0, 0.06],
      nk: [0, -0.1, -0.08],
      spread: 0.04,
    }),
    'zippet',
    t,
  );
  const runner: HeroEntry = {
    who: 'zippet',
    team: 'tarq',
    ...zippetWithBat(pose),
    face: zippetFace(t, t < 10.5 ? CX.calm : t < 11.15 ? CX.cocky : CX.shock),
  };
  // He waits at -12.4 until 10.25, then covers 3.05 a second. The limit of -9.3 below stops him at
  // about 11.27. Until 10.25 he is built but left out of the heroes.
  const x = -12.4 + 3.05 * Math.max(0, t - 10.25);
  const trooper = helmetHold(
    runPose('korvash', { at: [Math.min(x, -9.3), 0, 0.35], yaw: Math.PI / 2, phase: 1.9 * t, lean: 0.3 }),
    SX.yell,
    t,
  );
  return {
    shot: 'fire',
    kind: '3d',
    set: 'base',
    ...hallLight(t),
    door: {},
    heroes: t > 10.25 ? [runner, trooper] : [runner],
    camera: cam([-6.9, 1.5, 0.75], [-8.8, 1.4, -0.3], 44),
  };
}
/**
 * The yaw of a quarter turn faces him along +x, the way in which x grows in the hall shots.
 */
function hallRunner(t: number, x: number, z: number): HeroEntry {
  return helmetHold(runPose('korvash', { at: [x, 0, z], yaw: Math.PI / 2, phase: 1.9 * t, lean: 0.3 }), SX.yell, t);
}
/**
 * The caller sets the phase of the stride, so the runner need not keep step with the trooper.
 */
export function zippetRun(t: number, x: number, z: number, phase: number): HeroEntry {
  const pose = runPose('zippet', { at: [x, 0, z], yaw: Math.PI / 2, phase });
  return { who: 'zippet', team: 'tarq', ...zippetWithBat(pose), face: zippetFace(t, CX.calm) };
}
export function whip2Shot(t: number): SlinqueStage {
  // The trooper begins 0.7 behind the runner and gains on him: at 12.542 he is at about -8.37 and
  // the runner at -8.3.
  const x = -10.1 + 2.6 * (t - 11.875);
  // The camera trails the trooper by 1.6 but aims 2.5 ahead of the runner, so both are in front of
  // it.
  const k = seg(t, 12.04, 12.542);
  const zx = -9.4 + 1.1 * k;
  return {
    shot: 'whip2',
    kind: '3d',
    set: 'base',
    ...hallLight(t),
    door: {},
    heroes: [hallRunner(t, x, 0.15), zippetRun(t, zx, -1 + 0.5 * k, 2 * t)],
    camera: cam([x - 1.6, 1.5, 0.75], [zx + 2.5, 1.35, -0.3], 44),
    motion: 1 - seg(t, 11.875, 12.04),
  };
}

// ── The door ──

/** He presses, and thinks, and presses. */
const presses = [13.9, 16.9, 17.75, 18.55] as const;
/**
 * How far the key is down, from 0 to 1. The finger starts 0.18 seconds before each press, reaches
 * the bottom on time, stays 0.12 and then gives back nine tenths. At t = 17 the press of 16.9
 * counts, and the key is still fully down.
 */
export const pressDepth = (t: number): number => {
  const at = presses.findLast((from) => from - 0.18 <= t);
  // Before 13.72 no press has begun, and there is nothing to measure from.
  if (at === undefined) return 0;
  return ease(seg(t, at - 0.18, at)) * (1 - 0.9 * ease(seg(t, at + 0.12, at + 0.35)));
};
/**
 * The one place where he is posed at the keypad; the code, quiet, keys and lostCount shots differ
 * only in face and camera, so he does not shift between them.
 */
export function keypadPose(t: number, expression: HeroFace = SX.shout): HeroEntry {
  const d = pressDepth(t);
  const pose: PoseRecord = {
    ...alive(
      standPose('korvash', { at: [-0.72, 0, 0.05], yaw: Math.PI / 2 + 0.1, sp: [0.12, 0.25, 0], nk: [0.05, -0.1, 0] }),
      'korvash',
      t,
    ),
    eR: [-0.6, -0.7, -0.2],
  };
  // The gun goes to the left hand here, since the right one is needed for the key.
  const G = M4.chain(chestOf('korvash', pose), M4.translate(0.18, 0.05, 0.3), M4.rotY(0.5), M4.rotX(0.35));
  // Where the fingertip is: 0.039 before the key and 0.01 above it when d is 0, and 0.004 before
  // it when d is 1.
  const tip = V3.add(KEY1, [-0.035 * (1 - d) - 0.004, 0.01 * (1 - d), 0]);
  const fingers = V3.norm([1, -0.05, 0.12]);
  // The hand is placed by a point 0.17 behind its fingertip. The direction has to be of length
  // one, or that distance would be wrong and the finger would miss the key.
  const poke = hand(V3.sub(tip, V3.mul(fingers, 0.17)), fingers, [0, -1, 0], 'poke');
  const st = stateOf('korvash', pose, { L: gripHand('shotgun', 'L', G), R: poke });
  return { who: 'korvash', team: 'tarq', st, face: korvashFace(t, expression), shotgun: G };
}
/** The runner cannot wait, so he waits with his whole body. */
export function doorZippet(t: number, turn = 0): HeroEntry {
  // The absolute value folds the sine into separate hops, about one and three quarters a second,
  // each at most 0.03 high.
  const hop = Math.abs(Math.sin(t * 5.5)) * 0.03;
  const pose = alive(
    standPose('zippet', {
      at: [-0.98, 0, -0.78],
      yaw: 1.15 - 2.2 * turn,
      sp: [0.08, 0.1, 0],
      nk: [0.05, 0.15 * (1 - turn), 0],
    }),
    'zippet',
    t,
  );
  const [x, y, z] = pose.p!;
  // Only the body's own point moves, from 0.02 below its usual height to 0.01 above it.
  const own = { ...pose, p: [x!, y! - 0.02 + hop, z!] };
  // The turn outranks the clock: once he looks round he is shocked, whatever the time.
  const face = turn > 0.3 ? CX.shock : t > 15.9 && t < 17.4 ? CX.tight : CX.cocky;
  return { who: 'zippet', team: 'tarq', ...zippetWithBat(own), face: zippetFace(t, face) };
}
/**
 * What the shots before the closed door have in common. It names no shot, so each caller must add
 * its own.
 */
const atDoor = (t: number): Pick<SlinqueStage, 'kind' | 'set' | 'door' | 'env' | 'setOpts'> => ({
  kind: '3d',
  set: 'base',
  door: {},
  ...hallLight(t),
});
export function codeShot(t: number): SlinqueStage {
  const k = seg(t, 12.542, 15.8);
  return {
    ...atDoor(t),
    shot: 'code',
    heroes: [keypadPose(t), doorZippet(t)],
    camera: cam([-2.95 + 0.25 * k, 1.5, 0.75], [-0.55, 1.34, -0.2], 42),
  };
}
/** From the door's side: two who have been told to hurry, and what they do instead. */
export function codeFacesShot(t: number): SlinqueStage {
  return {
    ...atDoor(t),
    shot: 'codeFaces',
    heroes: [keypadPose(t, SX.grimace), doorZippet(t)],
    camera: cam([-0.12, 1.6, -1.32], [-0.95, 1.46, -0.3], 50),
  };
}
/**
 * The man is built once and used twice, for the picture and for the camera, which therefore cannot
 * lose his head.
 */
export function quietShot(t: number): SlinqueStage {
  const man = keypadPose(t, SX.grimace);
  const h = headPos(man);
  return {
    ...atDoor(t),
    shot: 'quiet',
    heroes: [man, doorZippet(t)],
    camera: cam([h[0] - 0.35, h[1] + 0.04, h[2] + 0.98], V3.add(h, [0.06, -0.08, -0.1]), 42),
  };
}
/** One finger against four ones. */
export function keysShot(t: number): SlinqueStage {
  // The camera is tied to KEY1 and not to the hand, so the frame rests and only the finger moves.
  // The green glow comes at 18.75, 0.2 seconds after the last press.
  return {
    ...atDoor(t),
    shot: 'keys',
    heroes: [keypadPose(t)],
    camera: cam([KEY1[0] - 0.4, KEY1[1] + 0.16, KEY1[2] + 0.2], [KEY1[0], KEY1[1] - 0.04, KEY1[2] + 0.01], 36, 0.03),
    glows: t > 18.75 ? [{ p: V3.add(KEY1, [-0.01, 0.055, 0.04]), s: 0.09, tint: [0.3, 1, 0.35], a: 1 }] : [],
  };
}
/**
 * The camera goes round to the runner's side here, and the runner is left out of the heroes.
 */
export function lostCountShot(t: number): SlinqueStage {
  const man = keypadPose(t, SX.sad);
  const h = headPos(man);
  return {
    ...atDoor(t),
    shot: 'lostCount',
    heroes: [man],
    camera: cam([h[0] + 0.36, h[1] - 0.02, h[2] - 0.72], V3.add(h, [0.02, -0.07, 0]), 42),
    blur: 0.2,
  };
}

/**
 * A steady run of 4.15 a second from -11.5 at 19.625. The run and the yell both read it, so he
 * does not jump at the cut between them.
 */
export const hulmarX = (t: number): number => -11.5 + 4.15 * (t - 19.625);
/**
 * The flag of HE goes on here, so no running shot can forget it.
 */
export function hulmarRunState(t: number, at: Point, yaw: number, phase: number, face: HeroFace): HeroEntry {
  const pose = runPose('hulmar', { at, yaw, phase, lean: 0.25 });
  return { ...withRotary(pose, [[0.02, -0.16, 0.5], -Math.PI / 2 - 0.2, -0.18]), face: hulmarFace(t, face), ...HE };
}
/**
 * The camera runs ahead of him at his own x plus 2.6, so he keeps his size while the hall goes by.
 */
export function hulmarRunShot(t: number): SlinqueStage {
  const x = hulmarX(t);
  return {
    ...atDoor(t),
    shot: 'hulmarRun',
    heroes: [
      hulmarRunState(t, [x, 0, 0.05], Math.PI / 2, 1.5 * t, { browDown: 0.8, sneer: 0.4, wide: 0.5, jaw: 0.35 }),
    ],
    camera: cam(V3.add([x + 2.6, 1.3, 0.6], shake(t, 0.02, 9)), [x, 1.35, 0], 46),
    motion: 0.6 * (1 - seg(t, 19.625, 19.71)),
  };
}
export function hulmarYellShot(t: number): SlinqueStage {
  const he = hulmarRunState(t, [hulmarX(t), 0, 0.05], Math.PI / 2, 1.5 * t, HX.yell);
  const h = headPos(he);
  return {
    ...atDoor(t),
    shot: 'hulmarYell',
    heroes: [he],
    camera: cam(V3.add(h, [0.75, -0.08, 0.28]), V3.add(h, [0, -0.06, 0]), 42),
    motion: 0.12,
  };
}
export function shoulderShot(t: number): SlinqueStage {
  const turn = ease(seg(t, 21, 21.4));
  // Takes over from hulmarX, which also gives -6 at 20.95, but goes slightly faster and stops at
  // -1.75, at about 21.94. Without the stop he would run through the two at the keypad.
  const x = Math.min(-1.75, -6 + 4.3 * (t - 20.95));
  const he = hulmarRunState(t, [x, 0, 0.05], Math.PI / 2, 1.5 * t, HX.yell);
  // The same spot and yaw as in keypadPose, so that he turns away from where he stood. The turn
  // takes 2.4 radians off the yaw.
  const pose = standPose('korvash', {
    at: [-0.72, 0, 0.05],
    yaw: Math.PI / 2 + 0.1 - 2.4 * turn,
    sp: [0.12, 0, 0],
    nk: [0.05, 0.2, 0],
  });
  return {
    ...atDoor(t),
    shot: 'shoulder',
    heroes: [he, korvashHolding(t, pose, 'low', turn > 0.5 ? SX.grimace : SX.shout), doorZippet(t, turn)],
    camera: cam(V3.add(V3.add(headPos(he), [-0.62, 0.12, 0.45]), shake(t, 0.025, 11)), [0, 1.3, 0.1], 46),
  };
}
/** From inside: three men and a door want to be the first. */
export function crashShot(t: number): SlinqueStage {
  // Half a second for the door to come down. Squaring it makes the fall start slowly and end fast.
  const k = seg(t, 22, 22.5);
  const fall = k * k;
  // The last step applies first: the door is lifted by 1.015, tilted about the point that is then
  // beneath it, turned into the doorway and moved inwards. Lifting after the tilt would swing it
  // about its own origin instead.
  const M = M4.chain(
    M4.translate(0.06 + 0.55 * k, 0.035, 0.02 * k),
    M4.rotY(Math.PI / 2 - 0.06 * k),
    M4.rotX((fall * Math.PI) / 2),
    M4.translate(0, 1.015 + 0.02 * k, 0),
  );
  // Matters only from 22.5 on, when the choice below changes to the lying door. The sine is 0 at
  // that moment, so the bounce begins without a jump and then dies away.
  const bounce = 0.05 * Math.abs(Math.sin((t - 22.5) * 14)) * Math.exp(-(t - 22.5) * 7);
  // The end of M has to agree with DOOR_FLOOR, or the door would jump at 22.5.
  const at = t < 22.5 ? M : M4.mul(M4.translate(0, bounce, 0), DOOR_FLOOR);
  const far = ease(seg(t, 22, 22.75));
  // Time is held at 22.75 and the stride at 22.7, so he comes to rest in the doorway. The face is
  // chosen by the real time and can still change at 22.85.
  const he = hulmarRunState(
    Math.min(t, 22.75),
    [-1.35 + 1.5 * far, 0, 0],
    Math.PI / 2,
    1.5 * Math.min(t, 22.7),
    t < 22.85 ? HX.yell : HX.helpful,
  );
  // Every splinter follows from t and its own number, with no chance and no memory, so the same
  // moment gives the same picture whichever frame came before.
  const debris = Array.from({ length: 9 }, (_, piece) => {
    const u = t - 22.05 - 0.01 * piece;
    // Spreads the pieces between -1 and 1 in a mixed order: the first three get -1, -0.2 and 0.6.
    // No two of the nine share a value.
    const side = ((piece * 37) % 11) / 5 - 1;
    // A throw under gravity, stopped at 0.02 above the floor. Piece 3 starts at 1.06 and after
    // half a second is at about 0.44.
    const y = Math.max(0.02, 0.4 + 0.22 * piece + (1.5 - 0.1 * piece) * u - 4.9 * u * u);
    // Flight and spin end after 0.75 seconds, or the pieces would slide on for ever.
    const flies = Math.min(u, 0.75);
    // A piece whose time has not come waits 5 below the floor, out of sight. Once it is down, its
    // tilt is set to 0 so that it lies flat.
    return {
      big: piece % 3 === 0,
      M: M4.chain(
        M4.translate(0.2 + (1.2 + 0.28 * piece) * flies, u < 0 ? -5 : y, side * (0.55 + 0.6 * flies)),
        M4.rotY(piece * 2 + 6 * flies),
        M4.rotX(y < 0.03 ? 0 : 7 * flies),
      ),
    };
  });
  // The shaking is weak until 22.4, then jumps to 0.05 and is gone by about 23.03, so the heaviest
  // jolt comes with the landing of the door.
  return {
    shot: 'crash',
    kind: '3d',
    set: 'base',
    env: ENV.room,
    door: { M: at, debris },
    heroes: [he],
    camera: cam(
      V3.add([2.95, 0.72, 1.2], shake(t, 0.05 * Math.max(0, 1 - (t - 22.4) * 1.6) * (t > 22.4 ? 1 : 0.2), 13)),
      [0.2, 1.18, 0],
      46,
      0.04,
    ),
    smoke:
      t > 22.3
        ? [-0.5, 0, 0.5].map((z) => ({ p: [1, 0.1, z] as V, n: 5, a: 0.4 * (1 - seg(t, 22.6, 23.75)), rise: 0.5 }))
        : [],
    white: 0.5 * (1 - seg(t, 22, 22.12)),
    motion: 0.25 * (1 - seg(t, 22, 22.5)),
  };
}

// ── The briefcase ──

export const caseM = (): Matrix => M4.chain(M4.translate(4.74, TOP, 0.22), M4.rotY(-0.35));
/**
 * Its matrix is made once, when the module loads, and all shots with the briefcase share it.
 * Nobody may change it in place.
 */
export const briefcase = { kind: 'briefcase', M: caseM() } as const;

/** At the table his gun rests on his arm, or its barrels would go through the wood. */
export const overTable: readonly [V, number, number] = [[0.05, -0.08, 0.42], -Math.PI / 2 - 0.3, 0.16];
/**
 * A look turns the whole body, and the neck gets 0.6 of it with the opposite sign.
 */
export function hulmarAtTable(t: number, look: number, face: HeroFace = HX.worried): HeroEntry {
  const pose = alive(
    standPose('hulmar', {
      at: [3.25, 0, -0.45],
      yaw: 0.55 + look,
      sp: [0.08, 0, 0],
      nk: [0.05, -0.6 * look, 0],
      spread: 0.1,
    }),
    'hulmar',
    t,
  );
  return { ...withRotary(pose, overTable), face: hulmarFace(t, face), ...HE };
}
/** Both hands on the table, and his weight on them. */
export function leanZippet(t: number, lean: number, face: HeroFace, look: Point = [0.25, 0.1]): HeroEntry {
  const pose = alive(
    standPose('zippet', {
      at: [4.45, 0, -0.4],
      yaw: -0.2,
      sp: [0.1 + 0.32 * lean, 0, 0],
      nk: [-0.1 - 0.25 * lean, 0.1, 0],
    }),
    'zippet',
    t,
  );
  // World places, not places relative to him: 4.66 and 4.24 lie 0.21 to either side of his x of
  // 4.45. If he is moved, they have to move too.
  const down = (x: number): Hand => hand([x, TOP + 0.045, 0], [0, -0.12, 1], [0, -1, 0], 'flat');
  // Worked out even when the hands are on the table, because its elbows are used in both cases.
  const loose = gestureAt('zippet', chestOf('zippet', pose), [[0, 'loose']], t);
  // The hands change places at once when lean passes one half, while the back bends gradually.
  const hands: Hands = lean > 0.5 ? { L: down(4.66), R: down(4.24) } : loose.hands;
  return {
    who: 'zippet',
    team: 'tarq',
    st: stateOf('zippet', { ...pose, ...loose.elbows }, hands),
    face: zippetFace(t, face, { look }),
  };
}
/**
 * The counterpart of atDoor for the time after the crash, with the door open. A shot that needs
 * other light must set env after spreading this, or it gets the light of the room again.
 */
const inRoom = (shot: string): Pick<SlinqueStage, 'shot' | 'kind' | 'set' | 'door' | 'env'> => ({
  shot,
  kind: '3d',
  set: 'base',
  env: ENV.room,
  door: { open: true },
});

export function reliefShot(t: number): SlinqueStage {
  // He looks about until 24.6. The sine is then at about 0.22, on the same side as the 0.3 from
  // which the second half brings him back to 0.
  const look = t < 24.6 ? 0.4 * Math.sin(3 * (t - 23.75)) : 0.3 * (1 - ease(seg(t, 24.6, 25.4)));
  const face = t < 25.2 ? HX.worried : HX.helpful;
  return {
    ...inRoom('relief'),
    heroes: [
      hulmarAtTable(t, look, face),
      leanZippet(t, seg(t, 24.35, 25), t < 25.1 ? CX.calm : t < 27.3 ? CX.grin : CX.cocky),
    ],
    props: [briefcase],
    camera: cam([4.62, 0.98, 1.4], [3.85, 1.28, 0.15], 50),
  };
}
/** He means well. One can see it from here. */
export function helpfulShot(t: number): SlinqueStage {
  const he = hulmarAtTable(t, 0.05, HX.helpful);
  const h = headPos(he);
  return {
    ...inRoom('helpful'),
    heroes: [he],
    props: [briefcase],
    camera: cam(V3.add(h, [0.75, -0.12, 0.85]), V3.add(h, [0.12, -0.16, 0]), 36),
    blur: 0.25,
  };
}
/** A wide look at all that is left of the door. */
export function whoHoldsShot(t: number): SlinqueStage {
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [1.75, 0, -1.25], yaw: 0.9, nk: [0.2, -0.5, 0] }),
    'low',
    SX.calm,
  );
  const pose = alive(
    standPose('zippet', { at: [2.3, 0, 1.25], yaw: -1.9 + 1.2 * ease(seg(t, 27.6, 28)), nk: [0.12, 0, 0] }),
    'zippet',
    t,
  );
  // His gesture is listed by starting times: loose from the beginning, asking from 27.15.
  const runner: HeroEntry = {
    who: 'zippet',
    team: 'tarq',
    st: withGesture(
      'zippet',
      pose,
      gestureAt(
        'zippet',
        chestOf('zippet', pose),
        [
          [0, 'loose'],
          [27.15, 'ask', 0.25],
        ],
        t,
      ),
    ),
    face: zippetFace(t, CX.cocky),
  };
  return {
    ...inRoom('whoHolds'),
    heroes: [hulmarAtTable(t, -0.35, HX.helpful), trooper, runner],
    props: [briefcase],
    camera: cam([5.9, 1.75, 2.35], [1.9, 0.85, -0.05], 46),
  };
}

// ── Somebody with somebody ──

/** A dead man over his left shoulder, as others carry a coat. */
export function slinqueCarrying(
  t: number,
  at: Point,
  yaw: number,
  expression: HeroFace,
  phase?: number,
  look: Point = [0.15, 0.05],
): HeroEntry[] {
  const standing = { at, yaw, sp: [0.04, 0, 0.05], nk: [0.02, 0.06, -0.08] };
  // Without a phase he stands, with one he walks. The test is for undefined, so a phase of 0 still
  // walks.
  const pose = alive(
    phase === undefined ? standPose('slinque', standing) : walkPose('slinque', { ...standing, phase }),
    'slinque',
    t,
  );
  const chest = chestOf('slinque', pose);
  // Given in the space of the chest, so that the arm over the load moves with his breathing and
  // his step.
  const hold = hand(
    M4.point(chest, [0.16, 0.3, 0.27]),
    M4.dir(chest, [0.5, 0.1, -0.5]),
    M4.dir(chest, [0.1, 0, -1]),
    'relax',
  );
  const { hands, elbows } = gestureAt('slinque', chest, [[0, 'loose']], t);
  // Order matters: the holding arm comes after the loose gesture and replaces its left hand and
  // elbow. The right arm stays loose.
  const st = stateOf('slinque', { ...pose, ...elbows, eL: [0.9, -0.7, 0.3] }, { ...hands, L: hold });
  // Stiff as a carpet: legs before the shoulder, arms and head behind it.
  const shoulder = M4.point(st.m.chest, [0.19, 0.56, -0.02]);
  const { fwd, side } = axes(yaw);
  // Measures from the shoulder: far along the way he faces, aside across it, and low straight up
  // or down in the world.
  const down = (far: number, aside: number, low: number): V =>
    V3.add(V3.add(shoulder, V3.add(V3.mul(fwd, far), V3.mul(side, aside))), [0, low, 0]);
  const swing = 0.03 * Math.sin(t * 5);
  // The body's up points back behind the carrier and its front points down, so it hangs face down.
  // The feet are placed some 0.9 before the shoulder and the hands about 0.5 behind it, all in
  // world terms, so the whole load turns with yaw.
  const body: PoseRecord = {
    p: V3.add(shoulder, V3.add(V3.mul(fwd, 0.06), [0, 0.06, 0])),
    up: V3.norm(V3.add(V3.mul(fwd, -1), [0, -0.2, 0])),
    fwd: V3.norm(V3.add(V3.mul(fwd, 0.2), [0, -1, 0])),
    sp: [0.45, 0, 0],
    nk: [0.5, 0, 0.1],
    fLw: down(0.92, -0.07, -0.2 + swing),
    fRw: down(0.94, 0.1, -0.16 + swing),
    kLw: down(0.5, 0, -2),
    kRw: down(0.5, 0.1, -2),
    hLw: down(-0.5, -0.14 + swing, -0.8),
    hRw: down(-0.46, 0.18 + swing, -0.8),
  };
  // The carrier must come first: the shots that need his head take it from entry 0.
  return [
    { who: 'slinque', team: 'tarq', st, face: slinqueFace(t, expression, { look }) },
    { who: 'farsel', team: 'tarq', st: stateOf('farsel', body), face: { blink: 1, jaw: 0.15 }, as: { pose: body } },
  ];
}
export function slinqueDoorShot(t: number): SlinqueStage {
  // Runs from 1 to 0. Squared, it lets the camera cover three quarters of its way in the first
  // half and settle in the second.
  const whip = 1 - seg(t, 28.417, 28.6);
  return {
    ...inRoom('slinqueDoor'),
    heroes: slinqueCarrying(t, [0.32, 0, 0], Math.PI / 2 - 0.15, X.cold),
    camera: cam([1.45, 1.3, 0.5], V3.lerp([3.2, 1.4, -0.2], [0.32, 1.52, 0.02], 1 - whip * whip), 46),
    motion: 0.9 * whip,
  };
}
/** Three guns find one man, and a fourth person who does not mind. */
export function gunsShot(t: number): SlinqueStage {
  // The guns go up within 0.2 seconds; the trooper changes his hold halfway.
  const up = ease(seg(t, 30.3, 30.5));
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [2.2, 0, 0.95], yaw: -Math.PI / 2 - 0.3 }),
    up > 0.5 ? 'aim' : 'low',
    SX.yell,
    0.02 * (1 - up),
  );
  const pose = alive(standPose('zippet', { at: [2.75, 0, -0.85], yaw: -1.2 }), 'zippet', t);
  const runner: HeroEntry = { who: 'zippet', team: 'tarq', ...zippetWithBat(pose), face: zippetFace(t, CX.angry) };
  return {
    ...inRoom('guns'),
    heroes: [...slinqueCarrying(t, [0.32, 0, 0], Math.PI / 2 - 0.15, X.scorn), trooper, runner],
    camera: cam([4.3, 1.78, 0.05], [0.7, 1.3, 0.02], 44),
  };
}
export function yoursShot(t: number): SlinqueStage {
  // The same place and yaw as in slinqueDoorShot and gunsShot. Change all three together, or he
  // jumps at a cut.
  const people = slinqueCarrying(t, [0.32, 0, 0], Math.PI / 2 - 0.15, X.scorn);
  const h = headPos(people[0]!);
  return {
    ...inRoom('yours'),
    heroes: people,
    camera: cam(V3.add(h, [0.82, 0, 0.42]), V3.add(h, [0, -0.07, 0]), 40),
  };
}
export function whoIsThatShot(t: number): SlinqueStage {
  const pose = alive(
    standPose('zippet', {
      at: [2.1, 0, -0.5],
      yaw: -1.3,
      nk: [0, 0, 0.25 * ease(seg(t, 33, 33.4))],
      sp: [0.15, 0, 0.1],
    }),
    'zippet',
    t,
  );
  const runner: HeroEntry = {
    who: 'zippet',
    team: 'tarq',
    ...zippetWithBat(pose),
    face: zippetFace(t, { ...CX.calm, browUp: 0.7, lidU: 0.8 }),
  };
  const h = headPos(runner);
  return {
    ...inRoom('whoIsThat'),
    heroes: [runner],
    camera: cam(V3.add(h, [-0.95, -0.02, 0.45]), V3.add(h, [0, -0.08, 0]), 38),
    blur: 0.2,
  };
}
export function slinqueLowShot(t: number): SlinqueStage {
  const k = ease(seg(t, 34.041, 36.541));
  // He now walks, since a phase is given. The height of 0.04 is taken up by pastAllShot, which
  // lowers it to 0 as he goes on.
  const people = slinqueCarrying(
    t,
    [0.55 + 0.5 * k, 0.04, 0.12 * k],
    Math.PI / 2 - 0.25,
    X.cold,
    0.75 * t,
    [0.25, 0.12],
  );
  const h = headPos(people[0]!);
  return {
    ...inRoom('slinqueLow'),
    heroes: people,
    camera: cam(V3.add(h, [0.66, -0.42, 0.5]), V3.add(h, [0, -0.14, 0.05]), 46, 0.12),
  };
}
/** He walks past them all, and each of them gets his sentence. */
export function pastAllShot(t: number): SlinqueStage {
  // One value moves the walker, turns the trooper and the man at the table, and leads the camera,
  // so they all keep pace with him.
  const k = ease(seg(t, 36.6, 39.7));
  const people = slinqueCarrying(t, [1.2 + 1.15 * k, 0.04 * (1 - k), 0.95 + 0.35 * k], Math.PI / 2, X.cold, 0.6 * t);
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [2.35, 0, -0.55], yaw: -0.35 + 0.5 * k }),
    'aim',
    SX.shout,
  );
  return {
    ...inRoom('pastAll'),
    heroes: [...people, trooper, hulmarAtTable(t, -0.3 + 0.25 * k, HX.calm)],
    props: [briefcase],
    camera: cam([4.9, 1.55, 2.9], V3.lerp([1.7, 1.3, 0.4], [2.6, 1.3, 0.5], k), 44),
  };
}
/**
 * The pair that oneOfYouShot and thankYouShot share, with faces chosen by film time, so both shots
 * find them in the same place and mood. The trooper has to stay first, because thankYouShot takes
 * only the first entry.
 */
const lineOf = (t: number) => {
  const trooper = korvashHolding(
    t,
    standPose('korvash', { at: [2.35, 0, 1.7], yaw: 0.75 }),
    'low',
    t > 42 && t < 42.7 ? SX.yell : t > 45.2 ? SX.sad : SX.calm,
  );
  const runner = person(
    'zippet',
    'tarq',
    t,
    { at: [3.1, 0, 1.25], yaw: 0.5, nk: [0, 0.15, 0] },
    [
      [0, 'loose'],
      [40.6, 'cross', 0.4],
    ],
    zippetFace(t, t < 42 ? CX.tight : CX.cocky, { look: [t < 41.3 ? -0.6 : 0.5, 0] }),
  );
  return [trooper, runner];
};
/** Everybody looks at everybody else. One of them is very good at it. */
export function oneOfYouShot(t: number): SlinqueStage {
  // The head flips from one side to the other at 40.9 without a blend.
  const pose = alive(
    standPose('hulmar', { at: [3.85, 0, 1.25], yaw: 0.1, nk: [0, t < 40.9 ? -0.35 : 0.3, 0], spread: 0.08 }),
    'hulmar',
    t,
  );
  const he: HeroEntry = {
    ...withRotary(pose, [[0.05, -0.3, 0.42], -Math.PI / 2 - 0.35, -0.35]),
    face: hulmarFace(t, HX.calm, 'hulmar'),
    ...HE,
  };
  const k = seg(t, 39.7, 43);
  return {
    ...inRoom('oneOfYou'),
    env: ENV.map,
    heroes: [...lineOf(t), he],
    camera: cam([3.5 - 0.2 * k, 1.42, 3.55], [3.12, 1.38, 1.3], 52),
  };
}
export function selfRespectShot(t: number): SlinqueStage {
  // The undefined keeps him standing and only makes room for the look after it. That look goes
  // down to -0.7 by 43.6 and returns at once at 43.9.
  const people = slinqueCarrying(t, [3.5, 0, 2.75], -2.5, X.scorn, undefined, [
    0,
    t < 43.9 ? -0.7 * ease(seg(t, 43.1, 43.6)) : 0,
  ]);
  const h = headPos(people[0]!);
  return {
    ...inRoom('selfRespect'),
    env: ENV.talk,
    heroes: people,
    camera: cam(V3.add(h, [-0.12, 0, -0.95]), V3.add(h, [-0.02, -0.08, 0]), 40),
  };
}
export function thankYouShot(t: number): SlinqueStage {
  const [trooper] = lineOf(t) as [HeroEntry];
  const h = headPos(trooper);
  return {
    ...inRoom('thankYou'),
    env: ENV.map,
    heroes: [trooper],
    camera: cam(V3.add(h, [0.45, -0.08, 0.85]), V3.add(h, [0, -0.1, 0]), 36),
    blur: 0.2,
  };
}
/** Tidy people make room for the dead. */
export function tidyShot(t: number): SlinqueStage {
  // Two overlays on one arm: reach takes the hand to the case, and back draws it away later
  // without undoing the bend of the spine.
  const reach = ease(seg(t, 46.3, 46.9));
  const back = ease(seg(t, 47.25, 47.5));
  const pose = alive(
    standPose('hulmar', {
      at: [4.7, 0, -0.5],
      yaw: 0.02,
      sp: [0.1 + 0.25 * reach, 0, 0],
      nk: [-0.05, 0, 0],
      spread: 0.1,
    }),
    'hulmar',
    t,
  );
  // Taken from the matrix of the case itself, so the hand still finds it if the case is moved.
  const grab = M4.point(caseM(), [0, 0.14, -0.2]);
  // After 47.5 the blend stands at 1 - 0.4 = 0.6, so the hand stops a little way off and does not
  // return to where it began.
  const to = V3.lerp([4.45, 1.15, -0.1], V3.add(grab, [0, 0.06, -0.05]), reach - 0.4 * back);
  const rest = gestureAt('hulmar', chestOf('hulmar', pose), [[0, 'loose']], t);
  // The right hand is written over the loose one, so it has to come after the spread.
  const st = stateOf(
    'hulmar',
    { ...pose, ...rest.elbows },
    { ...rest.hands, R: hand(to, [0, -0.4, 1], [0, -1, -0.3], 'claw') },
  );
  const he: HeroEntry = { who: 'hulmar', team: 'tarq', st, face: hulmarFace(t, HX.helpful), ...HE };
  return {
    ...inRoom('tidy'),
    heroes: [he],
    props: [briefcase],
    camera: cam([4.0, 1.12, 1.75], [4.62, 1.18, -0.1], 46),
  };
}
