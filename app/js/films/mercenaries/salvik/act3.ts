// He dresses for going out. Outside there is a queue.
import { ease, lerp } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { VossikSalvik } from '../kit/heroes/salvik.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import { HulmarProps } from '../kit/rotary-gun.ts';
import { handOn, type Shot } from '../kit/stage.ts';
import type { Actor, HeroFace, Point } from '../kit/types.ts';
import { mourner } from './act1.ts';
import { faceCam, lab } from './act2.ts';
import {
  GRENNIK_EXPR,
  grennikFace,
  type HULMAR_EXPR,
  hulmarFace,
  type SALVIK_EXPR,
  salvikFace,
  type ZIPPET_EXPR,
  zippetFace,
} from './faces.ts';
import { BASE_OUT, ENV, GRENNIK_SPOT, HULMAR_SPOT, SALVIK_SPOT2, TARQ_MIX, TUNNEL, vground } from './places.ts';
import {
  bodyOf,
  cam,
  chestOf,
  gripHand,
  guestState,
  hand,
  headPos,
  hulmarState,
  poseAir,
  poseRun,
  poseStand,
  poseSupine,
  poseWalk,
  salvikStand,
  salvikState,
  salvikWalk,
  seg,
  shaken,
  spline,
} from './shots.ts';
import type { Beam, Fx, Glow, GuestState, HulmarState, Partly, SalvikStage, SalvikState } from './stage-types.ts';
import { type Dove, meterPlace, packPlace, SalvikProps } from './things/props.ts';
import { NOZZLE } from './things/tools.ts';

export const valley = (part: Partly): SalvikStage => ({ kind: '3d', set: 'valley', env: ENV.valley, ...part });

// ── Who carries what ──

export interface GunOptions {
  at?: Point;
  yaw?: number;
  /** Counts his double steps; without it he stands. */
  walk?: number;
  sp?: Point;
  nk?: Point;
  spread?: number;
  raise?: number;
  /**
   * aimYaw and aimPitch are angles relative to the chest, and both are dropped as soon as aimAt is
   * given.
   */
  aimYaw?: number;
  aimPitch?: number;
  flare?: number;
  meter?: number;
  lit?: boolean;
  expr?: keyof typeof SALVIK_EXPR;
  faceExtra?: HeroFace;
  /** Turns the gun itself towards a place. */
  aimAt?: Point;
}
/**
 * Works outward from the body: pose, chest, gun, then hands. The gun hangs from the chest and the
 * hands are placed on its grips, so turning the gun carries the hands along. The order cannot be
 * changed.
 */
export function salvikGun(t: number, o: GunOptions = {}): SalvikState {
  const { at = [0, 0, 0], yaw = 0, sp = [0.14, 0, 0], nk = [0, 0, 0], spread = 0.12 } = o;
  const pose =
    o.walk === undefined
      ? salvikStand({ at, yaw, sp, nk, spread })
      : salvikWalk({ at, yaw, phase: o.walk, lean: 0.12, ...(o.nk && { nk: o.nk }) });
  const chest = chestOf(VossikSalvik, pose);
  const base = M4.mul(chest, M4.translate(-0.07, -0.12 + (o.raise ?? 0), 0.36));
  let [turn, pitch] = [o.aimYaw ?? 0, o.aimPitch ?? 0];
  if (o.aimAt) {
    const way = V3.sub(o.aimAt, M4.point(base, [0, 0, 0]));
    // Each dot product with one column of base gives the target's offset along that axis of the
    // gun. This holds as long as base turns and moves without scaling. A target dead ahead gives x
    // = 0 and y = 0, so both angles come out 0.
    const [x, y, z] = [0, 4, 8].map((from) => V3.dot(way, [base[from]!, base[from + 1]!, base[from + 2]!])) as V;
    // Limited to 0.7 either way: a target exactly to the side asks for 1.57 and gets 0.7. healBeam
    // still ends at the target, so a target outside this range makes the beam leave the barrel at
    // an angle.
    turn = Math.max(-0.7, Math.min(0.7, Math.atan2(x, z)));
    pitch = Math.max(-0.6, Math.min(0.6, Math.atan2(y, Math.hypot(x, z))));
  }
  // The turn comes before the tilt, so the gun tilts about its own turned side axis. pitch is
  // negated because a positive turn about x would lower the barrel.
  const G = M4.chain(base, M4.rotY(turn), M4.rotX(-pitch));
  const hands = {
    R: gripHand(SalvikProps.grip('mender', 'R', G), 0.04),
    L: gripHand(SalvikProps.grip('mender', 'L', G), 0.04),
  };
  return salvikState(pose, hands, {
    outfit: 'coat',
    mender: G,
    flare: o.flare ?? 0,
    pack: { meter: o.meter ?? 0.3, lit: o.lit === true },
    face: salvikFace(t, o.expr ?? 'stern', o.faceExtra),
  });
}
export const packM = ({ m }: SalvikState): Matrix => packPlace(m.chest);
/**
 * Needs a state that carries a mender, as those from salvikGun do; the exclamation mark silences
 * the type checker and checks nothing at run time.
 */
export const nozzle = ({ mender }: SalvikState): V => M4.point(mender!, NOZZLE);
/**
 * charged widens the beam from 0.12 to 0.2. The start is read from the state, so pass the same
 * state that goes into the stage or the beam will not start at the nozzle.
 */
export const healBeam = (state: SalvikState, to: Point, charged: boolean): Beam => ({
  from: nozzle(state),
  to,
  w: charged ? 0.2 : 0.12,
  charged,
});

