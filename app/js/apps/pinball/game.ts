/*
 * Simulates a pinball table: ball physics, flippers, scoring, missions and the run of a game.
 * Player methods set flags and speeds, while `update` advances the clock, messages and timers and
 * then moves the ball in fixed steps. Contacts found in a step award points and report events to
 * the current mission. A ball goes from ready to play to drain, and then to ready again or to
 * over; a saved ball returns to the plunger without leaving play. Hit times and deadlines are all
 * readings of the same running clock.
 */
import type { Random } from '../../lib/random.ts';
import { enterScore, type HighScore, loadScores } from './scores.ts';
import {
  bumpers,
  drainLine,
  FLIP_REST,
  FLIP_UP,
  FLIPPER_LEN,
  gravity,
  laneWall,
  MISSIONS,
  type MissionDefinition,
  type PinballEvent,
  PLUNGER_REST,
  type Point,
  pivots,
  posts,
  R,
  RAMP_PATH,
  RANKS,
  rampLen,
  type Sensor,
  STEP,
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
  /**
   * While this is set, the ball follows the ramp path, and gravity, collisions and sensors are
   * skipped.
   */
  ramp: { dist: number; speed: number } | null;
  lost: boolean;
}

export interface Flipper {
  left: boolean;
  p: Point;
  angle: number;
  /**
   * The turn made in the last step, in radians a second. It is zero at either stop, so a resting
   * flipper adds no speed to the ball.
   */
  omega: number;
  active: boolean;
}

export interface Bumper extends Point {
  r: number;
  /** When it was last hit. */
  hit: number;
}

export type Cue =
  | 'flipper'
  | 'plunger'
  | 'bumper'
  | 'nudge'
  | 'tilt'
  | 'mission'
  | 'redeploy'
  | 'drain'
  | 'gameover'
  | 'lamp'
  | 'ramp'
  | 'sling';

/**
 * Bounds the distance moved in one step. The collision tests look only at the new position, so a
 * much faster ball could pass through a wall.
 */
const fastest = 1350;
const rampSpeed = 300; // Slower balls roll back.
const highestLevel = 4;
const relaunch = 0.7;
const points = {
  sling: 50,
  spinner: 100,
  lane: 1000,
  lanes: 5000,
  target: 1500,
  targets: 10_000,
  ramp: 5000,
  loop: 4000,
  inlane: 300,
};

/** The table, its ball and its rules. Runs without a page: `update` is told how much time has passed. */
export class PinballGame {
  state: 'ready' | 'play' | 'drain' | 'over' = 'ready';
  paused = false;
  tilted = false;
  tiltMeter = 0;
  time = 0;
  score = 0;
  ballNumber = 1;
  maxBalls = 3;
  extraBalls = 0;
  redeployArmed = false;
  ballSaveUntil = 0;
  /**
   * Events since the ball came into play, paid out as a bonus when it drains.
   */
  bonusEvents = 0;
  rank = 0;
  mission: { def: MissionDefinition; count: number } | null = null;
  missionIndex = 0;
  bumperLevel = 1;
  lanes = [false, false, false];
  targets = [false, false, false];
  drainTimer = 0;
  stuckTime = 0;
  plungerPower = 0;
  charging = false;
  shake: { x: number; y: number; t: number } | null = null;
  msg: { text: string; left: number } | null = null;
  msgQueue: { text: string; dur: number }[] = [];
  scores: HighScore[] = [];
  ball: Ball = { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, ramp: null, lost: false };
  flippers: Flipper[] = pivots.map((p, index) => ({
    left: index === 0,
    p,
    angle: index === 0 ? FLIP_REST : Math.PI - FLIP_REST,
    omega: 0,
    active: false,
  }));
  bumpers: Bumper[] = bumpers.map((bumper) => ({ ...bumper, hit: -1 }));
  /**
   * Minus one lies before the clock's start, so a hit at time zero is not mistaken for a repeat.
   */
  slingHits = [-1, -1];
  targetHits = [-1, -1, -1];
  /** The plate over the left lane: how far it has turned, and how fast it turns. */
  spin = { angle: 0, speed: 0 };
  /** Ramps since the launch: the third brings an extra ball, once. */
  ramps = 0;
  /**
   * Clock time at which a saved ball launches itself; 0 means that none is waiting.
   */
  private relaunchAt = 0;
  /**
   * Sensors the ball is on now, so that each fires on entry and not again in every step.
   */
  private touched = new Set<Sensor>();
  /**
   * When the ball last went up past the spinner. The value -9 is too long ago for a loop to count.
   */
  private loopFrom = -9;
  protected readonly random: Random;

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  /**
   * Does nothing here; a subclass can override it to play the cues.
   */
  protected sfx(_cue: Cue): void {}

