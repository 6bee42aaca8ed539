/*
 * Runs the rules of a game in which balls break racks of folders, without drawing or sound. A
 * caller steers with setPaddleX, serves with launch and calls update for each slice of time;
 * update moves the balls, then the bonuses, and returns what happened as a list of events. A ball
 * keeps just its direction, while the speed belongs to the engine and follows from level, hits and
 * the slow timer. Updates do nothing in the states 'cleared' and 'over': nextLevel leads on from
 * the first, and reset starts afresh.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { flag, number, oneOf, record, whole } from '#lib/saved-state.ts';
import { count, duration, things, within } from '../../kit/kinds.ts';
import { racks, tightFrom } from './racks.ts';

export interface Folder {
  x: number;
  y: number;
  row: number;
  /** Hits still needed. */
  hp: number;
  /**
   * Stays as it was built while `hp` falls, so a folder that has taken one of two hits can still
   * be told apart.
   */
  maxHp: number;
  /**
   * Destroyed folders stay in the list with false here, so whoever walks through it has to check
   * this.
   */
  alive: boolean;
}

/** `x` is its centre, `y` its top edge. */
export interface Tray {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** It flies in the unit direction `dx`, `dy`; all balls have the engine's speed. */
export interface Ball {
  x: number;
  y: number;
  dx: number;
  dy: number;
  /**
   * Rests on the tray and moves with it until launch.
   */
  stuck: boolean;
  /**
   * Set while the balls are moving; update takes the ball out of the list once the loop is over.
   */
  lost: boolean;
}

export type BonusType = 'wide' | 'slow' | 'life' | 'multi';
export interface Bonus {
  x: number;
  y: number;
  type: BonusType;
}

export type ArchiveEvent = 'wall' | 'paddle' | 'hit' | 'broken' | 'bonus' | 'lifeLost' | 'gameOver' | 'levelClear';

/** Of a hundred dropped bonuses. */
const shares: readonly [BonusType, number][] = [
  ['wide', 34],
  ['multi', 30],
  ['slow', 24],
  ['life', 12],
];
const dropChance = 0.14;
/** After so many folders without a bonus, the next one drops it for certain. */
const longestWait = 11;
/** With so few folders left, and none hit for so many seconds, somebody sends more balls down. */
const lastFolders = 4;
const patience = 12;
/** Flying more level than this, a ball would go to and fro between the walls for minutes. */
const flattest = 0.08;

const place = { x: number, y: number };
const part = within(-1, 1);
/**
 * The fields of a running round, with their ranges. Lives go from 1 to 5 because applyBonus stops
 * at 5 and a game without lives is 'over', a state that isn't listed here.
 */
export const round = {
  level: whole(1, 1_000_000),
  score: count,
  lives: whole(1, 5),
  state: oneOf('playing', 'cleared'),
  bricks: things({ ...place, row: whole(0, 4), hp: count, maxHp: count, alive: flag }),
  balls: things({ ...place, dx: part, dy: part, stuck: flag, lost: flag }),
  bonuses: things({ ...place, type: oneOf(...shares.map(([type]) => type)) }),
  paddle: record({ ...place, w: number, h: number }),
  wideTimer: duration,
  slowTimer: duration,
  hits: count,
  streak: count,
  sinceBonus: count,
  sinceHit: duration,
};

export class Og2ArchiveEngine {
  readonly width = 480;
  readonly height = 400;
  readonly brickWidth = 44;
  readonly brickHeight = 18;
  readonly baseWidth = 74;
  readonly wideWidth = 118;
  readonly ballRadius = 5;
  readonly random: Random;

  level = 1;
  score = 0;
  lives = 3;
  state: 'playing' | 'cleared' | 'over' = 'playing';
  bricks: Folder[] = [];
  balls: Ball[] = [];
  bonuses: Bonus[] = [];
  paddle: Tray = { x: 0, y: 0, w: 0, h: 12 };
  wideTimer = 0;
  slowTimer = 0;
  /** Folders hit since the serve: each makes the balls a little faster. */
  hits = 0;
  /** Folders destroyed since a ball last touched the tray: each is worth more than the one before. */
  streak = 0;
  lastBroken: Folder | null = null;
  /** What the last destroyed folder gave. */
  lastPoints = 0;
  lastBonus: BonusType | null = null;
  /**
   * Folders destroyed since the last drop. A new rack sets it back, a lost life doesn't.
   */
  private sinceBonus = 0;
  /** Seconds of flight since a folder was last hit. */
  private sinceHit = 0;

  constructor(random: Random = Math.random) {
    this.random = random;
    this.reset();
  }

  get bricksLeft(): number {
    return this.bricks.reduce((left, { alive }) => left + (alive ? 1 : 0), 0);
  }

