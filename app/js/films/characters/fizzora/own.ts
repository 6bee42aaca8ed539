/*
 * Stages a run of the film's shots as functions of film time. Each takes t in seconds, turns it
 * into a local time or a progress from 0 to 1, and hands poses, props and camera to blank, which
 * makes the scene. Nothing is remembered between frames, so a shot can be drawn at any t, and what
 * must match across a cut has to agree in its numbers. Start times are written into the shots and
 * follow the speech in lines.ts.
 */
import type { Shot } from './first.ts';
import { fizzoraVoice, VOICE } from './lines.ts';
import {
  abs,
  blank,
  C,
  clamp,
  ease,
  type FizzoraPose,
  type Gobbrel,
  gobbrel,
  lerp,
  look,
  mix3,
  mouthFor,
  PI,
  running,
  S,
  type Scene,
  seg,
  standing,
} from './scene.ts';
import { SUN_TO_FRONT } from './second.ts';

/**
 * Arms for holding the open book, shared by dueDate and readsRunning. The book itself is not in
 * here: each adds its own holds.
 */
const hold: FizzoraPose = {
  hL: [0.1, 0, 0.17],
  hR: [-0.1, 0, 0.17],
  eL: [0.8, -0.6, 0],
  eR: [-0.8, -0.6, 0],
};

/** She reads; we can see the label for a while before she does. */
export const dueDate: Shot = (t) => {
  // Progress of finding the label. It drives the book and also fades out the swaying of the head,
  // which would otherwise go on after she has stopped reading.
  const seen = ease(seg(t, 26.35, 26.6));
  // A hard switch a tenth of a second after the label is fully seen. The first neck value goes
  // from 0.12 while reading to 0.24 at the label, then jumps to -0.06 as she starts back.
  const shock = t > 26.7;
  return blank({
    set: 'plaza',
    fizzora: standing(t, 0, 0, 0.05, {
      ...hold,
      holds: { book: seen },
      nk: [0.12 + 0.12 * seen - (shock ? 0.3 : 0), 0.1 * S(t * 3.4) * (1 - seen), 0.03],
      eyes: shock ? 'wide' : 'down',
      mouth: shock ? 'worry' : 'smile',
    }),
    camera: look([0.16, 0.84, lerp(1, 0.86, seg(t, 25.6, 27.2))], [0.01, 0.755, 0], 42),
  });
};

/** Whenever she looks at the time, the tune runs faster. */
const clockLook = (from: number, minutes: number, place: Partial<Scene>): Shot => {
  // All motion counts from the given start, so the three looks share one gesture at different
  // times. Since place is spread first, it can set the surroundings but not replace her pose or
  // the camera.
  return (t) => {
    // The clock is out after 0.16 s; her eyes widen once out passes 0.6, before the hand has
    // arrived.
    const out = ease(seg(t, from, from + 0.16));
    return blank({
      ...place,
      fizzora: standing(t, 0, 0, -0.1, {
        holds: { clock: minutes + (t - from) / 60 },
        hR: mix3([-0.15, -0.05, 0.08], [-0.115, 0.1 + 0.004 * S(t * 60), 0.17], out),
        eR: [-0.8, -0.6, 0],
        hL: mix3([0.15, -0.1, 0.05], [0.125, 0.13, 0.05], out),
        eL: [0.8, -0.5, -0.2],
        nk: [0.05, 0.12, -0.1],
        eyes: out > 0.6 ? 'wide' : 'open',
        mouth: mouthFor(fizzoraVoice(t), minutes > 50 ? 'wide' : 'worry'),
      }),
      camera: look([-0.06, 0.83, lerp(0.86, 0.74, seg(t, from, from + 0.9))], [0, 0.775, 0], 42),
    });
  };
};
/**
 * The clock gets minutes plus the seconds since the start divided by 60, so it runs in real time
 * from 40.
 */
export const firstLook = clockLook(27.2, 40, { set: 'plaza' });
export const secondLook = clockLook(37.7, 47, { skySpin: 1.2 });
/**
 * 55 is the only one of the three above 50, so here her mouth gets 'wide' where the earlier looks
 * get 'worry'.
 */
export const thirdLook = clockLook(69.6, 55, { set: 'plaza', hex: true, tod: 'purple', env: 'purple' });

