/*
 * Runs a fight frame by frame, from the intro through its rounds to a winner. step takes the held
 * keys, lets the phase and the fighters move on, advances a throw in progress, resolves hits and
 * knockouts, and last of all corrects places, facing and camera. Fighters, hits and throws share
 * the match as their common state: they set hitstop, slow, phase and the current throw, and report
 * through ev. Those events pile up until takeEvents collects them. Chance comes from one seeded
 * generator, so the order in which it is asked matters for the outcome.
 */
import { B, BODY_GAP, F, RING, Rng, START_X, wrap } from './core.ts';
import type { FighterDef } from './definition.ts';
import { Fighter, type FighterOptions, FREE } from './fighter.ts';
import { applyHit, type Contact, testHit } from './hits.ts';
import type { Effect, Move } from './moves.ts';
import { placeVictim, tickThrow } from './throwing.ts';
import { THROWS, type ThrowScript } from './throws.ts';

export interface MatchOptions {
  seed?: number;
  fighters?: readonly FighterOptions[];
  rounds?: number;
  time?: number;
  skipIntro?: boolean;
  keepHp?: boolean;
  mimicPool?: readonly FighterDef[];
  maxRounds?: number;
  noRounds?: boolean;
  fixedCam?: number;
  breakWindow?: number;
  carryHp?: number;
  /** How far one may walk along x, between two walls. */
  corridor?: [from: number, to: number];
  /** Nobody can hurt anybody. */
  isPeace?: boolean;
}

export interface RoundResult {
  winner: number;
  draw: boolean;
  perfect: boolean;
  great: boolean;
  byTime: boolean;
}

export type Event =
  | { type: 'round'; n: number; final: boolean }
  | { type: 'fight' }
  | { type: 'start' | 'whiff'; f: Fighter; m: Move }
  | { type: 'jump' | 'land' | 'bounce' | 'tech'; f: Fighter }
  | { type: 'thud'; f: Fighter; big?: boolean }
  | {
      type: 'hit';
      a: Fighter;
      d: Fighter;
      m: Move;
      damage: number;
      isCounter: boolean;
      isPunish: boolean;
      combo: number;
    }
  | { type: 'block' | 'parry'; a: Fighter; d: Fighter; m: Move }
  | { type: 'grab'; a: Fighter; d: Fighter; m: Move }
  | { type: 'throwHit'; a: Fighter; d: Fighter; damage: number }
  | { type: 'break'; a: Fighter; d: Fighter }
  | { type: 'down'; a: Fighter; d: Fighter }
  | { type: 'ko'; a?: Fighter; d?: Fighter }
  | { type: 'roundEnd'; result: RoundResult }
  | { type: 'matchEnd'; winner: number };

/**
 * A grip in progress, of which there is one at a time for the whole match. a holds and d is held;
 * t starts at 0, and dmg is taken from the move at the start.
 */
export interface Throw {
  a: Fighter;
  d: Fighter;
  m: Move;
  script: ThrowScript;
  key: string;
  t: number;
  brk: number;
  window: number;
  broken: boolean;
  dealt: number;
  back: boolean;
  dmg: number;
}

/**
 * 'intro' leads to 'ready', then 'fight', 'ko' and either the next round, which begins at 'ready',
 * or 'over'. pt counts the ticks spent in the present phase and must be set to 0 with each
 * ordinary change.
 */
export type Phase = 'intro' | 'ready' | 'fight' | 'ko' | 'over';
const introFrames = 130;
const readyFrames = 80;

/** One fight: rounds, time, hits between all fighters, throws and the end. */
export class Match {
  readonly opts: MatchOptions;
  readonly rng: Rng;
  readonly fs: Fighter[];
  roundsToWin: number;
  readonly roundFrames: number;
  readonly wins: number[];
  round = 0;
  phase: Phase = 'intro';
  pt = 0;
  timer = 0;
  events: Event[] = [];
  frame = 0;
  /** Frames in which time went on: not while a blow is felt, and slower after the last one. */
  ticks = 0;
  /**
   * Frames for which everything stands still. step counts it down and returns before the fighters
   * move.
   */
  hitstop = 0;
  slow = 0;
  camA = 0;
  throwS: Throw | undefined;
  readonly carry: number | undefined;
  readonly log: RoundResult[] = [];
  roundWinner = -1;
  result: RoundResult | undefined;
  matchWinner = -1;

