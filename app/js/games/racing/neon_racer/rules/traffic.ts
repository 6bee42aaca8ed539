/*
 * Drives the everyday traffic of a race and tells what passes between it and the racers. The
 * manager spreads its vehicles along the track once, and then each step moves a vehicle before
 * comparing it with the racers, so that a horn, a near miss or a bump is judged by its new place.
 * A vehicle either follows its lane by progress and offset, or, after a bump, slides freely in x
 * and z until its daze is over. Both ways write the same position and velocity fields, which the
 * collision code reads through Body.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { type Body, resolveVehicleCollision, tidy } from './physics.ts';
import type { Track } from './track.ts';

/**
 * The order counts, because the constructor draws the index from a skewed random number. With even
 * draws about 42 in 100 are cars, 23 vans, 19 taxis and 16 buses, so a kind added at the end
 * becomes the rarest.
 */
export const trafficKinds = [
  { name: 'car', mass: 1200, width: 1.8, length: 4.3, height: 0.62, cabin: 2.2, speed: 14 },
  { name: 'van', mass: 2000, width: 2, length: 5.2, height: 1.15, cabin: 3.9, speed: 12.5 },
  { name: 'taxi', mass: 1300, width: 1.85, length: 4.6, height: 0.66, cabin: 2.3, speed: 16 },
  { name: 'bus', mass: 5200, width: 2.4, length: 8.6, height: 1.6, cabin: 8, speed: 10.5 },
] as const;

/** Somebody on the way home. Keeps to his lane, and gets a fright. */
export class TrafficVehicle implements Body {
  readonly id: number;
  readonly kind: (typeof trafficKinds)[number];
  readonly colour: number;
  /** 1 drives as the race does, −1 against it. */
  readonly direction: 1 | -1;
  progress: number;
  lane: number;
  offset: number;
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  vx = 0;
  vz = 0;
  /** Seconds that the fright still lasts. */
  fright = 0;
  /** Knocked about: it slides until it has found its lane again. */
  dazed = 0;
  /** Who has already been told that he passed closely. */
  readonly missed = new Set<Body>();
  readonly softness = 1;
  private speed: number;

  constructor(id: number, track: Track, random: Random, progress: number) {
    this.id = id;
    this.kind = trafficKinds[Math.floor(random() ** 1.6 * trafficKinds.length)]!;
    this.colour = Math.floor(random() * 8);
    this.direction = random() < 0.55 ? 1 : -1;
    this.progress = progress;
    // The sign of the direction puts the two streams on opposite sides of the middle: with a half
    // width of 10, one drives at 5.2 and the other at −5.2.
    this.lane = this.offset = track.district.half * 0.52 * this.direction;
    this.speed = this.kind.speed;
    this.follow(track);
  }

  get mass(): number {
    return this.kind.mass;
  }
  get width(): number {
    return this.kind.width;
  }
  get length(): number {
    return this.kind.length;
  }

  /**
   * True only for a new fright. A repeated call still sets the 2.2 seconds anew, so the vehicle
   * stays frightened while the caller sounds its horn just once.
   */
  scare(): boolean {
    const isNew = this.fright <= 0;
    this.fright = 2.2;
    return isNew;
  }

  step(track: Track, seconds: number): void {
    this.fright = Math.max(0, this.fright - seconds);
    if (this.dazed > 0) {
      this.slide(track, seconds);
      return;
    }
    const wanted = this.kind.speed * (this.fright > 0 ? 0.45 : 1);
    // It brakes by up to 9 a second but gathers speed by only 3. A frightened car wants 6.3
    // instead of 14 and needs about 0.86 seconds to get there.
    this.speed += clamp(wanted - this.speed, -9 * seconds, 3 * seconds);
    // Whoever is frightened keeps to the kerb.
    const kerb = (track.district.half - this.width / 2 - 0.5) * this.direction;
    const aside = this.fright > 0 ? kerb : this.lane;
    this.offset += clamp(aside - this.offset, -2.4 * seconds, 2.4 * seconds);
    // The length is added before the remainder, since JavaScript would otherwise give a negative
    // progress to whoever drives backwards over the start.
    this.progress = (this.progress + this.direction * this.speed * seconds + track.length) % track.length;
    this.follow(track);
  }

