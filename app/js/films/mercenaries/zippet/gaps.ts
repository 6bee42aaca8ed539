// What lies between his sentences: somebody comes to fetch his parcel and does not look where he goes.
import { pulse } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikZippet, zippetHeight } from '../kit/heroes/zippet.ts';
import { body, cam, clamp, ease, freeHand, headPos, seg, shake } from '../kit/stage.ts';
import type { Actor, HeroFace, HeroState, PoseRecord } from '../kit/types.ts';
import {
  airPose,
  armed,
  brute,
  gestureHands,
  hulmarFace,
  hulmarRuns,
  koHulmar,
  lying,
  presets,
  type Runner,
  runPose,
  sandwichM,
  talker,
  trips,
  unarmed,
  zippetFace,
} from './acting.ts';
import { glad } from './action.ts';
import { LANDING } from './sets.ts';
import type { Shot3d } from './shot.ts';

/** He runs along z, trips, flies and lies: one fall for every occasion. */
interface Fall {
  x: number;
  /** From where to where he runs, and where his pelvis comes to rest. */
  from: number;
  /**
   * Where along z his foot is caught. Running ends here, and `trips` carries him on to `rest`.
   */
  edge: number;
  rest: number;
  starts: number;
  /** When his foot meets what lies in its way. */
  at: number;
  /**
   * From the catch of the foot until he lies; half a second if left out.
   */
  seconds?: number;
  /**
   * Math.PI, the default, is for falls towards smaller z. A fall towards larger z needs 0, as the
   * third one has.
   */
  yaw?: number;
}
/**
 * Everything follows from `t`, so any moment can be asked for alone. With firstFall he runs from
 * 12.4 to 10.55 between 17 and 17.42; halfway, at 17.21, he is at 11.475.
 */
export function falls(t: number, { x, from, edge, rest, starts, at, seconds = 0.5, yaw = Math.PI }: Fall): HeroState {
  const z = from + (edge - from) * seg(t, starts, at);
  // The stride is frozen at the moment of the trip. Otherwise the legs would go on running inside
  // the blend while he is already falling.
  const running = hulmarRuns([x, 0, z], yaw, 1.7 * Math.min(t, at), 1);
  const down = koHulmar([x, lying, rest], yaw, true);
  return brute(trips(running, down, seg(t, at, at + seconds)));
}
/** Hope, alarm, floor. */
const fallFace = (t: number, at: number): HeroFace =>
  t < at
    ? hulmarFace(t, glad)
    : t < at + 0.5
      ? { browUp: 1, round: 0.7, jaw: 0.5, lidU: 1, lidL: 0.7 }
      : { browInUp: 1, frown: 0.4, lidU: 0.5, look: [0, 0.7] };

/** He leaps over whoever lies there: along z, highest over the middle. */
export function leapsOver(
  t: number,
  x: number,
  [z0, z1]: readonly [number, number],
  [t0, t1]: readonly [number, number],
  over: number,
): Runner {
  const z = z0 + (z1 - z0) * seg(t, t0, t1);
  const way = Math.sign(z1 - z0);
  const yaw = way > 0 ? 0 : Math.PI;
  // Where he is in the leap: -1 at take-off, 0 over the middle, 1 at landing, with 1.7 on either
  // side. Multiplying by `way` makes this hold in both directions. With `over` at 8.4 he is in the
  // air from 6.7 to 10.1.
  const k = ((z - over) * way) / 1.7;
  const gun = [
    [-0.22, -0.18, 0.3],
    [0.25, 0.05, 0],
  ] as const;
  if (Math.abs(k) >= 1) return armed(runPose([x, 0, z], yaw, 1.9 * t, 0.35), ...gun);
  // A parabola: 1.6 high at k = 0, 1.445 at half way and 0.98 at either end, where the run takes
  // over. The knees are drawn up most at take-off, 0.82, and least at landing, 0.42.
  return armed(airPose({ p: [x, 0.98 + 0.62 * (1 - k * k), z], fwd: [0, 0, way], tuck: 0.62 - 0.2 * k }), ...gun);
}

// ── The first one ──

