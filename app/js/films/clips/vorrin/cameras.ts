/*
 * Works out the camera for a shot, through a table of functions looked up by scene and then by
 * camera name. Each function takes the film's time, the progress through the shot and the posed
 * people, and returns an eye, a target and a field of view with some hand shake on top. Plain
 * moves between two fixed positions come from `travel` and faces from `portrait`; moves that
 * curve, pulse with the music or follow somebody are written out with `held`. No function here
 * stores anything between calls.
 */
import { before, glide, handHeld, hold, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Acted } from '../kit/company.ts';
import { atBar } from './places/loft.ts';
import { carAt, lightAt, tramAt } from './places/street.ts';
import { song } from './shots.ts';

/**
 * The people of one shot by their look, as `shoot` in film.ts collects them. If two share a look,
 * only the later one can be found here.
 */
export type Focus = Readonly<Record<string, Acted>>;
/**
 * `u` is the progress through the shot and shapes the move, while `t` is the time in the film and
 * feeds the shake and the beat.
 */
type Shoot = (t: number, u: number, focus: Focus) => Placed;
type Point = readonly number[];

/**
 * Takes the time first, in the order of a `Shoot`, and hands it on after the field of view, where
 * handHeld expects it.
 */
const held = (t: number, eye: Point, at: Point, fov: number, shake = 0.6) => handHeld(eye, at, fov, t, shake);
/** Slowly from one place to another. */
const travel =
  (from: readonly [Point, Point, number], to: readonly [Point, Point, number], shake = 0.5): Shoot =>
  (t, u) => {
    // Each tuple is spread into `hold` as eye, target and field of view, so that order is fixed.
    // The shake is added after the glide and runs on `t`, so a longer shot glides more slowly but
    // does not shake more slowly.
    const { eye, at, fov } = glide(hold(...from), hold(...to), u);
    return handHeld(eye, at, fov, t, shake);
  };
/** A face, seen from before it and a little nearer all the time. */
const portrait =
  (look: string, far: number, aside: number, higher = 0, fov = 34): Shoot =>
  (t, u, focus) => {
    // The look has to be among the people of the scene at this moment, or this line throws.
    const { m, pose } = focus[look]!;
    // The distance shrinks by 7% over the shot: with `far` 1.25 it goes from 1.25 to 1.1625. The
    // sideways offset drifts by 0.1 in all, centred on `aside`, so 0.35 runs from 0.3 to 0.4.
    // Taking the head point and `pose.ry` afresh each time keeps the camera before a face that
    // moves or turns.
    const camera = before(m.pts.head, pose.ry, far * (1 - 0.07 * u), aside + 0.1 * (u - 0.5), higher, fov);
    return handHeld(camera.eye, camera.at, camera.fov, t, 0.4);
  };
/**
 * A step towards the stage on a hit of the music. It is subtracted from the eye's z: at a punch of
 * 1 the camera is 0.06 nearer, or 0.12 where a shot doubles it.
 */
const kick = (t: number) => 0.06 * song.punch(t);

/**
 * The outer keys are scenes, the inner ones the `cam` names of the shots. `bar` has a set of its
 * own although film.ts draws it in the same place as `loft`. The scene `house` needs no entry,
 * since film.ts hands a ready camera to each of its floors.
 */