export const dash: Shot = (t) => {
  const k = t - 28.3;
  const heading = 0.62;
  // Distance along the heading, 1.6 units a second. At 29.3, k is 1 and far is 0.5, which puts her
  // at about x 0.56 and z -0.09.
  const far = -1.1 + 1.6 * k;
  const [x, z] = [far * S(heading) * 0.9 + 0.3, far * C(heading) - 0.5];
  // A place relative to her: back runs against the heading, side across it. Working in her frame
  // keeps the pursuers in formation while she moves; with a heading of 0, behind(1, 0.5) would be
  // [x + 0.5, z - 1].
  const behind = (back: number, side: number): [number, number] => [
    x - back * S(heading) + side * C(heading),
    z - back * C(heading) - side * S(heading),
  ];
  // One hop of 0.35 s, highest at 0.5 halfway through. The different starts below make the three
  // leap one after another.
  const jump = (from: number) => 0.5 * Math.max(0, S(PI * seg(t, from, from + 0.35)));
  const chaser = (back: number, side: number, variant: Gobbrel['variant'], from: number): Gobbrel => {
    const [gx, gz] = behind(back, side);
    // pos has to come after the spread, or the height of the jump would be lost to the position
    // gobbrel sets.
    return { ...gobbrel(t, gx, gz, heading, variant, { run: 1, raise: 2.2 }), pos: [gx, jump(from), gz] };
  };
  return blank({
    set: 'plaza',
    fizzora: running(t, x, z, heading, { eyes: 'wide', mouth: 'wide' }, 16, 1),
    gobbrels: [chaser(0.75, -0.85, 'dark', 28.5), chaser(1.2, 0.5, 'red', 29), chaser(1.9, -0.7, 'brown', 29.3)],
    books: [
      { pos: [x - 0.35, 1.02 + 0.06 * S(8 * k), z - 0.4], yaw: 0.6 + S(5 * k), roll: 0.4, flap: 12 * t, scale: 1 },
    ],
    camera: look([0.5, 0.72, 2.5], [lerp(-0.1, 0.35, seg(k, 0, 1.8)), 0.6, -0.8], 48),
  });
};

/**
 * k is seconds since the panel began, not a progress from 0 to 1. The picture follows the text by
 * 0.6 s and counts from its own start.
 */
export const comicText: Shot = (t) => blank({ set: 'none', env: 'white', comic: 'text', k: t - 31.45 });
export const comicPicture: Shot = (t) => blank({ set: 'none', env: 'white', comic: 'picture', k: t - 32.05 });

/** Whoever runs after her holds up a hand, as one does at school. */
export const question: Shot = (t) => {
  const k = t - 33.6;
  // She runs at 2 units a second, and the pursuers, slime, book and camera are all placed from z.
  // The group therefore keeps its size in the frame and only the ground passes by.
  const z = -6 + 2 * k;
  return blank({
    skySpin: 2.2,
    fizzora: running(t, 0.1, z, 0, { mouth: 'grin', nk: [-0.1, 0.35 * S(k * 2.6), 0] }, 15, 1),
    gobbrels: [
      gobbrel(t, -0.72, z - 0.7, 0.1, 'dark', { run: 1, raise: 2.7 }),
      gobbrel(t, 0.95, z - 0.9, -0.1, 'red', { run: 0.9, raise: 2.5 + 0.3 * S(t * 14) }),
      gobbrel(t, -1.5, z - 1.7, 0.15, 'brown', { run: 1, raise: 2.7 }),
      gobbrel(t, 1.75, z - 2, -0.2, 'dark', { run: 1, raise: 2.6 }),
    ],
    slimes: [{ pos: [0.45, 0.35 * abs(S(7 * t)), z - 1.9], scale: 0.9, tint: [0.5, 0.95, 0.8], seed: 2 }],
    books: [{ pos: [-0.42, 1.12 + 0.06 * S(6 * k), z], yaw: 0.4, roll: 0.3, flap: 12 * t, scale: 0.9 }],
    camera: look([0.2, 0.8, z + 2.3], [0, 0.72, z - 0.6], 48),
  });
};

