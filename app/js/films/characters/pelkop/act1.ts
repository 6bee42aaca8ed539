// From the town at dawn to the hill: what the titles themselves begin with.
import { ease } from '#kits/films/frame.ts';
import type { FigureName } from './cast.ts';
import { field } from './fx.ts';
import { glyphsAt } from './logo.ts';
import { at, away, groundPoint } from './poses.ts';
import {
  beat,
  blank,
  blinkAt,
  cam,
  clamp,
  type Layer,
  lerp,
  lerpV,
  orbitEye,
  type Point,
  pulse,
  ramp,
  type Shot,
} from './stage.ts';

/**
 * The camera circles the town and draws in from 415 to 385 by 1.3, while the picture brightens
 * over nearly the same time.
 */
export const townNight: Shot = (t) => {
  const k = ramp(t, 0, 1.25);
  const fl = pulse(t, 1.02, 0.28);
  // Each light is multiplied by the one pulse at 1.02, so streak, glow and cross flare and fade as
  // one. What is given in more comes last and wins; an alpha given there would miss the pulse.
  const light = (
    tex: string,
    x: number,
    y: number,
    w: number,
    h: number,
    alpha: number,
    more: Partial<Layer> = {},
  ) => ({
    tex,
    x,
    y,
    w,
    h,
    alpha: alpha * fl,
    additive: true,
    ...more,
  });
  return blank({
    env: 'townNight',
    set: 'town',
    world: { sky: 'skyDawn' },
    camera: cam(orbitEye([0, 0, 0], lerp(415, 385, t / 1.3), -0.62 + 0.06 * t, 0.74), [6, 0, -4], 40, { far: 3000 }),
    grade: [0.5 + 0.28 * k, 0.6 + 0.26 * k, 0.92 + 0.12 * k, 0.08],
    front: [
      light('streak2d', -0.32, -0.18, 1.3, 0.1, 0.9, { rot: 0.42, tint: [0.7, 0.95, 1] }),
      light('glow2d', -0.42, -0.22, 0.3, 0.5, 0.7, { tint: [0.6, 0.9, 1] }),
      light('cross2d', -0.18, -0.08, 0.3, 0.5, 0.5),
    ],
  });
};

export const castleGate: Shot = (t) => {
  const tt = t - 1.292;
  // Night turns to day between 1.7 and 1.98. Colours glide with this value, but env is only a name
  // and cannot be mixed, so it changes over once day is past a half, under cover of the flash
  // around 1.88.
  const day = ramp(t, 1.7, 1.98);
  return blank({
    env: day > 0.5 ? 'day' : 'townNight',
    set: 'gate',
    world: { sky: 'skyDay', skyTint: [lerp(0.2, 1, day), lerp(0.28, 1, day), lerp(0.58, 1, day)], spin: 0.5 },
    camera: cam([12 - tt, 10.5 + 0.4 * tt, 33], [-3.5, 11.5, 0], 46),
    grade: [lerp(0.42, 1.03, day), lerp(0.5, 1.01, day), lerp(0.86, 1, day), 0],
    flash: 0.35 * pulse(t, 1.88, 0.12),
  });
};

export const nightField: Shot = (t) => {
  const tt = t - 3.002;
  // Swings between 0.1 and 1, so the star grows faint but does not go out. Its three layers share
  // one place and one flicker; the glow, for example, goes from 0.035 to 0.35.
  const fl = 0.55 + 0.45 * Math.sin(3 * tt);
  const star = { x: -0.06, y: -0.1, additive: true };
  return blank({
    env: 'dawn',
    set: 'nightField',
    camera: cam([0, 2.4 + 0.25 * tt, 14], [3, 4.2 + 0.35 * tt, -40], 48, { far: 500 }),
    grade: [0.95, 1, 1.1, 0],
    front: [
      { ...star, tex: 'glow2d', w: 0.14, h: 0.25, alpha: 0.35 * fl, tint: [0.7, 0.85, 1] },
      { ...star, tex: 'cross2d', w: 0.12, h: 0.21, alpha: 0.28 * fl },
      { ...star, tex: 'streak2d', w: 0.7, h: 0.03, alpha: 0.22 * fl, tint: [0.7, 0.85, 1] },
    ],
  });
};

