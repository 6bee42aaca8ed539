// The office: two witnesses, one stove, and a lady whom one only hears.
import { ease, lerp } from '#kits/films/frame.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import { body, cam, headPos, heroState, legsSeated, seg, steps, track } from '../kit/stage.ts';
import type { HeroFace, HeroState, Point } from '../kit/types.ts';
import { chestHand, chestOf, holding, hulmarFace, nozzleOf, standPose, torchelState, zippetFace } from './acting.ts';
import { fireAt } from './effects.ts';
import { HELP, helpPose } from './land.ts';
import { room } from './light.ts';
import { ROOM_CHAIR, ROOM_DOOR, STOVE, ZIPPET_SEAT } from './sets.ts';
import type { Person, Prop, TorchelShot } from './shot.ts';

const { PI } = Math;

// ── Who sits there ──

const cold = (t: number, k = 1): number => 0.006 * k * (Math.sin(41 * t) + 0.6 * Math.sin(67 * t));
const turns = steps(
  [
    [11.2, 0.25],
    [13.4, 0.3, 0.8],
    [15, 0.15, 0.6],
    [16.1, 0.05, 0.4],
    [16.6, -1.2, 0.5],
    [17.8, -1.3, 0.4],
    [19.4, -1.2, 0.5],
  ],
  0.3,
);
interface SeatLook {
  sp?: Point;
  nk?: Point;
  yaw?: number;
  /** Hands over the stove. */
  warm?: number;
}
/** He looks at the door while he talks, and then at us. */
export function seatedHulmar(t: number, look: SeatLook = {}): HeroState {
  const shiver = t > 16.6 && t < 17.4 ? 0.04 * Math.sin(70 * t) : cold(t, look.warm ? 0 : 1);
  const [x, z] = ROOM_CHAIR;
  const pitch = lerp(-0.05, 0.12, seg(t, 16.6, 17.4));
  const yaw = look.yaw ?? 0.12;
  const pose = body({
    p: [x, 0.78, z],
    yaw,
    sit: true,
    sp: V3.add(look.sp ?? [0.08, -0.05, 0], [0, shiver, 0]),
    nk: V3.add(look.nk ?? [pitch, turns(t) as number, 0], [0, 0, shiver / 2]),
    eL: [0.9, -0.8, 0.1],
    eR: [-0.9, -0.8, 0.1],
  });
  const { chest } = VossikHulmar.solve({ ...pose });
  const w = look.warm ?? 0;
  const hand = (s: 1 | -1) =>
    chestHand(
      chest,
      [s * lerp(0.16, 0.2, w), lerp(-0.18, 0.05, w) + 3 * shiver * s, lerp(0.4, 0.6, w)],
      [0, lerp(-0.5, 0.25, w), 1],
      w > 0.5 ? [0, -1, 0.3] : [-s, 0, 0],
      w > 0.5 ? 'flat' : 'relax',
    );
  return heroState(VossikHulmar, pose, { L: hand(1), R: hand(-1) });
}
export function seatedZippet(t: number, look: SeatLook = {}): HeroState {
  const w = look.warm ?? 0;
  const shiver = cold(t + 3, w ? 0 : 1.3);
  const [x, z] = ZIPPET_SEAT;
  const yaw = look.yaw ?? -0.75;
  const p: V = [x, 0.6, z];
  const base = body({
    p,
    yaw,
    sp: V3.add(look.sp ?? [0.12, 0, 0], [0, shiver, 0]),
    nk: V3.add(look.nk ?? [-0.05, 0.25, 0], [0, 0, shiver]),
    eL: [0.7, -0.7, 0],
    eR: [-0.7, -0.7, 0],
  });
  const pose = legsSeated(base, p, yaw, 0.085, 0.47);
  const { chest } = VossikZippet.solve({ ...pose });
  const hand = (s: 1 | -1) =>
    chestHand(
      chest,
      [s * lerp(0.09, 0.15, w), lerp(-0.04, 0.08, w) + 4 * shiver * s, lerp(0.26, 0.46, w)],
      w > 0.5 ? [0, 0.3, 1] : [-0.7 * s, 0.2, 0.7],
      w > 0.5 ? [0, -1, 0.3] : [-s, 0, -0.4],
      w > 0.5 ? 'flat' : 'relax',
    );
  return heroState(VossikZippet, pose, { L: hand(1), R: hand(-1) });
}
const sits = (cls: 'hulmar' | 'zippet', { pose, hands }: HeroState, face: HeroFace): Person => ({
  cls,
  pose,
  hands,
  face,
  shadow: true,
});

