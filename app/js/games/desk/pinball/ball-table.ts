import type { Random } from '#lib/random.ts';
import {
  bumpers,
  drainLine,
  FLIP_REST,
  FLIP_UP,
  FLIPPER_LEN,
  gravity,
  laneWall,
  PLUNGER_REST,
  type Point,
  pivots,
  posts,
  R,
  RAMP_PATH,
  rampLen,
  type Sensor,
  sensors,
  spinner,
  type Wall,
  walls,
} from './table.ts';

export interface Ball {
  x: number;
  y: number;
  vx: number;
  vy: number;
  inPlunger: boolean;
  ramp: { dist: number; speed: number } | null;
  lost: boolean;
}

export interface Flipper {
  left: boolean;
  p: Point;
  angle: number;
  omega: number;
  active: boolean;
}

export interface Bumper extends Point {
  r: number;
  /** When it was last hit. */
  hit: number;
}

const fastest = 1350;
const rampSpeed = 220; // Slower balls roll back.

/** What moves on the table, and what the ball meets there. What comes of it is for the rules to say. */
export abstract class BallTable {
  time = 0;
  /** A tilted table is dead: its coils give no kick, and its flippers hang. */
  tilted = false;
  stuckTime = 0;
  ball: Ball = { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, ramp: null, lost: false };
  flippers: Flipper[] = pivots.map((p, index) => ({
    left: index === 0,
    p,
    angle: index === 0 ? FLIP_REST : Math.PI - FLIP_REST,
    omega: 0,
    active: false,
  }));
  bumpers: Bumper[] = bumpers.map((bumper) => ({ ...bumper, hit: -1 }));
  slingHits = [-1, -1];
  targetHits = [-1, -1, -1];
  /** The plate over the left lane: how far it has turned, and how fast it turns. */
  spin = { angle: 0, speed: 0 };
  private touched = new Set<Sensor>();
  private loopFrom = -9;
  protected readonly random: Random;

  constructor(random: Random) {
    this.random = random;
  }

  protected abstract onBumper(): void;
  protected abstract onSling(): void;
  protected abstract onTarget(index: number): void;
  protected abstract onRollOver(sensor: Sensor): void;
  protected abstract onSpinner(turns: number): void;
  /** Up the left lane, through the spinner and round the far end. */
  protected abstract onLoop(): void;
  protected abstract onRamp(): void;
  abstract loseBall(): void;

  protected step(dt: number): void {
    this.updateFlippers(dt);
    const { ball } = this;
    if (ball.inPlunger || ball.lost) return;
    if (ball.ramp) {
      this.stepRamp(dt);
      return;
    }
    ball.vy += gravity * dt;
    const speed = Math.hypot(ball.vx, ball.vy);
    if (speed > fastest) {
      ball.vx *= fastest / speed;
      ball.vy *= fastest / speed;
    }
    const before = ball.y;
    ball.x += ball.vx * dt;
    ball.y += ball.vy * dt;
    for (const wall of walls) this.collideWall(wall);
    for (const post of posts) this.bounceOff(post, post.r + R, 0.6);
    for (const bumper of this.bumpers) this.collideBumper(bumper);
    for (const flipper of this.flippers) this.collideFlipper(flipper);
    this.senseBall(before);
    this.watchStuck(dt);
    if (ball.y > drainLine) this.loseBall();
  }

  // ── The flippers ──

  updateFlippers(dt: number): void {
    for (const flipper of this.flippers) {
      const raised = flipper.active ? FLIP_UP : FLIP_REST;
      const target = flipper.left ? raised : Math.PI - raised;
      const most = (flipper.active ? 26 : 14) * dt;
      const turn = Math.max(-most, Math.min(most, target - flipper.angle));
      flipper.angle += turn;
      flipper.omega = dt > 0 ? turn / dt : 0;
    }
  }

  /** A bar that tapers from 9 to 5 pixels of half its thickness. */
  collideFlipper({ p, angle, omega }: Flipper): void {
    const { ball } = this;
    const [ax, ay] = [Math.cos(angle), Math.sin(angle)];
    const along = ((ball.x - p.x) * ax + (ball.y - p.y) * ay) / FLIPPER_LEN;
    const t = Math.max(0, Math.min(1, along));
    const [rx, ry] = [ax * FLIPPER_LEN * t, ay * FLIPPER_LEN * t];
    const [dx, dy] = [ball.x - p.x - rx, ball.y - p.y - ry];
    const distance = Math.hypot(dx, dy);
    const contact = R + 9 - 4 * t;
    if (distance >= contact || distance === 0) return;
    const [nx, ny] = [dx / distance, dy / distance];
    ball.x = p.x + rx + nx * contact;
    ball.y = p.y + ry + ny * contact;
    const vn = (ball.vx + omega * ry) * nx + (ball.vy - omega * rx) * ny;
    if (vn >= 0) return;
    ball.vx -= 1.3 * vn * nx;
    ball.vy -= 1.3 * vn * ny;
  }

  // ── What the ball meets ──

  /** Pushes the ball off a round thing; tells the direction away from it when they touch. */
  private bounceOff({ x, y }: Point, contact: number, bounce: number): readonly [number, number] | undefined {
    const { ball } = this;
    const [dx, dy] = [ball.x - x, ball.y - y];
    if (dx * dx + dy * dy >= contact * contact) return undefined;
    const distance = Math.hypot(dx, dy);
    if (distance === 0) return undefined;
    const [nx, ny] = [dx / distance, dy / distance];
    ball.x = x + nx * contact;
    ball.y = y + ny * contact;
    const vn = ball.vx * nx + ball.vy * ny;
    if (vn < 0) {
      ball.vx -= (1 + bounce) * vn * nx;
      ball.vy -= (1 + bounce) * vn * ny;
    }
    return [nx, ny];
  }

