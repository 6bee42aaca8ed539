// Done to a turn: the charged pair, the smoke, the hill.
import { ease, lerp } from '#kits/films/frame.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { Actor, ClassId, HeroFace, Point } from '../kit/types.ts';
import { faceCam } from './act2.ts';
import {
  type BruteOptions,
  doveSwarm,
  healBeam,
  hulmarGun,
  muzzleFx,
  nozzle,
  salvikGun,
  tarqCrowd,
  valley,
} from './act3.ts';
import { type HULMAR_EXPR, hulmarFace, type SALVIK_EXPR, salvikFace, voiceOf } from './faces.ts';
import { ENV, HANGAR, PILE, PILE_H, pileH, STRIPES, smoky, TARQ_MIX } from './places.ts';
import { bodyOf, cam, chestOf, guestState, hand, headPos, poseStand, seg, spline } from './shots.ts';
import type { Beam, GuestState, HulmarState, Item, Partly, SalvikStage, SalvikState, Smoke } from './stage-types.ts';

/**
 * Spreads `part` last, so a shot can override the set or light for one frame; `shotHulmarEyes`
 * swaps `env` this way.
 */
export const hangar = (part: Partly): SalvikStage => ({ kind: '3d', set: 'hangar', env: ENV.hangar, ...part });

interface PairOptions extends Pick<BruteOptions, 'yaw' | 'fire' | 'metal' | 'eyes' | 'walk'> {
  dx?: number;
  dz?: number;
  hexpr?: keyof typeof HULMAR_EXPR;
  mexpr?: keyof typeof SALVIK_EXPR;
}
/**
 * Builds the two in a fixed order: Hulmar first, because the chest point `c` comes from his
 * finished pose, then Salvik, who aims at `c`, then the beam, which ends there. `dx` and `dz` move
 * both, since Salvik is placed from `hp`. `yaw` turns each of them on the spot and leaves the gap
 * between them unrotated.
 */
export function surgePair(t: number, o: PairOptions = {}): { h: HulmarState; md: SalvikState; c: V; beam: Beam } {
  const hp: V = [HANGAR[0] + 0.6 + (o.dx ?? 0), 0, HANGAR[1] + (o.dz ?? 0)];
  const { yaw = 0 } = o;
  const h = hulmarGun(t, {
    at: hp,
    yaw,
    fire: o.fire === true,
    metal: o.metal ?? 0,
    eyes: o.eyes ?? 0,
    expr: o.hexpr ?? 'roar',
    ...(o.walk !== undefined && { walk: o.walk }),
  });
  const c = M4.point(h.m.chest, [0, 0.25, 0]);
  // Salvik stands 1.3 to the side and 1.6 behind. His walk runs 0.2 ahead of Hulmar's, so the two
  // don't step in unison, and without a `walk` the key is left out altogether.
  const md = salvikGun(t, {
    at: [hp[0] - 1.3, 0, hp[2] - 1.6],
    yaw: 0.4 + yaw,
    expr: o.mexpr ?? 'mad',
    meter: 1,
    lit: true,
    flare: 0.4,
    aimAt: c,
    ...(o.walk !== undefined && { walk: o.walk + 0.2 }),
  });
  return { h, md, c, beam: healBeam(md, c, true) };
}

// ── The hill ──

const PILE_SEED = 97;
/**
 * Drawn once at load from a fixed seed, so the heap is the same in every frame and shot. Each body
 * takes four draws in order: angle, distance, yaw, prone. An extra draw in between would reshuffle
 * all the bodies after it.
 */
export const PILE_BODIES = (() => {
  const g = rand(PILE_SEED);
  return Array.from({ length: 26 }, (_, i) => {
    const a = 2 * Math.PI * g();
    // The square root spreads bodies evenly over the disc; without it they would bunch at the
    // centre. Height then falls off as a parabola: at r = 1.3 it is about 0.77 of `PILE_H`, and at
    // the 2.6 rim about 0.07, still above zero because the divisor is 2.7.
    const r = 2.6 * Math.sqrt(g());
    const yaw = 2 * Math.PI * g();
    const prone = g() < 0.5;
    return {
      x: PILE[0] + r * Math.cos(a),
      y: PILE_H * Math.max(0, 1 - (r / 2.7) ** 2),
      z: PILE[2] + 0.8 * r * Math.sin(a),
      yaw,
      prone,
      cls: TARQ_MIX[i % TARQ_MIX.length]! as ClassId,
    };
  });
})();
/**
 * Both the bodies and their feet are lowered by this, so the two stay in step when it changes.
 */