  private follow(track: Track): void {
    // Narrow places squeeze the lanes.
    const share = track.at(this.progress).half / track.district.half;
    const { x, y, z, yaw } = track.at(this.progress, this.offset * share);
    this.yaw = this.direction > 0 ? yaw : tidy(yaw + Math.PI);
    Object.assign(this, { x, y, z, vx: Math.sin(this.yaw) * this.speed, vz: Math.cos(this.yaw) * this.speed });
  }

  /**
   * Moves by velocity alone and then reads progress and offset back from the place reached, so
   * that lane driving can go on from there.
   */
  private slide(track: Track, seconds: number): void {
    this.dazed -= seconds;
    // The exponent makes the loss the same for one long step or many short ones: after a full daze
    // of 1.6 seconds about 7 per cent of the speed is left.
    const slows = Math.exp(-1.7 * seconds);
    this.vx *= slows;
    this.vz *= slows;
    this.x += this.vx * seconds;
    this.z += this.vz * seconds;
    const { progress, offset, half } = track.locate(this.x, this.z, this.progress);
    const most = half - this.width / 2;
    this.progress = progress;
    this.offset = clamp(offset, -most, most);
    // The old lane speed no longer fits after a bump, so it starts again almost from standstill
    // and gains its speed in step.
    if (this.dazed <= 0) this.speed = 2;
    if (Math.abs(offset) > most) this.follow(track);
  }
}

export type TrafficEvent = { kind: 'horn' | 'miss' | 'bump'; vehicle: TrafficVehicle; racer: Body; force: number };

export class TrafficManager {
  readonly vehicles: TrafficVehicle[] = [];
  private readonly track: Track;

  /** Numbers its vehicles from 1 upwards. Nobody stands where the race begins. */
  constructor(track: Track, random: Random, count: number) {
    this.track = track;
    // With 1000 metres and 10 vehicles each gets 68 metres, and the first stands between 213.6 and
    // 254.4. On a track longer than 320 metres the first 200 and the last 120 stay empty.
    const room = (track.length - 320) / Math.max(1, count);
    for (let id = 1; id <= count; id++)
      this.vehicles.push(new TrafficVehicle(id, track, random, 200 + room * (id - 0.8 + random() * 0.6)));
  }

  step(racers: readonly Body[], seconds: number): TrafficEvent[] {
    const events: TrafficEvent[] = [];
    for (const vehicle of this.vehicles) {
      vehicle.step(this.track, seconds);
      for (const racer of racers) this.meet(vehicle, racer, events);
    }
    return events;
  }

  /**
   * The order decides who hears what: far away the pair is forgotten, then comes the horn, then
   * the collision, and a near miss is looked for only when nothing touched.
   */
  private meet(vehicle: TrafficVehicle, racer: Body, events: TrafficEvent[]): void {
    const [dx, dz] = [vehicle.x - racer.x, vehicle.z - racer.z];
    if (Math.abs(dx) > 34 || Math.abs(dz) > 34) {
      vehicle.missed.delete(racer);
      return;
    }
    const closing = Math.hypot(racer.vx - vehicle.vx, racer.vz - vehicle.vz);
    const distance = Math.hypot(dx, dz);
    // Speed of approach along the line between both, negative when they part. The 1 replaces a
    // distance of zero, which would give NaN.
    const comes = ((racer.vx - vehicle.vx) * dx + (racer.vz - vehicle.vz) * dz) / (distance || 1);
    if (comes > 14 && distance < 30 && vehicle.scare()) events.push({ kind: 'horn', vehicle, racer, force: closing });
    const force = resolveVehicleCollision(racer, vehicle);
    if (force > 0) {
      vehicle.missed.add(racer);
      // Whoever pushes somebody along has bumped into him once.
      if (vehicle.dazed < 1.2) events.push({ kind: 'bump', vehicle, racer, force });
      // Contact sets the daze anew each step, which keeps it above 1.2. Another bump is reported
      // only after more than 0.4 seconds without contact.
      vehicle.dazed = 1.6;
      return;
    }
    const beside = (vehicle.length + racer.length) / 2;
    // Whoever stands at the kerb has not dared anything.
    const isSlow = Math.hypot(racer.vx, racer.vz) < 12;
    if (distance > beside || closing < 13 || isSlow || vehicle.missed.has(racer)) return;
    vehicle.missed.add(racer);
    events.push({ kind: 'miss', vehicle, racer, force: closing });
  }
}
