// The theatre: the brute lies awake and asks, the healer works and answers.
import { ease, lerp } from '#kits/films/frame.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { VossikSalvik } from '../kit/heroes/salvik.ts';
import type { Shot } from '../kit/stage.ts';
import type { Hand, HeroFace, HeroState, Point } from '../kit/types.ts';
import { alive, type HULMAR_EXPR, hulmarFace, type SALVIK_EXPR, salvikFace } from './faces.ts';
import { COUNTER_SURGE, ENV, FRIDGE, SPOT } from './places.ts';
import {
  cam,
  chestOf,
  faceCam,
  hand,
  headPos,
  hulmarOnTable,
  hulmarState,
  type StandOptions,
  salvikStand,
  salvikState,
  seg,
  spline,
  tip,
} from './shots.ts';
import type { Beam, HulmarState, Partly, SalvikStage, SalvikState } from './stage-types.ts';
import { inCavity, openingOf } from './things/organs.ts';
import { type Dove, type Heart, type LabGun, SalvikProps } from './things/props.ts';

export { faceCam };

/**
 * part is spread last, so a shot may replace the set or the env: shotDoves passes ENV.labRed and
 * the default ENV.lab is lost. An explicit undefined would overwrite the default as well.
 */
export const lab = (part: Partly): SalvikStage => ({ kind: '3d', set: 'lab', env: ENV.lab, ...part });

type Hands = Partial<Record<'L' | 'R', Hand>>;
/**
 * Leaving hands out and passing null both reach salvikState as null. The two differ in talk(),
 * where a given hands key, even null, displaces the hands that work at the table.
 */
export interface HealerOptions extends StandOptions {
  p?: Point;
  hands?: Hands | null;
  blood?: 0 | 1 | 2;
  expr?: keyof typeof SALVIK_EXPR;
  faceExtra?: HeroFace;
  saw?: Matrix;
}
export function salvik(t: number, o: HealerOptions = {}): SalvikState {
  const { at = SPOT, yaw = 0.2, sp = [0.22, 0.05, 0], nk = [0.12, 0.05, 0], eL, eR } = o;
  const pose = salvikStand({
    at,
    yaw,
    sp,
    nk: V3.add(nk, alive('salvik', t)),
    spread: 0.1,
    ...(eL && { eL }),
    ...(eR && { eR }),
  });
  // Replaced after salvikStand has run, so it overrides whatever that worked out from at, and it
  // must happen before salvikState reads the pose.
  if (o.p) pose.p = o.p;
  return salvikState(pose, o.hands ?? null, {
    outfit: 'lab',
    blood: o.blood ?? 0,
    face: salvikFace(t, o.expr ?? 'talk', o.faceExtra),
    ...(o.saw && { saw: o.saw }),
    // In the dark he finds another pair.
    ...(o.blood === 2 && t < 84.15 && { crack: 0.85 }),
  });
}
export interface PatientOptions {
  nk?: Point;
  hL?: Point;
  hR?: Point;
  sit?: number;
  cavity?: boolean;
  glow?: number;
  expr?: keyof typeof HULMAR_EXPR;
  faceExtra?: HeroFace;
}
export function hulmar(t: number, o: PatientOptions = {}): HulmarState {
  // A slow swing of 0.012 either way, one cycle in about 3.5 units of t. With sit at 0.4 the first
  // number of sp is 0.02 + 0.08 = 0.10, so it moves between 0.088 and 0.112.
  const breath = 0.012 * Math.sin(t * 1.8);
  const pose = hulmarOnTable({
    nk: V3.add(o.nk ?? [0.2, -0.3, 0.05], alive('hulmar', t)),
    sit: o.sit ?? 0,
    sp: [0.02 + 0.2 * (o.sit ?? 0) + breath, 0, 0],
    ...(o.hL && { hL: o.hL }),
    ...(o.hR && { hR: o.hR }),
  });
  return hulmarState(pose, null, {
    cavity: o.cavity !== false,
    noBand: true,
    glow: o.glow ?? 0,
    face: hulmarFace(t, o.expr ?? 'calm', o.faceExtra),
  });
}

