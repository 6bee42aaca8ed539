// A barrel that rolls by itself, and the cart that waits for it.
import { Buf } from '../../kit/paint/buffer.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { C } from '../palette.ts';
import { sign } from './fixtures.ts';

export const barrelRadius = 18;
const turns = 12;
const rolled: Buf[] = [];

/** Seen from its lid, which stands in the way that it has rolled. */
export function rollingBarrel(turned: number): Buf {
  const step = ((Math.round(turned * turns) % turns) + turns) % turns;
  return (rolled[step] ??= paintTurned((step / turns) * 2 * Math.PI));
}

function paintTurned(angle: number): Buf {
  const size = 2 * barrelRadius + 4;
  const buf = new Buf(size, size);
  const P = new Pen(buf, size / 2, size / 2);
  const [across, up] = [Math.cos(angle), Math.sin(angle)];
  P.part(P.ell(0, 0, barrelRadius, barrelRadius), C.steel, { b: 2 });
  P.part(P.ell(0, 0, barrelRadius - 3, barrelRadius - 3), C.wood, { b: 3 });
  for (const aside of [-7, 0, 7]) {
    const half = Math.sqrt((barrelRadius - 4) ** 2 - aside ** 2);
    const [x, y] = [-up * aside, across * aside];
    P.line(x - across * half, y - up * half, x + across * half, y + up * half, C.wood[1]);
  }
  P.part(P.ell(across * 8, up * 8, 3, 3), C.raven, { b: 1 });
  return buf;
}

let cart: Buf | undefined;
/** Its middle stands 34 from the left and 30 from above. */
export function handcart(): Buf {
  if (cart) return cart;
  cart = new Buf(68, 34);
  const P = new Pen(cart, 34, 30);
  P.part(P.cap(-20, -12, -32, -26, 1.5), C.wood, { b: 3 });
  P.part(P.rect(-22, -14, 46, 6), C.teal, { b: 2 });
  P.part(P.rect(20, -20, 4, 8), C.teal, { b: 3 });
  for (const x of [-12, 14]) {
    P.part(P.ell(x, -5, 7, 7), C.raven, { b: 1 });
    P.part(P.ell(x, -5, 4, 4), C.gold, { b: 3 });
  }
  return cart;
}

/** What lies on the lift: two barrels below and, until it has gone, one above; `sunk` is how far the lift is down. */
export function paintLift(sunk: number, isWhole: boolean): Buf {
  const buf = new Buf(86, 132);
  const P = new Pen(buf);
  P.part(P.rect(0, 0, 86, 132), C.raven, { b: 0 });
  const top = sunk * 124;
  for (const [x, y] of [[22, 114], [62, 114], ...(isWhole ? [[42, 74]] : [])] as [number, number][]) {
    P.part(P.ell(x, y + top, 19, 18), C.wood, { b: 2 });
    P.part(P.ell(x, y + top, 11, 10), C.wood, { b: 3 });
    sign(P, 'СУП', x, y + top - 4, C.wood[0]);
  }
  for (const x of [6, 78]) P.line(x, 0, x, 131, C.steel[2]);
  return buf;
}
