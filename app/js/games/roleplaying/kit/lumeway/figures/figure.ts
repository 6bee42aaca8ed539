/*
 * Paints a person as layered flat shapes, from a `Look` that gives build, colours and wear, and a
 * pose that gives the placing of limbs. `drawFigure` turns both into a few measures and hands them
 * to the helpers for arms, torso and clothes, while the head comes from `head.ts` in its own
 * scaled space. Nothing is kept between calls; what counts is the order of painting, because later
 * shapes cover earlier ones. The soles are at y 0 and up is negative. `drawBust` draws the same
 * figure, but moved so that head and shoulders land on the given point.
 */
import type { Look } from '../people.ts';
import { backHair, drawHead, type Face } from './head.ts';
import { dark, type Ink, light } from './ink.ts';
import { props } from './props.ts';

export type Pose = 'stand' | 'strike' | 'cast' | 'hurt' | 'down' | 'glad';

/** The height of a grown figure in units, from soles to hair. */
export const figureHeight = 84;

/**
 * Offsets are in units, and a negative second number lifts the hand above the shoulder: `cast` and
 * `glad` raise both hands.
 */
interface Frame {
  /** Where the hands are, from the shoulders. */
  left: readonly [number, number];
  right: readonly [number, number];
  /** How the thing in the right hand leans. */
  lean: number;
  /**
   * Turns the whole figure around the soles; `strike` leans forward with 0.12, `hurt` back with
   * -0.16.
   */
  tilt: number;
  /**
   * The near foot moves by the full step and the far one by 0.6 of it the other way. With a
   * slim-to-broad factor of 1, `strike` puts the feet at -8.2 and 10.6, while the negative step of
   * `hurt` draws them together.
   */
  step: number;
  face: Face;
}
/**
 * `down` has no frame because `drawFigure` deals with it before the lookup; a further pose won't
 * compile without an entry here.
 */
const frames: Readonly<Record<Exclude<Pose, 'down'>, Frame>> = {
  stand: { left: [-5, 17], right: [6, 16], lean: 0.14, tilt: 0, step: 0, face: 'calm' },
  strike: { left: [-9, 12], right: [17, 4], lean: 1.1, tilt: 0.12, step: 6, face: 'cross' },
  cast: { left: [-12, -8], right: [12, -13], lean: -0.1, tilt: -0.04, step: 2, face: 'cross' },
  hurt: { left: [-12, 10], right: [-1, 13], lean: -0.7, tilt: -0.16, step: -3, face: 'hurt' },
  glad: { left: [-13, -11], right: [12, -14], lean: 0, tilt: 0, step: 1, face: 'glad' },
};

/** Large heads are told apart from afar. */
const headSize = 1.16;

/** A whole person, who stands on 0, 0 and looks to the right. */
export function drawFigure(ink: Ink, look: Look, pose: Pose = 'stand', breath = 0, ownFace?: Face): void {
  // Someone lying down is the `hurt` figure turned almost flat, so the recursion goes just one
  // level deep. The shift of 36 brings the lying body back over 0, 0. `breath` and `ownFace` have
  // no effect in this pose.
  if (pose === 'down') {
    ink.at(36, -8, () => drawFigure(ink, look, 'hurt', 0, 'struck'), { turn: -1.42 });
    return;
  }
  const frame = frames[pose];
  const { build, trim, legs, skin, wears, sex } = look;
  // Shortens the body but not the head: a child's shoulders are at about -35 instead of -49, and
  // the head centre stays 13 above them, which gives childlike proportions.
  const size = build === 'child' ? 0.72 : 1;
  const wide = build === 'broad' ? 1.32 : build === 'slim' ? 0.88 : 1;
  const hips = -27 * size;
  // Breath lifts the shoulders and all that is measured from them, such as head and arms, while
  // hips and feet stay put.
  const shoulders = -49 * size - breath;
  const head = shoulders - 13;
  // Half the width of the shoulders: about 11.4 for a broad build, 7.6 for a slim one and 7.4 for
  // a child.
  const across = 8.6 * wide * (build === 'child' ? 0.86 : 1);
  ink.at(
    0,
    0,
    () => {
      if (wears.includes('cape'))
        ink.blob(dark(trim, 0.1), [-across, shoulders, -across - 8, -20, -across - 10, -4, 0, -6, across, shoulders]);
      // Long hair reaches below the shoulders, so it has to be painted before legs, arms and
      // torso.
      ink.at(0, head, () => backHair(ink, look), { scale: headSize });
      // Legs and shoes.
      for (const side of [-1, 1]) {
        const foot = side * (4.6 * wide) + (side > 0 ? frame.step : -frame.step * 0.6);
        const bare = wears.includes('shorts');
        ink.line(side < 0 ? dark(legs, 0.2) : legs, [side * 3.8 * wide, hips, foot, -3.4], 5.4 * (0.7 + 0.3 * wide));
        // With shorts, skin is painted over the lower half of the leg, from halfway between hip
        // and foot down to the shoe.
        if (bare) ink.line(skin, [(side * 3.8 * wide + foot) / 2, hips / 2, foot, -4], 4.4);
        ink.blob(dark(legs, 0.5), [foot - 3.4, -4.6, foot + 2, -4.6, foot + 6, -1.6, foot + 5.6, 0, foot - 3.4, 0]);
      }
      arm(ink, look, -across + 0.6, shoulders + 4, frame.left, true);
      body(ink, look, { shoulders, hips, across, sex });
      // The neck goes over the torso but under scarves and chokers, and the head then hides its
      // upper end.
      ink.line(dark(skin, 0.15), [0, shoulders + 1, 0, shoulders - 4], 5);
      onBody(ink, look, { shoulders, hips, across });
      ink.at(0.6, head, () => drawHead(ink, look, ownFace ?? frame.face), { scale: headSize });
      // Repeats the sum by which `arm` finds its hand, so the two must change together. A grown
      // figure of middle build in `stand` has the hand at 14, -29. The near arm is painted after
      // the held thing, so that the hand closes over the grip.
      const [handX, handY] = [across - 0.6 + frame.right[0], shoulders + 4 + frame.right[1]];
      const held = look.holds ? props[look.holds] : undefined;
      if (held) ink.at(handX, handY, () => held(ink), { turn: frame.lean, scale: build === 'child' ? 0.8 : 1 });
      arm(ink, look, across - 0.6, shoulders + 4, frame.right, false);
      if (held && look.holds === 'daggers')
        ink.at(-across + frame.left[0], shoulders + 4 + frame.left[1], () => held(ink), { turn: -frame.lean });
    },
    { turn: frame.tilt },
  );
}

