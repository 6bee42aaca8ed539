/*
 * Keeps the changing state of one fighter and turns his remembered presses into moves, states and
 * steps on the floor. hear() must come before tick() in a frame, because tick() and the state
 * handlers read the direction and press it leaves behind. While he is free, tick() looks for a
 * move in the recent presses; if none begins, the handler of the state runs, and a running move is
 * counted on until a follower or endMove() takes over. The questions about guard, height and
 * throws are answered from the same fields and change nothing.
 */
import { COMMON } from './common-moves.ts';
import { BODY, type Body, BUTTONS, DT, digitOf, isDown, isForward, isUp, K3, K4, MAX_HP, P1, wrap } from './core.ts';
import type { FighterDef, Lack, Stance } from './definition.ts';
import type { Match } from './match.ts';
import { compileMoves, FALLBACK, InputHistory, type Move, type MoveSet } from './moves.ts';
import { type HandlerState, handlers } from './states.ts';

/**
 * What one match may change about a definition. hpMul scales the defined health, hp sets only the
 * health at the start, and dmgMul takes the place of the definition's own factor instead of
 * multiplying it.
 */
export interface FighterOptions {
  team?: number;
  hpMul?: number;
  hp?: number;
  dmgMul?: number;
}

/**
 * He is in exactly one of these at a time. tick() looks up a handler by this name and goes on
 * without one if there is none; 'move' is also counted on by advance().
 */
export type State =
  | 'intro'
  | 'idle'
  | 'walk'
  | 'crouch'
  | 'rise'
  | 'prejump'
  | 'jump'
  | 'land'
  | 'dash'
  | 'bdash'
  | 'run'
  | 'ss'
  | 'stance'
  | 'move'
  | 'hit'
  | 'block'
  | 'crumple'
  | 'air'
  | 'down'
  | 'roll'
  | 'getup'
  | 'ko'
  | 'throw'
  | 'thrown';

export interface Reaction {
  lvl: 'h' | 'm' | 'l';
  heavy?: boolean;
  double?: boolean;
  stagger?: boolean;
  crouch?: boolean;
  spin?: boolean;
}

/** Neither attacking nor recovering. */
export const FREE: ReadonlySet<State> = new Set<State>([
  'idle',
  'walk',
  'crouch',
  'rise',
  'dash',
  'bdash',
  'run',
  'ss',
  'stance',
]);

/** Frames after which a press is no longer remembered. */
const patience = 7;

/**
 * x and z lie on the floor, y is the height above it, all in metres.
 */
export interface Vec3 {
  x: number;
  y: number;
  z: number;
}

/** Common moves that somebody without them never does. */
const lacks: Readonly<Record<Lack, (move: Move) => boolean>> = {
  kicks: ({ p }) => (p.btn & (K3 | K4)) > 0 && p.btn < P1 + K3,
  // A jump is known by where it starts or by having a stretch of frames off the ground, which
  // isAirborne() reads from lc.
  jumps: ({ p, lc }) => p.req === 'air' || lc !== undefined,
  runs: ({ p, id }) => p.req === 'run' || id === 'ram' || p.motion.length > 0,
  lows: ({ l }) => l === 'l',
  highs: ({ l }) => l === 'h',
  backs: ({ p }) => p.req === 'bt' || p.dir === 4,
  steps: ({ p }) => p.req === 'ss',
  crouches: ({ p }) => p.req === 'fc' || p.req === 'ws',
};

/** Gives a definition its compiled moves, once. */
export function movesOf(def: FighterDef): MoveSet {
  // Only the common moves are thinned out; those the definition lists itself stay whole. Moves
  // with l 't' are kept whatever he lacks.
  const common = def.without ? COMMON.filter((move) => move.l === 't' || !lacks[def.without!](move)) : COMMON;
  // The set is stored on the definition, so fighters with the same definition share it, and later
  // changes to its moves or to what he lacks have no effect.
  return (def.compiled ??= compileMoves(def.moves, common));
}

