// What happens between the shots of the trailer: a token, a clock, a word that nobody knows, and an umbrella.
import { laserHallGuards, type ShotAt } from './act1.ts';
import { lyingPose } from './act2.ts';
import { type Line, lightning, petalField } from './fx.ts';
import { type GuardPose, runPose, solveGuard, solveSabrel, walkPose } from './poses.ts';
import {
  at,
  blank,
  blink,
  C,
  CORR_Z,
  card,
  ease,
  frac,
  guard,
  type Layer,
  lerp,
  look,
  lyingGuard,
  mix3,
  PI,
  pink,
  pinkLasers,
  S,
  sabrel,
  seg,
  VOICE_MOUTH,
  walking,
} from './shots.ts';

/**
 * Width and height are shares of the picture, so on one of 16 by 9 this is as wide as it is high.
 */
const square = { w: 0.5625, h: 1 } as const;
/** A picture that comes nearer, with or without a picture before it. */
const cardShot =
  (tex: string, from: number, to: number, more: Partial<Layer> = {}, front: Layer[] = []): ShotAt =>
  (t) => {
    // The card grows by 16 percent from cut to cut. `more` is spread after that, so a `scale`
    // given there takes the place of the growth. Streaks, flash and the strong colour split belong
    // to the first quarter of a second and soften the cut.
    const k = seg(t, from, to);
    return {
      ...card([0.03, 0, 0.02]),
      backdrop: [{ tex, scale: 1 + 0.16 * k, ...more }],
      front,
      chroma: t - from < 0.1 ? 4 : 1,
      streaks: 0.8 * (1 - seg(t, from, from + 0.24)),
      flash: 0.5 * (1 - seg(t, from, from + 0.14)),
      flashColor: [1, 0.85, 0.95],
    };
  };
/**
 * The words are part of the texture's name, so each text is a picture of its own in the table.
 */
const caption = (text: string): Layer => ({ tex: `caption:${text}`, w: 0.8, h: 0.3 });

// ── Act one ──

/** She tosses something and catches it. It has a number. */
export const tokenToss: ShotAt = (t) => {
  // The toss repeats every 0.72 seconds, and `u` is how far the present one has come.
  const u = frac((t - 14.25) / 0.72);
  // A thrown thing's path: 0 in the hand at both ends and 1 at the top, halfway through. Hand and
  // head take the same number, so the hand dips at the catch while the eyes go along with the
  // coin.
  const up = 4 * u * (1 - u);
  const her = sabrel(-3.2, -0.6, 0.35, {
    hR: [-0.17, -0.02 + 0.03 * (1 - up), 0.34],
    eR: [-0.8, -0.7, 0],
    wR: [0, 0, 0],
    handR: 'open',
    eyes: 'half',
    mouth: 'smirk',
    nk: [0.12 - 0.25 * up, -0.1, 0],
  });
  // The pose is solved here only to learn where her wrist and head end up. The coin then flies
  // from 0.09 to 0.41 above that wrist, and since it turns exactly twice per toss, it lands as it
  // left and the loop shows no jump.
  const { wristR, head } = solveSabrel(her).pts;
  return {
    ...blank('hall', 'hallBlue'),
    sabrel: her,
    coin: { p: at(wristR, 0.03, 0.09 + 0.32 * up, 0.11), rx: 4 * PI * u, ry: 0.15, rz: 0, s: 0.085 },
    camera: look(at(head, -0.3, -0.02, 1.12), at(head, -0.05, -0.19, 0), 43),
  };
};

/** He stands where he was put. What he covers is the only thing worth reading here. */
export const signBehindGuard: ShotAt = (t) => {
  // His head goes from one side to the other over the same second in which she walks past, so he
  // seems to follow her.
  const k = seg(t, 17.18, 18.18);
  return {
    ...blank('hall', 'hallBlue'),
    guards: [guard(-9.05, -1.17, PI / 2, 'port', t, { nk: [0, lerp(-0.7, 0.7, k), 0] })],
    sabrel: walking(t - 17.18, -8.35, -2.9, 0.05, 2.1, { eyes: 'half' }, 9),
    camera: look([-6.35 + 0.1 * k, 1.5, -1.42], [-9.4, 1.58, -1.32], 36),
  };
};