  constructor(defs: readonly FighterDef[], opts: MatchOptions = {}) {
    this.opts = opts;
    this.rng = new Rng(opts.seed ?? 12345);
    this.fs = defs.map((def, at) => new Fighter(def, at, this, opts.fighters?.[at]));
    // The first two alone are paired as opponents here; further fighters get no opp from the
    // constructor.
    const [one, other] = this.fs;
    if (one && other) {
      one.opp = other;
      other.opp = one;
    }
    this.roundsToWin = opts.rounds ?? 2;
    // Seconds into frames: 60 becomes 3600. With 0 the clock never runs, as tickPhase checks for
    // it.
    this.roundFrames = (opts.time ?? 60) * 60;
    this.wins = this.fs.map(() => 0);
    this.carry = opts.carryHp;
    // Has to come last, because it reads the fighters, the wins and the length of a round.
    this.startRound();
  }

  ev(event: Event): void {
    this.events.push(event);
  }

  get isFinalRound(): boolean {
    const { maxRounds } = this.opts;
    // With a limit, the last allowed round is final, unless there is just one. Without it, both
    // must lack a single win: 1 to 1 when two are needed.
    if (maxRounds) return this.round >= maxRounds && maxRounds > 1;
    return this.roundsToWin > 1 && this.fs.slice(0, 2).every((_, at) => this.wins[at] === this.roundsToWin - 1);
  }

  startRound(): void {
    const { opts, rng } = this;
    this.round++;
    this.phase = this.round === 1 && !opts.skipIntro ? 'intro' : 'ready';
    this.pt = 0;
    this.timer = this.roundFrames;
    this.hitstop = 0;
    this.slow = 0;
    this.camA = opts.fixedCam ?? 0;
    this.throwS = undefined;
    this.roundWinner = -1;
    this.result = undefined;
    for (const f of this.fs) {
      f.reset();
      if (f.def.mimic && opts.mimicPool?.length) f.useStyle(rng.pick(opts.mimicPool));
      // Runs after reset, so reset must leave hp alone for keepHp to work. Whoever was knocked out
      // goes on with 1. In the first round the value from reset stands.
      if (this.round > 1) f.hp = opts.keepHp ? Math.max(1, f.hp) : f.maxHp;
      f.dmgDealt = 0;
      f.maxCombo = 0;
      f.set(this.phase === 'intro' ? 'intro' : 'idle');
    }
    // The first fighter starts on the left with yaw 0, the second on the right, turned by half a
    // circle, so that they face each other. Others stay where reset has put them.
    for (const [at, side] of [-1, 1].entries()) {
      const f = this.fs[at];
      if (!f) continue;
      Object.assign(f.pos, { x: side * START_X, y: 0, z: 0 });
      f.yaw = side < 0 ? 0 : Math.PI;
    }
    this.ev({ type: 'round', n: this.round, final: this.isFinalRound });
  }

  /** Keys of the screen, where right is right, as that fighter's forward and back. */
  relInput(at: number, bits: number): number {
    const f = this.fs[at]!;
    const { opp } = f;
    if (!opp) return bits;
    // Projects the line to the opponent onto the camera's right. When he is on the left, F and B
    // change places and the other bits pass unchanged; holding both still gives both.
    const isRight = (opp.pos.x - f.pos.x) * Math.cos(this.camA) + (opp.pos.z - f.pos.z) * Math.sin(this.camA) >= 0;
    if (isRight) return bits;
    return (bits & ~(F | B)) | (bits & F ? B : 0) | (bits & B ? F : 0);
  }

  // ── One frame ──

  /** The held keys of each fighter, forward and back being his own. */
  step(inputs: readonly number[]): void {
    this.frame++;
    // Keys are handed over before the stops below, so that those pressed while a blow is felt are
    // not lost.
    for (const f of this.fs) f.hear(inputs[f.idx] ?? 0);
    if (this.hitstop > 0) {
      this.hitstop--;
      return;
    }
    // Lets one frame in three through: from 90, the values 90, 87, 84 and so on run, which makes
    // 30 ticks out of 90 frames.
    if (this.slow > 0 && this.slow-- % 3 !== 0) return;
    this.pt++;
    this.ticks++;
    this.tickPhase();
    // Read after tickPhase, so the frame in which the fight begins already counts, and the one in
    // which time runs out no longer deals hits.
    const isFight = this.phase === 'fight';
    for (const f of this.fs) f.tick(isFight && f.hp > 0);
    tickThrow(this);
    if (isFight && !this.opts.isPeace) {
      this.resolveHits();
      this.checkKO();
    }
    // Places are corrected after fighters and throws have moved; the camera then follows the
    // corrected ones.
    this.keepApart();
    this.updateFacing();
    this.updateCamera();
  }

