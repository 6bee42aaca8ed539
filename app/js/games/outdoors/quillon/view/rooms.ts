// What people keep in the houses one runs through: dull enough not to be jumped at.
import { createSurface, filler } from '#lib/canvas.ts';
import type { Theme } from '../rules/records.ts';

/**
 * Paints small pictures of household things out of coloured rectangles, one set for each theme.
 * The table lists the pieces as plain data in two groups, and makeFurniture runs both groups
 * through paint, which gives every piece a canvas of 16 by 16 pixels and darkens it at the end.
 * Nothing is drawn when the module loads: the work happens on a call to makeFurniture, and each
 * call paints the whole set anew, so a caller who wants to share the canvases has to hold on to
 * the result.
 */
type Canvas = HTMLCanvasElement;
/**
 * The order of the five fields matters, because paint spreads a part straight into the arguments
 * of box. Positions and sizes are pixels counted from the top left corner of the piece: x 5 with
 * width 5 fills columns 5 to 9.
 */
type Part = readonly [colour: string, x: number, y: number, width: number, height: number];
/**
 * In both groups the outer list holds pieces and the inner one the rectangles of a single piece.
 * The order of pieces survives into the finished canvases, so moving one here changes its index
 * there.
 */
interface Things {
  /** Under the ceiling, and on the floor. */
  high: readonly (readonly Part[])[];
  /**
   * To stand on the floor a piece has to reach the bottom row itself, since paint shifts nothing:
   * the hay starts at y 5 and is 11 high, which ends at 16. The sledge ends at 15 and leaves one
   * row free beneath it.
   */
  low: readonly (readonly Part[])[];
}

/**
 * Record over Theme makes the compiler demand an entry for a newly added theme. The spread groups
 * inside a piece melt into one flat list, so where a group begins or ends has no effect on the
 * picture; only the order of the rectangles has.
 */
