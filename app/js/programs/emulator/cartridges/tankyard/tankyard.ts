/*
 * Holds the whole state of a game and runs it step by step. The mode decides everything: key
 * presses go to the table in menus, steps to the table below, and drawing to the painter. Most
 * rules live in functions of other modules that take the game and change it, and short methods
 * here pass calls on to them. A new game goes through reset, each new yard through buildStage.
 * Only the fields named in shape are saved, so enemies, shots and most timers are not.
 */
import type { Random } from '#lib/random.ts';
import { flag, list, number, oneOf, putState, record, type Shape, takeState, whole } from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { type Builder, holdBuilder, newBuilder } from './builder.ts';
import { canMoveTank } from './driving.ts';
import { enemyCount, spawnEnemy, stepArrivals, stepEnemy } from './enemies.ts';
import { backToTitle, leaveStage, presses } from './menus.ts';
import { paintTankyard } from './painter.ts';
import { drivePlayers } from './players.ts';
import { type PowerUp, stepPowerUp } from './power-ups.ts';
import { type Bullet, fireTank, stepBullets } from './shots.ts';
import {
  type Ally,
  bays,
  type Direction,
  type Enemy,
  type EnemyKind,
  noKills,
  startTank,
  type Tank,
  tankShape,
} from './tanks.ts';
import { damageBrickTile, headquarters, setEagleWall, stepShovel, wholeBrick } from './walls.ts';
import { wreck } from './wrecks.ts';
import { yardCount, yardOf } from './yards.ts';

