/*
 * Lays rows out as a menu in one or more columns, shows it as an overlay and settles a promise
 * with the chosen index or null. The geometry is fixed once at opening: drawing and hit testing
 * both read `boxes`, while `active` is the state that pointer and keys share. y grows upward, so
 * rows are placed downward from `y2`. `popupMenu` sits on top of `openRows`: it parses a menu
 * string, hands the rows on and turns the index that comes back into the item's value.
 */
import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import type { IconAt } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from './colours.ts';
import { parseMenu } from './menu-string.ts';
import { popupFrame } from './popup-frame.ts';

export interface MenuRow {
  label?: string;
  /** Shown at the right, such as a shortcut. */
  key?: string | undefined;
  icon?: IconAt | undefined;
  separator?: boolean | undefined;
}

const FONT = 'helv12';
const ROW = 17;
const LINE = 7;
const black = rgb(0, 0, 0);
const white = rgb(255, 255, 255);

interface Options {
  title?: string;
  /** The row that is marked, and under the pointer when the menu opens there. */
  current?: number;
  /** The lower left corner of what opened it (the menu hangs or stands there), else the pointer. */
  at?: readonly [number, number];
}

/** Shows rows and gives the index of the chosen one, or null. */
export function openRows(ctx: Ctx, rows: readonly MenuRow[], options: Options = {}): Promise<number | null> {
  return new Promise((resolve) => {
    const { title = '', current = -1 } = options;
    // One icon is enough to indent the labels of all rows, which keeps them in line.
    const iconRoom = rows.some((row) => row.icon) ? 20 : 0;
    // The leading 0 matters for an empty list, where `Math.max()` alone would give -Infinity.
    const keys = Math.max(0, ...rows.map((row) => (row.key ? textWidth(FONT, row.key) + 24 : 0)));
    const labels = Math.max(0, ...rows.map((row) => textWidth(FONT, row.label ?? '')));
    const width = Math.max(labels + keys + iconRoom + 22, textWidth(FONT, title) + 24, 40);
    // Separators count as full rows here, so the estimate errs towards more columns. With 40 rows
    // on a raster 400 high, 680 / 340 gives 2 columns of 20. An empty list gives 0, which `|| 1`
    // lifts to one column so that the next division holds.
    const columns = Math.ceil((rows.length * ROW) / (ctx.raster.h - 60)) || 1;
    const perColumn = Math.ceil(rows.length / columns);
    const titleRoom = title ? ROW + 3 : 0;
    const heightOf = (part: readonly MenuRow[]) => part.reduce((sum, row) => sum + (row.separator ? LINE : ROW), 0);
    const height = heightOf(columns > 1 ? rows.slice(0, perColumn) : rows) + titleRoom + 6;
    // Height of the rows that stand over the current one in its own column; a missing current row
    // counts as the first.
    const above = heightOf(rows.slice(0, Math.max(0, current) % perColumn));

    const [mouseX, mouseY] = ctx.mouse;
    const wantedX = options.at ? options.at[0] : mouseX - width * 0.6;
    // Without `at`, the top is set so that the current row's middle falls on the pointer: its
    // upper edge comes out at `mouseY` + 8.5 and its lower edge at `mouseY` - 8.5, before rounding
    // and clamping.
    const wantedTop = options.at ? fitBelow(ctx, options.at[1], height) : mouseY + titleRoom + 3 + above + ROW / 2;
    // The inner `Math.max` keeps the upper limit from falling below the lower one when the menu is
    // wider than the raster.
    const x1 = Math.round(clamp(wantedX, 2, Math.max(2, ctx.raster.w - width * columns - 8)));
    const y2 = Math.round(clamp(wantedTop, Math.min(height + 6, ctx.raster.h - 4), ctx.raster.h - 4));
    const y1 = y2 - height;
    const x2 = x1 + width * columns;

    const boxes = rows.map((row, at) => {
      const column = Math.floor(at / perColumn);
      // Heights are summed from the start of the row's own column, so each column begins again at
      // the top.
      const top = y2 - 3 - titleRoom - heightOf(rows.slice(column * perColumn, at));
      return { x1: x1 + column * width, x2: x1 + (column + 1) * width, top, low: top - (row.separator ? LINE : ROW) };
    });
    // The lower edge belongs to a row and the upper one does not, so a pointer on the border of
    // two rows hits one of them. Separators never match.
    const rowAt = ({ x, y }: SuiteEvent) =>
      boxes.findIndex((box, at) => !rows[at]!.separator && x > box.x1 && x < box.x2 && y < box.top && y >= box.low);
    let active = rowAt({ x: mouseX, y: mouseY } as SuiteEvent);
    // A menu opened at the pointer falls back to the current row as the lit one; one hung from a
    // button starts with nothing lit unless the pointer is already on a row.
    if (active < 0 && !options.at) active = current;
    let moved = false;

    const finish = (chosen: number | null) => {
      ctx.closeOverlay(overlay);
      resolve(chosen);
    };
    const step = (by: number) => {
      // Counting the tries ends the loop even if there are separators alone. Adding the length
      // before the remainder wraps both ways: in five rows, down from index 4 gives (4 + 1 + 5) %
      // 5 = 0.
      for (let tries = 0; tries < rows.length; tries++) {
        active = (active + by + rows.length) % rows.length;
        if (!rows[active]!.separator) break;
      }
      ctx.schedule();
    };
    const overlay = {
      draw(r: Raster) {
        popupFrame(r, x1, y1, x2, y2);
        if (title) {
          r.rect(x1 + 1, y2 - titleRoom + 1, x2, y2, rgb(...COL.PURPLE));
          r.hline(x1 + 1, x2 - 1, y2 - titleRoom, rgb(90, 86, 120));
          r.text(FONT, title, x1 + 10, y2 - 13, white);
        }
        rows.forEach((row, at) => {
          const box = boxes[at]!;
          if (row.separator) {
            r.hline(box.x1 + 4, box.x2 - 4, box.low + 4, rgb(130, 130, 126));
            r.hline(box.x1 + 4, box.x2 - 4, box.low + 3, rgb(240, 240, 236));
            return;
          }
          const lit = at === active;
          if (lit) r.rect(box.x1 + 3, box.low, box.x2 - 2, box.top, rgb(82, 92, 138));
          const colour = lit ? white : black;
          if (row.icon) r.icon(row.icon[0], row.icon[1], box.x1 + 5, box.low, lit ? [82, 92, 138] : COL.MENU);
          if (at === current && !row.icon) r.rect(box.x1 + 5, box.low + 6, box.x1 + 8, box.low + 10, colour);
          r.text(FONT, row.label ?? '', box.x1 + 11 + iconRoom, box.low + 4, colour);
          if (row.key) r.text(FONT, row.key, box.x2 - 9 - textWidth(FONT, row.key), box.low + 4, colour);
        });
      },
      move(event: SuiteEvent) {
        const { x, y } = event;
        const away = x < x1 - 40 || x > x2 + 40 || y < y1 - 40 || y > y2 + 40;
        if (away) {
          finish(null);
          return;
        }
        const now = rowAt(event);
        // Stays true once the pointer has been more than 6 pixels from where the menu opened, even
        // if it comes back.
        moved ||= Math.hypot(x - mouseX, y - mouseY) > 6;
        if (now !== active) {
          active = now;
          ctx.schedule();
        }
      },
      down(event: SuiteEvent) {
        const at = rowAt(event);
        const inside = event.x >= x1 && event.x <= x2 && event.y >= y1 && event.y <= y2;
        // A press on the title or on a separator is inside but hits no row, so the menu stays
        // open.
        if (at >= 0) finish(at);
        else if (!inside) finish(null);
      },
      /** Held since the press that opened the menu, the pointer chooses by being released. */
      up(event: SuiteEvent) {
        const at = rowAt(event);
        if (moved && at >= 0) finish(at);
        // The release of the opening click chooses nothing if the pointer hardly moved; from then
        // on a release over a row does.
        moved = true;
      },
      key({ key = '', char = '' }: SuiteEvent) {
        if (key === 'ESC') finish(null);
        else if ((key === 'RET' || key === 'PADENTER') && active >= 0) finish(active);
        else if (key === 'UPARROW') step(-1);
        else if (key === 'DOWNARROW') step(1);
        else if (/^[1-9]$/.test(char)) {
          // Digits count the rows without separators: in A, separator, B the key 2 gives index 2,
          // which is B.
          const items = rows.flatMap((row, at) => (row.separator ? [] : [at]));
          const at = items[Number(char) - 1];
          if (at !== undefined) finish(at);
        } else if (/^[A-Z]$/.test(key)) {
          // By the key, whatever letter the keyboard layout has there; again and again it goes through all of them.
          const named = rows.flatMap(({ label }, at) => (label?.toUpperCase().startsWith(key) ? [at] : []));
          // The next match after the lit row comes first, then the first match in the list; with
          // no match the lit row stays.
          active = named.find((at) => at > active) ?? named[0] ?? active;
          ctx.schedule();
        }
      },
      // Settles the promise without closing the overlay itself, unlike `finish`; an awaiting
      // caller would otherwise never go on.
      cancel: () => resolve(null),
    };
    ctx.openOverlay(overlay);
  });
}

