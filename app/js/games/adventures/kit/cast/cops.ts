/*
 * Paints three machines as figures, with the foot point at y 0 and negative y going up. The
 * painters draw the bare machines, while the costume table adds a stool or a table under the two
 * that sit higher. Movement comes from the pose alone: anim is a running step that picks lamps,
 * keys and ball positions, and talk and blink change the faces.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { flat } from './figure.ts';

// Three machines who were thrown away, met at the dump and founded a police.

/** A slot machine for coins with a face of light: the sergeant. */
export function tessickSet(pen: Pen, { talk, blink, anim = 0 }: Pose): void {
  pen.part(pen.poly([-15, 0, -15, -30, -12, -52, 12, -52, 15, -30, 15, 0]), C.navy, { b: 3 });
  pen.part(pen.rect(-13, -58, 26, 9), C.red, { b: 3 });
  // Three of the lamps have an odd x and the last an even one, so it is bright when the others are
  // dim, and they swap at every step.
  for (const x of [-9, -3, 3, 8]) pen.dot(x, -55, 3, 3, (x + anim) % 2 ? C.yellow[4] : C.yellow[2]);
  pen.part(pen.rect(-11, -47, 22, 17), C.night, { ...flat(1), ol: C.black });
  // A blink shrinks the eyes from 4 high to 1 and lowers them by 3, so they close near the middle.
  for (const x of [-6, 4]) pen.dot(x, blink ? -40 : -43, 3, blink ? 1 : 4, C.slime[4]);
  // The mouth opens on odd steps, so without a running anim it stays shut even while he talks.
  const open = talk && anim % 2;
  pen.dot(-5, -36, 11, open ? 4 : 1, C.slime[3]);
  if (open) pen.dot(-4, -35, 9, 2, C.night[0]);
  pen.part(pen.poly([-16, -25, 16, -25, 14, -30, -14, -30]), C.grey, { b: 3, sh: 0 });
  pen.line(-8, -28, -8, -33, C.grey[1]);
  pen.part(pen.ell(-8, -34, 2, 2), C.red, { b: 3, sh: 0 });
  for (const [x, colour] of [
    [2, C.yellow[3]],
    [6, C.sky[3]],
    [10, C.red[3]],
  ] as const)
    pen.dot(x, -28, 2, 2, colour);
  pen.part(pen.poly([0, -21, 2, -17, 6, -16, 3, -13, 4, -9, 0, -11, -4, -9, -3, -13, -6, -16, -2, -17]), C.gold, {
    b: 3,
    sh: 0,
  });
  pen.dot(9, -14, 3, 6, C.grey[1]);
  pen.dot(10, -13, 1, 4, C.black);
}

/** Takes complaints, and does not put them through. He sits 20 above the floor. */
export function brommetPhone(pen: Pen, { talk, anim = 0 }: Pose): void {
  pen.curve('M-13 -36 Q-20 -34 -17 -30 Q-14 -27 -18 -25 Q-20 -22 -12 -22', C.sand[0]);
  pen.part(pen.path('M-14 -20 L-11 -44 Q0 -48 11 -44 L14 -20 Z'), C.sand, { b: 3 });
  pen.part(
    pen.path('M-17 -43 Q-17 -53 -8 -54 L8 -54 Q17 -53 17 -43 L9 -43 Q9 -47 5 -47 L-5 -47 Q-9 -47 -9 -43 Z'),
    C.sand,
    {
      b: 4,
    },
  );
  for (const x of [-13, 13]) pen.part(pen.ell(x, -43, 4.6, 2.4), C.sand, { b: 2, sh: 0 });
  for (let key = 0; key < 12; key++) {
    // At step 0 keys 0, 5 and 10 are lit, at step 1 keys 4 and 9: the light runs backwards over
    // the pad.
    const isLit = talk && (key + anim) % 5 === 0;
    pen.dot(-7 + (key % 3) * 5, -39 + Math.floor(key / 3) * 4, 4, 3, isLit ? C.lamp : C.grey[1]);
  }
  pen.dot(9, -42, 1, 1, talk ? C.neonA[3] : C.red[1]);
}

/** He has a single button, and an opinion on everything: «Пип». He stands 20 above the floor. */
export function vessinSet(pen: Pen, { talk, anim = 0 }: Pose): void {
  pen.part(pen.rect(-14, -45, 28, 25), C.wood, { b: 3 });
  pen.part(pen.rect(-11, -42, 17, 17), C.night, { ...flat(0), ol: C.black });
  // Six steps there and back; the two ends come once per round and the middle places twice. The
  // index needs a whole step that is not negative.
  const ball = [-7, -4, -1, 2, -1, -4][anim % 6]!;
  // The bats move against each other: at step 2 the left one is 2 lower and the right one 2
  // higher.
  for (const [x, y] of [
    [-10, -36 + (anim % 3)],
    [4, -35 - (anim % 3)],
  ] as const)
    pen.dot(x, y, 1, 5, C.grey[5]);
  pen.dot(ball, talk ? -38 : -34, 2, 2, C.grey[5]);
  pen.part(pen.ell(10, -38, 2.4, 2.4), C.red, { b: talk ? 4 : 2, sh: 0 });
  for (const y of [-32, -30, -28]) pen.dot(8, y, 4, 1, C.wood[0]);
  for (const side of [-1, 1]) pen.line(0, -46, side * 9, -57, C.grey[3]);
}

const moves = { '*': [30, 6] } as const;

export const cops = {
  coptessick: { h: 60, shadow: 17, moves, draw: tessickSet },
  copbrommet: {
    h: 56,
    shadow: 12,
    moves,
    // The stool goes first, so that the phone, whose base is at -20, covers the back of the
    // cushion.
    draw(pen, pose) {
      for (const side of [-1, 1]) pen.part(pen.cap(side * 5, -17, side * 9, 0, 1.2, 1.2), C.grey, { b: 2, sh: 0 });
      pen.part(pen.rect(-8, -8, 16, 2), C.grey, { b: 3, sh: 0 });
      pen.part(pen.ell(0, -18, 13, 3.4), C.red, { b: 2 });
      brommetPhone(pen, pose);
    },
  },
  copvessin: {
    h: 58,
    shadow: 15,
    moves,
    draw(pen, pose) {
      // Each leg runs from one side at the top to the other at the floor, which makes a cross.
      for (const side of [-1, 1]) pen.part(pen.cap(side * 12, -17, side * -12, 0, 1.3, 1.3), C.oak, { b: 2, sh: 0 });
      // The top reaches up to -20, exactly where the set's case ends; moving one means moving the
      // other.
      pen.part(pen.rect(-18, -20, 36, 4), C.oak, { b: 3, sh: 0 });
      vessinSet(pen, pose);
    },
  },
} satisfies Record<string, Costume>;
