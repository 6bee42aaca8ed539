/*
 * Redraws one area on the shared raster, window first and header second, each clipped to its own
 * rectangle. The space fills a fresh block with buttons while it draws, and the block is then
 * drawn on top. The finished blocks are left on the area, where presses look for them.
 */
import { MW204 } from '../mw204.ts';
import { Block } from '../ui/block.ts';
import type { App } from './app.ts';
import type { Area } from './screen.ts';
import { drawHeaderBack, stdHeaderButtons } from './screen-draw.ts';

/** Draws an area's window and header and makes their buttons anew. */
export function drawArea(ctx: App, area: Area): void {
  const { raster } = ctx;
  const { hdr, win } = area;
  const space = MW204.SPACES[area.type];
  ctx.spaceOf(area);
  const active = ctx.screen.areaAt(...ctx.mouse) === area;

  area.winBlock = null;
  if (area.winx > 0 && area.winy > 0) {
    const block = new Block(raster, win.x1, win.y1);
    block.key = `${area.key}.win`;
    raster.resetClip();
    raster.pushClip(win.x1, win.y1, win.x2, win.y2);
    raster.setViewport(win.x1, win.y1, area.winx, area.winy);
    raster.depthTest = false;
    space?.draw(ctx, area, raster, block);
    // The space may have switched the depth test on, and buttons must not be hidden behind its
    // picture.
    raster.depthTest = false;
    block.draw();
    area.winBlock = block;
  }
  area.hdrBlock = null;
  if (area.headertype === 'none' || hdr.y2 < hdr.y1) return;
  raster.resetClip();
  raster.pushClip(hdr.x1, hdr.y1, hdr.x2, hdr.y2);
  const block = new Block(raster, hdr.x1 - area.scroll, hdr.y1);
  block.key = `${area.key}.hdr`;
  block.headerActive = active;
  drawHeaderBack(raster, area, active);
  space?.header?.(ctx, area, block, stdHeaderButtons(block, area, ctx));
  block.draw();
  // Measured for the limit of header scrolling: a last button at 300, 80 wide, gives 386. The 0
  // covers a header without buttons.
  area.headerWidth = Math.max(0, ...block.buttons.map(({ x, w }) => x + w + 6));
  area.hdrBlock = block;
  raster.resetClip();
}