/** One of those who fight: what he does, and what he may do next. */
export class Fighter {
  readonly def: FighterDef;
  readonly idx: number;
  readonly m: Match;
  readonly team: number;
  B: Body;
  ms: MoveSet;
  /** Whose style is fought: the own one, unless a mimic has taken another. */
  sd: FighterDef;
  readonly maxHp: number;
  hp: number;
  readonly dmgMul: number;
  readonly weight: number;
  readonly pos: Vec3 = { x: 0, y: 0, z: 0 };
  readonly vel = { x: 0, z: 0 };
  yaw = 0;
  readonly hist = new InputHistory();
  opp: Fighter | undefined;

  state: State = 'idle';
  /**
   * Ticks spent in the present state. set() puts it back to 0, and the time limits in guardLevel()
   * and isLow() count by it.
   */
  t = 0;
  dur = 0;
  move: Move | undefined;
  /**
   * The frame of the running move, counted from 1. Its windows, such as st, act, lc and hc, are
   * compared with this and not with t.
   */
  mf = 0;
  hitMask = 0;
  queued: Move | undefined;
  moveHit: 'hit' | 'block' | 'whiff' | undefined;
  vy = 0;
  airHits = 0;
  face: 'up' | 'down' = 'up';
  techQ = 0;
  react: Reaction | undefined;
  walkDir = 0;
  ssDir = 1;
  runSpeed = 0;
  jumpDir = 0;
  /**
   * His back is turned. He cannot guard then, and startMove() does not turn him round.
   */
  bt = false;
  stance = '';
  invuln = 0;
  /** The last frame whose press has been used. */
  buffer = -1;
  combo = { hits: 0, dmg: 0, air: 0 };
  throwRole: 'a' | 'v' | undefined;
  bounced = false;
  koT = 0;
  winPose = 0;
  /**
   * How long he has crouched. Moves that need a full crouch ask for at least 8.
   */
  crouchT = 0;
  lastAction: string | undefined;

  /** Outlives rounds: whoever draws sees that the same move has begun again. */
  moveSerial = 0;
  fromCrouch = false;
  fromDown = false;
  pendingStance = '';
  lastFall = '';
  spinKind: 'launch' | 'blow' | 'trip' | 'ko' = 'launch';
  koLanded = false;
  noTech = false;
  teching = false;
  rollKind: 'tech' | 'fwd' | 'back' | 'side' = 'tech';
  rollDir = 1;
  groundHits = 0;
  blockLow = false;
  dmgDealt = 0;
  maxCombo = 0;
  /** Blows that met somebody on his way back from his own. */
  punishes = 0;
  /** A partner who lets himself be hit. */
  isOpen = false;
  /** Holds his guard without walking away from it. */
  isRooted = false;
  /** The held direction, as a digit. */
  dir = 5;
  private press = 0;

  constructor(def: FighterDef, idx: number, match: Match, options: FighterOptions = {}) {
    this.def = def;
    this.idx = idx;
    this.m = match;
    this.team = options.team ?? idx;
    this.B = { ...BODY, ...def.body };
    this.sd = def;
    this.ms = movesOf(def);
    // A health of 100 with hpMul 1.5 gives 150.
    this.maxHp = Math.round((def.hp ?? MAX_HP) * (options.hpMul ?? 1));
    // A given hp is not held down to maxHp here, so the caller has to see to that.
    this.hp = options.hp ?? this.maxHp;
    this.dmgMul = options.dmgMul ?? def.dmgMul ?? 1;
    this.weight = def.weight ?? 1;
  }

  /** A mimic fights as somebody else for a round, in his own body. */
  useStyle(other: FighterDef): void {
    // Moves and stances are looked up in the other definition from now on, while def, health,
    // weight and damage factor stay as they were built.
    this.sd = other;
    this.ms = movesOf(other);
  }