export const CAMS: Readonly<Record<string, Readonly<Record<string, Shoot>>>> = {
  studio: {
    wide: travel([[1.9, 0.9, 3.9], [0, 1.1, 0], 34], [[1.2, 1.15, 3.1], [0, 1.2, 0], 34]),
    waltz: travel([[1.1, 1.25, 3], [0, 1.05, 0], 36], [[1.5, 1.2, 3], [0, 1.05, 0], 36]),
    stance: travel([[-0.9, 0.5, 3.4], [0, 0.95, 0], 36], [[0.9, 0.45, 3.2], [0, 1, 0], 36]),
    hand: portrait('suit', 1.25, 0.5, 0.05, 34),
    girl: travel([[-1.35, 1.35, -2.72], [-1.85, 1.15, -1], 46], [[-2.3, 1.3, -2.72], [-1.9, 1.2, -1], 44]),
    croon: portrait('suit', 1.6, -0.6, 0.1),
    last: travel([[1.5, 0.75, 3.1], [0.12, 1.15, 0], 38], [[1.15, 1.25, 1.9], [0.16, 1.42, 0], 36], 0.3),
  },
  arcade: {
    machines: travel([[-3.6, 1.5, 2.9], [-0.5, 1.1, -3], 48], [[-2.2, 1.45, 3], [0, 1.1, -3], 48]),
    screen: travel([[-0.6, 1.42, -2.35], [-0.8, 1.36, -3.7], 40], [[-0.72, 1.4, -2.9], [-0.8, 1.36, -3.7], 36]),
    flip: travel([[-2.3, 0.55, 0.9], [-3.5, 1.1, -2.3], 52], [[-2.6, 0.5, 1], [-3.5, 1.2, -2.3], 52]),
    flip2: travel([[-4.4, 0.4, 0.7], [-3.4, 1.25, -2.3], 56], [[-3.9, 0.4, 0.9], [-3.4, 1.25, -2.3], 56], 1.2),
    girl: travel([[1.9, 0.75, 1.9], [3, 0.95, -1.3], 42], [[2.8, 0.75, 2.1], [3, 0.95, -1.3], 42]),
    girlFace: portrait('girlTank', 1.25, 0.35, -0.05, 38),
    bboy: travel([[-2.6, 1.25, 0.6], [-3.5, 1.05, -2.3], 40], [[-3, 1.2, 0.3], [-3.5, 1.1, -2.3], 40]),
    enter: travel([[-0.4, 1.15, 3.3], [-1, 1.1, -1.2], 48], [[1.2, 1.15, 3.3], [0.6, 1.1, -1.2], 48]),
    black: travel([[-0.2, 0.95, 0.1], [-1.25, 1.05, -2.5], 46], [[-1.9, 0.95, 0], [-1.25, 1.08, -2.5], 46]),
    floor: travel([[-2.9, 0.22, 0.6], [-0.6, 1, -2.4], 52], [[-1.7, 0.25, 0.9], [-0.4, 1.05, -2.4], 52]),
    bob: travel([[0.3, 1.05, -0.15], [1.2, 1.05, -2.4], 48], [[1.7, 0.95, -0.25], [1.2, 1.08, -2.4], 46]),
    crane: travel([[3.9, 3.4, 2.9], [0, 0.9, -1.7], 48], [[1.6, 2.6, 3.2], [0, 0.9, -1.7], 50]),
    all: (t, u) => held(t, [lerp(-1, 1, u), 1.2, 3.4 - kick(t) * 2], [0, 1.05, -1.8], 54),
  },
  loft: {
    // The gaze moves with plain `u` while the eye is eased and starts late: its argument stays
    // below 0 until `u` is about 0.09 and reaches 1 exactly at the end.
    sign: (t, u) =>
      held(
        t,
        V3.lerp([-1.5, 2.9, -4.9], [-0.6, 2.45, -2.2], ease(u * 1.1 - 0.1)),
        V3.lerp([-1.2, 2.95, -6.4], [-0.8, 2.6, -6.4], u),
        46,
        0.4,
      ),
    back: travel([[-0.6, 1.72, -5.5], [-0.15, 1.02, 2.7], 30], [[-0.5, 1.7, -5.3], [-0.1, 1, 2.7], 27]),
    wide: travel([[-2.4, 1.5, 1.9], [0.2, 1.5, -4], 48], [[-0.8, 1.4, 1.7], [0.2, 1.5, -4], 48]),
    micClose: (t, u) => held(t, [lerp(1.25, 1, u), 1.42, -1.95], [-0.1, 1.75, -3.5], 40, 0.4),
    micClose2: (t, u) => held(t, [lerp(-0.95, -1.2, u), 1.4, -1.9], [0.12, 1.72, -3.5], 40, 0.4),
    // Slides 0.8 from left to right past a fixed target, with the beat pushing it forward.
    trio: (t, u) => held(t, [lerp(-0.4, 0.4, u), 1.15, 0.1 - kick(t)], [0, 1.52, -3.6], 46, 0.5),
    girls: travel([[-1, 1.3, -1.5], [-1.75, 1.22, -3.9], 40], [[-1.6, 1.25, -1.4], [-1.75, 1.25, -3.9], 40]),
    rise: travel([[1.1, 0.3, -1], [-0.1, 1.6, -4.4], 52], [[0.5, 1.4, -0.6], [-0.1, 1.6, -4.4], 50]),
    open: (t, u) => held(t, [0, lerp(1.1, 1.3, u), lerp(-0.5, -1.1, ease(u))], [0, 1.45, -3.6], 46, 0.3),
    // An arc of radius 3.1 around x 0, z -3.7, from -0.7 to 0.7 radians. It starts near x -2, z
    // -1.33 and passes x 0, z -0.6 halfway. Both coordinates must use the same angle; a straight
    // lerp between the ends would cut the corner and come too near the middle.
    circle: (t, u) =>
      held(t, [3.1 * Math.sin(lerp(-0.7, 0.7, u)), 1.7, -3.7 + 3.1 * Math.cos(lerp(-0.7, 0.7, u))], [0, 1.3, -3.8], 46),
    floor: travel([[0.7, 0.24, -1.5], [0.05, 1.1, -3.6], 50], [[0.35, 0.2, -1.7], [0.05, 1.15, -3.6], 50]),
    // The one that stays: from his face to the whole room.
    asleep: (t, u) =>
      held(
        t,
        V3.lerp([0.75, 1.6, -1.7], [-1.1, 1.6, 0.7], ease(u * 1.05)),
        V3.lerp([0.02, 1.6, -3.4], [0.6, 1.3, -4.2], ease(u * 1.1)),
        lerp(36, 50, ease(u)),
        0.3,
      ),
    // The shake of 1.5 is the strongest in the table, against 0.6 by default.
    awake: (t, u) => held(t, [lerp(0.2, 0, u), 1.15, 0.2 - 0.5 * ease(u)], [0, 1.7, -3.8], 48, 1.5),
    door: travel([[-2.3, 1.4, 0.7], [-4.5, 1.2, -1], 44], [[-1.2, 1.35, 1.5], [-2.6, 1.1, -1.9], 50]),
    party: (t, u) => held(t, [lerp(-1.3, 0.1, u), 1.35, 1.35 - kick(t) * 2], [-0.1, 1.2, -3.1], 47),
    // Only the target follows the bartender, 0.1 above his chest; the eye slides along its own
    // line. He has to be in the cast of the shot.
    barman: (t, u, focus) =>
      held(t, [lerp(0.6, 1.6, u), 0.75, 0.9], V3.add(focus.bartender!.m.pts.chest, [0, 0.1, 0]), 46),
    line: (t, u) => held(t, [lerp(3.6, 2.4, u), 1.35, 0.2], [-0.4, 1.2, -3], 46),
    // As with the barman, the target hangs on the chest of a person, here `neighbour`, who must be
    // in the cast.
    broom: (t, u, focus) =>
      held(t, [lerp(-2, -1.2, u), 0.9, 0.6], V3.add(focus.neighbour!.m.pts.chest, [0.1, 0.25, 0]), 44),
    party2: (t, u) => held(t, [lerp(1, 0, u), lerp(2.2, 1.4, u), 1.5 - kick(t) * 2], [0, 1.2, -3.1], 47),
    last: (t, u) => held(t, [0, 1.25, lerp(2.2, 1.2, ease(u))], [0, 1.5, -3.2], 50),
    end: (t, u) => held(t, [lerp(0, 0.1, u), 1.2, lerp(0.6, 0.9, u)], [0.15, 1.3, -3.6], 56, 0.3),
  },
  bar: {
    hands: (t, u) => held(t, atBar(lerp(0.5, 0.25, u), 1.42, 0.85), atBar(0.05, 1.3, -0.35), 36, 0.4),
    barman: (t, u) => held(t, atBar(lerp(-1.1, -0.5, u), 1.45, 2.1), atBar(0.05, 1.42, -0.6), 42, 0.4),
    face: portrait('bartender', 1.35, -0.35, -0.02, 36),
    // film.ts tests for the name `glass` to fill the lens and to stand the glass at atBar(0.01,
    // 1.08, 0.12). This target has the same first coordinate, so the two should be moved together.
    glass: (t, u) => held(t, atBar(lerp(0.16, 0.06, u), 1.24, lerp(1.05, 0.88, u)), atBar(0.01, 1.27, 0), 33, 0.1),
    end: (t, u) => held(t, atBar(lerp(-0.3, -0.15, u), 1.5, lerp(1.1, 0.9, u)), atBar(0.05, 1.48, -0.6), 40, 0.2),
    ring: (t, u) => held(t, atBar(lerp(0.75, 0.5, u), 1.5, 0.75), atBar(0.05, 1.5, -0.5), 40, 0.4),
    leap: (t, u) => {
      // It looks up with him, and down again.
      const up = 0.6 * Math.sin(Math.PI * clamp((u - 0.28) / 0.4));
      // `up` is 0 until `u` is 0.28, reaches 0.6 at 0.48 and is back at 0 from 0.68; the clamp
      // keeps the sine to that single hump. At the top the target's height is about 1.31 + 0.6 =
      // 1.91. The sideways move starts at about the same moment, `u` 0.29, and its argument
      // reaches 1 near 0.88.
      const at = [lerp(3, 1.3, ease(u * 1.7 - 0.5)), lerp(1.45, 1.15, u) + up, -3.8];
      return held(t, [lerp(0.2, -0.3, u), 0.75, 0.2], at, 43, 0.8);
    },
  },
  below: {
    pillow: travel([[-0.25, 1.2, 0.75], [0.42, 1.12, -1.3], 42], [[-0.15, 1.2, 0.5], [0.42, 1.15, -1.3], 42]),
    clock: travel([[-0.75, 0.78, -0.55], [-0.45, 0.66, -1.4], 34], [[-0.7, 0.76, -0.65], [-0.45, 0.66, -1.4], 34]),
    plaster: travel([[1, 1, 0.9], [0.4, 1.4, -1.3], 48], [[0.9, 0.95, 0.75], [0.4, 1.4, -1.3], 48]),
    up: travel([[-1, 0.7, 1.5], [0.35, 1.45, -1.1], 52], [[-0.9, 0.65, 1.3], [0.35, 1.6, -1.1], 52]),
    broom: travel([[-1.05, 1, 1.55], [0.3, 1.72, -1], 50], [[-0.55, 1.05, 1.45], [0.3, 1.75, -1], 50]),
    twirl: travel([[1, 1.5, 0.95], [0.3, 1.95, -1], 44], [[0.7, 1.6, 0.65], [0.3, 2, -1], 44]),
    silence: travel([[-0.2, 1.25, 0.75], [0.42, 1.15, -1.3], 42], [[-0.05, 1.22, 0.35], [0.42, 1.2, -1.3], 40], 0.2),
    knock: travel([[-0.9, 0.95, 1.1], [0.4, 1.6, -1.1], 56], [[-0.8, 0.9, 1], [0.4, 1.65, -1.1], 56], 0.3),
    stairs: travel([[-1.45, 1.15, 3.1], [-0.3, 1.15, 0.3], 46], [[-1.6, 1.2, 3.3], [-0.65, 1.2, 1.2], 46], 1.2),
  },
  street: {
    // Eye and target come down together, but the target falls further, 3.3 against 2.4. So the
    // view begins tilted upwards and ends almost level, while the lens widens from 44 to 56.
    house: (t, u) =>
      held(
        t,
        [lerp(1.2, 0.6, u), lerp(7.4, 5, ease(u)), 5.4],
        [0, lerp(8.5, 5.2, ease(u)), -5.4],
        lerp(44, 56, u),
        0.4,
      ),
    yawn: travel(
      [[lightAt[0] - 0.7, 2.25, lightAt[1] + 2.2], [lightAt[0] + 0.2, 2.5, lightAt[1]], 36],
      [[lightAt[0] - 0.4, 2.3, lightAt[1] + 2], [lightAt[0] + 0.1, 2.5, lightAt[1]], 36],
      0.3,
    ),
    tram: travel(
      [[tramAt[0] + 6.8, 1.2, 4.6], [tramAt[0] + 1.2, 1.3, -0.9], 44],
      [[tramAt[0] + 6, 1.3, 4.2], [tramAt[0] + 1, 1.4, -0.9], 44],
      0.3,
    ),
    snore: travel(
      [[carAt[0] - 2.8, 0.9, carAt[1] + 3.6], [carAt[0] - 0.3, 0.6, carAt[1]], 42],
      [[carAt[0] - 2.2, 0.85, carAt[1] + 3.4], [carAt[0] - 0.3, 0.6, carAt[1]], 42],
      0.3,
    ),
    dawn: travel([[-9, 1.2, 6], [-3, 6.4, -6], 50], [[-8, 1.3, 6], [-1, 6, -6], 50], 0.3),
    quilt: travel(
      [[tramAt[0] + 5, 1.1, 2.2], [tramAt[0] + 3, 1.35, -0.9], 44],
      [[tramAt[0] + 4.8, 1.15, 2.1], [tramAt[0] + 3, 1.35, -0.9], 44],
      0.3,
    ),
    windows: travel([[5.6, 1.2, 5.4], [-0.6, 3.7, -5], 60], [[4.8, 1.7, 6], [-0.6, 4, -5], 60], 0.4),
  },
};
