/*
 * Runs a side-scrolling platform game: it holds the whole state, advances it one step at a time
 * and hands itself to the painter. Loading a course turns map letters into foes, lifts and wheels,
 * and the rest stays as tiles that moving bodies collide with. In play, each step moves lifts,
 * hero, foes, items and shots in that order, and only then checks what the hero meets. The mode
 * decides what a step does, and the shared timer, set to 0 at most changes of mode, times the
 * waits between stages, deaths and endings. Saves keep progress and the hero, while the course is
 * built afresh on restoring.
 */
import { type Body, type Box, moveBody, touches } from '../../kit/body.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { flag, number, oneOf, putState, record, type Shape, takeState, whole } from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { askForJump, newThumb, stepThumb, takesOff } from '../../kit/thumb.ts';
import { courseOf, type Place, stageCount, worldCount } from './courses.ts';
import { type Foe, foeBox, makeFoe, stepFoe } from './foes.ts';
import { drawBrickBlock, paintBlockdash } from './painter.ts';

export interface Hero extends Body {
  dir: 1 | -1;
  /** 0 small, 1 big, 2 with fire. */
  power: number;
  /**
   * While this is above 0, blows do nothing to him and foes other than the count are flipped by
   * his touch.
   */
  starTimer: number;
  /** Steps for which nothing hurts him after a blow. */
  safe: number;
  /**
   * Only a hero with power can duck; his y shifts by 12 along with this flag so that his feet stay
   * put.
   */
  duck: boolean;
  /** How far he has walked: the legs follow it. */
  pace: number;
  throwTimer: number;
}
export interface Item extends Body {
  kind: 'meal' | 'pepper' | 'star' | 'tea';
  /** Steps until it has come out of its block. */
  rising: number;
}
/**
 * The timer counts steps in flight, and 999 marks a rivet as spent.
 */
export interface Rivet extends Body {
  timer: number;
}
export interface Lift {
  x: number;
  y: number;
  /**
   * Chooses whether y or x moves; from and to are limits on that same axis.
   */
  isUpright: boolean;
  from: number;
  to: number;
  /**
   * Signed: it changes sign at either limit.
   */
  speed: number;
}
/**
 * The position is the hub. The balls around it are not stored but worked out from the frame count.
 */
export interface Wheel {
  x: number;
  y: number;
  turn: 1 | -1;
}
/** A thing thrown by the count. */
export interface Thrown {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

/**
 * One list feeds both the type and the check on saved states, so a new mode is added here once.
 */
const modes = ['title', 'intro', 'play', 'pause', 'dying', 'clear', 'tool', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const heroShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  ground: flag,
  dir: oneOf(1, -1),
  power: whole(0, 2),
  starTimer: number,
  safe: number,
  duck: flag,
  pace: number,
  throwTimer: number,
};
/**
 * What a save holds. Tiles, foes, items and the time are left out, since loading the course sets
 * them anew.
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
 * The letter '=' is missing on purpose of the lookup below, which gives it a value of its own.
 */
const solid = new Set('#XB?MSLU[]{}C');
const screenWidth = 256;
const heroWidth = 12;
/**
 * The y of the ground's upper edge, which is the top of row 12.
 */
const floor = 192;
/** From here on the time is short, and the music says so. */
const hurry = 60;
/**
 * Points for foes beaten in one leap, by how many came before.
 */
const chain = [100, 200, 400, 500, 800, 1000, 2000, 4000];

const newHero = (): Hero => ({
  x: 40,
  y: 160,
  vx: 0,
  vy: 0,
  ground: false,
  dir: 1,
  power: 0,
  starTimer: 0,
  safe: 0,
  duck: false,
  pace: 0,
  throwTimer: 0,
});

/**
 * The two heights differ by 12, the same 12 by which ducking, growing and shrinking move y. Change
 * one and the others must follow, or his feet sink into the ground or leave it.
 */
export const heroHeight = ({ power, duck }: Hero): number => (power > 0 && !duck ? 27 : 15);

export class BlockDash implements Cartridge {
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
  timer = 0;
  frame = 0;
  /**
   * Foes beaten since the hero last stood on the ground; it indexes the points chain.
   */
  private kicks = 0;
  private readonly thumb = newThumb();
  private readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  /**
   * The star's tune outranks the place's own, even when time is short. With 60 or less left the
   * own tune gets an exclamation mark, so 'cave' becomes 'cave!'.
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
   * Leaves the last lost world alone, so that the title screen can still offer it after a game is
   * over.
   */
  private newGame(): void {
    this.world = 1;
    this.stage = 1;
    this.score = 0;
    this.coins = 0;
    this.lives = 3;
    this.brindo = newHero();
    this.loadCourse(1, 1);
  }