  private tickPhase(): void {
    const { phase, pt } = this;
    if (phase === 'intro' && pt >= introFrames) {
      this.phase = 'ready';
      this.pt = 0;
      for (const f of this.fs) f.set('idle');
    } else if (phase === 'ready' && pt >= readyFrames) {
      this.phase = 'fight';
      this.pt = 0;
      this.ev({ type: 'fight' });
    } else if (phase === 'fight' && this.roundFrames > 0 && --this.timer <= 0) this.endByTime();
    else if (phase === 'ko') this.tickKo();
  }

  /** The round is decided once whoever fell has landed, so that both may fall. */
  private tickKo(): void {
    if (!this.result && this.pt >= 30) this.endRound(false);
    this.roundEndTick();
  }

  private endByTime(): void {
    this.timer = 0;
    this.phase = 'ko';
    // Skips the wait for a falling body, since endRound is called at once. roundEndTick goes on at
    // 150, so 120 ticks remain for the result.
    this.pt = 30;
    this.endRound(true);
  }

  private endRound(byTime: boolean): void {
    const [one, other] = this.fs as [Fighter, Fighter?];
    if (!other || this.opts.noRounds) return;
    // Shares of life are compared, not points: 40 of 160 is 0.25 and loses to 30 of 100 with 0.3.
    const share = (f: Fighter) => Math.max(0, f.hp) / f.maxHp;
    const difference = share(one) - share(other);
    const winner = difference > 0 ? 0 : difference < 0 ? 1 : -1;
    // For a draw the index is -1, so best is undefined and neither perfect nor great can be true.
    const best = this.fs[winner];
    const isWhole = best !== undefined && best.hp >= best.maxHp;
    this.result = {
      winner,
      draw: winner < 0,
      perfect: isWhole && !byTime,
      great: !isWhole && best !== undefined && share(best) < 0.12,
      byTime,
    };
    this.roundWinner = winner;
    // A draw gives both a win, so both may reach the needed number in the same round.
    if (winner < 0) for (const at of [0, 1]) this.wins[at]!++;
    else this.wins[winner]!++;
    if (best) best.winPose = this.rng.int(0, Math.max(0, (best.def.wins?.length ?? 2) - 1));
    this.log.push(this.result);
    this.ev({ type: 'roundEnd', result: this.result });
  }

  roundEndTick(): void {
    if (this.pt < 150 || !this.result) return;
    const most = Math.max(...this.wins);
    if (most >= this.roundsToWin) {
      const leaders = this.wins.filter((wins) => wins === most).length;
      // At 2 to 2 with two needed, the goal rises to three and another round follows, unless
      // maxRounds is used up; then the match ends without a winner, as -1.
      if (leaders > 1) {
        if (this.opts.maxRounds && this.round >= this.opts.maxRounds) {
          this.finish(-1);
          return;
        }
        this.roundsToWin++;
        this.startRound();
      } else this.finish(this.wins.indexOf(most));
    } else if (this.opts.maxRounds && this.round >= this.opts.maxRounds) this.finish(-1);
    else this.startRound();
  }

  private finish(winner: number): void {
    this.phase = 'over';
    this.pt = 0;
    this.matchWinner = winner;
    this.ev({ type: 'matchEnd', winner });
  }

  // ── Hits ──

  resolveHits(): void {
    // Contacts are gathered before one of them is applied. If two fighters strike each other in
    // the same frame, both blows land, although the first already interrupts the other's move.
    const strikes: Contact[] = [];
    const throws: Contact[] = [];
    for (const a of this.fs) {
      const { move, mf } = a;
      // With st 10 and act 3, frames 10, 11 and 12 can hit.
      if (a.state !== 'move' || !move || mf < move.st || mf >= move.st + move.act) continue;
      for (const d of this.fs) {
        // One bit for each fighter already touched, so a move that stays active for several frames
        // harms him once, yet can still reach somebody else.
        if (d.team === a.team || a.hitMask & (1 << d.idx)) continue;
        const contact = testHit(a, d, move);
        if (contact) (move.l === 't' ? throws : strikes).push(contact);
      }
    }
    // A blow of the same frame is faster than a grip.
    for (const contact of [...strikes, ...throws]) {
      const { a, d, m, isBehind } = contact;
      // Throws come after the strikes: a gripper who has just been hit is no longer in 'move' and
      // loses his grip. A second throw is dropped while one is running.
      if (m.l === 't' && (a.state !== 'move' || this.throwS)) continue;
      a.hitMask |= 1 << d.idx;
      if (m.l === 't') this.startThrow(a, d, m, isBehind);
      else applyHit(this, contact);
    }
    for (const f of this.fs) {
      const { move: m } = f;
      // Asked in the last active frame, after the contacts, so moveHit is already set if somebody
      // was struck or blocked.
      if (f.state !== 'move' || !m || f.mf !== m.st + m.act - 1 || f.moveHit || m.l === 't' || m.l === 'x') continue;
      f.moveHit = 'whiff';
      this.ev({ type: 'whiff', f, m });
    }
  }

