import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from '../frame.ts';
import { type Dimensions, type Pose, solve } from '../rig.ts';
import { ring, span, swing } from '../tracks.ts';
import { gesture, type Hands } from './gestures.ts';
import { ankle } from './walk.ts';

type Point = readonly number[];

/** What an action may change, and how far it has come. */
export interface Moment {
  pose: Pose;
  hands: Hands;
  t: number;
  from: number;
  to: number;
  d: Dimensions;
}
export type Action = (now: Moment) => void;

const aheadOf = (pose: Pose): V => V3.norm([pose.fwd?.[0] ?? 0, 0, pose.fwd?.[2] ?? 1]);
const add = (one: Point | undefined, other: Point): V => V3.add(one ?? [0, 0, 0], other);
/** How much of an action holds: it comes and goes within such a time. */
const share = ({ t, from, to }: Moment, soft = 0.4) =>
  Math.min(ease((t - from) / soft), ease((to - t) / Math.min(soft, (to - from) / 2)));

/**
 * Stops the time of people at each blow for two pictures of a film, then lets them catch up: the eye believes the blow.
 * Give it to everybody who is part of it.
 */
export function struck(t: number, blows: readonly number[], stop = 2 / 24): number {
  const blow = blows.findLast((at) => at <= t);
  if (blow === undefined) return t;
  const since = t - blow;
  if (since < stop) return blow;
  return since < stop * 4 ? blow + (since - stop) * (4 / 3) : t;
}

/** Stands still with whatever he was doing; afterwards he is quick to be where he should be. */
export function frozen(t: number, spans: readonly (readonly [from: number, to: number])[], back = 0.3): number {
  for (const [from, to] of spans) {
    if (t >= from && t < to) return from;
    if (t >= to && t < to + back) return lerp(from, t, ease((t - to) / back));
  }
  return t;
}

/** Something hits his eye or his mind: he shrinks, shoots up with open hands, and comes back to himself. */
export const take =
  (strength = 1): Action =>
  (now) => {
    const { pose, hands, t, from, to, d } = now;
    const down = Math.sin(Math.PI * span(t, from, from + 0.2)) * strength;
    const up = (t < from + 0.12 ? 0 : swing(t, from + 0.02, from + 0.5, 0, 0.25)) * ease((to - t) / 0.5) * strength;
    const tremble = up > 0.5 ? Math.sin(t * 50) * 0.004 : 0;
    pose.p = add(pose.p, V3.add([tremble, up * 0.015 - down * 0.07, 0], V3.mul(aheadOf(pose), -0.05 * up)));
    pose.sp = add(pose.sp, [down * 0.22 - up * 0.2, 0, 0]);
    pose.nk = add(pose.nk, [down * 0.25 - up * 0.12, 0, 0]);
    gesture(pose, hands, 'stop', clamp(up * 0.75, 0, 1), 0, d);
    for (const side of ['L', 'R'] as const) pose[`a${side}`] = (pose[`a${side}`] ?? 0) + up * 0.12;
  };

/** Looks, looks away, and only then understands: give the neck to it. */
export const doubleTake =
  (aside = 0.8): Action =>
  ({ pose, t, from, to }) => {
    const away = swing(t, from, from + 0.5, 0, 0) * (1 - ease((t - from - 0.95) / 0.12));
    pose.nk = add(pose.nk, [0.05 * away, aside * away, 0]);
    if (t > from + 0.95) pose.nk = add(pose.nk, [ring(t, from + 1, 4, 6) * -0.22 * ease((to - t) / 0.2), 0, 0]);
  };

/** Laughs, sobs or shivers: shoulders and head go along. */
export const shaking =
  (speed = 5, far = 0.05, bow = 0.1): Action =>
  (now) => {
    const k = share(now);
    const shake = Math.abs(Math.sin(now.t * speed * Math.PI)) * far * k;
    now.pose.sp = add(now.pose.sp, [bow * k + shake, 0, 0]);
    now.pose.nk = add(now.pose.nk, [bow * k - shake * 1.5, 0, 0]);
    now.pose.p = add(now.pose.p, [0, -shake * 0.12, 0]);
  };

