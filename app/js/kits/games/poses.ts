import { type MixRules, mix as mixRecords, mixValues } from '#lib/key-tracks.ts';
import { clamp, ease } from '#lib/numbers.ts';
import { add, dot, length, normalize, scale, subtract, type Vector } from '#lib/vector.ts';

/** Angles and points by the name of a joint or a hand. What the names mean is the game's affair. */
export type Pose = Readonly<Record<string, number | readonly number[]>>;

/** From one pose to the other. An entry that only one has counts as 0 in the other. */
export function mix<Kind extends Pose>(a: Kind, b: Kind, share: number, rules?: MixRules): Kind {
  return share <= 0 ? a : share >= 1 ? b : mixRecords(a, b, share, rules);
}

/** A changed copy: `{ '+p': [0, -0.3, 0], cp: 0.2 }` adds to `p` and replaces `cp`. */
export function changed<Kind extends Pose>(pose: Kind, change: Pose): Kind {
  const copy: Record<string, Pose[string]> = { ...pose };
  for (const [name, value] of Object.entries(change)) {
    if (!name.startsWith('+')) copy[name] = value;
    else copy[name.slice(1)] = sum(copy[name.slice(1)], value);
  }
  return copy as Kind;
}

function sum(one: Pose[string] | undefined, other: Pose[string]): Pose[string] {
  if (one === undefined) return other;
  if (typeof one === 'number') return one + Number(other);
  return one.map((value, at) => value + ((other as readonly number[])[at] ?? 0));
}

export interface Mirror {
  /** Pairs that change places, such as both hands. */
  pairs?: readonly (readonly [left: string, right: string])[];
  /** Entries that change their sign; a number in a list by its place: `{ p: [2] }` turns the third number of `p`. */
  turned?: Readonly<Record<string, true | readonly number[]>>;
}

/** The same pose with left and right exchanged. */
export function mirrored<Kind extends Pose>(pose: Kind, { pairs = [], turned = {} }: Mirror): Kind {
  const copy: Record<string, Pose[string]> = { ...pose };
  for (const [left, right] of pairs) {
    for (const [to, from] of [
      [left, right],
      [right, left],
    ] as const) {
      if (pose[from] === undefined) delete copy[to];
      else copy[to] = pose[from];
    }
  }
  for (const [name, which] of Object.entries(turned)) {
    const value = copy[name];
    if (typeof value === 'number') copy[name] = -value || 0;
    else if (value) copy[name] = value.map((one, at) => (which === true || which.includes(at) ? -one || 0 : one));
  }
  return copy as Kind;
}

/** At which time a pose stands, and how the movement to it begins and ends. */
export type PoseKey<Kind> = readonly [time: number, pose: Kind, bend?: Bend];
export type Bend = 'io' | 'in' | 'out' | 'line';

const bends: Record<Bend, (share: number) => number> = {
  io: ease,
  in: (share) => share * share,
  out: (share) => share * (2 - share),
  line: (share) => share,
};

/** A movement through poses. With `start`, it begins from the pose that is held at time 0. */
export function track<Kind extends Pose>(keys: readonly PoseKey<Kind>[], rules?: MixRules) {
  return (time: number, start?: Kind): Kind => {
    if (start && (time <= 0 || keys.length === 0)) return start;
    const next = keys.findIndex(([at]) => at >= time);
    if (next < 0) return keys.at(-1)![1];
    const [to, pose, bend = 'io'] = keys[next]!;
    const [from, before] = keys[next - 1] ?? (start ? [0, start] : [to, pose]);
    const share = to > from ? clamp((time - from) / (to - from)) : 1;
    return mixValues(before, pose, bends[bend](share), rules) as Kind;
  };
}

/**
 * A limb of two bones from its root to a target: where the joint in the middle and the end lie. It bends towards
 * `pole`. What is out of reach is reached for.
 */
export function reach(
  root: Vector,
  target: Vector,
  [upper, lower]: readonly [number, number],
  pole: Vector,
): { middle: Vector; end: Vector } {
  const way = subtract(target, root);
  const far = length(way);
  const aim: Vector = far > 1e-6 ? scale(way, 1 / far) : [0, -1, 0];
  const span = clamp(far, Math.abs(upper - lower) + 0.02, (upper + lower) * 0.998);
  const cos = clamp((upper * upper + span * span - lower * lower) / (2 * upper * span), -1, 1);
  let bend = subtract(pole, scale(aim, dot(pole, aim)));
  if (length(bend) < 1e-5)
    bend = Math.abs(aim[1]) < 0.9 ? [-aim[0] * aim[1], 1 - aim[1] * aim[1], -aim[2] * aim[1]] : [1, 0, 0];
  const aside = scale(normalize(bend), upper * Math.sqrt(1 - cos * cos));
  return { middle: add(root, add(scale(aim, upper * cos), aside)), end: add(root, scale(aim, span)) };
}
