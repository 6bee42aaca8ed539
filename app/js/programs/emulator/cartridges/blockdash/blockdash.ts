/*
 * Holds the whole state of the platform game and advances it step by step. Each step looks up the
 * current mode in the steps table; in play mode it runs the clock, moves the machines, hero, foes,
 * items and missiles, and lets meet settle contacts last. loadCourse builds everything that
 * belongs to a course, so newGame, the cheat and restoreState all go through it. It also resets
 * the hero, which is why whatever should survive has to be put back afterwards.
 */
import { flag, number, oneOf, putState, record, type Shape, takeState, whole } from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Ground } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { newThumb } from '../../kit/thumb.ts';
import { drawBrickBlock } from './cells.ts';
import { courseOf, floor, type Place, stageCount, worldCount } from './courses.ts';
import { nextStage, stepClear, stepDying } from './ends.ts';
import { type Foe, stepFoes } from './foes.ts';
import { die, grow, type Hero, heroHeight, heroShape, newHero } from './hero.ts';
import { settle } from './inhabitants.ts';
import { type Item, stepItems } from './items.ts';
import { type Lift, stepLifts, type Wheel } from './machines.ts';
import { meet } from './meeting.ts';
import { presses } from './menus.ts';
import { type Rivet, stepRivets, stepThrown, type Thrown } from './missiles.ts';
import { paintBlockdash } from './painter.ts';
import { stepHero } from './running.ts';

const modes = ['title', 'intro', 'play', 'pause', 'dying', 'clear', 'tool', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * What a saved game holds. Tiles, foes, items and machines are not among it; restoreState builds
 * them afresh from world and stage.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  world: whole(1, worldCount),
  stage: whole(1, stageCount),
  lastLostWorld: whole(0, worldCount),
  score: number,
  coins: whole(0, 99),
  lives: whole(0, 99),
  cheatUnlocked: flag,
  scrollX: number,
  brindo: record(heroShape),
};

/**
 * Letters of tiles that are solid from all sides; solidAt handles = apart from them.
 */
const solid = new Set('#XB?MSLU[]{}C');
/** From here on the time is short, and the music says so. */
const hurry = 60;

export class BlockDash implements Cartridge, Ground {
  readonly id = 'blockdash';
  readonly sys = 'vantor';
  mode: Mode = 'title';
  world = 1;
  stage = 1;
  lastLostWorld = 0;
  score = 0;
  coins = 0;
  lives = 3;
  cheatUnlocked = false;
  scrollX = 0;
  brindo: Hero = newHero();

  /**
   * From here on nothing is saved.
   */
  place: Place = 'meadow';
  tiles: string[][] = [];
  foes: Foe[] = [];
  items: Item[] = [];
  rivets: Rivet[] = [];
  lifts: Lift[] = [];
  wheels: Wheel[] = [];
  thrown: Thrown[] = [];
  fx: Particle[] = [];
  /** A block that was struck from below and jumps. */
  bumped = { column: 0, row: 0, timer: 0 };
  hook = { x: 0, y: 0 };
  time = 300;
  /** Steps since this screen came up. */
  timer = 0;
  frame = 0;
  /** Foes beaten since he last stood on the ground. */
  kicks = 0;
  readonly thumb = newThumb();
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  /**
   * The star's tune goes before that of the place. Otherwise caves and halls have their own, and
   * elsewhere odd and even worlds take turns: world 3 in a meadow with 60 left gives field!.
   */
  get tune(): string | undefined {
    if (this.mode === 'ending') return 'ending';
    if (this.mode === 'title') return undefined;
    if (this.brindo.starTimer > 0) return 'star';
    const own = this.place === 'cave' || this.place === 'hall' ? this.place : this.world % 2 ? 'field' : 'high';
    return this.time <= hurry ? `${own}!` : own;
  }

  reset(): void {
    this.mode = 'title';
    this.lastLostWorld = 0;
    this.cheatUnlocked = false;
    this.newGame();
    this.frame = 0;
  }

  /**
   * Leaves mode, lastLostWorld and cheatUnlocked as they are; only reset clears those.
   */
  newGame(): void {
    Object.assign(this, { score: 0, coins: 0, lives: 3, brindo: newHero() });
    this.loadCourse(1, 1);
  }

