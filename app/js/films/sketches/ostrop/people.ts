import { type Ensemble, Play } from '#kits/films/acting/actor.ts';
import { carry } from '#kits/films/acting/reactions.ts';
import type { Expression } from '#kits/films/face.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { mixFaces } from '#kits/films/person/moods.ts';
import type { Acting } from '#kits/films/person/person.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { type Pose, type Solved, solve } from '#kits/films/rig.ts';
import { blinkAt } from '#kits/films/song.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { camera } from './cam.ts';
import { fortLook, headingTo, lyingPose, OGRE, type OgreActor, ogreTargets } from './cast.ts';
import { moments, speech } from './script.ts';
import { gatePoint } from './stage.ts';
import type { SetName } from './track.ts';

type Point = readonly number[];
const { yard, lane, opened, slips, burns, shut, drop, ajar, lift } = moments;

// ── Gena ──

/** Where he is in the yard; later only his head is seen, above a fence, enjoying the weather. */
const OGRE1: readonly (readonly [t: number, x: number, z: number])[] = [
  [24.2, -6.2, -3.9],
  [31, -2.7, -3.6],
  [32, -2.6, -3.6],
  [32.6, -4, -3.1],
  [33, -3.4, -3.7],
  [34.5, 1.9, -3.5],
  [34.8, 2.4, -3.9],
  [35.3, 2.55, -4.7],
  [39.4, 2.5, -4.3],
  [41, 2.6, -6.6],
  [49, -5.4, -6.5],
  [54, -8.5, -6.6],
];
function alongPath(path: typeof OGRE1, t: number): V {
  const next = path.findIndex(([at]) => at > t);
  if (next <= 0) {
    const [, x, z] = next < 0 ? path.at(-1)! : path[0]!;
    return [x, 0, z];
  }
  const [[t0, x0, z0], [t1, x1, z1]] = [path[next - 1]!, path[next]!];
  const k = (t - t0) / (t1 - t0);
  return [lerp(x0, x1, k), 0, lerp(z0, z1, k)];
}

/** The ogre in the yard: he looks at the player, unless he runs. */
export function ogrePose1(t: number): OgreActor {
  const pos = alongPath(OGRE1, t);
  const runs = t > 32 && t < 35.2;
  const ahead = alongPath(OGRE1, t + 0.1);
  const goes = Math.hypot(ahead[0] - pos[0], ahead[2] - pos[2]) > 0.02;
  const face = headingTo(pos, runs && goes ? ahead : camera(t).eye);
  return { pos, face, run: runs ? 1 : 0, walk: t > 24.4 && t < 31 ? 0.3 : 0 };
}

/** Nobody turns around within a picture: his heading lies between what it was a moment ago and what it is. */
function turned(t: number): number {
  const { face } = ogrePose1(t);
  let behind = 0;
  for (let back = 1; back < 19; back++) {
    // By the shorter way; somebody who turns right round always takes the same side.
    const way = ogrePose1(t - back * 0.02).face - face + 0.4;
    behind += Math.atan2(Math.sin(way), Math.cos(way)) - 0.4;
  }
  return face + behind / 19;
}

const behindWall: typeof OGRE1 = [
  [58, -4.9, -29],
  [70, -5, -43],
];

/** How hot he is, 0 to 1. Wind helps. */
const heat = (t: number): number =>
  t < opened ? 0.5 + 0.5 * clamp((t - 31) / 0.6) : t < shut ? 0 : t < lift ? clamp((t - shut - 3) / 6) : 0;

const bliss: Expression = { arcs: 1, smile: 0.9, brows: 0.7, blush: 0.3, open: 0.12 };
const hot: Expression = { smile: -0.35, open: 0.22, lids: 0.34, worry: 0.9, brows: 0.15, sweat: 1, blush: 0.9 };
const polite: Expression = { smile: 0.15, lids: 0.16, worry: 0.4, sweat: 0.6, open: 0.08 };