export const demand: ShotAt = (t) => {
  const k = seg(t, 18.18, 19.58);
  const her = sabrel(-3, 0.4, 0.25, { mouth: VOICE_MOUTH(t), eyes: blink(t), nk: [0.06 - 0.06 * k, 0.12, 0.05] });
  // The camera hangs on the solved head and not on a fixed place, so it stays with her face if the
  // pose is changed. It creeps from 0.72 to 0.6 in front of her.
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('hall', 'hallBlue'),
    sabrel: her,
    camera: look(at(head, -0.08, -0.05, 0.72 - 0.12 * k), at(head, 0.05, -0.06, 0), 40),
  };
};

export const reply: ShotAt = (t) => {
  const k = seg(t, 19.58, 20.35);
  // Both hands get the same term in time, so they go up and down together. They hang free in front
  // of him, which is why `rifle` must be false: otherwise it would be drawn from one fist to the
  // other.
  const he = guard(-4.4, -1.6, 0.4, 'low', t, {
    rifle: false,
    visor: 'wide',
    hL: [0.36, 0.02 + 0.04 * S(t * 12), 0.3],
    hR: [-0.36, 0.02 + 0.04 * S(t * 12), 0.3],
    free: 'open',
    nk: [0.05, 0, 0.12 * S(t * 9)],
  });
  const { head } = solveGuard(he).pts;
  return {
    ...blank('hall', 'hallBlue'),
    guards: [he],
    camera: look(at(head, 0.3, -0.1, 1.3 - 0.15 * k), at(head, 0, -0.2, 0), 40),
  };
};

export const laserWide: ShotAt = (t) => {
  // The camera glides 0.5 sideways and 0.7 forward while it rolls from 0.05 to -0.03. With `lamps`
  // at half, the beams carry most of the light.
  const k = seg(t, 24.42, 25.78);
  return {
    ...blank('hall', 'hallDark'),
    guards: laserHallGuards(t),
    lines: pinkLasers(
      7,
      20,
      t,
      [
        [-6, 5],
        [0.3, 3.2],
        [-8.5, 0.4],
      ],
      0.028,
      0.85,
    ),
    camera: look([0.4 - 0.5 * k, 1.25, 4.2 - 0.7 * k], [0, 1.35, -4], 48, 0.05 - 0.08 * k),
    lamps: 0.5,
  };
};

/** Two beams at the height of a knee, and somebody with long legs. */
export const laserFeet: ShotAt = (t) => {
  // Step and place both follow from the time since the cut. If the speed of 0.85 is changed, the
  // walk's rhythm has to change with it or her feet will slide.
  const since = t - 25.78;
  const steps = walkPose(since + 0.2, 5, 0.3, 0.36);
  const x = -0.5 + 0.85 * since;
  // The beams run along z and lie across her way along x. They hang between 0.22 and 0.3, close to
  // the camera's own height of 0.42. The camera follows at 0.7 of her pace, so she slowly moves
  // through the picture.
  const beam = (place: number, high: number): Line => ({
    a: [place, high, -5],
    b: [place + 0.3, high, 1.5],
    w: 0.022,
    color: pink,
    alpha: 0.9,
  });
  return {
    ...blank('hall', 'hallDark'),
    sabrel: sabrel(x, -2.2, PI / 2 - 0.2, { ...steps }),
    lines: [beam(-0.35, 0.24), beam(0.5, 0.3), beam(1.3, 0.22)],
    camera: look([x * 0.7 + 0.5, 0.42, -0.5], [x * 0.7 + 0.15, 0.42, -2.2], 44),
    lamps: 0.5,
  };
};

