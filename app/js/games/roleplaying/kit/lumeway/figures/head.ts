/*
 * Paints a head around 0, 0 in two passes that the caller must keep apart: `backHair` before the
 * body and `drawHead` after it. The second pass lays ears, skull, eyes, mouth, beard, front hair
 * and headwear over one another, so each step relies on what is already painted. Hair style,
 * colours and wear come from the `Look`, the expression from a `Face`. Shapes are flat lists of x,
 * y pairs with y growing downwards, and facial features are moved right by `turn`, which makes the
 * head look that way.
 */
import type { Hair, Look } from '../people.ts';
import { clear, curve, dark, type Ink, light } from './ink.ts';

/**
 * Eyes, brows and mouth each test for the faces they treat specially and fall back to a neutral
 * form, so a new face draws without an error but looks calm until it gets branches there.
 */
export type Face = 'calm' | 'glad' | 'cross' | 'hurt' | 'asleep' | 'struck';

/** The head is a ball of radius 10 around 0, 0, and looks a little to the right. */
const turn = 1.3;

/**
 * Nine points from the left temple down around the chin at 0.6, 10.6 and up the right side. The
 * flat top at y -9 is normally under hair or a hat.
 */
const skull = [-9.6, -2, -9.2, 4, -5.8, 8.6, 0.6, 10.6, 6.8, 8.4, 9.6, 3.6, 9.8, -2.4, 6, -9, -6, -9];

/** Hair in front: from the left temple along the forehead to the right one. */
const fringes: Readonly<Record<Hair, readonly number[]>> = {
  crop: [-9.6, -2.5, -6, -4.6, -1, -5.6, 4, -5.4, 9.4, -3],
  bob: [-10.4, 3, -8.6, -1.6, -4, -2.4, 1, -2.2, 6, -2.2, 9, -1.4, 10.4, 3],
  long: [-10, 2, -8.4, -2, -3.6, -4.6, 1.6, -6.4, 5, -3.4, 8.6, -1.4, 10, 2],
  tails: [-9.8, 0, -7, -2, -3.6, -1, -0.6, -3.4, 3, -1, 6.6, -2.4, 9.8, 0],
  tail: [-9.8, -1, -6, -4, -1, -2, 4, -4.8, 9.6, -2],
  braid: [-9.8, 0.4, -5.6, -2.6, 0, -3.8, 5.4, -2.6, 9.8, 0.4],
  bun: [-9.8, -1.6, -5, -5.6, 1, -6.8, 6, -5.2, 9.8, -1.6],
  spiky: [-10, 1, -7.6, -3.4, -6, 0.4, -3, -4, -0.6, 0, 2.4, -4, 5, -0.4, 7.4, -3.6, 10, 0.6],
  curls: [-10.2, 0, -7, -2.6, -3.4, -1.8, 0.4, -3.4, 4.2, -2, 7.6, -2.8, 10.2, 0],
  wave: [-10.2, 2.4, -8.6, -2.4, -4.4, -4, -1, -2.8, 3, -5, 7.4, -3, 10.2, 2.4],
  mop: [-10.4, 1.6, -7.4, -0.4, -4.2, -1.8, -1.4, 0, 1.6, -2, 4.8, -0.2, 8, -1.6, 10.4, 1],
  bald: [],
  puff: [-9.6, -1.6, -5.6, -3.6, 0, -4.4, 5.6, -3.6, 9.6, -1.6],
  sweep: [-9.8, -3, -6, -6, -1, -5.8, 4, -2.6, 8, -0.4, 10.2, -1],
};

