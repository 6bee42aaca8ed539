/*
 * Holds the whole state of the game and drives it: step counts the frame and hands over to the
 * function for the current mode, onButtonPress does the same for presses, and render passes
 * everything to the painter. The functions in the other modules work directly on this object, so
 * its fields are the state they share. A zone is set up by initZone, and refill puts its contents
 * back without building it again. Only the fields listed in shape are saved; the rest is made anew
 * when a state is restored.
 */
import { flag, number, oneOf, putState, record, type Shape, takeState, whole } from '#lib/saved-state.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { overSteps } from '../../kit/over.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { newThumb, stepThumb } from '../../kit/thumb.ts';
import { type Boss, makeBoss, stepBoss } from './boss.ts';
import { stepDying, stepTally } from './ends.ts';
import { jump } from './flying.ts';
import { die } from './harm.ts';
import { type Hero, heroShape, newHero } from './hero.ts';
import { presses, selectCode, superCode } from './menus.ts';
import { stepHero } from './movement.ts';
import { paintRingrush } from './painter.ts';
import { type LooseRing, payForShine, stepLooseRings, takeRings } from './rings.ts';
import { makeThing, stepThings, type Thing } from './things.ts';
import { follow } from './view.ts';
import { buildZone, heightAt, type Place, worldHeight, type Zone, zoneCount, zoneNames } from './zones.ts';

/**
 * One list serves both the Mode type and the check of saved states, so a new mode belongs here.
 */
const modes = ['title', 'card', 'play', 'pause', 'dying', 'tally', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * Lives, credits, the vane, the boss and the things of the zone are not saved.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  zoneIndex: whole(0, zoneCount - 1),
  score: number,
  rings: whole(0, 999),
  emeralds: whole(0, 7),
  superZephro: flag,
  cheatUnlocked: flag,
  levelSelectUnlocked: flag,
  scrollX: number,
  zephro: record(heroShape),
};

/**
 * By zone index; some tunes serve two zones.
 */
const zoneTunes = ['steppe', 'canyon', 'harbor', 'railway', 'canyon', 'harbor', 'railway'];

export class RingRush implements Cartridge {
  readonly id = 'ringrush';
  readonly sys = 'korvo';
  mode: Mode = 'title';
  menuRow = 0;
  zoneIndex = 0;
  score = 0;
  rings = 0;
  emeralds = 0;
  superZephro = false;
  cheatUnlocked = false;
  levelSelectUnlocked = false;
  soundTest = 19;
  soundHistory: number[] = [];
  frame = 0;
  fx: Particle[] = [];
  scatteredRings: LooseRing[] = [];
  scrollX = 0;
  scrollY = 0;
  zephro: Hero = newHero(80, 320);

  /**
   * Must exist before the constructor calls reset, since initZone compares the name of the present
   * zone with the wanted one.
   */
  zone: Zone = buildZone(0);
  lives = 3;
  /** How often one may go on after the last life. */
  credits = 3;
  time = 0;
  timer = 0;
  ringsLeft: Place[] = [];
  things: Thing[] = [];
  boss: Boss | null = null;
  /** The last weather vane that he passed. */
  vane: Place | null = null;
  /** Zones whose emerald was found. */
  found = new Set<number>();
  readonly thumb = newThumb();
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  /**
   * The order decides: a living boss drowns out the tune of the super form, and that one the tune
   * of the zone.
   */
  get tune(): string | undefined {
    if (this.mode === 'title') return undefined;
    if (this.mode === 'ending') return 'ending';
    if (this.boss && this.boss.hp > 0) return 'boss';
    return this.superZephro ? 'super' : zoneTunes[this.zoneIndex];
  }

  reset(): void {
    this.mode = 'title';
    this.menuRow = 0;
    // Cleared before newGame, which would otherwise hand out seven emeralds.
    this.cheatUnlocked = false;
    this.levelSelectUnlocked = false;
    this.soundTest = 19;
    this.soundHistory = [];
    this.frame = 0;
    this.newGame(0);
  }

  newGame(zone: number): void {
    this.zoneIndex = zone;
    this.score = 0;
    this.rings = 0;
    this.emeralds = this.cheatUnlocked ? 7 : 0;
    this.superZephro = false;
    this.lives = 3;
    this.credits = 3;
    // Emptied before initZone, because refill leaves out the emerald of a zone that is listed
    // here.
    this.found = new Set();
    this.initZone(zone);
  }

