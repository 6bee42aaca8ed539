import { flat } from '../../kit/cast/figure.ts';
import { nibbetHead, quennaHead } from '../../kit/cast/heads.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Pose } from '../../kit/records.ts';

/** What shines in the lenses of the goggles. */
const GLOW: Ramp = C.neonB;

/** The goggles over a face; half their width is given. */
export function visor(pen: Pen, x: number, y: number, half: number): void {
  pen.part(pen.rect(x - half - 2, y - 1, half * 2 + 4, 3), C.grey, { ...flat(1), ol: C.black });
  pen.part(
    pen.path(
      `M${x - half} ${y - 3.4} L${x + half} ${y - 3.4} L${x + half} ${y + 3} L${x + 2} ${y + 3.4} L${x} ${y + 1.8} L${x - 2} ${y + 3.4} L${x - half} ${y + 3} Z`,
    ),
    C.grey,
    { b: 4, sh: 0 },
  );
  pen.part(pen.rect(x - half + 1.6, y - 1.8, half * 2 - 3.2, 2.8), GLOW, { b: 2, sh: 0, hi: 1, ol: C.teal[0] });
  pen.dot(x - half + 2.6, y - 1.4, 2, 1, C.eye[4]);
}

/** Somebody's goggles seen from the side he looks to. */
export function visorSide(pen: Pen, x: number, y: number): void {
  pen.part(pen.rect(x - 10, y - 1, 12, 2.4), C.grey, { ...flat(1), ol: C.black });
  pen.part(pen.rect(x, y - 3.4, 6, 6.4), C.grey, { b: 4, sh: 0 });
  pen.part(pen.rect(x + 4.4, y - 2, 2, 3.4), GLOW, { b: 3, sh: 0, ol: C.teal[0] });
}

/** How the Internet feels decides its colour; from a certain point on it is never well again. */
export interface NetPose extends Pose {
  isSick?: boolean;
}

/** A round face with a bow: everybody's, and nobody's in particular. */
export function netHead(
  pen: Pen,
  x: number,
  y: number,
  { talk, blink, anim = 0, v, isSick = v === 'sick' }: NetPose = {},
) {
  const skin = isSick ? C.pistachio : C.slime;
  const sway = anim % 4 === 1 ? 1 : anim % 4 === 3 ? -1 : 0;
  for (const side of [-1, 1]) {
    pen.part(pen.poly([x, y - 13, x + side * 9, y - 18 - sway * side, x + side * 9, y - 9 + sway * side]), C.pink, {
      b: 3,
    });
  }
  pen.part(pen.ell(x, y, 13, 11.6), skin, { b: 3, hi: 2 });
  pen.part(pen.ell(x, y - 13, 2.4, 2.4), C.pink, { b: 4, sh: 0 });
  for (const side of [-1, 1]) {
    const ex = x + side * 5;
    if (blink) pen.dot(ex - 3, y - 1, 6, 1, skin[0]!);
    else {
      pen.part(pen.ell(ex, y - 1.6, 3.6, 4.2), C.grey, { ...flat(5), ol: skin[0]! });
      pen.part(pen.ell(ex + sway * 0.6, y - 1, 1.9, 2.5), C.navy, { ...flat(1), ol: 0 });
      pen.dot(ex - 1, y - 3, 1, 1, C.white);
      if (isSick) pen.part(pen.rect(ex - 3.6, y - 6, 7.2, 3), skin, { ...flat(2), ol: skin[0]! });
    }
    if (isSick) pen.line(ex - side * 3, y - 9, ex + side * 3, y - 7, skin[0]!);
    if (!isSick) pen.part(pen.ell(x + side * 9.4, y + 3.6, 2, 1.4), C.pink, flat(3));
  }
  if (isSick) {
    pen.part(pen.ell(x, y + 2.6, 2.8, 2.4), C.red, { b: 3, sh: 0 });
    pen.part(pen.cap(x + 1.6, y + 5.4, x + 2, y + 8 + (anim % 4) * 0.6, 1, 1.6), C.sky, { b: 4, sh: 0, ol: C.sky[1] });
  }
  const mouthY = y + (isSick ? 7.6 : 5);
  if (talk) {
    pen.part(pen.ell(x, mouthY, 3.6, 2.6), C.red, { ...flat(0), ol: skin[0]! });
    pen.dot(x - 2, mouthY - 2, 4, 1, C.white);
  } else if (isSick) pen.curve(`M${x - 4} ${mouthY + 1} Q${x} ${mouthY - 2} ${x + 4} ${mouthY + 1}`, skin[0]!);
  else pen.curve(`M${x - 4.4} ${mouthY - 0.4} Q${x} ${mouthY + 3.6} ${x + 4.4} ${mouthY - 0.4}`, skin[0]!);
}

/** She has been at level sixty since Tuesday. */
export function quenna5Head(pen: Pen, x: number, y: number, pose: Pose = {}): void {
  quennaHead(pen, x, y, pose);
  visor(pen, x, y - 1, 7);
}

export function nibbet5Head(pen: Pen, x: number, y: number, pose: Pose = {}): void {
  nibbetHead(pen, x, y, pose);
  visor(pen, x, y - 1.4, 5);
}

/** The shopkeeper from behind, with the ears of a fan and what he has stuck there so as not to forget it. */
export function vottleBackHead(pen: Pen, x: number, y: number): void {
  for (const side of [-1, 1])
    pen.part(pen.poly([x + side * 7, y - 2, x + side * 21, y - 9, x + side * 8, y + 4]), C.cream, { b: 3 });
  pen.part(pen.ell(x, y, 8, 9.6), C.skin, { b: 3 });
  for (const side of [-1, 1]) pen.part(pen.ell(x + side * 8, y + 1, 1.8, 2.6), C.skin, { b: 2 });
  pen.part(pen.ell(x, y, 8.2, 9.8).and(pen.rect(x - 10, y - 6, 20, 3)), C.green, { b: 2, sh: 0 });
  pen.part(pen.rect(x - 5.4, y + 2.4, 10.8, 4.4), C.sky, { b: 4, sh: 0, ol: C.sky[1] });
  for (let dot = 0; dot < 4; dot++) pen.dot(x - 4 + dot * 2.2, y + 4, 1, 1, C.navy[1]);
}

/** A hat that has seen a sale. */
export function wizHat(pen: Pen, x: number, y: number): void {
  pen.part(
    pen.path(
      `M${x - 9} ${y} Q${x - 5} ${y - 14} ${x + 4} ${y - 19} Q${x + 10} ${y - 21} ${x + 12} ${y - 15} Q${x + 7} ${y - 16} ${x + 9} ${y} Z`,
    ),
    C.blue,
    { b: 2 },
  );
  pen.part(pen.ell(x + 12, y - 14, 2, 2), C.glow, { b: 4, sh: 0 });
  pen.part(pen.ell(x, y, 21 / 2, 2.6), C.blue, { b: 3, sh: 0 });
  for (const [dx, dy, colour] of [
    [-4, -5, C.lamp],
    [2, -9, C.yellow[4]],
    [4, -4, C.lamp],
    [0, -14, C.yellow[4]],
  ] as const)
    pen.dot(x + dx, y + dy, 2, 1, colour);
}
