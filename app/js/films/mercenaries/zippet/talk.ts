// He talks to the staff office: a poster, eight close shots, and both arms.
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { VossikZippet } from '../kit/heroes/zippet.ts';
import { type LineupStage, lineupAt } from '../kit/lineup.ts';
import { body, cam, ease, headPos, heroState, type Shot, seg, steps } from '../kit/stage.ts';
import type { HeroFace, PoseRecord } from '../kit/types.ts';
import { zippetGrip } from '../kit/zippet-props.ts';
import {
  type GestureKey,
  presets,
  type Runner,
  runPose,
  sandwichM,
  type Talk,
  talker,
  track,
  unarmed,
  zippetFace,
} from './acting.ts';
import { SPOT } from './gaps.ts';
import type { Shot3d } from './shot.ts';

/**
 * Where he comes into the locker room: shotPoster runs him from here to SPOT between 34.15 and
 * 35.25.
 */
export const WALK: V = [1.75, 0, 2.62];

// ── His head and his face ──

/** Forward, round, aside: he looks for his next sentence in the corners of the room. */
const NK = steps<V>(
  [
    [0, [0, 0, 0]],
    [35.3, [0.02, 0, 0.03], 0.2],
    [35.75, [0.16, 0, -0.05], 0.2],
    [36.5, [-0.06, 0.1, 0.1], 0.25],
    [37.5, [0, -0.05, 0], 0.3],
    [38.3, [0.08, 0.28, -0.08], 0.2],
    [39.1, [-0.04, -0.04, 0.05], 0.2],
    [44.5, [-0.03, 0, 0.04], 0.1],
    [45.2, [0.05, 0.12, -0.06], 0.2],
    [46.4, [0.02, -0.2, 0.04], 0.25],
    [49.1, [0, -0.06, -0.04], 0.1],
    [50, [-0.06, 0.04, 0.07], 0.2],
    [51, [0.03, 0.1, -0.08], 0.2],
    [53.3, [-0.1, 0.1, 0], 0.1],
    [54.5, [-0.06, -0.25, 0.06], 0.3],
    [57.4, [0, 0, 0.05], 0.1],
    [58.2, [-0.04, 0.12, 0.1], 0.25],
    [58.8, [-0.05, 0, 0], 0.15],
    [60.2, [0.06, -0.05, 0.05], 0.2],
    [61.1, [0, 0.06, -0.12], 0.2],
    [62.3, [0.05, 0.1, 0], 0.2],
    [64.1, [0.02, 0.05, -0.04], 0.15],
    [64.8, [-0.05, -0.1, 0.07], 0.15],
    [65.9, [0.02, 0.05, 0.1], 0.15],
    [66.15, [0.3, 0, 0.04], 0.2],
    [67.05, [0.06, 0, 0], 0.12],
    [69.3, [-0.08, 0, 0], 0.15],
  ],
  0.25,
);

/**
 * The rows are keyed to film time, many of them on a cut or just before it: 44.5 is talk1, and
 * 53.3 comes right before talk3 at 53.33. When a cut moves, the rows here and in NK have to move
 * with it, or he changes his face in the wrong shot.
 */
