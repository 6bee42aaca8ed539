/*
 * Holds the whole state and the rules of a platform game in which a heroine and her partner carry
 * and throw crates, and each other's company is a weapon too. Button presses arrive through
 * onButtonPress, while step advances the world by one tick according to the mode. In play, a step
 * moves the heroine, partner, crates, enemies, spits and prizes in that order, then settles
 * contacts and opens the door once no enemy lives. Rooms are built from letter plans, and a shape
 * table decides which fields go into a saved state. The painter reads the public fields and
 * changes none of them.
 */
import { type Body, type Box, type Ground, moveBody, touches } from '../../kit/body.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { overSteps } from '../../kit/over.ts';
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
} from '../../kit/saved-state.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import { askForJump, newThumb, stepThumb, takesOff } from '../../kit/thumb.ts';
import { type Enemy, enemyBox, enemyKinds, makeEnemy, stepEnemy } from './enemies.ts';
import { paintAcornduo } from './painter.ts';
import { planOf, roomCount, zoneNames } from './zones.ts';

/**
 * The heroine's state. Of the two things she can hold, a crate is kept as its index, so the crate
 * list must not be reordered or shortened while she carries one.
 */
export interface Hero extends Body {
  dir: 1 | -1;
  /** Under the crate that she carries. */
  hiding: boolean;
  /** The partner, or the place of a crate in its list. */
  holding: 'partner' | number | null;
  /** Steps for which Fizzwing flies with her. */
  fizzTimer: number;
  /**
   * Steps left in which getHurt does nothing; it is set to 100 by a hit and counted down in
   * stepHero.
   */
  safe: number;
  /**
   * Sum of the horizontal speed so far, from which the painter picks the walking picture.
   */
  pace: number;
}
export interface Partner extends Body {
  dir: 1 | -1;
  /**
   * True from the throw or the shove until he lands; while it is set he strikes enemies and does
   * not follow.
   */
  thrown: boolean;
  pace: number;
}
export type Reward = 'star' | 'fizzwing' | 'acorn' | null;
export interface Crate extends Body {
  kind: 'wood' | 'steel' | 'apple';
  reward: Reward;
  /**
   * A broken or eaten crate stays in the list with this false, so the indices of the others stay
   * valid.
   */
  active: boolean;
  thrown: boolean;
}
export interface Prize extends Body {
  kind: 'star' | 'fizzwing' | 'acorn';
  timer: number;
}
/**
 * Moved without moveBody and absent from the saved shape; restoring a state clears the list.
 */
export interface Spit {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

const modes = ['title', 'card', 'play', 'pause', 'dying', 'clear', 'over', 'ending'] as const;
export type Mode = (typeof modes)[number];

const body = { x: number, y: number, vx: number, vy: number, ground: flag };
const kinds = ['wood', 'steel', 'apple'] as const;
const rewards = ['star', 'fizzwing', 'acorn'] as const;
/**
 * Allows for the three forms of Hero.holding. That an index really has a crate cannot be seen
 * here, so restoreState checks it afterwards.
 */
const holding = (value: unknown) => value === null || value === 'partner' || whole(0, 99)(value);
/**
 * Describes each saved field and the values it may take; takeState, putState and accepts all work
 * from it. A field that should survive saving has to be entered here. The plan is left out because
 * zone and room are enough to find it again.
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
  hero: record({ ...body, dir: oneOf(1, -1), hiding: flag, holding, fizzTimer: number, safe: number, pace: number }),
  partner: record({ ...body, dir: oneOf(1, -1), thrown: flag, pace: number }),
  crates: list(
    wholeRecord({ ...body, kind: oneOf(...kinds), reward: orNone(oneOf(...rewards)), active: flag, thrown: flag }),
  ),
  enemies: list(
    wholeRecord({
      ...body,
      kind: oneOf(...enemyKinds),
      hp: number,
      alive: flag,
      safe: number,
      timer: number,
      pace: number,
    }),
  ),
  prizes: list(wholeRecord({ ...body, kind: oneOf(...rewards), timer: number })),
};

/**
 * Body size of both the heroine and her partner; crates are 16 by 16.
 */
const width = 14;
const height = 24;

/**
 * One running game. It passes itself to moveBody as the ground, which is why solidAt is public,
 * and to stepEnemy, which works on the same object.
 */
export class AcornDuo implements Cartridge, Ground {
  readonly id = 'acornduo';
  readonly sys = 'vantor';
  /**
   * Height at which row 0 of a plan begins. With rows of 16, row 10 starts at 14 + 160 = 174, the
   * floor.
   */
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
  timer = 0;
  fx: Particle[] = [];
  hero: Hero = newHero(36, 150);
  partner: Partner = newPartner(72, 150);
  crates: Crate[] = [];
  enemies: Enemy[] = [];
  prizes: Prize[] = [];
  spits: Spit[] = [];
  /** Nobody is left: the door on the right stands open. */
  doorOpen = false;
  plan = planOf(0, 0);
  private readonly thumb = newThumb();
  /** Steps for which Raskel still listens to a second player; then he follows Chira again. */
  private led = 0;
  /** What Raskel does to whom he hits: thrown, more than when he barges. */
  private force = 2;
  readonly sound: CartridgeSound | null;