  /**
   * Clears what belongs to a fight in progress. Health, x and z, the yaw and the opponent are left
   * alone, so whoever starts a round must set them.
   */
  reset(): void {
    this.set('idle');
    Object.assign(this, {
      move: undefined,
      mf: 0,
      hitMask: 0,
      queued: undefined,
      moveHit: undefined,
      vy: 0,
      airHits: 0,
      face: 'up',
      techQ: 0,
      react: undefined,
      walkDir: 0,
      ssDir: 1,
      runSpeed: 0,
      jumpDir: 0,
      bt: false,
      stance: '',
      invuln: 0,
      buffer: -1,
      combo: { hits: 0, dmg: 0, air: 0 },
      throwRole: undefined,
      bounced: false,
      koT: 0,
      winPose: 0,
      crouchT: 0,
      lastAction: undefined,
      koLanded: false,
      noTech: false,
      teching: false,
      groundHits: 0,
      pendingStance: '',
      lastFall: '',
    } satisfies Partial<Fighter>);
    Object.assign(this.vel, { x: 0, z: 0 });
    this.pos.y = 0;
    // The history goes together with buffer, which is compared with its frame numbers.
    this.hist.clear();
  }

  /**
   * Changes the state and its clock, nothing else. Fields such as move, stance, vy or invuln keep
   * their values, so each caller has to put right those that matter.
   */
  set(state: State, frames = 0): void {
    this.state = state;
    this.t = 0;
    this.dur = frames;
  }

  // ── One frame ──

  /** Takes the held keys of the frame, also while everything stands still after a hit. */
  hear(bits: number): void {
    const { dir, press } = this.hist.push(digitOf(bits), bits & BUTTONS);
    this.dir = dir;
    this.press = press;
  }

  tick(hasControl: boolean): void {
    if (this.invuln > 0) this.invuln--;
    // A move that begins here ends the tick at once, so its frame 1 is not counted on to 2
    // straight away.
    if (hasControl && FREE.has(this.state) && this.readBuffer()) return;
    const handler = handlers[this.state as HandlerState];
    handler?.(this, this.dir, hasControl, this.press);
    if (this.state === 'move') this.advance(hasControl);
    this.t++;
  }

  /** A press that came a little too early still counts. */
  private readBuffer(): boolean {
    // The oldest press is tried first, so that presses are answered in order. One that fits
    // nothing is not marked as used and gets another try in the next free tick, until it is more
    // than 7 frames old.
    for (let back = patience; back >= 0; back--) {
      const frame = this.hist.frame - back;
      if (frame <= this.buffer || !this.hist.at(back).press) continue;
      if (this.tryMove(back)) {
        // Marks this press and all earlier ones as used; otherwise the same press could start a
        // second move.
        this.buffer = frame;
        return true;
      }
    }
    return false;
  }

  /** The running move goes on by a frame: strings, the second button of a chord, the end. */
  private advance(hasControl: boolean): void {
    const { move } = this;
    if (!move) return;
    this.mf++;
    const { st, act, total, go } = move;
    // Each start-up frame moves him by go / st: 0.6 m over 12 frames makes 0.05 m. At 0.75 m or
    // nearer a forward step shrinks to a fifth, here 0.01 m, while a step back keeps its length.
    if (this.mf <= st && go) this.stepForward((go / st) * (this.distOpp() > 0.75 || go < 0 ? 1 : 0.2));
    if (hasControl) this.hearString(move);
    // A follower waits for the active frames to pass and then cuts off the recovery. With st 10
    // and act 3 it begins when mf reaches 14.
    if (this.queued && this.mf >= st + act + 1) {
      const next = this.queued;
      this.startMove(next);
      return;
    }
    // Whoever has thrown somebody into the air is ready before he comes down.
    if (this.mf >= total - (move.launch && this.moveHit === 'hit' ? 17 : 0)) this.endMove();
  }

