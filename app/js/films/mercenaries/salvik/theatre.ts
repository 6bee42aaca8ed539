// What is said between the shots whose places are settled: he works, the other one asks.
import { ease, lerp } from '#kits/films/frame.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Point } from '../kit/types.ts';
import {
  attachPose,
  beam,
  chestPt,
  fridgeItems,
  GUN_MOUNT,
  gunAt,
  type HealerOptions,
  heartIn,
  hulmar,
  lab,
  type PatientOptions,
  perched,
  salvik,
  storyHands,
  type Talk,
  talk,
} from './act2.ts';
import { voiceOf } from './faces.ts';
import { ENV, FRIDGE, LAB, SPOT } from './places.ts';
import { cam, gripHand, hand, headPos, seg, shaken, tip } from './shots.ts';
import type { ShotMaker } from './stage-types.ts';
import { openingOf } from './things/organs.ts';
import { grip } from './things/tools.ts';

/**
 * The start is on the same clock as the t handed to the shot, not counted from the cut. Most
 * movements below name absolute times too, so shifting a cut means shifting the times inside its
 * shot by the same amount.
 */
type Cut = readonly [from: number, shot: ShotMaker];
type Shots = readonly Cut[];

// ── Two chairs for the camera ──

/** The patient's face, turned to us, and his eyes to whoever answers. */
const asking = (
  from: number,
  shot: string,
  o: PatientOptions & { eye?: Point; fov?: number; blood?: 0 | 2; more?: Talk['more'] } = {},
): Cut => {
  // What belongs to the camera and the healer is taken out first, and the rest poses the patient.
  // Note that blood goes to the healer here, even though the other options describe the man on the
  // table.
  const { eye = [-0.52, 0.33, 0.5], fov = 34, blood = 0, more, ...patient } = o;
  const drift = 0.02;
  return [
    from,
    talk({
      shot,
      hulmar: {
        nk: [0.26, 0.42, 0],
        expr: 'curious',
        ...patient,
        faceExtra: { look: [-0.75, 0.05], ...patient.faceExtra },
      },
      salvik: { blood },
      // The eye is an offset from the head that shrinks by a fiftieth each second, a slow push in.
      // With the default eye, a depth of 0.5 has become 0.48 after two seconds. The aim keeps its
      // full offset, so the face stays in its place in the picture.
      camera: ({ h }, t) => cam(V3.add(h, V3.mul(eye, 1 - drift * (t - from))), V3.add(h, [-0.03, -0.01, 0]), fov),
      ...(more && { more }),
    }),
  ];
};
/** The healer, seen from where one lies. */
const answering = (
  from: number,
  shot: string,
  o: HealerOptions & { eye?: Point; fov?: number; patient?: PatientOptions; more?: Talk['more'] } = {},
): Cut => {
  // Unlike in asking, blood is not taken out here: it stays among the healer's options and reaches
  // him with the rest. The patient's pose has to come in its own field.
  const { eye = [0.16, -0.1, 0.78], fov = 34, patient = {}, more, ...healer } = o;
  return [
    from,
    talk({
      shot,
      hulmar: patient,
      salvik: healer,
      camera: ({ s }, t) => cam(V3.add(s, V3.mul(eye, 1 - 0.02 * (t - from))), V3.add(s, [0, -0.05, 0]), fov),
      ...(more && { more }),
    }),
  ];
};
/** Both of them across the table. */
const together = (from: number, shot: string, o: Partial<Talk> & { eye?: V; at?: V; fov?: number } = {}): Cut => {
  // Here eye and at are places in the room, not offsets from a head, so the frame holds still when
  // the actors move.
  const { eye = [0.38, 1.6, 1.75], at = [0.3, 1.36, -0.3], fov = 44, ...rest } = o;
  // The rest is spread last, so a camera given in the options would replace this drifting one.
  return [
    from,
    talk({ shot, camera: (_, t) => cam(V3.add(eye, [0.02 * (t - from), 0, -0.015 * (t - from)]), at, fov), ...rest }),
  ];
};
/**
 * Only the standpoint and the aim change; the angle of 44 and the sideways drift come from
 * together.
 */
const wide = (from: number, shot: string, o: Partial<Talk> = {}): Cut =>
  together(from, shot, { eye: [-0.75, 1.72, 3.15], at: [0.12, 1.2, -0.4], ...o });

/**
 * Both hands have fixed places in the room and do not follow the body. Shots that busy one hand
 * borrow the other from here, so changing a number moves it in all of them.
 */
const loweredHands = {
  L: hand([0.34, 1, -0.42], [0.2, -0.4, 1], [0, -1, 0], 'relax'),
  R: hand([-0.22, 0.92, -0.42], [-0.1, -0.4, 1], [0, -1, 0], 'relax'),
};

// ── Complaints ──

const lampLight = (t: number) => 1 - seg(t, 19.95, 20.5);
/**
 * Three sines of different speeds (2, 1.6 and 1.1) keep the sway from repeating in step. It
 * depends on t alone, so the same moment gives the same saw.
 */