  /**
   * Puts everything on the course back to its start. Of the hero only his power survives, so
   * whoever wants to keep more must save it first and put it back after.
   */
  loadCourse(world: number, stage: number): void {
    const { place, tiles } = courseOf(world, stage);
    Object.assign(this, { world, stage, place, tiles });
    Object.assign(this.brindo, { ...newHero(), power: this.brindo.power });
    // Has to follow the power, because a bigger hero needs a smaller y to stand on the same
    // ground.
    this.brindo.y = floor - heroHeight(this.brindo);
    this.scrollX = 0;
    this.time = 300;
    this.timer = 0;
    this.foes = [];
    this.items = [];
    this.rivets = [];
    this.lifts = [];
    this.wheels = [];
    this.thrown = [];
    this.fx = [];
    tiles.forEach((row, r) => {
      row.forEach((letter, c) => {
        this.settle(letter, c, r);
      });
    });
  }

  /** Letters that stand for things which move leave the map and come alive. */
  private settle(letter: string, column: number, row: number): void {
    const [x, y] = [column * 16, row * 16];
    const take = () => (this.tiles[row]![column] = '.');
    // Lifts get faster with the world: 0.55 a step in the first, 0.6 in the second.
    const speed = 0.5 + this.world * 0.05;
    if ('wthfspK'.includes(letter)) {
      take();
      this.foes.push(makeFoe(letter, x, y, this.world));
    } else if (letter === 'u') {
      // In a hall the lift's cell turns into lava instead of air.
      if (this.place === 'hall') this.tiles[row]![column] = '~';
      else take();
      // The column spreads the starting heights so that neighbouring lifts are out of step: column
      // 7 starts at 64 + 2 * 20 = 104.
      this.lifts.push({ x, y: 64 + (column % 5) * 20, isUpright: true, from: 64, to: 176, speed });
    } else if (letter === 'm') {
      take();
      this.lifts.push({ x, y: 144, isUpright: false, from: x - 24, to: x + 40, speed });
    } else if (letter === 'r') {
      // The hub stays a solid block, and its column's parity sets the direction of turning.
      this.tiles[row]![column] = 'X';
      this.wheels.push({ x: x + 8, y: y + 8, turn: column % 2 ? 1 : -1 });
    } else if (letter === 'G') {
      take();
      this.hook = { x, y };
    }
  }

  get width(): number {
    // Before any tiles are loaded the width counts as 16 columns, one screen.
    return (this.tiles[0]?.length ?? 16) * 16;
  }

  /**
   * Gives 0 for free, 1 for solid and 2 for '=', which does not count as an obstacle when the hero
   * stands up. Cells above and below the map are free, so bodies can fall out of it.
   */
  solidAt(column: number, row: number): 0 | 1 | 2 {
    const letter = this.tiles[row]?.[column];
    if (letter === undefined) return row < 0 || row >= this.tiles.length ? 0 : 1; // The course ends in walls.
    return letter === '=' ? 2 : solid.has(letter) ? 1 : 0;
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input?: Pad): void {
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title' && isGo) {
      this.newGame();
      // Must come after the new game, which sets the world to 1, and before the stage is loaded.
      if (input?.b && this.lastLostWorld > 0) this.world = this.lastLostWorld;
      this.beginStage();
    } else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (this.mode === 'play' && key === 'a') {
      askForJump(this.thumb);
      // Tried at once, and again in every step of the hero, so the thumb decides when a request
      // turns into a leap.
      this.jump();
    } else if (this.mode === 'play' && key === 'b') this.throwRivet();
    else if (isGo && this.timer > 60) {
      // The 60 steps of waiting keep a press left over from play from skipping the screen.
      if (this.mode === 'tool') this.nextStage();
      if (this.mode === 'over' || this.mode === 'ending') this.mode = 'title';
    }
  }

