/*
 * Moves one car through the world step by step, from pedals and steering to speed, place and
 * events. A step settles gear and wheel angle, asks once for the ground under each wheel, then
 * runs short substeps of springs, engine, tyres and motion; water, the edge of the land and
 * collisions follow, and the last part measures slip and flight. Some of what a step leaves
 * behind, such as wheelspin and being in the air, guides the gearbox in the next. Happenings
 * gather in a list that nothing here empties, and winding back relies on one flat array with fixed
 * places.
 */
import * as drivetrain from '../../kit/drivetrain.ts';
import type { CarSpec } from '../cars/specs.ts';
import { approach, clamp, lerp, noise2, wrap } from '../core/math.ts';
import type { Collider, Edge } from '../world/records.ts';
import { type Contact, type Footprint, touch } from './collide.ts';
import { type DamageModel, neutral } from './damage.ts';
import { hardOf } from './hardness.ts';
import { surface } from './surfaces.ts';
import { Wheel } from './wheel.ts';

export interface DriveInput {
  thr: number;
  brk: number;
  /** To the right above 0. */
  steer: number;
  analog: boolean;
  hand: boolean;
  rewind: boolean;
  fix: boolean;
  shiftUp: boolean;
  shiftDown: boolean;
}
export const idleInput: DriveInput = {
  thr: 0,
  brk: 0,
  steer: 0,
  analog: false,
  hand: false,
  rewind: false,
  fix: false,
  shiftUp: false,
  shiftDown: false,
};
export interface Assist {
  abs: boolean;
  tcs: boolean;
  stm: boolean;
  auto: boolean;
  /** Turns less at speed, as fingers on keys want it. */
  steer: string;
}
/** What a car asks of the ground; an empty plain will do. */
export interface Terrain {
  /**
   * Has to leave lastSurf set for the point just asked about, since feel() reads it right after
   * each call.
   */
  ground(x: number, z: number, reference?: number): number;
  waterDepth(x: number, z: number): number;
  colliders(x0: number, z0: number, x1: number, z1: number): readonly Collider[];
  lastSurf: number;
  lastEdge: Edge | null;
  wet: number;
  out?: { limit: { x0: number; x1: number; z0: number; z1: number; race: number; brake: number } } | undefined;
}

export type VehicleEvent =
  | { t: 'shift'; dir: number }
  | { t: 'splash' }
  | { t: 'land'; speed: number }
  /** Something solid, and how fast the car went into it. */
  | { t: 'hit'; speed: number; slide: number; x: number; y: number; z: number; nx: number; nz: number; obj: Collider }
  | { t: 'brush'; speed: number; x: number; z: number; obj: Collider }
  | { t: 'dent'; rec: object; speed: number; x: number; y: number; z: number; obj: unknown; nx: number; nz: number };

/**
 * Used for a car without a damage model, so the sums below need no special case.
 */
const whole = neutral();
const GRAVITY = 9.81;
const SUBSTEPS = 4;
/** One car: engine, gears, four tyres that share their grip between driving and turning, and springs below a heavy body. */
export class Vehicle {
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  vx = 0;
  vz = 0;
  vy = 0;
  r = 0;
  /**
   * Forward and sideways acceleration, smoothed; springs() uses them in the next substep to make
   * the body nod and lean.
   */
  axL = 0;
  ayL = 0;
  speed = 0;
  /**
   * Speed along the nose, below 0 when rolling backwards; speed is the whole motion without a
   * sign.
   */
  u = 0;
  pitch = 0;
  roll = 0;
  pitchV = 0;
  rollV = 0;
  air = false;
  airT = 0;
  /**
   * How many wheels are off the ground, 0 to 4.
   */
  noContact = 0;
  gear = 1;
  rpm = 900;
  shiftT = 0;
  clutch = 1;
  limiter = false;
  /**
   * The driver's wish after smoothing; delta is the angle of the front wheels in radians that
   * turnWheel() makes of it.
   */
  steer = 0;
  delta = 0;
  spin = 0;
  skid = 0;
  tcsK = 1;
  stmK = 1;
  surf = 2;
  waterT = 0;
  /**
   * Set to 1.2 seconds when the edge of the land holds the car, then runs down in keepIn().
   */
  edgeT = 0;
  racing = false;
  frozen = false;
  /** In the shadow of another car, 0 to 1. */
  draft = 0;
  /** The throttle as the engine hears it. */
  load = 0;
  braking = false;
  dmg: DamageModel | null = null;
  readonly spec: CarSpec;
  readonly k: { fric: number; Ie: number; wr: number };
  assist: Assist;
  events: VehicleEvent[] = [];
  readonly wheels: Wheel[];
  private readonly base: number;