export const laserLimbo: ShotAt = (t) => {
  // Down and up again as a product of two ramps: the first is complete at 28.2, before the second
  // begins at 28.85, so in between she stays at the lowest point.
  const k = ease(seg(t, 27.6, 28.2)) * (1 - ease(seg(t, 28.85, 29.18)));
  // The guards' heads tilt with the same `k`, to alternating sides, so the three bend along as she
  // goes under.
  const watching = (x: number, z: number, yaw: number, tilt: number) =>
    guard(x, z, yaw, 'low', t, { visor: 'wide', nk: [0.1, 0, tilt * k] });
  // Her hips sink from 1 to 0.74 while she leans back, and the nearer beam passes at 1.16 to 1.2.
  // The feet are given outright and do not depend on `k`, so they stay put while the body moves
  // above them.
  const her = sabrel(0.1, -2.4, 0.75, {
    pos: [0.1, lerp(1, 0.74, k), -2.4],
    lean: -0.82 * k,
    footL: [0.16, 0, 0.14],
    footR: [-0.16, 0, -0.08],
    hL: mix3([0.2, -0.3, 0.05], [0.46, 0.02, 0.02], k),
    hR: mix3([-0.2, -0.3, 0.05], [-0.46, 0.02, 0.02], k),
    nk: [0.5 * k, 0, 0],
    eyes: 'half',
    mouth: 'smirk',
  });
  return {
    ...blank('hall', 'hallDark'),
    sabrel: her,
    guards: [watching(-1.7, -4.6, 0.3, 0.5), watching(-0.5, -5, 0.05, -0.5), watching(1.5, -4.7, -0.25, 0.5)],
    lines: [
      { a: [-5, 1.16, -2.6], b: [5, 1.2, -2.3], w: 0.03, color: pink, alpha: 1 },
      { a: [-5, 1.5, -3.3], b: [5, 1.42, -3.1], w: 0.02, color: pink, alpha: 0.6 },
    ],
    camera: look([0.75, 1.15, 0.2], [0, 1, -2.6], 42),
  };
};

/** He shows her where he would wear a watch. */
export const guardWatch: ShotAt = (t) => {
  // Cutting off the negative half leaves a pause between two taps, in which the finger rests.
  const tap = Math.max(0, S((t - 29.78) * 13));
  // No `hLw` is given, so of the two free hands only the right one points and the left lies
  // relaxed. The visor changes picture every quarter of a second.
  const he = guard(-0.4, -2.2, 0.12, 'low', t, {
    rifle: false,
    free: 'point',
    visor: frac((t - 29.78) * 2) < 0.5 ? 'wide' : 'clock',
    hL: [-0.02, -0.02, 0.36],
    eL: [0.9, -0.4, 0],
    hR: [-0.15, 0.1 + 0.05 * tap, 0.36],
    eR: [-0.9, 0.1, 0],
    nk: [0.12, 0.08 * S(t * 6), 0],
  });
  const { head } = solveGuard(he).pts;
  return {
    ...blank('hall', 'hallPink'),
    guards: [he, guard(1.5, -4.6, -0.3, 'aim', t)],
    lines: pinkLasers(
      21,
      7,
      t,
      [
        [-4, 4],
        [0.4, 2.8],
        [-7, -3.4],
      ],
      0.02,
      0.6,
    ),
    camera: look(at(head, 0.25, -0.05, 1.5), at(head, 0.05, -0.22, 0), 42),
  };
};

/** Where she was a moment ago one still sees her. */
export const ghostTurn: ShotAt = (t) => {
  // The pose depends on nothing but the time it is given, which is what makes the ghosts possible:
  // they are the same function asked 0.1, 0.2 and 0.3 seconds earlier. Before the turn starts they
  // all coincide with her, and they close up on her again once it is over.
  const pose = (time: number) => {
    const k = ease(seg(time, 33.9, 34.9));
    return sabrel(0.9 - 1.5 * k, -2.6, lerp(-1.9, 0.35, k), {
      hL: mix3([0.2, -0.3, 0.05], [0.5, 0.1, 0.1], S(PI * k)),
      hR: mix3([-0.2, -0.3, 0.05], [-0.4, 0.24, 0.2], S(PI * k)),
      handL: 'open',
      handR: 'open',
      footL: [0.09, 0, 0.2 * C(k * 9)],
      footR: [-0.09, 0, -0.2 * C(k * 9)],
      eyes: 'half',
    });
  };
  return {
    ...blank('hall', 'hallDark'),
    sabrel: pose(t),
    ghosts: [0.1, 0.2, 0.3].map((late) => pose(t - late)),
    camera: look([0.1, 1.25, 0.5], [-0.1, 1.2, -3], 46, -0.06),
    lamps: 0.6,
  };
};