export interface Seen {
  m: Solved;
  acting: Acting;
}

/** Gena at a time, or nobody. */
export function genaAt(set: SetName, t: number): Seen | undefined {
  if ((set === 'yard' && (t < 24.2 || t > 54)) || set === 'road') return undefined;
  if (set === 'lane' && (t < 58 || t > 70)) return undefined;
  const eye = camera(t).eye;
  let actor: OgreActor;
  if (set === 'yard') actor = { ...ogrePose1(t), face: turned(t) };
  else {
    const pos: V = set === 'lane' ? alongPath(behindWall, t) : [-1.75, 0, -39.3];
    actor = { pos, face: headingTo(pos, eye), run: 0, walk: 0, seed: 2 };
  }
  const pose = ogreTargets(actor, t);
  const h = heat(t);
  const enjoys = set !== 'yard' || t > opened + 0.25 ? 1 - clamp(h * 3) : 0;
  if (!actor.run) actHot(pose, t, h);
  if (enjoys > 0) actBliss(pose, t, enjoys * ease((t - opened - 0.2) / 0.7));
  if (set === 'field') openGate(pose, t);
  const voice = mouthOf(speech, 'gena', t);
  const feels = mixFaces(t < 31 ? polite : hot, bliss, enjoys);
  const looks =
    set === 'field' && t > 124 && t < ajar + 1
      ? [lerp(0, 0.5, ease((t - 126.4) / 0.3)) * (t > 131 && t < 132.2 ? 0 : 1), 0]
      : [0, 0];
  return {
    m: solve(pose, OGRE),
    acting: {
      mood: feels,
      ...(voice.open > 0 && voice),
      ...(enjoys < 0.5 && { gaze: looks, blink: blinkAt(t, 7) }),
      grips: enjoys > 0.5 ? 'spread' : 'relax',
    },
  };
}

/** He fans himself with a hand, wipes his forehead, and breathes. */
function actHot(pose: Pose, t: number, h: number): void {
  const fans = clamp(h * 1.6);
  if (fans <= 0) return;
  const fan: V = [-0.5, 0.3, 0.56 + 0.12 * Math.sin(t * 11)];
  pose.hR = V3.lerp(pose.hR!, fan, fans);
  pose.eR = [-0.9, -0.5, 0.1];
  pose.wR = [0.5 * Math.sin(t * 11) * fans, 0, 0];
  pose.sp = V3.add(pose.sp!, [0.07 * Math.sin(t * 3.2) * h, 0, 0]);
}

/** Arms out, head back: let it blow. */
function actBliss(pose: Pose, t: number, k: number): void {
  const wave = 0.05 * Math.sin(t * 1.9);
  for (const [side, x] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    pose[`h${side}`] = V3.lerp(pose[`h${side}`]!, [x * 1.02, 0.36 + wave * x, -0.04], k);
    pose[`e${side}`] = [x * 0.5, -1, -0.3];
  }
  pose.sp = V3.lerp(pose.sp!, [-0.12, 0.05 * Math.sin(t * 0.8), 0], k);
  pose.nk = V3.lerp(pose.nk!, [0.02, 0.1 * Math.sin(t * 0.7), 0.12 * Math.sin(t * 1.3)], k);
}

/** One finger is enough. */
function openGate(pose: Pose, t: number): void {
  const k = ease((t - ajar + 1.3) / 1.1) * (1 - ease((t - ajar - 1.2) / 0.5));
  if (k <= 0) return;
  const start = solve(pose, OGRE).pts.wristL;
  pose.hLw = V3.lerp(start, V3.add(gatePoint('field', t, 1.2), [-0.12, 0.14, 0.1]), k);
  pose.eL = [0.5, -0.9, 0];
}

// ── Fortochkin ──

const eyes = (t: number): Point => camera(t).eye;
const beforeGate = [1.75, -38.5] as const;