  constructor(spec: CarSpec, assist: Assist) {
    this.spec = spec;
    this.assist = assist;
    this.k = { fric: 0.09 * spec.T + 9, Ie: 0.09 + spec.T * 0.00042, wr: spec.wr };
    this.base = spec.base;
    // The centre of mass lies nearer the heavier axle. With a base of 2.5 and a front share of
    // 0.6, the front wheels sit 1.0 ahead of it and the rear ones 1.5 behind.
    const front = spec.base * (1 - spec.front);
    const side = spec.track / 2;
    // The order is front left, front right, rear left, rear right. Tests such as at < 2, the
    // damage model's grip and toe, and the snapshot rely on it.
    this.wheels = [
      new Wheel(front, -side),
      new Wheel(front, side),
      new Wheel(front - spec.base, -side),
      new Wheel(front - spec.base, side),
    ];
    this.rpm = spec.idle;
  }

  place(x: number, z: number, yaw: number, world?: Terrain): void {
    Object.assign(this, {
      x,
      z,
      yaw,
      vx: 0,
      vz: 0,
      vy: 0,
      r: 0,
      axL: 0,
      ayL: 0,
      speed: 0,
      u: 0,
      pitch: 0,
      roll: 0,
      pitchV: 0,
      rollV: 0,
      air: false,
      airT: 0,
      noContact: 0,
      gear: 1,
      rpm: this.spec.idle,
      shiftT: 0,
      clutch: 1,
      steer: 0,
      delta: 0,
      spin: 0,
      skid: 0,
      waterT: 0,
      tcsK: 1,
      stmK: 1,
    });
    this.y = world ? world.ground(x, z, 10000) : 0;
    for (const wheel of this.wheels) wheel.rest();
  }

  private get mech() {
    return this.dmg?.mech ?? whole;
  }
  /**
   * Yaw 0 looks towards −z and a quarter turn to the right towards +x. The right-hand side is then
   * [-fz, fx], which footprint and feel() use.
   */
  get forward(): readonly [number, number] {
    return [Math.sin(this.yaw), -Math.cos(this.yaw)];
  }
  get footprint(): Footprint {
    const [fx, fz] = this.forward;
    return { x: this.x, z: this.z, fx, fz, rx: -fz, rz: fx, hl: this.spec.len / 2, hw: this.spec.wid / 2 };
  }

  step(dt: number, input: DriveInput, world: Terrain): void {
    // A frozen car stays where it is and only its engine answers the throttle.
    if (this.frozen) {
      drivetrain.freeRev(this, dt, input.thr);
      this.load = input.thr;
      return;
    }
    const pedals = this.pedals(input);
    this.turnWheel(dt, input);
    this.shiftT = Math.max(0, this.shiftT - dt);
    this.feel(dt, world);
    const h = dt / SUBSTEPS;
    // A dt of 1/60 gives substeps of 1/240 second; the stiff springs and the quick wheels need
    // such short ones, while the ground is asked for only once.
    for (let at = 0; at < SUBSTEPS; at++) this.move(h, pedals.thr, pedals.brk, input.hand);
    this.speed = Math.hypot(this.vx, this.vz);
    this.water(dt, world);
    this.keepIn(dt, world);
    this.hitThings(world);
    this.measure(dt);
  }

  // ── The driver's side ──

  /** With an automatic gearbox, braking on goes backwards. */
  private pedals({ thr, brk, shiftUp, shiftDown }: DriveInput): { thr: number; brk: number } {
    const { assist, u } = this;
    if (!assist.auto) {
      if (shiftUp) this.shift(1);
      if (shiftDown) this.shift(-1);
      return { thr, brk };
    }
    // Reverse goes in only once the car has nearly stopped, and first gear only when it hardly
    // rolls back any more. While in reverse the pedals swap, so the brake pedal drives and the
    // throttle stops the car.
    if (this.gear > 0 && brk > 0.1 && thr < 0.1 && u < 0.6) this.gear = -1;
    else if (this.gear < 0 && thr > 0.1 && u > -0.8) this.gear = 1;
    if (this.gear < 0) return { thr: brk, brk: thr };
    if (this.shiftT <= 0 && !this.air) {
      // While the driven wheels spin hard below 12 m/s, the gear is held and the gearbox is not
      // asked.
      const wanted = this.spin > 0.5 && u < 12 ? 0 : drivetrain.wantedShift(this, thr, brk);
      if (wanted) this.shift(wanted);
    }
    return { thr, brk };
  }
  shift(dir: number): void {
    if (drivetrain.shift(this, dir)) this.events.push({ t: 'shift', dir: Math.sign(dir) });
  }

