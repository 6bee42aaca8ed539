// From the sky to the blast, and what came of it.
import { ease } from '#kits/films/frame.ts';
import type { FigureName } from './cast.ts';
import { burst, circleStack, debrisField, field, sparkSky } from './fx.ts';
import { at, away, groundPoint, walker } from './poses.ts';
import { blank, cam, clamp, type Dish, type Foe, lerp, type Point, ramp, type Shot } from './stage.ts';
import { roadAt, vistaAt } from './world.ts';

const { sin, PI, floor, min } = Math;

/**
 * The sky turns faster from shot to shot: spin is 0.8 here, 1.6 in nimbethShout and 2.4 in dagger.
 * The sparks count from this shot's own start.
 */
export const nimbethSkyBack: Shot = (t) =>
  blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 0.8 },
    camera: cam([-0.35, 1.3, 3], [0.05, 1.45, 0], 44),
    cast: [
      at('nimbeth', 0.6, 0, { yaw: away - 0.4, nk: [-0.2, 0.1, 0], hL: [0.3, -0.1, -0.05], hR: [-0.3, -0.1, -0.05] }),
    ],
    sprites: sparkSky(5301, t - 52.969, [0, 1.5, -1], [7, 4, 4], 90),
    grade: [1.06, 1.06, 1.08, 0],
  });

/**
 * Smile and scream are two whole sets of the same five keys, chosen at 53.63, less than 0.1 s
 * after the sparks' clock starts. Give both sets the same keys, or a part of the body will fall
 * back to its default when the face changes.
 */
export const nimbethShout: Shot = (t) =>
  blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyBright', spin: 1.6 },
    camera: cam([-0.4, 1.38, 0.9], [-0.05, 1.32, 0], 50),
    cast: [
      at('nimbeth', 0, 0, {
        yaw: -0.35,
        lean: -0.08,
        eL: [0.6, 0, -0.4],
        eR: [-0.6, 0, -0.4],
        ...(t > 53.63
          ? { nk: [-0.15, -0.15, 0.05], eyes: 'open', mouth: 'scream', hL: [0.7, 0.35, -0.05], hR: [-0.7, 0.35, -0.05] }
          : { nk: [0.05, -0.15, 0.2], eyes: 'shut', mouth: 'smile', hL: [0.3, 0, 0.1], hR: [-0.3, 0, 0.1] }),
      }),
    ],
    sprites: sparkSky(5361, t - 53.553, [0, 1.3, -0.5], [3, 2, 2], 50),
  });

export const dagger: Shot = (t) => {
  const tt = t - 53.97;
  // Only the hand climbs, from 1.4 to 1.95 in 0.3 s, while eLw stays where it is and the arm
  // stretches upwards. The eye is at 1.28 and looks up to 2, so the blade rises through the
  // picture.
  const up = ease(tt / 0.3);
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyDay', spin: 2.4 },
    camera: cam([-0.32, 1.28, 0.42], [-0.2, 2, -0.12], 62),
    cast: [
      at('tobiru', 0, 0, {
        yaw: away - 0.3,
        nk: [-0.4, 0, 0],
        // With his back to the camera his left hand is on its left.
        hLw: [-0.25, lerp(1.4, 1.95, up), 0.15],
        eLw: [-0.5, 1.4, 0.2],
        props: [{ kind: 'dagger', hand: 'L', dir: [0.15, 1, -0.2] }],
      }),
    ],
    sprites: sparkSky(5397, tt, [0, 2.2, -1], [3, 2, 2], 40),
  });
};

/**
 * The camera closes in by 0.15 a second on a still pose. The pointing hand and its elbow are given
 * as places on the set, the sword hand as an offset from the body; if he is moved, the first two
 * must be moved by hand.
 */
