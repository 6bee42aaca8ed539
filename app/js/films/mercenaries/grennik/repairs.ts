// The questionnaire, and the toaster: his bench, from visit to visit.
import { span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { cam, clamp, ease, headPos, type Shot, shake } from '../kit/stage.ts';
import type { Actor, HeroFace, Point } from '../kit/types.ts';
import { benchFalls, benchGrennik, fallenBench, onFallen, pops, tapeAt, toasterAt, visitSoot } from './bench.ts';
import type { Piece, Pipe } from './effects.ts';
import { ENVS } from './light.ts';
import { debrisBurst, faceAt, type Grennik } from './moves.ts';
import type { Made, ShotRow } from './shot.ts';

// ── The bench ──

const dust: V = [0.62, 0.57, 0.54];
/** Everything around him while he stands there. */
export function shedBase(
  t: number,
  grennik: Grennik,
  camera: Shot,
  extra: Partial<Made> & { face?: HeroFace } = {},
): Made {
  const soot = visitSoot(t);
  // The tools start to move at 10.42 and get faster: one second later the value is 3.2. From 11.5
  // on it is undefined and is left out of the bench altogether, which is not the same as 0.
  const tools = t < 10.42 ? 0 : t < 11.5 ? 3.2 * (t - 10.42) ** 1.3 : undefined;
  // extra is spread last, so a shot can replace any part, but only whole parts: a new bench loses
  // the soot and papers set here.
  return {
    set: 'shed',
    env: ENVS.shed,
    look: soot ? { tint: dust } : {},
    grennik,
    face: faceAt(t),
    soot,
    bench: { soot, ...(t < 20 && { papers: 'covered' }), ...(tools !== undefined && { tools }) },
    toaster: toasterAt(t),
    tape: tapeAt(t),
    camera,
    ...extra,
  };
}
/**
 * Only the eye is shaken, not the point it looks at, so the picture sways a little around its
 * subject.
 */
const atBench = (t: number, eye: Point, at: Point, fov: number, extra: Partial<Made> = {}) =>
  shedBase(t, benchGrennik(t), cam(V3.add(eye, shake(t, 0.006, 4)), at, fov), extra);
/** His face, and the hand that shows how much. */
function close(t: number, from: Point, fov = 34, to: Point = [-0.05, -0.07, 0], extra: Partial<Made> = {}): Made {
  const grennik = benchGrennik(t);
  // Eye and target are both counted from his head as it is at this moment. The camera goes with
  // him, and from and to are offsets, not places in the shed.
  const h = headPos(grennik);
  return shedBase(t, grennik, cam(V3.add(V3.add(h, from), shake(t, 0.005, 5)), V3.add(h, to), fov), {
    blur: 0.3,
    ...extra,
  });
}
const wisps = (t: number, at: Point = [0.02, 1.12, 0.5], s = 0.34) =>
  [0, 1, 2].map((i) => {
    // Each wisp takes two seconds from bottom to top, and the three are a third of the way apart.
    // One starts again while the others are still rising, so the smoke never stops.
    const k = (0.5 * t + i / 3) % 1;
    return {
      p: V3.add(at, [0.08 * Math.sin(3 * k + i), 0.7 * k, 0]),
      u: 0.3 + k,
      s: s * (0.5 + k),
      n: 2,
      tint: [0.34, 0.31, 0.3],
    };
  });

/** Out of the sack, without an end. */
function powder(t: number): Piece[] {
  return Array.from({ length: 46 }, (_, i) => {
    // Each grain falls for about 0.3 s and then starts again at the sack. The 46 are spread evenly
    // over that time, which makes a steady stream out of a fixed number of pieces.
    const k = (t * 3.2 + i / 46) % 1;
    return {
      p: [0.02 + 0.012 * Math.sin(i * 7), 1.335, 0.5 + 0.01 * Math.cos(i * 5)],
      v: [0, -0.5, 0],
      u: 0.16 * k + 0.001,
      grav: true,
      s: 0.009,
      seed: i + 1,
    };
  });
}
function sackAt(t: number): Matrix {
  // Between 12.95 and 13.35 the sack rises from 1.25 to 1.41 and tips from 0.5 to 2 radians. The
  // move begins just before the cut to the pouring at 13.
  const up = ease(span(t, 12.95, 13.35));
  return M4.chain(
    M4.translate(0.12, 1.25 + 0.16 * up, 0.5),
    M4.rotZ(0.5 + 1.5 * up + 0.04 * Math.sin(t * 9)),
    M4.scale(0.8),
  );
}

/**
 * Thrown up from the toaster, where u is the seconds since then. With fast at 4.4 it is highest
 * after 0.88 s, at 1.1 + 1.94, about 3.04. i only changes the angle at which it starts to tumble.
 */
const flying = (u: number, x: number, fast: number, i = 0): Pipe => ({
  M: M4.chain(
    M4.translate(0.02 + x * u, 1.1 + fast * u - 2.5 * u * u, 0.5),
    M4.rotZ(9 * u + i),
    M4.rotX(4 * u),
    M4.scale(0.7),
  ),
  glow: 1,
});

// ── His neighbour ──

const deck = 9.3;
function neighbour(t: number): Actor {
  // Rises to 1 by 31.25 and is back at 0 by 31.95, on the clock of the film. His word in the
  // script starts at 31.3, inside this glance.
  const looks = ease(span(t, 31, 31.25)) * (1 - ease(span(t, 31.75, 31.95)));
  const sits = GlimmetPose.sitFloor('farsel', -7.1, 10.7, 0.75, {
    y: deck,
    splay: 0.22,
    nk: [0.1 + 0.32 * looks, -0.55 * looks, 0],
    hR: [-0.14, 0.24, 0.3],
  });
  // The seated pose has to supply both feet. Only their height is replaced, so that they rest 0.08
  // above the deck.
  const lifted = (foot: Point | undefined): V => [foot![0]!, deck + 0.08, foot![2]!];
  return {
    cls: 'farsel',
    team: 'tarq',
    pose: { ...sits, fLw: lifted(sits.fLw), fRw: lifted(sits.fRw) },
    face: {
      mouth: 'shut',
      eyes: 'half',
      brows: 'flat',
      open: t > 31.3 && t < 31.85 ? 0.5 * Math.abs(Math.sin(t * 11)) : 0,
    },
    itemR: 'sodaCup',
    shadow: false,
  };
}
/**
 * Two parts: a fall from 3.2 above the deck that ends at 0.34 s, then a roll until 1.1 s with hops
 * that die away. The spin shrinks with the same value, so the pipe stops turning exactly when it
 * stops moving.
 */
function arrives(u: number): Pipe {
  const k = clamp(u / 0.34);
  const rolled = ease(span(u, 0.34, 1.1));
  const hop = 0.3 * Math.abs(Math.sin(Math.PI * 2.4 * rolled)) * (1 - rolled);
  const y = deck + 0.05 + 3.2 * (1 - k * k) + hop;
  return {
    M: M4.chain(
      M4.translate(-5.35 - 0.75 * rolled, y, 11.75 - 0.1 * rolled),
      M4.rotY(0.5),
      M4.rotX(Math.PI / 2),
      M4.rotY(9 * u * (1 - rolled)),
      M4.scale(1.25),
    ),
    glow: 1,
  };
}

// ── The shots ──

const bottleAt = M4.mul(M4.translate(0.38, 0.903, 0.46), M4.rotY(-0.2));

/** In the bunker, where there is nothing left to spare. */
const inBunker = (made: Made): Made => ({
  ...made,
  set: 'bunker',
  env: ENVS.bunker,
  look: {},
  bench: { soot: 0.85 },
});
function fallen(t: number, made: Made): Made {
  // The toaster and the tape must already be in the shot, as they are in everything from shedBase.
  // Both are carried along by onFallen, so they stay on the bench as it goes down.
  const { M, ...toaster } = made.toaster!;
  return inBunker({
    ...made,
    toaster: { ...toaster, M: onFallen(t, M) },
    tape: { ...made.tape!, M: onFallen(t, made.tape!.M) },
  });
}
/**
 * The bench is set after fallen, because inBunker puts in one without a matrix. The soot is
 * therefore repeated here.
 */
const lying = (t: number, made: Made): Made => ({ ...fallen(t, made), bench: { soot: 0.85, M: fallenBench(t) } });
/** Burnt, between his fingers. */
function coal(grennik: Grennik): Matrix {
  // The coal hangs from the right hand's own matrix and follows the fingers. The state has to have
  // a right hand with a matrix.
  const M = grennik.hands.R!.M!;
  return M4.chain(M, M4.translate(0.02, -0.15, 0.045), M4.rotZ(0.3));
}

/**
 * The rows stand in the order of their start, in seconds of the film. Many things inside a shot
 * run on the film's clock as well, so moving from alone shifts the cut but not what happens in the
 * picture.
 */
export const repairs: readonly ShotRow[] = [
  { from: 0, shot: 'title', make: ({ f }) => ({ kind: 'title', zoom: 1 + 0.06 * f }) },
  {
    from: 2.2,
    shot: 'bench1',
    make: ({ t, f }) => atBench(t, [0.72 - 0.16 * f, 1.5, 2.75 - 0.2 * f], [-0.1, 1.2, 0.2], 36),
  },
  { from: 4.9, shot: 'tape1', make: ({ t }) => atBench(t, [-1.05, 1.22, 1.9], [-0.38, 1.2, 0.3], 36) },
  { from: 6.55, shot: 'little1', make: ({ t }) => close(t, [0.08, -0.02, 1.05]) },
  { from: 8.15, shot: 'patient', make: ({ t, f }) => atBench(t, [0.42, 1.42 - 0.04 * f, 1.55], [0, 1.13, 0.42], 36) },
  { from: 10, shot: 'tidy', make: ({ t }) => atBench(t, [-0.12, 1.55, 2.5], [0.12, 1.14, 0.25], 40) },
  {
    from: 12,
    shot: 'plan',
    // The camera looks almost straight down, so the usual upward direction would lie along its
    // view and leave the picture's roll undecided. Taking -z as up puts the far side of the bench
    // at the top.
    make: ({ t }) => ({
      set: 'shed',
      env: ENVS.shed,
      bench: { papers: 'plan' },
      camera: { ...cam([-0.1, 1.88, 0.66], [-0.1, 0.9, 0.65], 33), up: [0, 0, -1] },
      tape: tapeAt(t),
    }),
  },
  {
    from: 13,
    shot: 'pour',
    make: ({ t }) => atBench(t, [-0.42, 1.5, 2.3], [0.02, 1.24, 0.25], 38, { sack: sackAt(t), debris: powder(t) }),
  },
  {
    from: 14.6,
    shot: 'pourClose',
    // Sack and powder take the same t as in the shot before, so the pouring goes on across the
    // cut. The blur that close sets is turned off here.
    make: ({ t }) => close(t, [0.06, -0.08, 1.42], 38, [0, -0.16, 0], { sack: sackAt(t), debris: powder(t), blur: 0 }),
  },
  { from: 16.2, shot: 'listens', make: ({ t, f }) => atBench(t, [0.5, 1.24, 1.85 - 0.25 * f], [0.05, 1.15, 0.35], 36) },
  { from: 17.4, shot: 'white', make: () => ({ kind: 'flash' }) },
  {
    from: 17.48,
    shot: 'blown',
    // All of it hangs on u, the time since the cut. The debris is 0.05 s ahead, so it has already
    // left its centre in the first frame; the second boom comes 0.1 s after the first, and the
    // flash fades from 0.8 to nothing in 0.3 s.
    make: ({ t, u }) => ({
      set: 'shed',
      env: ENVS.pit,
      look: { sky: true },
      camera: cam(V3.add([5.4, 1.7, 11.5], shake(t, 0.1 * (1 - u), 7)), [0.2, 2, 1.5], 42),
      booms: [
        { p: [-1.6, 1.5, 3.8], u: u / 1.2, s: 4.4 },
        { p: [0.6, 3.9, 1.2], u: (u - 0.1) / 1.2, s: 4.6 },
      ],
      debris: debrisBurst([0, 2.4, 2.6], u + 0.05, 110, 12, 1.3),
      smokes: [{ p: [0.2, 3.6, 1.6], u: 0.7 * u, s: 3.4, n: 12 }],
      bread: M4.chain(
        M4.translate(1.4 + 1.2 * u, 4.2 + 1.6 * u - 3 * u * u, 5.5),
        M4.rotZ(8 * u),
        M4.rotX(3 * u),
        M4.scale(3.4),
      ),
      fullFlash: 0.8 * clamp(1 - u / 0.3),
    }),
  },
  {
    from: 23.9,
    shot: 'bench2',
    make: ({ t, f }) => atBench(t, [-0.55, 1.48, 2.75 - 0.2 * f], [0, 1.2, 0.2], 36, { smokes: wisps(t) }),
  },
  { from: 25.25, shot: 'eyes', make: ({ t, f }) => close(t, [0.04, -0.02, 1.0 - 0.08 * f]) },
  { from: 28, shot: 'load', make: ({ t }) => atBench(t, [-0.34, 1.42, 1.5], [0.02, 1.1, 0.45], 36) },
  {
    from: 29.6,
    shot: 'pop',
    make: ({ t }) =>
      atBench(t, [0.5, 1.02, 2.2], [-0.02, 1.5, 0.2], 46, {
        pipes: t > pops.pipe ? [flying(t - pops.pipe, 0.12, 4.4)] : [],
      }),
  },
  {
    from: 30.72,
    shot: 'neighbour',
    make: ({ t, u }) => ({
      set: 'tower',
      env: ENVS.pit,
      look: { sky: true },
      actors: [neighbour(t)],
      pipes: [arrives(u)],
      camera: cam(V3.add([-3.9, 10.3, 13.9], shake(t, 0.01, 8)), [-6.6, 9.98, 11], 26),
    }),
  },
  {
    from: 43.456,
    shot: 'kissel',
    make: ({ t }) => close(t, [0.08, -0.03, 1.05], 34, [-0.05, -0.07, 0], { kissel: true, bottle: { M: bottleAt } }),
  },
  {
    from: 44.68,
    shot: 'volley',
    make: ({ t }) =>
      atBench(t, [0.62, 1.18, 2], [0, 1.36, 0.3], 42, {
        kissel: true,
        bottle: { M: bottleAt },
        pipes: [0, 1, 2].flatMap((i) => {
          // The three leave 0.13 s apart and fan out: sideways speeds of -0.3, 0 and 0.3. Those
          // whose time has not come are left out, since flying would put them below the toaster.
          const u = t - pops.volley - 0.13 * i;
          return u > 0 ? [flying(u, 0.3 * (i - 1), 4.6, i)] : [];
        }),
      }),
  },
  {
    from: 50.2,
    shot: 'bench3',
    make: ({ t, f }) => inBunker(atBench(t, [0.6, 1.44, 2.85 - 0.2 * f], [-0.1, 1.16, 0.2], 36, { smokes: wisps(t) })),
  },
  { from: 52.3, shot: 'goggles', make: ({ t }) => inBunker(close(t, [-0.04, -0.02, 1.02], 34, [0, -0.06, 0])) },
  {
    from: 55.1,
    shot: 'coal',
    make: ({ t }) =>
      inBunker(
        atBench(t, [0.36, 1.4, 1.5], [0.02, 1.1, 0.45], 36, {
          smokes: t > pops.coal ? wisps(t, [0.02, 1.2, 0.5], 0.5) : [],
        }),
      ),
  },
  {
    from: 57.3,
    shot: 'taste',
    make: ({ t }) => {
      const made = close(t, [0.08, -0.05, 1.02], 35, [0, -0.08, 0]);
      // Zero at the bite, at 58.34. The crumbs fly from his mouth at an eighth of the usual speed
      // and a quarter of the size, and smoke follows from 59 on.
      const bitten = t - 58.34;
      return inBunker({
        ...made,
        ...(t > 57.4 && { bread: coal(made.grennik!) }),
        debris:
          bitten > 0
            ? debrisBurst(V3.add(headPos(made.grennik!), [-0.02, -0.07, 0.15]), bitten, 16, 18, 0.12).map((piece) => ({
                ...piece,
                s: 0.25 * piece.s,
              }))
            : [],
        smokes: t > 59 ? wisps(t, V3.add(headPos(made.grennik!), [0, -0.05, 0.16]), 0.16) : [],
      });
    },
  },
  {
    from: 60.25,
    shot: 'stillWhole',
    make: ({ t }) => {
      // Counted from the moment the bench gives way. Dust and scraps wait 0.2 s; the scraps then
      // start from zero, while the smoke starts at 0.2 and is already a little spread.
      const after = t - benchFalls;
      return lying(
        t,
        atBench(t, [0.1, 1.42, 3.3], [0, 1, 0.2], 38, {
          debris: after > 0.2 ? debrisBurst([0, 0.2, 0.8], after - 0.2, 30, 19, 0.35) : [],
          smokes: after > 0.2 ? [{ p: [0, 0.2, 0.9], u: after, s: 1.3, n: 9, tint: [0.55, 0.5, 0.46] }] : [],
        }),
      );
    },
  },
  { from: 62.6, shot: 'leftovers', make: ({ t }) => lying(t, close(t, [0.04, -0.1, 1.1], 34)) },
];
