/*
 * Works out what a camera sees at a moment of the film: where it stands and aims, who is there,
 * and what the set shows. worldFor finds the scene by the take's cam and gives it t, the film time
 * in seconds, and u, how far the take has run, from 0 to 1. The scene passes its camera, cast and
 * changes to view, which places the actors and fills up the stage from calm. Nothing is remembered
 * between scenes, so whatever lasts over a cut must be said again in the next one.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { drift, path3, span } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { CastWorld } from '../kit/cast/stage.ts';
import type { CastActor } from '../kit/cast/types.ts';
import {
  girlClimbs,
  girlKneels,
  girlLooks,
  girlMourns,
  girlPerches,
  girlReaches,
  girlRises,
  girlStands,
  headOf,
  KNOB,
  keyboardistAt,
  LAB_KEYS,
  LAB_TV,
  labKeys,
  placed,
  raiseFive,
  STUDIO,
  silverAt,
  silverFloats,
  singerLab,
  studioBand,
  TUBE,
  twinAt,
  WHITE_KEYS,
  walkCycle,
} from './people.ts';
import type { Take } from './shots.ts';

type Point = readonly number[];
const { sin, cos, PI } = Math;

export interface Puff {
  /**
   * Film time, like t. It may lie before the shot: sparkle2 begins at 56 with a puff from 55, so
   * its smoke is already in the air.
   */
  t0: number;
  at: V;
  size: number;
  drift: V;
  life: number;
  n: number;
}
export type PosterMode = 'left' | 'right' | 'duet' | 'front';
/** What a set shows at a moment, beside the people. */
export interface Stage {
  moon: number;
  moonGrow: number;
  girlLight: number;
  streaks: number;
  puffs: readonly Puff[];
  radio: boolean;
  debris: boolean;
  sparkle: number;
  glow: number;
  dim: number;
  /** The plaster on the knob, 0 to 1. */
  plaster: number;
  /** The dial shows who plays in there. */
  dial: boolean;
  poster?: { mode: PosterMode; alpha: number };
  /** What the television of the repair shop shows. */
  tv?: 'twins' | 'wheel';
  tvs: boolean;
  swap: number;
  /**
   * Open at 1; reels runs it from 0 to 1 in its first 0.75 seconds.
   */
  iris: number;
  /** How brightly the valve burns. */
  lamp: number;
  /**
   * How far the heap has come apart, 0 to 1; at 1 the scene also sets pileGone.
   */
  shatter: number;
  pileGone: boolean;
  /** Her eye at the window. */
  eye: boolean;
}
const calm: Stage = {
  moon: 1,
  moonGrow: 1,
  girlLight: 1,
  streaks: 1,
  puffs: [],
  radio: true,
  debris: false,
  sparkle: 0,
  glow: 0,
  dim: 0,
  plaster: 0,
  dial: false,
  tvs: false,
  swap: 0,
  iris: 1,
  lamp: 1,
  shatter: 0,
  pileGone: false,
  eye: false,
};
export interface World extends CastWorld {
  stage: Stage;
}

/**
 * What a scene may add to its camera. Anything that is not cast or roll goes onto the stage.
 */
interface Extras extends Partial<Stage> {
  cast?: readonly CastActor[];
  roll?: number;
}
/**
 * Later spreads win, so a scene names only what differs from calm. A roll of 0 is left out
 * altogether. Several scenes place an actor themselves to find the head, so placed must also
 * accept one that has been placed before.
 */
const view = (eye: Point, at: Point, fov: number, { cast = [], roll, ...stage }: Extras = {}): World => ({
  eye,
  at,
  fov,
  far: 260,
  cast: cast.map(placed),
  ...(roll && { roll }),
  stage: { ...calm, ...stage },
});
/** Rises, stays, and goes. */
const shown = (t: number, a: number, b: number, c: number, d: number) => rise(t, a, b) * (1 - rise(t, c, d));
const off = (point: Point, dx: number, dy: number, dz: number): V => V3.add(point, [dx, dy, dz]);

const white = (t: number, turn = 0) => keyboardistAt(t, 'keys', 'sorvelKeysSilver', WHITE_KEYS, turn);
/**
 * Makes a scene from a camera path. With a level camera the player sways by up to 0.4 to either
 * side; with a tilted one he keeps straight, so that the two movements don't mix.
 */
const whiteView =
  (from: Point, to: Point, at: Point, fov: number, roll = 0) =>
  (t: number, u: number): World =>
    view(drift(from, to, u), at, fov, { cast: [white(t, roll ? 0 : 0.4 * sin(1.4 * t))], roll });