const chairs = (zippetYaw = -0.75, tipped = false): Prop[] => [
  {
    kind: 'chair',
    M: M4.chain(M4.translate(ROOM_CHAIR[0], 0, ROOM_CHAIR[1] - 0.03), M4.rotY(0.12), M4.scale(1.34, 1.3, 1.25)),
  },
  ...(tipped
    ? []
    : [{ kind: 'chair', M: M4.chain(M4.translate(ZIPPET_SEAT[0], 0, ZIPPET_SEAT[1]), M4.rotY(zippetYaw)) }]),
];
const plant = (x: number, z: number, size: number): Prop => ({
  kind: 'plant',
  M: M4.mul(M4.translate(x, 0, z), M4.scale(size)),
});
const stove: Prop = { kind: 'stove', M: M4.translate(...STOVE) };
/** Breath that can be seen. */
const breath = (t: number, h: V, yaw: number): NonNullable<TorchelShot['smoke']> => {
  const p = V3.add(h, [0.17 * Math.sin(yaw), -0.07, 0.17 * Math.cos(yaw)]);
  return [
    {
      p,
      n: 3,
      w: 0.03,
      d: 0.03,
      h: 0.1,
      s: 0.13,
      a: 0.2 * clamp(Math.sin(2.4 * t) + 0.6),
      rate: 0.5,
      drift: 0.12 * Math.sin(yaw),
      tint: [0.86, 0.9, 0.98],
    },
  ];
};
const office = (o: TorchelShot): TorchelShot => ({ kind: '3d', set: 'room', env: room(o.warmth), torchel: null, ...o });

// ── Shots ──

/** Heating by written request. */
export const shotNotice = (t: number): TorchelShot =>
  office({
    camera: cam([0.5 - 0.03 * (t % 7), 1.62, -1.35], [0.66, 1.72, -2.6], 40),
    props: [],
  });
export function shotRoom(t: number): TorchelShot {
  const [hulmar, zippet] = [seatedHulmar(11.3, { nk: [0, 0.1 * Math.sin(t), 0] }), seatedZippet(t)];
  const k = seg(t, 4.3, 6.17);
  return office({
    camera: cam([0.15 - 0.15 * k, 1.5, 3.1 - 0.25 * k], [0, 0.95, -0.8], 46),
    props: [...chairs(), stove, plant(-2.9, -1.9, 1.3)],
    people: [
      sits('hulmar', hulmar, hulmarFace(t, { browInUp: 0.5, frown: 0.35 })),
      sits('zippet', zippet, zippetFace(t, { browDown: 0.3, wide: 0.3, look: [0.7 * Math.sign(Math.sin(3 * t)), 0] })),
    ],
    smoke: [...breath(t, headPos(hulmar), 0.1), ...breath(t + 1, headPos(zippet), -0.5)],
  });
}
const scared: HeroFace = { browInUp: 0.85, browUp: 0.2, frown: 0.45, lidU: 0.7, lidL: 0.3 };
const hulmarMoods = track<HeroFace>([
  [0, { browInUp: 0.4, browUp: 0.1, frown: 0.3, lidU: 0.6, lidL: 0.3 }],
  [12.5, { browDown: 0.35, browInUp: 0.1, frown: 0.2, press: 0.3, lidU: 0.5, lidL: 0.3 }, 0.3],
  [16.55, { ...scared, lidU: 1, lidL: 0.7 }, 0.12],
  [18.3, scared, 0.5],
  [19.2, { browInUp: 0.5, smileL: 0.35, smileR: 0.2, lidU: 0.55, lidL: 0.3 }, 0.4],
]);
export function shotHulmar(t: number): TorchelShot {
  const state = seatedHulmar(t);
  const h = headPos(state);
  const d = seg(t, 11.18, 19.98);
  const env = room(0);
  return office({
    env: { ...env, points: [{ pos: V3.add(h, [-0.5, 0.1, 0.9]), radius: 2, col: [0.5, 0.48, 0.46], k: 1.2 }] },
    camera: cam(V3.add(h, [-0.56 + 0.05 * d, -0.04, 0.6]), V3.add(h, [0.18, -0.09, -0.3]), 42),
    props: [...chairs(), plant(1.25, -1.6, 1.6)],
    people: [sits('hulmar', state, hulmarFace(t, hulmarMoods(t)))],
    smoke: breath(t, h, 0.12 + (turns(t) as number)),
    blurFar: 0.2,
  });
}
/** They do shiver. */
export function shotHands(t: number): TorchelShot {
  const state = seatedHulmar(t, { nk: [0.1, 0, 0] });
  const c = M4.point(state.m.chest, [0, -0.14, 0.4]);
  return office({
    camera: cam(V3.add(c, [0.22, 0.26, 0.62]), V3.add(c, [0, -0.01, 0]), 40),
    props: [...chairs(), stove],
    people: [sits('hulmar', state, hulmarFace(t, scared))],
    blurFar: 0.3,
  });
}
const zippetMood = (t: number): HeroFace =>
  t < 26.3
    ? { browDown: 0.3, frown: 0.2, wide: 0.3 }
    : t < 29.2
      ? { browInUp: 0.6, browUp: 0.4, lidU: 0.85, frown: 0.25 }
      : t < 31.2
        ? { browDown: 0.5, sneer: 0.3, frown: 0.3, wide: 0.4 }
        : { browUp: 1, lidU: 1, lidL: 0.8, jaw: 0.4, round: 0.5 };
