import { type V, V3 } from '#lib/gpu/matrices.ts';
import { span } from '#lib/key-tracks.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from './frame.ts';
import { type MotionTake, packMotion } from './motion.ts';
import { motionKeys, type Pose } from './rig.ts';

/** Tracks of keys stand in the library, since games use them, too. */
export { between, byField, changes, type Key, lin, type MixRules, mix, mixValues, span } from '#lib/key-tracks.ts';

type Numbers = readonly number[];

// ── Curves ──

/** Up to 1 in the middle and back to 0. */
export const pulse = (time: number, from: number, to: number): number => Math.sin(Math.PI * span(time, from, to));

/** A number from 0 to 1 that belongs to two others. */
export function hash(i: number, k = 0): number {
  const wave = Math.sin(i * 127.1 + k * 311.7 + 0.5) * 43758.5453;
  return wave - Math.floor(wave);
}

/** From one place to another at even speed. */
export const drift = (from: Numbers, to: Numbers, share: number): V => V3.lerp(from, to, clamp(share));

/** Along a line of places, as `k` goes from 0 to 1; each piece of it takes the same time. */
export function path3(places: readonly Numbers[], k: number): V {
  const far = clamp(k) * (places.length - 1);
  const at = Math.min(places.length - 2, Math.floor(far));
  return places.length < 2 ? ([...places[0]!] as unknown as V) : V3.lerp(places[at]!, places[at + 1]!, far - at);
}

/**
 * From 0 to 1 as living things move: back a little to take a run, past the aim, and home. `wind` and `over` are shares of
 * the way.
 */
export function swing(time: number, from: number, to: number, wind = 0.12, over = 0.1): number {
  const k = span(time, from, to);
  if (k < 0.24) return -wind * ease(k / 0.24);
  if (k < 0.6) return lerp(-wind, 1 + over, ease((k - 0.24) / 0.36));
  if (k < 0.82) return lerp(1 + over, 1 - over * 0.3, ease((k - 0.6) / 0.22));
  return lerp(1 - over * 0.3, 1, ease((k - 0.82) / 0.18));
}

/** A spring that was struck at a time: 1 at once, then to and fro, and still. */
export const ring = (time: number, at: number, speed = 3, fade = 5): number =>
  time < at ? 0 : Math.exp(-(time - at) * fade) * Math.cos((time - at) * speed * 2 * Math.PI);

// ── Smooth curves through keys ──

/** The curve between two keys. `swing` is how much of their neighbours' pull it follows: 1, 0.8 or 0.5 are in use. */
export function hermite([p0, p1, p2, p3]: Numbers, [t0, t1, t2, t3]: Numbers, time: number, softness = 1): number {
  const length = t2! - t1!;
  const u = length > 0 ? clamp((time - t1!) / length) : time < t2! ? 0 : 1;
  const m1 = ((p2! - p0!) / Math.max(1e-4, t2! - t0!)) * length * softness;
  const m2 = ((p3! - p1!) / Math.max(1e-4, t3! - t1!)) * length * softness;
  const [u2, u3] = [u * u, u * u * u];
  return (2 * u3 - 3 * u2 + 1) * p1! + (u3 - 2 * u2 + u) * m1 + (-2 * u3 + 3 * u2) * p2! + (u3 - u2) * m2;
}

/** Rows of a time and numbers; the curve goes through all of them. */
export function curve(keys: readonly Numbers[], softness = 1): (time: number) => number[] {
  const last = keys.length - 1;
  return (time) => {
    if (last === 0) return keys[0]!.slice(1);
    const next = keys.findIndex(([at]) => at! > time);
    const after = next < 0 ? last : Math.max(1, next);
    const four = [after - 2, after - 1, after, after + 1].map((at) => keys[clamp(at, 0, last)]!);
    const times = four.map((key) => key[0]!);
    return four[1]!.slice(1).map((_, at) =>
      hermite(
        four.map((key) => key[at + 1]!),
        times,
        time,
        softness,
      ),
    );
  };
}

// ── Takes ──

/** Records a movement, so that it costs little to play: for poses that are hard to reckon. */
export function takeOf(pose: (time: number) => Pose, from: number, to: number, rate = 30): MotionTake {
  const count = Math.max(2, Math.ceil((to - from) * rate) + 1);
  const frames = Array.from({ length: count }, (_, at) => {
    const now = pose(lerp(from, to, at / (count - 1)));
    return motionKeys.flatMap((key) => (now[key] as Numbers | undefined) ?? [0, 0, 0]);
  });
  return { channels: motionKeys.length * 3, segs: [{ t0: from, t1: to, data: packMotion(frames) }] };
}