/** Where the hands of the repairman are. */
const labHands: V = [LAB_KEYS.x + 0.38 * sin(LAB_KEYS.ry), 0.95, LAB_KEYS.z + 0.38 * cos(LAB_KEYS.ry)];
/**
 * The same spot and heading as the girl in rise, so that she stays where she is when girlFace cuts
 * closer.
 */
const lookingUp = (t: number) => girlLooks(t, { x: 1.18, z: -1.95, ry: 2.5 });
/**
 * `lower` is added to the height: with 2.8 he begins high above his place, and as it goes to 0 he
 * comes down.
 */
const inTube = (t: number, lit = 1, lower = 0) => silverFloats(t, TUBE.base + 0.35 + lower, { lit });
/**
 * The singer's place; bass frames him from it.
 */
const mid = STUDIO.singer;

/** The heap's top, where one finds what one needs. */
const top: V = [-0.2, 2.3, 0.05];

/** Her hand at the knob and the dial over it, without her lap. */
const dialFrom = off(KNOB, -0.12, 0.2, 0.66);
/**
 * Shared by knob, tunes and plaster. The first ends its drift at dialFrom and the other two begin
 * there, so a change here moves three scenes.
 */
const dialAt = off(KNOB, -0.09, 0.125, -0.04);

/**
 * t ties a movement to the song, u spreads it over the whole take however long that is.
 */