  /**
   * Listens during a move for two things: first a second button that turns a move just begun into
   * the one for the chord, then a press that leads on to the next move of a string.
   */
  private hearString(move: Move): void {
    const { press, chord } = this.hist.at(0);
    if (press && this.mf <= 4 && chord !== press && !move.chainOnly) {
      const instead = this.find(0, this.dir, chord);
      // The buttons must match the chord exactly, and the move must be a different one, or it
      // would begin again from its first frame.
      if (instead && instead !== move && instead.p.btn === chord) {
        this.startMove(instead);
        return;
      }
    }
    // One follower is enough, so listening stops once it is queued. A press up to 10 frames into
    // the recovery still counts, and advance() then starts the follower in the same tick.
    if (this.queued || this.mf < 4 || this.mf > move.st + move.act + 10) return;
    // Also what was pressed while everything stood still after a hit.
    for (let back = 0; back < 20 && this.hist.frame - back > this.buffer; back++) {
      const asked = this.hist.at(back);
      if (!asked.press) continue;
      // The newest unused press alone decides. If it leads nowhere, older ones are not asked, and
      // it stays unused, so readBuffer() may still take it once he is free.
      this.queued = this.followerOf(move, asked.press, asked.dir);
      if (this.queued) this.buffer = this.hist.frame - back;
      return;
    }
  }

  /**
   * Picks the next move of a string by its exact buttons, preferring the held direction, then its
   * fallback, then the neutral 5. Undefined means that the string ends here.
   */
  private followerOf({ id }: Move, press: number, dir: number): Move | undefined {
    const followers = (this.ms.next.get(id) ?? []).filter(({ p }) => p.btn === press);
    const ways = [dir, FALLBACK[dir] ?? 5, 5];
    for (const way of ways) {
      const found = followers.find(({ p }) => p.dir === way);
      if (found) return found;
    }
    return undefined;
  }

  // ── Moves ──

  private meets({ p, id }: Move, state = this.state): boolean {
    if (id === 'ram') return false;
    const isStanding = FREE.has(state) && state !== 'stance';
    // A move without a condition can begin from each free state, even from a crouch, a run or a
    // stance.
    if (p.req === '') return isStanding || state === 'stance';
    if (p.req === 'ws') return state === 'rise';
    if (p.req === 'ss') return state === 'ss';
    // A dash counts as a run only after its first 6 ticks.
    if (p.req === 'run') return state === 'run' || (state === 'dash' && this.t > 6);
    if (p.req === 'bt') return this.bt && isStanding;
    if (p.req === 'fc') return state === 'crouch' && this.crouchT >= 8;
    if (p.req === 'air') return state === 'jump';
    if (p.req === 'down') return state === 'down';
    // What is left names a stance behind a prefix of three characters, which is cut off here.
    return state === 'stance' && this.stance === p.req.slice(3);
  }

  private find(back: number, dir: number, chord?: number): Move | undefined {
    // The second button of a chord comes when the first has already begun something.
    const state = chord === undefined ? this.state : 'idle';
    const fits = (move: Move) =>
      (chord === undefined || move.p.btn === chord) && this.meets(move, state) && this.hist.matches(move.p, back, dir);
    // The first fit wins, so the order of cmds decides between moves that one press would satisfy.
    return this.ms.cmds.find(fits);
  }

  /** Reads the press of some frames ago and begins what it asks for. */
  tryMove(back: number): boolean {
    const snapshot = this.hist.at(back);
    if (!snapshot.press) return false;
    const { dir } = snapshot;
    // The exact direction goes before its fallback, so a special direction is not swallowed by a
    // plainer move.
    let move = this.find(back, dir) ?? (FALLBACK[dir] ? this.find(back, FALLBACK[dir]!) : undefined);
    if (!move && this.bt && FREE.has(this.state)) {
      this.bt = false;
      move = this.find(back, dir) ?? (FALLBACK[dir] ? this.find(back, FALLBACK[dir]!) : undefined);
      this.bt = true;
    }
    if (move) this.startMove(move);
    return move !== undefined;
  }