export interface BruteOptions {
  at?: Point;
  yaw?: number;
  expr?: keyof typeof HULMAR_EXPR;
  nk?: Point;
  walk?: number;
  fire?: boolean;
  metal?: number;
  eyes?: number;
  faceExtra?: HeroFace;
}
export function hulmarGun(t: number, o: BruteOptions = {}): HulmarState {
  const { at = [0, 0, 0], yaw = 0, fire = false, nk = [0, 0, 0] } = o;
  const { D } = VossikHulmar;
  const pose =
    o.walk === undefined
      ? poseStand(D, { at, yaw, sp: [0.12, 0, 0], nk, spread: 0.08 })
      : poseWalk(D, { at, yaw, phase: o.walk, lean: 0.1, nk });
  // Two sines at different speeds, so the shaking does not look like a plain repeat. Together they
  // stay within 0.01, and without fire the gun is still.
  const kick = fire ? 0.006 * Math.sin(47 * t) + 0.004 * Math.sin(31 * t) : 0;
  // Unlike Salvik's gun this one hangs from pose.p and yaw, not from the chest, so nk and the lean
  // of a walk do not tilt it. The quarter turn lays the gun's own x axis along his forward
  // direction; the hand points below, at x -0.56 and -0.36, are therefore behind its origin.
  const M = M4.chain(
    M4.translate(...(pose.p as unknown as V)),
    M4.rotY(yaw),
    M4.translate(-0.14, -0.04 + kick, 0.72),
    M4.rotY(-Math.PI / 2),
    M4.rotZ(0.05),
  );
  return hulmarState(
    pose,
    {
      R: handOn(M, [-0.56, 0.08, 0.07], [0, -1, 0.15], [0, 0, -1], 'grip'),
      L: handOn(M, [-0.36, 0.28, 0], [0.2, -0.6, 1], [0, -1, 0.2], 'grip'),
    },
    {
      gun: { M, spin: fire ? 40 * t : 0, fire },
      metal: o.metal ?? 0,
      eyes: o.eyes ?? 0,
      face: hulmarFace(t, o.expr ?? 'calm', o.faceExtra, (o.metal ?? 0) > 0.5 ? 'crust' : 'hulmar'),
    },
  );
}

/**
 * h must hold a gun, which hulmarGun provides. extra is spread last: booms are added, but flashes
 * or tracers given there would replace the ones made here.
 */
export function muzzleFx(h: HulmarState, t: number, extra: Fx = {}): Fx {
  const { muzzle, axis } = HulmarProps.gunGrips(h.gun!.M);
  const tracers = [0, 1, 2].map((i) => {
    // Three tracers a third of a cycle apart, each running 12 units out and starting again seven
    // times per unit of t. At t = 0 they begin 1, 5 and 9 from the muzzle.
    const k = (7 * t + i / 3) % 1;
    const a = V3.add(muzzle, V3.mul(axis, 1 + 12 * k));
    return { a, b: V3.add(a, V3.mul(axis, 2.2)), w: 0.035 };
  });
  return { flashes: [{ p: muzzle, s: 0.55 }], tracers, ...extra };
}

export function doveSwarm(t: number, center: Point, n: number, seed: number): Dove[] {
  // The generator is made anew from the seed on each call, so a bird draws the same numbers in
  // every frame and t alone moves it. An extra draw in the loop would rearrange the whole swarm.
  const g = rand(seed);
  return Array.from({ length: n }, (_, i) => {
    const [a, r, speed] = [2 * Math.PI * g(), 0.6 + 1.8 * g(), 0.5 + 0.8 * g()];
    const ang = a + speed * t;
    const up = 0.5 + 2.2 * g() + 0.2 * Math.sin(2 * t + i);
    // An ellipse, 0.6 as deep as it is wide. Turning by -ang below points the bird along the
    // circle it flies rather than at the center.
    const place = V3.add(center, [r * Math.cos(ang), up, 0.6 * r * Math.sin(ang)]);
    return { M: M4.chain(M4.translate(...place), M4.rotY(-ang)), flap: 0.9 * Math.sin(30 * t + 2 * i) };
  });
}

// ── The expert ──

const grennikD = () => bodyOf('grennik').D;
/**
 * One unit beyond his standing spot along z. The fall, the lying pose and the beam of shotHeal1
 * take this same point, so they agree on where he is.
 */
const grennikLies = (): V => vground(GRENNIK_SPOT[0], GRENNIK_SPOT[1] + 1);
/** What a launcher looks like until he brings his own. */
const launcherOf = (L: Matrix): Partial<Actor> => ({ gun: 'grenade', gunM: L });

export interface GrennikOptions {
  yaw?: number;
  sp?: Point;
  nk?: Point;
  expr?: keyof typeof GRENNIK_EXPR;
  faceExtra?: HeroFace;
  at?: Point;
}
export function grennikStand(t: number, o: GrennikOptions = {}): GuestState {
  const hero = bodyOf('grennik');
  const { yaw = Math.PI - 0.4, sp = [0.2, 0, 0], nk = [0, 0, 0], at = vground(...GRENNIK_SPOT) } = o;
  const pose = poseStand(hero.D, { at, yaw, sp, nk });
  const chest = chestOf(hero, pose);
  // Kept apart from L because both forms are passed on: launcher gets the world matrix, launcherOf
  // the one relative to the chest.
  const local = M4.chain(M4.translate(0, -0.05, 0.38), M4.rotY(0.1));
  const L = M4.mul(chest, local);
  const hands = {
    R: hand(M4.point(L, [-0.05, -0.1, -0.12]), M4.dir(L, [0.3, -0.2, 0.8]), M4.dir(L, [1, 0, 0]), 'grip'),
    L: hand(M4.point(L, [0.06, -0.04, 0.2]), M4.dir(L, [-0.3, -0.3, 0.8]), M4.dir(L, [-1, 0, 0]), 'grip'),
  };
  return guestState('grennik', pose, hands, {
    launcher: L,
    face: grennikFace(t, o.expr ?? 'shout', o.faceExtra),
    as: launcherOf(local),
  });
}
export function grennikDown(t: number): GuestState {
  const pose = poseSupine(grennikD(), { at: grennikLies(), yaw: 0.3, nk: [0.4, -0.6, 0] });
  return guestState('grennik', pose, null, { face: grennikFace(t, 'hurt') });
}
export function grennikUp(t: number): GuestState {
  // Until 160.5 he lies as in grennikDown. Then he is on his feet at once, with 1.1 as the first
  // number of sp, which sinks to 0.2 by 162.4. The laugh starts at 0.8 of the eased value, not of
  // the time.
  const up = ease(seg(t, 160.5, 162.4));
  if (up <= 0) return grennikDown(t);
  return grennikStand(t, {
    yaw: Math.PI - 0.6,
    expr: up > 0.8 ? 'laugh' : 'hurt',
    sp: [lerp(1.1, 0.2, up), 0, 0],
  });
}