const sawAt = (t: number): Matrix =>
  M4.chain(
    M4.translate(0.34, 1.42 + 0.012 * Math.sin(t * 2), -0.2),
    M4.rotY(0.5 + 0.25 * Math.sin(t * 1.6)),
    M4.rotZ(-0.35 + 0.1 * Math.sin(t * 1.1)),
  );

/**
 * The cuts stand in order of their start times, as in the lists below. The first one begins at
 * 19.95, the moment at which lampLight starts to fade.
 */
export const opening: Shots = [
  // As the patient sees it.
  [
    19.95,
    (t) => {
      // The pose is made before the stage because the camera aims at the head of this very pose.
      const m = salvik(t, {
        sp: [0.5, 0.05, 0],
        nk: [0.25, 0.1, 0.08],
        expr: t < 20.7 ? 'calm' : 'grin',
        hands: loweredHands,
      });
      return lab({
        shot: 'lamp',
        camera: cam([0.38, 1.24, 0.2], V3.add(headPos(m), [0.06, 0.05, 0]), 44, 0.1),
        salvik: m,
        hulmar: null,
        doves: perched(true, (at) => 0.25 * Math.sin(2 * t + at)),
        white: lampLight(t),
      });
    },
  ],
  asking(22.05, 'draught', { expr: 'worried' }),
  // Now one sees why.
  wide(23, 'open', { salvik: { expr: 'calm' }, hulmar: { expr: 'curious' } }),
  asking(24.25, 'awake', { eye: [-0.62, 0.42, 0.5], faceExtra: { look: [-0.7, 0.1] } }),
  answering(26.05, 'company', { eye: [-0.26, -0.02, 0.7], expr: 'tender' }),
  // They would like to know what he has against doves.
  [
    28.7,
    (t) =>
      lab({
        shot: 'whyDoves',
        camera: cam([0.45, 2.56, 1], [0.37, 2.41, 0.1], 36),
        hulmar: hulmar(t),
        salvik: salvik(t),
        doves: perched(true, (at) => -0.25 + 0.1 * at).map(({ M }, at) => ({
          M: M4.mul(M, M4.rotX(0.3 * ease(seg(t, 29.2 + at * 0.09, 29.4 + at * 0.09)))),
        })),
      }),
  ],
  together(30.45, 'bakery', {
    eye: [-1.5, 1.42, 1.7],
    at: [0, 1.78, -1.4],
    fov: 46,
    salvik: { expr: 'story', nk: [-0.2, -0.3, 0] },
  }),
  [
    32.35,
    talk({
      shot: 'warmLamp',
      salvik: { expr: 'story', nk: [-0.35, 0.1, 0] },
      // The camera stands still and only its aim follows the healer, set off to the side and
      // upward so that he does not fill the middle.
      camera: ({ s }) => cam([0.7, 1.52, 0.95], V3.add(s, [0.2, 0.2, 0.2]), 54),
    }),
  ],
  [
    35,
    (t) => {
      // One matrix for both the saw and the hand that grips it. Asking for it at two different
      // times would let the handle slide through his fingers.
      const saw = sawAt(t);
      const m = salvik(t, {
        expr: t > 36.6 ? 'smug' : 'talk',
        yaw: 0.1,
        sp: [0.1, 0, 0],
        saw,
        hands: { L: gripHand(grip('saw', 'L', saw), 0.03), R: loweredHands.R },
        faceExtra: { look: [0.5, 0.1] },
      });
      return lab({
        shot: 'saw',
        camera: cam(V3.add(headPos(m), [0.3, -0.06, 1.05]), V3.add(headPos(m), [0.12, -0.08, 0]), 36),
        salvik: m,
        hulmar: hulmar(t, { expr: 'worried' }),
        doves: perched(true),
      });
    },
  ],
  asking(37.25, 'andMe', { eye: [-0.36, 0.26, 0.42], expr: 'worried' }),
  answering(38.3, 'raisins', {
    expr: 'focus',
    sp: [0.4, 0.1, 0],
    nk: [0.3, 0.05, 0],
    eye: [0.34, -0.2, 0.95],
    fov: 40,
  }),
  // It lies there and does what it can.
  [
    41.35,
    (t) => {
      // The order matters: the heart takes its place from the patient's pose, and the camera and
      // the finger take theirs from the heart.
      const b = hulmar(t, { expr: 'worried' });
      const heart = heartIn(b, 0.45 * t);
      const at = M4.point(heart.M, [0, 0, 0]);
      // The scale stands on the right of the product and so works along the heart's own axes,
      // pressing its height to 0.86 while widening it a little. Below, only M is replaced and the
      // heart's other fields stay.
      const flat = M4.mul(heart.M, M4.scale(1.05, 0.86, 0.9));
      // The right hand comes after the spread and so replaces the one from storyHands. The
      // absolute value of the sine makes it tap: the finger hovers between 0.055 and 0.07 above
      // the heart's centre and comes down about every 0.8 seconds.
      return lab({
        shot: 'notRisen',
        camera: cam(V3.add(at, [-0.16, 0.42, 0.36]), V3.add(at, [0, -0.01, 0]), 40),
        salvik: salvik(t, {
          expr: 'tender',
          hands: {
            ...storyHands(t, b),
            R: tip(
              V3.add(at, [-0.05, 0.055 + 0.015 * Math.abs(Math.sin(t * 4)), 0]),
              [0.35, -0.8, 0.3],
              [-0.3, -0.5, -0.6],
              'point',
            ),
          },
        }),
        hulmar: b,
        hearts: [{ ...heart, M: flat }],
      });
    },
  ],
  asking(43.75, 'warmPlace', { eye: [-0.72, 0.36, 0.62], expr: 'curious', faceExtra: { look: [-0.75, 0.15] } }),
  answering(45.5, 'better', { eye: [0.06, -0.28, 0.66], expr: 'gleeful', nk: [0, -0.2, 0] }),
  [
    47,
    (t) =>
      lab({
        shot: 'toCounter',
        camera: cam([0.95, 1.5, 1], [-0.5, 1.12, -1.2], 46),
        salvik: salvik(t, {
          at: [-0.95, 0, -1.25],
          yaw: Math.PI - 0.25 * (1 - ease(seg(t, 47, 47.6))),
          sp: [0.2 + 0.15 * seg(t, 47.6, 48.3), 0, 0],
          expr: 'focus',
        }),
        hulmar: hulmar(t, { expr: 'curious', nk: [0.2, -0.5, 0] }),
        doves: perched(true),
        items: [{ kind: 'surge', M: M4.chain(M4.translate(-1.12, 1.06, -2.02), M4.rotY(0.35)), needle: 0.05 }],
      }),
  ],
];

