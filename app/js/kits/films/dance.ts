import { clamp } from '#lib/numbers.ts';
import { armTo } from './figure/arm.ts';
import { DIM, type Joint, type Pose, type Size } from './figure/bones.ts';
import { ease, lerp } from './frame.ts';
import { mix, span } from './tracks.ts';

type Point = readonly number[];
/** Three angles of the shoulder and the bend of the elbow. */
export type ArmAngles = readonly number[];
type Side = 'L' | 'R';

/** An arm by its angles, or by the place of its hand in the frame of the torso. */
export interface ArmPose {
  a?: ArmAngles;
  /** For the left hand; the right one goes to its place in a mirror. */
  ik?: Point;
  /** For either hand. */
  abs?: Point;
  /** Angles near which to look for the arm. */
  hint?: ArmAngles;
  /** How far each angle wiggles, twice a beat. */
  wig?: ArmAngles;
}
export interface LegPose {
  hipL: Joint;
  knL: Joint;
  hipR: Joint;
  knR: Joint;
}
/** What somebody looks like on a beat. Everything may be left out. */
export interface KeyPose {
  L?: string;
  R?: string;
  legs?: string;
  /** Of the spine. */
  lean?: number;
  twist?: number;
  roll?: number;
  /** Of the neck. */
  nod?: number;
  turn?: number;
  tilt?: number;
  /** To the dancer's left. */
  dx?: number;
  /** Off the floor. */
  dy?: number;
  eyes?: string;
  mood?: string;
  /** Further numbers that a film's dancers know: `hair`, `stand`. */
  more?: Readonly<Record<string, number>>;
}
export interface Move {
  /** Beats until it comes again. */
  len?: number;
  keys?: readonly (readonly [beat: number, pose: KeyPose])[];
  walk?: 'walk' | 'jog';
  /** Beats that a whole turn takes. */
  spin?: number;
  still?: boolean;
}
export interface Danced {
  shL: Joint;
  shR: Joint;
  elL: Joint;
  elR: Joint;
  hipL: Joint;
  hipR: Joint;
  knL: Joint;
  knR: Joint;
  spine: Joint;
  neck: Joint;
  dx: number;
  dy: number;
  /** How far he has spun, in radians. */
  ry: number;
  eyes: string;
  mood: string;
  more: Readonly<Record<string, number>>;
}

export const ARMS = {
  down: { a: [0.05, 0, 0.12, 0.2] },
  bent: { a: [0.25, 0.1, 0.22, 1.5], wig: [0.06, 0, 0.05, 0.12] },
  up: { a: [2.75, 0, 0.25, 0.2], wig: [0, 0, 0.08, 0.1] },
  high: { a: [2.95, 0.1, 0.05, 0.05] },
  out: { a: [0.15, 0, 1.45, 0.15], wig: [0, 0, 0.06, 0.08] },
  front: { a: [1.5, 0.1, 0.05, 0.15] },
  hip: { a: [-0.35, 0.4, 0.75, 1.75] },
  heart: { a: [0.75, 1.1, 0.2, 1.95] },
  clap: { a: [1.05, 0.75, 0.1, 1.25] },
  point: { a: [2.2, -0.2, 0.75, 0.05] },
  back: { a: [-0.7, 0, 0.25, 0.35] },
  head: { a: [2.3, 0.5, 0.75, 2.2] },
  fist: { a: [1.3, 0.2, 0.25, 1.9] },
  wave: { a: [2.35, 0, 0.55, 0.9], wig: [0, 0, 0.2, 0.28] },
} as const satisfies Record<string, ArmPose>;