  /**
   * Begins a move from whatever state he is in; whether it is allowed must have been checked
   * before. keepYaw leaves his facing alone.
   */
  startMove(move: Move, keepYaw = false): void {
    // Both origins have to be read before set() overwrites the state.
    this.fromCrouch = this.state === 'crouch' || this.state === 'rise';
    this.fromDown = this.state === 'down';
    this.set('move', move.total);
    this.move = move;
    this.mf = 1;
    this.hitMask = 0;
    this.queued = undefined;
    this.moveHit = undefined;
    if (!keepYaw && !this.bt) this.faceOpp(1);
    // The stance waits here until endMove(), because this.stance is emptied for as long as the
    // move runs.
    this.pendingStance = move.stance;
    this.bt = false;
    this.stance = '';
    this.lastAction = move.id;
    this.moveSerial++;
    this.m.ev({ type: 'start', f: this, m: move });
  }

  /**
   * Chooses what follows a move: falling on, a stance, a crouch or standing, in this order.
   * Without a running move it does nothing.
   */
  endMove(): void {
    const { move } = this;
    if (!move) return;
    this.move = undefined;
    if (move.air || (this.pos.y > 0.05 && !move.jumpy)) {
      // He may fall on with the speed he has, but no longer rise.
      this.vy = Math.min(0, this.vy);
      this.set('jump');
      return;
    }
    this.pos.y = 0;
    this.vy = 0;
    if (this.pendingStance) {
      this.stance = this.pendingStance;
      this.set('stance');
      return;
    }
    if (move.bt) this.bt = true;
    if (move.fc || (isDown(this.dir) && this.m.phase === 'fight')) {
      this.set('crouch');
      // This is already past the 8 that a full crouch needs, so such moves are open to him at
      // once.
      this.crouchT = 10;
    } else this.set('idle');
  }

  // ── Where the other one is ──

  angleToOpp(): number {
    const { opp, pos } = this;
    // Without an opponent this is his own yaw, so faceOpp() turns him by nothing.
    return opp ? Math.atan2(opp.pos.z - pos.z, opp.pos.x - pos.x) : this.yaw;
  }
  distOpp(): number {
    const { opp, pos } = this;
    // 99 stands for far away, so without an opponent a move takes its full step.
    return opp ? Math.hypot(opp.pos.x - pos.x, opp.pos.z - pos.z) : 99;
  }
  faceOpp(share: number): void {
    // Wrapping the difference makes him turn the short way. From 3.1 to -3.1 it is about 0.08 and
    // not -6.2; a share of 0.5 then turns him by 0.04.
    this.yaw = wrap(this.yaw + wrap(this.angleToOpp() - this.yaw) * share);
  }
  stepForward(metres: number): void {
    this.pos.x += Math.cos(this.yaw) * metres;
    this.pos.z += Math.sin(this.yaw) * metres;
  }
  stepAside(metres: number): void {
    this.pos.x -= Math.sin(this.yaw) * metres;
    this.pos.z += Math.cos(this.yaw) * metres;
  }
  /** The side on which the picture's background lies, or its foreground: 1 is the own right hand. */
  sideTo(isBackground: boolean): number {
    const { camA } = this.m;
    // Positive if his side at stepAside(1) points into the background. With yaw and camA both 0 it
    // is -1, so the background lies on side -1.
    const away = -Math.sin(this.yaw) * Math.sin(camA) - Math.cos(this.yaw) * Math.cos(camA);
    return away > 0 === isBackground ? 1 : -1;
  }

  // ── What the match asks ──

  isAirborne(): boolean {
    const { state, pos, move, mf } = this;
    if (state === 'jump' || state === 'air') return true;
    if (state === 'ko') return pos.y > 0.05;
    if (state === 'move' && move && (move.air || isWithin(move.lc, mf))) return true;
    return pos.y > 0.3;
  }