export function gapLabel(t: number): Shot3d {
  // He covers 7.4 in one second. The camera is tied to the same z, 1.32 behind him, so he keeps
  // his size while the yard rushes past.
  const z = -5 + 7.4 * seg(t, 15, 16);
  const zippet = armed(runPose([-0.4, 0, z], 0, 1.9 * t, 0.3), [-0.22, -0.18, 0.3], [0.3, 0.05, 0]);
  const { chest } = zippet.m.pts;
  return {
    set: 'yard',
    env: 'meet',
    zippet,
    face: zippetFace(t, presets.grit),
    camera: cam(V3.add([0.05, 1.62, z - 1.32], shake(t, 0.012, 4)), V3.add(chest, [0.02, 0.16, 0]), 40),
    blur: 0.25,
  };
}
export function gapHello(t: number): Shot3d {
  const start = 16.45;
  // Standing and running pose share this place, so the change from one to the other does not make
  // him slide. Until `start` it rests at z = 11.8.
  const place: V = [-0.2, 0, 11.8 - 1.1 * ease(seg(t, start, 17.1))];
  const joy = ease(seg(t, 16.05, 16.25));
  // He hops on the absolute value of a sine, so he only ever goes up from the ground. `joy` is 0
  // until 16.05 and scales both the hops and the raised arms, so nothing jumps when they begin.
  const standing = GlimmetPose.stand('hulmar', place[0], place[2], Math.PI, {
    hL: [0.42 - 0.04 * joy, -0.1 + 0.65 * joy, 0.2 + 0.2 * joy],
    hR: [-0.42 + 0.04 * joy, -0.1 + 0.65 * joy, 0.2 + 0.2 * joy],
    eL: [1, -0.3, -0.2],
    eR: [-1, -0.3, -0.2],
    y: 0.08 * Math.abs(Math.sin((t - 16.05) * 9)) * joy,
  });
  const hulmar = brute(
    t < start
      ? { ...standing, p: V3.add(standing.p!, [0, 0.05, 0]) }
      : GlimmetPose.blend(standing, hulmarRuns(place, Math.PI, 1.7 * t), ease((t - start) / 0.2)),
  );
  const h = headPos(hulmar);
  return {
    set: 'yard',
    env: 'meet',
    hulmar,
    hulmarFace: hulmarFace(t, t < 16.05 ? { browUp: 0.3, lidU: 0.7 } : glad),
    camera: cam([0.5, 1.55, 8.7], [h[0] + 0.08, h[1] - 0.36, h[2]], 34),
    blur: 0.35,
  };
}
/**
 * Appears in two shots that follow each other, so his reactions hang on film time. His mouth opens
 * at 17.45, just after the foot is caught at 17.42.
 */
const gardener = (t: number): Actor => ({
  cls: 'salvik',
  team: 'tarq',
  pose: GlimmetPose.stand('salvik', 2.62, 10.4, -Math.PI / 2 - 0.5, {
    hR: [-0.1, 0.02, 0.36],
    nk: [t > 17.5 ? 0.3 : 0, t > 17.5 ? 0.3 : 0, 0],
  }),
  itemR: 'none',
  grips: { R: 'grip' },
  face: t > 17.45 ? { mouth: 'o', brows: 'up', eyes: 'wide' } : { mouth: 'smile' },
});
/**
 * Shared by gapHose and gapOver: the next shot reads `x` and `rest` from here, so he still lies
 * where he fell. The edge is just short of the hose at 10.4.
 */
