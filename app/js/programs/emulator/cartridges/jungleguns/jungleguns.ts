/*
 * Holds the state of the game and drives it one step at a time. step counts, then hands over to
 * the entry of steps for the current mode; in play that moves runners, enemies, boss and bullets
 * in a fixed order, and a death or the end of the map changes the mode through show. Other modules
 * get the game object and write to its fields directly. Saving goes through shape, and
 * restoreState rebuilds the tiles and awake, which shape leaves out.
 */
import {
  flag,
  list,
  number,
  oneOf,
  orNone,
  putState,
  record,
  type Shape,
  takeState,
  whole,
  wholeRecord,
} from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Ground } from '../../kit/body.ts';
import { nearColumn } from '../../kit/camera.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { overSteps } from '../../kit/over.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { newThumb } from '../../kit/thumb.ts';
import { type Boss, bossShape, newBoss, stepBoss } from './bosses.ts';
import { type Capsule, capsuleShape, stepCapsules } from './capsules.ts';
import { finish, stepClear, stepDying } from './ends.ts';
import { type Enemy, enemyShape, stepEnemies } from './enemies.ts';
import { fronts, tilesOf } from './fronts.ts';
import { die } from './harm.ts';
import { firstCapsules, firstEnemies, wake } from './inhabitants.ts';
import { stepMate } from './mate.ts';
import { presses } from './menus.ts';
import { paintJungleguns } from './painter.ts';
import { newPlayer, type Player, playerShape } from './runners.ts';
import { lead, stepRunner } from './running.ts';
import { type Shot, shoot, shotShape, stepBullets } from './shots.ts';
import { type Weapon, weapons } from './weapons.ts';

const modes = ['title', 'briefing', 'play', 'pause', 'dying', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * Lists what is saved. A new field that matters after a reload has to be added here, unless
 * restoreState can work it out from the others.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  stage: whole(0, fronts.length - 1),
  score: number,
  lives: whole(0, 99),
  weapon: oneOf(...weapons),
  cheatUnlocked: flag,
  scrollX: number,
  timer: number,
  escape: number,
  player: record(playerShape),
  players: whole(1, 2),
  mate: orNone(wholeRecord(playerShape)),
  enemies: list(wholeRecord(enemyShape)),
  bullets: list(wholeRecord(shotShape)),
  capsules: list(wholeRecord(capsuleShape)),
  boss: record(bossShape),
};
/** The first columns have their own enemies; those of the map begin here. */
const firstAwake = 52;