  private jump(): void {
    if (!takesOff(this.thumb, this.brindo)) return;
    // Walking tops out at 1.5, so the stronger leap takes a run.
    this.brindo.vy = Math.abs(this.brindo.vx) > 1.8 ? -4.7 : -4.35;
    this.brindo.ground = false;
    this.sound?.sfx('jump');
  }

  private throwRivet(): void {
    const { power, duck, x, y, dir } = this.brindo;
    // Needs full power and an upright hero, and no more than two rivets fly at once.
    if (power < 2 || duck || this.rivets.length >= 2) return;
    this.rivets.push({ x: x + (dir > 0 ? 10 : -6), y: y + 8, vx: dir * 3.4, vy: 1, ground: false, timer: 0 });
    this.brindo.throwTimer = 10;
    this.sound?.sfx('shoot');
  }

  private beginStage(): void {
    this.loadCourse(this.world, this.stage);
    this.mode = 'intro';
    this.timer = 0;
  }

  /** Who has seen the second half need not walk the first one again. */
  private goHalfway(): void {
    // Expects the stage to be freshly loaded, since it reads the tiles and keeps the hero's y on
    // the floor.
    const hero = this.brindo;
    const isFirm = (x: number) =>
      [0, 1, 2].every((step) => {
        // Firm means three columns in a row with ground in row 12 and free space in row 11.
        const column = Math.floor(x / 16) + step;
        return this.solidAt(column, floor / 16) !== 0 && this.solidAt(column, floor / 16 - 1) === 0;
      });
    hero.x = Math.floor(this.width / 2);
    // Every course needs such a stretch right of its middle: past the end both rows count as wall,
    // so the search would never stop.
    while (!isFirm(hero.x)) hero.x += 16;
    this.scrollX = Math.min(this.width - screenWidth, hero.x - 80);
    // Foes close to the new start are taken away so that he is not hit on arrival.
    this.foes = this.foes.filter(({ x }) => Math.abs(x - hero.x) > 60);
  }

  // ── A step ──

  step(input: Pad): void {
    // The frame count runs on during a pause, while the timer stands still.
    this.frame++;
    if (this.mode === 'pause') return;
    this.timer++;
    if (this.mode === 'play') this.play(input);
    else if (this.mode === 'intro' && this.timer > 100) this.mode = 'play';
    else if (this.mode === 'dying') this.stepDying();
    else if (this.mode === 'clear') this.stepClear();
    else if (this.mode === 'tool' && this.timer > 420) this.nextStage();
    else if (this.mode === 'over' && this.timer > 500) this.mode = 'title';
  }

  private play(input: Pad): void {
    // One unit of time lasts 24 frames, so 300 units make 7200. The warning sounds once, on
    // reaching 60.
    if (this.frame % 24 === 0 && --this.time === hurry) this.sound?.sfx('pause');
    if (this.time <= 0) {
      this.die();
      return;
    }
    // Lifts move before the hero so that he is set on their new position in the same step.
    this.stepLifts();
    this.stepHero(input);
    // Foes further than 24 pixels beyond the right edge wait there until the view comes near.
    for (const foe of this.foes) if (foe.x < this.scrollX + screenWidth + 24) stepFoe(this, foe);
    // Flattened foes stay visible for 24 steps; those that fell below 240 go at once.
    this.foes = this.foes.filter(({ state, timer, y }) => y < 240 && !(state === 'flat' && timer > 24));
    this.stepItems();
    this.stepRivets();
    this.stepThrown();
    stepFxList(this.fx);
    if (this.bumped.timer > 0) this.bumped.timer--;
    // The hero may have died earlier in this step, and then he can no longer win or be hurt.
    if (this.mode === 'play') this.meet();
  }