export const firstFall: Fall = { x: -0.2, from: 12.4, edge: 10.55, rest: 8.9, starts: 17, at: 17.42 };
export function gapHose(t: number): Shot3d {
  // Dust and shake start at 17.88, a touch before the fall is over at 17.92, so they belong to the
  // impact. Whoever moves `at` has to move them along.
  return {
    set: 'yard',
    env: 'meet',
    hulmar: falls(t, firstFall),
    hulmarFace: fallFace(t, firstFall.at),
    actors: [gardener(t)],
    props: [{ kind: 'hose', M: M4.translate(0, 0, 10.4) }],
    camera: cam(V3.add([-3.7, 0.95, 7.6], shake(t, 0.05 * pulse(t, 17.88, 18.2), 2)), [0.35, 0.82, 9.9], 46),
    dust: [[-0.2, 0.1, 8.6], 17.88],
  };
}
export function gapOver(t: number): Shot3d {
  // The hand is up at 18.6, and the leap passes over its middle, 8.4, at about 18.63. The two
  // times belong together.
  const reach = ease(seg(t, 18.35, 18.6));
  const pose = koHulmar([firstFall.x, lying, firstFall.rest], Math.PI, true);
  return {
    set: 'yard',
    env: 'meet',
    hulmar: brute({ ...pose, hR: V3.lerp(pose.hR!, [-0.36, 0.66, -0.42], reach) }),
    hulmarFace: { browInUp: 1, lidU: 0.95, jaw: 0.25, round: 0.3, look: [0.2, 0.9] },
    zippet: leapsOver(t, 0.15, [4.6, 11.6], [18.1, 19.083], 8.4),
    face: zippetFace(t, presets.yell),
    actors: [gardener(t)],
    props: [{ kind: 'hose', M: M4.translate(0, 0, 10.4) }],
    camera: cam([-0.95, 0.42, 5.3], [0, 0.92, 8.6], 50),
    plasters: 0,
  };
}

// ── The second one ──

const bed: V = [-0.2, LANDING, 31.8];
export function gapUnder(t: number): Shot3d {
  const yaw = 2.6;
  const slip = 24.62;
  const up = 0.06 * Math.abs(Math.sin(t * 8));
  const standing = GlimmetPose.stand('hulmar', bed[0], bed[2], yaw, {
    y: LANDING + up,
    hL: [0.4, 0.78, 0.3],
    hR: [-0.4, 0.78, 0.3],
    eL: [1, -0.1, -0.2],
    eR: [-1, -0.1, -0.2],
    nk: [-0.35, 0, 0],
  });
  const down = koHulmar([bed[0], LANDING + lying, bed[2]], yaw + Math.PI, false);
  // One share drives both the fall and the skateboard, so the board leaves at the same moment as
  // his feet.
  const k = seg(t, slip, slip + 0.42);
  // Starts 0.25 before him and rolls 2.2 further the way he faces. Sine goes to x and cosine to z
  // because yaw 0 looks along z.
  const skate: V = [bed[0] + Math.sin(yaw) * (0.25 + 2.2 * k), LANDING, bed[2] + Math.cos(yaw) * (0.25 + 2.2 * k)];
  return {
    set: 'yard',
    env: 'meet',
    hulmar: brute(trips({ ...standing, p: V3.add(standing.p!, [0, 0.05, 0]) }, down, k)),
    hulmarFace: t < slip ? hulmarFace(t, glad) : fallFace(t, slip),
    props: [{ kind: 'skate', M: M4.chain(M4.translate(...skate), M4.rotY(yaw)) }],
    camera: cam([1.9, 2.75, 28.6], [-0.15, 3.15, 31.8], 46),
    plasters: 1,
  };
}
export function gapSoft(t: number): Shot3d {
  const landed = 25.28;
  // Stays 0 until the landing, so all that is multiplied by it, the drift to the side included,
  // begins only with the bounce.
  const away = Math.max(0, t - landed);
  // Two curves that both give 0 at the landing, so they meet without a jump. 0.2 s before it he is
  // 1.16 up; afterwards he bounces highest after 0.4 s, at 0.88.
  const high = t < landed ? 5.2 * (landed - t) + 3 * (landed - t) ** 2 : 4.4 * away - 5.5 * away * away;
  // One short pulse around the landing, used by everything that gives way: the belly, the legs and
  // hands thrown up, his own crouch, and the shaking of the camera.
  const sinks = pulse(t, landed - 0.05, landed + 0.22);
  // Same bed and same turn as at the end of gapUnder, so he does not shift at the cut.
  const pose = koHulmar([bed[0], LANDING + lying - 0.04 * sinks, bed[2]], 2.6 + Math.PI, false);
  const p: V = [bed[0] + 0.15 - 2.2 * away, LANDING + 1.2 + high - 0.12 * sinks, bed[2] - 0.1 + 0.5 * away];
  const fwd: V = [-0.75, 0, -0.65];
  const zippet = armed(
    airPose({ p, fwd, tuck: 0.55 + 0.35 * sinks, sp: [0.2 + 0.3 * sinks, 0, 0], nk: [-0.2, 0.2, 0] }),
    [-0.22, -0.18, 0.3],
    [0.25, 0.05, 0],
  );
  return {
    set: 'yard',
    env: 'meet',
    hulmar: brute({
      ...pose,
      fLw: V3.add(pose.fLw!, [0, 0.5 * sinks, 0]),
      fRw: V3.add(pose.fRw!, [0, 0.5 * sinks, 0]),
      hL: V3.add(pose.hL!, [0, 0, 0.4 * sinks]),
      hR: V3.add(pose.hR!, [0, 0, 0.4 * sinks]),
    }),
    hulmarFace:
      t < landed
        ? { browUp: 1, lidU: 1, lidL: 0.7, round: 0.5, jaw: 0.2 }
        : { browInUp: 0.8, lidU: 0.1, lidL: 0.1, wide: 0.6, jaw: 0.5 },
    zippet,
    face: zippetFace(t, t < landed ? presets.yell : presets.bigGrin),
    camera: cam(V3.add([1.6, 3, 28.3], shake(t, 0.06 * sinks, 6)), [-0.35, 3, 31.6], 50),
    plasters: 1,
    dust: [[bed[0], LANDING + 0.2, bed[2]], landed],
  };
}

