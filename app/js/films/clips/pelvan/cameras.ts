/*
 * Works out the eye, target and fov of the picture for a given moment. Small makers (a fixed view,
 * a glide, a portrait, a jolt around another view) return functions of the moment, and a table
 * files those functions under scene and then camera name. The film picks one by the shot's scene
 * and cam and calls it with the current moment. Nothing is kept here between calls, so moving
 * objects are followed by reading their points afresh from the people passed in.
 */
import { before, glide, handHeld, hold, jolted, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import type { Moment } from '../kit/theatre.ts';
import { atFridge, caught } from './places/flat.ts';
import { surface } from './places/pool.ts';
import { bar, type Shot, song } from './shots.ts';

/**
 * The camera is left out because a Shoot is what produces it, so no Shoot can read it.
 */
type Now = Omit<Moment<Shot>, 'camera'>;
type Shoot = (now: Now) => Placed;
type Point = readonly number[];
/**
 * The order has to match the parameters of hold, since travel spreads a View straight into it.
 */
type View = readonly [eye: Point, at: Point, fov: number];

/**
 * Only the framing is fixed. The hand still shakes with t, and 0.5 is mild beside the 2.5 used in
 * the sky.
 */
const still =
  (eye: Point, at: Point, fov: number, shake = 0.5): Shoot =>
  ({ t }) =>
    handHeld(eye, at, fov, t, shake);
/** Slowly from one place to another. */
const travel =
  (from: View, to: View, shake = 0.5): Shoot =>
  ({ t, u }) => {
    const { eye, at, fov } = glide(hold(...from), hold(...to), u);
    // The shake goes on after the glide, over the blended view, so one strength serves the whole
    // move.
    return handHeld(eye, at, fov, t, shake);
  };
/** A face from the front, a little nearer all the time. */
const portrait =
  (name: string, far: number, aside: number, higher = 0, fov = 36): Shoot =>
  ({ t, u, people }) => {
    // The named person has to be among the people of the shot, or this line throws.
    const { m, pose } = people[name]!;
    // The distance shrinks by 7% as u goes from 0 to 1: with far at 1.7 it ends at 1.581. Passing
    // pose.ry lets the view turn with the person.
    const camera = before(m.pts.head, pose.ry, far * (1 - 0.07 * u), aside, higher, fov);
    return handHeld(camera.eye, camera.at, camera.fov, t, 0.4);
  };
/** Thrown by a blow when the shot begins. */
const blown =
  (shoot: Shoot, late = 0, strength = 0.08): Shoot =>
  (now) =>
    jolted(shoot(now), now.t, [now.shot.start + late], strength);

/**
 * Looked up as CAMS[scene][cam] with non-null assertions, so a shot naming a missing entry
 * compiles and then fails when called. Names also carry meaning for placeOf in film.ts: a bridge
 * camera starting with "granny" is set in the flat, and a burst camera starting with "cool" in the
 * rays. Renaming one can therefore change the place behind it.
 */
export const CAMS: Readonly<Record<string, Readonly<Record<string, Shoot>>>> = {
  flat: {
    sunrise: travel([[0.5, 1.3, 1.7], [-0.35, 1.3, -1.8], 42], [[0.25, 1.32, 1.1], [-0.35, 1.33, -1.8], 42]),
    // Both points hang on the chest, so the framing holds wherever the hero stands, while the eye
    // closes in from 1.5 to 1.3.
    snap: ({ t, u, people }) => {
      const { chest } = people.hero!.m.pts;
      return handHeld(V3.add(chest, [0.42, 0.12, lerp(1.5, 1.3, u)]), V3.add(chest, [0, 0.2, 0]), 42, t, 0.3);
    },
    proud: travel([[0.4, 0.75, 1.3], [-0.25, 1.15, -1.6], 44], [[0.1, 0.75, 1.1], [-0.25, 1.15, -1.6], 44]),
    // blown counts its jolt from the start of the shot, but this one is tied to bar 7 of the song,
    // so moving the cut leaves the jolt on the music.
    blind: ({ t, u }) =>
      jolted(handHeld([lerp(-0.9, -0.6, u), 1.4, lerp(1, 0.8, u)], [-0.25, 1.42, -2.2], 42, t, 0.4), t, [bar(7)], 0.03),
    // Looks outward along the fridge's own z, from -0.16 to 1.2. The note view below looks the
    // other way, from about 1 back to 0.
    fridge: ({ t }) => handHeld(atFridge(-0.02, 1.37, -0.16), atFridge(0.01, 1.33, 1.2), 58, t, 0.15),
    note: ({ t, u }) =>
      handHeld(atFridge(lerp(0.28, 0.2, u), 1.5, lerp(1.12, 0.95, u)), atFridge(-0.02, 1.27, 0), 36, t, 0.3),
    clip: ({ t, u }) => {
      // The pull back waits until u passes 0.22 and the argument reaches 1 near u = 0.89, which
      // leaves a pause at both ends. It runs from -0.33 to 1.17, so ease is given values outside 0
      // to 1.
      const k = ease((u - 0.22) * 1.5);
      const eye = V3.add(caught, V3.lerp([-0.1, 0.12, 0.72], [0.5, 0.4, 3], k));
      return handHeld(eye, V3.add(caught, V3.lerp([0.12, 0.02, 0], [1, 0.05, 0.3], k)), 48, t, 0.3);
    },
    snow: still([1.35, 1.3, 0.75], [2.85, 1.1, -1.5], 44),
    match: ({ t, u }) => handHeld([lerp(1.62, 1.72, u), 1, lerp(-0.55, -0.7, u)], [2.42, 0.9, -1.62], 42, t, 0.2),
    leg: travel([[1.1, 1.2, 0.9], [2.8, 1.1, -1.5], 48], [[1.4, 1.1, 0.85], [2.85, 1.1, -1.5], 46]),
    crash: blown(still([-1.25, 1.35, 1.5], [-2.5, 0.95, -1.8], 46, 0.6), 1, 0.1),
    frozen: still([-1.2, 1.15, 0.75], [-2.45, 0.95, -1.8], 46),
    borsch: travel([[0.1, 1.35, 1.1], [0.75, 1.02, -1.4], 42], [[0.2, 1.3, 0.8], [0.72, 1.05, -1.4], 42]),
    guests: still([-0.6, 1.3, 2.3], [1.9, 0.95, 0.2], 50),
    // The punch of the song pushes the eye towards the room: a punch of 1 brings z from 3.6 to
    // 3.54.
    party: ({ t, u }) => handHeld([lerp(-1.3, 0.3, u), 1.5, 3.6 - 0.06 * song.punch(t)], [0.2, 0.95, -0.6], 52, t, 0.6),
    party2: ({ t, u }) =>
      handHeld([lerp(1.9, 1, u), lerp(2.3, 1.6, u), 3.4 - 0.06 * song.punch(t)], [0.1, 0.9, -0.6], 52, t, 0.6),
    // Aims at the same point as match, so if what stands there moves, both have to change.
    news: ({ t, u }) => handHeld([lerp(1.5, 1.66, u), 1.05, lerp(-0.45, -0.62, u)], [2.42, 0.9, -1.62], 44, t, 0.3),
    bye: still([0.4, 1.35, 2.5], [0.35, 1, -0.8], 62),
  },
  street: {
    folk: still([-0.1, 1.35, -1.6], [-0.75, 1.3, -4.6], 40),
    face: portrait('hero', 1.7, 0.5, -0.05, 40),
    girls: still([0.9, 0.55, -5.9], [-0.35, 0.85, -8.2], 46),
    face2: portrait('hero', 1.6, -0.5, -0.1, 40),
    wide: travel([[2.7, 1.7, 2.4], [0, 0.9, -4.4], 46], [[1.6, 1.5, 2.1], [0, 0.95, -4.4], 46]),
    lean: travel([[-2.3, 0.75, 0.4], [0.1, 0.95, -2.4], 46], [[-1.7, 0.7, 0.6], [0.1, 0.95, -2.3], 46]),
    sheet: blown(still([1, 1.3, 2.4], [0.1, 1.15, -4], 52, 1), 0.1),
    granny: portrait('granny', 1.7, 0.5, -0.05, 40),
    end: travel([[2.5, 1.05, -2.2], [-0.1, 0.85, -3.6], 46], [[5, 1.7, -1.6], [0, 0.75, -5], 46], 0.3),
  },
  burst: {
    shop: travel([[-1.6, 1.4, 2.6], [0, 1, -0.9], 48], [[-1.1, 1.2, 2.2], [-0.1, 0.95, -0.9], 48]),
    puk: blown(travel([[-0.55, 1, 1.5], [0.3, 1.05, -0.3], 46], [[-0.5, 1, 1.3], [0.3, 1.05, -0.3], 46])),
    stare: ({ t, u }) => handHeld([0, 1.45, lerp(1.75, 1.5, u)], [0, 1.46, 0], 44, t, 0.3),
    show: portrait('hero', 1.45, 0.25, -0.05, 42),
    puk2: still([0.4, 1.1, 2.2], [0.1, 1.15, -0.4], 48),
    puk3: blown(still([1.05, 0.9, 0.75], [0, 0.98, -0.3], 44)),
    bow: still([0.9, 1.2, 2.5], [0, 1.05, -0.3], 50),
    puk4: blown(still([0.3, 1.35, 2.3], [0, 1.15, -1.5], 62, 1.5), 0.2, 0.14),
    belly: still([0.9, 1.3, 1.9], [-0.1, 1.2, 0.1], 42),
    face: portrait('hero', 1.25, 0.3, -0.1, 42),
    back: still([-0.5, 1.35, 1.9], [0.45, 1.25, -0.2], 42),
    nani: blown(still([-0.2, 1.05, 1.3], [0.35, 1.45, -1], 50, 1)),
    nani2: blown(still([0.3, 1.15, 2.4], [0.2, 1.3, -1], 56, 1.2), 0.5, 0.12),
    cool: still([0, 0.85, 3], [0, 1.02, 0], 42),
    cool2: still([0.6, 1.3, 2.7], [0, 1.08, 0.1], 42),
    cool3: still([-0.6, 0.6, 2.8], [0, 1, 0.3], 44),
    cool4: still([0.2, 0.75, 2.9], [0, 0.95, 0.45], 44),
    flex: travel([[-0.9, 0.6, 2.6], [0.2, 1.55, -0.6], 54], [[-0.5, 0.6, 2.3], [0.2, 1.55, -0.6], 54]),
    hammer: still([-2.1, 1, 1.6], [0.5, 1.6, -1], 58),
    bzdyn: blown(still([-0.7, 0.35, 2.4], [0.3, 2.1, -0.6], 66)),
    prize: still([0.5, 1.2, 2.9], [-0.1, 1.15, 0.2], 42),
    gone: still([0.6, 1.15, 3.1], [-0.3, 1.1, 0], 46),
    bzdyn2: blown(still([-0.5, 1.3, 2.8], [0.6, 2.9, -1.6], 66, 1), 0.45, 0.14),
  },
  pool: {
    // The eye stays below the head and closes in, from 1.6 to 1.2 along z. peeSwim takes the other
    // side in x and draws away instead, from 1.3 to 2.7.
    swim: ({ t, u, people }) => {
      const [x, y, z] = people.hero!.m.pts.head;
      return handHeld([x + lerp(0.8, 0.35, u), y - 0.3, z - lerp(1.6, 1.2, u)], [x, y + 0.02, z + 0.35], 46, t, 1);
    },
    peeSwim: ({ t, u, people }) => {
      const [x, y, z] = people.hero!.m.pts.head;
      return handHeld([x - lerp(0.4, 0.9, u), y - 0.25, z - lerp(1.3, 2.7, u)], [x, y + 0.03, z + 0.4], 46, t, 1);
    },
    // This key does not hide the imported surface, which the entries below still read as a height.
    // The eye follows only 60% of the head's rise: with y at 2 it sits at 1.88, and with y at 3 at
    // 2.48.
    surface: ({ t, people }) => {
      const [x, y, z] = people.hero!.m.pts.head;
      return handHeld([x + 0.9, lerp(3.2, y - 1, 0.6), z - 2.1], [x, y + 0.1, z], 52, t, 1);
    },
    deck: still([1.15, surface + 0.42, -0.9], [0.15, surface + 0.45, -3.2], 46),
    nobody: travel(
      [[-0.7, surface + 0.75, -0.5], [0.35, surface + 0.5, -4], 46],
      [[0.5, surface + 1.5, 1.6], [0.2, surface + 0.6, -5.5], 44],
    ),
    skip: still([2, surface + 0.8, 2.4], [0.1, surface + 0.75, -3.5], 54, 1),
  },
  bridge: {
    step: travel([[1.1, 1.1, 4.4], [0, 1.05, -0.4], 40], [[0.7, 1.1, 3.9], [0, 1.05, -0.4], 40]),
    back: travel([[2.05, 1.25, 0.7], [-0.3, 0.98, 0.1], 54], [[2.1, 1.2, 0.5], [-0.3, 0.98, 0], 54]),
    town: travel([[-0.7, 1.5, 2.5], [-0.3, 1, -8], 46], [[-0.85, 1.65, 2.8], [-0.3, 0.9, -8], 46]),
    friend: travel([[-1.7, 1.1, 3.9], [-0.2, 0.75, 0.9], 44], [[-1.4, 0.95, 3.7], [-0.2, 0.75, 0.9], 44]),
    granny: travel([[0.1, 1.35, 1.3], [-1.25, 1.22, -1.3], 42], [[-0.2, 1.35, 1], [-1.25, 1.25, -1.3], 42]),
    grannyBand: travel([[-0.4, 1.35, 0.9], [-1.5, 1.18, -1.4], 46], [[-0.55, 1.3, 0.7], [-1.55, 1.18, -1.4], 46]),
    pluck: still([-0.6, 1.75, 3.7], [0.45, 1.2, 0.2], 44, 1),
    flag: still([1.9, 1.5, 3.3], [0.5, 1.2, 0.2], 46),
    grannyHalf: still([0.15, 1.35, 0.9], [-1.15, 1.25, -1.3], 44),
    // The right side of the split picture in film.ts, drawn beside grannyHalf, so a change of fov
    // here should be weighed against the 44 used there.
    half: ({ t, people }) => {
      const { head } = people.hero!.m.pts;
      return handHeld(V3.add(head, [0.15, 0.25, 2]), V3.add(head, [-0.05, -0.05, 0]), 44, t, 0.3);
    },
    // Eye and target share the same ease(u), so the hero stays framed while the eye comes in from
    // 2.7 to 1.4. The fov narrows linearly from 40 to 36.
    hold: ({ t, u, people }) => {
      const head = people.hero!.m.pts.head;
      const eye = V3.add(head, V3.lerp([-0.65, 0.2, 2.7], [-0.36, 0.1, 1.4], ease(u)));
      return handHeld(
        eye,
        V3.add(head, V3.lerp([-0.12, -0.12, 0], [0.02, -0.03, 0], ease(u))),
        lerp(40, 36, u),
        t,
        0.35,
      );
    },
    // The narrowest fov in the table, where a shake shows most, hence only 0.2.
    fingers: ({ t, u }) => handHeld([lerp(0.05, 0.12, u), 1.55, 2.75], [0.55, 1.3, 1], 34, t, 0.2),
    away: blown(still([1, 1.2, 4.6], [0.3, 1.7, -3], 50, 0.8), 0.1),
  },
  sky: {
    face: still([0.5, 1.25, 3], [0, 1.1, 0], 44, 2.5),
    face2: still([-0.6, 0.9, 2.6], [0, 1.15, 0], 46, 2.5),
  },
};