const SUNK = 0.2;
/** They lie along the slope, not through it. */
function lying({ x, y, z, yaw, prone, cls }: (typeof PILE_BODIES)[number], i: number): Actor {
  // Height of the hill at a distance along the way the body faces. Half a unit ahead minus half a
  // unit behind gives the rise over one unit, which becomes the tilt.
  const way = (far: number) => pileH(x + far * Math.sin(yaw), z + far * Math.cos(yaw));
  const slope = (way(0.5) - way(-0.5)) * 0.9;
  // They make up the hill: the healer stands on them, not among them.
  const near = Math.max(0, 1 - Math.hypot(x - PILE[0] - 0.05, z - PILE[2] - 0.15) / 1.2);
  // Steeper ground lifts the body a little, uphill or down alike. With a slope of 0.4 far from the
  // middle, the height is y - 0.2 + 0.03 + 0.02, so 0.15 below the surface.
  const options = { y: y - SUNK - 0.5 * near + 0.03 + 0.05 * Math.abs(slope), tilt: slope || 0.05 };
  const pose = prone ? GlimmetPose.prone(cls, x, z, yaw, options) : GlimmetPose.supine(cls, x, z, yaw, options);
  for (const side of ['fLw', 'fRw'] as const) {
    // The body has one straight tilt but the hill curves, so each foot is set again to the hill's
    // height at its own x and z. A pose without that foot is left alone.
    const foot = pose[side];
    if (foot) pose[side] = [foot[0]!, pileH(foot[0]!, foot[2]!) - SUNK + 0.09, foot[2]!];
  }
  return {
    cls,
    team: 'tarq',
    pose,
    shadow: false,
    face: { mouth: i % 3 ? 'open' : 'frown', eyes: 'shut', brows: 'sad' },
  };
}
/**
 * Worked out once and handed to every hill shot. `pile` copies the list but not the actors in it,
 * so changing one in a shot would change it in all later frames.
 */
export const pileActors: readonly Actor[] = PILE_BODIES.map(lying);
/**
 * `actors` comes after the spread on purpose: a shot's own actors join the heap. Were `part`
 * spread last, as in `hangar`, they would replace it.
 */
export const pile = (part: Partly): SalvikStage => ({
  kind: '3d',
  set: 'pile',
  env: ENV.pile,
  ...part,
  actors: [...pileActors, ...(part.actors ?? [])],
});

/**
 * Names starting with `h` steer Hulmar and those with `m` steer Salvik, while `metal` drives both:
 * his metal and eyes, and the healer's meter and light.
 */
export interface HillOptions {
  hyaw?: number;
  myaw?: number;
  fire?: boolean;
  raise?: number;
  pitch?: number;
  metal?: number;
  mexpr?: keyof typeof SALVIK_EXPR;
  hexpr?: keyof typeof HULMAR_EXPR;
  mface?: HeroFace;
  hface?: HeroFace;
  hnk?: Point;
  mnk?: Point;
}
/**
 * The hill's counterpart to `surgePair`, with opposite defaults: here the pair is fully charged
 * and firing unless told otherwise, there `metal` is 0 and `fire` must be asked for. The order is
 * the same, with Hulmar posed before the beam is drawn to his chest.
 */
