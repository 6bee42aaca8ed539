/*
 * Paints the props of two versions of a street, a car and a few loose things, taking whatever
 * varies as arguments, such as a time, a colour ramp or a position. Most functions get a pen and
 * work in its local coordinates; bankAd and pixTree get a bare buffer and make their own pen, so
 * their x and y count from the buffer's origin. Parts are laid back to front, so the order of
 * calls is the order of depth and moving a line changes what covers what. Finished car sprites are
 * the one thing kept between calls; the rest is painted afresh.
 */
import type { Art } from '../../kit/art.ts';
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, frameRect, grad, hash, rectFill } from '../../kit/paint/tools.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { PAINTS, PLATE } from '../paints.ts';

// ── The street as it is ──

/** Three sausages that turn, 30 by 26. They have been turning since the last case. */
export function weeniesArt(pen: Pen, time: number): void {
  // Flips between 0 and 1 twice a second: time 1.3 gives 0, time 1.6 gives 1.
  const step = Math.floor(time * 2) % 2;
  pen.part(pen.rect(0, 6, 30, 20), C.grey, { b: 2 });
  const glass = pen.rect(3, 10, 24, 12);
  // The callback's y counts in buffer rows, so pen.Y(10) is taken off first. The value then falls
  // from 0.8 at the top of the pane to about 0.2 twelve rows lower.
  grad(pen.b, glass, C.orange, (_, y) => 0.8 - (y - pen.Y(10)) / 20);
  for (let row = 0; row < 3; row++) {
    // Neighbouring rows differ in brightness and step swaps them, while the flecks below shift by
    // two units; the two together look like rolling.
    pen.part(pen.cap(7, 12.6 + row * 3.6, 23, 12.6 + row * 3.6, 1.3), C.rose, {
      b: (row + step) % 2 ? 2 : 3,
      sh: 0,
      ol: C.stone[0],
    });
    for (let fleck = 0; fleck < 3; fleck++) pen.dot(9 + fleck * 5 + step * 2, 12 + row * 3.6, 1, 1, C.olive[2]);
  }
  pen.part(pen.rect(4, 0, 22, 8), C.red, { b: 2, sh: 0 });
  // Each '#' becomes one dot. Eleven columns and four rows from (9.5, 2) stay inside the red
  // board, which spans 4 to 26 across and 0 to 8 down.
  const sign = ['#.#.###.###', '#.#.#.#..#.', '###.#.#..#.', '#.#.###..#.'];
  for (const [y, row] of sign.entries())
    for (const [x, mark] of [...row].entries()) if (mark === '#') pen.dot(9.5 + x, 2 + y, 1, 1, C.yellow[4]);
}

/** It was bought for one channel and receives everybody. */
export function dishArt(pen: Pen): void {
  pen.part(pen.rect(17, 26, 3, 22), C.grey, { b: 2, sh: 0 });
  pen.part(pen.ell(18, 20, 16, 8, -0.5), C.grey, { b: 4 });
  pen.part(pen.ell(19, 18, 12, 5, -0.5), C.grey, { ...flat(3), ol: 0 });
  pen.line(18, 20, 26, 6, C.grey[1]);
  pen.part(pen.ell(26, 5, 2.2, 2.2), C.slime, { b: 3, sh: 0 });
  // Each r gives one arc around the receiver at (26, 5): r = 5 runs from (28, 0) to (31, 3.5).
  // With r = 9 it begins at y = -4, so the caller has to leave room above the pen's origin.
  for (const r of [5, 9])
    pen.curve(`M${26 + r * 0.4} ${5 - r} Q${26 + r} ${5 - r} ${26 + r} ${5 - r * 0.3}`, C.neonB[3]);
}

/** A computer the colour of old tea, 22 wide. Its screen goes round. */
export function pcArt(pen: Pen, isOn: boolean, time: number): void {
  pen.part(pen.rect(0, 16, 22, 6), C.cream, { b: 3 });
  pen.part(pen.rect(2, 0, 18, 15), C.cream, { b: 3 });
  pen.part(pen.rect(4.4, 2.4, 13, 10), isOn ? C.purple : C.night, { ...flat(0), ol: C.black });
  if (isOn)
    for (let dot = 0; dot < 6; dot++) {
      // The index serves as angle and as radius, which makes a spiral: dot 0 sits in the centre,
      // dot 5 circles 4 units out sideways and 3.5 up and down, still within the screen.
      const angle = dot * 1.1 + time * 3;
      pen.dot(
        10.5 + Math.cos(angle) * dot * 0.8,
        7 + Math.sin(angle) * dot * 0.7,
        1,
        1,
        C.cycle[(dot + Math.floor(time * 4)) % 8]!,
      );
    }
  pen.dot(18, 18, 1, 1, isOn ? C.neonB[4] : C.green[1]);
  for (let key = 0; key < 6; key++) pen.dot(2 + key * 2.4, 19, 1, 1, C.stone[1]);
}

// ── The street 2.0 ──