// ── The first heart ──

const attached = (t: number, burst: boolean) => {
  // Pose, heart and device come from one call, so all the shots of this scene agree on where
  // things are. The flag is passed on to attachPose and changes nothing else here.
  const { m, heartP, surgeP } = attachPose(t, null, burst);
  const place = M4.chain(M4.translate(...heartP), M4.rotY(0.3));
  const join = seg(t, 50, 52.4);
  // Grows from 0 to 0.05 and is full at 55.15, exactly when the burst cuts in. Swelling and glow
  // both hang on it.
  const shakes = seg(t, 54.3, 55.15) * 0.05;
  // The one added to the sine keeps the heart from ever shrinking below its size. At full shaking
  // the factor is 1 + 0.15 * (1 + sin), so it swings between 1 and 1.3.
  const swollen = M4.chain(place, M4.scale(1 + 3 * shakes * (1 + Math.sin(t * 40))));
  // The device starts tilted by half a radian and is upright when join is done at 52.4, shortly
  // before the cut to the patient at 52.55. The glow ends at 14 * 0.05 = 0.7.
  return {
    m,
    heartP,
    surgeP,
    heart: { M: swollen, beat: t * (1 + 2 * seg(t, 53.8, 55.1)), glow: 14 * shakes },
    device: M4.chain(M4.translate(...V3.add(surgeP, [0, 0.02, 0.005])), M4.rotY(0.3), M4.rotZ(0.5 * (1 - join))),
  };
};
/**
 * Takes the framing and gives back a shot, so two cuts can show the same action from different
 * sides. Both eye and at are offsets from the heart.
 */
const withHeart =
  (shot: string, eye: V, at: V, fov: number): ShotMaker =>
  (t) => {
    const { m, heartP, heart, device } = attached(t, false);
    // The needle rests at 0.05 through the whole first shot, which ends before 53.6. The second
    // cut, at 53.75, finds it already climbing towards 0.9.
    const needle = lerp(0.05, 0.9, seg(t, 53.6, 55.1));
    return lab({
      shot,
      camera: shaken(cam(V3.add(heartP, eye), V3.add(heartP, at), fov), t, 0.012 * seg(t, 54.3, 55.1), 11),
      salvik: m,
      // The camera stands where he lies.
      hulmar: null,
      hearts: [heart],
      items: [{ kind: 'surge', M: device, needle }],
      doves: perched(true),
    });
  };
export const attaching: Shots = [
  [49.95, withHeart('attach', [0.26, 0.3, 0.92], [-0.04, 0.25, -0.1], 46)],
  asking(52.55, 'whyNot'),
  [53.75, withHeart('aboutToLearn', [-0.12, 0.2, 0.84], [-0.06, 0.27, -0.1], 47)],
  [
    55.15,
    (t) => {
      // Only the pose and the place are taken; the whole heart and the device are left out, since
      // the pieces take over.
      const { m, heartP } = attached(t, true);
      // Drives the flight, the tumbling and the dying shake of the camera, so all three end
      // together at 55.95.
      const u = seg(t, 55.15, 55.95);
      // What was a heart is now in many places.
      const pieces = Array.from({ length: 9 }, (_, at) => {
        // The spread comes from sines of the index instead of random numbers, so each piece keeps
        // its path from frame to frame. Steps of 2.4 radians go round more than three times in
        // nine pieces without two sharing a direction; the reach varies between 0.15 and 0.85.
        const [turn, out] = [at * 2.4, 0.5 + 0.35 * Math.sin(at * 5)];
        // The height is a throw: it peaks near 0.13 at u = 0.28, is back at the start at u = 0.56
        // and ends 0.7 below, each stretched by the piece's own factor. The extra 0.3 in depth
        // brings them all towards the camera.
        const away: V = [
          out * Math.cos(turn) * u,
          (0.9 * u - 1.6 * u * u) * (1 + 0.4 * Math.sin(at)),
          out * Math.sin(turn) * u + 0.3 * u,
        ];
        // Without the const on kind its type would widen to string, and the list would no longer
        // fit the stage's items. The index added to the turn gives each piece its own starting
        // angle.
        return {
          kind: 'heart' as const,
          M: M4.chain(
            M4.translate(...V3.add(heartP, away)),
            M4.rotX(9 * u + at),
            M4.scale(0.34 + 0.1 * Math.sin(at * 3)),
          ),
        };
      });
      return lab({
        shot: 'burst',
        camera: shaken(
          cam(V3.add(heartP, [0.02, 0.24, 0.95]), V3.add(heartP, [-0.06, 0.26, -0.1]), 48),
          t,
          0.04 * (1 - u),
          11,
        ),
        salvik: m,
        hulmar: null,
        items: pieces,
        wash: [0.7, 0.04, 0.03, 0.75 * (1 - seg(t, 55.15, 55.5))],
        doves: perched(true, (at) => Math.sin(9 * t + at)),
      });
    },
  ],
];