  newGame(): void {
    // The clock is left running, so the hit times kept from the last game stay in the past.
    Object.assign(this, {
      paused: false,
      tilted: false,
      tiltMeter: 0,
      score: 0,
      ballNumber: 1,
      extraBalls: 0,
      redeployArmed: false,
      ballSaveUntil: 0,
      bonusEvents: 0,
      rank: 0,
      mission: null,
      missionIndex: 0,
      bumperLevel: 1,
      lanes: [false, false, false],
      targets: [false, false, false],
      ramps: 0,
      msg: null,
      msgQueue: [],
      state: 'ready',
    });
    this.scores = this.loadScores();
    this.resetBallToPlunger(false);
  }

  // ── What the player does ──

  setFlipper(i: number, active: boolean): void {
    const flipper = this.flippers[i]!;
    // Only raising is refused. Letting go must work even when paused or tilted, or the flipper
    // would stay up.
    if (active && (this.tilted || this.state === 'over' || this.paused)) return;
    // Only the change from down to up counts, so repeated calls while a key is held do not move
    // the lamps again. From [true, false, false] the left flipper gives [false, false, true] and
    // the right one [false, true, false].
    if (active && !flipper.active) {
      this.sfx('flipper');
      if (flipper.left) this.lanes.push(this.lanes.shift()!);
      else this.lanes.unshift(this.lanes.pop()!);
    }
    flipper.active = active;
  }

  private dropFlippers(): void {
    for (const flipper of this.flippers) flipper.active = false;
  }

  releasePlunger(): void {
    const power = Math.min(1, Math.max(0, this.plungerPower));
    this.charging = false;
    this.plungerPower = 0;
    if (!this.ball.inPlunger || this.state === 'over' || this.paused) return;
    // Up is negative. Launch speed runs from 960 to 1320, and half power gives 1140.
    Object.assign(this.ball, { vx: 0, vy: -(960 + 360 * power), inPlunger: false });
    // A relaunch after a save finds the state still at play, so it opens no new eight seconds of
    // protection.
    if (this.state === 'ready') {
      this.state = 'play';
      this.ballSaveUntil = this.time + 8;
      this.showMessage('Launch', 1.2);
    }
    this.sfx('plunger');
  }

  nudge(dx: number, dy: number): void {
    if (this.state !== 'play' || this.tilted || this.paused) return;
    const { ball } = this;
    // A ball in the plunger or on the ramp is not moved, but the nudge still counts towards a
    // tilt.
    if (!ball.inPlunger && !ball.ramp) {
      ball.vx += 110 * dx + (this.random() * 30 - 15);
      ball.vy += 140 * dy;
    }
    this.shake = { x: -3 * dx, y: -3 * dy, t: 0.12 };
    this.tiltMeter++;
    this.sfx('nudge');
    // The meter loses 0.7 a second. Four nudges within one second leave at least 3.3 and tilt;
    // three leave at least 2.3 and warn.
    if (this.tiltMeter > 3.2) {
      this.tilted = true;
      this.dropFlippers();
      this.showMessage('TILT!', 3);
      this.sfx('tilt');
    } else if (this.tiltMeter > 2.2) this.showMessage('Danger', 1.2);
  }

  // ── Messages and points ──

  showMessage(text: string, dur: number): void {
    this.msgQueue.push({ text, dur });
  }

  addScore(amount: number): void {
    this.score += amount;
  }

  missionEvent(ev: PinballEvent, n = 1): void {
    // Counted before the mission is checked, so events outside the mission raise the bonus too.
    this.bonusEvents += n;
    const { mission } = this;
    if (!mission || mission.def.ev !== ev || this.tilted) return;
    mission.count += n;
    if (mission.count >= mission.def.need) this.completeMission();
  }