export const tobiruPoint: Shot = (t) => {
  const tt = t - 54.387;
  return blank({
    env: 'waste',
    set: 'waste',
    camera: cam([-0.15, 1.3, 1.55 - 0.15 * tt], [0.12, 1.15, 0], 46),
    cast: [
      at('tobiru', 0, 0, {
        yaw: 0.35,
        lean: 0.06,
        nk: [0, -0.3, 0],
        eyes: 'open',
        mouth: 'open',
        gaze: [0.4, 0],
        hLw: [0.78, 1.25, 0.55],
        eLw: [0.5, 1.2, 0.1],
        wL: [0, 0, 0],
        hR: [-0.18, -0.12, 0.12],
        eR: [-0.5, 0, -0.5],
        grips: { L: 'point' },
        props: [{ kind: 'sword', hand: 'R', dir: [0.15, -1, 0.35] }],
      }),
    ],
    sprites: field(5439, 16, [0, 0.6, 0], [5, 2, 3], tt, { size: 0.03, color: [1, 0.7, 0.3], rise: 0.2, alpha: 0.6 }),
  });
};

export const golemHead: Shot = (t) => {
  // The eye is below the head and looks up at it, drifting right and nearer by 0.6 a second each.
  // The speed lines start at 0.3 s and grow from exactly 0, so they don't pop in; at 0.5 s they
  // have reached 0.5.
  const tt = t - 56.18;
  return blank({
    env: 'waste',
    set: 'sky',
    world: { sky: 'skyDay', spin: 0.4 },
    camera: cam([-0.6 + 0.6 * tt, -1.2, 4.2 - 0.6 * tt], [0.2, 0.4, 0], 50),
    foes: [{ kind: 'golemHead', pos: [0, 0, 0], yaw: 0.2, scale: 1 }],
    speed: tt < 0.3 ? 0 : (tt - 0.3) * 2.5,
    speedRot: 0.8,
  });
};

export const garvelleCharge: Shot = (t) => {
  const tt = t - 56.681;
  // Four distances, each held for 0.104 s and each about 0.58 of the one before, so every jump
  // closes in by the same share. From 0.312 s on min holds 0.36. The eye's side offset shrinks
  // with d too, which keeps the angle on the face roughly alike.
  const d = [1.8, 1.05, 0.62, 0.36][min(3, floor(tt / 0.104 + 1e-6))]!;
  return blank({
    env: 'waste',
    set: 'waste',
    camera: cam([-0.1 * d, 1.42, d + 0.12], [0.08, 1.42, 0.12], 46),
    cast: [
      at('garvelle', 0, 0, {
        yaw: 0.45,
        lean: 0.08,
        sp: [0.05, -0.2, 0],
        nk: [-0.12, -0.25, 0.05],
        eyes: 'open',
        mouth: 'scream',
        gaze: [-0.3, 0],
        hRw: [-0.45, 1.6, -0.2],
        eRw: [-0.6, 1.3, -0.2],
        hLw: [-0.25, 1.55, -0.15],
        grips: { L: 'hold' },
        props: [{ kind: 'greatsword', hand: 'R', dir: [0.4, 0.9, -0.3] }],
      }),
    ],
    speed: 0.4,
    speedRot: 0,
  });
};

export const explosionSmoke: Shot = (t) => {
  const tt = t - 62.27;
  // Full at the cut and gone after 0.3 s. It feeds the fireball, which shrinks from 3.5 to 0.5 as
  // it fades, and the whitening of the whole picture.
  const flash = 1 - ease(tt / 0.3);
  const k = clamp(tt);
  return blank({
    env: 'waste',
    set: 'waste',
    camera: cam([0.2, 1.2, 4.8], [0, 1.2, -1], 48),
    sprites: [
      ...burst(6227, 26, [0, 1, -1], 2.4, 0.4 + 0.6 * k, {
        kind: 'smoke',
        size: 0.9,
        grow: true,
        up: true,
        ys: 0.8,
        color: [0.5, 0.48, 0.46],
      }),
      ...burst(6229, 40, [0, 1, -1], 4, k, { size: 0.06, color: [1, 0.6, 0.2], up: true, grav: 1 }),
      { p: [0, 1, -1], size: 3 * flash + 0.5, color: [1, 0.9, 0.4], alpha: flash },
    ],
    flash: 0.9 * flash,
    flashColor: [1, 0.95, 0.7],
  });
};

