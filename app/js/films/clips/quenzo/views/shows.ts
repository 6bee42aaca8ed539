import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { path3, pulse } from '#kits/films/tracks.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { hand, handTo } from '../../kit/cast/acting.ts';
import { Ferrask } from '../../kit/cast/arm.ts';
import { Cast } from '../../kit/cast/cast.ts';
import { singWithHands } from '../../kit/cast/singing.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { jarAt, TUBE } from '../places/indoors.ts';
import { PIT } from '../places/venues.ts';
import { actor, audience, clubGroove, crossed, dancers, robot, walk } from '../poses.ts';
import { bar, beatAt, music, song } from '../shots.ts';
import { gaze, type Point, type Shoot, travel, view } from './view.ts';

const { cos, PI, sin } = Math;

/** She, with light in her clothes and in her hand. */
function star(
  t: number,
  {
    x = 0,
    z = -8.7,
    ry = 0,
    face = 'soft',
    act,
  }: { x?: number; z?: number; ry?: number; face?: string; act?: (p: CastPose) => void } = {},
): CastActor {
  const b = beatAt(t);
  const open = music.mouth('corvella', t).open;
  const pose: CastPose = {
    x,
    z,
    ry,
    spine: [0, 0.06 * sin((PI * b) / 4), 0.05 * sin((PI * b) / 2)],
    neck: [-0.04, 0.1 * sin((PI * b) / 8), 0.06 * sin((PI * b) / 2)],
    hipL: [0.05 * song.bob(t), 0, 0.03],
    knL: [0.12 * song.bob(t), 0, 0],
    shL: [0.8 + 0.15 * sin((PI * b) / 4), 0.6, 0],
    elL: [0.6, 0, 0],
    hair: 0.2 * sin((PI * b) / 2),
    blink: blinkAt(t, 2),
    grips: { R: 'hold', L: 'open' },
    face: open > 0.72 ? 'sing' : open > 0.25 ? `${face}|mid` : face,
  };
  // The lantern stays beside her face.
  pose.shR = [1.15 + 0.1 * sin((PI * b) / 4), 0.85, 0];
  pose.elR = [0.6, 0, 0];
  singWithHands({ pose, form: 'corvellaLantern' }, song, 'corvella', t, 'L');
  act?.(pose);
  return actor('corvella', 'corvellaLantern', pose, {
    props: [{ id: 'lantern', part: 'foreR', at: [0, -0.3, 0.03], rot: [1.6, 0, 0] }],
  });
}
const BOX = [-3.6, 3.6, -5.6, -1.4] as const;
const pit = { floor: PIT } as const;
/** He, somewhere among them. */
const fan = (t: number, form = 'wendrelHoodie'): CastPose => ({
  x: 0.15,
  z: -2.6,
  ry: PI,
  lift: PIT,
  blink: blinkAt(t, 3),
  face: form ? 'dreamy' : 'calm',
});

// ── He comes to her with the photograph in his hand ──

const photoSize = 1.5;
/** Where he holds it: before his chest while he walks, then before her eyes. */
function photoAt(t: number): Matrix {
  const up = rise(t, bar(82.5), bar(82.9));
  const [x, y, z] = heldAt(t);
  return M4.chain(
    M4.translate(x, y + 0.1, z),
    M4.rotY(lerp(0.25, PI / 2, up)),
    M4.rotZ(0.08 * (1 - up)),
    M4.scale(photoSize),
  );
}
const heldAt = (t: number): Point => {
  const up = rise(t, bar(82.5), bar(82.9));
  return [walksAt(t) + lerp(0.36, 0.42, up), lerp(1.14, 1.31, up), lerp(-8.12, -8.26, up)];
};
const walksAt = (t: number): number => lerp(-2.5, -1, rise(t, bar(81.8), bar(82.75)));