const things: Record<Theme, Things> = {
  meadow: {
    high: [
      // A lantern, a horseshoe, a string of onions
      [
        ...([
          ['#8a7a5a', 7, 0, 1, 4],
          ['#5a4a3a', 5, 4, 5, 1],
          ['#f0c860', 5, 5, 5, 5],
        ] as const),
        ...([
          ['#fff0b0', 7, 6, 1, 3],
          ['#5a4a3a', 4, 10, 7, 1],
        ] as const),
      ],
      [
        ...([
          ['#9a9aa8', 4, 3, 2, 7],
          ['#9a9aa8', 10, 3, 2, 7],
          ['#9a9aa8', 5, 9, 6, 2],
        ] as const),
        ...([
          ['#4a4a58', 4, 5, 1, 1],
          ['#4a4a58', 11, 7, 1, 1],
        ] as const),
      ],
      [
        ...([
          ['#a8905a', 8, 0, 1, 12],
          ['#d89858', 6, 2, 3, 3],
          ['#c88448', 8, 5, 3, 3],
        ] as const),
        ...([
          ['#d89858', 6, 8, 3, 3],
          ['#c88448', 8, 11, 3, 3],
        ] as const),
      ],
    ],
    low: [
      // Hay, a milk churn, a stool
      [
        ...([
          ['#a8843a', 0, 5, 16, 11],
          ['#c8a450', 0, 5, 16, 2],
          ['#7a5c28', 4, 5, 1, 11],
        ] as const),
        ...([
          ['#7a5c28', 11, 5, 1, 11],
          ['#c8a450', 6, 9, 3, 1],
          ['#c8a450', 1, 12, 2, 1],
        ] as const),
      ],
      [
        ...([
          ['#7a8490', 4, 6, 8, 10],
          ['#a4aeb8', 5, 6, 2, 10],
          ['#7a8490', 6, 3, 4, 3],
        ] as const),
        ['#a4aeb8', 5, 2, 6, 1],
      ],
      [
        ...([
          ['#a87c4a', 2, 7, 12, 2],
          ['#8a6840', 3, 9, 2, 7],
          ['#8a6840', 11, 9, 2, 7],
        ] as const),
        ['#7a5830', 5, 12, 6, 1],
      ],
    ],
  },
  mountain: {
    high: [
      // A clock with its weights, a wreath, a lamp
      [
        ...([
          ['#8a5838', 3, 2, 10, 8],
          ['#6a4028', 5, 0, 6, 2],
          ['#f0e0c0', 5, 3, 6, 6],
        ] as const),
        ...([
          ['#3a2820', 7, 4, 1, 3],
          ['#3a2820', 8, 6, 2, 1],
          ['#a89060', 5, 10, 1, 4],
          ['#a89060', 10, 10, 1, 6],
        ] as const),
      ],
      [
        ...([
          ['#4a7a58', 4, 3, 8, 8],
          ['#2c2438', 6, 5, 4, 4],
          ['#c85048', 5, 9, 2, 2],
        ] as const),
        ['#c85048', 9, 3, 2, 2],
      ],
      [
        ...([
          ['#6a5a78', 7, 0, 1, 4],
          ['#c87858', 4, 4, 8, 3],
          ['#f8d8a0', 5, 7, 6, 2],
        ] as const),
      ],
    ],
    low: [
      // A stove, skis, a sledge
      [
        ...([
          ['#4a4458', 2, 3, 12, 12],
          ['#6a6478', 1, 2, 14, 2],
          ['#1c1626', 4, 7, 8, 5],
        ] as const),
        ...([
          ['#f08838', 5, 9, 6, 3],
          ['#ffd060', 7, 10, 2, 2],
          ['#4a4458', 11, 0, 2, 2],
          ['#2c2438', 3, 15, 2, 1],
        ] as const),
      ],
      [
        ...([
          ['#c85848', 5, 1, 2, 15],
          ['#c85848', 6, 0, 2, 1],
          ['#5888b8', 9, 1, 2, 15],
        ] as const),
        ...([
          ['#5888b8', 10, 0, 2, 1],
          ['#2c2438', 4, 9, 8, 1],
        ] as const),
      ],
      [
        ...([
          ['#a87848', 1, 9, 13, 2],
          ['#7a5030', 3, 11, 1, 3],
          ['#7a5030', 11, 11, 1, 3],
        ] as const),
        ...([
          ['#8a90a0', 1, 14, 14, 1],
          ['#8a90a0', 14, 11, 1, 3],
        ] as const),
      ],
    ],
  },
  site: {
    high: [
      // A bare bulb, a helmet on a nail, wires that lead nowhere
      [
        ...([
          ['#14181c', 7, 0, 1, 6],
          ['#6a7278', 6, 6, 3, 2],
          ['#ffe8a0', 5, 8, 5, 4],
          ['#fff8d8', 6, 9, 2, 2],
        ] as const),
      ],
      [
        ...([
          ['#c89838', 4, 4, 8, 4],
          ['#e0b850', 6, 3, 4, 2],
          ['#a87c28', 3, 8, 10, 1],
        ] as const),
      ],
      [
        ...([
          ['#a84838', 4, 0, 1, 7],
          ['#4878a8', 6, 0, 1, 10],
          ['#c8a838', 8, 0, 1, 5],
          ['#6a7278', 3, 7, 1, 1],
        ] as const),
      ],
    ],
    low: [
      // Paint, a ladder, a chair with a thermos
      [
        ...([
          ['#6a7278', 1, 8, 7, 8],
          ['#c8d0d4', 1, 7, 7, 2],
          ['#b85838', 2, 9, 2, 4],
        ] as const),
        ...([
          ['#6a7278', 9, 10, 6, 6],
          ['#58a0a8', 9, 9, 6, 2],
        ] as const),
      ],
      [
        ...([
          ['#b08038', 3, 0, 1, 16],
          ['#b08038', 11, 0, 1, 16],
          ['#8a6028', 4, 3, 7, 1],
        ] as const),
        ...([
          ['#8a6028', 4, 7, 7, 1],
          ['#8a6028', 4, 11, 7, 1],
        ] as const),
      ],
      [
        ...([
          ['#4a6878', 2, 2, 2, 14],
          ['#4a6878', 4, 9, 8, 2],
          ['#4a6878', 10, 11, 2, 5],
        ] as const),
        ...([
          ['#b84848', 7, 4, 3, 5],
          ['#c8d0d4', 7, 3, 3, 1],
        ] as const),
      ],
    ],
  },
  neon: {
    high: [
      // A picture of a fish, a lamp, a shelf
      [
        ...([
          ['#6a4a88', 1, 3, 14, 9],
          ['#181034', 2, 4, 12, 7],
          ['#d87848', 5, 6, 5, 3],
          ['#d87848', 10, 5, 2, 5],
        ] as const),
        ['#f0e8ff', 6, 7, 1, 1],
      ],
      [
        ...([
          ['#4a3a6a', 7, 0, 1, 5],
          ['#a83878', 5, 5, 5, 2],
          ['#a83878', 3, 7, 9, 2],
          ['#f8c8d8', 5, 9, 5, 1],
        ] as const),
      ],
      [
        ...([
          ['#5a4a78', 0, 10, 16, 2],
          ['#388898', 2, 5, 2, 5],
          ['#a83878', 4, 4, 2, 6],
        ] as const),
        ...([
          ['#b89848', 6, 6, 2, 4],
          ['#7a68a8', 11, 6, 3, 4],
        ] as const),
      ],
    ],
    low: [
      // Somebody's armchair, a television, a plant
      [
        ...([
          ['#7a3058', 2, 3, 11, 12],
          ['#9a4878', 3, 4, 9, 5],
          ['#9a4878', 1, 9, 13, 3],
        ] as const),
        ...([
          ['#5a2044', 1, 8, 2, 7],
          ['#5a2044', 12, 8, 2, 7],
          ['#181034', 2, 15, 2, 1],
          ['#181034', 11, 15, 2, 1],
        ] as const),
      ],
      [
        ...([
          ['#4a3a6a', 1, 3, 14, 9],
          ['#58b8c8', 2, 4, 9, 7],
          ['#c8f0f8', 3, 5, 3, 2],
        ] as const),
        ...([
          ['#a83878', 12, 5, 2, 1],
          ['#2c2048', 3, 12, 1, 4],
          ['#2c2048', 12, 12, 1, 4],
          ['#4a3a6a', 5, 0, 1, 3],
        ] as const),
      ],
      [
        ...([
          ['#a86848', 5, 11, 7, 5],
          ['#388868', 8, 3, 1, 8],
          ['#388868', 4, 5, 4, 2],
        ] as const),
        ...([
          ['#48a878', 9, 2, 4, 2],
          ['#48a878', 9, 7, 4, 2],
          ['#388868', 5, 1, 3, 2],
        ] as const),
      ],
    ],
  },
};