type Scene = (t: number, u: number) => World;
export const SCENES: Readonly<Record<string, Scene>> = {
  // ── The meadow ──
  moonRise(t) {
    // Two moves, one after the other: first the aim sinks from 6.9 to 4.4 and the lens widens from
    // 15 to 22, then k draws the camera back and widens to 31. The outer lerp starts from wherever
    // the inner one has arrived, so there is no jump even if the times are made to overlap.
    const tilt = rise(t, 2.8, 6.5);
    const k = rise(t, 8.6, 14.5);
    return view(
      drift([0, 1.25, 3], [0, 1, 4.6], k),
      V3.lerp(V3.lerp([0, 6.9, -28], [0, 4.4, -28], tilt), [0, 1.9, -24], k),
      lerp(lerp(15, 22, tilt), 31, k),
      {
        cast: [girlKneels(t)],
        moon: rise(t, 0.2, 3.2),
        moonGrow: lerp(0.45, 1, rise(t, 0.2, 3.4)),
        girlLight: 0.85 * rise(t, 9.5, 13),
        streaks: rise(t, 4.4, 6.5),
        puffs: [{ t0: 7.76, at: [1.3, 8.2, -27.4], size: 5.2, drift: [0.9, 0.45, 0], life: 4.2, n: 9 }],
      },
    );
  },
  radio(t) {
    // Stays close to the radio until 25.4, then draws back and lifts its aim to the sky. The cut
    // at 28.65 comes while it is still moving.
    const k = rise(t, 25.4, 29.4);
    return view(
      drift([-0.62, 0.72, 1.85], [-0.4, 0.95, 3.9], k),
      drift([0.12, 0.42, 0], [0.1, 1.55, -10], k),
      lerp(42, 36, k),
      { cast: [girlKneels(t)], poster: { mode: 'left', alpha: shown(t, 18.6, 19.4, 29.2, 29.64) } },
    );
  },
  knob(t, u) {
    // Her hand arrives at 33.4, just ahead of the turn at 33.6 in shots.ts.
    return view(drift(off(KNOB, -0.14, 0.26, 0.85), dialFrom, u), dialAt, 32, {
      cast: [girlKneels(t, ['open', 'sly'], rise(t, 32.6, 33.4))],
      dial: true,
    });
  },
  // Her hand, the pointer, and already one is somewhere else.
  tunes(t, u) {
    // Two takes use this camera, at 28.65 and at 44.95, so its drift goes by u and not by fixed
    // times.
    return view(drift(dialFrom, off(dialFrom, 0.03, -0.02, -0.06), u), dialAt, 32, {
      cast: [girlKneels(t, ['open', 'sly'], 1, true)],
      dial: true,
    });
  },
  moonRight(t, u) {
    return view(drift([0.1, 1, 4.7], [0.05, 1, 4.4], u), [-0.35, 1.9, -10], 33, {
      cast: [girlKneels(t, ['happy', 'smile'])],
      poster: { mode: 'right', alpha: shown(t, 38, 38.9, 43.7, 44.3) },
      glow: shown(t, 44.2, 44.6, 45.4, 45.8),
      dim: rise(t, 45.6, 46.05),
    });
  },
  // The glow reaches 1 at 50.1, exactly at the cut, and burst takes it over at 1 and lets it fade
  // in 0.6 seconds. Move one of them and the flash breaks in two.
  tooFar(t, u) {
    return view(drift([-0.5, 0.75, 1.7], [-0.42, 0.72, 1.4], u), [0.08, 0.58, 0], 40, {
      cast: [girlKneels(t, ['open', t > 49.5 ? 'oh' : 'grin'], rise(t, 48.6, 49.1))],
      glow: rise(t, 49.4, 50.1),
    });
  },
  // From here to silverNight the radio is gone and its debris lies about. Each of these scenes has
  // to say so, since calm has the radio whole.
  burst(t, u) {
    return view(drift([0.1, 0.85, 2.9], [0.15, 0.95, 3.1], u), [0.05, 0.85, 0], 42, {
      cast: [girlRises(t)],
      radio: false,
      debris: true,
      puffs: [{ t0: 50.1, at: [-0.3, 0.5, 0.1], size: 1.3, drift: [-0.1, 0.5, 0], life: 3, n: 8 }],
      glow: 1 - rise(t, 50.1, 50.7),
    });
  },
  /** What she has done, in her own hand. */
  burnt(t, u) {
    const one = placed(girlMourns(t));
    // Aims by the head of a girl who merely stands, not by the one on show, so that whatever her
    // mourning does with her head leaves the camera alone.
    const head = headOf(girlStands(t));
    return view(off(head, lerp(-0.42, -0.3, u), -0.04, lerp(0.98, 0.86, u)), off(head, -0.03, -0.13, 0), 38, {
      cast: [one],
      radio: false,
      debris: true,
    });
  },
  sparkle2(t, u) {
    return view(drift([0.15, 0.9, 2.6], [0.12, 0.92, 2.45], u), [0.4, 1.05, -6], 36, {
      cast: [girlMourns(t)],
      radio: false,
      debris: true,
      sparkle: 1,
      puffs: [{ t0: 55, at: [-0.5, 0.35, 0.1], size: 1, drift: [-0.2, 0.3, 0], life: 4, n: 6 }],
    });
  },
  duet2(t) {
    // The aim starts to wander up and to the left just as the poster begins to fade, at 61.9.
    const k = rise(t, 61.8, 63.3);
    return view([0.38, 1, 4.45], [-0.6 - 0.8 * k, 1.75 + 0.2 * k, -10], 30, {
      cast: [girlMourns(t)],
      radio: false,
      debris: true,
      sparkle: 0.5,
      poster: { mode: 'duet', alpha: shown(t, 59.6, 60.1, 61.9, 62.9) },
    });
  },
  /** What glowed in the radio stands in the grass, and gets weaker. */
  silverNight(t, u) {
    // One value for his light, the sparkle and the lamp, so that they die away together. They are
    // out at 66.2, a moment before the cut.
    const dims = rise(t, 65.2, 66.2);
    const silver = silverFloats(t, 0.12, { x: -0.42, z: -0.1, ry: 0.5, lit: 1 - dims });
    return view(drift([0.1, 1.05, 3.3], [0, 1.1, 2.9], u), [-0.04, 1.02, 0], 36, {
      cast: [girlLooks(t, { x: 0.42, z: 0.1, ry: -0.95 }, ['wide', 'oh']), silver],
      radio: false,
      debris: true,
      sparkle: 1 - dims,
      lamp: 1 - dims,
    });
  },
  again(t, u) {
    return view(drift([-0.55, 0.74, 1.8], [-0.48, 0.7, 1.45], u), [0.06, 0.56, 0], 40, {
      cast: [girlKneels(t, ['half', 'sly'], 0.82 * rise(t, 191.3, 193.2))],
      dial: true,
    });
  },
  plaster(t) {
    const k = rise(t, 197, 199.6);
    // The order matters: her hand is down by 195.7, the plaster appears at 196 under it, the hand
    // leaves from 196.6, and the camera draws back from 197 to show the result.
    const presses = shown(t, 195.3, 195.7, 196.6, 197.2);
    return view(drift(dialFrom, [-0.3, 1, 4.4], k), drift(dialAt, [0.05, 1.5, -8], k), lerp(32, 34, k), {
      cast: [girlKneels(t, ['happy', 'smile'], presses)],
      dial: true,
      plaster: rise(t, 196, 196.2),
    });
  },

  // ── The white studio ──
  keysTilt: whiteView([1.05, 0.95, 0.75], [0.95, 0.98, 0.7], [0, 1.2, -0.35], 46, 0.32),
  keysHands: whiteView([0.62, 1.12, 0.45], [0.55, 1.1, 0.42], [0.02, 0.92, -0.12], 50, -0.25),
  keysLean: whiteView([1.35, 0.55, 1.35], [1.25, 0.58, 1.25], [0, 1.05, -0.3], 52, 0.14),
  keysSynths: whiteView([-0.35, 1.25, 2.2], [-0.25, 1.22, 2], [0, 1, -0.3], 46),
  keysHands2: whiteView([0.55, 1.42, 0.62], [0.45, 1.38, 0.55], [0.05, 0.9, -0.12], 46, 0.12),

  // ── The repair shop ──
  reels(t) {
    const k = rise(t, 67.1, 68.9);
    // Placed here already, because the aim needs to know where his head is. The camera swings over
    // to it from the reels between 67.1 and 68.9.
    const singer = placed(singerLab(t, { x: 2.2, z: -3.1, ry: 0.45 }, 'lean'));
    return view(
      drift([2.78, 1.36, -2.55], [2.95, 1.55, -1.45], k),
      V3.lerp([2.7, 1.32, -3.4], off(headOf(singer), -0.1, -0.12, 0), k),
      lerp(40, 46, k),
      { cast: [singer, labKeys(t)], iris: span(t, 66.3, 67.05), lamp: 0 },
    );
  },
  pianoLab(t, u) {
    const one = placed(labKeys(t, -0.45));
    const { ry } = LAB_KEYS;
    // His own directions on the floor. With ry at 0 he looks along +z and his right hand is at -x;
    // the camera stands 0.4 before him and almost 1 to that side.
    const [forward, right]: [V, V] = [
      [sin(ry), 0, cos(ry)],
      [-cos(ry), 0, sin(ry)],
    ];
    const head = headOf(one);
    const eye = V3.add(V3.add(head, V3.mul(forward, 0.4)), V3.mul(right, lerp(0.95, 0.88, u)));
    return view(off(eye, 0, -0.12, 0), off(V3.add(head, V3.mul(forward, 0.18)), 0, -0.16, 0), 46, {
      cast: [one],
      lamp: 0,
    });
  },
  walkTube(t) {
    // Steers both the way and the pose: once k is 1 he stands still and sings, so his legs never
    // walk on the spot.
    const k = span(t, 73.5, 77);
    const spot = { x: lerp(0.62, 0.42, k), z: lerp(-2.15, -0.62, k), ry: 0.05 };
    const singer = placed(singerLab(t, spot, k < 1 ? 'walk' : 'sing'));
    // The one in the tube sinks by 2.8 and lights up with the same value, and the lamp follows at
    // half strength.
    const comes = rise(t, 74, 76.3);
    return view(
      drift([0.15, 1.5, 1.45], [0.4, 1.5, 1.05], span(t, 73.4, 77.88)),
      V3.lerp(off(headOf(singer), 0, -0.15, 0), [TUBE.x, 1.45, TUBE.z], rise(t, 76, 77.7)),
      46,
      { cast: [singer, inTube(t, comes, 2.8 * (1 - comes)), labKeys(t)], lamp: 0.5 * comes },
    );
  },
  singerTv(t) {
    // Stays on the singer until 84.9, then swings round to the television.
    const k = rise(t, 84.9, 86.2);
    const singer = placed(singerLab(t, { x: 0.55, z: -1.2, ry: 0.12 }, 'sing', 0.12));
    return view(
      drift([0.62, 1.55, 0.25], [-0.6, 1.4, -0.6], k),
      V3.lerp(off(headOf(singer), 0, -0.12, 0), [LAB_TV.x, 1.15, LAB_TV.z], k),
      46,
      { cast: [singer, inTube(t), labKeys(t)], tv: 'twins' },
    );
  },
  tvTwins2(t) {
    // The tilt goes as the camera leaves the screen for the repairman's hands, and is 0 when it
    // gets there.
    const k = rise(t, 90.3, 91.2);
    const { x, z } = LAB_TV;
    return view(
      drift([x + 0.15, 1.15, z + 0.85], [x - 0.35, 1.3, z + 1.25], k),
      V3.lerp([x, 1.08, z], labHands, k),
      42,
      { cast: [labKeys(t)], tv: 'twins', roll: 0.22 * (1 - k) },
    );
  },
  singerClose(t) {
    // Two moves with a rest between them. Their sum halved is 0, then 0.5 from 96.3 to 99.3, then
    // 1, so the camera waits halfway along its path. The aim goes from his head into the room and
    // on to the tube.
    const [k1, k2] = [rise(t, 95.3, 96.3), rise(t, 99.3, 101.4)];
    const spot = { x: 0.68, z: -1.25, ry: lerp(0.05, 0.35, rise(t, 95.3, 96.2)) };
    const singer = placed(singerLab(t, spot, 'sing', 0.22));
    const eyes = [
      [0.78, 1.58, -0.62],
      [0.95, 1.55, -0.45],
      [1.3, 1.5, -0.2],
    ];
    const at = V3.lerp(V3.lerp(off(headOf(singer), 0, -0.04, 0), [1, 1.45, -2], k1), [TUBE.x, 1.5, TUBE.z], k2);
    return view(path3(eyes, (k1 + k2) / 2), at, 58, {
      cast: [singer, inTube(t), girlLooks(t, { x: 1, z: -1.55, ry: 2.4 }), labKeys(t)],
    });
  },
  rise(t, u) {
    // This is the imported rise: a method's name is not in scope inside its own body.
    const up = 2 * rise(t, 101.55, 102.95);
    return view(drift([0.05, 1.45, 1.5], [0.12, 1.45, 1.35], u), [1.25, 1.55, -2.2], 50, {
      cast: [
        singerLab(t, { x: 0.6, z: -1.75, ry: 0.7 }, 'up'),
        girlReaches(t, { x: 1.18, z: -1.95, ry: 2.5 }),
        silverFloats(t, TUBE.base + up),
        labKeys(t),
      ],
    });
  },
  girlFace(t) {
    const one = placed(lookingUp(t));
    const head = headOf(one);
    // Forward and sideways from her face, for a heading of 2.5. That number repeats the ry in
    // lookingUp, so both have to change together.
    const eye = off(head, 0.42 * sin(2.5) - 0.22 * cos(2.5), -0.1, 0.42 * cos(2.5) + 0.22 * sin(2.5));
    // A factor of 1.35 goes beyond the point just found, to about 0.65 from her head.
    return view(V3.lerp(head, eye, 1.35), head, 36, { cast: [one, inTube(t, 1, 1.4)] });
  },
  /** Not enough: the old valve gives up. */
  goesOut(t, u) {
    // The failure comes in steps: from 106 the lamp flickers between 0.2 and 1, from 106.3 the
    // light goes, from 106.4 he sinks by 0.9, at 106.9 her face falls, and at 107 she turns away.
    const lit = 1 - rise(t, 106.3, 106.9);
    return view(drift([0.45, 1.5, -0.1], [0.6, 1.5, -0.4], u), [TUBE.x - 0.16, 1.5, TUBE.z], 46, {
      cast: [
        silverFloats(t, TUBE.base + 0.3 + 0.9 * (1 - rise(t, 106.4, 107.8)), { lit }),
        girlLooks(t, { x: 0.95, z: -1.75, ry: t > 107 ? 0.6 : 2.5 }, t > 106.9 ? ['open', 'frown'] : ['wide', 'oh']),
      ],
      lamp: lit * (t > 106 ? 0.6 + 0.4 * sin(t * 17) : 1),
    });
  },
  pianoTv(t) {
    // There and back: the product is 1 from 109 to 110.3, when the television is in view, and 0
    // again by 110.9, so the shot ends on his hands as it began.
    const k = rise(t, 108.4, 109) * (1 - rise(t, 110.3, 110.9));
    const { x, z } = LAB_TV;
    return view(
      drift(off(labHands, 0.35, 0.35, 0.4), [x + 0.25, 1.18, z + 0.8], k),
      V3.lerp(labHands, [x, 1.08, z], k),
      44,
      { cast: [labKeys(t)], tv: 'wheel', lamp: 0 },
    );
  },
  flyUp(t, u) {
    // A small lift of 0.2 first, then 3 more from 161. It is over at 163.28, just before the cut
    // to lands.
    const y = TUBE.h - 1 + TUBE.base + 0.2 * rise(t, 160, 160.6) + 3 * rise(t, 161, 163.28);
    return view(drift([-0.2, 3.5, 2.5], [-0.25, 3.55, 2.4], u), [0.9, 2.3, -3.5], 58, {
      cast: [
        singerLab(t, { x: 0.45, z: -1.55, ry: 0.85 }, 'up'),
        silverFloats(t, y - 0.3, { open: rise(t, 160.4, 161.4) }),
        girlReaches(t, { x: 0.95, z: -1.3, ry: 2.7 }),
        labKeys(t),
      ],
      lamp: 1.3,
    });
  },

  // ── Inside ──
  bandWide(t, u) {
    return view(drift([0.9, 1.45, -5.6], [0.4, 1.45, -6.2], u), [0.4, 1.2, -11.4], 48, {
      cast: studioBand(t),
      lamp: 1,
    });
  },
  soupFalls(t, u) {
    return view(drift([0.5, 1.35, -7.6], [0.2, 1.3, -7.9], u), [-0.2, 0.95, -11.6], 46, { cast: studioBand(t) });
  },
  rollsAway(t, u) {
    // The aim slides a full unit to the right from 46.4 to 47.6, while the camera itself only
    // drifts.
    return view(drift([0.6, 1.4, -7], [1.1, 1.4, -7.2], u), [lerp(1.3, 2.3, rise(t, 46.4, 47.6)), 1.1, -11], 46, {
      cast: studioBand(t),
    });
  },
  drumFlies(t, u) {
    return view(drift([0.2, 1.3, -7.2], [0.5, 1.35, -7], u), [0.25, 1.25, -11.4], 48, { cast: studioBand(t) });
  },
  /** He counts who is left, on one hand. */
  five(t) {
    const band = studioBand(t);
    const counts = band.find(({ id }) => id === 'singer')!;
    // Changes the actor within the band, so it must come before his head is looked up, and the
    // cast below shows the raised hand without being built anew.
    raiseFive(counts);
    const head = headOf(placed(counts));
    return view(off(head, -0.32, 0.02, 1.5), off(head, -0.12, -0.12, 0), 42, { cast: band });
  },
  lands(t, u) {
    const lands = rise(t, 163.3, 164.4);
    // The band's own silver is taken out, since one who floats down stands in for him; otherwise
    // there would be two. Once lands is 1, silverAt puts him on his feet.
    const band = studioBand(t).filter(({ id }) => id !== 'silver');
    const { x, z } = STUDIO.silver;
    const silver =
      lands < 1 ? silverFloats(t, 2.6 * (1 - lands), { x, z, ry: 0.2, open: 1 - lands * 0.6 }) : silverAt(t);
    return view(drift([0.3, 1.2, -7.1], [0, 1.25, -7.4], u), [-0.1, 1.35 + 0.4 * (1 - lands), -11], 46, {
      cast: [...band, silver],
    });
  },
  soup(t, u) {
    return view(drift([0.1, 1.42, -10.35], [-0.1, 1.36, -10.5], u), [-0.38, 1.06, -11.62], 44, { cast: studioBand(t) });
  },
  bass(t, u) {
    const { x, z } = mid;
    // Measured from the singer's place, so the shot follows if he is moved.
    return view(drift([x + 0.75, 1.05, z + 1.5], [x + 0.55, 1.15, z + 1.45], u), [x + 0.02, 1.26, z], 44, {
      cast: studioBand(t),
    });
  },
  whip(t) {
    const band = studioBand(t);
    // Both heads are read before the cast is filtered, so the aim still has its starting point
    // after silver has been left out.
    const head = headOf(band.find(({ id }) => id === 'silver')!);
    const synth = headOf(band.find(({ id }) => id === 'synth')!);
    // The aim whips across in 0.36 seconds, while the camera takes nearly the whole shot to
    // follow.
    return view(
      drift(off(head, -0.55, -0.05, 0.6), [0.85, 1.65, -10.3], rise(t, 170.62, 174.16)),
      V3.lerp(off(head, 0, -0.08, 0), off(synth, 0, -0.25, 0), rise(t, 170.62, 170.98)),
      48,
      { cast: band.filter(({ id }) => id !== 'silver' || t < 171.1) },
    );
  },
  rollsBack(t, u) {
    return view(drift([0.9, 1.4, -6.8], [1.2, 1.4, -7.1], u), [lerp(0, 1.3, rise(t, 174.6, 176.2)), 1.1, -11], 48, {
      cast: studioBand(t),
    });
  },
  silverDance(t, u) {
    const { x, z } = STUDIO.silver;
    return view(drift([x + 0.9, 0.7, z + 2.7], [x + 0.3, 0.8, z + 2.6], u), [x + 0.05, 1.08, z], 44, {
      cast: studioBand(t),
    });
  },
  /** Somebody is out there. */
  eye(t) {
    // Done at 184.6, which leaves the camera at rest for the last 0.8 seconds.
    const k = rise(t, 181.4, 184.6);
    // Over the heads of the twins: they are not the only ones who look.
    return view(drift([0.7, 1.3, -8.6], [-0.5, 2.1, -10.7], k), [lerp(-0.3, -1.5, k), lerp(1.5, 2.1, k), -14.8], 52, {
      cast: studioBand(t),
      eye: true,
    });
  },
  danceLong(t) {
    // Three moves with pauses: from silver to keys, on to the singer, then back to the whole band.
    // Added up and divided by three they lead through the four camera points, so after the second
    // move the value is 2/3.
    const [k1, k2, k3] = [rise(t, 185.4, 186.4), rise(t, 187, 187.9), rise(t, 188.6, 190.6)];
    const band = studioBand(t, {
      singer: { ry: lerp(-0.2, PI - 0.4, rise(t, 186.4, 187.6) * (1 - rise(t, 188.8, 190))) },
    });
    // The names must stand in the same order as the list they are unpacked into. One that is
    // missing from the band makes headOf fail.
    const [silver, keys, singer] = ['silver', 'keys', 'singer'].map((id) =>
      headOf(band.find((one) => one.id === id)!),
    ) as [V, V, V];
    const eyes = [off(silver, -0.6, -0.2, 1), [0.6, 1.5, -8.4], [0.4, 1.5, -8.2], [0.3, 1.5, -5.8]];
    const at = V3.lerp(
      V3.lerp(V3.lerp(off(silver, 0, -0.25, 0), off(keys, 0, -0.3, 0), k1), off(singer, 0, -0.3, 0), k2),
      [0.6, 1.15, -11],
      k3,
    );
    return view(path3(eyes, (k1 + k2 + k3) / 3), at, lerp(46, 54, k3), { cast: band, eye: true });
  },
  /** A shadow has fallen on the knob. */
  freeze(t, u) {
    // A fixed time instead of t, so the band stands still and only the camera moves.
    const still = studioBand(193.5);
    for (const one of still) {
      one.pose.face = one.id === 'singer' ? 'scared' : 'shock';
      // Tips the head and keeps its turn to the side; whoever has no neck set gets 0 for it. This
      // writes into the actors, so studioBand has to hand out new ones at each call.
      one.pose.neck = [-0.15, one.pose.neck?.[1] ?? 0, 0];
    }
    return view(drift([0.4, 1.45, -6.5], [0.4, 1.45, -6.9], u), [0.5, 1.25, -11.2], 50, { cast: still, eye: t < 0 });
  },

  // ── The heap of radios ──
  heap(t, u) {
    const walks = girlStands(t, { x: lerp(-2.5, -1.2, u), z: 0.9, ry: 1.3 });
    if (u < 0.9) walkCycle(walks.pose, t, 2.1);
    return view(drift([0.4, 1, 4.9], [0.1, 1.1, 4.6], u), [-0.15, 0.95, 0], 42, { cast: [walks] });
  },
  climb(t) {
    const one = placed(girlClimbs(t));
    // Aims 45 percent of the way from the heap to her hips, so she climbs within the picture while
    // the heap stays in view.
    return view(
      drift([2.3, 1.35, 3.3], [1.9, 1.7, 3], span(t, 117.44, 123.28)),
      V3.lerp([0, 0.95, 0], off(one.hips!, 0, 0.05, 0), 0.45),
      44,
      { cast: [one] },
    );
  },
  found(t, u) {
    // The lamp comes on from 139 to 139.3, in the second half of her movement.
    return view(drift([0.5, 1.9, 2.5], [0.35, 2, 2.2], u), off(top, 0.02, -0.1, 0), 44, {
      cast: [girlPerches(t, rise(t, 138.7, 139.3))],
      lamp: rise(t, 139, 139.3),
    });
  },
  shatter(t) {
    const shatter = rise(t, 140.6, 142.9);
    // Shorter than the shattering around it: she is down at 141.8, while the pieces go on until
    // 142.9.
    const falls = span(t, 140.9, 141.8);
    const one = girlPerches(t, 1);
    // She rides what is left of it down, the valve held high.
    one.pose.z = 0.05 + 1.25 * falls;
    // The square makes her fall faster and faster: halfway through the time she is still at about
    // 1.07 of 1.42. She never goes below 0.02.
    one.pose.lift = Math.max(0.02, 1.42 * (1 - falls ** 2));
    // Once she is down, the legs of the perching pose are replaced by slightly bent ones that can
    // stand.
    if (falls >= 1)
      Object.assign(one.pose, { hipL: [0.2, 0, 0.1], hipR: [0.2, 0, 0.1], knL: [0.4, 0, 0], knR: [0.4, 0, 0] });
    return view(drift([0.3, 1.2, 6], [0.1, 1.15, 5.4], span(t, 140.4, 143)), [-0.1, 1.15, 0], 46, {
      cast: [one],
      shatter,
      pileGone: shatter >= 1,
    });
  },

  // ── Pink ──
  twinsClose(t, u) {
    return view(drift([0.12, 1.55, 0.72], [0.08, 1.53, 0.68], u), [0.02, 1.5, 0], 42, {
      cast: [twinAt(t, 0, { x: -0.17, z: 0, ry: 0.35 }), twinAt(t, 1, { x: 0.2, z: 0.12, ry: -0.3 })],
      roll: 0.14,
    });
  },
  twinsFull(t, u) {
    return view(drift([0.05, 1.05, 3.1], [0, 1.05, 2.95], u), [0, 0.95, 0], 40, {
      cast: [twinAt(t, 0, { x: -0.3, z: 0, ry: 0.25 }, 'pose'), twinAt(t, 1, { x: 0.32, z: -0.15, ry: -0.2 }, 'pose')],
      roll: -0.12,
    });
  },
  twinsSing(t, u) {
    return view(drift([-0.5, 1.35, 2.1], [-0.2, 1.35, 1.9], u), [0, 1.27, 0], 40, {
      cast: [twinAt(t, 0, { x: -0.26, z: 0, ry: 0.15 }), twinAt(t, 1, { x: 0.26, z: 0, ry: -0.15 })],
    });
  },
  twinsLeft(t, u) {
    return view(drift([-0.42, 1.5, 1.15], [-0.32, 1.5, 1.1], u), [-0.12, 1.44, 0], 38, {
      cast: [twinAt(t, 0, { x: -0.22, z: 0.1, ry: 0.1 }), twinAt(t, 1, { x: 0.26, z: -0.35, ry: -0.25 }, 'dance')],
    });
  },
  twinsRight(t, u) {
    return view(drift([0.42, 1.5, 1.15], [0.32, 1.5, 1.1], u), [0.12, 1.44, 0], 38, {
      cast: [twinAt(t, 0, { x: -0.26, z: -0.35, ry: 0.25 }, 'dance'), twinAt(t, 1, { x: 0.22, z: 0.1, ry: -0.1 })],
    });
  },
  /** There were four of them. */
  four(t, u) {
    const all = [-0.4, 0.4, -1.2, 1.2].map((x, index) => {
      const one = twinAt(t, index, { x, z: -0.1 * Math.abs(x), ry: -0.16 * x }, 'dance');
      // In the order of the x values: the one at -1.2 goes at 136, the one at 1.2 at 134, and 0
      // means she stays. The pink set holds the same places and times for its sparks.
      const gone = [0, 0, 136, 134][index]!;
      if (!gone) {
        // The two who stay look to the side where one has just vanished, first towards 1.2, then
        // towards -1.2.
        if (t > 134.1 && t < 135.4) one.pose.neck = [0, 0.5, 0];
        if (t > 136.1 && t < 137.2) one.pose.neck = [0, -0.5, 0];
        if (t > 134.1 && t < 137) one.pose.face = 'surprised';
      }
      // Hidden but still in the cast, because the sparks count four. The delay of 0.12 lets them
      // start before she is gone.
      one.hidden = gone > 0 && t > gone + 0.12;
      return one;
    });
    return view(drift([0.1, 1.2, 4.1], [-0.1, 1.2, 3.8], u), [0, 1.02, 0], 42, { cast: all });
  },
  twinsDance(t, u) {
    return view(drift([0.3, 0.6, 2.5], [-0.3, 0.65, 2.5], u), [0, 1.05, 0], 44, {
      cast: [twinAt(t, 0, { x: -0.36, z: 0, ry: 0.2 }, 'dance'), twinAt(t, 1, { x: 0.36, z: 0, ry: -0.2 }, 'dance')],
    });
  },

  // ── The heap of televisions ──
  tvHeap(_t, u) {
    // Ends on the very view with which tvLong begins, so the cut between them doesn't show.
    const { eye, at, fov } = tvNear(0);
    const k = ease(u);
    return view(V3.lerp([0.5, 1.4, 3.9], eye, k), V3.lerp([0, 0.72, 0], at, k), lerp(44, fov, k), { tvs: true });
  },
  tvLong(t) {
    // The camera waits until the swap is over at 152.5, then creeps towards the screen and arrives
    // just before the cut at 160.
    const { eye, at, fov } = tvNear(rise(t, 152.6, 159.9));
    return view(eye, at, fov, {
      tvs: true,
      poster: { mode: 'front', alpha: shown(t, 147.8, 149, 150.9, 152) },
      swap: rise(t, 151.4, 152.5),
    });
  },
};