function comes(t: number): CastActor {
  const x = walksAt(t);
  const knows = t > bar(84.28);
  const boy: CastPose = {
    x,
    z: -8.3,
    ry: PI / 2,
    face: knows ? 'beam' : t > bar(84.05) ? 'surprised' : 'calm',
    blink: blinkAt(t, 3),
    neck: [0, knows ? 0.05 * sin(t * 3) : 0, 0],
  };
  const far = x + 2.5;
  walk(boy, far, 1 - rise(t, bar(82.5), bar(82.75)));
  const one = actor('wendrel', 'wendrelHoodie', boy);
  const [hx, hy, hz] = heldAt(t);
  const torso = Cast.solve('wendrelHoodie', { ...boy, neck: [0, 0, 0] }).torso;
  Ferrask.reach(boy, 'wendrelHoodie', 'R', M4.point(Ferrask.invRigid(torso), [hx - 0.03, hy, hz]));
  boy.grips = { R: 'pinch' };
  return one;
}
/** She has sung about it forty times. */
const hears = (t: number): CastActor =>
  star(t, {
    x: 0,
    z: -8.4,
    ry: lerp(0, -PI / 2 + 0.25, rise(t, bar(82), bar(82.5))),
    face: t > bar(83.5) ? 'known' : 'surprised',
    act: (pose) => {
      if (t <= bar(83.1)) return;
      // Her hand goes to her heart, and the song has to wait.
      const k = rise(t, bar(83.2), bar(83.6));
      const from = [...pose.shL!, pose.elL![0]!];
      hand(pose, 'corvellaLantern', 'L', 'heart', [0.03, 0.29, 0.16]);
      const to = [...pose.shL!, pose.elL![0]!];
      Ferrask.setArm(
        pose,
        'L',
        from.map((angle, at) => lerp(angle, to[at]!, k)),
      );
      pose.face = t > bar(83.5) ? 'known' : 'surprised';
    },
  });

