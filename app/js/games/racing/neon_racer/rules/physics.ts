import { clamp } from '#lib/numbers.ts';
import { gearRatio, shift, torque, wantedShift } from '../../kit/drivetrain.ts';
import { type CarModel, driveOf, noUpgrades, type Upgrades } from './cars.ts';
import type { Place, Track } from './track.ts';

/** What a driver wants: gas and brake from 0 to 1, the wheel from −1, left, to 1, right. */
export interface Controls {
  throttle: number;
  brake: number;
  steer: number;
  drift: boolean;
  nitro: boolean;
}
export const idle = (): Controls => ({ throttle: 0, brake: 0, steer: 0, drift: false, nitro: false });

export const tidy = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));

const gravity = 14;
/** So fast is a slide that nobody feeds. */
export const slideSpeed = 12;
/** What a barrier takes of the speed along it, for each metre a second against it. */
const rubbing = 1.4;

/** Whatever can be bumped into. Places in metres, in a plane; `yaw` 0 looks along +z, and +x lies to the left of that. */
export interface Body {
  x: number;
  z: number;
  yaw: number;
  vx: number;
  vz: number;
  readonly mass: number;
  readonly width: number;
  readonly length: number;
  /** Share of its speed that a bump takes. */
  readonly softness: number;
}

/** A car on the street. */
export class Physics implements Body {
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  vx = 0;
  vz = 0;
  /** Upwards, while it flies. */
  vy = 0;
  yawRate = 0;
  /** Metres a second forwards, and sideways to the right. */
  u = 0;
  slip = 0;
  rpm = 900;
  gear = 1;
  shiftT = 0;
  limiter = false;
  readonly assist = { auto: true };
  readonly spec;
  readonly k;
  /** What is in the bottle, 0 to 1. */
  bottle = 0.35;
  isDrifting = false;
  isBurning = false;
  isFlying = false;
  isAtWall = false;
  /** Behind somebody, where there is less wind. */
  inWind = 0;
  steer = 0;
  place: Place;
  /** How hard the last step hit a wall. */
  hit = 0;
  readonly model: CarModel;
  readonly track: Track;
  readonly upgrades: Upgrades;
  readonly isWet: boolean;

  constructor(model: CarModel, track: Track, { upgrades = noUpgrades(), isWet = false } = {}) {
    this.model = model;
    this.track = track;
    this.upgrades = upgrades;
    this.isWet = isWet;
    const { spec, k } = driveOf(model, upgrades.motor);
    this.spec = spec;
    this.k = k;
    this.place = track.locate(0, 0, 0);
  }

  get mass(): number {
    return this.model.mass;
  }
  get width(): number {
    return this.model.width;
  }
  get length(): number {
    return this.model.length;
  }
  get softness(): number {
    return this.model.softness;
  }
  get speed(): number {
    return Math.hypot(this.vx, this.vz);
  }

  /** Puts it on the course, where it stands still. */
  put(progress: number, offset = 0): void {
    const { x, y, z, yaw } = this.track.at(progress, offset);
    Object.assign(this, { x, y, z, yaw, vx: 0, vz: 0, vy: 0, u: 0, slip: 0, yawRate: 0, gear: 1, isDrifting: false });
    this.place = this.track.locate(x, z, progress);
  }

  step(controls: Controls, seconds: number): void {
    this.hit = 0;
    const [sin, cos] = [Math.sin(this.yaw), Math.cos(this.yaw)];
    this.u = this.vx * sin + this.vz * cos;
    this.slip = -this.vx * cos + this.vz * sin;
    this.steer += clamp(controls.steer - this.steer, -7 * seconds, 7 * seconds);
    const grip = this.gripNow();
    this.turn(controls, grip, seconds);
    const push = this.pull(controls, seconds);
    // What the tyres hold back sideways bends the way; a slide holds more and costs speed.
    const hold = (this.isDrifting ? grip * 1.5 * this.model.slide : grip * 2.2) * (this.isFlying ? 0.1 : 1);
    const aside = clamp(-this.slip / seconds, -hold, hold);
    const [s, c] = [Math.sin(this.yaw), Math.cos(this.yaw)];
    this.vx += (push * s - aside * c) * seconds;
    this.vz += (push * c + aside * s) * seconds;
    this.x += this.vx * seconds;
    this.z += this.vz * seconds;
    this.place = this.track.locate(this.x, this.z, this.place.progress);
    this.keepOnStreet();
    this.fall(seconds);
  }