  initZone(zone: number): void {
    // Building is skipped if the zone is already there, as after a lost game that goes on.
    if (this.zone.name !== zoneNames[zone]) this.zone = buildZone(zone);
    this.zoneIndex = zone;
    // Index and vane must be set before refill, which reads both.
    this.vane = null;
    this.refill();
    this.time = 0;
  }

  /** Puts everything back into its place and the hero to his last vane. */
  refill(): void {
    this.fx = [];
    this.scatteredRings = [];
    // Copies, so that the zone's own list stays whole for the next refill.
    this.ringsLeft = this.zone.rings.map((ring) => ({ ...ring }));
    this.things = this.zone.things
      .filter(({ kind }) => kind !== 'gem' || !this.found.has(this.zoneIndex))
      .map(makeThing);
    this.boss = null;
    const { x, y } = this.vane ?? { x: 80, y: 320 };
    this.zephro = newHero(x, y);
    // The weight of 1 stands against the 0.3 used during play, where the view trails behind him.
    follow(this, 1);
  }

  /** The highest thing to stand on that is not above these feet. */
  surfaceAt(x: number, feet: number): number {
    // The ground counts even if it lies above the feet; this is how advance notices a wall.
    let surface = this.groundAt(x);
    for (const platform of this.zone.platforms) {
      if (x < platform.x || x > platform.x + platform.width) continue;
      // Heights grow downwards. With feet at 200, a platform at 198 is passed over, and one at 230
      // wins over ground at 260.
      if (platform.y >= feet - 1 && platform.y < surface) surface = platform.y;
    }
    return surface;
  }

  groundAt(x: number): number {
    return heightAt(this.zone, x);
  }

  get isStrong(): boolean {
    return this.zephro.ball || this.superZephro;
  }

  /**
   * Starts the timer at zero, on which the length of the card and the guard against early presses
   * depend. Setting mode directly lets the timer run on.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  onButtonPress(key: PadKey, input: Pad): void {
    // Modes without an entry, card and dying, ignore presses.
    presses[this.mode]?.(this, key, input);
  }

  step(input: Pad): void {
    // Runs on even in title and pause, because the title's backdrop and blinking marker are drawn
    // from it.
    this.frame++;
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    steps[this.mode]?.(this, input);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.levelSelectUnlocked = true;
    this.emeralds = 7;
    this.rings = Math.max(50, this.rings);
    this.superZephro = true;
    // Goes on to the next zone, and from the last to the first; rings and the super form survive
    // initZone.
    this.initZone((this.zoneIndex + 1) % zoneCount);
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return `Sound Test ${selectCode.join('-')} + ${superCode.join('-')}: Super Zephro (${this.zone.name})`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // The last argument is the state of a fresh game, with play as its mode.
    putState(this, shape, state, { ...new RingRush().serializeState(), mode: 'play' });
    // Taken aside first, since initZone puts a new hero at the start and moves the view.
    const { zephro, scrollX } = this;
    this.initZone(this.zoneIndex);
    this.zephro = { ...zephro, x: Math.max(12, Math.min(this.zone.width - 12, zephro.x)) };
    this.things = this.things.filter(({ x }) => Math.abs(x - zephro.x) > 60); // Nobody stands where he appears.
    follow(this, 1);
    // The saved view is used only if it lies within a screen's width of the one just worked out
    // for him.
    if (Math.abs(scrollX - this.scrollX) < 256) this.scrollX = scrollX;
  }

  render(context: Brush): void {
    paintRingrush(context, this);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: RingRush, input: Pad) => void>> = {
  card(game) {
    if (game.timer > 120) game.mode = 'play';
  },
  play,
  dying: stepDying,
  tally: stepTally,
  over(game) {
    if (game.timer > overSteps) game.mode = 'title';
  },
};

function play(game: RingRush, input: Pad): void {
  game.time++;
  stepThumb(game.thumb, game.zephro);
  jump(game);
  stepHero(game, input);
  // He has fallen out of the world; nothing else of this step may happen to him.
  if (game.zephro.y > worldHeight + 30) {
    die(game);
    return;
  }
  takeRings(game);
  stepThings(game);
  // By now he is well past the left border of the arena at 12, so closing it does not shift him.
  if (!game.boss && game.zephro.x > game.zone.arena + 100) game.boss = makeBoss(game);
  if (game.boss) stepBoss(game, game.boss);
  stepLooseRings(game);
  stepFxList(game.fx);
  // After all gathering of rings, so that one caught in this step can still keep the shine alive.
  payForShine(game);
  follow(game, 0.3);
}
