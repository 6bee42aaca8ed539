/*
 * Shows a small prompt at the mouse and writes the next key into one field of a record. The prompt
 * is an overlay whose `key` and `down` handlers both close it, so it takes one key at most.
 */
import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from '../ui/colours.ts';

const TEXT = 'Press any key';
const HEIGHT = 24;

/** Takes the next key for a field; Esc clears it, a press of the mouse leaves it as it was. */
export function captureKey<K extends string>(ctx: Ctx, record: Record<K, string>, field: K): void {
  const width = textWidth('helv12', TEXT) + 24;
  const [mouseX, mouseY] = ctx.mouse;
  // Centred on the mouse, then held inside the canvas. The wider margins, at the right and at low
  // y, leave room for the shadow, which is set off by 4 pixels.
  const x = Math.round(clamp(mouseX - width / 2, 2, ctx.raster.w - width - 8));
  const y = Math.round(clamp(mouseY - HEIGHT / 2, 8, ctx.raster.h - HEIGHT - 4));
  const black = rgb(0, 0, 0);
  const overlay = {
    draw(r: Raster) {
      r.rect(x + 4, y - 4, x + width + 4, y + HEIGHT - 4, black);
      r.rect(x, y, x + width, y + HEIGHT, rgb(...COL.MENU));
      r.text('helv12', TEXT, x + 12, y + 8, black);
    },
    key({ key = '' }: SuiteEvent) {
      record[field] = key === 'ESC' ? '' : key;
      ctx.closeOverlay(overlay);
      ctx.changed();
    },
    down: () => ctx.closeOverlay(overlay),
  };
  ctx.openOverlay(overlay);
}