  private gripNow(): number {
    const { model, upgrades, isWet } = this;
    return model.grip * (1 + upgrades.tyres * 0.05) * (isWet ? 1 - model.rainLoss : 1);
  }

  private turn({ drift, throttle }: Controls, grip: number, seconds: number): void {
    const { u, steer, slip } = this;
    const fast = Math.max(3, Math.abs(u));
    const angle = Math.atan2(Math.abs(slip), fast);
    if (drift && Math.abs(steer) > 0.25 && u > 9) this.isDrifting = true;
    else if (u < 7 || (!drift && (angle < 0.09 || throttle < 0.1))) this.isDrifting = false;
    // Against a barrier the tyres spin, and the nose comes round where the wheel is turned.
    const rolls = this.isAtWall && throttle > 0.1 ? Math.max(u, 9 * throttle) : u;
    let most = Math.min(rolls / 15, grip / fast);
    if (this.isDrifting) {
      // The further it has turned out, the less the wheel adds: nobody spins.
      const isFurther = Math.sign(slip) === -Math.sign(steer) || Math.abs(slip) < 1;
      const room = isFurther ? clamp(1.25 - angle * 1.45) : 1;
      most = ((2.15 * grip * this.model.slide) / fast) * room + 0.12;
    }
    const wanted = -steer * most;
    this.yawRate += (wanted - this.yawRate) * Math.min(1, seconds * (this.isDrifting ? 7 : 11));
    this.yaw = tidy(this.yaw + this.yawRate * seconds);
  }

  /** Motor, brakes, air and bottle, as metres a second squared along the car. */
  private pull(controls: Controls, seconds: number): number {
    const { model, upgrades, u, k } = this;
    const { throttle, brake } = controls;
    this.shiftT = Math.max(0, this.shiftT - seconds);
    const wanted = this.shiftT > 0 ? 0 : wantedShift(this, throttle, brake);
    if (wanted) shift(this, wanted);
    const ratio = gearRatio(this, this.gear);
    const wheels = (Math.max(0, u) / k.wr) * (60 / (2 * Math.PI)) * ratio;
    const rpm = clamp(Math.max(wheels, 1100 + 2600 * throttle * clamp(1 - u / 12)), 900, this.spec.red);
    this.rpm += (rpm - this.rpm) * Math.min(1, seconds * 16);
    const force = (torque(this.spec, Math.max(2200, this.rpm)) * ratio * throttle) / k.wr / model.mass;
    let push = this.shiftT > 0 ? 0 : Math.min(12.5, force);
    this.isBurning = controls.nitro && this.bottle > 0 && u > 4;
    if (this.isBurning) {
      push += 8.5;
      this.bottle = Math.max(0, this.bottle - seconds / (2.7 * model.bottle * (1 + upgrades.nitro * 0.2)));
    }
    const top = model.top * (1 + upgrades.motor * 0.02);
    const air = (12.5 * 0.16 + model.power / model.mass / top) / (top * top);
    push -= air * u * Math.abs(u) * (1 - this.inWind * 0.28);
    // Without gas the drift is a hand on the brake, down to a speed at which any corner can be had, and no further.
    if (throttle < 0.05) push += controls.drift && u > 3 ? clamp((slideSpeed - u) * 4, -9, 4) : -1.6 * Math.sign(u);
    if (brake > 0) push += u > 0.5 ? -brake * 17 : u > -9 ? -brake * 6 : 0;
    return this.isFlying ? 0 : push;
  }

