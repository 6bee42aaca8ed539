// The mechanic builds himself pupils who stay.
import { GlimmetCast } from '../../kit/cast.ts';
import { also, between, gunPlace, nod, posed, stand, withoutGun } from '../acting.ts';
import { faceCam, proneCam } from '../lair.ts';
import { helmeted, pressHulmar, seated, wsProps } from '../lessons.ts';
import { WS } from '../places.ts';
import {
  type Actor,
  armed,
  clamp,
  lerp,
  M4,
  playing,
  type Scene,
  type SceneFx,
  type SceneProp,
  says,
  V3,
  zcam,
  zp,
  zprop,
} from '../scene.ts';
import { card, hud, hulmarHelmet } from '../stage.ts';
import type { Shot } from '../timeline.ts';

/** Seen from the pupil's side. */
const fromThere = { sunDir: [-0.45, -0.7, 0.55] } as const;

/**
 * options come last, so an nk given there replaces the nodding one as a whole.
 */
const stood = (t: number, options = {}) =>
  stand('tinkrel', 0.25, 0.3, Math.PI + 0.35, { nk: [0.02, nod(t), 0], ...options });
/**
 * Depends on t alone, so introduction, repeats and louder show the same machine in the same state
 * on both sides of a cut.
 */
const sentry = (t: number): SceneProp => {
  // Four beeps 0.4 seconds apart, each tipping it for 0.2. repeats has the same four times for its
  // green glow, so the two lists have to be changed together.
  const beeps = [272.35, 272.75, 273.15, 273.55].some((at) => t > at && t < at + 0.2);
  // The burst lasts from 275.9 to 277.5. louder repeats the 277.5 for its flashes, its shake and
  // his jolts, which all have to end with it.
  const fires = t > 275.9 && t < 277.5;
  return zprop(WS, 'sentry3', -2.4, fires ? 0.02 * Math.sin(t * 90) : 0, -2.6, {
    yaw: 0.75,
    s: 1.3,
    pitch: beeps ? 0.1 : fires ? -0.05 : 0,
  });
};
/**
 * Exchanges the standing sentry for the moving one in the same place in the list and passes every
 * other prop through as it is.
 */
const workbench = (props: readonly SceneProp[], t: number): SceneProp[] =>
  props.map((prop) => (prop.kind === 'sentry3' ? sentry(t) : prop));
/**
 * Adds the guitar to the pose from stood. louder, topMarks and copies call it with false and then
 * take the guitar off again, the first two after asking gunPlace where it was.
 */
const guitarIn = (t: number, isPlaying: boolean): Actor =>
  armed({
    cls: 'tinkrel',
    team: 'tarq',
    eyewear: 'none',
    gun: 'guitar',
    gunOpts: isPlaying ? playing(t, 2.5) : {},
    grips: { L: 'grip', R: 'open' },
    face: says('tinkrel', t, { mouth: 'smile' }),
    pose: stood(t),
  });

