/*
 * Turns what a fighter sees into the key bits of one frame. `think` is the entry and expects one
 * call per frame, because the snapshots, the rest between attacks and the held guard are all
 * counted in calls. It first handles being thrown, down, airborne or struck, then types out any
 * waiting plan, and only a free fighter with an empty plan looks for attacks to answer or chooses
 * something new. Moves are put into `plan` as lists of keys and leave it one per frame. Chances
 * come from the skill of the level, leanings from the nature of the fighter.
 */
import { B, bitsOf, D, F, isDown, K3, K4, P1, P2, Rng, U } from '../rules/core.ts';
import { type Fighter, FREE, type State } from '../rules/fighter.ts';
import type { Match } from '../rules/match.ts';
import type { Level, Move } from '../rules/moves.ts';
import { natureOf } from './natures.ts';
import { type Skill, skillOf } from './skills.ts';

export interface Snapshot {
  state: State;
  move: Move | undefined;
  serial: number;
  mf: number;
  dist: number;
  isLow: boolean;
}
type WakeUp = 'stand' | 'fwd' | 'back' | 'side' | 'kick';

const buttons = [P1, P2, K3, K4];
const countButtons = (bits: number) => buttons.filter((bit) => bits & bit).length;
const repeat = (bits: number, times: number): number[] => Array.from({ length: times }, () => bits);
/**
 * Marks a frame that has not been drawn yet; `never` marks a draw that came out as not trying.
 */
const waiting = -1;
const never = 999;

/** An opponent who types his moves as a player would. */
export class Brain {
  readonly L: number;
  readonly rng: Rng;
  readonly o: { isPassive?: boolean };
  readonly skill: Skill;
  plan: number[] = [];
  snaps: Snapshot[] = [];
  cool = 20;
  guardHold = 0;
  guardBits = B;
  lastOppMove = -1;
  brkAt = waiting;
  techDone = false;
  wakeAt = waiting;
  woke = false;
  chainPlan: number[] = [];
  mode: 'neutral' | 'press' | 'wait' = 'neutral';
  history = { low: 0, high: 0, throws: 0 };
  wasBlocking = false;
  /** How the other one has got up so far. */
  private readonly wakeUps: Record<WakeUp, number> = { stand: 0, fwd: 0, back: 0, side: 0, kick: 0 };
  private oppState: State = 'idle';
  /** On which heights the other one has struck lately. */
  private readonly habit: Level[] = [];
  private learned = -1;
  /** Goes on striking somebody who flies. */
  private chases = false;
  private chainSerial = -1;
  private modeFor = 0;

  constructor(level = 2, seed = 99, options: { isPassive?: boolean } = {}) {
    // Kept as given, while `skillOf` rounds and clamps its own copy to 1 to 5.
    this.L = level;
    this.rng = new Rng(seed);
    this.o = options;
    this.skill = skillOf(level);
  }

  snapshot(opp: Fighter): Snapshot {
    const { state, move, moveSerial: serial, mf } = opp;
    return { state, move, serial, mf, dist: opp.distOpp(), isLow: opp.isLow() };
  }

  /** What the keys of this frame are. */
  think(match: Match, f: Fighter): number {
    const { opp } = f;
    if (!opp) return 0;
    this.snaps.push(this.snapshot(opp));
    // The slowest skill looks back 26 frames, so 60 snapshots are more than enough.
    if (this.snaps.length > 60) this.snaps.shift();
    // Runs before the phase check, so changes of the opponent's state are followed outside the
    // fight as well.
    this.learn(opp);
    if (match.phase !== 'fight') {
      this.plan = [];
      return 0;
    }
    const { throwS } = match;
    if (f.state === 'thrown' && throwS) return this.breakThrow(throwS.t, throwS.brk, throwS.window);
    // Past this point he is not being thrown, so the next throw gets a fresh draw. The resets of
    // `wakeAt`, `woke` and `techDone` below work the same way for lying and flying.
    this.brkAt = waiting;
    if (f.state === 'down') return this.wake(f);
    this.wakeAt = waiting;
    this.woke = false;
    if (f.state === 'air') return this.land(f);
    this.techDone = false;
    if (f.state === 'hit' || f.state === 'block' || f.state === 'crumple') return this.suffer(f);
    // Tried once, on the first frame after guarding ends; the flag is cleared whether or not a
    // punish was found.
    const punished = this.wasBlocking && this.punish(f, opp);
    this.wasBlocking = false;
    if (punished) this.do(punished);
    if (f.state === 'move') return this.goOn(f);
    if (this.plan.length > 0) return this.plan.shift()!;
    if (!FREE.has(f.state)) return 0;
    // `watch` gives undefined when there is nothing to guard; a plain 0 would count as an answer
    // and keep `decide` from running.
    return this.watch(f) ?? this.decide(f, opp);
  }