// ── The chest and what is in it ──

export const chestPt = ({ m }: Pick<HeroState, 'm'>, u: number, v: number, d: number): V =>
  M4.point(openingOf(m.chest), inCavity(u, v, d));
/**
 * extra comes last and can replace M, beat or inChest too. The matrix starts from the chest
 * opening, so the heart goes where the patient goes; shotGauge reads M back to find the surge on
 * it.
 */
export const heartIn = ({ m }: Pick<HeroState, 'm'>, beat: number, extra: Partial<Heart> = {}): Heart => ({
  M: M4.chain(openingOf(m.chest), M4.translate(0.01, -0.005, 0.055), M4.rotZ(0.2)),
  beat,
  inChest: true,
  ...extra,
});

// ── Doves ──

const perches: readonly (readonly [x: number, y: number, z: number, yaw: number])[] = [
  [0.16, 2.39, 0.12, 0.35],
  [0.64, 2.39, 0.28, -0.3],
  [0.53, 2.39, 0, 0.7],
  [0.1, 2.39, 0.36, 0.1],
];
/** On the lamp, where it is warm. */
export const perched = (isThere: boolean, turn: (at: number) => number = () => 0): Dove[] =>
  isThere ? perches.map(([x, y, z, yaw], at) => ({ M: M4.chain(M4.translate(x, y, z), M4.rotY(yaw + turn(at))) })) : [];

// ── The gun under the ceiling ──

export function gunAt(mount: Point, target: Point): LabGun {
  const z = V3.norm(V3.sub(target, mount));
  // Crossing with world up gives a level side axis. This needs an aim that is not straight up or
  // down, since the cross product is then zero and has no direction.
  const x = V3.norm(V3.cross([0, 1, 0], z));
  // The origin sits 0.3 behind the given point along the aim. The muzzle at local z 0.36 is
  // therefore 0.06 in front of that point, and rear at -0.34 is 0.64 behind it.
  const at = V3.sub(mount, V3.mul(z, 0.3));
  // Column by column: side axis, up axis, aim axis, origin. z cross x needs no norm because both
  // are unit length and at right angles.
  const M = new Float32Array([...x, 0, ...V3.cross(z, x), 0, ...z, 0, ...at, 1]);
  const rear = M4.point(M, [0, 0, -0.34]);
  // The mount returned is not the mount passed in: it is a point at height 3.2, offset from the
  // rear of the gun, and the elbow is 0.34 above the rear. Both shift with the aim because rear
  // does.
  return { M, mount: [rear[0] - 0.35, 3.2, rear[2] - 0.2], elbow: [rear[0] - 0.3, rear[1] + 0.34, rear[2] - 0.16] };
}
/**
 * Starts at the same local point, 0.36 along the barrel, that shotBeamBlast uses for its nozzle;
 * change one and the other has to follow.
 */
export const beam = ({ M }: LabGun, to: Point, w: number): Beam => ({
  from: M4.point(M, [0, 0, 0.36]),
  to,
  w,
  charged: true,
});

// ── Work ──

/** Hands that go on working while he talks. */
export function storyHands(t: number, h: Pick<HeroState, 'm'>): Hands {
  const c = chestPt(h, -0.1, 0, 0.02);
  // Both hands share this swing of 0.02, but the left adds it sideways while the right subtracts
  // it from its height, so they do not move as a pair.
  const w = 0.02 * Math.sin(2.3 * t);
  return {
    L: tip(V3.add(c, [0.06 + w, 0.04, 0.08]), [0.25, -0.75, 0.6], [0.3, -0.2, -0.9], 'pinch'),
    R: tip(V3.add(c, [-0.12, 0.05 - w, -0.05]), [0.35, -0.8, 0.45], [-0.2, -0.3, -0.9], 'claw'),
  };
}