/**
 * Draws one piece in two passes, first its rectangles in full colour, then a shadow over whatever
 * they covered. An empty list would give a wholly transparent canvas.
 */
const paint = (parts: readonly Part[]): Canvas => {
  // Every piece gets a surface of its own, so the blending mode changed further down cannot spill
  // over into the next piece. Whatever lies beyond 16 in either direction would be cut off.
  const { canvas, context } = createSurface(16, 16);
  const box = filler(context);
  // Later parts cover earlier ones. In the lantern the pale strip at 7, 6 lies inside the yellow
  // square that begins at 5, 5, and would vanish if it came before it.
  for (const part of parts) box(...part);
  // It stands in the shade of the wall behind.
  context.globalCompositeOperation = 'source-atop';
  // With source-atop the colour lands just where something is already painted, so the gaps stay
  // transparent although the box spans the whole surface. Set before the loop, that mode would
  // have left the canvas empty. 62 percent of the old colour remains: the red of #f0c860 goes from
  // 240 to about 154, that is 240 × 0.62 + 14 × 0.38.
  box('rgba(14,8,28,0.38)', 0, 0, 16, 16);
  return canvas;
};
/**
 * The same shape as the table, with a canvas in place of each list of parts and the same index.
 */
export type Furniture = Record<Theme, { high: Canvas[]; low: Canvas[] }>;
/**
 * Four themes with three high and three low pieces come to 24 canvases a call. The cast is needed
 * because Object.entries and Object.fromEntries know the keys merely as strings; it holds because
 * the keys are taken over unchanged from the table.
 */
export const makeFurniture = (): Furniture =>
  Object.fromEntries(
    Object.entries(things).map(([theme, { high, low }]) => [theme, { high: high.map(paint), low: low.map(paint) }]),
  ) as Furniture;