  constructor(sound: CartridgeSound | null = null) {
    this.sound = sound;
    this.reset();
  }

  /**
   * The last room of a zone keeps its own tune even while Fizzwing is flying; elsewhere he comes
   * before the zone's tune, which alternates between even and odd zones.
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

  private newGame(): void {
    this.score = 0;
    this.acorns = 0;
    this.hearts = 3;
    this.lives = 3;
    this.credits = 3;
    this.partnerThrows = 0;
    this.initZone(0);
  }

  /** Every zone begins in a store with the same things in it. */
  initZone(zone: number): void {
    this.zone = zone;
    // Must come first: enterRoom empties the crate and enemy lists and does not furnish room 0,
    // which is filled by hand below.
    this.enterRoom(0);
    const crate = (kind: Crate['kind'], x: number, y: number, reward: Reward): Crate => ({
      kind,
      x,
      y,
      vx: 0,
      vy: 0,
      ground: true,
      reward,
      active: true,
      thrown: false,
    });
    // A crate at y 158 stands on the floor, since 158 + 16 = 174.
    this.crates = [
      crate('wood', 108, 158, 'star'),
      crate('steel', 144, 158, null),
      crate('wood', 184, 158, 'fizzwing'),
      crate('apple', 132, 108, null),
    ];
    this.enemies = [
      makeEnemy('stoat', 162, 152, -0.75, 1),
      makeEnemy('stoat', 208, 102, -0.6, 1),
      makeEnemy('foreman', 214, 58, -0.45, 3),
    ];
  }

  /**
   * Rebuilds everything that belongs to one room and puts the pair back at the left. Score,
   * acorns, hearts and lives are untouched, so callers set those themselves. The new heroine has
   * lost her Fizzwing time, which leaveRoom restores.
   */
  private enterRoom(room: number): void {
    this.room = room;
    this.plan = planOf(this.zone, room);
    this.fx = [];
    this.spits = [];
    this.prizes = [];
    this.doorOpen = false;
    this.timer = 0;
    this.hero = { ...newHero(36, 150), fizzTimer: 0 };
    this.partner = newPartner(72, 150);
    this.crates = [];
    this.enemies = [];
    if (room > 0) this.furnish();
  }

  private furnish(): void {
    const foes: Record<string, Enemy['kind']> = { e: 'stoat', f: 'moth', r: 'can', F: 'foreman', B: 'chief' };
    // The reward of a '*' crate depends on the room: a star in odd rooms, Fizzwing in even ones.
    const things: Record<string, [Crate['kind'], Reward]> = {
      w: ['wood', 'acorn'],
      '*': ['wood', this.room % 2 ? 'star' : 'fizzwing'],
      s: ['steel', null],
      a: ['apple', null],
    };
    this.plan.forEach((row, r) => {
      [...row].forEach((letter, c) => {
        // The letter in column 3 of row 5 gives x 48 and y 5 * 16 + 14 = 94.
        const [x, y] = [c * 16, r * 16 + this.top];
        const thing = things[letter];
        if (thing)
          this.crates.push({
            kind: thing[0],
            x,
            y,
            vx: 0,
            vy: 0,
            ground: false,
            reward: thing[1],
            active: true,
            thrown: false,
          });
        // Enemies are set higher than their cell, the chief by 24 and the others by 8. Those in
        // the left half get a positive fourth value and those in the right half a negative one.
        // The chief's last value grows with the zone, from 5 in the first.
        const foe = foes[letter];
        if (foe)
          this.enemies.push(
            makeEnemy(
              foe,
              x,
              y - (foe === 'chief' ? 24 : 8),
              c < 8 ? 0.6 : -0.6,
              foe === 'chief' ? 5 + this.zone : foe === 'foreman' ? 3 : 1,
            ),
          );
      });
    });
  }

