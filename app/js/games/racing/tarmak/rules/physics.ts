/*
 * Carries one drag race from the burnout to the slip by cutting each update into short steps.
 * Within a step the clock moves first, then the tree, the player, the rival and last the staging
 * beams, so that the beams judge positions of the same step. The phase climbs from TARMAK through
 * STAGING and TREE to RACING and FINISHED, and the cars go on coasting after the slip is made. The
 * player is driven by physics from the shared controls, while the rival follows a ready-made curve
 * stretched to its target time. Weather and rung have to be set before resetRace, which reads
 * both.
 */
import { clamp, mix } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { type CarState, clockCar, createCarState, creep, run } from './car.ts';
import { rivalAt, rollOut } from './rival-run.ts';
import { type Rival, rivals } from './rivals.ts';
import { factorySetup, type Setup } from './setup.ts';
import { makeSlip, type TimeSlip } from './slip.ts';
import { type WeatherName, weathers } from './weather.ts';

export type GameMode = 'race' | 'test';
export type Phase = 'TARMAK' | 'STAGING' | 'TREE' | 'RACING' | 'FINISHED';

/** What the race tells the sound. */
export interface Heard {
  updateEngine(rpm: number, throttle: number, isSpinning: boolean, hasNitrous: boolean): void;
  playTreeAmber(): void;
  playTreeGreen(): void;
  playTreeFoul(): void;
  playShiftClunk(): void;
}

export const somewhere = (random: Random, from: number, to: number): number => mix(from, to, random());

/**
 * Built anew for each race, so that no lamp or countdown is carried over from the last one.
 */
const darkTree = () => ({
  preStagePlayer: false,
  stagePlayer: false,
  preStageRival: false,
  stageRival: false,
  amber1: false,
  amber2: false,
  amber3: false,
  green: false,
  redPlayer: false,
  redRival: false,
  /** Until green. */
  countdownTimer: 0,
});

const start = -60;
const amberTime = 0.5;
/**
 * Upper bound for a step in seconds: a frame of 1/60 s is cut into four.
 */
const longestStep = 1 / 240;
/** After green nobody waits longer for somebody who does not drive. */
const patience = 18;

/** One drag race: two cars, the tree between them, and the slip at its end. */
export class TarmakPhysics {
  gameMode: GameMode = 'race';
  state: Phase = 'TARMAK';
  treeState = darkTree();
  player = createCarState('player', start);
  rival = createCarState('rival', start);
  timeSlip: TimeSlip | undefined;
  /**
   * Zero stands for "no green yet"; the foul check, the rival's start and the patience all test
   * for that.
   */
  greenTimestamp = 0;
  setup: Setup = factorySetup();
  audio: Heard | undefined;

  /** Seconds since the race was reset. */
  clock = 0;
  weather: WeatherName = 'noon';
  /** The place on the ladder of whoever stands in the other lane; nobody of the ladder in a single race. */
  rung: number | undefined;
  readonly controls = { gas: false, lineLock: false, nitrous: false };

  /**
   * Seconds of spinning the tyres behind the line. It feeds a rival's pace, as do some of the
   * flags below.
   */
  burnTime = 0;
  rivalWaited = 0;
  hasRevved = false;
  wasAheadAt60 = false;
  /**
   * True while the gas has been down since before the ambers; such a foot must come up before it
   * can start the car.
   */
  private isHeld = true;
  private readonly random: Random;

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  /**
   * Compares with undefined because rung 0 is a real place, the first on the ladder.
   */
  get opponent(): Rival | undefined {
    return this.rung === undefined ? undefined : rivals[this.rung];
  }

  /**
   * Fills in the rival's reaction, shift point and target time, which the rival's steps later read
   * without a check. The setup is left alone, so the turned screws survive from race to race.
   */
  resetRace(mode: GameMode = 'race'): void {
    const { random, opponent } = this;
    this.gameMode = mode;
    this.state = 'TARMAK';
    this.treeState = darkTree();
    const { track, gained, sooner } = weathers[this.weather];
    this.player = { ...createCarState('player', start), heat: track };
    // Somebody of the ladder gets his own numbers, shifted by the weather: with an et of 7.3 the
    // target falls between 7.28 and 7.33, less what the weather gains. A stranger's numbers are
    // drawn from fixed ranges and the weather does not shift them.
    this.rival = {
      ...createCarState('rival', start),
      heat: track,
      isAI: true,
      targetReactionTime:
        somewhere(random, ...(opponent?.reaction ?? ([0.44, 0.58] as const))) - (opponent ? sooner : 0),
      shiftRpm: opponent?.shiftRpm ?? somewhere(random, 7500, 7800),
      targetET: opponent ? opponent.et - gained + somewhere(random, -0.02, 0.03) : somewhere(random, 6.85, 7.35),
    };
    this.timeSlip = undefined;
    this.greenTimestamp = this.clock = 0;
    this.burnTime = this.rivalWaited = 0;
    this.hasRevved = this.wasAheadAt60 = false;
    this.isHeld = true;
    Object.assign(this.controls, { gas: false, lineLock: false, nitrous: false });
  }