/**
 * Heights are negative y values, with breath already included; `across` is half a width, measured
 * from the middle line.
 */
interface Torso {
  shoulders: number;
  hips: number;
  across: number;
}

function arm(
  ink: Ink,
  { coat, skin, trim, wears }: Look,
  x: number,
  y: number,
  [dx, dy]: readonly [number, number],
  isFar: boolean,
): void {
  const sleeve = isFar ? dark(coat, 0.3) : light(coat, 0.06);
  // The elbow is pushed 2.4 outwards, to the left for the far arm and to the right for the near
  // one, so a straight reach still looks bent.
  const [midX, midY] = [x + dx * 0.45 + (isFar ? -2.4 : 2.4), y + dy * 0.5];
  ink.line(sleeve, [x, y, midX, midY, x + dx, y + dy], 5);
  ink.line(isFar ? dark(trim, 0.2) : trim, [x + dx * 0.86, y + dy * 0.86, x + dx, y + dy], 5.4);
  ink.ell(wears.includes('gloves') ? '#f4f4fa' : skin, x + dx, y + dy, 2.8);
}

function body(
  ink: Ink,
  { coat, trim, wears, build }: Look,
  { shoulders, hips, across, sex }: Torso & { sex: 'm' | 'f' },
): void {
  const isLong = !wears.includes('shorts') && !wears.includes('vest') && build !== 'broad';
  // A lower hem is a larger y: with hips at -27 a long coat ends at -14 or -18, a short one at
  // -24.
  const hem = isLong ? hips + (sex === 'f' ? 13 : 9) : hips + 3;
  const flare = sex === 'f' ? 4.6 : 1.8;
  const waist = sex === 'f' ? across * 0.72 : across * 0.94;
  const middle = (shoulders + hips) / 2 + 2;
  ink.blob(coat, [
    -across,
    shoulders + 1,
    0,
    shoulders - 1.4,
    across,
    shoulders + 1,
    waist,
    middle,
    across + flare,
    hem,
    0,
    hem + 1.4,
    -across - flare,
    hem,
    -waist,
    middle,
  ]);
  // A darker strip over the far side of the coat; it shares the outer points of the shape above,
  // so both must be altered alike.
  ink.blob(dark(coat, 0.22), [
    -across,
    shoulders + 2,
    -across * 0.5,
    shoulders + 2,
    -waist * 0.6,
    middle,
    -across * 0.7 - flare * 0.4,
    hem,
    -across - flare,
    hem,
    -waist,
    middle,
  ]);
  ink.line(trim, [-across - flare + 1, hem - 0.4, 0, hem + 0.8, across + flare - 1, hem - 0.4], 1.7);
  ink.line(trim, [0.8, shoulders + 3, 1.2, hem], 1.1);
  ink.line(dark(coat, 0.45), [-waist, middle + 1, waist, middle + 1], 1.9);
  ink.ell(trim, 1, middle + 1, 1.6);
}

