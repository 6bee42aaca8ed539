// The workshop and what is taught there, players, hearers, the pages of the self-tutor, and an iris that closes.
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import type { CastId, CastMouth, StandOptions } from '../kit/types.ts';
import { FN, HC, LS, PRESS, SEAT, VC, WS } from './places.ts';
import {
  type Actor,
  armed,
  baldHero,
  type CastFace,
  clamp,
  ease,
  type Fields,
  hero,
  lerp,
  M4,
  type Point,
  playing,
  type SceneCard,
  type SceneProp,
  type Team,
  V3,
  zpose,
  zprop,
} from './scene.ts';
import { PAGES } from './script.ts';

const { stand, sitFloor, prone } = GlimmetPose;

/** Lays a beam that was made 7 long, from a place along a way. */
export function beamM(p: Point, d: Point, length: number, width: number): Float32Array {
  // The model's length runs down its own -y, so y is the opposite of the way and the beam starts
  // at p. Dividing by 7 scales it: a length of 14 stretches it twofold.
  const y = V3.mul(V3.norm(d), -1);
  const across = V3.cross(y, [0, 0, 1]);
  // A way along z is parallel to the helper axis, so the cross product is nearly zero and has no
  // direction to normalise. The x axis stands in for it there.
  const x = V3.len(across) < 0.001 ? ([1, 0, 0] as const) : V3.norm(across);
  const z = V3.cross(x, y);
  const columns = [V3.mul(x, width), V3.mul(y, length / 7), V3.mul(z, width)];
  // Four columns, each closed by its fourth number: 0 for the three axes, 1 for the place. For d =
  // [1, 0, 0] the axes are [0, 1, 0], [-1, 0, 0] and [0, 0, 1] before scaling.
  return new Float32Array([...columns.flatMap((column) => [...column, 0]), p[0]!, p[1]!, p[2]!, 1]);
}

export function wsProps(actor: Actor): SceneProp[] {
  // The bones are solved as those of 'tinkrel' whatever the actor's cls, and the pose must be set.
  // The camera below takes its place from this head without adding WS, so the pose must already be
  // in world places.
  const { head } = GlimmetCast.solve('tinkrel', actor.pose!).pts;
  // The offset is along the world's axes and does not turn with the head.
  const [x, y, z] = V3.add(head, [0.17, -0.02, -0.25]);
  return [
    zprop(WS, 'deskLamp', 2, 0.95, -2.5, { yaw: -0.4, s: 1.2 }),
    zprop(WS, 'sentry3', -2.4, 0, -2.6, { yaw: 0.6, s: 1.3 }),
    { kind: 'camera', M: M4.chain(M4.translate(x, y, z), M4.rotY(Math.PI), M4.scale(2)) },
  ];
}

export function helmeted(
  cls: CastId,
  x: number,
  z: number,
  yaw: number,
  options: { sit?: boolean; nk?: Point; team?: Team; mouth?: CastMouth; open?: number } = {},
): Actor {
  // The neck is passed on only when standing; with sit set, nk has no effect.
  const { sit, nk = [0.05, 0, 0], team = 'red', mouth = 'shut', open = 0 } = options;
  return {
    cls,
    team,
    hat: 'ctlHelmet',
    face: { eyes: 'half', mouth, open },
    pose: sit ? sitFloor(cls, x, z, yaw) : stand(cls, x, z, yaw, { nk }),
  };
}

/**
 * The head tips back evenly with k, up to -0.25 at k = 1, but the face changes at once, just after
 * k = 0.5.
 */
export const pressHulmar = (_t: number, k: number): Actor => ({
  cls: 'hulmar',
  team: 'tarq',
  hat: 'fedoraPress',
  face: k > 0.5 ? { eyes: 'wide', brows: 'up', mouth: 'o' } : { eyes: 'half', brows: 'flat', mouth: 'shut' },
  pose: sitFloor('hulmar', PRESS[0], PRESS[1], 0.4, { nk: [-0.25 * k, 0, 0], hR: [-0.4, 0, 0.25], hL: [0.4, 0, 0.25] }),
});

/**
 * Four sitters from SEAT come first, then the one lying down, then the extras. The places are not
 * moved by zpose, so they suit a set whose origin is [0, 0, 0].
 */
export const seated = (_t: number, extra: readonly Actor[] = []): Actor[] => [
  ...SEAT.map(
    ([x, z, yaw]): Actor => ({
      cls: 'tinkrel',
      team: 'tarq',
      eyewear: 'shades',
      face: { eyes: 'half', mouth: 'shut' },
      pose: sitFloor('tinkrel', x, z, yaw),
    }),
  ),
  {
    cls: 'salvik',
    team: 'tarq',
    face: { eyes: 'half' },
    pose: prone('salvik', 2.2, 1.4, -0.4, {
      nk: [-1, 0, 0],
      tilt: 0.35,
      hR: [-0.12, 0.45, 0.3],
      hL: [0.12, 0.45, 0.3],
    }),
  },
  ...extra,
];