export const garvellePass: Shot = (t) => {
  const tt = t - 62.75;
  // Hands and feet are given as places in the world, so each adds this y itself. If only `pos`
  // rose, the body would leave its limbs behind. In 0.6 s he passes the camera's height of 0.9 on
  // the way from 0.4 to 2.6.
  const y = lerp(0.4, 2.6, ease(tt / 0.6));
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyDay', spin: 2.4 },
    camera: cam([0, 0.9, 1], [0.1, 2.4, -0.3], 58),
    cast: [
      {
        who: 'garvelle',
        pose: {
          pos: [0.15, y, 0],
          up: [0.35, 0.9, 0.2],
          fwd: [-0.2, 0.2, 1],
          eyes: 'open',
          mouth: 'open',
          nk: [-0.3, 0.2, 0],
          hLw: [0.6, y + 0.7, 0.1],
          hRw: [-0.5, y + 0.6, 0.2],
          fLw: [0.3, y - 0.8, -0.2],
          fRw: [-0.1, y - 0.85, 0.1],
        },
      },
    ],
    foes: debrisField(6275, 8, [0, 2.5, -3], [6, 4, 4], tt),
  });
};

export const garvelleBlown: Shot = (t) => {
  const tt = t - 63.354;
  // He, his limbs and the camera's target climb 1.5 a second, the eye only 1, so he stays in frame
  // while the view gets steeper. After one second he is at 3.1, the target at 3.5 and the eye at
  // 1.2. The debris climbs 1.2, so he gains on it.
  const rise = 1.5 * tt;
  return blank({
    env: 'bright',
    set: 'sky',
    world: { sky: 'skyDay', spin: 3 },
    camera: cam([0.2, 0.2 + tt, 2.6], [0, 2 + rise, 0], 56),
    cast: [
      {
        who: 'garvelle',
        pose: {
          pos: [0, 1.6 + rise, 0],
          up: [0.6, 0.7, 0.3],
          fwd: [0, 0.3, 1],
          eyes: 'shut',
          mouth: 'scream',
          hLw: [0.5, 2.4 + rise, 0.2],
          hRw: [-0.4, 2.4 + rise, 0.3],
          fLw: [-0.6, 0.9 + rise, 0.2],
          fRw: [-0.4, 0.8 + rise, -0.2],
        },
      },
    ],
    foes: [{ kind: 'debris', pos: [0.6, 4.2 + 1.2 * tt, -1], scale: 4.5, yaw: tt }],
    speed: 0.8,
    speedRot: 1.4,
  });
};

/**
 * Behind the still figure only the dust moves: a wide, low bank around z = -14, drifting to the
 * right by the time since 66.19.
 */
export const kaboomaCliff: Shot = (t) =>
  blank({
    env: 'waste',
    set: 'cliff',
    world: { sky: 'skyDay' },
    camera: cam([0.9, 1.2, 4.4], [-0.3, 0.9, -6], 46, { far: 400 }),
    cast: [
      at('kabooma', 0, 0, {
        yaw: away + 0.25,
        hat: true,
        cloak: true,
        nk: [-0.1, 0, 0],
        hLw: [-0.3, 1.55, 0.05],
        eLw: [-0.45, 1.2, 0.15],
        hR: [-0.18, -0.2, 0.05],
        props: [{ kind: 'staffKabooma', hand: 'L', dir: [0.15, 1, -0.2] }],
      }),
    ],
    sprites: field(6619, 20, [0, -2, -14], [20, 4, 8], t - 66.19, {
      size: 1.6,
      kind: 'dust',
      drift: [0.6, 0, 0],
      alpha: 0.85,
    }),
  });

/**
 * A still: it takes no time, so every frame is the same. The figure has the hat and cloak of
 * kaboomaCliff and must keep them to pass for the same person.
 */
export const kaboomaFace: Shot = () =>
  blank({
    env: 'waste',
    set: 'cliff',
    world: { sky: 'skyDay' },
    camera: cam([-0.25, 1.24, 0.42], [0, 1.24, 0], 40),
    cast: [at('kabooma', 0, 0, { yaw: -0.7, hat: true, cloak: true, nk: [0.1, -0.1, 0], eyes: 'half', mouth: 'flat' })],
    grade: [0.9, 0.85, 1, 0],
  });