  /** Pixels per second. */
  get speed(): number {
    // From 255 on the first level to 390 from the tenth on.
    const start = 255 + 15 * Math.min(this.level - 1, 9);
    // Forty hits make the balls 1.48 times as fast, and further hits change nothing.
    const now = start * (1 + 0.012 * Math.min(this.hits, 40));
    return this.slowTimer > 0 ? now * 0.62 : now;
  }

  reset(): void {
    this.level = 1;
    this.score = 0;
    this.lives = 3;
    this.lastBroken = null;
    this.buildLevel();
  }

  /**
   * Score and lives carry over; buildLevel sets the state back to 'playing', without which update
   * would go on returning nothing.
   */
  nextLevel(): void {
    this.level++;
    this.buildLevel();
  }

  buildLevel(): void {
    const { width, height, baseWidth, brickWidth, brickHeight, level } = this;
    // Ten columns of 46 pixels take 460 of the 480. The added 1 is half the last gap, so that 11
    // pixels stay free on both sides.
    const left = (width - 10 * (brickWidth + 2)) / 2 + 1;
    this.bricks = racks[(level - 1) % racks.length]!.flatMap((line, row) =>
      [...line].flatMap((digit, column) => {
        if (digit === '0') return [];
        // The raised toughness replaces the digit, and gaps were left out before, so a '0' never
        // becomes a folder.
        const hp = level >= tightFrom && row < 2 ? 2 : Number(digit);
        const x = left + column * (brickWidth + 2);
        return { x, y: 52 + row * (brickHeight + 2), row, hp, maxHp: hp, alive: true };
      }),
    );
    this.paddle = { x: width / 2, y: height - 24, w: baseWidth, h: 12 };
    this.bonuses = [];
    this.sinceBonus = 0;
    this.state = 'playing';
    // Has to come after the new tray is set, since the ball is placed on it.
    this.rest();
  }

  /** Ends what the bonuses gave and puts one ball on the tray. */
  private rest(): void {
    this.wideTimer = this.slowTimer = this.hits = this.streak = this.sinceHit = 0;
    this.paddle.w = this.baseWidth;
    const { x, y } = this.paddle;
    this.balls = [{ x, y: y - this.ballRadius, dx: 0, dy: -1, stuck: true, lost: false }];
  }

  launch(): boolean {
    if (this.state !== 'playing') return false;
    // Without a resting ball the result is false and nothing changes, so launch may be called on
    // every frame.
    const resting = this.balls.filter(({ stuck }) => stuck);
    for (const ball of resting) {
      // At most 0.25 radians to either side of straight up.
      aim(ball, (this.random() - 0.5) * 0.5);
      ball.stuck = false;
    }
    return resting.length > 0;
  }

  setPaddleX(x: number): void {
    const { paddle, width } = this;
    // The limits follow the current width: the centre stays within 37 to 443 with the normal tray
    // and 59 to 421 with the wide one.
    paddle.x = clamp(x, paddle.w / 2, width - paddle.w / 2);
    for (const ball of this.balls) if (ball.stuck) ball.x = paddle.x;
  }

  update(seconds: number): ArchiveEvent[] {
    const events: ArchiveEvent[] = [];
    if (this.state !== 'playing') return events;
    // Timers run first because they decide the speed and the tray's width for this update.
    this.runTimers(seconds);
    this.setPaddleX(this.paddle.x);
    // Taken once for all the balls, so a hit in this update speeds them up from the next one on.
    const distance = this.speed * seconds;
    for (const ball of this.balls) if (!ball.stuck) this.moveBall(ball, distance, events);
    this.balls = this.balls.filter(({ lost }) => !lost);
    this.help(seconds);
    // Runs before the balls are counted: with one life left, a 'life' caught in the same update as
    // the last ball is lost keeps the game going.
    this.moveBonuses(seconds, events);
    // A lost last ball comes before a cleared rack. If both happen in one update, a life goes
    // first, and the rack counts as cleared at the next update if any life is left.
    if (this.balls.length === 0) this.loseLife(events);
    else if (this.bricksLeft === 0) {
      this.state = 'cleared';
      this.score += 100 * this.level;
      events.push('levelClear');
    }
    return events;
  }

  private runTimers(seconds: number): void {
    this.slowTimer = Math.max(0, this.slowTimer - seconds);
    // The early return leaves the width alone unless the timer runs out in this very call.
    if (this.wideTimer === 0) return;
    this.wideTimer = Math.max(0, this.wideTimer - seconds);
    if (this.wideTimer === 0) this.paddle.w = this.baseWidth;
  }

  // ── Balls ──