const modes = ['title', 'build', 'stage_select', 'curtain', 'play', 'pause', 'tally', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * Thirteen rows of thirteen numbers. The range from 0 to 15 holds the cell codes as well as the
 * four bits of a brick mask.
 */
const rows = list(list(whole(0, 15), 13), 13);
const shape: Shape = {
  mode: oneOf(...modes),
  stage: whole(1, yardCount),
  score: number,
  lives: whole(0, 99),
  tankTier: whole(1, 3),
  cheatUnlocked: flag,
  enemiesLeft: whole(0, enemyCount),
  player: record(tankShape),
  grid: rows,
  brickMask: rows,
};

const extraLifeEach = 20000;
/** Here tanks arrive. */
const alwaysFree = [
  [0, 0],
  [0, 6],
  [0, 12],
  [11, 4],
  [12, 4],
  [11, 8],
  [12, 8],
] as const;
const tunes: Partial<Record<Mode, string>> = { play: 'yard', pause: 'yard', ending: 'parade', over: 'over' };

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
  frame = 0;
  enemiesLeft = enemyCount;
  enemies: Enemy[] = [];
  spawnFx: { x: number; y: number; timer: number }[] = [];
  bullets: Bullet[] = [];
  /**
   * Keyed weakly, so an entry goes with its shot and nobody has to tidy up when the bullets are
   * replaced.
   */
  readonly shooters = new WeakMap<Bullet, Tank>();
  fx: Particle[] = [];
  powerUp: PowerUp | null = null;
  shovelTimer = 0;
  freezeTimer = 0;
  eagleAlive = true;
  spawnTimer = 0;
  /** Steps since a picture came up that is no play. */
  curtainTimer = 0;
  player: Tank = startTank(bays.player);
  ally: Ally = { ...startTank(bays.ally), active: false };
  grid: number[][] = [];
  brickMask: number[][] = [];
  /** How many of each kind fell on this stage. */
  kills: Record<EnemyKind, number> = noKills();
  /** Steps for which a tank stands still because its friend has shot it. */
  stunned = { player: 0, ally: 0 };
  /** Steps for which each of the two tanks still slides on the ice. */
  slides = { player: 0, ally: 0 };
  /** Steps since the second player last touched the pad. */
  allyIdle = 0;
  /** The chosen line of the title: one player, two, or a yard of one's own. */
  titleRow = 0;
  builder: Builder = newBuilder();
  /** What somebody has built: it takes the place of the first yard. */
  built: number[][] | null = null;
  readonly sound: CartridgeSound | null;
  readonly random: Random;

  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    // Runs last: the grid is empty until reset has built the first yard.
    this.reset();
  }

  get tune(): string | undefined {
    return tunes[this.mode];
  }

  /** Nobody holds the second half of the pad: the machine drives. */
  get isAllyAlone(): boolean {
    return this.allyIdle >= 300;
  }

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
    // Must be cleared before buildStage below, which would otherwise lay out the built yard again.
    this.built = null;
    this.frame = 0;
    this.curtainTimer = 0;
    this.shovelTimer = 0;
    this.allyIdle = 0;
    this.player = startTank(bays.player);
    this.ally = { ...startTank(bays.ally), active: false };
    this.buildStage(this.stage);
  }

  /** Lays out the yard with twenty new enemies to come; what the tanks have won stays with them. */
  buildStage(stage: number): void {
    this.layOut(stage);
    this.enemiesLeft = enemyCount;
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
    this.kills = noKills();
    // Written into the existing tanks, so shield and the ally's active flag survive from stage to
    // stage.
    Object.assign(this.player, { x: bays.player, y: 192, dir: 0, cd: 0 });
    Object.assign(this.ally, { x: bays.ally, y: 192, dir: 0, cd: 0 });
  }

  private layOut(stage: number): void {
    // The built yard is copied row by row; otherwise the damage of a battle would stay in it.
    this.grid = stage === 1 && this.built ? this.built.map((row) => [...row]) : yardOf(stage);
    for (const [row, column] of alwaysFree) this.grid[row]![column] = 0;
    this.grid[headquarters.row]![headquarters.column] = 9;
    // Made after the cells are cleared, so that mask and grid agree; the wall around the
    // headquarters follows last.
    this.brickMask = this.grid.map((row) => row.map((cell) => (cell === 1 ? wholeBrick : 0)));
    this.setEagleWall(1);
  }

  /**
   * Use this to start a screen's clock at 0. Setting mode directly, as the change from curtain to
   * play does, leaves the timer as it was.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.curtainTimer = 0;
  }

  onButtonPress(key: PadKey, _input: Pad): void {
    presses[this.mode](this, key);
  }

  step(input: Pad): void {
    // Counts in a pause as well, which keeps the word PAUSE blinking.
    this.frame++;
    if (this.mode !== 'play' && this.mode !== 'pause') this.curtainTimer++;
    // Modes without an entry, such as title and pause, do nothing more.
    steps[this.mode]?.(this, input);
  }

  addScore(won: number): void {
    const before = Math.floor(this.score / extraLifeEach);
    this.score += won;
    this.highScore = Math.max(this.highScore, this.score);
    // A life is won when the score passes a multiple of 20000: from 19900, 500 points lead to
    // 20400 and the quotient goes from 0 to 1. One call gives one life at most.
    if (Math.floor(this.score / extraLifeEach) === before) return;
    this.lives++;
    this.sound?.sfx('life');
  }

  loseHeadquarters(): void {
    // A second hit on the ruin must not start the end of the game over again.
    if (!this.eagleAlive) return;
    this.eagleAlive = false;
    wreck(this, 120, 208, 30);
    this.endGame();
  }

  endGame(): void {
    this.lives = Math.max(0, this.lives);
    this.show('over');
    this.sound?.sfx('lose');
  }

  setEagleWall(code: number): void {
    // Inside the method the bare name means the imported function, so this does not call itself.
    // The same holds for the four methods that follow.
    setEagleWall(this, code);
  }

  spawnEnemy(slotIndex?: number): void {
    spawnEnemy(this, slotIndex);
  }

  canMoveTank(x: number, y: number): boolean {
    return canMoveTank(this, x, y);
  }

  fireTank(tank: Tank & { kind?: EnemyKind }, fromPlayer: boolean): void {
    fireTank(this, tank, fromPlayer);
  }

  damageBrickTile(row: number, column: number, direction: Direction, power: number): void {
    damageBrickTile(this, row, column, direction, power);
  }

  /**
   * From the title it opens the stage choice, from there it stays, and from any other screen it
   * goes straight into play. In each case the next stage is built, with stage 1 after the last.
   */
  activateCheat(): string {
    this.cheatUnlocked = true;
    if (this.mode === 'title') {
      this.mode = 'stage_select';
      this.ally.active = this.players === 2;
    } else if (this.mode !== 'stage_select') this.mode = 'play';
    // Gives three lives only when none are left, as after a lost game.
    this.lives ||= 3;
    this.stage = (this.stage % yardCount) + 1;
    this.tankTier = 3;
    this.shovelTimer = 600;
    this.player.shield = 360;
    this.buildStage(this.stage);
    // Has to follow buildStage, which has just laid bricks there. When the stage choice comes
    // next, raiseCurtain builds again and renews the concrete while shovelTimer runs.
    this.setEagleWall(2);
    this.sound?.sfx('cheat');
    return inLanguage([
      `STAGE ${this.stage} / ${yardCount} + Тяжёлый танк 3-го ранга и бетонный штаб`,
      `STAGE ${this.stage} / ${yardCount} + a heavy tank of rank 3 and concrete headquarters`,
    ]);
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  /**
   * Without a state nothing changes. The present tank, grid and masks are handed over as defaults
   * together with fixed values for the rest.
   */
  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    const { player, grid, brickMask } = this.serializeState();
    const defaults = { mode: 'play', stage: 1, score: 0, lives: 3, tankTier: 1, cheatUnlocked: false, enemiesLeft: 15 };
    putState(this, shape, state, { ...defaults, player, grid, brickMask });
    // A state saved with no lives goes on with three.
    this.lives ||= 3;
  }

  render(context: Brush): void {
    paintTankyard(context, this);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: TankYard, input: Pad) => void>> = {
  build: ({ builder }, input) => holdBuilder(builder, input),
  curtain(game) {
    // The curtain is fully open by now, so the battle does not begin unseen.
    if (game.curtainTimer >= 110) game.mode = 'play';
  },
  play,
  tally(game) {
    if (game.curtainTimer >= 260) leaveStage(game);
  },
  /** The battle goes on for a while. */
  over(game, input) {
    // The field goes on for 240 steps, then stands still, and at 600 the title returns unless a
    // key has brought it back sooner.
    if (game.curtainTimer < 240) play(game, input);
    else if (game.curtainTimer >= 600) backToTitle(game);
  },
};

/**
 * One step of the battle, also used for a while after the game is over.
 */
function play(game: TankYard, input: Pad): void {
  stepShovel(game);
  if (game.freezeTimer > 0) game.freezeTimer--;
  stepArrivals(game);
  // After the end the players no longer drive, while enemies and shots go on.
  if (game.mode === 'play') drivePlayers(game, input);
  for (const enemy of game.enemies) stepEnemy(game, enemy);
  stepBullets(game);
  stepPowerUp(game);
  stepFxList(game.fx);
  // The mode is read again because a shot in this very step may have ended the game, and a lost
  // game must not turn into a tally.
  const isWon = game.mode === 'play' && game.enemiesLeft === 0 && game.enemies.length === 0;
  if (isWon && game.fx.length === 0) game.show('tally'); // The last explosion is worth seeing.
}