// ── The third one ──

/** Two of the blue ones in the hall; their war is on the table. */
export function players(t: number): Actor[] {
  const sits = (cls: 'farsel' | 'grennik', x: number, yaw: number, place: boolean): Actor => {
    const looksDown = t > 29.1 && t < 30.5;
    // 1 for the one who faces right, -1 for the one who faces left. It turns both heads towards
    // the same side of the hall and puts each left foot on its owner's left.
    const ahead = Math.sin(yaw);
    const pose = GlimmetPose.stand(cls, x, 0.95, yaw, {
      dy: -0.42,
      sp: [0.2, 0, 0],
      nk: [0.2, looksDown ? -0.5 * ahead : 0, 0],
      hR: place ? [-0.06, 0.1 + 0.1 * pulse(t, 29.3, 29.75), 0.42] : [-0.12, 0.08, 0.36],
      hL: [0.14, 0.07, 0.34],
    });
    // Seated: his feet stand before him.
    const feet = (z: number): V => [x + ahead * 0.4, 0.075, z];
    return {
      cls,
      team: 'tarq',
      pose: {
        ...pose,
        fLw: feet(0.95 - 0.16 * ahead),
        fRw: feet(0.95 + 0.16 * ahead),
        kL: [0.1, 1, 0.6],
        kR: [-0.1, 1, 0.6],
      },
      itemR: 'none',
      face: place && t > 29.6 && t < 30.1 ? { mouth: 'open', open: 0.7 } : { mouth: 'shut', eyes: 'half' },
      grips: { L: 'grip', R: place ? 'grip' : 'relax' },
    };
  };
  // They face each other at equal distance from the tiles: 1.85 and 3.55 are both 0.85 away from
  // 2.7.
  return [sits('grennik', 1.85, Math.PI / 2, true), sits('farsel', 3.55, -Math.PI / 2, false)];
}
const tiles = { kind: 'tiles', M: M4.translate(2.7, 0.726, 0.9) };
/**
 * The only one of these falls that goes towards larger z, hence `yaw: 0`.
 */