/** Scarves, ties and whatever else hangs on somebody. */
function onBody(ink: Ink, look: Look, { shoulders, hips, across }: Torso): void {
  const { trim, tint, coat, wears } = look;
  const top = shoulders;
  // Pieces are painted in the order of `wears`, so a later one covers an earlier one. Names
  // without a branch are passed over, since the same list also holds what is worn on the head.
  for (const wear of wears) {
    if (wear === 'scarf') {
      ink.line(trim, [-6, top, 0, top + 2, 6, top], 4.4);
      ink.blob(trim, [-5, top + 1, -12, top + 6, -17, top + 14, -12, top + 13, -6, top + 6]);
    } else if (wear === 'choker') ink.line(tint ?? trim, [-2.8, top - 2, 2.8, top - 2], 1.4);
    else if (wear === 'tie')
      ink.poly('#d84a5a', [0, top, 2.4, top + 2, 1.4, top + 12, 0, top + 15, -1.4, top + 12, -2.4, top + 2]);
    else if (wear === 'bowtie')
      ink.poly('#d83a3a', [-4.6, top - 1, 0, top + 1, 4.6, top - 1, 4.6, top + 4, 0, top + 2, -4.6, top + 4]);
    else if (wear === 'pearls' || wear === 'stethoscope') {
      const isPearls = wear === 'pearls';
      for (let i = 0; i < 9; i++) {
        // Nine dots run along a half ellipse from one side of the neck to the other; the fifth, at
        // a quarter turn, hangs lowest, at `top + 10`.
        const angle = (i / 8) * Math.PI;
        const [x, y] = [Math.cos(angle) * 7, top + 1 + Math.sin(angle) * 9];
        ink.ell(isPearls ? '#fff8f0' : '#3a4a58', x, y, isPearls ? 1.7 : 1.1);
      }
      if (!isPearls) ink.ell('#c8d8e0', 0, top + 11.6, 2.4);
    } else if (wear === 'furs')
      for (let i = -3; i <= 3; i++) ink.ell('#f0f4fa', i * 3.6 * (across / 9), top + 1 + Math.abs(i) * 0.5, 3.8);
    else if (wear === 'satchel') {
      ink.line('#8a5a38', [-across, top + 2, across, hips], 1.6);
      ink.rect('#a87048', across - 4, hips - 2, 10, 9);
    } else if (wear === 'vest') {
      ink.line('#f0f8a0', [-across + 1, top + 12, across - 1, top + 12], 2.4);
      for (const side of [-1, 1])
        ink.line('#f0f8a0', [side * across * 0.55, top + 2, side * across * 0.55, hips + 1], 1.8);
    } else if (wear === 'apron') ink.blob('#f8fcff', [-4, top + 4, 4, top + 4, across, hips + 8, -across, hips + 8]);
    else if (wear === 'shawl')
      ink.blob(trim, [
        -across - 3,
        top + 8,
        -across * 0.6,
        top - 1,
        0,
        top + 3,
        across * 0.6,
        top - 1,
        across + 3,
        top + 8,
        0,
        top + 15,
      ]);
    else if (wear === 'raincoat') for (let i = 0; i < 3; i++) ink.ell(trim, 2.6, top + 6 + i * 6, 1.2);
    else if (wear === 'armour') {
      ink.blob('#9aa4c0', [
        -across,
        top + 1,
        0,
        top - 1,
        across,
        top + 1,
        across * 0.8,
        top + 14,
        0,
        top + 17,
        -across * 0.8,
        top + 14,
      ]);
      ink.line('#d8e0f0', [-across * 0.6, top + 4, -across * 0.4, top + 12], 1.4);
      for (const side of [-1, 1]) ink.ell('#b8c2d8', side * across, top + 3, 4.6, 3.6);
    } else if (wear === 'toque') ink.line('#d8d8e0', [-3, top + 3, -3, top + 15], 0.6);
    else if (wear === 'flower') ink.ell(light(coat, 0.4), -4, top + 6, 1.4);
  }
}

/** Head and shoulders around a point, `size` high; what lies below the chest goes on downwards. */
export function drawBust(
  ink: Ink,
  look: Look,
  x: number,
  y: number,
  size: number,
  { alpha = 1, flip = false, face = 'calm' as Face } = {},
): void {
  // With a size of 82 the scale is 2, and the soles of a grown figure go 112 below `y`. That puts
  // the point 56 units above the soles, between shoulders and head centre, right on `y`.
  const scale = size / 41;
  // Leaves out the held thing in a copy, so the caller's look is not changed.
  const { holds: _, ...unarmed } = look;
  const middle = look.build === 'child' ? 43 : 56;
  ink.at(x, y + middle * scale, () => drawFigure(ink, unarmed, 'stand', 0, face), { scale, flip, alpha });
}
