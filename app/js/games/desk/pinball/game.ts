import type { Random } from '#lib/random.ts';
import { BallTable } from './ball-table.ts';
import { enterScore, type HighScore, loadScores } from './scores.ts';
import { MISSIONS, type MissionDefinition, type PinballEvent, RANKS, type Sensor, STEP } from './table.ts';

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

export const highestLevel = 4;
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
  outlane: 3000,
};

/** Balls, points, missions and ranks. Runs without a page: `update` is told how much time has passed. */
export class PinballGame extends BallTable {
  state: 'ready' | 'play' | 'drain' | 'over' = 'ready';
  paused = false;
  tiltMeter = 0;
  score = 0;
  ballNumber = 1;
  maxBalls = 3;
  extraBalls = 0;
  redeployArmed = false;
  ballSaveUntil = 0;
  bonusEvents = 0;
  rank = 0;
  mission: { def: MissionDefinition; count: number } | null = null;
  missionIndex = 0;
  bumperLevel = 1;
  lanes = [false, false, false];
  targets = [false, false, false];
  drainTimer = 0;
  plungerPower = 0;
  charging = false;
  shake: { x: number; y: number; t: number } | null = null;
  msg: { text: string; left: number } | null = null;
  msgQueue: { text: string; dur: number }[] = [];
  scores: HighScore[] = [];
  /** Ramps since the launch: the third brings an extra ball, once. */
  ramps = 0;
  private relaunchAt = 0;
  private waitsSince = 0;

  constructor(random: Random = Math.random) {
    super(random);
  }

  protected sfx(_cue: Cue): void {}