  solidAt(column: number, row: number): 0 | 1 | 2 {
    // Both sides and everything from row 10 down count as solid, whatever the plan says. Above the
    // top row there is nothing, because a missing row yields 0.
    if (column < 0 || column > 15 || row >= 10) return 1;
    const letter = this.plan[row]?.[column];
    return letter === '#' ? 1 : letter === '=' ? 2 : 0;
  }

  // ── The pad ──

  onButtonPress(key: PadKey, input: Pad): void {
    // The order of the branches matters: start during play pauses and never reaches act, while the
    // A button starts a game on the title but jumps in play. The wait of 60 steps keeps a press
    // from the last moments of play from skipping the closing screens.
    const isGo = key === 'start' || key === 'a';
    if (this.mode === 'title' && isGo) {
      this.newGame();
      this.showCard();
    } else if (key === 'start' && (this.mode === 'play' || this.mode === 'pause')) {
      this.mode = this.mode === 'play' ? 'pause' : 'play';
      this.sound?.sfx('pause');
    } else if (this.mode === 'play') this.act(key, input);
    else if (isGo && this.timer > 60 && this.mode === 'over' && this.credits > 0) {
      // Going on costs a credit and the score and begins again in the zone's first room. Hearts
      // need no reset, as stepDying has already put them back to 3.
      this.credits--;
      this.score = 0;
      this.lives = 3;
      this.initZone(this.zone);
      this.showCard();
    } else if (isGo && this.timer > 60 && (this.mode === 'over' || this.mode === 'ending')) this.mode = 'title';
  }

  private showCard(): void {
    this.mode = 'card';
    this.timer = 0;
    this.sound?.sfx('select');
  }

  /**
   * The B button depends on the hands: empty, it picks up; with an apple and down held, it eats;
   * otherwise it throws.
   */
  private act(key: PadKey, { down }: Pad): void {
    const { hero } = this;
    if (key === 'c' || key === 'y') this.moveRaskel(key);
    else if (key === 'a') {
      // The wish is noted before the attempt, and stepHero tries again on each step, so takesOff
      // can still grant a press that jump could not use at once.
      askForJump(this.thumb);
      this.jump();
    } else if (key === 'b') {
      if (hero.holding === null) this.pickUp();
      else if (down && this.heldCrate()?.kind === 'apple') this.eat();
      else this.throwHeldObject();
    }
  }

  private jump(): void {
    const { hero } = this;
    if (hero.hiding || !takesOff(this.thumb, hero)) return;
    // With the partner on her head she leaves the ground more slowly; a crate makes no difference.
    hero.vy = hero.holding === 'partner' ? -4.1 : -4.6;
    hero.ground = false;
    this.sound?.sfx('jump');
  }

  /** The second player's buttons: a leap, and a shoulder in somebody's side. */
  private moveRaskel(key: 'c' | 'y'): void {
    const { partner } = this;
    // In the air, in flight or on her head he has nothing to push off from, so the press is
    // dropped.
    if (!partner.ground || partner.thrown || this.hero.holding === 'partner') return;
    partner.ground = false;
    if (key === 'c') partner.vy = -5.4;
    else {
      // A shove uses the same flight as a throw but does 1 damage; throwHeldObject sets this back
      // to 2.
      this.force = 1;
      Object.assign(partner, { vx: 3.6 * partner.dir, vy: -1.6, thrown: true });
    }
    this.sound?.sfx(key === 'c' ? 'jump' : 'swing');
  }

  private heldCrate(): Crate | undefined {
    // Index 0 is a real crate, so the type is tested rather than the truth of the value.
    return typeof this.hero.holding === 'number' ? this.crates[this.hero.holding] : undefined;
  }