/**
 * Nothing is carried over from the burst, so each cut has to name the blood again; one that
 * forgets it would show him without the stains.
 */
export const afterBurst: Shots = [
  together(56.97, 'wasThatMine', {
    salvik: { blood: 2, expr: 'shock', hands: loweredHands },
    hulmar: { expr: 'curious', nk: [0.2, -0.1, 0] },
  }),
  answering(58.6, 'itWas', { eye: [0.05, -0.05, 0.56], blood: 2, expr: 'calm', hands: null, nk: [0.15, 0.35, 0.05] }),
  asking(59.85, 'oh', { eye: [-0.4, 0.36, 0.38], expr: 'calm', faceExtra: { look: [0, 0.1] }, blood: 2 }),
  answering(60.95, 'fresher', { eye: [0.42, 0.02, 0.72], blood: 2, expr: 'story', hands: null, yaw: -0.15 }),
];

// ── In the fridge ──

const inside = (x: number, y: number, z: number): V => M4.point(FRIDGE, [x, y, z]);
/**
 * The jaw follows the voice at this moment, opened a third wider. Both views of the fridge take
 * their things from here, so the mouth cannot differ between them.
 */
const speaksThere = (t: number) => fridgeItems(t, 1.3 * voiceOf('slinque', t).jaw);
/**
 * The camera and the light are given in the fridge's own coordinates and turned into places in the
 * room by inside, so they move along if FRIDGE does.
 */
const shelf =
  (shot: string): ShotMaker =>
  (t) =>
    lab({
      shot,
      env: { ...ENV.lab, points: [{ pos: inside(0, 1.35, 0.25), col: [0.8, 0.9, 0.9], k: 0.8 }] },
      camera: cam(inside(0.02, 1.07, 0.62), inside(-0.07, 1.04, -0.2), 40),
      hulmar: null,
      fridgeDoor: 3.9,
      items: speaksThere(t),
    });
/** Out of the cold one sees him well. */
const fromInside =
  (shot: string, expr: 'calm' | 'story' | 'gleeful', grabs: boolean): ShotMaker =>
  (t) => {
    // The hand is added only when he grabs; spreading false adds no key, and the pose keeps its
    // usual hands. It then comes forward from -0.08 to 0.06 in the fridge's depth.
    const m = salvik(t, {
      at: inside(0.05, 0, 0.78),
      // He bends down to the shelf.
      p: V3.add(inside(0.05, 0, 0.9), [0, 0.82, 0]),
      yaw: -Math.PI / 2,
      sp: [0.34, 0, 0],
      nk: [-0.3, 0, 0.08],
      blood: 2,
      expr,
      ...(grabs && {
        hands: {
          R: tip(inside(0.26, 1.2, -0.08 + 0.14 * seg(t, 69.3, 69.8)), [0.1, 0.1, 0], [0, 0, 1], 'claw'),
        },
      }),
    });
    // When he grabs, the big thing has to leave the shelf, because the hearts below draw it in
    // motion; kept in both lists it would be seen twice.
    const items = speaksThere(t).filter(({ kind, big }) => kind !== 'head' && !(grabs && big));
    // Carries the heart towards the door: its depth goes from -0.12 to 0.22, while it rises by
    // 0.06 and shifts by 0.05.
    const out = ease(seg(t, 69.25, 70.1));
    return lab({
      shot,
      env: { ...ENV.lab, points: [{ pos: inside(0.1, 1.4, 0.1), col: [0.9, 1, 1], k: 0.5 }] },
      camera: cam(inside(-0.02, 1.3, -0.36), V3.add(headPos(m), [0, -0.05, 0]), 54),
      salvik: m,
      hulmar: null,
      fridgeDoor: 3.9,
      items,
      ...(grabs && {
        hearts: [
          {
            M: M4.chain(
              M4.translate(...inside(0.18 + 0.05 * out, 1.25 + 0.06 * out, -0.12 + 0.34 * out)),
              M4.rotY(-1.4),
            ),
            big: true,
          },
        ],
      }),
    });
  };