  private moveBall(ball: Ball, distance: number, events: ArchiveEvent[]): void {
    // At 255 pixels per second a frame of 1/60 second covers 4.25 pixels, which makes two steps of
    // 2.125. The direction is read again at each step, so a bounce takes effect within the same
    // update.
    const steps = Math.max(1, Math.ceil(distance / 3)); // Longer ones would leap over a folder's corner.
    for (let step = 0; step < steps; step++) {
      ball.x += (ball.dx * distance) / steps;
      ball.y += (ball.dy * distance) / steps;
      this.bounceWalls(ball, events);
      // Lost only when its upper edge is below the floor too, so the ball leaves the picture
      // completely.
      if (ball.y - this.ballRadius > this.height) {
        ball.lost = true;
        return;
      }
      this.bouncePaddle(ball, events);
      this.bounceFolders(ball, events);
    }
  }

  private bounceWalls(ball: Ball, events: ArchiveEvent[]): void {
    const r = this.ballRadius;
    const bounce = () => events.push('wall');
    if (ball.x < r || ball.x > this.width - r) {
      const side = ball.x < r ? 1 : -1;
      ball.x = clamp(ball.x, r, this.width - r);
      // Sets the sign instead of flipping it, so a ball at the wall can't be turned back into it.
      ball.dx = side * Math.abs(ball.dx);
      // A level ball leaves the left wall at π/2 + 0.2, which is about 0.98 across and 0.2 down.
      // One that was rising goes up by as much, and an exactly level one goes down.
      if (Math.abs(ball.dy) < flattest) aim(ball, side * (Math.PI / 2 + (ball.dy < 0 ? -0.2 : 0.2)));
      bounce();
    }
    if (ball.y < r) {
      ball.y = r;
      ball.dy = Math.abs(ball.dy);
      bounce();
    }
  }

  private bouncePaddle(ball: Ball, events: ArchiveEvent[]): void {
    const { x, y, w, h } = this.paddle;
    const r = this.ballRadius;
    // A rising ball passes through the tray, and so does one whose centre is already below the
    // tray's middle. At the ends the ball's radius counts as well, so a touch with its edge is
    // enough.
    if (ball.dy <= 0 || ball.y + r < y || ball.y > y + h / 2 || Math.abs(ball.x - x) > w / 2 + r) return;
    // The direction of arrival doesn't matter, only the place: the centre sends the ball straight
    // up, 18.5 pixels to the right of it on a tray of 74 gives 0.525 radians, and the end gives
    // 1.05, about 60 degrees.
    aim(ball, clamp((ball.x - x) / (w / 2), -1, 1) * 1.05);
    ball.y = y - r;
    this.streak = 0;
    events.push('paddle');
  }

  /** The ball bounces off the one folder that it has entered deepest. */
  private bounceFolders(ball: Ball, events: ArchiveEvent[]): void {
    let struck: Folder | undefined;
    let deepest = 0;
    for (const folder of this.bricks) {
      const depth = folder.alive ? this.ballRadius - this.distanceTo(folder, ball) : 0;
      // Just touching is a depth of 0 and no hit; of two equally deep folders the earlier in the
      // list is struck.
      if (depth > deepest) {
        struck = folder;
        deepest = depth;
      }
    }
    if (!struck) return;
    this.bounceOff(struck, ball);
    this.strike(struck, events);
  }

  /**
   * Measured from the ball's centre to the nearest point of the folder, so it is 0 once the centre
   * is inside.
   */
  private distanceTo({ x, y }: Folder, ball: Ball): number {
    const dx = ball.x - clamp(ball.x, x, x + this.brickWidth);
    const dy = ball.y - clamp(ball.y, y, y + this.brickHeight);
    return Math.hypot(dx, dy);
  }

  /** Turns the ball at the side through which it came in, and puts it back outside. */
  private bounceOff({ x, y }: Folder, ball: Ball): void {
    const r = this.ballRadius;
    // How far the ball's leading edge is past the side it would have entered by. For a ball at
    // 210, 222 flying 0.6, −0.8 into a folder at 200, 200, that is 15 across and 1 up; divided by
    // the direction this makes 25 and 1.25, so it came in from below.
    const inX = ball.dx > 0 ? ball.x + r - x : x + this.brickWidth - (ball.x - r);
    const inY = ball.dy > 0 ? ball.y + r - y : y + this.brickHeight - (ball.y - r);
    // How long ago each side was crossed: the later one is where it came in.
    const sinceX = ball.dx === 0 ? Number.POSITIVE_INFINITY : inX / Math.abs(ball.dx);
    const sinceY = ball.dy === 0 ? Number.POSITIVE_INFINITY : inY / Math.abs(ball.dy);
    if (sinceX < sinceY) {
      // Puts the ball's edge exactly on the side, where the depth is 0, so the next step doesn't
      // strike the same folder again.
      ball.x -= Math.sign(ball.dx) * inX;
      ball.dx = -ball.dx;
    } else {
      ball.y -= Math.sign(ball.dy) * inY;
      ball.dy = -ball.dy;
    }
  }