  private turnWheel(dt: number, { steer, analog }: DriveInput): void {
    const speed = Math.abs(this.u);
    // Letting go or crossing over moves the steering at 5.4 a second. Turning further in is
    // slower, from 3.4 at rest down to 1.9 at 45 m/s and above.
    const isBack = steer === 0 || steer * this.steer < 0;
    const rate = analog ? 12 : isBack ? 5.4 : lerp(3.4, 1.9, clamp(speed / 45, 0, 1));
    this.steer = approach(this.steer, steer, rate * dt);
    // No more than the tyres can use, and enough to catch a slide.
    const most = this.spec.lock;
    // The angle whose circle asks for a sideways pull of 11.5 times the grip, plus a margin. With
    // a base of 2.5, grip 1 and 20 m/s it is atan(28.75 / 400) + 0.085, about 0.157 radians. The
    // floor of 9 keeps a standing car from dividing by zero.
    const useful = Math.atan((this.base * 11.5 * this.spec.grip) / Math.max(9, speed * speed)) + 0.085;
    const slide =
      speed > 5 ? clamp(Math.atan2(this.vx * Math.cos(this.yaw) + this.vz * Math.sin(this.yaw), speed), -0.7, 0.7) : 0;
    const room = this.assist.steer === 'raw' ? most : Math.min(most, useful);
    // Turns the front wheels towards where the car is sliding. The help shrinks to 60 per cent at
    // full steering, and is absent with raw steering or below 4 m/s forwards.
    const help = this.assist.steer === 'raw' || this.u < 4 ? 0 : slide * 0.62 * (1 - Math.abs(this.steer) * 0.4);
    this.delta = clamp(this.steer * room + help, -most, most);
  }

  // ── Ground and springs ──

  /** Asks once a step what lies under each wheel. */
  private feel(dt: number, world: Terrain): void {
    const [fx, fz] = this.forward;
    const { grip } = this.spec;
    const { mech } = this;
    for (const [at, wheel] of this.wheels.entries()) {
      const x = this.x + fx * wheel.lx - fz * wheel.lz;
      const z = this.z + fz * wheel.lx + fx * wheel.lz;
      let gy = world.ground(x, z, this.y + 1.1);
      wheel.surf = world.lastSurf;
      const ground = surface(wheel.surf);
      gy += (noise2(x * 2.1, z * 2.1, 61) - 0.5) * 2 * ground.rough;
      // A kerb lifts a tyre, but not at once.
      const next = approach(wheel.gy, gy, (2.2 + this.speed * 0.3) * dt + (gy < wheel.gy ? 0.3 : 0));
      // The first step after restore() takes the ground as it is, with no rise; otherwise the old
      // height would creep to the new one and jolt the springs.
      if (!wheel.init) wheel.gy = gy;
      // The ground rises evenly from one step to the next: in jumps, tyres would lose it on every slope.
      wheel.gv = wheel.init ? (next - wheel.gy) / dt : 0;
      wheel.init = true;
      // Asphalt at half wetness, for instance, gives 1.04 × 0.89, about 0.93, before the car's own
      // grip and damage count. The car's soft factor matters only on loose ground.
      wheel.mu =
        ground.grip * grip * lerp(1, ground.wet, world.wet) * (ground.loose ? this.spec.soft : 1) * mech.grip[at]!;
      // tcs() and brake() measure slip against kp, so on loose ground they let a wheel slip twice
      // as far before they step in.
      wheel.kp = ground.loose ? 0.2 : 0.1;
      wheel.ap = ground.loose ? 0.24 : 0.13;
    }
    // The rear right wheel speaks for the whole car when move() reckons rolling drag.
    this.surf = this.wheels[3]!.surf;
  }