  /** A barrier takes what goes against it, and rubs off speed for it. Where the nose points stays the driver's business. */
  private keepOnStreet(): void {
    const { place } = this;
    const away = this.awayFromStreet;
    const reach = (this.width * Math.abs(Math.cos(away)) + this.length * Math.abs(Math.sin(away))) / 2;
    const most = place.half - reach - 0.25;
    const over = Math.abs(place.offset) - most;
    this.isAtWall = over > -0.1;
    if (over <= 0) return;
    const side = Math.sign(place.offset);
    const [nx, nz] = [-place.dz * side, place.dx * side];
    const out = this.vx * nx + this.vz * nz;
    this.x -= nx * over;
    this.z -= nz * over;
    place.offset = most * side;
    if (out <= 0) return;
    this.hit = out;
    // It also knocks the gear out for a moment, or a barrier would be as good as a brake.
    if (out > 1.5) this.shiftT = Math.max(this.shiftT, Math.min(0.9, out * 0.16));
    const along = this.vx * place.dx + this.vz * place.dz;
    const left = along - Math.min(out * rubbing, Math.abs(along) * 0.75) * Math.sign(along);
    this.vx = place.dx * left - nx * out * 0.15;
    this.vz = place.dz * left - nz * out * 0.15;
  }

  /** The angle from the nose to where the street leads. */
  get awayFromStreet(): number {
    return tidy(Math.atan2(this.place.dx, this.place.dz) - this.yaw);
  }

  private fall(seconds: number): void {
    const ground = this.place.height;
    const rise = (ground - this.y) / seconds;
    if (this.y > ground + 0.06) {
      this.isFlying = this.y > ground + 0.25;
      this.vy -= gravity * seconds;
      this.y += this.vy * seconds;
      if (this.y > ground) return;
    } else this.vy = clamp(rise, -12, 12);
    this.isFlying = false;
    this.y = ground;
  }

  fill(share: number): void {
    this.bottle = clamp(this.bottle + share / this.model.bottle);
  }
}

/** Two that touch are pushed apart and share their speed. Answers how hard it was. */
export function resolveVehicleCollision(one: Body, other: Body): number {
  // Each is three discs, one behind the other.
  let [deepest, nx, nz] = [0, 0, 0];
  const far = (one.length + other.length) / 2 + 0.5;
  if (Math.abs(one.x - other.x) > far || Math.abs(one.z - other.z) > far) return 0;
  for (const a of [-1, 0, 1]) {
    const along = (a * (one.length - one.width)) / 2;
    const [ax, az] = [one.x + Math.sin(one.yaw) * along, one.z + Math.cos(one.yaw) * along];
    for (const b of [-1, 0, 1]) {
      const behind = (b * (other.length - other.width)) / 2;
      const [dx, dz] = [other.x + Math.sin(other.yaw) * behind - ax, other.z + Math.cos(other.yaw) * behind - az];
      const distance = Math.hypot(dx, dz);
      const depth = (one.width + other.width) / 2 - distance;
      if (depth > deepest) [deepest, nx, nz] = [depth, dx / (distance || 1), dz / (distance || 1)];
    }
  }
  if (deepest <= 0) return 0;
  const all = one.mass + other.mass;
  const [mine, theirs] = [other.mass / all, one.mass / all];
  one.x -= nx * deepest * mine;
  one.z -= nz * deepest * mine;
  other.x += nx * deepest * theirs;
  other.z += nz * deepest * theirs;
  const closing = (one.vx - other.vx) * nx + (one.vz - other.vz) * nz;
  if (closing <= 0) return 0;
  const shared = closing * 1.2;
  one.vx -= nx * shared * mine * one.softness;
  one.vz -= nz * shared * mine * one.softness;
  other.vx += nx * shared * theirs * other.softness;
  other.vz += nz * shared * theirs * other.softness;
  return closing;
}