export const streets: Shot = (t) => {
  const tt = t - 4.712;
  const day = ramp(t, 4.76, 5.05);
  // Carries streak and glow across the picture from 4.85 to 6.25. Their strength hangs on day, so
  // nothing is seen of them while it is dark.
  const sweep = clamp((t - 4.85) / 1.4);
  // The camera looks at a point counted from its own place, 18 across and 44 ahead, so it glides
  // over the roofs without turning aside. The smoke gets tt + 9 and is therefore already under way
  // at the cut.
  const eye = [-104 + 3.2 * tt, 44 - 1.2 * tt, 112 - 2 * tt] as const;
  return blank({
    env: day > 0.5 ? 'townDay' : 'townNight',
    set: 'town',
    world: { sky: 'skyDay' },
    camera: cam(eye, [eye[0] + 18, 0, eye[2] - 44], 46, { far: 3000 }),
    grade: [lerp(0.4, 1.04, day), lerp(0.46, 1, day), lerp(0.8, 0.98, day), 0],
    // They have lit their stoves.
    sprites: field(61, 34, [-62, 18, 38], [90, 16, 80], tt + 9, { kind: 'smoke', size: 6, rise: 2, alpha: 0.4 }),
    front: [
      {
        tex: 'streak2d',
        x: lerp(-0.6, 0.5, sweep),
        y: lerp(0.3, -0.3, sweep),
        w: 1.4,
        h: 0.12,
        rot: -0.6,
        alpha: 0.45 * day,
        additive: true,
      },
      {
        tex: 'glow2d',
        x: lerp(-0.5, 0.45, sweep),
        y: lerp(0.25, -0.25, sweep),
        w: 0.25,
        h: 0.45,
        alpha: 0.4 * day,
        additive: true,
      },
    ],
  });
};

/**
 * All that sets one card apart from the next. The ring has a width but no height, because cardShot
 * works the height out from it.
 */
interface Card {
  t0: number;
  who: FigureName;
  yaw: number;
  hat: boolean;
  eye: Point;
  at: Point;
  fov: number;
  ring: { x: number; y: number; w: number; rot: number };
  letter: string;
  let: { x: number; y: number; w: number; h: number; rot: number };
}
/**
 * One side is the mirror of the other: with -1, turn, camera, ring and letter all change sign. In
 * here at is a beat, not the function that places people; it gives both the start and the first
 * angle of the ring. What is in more replaces whole entries, so a new ring needs all four of its
 * numbers.
 */
const card = (
  at: number,
  who: FigureName,
  letter: string,
  side: 1 | -1,
  height: number,
  more: Partial<Card> = {},
): Card => ({
  t0: beat(at),
  who,
  yaw: -0.5 * side,
  hat: false,
  eye: [0.28 * side, height, 1.55],
  at: [0.28 * side, height - 0.1, 0],
  fov: 40,
  ring: { x: 0.2 * side, y: 0.04, w: 0.44, rot: at },
  letter,
  let: { x: 0.2 * side, y: 0, w: 0.42, h: 0.75, rot: -0.12 * side },
  ...more,
});
/** Four people, four letters: whoever reads them together knows what it is all about. */
export const CARDS: readonly Card[] = [
  card(12.5, 'tobiruJ', 'letterO', 1, 1.42),
  card(13.25, 'nimbeth', 'letterBe', -1, 1.42),
  card(14, 'kabooma', 'letterLong', 1, 1.3, { hat: true }),
  card(14.75, 'garvelle', 'letterDo', -1, 1.46),
];

/**
 * The card is looked up when the shot runs, not when it is made, so an index outside CARDS fails
 * only then.
 */
export const cardShot =
  (i: number): Shot =>
  (t) => {
    const c = CARDS[i]!;
    const tt = t - c.t0;
    // Ring and letter grow by a quarter per second. After 0.4 seconds z is 1.1 and the ring 0.484
    // wide; 16 / 9 makes it about 0.86 high, which keeps it round in a wide picture.
    const z = 1 + 0.25 * tt;
    // The entry is renamed because let cannot be a variable's name in a module. Here letter is
    // where it stands, while c.letter is its texture.
    const { ring, let: letter } = c;
    return blank({
      env: 'white',
      bg: [1, 1, 1],
      vignette: 0,
      backdrop: [
        { tex: 'ring', x: ring.x, y: ring.y, w: ring.w * z, h: (ring.w * z * 16) / 9, rot: ring.rot + 0.35 * tt },
        { tex: c.letter, x: letter.x + 0.05 * tt, y: letter.y, w: letter.w * z, h: letter.h * z, rot: letter.rot },
      ],
      cast: [at(c.who, 0, 0, { yaw: c.yaw, eyes: 'open', mouth: 'shut', hat: c.hat, cloak: c.hat })],
      camera: cam([c.eye[0]! + 0.06 * tt, c.eye[1]!, c.eye[2]!], c.at, c.fov),
    });
  };