  update(seconds: number): void {
    // The tiny subtraction keeps a rounding error from adding a step when the frame is an exact
    // multiple of the longest one. For zero seconds the loop does not run and just the sound is
    // refreshed.
    const steps = Math.max(1, Math.ceil(seconds / longestStep - 1e-6));
    for (let step = 0; step < steps && seconds > 0; step++) this.step(seconds / steps);
    const { player, audio } = this;
    const isSpinning = player.lineLock && player.throttle > 0.3;
    audio?.updateEngine(player.rpm, player.throttle, isSpinning, player.nitrousActive && player.bottle > 0);
  }

  private step(seconds: number): void {
    // The clock has to move before the tree does, since green is reckoned back from it.
    this.clock += seconds;
    this.updateTree(seconds);
    this.updatePlayer(seconds);
    if (this.gameMode === 'race') {
      this.updateRivalAI(seconds);
      this.updateRivalCar(seconds);
    }
    this.updateStagingBeams(seconds);
    const { player, rival, gameMode } = this;
    if (this.state !== 'RACING') return;
    const isOver = player.hasFinished && (gameMode === 'test' || rival.hasFinished);
    // Whoever has slept through the green, and then drives, is still timed.
    const isWaiting = this.greenTimestamp > 0 && this.clock - Math.max(this.greenTimestamp, player.leftAt) > patience;
    // With green at 10 s and a player who leaves at 20 s, the race is broken off after 38 s; one
    // who stays at the line is given until 28 s. Leaving RACING here also means that the slip is
    // made once.
    if (isOver || isWaiting) this.finishRace();
  }

  // ── The tree ──

  private updateTree(seconds: number): void {
    const { treeState: tree } = this;
    if (tree.countdownTimer <= 0) return;
    tree.countdownTimer -= seconds;
    const left = tree.countdownTimer;
    const ambers = ['amber1', 'amber2', 'amber3'] as const;
    ambers.forEach((amber, index) => {
      // The ambers share the last 1.5 s: the first burns from 1.5 down to 1.0, the second to 0.5,
      // the third to 0. The sound comes on the step where a lamp turns from dark to lit.
      const from = amberTime * (3 - index);
      const isLit = left <= from && left > from - amberTime && left > 0;
      if (isLit && !tree[amber]) this.audio?.playTreeAmber();
      tree[amber] = isLit;
    });
    if (left > 0) return;
    // The beat is exact, whatever the length of a step.
    this.greenTimestamp = this.clock + left;
    tree.countdownTimer = 0;
    tree.green = true;
    this.audio?.playTreeGreen();
    this.begin();
  }

  /**
   * Called by the green and by either car's start, whichever comes first; a jump before green
   * therefore opens the race too.
   */
  private begin(): void {
    if (this.state === 'RACING') return;
    this.state = 'RACING';
  }

  /** The ambers are on their way, or over: whoever moves now has started. */
  private get isOpen(): boolean {
    // The random wait ahead of the first amber does not count as open, so gas given then cannot
    // launch the player.
    const { treeState, greenTimestamp } = this;
    return greenTimestamp > 0 || (treeState.countdownTimer > 0 && treeState.countdownTimer <= amberTime * 3);
  }