/**
 * The view changes sides with every cut, from outside to inside and back. Only the last one grabs,
 * since the times of the grab lie within it.
 */
export const fridge: Shots = [
  [63.55, shelf('occupied')],
  [64.75, fromInside('onlyAHeart', 'story', false)],
  [66.5, shelf('yesterdays')],
  [68.35, fromInside('butBig', 'gleeful', true)],
];

// ── Putting it in ──

const bigHeart = (t: number, b: ReturnType<typeof hulmar>, out: number): Matrix => {
  // Two ramps gate the trembling: it fades in from 76.4 and is gone by 77.8, so the many later
  // shots that call this get a heart that sits still.
  const tremble = 0.006 * Math.sin(t * 37) * seg(t, 76.4, 76.6) * (1 - seg(t, 77.5, 77.8));
  // Built upon the opening in the chest, so the heart goes wherever the patient goes. A larger out
  // holds it further outside: at 0.3 it hovers 0.35 before the opening, at -0.015 only 0.035.
  return M4.chain(openingOf(b.m.chest), M4.translate(0.01 + tremble, 0, 0.05 + out), M4.rotZ(0.15), M4.scale(0.84));
};
/**
 * Points and directions are given in the heart's own space, so the palms stay on its sides while
 * it is pushed in. Its scale counts as well: an offset of 0.1 is 0.084 in the room.
 */
const pressing = (t: number, M: Matrix) => ({
  L: tip(M4.point(M, [0.1, 0.03, 0.05]), M4.dir(M, [-0.4, 0.1, -0.8]), M4.dir(M, [-0.8, 0, -0.5]), 'cup'),
  R: tip(
    M4.point(M, [-0.1, 0.02, 0.05 + 0.004 * Math.sin(t * 20)]),
    M4.dir(M, [0.4, 0.1, -0.8]),
    M4.dir(M, [0.8, 0, -0.5]),
    'cup',
  ),
});
/**
 * Here out is a function of time, and the camera is handed the heart's centre afresh for each
 * frame. That lets one shot hold the heart still and the other drive it in.
 */
const fittingShot =
  (
    shot: string,
    out: (t: number) => number,
    camera: (at: V, t: number) => ReturnType<typeof cam>,
    expr: HealerOptions['expr'] = 'focus',
  ): ShotMaker =>
  (t) => {
    // He leans in with the push, from 0.34 to 0.44, over nearly the same span in which the heart
    // travels.
    const push = seg(t, 76.5, 77.6);
    const b = hulmar(t, { expr: t > 76.4 ? 'oh' : 'worried', nk: [0.25, 0.2, 0] });
    const M = bigHeart(t, b, out(t));
    return lab({
      shot,
      camera: camera(M4.point(M, [0, 0, 0]), t),
      salvik: salvik(t, {
        blood: 2,
        sp: [0.34 + 0.1 * push, 0.1, 0],
        hands: pressing(t, M),
        ...(expr && { expr }),
      }),
      hulmar: b,
      hearts: [{ M, big: true, beat: 1.3 * t, surge: 0.15 }],
      doves: perched(true, (at) => 0.3 * Math.sin(2 * t + at)),
    });
  };
/**
 * The push starts at 0.2 - 0.015 = 0.185 and ends at -0.015. The shots after it hold the heart at
 * that same value, so it does not jump at the cut.
 */
export const fitting: Shots = [
  [
    74.33,
    fittingShot(
      'wontFit',
      () => 0.3,
      (at) => cam(V3.add(at, [0.1, 0.12, 1.5]), V3.add(at, [0.14, -0.02, 0]), 42),
    ),
  ],
  answering(75.45, 'breatheIn', { eye: [0.3, -0.24, 0.62], blood: 2, expr: 'tender', hands: null }),
  [
    76.4,
    fittingShot(
      'push',
      (t) => 0.2 * (1 - ease(seg(t, 76.5, 77.55))) - 0.015,
      (at, t) => shaken(cam(V3.add(at, [-0.28, 0.5, 0.72]), at, 42), t, 0.012 * (1 - seg(t, 77.5, 77.7)), 11),
      'grimace',
    ),
  ],
  asking(77.85, 'wentIn', {
    eye: [-0.62, 0.5, 0.6],
    expr: 'happy',
    blood: 2,
    more: (t, { b }) => ({ hearts: [{ M: bigHeart(t, b, -0.015), big: true, beat: 1.3 * t, surge: 0.2 }] }),
  }),
  [
    79.05,
    (t) => {
      const b = hulmar(t, { expr: 'happy', glow: seg(t, 79.5, 80) });
      const M = bigHeart(t, b, -0.015);
      // A spot given in the heart's space; the fingertip and the camera both start from it, so the
      // hand stays on it when the chest moves.
      const dial = M4.point(M, [0.02, 0.2, 0.02]);
      return lab({
        shot: 'setTimer',
        camera: cam(V3.add(dial, [-0.2, 0.3, 0.5]), V3.add(dial, [0, -0.04, 0]), 40),
        salvik: salvik(t, {
          blood: 2,
          expr: 'smug',
          sp: [0.36, 0.1, 0],
          hands: {
            R: tip(V3.add(dial, [0, 0.02, 0]), [0.5, -0.7, 0.5], [-0.2, -0.4, -0.8], 'pinch'),
            L: loweredHands.L,
          },
        }),
        hulmar: b,
        hearts: [{ M, big: true, beat: 1.6 * t, surge: lerp(0.15, 0.3, seg(t, 79.3, 79.8)) }],
      });
    },
  ],
];

