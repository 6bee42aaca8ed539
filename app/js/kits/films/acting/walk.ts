/*
 * Turns marks on the floor into footsteps, and footsteps into a body pose for a given time. The
 * constructor joins neighbouring moves into ways and plans their steps once; afterwards nothing is
 * changed, so times can be asked for in any order. For a time, `at` finds the number of steps
 * made, and from that one number come the place, the turn, the speed and both feet. `walkPose`
 * then sets the hips over these feet. Marks must be in order of time, and there must be at least
 * one.
 */
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from '../frame.ts';
import type { Dimensions, Pose } from '../rig.ts';
import { span } from '../tracks.ts';

/** Somebody stands at a place at a time; between two places he walks. Without a yaw he looks where he came to. */
export type Mark = readonly [t: number, x: number, z: number, yaw?: number];
/**
 * Height of the floor at a place. It is asked for where the feet are put down, not under the body.
 */
export type Ground = (x: number, z: number) => number;

/** How high an ankle is over the sole. */
export const ankle = 0.078;
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];
/**
 * Yaw 0 looks along +z with the left side at +x; a yaw that grows turns to the left.
 */
const aheadOf = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
/**
 * Gives `to` shifted by full turns until it is within half a turn of `from`, so that a lerp takes
 * the short way round: from 3 to -3 it gives about 3.28.
 */
const nearTurn = (from: number, to: number) => from + Math.atan2(Math.sin(to - from), Math.cos(to - from));

export interface Foot {
  /** The ankle. */
  at: V;
  /** Toes down. */
  pitch: number;
  /**
   * Stays true while only the heel rises; false during the whole swing.
   */
  isDown: boolean;
}
export interface Walking {
  x: number;
  z: number;
  yaw: number;
  /** Metres a second. */
  speed: number;
  /** Metres since the first mark. */
  gone: number;
  L: Foot;
  R: Foot;
}

interface Step {
  side: 'L' | 'R';
  /** Where the foot stands from then on, and how it is turned. */
  x: number;
  z: number;
  yaw: number;
}
/** One way without a stop: its steps, and how many of them have been made at which time. */
interface Way {
  /**
   * `pace` holds one entry for each mark of the way. `count` is its length in strides, while
   * `steps` has one entry more, because the second foot has to close up at the end.
   */
  from: number;
  to: number;
  line: readonly (readonly [x: number, z: number])[];
  along: readonly number[];
  length: number;
  count: number;
  pace: readonly (readonly [t: number, steps: number])[];
  yaws: readonly [start: number, end: number];
  isFacing: boolean;
  steps: Step[];
  before: number;
}

/** Distance by steps made: the first and the last step are half ones, so a body starts and stops softly. */
const bodyAfter = (made: number, count: number) => {
  // `made` runs from 0 to count + 1, the result from 0 to count. With 4 strides, 1 gives 0.5, 4
  // gives 3.5 and 5 gives 4.
  if (made < 1) return (made * made) / 2;
  if (made > count) return count - (count + 1 - made) ** 2 / 2;
  return made - 0.5;
};
/**
 * The inverse of `bodyAfter`; change both together, or people miss their marks. The inner maximum
 * keeps a rounding error at the end from making the root NaN.
 */
const madeAt = (far: number, count: number) => {
  if (far < 0.5) return Math.sqrt(2 * far);
  if (far > count - 0.5) return count + 1 - Math.sqrt(Math.max(0, 2 * (count - far)));
  return far + 0.5;
};

/** The way of somebody through a film. Feet stand where they were put down, also on stairs (`ground`). */
export class Walk {
  private readonly marks: readonly Mark[];
  private readonly ways: Way[] = [];
  private readonly yaws: number[] = [];
  private readonly half: number;

  constructor(marks: readonly Mark[], hipX = 0.09) {
    this.marks = marks;
    this.half = hipX * 1.12;
    // Each yaw is laid next to the one before and may grow past a full turn. Without a wish, a
    // mark no more than 5 cm from the last keeps the old yaw, as so short a way gives no good
    // direction.
    let yaw = marks[0]?.[3] ?? 0;
    marks.forEach(([, x, z, wanted], at) => {
      const [, fromX, fromZ] = marks[Math.max(0, at - 1)]!;
      const far = Math.hypot(x - fromX, z - fromZ);
      yaw = nearTurn(yaw, wanted ?? (far > 0.05 ? Math.atan2(x - fromX, z - fromZ) : yaw));
      this.yaws.push(yaw);
    });
    let gone = 0;
    for (let at = 1; at < marks.length; at++) {
      if (!this.moves(at)) continue;
      let end = at;
      // Takes in all following moves up to the first pause, so nobody halts at a mark he only
      // passes.
      while (end + 1 < marks.length && this.moves(end + 1)) end++;
      const way = this.wayOf(at - 1, end, gone);
      gone += way.length;
      this.ways.push(way);
      at = end;
    }
  }

