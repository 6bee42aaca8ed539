/*
 * Plays a ball game over a net on top of an ordinary match: the match moves the fighters, then the
 * ball is simulated around them. While the ball is live, a step flies it, lets blows send it and
 * then lets it run into bodies. Sand landings and ball hits drain hp; a fighter with none left
 * gives the other a point and serves next. Events pile up until takeEvents collects them.
 */
import { B, DT, F, K3, K4, P1, P2, Rng } from './core.ts';
import type { FighterDef } from './definition.ts';
import type { Fighter } from './fighter.ts';
import { Match } from './match.ts';
import type { Level } from './moves.ts';

export const BALL_R = 0.2;
export const G = 9;
/** How high a strike of each level meets the ball. */
export const BANDS: Readonly<Partial<Record<Level, readonly [number, number]>>> = {
  h: [1.05, 2.2],
  m: [0.55, 1.7],
  sm: [0.2, 1.3],
  l: [0, 0.85],
  u: [0, 2.2],
};
/** Half of the court, and how high the net is. */
export const COURT = 3.4;
export const NET = 0.95;
const need = 5;

/**
 * For 'sand' this is the half it fell on, for 'bounce' -1, otherwise the fighter's index. Only the
 * net gives a 'bounce'; the rebound at the court's end is silent.
 */
export type BallEvent = { type: 'strike' | 'bounce' | 'sand' | 'point' | 'hurt'; at: number };

/** Two on a beach, a net, and a ball that remembers who hit it last. */
export class BallGame {
  readonly match: Match;
  readonly ball = { x: -1.6, y: 2.6, z: 0, vx: 0, vy: 0, vz: 0, spin: 0 };
  /** Whose blow it carries. */
  last = -1;
  readonly points = [0, 0];
  roundOver = false;
  over = false;
  endT = 0;
  combo: { f: number; dmg: number } | undefined;
  /** Frames until the next serve. */
  wait = 50;
  private server = 0;
  private readonly rng: Rng;
  /**
   * Match frame of the latest strike. It starts far in the past, so a first serve that nobody
   * reaches costs hp as soon as it lands.
   */
  private touched = -99;
  /** Blows since the serve: each makes it quicker. */
  rally = 0;
  private readonly slips = [0, 0];
  events: BallEvent[] = [];

  constructor(defs: readonly [FighterDef, FighterDef], seed = 1) {
    this.rng = new Rng(seed);
    this.match = new Match(defs, {
      seed,
      noRounds: true,
      isPeace: true,
      skipIntro: true,
      time: 0,
      fixedCam: 0,
      corridor: [-COURT, COURT],
    });
    // Has no frame limit, so it relies on the match reaching 'fight' with empty input.
    while (this.match.phase !== 'fight') this.match.step([0, 0]);
    this.match.takeEvents();
    this.serve();
  }

  private serve(): void {
    const side = this.server ? 1 : -1;
    Object.assign(this.ball, { x: side * 1.15, y: 1.9, z: 0, vx: 0, vy: 3.6, vz: 0 });
    this.last = -1;
    this.rally = 0;
    // The ball hangs in place for these frames, since step returns before fly while wait runs.
    this.wait = 40;
    this.roundOver = false;
    for (const f of this.match.fs) {
      f.reset();
      f.hp = f.maxHp;
      Object.assign(f.pos, { x: f.idx ? 2 : -2, y: 0, z: 0 });
      f.yaw = f.idx ? Math.PI : 0;
    }
  }

  // ── A frame ──

  /** Keys as the fighters read them. */
  step(inputs: readonly number[]): void {
    const { match } = this;
    match.step(inputs);
    match.takeEvents();
    this.keepSides();
    if (this.over) {
      this.endT++;
      return;
    }
    if (this.wait > 0) {
      this.wait--;
      if (this.wait === 0 && this.roundOver) this.serve();
      return;
    }
    this.fly();
    for (const f of match.fs) this.strike(f);
    if (!this.roundOver) for (const f of match.fs) this.meet(f);
  }