  private stepHero(input: Pad): void {
    const hero = this.brindo;
    stepThumb(this.thumb, hero);
    this.jump();
    for (const timer of ['starTimer', 'safe', 'throwTimer'] as const) if (hero[timer] > 0) hero[timer]--;
    // Comes before the move, because the height of the body depends on it.
    this.duck(input.down && hero.ground);
    this.walk(hero, Number(input.right) - Number(input.left), input.b);
    // Holding the button weakens gravity on the way up only: a leap at -4.35 rises for about 29
    // steps when held and about 12 when let go at once.
    hero.vy = Math.min(4.4, hero.vy + (input.a && hero.vy < 0 ? 0.15 : 0.36));
    const touch = moveBody(hero, heroWidth, heroHeight(hero), this);
    if (touch.head) this.strike(touch.head.column, touch.head.row);
    // Lifts are not tiles, so the move above knows nothing of them.
    this.ride(hero);
    // The left edge of the view is a wall, and as the view only moves right there is no way back.
    hero.x = Math.max(this.scrollX, Math.min(this.width - heroWidth - 16, hero.x));
    // The view follows once he is more than 112 pixels in, and stops at the end of the course.
    this.scrollX = Math.max(this.scrollX, Math.min(this.width - screenWidth, hero.x - 112));
    if (hero.y > 232) this.die();
    else this.touchGround(hero);
  }

  /** Standing up needs room above the head. */
  private duck(wanted: boolean): void {
    const hero = this.brindo;
    if (hero.power === 0) hero.duck = false;
    else if (wanted && !hero.duck) {
      hero.duck = true;
      // Height drops from 27 to 15, so y goes down by 12 to keep the feet in place.
      hero.y += 12;
    } else if (!wanted && hero.duck && this.isFree(hero.x, hero.y - 12)) {
      hero.duck = false;
      hero.y -= 12;
    }
  }

  private isFree(x: number, y: number): boolean {
    const row = Math.floor(y / 16);
    // Looks only at the row the head would reach, at both edges of the body.
    return [x, x + heroWidth - 1].every((side) => this.solidAt(Math.floor(side / 16), row) !== 1);
  }

  private walk(hero: Hero, way: number, runs: boolean): void {
    const top = runs ? 2.5 : 1.5;
    const grip = this.place === 'frost' ? 0.35 : 1;
    if (way !== 0 && !(hero.duck && hero.ground)) {
      // In the air he keeps facing the way he took off.
      if (hero.ground) hero.dir = way > 0 ? 1 : -1;
      const turning = hero.vx * way < 0;
      // Turning round pulls harder than speeding up, 0.16 against 0.07, and frost leaves about a
      // third of either.
      if (Math.abs(hero.vx) <= top || turning) hero.vx += way * (turning ? 0.16 : 0.07) * grip;
      // Excess speed is eased off rather than cut: letting go of the run at 2.5 gives 2.42 next,
      // and so on down to 1.5.
      if (!turning && Math.abs(hero.vx) > top) hero.vx -= Math.sign(hero.vx) * Math.min(0.08, Math.abs(hero.vx) - top);
    } else if (hero.ground) {
      // Small speeds are set to 0, as subtracting further would make him tremble about a
      // standstill. In the air nothing slows him.
      hero.vx = Math.abs(hero.vx) < 0.1 ? 0 : hero.vx - Math.sign(hero.vx) * 0.09 * grip;
    }
    hero.pace += Math.abs(hero.vx);
  }

  private stepLifts(): void {
    for (const lift of this.lifts) {
      const axis = lift.isUpright ? 'y' : 'x';
      lift[axis] += lift.speed;
      if (lift[axis] <= lift.from || lift[axis] >= lift.to) lift.speed = -lift.speed;
    }
  }

  private ride(hero: Hero): void {
    // He lands only when not rising, with his feet between 2 pixels above and 7 below the lift's
    // top, so he can leap up through it.
    const feet = hero.y + heroHeight(hero);
    const lift = this.lifts.find(
      ({ x, y }) => hero.vy >= 0 && hero.x + heroWidth > x && hero.x < x + 32 && feet >= y - 2 && feet <= y + 7,
    );
    if (!lift) return;
    hero.y = lift.y - heroHeight(hero);
    hero.vy = 0;
    hero.ground = true;
    // An upright lift needs no such push, because y is taken from it each step.
    if (!lift.isUpright) hero.x += lift.speed;
  }

