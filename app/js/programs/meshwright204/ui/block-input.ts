/*
 * Handles presses on the buttons of a block. A press is matched to a button, and a table picks the
 * action for the button's type. Some actions change the value at once, some wait for a menu or
 * colour box, and others put a handler in `ctx.modal` that follows the pointer until release. New
 * values go through `change`, which sets the value, reports it and redraws the block.
 */
import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import type { Block, Button } from './block.ts';
import { chooseColour } from './colour-box.ts';
import { finishEntry, startEntry } from './entry.ts';
import { held, isAt, placeOf } from './held.ts';
import { popupMenu } from './popup-menu.ts';

/** A press in a block; answers whether a button took it. */
export function blockDown(ctx: Ctx, block: Block, event: SuiteEvent): boolean {
  const button = block.find(event.x, event.y);
  const { entry } = held;
  // Done before the test for a missing button, so that a press on empty space also ends an open
  // entry.
  if (entry && !(button && isAt(button, entry.place))) finishEntry(true);
  if (!button) return false;
  // The press still counts as taken, so a disabled button does not let it through to what lies
  // behind.
  if (event.button !== 0 || button.disabled) return true;
  const act = actions[button.type];
  if (act) act(ctx, button, event);
  return true;
}

const actions: Partial<Record<Button['type'], (ctx: Ctx, button: Button, event: SuiteEvent) => void>> = {
  BUT: pressPlain,
  ICON: pressPlain,
  PULL: (_, button, event) => button.func?.(event),
  TOG: (ctx, button, event) => change(ctx, button, !button.value, event),
  ICONTOG: (ctx, button, event) => change(ctx, button, !button.value, event),
  ROW: (ctx, button, event) => change(ctx, button, button.rowValue, event),
  NUM: dragNumber,
  NUMSLI: dragNumber,
  TEX: (ctx, button) => startEntry(ctx, button),
  MENU: async (ctx, button, event) => {
    const { x1, y2 } = button.rect;
    const value = await popupMenu(ctx, button.menu, { currentValue: Number(button.value), at: [x1, y2] });
    if (value !== null) change(ctx, button, value, event);
  },
  ICONROW: async (ctx, button, event) => {
    if (!button.icon) return;
    const { icon, icons, rect } = button;
    // One row for each icon in a line: `icon` [3, 5] with `icons` 2 gives "%i3,5|%i4,5".
    const rows = Array.from({ length: icons }, (_, at) => `%i${icon[0] + at},${icon[1]}`);
    const value = await popupMenu(ctx, rows.join('|'), {
      currentValue: Number(button.value),
      at: [rect.x1, rect.y2],
      labels: button.menu ? button.menu.split('|') : undefined,
    });
    if (value !== null) change(ctx, button, value, event);
  },
  COL: async (ctx, button, event) => {
    if (!button.set) return;
    // Shows the colour while it is still being chosen; the final one goes through `change`.
    const colour = await chooseColour(ctx, button.value, (value) => {
      button.set?.(value);
      ctx.changed(button);
    });
    if (colour) change(ctx, button, colour, event);
  },
};

function change(ctx: Ctx, button: Button, value: unknown, event?: SuiteEvent): void {
  button.change(value, event);
  ctx.changed(button);
  ctx.redrawBlock(button.block);
}

/** A plain button acts when the pointer is released on it. */
function pressPlain(ctx: Ctx, button: Button): void {
  const place = placeOf(button);
  const { x1, y1, x2, y2 } = button.rect;
  const inside = ({ x, y }: SuiteEvent) => x >= x1 && x <= x2 && y >= y1 && y <= y2;
  held.press = place;
  ctx.redrawBlock(button.block);
  ctx.modal = {
    move(event) {
      const now = inside(event) ? place : null;
      // Redraws only when the pointer crosses the button's edge, not at each move.
      if (now !== held.press) {
        held.press = now;
        ctx.redrawBlock(button.block);
      }
      return false;
    },
    up(event) {
      held.press = null;
      ctx.modal = null; // The action may begin a tool of its own.
      ctx.redrawBlock(button.block);
      if (inside(event)) {
        button.func?.(event);
        ctx.changed(button);
      }
      return false;
    },
    cancel() {
      held.press = null;
    },
  };
}

/** Dragging changes a number; a click on its arrows steps it, elsewhere it is typed. */
function dragNumber(ctx: Ctx, button: Button, down: SuiteEvent): void {
  if (down.shift) {
    startEntry(ctx, button);
    return;
  }
  const start = Number(button.value);
  const { x1, x2 } = button.rect;
  // A slider covers its range in 55 percent of its width: 0 to 10 on 200 pixels is 10 / 110 a
  // pixel. Other numbers need four pixels for a step.
  const perPixel =
    button.type === 'NUMSLI' ? (button.max - button.min) / Math.max(1, (x2 - x1) * 0.55) : button.step / 4;
  // Keeps one decimal more than `prec`, at most 8, or whole numbers when `prec` is 0 or less; the
  // limits come last, so rounding cannot pass them.
  const tidy = (value: number) => {
    const stepped = button.prec <= 0 ? Math.round(value) : Number(value.toFixed(Math.min(8, button.prec + 1)));
    return clamp(stepped, button.min, button.max);
  };
  let dragged = false;
  ctx.modal = {
    move({ x, ctrl, shift }) {
      if (!dragged && Math.abs(x - down.x) < 3) return false;
      dragged = true;
      // Reckoned from the value at the press, so the rounding of earlier moves does not pile up.
      let value = start + (x - down.x) * perPixel * (shift ? 0.1 : 1);
      if (ctrl) value = Math.round(value / (button.step * 10)) * button.step * 10;
      if (tidy(value) !== Number(button.value)) change(ctx, button, tidy(value));
      return false;
    },
    up({ x }) {
      if (dragged) return true;
      ctx.modal = null;
      // The arrows take 14 pixels each, or a third of a narrow button: 10 when it is 30 wide.
      const edge = Math.min(14, (x2 - x1) / 3);
      if (button.type === 'NUM' && x <= x1 + edge) change(ctx, button, tidy(start - button.step));
      else if (button.type === 'NUM' && x >= x2 - edge) change(ctx, button, tidy(start + button.step));
      else startEntry(ctx, button);
      return false;
    },
    key({ key }) {
      if (key !== 'ESC') return false;
      // Escape puts back the value from before the drag, and reports it like any other change.
      change(ctx, button, start);
      return true;
    },
  };
}