  private springs(h: number): void {
    const { spec, wheels } = this;
    const [sp, sr] = [Math.sin(this.pitch), Math.sin(this.roll)];
    // Stiffness follows from the wanted frequency of the springs: a quarter of 1200 kg at 1.5 Hz
    // gives 300 × (2π × 1.5)², about 26600 N/m. The damper then gets 0.42 of what would stop all
    // swinging.
    const stiff = (spec.mass / 4) * (2 * Math.PI * spec.spring) ** 2;
    const damp = 2 * 0.42 * Math.sqrt(stiff * (spec.mass / 4));
    let lift = 0;
    let nod = 0;
    let lean = 0;
    let touching = 0;
    for (const [at, wheel] of wheels.entries()) {
      wheel.gy += wheel.gv * h;
      // Above 0 the spring is pressed, below 0 it hangs. Pitch above 0 lifts the nose and roll
      // above 0 lifts the right side.
      const x = wheel.gy - (this.y + wheel.lx * sp + wheel.lz * sr);
      wheel.xv = clamp((x - wheel.x) / h, -2.4, 2.4);
      wheel.x = clamp(x, -0.3, 0.3);
      // The wheel's share of the weight is carried at x = 0, so a resting car has its y at ground
      // level and the spring adds only the difference.
      const rest = (spec.mass * GRAVITY * (at < 2 ? spec.front : 1 - spec.front)) / 2;
      // A tyre can push but not pull, hence the floor of 0. Past 0.13 a stop three times as stiff
      // joins in, and it uses the unclamped x so that a deep landing still meets growing force.
      wheel.load = Math.max(0, rest + stiff * wheel.x + damp * wheel.xv + (x > 0.13 ? stiff * 3 * (x - 0.13) : 0));
      // A wheel hanging this far has left the ground, whatever the damper says.
      if (x < -0.16) wheel.load = 0;
      wheel.contact = wheel.load > 0;
      if (wheel.contact) touching++;
      lift += wheel.load;
      nod += wheel.load * wheel.lx;
      lean += wheel.load * wheel.lz;
    }
    this.noContact = 4 - touching;
    const height = spec.cog;
    this.vy += (lift / spec.mass - GRAVITY) * h;
    // Acceleration tips the body only while a wheel touches; in the air there is nothing to push
    // against.
    this.pitchV +=
      ((nod + spec.mass * this.axL * height * (touching ? 1 : 0)) / (spec.mass * 2.1) - this.pitchV * 1.2) * h;
    this.rollV +=
      ((lean + spec.mass * this.ayL * height * (touching ? 1 : 0)) / (spec.mass * 0.62) - this.rollV * 1.6) * h;
    this.pitch = clamp(this.pitch + this.pitchV * h, -0.7, 0.7);
    this.roll = clamp(this.roll + this.rollV * h, -0.7, 0.7);
    this.y += this.vy * h;
    // The last resort when springs give way: the body sinks no more than 0.22 below the lowest
    // ground under its wheels.
    const floor = Math.min(...wheels.map(({ gy }) => gy)) - 0.22;
    if (this.y < floor) {
      this.y = floor;
      this.vy = Math.max(0, this.vy);
    }
  }

  // ── Tyres and engine ──

  tireForces(wheel: Wheel): void {
    wheel.push(this.k.wr);
  }

  private move(h: number, thr: number, brk: number, hand: boolean): void {
    const { spec, wheels, k } = this;
    // Comes first, because the tyres below need this substep's loads.
    this.springs(h);
    const [fx, fz] = this.forward;
    let u = this.vx * fx + this.vz * fz;
    const side = -this.vx * fz + this.vz * fx;
    const [cd, sd] = [Math.cos(this.delta), Math.sin(this.delta)];
    const drive = this.engine(h, thr, hand);
    let [along, across, turn] = [0, 0, 0];
    const { mech } = this;
    // With straight wheels the front pair shares one sine and cosine and the rear pair needs none,
    // so the extra sums are made only for a bent car.
    const isBent = mech.toe.some((angle) => angle !== 0);
    for (const [at, wheel] of wheels.entries()) {
      const isFront = at < 2;
      // Turning right slows the right-hand wheels and speeds up the left ones; the front swings
      // right and the rear left.
      const ahead = u - this.r * wheel.lz;
      const right = side + this.r * wheel.lx;
      const toe = isBent ? (isFront ? this.delta : 0) + mech.toe[at]! : 0;
      const [c, s] = isBent ? [Math.cos(toe), Math.sin(toe)] : isFront ? [cd, sd] : [1, 0];
      wheel.vl = c * ahead + s * right;
      wheel.vt = -s * ahead + c * right;
      this.tireForces(wheel);
      this.spinWheel(h, wheel, drive[at]!, this.brake(wheel, isFront, brk, hand));
      // From the wheel's own axes back to those of the car, so the forces and their turning effect
      // can be added up.
      const forward = wheel.fx * c - wheel.fy * s;
      const sideways = wheel.fx * s + wheel.fy * c;
      along += forward;
      across += sideways;
      turn += wheel.lx * sideways - wheel.lz * forward;
    }
    const speed = Math.hypot(u, side);
    const weight = spec.mass * GRAVITY;
    const roll = (mech.rr[0] + mech.rr[1] + mech.rr[2] + mech.rr[3]) / 4;
    const ground = this.noContact < 4 ? surface(this.surf).drag * roll : 0;
    const air = 0.6 * spec.cda * mech.cda * (1 - 0.28 * this.draft) * speed;
    // Rolling drag fades out below 1 m/s through the clamp; at full strength it would push a
    // standing car to and fro. Driving in another car's shadow takes away up to 28 per cent of the
    // air drag.
    along -= air * u + ground * weight * clamp(u, -1, 1) + this.slope * weight;
    across -= air * side;
    if (this.assist.stm && speed > 9) turn += this.steady(side, u);
    this.axL = lerp(this.axL, along / spec.mass, 0.2);
    this.ayL = lerp(this.ayL, across / spec.mass, 0.2);
    u += (along / spec.mass) * h;
    const v = side + (across / spec.mass) * h;
    this.r += (turn / (spec.mass * spec.turn)) * h - this.r * 0.25 * h;
    // Who stands on the brake stands still.
    const isHeld = speed < 0.45 && (brk > 0.05 || hand || thr < 0.02);
    // An exponential keeps the slowing the same for any length of substep.
    const hold = isHeld ? Math.exp(-9 * h) : 1;
    // Uses the direction from the start of the substep, before yaw changes: turning the body does
    // not turn its motion, only forces do, and that is what lets the car slide.
    this.vx = (u * fx - v * fz) * hold;
    this.vz = (u * fz + v * fx) * hold;
    this.r *= isHeld ? hold : 1;
    this.x += this.vx * h;
    this.z += this.vz * h;
    this.yaw = wrap(this.yaw + this.r * h);
    this.u = u;
    if (k.wr <= 0) this.rpm = spec.idle;
  }

