/*
 * Describes the shots in the rainy yard, as functions of time t and shot progress u. All of them
 * go through yardView, which adds the rain light to a camera that drifts while its target stays
 * put. Most take their people from keepers, which builds new actors at each call, so a view may
 * repose them without touching another.
 */
import { blinkAt } from '#kits/films/song.ts';
import { hand } from '../../kit/cast/acting.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { bar, DARK, song } from '../shots.ts';
import { type Point, type Shoot, view, type World } from './view.ts';

const { cos, PI, sin } = Math;

const stallFigure = (t: number, form: string, x: number, z: number, ry: number, face = 'calm'): CastActor => ({
  id: form,
  form,
  pose: { x, z, ry, neck: [-0.05, 0, 0], face, blink: blinkAt(t, x) },
});
/**
 * The order counts, because the views pick by index: 0 is the girl who gets the waffle, slice(1,
 * 2) is the one seller at the lemonade, slice(0, 3) are the three who look about in stallsBack,
 * and slice(4) skips the teacher. Add new figures at the end and check those slices.
 */
const keepers = (t: number): CastActor[] => [
  stallFigure(t, 'stallGirl', -3.6, -1.4, 0.2),
  stallFigure(t, 'stallLong', -2.4, -1.5, 0.1, 'smile'),
  stallFigure(t, 'girlTail', -5.0, -1.0, 0.3),
  stallFigure(t, 'teacher', -0.6, -1.6, -0.1),
  stallFigure(t, 'boyBlack', 3.4, -3.0, -0.4),
];
const rain = { mode: 'rain' } as const;
const yardView = (u: number, from: Point, to: Point, at: Point, fov: number, cast: readonly CastActor[]): World =>
  view(u, from, to, at, fov, { cast, light: rain });

/** Through the rain into the hall, under whatever one has. */
function running(t: number, form: string, index: number): CastActor {
  const stride = song.beatAt(t) * PI + index;
  // At bar(95) the first runner is at 2.2 on the path and each next one 0.8 farther back, so the
  // fifth is at -1. For the first that gives x -0.51 and z 1.91.
  const far = (t - bar(95)) * 2.3 + 2.2 - index * 0.8;
  const s = sin(stride);
  const pose: CastPose = { x: -2.6 + far * 0.95, z: 1.25 + far * 0.3 + (index % 2) * 0.5, ry: 1.05 };
  // The hips swing against each other by the sine, and the knees follow the cosine, a quarter of a
  // cycle apart, so a knee bends most while its hip passes the middle. abs(s) lifts the body twice
  // per cycle, once for each leg.
  Object.assign(pose, {
    spine: [0.22, 0, 0],
    hipL: [0.75 * s, 0, 0],
    hipR: [-0.75 * s, 0, 0],
    knL: [0.5 + 0.6 * cos(stride), 0, 0],
    knR: [0.5 - 0.6 * cos(stride), 0, 0],
    shL: [2.5, 0, 0.2],
    shR: [2.5, 0, 0.2],
    elL: [0.9, 0, 0],
    elR: [0.9, 0, 0],
    face: 'laugh',
    hair: s * 0.4,
    lift: 0.05 * Math.abs(s),
  });
  return { id: form, form, pose, props: index === 0 ? [{ id: 'tray', part: 'head', at: [0, 0.26, 0.02] }] : [] };
}