export function pileState(
  t: number,
  o: HillOptions = {},
): { h: HulmarState; md: SalvikState; mound: Item; beam: Beam } {
  const metal = o.metal ?? 1;
  const h = hulmarGun(t, {
    at: [PILE[0] + 1.6, 0.55, PILE[2] + 0.2],
    yaw: o.hyaw ?? 0.4,
    metal,
    eyes: metal,
    fire: o.fire !== false,
    expr: o.hexpr ?? 'roar',
    ...(o.hface && { faceExtra: o.hface }),
    ...(o.hnk && { nk: o.hnk }),
  });
  // The light needs more than 0.9 of the charge, so as `metal` drains in `shotCooling` it goes out
  // early while the meter is still falling. The flare swings between 0.2 and 0.8.
  const md = salvikGun(t, {
    at: [PILE[0] - 0.2, PILE_H - 0.05, PILE[2] - 0.2],
    yaw: o.myaw ?? 0.7,
    expr: o.mexpr ?? 'mad',
    meter: metal,
    lit: metal > 0.9,
    raise: o.raise ?? 0,
    aimPitch: o.pitch || 0.25,
    flare: 0.5 + 0.3 * Math.sin(2.5 * t),
    ...(o.mface && { faceExtra: o.mface }),
    ...(o.mnk && { nk: o.mnk }),
  });
  const M = M4.mul(M4.translate(PILE[0], -0.35, PILE[2]), M4.scale(2.3, 0.95 * PILE_H, 1.8));
  return {
    h,
    md,
    mound: { kind: 'rock', i: 1, M },
    beam: healBeam(md, M4.point(h.m.chest, [0, 0.25, 0]), true),
  };
}

// ── Those who would rather not ──

export function tinkrelFarsel(t: number, scared: boolean): { tinkrel: GuestState; farsel: GuestState; gunM: Matrix } {
  // Added to one and taken from the other, so the two shake against each other by at most 0.012
  // instead of sliding together.
  const tremble = scared ? 0.012 * Math.sin(t * 31) : 0;
  const mechanic = bodyOf('tinkrel');
  const at: V = [STRIPES[0] - 0.42 + tremble, 0, STRIPES[1] + 0.55];
  const pose = poseStand(mechanic.D, {
    at,
    yaw: scared ? -0.35 : 0.3,
    sp: [scared ? 0.28 : 0.08, 0, 0],
    nk: scared ? [-0.15, -0.3, 0.1] : [0, 0.5, 0],
  });
  // Must come before `chestOf`: the gun and both hands are placed from the chest, and would stay
  // at the old height if the pose changed afterwards.
  if (scared) pose.p = V3.sub(pose.p!, [0, 0.16, 0.05]);
  const chest = chestOf(mechanic, pose);
  // The gun's place is given relative to the chest, as are the two grips below, so all three
  // follow the lean and tremble together. Move the gun here and the grips need the same shift.
  const local = M4.chain(M4.translate(0.02, 0.12, 0.24), M4.rotZ(0.12), M4.rotX(-1.35));
  const gunM = M4.mul(chest, local);
  const on = (p: Point, fingers: Point, palm: Point) =>
    hand(M4.point(chest, p), M4.dir(chest, fingers), M4.dir(chest, palm), 'grip');
  // When scared, the jaw hangs open by 0.12 even in silence and the voice opens it further.
  const tinkrel = guestState(
    'tinkrel',
    pose,
    { L: on([0.06, 0.26, 0.26], [-1, 0.1, 0.2], [0, 0, -1]), R: on([-0.02, 0.02, 0.26], [1, 0.1, 0.2], [0, 0, -1]) },
    {
      face: scared ? { jaw: 0.12 + 0.6 * voiceOf('tinkrel', t).jaw, wide: 0.6, browInUp: 1, lidU: 1 } : { browUp: 0.5 },
    },
  );
  const marksman = bodyOf('farsel');
  const tall = poseStand(marksman.D, {
    at: [STRIPES[0] + 0.42 - tremble, 0, STRIPES[1] + 0.32],
    yaw: scared ? -0.5 : -0.1,
    sp: [scared ? 0.4 : 0.05, 0, 0],
    nk: scared ? [-0.3, -0.3, 0] : [0, -0.4, 0],
  });
  // He drops by 0.3 against the mechanic's 0.16, so the taller pose ducks further.
  if (scared) tall.p = V3.sub(tall.p!, [0, 0.3, 0.1]);
  // He holds his hat, and then the mechanic's shoulder.
  const farsel = guestState('farsel', scared ? { ...tall, hR: [-0.02, 0.62, 0.1], hL: [0.1, 0.2, 0.3] } : tall, null, {
    face: scared ? { browInUp: 1, lidU: 1, wide: 0.4 } : {},
  });
  return { tinkrel, farsel, gunM };
}

// ── Shots ──