  /** How steeply the ground rises ahead. */
  private get slope(): number {
    const [fl, fr, rl, rr] = this.wheels as [Wheel, Wheel, Wheel, Wheel];
    return this.noContact < 4 ? clamp((fl.gy + fr.gy - rl.gy - rr.gy) / (2 * this.base), -0.5, 0.5) : 0;
  }

  /** Torque for each wheel, and with it the turns of the engine. */
  private engine(h: number, thr: number, hand: boolean): readonly [number, number, number, number] {
    const { spec, wheels, k } = this;
    const [fl, fr, rl, rr] = wheels as [Wheel, Wheel, Wheel, Wheel];
    const toFront = spec.split;
    const turning = toFront * 0.5 * (fl.w + fr.w) + (1 - toFront) * 0.5 * (rl.w + rr.w);
    const ratio = drivetrain.gearRatio(this, this.gear);
    // Radians per second into turns per minute, 60 / 2π: 100 at the engine's side gives about 955.
    const wheelRpm = Math.abs(turning * ratio) * 9.5493;
    // The handbrake frees the engine only when more than half the drive goes to the rear, since it
    // would otherwise have to hold the engine as well.
    const isOpen = this.shiftT > 0 || (hand && toFront < 0.5);
    this.load = this.shiftT > 0 ? 0 : thr;
    if (isOpen) {
      this.clutch = 0;
      drivetrain.freeRev(this, h, this.shiftT > 0 ? 0 : thr);
      return [0, 0, 0, 0];
    }
    // Closes within a sixth of a second after a shift; the torque below still keeps at least 35
    // per cent meanwhile.
    this.clutch = Math.min(1, this.clutch + h * 6);
    // Below this the clutch slips, so that the engine does not die.
    const launch = Math.max(spec.idle * 1.05, thr * Math.min(spec.rpmT, 0.62 * spec.red));
    const slips = wheelRpm < launch;
    const target = slips ? launch : wheelRpm;
    this.rpm = approach(this.rpm, Math.min(target, spec.red * 1.02), (slips ? 5200 : 26000) * h);
    this.limiter = wheelRpm >= spec.red;
    const coughs = (this.dmg?.misT ?? 0) > 0;
    const pull =
      this.limiter || coughs
        ? 0
        : drivetrain.torque(spec, this.rpm) * thr * this.tcs(thr) * this.stmK * this.mech.power;
    // Engine braking, from a quarter of the friction at no revs to all of it at the red line, and
    // none at full throttle. The two signs make it work against the motion in reverse as well.
    const held = slips
      ? 0
      : k.fric * (0.25 + 0.75 * (this.rpm / spec.red)) * (1 - thr) * Math.sign(this.u || 1) * Math.sign(ratio);
    const torque = (pull - held) * ratio * 0.9 * Math.max(0.35, this.clutch);
    // Draws the two wheels of an axle towards one speed; what one gains the other loses. With diff
    // 0.5 and a gap of 4 rad/s, the slower gets 180 more and the faster 180 less, and the limit is
    // 450.
    const lock = (one: Wheel, other: Wheel) =>
      clamp((other.w - one.w) * spec.diff * 90, -spec.diff * 900, spec.diff * 900);
    const front = (torque * toFront) / 2;
    const rear = (torque * (1 - toFront)) / 2;
    return [
      front + (toFront ? lock(fl, fr) : 0),
      front + (toFront ? lock(fr, fl) : 0),
      rear + (toFront < 1 ? lock(rl, rr) : 0),
      rear + (toFront < 1 ? lock(rr, rl) : 0),
    ];
  }