  private moves(at: number): boolean {
    const [[, ax, az], [, bx, bz]] = [this.marks[at - 1]!, this.marks[at]!];
    return Math.hypot(bx - ax, bz - az) > 0.02;
  }

  /**
   * Reads the yaws, which must therefore be complete before the first call.
   */
  private wayOf(first: number, last: number, before: number): Way {
    const marks = this.marks.slice(first, last + 1);
    const line = marks.map(([, x, z]) => [x, z] as const);
    const along = [0];
    for (let at = 1; at < line.length; at++) {
      const [[ax, az], [bx, bz]] = [line[at - 1]!, line[at]!];
      along.push(along.at(-1)! + Math.hypot(bx - ax, bz - az));
    }
    const length = along.at(-1)!;
    const [from, to] = [marks[0]![0], marks.at(-1)![0]];
    const speed = length / Math.max(0.1, to - from);
    // Strides grow with speed: 4.2 m in 3 s is 1.4 m/s, a stride of about 0.74 m, and so 6
    // strides.
    const count = Math.max(1, Math.round(length / clamp(0.4 + 0.24 * speed, 0.3, 1.25)));
    // Ties each mark to its time: a mark halfway along 6 strides is passed at 3.5 steps made.
    const pace = marks.map(([t], at) => [t, madeAt((along[at]! / length) * count, count)] as const);
    const yaws = [this.yaws[first]!, this.yaws[last]!] as const;
    const heading = Math.atan2(line.at(-1)![0] - line[0]![0], line.at(-1)![1] - line[0]![1]);
    // Who goes only a little aside or back does not turn round for it.
    const away = Math.abs(nearTurn(0, heading - yaws[0])) + Math.abs(nearTurn(0, heading - yaws[1]));
    // `away` adds up both angles between look and way. Straight back gives about 6.28 and is
    // walked backwards up to 1.8 m; straight aside gives about 3.14 and only counts below 0.75 m.
    const isFacing = length < 0.75 || (length < 1.8 && away > 4);
    const way: Way = { from, to, line, along, length, count, pace, yaws, isFacing, steps: [], before };
    // The foot on whose side the way lies goes first.
    const aside = Math.sin(heading - yaws[0]);
    const sides = aside > 0 ? (['L', 'R'] as const) : (['R', 'L'] as const);
    // The last two steps share the same distance, so the feet end side by side.
    for (let at = 0; at <= count; at++) {
      const side = sides[at % 2]!;
      const [x, z] = pointOn(way, (length * Math.min(at + 1, count)) / count);
      // Step `at` bears the body from at + 1 to at + 2 steps made; the foot takes the body's
      // direction from within that time.
      const yaw = at >= count - 1 ? yaws[1] : this.yawOn(way, at + 1.4);
      way.steps.push({ side, ...this.beside(x, z, yaw, side), yaw });
    }
    return way;
  }

  /** When a foot comes down: `...steps('stepWood', new Walk(marks).footfalls())` in the film's sound. */
  footfalls(): number[] {
    return this.ways.flatMap(({ steps, pace }) =>
      steps.map((_, at) => {
        // The swing in `footOn` is over at 0.92 of a step, so the sound falls just before it.
        const made = at + 0.9;
        const next = Math.max(
          1,
          pace.findIndex(([, count]) => count >= made),
        );
        const [[t0, made0], [t1, made1]] = [pace[next - 1]!, pace[next]!];
        return lerp(t0, t1, span(made, made0, made1));
      }),
    );
  }

  private beside(x: number, z: number, yaw: number, side: 'L' | 'R') {
    const out = V3.mul(leftOf(yaw), side === 'L' ? this.half : -this.half);
    return { x: x + out[0], z: z + out[2] };
  }

  private yawOn(way: Way, made: number): number {
    const [start, end] = way.yaws;
    if (way.isFacing) return lerp(start, end, ease(made / (way.count + 1)));
    const far = (way.length * bodyAfter(made, way.count)) / way.count;
    // Looking 0.3 m back and ahead spreads a turn at a corner over the way around it.
    const [a, b] = [pointOn(way, far - 0.3), pointOn(way, far + 0.3)];
    const heading = nearTurn(start, Math.atan2(b[0] - a[0], b[1] - a[1]));
    const leaving = lerp(start, heading, ease(made / 1.3));
    // The turn to the final yaw begins 0.4 of a step before the closing step: with 6 strides, at
    // 5.6.
    return lerp(leaving, nearTurn(leaving, end), ease(made - way.count + 0.4));
  }

