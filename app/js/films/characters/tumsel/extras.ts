/**
 * Whom he passes. Each has a small trouble, of which one sees a second; after ten rounds one knows how all of them end. In every
 * second round there is help, which does not last. Times are those of the round (see `walk.ts`): the same people stand in all
 * shots, fourteen seconds apart.
 */

import { ease, lerp } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import type { Pose } from '#kits/films/rig.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

export type ExtraId =
  'pusher' | 'tied' | 'tower' | 'sinking' | 'cord' | 'dangling' | 'finger' | 'rained' | 'balloon' | 'cake' | 'late';
/** A thing: where it hangs or stands, and how it is turned and stretched there. */
export type Thing = readonly [
  name: string,
  on: 'handL' | 'handR' | 'palmR' | 'chest' | 'head' | 'world',
  place: V,
  size?: V,
  turn?: V,
];
export interface ExtraPose extends Pose {
  gL?: Grip;
  gR?: Grip;
  mood?: 'calm' | 'sad' | 'wide' | 'happy' | 'squint';
  things?: readonly Thing[];
}
export interface ExtraEntry {
  who: ExtraId;
  pose: ExtraPose;
}
/** Two rounds with a cut in each. */
export type CameraShot = 0 | 1 | 2 | 3;
/** When the time of the round is 0 that a shot is written in. */
const ZERO = [0, 14, 14, 28] as const;
interface Extra {
  shot: CameraShot;
  who: ExtraId;
  keys: readonly (readonly number[])[];
  act?: 'walk';
  from?: number;
  to?: number;
}

const beats = (t: number) => Math.PI * 2 * t;
const stands = { woman: 0.965, man: 0.98 };
const ANKLE = 0.085;

// ── The cord: why he never arrives ──

/** Where he stands who telephones, and how often the cord goes around him. */
const [SPOOL, TURNS] = [[-0.92, -3.2], 5] as const;
/** By the time of the round: the briefcase catches the cord, the cord is taut, and it brings him back to where he began. */
const [CAUGHT, TAUT, BACK] = [-5.2, 3.5, -10] as const;
const unwoundAt = (t: number) => TURNS * clamp((t - CAUGHT - 0.5) / (TAUT - CAUGHT - 0.5));
const PIECES = 16;

/** The cord from the man to the briefcase whose handle is there, at a time of the round; none while it lies coiled. */
export function cordAt(t: number, handle: V): V[] {
  const from: V = [SPOOL[0] + 0.2, 1.2 - 0.06 * unwoundAt(t), SPOOL[1] + 0.08];
  const loop: V = [-0.3, 0.03, SPOOL[1] - 0.1];
  const line = (to: V, sag: number, shake: number) =>
    Array.from({ length: PIECES + 1 }, (_, at): V => {
      const u = at / PIECES;
      const [x, y, z] = V3.lerp(from, to, u);
      const bow = Math.sin(Math.PI * u);
      return [x + shake * bow * Math.sin(9 * u + 60 * t), Math.max(0.02, y - sag * bow), z];
    });
  // It lets go of the briefcase and flies home.
  if (t < BACK + 0.7) return line(V3.lerp(handle, from, ease((t - BACK - 0.12) / 0.58)), 0.1, 0.16);
  if (t < CAUGHT) return line(loop, 0.2, 0);
  const tight = ease((t - CAUGHT) / (TAUT - CAUGHT));
  return line(V3.lerp(loop, handle, ease((t - CAUGHT) / 0.2)), 0.6 * (1 - tight), t > TAUT ? 0.03 : 0);
}

/** There between two moments, and gone at both ends. */
const between = (t: number, from: number, to: number, soft: number): number =>
  ease((t - from) / soft) * (1 - ease((t - to + soft) / soft));