/** A blast is no reason to forget one's manners. */
export const politeFlight: Shot = (t) => {
  const k = seg(t, 36.6, 37.7);
  const x = lerp(-1.1, 0.9, k);
  // Only the top of the arc is used: y begins near 2.62, reaches 3 in the middle and comes back to
  // 2.62. Using the full half wave would start and end the flight at 2.3.
  const y = 2.3 + 0.7 * S(PI * lerp(0.15, 0.85, k));
  // The polite one in front only tilts, from -0.35 to 0.35, while the two behind tumble to -7 and
  // 6. The camera aims at 0.8 of his x, so he still drifts across the frame.
  return blank({
    skySpin: 0.9,
    path: false,
    dry: true,
    gobbrels: [
      { pos: [x, y, -1.2], yaw: 0.25, variant: 'red', t, run: 0, raise: 2.6, tumble: -0.35 + 0.7 * k },
      { pos: [x - 1.1, y + 0.9, -3.6], yaw: 0.3, variant: 'dark', t, run: 0, raise: 2.4, tumble: -7 * k },
      { pos: [x + 1.2, y + 1.5 - k, -4.2], yaw: -0.3, variant: 'brown', t, run: 0, raise: 2.5, tumble: 6 * k },
    ],
    camera: look([0.1, 1.7, 1.3], [x * 0.8, y + 0.42, -1.2], 34, 0.08),
  });
};

export const jellyQueue: Shot = (t) => {
  // She runs at 1.5 units a second and the slimes follow at 1.35, so the gap to the first grows
  // from 0.85 to 1 in the first second.
  const k = t - 40.6;
  // One slime per tint: the index also sets its place in the queue, its size, from 1 down to 0.64,
  // and the delay of its hop. Another colour here means another slime.
  const tints = [
    [0.62, 0.34, 0.86],
    [0.5, 0.95, 0.8],
    [1, 0.72, 0.5],
    [0.72, 0.88, 1],
  ];
  return blank({
    lake: true,
    dry: true,
    path: false,
    skySpin: 1.2,
    fizzora: running(t, -0.5 - 1.5 * k, 0.1, -PI / 2 + 0.25, { mouth: 'grin', nk: [0, 0.5, 0] }, 14, 1),
    slimes: tints.map((tint, i) => ({
      pos: [0.35 + 0.72 * i - 1.35 * k, 0.34 * abs(S(5.2 * t + 0.9 * i)), -0.25 + 0.06 * i],
      yaw: -0.75,
      scale: 1 - 0.12 * i,
      tint,
      seed: i,
    })),
    camera: look([0.1, 0.62, 2.7], [-0.1 - 0.2 * k, 0.5, -0.2], 46),
  });
};

/** Nobody fights with somebody to whom that has been said. */
export const mourning: Shot = (t) => {
  // The bow deepens from 0.25 to 0.7 around the small cry at 52.95. All four share the value, so
  // they bow as one.
  const bow = 0.25 + 0.45 * ease(seg(t, 52.8, 53.3));
  // The shot opens on full black, which clears within 0.35 s.
  return blank({
    skySpin: 0.5,
    fizzora: standing(t, 0, 0, 0.06, {
      eyes: 'wide',
      mouth: 'worry',
      hL: [0.1, -0.15, 0.03],
      hR: [-0.1, -0.15, 0.03],
      sp: [0.12, 0, 0],
      nk: [-0.04, 0, 0.02 * S(t * 30)],
    }),
    gobbrels: [
      gobbrel(t, -0.6, -0.45, 0.5, 'dark', { bows: bow }),
      gobbrel(t, 0.62, -0.5, -0.5, 'red', { bows: bow }),
      gobbrel(t, -1.3, -0.85, 0.6, 'brown', { bows: bow }),
      gobbrel(t, 1.32, -0.95, -0.6, 'dark', { bows: bow }),
    ],
    books: [{ pos: [0.05, 0.06, 0.42], yaw: 0.5, roll: 0, flap: 0, scale: 0.9 }],
    camera: look([0.1, 0.78, lerp(2.5, 2.2, seg(t, 52.3, 54.5))], [0, 0.58, -0.3], 42),
    flash: 1 - seg(t, 52.3, 52.65),
    flashColor: [0, 0, 0],
  });
};

/**
 * The running gait turned down: the last two arguments are 7 and 0.5, where the real runs use 14
 * to 16 and 1. Fields in extra are spread last and win over the pose given here.
 */
const sneaking = (t: number, x: number, z: number, yaw: number, extra: FizzoraPose = {}): FizzoraPose =>
  running(
    t,
    x,
    z,
    yaw,
    {
      lean: 0.1,
      hL: [0.14, 0.06, 0.12],
      hR: [-0.14, 0.06, 0.12],
      eL: [0.8, 0, -0.3],
      eR: [-0.8, 0, -0.3],
      eyes: 'wide',
      mouth: 'shut',
      ...extra,
    },
    7,
    0.5,
  );

