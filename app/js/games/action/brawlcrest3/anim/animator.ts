import { clamp } from '#lib/numbers.ts';
import type { Body } from '../rules/core.ts';
import { isDown, wrap } from '../rules/core.ts';
import type { FighterDef, Reaction, State } from '../rules/fighter.ts';
import type { Throw } from '../rules/match.ts';
import type { Move } from '../rules/moves.ts';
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
import { type Joints, POINTS, solve } from './skeleton.ts';
import { STANCES, type Style, winPoses } from './styles.ts';
import { isGripping, throwerPose, victimPose } from './throw-poses.ts';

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

interface Foot {
  x: number;
  z: number;
  /** From 0 to 1 while it is on its way to another place. */
  step: number;
  fromX: number;
  fromZ: number;
}
const foot = (): Foot => ({ x: Number.NaN, z: 0, step: 1, fromX: 0, fromZ: 0 });

/** In these states feet stay where they are until it is time for a step. */
const planted: ReadonlySet<string> = new Set([
  'intro',
  'idle',
  'walk',
  'crouch',
  'rise',
  'stance',
  'move',
  'hit',
  'block',
  'dash',
  'bdash',
  'run',
  'ss',
  'land',
  'win',
  'getup',
]);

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
  private readonly grips: Record<'L' | 'R', Point | undefined> = { L: undefined, R: undefined };
  /** A foot has come down in this frame. */
  hasStepped = false;
  private stride = 0;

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
    this.cache.clear();
  }

  // ── Tracks ──

  track(move: Move, fromCrouch = false): readonly Key[] {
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
    if (this.blendT < this.blendN) {
      this.blendT++;
      pose = mix(this.from, pose, easeBoth(this.blendT / this.blendN));
    }
    this.pose = pose;
    this.j = this.aboveFloor(solve(this.grip(this.plant(pose)), this.B));
    return this.j;
  }

  /** Whoever rolls or gets up does it on the floor, not in it. */
  private aboveFloor(j: Joints): Joints {
    const { f } = this;
    const isFeat = f.state === 'move' && (f.move?.anim?.arch === 'whole' || f.move?.getup);
    if (planted.has(f.state) && f.state !== 'getup' && !isFeat) return j;
    const s = j.s * this.B.bulk;
    const lowest = Math.min(
      j.head[1] - 0.12 * s,
      j.P[1] - 0.1 * s,
      j.N[1] - 0.08 * s,
      j.anL[1] - 0.05 * s,
      j.anR[1] - 0.05 * s,
      j.knL[1] - 0.05 * s,
      j.knR[1] - 0.05 * s,
    );
    const under = -(lowest + f.pos.y);
    if (under <= 0) return j;
    for (const name of POINTS) j[name] = [j[name][0], j[name][1] + under, j[name][2]];
    return j;
  }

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
      const { bp, by, br } = this.moveFrom;
      const start = bp || by || br ? { ...this.moveFrom, bp: 0, by: 0, br: 0 } : this.moveFrom;
      return evalTrack(this.track(f.move, f.fromCrouch), f.mf ?? 1, start);
    }
    if (state === 'hit') return this.hitPose();
    if (state === 'throw') return this.throwPose();
    if (state === 'thrown') return this.thrownPose();
    if (state === 'air' || state === 'ko' || state === 'down') return this.airOrLie();
    if (state === 'intro') return this.introPose();
    if (state === 'block') return f.blockLow ? this.GL : mod(this.G, { '+p': [-0.03 * (1 - easeOut(t / 8)), 0, 0] });
    if (state === 'crouch') return this.breathe(isDown(f.dir) && f.dir !== 3 ? this.GL : C, 0.5);
    if (state === 'rise') return mix(C, S, easeBoth(t / 10));
    if (state === 'prejump' || state === 'land') return mod(S, { '+p': [0, -0.2, 0], '+cp': 0.18 });
    if (state === 'jump') return this.jumpPose();
    if (state === 'crumple') return this.crumplePose();
    if (state === 'roll') return this.rollPose();
    if (state === 'getup') return this.getupPose();
    if (state === 'stance') return this.stancePose();
    return this.movingPose();
  }

  private breathe(pose: Pose, share = 1): Pose {
    const { clock, style, f } = this;
    const beat = clock * style.pace * 0.1;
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

  private movingPose(): Pose {
    const { f, S } = this;
    const { state, t } = f;
    let pose = this.breathe(S);
    if (f.bt) pose = mod(pose, { hy: 2.2 * (Math.sin(this.clock * 0.01) > 0 ? 1 : 1), '+cy': 0.3 });
    if (state === 'dash') return mod(pose, { '+p': [0.08, -0.08, 0], '+cp': 0.25 });
    if (state === 'bdash') return mod(pose, { '+p': [-0.08, -0.07, 0], '+cp': -0.14 });
    if (state === 'ss') return mod(pose, { '+p': [0, -0.07, 0], '+cr': 0.12 * Math.sin((t / 24) * Math.PI) });
    if (state !== 'run') return pose;
    const last = this.stride;
    this.stride += 0.32;
    this.hasStepped = Math.floor(last / Math.PI) !== Math.floor(this.stride / Math.PI);
    const swing = Math.sin(this.stride);
    return mod(pose, {
      p: [0.06, 0.86 + 0.03 * Math.abs(swing), 0],
      cp: 0.34,
      cy: 0.25 * swing,
      py: -0.2 * swing,
      lh: [0.2 - 0.26 * swing, 0.2, -0.24],
      rh: [0.2 + 0.26 * swing, 0.2, 0.24],
      lf: [0.38 * swing, Math.max(0, 0.24 * Math.cos(this.stride)), -0.08],
      rf: [-0.38 * swing, Math.max(0, -0.24 * Math.cos(this.stride)), 0.08],
      lfy: 0,
      rfy: 0,
    });
  }

  private jumpPose(): Pose {
    const { f, S } = this;
    const up = clamp(0.5 + f.vy / 6);
    const tuck = mod(S, {
      p: [0, 0.9, 0],
      cp: 0.12,
      lf: [0.24, 0.34, -0.1],
      rf: [-0.06, 0.26, 0.12],
      lk: [1, 0.4, -0.2],
      rk: [1, 0.3, 0.3],
      '+lh': [0, 0.04, -0.08],
      '+rh': [0, 0.04, 0.08],
    });
    const reach = mod(tuck, { lf: [0.12, 0.06, -0.12], rf: [-0.12, 0.04, 0.14], cp: 0.05 });
    return mix(reach, tuck, Math.sin(up * Math.PI));
  }

  private crumplePose(): Pose {
    const { f, S } = this;
    const kneeling = mod(S, {
      p: [0, 0.44, 0],
      cp: 0.7,
      hp: 0.4,
      cy: 0,
      py: 0,
      lf: [-0.36, 0.02, -0.14],
      rf: [-0.42, 0.02, 0.14],
      lk: [1, -0.8, -0.2],
      rk: [1, -0.8, 0.2],
      lh: [0.22, 0.12, -0.08],
      rh: [0.22, 0.08, 0.1],
    });
    const share = f.t / Math.max(1, f.dur);
    return share < 0.7
      ? mix(S, kneeling, easeIn(share / 0.55))
      : mix(kneeling, lying('down'), easeIn((share - 0.7) / 0.3));
  }

  hitPose(): Pose {
    const { f, S, C } = this;
    const { react, t } = f;
    const dur = Math.max(1, f.dur);
    const peak = Math.min(6, 0.3 * dur);
    let k = t < peak ? easeOut(t / peak) : 1 - easeBoth((t - peak) / (dur - peak));
    if (react?.double) k = Math.max(0.6, 1 - (0.5 * t) / dur);
    else if (react?.stagger) k = 1 - t / dur;
    else if (!react?.heavy) k *= 0.65;
    const lvl = react?.lvl ?? 'm';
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
    let pitch: number;
    if (face === 'down') pitch = Math.min(1.57, 0.3 + (isFalling ? 1.3 * (1 - Math.min(1, y / 1.2)) : 0.2));
    else {
      const fall = isFalling ? 1 - Math.min(1, y / 1.3) : 0;
      if (spinKind === 'trip') pitch = -0.6 - 0.95 * easeIn(t / 18);
      else if (spinKind === 'launch') pitch = isFalling ? -0.8 - 0.6 * fall : -0.2 - 0.7 * (1 - Math.min(1, vy / 5));
      else pitch = -0.95 - 0.6 * fall;
    }
    const flying = airborne(pitch, clock);
    // The pelvis of somebody who lies across the air is lower than that of one who stands.
    const low = mod(flying, { p: [0, 0.9 - 0.62 * Math.min(1, Math.abs(pitch) / 1.4), 0] });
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
    return this.f.def.id.length % 2
      ? mod(pose, { lh: [0.04, 0.62, -0.4], rf: [0.3, -0.45, 0.22], rk: [1, 0.3, 0.6] })
      : mod(pose, { rh: [0.06, 0.5, 0.5], lf: [0.2, -0.5, -0.26], hy: 0.6 });
  }

  private rollPose(): Pose {
    const { f, S, C } = this;
    const share = clamp(f.t / Math.max(1, f.dur));
    const ball = mod(C, {
      p: [0, 0.34, 0],
      cp: 0.9,
      hp: 0.6,
      cy: 0,
      py: 0,
      lf: [0.26, 0.08, -0.1],
      rf: [0.26, 0.08, 0.1],
      lk: [1, 0.6, -0.2],
      rk: [1, 0.6, 0.2],
      lh: [0.3, 0.06, -0.16],
      rh: [0.3, 0.06, 0.16],
    });
    if (f.rollKind === 'side')
      return mod(lying(f.face ?? 'up'), {
        br: 0,
        by: 0,
        '+p': [0, 0.1 * Math.sin(share * Math.PI), 0],
        '+cr': (f.rollDir ?? 1) * Math.sin(share * Math.PI),
      });
    const way = f.rollKind === 'back' ? -1 : 1;
    const from = f.face === 'down' ? Math.PI / 2 : -Math.PI / 2;
    const to = way > 0 ? (from < 0 ? 0 : Math.PI * 2) : from < 0 ? -Math.PI * 2 : 0;
    const turning = mod(ball, { bp: from + (to - from) * easeBoth(share) });
    return share > 0.75 && f.rollKind === 'tech' ? mix(turning, { ...S, bp: to }, (share - 0.75) * 4) : turning;
  }

  private getupPose(): Pose {
    const { f, S, C } = this;
    const share = f.t / Math.max(1, f.dur);
    const sitting = mod(C, {
      p: [-0.1, 0.3, 0],
      cp: 0.2,
      lf: [0.3, 0, -0.14],
      rf: [0.1, 0, 0.16],
      rh: [-0.2, -0.22, 0.3],
      cy: 0,
      py: 0,
    });
    if (f.dur < 24) return mix(C, S, easeBoth(share));
    return share < 0.4
      ? mix(lying(f.face ?? 'up'), sitting, easeBoth(share / 0.4))
      : mix(sitting, S, easeBoth((share - 0.4) / 0.6));
  }

  /** Special stances share a few poses, told by what they are for. */
  private stancePose(): Pose {
    const { f, S, C } = this;
    const special = f.sd.stances?.[f.stance];
    if (!special) return S;
    if (special.low)
      return this.breathe(mod(C, { '+p': [0, -0.06, 0], lh: [0.3, 0.1, -0.3], rh: [0.1, 0.14, 0.3], lo: 1, ro: 1 }));
    if (special.hp)
      return this.breathe(mod(S, { lh: [0.18, 0.1, -0.1], rh: [0.18, 0.06, 0.1], hp: 0.2, cp: 0.05, lo: 1, ro: 1 }));
    if (special.parry)
      return this.breathe(
        mod(S, { lh: [0.44, 0.44, -0.2], rh: [0.36, 0.24, 0.22], lo: 1, ro: 1, '+p': [-0.04, -0.05, 0] }),
      );
    return this.breathe(
      mod(S, { '+cy': 0.5, '+py': 0.4, lh: [0.2, 0.5, -0.2], rh: [-0.1, 0.2, 0.34], '+p': [0, -0.08, 0] }),
    );
  }

  throwPose(): Pose {
    const { f, S, moveFrom } = this;
    const s = f.m.throwS;
    if (!s) return S;
    const { a } = s.script;
    const next = a.findIndex(([frame]) => frame >= s.t);
    if (next < 0) return throwerPose(S, a.at(-1)![1]);
    const [frame, name] = a[next]!;
    const before = a[next - 1];
    const start = before ? throwerPose(S, before[1]) : moveFrom;
    const from = before?.[0] ?? 0;
    return mix(start, throwerPose(S, name), easeBoth(frame > from ? (s.t - from) / (frame - from) : 1));
  }

  private thrownPose(): Pose {
    const { f, S } = this;
    const s = f.m.throwS;
    if (!s) return lying('up');
    const { v } = s.script;
    const next = v.findIndex(([frame]) => frame >= s.t);
    const to = v[next < 0 ? v.length - 1 : next]!;
    const from = v[Math.max(0, (next < 0 ? v.length : next) - 1)]!;
    const share = to[0] > from[0] ? clamp((s.t - from[0]) / (to[0] - from[0])) : 1;
    const pose = mix(victimPose(S, from[6]), victimPose(S, to[6]), share);
    return mod(pose, { bp: from[4] + (to[4] - from[4]) * share, br: from[5] + (to[5] - from[5]) * share });
  }

  introPose(): Pose {
    const { f, S, W } = this;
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
    const target = W[wins[(f.winPose ?? 0) % wins.length] ?? 'fist'] ?? W.fist!;
    return mod(mix(S, target, easeBoth((this.winT >= 0 ? this.winT : f.t) / 40)), {
      '+p': [0, 0.01 * Math.sin(0.1 * clock), 0],
    });
  }

  // ── Feet and hands ──

  /** A foot that the pose puts on the floor stays where it is, until the body has gone too far from it. */
  private plant(pose: Pose): Pose {
    const { f, feet, style, B } = this;
    const stands =
      (planted.has(f.state) || this.winT >= 0) &&
      f.pos.y < 0.03 &&
      Math.abs(wrap(pose.bp)) < 0.3 &&
      Math.abs(wrap(pose.br)) < 0.3;
    const yaw = f.yaw + wrap(pose.by);
    const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
    const place = ([x, , z]: Point) => {
      const [px, pz] = [pose.p[0] * B.size, pose.p[2] * B.size];
      const [ax, az] = [x * B.size - px, z * B.size - pz];
      const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
      return {
        x: f.pos.x + px * c0 - pz * s0 + ax * cos - az * sin,
        z: f.pos.z + px * s0 + pz * c0 + ax * sin + az * cos,
      };
    };
    const change: Record<string, Point> = {};
    const isRunning = f.state === 'run' || f.state === 'dash';
    for (const [side, own, other] of [
      ['L', feet.L, feet.R],
      ['R', feet.R, feet.L],
    ] as const) {
      const key = side === 'L' ? 'lf' : 'rf';
      const wanted = pose[key];
      const target = place(wanted);
      if (!stands || wanted[1] > 0.03 || isRunning || Number.isNaN(own.x)) {
        Object.assign(own, target, { step: 1 });
        continue;
      }
      const isBusy = f.state === 'move' || f.state === 'hit' || f.state === 'block';
      const away = Math.hypot(target.x - own.x, target.z - own.z);
      const most = isBusy ? 0.16 : 0.1;
      if (away > 0.75) Object.assign(own, target, { step: 1 });
      else if (own.step >= 1 && away > most && (other.step >= 0.6 || away > 0.34))
        Object.assign(own, { step: 0, fromX: own.x, fromZ: own.z });
      let up = 0;
      if (own.step < 1) {
        own.step = Math.min(1, own.step + 1 / (isBusy ? 6 : style.step));
        this.hasStepped ||= own.step >= 1;
        const share = easeBoth(own.step);
        // A walker's foot lands a little ahead of where he is now.
        const lead = f.state === 'walk' ? 0.11 * f.walkDir : 0;
        own.x = own.fromX + (target.x + lead * cos - own.fromX) * share;
        own.z = own.fromZ + (target.z + lead * sin - own.fromZ) * share;
        up = Math.sin(own.step * Math.PI) * style.lift;
      }
      const [dx, dz] = [own.x - f.pos.x, own.z - f.pos.z];
      const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
      const [bx, bz] = [(dx * c0 + dz * s0) / B.size - pose.p[0], (-dx * s0 + dz * c0) / B.size - pose.p[2]];
      const turn = wrap(pose.by);
      change[key] = [
        pose.p[0] + bx * Math.cos(turn) + bz * Math.sin(turn),
        wanted[1] + up,
        pose.p[2] - bx * Math.sin(turn) + bz * Math.cos(turn),
      ];
    }
    return Object.keys(change).length ? { ...pose, ...change } : pose;
  }

  /** Hands that throw somebody hold on to him. */
  private grip(pose: Pose): Pose {
    const { f, held, grips } = this;
    const s = f.m.throwS;
    const name = s?.script.a.find(([frame]) => frame >= s.t)?.[1];
    if (f.state !== 'throw' || !s || !held || s.t > s.script.end || !name || !isGripping(name)) {
      grips.L = grips.R = undefined;
      return pose;
    }
    const { f: other, j } = held;
    const change: Record<string, Point> = {};
    for (const side of ['L', 'R'] as const) {
      const key = side === 'L' ? 'lh' : 'rh';
      const own = pose[key];
      const candidates = [j.shL, j.shR, j.elL, j.elR, j.hipL, j.hipR, j.S0, j.N].map((point) =>
        this.toOwn(point, other, pose),
      );
      const near = candidates.reduce((best, one) => (gap(one, own) < gap(best, own) ? one : best));
      if (gap(near, own) > 0.75) continue;
      const last = grips[side] ?? own;
      const next = last.map((value, at) => value + (near[at]! - value) * 0.4) as unknown as Point;
      grips[side] = next;
      change[key] = next;
    }
    return { ...pose, ...change };
  }

  /** A point of somebody else's body as a target for the own hand. */
  private toOwn(point: readonly [number, number, number], other: Posed, pose: Pose): Point {
    const { f, B } = this;
    const [c, s] = [Math.cos(other.yaw), Math.sin(other.yaw)];
    const x = other.pos.x + point[0] * c - point[2] * s - f.pos.x;
    const z = other.pos.z + point[0] * s + point[2] * c - f.pos.z;
    const [c0, s0] = [Math.cos(f.yaw), Math.sin(f.yaw)];
    return [
      (x * c0 + z * s0) / B.size - pose.p[0],
      (other.pos.y + point[1] - f.pos.y) / B.size - pose.p[1],
      (-x * s0 + z * c0) / B.size - pose.p[2],
    ];
  }
}

const gap = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]);

/** All of the body higher or lower, feet as well. */
const shifted = (pose: Pose, by: number): Pose => ({
  ...pose,
  lf: [pose.lf[0], pose.lf[1] + by, pose.lf[2]],
  rf: [pose.rf[0], pose.rf[1] + by, pose.rf[2]],
});