/** Hair behind head and shoulders. */
export function backHair(ink: Ink, { hair, hairColour, tint }: Look): void {
  // Hair at the back is darker than the fringe, which sets it off from the hair around the face.
  const shade = dark(hairColour, 0.28);
  const tip = tint ?? shade;
  switch (hair) {
    case 'long':
      ink.blob(shade, [-11, -4, -12.4, 8, -13, 22, -9, 33, -2, 30, 6, 33, 12, 24, 12.4, 8, 11, -4, 0, -12]);
      // A tint colours only the ends of long hair, from about y 18 down, in a shape laid over the
      // darker one.
      if (tint) ink.blob(tip, [-12.6, 18, -9, 34, -2, 30, 6, 34, 12.2, 20, 5, 26, -2, 23]);
      return;
    case 'wave':
      ink.blob(shade, [-11, -4, -14, 5, -12, 13, -15, 21, -9, 28, 0, 24, 9, 28, 15, 21, 12, 13, 14, 5, 11, -4, 0, -12]);
      return;
    case 'bob':
      ink.blob(shade, [-11, -4, -13, 4, -12.6, 11, -6, 12.6, 6, 12.6, 12.6, 11, 13, 4, 11, -4, 0, -12]);
      return;
    case 'tails':
      // Multiplying x by -1 and then 1 mirrors one list of points, so both sides stay alike. The
      // same trick is used for the other pairs on the head.
      for (const side of [-1, 1]) {
        ink.blob(shade, [
          side * 8,
          -6,
          side * 15,
          -8,
          side * 20,
          0,
          side * 21,
          12,
          side * 16,
          19,
          side * 13,
          9,
          side * 11,
          1,
        ]);
        ink.ell(tint ?? '#e04848', side * 10.6, -5, 2);
      }
      return;
    case 'tail':
      ink.blob(shade, [-6, -8, -13, -10, -18, -3, -17, 10, -21, 20, -12, 16, -10, 4]);
      ink.ell(tint ?? '#f0d060', -9, -7.4, 2);
      return;
    case 'braid':
      // Five overlapping beads go down and to the left, from -10.5, 5 to -14.1, 23.4, while their
      // half width shrinks from 3.6 to 2.4. Even ones take the hair colour and odd ones the shade,
      // which reads as plaiting; the ribbon below continues the line.
      for (let i = 0; i < 5; i++) ink.ell(i % 2 ? shade : hairColour, -10.5 - i * 0.9, 5 + i * 4.6, 3.6 - i * 0.3, 3);
      ink.ell(tint ?? '#e8c048', -14.6, 27, 2, 1.6);
      return;
    case 'bun':
      ink.ell(shade, -3, -13, 6.4, 5.6);
      ink.ell(hairColour, -3.6, -13.6, 4.4, 3.6);
      return;
    case 'puff':
      for (const [x, y, r] of [
        [0, -7, 14],
        [-10, -2, 9],
        [10, -2, 9],
        [-6, -13, 8],
        [7, -13, 8],
      ] as const)
        ink.ell(shade, x, y, r);
      return;
    case 'curls':
      for (const [x, y] of [
        [-11, -3],
        [-12, 4],
        [-10, 10],
        [11, -3],
        [12, 4],
        [10, 10],
        [-7, -10],
        [0, -12],
        [7, -10],
      ] as const)
        ink.ell(shade, x, y, 4.6);
      return;
    case 'spiky':
      ink.poly(
        shade,
        [
          -9, 4, -16, 2, -11, -3, -17, -8, -9, -9, -11, -17, -3, -12, 1, -19, 5, -12, 12, -16, 10, -8, 16, -6, 11, -1,
          14, 4, 9, 4,
        ],
      );
      return;
    case 'mop':
      ink.blob(shade, [-10, 5, -13, 0, -12, -8, -6, -13.6, 0, -12.4, 7, -14, 12, -8, 13, 0, 10, 5]);
      return;
    // `crop`, `sweep` and `bald` show nothing behind the head.
    default:
  }
}

/**
 * Runs from the right temple over the top to the left one, against the direction of the fringes.
 * Joined to a fringe it therefore closes into one outline; a fringe listed from right to left
 * would make the outline cross itself.
 */
const crown = curve([10.6, -4, 8.9, -9.2, 4.4, -12, -1, -12.6, -6.2, -11.4, -9.8, -8, -10.8, -3.6], false);

