// What the short films share: roads that run, fire, sparks, smoke.
import { Buf } from '../../kit/paint/buffer.ts';
import { PAL0 } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill } from '../../kit/paint/tools.ts';
import { C } from '../palette.ts';
import { starAt } from '../view/cast.ts';
import { dfill } from '../view/fixtures.ts';

const pictures = new Map<string, Buf>();
/**
 * The key alone decides: on a later call the size and the painter are ignored, so different
 * pictures need different keys. The same buffer is handed out again, so copy from it and do not
 * draw on it.
 */
export function cached(key: string, w: number, h: number, paint: (b: Buf) => void): Buf {
  let made = pictures.get(key);
  if (!made) {
    made = new Buf(w, h);
    paint(made);
    pictures.set(key, made);
  }
  return made;
}

let MONO: Uint8Array | undefined;
/**
 * Turns a rectangle grey by swapping palette indices. The table of 256 is worked out once, from
 * weighted brightness, and then reused. The factor 1.1 lifts the tones, and the clamp holds white
 * at the last grey. Pixels are reached directly, so the rectangle must lie inside the buffer.
 */
export function mono(f: Buf, [x0, y0, w, h]: readonly [number, number, number, number]): void {
  const n = C.grey.length;
  MONO ??= Uint8Array.from({ length: 256 }, (_, i) => {
    const l = (0.3 * PAL0[i * 3]! + 0.59 * PAL0[i * 3 + 1]! + 0.11 * PAL0[i * 3 + 2]!) / 255;
    return C.grey[Math.min(n - 1, Math.max(0, Math.round(l * (n - 1) * 1.1)))]!;
  });
  for (let y = y0; y < y0 + h; y++) for (let x = x0; x < x0 + w; x++) f.px[y * f.w + x] = MONO[f.px[y * f.w + x]!]!;
}

export function fireTrails(f: Buf, [x0, x1]: readonly [number, number], ys: readonly number[], t: number): void {
  // The double remainder keeps the index between 0 and 7 for negative values too: -3 gives 5.
  const cycle = (at: number) => C.cycle[((at % 8) + 8) % 8]!;
  for (let x = Math.max(0, x0); x < Math.min(640, x1); x++)
    for (const y0 of ys) {
      f.set(x, y0 + 2, C.black);
      for (const k of [-1, 0, 1]) f.set(x, y0 + k, cycle(x + y0 + 3 * k + Math.floor(12 * t)));
      if (hash(x, y0, Math.floor(8 * t)) <= 0.72) continue;
      // About 28 columns in a hundred get a flame, newly drawn eight times a second. The height is
      // 2 to 8 and the loop starts at 2, so a flame adds up to six pixels.
      const high = 2 + Math.floor(7 * hash(x, y0, 7 + Math.floor(8 * t)));
      for (let k = 2; k < high; k++) f.set(x, y0 - k, cycle(x + k));
    }
}

/**
 * Two keys, one for each time of day. The areas given to dfill are corners, not width and height.
 */
export const highwayBg = (dusk: boolean): Buf =>
  cached(dusk ? 'highway at dusk' : 'highway at night', 640, 480, (b) => {
    dfill(b, [0, 0, 640, 300], dusk ? C.dusk : C.night, (_, y) =>
      dusk ? 0.2 + (0.8 * y) / 300 : 0.06 + (0.3 * y) / 300,
    );
    if (!dusk)
      for (let i = 0; i < 60; i++) b.set(Math.floor(hash(i, 4, 1) * 640), Math.floor(hash(i, 5, 1) * 220), C.snow[3]);
    const P = new Pen(b);
    // The hills go down below row 290, but the field painted next covers their lower halves.
    for (let x = -40; x < 700; x += 60)
      P.part(P.ell(x + 30 * hash(x, 1, 3), 290, 70, 30 + 40 * hash(x, 2, 3)), dusk ? C.dusk : C.night, {
        b: dusk ? 1 : 2,
        sh: 0,
        hi: 0,
        ol: 0,
      });
    dfill(b, [0, 290, 640, 330], C.olive, (x, y) => (dusk ? 0.25 : 0.08) + 0.3 * (hash(x >> 1, y >> 1, 3) - 0.5));
    dfill(b, [0, 330, 640, 480], C.char, (x, y) => (dusk ? 0.35 : 0.15) + 0.1 * (hash(x >> 1, y >> 1, 6) - 0.5));
  });