// ── The runner and the blue ones ──

export function zippetRunState(
  t: number,
  from: readonly [number, number],
  to: readonly [number, number],
  t0: number,
  t1: number,
  expr: keyof typeof ZIPPET_EXPR = 'grin',
): GuestState {
  const k = seg(t, t0, t1);
  const [x, z] = [lerp(from[0], to[0], k), lerp(from[1], to[1], k)];
  // Facing follows from the direction of the run, with x first: from [0, 0] to [1, 0] gives a
  // quarter turn. It does not depend on t, and equal end points give 0.
  const yaw = Math.atan2(to[0] - from[0], to[1] - from[1]);
  // The step count comes from t alone, so a short run still shows quick legs: in shotZippetHeal he
  // covers half a unit of ground in 3.5 units of t.
  const pose = poseRun(VossikZippet.D, { at: vground(x, z), yaw, phase: 2.2 * t, lean: 0.35 });
  return guestState('zippet', pose, null, { face: zippetFace(t, expr) });
}

export interface CrowdOptions {
  t0: number;
  x0: number;
  w: number;
  z0: number;
  d: number;
  n: number;
  dir: 1 | -1;
  seed: number;
  /**
   * p is the share that falls, t the earliest moment and spread how long the falling goes on. With
   * t 10 and spread 2, one who drew 0.25 falls at 10.5.
   */
  die?: { p: number; t: number; spread: number };
  /** How far they run before they would reach the camera. */
  reach?: number;
  /** Nobody comes nearer than this. */
  stop?: number;
}
/**
 * A class from TARQ_MIX that is missing here runs with empty hands; no error is raised, because
 * the lookup gives undefined and held stays undefined.
 */
const guns = { korvash: 'rocket', tinkrel: 'shotgun', grennik: 'grenade', farsel: 'rifle', hulmar: 'minigun' } as const;
/** They run until they fall, each in his own time and way. */
export function tarqCrowd(t: number, o: CrowdOptions): Actor[] {
  // Seven draws are made for each runner in a fixed order, those for falling even without die. So
  // adding die leaves places and speeds as they were, and a larger n adds runners after the same
  // first ones.
  const g = rand(o.seed);
  return Array.from({ length: o.n }, (_, i): Actor => {
    const cls = TARQ_MIX[i % TARQ_MIX.length]!;
    const x = o.x0 + (g() - 0.5) * o.w;
    const z = o.z0 + g() * o.d;
    const speed = 2.2 + 1.2 * g();
    const phase = g();
    const [falls, when, side] = [g(), g(), g() < 0.5 ? -1 : 1];
    const dies = o.die && falls < o.die.p ? o.die.t + when * o.die.spread : Number.POSITIVE_INFINITY;
    // Time stops counting at his death, so the distance freezes there; before t0 it is 0. A speed
    // of 3 and t two units after t0 make 6.
    const ran = speed * Math.max(0, Math.min(t, dies) - o.t0);
    // The shortest of three distances counts: what he ran, his reach, and the gap to stop, cut by
    // up to 30 percent so they do not halt in one line. From z 20 with stop 2 and phase 0.5 the
    // last is 18 times 0.85 = 15.3, which leaves him at 4.7.
    const at =
      z +
      o.dir *
        Math.min(ran, o.reach ?? 3.2 + 2 * phase, o.stop === undefined ? 99 : Math.abs(z - o.stop) * (1 - 0.3 * phase));
    const yaw = o.dir < 0 ? Math.PI : 0;
    const lean = 0.12 * Math.sin(i * 2.1);
    const gun = guns[cls as keyof typeof guns];
    const held = gun && GlimmetPose.aimGun(cls, gun);
    const run = GlimmetPose.run(cls, x, at, yaw + lean, 1.5 * (Math.min(t, dies) - o.t0) + phase);
    // Negative before the fall, and minus infinity for one who survives, so survivors leave by the
    // early return below.
    const since = t - dies;
    const armed = held && { gun, gunM: held.gunM };
    const face = { mouth: since > 0 ? 'o' : 'scream', brows: since > 0 ? 'sad' : 'angry', open: 0.7 } as const;
    if (since <= 0)
      return { cls, team: 'tarq', pose: held ? { ...run, hL: held.hL, hR: held.hR } : run, face, ...armed };
    // Thrown back, and then it is quiet around him.
    const k = Math.min(1, since / 0.62);
    const back = at - o.dir * 1.15 * k;
    const rest =
      side > 0
        ? GlimmetPose.supine(cls, x, back, yaw + 0.5 * lean)
        : GlimmetPose.prone(cls, x, back, yaw + Math.PI + lean);
    const up: V = V3.norm([0.5 * side * k, 1 - k, -o.dir * 1.1 * k]);
    // Sinks from standing height to 0.3 with a hop of 0.75 on top: halfway it is half the standing
    // height plus 0.15 plus 0.75.
    const high = GlimmetCast.standY(cls) * (1 - k) + 0.3 * k + 0.75 * Math.sin(Math.PI * k);
    const flies = GlimmetPose.airborne(cls, [x, high, back], up, [0, k * 0.8, o.dir]);
    // The resting pose and the shadow come in together at k = 1. A fallen one carries no gun,
    // since armed is left out here.
    return { cls, team: 'tarq', pose: k < 1 ? flies : rest, face, shadow: k >= 1 };
  });
}

// ── Getting ready ──

