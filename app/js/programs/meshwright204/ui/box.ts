/*
 * Shows a pop-up of buttons as an overlay and gives the answer through a promise. The block is
 * built again at each draw under one fixed key, so typing, which is remembered by key and index,
 * goes on in the new buttons. The number boxes are built on this and keep their values in an array
 * that outlives the blocks. Here y grows upwards, so a title lies at the high end.
 */
import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { Block } from './block.ts';
import { blockDown } from './block-input.ts';
import { entryKey, fieldAfter, finishEntry, startEntry } from './entry.ts';
import { held } from './held.ts';
import { popupFrame } from './popup-frame.ts';

let boxes = 0;

/** A pop-up with buttons in it, which may take keys of its own. It stays until it is answered; leaving it far or pressing outside gives it up. */
export function openBox(
  ctx: Ctx,
  size: { width: number; height: number; title?: string; key?(event: SuiteEvent): boolean },
  build: (block: Block, close: (accept: boolean) => void) => void,
): Promise<boolean> {
  return new Promise((resolve) => {
    const { width, title = '' } = size;
    const height = size.height + (title ? 20 : 0);
    const [mouseX, mouseY] = ctx.mouse;
    // The inner max keeps the upper limit from falling below the lower one when the canvas is
    // narrower than the box.
    const x = Math.round(clamp(mouseX - width + 30, 2, Math.max(2, ctx.raster.w - width - 8)));
    const y = Math.round(clamp(mouseY - 18, 8, Math.max(8, ctx.raster.h - height - 4)));
    const key = `box${++boxes}`;
    const fresh = () => {
      const block = new Block(ctx.raster, x, y);
      block.key = key;
      build(block, close);
      return block;
    };
    let block: Block;
    const close = (accept: boolean) => {
      // Text still being typed is stored or dropped before the promise resolves, so a caller that
      // reads its values afterwards finds them complete.
      finishEntry(accept);
      ctx.closeOverlay(overlay);
      resolve(accept);
    };
    const isTyping = () => held.entry?.block.key === key;
    const overlay = {
      draw(r: Raster) {
        popupFrame(r, x, y, x + width, y + height);
        if (title) r.text('helv12', title, x + 9, y + height - 15, rgb(0, 0, 0));
        block = fresh();
        block.draw();
      },
      down(event: SuiteEvent) {
        const inside = event.x >= x && event.x <= x + width && event.y >= y && event.y <= y + height;
        if (inside) blockDown(ctx, block, event);
        else close(false);
      },
      move({ x: px, y: py }: SuiteEvent) {
        const away = px < x - 60 || px > x + width + 60 || py < y - 60 || py > y + height + 60;
        if (away && !isTyping()) close(false);
      },
      key(event: SuiteEvent) {
        const { key: name, char = '' } = event;
        // An entry gets the keys first: ESC or RET ends only the typing, and a second one closes
        // the box.
        if (isTyping()) entryKey(event);
        else if (size.key?.(event)) ctx.redrawAll();
        else if (name === 'ESC') close(false);
        else if (name === 'RET' || name === 'PADENTER') close(true);
        else if (name === 'TAB' || /^[\d.,-]$/.test(char)) {
          // A number can be typed at once: it goes into the first field.
          const first = fieldAfter(block, -1, 1);
          // The entry starts with its whole text marked, so a digit passed on replaces it: 12 and
          // a typed 3 give 3.
          if (first) startEntry(ctx, first);
          if (first && name !== 'TAB') entryKey(event);
        }
      },
      cancel: () => resolve(false),
    };
    // Built once before opening, so that a press or a key has a block even before the first draw.
    block = fresh();
    ctx.openOverlay(overlay);
  });
}

export interface NumberField {
  label: string;
  value: number;
  min: number;
  max: number;
  step?: number;
  prec?: number;
}

/** A box of numbers to change; gives them, or null when it is given up. */
export async function numButtons(ctx: Ctx, title: string, fields: readonly NumberField[]): Promise<number[] | null> {
  const values = fields.map((field) => field.value);
  // Two fields give 54: rows 20 high at y 28 and 7, with OK from 7 to 48 beside them.
  const height = fields.length * 21 + 12;
  const accepted = await openBox(ctx, { width: 236, height, title }, (block, close) => {
    fields.forEach(({ label, min, max, step = 1, prec = 0 }, at) => {
      const y = height - 5 - (at + 1) * 21;
      const set = (value: number) => {
        values[at] = value;
      };
      block.num({ label, x: 8, y, w: 174, h: 20, get: () => values[at]!, set, min, max, step, prec });
    });
    block.but('OK', 188, 7, 40, fields.length * 21 - 1, () => close(true));
  });
  return accepted ? values : null;
}

export async function numberBox(
  ctx: Ctx,
  label: string,
  value: number,
  min: number,
  max: number,
  prec = 0,
): Promise<number | null> {
  const step = prec > 0 ? 0.1 : 1;
  const values = await numButtons(ctx, '', [{ label, value, min, max, step, prec }]);
  // An accepted 0 stays 0, since only a missing value turns into null.
  return values?.[0] ?? null;
}
