/*
 * Simulates a run through an office corridor to a lift against the clock, without page or drawing.
 * A caller sets `controls` and calls `update` with the seconds passed; the answered events tell
 * what happened in that step. Each step spends time first, then steers, jumps, falls and moves the
 * worker, and only then checks puddles, chairs and coffees against his new place. `startLevel`
 * sets the length and the time limit and takes the obstacles from `furnish`. Once the state leaves
 * 'playing', `update` does nothing until a level is started.
 */
import type { Random } from '#lib/random.ts';
import { flag, number, oneOf, record, whole } from '#lib/saved-state.ts';
import { count, duration, things, within } from '../../kit/kinds.ts';
import { type Box, type Chair, type Coffee, furnish, type Puddle, type Shelf } from './floor.ts';

export type LiftEvent = 'timeUp' | 'jump' | 'land' | 'puddle' | 'stomp' | 'chairHit' | 'coffee' | 'finish';

export interface Player {
  /** The middle of the feet. */
  x: number;
  /**
   * The height of the feet: the floor is 0 and up is negative, so on a box 40 high `y` is -40.
   */
  y: number;
  vx: number;
  vy: number;
  w: number;
  h: number;
  onGround: boolean;
  facing: 1 | -1;
  /** Seconds left of each of these. */
  slip: number;
  invulnerable: number;
  /**
   * Time after leaving the ground in which a jump still works.
   */
  coyote: number;
  /**
   * Time for which a press of the jump key is remembered, so that one made just before landing
   * counts.
   */
  jumpBuffer: number;
  /** In a jump of their own, which ends early with the key. */
  jumping: boolean;
  runPhase: number;
}

const createPlayer = (x: number): Player => ({
  x,
  y: 0,
  vx: 0,
  vy: 0,
  w: 22,
  h: 40,
  onGround: true,
  facing: 1,
  slip: 0,
  invulnerable: 0,
  coyote: 0,
  jumpBuffer: 0,
  jumping: false,
  runPhase: 0,
});

const place = { x: number, y: number };
/**
 * The `length` bounds repeat those of `startLevel`; change them together. 'lost' is not among the
 * accepted states, and the held controls are not listed.
 */
export const round = {
  level: whole(1, 1_000_000),
  length: within(2400, 6200),
  timeLimit: duration,
  timeLeft: number,
  state: oneOf('playing', 'finished'),
  score: count,
  lastBonus: count,
  player: record({
    ...place,
    vx: number,
    vy: number,
    w: number,
    h: number,
    onGround: flag,
    facing: oneOf(-1, 1),
    slip: duration,
    invulnerable: duration,
    coyote: duration,
    jumpBuffer: duration,
    jumping: flag,
    runPhase: number,
  }),
  boxes: things({ x: number, w: number, h: number }),
  shelves: things({ x: number, w: number, top: number }),
  puddles: things({ x: number, w: number, hit: flag }),
  chairs: things({ x: number, w: number, h: number, vx: number, alive: flag }),
  coffees: things({ ...place, taken: flag }),
};

const floorPoints = 100;
const secondPoints = 20;

export class Og2LiftEngine {
  readonly random: Random;
  readonly startX = 60;
  readonly maxSpeed = 235;
  readonly gravity = 1500;
  readonly jumpSpeed = 570;
  level = 1;
  length = 0;
  timeLimit = 0;
  timeLeft = 0;
  state: 'playing' | 'lost' | 'finished' = 'playing';
  /**
   * What is held down now; `previousJump` keeps the last step's jump, so that `handleJump` can
   * tell a new press from a held key.
   */
  controls = { left: false, right: false, jump: false };
  previousJump = false;
  score = 0;
  coffeesTaken = 0;
  /** What the last finished floor has brought. */
  lastBonus = 0;
  player: Player = createPlayer(this.startX);
  boxes: Box[] = [];
  shelves: Shelf[] = [];
  puddles: Puddle[] = [];
  chairs: Chair[] = [];
  coffees: Coffee[] = [];

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  get liftX(): number {
    return this.length - 150;
  }

  /** As the timer bar reads it. */
  get remaining(): number {
    return Math.max(0, this.timeLeft);
  }

  restart(): void {
    this.score = 0;
    this.startLevel(1);
  }

  nextLevel(): void {
    this.startLevel(this.level + 1);
  }

