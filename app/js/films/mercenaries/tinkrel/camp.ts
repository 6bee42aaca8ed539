// Where everything stands, who comes, and what the four guns do about it.
import { ease } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { SentryLevel, SentryState } from '../kit/tinkrel-props.ts';
import { TinkrelProps } from '../kit/tinkrel-props.ts';
import type { Actor, CastFace, CastId, Point, PoseRecord } from '../kit/types.ts';
import { speech } from './script.ts';

const place = (x: number, y: number, z: number, yaw = 0): Matrix => M4.mul(M4.translate(x, y, z), M4.rotY(yaw));

/** He sits on his toolbox. */
export const SEAT = { p: [0, 0.55, 0] as V, box: place(0, 0, -0.04, 0) } as const;

/** How the truck stands: its bonnet looks past him. */
const truck = place(-1.95, 0, -2.45, -1.2);
const crate = place(0.86, 0, -0.42, -0.12);
const onCrate = (x: number, y: number, z: number, yaw = 0): Matrix => M4.mul(crate, place(x, 0.52 + y, z, yaw));

export const PLACES = {
  truck,
  crate,
  counter: onCrate(-0.06, 0, 0.04, 0.06),
  bottle: onCrate(0.2, 0, 0.14, 0.3),
  bottles: [
    place(1.22, 0, -0.02, 0.4),
    place(1.31, 0, 0.09, 1.2),
    M4.chain(M4.translate(0.36, 0.034, 0.72), M4.rotY(0.7), M4.rotX(Math.PI / 2)),
  ],
  shotgun: M4.chain(M4.translate(0.5, 0, -0.24), M4.rotZ(-0.1), M4.rotX(-0.12)),
  s1: place(-1.66, 0, 0.6),
  s2: place(1.62, 0, 0.5),
  s3hood: M4.mul(truck, place(0.78, 1.41, 0, Math.PI / 2 - 0.35)),
  s3cliff: place(5.15, 3.2, -2.45),
  sign: place(-3.2, 0, 0.9, 0.34),
  fire: [-0.86, 0, 1.5] as V,
} as const;

// ── Who comes ──

export interface Arrival {
  cls: CastId;
  from: Point;
  to: Point;
  t0: number;
  t1: number;
  /** When he is hit. */
  die: number;
  face?: CastFace;
  hat?: string;
  /** The gun that has noticed him. */
  by: 's1' | 's2' | 's3hood' | 's3cliff';
}
/** One after another, and all from behind. */
export const arrivals: readonly Arrival[] = [
  { cls: 'man', from: [-13, 0, -33], to: [-7, 0, -27], t0: 17.6, t1: 21, die: 20.2, by: 's3cliff' },
  { cls: 'zippet', from: [4.6, 0, -13.5], to: [0.9, 0, -2.6], t0: 25.2, t1: 28.5, die: 27.92, by: 's1' },
  { cls: 'korvash', from: [3.4, 0, -12], to: [1.2, 0, -3.2], t0: 27.2, t1: 29.9, die: 29.4, by: 's2' },
  { cls: 'salvik', from: [0.9, 0, -11], to: [1.6, 0, -2.6], t0: 28.8, t1: 31.4, die: 30.88, by: 's1' },
  { cls: 'grennik', from: [3.2, 0, -10], to: [0.6, 0, -2.4], t0: 30.2, t1: 32.9, die: 32.35, by: 's2' },
  { cls: 'torchel', from: [3.5, 0, -9], to: [2.5, 0, -2.3], t0: 36.6, t1: 39.5, die: 39.12, by: 's1' },
  { cls: 'zippet', from: [-0.2, 0, -10], to: [1.5, 0, -3.4], t0: 40.6, t1: 43.2, die: 42.35, by: 's2' },
  { cls: 'salvik', from: [1.2, 0, -10.6], to: [2.5, 0, -3.7], t0: 40.7, t1: 43.5, die: 42.8, by: 's2' },
];
/** Four more in a balloon. One rocket each. */
export const rocketsLeave = [48.45, 48.6, 48.75, 48.9] as const;
export const rocketFlight = 0.75;
export const rocketFrom: V = [4.9, 4.7, -2.3];
export const rocketTo = (i: number): V => [-14 - 2 * i, 13 + 1.5 * i, -16];
/** The balloon: far away at −1, then how far it has fallen. */
export const balloonAt = (t: number, fallen: number): V =>
  fallen < 0 ? [-4.5, 8.2 + 0.2 * Math.sin(t), -46] : [-16.5 + 2 * fallen, 12.2 * (1 - fallen ** 1.4), -17];
/** Where it burns for the rest of the evening. */
export const wreck: readonly V[] = [
  [-11.9, 0.25, -19],
  [-11, 0.2, -18.6],
  [-10.2, 0.3, -19.2],
];
/** The last one has understood that one must be quiet. */
export const quietOne = 61.7;
/** The notes that leant against the counter, and hid what it counts. */
export const sheetFalls = 62.32;