  private learn(opp: Fighter): void {
    const { state, move, moveSerial } = opp;
    // The serial makes a move count once, however many frames it lasts.
    if (state === 'move' && move && moveSerial !== this.learned) {
      this.learned = moveSerial;
      this.habit.push(move.l);
      if (this.habit.length > 8) this.habit.shift();
    }
    // Counted on the frame the opponent leaves `down`. A tech roll counts as `side`, and whatever
    // is neither a roll nor a move counts as `stand`.
    if (state !== this.oppState && this.oppState === 'down') {
      const way: WakeUp =
        state === 'roll' ? (opp.rollKind === 'tech' ? 'side' : opp.rollKind) : state === 'move' ? 'kick' : 'stand';
      this.wakeUps[way]++;
    }
    // Drawn once as the opponent takes off and kept for the whole flight, so `juggle` does not
    // waver from frame to frame.
    if (state !== this.oppState && state === 'air') this.chases = this.rng.chance(this.skill.juggle);
    if (state !== this.oppState && state === 'block') this.history[opp.blockLow ? 'low' : 'high']++;
    if (state !== this.oppState && state === 'throw') this.history.throws++;
    this.oppState = state;
  }

  private do(move: Move): void {
    this.plan = this.macroFor(move);
    this.chainSerial = -1;
  }

  // ── How a move is typed ──

  /** The keys that perform a move, frame by frame. Strings are typed while their first blow is on its way. */
  macroFor({ p }: Move): number[] {
    const keys: number[] = [];
    if (p.req === 'ws') keys.push(...repeat(D, 8), 0);
    if (p.req === 'ss') keys.push(U, 0, 0, 0);
    if (p.req === 'run') keys.push(F, 0, ...repeat(F, 23));
    if (p.req === 'air') keys.push(...repeat(U, 12));
    if (p.req === 'fc') keys.push(...repeat(D, 12));
    let last = 0;
    for (const digit of p.motion) {
      // An empty frame parts two equal directions, so that the second is a new press: 6,6 becomes
      // 6, nothing, 6. The same is done below when the final direction repeats the last of the
      // motion.
      if (digit === last && digit !== 5) keys.push(0);
      keys.push(bitsOf(digit));
      last = digit;
    }
    if (p.motion.length > 0 && p.dir === last && p.dir !== 5) keys.push(0);
    const step = bitsOf(p.dir) | p.btn;
    keys.push(step);
    if (countButtons(p.btn) > 1) keys.push(step);
    return keys;
  }

  usable(f: Fighter, move: Move, dist: number): boolean {
    const { p } = move;
    if (move.getup || move.chainOnly || move.id === 'ram' || move.onlyGround) return false;
    // Moves that need a jump, lying down, a turned back or a stance are left out here;
    // `fromStance` picks the stance moves itself.
    if (p.req === 'air' || p.req === 'down' || p.req === 'bt' || p.req.startsWith('st:')) return false;
    if (p.req === 'run' && dist < 2.2) return false;
    if (p.jf && this.L < 3) return false;
    if (move.l === 't') return dist <= move.r + 0.3;
    if (p.req === 'run') return true;
    if (move.l === 'x') return move.stance !== '' && dist > 1 && dist < 2.3;
    // Counts part of the step forward as reach: r 1.2 with go 0.5 at size 1 gives 1.2 + 0.3 +
    // 0.35, so up to 1.85 away.
    return dist <= (move.r + move.go * 0.6) * f.B.size + 0.35;
  }

  // ── Defence ──

  breakThrow(t: number, brk: number, window: number): number {
    if (!brk) return 0;
    // One draw per throw decides both whether he tries and when; with a window of 14 the frame
    // comes from `int(3, 12)`. The keys are then pressed on that frame and the one after.
    if (this.brkAt === waiting) {
      const tries = this.rng.chance(this.skill.brk);
      this.brkAt = tries ? this.rng.int(3, Math.max(4, window - 2)) : never;
    }
    if (t !== this.brkAt && t !== this.brkAt + 1) return 0;
    return brk === 12 ? P1 | P2 : brk === 1 ? P1 : P2;
  }