  /** Coins and lava that the body touches. */
  private touchGround(hero: Hero): void {
    const height = heroHeight(hero);
    for (let row = Math.floor(hero.y / 16); row <= Math.floor((hero.y + height - 1) / 16); row++) {
      for (let column = Math.floor(hero.x / 16); column <= Math.floor((hero.x + heroWidth - 1) / 16); column++) {
        const letter = this.tiles[row]?.[column];
        if (letter === 'o') {
          // Cleared first, so a coin counts once even though the body may touch its cell for many
          // steps.
          this.tiles[row]![column] = '.';
          this.takeCoin();
        } else if (letter === '~' && hero.y + height > row * 16 + 6) {
          // Lava burns only below the top 6 pixels of its cell: in row 12 the feet must be deeper
          // than 198.
          this.die();
          return;
        }
      }
    }
  }

  // ── Blocks ──

  private strike(column: number, row: number): void {
    const letter = this.tiles[row]![column]!;
    // With power a brick breaks; without it the brick only jumps and stays whole.
    if (letter === 'B' && this.brindo.power > 0) this.breakBrick(column, row);
    else if (letter === '#' || letter === 'X' || letter === 'U') this.sound?.sfx('clang');
    else {
      this.bumped = { column, row, timer: 12 };
      // Used up: the next blow from below merely clangs, so each block gives its content once.
      if (letter !== 'B') this.tiles[row]![column] = 'U';
      if (letter === '?') {
        this.takeCoin();
        this.fx.push({
          kind: 'coin',
          x: column * 16,
          y: row * 16 - 16,
          vy: -3,
          gravity: 0.25,
          maxTimer: 24,
          color: '',
        });
      } else if (letter === 'B') this.sound?.sfx('hit');
      else this.release(letter, column, row);
    }
    // Runs for hard and broken blocks too, not only for those that jump.
    this.knockOver(column, row);
  }

  private release(letter: string, column: number, row: number): void {
    // What is in an ordinary block depends on the hero's power at the moment of the blow.
    const kind = letter === 'S' ? 'star' : letter === 'L' ? 'tea' : this.brindo.power > 0 ? 'pepper' : 'meal';
    // Starts inside the block and climbs one pixel a step for 16 steps; the extra pixel centres a
    // 14 wide body in the cell.
    this.items.push({ kind, x: column * 16 + 1, y: row * 16, vx: 0, vy: 0, ground: false, rising: 16 });
    this.sound?.sfx('bounce');
  }

  private breakBrick(column: number, row: number): void {
    this.tiles[row]![column] = '.';
    this.score += 50;
    this.sound?.sfx('brick');
    for (const [vx, vy] of [
      [-1, -4],
      [1, -4],
      [-1.4, -2.6],
      [1.4, -2.6],
    ] as const) {
      const [x, y] = [column * 16 + 4 + vx * 3, row * 16 + 4];
      this.fx.push({ kind: 'rubble', x, y, vx, vy, gravity: 0.3, maxTimer: 50, color: '' });
    }
  }

  /** Whoever stands on a struck block falls off it. */
  private knockOver(column: number, row: number): void {
    // Reaches from 6 pixels above the block's top to 2 below it, enough to catch feet standing
    // there.
    const above: Box = { x: column * 16, y: row * 16 - 6, width: 16, height: 8 };
    for (const foe of this.foes) if (foe.kind !== 'count' && touches(above, foeBox(foe))) this.flip(foe);
  }

  private takeCoin(): void {
    this.score += 200;
    this.coins++;
    this.sound?.sfx('coin');
    if (this.coins < 100) return;
    // Coins wrap to 0 at 100, which keeps them in the range 0 to 99 that a save allows.
    this.coins = 0;
    this.lives++;
    this.sound?.sfx('life');
  }

  // ── Things that move ──

  private stepItems(): void {
    for (const item of this.items) {
      // While rising there is neither gravity nor collision, or the block would hold the item
      // fast.
      if (item.rising > 0) {
        item.y--;
        // A pepper stays where it came out; the others set off to the right.
        if (--item.rising === 0 && item.kind !== 'pepper') item.vx = item.kind === 'star' ? 1.3 : 0.9;
        continue;
      }
      // Kept from before the move, so that a wall turns the item round at its full speed.
      const { vx } = item;
      item.vy = Math.min(4, item.vy + 0.25);
      if (moveBody(item, 14, 16, this).side) item.vx = -vx;
      if (item.kind === 'star' && item.ground) item.vy = -4;
    }
    // The test for taking also hands out the reward, so it must run just once per item and step.
    this.items = this.items.filter((item) => item.y < 240 && !this.takes(item));
  }