export function attachPose(t: number, _: HeroState | null, burst: boolean): { m: SalvikState; heartP: V; surgeP: V } {
  // One stance serves two poses: the one measured here for the heart and surge, and the one
  // salvik() builds below. at, yaw and sp have to agree or the hands leave the heart. salvik()
  // ignores spread and sets 0.1 itself, so this value must equal that one.
  const stance = { at: SPOT, yaw: 0.3, sp: [0.24, 0.1, 0], spread: 0.1 };
  const chest = chestOf(VossikSalvik, salvikStand(stance));
  const heartP = M4.point(chest, [0.12, 0.05, 0.36]);
  // From t = 50 to 52.4 the surge goes from its own place before the chest to 0.1 above the heart.
  // The same 52.4 switches the face from story to smug.
  const join = ease(seg(t, 50, 52.4));
  const surgeP = V3.lerp(M4.point(chest, [-0.2, 0.08, 0.34]), V3.add(heartP, [0, 0.1, 0]), join);
  const m = salvik(t, {
    ...stance,
    nk: [0.25, 0.1, 0],
    expr: burst ? 'shock' : t < 52.4 ? 'story' : 'smug',
    faceExtra: burst ? {} : { look: [0, -0.3] },
    blood: burst ? 2 : 0,
    hands: {
      L: tip(V3.add(heartP, [0.01, -0.02, 0]), [-0.1, 0.8, 0.6], [-0.9, 0.2, 0], 'cup'),
      R: tip(V3.add(surgeP, [-0.04, 0.02, 0.02]), [0.6, -0.4, 0.6], [0.1, -1, 0], 'pinch'),
    },
  });
  return { m, heartP, surgeP };
}

/** Before a face, on the side where one sees both eyes. */
export function salvikCU(t: number, o: HealerOptions): { m: SalvikState; head: V } {
  const m = salvik(t, { yaw: 0.25, blood: 2, ...o });
  return { m, head: headPos(m) };
}

// ── Shots whose places are settled ──

export function shotSurgeDevice(t: number): SalvikStage {
  const [reach, lift] = [seg(t, 48.3, 48.9), seg(t, 49.05, 49.7)];
  const device = V3.add(COUNTER_SURGE, [0, 0.45 * lift, 0.3 * lift]);
  const M = M4.chain(M4.translate(...device), M4.rotY(0.35), M4.rotZ(0.6 * lift));
  const held = V3.add(device, [0.05, 0.03, 0.03]);
  // Until the reach is complete the hand travels to held; from then on it equals held exactly, so
  // it rises with the device. The fingers close at 0.85 of the uneased reach, at about t = 48.81.
  const at = reach < 1 ? V3.lerp([-0.55, 1.35, -1.35], held, ease(reach)) : held;
  const R = tip(at, [-0.6, -0.5, -0.5], [0, -1, 0], reach > 0.85 ? 'grip' : 'open');
  return lab({
    shot: 'surgeDevice',
    camera: cam([-0.82, 1.12, -1.55], [-1.12, 1.02, -2.05], 40),
    salvik: salvik(t, { at: [-0.95, 0, -1.25], yaw: Math.PI, sp: [0.35, 0, 0], expr: 'focus', hands: { R } }),
    hulmar: hulmar(t),
    items: [{ kind: 'surge', M, needle: 0.05 }],
  });
}

export function shotDoves(t: number, red: boolean): SalvikStage {
  if (red)
    return lab({
      shot: 'doves2',
      env: ENV.labRed,
      camera: cam([0.42, 2.4, 0.95], [0.36, 2.48, 0.12], 34),
      doves: perched(true, (i) => 0.4 * Math.sin(2 * t + i)),
      hulmar: hulmar(t, { glow: 1 }),
    });
  const doves = perched(true, (i) => 0.25 * Math.sin(3 * t + 2 * i));
  if (t > 56.05) {
    const k = seg(t, 56.05, 56.97);
    // Starts from the first perch, so the bird takes off from where it sat; it ends 1.2 aside, 0.5
    // higher and 0.8 further along z. The numbers repeat perches[0] and must change with it.
    const place = V3.add([0.16, 2.39, 0.12], [-1.2 * k, 0.5 * k, 0.8 * k]);
    doves[0] = { M: M4.chain(M4.translate(...place), M4.rotY(-0.8)), flap: 0.9 * Math.sin(34 * t) };
  }
  return lab({
    shot: 'doves1',
    env: ENV.lab,
    camera: cam([0.36, 2.42, 0.88], [0.36, 2.48, 0.12], 36),
    doves,
    hulmar: hulmar(t),
  });
}

