// The van of a dry cleaner's, with a grandfather's clock in it: a quarter past any year.
import type { Pen } from '../../kit/paint/pen.ts';
import { C } from '../palette.ts';
import { clock, sign, wheel } from './fixtures.ts';

/**
 * The wheels' centres lie at y 0 and the body spans x -70 to 78. Parts are laid on in order, and
 * frost comes last so that it covers the finished van.
 */
export function paintVan(P: Pen, isFrozen: boolean): void {
  P.part(P.path('M-70 0 L-70 -84 Q-68 -94 -56 -94 L20 -94 L44 -52 L72 -46 Q78 -44 78 -30 L78 0 Z'), C.cream, { b: 3 });
  P.part(P.rect(-70, -34, 148, 10), C.teal, { b: 2 });
  P.part(P.poly([22, -86, 40, -52, 14, -52, 14, -86]), C.sky, { b: 3 });
  P.part(P.rect(-58, -144, 34, 96), C.wood, { b: 2 });
  P.part(P.poly([-62, -144, -41, -160, -20, -144]), C.wood, { b: 3 });
  clock(P, -41, -126, 14, C.gold, 0.31);
  P.part(P.rect(-50, -106, 18, 44), C.wood, { b: 0 });
  P.part(P.ell(-41, -76, 5, 5), C.gold, { b: 3 });
  P.line(-41, -104, -41, -80, C.gold[2]);
  sign(P, 'БЕЛЕЕ', 0, -48, C.teal[1]);
  for (const x of [-40, 46]) wheel(P, x, 0, 16);
  P.part(P.rect(70, -36, 8, 8), C.yellow, { b: 4 });
  if (!isFrozen) return;
  // Each entry is left edge, height and width; the first becomes an ellipse round x -36 with a
  // radius of 30.
  for (const [x, y, w] of [
    [-66, -92, 60],
    [8, -92, 20],
    [40, -52, 34],
    [-60, -160, 38],
  ] as const)
    P.part(P.ell(x + w / 2, y, w / 2, 4), C.snow, { b: 4 });
  // The remainder varies the tips without chance, so every frame gets the same icicles. It keeps
  // the sign of x: at -57 the tip is at -20, at 42 it is at -12.
  for (let x = -66; x < 74; x += 9)
    P.part(P.poly([x, -24, x + 4, -24, x + 2, -16 + ((x * 7) % 5)]), C.sky, { b: 4, ol: 0 });
}
