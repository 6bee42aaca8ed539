import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { pulse } from '#kits/films/tracks.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { hand, handTo } from '../../kit/cast/acting.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { sleeveHoodie, sleeveRed } from '../cast.ts';
import { GORILLA, MIRROR, POLAROID } from '../places/indoors.ts';
import { actor, clubGroove, walk } from '../poses.ts';
import { bar, beatAt } from '../shots.ts';
import { gaze, type Point, type Shoot, swayOf, travel, view, type World } from './view.ts';

const { PI, sin } = Math;

/** In the middle of the room, with the head full of something else. */
const STAND: Point = [-0.75, 1.6, 0.25];
/** From the rack, by way of the whole room, to the toy over the bed. */
const look = (t: number): Point =>
  gaze(STAND, lerp(-0.94, 0.74, ease((t - 32) / 0.45)) + swayOf(t), lerp(-0.04, -0.06, rise(t, 32, 32.4)));
const withHelmet = (t: number): NonNullable<World['pov']> => {
  const out = rise(t, 31.41, 31.95);
  const back = rise(t, 31.95, 32.4);
  const has = t > 31.92;
  return [
    {
      side: 'R',
      ...sleeveHoodie,
      at: [lerp(0.3, 0.1, out), lerp(-0.7, -0.3, out) - 0.2 * back, lerp(0.1, -0.34, out) + 0.2 * back],
      rot: [0.3, 0.15, 0],
      ...(has && { prop: 'helmetProp', propTilt: 0.2 }),
    },
  ];
};

/** What the mirror shows of somebody who stands before it. */
const mirrored = (one: CastActor): CastActor => ({
  ...one,
  id: `${one.id}Mirrored`,
  pose: { ...one.pose, z: 2 * MIRROR[1] - one.pose.z!, ry: PI - (one.pose.ry ?? 0) },
});
const LOOKER = [MIRROR[0], -1.12] as const;
const AT_MIRROR: Point = [LOOKER[0], 1.58, LOOKER[1]];

/** Falls onto the bed: the look goes up to the ceiling. */
function falling(t: number, from: number, to: number): Pick<World, 'eye' | 'at' | 'up'> {
  const k = ease((t - from) / (to - from));
  const eye: Point = [lerp(0.6, 1.35, k), lerp(1.6, 0.66, k * k), lerp(0.9, -1.3, k)];
  const pitch = lerp(-0.42, 1.44, k);
  return {
    eye,
    at: [eye[0], eye[1] + Math.sin(pitch), eye[2] - Math.cos(pitch)],
    up: k < 0.5 ? [0, 1, 0] : [0, 0, 1],
  };
}

/** Two who wait, each with a corner of her own. */
const inCorners = (t: number): CastActor[] => {
  const turn = rise(t, 136.64, 137);
  const her: CastPose = {
    x: -0.55,
    z: -1.5,
    ry: lerp(PI - 0.5, 0.05, turn),
    face: turn > 0.5 ? 'sad' : 'calm',
    neck: [0.1 * (1 - turn), 0, 0],
    blink: blinkAt(t, 2),
  };
  const ranger: CastPose = {
    x: 1.9,
    z: 0.75,
    ry: lerp(PI / 2 + 0.3, -0.75, turn),
    face: 'blank',
    blink: blinkAt(t, 8),
  };
  hand(ranger, 'ondreaRanger', 'R', 'device', [-0.06, 0.32, 0.3]);
  return [
    actor('corvella', 'corvellaPink', her),
    actor('ondrea', 'ondreaRanger', ranger, {
      props: [{ id: 'device', part: 'foreR', at: [0, -0.31, 0.02], rot: [1.3, 0, 0] }],
    }),
  ];
};

const evening = { mood: 'evening', helmetTaken: true } as const;
const night = { mood: 'night', helmetTaken: true } as const;