/**
 * She goes between the two who lie there, her x of -7.7 being between their -8.7 and -7. `lamps`
 * above 1 lifts the point lights to about 1.17 of their usual strength.
 */
export const warmWalk: ShotAt = (t) => ({
  ...blank('hall', 'hallWarm'),
  sabrel: walking(t - 35.18, -7.7, -2.7, PI, 0.7, { eyes: 'half' }, 6),
  guards: [lyingGuard(-8.7, -5.4, 0.5, true), lyingGuard(-7, -7.2, -0.7, true)],
  petals: petalField(52, 46, [-7.8, 0, -4], [3, 3.2, 7], t, { scale: 0.07 }),
  camera: look([-7.4, 1.5, 1.6 - 0.5 * seg(t, 35.18, 36.48)], [-7.8, 1.2, -5], 42),
  lamps: 1.3,
});

// ── Act two ──

/** Everything turns, and nobody translates. */
export const falling: ShotAt = (t) => {
  // The spiral behind her and the camera turn by different amounts, 3 and 2.6 radians, over the
  // same time. The camera looks straight down, so its `up` has to lie flat in x and z; an upright
  // one would run along the line of sight.
  const k = seg(t, 42.98, 44.18);
  const turn = 2.6 * k;
  return {
    ...blank('none', 'redRoom'),
    backdrop: [{ tex: 'spiral', scale: 2.7 - 0.5 * k, rot: -3 * k, tint: [0.7, 0.5, 0.6] }],
    sabrel: { ...lyingPose, eyes: 'shut', hL: [0.5, 0.28 + 0.1 * S(t * 4), 0.06], mouth: VOICE_MOUTH(t) },
    camera: { eye: [0, 2.5 + 0.9 * k, -0.1], at: [0, 0, -0.1], fov: 40, up: [S(turn), 0, -C(turn)] },
  };
};

/**
 * Drops without dice: the multiples of `i` scatter them, so the same time and seed give the same
 * rain. `near` is the z of the closest drops, and the others reach up to 2.6 behind it.
 */
const rain = (t: number, seed: number, near = 1): Line[] =>
  Array.from({ length: 46 }, (_, i) => {
    // The share of its fall that a drop has behind it. It starts at a height of 3.1, ends at -0.5
    // below the floor and begins again, three falls in two seconds.
    const u = frac(i * 0.618 + t * 1.5 + seed);
    const [x, z] = [3.4 * (frac(i * 0.377 + seed) - 0.5), near - 2.6 * frac(i * 0.731)];
    const y = 3.1 - 3.6 * u;
    return { a: [x, y, z], b: [x + 0.02, y + 0.24, z], w: 0.014, color: [0.6, 0.7, 0.95], alpha: 0.8 };
  });

/** What she thinks of when it rains. */
export const umbrellaMemory: ShotAt = (t) => {
  // `fade` climbs to 1 within the first 0.22 seconds, so the memory comes up out of the fade
  // instead of being cut to. The set is `none`, and only the cone, the rain and the umbrella stand
  // before the dark ground.
  const k = seg(t, 44.18, 45.18);
  return {
    ...blank('none', 'spot'),
    bg: [0.02, 0.02, 0.05],
    umbrellas: [{ p: [0, 1.02, -0.6], turn: [0.1, 1.2 * k + 0.4, 0.16 * S(t * 3)], open: 0.94 + 0.06 * S(t * 5) }],
    cones: [{ p: [0, 0.4, -0.7], h: 4, r: 1, color: [0.85, 0.8, 1], alpha: 0.4 }],
    lines: rain(t, 0.2),
    camera: look([0.3 - 0.3 * k, 1.5, 1.9 - 0.2 * k], [0, 1.6, -0.6], 42),
    fade: seg(t, 44.18, 44.4),
  };
};