export function shotZippet(t: number): TorchelShot {
  const lean = t < 26.3 ? -0.06 : t < 29.2 ? 0.2 : -0.1;
  const state = seatedZippet(t, {
    sp: [lean, 0.05 * Math.sin(3 * t), 0],
    nk: [-0.05, 0.3 + 0.12 * Math.sin(2.3 * t), 0.06 * Math.sin(3.1 * t)],
  });
  const h = headPos(state);
  return office({
    env: { ...room(0), points: [{ pos: [0.7, 1.4, 0.5], radius: 2, col: [0.62, 0.6, 0.58], k: 0.8 }] },
    camera: cam(V3.add(h, [-0.2, -0.06, 0.66]), V3.add(h, [0.04, -0.1, 0]), 44),
    props: [...chairs(), plant(-1.1, -2, 1.4)],
    people: [sits('zippet', state, zippetFace(t, zippetMood(t)))],
    smoke: breath(t, h, -0.4),
    blurFar: 0.2,
  });
}
/** He has left, and taken the camera along for a moment. */
export function shotTumble(t: number): TorchelShot {
  const k = seg(t, 31.447, 32.365);
  const [x, z] = ZIPPET_SEAT;
  return office({
    camera: cam(
      [lerp(-0.2, 0.2, k), lerp(1.1, 0.25, ease(k)), lerp(0.6, 0.2, k)],
      [lerp(0.2, 0.9, k), lerp(1.2, 0.2, k), -2],
      55,
      2.4 * k + 0.3 * Math.sin(9 * k),
    ),
    props: [
      ...chairs(0, true),
      stove,
      { kind: 'chair', M: M4.chain(M4.translate(x, 0.1 * k, z), M4.rotY(-0.75), M4.rotZ(1.4 * k)) },
      plant(-1.25, -1.45, 1.5),
    ],
    door: 1,
    blur: 0.85,
  });
}
export function shotLeft(t: number): TorchelShot {
  const u = t - 32.365;
  const state = seatedHulmar(t, { nk: [0.02, 0.75, 0] });
  return office({
    camera: cam([-0.5, 1.35, 2.7], [0.35, 0.9, -1], 46),
    props: [
      ...chairs(0, true),
      stove,
      { kind: 'chair', M: M4.chain(M4.translate(1.25, 0.21, -0.3), M4.rotY(-0.75), M4.rotZ(PI / 2)) },
      plant(-2.9, -1.9, 1.3),
    ],
    people: [sits('hulmar', state, hulmarFace(t, { browUp: 0.5, lidU: 0.6, frown: 0.2 }))],
    door: 0.75 + 0.25 * Math.exp(-2 * u) * Math.cos(9 * u),
  });
}
/** Alone with her questions. */
export function shotTells(t: number): TorchelShot {
  const sad = t > 77 ? { browInUp: 0.7, frown: 0.5, lidU: 0.45, look: [0, -0.5] as const } : scared;
  const state = seatedHulmar(t, { nk: [t > 77 ? 0.12 : 0.02, -0.3 + 0.08 * Math.sin(1.4 * t), 0] });
  const h = headPos(state);
  return office({
    env: { ...room(0), points: [{ pos: V3.add(h, [-0.5, 0.1, 0.9]), radius: 2, col: [0.54, 0.5, 0.46], k: 1.2 }] },
    camera: cam(V3.add(h, [0.12, -0.06, 0.86]), V3.add(h, [0.08, -0.1, 0]), 38),
    props: [...chairs(), stove],
    people: [sits('hulmar', state, hulmarFace(t, sad))],
    smoke: breath(t, h, -0.15),
    blurFar: 0.25,
  });
}

