// The yard: what he says, and to whom.
import { mouthOf } from '#kits/films/speech.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { cam, clamp, ease, headPos, type Shot, seg, shake, steps } from '../kit/stage.ts';
import type { Point } from '../kit/types.ts';
import { headsOnGate, runnerLeaves } from './gate.ts';
import { DUSK_ENV, REVEAL_ENV, YARD_ENV } from './light.ts';
import { type BodyOptions, body, faceAt, gestures, type Korvash, withHands, withShotgun } from './moves.ts';
import { sneeze, speech } from './script.ts';
import type { SetLook } from './sets.ts';
import type { Made, ShotRow } from './shot.ts';

type GestureName = keyof typeof gestures;
/** He stands before the gate and stresses every word with his chin. */
function teach(t: number, gesture: GestureName | null, more: Partial<BodyOptions> = {}, since = 9): Korvash {
  // A fully open mouth, 1, adds 0.05 to sp and 0.12 to nk; a closed one leaves just the slow sway.
  const { open } = mouthOf(speech, 'korvash', t);
  // The talking motion is added to the caller's sp and nk instead of being replaced by them, so
  // both are taken out here. p and yaw stay in rest, which is spread after the defaults and so
  // wins over them.
  const { sp = [0.04, 0, 0], nk = [0.12, 0, 0], ...rest } = more;
  const pose = body({
    p: [0.22, 0.97, 1.15],
    yaw: Math.PI,
    ...rest,
    sp: V3.add(sp, [0.05 * open + 0.008 * Math.sin(2 * t), 0.02 * Math.sin(0.9 * t), 0]),
    nk: V3.add(nk, [0.12 * open, 0, 0.02 * Math.sin(1.1 * t)]),
  });
  // since counts from the start of the gesture: the hands leave their hanging place and arrive
  // after 0.28 s, so 0.14 gives ease(0.5). The default of 9 is far past that and shows the gesture
  // complete at once. A null gesture leaves both hands hanging.
  return withHands(pose, gesture ? gestures[gesture] : {}, undefined, ease(clamp(since / 0.28)));
}

const yard = (t: number, korvash: Korvash | null, camera: Shot, look: SetLook, made: Partial<Made> = {}): Made => ({
  set: 'yard',
  env: YARD_ENV,
  look,
  korvash,
  face: faceAt(t),
  heads: headsOnGate(t),
  focus: 'korvash',
  camera,
  ...made,
});
/** Over the helmets, as from the third row. What is below the ears is nobody's business yet. */
function fromBehind(t: number, x = 0.17, push = 0, fov = 37): Shot {
  const far = 1.62 - push;
  // Eye and target share this height, so the view is level. With fov as the vertical angle, the
  // frame's lower edge crosses the gate, at z = 0, at 1.335 whatever push is: push 0 gives y of
  // about 1.88, push 0.4 about 1.74.
  const y = 1.335 + far * Math.tan((fov * Math.PI) / 360);
  // One offset goes to eye and target alike, so the view slides without turning.
  const sway = shake(t, 0.008, 21);
  return cam(V3.add([x, y, -far], sway), V3.add([0.2, y, 1.15], sway), fov);
}
/**
 * eye and at are offsets from the head, not places in the yard. Pass the same state that goes to
 * yard, or the camera follows a head that is not the one drawn.
 */
const before = (t: number, state: Korvash, eye: Point, fov = 34, at: Point = [0, -0.06, 0]): Shot => {
  const h = headPos(state);
  return cam(V3.add(V3.add(h, eye), shake(t, 0.01, 22)), V3.add(h, at), fov);
};

/**
 * The from times rise and are on the same clock as the lines in script.ts. Where they jump, as
 * from 13.4 to 24.25, the lesson is away from the yard.
 */