const moods = track(
  [
    [0, {}],
    [34.1, { browUp: 0.7, smileL: 0.6, smileR: 0.3, wide: 0.2, lidU: 0.7 }],
    [35.5, { browInUp: 1, smileL: 0.2, smileR: 0.2, lidU: 0.75 }],
    [36.5, { browUp: 0.9, smileL: 0.8, smileR: 0.3, lidU: 0.7 }],
    [37.6, { browUp: 0.4, press: 0.4, lidU: 0.6, look: [0.2, 0.1] }],
    [38.3, { browInUp: 0.6, press: 0.7, smileL: 0.2, lidU: 0.7, look: [0.9, 0.3] }, 0.2],
    [39, { browDown: 0.4, wide: 0.3, smileL: 0.3, lidU: 0.8, look: [0, 0] }, 0.15],
    [44.5, { browUp: 0.9, wide: 0.4, lidU: 0.95, lidL: 0.5 }, 0.1],
    [46.35, { browUp: 0.2, smileL: 0.7, lidU: 0.5, lidL: 0.2, look: [-0.4, 0.2] }, 0.3],
    [49.1, { browDown: 0.6, wide: 0.3, sneer: 0.2, lidU: 0.7 }, 0.1],
    [50.2, { browDown: 0.9, wide: 0.7, sneer: 0.7, lidU: 0.85 }, 0.15],
    [51, { browUp: 0.5, smileL: 0.8, smileR: 0.1, lidU: 0.55 }, 0.2],
    [53.3, { browDown: 0.2, browUp: 0.4, smileL: 0.9, smileR: 0.4, lidU: 0.42, lidL: 0.15, look: [0.45, 0.1] }, 0.1],
    [57.4, { browDown: 0.3, smileL: 0.4, lidU: 0.6 }, 0.1],
    [58.25, { browUp: 0.7, round: 0.4, jaw: 0.1, lidU: 0.8, look: [0.6, 0.8] }, 0.15],
    [58.8, { browUp: 0.9, smileL: 1, smileR: 0.8, wide: 0.4, lidU: 0.75, lidL: 0.2 }, 0.12],
    [61, { browUp: 0.5, smileL: 0.5, press: 0.3, lidU: 0.6 }, 0.3],
    [61.75, { browInUp: 0.5, press: 0.8, lidU: 0.75, look: [-0.8, 0.2] }, 0.25],
    [62.3, { browDown: 0.7, round: 0.2, lidU: 0.8, look: [0, 0] }, 0.15],
    [63.5, { browDown: 0.3, browInUp: 0.3, press: 0.5, lidU: 0.9, look: [0.2, 0.3] }, 0.2],
    [64.15, { browInUp: 0.6, wide: 0.5, lidU: 0.9 }, 0.1],
    [65.85, { browDown: 0.5, press: 0.3, lidU: 0.5, look: [0.5, 0.7] }, 0.1],
    [66.12, { browDown: 0.5, lidU: 0.62, look: [0.1, -0.8] }, 0.12],
    [67.05, { browUp: 1, round: 0.5, lidU: 1, lidL: 0.7, look: [0, 0] }, 0.08],
    [69.3, { browUp: 0.9, smileL: 1, smileR: 1, wide: 0.5, jaw: 0.15, lidU: 0.75, lidL: 0.2 }, 0.1],
  ],
  0.25,
);
/**
 * The mood of the moment, with extra handed on for what a single shot wants different.
 */
export const face = (t: number, extra: HeroFace = {}): HeroFace => zippetFace(t, moods(t), extra);

// ── The poster ──

export function posterCam(t: number): Shot {
  // A quick swing into the room: at 31.416 the aim lies 6 to the side and 2.5 nearer, and by 31.56
  // it has come to rest on the poster.
  const w = seg(t, 31.416, 31.56);
  // Much later the camera creeps 0.15 nearer and to the side, and arrives at 40.3 with the cut to
  // the laps.
  const q = ease(seg(t, 36.8, 40.3));
  const eye = V3.lerp([0.15, 1.05, 4.75], [0.3, 1.05, 4.6], q);
  const at = V3.lerp([0.1, 1.82, 0], [0.25, 1.8, 0], q);
  const k = ease(w);
  return cam(eye, w < 1 ? V3.add(at, [-6 * (1 - k), 0, 2.5 * (1 - k)]) : at, 27);
}

/**
 * Begins at 35.25, the moment when shotPoster stops the run and hands him over to talker.
 */
const posterHands: readonly GestureKey[] = [
  [35.25, 'down'],
  [35.55, 'pray', 0.25],
  [36.2, 'prayUp', 0.35],
  [36.9, 'shrug', 0.25],
  [37.8, 'shrugLow', 0.2],
  [38.1, 'down', 0.3],
  [39.2, 'loose', 0.25],
  [39.6, 'shrugLow', 0.25],
  [40, 'loose', 0.25],
];
/**
 * rest comes last, so a shot can replace the face given here, as talks does. Its type leaves out
 * set and env, which keeps these shots in the locker room.
 */
const inRoom = (t: number, zippet: Runner | null, rest: Omit<Shot3d, 'set' | 'env'>): Shot3d => ({
  set: 'locker',
  env: 'locker',
  zippet,
  face: face(t),
  ...rest,
});