// ── He comes ──

export function shotCold(t: number): TorchelShot {
  const [hulmar, zippet] = [
    seatedHulmar(t, { nk: [0, t > 122.9 ? 0.75 : 0.1, 0], yaw: 0.35 }),
    seatedZippet(t, { yaw: -0.55, nk: [0, -0.2, 0] }),
  ];
  const late = t > 125.1;
  return office({
    camera: cam([0.1, 1.4, 2.75], [0.05, 0.92, -0.8], 44),
    props: [...chairs(-0.55), stove, plant(-2.9, -1.9, 1.3)],
    people: [
      sits('hulmar', hulmar, hulmarFace(t, late ? { ...scared, lidU: 1 } : { browUp: 0.3, frown: 0.2 })),
      sits('zippet', zippet, zippetFace(t, { browInUp: 0.8, lidU: late ? 1 : 0.8, frown: 0.3 })),
    ],
    smoke: [...breath(t, headPos(hulmar), 0.6), ...breath(t + 1, headPos(zippet), -0.6)],
    door: 0.16 * ease(seg(t, 125.1, 125.6)),
  });
}
/** Between their two heads, the door. */
export function shotEnters(t: number): TorchelShot {
  const u = t - 125.6;
  const pose = standPose({
    at: [ROOM_DOOR.x, 0, ROOM_DOOR.z - 0.12],
    yaw: -0.3,
    spread: 0.1,
    nk: [0, 0, 0.22 * ease(seg(u, 0.5, 1))],
  });
  const G = M4.chain(chestOf(pose), M4.translate(-0.24, -0.1, 0.2), M4.rotX(0.8));
  const L = chestHand(chestOf(pose), [0.3, -0.2, 0.1], [0.1, -1, 0.1], [-1, 0, 0]);
  const torchel = holding(pose, G, 'flamer', { L });
  return office({
    camera: cam([-0.3, 1.42, 1], [1.05, 1.12, -2.6], 44 - 5 * seg(u, 0, 1.6)),
    props: [...chairs(-0.55), stove],
    torchel: { ...torchel, opts: { tint: [0.8, 0.78, 0.8], glow: 0.25 } },
    pilots: [{ p: nozzleOf(torchel).tip, s: 0.08 }],
    people: [sits('zippet', seatedZippet(t, { yaw: -0.55, nk: [0, -1.2, 0] }), zippetFace(t, { lidU: 1, browUp: 1 }))],
    door: lerp(0.2, 1, ease(seg(u, 0, 0.45))),
  });
}