export function shotCrackle(t: number): SalvikStage {
  const { h, md, c, beam } = surgePair(t, { hexpr: 'scream' });
  return hangar({
    shot: 'crackle',
    camera: cam(V3.add(c, [-0.9, 0.1, 2]), V3.add(c, [-0.35, -0.1, 0]), 46),
    hulmar: h,
    salvik: md,
    beams: [beam],
    zaps: [{ p: c, r: 0.45, n: 6, w: 0.015, seed: 7 }],
    white: 0.9 * seg(t, 191.9, 192.23),
  });
}
/**
 * The camera looks at [0.02, 0.16, 0], the same point `surgeM` moves to, so the two should be
 * changed together.
 */
export const shotHeartSurge = (t: number): SalvikStage => ({
  shot: 'heartSurge',
  kind: '3d',
  set: 'fog',
  env: ENV.labRed,
  camera: cam([0.03, 0.2, 0.2], [0.02, 0.16, 0], 46),
  hearts: [
    {
      M: M4.rotY(0.6),
      big: true,
      beat: 3 * t,
      surge: 1,
      surgeM: M4.translate(0.02, 0.16, 0),
      glow: 1.5 + 0.5 * Math.sin(14 * t),
    },
  ],
  glows: [{ p: [0, 0.1, 0], s: 0.6, a: 0.8, tint: [1, 0.3, 0.15] }],
  zaps: [{ p: [0, 0.12, 0.05], r: 0.25, n: 5, seed: 17 }],
  wash: [0.7, 0.05, 0.02, 0.35],
});
export function shotHulmarEyes(t: number): SalvikStage {
  // The eyes finish their change at 194, well before the metal does at 194.5. Face and light
  // switch halfway through the metal, at about 194.15.
  const k = seg(t, 193.8, 194.5);
  const { h, md, beam } = surgePair(t, { metal: k, eyes: seg(t, 193.75, 194) });
  // Replaces the face after the pair is built, which leaves pose, aim and beam as they were.
  h.face = hulmarFace(t, k < 0.5 ? 'grin' : 'roar', { jaw: 0.9 * k });
  return hangar({
    shot: 'hulmarEyes',
    env: k > 0.5 ? ENV.labRed : ENV.hangar,
    camera: faceCam(h, [0.1, -0.15, 0.75], [0, -0.05, 0.03], 42),
    hulmar: h,
    salvik: md,
    beams: [beam],
    zaps: [{ p: headPos(h), r: 0.35, n: 3, seed: 19 }],
  });
}
export function shotSalvikLaugh(t: number): SalvikStage {
  const { h, md, beam } = surgePair(t, { metal: 1, eyes: 1 });
  md.face = salvikFace(t, 'laugh', { jaw: 0.4 + 0.35 * Math.abs(Math.sin(11 * t)) });
  // Stays 0 until 195.8, and the nozzle glow is only added once it is above 0.
  const f = seg(t, 195.8, 196.1);
  return hangar({
    shot: 'salvikLaugh',
    camera: faceCam(md, [-0.22, -0.22, 0.58], [0.05, -0.16, 0.03], 44),
    hulmar: h,
    salvik: md,
    beams: [beam],
    ...(f > 0 && { glows: [{ p: nozzle(md), s: 0.5, a: f, tint: [1, 0.6, 0.2] }] }),
  });
}
export function shotPairFire(t: number): SalvikStage {
  const { h, md, beam } = surgePair(t, { metal: 1, eyes: 1, fire: true });
  const [x, z] = HANGAR;
  return hangar({
    shot: 'pairFire',
    camera: cam([x + 0.1, 1.15, z + 3.3], [x - 0.25, 1.3, z - 0.5], 46),
    hulmar: h,
    salvik: md,
    beams: [beam],
    ...muzzleFx(h, t),
  });
}