export function shotPoster(t: number): Shot3d {
  const camera = posterCam(t);
  // Until 34.15 the room is empty. The blur ends at 31.56, together with the swing in posterCam.
  if (t < 34.15) return inRoom(t, null, { camera, blur: t < 31.56 ? 0.8 : 0 });
  const k = ease(seg(t, 34.15, 35.25));
  if (k < 1) {
    // He runs in side on and turns as he comes: from -90 degrees at k = 0 to -18 at k = 1.
    const yaw = -Math.PI / 2 + 0.8 * (Math.PI / 2) * k;
    return inRoom(t, unarmed(runPose(V3.lerp(WALK, SPOT, k), yaw, 1.1 * t, 0.06, 0.22), {}, false), { camera });
  }
  // Takes up the turn at the same -18 degrees where the run left it and brings it to 0 by 35.55.
  // Change the 0.8 above or the 0.2 here alone, and he jerks at 35.25.
  const yaw = -0.2 * (Math.PI / 2) * (1 - ease((t - 35.25) / 0.3));
  return inRoom(t, talker(t, { spot: SPOT, yaw, nk: NK(t), keys: posterHands }), { camera });
}

// ── Eight times he talks ──

interface TalkShot extends Partial<Omit<Talk, 'keys'>> {
  /**
   * Taken out of the Partial and declared again, so that a talking shot cannot forget its
   * gestures.
   */
  keys: readonly GestureKey[];
  /** Both seen from his head. */
  eye: V;
  /**
   * Left out, the camera looks straight at his head.
   */
  at?: V;
  fov: number;
  roll?: number;
  blur: number;
  extra?: HeroFace;
}
/**
 * Takes the camera's fields out and gives what is left to talker. The spread comes after spot and
 * nk, so a shot may bring its own place or neck, as shotTalk5 and shotTalk6 do.
 */
function talks(t: number, { eye, at = [0, 0, 0], fov, roll, blur, extra, ...talk }: TalkShot): Shot3d {
  const zippet = talker(t, { spot: SPOT, nk: NK(t), ...talk });
  // Sideways the camera follows 0.6 of the way: with his head 0.1 off the spot it moves 0.06, and
  // he is seen to shift by 0.04. Height and depth are taken from the head unchanged.
  const h = headPos(zippet);
  // The camera holds still while he springs.
  const calm: V = [h[0] * 0.6 + talkSpot(talk)[0] * 0.4, h[1], h[2]];
  return inRoom(t, zippet, {
    face: face(t, extra),
    camera: cam(V3.add(calm, eye), V3.add(calm, at), fov, roll),
    blur,
  });
}
/**
 * Needs the same default as talks, or the camera would be steadied around a place where he does
 * not stand.
 */
const talkSpot = ({ spot = SPOT }: Partial<Talk>): V => spot as V;

/**
 * The slow drift of the eye, 0.05 sideways, is spread over the exact length of the shot, 44.5 to
 * 46.87.
 */
export const shotTalk1 = (t: number): Shot3d =>
  talks(t, {
    keys: [
      [44.5, 'explain'],
      [44.95, 'claws', 0.2],
      [45.4, 'down', 0.35],
      [46.3, 'loose', 0.3],
    ],
    eye: [-0.1 + 0.05 * seg(t, 44.5, 46.87), 0.02, 0.74],
    at: [-0.03, 0, 0],
    fov: 34,
    blur: 0.35,
  });
/**
 * Eye and aim both lie more than 0.2 below his head, so the view stays nearly level and takes in
 * the chest and hands.
 */
export const shotTalk2 = (t: number): Shot3d =>
  talks(t, {
    keys: [
      [49.12, 'present'],
      [49.5, 'explain', 0.2],
      [50, 'pointMe', 0.2],
      [50.25, 'fists', 0.15],
      [50.5, 'shrug', 0.2],
      [51, 'shrugLow', 0.25],
    ],
    eye: [0.05, -0.22, 1.05],
    at: [0, -0.24, 0],
    fov: 38,
    blur: 0.3,
  });
/**
 * He sways between 0.05 and 0.11 around a lean of 0.08. The sine counts from the cut, so he starts
 * in the middle; one swing takes about 1.26, which gives a good one and a half before 55.3.
 */
export const shotTalk3 = (t: number): Shot3d =>
  talks(t, {
    sp: [0.08 + 0.03 * Math.sin(5 * (t - 53.33)), 0.1, -0.05],
    yaw: 0,
    keys: [[53.33, 'flex']],
    eye: [0.08, -0.12, 0.85],
    at: [-0.06, -0.14, 0],
    fov: 38,
    blur: 0.3,
    extra: { look: [0.45, 0.1] },
  });
/**
 * The close one: no aim is given, so it rests on the head, from 0.62 away.
 */
export const shotTalk4 = (t: number): Shot3d =>
  talks(t, {
    keys: [
      [57.42, 'count'],
      [57.9, 'explain', 0.25],
      [58.2, 'pointYou', 0.25],
    ],
    eye: [0.06, 0.02, 0.62],
    fov: 34,
    blur: 0.45,
  });
