/*
 * Runs a tank battle on a yard of 13 by 13 cells, from the title through stages and tally to the
 * ending. The mode decides what a pressed key means in onButtonPress and what step does; in
 * battle, play moves arrivals, tanks, shots, power-up and effects in that order and then looks
 * whether the stage is won. The grid holds what stands in a cell and brickMask which quarters of a
 * brick are left, so the two must change together. Lives and tank tier are shared by both friends.
 * Painting is left to the painter, which reads the same fields.
 */
import { between, pick, type Random } from '../../../../lib/random.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { flag, list, number, oneOf, putState, record, type Shape, takeState, whole } from '../../kit/saved-state.ts';
import { type Palette, type Particle, stepFxList } from '../../kit/sprites.ts';
import { type Builder, holdBuilder, isTaken, moveBuilder, newBuilder, putDown } from './builder.ts';
import { allyPad, steerEnemy } from './drivers.ts';
import { drawBrick, drawTank, paintTankyard } from './painter.ts';
import { yardCount, yardOf } from './yards.ts';

/** 0 up, 1 right, 2 down, 3 left. */
export type Direction = number;
/**
 * Indexed by Direction, with y growing downwards. Even directions are upright and odd ones level;
 * the tests with % 2 in this code rest on that order.
 */
export const ahead = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;

/**
 * Position is the top left corner in pixels of the picture, border included: column 0, row 0 of
 * the yard is (16, 8). The fields cd and shield are steps still to run, until the next shot is
 * allowed and until the tank can be hurt again.
 */
export interface Tank {
  x: number;
  y: number;
  dir: Direction;
  cd: number;
  moveTick: number;
  shield: number;
}
export interface Ally extends Tank {
  active: boolean;
}
export type EnemyKind = 'basic' | 'fast' | 'power' | 'armor';
/**
 * While spawnFlash is above 0 the enemy is still arriving: it does not drive, cannot be hit and
 * blocks nobody.
 */
export interface Enemy extends Tank {
  kind: EnemyKind;
  hp: number;
  maxHp: number;
  bonus: boolean;
  spawnFlash: number;
}
/**
 * The speed vx, vy is for a whole step, though shots are moved in halves. A power of 3 breaks
 * concrete and whole brick cells.
 */
export interface Bullet {
  x: number;
  y: number;
  vx: number;
  vy: number;
  dir: Direction;
  fromPlayer: boolean;
  power: number;
}
export type PowerUpKind = 'star' | 'helmet' | 'shovel' | 'clock' | 'grenade' | 'tank';
export interface PowerUp {
  kind: PowerUpKind;
  x: number;
  y: number;
  timer: number;
}

