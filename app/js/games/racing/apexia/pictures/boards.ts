/*
 * Paints one canvas with the street name plates and the signposts, and works out the texture
 * corners of each. plateAt and boardAt hold the rule for where a picture lies, and painting and
 * corner functions both go through them. They agree as long as a name keeps its place in the list
 * and a post its id.
 */
import type { Signpost } from '../world/records.ts';
import { BOARD } from '../world/signposts.ts';
import { text } from './street.ts';
import { canvas, type Pen, penOf } from './tex.ts';

/** One picture: the names of all streets above, the boards that send people places below. */
const SIZE = { w: 1024, h: 2048 };
const PLATE = { w: 170, h: 24, cols: 6 };
const CELL = { w: SIZE.w / BOARD.cols, h: 128 };
const top = SIZE.h - BOARD.rows * CELL.h;

type Rect = readonly [x: number, y: number, w: number, h: number];
const plateAt = (at: number): Rect => [
  (at % PLATE.cols) * PLATE.w,
  Math.floor(at / PLATE.cols) * PLATE.h,
  PLATE.w,
  PLATE.h,
];
const boardAt = (id: number): Rect => [
  (id % BOARD.cols) * CELL.w,
  top + Math.floor(id / BOARD.cols) * CELL.h,
  CELL.w,
  CELL.h,
];
const corners = ([x, y, w, h]: Rect): number[] => {
  // One pixel is cut off each side so that filtering does not pull in a neighbour. Plate 7 lies at
  // x 170, y 24, so u runs from 171/1024 to 339/1024. v grows downwards with the canvas, and the
  // corners go from lower left round to upper left.
  const [u0, u1, v0, v1] = [(x + 1) / SIZE.w, (x + w - 1) / SIZE.w, (y + h - 1) / SIZE.h, (y + 1) / SIZE.h];
  return [u0, v0, u1, v0, u1, v1, u0, v1];
};
export const plateUv = (at: number): number[] => corners(plateAt(at));
export const boardUv = (id: number): number[] => corners(boardAt(id));
/** Where the picture is plain grey: poles and backs. */
export const plainUv: readonly [number, number] = [(SIZE.w - 2) / SIZE.w, 2 / SIZE.h];

function arrow(pen: Pen, x: number, y: number, way: Signpost['ways'][number]['arrow']): void {
  pen.save();
  pen.translate(x, y);
  // The outline below points up, so 'on' needs no turn.
  pen.rotate(way === 'left' ? -Math.PI / 2 : way === 'right' ? Math.PI / 2 : 0);
  pen.fillStyle = '#fff';
  pen.beginPath();
  for (const [px, py] of [
    [0, -13],
    [10, -1],
    [3.5, -1],
    [3.5, 12],
    [-3.5, 12],
    [-3.5, -1],
    [-10, -1],
  ] as const)
    pen.lineTo(px, py);
  pen.fill();
  pen.restore();
}

export function paintBoards(names: readonly string[], posts: readonly Signpost[]): HTMLCanvasElement {
  const picture = canvas(SIZE.w, SIZE.h);
  const pen = penOf(picture);
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, SIZE.w, SIZE.h);
  for (const [at, name] of names.entries()) {
    const [x, y, w, h] = plateAt(at);
    // Names that would reach into the boards get no plate.
    if (y + h > top) break;
    pen.fillStyle = '#1f4f9a';
    pen.fillRect(x, y, w, h);
    pen.strokeStyle = '#f4f4f0';
    pen.lineWidth = 1.4;
    pen.strokeRect(x + 2.5, y + 2.5, w - 5, h - 5);
    text(pen, name, x + w / 2, y + h / 2 + 1, 15, '#fff', { most: w - 14 });
  }
  for (const { id, ways } of posts) {
    const [x, y, w, h] = boardAt(id);
    pen.fillStyle = '#1a5a3c';
    pen.fillRect(x, y, w, h);
    pen.strokeStyle = '#f4f4f0';
    pen.lineWidth = 3;
    pen.strokeRect(x + 5, y + 5, w - 10, h - 10);
    const order = ['on', 'left', 'right'];
    const sorted = ways.toSorted((one, other) => order.indexOf(one.arrow) - order.indexOf(other.arrow));
    for (const [line, way] of sorted.entries()) {
      // Fewer than three ways are centred on the board, and the outer lines are drawn 3 pixels
      // inwards. Three ways lie about 24, 64 and 104 below y, a single one at 67.
      const middle = y + (h * (line + 0.5 + (3 - ways.length) / 2)) / 3 + (1 - line) * 3;
      const isRight = way.arrow === 'right';
      arrow(pen, x + (isRight ? w - 28 : 28), middle, way.arrow);
      text(pen, way.name, x + w / 2 + (isRight ? -8 : 8), middle + 1, 27, '#fff', { most: w - 100 });
    }
  }
  return picture;
}
