/*
 * Runs a side-scrolling island game: it holds the whole state, applies the rules and leaves the
 * drawing to its painter. Button presses arrive through onButtonPress, held buttons through step,
 * and the mode decides which of the two has any effect. During play one step wakes new things,
 * moves planks, hero, tongue and foes, and only then settles contacts and mailboxes. The map of
 * letters is both ground for moveBody and the source of foes, coins, planks and gates, read column
 * by column as the screen advances. Saved records hold no map, so restoring one lays the course
 * out again.
 */
import { type Body, type Box, type Ground, moveBody, touches } from '../../kit/body.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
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
  word,
} from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { askForJump, newThumb, stepThumb, takesOff } from '../../kit/thumb.ts';
import { courses, tilesOf } from './courses.ts';
import { type Foe, foeBox, makeFoe, stepFoe } from './foes.ts';
import { paintIslehop } from './painter.ts';

export interface Hero extends Body {
  dir: 1 | -1;
  /** He sits on the chameleon. */
  rides: boolean;
  /** He wears the cape. */
  flies: boolean;
  /**
   * Steps left in which nothing can hurt him; stepHero counts it down.
   */
  safe: number;
  /**
   * Distance covered so far, always growing whichever way he walks.
   */
  pace: number;
  gliding: boolean;
}
/**
 * A taken coin stays in the list with its flag set until initStage builds a new one, so loops over
 * coins must check the flag.
 */
export interface Coin {
  x: number;
  y: number;
  kind: 'coin' | 'mango' | 'stamp';
  taken: boolean;
}
/**
 * Only x and phase are fixed. The height is worked out afresh from the timer in each step of play.
 */
export interface Plank {
  x: number;
  y: number;
  phase: number;
}

/**
 * One list feeds both the Mode type and the check on saved records, so a new mode needs adding
 * only here.
 */
const modes = ['title', 'map', 'play', 'falling', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const heroShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  ground: flag,
  dir: oneOf(1, -1),
  rides: flag,
  flies: flag,
  safe: number,
  pace: number,
  gliding: flag,
};
/**
 * What a saved record contains. Tiles, planks, flowers and awake are missing because restoreState
 * rebuilds them from course and scrollX. The range on course matters: layOut looks the course up
 * without checking.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  paused: flag,
  course: whole(0, courses.length - 1),
  cleared: list(whole(0, courses.length - 1)),
  stamps: list(whole(0, courses.length - 1)),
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
  stray: orNone(wholeRecord({ x: number, y: number, vx: number, vy: number, ground: flag, timer: number })),
  coins: list(wholeRecord({ x: number, y: number, kind: oneOf('coin', 'mango', 'stamp'), taken: flag })),
  enemies: list(
    wholeRecord({
      kind: word,
      x: number,
      y: number,
      vx: number,
      vy: number,
      ground: flag,
      alive: flag,
      timer: number,
      homeX: number,
      homeY: number,
      hp: number,
      safe: number,
    }),
  ),
  goal: record({ x: number }),
  gates: list(number),
  holdsStamp: flag,
};

/**
 * Letters that block a body. The letter = is handled apart in solidAt and gets a value of its own.
 */
const solid = new Set(['#', 'X', 'B']);
const screenWidth = 256;
const heroWidth = 18;
const tongueLength = 16;

/**
 * The 6 pixels between the two heights come back wherever he mounts or starts on foot: y is the
 * top of his body, so it has to shift for the feet to stay put.
 */