  private keepSides(): void {
    for (const { pos, idx } of this.match.fs) {
      pos.x = idx ? Math.max(0.45, pos.x) : Math.min(-0.45, pos.x);
      pos.z *= 0.9;
    }
  }

  private fly(): void {
    const { ball } = this;
    const before = ball.x;
    ball.vy -= G * DT;
    ball.x += ball.vx * DT;
    ball.y += ball.vy * DT;
    ball.z *= 0.95;
    ball.spin += ball.vx * DT * 3;
    if (Math.abs(ball.x) > COURT + 0.5) {
      ball.x = Math.sign(ball.x) * (COURT + 0.5);
      ball.vx *= -0.7;
    }
    // Below 1.15 (net plus ball radius) a change of sign in x means the net was hit. Going back to
    // the earlier x keeps the ball on its own side, so it is not caught again on the next frame.
    if (before * ball.x < 0 && ball.y < NET + BALL_R) {
      ball.x = before;
      ball.vx *= -0.45;
      this.events.push({ type: 'bounce', at: -1 });
    }
    if (ball.y > BALL_R || ball.vy > 0) return;
    ball.y = BALL_R;
    ball.vy = Math.max(1.5, -ball.vy * 0.62);
    ball.vx *= 0.8;
    const side = ball.x < 0 ? 0 : 1;
    this.events.push({ type: 'sand', at: side });
    // A landing within 20 frames of a strike is free. Bouncing does not renew that grace, so a
    // ball left alone costs 34 at each further landing.
    if (this.match.frame - this.touched > 20) this.hurt(this.match.fs[side]!, 34, false);
  }

  /** A blow that is on its way meets the ball at its height. */
  private strike(f: Fighter): void {
    const { move, mf } = f;
    const { ball } = this;
    if (f.state !== 'move' || !move || mf < move.st - 1 || mf > move.st + move.act + 2 || f.hitMask & 4) return;
    const band = BANDS[move.l];
    const way = Math.cos(f.yaw) > 0 ? 1 : -1;
    const away = (ball.x - f.pos.x) * way;
    const lift = f.pos.y;
    if (
      !band ||
      away < -0.35 ||
      away > move.r + BALL_R ||
      ball.y < band[0] - BALL_R + lift ||
      ball.y > band[1] + BALL_R + lift
    )
      return;
    // Bit 4 marks this move as having met the ball; without it every active frame would strike
    // again.
    f.hitMask |= 4;
    f.moveHit = 'hit';
    const isSmash = move.fx === 'KF' || move.fx === 'B';
    const room = Math.abs(f.pos.x) + 1.7;
    // It goes over the net, a hard blow flatter than a soft one.
    const heat = Math.max(0.45, 1 - this.rally * 0.05);
    ball.vy = isSmash && ball.y > 1.3 ? 0.6 : (4.6 + (move.launch ? 1.6 : 0) - move.d * 0.05) * heat;
    // Time until the ball falls to height 0, from which vx is worked out to cover the room to a
    // spot 1.7 beyond the net. From x = -2 and height 1.5, a soft blow with d = 10 at rally 0 has
    // vy 4.1 and flies 1.19 s, giving vx about 3.6; a smash has vy 0.6, flies 0.65 s and gets
    // about 6.2, before the random part.
    const time = (ball.vy + Math.sqrt(ball.vy ** 2 + 2 * G * ball.y)) / G;
    ball.vx = way * (room / time + move.d * 0.05 + this.rng.range(-0.3, 0.4));
    this.last = f.idx;
    this.rally++;
    // Sets the receiver's misjudgement, which think adds to the landing point: up to 0.175 after
    // the first blow, growing with the rally.
    this.slips[1 - f.idx] = this.rng.range(-1, 1) * (0.12 + this.rally * 0.055);
    this.touched = this.match.frame;
    this.events.push({ type: 'strike', at: f.idx });
  }