export const opening: readonly ShotRow[] = [
  {
    from: 2,
    shot: 'boots',
    make: ({ t, u }) => {
      const turn = ease(seg(t, 3.05, 3.35));
      // He covers 1.1 units while u runs to 1.1 and stops at x = 0.25, just when walks swaps the
      // running legs for standing ones. The turn starts from facing -x and ends facing -z, towards
      // the gate.
      const x = 1.35 - 1.1 * Math.min(1, u / 1.1);
      const walks = u < 1.1;
      const korvash = withShotgun(
        body({
          p: [x, 0.97, 1.3],
          yaw: -Math.PI / 2 - (Math.PI / 2) * turn,
          ...(walks ? { run: 1.25 * u, stride: 0.3 } : { stagger: 0 }),
        }),
        0.2,
      );
      return yard(t, korvash, cam([-0.35, 0.34, 0.3], [0.35, 0.42, 1.4], 46), { rules: 0 }, { blur: 0.2 });
    },
  },
  {
    from: 3.9,
    shot: 'speech1',
    make: ({ t, u }) => yard(t, teach(t, 'hips', {}, u), fromBehind(t, 0.17, 0.1 * u), { rules: 0 }, { blur: 0.12 }),
  },
  {
    from: 5.95,
    shot: 'ask',
    make: ({ t }) => {
      const state = teach(t, 'hips', { nk: [0.3, 0.35 * ease(seg(t, 6.1, 6.5)), 0] });
      return yard(t, state, before(t, state, [-0.55, -0.1, -0.75]), { rules: 0 }, { blur: 0.4 });
    },
  },
  {
    from: 7.1,
    shot: 'no',
    make: ({ t }) => {
      const state = teach(t, 'hips', { nk: [0.22, 0.3, 0], sp: [0.12, 0, 0] });
      return yard(t, state, before(t, state, [0.12, -0.2, -0.6], 38), { rules: 0 }, { blur: 0.45 });
    },
  },
  {
    from: 8.05,
    shot: 'hands',
    make: ({ t, u }) =>
      yard(
        t,
        teach(t, t > 9.2 ? 'handUp' : 'open', {}, t > 9.2 ? t - 9.2 : u),
        fromBehind(t, -0.35, 0.05 * u),
        { rules: 0 },
        { blur: 0.12 },
      ),
  },
  {
    from: 10.65,
    shot: 'silence',
    make: ({ t, u }) => {
      // He looks along the row, and back again.
      const look = 0.5 * Math.sin(5 * u);
      const state = teach(t, 'handUp', { nk: [0.16, look, 0] });
      return yard(t, state, fromBehind(t, -0.5, 0.12 - 0.08 * u, 34), { rules: 0 }, { blur: 0.12 });
    },
  },
  {
    from: 11.85,
    shot: 'good',
    make: ({ t }) => {
      const state = teach(t, 'open', { nk: [0.2, 0, 0.08] });
      return yard(t, state, before(t, state, [0.1, -0.18, -0.95], 36), { rules: 0 }, { blur: 0.4 });
    },
  },
  {
    from: 13.4,
    shot: 'rule1',
    // The board still shows the old count when the row begins and gains its rule once u passes
    // 0.75. The rows that follow must carry the new count, or the writing would vanish again.
    make: ({ t, u }) => {
      const state = teach(t, 'rule', { p: [-0.38, 0.97, 1.35] }, u);
      return yard(t, state, cam(V3.add([0.35, 1.64, -1.2 + 0.12 * u], shake(t, 0.01, 8)), [0.56, 1.86, 1.35], 42), {
        rules: u > 0.75 ? 1 : 0,
      });
    },
  },
  {
    from: 24.25,
    shot: 'quarrel',
    make: ({ t }) => {
      // The head turns as each pupil speaks: to one side for the line at 24.3, to the other for
      // the one at 25.3, and to the middle before he shouts at 27.15.
      const look = steps<number>(
        [
          [24.2, -0.5],
          [25.35, 0.5],
          [26.9, 0],
        ],
        0.25,
      )(t);
      return yard(
        t,
        teach(t, 'hips', { nk: [0.25, look, 0] }),
        fromBehind(t, 0.05, 0.35),
        { rules: 1 },
        { blur: 0.15 },
      );
    },
  },
  {
    from: 27.1,
    shot: 'quiet',
    make: ({ t, u }) => {
      // The extra 0.1 puts the poke 0.1 / 0.28, about a third, of the way along before easing, so
      // it is already moving when u is 0.
      const state = teach(t, 'poke', { sp: [0.22, 0, 0], nk: [0.05, 0, 0] }, u + 0.1);
      return yard(t, state, before(t, state, [0.16, -0.12, -0.78], 40), { rules: 1 }, { blur: 0.35, motionBlur: 0.15 });
    },
  },
  {
    from: 28.35,
    shot: 'rule2',
    make: ({ t, u }) => {
      const state = teach(t, 'rule', { p: [-0.5, 0.97, 1.5], yaw: Math.PI - 0.2 }, u);
      return yard(t, state, cam(V3.add([0.1 + 0.04 * u, 1.62, -1], shake(t, 0.01, 9)), [0.5, 1.86, 1.4], 42), {
        rules: u > 0.7 ? 2 : 1,
      });
    },
  },
  {
    from: 30.95,
    shot: 'nohands',
    make: ({ t }) => {
      const state = teach(t, 'open', { nk: [0.28, -0.3 * ease(seg(t, 31, 31.4)), 0.12 * ease(seg(t, 31.9, 32.2))] });
      return yard(t, state, before(t, state, [0.5, -0.06, -0.85], 36), { rules: 2 }, { blur: 0.4 });
    },
  },
  {
    from: 50.9,
    shot: 'rule3',
    make: ({ t, u }) => {
      const state = teach(t, 'rule', { p: [-0.42, 0.97, 1.25] }, u);
      return yard(t, state, cam(V3.add([0.45, 1.66, -1.1 + 0.1 * u], shake(t, 0.012, 10)), [0.56, 1.86, 1.3], 41), {
        rules: u > 0.6 ? 3 : 2,
      });
    },
  },
  {
    from: 53.05,
    shot: 'leave',
    make: ({ t }) =>
      yard(t, teach(t, 'hips', { nk: [0.25, 0.35, 0] }), fromBehind(t, -0.2, 0.4), { rules: 3 }, { blur: 0.15 }),
  },
  {
    from: 54.35,
    shot: 'never',
    make: ({ t, u }) => {
      const state = teach(t, 'poke', { sp: [0.25, 0, 0], nk: [0.02, 0.15, 0] }, u + 0.1);
      return yard(t, state, before(t, state, [-0.14, -0.1, -0.72 + 0.12 * u], 42), { rules: 3 }, { blur: 0.35 });
    },
  },
];