// ── Too warm ──

export const red: Shots = [
  [
    82.3,
    (t) => {
      const b = hulmar(t, { glow: 1, expr: 'happy' });
      const M = bigHeart(t, b, -0.01);
      // Glow and sparks share this point, slightly above and before the heart's middle, so they
      // come out of it and not from behind.
      const at = M4.point(M, [0, 0.05, 0.05]);
      return lab({
        shot: 'tooWarm',
        env: ENV.labRed,
        camera: shaken(cam([0.3, 1.58, 1.75], [0.26, 1.34, -0.3], 44), t, 0.02 * seg(t, 82.3, 83.8), 9),
        salvik: salvik(t, { blood: 2, expr: 'gleeful', sp: [0.2, 0, 0], hands: storyHands(t, b) }),
        hulmar: b,
        hearts: [{ M, big: true, beat: 4 * t, surge: 0.96, glow: 1.4 }],
        doves: perched(true, (i) => 0.5 * Math.sin(11 * t + i)),
        glows: [{ p: at, s: 0.9 + 0.25 * Math.sin(t * 12), a: 0.8, tint: [1, 0.25, 0.1] }],
        zaps: [{ p: at, r: 0.3, n: 4, seed: 5 }],
      });
    },
  ],
];

// ── Where did you study? ──

const beatsOn: Talk['more'] = (t, { b }) => ({
  hearts: [{ M: bigHeart(t, b, -0.015), big: true, beat: 1.2 * t, surge: 0.5 }],
});
/**
 * The options are spread last, so a cut may still override the blood set here. The heart goes in
 * through more, because talk is not told of it otherwise.
 */
const asks = (from: number, shot: string, o: PatientOptions & { eye?: Point } = {}): Cut =>
  asking(from, shot, { blood: 2, more: beatsOn, ...o });
const replies = (from: number, shot: string, o: HealerOptions & { eye?: Point; fov?: number } = {}): Cut =>
  answering(from, shot, { blood: 2, more: beatsOn, ...o });

export const study: Shots = [
  together(86.25, 'sameBaker', {
    salvik: { blood: 2, expr: 'focus', sp: [0.3, 0.05, 0] },
    hulmar: { expr: 'curious', nk: [0.24, 0.1, 0] },
    more: beatsOn,
  }),
  replies(88.95, 'everyMorning', { eye: [0.36, -0.02, 0.72], expr: 'story' }),
  asks(90.75, 'whereNow', { eye: [-0.66, 0.36, 0.6], expr: 'curious' }),
  // He does not look up at once.
  replies(92.4, 'atWork', {
    eye: [-0.2, -0.04, 0.66],
    expr: 'calm',
    faceExtra: { look: [0.35, -0.35] },
    nk: [0.2, 0.3, 0],
  }),
  asks(94.6, 'whereStudied', { faceExtra: { look: [-0.8, 0.1], browUp: 1 } }),
  replies(96.6, 'here', { expr: 'calm', eye: [0.1, -0.06, 0.6], nk: [0.04, 0.12, 0], hands: null }),
  [
    98.7,
    talk({
      shot: 'thinks',
      hulmar: { nk: [0.26, 0.42, 0], expr: 'calm' },
      salvik: { blood: 2, expr: 'calm', hands: null },
      // His eyes go from the healer over the ceiling to the wall, and stay there.
      camera: ({ h }, t) => cam(V3.add(h, [-0.46, 0.3, 0.44]), V3.add(h, [-0.02, 0, 0.01 * (t - 98.7)]), 32),
      // The patient is changed in place: he gets a new face object, built from the old one. It
      // shows only because b is the very pose that talk puts on the stage.
      more: (t, { b }) => {
        // The lerp works on triples, so the pair for the look gets a zero as its third number and
        // is cut back to two afterwards. The brows follow 0.2 seconds after the eyes have set off.
        b.face = {
          ...b.face,
          look: V3.lerp([-0.8, 0, 0], [-0.3, 0.75, 0], ease(seg(t, 99.1, 99.8))).slice(0, 2),
          browUp: 0.5 + 0.5 * seg(t, 99.3, 99.8),
        };
        // The type asks for both poses, though beatsOn reads only the patient; the healer made
        // here merely completes the argument.
        return beatsOn(t, { b, m: salvik(t) });
      },
    }),
  ],
  [
    100.2,
    (t) => {
      // The ride ends at 102.2 and the next cut comes at 102.55, which leaves about a third of a
      // second at rest to read.
      const k = ease(seg(t, 100.2, 102.2));
      const at: V = [0.72, 1.9, LAB.z0];
      return lab({
        shot: 'diploma',
        camera: cam(V3.lerp([0.5, 1.72, -0.95], [0.72, 1.88, -1.72], k), at, 40),
        hulmar: null,
      });
    },
  ],
  asks(102.55, 'honours', { eye: [-0.4, 0.3, 0.42], expr: 'happy', faceExtra: { look: [-0.4, 0.5] } }),
  replies(104.2, 'inBuns', { eye: [0.3, -0.14, 0.8], expr: 'tender', hands: null, nk: [0.1, 0.3, 0.1] }),
];