export function shotBlast(t: number): SalvikStage {
  const u = seg(t, 197.614, 199.031);
  // Flash and wash fade over the first quarter of the shot, about 0.35 seconds; the smoke stays at
  // full strength to the end.
  const rays = 1 - seg(u, 0, 0.25);
  // Seeded anew on each call, so every cloud gets the same place, size and colour in each frame
  // and only its rotation follows `u`.
  const g = rand(81);
  const smoke = Array.from({ length: 26 }, (_, i): Smoke => {
    const p: V = [(g() - 0.5) * 5, 1 + (g() - 0.5) * 3, -0.5 - 3 * g()];
    const s = 2.8 + 2.4 * g();
    const tint = [0.4 + 0.08 * g(), 0.39 + 0.08 * g(), 0.38 + 0.08 * g()];
    // Pulls the colour four fifths of the way to a grey made from its first channel: [0.44, 0.41,
    // 0.38] becomes about [0.44, 0.434, 0.428], which leaves just a trace of warmth.
    return { p, s, a: 0.92, rot: i + 2 * u, tint: V3.lerp(tint, [tint[0]!, tint[0]!, tint[0]!], 0.8) };
  });
  return {
    shot: 'blast',
    kind: '3d',
    set: 'fog',
    env: smoky(ENV.fog),
    camera: cam([0, 1, 3], [0, 1, 0], 50),
    smoke,
    flashes: rays > 0 ? [{ p: [0, 1, -1], s: 6 * rays }] : [],
    wash: [1, 0.6, 0.3, 0.5 * rays],
  };
}
export function shotEyesSmoke(t: number): SalvikStage {
  const u = seg(t, 199.031, 199.866);
  // Nothing moves for the first 45% of the shot, until about 199.41. Then Hulmar comes forward
  // from -2.2 to -0.6 as the smoke slides back and thins from 0.8 to 0.2. He ends at the spot
  // where `shotFlashY` picks him up, so the cut doesn't jump.
  const emerge = ease(seg(u, 0.45, 1));
  const h = hulmarGun(t, { at: [0, 0, lerp(-2.2, -0.6, emerge)], metal: 1, eyes: 1, expr: 'roar', walk: t });
  const g = rand(83);
  const smoke = Array.from({ length: 12 }, (_, i): Smoke => {
    const p: V = [(g() - 0.5) * 5, 0.8 + 1.8 * g(), -0.5 + 1.5 * g() - 1.2 * emerge];
    return { p, s: 2.2 + 1.5 * g(), a: 0.8 * (1 - 0.75 * emerge), rot: i, tint: [0.42, 0.41, 0.4] };
  });
  return {
    shot: 'eyesSmoke',
    kind: '3d',
    set: 'fog',
    env: { ...ENV.hangar, clear: [0.38, 0.37, 0.36], fogCol: [0.38, 0.37, 0.36] },
    camera: cam([0, 1.75, 1.8], headPos(h), 44),
    hulmar: h,
    smoke,
    // Eyes come first, then the rest.
    glows: [-0.034, 0.034].map((x) => ({
      p: M4.point(h.m.head, [x, 0.02, 0.16]),
      s: 0.16,
      a: 1,
      tint: [1, 0.25, 0.1],
    })),
  };
}
export function shotFlashY(t: number): SalvikStage {
  // Stands at -0.6, where `shotEyesSmoke` leaves him; change one and the other must follow.
  const h = hulmarGun(t, { at: [0, 0, -0.6], metal: 1, eyes: 1, expr: 'roar', fire: true });
  return {
    shot: 'flashY',
    kind: '3d',
    set: 'fog',
    env: ENV.hangar,
    camera: cam([0.4, 1.5, 1.6], headPos(h), 46),
    hulmar: h,
    wash: [1, 0.8, 0.35, 0.85 - 0.3 * seg(t, 199.866, 200.2)],
    ...muzzleFx(h, t),
  };
}

/**
 * Splits the two over the stage's fields: the mechanic has his own, the marksman goes in as a
 * guest, and the gun is a separate item placed by `gunM`.
 */
const hiding = (t: number, scared: boolean): Pick<SalvikStage, 'tinkrel' | 'guests' | 'items'> => {
  const { tinkrel, farsel, gunM } = tinkrelFarsel(t, scared);
  return { tinkrel, guests: [farsel], items: [{ kind: 'glimmetGun', gun: 'shotgun', M: gunM }] };
};
/**
 * The fright sets in at 200.35 as a hard switch of pose, not a blend. `shotAdvance` keeps them
 * scared throughout.
 */