  /** It hurts whoever did not send it himself. */
  private meet(f: Fighter): void {
    const { ball } = this;
    const isFree = f.invuln === 0 && f.state !== 'air' && f.state !== 'down' && f.state !== 'ko';
    const top = f.isLow() ? 1.1 : 1.75;
    if (
      !isFree ||
      this.last === f.idx ||
      Math.abs(ball.x - f.pos.x) > 0.36 ||
      ball.y > f.pos.y + top ||
      ball.y < f.pos.y
    )
      return;
    // Taken before the rebound overwrites the velocity. At speed 5 an open fighter loses 23 and
    // falls, a guarding one loses 10 and stands.
    const speed = Math.hypot(ball.vx, ball.vy);
    // Nobody carries it on his head: it always leaves to one side.
    const aside = Math.sign(ball.x - f.pos.x) || (f.idx ? -1 : 1);
    ball.vx = aside * Math.max(0.9 + this.rng.next() * 0.5, Math.abs(ball.vx) * 0.5);
    ball.vy = 3;
    const isGuarded = f.guardLevel() !== undefined;
    if (this.last >= 0 && speed > 2.4)
      this.hurt(f, Math.round(speed * (isGuarded ? 2 : 4.5)), !isGuarded && speed > 4.4);
    // Ownerless now, the ball still bounces off bodies but cannot hurt by touch until someone
    // strikes it.
    this.last = -1;
  }

  hurt(f: Fighter, damage: number, isDown: boolean): void {
    if (this.roundOver) return;
    f.hp = Math.max(0, f.hp - damage);
    this.combo = { f: f.idx, dmg: damage };
    this.events.push({ type: 'hurt', at: f.idx });
    if (isDown) {
      const own = f.team ? 1 : -1;
      f.set('air');
      f.move = undefined;
      f.vy = 3.5;
      f.face = 'up';
      f.spinKind = 'blow';
      f.lastFall = 'air';
      f.pos.y = 0.05;
      Object.assign(f.vel, { x: own * 2.5, z: 0 });
    }
    if (f.hp > 0) return;
    const winner = f.idx ? 0 : 1;
    this.points[winner]!++;
    this.server = f.idx;
    this.roundOver = true;
    this.wait = 90;
    this.events.push({ type: 'point', at: winner });
    if (this.points[winner]! >= need) this.over = true;
  }

  /** How the machine plays: it runs to where the ball comes down, and strikes a little early. */
  think(f: Fighter): number {
    const { ball } = this;
    if (f.state === 'down') return f.t > 14 ? F : 0;
    if (this.wait > 0 || f.state === 'move') return 0;
    const way = f.idx ? -1 : 1;
    const isMine = ball.x * way < 0;
    // Time until the ball falls to height 1; the inner clamp avoids the root of a negative number
    // when it will not rise that high.
    const fall = (ball.vy + Math.sqrt(Math.max(0, ball.vy ** 2 + 2 * G * (ball.y - 1)))) / G;
    // Nobody reckons quite right, and less so the quicker it gets.
    const lands = ball.x + ball.vx * Math.max(0, fall) + this.slips[f.idx]!;
    const comes = lands * way < 0.2;
    const wanted = isMine || comes ? lands - way * 0.7 : -way * 2;
    const soon = 0.2;
    const [x, y] = [ball.x + ball.vx * soon, ball.y + ball.vy * soon - (G * soon * soon) / 2];
    const away = (x - f.pos.x) * way;
    if ((isMine || comes) && this.last !== f.idx && away > -0.1 && away < 1.15 && y < 1.9) {
      // Draws from the same generator as strike and meet, so an extra call to think changes how a
      // seeded game goes on.
      if (y > 1.3) return this.rng.chance(0.5) ? P1 : P2;
      return y > 0.7 ? (this.rng.chance(0.5) ? K3 : P2) : K4;
    }
    const step = (wanted - f.pos.x) * way;
    return Math.abs(step) < 0.16 ? 0 : step > 0 ? F : B;
  }

  takeEvents(): BallEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }
}
