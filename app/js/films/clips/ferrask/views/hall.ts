/*
 * Builds the pictures seen in the hall: for each camera name a function that returns who is there,
 * where the lens stands and where it looks. Each takes the time t for movement on the beat and,
 * where needed, u for the way through the shot or the shot itself. The actors are made anew on
 * each call, so a view may freely change their poses after the helpers have set them, and the
 * later setting wins. Quillet, the boy in the cape and the row around them keep the same places
 * from view to view, so cuts between them fit together.
 */
import { ease, lerp, progressOf, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { drift, path3 } from '#kits/films/tracks.ts';
import { hand, handTo } from '../../kit/cast/acting.ts';
import { Ferrask } from '../../kit/cast/arm.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { band, singer } from '../band.ts';
import { PANEL } from '../panel.ts';
import { capeBoy, cheer, FLOOR, quillet, students, tapAt } from '../people.ts';
import { bar, LIGHT, song } from '../shots.ts';
import { inModes, type Point, type Shoot, view, type World } from './view.ts';

const { PI, sin } = Math;

// ── The caretaker ──

const KEEPER = [4.2, 2.7] as const;
function keeper(t: number, x: number, z: number, ry: number, act: (p: CastPose) => void): CastActor {
  const pose: CastPose = { x, z, ry, lift: FLOOR, blink: blinkAt(t, 9) };
  // act gets the finished basic pose and changes it in place, so it can both add to it and replace
  // parts of it.
  act(pose);
  return { id: 'keeper', form: 'keeper', pose };
}
/** Both hands around the mouth. */
function calls(p: CastPose, t: number): void {
  // Left is on the positive x side of the body, so the two hands differ only in the sign of x.
  hand(p, 'keeper', 'L', 'mouth', [0.075, 0.53, 0.17]);
  hand(p, 'keeper', 'R', 'mouth', [-0.075, 0.53, 0.17]);
  // He leans into each shout a little after the beat, while the mouth below follows the beat
  // itself.
  p.spine = [0.1 + 0.06 * song.bob(t, 0.3), 0, 0];
  p.neck = [-0.12, 0, 0];
  p.grips = 'flat';
  p.face = song.bob(t) > 0.35 ? 'shout' : 'grit';
}

/**
 * Shared by fists and fists2, which pass six modes each, one for every place here.
 */
const fistSpots: readonly (readonly [number, number])[] = [
  [-0.9, 5.4],
  [0.5, 5.3],
  [1.6, 5.6],
  [-0.1, 4.6],
  [-1.6, 4.8],
  [1.1, 4.4],
];

/** The row in which nobody can stand still, and one who does. */
const row = (t: number): CastActor[] =>
  students(
    t,
    inModes(
      [
        [-0.85, 3.2],
        [-1.6, 3.6],
        [1.5, 3.7],
        [-0.4, 4.1],
        [0.4, 4.3],
        [2.2, 3.4],
        [-2.3, 3.0],
      ],
      'fist',
      'up',
      'up',
      'wave',
      'fist',
      'clap',
      'fist',
    ),
    { seed: 30 },
  );

/** His arms from near, and what one of his fingers does. */
const nearFinger = (t: number, u: number, mode = 0): World => {
  // Needs 'arms', as only that mode hangs the tapping finger on him.
  const boy = quillet(t, 0, 3.05, PI, 'arms');
  if (mode === 1) {
    // He has noticed.
    Object.assign(boy.pose, { neck: [0.42, 0.1, 0], face: 'surprised' });
  }
  // Mode 1 looks higher (0.34 against 0.18) and with a wider angle (40 against 25), so that more
  // than the finger is seen.
  return {
    cast: [
      boy,
      capeBoy(t, 0.78, 3.35),
      ...students(
        t,
        inModes(
          [
            [-0.85, 3.4],
            [0.3, 4.2],
          ],
          'fist',
          'up',
        ),
        { seed: 30 },
      ),
    ],
    eye: drift([-0.5, 0.34, 2.12], [-0.36, 0.3, 2.25], u),
    at: [-0.06, mode === 1 ? 0.34 : 0.18, 3.0],
    fov: mode === 1 ? 40 : 25,
    crowd: { from: 5 },
  };
};

/** The lever, on its way up. */
const leverAt = (k: number): Point => [PANEL[0] - 0.1, lerp(PANEL[1] - 0.01, PANEL[1] + 0.075, k), PANEL[2]];
/** In front of the fuses, while nobody looks. */
function atFuses(t: number): CastActor {
  const pose: CastPose = { x: 5.9, z: 4.92, ry: 2.3, lift: FLOOR, neck: [0.04, 0.35, 0], blink: blinkAt(t, 3) };
  const one: CastActor = { id: 'quillet', form: 'quillet', pose };
  // The push takes 0.3 seconds and is over 0.04 seconds before the light returns, so the lever is
  // up when the lamps come on.
  const press = ease((t - (LIGHT - 0.34)) / 0.3);
  // The hand travels during the first second of the shot, which also begins at bar 85.
  handTo(one, 'L', 'fuse', leverAt(0), rise(t, bar(85), bar(85) + 1));
  // Keeps the angles of the arm at the lower position, three of the shoulder and one of the elbow,
  // before the next reach overwrites them in the pose.
  const low = [...pose.shL!, pose.elL![0]!];
  if (press > 0) {
    // Reaches the upper position in full, only to learn its angles. The blend below then sets the
    // arm between both: at a press of 0.5 each angle is halfway.
    handTo(one, 'L', 'fuseUp', leverAt(1), 1);
    Ferrask.setArm(
      pose,
      'L',
      low.map((angle, at) => lerp(angle, [...pose.shL!, pose.elL![0]!][at]!, press)),
    );
  }
  // It taps even here, before it decides.
  else pose.elL = [pose.elL![0]! + 0.12 * tapAt(t) * rise(t, bar(85) + 1, bar(85) + 1.4), 0, 0];
  pose.grips = { L: 'point' };
  pose.face = press > 0.5 ? 'smug' : 'calm';
  return one;
}

/** What one sees in the hall. */
export const hallViews: Readonly<Record<string, Shoot>> = {
  // The named spots end at z 4.3 and the crowd begins at 5.2, so the two do not stand in each
  // other.
  quillet: (t, u) =>
    view(u, [0.3, 0.52, 3.3], [0.24, 0.53, 3.32], [-1.6, 0.46, 3.8], 34, {
      cast: [
        quillet(t, -0.55, 3.55, PI - 0.5),
        ...students(
          t,
          inModes(
            [
              [-1.4, 3.3],
              [-1.0, 4.3],
              [-2.1, 3.9],
              [-0.2, 2.7],
              [-1.9, 2.9],
            ],
            'up',
            'wave',
            'fist',
            'up',
            'clap',
          ),
          { seed: 3 },
        ),
        ...band(t),
      ],
      crowd: { from: 5.2 },
    }),
  // These six stand between z 4.4 and 5.6, near the lens, so they are lowered by 0.12 and the
  // crowd stops before them at 4.2.
  fists: (t, u) =>
    view(u, [0.35, 0.56, 6.7], [0.3, 0.6, 6.4], [0.1, 0.95, -2], 40, {
      cast: [
        ...students(t, inModes(fistSpots, 'fist', 'up', 'fist', 'up', 'fist', 'wave'), { seed: 9, low: 0.12 }),
        ...band(t, 'shout'),
      ],
      crowd: { from: 1.2, to: 4.2 },
    }),
  // The same places as in fists, but other modes and another seed, which also shifts the delay and
  // the blinking of each one.
  fists2: (t, u) =>
    view(u, [-0.3, 0.55, 6.8], [-0.2, 0.58, 6.5], [0.2, 0.95, -2], 42, {
      cast: [
        ...students(t, inModes(fistSpots, 'up', 'fist', 'up', 'fist', 'wave', 'up'), { seed: 15, low: 0.12 }),
        ...band(t, 'shout'),
      ],
      crowd: { from: 1.2, to: 4.2 },
    }),
  // The furthest view back: the lens is at z 8.6, so the people before it sink by 0.2 instead of
  // 0.12, and the crowd reaches up to 6.4.
  wide2: (t, u) =>
    view(u, [0.15, 0.52, 8.6], [0.1, 0.55, 8.3], [0, 1.22, -2.2], 33, {
      cast: [
        ...students(
          t,
          inModes(
            [
              [-1.2, 7.6],
              [0.4, 7.4],
              [1.7, 7.7],
              [-0.4, 6.8],
              [1.0, 6.7],
            ],
            'wave',
            'up',
            'wave',
            'up',
            'wave',
          ),
          { seed: 21, low: 0.2 },
        ),
        ...band(t),
      ],
      crowd: { from: 1.2, to: 6.4, cheer: false },
      light: { mode: 'hall', stageGlow: true },
    }),
  // The lens stands before the row and looks away from the stage. Quillet at x 0 and the cape at
  // 0.78 fill the gap that row leaves between its places.
  quilletRow: (t, u) =>
    view(u, [-0.15, 0.42, 1.02], [-0.1, 0.42, 1.1], [0.25, 0.32, 3.4], 40, {
      cast: [quillet(t, 0, 3.05, PI, 'arms'), capeBoy(t, 0.78, 3.35), ...row(t)],
      crowd: { from: 5 },
    }),
  // ── In the hall ──
  clock: (_t, u) => view(u, [4.9, 1.35, 2.3], [5.0, 1.5, 2.1], [5.3, 2.05, 0.45], 38, { cast: [] }),
  keeper: (t, u) =>
    view(u, [2.5, 0.52, 1.5], [2.65, 0.5, 1.65], [4.15, 0.4, 2.9], 42, {
      cast: [
        keeper(t, ...KEEPER, -PI + 0.95, (p) => calls(p, t)),
        ...students(
          t,
          inModes(
            [
              [3.5, 3.5],
              [4.7, 3.9],
              [3.0, 4.3],
            ],
            'up',
            'fist',
            'up',
          ),
          { seed: 12 },
        ),
      ],
      crowd: { from: 5 },
    }),
  keeperFront: (t, u) =>
    view(u, [3.0, 0.56, 1.3], [3.2, 0.54, 1.55], [4.15, 0.44, 2.7], 36, {
      cast: [
        keeper(t, ...KEEPER, -PI + 0.78, (p) => {
          // Only the right hand is placed, with its finger close to the middle of the face.
          hand(p, 'keeper', 'R', 'hush', [-0.015, 0.5, 0.2]);
          // The head turns with the seconds and not with the beat, once to and fro in about 3.1
          // seconds.
          Object.assign(p, { grips: { R: 'point' }, face: 'ooh', neck: [0.02, 0.1 * sin(t * 2), 0.08] });
        }),
        ...students(
          t,
          inModes(
            [
              [3.4, 3.6],
              [4.8, 3.8],
            ],
            'still',
            'still',
          ),
          { seed: 16 },
        ),
      ],
      crowd: { from: 5 },
    }),
  keeper2: (t, u) =>
    view(u, [2.7, 0.5, 1.5], [2.9, 0.5, 1.7], [4.15, 0.42, 2.8], 40, {
      cast: [
        // Hands over his ears, and both feet know the song.
        keeper(t, ...KEEPER, -PI + 0.85, (p) => {
          hand(p, 'keeper', 'L', 'ear', [0.115, 0.62, 0.03]);
          hand(p, 'keeper', 'R', 'ear', [-0.115, 0.62, 0.03]);
          const b = song.beatAt(t);
          Object.assign(p, { grips: 'flat', face: 'grit', neck: [0.1, 0, 0.08 * sin(PI * b)] });
          // Only the positive half of the sine counts, so the left leg lifts during one beat and
          // stands during the next. Hip and knee use the same curve and therefore move together.
          p.hipL = [0.35 * Math.max(0, sin(PI * b)), 0, 0.05];
          p.knL = [0.6 * Math.max(0, sin(PI * b)), 0, 0];
        }),
        ...students(
          t,
          inModes(
            [
              [3.4, 3.5],
              [4.9, 3.7],
              [3.0, 4.4],
            ],
            'fist',
            'up',
            'fist',
          ),
          { seed: 14 },
        ),
      ],
      crowd: { from: 5 },
    }),
  keeperJoins: (t, u) =>
    view(u, [2.3, 0.45, 1.4], [2.6, 0.42, 1.5], [4.0, 0.45, 3.0], 46, {
      cast: [
        keeper(t, ...KEEPER, -PI + 0.9, (p) => {
          // cheer comes first, since it sets hands and face of its own; the next line replaces
          // them with fists and his shouting. The hop is added to the lift from keeper.
          cheer(p, 'keeper', 'up', t, 0);
          Object.assign(p, { grips: 'fist', face: song.bob(t) > 0.4 ? 'shout' : 'laugh' });
        }),
        ...students(
          t,
          inModes(
            [
              [3.3, 3.5],
              [4.9, 3.7],
              [3.0, 4.4],
              [5.2, 4.6],
            ],
            'up',
            'fist',
            'up',
            'wave',
          ),
          { seed: 12 },
        ),
      ],
      crowd: { from: 5 },
    }),
  cape: (t, u) =>
    view(u, [0.3, 0.5, 1.9], [0.42, 0.48, 2.0], [0.8, 0.36, 3.3], 38, {
      cast: [capeBoy(t, 0.78, 3.35), ...row(t).slice(0, 4)],
      crowd: { from: 5 },
    }),
  finger: (t, u) => nearFinger(t, u),
  quilletRow2: (t, u) => {
    // By now his head has joined in, and his heel.
    const boy = quillet(t, 0, 3.05, PI, 'arms');
    // Set after quillet, whose fixed neck for folded arms it replaces. The nod follows the bob
    // once a beat, and the tilt goes from side to side over two beats.
    boy.pose.neck = [-0.1 + 0.14 * song.bob(t), 0.05, 0.05 * sin(PI * song.beatAt(t))];
    boy.pose.knL = [0.2 * song.bob(t), 0, 0];
    boy.pose.hipL = [0.1 * song.bob(t), 0, 0];
    return view(u, [0.35, 0.44, 1.2], [0.3, 0.42, 1.35], [0.22, 0.3, 3.3], 38, {
      cast: [boy, capeBoy(t, 0.78, 3.35), ...row(t)],
      crowd: { from: 5 },
    });
  },

  // ── Without current ──
  dark: (t, _u, shot) => {
    // The shot lasts from bar 76 to 84, but the camera travels only from 78.6 to 83.4: it rests on
    // the singer first and on the finger at the end. The bars go into a copy, so the entry in
    // SHOTS stays as it is.
    const k = ease(progressOf({ ...shot, start: bar(78.6), end: bar(83.4) }, t));
    // Eyes and looks belong together point by point and run on the same k, so both lists need the
    // same length. They lead from the stage down to Quillet at x 0, z 3.05.
    const eyes: Point[] = [
      [0.86, 1.5, 1.35],
      [1.0, 1.1, 2.1],
      [0.5, 0.5, 1.75],
      [-0.4, 0.36, 1.98],
    ];
    const looks: Point[] = [
      [0.26, 1.46, 0],
      [-0.8, 1.0, 0.6],
      [-1.6, 0.35, 3.2],
      [0.02, 0.26, 3.02],
    ];
    const boy = quillet(t, 0, 3.05, PI, 'arms');
    // Only face and neck change; the arms stay folded and the finger goes on tapping in the dark.
    Object.assign(boy.pose, { face: 'calm', neck: [-0.22, 0, 0] });
    // slice(1) leaves out the first of the band, whose place singer(t) takes. The students have
    // 'still' written at their spots, so the energy of the music cannot pick another mode for
    // them.
    return {
      cast: [
        singer(t),
        ...band(t).slice(1),
        boy,
        capeBoy(t, 0.78, 3.35),
        ...students(
          t,
          [
            [-0.85, 3.3, PI, 'still'],
            [-1.6, 3.0, PI, 'still'],
            [-2.4, 3.5, PI, 'still'],
            [-1.3, 4.1, PI, 'still'],
            [1.6, 3.6, PI, 'still'],
          ],
          { seed: 30 },
        ),
      ],
      eye: path3(eyes, k),
      at: path3(looks, k),
      fov: lerp(34, 37, k),
      crowd: { from: 5, cheer: false },
    };
  },
  finger2: (t, u) => nearFinger(t, u, 1),
  // The time drives the hand and u only the drift of the lens, so the lever keeps to the music
  // even if the shot is cut differently.
  fuse: (t, u) => ({
    cast: [atFuses(t)],
    isAtWall: true,
    eye: drift([5.05, 0.62, 3.2], [5.3, 0.56, 3.4], u),
    at: [6.0, 0.42, 4.7],
    fov: 44,
  }),

  quilletBack: (t, u) => {
    // As if nothing had happened.
    const boy = quillet(t, lerp(0.2, 0, ease(u * 2)), 3.05, PI, 'arms');
    boy.pose.neck = [-0.12, 0.5 * (1 - ease(u * 1.6)), 0.04];
    const others = row(t);
    // The first three of the row stand next to him, at x -0.85, -1.6 and 1.5. The sign follows the
    // side they are on, so they turn towards the middle.
    for (const [at, one] of others.entries())
      if (at < 3) Object.assign(one.pose, { neck: [0, one.pose.x! < 0 ? -0.8 : 0.8, 0], face: 'surprised' });
    const cape = capeBoy(t, 0.78, 3.35);
    Object.assign(cape.pose, { neck: [0, 0.85, 0], face: 'surprised' });
    return view(u, [-0.1, 0.44, 1.15], [-0.05, 0.42, 1.25], [0.2, 0.34, 3.3], 40, {
      cast: [boy, cape, ...others],
      crowd: { from: 5 },
    });
  },
  guests: (t, u) => {
    // Those from the stalls have come. Somebody in a cape is very thirsty.
    const cape: CastPose = { x: -3.05, z: 3.55, ry: PI - 0.25, lift: FLOOR, face: 'love', neck: [0.1, 0.6, 0] };
    // Built by hand and not with capeBoy, because that would fold his arms, and one of them has to
    // hold the cup.
    const thirsty: CastActor = { id: 'cape', form: 'capeBoy', pose: cape };
    handTo(thirsty, 'L', 'cup', [-3.42, 0.2, 3.14], 1);
    cape.grips = { L: 'hold' };
    // The form serves as the id as well, so each form can come only once in this cast.
    const guest = (form: string, x: number, z: number, mode: 'up' | 'clap' | 'still', seed: number): CastActor => ({
      id: form,
      form,
      pose: cheer({ x, z, ry: PI - 0.4, lift: FLOOR, blink: blinkAt(t, seed) }, form, mode, t, seed),
    });
    const girl = guest('stallGirl', -3.72, 3.45, 'still', 2);
    // The girl is 'still', a mode in which cheer leaves the arms alone, so both hands can go to
    // the tray.
    hand(girl.pose, 'stallGirl', 'L', 'tray', [0.15, 0.2, 0.26]);
    hand(girl.pose, 'stallGirl', 'R', 'tray', [-0.15, 0.2, 0.26]);
    Object.assign(girl.pose, { face: 'blush', neck: [0, -0.35, 0.08], grips: 'hold' });
    // The tray hangs on the torso at the height of the hands, 0.2, and a little further forward,
    // so it moves with her body.
    girl.props = [{ id: 'tray', part: 'torso', at: [0, 0.2, 0.38] }];
    return view(u, [-2.3, 0.5, 1.45], [-2.5, 0.46, 1.6], [-3.1, 0.3, 3.6], 46, {
      cast: [
        girl,
        thirsty,
        guest('stallLong', -2.3, 3.5, 'up', 5),
        guest('girlTail', -4.5, 3.9, 'clap', 7),
        guest('boyBlack', -1.6, 4.0, 'up', 8),
        guest('teacher', -2.7, 4.4, 'up', 9),
      ],
      crowd: { from: 5 },
    });
  },
  quilletWide: (t, u) => {
    const boy = quillet(t, 0, 3.05, PI, 'arms');
    // The arms open in 0.35 of a bar, a little over half a second, starting just after the shot
    // does at bar 111.
    const open = rise(t, bar(111.15), bar(111.5));
    // Three shoulder angles and the elbow, in the order in which setArm takes them.
    const wide = [1.4, 1.05, 0, 0.2];
    for (const side of ['L', 'R'] as const) {
      // Starts from the folded arms that quillet has set. While open is 0 they stay as they are,
      // and at 1 they are wide and swing with the bob.
      const angles = [...boy.pose[`sh${side}`]!, boy.pose[`el${side}`]![0]!];
      Ferrask.setArm(
        boy.pose,
        side,
        angles.map((angle, at) => lerp(angle, wide[at]! + (at === 0 ? 0.25 * song.bob(t) : 0), open)),
      );
    }
    if (open > 0.1) {
      Object.assign(boy.pose, { grips: 'spread', face: open > 0.6 ? 'laugh' : 'surprised' });
      // The finger prop belongs to the closed fist and has to go once the hand is spread.
      boy.props = [];
    }
    // Those beside him have to make room.
    const others = row(t);
    // The neighbour on the left moves from x -0.85 to -1.2 in step with the arms and leans over as
    // well. The cape is not in this cast.
    others[0]!.pose.x = -0.85 - 0.35 * open;
    others[0]!.pose.spine = [0, 0, 0.25 * open];
    return view(u, [-0.1, 0.4, 0.95], [-0.05, 0.36, 0.8], [0.1, 0.34, 3.3], 44, {
      cast: [boy, ...others],
      crowd: { from: 5 },
    });
  },
  finger3: (t, u) => {
    // Without 'arms' there is no fist and no finger prop, so both real hands can point.
    const boy = quillet(t, 0, 3.05, PI);
    hand(boy.pose, 'quillet', 'R', 'one', [-0.13, 0.56, 0.26]);
    hand(boy.pose, 'quillet', 'L', 'one', [0.13, 0.56, 0.26]);
    // Head and back use the same sway with opposite signs, so the head tilts against the body, to
    // and fro in two beats.
    const sway = sin(PI * song.beatAt(t));
    // Added after hand has placed the arm; before it, the tap would be overwritten.
    boy.pose.shR = [boy.pose.shR![0]! + 0.16 * tapAt(t), boy.pose.shR![1]!, boy.pose.shR![2]!];
    boy.pose.shL = [boy.pose.shL![0]! + 0.16 * tapAt(t + song.beat), boy.pose.shL![1]!, boy.pose.shL![2]!];
    Object.assign(boy.pose, {
      grips: 'point',
      face: 'laugh',
      neck: [-0.05, 0, 0.14 * sway],
      spine: [0, 0, -0.07 * sway],
    });
    return view(u, [-0.5, 0.46, 1.5], [-0.3, 0.44, 1.7], [0.05, 0.36, 3.05], 38, {
      cast: [boy, ...row(t).slice(0, 5)],
      crowd: { from: 5 },
    });
  },

  off: (t) => {
    // Somebody wants to switch it off. One finger is against it.
    const since = t - bar(116.5);
    const man = keeper(t, 5.88, 4.95, 2.25, (p) => {
      Object.assign(p, {
        grips: { L: 'point' },
        face: since > 1 ? 'surprised' : 'calm',
        neck: [0.05, since > 1 ? -0.3 : 0.3, 0],
      });
    });
    // His hand is at the lever after 0.6 seconds and then draws back to 0.6 of the reach between
    // 0.95 and 1.25, just after the boy's finger has arrived at 0.9.
    handTo(man, 'L', 'switch', leverAt(1), rise(since, 0, 0.6) - 0.4 * rise(since, 0.95, 1.25));
    const boy = quillet(t, 6.02, 3.42, 0.12);
    handTo(boy, 'R', 'no', [6.0, 0.47, 3.98], rise(since, 0.55, 0.9));
    // Has to follow handTo, which sets these angles. The sine is 0 at 0.9 seconds and the rise
    // fades it in until 1.1, so the finger starts to wag without a jerk, nearly twice a second.
    boy.pose.shR = [
      boy.pose.shR![0]!,
      boy.pose.shR![1]! + 0.2 * sin((since - 0.9) * 12) * rise(since, 0.9, 1.1),
      boy.pose.shR![2]!,
    ];
    Object.assign(boy.pose, { grips: { R: 'point' }, face: 'smug' });
    return {
      cast: [man, boy],
      isAtWall: true,
      eye: [5.0, 0.58, 2.75],
      at: [5.72, 0.4, 4.6],
      fov: lerp(44, 40, since / 3),
    };
  },
};