const thirdFall: Fall = { x: 0.95, from: -3.6, edge: -0.9, rest: 1.15, starts: 27.75, at: 28.62, yaw: 0 };
export function gapPlayers(t: number): Shot3d {
  // The sentry takes the kick in a quarter of a second: it slides, turns, tips and goes from a
  // build of 1 down to 0.45. It starts at the trip itself, and the camera has already cut across
  // at 28.45.
  const hit = seg(t, thirdFall.at, thirdFall.at + 0.25);
  return {
    set: 'hall',
    env: 'dark',
    hulmar: falls(t, thirdFall),
    hulmarFace: fallFace(t, thirdFall.at),
    actors: players(t),
    props: [
      tiles,
      {
        kind: 'sentry',
        M: M4.chain(M4.translate(0.95 + 0.1 * hit, 0, -0.55), M4.rotY(-0.5 + 1.4 * hit), M4.rotZ(0.12 * hit)),
        state: { build: 1 - 0.55 * hit },
      },
    ],
    camera:
      t < 28.45
        ? cam([-1.15, 1.25, 3.5], [1.85, 0.95, 0.2], 44)
        : cam(V3.add([-1.9, 0.8, 3.3], shake(t, 0.05 * pulse(t, 29.1, 29.4), 2)), [1.35, 0.62, 0.55], 46),
    plasters: 2,
    dust: [[0.95, 0.1, 1.5], 29.1],
  };
}
export function gapFish(t: number): Shot3d {
  return {
    set: 'hall',
    env: 'dark',
    hulmar: brute(koHulmar([0.95, lying, 1.15], 0, true)),
    hulmarFace: fallFace(t, 28.6),
    actors: players(t),
    props: [tiles],
    camera: cam([2.55, 1.52 - 0.03 * (t - 29.4), 2.75], [2.66, 0.98, 0.9], 42),
    plasters: 2,
  };
}

// ── The fourth one ──

/** Straight here, he says. */
export function gapLaps(t: number): Shot3d {
  const middle: V = [0.1, 0, 8];
  const circle = (radius: number, angle: number): V => [
    middle[0] + radius * Math.sin(angle),
    0,
    middle[2] + radius * Math.cos(angle),
  ];
  // 3.3 radians in a second make a lap of about 1.9 s. Angle 0 lies towards larger z, and a
  // quarter turn added to the angle gives the direction of the run along the circle.
  const angle = (t - 40.3) * 3.3 + 0.4;
  const place = circle(2.5, angle);
  // He follows 1.15 radians behind on a slightly smaller circle, about 2.6 along the curve. Both
  // angles come from the same clock, so he never gets nearer.
  const behind = circle(2.3, angle - 1.15);
  return {
    set: 'yard',
    env: 'meet',
    zippet: armed(runPose(place, angle + Math.PI / 2, 1.9 * t, 0.35), [-0.22, -0.18, 0.3], [0.3, 0.05, 0]),
    face: zippetFace(t, presets.grit),
    hulmar: brute(hulmarRuns(behind, angle - 1.15 + Math.PI / 2, 1.7 * t)),
    hulmarFace: hulmarFace(t, glad),
    props: ['post', 'way'].map((kind) => ({ kind, M: M4.chain(M4.translate(...middle), M4.rotY(Math.PI + 0.35)) })),
    camera: cam([-1.2, 4.3, 1.9], [0.1, 0.75, 7.8], 46),
    plasters: 3,
  };
}
const fourthFall: Fall = { x: 0.05, from: 10.6, edge: 8, rest: 6.3, starts: 41.35, at: 41.85, seconds: 0.42 };
export function gapWashing(t: number): Shot3d {
  // The rope sinks by 0.3 and is dragged from 7.8 to 6.1 while he falls, nearly as long as the
  // fall takes, 0.4 against 0.42 s.
  const pulled = seg(t, fourthFall.at, fourthFall.at + 0.4);
  return {
    set: 'yard',
    env: 'meet',
    hulmar: falls(t, fourthFall),
    hulmarFace: fallFace(t, fourthFall.at),
    zippet: leapsOver(t, 0.35, [13.6, 5.2], [41.4, 42.6], 6.5),
    face: zippetFace(t, presets.yell),
    props: [
      { kind: 'rope', M: M4.chain(M4.translate(0.05, -0.3 * pulled, 7.8 - 1.7 * pulled), M4.rotX(-0.6 * pulled)) },
    ],
    camera: cam([-0.95, 0.62, 3.1], [0.1, 0.98, 7], 48),
    plasters: 3,
    dust: [[0, 0.1, 5.8], 42.25],
  };
}
/**
 * gapParcel and gapDoorstep both stand him here, so he has not moved when the film returns to him.
 */
