import type { Random } from '#lib/random.ts';
import { clamp, otherSide, type Side } from './pitch.ts';
import { teamOf } from './teams.ts';

export type KickResult = 'goal' | 'save' | 'miss' | 'post';
export type Phase = 'aim' | 'run' | 'flight' | 'told' | 'over';

/** Seconds that each phase lasts; who aims himself takes as long as he dares. */
const lengths: Record<Exclude<Phase, 'over'>, number> = { aim: 1.7, run: 0.95, flight: 0.42, told: 1.7 };
/** A goalkeeper who jumps earlier than this before the kick is seen doing it. */
const early = 0.34;
const rounds = 5;

export interface Wants {
  x: number;
  y: number;
}

/**
 * A duel of nerves. Whoever kicks looks somewhere first, and may still change his mind while he runs; whoever keeps the
 * goal sees the look, and must not jump too early. The longer one waits, the louder the heart.
 */
export class PenaltyShootout {
  readonly homeTeamId: string;
  readonly awayTeamId: string;
  readonly results: Record<Side, KickResult[]> = { home: [], away: [] };
  turn: Side = 'home';
  phase: Phase = 'aim';
  /** Seconds in this phase. */
  time = 0;
  winner: Side | undefined;
  /** Where the ball shall go: −1 to 1 from post to post, 0 to 1 from the grass to the bar. */
  aim = { x: 0, y: 0.3 };
  /** Where the kicker seemed to look when he began to run. */
  glance = 0;
  /** 0 to 1; it moves the aim. */
  nerves = 0.2;
  dive: -1 | 0 | 1 | undefined;
  /** Where the ball went. */
  shot = { x: 0, y: 0 };
  last: KickResult | undefined;
  /** What whoever plays did. */
  private hasJumpedEarly = false;
  private readonly random: Random;
  private readonly isWatched: boolean;
  private truth = 0;

  constructor(homeTeamId: string, awayTeamId: string, random: Random = Math.random, isWatched = false) {
    this.homeTeamId = homeTeamId;
    this.awayTeamId = awayTeamId;
    this.random = random;
    this.isWatched = isWatched;
    this.begin();
  }

  get isOver(): boolean {
    return this.phase === 'over';
  }

  score(side: Side): number {
    return this.results[side].filter((result) => result === 'goal').length;
  }

  /** The man at the ball: forwards first, and in the end everybody. */
  get kicker(): string {
    const { players } = teamOf(this.turn === 'home' ? this.homeTeamId : this.awayTeamId);
    const hasKicked = this.phase !== 'aim' && this.phase !== 'run';
    return players[10 - ((this.results[this.turn].length - Number(hasKicked)) % 11)]!;
  }

  get isOwnKick(): boolean {
    return this.turn === 'home' && !this.isWatched;
  }

  private get stake(): number {
    const { home, away } = this.results;
    return Math.min(0.5, (home.length + away.length) * 0.05);
  }

  private go(phase: Phase): void {
    this.phase = phase;
    this.time = 0;
  }

  private begin(): void {
    this.go('aim');
    this.aim = { x: 0, y: 0.3 };
    this.dive = undefined;
    this.hasJumpedEarly = false;
    this.last = undefined;
    this.nerves = 0.16 + this.stake * 0.6;
    if (this.isOwnKick) return;
    const { random } = this;
    this.truth = random() < 0.16 ? 0 : random() < 0.5 ? -1 : 1;
    // His eyes tell the truth more often than not.
    this.glance = random() < 0.68 ? this.truth : -this.truth || (random() < 0.5 ? 1 : -1);
  }

  /** How far the heart moves the aim now. */
  get sway(): Wants {
    const { nerves, time } = this;
    const beat = Math.sin(time * (5 + nerves * 5));
    return { x: beat * nerves * 0.34, y: Math.cos(time * 3.1) * nerves * 0.16 };
  }

