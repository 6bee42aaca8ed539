/*
 * Paints a small wicker basket in flat rectangles, in two passes so that a cat drawn between them
 * seems to sit inside. The back also paints the whole background, so it has to come first.
 */
import { filler } from '#lib/canvas.ts';

/** The basket as it stands on the floor: its back and cushion, then, before the cat, its front. */

/** What is sewn on the label. */
const label = [
  '###.###.#...#.##..###',
  '#.#.#...##.##.#.#.#.#',
  '###.##..#.#.#.##..#.#',
  '#...#...#...#.#.#.#.#',
  '#...###.#...#.##..###',
];

export function paintBasketBack(context: CanvasRenderingContext2D, width: number, height: number): void {
  // The basket's back keeps fixed rows from 22 down, while the front is measured from the bottom:
  // at height 40 it starts at row 27 and overlaps the cushion.
  const fill = filler(context);
  fill('#98b8c8', 0, 0, width, height);
  for (let x = 0; x < width; x += 8) fill('#a8c4d2', x, 0, 4, height - 8);
  fill('#b08858', 0, height - 8, width, 8);
  fill('#8c6840', 0, height - 8, width, 1);
  fill('#3c2010', 5, 22, 38, 10);
  fill('#8c5830', 6, 23, 36, 9);
  fill('#c84860', 7, 26, 34, 6);
  fill('#e87088', 9, 25, 30, 2);
}

export function paintBasketFront(context: CanvasRenderingContext2D, height: number): void {
  const top = height - 13;
  const dot = (colour: string, x: number, y: number, width = 1, down = 1) => {
    context.fillStyle = colour;
    context.fillRect(x, y, width, down);
  };
  for (let row = 0; row < 11; row++) {
    const inset = 3 + Math.floor(row / 4);
    for (let x = inset; x < 48 - inset; x++) {
      const isEdge = row === 0 || row === 10 || x === inset || x === 47 - inset;
      // Blocks three wide and two high alternate, which gives the weave.
      const isOver = (Math.floor(x / 3) + Math.floor(row / 2)) % 2 === 0;
      dot(isEdge ? '#3c2010' : row === 1 ? '#e8b878' : isOver ? '#c88848' : '#9c6030', x, top + row);
    }
  }
  // The 21 columns of letters start at 14, two in from the patch's edge.
  dot('#fbeee4', 12, top + 2, 25, 7);
  label.forEach((row, down) => {
    for (const { 0: stitch, index } of row.matchAll(/#+/g)) dot('#d97757', 14 + index, top + 3 + down, stitch.length);
  });
}