export function shotGlove(t: number): SalvikStage {
  const u = seg(t, 132.84, 133.92);
  const snap = ease(seg(t, 132.95, 133.35));
  const pose = salvikStand({ at: [-1.6, 0, 0.6], yaw: Math.PI / 2, sp: [0.05, 0, 0] });
  const chest = chestOf(VossikSalvik, pose);
  const hp = M4.point(chest, [-0.12, 0.25, 0.42 + 0.06 * snap]);
  const up = M4.dir(chest, [0.2, 0.6 + 0.2 * snap, 0.8]);
  const R = hand(hp, up, M4.dir(chest, [0.6, -0.3, 0.6]), snap > 0.5 ? 'open' : 'fist');
  // The wrist is taken 0.1 back from the hand, against the fingers. The other hand starts 0.15
  // beyond it and ends 0.05 beyond; this hand opens when snap passes 0.5.
  const wrist = V3.sub(hp, V3.mul(V3.norm(up), 0.1));
  // The other hand pulls at the cuff and lets go.
  const pull = V3.sub(wrist, V3.mul(V3.norm(up), 0.05 + 0.1 * (1 - snap)));
  const L = hand(
    V3.add(pull, M4.dir(chest, [0.05, 0, 0])),
    M4.dir(chest, [-1, 0.1, 0.2]),
    M4.dir(chest, [0, 0, -1]),
    'pinch',
  );
  return lab({
    shot: 'glove',
    env: ENV.labDark,
    hulmar: null,
    camera: cam(V3.add(hp, [0.35 - 0.1 * u, 0.08, 0.22]), V3.add(hp, [0, 0.02, 0]), 40),
    salvik: salvikState(pose, { R, L }, { outfit: 'lab', blood: 0, face: salvikFace(t, 'stern') }),
  });
}

export function shotCoat(t: number): SalvikStage {
  const u = seg(t, 133.92, 134.64);
  const pose = salvikWalk({ at: [-1.6 + 0.4 * u, 0, 0.6], yaw: Math.PI / 2, phase: 0.6 * u, lean: 0.05 });
  const state = salvikState(pose, null, {
    outfit: 'coat',
    flare: 1 - 0.6 * u,
    pack: { meter: 0.05 },
    face: salvikFace(t, 'stern'),
  });
  const knee = state.m.pts.kneeR;
  return lab({
    shot: 'coat',
    env: ENV.labDark,
    hulmar: null,
    camera: cam(V3.add(knee, [0.35, -0.25, 0.75]), V3.add(knee, [0, 0.1, 0]), 50),
    salvik: state,
  });
}

export function shotMenderGrab(t: number): SalvikStage {
  const u = ease(seg(t, 134.64, 136.43));
  const m = salvikGun(t, {
    at: [-1.2, 0, 0.6],
    yaw: Math.PI / 2 + 0.3,
    raise: 0.1 * seg(t, 134.64, 136.43),
    meter: 0.05,
  });
  const gun = (local: Point) => M4.point(m.mender!, local);
  return lab({
    shot: 'menderGrab',
    env: ENV.labDark,
    hulmar: null,
    camera: cam(V3.lerp(gun([0.35, 0.18, -0.15]), gun([0.3, 0.05, 0.4]), u), gun([0, 0, 0.15]), 44),
    salvik: m,
  });
}

export function shotDoor(t: number): SalvikStage {
  // Light shows from 137.9, a moment before the door moves at 138. The opening reaches 0.35 at
  // 138.513, where shotReveal begins in white.
  const light = seg(t, 137.9, 138.4);
  return {
    shot: 'door',
    kind: '3d',
    set: 'door',
    env: ENV.door,
    setOpts: { doorOpen: 0.35 * ease(seg(t, 138, 138.513)) },
    camera: cam([0, 1.45, 3.4], [0, 1.45, 0], 46),
    glows: light > 0 ? [{ p: [0, 1.45, -0.3], s: 2.5 * light, a: light, tint: [1, 1, 1] }] : [],
  };
}

export function shotReveal(t: number): SalvikStage {
  const u = seg(t, 138.513, 144.102);
  // The walk is over at 0.625 of the shot, about t = 142. From then walk is left out, and
  // salvikGun gives him the standing pose at z = 0.4, where shotPose picks him up.
  const walk = Math.min(1, 1.6 * u);
  return {
    shot: 'reveal',
    kind: '3d',
    set: 'fog',
    env: ENV.fog,
    camera: cam([0.1, 1.1, 3.1], [0, 1.15, 0], 44),
    salvik: salvikGun(t, {
      at: [0, 0, lerp(-1.6, 0.4, walk)],
      ...(walk < 1 && { walk: 0.9 * t }),
      flare: 0.6 + 0.4 * Math.sin(3 * t),
      meter: 0.1,
    }),
    doves: doveSwarm(t, [0, 0, 0.3], 9, 21),
    glows: [{ p: [0, 1.6, -3.5], s: 6, a: 0.6, tint: [0.85, 0.9, 1] }],
    white: 0.5 * (1 - seg(t, 138.513, 139.2)),
  };
}

export function shotPose(t: number): SalvikStage {
  const m = salvikGun(t, { at: [0, 0, 0.4], yaw: -0.2, flare: 0.3, meter: 0.1, nk: [0.05, 0.1, 0] });
  const head = headPos(m);
  return {
    shot: 'pose',
    kind: '3d',
    set: 'fog',
    env: ENV.fog,
    camera: cam(V3.add(head, [0.12, -0.6, 1.25]), V3.add(head, [0.05, -0.32, 0]), 42),
    salvik: m,
    ...(t > 145.6 && { hulmar: hulmarGun(t, { at: [0.75, 0, -0.9 + 0.9 * (t - 145.6)], yaw: -0.3, expr: 'stern' }) }),
  };
}

// ── The valley ──

export function shotOverShoulder(t: number): SalvikStage {
  // u carries the brute 4.5 further out and drives both booms. Each runs 1.8 cycles, half a cycle
  // apart, so one is starting while the other is midway.
  const u = seg(t, 146.521, 149.107);
  const m = salvikGun(t, { at: vground(...BASE_OUT), yaw: 0.15, meter: 0.15 });
  const head = headPos(m);
  return valley({
    shot: 'overShoulder',
    camera: cam(V3.add(head, [-0.62, 0.16, -0.8]), V3.add(head, [0.8, -0.6, 6]), 50),
    salvik: m,
    hulmar: hulmarGun(t, {
      at: vground(BASE_OUT[0] + 0.6, BASE_OUT[1] + 2.5 + 4.5 * u),
      yaw: 0.1,
      walk: 1.1 * t,
      expr: 'stern',
    }),
    actors: tarqCrowd(t, { t0: 146.5, x0: 6, w: 10, z0: 18, d: 8, n: 8, dir: -1, seed: 71, reach: 9 }),
    booms: [
      { p: vground(4, 6), u: (1.8 * u) % 1, s: 2.4, seed: 31 },
      { p: vground(10, 10), u: (1.8 * u + 0.5) % 1, s: 2, seed: 32 },
    ],
  });
}

