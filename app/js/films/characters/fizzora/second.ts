/*
 * Builds the pictures of the film from the library hall at 56.48 to the sunset portrait that ends
 * its camera move at 91.93. Every shot is a function of the film time t that hands blank a set of
 * fields, and none keeps state of its own between calls. Motion comes from seg ramps between two
 * film times, often passed through ease and lerp. The times are shared by hand with the cues in
 * sound.ts, so a blast moved here has to be moved there as well. SUN_TO_FRONT ties the sunset
 * shots to the sky painter, which places the sun with the same number.
 */
import type { Shot } from './first.ts';
import { fizzoraVoice } from './lines.ts';
import {
  blank,
  blink,
  C,
  ease,
  fighter,
  frac,
  gobbrel,
  lerp,
  look,
  mix3,
  PI,
  running,
  S,
  seg,
  standing,
} from './scene.ts';

/** The turn of the sky at which the sun of the evening stands before the camera. */
export const SUN_TO_FRONT = 0.9;

/** She stamps, and whoever has a book to return follows the lamp: left, middle, right. */
export const hallNear: Shot = (t) => {
  // Spans the whole shot and drives nothing but the slow camera move, from 2.6 to 2.1 in depth.
  const u = seg(t, 56.48, 60.87);
  // A new lamp lights every two thirds of a second. At t = 57, 1.5 * t is 85.5, so the beat is 85
  // and the lamp is 85 % 3 = 1, the middle one. The sigil field below repeats this expression and
  // must stay equal to it, or the heads turn to the wrong lamp.
  const lamp = Math.floor(1.5 * t) % 3;
  // Lamps 0, 1, 2 become turns 1, 0, -1. (lamp + 2) % 3 is the lamp before, so each beat starts
  // where the last one ended: lamp 0 goes from -1 to 1, lamp 1 from 1 to 0, lamp 2 from 0 to -1.
  // The factor 3 brings the ease input to 1 after a third of the beat, about 0.22 seconds.
  const turned = lerp(1 - ((lamp + 2) % 3), 1 - lamp, ease(3 * frac(1.5 * t)));
  return blank({
    set: 'hall',
    env: 'hall',
    fizzora: standing(t, -0.85, -1.5, PI - 0.3, { nk: [-0.3, 0.35 * turned, 0.05 * turned] }),
    gobbrels: [
      gobbrel(t, -1.75, -1.7, PI - 0.45, 'dark'),
      gobbrel(t, 1.75, -1.6, PI + 0.4, 'red', { raise: seg(t, 58.2, 58.5) * 2 }),
    ],
    librarian: { pos: [0.5, 0, -3.4], yaw: -0.12, eyes: 'open', mouth: 'smile', stamps: t },
    desk: [0.5, 0, -2.75],
    camera: look([lerp(0, 0.1, u), lerp(1.45, 1.4, u), lerp(2.6, 2.1, u)], [lerp(0, 0.1, u), 1.35, -4], 40),
    sigil: Math.floor(1.5 * t) % 3,
    flash: 0.22 * seg(t, 59.6, 60.4),
    flashColor: [1, 0.98, 0.92],
  });
};

/**
 * The mouth follows the loudness of her voice, and the thresholds are tested from the top, so 0.8
 * gives a laugh, 0.5 a wide mouth and 0.3 or less the grin. The eyes stay happy until 61.45; after
 * that the frac test makes them so for 0.1 of every 1.67 seconds, first at about 61.67.
 */
