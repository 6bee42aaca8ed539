/*
 * Runs the rules of the chair race: speed, steering, collisions, score and clock, without painting
 * anything. `update` moves the round on by one step and returns what happened in it as events,
 * which the helpers add to one shared list. It rolls and steers first, then moves along the
 * `Course`, deals with the objects passed on the way, and runs the clock last. The course grows
 * ahead of the chair and drops what lies more than four metres behind, so a single step must stay
 * shorter than that, about 0.2 seconds at full coffee speed.
 */
import type { Random } from '#lib/random.ts';
import { flag, oneOf, type State } from '#lib/saved-state.ts';
import { count, duration, within } from '../../kit/kinds.ts';
import { Course, departmentLength, halfWidths, isCourse, type RallyObject } from './course.ts';

export interface Controls {
  left?: boolean;
  right?: boolean;
  push?: boolean;
  brake?: boolean;
}

export type RallyEvent =
  | { kind: 'paper' | 'clock' | 'coffee' | 'close' | 'department' | 'delivery'; points: number; seconds?: number }
  | { kind: 'kick' | 'slip' | 'crash' | 'scrape' | 'hurry' | 'over'; object?: RallyObject };

/**
 * A little inside the painted wall at 1.5, which leaves room for the width of the chair.
 */
const wallX = 1.3;
const chairHalf = 0.15;
/**
 * The limit for pushing, in metres per second; coffee pulls the chair on towards 19.
 */
const topSpeed = 13.5;
/** A push with both feet, every so many seconds. */
const kickTime = 0.42;

/**
 * The fields that make up a round and the values they may hold. The names must match those of the
 * engine; `way` goes through its getter and setter.
 */
export const round = {
  way: isCourse,
  timeLeft: duration,
  speed: within(0, 30),
  z: duration,
  x: within(-wallX, wallX),
  slipping: duration,
  boost: duration,
  sinceKick: duration,
  departments: count,
  hasPlant: flag,
  time: duration,
  slipSide: oneOf(-1, 1),
  extra: count,
};

export class Og2RallyEngine {
  readonly random: Random;
  course: Course;
  state: 'play' | 'over' = 'play';
  timeLeft = 30;
  speed = 0;
  /** Metres along the course, and half road widths from its centre line. */
  z = 0;
  x = 0;
  /** Seconds of slipping on water, of strength from coffee, and since the last kick. */
  slipping = 0;
  boost = 0;
  sinceKick = kickTime;
  departments = 0;
  /** A plant that was run into stays on one's lap until the next crash, or the next department. */
  hasPlant = false;
  private time = 0;
  private slipSide = 1;
  private extra = 0;

  constructor(random: Random = Math.random) {
    this.random = random;
    this.course = new Course(random);
    this.course.follow(0);
  }

  /**
   * `slipSide` may keep its old value, as it is read only while slipping and is set whenever a
   * slip begins.
   */
  restart(): void {
    Object.assign(this, { state: 'play', timeLeft: 30, speed: 0, z: 0, x: 0, slipping: 0, boost: 0 });
    Object.assign(this, { sinceKick: kickTime, departments: 0, hasPlant: false, time: 0, extra: 0 });
    this.course = new Course(this.random);
    this.course.follow(0);
  }

  /** A point a metre, and what was picked up. */
  get score(): number {
    return Math.floor(this.z) + this.extra;
  }

  /** The course, as plain values. */
  get way(): State {
    return this.course.state;
  }

  set way(way: State) {
    this.course.state = way;
  }

  get objects(): RallyObject[] {
    return this.course.objects;
  }

  /**
   * The place along the course shifts the phase, so that colleagues do not all walk in step. A
   * `walk` of 0.5 swings from 0.5 left of `x` to 0.5 right of it.
   */
  objectX({ x, walk, z }: RallyObject): number {
    return walk ? x + walk * Math.sin(this.time * 1.5 + z) : x;
  }

  /** 1 for one who walks to the right, −1 to the left. */
  walksTo({ z }: RallyObject): number {
    // The cosine is the direction of the sine in `objectX`, so both must use the same angle. At an
    // exact turning point it counts as right.
    return Math.sign(Math.cos(this.time * 1.5 + z)) || 1;
  }

  update(seconds: number, controls: Controls): RallyEvent[] {
    const events: RallyEvent[] = [];
    if (this.state === 'over') return events;
    this.time += seconds;
    this.roll(seconds, controls, events);
    this.steer(seconds, controls, events);
    const from = this.z;
    this.z += this.speed * seconds;
    this.course.follow(this.z);
    // Tests the whole stretch covered in this step, so a fast chair cannot jump over anything. The
    // open start and closed end keep an object from being passed twice.
    for (const object of this.objects) if (object.z > from && object.z <= this.z) this.pass(object, events);
    if (Math.floor(this.z / departmentLength) > this.departments) this.enterDepartment(events);
    // Comes last, so that a clock or a new department reached in this very step can still save the
    // round.
    this.runClock(seconds, events);
    return events;
  }

