import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { pulse } from '#kits/films/tracks.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { hand, handTo } from '../../kit/cast/acting.ts';
import type { CastPose } from '../../kit/cast/types.ts';
import { sleeveHoodie } from '../cast.ts';
import { actor, crossed, sit, students, walk } from '../poses.ts';
import { music } from '../shots.ts';
import { gaze, type Point, type Shoot, swayOf, travel, view } from './view.ts';

const { PI, sin } = Math;

/** Where he sits. */
const EYE: Point = [0.58, 1.2, -0.36];
const HER = [-0.58, -0.32] as const;
const others = [
  [0.58, -2.3],
  [1.02, -3.3],
  [-0.98, -2.3],
  [-0.58, -3.3],
] as const;
/** Her mouth, while somebody sings with her voice. */
const sings = (t: number, mood: string) => (music.mouth('corvella', t).open > 0.3 ? `${mood}|mid` : mood);

const seatedAt = (x: number, z: number, ry: number): CastPose => sit({ x, z, ry, lift: 0.04 });

export const busViews: Readonly<Record<string, Shoot>> = {
  corvella: (t) => {
    const [down, aside, seat] = [rise(t, 18.49, 19.25), rise(t, 19.2, 19.45), rise(t, 19.3, 19.7)];
    const pose: CastPose = {
      x: lerp(0, HER[0], aside),
      z: lerp(-3.5, -0.85, down) + (HER[1] + 0.85) * seat,
      ry: lerp(0, 2.1, seat),
      face: t < 19.75 ? 'scowl' : 'smug',
      neck: [0, -0.35 * seat, 0],
      blink: blinkAt(t, 2),
    };
    walk(pose, 2.65 * down, 1 - seat);
    pose.hipL = [lerp(pose.hipL![0]!, 1.48, seat), 0, 0.05];
    pose.hipR = [lerp(pose.hipR![0]!, 1.48, seat), 0, 0.05];
    pose.knL = [lerp(pose.knL![0]!, 1.48, seat), 0, 0];
    pose.knR = [lerp(pose.knR![0]!, 1.48, seat), 0, 0];
    const reach = rise(t, 19.75, 20.1);
    pose.shL = [lerp(0.1, 1.35, reach), -0.25 * reach, 0.08];
    pose.elL = [lerp(0.3, 0.2, reach), 0, 0];
    pose.grips = { L: 'point' };
    const yaw = lerp(-0.05, -1.3, rise(t, 19.05, 19.6)) + swayOf(t);
    // Somebody's rucksack has not been packed for curves.
    const fall = ease((t - 18.5) / 0.35);
    return view(EYE, gaze(EYE, yaw, -0.06), 64, {
      cast: [actor('corvella', 'corvellaCasual', pose), ...students(t, others, 1)],
      things: [
        ['bag', M4.chain(M4.translate(-0.35 - 0.2 * fall, lerp(1.8, 0.02, fall * fall), -1.8), M4.rotZ(2.2 * fall))],
      ],
    });
  },
  badge: (t) => {
    const up = rise(t, 20.33, 20.9);
    const eye = EYE;
    const at = gaze(eye, -1.12 + swayOf(t), -0.1);
    const pose: CastPose = {
      ...seatedAt(HER[0], HER[1], 2.0),
      face: up > 0.6 ? 'surprised' : 'smug',
      neck: [0.08, -0.35, 0],
      blink: blinkAt(t, 2),
    };
    const [x, y, z] = gaze(eye, -1.12, -0.12);
    const near: Point = [lerp(eye[0], x, 0.52), lerp(eye[1], y, 0.52), lerp(eye[2], z, 0.52)];
    return view(eye, at, 56, {
      cast: [actor('corvella', 'corvellaCasual', pose)],
      pov: [
        {
          side: 'R',
          ...sleeveHoodie,
          at: [0.15, lerp(-0.75, -0.4, up), -0.1],
          rot: [0.4, 0.12, 0],
          prop: 'badge',
          propTilt: -0.1,
        },
      ],
      sparkle: { pos: near, k: 0.55 * pulse(t, 20.4, 21.4) },
    });
  },
  rissan: (t) => {
    const [slide, lean] = [rise(t, 22.18, 22.9), rise(t, 23, 23.5)];
    const pose: CastPose = {
      x: lerp(1.15, 0.55, slide),
      z: -1.36,
      ry: 0.05,
      ground: false,
      y: -0.2,
      spine: [0.1 + 0.34 * lean, 0, 0.16 * (1 - slide)],
      neck: [0.12 * lean, -0.05, 0.12 * sin(t * 3)],
      face: lean > 0.5 ? 'happy' : 'sly',
      blink: blinkAt(t, 5),
      hair: 0.3 * (1 - slide),
    };
    hand(pose, 'rissanCat', 'L', 'rest', [0.14, 0.42, 0.3]);
    hand(pose, 'rissanCat', 'R', 'rest', [-0.14, 0.42, 0.3]);
    const eye: Point = [0.42, 1.24, -0.2];
    return view(eye, [0.62, 1.24, -1.4], 58, {
      cast: [actor('rissan', 'rissanCat', pose), ...students(t, others.slice(1))],
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  glare: (t, u) => {
    const angry = crossed(
      { ...seatedAt(HER[0], HER[1], PI + 0.25), face: sings(t, 'angry'), neck: [0.04, -0.3, 0], blink: blinkAt(t, 2) },
      'corvellaCasual',
    );
    const k = rise(t, 24.1, 24.5);
    angry.shL = angry.shL!.map((angle) => angle * k);
    angry.shR = angry.shR!.map((angle) => angle * k);
    const boy: CastPose = {
      ...seatedAt(0.58, -0.32, PI),
      face: 'scared',
      neck: [0, 0.12 * sin(t * 7), 0],
      blink: blinkAt(t, 3),
    };
    const cat: CastPose = {
      ...seatedAt(1.0, -0.36, PI - 0.35),
      face: 'happy',
      spine: [0, 0, 0.18],
      neck: [0, 0.2, 0.22],
      blink: blinkAt(t, 5),
    };
    return travel(u, [-0.05, 1.62, -2.35], [-0.02, 1.56, -2.15], [0.1, 0.98, -0.3], 52, {
      cast: [
        actor('corvella', 'corvellaCasual', angry),
        actor('wendrel', 'wendrelHoodie', boy),
        actor('rissan', 'rissanCat', cat),
      ],
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  bag: (_t, u) => {
    const her: CastPose = { ...seatedAt(HER[0], HER[1], PI - 0.3), face: 'calm', neck: [0.05, 0.5, 0] };
    return travel(u, [-0.34, 1.02, -1.0], [-0.46, 0.98, -0.86], [-1.0, 0.8, -0.28], 40, {
      cast: [actor('corvella', 'corvellaCasual', her)],
      bag: { look: u < 0.5 ? [1, 0] : [-0.2, 0.4], blink: Number(u > 0.62 && u < 0.74) },
    });
  },
  /** The next Monday. */
  again: (t, u) => {
    const pose: CastPose = {
      ...seatedAt(HER[0], HER[1], 2.1),
      face: u < 0.45 ? 'sad' : 'soft',
      neck: [0.02, -0.5 + 0.5 * (1 - u), 0.05],
      blink: blinkAt(t, 2),
    };
    if (music.mouth('whisper', t).open > 0.2) pose.face = 'soft|small';
    return view(EYE, gaze(EYE, -1.28, -0.06), lerp(50, 42, u), {
      cast: [actor('corvella', 'corvellaCasual', pose)],
      bag: { look: [0.9, 0.2], blink: 0 },
    });
  },
};

// ── Before the hotel ──

const LAWN = [4.6, 5.4] as const;
const SEAT = [-3.4, 3.42] as const;

export const campusViews: Readonly<Record<string, Shoot>> = {
  arrive: (t) => {
    const x = lerp(7, 0.6, 1 - (1 - rise(t, 27.72, 28.55)) ** 2);
    const cast = [0, 1, 2, 3, 4].map((index) => {
      const from = index === 4 ? 29.05 : 28.85 + 0.16 * index;
      const far = Math.max(0, t - from) * (index === 4 ? 2 : 1.5);
      const isHer = index === 4;
      const side = [-1.3, 1.25, -0.6, 0.7, 0.05][index]!;
      const pose: CastPose = {
        x: -1.35 + side * Math.min(1, far),
        z: 1.35 + far,
        ry: side * 0.5,
        lift: 0.35 * (1 - Math.min(1, far * 2)),
        blink: blinkAt(t, index),
      };
      walk(pose, far);
      pose.face = isHer ? 'smug' : ['smile', 'tired', 'happy', 'calm'][index]!;
      return actor(isHer ? 'corvella' : `s${index}`, isHer ? 'corvellaCasual' : `crowd${index * 2 + 1}`, pose, {
        hidden: t < from,
      });
    });
    return view([-3.6, 1.5, 6.9], [-0.8, 1.2, 0.9], 52, { cast, bus: { x, door: rise(t, 28.6, 28.95) } });
  },
  lean: (t) => {
    const k = rise(t, 42.49, 42.9);
    const ranger: CastPose = {
      x: LAWN[0],
      z: LAWN[1] - 0.62,
      spine: [1.15 * k, 0, 0],
      neck: [0.55 * k, 0, 0.05],
      face: 'calm',
      blink: blinkAt(t, 8),
    };
    ranger.shL = [0.35, 0, 0.1];
    const one = actor('ondrea', 'ondreaSuit', ranger, {
      props: [{ id: 'device', part: 'foreR', at: [0, -0.31, 0.03], rot: [0.4, 0, 0] }],
    });
    ranger.shR = [1.35 * k, 0, 0.25];
    ranger.elR = [0.25, 0, 0];
    const android = (id: string, side: number) =>
      actor(id, 'gynoid', {
        x: LAWN[0] + 0.78 * side,
        z: LAWN[1] - 0.1,
        ry: (-side * PI) / 2,
        spine: [0.5 * k, 0, 0],
        neck: [0.4, 0, 0],
      });
    // He fights against it, and loses.
    const lids = 0.5 * rise(t, 42.49, 42.8) + 0.5 * rise(t, 43.5, 44.1);
    return {
      cast: [one, android('g1', -1), android('g2', 1)],
      eye: [LAWN[0], 0.25, LAWN[1]],
      at: [LAWN[0], 2, LAWN[1]],
      up: [0, 0, -1],
      fov: 76,
      // Whoever looks up from the grass sees too much sky at first.
      light: { clouds: true, expo: 1.3 - 0.3 * rise(t, 42.5, 42.9) },
      fx: { lids, white: 0.8 * pulse(t, 43.1, 43.5) },
    };
  },
  blush: (t, u) => {
    const boy: CastPose = {
      ...sit({ x: SEAT[0] + 0.36, z: SEAT[1], ry: -0.25, lift: 0.02 }),
      neck: [0.06, -0.25, 0.05],
      blink: blinkAt(t, 3),
    };
    boy.face = t < 83.75 ? 'calm' : t < 84.15 ? 'surprised' : 'blush';
    const her: CastPose = {
      ...sit({ x: SEAT[0] - 0.36, z: SEAT[1], ry: 0.3, lift: 0.02 }),
      face: t < 84.15 ? 'smile' : 'laugh',
      neck: [0, 0.35, 0.08],
      blink: blinkAt(t, 2),
    };
    const she = actor('corvella', 'corvellaCasual', her);
    handTo(she, 'L', 'hisShoulder', [SEAT[0] + 0.2, 1, SEAT[1] + 0.12], rise(t, 83.6, 83.9));
    return travel(
      u,
      [SEAT[0] + 0.15, 1.22, SEAT[1] + 1.9],
      [SEAT[0] + 0.1, 1.2, SEAT[1] + 1.65],
      [SEAT[0], 1.08, SEAT[1]],
      40,
      {
        cast: [actor('wendrel', 'wendrelHoodie', boy), she],
        // What his face cannot keep to itself.
        things: [0, 1, 2].flatMap((heart) => {
          const since = t - 84.2 - 0.32 * heart;
          if (since <= 0) return [];
          const size = 0.05 * ease(since / 0.25) * (1 - ease((since - 0.9) / 0.5));
          const x = SEAT[0] + 0.42 + 0.13 * (heart - 1) + 0.03 * sin(since * 5 + heart);
          const place = M4.chain(M4.translate(x, 1.5 + 0.24 * since, SEAT[1] + 0.12), M4.scale(size));
          return [['heart', place] as const];
        }),
      },
    );
  },
  bench: (t) => {
    const slip = rise(t, 86.2, 86.9);
    const grab = rise(t, 86.7, 87.2);
    const her: CastPose = {
      ...sit({ x: SEAT[0] - 0.22, z: SEAT[1], ry: 0.05, lift: 0.02 }),
      face: 'sleep',
      spine: [0.05, 0, -0.2],
      neck: [0.16, 0.1, -0.34],
      shL: [lerp(0.75, 0.3, slip), 0, lerp(0, 0.12, slip)],
      elL: [lerp(1.0, 0.25, slip), 0, 0],
    };
    const boy: CastPose = {
      ...sit({ x: SEAT[0] + 0.26, z: SEAT[1], ry: -0.05, lift: 0.02 }),
      face: grab > 0.3 ? 'surprised' : 'blush',
      neck: [0.2 + 0.2 * grab, 0.25, 0],
    };
    const one = actor('wendrel', 'wendrelHoodie', boy);
    // He catches what slips out of her hand: a photograph with him on it.
    const photo: Point = [SEAT[0] + 0.07, lerp(0.74, 0.5, slip), SEAT[1] + 0.36];
    handTo(one, 'R', 'catch', [SEAT[0] + 0.1, 0.54, SEAT[1] + 0.38], grab);
    boy.grips = { R: 'pinch' };
    const tilt = rise(t, 86.1, 86.9);
    return view([SEAT[0] + 0.35, 1.25, SEAT[1] + 3.3], [SEAT[0] + 0.05, lerp(1.12, 0.66, tilt), SEAT[1] + 0.2], 26, {
      cast: [actor('corvella', 'corvellaCasual', her), one],
      things: [
        ['photo', M4.chain(M4.translate(...photo), M4.rotX(-0.4 - 0.3 * slip), M4.rotZ(0.3 * slip)), 'polaroid'],
      ],
    });
  },
};