  /** What is nearest: a crate before the partner. */
  private pickUp(): void {
    const { hero, partner } = this;
    // The box reaches 14 in front of her and 2 behind: facing right it spans x - 2 to x + 28
    // around a body 14 wide, facing left x - 14 to x + 16.
    const reach: Box = { x: hero.x - 8 + hero.dir * 6, y: hero.y - 2, width: 30, height: 34 };
    const away = (thing: Body) => Math.abs(thing.x - hero.x - hero.dir * 8);
    const near = this.crates
      .filter((crate) => crate.active && !crate.thrown && touches(reach, boxOf(crate)))
      .sort((a, b) => away(a) - away(b))[0];
    // The index is looked up in the full list, because a place in the filtered one would point to
    // another crate.
    if (near) hero.holding = this.crates.indexOf(near);
    else if (!partner.thrown && touches(reach, { x: partner.x, y: partner.y, width, height })) hero.holding = 'partner';
    else return;
    this.sound?.sfx('gulp');
  }

  private eat(): void {
    // Safe to assert, since act calls this just after finding an apple in her hands.
    this.heldCrate()!.active = false;
    this.hero.holding = null;
    this.hearts = Math.min(5, this.hearts + 1);
    this.sound?.sfx('powerup');
  }

  throwHeldObject(): void {
    const { hero, partner } = this;
    if (hero.holding === null) return;
    if (hero.holding === 'partner') {
      Object.assign(partner, {
        x: hero.x + 10 * hero.dir,
        y: hero.y - 14,
        vx: 4.3 * hero.dir,
        vy: -4,
        thrown: true,
        ground: false,
        dir: hero.dir,
      });
      this.force = 2;
      this.cheatUnlocked = true;
      this.partnerThrows++;
    } else {
      const crate = this.crates[hero.holding];
      if (crate)
        Object.assign(crate, {
          x: hero.x + 12 * hero.dir,
          y: hero.y - 4,
          vx: 4.2 * hero.dir,
          vy: -2,
          thrown: true,
          ground: false,
        });
    }
    // Cleared for partner and crate alike, after the branches above have used it to find what to
    // throw.
    hero.holding = null;
    hero.hiding = false;
    this.sound?.sfx('shoot');
  }

  // ── A step ──

  step(input: Pad): void {
    // Runs on in the title and in a pause, so blinking pictures keep moving there; the timer below
    // stands still.
    this.frame++;
    if (this.mode === 'pause' || this.mode === 'title') return;
    this.timer++;
    if (this.mode === 'card' && this.timer > 110) this.mode = 'play';
    else if (this.mode === 'play') this.play(input);
    else if (this.mode === 'dying') this.stepDying();
    else if (this.mode === 'clear') this.stepClear();
    else if (this.mode === 'over' && this.timer > overSteps) this.mode = 'title';
  }

  /**
   * The heroine goes first because a carried partner or crate is placed from her new position.
   * Flying crates and the partner strike before meet, so an enemy felled in this step no longer
   * hurts her.
   */
  private play(input: Pad): void {
    this.stepHero(input);
    this.stepPartner(input);
    this.stepCrates();
    for (const enemy of this.enemies) if (enemy.alive) stepEnemy(this, enemy);
    this.stepSpits();
    this.stepPrizes();
    stepFxList(this.fx);
    this.meet();
    // A room without enemies passes this test at once, since every is true for an empty list. The
    // flag keeps the bell from ringing on each later step.
    if (!this.doorOpen && this.enemies.every(({ alive }) => !alive)) {
      this.doorOpen = true;
      this.sound?.sfx('bell');
    }
    // Standing on the floor she has y 174 - 24 = 150, so the second limit asks her to be near the
    // floor and not on a plank above the door.
    if (this.doorOpen && this.hero.x > 222 && this.hero.y > 140) this.leaveRoom();
  }

  private stepHero(input: Pad): void {
    const { hero } = this;
    stepThumb(this.thumb, hero);
    this.jump();
    if (hero.safe > 0) hero.safe--;
    if (hero.fizzTimer > 0) hero.fizzTimer--;
    const held = this.heldCrate();
    // Worked out afresh on each step, so letting go of down uncovers her. An apple gives no cover,
    // and neither does the partner.
    hero.hiding = input.down && hero.ground && held !== undefined && held.kind !== 'apple';
    const way = hero.hiding ? 0 : Number(input.right) - Number(input.left);
    if (way !== 0) hero.dir = way > 0 ? 1 : -1;
    hero.vx = way * (hero.holding === null ? 1.6 : 1.3);
    hero.pace += Math.abs(hero.vx);
    // Holding A while rising halves the pull from 0.34 to 0.17, so a longer press makes a higher
    // jump. The fall is limited to 4.4 a step.
    hero.vy = Math.min(4.4, hero.vy + (input.a && hero.vy < 0 ? 0.17 : 0.34));
    // Taken before the move, because standOnCrates needs the old height to tell a landing from a
    // walk into a crate's side.
    const feet = hero.y + height;
    moveBody(hero, width, height, this);
    this.standOnCrates(hero, height, feet);
    hero.x = Math.max(0, Math.min(240, hero.x));
    // Follows after her place is final. Hiding puts the crate at y + 8, so its lower edge meets
    // her feet at y + 24; otherwise it rides above her head. The zeroed speed keeps it from
    // gathering a fall.
    if (held)
      Object.assign(held, hero.hiding ? { x: hero.x - 1, y: hero.y + 8 } : { x: hero.x - 1, y: hero.y - 15 }, {
        vx: 0,
        vy: 0,
      });
    if (hero.holding === 'partner')
      Object.assign(this.partner, { x: hero.x, y: hero.y - 22, vx: 0, vy: 0, dir: hero.dir });
  }