export const inTheRain: ShotAt = (t) => {
  const k = seg(t, 45.18, 46);
  // Where the voice leaves her mouth flat she frowns instead, so she looks unhappy between the
  // words and still speaks in time.
  const her = sabrel(0, 0, 0.2, {
    eyes: 'half',
    mouth: VOICE_MOUTH(t) === 'flat' ? 'frown' : VOICE_MOUTH(t),
    nk: [-0.16 + 0.08 * k, 0.16, 0.06],
  });
  const { head } = solveSabrel(her).pts;
  // The seed changes twenty times a second, which makes the bolt flicker into new shapes between
  // the same two ends. The background brightens from the same moment, 45.7, so both numbers must
  // be moved together.
  const bolt =
    t > 45.7 ? lightning(Math.floor(t * 20), [-1.2, 3, -2.4], [0.9, 0.4, -2.6], 9, 0.5, 0.06, [0.85, 0.8, 1]) : [];
  return {
    ...blank('none', 'night'),
    bg: t > 45.7 ? [0.16, 0.13, 0.26] : [0.03, 0.03, 0.08],
    sabrel: her,
    lines: [...rain(t, 0.6, 0.4), ...bolt],
    camera: look(at(head, -0.1, -0.04, 0.62), at(head, 0.06, -0.04, 0), 42),
    flash: 0.7 * seg(t, 45.85, 46),
  };
};

/** All of them at once, with the same news. */
export const guardsRun: ShotAt = (t) => {
  const since = t - 47.38;
  // `late` shifts a man's steps in time so that the four don't run in step. It also picks his
  // visor: those with 0.4 and 0.6 show the clock. All advance at 2.7 a second and so keep their
  // distances.
  const runner = (x: number, z: number, late: number): GuardPose => {
    const steps = runPose(since + late, 10);
    const he = guard(x, z + 2.7 * since, 0.04 * S(since * 6 + x), 'port', t, { visor: late > 0.3 ? 'clock' : 'wide' });
    // Of each foot that `runPose` gives, only how far ahead and how high it is are used. The side
    // is fixed at 0.12 from the middle, and the foot is set 0.02 lower.
    const foot = (side: number, [, , ahead, high]: readonly [number, number, number, number]) =>
      [side, 0, ahead, high - 0.02] as const;
    return { ...he, footL: foot(0.12, steps.footL), footR: foot(-0.12, steps.footR), bob: steps.bob, lean: 0.14 };
  };
  return {
    ...blank('corridor', 'corridor'),
    guards: [
      runner(-0.62, CORR_Z - 3.4, 0),
      runner(0.5, CORR_Z - 4.2, 0.2),
      runner(-0.4, CORR_Z - 5.4, 0.4),
      runner(0.72, CORR_Z - 6.2, 0.6),
    ],
    camera: look([0.1, 0.7, CORR_Z + 3.4], [0, 1.25, CORR_Z - 4], 42, 0.03 * S(t * 22)),
  };
};

export const guardWow: ShotAt = (t) => {
  // His head swings from one side to the other as the streak before him tips over: its left end
  // sinks from 2.3 to 1.3, its right end rises from 1.2 to 2.2. It fades as it goes and is gone at
  // the end of the shot.
  const k = seg(t, 52.95, 53.35);
  const he = guard(-0.2, CORR_Z + 0.4, 0.3, 'low', t, { visor: 'wide', nk: [0, lerp(0.7, -0.7, ease(k)), 0] });
  const { head } = solveGuard(he).pts;
  return {
    ...blank('corridor', 'corridor'),
    guards: [he],
    camera: look(at(head, 0.1, -0.04, 0.95), at(head, 0, -0.06, 0), 40, -0.08),
    lines: [
      {
        a: [-1.6, 2.3 - k, CORR_Z + 0.9],
        b: [1.6, 1.2 + k, CORR_Z + 0.9],
        w: 0.05,
        color: [1, 0.6, 0.2],
        alpha: 1 - k,
      },
    ],
  };
};