/** By the time of the round; `again` is the second one. */
const acts: Partial<Record<ExtraId, (t: number, again: boolean) => ExtraPose>> = {
  // The sign says that the door opens towards him. He has been here since Monday.
  pusher(t, again) {
    const push = 0.5 + 0.5 * Math.sin(beats(t));
    // Now he has read it.
    const pulls = again ? between(t, -9.4, -2, 0.5) : 0;
    return {
      p: [lerp(-0.76 - 0.06 * push, -0.56 + 0.05 * push, pulls), 0.92, -6.55],
      yaw: -Math.PI / 2,
      lean: lerp(0.2 + 0.1 * push, -0.3 - 0.1 * push, pulls),
      sp: [0.1, 0, 0],
      nk: [0.15 * push, 0, 0],
      hL: [0.13, 0.2, 0.42 + 0.08 * pulls - 0.05 * push],
      hR: [-0.13, 0.2, 0.42 + 0.08 * pulls - 0.05 * push],
      fLw: [-0.4, 0.085, -6.66],
      fRw: [-0.8, 0.085, -6.43],
      gL: 'flat',
      gR: 'flat',
      mood: 'squint',
    };
  },
  // The shredder has taken his tie, and takes a little more with each beat.
  tied(t, again) {
    const k = clamp((t + 10) / 5.5);
    // It does not like the taste, and tries once more.
    const back = again ? between(t, -9.6, -3.4, 1.6) : 0;
    const pull = lerp(0.35 + (0.65 * Math.floor(k * 8)) / 8 + 0.04 * Math.sin(beats(2 * t)), 0.05, back);
    return {
      p: [1.5, 0.96, -7.15],
      yaw: 0.5,
      sp: [0.35 + 0.6 * pull, 0, 0],
      nk: [-0.5 * pull, -0.3, 0],
      hL: [0.3, 0.0, 0.36],
      hR: [-0.3, 0.0, 0.36],
      gL: 'spread',
      gR: 'spread',
      mood: back > 0.5 ? 'happy' : 'wide',
      things: [
        ['shredder', 'world', [1.74, 0, -6.7], [1, 1, 1], [0, 0.5, 0]],
        ['ribbon', 'chest', [0, 0.16, 0.15], [1, 1 - 0.35 * pull, 1], [-0.9 * pull, 0, 0]],
      ],
    };
  },
  // Eleven reams of paper, and somebody has said that it must not be bent.
  tower(t, again) {
    const sway = 0.1 * Math.sin(beats(t / 2));
    const aside = (at: number) => -sway * 0.064 * at * at;
    // Somebody had to put it down somewhere.
    const party = again ? between(t, -6.5, -1.2, 0.2) : 0;
    const cake: Thing[] =
      party > 0 ? [['cake', 'chest', [aside(7), 0.562, 0.31], [party, party, party], [0, 0, 2 * sway]]] : [];
    return {
      p: [0.93, stands.woman, -5.05],
      yaw: -0.55,
      roll: -0.5 * sway,
      sp: [-0.12, 0, sway],
      nk: [0, 0.9 * Math.sign(sway) * ease(Math.abs(sway) * 10), 0],
      hL: [0.12, -0.08, 0.3],
      hR: [-0.12, -0.08, 0.3],
      gL: 'open',
      gR: 'open',
      mood: 'wide',
      things: [
        ...Array.from(
          { length: 7 },
          (_, at): Thing => [
            'ream',
            'chest',
            [aside(at), -0.04 + at * 0.092, 0.31],
            [1, 1, 1],
            [0, 0.3 * Math.sin(at * 5), 0],
          ],
        ),
        ...cake,
      ],
    };
  },
  // Her chair sinks. She goes on typing.
  sinking(t, again) {
    const sinks = 0.3 * ease((t + 8.5) / 6);
    const sunk = again ? lerp(-0.45 * ease((t + 9) / 3), sinks, ease((t + 3.4) / 2.4)) : sinks;
    const type = 0.02 * Math.sin(beats(4 * t));
    return {
      p: [1.5, 0.6 - sunk, -2.85],
      yaw: 0.35,
      sp: [0.06, 0, 0],
      nk: [-0.1 - 1.1 * sunk, 0, 0],
      hL: [0.13, 0.02 + 0.9 * sunk + type, 0.34],
      hR: [-0.13, 0.02 + 0.9 * sunk - type, 0.34],
      fL: [0.1, -0.46 + sunk * 0.9, 0.42],
      fR: [-0.1, -0.46 + sunk * 0.9, 0.38],
      mood: sunk < -0.2 ? 'happy' : 'calm',
      things: [['chair', 'world', [1.49, -sunk, -2.9], [1, 1, 1], [0, 0.35, 0]]],
    };
  },
  // He only wanted to walk up and down while he telephoned. Then a briefcase takes his cord along, and unwinds him.
  cord(t, again) {
    // The longest call of his life, and it was not for him.
    const offers = again ? between(t, -9, -5.4, 0.4) : 0;
    const wriggle = Math.sin(beats(t));
    const unwound = unwoundAt(t);
    const [isTurning, isTaut] = [unwound > 0 && unwound < TURNS, unwound >= TURNS];
    const step = (side: 1 | -1): V => [
      0.1 * side,
      ANKLE - stands.man + (isTurning ? 0.06 * Math.max(0, side * Math.sin(beats(2 * t))) : 0),
      0,
    ];
    return {
      p: [SPOOL[0], stands.man, SPOOL[1]],
      yaw: 0.35 + 2 * Math.PI * unwound + (isTurning ? 0 : 0.12 * wriggle),
      lean: isTaut ? 0.22 : 0,
      sp: [0, 0.1 * wriggle, 0.06 * wriggle],
      nk: [0.1, 0, -0.35],
      fL: step(1),
      fR: step(-1),
      hL: V3.lerp([0.19, 0.42, 0.03], [0.3, 0.2, 0.44], offers),
      eL: [0.9, -0.2, -0.1],
      hR: isTurning ? [-0.5, 0.12, 0.1] : [-0.2, -0.2, 0.06],
      gL: 'hold',
      mood: unwound > 0 ? 'wide' : 'sad',
      things: [
        ...Array.from(
          { length: Math.ceil(TURNS - unwound) },
          (_, at): Thing => ['coil', 'chest', [0, 0.26 - at * 0.085, 0], [1, 1, 1], [0, 0.4 * wriggle, 0]],
        ),
        offers > 0.1 ? ['handset', 'handL', [0, -0.08, 0.02]] : ['handset', 'head', [0.115, -0.03, 0.02]],
      ],
    };
  },
  // The electrician has found the draught.
  dangling(t, again) {
    const [a, c] = [Math.sin(beats(t)), Math.cos(beats(t))];
    const climbs = again ? between(t, -5.4, -0.9, 1.3) : 0;
    return {
      p: [-0.72, 2.78 + 0.55 * climbs, -0.35],
      yaw: 0.4,
      fL: [0.12, -0.78, 0.22 + 0.2 * a],
      fR: [-0.12, -0.78, 0.1 - 0.2 * c],
      kL: [0.1, 0, 1],
      kR: [-0.1, 0, 1],
      things: [['hole', 'world', [-0.72, 2.612, -0.35]]],
    };
  },
  // “Just one question”, for eleven years.
  finger(t, again) {
    const k = ease((t + 2.2) / 0.7) * (1 - ease((t - 0.5) / 1.1));
    // He has been answered. There will be another question.
    const cheer = again ? ease((t - 1.2) / 0.4) : 0;
    if (cheer > 0) {
      const hop = 0.07 * Math.max(0, Math.sin(beats(2 * t))) * cheer;
      const down = ANKLE - stands.man;
      return {
        p: [0.74, stands.man + hop, 3.85],
        yaw: -0.5,
        sp: [-0.08 * cheer, 0, 0],
        nk: [-0.15 * cheer, 0, 0],
        fL: [0.1, down, 0.03],
        fR: [-0.1, down, 0],
        hL: V3.lerp([0.22, -0.25, 0.06], [0.3, 0.62, 0.12], cheer),
        hR: V3.lerp([-0.21, 0.1, 0.2], [-0.3, 0.62, 0.12], cheer),
        gL: 'fist',
        gR: 'fist',
        mood: 'happy',
      };
    }
    return {
      p: [0.74, stands.man, 3.85],
      yaw: lerp(-0.9, -0.2, ease((t - 0.3) / 1.2)),
      sp: [0.12 * k, 0, 0],
      nk: [0.05 + 0.35 * ease((t - 0.9) / 1), 0.2 * k, 0],
      hR: [lerp(-0.24, -0.2, k), lerp(-0.25, 0.46, k), lerp(0.06, 0.3, k)],
      hL: [0.22, -0.25, 0.06],
      gR: k > 0.4 ? 'point' : 'relax',
      mood: t > 0.9 ? 'sad' : 'wide',
    };
  },
  // It rains on her desk only. She has had it confirmed in writing.
  rained(t, again) {
    const dry = again ? ease((t - 0.9) / 0.6) : 0;
    return {
      p: [1.55, 0.6, 4.55],
      yaw: 0.2,
      sp: [0.05, 0, 0],
      nk: [lerp(0.1, -0.35, dry), -0.3, 0.04 * Math.sin(beats(t / 2))],
      hL: [0.13, 0.04 + 0.02 * Math.sin(beats(4 * t)), 0.34],
      hR: V3.lerp([-0.2, 0.24, 0.26], [-0.42, -0.02, 0.3], dry),
      fL: [0.1, -0.46, 0.42],
      fR: [-0.1, -0.46, 0.38],
      gR: 'hold',
      mood: dry > 0.5 ? 'happy' : 'calm',
      things: [
        ['chair', 'world', [1.54, 0, 4.5], [1, 1, 1], [0, 0.2, 0]],
        ['umbrella', 'palmR', [0, 0, 0], [1.15, 1.15, 1.15], [0.08, 0, -0.1 + 1.1 * dry]],
        ...Array.from({ length: Math.round(9 * (1 - dry)) }, (_, at): Thing => {
          const fall = (((t * 2 + at * 0.37) % 1) + 1) % 1;
          return [
            'drop',
            'world',
            [1.4 + 0.55 * Math.sin(at * 2.4), 2.6 - 0.75 * fall, 4.65 + 0.5 * Math.cos(at * 3.1)],
          ];
        }),
      ],
    };
  },
  // The party begins when it is big enough.
  balloon(t, again) {
    const since = again && t > 0 ? Math.min(6.5, t + 3) : (((t + 10) % 7) + 7) % 7;
    // Big enough.
    const lift = again ? 0.75 * ease((t - 1.5) / 2.2) : 0;
    const kicks = 0.12 * Math.sin(beats(t)) * clamp(4 * lift);
    const size = since < 6.6 ? 0.25 + 0.2 * Math.floor(since * 2) * 0.5 : 0;
    const puff = 0.5 + 0.5 * Math.sin(beats(2 * t));
    return {
      p: [1.12, stands.man + lift, 6.5],
      yaw: -0.45,
      sp: [0.08 * puff, 0, 0],
      nk: [-0.06, 0, 0],
      fL: [0.1, ANKLE - stands.man, 0.03 + kicks],
      fR: [-0.1, ANKLE - stands.man, -kicks],
      hL: [0.05, 0.42, 0.2],
      hR: [-0.05, 0.42, 0.2],
      gL: 'pinch',
      gR: 'pinch',
      mood: since > 6.6 || lift > 0.1 ? 'wide' : 'squint',
      things: size ? [['balloon', 'head', [0, -0.07, 0.11], [size, size, size]]] : [],
    };
  },
};

