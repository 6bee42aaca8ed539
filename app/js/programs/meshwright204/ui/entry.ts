import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import type { Block, Button } from './block.ts';
import { formatNumber } from './draw-button.ts';
import { held, placeOf } from './held.ts';
import { evalNumber } from './number.ts';

const isNumber = (button: Button) => button.type === 'NUM' || button.type === 'NUMSLI';

export function startEntry(ctx: Ctx, button: Button): void {
  finishEntry(true);
  const text = isNumber(button) ? formatNumber(Number(button.value), button.prec) : String(button.value ?? '');
  const { block } = button;
  held.entry = { button, block, place: placeOf(button), text, before: text, cursor: text.length, whole: true, ctx };
  ctx.redrawBlock(block);
}

/** Ends typing; when accepted, a changed text becomes the button's value. */
export function finishEntry(accept: boolean): void {
  const { entry } = held;
  if (!entry) return;
  held.entry = null;
  const { button, block, text, before, ctx } = entry;
  if (accept && text !== before) {
    if (isNumber(button)) {
      const value = evalNumber(text);
      if (value !== null) {
        const inRange = clamp(value, button.min, button.max);
        button.change(button.prec <= 0 ? Math.round(inRange) : inRange);
      }
    } else {
      button.change(text.slice(0, button.maxlen ?? text.length));
    }
    ctx.changed(button);
  }
  ctx.redrawBlock(block);
}

const isField = (button: Button) => (isNumber(button) || button.type === 'TEX') && !button.disabled;

/** The next button of a block that can be typed into, counted from a place; after the last one the first. */
export function fieldAfter({ buttons }: Block, index: number, way: 1 | -1): Button | undefined {
  const count = buttons.length;
  for (let step = 1; step <= count; step++) {
    const button = buttons[(index + way * step + count * step) % count]!;
    if (isField(button)) return button;
  }
  return undefined;
}

/**
 * What renders, saves or shows other buttons needs no Enter before it: the entry ends as if another button were pressed.
 * A field whose Enter does something, such as the name of a file, keeps all keys.
 */
export function endsEntry({ key = '', ctrl, alt }: SuiteEvent): boolean {
  const isCommand = /^F\d+$/.test(key) || (ctrl && !alt && (key === 'W' || key === 'S'));
  return isCommand && !held.entry?.button.enter;
}

/** Every other key belongs to the entry while it lasts. */
export function entryKey({ key = '', char: small = '', shift, ctrl, raw }: SuiteEvent): void {
  const char = small && raw instanceof KeyboardEvent ? raw.key : small; // As it was typed, capitals included.
  const { entry } = held;
  if (!entry) return;
  const { button, whole } = entry;
  const replaces = whole && ((char && !ctrl) || key === 'BACKSPACE' || key === 'DEL');
  const text = replaces ? '' : entry.text;
  const cursor = replaces ? 0 : entry.cursor;
  if (replaces) entry.text = '';
  entry.whole = false;
  const put = (next: string, at: number) => {
    entry.text = next;
    entry.cursor = clamp(at, 0, next.length);
  };
  if (key === 'TAB') {
    const next = fieldAfter(entry.block, entry.place.index, shift ? -1 : 1);
    finishEntry(true);
    if (next && next !== button) startEntry(entry.ctx, next);
    return;
  }
  const accepts = key === 'RET' || key === 'PADENTER';
  if (accepts || key === 'ESC') {
    finishEntry(accepts);
    if (accepts) button.enter?.();
    return;
  }
  if (key === 'BACKSPACE') {
    if (shift || ctrl) put('', 0);
    else if (cursor > 0) put(text.slice(0, cursor - 1) + text.slice(cursor), cursor - 1);
  } else if (key === 'DEL') put(text.slice(0, cursor) + text.slice(cursor + 1), cursor);
  else if (key === 'LEFTARROW') put(text, shift ? 0 : cursor - 1);
  else if (key === 'RIGHTARROW') put(text, shift ? text.length : cursor + 1);
  else if (key === 'HOME') put(text, 0);
  else if (key === 'END') put(text, text.length);
  else if (char && !ctrl && text.length < (button.maxlen ?? 200))
    put(text.slice(0, cursor) + char + text.slice(cursor), cursor + 1);
  entry.ctx.redrawBlock(entry.block);
}