export const fizzoraFaceClose: Shot = (t) => {
  const v = fizzoraVoice(t);
  // She swings into the picture within 0.3 seconds, on the tada of the soundtrack at 61.1. Terms
  // with 1 - pop are offsets that vanish once she has arrived.
  const pop = ease(seg(t, 61.1, 61.4));
  const u = seg(t, 61.1, 62.58);
  return blank({
    set: 'plaza',
    fizzora: standing(t, lerp(-0.3, 0, pop), 0, lerp(0.5, -0.2, pop) + 0.08 * S(1.2 * t), {
      eyes: t < 61.45 || frac(0.6 * t) < 0.06 ? 'happy' : 'open',
      mouth: v > 0.7 ? 'laugh' : v > 0.3 ? 'wide' : 'grin',
      nk: [-0.06, 0.08, 0.12 + 0.05 * S(2 * t) - 0.2 * (1 - pop)],
      roll: -0.25 * (1 - pop),
      hL: [0.15, -0.08, 0.08],
      hR: [-0.3, 0.05, 0.14],
      eR: [-0.7, 0.2, -0.4],
    }),
    camera: look([0.1, 0.8, lerp(0.5, 0.46, u)], [0.06, 0.81, 0], 44),
  });
};

/**
 * A single ramp drives body, hands and lean, so they start and finish together at 63.35 and 63.9.
 * The triples of hL and hR differ only in the sign of their first number; change them as a pair to
 * keep the pose symmetrical.
 */
export const armsOutFront: Shot = (t) => {
  const turn = ease(seg(t, 63.35, 63.9));
  return blank({
    set: 'plaza',
    fizzora: standing(t, 0, 0, lerp(0.25, 1.35, turn), {
      eyes: blink(t, 'open'),
      mouth: 'grin',
      nk: [0.04, lerp(0, -0.3, turn), 0.05],
      hL: mix3([0.31, 0.04, 0.03], [0.14, -0.12, -0.04], turn),
      hR: mix3([-0.31, 0.04, 0.03], [-0.14, -0.12, -0.04], turn),
      eL: [0.6, 0.4, -0.4],
      eR: [-0.6, 0.4, -0.4],
      lean: 0.08 * turn,
    }),
    camera: look([-0.3, 0.55, 0.95], [0.1, 0.62, 0], 44),
  });
};

/**
 * She starts at (-0.5, 0.4) when t is 64 and covers ground at 2.6 units a second. The same heading
 * feeds her path and her stance, so she runs the way she faces; a different angle in either place
 * would make her slide sideways. The camera stands still and lets her run off.
 */
export const wallRun: Shot = (t) => {
  const k = t - 64;
  const heading = 0.82 * PI;
  const [x, z] = [-0.5 + 2.6 * k * S(heading), 0.4 + 2.6 * k * C(heading)];
  return blank({
    set: 'plaza',
    fizzora: running(t, x, z, heading, { mouth: 'grin' }, 15, 1),
    camera: look([-0.9, 0.85, 1.4], [0.4, 0.55, -2.5], 44),
  });
};

/**
 * The ramp lasts 0.17 seconds, from the magic cue at 70.35 to the blast at 70.52, where the ramp
 * of sigilBlast begins. Clover and glints do not move with it; the camera looks up from a height
 * of 0.12.
 */
export const purpleThrow: Shot = (t) => {
  const u = seg(t, 70.35, 70.52);
  return blank({
    tod: 'purple',
    env: 'purple',
    set: 'plaza',
    fizzora: standing(t, 0, 0, PI, {
      eyes: 'open',
      mouth: 'grin',
      hR: [-0.12, 0.1 + 0.3 * u, 0.1],
      eR: [-0.5, 0.6, -0.2],
      sp: [-0.1, 0, 0],
    }),
    clovers: [[0, 1.2, -0.4, 0.12, 1]],
    glints: [
      [0.2, 1.2, -0.3, 0.07, 1],
      [-0.4, 1, -0.2, 0.05, 2],
      [0.5, 1.4, -0.4, 0.06, 3],
      [-0.1, 1.6, -0.2, 0.05, 4],
    ],
    camera: look([0, 0.12, 0.95], [0, 0.85, 0], 60),
  });
};

/**
 * Picks up at the instant the throw ends. The blasts begin at 0.3 and 0.2 instead of 0, so they
 * are already under way on the first frame, and both reach 0.9 when u is 1. Meanwhile the flash
 * fades from 0.4 to nothing.
 */
