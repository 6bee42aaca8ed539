/*
 * Moves a train or an aeroplane from the start of a race to its finish without any driving
 * physics. The state is a single fraction of the way, which step() advances by time and pose()
 * turns into place and heading. Whatever changes the fraction must therefore call pose()
 * afterwards, as restore() and blend() do.
 */
import { clamp } from '../core/math.ts';
import type { World } from '../world/world.ts';
import type { Race } from './race.ts';

/** An opponent with a way of his own: the train keeps to its line, the aeroplane to none. */
export class Special {
  readonly kind: 'train' | 'plane';
  readonly name: string;
  done = false;
  time = 0;
  frac = 0;
  x = 0;
  y = 0;
  z = 0;
  yaw = 0;
  readonly from: number;
  readonly to: number;
  private readonly speed: number;
  private readonly length: number;
  private readonly race: Race;
  private readonly w: World;

  constructor(race: Race, world: World, kind: 'train' | 'plane') {
    this.kind = kind;
    this.race = race;
    this.w = world;
    this.name = kind === 'train' ? 'Электричка' : 'Биплан';
    const { route } = race;
    const [a, b] = [route.point(race.startS), route.point(race.finishS)];
    this.from = nearestRail(world, a.x, a.z);
    this.to = nearestRail(world, b.x, b.z);
    this.length = kind === 'train' ? Math.abs(this.to - this.from) : Math.hypot(b.x - a.x, b.z - a.z);
    this.speed = kind === 'train' ? [27, 29.5, 31.5][race.diff]! : [22, 25.5, 28][race.diff]!;
    this.pose();
  }

  /**
   * Speed grows from 15 percent at race time 0 to full after 7.65 seconds. The finishing time is
   * taken once, while the fraction runs on.
   */
  step(dt: number): void {
    // Neither a train nor an aeroplane is off at once.
    const speed = this.speed * clamp(0.15 + this.race.time / 9, 0, 1);
    this.frac += (speed * dt) / this.length;
    if (!this.done && this.frac >= 1) {
      this.done = true;
      this.time = this.race.time;
    }
    this.pose();
  }

  pose(): void {
    const { race, frac } = this;
    // Lets it run 6 percent past the finish, then holds it there.
    const k = Math.min(frac, 1.06);
    if (this.kind === 'train') {
      const { len } = this.w.rail;
      // Staying 2 metres off both ends leaves room for the second point, 1 metre ahead, which
      // gives the heading.
      const s = clamp(this.from + (this.to - this.from) * k, 2, len - 2);
      const [p, q] = [this.w.railPoint(s), this.w.railPoint(s + Math.sign(this.to - this.from))];
      Object.assign(this, { x: p.x, y: p.y, z: p.z, yaw: Math.atan2(q.x - p.x, p.z - q.z) });
      return;
    }
    const [a, b] = [race.route.point(race.startS), race.route.point(race.finishS)];
    this.x = a.x + (b.x - a.x) * k;
    this.z = a.z + (b.z - a.z) * k;
    // Climbs from 4 to 38 metres above the start in the first fifth, and from 0.86 sinks towards
    // 12.
    this.y = a.y + 4 + 34 * clamp(k * 5, 0, 1) - 26 * clamp((k - 0.86) * 6, 0, 1);
    this.yaw = Math.atan2(b.x - a.x, a.z - b.z);
  }

  snapshot(): number[] {
    return [this.frac, this.done ? 1 : 0, this.time];
  }
  restore([frac, done, time]: readonly number[]): void {
    this.frac = frac!;
    this.done = !!done;
    this.time = time!;
    this.pose();
  }
  /**
   * Leaves done and time untouched.
   */
  blend(snapshot: readonly number[], k: number): void {
    this.frac += (snapshot[0]! - this.frac) * k;
    this.pose();
  }
}

/**
 * Compares only the rail's own points, not the stretches between them; the earlier one wins a tie.
 */
function nearestRail(world: World, x: number, z: number): number {
  const { pts, s } = world.rail;
  let best = 0;
  for (let at = 1; at < pts.length; at++)
    if (Math.hypot(pts[at]![0] - x, pts[at]![1] - z) < Math.hypot(pts[best]![0] - x, pts[best]![1] - z)) best = at;
  return s[best]!;
}