  private tcs(thr: number): number {
    const { spec, wheels, assist } = this;
    const driven = wheels.filter((_, at) => (at < 2 ? spec.split > 0 : spec.split < 1));
    const slip = Math.max(...driven.map(({ kappa, kp }) => Math.abs(kappa) / kp));
    // Slip is counted in units of kp: at 2 the throttle is cut to 0.51, and never below 0.12. tcsK
    // moves there by 12 per cent a substep, which avoids jerks.
    const wanted = assist.tcs && thr > 0.1 && slip > 1.1 ? clamp(1.35 - slip * 0.42, 0.12, 1) : 1;
    this.tcsK = lerp(this.tcsK, wanted, 0.12);
    return this.tcsK;
  }

  private brake(wheel: Wheel, isFront: boolean, brk: number, hand: boolean): number {
    const { spec, assist } = this;
    // A wheel about to lock keeps 22 per cent of the foot brake until it turns again. The
    // handbrake is not eased, so it can still lock the rear wheels.
    const wanted = assist.abs && wheel.kappa < -1.15 * wheel.kp && Math.abs(this.u) > 3 ? 0.22 : 1;
    wheel.absK = approach(wheel.absK, wanted, 0.12);
    const strong = spec.mass * GRAVITY * spec.brake * this.k.wr;
    const foot = brk * strong * (isFront ? 0.33 : 0.19) * wheel.absK;
    return foot + (hand && !isFront ? strong * 0.42 : 0);
  }

  /** Heavy slip would shake in small steps, so the tyre's own answer is reckoned in. */
  private spinWheel(h: number, wheel: Wheel, torque: number, brake: number): void {
    const { spec, k } = this;
    const at = this.wheels.indexOf(wheel);
    const isDriven = at < 2 ? spec.split > 0 : spec.split < 1;
    // The engine's inertia reaches the wheel multiplied by the square of the gear ratio, so low
    // gears make it heavier to spin up. During a shift it is cut off.
    const geared = isDriven && this.shiftT <= 0 ? k.Ie * drivetrain.gearRatio(this, this.gear) ** 2 * 0.4 : 0;
    const inertia = 1.1 + geared;
    // How strongly the tyre's force changes with the wheel's speed. Placed in the divisor, it
    // keeps the wheel from leaping past the speed of the road; the floor of 3 guards against
    // division by zero at rest.
    const answer = wheel.contact
      ? (k.wr * k.wr * wheel.mu * wheel.load * 1.5) / wheel.kp / Math.max(Math.abs(wheel.vl), 3)
      : 0;
    wheel.w += (h * (torque - wheel.fx * k.wr)) / (inertia + h * answer);
    const stop = (h * brake) / (inertia + h * answer);
    // A brake can stop a wheel but not turn it the other way.
    wheel.w = Math.abs(wheel.w) <= stop ? 0 : wheel.w - Math.sign(wheel.w) * stop;
  }

  /** Turns the nose back when the tail comes round. */
  private steady(side: number, u: number): number {
    const slip = Math.atan2(side, Math.abs(u));
    // Nothing happens up to 0.16 radians, about 9 degrees. The counter-turn then grows to its full
    // size at 0.41, and past 0.3 the engine is also eased towards half power.
    const wanted = Math.abs(slip) > 0.16 ? 1 : 0;
    this.stmK = lerp(this.stmK, wanted && Math.abs(slip) > 0.3 ? 0.5 : 1, 0.05);
    return wanted ? -this.r * this.spec.mass * 2.4 * Math.min(1, (Math.abs(slip) - 0.16) * 4) : 0;
  }