  wake(f: Fighter): number {
    if (this.wakeAt === waiting) this.wakeAt = f.t + this.rng.int(4, 26);
    // Only one key is pressed per fall, after the drawn delay. Far from the opponent both kicks
    // drop out and their share goes to U, which then comes up 65 times in 100.
    if (f.t < this.wakeAt || this.woke) return 0;
    this.woke = true;
    const r = this.rng.next();
    const dist = f.distOpp();
    if (r < 0.35) return U;
    if (r < 0.55) return B;
    if (r < 0.7) return P1;
    if (r < 0.85 && dist < 1.3) return K3;
    return dist < 1.4 ? K4 : U;
  }

  private land(f: Fighter): number {
    // Decides once per flight, when he is falling and no higher than 0.35.
    if (this.techDone || f.vy >= 0 || f.pos.y > 0.35) return 0;
    this.techDone = true;
    return this.rng.chance(this.skill.tech) ? P1 : 0;
  }

  /** Hit or guarding: whatever was planned is forgotten, and the next blow of a string is awaited. */
  private suffer(f: Fighter): number {
    this.plan = [];
    this.chainPlan = [];
    this.wasBlocking = f.state === 'block';
    // Called for what it does to `guardHold` and `guardBits`; the keys it returns are not used.
    // When no hold is left, guarding is drawn anew on each frame.
    this.watch(f);
    return this.guardHold > 0 ? this.guardBits : this.rng.chance(this.skill.guard) ? this.guardBits : 0;
  }

  /**
   * Picks the worthiest plain blow that starts before the opponent recovers. With total 50 at
   * frame 35 there are 15 frames left, so a start of 14 fits and 16 does not. A launcher gets 40
   * extra: one of 16 damage counts 56 and beats a blow of 25. On a tie the earlier one stays.
   */
  punish(f: Fighter, opp: Fighter): Move | undefined {
    const { move } = opp;
    if (opp.state !== 'move' || !move) return undefined;
    const left = move.total - opp.mf;
    if (left < 10 || !this.rng.chance(this.skill.punish)) return undefined;
    const dist = f.distOpp();
    const worth = (one: Move) => one.d + (one.launch ? 40 : 0);
    return f.ms.cmds
      .filter(
        ({ p, l, getup, st, r }) => !p.req && !p.motion.length && l !== 't' && !getup && st <= left && r + 0.27 >= dist,
      )
      .reduce<Move | undefined>((best, one) => (best && worth(best) >= worth(one) ? best : one), undefined);
  }

  /** Sees an attack coming, a little late, and does something about it. */
  private watch(f: Fighter): number | undefined {
    const { skill } = this;
    // Reads the snapshot from `react` frames ago. Early on the index is negative and gives
    // undefined, so nothing is seen yet.
    const seen = this.snaps[this.snaps.length - 1 - skill.react];
    const now = this.snaps.at(-1);
    if (seen?.state === 'move' && seen.move && seen.serial !== this.lastOppMove) {
      // Marked as seen even when it is out of reach, so each move is weighed once and not again as
      // the distance shrinks.
      this.lastOppMove = seen.serial;
      const isNear = f.distOpp() < seen.move.r + seen.move.go + 0.55;
      if (isNear && now?.state === 'move') this.answer(f, seen.move);
    }
    if (this.guardHold <= 0) return undefined;
    this.guardHold--;
    return this.guardBits;
  }

  private answer(f: Fighter, { l, st, act, wide }: Move): void {
    const { skill, rng } = this;
    // Guards until the blow should be over, less the time already lost noticing it: start 15,
    // active 3 and react 12 give 15 + 3 + 6 - 12 = 12 frames. Never fewer than 8.
    const frames = Math.max(8, st + act + 6 - skill.react);
    // Whoever only strikes high is ducked under, and met from below.
    if (l === 'h' && this.strikesHigh && FREE.has(f.state) && rng.chance(skill.duck)) {
      const rises = f.ms.cmds.filter(({ p, r }) => p.req === 'ws' && r + 0.3 > f.distOpp());
      if (rises.length > 0) {
        this.do(rng.pick(rises));
        return;
      }
    }
    if (l === 't') {
      // Guarding is not tried against a throw; he ducks for 14 frames or does nothing.
      if (rng.chance(skill.evade * 2)) this.plan = repeat(D, 14);
      return;
    }
    if (FREE.has(f.state) && rng.chance(skill.evade)) {
      if (l === 'h') this.plan = [...repeat(D, 9), 0];
      else if (!wide) this.plan = [U, 0, 0, 0, 0, 0];
      return;
    }
    const parry = l === 'l' || l === 'u' ? undefined : f.ms.cmds.find((one) => one.parry && !one.p.req);
    if (parry && FREE.has(f.state) && rng.chance(skill.evade)) {
      this.do(parry);
      return;
    }
    if (!rng.chance(skill.guard)) return;
    const isLow = l === 'l' && rng.chance(skill.low);
    this.guardBits = isLow ? D | B : B;
    this.guardHold = frames;
  }

