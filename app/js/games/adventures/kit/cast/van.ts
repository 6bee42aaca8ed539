/*
 * Draws one van out of plain shapes around its own origin, with the ground at y 0 and the bonnet
 * to the right. Facing west, the shapes go through a turned pen, while the lettering is made in a
 * buffer of its own and copied unturned, so it never reads backwards.
 */
import { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { blit, scaleBuf } from '../paint/tools.ts';
import type { Costume } from '../records.ts';
import { flat } from './figure.ts';

const show = 'ФЛИНДЕР';

/** A van without windows, but with an eye. Its letters can be read from both sides. */
export const van: Costume = {
  h: 62,
  shadow: 52,
  draw(pen, { dir, talk }) {
    const p = dir === 'w' ? pen.turned() : pen;
    p.part(
      p.path('M-52 -10 L-52 -52 Q-52 -58 -46 -58 L18 -58 Q26 -58 30 -52 L40 -34 Q52 -32 54 -24 L54 -10 Z'),
      C.cream,
      { b: 3, sh: 1 },
    );
    p.part(p.path('M24 -50 L30 -50 L39 -34 L24 -34 Z'), C.sky, { b: 2, hi: 1 });
    p.line(21, -56, 21, -12, C.cream[1]);
    p.part(p.rect(-53, -22, 75, 4), C.red, { ...flat(2), ol: 0 });
    p.part(p.rect(-54, -12, 110, 5), C.grey, { b: 3, sh: 1 });
    p.part(p.rect(50, -24, 5, 6), C.yellow, { b: 4, sh: 0 });
    p.part(p.rect(-54, -26, 4, 7), C.red, { b: 3, sh: 0 });
    p.dot(26, -28, 5, 1, C.grey[1]);
    // It follows you.
    p.part(p.path('M-40 -38 Q-19 -60 2 -38 Q-19 -22 -40 -38 Z'), C.grey, { b: 5, sh: 0, hi: 0 });
    p.part(p.ell(-17, -39, 8, 8), C.blue, { b: 3 });
    p.part(p.ell(-17, -39, 3.6, 3.6), C.night, flat(0));
    p.part(p.ell(-19, -42, 1.6, 1.6), C.grey, flat(5));
    // The two inner lashes start higher, because the lid is arched there: the one at −28 runs from
    // −51 to −55, the one at −36 from −47 to −51. Each pair leans outwards.
    for (const x of [-36, -28, -10, -2])
      p.line(x, -46 - (x > -30 && x < -6 ? 5 : 1), x + (x < -19 ? -3 : 3), -51 - (x > -30 && x < -6 ? 4 : 0), C.black);
    for (const x of [-32, 36]) {
      p.part(p.ell(x, -8, 9, 9), C.grey, { b: 0 });
      p.part(p.ell(x, -8, 4, 4), C.grey, { b: 4 });
    }
    // An aerial, and a loudspeaker for the children.
    p.line(-44, -58, -48, -70, C.grey[1]);
    p.part(p.poly([4, -60, 14, -65, 14, -56, 4, -58]), C.grey, { b: talk ? 5 : 3, sh: 0 });
    const letters = new Buf(font.measure(show) + 4, 14);
    font.draw(letters, show, 2, 2, C.red[3], C.black);
    // The sign of the scale must go, since it would only tell the direction; the letters need the
    // bare size.
    const size = Math.abs(pen.sx);
    const sign = size === 1 ? letters : scaleBuf(letters, size);
    // The place comes from the turned pen, so the sign moves along with the body; half its width
    // is taken off to centre it.
    blit(pen.b, sign, p.X(-17) - sign.w / 2, pen.Y(-25));
  },
};