function introduction(t: number, lt: number): Scene {
  const pose = stood(t, { hR: [-0.1, 0.42, 0.3], hL: [0.12, 0.4, 0.3] });
  const him: Actor = {
    cls: 'tinkrel',
    team: 'tarq',
    eyewear: 'none',
    grips: { L: 'open', R: 'grip' },
    face: says('tinkrel', t, { mouth: 'smile' }),
    pose,
  };
  // From here the camera looks from the other side, so the light is turned round with it. The
  // green glow begins a tenth of a second after this cut.
  const isFront = t > 265.6;
  const light =
    t > 265.7 && t < 266.6
      ? [{ kind: 'glow', p: zp(WS, -2.1, 1.35, -2.3), s: 0.7, col: [0.3, 1, 0.4], alpha: 0.9 } as SceneFx]
      : [];
  return {
    set: 'workshop',
    actors: [him],
    props: workbench(wsProps(him), t),
    fx: light,
    ...(isFront && { envOver: fromThere }),
    camera: isFront
      ? zcam(WS, [-0.7, 1.15, -2.3], [0.15, 0.94, 0.2], 40)
      : zcam(WS, [1.55 - 0.06 * lt, 1.5, 2.5], [-1.1, 0.82, -1.5], 42),
  };
}
function repeats(t: number, lt: number): Scene {
  // He plays for 1.7 seconds and stops at 272.1; the sentry answers from 272.35, so the two never
  // sound over each other.
  const him = guitarIn(t, t > 270.4 && t < 272.1);
  // Each beep gives a glow of 0.22 seconds, shorter than the 0.4 between them, so there is one
  // glow at most. Between beeps the filter leaves an empty list.
  return {
    set: 'workshop',
    actors: [him],
    props: [sentry(t), zprop(WS, 'deskLamp', 2, 0.95, -2.5, { yaw: -0.4, s: 1.2 })],
    envOver: fromThere,
    fx: [272.35, 272.75, 273.15, 273.55]
      .filter((at) => t > at && t < at + 0.22)
      .map(() => ({ kind: 'glow', p: zp(WS, -2.05, 1.3, -2.2), s: 0.8, col: [0.3, 1, 0.4], alpha: 1 })),
    camera:
      t > 274.1 && t < 275.6
        ? faceCam(him, 1.4, 0.02, -0.25, 34, { lu: -0.06 })
        : zcam(WS, [2.75 - 0.04 * lt, 1.4, -1.35], [-0.8, 0.72, -0.72], 44),
  };
}
/** Louder. */
function louder(t: number, lt: number): Scene {
  const him = guitarIn(t, false);
  // The order is firing at 275.9, first hit at 276.1, guitar in two at 276.9, silence at 277.5 and
  // a bubble after 277.7. The sparks and dust below repeat 276.1 and 276.9 as plain numbers.
  const hit = t > 276.1;
  const jolts = t < 277.5 && hit ? 0.06 * Math.sin(t * 60) : 0;
  const broken = t > 276.9;
  // Taken from him before the shaking and while he still has the guitar. The halves and sparks
  // therefore have a steady place even after the gun has been removed from the actor.
  const place = gunPlace(him);
  const shaken = also(posed(him, { sp: [-0.1 + jolts, jolts, 0] }), {
    face: { mouth: hit ? 'o' : 'smile', eyes: hit ? 'wide' : 'half' },
    ...(broken && { gun: undefined as never }),
  });
  // Goes from 0 to 1 in 0.45 seconds. Sideways the half moves evenly, but its height uses fall *
  // fall: halfway through the time it has dropped only a quarter of the way, so it gathers speed
  // until it rests at 0.07. Entries 12 to 14 of the matrix are its position.
  const fall = clamp((t - 276.9) / 0.45);
  return {
    set: 'workshop',
    actors: [broken ? withoutGun(shaken) : shaken],
    props: [
      sentry(t),
      ...(broken
        ? [
            { kind: 'guitarHalfB', M: place },
            {
              kind: 'guitarHalfA',
              at: [place[12]! - 0.1 * fall, lerp(place[13]!, 0.07, fall * fall), place[14]! - 0.35 * fall],
              pitch: -1.5 * fall,
              yaw: 0.8,
            },
          ]
        : []),
    ],
    fx:
      t < 277.5
        ? [0, 1].map((k) => ({
            kind: 'flash',
            p: zp(WS, -1.75 + k * 0.45, 0.85, -1.95 - k * 0.4),
            s: 0.5 + 0.3 * Math.sin(t * 77 + k * 2),
            col: [1, 0.9, 0.6],
            alpha: 0.9,
            spin: t * 40 + k,
          }))
        : [],
    blasts: [
      { kind: 'sparks', at: M4.point(place, [0, 0, 0.1]), from: 276.1 },
      { kind: 'sparks', at: M4.point(place, [0, 0.1, 0.1]), from: 276.6, seed: 3 },
      { kind: 'dust', at: M4.point(place, [0, 0, 0.1]), from: 276.9, size: 0.6, colour: [0.85, 0.65, 0.4] },
    ],
    envOver: fromThere,
    hud: hud(t, { bubbles: t > 277.7 ? [{ at: zp(WS, -2.4, 1.5, -2.6), kind: 'imp', size: 60 }] : [] }),
    camera: zcam(WS, [2.7 - 0.05 * lt, 1.4, -1.3], [-0.8, 0.72, -0.7], 44, {
      shake: t < 277.5 ? 0.06 : 0,
      shakeT: t * 9,
    }),
  };
}
function topMarks(t: number, lt: number): Scene {
  // Keeps his guitar so that gunPlace can tell where the remaining half belongs; the actor on show
  // is the copy without it.
  const him = guitarIn(t, false);
  // He is stunned for the first second and then smiles bravely. The smoke starts from 0 on the
  // film clock, so it is well under way when the shot opens.
  return {
    set: 'workshop',
    actors: [
      also(withoutGun(him), {
        face: says('tinkrel', t, {
          mouth: lt < 1 ? 'o' : 'smile',
          eyes: lt < 1 ? 'wide' : 'half',
          brows: lt < 1 ? 'up' : 'sad',
        }),
        tint: [0.72, 0.66, 0.62],
      }),
    ],
    props: [{ kind: 'guitarHalfB', M: gunPlace(him) }, zprop(WS, 'deskLamp', 2, 0.95, -2.5, { yaw: -0.4, s: 1.2 })],
    blasts: [{ kind: 'smoke', at: V3.add(him.pose!.p!, [0.1, 0.7, 0.1]), from: 0, size: 0.16 }],
    envOver: fromThere,
    camera: faceCam(him, 1.55 - 0.05 * lt, 0.04, 0.25, 36, { lu: -0.1 }),
  };
}
function failed(_: number, lt: number): Scene {
  // Fixed times make a still picture of the previous shot: t 281.1 lies just before its end, and
  // lt 2.8 is past the stunned first second. Only the title moves, fading in over a quarter of a
  // second.
  const scene = topMarks(281.1, 2.8);
  return {
    ...scene,
    cards: [
      { flat: [0.25, 0, 0, 0.35], x: 0, y: 0, w: 960, h: 540, alpha: 0.99 },
      { tex: 'missionFailed', x: 0, y: 0, w: 960, h: 540, alpha: clamp(lt * 4) * 0.999 },
    ],
    grade: [0.8, 0.62, 0.6, 0.8],
    hud: null,
  };
}
/** An audience of his own making. */
function copies(t: number, lt: number): Scene {
  // For 1.3 seconds all four raise the right hand together; the camera has gone close to them at
  // 290, just before.
  const asks = t > 290.3 && t < 291.6;
  const all = seated(t);
  // Math.floor makes the heads jerk to a new angle twice a second instead of gliding, and at * 0.3
  // sets each one 0.15 seconds apart from the next. The first four from seated are the copies and
  // the fifth is the healer, so it must return at least five in that order.
  const made = all.slice(0, 4).map((actor, at) =>
    also(actor, {
      face: says('copies', t, { eyes: 'half', mouth: 'shut' }),
      grips: { L: 'relax', R: asks ? 'open' : 'relax' },
      pose: {
        nk: [asks ? -0.1 : 0, 0.12 * Math.sin(Math.floor(t * 2 + at * 0.3)), 0],
        ...(asks && { hR: [-0.2, 0.66, 0.12] as const }),
      },
    }),
  );
  const healer = also(all[4]!, { face: says('salvik', t, { eyes: 'half', mouth: 'shut' }) });
  // The pose after the spread replaces the one from guitarIn, which stands elsewhere. He is in the
  // scene only until 290, so he is gone when the camera moves in.
  const him: Actor = withoutGun({
    ...guitarIn(t, false),
    pose: stand('tinkrel', 0.75, 2.6, Math.PI + 0.35, {
      nk: [0.05, 0, 0],
      hR: [-0.3, 0.02, 0.32],
      hL: [0.3, 0.02, 0.32],
    }),
  });
  // The bolts are placed by solving the pose of made, not of all, so they follow the jerking heads
  // and the raised hands' posture.
  return {
    set: 'workshop',
    actors: [...made, healer, ...(t < 290 ? [him] : [])],
    props: [
      zprop(WS, 'sentry', -2.9, 0, -1.7, { yaw: 0.7, s: 1.3 }),
      // He wanted to be on the safe side.
      zprop(WS, 'paper', -2.66, 0.58, -1.42, { yaw: 0.7, s: 0.46, tex: 'tinkrelMask' }),
    ],
    things: made.map((actor) => ({ thing: 'copyBolt', M: GlimmetCast.solve('tinkrel', actor.pose!).head })),
    camera:
      t < 290
        ? zcam(WS, [1.5 - 0.08 * lt, 1.6, 4.3], [-0.35, 0.55, 0], 44)
        : t < 292.7
          ? zcam(WS, [-0.1, 0.95, 2.8], [-0.75, 0.62, -0.2], 44)
          : proneCam(healer, 1.25, 0.08, 0.3, 38),
  };
}
function protectedNow(t: number, lt: number): Scene {
  const row = [
    helmeted('zippet', -1.25, 0, 0.2, { sit: true, team: 'tarq' }),
    helmeted('hulmar', 0, -0.35, 0, { sit: true }),
    helmeted('korvash', 1.35, 0, -0.2, { sit: true }),
  ];
  // The cast gives three certain actors instead of possibly undefined ones; it holds only while
  // row has exactly these three in this order.
  const [z, h, k] = row as [Actor, Actor, Actor];
  return {
    set: 'workshop',
    actors: [
      posed(z, { nk: [-0.05, 0.4 * Math.sin(t * 3), 0] }),
      also(h, { face: says('hulmar', t, { eyes: 'half', mouth: 'smile' }) }),
      posed(k, { nk: [0, -0.2, 0], ...(lt > 3.4 && { hR: [-0.1, 0.35, 0.3] as const }) }),
    ],
    props: [zprop(WS, 'speaker', -3.4, 0, -3.2, { yaw: 0.5 })],
    camera: zcam(WS, [0.25, 1.15, 4.2 - 0.08 * lt], [0.05, 0.72, -0.2], 42),
  };
}
function press(t: number, lt: number): Scene {
  // One ramp of 0.3 seconds drives both the press and the camera's tilt. Halfway through it the
  // calm face is dropped and the one from pressHulmar takes over.
  const k = between(t, 308.3, 308.6);
  const him = also(
    pressHulmar(t, k),
    k > 0.5 ? {} : { face: says('hulmar', t, { eyes: 'half', brows: 'flat', mouth: 'shut' }) },
  );
  // The camera closes in from 1.75 to 1.25 in 0.25 seconds, slightly ahead of k, and drifts nearer
  // with lt all the while.
  return {
    set: 'workshop',
    actors: [him],
    props: [],
    camera: faceCam(him, lerp(1.75, 1.25, between(t, 308.3, 308.55)) - 0.02 * lt, 0, 0.15, 38, {
      lu: lerp(-0.22, -0.02, k),
    }),
    post: { flash: t > 309.2 ? clamp(0.8 - (t - 309.2) * 4) : t > 310 ? clamp(0.8 - (t - 310) * 4) : 0 },
  };
}
function love(_t: number, lt: number): Scene {
  const isClose = lt > 2;
  const scene = hulmarHelmet(lt, isClose);
  // He speaks from lt 2.3 to 3.9, shortly after the close view begins at 2. says needs film time,
  // so 311, this shot's start, is added back to lt and has to change with the table.
  const speaks = lt > 2.3 && lt < 3.9;
  const actors = scene.actors!.map((actor) =>
    speaks
      ? also(actor, {
          face: says('hulmar', 311 + lt, { mouth: 'smile', eyes: 'half', mask: 0x1c1a1a }),
          pose: { hR: [-0.16, 0.2, 0.38] },
        })
      : actor,
  );
  // Takes the mask off the face whether or not he is speaking, so both branches end alike. It
  // needs a first actor who has a face.
  const { mask: _, ...open } = actors[0]!.face!;
  // Swings between 1 and 1.04. The card's offsets grow with its size, so the image point (640,
  // 338) stays at (480, 190) on the screen while the rest swells round it. At 1 the card runs from
  // -160 to 1120 and from -148 to 572, so its edges stay outside the 960 by 540 picture.
  const beat = 1.02 + 0.02 * Math.sin(lt * 5);
  return {
    ...scene,
    actors: [{ ...actors[0]!, face: open }],
    envOver: {},
    cards: [{ tex: 'heartMask', x: 480 - 640 * beat, y: 190 - 338 * beat, w: 1280 * beat, h: 720 * beat }],
  };
}

/**
 * No gaps between the rows. The 1.7 for 'resume' is its own length, 285.6 - 283.9, and has to
 * follow if either time changes.
 */
export const shots: readonly Shot[] = [
  [261.2, 268.7, 'introduction', introduction],
  [268.7, 275.6, 'repeats', repeats],
  [275.6, 278.6, 'louder', louder],
  [278.6, 281.2, 'topMarks', topMarks],
  [281.2, 283.9, 'failed', failed],
  [283.9, 285.6, 'resume', (_, lt) => card('resumeText', lt, 1.7, { from: 1.04, to: 1 })],
  [285.6, 297, 'copies', copies],
  [297, 303, 'helmets', protectedNow],
  [303, 311, 'press', press],
  [311, 317, 'love', love],
];
