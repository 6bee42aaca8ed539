import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { pulse } from '#kits/films/tracks.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { hand } from '../../kit/cast/acting.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { DOORS } from '../places/venues.ts';
import { actor, cuffed, escortGroup, robot, walk } from '../poses.ts';
import { bar, beatAt } from '../shots.ts';
import { type Shoot, travel, view } from './view.ts';

const { atan2, cos, PI, sin } = Math;
type Spot = readonly [x: number, z: number];

/** Visitors on their places; they look at one point. */
const visitors = (
  t: number,
  spots: readonly Spot[],
  facing: Spot,
  act?: (p: CastPose, index: number, form: string) => void,
  first = 0,
): CastActor[] =>
  spots.map(([x, z], index) => {
    const form = `crowd${(index + first) % 12}`;
    const pose: CastPose = {
      x,
      z,
      ry: atan2(facing[0] - x, facing[1] - z),
      face: index % 3 ? 'smile' : 'happy',
      blink: blinkAt(t, index),
    };
    pose.shL = [0.15, 0, 0.12];
    pose.elL = [0.5 + 0.3 * sin(t + index), 0, 0];
    act?.(pose, index, form);
    return actor(`v${index}`, form, pose);
  });

const aisle: readonly Spot[] = [
  [-2.4, -1.2],
  [2.2, -0.6],
  [-3.1, -3],
  [3, -2.8],
  [-2.2, -5.2],
  [2.5, -5],
  [-3.4, -7.4],
  [3.3, -7.2],
  [1.7, -8.6],
  [-1.6, -9.2],
  [0.4, -10.6],
];
/** All who stand in a ring, and leave the middle free. */
const ring = (n: number, radius: number, z: number): Spot[] =>
  Array.from({ length: n }, (_, at): Spot => {
    const angle = ((at + 0.5) / n) * 2 * PI;
    return [radius * sin(angle), z + radius * cos(angle)];
  });

/** Aims with both hands. */
function aim(pose: CastPose, form: string, k: number): void {
  hand(pose, form, 'R', 'aim', [-0.02, 0.38, 0.44]);
  hand(pose, form, 'L', 'aim', [0.03, 0.35, 0.42]);
  pose.shR = pose.shR!.map((angle) => angle * k);
  pose.shL = pose.shL!.map((angle) => angle * k);
  pose.grips = 'hold';
}
const pistol = { id: 'pistol', part: 'foreR', at: [0, -0.3, 0.02], rot: [1.5, 0, 0] } as const;
const STAGE_Z = -3.4;

/** Cat, and those whom she has stopped; everybody in a ring around them. */
function standoff(t: number): CastActor[] {
  const slide = rise(t, 66.49, 67.35);
  const cat: CastPose = {
    x: lerp(-3, 0.1, slide),
    z: STAGE_Z - 1.3,
    ry: lerp(1.2, 0, slide),
    face: 'angry',
    blink: blinkAt(t, 5),
    hair: 0.5 * (1 - slide),
  };
  cat.hipL = [0.5, 0, 0.2];
  cat.hipR = [-0.1, 0, 0.25];
  cat.knL = [0.6, 0, 0];
  cat.knR = [0.35, 0, 0];
  aim(cat, 'rissanCat', rise(t, 67.25, 67.55));
  const group = escortGroup(t, 0, STAGE_Z + 1.1, PI, 0, 'surprised');
  const ranger = group[0]!;
  hand(ranger.pose, 'ondreaRanger', 'R', 'stop', [-0.1, 0.42, 0.36]);
  Object.assign(ranger.pose, { grips: { R: 'flat' }, face: 'stop' });
  ranger.props = [];
  return [actor('rissan', 'rissanCat', cat, { props: [pistol] }), ...group];
}
const onlookers = (t: number) => visitors(t, ring(14, 3.9, STAGE_Z), [0, STAGE_Z]);
const claps = (t: number) => (pose: CastPose, index: number, form: string) => {
  const apart = 0.5 + 0.5 * sin(t * 17 + index);
  hand(pose, form, 'L', 'clap', [0.03, 0.38, 0.28]);
  hand(pose, form, 'R', 'clap', [-0.03, 0.38, 0.28]);
  pose.shL = [pose.shL![0]!, pose.shL![1]! + 0.4 * apart, pose.shL![2]!];
  pose.shR = [pose.shR![0]!, pose.shR![1]! + 0.4 * apart, pose.shR![2]!];
  Object.assign(pose, { grips: 'flat', face: index % 2 ? 'laugh' : 'beam' });
};