export const LEGS = {
  stand: { hipL: [0, 0, 0.04], knL: [0.04, 0, 0], hipR: [0, 0, 0.04], knR: [0.04, 0, 0] },
  bent: { hipL: [0.28, 0, 0.1], knL: [0.52, 0, 0], hipR: [0.28, 0, 0.1], knR: [0.52, 0, 0] },
  apart: { hipL: [0.08, 0, 0.26], knL: [0.12, 0, 0], hipR: [0.08, 0, 0.26], knR: [0.12, 0, 0] },
  squat: { hipL: [0.75, 0, 0.34], knL: [1.2, 0, 0], hipR: [0.75, 0, 0.34], knR: [1.2, 0, 0] },
  left: { hipL: [0, 0, 0.22], knL: [0.08, 0, 0], hipR: [0.32, 0, 0.02], knR: [0.75, 0, 0] },
  right: { hipL: [0.32, 0, 0.02], knL: [0.75, 0, 0], hipR: [0, 0, 0.22], knR: [0.08, 0, 0] },
  kneeL: { hipL: [1.35, 0, 0.05], knL: [1.5, 0, 0], hipR: [0, 0, 0.03], knR: [0.08, 0, 0] },
  kneeR: { hipL: [0, 0, 0.03], knL: [0.08, 0, 0], hipR: [1.35, 0, 0.05], knR: [1.5, 0, 0] },
  kickL: { hipL: [1.25, 0, 0.1], knL: [0.1, 0, 0], hipR: [-0.05, 0, 0.04], knR: [0.18, 0, 0] },
  kickR: { hipL: [-0.05, 0, 0.04], knL: [0.18, 0, 0], hipR: [1.25, 0, 0.1], knR: [0.1, 0, 0] },
} as const satisfies Record<string, LegPose>;

/** Moves that every dance floor knows. */
export const MOVES: Readonly<Record<string, Move>> = {
  idle: { still: true, keys: [[0, { L: 'down', R: 'down' }]] },
  bounce: {
    len: 1,
    keys: [
      [0, { L: 'bent', R: 'bent', legs: 'bent', lean: 0.08, nod: 0.12 }],
      [0.5, { L: 'bent', R: 'bent', nod: -0.04 }],
    ],
  },
  step: {
    len: 4,
    keys: [
      [0, { L: 'bent', R: 'bent', legs: 'left', dx: 0.16, roll: 0.07, twist: 0.15 }],
      [1, { L: 'clap', R: 'clap', legs: 'bent', dx: 0.2, nod: 0.08 }],
      [2, { L: 'bent', R: 'bent', legs: 'right', dx: -0.16, roll: -0.07, twist: -0.15 }],
      [3, { L: 'clap', R: 'clap', legs: 'bent', dx: -0.2, nod: 0.08 }],
    ],
  },
  twist: {
    len: 2,
    keys: [
      [0, { L: 'bent', R: 'bent', legs: 'bent', twist: 0.6, turn: -0.5, lean: 0.12 }],
      [1, { L: 'bent', R: 'bent', legs: 'bent', twist: -0.6, turn: 0.5, lean: 0.12 }],
    ],
  },
  point: {
    len: 4,
    keys: [
      [0, { L: 'hip', R: 'point', legs: 'right', roll: -0.1, tilt: 0.1 }],
      [1, { L: 'hip', R: 'heart', legs: 'bent', roll: 0.06 }],
      [2, { L: 'hip', R: 'point', legs: 'right', roll: -0.1, tilt: 0.1 }],
      [3, { L: 'hip', R: 'down', legs: 'bent', lean: 0.1 }],
    ],
  },
  hands: {
    len: 2,
    keys: [
      [0, { L: 'wave', R: 'wave', legs: 'left', roll: 0.09, dx: 0.08 }],
      [1, { L: 'wave', R: 'wave', legs: 'right', roll: -0.09, dx: -0.08 }],
    ],
  },
  jump: {
    len: 2,
    keys: [
      [0, { L: 'back', R: 'back', legs: 'squat', lean: 0.35 }],
      [0.7, { L: 'high', R: 'high', dy: 0.26, lean: -0.05, nod: -0.15, mood: 'happy' }],
      [1.4, { L: 'bent', R: 'bent', legs: 'bent', lean: 0.15 }],
    ],
  },
  kick: {
    len: 4,
    keys: [
      [0, { L: 'out', R: 'out', legs: 'kickR', lean: -0.12 }],
      [1, { L: 'bent', R: 'bent', legs: 'bent' }],
      [2, { L: 'out', R: 'out', legs: 'kickL', lean: -0.12 }],
      [3, { L: 'bent', R: 'bent', legs: 'bent' }],
    ],
  },
  march: {
    len: 2,
    keys: [
      [0, { L: 'back', R: 'fist', legs: 'kneeL' }],
      [0.5, { L: 'bent', R: 'bent' }],
      [1, { L: 'fist', R: 'back', legs: 'kneeR' }],
      [1.5, { L: 'bent', R: 'bent' }],
    ],
  },
  spin: {
    spin: 2,
    len: 2,
    keys: [
      [0, { L: 'heart', R: 'heart', lean: 0.03 }],
      [1, { L: 'out', R: 'out' }],
    ],
  },
  walk: { walk: 'walk' },
  jog: { walk: 'jog' },
};