export function shotTinkrelFarsel(t: number): SalvikStage {
  const [x, z] = STRIPES;
  return valley({
    shot: 'tinkrelFarsel',
    set: 'stripes',
    env: ENV.sunset,
    camera: cam([x - 0.6, 1.35, z + 3.2], [x + 0.1, 1.4, z + 0.5], 42),
    ...hiding(t, t > 200.35),
    wash: [1, 0.5, 0.2, 0.18],
  });
}
export function shotAdvance(t: number): SalvikStage {
  const u = seg(t, 201.2, 205.83);
  // Firing stops at about 203.75, a little past halfway, while the walk goes on to the end.
  const fire = u < 0.55;
  // Forward, since that is what it is called.
  const { h, md, beam } = surgePair(t, { metal: 1, eyes: 1, fire, dz: 2.5 * u, walk: 0.9 * t, yaw: 0.6 });
  // Taken from the pose after the walk has moved it, so the camera, offset from this point,
  // travels with the pair while `eye` swings from one side to the other.
  const c = M4.point(h.m.chest, [0, 0.2, 0]);
  const eye = spline([
    [0, [-1.6, -0.75, 2.9]],
    [0.5, [-0.4, -0.85, 2.6]],
    [1, [1.6, -0.6, 2.2]],
  ]);
  const at = spline([
    [0, [0, 0.1, 0]],
    [0.6, [0, -0.4, 0]],
    [1, [-0.6, -0.3, 0]],
  ]);
  return valley({
    shot: 'advance',
    set: 'stripes',
    env: ENV.sunset,
    camera: cam(V3.add(c, eye(u)), V3.add(c, at(u)), 50),
    hulmar: h,
    salvik: md,
    beams: [beam],
    ...hiding(t, true),
    ...(fire && muzzleFx(h, t)),
  });
}

/**
 * `shotMow` and `shotTarqFall` both call this with the same numbers and the film's own clock, so
 * the crowd carries on across the cut instead of starting over.
 */
const doomed = (t: number) =>
  tarqCrowd(t, {
    t0: 205.83,
    x0: HANGAR[0],
    w: 9,
    z0: HANGAR[1] + 4,
    d: 6,
    n: 14,
    dir: -1,
    seed: 91,
    die: { p: 0.85, t: 206.2, spread: 2.2 },
    reach: 9,
    stop: HANGAR[1] + 1.9,
  });
export function shotMow(t: number): SalvikStage {
  const { h, md, beam } = surgePair(t, { metal: 1, eyes: 1, fire: true });
  const c = h.m.pts.chest;
  return hangar({
    shot: 'mow',
    camera: cam(V3.add(c, [-0.9, 0.1, -1.6]), V3.add(c, [0.6, -0.2, 4]), 50),
    hulmar: h,
    salvik: md,
    actors: doomed(t),
    beams: [beam],
    ...muzzleFx(h, t),
  });
}
export function shotTarqFall(t: number): SalvikStage {
  const { h, md } = surgePair(t, { metal: 1, eyes: 1, fire: true });
  const [x, z] = HANGAR;
  // The dust runs through 1.3 cycles: it reaches its end at about 210.6, starts again from 0 and
  // is cut off at 0.3.
  return hangar({
    shot: 'tarqFall',
    camera: cam([x - 1.5, 0.9, z + 5.5], [x, 0.9, z + 2], 48),
    hulmar: h,
    salvik: md,
    actors: doomed(t),
    dust: [{ p: [x, 0.5, z + 4], u: (1.3 * seg(t, 208.29, 211.29)) % 1, s: 2.5, a: 0.5 }],
    white: 0.8 * seg(t, 210.9, 211.29),
    ...muzzleFx(h, t),
  });
}

/**
 * Returns a shot that rebuilds the pair for each `t`. `eye` and `at` are offsets from the chest of
 * whichever one `who` picks, so the framing follows that pose.
 */
