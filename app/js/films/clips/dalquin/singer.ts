/*
 * Works out where the singer is, how she stands, how she holds the microphone and how her two
 * tails hang at any second of the film. `singerAt` is the way in: it takes a pose from `poseCore`,
 * has the body placed, and hands that one body to `micOf` and `tailsAt`. The hair asks `poseCore`
 * again for earlier moments, so `poseCore` must never call for the hair. The code here keeps
 * nothing from one frame to the next, so frames can be asked for in any order.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastActor, CastPose, Solved } from '../kit/cast/types.ts';
import { castDance, castPose, danceFace } from '../kit/dance.ts';
import { ARMS, DANCE, LEGS, type MicMode, MOVES, micModes } from './moves.ts';
import { bar, beatAt, MIDNIGHT, music, song } from './shots.ts';

const { sin, PI } = Math;

/** All nine costumes share the arms of the first one. */
export const dance = castDance({
  song,
  form: 'lirraScarlet',
  arms: ARMS,
  legs: LEGS,
  moves: MOVES,
  rest: { L: 'micStaff' },
  blend: 0.35,
});

// ── Where she is ──

type Mark = readonly [time: number, x: number, z: number, ry: number];
/** Two marks at nearly one time are a jump. */
export const PATH: readonly Mark[] = [
  [0, 0, -2.6, 0],
  [bar(4), 0, -2.6, 0],
  [bar(7), 0, 0.2, 0],
  [bar(10), 0.3, 0.5, 0.35],
  [bar(12), -0.4, 0.4, -0.3],
  // While a window is looked at, she turns: what she counts is lit behind her.
  [bar(15) - 0.01, -0.25, 0.48, 0],
  [bar(15), -0.2, -0.5, PI + 0.12],
  [bar(19) - 0.01, 0.1, -0.45, PI - 0.1],
  [bar(19), 0.3, 0.58, 0.2],
  [bar(20), 0.4, 0.6, 0.25],
  [bar(24) - 0.01, 0.4, 0.6, 0.25],
  [bar(24), 0, 0, 0],
  [bar(32) - 0.01, 0, 0.1, 0],
  [bar(32), 0, -0.4, PI],
  [bar(36) - 0.01, 0.1, -0.4, PI],
  [bar(36), 0, 0.1, 0],
  [bar(40), 0, 0.2, 0],
  [bar(44) - 0.01, 1.5, 1.4, 0.9],
  // With the lit town behind her.
  [bar(44), 0, -0.4, PI],
  [bar(48), -0.3, -0.6, PI - 0.2],
  [bar(52), 0.3, -0.5, PI + 0.2],
  [bar(56), -0.2, -0.7, PI + 0.1],
  [bar(60) - 0.01, -0.2, -0.7, PI + 0.1],
  [bar(60), 0, 0, 0],
  [bar(64) - 0.01, 0, 0.1, 0],
  [bar(64), 0, -0.4, PI],
  [bar(68) - 0.01, 0, -0.3, PI],
  [bar(68), 0, 0.1, 0],
  [bar(76), 0, 0.2, 0],
  [bar(84), 0, 0.2, 0],
  [bar(86), 0.9, 1.2, 0.42],
  [bar(92) - 0.01, 0.9, 1.2, 0.42],
  // The one window is behind her, and she does not know it.
  [bar(92), -0.2, -0.5, PI + 0.1],
  [bar(98) - 0.01, -0.2, -0.2, PI - 0.1],
  [bar(98), 0, 0.4, 0],
  [bar(100), -0.5, 0.9, -0.1],
  [bar(101), 0, 0.4, 0],
  [MIDNIGHT + 3.6, 0, 0.4, 0],
  [MIDNIGHT + 5, -0.75, 0.5, -PI / 2],
];
/**
 * Eases between the last mark at or before t and the one after it. Marks must be sorted by time.
 * Before the first mark she stands on the first, after the last on the last.
 */
