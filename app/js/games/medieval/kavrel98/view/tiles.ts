/*
 * Paints the pictures of the ground and the walls on a canvas, as square tiles of side S. Details
 * go over a base, and their places and shades come from the one random source handed to the
 * painter, so a random call added or moved changes whatever is painted after it. The two exported
 * lists follow the order of LAYERS and MATERIALS, and an entry's place there also fixes its seed.
 */
import type { TexturePainter } from '#lib/gpu/textures.ts';
import type { Random } from '#lib/random.ts';
import { rng } from '../core.ts';
import { MATERIALS, type Material } from '../land/blocks.ts';
import { LAYERS, type Layer } from '../land/terrain.ts';
import type { Colour } from '../types.ts';
import { rgb, S, Tile, wrap } from './tex.ts';

type Pen = CanvasRenderingContext2D;

/**
 * The Record type demands a painter for every Layer, so a new layer does not compile until it has
 * one here.
 */
const ground: Readonly<Record<Layer, (pen: Pen, rnd: Random) => void>> = {
  grass(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.34, 0.4, 0.18], 0.34);
    tile.blade(
      900,
      5,
      13,
      [0.72, 1.35],
      [
        [0.34, 0.41, 0.17],
        [0.42, 0.45, 0.21],
        [0.27, 0.36, 0.15],
      ],
      1.3,
    );
    tile.dot(
      16,
      0.8,
      1.6,
      [0.9, 1.1],
      [
        [0.78, 0.74, 0.5],
        [0.5, 0.52, 0.3],
      ],
    );
  },
  forest(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.27, 0.22, 0.14], 0.4);
    tile.blade(
      420,
      3,
      9,
      [0.7, 1.3],
      [
        [0.38, 0.26, 0.14],
        [0.3, 0.24, 0.13],
        [0.24, 0.28, 0.13],
      ],
    );
    tile.dot(
      130,
      1.6,
      3.4,
      [0.7, 1.25],
      [
        [0.42, 0.27, 0.12],
        [0.34, 0.23, 0.12],
        [0.25, 0.31, 0.14],
      ],
    );
    tile.blade(20, 12, 26, [0.6, 0.9], [[0.26, 0.19, 0.13]], 2);
  },
  dirt(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.43, 0.34, 0.23], 0.34);
    tile.dot(160, 0.6, 2, [0.75, 1.25]);
    tile.blade(24, 8, 26, [0.74, 0.9], undefined, 2.4);
    tile.dot(22, 1.5, 3.2, [0.95, 1.3], [[0.5, 0.46, 0.4]]);
  },
  cobble(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.27, 0.25, 0.22]);
    const cells = 8;
    for (let row = 0; row < cells; row++)
      for (let column = 0; column < cells; column++) {
        const size = S / cells;
        // Odd rows move half a cell to the right. Their last stone is centred at (7 + 0.5 + 0.5)
        // cells, exactly on the right edge, so it has to be wrapped to appear on the left as well.
        const [x, y] = [(column + 0.5 + (row % 2) * 0.5) * size, (row + 0.5) * size];
        // Shade and tint are drawn outside the wrap() callback, so that pieces of one stone on
        // opposite edges keep the same colour.
        const k = 0.78 + 0.4 * rnd();
        const warm: Colour = rnd() < 0.3 ? [0.5, 0.44, 0.37] : [0.46, 0.45, 0.43];
        wrap(x, y, size, (X, Y) => {
          pen.fillStyle = tile.col(k * 0.76, 1, warm);
          pen.beginPath();
          pen.roundRect(X - size * 0.46, Y - size * 0.44, size * 0.9, size * 0.86, 5);
          pen.fill();
          // The face is smaller than the dark shape beneath and sits towards its upper left. That
          // leaves a rim of 0.08 of a cell on the right and 0.14 below, but only 0.04 and 0.02 on
          // the other sides, like a shadow.
          pen.fillStyle = tile.col(k, 1, warm);
          pen.beginPath();
          pen.roundRect(X - size * 0.42, Y - size * 0.42, size * 0.78, size * 0.7, 5);
          pen.fill();
        });
      }
    tile.dot(80, 0.5, 1.3, [0.7, 1.2]);
  },
  gravel(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.44, 0.41, 0.35]);
    tile.dot(
      560,
      1,
      3.6,
      [0.66, 1.3],
      [
        [0.48, 0.46, 0.42],
        [0.42, 0.37, 0.3],
        [0.56, 0.52, 0.45],
      ],
    );
  },
  rock(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.42, 0.4, 0.38], 0.55);
    tile.blade(60, 14, 44, [0.6, 0.84], undefined, 2);
    tile.blade(60, 8, 30, [1.05, 1.25], undefined, 1.4);
    tile.dot(40, 1, 4, [0.9, 1.1], [[0.36, 0.42, 0.26]]);
  },
  scree(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.4, 0.38, 0.35], 0.3);
    tile.dot(
      210,
      2,
      6.4,
      [0.62, 1.3],
      [
        [0.45, 0.43, 0.41],
        [0.39, 0.36, 0.33],
      ],
    );
  },
  snow(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.86, 0.89, 0.94], 0.12);
    tile.dot(60, 2, 7, [0.93, 1.06]);
  },
};