/** On the sand: where they stand, how high they are, and what they show. */
export const TVS = [
  { at: [-1.02, 0.42, 0.3], ry: 0.35, h: 0.5, feed: 'before' },
  { at: [0.02, 1.02, -0.12], ry: 0, h: 0.52, feed: 'singer' },
  { at: [1.05, 0.44, 0.25], ry: -0.35, h: 0.52, feed: 'after' },
  { at: [-0.18, 0.36, 0.75], ry: 0.12, h: 0.4, feed: 'twins' },
  { at: [-0.85, 0.98, -0.2], ry: 0.3, h: 0.4, feed: 'silver' },
  { at: [0.86, 0.98, -0.25], ry: -0.25, h: 0.38, feed: 'eye' },
] as const satisfies readonly { at: V; ry: number; h: number; feed: string }[];

function tvNear(k: number): { eye: V; at: V; fov: number } {
  // The second entry of TVS, the one that shows the singer, so the order of that list matters. For
  // k = 0 the camera is at [0.12, 1.15, 0.83], for k = 1 at [0.04, 1.12, 0.33].
  const [x, y, z] = TVS[1].at;
  return {
    eye: drift([x + 0.1, y + 0.13, z + 0.95], [x + 0.02, y + 0.1, z + 0.45], k),
    at: [x, y + 0.08, z],
    fov: lerp(40, 34, k),
  };
}

/**
 * A cam without a scene would throw here; the test of the shots checks that there is none.
 */
export const worldFor = (t: number, { cam, start, end }: Take): World => SCENES[cam]!(t, span(t, start, end));
