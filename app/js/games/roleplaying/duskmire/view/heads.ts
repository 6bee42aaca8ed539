/*
 * Makes painters for monster heads: an entry takes its colours once and returns a function that
 * draws with the pen it is given. Each painter lays down an ink shape first and a slightly smaller
 * coloured one over it, so the rim that stays visible is the outline. Details of the face follow
 * only when `back` is false, while horns, crowns and flames show from both sides. All heads share
 * one set of coordinates, with up being negative y, so they are interchangeable on the same body.
 */
import { arc, box, glow, oval, shade, shape, stroke } from './brush.ts';
import { type HeadPainter, ink } from './figures.ts';

/** Heads of monsters, on the body of `humanoid`. */
export const heads = {
  skull:
    (c: string, isBurning = false): HeadPainter =>
    (pen, back) => {
      oval(pen, ink, 1, -34, 7.3, 7.3);
      oval(pen, c, 1, -34, 6.5, 6.5);
      if (!back) {
        box(pen, '#000', -1, -36, 3, 3);
        box(pen, '#000', 4, -36, 3, 3);
        box(pen, shade(c, -0.45), 0.6, -30.4, 5, 1);
        // Dark gaps 0.7 wide at steps of 1.8, cutting the jaw line into teeth.
        for (const tooth of [1, 2.8, 4.6]) box(pen, ink, tooth, -31.4, 0.7, 2.4);
      }
      if (isBurning) {
        // The pen isn't saved here, so the mode has to be put back by hand; otherwise whatever is
        // drawn next would be added as light.
        pen.globalCompositeOperation = 'lighter';
        glow(pen, 1, -40, 14, 'rgba(255,120,20,.6)');
        pen.globalCompositeOperation = 'source-over';
      }
    },
  crowned: (): HeadPainter => (pen, back) => {
    oval(pen, ink, 1, -34, 7.8, 7.8);
    oval(pen, '#e8e0c0', 1, -34, 7, 7);
    if (!back) {
      box(pen, '#330000', -1, -36, 3, 3);
      box(pen, '#330000', 4, -36, 3, 3);
    }
    // The prongs end at -44, where the band begins; the middle one is 2 taller.
    const gold = '#d8b048';
    box(pen, gold, -6, -44, 14, 4);
    box(pen, gold, -6, -48, 2, 4);
    box(pen, gold, 0, -50, 2, 6);
    box(pen, gold, 6, -48, 2, 4);
  },
  beast:
    (c: string): HeadPainter =>
    (pen, back) => {
      oval(pen, ink, 3, -33, 5.9, 8.9, 0.3);
      oval(pen, shade(c, -0.1), 3, -33, 5, 8, 0.3);
      if (!back) box(pen, '#f00', 5, -35, 2, 2);
      const horn = '#d8d0b0';
      arc(pen, horn, 2.5, -3, -40, 5, 0.2 * Math.PI, 1.3 * Math.PI);
      // The closing `true` runs this arc backwards, from 1.7 down to 0.8 of pi, so that the horns
      // curve away from each other.
      arc(pen, horn, 2.5, 6, -40, 5, 1.7 * Math.PI, 0.8 * Math.PI, true);
    },
  demon:
    (c: string): HeadPainter =>
    (pen, back) => {
      const skin = shade(c, 0.2);
      oval(pen, ink, 1, -36, 8.4, 8.4);
      oval(pen, skin, 1, -36, 7.5, 7.5);
      // Squares off the lower half of the round head into a heavy jaw.
      box(pen, skin, -6, -36, 15, 8);
      if (!back) {
        box(pen, '#f40', 2, -35, 6, 2);
        for (const tooth of [0, 3, 6])
          shape(pen, '#f0e8d0', [
            [tooth, -31],
            [tooth + 2, -31],
            [tooth + 1, -28.4],
          ]);
      }
      stroke(pen, shade(c, 0.3), 2, [
        [-5, -40],
        [-10, -50],
      ]);
      stroke(pen, shade(c, 0.3), 2, [
        [7, -40],
        [12, -50],
      ]);
    },
  plain:
    (c: string): HeadPainter =>
    (pen, back) => {
      oval(pen, ink, 1, -35, 6.9, 7.4);
      oval(pen, c, 1, -35, 6, 6.5);
      // Shadow on the right cheek, laid before the eyes so that it can't dim them; it shows from
      // behind too.
      oval(pen, shade(c, -0.25), 3.6, -33.4, 3, 4.4);
      if (back) return;
      oval(pen, ink, 1.2, -36.4, 1.7, 1.9);
      oval(pen, ink, 5, -36.4, 1.7, 1.9);
      box(pen, '#f0e8c0', 1, -36.8, 1, 1);
      box(pen, '#f0e8c0', 4.8, -36.8, 1, 1);
      shape(pen, '#2c1414', [
        [0.4, -32.4],
        [5.6, -32.8],
        [4.6, -30.6],
        [1.4, -30.4],
      ]);
    },
  hood:
    (cloth: string, eyes: string): HeadPainter =>
    (pen, back) => {
      shape(pen, ink, [
        [-7, -28],
        [-6.6, -38],
        [-1, -46],
        [5, -44],
        [8.6, -36],
        [7.4, -28],
      ]);
      shape(pen, cloth, [
        [-6.1, -28.6],
        [-5.7, -37.8],
        [-0.6, -45],
        [4.6, -43.2],
        [7.7, -35.8],
        [6.5, -28.6],
      ]);
      shape(pen, shade(cloth, 0.18), [
        [-5.4, -32],
        [-5, -37.6],
        [-0.6, -44.2],
        [0.8, -43.6],
        [-2.6, -36],
      ]);
      if (back) return;
      // The dark opening has to come before the eyes, which are all that shows inside it.
      oval(pen, '#08060a', 2.8, -35, 4.2, 5.6);
      box(pen, eyes, 1, -36.4, 1.8, 1.6);
      box(pen, eyes, 4.4, -36.4, 1.8, 1.6);
    },
  helmet:
    (c: string): HeadPainter =>
    (pen, back) => {
      // The outline is a second polygon set about 0.9 outside the coloured one, not a stroke, so a
      // change to either needs the same change in the other.
      shape(pen, ink, [
        [-6.4, -28.4],
        [-6.8, -38],
        [-2.4, -44],
        [4.4, -44],
        [8.8, -38],
        [8.4, -28.4],
      ]);
      shape(pen, c, [
        [-5.5, -29.2],
        [-5.9, -37.8],
        [-2, -43.1],
        [4, -43.1],
        [7.9, -37.8],
        [7.5, -29.2],
      ]);
      shape(pen, shade(c, 0.4), [
        [-4.8, -34],
        [-4.8, -37.4],
        [-1.8, -42],
        [0, -42],
        [-2.6, -37],
      ]);
      if (!back) {
        box(pen, '#000', -0.4, -37.4, 8, 2);
        // Starts at the height of the eye slit and hangs from it, forming a T.
        box(pen, '#000', 3.4, -37.4, 1.2, 7);
      }
    },
};
