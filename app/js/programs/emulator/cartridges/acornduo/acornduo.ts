/*
 * Holds the whole state of one platform game and drives it through three entries: onButtonPress
 * for single presses, step for passing time and render for drawing. The first two look the current
 * mode up in a table, so a mode without an entry there ignores the call. The helper functions take
 * the game object itself and change its fields, which means hero, partner, crates, enemies and
 * counters are shared and the order of calls in play matters. Collisions read the plan, so it has
 * to match zone and room at every step.
 */
import {
  flag,
  list,
  number,
  oneOf,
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
import { overSteps } from '../../kit/over.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { newThumb } from '../../kit/thumb.ts';
import { throwHeldObject } from './carrying.ts';
import { stepChira } from './chira.ts';
import { type Crate, crateShape, stepCrates } from './crates.ts';
import { type Enemy, enemyShape, type Spit, stepEnemy, stepSpits } from './enemies.ts';
import { meetEnemies } from './harm.ts';
import { presses, showCard } from './menus.ts';
import { paintAcornduo } from './painter.ts';
import { type Hero, heroShape, newHero, newPartner, type Partner, partnerShape } from './pair.ts';
import { type Prize, prizeShape, stepPrizes } from './prizes.ts';
import { stepRaskel } from './raskel.ts';
import { enterRoom, leaveRoom } from './rooms.ts';
import { planOf, roomCount, zoneNames } from './zones.ts';

/**
 * Both the Mode type and the check on a saved mode are drawn from this list, so a mode added here
 * is known to both.
 */
const modes = ['title', 'card', 'play', 'pause', 'dying', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * What a saved state carries, each field with the check it must pass. Credits, frame, led, force,
 * fx and spits are not in it, so a restore has to deal with them separately or leave them as they
 * are.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  zone: whole(0, zoneNames.length - 1),
  room: whole(0, roomCount - 1),
  score: number,
  acorns: whole(0, 99),
  hearts: whole(0, 9),
  lives: whole(0, 99),
  partnerThrows: number,
  cheatUnlocked: flag,
  timer: number,
  doorOpen: flag,
  hero: record(heroShape),
  partner: record(partnerShape),
  crates: list(wholeRecord(crateShape)),
  enemies: list(wholeRecord(enemyShape)),
  prizes: list(wholeRecord(prizeShape)),
};

export class AcornDuo implements Cartridge, Ground {
  readonly id = 'acornduo';
  readonly sys = 'vantor';
  readonly top = 14;
  mode: Mode = 'title';
  zone = 0;
  room = 0;
  score = 0;
  acorns = 0;
  hearts = 3;
  lives = 3;
  /** How often one may go on after the last life. */
  credits = 3;
  partnerThrows = 0;
  cheatUnlocked = false;
  frame = 0;
  /** Steps since this screen or room came up. */
  timer = 0;
  fx: Particle[] = [];
  hero: Hero = newHero();
  partner: Partner = newPartner();
  crates: Crate[] = [];
  enemies: Enemy[] = [];
  prizes: Prize[] = [];
  spits: Spit[] = [];
  /** Nobody is left: the door on the right stands open. */
  doorOpen = false;
  /**
   * The letter map that solidAt reads, kept here so that collisions need not ask for it anew.
   */
  plan = planOf(0, 0);
  readonly thumb = newThumb();
  /** Steps for which Raskel still listens to a second player; then he follows Chira again. */
  led = 0;
  /** What Raskel does to whom he hits: thrown, more than when he barges. */
  force = 2;
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  /**
   * The last room comes before the fizz test, so fizz does not change the chief's tune. Elsewhere
   * the zone index decides: zone 3 gives 3 % 2 = 1 and 'belt', zone 2 gives 0 and 'store'.
   */
  get tune(): string | undefined {
    if (this.mode === 'title') return undefined;
    if (this.mode === 'ending') return 'ending';
    if (this.room === roomCount - 1) return 'chief';
    return this.hero.fizzTimer > 0 ? 'fizz' : this.zone % 2 ? 'belt' : 'store';
  }

  reset(): void {
    this.mode = 'title';
    this.cheatUnlocked = false;
    this.frame = 0;
    this.newGame();
  }

  newGame(): void {
    Object.assign(this, { score: 0, acorns: 0, hearts: 3, lives: 3, credits: 3, partnerThrows: 0 });
    this.initZone(0);
  }

  initZone(zone: number): void {
    this.zone = zone;
    enterRoom(this, 0);
  }

  /**
   * The hero stores an index, not the crate, so crates must keep their places in the list while
   * one is held. That is why a broken or eaten crate is marked inactive and stays where it is.
   */
  get heldCrate(): Crate | undefined {
    return typeof this.hero.holding === 'number' ? this.crates[this.hero.holding] : undefined;
  }

  /**
   * Answers 1 for '#', 2 for '=' and 0 for open space. Both sides and everything from row 10 down
   * count as solid, while a row above the plan finds no letter and is open. Row 10 begins at top +
   * 10 * 16 = 174, the height of the painted floor.
   */
  solidAt(column: number, row: number): 0 | 1 | 2 {
    if (column < 0 || column > 15 || row >= 10) return 1;
    const letter = this.plan[row]?.[column];
    return letter === '#' ? 1 : letter === '=' ? 2 : 0;
  }

  /**
   * Restarts the timer along with the mode, because the waits on the card and ending screens count
   * from zero.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  onButtonPress(key: PadKey, input: Pad): void {
    presses[this.mode]?.(this, key, input);
  }

  step(input: Pad): void {
    this.frame++;
    // The frame has already moved on here, so blinking pictures keep going during a pause, while
    // the timer and everything in the room stand still.
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    steps[this.mode]?.(this, input);
  }

  throwHeldObject(): void {
    throwHeldObject(this);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.mode = 'play';
    this.partnerThrows++;
    this.hero.fizzTimer = 360;
    // Has to be set before the throw, since throwHeldObject returns at once when nothing is held.
    this.hero.holding = 'partner';
    this.throwHeldObject();
    this.sound?.sfx('cheat');
    return inLanguage([
      'Командный бросок Раскеля + неуязвимый Физвинг (Fizzwing)!',
      'Team throw, and nothing hurts Fizzwing!',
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
    // A fresh game supplies the fallback values, with 'play' in place of its own 'title' mode.
    putState(this, shape, state, { ...new AcornDuo().serializeState(), mode: 'play' });
    // The plan is not saved but follows from zone and room, so it is looked up after both are
    // back. Sparks and spits from before the restore would belong to another moment and are
    // dropped.
    this.plan = planOf(this.zone, this.room);
    this.fx = [];
    this.spits = [];
    // A saved index may point past the end of the saved crates; then her hands are emptied, so
    // that she does not carry something that is not there.
    if (typeof this.hero.holding === 'number' && !this.heldCrate) this.hero.holding = null;
  }

  render(context: Brush): void {
    paintAcornduo(context, this);
  }
}

/** What a step does on each screen. */
const steps: Partial<Record<Mode, (game: AcornDuo, input: Pad) => void>> = {
  card(game) {
    if (game.timer > 110) game.mode = 'play';
  },
  play,
  dying: stepDying,
  clear(game) {
    if (game.timer >= 200) leaveZone(game);
  },
  over(game) {
    if (game.timer > overSteps) game.mode = 'title';
  },
};

function play(game: AcornDuo, input: Pad): void {
  // Chira goes first, so what she holds is already at its new place when the others move. Crates
  // fly before the enemies walk, and running into enemies is tested after both sides have moved.
  // The door comes last because going through it leaves the room these lists belong to.
  stepChira(game, input);
  stepRaskel(game, input);
  stepCrates(game);
  for (const enemy of game.enemies) if (enemy.alive) stepEnemy(game, enemy);
  stepSpits(game);
  stepPrizes(game);
  stepFxList(game.fx);
  meetEnemies(game);
  watchDoor(game);
}

function watchDoor(game: AcornDuo): void {
  // A room without enemies also passes this test, as every is true for an empty list, so its door
  // opens on the first step. The doorOpen flag keeps the bell from ringing again.
  if (!game.doorOpen && game.enemies.every(({ alive }) => !alive)) {
    game.doorOpen = true;
    game.sound?.sfx('bell');
  }
  if (game.doorOpen && game.hero.x > 222 && game.hero.y > 140) leaveRoom(game);
}

function stepDying(game: AcornDuo): void {
  const { hero } = game;
  // She falls without moveBody, so neither floor nor crates stop her.
  hero.vy += 0.2;
  hero.y += hero.vy;
  if (game.timer < 110) return;
  // The mode is set directly below, not through show, so the timer is cleared here; the 'over'
  // screen counts its waiting time from this zero.
  game.timer = 0;
  game.hearts = 3;
  // The life is taken before the test: with 1 left it becomes 0 and the game is over, with 3 left
  // it becomes 2 and the same room starts again.
  if (--game.lives <= 0) game.mode = 'over';
  else {
    enterRoom(game, game.room);
    game.mode = 'play';
  }
}

function leaveZone(game: AcornDuo): void {
  if (game.zone === zoneNames.length - 1) {
    game.show('ending');
    return;
  }
  // One heart is given for a finished zone, up to 5, so 4 becomes 5 and 5 stays 5.
  game.hearts = Math.min(5, game.hearts + 1);
  game.initZone(game.zone + 1);
  showCard(game);
}