export function shotGrennikYell(t: number): SalvikStage {
  const state = grennikStand(t, { nk: [-0.25, 0.1, 0] });
  const eye = M4.point(state.m.head, [0.15, -0.1, 0.9]);
  return valley({
    shot: 'grennikYell',
    env: ENV.valleyBack,
    camera: shaken(cam(eye, V3.add(headPos(state), [0, -0.15, 0]), 44), t, 0.02, 9),
    grennik: state,
    wash: [1, 0.85, 0.3, 0.55 * (1 - seg(t, 149.107, 149.4))],
  });
}
export function shotGrennikBoom(t: number): SalvikStage {
  const state = grennikStand(t, { expr: 'hurt' });
  const head = headPos(state);
  const u = seg(t, 151.15, 151.53);
  return valley({
    shot: 'grennikBoom',
    camera: cam(V3.add(head, [-0.8, 0.2, -1.6]), head, 50),
    grennik: state,
    ...(t > 151.15 && {
      booms: [{ p: V3.add(head, [0.2, -0.8, -0.4]), u: 0.6 * u, s: 2.6, seed: 41 }],
      wash: [1, 0.8, 0.25, 0.8 * (1 - u)],
    }),
  });
}
export function shotFallen(t: number): SalvikStage {
  // He drops from 0.8 to 0.3 above the spot where he will lie, tipping over as he does. At 1
  // grennikDown takes over on the same spot, and the dove joins him after that.
  const fall = seg(t, 152.28, 152.9);
  const at = grennikLies();
  const { D } = bodyOf('grennik');
  const state =
    fall < 1
      ? guestState(
          'grennik',
          poseAir(D, {
            p: V3.add(at, [0, 0.5 * (1 - fall) + 0.3, 0]),
            up: [0.3, 1 - 0.8 * fall, fall],
            fwd: [0, -fall, 1],
            tuck: 0.3,
          }),
          null,
          { face: grennikFace(t, 'hurt') },
        )
      : grennikDown(t);
  const chest = state.m.pts.chest;
  return valley({
    shot: 'fallen',
    camera: cam(V3.add(chest, [1.1, 0.5, 1.4]), chest, 44),
    grennik: state,
    dust: [{ p: chest, u: fall, s: 1, a: 0.6 }],
    ...(t > 152.9 && {
      doves: [mourner(V3.add(headPos(state), [0.3, -0.1, 0.02]), t, 153.4, -1.4, [0.6, 0.8, 0.2])],
    }),
  });
}

/**
 * Worked out once for the four shots that use it, so that he does not shift from one to the next.
 */
const BY_BASE = vground(BASE_OUT[0], BASE_OUT[1] + 1.5);
export function shotSalvikLook(t: number): SalvikStage {
  const turn = ease(seg(t, 154.9, 156));
  const m = salvikGun(t, {
    at: BY_BASE,
    yaw: 0.6 - 1.2 * turn,
    expr: 'focus',
    meter: 0.25,
    nk: [0, 0.3 - 0.5 * turn, 0],
  });
  const camera = faceCam(m, [0.08 - 0.2 * turn, -0.04, 0.55], [0, -0.05 - 0.25 * turn, 0], 42);
  return valley({ shot: 'salvikLook', set: 'fog', env: ENV.grey, blur: 0.3, camera, salvik: m, ...haze(t, camera) });
}
export function shotHeal1(t: number): SalvikStage {
  const target = V3.add(grennikLies(), [0, 0.4, 0]);
  const m = salvikGun(t, { at: BY_BASE, yaw: 0.5, expr: 'focus', meter: 0.3, raise: 0.05, aimAt: target });
  const chest = (local: Point) => M4.point(m.m.chest, local);
  return valley({
    shot: 'heal1',
    camera: cam(chest([0.35, 0.55, 1.6]), chest([0, 0.14, 0.2]), 44),
    salvik: m,
    ...(seg(t, 158.6, 158.9) > 0 && { beams: [healBeam(m, target, false)] }),
  });
}
export function shotBeamGrennik(t: number): SalvikStage {
  const state = grennikUp(t);
  // Found anew from the rising pose, so barrel and beam follow his chest as he gets up.
  const c = M4.point(state.m.chest, [0, 0.2, 0]);
  const m = salvikGun(t, { at: BY_BASE, yaw: 0.5, expr: 'focus', meter: 0.35, aimAt: c });
  // Until 160.5 the dove stays at his head; then it flies off in a straight line, and from 161.4
  // it is left out. By then its offset from his lying place has become [-1.23, 1.9, -0.18].
  return valley({
    shot: 'beamGrennik',
    camera: cam(V3.add(c, [1.6, 0.6, 2.2]), V3.add(c, [-0.3, 0, 0]), 44),
    grennik: state,
    salvik: m,
    beams: [healBeam(m, c, false)],
    ...(t < 161.4 && {
      doves: [
        t < 160.5
          ? mourner(V3.add(headPos(state), [0.3, -0.1, 0.02]), t, 150, -1.4)
          : {
              M: M4.chain(
                M4.translate(
                  ...V3.add(grennikLies(), [0.3 - 1.7 * (t - 160.5), 0.1 + 2 * (t - 160.5), 0.9 - 1.2 * (t - 160.5)]),
                ),
                M4.rotY(-2.2),
              ),
              flap: 0.9 * Math.sin(34 * t),
            },
      ],
    }),
  });
}
export function shotHealing(t: number): SalvikStage {
  const target = V3.add(vground(GRENNIK_SPOT[0] + 1, GRENNIK_SPOT[1] + 2), [0, 1, 0]);
  const m = salvikGun(t, {
    at: BY_BASE,
    yaw: 0.9,
    expr: t > 163.4 ? 'stern' : 'focus',
    meter: 0.4,
    flare: 0.3,
    aimAt: target,
  });
  const chest = (local: Point) => M4.point(m.m.chest, local);
  return valley({
    shot: 'healing',
    camera: cam(chest([-0.6, 0.3, 1.8]), chest([0, 0.25, 0.2]), 46),
    salvik: m,
    beams: [healBeam(m, target, false)],
  });
}