/** A blow with the fist that arrives at `at`. The whole body takes a run for it and goes along. */
export const strike =
  (target: (t: number) => Point, at: number, side: 'L' | 'R' = 'R'): Action =>
  (now) => {
    const { pose, hands, t, from, to, d } = now;
    const sign = side === 'L' ? 1 : -1;
    const wind = ease((t - from) / Math.max(0.1, at - 0.09 - from)) * (1 - ease((t - at + 0.09) / 0.09));
    const blow = ease((t - at + 0.09) / 0.09) * (1 - ease((t - at - 0.22) / Math.max(0.2, to - at - 0.22)));
    const place = target(t);
    const way = V3.norm([place[0]! - pose.p![0]!, 0, place[2]! - pose.p![2]!]);
    pose.p = add(pose.p, V3.add(V3.mul(way, 0.2 * blow - 0.1 * wind), [0, -0.05 * blow - 0.04 * wind, 0]));
    // The shoulder of a left arm comes forward when the chest turns to the right.
    pose.sp = add(pose.sp, [0.2 * blow - 0.1 * wind, sign * (0.6 * wind - 0.55 * blow), 0]);
    pose.nk = add(pose.nk, [0, sign * (0.4 * blow - 0.45 * wind), 0]);
    gesture(pose, hands, 'fist', Math.max(wind, blow), 0, d, side);
    const back: V = [sign * (d.shX + 0.16), (d.shY ?? 0.22) + 0.04, -0.12];
    pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? back, back, wind);
    if (blow > 0.02) {
      const { pts } = solve(pose, d);
      const through = V3.add(place, V3.mul(way, 0.12 * ease((t - at) / 0.12)));
      pose[`h${side}w`] = V3.lerp(pts[`wrist${side}`], through, blow);
    }
    hands[side] = 'fist';
  };

/** Takes a blow that does not throw him: the head goes first, then the chest; he steps back. */
export const staggered =
  (way: Point, far = 0.35): Action =>
  ({ pose, t, from, to }) => {
    const go = ease((t - from) / 0.35);
    const snap = Math.exp(-(t - from) * 4) * ease((t - from) / 0.05);
    const back = V3.dot(V3.norm(way), aheadOf(pose));
    const home = ease((to - t) / Math.min(0.8, (to - from) / 2));
    const aside = V3.mul(V3.norm([way[0]!, 0, way[2]!]), far * go * home);
    pose.p = add(pose.p, V3.add(aside, [0, -0.05 * Math.sin(Math.PI * clamp(go)) * home, 0]));
    pose.sp = add(pose.sp, [back * 0.5 * snap, 0.35 * snap, 0]);
    pose.nk = add(pose.nk, [back * 0.6 * snap, 0.7 * snap, 0.2 * snap]);
    for (const [side, late] of [
      ['L', 0],
      ['R', 0.16],
    ] as const) {
      const foot = pose[`f${side}w`];
      if (!foot) continue;
      const k = ease((t - from - late) / 0.3) * home;
      pose[`f${side}w`] = V3.add(
        foot,
        V3.add(V3.mul(aside, k / Math.max(0.01, go * home)), [
          0,
          0.09 * Math.sin(Math.PI * clamp((t - from - late) / 0.3)),
          0,
        ]),
      );
    }
  };

export interface FallRules {
  /** How far he flies before he touches the ground, and how high. */
  far?: number;
  high?: number;
  /** The floor under him. */
  floor?: number;
  /** Gets up again within the last so many seconds. */
  rises?: number;
}

