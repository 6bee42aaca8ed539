/*
 * Turns what is known of a fighter in each frame into a pose, and the pose into joints. step()
 * compares a signature of the state with the last one; a change keeps the current pose as the
 * start of a blend, and wanted() chooses the pose to blend towards. The result goes through plant,
 * grip, solve and aboveFloor, which correct feet, hands and height. Clock, blend counters, feet
 * and grips live on between frames, so step() has to run once per frame.
 */
import { clamp } from '#lib/numbers.ts';
import type { Body } from '../rules/core.ts';
import { isDown, wrap } from '../rules/core.ts';
import type { FighterDef } from '../rules/definition.ts';
import type { Reaction, State } from '../rules/fighter.ts';
import type { Throw } from '../rules/match.ts';
import type { Move } from '../rules/moves.ts';
import { aboveFloor, foot, grip, plant } from './limbs.ts';
import {
  airborne,
  crouchOf,
  easeBoth,
  easeIn,
  easeOut,
  evalTrack,
  type Key,
  lying,
  mix,
  mod,
  type Point,
  type Pose,
} from './pose.ts';
import { buildTrack, orderFor } from './recipes.ts';
import { type Joints, solve } from './skeleton.ts';
import { statePoses } from './state-poses.ts';
import { STANCES, type Style, winPoses } from './styles.ts';
import { throwerPose } from './throw-poses.ts';

/** What is read of somebody to draw him: a fighter, or a figure that only stands there. */
export interface Posed {
  def: FighterDef;
  sd: FighterDef;
  B: Body;
  state: State | 'win';
  t: number;
  dur: number;
  pos: { x: number; y: number; z: number };
  yaw: number;
  dir: number;
  walkDir: number;
  vy: number;
  hp: number;
  maxHp: number;
  react: Reaction | undefined;
  stance: string;
  bt: boolean;
  move?: Move | undefined;
  mf?: number;
  moveSerial?: number;
  fromCrouch?: boolean;
  face?: 'up' | 'down';
  spinKind?: string;
  koLanded?: boolean;
  winPose?: number;
  blockLow?: boolean;
  rollKind?: string;
  rollDir?: number;
  isLying: boolean;
  m: { throwS: Throw | undefined };
}

/** Picks the pose that a state calls for, and solves it into joints. */
export class Animator {
  readonly f: Posed;
  readonly B: Body;
  styleDef!: FighterDef;
  style!: Style;
  S!: Pose;
  C!: Pose;
  G!: Pose;
  GL!: Pose;
  W!: Readonly<Record<string, Pose>>;
  readonly cache = new Map<string, readonly Key[]>();
  pose!: Pose;
  from!: Pose;
  blendT = 1;
  blendN = 1;
  sig = '';
  readonly feet = { L: foot(), R: foot() };
  clock = 0;
  /** Frames since he began to celebrate, or −1. */
  winT = -1;
  moveFrom!: Pose;
  j!: Joints;
  /** Who is held or carried: hands go to his body. */
  held: Animator | undefined;
  readonly grips: Record<'L' | 'R', Point | undefined> = { L: undefined, R: undefined };
  /** A foot has come down in this frame. */
  hasStepped = false;
  stride = 0;

  constructor(f: Posed, startClock = 0) {
    this.f = f;
    this.B = f.B;
    this.clock = startClock;
    this.initStyle(f.sd);
    this.pose = this.S;
    this.from = this.S;
    this.moveFrom = this.S;
    this.j = solve(this.pose, this.B);
  }