export function shotZippetHeal(t: number): SalvikStage {
  const runner = zippetRunState(
    t,
    [TUNNEL[0] + 1.5, TUNNEL[1] + 1.2],
    [TUNNEL[0] + 1.8, TUNNEL[1] + 1.6],
    166,
    169.5,
    t < 167.5 ? 'happy' : 'grin',
  );
  const to = M4.point(runner.m.chest, [0, 0.2, 0]);
  const m = salvikGun(t, {
    at: vground(BASE_OUT[0] - 1.5, BASE_OUT[1] + 1.2),
    yaw: 0.2,
    expr: 'focus',
    meter: 0.45,
    aimAt: to,
  });
  // The eye and the point looked at move by the same push, from a wide view to 0.62 before his
  // face in 0.7 units of t.
  const push = ease(seg(t, 166.5, 167.2));
  const head = headPos(runner);
  return valley({
    shot: 'zippetHeal',
    camera: cam(
      V3.lerp(V3.add(head, [2.6, 0.4, 4.2]), M4.point(runner.m.head, [0.05, 0.02, 0.62]), push),
      V3.lerp(V3.add(head, [0, -0.5, 0]), head, push),
      42,
    ),
    salvik: m,
    zippet: runner,
    beams: [healBeam(m, to, false)],
  });
}
export function shotZippetRun(t: number): SalvikStage {
  // Where shotZippetHeal lets him stop; shotZippetFlex then stands him at the end of this run. The
  // three must be kept in line.
  const from = [TUNNEL[0] + 1.8, TUNNEL[1] + 1.6] as const;
  const runner = zippetRunState(t, from, [TUNNEL[0] + 4, TUNNEL[1] + 6], 169.46, 170.5);
  const chest = runner.m.pts.chest;
  return valley({
    shot: 'zippetRun',
    blur: 0.2,
    camera: cam(V3.add(chest, [-2.5, 0.4, 1.5]), chest, 46),
    guests: [runner],
  });
}
export function shotZippetFlex(t: number): SalvikStage {
  const { D } = VossikZippet;
  const pose = poseStand(D, { at: vground(TUNNEL[0] + 4, TUNNEL[1] + 6), yaw: -0.6, sp: [-0.15, 0.3, 0] });
  const chest = chestOf(VossikZippet, pose);
  const [p, d] = [(at: Point) => M4.point(chest, at), (way: Point) => M4.dir(chest, way)];
  const state = guestState(
    'zippet',
    pose,
    {
      R: hand(p([-0.3, 0.5, 0.1]), d([0.1, 1, 0]), d([0, 0, 1]), 'fist'),
      L: hand(p([0.4, 0.15, 0.15]), d([1, 0.2, 0.2]), d([0, -1, 0]), 'open'),
    },
    { face: zippetFace(t, 'grin') },
  );
  const c = p([0, 0.3, 0]);
  return valley({ shot: 'zippetFlex', camera: cam(V3.add(c, [-0.6, -0.4, 1.6]), c, 46), zippet: state });
}
export function shotZippetGib(t: number): SalvikStage {
  const u = seg(t, 171.38, 172.13);
  const h = hulmarGun(t, { at: vground(...HULMAR_SPOT), yaw: 0.2, expr: 'stern', fire: true });
  const { muzzle, drum } = HulmarProps.gunGrips(h.gun!.M);
  // Crosses in front of the gun in an arc, 0.6 above the muzzle at either end and 1.1 halfway. His
  // up vector meanwhile turns 8 radians, a little over one and a quarter turns.
  const p = V3.add(muzzle, [lerp(-1.5, 2.5, u), 0.6 + 0.5 * Math.sin(Math.PI * u), lerp(2.5, 1, u)]);
  const pose = poseAir(VossikZippet.D, { p, up: [Math.sin(8 * u), Math.cos(8 * u), 0.3], fwd: [1, 0, 0.2], tuck: 0.2 });
  return valley({
    shot: 'zippetGib',
    camera: cam(V3.add(drum, [-0.6, 0.25, 0.9]), V3.add(muzzle, [0.5, 0.3, 1.5]), 50),
    hulmar: h,
    zippet: guestState('zippet', pose, null, { face: zippetFace(t, 'scream') }),
    wash: [1, 0.75, 0.3, 0.45 * (1 - u)],
    ...muzzleFx(h, t, { booms: [{ p: V3.add(muzzle, [0.2, 0.6, 1.8]), u: 0.8 * u, s: 1.8, seed: 51 }] }),
  });
}
export function shotTarqKorvash(t: number): SalvikStage {
  const at = vground(HULMAR_SPOT[0] - 1, HULMAR_SPOT[1] + 7);
  const { hL, hR, gunM } = GlimmetPose.aimGun('korvash', 'rocket');
  const pose = { ...GlimmetPose.stand('korvash', at[0], at[2], Math.PI + 0.3, { y: at[1] }), hL, hR };
  // Above 0 the runner vanishes and the boom starts, but the trooper stays until 0.35, about t =
  // 174.14, so he goes while the boom is in progress. Zippet's run is timed to 174 and is thus cut
  // just before its end.
  const hit = seg(t, 173.9, 174.59);
  const trooper: Actor = {
    cls: 'korvash',
    team: 'tarq',
    pose,
    gun: 'rocket',
    gunM,
    face: { mouth: t > 173 ? 'o' : 'frown', brows: 'up' },
  };
  return valley({
    shot: 'tarqKorvash',
    env: ENV.valleyBack,
    camera: cam(V3.add(at, [1.6, 1.1, -2.6]), V3.add(at, [0, 1.1, 0]), 46),
    ...(hit < 0.35 && { actors: [trooper] }),
    zippet:
      hit > 0 ? null : zippetRunState(t, [at[0] + 3, at[2] - 2.5], [at[0] + 0.6, at[2] - 0.6], 172.67, 174, 'yell'),
    ...(hit > 0 && { booms: [{ p: V3.add(at, [0.6, 1, -0.7]), u: hit, s: 1.6, seed: 61 }] }),
  });
}

