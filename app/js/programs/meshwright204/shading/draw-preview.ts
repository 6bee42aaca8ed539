/*
 * Draws a framed preview into a box of a button block. The box is turned into pixels first, then
 * the frame is drawn, and the picture from preview goes inside it under a clip. Without data a
 * gray field takes the place of the picture.
 */
import type { Box } from '../buttons/kit.ts';
import type { Id } from '../data/types.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { type PreviewKind, type PreviewShape, preview } from './preview.ts';

/** The picture of a material, a texture, a lamp or a world in its frame. */
export function drawPreview(
  r: Raster,
  block: Block,
  [x, y, w, h]: Box,
  kind: PreviewKind,
  data: Id | null,
  shape: PreviewShape = 'sphere',
): void {
  // The corners are the first and last pixel of the box, hence the - 1 on the far side.
  const [x1, y1, x2, y2] = [block.px(x), block.py(y), block.px(x + w) - 1, block.py(y + h) - 1];
  const white = rgb(255, 255, 255);
  r.frame(x1, y1, x2, y2, rgb(0, 0, 0));
  r.hline(x1 + 1, x2 - 1, y2 - 1, white);
  r.vline(x2 - 1, y1 + 1, y2 - 1, white);
  if (!data) {
    r.rect(x1 + 1, y1 + 1, x2 - 1, y2 - 1, rgb(110, 110, 110));
    return;
  }
  // The room inside runs from x1 + 1 to x2 - 2: with x1 = 10 and x2 = 117 that is 11 to 115, or
  // 105 pixels. A tiny box still asks for 8 by 8, and the clip cuts off what sticks out past the
  // white lines.
  const [width, height] = [Math.max(8, x2 - x1 - 2), Math.max(8, y2 - y1 - 2)];
  r.pushClip(x1 + 1, y1 + 1, x2 - 2, y2 - 2);
  r.blit(preview(kind, data, width, height, shape), x1 + 1, y1 + 1);
  r.popClip();
}
