import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from './colours.ts';
import { popupFrame } from './popup-frame.ts';
import { popupMenu } from './popup-menu.ts';

const HEIGHT = 24;

/** Where a box of one line lies, so that it holds the pointer and stays on the canvas. */
export function boxAtPointer(ctx: Ctx, text: string): { x: number; y: number; width: number } {
  const width = textWidth('helv12', text) + 24;
  const [mouseX, mouseY] = ctx.mouse;
  return {
    width,
    x: Math.round(clamp(mouseX - width / 2, 2, Math.max(2, ctx.raster.w - width - 8))),
    y: Math.round(clamp(mouseY - HEIGHT / 2, 8, Math.max(8, ctx.raster.h - HEIGHT - 4))),
  };
}

/** What would have been typed into a tool: numbers, and the axis before them. */
const ofTool = /^(?:PAD)?\d$|^(?:[XYZ]|PERIOD|COMMA|MINUS|PADPERIOD|PADMINUS|BACKSPACE)$/;
const answers = ['ESC', 'RET', 'PADENTER', 'SPACE'];

/**
 * Says something until the user goes on: what he presses then is meant for what lies below. After a tool that could not
 * begin, the numbers for it go nowhere.
 */
function message(ctx: Ctx, text: string, colour: number, afterTool = false): Promise<void> {
  return new Promise((resolve) => {
    const { x, y, width } = boxAtPointer(ctx, text);
    const close = () => {
      ctx.closeOverlay(overlay);
      resolve();
    };
    const overlay = {
      draw(r: Raster) {
        popupFrame(r, x, y, x + width, y + HEIGHT);
        r.rect(x + 2, y + 2, x + width - 1, y + HEIGHT - 1, rgb(...COL.MENU));
        r.text('helv12', text, x + 12, y + 8, colour);
      },
      lets({ type, key = '', x: px, y: py }: SuiteEvent) {
        const isAnswer = type === 'key' && (answers.includes(key) || (afterTool && ofTool.test(key)));
        const isOnBox = type === 'down' && px >= x && px <= x + width && py >= y && py <= y + HEIGHT;
        if (isAnswer || isOnBox) return false;
        close();
        return true;
      },
      down: close,
      key({ key = '' }: SuiteEvent) {
        if (answers.includes(key)) close();
      },
      move({ x: px, y: py }: SuiteEvent) {
        if (afterTool) return;
        if (px < x - 40 || px > x + width + 40 || py < y - 40 || py > y + HEIGHT + 40) close();
      },
      cancel: resolve,
    };
    ctx.openOverlay(overlay);
  });
}

export const error = (ctx: Ctx, text: string): Promise<void> => message(ctx, `ERROR: ${text}`, rgb(160, 0, 0));
/** A tool has nothing to work on: the numbers typed for it go nowhere. */
export const cannotBegin = (ctx: Ctx, text: string): Promise<void> => message(ctx, text, rgb(160, 0, 0), true);
export const nothingSelected = (ctx: Ctx): Promise<void> => cannotBegin(ctx, 'Nothing selected');
export const notice = (ctx: Ctx, text: string): Promise<void> => message(ctx, text, rgb(0, 0, 0));

/** Asks to confirm an operation by its name. */
export const okee = async (ctx: Ctx, question: string): Promise<boolean> =>
  (await popupMenu(ctx, `OK? %t|${question}%x1`, { current: 0 })) === 1;

/** A tip hangs under the lower left corner of its button. */
export function drawTip(r: Raster, x: number, y: number, text: string): void {
  const width = textWidth('helv8', text) + 8;
  const height = 13;
  const left = Math.round(clamp(x, 2, Math.max(2, r.w - width - 3)));
  const low = Math.round(clamp(y - height - 18, 2, Math.max(2, r.h - height - 2)));
  const black = rgb(0, 0, 0);
  r.rect(left + 2, low - 2, left + width + 2, low + height - 2, black);
  r.rect(left, low, left + width, low + height, rgb(...COL.TIP));
  r.frame(left, low, left + width - 1, low + height - 1, black);
  r.text('helv8', text, left + 4, low + 4, black);
}