  private strike(folder: Folder, events: ArchiveEvent[]): void {
    this.hits++;
    this.sinceHit = 0;
    folder.hp--;
    if (folder.hp > 0) {
      this.score += 5;
      events.push('hit');
      return;
    }
    folder.alive = false;
    this.lastBroken = folder;
    // Reads the streak before raising it: the first folder gives 10, the second 15, and from the
    // ninth on each gives 50.
    this.lastPoints = 10 + 5 * Math.min(this.streak, 8);
    this.score += this.lastPoints;
    this.streak++;
    this.dropBonus(folder);
    events.push('broken');
  }

  // ── Bonuses ──

  private dropBonus({ x, y }: Folder): void {
    this.sinceBonus++;
    // The count already includes this folder, so after eleven without a bonus the twelfth drops
    // one whatever the draw.
    if (this.random() >= dropChance && this.sinceBonus <= longestWait) return;
    this.sinceBonus = 0;
    let left = this.random() * 100;
    // Takes the shares off the draw until it falls below zero: 50 less 34 is 16, less 30 is −14,
    // so the type is 'multi'.
    const type = shares.find(([, share]) => (left -= share) < 0)?.[0] ?? 'wide';
    this.bonuses.push({ x: x + this.brickWidth / 2, y: y + this.brickHeight / 2, type });
  }

  private help(seconds: number): void {
    // The clock stands still while a ball rests on the tray, so waiting to serve brings no help.
    if (this.balls.some(({ stuck }) => stuck) || this.bricksLeft > lastFolders) return;
    this.sinceHit += seconds;
    if (this.sinceHit < patience) return;
    this.sinceHit = 0;
    this.bonuses.push({ x: 40 + this.random() * (this.width - 80), y: 0, type: 'multi' });
  }

  private moveBonuses(seconds: number, events: ArchiveEvent[]): void {
    const { paddle } = this;
    const falling = this.bonuses;
    // The list is built anew with those still falling; caught ones and those more than 20 pixels
    // below the floor are left out.
    this.bonuses = [];
    for (const bonus of falling) {
      bonus.y += 130 * seconds;
      const isAtTray = bonus.y >= paddle.y - 9 && bonus.y <= paddle.y + paddle.h + 9;
      if (isAtTray && Math.abs(bonus.x - paddle.x) <= paddle.w / 2 + 12) {
        this.applyBonus(bonus.type);
        events.push('bonus');
      } else if (bonus.y < this.height + 20) this.bonuses.push(bonus);
    }
  }

  applyBonus(type: BonusType): void {
    this.score += 25;
    this.lastBonus = type;
    if (type === 'wide') {
      // Catching a second one sets the time back to full and doesn't add to it.
      this.wideTimer = 14;
      this.paddle.w = this.wideWidth;
      // Near a wall the wider tray would stick out, so it is moved in, at most from 37 to 59 on
      // the left.
      this.setPaddleX(this.paddle.x);
    } else if (type === 'slow') this.slowTimer = 10;
    else if (type === 'life') this.lives = Math.min(5, this.lives + 1);
    else this.splitBall();
  }

  private splitBall(): void {
    const flying = this.balls.find(({ stuck, lost }) => !stuck && !lost);
    if (!flying) return;
    // The reverse of aim: gives back the angle from which the direction was made.
    const angle = Math.atan2(flying.dx, -flying.dy);
    for (const turn of [-0.4, 0.4]) {
      // Each new ball needs its own object, since moving changes it in place. The first one flies
      // on, so one becomes three.
      const ball = { ...flying };
      aim(ball, angle + turn);
      this.balls.push(ball);
    }
  }

  private loseLife(events: ArchiveEvent[]): void {
    this.lives--;
    this.bonuses = [];
    this.rest();
    if (this.lives > 0) {
      events.push('lifeLost');
      return;
    }
    // Takes away the ball that rest has just put on the tray.
    this.balls = [];
    this.state = 'over';
    events.push('gameOver');
  }
}

/** `angle` is in radians from straight up, to the right. */
function aim(ball: Ball, angle: number): void {
  // Canvas y grows downwards, hence the minus below: angle 0 gives 0, −1, and π/2 gives 1, 0. The
  // result always has length 1, so the speed stays the same.
  ball.dx = Math.sin(angle);
  ball.dy = -Math.cos(angle);
}