  /**
   * Derives the stance poses from one definition: S is the stand with its own changes, C the
   * crouch, G and GL the guards on top of both. A stance that is missing or not listed in STANCES
   * falls back to karate.
   */
  initStyle(def: FighterDef): void {
    this.styleDef = def;
    this.style = STANCES[def.stance ?? 'karate'] ?? STANCES.karate!;
    this.S = mod(this.style.stand, def.stancePose ?? {});
    this.C = crouchOf(this.S);
    const guard = {
      lh: [0.3, 0.54, -0.08],
      rh: [0.27, 0.5, 0.09],
      le: [0, -1, -0.4],
      re: [0, -1, 0.4],
      cy: 0.15,
      py: 0.2,
      lo: 0,
      ro: 0,
    };
    this.G = mod(this.S, { ...guard, '+p': [-0.05, -0.04, 0], cp: 0.1, hp: 0.12 });
    this.GL = mod(this.C, { ...guard, lh: [0.34, 0.36, -0.08], rh: [0.3, 0.3, 0.09] });
    this.W = winPoses(this.S);
    // Cached keys hold poses made from the old S and C, so they must go with them.
    this.cache.clear();
  }

  // ── Tracks ──

  track(move: Move, fromCrouch = false): readonly Key[] {
    // A move begun from a crouch has other keys than the same move begun standing, so the two are
    // kept apart.
    const key = `${move.id}${fromCrouch ? ' from below' : ''}`;
    const known = this.cache.get(key);
    if (known) return known;
    const order = orderFor(move, this.S, this.C, this.B);
    if (fromCrouch && move.p.req !== 'ws') order.base = this.C;
    const { open, kind } = order;
    const keys = order.arch === 'grab' ? this.grabTrack(move) : buildTrack(order);
    const shown =
      open || kind === 'palm'
        ? keys.map((one, at) => (at < keys.length - 1 ? { ...one, pose: mod(one.pose, { lo: 1, ro: 1 }) } : one))
        : keys;
    this.cache.set(key, shown);
    return shown;
  }

  /**
   * Grabs have keys of their own instead of a strike recipe. With st 12, act 2 and total 40 the
   * standing grab has keys at 8, 12, 20 and 40, the low one at 12, 22, 34 and 40. Both end in S.
   */
  grabTrack({ st, act, total, low }: Move): readonly Key[] {
    const { S, C } = this;
    const g = throwerPose(S, low ? 'dive' : 'grip');
    if (low) {
      return [
        { f: st, pose: g, e: 'in' },
        { f: st + act + 8, pose: mod(g, { '+p': [0.1, -0.3, 0] }) },
        { f: total - 6, pose: C },
        { f: total, pose: S },
      ];
    }
    const reaching = mod(g, { '+p': [0.1, -0.02, 0], '+cp': 0.1 });
    return [
      { f: Math.max(2, st - 4), pose: reaching },
      { f: st, pose: g, e: 'in' },
      { f: st + act + 6, pose: reaching },
      { f: total, pose: S },
    ];
  }

  // ── One frame ──

  /** Answers the joints in the fighter's own frame. */
  step(): Joints {
    const { f } = this;
    this.clock++;
    this.hasStepped = false;
    if (this.winT >= 0) this.winT++;
    if (f.sd !== this.styleDef) this.initStyle(f.sd);
    const sig = this.signature();
    if (sig !== this.sig) this.begin(sig);
    let pose = this.wanted();
    // The counter rises before it is used: with blendN 8 the first frame is already 1/8 of the
    // way, and the eighth is the new pose alone. With blendN 0 nothing is mixed.
    if (this.blendT < this.blendN) {
      this.blendT++;
      pose = mix(this.from, pose, easeBoth(this.blendT / this.blendN));
    }
    // The pose is kept without the corrections of plant and grip, so the next blend starts from
    // the plain one and they are not applied twice.
    this.pose = pose;
    this.j = aboveFloor(this, solve(grip(this, plant(this, pose)), this.B));
    return this.j;
  }

  /**
   * Names what counts as a new beginning. The move serial lets a repeated move begin again. Values
   * that run on, such as t, must stay out, or each frame would start another blend.
   */
  signature(): string {
    const { f } = this;
    if (this.winT >= 0) return 'win';
    if (f.state === 'move') return `move ${f.move?.id} ${f.moveSerial}`;
    if (f.state === 'hit') return `hit ${f.dur} ${f.react?.lvl}`;
    if (f.state === 'crouch') return `crouch ${f.dir === 1 || f.dir === 2}`;
    if (f.state === 'stance') return `stance ${f.stance}`;
    return f.state;
  }