/** When it counts. */
export const hits = [...arrivals.map(({ die }) => die), ...rocketsLeave.map((at) => at + rocketFlight), quietOne];
const counted = 100_000 - hits.length;
/** What the counter shows: it counts everybody who comes. */
export const counterValue = (t: number): number =>
  hits.reduce((sum, at) => sum + ease((t - at - 0.08) / (at === quietOne ? 0.5 : 0.22)), counted);

/** Somebody of the other colour who runs until he is hit, flies, and lies where he fell. */
export function runner(cls: CastId, from: Point, to: Point, t0: number, t1: number, t: number, die?: number): Actor {
  const stops = die === undefined ? t : Math.min(t, die);
  const p = V3.lerp(from, to, clamp((stops - t0) / (t1 - t0)));
  const d = V3.sub(to, from);
  const yaw = Math.atan2(d[0], d[2]);
  const pose = (): PoseRecord => {
    const q = die === undefined ? -1 : t - die;
    if (q < 0) return GlimmetPose.run(cls, p[0], p[2], yaw, 1.7 * t + from[0]!);
    if (q < 0.9)
      return GlimmetPose.airborne(
        cls,
        // He falls onto the ground, not through it.
        [p[0] - 0.05 * d[0] * q, Math.max(0.24, 0.9 + 2.2 * q - 4 * q * q), p[2] - 0.08 * d[2] * q],
        [0.8 * Math.sin(6 * q), Math.cos(6 * q), 0.2],
        [0, -0.2, 1],
      );
    return GlimmetPose.supine(cls, p[0], p[2] - 0.6, yaw);
  };
  return { cls, team: 'tarq', pose: pose() };
}

const cheers: PoseRecord = { hL: [0.34, 0.62, 0.1], hR: [-0.34, 0.62, 0.1], eL: [0.9, 0.1, 0], eR: [-0.9, 0.1, 0] };
/** Those who are to be seen at a time: with their arms up until it is over. */
export function listeners(t: number): Actor[] {
  return arrivals
    .filter(({ t0, die }) => t >= t0 && t < Math.max(die + 3.4, 0))
    .map(({ cls, from, to, t0, t1, die, by: _ }) => {
      const actor = runner(cls, from, to, t0, t1, t, die);
      const isUp = t < die;
      const sway = 0.05 * Math.sin(t * 11 + from[0]!);
      const arms = { hL: [0.3, 0.6 + sway, 0.1], hR: [-0.3, 0.6 - sway, 0.1], eL: cheers.eL!, eR: cheers.eR! };
      return {
        ...actor,
        ...(isUp && { pose: { ...actor.pose, ...arms } }),
        face: isUp ? { mouth: 'grin', brows: 'up', eyes: 'wide' } : { mouth: 'o', eyes: 'shut', brows: 'up' },
      } satisfies Actor;
    });
}

/** Who was hit by more than he weighs: he sails through the sky behind somebody who plays. */
const sailors = [
  { cls: 'torchel', from: [6, 1.5, -7], to: [-6, 0.5, -8.5], t0: 39.65, t1: 41.8, high: 3.2 },
  { cls: 'zippet', from: [4, 0.5, -6.5], to: [-6, 0.5, -7], t0: 42.75, t1: 44.5, high: 3.3 },
  { cls: 'salvik', from: [6, 0.5, -8], to: [-6, 0.5, -8], t0: 43.2, t1: 45.4, high: 4.2 },
] as const;
export const sailing = (t: number): Actor[] =>
  sailors
    .filter(({ t0, t1 }) => t >= t0 && t < t1)
    .map(({ cls, from, to, t0, t1, high }) => {
      const k = (t - t0) / (t1 - t0);
      const p = V3.add(V3.lerp(from, to, k), [0, 4 * high * k * (1 - k), 0]);
      const turn = 3.4 * (t - t0) + from[2];
      const arms: Pick<PoseRecord, 'hL' | 'hR'> = { hL: [0.36, 0.55, 0.1], hR: [-0.36, 0.5, 0.1] };
      const pose = GlimmetPose.airborne(cls, p, [Math.sin(turn), Math.cos(turn), 0.2], [0, 0, 1], arms);
      return { cls, team: 'tarq', pose, face: { mouth: 'grin', brows: 'up', eyes: 'wide' }, shadow: false };
    });