/** Courses of stones, planks and tiles: rectangles with a lighter face and a dark joint. */
function courses(
  pen: Pen,
  rnd: Random,
  {
    rows,
    columns,
    colour,
    joint,
    shift = 0.5,
    spread = 0.3,
  }: { rows: number; columns: number; colour: Colour; joint: Colour; shift?: number; spread?: number },
): void {
  pen.fillStyle = rgb(joint);
  pen.fillRect(0, 0, S, S);
  const [w, h] = [S / columns, S / rows];
  for (let row = 0; row < rows; row++)
    for (let column = 0; column < columns; column++) {
      // The shade is centred on 1: a spread of 0.3 gives 0.85 to 1.15.
      const k = 1 - spread / 2 + spread * rnd();
      const x = (column + (row % 2) * shift) * w;
      // A shifted stone can stick out over the right edge, and the copy at -S brings that part
      // back on the left. With 3 columns and a shift of 0.5, the last stone runs from 2.5 to 3.5
      // widths, and its copy from -0.5 to 0.5.
      for (const off of [0, -S]) {
        pen.fillStyle = rgb(colour, k);
        pen.fillRect(x + off + 1, row * h + 1, w - 2, h - 2);
        pen.fillStyle = rgb(colour, k * 1.14);
        pen.fillRect(x + off + 1, row * h + 1, w - 2, 2);
        pen.fillStyle = rgb(colour, k * 0.8);
        // The dark strip ends at h - 1, just where the face ends, so the joint below stays clear.
        // Insets of 1 on both sides make joints 2 wide.
        pen.fillRect(x + off + 1, row * h + h - 3, w - 2, 2);
      }
    }
}
function specks(pen: Pen, rnd: Random, count: number, strength: number): void {
  for (let speck = 0; speck < count; speck++) {
    // `strength` is an opacity in percent. Light specks get 0.8 of it: 12 gives 12% black or 9.6%
    // white.
    pen.fillStyle = rnd() < 0.5 ? `rgb(0 0 0 / ${strength}%)` : `rgb(255 255 255 / ${strength * 0.8}%)`;
    pen.fillRect(S * rnd(), S * rnd(), 1 + 3 * rnd(), 1 + 2 * rnd());
  }
}
function lines(pen: Pen, rnd: Random, count: number, isUpright: boolean): void {
  for (let line = 0; line < count; line++) {
    pen.fillStyle = rnd() < 0.6 ? 'rgb(0 0 0 / 16%)' : 'rgb(255 255 255 / 12%)';
    const [at, from, long] = [S * rnd(), S * rnd(), 10 + 50 * rnd()];
    if (isUpright) pen.fillRect(at, from, 1, long);
    else pen.fillRect(from, at, long, 1);
  }
}

/**
 * Some painters here call others through `walls` or `ground`, so changing plank, thatch or the
 * ground's dirt also changes floor, straw, hay or the wall's dirt.
 */