function frontHair(ink: Ink, { hair, hairColour, tint }: Look): void {
  const fringe = fringes[hair];
  // Only `bald` has an empty fringe. Leaving here also protects the tinted strand below, which
  // reads the third and fourth points of the fringe without a check; every other style must have
  // at least four points.
  if (fringe.length === 0) return;
  ink.poly(hairColour, [...fringe, ...crown]);
  const shine = light(hairColour, 0.3);
  ink.line(clear(shine, 0.75), curve([-6.6, -7.4, -3.6, -9, 0, -9.4], false), 1.2);
  if (hair === 'puff')
    for (const [x, y] of [
      [-6, -9],
      [0, -11],
      [6, -9],
    ] as const)
      ink.ell(hairColour, x, y, 5);
  // The two inner curls sit higher: -2.6 squared is 6.76, below 30, which gives y -8, while the
  // outer ones at 7.6 stay at -6.
  if (hair === 'curls') for (const x of [-7.6, -2.6, 2.8, 7.6]) ink.ell(hairColour, x, -6 - (x * x < 30 ? 2 : 0), 3.8);
  // Here the tint colours the swept lock itself, which is why the next step leaves this style out.
  if (hair === 'sweep') ink.blob(tint ?? hairColour, [-4, -11, 4, -13, 11, -9, 12.4, -3, 9, -4, 4, -7]);
  // A tinted strand from the middle of the fringe up to the crown. For `crop` it starts between
  // -1, -5.6 and 4, -5.4, so it follows the fringe of each style.
  if (tint && hair !== 'sweep') ink.poly(tint, [fringe[4]!, fringe[5]!, fringe[6]!, fringe[7]!, -1.6, -11.6, -4, -11]);
  if (hair === 'long' || hair === 'wave' || hair === 'bob') {
    // Locks in front of the ears, down to y 10 for a bob and 15 for the longer styles; they join
    // the front hair to the hair behind the head.
    for (const side of [-1, 1])
      ink.blob(hairColour, [
        side * 8.2,
        -5,
        side * 11,
        -3,
        side * 11.6,
        5,
        side * 10,
        hair === 'bob' ? 10 : 15,
        side * 8.6,
        5,
      ]);
  }
}

function eyes(ink: Ink, { eyes: colour, hairColour, sex }: Look, face: Face): void {
  const ink2 = '#2a1c2c';
  const brow = dark(hairColour, 0.4);
  for (const side of [-1, 1]) {
    // Puts the eyes at -2.6 and 5.2 rather than evenly about 0. Glasses, monocle and patch repeat
    // this placing, so they must move along with it.
    const x = side * 3.9 + turn;
    if (face === 'glad' || face === 'asleep') {
      // Closed eyes are one curve bent either way: the middle is at y 0.5 for `glad`, an arch, and
      // at 3.5 for `asleep`, a drooping lid.
      const up = face === 'glad' ? -1 : 1;
      ink.line(ink2, curve([x - 2, 2 - up * 0.2, x, 2 + up * 1.5, x + 2, 2 - up * 0.2], false), 1.1);
    } else if (face === 'hurt') ink.line(ink2, [x - side * 1.8, 0, x + side * 1.4, 1.6, x - side * 1.8, 3.2], 1.1);
    else {
      // A struck face gets taller eyes, and the iris grows with them. White, iris, its lighter
      // lower part, pupil and glint have to be painted in this order, as each lies on the one
      // before.
      const ry = face === 'struck' ? 3.4 : 2.9;
      ink.ell('#ffffff', x, 1.7, 2.4, ry);
      ink.ell(dark(colour, 0.25), x + 0.35, 1.9, 1.8, ry - 0.3);
      ink.ell(colour, x + 0.35, 2.7, 1.4, 1.5);
      ink.ell(ink2, x + 0.4, 1.7, 0.9, 1.4);
      ink.ell('#ffffff', x - 0.4, 0.8, 0.7, 0.8);
      ink.line(ink2, [x - 2.5, 0.2, x - 1, -1.1, x + 1.2, -1.1, x + 2.6, 0.3], sex === 'f' ? 1.2 : 0.9);
      if (sex === 'f') ink.line(ink2, [x + side * 2.3, 0, x + side * 3.3, -0.9], 0.7);
    }
    // Added at the inner end of the brow and taken off at the outer one. For `cross` the inner end
    // is at -2 and the outer at -3.8, so the brows drop towards the nose; a negative slant lifts
    // the inner ends into a pained look.
    const slant = face === 'cross' ? 0.9 : face === 'hurt' || face === 'struck' ? -0.8 : 0;
    const high = face === 'struck' || face === 'glad' ? -4 : -2.9;
    ink.line(brow, [x - side * 1.9, high + slant, x + side * 1.9, high - slant], 0.8);
  }
}

function mouth(ink: Ink, { sex, skin }: Look, face: Face): void {
  const colour = sex === 'f' ? '#b84a5a' : dark(skin, 0.5);
  const x = turn;
  // The nose is just this short stroke, drawn here because it needs the same shift and skin shade.
  ink.line(dark(skin, 0.22), [x + 0.2, 3.6, x + 0.9, 4.3], 0.6);
  // An open mouth is filled, a closed one is a line. `asleep` has no branch and shares the slight
  // smile of `calm`.
  if (face === 'glad') ink.blob('#8a2a3a', [x - 2, 5.9, x, 6.4, x + 2, 5.9, x, 8.2]);
  else if (face === 'hurt' || face === 'struck') ink.ell('#8a2a3a', x, 7, 1.2, face === 'struck' ? 1.5 : 0.9);
  else if (face === 'cross') ink.line(colour, [x - 1.6, 7, x, 6.4, x + 1.6, 7], 0.8);
  else ink.line(colour, [x - 1.5, 6.5, x, 7, x + 1.7, 6.3], 0.8);
}