  newGame(): void {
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

  /** What was reached counts, though the last ball has not fallen. */
  giveUp(): void {
    const { score, state } = this;
    const isIn = state !== 'over' && this.saveScore();
    this.newGame();
    if (isIn) this.showMessage(`New High Score\n${score}`, 3.5);
  }

  // ── What the player does ──

  setFlipper(i: number, active: boolean): void {
    const flipper = this.flippers[i]!;
    if (active && (this.tilted || this.state === 'over' || this.paused)) return;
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
    Object.assign(this.ball, { vx: 0, vy: -(960 + 360 * power), inPlunger: false });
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
    if (!ball.inPlunger && !ball.ramp) {
      ball.vx += 110 * dx + (this.random() * 30 - 15);
      ball.vy += 140 * dy;
    }
    this.shake = { x: -3 * dx, y: -3 * dy, t: 0.12 };
    this.tiltMeter++;
    this.sfx('nudge');
    if (this.tiltMeter > 3.2) {
      this.tilted = true;
      this.dropFlippers();
      this.warn('TILT!', 3);
      this.sfx('tilt');
    } else if (this.tiltMeter > 2.2) this.warn('Danger', 1.2);
  }

  // ── Messages and points ──

  showMessage(text: string, dur: number): void {
    this.msgQueue.push({ text, dur });
  }

  /** What cannot wait until the good news has been read. */
  private warn(text: string, dur: number): void {
    this.msg = { text, left: dur };
  }

  addScore(amount: number): void {
    this.score += amount;
  }

  missionEvent(ev: PinballEvent, n = 1): void {
    this.bonusEvents += n;
    const { mission } = this;
    if (!mission || mission.def.ev !== ev || this.tilted) return;
    mission.count += n;
    if (mission.count >= mission.def.need) this.completeMission();
  }

  private completeMission(): void {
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
    if (this.state === 'drain') {
      this.updateFlippers(dt);
      this.drainTimer -= dt;
      if (this.drainTimer <= 0) this.nextBall();
      return;
    }
    if (this.relaunchAt > 0 && this.time >= this.relaunchAt) this.relaunchSaved();
    this.turnSpinner(dt);
    const steps = Math.max(1, Math.round(dt / STEP));
    for (let step = 0; step < steps && !this.isDraining; step++) this.step(STEP);
  }

  private get isDraining(): boolean {
    return this.state === 'drain';
  }

  private updateMessages(dt: number): void {
    if (this.msg && (this.msg.left -= dt) <= 0) this.msg = null;
    const next = this.msg ? undefined : this.msgQueue.shift();
    if (next) this.msg = { text: next.text, left: next.dur };
  }

  private relaunchSaved(): void {
    this.relaunchAt = 0;
    if (this.state === 'play' && this.ball.inPlunger) this.releasePlunger();
  }

  // ── What the ball has met ──

  protected onBumper(): void {
    this.addScore(500 * this.bumperLevel);
    this.sfx('bumper');
    this.missionEvent('bumper');
  }

  protected onSling(): void {
    this.addScore(points.sling);
    this.sfx('sling');
    this.missionEvent('sling');
  }

  protected onSpinner(turns: number): void {
    this.addScore(points.spinner * turns);
    this.missionEvent('spinner', turns);
  }

  protected onLoop(): void {
    this.addScore(points.loop);
    this.sfx('ramp');
    this.missionEvent('loop');
  }

  /** A hit begins the next mission; all three together hold a second chance ready. */
  protected onTarget(index: number): void {
    this.targets[index] = true;
    this.addScore(points.target);
    this.sfx('lamp');
    this.missionEvent('target');
    if (!this.mission && !this.tilted) this.startMission();
    if (!this.targets.every(Boolean)) return;
    this.targets = [false, false, false];
    this.addScore(points.targets);
    if (this.redeployArmed || this.tilted) return;
    this.redeployArmed = true;
    this.showMessage('Re-Deploy\nArmed', 1.8);
  }

  protected onRollOver({ name, index }: Sensor): void {
    if (name === 'lane') this.lightLane(index);
    else this.addScore(points[name === 'inlane' ? 'inlane' : 'outlane']); // Some comfort for a ball nearly gone.
  }

  private lightLane(index: number): void {
    this.lanes[index] = true;
    this.addScore(points.lane);
    this.sfx('lamp');
    this.missionEvent('lane');
    if (!this.lanes.every(Boolean)) return;
    this.lanes = [false, false, false];
    this.addScore(points.lanes);
    if (this.bumperLevel === highestLevel) return;
    this.bumperLevel++;
    this.showMessage(`Jellyfish\nLevel ${this.bumperLevel}`, 1.8);
  }

  protected onRamp(): void {
    this.ramps++;
    this.addScore(points.ramp);
    this.sfx('ramp');
    this.missionEvent('ramp');
    if (this.ramps !== 3 || this.tilted) return;
    this.extraBalls++;
    this.showMessage('Extra Ball', 2);
  }

  // ── A lost ball ──

  loseBall(): void {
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
    const bonus = this.tilted ? 0 : 250 * this.bonusEvents * (this.rank + 1);
    if (bonus > 0) {
      this.addScore(bonus);
      this.showMessage(`Bonus\n${bonus}`, 1.8);
    }
    this.sfx('drain');
  }

  /** Nobody pulls the plunger: the anglerfish has nothing to look at. */
  get isBoring(): boolean {
    return this.state === 'ready' && !this.charging && this.time - this.waitsSince > 12;
  }

  resetBallToPlunger(saved: boolean): void {
    this.placeBall();
    this.waitsSince = this.time;
    this.plungerPower = saved ? 0.7 : 0;
    this.relaunchAt = saved ? this.time + relaunch : 0;
  }

  nextBall(): void {
    this.tilted = false;
    this.tiltMeter = 0;
    this.bonusEvents = 0;
    this.ramps = 0;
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
    this.ballNumber = this.maxBalls;
    this.state = 'over';
    this.dropFlippers();
    const isIn = this.saveScore();
    this.msgQueue = [{ text: 'Game Over', dur: 3 }];
    if (isIn) this.showMessage(`New High Score\n${this.score}`, 3.5);
    this.sfx('gameover');
  }

  // ── The best ──

  loadScores(): HighScore[] {
    return loadScores();
  }

  saveScore(): boolean {
    const { scores, isIn } = enterScore(this.loadScores(), { score: this.score, rank: RANKS[this.rank]! });
    this.scores = scores;
    return isIn;
  }
}