const walls: Readonly<Record<Material, (pen: Pen, rnd: Random) => void>> = {
  stone(pen, rnd) {
    courses(pen, rnd, { rows: 5, columns: 3, colour: [0.55, 0.53, 0.49], joint: [0.32, 0.31, 0.29], spread: 0.34 });
    specks(pen, rnd, 900, 12);
  },
  brick(pen, rnd) {
    courses(pen, rnd, { rows: 10, columns: 5, colour: [0.56, 0.32, 0.23], joint: [0.4, 0.37, 0.33] });
    specks(pen, rnd, 500, 12);
  },
  plaster(pen, rnd) {
    // Built only for what the constructor does; the object itself is not needed afterwards.
    new Tile(pen, rnd, [0.79, 0.7, 0.54], 0.2);
    specks(pen, rnd, 500, 6);
    pen.strokeStyle = 'rgb(90 70 50 / 22%)';
    for (let crack = 0; crack < 4; crack++) {
      pen.beginPath();
      let [x, y] = [S * rnd(), S * rnd()];
      pen.moveTo(x, y);
      // The assignments inside the arguments carry the point along, so each bend starts where the
      // last one ended. A crack drops 6 times 9, 54 in all, and strays sideways by less than 6 or
      // so at a bend.
      for (let bend = 0; bend < 6; bend++) pen.lineTo((x += 12 * (rnd() - 0.5)), (y += 9));
      pen.stroke();
    }
  },
  white(pen, rnd) {
    new Tile(pen, rnd, [0.86, 0.84, 0.78], 0.14);
    specks(pen, rnd, 400, 5);
  },
  log(pen, rnd) {
    const rows = 5;
    const h = S / rows;
    for (let row = 0; row < rows; row++) {
      const k = 0.88 + 0.24 * rnd();
      for (let y = 0; y < h; y++) {
        // Half a sine wave over the height of a log makes it look round: near 0 at its edges and 1
        // in the middle, where the shade reaches 1.1 k. The power below 1 widens the bright part
        // and keeps the dark close to the edges.
        const round = Math.sin(((y + 0.5) / h) * Math.PI) ** 0.6;
        pen.fillStyle = rgb([0.5, 0.37, 0.25], k * (0.36 + 0.74 * round));
        // Strips are 1.2 high at steps of 1, so they overlap and leave no thin gaps when S / 5 is
        // not whole.
        pen.fillRect(0, row * h + y, S, 1.2);
      }
    }
    lines(pen, rnd, 190, false);
  },
  plank(pen, rnd) {
    const columns = 6;
    for (let column = 0; column < columns; column++) {
      const k = 0.82 + 0.34 * rnd();
      pen.fillStyle = rgb([0.56, 0.43, 0.29], k);
      pen.fillRect((column * S) / columns, 0, S / columns, S);
      pen.fillStyle = 'rgb(30 18 10 / 70%)';
      pen.fillRect((column * S) / columns, 0, 1.6, S);
      // Two small dots on each plank, at 8 and 70, or at 11 and 73 on odd planks so that they do
      // not line up.
      for (const y of [8, 70]) pen.fillRect((column * S) / columns + 9, y + (column % 2) * 3, 2, 2);
    }
    lines(pen, rnd, 170, true);
  },
  floor(pen, rnd) {
    walls.plank(pen, rnd);
    pen.fillStyle = 'rgb(60 40 25 / 25%)';
    pen.fillRect(0, 0, S, S);
  },
  beam(pen, rnd) {
    pen.fillStyle = rgb([0.36, 0.26, 0.17]);
    pen.fillRect(0, 0, S, S);
    lines(pen, rnd, 260, true);
  },
  thatch(pen, rnd) {
    pen.fillStyle = rgb([0.6, 0.48, 0.27]);
    pen.fillRect(0, 0, S, S);
    for (let straw = 0; straw < 1500; straw++) {
      const k = 0.6 + 0.66 * rnd();
      pen.fillStyle = rgb([0.64, 0.52, 0.3], k);
      pen.fillRect(S * rnd(), S * rnd(), 1.4, 8 + 14 * rnd());
    }
    // Dark bands every 32, in pieces 3 wide whose top and height vary, which gives the layers of
    // straw a ragged edge. They come after the straws so as not to be buried.
    for (let y = 0; y < S; y += 32) {
      pen.fillStyle = 'rgb(50 34 16 / 38%)';
      for (let x = 0; x < S; x += 3) pen.fillRect(x, y + 3 * rnd(), 3, 3 + 3 * rnd());
    }
  },
  shingle(pen, rnd) {
    courses(pen, rnd, { rows: 8, columns: 8, colour: [0.42, 0.36, 0.3], joint: [0.2, 0.17, 0.14], spread: 0.44 });
    lines(pen, rnd, 120, true);
  },
  tile(pen, rnd) {
    pen.fillStyle = rgb([0.34, 0.15, 0.1]);
    pen.fillRect(0, 0, S, S);
    const [rows, columns] = [8, 8];
    // Rows go from top to bottom because each overlaps the one above: row 0 reaches down to 15,
    // while row 1 starts at 9. The extra column fills the right edge in even rows, where column 0
    // is centred on the left edge.
    for (let row = 0; row < rows; row++)
      for (let column = 0; column <= columns; column++) {
        const k = 0.84 + 0.34 * rnd();
        pen.fillStyle = rgb([0.62, 0.28, 0.18], k);
        pen.beginPath();
        // An end angle of 7 is more than a full turn, which the canvas draws as a whole ellipse.
        pen.ellipse((column + (row % 2) * 0.5) * 16, row * 16 + 4, 7.4, 11, 0, 0, 7);
        pen.fill();
      }
    specks(pen, rnd, 300, 12);
  },
  moss(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.3, 0.37, 0.16], 0.5);
    tile.dot(
      260,
      1.5,
      4,
      [0.7, 1.3],
      [
        [0.32, 0.4, 0.17],
        [0.26, 0.34, 0.15],
        [0.4, 0.4, 0.2],
      ],
    );
    tile.blade(200, 4, 9, [0.8, 1.3]);
  },
  dirt: (pen, rnd) => ground.dirt(pen, rnd),
  // The same strokes as thatch, but this entry has a seed of its own, so the straws fall
  // differently.
  straw: (pen, rnd) => walls.thatch(pen, rnd),
  hay(pen, rnd) {
    walls.thatch(pen, rnd);
    // A thin yellow film over the finished thatch tints straws and bands alike.
    pen.fillStyle = 'rgb(220 190 90 / 22%)';
    pen.fillRect(0, 0, S, S);
  },
  cloth(pen, rnd) {
    pen.fillStyle = rgb([0.92, 0.9, 0.86]);
    pen.fillRect(0, 0, S, S);
    for (let x = 0; x < S; x += 32) {
      pen.fillStyle = 'rgb(0 0 0 / 14%)';
      pen.fillRect(x, 0, 16, S);
    }
    for (let y = 0; y < S; y += 2) {
      pen.fillStyle = 'rgb(0 0 0 / 6%)';
      pen.fillRect(0, y, S, 1);
    }
    specks(pen, rnd, 200, 5);
  },
  iron(pen, rnd) {
    new Tile(pen, rnd, [0.34, 0.34, 0.36], 0.3);
    specks(pen, rnd, 600, 14);
  },
  rock(pen, rnd) {
    const tile = new Tile(pen, rnd, [0.5, 0.49, 0.46], 0.6);
    tile.blade(70, 12, 40, [0.66, 0.88], undefined, 2);
    tile.blade(60, 8, 26, [1.05, 1.25], undefined, 1.4);
    tile.dot(46, 1.5, 5, [0.8, 1.1], [[0.44, 0.47, 0.3]]);
    specks(pen, rnd, 700, 12);
  },
};

/**
 * The random source is made anew at each painting, not once per painter, so painting again gives
 * the same picture.
 */
const painterOf =
  (paint: (pen: Pen, rnd: Random) => void, seed: number): TexturePainter =>
  (pen) =>
    paint(pen, rng(seed));
/**
 * Moving an entry in LAYERS changes its seed and with it the picture. The ground counts from 300
 * and the walls from 500, so their seeds stay apart for up to 200 layers.
 */
export const groundPainters = LAYERS.map((layer, at) => painterOf(ground[layer], 300 + at));
export const wallPainters = MATERIALS.map((material, at) => painterOf(walls[material], 500 + at));
