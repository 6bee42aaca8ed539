// The way to the telephone: road, dashboard, cab, mirror, town. `FarselAct1`.
import { pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { cam, ease, freeHand, seg, shake, track } from '../kit/stage.ts';
import type { Hand, HeroFace, Point, PoseRecord } from '../kit/types.ts';
import {
  clamped,
  cordFrom,
  emphasis,
  type FarselState,
  farselFace,
  farselState,
  gripHand,
  headPos,
  sitPose,
  standPose,
  X,
} from './acting.ts';
import { BOBBLE, birdAt, CLOCK_M, type FarselShot, type Maker, rattle, SEAT, ticking, wheelM } from './shot.ts';

// ── The road ──

/** Over the camera and away. */
export function vanM(t: number): Matrix {
  // Seconds since the van starts behind the camera at z 2.55. It covers 9.9 units a second, and
  // the square term speeds it up once u passes 0.45. At t 3.3 it stands at z -1.905, at t 3.85 at
  // about -8.08.
  const u = t - 2.85;
  return M4.chain(M4.translate(0, 0, 2.55 - 9.9 * u - 2.4 * Math.max(0, u - 0.45) ** 2), M4.rotY(Math.PI));
}
export function shotRoad(t: number): FarselShot {
  const drift = seg(t, 0.75, 4.83);
  // The gust lasts just while the van is close: it crosses the eye near t 3.09, inside this
  // window. Move the start time in vanM and this window has to move with it.
  const blown = t >= 2.85 && t <= 3.3 ? shake(6 * t, 0.012, 3) : [0, 0, 0];
  const eye = V3.add(V3.lerp([0.05, 0.17, 0.4], [-0.05, 0.17, 0], drift), blown);
  // The van joins the props at 2.8, slightly before its own zero time, so u is -0.05 there and it
  // enters at about z 3.05, behind a camera that looks down the road to -60.
  return {
    set: 'road',
    env: 'road',
    camera: cam(eye, [-1.1, 0.95, -60], 48),
    props: t >= 2.8 ? [{ kind: 'van', M: vanM(t) }] : [],
    fade: 1 - seg(t, 0.75, 1.15),
    fx: {
      dust:
        t > 3
          ? [
              [[0.6, 0.1, -2.5], 3.05],
              [[-0.7, 0.1, -5], 3.35],
              [[0.2, 0.1, -8.5], 3.7],
            ]
          : [],
    },
  };
}

// ── The boss on the dashboard ──

export function bobbleNod(t: number): V {
  // Three unrelated frequencies keep the idle wobble from visibly repeating. It runs under both
  // branches, so the push and the swing ride on top of it.
  const idle: V = [0.03 * Math.sin(5.1 * t), 0.02 * Math.sin(2.3 * t), 0.025 * Math.sin(6.3 * t)];
  if (t < 8.55) {
    // The finger tips the head back until the release at 8.55. On x the push ends at -0.25, just
    // where the swing begins, while z goes from 0.55 to 0.75 as the head springs free.
    const push = ease(seg(t, 8.38, 8.55));
    return [idle[0] - 0.25 * push, idle[1], idle[2] + 0.55 * push];
  }
  const u = t - 8.55;
  // The swing dies away exponentially: one second after the release about 35 percent is left,
  // after three seconds about 4, and the idle wobble takes over again.
  const envelope = Math.exp(-1.05 * u);
  return [
    idle[0] - 0.25 * envelope * Math.cos(13.5 * u),
    idle[1] + 0.12 * envelope * Math.sin(9 * u),
    idle[2] + 0.75 * envelope * Math.cos(12.6 * u),
  ];
}
/** Whatever he is asked, he says yes: a nod for each question. */
export const agrees = (t: number, asked: number): V => {
  // Clamped at zero, so before the question this is plain bobbleNod. The sine starts from zero and
  // the extra nod grows without a jump; 0.15 seconds after the question it adds about 0.35 on x.
  const u = Math.max(0, t - asked);
  const [x, y, z] = bobbleNod(t);
  return [x + (u > 0 ? 0.42 * Math.exp(-1.3 * u) * Math.sin(10.5 * u) : 0), y, z];
};
export function flickHand(t: number): { M: Matrix; pose: string } | undefined {
  // Rise times fall: the hand comes in from 7.75 to 8.35, stays until 8.85 and is gone by 9.9.
  // Near zero the function returns undefined, and shotBobble then adds no hand prop.
  const k = ease(seg(t, 7.75, 8.35)) * (1 - ease(seg(t, 8.85, 9.9)));
  if (k <= 0.001) return undefined;
  // The finger snaps at 8.45, between the start of the push at 8.38 and the release at 8.55 in
  // bobbleNod. These times belong together.
  const snapped = t > 8.45;
  const at = V3.lerp([-0.3, 0.02, 0.18], [-0.02, 0.17, -0.13], k);
  return {
    M: M4.chain(M4.translate(...at), M4.rotY(0.9), M4.rotZ(snapped ? 1.3 : 1.15), M4.rotX(0.25)),
    pose: snapped ? 'point' : 'flick',
  };
}
/**
 * Shared by the dashboard shots and the cab, so the boss keeps his place across the cuts.
 * shotMissed puts him somewhere else for its own framing.
 */
const bobbleM = M4.chain(M4.translate(...BOBBLE), M4.rotY(-0.25));
const trayM = M4.chain(M4.translate(-0.26, 0, 0.06), M4.rotY(0.4));

export function shotBobble(t: number): FarselShot {
  // The outside scrolls by 0.5 * t here, as in the other dashboard and cab shots. It hangs on t
  // and not on u, so the landscape does not jump back at a cut.
  const hand = flickHand(t);
  return {
    set: 'dash',
    env: 'dash',
    camera: cam([0, 0.22, 0.2], [0.1, 0.14, -0.2], 42),
    props: [
      { kind: 'bobble', M: bobbleM, nod: bobbleNod(t) },
      { kind: 'tray', M: trayM },
      ...(hand ? [{ kind: 'hand', side: 'R', ...hand } as const] : []),
    ],
    scroll: 0.5 * t,
    outsideBlur: 0.95,
  };
}
/** The boss alone, when somebody asks him something. */
export const shotBoss =
  (asked: number): Maker =>
  (t, u) => ({
    set: 'dash',
    env: 'dash',
    camera: cam([0.02 + 0.01 * u, 0.24, 0.16 - 0.02 * u], [0.1, 0.175, -0.24], 34),
    props: [
      { kind: 'bobble', M: bobbleM, nod: agrees(t, asked) },
      { kind: 'tray', M: trayM },
    ],
    scroll: 0.5 * t,
    outsideBlur: 0.95,
  });
/** Each of them was a cuckoo too late. */
const casings = Array.from({ length: 17 }, (_, at): Matrix => {
  // Steps of 2.4 radians, close to the golden angle, with a radius that grows by the square root,
  // spread the casings evenly over the tray instead of in rings. The radius runs from 0.012 to
  // 0.066 for the last one.
  const a = at * 2.4;
  const r = 0.012 + 0.0135 * Math.sqrt(at);
  // Read from the right: the casing is shifted along its own axis, tilted, turned and then put on
  // the heap, whose centre is that of trayM. Heights come in three steps, with one more layer
  // after the tenth: number 11 lies at 0.014 + 0.016 + 0.008 = 0.038.
  return M4.chain(
    M4.translate(-0.26 + r * Math.cos(a), 0.014 + 0.008 * (at % 3) + (at > 9 ? 0.008 : 0), 0.06 + r * Math.sin(a)),
    M4.rotY(a * 1.7),
    M4.rotZ(1.45 - 0.06 * (at % 4)),
    M4.translate(0, -0.026, 0),
  );
});
/**
 * The question falls at t 39 here, so the boss nods yes to it beside the full tray.
 */
export const shotMissed: Maker = (t, u) => ({
  set: 'dash',
  env: 'dash',
  camera: cam([-0.06, 0.2 - 0.012 * u, 0.34], [-0.235 + 0.02 * u, 0.012, 0.03], 34),
  props: [
    { kind: 'tray', M: trayM },
    ...casings.map((M) => ({ kind: 'casing', M }) as const),
    { kind: 'bobble', M: M4.translate(-0.02, 0, -0.16), nod: agrees(t, 39) },
  ],
  scroll: 0.5 * t,
  outsideBlur: 0.95,
});

// ── At the wheel ──

export function driverPose(
  t: number,
  { sp = [-0.1, 0, 0], nk = [0, 0, 0] }: { sp?: Point; nk?: Point } = {},
): PoseRecord {
  // Two sines shake him on the seat by at most 0.007. The floor below is taken from SEAT without
  // this bob, so it stays put while the body moves.
  const bob = 0.004 * Math.sin(7.3 * t) + 0.003 * Math.sin(3.1 * t);
  return sitPose([SEAT[0], SEAT[1] + bob, SEAT[2]], Math.PI, {
    sp,
    nk,
    reach: 0.62,
    floor: SEAT[1] - 0.42,
    spread: 0.12,
    eL: [0.6, -0.6, -0.3],
    eR: [-0.6, -0.6, -0.3],
  });
}
export function rimGrip(theta: number, turn: number, pose = 'wheel'): Hand {
  const M = wheelM(turn);
  // Everything is worked out in the wheel's own space on a rim of radius 0.19 and then carried
  // over by M, so the hand travels with the turning wheel. Theta 2.5 gives x -0.152 and y 0.114
  // there.
  const [c, s] = [Math.cos(theta), Math.sin(theta)];
  const palm = V3.norm(M4.dir(M, [-0.45 * c, -0.45 * s, -1]));
  // Mostly outward along the radius with a fifth along the rim, so the fingers wrap round it at a
  // slant. The mix is not of unit length, hence the norm.
  const fingers = V3.norm(M4.dir(M, [0.8 * c - 0.2 * s, 0.8 * s + 0.2 * c, -0.35]));
  return gripHand(M4.point(M, [0.19 * c, 0.19 * s, 0.01]), fingers, palm, pose, 0.045);
}

/** From here the cord leaves his van. */
const outOfWindow: readonly Point[] = [
  [-0.62, 0.0, 0.84],
  [-0.9, 0.06, 0.98],
  [-1.14, 0.1, 1.08],
  [-1.6, -0.2, 1.9],
];
interface Drive {
  /**
   * Offset from the head, not a place in the cab; driving adds it to headPos.
   */
  eye: Point;
  at?: Point;
  fov: number;
  nk: Point;
  face: HeroFace;
  /**
   * Puts the handset on him and hangs a cord out of the window.
   */
  calls?: boolean;
  /**
   * Left out, driverPose uses its own lean of -0.1.
   */
  sp?: Point;
  look?: Point;
}
export function driving(
  t: number,
  { eye, at = [0, -0.08, -0.05], fov, nk, face, calls, sp, look = [0.12, 0] }: Drive,
): FarselShot {
  // One turn for the wheel and for both grips. With separate values the hands would slide off the
  // rim.
  const turn = 0.07 * Math.sin(0.6 * t);
  const pose = driverPose(t, { nk: [nk[0]! + emphasis(t), nk[1]!, nk[2]!], ...(sp && { sp }) });
  const plain = farselState(pose, { L: rimGrip(2.5, turn), R: rimGrip(0.55, turn) });
  // The cord below reads farsel.handset without a check, and that is done just when calls is set,
  // so the two conditions have to stay the same.
  const farsel: FarselState = calls ? clamped(plain, 1) : plain;
  // Measured on the finished state, so the framing follows his bobbing and nodding. The rattle is
  // added to the eye alone, which shakes the view around a target that stays with him.
  const h = headPos(farsel);
  return {
    set: 'cab',
    env: 'cab',
    farsel,
    face: farselFace(t, face, { look }),
    camera: cam(V3.add(V3.add(h, eye as V), rattle(t, 0.006, 11)), V3.add(h, at as V), fov),
    props: [
      { kind: 'wheel', M: wheelM(turn) },
      { kind: 'bobble', M: bobbleM, nod: agrees(t, 10.8) },
      ...(calls ? [{ kind: 'cord', pts: cordFrom(farsel.handset!, ...outOfWindow) } as const] : []),
    ],
    scroll: 0.5 * t,
    outsideBlur: 0.85,
  };
}
const firstDrive = track<HeroFace>(
  [
    [0, X.rest],
    [5.2, X.proud, 0.3],
    [6.8, X.firm, 0.4],
  ],
  0.3,
);
export const shotDrive1: Maker = (t, u) =>
  driving(t, { eye: [0.52, 0.0, -0.6 + 0.02 * u], fov: 38, nk: [0.02, -0.12, 0], face: firstDrive(t) });
/** Past the back of somebody who agrees. */
export const shotDrive1b: Maker = (t, u) => {
  // He nods from 10.9 on, right after the question at 10.8 that driving puts to the boss, so the
  // two agree almost together.
  const nods = ease(seg(t, 10.9, 11.2));
  const made = driving(t, {
    eye: [0, 0, 0],
    fov: 40,
    nk: [0.06 * nods, -0.3 + 0.1 * u * 0.3, 0.04],
    face: nods > 0.5 ? X.proud : X.polite,
    look: [-0.5, -0.2],
  });
  // The camera from driving is thrown away for a fixed one in the cab that does not follow his
  // head. The eye and fov above are there because Drive demands them.
  return { ...made, camera: cam(V3.add([0.13, 0.27, -0.72], rattle(t, 0.004, 13)), [-0.07, 0.27, 0.4], 36) };
};
/** Far away somebody strikes two. He has heard it. */
export const shotHears: Maker = (t, u) =>
  driving(t, {
    eye: [0.2, 0.015, -0.42 + 0.02 * u],
    at: [0, 0.01, 0],
    fov: 24,
    nk: [0, -0.12, 0],
    face: { ...X.held, lidU: 0.5 - 0.36 * pulse(t, 13.25, 13.42) - 0.36 * pulse(t, 13.72, 13.9) },
    look: [0, 0.05],
  });
export const shotDrive2a: Maker = (t, u) =>
  driving(t, { eye: [0.5, -0.03, -0.56 + 0.02 * u], fov: 38, nk: [0.04, -0.2, 0.3], face: X.polite, calls: true });
export const shotDrive2b: Maker = (t) =>
  driving(t, {
    eye: [0.22, 0.0, -0.62],
    fov: 36,
    nk: [0.02, -0.15, 0.3],
    face: X.doubt,
    calls: true,
    look: [0.05, 0.1],
  });
/**
 * The face tires at 37.9, just after the head begins to sink at 37.8, so both read as one
 * movement.
 */
export const shotDrive2c: Maker = (t, u) =>
  driving(t, {
    eye: [0.64, 0.04, -0.34 + 0.02 * u],
    fov: 36,
    nk: [0.02 + 0.1 * seg(t, 37.8, 38.3), -0.42, 0.26],
    face: t < 37.9 ? X.firm : X.tired,
    calls: true,
  });

// ── Clock ──

export const shotClock: Maker = (t, u) => ({
  set: 'hut',
  setOpts: { outside: true },
  env: 'hut',
  camera: cam([-0.88 - 0.04 * u, 1.45, -0.42], [-1.72, 1.36, -0.6], 42),
  props: [{ kind: 'clock', M: CLOCK_M, bird: birdAt(t), swing: ticking(t) }],
  shafts: [hutLight],
});
/**
 * Declared below shotClock, which is fine because that arrow reads it when it is called, after the
 * module has loaded. The hut shots of the second act use the same beam.
 */
export const hutLight = { p: [2.6, 1.55, 0.4], dir: [-1, -0.35, 0.05], w: 1.5, h: 0.9, len: 3.5 } as const;

// ── He washes, and waits ──

export const MIRROR_SPOT: V = [-0.06, 0, 0.64];
export function mirrorPose(t: number): { pose: PoseRecord; bend: number; look: number } {
  // Down over the basin from 24.95 to 25.55, up again from 26.45 to 27. The look to the side sets
  // in at 26.9, before he is quite upright.
  const bend = ease(seg(t, 24.95, 25.55)) * (1 - ease(seg(t, 26.45, 27)));
  const look = ease(seg(t, 26.9, 27.3));
  const pose = standPose(MIRROR_SPOT, Math.PI, {
    sp: [0.04 + 0.75 * bend, 0, 0],
    nk: [0.3 * bend, -0.32 * look, 0.04 * look],
    spread: 0.08,
  });
  // He faces -z, so +z is backwards: the hips sink and move back while the knees go down and
  // forward. The feet are left alone, and he bends without stepping.
  pose.p = V3.add(pose.p as V, [0, -0.12 * bend, 0.12 * bend]);
  for (const knee of ['kLw', 'kRw'] as const) pose[knee] = V3.add(pose[knee] as V, [0, -0.1 * bend, -0.2 * bend]);
  return { pose, bend, look };
}
export function mirrorState(t: number): FarselState {
  const { pose, bend } = mirrorPose(t);
  // A first pass without hands finds the head, because the hands are aimed at the face.
  const face = headPos(farselState(pose));
  // On the rim of the basin, then full of water before his face.
  const hand = (k: 1 | -1): Hand => {
    const rim: V = [-0.02 - k * 0.2, 1.15, 0.24];
    // Two scoops, back to back, ending at 26.45 when he starts to rise. The bend is multiplied in
    // below, so the hands are back on the rim once he stands.
    const scoop = pulse(t, 25.45, 25.95) + pulse(t, 25.95, 26.45);
    const wet: V = [face[0] - k * 0.05, face[1] - 0.14, face[2] - 0.12];
    return freeHand(V3.lerp(rim, wet, bend * Math.min(1, scoop)), 'hold');
  };
  const reach = { ...pose, eL: [0.9, -0.4, -0.3], eR: [-0.9, -0.4, -0.3] };
  return farselState(reach, { L: hand(1), R: hand(-1) }, { opts: { noHat: true, noGlasses: true } });
}
/** The handset waits on the ledge and plays its tune to the soap. */
const onLedge = M4.chain(M4.translate(-0.11, 1.138, 0.045), M4.rotZ(Math.PI / 2 + 0.04), M4.rotY(1.2));
/**
 * He does not hold the handset here, so it and its cord are fixed props. The mirror shots built on
 * this differ in face, glance and camera alone.
 */
const room = (t: number, face: HeroFace, look: Point, camera: FarselShot['camera'] & object): FarselShot => ({
  set: 'room',
  env: 'room',
  farsel: mirrorState(t),
  face: farselFace(t, face, { look }),
  camera,
  props: [
    { kind: 'handset', M: onLedge },
    {
      kind: 'cord',
      pts: [
        [-0.1, 1.13, 0.05],
        [-0.3, 1, 0.12],
        [-0.5, 0.5, 0.2],
        [-0.9, 0.08, 0.5],
      ],
    },
  ],
});
export const shotMirror: Maker = (t, u) =>
  room(t, X.tired, [0, -0.1], cam([0.44, 1.74, 1.36 - 0.03 * u], [0.03, 1.6, 0], 42));
export const shotPhotos: Maker = (t, u) =>
  room(t, X.firm, [0, 0], cam([0.3, 1.67, 0.62 - 0.06 * u], [0.285, 1.655, 0], 34));
export const shotNotFunny: Maker = (t, u) =>
  room(t, X.firm, [-0.5, 0], cam([0.36, 1.76, 0.98 - 0.03 * u], [0.06, 1.7, 0], 38));

// ── The cord is long enough ──

export const shotCordRuns: Maker = (t, u) => {
  // The van is a quarter of the way into its eased run when the shot opens, and has gone its 17
  // units once u reaches about 1.36.
  const way = ease(Math.min(1, 0.25 + u * 0.55)) * 17;
  // The direction (0.75, -0.66) has a length of almost one, so way is a true distance. The yaw of
  // 2.29 points the van the same way; change one and it drives sideways.
  const at: V = [0.6 + 0.75 * way, 0, -1.4 - 0.66 * way];
  const yaw = 2.29;
  const M = M4.chain(M4.translate(...at), M4.rotY(yaw));
  // A point on the van, so this end of the cord is dragged along with it.
  const window = M4.point(M, [-0.98, 1.5, 0.6]);
  const box: V = [0.04, 1.08 + 0.012 * Math.sin(t * 40), 0.32];
  // The middle sags by 0.3 at first and by about 0.015 at u 1: the cord snaps tight as the van
  // leaves.
  const droop = V3.lerp(box, window, 0.5);
  return {
    set: 'phone',
    env: 'phone',
    camera: cam([-0.6 + 0.04 * u, 1.2, 1.75], [2.1, 1.1, -2], 50),
    props: [
      { kind: 'van', M },
      { kind: 'phoneBox', M: boxM(t), tint: [0.72, 0.68, 0.64] },
      {
        kind: 'cord',
        pts: [box, [droop[0], droop[1] - 0.3 * Math.exp(-u * 3), droop[2]], window],
        curl: 0.02,
        thick: 0.014,
      },
    ],
    fx: {
      dust: [
        [[2.6, 0.1, -3], 28.45],
        [[5, 0.1, -5.2], 28.9],
        [[8, 0.1, -8], 29.4],
      ],
    },
  };
};
/** The box on its post. */
export const boxM = (t = 0): Matrix =>
  M4.chain(M4.translate(0, 1.42, 0.235), M4.rotY(0.12), M4.rotZ(t ? 0.02 * Math.sin(t * 31) : 0));

/** In town people have got used to it. */
export const shotTown: Maker = (t, u) => {
  const x = -9 + 11.5 * u;
  // A jump cycle lasts about 0.65 seconds, and the feet leave the ground in the part between 0.1
  // and 0.72 of it. The argument shifts one jumper against the next.
  const jump = (at: number) => 0.42 * pulse((t * 1.55 + at) % 1, 0.1, 0.72);
  // The rope swings between 0.02 and 0.30. Its 9.7 radians a second make about 1.54 turns, nearly
  // the 1.55 jumps above, so change both rates together.
  const rope = (at: number) => 0.16 + 0.14 * Math.sin(t * 9.7 + at);
  const jumper = (cls: 'man', px: number, pz: number, at: number) => {
    const y = jump(at);
    const pose = GlimmetPose.stand(cls, px, pz, 0.4 - 0.3 * at, {
      y,
      hL: [0.3, -0.12 + 0.5 * y, 0.16],
      hR: [-0.3, -0.12 + 0.5 * y, 0.16],
    });
    return { cls, pose, face: { mouth: 'grin', brows: 'up' } } as const;
  };
  // The last two points of the cord hang on x and go with the van, ending near its window. The
  // ones before them stay in place and serve as the skipping rope.
  return {
    set: 'town',
    env: 'phone',
    camera: cam([-0.9, 1.45, 6.4], [-0.6 + 0.25 * u, 1.5, -3], 46),
    actors: [jumper('man', -2.6, 0.9, 0), jumper('man', -1.5, 0.95, 0.16), jumper('man', 0.6, 0.9, 0.42)],
    props: [
      { kind: 'van', M: M4.chain(M4.translate(x, 0, -2), M4.rotY(Math.PI / 2)) },
      {
        kind: 'cord',
        pts: [
          [-14, 0.3, 1.2],
          [-6, rope(0), 1],
          [-2, rope(1.4), 0.92],
          [x - 1.5, 0.5, 0.2],
          [x + 0.4, 1.5, -1.05],
        ],
        curl: 0.03,
        thick: 0.012,
      },
    ],
  };
};