export const sigilBlast: Shot = (t) => {
  const u = seg(t, 70.52, 71.25);
  return blank({
    tod: 'night',
    env: 'night',
    skySpin: 0.4,
    fizzora: standing(t, 0, -1.2, 0, { mouth: 'grin', eyes: 'happy' }),
    blasts: [
      { pos: [0, 0.7, -1], size: 2.6, k: 0.3 + 0.6 * u },
      { pos: [-0.8, 0.4, -0.6], size: 1.2, k: 0.2 + 0.7 * u },
    ],
    clovers: [[0, 1, -0.6, lerp(0.35, 0.5, u), 1]],
    flames: [
      [-1.4, 0, -0.6, 1.2],
      [1.3, 0, -0.8, 1.1],
      [-0.6, 0, 0.2, 0.9],
      [0.8, 0, 0.1, 0.9],
    ],
    flash: 0.4 * (1 - u),
    flashColor: [1, 0.8, 0.5],
    camera: look([0, 0.9, 2.2], [0, 0.8, -1], 50),
  });
};

const mint = [0.5, 0.95, 0.8];
/**
 * Common ground of the four shots from archRuins to whiteFlash. It is spread before their own
 * fields, so a shot can still override one of these by naming it.
 */
const ruins = { arch: true, path: false, skySpin: 0.8 } as const;

/**
 * The two blast ramps start at 73.3 and 73.8, the times of their sound cues. Math.max cuts off the
 * negative half of the slime's wave, so it hops and then rests at height 0 instead of sinking into
 * the ground.
 */
export const archRuins: Shot = (t) =>
  blank({
    ...ruins,
    fizzora: fighter(t, 0, -0.4, 0.05, 0.6),
    gobbrels: [
      gobbrel(t, -1, -0.8, 1.2, 'dark', { run: 0.5 }),
      gobbrel(t, -1.6, -1.2, 1, 'red', { run: 0.3 }),
      gobbrel(t, -2, -0.6, 1.3, 'dark', { run: 0.5 }),
      gobbrel(t, 1.2, -0.6, -1.2, 'dark', { run: 0, raise: 1 + 0.4 * S(6 * t) }),
      gobbrel(t, 1.7, -1, -1, 'red', { run: 0.4 }),
    ],
    slimes: [{ pos: [0.8, 0.2 * Math.max(0, S(4 * t)), -1.4], scale: 0.8, tint: mint, seed: 4 }],
    blasts: [
      { pos: [-1.3, 0.6, -1], size: 0.8, k: seg(t, 73.3, 73.7) },
      { pos: [1.3, 0.6, -0.8], size: 0.8, k: seg(t, 73.8, 74.2) },
    ],
    camera: look([-0.3, 0.9, 3.6], [-0.5, 1.1, -4], 46),
  });

/**
 * Slime, flame and blast share nearly the same spot, about 1.2 to the right, so that the hit at
 * 74.4 lands on something. The camera draws back 0.1 a second, counted from 74.25.
 */
export const frontShoot: Shot = (t) =>
  blank({
    ...ruins,
    fizzora: standing(t, 0, 0, 0, {
      mouth: 'grin',
      eyes: blink(t, 'open'),
      hR: [-0.15, 0.1, 0.18],
      eR: [-0.5, 0.2, -0.5],
    }),
    beams: [
      [-1.2, 0.9, -1.5, 3, 0.15],
      [1.4, 1.2, -1.2, 2.6, -0.3],
      [0.2, 1.6, -2, 2.4, 0.5],
    ],
    slimes: [{ pos: [1.1, 0, -1.2], scale: 0.9, tint: [0.75, 0.92, 1], seed: 6, spiky: true }],
    blasts: [{ pos: [1.2, 0.6, -1], size: 1, k: seg(t, 74.4, 74.9) }],
    flames: [[1.2, 0, -1.2, 1]],
    camera: look([0, 0.85, 2.4 + 0.1 * (t - 74.25)], [0, 0.7, 0], 46),
  });