/** Flies where the blow sends him, lands, bounces once and lies there with all that hangs from him. */
export const thrown =
  (way: Point, rules: FallRules = {}): Action =>
  (now) => {
    const { pose, hands, t, from, to, d } = now;
    const { far = 1.3, high = 0.3, floor = 0, rises = 0 } = rules;
    const along = V3.norm([way[0]!, 0, way[2]!]);
    const flight = 0.34 + high * 0.5;
    const k = clamp((t - from) / flight);
    const slide = 1 - Math.exp(-Math.max(0, t - from - flight) * 6);
    const bounce = Math.abs(ring(t, from + flight, 1.6, 7)) * (t > from + flight ? 1 : 0);
    // He sits up first, then gets his feet under him, then rises and comes back to his mark.
    const stands = rises ? clamp((t - to + rises) / rises) : 0;
    const [sits, stood] = [ease(stands * 1.9), ease((stands - 0.4) / 0.6)];
    const down = ease(k * 1.15) * (1 - sits);
    const start = pose.p!;
    const arc = 4 * k * (1 - k) * high;
    const lies = floor + 0.13;
    const place = V3.lerp(V3.add(start, V3.mul(along, far * (0.8 * k + 0.2 * slide))), start, stood);
    place[1] = lerp(lerp(start[1]!, lies, ease(k * 1.15) ** 2), start[1]!, stood) + arc;
    place[1] += Math.max(0, bounce) * 0.09 * (1 - sits);
    // He falls on his back when the blow came from the front, else on his face.
    const front = aheadOf(pose);
    const back = V3.dot(along, front) < 0 ? 1 : -1;
    const angle = (Math.PI / 2) * down;
    const fwd = V3.add(V3.mul(along, -back * Math.cos(angle)), V3.mul([0, 1, 0], back * Math.sin(angle)));
    const flail = (1 - slide) * (1 - sits);
    const before = { ...pose };
    pose.p = place;
    pose.up = V3.norm(V3.add(V3.mul([0, 1, 0], Math.cos(angle)), V3.mul(along, Math.sin(angle))));
    pose.fwd = V3.norm(V3.lerp(front, fwd, clamp(down * 4)));
    const bent = Math.sin(Math.PI * stands);
    pose.sp = [lerp(-0.35 * back * flail, -0.02, slide) + 0.55 * bent, 0, 0.1 * flail];
    pose.nk = [lerp(0.55 * flail, 0.1, slide) * (1 - stood) - 0.2 * bent, 0.35 * slide * (1 - sits), 0];
    const leg = d.thigh + d.shin;
    for (const [side, sign] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const kick = flail * Math.sin(t * 13 + sign * 1.2) * 0.1;
      const spread: V = [sign * (d.hipX + 0.12), -leg * lerp(0.8, 0.965, slide), (0.32 * flail + kick) * back];
      const hung: V = [sign * d.hipX * 1.1, -leg * 0.97, 0];
      const stoodAt = before[`f${side}w`];
      delete pose[`f${side}w`];
      pose[`f${side}`] = V3.lerp(hung, spread, clamp(down * 2));
      if (stands > 0 && stoodAt) {
        const lying = solve(pose, d).pts[`ankle${side}`];
        const near = V3.add([place[0], floor + ankle, place[2]], V3.add(V3.mul(front, 0.3 * (1 - stood)), [0, 0, 0]));
        const under = V3.lerp(V3.add(near, V3.mul([front[2], 0, -front[0]], sign * d.hipX * 1.2)), stoodAt, stood);
        pose[`f${side}w`] = V3.lerp(lying, under, ease(stands * 2.4));
      }
      delete pose[`h${side}w`];
      const wild: V = [
        sign * (d.shX + lerp(0.4, 0.3, slide)),
        (d.shY ?? 0.22) + lerp(0.22, 0.02 + sign * 0.2, slide),
        lerp(0.2 + kick, -0.05, slide) * back,
      ];
      const loose = clamp(ease(k * 1.15) * 2) * (1 - stood);
      pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? wild, wild, loose);
      pose[`e${side}`] = [sign, -0.3, -0.2];
      if (loose > 0.5) hands[side] = slide > 0.6 ? 'relax' : 'spread';
    }
  };

/** Falls where he stands, forward or back. */
export const fall = (way: Point, rules: FallRules = {}): Action => thrown(way, { far: 0.5, high: 0.02, ...rules });

// ── Seats, things, other people ──