/**
 * He stands on a place of his own here; talks uses it for his feet and for the steadied camera
 * alike.
 */
export const shotTalk5 = (t: number): Shot3d =>
  talks(t, {
    spot: [-0.1, 0, 2.55],
    keys: [
      [58.75, 'thumbs'],
      [59.6, 'pointMe', 0.2],
      [60.2, 'pointYou', 0.25],
      [61, 'loose', 0.3],
      [61.6, 'shrugLow', 0.2],
    ],
    eye: [0.1, -0.26, 1.12],
    at: [0.04, -0.3, 0],
    fov: 38,
    blur: 0.25,
  });
export function shotTalk6(t: number): Shot3d {
  // Drives the whole lean: body, neck and camera share it and so arrive together at 62.7.
  const l = ease(seg(t, 62.29, 62.7));
  const nk = NK(t);
  // The spine leans from 0.12 to 0.42 while the neck gives back up to 0.36, so his head stays
  // about upright. The neck is built on NK(t), because an nk given here replaces the usual one and
  // would lose his small head movements.
  return talks(t, {
    nk: [nk[0] - 0.8 * l * 0.45, nk[1], nk[2]],
    sp: [0.12 + 0.3 * l, -0.1, 0.05],
    keys: [
      [62.29, 'loose'],
      [62.45, 'reach', 0.2],
      [62.9, 'pointYou', 0.2],
    ],
    eye: [-0.06, -0.02, 0.66 - 0.04 * l],
    at: [0.06, -0.06, 0],
    fov: 44,
    roll: -0.3,
    blur: 0.5,
  });
}
/**
 * The first gesture lies on the cut itself, as in the other talks, so his hands have a pose from
 * the first frame. Only the later ones name a time for the change.
 */
export const shotTalk7 = (t: number): Shot3d =>
  talks(t, {
    keys: [
      [64.17, 'claws'],
      [64.45, 'shrugLow', 0.15],
      [64.75, 'shrug', 0.15],
      [65.05, 'claws', 0.15],
    ],
    eye: [0.2, -0.14, 0.9],
    at: [0.02, -0.16, 0],
    fov: 36,
    blur: 0.35,
  });
/** Somebody holds the parcel under his nose, with its label to him. */
export function shotTalk8(t: number): Shot3d {
  // Built first, because the parcel is placed by the camera that comes out of it.
  const st = talks(t, {
    spot: [0.3, 0, 2.55],
    keys: [
      [65.87, 'temple'],
      [66.15, 'pointYou', 0.15],
      [66.6, 'reach', 0.2],
      [67, 'shrugLow', 0.2],
    ],
    eye: [-0.15, -0.2, 0.95],
    at: [0.02, -0.2, 0],
    fov: 36,
    blur: 0.35,
  });
  // The parcel is up at 66.2, after he has begun to look down at it: the mood's downward look
  // starts at 66.12 and the nod at 66.15.
  const shown = ease(seg(t, 65.95, 66.2));
  // Two thirds of the way from the aim to the eye, so the parcel hangs between him and the camera
  // and keeps its place in the picture when he moves.
  const [x, y, z] = V3.lerp(st.camera.at, st.camera.eye, 0.66);
  // It rises from 0.36 below that line to 0.15 below it. The label looks along +z, towards the
  // camera, so nearly half a turn brings it round to him.
  const parcel = M4.chain(M4.translate(x - 0.035, y - 0.36 + 0.21 * shown, z), M4.rotY(Math.PI - 0.2), M4.rotX(0.3));
  return { ...st, parcel };
}
export function shotArms(t: number): Shot3d {
  // A swing of 0.127: the aim comes from 0.6 at the side to his middle, and the strong blur lasts
  // exactly as long.
  const w = ease(seg(t, 69.333, 69.46));
  return talks(t, {
    sp: [-0.1, 0, 0],
    keys: [
      [69.33, 'loose'],
      [69.45, 'wide', 0.15],
    ],
    eye: [0.05, -0.62, 0.95],
    at: V3.lerp([0.6, -0.6, 0], [0, -0.2, 0], w),
    fov: 48,
    blur: w < 1 ? 0.7 : 0.25,
  });
}

// ── All nine ──

/** His times lie in those of the brute's row. */
export const LINEUP_SHIFT = 5;
/**
 * Takes no account of the time, so he stands as still as a photograph.
 */