export const nimbethNight: Shot = (t) => {
  // Swings between 0.2 and 1 nearly three times a second, so the cross measures 0.48 to 2.4.
  const tw = 0.6 + 0.4 * sin(18 * (t - 67.942));
  // Both sprites share this place. The small steady one keeps a point of light in the sky when the
  // twinkling cross is at its smallest.
  const star = [3.6, 3.6, -9];
  return blank({
    env: 'night',
    set: 'cliff',
    world: { sky: 'skyNight', pano: 'panoNight', spin: 0.4 },
    camera: cam([-0.55, 0.78, 1.25], [0.5, 0.95, -2.5], 52, { far: 400 }),
    cast: [
      {
        who: 'nimbeth',
        pose: {
          pos: [0, 0.3, 0],
          yaw: away - 0.5,
          lean: 0.05,
          eyes: 'open',
          mouth: 'open',
          // Seen from behind, her left is on the left.
          fLw: [-0.2, 0.07, 0.3],
          fRw: [0.35, 0.07, -0.35],
          kLw: [-0.4, 0.35, 0.1],
          kRw: [0.35, 0.3, -0.5],
          hLw: [-0.3, 0.08, 0.2],
          hRw: [0.25, 0.08, 0.15],
        },
      },
    ],
    sprites: [
      { p: star, size: 2.4 * tw, kind: 'cross' },
      { p: star, size: 0.8, color: [0.8, 0.9, 1], alpha: 0.9 },
    ],
    grade: [0.8, 0.9, 1.15, 0],
  });
};

/** What hangs in the circles, from the lowest up; `near` brings it together. */
const recipe = (centre: Point, k: number, tt: number, near = 0): Dish[] =>
  (['cutlet', 'cheese', 'tomato', 'lettuce', 'bun'] as const).flatMap((kind, at) => {
    // Each kind opens a little after the one below it. The cutlet starts once k passes 0.21 and is
    // full at 0.625; the bun, with an `at` of 4, starts at 0.58 and is full exactly at k = 1. A
    // sixth kind would not finish opening unless 1.6 or 0.15 were changed.
    const open = ease(clamp(1.6 * k - 0.15 * at) * 1.5 - 0.5);
    // What hasn't begun to open is left out, so no dish gets a scale of 0 or less.
    if (open <= 0) return [];
    // Apart, the kinds hang 4, 18, 32, 46 and 60 above the centre; together, 30, 34, 38, 42 and
    // 46. So the lowest rise while the topmost come down. The bob of 0.6 is shifted by `at`, so
    // they don't sway as one block.
    const y = centre[1]! + lerp(14 * at + 4, 30 + 4 * at, near) + 0.6 * sin(2 * tt + at);
    return { kind, pos: [centre[0]!, y, centre[2]!], yaw: tt * (at % 2 ? 0.9 : -0.9) + at, scale: 18 * open };
  });

/** Whoever has eaten everything is asked to give it back. */
const target: Foe = { kind: 'golemHead', pos: [0, 5, -110], yaw: -0.2, scale: 11 };

export const circles: Shot = (t) => {
  const tt = t - 68.484;
  // Circles and food grow from the same k within 1.4 s, so both are complete before pillar takes
  // over at 69.986. The leaning up vector rolls the picture.
  const k = clamp(tt / 1.4);
  return blank({
    env: 'storm',
    set: 'valley',
    camera: cam([-50, 18, 30], [0, 40, -110], 50, { far: 900, up: [0.35, 0.94, 0] }),
    circles: circleStack(k, [0, 18, -110], 0.55).map((each) => ({ ...each, r: each.r * 1.6 })),
    foes: [target],
    food: recipe([0, 18, -110], k, tt),
    sprites: field(6849, 30, [0, 30, -110], [80, 80, 40], tt, { size: 0.8, color: [1, 0.6, 0.2], rise: 6, alpha: 0.6 }),
    grade: [1, 0.92, 0.85, 0],
  });
};