  hurt(d: Fighter, damage: number, a?: Fighter): void {
    const before = d.hp;
    d.hp = Math.max(0, d.hp - damage);
    // Credits what was really lost: 20 damage against 8 hp counts as 8.
    if (a) a.dmgDealt += before - d.hp;
  }

  juggle(a: Fighter, d: Fighter, m: Move, fx: Effect | undefined): void {
    d.airHits++;
    // Each further hit in the air lifts less: 0.8 for the first, 0.64 for the second. The counter
    // is raised before, so even the first is reduced. With 'L' it lifts by 4.6 * 0.8 + 0.6 = 4.28.
    const decay = 0.8 ** d.airHits;
    if (d.state !== 'air') {
      d.set('air');
      d.face = 'up';
      d.spinKind = 'launch';
      d.lastFall = 'air';
    }
    // The move's own lift holds for effects that are not handled below; those replace it.
    let lift = m.lift ? 3.4 * m.lift * decay : 3.1 * decay;
    let away = 0.45;
    if (fx === 'L' || fx === 'L2') lift = 4.6 * decay + 0.6;
    else if (fx === 'K' || fx === 'B' || fx === 'KF') {
      lift = 2.2 * decay;
      away = fx === 'B' ? 4.2 : 2.4;
      d.spinKind = 'blow';
      if (fx === 'KF') d.face = 'down';
    } else if (fx === 'T') {
      lift = 1.2 * decay;
      d.spinKind = 'trip';
    }
    // A body still rising fast keeps at least 40 percent of its speed, and one that falls is
    // turned upward again.
    d.vy = Math.max(0.4 * d.vy, lift);
    d.vel.x = Math.cos(a.yaw) * away;
    d.vel.z = Math.sin(a.yaw) * away;
    d.bounced = false;
    d.techQ = 0;
    a.combo.air++;
    // Once a move of the row has forbidden it, a later one cannot allow it again.
    d.noTech ||= m.nt;
  }

  koHit(a: Fighter, d: Fighter, fx: Effect | undefined): void {
    const away = fx === 'B' ? 4.6 : 2.4;
    d.set('ko');
    d.vy = fx === 'L' || fx === 'L2' ? 5.6 : 3.6;
    d.vel.x = Math.cos(a.yaw) * away;
    d.vel.z = Math.sin(a.yaw) * away;
    d.face = fx === 'KF' || fx === 'C' ? 'down' : 'up';
    d.spinKind = 'ko';
    d.koLanded = false;
    d.pos.y = Math.max(0.05, d.pos.y);
    d.faceOpp(1);
    // Without rounds the fight goes on for the others: a short stop and a 'down' event, but no
    // change of phase and no slow motion.
    if (this.opts.noRounds) {
      this.hitstop = 10;
      this.ev({ type: 'down', a, d });
      return;
    }
    this.slow = 90;
    this.hitstop = 16;
    this.phase = 'ko';
    this.pt = 0;
    this.ev({ type: 'ko', a, d });
  }

  /**
   * Catches those whose hp ran out without koHit. Whoever is being thrown is left alone until he
   * leaves that state, so that the throw can play to its end.
   */
  checkKO(): void {
    for (const f of this.fs) {
      if (f.hp > 0 || f.state === 'ko' || f.state === 'thrown') continue;
      f.move = undefined;
      f.set('ko');
      f.koLanded = false;
      if (this.opts.noRounds) {
        f.vy = 1.5;
        f.pos.y = Math.max(0.02, f.pos.y);
        continue;
      }
      f.vy = 2;
      Object.assign(f.vel, { x: 0, z: 0 });
      this.phase = 'ko';
      this.pt = 0;
      this.slow = 90;
      this.ev({ type: 'ko' });
    }
  }

  // ── Throws ──