const play = new Play<'fort'>(
  {
    fort: {
      size: sizeOf(fortLook.size),
      marks: [
        [yard, -0.4, 2.6, 0.12],
        // Off after his certificate; later he holds on to the well, and looks elsewhere.
        [24.3, -0.4, 2.6, 0.12],
        [26.2, -3.4, 5],
        [36.2, -3.4, 5],
        [38.6, -2.15, 0.7, 0.5],
        [60, -2.15, 0.7, 0.5],
        [86.2, -5.4, -6.4],
        [88.8, -0.55, -3.1, 0.2],
        [100, -0.55, -3.1, 0.2],
        [121, ...beforeGate, -0.3],
        [133, ...beforeGate, -0.3],
        [lift + 0.4, 1.05, -39.6, 0],
      ],
      looks: [
        [0, eyes],
        [24.1, (t) => [-1.5 - (t - 24) * 2, 3.4, 2]],
        [27, eyes],
        [40, [1, 4, 8]],
        [46.6, eyes],
        [48.4, [1, 4, 8]],
        [86, eyes],
        [125.2, [-1.75, 2.1, -39.3]],
        [127.3, eyes],
        [130, [-1.75, 2.1, -39.3]],
      ],
      moods: [
        [0, 'determined'],
        [21.8, 'smug'],
        [24.1, 'surprised'],
        [26, 'determined'],
        [87, 'proud'],
        [93.5, 'surprised'],
        [121, 'tired'],
        [126.2, 'thinking'],
        [127.3, 'proud'],
        [131, 'calm'],
        [133, 'scared'],
      ],
      doing: [
        [15.5, 17.6, 'stop'],
        [21.4, 24, carry(0.3, 'R', 0.12)],
        [24, 25.6, 'ask'],
        [90.8, 94, carry(0.3, 'R', 0.1)],
        [127.6, 129.6, 'one'],
        [133.2, 135, 'stop'],
      ],
      liveliness: 0.7,
    },
  },
  speech,
);

const fortSize = sizeOf(fortLook.size);

/** Holds on to something upright with both hands while the wind has the rest of him. */
function flagPose(grip: Point, t: number, along: Point): Pose {
  const wave = (late: number) => 0.11 * Math.sin(t * 7.4 - late);
  const out = V3.norm(along);
  const at = (far: number, late: number, y = 0): V => V3.add(V3.add(grip, V3.mul(out, far)), [0, wave(late) + y, 0.02]);
  const up = V3.norm(V3.sub(at(0.5, 1), at(1, 2)));
  return {
    p: at(0.98, 2, 0.02),
    up,
    fwd: [0, -0.16, 1],
    sp: [0.05 * Math.sin(t * 7.4), 0, 0],
    nk: [0.32, -0.12, 0],
    hLw: V3.add(grip, [0.03, 0.16, 0.05]),
    hRw: V3.add(grip, [0.03, -0.06, 0.06]),
    fLw: at(1.74, 3.4, 0.1),
    fRw: at(1.78, 3.9, -0.08),
    kL: [0.1, 0.2, 1],
    kR: [-0.1, 0.2, 1],
  };
}

const pole: Point = [-1.98, 2.05, -27];
const gatePost: Point = [0.74, 1.5, -39.94];

export type Fort = Seen & { isBurnt: boolean };