  private get strikesHigh(): boolean {
    const { habit } = this;
    // Needs at least five remembered moves and more than 60 percent high: four of five, or five of
    // eight.
    return habit.length > 4 && habit.filter((one) => one === 'h').length > habit.length * 0.6;
  }

  // ── Attack ──

  /** A string goes on while it pays. */
  private goOn(f: Fighter): number {
    const { move, moveSerial, mf } = f;
    if (!move) return 0;
    if (this.plan.length > 0 && f.hist.at(0).press === 0) return this.plan.shift()!;
    // One draw per move, made just before the blow lands: with a start of 12, from frame 11 on.
    if (this.chainSerial === moveSerial || mf < Math.max(5, move.st - 1)) return 0;
    this.chainSerial = moveSerial;
    const followers = f.ms.next.get(move.id);
    if (!followers) return 0;
    // At level 3, with string 0.6, the chance to go on is 0.75 after a hit, 0.36 after a block and
    // 0.45 otherwise.
    const share = f.moveHit === 'hit' ? 1.25 : f.moveHit === 'block' ? 0.6 : 0.75;
    if (!this.rng.chance(this.skill.string * share)) return 0;
    const { p } = this.rng.pick(followers);
    return bitsOf(p.dir) | p.btn;
  }

  private decide(f: Fighter, opp: Fighter): number {
    const { rng, skill } = this;
    const dist = f.distOpp();
    if (f.state === 'stance') return this.fromStance(f, dist);
    if (opp.state === 'air' && opp.pos.y > 0.25 && dist < 1.6) return this.juggle(f, dist);
    if (opp.state === 'down' || opp.state === 'ko') return this.overFallen(f, opp, dist);
    // A passive one starts no attack from neutral and does not walk, yet the defence in `think`
    // and the cases above still work.
    if (this.o.isPassive) return 0;
    if (this.cool > 0) {
      this.cool--;
      return this.walk(f, dist);
    }
    // Set before choosing, so when nothing is in reach he walks for a whole rest before trying
    // again. A drawn 10 with patience 1.5 becomes 15.
    this.cool = Math.round(rng.int(...skill.rest) * natureOf(f.def.id).patience);
    const move = this.choose(f, opp, dist);
    if (!move) return this.walk(f, dist);
    this.do(move);
    return this.plan.shift() ?? 0;
  }

  /** Against a guard that is held high a low blow, against one that never ends a throw. */
  private choose(f: Fighter, opp: Fighter, dist: number): Move | undefined {
    const { rng, skill, history } = this;
    const list = f.ms.cmds.filter((move) => this.usable(f, move, dist));
    if (list.length === 0) return undefined;
    const nature = natureOf(f.def.id);
    // The added 4 avoids dividing by zero and keeps the first few guards from weighing much. Six
    // high guards and no low ones make the total 10, so at choice 1 a low blow gets 0.75 + 0.6 =
    // 1.35 before nature.
    const total = history.low + history.high + 4;
    const taste: Partial<Record<Level, number>> = {
      l: (0.75 + (skill.choice * history.high) / total) * nature.low,
      m: 1 + (skill.choice * history.low) / total,
      t: (0.9 + (skill.choice * total) / 40) * nature.grip,
      x: nature.stance,
      h: 1 - skill.choice * (opp.isLow() ? 0.7 : 0.1),
    };
    const weigh = (move: Move) => {
      const speed = 14 / (move.st + 4);
      const worth = 0.5 + move.d / 20;
      const cost = move.p.req || move.p.motion.length ? 0.35 : 1;
      const isUnder = this.strikesHigh && (move.crouch || move.p.req === 'ws') ? 1 + 9 * skill.duck : 1;
      const isBegun = f.ms.next.has(move.id) ? 1 + 3 * skill.string * nature.string : 1;
      const pride = f.ms.own.has(move) ? 2.4 : 1; // Everybody likes his own moves best.
      // Damage 10 with start 10 gives worth 1 and speed 1, so at choice 1 the last factor is 1.4.
      // At choice 0 it is 1 and damage and speed no longer matter.
      return (taste[move.l] ?? 1) * cost * pride * isBegun * isUnder * (1 + skill.choice * (worth * speed - 0.6));
    };
    // The floor keeps weights positive, so even a poor move is picked now and then.
    const weights = list.map((move) => Math.max(0.05, weigh(move)));
    let left = rng.next() * weights.reduce((sum, one) => sum + one, 0);
    // Walks down the weights until the draw is used up: with 2, 1, 1 and a draw of 2.4 the second
    // move is taken. The fallback covers rounding at the end.
    return list.find((_, at) => (left -= weights[at]!) <= 0) ?? list[0];
  }