export const SPOT: V = [0.1, 0, 2.55];
export function gapParcel(t: number): Shot3d {
  // He looks down at 42.95 and is looking up again from 43.4 on. That last change has no easing;
  // the face switches at the same instant.
  const zippet = talker(t, {
    spot: SPOT,
    nk: [t < 43.4 ? 0.32 * ease(seg(t, 42.95, 43.15)) : 0.05, 0.05, 0.05],
    keys: [[42, 'sandwich']],
  });
  const h = headPos(zippet);
  return {
    set: 'locker',
    env: 'locker',
    zippet,
    face: zippetFace(
      t,
      t < 43.4
        ? { browUp: 0.9, lidU: 0.85, round: 0.2, look: [0, t > 42.95 ? -0.7 : 0] }
        : { browDown: 0.6, sneer: 0.3, wide: 0.3, lidU: 0.7 },
    ),
    parcel: sandwichM(zippet),
    camera: cam(V3.add(h, [0.1, -0.26, 1.4 - 0.05 * (t - 42.6)]), V3.add(h, [0.02, -0.28, 0]), 38),
    blur: 0.25,
  };
}

// ── The fifth one, who has the same face ──

export function gapFace(t: number): Shot3d {
  const rises = ease(seg(t, 47.2, 48.05));
  const pose = GlimmetPose.crouch('hulmar', 0, 9.4, Math.PI - 0.15, {
    depth: 0.62 - 0.3 * rises,
    hL: [0.3, 0.2 + 0.16 * rises, 0.5],
    hR: [-0.3, 0.2 + 0.16 * rises, 0.5],
    nk: [-0.55, 0.1, 0.08],
  });
  const hulmar = brute({ ...pose, p: V3.add(pose.p!, [0, 0.05, 0]) });
  const h = headPos(hulmar);
  return {
    set: 'yard',
    env: 'meet',
    hulmar,
    hulmarFace: hulmarFace(t, { browInUp: 0.9, smile: 0.5, lidU: 0.7, look: [0.1, 0.1] }),
    camera: cam([h[0] + 0.22, h[1] - 0.02, h[2] - 1.05], [h[0] + 0.02, h[1] - 0.06, h[2]], 36),
    blur: 0.5,
    plasters: 5,
  };
}
const fifthFall: Fall = { x: 0, from: 9.6, edge: 8.55, rest: 7, starts: 48, at: 48.2, seconds: 0.4 };
export function gapBucket(t: number): Shot3d {
  const hulmar = falls(t, fifthFall);
  const { ankleR } = hulmar.m.pts;
  // The bucket leaves its place 0.05 s before the trip and from then on is placed at the right
  // ankle, so it goes along through the whole fall.
  const stuck = t > fifthFall.at - 0.05;
  const bucket = stuck
    ? M4.chain(
        M4.translate(ankleR[0], ankleR[1] - 0.12, ankleR[2]),
        M4.rotX(1.1 * seg(t, fifthFall.at, fifthFall.at + 0.4)),
      )
    : M4.translate(0.22, 0, 8.5);
  return {
    set: 'yard',
    env: 'meetLeft',
    hulmar,
    hulmarFace: fallFace(t, fifthFall.at),
    zippet: leapsOver(t, 0.25, [13.2, 4.4], [48, 49.15], 7.1),
    face: zippetFace(t, presets.yell),
    props: [{ kind: 'bucket', M: bucket }],
    camera: cam([3.3, 0.7, 5.1], [-0.3, 0.95, 7.6], 46),
    plasters: 5,
    dust: [[0, 0.1, 6.5], 48.58],
  };
}

// ── What he said to him ──

