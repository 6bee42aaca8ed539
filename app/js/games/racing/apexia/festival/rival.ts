/*
 * Moves the opponents along a route by length and side offset instead of driving them with full
 * physics. When a rival is built, two speed tables are worked out for his car, one at his usual
 * skill and one for when he chases. Each step then picks a speed between them, lets `lane` choose
 * his side and limit him behind others, and moves him on. His place in the world is derived from
 * that by `pose`, which must follow any change of `s` or `d`.
 */
import { BY_ID } from '../cars/catalogue.ts';
import { type CarSpec, spec } from '../cars/specs.ts';
import { approach, clamp, hash2, hexRgb, lerp } from '../core/math.ts';
import { surface } from '../drive/surfaces.ts';
import { type AccTable, accAt, accTable } from './acceleration.ts';
import { lane, type Obstacle, STOP } from './lanes.ts';
import type { Race } from './race.ts';
import type { RivalDef } from './records.ts';
import type { Route } from './route.ts';

/** How well they drive: what they use of their tyres, of their brakes and of their pedal. Nobody's car gets faster. */
export interface Skill {
  /**
   * `grip` and `brake` are shares of what the tyres could hold, and `foot` is the share of the
   * car's acceleration that is used.
   */
  name: string;
  grip: number;
  brake: number;
  foot: number;
}
/**
 * Chosen by the `diff` of the race, from the gentlest to the hardest.
 */
export const SKILLS: readonly Skill[] = [
  { name: 'Прогулка', grip: 0.18, brake: 0.27, foot: 0.57 },
  { name: 'Обычно', grip: 0.25, brake: 0.35, foot: 0.67 },
  { name: 'Всерьёз', grip: 0.31, brake: 0.41, foot: 0.73 },
];

/** What anybody can do when he forgets his manners, his knitting and the price of tyres. */
export const ALL_OUT = { grip: 0.55, brake: 0.45, foot: 0.96 };

/** How fast one may be at each sample, so that every bend is taken and every brake is early enough. */
export function speeds(route: Route, car: CarSpec, table: AccTable, skill: Pick<Skill, 'grip' | 'brake'>, wet = 0) {
  const { n, curv, surf, step } = route;
  const out = new Float32Array(n);
  // Loose ground also counts how well the car copes with it, and wetness moves the grip towards
  // the wet value.
  const mu = (i: number) => {
    const ground = surface(surf[i]!);
    return ground.grip * car.grip * lerp(1, ground.wet, wet) * (ground.loose ? car.soft : 1);
  };
  // The bend alone sets the first limit. With full grip, a skill of 0.25 and a radius of 50 m it
  // is √(2.45 / 0.02), about 11 m/s. The smallest curvature avoids dividing by zero on a straight,
  // where `vmax` rules.
  for (let i = 0; i < n; i++)
    out[i] = Math.min(table.vmax, Math.sqrt((mu(i) * 9.81 * skill.grip) / Math.max(1e-4, Math.abs(curv[i]!))));
  // Backwards, so that each sample knows how slow the next must be: with 10 m/s there, braking at
  // 4 m/s² over 5 m allows √(100 + 40), about 11.8. A loop is gone round twice, so that a bend
  // just after the seam also slows the samples before it.
  for (let k = (route.closed ? 2 : 1) * n - 2; k >= 0; k--) {
    const [i, j] = [k % n, (k + 1) % n];
    const stop = mu(i) * 9.81 * skill.brake;
    out[i] = Math.min(out[i]!, Math.sqrt(out[j]! * out[j]! + 2 * stop * step));
  }
  return out;
}

/** Drives along the course by its length; the tables of his car tell what he can do. */
export class Rival {
  s: number;
  d: number;
  vd = 0;
  v = 0;
  /**
   * Full laps on a loop; with `s`, which stays within one lap, it gives the progress.
   */
  lap = 0;
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  pitch = 0;
  roll = 0;
  steer = 0;
  bodyPitch = 0;
  bodyRoll = 0;
  lastV: number | undefined;
  readonly name: string;
  readonly id: string;
  readonly paint1: [number, number, number];
  readonly paint2: [number, number, number];
  wheel = 0;
  readonly mass: number;
  done = false;
  time = 0;
  brake = 0;
  /** Shaken by a touch: the foot is off for so long. */
  shaken = 0;
  readonly def: RivalDef;
  readonly race: Race;
  readonly spec: CarSpec;
  readonly table: AccTable;
  /**
   * Speed limits for each sample of the route, at his own skill and at `ALL_OUT`.
   */
  private readonly most: Float32Array;
  private readonly allOut: Float32Array;
  private readonly skill: Skill;
  private want = 0;
  /** Speeds at which he changes up, and how long the clutch is still down. */
  private readonly shifts: readonly number[];
  private clutch = 0;
  private readonly late: number;