/** Into the reading room, one behind the other. */
export const hallWalk: Shot = (t) => {
  const k = t - 54.5;
  // They walk towards the desk, into the picture, at 0.4 units a second: at 56.5 she is at z -1.3.
  // The two behind are placed from the same z and keep their distance.
  const z = -0.5 - 0.4 * k;
  return blank({
    set: 'hall',
    env: 'hall',
    fizzora: sneaking(t, -0.5, z, PI - 0.45),
    gobbrels: [
      gobbrel(t, -1.2, z + 0.35, PI - 0.5, 'dark', { run: 0.35 }),
      gobbrel(t, -1.5, z + 1, PI - 0.5, 'red', { run: 0.35 }),
    ],
    librarian: {
      pos: [0.5, 0, -3.4],
      yaw: -0.12,
      eyes: 'open',
      mouth: 'smile',
      stamps: t,
    },
    desk: [0.5, 0, -2.75],
    camera: look([1.45, 1.55, 2.5], [0.12, 0.98, -2.4], 42),
  });
};

export const stampShot: Shot = (t) =>
  blank({
    set: 'hall',
    env: 'hall',
    camera: look([0.1, 1.4, 2.1], [0.1, 1.35, -4], 40),
    overlay: 'stamp',
    k: t - 60.87,
  });

// ── The keeper of silence ──

const quiet = { arch: true, path: false, skySpin: 0.8 } as const;

export const golemWakes: Shot = (t) => {
  const k = t - 65;
  // Rises from 0 to 1 in half a second and ties cause to effect: as the golem comes up from -0.4
  // to the ground, the runners slow down, since their run is 1 - slides, and she leans back.
  const slides = ease(k / 0.5);
  // The glow takes 0.9 s, longer than the rise, and ends at 1.2, the value golemHush carries on
  // with.
  return blank({
    ...quiet,
    golem: { pos: [0.1, -0.4 + 0.4 * slides, -2.9], scale: 1.55, yaw: 0.05, glow: 0.3 + 0.9 * ease(k / 0.9) },
    fizzora: standing(t, -0.35, lerp(1.1, 0.5, slides), PI - 0.2, {
      hL: [0.26, 0.05, 0.06],
      hR: [-0.26, 0.05, 0.06],
      lean: -0.12 * slides,
      nk: [-0.35, 0, 0],
    }),
    gobbrels: [
      gobbrel(t, 0.75, lerp(1.3, 0.2, slides), PI, 'dark', { run: 1 - slides, raise: 2 }),
      gobbrel(t, -1.2, lerp(1.3, 0, slides), PI, 'red', { run: 1 - slides, raise: 2 }),
    ],
    camera: look([0.4, 0.42, 2.5], [0, 1.28, -1.8], 54),
  });
};

export const golemHush: Shot = (t) => {
  // This k only moves the camera. The overlay gets its own k below, in seconds from 66.3, so the
  // two must not be merged.
  const k = seg(t, 66.2, 67.3);
  return blank({
    ...quiet,
    golem: { pos: [0, 0, -2.9], scale: 1.55, yaw: 0.03 + 0.05 * S(t * 2), glow: 1.2 },
    camera: look([0.5, 2.4, lerp(1.3, 0.9, k)], [-0.2, 3, -2.4], 42),
    overlay: 'hush',
    k: t - 66.3,
  });
};

/**
 * The line of sneakers, placed from her x, for both tiptoe and softBlast. With isStill they stop
 * in the same order and she shuts her eyes; the golem stays where it is in either case.
 */
const procession = (t: number, x: number, isStill = false): Partial<Scene> => {
  const walk = isStill ? 0 : 0.4;
  return {
    fizzora: isStill
      ? standing(t, x, 0.3, PI / 2 - 0.75, {
          hL: [0.1, 0.14, 0.12],
          hR: [-0.1, 0.14, 0.12],
          eL: [0.9, -0.4, 0],
          eR: [-0.9, -0.4, 0],
          eyes: 'shut',
          mouth: 'worry',
        })
      : sneaking(t, x, 0.3, PI / 2 - 0.45),
    gobbrels: [
      gobbrel(t, x - 0.7, 0.28, PI / 2 - 0.5, 'dark', { run: walk }),
      gobbrel(t, x - 1.32, 0.25, PI / 2 - 0.5, 'red', { run: walk }),
    ],
    slimes: [{ pos: [x - 1.95, 0, 0.2], yaw: 0.9, scale: 0.85, tint: [0.62, 0.34, 0.86], seed: 3 }],
    golem: { pos: [0.4, 0, -3.6], scale: 1.4, yaw: -0.1, glow: 0.5 },
  };
};