export const pillar: Shot = (t) => {
  // The pillar's clock starts 1.502 s after that of circles. The food is therefore asked for at
  // 1.5 + tt with k = 1: its turning and swaying go on across the cut, and only `near` is new,
  // closing the stack in 0.4 s.
  const tt = t - 69.986;
  return blank({
    env: 'storm',
    set: 'valley',
    camera: cam([0, 22, 60], [0, 55, -110], 50, { far: 900 }),
    circles: circleStack(1, [0, 18, -110], 0.7).map((each) => ({ ...each, r: each.r * 1.5 })),
    foes: [target],
    food: recipe([0, 18, -110], 1, 1.5 + tt, ease(tt / 0.4)),
    pillars: [{ p: [0, -10, -110], r: 6 + 10 * tt, h: 140, color: [1, 0.8, 0.4], alpha: 0.7 }],
    grade: [1.05, 0.9, 0.8, 0],
  });
};

export const blast: Shot = (t) => {
  const tt = t - 70.361;
  // Both domes grow for 0.6 s, the outer from 20 to 130, the pale inner one from 10 to 80, so the
  // inner stays inside throughout. The circles vanish at 0.3 s, swallowed by the light, and the
  // flash begins to fill the picture from 70.75.
  const k = ease(tt / 0.6);
  return blank({
    env: 'storm',
    set: 'valley',
    camera: cam([0, 30, 180], [0, 30, -160], 46, { far: 900 }),
    domes: [
      { p: [0, 0, -160], r: 20 + 110 * k, squash: 0.85, color: [1, 0.7, 0.25], alpha: 1 },
      { p: [0, 0, -160], r: 10 + 70 * k, color: [1, 1, 0.8], alpha: 1 },
    ],
    circles: tt < 0.3 ? circleStack(1, [0, 20, -160], 0.7) : [],
    flash: ramp(t, 70.75, 71.1),
    flashColor: [1, 0.95, 0.55],
  });
};

export const tobiruSmile: Shot = (t) => {
  // The face changes at 77.75, just before the hand sets off at 77.8. thumbR stays null until the
  // ramp has passed 0.5, so the thumb goes up only when the hand is well on its way to the chin.
  const thumb = ramp(t, 77.8, 78.15);
  return blank({
    env: 'waste',
    set: 'waste',
    world: { sky: 'skyDay', panoSpin: 1.2 },
    camera: cam([-0.62, 1.4, 1], [-0.05, 1.32, 0], 40),
    cast: [
      at('tobiru', 0, 0, {
        yaw: -0.45,
        blush: true,
        gaze: [-0.4, 0],
        ...(t > 77.75
          ? { nk: [0.05, -0.15, -0.05], eyes: 'half', mouth: 'smirk' }
          : { nk: [0.05, -0.3, 0.1], eyes: 'shut', mouth: 'flat' }),
        hRw: [lerp(-0.25, -0.05, thumb), lerp(0.9, 1.25, thumb), lerp(0.1, 0.38, thumb)],
        eRw: [-0.35, 1, 0.1],
        thumbR: thumb > 0.5 ? [0, 1, 0] : null,
      }),
    ],
    sprites: field(7683, 8, [-1, 0.6, -3], [6, 2, 3], t - 76.826, {
      size: 1.6,
      kind: 'dust',
      drift: [0.3, 0, 0],
      alpha: 0.5,
    }),
  });
};

/**
 * The order counts: swordSky and finale each look up a place by index in a list of four. A fifth
 * name needs a fifth entry in both, since the `!` there would let undefined through and turn the
 * position into NaN.
 */
const party: readonly FigureName[] = ['garvelle', 'tobiru', 'nimbeth', 'kabooma'];

/**
 * They walk towards +x at 0.6 a second, and adding i to the phase keeps their steps from falling
 * together. The streak comes down from the upper left, and the glow sits near its lower end.
 */