  private begin(sig: string): void {
    const { pose, f } = this;
    this.sig = sig;
    // Whole turns behind him are forgotten.
    this.from = { ...pose, by: wrap(pose.by), bp: wrap(pose.bp), br: wrap(pose.br) };
    this.moveFrom = this.from;
    // Moves and throws get 0 because they start from moveFrom on their own; states not listed take
    // 8 frames. The ?? keeps the zeros, which || would turn into 8.
    const quick = { move: 0, hit: 3, block: 3, air: 4, ko: 4, throw: 0, thrown: 5, down: 6, roll: 4, land: 3 };
    this.blendN = quick[f.state as keyof typeof quick] ?? 8;
    this.blendT = 0;
  }

  // ── Poses of states ──

  private wanted(): Pose {
    const { f, S, C } = this;
    const { state, t } = f;
    if (this.winT >= 0 || state === 'win') return this.winPose();
    if (state === 'move' && f.move) {
      // A leg that is still in the air from the last blow comes down before the other one rises.
      const left = Math.max(0, 1 - (f.mf ?? 1) / 5);
      const { lf, rf } = this.moveFrom;
      // Turns of the body are dropped at once instead of being unwound during the blow. At mf 1 a
      // foot keeps 0.8 of its height, so 0.5 becomes 0.4, and from mf 5 on it starts at the floor.
      const start: Pose = {
        ...this.moveFrom,
        bp: 0,
        by: 0,
        br: 0,
        lf: [lf[0], lf[1] * left, lf[2]],
        rf: [rf[0], rf[1] * left, rf[2]],
      };
      return evalTrack(this.track(f.move, f.fromCrouch), f.mf ?? 1, start);
    }
    if (state === 'hit') return this.hitPose();
    if (state === 'throw') return this.throwPose();
    if (state === 'thrown') return statePoses.thrown(this);
    if (state === 'air' || state === 'ko' || state === 'down') return this.airOrLie();
    if (state === 'intro') return this.introPose();
    if (state === 'block') return f.blockLow ? this.GL : mod(this.G, { '+p': [-0.03 * (1 - easeOut(t / 8)), 0, 0] });
    if (state === 'crouch') return this.breathe(isDown(f.dir) && f.dir !== 3 ? this.GL : C, 0.5);
    if (state === 'rise') return mix(C, S, easeBoth(t / 10));
    if (state === 'prejump' || state === 'land') return mod(S, { '+p': [0, -0.2, 0], '+cp': 0.18 });
    if (state === 'jump') return statePoses.jump(this);
    if (state === 'crumple') return statePoses.crumple(this);
    if (state === 'roll') return statePoses.roll(this);
    if (state === 'getup') return statePoses.getup(this);
    if (state === 'stance') return statePoses.stance(this);
    return statePoses.moving(this);
  }

  /** Rises and sinks, as somebody does who only stands there. */
  breathe(pose: Pose, share = 1): Pose {
    const { clock, style, f } = this;
    const beat = clock * style.pace * 0.1;
    // Full health gives 1, half 1.3 and none 2.2, so the breath deepens slowly at first and
    // strongly near the end.
    const tired = 1 + 1.2 * (1 - clamp(f.hp / f.maxHp)) ** 2;
    const rise = Math.sin(beat) * style.bob * share * tired;
    const sway = Math.sin(beat * 0.5) * style.sway * share;
    const hands = (style.hands ?? 0.008) * share;
    return mod(pose, {
      '+p': [sway * 0.4, rise - style.bob * 0.5, sway],
      '+cp': Math.sin(beat - 0.6) * 0.02 * tired,
      '+cr': sway * 0.8,
      '+lh': [Math.cos(beat) * hands, Math.sin(beat + 1) * hands, 0],
      '+rh': [Math.sin(beat) * hands, Math.cos(beat + 1) * hands, 0],
    });
  }

