import type { Action } from '#kits/films/acting/reactions.ts';
import { ankle } from '#kits/films/acting/walk.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

/** Two beats a second, from here on. */
export const START = 28.8;
const beat = 0.5;
export const beatsAt = (t: number): number => (t - START) / beat;

/** What he looks like on a beat: hands seen from the chest, feet from his mark. */
interface Key {
  L: V;
  R: V;
  feet: readonly [leftX: number, leftZ: number, rightX: number, rightZ: number];
  /** Hips aside and down. */
  hip?: readonly [aside: number, down: number];
  sp?: V;
  nk?: V;
  grip?: Grip;
  /** Toes down, of either foot. */
  toes?: readonly [number, number];
}
const stand = [0.11, 0, -0.11, 0] as const;
const wide = [0.24, 0, -0.24, 0] as const;

const moves = {
  shy: { L: [0.06, -0.12, 0.3], R: [-0.06, -0.14, 0.3], feet: stand, hip: [0.035, 0.01], sp: [0.06, 0, 0.03] },
  bump: {
    L: [0.3, 0.02, 0.2],
    R: [-0.28, -0.02, 0.24],
    feet: [0.26, 0, -0.08, 0],
    hip: [0.16, 0.05],
    sp: [0.04, 0.1, -0.16],
  },
  up: {
    L: [0.34, 0.66, 0.16],
    R: [-0.3, 0.02, 0.26],
    feet: [0.28, 0.02, -0.08, 0],
    hip: [0.09, 0.04],
    sp: [-0.02, 0.12, 0.12],
    nk: [-0.06, 0, 0.1],
    grip: 'spread',
  },
  roll: {
    L: [0.05, 0.1, 0.38],
    R: [-0.05, 0.2, 0.38],
    feet: wide,
    hip: [0.03, 0.1],
    sp: [0.16, -0.2, 0],
    grip: 'fist',
  },
  point: {
    L: [0.5, 0.5, 0.24],
    R: [-0.2, -0.1, 0.16],
    feet: [0.3, 0.06, -0.12, -0.04],
    hip: [0.1, 0.06],
    sp: [0, 0.25, -0.1],
    nk: [-0.12, 0.2, 0],
    grip: 'point',
    toes: [0, 0.5],
  },
  heart: {
    L: [-0.02, 0.12, 0.24],
    R: [0.02, 0.08, 0.25],
    feet: [0.16, 0.04, -0.16, 0],
    hip: [-0.06, 0.05],
    sp: [0.12, 0.1, 0.1],
    nk: [-0.18, -0.1, 0.14],
    grip: 'open',
  },
  fly: {
    L: [0.62, 0.3, 0.1],
    R: [-0.62, 0.3, 0.1],
    feet: wide,
    hip: [0, 0.02],
    sp: [-0.16, 0, 0],
    nk: [-0.16, 0, 0],
    grip: 'spread',
  },
  low: {
    L: [0.28, -0.16, 0.36],
    R: [-0.28, -0.16, 0.36],
    feet: [0.32, 0, -0.32, 0],
    hip: [0, 0.2],
    sp: [0.34, 0, 0],
    nk: [-0.3, 0, 0],
    grip: 'open',
  },
  knee: {
    L: [0.28, 0.16, 0.3],
    R: [-0.1, 0.02, 0.38],
    feet: [0.14, 0.22, -0.12, 0],
    hip: [-0.03, 0.03],
    sp: [0.1, -0.25, 0],
    grip: 'fist',
    toes: [0.6, 0],
  },
  end: {
    L: [0.36, 0.72, 0.12],
    R: [-0.24, -0.16, 0.02],
    feet: [0.3, 0.05, -0.14, 0],
    hip: [-0.07, 0.06],
    sp: [-0.04, -0.2, 0.12],
    nk: [-0.12, 0.15, 0],
    grip: 'point',
    toes: [0.3, 0],
  },
} as const satisfies Record<string, Key>;
type Move = keyof typeof moves;