/** Things on the shelves, of which one has an opinion. */
export const fridgeItems = (t: number, jaw = 0): NonNullable<SalvikStage['items']> => {
  // Places are in the fridge's own frame. Further matrices come after the translation, so they
  // turn a thing on its spot and do not swing it round the fridge.
  const on = (x: number, y: number, z: number, ...more: Matrix[]) => M4.chain(FRIDGE, M4.translate(x, y, z), ...more);
  return [
    { kind: 'head', M: on(-0.13, 1.0, -0.17, M4.rotY(0.15)), jaw, look: [0.25 * Math.sin(t * 0.9), 0.1] },
    { kind: 'loaf', M: on(0.2, 0.86, -0.26, M4.rotY(0.5)) },
    { kind: 'heart', big: true, M: on(0.18, 1.25, -0.2, M4.rotY(0.4)) },
    { kind: 'heart', M: on(-0.2, 1.2, -0.22, M4.rotY(-0.3)) },
    { kind: 'heart', M: on(-0.06, 1.2, -0.28, M4.rotY(0.8)) },
    { kind: 'heart', M: on(0.12, 0.5, -0.2, M4.rotY(0.2)) },
    { kind: 'loaf', M: on(-0.16, 0.5, -0.24) },
  ];
};

export function shotFridgeOpen(t: number): SalvikStage {
  const open = ease(seg(t, 62.7, 63.55));
  // The handle point slides from [0.31, 0.9, 0.36] to [0.21, 0.9, 0.56] in the fridge frame. It
  // and fridgeDoor share open, which keeps hand and door in step.
  const handle = M4.point(FRIDGE, [0.31 - 0.1 * open, 0.9, 0.36 + 0.2 * open]);
  return lab({
    shot: 'fridgeOpen',
    env: ENV.lab,
    camera: cam([-2, 1.55, -1.5], [-2.95, 1, -0.55], 42),
    salvik: salvik(t, {
      at: [-2.45, 0, -0.45],
      yaw: -Math.PI / 2 - 0.1,
      sp: [0.12, 0, 0],
      blood: 2,
      expr: 'calm',
      hands: { R: hand(handle, [0, -0.2, 1], [-1, 0, 0], 'grip') },
    }),
    hulmar: hulmar(t),
    fridgeDoor: open,
    items: fridgeItems(t),
  });
}

export function shotHeartCU(t: number): SalvikStage {
  const u = t - 70.279;
  const at: V = [0, 1.5, 0];
  const M = M4.chain(M4.translate(...at), M4.rotY(0.6 + 0.08 * u), M4.rotX(0.15));
  // The point is fixed to the heart and turns with it, but fingers and palm are passed on as they
  // are, not turned by M.
  const on = (local: Point, fingers: Point, palm: Point) => tip(M4.point(M, local), fingers, palm, 'cup');
  const eye = spline([
    [0, [0.28, 1.58, 0.42]],
    [4.05, [0.2, 1.56, 0.3]],
  ]);
  return lab({
    shot: 'heartCU',
    // Wide enough for his joy.
    camera: cam(eye(u), V3.add(at, [0.02, 0.05, 0]), 50),
    salvik: salvik(t, {
      at: [-0.05, 0, -0.55],
      yaw: 0,
      sp: [0.2, 0, 0],
      blood: 2,
      expr: 'gleeful',
      hands: {
        L: on([0.09, -0.02, 0.03], [-0.5, 0.7, 0.4], [-0.9, 0.1, 0.2]),
        R: on([-0.1, -0.05, 0.03], [0.6, 0.5, 0.4], [0.9, 0.2, 0.2]),
      },
    }),
    hulmar: null,
    bloodyDove: true,
    hearts: [{ M, big: true, beat: 1.5 * u, surge: 0.15 + 0.1 * Math.sin(3 * u), surgeM: M4.translate(0.02, 0.16, 0) }],
  });
}