// ── Closing up ──

const oneGone = (t: number) => perched(true, (at) => 0.25 * Math.sin(1.7 * t + 2 * at)).slice(0, 3);
export const closing: Shots = [
  [
    108.7,
    (t) => {
      const b = hulmar(t, { expr: 'curious', nk: [0.1, 0, 0], glow: seg(t, 110, 110.7) });
      // The gun aims at a point taken from the patient's pose, so his pose must be made first.
      const target = chestPt(b, 0.2, 0.2, 0.05);
      const down = ease(seg(t, 108.8, 109.9));
      // The gun comes down from 0.55 above its mount and arrives at 109.9. As it is placed anew
      // for each frame with the same target, it keeps aiming at the chest all the way.
      const gun = gunAt(V3.add(GUN_MOUNT, [0, 0.55 * (1 - down), 0]), target);
      // The crank's place is reckoned in the gun's space and bobs by 0.03, so the hand both sinks
      // with the gun and works the handle.
      const crank = M4.point(gun.M, [0.17, -0.07 + 0.03 * Math.sin(t * 9), -0.1]);
      // The glow at the muzzle starts at 109.9, when the gun has stopped. The doves come from
      // oneGone, which keeps no more than the first three.
      return lab({
        shot: 'closingUp',
        camera: cam([0.72, 1.42, 1.75], [0.06, 1.6, -0.3], 46),
        salvik: salvik(t, {
          blood: 2,
          expr: 'gleeful',
          at: [-0.3, 0, -0.75],
          sp: [-0.05, 0, 0],
          nk: [-0.2, 0.1, 0],
          hands: { L: tip(crank, [0.2, 0.9, 0.2], [0, 0, 1], 'grip'), R: loweredHands.R },
        }),
        hulmar: b,
        labGun: gun,
        ...beatsOn(t, { b, m: salvik(t) }),
        doves: oneGone(t),
        glows: [{ p: M4.point(gun.M, [0, 0, 0.36]), s: 0.6 * seg(t, 109.9, 110.7), a: 0.9, tint: [1, 0.4, 0.2] }],
      });
    },
  ],
];

/**
 * Has to be spread into the patient's options in each cut after the glazing, since every shot
 * poses him anew.
 */