const mirrored = (key: Key): Key => {
  const flip = ([x, y, z]: V): V => [-x, y, z];
  const [lx, lz, rx, rz] = key.feet;
  return {
    ...key,
    L: flip(key.R),
    R: flip(key.L),
    feet: [-rx, rz, -lx, lz],
    ...(key.hip && { hip: [-key.hip[0], key.hip[1]] as const }),
    ...(key.sp && { sp: [key.sp[0], -key.sp[1], -key.sp[2]] as V }),
    ...(key.nk && { nk: [key.nk[0], -key.nk[1], -key.nk[2]] as V }),
    ...(key.toes && { toes: [key.toes[1], key.toes[0]] as const }),
  };
};
/** Names of moves; one with a minus goes to the other side. */
const routine = (
  'shy -shy shy -shy shy -shy shy -shy ' + // Nobody is looking. Thirty people are looking.
  'bump -up up -up roll -roll up -up ' + // With arms.
  'heart point -heart -point fly low fly -knee ' + // With soul.
  'knee -knee roll -roll up -up low fly ' + // Without music.
  'end end end end'
)
  .split(' ')
  .map((word): Key => (word.startsWith('-') ? mirrored(moves[word.slice(1) as Move]) : moves[word as Move]));
const keyAt = (count: number): Key => routine[clamp(count, 0, routine.length - 1)]!;

/** When a shoe comes down: all that is heard of the dance while there is no music. */
export const footfalls: readonly number[] = routine.flatMap((key, at) => {
  const before = keyAt(at - 1).feet;
  return key.feet.some((part, index) => Math.abs(part - before[index]!) > 0.02) ? [START + at * beat] : [];
});

const none: V = [0, 0, 0];
export const dances: Action = ({ pose, hands, t, d }) => {
  const beats = beatsAt(t);
  const count = Math.floor(beats);
  const [from, to] = [keyAt(count), keyAt(count + 1)];
  // On its way through the second half of a beat, and there a little early, as those are who know the song.
  const share = clamp((beats - count - 0.42) / 0.5);
  const k = ease(share) + 0.1 * Math.sin(Math.PI * share) * share;
  const mixed = (key: 'sp' | 'nk') => V3.lerp(from[key] ?? none, to[key] ?? none, k);
  const bounce = 0.014 * (0.5 + 0.5 * Math.cos(2 * Math.PI * beats)) * (t < 45 ? 1 : 0);
  const [hipFrom, hipTo] = [from.hip ?? [0, 0], to.hip ?? [0, 0]];
  const aside = lerp(hipFrom[0], hipTo[0], k);
  const down = lerp(hipFrom[1], hipTo[1], k) + bounce;
  const mark = pose.p!;
  pose.p = [mark[0]! + aside, mark[1]! - down, mark[2]!];
  pose.sp = V3.add(pose.sp ?? none, mixed('sp'));
  pose.nk = V3.add(pose.nk ?? none, mixed('nk'));
  pose.up = [0, 1, 0];
  let low = pose.p[1]!;
  const way = (at: number) =>
    Math.hypot(to.feet[at * 2]! - from.feet[at * 2]!, to.feet[at * 2 + 1]! - from.feet[at * 2 + 1]!);
  // The foot with the longer way is lifted; the other one turns on the spot or slides.
  const lifted = way(0) >= way(1) ? 0 : 1;
  for (const [side, at, sign] of [
    ['L', 0, 1],
    ['R', 1, -1],
  ] as const) {
    const [x0, z0, x1, z1] = [from.feet[at * 2]!, from.feet[at * 2 + 1]!, to.feet[at * 2]!, to.feet[at * 2 + 1]!];
    const foot: V = [
      mark[0]! + lerp(x0, x1, ease(share)),
      ankle + (at === lifted ? Math.min(0.12, way(at) * 0.5) * Math.sin(Math.PI * share) : 0),
      mark[2]! + lerp(z0, z1, ease(share)),
    ];
    const toes = lerp(from.toes?.[at] ?? 0, to.toes?.[at] ?? 0, k);
    pose[`f${side}w`] = V3.add(foot, [0, 0.07 * toes, 0]);
    pose[`a${side}`] = toes;
    pose[`k${side}`] = [sign * 0.35, 0, 1];
    pose[`h${side}`] = V3.lerp(from[side], to[side], k);
    pose[`e${side}`] = [sign * 0.8, -0.6, -0.15];
    hands[side] = (k > 0.5 ? to : from).grip ?? 'relax';
    // No leg is longer than it is.
    const hip = [pose.p[0]! + sign * d.hipX, pose.p[2]!] as const;
    const reach = (d.thigh + d.shin) * 0.992;
    const room = Math.sqrt(Math.max(0.1, reach ** 2 - (foot[0] - hip[0]) ** 2 - (foot[2] - hip[1]) ** 2));
    low = Math.min(low, foot[1] + 0.07 * toes + room - (d.hipY ?? 0));
  }
  pose.p = [pose.p[0]!, low, pose.p[2]!];
  hands.busy = 'LR';
};
