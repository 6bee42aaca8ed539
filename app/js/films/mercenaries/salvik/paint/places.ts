// Walls, grounds and skies.
import { gradient, soft } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { disc, fill, shape, speckle } from './common.ts';

/**
 * Lays n square tiles across and as many rows as fit. The base callback gets the tile's random
 * shift in brightness and its column and row, so the caller decides on colours and patterns.
 */
export function tiles(
  pen: Parameters<TexturePainter>[0],
  W: number,
  H: number,
  n: number,
  base: (v: number, i: number, j: number) => string,
  grout: string,
  seed: number,
  vary: number,
): void {
  // The grout is the ground itself: each tile leaves 2 px free on every side, which makes joints
  // of 4 px between neighbours.
  fill(pen, grout, 0, 0, W, H);
  const g = rand(seed);
  const s = W / n;
  for (let j = 0; j < Math.round(H / s); j++)
    for (let i = 0; i < n; i++) {
      const [x, y] = [i * s + 2, j * s + 2];
      // Centred on zero: with draws from 0 to 1, a vary of 22 shifts a tile by at most 11 either
      // way.
      fill(pen, base(vary * (g() - 0.5), i, j), x, y, s - 4, s - 4);
      // Runs from corner to corner of this one tile, so it has to be made anew for each.
      const shine = pen.createLinearGradient(x, y, x + s - 4, y + s - 4);
      shine.addColorStop(0, 'rgba(255,255,255,0.08)');
      shine.addColorStop(1, 'rgba(0,0,0,0.08)');
      fill(pen, shine, x, y, s - 4, s - 4);
    }
}
const rgb = (r: number, g: number, b: number) => `rgb(${Math.round(r)},${Math.round(g)},${Math.round(b)})`;