export const showViews: Readonly<Record<string, Shoot>> = {
  // ── Yesterday ──
  arrival: (t, u) =>
    travel(u, [0, 0.9, 3.6], [0, 1.2, 1.8], [0, 2.1, -10], 50, {
      cast: [
        star(t, { z: lerp(-11.6, -9.2, rise(t, 1.6, 3.6)), act: (p) => void (t < 3.6 && walk(p, t, 0.5)) }),
        ...audience(11, BOX, 3, t, pit),
      ],
      iris: rise(t, 0.5, 2.2),
      fx: { title: rise(t, 0.9, 1.4) * (1 - rise(t, 3.1, 3.6)) },
    }),
  lantern: (t, u) =>
    travel(u, [-0.75, 1.35, -6.7], [-0.45, 1.42, -7.1], [0.06, 1.42, -8.7], 36, {
      cast: [star(t, { face: 'smile' })],
      iris: 1,
    }),
  fan: (t, u) => {
    const pose = fan(t);
    hand(pose, 'wendrelHoodie', 'L', 'camera', [0.08, u < 0.75 ? 0.5 : 0.36, 0.26]);
    hand(pose, 'wendrelHoodie', 'R', 'camera', [-0.08, u < 0.75 ? 0.5 : 0.36, 0.26]);
    Object.assign(pose, { grips: 'hold', face: u > 0.5 ? 'beam' : 'dreamy' });
    return travel(u, [0.5, 0.95, -5], [0.35, 0.95, -4.7], [0.1, 0.78, -2.6], 36, {
      cast: [
        actor('wendrel', 'wendrelHoodie', pose, {
          props: [{ id: 'camera', part: 'torso', at: [0, u < 0.75 ? 0.53 : 0.4, 0.3] }],
        }),
        ...audience(8, [-3.2, 3.2, -2.4, 1.2], 6, t, { ...pit, avoid: [[0.15, -2.6]], cheer: true }),
      ],
      crowd: { cheer: true },
      fx: { white: 0.9 * pulse(t, 9.15, 9.45) },
    });
  },
  tap: (t, u) => {
    // A hand on his shoulder. It will be a short evening.
    const pose = fan(t);
    Object.assign(pose, { face: u > 0.5 ? 'surprised' : 'dreamy', neck: [0, 0.9 * ease(u * 3 - 1.4), 0] });
    const ranger: CastPose = { x: 0.68, z: -2.1, ry: PI + 0.35, lift: PIT, face: 'blank', blink: blinkAt(t, 8) };
    const one = actor('ondrea', 'ondreaSuit', ranger);
    handTo(one, 'L', 'shoulder', [0.3, PIT + 1.42, -2.52], rise(u, 0.15, 0.4));
    const android = (id: string, x: number) => actor(id, 'gynoid', { x, z: -1.5, ry: PI, lift: PIT });
    return travel(u, [-0.6, 0.95, -4.9], [-0.3, 0.95, -4.6], [0.22, 0.78, -2.4], 38, {
      cast: [
        actor('wendrel', 'wendrelHoodie', pose),
        one,
        android('g1', -0.5),
        android('g2', 1.6),
        ...audience(5, [-3.4, 3.4, -1, 1.6], 9, t, pit),
      ],
      crowd: { cheer: true },
    });
  },
  lids: (t, u) => {
    const eye: Point = [0.15, PIT + 1.58, -2.7];
    const at = gaze(eye, 0.03, 0.08);
    // What he has just seen goes into a jar.
    const sight = Cast.viewFrame({ eye, at });
    const k = rise(t, bar(7.72), bar(8.12));
    const photo = M4.translate(lerp(0, 0.36, k), lerp(0.02, -0.2, k) + 0.14 * sin(PI * k), lerp(-0.9, -1.3, k));
    return view(eye, at, lerp(34, 30, u), {
      cast: [star(t, { face: 'sad', act: (p) => void (p.shL = [1.4, 0, 0.1]) })],
      things: [
        ['photo', M4.chain(sight, photo, M4.rotZ(0.5 * sin(PI * k)), M4.scale(lerp(2.2, 1.3, k))), 'polaroid'],
        ['jar', M4.chain(sight, M4.translate(0.36, -0.33, -1.3), M4.scale(0.85))],
      ],
      iris: 1,
      fx: {
        lids:
          0.55 * rise(t, bar(7.6), bar(7.9)) - 0.3 * rise(t, bar(7.9), bar(8.05)) + 0.75 * rise(t, bar(8.1), bar(8.4)),
        white: 0.85 * pulse(t, bar(7.3), bar(7.7)),
      },
    });
  },

  // ── Between the evenings ──
  rehearsal: (t, u) =>
    travel(u, [0.85, 1.25, -6.9], [0.6, 1.32, -7.2], [0, 1.42, -8.7], 34, {
      cast: [star(t, { face: 'beam' })],
      iris: 1,
    }),
  /** The one that stays: from the last row to her face. */
  empty: (t, u) => {
    const cat: CastPose = {
      x: -1.5,
      z: -0.6,
      ry: PI - 0.1,
      lift: PIT,
      face: 'sad',
      neck: [0, -0.1, 0.12],
      blink: blinkAt(t, 5),
    };
    const eyes: Point[] = [
      [-2.1, 1.0, 2.2],
      [-0.9, 1.0, -2.2],
      [0.45, 1.25, -6.4],
      [0.35, 1.38, -7.2],
    ];
    const k = ease(u * 1.04);
    return view(path3(eyes, k), [lerp(-0.4, 0.04, k), lerp(1.2, 1.42, k), -8.7], lerp(48, 33, k), {
      cast: [
        star(t, { act: (p) => void (p.neck = [0.02, 0, 0.08 * sin(t)]) }),
        actor('rissan', 'rissanCat', crossed(cat, 'rissanCat')),
      ],
      hall: { mood: 'dark' },
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },

  // ── This evening ──
  door: (t, u) => {
    const far = (t - bar(80)) * 1.3;
    const boy: CastPose = { x: 0, z: 7.6 - far, ry: PI, lift: PIT, face: 'surprised' };
    return travel(u, [0.7, 0.75, 3.0], [0.4, 0.75, 2.7], [0, 0.55, 7], 46, {
      cast: [
        actor('wendrel', 'wendrelHoodie', walk(boy, far)),
        ...audience(7, [-3.6, 3.6, 3.9, 6.4], 5, t, {
          ...pit,
          avoid: [
            [0, 4.5],
            [0, 5.6],
            [0, 6.6],
          ],
          gap: 1.1,
          facing: [0, 8],
        }),
      ],
      mainDoors: { open: 1, glow: lerp(1, 0.7, u) },
      fx: { white: 0.9 * (1 - rise(t, bar(80), bar(80.4))) },
    });
  },
  chorus: (t, u) =>
    travel(u, [-1.3, 0.5, -6.1], [-0.8, 0.55, -6.3], [0.05, 1.35, -8.7], 44, {
      cast: [star(t, { face: u > 0.5 ? 'beam' : 'surprised', act: (p) => void (p.neck = [0.05, 0.15, 0]) })],
      iris: 1,
    }),
  meet: (t, u) =>
    travel(u, [-0.75, 1.3, -5.3], [-0.7, 1.34, -6], [-0.6, 1.25, -8.4], 44, {
      cast: [comes(t), hears(t)],
      things: [['photo', photoAt(t), 'polaroid']],
      iris: 1,
    }),
  // He holds it up before her eyes: the two of them, and the gorilla.
  shown: (t, u) =>
    travel(u, [-0.03, 1.44, -8.26], [-0.07, 1.44, -8.26], [-0.62, 1.42, -8.24], 40, {
      cast: [comes(t)],
      things: [['photo', photoAt(t), 'polaroid']],
      iris: 1,
    }),
  her: (t, u) => travel(u, [-0.78, 1.5, -7.86], [-0.66, 1.5, -7.96], [0, 1.5, -8.4], 30, { cast: [hears(t)], iris: 1 }),
  his: (t, u) =>
    travel(u, [-0.3, 1.5, -7.78], [-0.38, 1.52, -7.86], [-1, 1.55, -8.3], 30, { cast: [comes(t)], iris: 1 }),
  known: (t, u) => {
    const [boy, her] = [comes(t), hears(t)];
    boy.pose.x = -0.78;
    const beat = song.punch(t);
    for (const [one, side] of [
      [boy, 'L'],
      [boy, 'R'],
      [her, 'L'],
      [her, 'R'],
    ] as const) {
      // His right hand holds her left one: they stand face to face.
      const isNear = (one === boy) === (side === 'R');
      handTo(one, side, `both ${side}`, [-0.4, 1.08, isNear ? -8.18 : -8.5], 1);
    }
    boy.pose.grips = 'hold';
    her.pose.grips = 'hold';
    boy.pose.face = 'laugh';
    her.pose.face = 'laugh';
    const heart = M4.chain(M4.translate(-0.4, 1.98 + 0.06 * u, -8.35), M4.scale(0.15 + 0.03 * beat));
    return travel(u, [-0.5, 1.36, -6.1], [-0.45, 1.42, -5.3], [-0.4, 1.3, -8.4], 42, {
      cast: [boy, { ...her, props: [] }],
      things: [['heart', heart]],
      sparkle: { pos: [-0.4, 1.98, -8.4], k: 0.4 * ease(u * 3) },
      iris: 1,
    });
  },
  robots: (t, u) => {
    // They were to fetch him. But there is this bass.
    const android = (id: string, x: number, i: number) =>
      actor(id, 'gynoid', robot({ x, z: -2.9, ry: 0.1, lift: PIT }, beatAt(t), i));
    const ranger: CastPose = {
      x: 0,
      z: -2.4,
      ry: 0,
      lift: PIT,
      face: u > 0.6 ? 'soft' : 'scowl',
      blink: blinkAt(t, 8),
      neck: [0.08 * song.bob(t), 0, 0.06 * sin(PI * beatAt(t))],
    };
    ranger.hipL = [0.16 * song.bob(t), 0, 0];
    ranger.knL = [0.3 * song.bob(t), 0, 0];
    return travel(u, [0.3, 0.62, 0.3], [-0.2, 0.62, 0.1], [0, 0.42, -2.7], 44, {
      cast: [
        actor('ondrea', 'ondreaRanger', crossed(ranger, 'ondreaRanger')),
        android('g1', -0.95, 0),
        android('g2', 0.95, 2),
        ...audience(6, [-3.8, 3.8, -5.6, -3.9], 4, t, { ...pit, cheer: true }),
      ],
      iris: 1,
    });
  },
  party: (t, u) => {
    const boy = clubGroove({ x: -0.75, z: -8.2, ry: 0.15, face: 'laugh', blink: blinkAt(t, 3) }, beatAt(t), t, 1);
    const cat = clubGroove({ x: 1.25, z: -8.0, ry: -0.2, face: 'happy', blink: blinkAt(t, 5) }, beatAt(t) + 1, t, 1);
    return travel(u, [-1.2, 1.5, 0.4], [0.4, 1.7, -0.9], [0.1, 1.25, -8.4], 46, {
      cast: [
        star(t, { face: 'beam' }),
        actor('wendrel', 'wendrelHoodie', boy),
        actor('rissan', 'rissanCat', cat),
        ...audience(11, BOX, 8, t, { ...pit, cheer: true }),
      ],
      iris: 1,
    });
  },
  photo: (_t, u) => {
    const near = (id: string, form: string, x: number, tilt: number, face: string, act: (p: CastPose) => void) => {
      const pose: CastPose = {
        x,
        z: -8.1 - Math.abs(x) * 0.2,
        ry: -x * 0.35,
        neck: [0, 0, tilt],
        spine: [0, 0, tilt * 0.5],
        face,
      };
      act(pose);
      return actor(id, form, pose);
    };
    const her = near('corvella', 'corvellaLantern', -0.24, -0.1, 'beam', (p) => {
      hand(p, 'corvellaLantern', 'R', 'plush', [-0.06, 0.14, 0.22]);
      hand(p, 'corvellaLantern', 'L', 'plush', [0.1, 0.14, 0.22]);
    });
    // The fifth one is there, too.
    her.props = [{ id: 'plush', part: 'torso', at: [0.02, 0.12, 0.2] }];
    return view([0, 1.45, -6.5], [0, 1.36, -8.2], lerp(44, 42, u), {
      cast: [
        her,
        near('wendrel', 'wendrelHoodie', 0.26, 0.1, 'grin', (p) => {
          // He holds the camera himself.
          hand(p, 'wendrelHoodie', 'L', 'selfie', [0.2, 0.38, 0.5]);
          p.shR = [0.5, 0.6, 0];
        }),
        near('rissan', 'rissanCat', 0.76, 0.16, 'happy', (p) => {
          hand(p, 'rissanCat', 'R', 'horns', [-0.3, 0.78, 0.02]);
          p.grips = { R: 'victory' };
        }),
        near('ondrea', 'ondreaRanger', -0.86, -0.06, u > 0.4 ? 'soft' : 'blank', (p) => {
          hand(p, 'ondreaRanger', 'R', 'wave', [-0.2, 0.5, 0.16]);
          p.grips = { R: 'victory' };
        }),
      ],
      iris: 1,
      fx: { white: 0.95 * pulse(u, 0.55, 1.3) },
    });
  },
  device: (t, u) => {
    const ranger: CastPose = {
      x: 0,
      z: -7.6,
      ry: 0.1,
      face: u > 0.55 ? 'sad' : 'calm',
      neck: [lerp(0.3, 0, ease(u * 2 - 0.6)), 0.1, 0],
      blink: blinkAt(t, 8),
    };
    hand(
      ranger,
      'ondreaRanger',
      'R',
      lerp(0, 1, u) > 0.6 ? 'lift' : 'hold',
      u > 0.6 ? [-0.08, 0.52, 0.34] : [-0.08, 0.32, 0.3],
    );
    ranger.grips = { R: 'hold' };
    return travel(u, [-0.4, 1.42, -6.1], [-0.25, 1.45, -6.35], [0, 1.42, -7.6], 38, {
      cast: [
        actor('ondrea', 'ondreaRanger', ranger, {
          props: [{ id: 'device', part: 'foreR', at: [0, -0.31, 0.02], rot: [2.6, 0, 0] }],
        }),
        star(t, { x: -1.1, z: -9.4, face: 'soft' }),
        actor('wendrel', 'wendrelHoodie', { x: -0.5, z: -9.4, ry: -0.8, face: 'beam' }),
      ],
      iris: 1 - 0.9 * ease(u),
      fx: { white: 0.98 * rise(u, 0.8, 0.97) },
    });
  },

  // ── The club ──
  floor: (t, u) =>
    travel(u, [-3.6, 2.6, 4.8], [-1.6, 2.2, 4.4], [0, 0.9, -0.8], 54, {
      cast: dancers(14, [-4, 4, -3.4, 1.8], 2, t, { amount: 1 }),
    }),
  robots2: (t, u) => {
    const android = (id: string, x: number, i: number) =>
      actor(id, 'gynoid', robot({ x, z: -0.4, ry: 0.1 }, beatAt(t), i));
    const ranger: CastPose = {
      x: 0,
      z: 0.1,
      ry: 0.1,
      face: 'scowl',
      neck: [0, 0.8 * sin(t * 2.4), 0],
      blink: blinkAt(t, 8),
    };
    return travel(u, [0.5, 1.35, 3], [0.1, 1.35, 2.7], [0, 1.15, -0.2], 44, {
      cast: [
        actor('ondrea', 'ondreaSuit', crossed(ranger, 'ondreaSuit')),
        android('g1', -0.95, 0),
        android('g2', 0.95, 1),
        ...dancers(7, [-3.6, 3.6, -3.4, -1.4], 6, t),
      ],
    });
  },
  dance: (t, u) => {
    const b = beatAt(t);
    const cat = clubGroove(
      { x: 0, z: 0.2, ry: 0.25 * sin(t), face: u > 0.5 ? 'sly' : 'happy', blink: blinkAt(t, 5) },
      b,
      t,
      1,
    );
    const call = rise(t, 98.45, 98.6);
    if (call > 0) {
      cat.shR = [1.45, 0, 0.1];
      cat.elR = [0.5 + 0.8 * song.bob(t), 0, 0];
    }
    const angle = lerp(-0.7, 0.8, u);
    return view([2.7 * sin(angle), 1.25, 0.2 + 2.7 * cos(angle)], [0, 1.1, 0.2], 48, {
      cast: [
        actor('rissan', 'rissanCat', cat),
        ...dancers(14, [-4.4, 4.4, -3.8, 3], 4, t, {
          // All that the camera passes: whoever stood in its way only now would have to jump aside.
          avoid: [-0.7, -0.2, 0.3, 0.8].flatMap((way) => [
            [0, 0.2],
            [1.2 * sin(way), 1.4],
            [2.7 * sin(way), 2.4],
          ]),
          gap: 1.35,
        }),
      ],
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  tandem: (t, u) => {
    const b = beatAt(t);
    const turn = lerp(0.6, 3.4, u);
    const cat = clubGroove(
      { x: 0.55 * sin(turn), z: 0.55 * cos(turn), ry: turn + PI, face: 'happy', blink: blinkAt(t, 5) },
      b,
      t,
      1,
    );
    const boy = clubGroove(
      {
        x: -0.55 * sin(turn),
        z: -0.55 * cos(turn),
        ry: turn,
        face: t > 100 ? 'laugh' : 'scared',
        blink: blinkAt(t, 3),
      },
      b,
      t,
      0.7,
    );
    return travel(u, [0.6, 1.45, 3.3], [-0.5, 1.4, 3.0], [0, 1.1, 0], 46, {
      cast: [
        actor('rissan', 'rissanCat', cat),
        actor('wendrel', 'wendrelHoodie', boy),
        ...dancers(12, [-4.4, 4.4, -3.8, 1], 7, t, {
          avoid: [
            [0, 0],
            [0, 1.2],
          ],
          gap: 1.5,
        }),
      ],
      led: { id: 'rissan', on: (t * 2.2) % 1 < 0.5 },
    });
  },
  gone: (t, u) => {
    const away = rise(t, 101.56, 102.2);
    const cat: CastPose = {
      x: lerp(0.5, 4.6, away),
      z: lerp(0, -1.6, away),
      ry: lerp(0.4, PI / 2 + 0.4, rise(t, 101.5, 101.7)),
      face: 'sly',
    };
    const boy: CastPose = {
      x: -0.45,
      z: 0,
      ry: lerp(0.5, 0, u),
      face: t > 102.2 ? 'sad' : 'surprised',
      neck: [0, t > 102.2 ? 0.7 * sin((t - 102.2) * 4) : 0.6, 0],
      blink: blinkAt(t, 3),
    };
    boy.shL = [1.1 * (1 - rise(t, 102.2, 102.8)), 0, 0.2];
    return travel(u, [0.2, 1.45, 3.1], [-0.2, 1.45, 2.5], [-0.3, 1.2, 0], 44, {
      cast: [
        actor('rissan', 'rissanCat', walk(cat, away * 4), { hidden: away > 0.98 }),
        actor('wendrel', 'wendrelHoodie', boy),
        ...dancers(16, [-4.6, 4.6, -4, -0.8], 9, t),
      ],
    });
  },

  // ── The laboratory ──
  tube: (t, u) => {
    const pose: CastPose = {
      x: TUBE[0],
      z: TUBE[2],
      ry: 0.2 + 0.3 * sin(t * 0.6),
      lift: 0.42 + 0.05 * sin(t * 1.7),
      face: 'sleep',
      neck: [0.25, 0, 0.1],
      hair: 0.3 * sin(t),
    };
    for (const side of ['L', 'R'] as const) {
      pose[`sh${side}`] = [0.25 + 0.1 * sin(t + (side === 'L' ? 0 : 2)), 0, 0.35];
      pose[`hip${side}`] = [0.15 + 0.1 * sin(t * 1.2 + (side === 'L' ? 1 : 0)), 0, 0.05];
      pose[`kn${side}`] = [0.35, 0, 0];
    }
    const android = actor('g1', 'gynoid', {
      x: -1.55,
      z: -0.35,
      ry: -2.6,
      neck: [0.3, 0, 0],
      shR: [0.9, 0, 0],
      elR: [0.7, 0, 0],
    });
    const ranger: CastPose = { x: 1.35, z: -0.6, ry: -2.2, face: 'tired', blink: blinkAt(t, 8) };
    return travel(u, [1.9, 1.5, 2.5], [0.6, 1.45, 2.1], [0, 1.25, TUBE[2]], 46, {
      cast: [
        actor('wendrel', 'wendrelHoodie', pose),
        android,
        actor('ondrea', 'ondreaSuit', crossed(ranger, 'ondreaSuit')),
      ],
      tube: { level: 1 },
    });
  },
  jar: (_t, u) => {
    // One evening, closed with a lid.
    const [x, y] = jarAt(14);
    const android = actor('g2', 'gynoid', { x: x + 0.12, z: -3.55, ry: PI, neck: [0, 0.2, 0] });
    const k = ease(u * 1.8);
    handTo(android, 'L', 'shelf', [x - 0.1, y + 0.12, -4.0], 1);
    handTo(android, 'R', 'shelf', [x + 0.14, y + 0.12, -4.0], 1);
    return travel(u, [x + 1.5, y + 0.35, -2.9], [x + 1.2, y + 0.3, -3.1], [x, y + 0.12, -4.1], 44, {
      cast: [android],
      jars: 40,
      things: [['jarWithPhoto', M4.translate(x + 0.02, y + 0.02, lerp(-3.85, -4.1, k))]],
    });
  },
  shelf: (t, u) => {
    const [x, y, z] = jarAt(24);
    const k = ease(u * 1.1);
    return view(
      [lerp(x, 2.5, k), lerp(y + 0.14, 1.75, k), lerp(z + 0.75, 1.5, k)],
      [lerp(x, -0.5, k), lerp(y + 0.14, 1.4, k), z],
      lerp(36, 50, k),
      {
        cast:
          k > 0.5
            ? [
                actor('ondrea', 'ondreaSuit', {
                  x: -3.9,
                  z: -2.6,
                  ry: 1.2,
                  face: 'tired',
                  neck: [0.2, 0, 0],
                  blink: blinkAt(t, 8),
                }),
              ]
            : [],
      },
    );
  },
  jars: (t, u) => {
    // Somebody walks along his own year.
    const eye: Point = [lerp(-2.7, 1.5, u), 1.55 + 0.02 * sin(t * 9), -2.75];
    return view(eye, [eye[0] + 0.55, 1.42, -4.4], 54, {
      cast: [],
      pov: [
        {
          side: 'R',
          sleeve: 0x8a8e96,
          hand: 0xf2d2b6,
          at: [0.2, lerp(-0.55, -0.33, ease(u * 2)), -0.05],
          rot: [0.2, -0.2 + 0.1 * sin(t * 2), 0],
        },
      ],
    });
  },
  label: (_t, u) => {
    const [x, y, z] = jarAt(37);
    return travel(u, [x + 0.25, y + 0.24, z + 0.95], [x + 0.12, y + 0.2, z + 0.75], [x + 0.06, y + 0.12, z], 40, {
      cast: [],
      things: [['label', M4.translate(x, y + 0.04, z + 0.18), 'label:38']],
    });
  },
  last: (_t, u) => {
    const at: Point = [0.35, 2.42, -4.3];
    return travel(u, [0.6, 2.5, -3.2], [0.2, 2.2, -1.7], at, 42, {
      cast: [],
      jars: 41,
      things: [['label', M4.chain(M4.translate(at[0] - 0.02, 2.27, at[2] + 0.16), M4.scale(1.2)), 'label:41']],
    });
  },
};
