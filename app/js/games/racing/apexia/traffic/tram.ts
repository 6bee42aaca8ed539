import { approach, clamp } from '../core/math.ts';
import type { World } from '../world/world.ts';
import type { Mover } from './traffic.ts';

/** In metres. */
export const TRAM = { length: 12.4, width: 2.4 } as const;
const PACE = 9;
const BRAKING = 1.8;
/** Seconds for whoever gets in, and for a last cigarette. */
const AT_STOP = 7;
const AT_END = 16;
/** From the middle of the street to the middle of its track. */
const TRACK = 2.15;
const BOGIE = 3.4;

/** The tenth: from one end of its street to the other, and back with the driver in the other cab. */
export class Tram {
  x = 0;
  y = 0;
  z = 0;
  /** Of the end that looks away from the town; it never turns round. */
  yaw = 0;
  speed = 0;
  /** Somebody stands on its rails: it rings. */
  rings = false;
  private at: number;
  private way: 1 | -1 = 1;
  private side = TRACK;
  private rest = 0;
  /** Which halt it goes to. */
  private next = 2;
  private ringT = 0;
  private readonly length: number;
  private readonly halts: readonly number[];
  private readonly world: World;

  constructor(world: World) {
    this.world = world;
    this.length = world.tram.reduce((sum, { len }) => sum + len, 0);
    this.halts = [TRAM.length, world.tramStop, this.length - TRAM.length];
    this.at = this.length * 0.3;
    this.pose();
  }

  get forward(): readonly [number, number] {
    return [Math.sin(this.yaw) * this.way, -Math.cos(this.yaw) * this.way];
  }
  get mover(): Mover {
    const { x, z, speed } = this;
    const [fx, fz] = this.forward;
    return { x, z, vx: fx * speed, vz: fz * speed, len: TRAM.length };
  }

  step(dt: number, others: readonly Mover[]): void {
    this.rings = false;
    this.ringT = Math.max(0, this.ringT - dt);
    this.rest -= dt;
    if (this.rest > 0) return;
    const { way, halts } = this;
    const left = (halts[this.next]! - this.at) * way;
    const free = Math.min(left, this.gap(others));
    const most = Math.min(PACE, Math.sqrt(2 * BRAKING * Math.max(0, free)));
    this.speed = approach(this.speed, most, (most < this.speed ? 3 * BRAKING : 0.9) * dt);
    this.at += this.speed * way * dt;
    // Over the points it comes to the other track.
    this.side = approach(this.side, TRACK * way, this.speed * dt * 0.16);
    if (left < 0.08) this.arrive();
    this.pose();
  }

  private arrive(): void {
    this.speed = 0;
    const isEnd = this.next !== 1;
    this.rest = isEnd ? AT_END : AT_STOP;
    if (isEnd) this.way = this.way > 0 ? -1 : 1;
    this.next += this.way;
  }

  /** How far it can go before it meets somebody. */
  private gap(others: readonly Mover[]): number {
    const [fx, fz] = this.forward;
    let free = Infinity;
    for (const { x, z, vx, vz, len } of others) {
      const [dx, dz] = [x - this.x, z - this.z];
      const along = dx * fx + dz * fz;
      if (along < TRAM.length / 2 || along > 40 || Math.abs(-dx * fz + dz * fx) > 2.1) continue;
      const gap = along - (TRAM.length + len) / 2 - 1.5;
      free = Math.min(free, gap + Math.max(0, vx * fx + vz * fz) * 1.5);
    }
    if (free < 4 && !this.ringT) {
      this.rings = true;
      this.ringT = 4;
    }
    return free;
  }

  /** It stands on two bogies, and cuts the corners between them. */
  private pose(): void {
    const [a, b] = [this.under(this.at - BOGIE), this.under(this.at + BOGIE)];
    const yaw = Math.atan2(b.x - a.x, a.z - b.z);
    const { side } = this;
    Object.assign(this, {
      x: (a.x + b.x) / 2 + Math.cos(yaw) * side,
      y: (a.y + b.y) / 2,
      z: (a.z + b.z) / 2 + Math.sin(yaw) * side,
      yaw,
    });
  }
  private under(at: number) {
    const { tram } = this.world;
    let along = clamp(at, 0, this.length);
    const edge = tram.find(({ len }) => along <= len || ((along -= len), false)) ?? tram.at(-1)!;
    return this.world.edgePoint(edge, along);
  }
}