export const places: Record<string, TexturePainter> = {
  labPaint(pen, w, h) {
    fill(pen, '#7d8a82', 0, 0, w, h);
    speckle(pen, w, h, 507, 2400, [200, 214, 204], [30, 40, 34], 3);
    gradient(pen, w, h, [
      [0, 'rgba(0,0,0,0.12)'],
      [1, 'rgba(255,255,255,0.06)'],
    ]);
  },
  /** Cream, with a row of ears of wheat that nobody has scraped off. */
  labTiles(pen, w, h) {
    // The same shift goes to all three channels, so tiles differ in brightness and hardly in hue.
    tiles(pen, w, h, 4, (v) => rgb(216 + v, 210 + v, 190 + v), '#8a8878', 509, 22);
    // Must match the 4 given to tiles, or the ears would stand across the joints.
    const s = w / 4;
    for (const [i, j] of [
      [1, 1],
      [3, 3],
    ] as const) {
      pen.strokeStyle = '#b07a34';
      pen.lineWidth = 3;
      pen.beginPath();
      pen.moveTo((i + 0.5) * s, (j + 0.88) * s);
      pen.lineTo((i + 0.5) * s, (j + 0.2) * s);
      pen.stroke();
      pen.fillStyle = '#c8923e';
      for (let grain = 0; grain < 4; grain++)
        for (const side of [-1, 1]) {
          pen.beginPath();
          const [x, y] = [(i + 0.5 + side * 0.1) * s, (j + 0.24 + grain * 0.13) * s];
          // An end angle of 7 is beyond a full turn, so the ellipse is closed. The grains lean by
          // half a radian to either side of the stalk.
          pen.ellipse(x, y, s * 0.045, s * 0.09, side * 0.5, 0, 7);
          pen.fill();
        }
    }
  },
  floorTiles(pen, w, h) {
    // A chequerboard: odd sums of column and row are red, even ones cream. On red, green and blue
    // follow at half strength, so the shift keeps the hue.
    const tone = (v: number, i: number, j: number) =>
      (i + j) % 2 ? rgb(150 + v, 66 + v * 0.5, 52 + v * 0.5) : rgb(206 + v, 196 + v, 172 + v);
    tiles(pen, w, h, 4, tone, '#4a3c34', 511, 26);
  },
  redCross(pen, w, h) {
    fill(pen, '#26221f', 0, 0, w, h);
    disc(pen, w / 2, h / 2, 0.46 * w, '#f0f2f2');
    fill(pen, '#b8282a', 0.36 * w, 0.14 * h, 0.28 * w, 0.72 * h);
    fill(pen, '#b8282a', 0.14 * w, 0.36 * h, 0.72 * w, 0.28 * h);
    // A thin dark line down the middle, laid over disc and cross but under the speckle.
    fill(pen, 'rgba(40,36,32,0.6)', 0.5 * w - 1.5, 0.04 * h, 3, 0.92 * h);
    speckle(pen, w, h, 531, 500, [255, 255, 255], [60, 50, 40], 3);
  },
  doorMetal(pen, w, h) {
    fill(pen, '#3e3a36', 0, 0, w, h);
    speckle(pen, w, h, 533, 2000, [120, 110, 100], [10, 10, 10], 3);
    // Rivets every 32 px from x = 12, in one row near the top and one near the bottom.
    for (let x = 12; x < w; x += 32) for (const y of [10, h - 14]) disc(pen, x, y, 3.5, '#56504a');
    fill(pen, 'rgba(0,0,0,0.3)', 0, h / 2 - 2, w, 4);
  },
  stripes(pen, w, h) {
    fill(pen, '#e6e0d6', 0, 0, w, h);
    for (let i = -2; i <= 3; i++) {
      // Bands start every half width, are a quarter wide and lean by half a width over the height.
      // The lean equals one period, so the pattern meets itself at all four edges; starting at -2
      // fills the corners.
      const x = (i * w) / 2;
      shape(
        pen,
        [
          [x, h],
          [x + w / 4, h],
          [x + (3 * w) / 4, 0],
          [x + w / 2, 0],
        ],
        '#a8302a',
      );
    }
    speckle(pen, w, h, 535, 900, [255, 255, 255], [40, 20, 20], 2);
  },
  baseWall(pen, w, h) {
    fill(pen, '#8e6a52', 0, 0, w, h);
    const g = rand(537);
    for (let j = 0; j < 16; j++)
      for (let i = 0; i < 8; i++) {
        const v = 30 * (g() - 0.5);
        // Bricks are laid in fixed pixels: 8 of 32 across and 16 of 16 down cover 256 by 256. In
        // odd rows the last one starts at 241 and runs to 271, so the 15 px beyond the edge are
        // painted again at the left, with the same v to match the colour.
        fill(pen, rgb(150 + v, 96 + 0.7 * v, 76 + 0.6 * v), 32 * i + 16 * (j % 2) + 1, 16 * j + 1, 30, 14);
        // Half a brick comes in on the other side.
        if (j % 2 && i === 7) fill(pen, rgb(150 + v, 96 + 0.7 * v, 76 + 0.6 * v), 0, 16 * j + 1, 15, 14);
      }
    speckle(pen, w, h, 538, 700, [230, 200, 180], [40, 24, 18], 2);
  },
  dusk(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#262a32'],
      [0.5, '#3c3e44'],
      [0.78, '#7a7058'],
      [0.9, '#d6be7c'],
      [1, '#e8d49a'],
    ]);
    const g = rand(541);
    for (let cloud = 0; cloud < 26; cloud++) {
      const [x, y] = [g() * w, h * (0.25 + 0.4 * g())];
      const [rx, ry] = [w * (0.05 + 0.12 * g()), h * (0.02 + 0.04 * g())];
      // Either a lit cloud or a dark one, about even. soft gets the bare channels here and the
      // opacity separately.
      const colour = g() < 0.5 ? '220,190,130' : '70,66,62';
      const alpha = 0.2 + 0.25 * g();
      // Each cloud is drawn three times, one width apart, so what leaves on one side enters on the
      // other and the sky closes without a seam.
      for (const turn of [-w, 0, w]) soft(pen, x + turn, y, rx, ry, colour, alpha);
    }
  },
  day(pen, w, h) {
    gradient(pen, w, h, [
      [0, '#3f6f92'],
      [0.55, '#7ea6b4'],
      [0.82, '#d8d4b4'],
      [1, '#f0dfb0'],
    ]);
    const g = rand(547);
    for (let cloud = 0; cloud < 34; cloud++) {
      const [x, y] = [g() * w, h * (0.3 + 0.5 * g())];
      const [rx, ry] = [w * (0.03 + 0.08 * g()), h * (0.015 + 0.03 * g())];
      // Wrapped around like the clouds at dusk, but in one colour and with a fixed opacity.
      for (const turn of [-w, 0, w]) soft(pen, x + turn, y, rx, ry, '#fff4dc', 0.5);
    }
  },
  dirt(pen, w, h) {
    fill(pen, '#7a6a56', 0, 0, w, h);
    speckle(pen, w, h, 543, 5000, [200, 180, 150], [40, 32, 24], 3);
    const g = rand(544);
    for (let clod = 0; clod < 40; clod++) {
      // The draws from g are taken in sequence: colour, place, size, turn. Adding or moving one
      // changes the clods after it.
      pen.fillStyle = `rgba(${g() < 0.5 ? '60,50,40' : '150,130,104'},0.25)`;
      const x = g() * w;
      const y = g() * h;
      const rx = 6 + 20 * g();
      const ry = 3 + 8 * g();
      const turn = g() * Math.PI;
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
      pen.fill();
    }
  },
  stone(pen, w, h) {
    fill(pen, '#6a6460', 0, 0, w, h);
    speckle(pen, w, h, 545, 2600, [170, 164, 156], [30, 28, 26], 3);
    const g = rand(546);
    pen.strokeStyle = 'rgba(30,28,26,0.35)';
    pen.lineWidth = 2;
    for (let crack = 0; crack < 12; crack++) {
      pen.beginPath();
      // Both ends are random points, so a crack may be a mere nick or cross the whole stone.
      pen.moveTo(g() * w, g() * h);
      pen.lineTo(g() * w, g() * h);
      pen.stroke();
    }
  },
};