export function shotGauge(t: number): SalvikStage {
  const h = hulmar(t, { glow: 1 });
  // Used twice, once to put the surge on the heart and once to find its face for the camera.
  // Writing it separately in each place would let the close-up drift off the gauge.
  const offset = M4.translate(0.02, 0.16, 0);
  const heart = heartIn(h, 2 * t, { surge: lerp(0.3, 0.92, seg(t, 80, 80.9)), surgeM: offset, glow: 1 });
  const U = M4.mul(heart.M, offset);
  const g = M4.point(U, [0, 0, 0.03]);
  const n = V3.norm(M4.dir(U, [0, 0, 1]));
  return lab({
    shot: 'gauge',
    env: ENV.labRed,
    camera: cam(V3.add(g, V3.mul(n, 0.13)), g, 40),
    hulmar: h,
    salvik: salvik(t, { blood: 2 }),
    hearts: [heart],
    glows: [{ p: g, s: 0.4, a: 0.5, tint: [1, 0.2, 0.1] }],
  });
}

export function shotSalvikCU2(t: number): SalvikStage {
  // The expression changes at 84.6, inside the dark stretch from 84.15 to 85.15, and the camera
  // changes when the light returns. The 84.15 here also matches the one in salvik() that ends the
  // crack, so move them together.
  const isEarly = t < 84.6;
  const { m } = salvikCU(t, {
    expr: isEarly ? 'shock' : 'grimace',
    faceExtra: { look: isEarly ? [0, -0.3] : [0, -0.05] },
  });
  return lab({
    shot: 'salvikCU2',
    env: t < 84.15 ? ENV.labRed : t < 85.15 ? ENV.labDark : ENV.lab,
    camera:
      t < 85.15
        ? faceCam(m, [-0.1, -0.14, 0.4], [0, 0, 0.03], 40)
        : faceCam(m, [0.02, -0.03, 0.48], [0, -0.01, 0.03], 38),
    salvik: m,
    hulmar: hulmar(t, { glow: isEarly ? 1 - seg(t, 83.8, 84.6) : 0 }),
    ...(t > 84.15 && t < 85.15 && { setOpts: { noLamp: true } }),
  });
}

export function shotDoveShoulder(t: number): SalvikStage {
  const m = salvik(t, {
    at: SPOT,
    yaw: 0.35,
    sp: [0.08, 0.1, 0],
    nk: [-0.05, -0.45, -0.1],
    blood: 2,
    expr: t < 106.9 ? 'tender' : 'grin',
    faceExtra: { look: [0.5, -0.05], blink: t > 107.2 ? 0.7 : 0 },
  });
  const shoulder = M4.point(m.m.chest, [-0.18, 0.41, 0]);
  // While land is 0 the dove is 0.37 above the shoulder point and 0.24 along z from it; at 1 these
  // are 0.07 and 0.04. flap is left out once it has landed.
  const land = ease(seg(t, 105.94, 106.25));
  const place = V3.add(shoulder, [-0.05, 0.07 + 0.3 * (1 - land), 0.04 + 0.2 * (1 - land)]);
  const dove: Dove = {
    M: M4.chain(M4.translate(...place), M4.rotY(Math.PI / 2 + 0.35), M4.rotX(0.1)),
    ...(land < 1 && { flap: 0.8 * Math.sin(34 * t) }),
  };
  const head = headPos(m);
  return lab({
    shot: 'doveShoulder',
    camera: cam(V3.add(head, [0.05, -0.1, 0.62]), V3.add(head, [-0.1, -0.1, 0]), 40),
    salvik: m,
    hulmar: hulmar(t),
    doves: [...perched(true), dove],
  });
}