  /** Where somebody is, and how his feet stand. */
  at(t: number, ground: Ground = () => 0): Walking {
    // Before the first way this finds the way to come, which `standing` needs for the metres gone.
    const way = this.ways.findLast(({ from }) => from <= t) ?? this.ways.find(({ from }) => from > t);
    if (!way || t < way.from || t >= way.to) return this.standing(t, way, ground);
    const next = Math.max(
      1,
      way.pace.findIndex(([time]) => time > t),
    );
    const [[t0, made0], [t1, made1]] = [way.pace[next - 1]!, way.pace[next]!];
    const made = lerp(made0, made1, span(t, t0, t1));
    const far = (way.length * bodyAfter(made, way.count)) / way.count;
    const [x, z] = pointOn(way, far);
    const rate = (made1 - made0) / Math.max(0.01, t1 - t0);
    // The last factor is the slope of `bodyAfter`, so the speed matches the real movement and
    // fades to 0 at both ends.
    const speed = (rate * way.length * Math.min(1, made, way.count + 1 - made)) / way.count;
    const foot = (side: 'L' | 'R') => this.footOn(way, made, side, speed, ground);
    return { x, z, yaw: this.yawOn(way, made), speed, gone: way.before + far, L: foot('L'), R: foot('R') };
  }

  private footOn(way: Way, made: number, side: 'L' | 'R', speed: number, ground: Ground): Foot {
    const now = Math.min(way.count, Math.floor(made));
    const isSwinging = way.steps[now]!.side === side;
    // Sides alternate: while step 3 is in the air, its foot comes from step 1 and the other stands
    // on step 2. A negative index means the foot has not moved yet and stands beside the start.
    const lastAt = isSwinging ? now - 2 : now - 1;
    const [x0, z0] = way.line[0]!;
    const last = way.steps[lastAt] ?? this.beside(x0, z0, way.yaws[0], side);
    const floor = ground(last.x, last.z);
    if (!isSwinging) {
      // The heel leaves the ground while the body passes on.
      const leaves = lastAt < 0 ? 0 : ease((made - now - 0.45) / 0.55) * Math.min(1, speed);
      return { at: [last.x, floor + ankle + 0.045 * leaves, last.z], pitch: 0.45 * leaves, isDown: true };
    }
    const next = way.steps[now]!;
    // Leaves the last 8 percent of a step with the foot already in place.
    const k = clamp((made - now) / 0.92);
    const go = ease(k);
    const top = ground(next.x, next.z);
    const lift = Math.sin(Math.PI * k ** 0.8) * (0.05 + 0.055 * Math.min(3, speed));
    // Takes over the heel height at which the standing phase ended; without it the ankle would
    // drop at lift-off.
    const start = lastAt < 0 ? 0 : 0.045 * Math.min(1, speed) * (1 - ease(k * 3));
    // Going up, the height is won in the first 0.56 of the swing; going down, it is kept until
    // 0.44. So the foot clears the edge of a stair.
    const high = lerp(floor, top, ease(top > floor ? k * 1.8 : k * 1.8 - 0.8));
    // The toes point down at lift-off, come up most at three quarters of the swing and are level
    // on landing.
    return {
      at: [lerp(last.x, next.x, go), high + ankle + lift + start, lerp(last.z, next.z, go)],
      pitch: (0.55 * (1 - ease(k * 1.8)) - 0.28 * Math.sin(Math.PI * clamp(k * 2 - 1))) * Math.min(1, speed),
      isDown: false,
    };
  }

  private standing(t: number, way: Way | undefined, ground: Ground): Walking {
    const at = Math.max(
      0,
      this.marks.findLastIndex(([time]) => time <= t),
    );
    const [t0, x, z] = this.marks[at]!;
    const next = this.marks[at + 1];
    const [start, end] = [this.yaws[at]!, next ? this.yaws[at + 1]! : this.yaws[at]!];
    // Before the first mark and after the last one there is nothing to turn to.
    const turn = next && t > t0 ? span(t, t0, next[0]) : 0;
    // Whoever turns on the spot takes one small step after the other.
    const foot = (side: 'L' | 'R', begin: number): Foot => {
      // One foot turns from 0.05 to 0.55 of the time, the other from 0.45 to 0.95. Without a turn
      // the lift is 0 and both stay down.
      const k = clamp((turn - begin) / 0.5);
      const place = this.beside(x, z, lerp(start, end, ease(k)), side);
      const lift = Math.sin(Math.PI * k) * Math.min(0.05, Math.abs(end - start) * 0.05);
      return { at: [place.x, ground(place.x, place.z) + ankle + lift, place.z], pitch: 0, isDown: lift < 0.001 };
    };
    // The foot on the inner side of the turn begins.
    const isFirst = end > start ? 'L' : 'R';
    const gone = way && t >= way.to ? way.before + way.length : (way?.before ?? 0);
    return {
      x,
      z,
      yaw: lerp(start, end, ease(turn)),
      speed: 0,
      gone,
      L: foot('L', isFirst === 'L' ? 0.05 : 0.45),
      R: foot('R', isFirst === 'R' ? 0.05 : 0.45),
    };
  }
}