export const tobiruSky: Shot = (t) => {
  const k = ease((t - 7.757) / 0.95);
  // Head and eyes follow the same value, so they set off and arrive together. The camera has its
  // own, k, and is still coming nearer meanwhile.
  const look = ramp(t, 8.2, 8.5);
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 0.3 },
    camera: cam(lerpV([0, 1.72, 4.6], [0.05, 1.56, 1.75], k), lerpV([0, 1.78, 0], [0, 1.4, 0], k), 30),
    cast: [
      at('tobiruJ', 0, 0, {
        yaw: 0.1,
        nk: [0.02, lerp(0, 0.35, look), 0],
        gaze: [lerp(0, -0.8, look), 0],
        eyes: blinkAt(t, [8.85]) ? 'shut' : 'open',
        mouth: 'flat',
        hL: [0.2, -0.26, 0.04],
        hR: [-0.2, -0.26, 0.04],
      }),
    ],
  });
};

/**
 * The right hand reaches for a point in the room that moves on by 0.4 per second, so the arm
 * stretches while the body keeps still.
 */
export const tobiruReach1: Shot = (t) => {
  const tt = t - 9.175;
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 0.6 },
    camera: cam([0.18, 1.3, 1.25], [-0.12, 1.32, 0], 46),
    cast: [
      at('tobiruJ', 0, 0, {
        yaw: -0.25,
        lean: 0.15,
        sp: [0.15, -0.35, 0.1],
        nk: [-0.05, 0.25, 0],
        eyes: 'open',
        mouth: 'smile',
        gaze: [-0.4, 0],
        hRw: [-0.62 - 0.4 * tt, 1.32, 0.3],
        eRw: [-0.4, 1.4, -0.3],
        wR: [0.3, 0, 0],
        hL: [0.24, -0.2, 0.1],
        grips: { R: 'open' },
      }),
    ],
  });
};

export const tobiruReach2: Shot = (t) => {
  // The hand comes up and forward within 0.3 seconds, counted from 9.342.
  const k = ease((t - 9.342) / 0.3);
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 0.9 },
    camera: cam([0.12, 1.46, 0.95], [0.05, 1.42, 0], 46),
    cast: [
      at('tobiruJ', 0, 0, {
        yaw: -0.2,
        lean: 0.1,
        sp: [0.1, -0.2, 0.05],
        nk: [0, 0.15, 0],
        eyes: 'wide',
        mouth: 'open',
        hRw: [lerp(-0.2, -0.06, k), lerp(1.32, 1.4, k), lerp(0.35, 0.5, k)],
        eRw: [-0.35, 1.25, 0.2],
        wR: [1.2, 0, 0],
        hL: [0.22, -0.24, 0.05],
        grips: { R: 'spread' },
      }),
    ],
  });
};

export const hill: Shot = (t) => {
  // The camera stays in its place and only looks down, from 4.6 to 1.25, while the last letters
  // are drawn until 24.95.
  const tilt = ramp(t, 24.62, 25.7);
  // The seat of nimbeth, used for the body and again for each foot, knee and hand. Those are
  // points in the room, so all must be counted from the same three values, or the limbs stay
  // behind when she is moved.
  const [x, z, yaw] = [0.78, 0.05, away + 0.75];
  return blank({
    env: 'day',
    set: 'hill',
    world: { panoSpin: 0.2 },
    camera: cam([0.42, 0.9, 4.2], lerpV([0.4, 4.6, -2], [0.42, 1.25, 0], tilt), 38, { far: 600 }),
    cast: [
      at('tobiruJ', -0.1, 0, {
        yaw: away + 0.45,
        hL: [0.15, -0.2, -0.12],
        eL: [0.7, 0, -0.1],
        hR: [-0.15, -0.2, -0.12],
        eR: [-0.7, 0, -0.1],
      }),
      {
        who: 'nimbeth',
        pose: {
          pos: [x, 0.26, z],
          yaw,
          lean: -0.05,
          nk: [-0.12, 0.1, 0],
          eyes: 'open',
          mouth: 'smile',
          fLw: groundPoint(x, z, yaw, 0.36, 0.13),
          fRw: groundPoint(x, z, yaw, 0.3, -0.13),
          kLw: groundPoint(x, z, yaw, 0.6, 0.16, 0.9),
          kRw: groundPoint(x, z, yaw, 0.6, -0.16, 0.9),
          hLw: groundPoint(x, z, yaw, 0.3, 0.1, 0.5),
          hRw: groundPoint(x, z, yaw, 0.26, -0.1, 0.5),
        },
      },
    ],
    // The last letters are still on their way out.
    logo: t < 24.95 ? glyphsAt(t) : null,
  });
};