  constructor(race: Race, def: RivalDef, s: number, d: number) {
    this.race = race;
    this.def = def;
    this.s = race.route.wrapS(s);
    // The grid stands before the line, and on a loop that is the lap before.
    this.lap = race.route.closed && s < 0 ? -1 : 0;
    this.d = this.want = d;
    this.name = def.name;
    this.id = def.car;
    this.paint1 = hexRgb(def.c1);
    this.paint2 = hexRgb(def.c2);
    this.spec = spec(def.car);
    this.mass = BY_ID[def.car]!.mass;
    this.table = accTable(this.spec);
    const base = SKILLS[race.diff]!;
    // A nerve of 0.5 changes nothing. With 1, the middle skill rises from 0.25 to 0.29 in grip,
    // from 0.35 to 0.39 in braking and from 0.67 to 0.69 on the pedal.
    const nerve = (def.nerve - 0.5) * 0.08;
    this.skill = {
      ...base,
      grip: base.grip + nerve,
      brake: base.brake + nerve,
      foot: Math.min(1, base.foot + nerve / 2) * (race.ev.pace ?? 1),
    };
    const { ratios, final, red, wr } = this.spec;
    // Road speed at 95% of the red line in each gear but the last, which has nothing above it. At
    // 6000 turns, a total ratio of 10 and a wheel of 0.3 m it is about 17.9 m/s.
    this.shifts = ratios.slice(0, -1).map((ratio) => ((red * 0.95 * 2 * Math.PI) / 60 / (ratio * final)) * wr);
    this.most = speeds(race.route, this.spec, this.table, this.skill, race.wet);
    this.allOut = speeds(race.route, this.spec, this.table, ALL_OUT, race.wet);
    // He waits longer at the start on the easier levels. The last part is hashed from his own
    // data, so it is the same in each race.
    this.late = 0.15 + (2 - race.diff) * 0.18 + hash2(def.name.length, def.nerve * 90, 5) * 0.3;
    this.pose();
  }

  progress(): number {
    // May be negative on the grid: with 1000 m to a lap, lap -1 and 987.6 m make -12.4.
    return this.lap * this.race.route.total + this.s;
  }

  step(dt: number, others: readonly Obstacle[]): void {
    const { race, skill } = this;
    if (race.time < this.late) return;
    const { route } = race;
    const { want, limit } = lane(route, this, others, 2.05 + this.def.manners * 0.5);
    this.want = want;
    const i = route.idx(Math.floor(this.s / route.step));
    // After the line he lets it roll; before it he drives no better than he can.
    const { ease, chase } = this.done ? { ease: 0.55, chase: 0 } : race.nervesOf(this);
    const pace = lerp(race.ev.pace ?? 1, 1, chase);
    // A chase moves him from his own limit towards the greater of the two, never below his own.
    // What `lane` allows comes last, so no hurry overrides the car in front.
    let target = Math.min(lerp(this.most[i]!, Math.max(this.most[i]!, this.allOut[i]!), chase) * ease * pace, limit);
    // Past the line of an open course he slows at 3 m/s² to stand 8 m before its end: with 24 m
    // left he may do 12 m/s.
    if (!route.closed && this.done) target = Math.min(target, Math.sqrt(Math.max(0, route.total - 8 - this.s) * 6));
    this.shaken = Math.max(0, this.shaken - dt);
    if (this.shaken > 0) target *= 0.7;
    // Usual braking is gentle; when something ahead demands less speed, he may use at least
    // `STOP`.
    const brakes = Math.max(10.6 * lerp(skill.brake, ALL_OUT.brake, chase), limit < this.v ? STOP : 0);
    const foot = lerp(skill.foot, ALL_OUT.foot, chase);
    const before = this.v;
    this.clutch = Math.max(0, this.clutch - dt);
    // Speed stops exactly at the target instead of swinging around it, and there is no push while
    // the clutch is down.
    this.v =
      this.v < target
        ? Math.min(target, this.v + (this.clutch > 0 ? 0 : accAt(this.table, this.v)) * foot * dt)
        : Math.max(target, this.v - brakes * dt);
    if (this.shifts.some((at) => before < at && this.v >= at)) this.clutch = this.spec.shift;
    // The brake shows only above 2.2 m/s², so merely rolling slower does not light it.
    this.brake = this.v < before - 2.2 * dt ? 1 : 0;
    // A car cannot move sideways without rolling: at 10 m/s he may shift by 1.8 m/s, when standing
    // by hardly anything.
    const across = clamp((this.want - this.d) * 1.7, -0.16 * this.v - 0.2, 0.16 * this.v + 0.2);
    this.vd = approach(this.vd, clamp(across, -3.6, 3.6), 7 * dt);
    this.d += this.vd * dt;
    // On the inside of a bend the way is shorter.
    const p = route.point(this.s);
    // Two metres inside a bend with a curvature of 0.02 gives 0.96, so the same speed covers about
    // 4% more of the course.
    const bend = clamp(1 - this.d * this.bendAt(i), 0.7, 1.4);
    this.move((this.v * dt) / bend);
    this.wheel = (this.wheel + (this.v * dt) / this.spec.wr) % (Math.PI * 2);
    this.d = clamp(this.d, -p.hw - 0.4, p.hw + 0.4);
    this.pose();
    if (!this.done && this.progress() >= race.finishS) {
      this.done = true;
      // Takes off the time spent beyond the line: half a metre at 25 m/s is 0.02 s. Two rivals
      // crossing in one step can so be told apart.
      this.time = race.time - (this.progress() - race.finishS) / Math.max(1, this.v);
    }
  }