  hitPose(): Pose {
    const { f, S, C } = this;
    const { react, t } = f;
    // At least 1 keeps t / peak and the way back from dividing by zero. The peak comes at 30% of
    // dur but at 6 at the latest: dur 10 peaks at 3, dur 40 at 6.
    const dur = Math.max(1, f.dur);
    const peak = Math.min(6, 0.3 * dur);
    let k = t < peak ? easeOut(t / peak) : 1 - easeBoth((t - peak) / (dur - peak));
    // A double hit sinks from 1 and stops at 0.6, which it reaches after four fifths of dur.
    // Staggering fades evenly, and a hit that is neither of these nor heavy shows only 65% of the
    // bend.
    if (react?.double) k = Math.max(0.6, 1 - (0.5 * t) / dur);
    else if (react?.stagger) k = 1 - t / dur;
    else if (!react?.heavy) k *= 0.65;
    const lvl = react?.spin ? 'h' : (react?.lvl ?? 'm');
    if (react?.crouch) return mix(C, mod(C, { '+p': [-0.08, -0.04, 0], '+cp': 0.3, hp: 0.3, cy: 0 }), k);
    const hurt: Record<string, Pose> = {
      h: mod(S, {
        '+p': [-0.12, -0.02, 0],
        cp: -0.42,
        hp: -0.55,
        cy: 0.25,
        cr: 0.14,
        hy: 0.5,
        lh: [0.16, 0.36, -0.36],
        rh: [0.02, 0.3, 0.4],
        lo: 0.7,
        ro: 0.7,
      }),
      m: mod(S, {
        '+p': [-0.18, -0.08, 0],
        cp: 0.75,
        hp: 0.1,
        cy: 0.1,
        lh: [0.26, 0.06, -0.06],
        rh: [0.26, 0.02, 0.08],
        lo: 0.6,
        ro: 0.6,
      }),
      l: mod(S, {
        '+p': [-0.06, -0.14, 0],
        cp: 0.4,
        hp: 0.3,
        cr: -0.2,
        lf: [0.06, 0.16, -0.14],
        lh: [0.22, 0.2, -0.3],
        rh: [0.1, 0.24, 0.3],
      }),
    };
    const pose = mix(S, hurt[lvl]!, k);
    // With a dur above 12, half a turn is reached at t 10, held until 12 and taken back by the
    // end, so he faces front again.
    return react?.spin
      ? mod(pose, { '+by': Math.PI * easeOut(Math.min(1, t / 10)) * (1 - easeBoth((t - 12) / (dur - 12))) })
      : pose;
  }

  airOrLie(): Pose {
    const { f, clock } = this;
    const { face = 'up', vy, t, spinKind } = f;
    const { y } = f.pos;
    if (f.state === 'down' || f.koLanded) return f.state === 'down' ? this.twitch(lying(face)) : this.koPose(face);
    const isFalling = vy < 0;
    // The tilt of the whole body, positive towards the face. Falling face down it grows from 0.3
    // at height 1.2 to 1.57 near the floor; at 0.6 it is 0.95.
    let pitch: number;
    if (face === 'down') pitch = Math.min(1.57, 0.3 + (isFalling ? 1.3 * (1 - Math.min(1, y / 1.2)) : 0.2));
    else {
      const fall = isFalling ? 1 - Math.min(1, y / 1.3) : 0;
      // A trip turns by time alone, over 18 ticks. A launch reads vy while rising, from -0.2 at 5
      // to -0.9 at the top, and the height only while falling.
      if (spinKind === 'trip') pitch = -0.6 - 0.95 * easeIn(t / 18);
      else if (spinKind === 'launch') pitch = isFalling ? -0.8 - 0.6 * fall : -0.2 - 0.7 * (1 - Math.min(1, vy / 5));
      else pitch = -0.95 - 0.6 * fall;
    }
    const flying = airborne(pitch, clock);
    // The pelvis of somebody who lies across the air is lower than that of one who stands.
    const low = mod(flying, { p: [0, 0.9 - 0.62 * Math.min(1, Math.abs(pitch) / 1.4), 0] });
    // Feet are measured from the floor, so they have to sink with the pelvis: a pitch of -1.4 puts
    // it at 0.28 and moves both feet down by 0.62.
    const sunk = shifted(low, low.p[1] - 0.9);
    return y < 0.12 && isFalling ? mix(sunk, lying(face), 0.6) : sunk;
  }

