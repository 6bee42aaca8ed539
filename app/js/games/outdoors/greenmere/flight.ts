// Somebody who flies. He cannot fall: whoever is slow sinks gently, and the grass carries him.
import { clamp } from '#lib/numbers.ts';
import { cameraBasis, type Vec, wrapAngle } from './core.ts';
import { groundHeight, type Thermal, thermals } from './world.ts';

export const TUNING = {
  slowest: 15,
  fastest: 74,
  cruise: 31,
  /** How quickly one takes on a wanted turn and tilt. */
  turns: 1.15,
  tilts: 3.2,
  steepest: 1.25,
  lowest: 2.4,
  highest: 900,
  widest: 4200,
};

/** What somebody wants, from −1 to 1 each. */
export interface Wish {
  turn: number;
  climb: number;
  /** Wings that beat: a little faster, a little higher. */
  beat: boolean;
  brake: boolean;
}

export class Flyer {
  /** Seven seconds before the first frame, and straight towards it. */
  pos: Vec = [-250, 183, 640];
  yaw = 0;
  pitch = -0.02;
  roll = 0;
  speed = TUNING.cruise;
  /** How strongly the air lifts here. */
  lift = 0;
  nearThermal = false;
  private turning = 0;

  step(dt: number, { turn, climb, beat, brake }: Wish): void {
    const { slowest, fastest, cruise, turns, tilts, steepest } = TUNING;
    const ease = 1 - Math.exp(-tilts * dt);
    this.turning += (clamp(turn, -1, 1) - this.turning) * ease;
    this.roll += (-this.turning * 0.95 - this.roll) * ease;
    this.yaw = wrapAngle(this.yaw - this.turning * turns * dt * (1 + 10 / this.speed));
    const wanted = clamp(climb, -1, 1) * steepest;
    // Whoever is too slow to climb finds his nose lower than he wished.
    const able = clamp((this.speed - slowest) / 14);
    this.pitch += ((wanted > 0 ? wanted * able : wanted) - this.pitch) * (1 - Math.exp(-2.1 * dt));
    const gravity = -Math.sin(this.pitch) * 17;
    const drag = (this.speed - cruise) * (brake ? 0.9 : 0.16);
    this.speed = clamp(this.speed + (gravity - drag + (beat ? 13 : 0) - (brake ? 9 : 0)) * dt, slowest, fastest);
    this.lift = liftAt(this.pos, thermals);
    this.nearThermal = thermals.some(({ x, z, r }) => Math.hypot(x - this.pos[0], z - this.pos[2]) < r * 2);
    const { f } = cameraBasis(this.yaw, this.pitch, 0);
    const sink = this.speed < 20 ? (20 - this.speed) * 0.35 : 0;
    const step = this.speed * dt;
    this.pos = [
      this.pos[0] + f[0] * step,
      this.pos[1] + f[1] * step + (this.lift - sink + (beat ? 3.2 : 0)) * dt,
      this.pos[2] + f[2] * step,
    ];
    this.stayAbove(dt);
  }

  /** The ground lifts the nose before it is touched, and the land ends in a wind that blows home. */
  private stayAbove(dt: number): void {
    const { lowest, highest, widest } = TUNING;
    const { f } = cameraBasis(this.yaw, this.pitch, 0);
    const [x, y, z] = this.pos;
    const ahead = Math.max(
      groundHeight(x, z),
      groundHeight(x + f[0] * this.speed * 0.7, z + f[2] * this.speed * 0.7) - 1,
    );
    const floor = ahead + lowest;
    if (y < floor + 6) this.pitch = Math.max(this.pitch, Math.min(0.7, ((floor + 6 - y) / 6) * 0.32 - 0.08));
    const under = groundHeight(x, z) + lowest;
    this.pos = [x, clamp(y < floor ? y + (floor - y) * Math.min(1, dt * 5) : y, under, highest), z];
    const far = Math.hypot(x, z);
    if (far < widest) return;
    const home = Math.atan2(x, z);
    this.yaw = wrapAngle(this.yaw + wrapAngle(home - this.yaw) * Math.min(1, dt * (0.5 + (far - widest) / 300)));
  }
}

export function liftAt([x, y, z]: Vec, columns: readonly Thermal[]): number {
  let most = 0;
  for (const { x: atX, z: atZ, lift, r } of columns) {
    const out = Math.hypot(x - atX, z - atZ) / r;
    if (out < 1.25) most = Math.max(most, lift * (1 - (out / 1.25) ** 2) * clamp((560 - y) / 90));
  }
  return most;
}

/** While nobody steers, one is flown: along slow curves, over whatever is handsome. */
export function idle(time: number, { pos, pitch }: Flyer): Wish {
  const high = pos[1] - groundHeight(pos[0], pos[2]);
  return {
    turn: Math.sin(time * 0.21) * 0.34,
    climb: clamp((46 - high) / 90 - pitch * 0.3, -0.3, 0.4),
    beat: false,
    brake: false,
  };
}