  private takes(item: Item): boolean {
    // An item can be taken once it is at least half out of its block.
    if (item.rising > 8 || !touches(this.heroBox(), { x: item.x, y: item.y, width: 14, height: 16 })) return false;
    this.score += 1000;
    if (item.kind === 'star') this.brindo.starTimer = 600;
    else if (item.kind === 'tea') this.lives++;
    else this.grow(item.kind === 'pepper' ? 2 : 1);
    this.sound?.sfx(item.kind === 'tea' ? 'life' : 'powerup');
    return true;
  }

  private grow(power: number): void {
    // Only the step from small to big changes the height, so only then must y move up.
    if (this.brindo.power === 0) this.brindo.y -= 12;
    // Never lowers: a meal taken with full power leaves it at 2.
    this.brindo.power = Math.max(this.brindo.power, power);
  }

  private stepRivets(): void {
    for (const rivet of this.rivets) {
      rivet.timer++;
      rivet.vy = Math.min(3, rivet.vy + 0.25);
      if (moveBody(rivet, 8, 8, this).side) rivet.timer = 999;
      if (rivet.ground) rivet.vy = -2.6;
      // Stops at the first living foe, so one rivet never hits two.
      const hit = this.foes.find((foe) => isAlive(foe) && touches(foeBox(foe), { ...rivet, width: 8, height: 8 }));
      if (!hit) continue;
      rivet.timer = 999;
      if (hit.kind === 'count') this.hurtCount(hit, 1);
      else this.flip(hit);
    }
    // Sparks come before the clearing below, which drops the spent rivets and their positions.
    for (const { x, y, timer } of this.rivets) if (timer >= 999) this.spark(x + 4, y + 4);
    this.rivets = this.rivets.filter(
      ({ timer, x, y }) => timer < 999 && y < 232 && x > this.scrollX - 8 && x < this.scrollX + screenWidth,
    );
  }

  private spark(x: number, y: number): void {
    this.fx.push({ kind: 'blast', x, y, maxTimer: 6, color: '' });
  }

  private stepThrown(): void {
    for (const thing of this.thrown) {
      // Thrown things ignore tiles and fly on after a hit; the hero's safe steps keep one from
      // hurting him again and again.
      thing.vy += 0.12;
      thing.x += thing.vx;
      thing.y += thing.vy;
      if (touches(this.heroBox(), { x: thing.x + 1, y: thing.y + 1, width: 8, height: 6 })) this.getHurt();
    }
    this.thrown = this.thrown.filter(({ y }) => y < 232);
  }

  // ── Meeting others ──

  heroBox(): Box {
    return { x: this.brindo.x, y: this.brindo.y, width: heroWidth, height: heroHeight(this.brindo) };
  }

  private meet(): void {
    // A hall has no such way out; it ends when the count is beaten.
    if (this.place !== 'hall' && this.brindo.x + 8 > this.hook.x) {
      this.finish();
      return;
    }
    if (this.wheels.some((wheel) => this.burns(wheel))) this.getHurt();
    const box = this.heroBox();
    for (const foe of this.foes) {
      if (!isAlive(foe) || !touches(box, foeBox(foe))) continue;
      // The order matters: the star beats everything but the count, then comes a landing on the
      // top 9 pixels, which brush and pliers do not allow. A resting shell can be kicked after 8
      // steps, so the stomp that made it does not also send it off; until then its touch is
      // harmless.
      if (this.brindo.starTimer > 0 && foe.kind !== 'count') this.flip(foe);
      else if (
        this.brindo.vy > 0 &&
        box.y + box.height < foeBox(foe).y + 9 &&
        foe.kind !== 'brush' &&
        foe.kind !== 'pliers'
      )
        this.stomp(foe);
      else if (foe.state === 'shell' && foe.timer > 8) this.kick(foe);
      else if (foe.state !== 'shell') this.getHurt();
    }
    if (this.brindo.ground) this.kicks = 0;
  }