export function lineupZippet(_t: number): Runner {
  const height = 0.95;
  const yaw = -0.32;
  const [x, z] = [0.98, 0.78];
  // Sets a foot from the hips' place on the floor, in his own turned directions: k is the side, 1
  // or -1. For the first foot, 0.206 aside and 0.12 ahead at yaw -0.32 give x 1.138 and z 0.959.
  const foot = (k: number, aside: number, ahead: number): V => [
    x + k * (0.176 + aside) * Math.cos(yaw) + ahead * Math.sin(yaw),
    0.075,
    z - k * (0.176 + aside) * Math.sin(yaw) + ahead * Math.cos(yaw),
  ];
  // The feet follow the spread, so they replace any that body has set.
  const pose: PoseRecord = {
    ...body({ p: [x, height, z], yaw, height, sp: [0.18, 0.15, 0.04], nk: [-0.12, 0.05, 0.05] }),
    fLw: foot(1, 0.03, 0.12),
    fRw: foot(-1, 0, 0),
  };
  // Solved once without hands, only to learn where the chest is. The bat and the free fist are
  // fixed to it, and heroState then takes the pose with both grips; a change to the spine thus
  // carries them along.
  const { chest } = VossikZippet.solve({ ...pose });
  const bat = M4.chain(chest, M4.translate(-0.1, 0.18, 0.32), M4.rotX(-0.9), M4.rotZ(0.4));
  const left: V = [0.24, -0.1, 0.2];
  return heroState(
    VossikZippet,
    pose,
    {
      R: zippetGrip('bat', 'R', bat),
      L: {
        target: M4.point(chest, left),
        fingers: V3.norm(M4.dir(chest, [-0.1, -1, 0.3])),
        palm: M4.dir(chest, [-1, 0, 0]),
        pose: 'fist',
      },
    },
    { bat },
  );
}
export interface FinaleStage extends LineupStage {
  zippet: Runner;
  /** What the runner shows; `hulmarFace` is the brute's. */
  hulmarFace: HeroFace;
}
/**
 * Offsets from his head. The names must match those in the finale table of stage.ts; one that is
 * not here gets the camera of the row.
 */
const ends: Readonly<Record<string, readonly [eye: V, at: V, fov: number]>> = {
  endA: [[-0.05, -0.04, 0.42], [-0.03, -0.03, 0], 32],
  endB: [[-0.18, -0.25, 1.2], [-0.12, -0.3, 0], 38],
  endC: [[-0.55, -0.65, 2.2], [-0.45, -0.55, 0], 48],
};
/** His grin is older than the picture: it does not move any more. */
const frozenGrin = (): HeroFace => face(70.4, { ...presets.bigGrin, blink: 0 });
export function shotLineup(t: number, which: string): FinaleStage {
  // The row has its own clock, 5 ahead: the finale's start at 71 is 76 there.
  const hs = lineupAt(t + LINEUP_SHIFT, ['zippet']);
  const zippet = lineupZippet(t);
  const h = headPos(zippet);
  const end = ends[which];
  // The row comes first, and his own values then cover it. Its face belongs to the brute, so it is
  // kept as hulmarFace before face is taken for the grin.
  return {
    ...hs,
    shot: which,
    kind: 'lineup',
    camera: end ? cam(V3.add(h, end[0]), V3.add(h, end[1]), end[2]) : hs.camera,
    zippet,
    hulmarFace: hs.face,
    face: frozenGrin(),
    blur: which === 'endA' ? 0.45 : which === 'endB' ? 0.25 : 0.1,
  };
}

export interface CardShot {
  shot: string;
  cards: readonly { tex: string; alpha: number }[];
}
export function shotCards(t: number): CardShot {
  if (t < 88) return { shot: 'retail', cards: [{ tex: 'retail', alpha: 1 }] };
  // Fades a card in over the one before: under stays opaque, so nothing shines through from
  // behind. Halfway, at 88.25, boxes has alpha 0.5 over retail; from 88.5 on it is alone in the
  // list.
  const later = (shot: string, under: string, from: number, to: number): CardShot =>
    t < to
      ? {
          shot,
          cards: [
            { tex: under, alpha: 1 },
            { tex: shot, alpha: seg(t, from, to) },
          ],
        }
      : { shot, cards: [{ tex: shot, alpha: 1 }] };
  return t < 91 ? later('boxes', 'retail', 88, 88.5) : later('ostler', 'boxes', 91, 91.46);
}
/**
 * Passes it on from acting.ts for those who import it from here.
 */
export { sandwichM };