/**
 * The red gobbrel closes in from depth -0.9 at 0.4 a second while its raised arm swings. The flash
 * climbs to 0.3 by 75.35, just below the 0.35 at which whiteFlash takes over, so the light seems
 * to go on growing across the cut.
 */
export const clubAttack: Shot = (t) => {
  const k = t - 74.9;
  return blank({
    ...ruins,
    fizzora: standing(t, 0, 0, PI, { hR: [-0.15, 0.2, 0.1], eR: [-0.6, 0.4, -0.3] }),
    gobbrels: [gobbrel(t, 0.7, -0.9 + 0.4 * k, -0.5, 'red', { run: 0.3, raise: 0.9 + 0.5 * S(8 * k) })],
    slimes: [{ pos: [-0.8, 0, -1.6], scale: 0.8, tint: mint, seed: 4 }],
    blasts: [{ pos: [-0.6, 0.7, -0.8], size: 1, k: seg(t, 74.95, 75.35) }],
    flash: 0.3 * seg(t, 75.1, 75.35),
    camera: look([0.25, 0.85, 1.5], [0.1, 0.7, -2], 48),
  });
};

export const whiteFlash: Shot = (t) => {
  // Three stretches that meet without a jump: up from 0.35 to 1 by 75.62, full white until 75.9,
  // then down to 0.4 by 76.15. The light does not go back to 0 within the shot.
  const light =
    t < 75.62 ? lerp(0.35, 1, seg(t, 75.35, 75.62)) : t < 75.9 ? 1 : lerp(1, 0.4, ease(seg(t, 75.9, 76.15)));
  return blank({
    ...ruins,
    fizzora: standing(t, -0.2, 0, -1.1, {
      mouth: 'grin',
      eyes: 'open',
      hR: [-0.15, 0.15, 0.12],
      eR: [-0.6, 0.4, -0.3],
    }),
    slimes: [{ pos: [0.6, 0, -0.6], scale: 1.1, tint: [0.8, 0.95, 1], seed: 7, spiky: true }],
    flames: [
      [0.8, 0, -1, 1.4],
      [1.6, 0, -0.4, 1.2],
    ],
    blasts: [{ pos: [0.2, 0.9, -1], size: 2.2, k: 0.4 + 0.4 * seg(t, 75.35, 76.33) }],
    flash: light,
    flashColor: [1, 0.99, 0.97],
    camera: look([0.5, 0.85, 1.6], [0.1, 0.8, -1], 50),
  });
};

const ice = [0.72, 0.88, 1];
/**
 * Shared by the sunset shots without a plaza. sunsetPortrait writes out its own sky fields because
 * it has a set and does not want path turned off.
 */
const sunset = { tod: 'sunset', env: 'sunset', path: false } as const;

/**
 * The sky stands 0.35 past the angle that puts the sun in front, which moves the sun off centre.
 * The second blast starts at 77.3, exactly as the first ends.
 */
export const sunsetIce: Shot = (t) =>
  blank({
    ...sunset,
    skySpin: SUN_TO_FRONT + 0.35,
    dry: true,
    fizzora: fighter(t, 0, -1.2, 0, 0.55),
    slimes: [
      { pos: [-0.8, 0, -1.8], scale: 1.3, tint: ice, seed: 7, spiky: true },
      { pos: [0.9, 0, -2], scale: 1.5, tint: ice, seed: 8, spiky: true },
      { pos: [2, 0, -3], scale: 0.8, tint: ice, seed: 9 },
    ],
    blasts: [
      { pos: [0.6, 0.7, -1.8], size: 0.7, k: seg(t, 76.9, 77.3) },
      { pos: [-0.6, 0.6, -1.7], size: 0.8, k: seg(t, 77.3, 77.8) },
    ],
    glints: [
      [0.6, 1.2, -1.5, 0.1, 1],
      [-0.9, 1, -1.6, 0.08, 2],
    ],
    camera: look([0, 0.8, 3], [0, 0.7, -1.5], 46),
  });