/** He stands on him as one stands on a mountain. */
function conqueror(t: number, p: V): Runner {
  // The back he stands on is 0.235 above the pelvis of the one who lies there. Feet and pelvis are
  // both measured from this height, so a change here lifts him as a whole.
  const base = p[1] + 0.235;
  const high = zippetHeight - 0.02;
  const pose: PoseRecord = {
    ...body({ p: [p[0], base + high, p[2]], yaw: Math.PI, height: high, sp: [-0.08, 0.1, 0], nk: [-0.1, 0.2, 0] }),
    fLw: [p[0] - 0.13, base + 0.075, p[2] - 0.06],
    fRw: [p[0] + 0.13, base + 0.075, p[2] + 0.1],
  };
  // Solved once only to find the chest, because the hands of the gesture are placed from there.
  const { chest } = VossikZippet.solve({ ...pose });
  const { hands, elbows } = gestureHands(chest, 'flex');
  // The sway is added after the hands are fixed: his trunk rocks while the fists stay where the
  // unswayed chest put them.
  return unarmed({ ...pose, ...elbows, sp: [-0.08, 0.1 + 0.05 * Math.sin(t * 5), 0] }, hands);
}
export function gapSign(t: number): Shot3d {
  const p: V = [0, lying, 8];
  const pose = koHulmar(p, Math.PI, true);
  // Hand and pencil both take this point, so they bob together while he writes.
  const pencil: V = [0.42, 0.56 + 0.03 * Math.sin(t * 7), 6.8];
  const hulmar = brute(pose, {
    R: { target: pencil, fingers: [-0.2, 0.9, -0.3], palm: [-0.3, -0.2, -1], pose: 'pinch' },
  });
  return {
    set: 'yard',
    env: 'meet',
    hulmar,
    hulmarFace: hulmarFace(t, { browInUp: 0.7, smile: 0.35, lidU: 0.75, look: [0, 0.3] }),
    zippet: conqueror(t, [0, lying, 8.2]),
    face: zippetFace(t, presets.bigGrin),
    props: [
      {
        kind: 'pencil',
        M: M4.chain(M4.translate(pencil[0] - 0.03, pencil[1] + 0.17, pencil[2] - 0.06), M4.rotZ(0.5), M4.scale(2.4)),
      },
    ],
    camera: cam([-0.42, 0.55, 4.5 + 0.06 * (t - 51.6)], [0.06, 1.06, 7.6], 46),
    plasters: 6,
  };
}

// ── Force ──

export function gapForce(t: number): Shot3d {
  const offers = ease(seg(t, 55.7, 55.95));
  // One shove of 0.55 moves the big one, the hands and the runner. The runner gets 1.1 times as
  // much, so he ends 0.055 closer.
  const moved = 0.55 * ease(seg(t, 56.95, 57.3));
  const p: V = [0.25, lying, 8 + moved];
  const pose = koHulmar(p, -Math.PI / 2, true);
  const hulmar = brute({ ...pose, nk: [-1.1, 0.1 + 0.7 * offers, 0.15 + 0.2 * offers] });
  const push = 0.02 * Math.sin(t * 23);
  // His feet run, he does not.
  const z = 7.02 + moved * 1.1;
  const running = runPose([0.35, 0, z], 0, 2.6 * t, 0.9);
  // The hands keep to the side of the body: they go along with `moved`, and `push` makes them
  // tremble by at most 0.02.
  const against = (x: number): V => [x, 0.42, 7.68 + moved + push];
  const zippet = unarmed(
    { ...running, p: V3.add(running.p!, [0, -0.24, -0.05]), sp: [0.85, 0, 0], nk: [-0.6, 0.1, 0] },
    {
      L: { target: against(0.58), fingers: [0, 0.9, 0.35], palm: [0, -0.2, 1], pose: 'open' },
      R: { target: against(0.14), fingers: [0, 0.9, 0.35], palm: [0, -0.2, 1], pose: 'open' },
    },
  );
  return {
    set: 'yard',
    env: 'meet',
    hulmar,
    hulmarFace: hulmarFace(t, { browInUp: 0.6, browUp: 0.4, smile: 0.2, lidU: 0.7, look: [0.5, 0.2] }),
    zippet,
    face: zippetFace(t, { browDown: 1, wide: 1, sneer: 0.7, lidU: 0.25, lidL: 0.05 }),
    camera: cam([-2.8, 0.82, 7.1], [0.2, 0.62, 7.62], 44),
    plasters: 6,
  };
}