export const roomViews: Readonly<Record<string, Shoot>> = {
  morning: (t, u) =>
    travel(u, [0.9, 1.5, -0.4], [1.2, 1.52, -1.1], [1.42, 1.46, -2.1], 38, {
      cast: [],
      room: {
        mood: 'morning',
        gorillaLook: u < 0.4 ? [1, -0.2] : [-0.4, 0],
        gorillaBlink: Number(u > 0.66 && u < 0.74),
      },
      fx: { lids: 1 - rise(t, bar(8.5), bar(8.5) + 0.9), white: 0.5 * (1 - rise(t, bar(8.5), bar(9))) },
    }),
  costumes: (t) =>
    view(STAND, look(t), 60, { cast: [], room: { mood: 'day', helmetTaken: t > 31.92 }, pov: withHelmet(t) }),
  gorilla: (t, u) =>
    view(STAND, look(t), lerp(60, 30, ease(u * 1.5 - 0.3)), {
      cast: [],
      room: { mood: 'day', helmetTaken: true, gorillaLook: [-0.9, 0.1], gorillaBlink: Number(u > 0.7 && u < 0.82) },
      pov: withHelmet(t),
    }),
  knock: (t) => {
    const eye: Point = [-0.62, 1.6, -0.1];
    const open = 1.55 * rise(t, 33.3, 33.75);
    const bounce = 0.22 * Math.max(0, sin(12 * t));
    const her: CastPose = {
      x: -0.74,
      z: 3.1,
      ry: PI,
      face: t < 33.6 ? 'shout' : 'beam',
      hipL: [bounce / 2, 0, 0],
      knL: [bounce, 0, 0],
      blink: blinkAt(t, 2),
    };
    her.shL = t < 33.6 ? [2.0 + 0.2 * sin(24 * t), 0, 0.1] : [2.3, 0, -0.4 + 0.25 * sin(9 * t)];
    her.elL = [t < 33.6 ? 0.9 : 0.5, 0, 0];
    her.grips = { L: t < 33.6 ? 'fist' : 'open', R: 'hold' };
    her.shR = [0.25, -0.3, 0.5];
    her.elR = [1.3, 0, 0];
    const scepter = { id: 'scepter', part: 'foreR', at: [0, -0.27, 0.02], rot: [1.5, 0, 0] } as const;
    return view(eye, gaze(eye, PI + swayOf(t) + 0.05, -0.12), 42, {
      cast: [actor('corvella', 'corvellaPink', her, { props: [scepter] })],
      room: { mood: 'day', helmetTaken: true, door: open },
    });
  },
  helmet: (t, u) => {
    // Visor up, visor down: nobody will know him now. Nobody knew him before.
    const boy: CastPose = { x: LOOKER[0], z: LOOKER[1], ry: PI, blink: blinkAt(t, 3), neck: [0, 0.35 * sin(u * 9), 0] };
    boy.shR = [lerp(0.2, 2.1, ease(u * 2)), 0, 0.3];
    boy.elR = [1.5, 0, 0];
    return view([AT_MIRROR[0], AT_MIRROR[1], AT_MIRROR[2] + 0.1], gaze(AT_MIRROR, 0.02, -0.02), 46, {
      cast: [mirrored(actor('wendrel', 'wendrelHelmet', boy))],
      room: { mood: 'day', helmetTaken: true },
      pov: [{ side: 'L', ...sleeveRed, at: [-0.16, lerp(-0.7, -0.36, ease(u * 2)), -0.1] }],
    });
  },
  hands: (t) => {
    const eye: Point = [-0.2, 1.58, -1.0];
    const left = Math.floor(beatAt(t)) % 2 === 0;
    const drop = rise(t, 105.26, 105.8);
    const held = (side: 'L' | 'R', prop: string, isUp: boolean) => ({
      side,
      ...sleeveHoodie,
      at: [side === 'L' ? -0.17 : 0.17, (isUp ? -0.24 : -0.36) - 0.1 * drop, -0.12] as const,
      rot: [0.3 - 0.5 * drop, side === 'L' ? -0.1 : 0.1, 0] as const,
      ...(drop < 0.05 && { prop }),
    });
    const fallen = (x: number, turn: number) =>
      M4.chain(
        M4.translate(-0.2 + x, lerp(1.42, 0.78, drop * drop), -1.62),
        M4.rotX(-1.4 * drop),
        M4.rotZ(turn * drop),
      );
    return view(eye, gaze(eye, swayOf(t), lerp(-0.42, -0.3, drop)), 58, {
      cast: [],
      room: { ...evening, mood: 'evening' },
      pov: [held('L', 'letter', left), held('R', 'phone', !left)],
      ...(drop >= 0.05 && {
        things: [
          ['letter', fallen(-0.17, 1.1)],
          ['phone', fallen(0.17, -0.8)],
        ],
      }),
    });
  },
  stare: (t, u) => {
    const boy: CastPose = { x: LOOKER[0], z: LOOKER[1], ry: PI, face: 'shock', neck: [0.03, 0, 0.04 * sin(t * 30)] };
    return view(AT_MIRROR, gaze(AT_MIRROR, 0, -0.02), lerp(42, 26, ease(u)), {
      cast: [mirrored(actor('wendrel', 'wendrelHoodie', boy))],
      room: evening,
    });
  },
  gynoid: (t) => {
    const there = rise(t, 107.3, 107.75);
    const turn = rise(t, 108.25, 108.55);
    const boy = actor('wendrel', 'wendrelHoodie', {
      x: LOOKER[0],
      z: LOOKER[1],
      ry: PI,
      face: t < 107.6 ? 'shock' : 'scared',
      neck: [0, 0.06 * sin(t * 20), 0],
    });
    const android = actor('g1', 'gynoid', { x: LOOKER[0] + 0.82, z: 0.5, ry: PI + 0.2 }, { hidden: there < 0.5 });
    const seen = turn < 0.3 ? [mirrored(boy), mirrored(android)] : [android];
    return view(AT_MIRROR, gaze(AT_MIRROR, turn * (PI - 0.3), -0.06), 54, {
      cast: seen,
      room: evening,
      sparkle: { pos: [LOOKER[0] + 0.82, 1.3, 2 * MIRROR[1] - 0.5], k: pulse(t, 107.3, 107.95), col: [0.5, 0.85, 1] },
    });
  },
  holo: (t) => {
    const open = rise(t, 109, 109.4);
    const android = actor('g1', 'gynoid', { x: LOOKER[0] + 0.82, z: 0.5, ry: PI + 0.2, hatch: open });
    const message = clubGroove({ ry: PI + 0.2, face: 'beam' }, beatAt(t) / 2, t, 0.25);
    // "Look into the gorilla."
    message.shL = [1.5, 0, 0.75];
    message.elL = [0.05, 0, 0];
    message.grips = { L: 'point' };
    const base = M4.translate(LOOKER[0] + 0.12, 0.04, 0.42);
    return view(AT_MIRROR, gaze(AT_MIRROR, PI - 0.28 + swayOf(t), -0.08), 52, {
      cast: [android, actor('holo', 'corvellaCasual', message, { holo: open, base })],
      room: evening,
    });
  },
  phase: (t, u) => {
    const reach = rise(t, 110.8, 111.3);
    const android = actor('g1', 'gynoid', { x: LOOKER[0] + 0.3, z: lerp(0.5, 0.1, reach), ry: PI + 0.2, hatch: 1 });
    handTo(android, 'L', 'forehead', [LOOKER[0] + 0.02, 1.52, -0.55], reach);
    const isIn = t > 111.6;
    // Behind the white are all the others, a beat each.
    const step = Math.floor(beatAt(t)) % 4;
    const ghosts = [
      ['corvellaCasual', -0.5],
      ['rissanCat', 0.5],
      ['ondreaRanger', -0.1],
      ['corvellaLantern', 0.2],
    ] as const;
    const [form, x] = ghosts[step]!;
    const ghost = actor('ghost', form, {
      x: LOOKER[0] + x,
      z: 0.6,
      ry: PI + x * 0.3,
      face: 'smile',
      shL: [2.6, 0, -0.3],
      elL: [0.4, 0, 0],
    });
    return view(AT_MIRROR, gaze(AT_MIRROR, PI - 0.2 + 0.3 * (isIn ? u : 0), -0.05), lerp(50, 44, ease(u)), {
      cast: isIn ? [ghost] : [android],
      room: evening,
      light: { backdrop: isIn },
      fx: { phase: 0.7 * pulse(t, 111.6, 113.8), white: 0.8 * pulse(t, 111.4, 111.8) },
    });
  },
  corners: (t) => {
    const eye: Point = [-0.75, 1.58, lerp(3.7, 2.5, rise(t, 133.2, 135.6))];
    return view(eye, [0.35, 1.15, -0.9], 62, {
      cast: inCorners(t),
      room: { ...evening, door: 1.5 * rise(t, 132.95, 133.4) },
    });
  },
  started: (t, u) => {
    const eye: Point = [-0.4, 1.58, lerp(2.2, 1.9, u)];
    return view(eye, [0.5, 1.25, -0.6], 60, { cast: inCorners(t), room: { ...evening, door: 1.5 } });
  },
  bed: (t) => {
    const k = rise(t, 139.3, 139.8);
    const over = (id: string, form: string, x: number, ry: number, face: string) =>
      actor(id, form, { x, z: -1.2, ry, spine: [0.75 * k, 0, 0], neck: [0.45 * k, 0, 0], face, hair: 0.1 });
    return {
      ...falling(t, 138.49, 139.3),
      fov: 66,
      cast:
        t < 139.1
          ? []
          : [
              over('corvella', 'corvellaPink', 0.62, PI / 2, 'sad'),
              over('ondrea', 'ondreaRanger', 2.08, -PI / 2, 'calm'),
            ],
      room: evening,
      fx: { lids: rise(t, 139.75, 140.25), white: 0.7 * pulse(t, 139.6, 139.95) },
    };
  },
  wake: (t, u) => {
    const eye: Point = [1.35, 0.98, -0.75];
    return view(eye, gaze(eye, -0.03, lerp(0.9, 0.36, ease(u * 1.6))), lerp(60, 34, ease(u * 1.3 - 0.2)), {
      cast: [],
      room: { ...night, polaroid: false, gorillaLook: [0, -1], gorillaGlint: pulse(t, bar(76.4), bar(77)) },
      fx: { lids: 1 - rise(t, bar(76), bar(76.4)) },
    });
  },
  found: (t, u) => {
    const eye: Point = [1.3, 1.5, -1.35];
    const up = ease(u * 2.2);
    return view(eye, gaze(eye, 0.02, lerp(-0.1, -0.2, up)), 52, {
      cast: [],
      room: { ...night, polaroid: false, gorillaLook: [0.1, 0.5] },
      pov: [
        { side: 'L', ...sleeveHoodie, at: [-0.15, lerp(-0.7, -0.36, up), -0.06], rot: [0.36, -0.22, 0] },
        { side: 'R', ...sleeveHoodie, at: [0.15, lerp(-0.7, -0.36, up), -0.06], rot: [0.36, 0.22, 0] },
      ],
      things: [
        ['photo', M4.chain(M4.translate(1.31, lerp(1.0, 1.37, up), -1.83), M4.rotX(-0.16), M4.scale(1.5)), 'polaroid'],
      ],
      sparkle: { pos: [1.31, 1.52, -1.8], k: 0.35 * pulse(t, bar(77.3), bar(78)) },
    });
  },
  night: (t) => ({
    ...falling(t, 162.49, 163.3),
    fov: 66,
    cast: [],
    room: { mood: 'night', gorillaLook: [0, -1] },
    fx: { lids: rise(t, 163.4, 164.2) },
  }),
  tidy: (t, u) => {
    // Somebody puts everything back, on the tips of her toes.
    const far = u * 2.9;
    const her: CastPose = {
      x: lerp(0.9, -1.35, ease(u)),
      z: lerp(0.9, -0.55, ease(u * 1.1)),
      ry: -PI / 2 - 0.55,
      face: 'calm',
      neck: [0.05, 0.6 * sin(u * 7), 0],
      blink: blinkAt(t, 8),
    };
    const one = actor(
      'ondrea',
      'ondreaSuit',
      her,
      u < 0.86 ? { props: [{ id: 'helmetProp', part: 'torso', at: [0, 0.3, 0.36] }] } : {},
    );
    hand(her, 'ondreaSuit', 'L', 'carry', [0.12, 0.26, 0.3]);
    hand(her, 'ondreaSuit', 'R', 'carry', [-0.12, 0.26, 0.3]);
    const arms = { shL: her.shL!, shR: her.shR!, elL: her.elL!, elR: her.elR! };
    walk(her, far, 0.9);
    Object.assign(her, arms);
    her.knL = [her.knL![0]! + 0.25, 0, 0];
    her.knR = [her.knR![0]! + 0.25, 0, 0];
    return travel(u, [-1.0, 1.62, 2.2], [-0.6, 1.6, 2.1], [-0.1, 1.06, -1.1], 58, {
      cast: [one],
      room: { mood: 'night', helmetTaken: u < 0.86, gorillaLook: [lerp(0.9, -1, u), -0.4] },
    });
  },
  coda: (t) => {
    const isAtCamera = t > 175.3;
    return {
      eye: [lerp(1.46, 1.44, rise(t, 174, 181)), 1.6, lerp(-1.2, -1.34, rise(t, 174, 181))],
      at: [GORILLA[0] + 0.15, 1.52, POLAROID[2]],
      fov: 36,
      cast: [],
      room: {
        mood: 'morning',
        gorillaLook: isAtCamera ? [0.15, 0.15] : [1, -0.5],
        gorillaBlink: Number(t > 176.2 && t < 176.5),
        gorillaGlint: pulse(t, 174, 175),
      },
      fx: { title: rise(t, 176.8, 178), dark: 0.85 * rise(t, 177.6, 180.6) },
    };
  },

  // ── The lift ──
  elevator: (t) => {
    const eye: Point = [-0.35, 1.6, 0.72];
    const up = rise(t, 35.3, 35.8);
    const her: CastPose = {
      x: -0.02,
      z: -0.42,
      ry: 0.15,
      face: t > 35.9 ? 'beam' : 'smile',
      neck: [0, -0.2, 0.06 * sin(PI * beatAt(t))],
      blink: blinkAt(t, 2),
    };
    her.shR = [0.25, -0.3, 0.5];
    her.elR = [1.3, 0, 0];
    her.grips = { R: 'hold' };
    return view(eye, gaze(eye, 0.4 + swayOf(t), -0.13), 58, {
      cast: [
        actor('corvella', 'corvellaPink', her, {
          props: [{ id: 'scepter', part: 'foreR', at: [0, -0.27, 0.02], rot: [1.5, 0, 0] }],
        }),
      ],
      pov: [{ side: 'R', ...sleeveRed, at: [0.2, lerp(-0.8, -0.34, up), -0.1], rot: [0.34, 0.02, 0], prop: 'keycard' }],
      sparkle: { pos: [0.86, 1.46, -0.85], k: 0.6 * pulse(t, 35.8, 36.4), col: [0.4, 1, 0.6] },
    });
  },
};