export const tiptoe: Shot = (t) => {
  const k = t - 67.3;
  // At 68.7 this gives 0.76, the x at which softBlast holds the procession, and x + 0.62 gives
  // 1.38, where its poffel lies. The camera is the same as well, so the change of shot does not
  // show. A new speed or start here needs new numbers there.
  const x = 0.2 + 0.4 * k;
  return blank({
    ...quiet,
    ...procession(t, x),
    poffels: [
      { pos: [x + 0.62, 0.13 + 0.04 * abs(S(7 * t)), 0.35], scale: 0.42, yaw: PI / 2 - 0.6, roll: 0.1 * S(7 * t) },
    ],
    camera: look([0.15, 0.85, 3.4], [0.15, 0.85, -1], 44),
  });
};

/** It goes off as softly as it can. */
export const softBlast: Shot = (t) =>
  blank({
    ...quiet,
    ...procession(t, 0.76, true),
    poffels: t < 68.95 ? [{ pos: [1.38, 0.13, 0.35], scale: 0.42 + 0.1 * seg(t, 68.7, 68.95), yaw: 0.6, roll: 0 }] : [],
    blasts: [{ pos: [1.38, 0.3, 0.35], size: 0.55, k: t < 68.95 ? -1 : seg(t, 68.95, 69.5) }],
    camera: look([0.15, 0.85, 3.4], [0.15, 0.85, -1], 44),
  });

// ── The last minutes ──

export const readsRunning: Shot = (t) => {
  // The fires are placed from z just like the pursuers and the camera, so they stay at her back as
  // she runs and go on lighting her.
  const z = -3 + 1.8 * (t - 71.25);
  return blank({
    tod: 'night',
    env: 'night',
    skySpin: 0.4,
    fizzora: running(t, 0, z, 0, {
      ...hold,
      holds: { book: 0 },
      eyes: 'down',
      mouth: 'talk',
      nk: [0.1, 0.1 * S(t * 9), 0],
    }),
    gobbrels: [
      gobbrel(t, -0.75, z - 0.5, 0.35, 'dark', { run: 1 }),
      gobbrel(t, 0.75, z - 0.6, -0.35, 'brown', { run: 1 }),
    ],
    flames: [
      [-1.3, 0, z - 1.4, 1.1],
      [1.4, 0, z - 1.6, 1.2],
    ],
    camera: look([0.1, 0.85, z + 1.7], [0, 0.7, z], 44),
  });
};

export const bannerShot: Shot = (t) => {
  // The absolute sine repeats every PI / 8.29 = 0.379 s, which is one beat at the BPM in lines.ts,
  // so everybody hops once a beat. The number is not derived from BPM and has to be changed along
  // with it. The index shifts the landing, so they do not all come down together.
  const hop = (i: number) => 0.12 * abs(S(t * 8.29 + i));
  return blank({
    tod: 'night',
    env: 'night',
    arch: true,
    path: false,
    skySpin: 0.8,
    banner: { pos: [0, 1.2 + 0.03 * S(t * 8.29), -0.98], yaw: 0 },
    gobbrels: [
      gobbrel(t, -1.02, -0.9, 0.15, 'dark', { raise: 2.9 }),
      gobbrel(t, 1.02, -0.9, -0.15, 'red', { raise: 2.9 }),
      { ...gobbrel(t, 0.28, -1.2, 0, 'brown', {}), pos: [0.28, hop(1), -1.2] },
    ],
    slimes: [
      { pos: [-0.42, hop(2), -0.7], scale: 0.8, tint: [0.5, 0.95, 0.8], seed: 4 },
      { pos: [1.75, hop(3), -0.6], scale: 0.9, tint: [0.62, 0.34, 0.86], seed: 5 },
    ],
    flames: [
      [-1.75, 0, -1, 0.9],
      [2, 0, -1.6, 1],
    ],
    camera: look([-0.15, 0.75, lerp(2.7, 2.4, seg(t, 72.1, 73.3))], [0.05, 0.88, -0.9], 48),
  });
};

/**
 * Shared by the last two shots. lightOf subtracts this skySpin from SUN_TO_FRONT, which leaves
 * -0.5: the sun stands behind the scene, a little to one side, and shines towards the camera.
 */