export function shotHulmarProfile(t: number): SalvikStage {
  const h = hulmarGun(t, { at: vground(...HULMAR_SPOT), yaw: 0.2, expr: 'stern' });
  return valley({
    shot: 'hulmarProfile',
    camera: faceCam(h, [-0.45, 0, 0.42], [0.1, -0.02, 0.2], 42),
    hulmar: h,
    booms: [{ p: vground(4, 12), u: seg(t, 174.6, 175.4), s: 2.5, seed: 62 }],
  });
}
/**
 * They start between 1.4 and 3 in z and run at most 2, so none passes -0.6; the camera stands at
 * -1.2.
 */
export const shotFeet = (t: number): SalvikStage =>
  valley({
    shot: 'feet',
    env: ENV.valleyBack,
    camera: cam(V3.add(vground(5.5, -1.2), [0, 0.3, 0]), V3.add(vground(5.5, 2), [0, 0.45, 0]), 60),
    actors: tarqCrowd(t, { t0: 175.4, x0: 5.5, w: 2.4, z0: 1.4, d: 1.6, n: 6, dir: -1, seed: 73, reach: 2 }),
    blur: 0.25,
    dust: [{ p: vground(5.5, 0.5), u: (1.5 * t) % 1, s: 1.2, a: 0.5 }],
  });
/**
 * Both callers share one seed, so the eight of shotHulmarGrin are the first eight of the fourteen
 * in shotTarqCharge, at the same places for the same t.
 */
const charge = (t: number, n: number) => tarqCrowd(t, { t0: 176.5, x0: 5.5, w: 5, z0: 2, d: 6, n, dir: -1, seed: 74 });
export const shotTarqCharge = (t: number): SalvikStage =>
  valley({
    shot: 'tarqCharge',
    env: ENV.valleyBack,
    camera: shaken(cam(V3.add(vground(5.5, -2.5), [0, 1.2, 0]), V3.add(vground(5.5, 4), [0, 1, 0]), 44), t, 0.03, 11),
    actors: charge(t, 14),
  });
export function shotHulmarGrin(t: number): SalvikStage {
  const h = hulmarGun(t, { at: vground(...HULMAR_SPOT), yaw: 0.2, nk: [0, -0.35, 0], expr: t < 179.4 ? 'grin' : 'oh' });
  return valley({
    shot: 'hulmarGrin',
    camera:
      t < 178.45
        ? faceCam(h, [-0.45, 0.02, 0.42], [0.1, -0.02, 0.15], 42)
        : faceCam(h, [-0.08, 0.02, 0.66], [0, -0.03, 0.03], 40),
    hulmar: h,
    actors: charge(t, 8),
    wash: [1, 0.6, 0.15, 0.7 * (1 - seg(t, 178.01, 178.45))],
  });
}

// ── Into the red ──

/** Smoke of the battle drifts by behind whoever is seen alone; the further the needle climbs, the more it glows. */
function haze(t: number, camera: Shot, heat = 0): Pick<SalvikStage, 'smoke' | 'glows'> {
  const ahead = V3.norm(V3.sub(camera.at, camera.eye));
  const aside = V3.norm(V3.cross(ahead, [0, 1, 0]));
  // Turns camera terms into a place: far along the view, x to the side, y straight up in the
  // world. It needs a view that is not vertical, or aside has no direction.
  const behind = (far: number, x: number, y: number): V =>
    V3.add(V3.add(camera.eye, V3.mul(ahead, far)), V3.add(V3.mul(aside, x), [0, y, 0]));
  const smoke = Array.from({ length: 14 }, (_, at) => {
    // Puffs drift between -4.5 and 4.5 and then begin again; one crossing takes about 28.6 units
    // of t. a falls to 0 at both ends and holds its full 0.5 over the middle half, so the jump
    // back is not seen.
    const drift = (((hash(at, 7) + 0.035 * t) % 1) - 0.5) * 9;
    const high = (at % 4) / 3;
    const light = 0.3 + 0.34 * high + 0.08 * hash(at, 3);
    return {
      p: behind(5 + 2 * hash(at, 5), drift, -2 + 3.6 * high),
      s: 2.6 + 1.8 * hash(at, 9),
      a: 0.5 * Math.min(1, 4 * (0.5 - Math.abs(drift) / 9)),
      rot: at + 0.12 * t,
      tint: [light + 0.3 * heat, light * (1 - 0.1 * heat), light * (0.96 - 0.4 * heat)],
    };
  });
  return { smoke, glows: [{ p: behind(7, -1.6, -0.9), s: 7, a: 0.25 + 0.45 * heat, tint: [1, 0.62, 0.34] }] };
}