export function fortAt(set: SetName, t: number): Fort | undefined {
  const voice = mouthOf(speech, 'fort', t);
  const speaks = voice.open > 0 && voice;
  if (set === 'yard') return t < lane ? { ...playing(t), isBurnt: false } : undefined;
  if (set === 'lane') {
    if (t > burns) return undefined;
    const pose = flagPose(pole, t, [1, 0.05, 0.1]);
    if (t > slips) {
      // He lets go, and goes.
      const since = t - slips;
      const fly: V = [since * 1.6, 0.5 * since, since * since * 9 + since * 2];
      for (const key of ['p', 'hLw', 'hRw', 'fLw', 'fRw'] as const) pose[key] = V3.add(pose[key]!, fly);
      pose.hLw = V3.add(pose.p!, [-0.7, 0.2 + 0.2 * Math.sin(t * 20), 0.2]);
      pose.hRw = V3.add(pose.p!, [-0.66, -0.1 + 0.2 * Math.cos(t * 20), 0.3]);
    }
    const mood = t < 63.4 ? 'determined' : t < 65.4 ? 'surprised' : t < slips - 0.6 ? 'angry' : 'scared';
    return {
      m: solve(pose, fortSize),
      acting: { mood, ...speaks, grips: t > slips ? 'spread' : 'hold' },
      isBurnt: false,
    };
  }
  if (set !== 'field') return undefined;
  if (t < 99) return t > 86.2 ? { ...playing(t), isBurnt: true } : undefined;
  if (t > 104 && t < 119) return { ...lies(t), isBurnt: true };
  if (t < 120.5) return undefined;
  if (t < lift + 0.4) return { ...playing(t), isBurnt: true };
  // The post is there. He has experience.
  const pose = flagPose(gatePost, t, V3.lerp([0.3, -1, 0.2], [0.9, 0.16, 0.5], ease((t - lift - 0.4) / 0.6)));
  return { m: solve(pose, fortSize), acting: { mood: 'tired', ...speaks, grips: 'hold' }, isBurnt: true };
}

function playing(t: number): Seen {
  const { fort } = play.at(t) as Required<Ensemble<'fort'>>;
  return { m: fort.m, acting: fort.acting };
}

/** Where he hangs in the air when the wind stops, and lands on his back. */
const lies = (t: number): Seen => {
  const k = clamp((t - 104) / (shut - 104));
  const high = t < drop ? 1.7 + 0.1 * Math.sin(t * 2) : Math.max(0, 1.7 - 4.9 * (t - drop) ** 2);
  const centre = [lerp(0.4, 3.4, ease(k)), 0, lerp(-39, -32.6, k)];
  const mood = t < shut ? 'scared' : t < drop + 0.5 ? 'surprised' : 'tired|flat';
  const m = lyingPose(fortSize, centre, V3.norm([0.75, 0, 0.4]));
  return { m: movedBy(M4.translate(0, high * ease(k * 3), 0), m), acting: { mood, grips: 'spread' } };
};

/** Everything of a body somewhere else. */
export function movedBy(matrix: Matrix, m: Solved): Solved {
  const moved = Object.fromEntries(
    Object.entries(m).map(([name, bone]) => [name, name === 'pts' ? bone : M4.mul(matrix, bone as Matrix)]),
  ) as unknown as Solved;
  moved.pts = Object.fromEntries(
    Object.entries(m.pts).map(([name, at]) => [name, M4.point(matrix, at)]),
  ) as Solved['pts'];
  return moved;
}

// ── The man in the bed ──

export const sleeperLook = {
  size: 'man',
  skin: 0xe6b494,
  hair: 'none',
  beard: ['full', 0x8a8278],
  hat: ['santa', 0x5a78b0, 0xf0ece0],
  top: {
    colour: 0xd8e0ea,
    stripes: [
      [0.1, 0.2, 0x7a98c0],
      [0.4, 0.5, 0x7a98c0],
      [0.7, 0.8, 0x7a98c0],
    ],
  },
  legs: { colour: 0xd8e0ea },
  shoes: { kind: 'bare', colour: 0xe6b494 },
} as const;

const sleeps = lyingPose(sizeOf('man'), [0, 0, 0.1], [0, 0, -1], true);
/** Whatever happens to the bed. */
export const sleeperAt = (bed: Matrix, t: number): Seen => ({
  m: movedBy(M4.mul(bed, M4.translate(0, 0.45 + 0.012 * Math.sin(t * 1.9), 0)), sleeps),
  acting: { mood: 'asleep', open: 0.2 + 0.2 * Math.sin(t * 1.9) },
});