const evening = { tod: 'sunset', env: 'sunset', set: 'plaza', hex: true, skySpin: SUN_TO_FRONT + 0.5 } as const;

export const handOver: Shot = (t) => {
  const k = ease(seg(t, 87, 87.55));
  const z = lerp(1.7, 0.15, k);
  // The book goes up while she is still sliding: the arms finish at 87.4, the slide at 87.55.
  const up = ease(seg(t, 87.1, 87.4));
  return blank({
    ...evening,
    fizzora: standing(t, -0.3, z, PI - 0.42, {
      hL: mix3([0.12, 0, 0.15], [0.09, 0.19, 0.19], up),
      hR: mix3([-0.12, 0, 0.15], [-0.09, 0.19, 0.19], up),
      eL: [0.9, -0.1, 0],
      eR: [-0.9, -0.1, 0],
      holds: { book: 1 },
      lean: 0.14 * (1 - k),
      nk: [-0.25, 0.1, 0],
      mouth: 'wide',
    }),
    librarian: {
      pos: [-0.1, 0, -1.35],
      yaw: 0.22,
      headYaw: 0.05,
      pitch: 0.28,
      eyes: 'open',
      mouth: 'smile',
    },
    desk: [-0.1, 0, -0.72],
    camera: look([2.5, 1.2, 0.9], [0, 1.02, -0.62], 46),
  });
};

/** Everybody has come to hear the end; then everybody looks at whoever has the second volume. */
export const reading: Shot = (t) => {
  // One quarter of a second turns everybody, just after the narrator starts on volume two at 90.1.
  // Whatever cannot be blended, such as eyes and mouths, switches when turn passes 0.5.
  const turn = ease(seg(t, 90.15, 90.4));
  // Drives the librarian's mouth, although VOICE covers the others too. That works because the
  // lines that start during this reading are hers.
  const v = VOICE(t);
  // From a common yaw of -1.05 to the direction of x 0.35, z 2.5, where the camera ends up, so all
  // of them look out of the picture. The guest at x 0.05, z -1.25 ends at atan2(0.3, 3.75), about
  // 0.08. If the camera moves, this point has to follow.
  const face = (x: number, z: number) => lerp(-1.05, Math.atan2(0.35 - x, 2.5 - z), turn);
  const guests = [
    [0.05, -1.25, 'dark'],
    [0.72, -1.45, 'red'],
    [1.38, -1.25, 'brown'],
  ] as const;
  return blank({
    ...evening,
    fizzora: {
      pos: [0.3, 0.16, -0.25],
      yaw: face(0.3, -0.25),
      eyes: turn > 0.5 ? 'open' : 'happy',
      mouth: turn > 0.5 ? 'shut' : 'smile',
      nk: [0, 0, 0.04 * S(t * 1.3)],
      hL: [0.12, -0.1, 0.14],
      hR: [-0.12, -0.1, 0.14],
      fL: [0.09, -0.085, 0.33],
      fR: [-0.09, -0.085, 0.33],
      kL: [0.3, 1, 0.3],
      kR: [-0.3, 1, 0.3],
    },
    gobbrels: guests.map(([x, z, variant]) => gobbrel(t, x, z, face(x, z), variant, { sits: true })),
    slimes: [
      { pos: [1.05, 0, -0.45], yaw: face(1.05, -0.45), scale: 0.8, tint: [0.5, 0.95, 0.8], seed: 1 },
      { pos: [1.72, 0, -0.65], yaw: face(1.72, -0.65), scale: 0.9, tint: [0.62, 0.34, 0.86], seed: 2 },
    ],
    poffels: [{ pos: [0.72, 0.1, 0.15], scale: 0.34, yaw: face(0.72, 0.15), roll: 0 }],
    golem: { pos: [1, 0, -3.2], scale: 1, yaw: face(1, -3.2) * 0.6 || 0.01, glow: 0.8 },
    librarian: {
      pos: [-1.05, 0, -0.95],
      yaw: lerp(0.75, 0.4, turn),
      headYaw: lerp(0.1, 0, turn),
      pitch: lerp(0.25, 0.03, turn),
      eyes: turn > 0.5 ? 'open' : 'down',
      mouth: mouthFor(clamp(v), turn > 0.5 ? 'smile' : 'shut'),
      reads: 1,
    },
    camera: look([0.35, 1.15, lerp(2.75, 2.5, seg(t, 88.1, 90.7))], [0.22, 0.9, -0.9], 46),
  });
};