export function shotDoveCU(t: number): SalvikStage {
  const M = M4.chain(
    M4.translate(0.38, 2.43, 0.36),
    M4.rotY(0.1),
    M4.rotZ(0.09 * Math.sin(3 * (t - 107.5))),
    M4.rotX(0.35),
  );
  return lab({
    shot: 'doveCU',
    camera: cam([0.37, 2.4, 0.68], [0.38, 2.5, 0.38], 44),
    doves: [{ M, bloody: true }],
    hulmar: hulmar(t),
  });
}

export const GUN_MOUNT: V = [-0.05, 1.88, -0.25];
export function shotBeamBlast(t: number): SalvikStage {
  const h = hulmar(t, { glow: 1 });
  const target = chestPt(h, 0.2, 0.2, 0.05);
  const gun = gunAt(GUN_MOUNT, target);
  const nozzle = M4.point(gun.M, [0, 0, 0.36]);
  // Beside the beam: within it, each of its sparks would light up the whole picture.
  const eye = V3.add(V3.lerp(target, nozzle, 0.2), [0.3, 0.12, 0.1]);
  return lab({
    shot: 'beamBlast',
    env: ENV.labRed,
    camera: cam(eye, nozzle, 60, 0.2),
    hulmar: h,
    salvik: salvik(t, { at: [-0.25, 0, -0.7], yaw: 0.6, blood: 2, expr: 'mad' }),
    labGun: gun,
    beams: [beam(gun, target, 0.12)],
    zaps: [{ p: V3.lerp(eye, nozzle, 0.8), r: 0.25, n: 6, w: 0.01, seed: 3 }],
    white: 0.35 * (1 - seg(t, 110.78, 111.53)),
  });
}

export function shotSalvikCU3(t: number): SalvikStage {
  const m = salvik(t, {
    at: [0.15, 0, -0.62],
    yaw: 0.15,
    sp: [0.12, 0.1, 0],
    nk: [-0.12 * seg(t, 131.6, 132.3), -0.1, 0.05],
    blood: 2,
    expr: t < 130.4 ? 'talk' : t < 131.6 ? 'smug' : 'mad',
    faceExtra: { look: [-0.2, 0.05] },
  });
  const k = seg(t, 129.38, 132.34);
  return lab({
    shot: 'salvikCU3',
    camera: faceCam(m, [lerp(-0.3, -0.26, k), -0.03, lerp(0.44, 0.38, k)], [-0.02, -0.02, 0.03], 38),
    salvik: m,
    hulmar: hulmar(t, { sit: 0.4, cavity: false }),
  });
}

// ── Talk ──

export interface Talk {
  shot: string;
  camera(head: { s: V; h: V; m: SalvikState; b: HulmarState }, t: number): Shot;
  salvik?: HealerOptions;
  hulmar?: PatientOptions;
  blur?: number;
  /**
   * Its fields are spread last and can replace those talk() sets, the doves or even the camera
   * included.
   */
  more?(t: number, people: { m: SalvikState; b: HulmarState }): Partial<SalvikStage>;
}
/** Both at the table, and his hands never rest. */
export const talk =
  ({ shot, camera, salvik: o = {}, hulmar: p = {}, blur, more }: Talk) =>
  (t: number): SalvikStage => {
    const b = hulmar(t, p);
    const isOpen = p.cavity !== false;
    // Hands come before o, so a caller's own hands win. With a closed chest the key is missing
    // altogether and salvik() falls back to null.
    const m = salvik(t, { ...(isOpen && { hands: storyHands(t, b) }), ...o });
    return lab({
      shot,
      camera: camera({ s: headPos(m), h: headPos(b), m, b }, t),
      salvik: m,
      hulmar: b,
      doves: perched(true, (i) => 0.25 * Math.sin(1.3 * t + 2 * i)),
      ...(blur && { blur }),
      ...more?.(t, { m, b }),
    });
  };
export { SalvikProps };