  /** The kicker starts his run; nothing to do for whoever keeps the goal. */
  act(): boolean {
    if (!this.isOwnKick || this.phase !== 'aim' || this.time < 0.25) return false;
    this.glance = Math.abs(this.aim.x) < 0.25 ? 0 : Math.sign(this.aim.x);
    this.go('run');
    return true;
  }

  step(seconds: number, wish: Wants = { x: 0, y: 0 }): void {
    if (this.phase === 'over') return;
    this.time += seconds;
    if (this.phase === 'aim') this.waitForKick(seconds, wish);
    else if (this.phase === 'run') this.run(seconds, wish);
    else if (this.time >= lengths[this.phase]) {
      if (this.phase === 'flight') this.go('told');
      else this.next();
    }
  }

  private moveAim(seconds: number, { x, y }: Wants, pace: number): void {
    this.aim.x = clamp(this.aim.x + x * seconds * pace, -1.25, 1.25);
    this.aim.y = clamp(this.aim.y - y * seconds * pace * 0.6, 0, 1.25);
  }

  private waitForKick(seconds: number, wish: Wants): void {
    if (this.isOwnKick) {
      this.moveAim(seconds, wish, 1.9);
      if (this.time > 2) this.nerves = Math.min(1, this.nerves + seconds * 0.09);
      if (this.time > 12) this.act(); // The referee looks at his watch.
      return;
    }
    if (this.time >= lengths.aim) this.go('run');
  }

  private run(seconds: number, wish: Wants): void {
    const left = lengths.run - this.time;
    if (this.isOwnKick) {
      this.moveAim(seconds, wish, 2.5);
      if (wish.x || wish.y) this.nerves = Math.min(1, this.nerves + seconds * 0.35);
    } else if (!this.isWatched && wish.x && this.dive === undefined) {
      this.dive = wish.x > 0 ? 1 : -1;
      this.hasJumpedEarly = left > early;
    }
    if (left <= 0) this.kick();
  }

  private kick(): void {
    const { random } = this;
    if (this.isOwnKick) {
      const { x, y } = this.sway;
      this.shot = { x: this.aim.x + x, y: Math.max(0, this.aim.y + y) };
    } else {
      const seen = this.hasJumpedEarly && this.dive === this.truth && random() < 0.75;
      const side = seen ? -this.truth : this.truth;
      const fault = 0.1 + this.nerves * 0.22;
      this.shot = { x: side * 0.72 + (random() + random() - 1) * fault * 2, y: 0.12 + random() * (0.62 + fault) };
    }
    if (this.isOwnKick || this.isWatched) {
      const believes = random() < 0.62;
      this.dive = (believes ? this.glance : random() < 0.14 ? 0 : random() < 0.5 ? -1 : 1) as -1 | 0 | 1;
    }
    this.dive ??= 0;
    this.last = this.judge(this.shot, this.dive);
    this.results[this.turn].push(this.last);
    this.go('flight');
  }

  private judge({ x, y }: Wants, dive: number): KickResult {
    const aside = Math.abs(x);
    if (aside > 1.05 || y > 1.06) return 'miss';
    if (aside > 0.97 || y > 0.97) return 'post';
    const off = Math.abs(x - dive * 0.66);
    const reach = dive ? 0.44 - Math.max(0, y - 0.55) * 0.5 : 0.3;
    return off < reach && this.random() < 0.9 ? 'save' : 'goal';
  }

  private next(): void {
    this.winner = this.decided();
    if (this.winner) {
      this.go('over');
      return;
    }
    this.turn = otherSide(this.turn);
    this.begin();
  }

  private decided(): Side | undefined {
    const [home, away] = [this.score('home'), this.score('away')];
    const [taken, answered] = [this.results.home.length, this.results.away.length];
    if (taken <= rounds && answered <= rounds) {
      if (home > away + rounds - answered) return 'home';
      if (away > home + rounds - taken) return 'away';
      return undefined;
    }
    return taken === answered && home !== away ? (home > away ? 'home' : 'away') : undefined;
  }
}