const screaming = ['tinkrel', 'hulmar', 'zippet', 'korvash', 'tinkrel', 'salvik', 'tinkrel', 'farsel'] as const;
export const crowd = (t: number, isLifting: boolean): Actor[] =>
  screaming.map((cls, i) => {
    // Eight people spread over 4.6 radians, from -2.3 to 2.3, about 0.66 apart. The 7 is the
    // length of the list less one, so it must change along with the list or the arc loses its
    // symmetry.
    const th = -2.3 + (4.6 * i) / 7;
    // They stand on a circle of radius 0.95 around (-2, 0.4), and the atan2 below turns each to
    // that centre. The first is at about (-2.71, 1.03); the gap in the ring opens towards +z.
    const [x, z] = [-2 + 0.95 * Math.sin(th), 0.4 - 0.95 * Math.cos(th)];
    // While lifting, the hands swing between 0.7 and 1.1 high, and otherwise stay at 0.6. Adding i
    // shifts each one's phase, so they don't pump in unison.
    const up = isLifting ? 0.3 + 0.2 * Math.sin(6 * t + i) : 0;
    return {
      cls,
      team: 'tarq',
      ...(cls === 'tinkrel' && { eyewear: 'shades' }),
      grips: { L: 'open', R: 'open' },
      face: { mouth: 'scream', open: 0.6 + 0.4 * Math.sin(7 * t + i), eyes: 'wide' },
      pose: stand(cls, x, z, Math.atan2(-2 - x, 0.4 - z), {
        nk: [-0.5, 0, 0],
        hR: [-0.15, 0.6 + up, 0.35],
        hL: [0.15, 0.6 + up, 0.35],
      }),
    };
  });

/**
 * The options are spread last and may replace the spread of 0.18, but hand positions among them
 * are lost: armed puts both hands on the guitar afterwards.
 */
export const rocker = (t: number, options: StandOptions = {}): Actor =>
  armed(
    baldHero({
      gun: 'eguitar',
      gunOpts: { hROff: [0, 0.04 * Math.sin(14 * t), 0.01] },
      grips: { L: 'grip', R: 'open' },
      face: { mouth: 'grin', open: 0.6, beard: true },
      pose: stand('tinkrel', 4.8, -2.2, Math.PI / 2, { spread: 0.18, ...options }),
    }),
  );

export function seatedPlayer(t: number, gun = 'guitar'): Actor {
  // The body sinks by 0.42 to sit. The feet are then put forward along z, which is ahead at a yaw
  // of 0; another yaw would need the turned vector that sitOnCrate works out.
  const pose = stand('tinkrel', 0, -0.6, 0, { dy: -0.42, sp: [0.12, 0, 0], nk: [0.15, 0, 0] });
  return armed(
    hero({
      gun,
      gunOpts: playing(t, 2.6),
      grips: { L: 'grip', R: 'open' },
      face: { mouth: 'smirk', beard: true },
      pose: zpose(FN, { ...pose, fLw: V3.add(pose.fLw!, [0, 0, 0.3]), fRw: V3.add(pose.fRw!, [0, 0, 0.26]) }),
    }),
  );
}

/**
 * Each row is class, team, x, z, yaw, splay, face. Yaws near half a turn face -z, where the crates
 * of the lesson are, and the small additions turn those at the sides inwards.
 */
const hearers = [
  ['zippet', 'tarq', -2.5, 1.5, Math.PI, 0.6, { mouth: 'shut' }],
  ['zippet', 'red', -0.8, 2.2, Math.PI - 0.2, 0.6, { mouth: 'shut' }],
  ['slinque', 'tarq', 1.2, 2, Math.PI + 0.2, undefined, { mouth: 'smirk' }],
  ['torchel', 'red', 2.8, 1.2, Math.PI + 0.4, undefined, undefined],
  ['farsel', 'red', 3.6, 2.6, Math.PI + 0.3, undefined, { mouth: 'shut' }],
] as const satisfies readonly (readonly [
  CastId,
  Team,
  number,
  number,
  number,
  number | undefined,
  CastFace | undefined,
])[];
/**
 * An absent splay or face is left out of the record altogether, not passed on as undefined. The
 * places are relative to the lesson, and zpose carries them into the world.
 */