  private stomp(foe: Foe): void {
    this.brindo.vy = -3.6;
    // Counts before the kind of foe is looked at, so landing on the count scores even while he is
    // safe.
    this.win(foe.x, foe.y);
    this.sound?.sfx('stomp');
    if (foe.kind === 'count') this.hurtCount(foe, 2);
    else if (foe.kind === 'beetle') {
      // A beetle is not finished by this: it rests as a shell, and landing on a sliding one stops
      // it again.
      foe.state = 'shell';
      foe.vx = 0;
      foe.timer = 0;
    } else {
      foe.state = 'flat';
      foe.timer = 0;
    }
  }

  /** Each one in the same leap is worth more; after the eighth there are lives. */
  private win(x: number, y: number): void {
    // The third foe in a leap brings 400. From the ninth on the list has no entry, and a life is
    // given instead.
    const points = chain[this.kicks++];
    if (points) this.score += points;
    else this.lives++;
    this.fx.push({ kind: points ? String(points) : '1UP', x, y: y - 8, vy: -0.6, maxTimer: 40, color: '' });
  }

  private kick(foe: Foe): void {
    foe.state = 'slide';
    foe.vx = this.brindo.x < foe.x ? 3 : -3;
    foe.timer = 0;
    // A sliding shell hurts, so he needs these steps to get clear of it. A longer protection
    // already running is kept.
    this.brindo.safe = Math.max(this.brindo.safe, 12);
    this.sound?.sfx('punch');
  }

  /** Thrown on its back, it falls out of the picture. */
  flip(foe: Foe): void {
    // Foes already beaten are skipped, or they would score twice.
    if (!isAlive(foe)) return;
    foe.state = 'flip';
    foe.vy = -3;
    foe.vx = this.brindo.x < foe.x ? 1 : -1;
    this.win(foe.x, foe.y);
    this.sound?.sfx('hit');
  }

  private hurtCount(count: Foe, damage: number): void {
    // After a blow the count cannot be hurt for 50 steps, so a single contact does not drain him.
    // A stomp costs him 2 and a rivet 1.
    if (count.safe > 0) return;
    count.hp -= damage;
    count.safe = 50;
    this.sound?.sfx('hurt');
    if (count.hp > 0) return;
    count.state = 'flip';
    count.vy = -4;
    this.score += 5000;
    this.thrown = [];
    this.mode = 'clear';
    this.timer = 0;
    this.sound?.sfx('blast');
  }

  private burns({ x, y, turn }: Wheel): boolean {
    const { x: left, y: top, width, height } = this.heroBox();
    // The angle follows from the frame count alone; in world 1 it grows by 1.18 radians every 60
    // frames. The balls sit 9, 18, 27 and 36 pixels from the hub.
    const angle = (this.frame / 60) * turn * (1.1 + this.world * 0.08);
    for (let ball = 1; ball <= 4; ball++) {
      const [bx, by] = [x + Math.cos(angle) * ball * 9, y + Math.sin(angle) * ball * 9];
      if (bx > left - 1 && bx < left + width + 1 && by > top && by < top + height) return true;
    }
    return false;
  }

  getHurt(): void {
    const hero = this.brindo;
    // The mode is checked as well, so a blow later in the step in which he died or won has no
    // effect.
    if (hero.safe > 0 || hero.starTimer > 0 || this.mode !== 'play') return;
    if (hero.power === 0) {
      this.die();
      return;
    }
    hero.power--;
    // Going from 2 to 1 keeps his size. Going from 1 to 0 lowers y by 12, unless he ducks and is
    // already that short.
    if (hero.power === 0 && !hero.duck) hero.y += 12;
    if (hero.power === 0) hero.duck = false;
    hero.safe = 110;
    this.sound?.sfx('hurt');
  }

  // ── Ends ──

  private die(): void {
    // Several deadly things can meet in one step; only the first counts.
    if (this.mode !== 'play') return;
    this.mode = 'dying';
    this.timer = 0;
    // Loading a stage carries power over, so clearing it here makes him start small again.
    this.brindo.power = 0;
    this.brindo.starTimer = 0;
    this.brindo.vy = -4.6;
    this.sound?.sfx('lose');
  }