  private twitch(pose: Pose): Pose {
    const jolt = Math.max(0, 1 - this.f.t / 8);
    return jolt ? mod(pose, { '+p': [0, 0.06 * jolt, 0], '+hp': -0.3 * jolt }) : pose;
  }

  /** Nobody who has lost lies like the one before. */
  private koPose(face: 'up' | 'down'): Pose {
    const pose = lying(face);
    // The length of the id picks the variant, so one fighter lies the same way each time for a
    // given face.
    const isOdd = this.f.def.id.length % 2 === 1;
    if (face === 'down')
      return isOdd
        ? mod(pose, { rh: [0.06, 0.6, 0.3], lh: [0.06, 0.06, -0.32], hy: -1.1 })
        : mod(pose, { rf: [0.04, -0.5, 0.3] });
    return isOdd
      ? mod(pose, { lh: [-0.04, 0.62, -0.4], rf: [-0.05, -0.42, 0.22], rk: [1, 0, 0.5] })
      : mod(pose, { rh: [-0.04, 0.5, 0.5], lf: [-0.05, -0.5, -0.26], hy: 0.6 });
  }

  throwPose(): Pose {
    const { f, S, moveFrom } = this;
    const s = f.m.throwS;
    if (!s) return S;
    const { a } = s.script;
    // Finds the key he is moving towards, which needs a script sorted by frame with at least one
    // key. It is counted by the throw's own s.t, not by f.t.
    const next = a.findIndex(([frame]) => frame >= s.t);
    if (next < 0) return throwerPose(S, a.at(-1)![1]);
    const [frame, name] = a[next]!;
    const before = a[next - 1];
    const start = before ? throwerPose(S, before[1]) : moveFrom;
    const from = before?.[0] ?? 0;
    // Before the first key the way begins at frame 0 in moveFrom. Between keys at 10 and 20, s.t
    // 15 is halfway; a key on the same frame as from counts as reached, which avoids dividing by
    // zero.
    return mix(start, throwerPose(S, name), easeBoth(frame > from ? (s.t - from) / (frame - from) : 1));
  }

  introPose(): Pose {
    const { f, S, W } = this;
    // The intro takes 90 ticks: a bow is deepest at 45, a flex fullest at 54, and beyond 90 it
    // holds S.
    const share = clamp(f.t / 90);
    const { intro } = f.def;
    if (intro === 'bow')
      return share < 0.5 ? mix(W.upright!, W.bow!, easeBoth(share * 2)) : mix(W.bow!, S, easeBoth(share * 2 - 1));
    if (intro === 'flex')
      return share < 0.6
        ? mix(W.upright!, W.flex!, easeBoth(share / 0.6))
        : mix(W.flex!, S, easeBoth((share - 0.6) / 0.4));
    return mix(W.upright!, S, easeBoth(share));
  }

  winPose(): Pose {
    const { f, S, W, clock } = this;
    const wins = f.def.wins ?? ['fist', 'bow'];
    // The index wraps, so winPose 3 of two names takes the second. An unknown name or an empty
    // list ends at fist.
    const target = W[wins[(f.winPose ?? 0) % wins.length] ?? 'fist'] ?? W.fist!;
    return mod(mix(S, target, easeBoth((this.winT >= 0 ? this.winT : f.t) / 40)), {
      '+p': [0, 0.01 * Math.sin(0.1 * clock), 0],
    });
  }
}

/** All of the body higher or lower, feet as well. */
const shifted = (pose: Pose, by: number): Pose => ({
  ...pose,
  lf: [pose.lf[0], pose.lf[1] + by, pose.lf[2]],
  rf: [pose.rf[0], pose.rf[1] + by, pose.rf[2]],
});