export const audience = (_t: number): Actor[] =>
  hearers.map(([cls, team, x, z, yaw, splay, face]) => ({
    cls,
    team,
    ...(face && { face }),
    pose: zpose(LS, sitFloor(cls, x, z, yaw, splay === undefined ? {} : { splay })),
  }));

export function sitOnCrate(
  cls: CastId,
  x: number,
  z: number,
  yaw: number,
  t: number,
  gun: string,
  face: CastFace,
  extra: Fields = {},
): Actor {
  const pose = stand(cls, x, z, yaw, { dy: -0.38, sp: [0.12, 0, 0], nk: [0.12, 0, 0] });
  // The unit vector he faces: [0, 0, 1] at a yaw of 0, about [0.34, 0, 0.94] at 0.35. The feet go
  // forward along it, one 0.32 and the other 0.28.
  const ahead = [Math.sin(yaw), 0, Math.cos(yaw)];
  const actor = armed({
    cls,
    team: cls === 'hulmar' ? 'red' : 'tarq',
    gun,
    gunOpts: playing(t, 2.2),
    grips: { L: 'grip', R: 'open' },
    face,
    pose: zpose(LS, {
      ...pose,
      fLw: V3.add(pose.fLw!, V3.mul(ahead, 0.32)),
      fRw: V3.add(pose.fRw!, V3.mul(ahead, 0.28)),
    }),
  });
  // The extras are laid over the finished record. A gun or gunOpts among them changes the record
  // but not the hands and gunM, which are already worked out, and a face replaces the whole face.
  return { ...actor, ...extra };
}

/**
 * The first two crates stand 0.1 behind their players' spots, turned inwards. The sign has a
 * matrix of its own, so it must add LS itself, which zprop does for the others.
 */
export const lessonProps = (): SceneProp[] => [
  zprop(LS, 'crate', HC[0], 0, HC[1] - 0.1, { yaw: 0.35 }),
  zprop(LS, 'crate', VC[0], 0, VC[1] - 0.1, { yaw: -0.35 }),
  zprop(LS, 'crate', -2.6, 0, -2.6, { yaw: 0.2 }),
  {
    kind: 'sign',
    tex: 'lessons',
    M: M4.chain(M4.translate(LS[0] - 2.55, 0.27, LS[2] - 2.33), M4.rotY(0.2), M4.scale(0.66, 0.42, 1)),
  },
  zprop(LS, 'lasso', HC[0] + 0.4, 0.03, HC[1] + 0.5, { pitch: Math.PI / 2 }),
  zprop(LS, 'mushroomRed', -4, 0, 14, { s: 0.45 }),
];

/** Pages of the self-tutor that go their own way. */
export const pages = (t: number): SceneCard[] =>
  PAGES.filter(([, t0]) => t >= t0 && t - t0 < 8.6001).map(([tex, t0]) => {
    // Seconds since this page came. The filter keeps it for 8.6, and the extra 0.0001 lets a frame
    // that lands on 8.6 with a rounding error still count.
    const lt = t - t0;
    const come = ease(clamp(lt / 0.8));
    // Leaving takes the last 0.8 seconds, from 7.8 to 8.6, while the drift of 3 and -4 a second
    // goes on. At 7.8 the page is at x = 40 + 23.4 = 63.4 and y = 120 - 31.2 = 88.8.
    const go = ease(clamp((lt - 7.8) / 0.8));
    return {
      tex,
      x: lerp(-380, 40, come) + lerp(0, 340, go) + 3 * lt,
      y: 120 - 4 * lt - 60 * go,
      w: 300,
      h: 200,
      rot: lerp(-0.25, -0.04, come) + 0.5 * go,
      alpha: 0.82 * (1 - 0.9 * go),
    };
  });

/** All is black but a hole around a point. */
export function irisCards(cx: number, cy: number, s: number): SceneCard[] {
  const [w, h] = [960 * s, 540 * s];
  // The hole lies at 46% of the picture's width and 52% of its height, so the corner is set back
  // by that much. With s = 1 around (480, 270) the corner is (38.4, -10.8).
  const [x, y] = [cx - 0.46 * w, cy - 0.52 * h];
  const flat = [0, 0, 0, 1];
  // Two side strips of full height, and two above and below as wide as the picture, fill the rest
  // of the frame without overlapping. The clamps stop negative sizes once the picture passes an
  // edge. At s = 0 the side strips meet at cx and all is black.
  return [
    { tex: 'iris', x, y, w, h },
    { flat, x: 0, y: 0, w: Math.max(0, x), h: 540 },
    { flat, x: x + w, y: 0, w: Math.max(0, 960 - x - w), h: 540 },
    { flat, x, y: 0, w, h: Math.max(0, y) },
    { flat, x, y: y + h, w, h: Math.max(0, 540 - y - h) },
  ];
}