export function rootAt(t: number, path: readonly Mark[] = PATH): { x: number; z: number; ry: number } {
  const at = Math.max(
    0,
    path.findLastIndex(([time]) => time <= t),
  );
  const [t0, ...from] = path[at]!;
  const next = path[at + 1];
  if (!next) return { x: from[0], z: from[1], ry: from[2] };
  const [t1, ...to] = next;
  // Marks less than 0.05 s apart are not blended: she holds the old one until the new one's time
  // comes. Angles are blended as plain numbers, so without such a pair a change from PI to 0 would
  // show her turning slowly round.
  const k = t1 - t0 < 0.05 ? 0 : ease(clamp((t - t0) / (t1 - t0)));
  const [x, z, ry] = from.map((part, axis) => lerp(part, to[axis]!, k)) as [number, number, number];
  return { x, z, ry };
}
/** Since when her way has no jump: nothing that swings looks further back. */
const jumpBefore = (t: number) =>
  PATH.reduce((last, [time], at) => (at > 0 && time - PATH[at - 1]![0] < 0.05 && time <= t ? time : last), 0);

// ── How she stands ──

/** She falls like a board, once the pillow is there. */
const LIES = MIDNIGHT + 7.4;
/**
 * Shares z 0.5 with her last mark and lies 1.47 further along x, where her head comes down. Move
 * the mark and the pillow together.
 */
export const PILLOW: V = [0.72, 0.07, 0.5];

export interface Core {
  pose: CastPose;
  /**
   * Weights by name of a hold. They need not add up to one, since `micOf` divides by their sum.
   */
  mic: Readonly<Record<string, number>>;
}
/**
 * Starts from the danced pose, adds the bounce and sway of the music, then lets the night scene
 * overwrite what it needs.
 */
export function poseCore(t: number): Core {
  const root = rootAt(t);
  const now = Math.max(
    0,
    DANCE.findLastIndex(([from]) => from <= t),
  );
  const move = MOVES[DANCE[now]![1]];
  const danced = dance.at(DANCE, t);
  // Still moves, and all that follows midnight, get a small fixed energy instead of the music's.
  const isStill = move?.still || t > MIDNIGHT;
  const e = isStill ? 0.15 : music.energyAt(t);
  const bob = song.bob(t);
  const b = beatAt(t);
  const pose = castPose(danced, root);
  const add = (joint: 'hipL' | 'hipR' | 'knL' | 'knR' | 'spine' | 'neck', axis: number, much: number) => {
    // Works on a copy, so an array that came in with the pose is not changed.
    const angles = [...pose[joint]!];
    angles[axis]! += much;
    pose[joint] = angles;
  };
  let mic: Readonly<Record<string, number>> = danced.more;
  if (move?.walk) {
    // Her left hand keeps the microphone, however she walks.
    Ferrask.setArm(pose, 'L', dance.armOf('micStaff', 'L', b));
    mic = { low: 1 };
  } else if (t < MIDNIGHT) {
    // The hips bend half as much as the knees, 0.06 against 0.12.
    for (const side of ['L', 'R'] as const) {
      add(`kn${side}`, 0, 0.12 * e * bob);
      add(`hip${side}`, 0, 0.06 * e * bob);
    }
  }
  // Zero on every beat and widest between beats, to one side and then the other: a full swing
  // takes two beats.
  const sway = sin(PI * b);
  if (t < MIDNIGHT) {
    add('spine', 2, 0.03 * e * sway);
    add('neck', 2, 0.05 * e * sin(PI * b + 0.6));
    add('spine', 0, 0.03 * e * bob);
  }
  // What flies past her head was meant for it.
  const dodges = pulse(t, 127.5, 128.5);
  // The slipper leaves at 126.55 and flies 1.35 s, so it arrives at 127.9, inside this pulse. The
  // neck gives back about half of the spine's lean.
  if (dodges > 0) {
    add('spine', 2, -0.42 * dodges);
    add('neck', 2, 0.2 * dodges);
  }
  // A turn left over from the dance adds 0.3 * 0.4 = 0.12 until midnight; a full turn counts as
  // none.
  pose.skirtSwing = 0.05 * e * sway + (t < MIDNIGHT ? 0.3 * (danced.ry % (2 * PI) > 0.05 ? 0.4 : 0) : 0);
  pose.grips = { L: 'hold', R: /creep|hush|frozen/.test(DANCE[now]![1]) ? 'point' : 'relax' };
  pose.face = danceFace(song, 'lirra', t, danced, { belts: ['happy', 'shut'] });
  // Has to come last, because it replaces the face, neck and arms set above.
  if (t > MIDNIGHT + 2.2) mic = goToBed(t, pose, mic);
  return { pose, mic };
}