  private completeMission(): void {
    // Uses the rank from before the promotion: the lowest earns 20000, the third 60000.
    const earned = 20_000 * (this.rank + 1);
    this.addScore(earned);
    this.showMessage(`Mission Completed\n${earned}`, 2.5);
    this.mission = null;
    this.missionIndex = (this.missionIndex + 1) % MISSIONS.length;
    if (this.rank < RANKS.length - 1) {
      this.rank++;
      this.showMessage(`Promotion to\n${RANKS[this.rank]}`, 2.5);
    }
    this.sfx('mission');
  }

  private startMission(): void {
    const def = MISSIONS[this.missionIndex]!;
    this.mission = { def, count: 0 };
    this.showMessage(`Mission\n${def.name}`, 2);
  }

  panelMessage(): string {
    const { mission, msg } = this;
    // The order is the priority: the pause hides a running message, and a message hides the
    // standing texts below.
    if (this.paused) return 'Game Paused\nF3 to Resume';
    if (msg) return msg.text;
    if (this.state === 'over') return 'Game Over\nF2 New Game';
    if (this.state === 'ready') return 'Awaiting\nDeployment';
    if (this.tilted) return 'TILT!';
    if (mission) return `${mission.def.name}\n${mission.def.need - mission.count} remaining`;
    return 'Select Mission\nHit Mission Targets';
  }

  // ── Time ──

  update(dt: number): void {
    this.time += dt;
    this.tiltMeter = Math.max(0, this.tiltMeter - 0.7 * dt);
    if (this.shake && (this.shake.t -= dt) <= 0) this.shake = null;
    this.updateMessages(dt);
    if (this.charging && this.ball.inPlunger) this.plungerPower = Math.min(1, this.plungerPower + 1.1 * dt);
    // Only the flippers keep moving while the drain timer runs. The return also leaves the new
    // ball untouched until the next update.
    if (this.state === 'drain') {
      this.updateFlippers(dt);
      this.drainTimer -= dt;
      if (this.drainTimer <= 0) this.nextBall();
      return;
    }
    if (this.relaunchAt > 0 && this.time >= this.relaunchAt) this.relaunchSaved();
    this.turnSpinner(dt);
    // Time is rounded to whole steps, with at least one: 2.6 steps' worth runs three. The fixed
    // length keeps the physics alike at different frame rates.
    const steps = Math.max(1, Math.round(dt / STEP));
    // Asked again before each step, because a step can lose the ball. The getter is needed since
    // TypeScript has ruled out 'drain' for `this.state` after the return above and would reject a
    // direct comparison.
    for (let step = 0; step < steps && !this.isDraining; step++) this.step(STEP);
  }

  private get isDraining(): boolean {
    return this.state === 'drain';
  }

  private updateMessages(dt: number): void {
    if (this.msg && (this.msg.left -= dt) <= 0) this.msg = null;
    // An expired message is replaced in the same call, so queued ones follow without a gap.
    const next = this.msg ? undefined : this.msgQueue.shift();
    if (next) this.msg = { text: next.text, left: next.dur };
  }

  private relaunchSaved(): void {
    this.relaunchAt = 0;
    // The player may have launched the saved ball already, and then nothing is left to do.
    if (this.state === 'play' && this.ball.inPlunger) this.releasePlunger();
  }

  private step(dt: number): void {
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
    // The height before the move lets `senseBall` notice a line crossed between two steps.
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
      // The right flipper mirrors the left one, hence the angle taken from pi.
      const target = flipper.left ? raised : Math.PI - raised;
      // Flippers rise at up to 26 radians a second and fall at 14. The clamp below stops them
      // exactly at the target.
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
    // The ball's place along the bar, 0 at the pivot and 1 at the tip. Clamping it gives the
    // nearest point of the bar, so the ends act as round caps.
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
    // Speed along the normal relative to the moving surface, whose own velocity is (-omega * ry,
    // omega * rx). A rising flipper thus strikes even a resting ball, and harder near the tip. The
    // factor 1.3 cancels the approach and returns 0.3 of it.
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
    // At the exact centre there is no direction to push in, and the division would give NaN.
    if (distance === 0) return undefined;
    const [nx, ny] = [dx / distance, dy / distance];
    ball.x = x + nx * contact;
    ball.y = y + ny * contact;
    const vn = ball.vx * nx + ball.vy * ny;
    // A ball already moving away is shifted out but keeps its speed. With bounce 0.5, an approach
    // at 200 leaves at 100.
    if (vn < 0) {
      ball.vx -= (1 + bounce) * vn * nx;
      ball.vy -= (1 + bounce) * vn * ny;
    }
    return [nx, ny];
  }

