/*
 * Draws the small things that lie or stand on a tile. The kind is looked up among the flat
 * painters first, which work in a square that is then projected onto the floor, and otherwise
 * among the standing ones, which paint unskewed into the tile's box. A seed made from the tile's
 * place scatters sheets, candles and bones.
 */
import { speck } from '#lib/noise.ts';
import type { Thing } from '../rules/layout.ts';

type Draw = (context: CanvasRenderingContext2D, seed: number) => void;

/**
 * A box without width and height is a single pixel. The colour stays set on the context
 * afterwards.
 */
const dots = (context: CanvasRenderingContext2D, colour: string, ...boxes: [number, number, number?, number?][]) => {
  context.fillStyle = colour;
  for (const [x, y, width = 1, height = 1] of boxes) context.fillRect(x, y, width, height);
};

/** Inside the tile's own square, 32 by 32, seen from above; the floor's projection lays it down. */
const flat: Record<string, Draw> = {
  rug: (context) => {
    dots(context, '#6a2c24', [2, 0, 28, 32]);
    dots(context, '#a8783c', [4, 0, 1, 32], [27, 0, 1, 32]);
    for (let y = 0; y < 32; y += 8)
      dots(context, '#2c4858', [9, y + 1, 14, 5]), dots(context, '#b88a48', [14, y + 2, 4, 3]);
  },
  drain: (context) => {
    dots(context, '#2a2c2c', [7, 7, 18, 18]);
    for (let x = 9; x < 24; x += 3) dots(context, '#0a0a0a', [x, 9, 1, 14]);
    dots(context, '#6c7470', [7, 7, 18, 1], [7, 7, 1, 18]);
  },
  arrow: (context) => {
    context.fillStyle = 'rgba(210, 176, 74, 0.62)';
    context.fillRect(6, 14, 12, 4);
    context.beginPath();
    context.moveTo(18, 9);
    context.lineTo(27, 16);
    context.lineTo(18, 23);
    context.fill();
  },
  papers: (context, seed) => {
    for (let sheet = 0; sheet < 4; sheet++) {
      context.save();
      // The sheet is drawn around the origin so that it turns about its own middle; restore undoes
      // this before the next one.
      context.translate(8 + speck(sheet, seed) * 16, 8 + speck(sheet, seed, 1) * 16);
      context.rotate(speck(sheet, seed, 2) * 3);
      dots(context, sheet % 2 ? '#b8b094' : '#cfc8ac', [-4, -5, 8, 10]);
      dots(context, '#6a6452', [-2, -3, 5, 1], [-2, -1, 4, 1], [-2, 1, 5, 1]);
      context.restore();
    }
  },
};

/** Small things with some height, drawn straight onto the picture: 64 by 32, the tile's box. */
const standing: Record<string, Draw> = {
  candles: (context, seed) => {
    for (let at = 0; at < 6; at++) {
      const x = 22 + Math.round(speck(at, seed) * 20);
      const y = 12 + Math.round(speck(at, seed, 4) * 9);
      const tall = 3 + Math.round(speck(at, seed, 5) * 5);
      dots(context, 'rgba(0,0,0,0.4)', [x - 1, y, 4, 2]);
      dots(context, '#d8caa0', [x, y - tall, 2, tall]);
      dots(context, '#ffe9a0', [x, y - tall - 2, 1, 2]);
      dots(context, '#ff9a3c', [x + 1, y - tall - 1]);
    }
  },
  bones: (context, seed) => {
    context.strokeStyle = '#b6aa8c';
    context.lineWidth = 1.6;
    for (let at = 0; at < 6; at++) {
      const x = 22 + speck(at, seed) * 18;
      const y = 10 + speck(at, seed, 1) * 12;
      const angle = speck(at, seed, 2) * 3;
      context.beginPath();
      context.moveTo(x, y);
      // Half the reach downwards matches the floor, which is half as high as wide.
      context.lineTo(x + Math.cos(angle) * 9, y + Math.sin(angle) * 4.5);
      context.stroke();
    }
    dots(context, '#c8bc9c', [29, 11, 7, 5], [30, 16, 5, 2]);
    dots(context, '#2a2018', [30, 13, 2, 2], [33, 13, 2, 2]);
  },
};

export function drawDecor(
  context: CanvasRenderingContext2D,
  { kind, x, y, turn = 0 }: Thing,
  left: number,
  top: number,
): void {
  // Differs from tile to tile as long as y stays below 50: (3, 4) gives 154.
  const seed = x * 50 + y;
  context.save();
  if (flat[kind]) {
    // Lays the square on the diamond: (0, 0) goes to the top corner, (32, 0) to the right one at
    // (left + 64, top + 16), (32, 32) to the bottom one.
    context.transform(1, 0.5, -1, 0.5, left + 32, top);
    // Quarter turns about the square's middle, made before the projection, so the turned thing
    // still fits the diamond.
    context.translate(16, 16);
    context.rotate((turn * Math.PI) / 2);
    context.translate(-16, -16);
    flat[kind](context, seed);
  } else {
    context.translate(left, top);
    // An unknown kind draws nothing, and turn has no effect on standing things.
    standing[kind]?.(context, seed);
  }
  context.restore();
}
