/*
 * Holds the whole state of the game and drives it. step counts time and hands over to the function
 * for the current mode; in play that is a fixed sequence of waking, moving, meeting and delivering
 * letters. The other modules get this object and change its fields directly, and call show to
 * switch screens. reset begins a new journey, initStage begins the current course again, and saved
 * games go through shape, with the map laid out anew from the course number.
 */
import {
  bodyShape,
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
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { newThumb } from '../../kit/thumb.ts';
import { type Stray, stepStray, stepTongue } from './chameleon.ts';
import { type Coin, coinShape } from './coins.ts';
import { courses } from './courses.ts';
import { passMailbox, stepClear, stepFalling } from './ends.ts';
import { type Foe, foeShape, stepFoes } from './foes.ts';
import { type Hero, heroShape, newHero, saddle } from './hero.ts';
import { firstCoins, firstFoes, layOut, skipMet, wake } from './inhabitants.ts';
import { meet } from './meeting.ts';
import { presses } from './menus.ts';
import { paintIslehop } from './painter.ts';
import { type Flower, type Plank, stepHero } from './running.ts';

const modes = ['title', 'map', 'play', 'falling', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const courseNumber = whole(0, courses.length - 1);
/**
 * Only what cannot be rebuilt is listed. Tiles, planks and flowers come back through layOut, and
 * effects are dropped. A new field that must outlive a saved game has to be added here.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  paused: flag,
  course: courseNumber,
  cleared: list(courseNumber),
  stamps: list(courseNumber),
  cheatUnlocked: flag,
  score: number,
  exits: whole(0, 99),
  lives: whole(0, 99),
  letters: whole(0, 99),
  mangos: whole(0, 99),
  hasMount: flag,
  hasCape: flag,
  tongueTimer: number,
  timer: number,
  scrollX: number,
  hero: record(heroShape),
  stray: orNone(wholeRecord({ ...bodyShape, timer: number })),
  coins: list(wholeRecord(coinShape)),
  enemies: list(wholeRecord(foeShape)),
  goal: record({ x: number }),
  gates: list(number),
  holdsStamp: flag,
};

const solid = new Set(['#', 'X', 'B']);

export class IsleHop implements Cartridge, Ground {
  readonly id = 'islehop';
  readonly sys = 'talvix';
  /** The first row of cells begins here. */
  readonly top = 8;
  mode: Mode = 'title';
  paused = false;
  course = 0;
  /** The cartridge remembers somebody's journey. */
  cleared: number[] = [0, 1];
  stamps: number[] = [];
  cheatUnlocked = false;
  score = 0;
  exits = 12;
  hasMount = true;
  hasCape = true;
  frame = 0;
  tongueTimer = 0;
  fx: Particle[] = [];
  scrollX = 0;
  hero: Hero = newHero(true, true);
  coins: Coin[] = [];
  enemies: Foe[] = [];
  goal = { x: 480 };

  lives = 4;
  letters = 0;
  mangos = 0;
  /** Steps since this screen came up. */
  timer = 0;
  tiles: string[][] = [];
  planks: Plank[] = [];
  flowers: Flower[] = [];
  /** Mailboxes that are still to come. */
  gates: number[] = [];
  /** Those that have got their letter. */
  served: number[] = [];
  stray: Stray | null = null;
  /** The golden stamp of this course was picked up. */
  holdsStamp = false;
  /** Up to which column the things of the map have come alive. */
  awake = 0;
  readonly thumb = newThumb();
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    // Without sound the calls with ?. do nothing, which restoreState uses for its silent spare
    // game.
    this.sound = sound;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'title' || this.mode === 'map') return undefined;
    if (this.mode === 'ending') return 'ending';
    // Comes before the shore tunes, so the course gets its own tune back once the pelican is
    // beaten.
    if (this.enemies.some(({ kind, alive }) => kind === 'pelican' && alive)) return 'pelican';
    return this.course % 2 ? 'jungle' : 'shore';
  }

  /**
   * The constructor runs this too, so these values win over those at the fields; change both
   * together.
   */
  reset(): void {
    this.mode = 'title';
    this.paused = false;
    this.course = 0;
    this.cleared = [0, 1];
    this.stamps = [];
    this.cheatUnlocked = false;
    this.score = 0;
    this.exits = 12;
    this.hasMount = true;
    this.hasCape = true;
    this.frame = 0;
    this.lives = 4;
    this.letters = 0;
    this.mangos = 0;
    this.initStage();
  }

  /**
   * Also used after a fall, so score, lives, letters and mangos are left alone here.
   */
  initStage(): void {
    this.scrollX = 0;
    this.fx = [];
    this.tongueTimer = 0;
    this.hero = newHero(this.hasMount, this.hasCape);
    // The start is meant for a rider: 138 + 30 = 168, where row 10 begins. On foot 144 + 24 gives
    // the same ground.
    if (!this.hasMount) this.hero.y += saddle;
    this.coins = firstCoins();
    this.enemies = firstFoes();
    this.goal = { x: 480 };
    this.stray = null;
    this.holdsStamp = false;
    this.timer = 0;
    layOut(this);
  }

  get width(): number {
    return this.tiles[0]!.length * 16;
  }

  /**
   * The sides are walls, but above and below the map is open, so one can fall out of it. Planks
   * answer 2, so a caller can tell them from full blocks, and still count as ground for a crab.
   */
  solidAt(column: number, row: number): 0 | 1 | 2 {
    if (column < 0 || column >= this.tiles[0]!.length) return 1;
    const letter = this.tiles[row]?.[column];
    if (letter === undefined) return 0;
    return letter === '=' ? 2 : solid.has(letter) ? 1 : 0;
  }

  /** The next course opens when the one before it is done. */
  isOpen(course: number): boolean {
    // With 0 and 1 cleared, courses 0, 1 and 2 are open and 3 is not.
    return course >= 0 && course < courses.length && (course === 0 || this.cleared.includes(course - 1));
  }

  win(points: number, x: number, y: number): void {
    this.score += points;
    // The number itself is the kind of the effect, and it floats upwards for its 40 steps.
    this.fx.push({ kind: String(points), x, y: y - 6, vy: -0.6, maxTimer: 40, color: '' });
  }

  /**
   * The timer must start from zero, because falling, clear and over end at a fixed count.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  onButtonPress(key: PadKey): void {
    presses[this.mode]?.(this, key);
  }

  step(input: Pad): void {
    // Runs on during a pause, unlike timer, so the waves keep moving.
    this.frame++;
    if (this.paused) return;
    this.timer++;
    // Title, map and ending have no entry and just wait for buttons.
    steps[this.mode]?.(this, input);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.cleared = courses.map((_, index) => index);
    this.hasMount = true;
    this.hasCape = true;
    this.lives = Math.max(9, this.lives);
    // Mounting makes him 6 taller, so he is lifted by the saddle to keep his feet out of the
    // ground. The ending is left on the screen; other modes go to the map.
    if (this.mode === 'play')
      Object.assign(this.hero, { rides: true, flies: true, y: this.hero.y - (this.hero.rides ? 0 : saddle) });
    else if (this.mode !== 'ending') this.mode = 'map';
    this.sound?.sfx('cheat');
    return inLanguage([
      'Открыты все восемь островов, хамелеон и плащ при вас',
      'All eight islands are open, and chameleon and cape are yours',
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
    putState(this, shape, state, { ...new IsleHop().serializeState(), mode: 'play' });
    // layOut fills gates with the mailboxes of the whole map. The saved list lacks those already
    // reached, so it is kept aside and put back; otherwise an old one would become the goal again.
    const { gates } = this;
    this.fx = [];
    layOut(this);
    this.gates = gates;
    // Must follow layOut, which sets awake back to the start. Without it, foes and coins already
    // in the record would be made a second time.
    skipMet(this);
  }

  render(context: Brush): void {
    paintIslehop(context, this);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: IsleHop, input: Pad) => void>> = {
  play,
  falling: stepFalling,
  clear: stepClear,
  over(game) {
    if (game.timer > 400) game.mode = 'title';
  },
};

/**
 * The order matters: new things wake first and planks move before the hero, so he is stepped
 * against their current places.
 */
function play(game: IsleHop, input: Pad): void {
  wake(game);
  // Worked out from the timer, not added up, so a restored game finds the planks where they were,
  // between 94 and 162.
  for (const plank of game.planks) plank.y = 128 + Math.sin(game.timer / 50 + plank.phase) * 34;
  stepHero(game, input);
  stepTongue(game);
  stepStray(game);
  stepFoes(game);
  stepFxList(game.fx);
  // If one of these steps has ended play, nothing more may be met or delivered.
  if (game.mode !== 'play') return;
  meet(game);
  passMailbox(game);
}