export const swordSky: Shot = (t) => {
  const tt = t - 78.995;
  return blank({
    env: 'waste',
    set: 'waste',
    world: { sky: 'skyDay', panoSpin: 2 },
    camera: cam([-3, 3.2, 14], [1, 1, -6], 40),
    cast: party.map((who, i) =>
      walker(who, [0, 0.8, 1.5, 2.2][i]! + 0.6 * tt, -6, PI / 2, 9 * tt + i, { hat: true, cloak: true }),
    ),
    lines: [{ a: [-14, 26, -30], b: [-3, -2, -10], w: 1.2, color: [1, 0.95, 0.9], alpha: 0.8, tex: 'streakTex' }],
    sprites: [{ p: [-3.2, 0.5, -10], size: 3.5, color: [0.8, 0.85, 1], alpha: 0.7 }],
  });
};

/**
 * Hands and elbows are places in the shop, not offsets: the hands meet 0.09 apart in front of her,
 * who stands at -0.35, -1.5. If she moves, all four must move with her.
 */
export const ulmi: Shot = () =>
  blank({
    env: 'shop',
    set: 'shop',
    camera: cam([0.25, 1.3, 0.75], [-0.25, 1.22, -1.5], 42),
    cast: [
      at('ulmi', -0.35, -1.5, {
        yaw: 0.1,
        nk: [0.05, 0.1, 0.12],
        eyes: 'half',
        mouth: 'smile',
        hLw: [-0.31, 1.18, -1.26],
        eLw: [-0.12, 0.98, -1.38],
        hRw: [-0.4, 1.18, -1.26],
        eRw: [-0.6, 0.98, -1.38],
      }),
    ],
    sprites: [{ p: [0.6, 2.4, -2.2], size: 1.8, color: [1, 0.75, 0.35], alpha: 0.45 }],
    grade: [1.08, 0.98, 0.85, 0],
  });

export const tessik: Shot = (t) => {
  // This time only moves the ribbon. Its eight points run from x 0.5 to 1.2, sinking and falling
  // back a little, and each is 0.8 radians further along the sine than its neighbour, so nearly
  // one whole wave lies along its length.
  const tt = t - 81.664;
  return blank({
    env: 'day',
    set: 'roof',
    world: { spin: 0.2 },
    camera: cam([-1, 1.3, 2.9], [0.4, 1.9, 0], 48),
    cast: [
      at('tessik', 0.5, 0, {
        yaw: -0.3,
        // The ridge of the roof, and a little more.
        dy: 0.84 + 0.18,
        eyes: 'open',
        mouth: 'smile',
        hL: [0.18, -0.12, 0.05],
        hR: [-0.2, -0.22, 0.02],
      }),
    ],
    ribbons: [
      {
        pts: Array.from({ length: 8 }, (_, i) => [
          0.5 + 0.1 * i,
          2.35 - 0.02 * i + 0.04 * sin(10 * tt + 0.8 * i),
          -0.05 - 0.06 * i,
        ]),
        w: 0.08,
        color: [0.42, 0.62, 0.24],
        alpha: 1,
      },
    ],
  });
};

/**
 * Both morgrel shots start from this view and override parts of it by spreading, so a change of
 * light or place here reaches both.
 */
const hallView = (tt: number, open = 0): ReturnType<Shot> =>
  blank({
    env: 'hall',
    set: 'hall',
    camera: cam([-6 + 3 * tt, 2.5, 8], [0, 3.5, -10], 50),
    foes: [{ kind: 'morgrel', pos: [0, 0, -10], yaw: 0.6, scale: 1.4, open }],
    grade: [0.8, 0.95, 1.2, 0],
  });
export const morgrel: Shot = (t) => {
  const tt = t - 82.206;
  // For the first 0.05 s there is neither hall nor foe, just a nearly black ground; then the hall
  // is there at once. The camera comes from hallView in both cases, so its slide of 3 a second
  // isn't interrupted.
  return tt < 0.05 ? { ...hallView(tt), set: 'none', bg: [0, 0.02, 0.05], foes: [] } : hallView(tt);
};
/** Closer; now he has a napkin. */
export const morgrelNapkin: Shot = (t) => ({
  ...hallView(0, 1),
  camera: cam([3.2 - 0.3 * (t - 83.2), 5, -2.4], [0.1, 4.7, -10], 46),
});