  private roll(seconds: number, { push, brake }: Controls, events: RallyEvent[]): void {
    this.sinceKick += seconds;
    this.boost = Math.max(0, this.boost - seconds);
    if (push && this.slipping === 0 && this.sinceKick >= kickTime) {
      this.sinceKick = 0;
      // Pushes weaken with speed: 2.4 from standstill, about 0.44 at 13.5.
      const strength = 2.4 * (1 - this.speed / (topSpeed + 3));
      // The cap is the current speed if that is above `topSpeed`, so pushing at 15 leaves 15
      // instead of dropping to 13.5.
      this.speed = Math.min(Math.max(this.speed, topSpeed), this.speed + strength);
      events.push({ kind: 'kick' });
    }
    const resistance = 0.35 + 0.055 * this.speed + (brake ? 9 : 0);
    this.speed = Math.max(0, this.speed - resistance * seconds);
    // Closes part of the gap to 19: from 13, a step of 0.1 seconds adds 6 * 0.3 = 1.8. The limit
    // of 1 prevents overshooting on long steps.
    if (this.boost > 0) this.speed += (19 - this.speed) * Math.min(1, 3 * seconds);
  }

  private steer(seconds: number, { left, right }: Controls, events: RallyEvent[]): void {
    // Left and right together cancel out.
    const wanted = Number(right ?? false) - Number(left ?? false);
    this.slipping = Math.max(0, this.slipping - seconds);
    const side = this.slipping > 0 ? 0.75 * this.slipSide : wanted;
    // Below 5 metres per second steering fades, and a standing chair cannot move sideways at all.
    const grip = Math.min(1, this.speed / 5);
    // A right bend carries the chair to the left, and with the square of the speed: a curve of
    // 0.01 at 13.5 drifts about 0.58 a second, against 1.75 from steering.
    const outwards = this.course.curveAt(this.z) * this.speed ** 2 * 0.32;
    this.x += (side * 1.75 * grip - outwards) * seconds;
    if (Math.abs(this.x) <= wallX) return;
    // Set back slightly inside the limit, so that one touch does not count again on the next step
    // by itself.
    this.x = Math.sign(this.x) * (wallX - 0.06);
    if (this.speed > 4) events.push({ kind: 'scrape' });
    this.speed *= 0.72;
  }

  private pass(object: RallyObject, events: RallyEvent[]): void {
    if (object.hit) return;
    // The free space between the two edges, zero or less when they touch. Paper is picked up
    // within 0.16 + 0.15 = 0.31 of the chair's middle.
    const gap = Math.abs(this.objectX(object) - this.x) - halfWidths[object.type] - chairHalf;
    if (gap <= 0) this.touch(object, events);
    else if (gap < 0.12 && this.speed > 9 && isObstacle(object)) this.gain({ kind: 'close', points: 10 }, events);
  }

  private touch(object: RallyObject, events: RallyEvent[]): void {
    const { type } = object;
    // Marked before anything else, because the object stays in the list until it is four metres
    // behind.
    object.hit = true;
    if (type === 'paper') this.gain({ kind: type, points: 10 }, events);
    else if (type === 'clock') this.gain({ kind: type, points: 20, seconds: 4 }, events);
    else if (type === 'coffee') {
      this.boost = 3.5;
      this.gain({ kind: type, points: 20 }, events);
    } else if (type === 'puddle') {
      if (this.speed < 3) return;
      this.slipping = 0.7;
      this.slipSide = this.random() < 0.5 ? -1 : 1;
      events.push({ kind: 'slip', object });
    } else {
      this.speed *= 0.25;
      this.boost = 0;
      // Also clears it: running into a carton, a cart or a colleague loses the plant.
      this.hasPlant = type === 'plant';
      events.push({ kind: 'crash', object });
    }
  }

  /**
   * The one place where points and seconds are added, so the totals agree with the events sent
   * out.
   */
  private gain(event: Extract<RallyEvent, { points: number }>, events: RallyEvent[]): void {
    this.extra += event.points;
    this.timeLeft += event.seconds ?? 0;
    events.push(event);
  }

  /** Each department gives time, the later ones less. */
  private enterDepartment(events: RallyEvent[]): void {
    this.departments++;
    // The count has already gone up, so the first gives 21 seconds, and from the eleventh on it
    // stays at 11.
    const seconds = Math.max(11, 22 - this.departments);
    this.gain({ kind: 'department', points: 100 * this.departments, seconds }, events);
    if (this.hasPlant) this.gain({ kind: 'delivery', points: 250 }, events);
    this.hasPlant = false;
  }

  private runClock(seconds: number, events: RallyEvent[]): void {
    // Comparing rounded-up seconds warns once for each whole second: from 5.01 to 4.99 the value
    // falls from 6 to 5 and `hurry` is sent.
    const before = Math.ceil(this.timeLeft);
    this.timeLeft = Math.max(0, this.timeLeft - seconds);
    if (this.timeLeft === 0) {
      this.state = 'over';
      events.push({ kind: 'over' });
    } else if (Math.ceil(this.timeLeft) < before && this.timeLeft <= 5) events.push({ kind: 'hurry' });
  }
}

const isObstacle = ({ type }: RallyObject): boolean => ['carton', 'plant', 'cart', 'colleague'].includes(type);
