/*
 * Paints one character: his hair, his grin, the face that joins the two, and the jacket of the
 * whole figure. The face holds the measures of the head and an `over` step that adds first the
 * grin and then the hair. It serves both the head alone and, through `person`, the costume, so a
 * change to it shows in both. The painters here keep nothing between calls: place, view and pose
 * come in each time.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { flat } from './figure.ts';
import { type Face, head, person, type View } from './person.ts';

/** Yellow hair that has been laid once, in 1981, and two strands that got away. */
export function flinderHair(pen: Pen, x: number, y: number, view: View = 'front'): void {
  // One outline for each view, all measured from the middle of the head. The one from behind
  // closes below that middle and covers the back of the head; the other two curve up over the brow
  // and leave the face free.
  const wave =
    view === 'back'
      ? pen.path(
          `M${x - 10} ${y + 4} Q${x - 13} ${y - 13} ${x} ${y - 14} Q${x + 13} ${y - 13} ${x + 10} ${y + 4} Q${x} ${y + 9} ${x - 10} ${y + 4} Z`,
        )
      : view === 'side'
        ? pen.path(
            `M${x - 9} ${y + 3} Q${x - 12} ${y - 13} ${x + 2} ${y - 14} Q${x + 13} ${y - 15} ${x + 12} ${y - 6} Q${x + 6} ${y - 5} ${x + 3} ${y - 6} Q${x - 2} ${y - 3} ${x - 3} ${y + 2} Z`,
          )
        : pen.path(
            `M${x - 9.6} ${y + 1} Q${x - 13} ${y - 12} ${x - 2} ${y - 14} Q${x + 13} ${y - 16} ${x + 10} ${y + 1} Q${x + 9} ${y - 5} ${x + 4} ${y - 5} Q${x - 5} ${y - 3} ${x - 7} ${y - 6} Q${x - 8} ${y - 3} ${x - 9.6} ${y + 1} Z`,
          );
  pen.part(wave, C.yellow, { b: 2, sh: 1, hi: 1 });
  // These strokes come after the hair because they lie on it. The two strands start at y - 13,
  // inside the outline, and so seem to grow out of it.
  pen.curve(`M${x - 5} ${y - 7} Q${x} ${y - 12} ${x + 8} ${y - 9}`, C.yellow[1]);
  pen.curve(`M${x - 1} ${y - 13} Q${x - 2} ${y - 19} ${x - 7} ${y - 18}`, C.yellow[3]);
  pen.curve(`M${x + 2} ${y - 13} Q${x + 5} ${y - 19} ${x + 9} ${y - 16}`, C.yellow[3]);
}

/** More teeth than usual, and all of them glad to see you. */
function grin(pen: Pen, x: number, y: number, pose: Pose): void {
  // Talking lowers only the lower lip, in the middle from y + 3.4 to y + 5.4. The corners and the
  // teeth stay where they are, so the dark of the mouth shows beneath the teeth.
  const open = pose.talk ? 2 : 0;
  const lips = pen.path(
    `M${x - 5.4} ${y - 1} Q${x} ${y + 1} ${x + 5.4} ${y - 1} Q${x + 5} ${y + 3 + open} ${x} ${y + 3.4 + open} Q${x - 5} ${y + 3 + open} ${x - 5.4} ${y - 1} Z`,
  );
  pen.part(lips, C.red, { ...flat(0), ol: C.skin[0] });
  pen.part(
    pen.path(
      `M${x - 4.6} ${y - 0.4} Q${x} ${y + 1.4} ${x + 4.6} ${y - 0.4} L${x + 4} ${y + 1.8} Q${x} ${y + 3.4} ${x - 4} ${y + 1.8} Z`,
    ),
    C.grey,
    flat(5),
  );
  // Three thin strokes part the white strip into four teeth.
  for (const tooth of [-2, 0, 2]) pen.dot(x + tooth, y + 0.4, 0.6, 2, C.grey[4]);
}

export const flinderFace: Face = {
  rx: 8.6,
  ry: 10,
  brow: C.yellow[1],
  mood: 1,
  nose: [1.8, 2],
  eyes: { y: -1.6, w: 2.4, h: 2.8 },
  over(pen, view, x, y, pose) {
    // From behind there is no mouth to paint, but the hair is needed in every view. From the side
    // the grin moves 3.6 towards the front of the face.
    if (view !== 'back') grin(pen, x + (view === 'side' ? 3.6 : 0), y + 4.4, pose);
    flinderHair(pen, x, y, view);
  },
};

/** His head around a point, looking at the public. */
export const flinderHead = (pen: Pen, x: number, y: number, pose: Pose = {}): void =>
  head(pen, x, y, flinderFace, pose);

/** A jacket of the same stuff as the armchair, buttons included. */
export const flinder: Costume = person({
  height: 60,
  legs: 0.34,
  wide: 10,
  hem: 9.6,
  face: flinderFace,
  top: C.rose,
  trousers: C.plum,
  shoe: C.cream,
  shoeB: 3,
  dress(pen, view, { hip, shoulder, wide }) {
    const half = view === 'side' ? wide * 0.74 : wide - 1;
    for (const side of view === 'side' ? [-0.4] : [-1, 1])
      pen.part(pen.ell(side * (wide + 0.4), shoulder + 2.4, 4.4, 3.6), C.rose, { b: 3 });
    // Odd rows shift by half a gap, as in upholstery. With `wide` at 10, the front has half = 9:
    // row 0 puts buttons at -6.3, 0 and 6.3, row 1 at -3.15 and 3.15, while its third, at 9.45,
    // falls off the edge and is dropped. Rows that come too near the hip are dropped as well.
    for (let row = 0; row < 3; row++)
      for (let column = -1; column <= 1; column++) {
        const [x, y] = [column * half * 0.7 + (row % 2 ? half * 0.35 : 0), shoulder + 8 + row * 5];
        if (y < hip - 2 && Math.abs(x) < half) pen.dot(x, y, 1, 1, C.rose[0]);
      }
    if (view === 'back') {
      // Nine seasons have left their mark.
      pen.part(pen.ell(0, (shoulder + hip) / 2 + 2, 6, 6), C.rose, { b: 1, sh: 0, hi: 0, ol: 0 });
      // Shirt, bow tie and button belong to the front, so the back view ends here.
      return;
    }
    const x = view === 'side' ? 3.4 : 0;
    pen.part(pen.poly([x - 4, shoulder - 2, x + 4, shoulder - 2, x, shoulder + 12]), C.cream, flat(4));
    // One shape for the whole bow tie, 5 high at its ends and 1.4 at the knot. It lies on the
    // shirt and must follow it.
    pen.part(
      pen.poly([
        x - 5,
        shoulder,
        x,
        shoulder + 2,
        x + 5,
        shoulder,
        x + 5,
        shoulder + 5,
        x,
        shoulder + 3.4,
        x - 5,
        shoulder + 5,
      ]),
      C.gold,
      { b: 3, sh: 1 },
    );
    pen.dot(x - 1, shoulder + 14, 2, 2, C.gold[4]);
  },
});