// ── Whom he has been talking to ──

export function speech2State(t: number): Korvash {
  // He leans in just before the whispered line at 71.5. At 71.2 the gesture changes too, and since
  // is counted anew from there; before 68.5 it is negative, which the clamp holds at hanging
  // hands.
  const lean = ease(seg(t, 71.2, 71.8));
  const pose: Partial<BodyOptions> = {
    p: [0.2, 0.97, 0.78],
    sp: [0.03 + 0.1 * lean, 0, 0],
    nk: [0.12 + 0.18 * lean, 0, 0.06 * lean],
  };
  if (t < 71.2) return teach(t, 'rule', pose, t - 68.5);
  return teach(t, 'hips', pose, t - 71.2);
}
/** He has stepped aside, so that one can see them all. */
export const revealState = (t: number): Korvash =>
  teach(t, 'hips', { p: [-0.86, 0.97, 0.66], yaw: Math.PI - 0.6, nk: [0.3, -0.1, 0] });

/**
 * It takes no time, so body and camera hold perfectly still; the face alone goes on moving,
 * through faceAt in yard.
 */
const closeState = (): Korvash =>
  withHands(body({ p: [0.2, 0.97, 0.78], yaw: Math.PI + 0.1, sp: [0.12, 0, 0], nk: [0.3, 0.05, 0] }));

export const revelation: readonly ShotRow[] = [
  {
    from: 68.35,
    shot: 'speech2',
    make: ({ t }) => {
      const n = ease(clamp((t - 68.9) / 1.3));
      const korvash = speech2State(t);
      const eye = V3.add(V3.lerp([0.17, 1.6, -0.72], [0.17, 1.55, -0.32], n), shake(t, 0.01, 23));
      const at = V3.add(headPos(korvash), V3.lerp([0, -0.3, 0], [-0.04, -0.07, 0], n));
      return yard(t, korvash, cam(eye, at, 36 - 4 * n), { rules: 3 }, { blur: 0.5 });
    },
  },
  {
    from: 73.634,
    shot: 'reveal',
    make: ({ t, u }) => {
      // The eye is now on his side of the gate and looks back at z = 0. The key light has to come
      // from the other way as well, hence REVEAL_ENV.
      const eye = V3.add([0.1 - 0.02 * u, 1.5, 2.05 - 0.04 * u], shake(t, 0.006, 24));
      return yard(
        t,
        revealState(t),
        cam(eye, [0.05, 1.36, 0], 38),
        { rules: 3 },
        { env: REVEAL_ENV, blur: 0.35, focus: 'heads' },
      );
    },
  },
  {
    from: 76.2,
    shot: 'close',
    make: ({ t }) => {
      const korvash = closeState();
      const h = headPos(korvash);
      return yard(
        t,
        korvash,
        cam(V3.add(h, [-0.04, -0.22, -0.44]), V3.add(h, [0.01, -0.05, 0]), 44),
        { rules: 3 },
        { blur: 0.3 },
      );
    },
  },
];

// ── After school ──

const dusk = (t: number, camera: Shot, made: Partial<Made> = {}): Made =>
  yard(
    t,
    null,
    camera,
    { rules: 3, isDusk: true },
    { env: DUSK_ENV, focus: 'heads', fallen: runnerLeaves(t), ...made },
  );
const jolt = (t: number): V => {
  // The jolt starts at 0.05 and shrinks evenly to nothing after half a second: 0.25 s in, it is
  // 0.025. It ends at 85.45, where the next row begins.
  const since = t - sneeze;
  return since > 0 && since < 0.5 ? shake(12 * t, 0.05 * (1 - 2 * since), 31) : [0, 0, 0];
};
export const evening: readonly ShotRow[] = [
  {
    from: 83.4,
    shot: 'dusk',
    make: ({ t, u }) =>
      dusk(t, cam(V3.add([0.2, 1.46, 2.7 - 0.12 * u], jolt(t)), [0.16, 1.22, 0], 42), {
        fade: 1 - seg(t, 83.4, 83.65),
      }),
  },
  {
    from: 85.45,
    shot: 'out',
    make: ({ t, u }) => dusk(t, cam([0.95 - 0.05 * u, 0.24, 2.35], [0.66, 0.36, 1.1], 48), { blur: 0.22 }),
  },
  {
    from: 86.3,
    shot: 'health',
    make: ({ t, u }) => dusk(t, cam([0.36, 1.43, 1.62 - 0.04 * u], [0.36, 1.36, 0], 36), { blur: 0.3 }),
  },
  {
    from: 88,
    shot: 'drummer',
    make: ({ t, u }) =>
      dusk(t, cam([1.08, 1.42, 1.1 - 0.16 * ease(u / 1.8)], [1.06, 1.4, 0], 34), {
        blur: 0.45,
        fade: seg(t, 89.78, 89.98),
      }),
  },
];