/** Who dances what from when on. */
export type Choreography = readonly (readonly [time: number, move: string])[];

export interface DanceParts {
  beatAt(time: number): number;
  /** Seconds. */
  beat: number;
  /** Further entries, or others in place of those of the kit. */
  arms?: Readonly<Record<string, ArmPose>>;
  legs?: Readonly<Record<string, LegPose>>;
  moves?: Readonly<Record<string, Move>>;
  /** For keys that do not name an arm. */
  rest?: Partial<Record<Side, string>>;
  /** Finds the arm for the place of a hand; of the figures of the kit when left out. */
  reach?(side: Side, place: Point, hint?: ArmAngles): ArmAngles;
  size?: Size;
  /** Seconds that one move takes to become the next. */
  blend?: number;
}

const raised = (x: number) => Math.max(0, x);

/** Tables of arms, legs and moves, and the pose that they give at a time. */
export class Dance {
  private readonly parts: DanceParts;
  private readonly arms: Readonly<Record<string, ArmPose>>;
  private readonly legs: Readonly<Record<string, LegPose>>;
  private readonly moves: Readonly<Record<string, Move>>;
  private readonly solved = new Map<string, ArmAngles>();

  constructor(parts: DanceParts) {
    this.parts = parts;
    this.arms = { ...ARMS, ...parts.arms };
    this.legs = { ...LEGS, ...parts.legs };
    this.moves = { ...MOVES, ...parts.moves };
  }

  armOf(name: string, side: Side, beat: number): number[] {
    const arm = this.arms[name] ?? this.arms.down!;
    const angles = arm.a ?? this.reach(name, side, arm);
    if (!arm.wig) return [...angles];
    const wave = Math.sin(4 * Math.PI * beat + (side === 'L' ? 0 : 1.3));
    return angles.map((angle, at) => angle + (arm.wig![at] ?? 0) * wave);
  }

  private reach(name: string, side: Side, { ik, abs, hint }: ArmPose): ArmAngles {
    const key = `${name} ${side}`;
    let angles = this.solved.get(key);
    if (!angles) {
      const [x = 0, y = 0, z = 0] = abs ?? ik ?? [0.25, -0.1, 0.1];
      const place = [abs || side === 'L' ? x : -x, y, z];
      angles = this.parts.reach?.(side, place, hint) ?? this.figureArm(side, place, hint);
      this.solved.set(key, angles);
    }
    return angles;
  }
  private figureArm(side: Side, place: Point, hint?: ArmAngles): ArmAngles {
    const near = hint && { shoulder: hint.slice(0, 3) as Joint, elbow: [hint[3]!, 0, 0] as Joint };
    const { shoulder, elbow } = armTo(this.parts.size ?? DIM.m!, side, place, near);
    return [...shoulder, elbow[0]];
  }

  /** Finds all arms beforehand. */
  warm(): void {
    for (const name of Object.keys(this.arms)) for (const side of ['L', 'R'] as const) this.armOf(name, side, 0);
  }

  keyPose(key: KeyPose, beat: number): Danced {
    const { rest = {} } = this.parts;
    const [l, r] = (['L', 'R'] as const).map((side) => this.armOf(key[side] ?? rest[side] ?? 'down', side, beat)) as [
      number[],
      number[],
    ];
    const { lean = 0, twist = 0, roll = 0, nod = 0, turn = 0, tilt = 0, dx = 0, dy = 0 } = key;
    const { eyes = 'open', mood = 'smile', more = {} } = key;
    return {
      ...(this.legs[key.legs ?? 'stand'] ?? this.legs.stand!),
      shL: l.slice(0, 3) as Joint,
      shR: r.slice(0, 3) as Joint,
      elL: [l[3]!, 0, 0],
      elR: [r[3]!, 0, 0],
      spine: [lean, twist, roll],
      neck: [nod, turn, tilt],
      dx,
      dy,
      ry: 0,
      eyes,
      mood,
      more,
    };
  }