/** Those who hurry past: where they are at a time, and what they carry. */
const inShots = (shots: readonly CameraShot[], extra: Omit<Extra, 'shot'>): Extra[] =>
  shots.map((shot) => ({
    ...extra,
    shot,
    keys: extra.keys.map(([time, ...rest]) => [time! + ZERO[shot], ...rest]),
  }));

export const EXTRAS: readonly Extra[] = [
  ...(Object.keys(acts) as ExtraId[]).flatMap((who) => inShots([0, 1, 2, 3], { who, keys: [[0]] })),
  ...inShots([1, 3], {
    who: 'cake',
    act: 'walk',
    keys: [
      [-7.6, 0.72, -1.2],
      [-5.2, 0.66, -9],
    ],
  }),
  ...inShots([0], {
    who: 'late',
    act: 'walk',
    keys: [
      [0.9, -0.45, 9.4],
      [3.4, -0.42, -0.6],
    ],
  }),
  // There and back.
  ...inShots([2], {
    who: 'late',
    act: 'walk',
    keys: [
      [1.6, -0.42, -0.6],
      [4, -0.45, 9],
    ],
  }),
];

const lineAt = (keys: Extra['keys'], t: number): [number, number, number] => {
  const [a, b] = [keys[0]!, keys.at(-1)!];
  const k = (t - a[0]!) / (b[0]! - a[0]!);
  const yaw = Math.atan2(b[1]! - a[1]!, b[2]! - a[2]!);
  return [lerp(a[1]!, b[1]!, k), lerp(a[2]!, b[2]!, k), yaw];
};
export function extraPose({ who, act, keys, shot }: Extra, t: number): ExtraPose {
  if (act !== 'walk') {
    const pose = acts[who]!(t - ZERO[shot], shot > 1);
    // Whoever only stands has both feet on the carpet.
    const down = ANKLE - pose.p![1]!;
    return pose.fL || pose.fLw ? pose : { fL: [0.1, down, 0.03], fR: [-0.1, down, 0], ...pose };
  }
  const [x, z, yaw] = lineAt(keys, t);
  const phase = beats(t * 1.5);
  const s = Math.sin(phase);
  const hands: ExtraPose =
    who === 'cake'
      ? {
          hL: [0.14, 0.08, 0.34],
          hR: [-0.14, 0.08, 0.34],
          gL: 'open',
          gR: 'open',
          things: [['cake', 'chest', [0, 0.02, 0.36]]],
          mood: 'happy',
        }
      : { hL: [0.24, -0.05 + 0.1 * s, 0.12 + 0.2 * s], hR: [-0.24, -0.05 - 0.1 * s, 0.12 - 0.2 * s], mood: 'wide' };
  return {
    p: [x, 0.92 + 0.03 * Math.cos(2 * phase), z],
    yaw,
    lean: 0.14,
    sp: [0.06, 0.12 * s, 0],
    fL: [0.1, -0.83 + 0.16 * Math.max(0, Math.cos(phase)), -0.34 * s],
    fR: [-0.1, -0.83 + 0.16 * Math.max(0, -Math.cos(phase)), 0.34 * s],
    ...hands,
  };
}

export function castAt(t: number, shot: number): ExtraEntry[] {
  return EXTRAS.filter((extra) => extra.shot === shot).flatMap((extra): ExtraEntry[] => {
    const isWalker = extra.act === 'walk';
    const from = extra.from ?? (isWalker ? extra.keys[0]![0]! : -1);
    const to = extra.to ?? (isWalker ? extra.keys.at(-1)![0]! : 99);
    return t < from || t > to ? [] : [{ who: extra.who, pose: extraPose(extra, t) }];
  });
}