/** The only building of the net that one is not shown in. */
export function bankAd(buf: Buf, x: number, y: number, w: number, h: number): void {
  const pen = new Pen(buf);
  pen.part(pen.rect(x, y, w, h), C.night, { b: 1 });
  pen.part(pen.rect(x + 3, y + 3, w - 6, h - 6), C.green, { b: 1, sh: 0 });
  // The last 24 rows are set aside for the two lines of text. With h = 60 the centre lies at y +
  // 21, the safe ends at y + 31 and the first line starts at y + 39.
  const [cx, cy] = [x + w / 2, y + (h - 24) / 2 + 3];
  pen.part(pen.rect(cx - 11, cy - 9, 22, 19), C.grey, { b: 3 });
  pen.part(pen.ell(cx, cy, 6.4, 6.4), C.sky, { b: 3 });
  textCentred(buf, '$', cx, cy - 4, C.navy[0]);
  for (const dx of [-9, 8]) pen.dot(cx + dx, cy + 8, 1, 1, C.neonB[4]);
  textCentred(buf, 'БАНК', cx, y + h - 21, C.lamp, C.black);
  textCentred(buf, '«ДНО»', cx, y + h - 12, C.lamp, C.black);
}

/** A tree for which six squares had to do. */
export function pixTree(buf: Buf, x: number, y: number): void {
  const pen = new Pen(buf);
  pen.part(pen.rect(x - 4, y - 52, 8, 52), C.orange, { b: 2 });
  for (let notch = 0; notch < 5; notch++) pen.dot(x - 3 + (notch % 2) * 4, y - 46 + notch * 9, 3, 2, C.orange[0]);
  // Offsets from the foot of the trunk and half the width of each crown; the height is 0.7 of the
  // width. The last one reaches almost 100 above y, which is the room a tree needs.
  const crowns = [
    [0, -52, 19],
    [-17, -60, 13],
    [17, -62, 14],
    [-8, -78, 13],
    [10, -80, 12],
    [0, -92, 11],
  ] as const;
  for (const [at, [dx, dy, half]] of crowns.entries()) {
    pen.part(pen.rect(x + dx - half, y + dy - half * 0.7, half * 2, half * 1.4), C.mint, { b: at % 2 ? 2 : 1 });
    // The hash depends on the two indices alone, so the fruit does not jump between frames and
    // hangs alike on every tree.
    for (let fruit = 0; fruit < 5; fruit++)
      pen.dot(
        x + dx + (hash(fruit, at, 1) - 0.5) * half * 1.7,
        y + dy + (hash(fruit, at, 2) - 0.5) * half * 1.1,
        2,
        2,
        C.pink[3],
      );
  }
}

/** A window that has found you. */
export function popup(pen: Pen, x: number, y: number, w: number, h: number, k: number): void {
  pen.part(pen.rect(x, y, w, h), C.grey, { b: 4, sh: 0 });
  // rectFill writes to the buffer directly, so the corner is converted and rounded by hand. Width
  // and height go in unconverted and fit the frame at a pen scale of 1.
  rectFill(pen.b, Math.round(pen.X(x + 1)), Math.round(pen.Y(y + 1)), w - 2, 4, C.blue[2]);
  pen.dot(x + w - 5, y + 1, 4, 4, C.red[3]);
  pen.part(pen.rect(x + 2, y + 7, w - 4, h - 9), [C.purple, C.gold, C.pink, C.teal][k % 4]!, {
    b: 2,
    sh: 0,
    ol: C.grey[2],
  });
  // The face hangs on the lower right corner and keeps its size, however large the window is.
  const [cx, cy] = [x + w - 12, y + h - 10];
  for (const side of [-1, 1]) pen.part(pen.ell(cx + side * 5, cy - 5, 2.4, 2.4), C.oak, { b: 2, sh: 0 });
  pen.part(pen.ell(cx, cy, 6, 5.4), C.oak, { b: 3 });
  for (const side of [-1, 1]) pen.dot(cx + side * 2 - 0.5, cy - 2, 1, 2, C.black);
  pen.dot(cx - 1, cy + 1, 2, 1, C.black);
}

// ── The car ──

const rampOf = (letter: string): Ramp => PAINTS.find(({ id }) => id === letter)?.ramp ?? C.grey;