// ── Who has been waiting ──

const visitor = { at: [2.3, lying, 2.75] as V, yaw: -0.62 };
export function gapDoorstep(t: number): Shot3d {
  const trip = 67.42;
  const k = clamp((t - 67.2) / (trip - 67.2));
  // He comes in slantwise, changing x as well as z. `falls` only runs along z, so the steps are
  // put together here by hand, again with the stride frozen at the trip.
  const place: V = [3.4 - 0.1 * k, 0.05, 0.25 + 0.55 * k];
  // The sandwich key lies long before this shot, so the hands are already in place in the first
  // frame.
  const zippet = talker(t, {
    spot: SPOT,
    yaw: 0.35,
    nk: [0, 0.5 * ease(seg(t, 67.3, 67.5)), 0],
    keys: [[60, 'sandwich']],
  });
  const running = hulmarRuns(place, visitor.yaw, 1.7 * Math.min(t, trip));
  return {
    set: 'locker',
    env: 'locker',
    hulmar: brute(trips(running, koHulmar(visitor.at, visitor.yaw, true), seg(t, trip, trip + 0.46))),
    hulmarFace: fallFace(t, trip),
    zippet,
    face: zippetFace(t, { browUp: 1, lidU: 1, lidL: 0.6, round: 0.5, jaw: 0.2, look: [0.8, t > 67.8 ? -0.5 : 0.1] }),
    parcel: sandwichM(zippet),
    camera: cam(V3.add([0.9, 1.3, 5.6], shake(t, 0.06 * pulse(t, 67.86, 68.2), 3)), [1.5, 0.92, 1.6], 45),
    plasters: 7,
    dust: [[2.1, 0.1, 3.1], 67.86],
  };
}
export function gapPads(t: number): Shot3d {
  const joy = Math.abs(Math.sin((t - 68.2) * 7));
  const seat = GlimmetPose.sitFloor('hulmar', 1.3, 2.1, -0.12, { splay: 0.3 });
  // One bounce, `joy`, lifts the seat a little and the fists more, so the whole figure cheers in
  // one beat.
  const p: V = [1.3, 0.3 + 0.02 * joy, 2.1];
  // The feet are set 0.68 before the pelvis, and the knees are pulled upwards. The bent legs
  // matter: the pads find their direction from the bend.
  const feet = (k: number): V => [1.3 + 0.34 * k, 0.1, 2.78];
  const hulmar = brute(
    {
      ...seat,
      p,
      sp: [0.05, 0, 0],
      nk: [0.08 - 0.1 * joy, -0.1, 0],
      fLw: feet(1),
      fRw: feet(-1),
      kL: [0.25, 1, 0.9],
      kR: [-0.25, 1, 0.9],
    },
    { L: freeHand([1.98, 1.12 + 0.07 * joy, 2.5], 'fist'), R: freeHand([0.66, 1.12 + 0.07 * joy, 2.5], 'fist') },
  );
  // He looks over to him first. The thumbs begin at 68.75 together with the grin, and the head
  // turns back between 68.8 and 69.05.
  const zippet = talker(t, {
    spot: [0.02, 0, 2.15],
    yaw: 0.2,
    nk: [0.12, 0.45 * (1 - ease(seg(t, 68.8, 69.05))), 0],
    keys: [
      [60, 'shrugLow'],
      [68.75, 'thumbs', 0.2],
    ],
  });
  return {
    set: 'locker',
    env: 'locker',
    hulmar,
    hulmarFace: hulmarFace(t, { ...glad, look: [0, -0.4] }),
    pads: true,
    // Torn open, with its label to the ceiling.
    parcel: M4.chain(M4.translate(0.66, 0.06, 2.42), M4.rotY(0.4), M4.rotX(-Math.PI / 2)),
    zippet,
    face: zippetFace(t, t < 68.75 ? { browUp: 0.8, lidU: 0.9, press: 0.4, look: [0.7, -0.5] } : presets.bigGrin),
    camera: cam([0.72, 1.12, 5.1 - 0.08 * (t - 68.2)], [0.72, 0.95, 2.2], 44),
    plasters: 7,
  };
}