/** Hangs a menu below a header button, or stands it on top where there is no room. `top` is the button's upper edge. */
function fitBelow(_ctx: Ctx, top: number, height: number): number {
  // With `top` 200 and `height` 100 the menu hangs from 177 down to 77. With `top` 100 it would
  // end at -23, so its upper edge becomes 202 and it stands 2 pixels over the button.
  const below = top - 23;
  return below - height >= 4 ? below : top + height + 2;
}

interface PopupOptions {
  /** The index of the current item, or its value. */
  current?: number | undefined;
  /**
   * Takes precedence over `current` when both are given.
   */
  currentValue?: number | undefined;
  at?: readonly [number, number] | undefined;
  labels?: readonly string[] | undefined;
}

/** Opens a menu string and gives the chosen item's value, or null when it is dismissed. */
export async function popupMenu(ctx: Ctx, menu: string, options: PopupOptions = {}): Promise<number | null> {
  const { title, rows } = parseMenu(menu);
  const items = rows.filter((row) => !row.separator);
  // An index of -1 finds nothing in the array, so no item is marked by default.
  const currentItem =
    options.currentValue === undefined
      ? items[options.current ?? -1]
      : items.find((row) => row.value === options.currentValue);
  // Separators keep their places, so an index from `openRows` also fits `rows`. `labels` is
  // counted over the items alone, and a gap in it falls back to the parsed label.
  const shown = rows.map(
    (row): MenuRow =>
      row.separator
        ? { separator: true }
        : { label: options.labels?.[items.indexOf(row)] ?? row.label, icon: row.icon },
  );
  const chosen = await openRows(ctx, shown, {
    title,
    current: currentItem ? rows.indexOf(currentItem) : -1,
    ...(options.at && { at: options.at }),
  });
  // Compared with null because index 0 is a valid choice.
  const row = chosen === null ? undefined : rows[chosen];
  return row && !row.separator ? row.value : null;
}