const spot2 = vground(...SALVIK_SPOT2);
export function shotNoIdea(t: number): SalvikStage {
  const m = salvikGun(t, {
    at: spot2,
    yaw: 0.45,
    expr: t < 180.2 ? 'grin' : t < 182.4 ? 'mad' : 'gleeful',
    meter: lerp(0.6, 0.95, seg(t, 179.6, 183.1)),
    nk: [-0.2 * seg(t, 180.8, 181.6), -0.25, 0],
    faceExtra: { look: t < 180.8 ? [-0.2, 0] : [0, 0.35] },
  });
  const camera = faceCam(m, [0.3, -0.22, 0.42], [0, -0.06, 0.03], 40);
  return valley({
    shot: 'noIdea',
    set: 'fog',
    env: ENV.grey,
    camera,
    salvik: m,
    ...haze(t, camera, 0.5 * seg(t, 179.6, 183.1)),
  });
}
export function shotMeter(t: number): SalvikStage {
  // The lamp comes on 0.1 after the needle has reached 1 at 184.2. The glow added to the picture
  // depends on the same flag.
  const lit = t > 184.3;
  const meter = lerp(0.62, 1, ease(seg(t, 183.2, 184.2)));
  const m = salvikGun(t, { at: spot2, yaw: 0.45, expr: 'mad', meter, lit });
  const box = meterPlace(packM(m));
  // n points out of the meter's face; the camera stands off along it, closing from 0.32 to 0.18,
  // so it looks at the dial nearly head on.
  const [f, n] = [M4.point(box, [0, 0, 0.03]), V3.norm(M4.dir(box, [0, 0, 1]))];
  const zoom = ease(seg(t, 183.1, 184.6));
  return valley({
    shot: 'meter',
    set: 'fog',
    env: { ...ENV.door, ambTop: [0.66, 0.64, 0.62], ambBot: [0.5, 0.48, 0.46] },
    camera: cam(V3.add(f, V3.mul(n, lerp(0.32, 0.18, zoom))), V3.add(f, [0, -0.01 * zoom, 0]), 40),
    salvik: m,
    ...(lit && { glows: [{ p: M4.point(box, [0, -0.035, 0.04]), s: 0.12, a: 0.8, tint: [1, 0.55, 0.2] }] }),
  });
}
const BULB = [0, 0.12, -0.09];
export function shotPackGlow(t: number): SalvikStage {
  const u = seg(t, 184.643, 186.937);
  const m = salvikGun(t, { at: spot2, yaw: 0.45, expr: 'mad', meter: 1, lit: true, nk: [0, 0.4, 0] });
  const pack = (local: Point) => M4.point(packM(m), local);
  const chimney = (x: number): Glow => ({ p: pack([x, 0.62, 0]), s: 0.2, a: 0.6, tint: [1, 0.6, 0.2] });
  const camera = cam(pack([0.62 - 0.12 * u, 0.32, -0.32]), pack([-0.05, 0.3, 0.05]), 46);
  // Taken apart here so that the bulb, chimneys and puffs can be added to the haze. Spreading the
  // result into the stage beside these lists would lose one or the other, since a later key
  // replaces an earlier one.
  const { smoke = [], glows = [] } = haze(t, camera, 0.6 + 0.2 * u);
  return valley({
    shot: 'packGlow',
    set: 'fog',
    env: ENV.grey,
    camera,
    salvik: m,
    glows: [
      ...glows,
      { p: pack(BULB), s: 0.35 + 0.1 * Math.sin(9 * t), a: 0.95, tint: [1, 0.5, 0.18] },
      chimney(0.1),
      chimney(-0.1),
    ],
    smoke: [
      ...smoke,
      ...[0.1, -0.1].flatMap((x) =>
        [0, 1, 2, 3].map((puff) => {
          // Four puffs a quarter cycle apart rise 0.5 from each chimney while growing and fading
          // to 0. The 0.13 keeps the two chimneys out of step.
          const k = (t * 0.9 + puff / 4 + (x > 0 ? 0 : 0.13)) % 1;
          return {
            p: pack([x, 0.66 + 0.5 * k, -0.1 * k]),
            s: 0.07 + 0.3 * k,
            a: 0.5 * (1 - k),
            rot: puff + 2 * k,
            tint: [0.9, 0.87, 0.82],
          };
        }),
      ),
    ],
  });
}
export function shotAim(t: number): SalvikStage {
  const r = ease(seg(t, 186.94, 187.6));
  const m = salvikGun(t, {
    at: spot2,
    yaw: 0.45,
    expr: 'mad',
    meter: 1,
    lit: true,
    raise: 0.1 * r,
    aimPitch: -0.1 * r,
  });
  const chest = (local: Point) => M4.point(m.m.chest, local);
  const camera = cam(chest([-0.25, 0.3, 0.95]), chest([0, 0.25, 0]), 46);
  const { smoke = [], glows = [] } = haze(t, camera, 0.9);
  return valley({
    shot: 'aim',
    set: 'fog',
    env: ENV.grey,
    camera,
    salvik: m,
    smoke,
    glows: [...glows, { p: M4.point(packM(m), BULB), s: 0.4, a: 0.9, tint: [1, 0.5, 0.18] }],
  });
}
export function shotSurgeFlash(t: number): SalvikStage {
  const u = seg(t, 188.104, 189.314);
  const m = salvikGun(t, { at: spot2, yaw: 0.45, expr: 'mad', meter: 1, lit: true, raise: 0.1, aimPitch: 0.1 });
  const chest = (local: Point) => M4.point(m.m.chest, local);
  const camera = cam(chest([1.4, 0.3, 2.2]), chest([0.4, 0.2, 0.8]), 46);
  // The smoke of the haze is used at 45 percent and its glow is left out. The wash is gone after
  // the first quarter of the shot, about t = 188.41.
  return valley({
    shot: 'surgeFlash',
    set: 'fog',
    env: ENV.door,
    camera,
    salvik: m,
    smoke: haze(t, camera, 1).smoke!.map((puff) => ({ ...puff, a: 0.45 * puff.a })),
    beams: [healBeam(m, V3.add(vground(...HULMAR_SPOT), [0, 1.3, 0]), true)],
    wash: [1, 0.4, 0.3, 0.85 * (1 - seg(u, 0, 0.25))],
  });
}
export function shotHulmarReady(t: number): SalvikStage {
  // Drives the camera's swing and the blur together. The sine makes the blur 0 at both ends and
  // 0.6 halfway, and the change of face at 189.95 falls inside the swing, where the movement
  // covers it.
  const whip = seg(t, 189.75, 189.98);
  const h = hulmarGun(t, {
    at: vground(...HULMAR_SPOT),
    yaw: 0.2,
    expr: t > 189.95 ? 'happy' : 'stern',
    nk: [0, 0.2, 0],
  });
  return valley({
    shot: 'hulmarReady',
    blur: 0.6 * Math.sin(Math.PI * whip),
    camera: faceCam(h, [0.25 + 0.6 * whip, -0.08, 0.7], [0, -0.06, 0.03], 40),
    hulmar: h,
  });
}
export function shotBeamCar(t: number): SalvikStage {
  const h = hulmarGun(t, { at: vground(...HULMAR_SPOT), yaw: 0.2, expr: 'happy' });
  const c = M4.point(h.m.chest, [0, 0.25, 0]);
  const m = salvikGun(t, { at: spot2, yaw: 0.45, expr: 'mad', meter: 1, lit: true, aimAt: c });
  return valley({
    shot: 'beamCar',
    blur: 0.15,
    camera: cam(V3.add(c, [-2.6, 0.2, 2.8]), V3.add(c, [0.5, 0, -0.5]), 48),
    hulmar: h,
    salvik: m,
    beams: [healBeam(m, c, true)],
  });
}
export { GRENNIK_EXPR, spline };