/** What comes after midnight. */
function goToBed(t: number, pose: CastPose, mic: Readonly<Record<string, number>>): Readonly<Record<string, number>> {
  const b = beatAt(t);
  const calm = rise(t, MIDNIGHT + 3.4, MIDNIGHT + 4.2);
  // Moves one arm from where it is now towards a named position by the share k. The list is the
  // shoulder's angles and then the elbow's first, and must match the order of `armOf`, as they are
  // blended index by index.
  const arm = (side: 'L' | 'R', name: string, k: number) => {
    const from = [...(pose[`sh${side}`] as readonly number[]), pose[`el${side}`]![0]!];
    const to = dance.armOf(name, side, b);
    Ferrask.setArm(
      pose,
      side,
      from.map((angle, at) => angle + (to[at]! - angle) * k),
    );
  };
  // The three calls for the right arm build on each other: down, then the finger during the yawn,
  // then the heart once she lies.
  arm('R', 'down', calm);
  for (const joint of ['hipL', 'hipR', 'knL', 'knR'] as const)
    pose[joint] = pose[joint]!.map((part) => part * (1 - calm));
  // The smaller of a rise and a fall makes a plateau: full from 1.3 s to 0.6 s before `LIES`,
  // nothing at either end.
  const yawns = Math.min(rise(t, LIES - 1.9, LIES - 1.3), 1 - rise(t, LIES - 0.6, LIES - 0.2));
  arm('R', 'finger', yawns);
  arm('L', 'micHug', calm);
  arm('R', 'heart', rise(t, LIES + 0.2, LIES + 0.9));
  pose.neck = [-0.2 * yawns, 0, 0];
  // The latest state is tested first, since the earlier conditions stay true.
  pose.face = t > LIES + 0.3 ? 'sleep' : yawns > 0.3 ? 'shut|oh' : t > MIDNIGHT + 3.2 ? 'tired' : 'wide|o';
  // Not all at once: a board hesitates.
  const falls = clamp((t - LIES) / 0.75) ** 2.4;
  // Slow at first: halfway through the 0.75 s the share is 0.5 ** 2.4 = 0.19, about 17 of 90
  // degrees.
  pose.rx = (-PI / 2) * falls;
  if (falls > 0) {
    pose.neck = [0.3 * falls, 0.25 * rise(t, LIES + 1.4, LIES + 2.2), 0];
    // Counted from the moment she is flat. The bounce dies out quickly; its first hop is about
    // 0.022 high.
    const touch = t - LIES - 0.75;
    pose.lift = touch > 0 ? 0.05 * Math.abs(sin(touch * 11)) * Math.exp(-touch * 7) : 0;
  }
  // The hug is mixed in beside the old holds until `calm` passes one half, and is then the only
  // one.
  return falls > 0 || calm > 0.5 ? { hug: 1 } : { ...mic, hug: calm };
}

export interface Mic {
  bottom: V;
  top: V;
  /**
   * Unit vector from bottom to top.
   */
  dir: V;
  grip: V;
}
export const MIC_LEN = 1.02;

const solvedFor = (pose: CastPose): Solved => Cast.solve('lirraScarlet', pose);
/**
 * A little past the end of the forearm, which runs down its own y axis.
 */
export const handOf = (m: Solved, side: 'L' | 'R' = 'L'): V =>
  M4.point(m[`fore${side}`], [0, -Cast.dimsOf('lirraScarlet').fore - 0.045, 0.006]);