type Wear = (ink: Ink, look: Look) => void;
/** What is worn on the head, in front of the hair. */
const onHead: Readonly<Record<string, Wear>> = {
  glasses: (ink) => {
    for (const side of [-1, 1]) {
      // Lenses are see-through because they are painted after the eyes, which must still show.
      ink.ell('rgba(200,235,255,0.35)', side * 4 + turn, 1.8, 3.3, 3.1);
      ink.ring('#3a3040', side * 4 + turn, 1.8, 3.3, 3.1, 0.7);
    }
    ink.line('#3a3040', [turn - 0.8, 1.4, turn + 0.8, 1.4], 0.7);
  },
  monocle: (ink) => {
    ink.ring('#e8c050', 3.9 + turn, 1.8, 3.2, 3.2, 0.8);
    ink.line('#e8c050', [8.3, 3, 9, 9, 7, 13], 0.5);
  },
  patch: (ink) => {
    ink.line('#1c1420', [-10, -4.6, 10, 0.4], 0.8);
    // Covers the near eye, which has already been drawn beneath it.
    ink.ell('#1c1420', 3.9 + turn, 1.6, 3, 3.2);
  },
  freckles: (ink, { skin }) => {
    for (const [x, y] of [
      [-6, 4.6],
      [-4.6, 5.4],
      [-3.2, 4.6],
      [4.8, 4.6],
      [6.2, 5.4],
      [7.6, 4.6],
    ] as const)
      ink.ell(dark(skin, 0.3), x, y, 0.5);
  },
  beard: (ink, { hairColour }) => {
    // Its upper edge lies at about y 5, above the mouth, so the mouth painted earlier disappears.
    // The short line that follows replaces it and is the same for every face.
    ink.blob(hairColour, [-9.2, 2.6, -8.6, 8, -4, 13.4, 1, 15, 6, 13.2, 9.4, 8, 9.8, 2.6, 6, 5.4, 1.3, 5, -4, 5.6]);
    ink.line(dark(hairColour, 0.3), [turn - 1.6, 7.4, turn, 7.9, turn + 1.6, 7.4], 0.8);
  },
  moustache: (ink, { hairColour }) =>
    ink.blob(dark(hairColour, 0.15), [
      turn,
      5,
      turn + 3,
      5.2,
      turn + 6,
      4.2,
      turn + 4,
      7,
      turn,
      6.3,
      turn - 4,
      7,
      turn - 6,
      4.2,
      turn - 3,
      5.2,
    ]),
  bow: (ink, { trim }) => {
    // One particular trim colour is swapped for red; the comparison is by exact text, so the same
    // colour written differently would not be caught.
    const red = trim === '#ffe0a0' ? '#e83a4a' : trim;
    ink.poly(red, [0, -12, -7, -17, -7, -8]);
    ink.poly(red, [0, -12, 7, -17, 7, -8]);
    ink.ell(dark(red, 0.25), 0, -12.2, 2);
  },
  flower: (ink) => {
    // 1.257 is about a fifth of a full circle in radians, which spaces the five petals evenly
    // around -7, -8.
    for (let i = 0; i < 5; i++) ink.ell('#f0a0c0', -7 + Math.cos(i * 1.257) * 2.8, -8 + Math.sin(i * 1.257) * 2.8, 2.1);
    ink.ell('#f8e070', -7, -8, 1.6);
  },
  beret: (ink, { trim }) => {
    ink.blob(trim, [-11, -7, -8, -13.6, 2, -15, 12, -11.6, 12.6, -7, 4, -8.4]);
    ink.ell(dark(trim, 0.2), 1.6, -15, 1.2);
  },
  hood: (ink, { coat, trim }) => {
    // One closed outline: up and over the outside from left to right, then back along the inner
    // edge, which leaves the face open.
    ink.blob(
      coat,
      [-12.6, 9, -13, -4, -8, -13, 0, -15.6, 8, -13, 13, -4, 12.6, 9, 10, 2, 8, -5, 2, -8.4, -5, -7.4, -9.4, -2],
    );
    ink.line(trim, [-10, 6, -10, -2, -6, -7.4, 1.6, -9, 7.4, -6.4, 10, -1, 10, 6], 0.9);
  },
  goggles: (ink) => {
    ink.line('#4a3a30', [-10.4, -5, 0, -7.6, 10.4, -5], 2.2);
    for (const side of [-1, 1]) {
      // At y -7.6 the goggles rest on the forehead, well above the eyes, and so hide nothing of
      // the expression.
      ink.ell('#c8a040', side * 4 + 0.6, -7.6, 3.2);
      ink.ell('#a0e8f0', side * 4 + 0.6, -7.6, 2.1);
    }
  },
  cap: (ink, { coat, trim }) => {
    const main = dark(coat, 0.1);
    ink.blob(main, [-11, -5.4, -10.6, -12, -2, -15.4, 8, -13.6, 11, -6.4, 0, -8.4]);
    // The peak is darkened from `main`, which is already a darkened coat colour, and lies over the
    // lower edge of the cap.
    ink.blob(dark(main, 0.35), [-6, -6.4, 4, -8.4, 12.6, -6.6, 13.4, -4.4, 4, -5.6]);
    ink.ell(trim, 2.2, -10.6, 1.7);
  },
  tophat: (ink, { trim }) => {
    ink.poly('#241c2e', [-7, -9, -7.6, -25, 8.2, -25, 7.6, -9]);
    // The brim covers the lower end of the hat, and the ribbon comes after it so as to stay
    // visible just above.
    ink.ell('#241c2e', 0.2, -9, 13, 3);
    ink.poly(trim, [-7.2, -13, -7.1, -10.2, 7.7, -10.2, 7.8, -13]);
    ink.ell('#3c3248', 0.3, -25, 7.9, 1.8);
  },
  pillbox: (ink, { coat, trim }) => {
    ink.poly(coat, [-7, -9, -6.4, -16, 7.4, -16, 8, -9]);
    ink.rect(trim, -7, -11, 15, 2);
    ink.ell(light(coat, 0.2), 0.5, -16, 6.9, 1.8);
    ink.ell(trim, 0.8, -13.6, 1.5);
  },
  ears: (ink, { hairColour }) => {
    for (const side of [-1, 1]) {
      ink.blob(hairColour, [side * 4, -9, side * 6, -20, side * 14, -26, side * 14.6, -14, side * 10, -7]);
      // The pink inner ear is a smaller shape within the outer one and has to follow it.
      ink.blob('#f0c0b0', [side * 7, -11, side * 8.4, -18, side * 12.4, -21.6, side * 12, -14, side * 9.6, -9.6]);
    }
  },
  earmuffs: (ink, { trim }) => {
    ink.line('#6a7a9a', [-10.6, 0, -9, -9, 0, -13, 9, -9, 10.6, 0], 1.4);
    for (const side of [-1, 1]) ink.ell(trim, side * 10.8, 1.4, 3.2, 4);
  },
  tiara: (ink, { trim }) => {
    ink.poly(trim, [-8.6, -6, -6, -10, -3, -7.4, 0.6, -14, 4, -7.4, 7, -10, 9.2, -6, 0.6, -8]);
    ink.ell('#70d8f0', 0.6, -9.6, 1.3);
  },
  phones: (ink) => {
    ink.line('#e8e8f0', [-11, 0, -10, -10, 0, -15, 10, -10, 11, 0], 2);
    for (const side of [-1, 1]) ink.ell('#f05aa0', side * 11, 1.6, 3.4, 4.4);
  },
  leaves: (ink) => {
    for (const [x, y, t] of [
      [-8, -8, 0.6],
      [-3.6, -11.4, 0.2],
      [2.4, -12, -0.3],
      [8, -9, -0.8],
    ] as const)
      ink.ell('#8ac850', x, y, 3.4, 1.6, t);
  },
  earrings: (ink, { trim }) => {
    for (const side of [-1, 1]) ink.poly(trim, [side * 10, 5, side * 11.6, 8.4, side * 10, 12, side * 8.4, 8.4]);
  },
  fedora: (ink, { coat, trim }) => {
    ink.blob(dark(coat, 0.1), [-8, -8, -7, -16, -1, -17.6, 3, -15.6, 7, -17, 8.6, -8]);
    ink.poly(trim, [-7.8, -10.4, 8.4, -10.4, 8.6, -8, -8, -8]);
    ink.blob(coat, [-15, -8.6, -7, -9.6, 8, -9.4, 15.6, -6.4, 8, -6, -7, -6.6]);
  },
  feather: (ink, { trim }) => {
    ink.blob(trim, [-8, -8, -13, -18, -8, -27, -5, -18, -5.4, -9]);
    ink.line(dark(trim, 0.3), [-7, -8.4, -8.6, -24], 0.6);
  },
  toque: (ink) => {
    // The puffs come first, so that the band below covers their lower parts and they seem to swell
    // out of it.
    for (const [x, y] of [
      [-6, -17],
      [0.6, -20],
      [7, -17],
      [0, -15],
    ] as const)
      ink.ell('#ffffff', x, y, 6);
    ink.poly('#f0f0f4', [-8, -7, -7.4, -14, 8.4, -14, 9, -7]);
    ink.line('#c8c8d4', [-4, -8, -3.8, -13], 0.6);
    ink.line('#c8c8d4', [2, -8, 2, -13], 0.6);
  },
  veil: (ink, { coat }) => {
    ink.blob(clear(coat, 0.95), [-11, -6, -6, -14, 6, -14.4, 11.6, -6, 0, -8.6]);
    // The dark gauze over the face lets about two thirds of what is beneath show through; the cap
    // above it is nearly solid.
    ink.blob('rgba(40,28,56,0.35)', [-11.4, -7, -12, 6, 0, 8, 12.4, 6, 11.8, -7]);
  },
  kerchief: (ink, { trim }) => {
    ink.blob(trim, [-10.8, -3.4, -8, -12.4, 0, -14.4, 8.4, -12.2, 11, -3.4, 0, -7.8]);
    for (const [x, y] of [
      [-6, -9],
      [0, -11],
      [6, -9],
    ] as const)
      ink.ell('#ffffff', x, y, 0.9);
  },
  nightcap: (ink, { coat }) => {
    ink.blob(coat, [-10.6, -5.4, -7, -14, 2, -18, 12, -14, 17, -4, 12, -6, 8, -8, 0, -8.4]);
    ink.line('#ffffff', [-10, -5.6, 0, -8.8, 9.6, -6.4], 2.4);
    // The bobble hangs at the tip of the cap, which falls to the right at 17, -4; if the tip
    // moves, this must follow.
    ink.ell('#ffffff', 17, -3, 2.6);
  },
  helmet: (ink, { trim }) => {
    ink.blob(trim, [-11.6, -4.4, -9, -13, 0, -16, 9.4, -13, 12, -4.4, 0, -7]);
    ink.ell(dark(trim, 0.25), 0.4, -6, 13.4, 2);
    ink.poly('#f8f8f0', [-1.6, -14, 0.6, -16.6, 2.8, -14, 1.6, -9, -0.4, -9]);
  },
  armour: (ink, { trim }) => {
    // The same word in `wears` also makes `onBody` draw a breastplate, so a single entry gives
    // both helmet and armour; `flower` and `toque` are shared in this way too.
    ink.blob('#8a94b0', [-11, -3, -9.6, -12, 0, -15, 9.8, -12, 11.4, -3, 7, -6, 0.8, -7.4, -6, -6]);
    ink.blob(trim, [-1, -14, 0, -23, 7, -24, 5, -18, 2.6, -14]);
  },
};