const modes = ['title', 'build', 'stage_select', 'curtain', 'play', 'pause', 'tally', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * The order matters twice: arriving enemies cycle through it, and the tally lists its rows by it.
 */
export const enemyKinds: readonly EnemyKind[] = ['basic', 'fast', 'power', 'armor'];
const powerUpKinds: readonly PowerUpKind[] = ['star', 'helmet', 'shovel', 'clock', 'grenade', 'tank'];
export const points: Record<EnemyKind, number> = { basic: 100, fast: 200, power: 300, armor: 400 };
const speeds: Record<EnemyKind, number> = { basic: 0.4, fast: 0.8, power: 0.6, armor: 0.45 };
/**
 * Brick, concrete, water and headquarters stop a tank; leaves and ice do not. A brick cell stops
 * it as a whole, even when a single quarter is left.
 */
const stopping = [1, 2, 3, 9];
const headquarters = { row: 12, column: 6 };
const wall = [
  [11, 5],
  [11, 6],
  [11, 7],
  [12, 5],
  [12, 7],
] as const;
const bonusPoints = 500;
const extraLifeEach = 20000;

const tankShape: Shape = { x: number, y: number, dir: whole(0, 3), cd: number, moveTick: number, shield: number };
/**
 * Serves both grid and brickMask: the cell codes go up to 9, the masks up to 15.
 */
const rows = list(list(whole(0, 15), 13), 13);
/**
 * What a saved game holds. Enemies, shots, the ally and the timers are not among it.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  stage: whole(1, yardCount),
  score: number,
  lives: whole(0, 99),
  tankTier: whole(1, 3),
  cheatUnlocked: flag,
  enemiesLeft: whole(0, 20),
  player: record(tankShape),
  grid: rows,
  brickMask: rows,
};

/**
 * At y 192 the tank straddles rows 11 and 12; x 80 is column 4 and x 144 column 8, cells that
 * buildStage keeps empty.
 */
const startTank = (x: number): Tank => ({ x, y: 192, dir: 0, cd: 0, moveTick: 0, shield: 180 });

export class TankYard implements Cartridge {
  readonly id = 'tankyard';
  readonly sys = 'vantor';
  mode: Mode = 'title';
  stage = 1;
  score = 0;
  highScore = 20000;
  lives = 3;
  tankTier = 1;
  cheatUnlocked = false;
  players = 1;
  /**
   * Counts on in pause as well, which keeps the word PAUSE blinking.
   */
  frame = 0;
  enemiesLeft = 20;
  enemies: Enemy[] = [];
  spawnFx: { x: number; y: number; timer: number }[] = [];
  bullets: Bullet[] = [];
  fx: Particle[] = [];
  powerUp: PowerUp | null = null;
  shovelTimer = 0;
  freezeTimer = 0;
  eagleAlive = true;
  spawnTimer = 0;
  /**
   * Stands still during play and pause and counts in the other modes. A battle's end, the ending
   * and a new curtain set it back to 0.
   */
  curtainTimer = 0;
  player: Tank = startTank(80);
  ally: Ally = { ...startTank(144), active: false };
  grid: number[][] = [];
  brickMask: number[][] = [];
  /** How many of each kind fell on this stage. */
  kills: Record<EnemyKind, number> = { basic: 0, fast: 0, power: 0, armor: 0 };
  /** Steps for which a tank stands still because its friend has shot it. */
  stunned = { player: 0, ally: 0 };
  /**
   * Tells hitsFriend whose shot it is. The weak map lets an entry go together with its shot, so
   * nobody has to clear it.
   */
  private readonly shooters = new WeakMap<Bullet, Tank>();
  /** Steps for which each of the two tanks still slides on the ice. */
  slides = { player: 0, ally: 0 };
  /** Steps since the second player last touched the pad; after a while the machine drives for him. */
  allyIdle = 0;
  /** The chosen line of the title: one player, two, or a yard of one's own. */
  titleRow = 0;
  builder: Builder = newBuilder();
  /** What somebody has built: it takes the place of the first yard. */
  private built: number[][] | null = null;
  private readonly sound: CartridgeSound | null;
  private readonly random: Random;

  /**
   * Without a sound the game runs silently. Handing in a repeatable random source makes drops,
   * debris and the enemies' steering repeatable too, as far as they draw on it.
   */
  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    this.reset();
  }

  get tune(): string | undefined {
    const tunes: Partial<Record<Mode, string>> = { play: 'yard', pause: 'yard', ending: 'parade', over: 'over' };
    return tunes[this.mode];
  }

  /**
   * The built yard is dropped before buildStage runs, which would otherwise lay it out again as
   * the first stage. Whoever wants to keep it, as backToTitle does, has to put it back afterwards.
   */
  reset(): void {
    this.mode = 'title';
    this.stage = 1;
    this.score = 0;
    this.highScore = 20000;
    this.lives = 3;
    this.tankTier = 1;
    this.cheatUnlocked = false;
    this.players = 1;
    this.titleRow = 0;
    this.built = null;
    this.frame = 0;
    this.curtainTimer = 0;
    this.shovelTimer = 0;
    this.allyIdle = 0;
    this.player = startTank(80);
    this.ally = { ...startTank(144), active: false };
    this.buildStage(this.stage);
  }

  /** Lays out the yard with twenty new enemies to come; what the tanks have won stays with them. */
  buildStage(stage: number): void {
    // The built yard is copied row by row, or the shots of a battle would wear down the original.
    this.grid = stage === 1 && this.built ? this.built.map((row) => [...row]) : yardOf(stage);
    for (const [row, column] of [
      [0, 0],
      [0, 6],
      [0, 12],
      [11, 4],
      [12, 4],
      [11, 8],
      [12, 8],
    ] as const) {
      this.grid[row]![column] = 0; // Here tanks arrive.
    }
    this.grid[headquarters.row]![headquarters.column] = 9;
    // Derived after the arrival cells and headquarters are set, so that no cleared cell keeps a
    // brick mask. The eagle's wall comes next because it writes into both tables.
    this.brickMask = this.grid.map((row) => row.map((cell) => (cell === 1 ? 15 : 0)));
    this.setEagleWall(1);
    this.enemiesLeft = 20;
    this.enemies = [];
    this.spawnFx = [];
    this.bullets = [];
    this.fx = [];
    this.powerUp = null;
    this.freezeTimer = 0;
    this.slides = { player: 0, ally: 0 };
    this.stunned = { player: 0, ally: 0 };
    this.eagleAlive = true;
    this.spawnTimer = 0;
    this.kills = { basic: 0, fast: 0, power: 0, armor: 0 };
    // Position, direction and cd start afresh, but the shield is left alone: callers that want one
    // set it themselves. The same goes for shovelTimer.
    Object.assign(this.player, { x: 80, y: 192, dir: 0, cd: 0 });
    Object.assign(this.ally, { x: 144, y: 192, dir: 0, cd: 0 });
  }

  /**
   * Code 1 is brick and gets a full mask, 2 is concrete and gets none. Cells that were shot away
   * are filled again, so each call also repairs the wall.
   */
  setEagleWall(code: number): void {
    for (const [row, column] of wall) {
      this.grid[row]![column] = code;
      this.brickMask[row]![column] = code === 1 ? 15 : 0;
    }
  }

  // ── The pad ──

  onButtonPress(key: PadKey, _input: Pad): void {
    // Over and ending ignore the key for their first 60 steps, so that a press still meant for the
    // battle does not skip them. In the tally it jumps to step 230: the last row starts at 135 and
    // has by then counted to 23, more than the twenty enemies of a stage.
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title') {
      if (key === 'up' || key === 'down' || key === 'select') {
        // Adding 2 modulo 3 is one line up: from 0 to 2, from 2 to 1. The third line leaves the
        // number of players as it was.
        this.titleRow = (this.titleRow + (key === 'up' ? 2 : 1)) % 3;
        if (this.titleRow < 2) this.players = this.titleRow + 1;
        this.sound?.sfx('cursor');
      } else if (isGo && this.titleRow === 2) this.beginBuilding();
      else if (isGo) this.startGame();
    } else if (this.mode === 'build') {
      this.build(key);
    } else if (this.mode === 'stage_select') this.chooseStage(key, isGo);
    else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (isGo && (this.mode === 'over' || this.mode === 'ending') && this.curtainTimer > 60) this.backToTitle();
    else if (isGo && this.mode === 'tally') this.curtainTimer = Math.max(this.curtainTimer, 230);
  }

  private beginBuilding(): void {
    // A yard built earlier is opened again; otherwise an empty one is made. This must come before
    // buildStage, which copies it into the grid as the first stage.
    this.built ??= Array.from({ length: 13 }, () => Array<number>(13).fill(0));
    this.buildStage(1);
    this.builder = newBuilder();
    this.mode = 'build';
    this.sound?.sfx('select');
  }

  private build(key: PadKey): void {
    if (key === 'a' || key === 'b') {
      const isDone = putDown(this.builder, this.grid, this.brickMask, key === 'a' ? 1 : -1);
      this.sound?.sfx(isDone ? 'brick' : 'clang');
    } else if (key === 'select') {
      this.built = null;
      this.beginBuilding();
    } else if (key === 'start') this.leaveBuilding();
    else {
      moveBuilder(this.builder, key);
      this.sound?.sfx('cursor');
    }
  }

  /** An empty yard is none: then the first one of the game comes back. */
  private leaveBuilding(): void {
    // isTaken is the imported function here, not the method about tanks. The cells it names are
    // passed over, since buildStage has put headquarters and wall into the grid and a plain search
    // for zeros would find no yard empty.
    const isEmpty = this.grid.every((row, r) => row.every((cell, c) => cell === 0 || isTaken(r, c)));
    this.built = isEmpty ? null : this.grid.map((row) => [...row]);
    this.mode = 'title';
    this.players = 1;
    this.titleRow = 0;
    this.sound?.sfx('select');
  }

  private chooseStage(key: PadKey, isGo: boolean): void {
    const change = { up: 1, right: 1, down: -1, left: -1 }[key as 'up'] ?? 0;
    if (change) {
      // Adding yardCount keeps the remainder from going negative: one down from stage 1 gives the
      // last stage, one up from the last gives 1.
      this.stage = ((this.stage - 1 + change + yardCount) % yardCount) + 1;
      this.sound?.sfx('cursor');
    } else if (isGo) this.raiseCurtain();
  }

  private startGame(): void {
    this.score = 0;
    this.lives = 3;
    this.tankTier = 1;
    this.ally.active = this.players === 2;
    this.stage = 1;
    this.sound?.sfx('select');
    if (this.cheatUnlocked) this.mode = 'stage_select';
    else this.raiseCurtain();
  }

  private raiseCurtain(): void {
    // Has to be read before the mode changes below. Coming from the tally it is false, so a shovel
    // still running there ends with its stage.
    const hasConcrete = this.mode === 'stage_select' && this.shovelTimer > 0; // The code has just promised it.
    this.shovelTimer = hasConcrete ? 600 : 0;
    this.buildStage(this.stage);
    // After buildStage, which has just laid the wall in brick.
    if (hasConcrete) this.setEagleWall(2);
    this.player.shield = this.ally.shield = 180;
    this.mode = 'curtain';
    this.curtainTimer = 0;
    this.sound?.sfx('clear');
  }

  private backToTitle(): void {
    // These three outlive a game. They are taken out first because reset overwrites them.
    const { highScore, cheatUnlocked, built } = this;
    this.reset();
    Object.assign(this, { highScore, cheatUnlocked, built });
  }

  // ── A step ──

  step(input: Pad): void {
    this.frame++;
    if (this.mode !== 'play' && this.mode !== 'pause') this.curtainTimer++;
    // A lost battle goes on for 240 steps without the two friends driving. This line stands before
    // the change from curtain to play, so the first step of a battle is the one after the curtain.
    if (this.mode === 'play' || (this.mode === 'over' && this.curtainTimer < 240)) this.play(input);
    if (this.mode === 'build') holdBuilder(this.builder, input);
    if (this.mode === 'curtain' && this.curtainTimer >= 110) this.mode = 'play';
    if (this.mode === 'tally' && this.curtainTimer >= 260) this.leaveStage();
    if (this.mode === 'over' && this.curtainTimer >= 600) this.backToTitle();
  }

  private play(input: Pad): void {
    this.shovelTimer = this.countDownShovel();
    if (this.freezeTimer > 0) this.freezeTimer--;
    this.stepArrivals();
    if (this.mode === 'play') {
      // With one player b fires as well as a; with two it is the ally's key for up. The tanks
      // drive before stepBullets, so a new shot already flies in the step in which it is fired.
      this.drive(this.player, input, input.a || (!this.ally.active && input.b));
      if (this.ally.active) this.driveAlly(input);
    }
    for (const enemy of this.enemies) this.stepEnemy(enemy);
    this.stepBullets();
    this.stepPowerUp();
    stepFxList(this.fx);
    this.watchForEnd();
  }

  /**
   * Returns the new count and changes the wall on the way. With 160 left it turns to brick, with
   * 140 to concrete, with 120 to brick again, and at 0 it stays brick. At rest it returns early,
   * or the wall would be repaired in each step.
   */
  private countDownShovel(): number {
    if (this.shovelTimer <= 0) return 0;
    const left = this.shovelTimer - 1;
    // In its last seconds the wall flickers between concrete and brick.
    if (left === 0) this.setEagleWall(1);
    else if (left < 180 && left % 20 === 0) this.setEagleWall(left % 40 === 0 ? 1 : 2);
    return left;
  }

  private stepArrivals(): void {
    for (const star of this.spawnFx) star.timer++;
    this.spawnFx = this.spawnFx.filter(({ timer }) => timer < 18);
    if (this.spawnTimer > 0) this.spawnTimer--;
    else if (this.enemiesLeft > 0 && this.enemies.length < 4) {
      this.spawnEnemy();
      // A lone player waits 167 steps on stage 1, two players 137; for two the floor of 60 is
      // reached from stage 27 on. While four enemies are about, the timer rests at 0, so the next
      // one comes as soon as there is room.
      this.spawnTimer = Math.max(60, 170 - this.stage * 3 - (this.players - 1) * 30);
    }
  }

  spawnEnemy(slotIndex?: number): void {
    if (this.enemiesLeft <= 0 || this.enemies.length >= 4) return;
    // Counts those that have already come, from 0 to 19. The arrival places cycle by three from
    // the left. The kinds cycle by four, which makes five of each in a full stage: on stage 1
    // fast, power, armor, basic and so on.
    const count = 20 - this.enemiesLeft;
    const x = [16, 112, 208][(slotIndex ?? count) % 3]!;
    const kind = enemyKinds[(count + this.stage) % 4]!;
    const hp = kind === 'armor' ? 3 : kind === 'power' && this.stage >= 5 ? 2 : 1;
    // True at 20, 16, 12, 8 and 4 left, so five times a stage. As the kinds also repeat after
    // four, the bonus enemies of one stage are of one kind.
    const bonus = this.enemiesLeft % 4 === 0;
    this.enemies.push({ x, y: 8, dir: 2, cd: 28, moveTick: 0, shield: 0, kind, hp, maxHp: hp, bonus, spawnFlash: 18 });
    this.spawnFx.push({ x, y: 8, timer: 0 });
    this.enemiesLeft--;
  }

  // ── Driving ──

  canMoveTank(x: number, y: number): boolean {
    if (x < 16 || x > 208 || y < 8 || y > 200) return false;
    // Four points set in from the tank's edge are tested, not the full 16 pixels. In a lane one
    // cell wide a tank may thus stand 2 pixels too low in x or y, or 3 too high, and still fit.
    for (const px of [x + 2, x + 12]) {
      for (const py of [y + 2, y + 12]) {
        const cell = this.grid[Math.floor((py - 8) / 16)]?.[Math.floor((px - 16) / 16)];
        if (cell !== undefined && stopping.includes(cell)) return false;
      }
    }
    return true;
  }

  /** Whether another tank stands there that did not already overlap with this one. */
  private isTaken(tank: Tank, x: number, y: number): boolean {
    const others: Tank[] = [...this.enemies.filter(({ spawnFlash }) => spawnFlash === 0)];
    if (this.lives > 0) others.push(this.player);
    if (this.ally.active) others.push(this.ally);
    return others.some((other) => {
      if (other === tank) return false;
      // The larger of the two differences counts as distance. A step is refused if it ends nearer
      // than 14 and nearer than before: two tanks 10 apart may go to 11 but not to 9, so
      // overlapping ones, after a return to the start for instance, can part again.
      const apart = (one: { x: number; y: number }) => Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y));
      return apart({ x, y }) < 14 && apart({ x, y }) < apart(tank);
    });
  }

  isFree(tank: Tank, x: number, y: number): boolean {
    return this.canMoveTank(x, y) && !this.isTaken(tank, x, y);
  }

  /** One step forward; turning aside first brings the tank onto the lane. */
  moveTank(tank: Tank, direction: Direction, speed: number): boolean {
    // A change between upright and level pulls the tank to the nearest half cell, without which it
    // would catch on corners. At x 45, turning up, 29 / 8 rounds to 4 and the lane is 48. The pull
    // is left out where the yard blocks it; other tanks are not looked at.
    if (tank.dir % 2 !== direction % 2) {
      const lane = { x: 16 + Math.round((tank.x - 16) / 8) * 8, y: 8 + Math.round((tank.y - 8) / 8) * 8 };
      if (direction % 2 === 0 && this.canMoveTank(lane.x, tank.y)) tank.x = lane.x;
      if (direction % 2 === 1 && this.canMoveTank(tank.x, lane.y)) tank.y = lane.y;
    }
    tank.dir = direction;
    const [dx, dy] = ahead[direction]!;
    const [x, y] = [tank.x + dx * speed, tank.y + dy * speed];
    tank.moveTick++;
    // When blocked, the turn, the pull to the lane and the moving tracks remain; just the step
    // forward is lost.
    if (!this.isFree(tank, x, y)) return false;
    tank.x = x;
    tank.y = y;
    return true;
  }

  private drive(tank: Tank, pad: Pick<Pad, 'up' | 'right' | 'down' | 'left'>, fires: boolean): void {
    if (tank.cd > 0) tank.cd--;
    if (tank.shield > 0) tank.shield--;
    const who = tank === this.player ? 'player' : 'ally';
    // The list has the order of Direction, so the index is the direction. With several keys held
    // the first in this order wins, and -1 means none.
    const direction = [pad.up, pad.right, pad.down, pad.left].indexOf(true);
    // A stunned tank cannot drive but may still fire. Each driven step that ends on ice renews 26
    // steps of sliding, which run once the keys are let go; an obstacle ends them.
    if (this.stunned[who] > 0) this.stunned[who]--;
    else if (direction >= 0) this.slides[who] = this.moveTank(tank, direction, 1) && this.isOnIce(tank) ? 26 : 0;
    else if (this.slides[who] > 0) this.slides[who] = this.moveTank(tank, tank.dir, 1) ? this.slides[who] - 1 : 0;
    if (fires) this.fireTank(tank, true);
  }

  private isOnIce({ x, y }: Tank): boolean {
    // Looks at the tank's middle: 8 more for the middle and 8 less for the yard's upper edge
    // cancel out in y, and leave x - 8.
    return this.grid[Math.floor(y / 16)]?.[Math.floor((x - 8) / 16)] === 5;
  }

  private driveAlly(input: Pad): void {
    // Both friends share one pad, and these keys belong to the second. After 300 untouched steps
    // allyPad drives, and a touch of one of them gives control back at once.
    const touched = input.b || input.c || input.x || input.y || input.z;
    this.allyIdle = touched ? 0 : this.allyIdle + 1;
    const pad =
      this.allyIdle < 300 ? { up: input.b, left: input.x, down: input.y, right: input.z, a: input.c } : allyPad(this);
    this.drive(this.ally, pad, pad.a);
  }

  private stepEnemy(enemy: Enemy): void {
    // Arrival goes on while enemies are frozen; driving, firing and the countdown to the next shot
    // stand still.
    if (enemy.spawnFlash > 0) enemy.spawnFlash--;
    else if (this.freezeTimer === 0) {
      if (enemy.cd > 0) enemy.cd--;
      const { direction, fires } = steerEnemy(this, enemy, this.random);
      this.moveTank(enemy, direction, speeds[enemy.kind]);
      if (fires) this.fireTank(enemy, false);
    }
  }

  // ── Shots ──

  fireTank(tank: Tank & { kind?: EnemyKind }, fromPlayer: boolean): void {
    if (tank.cd > 0) return;
    const isPower = tank.kind === 'power';
    const tier = fromPlayer ? this.tankTier : isPower ? 2 : 1;
    // A player's tank waits 16, 12 or 8 steps in tiers 1, 2 and 3.
    tank.cd = fromPlayer ? Math.max(7, 20 - 4 * tier) : isPower ? 26 : 42;
    const speed = tier >= 2 ? 4.4 : 3.4;
    const [dx, dy] = ahead[tank.dir] ?? ahead[0];
    const [x, y, vx, vy] = [tank.x + 7, tank.y + 7, dx * speed, dy * speed];
    const bullet = { x, y, vx, vy, dir: tank.dir, fromPlayer, power: tier };
    this.bullets.push(bullet);
    this.shooters.set(bullet, tank);
    this.fx.push({ kind: 'spark', x: x + vx * 2, y: y + vy * 2, maxTimer: 5, color: '#fcfcfc' });
    if (fromPlayer) this.sound?.sfx('shoot');
  }

  private stepBullets(): void {
    // Spent shots are collected and taken out after the loop. hitsSomething gets the set too,
    // since a meeting ends both shots and the other one must not hit anything more.
    const gone = new Set<Bullet>();
    for (const bullet of this.bullets) {
      // Half a way at a time, so that nothing is jumped over.
      for (let half = 0; half < 2 && !gone.has(bullet); half++) {
        bullet.x += bullet.vx / 2;
        bullet.y += bullet.vy / 2;
        if (this.hitsSomething(bullet, gone)) gone.add(bullet);
      }
    }
    if (gone.size) this.bullets = this.bullets.filter((bullet) => !gone.has(bullet));
  }

  private hitsSomething(bullet: Bullet, gone: Set<Bullet>): boolean {
    if (bullet.x < 17 || bullet.x > 223 || bullet.y < 9 || bullet.y > 215) {
      if (bullet.fromPlayer) this.sound?.sfx('hit');
      return this.burst(bullet.x, bullet.y, 5);
    }
    if (this.hitsYard(bullet)) return this.burst(bullet.x, bullet.y, 5);
    for (const other of this.bullets) {
      // Shots of opposite sides cancel each other; those of the same side pass.
      if (other.fromPlayer === bullet.fromPlayer || gone.has(other)) continue;
      if (Math.abs(other.x - bullet.x) < 4 && Math.abs(other.y - bullet.y) < 4) {
        gone.add(other);
        return true;
      }
    }
    return bullet.fromPlayer ? this.hitsEnemy(bullet) || this.hitsFriend(bullet) : this.hitsPlayers(bullet);
  }

  /** Both cells that a shot on the border between them touches. */
  private hitsYard(bullet: Bullet): boolean {
    const isUpright = bullet.dir % 2 === 0;
    let hit = false;
    const touched = new Set<string>();
    // A shot is tested at two points across its path, which may lie in two cells. The loop goes on
    // after a hit so that both are damaged, while touched keeps a single cell from being damaged
    // twice.
    for (const side of [-1, 2]) {
      const [x, y] = isUpright ? [bullet.x + side, bullet.y] : [bullet.x, bullet.y + side];
      const [column, row] = [Math.floor((x - 16) / 16), Math.floor((y - 8) / 16)];
      const cell = this.grid[row]?.[column];
      if (!cell || touched.has(`${row},${column}`)) continue;
      if (cell === 9) {
        this.loseHeadquarters();
        return true;
      }
      // Finds the quarter in the bits of brickMask. At (45, 30) the offsets in the cell are 13 and
      // 6, right and upper, which gives 2. Where that quarter is gone the shot flies on; the other
      // point may still hit the same cell.
      const quarter = (1 << ((x - 16) % 16 < 8 ? 0 : 1)) << ((y - 8) % 16 < 8 ? 0 : 2);
      if (cell === 1 && !(this.brickMask[row]![column]! & quarter)) continue;
      if (cell !== 1 && cell !== 2) continue;
      touched.add(`${row},${column}`);
      hit = true;
      if (cell === 1) {
        this.damageBrickTile(row, column, bullet.dir, bullet.power);
        if (bullet.fromPlayer) this.sound?.sfx('brick');
      } else if (bullet.power >= 3) this.grid[row]![column] = 0;
      else if (bullet.fromPlayer) this.sound?.sfx('clang');
    }
    return hit;
  }

  damageBrickTile(row: number, column: number, direction: Direction, power: number): void {
    const cells = this.grid[row];
    const masks = this.brickMask[row];
    if (!cells) return;
    if (!masks || power >= 3) {
      cells[column] = 0;
      if (masks) masks[column] = 0;
      return;
    }
    const half = [12, 5, 3, 10][direction] ?? 12; // What faces a shot that travels up, right, down, left.
    const mask = masks[column] ?? 15;
    // Takes away the facing half, or the rest if that half is already gone. A shot going up turns
    // 15 into 3, and the next one turns 3 into 0. The cell is then cleared as well, because tanks
    // look at the grid alone.
    masks[column] = mask & half ? mask & ~half : 0;
    if (masks[column] === 0) cells[column] = 0;
  }

  private hitsEnemy(bullet: Bullet): boolean {
    const enemy = this.enemies.find((tank) => tank.spawnFlash === 0 && isInside(bullet, tank));
    if (!enemy) return false;
    enemy.hp--;
    // The first hit releases the power-up, even if the enemy survives it, and clearing the flag
    // keeps a second hit from doing so again.
    if (enemy.bonus) {
      enemy.bonus = false;
      this.dropPowerUp();
    }
    if (enemy.hp > 0) {
      this.sound?.sfx('clang');
      return this.burst(bullet.x, bullet.y, 5);
    }
    this.destroyEnemy(enemy, true);
    return true;
  }

  /** Two friends cannot destroy each other, but a hit is felt. The machine's shots pass its friend by. */
  private hitsFriend(bullet: Bullet): boolean {
    const shooter = this.shooters.get(bullet);
    if (!shooter || !this.ally.active || (shooter === this.ally && this.allyIdle >= 300)) return false;
    const [friend, who] = shooter === this.ally ? [this.player, 'player' as const] : [this.ally, 'ally' as const];
    if (!isInside(bullet, friend)) return false;
    // A shield spares the friend the stun, but the shot is used up all the same.
    if (friend.shield === 0) this.stunned[who] = 150;
    this.sound?.sfx('clang');
    return this.burst(bullet.x, bullet.y, 5);
  }

  private destroyEnemy(enemy: Enemy, counts: boolean): void {
    // Makes a new list instead of changing the old one, so the grenade can loop over the enemies
    // while they are destroyed. Its victims bring neither points nor a place in the tally.
    this.enemies = this.enemies.filter((other) => other !== enemy);
    this.burst(enemy.x + 8, enemy.y + 8, 22);
    this.scrap(enemy.x + 8, enemy.y + 8);
    this.sound?.sfx('blast');
    if (!counts) return;
    this.kills[enemy.kind]++;
    this.addScore(points[enemy.kind]);
  }

  private hitsPlayers(bullet: Bullet): boolean {
    // Once the game is over, shots pass the tanks by; another loss would call endGame again and
    // restart its timer.
    if (this.mode !== 'play') return false;
    const tanks: Tank[] = this.ally.active ? [this.player, this.ally] : [this.player];
    const tank = tanks.find((each) => isInside(bullet, each));
    if (!tank) return false;
    if (tank.shield > 0) return true;
    this.burst(tank.x + 8, tank.y + 8, 22);
    this.scrap(tank.x + 8, tank.y + 8);
    this.sound?.sfx('blast');
    this.lives--;
    this.tankTier = 1;
    // Written into the same object, so that references to the tank stay good and the ally's active
    // flag is kept.
    Object.assign(tank, startTank(tank === this.player ? 80 : 144));
    if (this.lives <= 0) this.endGame();
    return true;
  }

  /**
   * The result is true so that hit tests can return the burst directly. The length also chooses
   * the look: the painter keeps blasts under 10 steps small.
   */
  private burst(x: number, y: number, length: number): true {
    this.fx.push({ kind: 'blast', x, y, maxTimer: length, color: '#fcfcfc' });
    return true;
  }

  private scrap(x: number, y: number): void {
    for (let piece = 0; piece < 8; piece++) {
      // One piece for each eighth of the circle, turned by up to one radian at random.
      const angle = (piece / 8) * Math.PI * 2 + this.random();
      const speed = 0.8 + this.random() * 1.4;
      const color = piece % 2 ? '#bcbcbc' : '#fca044';
      const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
      this.fx.push({ kind: 'debris', x, y, vx, vy, maxTimer: 26, color });
    }
  }

  // ── Power-ups ──

  private dropPowerUp(): void {
    const kind = pick(this.random, powerUpKinds);
    const cell = () => ({ x: 16 + between(this.random, 1, 11) * 16, y: 8 + between(this.random, 1, 10) * 16 });
    let place = cell();
    // Never in the water or in concrete, where nobody could fetch it.
    for (let more = 20; more > 0 && !this.canFetch(place); more--) place = cell();
    // A new power-up takes the place of one still lying there. The search above is limited to
    // twenty more tries, so it ends in a flooded yard as well.
    this.powerUp = { kind, ...place, timer: 900 };
    this.sound?.sfx('coin');
  }

  private canFetch({ x, y }: { x: number; y: number }): boolean {
    const code = this.grid[(y - 8) / 16]?.[(x - 16) / 16];
    return code !== 2 && code !== 3;
  }

  private stepPowerUp(): void {
    if (!this.powerUp) return;
    const { kind, x, y } = this.powerUp;
    const takes = (tank: Tank) => Math.abs(tank.x - x) < 13 && Math.abs(tank.y - y) < 13;
    // If both tanks reach it in the same step, the player gets it. The taker is found before the
    // timer runs, so a power-up touched in its last step still counts.
    const taker = takes(this.player) ? this.player : this.ally.active && takes(this.ally) ? this.ally : undefined;
    if (--this.powerUp.timer <= 0) this.powerUp = null;
    if (!taker) return;
    this.powerUp = null;
    this.addScore(bonusPoints);
    this.sound?.sfx(kind === 'tank' ? 'life' : 'powerup');
    const effects: Record<PowerUpKind, () => void> = {
      // The star raises the tier that both friends share, while the helmet shields just the tank
      // that took it.
      star: () => (this.tankTier = Math.min(3, this.tankTier + 1)),
      helmet: () => (taker.shield = 600),
      shovel: () => {
        this.shovelTimer = 1200;
        this.setEagleWall(2);
      },
      clock: () => (this.freezeTimer = 600),
      grenade: () => {
        for (const enemy of this.enemies) if (enemy.spawnFlash === 0) this.destroyEnemy(enemy, false);
      },
      tank: () => this.lives++,
    };
    effects[kind]();
  }

  private addScore(won: number): void {
    // A life is won when the score passes a multiple of 20000: from 19900 to 20200 the quotient
    // goes from 0 to 1.
    const before = Math.floor(this.score / extraLifeEach);
    this.score += won;
    this.highScore = Math.max(this.highScore, this.score);
    if (Math.floor(this.score / extraLifeEach) === before) return;
    this.lives++;
    this.sound?.sfx('life');
  }

  // ── Ends ──

  private loseHeadquarters(): void {
    // The grid keeps its 9 and shots still fly after the loss, so further hits arrive here.
    // Without this return they would set the final timer back.
    if (!this.eagleAlive) return;
    this.eagleAlive = false;
    this.burst(120, 208, 30);
    this.scrap(120, 208);
    this.sound?.sfx('blast');
    this.endGame();
  }

  private endGame(): void {
    this.lives = Math.max(0, this.lives);
    this.mode = 'over';
    this.curtainTimer = 0;
    this.sound?.sfx('lose');
  }

  private watchForEnd(): void {
    const isWon = this.mode === 'play' && this.enemiesLeft === 0 && this.enemies.length === 0;
    // Sparks of new shots are effects too and hold the tally back until they have faded.
    if (!isWon || this.fx.length > 0) return; // The last explosion is worth seeing.
    this.mode = 'tally';
    this.curtainTimer = 0;
  }

  private leaveStage(): void {
    if (this.stage === yardCount) {
      this.mode = 'ending';
      this.curtainTimer = 0;
      return;
    }
    this.stage++;
    this.raiseCurtain();
  }

  // ── The console ──

  activateCheat(): string {
    // From the title this leads to the choice of stage, where raiseCurtain finds shovelTimer above
    // 0 and lays the concrete again. From other modes the next stage begins at once, so the wall
    // is set here, after buildStage has laid brick.
    this.cheatUnlocked = true;
    if (this.mode === 'title') {
      this.mode = 'stage_select';
      this.ally.active = this.players === 2;
    } else if (this.mode !== 'stage_select') this.mode = 'play';
    this.lives ||= 3;
    this.stage = (this.stage % yardCount) + 1;
    this.tankTier = 3;
    this.shovelTimer = 600;
    this.player.shield = 360;
    this.buildStage(this.stage);
    this.setEagleWall(2);
    this.sound?.sfx('cheat');
    return `STAGE ${this.stage} / ${yardCount} + Тяжёлый танк 3-го ранга и бетонный штаб`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // The present tank, grid and mask are handed to putState as defaults, beside fixed values for
    // the other fields.
    const { player, grid, brickMask } = this.serializeState();
    const defaults = { mode: 'play', stage: 1, score: 0, lives: 3, tankTier: 1, cheatUnlocked: false, enemiesLeft: 15 };
    putState(this, shape, state, { ...defaults, player, grid, brickMask });
    // The shape allows 0 lives, with which no tank would be painted.
    this.lives ||= 3;
  }

  render(context: Brush): void {
    paintTankyard(context, this);
  }

  drawBrickCell(context: Brush, x: number, y: number, mask?: number): void {
    drawBrick(context, x, y, mask);
  }

  drawTankEntity(context: Brush, tank: Tank, palette: Palette, spriteKey: string): void {
    drawTank(context, tank, palette, spriteKey);
  }
}

/**
 * The full 16 by 16 square counts, edges included: a tank at x 80 is hit from 80 to 95.
 */
const isInside = (bullet: Bullet, tank: Tank): boolean =>
  bullet.x >= tank.x && bullet.x <= tank.x + 15 && bullet.y >= tank.y && bullet.y <= tank.y + 15;