  private measure(dt: number): void {
    const { wheels, spec } = this;
    const driven = wheels.filter((_, at) => (at < 2 ? spec.split > 0 : spec.split < 1));
    this.spin = Math.max(...driven.map(({ kappa, contact }) => (contact ? Math.max(0, kappa) : 0)));
    const slide = Math.max(...wheels.map(({ rho, contact }) => (contact ? clamp(rho - 1, 0, 2) : 0)));
    this.skid = lerp(this.skid, this.speed > 1.5 ? slide : 0, 0.3);
    const isAir = this.noContact === 4;
    if (isAir) this.airT += dt;
    else if (this.air) {
      // Hops of up to 0.25 seconds pass unheard. Half the flight counts as falling, so one second
      // gives 4.9 m/s, and 12 is the most reported.
      if (this.airT > 0.25) this.events.push({ t: 'land', speed: Math.min(12, this.airT * GRAVITY * 0.5) });
      this.airT = 0;
    }
    this.air = isAir;
  }

  // ── The world strikes back ──

  private hitThings(world: Terrain): void {
    const { spec } = this;
    const reach = spec.len / 2 + 0.4;
    for (const c of world.colliders(this.x - reach, this.z - reach, this.x + reach, this.z + reach)) {
      // The car passes under what begins 1.2 above it and over what ends below 0.25; a missing
      // bound counts as endless.
      if ((c.y0 ?? -1e9) > this.y + 1.2 || (c.y1 ?? 1e9) < this.y + 0.25) continue;
      // The footprint is taken anew for each thing, since push() may just have moved the car.
      const met = touch(this.footprint, c);
      if (!met) continue;
      if (c.soft) {
        this.events.push({ t: 'brush', speed: this.speed, x: met.px, z: met.pz, obj: c });
        continue;
      }
      this.push(met, c);
    }
  }

  /** Out of it, and back by a little of the speed. Answers how hard it was. */
  push(met: Contact, obj: Collider, share = 1): number {
    const { nx, nz, d, px, pz } = met;
    this.x += nx * d * share;
    this.z += nz * d * share;
    const [ax, az] = [px - this.x, pz - this.z];
    // A point to the right of the middle goes back when the car turns right.
    const pvx = this.vx - this.r * az;
    const pvz = this.vz + this.r * ax;
    const into = pvx * nx + pvz * nz;
    // The touching point is already moving away, so the car is only shifted out and keeps its
    // speed.
    if (into >= 0) return 0;
    const inertia = this.spec.turn;
    const arm = ax * nz - az * nx;
    // Per unit of mass. Met squarely at 10 m/s it is 11.8, which leaves 1.8 m/s going back; a blow
    // off the centre gives less push and more turn.
    const impulse = (-(1 + 0.18) * into) / (1 + (arm * arm) / inertia);
    const [tx, tz] = [-nz, nx];
    const slide = pvx * tx + pvz * tz;
    // Rubbing can at most undo the sliding along the surface, and no more than 0.32 of the blow.
    const rub = clamp(-slide, -0.32 * impulse, 0.32 * impulse);
    this.vx += nx * impulse + tx * rub;
    this.vz += nz * impulse + tz * rub;
    this.r = clamp(this.r + (arm * impulse + (ax * tz - az * tx) * rub) / inertia, -4.5, 4.5);
    const speed = -into;
    if (speed > 0.7) {
      this.events.push({ t: 'hit', speed, slide: Math.abs(slide), x: px, y: this.y + 0.5, z: pz, nx, nz, obj });
      this.crash(met, speed, obj);
    }
    return speed;
  }

  private crash({ px, pz, nx, nz }: Contact, speed: number, obj: Collider): void {
    const [fx, fz] = this.forward;
    const [dx, dz] = [px - this.x, pz - this.z];
    // The body's own frame: x to the right, the nose towards −z.
    const at = { x: -dx * fz + dz * fx, z: -(dx * fx + dz * fz), nx: -nx * fz + nz * fx, nz: -(nx * fx + nz * fz) };
    // The damage model may answer with nothing, and then there is no dent event, though the hit
    // was already reported.
    const rec = this.dmg?.hit(at, speed, hardOf(obj));
    if (rec) this.events.push({ t: 'dent', rec, speed, x: px, y: this.y + rec.y, z: pz, obj, nx, nz });
  }

  water(dt: number, world: Terrain): void {
    if (world.waterDepth(this.x, this.z) <= 0.4 || this.y >= 0.25) {
      this.waterT = 0;
      return;
    }
    const before = this.waterT;
    this.waterT += dt;
    // One splash for each stay in the water, after 0.05 seconds; leaving it resets the count.
    if (before < 0.05 && this.waterT >= 0.05) this.events.push({ t: 'splash' });
    const slow = Math.exp(-2.5 * dt);
    this.vx *= slow;
    this.vz *= slow;
    this.r *= slow;
    for (const wheel of this.wheels) wheel.w *= slow;
  }