  collideBumper(bump: Bumper): void {
    const normal = this.bounceOff(bump, bump.r + R, 0.5);
    if (!normal) return;
    // Comes on top of the bounce: a ball that meets the bumper at 200 leaves at 100 + 380 = 480.
    this.ball.vx += 380 * normal[0];
    this.ball.vy += 380 * normal[1];
    bump.hit = this.time;
    this.addScore(500 * this.bumperLevel);
    this.sfx('bumper');
    this.missionEvent('bumper');
  }

  private collideWall(wall: Wall): void {
    const { ball } = this;
    const { a, b } = wall;
    const [wx, wy] = [b.x - a.x, b.y - a.y];
    const [dx, dy] = [ball.x - a.x, ball.y - a.y];
    // Nearest point of the wall, as a share from a to b. The two ends must differ, or this divides
    // by zero.
    const t = Math.max(0, Math.min(1, (dx * wx + dy * wy) / (wx * wx + wy * wy)));
    const [ox, oy] = [dx - wx * t, dy - wy * t];
    if (ox * ox + oy * oy >= R * R) return;
    // The sign of the cross product tells the side. A one-way wall from (0, 0) to (10, 0) lets a
    // ball at y 3 through, as 10 * 3 is positive.
    if (wall.oneWay && wx * dy - wy * dx > 0) return;
    // Must be measured before `bounceOff` reverses the speed. Below 30 the ball is only resting or
    // rolling, which sets off neither sling nor target.
    const comes = -(ball.vx * ox + ball.vy * oy) / Math.hypot(ox, oy);
    const normal = this.bounceOff({ x: a.x + wx * t, y: a.y + wy * t }, R, wall.bounce);
    if (!normal || comes < 30) return;
    // The outer tenths of a sling do not kick. The sling number is compared with undefined because
    // 0 is a valid index.
    if (wall.kick && wall.sling !== undefined && t > 0.1 && t < 0.9) this.kickFromSling(wall, normal);
    if (wall.target !== undefined) this.hitTarget(wall.target);
  }

  private kickFromSling({ kick = 0, sling = 0 }: Wall, [nx, ny]: readonly [number, number]): void {
    if (this.tilted) return;
    this.ball.vx += kick * nx;
    this.ball.vy += kick * ny;
    this.slingHits[sling] = this.time;
    this.addScore(points.sling);
    this.sfx('sling');
    this.missionEvent('sling');
  }

  /** A hit begins the next mission; all three together hold a second chance ready. */
  private hitTarget(index: number): void {
    // One contact can last several steps, so repeats within 0.15 seconds are ignored.
    if (this.time - this.targetHits[index]! < 0.15) return;
    this.targetHits[index] = this.time;
    this.targets[index] = true;
    this.addScore(points.target);
    this.sfx('lamp');
    this.missionEvent('target');
    if (!this.mission && !this.tilted) this.startMission();
    if (!this.targets.every(Boolean)) return;
    this.targets = [false, false, false];
    this.addScore(points.targets);
    // Just one second chance can be held; completing the targets again still pays the points.
    if (this.redeployArmed || this.tilted) return;
    this.redeployArmed = true;
    this.showMessage('Re-Deploy\nArmed', 1.8);
  }