  private stepDying(): void {
    // He hangs still for 24 steps, then hops and falls through everything, as tiles are not asked.
    if (this.timer > 24) {
      this.brindo.vy += 0.18;
      this.brindo.y += this.brindo.vy;
    }
    if (this.timer < 150) return;
    this.lives--;
    if (this.lives > 0) {
      // Must be read before the stage begins again, which puts him back at x 40. In a hall he
      // always starts from the beginning.
      const isFar = this.place !== 'hall' && this.brindo.x > this.width / 2;
      this.beginStage();
      if (isFar) this.goHalfway();
      return;
    }
    this.lastLostWorld = this.world;
    this.mode = 'over';
    this.timer = 0;
  }

  /** The hook of the crane takes him up; the higher he jumped, the more it is worth. */
  private finish(): void {
    // Height is counted in whole blocks under his feet: at y 128 that is (192 - 128) / 16 = 4,
    // worth 4000, and 200 units of time left add 2000.
    const height = Math.max(0, Math.floor((floor - this.brindo.y - heroHeight(this.brindo)) / 16));
    this.score += [100, 400, 800, 2000, 4000, 5000][Math.min(5, height)]! + this.time * 10;
    this.mode = 'clear';
    this.timer = 0;
    this.sound?.sfx('clear');
  }

  private stepClear(): void {
    stepFxList(this.fx);
    // Only the count still moves, so that his fall is seen to its end.
    for (const foe of this.foes) if (foe.kind === 'count') stepFoe(this, foe);
    if (this.place === 'hall') {
      if (this.timer < 130) return;
      this.mode = this.world === worldCount ? 'ending' : 'tool';
      this.timer = 0;
    } else {
      // Covers a fifth of the remaining way to the hook each step, fast at first and then gently;
      // the lift upwards starts after 20 steps.
      this.brindo.x += (this.hook.x + 2 - this.brindo.x) * 0.2;
      if (this.timer > 20) this.brindo.y -= 1.2;
      if (this.timer > 150) this.nextStage();
    }
  }

  private nextStage(): void {
    if (this.stage < stageCount) this.stage++;
    else {
      this.stage = 1;
      this.world++;
    }
    this.beginStage();
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    // Goes to the next world, or the last lost one if that is further. From world 1 with none lost
    // this gives 2; after the final world the count wraps round.
    this.world = Math.max(this.lastLostWorld || 2, (this.world % worldCount) + 1);
    this.stage = 1;
    this.lives = Math.max(5, this.lives);
    this.loadCourse(this.world, this.stage);
    // Power and star come after loading, which would wipe the star and set y for the old size.
    this.grow(2);
    this.brindo.starTimer = 240;
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return `Продолжение с WORLD ${this.world}-1 + Огненный Бриндо и Звезда`;
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  /**
   * Resumes in the saved stage, but with its foes, blocks and full time as at the start. An empty
   * state changes nothing.
   */
  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    const fresh = new BlockDash();
    putState(this, shape, state, { ...fresh.serializeState(), mode: 'play' });
    const { scrollX } = this;
    // A copy is needed, because loading the course resets this same hero object and the view.
    const hero = { ...this.brindo };
    this.loadCourse(this.world, this.stage);
    Object.assign(this.brindo, hero);
    // Held within the course, so a saved position never shows more than there is.
    this.scrollX = Math.max(0, Math.min(this.width - screenWidth, scrollX));
    // Foes are back at their first places, and any too near the hero are dropped. The count stays
    // wherever he is, for without him a hall could not be finished.
    this.foes = this.foes.filter((foe) => foe.kind === 'count' || Math.abs(foe.x - hero.x) > 40);
  }

  render(context: Brush): void {
    paintBlockdash(context, this);
  }

  drawBrickBlock(context: Brush, x: number, y: number, underground = false): void {
    drawBrickBlock(context, x, y, underground);
  }
}

/**
 * Shells, resting or sliding, still count as alive, so they can be kicked, stomped or hit by
 * rivets.
 */
export const isAlive = ({ state }: Foe): boolean => state !== 'flat' && state !== 'flip';