export class JungleGuns implements Cartridge, Ground {
  readonly id = 'jungleguns';
  readonly sys = 'vantor';
  readonly top = 4;
  mode: Mode = 'title';
  stage = 0;
  score = 0;
  lives = 5;
  /** How often one may go on after the last life. */
  credits = 3;
  weapon: Weapon = 'N';
  cheatUnlocked = false;
  frame = 0;
  /** Steps since this screen came up. */
  timer = 0;
  scrollX = 0;
  fx: Particle[] = [];
  bullets: Shot[] = [];
  player: Player = newPlayer();
  players = 1;
  mate: Player | null = null;
  enemies: Enemy[] = [];
  capsules: Capsule[] = [];
  boss: Boss = newBoss();
  tiles: string[][] = [];
  /** Steps left to leave the island, or 0. */
  escape = 0;
  /** Up to which column the map has come alive. */
  awake = 0;
  pressed: PadKey[] = [];
  readonly thumb = newThumb();
  readonly mateThumb = newThumb();
  /** Steps until the second commando comes back. */
  mateRest = 0;
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'title') return undefined;
    if (this.mode === 'ending') return 'ending';
    // Asked before the boss, so the countdown tune wins while the screen is still in the boss
    // area.
    if (this.escape > 0) return 'escape';
    return this.isBossNear && this.boss.health > 0 ? 'boss' : this.stage % 2 ? 'base' : 'jungle';
  }

  get isBossNear(): boolean {
    // Both ends are open: 481 is in, 480 and 800 are out.
    return this.scrollX > 480 && this.scrollX < 800;
  }

  /**
   * The flag and the number of players are cleared first, because newGame reaches startFrom and
   * initStage, which read them for lives and mate.
   */
  reset(): void {
    this.mode = 'title';
    this.cheatUnlocked = false;
    this.players = 1;
    this.frame = 0;
    this.pressed = [];
    this.newGame();
  }

  newGame(): void {
    this.score = 0;
    this.credits = 3;
    this.startFrom(0);
  }

  /**
   * Score and credits stay as they are; newGame clears those.
   */
  startFrom(stage: number): void {
    this.lives = this.cheatUnlocked ? 30 : 5;
    this.weapon = 'N';
    this.initStage(stage);
  }

  /**
   * Leaves score, lives, weapon and mode alone, so stepClear can carry them into the next stage
   * and the caller picks the screen.
   */
  initStage(stage: number): void {
    this.stage = stage;
    this.scrollX = 0;
    this.fx = [];
    this.bullets = [];
    this.player = newPlayer();
    this.mate = this.players === 2 ? newPlayer(62) : null;
    this.enemies = firstEnemies();
    this.capsules = firstCapsules();
    this.boss = newBoss();
    this.tiles = tilesOf(stage);
    this.awake = firstAwake;
    this.escape = 0;
    this.timer = 0;
  }

  /** Everybody who can be hit. */
  get runners(): readonly Player[] {
    return this.mate ? [this.player, this.mate] : [this.player];
  }

  nearest(x: number): Player {
    const { player, mate } = this;
    return mate && Math.abs(mate.x - x) < Math.abs(player.x - x) ? mate : player;
  }

  get width(): number {
    return this.tiles[0]!.length * 16;
  }

  solidAt(column: number, row: number): 0 | 1 | 2 {
    // Outside the map there is no letter and the answer is 0, so pits have no floor; letters of
    // guards and capsules count as air too.
    const letter = this.tiles[row]?.[column];
    return letter === '=' ? 2 : letter === '#' || letter === 'X' ? 1 : 0;
  }

  /**
   * Puts timer back to 0, which the waits of dying, clear and over rely on.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  brief(): void {
    this.show('briefing');
    this.sound?.sfx('select');
  }

  onButtonPress(key: PadKey, input: Pad): void {
    presses[this.mode]?.(this, key, input);
  }

  step(input: Pad): void {
    this.frame++;
    // frame has already counted, but timer stands still, so a pause does not use up a wait.
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    steps[this.mode]?.(this, input);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.lives = Math.max(30, this.lives);
    this.weapon = 'S';
    // Reads the old mode before it becomes play. From the title it starts at stage 0, otherwise
    // one further, and after stage 5 comes 0 again: (5 + 1) % 6. Lives and weapon set above
    // survive, as initStage does not touch them.
    this.initStage(this.mode === 'title' ? 0 : (this.stage + 1) % fronts.length);
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return inLanguage([
      `30 жизней, веерное ружьё, фронт ${this.stage + 1} из ${fronts.length}`,
      `30 lives, spread gun, front ${this.stage + 1} of ${fronts.length}`,
    ]);
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    putState(this, shape, state, { ...new JungleGuns().serializeState(), mode: 'play' });
    this.fx = [];
    this.tiles = tilesOf(this.stage);
    // Columns already passed count as awake; otherwise wake would bring their guards back beside
    // the saved ones.
    this.awake = Math.max(firstAwake, nearColumn(this.scrollX, 1));
  }

  render(context: Brush): void {
    paintJungleguns(context, this);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: JungleGuns, input: Pad) => void>> = {
  briefing(game) {
    if (game.timer > 180) game.mode = 'play';
  },
  play,
  dying: stepDying,
  clear: stepClear,
  over(game) {
    if (game.timer > overSteps) game.mode = 'title';
  },
};

function play(game: JungleGuns, input: Pad): void {
  // Comes first, so guards that come alive now can already act in this step.
  wake(game);
  stepRunner(game, game.player, game.thumb, input);
  lead(game);
  if (input.b || game.players === 2) shoot(game, game.player); // With two, the guns fire by themselves.
  if (game.players === 2) stepMate(game, input);
  stepEnemies(game);
  if (game.isBossNear && game.boss.health > 0) stepBoss(game, game.boss);
  stepBullets(game);
  stepCapsules(game);
  stepFxList(game.fx);
  // die is called in the step that reaches 0 and not again after it; if a life is left, tryAgain
  // starts a new countdown.
  if (game.escape > 0 && --game.escape === 0) die(game);
  // On a map of 1872 pixels the front is cleared beyond x 1812.
  if (game.player.x > game.width - 60) finish(game);
}