  private senseBall(before: number): void {
    const { ball } = this;
    for (const sensor of sensors) {
      const isOn = Math.hypot(ball.x - sensor.x, ball.y - sensor.y) < sensor.r;
      if (isOn && !this.touched.has(sensor)) this.rollOver(sensor);
      if (isOn) this.touched.add(sensor);
      else this.touched.delete(sensor);
    }
    // True when the line lies between the old and the new height, in either direction: from 210 to
    // 200 crosses 205.
    const crosses = (y: number) => before > y !== ball.y > y;
    if (ball.x < spinner.right && crosses(spinner.y)) {
      // In turns a second, signed by the ball's direction: 320 gives 10.
      this.spin.speed = ball.vy / 32;
      if (ball.vy < 0) this.loopFrom = this.time;
    }
    const [start] = RAMP_PATH;
    const isInMouth = Math.abs(ball.x - start!.x) < 17 && ball.y > 204;
    // Up is negative, so the ball must be climbing faster than `rampSpeed` to enter.
    if (isInMouth && crosses(start!.y) && ball.vy < -rampSpeed) this.enterRamp();
  }

  private rollOver({ name, index }: Sensor): void {
    if (name === 'lane') this.lightLane(index);
    else if (name === 'loop') {
      // A loop counts when the ball comes down here within a second of passing the spinner
      // upwards. Resetting the time below stops one pass from paying twice.
      if (this.ball.vy >= 0 || this.time - this.loopFrom > 1) return;
      this.loopFrom = -9;
      this.addScore(points.loop);
      this.sfx('ramp');
      this.missionEvent('loop');
    } else if (name === 'inlane') this.addScore(points.inlane);
    else this.addScore(points.inlane * 10); // Small comfort for a ball that is nearly gone.
  }

  private lightLane(index: number): void {
    this.lanes[index] = true;
    this.addScore(points.lane);
    this.sfx('lamp');
    this.missionEvent('lane');
    if (!this.lanes.every(Boolean)) return;
    this.lanes = [false, false, false];
    this.addScore(points.lanes);
    // At the highest level a full set of lanes still pays, but bumpers stay at 500 * 4 = 2000.
    if (this.bumperLevel === highestLevel) return;
    this.bumperLevel++;
    this.showMessage(`Jellyfish\nLevel ${this.bumperLevel}`, 1.8);
  }

  private turnSpinner(dt: number): void {
    const { spin } = this;
    const before = Math.floor(spin.angle);
    spin.angle += spin.speed * dt;
    // Exponential decay does not depend on how time is sliced; about a quarter of the speed is
    // left after one second. The cut-off below brings the plate to rest.
    spin.speed *= Math.exp(-1.4 * dt);
    if (Math.abs(spin.speed) < 0.8) spin.speed = 0;
    // Whole turns passed, in either direction: from 2.7 to 5.1 makes 3.
    const turns = Math.abs(Math.floor(spin.angle) - before);
    if (turns === 0) return;
    this.addScore(points.spinner * turns);
    this.missionEvent('spinner', turns);
  }

  // ── The ramp ──

  private enterRamp(): void {
    const { ball } = this;
    // Keeps seven tenths of the entry speed within 340 to 620: 700 becomes 490, while 400 would
    // give 280 and is raised to 340.
    ball.ramp = { dist: 0, speed: Math.min(620, Math.max(340, -ball.vy * 0.7)) };
    this.ramps++;
    this.addScore(points.ramp);
    this.sfx('ramp');
    this.missionEvent('ramp');
    // An exact match, so a fourth ramp brings nothing more. The count survives a save and restarts
    // with the next ball.
    if (this.ramps !== 3 || this.tilted) return;
    this.extraBalls++;
    this.showMessage('Extra Ball', 2);
  }

  stepRamp(dt: number): void {
    const { ball } = this;
    const ramp = ball.ramp!;
    ramp.dist += ramp.speed * dt;
    // Finds the first path point at or beyond the distance travelled; -1 means the end is passed.
    // The end index is at least 1, because the piece before it is needed to interpolate.
    const next = rampLen.findIndex((length) => length >= ramp.dist);
    const end = next < 0 ? RAMP_PATH.length - 1 : Math.max(1, next);
    const [from, to] = [RAMP_PATH[end - 1]!, RAMP_PATH[end]!];
    const length = rampLen[end]! - rampLen[end - 1]!;
    const part = next < 0 ? 1 : (ramp.dist - rampLen[end - 1]!) / length;
    ball.x = from.x + (to.x - from.x) * part;
    ball.y = from.y + (to.y - from.y) * part;
    // The ball leaves at 260 in the direction of the last piece, whatever its speed on the ramp.
    ball.vx = ((to.x - from.x) / length) * 260;
    ball.vy = ((to.y - from.y) / length) * 260;
    if (next < 0) ball.ramp = null;
  }