  private fromStance(f: Fighter, dist: number): number {
    // Waits out the rest inside the stance, holding D if its exit is `release`.
    if (this.cool-- > 0) return f.special?.exit === 'release' ? D : 0;
    this.cool = this.rng.int(10, 30);
    const own = f.ms.cmds.filter(({ p, r }) => p.req === `st:${f.stance}` && dist < r + 0.5);
    if (own.length === 0) return this.rng.chance(0.5) ? U : B;
    const { p } = this.rng.pick(own);
    return bitsOf(p.dir) | p.btn;
  }

  private juggle(f: Fighter, dist: number): number {
    if (!this.chases) return 0;
    const quick = f.ms.cmds.filter(
      ({ p, l, st, r, launch, onlyGround }) =>
        !p.req && !p.motion.length && l !== 't' && l !== 'l' && st < 15 && r + 0.3 > dist && !launch && !onlyGround,
    );
    // Nothing quick reaches, so he runs after the falling one.
    if (quick.length === 0) return F;
    this.do(this.rng.pick(quick));
    return this.plan.shift() ?? 0;
  }

  private overFallen(f: Fighter, opp: Fighter, dist: number): number {
    const { rng, skill } = this;
    if (opp.state === 'ko') return 0;
    if (dist > 1.7) return F;
    const stomp = f.ms.cmds.find(({ onlyGround }) => onlyGround);
    // Drawn on each frame that fits, so the small chance, about 0.11 at level 5, adds up over the
    // opening frames.
    if (stomp && opp.t < 8 && opp.groundHits === 0 && dist < stomp.r + 0.3 && rng.chance(skill.juggle * 0.12)) {
      this.do(stomp);
      return this.plan.shift() ?? 0;
    }
    if (!skill.remembers) return dist < 1.1 ? B : 0;
    // The sort is stable, so ties go to the earlier key, and before anything is learned the answer
    // is `stand`.
    const [usual] = (Object.entries(this.wakeUps) as [WakeUp, number][]).sort((a, b) => b[1] - a[1])[0]!;
    if (usual === 'kick') return dist < 1.65 ? B : 0;
    return usual === 'back' ? F : dist < 0.9 ? B : 0;
  }

  /** Comes closer, keeps away, or walks around, each for a while. */
  private walk(f: Fighter, dist: number): number {
    const { rng } = this;
    if (this.modeFor-- <= 0) {
      // With press 1 this gives 45 percent `press` and splits the rest evenly between `wait` and
      // `neutral`.
      this.mode = rng.chance(0.45 * natureOf(f.def.id).press) ? 'press' : rng.chance(0.5) ? 'wait' : 'neutral';
      this.modeFor = rng.int(24, 70);
      // A plan made here starts on the next frame; this frame still returns a walking key below.
      if (dist > 2.6 && rng.chance(0.5)) this.plan = [F, 0, ...repeat(F, 14)];
      else if (rng.chance(0.14)) this.plan = rng.chance(0.5) ? [U, 0, 0, 0] : [D, 0, 0, 0];
      else if (dist < 1.1 && rng.chance(0.16)) this.plan = [B, 0, B, 0];
    }
    // Beyond 1.9 he closes in whatever the mode is; the modes differ only nearer than that.
    if (dist > 1.9) return F;
    if (this.mode === 'press') return dist > 0.95 ? F : 0;
    if (this.mode === 'wait') return dist < 1.5 ? B : 0;
    return isDown(f.dir) ? 0 : dist < 1 ? B : 0;
  }
}