const day = { mood: 'day' } as const;

export const hallViews: Readonly<Record<string, Shoot>> = {
  crowd: (t, u) => {
    const far = (t - bar(20)) * 1.15;
    const z = -7.4 + far;
    const her: CastPose = { x: -0.36, z, ry: 0.06, face: 'beam', neck: [0, 0.35 * sin(t), 0], blink: blinkAt(t, 2) };
    her.shR = [0.25, -0.3, 0.5];
    her.elR = [1.3, 0, 0];
    const boy: CastPose = { x: 0.38, z: z - 0.1, ry: -0.05, neck: [0, 0.8 * sin(t * 1.6), 0] };
    const queue = visitors(
      t,
      [
        [-1.5, -3.4],
        [-1.5, -4.2],
        [-1.5, -5],
        [-1.5, -5.8],
      ],
      [-1.5, 3],
      (pose, index) => {
        pose.neck = [0.2, 0.2 * sin(t + index), 0];
        pose.face = 'tired';
      },
      7,
    ).map((one, index) => ({ ...one, id: `q${index}` }));
    return view([lerp(0.9, 0.3, u), 1.5, z + 3.5], [0, 1.2, z], 48, {
      cast: [
        actor('corvella', 'corvellaPink', walk(her, far), {
          props: [{ id: 'scepter', part: 'foreR', at: [0, -0.27, 0.02], rot: [1.5, 0, 0] }],
        }),
        actor('wendrel', 'wendrelHelmet', walk(boy, far + 0.3)),
        ...visitors(t, aisle, [0, z]),
        ...queue,
      ],
      hall: day,
    });
  },
  spotted: (t, u) => {
    const ranger: CastPose = {
      x: 0,
      z: -2,
      ry: 0.15,
      face: u > 0.5 ? 'scowl' : 'calm',
      neck: [lerp(0.3, 0, ease(u * 2 - 0.5)), 0.1, 0],
      blink: blinkAt(t, 8),
    };
    hand(ranger, 'ondreaSuit', 'L', 'photo', [0.13, 0.3, 0.3]);
    ranger.grips = { L: 'pinch' };
    const android = (id: string, x: number) =>
      actor(id, 'gynoid', { x, z: -2.7, ry: 0.1, neck: [0, (x > 0 ? -1 : 1) * 0.9 * ease(u * 3 - 1.2), 0] });
    return travel(u, [0.55, 1.52, -0.55], [0.4, 1.52, -0.8], [0.02, 1.4, -2], 42, {
      cast: [actor('ondrea', 'ondreaSuit', ranger), android('g1', -0.75), android('g2', 0.8)],
      hall: day,
      things: [['photo', M4.chain(M4.translate(0.17, 1.29, -1.66), M4.rotY(0.4 + PI), M4.rotX(0.2)), 'polaroid']],
    });
  },
  bow: (t) => {
    const chest = rise(t, 59.1, 59.5);
    const bend = sin(PI * rise(t, 59.6, 60.4)) + sin(PI * rise(t, 60.5, 61.1)) * 0.6;
    const ranger: CastPose = {
      x: -0.72,
      z: -3,
      ry: PI / 2,
      spine: [0.75 * bend, 0, 0],
      neck: [0.3 * bend, 0, 0],
      face: t > 62 ? 'surprised' : 'calm',
      blink: blinkAt(t, 8),
    };
    hand(ranger, 'ondreaSuit', 'R', 'heart', [0.04, 0.3, 0.15]);
    ranger.shR = ranger.shR!.map((angle) => angle * chest);
    ranger.elR = [ranger.elR![0]! * chest, 0, 0];
    ranger.grips = { R: 'flat' };
    // He bows, too. It was going so well.
    const back = sin(PI * rise(t, 61.2, 62.6) * 0.62);
    const boy: CastPose = {
      x: 0.78,
      z: -3,
      ry: -PI / 2,
      spine: [0.85 * back, 0, 0],
      face: t > 61.75 ? 'shock' : 'calm',
      blink: blinkAt(t, 3),
    };
    const isOff = t > 61.75;
    const since = Math.max(0, t - 61.75);
    const android = (id: string, z: number, late: number) => {
      const own = sin(PI * rise(t - late, 59.6, 60.4));
      return actor(id, 'gynoid', { x: -1.5, z, ry: PI / 2, spine: [0.7 * own, 0, 0] });
    };
    return view([lerp(0.5, 0.15, rise(t, 59, 62.8)), 1.35, 0.4], [0, 1.05, -3], 46, {
      cast: [
        actor('ondrea', 'ondreaSuit', ranger),
        actor(
          'wendrel',
          'wendrelHoodie',
          boy,
          isOff ? {} : { props: [{ id: 'helmetProp', part: 'head', at: [0, 0, 0] }] },
        ),
        android('g1', -3.8, 0.3),
        android('g2', -2.5, 0.45),
        ...visitors(t, aisle.slice(4, 8), [0, -3]),
      ],
      hall: day,
      ...(isOff && {
        things: [
          [
            'helmet',
            M4.chain(
              M4.translate(
                0.16 - 0.5 * Math.min(1, since),
                Math.max(0.13, 1.25 - 5 * since * since) + 0.16 * Math.abs(sin(since * 9)) * Math.exp(-since * 3),
                -2.9,
              ),
              M4.rotZ(since * 5),
              M4.rotY(1),
            ),
          ],
        ] as const,
      }),
    });
  },
  corner: (t, u) => {
    const far = (t - bar(34)) * 1.05;
    const group = escortGroup(t, 0.2, 1.6, PI, far);
    // Whom nobody has asked, but who is there.
    const cat: CastPose = {
      x: 3.35,
      z: 0.75,
      ry: -2.2,
      spine: [0.4, 0, 0.1],
      neck: [-0.25, 0.2, 0],
      face: 'grit',
      hipL: [0.9, 0, 0.1],
      knL: [1.1, 0, 0],
      hipR: [0.4, 0, 0.1],
      knR: [0.9, 0, 0],
      blink: blinkAt(t, 5),
    };
    hand(cat, 'rissanCat', 'R', 'ready', [-0.08, 0.36, 0.24]);
    return travel(u, [4.5, 1.5, 2.9], [4.1, 1.45, 2.3], [1.3, 1.05, -0.4], 42, {
      cast: [
        ...group,
        actor('rissan', 'rissanCat', cat, { props: [pistol] }),
        ...visitors(
          t,
          [
            [-2.8, -1],
            [-3.2, -3.4],
            [-2.4, -5.6],
          ],
          [0, -1],
        ),
      ],
      hall: day,
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  // Two faces, and only then how many look on.
  standoff: (t, u) => {
    const cast = standoff(t);
    const x = cast[0]!.pose.x!;
    return view([x + lerp(0.5, 0.3, u), 1.36, STAGE_Z - 0.4], [x, 1.36, STAGE_Z - 1.3], 40, {
      cast: [...cast, ...onlookers(t)],
      hall: day,
    });
  },
  stopped: (t, u) =>
    travel(u, [-0.42, 1.4, STAGE_Z + 0.12], [-0.34, 1.42, STAGE_Z + 0.24], [0.02, 1.42, STAGE_Z + 1.1], 40, {
      cast: [...standoff(t), ...onlookers(t)],
      hall: day,
    }),
  ring: (t, u) => {
    const angle = lerp(1.75, 1.3, u);
    return view([3.5 * sin(angle), 1.55, STAGE_Z + 3.5 * cos(angle)], [0, 1.08, STAGE_Z + 0.25], 50, {
      cast: [...standoff(t), ...onlookers(t).map((one) => ({ ...one, hidden: one.pose.x! > 1.4 }))],
      hall: day,
    });
  },
  jury: (t, u) => {
    // A fine performance. One would like to see the second part.
    const marks = ['9,5', '10', 'ЕЩЁ'];
    const spots: readonly Spot[] = [
      [-0.72, -6.6],
      [0, -6.7],
      [0.72, -6.6],
      [-1.5, -7.2],
      [1.5, -7.2],
    ];
    const cast = visitors(t, spots, [0, 0], (pose, index, form) => {
      if (index > 2) return claps(t)(pose, index, form);
      const up = ease((u - 0.1 * index) * 5);
      hand(pose, form, 'R', 'mark', [-0.14, 0.86, 0.12]);
      pose.shR = [pose.shR![0]! * up, pose.shR![1]!, pose.shR![2]!];
      Object.assign(pose, { grips: { R: 'hold' }, face: ['calm', 'beam', 'love'][index]! });
    });
    const things = marks.map((mark, index) => {
      const up = ease((u - 0.1 * index) * 5);
      const [x, z] = spots[index]!;
      return [
        'card',
        M4.chain(M4.translate(x - 0.14, lerp(1.05, 1.95, up), z + 0.17), M4.rotZ(0.05 * sin(t * 6 + index))),
        `mark:${mark}`,
      ] as const;
    });
    return travel(u, [0.25, 1.5, -3.7], [0.1, 1.5, -4.0], [0, 1.58, -6.6], 42, { cast, hall: day, things });
  },
  bowing: (t, u) => {
    const [ranger, , ...androids] = standoff(t).slice(1);
    Object.assign(ranger!.pose, {
      spine: [0.7 * Math.abs(sin(t * 3.2)), 0, 0],
      face: 'blush',
      neck: [0.2, 0, 0],
      ry: PI,
    });
    const far = u * 1.9;
    const away: CastPose = {
      x: 0.3 + far,
      z: STAGE_Z + 2.2,
      ry: PI / 2,
      face: 'scared',
      spine: [0.3, 0, 0],
      neck: [-0.1, 0.5, 0],
    };
    const cat: CastPose = {
      x: 0.95 + far,
      z: STAGE_Z + 2.15,
      ry: PI / 2,
      face: 'sly',
      spine: [0.3, 0, 0],
      blink: blinkAt(t, 5),
    };
    return travel(u, [-0.4, 1.55, STAGE_Z + 5.2], [0.3, 1.5, STAGE_Z + 5.0], [0.6, 1.0, STAGE_Z + 1], 50, {
      cast: [
        ranger!,
        ...androids,
        actor('wendrel', 'wendrelHoodie', walk(cuffed(away), far)),
        actor('rissan', 'rissanCat', walk(cat, far + 0.3)),
        ...visitors(t, ring(10, 3.4, STAGE_Z), [0, STAGE_Z], claps(t)).filter(({ pose }) => pose.z! < STAGE_Z + 0.4),
      ],
      hall: day,
    });
  },
  chase: (t, u) => {
    const far = (t - bar(40)) * 2.9;
    const z = -11.5 + far;
    const runner = (id: string, form: string, x: number, back: number, face: string, act?: (p: CastPose) => void) => {
      const pose: CastPose = {
        x,
        z: z - back,
        ry: 0.04 * sin(t * 3 + back),
        spine: [0.25, 0, 0],
        face,
        blink: blinkAt(t, back),
      };
      pose.elL = [1.5, 0, 0];
      pose.elR = [1.5, 0, 0];
      act?.(pose);
      walk(pose, far * 0.75 + back, 1.9);
      pose.lift = 0.05 * Math.abs(sin(far * 3.4 + back));
      return actor(id, form, pose);
    };
    return view([lerp(0.9, -0.4, u), 0.85, z + 2.5], [0, 1.08, z - 0.6], 54, {
      cast: [
        runner('rissan', 'rissanCat', -0.5, 0, 'laugh'),
        runner('wendrel', 'wendrelHoodie', 0.45, 0.35, 'shout', cuffed),
        runner('ondrea', 'ondreaRanger', -0.1, 2.6, 'grit'),
        runner('g1', 'gynoid', 0.8, 3.1, 'calm'),
        runner('g2', 'gynoid', -0.95, 3.3, 'calm'),
        ...visitors(
          t,
          [
            [-2.6, -6],
            [2.7, -7],
            [-2.8, -2.4],
            [2.6, -3.2],
          ],
          [0, z],
          (pose) => {
            pose.face = 'surprised';
          },
        ),
      ],
      hall: day,
    });
  },
  queue: (t, u) => {
    // In a queue nobody looks at anybody.
    const line = visitors(
      t,
      [
        [-1.9, -3],
        [-1.15, -3],
        [1.15, -3],
        [1.9, -3],
      ],
      [6, -3],
      (pose) => {
        pose.face = 'tired';
        pose.neck = [0.2, 0, 0];
      },
      3,
    ).map((one, index) => ({ ...one, id: `q${index}` }));
    const stiff = (x: number, form: string, id: string) =>
      actor(id, form, {
        x,
        z: -3,
        ry: PI / 2,
        face: u > 0.45 && u < 0.8 ? 'grin' : 'blank',
        neck: [0, u > 0.8 ? -0.9 : 0, 0],
      });
    const far = u * 5.4;
    const ranger: CastPose = {
      x: -3.4 + far,
      z: -1.7,
      ry: PI / 2,
      face: 'scowl',
      neck: [0, 0.9 * sin(u * 8), 0],
      blink: blinkAt(t, 8),
    };
    const android: CastPose = { x: -4.5 + far, z: -1.6, ry: PI / 2, neck: [0, 0.6, 0] };
    return travel(u, [-0.5, 1.42, 0.9], [0.4, 1.42, 0.9], [0.05, 1.12, -3], 48, {
      cast: [
        ...line,
        stiff(-0.4, 'rissanCat', 'rissan'),
        stiff(0.38, 'wendrelHoodie', 'wendrel'),
        actor('ondrea', 'ondreaRanger', walk(ranger, far)),
        actor('g1', 'gynoid', walk(android, far)),
      ],
      hall: day,
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  fooled: (t, u) => {
    // A helmet on a stick. One never knows.
    const bend = Math.abs(sin(PI * (u * 2)));
    const bowing = (x: number, z: number, late: number): CastPose => ({
      x,
      z,
      ry: PI / 2,
      spine: [0.75 * Math.abs(sin(PI * (u * 2 - late))), 0, 0],
    });
    return travel(u, [0.2, 1.4, 0.2], [0.35, 1.35, 0], [0.25, 1.05, -3], 44, {
      cast: [
        actor('ondrea', 'ondreaRanger', {
          x: -0.5,
          z: -3,
          ry: PI / 2,
          spine: [0.8 * bend, 0, 0],
          neck: [0.3 * bend, 0, 0],
          face: 'calm',
        }),
        actor('g1', 'gynoid', bowing(-1.25, -3.5, 0.12)),
        actor('g2', 'gynoid', bowing(-1.3, -2.4, 0.18)),
        ...visitors(
          t,
          [
            [2.2, -5],
            [-2.6, -5.4],
            [3, -4],
          ],
          [0.6, -3],
        ),
      ],
      hall: day,
      things: [
        ['pole', M4.translate(0.78, 0, -3)],
        ['helmet', M4.chain(M4.translate(0.78, 1.62, -3), M4.rotY(-PI / 2))],
      ],
    });
  },
  alone: (t, u) => {
    const cat: CastPose = {
      x: 0,
      z: -1.55,
      ry: 0.2,
      face: u > 0.6 ? 'sad' : 'soft',
      neck: [0.25, -0.1, 0.06],
      blink: blinkAt(t, 5),
    };
    hand(cat, 'rissanCat', 'L', 'hold', [0.06, 0.28, 0.28]);
    hand(cat, 'rissanCat', 'R', 'hold', [-0.06, 0.27, 0.28]);
    cat.grips = 'hold';
    // What the device has kept of him.
    const base = M4.translate(-0.85, 0, -2.1);
    const boy = actor('holo', 'wendrelHoodie', robot({ ry: 0.3 + t * 0.7 }, beatAt(t) / 2, 1), { holo: 1, base });
    return travel(u, [0.85, 1.3, 0.9], [0.45, 1.36, 0.25], [-0.1, 1.25, -1.5], 44, {
      cast: [
        actor('rissan', 'rissanCat', cat, {
          props: [{ id: 'device', part: 'torso', at: [0, 0.3, 0.33], rot: [0.3, 0, 0] }],
        }),
        boy,
      ],
      hall: { mood: 'dark' },
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  salute: (t) => {
    // He has the helmet on again. This time everybody has learned.
    const far = (t - bar(71)) * 1.15;
    const boy: CastPose = { x: 0, z: -1.5 - far, ry: PI, neck: [0, 0.5 * sin(t * 3), 0] };
    const hail = (pose: CastPose, form: string, late = 0) => {
      const up = rise(t - late, 131.1, 131.5) - rise(t - late, 131.95, 132.3) * 0.2;
      hand(pose, form, 'R', 'salute', [-0.13, 0.66, 0.12]);
      pose.shR = pose.shR!.map((angle) => angle * up);
      pose.elR = [pose.elR![0]! * up, 0, 0];
      Object.assign(pose, { grips: { R: 'flat' }, face: 'calm', neck: [-0.06, 0, 0] });
      return pose;
    };
    const spots: Spot[] = [-2.2, -3.3, -4.4, -5.5].flatMap((z): Spot[] => [
      [-1.35, z],
      [1.35, z],
    ]);
    const cast = visitors(t, spots.slice(2), [0, -2], (pose, index, form) => {
      pose.ry = pose.x! < 0 ? PI / 2 : -PI / 2;
      hail(pose, form, 0.05 * index);
    });
    return view([0.35, 1.75, 1.7], [0, 1.15, -4], 46, {
      cast: [
        actor('wendrel', 'wendrelHelmet', walk(boy, far)),
        actor('ondrea', 'ondreaRanger', hail({ x: -1.3, z: -2.3, ry: PI / 2 }, 'ondreaRanger')),
        actor('g1', 'gynoid', hail({ x: 1.3, z: -2.3, ry: -PI / 2 }, 'gynoid')),
        ...cast,
      ],
      hall: day,
    });
  },
  run: (t, u) => {
    const far = (t - bar(78)) * 2.75;
    const z = -3.6 - far;
    const open = rise(t, 147.26, 147.56);
    const boy: CastPose = { x: 0.05 * sin(t * 4), z, ry: PI, spine: [0.24, 0, 0], hair: 0.3 };
    walk(boy, far * 0.75, 1.75);
    boy.lift = 0.05 * Math.abs(sin(far * 3.5));
    // Those who guard the doors are tired of saluting.
    const guard = (id: string, x: number) =>
      actor(id, 'gynoid', { x, z: DOORS + 1, ry: x > 0 ? -0.5 : 0.5, neck: [0.35, 0, 0] });
    return view([lerp(0.7, 0.2, u), lerp(1.7, 1.45, u), z + 3], [0, 1.25, z - 3], 56, {
      cast: [actor('wendrel', 'wendrelHoodie', boy), guard('g1', -2.1), guard('g2', 2.1)],
      hall: { mood: 'dark' },
      mainDoors: { open, glow: 0.15 + 0.85 * open },
      fx: { white: 0.9 * pulse(t, 147.42, 147.98) },
    });
  },
};