  collideBumper(bump: Bumper): void {
    const normal = this.bounceOff(bump, bump.r + R, 0.5);
    if (!normal) return;
    this.ball.vx += 380 * normal[0];
    this.ball.vy += 380 * normal[1];
    bump.hit = this.time;
    this.onBumper();
  }

  private collideWall(wall: Wall): void {
    const { ball } = this;
    const { a, b } = wall;
    const [wx, wy] = [b.x - a.x, b.y - a.y];
    const [dx, dy] = [ball.x - a.x, ball.y - a.y];
    const t = Math.max(0, Math.min(1, (dx * wx + dy * wy) / (wx * wx + wy * wy)));
    const [ox, oy] = [dx - wx * t, dy - wy * t];
    if (ox * ox + oy * oy >= R * R) return;
    if (wall.oneWay && wx * dy - wy * dx > 0) return;
    const comes = -(ball.vx * ox + ball.vy * oy) / Math.hypot(ox, oy);
    const normal = this.bounceOff({ x: a.x + wx * t, y: a.y + wy * t }, R, wall.bounce);
    if (!normal || comes < 30) return;
    if (wall.kick && wall.sling !== undefined && t > 0.1 && t < 0.9) this.kickFromSling(wall, normal);
    if (wall.target === undefined || this.time - this.targetHits[wall.target]! < 0.15) return;
    this.targetHits[wall.target] = this.time;
    this.onTarget(wall.target);
  }

  private kickFromSling({ kick = 0, sling = 0 }: Wall, [nx, ny]: readonly [number, number]): void {
    if (this.tilted) return;
    this.ball.vx += kick * nx;
    this.ball.vy += kick * ny;
    this.slingHits[sling] = this.time;
    this.onSling();
  }

  private senseBall(before: number): void {
    const { ball } = this;
    for (const sensor of sensors) {
      const isOn = Math.hypot(ball.x - sensor.x, ball.y - sensor.y) < sensor.r;
      if (isOn && !this.touched.has(sensor)) this.touch(sensor);
      if (isOn) this.touched.add(sensor);
      else this.touched.delete(sensor);
    }
    const crosses = (y: number) => before > y !== ball.y > y;
    if (ball.x < spinner.right && crosses(spinner.y)) {
      this.spin.speed = ball.vy / 70;
      if (ball.vy < 0) this.loopFrom = this.time;
    }
    const [start] = RAMP_PATH;
    const isInMouth = Math.abs(ball.x - start!.x) < 17 && ball.y > 204;
    if (isInMouth && crosses(start!.y) && ball.vy < -rampSpeed) this.enterRamp();
  }

  private touch(sensor: Sensor): void {
    if (sensor.name !== 'loop') this.onRollOver(sensor);
    else if (this.ball.vy < 0 && this.time - this.loopFrom < 1) {
      this.loopFrom = -9;
      this.onLoop();
    }
  }

  protected turnSpinner(dt: number): void {
    const { spin } = this;
    const before = Math.floor(spin.angle);
    spin.angle += spin.speed * dt;
    spin.speed *= Math.exp(-2 * dt);
    if (Math.abs(spin.speed) < 0.8) spin.speed = 0;
    const turns = Math.abs(Math.floor(spin.angle) - before);
    if (turns > 0) this.onSpinner(turns);
  }

  // ── The ramp ──

  private enterRamp(): void {
    const { ball } = this;
    ball.ramp = { dist: 0, speed: Math.min(620, Math.max(340, -ball.vy * 0.7)) };
    this.onRamp();
  }

  stepRamp(dt: number): void {
    const { ball } = this;
    const ramp = ball.ramp!;
    ramp.dist += ramp.speed * dt;
    const next = rampLen.findIndex((length) => length >= ramp.dist);
    const end = next < 0 ? RAMP_PATH.length - 1 : Math.max(1, next);
    const [from, to] = [RAMP_PATH[end - 1]!, RAMP_PATH[end]!];
    const length = rampLen[end]! - rampLen[end - 1]!;
    const part = next < 0 ? 1 : (ramp.dist - rampLen[end - 1]!) / length;
    ball.x = from.x + (to.x - from.x) * part;
    ball.y = from.y + (to.y - from.y) * part;
    ball.vx = ((to.x - from.x) / length) * 260;
    ball.vy = ((to.y - from.y) / length) * 260;
    if (next < 0) ball.ramp = null;
  }

  // ── The ball's beginning and its rest ──

  protected placeBall(): void {
    this.ball = { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, ramp: null, lost: false };
    this.stuckTime = 0;
    this.touched.clear();
  }

  /** Back in its lane, the ball waits for the plunger; anywhere else the table helps it on. */
  private watchStuck(dt: number): void {
    const { ball } = this;
    if (ball.x > laneWall.x && ball.y > PLUNGER_REST.y && ball.vy > 0) {
      Object.assign(ball, PLUNGER_REST, { vx: 0, vy: 0, inPlunger: true });
      return;
    }
    this.stuckTime = Math.hypot(ball.vx, ball.vy) < 14 ? this.stuckTime + dt : 0;
    if (this.stuckTime < 1.5 || this.flippers.some(({ active }) => active)) return;
    this.stuckTime = 0;
    ball.vx += this.random() * 240 - 120;
    ball.vy -= 160;
  }
}