const shut = { cavity: false } as const;
/** Something turns over in there. */
const stirs = (t: number) => Math.max(0, Math.sin((t - 122.7) * 9)) * seg(t, 122.7, 122.8) * (1 - seg(t, 124.2, 124.4));
export const closed: Shots = [
  [
    111.53,
    (t) => {
      const b = hulmar(t, { glow: 1 - seg(t, 111.6, 112.3), expr: 'happy' });
      const target = chestPt(b, 0.2, 0.2, 0.05);
      const gun = gunAt(GUN_MOUNT, target);
      // The fire goes out in steps: the red light at 112.1, the beam at 112.2 and the glow on his
      // chest at 112.3, just as the next cut shows him closed.
      return lab({
        shot: 'glazing',
        env: t < 112.1 ? ENV.labRed : ENV.lab,
        camera: cam([0.86, 1.66, 1.25], [0.12, 1.42, -0.2], 44),
        salvik: salvik(t, { at: [-0.3, 0, -0.75], blood: 2, expr: 'mad', yaw: 0.5 }),
        hulmar: b,
        labGun: gun,
        beams: t < 112.2 ? [beam(gun, target, 0.12)] : [],
        doves: oneGone(t),
      });
    },
  ],
  asking(112.3, 'vanilla', {
    eye: [-0.62, 0.46, 0.55],
    ...shut,
    expr: 'happy',
    faceExtra: { look: [0, 0.4] },
    blood: 2,
  }),
  answering(113.9, 'thatsYou', { eye: [0.34, -0.08, 0.66], blood: 2, expr: 'smug', hands: null, patient: shut }),
  // All present, on a clean tray.
  [
    115.6,
    (t) => {
      // Half plus half a sine stays between 0 and 1, so the finger never leaves the line between
      // the two points. One sweep there and back takes about 2.6 seconds, and the shot lasts 3.1.
      const m = salvik(t, {
        at: [0.82, 0, -1.2],
        yaw: 0.9,
        sp: [0.3, 0, 0],
        nk: [0.35, 0, 0],
        blood: 2,
        expr: 'focus',
        hands: {
          L: tip(
            V3.lerp([1.2, 0.95, -0.78], [1.4, 0.94, -0.62], 0.5 + 0.5 * Math.sin((t - 115.9) * 2.4)),
            [0.3, -0.85, 0.4],
            [0, -0.4, -0.9],
            'point',
          ),
        },
      });
      return lab({
        shot: 'tools',
        camera: cam([1.95, 1.62, 0.62], [1.08, 1.24, -0.95], 50),
        salvik: m,
        hulmar: hulmar(t, { ...shut, expr: 'curious' }),
        doves: oneGone(t),
      });
    },
  ],
  answering(118.7, 'countsDoves', {
    blood: 2,
    expr: 'story',
    hands: null,
    nk: [-0.42, 0.1, 0],
    sp: [0, 0, 0],
    faceExtra: { look: [0.1, 0.5] },
    eye: [0.3, -0.3, 0.72],
    patient: shut,
  }),
  // Where one sat three are looking.
  [
    119.75,
    (t) =>
      lab({
        shot: 'doveMissing',
        camera: cam([0.42, 2.6, 1.02], [0.36, 2.4, 0.1], 36),
        hulmar: hulmar(t, shut),
        doves: oneGone(t).map(({ M }, at) => ({
          M: M4.mul(M, M4.rotY([-0.5, -0.6, -1.5][at]! * ease(seg(t, 119.9, 120.2)))),
        })),
      }),
  ],
  together(121.1, 'silence', {
    eye: [0.34, 1.56, 1.5],
    at: [0.32, 1.4, -0.3],
    fov: 42,
    salvik: { blood: 2, expr: 'calm', hands: null, nk: [0.2, 0.3, 0] },
    hulmar: { ...shut, expr: 'guilty', nk: [0.26, 0.1, 0] },
    more: (t) => ({ doves: oneGone(t) }),
  }),
  [
    122.5,
    (t) => {
      const b = hulmar(t, { ...shut, expr: 'guilty', nk: [0.2, 0.3, 0] });
      // Between 0 and 1. The negative halves of the sine are cut to zero, which leaves single
      // bumps of about 0.35 seconds with pauses of the same length.
      const kick = stirs(t);
      // Must come before the aim is read and the stage is built, so that both see the raised
      // chest. It builds upon the old matrix, so applying it twice to one pose would add up. A
      // full kick bulges the depth by six percent.
      b.m.chest = M4.chain(b.m.chest, M4.translate(0, 0, 0.014 * kick), M4.scale(1 + 0.012 * kick, 1, 1 + 0.06 * kick));
      const at = M4.point(b.m.chest, [0, 0.26, 0.2]);
      return lab({
        shot: 'coo',
        camera: cam(V3.add(at, [-0.4, 0.36, 0.92]), V3.add(at, [0.1, 0.02, 0]), 42),
        salvik: salvik(t, { blood: 2, expr: 'shock', sp: [0.34, 0.1, 0], hands: null }),
        hulmar: b,
        doves: oneGone(t),
      });
    },
  ],
  asking(124.5, 'myStomach', {
    eye: [-0.4, 0.3, 0.4],
    ...shut,
    expr: 'guilty',
    faceExtra: { look: [0.7, 0.3] },
    blood: 2,
  }),
  answering(126.3, 'ofCourse', {
    eye: [0.04, -0.04, 0.54],
    blood: 2,
    expr: 'calm',
    hands: null,
    nk: [0.1, 0.3, 0],
    patient: shut,
  }),
  // A small white feather.
  [
    127.95,
    talk({
      shot: 'feather',
      hulmar: { ...shut, expr: 'guilty', nk: [0.26, 0.42, 0] },
      salvik: { blood: 2, hands: null },
      camera: ({ h }) => cam(V3.add(h, [-0.5, 0.3, 0.52]), V3.add(h, [-0.06, 0.03, 0]), 36),
      more: (t, { b }) => {
        // Nothing shows until 128.1; then it runs to 1 in 1.3 seconds and carries the feather's
        // whole flight.
        const k = seg(t, 128.1, 129.4);
        const mouth = M4.point(b.m.head, [0, -0.05, 0.15]);
        // The feather rises to 0.16 at k = 0.625 and has sunk to about 0.09 at the end, drifting
        // away from the face while the sine sways it sideways.
        const drift: V = [-0.08 - 0.1 * k + 0.05 * Math.sin(t * 5), 0.16 * Math.sin(Math.PI * k * 0.8), 0.08 + 0.1 * k];
        // A peak around 128.15 that is zero more than a sixth of a second away. The feather
        // appears at 128.1, when the puff stands at 0.7 and the lips are already round.
        const puffs = Math.max(0, 1 - Math.abs(t - 128.15) * 6);
        // His eyes jump to the feather once it has done a fifth of its way; before that he looks
        // elsewhere.
        b.face = { ...b.face, round: 0.7 * puffs, jaw: 0.2 * puffs, look: k > 0.2 ? [-0.2, 0.3] : [0.7, 0.2] };
        return {
          items:
            k > 0
              ? [
                  {
                    kind: 'feather',
                    M: M4.chain(M4.translate(...V3.add(mouth, drift)), M4.rotZ(0.8 * Math.sin(t * 4)), M4.rotX(1.2)),
                  },
                ]
              : [],
        };
      },
    }),
  ],
];
/**
 * Not used in the scenes above; it is passed on so that others can take it from here along with
 * the shots.
 */
export { SPOT };