/** Sits down, stays, and gets up before the end. `seat` is the middle of its top; the feet stand before it. */
export const sit =
  (seat: Point, seconds = 1.1): Action =>
  (now) => {
    const { pose, t, from, to, d, hands } = now;
    const down = ease((t - from) / seconds);
    const rise = ease((to - t) / seconds);
    const k = Math.min(down, rise);
    if (k <= 0) return;
    const place: V = [seat[0]!, seat[1]! + 0.105, seat[2]!];
    const bow = Math.sin(Math.PI * k);
    const start = pose.p!;
    // First back, then down: nobody sinks through the edge of his chair.
    const flat = ease(k * 1.3);
    pose.p = [lerp(start[0]!, place[0], flat), lerp(start[1]!, place[1], k), lerp(start[2]!, place[2], flat)];
    pose.up = V3.norm(V3.add([0, 1, 0], V3.mul(aheadOf(pose), 0.55 * bow - 0.06 * k)));
    pose.sp = V3.lerp(add(pose.sp, [0.25 * bow, 0, 0]), [0.06 + 0.25 * bow, 0, 0], k);
    pose.nk = add(pose.nk, [-0.4 * bow, 0, 0]);
    for (const [side, sign] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      pose[`k${side}`] = V3.lerp([sign * 0.12, 0, 1], [sign * 0.16, 0.7, 0.8], k);
      const lap: V = [sign * 0.12, -d.chestY + 0.05, 0.34];
      pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? lap, lap, k);
      pose[`e${side}`] = [sign * 0.8, -0.3, -0.5];
      if (k > 0.5) hands[side] = 'relax';
    }
  };

/** Hands go to places of the world, and the body leans after them as far as they need it. */
export function reach(now: Moment, places: { L?: Point; R?: Point }, k: number, grip: Hands['L'] = 'hold'): void {
  const { pose, hands, d } = now;
  if (k <= 0) return;
  const arm = (d.upper + d.fore) * 0.94;
  const body = solve(pose, d);
  let lack: V = [0, 0, 0];
  for (const side of ['L', 'R'] as const) {
    const place = places[side];
    if (!place) continue;
    const way = V3.sub(place, body.pts[`shoulder${side}`]);
    const far = V3.len(way);
    if (far > arm) lack = V3.add(lack, V3.mul(way, (far - arm) / far));
  }
  const ahead = aheadOf(pose);
  const forward = clamp(V3.dot(lack, ahead) * 2.2 + Math.max(0, -lack[1]) * 1.3, 0, 1.25);
  const deep = clamp(-lack[1] - 0.12, 0, 0.45);
  pose.p = add(pose.p, V3.add([0, -deep * k, 0], V3.mul(ahead, -0.12 * forward * k)));
  pose.up = V3.norm(V3.add(pose.up ?? [0, 1, 0], V3.mul(ahead, 0.5 * forward * k)));
  pose.sp = add(pose.sp, [0.6 * forward * k, 0, 0]);
  const leaning = solve(pose, d);
  for (const side of ['L', 'R'] as const) {
    const place = places[side];
    if (!place) continue;
    pose[`h${side}w`] = V3.lerp(leaning.pts[`wrist${side}`], place, k);
    if (k > 0.5) hands[side] = grip;
  }
}

/** Reaches for a thing, has it at `at`, and comes up with it; from then on the thing goes with the hand. */
export const pickUp =
  (thing: Point, at: number, side: 'L' | 'R' = 'R'): Action =>
  (now) => {
    const { t, from, to, hands } = now;
    const k = ease((t - from) / (at - from)) * (1 - ease((t - at - 0.12) / Math.max(0.3, to - at - 0.12)));
    reach(now, { [side]: V3.add(thing, [0, 0.06, 0]) }, k, t < at - 0.15 ? 'spread' : 'hold');
    if (t >= at) hands[side] = 'hold';
  };

/** One of two who meet each other's hand between them: for things that are handed over, and for a handshake. */
export const handTo =
  (place: (t: number) => Point, side: 'L' | 'R' = 'R', grip: Hands['L'] = 'hold'): Action =>
  (now) =>
    reach(now, { [side]: place(now.t) }, share(now, 0.45), grip);

