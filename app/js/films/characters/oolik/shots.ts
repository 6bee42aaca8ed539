/*
 * Turns a moment of the film into one picture: shotAt clamps the time, finds the running shot in
 * timeline and calls it, and the shot answers with a Frame of camera, light, cast, props and
 * effects. Times are counted on the film's own clock, so numbers in a shot, in the timeline and in
 * the sound cues can be compared directly. The shots built here work everything out from t and
 * store nothing between calls. People come posed from crowd or are posed on the spot with body and
 * talk. The book takes its matrix from Dunmo's finished pose, so a cast is made before its props.
 */
import { before, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { ring } from '#kits/films/tracks.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { bookOf, crowd, faceOf, headOf, holding } from './acting.ts';
import { body, type Keys, strut, talk } from './body.ts';
import type { Acted, Who } from './cast.ts';
import { SLOT } from './diner.ts';
import type { LightRequest } from './light.ts';
import { duration, speech } from './lines.ts';
import {
  cameraTrack,
  coinM,
  dictM,
  type Frame,
  guitarM,
  record,
  S4_CAM,
  shotDrovik,
  shotGuitar,
  shotStool,
  shotWide,
} from './script.ts';

type Point = readonly number[];
const back = Math.PI;

/**
 * The points are copied, so the camera never shares an array with its caller. A roll of 0 spreads
 * to nothing, and the key is then left out of the result.
 */
const still = (eye: Point, at: Point, fov: number, roll = 0): Placed => ({
  eye: [...eye] as Placed['eye'],
  at: [...at] as Placed['at'],
  fov,
  ...(roll && { roll }),
});
/** Lamps of the jukebox: whoever asks it for something has its light on his face. */
const byJuke: LightRequest = { base: 'juke', points: [{ pos: [-3, 1.5, -4.2], color: [0.5, 0.4, 0.36] }] };
const six: readonly Who[] = ['oddrick', 'vesmi', 'tarrun', 'dunmo', 'fandro', 'wistel'];
/**
 * Everybody but wistel, whom shotWistel poses by hand at the table.
 */
const five = six.slice(0, 5);

/** What lies or hangs somewhere by itself, whoever is in the picture. */
const dictionary = (t: number) => ({ kind: 'dict', m: dictM(t) });
/**
 * The book is placed from Dunmo's pose, so hand in the very cast that is drawn; another one would
 * leave it beside his hands. Without him the list is empty and can still be spread into the props.
 */
const withBook = (cast: readonly Acted[]) => {
  const dunmo = cast.find(({ who }) => who === 'dunmo');
  return dunmo ? [{ kind: 'history', m: bookOf(dunmo) }] : [];
};
const tube = { kind: 'tube', off: [0, -0.13, 0.02], rx: Math.PI } as const;
/**
 * Gives fandro his tube and passes everybody else through as the same object. The order stays as
 * it was, and a cast without fandro comes out with the same people in it.
 */
const armed = (cast: Acted[]) => cast.map((each) => (each.who === 'fandro' ? holding(each, tube) : each));

// ── The coin in the air, and everybody who wants it ──

const wishers: readonly (readonly [Who, Keys])[] = [
  [
    'oddrick',
    {
      x: 0.22,
      z: -2.42,
      yaw: back + 0.12,
      hR: [-0.3, 0.3, 0.34],
      hL: [0.3, 0.24, 0.34],
      handL: 'spread',
      handR: 'spread',
    },
  ],
  [
    'vesmi',
    { x: 0.86, z: -1.9, yaw: back - 0.2, hR: [-0.06, 0.2, 0.3], hL: [0.06, 0.2, 0.3], handL: 'open', handR: 'open' },
  ],
  ['fandro', { x: -0.5, z: -2.02, yaw: back + 0.25, hR: [-0.3, 0.4, 0.3], handR: 'spread' }],
  ['dunmo', { x: -0.95, z: -1.2, yaw: back + 0.4 }],
  [
    'tarrun',
    { x: 0.3, z: -1.1, yaw: back, hR: [-0.3, 0.6, 0.1], hL: [0.3, 0.6, 0.1], handL: 'spread', handR: 'spread' },
  ],
  ['wistel', { x: 1.6, z: -0.8, yaw: back - 0.45 }],
];

/**
 * Two scenes in one shot: until 8.2 the wishers stare up under the jukebox light, after that the
 * cast is empty and the light is that of day. The coin is there throughout. From 8.47, when the
 * coin is heard, the glow appears; squaring ring and adding 0.1 keeps its size at 0.1 or more,
 * whatever sign ring has.
 */
function shotCoin(t: number): Frame {
  const isIn = t > 8.47;
  return {
    camera: S4_CAM(t),
    light:
      t < 8.2
        ? { base: 'juke', points: [{ pos: [0.2, 2.2, -3.9], color: [0.6, 0.58, 0.56] }] }
        : { base: 'day', points: [{ pos: [-2.3, 1.6, -3.6], color: [0.6, 0.56, 0.5] }] },
    cast:
      t < 8.2
        ? wishers.map(([who, keys], at) => {
            // Each wisher runs 0.1 seconds ahead of the one before, so that the heads do not sway
            // in step. At 6.74 the first has since 0 and the third has 0.2.
            const since = t - 6.74 + at * 0.1;
            const nk = [-0.26 + 0.03 * Math.sin(since * 2), 0.08 * Math.sin(since), 0];
            // These come after the spread and win over the wisher's own keys: place and hands may
            // differ, but the lean and the face are the same for all six.
            return { who, pose: body(who, { ...keys, nk, sp: [-0.08, 0, 0], eyes: 'wide-up', mouth: 'o' }) };
          })
        : [],
    props: [{ kind: 'coin', m: coinM(t) }],
    ...(t < 8.2 && { soft: 0 }),
    jukeLit: isIn ? rise(t, 8.5, 8.8) * 0.7 : 0,
    ...(isIn && {
      glows: [
        {
          p: [-2.9, 1, -4.7],
          s: 0.5 * ring(t, 8.47, 1, 4) ** 2 + 0.1,
          a: 0.7 * (1 - rise(t, 8.5, 8.85)),
          col: [1, 0.9, 0.6],
        },
      ],
    }),
  };
}

// ── Before the jukebox ──

/** It speaks, and its lamps speak with it. */
const jukeVoice = (t: number) => clamp(mouthOf(speech, 'juke', t).open * 1.3);

/**
 * The two keys stand at the start of this shot and at the start of the next. If either cut moves
 * in the timeline, they have to move with it.
 */
const jukeCam = cameraTrack([
  [8.85, [-2.35, 1.42, -2.75], [-3.18, 0.98, -5], 38],
  [10.4, [-2.55, 1.32, -3.05], [-3.2, 1, -5], 37],
]);
/**
 * In silence the lamps rest at 0.35 and the glow at 0.1. A full voice takes them to 1 and 0.8, and
 * both read the same jukeVoice, so they cannot drift apart.
 */
const shotJuke = (t: number): Frame => ({
  camera: jukeCam(t),
  light: { points: [{ pos: [-2.4, 2, -3.2], color: [0.4, 0.36, 0.34] }] },
  cast: [],
  jukeLit: 0.35 + 0.65 * jukeVoice(t),
  glows: [{ p: [-3.2, 1.16, -4.7], s: 1.5, a: 0.1 + 0.7 * jukeVoice(t), col: [1, 0.6, 0.4] }],
});

/**
 * Seen from the jukebox. The last shot plays this one again with its time shifted, so that 59.28
 * arrives here as 10.58, just before the jolt at 10.62. Times in here are therefore not always
 * film time.
 */
function shotMine(t: number): Frame {
  const jolt = ring(t, 10.62, 6, 6) * 0.02;
  const cast = armed(crowd(t, six));
  return {
    camera: still([-3.2, 1.32 + jolt, -4.5], [-3.25, 1.28, -2.2], 62 - 2 * rise(t, 10.4, 11.6)),
    light: byJuke,
    cast,
    props: [dictionary(t), ...withBook(cast)],
  };
}

/** Somebody from the jukebox's side; the others stand behind him as they do. */
function portrait(
  who: Who,
  view: { far?: number; aside?: number; higher?: number; fov?: number; to?: number },
  others: readonly Who[] = [],
) {
  // Distance and aim are taken from the moment given as from. With the start of the shot there,
  // the camera ignores how the head moves later and only comes nearer by to per second: shotVesmi
  // starts at 1.25, and at 13.3, after 1.65 seconds, it is at 1.151. Left out, from equals t, and
  // the camera follows the head without coming nearer.
  return (t: number, from = t): Frame => {
    const cast = armed(crowd(t, [who, ...others]));
    const { far = 1.2, aside = 0.3, higher = 0, fov = 34, to = 0.06 } = view;
    // The head is looked up in a crowd of its own at the starting moment, apart from the cast that
    // is drawn. Facing is fixed at back, since whoever gets a portrait stands turned to the
    // jukebox.
    const [head, facing] = [headOf(crowd(from, [who])[0]!), back];
    const camera = before(V3.add(head, [0, -0.05, 0]), facing, far - to * (t - from), aside, higher, fov);
    return { camera, light: byJuke, cast, props: withBook(cast) };
  };
}
/**
 * Fixes the start of a portrait. The same number stands in the timeline entry, and the two must
 * change together, or the camera begins its approach too near or too far.
 */
const from = (shot: (t: number, from: number) => Frame, start: number) => (t: number) => shot(t, start);

const shotVesmi = portrait('vesmi', { far: 1.25, aside: -0.32 }, ['fandro', 'dunmo']);
/**
 * Comes nearer at twice the usual pace: from 1.05 down to 0.84 by 15.05.
 */
const shotShy = portrait('fandro', { far: 1.05, aside: -0.6, to: 0.12 });

function shotSquat(t: number): Frame {
  const cast = crowd(t, ['tarrun', 'dunmo']);
  return {
    camera: still([-2.15, 0.82, -4.55], [-2.55, 0.92, -2.6], 46 - 1.5 * rise(t, 15, 17.4)),
    light: byJuke,
    cast,
    props: withBook(cast),
  };
}

/** He walks up with the mustard before him, as he has seen it done. */
const toLens = (t: number) => [-3.5, lerp(-1.5, -3.5, clamp((t - 17.3) / 1.9))];
/** Whoever stands beside his way shows that he has understood. */
const handsUp: Partial<Keys> = {
  hR: [-0.36, 0.5, 0.12],
  hL: [0.36, 0.5, 0.12],
  eR: [-1, -0.2, 0],
  eL: [1, -0.2, 0],
  handL: 'spread',
  handR: 'spread',
  eyes: 'wide',
  mouth: 'o',
};
/**
 * T is also the gap between the step sounds at 17.4, 17.78, 18.16 and so on, and t0 is the moment
 * toLens starts to move. A new pace here needs new cues there.
 */
const gait = { t0: 17.3, T: 0.38, width: 0.1, lift: 0.09, dip: 0.05, bob: 0.03, twist: 0.12, lean: 0.06, yaw: back };
const aims = {
  hR: [-0.06, 0.2, 0.5],
  eR: [-0.7, -0.7, 0],
  handR: 'hold',
  hL: [0.02, 0.12, 0.42],
  eL: [0.8, -0.6, 0],
  handL: 'hold',
} as const;

function fandroAims(t: number): Acted {
  // The walk is held at 19.2, where toLens has reached its end (17.3 plus 1.9). Without the limit
  // the legs would go on stepping on the spot.
  const walks = strut('fandro', toLens, Math.min(t, 19.2), gait, { ...aims, nk: [0.06, 0, 0.05] });
  // The pose from strut already has its place in the room, so talk gets 0 for x and z; the real
  // ones would count twice. Where talk comes before body, as in shotMustard, the keys keep their
  // true x and z. The face is spread last so that it replaces that of the walk.
  return { who: 'fandro', pose: talk({ ...walks, x: 0, z: 0, ...faceOf('fandro', t) }, 'fandro', t), held: [tube] };
}
const shotHands = (t: number): Frame => ({
  camera: still([-3.4, 1.22, -4.6], [-3.5, 1.28, -2.2], 46, 0.04),
  light: byJuke,
  cast: [
    fandroAims(t),
    { who: 'vesmi', pose: body('vesmi', { x: -4.28, z: -2.4, yaw: back - 0.3, ...handsUp }) },
    { who: 'oddrick', pose: body('oddrick', { x: -2.66, z: -2.3, yaw: back + 0.3, ...handsUp, nk: [-0.05, -0.2, 0] }) },
  ],
});
function shotHot(t: number): Frame {
  const since = t - 20.6;
  // The hands after the spread replace those in aims, while elbows and grip stay the same. That
  // raises the tube nearer to his face.
  const pose = body('fandro', {
    x: -3.9,
    z: -2.55,
    yaw: back,
    ...aims,
    hR: [-0.05, 0.33, 0.44],
    hL: [0.06, 0.24, 0.36],
    nk: [0.14, 0.08, 0.12 * ease(since)],
    sp: [0.1, 0, 0],
    eyes: 'squint',
    mouth: 'smirk',
  });
  return {
    camera: still([-3.74, 1.42, -3.76 + 0.06 * since], [-3.9, 1.4, -2.5], 36, -0.06),
    light: byJuke,
    cast: [{ who: 'fandro', pose: talk({ ...pose, x: 0, z: 0 }, 'fandro', t), held: [tube] }],
  };
}

/** Behind his counter nobody has ever been in danger. */
function shotMustard(t: number): Frame {
  // The eyes close for the first 0.12 seconds of every fourth second, which in this shot falls at
  // 20. The right hand circles with sin and cos of t * 7.
  const drovik = body(
    'drovik',
    talk(
      {
        x: -0.95,
        z: -3.82,
        yaw: -0.55,
        sp: [0.12, 0, 0],
        nk: [0.02, -0.35, 0],
        hLw: [-0.66, 1.04, -3.34],
        hRw: [-1.3 + 0.06 * Math.sin(t * 7), 1.05, -3.3 + 0.05 * Math.cos(t * 7)],
        eL: [0.8, -0.3, -0.4],
        eR: [-0.8, -0.3, -0.4],
        handL: 'fist',
        handR: 'open',
        eyes: t % 4 < 0.12 ? 'closed' : 'half',
        mouth: 'flat',
      },
      'drovik',
      t,
    ),
  );
  // The rag uses the same speed and the same widths of swing as the right hand, 0.06 across and
  // 0.05 in depth. Change one without the other and the cloth slides out from under the hand.
  return {
    camera: still([-1.95, 1.52, -2.2], [-0.92, 1.32, -3.8], 36),
    light: { points: [{ pos: [-2.4, 2, -2.9], color: [0.42, 0.4, 0.38] }] },
    cast: [{ who: 'drovik', pose: drovik }],
    props: [{ kind: 'rag', m: M4.translate(-1.34 + 0.06 * Math.sin(t * 7), 0.968, -3.2 + 0.05 * Math.cos(t * 7)) }],
  };
}

const shotHistory = portrait('dunmo', { far: 1.35, aside: 0.42, higher: -0.08, fov: 38 });
const shotWhoWon = portrait('oddrick', { far: 1.25, aside: -0.4, fov: 36 }, ['vesmi']);
const shotDrummer = portrait('dunmo', { far: 1.05, aside: 0.3, fov: 36, to: 0.1 });

const splat = 27.3;
/** The page at which it always opens. */
function shotPage(t: number): Frame {
  const page = M4.chain(M4.translate(-2.1, 1.2, -2.6), M4.rotY(back + 0.05));
  // The blot grows from nothing between 27.28 and 27.35, and ring lets it swing about its size
  // afterwards. The prop is left out before that, so that no matrix with a scale of 0 is handed
  // on.
  const k = rise(t, splat - 0.02, splat + 0.05) * (1 + 0.25 * ring(t, splat + 0.04, 5, 9));
  // It creeps down by 0.006 per second and grows longer as it does. At 28 it has sunk by 0.0042
  // and is about 5 percent taller. As its matrix is chained to the page, it sticks there if the
  // page is moved.
  const drops = 0.006 * Math.max(0, t - splat);
  return {
    camera: still([-2.13 + 0.01 * (t - 27), 1.21, -3.0 + 0.02 * (t - 27)], [-2.1, 1.2, -2.6], 33, 0.03),
    light: { ...byJuke, points: [{ pos: [-2.3, 1.6, -3.3], color: [0.5, 0.48, 0.44] }] },
    cast: [],
    props: [
      { kind: 'page', m: page },
      ...(t > splat - 0.02
        ? [
            {
              kind: 'mustard',
              m: M4.chain(page, M4.translate(0.004, 0.062 - drops, 0.004), M4.scale(k, k * (1 + drops * 12), 1)),
            },
          ]
        : []),
    ],
  };
}

function shotBegins(t: number): Frame {
  const cast = armed(crowd(t, ['dunmo', 'tarrun']));
  // Takes the first of the cast for Dunmo, so he has to stay first in the list given to crowd.
  const [dunmo] = cast as [Acted];
  // One matrix for both props: the mustard is chained to the book and goes wherever his hands take
  // it.
  const book = bookOf(dunmo);
  const head = headOf(dunmo);
  return {
    camera: before(V3.add(head, [0, -0.08, 0]), back, 1.25 - 0.08 * (t - 28), 0.16, 0.02, 37),
    light: byJuke,
    cast,
    props: [
      { kind: 'history', m: book },
      { kind: 'mustard', m: M4.chain(book, M4.translate(0.02, 0.02, 0.026), M4.scale(1.2)) },
    ],
  };
}

/** One face, too near, and a little louder than the one before. */
const shout =
  (who: Who, start: number, roll: number, others: readonly Who[] = []) =>
  (t: number): Frame => {
    // Unlike in a portrait, the head is looked up anew at each moment, so the camera goes along
    // with it. It is taken from cast[0], which is why the shouter leads the list.
    const cast = crowd(t, [who, ...others]);
    const head = headOf(cast[0]!);
    // A short push from 0.08 seconds after the cut, taken off the distance of 0.82. The roll also
    // shifts the camera sideways by twice its amount: -0.1 puts it at -0.2.
    const punch = 0.1 * ring(t, start + 0.08, 4, 8);
    return {
      camera: { ...before(head, back, 0.82 - punch, roll * 2, -0.06, 36), roll },
      light: byJuke,
      cast: armed(cast),
    };
  };

// ── Whoever reads a dictionary does not want to know how it ends ──

const atTable: Keys = {
  x: -3.3,
  z: 0.12,
  yaw: 0,
  h: 0.6,
  fLw: [-3.2, 0.078, 0.42],
  fRw: [-3.4, 0.078, 0.42],
};

function shotWistel(t: number): Frame {
  const quiet = rise(t, 32.1, 32.4);
  const slam = rise(t, 34.1, 34.3);
  const throws = rise(t, 35.42, 35.62);
  const b = dictM(t);
  // Carries a point on the dictionary into the room. The hands are set from it, 0.15 to either
  // side of the middle, and so stay on the book while dictM moves it, even through the throw.
  const edge = (x: number) => M4.point(b, [x, -0.03, -0.03]);
  // He starts bent over the page, straightens while quiet rises, nods down with slam and pitches
  // forward with throws. At the end of the throw sp is 0.2 - 0.12 + 0.3 = 0.38 and h is 0.7.
  const keys: Keys = {
    ...atTable,
    h: 0.6 + 0.1 * throws,
    sp: [0.2 - 0.12 * quiet + 0.3 * throws, 0, 0],
    nk: [lerp(0.3, -0.04, quiet) - 0.05 * slam, 0.14 * Math.sin(t * 3.1) * quiet, 0.05 * Math.sin(t * 5)],
    ...faceOf('wistel', t),
    hLw: V3.add(edge(0.15), [0.02, 0, -0.06]),
    hRw: V3.add(edge(-0.15), [-0.02, 0, -0.06]),
    eL: [1, -0.4, -0.1],
    eR: [-1, -0.4, -0.1],
    handL: 'hold',
    handR: 'hold',
  };
  // A cut inside the shot: from 33.75 the camera stands nearer and creeps in from there. The pose
  // does not know of it and runs on unbroken.
  const near = t >= 33.75 ? 1 : 0;
  const quarrel = armed(crowd(t, five));
  return {
    camera: near
      ? still([-3.08, 1.2, 1.72 - 0.08 * (t - 33.75)], [-3.36, 1.1, 0.2], 37)
      : still([-2.6, 1.42, 2.35], [-3.3, 1.08, 0.1], 38),
    light: { base: 'day', points: [{ pos: [-2.6, 1.9, 1.9], color: [0.3, 0.28, 0.26] }] },
    cast: [{ who: 'wistel', pose: body('wistel', talk(keys, 'wistel', t)) }, ...quarrel],
    props: [{ kind: 'dict', m: b }, ...withBook(quarrel)],
    ...(t > 35.64 && { smear: [0.01, 0.05, 0.4] }),
  };
}

/**
 * Lies between the clang at 36.74 and the punch at 36.76 in the sound cues; flight, jolt, flash
 * and fall all hang on it.
 */
const hits = 36.75;
/**
 * How far each one steps aside along x. Whoever is not listed stays where he is.
 */
const wayOut: Partial<Record<Who, number>> = { oddrick: -0.46, vesmi: -0.5, fandro: -0.4, tarrun: 0.22, dunmo: 0.12 };
/** Over all heads, pages open like the wings of something that was never meant to fly. */
function shotFlight(t: number): Frame {
  const k = clamp((t - 35.85) / (hits - 35.85));
  // A straight line with an arch on top. The arch is 0 at both ends and highest at k = 0.5, where
  // it adds 0.465 to the 1.31 of the line, so the book passes at about 1.78.
  const at = V3.add(V3.lerp([-3, 1.5, -0.6], [-3.2, 1.12, -4.72], k), [0, 0.75 * 4 * k * (1 - k) * 0.62, 0]);
  const fallen = Math.max(0, t - hits);
  // After the hit it drops as a falling thing does, 4.9 times the time squared, until it is 1.07
  // lower and lies at 0.05. That takes about 0.47 seconds. The way back from the jukebox ends
  // after half a second.
  const place =
    fallen > 0 ? V3.add(at, [0.1 * fallen, Math.max(-1.07, -4.9 * fallen ** 2), 0.5 * Math.min(fallen, 0.5)]) : at;
  const jolt = 0.05 * ring(t, hits, 8, 6);
  const cast = armed(crowd(t, five)).map((each, index) => {
    // They get out of its way, each to his own side, and stay down until it is over.
    const late = 0.05 * index;
    // Down one after the other, 0.05 seconds apart, and up again together between 37 and 37.5,
    // though a quarter of the crouch remains.
    const duck = rise(t, 35.85 + late, 36.2 + late) * (1 - 0.75 * rise(t, 37, 37.5));
    const aside = V3.mul([wayOut[each.who] ?? 0, 0, 0], rise(t, 35.8, 36.15));
    const { p, sp, fLw, fRw } = each.pose;
    // Feet are fixed to points in the room, so they need the same sidestep as the body or the legs
    // would be pulled askew. The crouch is given to the body alone, and that is what bends the
    // knees.
    const pose = {
      ...each.pose,
      p: V3.add(V3.add(p!, aside), [0, -0.3 * duck, 0]),
      sp: V3.add(sp ?? [0, 0, 0], [0.5 * duck, 0, 0]),
      fLw: V3.add(fLw!, aside),
      fRw: V3.add(fRw!, aside),
    };
    return { ...each, pose };
  });
  return {
    camera: {
      eye: [-2.9 + jolt, 2.12 + jolt, -0.35 - 0.7 * ease(k)],
      at: V3.lerp([-3.1, 1.5, -3.4], [-3.2, 1.1, -4.9], ease(k)),
      fov: 50,
      roll: 0.06 * (1 - k),
    },
    light: { base: 'day', points: [{ pos: [-2.6, 2.4, -1.4], color: [0.3, 0.28, 0.26] }] },
    cast,
    props: [
      {
        kind: 'dict',
        m: M4.chain(
          M4.translate(...place),
          M4.rotY(back + 0.3 * k + fallen),
          M4.rotX(1.2 + k * 7 + Math.min(fallen * 4, 1.5)),
          M4.scale(1.1),
        ),
      },
      ...withBook(cast),
    ],
    jukeLit: t > hits ? Math.max(0, Math.sin(t * 17)) * 0.9 : 0.3,
    ...(t > hits && {
      glows: [{ p: [-3.2, 1.1, -4.6], s: 1.4, a: 0.9 * Math.exp(-(t - hits) * 6), col: [1, 0.86, 0.6] }],
    }),
  };
}

/** It thinks. Then it knows whose song it is. */
function shotOwn(t: number): Frame {
  const lit = jukeVoice(t);
  const glow = rise(t, 39.3, 40.1);
  // The same sin(t * 17) as at the end of shotFlight, so the flicker keeps its beat across the
  // cut, only weaker. From 38 on it is a steady 0.25.
  const dead = t < 38 ? Math.max(0, Math.sin(t * 17)) * 0.3 : 0.25;
  // The strongest of flicker, voice and glow sets the lamps. They are not added up, so speaking
  // while the glow rises cannot push them past full.
  return {
    camera: still([-3 - 0.1 * rise(t, 37.6, 40), 1.2, -3.3 - 0.3 * rise(t, 37.6, 40)], [-3.2, 1.02, -5], 36, 0.02),
    light: { to: 'haze', k: glow * 0.8, points: [{ pos: [-2.6, 2, -3.2], color: [0.34, 0.3, 0.28] }] },
    cast: [],
    props: [
      { kind: 'dict', m: M4.chain(M4.translate(-3.05, 0.13, -4.4), M4.rotY(back + 0.5), M4.rotX(1.42), M4.scale(1.1)) },
    ],
    jukeLit: Math.max(dead, lit, glow),
    glows: [{ p: [-3.2, 1.16, -4.7], s: 1.2 + glow, a: 0.08 + 0.65 * lit + 0.25 * glow, col: [1, 0.7, 0.4] }],
  };
}

// ── The record ──

const golden = (t: number, start: number, seconds = 1.2): Partial<Frame> => {
  // Both shots that use this pass 40 as the start, so the colour carries on over the cut between
  // them; it is complete at 41.2. They spread it last, and its jukeLit of 1 would win over an
  // earlier one.
  const k = rise(t, start, start + seconds);
  return {
    roomTint: V3.lerp([1, 1, 1], [0.82, 0.74, 0.6], k),
    windowTint: V3.lerp([1, 1, 1], [1.1, 0.86, 0.56], k),
    jukeLit: 1,
    dust: { a: 0.4 * k, depth: 2.4 },
  };
};

/** Whoever wanted a slow one, a fast one or a war hears that it was this one. */
function shotListen(t: number): Frame {
  const cast = crowd(t, five);
  const k = rise(t, 40, 41);
  // The lamp's colour starts at that of byJuke and turns golden with k, the same value that brings
  // in the haze.
  return {
    camera: still([-3.3 - 0.12 * (t - 40), 1.36, -4.45], [-3.45, 1.3, -2.3], 52 - 3 * rise(t, 40, 41.9)),
    light: {
      ...byJuke,
      to: 'haze',
      k: k * 0.85,
      sunDir: [0.3, -0.4, 0.86],
      points: [{ pos: [-3.1, 1.6, -4.2], color: V3.lerp([0.5, 0.4, 0.36], [0.42, 0.3, 0.16], k) }],
    },
    cast,
    ...golden(t, 40),
  };
}

/** One foot on the stool, one on the counter: he has practised this. */
function shotClimb(t: number): Frame {
  // Three movements that overlap: the first foot from 41.9 to 42.35, the body from 42.3 to 43.5,
  // the second foot from 42.75 to 43.35. The wooden steps sound at 42.3 and 43.32, as each foot
  // comes down.
  const up = rise(t, 42.3, 43.5);
  const first = rise(t, 41.9, 42.35);
  const second = rise(t, 42.75, 43.35);
  const [x, z] = [lerp(2.3, 2.3, up), lerp(-2.3, -3, up)];
  // Each sin(Math.PI * ...) is 0 at the beginning and the end of its movement, so lean and lifted
  // feet start and finish without a jump. The lean is greatest halfway, at 0.35.
  const keys: Keys = {
    x,
    z,
    yaw: 0.15 + back * (1 - rise(t, 42.6, 43.5)),
    h: lerp(1.42, 1.86, up),
    sp: [0.3 * Math.sin(Math.PI * up) + 0.05, 0, 0],
    fLw: V3.add(V3.lerp([2.36, 0.82, -2.26], [2.4, 1.04, -3], first), [0, 0.14 * Math.sin(Math.PI * first), 0]),
    fRw: V3.add(V3.lerp([2.24, 0.82, -2.2], [2.18, 1.04, -3.06], second), [0, 0.16 * Math.sin(Math.PI * second), 0]),
    eyes: 'dream',
    mouth: 'smile',
    hR: [-0.3, 0.1, 0.2],
    hL: [0.3, 0.1, 0.2],
  };
  // The left hand wipes with sin(t * 8), and the rag in the props below repeats it, so both need
  // the same speed and width.
  const drovik = talk(
    {
      x: 1.5,
      z: -3.86,
      yaw: 0.4,
      nk: [-0.1 - 0.24 * up, 0.1, 0],
      sp: [0.08, 0, 0],
      eyes: t > 43.2 ? 'wide-up' : 'half-right',
      mouth: 'flat',
      hRw: [1.3, 1.05, -3.38],
      hLw: [1.86 + 0.05 * Math.sin(t * 8), 1.05, -3.34],
      eL: [0.9, -0.2, -0.3],
      eR: [-0.9, -0.2, -0.3],
      handL: 'open',
      handR: 'fist',
    } satisfies Keys,
    'drovik',
    t,
  );
  return {
    camera: still([1.25 + 0.1 * up, 1.3, -1.35], [1.92, 1.32 + 0.1 * up, -3.5], 44),
    light: {
      base: 'day',
      to: 'haze',
      k: 0.75 + 0.25 * up,
      points: [{ pos: [1.2, 1.8, -2.2], color: [0.6, 0.48, 0.3] }],
    },
    cast: [
      { who: 'oddrick', pose: body('oddrick', keys) },
      { who: 'drovik', pose: body('drovik', drovik) },
    ],
    props: [{ kind: 'rag', m: M4.translate(1.9 + 0.05 * Math.sin(t * 8), 0.966, -3.3) }],
    ...golden(t, 40),
  };
}

// ── And then it ends ──

/** He stands as the last chord has left him. */
function starAfter(t: number, isAsking = false): Acted {
  // The pose is read just before the end of the record, while he is still playing, and then kept.
  // It counts on shotGuitar having him first in its cast.
  const last = shotGuitar(record.to - 0.001).cast[0]!;
  if (!isAsking) {
    const k = rise(t, 55.2, 56.2);
    return {
      who: 'oddrick',
      pose: {
        ...last.pose,
        eyes: t < 55.5 ? 'joy' : k < 1 ? 'open-left' : 'open-right',
        mouth: t < 55.8 ? 'grin' : 'flat',
      },
    };
  }
  // The hand sets out at 57.1, before shotAsk begins at 57.3, so it is already moving when the
  // picture changes.
  const down = rise(t, 57.1, 57.5);
  // The old hand is taken out because it is where the lerp starts; the rest of the pose is carried
  // over.
  const { hRw, ...pose } = last.pose;
  return {
    who: 'oddrick',
    pose: talk(
      {
        ...pose,
        x: 0,
        z: 0,
        hRw: V3.lerp(hRw!, [1.8, 1.96 + 0.02 * Math.sin(t * 4), -2.66], down),
        eR: [-0.5, -1, -0.2],
        wR: [-0.25, -1.15, 0.55],
        handR: 'open',
        nk: [0.3, -0.2, 0.1],
        sp: [0.16, 0, 0],
        eyes: t > 58.3 ? 'wide-down' : 'sad-down',
        mouth: 'smile',
      },
      'oddrick',
      t,
    ),
  };
}

const drovikAfter = (t: number): Acted => ({
  who: 'drovik',
  pose: body(
    'drovik',
    talk(
      {
        x: 1.5,
        z: -3.86,
        yaw: 0.35,
        sp: [0.04, 0, 0],
        nk: [-0.24, 0.26, 0],
        eyes: t < 56 ? 'dream-right' : 'half-right',
        mouth: t < 56 ? 'smile' : 'flat',
        hRw: [1.28, 1.05, -3.36],
        hLw: [1.78, 1.05, -3.32],
        eL: [0.9, -0.2, -0.3],
        eR: [-0.9, -0.2, -0.3],
        handL: 'fist',
        handR: 'open',
      } satisfies Keys,
      'drovik',
      t,
    ),
  ),
});

/**
 * Leaves out oddrick, whom starAfter brings; with him in the list he would stand there twice.
 */
const dancers: readonly Who[] = ['vesmi', 'tarrun', 'dunmo', 'fandro', 'wistel'];

function shotSilence(t: number): Frame {
  return {
    camera: still([-0.3, 1.75, 2.9 - 0.1 * (t - 55)], [0.85, 1.48, -3], 43),
    light: { base: 'day' },
    cast: [starAfter(t), drovikAfter(t), ...crowd(t, dancers)],
    props: [{ kind: 'guitar', m: guitarM }],
  };
}
const shotClean = (t: number): Frame => ({
  camera: still([1.0, 1.46, -2.0], [1.72, 1.5, -3.8], 42),
  light: { points: [{ pos: [1.2, 2, -2.2], color: [0.36, 0.34, 0.32] }] },
  cast: [starAfter(t), drovikAfter(t)],
  props: [{ kind: 'guitar', m: guitarM }],
});
const shotAsk = (t: number): Frame => ({
  camera: still([1.5, 1.62, -0.75 + 0.08 * (t - 57.3)], [2.2, 2.12, -3], 44),
  light: { points: [{ pos: [1.4, 2.2, -1.4], color: [0.4, 0.38, 0.34] }] },
  cast: [starAfter(t, true), drovikAfter(t), ...crowd(t, ['dunmo'])],
  props: [{ kind: 'guitar', m: guitarM }],
});

/** It has played its own song, so the coin is theirs again. */
function shotReturn(t: number): Frame {
  // First it slides out of the slot, from 58.72 to 58.86, and from 58.88 it falls. By the end of
  // the shot it has fallen for 0.4 seconds and is about 0.76 below the slot.
  const out = clamp((t - 58.72) / 0.14);
  const falls = Math.max(0, t - 58.88);
  const place = V3.add(SLOT, [0.03 * falls, 0.02 - 4.9 * falls ** 2, 0.075 * out - 0.02 + 0.5 * falls]);
  return {
    camera: still([-2.6, 1.1, -4.1], [-2.87, 0.97, -4.79], 39),
    light: { points: [{ pos: [-2.3, 1.6, -3.6], color: [0.6, 0.56, 0.5] }] },
    cast: [],
    props: [
      {
        kind: 'coin',
        m: M4.chain(M4.translate(...place), M4.rotX(falls * 9), M4.rotY(Math.PI / 2 - falls * 3), M4.scale(1.6)),
      },
    ],
    jukeLit: 0.5 * Math.exp(-Math.max(0, t - 58.7) * 5) * rise(t, 58.66, 58.7),
  };
}
/** And so it begins again, as it begins every day. */
const shotAgain = (t: number): Frame => shotMine(t - 59.28 + 10.58);

/**
 * Gets the time of the whole film, not the time since the cut.
 */
export type ShotAt = (t: number) => Frame;
/**
 * Has to start at 0 and stay in rising order, since the search takes the last entry that has
 * begun. A shot has no end of its own: it runs until the next one starts, and the last until the
 * film is over.
 */
export const timeline: readonly (readonly [from: number, name: string, shot: ShotAt])[] = [
  [0, 'wide', shotWide],
  [2.033, 'drovik', shotDrovik],
  [4.1, 'stool', shotStool],
  [6.74, 'coin', shotCoin],
  [8.85, 'juke', shotJuke],
  [10.4, 'mine', shotMine],
  [11.65, 'slow', from(shotVesmi, 11.65)],
  [13.3, 'shy', from(shotShy, 13.3)],
  [15.05, 'squat', shotSquat],
  [17.35, 'hands', shotHands],
  [19.2, 'mustard', shotMustard],
  [20.6, 'hot', shotHot],
  [21.85, 'history', from(shotHistory, 21.85)],
  [24.5, 'whoWon', from(shotWhoWon, 24.5)],
  [25.85, 'drummer', from(shotDrummer, 25.85)],
  [27, 'page', shotPage],
  [28, 'begins', shotBegins],
  [30.22, 'me', shout('oddrick', 30.22, -0.1)],
  [30.77, 'me2', shout('vesmi', 30.77, 0.12)],
  [31.32, 'me3', shout('fandro', 31.32, -0.16, ['vesmi'])],
  [32.1, 'wistel', shotWistel],
  [35.85, 'flight', shotFlight],
  [37.5, 'own', shotOwn],
  [40.05, 'listen', shotListen],
  [41.9, 'climb', shotClimb],
  [44, 'guitar', shotGuitar],
  [55, 'silence', shotSilence],
  [56.15, 'clean', shotClean],
  [57.3, 'ask', shotAsk],
  [58.6, 'return', shotReturn],
  [59.28, 'again', shotAgain],
];

export function shotAt(time: number): { name: string; index: number; frame: Frame } {
  const t = clamp(time, 0, duration);
  // A cut belongs to the new shot: 8.85 already gives juke, and so does 9, with index 4. As t is
  // not below 0 and the first entry starts at 0, one is found.
  const index = timeline.findLastIndex(([start]) => start <= t);
  const [, name, shot] = timeline[index]!;
  return { name, index, frame: shot(t) };
}