  // ── A ball that lies still, and one that is lost ──

  /** Back in its lane, the ball waits for the plunger; anywhere else the table helps it on. */
  private watchStuck(dt: number): void {
    const { ball } = this;
    if (ball.x > laneWall.x && ball.y > PLUNGER_REST.y && ball.vy > 0) {
      Object.assign(ball, PLUNGER_REST, { vx: 0, vy: 0, inPlunger: true });
      return;
    }
    this.stuckTime = Math.hypot(ball.vx, ball.vy) < 14 ? this.stuckTime + dt : 0;
    // A raised flipper may be holding the ball on purpose, so no push is given then.
    if (this.stuckTime < 1.5 || this.flippers.some(({ active }) => active)) return;
    this.stuckTime = 0;
    ball.vx += this.random() * 240 - 120;
    ball.vy -= 160;
  }

  loseBall(): void {
    // The timed save is used up first, which leaves an armed second chance for later. Either works
    // once, and neither helps after a tilt.
    const isSaved = this.time < this.ballSaveUntil;
    if (!this.tilted && (isSaved || this.redeployArmed)) {
      if (isSaved) this.ballSaveUntil = 0;
      else this.redeployArmed = false;
      this.showMessage('Re-Deploy', 2);
      this.sfx('redeploy');
      this.resetBallToPlunger(true);
      return;
    }
    this.ball.lost = true;
    this.state = 'drain';
    this.drainTimer = 1.8;
    // Twelve events at the second rank pay 250 * 12 * 2 = 6000; a tilt forfeits the bonus.
    const bonus = this.tilted ? 0 : 250 * this.bonusEvents * (this.rank + 1);
    if (bonus > 0) {
      this.addScore(bonus);
      this.showMessage(`Bonus\n${bonus}`, 1.8);
    }
    this.sfx('drain');
  }

  resetBallToPlunger(saved: boolean): void {
    // This is a new object, so a reference held to the old ball no longer follows the game.
    this.ball = { ...PLUNGER_REST, vx: 0, vy: 0, inPlunger: true, ramp: null, lost: false };
    this.stuckTime = 0;
    this.touched.clear();
    // A saved ball gets its power here because `relaunchSaved` fires it through `releasePlunger`:
    // 960 + 360 * 0.7 = 1212.
    this.plungerPower = saved ? 0.7 : 0;
    this.relaunchAt = saved ? this.time + relaunch : 0;
  }

  nextBall(): void {
    this.tilted = false;
    this.tiltMeter = 0;
    this.bonusEvents = 0;
    this.ramps = 0;
    // An extra ball is played under the same number, so it does not bring the end nearer.
    if (this.extraBalls > 0) {
      this.extraBalls--;
      this.showMessage('Shoot Again', 2);
    } else this.ballNumber++;
    if (this.ballNumber > this.maxBalls) {
      this.endGame();
      return;
    }
    this.state = 'ready';
    this.resetBallToPlunger(false);
  }

  private endGame(): void {
    // `nextBall` has counted one past the last ball; this takes it back.
    this.ballNumber = this.maxBalls;
    this.state = 'over';
    this.dropFlippers();
    const isIn = this.saveScore();
    // Replaces messages still waiting, such as a bonus, so that the end of the game is announced
    // next.
    this.msgQueue = [{ text: 'Game Over', dur: 3 }];
    if (isIn) this.showMessage(`New High Score\n${this.score}`, 3.5);
    this.sfx('gameover');
  }

  // ── The best ──

  loadScores(): HighScore[] {
    return loadScores();
  }

  saveScore(): boolean {
    // The list is loaded afresh before the score is entered, and the rank is stored by its name.
    const { scores, isIn } = enterScore(this.loadScores(), { score: this.score, rank: RANKS[this.rank]! });
    this.scores = scores;
    return isIn;
  }
}