/** Both ends for a way of holding it. */
function endsOf(mode: MicMode, grip: V, m: Solved): readonly [V, V] {
  // Puts the bottom `below` behind the hand and the top a full length from there. With 0.45, 0.57
  // is left above the hand.
  const along = (dir: readonly number[], below: number): readonly [V, V] => {
    const way = V3.norm(dir);
    const bottom = V3.sub(grip, V3.mul(way, below));
    return [bottom, V3.add(bottom, V3.mul(way, MIC_LEN))];
  };
  const turned = (dir: readonly number[]) => M4.dir(m.torso, dir as V);
  switch (mode) {
    case 'low': {
      // The top is pinned to the mouth, and the stick runs back from it through the hand.
      const mouth = M4.point(m.head, [0.03, -0.118, 0.172]);
      const way = V3.norm(V3.sub(mouth, grip));
      return [V3.sub(mouth, V3.mul(way, MIC_LEN)), mouth];
    }
    case 'up':
      return along(M4.dir(m.foreL, [0, -1, 0.1]), 0.4);
    case 'out':
      return along(turned([0.55, 0.8, 0.2]), 0.45);
    case 'stand':
      // Upright on the floor under the hand, whatever the hand's height.
      return [
        [grip[0], 0.02, grip[2]],
        [grip[0], MIC_LEN + 0.02, grip[2]],
      ];
    case 'guitar':
      return along(V3.sub(grip, M4.point(m.torso, [-0.12, 0.05, 0.2])), 0.72);
    case 'scope':
      return along(V3.sub(grip, M4.point(m.head, [0.04, 0.005, 0.15])), 0.26);
    case 'rock':
      return along(turned([-1, 0.04, 0]), 0.34);
    case 'hug':
      return along(turned([-0.12, 1, 0.02]), 0.42);
  }
}
/**
 * Blends the ends of all holds in use by weight. At least one known hold must weigh more than
 * 0.0001, or the division by the sum gives NaN.
 */
export function micOf(m: Solved, weights: Readonly<Record<string, number>>): Mic {
  const grip = handOf(m);
  let [low, high, all]: [V, V, number] = [[0, 0, 0], [0, 0, 0], 0];
  for (const mode of micModes) {
    const weight = weights[mode] ?? 0;
    if (weight <= 0.0001) continue;
    const [bottom, top] = endsOf(mode, grip, m);
    low = V3.add(low, V3.mul(bottom, weight));
    high = V3.add(high, V3.mul(top, weight));
    all += weight;
  }
  [low, high] = [V3.mul(low, 1 / all), V3.mul(high, 1 / all)];
  const dir = V3.norm(V3.sub(high, low));
  // Averaged ends lie too close together: two holds at right angles, half each, give 1.02 * 0.707
  // = 0.72. The full length is restored around the middle.
  const half = V3.mul(dir, MIC_LEN / 2);
  const middle = V3.lerp(low, high, 0.5);
  return { bottom: V3.sub(middle, half), top: V3.add(middle, half), dir, grip };
}
export function micPlace({ bottom, dir }: Mic): Matrix {
  // The microphone's own y axis runs along `dir`. The helper axis changes when `dir` is nearly z,
  // as the cross product would shrink to nothing.
  const x = V3.norm(V3.cross(dir, Math.abs(dir[2]) > 0.95 ? [0, 1, 0] : [0, 0, 1]));
  const z = V3.cross(x, dir);
  return new Float32Array([...x, 0, ...dir, 0, ...z, 0, ...bottom, 1]);
}

// ── Hair ──

/** Out of a round bone that may taper. */
export function pushOut(p: V, a: V, b: V, r0: number, r1 = r0): V {
  const bone = V3.sub(b, a);
  // The nearest place on the bone, kept between its ends. The small floor avoids dividing by zero
  // when both ends are one point, which makes the bone a ball.
  const k = clamp(V3.dot(V3.sub(p, a), bone) / Math.max(1e-6, V3.dot(bone, bone)));
  const q = V3.add(a, V3.mul(bone, k));
  const away = V3.sub(p, q);
  const far = V3.len(away);
  const radius = lerp(r0, r1, k);
  // A point right on the axis has no direction to be pushed in and stays.
  return far >= radius || far < 1e-6 ? p : V3.add(q, V3.mul(away, radius / far));
}

export interface Tails {
  /**
   * Sixteen points for each tail, from root to tip.
   */
  curves: readonly [V[], V[]];
  lat: V;
}
const pieces = 15;
const long = 0.98;
/** How far back one looks: the tips are where the head was half a second ago. */
const memory = 0.5;
const steps = 6;