/** What one sees outside, where it rains. */
export const yardViews: Readonly<Record<string, Shoot>> = {
  // The up axis leans about 20 degrees (the arctangent of 0.36) towards negative x, which tilts
  // the picture.
  stalls: (t, u) => ({
    ...yardView(u, [2.6, 3.2, 4.0], [2.4, 3.15, 3.8], [-3.0, 0.8, -1.6], 46, keepers(t)),
    up: [-0.36, 1, 0],
  }),
  gate: (t, u) => yardView(u, [7.6, 1.5, 13.6], [7.3, 1.6, 12.2], [2.2, 2.4, -4], 46, keepers(t)),
  poster: (_t, u) => yardView(u, [5.5, 1.25, 4.7], [5.3, 1.2, 4.35], [4.5, 1.15, 2.6], 38, []),
  waffles: (t, u) => {
    const cast = keepers(t);
    const girl = cast[0]!.pose;
    // She holds one up, and it bends.
    hand(girl, 'stallGirl', 'R', 'waffle', [-0.05, 0.33, 0.3]);
    Object.assign(girl, { neck: [0.22, -0.1, 0.12], face: 'sad', grips: { R: 'pinch' } });
    cast[0]!.props = [{ id: 'waffle', part: 'foreR', at: [0.0, -0.33, 0.05], rot: [0.5, 0, 0.2] }];
    return yardView(u, [-3.0, 1.5, 0.75], [-3.1, 1.46, 0.5], [-3.6, 1.22, -1.4], 42, cast);
  },
  // The target is typed in beside PLUG from ../yard.ts, not read from it. If the plug moves, this
  // view and plug2 have to follow; poster, lemonade and bench depend on POSTER, JAR and BENCH in
  // the same way.
  plug: (_t, u) => yardView(u, [2.1, 0.42, 2.6], [1.9, 0.36, 2.35], [1.2, 0.04, 1.45], 40, []),
  stallsBack: (t, u) => {
    const cast = keepers(t);
    for (const one of cast.slice(0, 3)) one.pose.neck = [0.05, 0.25 * sin(t * 0.8 + one.pose.x!), 0];
    return yardView(u, [-2.9, 1.95, -3.3], [-2.6, 1.9, -3.3], [-2.9, 0.9, 3], 52, cast);
  },
  lemonade: (t, u) =>
    yardView(u, [-1.5, 1.3, 0.35], [-1.65, 1.24, 0.2], [-2.1, 1.02, -0.75], 34, keepers(t).slice(1, 2)),
  bench: (t, u) => {
    // The umbrella is the first prize. It must stay as it is.
    const p: CastPose = {
      x: 2.42,
      z: -1.72,
      ry: 0.2,
      hipL: [1.45, 0, 0.04],
      hipR: [1.45, 0, 0.04],
      knL: [1.45, 0, 0],
      knR: [1.5, 0, 0],
    };
    hand(p, 'teacher', 'L', 'lap', [0.09, 0.06, 0.25]);
    hand(p, 'teacher', 'R', 'lap', [-0.09, 0.06, 0.25]);
    const turn = sin((t - bar(48)) * 1.1);
    Object.assign(p, {
      neck: [0.06, 0.55 * turn, 0.05],
      face: u > 0.75 ? 'tired' : 'sad',
      blink: blinkAt(t, 5),
      grips: 'hold',
    });
    const teacher: CastActor = {
      id: 'teacher',
      form: 'teacher',
      pose: p,
      props: [{ id: 'umbrellaShut', part: 'torso', at: [0.24, 0.09, 0.27], rot: [0, 0, 1.45] }],
    };
    // slice(4) leaves only the last keeper. The teacher of keepers stands at index 3 and would
    // otherwise appear a second time, under the same id, beside the one who sits here.
    return yardView(u, [3.5, 1.25, 1.1], [3.2, 1.15, 0.8], [2.45, 0.82, -1.8], 42, [teacher, ...keepers(t).slice(4)]);
  },
  plug2: (_t, u) => yardView(u, [0.5, 0.34, 2.5], [0.7, 0.3, 2.3], [1.25, 0.1, 1.45], 40, []),
  short: (t, u) => {
    const cast = keepers(t);
    for (const one of cast)
      Object.assign(one.pose, { neck: [0.12, 0.4, 0], face: t > DARK - 1.4 ? 'shock' : 'surprised' });
    return yardView(u, [2.3, 0.75, 4.3], [2.1, 0.7, 3.9], [-0.6, 0.75, -0.8], 46, cast);
  },
  // The target is worked out from u before the call, since yardView holds it still: x runs from
  // -1.4 to 3.2 along with the runners.
  run: (t, u) =>
    yardView(
      u,
      [1.2, 1.25, 6.6],
      [2.6, 1.2, 6.4],
      [-1.4 + 4.6 * u, 0.95, 1.2 + 0.8 * u],
      42,
      ['stallGirl', 'stallLong', 'girlTail', 'boyBlack', 'teacher'].map((form, at) => running(t, form, at)),
    ),
};