/** How far the file has got into the stove: 0 in his hand, 1 gone. */
const both = (t: number, warm: number): Person[] => [
  sits(
    'hulmar',
    seatedHulmar(t, { yaw: 0.55, nk: [0.1, 0.2, 0.1 * warm], warm }),
    hulmarFace(t, warm > 0.4 ? { smile: 0.75, browInUp: 0.4, lidU: 0.34, lidL: 0.2 } : { ...scared, lidU: 1 }),
  ),
  sits(
    'zippet',
    seatedZippet(t, { yaw: -0.6, nk: [0.05, -0.1, -0.1 * warm], warm }),
    zippetFace(t, warm > 0.4 ? { smile: 0.9, browUp: 0.3, lidU: 0.3 } : { browUp: 1, lidU: 1, lidL: 0.7, wide: 0.5 }),
  ),
];
/** Behind the stove, on one knee, with file number three. */
export function shotFile(t: number): TorchelShot {
  const pose = helpPose(t);
  const chest = chestOf(pose);
  const down = ease(seg(t, 130.9, 131.6));
  const F = M4.chain(
    chest,
    M4.translate(-0.12, lerp(0.3, 0.12, down), 0.46),
    M4.rotY(0.2),
    M4.rotZ(0.14),
    M4.rotX(0.12),
  );
  const R = chestHand(chest, [-0.27, lerp(0.2, 0.03, down), 0.4], [0.35, 0.55, 0.6], [0.9, 0, 0.2], 'hold');
  const L = chestHand(chest, [0.26, 0.02, 0.38], [0, 0.6, 0.8], [-1, 0, 0.2], 'open');
  return office({
    camera: cam(HELP.eye, HELP.at, HELP.fov),
    props: [...chairs(-0.6), stove, { kind: 'file', M: F }],
    torchel: torchelState(pose, { L, R }),
    people: both(t, 0),
  });
}
/** The smallest flame he has. */
export function shotLights(t: number): TorchelShot {
  const u = t - 131.7;
  const [x, , z] = STOVE;
  const lit = ease(seg(u, 0.75, 1.6));
  const pose = standPose({ at: [x - 0.1, 0, z - 0.75], yaw: 0, drop: 0.3, sp: [0.3, 0, 0], nk: [0.05, 0, 0] });
  const tip: V = [x - 0.02, 0.98, z + 0.06];
  const G = M4.chain(
    M4.translate(tip[0], tip[1], tip[2]),
    M4.rotY(0.5),
    M4.rotX(0.35),
    M4.translate(0, -0.1, -0.75 + 0.1 * (1 - ease(seg(u, 0, 0.7))) * -1),
  );
  return office({
    env: {
      ...room(0),
      points: [{ pos: [x, 1, z + 0.3], radius: 1.2, col: [0.5 + 0.7 * lit, 0.5 + 0.1 * lit, 0.7 - 0.4 * lit], k: 1.4 }],
    },
    camera: cam([x + 0.42, 1.2, z + 1.02], [x + 0.02, 0.92, z], 38),
    props: [
      stove,
      {
        kind: 'file',
        M: M4.chain(M4.translate(x + 0.05, 0.88, z), M4.rotY(0.3), M4.rotZ(0.12)),
        tint: V3.lerp([1, 1, 1], [0.5, 0.36, 0.28], lit),
      },
    ],
    torchel: holding(pose, G, 'flamer'),
    pilots: [{ p: M4.point(G, [0, 0.1, 0.76]), s: 0.1 }],
    fires: lit > 0.02 ? [fireAt([x + 0.03, 0.98, z + 0.01], 0.14, 0.34 * lit, 6, 201, { s: 0.3 })] : [],
    blurFar: 0.25,
  });
}
/** The same place as where the sun rose. */
export function shotWarm(t: number): TorchelShot {
  const pose = helpPose(t);
  const chest = chestOf(pose);
  const arm = (s: 1 | -1) =>
    chestHand(chest, [s * 0.34, 0.36 + 0.02 * Math.sin(3 * t + s), 0.36], [0.1 * s, 0.8, 0.7], [-s, 0, 0.3], 'open');
  const [x, , z] = STOVE;
  return office({
    warmth: 1,
    camera: cam(HELP.eye, HELP.at, HELP.fov),
    props: [...chairs(-0.6), stove, plant(-2.2, -1.9, 1.4)],
    torchel: torchelState(pose, { L: arm(1), R: arm(-1) }),
    people: both(t, 1),
    fires: [
      fireAt([x, 0.4, z + 0.24], 0.2, 0.2, 7, 203, { s: 0.3 }),
      fireAt([x, 0.74, z], 0.24, 0.3, 7, 204, { s: 0.36 }),
    ],
    glows: [{ p: [x, 0.6, z + 0.3], s: 1.7, a: 0.34, tint: [1, 0.55, 0.2] }],
  });
}
export function shotBurns(t: number): TorchelShot {
  const state = seatedHulmar(t, { yaw: 0.35, nk: [0.02, -0.2, 0.05], warm: 1 });
  const h = headPos(state);
  return office({
    warmth: 1,
    env: {
      ...room(1),
      points: [
        { pos: V3.add(h, [0.6, -0.5, 0.5]), radius: 2, col: [1.2, 0.62, 0.26], k: 0.9 },
        { pos: V3.add(h, [-0.4, 0.2, 0.9]), radius: 2, col: [0.4, 0.36, 0.32], k: 1 },
      ],
    },
    camera: cam(V3.add(h, [0.2, -0.04, 0.82]), V3.add(h, [0.07, -0.09, 0]), 38),
    props: [...chairs(), stove],
    people: [
      sits(
        'hulmar',
        state,
        hulmarFace(t, { smile: 0.6, browUp: 0.3, lidU: 0.45, lidL: 0.25, look: t > 138.9 ? [0, 0] : [0.5, -0.4] }),
      ),
    ],
    fires: [fireAt([STOVE[0], 0.74, STOVE[2]], 0.24, 0.3, 6, 204, { s: 0.36 })],
    blurFar: 0.2,
    dark: seg(t, 140.75, 140.98),
  });
}