  /** The pose of a move that began at a time. */
  moveAt(name: string, start: number, time: number): Danced {
    const move = this.moves[name] ?? this.moves.idle!;
    const beat = this.parts.beatAt(time);
    if (move.walk) return { ...this.keyPose({}, beat), ...walkFrame(beat, move.walk) };
    const { keys = [[0, {}]], len = 4 } = move;
    if (keys.length === 1) return this.keyPose(keys[0]![1], beat);
    const since = beat - Math.round(this.parts.beatAt(start));
    const phase = ((since % len) + len) % len;
    const found = keys.findLastIndex(([at]) => at <= phase);
    // Before its first key a move is still on the way from its last one.
    const at = found < 0 ? keys.length - 1 : found;
    const from = keys[at]![0] - (found < 0 ? len : 0);
    const next = keys[(at + 1) % keys.length]!;
    const to = next[0] + (at + 1 === keys.length && found >= 0 ? len : 0);
    const share = 0.5 - 0.5 * Math.cos(Math.PI * span(phase, from, to));
    return mix(this.keyPose(keys[at]![1], beat), this.keyPose(next[1], beat), share);
  }

  /** One move after the other, each flowing into the next; whole turns stay turned. */
  at(list: Choreography, time: number): Danced {
    const now = Math.max(
      0,
      list.findLastIndex(([from]) => from <= time),
    );
    const [start, move] = list[now] ?? [0, 'idle'];
    const { blend = 0.25, beat } = this.parts;
    let danced = this.moveAt(move, start, time);
    const k = ease((time - start) / blend);
    if (now > 0 && k < 1) danced = mix(this.moveAt(list[now - 1]![1], list[now - 1]![0], time), danced, k);
    const ry = list.slice(0, now + 1).reduce((sum, [from, name]) => {
      const { spin } = this.moves[name] ?? {};
      return spin ? sum + ease((time - from) / (spin * beat)) * 2 * Math.PI : sum;
    }, 0);
    return { ...danced, ry };
  }
}

/** One step a beat. */
export function walkFrame(beat: number, kind: 'walk' | 'jog') {
  const isJog = kind === 'jog';
  const phase = Math.PI * beat;
  const s = Math.sin(phase);
  const [amp, bend] = isJog ? [0.5, 0.8] : [0.36, 0.55];
  const late = Math.sin(phase - 0.5);
  return {
    shL: [-0.36 * s, 0, 0.12],
    shR: [0.36 * s, 0, 0.12],
    elL: [isJog ? 1.2 : 0.35, 0, 0],
    elR: [isJog ? 1.2 : 0.35, 0, 0],
    hipL: [amp * s, 0, 0.04],
    hipR: [-amp * s, 0, 0.04],
    knL: [0.12 + bend * raised(-late), 0, 0],
    knR: [0.12 + bend * raised(late), 0, 0],
    spine: [isJog ? 0.12 : 0.05, 0.08 * s, 0],
    neck: [0, 0, 0],
    more: { hair: 0.06 * Math.sin(2 * phase) },
  } satisfies Partial<Danced>;
}

/** Puts what is danced on a pose, where it stands. `much` 0.3 is somebody who only hears the music. */
export function putDance(pose: Pose, danced: Danced, much = 1): Pose {
  for (const joint of ['shL', 'shR', 'elL', 'elR', 'hipL', 'hipR', 'knL', 'knR', 'spine', 'neck'] as const)
    pose[joint] = pose[joint].map((angle, at) => lerp(angle, danced[joint][at]!, clamp(much))) as Joint;
  pose.x += Math.cos(pose.ry) * danced.dx * much;
  pose.z -= Math.sin(pose.ry) * danced.dx * much;
  pose.lift += danced.dy * much;
  pose.ry += danced.ry;
  return pose;
}