const modulo = (value: number, by: number): number => ((value % by) + by) % by;
interface Marks {
  speed: number;
  dir?: 1 | -1;
  ys: readonly number[];
}
/**
 * Dashes repeat after 120 pixels, so the remainder is enough to let them run without end; the
 * extra one at -1 fills the left edge. The posts move at half the speed and so seem further away.
 */
export function roadLines(f: Buf, t: number, { speed, dir = 1, ys }: Marks): void {
  const s = Math.floor(t * speed) * dir;
  for (const y of ys) for (let n = -1; n <= 6; n++) rectFill(f, n * 120 + modulo(-s, 120), y, 60, 3, C.snow[3]);
  for (let n = -1; n <= 3; n++) {
    const x = Math.round(n * 300 + modulo(-s / 2, 300));
    rectFill(f, x, 220, 5, 110, C.wood[1]);
    rectFill(f, x - 14, 226, 34, 3, C.wood[1]);
  }
}

export function sparks(f: Buf, [x, y, w, h]: readonly [number, number, number, number], t: number, n: number): void {
  const q = Math.floor(24 * t);
  for (let i = 0; i < n; i++) {
    let [px, py] = [x + w * hash(i, 1, q), y + h * hash(i, 2, q)];
    for (let k = 0; k < 5; k++) {
      // Each piece starts where the last one ended, which makes one jagged line of five. A new q,
      // 24 times a second, draws it afresh.
      const [nx, ny] = [px + 16 * (hash(i, k, 9 + q) - 0.5), py + 14 * (hash(k, i, 11 + q) - 0.5)];
      line(f, px, py, nx, ny, k % 2 ? C.sky[4] : C.snow[4]);
      [px, py] = [nx, ny];
    }
  }
}
export function smoke(f: Buf, x: number, y: number, t: number, { n, spread }: { n: number; spread: number }): void {
  const P = new Pen(f);
  for (let i = 0; i < n; i++) {
    // A puff lives 1.25 seconds, rising 90 pixels and growing, then begins again at the source.
    const life = (0.8 * t + hash(i, 1, 5)) % 1;
    P.part(P.ell(x + spread * life * (hash(i, 2, 5) - 0.5), y - 90 * life, 4 + 14 * life, 3 + 10 * life), C.stone, {
      b: life < 0.5 ? 3 : 2,
      sh: 0,
      hi: 0,
      ol: 0,
    });
  }
}
export function wagonBackSmall(P: Pen, x: number, y: number): void {
  // The wheels come first, so that the body and the bumper cover their tops.
  for (const wx of [x + 18, x + 102]) P.part(P.ell(wx, y - 4, 12, 12), C.raven, { b: 1 });
  P.part(P.rect(x, y - 130, 120, 118), C.navy, { b: 2 });
  P.part(P.rect(x + 30, y - 120, 60, 26), C.raven, { b: 0 });
  for (let bar = 0; bar < 7; bar++) P.part(P.rect(x + 33 + bar * 8, y - 120, 2, 26), C.steel, { b: 3, ol: 0 });
  for (const sx of [x + 30, x + 90]) P.part(P.poly(starAt(sx, y - 60, 12)), C.gold, { b: 3 });
  P.part(P.rect(x - 6, y - 14, 132, 8), C.steel, { b: 3 });
  for (const lx of [x + 4, x + 110]) P.part(P.rect(lx, y - 36, 6, 8), C.red, { b: 4 });
}