export const pimsa: Shot = (t) => {
  // The figure stands turned away for a moment and then turns within 0.3 s. Body and head share
  // the ramp, so the head arrives at its own angle together with the shoulders.
  const turn = ramp(t, 84.25, 84.55);
  return blank({
    env: 'forest',
    set: 'stream',
    camera: cam([0.35, 1.35, 1.9], [0, 1.25, -1], 44),
    cast: [
      at('pimsa', 0, 0, {
        yaw: lerp(away + 0.4, 0.3, turn),
        nk: [0, lerp(0, -0.2, turn), 0],
        eyes: 'open',
        mouth: 'flat',
        hL: [0.15, -0.18, 0.12],
        hR: [-0.15, -0.18, 0.12],
        props: [{ kind: 'salt', hand: 'L', s: 1.3 }],
      }),
    ],
    sprites: [
      { p: [1.4, 3, -4], size: 2.4, color: [1, 0.95, 0.8], alpha: 0.4 },
      ...field(8409, 14, [0, 1, -2], [4, 2, 3], t - 84.083, {
        size: 0.03,
        kind: 'spark',
        color: [1, 1, 0.9],
        twinkle: true,
        alpha: 0.6,
      }),
    ],
  });
};

/**
 * Each row holds a name, x, z and yaw, in the order in which dorabel takes it apart. `as const`
 * keeps the names literal, so they can be checked as figure names. All stand behind her, who is at
 * z 0.9.
 */
const staff = [
  ['guildman', -0.9, -0.6, 0.2],
  ['staffGirl', 0.2, -1.2, 0],
  ['elfGirl', 0.85, -1, -0.3],
  ['guildman2', 1.4, -1.5, -0.4],
  ['waitressC', -0.2, -1.6, 0.1],
] as const;

export const dorabel: Shot = () =>
  blank({
    env: 'guild',
    set: 'guild',
    camera: cam([-0.1, 1.45, 2], [0.25, 1.35, 0], 50),
    cast: [
      at('dorabel', 0.45, 0.9, {
        yaw: -0.5,
        nk: [0.1, 0.1, 0.1],
        eyes: 'open',
        mouth: 'happy',
        hL: [0.1, -0.05, 0.22],
        hR: [-0.1, -0.05, 0.22],
      }),
      ...staff.map(([who, x, z, yaw]) => at(who, x, z, { yaw, eyes: 'open', mouth: 'smile' })),
    ],
    grade: [1.04, 0.98, 0.92, 0],
  });

/** They look into the distance, and the distance takes their lunch away. */
export const finale: Shot = (t) => {
  const tt = t - 85.668;
  // The place on the road, begun at 0.1 so that the cart is already under way; two seconds in it
  // is 0.44.
  const k = 0.1 + 0.17 * tt;
  // Two points of the road, 0.01 apart, give the direction of travel. atan2 takes x before z
  // because a yaw of 0 looks along +z and PI / 2 along +x.
  const [[x, z], [nx, nz]] = [roadAt(k), roadAt(k + 0.01)];
  const yaw = Math.atan2(nx - x, nz - z);
  // The walker is placed from the cart's own place and heading, so the two stay together round
  // every bend. The height of this point is ignored: both ask vistaAt at their own spot, so on a
  // slope each stands on its own ground.
  const [px, , pz] = groundPoint(x, z, yaw, 3.3, 0);
  const back: Dish = { kind: 'cart', pos: [x, vistaAt(x, z) + 0.1, z], yaw, scale: 1.9 };
  return blank({
    env: 'vista',
    set: 'finale',
    camera: cam([10.2 - 0.08 * tt, 1.3, 11.1], [-17.8, -9.1 + 0.15 * tt, -28.9], 40, { far: 1500 }),
    food: [back],
    cast: [
      ...party.map((who, i) =>
        at(who, [7, 7.55, 8.1, 8.65][i]!, 0.4, {
          yaw: away + 0.4,
          hat: true,
          cloak: true,
          ...(who === 'kabooma' && { props: [{ kind: 'staffKabooma', hand: 'L', dir: [0.05, 1, 0] }] }),
        }),
      ),
      walker('tessik', px!, pz!, yaw, 9 * tt, { dy: vistaAt(px!, pz!) + 0.1 }),
    ],
  });
};
