/*
 * Paints the close-up of one blot on a sheet of paper held at both edges. The number that showBlot
 * puts into the close-up picks a half drawing; sheet adds drops, mirrors it into a whole and keeps
 * the result, so later frames merely copy it.
 */
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, vgrad } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';

/** Half of each blot; folding the sheet makes the rest. By the number of the answer. */
const halves: readonly ((pen: Pen) => void)[] = [
  (pen) => {
    // A teapot: the spout is as good a handle.
    pen.part(pen.ell(0, 0, 26, 22), C.night, flat);
    pen.part(pen.path('M20 -4 Q36 -8 42 -24 L48 -22 Q44 4 22 12 Z'), C.night, flat);
    pen.part(pen.ell(0, -24, 9, 4), C.night, flat);
    pen.part(pen.ell(0, -31, 4, 4), C.night, flat);
  },
  (pen) => {
    // A crab.
    pen.part(pen.ell(0, 2, 28, 14), C.night, flat);
    pen.part(pen.cap(24, -6, 40, -24, 3, 4), C.night, flat);
    pen.part(pen.ell(42, -30, 9, 7, 0.5), C.night, flat);
    for (const y of [6, 12, 18]) pen.part(pen.cap(20, y - 4, 40, y + 10, 2.4, 1.2), C.night, flat);
    pen.part(pen.cap(8, -8, 9, -20, 1.5, 3), C.night, flat);
  },
  (pen) => {
    // A butterfly.
    pen.part(pen.cap(0, -16, 0, 22, 3, 2), C.night, flat);
    pen.part(pen.ell(24, -14, 24, 16, -0.5), C.night, flat);
    pen.part(pen.ell(18, 16, 15, 13, 0.5), C.night, flat);
    pen.curve('M1 -18 Q6 -34 14 -38', C.night[1]);
  },
  (pen) => {
    // A hat.
    pen.part(pen.ell(0, 18, 44, 7), C.night, flat);
    pen.part(pen.path('M0 -24 Q10 -30 22 -22 L26 18 L0 18 Z'), C.night, flat);
  },
  (pen) => {
    // A cow's face.
    pen.part(pen.path('M0 -22 L18 -20 Q22 0 14 14 L0 16 Z'), C.night, flat);
    pen.part(pen.ell(0, 20, 19, 12), C.night, flat);
    pen.part(pen.ell(30, -14, 13, 5, 0.3), C.night, flat);
    pen.part(pen.cap(14, -24, 20, -38, 3, 1), C.night, flat);
  },
];
/**
 * Stands below `halves`, which is fine because those functions read it when sheet calls them,
 * after the module has loaded.
 */
const flat = { b: 1, sh: 0, hi: 0, ol: 0 };

/**
 * Finished blots by number. The drops come from a hash of fixed numbers, so a blot drawn again
 * would look the same and one drawing is enough.
 */
const sheets = new Map<number, Buf>();

function sheet(blot: number): Buf {
  let made = sheets.get(blot);
  if (made) return made;
  // The origin is halfway down the left edge, so x = 0 is the fold and shapes are drawn to its
  // right.
  const half = new Buf(70, 110);
  const pen = new Pen(half, 0, 55);
  halves[blot]!(pen);
  for (let drop = 0; drop < 16; drop++) {
    // The angle stays within 1.5 either way, short of a quarter turn, so the cosine is positive
    // and each drop falls right of the fold, 30 to 58 from the middle.
    const [angle, far] = [hash(drop, blot, 3) * 3 - 1.5, 30 + hash(drop, blot, 4) * 28];
    pen.part(
      pen.ell(Math.cos(angle) * far, Math.sin(angle) * far * 0.8, 1 + hash(drop, blot, 5) * 2, 1.5),
      C.night,
      flat,
    );
  }
  // Two tinted eyes or wings make a blot look back.
  pen.part(pen.ell(10, -6, 3, 4), C.rose, { ...flat, b: 3 });
  // The right half starts at column 70 and the mirrored one ends at 69: an eye centred on 10 lands
  // at 80 and at 59.
  made = new Buf(140, 110);
  blit(made, half, 70, 0);
  blit(made, half, 0, 0, true);
  sheets.set(blot, made);
  return made;
}

/** One sheet in the doctor's hand. */
export const blotCloseup: CloseupPainter = (frame, _game, closeup) => {
  const pen = new Pen(frame);
  vgrad(frame, pen.rect(0, 0, 320, 200), C.rose, 0, 200, 0.1, 0.5);
  pen.part(pen.poly([74, 6, 246, 4, 250, 126, 72, 128]), C.cream, { b: 4, sh: 1, hi: 0 });
  blit(frame, sheet(Number(closeup.blot)), 90, 12);
  // Thumbs come last so that they lie over the edges of the paper.
  pen.part(pen.cap(240, 132, 252, 104, 7, 6), C.skin, { b: 3 });
  pen.part(pen.cap(78, 132, 70, 106, 7, 6), C.skin, { b: 3 });
};