  startLevel(level: number): void {
    this.level = level;
    // Level 1 is 2400 long, and the cap of 6200 is reached at level 12.
    this.length = Math.min(6200, 2400 + (level - 1) * 350);
    const pace = 1.5 - Math.min(0.25, (level - 1) * 0.04);
    // The time for the way at full speed, times `pace`, plus 3 seconds. Level 1: 2340 / 235 =
    // 9.96, times 1.5 is 14.9, so about 17.9 seconds. `pace` shrinks to 1.25 by level 8.
    this.timeLimit = this.timeLeft = ((this.length - this.startX) / this.maxSpeed) * pace + 3;
    this.state = 'playing';
    this.controls = { left: false, right: false, jump: false };
    this.previousJump = false;
    this.player = createPlayer(this.startX);
    this.coffeesTaken = 0;
    // Puts the five new lists over the old ones, so the field names of `Floor` must be the same as
    // the engine's.
    Object.assign(this, furnish(this.random, level, this.startX + 320, this.liftX - 40));
  }

  update(seconds: number): LiftEvent[] {
    if (this.state !== 'playing') return [];
    const { player } = this;
    this.timeLeft -= seconds;
    // Puddles and chairs can push the time below zero later in a step. The loss is then found here
    // in the next step, unless this step has already reached the lift.
    if (this.timeLeft <= 0) {
      this.timeLeft = 0;
      this.state = 'lost';
      return ['timeUp'];
    }
    const events: LiftEvent[] = [];
    this.steer(seconds);
    this.handleJump(seconds, events);
    // Gravity also pulls on who stands: he sinks a little each step and `moveVertically` puts him
    // back, which keeps `onGround` true.
    player.vy = Math.min(900, player.vy + this.gravity * seconds);
    this.moveHorizontally(seconds);
    this.moveVertically(seconds, events);
    player.x = Math.max(player.w / 2, player.x);
    player.slip = Math.max(0, player.slip - seconds);
    player.invulnerable = Math.max(0, player.invulnerable - seconds);
    if (player.onGround) player.runPhase += Math.abs(player.vx) * seconds * 0.06;
    this.touchPuddles(events);
    this.moveChairs(seconds, events);
    this.collectCoffees(events);
    if (player.x >= this.liftX + 20) this.finish(events);
    return events;
  }

  private finish(events: LiftEvent[]): void {
    this.state = 'finished';
    // Only whole seconds count: level 3 with 7.8 seconds left brings 300 + 20 * 7 = 440.
    this.lastBonus = floorPoints * this.level + secondPoints * Math.floor(this.remaining);
    this.score += this.lastBonus;
    events.push('finish');
  }

  // ── The worker ──

  private steer(seconds: number): void {
    const { player, controls } = this;
    const direction = Number(controls.right) - Number(controls.left);
    if (direction !== 0) player.facing = direction > 0 ? 1 : -1;
    const isSlipping = player.slip > 0;
    const target = direction * this.maxSpeed * (isSlipping ? 0.5 : 1);
    const acceleration = !player.onGround ? 1300 : isSlipping ? 500 : 2200;
    const missing = target - player.vx;
    const most = acceleration * seconds;
    // Speed changes by at most `most` and lands on the target when it is nearer than that, so it
    // doesn't swing around it. From rest on dry ground, full speed takes 235 / 2200, about 0.11
    // seconds.
    player.vx = Math.abs(missing) <= most ? target : player.vx + Math.sign(missing) * most;
  }

  private handleJump(seconds: number, events: LiftEvent[]): void {
    const { player, controls } = this;
    if (controls.jump && !this.previousJump) player.jumpBuffer = 0.1;
    else player.jumpBuffer = Math.max(0, player.jumpBuffer - seconds);
    player.coyote = player.onGround ? 0.08 : Math.max(0, player.coyote - seconds);
    if (player.jumpBuffer > 0 && player.coyote > 0) {
      player.vy = -this.jumpSpeed;
      player.onGround = false;
      // Both are cleared, otherwise the next step would find them still running and start a second
      // jump.
      player.jumpBuffer = player.coyote = 0;
      player.jumping = true;
      events.push('jump');
    }
    // Letting go early cuts the rise: -570 becomes about -314, and a later step cuts again while
    // it is still faster than 250. Being thrown up by a chair is spared, since `jumping` is false
    // then.
    if (player.jumping && !controls.jump && player.vy < -250) player.vy *= 0.55;
    this.previousJump = controls.jump;
  }

  /**
   * Touching edges don't count as overlap, so a worker pushed against a box's side doesn't stand
   * on its top.
   */
  private isOver({ x, w }: { x: number; w: number }): boolean {
    const half = this.player.w / 2;
    return this.player.x + half > x && this.player.x - half < x + w;
  }