/** Three zones, each in the colour of its letter, 132 by 40; it looks to the right. */
export function netCar(pen: Pen, colours: string): void {
  // The letters run from front to back, so the first one colours the right end. Three are needed,
  // as the cast does not fill in missing ones; a letter unknown to PAINTS becomes grey, and in the
  // middle it also brings the checkered band.
  const [front, middle, back] = [...colours].map(rampOf) as [Ramp, Ramp, Ramp];
  // The zones overlap by two units, at 42 to 44 and 92 to 94, so no gap shows at the seams.
  pen.part(pen.path('M2 30 L2 17 Q4 12 16 11 L44 10 L44 30 Z'), back, { b: 2 });
  pen.part(pen.path('M42 30 L42 10 Q48 1 58 0 L80 0 Q90 2 94 11 L94 30 Z'), middle, { b: 2 });
  pen.part(pen.path('M92 30 L92 11 L112 13 Q128 15 130 21 L130 30 Z'), front, { b: 2 });
  pen.part(pen.path('M49 11 Q53 4 60 3.4 L66 3.4 L66 11 Z'), C.neonB, { b: 2, sh: 0 });
  pen.part(pen.path('M70 3.4 L79 3.4 Q86 5 89 11 L70 11 Z'), C.neonB, { b: 3, sh: 0 });
  pen.part(pen.rect(0, 28, 132, 4), C.grey, { b: 4, sh: 0 });
  for (const x of [24, 108]) {
    pen.part(pen.ell(x, 32, 9, 8), C.night, { b: 0 });
    pen.part(pen.ell(x, 32, 5, 4.6), C.neonA, { b: 3, sh: 0 });
    pen.part(pen.ell(x, 32, 2, 2), C.grey, { ...flat(5), ol: 0 });
  }
  pen.part(pen.ell(127, 21, 3, 3), C.glow, { b: 4, sh: 0 });
  pen.part(pen.rect(1, 18, 3, 6), C.red, { b: 4, sh: 0 });
  // A taxi, until somebody decides what it is.
  if (!PAINTS.some(({ id }) => id === colours[1]))
    for (let x = 0; x < 12; x++) pen.dot(45 + x * 4, 15 + (x % 2) * 3, 4, 3, C.black);
}

/**
 * Sprites by colours, plate and direction. Callers with the same key get the same buffer, so
 * nobody may paint into it.
 */
const cars = new Map<string, Buf>();

/** The car with its plate, 140 by 46; mirrored, the plate stays readable. */
export function carSprite(colours: string, plate = PLATE, flip = false): Buf {
  const key = `${colours}|${plate}|${flip}`;
  let kept = cars.get(key);
  if (!kept) {
    const plain = new Buf(140, 46);
    netCar(new Pen(plain, 4, 3), colours);
    kept = new Buf(140, 46);
    // Only the body is mirrored here; the plate is painted afterwards, which keeps its letters the
    // right way round.
    blit(kept, plain, 0, 0, flip);
    // The plate is 30 wide, so 60 mirrors to 140 - 60 - 30 = 50.
    const x = flip ? 50 : 60;
    rectFill(kept, x, 22, 30, 10, C.cream[4]);
    frameRect(kept, x, 22, 30, 10, C.black);
    font.draw(kept, plate.toUpperCase(), x + 5, 23, C.navy[0], 0);
    // Empties the whole map rather than the oldest entry, so it never holds more than 41. Sprites
    // already handed out stay valid.
    if (cars.size > 40) cars.clear();
    cars.set(key, kept);
  }
  return kept;
}

// ── Things ──

export function sword(pen: Pen, x0: number, y0: number, x1: number, y1: number, blade: Ramp, hilt: Ramp): void {
  // When both ends coincide, the length of 1 avoids a division by zero.
  const length = Math.hypot(x1 - x0, y1 - y0) || 1;
  const [dx, dy] = [(x1 - x0) / length, (y1 - y0) / length];
  // Turns a distance along the sword and one across it into a point. From (0, 0) to (0, -20),
  // at(4, 3.4) is (3.4, -4). The blade starts at 5, so the ends must lie further apart than that.
  const at = (far: number, aside = 0): [number, number] => [x0 + dx * far - dy * aside, y0 + dy * far + dx * aside];
  pen.part(pen.cap(...at(5), x1, y1, 1.7, 0.7), blade, { b: 4, sh: 1 });
  pen.part(pen.cap(...at(4, -3.4), ...at(4, 3.4), 1), hilt, { b: 3, sh: 0 });
  pen.part(pen.cap(x0, y0, ...at(3.4), 1), C.wood, { b: 2, sh: 0 });
}

export function cannon(pen: Pen, x: number, y: number, s: number, art?: Art): void {
  const at = pen.moved(x, y).scaled(0, 0, s);
  at.part(at.cap(-3, -5, 10, -9, 3.4, 2.6), C.grey, { b: 2 });
  // Both bands sit on the barrel's axis, from (-3, -5) to (10, -9): 0.75 of the way is (6.75, -8).
  for (const far of [0.2, 0.75]) at.part(at.ell(-3 + 13 * far, -5 - 4 * far, 1.4, 3.8, -0.3), C.gold, { b: 3, sh: 0 });
  at.part(at.ell(-1, -3, 4.4, 4.4), C.oak, { b: 2 });
  at.part(at.ell(-1, -3, 1.4, 1.4), C.grey, { b: 4, sh: 0 });
  // Without art the cannon stands alone. The figure uses the scaled pen, so it grows with the gun.
  if (art) art.costume('nibbet').draw(at.moved(-12, 1), { dir: 'e' }, art);
}