/** Holds a thing with one hand or both where the thing is: a wheel, a tray, a book on a table. */
export const grasp =
  (places: (t: number) => { L?: Point; R?: Point }, grip: Hands['L'] = 'hold'): Action =>
  (now) =>
    reach(now, places(now.t), share(now, 0.35), grip);

/**
 * Carries something before the body with both hands, so far apart, or with one. Hands that carry do not talk. The thing
 * goes between them: `between(m)` or `carried(m, side)`.
 */
export const carry =
  (apart = 0.3, side?: 'L' | 'R', high = 0): Action =>
  (now) => {
    const { pose, hands, d } = now;
    const k = share(now, 0.4);
    for (const [each, sign] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      if (side && side !== each) continue;
      const place: V = side ? [sign * (d.shX - 0.02), high, 0.3] : [(sign * apart) / 2, high - 0.02, 0.34];
      pose[`h${each}`] = V3.lerp(pose[`h${each}`] ?? place, place, k);
      pose[`e${each}`] = [sign * 0.7, -0.7, -0.3];
      if (k > 0.5) hands[each] = side ? 'hold' : 'open';
    }
    if (k > 0.5) hands.busy = side ?? 'LR';
  };

/** A gesture that is not part of what he says. It comes with a little run and goes softly. */
export const show =
  (name: Parameters<typeof gesture>[2], lead: 'L' | 'R' = 'R'): Action =>
  (now) => {
    const { pose, hands, t, from, to, d } = now;
    const soft = Math.min(0.5, (to - from) / 2);
    gesture(
      pose,
      hands,
      name,
      t < from + soft ? swing(t, from, from + soft, 0.06, 0.07) : ease((to - t) / soft),
      t,
      d,
      lead,
    );
  };

/** Bows, or bends down to see something. */
export const bow =
  (far = 0.7): Action =>
  (now) => {
    const k = share(now, 0.5);
    now.pose.sp = add(now.pose.sp, [far * k, 0, 0]);
    now.pose.up = V3.norm(V3.add(now.pose.up ?? [0, 1, 0], V3.mul(aheadOf(now.pose), far * 0.4 * k)));
    now.pose.p = add(now.pose.p, V3.mul(aheadOf(now.pose), -0.1 * far * k));
  };

/** Goes down on his knees or crouches: 0.25 is a bent knee, 0.55 a crouch. */
export const crouch =
  (deep = 0.4): Action =>
  (now) => {
    const k = share(now, 0.45);
    now.pose.p = add(now.pose.p, [0, -deep * k, 0]);
    now.pose.sp = add(now.pose.sp, [deep * 0.5 * k, 0, 0]);
    for (const side of ['L', 'R'] as const) now.pose[`a${side}`] = (now.pose[`a${side}`] ?? 0) + deep * 0.5 * k;
  };

/** Jumps at `at`: bends, flies, lands and bends again. */
export const jump =
  (high = 0.3): Action =>
  ({ pose, t, from, to }) => {
    const air = 2 * Math.sqrt((2 * high) / 9.81);
    const start = Math.max(from + 0.2, (from + to - air) / 2);
    const k = (t - start) / air;
    const fly = k > 0 && k < 1 ? 4 * k * (1 - k) * high : 0;
    const before = Math.sin(Math.PI * span(t, start - 0.25, start)) * 0.14;
    const after = Math.sin(Math.PI * span(t, start + air, start + air + 0.3)) * 0.16;
    pose.p = add(pose.p, [0, fly - before - after, 0]);
    pose.sp = add(pose.sp, [(before + after) * 1.8 - fly * 0.3, 0, 0]);
    for (const side of ['L', 'R'] as const) {
      const foot = pose[`f${side}w`];
      if (foot) pose[`f${side}w`] = [foot[0]!, Math.max(ankle, foot[1]! + fly * 1.15), foot[2]!];
      pose[`a${side}`] = (pose[`a${side}`] ?? 0) + (fly > 0 ? 0.5 * (1 - k) : 0);
      const hand = pose[`h${side}`];
      if (hand) pose[`h${side}`] = V3.add(hand, [0, (fly / Math.max(0.1, high)) * 0.25 - before * 0.8, before]);
    }
  };