/** Three grown men behind a stand for umbrellas. It has one umbrella. */
export const behindTheStand: ShotAt = (t) => {
  // Never below zero, so each man stays down for a while between two looks. `late` shifts the
  // moment, and they come up one after another.
  const peek = (late: number) => 0.07 * Math.max(0, S((t - 59.18) * 4 + late));
  // The hips are at half a metre and the knees point outwards, so he squats behind the stand. Only
  // the last of the three, with a `late` above 2, keeps his visor shut.
  const hider = (x: number, z: number, yaw: number, late: number) =>
    guard(x, z, yaw, 'low', t, {
      pos: [x, 0.5 + peek(late), z],
      rifle: false,
      free: 'open',
      visor: late > 2 ? 'shut' : 'wide',
      lean: 0.25,
      hL: [0.14, 0.16, 0.3],
      hR: [-0.14, 0.16, 0.3],
      footL: [0.16, 0, 0.18],
      footR: [-0.16, 0, -0.2],
      kL: [0.3, 0.5, 1],
      kR: [-0.3, 0.5, 1],
      nk: [-0.3, 0.1 * S(t * 3 + late), 0],
    });
  // The men and the umbrella are placed from this one number and the camera looks from it too, so
  // the group can be moved along the corridor as a whole. The thin line above them blinks: it is
  // there for 0.4 of each ninth of a second, and at alpha 0 it isn't drawn.
  const z = CORR_Z - 1.1;
  return {
    ...blank('corridor', 'corridor'),
    guards: [hider(0.7, z - 0.62, -0.1, 0), hider(1.3, z - 0.78, -0.25, 1.6), hider(0.96, z - 1.35, -0.15, 3.1)],
    umbrellas: [{ p: [1.35, 0.34, z], turn: [0.05, 0, -0.12], open: 0 }],
    camera: look([0.35, 0.95, z + 2.2], [0.98, 0.72, z - 0.6], 42),
    lines: [
      {
        a: [-1.7, 1.5, z + 0.2],
        b: [1.7, 1.62, z + 0.1],
        w: 0.015,
        color: [1, 0.85, 0.5],
        alpha: frac(t * 9) < 0.4 ? 0.9 : 0,
      },
    ],
  };
};

/** Whoever walks past people who sleep takes the gun on her back and a finger to her lips. */
export const tiptoe: ShotAt = (t) => {
  const since = t - 62.78;
  const z = CORR_Z - 2.6;
  // The walk is spread first, so that the raised finger replaces the swing it gives the right arm;
  // the other way round the hand would go on swinging. She moves along x but is turned about half
  // a radian towards the camera.
  const her = sabrel(-0.75 + 0.75 * since, z + 0.5, PI / 2 - 0.55, {
    ...walkPose(since, 5, 0.17, 0.2),
    hR: [-0.035, 0.17, 0.185],
    eR: [-0.5, -1, 0.4],
    handR: 'point',
    eyes: blink(t),
    mouth: 'o',
    nk: [0.12, -0.25, 0],
  });
  // One slow breath moves both hands of the first sleeper. The second has no hands of his own
  // given and lies still.
  const snore = S(t * 2.6);
  return {
    ...blank('corridor', 'corridor'),
    sabrel: her,
    guards: [
      lyingGuard(-0.55, z - 0.5, PI - 0.25, true, {
        hL: [0.1, 0.02, 0.16 + 0.02 * snore],
        hR: [-0.1, 0.02, 0.16 + 0.02 * snore],
      }),
      lyingGuard(0.75, z - 0.55, PI + 0.2, true),
    ],
    camera: look([0.15, 1.5, z + 3.1], [0.1, 0.82, z], 42),
    petals: petalField(120, 12, [0, 0, z + 0.4], [2.8, 2.6, 2], t, { scale: 0.05 }),
  };
};

export const liftButton: ShotAt = (t) => {
  // The finger goes in within 0.2 seconds, stays and comes back just as fast. The halo on the
  // button is lit only above 0.7, when the finger has nearly arrived.
  const press = ease(seg(t, 64.3, 64.5)) * (1 - ease(seg(t, 64.7, 64.9)));
  // `hRw` is a place in the lift and not one relative to her body, so the fingertip meets the
  // button even if she is moved a little. Only its z changes with the press, from 0.36 to 0.24.
  const her = sabrel(1.32, 0.72, PI + 0.3, {
    hRw: [1.13, 1.17, lerp(0.36, 0.24, press)],
    eR: [-0.7, -0.8, 0],
    handR: 'point',
    eyes: 'half',
    mouth: 'smile',
  });
  return {
    ...blank('lift', 'lift'),
    needle: 1.25,
    sabrel: her,
    camera: look([0.5, 1.36, 0.95], [1.12, 1.18, 0.16], 40),
    sprites: press > 0.7 ? [{ p: [1.08, 1.15, 0.1], size: 0.3, kind: 'halo', color: [1, 0.3, 0.55], alpha: 0.9 }] : [],
  };
};