  private moveHorizontally(seconds: number): void {
    const { player } = this;
    player.x += player.vx * seconds;
    for (const box of this.boxes) {
      // Feet at the top of the box or above it pass; the 0.01 absorbs rounding, so that walking on
      // a box isn't taken for running into it.
      if (!this.isOver(box) || player.y <= -box.h + 0.01 || player.y - player.h >= 0) continue;
      player.x = player.vx > 0 ? box.x - player.w / 2 : box.x + box.w + player.w / 2;
      player.vx = 0;
    }
  }

  /** Shelves can be passed from below: only who falls lands on them. */
  private moveVertically(seconds: number, events: LiftEvent[]): void {
    const { player } = this;
    const before = player.y;
    player.y += player.vy * seconds;
    if (player.vy >= 0) player.jumping = false;
    const grounds = [0];
    for (const box of this.boxes) if (this.isOver(box)) grounds.push(-box.h);
    for (const shelf of this.shelves) if (this.isOver(shelf)) grounds.push(-shelf.top);
    // A surface counts only if this fall has crossed it: the feet were at or above it before and
    // are at or below it now. From -50 to -30 over a box 40 high, -40 is reached.
    const reached = grounds.filter((ground) => player.vy >= 0 && before <= ground + 0.01 && player.y >= ground);
    const wasOnGround = player.onGround;
    player.onGround = reached.length > 0;
    if (!player.onGround) return;
    // Up is negative, so the smallest value is the highest surface crossed.
    player.y = Math.min(...reached);
    if (!wasOnGround && player.vy > 200) events.push('land');
    player.vy = 0;
  }

  // ── What lies and rolls about ──

  private touchPuddles(events: LiftEvent[]): void {
    const { player } = this;
    if (player.y < -3) return;
    for (const puddle of this.puddles) {
      if (!this.isOver(puddle)) continue;
      // Renewed in each step on the puddle, so the slipping lasts 1.2 seconds beyond its edge. The
      // loss of time comes once per puddle, through `hit`.
      player.slip = 1.2;
      if (puddle.hit) continue;
      puddle.hit = true;
      this.timeLeft -= 2;
      events.push('puddle');
    }
  }

  private moveChairs(seconds: number, events: LiftEvent[]): void {
    const { player } = this;
    for (const chair of this.chairs) {
      if (!chair.alive) continue;
      // Chairs farther away than 520 stand still, so they meet the worker near where the floor was
      // laid out.
      if (Math.abs(chair.x - player.x) < 520) this.roll(chair, seconds);
      const isTouched =
        Math.abs(chair.x - player.x) < (chair.w + player.w) / 2 && player.y > -chair.h && player.y - player.h < 0;
      // While invulnerable, the worker passes through chairs and they stay alive.
      if (!isTouched || player.invulnerable > 0) continue;
      chair.alive = false;
      player.onGround = player.jumping = false;
      // Only falling with the feet above half the chair's height is a stomp; for a chair 36 high,
      // above 18. Any other touch is a collision, and either way the chair is gone.
      if (player.vy > 0 && player.y < -chair.h * 0.5) {
        player.vy = -420;
        this.score += 50;
        events.push('stomp');
      } else {
        this.timeLeft -= 3;
        player.vx = player.x >= chair.x ? 240 : -240;
        player.vy = -320;
        player.invulnerable = 1.2;
        events.push('chairHit');
      }
    }
  }

  /** A chair that runs against a box rolls back. */
  private roll(chair: Chair, seconds: number): void {
    chair.x += chair.vx * seconds;
    for (const { x, w } of this.boxes) {
      if (chair.x + chair.w / 2 <= x || chair.x - chair.w / 2 >= x + w) continue;
      const isLeft = chair.x < x + w / 2;
      chair.x = isLeft ? x - chair.w / 2 : x + w + chair.w / 2;
      // The direction is set by the side, not flipped, so a chair that meets the same box twice
      // still rolls away from it.
      chair.vx = Math.abs(chair.vx) * (isLeft ? -1 : 1);
    }
  }

  private collectCoffees(events: LiftEvent[]): void {
    const { player } = this;
    for (const coffee of this.coffees) {
      if (coffee.taken || Math.abs(coffee.x - player.x) >= 20) continue;
      // Measured from the middle of the body, not the feet: for a worker 40 high, 20 above the
      // ground he stands on.
      if (Math.abs(coffee.y - (player.y - player.h / 2)) >= 28) continue;
      coffee.taken = true;
      this.coffeesTaken++;
      this.timeLeft += 1.5;
      this.score += 50;
      events.push('coffee');
    }
  }
}
