/*
 * Moves cars that have been hit until they can drive again. strike() turns a car on its lane into
 * a free body with its own velocity; slide() then brakes, moves and turns it each step and pushes
 * on whatever it meets, which may strike further cars. Once a car has stood still long enough,
 * driveOn() puts it back on a street.
 */
import { approach, clamp, wrap } from '../core/math.ts';
import type { Traffic, TrafficCar } from './traffic.ts';

/** What becomes of those who are driven into. */
export class Accidents {
  private readonly traffic: Traffic;

  constructor(traffic: Traffic) {
    this.traffic = traffic;
  }

  /** Struck: it slides, turns and stays where it comes to rest. */
  strike(car: TrafficCar, vx: number, vz: number, spin: number): void {
    // Only the first blow turns the speed along the lane into a velocity; later ones just add to
    // it, so a slide under way is not lost.
    if (car.state !== 'hit') {
      car.state = 'hit';
      car.vx = car.tx * car.v;
      car.vz = car.tz * car.v;
      car.spin = 0;
      car.still = 0;
    }
    car.vx += vx;
    car.vz += vz;
    car.spin = clamp(car.spin + spin, -4, 4);
  }
  slide(car: TrafficCar, dt: number): void {
    const speed = Math.hypot(car.vx, car.vz);
    // Whoever pushes long enough gets a wreck out of the way.
    car.shoved = Math.max(0, car.shoved - dt);
    // Speed lost per second is 6.5, so 13 takes two seconds to stop, but only 0.2 while the car is
    // being shoved.
    const left = Math.max(0, speed - (car.shoved > 0 ? 0.2 : 6.5) * dt);
    if (speed > 0) {
      car.vx *= left / speed;
      car.vz *= left / speed;
    }
    car.x += car.vx * dt;
    car.z += car.vz * dt;
    if (left > 0.2) this.shove(car);
    car.spin *= Math.exp(-1.6 * dt);
    car.yaw = wrap(car.yaw + (left > 0.2 ? car.spin * dt : 0));
    // The heading follows from yaw, where 0 looks along negative z. The two have to agree, as
    // shove() and driveOn() read tx and tz.
    car.tx = Math.sin(car.yaw);
    car.tz = -Math.cos(car.yaw);
    car.y = approach(car.y, this.traffic.w.ground(car.x, car.z, car.y + 1), 4 * dt);
    car.v = left;
    car.brake = 1;
    car.still = left < 0.2 ? car.still + dt : 0;
    // A car with hold 1 waits 7 seconds. If driveOn() gives up, still keeps growing and the next
    // slide tries again.
    if (car.still > 4 + car.hold * 3) this.driveOn(car);
  }

  /** After a fright, and a look round the car, one still has to get home. */
  private driveOn(car: TrafficCar): void {
    const { tx, tz, L } = car;
    const [x, z] = [car.x + (tx * L) / 2, car.z + (tz * L) / 2];
    const road = this.traffic.w.nearestRoad(x, z, 14, ({ id }) => this.traffic.streets.byId.has(id));
    if (!road) return;
    const { e } = road;
    // Takes the direction of the road nearer to where the car points, so it need not turn round.
    const dir = tx * road.tx + tz * road.tz >= 0 ? 1 : -1;
    // t runs in the direction of travel, so against the road it is counted from the far end.
    const t = dir > 0 ? road.s : e.len - road.s;
    const off = (road.side > 0 ? road.d : -road.d) * dir;
    const plan = this.traffic.makePlan(e, dir, off);
    const isCrossing = t > e.len - plan.inT - 1;
    // Too close to the end to stop in the lane, and the plan ends there, so the car stays a wreck
    // for now.
    if (isCrossing && plan.end) return;
    Object.assign(car, { state: 'drive', seg: 'edge', e, dir, t, off, plan, next: null, holding: false });
    Object.assign(car, { v: 0, vx: 0, vz: 0, spin: 0, u: 0, blocked: 0, still: 0 });
    // The rear is set half a length behind the centre, to match the nose used above.
    car.rx = car.x - (tx * L) / 2;
    car.rz = car.z - (tz * L) / 2;
    car.lane = this.traffic.nearestLane(car);
    if (isCrossing) this.traffic.enterTurn(car, { x, z, tx, tz });
  }

  /** Whatever it slides into is pushed on. */
  private shove(car: TrafficCar): void {
    for (const other of this.traffic.cars) {
      if (other === car || Math.abs(other.x - car.x) > 5 || Math.abs(other.z - car.z) > 5) continue;
      for (const a of [-1.1, 1.1])
        for (const b of [-1.1, 1.1]) {
          // Each car is two circles, 1.1 before and behind its centre, that touch when 1.8 apart.
          const [dx, dz] = [other.x + other.tx * b - car.x - car.tx * a, other.z + other.tz * b - car.z - car.tz * a];
          const away = Math.hypot(dx, dz) || 0.01;
          if (away > 1.8) continue;
          const [nx, nz] = [dx / away, dz / away];
          car.x -= nx * (1.8 - away);
          car.z -= nz * (1.8 - away);
          const [ox, oz] = other.state === 'hit' ? [other.vx, other.vz] : [other.tx * other.v, other.tz * other.v];
          // Closing speed along the line between the circles, times 0.55: at 10, this car loses
          // 5.5 and the other gains it. Cars moving apart give a negative push and are skipped
          // below.
          const push = ((car.vx - ox) * nx + (car.vz - oz) * nz) * 0.55;
          if (push < 0.3) continue;
          car.vx -= nx * push;
          car.vz -= nz * push;
          // Hits before and behind the centre turn the other car opposite ways; 1.1 and a push of
          // 5.5 give 0.605.
          this.strike(other, nx * push, nz * push, b * push * 0.1);
        }
    }
  }
}