  /** Crates at rest carry whoever comes from above. */
  private standOnCrates(who: Body, tall: number, feet: number): void {
    if (who.vy < 0 || who.ground) return;
    for (const crate of this.crates) {
      if (!crate.active || crate.thrown || crate === this.heldCrate() || crate.kind === 'apple' || crate === who)
        continue;
      // For a crate at y 158, feet that were at 157 and are now at 160 pass both height tests, and
      // the heroine is set to 158 - 24 = 134. Feet that began more than 3 below the top edge are
      // ignored, so nobody is lifted from the side.
      if (who.x + 13 < crate.x || who.x > crate.x + 15 || feet > crate.y + 3 || who.y + tall < crate.y) continue;
      Object.assign(who, { y: crate.y - tall, vy: 0, ground: true });
    }
  }

  /** Raskel keeps close, and after a throw he comes back on his own feet. */
  private stepPartner(input: Pad): void {
    const { partner, hero } = this;
    if (hero.holding === 'partner') return;
    const away = hero.x - partner.x;
    // Any of the second player's buttons gives 300 steps of control, counted from the last step in
    // which one was down.
    this.led = input.x || input.z || input.c || input.y ? 300 : Math.max(0, this.led - 1);
    if (this.led > 0 && !partner.thrown) {
      partner.vx = (Number(input.z) - Number(input.x)) * 1.6;
      if (partner.vx) partner.dir = partner.vx > 0 ? 1 : -1;
    } else if (!partner.thrown) {
      partner.vx = Math.abs(away) > 30 ? Math.sign(away) * 1.4 : 0;
      if (partner.vx) partner.dir = partner.vx > 0 ? 1 : -1;
      // Tried once in 40 frames, when she stands more than 20 higher and less than 70 away
      // sideways.
      if (partner.ground && hero.ground && hero.y < partner.y - 20 && Math.abs(away) < 70 && this.frame % 40 === 0)
        partner.vy = -5.2;
    }
    partner.pace += Math.abs(partner.vx);
    // The speed from before the move is kept for the rebound, which is half as fast: 4.3 to the
    // right becomes -2.15.
    const { vx } = partner;
    partner.vy = Math.min(4.4, partner.vy + (partner.thrown ? 0.2 : 0.26));
    const hit = moveBody(partner, width, height, this);
    if (!partner.thrown) return;
    if (hit.side) partner.vx = -vx * 0.5;
    this.strike({ x: partner.x - 2, y: partner.y + 2, width: 18, height: 20 }, this.force);
    if (partner.ground) partner.thrown = false;
  }

  private stepCrates(): void {
    // The carried crate is skipped because stepHero places it. Resting crates still fall, and may
    // come to rest on one another.
    for (const crate of this.crates) {
      if (!crate.active || crate === this.heldCrate()) continue;
      const feet = crate.y + 16;
      const { vx } = crate;
      crate.vy = Math.min(4.4, crate.vy + 0.22);
      const hit = moveBody(crate, 16, 16, this);
      if (!crate.thrown) this.standOnCrates(crate, 16, feet);
      if (!crate.thrown) continue;
      const isMet = this.strike(boxOf(crate), crate.kind === 'steel' ? 2 : 1);
      if (isMet || hit.side || crate.ground) this.endFlight(crate, vx, isMet || hit.side);
    }
  }