  private updateStagingBeams(seconds: number): void {
    const { treeState: tree, player, rival, gameMode } = this;
    const isIn = ({ pos }: CarState, from: number, to: number) => pos >= from && pos <= to;
    const isAlone = gameMode === 'test';
    // The two windows overlap from 0 to 0.6 feet, where both lamps of a lane burn. The rival stops
    // at 0.3, inside both.
    tree.preStagePlayer = isIn(player, -0.7, 0.6);
    tree.stagePlayer = isIn(player, 0, 1.1);
    tree.preStageRival = !isAlone && isIn(rival, -0.7, 0.6);
    tree.stageRival = !isAlone && isIn(rival, 0, 1.1);
    if (this.state === 'TARMAK' && player.pos > -14) this.state = 'STAGING';
    // Adds up over the whole race and is not cleared when the player rolls in, so a rival's
    // patience is spent in total.
    if (tree.stageRival && !tree.stagePlayer) this.rivalWaited += seconds;
    // The tree waits for a player who is nearly at rest; rolling through the beam at speed does
    // not start it.
    const isReady = tree.stagePlayer && player.speed < 1 && (isAlone || tree.stageRival);
    if (this.state !== 'STAGING' || !isReady) return;
    this.state = 'TREE';
    tree.countdownTimer = somewhere(this.random, 0.8, 1.6) + amberTime * 3;
  }

  private checkFoul(car: CarState, light: 'redPlayer' | 'redRival'): void {
    const { treeState, greenTimestamp } = this;
    // A car with leftAt 0 has not left yet. Without a green, having left at all is early.
    const isEarly = car.leftAt > 0 && (greenTimestamp === 0 || car.leftAt < greenTimestamp);
    // The lamp doubles as a memory, so the foul sounds once though this is asked in each step of
    // the run.
    if (!isEarly || treeState[light]) return;
    treeState[light] = true;
    this.audio?.playTreeFoul();
  }

  // ── The player ──

  /** A higher gear; the pull comes back after a moment. Behind the finish the same lever is pulled once more. */
  shiftUp(): boolean {
    const { player, setup } = this;
    if (player.hasFinished && player.chuteAfter === undefined) {
      // Even a pull at 0 seconds counts, because coast looks for undefined and not for zero. The
      // next pull then ends at the check for a finished car.
      player.chuteAfter = player.coasted;
      this.audio?.playShiftClunk();
      return true;
    }
    if (!player.hasLaunched || player.hasFinished || player.gear >= setup.gearRatios.length) return false;
    // The revs must be noted before the gear changes; the slip judges early and late shifts by
    // this list.
    player.shifts.push(Math.round(player.rpm));
    player.gear++;
    player.shiftTime = 0.11;
    this.audio?.playShiftClunk();
    return true;
  }

  private updatePlayer(seconds: number): void {
    const { player, controls, setup } = this;
    const weather = weathers[this.weather];
    // The pedal needs about 0.14 s from nothing to full and 0.1 s back, so it passes the 0.12 that
    // launches after some 0.017 s.
    player.throttle = clamp(player.throttle + (controls.gas ? 7 : -10) * seconds);
    player.lineLock = controls.lineLock && !player.hasLaunched;
    player.nitrousActive = controls.nitrous && player.hasLaunched && !player.hasFinished && setup.hasNitrous;
    if (player.hasFinished) {
      coast(player, seconds);
      return;
    }
    if (player.hasLaunched) {
      // Kept from before the move, because the timing and the 60-foot test both need the two ends
      // of the step.
      const { pos } = player;
      run(player, setup, weather, seconds);
      clockCar(player, pos, this.clock, seconds);
      this.checkFoul(player, 'redPlayer');
      // True for the one step that crosses 60 feet. The rival has not moved in this step yet, so
      // his place is that of the step before.
      if (pos < 60 && player.pos >= 60) this.wasAheadAt60 = player.pos > this.rival.pos;
      return;
    }
    if (player.lineLock && player.throttle > 0.3) {
      if (player.pos < 0) this.burnTime += seconds;
      else this.hasRevved = true;
    }
    creep(player, setup, weather, seconds);
    // Set again in each step until the ambers, then freed just below if the foot is up or the line
    // lock is on. Letting go of the lock under full gas during the ambers therefore launches at
    // once.
    if (!this.isOpen) this.isHeld = true;
    // Whoever still rolls into the beam has not started yet: the foot has to come up once.
    if (player.throttle < 0.05 || player.lineLock) this.isHeld = false;
    if (!this.isOpen || this.isHeld || player.lineLock || player.throttle < 0.12) return;
    player.hasLaunched = true;
    // Taken before the run can change the heat, since the slip compares it with the best one.
    player.launchHeat = player.heat;
    player.speed = player.spin = 0;
    this.begin();
  }

  // ── The rival ──