  loadCourse(world: number, stage: number): void {
    const { place, tiles } = courseOf(world, stage);
    Object.assign(this, { world, stage, place, tiles, scrollX: 0, time: 300, timer: 0 });
    // A new course makes the hero new except for his power.
    Object.assign(this.brindo, { ...newHero(), power: this.brindo.power });
    // Height depends on power, so his feet can be set on the floor only after the line above.
    this.brindo.y = floor - heroHeight(this.brindo);
    this.foes = [];
    this.items = [];
    this.rivets = [];
    this.lifts = [];
    this.wheels = [];
    this.thrown = [];
    this.fx = [];
    // Comes last, since the lists have to be empty and the tiles in place before the course is
    // peopled.
    settle(this);
  }

  get width(): number {
    return (this.tiles[0]?.length ?? 16) * 16;
  }

  /**
   * Above and below the map all is open, so he can leap over the top edge or drop into a pit;
   * beside it all is wall. Row -1 gives 0 in any column, column -1 in an existing row gives 1.
   */
  solidAt(column: number, row: number): 0 | 1 | 2 {
    const letter = this.tiles[row]?.[column];
    if (letter === undefined) return row < 0 || row >= this.tiles.length ? 0 : 1; // The course ends in walls.
    return letter === '=' ? 2 : solid.has(letter) ? 1 : 0;
  }

  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  onButtonPress(key: PadKey, input?: Pad): void {
    presses[this.mode]?.(this, key, input);
  }

  step(input: Pad): void {
    this.frame++;
    // A pause stops timer but not frame. Modes with no entry in steps, such as title, only count.
    if (this.mode === 'pause') return;
    this.timer++;
    steps[this.mode]?.(this, input);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.lives = Math.max(5, this.lives);
    // Goes to the next world or the one last lost, whichever is further, and at least to 2. In
    // world 1 with lastLostWorld 4 it loads 4; in the last world the remainder wraps to 1 and the
    // maximum lifts it again.
    this.loadCourse(Math.max(this.lastLostWorld || 2, (this.world % worldCount) + 1), 1);
    // Power and star have to follow loadCourse, which would wipe the star.
    grow(this.brindo, 2);
    this.brindo.starTimer = 240;
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return inLanguage([
      `Продолжение с WORLD ${this.world}-1 + Огненный Бриндо и Звезда`,
      `On from WORLD ${this.world}-1 + Fire Brindo and the Star`,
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
    putState(this, shape, state, { ...new BlockDash().serializeState(), mode: 'play' });
    const { scrollX } = this;
    // Copied before loadCourse replaces the restored place and state of the hero, then put back.
    // Time is not restored and starts at 300 again.
    const hero = { ...this.brindo };
    this.loadCourse(this.world, this.stage);
    Object.assign(this.brindo, hero);
    // Keeps the view inside the course, whatever the saved number was.
    this.scrollX = Math.max(0, Math.min(this.width - screenWidth, scrollX));
    // Foes within 40 pixels of him are left out, so that he is not hit the moment play resumes;
    // the count stays in any case.
    this.foes = this.foes.filter((foe) => foe.kind === 'count' || Math.abs(foe.x - hero.x) > 40);
  }

  render(context: Brush): void {
    paintBlockdash(context, this);
  }

  drawBrickBlock(context: Brush, x: number, y: number, underground = false): void {
    drawBrickBlock(context, x, y, underground);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: BlockDash, input: Pad) => void>> = {
  intro(game) {
    if (game.timer > 100) game.mode = 'play';
  },
  play,
  dying: stepDying,
  clear: stepClear,
  tool(game) {
    if (game.timer > 420) nextStage(game);
  },
  over(game) {
    if (game.timer > 500) game.mode = 'title';
  },
};

function play(game: BlockDash, input: Pad): void {
  // One unit of time is 24 steps, so the full 300 last 7200. The warning sounds once, on the step
  // that reaches 60.
  if (game.frame % 24 === 0 && --game.time === hurry) game.sound?.sfx('pause');
  if (game.time <= 0) {
    die(game);
    return;
  }
  stepLifts(game.lifts);
  stepHero(game, input);
  stepFoes(game);
  stepItems(game);
  stepRivets(game);
  stepThrown(game);
  stepFxList(game.fx);
  if (game.bumped.timer > 0) game.bumped.timer--;
  // Any of the calls above may have ended play, and then contacts no longer count.
  if (game.mode === 'play') meet(game);
}