  startThrow(a: Fighter, d: Fighter, m: Move, isBehind: boolean, forced?: string): void {
    // A forced key comes first, then the back throw if he was seized from behind, then the move's
    // own. A key without a script returns before either fighter is changed.
    const key = forced ?? (isBehind ? (a.def.backThrow ?? 'back') : m.throw);
    const script = THROWS[key];
    if (!script) return;
    a.set('throw', script.total);
    a.throwRole = 'a';
    d.set('thrown');
    d.throwRole = 'v';
    d.move = undefined;
    d.queued = undefined;
    // From behind brk is 0 instead of the move's value. The window is 17 unless the options name
    // another.
    this.throwS = {
      a,
      d,
      m,
      script,
      key,
      t: 0,
      brk: isBehind ? 0 : m.brk,
      window: this.opts.breakWindow ?? 17,
      broken: false,
      dealt: 0,
      back: isBehind,
      dmg: m.d,
    };
    // Seized from behind he looks the same way as the thrower, otherwise he faces him. This is set
    // before placeVictim puts him in place.
    d.yaw = isBehind ? a.yaw : wrap(a.yaw + Math.PI);
    d.bt = false;
    d.stance = '';
    this.ev({ type: 'grab', a, d, m });
    placeVictim(this.throwS);
  }

  // ── Places ──

  private keepApart(): void {
    const { corridor } = this.opts;
    // Pairs are parted first and the borders applied afterwards, so a push cannot leave anybody
    // outside them. The slice makes each pair come up once.
    for (const [at, one] of this.fs.entries())
      for (const other of this.fs.slice(at + 1)) if (isSolid(one) && isSolid(other)) separate(one, other);
    for (const { pos, state } of this.fs) {
      if (corridor) {
        if (state === 'intro') continue; // He waits farther on.
        pos.x = Math.max(corridor[0], Math.min(corridor[1], pos.x));
        pos.z = Math.max(-2.2, Math.min(2.2, pos.z));
        continue;
      }
      const away = Math.hypot(pos.x, pos.z);
      if (away <= RING) continue;
      // Scales both coordinates alike, which moves him straight back to the edge of the circle.
      pos.x *= RING / away;
      pos.z *= RING / away;
    }
  }

  updateFacing(): void {
    // Turns whoever has his back to the opponent by 30 percent of the remaining angle per tick,
    // towards exactly away from him.
    for (const f of this.fs)
      if (f.bt && FREE.has(f.state)) f.yaw = wrap(f.yaw + wrap(f.angleToOpp() + Math.PI - f.yaw) * 0.3);
  }

  updateCamera(): void {
    const { fixedCam } = this.opts;
    if (fixedCam !== undefined) {
      this.camA = fixedCam;
      return;
    }
    const [one, other] = this.fs;
    // Whoever is whirled around does not take the camera along.
    if (!one || !other || one.distOpp() < 0.2 || this.throwS?.script.whirl) return;
    let wanted = one.angleToOpp();
    // The line between the two has no direction for the camera. If the angle is more than a
    // quarter turn off, the opposite one is taken, so it does not swing round when they change
    // sides.
    if (Math.abs(wrap(wanted - this.camA)) > Math.PI / 2) wanted += Math.PI;
    this.camA = wrap(this.camA + wrap(wanted - this.camA) * 0.12);
  }

  /** What has happened since this was last asked. */
  takeEvents(): Event[] {
    const { events } = this;
    // A new array is put in place, so the one returned gets no further events.
    this.events = [];
    return events;
  }
}

const isSolid = (f: Fighter) =>
  f.state !== 'throw' && f.state !== 'thrown' && f.state !== 'down' && f.state !== 'ko' && f.pos.y < 1;

function separate(one: Fighter, other: Fighter): void {
  const [x, z] = [other.pos.x - one.pos.x, other.pos.z - one.pos.z];
  // Keeps the division below from being one by zero when both stand on the same spot.
  const away = Math.hypot(x, z) || 0.01;
  const gap = (BODY_GAP * (one.B.size * one.B.bulk + other.B.size * other.B.bulk)) / 2;
  if (away >= gap) return;
  // Each takes half of the overlap, as a share of the distance: 0.4 apart with a gap of 0.6 gives
  // 0.1 / 0.4 = 0.25, and a quarter of 0.4 moves each by 0.1.
  const by = (gap - away) / 2 / away;
  one.pos.x -= x * by || 0;
  one.pos.z -= z * by;
  other.pos.x += x * by;
  other.pos.z += z * by;
}