export const heroHeight = ({ rides }: Hero): number => (rides ? 30 : 24);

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
  /**
   * What he starts a course with. Getting hurt changes only hero.rides and hero.flies, so the next
   * life begins with chameleon and cape again.
   */
  hasMount = true;
  hasCape = true;
  frame = 0;
  tongueTimer = 0;
  fx: Particle[] = [];
  scrollX = 0;
  /**
   * newHero reads hasMount and hasCape, so this field must stay below those two.
   */
  hero: Hero = this.newHero();
  coins: Coin[] = [];
  enemies: Foe[] = [];
  goal = { x: 480 };

  lives = 4;
  letters = 0;
  mangos = 0;
  timer = 0;
  tiles: string[][] = [];
  planks: Plank[] = [];
  flowers: { x: number; y: number; timer: number }[] = [];
  /** Mailboxes that are still to come. */
  gates: number[] = [];
  /** The chameleon after it has lost its rider. */
  stray: (Body & { timer: number }) | null = null;
  /** The golden stamp of this course was picked up. */
  holdsStamp = false;
  /** Up to where the things of the map have come alive. */
  private awake = 0;
  private readonly thumb = newThumb();
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  get tune(): string | undefined {
    if (this.mode === 'title' || this.mode === 'map') return undefined;
    if (this.mode === 'ending') return 'ending';
    // A living pelican overrides the tune of the course; otherwise odd and even courses take
    // turns.
    if (this.enemies.some(({ kind, alive }) => kind === 'pelican' && alive)) return 'pelican';
    return this.course % 2 ? 'jungle' : 'shore';
  }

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
    // Comes last because it builds the hero from hasMount and hasCape and the map from course.
    this.initStage();
  }

  private newHero(): Hero {
    return {
      x: 48,
      y: 138,
      vx: 0,
      vy: 0,
      ground: true,
      dir: 1,
      rides: this.hasMount,
      flies: this.hasCape,
      safe: 0,
      pace: 0,
      gliding: false,
    };
  }

  /** Every course begins on the same shore; what lies behind the first mailbox is its own. */
  initStage(): void {
    this.scrollX = 0;
    this.fx = [];
    this.tongueTimer = 0;
    this.hero = this.newHero();
    // On foot he is 6 pixels shorter. 138 + 30 and 144 + 24 both put his feet at 168.
    if (!this.hasMount) this.hero.y += 6;
    // Placed by hand, like the two crabs below, because wake does not read the first 32 columns.
    this.coins = [
      [130, 118],
      [160, 118],
      [240, 96],
      [340, 118],
    ].map(([x, y]) => ({ x: x!, y: y!, kind: 'coin', taken: false }));
    this.enemies = [makeFoe('crab', 210, 152, -0.85), makeFoe('crab', 380, 152, -0.95)];
    this.goal = { x: 480 };
    this.stray = null;
    this.holdsStamp = false;
    this.timer = 0;
    this.layOut();
  }

  private layOut(): void {
    this.tiles = tilesOf(courses[this.course]!);
    this.planks = [];
    this.flowers = [];
    this.gates = [];
    // 32 columns are 512 pixels, just past the first mailbox at 480. Letters for foes and coins
    // before that column have no effect.
    this.awake = 32;
    this.eachCell((letter, column, row) => {
      const [x, y] = [column * 16, row * 16 + this.top];
      // The phase depends on the column, so neighbouring planks rise and sink out of step. The 120
      // lasts only until play sets the height.
      if (letter === 'u') this.planks.push({ x, y: 120, phase: column * 1.3 });
      if (letter === '^') this.flowers.push({ x, y, timer: 0 });
      // Cells are visited row by row, so the gates come out from left to right only as long as all
      // M letters of a course stand in one row. The pass method relies on that order.
      if (letter === 'M') this.gates.push(x);
      if (letter === 'u') this.tiles[row]![column] = '~';
    });
  }

  private eachCell(visit: (letter: string, column: number, row: number) => void): void {
    this.tiles.forEach((row, r) => {
      row.forEach((letter, c) => {
        if (letter !== '.') visit(letter, c, r);
      });
    });
  }

  get width(): number {
    // Measured on the first row, so all rows of a course need the same length.
    return this.tiles[0]!.length * 16;
  }

  solidAt(column: number, row: number): 0 | 1 | 2 {
    // Both ends of the course act as walls. Above and below the map there is nothing, so a body
    // can drop out through a gap and stepHero notices it by its height.
    if (column < 0 || column >= this.tiles[0]!.length) return 1;
    const letter = this.tiles[row]?.[column];
    if (letter === undefined) return 0;
    return letter === '=' ? 2 : solid.has(letter) ? 1 : 0;
  }

  // ── The pad ──

  onButtonPress(key: PadKey): void {
    const isGo = key === 'start' || key === 'a';
    // The order of the branches matters: start during play is used up by the pause before act
    // could see it, and while paused no other key gets through. The last branch waits 60 steps so
    // that a button still being hammered does not skip the closing screen.
    if (this.mode === 'title' && isGo) {
      this.mode = 'map';
      this.sound?.sfx('select');
    } else if (this.mode === 'map') this.pressOnMap(key, isGo);
    else if (key === 'start' && this.mode === 'play') {
      this.paused = !this.paused;
      this.sound?.sfx('pause');
    } else if (this.mode === 'play' && !this.paused) this.act(key);
    else if (isGo && this.timer > 60 && (this.mode === 'over' || this.mode === 'ending')) this.mode = 'title';
  }

  private pressOnMap(key: PadKey, isGo: boolean): void {
    // Keys that are not directions give undefined and so 0. From course 2, left and down lead to
    // 1, right and up to 3 if it is open.
    const change = { left: -1, down: -1, right: 1, up: 1 }[key as 'up'] ?? 0;
    const next = this.course + change;
    if (change && this.isOpen(next)) {
      this.course = next;
      this.sound?.sfx('cursor');
    } else if (isGo) {
      this.initStage();
      this.mode = 'play';
      this.sound?.sfx('letter');
    }
  }

  /** The next course opens when the one before it is done. */
  isOpen(course: number): boolean {
    // With 0 and 1 cleared, course 2 is open and 3 is not. The first course is open in any case.
    return course >= 0 && course < courses.length && (course === 0 || this.cleared.includes(course - 1));
  }

  private act(key: PadKey): void {
    const { hero } = this;
    if (key === 'a') {
      // The wish is stored and tried at once. stepHero calls jump again in each step, so takesOff
      // gets further chances to grant it.
      askForJump(this.thumb);
      this.jump();
    } else if (key === 'b' && hero.rides && this.tongueTimer === 0) {
      this.tongueTimer = tongueLength;
      this.sound?.sfx('lick');
    } else if (key === 'x' && hero.rides) this.leap();
  }

  private jump(): void {
    const { hero } = this;
    if (!takesOff(this.thumb, hero)) return;
    hero.vy = -4.9;
    hero.ground = false;
    this.sound?.sfx('jump');
  }

  /** Off the back of the chameleon, even in the air. */
  private leap(): void {
    const { hero } = this;
    // The chameleon takes over his place but falls at 1 or faster, even if he was rising, so the
    // two part at once. Its timer starts at 0, which keeps it standing and stops him from landing
    // straight back on it.
    this.stray = { x: hero.x, y: hero.y, vx: 0, vy: Math.max(1, hero.vy), ground: false, timer: 0 };
    hero.rides = false;
    hero.vy = -4.9;
    hero.ground = false;
    this.sound?.sfx('bounce');
  }

  // ── A step ──

  step(input: Pad): void {
    // Counts on during a pause so that blinking goes on, while timer, which drives the rules,
    // stands still.
    this.frame++;
    if (this.paused) return;
    this.timer++;
    if (this.mode === 'play') this.play(input);
    else if (this.mode === 'falling') this.stepFalling();
    else if (this.mode === 'clear') this.stepClear();
    else if (this.mode === 'over' && this.timer > 400) this.mode = 'title';
  }

  private play(input: Pad): void {
    this.wake();
    // Swings between 94 and 162. Because the height follows from timer and phase alone, a restored
    // game finds its planks where they were. They move before the hero, so ride sets him on their
    // new height.
    for (const plank of this.planks) plank.y = 128 + Math.sin(this.timer / 50 + plank.phase) * 34;
    this.stepHero(input);
    this.stepTongue();
    this.stepStray();
    // Foes wait until they are less than 32 pixels beyond the right edge, so they do not wander
    // off before he arrives.
    for (const foe of this.enemies) if (foe.alive && foe.x < this.scrollX + screenWidth + 32) stepFoe(this, foe);
    // Drops the beaten, those that fell below 260 and those left more than 200 pixels behind the
    // screen.
    this.enemies = this.enemies.filter(({ alive, y, x }) => alive && y < 260 && x > this.scrollX - 200);
    stepFxList(this.fx);
    // He may have begun to fall during this step, and then he must neither pick up coins nor
    // deliver a letter.
    if (this.mode !== 'play') return;
    this.meet();
    this.pass();
  }

  /** Things of the map come alive shortly before they are seen. */
  private wake(): void {
    // Reads up to three columns ahead. At scrollX 300 the edge is 35 + 3 = 38, so column 37 at x
    // 592 is the last, 36 pixels outside the screen. awake only grows, so each column is read
    // once.
    const edge = Math.min(this.tiles[0]!.length, Math.ceil((this.scrollX + screenWidth) / 16) + 3);
    const names: Record<string, string> = { c: 'crab', g: 'gull', k: 'roller', p: 'puffer', P: 'pelican' };
    for (; this.awake < edge; this.awake++) {
      this.tiles.forEach((row, r) => {
        const letter = row[this.awake]!;
        const [x, y] = [this.awake * 16, r * 16 + this.top];
        // Foes are handed a greater speed on later courses: -0.7 on the first, -0.85 on the
        // fourth.
        if (names[letter]) this.enemies.push(makeFoe(names[letter], x, y, -0.7 - this.course * 0.05));
        if (letter === 'o') this.coins.push({ x, y, kind: 'coin', taken: false });
        if (letter === 'm') this.coins.push({ x, y, kind: 'mango', taken: false });
        if (letter === '*' && !this.stamps.includes(this.course))
          this.coins.push({ x, y, kind: 'stamp', taken: false });
        if (letter === 'p') row[this.awake] = '~';
      });
    }
  }

  private stepHero(input: Pad): void {
    const { hero } = this;
    stepThumb(this.thumb, hero);
    this.jump();
    if (hero.safe > 0) hero.safe--;
    // Left and right held together cancel out and count as letting go.
    const way = Number(input.right) - Number(input.left);
    const top = input.b && !this.tongueTimer ? 2.6 : 1.9;
    if (way !== 0) {
      hero.dir = way > 0 ? 1 : -1;
      // Turning round brakes at 0.2, more than twice the rate of speeding up, which keeps him easy
      // to steer.
      hero.vx += way * (hero.vx * way < 0 ? 0.2 : 0.09);
      // Over the limit he gains 0.09 and loses 0.12, so after running he eases down by 0.03 a step
      // instead of being stopped short.
      if (Math.abs(hero.vx) > top) hero.vx -= Math.sign(hero.vx) * 0.12;
    } else hero.vx = Math.abs(hero.vx) < 0.12 ? 0 : hero.vx * (hero.ground ? 0.86 : 0.97);
    // Holding the button makes a jump higher. From -4.9 he rises about 61 pixels with it held and
    // about 31 without.
    const weight = input.a && hero.vy < 0 ? 0.19 : 0.36;
    hero.vy = Math.min(4.6, hero.vy + weight);
    hero.gliding = hero.flies && input.a && !hero.ground && hero.vy > 0;
    // Under the cape he sinks at 0.85 at most instead of 4.6, but only while the button is held.
    if (hero.gliding) hero.vy = Math.min(0.85, hero.vy);
    moveBody(hero, heroWidth, heroHeight(hero), this);
    // Must follow moveBody, which knows only the map: a plank gives him ground that the tiles do
    // not have.
    this.ride(hero);
    hero.x = Math.max(this.scrollX, hero.x);
    hero.pace += Math.abs(hero.vx);
    // Keeps him 104 pixels from the left edge once he is past it, never scrolls back and stops at
    // the end of the course. At x 400 the screen begins at 296.
    this.scrollX = Math.max(0, Math.min(this.width - screenWidth, Math.max(this.scrollX, hero.x - 104)));
    if (hero.y > 196) this.fall();
  }

  private ride(hero: Hero): void {
    const feet = hero.y + heroHeight(hero);
    // His feet may be 3 pixels above to 7 below the plank. A plank moves at most 34 / 50 = 0.68 a
    // step, so he stays inside that window while riding it. On his way up he passes through.
    const plank = this.planks.find(
      ({ x, y }) => hero.vy >= 0 && hero.x + heroWidth > x - 8 && hero.x < x + 40 && feet >= y - 3 && feet <= y + 7,
    );
    if (plank) Object.assign(hero, { y: plank.y - heroHeight(hero), vy: 0, ground: true });
    for (const flower of this.flowers) {
      if (flower.timer > 0) flower.timer--;
      // Compares the two middles, 9 into the hero and 8 into the flower. He must be falling, so a
      // plank that has just set vy to 0 rules out a bounce, and one flower's throw rules out the
      // next.
      const isOn =
        hero.vy > 0 && Math.abs(hero.x + 9 - flower.x - 8) < 16 && feet > flower.y + 2 && feet < flower.y + 17;
      if (!isOn) continue;
      Object.assign(hero, { vy: -7.2, ground: false });
      flower.timer = 14;
      this.sound?.sfx('bounce');
    }
  }

  heroBox(): Box {
    return { x: this.hero.x, y: this.hero.y, width: heroWidth, height: heroHeight(this.hero) };
  }

  /** Where the tip of the tongue is. */
  tongue(): { x: number; y: number; length: number } {
    // Grows and shrinks evenly: 6 pixels at timer 15, 48 at 8 and back to 0 at the end.
    const out = Math.min(this.tongueTimer, tongueLength - this.tongueTimer) * 6;
    const { x, y, dir } = this.hero;
    const mouth = x + 9 + dir * 20;
    return { x: mouth + dir * out, y: y + 16, length: out };
  }

  private stepTongue(): void {
    if (this.tongueTimer === 0) return;
    this.tongueTimer--;
    const { x, y } = this.tongue();
    const tip: Box = { x: x - 7, y: y - 9, width: 14, height: 18 };
    for (const foe of this.enemies) {
      // Pelicans and rollers cannot be swallowed, but the tongue goes on through everything else
      // it touches, foes and coins alike.
      if (!foe.alive || foe.kind === 'pelican' || foe.kind === 'roller' || !touches(tip, foeBox(foe))) continue;
      foe.alive = false;
      this.win(200, foe.x, foe.y);
      this.sound?.sfx('gulp');
    }
    for (const coin of this.coins)
      if (!coin.taken && touches(tip, { x: coin.x, y: coin.y, width: 14, height: 14 })) this.take(coin);
  }

  private stepStray(): void {
    if (!this.stray) return;
    const { stray, hero } = this;
    stray.timer++;
    // It stands for its first 60 steps. After a leap of his own will vx is 0 and it stays there;
    // getHurt skips the wait so that it runs.
    stray.vx = stray.timer < 60 ? 0 : stray.vx;
    stray.vy = Math.min(4, stray.vy + 0.25);
    // Kept from before the move, so there is still a speed to turn round when a wall has stopped
    // it.
    const { vx } = stray;
    if (moveBody(stray, heroWidth, 22, this).side) stray.vx = -vx;
    const isBack =
      stray.timer > 30 &&
      hero.vy > 0 &&
      touches(this.heroBox(), { x: stray.x, y: stray.y, width: heroWidth, height: 22 });
    if (isBack) {
      this.stray = null;
      hero.rides = true;
      // The chameleon alone is 22 high and the rider 30, so lifting him by 8 puts his feet where
      // the chameleon stood.
      hero.y = Math.min(hero.y, stray.y - 8);
      this.sound?.sfx('gulp');
    } else if (stray.y > 230) this.stray = null;
  }

  // ── Meeting others ──

  private meet(): void {
    const box = this.heroBox();
    for (const coin of this.coins)
      if (!coin.taken && touches(box, { x: coin.x + 1, y: coin.y + 1, width: 14, height: 14 })) this.take(coin);
    for (const foe of this.enemies) {
      if (!foe.alive || !touches(box, foeBox(foe))) continue;
      // He must be coming down with his feet less than 12 pixels into the foe: for a box that
      // begins at 152, above 164. From the side, from below or on a puffer it hurts.
      const isAbove = this.hero.vy > 0 && box.y + box.height < foeBox(foe).y + 12;
      if (isAbove && foe.kind !== 'puffer') this.stomp(foe);
      else this.getHurt();
    }
  }

  private stomp(foe: Foe): void {
    this.hero.vy = -4;
    this.sound?.sfx('stomp');
    if (foe.kind === 'pelican') {
      // He bounces off a pelican that was just hit, but it loses nothing. Each counted hit
      // protects it for 70 steps.
      if (foe.safe > 0) return;
      foe.hp--;
      foe.safe = 70;
      foe.timer = 0;
      if (foe.hp > 0) return;
      this.win(5000, foe.x + 20, foe.y);
    } else this.win(100, foe.x, foe.y);
    foe.alive = false;
    for (let feather = 0; feather < 7; feather++) {
      const [vx, vy] = [Math.cos(feather * 0.9) * 1.4, -1 - (feather % 3) * 0.6];
      this.fx.push({
        kind: 'debris',
        x: foe.x + 10,
        y: foe.y + 8,
        vx,
        vy,
        gravity: 0.12,
        maxTimer: 30,
        color: foe.kind === 'crab' ? '#e03848' : '#fff',
      });
    }
  }

  private win(points: number, x: number, y: number): void {
    this.score += points;
    // The points themselves serve as the kind of the particle, which rises for 40 steps.
    this.fx.push({ kind: String(points), x, y: y - 6, vy: -0.6, maxTimer: 40, color: '' });
  }

  private take(coin: Coin): void {
    coin.taken = true;
    if (coin.kind === 'stamp') {
      // Only held for now. finish enters it in stamps, and initStage drops it if he falls before
      // that.
      this.holdsStamp = true;
      this.win(1000, coin.x, coin.y);
      this.sound?.sfx('powerup');
      return;
    }
    this.score += coin.kind === 'mango' ? 300 : 100;
    this.sound?.sfx(coin.kind === 'mango' ? 'gulp' : 'coin');
    // The count goes up only for mangos, because a coin ends the test before it. The fifth gives a
    // life and starts the count again.
    if (coin.kind === 'coin' || ++this.mangos < 5) return;
    this.mangos = 0;
    this.lives++;
    this.sound?.sfx('life');
  }

  /** First the chameleon runs away, then the cape is torn, then it is his turn. */
  getHurt(): void {
    const { hero } = this;
    // Several foes may touch him in one step; after the first, safe or the new mode turns the rest
    // away.
    if (hero.safe > 0 || this.mode !== 'play') return;
    hero.safe = 110;
    if (hero.rides) {
      this.leap();
      this.stray!.vx = hero.dir * 1.5;
      // Starting at 60 gets past the standstill in stepStray, which would otherwise set vx back to
      // 0.
      this.stray!.timer = 60;
    } else if (hero.flies) {
      hero.flies = false;
      hero.vy = -3;
      hero.ground = false;
    } else {
      this.fall();
      return;
    }
    this.sound?.sfx('hurt');
  }

  private fall(): void {
    if (this.mode !== 'play') return;
    this.mode = 'falling';
    this.timer = 0;
    this.hero.vy = -5;
    this.sound?.sfx('lose');
  }

  private stepFalling(): void {
    this.hero.vy += 0.2;
    // Moved by hand and not through moveBody, so he drops through the ground and out of the
    // picture.
    this.hero.y += this.hero.vy;
    if (this.timer < 110) return;
    this.timer = 0;
    // The last life takes the count to 0 and ends the game. Only the lives are filled up again
    // here: cleared courses, stamps and score stay.
    if (--this.lives > 0) {
      this.initStage();
      this.mode = 'play';
    } else {
      this.lives = 4;
      this.mode = 'over';
    }
  }

  // ── Letters ──

  /** Each mailbox takes a letter, and the way goes on to the next one. */
  private pass(): void {
    // Reaching or passing the mailbox is enough, so he may jump over it and deliver as soon as he
    // lands.
    if (this.hero.x + 9 < this.goal.x || !this.hero.ground) return;
    if (this.enemies.some(({ kind }) => kind === 'pelican')) return; // No mail before customs are done.
    this.letters++;
    this.win(500, this.goal.x, 130);
    this.sound?.sfx('letter');
    const next = this.gates.shift();
    if (next !== undefined) this.goal = { x: next };
    else this.finish();
  }

  private finish(): void {
    this.mode = 'clear';
    this.timer = 0;
    this.sound?.sfx('clear');
    // A course adds one exit the first time it is done and a second one for its stamp, so playing
    // it again adds nothing.
    if (!this.cleared.includes(this.course)) {
      this.cleared.push(this.course);
      this.exits++;
    }
    if (!this.holdsStamp || this.stamps.includes(this.course)) return;
    this.stamps.push(this.course);
    this.exits++;
  }

  private stepClear(): void {
    stepFxList(this.fx);
    this.hero.vy = Math.min(4, this.hero.vy + 0.3);
    // He stands for 60 steps, then walks on to the right until step 200.
    this.hero.vx = this.timer > 60 ? 1.4 : 0;
    moveBody(this.hero, heroWidth, heroHeight(this.hero), this);
    this.hero.pace += this.hero.vx;
    if (this.timer < 200) return;
    this.timer = 0;
    // The next course is open by now, because finish has entered this one in cleared. The last
    // course leads to the ending.
    if (this.course === courses.length - 1) this.mode = 'ending';
    else {
      this.course++;
      this.mode = 'map';
    }
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.cleared = courses.map((_, index) => index);
    this.hasMount = true;
    this.hasCape = true;
    this.lives = Math.max(9, this.lives);
    // Getting the chameleon makes him 6 pixels taller, so he is raised by that much unless he
    // already rides.
    if (this.mode === 'play')
      Object.assign(this.hero, { rides: true, flies: true, y: this.hero.y - (this.hero.rides ? 0 : 6) });
    else if (this.mode !== 'ending') this.mode = 'map';
    this.sound?.sfx('cheat');
    return 'Открыты все восемь островов, хамелеон и плащ при вас';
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
    // layOut would bring back every mailbox of the course, the passed ones too, so the restored
    // list is set aside and put back afterwards.
    const { gates } = this;
    this.fx = [];
    this.layOut();
    this.gates = gates;
    // Uses the same sum as wake. If it stayed at the 32 from layOut, foes and coins already in the
    // record would appear a second time.
    this.awake = Math.max(32, Math.ceil((this.scrollX + screenWidth) / 16) + 3); // What was met until then is in the record.
  }

  render(context: Brush): void {
    paintIslehop(context, this);
  }
}