/** A place on a line, its corners rounded. */
function pointOn({ line, along, length }: Way, far: number): [number, number] {
  const exact = (wanted: number): [number, number] => {
    const place = clamp(wanted, 0, length);
    // Distance 0 matches the first entry, which has no predecessor; hence at least 1.
    const next = Math.max(
      1,
      along.findIndex((each) => each >= place),
    );
    const [a, b] = [line[next - 1]!, line[next]!];
    const k = span(place, along[next - 1]!, along[next]!);
    return [lerp(a[0], b[0], k), lerp(a[1], b[1], k)];
  };
  // Shrinks to 0 towards both ends, so a way still begins and ends exactly on its marks.
  const round = clamp(Math.min(0.3, far, length - far), 0);
  if (round === 0 || line.length < 3) return exact(far);
  const [a, b, c] = [exact(far - round), exact(far), exact(far + round)];
  // At a right-angled corner with 0.3 m to both sides, the path passes 0.075 m inside along each
  // axis.
  return [(a[0] + b[0] * 2 + c[0]) / 4, (a[1] + b[1] * 2 + c[1]) / 4];
}

/** A body over its feet, with swinging arms. */
export function walkPose(walking: Walking, d: Dimensions): Pose {
  const { x, z, yaw, speed, L, R } = walking;
  const ahead = aheadOf(yaw);
  // Metres the left foot is ahead of the right; negative when it is behind.
  const apart = V3.dot(V3.sub(L.at, R.at), ahead);
  // Slightly less than the full leg, so the knee never locks straight.
  const leg = (d.thigh + d.shin) * 0.992;
  const over = ({ at }: Foot, sign: number) => {
    const hip = V3.add([x, 0, z], V3.mul(leftOf(yaw), sign * d.hipX));
    // The hip height at which this leg just reaches its foot. The 0.1 keeps the root real when a
    // foot is too far away.
    return at[1] + Math.sqrt(Math.max(0.1, leg * leg - (at[0] - hip[0]) ** 2 - (at[2] - hip[2]) ** 2));
  };
  // The lower of the two heights counts, else the other leg would be too short for its foot.
  const height = softMin(over(L, 1), over(R, -1)) - (d.hipY ?? 0);
  const run = clamp((speed - 1.8) / 2);
  // The weight moves over the foot that stands while the other swings.
  const aside = V3.mul(leftOf(yaw), ((L.isDown ? 1 : 0) - (R.isDown ? 1 : 0)) * 0.014 * Math.min(1, speed));
  const pose: Pose = {
    p: V3.add([x, height - run * 0.03, z], aside),
    fwd: ahead,
    up: V3.norm(V3.add([0, 1, 0], V3.mul(ahead, 0.03 * Math.min(1.5, speed) + 0.14 * run))),
    sp: [0.03 + 0.03 * run, -apart * 0.2, 0],
  };
  for (const [side, sign, foot] of [
    ['L', 1, L],
    ['R', -1, R],
  ] as const) {
    pose[`f${side}w`] = foot.at;
    pose[`k${side}`] = [sign * 0.12, 0, 1];
    pose[`a${side}`] = foot.pitch;
    // Arms swing against the legs: with the left foot 0.6 m ahead at a walk, the left hand goes
    // about 0.2 m back and the right one as far forward.
    const arm = -sign * apart * (0.34 + 0.2 * run);
    const bend = run * 0.2;
    pose[`h${side}`] = [
      sign * (d.shX + 0.055 - bend * 0.3),
      (d.shY ?? d.neckY * 0.74) - 0.47 + Math.abs(arm) * 0.3 + bend,
      0.05 + arm + bend * 0.8,
    ];
    pose[`e${side}`] = [sign * 0.4, -0.2, -0.9];
  }
  return pose;
}

/** The smaller of two numbers, without a corner where they change places. */
function softMin(a: number, b: number, soft = 0.03): number {
  // From a difference of `soft` on, the result is exactly the smaller number. Two equal numbers
  // give 0.0075 less, so the blend never exceeds either and no leg is overstretched.
  const k = clamp(0.5 + (b - a) / (2 * soft));
  return lerp(b, a, k) - soft * k * (1 - k);
}