/**
 * Six flames form a slanting row on the left: i = 0 stands at x -2.6 and depth -0.5 with size 0.8,
 * i = 5 at x -0.8 and depth -1.1 with size 1.05. The last number differs from flame to flame,
 * which is why the two single ones go on with 7 and 8.
 */
export const nightFire: Shot = (t) =>
  blank({
    tod: 'night',
    env: 'night',
    path: false,
    skySpin: 1,
    fizzora: fighter(t, 0.1, -0.6, 0.1, 0.6),
    flames: [
      ...Array.from({ length: 6 }, (_, i) => [-2.6 + 0.36 * i, 0, -0.5 - 0.12 * i, 0.8 + 0.25 * (i % 2), i]),
      [1, 0, -1.4, 0.6, 7],
      [1.8, 0, -2.2, 0.7, 8],
    ],
    blasts: [
      { pos: [-1.2, 0.9, -1.2], size: 0.8, k: seg(t, 78.6, 79) },
      { pos: [-1.6, 0.7, -0.8], size: 0.9, k: seg(t, 79.15, 79.55) },
    ],
    glints: [
      [-0.4, 1.4, -1.5, 0.12, 1],
      [1.4, 1.8, -2, 0.14, 2],
    ],
    camera: look([0, 1.1, 3.4 - 0.08 * (t - 77.88)], [0, 0.6, -0.8], 46),
  });

/**
 * The flash is the product of a rising and a falling ramp: it grows from 80.4, stands at 0.22
 * between 80.6 and 80.9 and is gone by 81.32. The second blast begins before the first is over.
 */
export const riverTree: Shot = (t) =>
  blank({
    path: false,
    dry: true,
    skySpin: 2,
    fizzora: fighter(t, -0.6, -0.8, 0.15, 0.55),
    gobbrels: [
      gobbrel(t, 0.6, -1, -1.2, 'dark', { run: 0.5 }),
      gobbrel(t, 1.2, -1.4, -1, 'dark', { run: 0, raise: 1 + 0.4 * S(6 * t) }),
      gobbrel(t, 1.7, -0.8, -1.4, 'brown', { run: 0.4 }),
    ],
    blasts: [
      { pos: [1, 0.6, -1.1], size: 1.4, k: seg(t, 80.4, 81) },
      { pos: [1.4, 0.5, -1.3], size: 1, k: seg(t, 80.85, 81.3) },
    ],
    flash: 0.22 * seg(t, 80.4, 80.6) * (1 - seg(t, 80.9, 81.32)),
    flashColor: [0.75, 0.45, 1],
    camera: look([0.2, 1, 3.2], [0.2, 0.6, -1], 46),
  });

/**
 * Three blasts overlap, starting at 81.5, 81.9 and 82.3. The flash belongs to the middle one and
 * uses the same product of two ramps as riverTree, with a peak of 0.28.
 */
export const goldBlast: Shot = (t) =>
  blank({
    skySpin: 0.2,
    path: false,
    fizzora: fighter(t, 0, -0.4, 0, 0.5),
    gobbrels: [
      gobbrel(t, -1.6, -1.4, 0.8, 'dark', { run: 0.5 }),
      gobbrel(t, 1.4, -1.6, -0.8, 'dark', { run: 0.5 }),
      gobbrel(t, -0.8, -2.4, 0.3, 'red', { run: 0.4 }),
    ],
    blasts: [
      { pos: [-0.9, 0.6, -1.2], size: 1.3, k: seg(t, 81.5, 82.1) },
      { pos: [0.9, 0.7, -1], size: 1.4, k: seg(t, 81.9, 82.5) },
      { pos: [0.2, 0.5, -1.6], size: 1.2, k: seg(t, 82.3, 82.95) },
    ],
    flames: [
      [1, 0, -1.2, 0.9],
      [-1.2, 0, -0.8, 0.8],
      [0.4, 0, -2, 0.9],
    ],
    glints: [
      [0.9, 1.4, -1, 0.15, 1],
      [-1.2, 1.2, -1.2, 0.12, 2],
    ],
    flash: 0.28 * seg(t, 81.95, 82.15) * (1 - seg(t, 82.3, 82.8)),
    camera: look([0, 1, 3.6], [0, 0.7, -1], 46),
  });