const onPile = (shot: string, who: 'h' | 'md', eye: Point, at: Point, fov: number): ((t: number) => SalvikStage) => {
  return (t) => {
    const { h, md, mound, beam } = pileState(t);
    const c = (who === 'h' ? h : md).m.pts.chest;
    return pile({
      shot,
      camera: cam(V3.add(c, eye), V3.add(c, at), fov),
      hulmar: h,
      salvik: md,
      items: [mound],
      beams: [beam],
      ...muzzleFx(h, t),
    });
  };
};
export const shotPileFire = onPile('pileFire', 'h', [-1.4, 0.5, 2.2], [0.4, 0.1, 0], 46);
export const shotPileSalvik = onPile('pileSalvik', 'md', [-0.5, -0.4, 2], [0.6, 0, 0], 48);
export function shotBoots(t: number): SalvikStage {
  const { h, md, mound, beam } = pileState(t);
  const f = md.m.pts.ankleR;
  // Looks from beside the right ankle at a point 0.25 below it, which rises to 0.15 below between
  // 213.4 and 214.
  return pile({
    shot: 'boots',
    camera: cam(V3.add(f, [0.85, 0.45, 1.25]), V3.add(f, [0, -0.25 + 0.1 * ease(seg(t, 213.4, 214)), 0]), 44),
    hulmar: h,
    salvik: md,
    items: [mound],
    beams: [beam],
  });
}
/**
 * A wide, pale glow far behind the hill and a smaller, warmer one nearer to it. The closing hill
 * shots share it, which keeps their sky the same across the cuts.
 */
const horizon = [
  { p: [PILE[0], 6, PILE[2] - 30], s: 46, a: 0.95, tint: [1, 0.86, 0.55] },
  { p: [PILE[0] + 1, 3, PILE[2] - 12], s: 14, a: 0.6, tint: [1, 0.7, 0.35] },
];
export function shotSummit(t: number): SalvikStage {
  const { h, md, mound, beam } = pileState(t, { raise: 0.25, pitch: -0.35 });
  const u = seg(t, 214.34, 218.84);
  const [x, , z] = PILE;
  // The camera creeps 0.6 closer over the shot while its target stays fixed.
  return pile({
    shot: 'summit',
    camera: cam(V3.lerp([x + 0.7, 0.55, z + 5.4], [x + 0.6, 0.6, z + 4.8], u), [x + 0.3, 1.95, z], 42),
    hulmar: h,
    salvik: md,
    items: [mound],
    doves: doveSwarm(t, [x, PILE_H + 1.5, z - 2], 7, 33),
    glows: horizon,
    beams: [beam],
    ...muzzleFx(h, t),
  });
}

// ── Afterwards it is quiet ──