  private updateRivalAI(seconds: number): void {
    const { rival, player, clock, opponent } = this;
    if (rival.hasLaunched) return;
    // He warms for two seconds, rolls up, and does not keep anybody waiting who stands there.
    const burns = clock > 0.8 && clock < 3 && rival.pos <= start + 1;
    rival.lineLock = burns;
    rival.throttle = burns ? 1 : rival.pos < 0.2 && clock >= 3 ? 0.7 : 0;
    // He slows in proportion to the way left: full pace until about 7 feet before his spot, 13
    // feet a second at -6. The floor of 0.4 makes him arrive, and the minimum stops him from
    // rolling past.
    if (!burns && clock >= 3 && rival.pos < 0.3) {
      const hurry = player.pos > -6 ? 30 : 15;
      rival.speed = clamp((0.3 - rival.pos) * 2 + 0.4, 0.4, hurry);
      rival.pos = Math.min(0.3, rival.pos + rival.speed * seconds);
    } else rival.speed = 0;
    rival.rpm += ((burns ? 6800 : 1100 + rival.throttle * 1500) - rival.rpm) * Math.min(1, seconds * 8);
    const { countdownTimer } = this.treeState;
    // Before green this is negative, so one scale covers both sides of it.
    const sinceGreen = this.greenTimestamp > 0 ? clock - this.greenTimestamp : -countdownTimer;
    const isCounting = this.greenTimestamp > 0 || countdownTimer > 0;
    // Asked anew in each step, so what the player does at the line still counts. A target of 0.45
    // with a wait of -0.75 becomes -0.3: he leaves before green and fouls.
    const reaction = rival.targetReactionTime! + (opponent?.waits?.(this) ?? 0);
    // He starts moving earlier by the roll-out, so that it is leaving the beam, and not the first
    // twitch, that falls near his reaction time.
    if (!isCounting || sinceGreen < reaction - rollOut) return;
    rival.hasLaunched = true;
    rival.throttle = 1;
    this.begin();
  }

  private updateRivalCar(seconds: number): void {
    const { rival, opponent } = this;
    if (!rival.hasLaunched) return;
    if (rival.hasFinished) {
      coast(rival, seconds);
      return;
    }
    const { pos } = rival;
    const pace = opponent?.pace?.(this) ?? 1;
    // A pace below 1 lets his own time pass more slowly, which loses him ground without a jump in
    // position.
    rival.runTime += seconds * pace;
    const now = rivalAt(rival.runTime, rival.targetET!);
    // The curve begins at 0 and he stood at 0.3; the maximum keeps him from slipping backwards.
    rival.pos = Math.max(pos, 0.3 + now.pos);
    rival.speed = now.speed * pace;
    // Top speeds of the gears in feet a second. At 200 he is in third, and with a shift point of
    // 7500 shows 200 / 222 of it, about 6757 revs.
    const tops = [112, 160, 222, 400];
    rival.gear = 1 + tops.findIndex((top) => rival.speed < top);
    rival.rpm = clamp(
      (rival.speed / tops[rival.gear - 1]!) * rival.shiftRpm! * (rival.gear === 4 ? 1.25 : 1),
      4800,
      8200,
    );
    // The nose rises within the first quarter of a second and is down again after about 1.57 s.
    rival.lift = clamp(0.55 - rival.runTime * 0.35) * Math.min(1, rival.runTime * 4);
    clockCar(rival, pos, this.clock, seconds);
    this.checkFoul(rival, 'redRival');
  }

  private finishRace(): void {
    this.state = 'FINISHED';
    this.timeSlip = makeSlip(this);
  }
}

/** Whoever does not pull his parachute is pulled by it. */
export const chuteByItself = 1;

/** Behind the finish: rolling, then hanging on the parachute. */
function coast(car: CarState, seconds: number): void {
  car.coasted += seconds;
  // A parachute already pulled keeps its moment.
  if (car.coasted >= (car.isAI ? 0.4 : chuteByItself)) car.chuteAfter ??= car.coasted;
  const holds = car.chuteAfter === undefined ? 0.04 : 0.5;
  car.throttle = 0;
  car.nitrousActive = false;
  car.lift = car.spin = 0;
  // At 400 feet a second the car loses 36 a second while rolling and 220 on the parachute; the
  // maximum stops it at rest instead of sending it back.
  car.speed = Math.max(0, car.speed - (20 + car.speed * holds) * seconds);
  car.rpm = Math.max(1100, car.rpm - 3800 * seconds);
  car.pos += car.speed * seconds;
}