export const sunsetBack: Shot = (t) => {
  // Her depth is the anchor of the shot. Gobbrels, glint and camera are placed relative to it, so
  // the group keeps together while it moves away at 0.6 a second.
  const z = -2 - 0.6 * (t - 82.97);
  // Pulls the camera back from 0.7 to 2.1 behind her, which brings the gobbrels at her sides into
  // view.
  const b = ease(seg(t, 83.1, 83.65));
  return blank({
    ...sunset,
    skySpin: SUN_TO_FRONT + 0.45,
    column: true,
    fizzora: running(t, 0, z, PI, { mouth: 'grin' }, 12, 0.7),
    gobbrels: [
      gobbrel(t, -1, z - 0.7, 0.6, 'dark', { run: 0.5 }),
      gobbrel(t, 1.1, z - 1, -0.6, 'brown', { run: 0.5, raise: 1 + 0.3 * S(5 * t) }),
    ],
    glints: [[0.2, 1, z - 0.4, 0.05, 1]],
    camera: look([lerp(0.25, 0.1, b), lerp(0.8, 0.75, b), z + lerp(0.7, 2.1, b)], [0, lerp(0.62, 0.7, b), z - 1.5], 50),
  });
};

/**
 * Here the camera does not follow. She runs from depth -4 at 2 units a second, is at -7 by 86.4,
 * and grows small before the sky.
 */
export const sunsetWide: Shot = (t) =>
  blank({
    ...sunset,
    skySpin: SUN_TO_FRONT + 0.45,
    column: true,
    fizzora: running(t, 0, -4 - 2 * (t - 84.9), PI, { mouth: 'grin' }, 14, 1),
    camera: look([0, 0.6, 3], [0, 2.2, -10], 50),
  });

export const bootsSide: Shot = (t) => {
  // Runner and camera both add this x, so the boots stay in place in the picture while the ground
  // slides past at 1 unit a second.
  const x = t - 86.4;
  return blank({
    ...sunset,
    skySpin: SUN_TO_FRONT - 1.2,
    fizzora: running(t, x, 0, PI / 2, { mouth: 'grin' }, 9, 1.1),
    camera: look([x + 0.12, 0.17, 0.78], [x + 0.06, 0.15, 0], 42),
  });
};

/**
 * Only the camera and her own small movements change; the blast is held at 0.3 as a steady glow.
 * The sky is turned 3 radians past the sun, nearly half a circle, so the sun is behind the camera.
 */
export const sunsetPortrait: Shot = (t) => {
  const u = seg(t, 90.72, 91.93);
  return blank({
    tod: 'sunset',
    env: 'sunset',
    set: 'plaza',
    skySpin: SUN_TO_FRONT + 3,
    fizzora: standing(t, 0, 0, -0.2, {
      eyes: blink(t, 'open'),
      mouth: 'smile',
      nk: [0.05, 0.2, 0.1],
      hL: [0.02, 0.13, 0.12],
      eL: [0.6, -0.5, -0.3],
      hR: [-0.1, -0.08, 0.08],
    }),
    flames: [
      [0.9, 0, -0.5, 1.8],
      [-1, 0, -0.9, 1.4],
    ],
    blasts: [{ pos: [1, 0.5, -0.6], size: 1.4, k: 0.3 }],
    clovers: [
      [-0.35, 1.05, 0, 0.035, 1],
      [0.35, 1.1, 0.1, 0.03, 2],
    ],
    glints: [
      [0.4, 1, 0.2, 0.05, 1],
      [-0.5, 0.9, 0.2, 0.04, 2],
    ],
    camera: look([0, 0.86, lerp(0.85, 0.72, u)], [0, 0.82, 0], 44),
  });
};