/** Hair remembers nothing: where the head was is reckoned anew for each picture. */
export function tailsAt(t: number, m: Solved): Tails {
  const since = jumpBefore(t);
  const past = Array.from({ length: steps + 1 }, (_, at) => {
    // Seven moments, a twelfth of a second apart, none earlier than the last jump; otherwise the
    // hair would stretch back to the place she left.
    const then = Math.max(since, t - (memory * at) / steps);
    return at === 0 ? m : solvedFor(poseCore(then).pose);
  });
  const b = beatAt(t);
  const curves = ([1, -1] as const).map((side) => {
    const roots = past.map(({ head }) => M4.point(head, Cast.headPoint(1.95 * side, 0.55, 1.2)));
    const outs = past.map(({ head }) => M4.dir(head, [side * 0.86, 0, -0.5]));
    // Reads between two past moments: a share of 0.5 is the fourth one, a quarter of a second ago.
    // `low` stops at 5 so that a share of 1 still has a neighbour.
    const at = (list: readonly V[], share: number): V => {
      const place = share * steps;
      const low = Math.min(steps - 1, Math.floor(place));
      return V3.lerp(list[low]!, list[low + 1]!, place - low);
    };
    const { hips, torso, head } = m;
    const [low, waist, neck] = [
      M4.point(hips, [0, -0.32, 0]),
      M4.point(hips, [0, 0.06, 0]),
      M4.point(torso, [0, 0.4, 0]),
    ];
    const skull = M4.point(head, [0, 0, 0]);
    const points: V[] = [roots[0]!];
    for (let piece = 1; piece <= pieces; piece++) {
      const s = piece / pieces;
      const root = at(roots, s);
      // Stands off by up to 0.15 in the first half and keeps that, plus a little more towards the
      // tip.
      const stands = 0.15 * sin(Math.min(1, s * 2) * 1.57) + 0.05 * s;
      const wind = 0.02 * s * sin(PI * b * 0.5 + s * 3 + side);
      const wanted = V3.add(V3.add(root, V3.mul(at(outs, s), stands + wind)), [wind, 0.05 * sin(s * 3) - long * s, 0]);
      const before = points[piece - 1]!;
      // Each piece heads for its wanted place but is cut to 0.98 / 15, so the tail does not
      // stretch when she moves fast.
      let point = V3.add(before, V3.mul(V3.norm(V3.sub(wanted, before)), long / pieces));
      // Head, trunk and hips push in this order, so the hips have the last word before the floor.
      point = pushOut(point, skull, skull, 0.15);
      point = pushOut(point, waist, neck, 0.17, 0.2);
      point = pushOut(point, low, waist, 0.34, 0.18);
      points.push([point[0], Math.max(0.035, point[1]), point[2]]);
    }
    // Hair has no corners where it left a shoulder.
    for (let pass = 0; pass < 3; pass++)
      for (let piece = 1; piece < pieces; piece++)
        points[piece] = V3.lerp(points[piece]!, V3.lerp(points[piece - 1]!, points[piece + 1]!, 0.5), 0.5);
    return points;
  }) as [V[], V[]];
  return { curves, lat: M4.dir(m.head, [1, 0, 0]) };
}

export interface Singer {
  actor: CastActor;
  mic: Mic;
  tails: Tails;
}
export function singerAt(t: number): Singer {
  const { pose, mic } = poseCore(t);
  const actor: CastActor = { id: 'lirra', form: 'lirraScarlet', pose };
  // Placed once and shared, so the hand, the microphone and the hair roots agree.
  const m = Cast.place(actor);
  return { actor, mic: micOf(m, mic), tails: tailsAt(t, m) };
}

/** What flies out of the last window: when, where it lands, and how long it flies. */
export const THROWN = [
  { thing: 'slipper', from: 126.55, seconds: 1.35, to: [-0.1, 1.62, 0.1], rest: [-1.3, 0.06, -1.2] },
  { thing: 'alarm', from: 146, seconds: 1.15, to: [1.5, 0.13, 0.75], rest: [1.5, 0.13, 0.75] },
  { thing: 'pillow', from: MIDNIGHT + 2.55, seconds: 1.15, to: PILLOW, rest: PILLOW },
] as const;
export { LIES };