// ── Act three ──

/** They have paid for these seats. */
export const audience: ShotAt = (t) => {
  const k = seg(t, 88.88, 90.18);
  const viewer = (place: number, row: number): GuardPose => {
    // This is zero or more and is added to 0.05 on either side, so the hands come within 0.1 of
    // each other but don't pass through. The place in the row shifts the beat.
    const clap = 0.06 * Math.abs(S(t * 14 + place * 2));
    // Seats are 0.74 apart, counted from place 4 in the middle; each row is 1.1 further back and
    // 0.16 higher. Place 6 in the front row sits at x = 1.48, and his is the one visor that is
    // shut.
    const [x, z, y] = [(place - 4) * 0.74, -1 - row * 1.1 - 0.04, row * 0.16];
    return {
      pos: [x, y + 0.6, z],
      yaw: 0,
      hL: [0.05 + clap, 0.06, 0.34],
      hR: [-0.05 - clap, 0.06, 0.34],
      eL: [0.9, -0.6, 0],
      eR: [-0.9, -0.6, 0],
      fLw: [x + 0.13, y + 0.08, z + 0.52],
      fRw: [x - 0.13, y + 0.08, z + 0.52],
      kL: [0.1, 0.9, 0.8],
      kR: [-0.1, 0.9, 0.8],
      nk: [-0.08, 0.1 * S(t * 2 + place), 0.08 * S(t * 3 + row + place)],
      rifle: false,
      free: 'open',
      aimDir: [0, 0, 1],
      visor: place === 6 ? 'shut' : 'happy',
    };
  };
  return {
    ...blank('theater', 'theater'),
    guards: [viewer(3, 0), viewer(4, 0), viewer(6, 0), viewer(2, 1), viewer(5, 1)],
    camera: look([0.5 - 0.4 * k, 1.35, 2.6], [0.1, 0.95, -1.6], 42),
    flash: 0.6 * (1 - seg(t, 88.88, 89.1)),
    flashColor: [0.2, 0.85, 1],
  };
};

/** It bows. */
export const diva: ShotAt = (t) => {
  const k = seg(t, 90.18, 91.38);
  // It bends within a quarter of a second, holds for a tenth and is upright again at the cut. By
  // 90.65 it is fully open, so it doesn't bow before it has unfolded, while the slow turn of 3.4
  // radians goes on throughout.
  const bow = ease(seg(t, 90.8, 91.05)) * (1 - ease(seg(t, 91.15, 91.38)));
  return {
    ...blank('stage', 'stage'),
    umbrellas: [{ p: [0, 0.16, -3.2], turn: [0.75 * bow, 3.4 * k, 0], open: ease(seg(t, 90.3, 90.65)), s: 1.5 }],
    cones: [{ p: [0, 0, -3.2], h: 5.5, r: 1.25, color: [1, 0.9, 0.95], alpha: 0.28 }],
    petals: petalField(61, 40, [0, 0, -3], [5, 4, 3], t, { scale: 0.08, fall: 0.9 }),
    camera: look([0.6 - 0.6 * k, 1.3, 1.2], [0, 1.35, -4], 46),
  };
};

export const smallPrint: ShotAt = (t) => {
  // Eye and target sink by the same amount, from 1.45 to 1.28, so the view stays level while it
  // draws closer. The three halos below get different phases and flicker like separate flames.
  const k = ease(seg(t, 94.9, 95.5));
  return {
    ...blank('ruins', 'ruinsFire'),
    camera: look([2.1, lerp(1.45, 1.28, k), lerp(0.72, 0.2, k)], [2.1, lerp(1.45, 1.28, k), -0.5], 42, 0.02),
    sprites: [0, 1, 2].map((i) => ({
      p: [1.72 + i * 0.36, 1.05 + 0.03 * S(t * 14 + i * 2), -0.42],
      size: 0.2 + 0.05 * S(t * 19 + i),
      kind: 'halo',
      color: [1, 0.5, 0.15],
      alpha: 0.6,
    })),
  };
};

