import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp, ease, lerp } from './frame.ts';
import { type MotionTake, packMotion } from './motion.ts';
import { motionKeys, type Pose } from './rig.ts';

type Numbers = readonly number[];

// ── Curves ──

/** Straight progress from 0 to 1, kept at its ends. Its eased sister is `rise`. */
export const span = (time: number, from: number, to: number): number =>
  to - from < 1e-9 ? (time < from ? 0 : 1) : clamp((time - from) / (to - from));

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

/** Straight lines between keys, for numbers or lists of them. */
export function lin<T extends number | Numbers>(keys: readonly (readonly [time: number, value: T])[]) {
  return (time: number): T extends number ? number : number[] => {
    const next = keys.findIndex(([at]) => time < at);
    const [after, before] = next < 0 ? [keys.at(-1)!, keys.at(-1)!] : [keys[next]!, keys[Math.max(0, next - 1)]!];
    return mixValues(before[1], after[1], span(time, before[0], after[0])) as never;
  };
}

// ── Tracks of records ──

/** A time, what holds then, and how long the change to it takes. */
export type Key<T> = readonly [time: number, value: T, seconds?: number];

export interface MixRules {
  /** What a field counts as where one side lacks it. */
  rest?: object;
  /**
   * A field that only one side has: counts as at rest (0 without one) on the other, keeps the value that there is, or
   * lasts only as long as the first side has it.
   */
  missing?: 'rest' | 'own' | 'first';
  /** The share at which words change. */
  wordsAt?: number;
}

/** Between two values of one kind: numbers, lists, records, or words, which change at once. */
export function mixValues(a: unknown, b: unknown, k: number, rules: MixRules = {}): unknown {
  if (typeof a === 'number' && typeof b === 'number') return lerp(a, b, k);
  if (Array.isArray(a) && Array.isArray(b))
    return (b.length > a.length ? b : a).map((_, at) => mixValues(a[at] ?? 0, b[at] ?? 0, k, rules));
  if (isRecord(a) && isRecord(b)) return mix(a, b, k, rules);
  return k < (rules.wordsAt ?? 0.5) ? a : b;
}
const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Between two records, field by field. */
export function mix<T extends object>(a: T, b: T, k: number, rules: MixRules = {}): T {
  const { rest = {}, missing = 'rest' } = rules;
  const mixed: Record<string, unknown> = {};
  for (const name of Object.keys({ ...a, ...(missing !== 'first' && b) })) {
    const [one, other] = [Reflect.get(a, name), Reflect.get(b, name)] as unknown[];
    if (one !== undefined && other !== undefined) mixed[name] = mixValues(one, other, k, rules);
    else if (missing !== 'rest') mixed[name] = one ?? other;
    else {
      const there = one ?? other;
      const idle = Reflect.get(rest, name) ?? idleOf(there);
      mixed[name] = mixValues(one ?? idle, other ?? idle, k, rules);
    }
  }
  return mixed as T;
}
const idleOf = (value: unknown): unknown =>
  typeof value === 'number' ? 0 : Array.isArray(value) ? value.map(idleOf) : value;

/** Each change begins at its key and has a length of its own. Before the second key the first one holds. */
export function changes<T>(keys: readonly Key<T>[], seconds = 0.3, rules: MixRules = {}): (time: number) => T {
  return (time) => {
    const at = keys.findLastIndex(([from]) => from <= time);
    if (at < 1) return keys[0]![1];
    const [from, value, own] = keys[at]!;
    const k = ease((time - from) / Math.max(1e-4, own ?? seconds));
    return mixValues(keys[at - 1]![1], value, k, rules) as T;
  };
}

/** A change lasts from key to key. */
export function between<T>(keys: readonly Key<T>[], rules: MixRules = {}, bend = ease): (time: number) => T {
  return (time) => {
    const at = keys.findLastIndex(([from]) => from <= time);
    const [now, next] = [keys[Math.max(0, at)]!, keys[at + 1]];
    if (at < 0 || !next || now[0] === time) return now[1];
    return mixValues(now[1], next[1], bend(span(time, now[0], next[0])), rules) as T;
  };
}

/** Each field goes from one key that names it to the next one that does, whatever the others do. */
export function byField<T extends object>(keys: readonly Key<Partial<T>>[], bend = ease): (time: number) => T {
  const rows = new Map<string, [number, unknown][]>();
  for (const [time, record] of keys) {
    for (const [name, value] of Object.entries(record)) rows.set(name, [...(rows.get(name) ?? []), [time, value]]);
  }
  const tracks = [...rows].map(([name, row]) => [name, between(row, { wordsAt: 1 }, bend)] as const);
  return (time) => Object.fromEntries(tracks.map(([name, track]) => [name, track(time)])) as T;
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