  private bendAt(i: number): number {
    const { tx, tz, step } = this.race.route;
    // The turn between the directions of the two neighbouring samples, per metre. It is positive
    // when the road bends towards positive `d`, which is why the sign of `d` tells inside from
    // outside.
    const [a, b] = [this.race.route.idx(i - 1), this.race.route.idx(i + 1)];
    return Math.asin(clamp(tx[a]! * tz[b]! - tz[a]! * tx[b]!, -1, 1)) / (2 * step);
  }

  private move(ds: number): void {
    const { route } = this.race;
    const next = this.s + ds;
    // The lap changes together with the seam, so progress runs on without a jump.
    if (route.closed && next >= route.total) this.lap++;
    else if (route.closed && next < 0) this.lap--;
    this.s = route.wrapS(next);
  }

  pose(): void {
    const { route } = this.race;
    const p = route.point(this.s);
    this.x = p.x - p.tz * this.d;
    this.z = p.z + p.tx * this.d;
    this.y = p.y;
    // The nose points partly where he drifts. The floor of 2 m/s keeps a nearly standing car from
    // swinging round.
    this.yaw = Math.atan2(p.tx, -p.tz) + 0.8 * Math.atan2(this.vd, Math.max(this.v, 2));
    // Acceleration, reckoned for sixty steps a second. Without an earlier speed it is 0, so the
    // body does not jerk after winding back.
    const a = this.lastV === undefined ? 0 : clamp((this.v - this.lastV) * 60, -9, 6);
    this.lastV = this.v;
    this.bodyPitch += (0.0035 * a - this.bodyPitch) * 0.15;
    const curv = route.curv[p.i]!;
    this.bodyRoll += (clamp(this.v * this.v * curv * 0.006, -0.06, 0.06) - this.bodyRoll) * 0.15;
    this.pitch = Math.atan2(route.point(this.s + 3).y - p.y, 3) + this.bodyPitch;
    this.roll = this.bodyRoll;
    this.steer = clamp(2.6 * curv + 0.05 * this.vd, -0.5, 0.5);
  }

  // ── Winding back ──

  snapshot(): number[] {
    // `restore` and `blend` read these by position, so the order must stay the same in all three.
    return [this.s, this.d, this.vd, this.v, this.lap, this.done ? 1 : 0, this.time, this.want, this.shaken];
  }
  restore(snapshot: readonly number[]): void {
    [this.s, this.d, this.vd, this.v, this.lap] = snapshot as [number, number, number, number, number];
    this.done = !!snapshot[5];
    this.time = snapshot[6] ?? 0;
    this.want = snapshot[7] ?? this.d;
    this.shaken = snapshot[8] ?? 0;
    this.lastV = undefined;
    this.pose();
  }
  blend(snapshot: readonly number[], k: number): void {
    const { route } = this.race;
    // On a loop the shorter way is taken. From 10 m back to 990 m of 1000 is -20, not 980; at a
    // `k` of 0.75 he lands on 995 m, and a lap is taken off.
    let ds = snapshot[0]! - this.s;
    if (route.closed && Math.abs(ds) > route.total / 2) ds -= Math.sign(ds) * route.total;
    let s = this.s + ds * k;
    if (route.closed && s < 0) {
      s += route.total;
      this.lap--;
    }
    this.s = route.wrapS(s);
    this.d += (snapshot[1]! - this.d) * k;
    this.vd += (snapshot[2]! - this.vd) * k;
    this.v += (snapshot[3]! - this.v) * k;
    this.lastV = undefined;
    this.pose();
  }
}
