/*
 * Turns the session's tool, eraser size and zoom into a `cursor` value holding an SVG picture and
 * its working pixel. The eraser's square grows with the zoom; tools in `hotSpots` show their icon,
 * and the rest get the cross.
 */
import { drawingTools } from '#shell/icons/drawing.ts';
import { layer } from '#shell/icons.ts';
import type { PaintSession } from './session.ts';
import { eraserSizes } from './tools/freehand.ts';
import type { ToolId } from './tools.ts';

const cross = `
......909......
......909......
......909......
......909......
......909......
......999......
999999...999999
000009...900000
999999...999999
......999......
......909......
......909......
......909......
......909......
......909......
`;

/** Tools whose own picture is the pointer, and which of its pixels works. */
const hotSpots: Partial<Record<ToolId, readonly [x: number, y: number]>> = {
  pencil: [2, 14],
  fill: [13, 13],
  picker: [1, 14],
  magnifier: [6, 6],
  airbrush: [1, 4],
};

function image(size: number, markup: string, [x, y]: readonly [number, number]): string {
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${size} ${size}" ` +
    `shape-rendering="crispEdges">${markup}</svg>`;
  // Encoding keeps the quotes and `#` of the markup from ending or cutting the address;
  // `crosshair` serves where the picture can't be used.
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}") ${x} ${y}, crosshair`;
}

/** The pointer above the sheet, as a value of `cursor`. The eraser shows what it will take away. */
export function pointerFor({ tool, opts, zoom }: PaintSession): string {
  if (tool === 'eraser') {
    const size = (eraserSizes[opts.eraser] ?? 4) * zoom;
    const square = `<path fill="#fff" stroke="#000" d="M.5 .5h${size - 1}v${size - 1}h${1 - size}z"/>`;
    // The middle of a picture pixel, not of the square: size 4 at zoom 2 gives 2 * 2 + 1 = 5.
    const middle = Math.floor(size / zoom / 2) * zoom + Math.floor(zoom / 2);
    return image(size, square, [middle, middle]);
  }
  const spot = hotSpots[tool];
  const art = spot && drawingTools[`draw-${tool}`]?.large;
  return art ? image(16, layer(art, ''), spot) : image(15, layer(cross, ''), [7, 7]);
}