  /**
   * Steel survives and is set back 4 from what it hit. Wood breaks on any ending, an apple only
   * against an enemy or a wall; one that simply lands can be picked up again.
   */
  private endFlight(crate: Crate, vx: number, isHard: boolean): void {
    crate.thrown = false;
    crate.vx = 0;
    if (crate.kind === 'steel') {
      if (isHard) crate.x -= Math.sign(vx) * 4;
      this.sound?.sfx('clang');
      return;
    }
    if (crate.kind === 'apple' && !isHard) return;
    // The crate is switched off rather than removed, which leaves the index in hero.holding valid.
    crate.active = false;
    this.sound?.sfx('brick');
    for (const [dx, dy] of [
      [-1.4, -2.4],
      [1.2, -2.8],
      [-0.6, -3.4],
      [1.7, -1.8],
    ] as const) {
      this.fx.push({
        kind: 'debris',
        x: crate.x + 8,
        y: crate.y + 8,
        vx: dx,
        vy: dy,
        gravity: 0.2,
        maxTimer: 30,
        color: crate.kind === 'apple' ? '#d84818' : '#f09030',
      });
    }
    if (crate.reward)
      this.prizes.push({ kind: crate.reward, x: crate.x, y: crate.y - 4, vx: 0, vy: -2.6, ground: false, timer: 0 });
  }

  /** Answers whether somebody was hit. */
  private strike(box: Box, damage: number): boolean {
    // One blow meets one enemy, the first in the list. Those with safe above 0 are passed over, so
    // a body that overlaps for several steps does not hit on each of them.
    const enemy = this.enemies.find((each) => each.alive && each.safe === 0 && touches(box, enemyBox(each)));
    if (!enemy) return false;
    this.hurtEnemy(enemy, damage);
    return true;
  }

  private hurtEnemy(enemy: Enemy, damage: number): void {
    enemy.hp -= damage;
    // An enemy with hp 3 struck by a thrown Raskel is left with 1 and cannot be hit again until
    // this has run down to 0.
    enemy.safe = 40;
    if (enemy.hp > 0) {
      this.sound?.sfx('hurt');
      return;
    }
    enemy.alive = false;
    this.score += { stoat: 200, moth: 200, can: 300, foreman: 1000, chief: 5000 }[enemy.kind];
    this.sound?.sfx(enemy.kind === 'chief' ? 'blast' : 'stomp');
    const { x, y, width: size, height: tall } = enemyBox(enemy);
    // The puffs start at 0, -5, -10 and so on; the painter skips negative timers, so the blasts go
    // off one after another.
    for (let puff = 0; puff < (enemy.kind === 'chief' ? 9 : 2); puff++) {
      this.fx.push({
        kind: 'blast',
        x: x + ((puff * 19) % size),
        y: y + ((puff * 23) % tall),
        timer: -puff * 5,
        maxTimer: 18,
        color: '',
      });
    }
  }

  private stepSpits(): void {
    for (const spit of this.spits) {
      spit.vy += 0.08;
      spit.x += spit.vx;
      spit.y += spit.vy;
      // The spit flies on after a hit; the safe steps that getHurt grants prevent a second loss.
      if (touches(this.heroBox(), { x: spit.x - 3, y: spit.y - 3, width: 6, height: 6 })) this.getHurt();
    }
    this.spits = this.spits.filter(({ x, y }) => y < 176 && x > -8 && x < 264);
  }

  private stepPrizes(): void {
    this.prizes = this.prizes.filter((prize) => {
      prize.timer++;
      prize.vy = Math.min(3, prize.vy + 0.18);
      moveBody(prize, 14, 14, this);
      const { x, y } = this.partner;
      // Raskel can gather prizes while the second player leads him, but not while he merely
      // follows.
      const takers = this.led > 0 ? [this.heroBox(), { x, y, width, height }] : [this.heroBox()];
      // A prize cannot be taken in its first 11 steps, so one from a crate broken close by is seen
      // before it is gathered. Left alone, it vanishes at step 900.
      if (prize.timer < 12 || !takers.some((box) => touches(box, { x: prize.x, y: prize.y, width: 14, height: 14 })))
        return prize.timer < 900;
      this.takePrize(prize.kind);
      return false;
    });
  }

  private takePrize(kind: Prize['kind']): void {
    // Fizzwing's time is set to 600, not added to. The acorn is counted inside the last condition,
    // so the sound below sees the new number: the 15th gives a life and its own sound.
    if (kind === 'fizzwing') this.hero.fizzTimer = 600;
    else if (kind === 'star') this.score += 2000;
    else if (++this.acorns % 15 === 0) this.lives++;
    this.score += 100;
    this.sound?.sfx(kind === 'acorn' ? (this.acorns % 15 ? 'coin' : 'life') : 'powerup');
  }