export const hurt: ShotAt = (t) => {
  const k = seg(t, 95.78, 96.6);
  // Her head sinks by 0.14 while the camera, hung on the solved head, goes down with it and comes
  // a little nearer. The glasses are drawn only in shots whose pose asks for them, as this one
  // does.
  const her = sabrel(0, -1, 0.1, {
    eyes: blink(t, 'half'),
    mouth: 'frown',
    nk: [0.1 + 0.14 * ease(k), 0.12, 0.1],
    glasses: true,
  });
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('ruins', 'ruinsFire'),
    sabrel: her,
    camera: look(at(head, 0.05, -0.06, 0.72 - 0.06 * k), at(head, 0, -0.06, 0), 40),
  };
};

/** His last strength, before he turns to the other side. */
export const pointing: ShotAt = (t) => {
  // The arm is up at 101.65, and her head begins to turn at 101.7: she looks because he points, so
  // the two times belong together.
  const up = ease(seg(t, 101.18, 101.65));
  // `hLw` does two things: it leads the hand through the hall from 0.12 up to 0.66, and its being
  // there lets `drawGuard` make the left hand point.
  const he = lyingGuard(0, -3, 0.4, true, {
    hLw: [lerp(-0.4, -0.13, up), lerp(0.12, 0.66, up), lerp(-2.7, -2.95, up)],
    free: 'point',
    visor: frac(t * 2.5) < 0.6 ? 'clock' : 'open',
  });
  return {
    ...blank('hall', 'hallRed'),
    lamps: 0.6,
    guards: [he],
    sabrel: sabrel(1.05, -3.5, -1, { nk: [0.3 - 0.3 * seg(t, 101.7, 102), -1 * seg(t, 101.7, 102), 0.1] }),
    camera: look([0.75, 0.72, -0.5], [-0.35, 0.95, -4], 46),
  };
};

/** It has been on this wall since the first minute. */
export const theSign: ShotAt = (t) => {
  // The camera comes straight up to the wall, from 3.1 to 1.3 before the point it looks at. The
  // halo hangs between the two, so the sign seems lit from the front.
  const k = ease(seg(t, 102.18, 103.1));
  return {
    // For once somebody has put a lamp where it is needed.
    ...blank('hall', 'hallWarm'),
    lamps: 1.2,
    camera: look([-2.4, 1.8, lerp(-7.6, -9.4, k)], [-2.4, 2.03, -10.7], 40),
    sprites: [{ p: [-2.4, 2.05, -10.4], size: 3.4, kind: 'halo', color: [1, 0.7, 0.35], alpha: 0.14 }],
    flash: 0.4 * (1 - seg(t, 102.18, 102.4)),
    flashColor: [1, 0.9, 0.7],
  };
};

/**
 * Each card is given its own start and end, and all its motion is counted from these, so a card
 * that is moved in the film needs new numbers here. `notTheEnd` does without `cardShot` and so has
 * no flash or streaks: its words fade in over 0.15 seconds, stand until 98 and fade out as fast.
 */
export const cards = {
  oneLady: cardShot('glowWord:ОДНА ДАМА', 26.98, 27.58),
  oneNumber: cardShot('glowWord:ОДИН НОМЕР', 29.18, 29.78),
  eye: cardShot('eyeShape', 31.18, 31.78, { rot: 0.04 }),
  untilSix: cardShot('crystal', 31.78, 32.42, {}, [caption('ДО ШЕСТИ')]),
  six: cardShot('words:ДО ШЕСТИ|ШЕСТЬ', 38.38, 38.98),
  gem: cardShot('crystal', 38.98, 39.78, { rot: 0.1, scale: 1.25 }),
  name: cardShot('posterName', 39.78, 40.75, { h: 0.55, w: 0.98 }),
  nobodyHurt: cardShot('card:Никто не пострадал.|Все устали.', 59.78, 61.05),
  spider: cardShot('spiderGlow', 71.4, 71.98, { ...square, w: 1, tint: [1, 0.8, 0.95] }),
  notTheEnd: ((t) => ({
    ...card([0, 0, 0]),
    front: [{ ...caption('НЕ КОНЕЦ'), alpha: seg(t, 97.45, 97.6) * (1 - seg(t, 98, 98.15)) }],
  })) satisfies ShotAt,
};