/** Hat, glasses and beard as well; hair behind the head is drawn by `backHair`, before the body. */
export function drawHead(ink: Ink, look: Look, face: Face = 'calm'): void {
  const { skin } = look;
  // Ears go first, so that the skull covers their inner halves and only the rims stick out.
  for (const side of [-1, 1]) ink.ell(dark(skin, 0.12), side * 9.6, 2, 1.8, 2.6);
  ink.blob(skin, skull);
  ink.blob(clear(dark(skin, 0.25), 0.35), [-9.4, 1, -8.6, 6, -4, 10, -6, 6, -7.4, 1]);
  for (const side of [-1, 1]) ink.ell('rgba(240,110,110,0.28)', side * 6 + turn, 5, 2, 1.2);
  eyes(ink, look, face);
  mouth(ink, look, face);
  // The beard is taken out of turn, wherever it stands in `wears`, so that locks of front hair and
  // all other headwear lie over it. The loop below skips it, or it would be painted again on top
  // of them.
  if (look.wears.includes('beard')) onHead.beard!(ink, look);
  // A hood takes the place of the front hair, but hair behind the head is still drawn by the other
  // pass.
  if (!look.wears.includes('hood')) frontHair(ink, look);
  // Headwear follows the order of `wears`, the last on top. Names that belong to the body, such as
  // `scarf`, have no entry in the table, and the optional call passes over them.
  for (const wear of look.wears) if (wear !== 'beard') onHead[wear]?.(ink, look);
}