  // ── Meeting others ──

  heroBox(): Box {
    // Narrower than the body by 2 on each side and 3 at the top, but with the same feet, so a near
    // miss does not hurt.
    return { x: this.hero.x + 2, y: this.hero.y + 3, width: width - 4, height: height - 3 };
  }

  private meet(): void {
    for (const enemy of this.enemies) {
      if (!enemy.alive || enemy.safe > 0 || !touches(this.heroBox(), enemyBox(enemy))) continue;
      if (this.hero.fizzTimer > 0)
        this.hurtEnemy(enemy, 1); // Fizzwing stings.
      else this.getHurt();
    }
  }

  getHurt(): void {
    const { hero } = this;
    // The test of the mode stops further hits in the step that has already taken the last heart.
    if (hero.safe > 0 || hero.fizzTimer > 0 || hero.hiding || this.mode !== 'play') return;
    this.hearts--;
    hero.safe = 100;
    if (hero.holding !== null) {
      const held = this.heldCrate();
      if (held) held.ground = false;
      hero.holding = null;
    }
    this.sound?.sfx('hurt');
    if (this.hearts > 0) return;
    this.mode = 'dying';
    this.timer = 0;
    hero.vy = -4.5;
    this.sound?.sfx('lose');
  }

  private stepDying(): void {
    // Moved by hand, without moveBody, so she drops through the floor.
    this.hero.vy += 0.2;
    this.hero.y += this.hero.vy;
    if (this.timer < 110) return;
    this.timer = 0;
    this.hearts = 3;
    if (--this.lives <= 0) {
      this.mode = 'over';
      return;
    }
    // The first room has to go through initZone, because enterRoom alone would leave it without
    // crates and enemies.
    if (this.room === 0) this.initZone(this.zone);
    else this.enterRoom(this.room);
    this.mode = 'play';
  }

  // ── Doors ──

  private leaveRoom(): void {
    if (this.room < roomCount - 1) {
      // Kept aside because enterRoom creates a new heroine with no time left.
      const { fizzTimer } = this.hero;
      this.enterRoom(this.room + 1);
      this.hero.fizzTimer = fizzTimer;
      this.sound?.sfx('select');
      return;
    }
    this.mode = 'clear';
    this.timer = 0;
    this.score += 3000;
    this.sound?.sfx('clear');
  }

  private stepClear(): void {
    // The message stands for 200 steps. After the last zone comes the ending, otherwise one heart,
    // up to 5, and the card of the next zone.
    if (this.timer < 200) return;
    this.timer = 0;
    if (this.zone === zoneNames.length - 1) {
      this.mode = 'ending';
      return;
    }
    this.hearts = Math.min(5, this.hearts + 1);
    this.initZone(this.zone + 1);
    this.showCard();
  }

  // ── The console ──

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.mode = 'play';
    this.partnerThrows++;
    this.hero.fizzTimer = 360;
    // Put straight into her hands, so the throw works wherever the partner happens to be.
    this.hero.holding = 'partner';
    this.throwHeldObject();
    this.sound?.sfx('cheat');
    return 'Командный бросок Раскеля + неуязвимый Физвинг (Fizzwing)!';
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // A fresh game supplies the fallback values, with play as the mode so that a state without one
    // does not land on the title.
    putState(this, shape, state, { ...new AcornDuo().serializeState(), mode: 'play' });
    // Has to follow putState, as it depends on the restored zone and room.
    this.plan = planOf(this.zone, this.room);
    this.fx = [];
    this.spits = [];
    if (typeof this.hero.holding === 'number' && !this.crates[this.hero.holding]) this.hero.holding = null;
  }

  render(context: Brush): void {
    paintAcornduo(context, this);
  }
}

const boxOf = ({ x, y }: Body): Box => ({ x, y, width: 16, height: 16 });

function newHero(x: number, y: number): Hero {
  return { x, y, vx: 0, vy: 0, ground: true, dir: 1, hiding: false, holding: null, fizzTimer: 0, safe: 0, pace: 0 };
}
function newPartner(x: number, y: number): Partner {
  return { x, y, vx: 0, vy: 0, ground: true, dir: 1, thrown: false, pace: 0 };
}
