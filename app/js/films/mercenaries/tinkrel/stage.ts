/*
 * Turns a second of film into all that is to be drawn at that second. stage() looks up the cut,
 * calls its maker with the film time and the seconds since the cut, and lays the result over a
 * default light. Most makers go through playing(), which poses the player first, lets the camera
 * hang on that pose, and then sets up the camp with the camera's eye. Shots with guests are
 * wrapped so that flashes, recoil and light share one force. The module keeps no state between
 * calls: what goes on across a cut does so because it is reckoned from film time.
 */
import { ease } from '#kits/films/frame.ts';
import { span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { tinkrelHeight } from '../kit/heroes/tinkrel.ts';
import { type LineupStage, lineupAt } from '../kit/lineup.ts';
import { cam, freeHand, headPos, type Shot, shake } from '../kit/stage.ts';
import type { SentryLevel } from '../kit/tinkrel-props.ts';
import type { Actor, Env, Point, Stage } from '../kit/types.ts';
import {
  drinkState,
  emphasis,
  faceAt,
  NOD,
  playState,
  type SeatOptions,
  spline,
  standPose,
  type TinkrelState,
  tinkrelState,
} from './acting.ts';
import {
  arrivals,
  balloonAt,
  type Camp,
  type CampOptions,
  camp,
  listeners,
  PLACES,
  quietOne,
  rocketFlight,
  rocketFrom,
  rocketsLeave,
  rocketTo,
  sailing,
  salvo,
  sentryFire,
  withLighters,
  wreck,
} from './camp.ts';
import type { Burst, Fire } from './effects.ts';
import { evening, type Mood } from './light.ts';
import type { Piece } from './sets.ts';

export interface Flash {
  level: SentryLevel;
  at: Matrix;
  s: number;
  /** Over the whole picture. */
  full: number;
  both?: boolean;
  glow?: number;
}
/**
 * `k` is the share of the flight: 0 when it leaves, 1 when it arrives, and it is kept up to 1.6.
 * `i` numbers the rocket and picks its target.
 */
export interface Rocket {
  from: V;
  to: V;
  k: number;
  i: number;
}

/**
 * Takes the common stage but puts this film's own state of the player in place of the usual one.
 */
export interface TinkrelStage extends Omit<Stage, 'tinkrel'> {
  t: number;
  u: number;
  env: Env;
  camera: Shot;
  tinkrel?: TinkrelState | null;
  dress?: readonly Piece[];
  camp?: Camp;
  flashes?: readonly Flash[] | null;
  rockets?: readonly Rocket[];
  fires?: readonly Fire[];
  sparks?: readonly Burst[];
  skySparks?: readonly Burst[];
  booms?: readonly Burst[];
  zoom?: number;
  /** Somebody who stands near, in focus. */
  near?: readonly Actor[];
  /** The balloon: how far it has fallen, 0 to 1. */
  balloon?: number;
  lighters?: boolean;
  /** What his goggles mirror: light of guns, or of lighters. */
  mirrored?: number;
  bouquet?: 'quiet' | 'his';
  row?: LineupStage;
}
/**
 * Only the camera is demanded of a shot. stage() supplies the light if the shot does not, and adds
 * the name and both times.
 */
type Made = Partial<TinkrelStage> & { camera: Shot };
/**
 * `t` is film time, `u` the seconds since the cut, not clamped.
 */
type Maker = (t: number, u: number) => Made;

const DRESS_CAMP: readonly Piece[] = [
  'sky',
  'mesas',
  'ground',
  'cliff',
  'railL',
  'railR',
  'poles',
  'trees',
  'tower',
  'rocks',
];

// ── Helpers ──

/** The mechanic with his guitar; `nk` and `sp` are what a shot asks of him. */
interface PlayOptions extends SeatOptions {
  camp?: CampOptions;
  mood?: Mood;
  /** Whether his head goes along with the beat. */
  nods?: boolean;
}
/**
 * The order counts: the camera is reckoned from the finished pose, and the camp from the camera's
 * eye. Whatever `more` holds is spread last and replaces what stands here, dress and fires
 * included.
 */
function playing(
  t: number,
  camera: (state: TinkrelState) => Shot,
  o: PlayOptions = {},
  more: Partial<TinkrelStage> = {},
): Made {
  const { camp: guns, mood, nods = true, ...seat } = o;
  const [nod = 0.1, turn = 0, tilt = 0] = seat.nk ?? [];
  // The shot's own neck comes first, or a nod of 0.1 if it gives none. The beat is added only
  // where `nods` allows it, the emphasis in either case, so a neck from a spline still moves a
  // little.
  const state = playState(t, { ...seat, nk: [nod + (nods ? NOD(t) : 0) + emphasis(t), turn, tilt] });
  const shown = camera(state);
  // From 54 on the wreck burns in every shot made here, its fires 0.37 apart in phase so that they
  // do not flicker as one. Before that the condition is false, and spreading false adds nothing.
  return {
    tinkrel: state,
    face: faceAt(t),
    camera: shown,
    env: evening(t, mood),
    camp: camp(t, shown.eye, guns),
    dress: DRESS_CAMP,
    ...(t > 54 && { fires: wreck.map((p, at) => ({ p, u: t + 0.37 * at, n: 8, s: 0.8 })) }),
    ...more,
  };
}
/**
 * Eye and aim are offsets from his head, so he stays framed while he sways. They are plainly
 * added, along the axes of the world, and do not turn with him.
 */
const talkCam = (state: TinkrelState, eye: Point, aim: Point, fov: number, roll = 0): Shot =>
  cam(V3.add(headPos(state), eye), V3.add(headPos(state), aim), fov, roll);

/** Bursts of those guns that fire at whoever comes just now. */
function salvos(t: number): { flashes: Flash[]; most: number } {
  const levels = { s1: 1, s2: 2, s3hood: 3, s3cliff: 3 } as const;
  // The strongest salvo at this moment, of whichever gun. Light, recoil and shaking follow this
  // one number.
  let most = 0;
  const flashes = arrivals.flatMap(({ die, by }): Flash[] => {
    const f = salvo(t, die);
    most = Math.max(most, f);
    // Weak remains of a salvo show no flash, though they still count towards `most`. A force of
    // 0.5 gives a size of 0.75 and a glow of 0.3.
    return f > 0.15
      ? [{ level: levels[by], at: PLACES[by], s: 0.5 + 0.5 * f, full: 0, both: true, glow: 0.6 * f }]
      : [];
  });
  return { flashes, most };
}
/** A shot in which somebody comes: his guns recoil, the light jumps. */
const withGuests =
  (make: (t: number, u: number, f: number) => Made): Maker =>
  (t, u) => {
    const { flashes, most } = salvos(t);
    const made = make(t, u, most);
    // What the shot sets itself wins over the guests, flashes and mirrored light given here.
    return { actors: listeners(t), flashes, mirrored: most, ...made };
  };
const recoil = (t: number): CampOptions => {
  const { most } = salvos(t);
  // Both guns kick with the strongest salvo, even when only one has fired. The spin comes from
  // film time, so it runs on across cuts that use it.
  return { s1: { kick: 0.03 * most }, s2: { kick: 0.03 * most, spin: 24 * t } };
};

/** A gun close up, which looks at somebody. */
const gunShot =
  (
    eye: Point,
    at: Point,
    fov: number,
    stare: (t: number, eye: Point) => CampOptions['stare'],
    nk: Point = [0.05, 0, 0],
  ): Maker =>
  (t, u) =>
    playing(t, () => cam(V3.add(eye, [0, 0.012 * u, 0]), at, fov), { nk, camp: { stare: stare(t, eye) } }, { blur: 0 });

// ── The balloon and the rockets ──

const rocketsAt = (t: number): Rocket[] =>
  rocketsLeave
    .map((at, i) => ({ from: rocketFrom, to: rocketTo(i), k: (t - at) / rocketFlight, i }))
    .filter(({ k }) => k > 0 && k < 1.6);
/** Where they meet it. */
const struck: readonly Burst[] = rocketsLeave.map((at, i) => ({ p: rocketTo(i), u: at + rocketFlight + 0.12 * i }));
/**
 * In `struck`, `u` is the film second of the impact; here it becomes the age of the burst, which
 * is dropped after 0.9 seconds. Each rocket strikes 0.12 later than its flight alone would give,
 * as its blast does in the soundtrack.
 */
const boomsAt = (t: number): Burst[] =>
  struck.filter(({ u }) => t >= u && t < u + 0.9).map(({ p, u }) => ({ p, u: t - u, s: 3.4 }));

/** It comes down in flames. */
function falling(t: number): Partial<TinkrelStage> {
  const fallen = ease(span(t, 49.2, 54));
  // Until 49.2 it hangs in its place, and no fires or sparks are returned, so those of the shot
  // are not replaced by empty ones.
  if (fallen === 0) return { balloon: 0 };
  const at = balloonAt(t, fallen);
  // Three fires a third of a cycle apart, moved along with the balloon.
  return {
    balloon: fallen,
    fires: [0, 1, 2].map((part) => ({
      p: V3.add(at, [part - 0.8, 2 + 0.5 * part, 2.9]),
      u: t + part / 3,
      n: 6,
      s: 1.2,
    })),
    sparks: [{ p: at, u: t }],
  };
}

// ── The quiet one ──

/** Large, blue, and on the tips of his toes. */
function quietActor(t: number, clap = 0): Actor {
  // He walks from (1.9, -3.3) to (0.4, -1.55) between 59.2 and 61.6.
  const k = ease(span(t, 59.2, 61.6));
  const [x, z] = [1.9 - 1.5 * k, -3.3 + 1.75 * k];
  // 2.4 seconds at 1.25 cycles make three whole cycles, so both feet are on the ground when he
  // arrives. Another length of walk needs another pace, or a foot drops with a jerk.
  const step = k < 1 ? (t - 59.2) * 1.25 : 0;
  const [left, right] = [Math.sin(step * Math.PI * 2), Math.sin(step * Math.PI * 2 + Math.PI)];
  // His turn and his stoop change at once on arrival. That moment lies in the shot of the counter,
  // 61.45 to 63.3, where he is not drawn.
  const yaw = k < 1 ? -0.7 : -0.12;
  const pose = GlimmetPose.stand('hulmar', x, z, yaw, {
    liftL: k < 1 ? 0.2 * Math.max(0, left) : 0,
    liftR: k < 1 ? 0.2 * Math.max(0, right) : 0,
    sp: [k < 1 ? 0.3 : 0.06, 0, 0.05 * left],
    nk: [0.05, 0, 0.08],
  });
  // Each hand is 0.25 from the middle when open and 0.05 at the clap, so they meet without passing
  // through each other.
  const apart = 0.05 + 0.2 * (1 - clap);
  const hands = { hL: [apart, 0.26, 0.42], hR: [-apart, 0.24, 0.42], eL: [0.9, -0.4, 0], eR: [-0.9, -0.4, 0] };
  return {
    cls: 'hulmar',
    team: 'tarq',
    pose: { ...pose, ...hands },
    face:
      clap > 0 || t > 68.5
        ? { mouth: 'grin', brows: 'up', eyes: 'wide' }
        : { mouth: t > 64 ? 'smile' : 'o', brows: 'sad' },
  };
}
/**
 * The soundtrack places its slaps on these same times.
 */
export const claps = [68.72, 69.0, 69.28, 69.56] as const;
/**
 * Rises to 1 on each clap and is gone 0.13 seconds to either side; 0.065 away it is 0.5. The claps
 * are 0.28 apart, so the hands just open fully between two.
 */
const clapAt = (t: number) => Math.max(0, ...claps.map((at) => 1 - Math.abs(t - at) / 0.13));

// ── The row ──

/** He has got his flowers. */
export function lineupTinkrel(t: number): TinkrelState {
  // The same breath moves the back and the target of the left hand, so the hand goes along with
  // the body.
  const breath = 0.004 * Math.sin(t * 1.8);
  const pose = standPose({
    p: [-1.55, tinkrelHeight, 0.12],
    yaw: 0.22,
    sp: [0.03 + breath, 0, 0],
    nk: [-0.04, 0.05, 0.06],
  });
  return tinkrelState(pose, {
    L: { target: [-1.3, 1.0 + breath, 0.42], fingers: [-0.9, 0.1, 0.3], palm: [0, 0.1, -1], pose: 'grip' },
    R: freeHand([-1.92, 0.7, 0.16]),
  });
}
/**
 * Moves film time to the clock of the lineup: the row opens at 69.68, which is 76 there.
 */
export const LINEUP_SHIFT = 6.32;
const rowShot =
  (which: string): Maker =>
  (t) => {
    const hs = lineupAt(t + LINEUP_SHIFT, ['tinkrel']);
    const tinkrel = lineupTinkrel(t);
    const h = headPos(tinkrel);
    const own: Record<string, [Shot, number]> = {
      endA: [cam(V3.add(h, [-0.06, -0.06, 0.6]), V3.add(h, [-0.02, -0.02, 0]), 30), 0.4],
      endB: [cam(V3.add(h, [-0.1, -0.24, 1.05]), V3.add(h, [-0.04, -0.2, 0]), 36), 0.25],
      endC: [cam([-1.7, 0.95, 1.85], [-1.55, 1.25, 0.2], 50), 0.1],
    };
    // Only three names have a camera of their own. The others, such as rowLeft or logoA, take the
    // one the lineup has at that moment.
    const [camera, blur] = own[which] ?? [hs.camera, 0.1];
    // The row gets the same camera and blur as the stage, or he and his neighbours would be seen
    // from different places. His face is asked for at the fixed second 70, so it holds still.
    return {
      kind: 'lineup',
      env: hs.env,
      camera,
      blur,
      tinkrel,
      face: faceAt(70, { smileL: 1, smileR: 0.45, wide: 0.25, jaw: 0.12 }),
      row: { ...hs, camera, blur },
      bouquet: 'his',
    };
  };

// ── Shots of the middle, whose cameras and necks are settled ──

const lowNk = spline([
  [0, [-0.12, 0.25, 0.08]],
  [1.6, [-0.18, 0.18, 0.06]],
  [3, [-0.1, 0.3, 0.1]],
  [4.4, [-0.2, 0.22, 0.04]],
  [5.578, [-0.15, 0.28, 0.08]],
]);
/**
 * The keys of lowNk end at 5.578, the length of this shot: 38.503 - 32.925. The nod is off because
 * the spline already leads the head. If either cut moves, the keys have to follow.
 */
const shotLow: Maker = (t, u) =>
  playing(
    t,
    (state) => {
      const h = headPos(state);
      return cam(V3.add(h, [-0.62 + 0.004 * u, -0.42, 0.9]), V3.add(h, [0.22, 0, 0]), 44, -0.04);
    },
    { nk: lowNk(u), nods: false, sp: [0.22, -0.04, 0], mood: { face: 0.12 } },
    { dress: ['sky', 'ground', 'cliff', 'trees'], blur: 0.25 },
  );

/**
 * Only the first number of each key is used, as the gun's yaw; the zeros fill up the triple that a
 * spline works on.
 */
const s1Yaw = spline([
  [0, [0.28, 0, 0]],
  [0.24, [0.34, 0, 0]],
  [1.12, [0.38, 0, 0]],
]);
const shotSentry1: Maker = (t, u) => {
  // The burst starts at 38.74, as the machine gun does in the soundtrack.
  const f = Math.max(0, sentryFire(t, 38.74, 7.5, 5));
  const eye = V3.lerp([-2.35, 1.32, 1.62], [-2.3, 1.3, 1.62], u / 1.123);
  // The flash appears above a force of 0.15, but the whole picture lights up only above 0.5: at
  // 0.75 `full` is 0.4, at 1 it is 0.8.
  return playing(
    t,
    () => cam(V3.add(eye, shake(t, 0.004 + 0.012 * f, 4)), [-0.15, 0.92, -0.25], 46),
    {
      nk: [0.12, -0.1, 0.02],
      sp: [0.32, 0.02, 0],
      camp: { s1: { yaw: s1Yaw(u)[0], pitch: 0.06, kick: 0.025 * f } },
      mood: { flash: 0.5 * f },
    },
    {
      blur: 0.3,
      actors: listeners(t),
      flashes: f > 0.15 ? [{ level: 1, at: PLACES.s1, s: 0.5 + 0.5 * f, full: f > 0.5 ? 1.6 * (f - 0.5) : 0 }] : null,
      mirrored: f,
    },
  );
};

/**
 * Eye and aim are offsets from his head. Eye and neck are functions of the seconds since the cut,
 * the rest holds for the whole shot.
 */
interface Talk {
  eye: (u: number) => Point;
  aim: Point;
  fov: number;
  nk: (u: number) => V;
  sp: Point;
  blur: number;
  mood?: Mood;
}
/**
 * The light on his face is 0.12 unless the shot's mood says otherwise. `more` is asked anew at
 * every moment and spread last, so it can replace even the actors.
 */
const talk =
  ({ eye, aim, fov, nk, sp, blur, mood = {} }: Talk, more: (t: number) => Partial<TinkrelStage> = () => ({})): Maker =>
  (t, u) =>
    playing(
      t,
      (state) => talkCam(state, eye(u), aim, fov),
      { nk: nk(u), sp, mood: { face: 0.12, ...mood } },
      { blur, actors: [...listeners(t), ...sailing(t)], ...more(t) },
    );

const shotTalkB = talk({
  eye: () => [-0.31, -0.23, 0.72],
  aim: [-0.01, -0.04, -0.07],
  fov: 36,
  nk: spline([
    [0, [0.1, -0.45, 0.1]],
    [1, [-0.04, -0.4, 0.12]],
    [2.29, [0.02, -0.42, 0.08]],
  ]),
  sp: [0.3, 0.05, 0.02],
  blur: 0.55,
});
const shotSentry2: Maker = (t, u) => {
  const f = sentryFire(t, 41.95, 9, 10);
  // The flash is listed throughout the shot: at a force of 0 it still has a size of 0.9 and a glow
  // of 0.6, and the burst only adds to that.
  return playing(
    t,
    () => cam(V3.add([2.65, 0.38, 3.05], shake(t, 0.012, 7)), [0.85, 1.2, 0], 50, -0.2),
    {
      nk: [0.22, -0.3, 0],
      sp: [0.34, 0, 0],
      camp: { s2: { yaw: -0.85 + 0.08 * u, pitch: 0.5, spin: 28 * t, kick: 0.02 * f } },
      mood: { flash: 0.35 * f },
    },
    {
      dress: ['sky', 'ground', 'railR', 'poles', 'rocks'],
      blur: 0.15,
      flashes: [{ level: 2, at: PLACES.s2, s: 0.9 + 0.6 * f, full: 0, both: true, glow: 0.6 + 0.4 * f }],
      mirrored: f,
    },
  );
};
const shotTalkC = talk({
  eye: () => [-0.3, -0.24, 0.7],
  aim: [-0.01, -0.05, -0.07],
  fov: 36,
  nk: spline([
    [0, [0.3, -0.35, 0.04]],
    [1.2, [0.24, -0.3, 0.02]],
    [2.2, [0.05, -0.36, 0.06]],
    [3.4, [-0.02, -0.42, 0.08]],
    [4.745, [0.04, -0.36, 0.06]],
  ]),
  sp: [0.3, 0.05, 0.02],
  blur: 0.55,
});
/**
 * Rockets, bursts and fall are reckoned from film time, as in the next shot. The balloon starts to
 * fall at 49.2, a moment before the cut at 49.408, and goes on falling after it.
 */
const shotWide2: Maker = (t) =>
  playing(
    t,
    () => cam([-0.456, 0.3, 6.7], [-0.091, 1.493, 0.365], 36),
    {
      nk: [0.15, -0.05, 0],
      sp: [0.32, 0, 0],
      camp: { s3spin: 20 * t },
      mood: { flash: 0.4 * ease(span(t, 48.4, 48.7)) },
    },
    { rockets: rocketsAt(t), booms: boomsAt(t), ...falling(t) },
  );
const shotTalkD = talk(
  {
    // Creeps closer over 5.5 seconds, nearly the whole shot, which lasts 5.536 like its neck
    // spline.
    eye: (u) => V3.lerp([0.24, -0.32, 0.74], [0.21, -0.3, 0.68], ease(u / 5.5)),
    aim: [-0.1, -0.04, -0.16],
    fov: 36,
    nk: spline([
      [0, [-0.02, -0.38, 0.06]],
      [0.7, [-0.1, -0.4, 0.08]],
      [1.5, [0.06, -0.3, 0.04]],
      [3, [-0.04, 0.1, -0.04]],
      [4.4, [-0.06, 0.16, -0.06]],
      [5.536, [-0.08, 0.12, -0.05]],
    ]),
    sp: [0.28, 0.08, 0.02],
    blur: 0.55,
  },
  (t) => ({
    rockets: rocketsAt(t),
    booms: boomsAt(t),
    skySparks: struck.filter(({ u }) => t >= u).map(({ p, u }) => ({ p, u: (t - u) / 1.4 })),
    ...falling(t),
    mirrored: 0.8 * Math.max(0, 1 - (t - 49.2) / 1.2),
  }),
);
/**
 * The guns get their target only after 68.6 and swing to it from 68.85, past him, to the one who
 * claps. He stands among the actors and not in `near`, so he stays soft until the blur falls from
 * 0.65 to 0.35, between 67.4 and 68.3.
 */
const shotEcu: Maker = (t, u) =>
  playing(
    t,
    (state) => talkCam(state, V3.lerp([0.18, -0.2, 0.64], [0.16, -0.21, 0.62], ease(u / 5)), [-0.02, -0.07, 0.07], 34),
    {
      nk: spline([
        [0, [0.02, 0.2, -0.06]],
        [1.2, [0.06, 0.16, -0.08]],
        [2.6, [0.12, 0.2, -0.06]],
        [3.6, [0.18, 0.15, -0.1]],
        [4.954, [0.2, 0.12, -0.1]],
      ])(u),
      sp: [0.26, 0.04, 0],
      mood: { face: 0.35 },
      ...(t > 68.6 && { camp: { stare: { at: [0.4, 1.7, -1.5], k: ease((t - 68.85) / 0.4) } } }),
    },
    {
      // Only his face, until one is to see who stands behind him.
      blur: 0.65 - 0.3 * ease((t - 67.4) / 0.9),
      near: [],
      actors: [quietActor(t, clapAt(t))],
      bouquet: 'quiet',
      lighters: true,
    },
  );

// ── The film ──

interface Cut {
  /**
   * Film second at which it starts; it lasts until the next one starts.
   */
  from: number;
  id: string;
  make: Maker;
}
/**
 * The guns look straight into the camera, within 0.34 seconds. Before `from` the share is below 0
 * and later above 1, so ease has to hold at both ends. Each gun shot starts 0.12 seconds ahead of
 * its stare, so one sees the gun turn.
 */
const atLens = (from: number) => (t: number, eye: Point) => ({ at: eye, k: ease((t - from) / 0.34) });
const atHim = (from: number) => (t: number) => ({ at: [0, 1.2, 0.12], k: ease((t - from) / 0.4) });
/** Between two stares: they have not forgotten. */
const still = (at: Point): CampOptions => ({ stare: { at, k: 1 } });

/**
 * Must stay in order of time, because the search takes the last entry that has started. Several
 * splines and camera moves are as long as their shot, so moving a start means looking at the keys
 * of that shot and of the one before.
 */
const cuts: readonly Cut[] = [
  {
    from: 0,
    id: 'title',
    // Creeps in slowly, then rushes from 3.85 on and reaches about 1.95 at 4.3, just when the next
    // shot takes over.
    make: (_, u) => ({
      kind: 'title',
      camera: cam([0, 0, 0], [0, 0, -1], 30),
      zoom: 1.01 + 0.01 * u + 0.9 * ease((u - 3.85) / 0.45) ** 2,
    }),
  },
  {
    from: 4.3,
    id: 'dusk',
    make: (t, u) =>
      playing(
        t,
        () => cam([-3.5 + 0.16 * u, 1.15 + 0.04 * u, 6.2 - 0.16 * u], [-0.3, 1.25, -0.6], 42),
        {},
        { balloon: -1 },
      ),
  },
  {
    from: 7.18,
    id: 'leftHand',
    make: (t, u) =>
      playing(
        t,
        (state) => {
          // A point on the guitar, given in its own space and brought into the world, so the
          // camera follows the instrument as he moves it. The offsets after it run along the
          // world's axes.
          const on = M4.point(state.guitar!, [0.42, 0, 0]);
          return cam(V3.add(on, [0.3 - 0.02 * u, 0.16, 0.5]), V3.add(on, [-0.05, 0, -0.05]), 34);
        },
        {},
        { blur: 0.6 },
      ),
  },
  {
    from: 8.29,
    id: 'rightHand',
    make: (t, u) =>
      playing(
        t,
        (state) => {
          const on = M4.point(state.guitar!, [-0.02, 0, 0]);
          return cam(V3.add(on, [-0.34 + 0.02 * u, 0.1, 0.52]), V3.add(on, [0.06, 0.03, 0]), 36);
        },
        {},
        { blur: 0.6 },
      ),
  },
  {
    from: 9.4,
    id: 'called',
    make: (t, u) =>
      playing(
        t,
        (state) => talkCam(state, [0.1, -0.1, 1.25 - 0.03 * u], [0.02, -0.16, 0], 38),
        { nk: [0.2 - 0.22 * ease((t - 9.85) / 0.3), 0, 0.02], camp: { stare: null } },
        { blur: 0.35 },
      ),
  },
  { from: 11.48, id: 'gun1', make: gunShot([-1.5, 0.98, 2.15], [-1.66, 0.86, 0.6], 40, atLens(11.6)) },
  { from: 12.22, id: 'gun2', make: gunShot([1.25, 1.0, 2.5], [1.62, 1.08, 0.5], 42, atLens(12.34)) },
  { from: 12.96, id: 'gun3', make: gunShot([-0.75, 1.7, 0.35], [-1.67, 2.15, -1.72], 44, atLens(13.08)) },
  {
    from: 13.72,
    id: 'quiet',
    make: (t, u) =>
      playing(
        t,
        (state) => talkCam(state, [-0.16, -0.14, 0.82 - 0.02 * u], [-0.01, -0.06, 0], 36),
        { nk: [0.02 + 0.1 * ease((t - 14.6) / 0.5), 0.06, 0.05], camp: still([0, 1.1, 1]) },
        { blur: 0.5 },
      ),
  },
  {
    from: 16.82,
    id: 'allFour',
    make: (t, u) => {
      const eye: V = [0.55, 1.5, 4.6 + 0.1 * u];
      // The guns stare into the lens until 17.85, when the servo sounds, and have let go by 18.45,
      // shortly before the cut.
      const away = ease((t - 17.85) / 0.6);
      return playing(t, () => cam(eye, [0.5, 1.35, -0.6], 52), { camp: { stare: { at: eye, k: 1 - away } } });
    },
  },
  {
    from: 18.6,
    id: 'firstOne',
    make: withGuests((t, u, f) =>
      playing(
        t,
        () => cam([1.7, 1.45, 3.2 - 0.08 * u], [-2.6, 1.15, -6], 34),
        { nk: [0.12, -0.1, 0], camp: { stare: null }, mood: { flash: 0.2 * f } },
        {
          balloon: -1,
          booms: t > 20.2 && t < 21.1 ? [{ p: [-8.5, 0.7, -29], u: t - 20.2, s: 1.6 }] : [],
        },
      ),
    ),
  },
  { from: 20.55, id: 'oneMore', make: (t, u) => counterShot(t, u, [0.02, 0.19, 0.42], [0, 0.165, 0.07], 32) },
  {
    from: 21.24,
    id: 'concert',
    make: (t, u) =>
      playing(
        t,
        (state) => talkCam(state, [0.32, -0.12, 1.15 - 0.02 * u], [0.12, -0.16, 0], 38),
        { nk: [-0.02, 0.2, -0.04] },
        { blur: 0.3 },
      ),
  },
  {
    from: 24.2,
    id: 'sign',
    make: (t, u) => {
      // Eye and aim are given in the space of the sign, so the view stays right if the sign is
      // moved.
      const on = (p: Point) => M4.point(PLACES.sign, p);
      return playing(t, () => cam(on([0.25 - 0.05 * u, 0.92, 1.55 - 0.05 * u]), on([0.16, 0.86, 0]), 42), {});
    },
  },
  {
    from: 25.55,
    id: 'nobody',
    make: withGuests((t, u, f) =>
      playing(t, () => cam([-0.95, 1.22, 2.15 - 0.03 * u], [0.34, 1.12, -0.9], 40), {
        nk: [0.14 + 0.08 * Math.sin(u * 2), -0.16, 0.06],
        camp: recoil(t),
        mood: { flash: 0.4 * f },
      }),
    ),
  },
  {
    from: 28.5,
    id: 'encore',
    make: withGuests((t, u, f) =>
      playing(t, () => cam(V3.add([2.75, 1.45, 1.75 - 0.05 * u], shake(t, 0.01 * f)), [0.9, 1.05, -3], 46), {
        nk: [0.16, 0.05, 0],
        camp: recoil(t),
        mood: { flash: 0.4 * f },
      }),
    ),
  },
  {
    from: 29.98,
    id: 'autograph',
    make: withGuests((t, u, f) =>
      playing(t, () => cam(V3.add([-1.25, 0.62, 2.5], shake(t, 0.008 * f)), [0.55 + 0.04 * u, 1.12, -2], 42), {
        nk: [0.18, -0.1, 0],
        camp: recoil(t),
        mood: { flash: 0.4 * f },
      }),
    ),
  },
  {
    from: 31.46,
    id: 'louder',
    make: withGuests((t, u, f) =>
      playing(t, () => cam(V3.add([0.3, 1.3, 2.5 - 0.06 * u], shake(t, 0.01 * f)), [0.3, 1.12, -1], 38), {
        nk: [0.12, 0, 0.05],
        camp: recoil(t),
        mood: { flash: 0.5 * f },
      }),
    ),
  },
  { from: 32.925, id: 'low', make: shotLow },
  { from: 38.503, id: 'sentry1', make: shotSentry1 },
  { from: 39.626, id: 'talkB', make: shotTalkB },
  { from: 41.916, id: 'sentry2', make: shotSentry2 },
  { from: 43.04, id: 'talkC', make: shotTalkC },
  { from: 47.785, id: 'wide2', make: shotWide2 },
  { from: 49.408, id: 'talkD', make: shotTalkD },
  {
    from: 54.944,
    id: 'wrongChord',
    make: (t, u) =>
      playing(
        t,
        (state) => {
          const on = M4.point(state.guitar!, [0.4, 0, 0]);
          return cam(V3.add(on, [0.2, 0.12, 0.46 - 0.01 * u]), V3.add(on, [-0.03, 0.01, 0]), 34);
        },
        { camp: { stare: null } },
        { blur: 0.6 },
      ),
  },
  {
    from: 55.95,
    id: 'onceMore',
    make: (t, u) =>
      playing(
        t,
        (state) => talkCam(state, [-0.2, -0.12, 0.78 - 0.02 * u], [-0.01, -0.05, 0], 34),
        { nk: [0.25, 0.3 - 0.1 * u, -0.04], camp: { stare: null }, mood: { face: 0.2 } },
        { blur: 0.5 },
      ),
  },
  {
    from: 57,
    id: 'theyHeard',
    make: (t, u) =>
      playing(t, () => cam([2.15 - 0.05 * u, 1.72, 1.75], [-0.1, 1.12, -0.2], 44), {
        nk: [0.1 - 0.08 * ease((u - 0.3) / 0.3), 0.35 * ease((u - 0.3) / 0.3), 0],
        camp: { stare: atHim(57.1)(t) },
        mood: { face: 0.2 },
      }),
  },
  {
    from: 57.85,
    id: 'myFault',
    make: (t, u) =>
      playing(
        t,
        (state) => talkCam(state, [0.12, -0.08, 0.95 - 0.03 * u], [0, -0.06, 0], 38),
        { nk: [0.02, 0.25 * Math.sin((t - 57.85) * 4.2), 0], camp: still([0, 1.2, 0.12]), mood: { face: 0.25 } },
        { blur: 0.3 },
      ),
  },
  {
    from: 59.1,
    id: 'drinks',
    make: (t, u) => {
      // Up from 59.8 to 60.1, held, and down from 60.9 to 61.3. The product of the two ramps is 1
      // only between them; there the head is tipped back to -0.38.
      const lifted = ease((t - 59.8) / 0.3) * (1 - ease((t - 60.9) / 0.4));
      const state = drinkState(t, {
        nk: [0.12 - 0.5 * lifted, 0.25 - 0.25 * lifted, 0],
        sp: [0.26 - 0.14 * lifted, 0, 0],
      });
      const shown = cam([-0.55, 1.25, 2.55 - 0.04 * u], [0.38, 1.16, -0.6], 42);
      // Put together by hand, since playing() would pose him at his strings; here the pose comes
      // from drinkState. Light, camp and dress have to be named for the same reason. The guns let
      // go of him from 59.5 to 60.3.
      return {
        tinkrel: state,
        face: faceAt(t),
        camera: shown,
        env: evening(t, { face: 0.25 }),
        camp: camp(t, shown.eye, { stare: { at: [0, 1.2, 0.12], k: 1 - ease((t - 59.5) / 0.8) } }),
        dress: DRESS_CAMP,
        near: [quietActor(t)],
        bouquet: 'quiet',
      };
    },
  },
  {
    from: 61.45,
    id: 'counts',
    make: (t, u) => {
      // From the wheels down to what they count.
      const down = ease((t - 62.3) / 0.3);
      // Eye and aim sink together between 62.3 and 62.6, the eye from 0.165 to 0.12.
      return counterShot(t, u, [0.02, 0.165 - 0.045 * down, 0.44], [0, 0.158 - 0.06 * down, 0.07], 30);
    },
  },
  {
    from: 63.3,
    id: 'lighters',
    make: (t, u) =>
      playing(
        t,
        () => cam([-0.6 + 0.12 * u, 2.5, 7.4], [0, 0.95, -0.4], 42),
        { nk: [0.2, 0, 0] },
        { actors: [...withLighters(t), quietActor(t)], lighters: true, bouquet: 'quiet' },
      ),
  },
  { from: 64.726, id: 'ecu', make: shotEcu },
  { from: 69.68, id: 'endA', make: rowShot('endA') },
  { from: 71.2, id: 'endB', make: rowShot('endB') },
  { from: 72.58, id: 'rowLeft', make: rowShot('rowLeft') },
  { from: 73.98, id: 'rowRight', make: rowShot('rowRight') },
  { from: 75.28, id: 'endC', make: rowShot('endC') },
  { from: 76.055, id: 'logoA', make: rowShot('logoA') },
  { from: 76.68, id: 'logoB', make: rowShot('logoB') },
  {
    from: 80.68,
    id: 'report',
    make: (_, u) => ({
      kind: 'card',
      camera: cam([0, 1, 3], [0, 1, 0], 40),
      cards: [{ tex: 'report', zoom: 1.02 + 0.008 * u }],
    }),
  },
  {
    from: 85.5,
    id: 'maker',
    make: (_, u) => ({
      kind: 'card',
      camera: cam([0, 1, 3], [0, 1, 0], 40),
      cards: [{ tex: 'ostler', zoom: 1 + 0.008 * u }],
    }),
  },
];

/**
 * Eye and aim are in the space of the counter. Only the sideways place of the eye drifts, by 0.006
 * a second, and the dress is cut down to four pieces.
 */
function counterShot(t: number, u: number, eye: Point, at: Point, fov: number): Made {
  const on = (p: Point) => M4.point(PLACES.counter, p);
  return playing(
    t,
    () => cam(on([eye[0]! - 0.006 * u, eye[1]!, eye[2]!]), on(at), fov),
    {},
    { dress: ['sky', 'mesas', 'ground', 'cliff'] },
  );
}

/**
 * A time before the first cut falls back to the title.
 */
const cutAt = (t: number): Cut => cuts.findLast(({ from }) => from <= t) ?? cuts[0]!;
export const cutTimes = cuts.map(({ from }) => from);
export { quietOne };

export function stage(t: number): TinkrelStage {
  const { id, from, make } = cutAt(t);
  const u = t - from;
  // The light comes first, so that a shot may replace it; name and times come last, so that none
  // can. Only the `u` handed out is clamped to 0 to 99; the maker has already had the plain one.
  return { env: evening(t), ...make(t, u), shot: id, t, u: clamp(u, 0, 99) };
}