/** At night: where they lie, and where each of them holds his lighter. */
export const sleepers: readonly { cls: CastId; x: number; z: number; yaw: number }[] = [
  { cls: 'zippet', x: 1.05, z: -3, yaw: 2.7 },
  { cls: 'korvash', x: 2.3, z: -3.7, yaw: -2.2 },
  { cls: 'salvik', x: -4.5, z: 0, yaw: 1.1 },
  { cls: 'grennik', x: 2.9, z: -0.6, yaw: -1.5 },
  { cls: 'torchel', x: -4.6, z: 1.7, yaw: 1.7 },
  { cls: 'man', x: 3.3, z: 1.2, yaw: -1.9 },
  { cls: 'farsel', x: 2.5, z: 2.6, yaw: -2.7 },
  { cls: 'zippet', x: -1.7, z: 2.8, yaw: 2.4 },
  { cls: 'salvik', x: 0.95, z: 2.9, yaw: 2.9 },
];
export function withLighters(t: number): Actor[] {
  return sleepers.map(({ cls, x, z, yaw }, at) => {
    const sway = 0.13 * Math.sin((t * Math.PI) / 1.48 + 0.2 * hash(at));
    const pose = GlimmetPose.sitFloor(cls, x, z, yaw, { splay: 0.25 + 0.15 * hash(at, 2) });
    const up = { hR: [-0.2 + sway, 0.62, 0.16], eR: [-0.9, 0, 0.2], nk: [-0.1, 0, sway], sp: [-0.05, 0, sway * 0.6] };
    return { cls, team: 'tarq', pose: { ...pose, ...up }, face: { mouth: 'smile', eyes: 'half', brows: 'sad' } };
  });
}

// ── What the guns do ──

/** How strongly a gun fires that has begun at a time: `n` shots, `r` a second, each of them a blow that dies away. */
export function sentryFire(t: number, start: number, r: number, n: number): number {
  const shots = (t - start) * r;
  if (shots < 0 || shots >= n + 0.6) return 0;
  const since = shots >= n ? shots - n + 1 : shots % 1;
  return clamp(1 - since) ** 1.2 * (0.85 + 0.3 * hash(Math.floor(shots), 4));
}
/** Half a bar of the guns: they keep time. */
export const beatOfGuns = 60 / 162.2;
export const salvo = (t: number, die: number): number => sentryFire(t, die - beatOfGuns * 0.5, 3 / beatOfGuns, 5);

export interface CampSentry extends SentryState {
  level: SentryLevel;
  at: Matrix;
}
export interface Camp {
  counter: number;
  sentries: readonly CampSentry[];
}
export interface CampOptions {
  s1?: SentryState;
  s2?: SentryState;
  s3spin?: number;
  /** Whom all four look at, and how much they mind; without it, whoever speaks. */
  stare?: { at: Point; k: number } | null;
}

/** What they look at when nobody has asked for anything else. */
const head: V = [0, 1.2, 0.1];
function whoSpeaks(t: number, eye: Point): { at: Point; k: number } | null {
  const line = speech.findLast(({ at }) => at <= t);
  if (!line) return null;
  const k = ease((t - line.at - 0.15) / 0.45) * (1 - ease((t - line.end - 0.9) / 0.7));
  if (k <= 0) return null;
  if (line.who === 'office') return { at: eye, k };
  if (line.who === 'tinkrel') return { at: head, k: 0.9 * k };
  const who = arrivals.find(({ t0, die }) => t >= t0 && t < die + 0.5);
  return who ? { at: V3.add(V3.lerp(who.from, who.to, clamp((t - who.t0) / (who.t1 - who.t0))), [0, 1, 0]), k } : null;
}

/** The shorter way round. */
const wayTo = (from: number, to: number): number => Math.atan2(Math.sin(to - from), Math.cos(to - from));

/** The four guns, each with its own sweep, and what the counter shows. */
export function camp(t: number, eye: Point, extra: CampOptions = {}): Camp {
  const { s1 = {}, s2 = {}, s3spin = 0 } = extra;
  // Iron needs half a second to turn round: it looks where the speakers of that time were, on the average.
  const stares =
    extra.stare === undefined
      ? Array.from({ length: 16 }, (_, late) => whoSpeaks(t - late * 0.03, eye))
      : [extra.stare];
  const idle: CampSentry[] = [
    { level: 1, at: PLACES.s1, yaw: -1.05 + 0.25 * Math.sin(0.6 * t), pitch: 0.02, kick: 0 },
    { level: 2, at: PLACES.s2, yaw: 0.75 + 0.3 * Math.sin(0.5 * t + 1), pitch: 0.05, spin: 0 },
    { level: 3, at: PLACES.s3hood, yaw: 0.2 + 0.3 * Math.sin(0.4 * t), pitch: 0.12, spin: 0 },
    { level: 3, at: PLACES.s3cliff, yaw: 0.6 + 0.25 * Math.sin(0.35 * t + 2), pitch: 0.25, spin: s3spin },
  ];
  const sentries = idle.map((sentry, at) => {
    const own = [s1, s2][at] ?? {};
    const now = { ...sentry };
    for (const stare of stares) {
      if (!stare) continue;
      const aim = TinkrelProps.aimAt(sentry.level, sentry.at, stare.at);
      const k = stare.k / stares.length;
      now.yaw = now.yaw! + wayTo(sentry.yaw!, aim.yaw) * k;
      now.pitch = now.pitch! + (clamp(aim.pitch, -0.6, 0.7) - sentry.pitch!) * k;
    }
    return { ...now, ...own, pitch: own.pitch || now.pitch! };
  });
  return { counter: counterValue(t), sentries };
}