  isLow(): boolean {
    const { state, t, move, mf } = this;
    if (state === 'crouch' || state === 'down' || state === 'roll' || state === 'crumple') return true;
    if (state === 'block') return this.blockLow;
    if (state === 'hit') return this.react?.crouch === true;
    if (state === 'getup') return t < 14;
    if (state === 'rise') return t < 3;
    if (state === 'stance') return this.special?.low === true;
    // A crouching move is low only from its third frame on, so a high blow can still meet its
    // beginning.
    if (state === 'move' && move) return (move.crouch && mf > 2) || isWithin(move.hc, mf);
    return false;
  }

  get special(): Stance | undefined {
    return this.sd.stances?.[this.stance];
  }

  get isLying(): boolean {
    return this.state === 'down' || (this.state === 'ko' && this.koLanded);
  }

  /**
   * The guard he has without pressing a button, or undefined if a blow would get through. Standing
   * guards high unless he holds forward, walking only on the way back, and a crouch guards low
   * only with 1 or 2 held.
   */
  guardLevel(): 'high' | 'low' | undefined {
    const { state, t, dir } = this;
    if (this.bt || this.isOpen) return undefined;
    if (state === 'idle' || state === 'rise') return isForward(dir) ? undefined : 'high';
    if (state === 'walk') return this.walkDir < 0 ? 'high' : undefined;
    if (state === 'bdash') return t > 8 ? 'high' : undefined;
    if (state === 'crouch') return dir === 1 || dir === 2 ? 'low' : undefined;
    if (state === 'land') return t > 2 ? 'high' : undefined;
    if (state === 'getup') return t > 14 ? 'high' : undefined;
    // Once he is blocking he can change the height by direction, but 3, down and forward, gives
    // the guard up.
    if (state === 'block') return dir === 3 ? undefined : isDown(dir) ? 'low' : 'high';
    if (state === 'stance') return this.special?.guard;
    return undefined;
  }

  throwable(isLowThrow: boolean): boolean {
    const { state } = this;
    if (this.invuln > 0 || this.isAirborne()) return false;
    if (!FREE.has(state) && state !== 'move' && state !== 'land' && state !== 'prejump') return false;
    // Whoever is low slips under a high throw. Somebody standing passes this test for both kinds.
    if (this.isLow() !== isLowThrow && this.isLow()) return false;
    return !(state === 'stance' && this.special?.noThrow);
  }

  // ── Falling ──

  /** Arrives on the floor after a flight. */
  toGround(isTech: boolean): void {
    this.pos.y = 0;
    this.vy = 0;
    this.airHits = 0;
    this.bounced = false;
    this.groundHits = 0;
    this.techQ = 0;
    // A quarter of the speed is left for sliding on: 4 m/s becomes 1.
    this.vel.x *= 0.25;
    this.vel.z *= 0.25;
    if (isTech) this.tech();
    else {
      this.set('down');
      this.m.ev({ type: 'thud', f: this });
    }
  }

  /** Lands on his feet, or is up again at once. */
  tech(): void {
    this.teching = true;
    this.rollKind = 'tech';
    this.rollDir = isUp(this.dir)
      ? this.sideTo(true)
      : isDown(this.dir)
        ? this.sideTo(false)
        : this.m.rng.chance(0.5)
          ? 1
          : -1;
    this.set('roll', 20);
    // This runs out before the 20 frames of the roll do.
    this.invuln = 12;
    this.m.ev({ type: 'tech', f: this });
  }

  /**
   * Moves him by one frame of his speed: 3 m/s make 0.05 m. Friction and walls are not handled
   * here.
   */
  drift(): void {
    this.pos.x += this.vel.x * DT;
    this.pos.z += this.vel.z * DT;
  }
}

/**
 * Both ends belong to the range: [5, 8] holds for 5, 6, 7 and 8. Without a range the answer is no.
 */
export const isWithin = (range: readonly [number, number] | undefined, frame: number): boolean =>
  range !== undefined && frame >= range[0] && frame <= range[1];