  /** Brakes so that the car comes to rest just where the land ends. */
  keepIn(dt: number, { out }: Terrain): void {
    if (!out) return;
    const { x0, x1, z0, z1, race, brake } = out.limit;
    this.edgeT = Math.max(0, this.edgeT - dt);
    const [fx, fz] = this.forward;
    const before = this.vx * fx + this.vz * fz;
    let isHeld = false;
    // Each row holds the direction out over one border and the distance left to it, which is below
    // 0 once the car is beyond.
    for (const [nx, nz, d] of [
      [-1, 0, this.x - x0],
      [1, 0, x1 - this.x],
      [0, -1, this.z - z0],
      [0, 1, z1 - this.z],
    ] as const) {
      if (d < 0) {
        this.x += nx * d;
        this.z += nz * d;
      }
      const towards = this.vx * nx + this.vz * nz;
      // The fastest speed that can still be braked away in that distance: with 8 m/s² and 25 m
      // left it is 20 m/s, and at the border 0. Only motion towards the border is cut, so the car
      // can slide along it.
      const most = Math.sqrt(2 * (this.racing ? race : brake) * Math.max(0, d));
      if (towards <= most) continue;
      this.vx -= nx * (towards - most);
      this.vz -= nz * (towards - most);
      isHeld = true;
    }
    if (!isHeld) return;
    this.edgeT = 1.2;
    if (Math.abs(before) > 0.5) {
      // The wheels slow by the same share as the car; otherwise they would spin on and drive it
      // against the border.
      const share = clamp((this.vx * fx + this.vz * fz) / before, 0, 1);
      for (const wheel of this.wheels) wheel.w *= share;
    }
    this.speed = Math.hypot(this.vx, this.vz);
  }

  // ── Winding back ──

  snapshot(): (number | unknown)[] {
    // Places 0 to 16 hold the car, 17 to 20 the wheels' turning and 21 the damage. restore() and
    // blend() read by these numbers, so a change of order must be made in all three.
    const { x, y, z, yaw, vx, vz, vy, r, air, airT, rpm, gear, steer, pitch, roll, pitchV, rollV, wheels, dmg } = this;
    return [
      x,
      y,
      z,
      yaw,
      vx,
      vz,
      vy,
      r,
      Number(air),
      airT,
      rpm,
      gear,
      steer,
      pitch,
      roll,
      pitchV,
      rollV,
      ...wheels.map(({ w }) => w),
      dmg?.snapshot?.(),
    ];
  }

  restore(snapshot: readonly unknown[]): void {
    const at = (index: number) => (snapshot[index] as number | undefined) ?? 0;
    const names = ['x', 'y', 'z', 'yaw', 'vx', 'vz', 'vy', 'r'] as const;
    for (const [index, name] of names.entries()) this[name] = at(index);
    this.air = !!at(8);
    this.airT = at(9);
    this.rpm = at(10);
    this.gear = at(11);
    for (const [index, name] of (['steer', 'pitch', 'roll', 'pitchV', 'rollV'] as const).entries())
      this[name] = at(12 + index);
    // Clearing init makes the next feel() take the ground height at the restored place without a
    // jump.
    for (const [index, wheel] of this.wheels.entries())
      Object.assign(wheel, { w: at(17 + index), contact: false, init: false, absK: 1 });
    Object.assign(this, { noContact: 0, shiftT: 0, waterT: 0, speed: Math.hypot(this.vx, this.vz) });
    if (snapshot[21] !== undefined) this.dmg?.rewind?.(snapshot[21]);
  }

  /**
   * Moves a share k of the way towards the snapshot. Gear, flight and damage stay as they are,
   * having no useful halfway.
   */
  blend(snapshot: readonly unknown[], k: number): void {
    if (k <= 0) return;
    const mix = (now: number, index: number) => now + (((snapshot[index] as number | undefined) ?? now) - now) * k;
    // Goes the short way round: from 3.1 to −3.1 is a turn of about 0.08, not of 6.2.
    this.yaw = wrap(this.yaw + wrap((snapshot[3] as number) - this.yaw) * k);
    for (const [index, name] of [
      [0, 'x'],
      [1, 'y'],
      [2, 'z'],
      [4, 'vx'],
      [5, 'vz'],
      [6, 'vy'],
      [7, 'r'],
      [10, 'rpm'],
      [12, 'steer'],
      [13, 'pitch'],
      [14, 'roll'],
    ] as const)
      this[name] = mix(this[name], index);
    for (const [index, wheel] of this.wheels.entries()) wheel.w = mix(wheel.w, 17 + index);
    this.speed = Math.hypot(this.vx, this.vz);
  }
}