/** The one that was missing. */
function lastDove(t: number, h: HulmarState) {
  // There is no dove before 220.75. After that it leaves along the head's facing, climbing with
  // the square of `k`, so it shoots out flat and then lifts: halfway, it has gone about 0.75 out
  // and 0.225 up. It grows from 0.35 to full size by about 221.08.
  if (t < 220.75) return [];
  const k = seg(t, 220.75, 221.9);
  const mouth = M4.point(h.m.head, [0, -0.05, 0.15]);
  const place = V3.add(mouth, V3.add(V3.mul(M4.dir(h.m.head, [0.25, 0.1, 1]), 1.5 * k), [0, 0.9 * k * k, 0]));
  const size = 0.35 + 0.65 * Math.min(1, 3.5 * k);
  return [{ M: M4.chain(M4.translate(...place), M4.rotY(0.5), M4.scale(size)), flap: 0.9 * Math.sin(36 * t) }];
}
export function shotCooling(t: number): SalvikStage {
  const metal = 1 - ease(seg(t, 218.95, 219.5));
  // Only the positive half of the wave counts, which gives two coughs: one from 220.2 to about
  // 220.49, and a second from about 220.77 that the fade cuts off by 220.95. Both jaw and neck
  // take their motion from it.
  const cough = Math.max(0, Math.sin((t - 220.2) * 11)) * seg(t, 220.2, 220.3) * (1 - seg(t, 220.85, 220.95));
  // The mouth opens wide at 220.72, just before `lastDove` releases the bird at 220.75, so it
  // never comes out through closed lips. These times have to move together.
  const { h, md, mound } = pileState(t, {
    metal,
    fire: false,
    hexpr: t < 220.1 ? 'happy' : t < 221.2 ? 'worried' : 'oh',
    hface:
      cough > 0 || (t > 220.72 && t < 221.1) ? { jaw: t > 220.72 ? 1.1 : 0.3 * cough, browInUp: 1, lidU: 0.9 } : {},
    hnk: [0.25 * cough, 0.1, 0],
  });
  // Five puffs, each a fifth of a loop apart and two seconds long. A puff is fully faded when it
  // wraps back to the head, so the jump can't be seen.
  const steam = [0, 1, 2, 3, 4].map((puff): Smoke => {
    const k = (t * 0.5 + puff / 5) % 1;
    const p = V3.add(headPos(h), [0.22 * Math.sin(puff * 2.4), 0.02 + 0.5 * k, -0.05]);
    return { p, s: 0.14 + 0.4 * k, a: 0.35 * (1 - k), rot: puff + k, tint: [0.95, 0.92, 0.88] };
  });
  return pile({
    shot: 'cooling',
    camera: faceCam(h, [0.24, 0, 0.95], [0.02, -0.06, 0.03], 40),
    hulmar: h,
    salvik: md,
    items: [mound],
    doves: lastDove(t, h),
    smoke: steam,
    glows: horizon,
  });
}
export function shotLastOne(t: number): SalvikStage {
  const { h, md, mound } = pileState(t, {
    metal: 0,
    fire: false,
    mexpr: 'tender',
    hexpr: 'guilty',
    mnk: [-0.1, 0.1, 0.05],
  });
  const shoulder = M4.point(md.m.chest, [0.18, 0.41, 0]);
  // The offsets shrink to nothing but 0.08 above the shoulder as the dove lands. Once `land`
  // reaches 1 the flapping is left out and the bird sits still.
  const land = ease(seg(t, 221.45, 221.95));
  const place = V3.add(shoulder, [0.5 * (1 - land), 0.08 + 0.4 * (1 - land), 0.25 * (1 - land)]);
  return pile({
    shot: 'lastOne',
    camera: faceCam(md, [0.16, -0.08, 0.9], [0.05, -0.06, 0.03], 38),
    hulmar: h,
    salvik: md,
    items: [mound],
    doves: [{ M: M4.chain(M4.translate(...place), M4.rotY(0.7)), ...(land < 1 && { flap: 0.8 * Math.sin(34 * t) }) }],
    glows: horizon,
  });
}
/** A hand goes up between the boots. */
export function shotOneQuestion(t: number): SalvikStage {
  const { h, md, mound } = pileState(t, {
    metal: 0,
    fire: false,
    mexpr: t > 223.7 ? 'smug' : 'calm',
    hexpr: 'curious',
    mnk: [0.35 * seg(t, 223, 223.5), 0.3 * seg(t, 223, 223.5), 0],
    hnk: [0.2 * seg(t, 223.1, 223.7), -0.5 * seg(t, 223.1, 223.7), 0],
  });
  // One ramp lifts the body, neck and hand together in 0.3 seconds. The wave is multiplied by it
  // too, so the hand doesn't sway before it goes up. Salvik starts to look down at 223 and Hulmar
  // a tenth of a second later, both after the hand is raised.
  const rise = ease(seg(t, 222.75, 223.05));
  const [x, z] = [PILE[0] + 0.75, PILE[2] + 1.35];
  const y = pileH(x, z);
  const pose = GlimmetPose.supine('farsel', x, z, -0.9, { y, tilt: 0.25 * rise, nk: [0.7 * rise, 0, 0] });
  const wave = 0.08 * Math.sin(t * 7) * rise;
  const patient: Actor = {
    cls: 'farsel',
    team: 'tarq',
    pose: { ...pose, hRw: V3.lerp([x + 0.3, y + 0.12, z - 0.5], [x - 0.25 + wave, y + 0.98, z + 0.42], rise) },
    grips: { R: 'point' },
    face: { mouth: 'open', open: voiceOf('blue', t).jaw, brows: 'sad' },
    shadow: false,
  };
  return pile({
    shot: 'oneQuestion',
    camera: cam([PILE[0] + 0.15, 1.2, PILE[2] + 3.7], [PILE[0] + 0.62, 1.42, PILE[2]], 44),
    hulmar: h,
    salvik: md,
    items: [mound],
    actors: [patient],
    doves: doveSwarm(t, [PILE[0], PILE_H + 1.8, PILE[2] - 2.4], 5, 33),
    glows: horizon,
  });
}
