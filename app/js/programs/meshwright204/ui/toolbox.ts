/*
 * Shows pages of tools with nested lists in one overlay and settles a promise with the chosen item
 * or null. `page`, `path` and `active` are the whole selection state: `columns()` derives the
 * visible lists from the first two whenever it is called, so drawing, hit testing and leaving the
 * area agree. The pointer changes `path` by hovering, the keys by stepping in and out of lists. y
 * grows upward, so a list runs down from its `top`.
 */
import { clamp } from '#lib/numbers.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import type { IconAt } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from './colours.ts';
import { popupFrame } from './popup-frame.ts';

export interface ToolboxItem {
  label?: string;
  /** The shortcut, shown at the right. */
  keys?: string;
  icon?: IconAt;
  separator?: boolean;
  items?: ToolboxItem[];
  /**
   * Neither `fn` nor `ev` is used by the pop-up; the chosen item goes back whole and the caller
   * acts on it.
   */
  fn?(ctx: Ctx): void;
  ev?: { key: string; shift?: boolean; ctrl?: boolean; alt?: boolean };
}
export interface ToolboxPage {
  title: string;
  items: ToolboxItem[];
}

const ROW = 17;
const PAGE = 74;
const black = rgb(0, 0, 0);
const white = rgb(255, 255, 255);
const lit = rgb(82, 92, 138);
const widthOf = (items: readonly ToolboxItem[]) =>
  Math.max(
    120,
    ...items.map(({ label = '', keys = '' }) => textWidth('helv12', label) + textWidth('helv12', keys) + 44),
  );

/**
 * `top` is the upper edge of the first row; row n lies between `top` - n * ROW and one ROW below
 * that.
 */
interface Column {
  items: readonly ToolboxItem[];
  x: number;
  top: number;
  width: number;
}
interface Place {
  x: number;
  y: number;
}

/** Whether the pointer is on its way into a list: slantwise, it crosses the rows beside the one that opened it. */
function isHeadingFor({ items, x, top, width }: Column, from: Place, to: Place): boolean {
  // The edge that faces the pointer: the left one for a list at the right, else the right one.
  const edge = from.x < x ? x : x + width;
  // Part of the way to that edge covered by this one move. Standing still sideways gives 0 and
  // moving away a negative share, and neither counts as heading there.
  const share = (to.x - from.x) / (edge - from.x);
  // Height, at that share, of the straight line from the old position to a corner; the two lines
  // make a funnel. From (100, 200) towards a list at x 180 with top 210 and three items, a move to
  // x 120 has the share 0.25, so y may lie between 185.5 and 206.75.
  const along = (corner: number) => from.y + (corner - from.y) * share;
  return share > 0 && share <= 1 && to.y <= along(top + ROW) && to.y >= along(top - (items.length + 1) * ROW);
}

/**
 * The large pop-up of tools: the pages stand at the left, the tools of the page under the pointer beside them, and a list
 * within a tool opens at its right. Gives the chosen tool or null.
 */
export function toolbox(ctx: Ctx, pages: readonly ToolboxPage[], pageIndex = 0): Promise<ToolboxItem | null> {
  return new Promise((resolve) => {
    let page = clamp(pageIndex, 0, pages.length - 1);
    /** The opened item of each column; column 0 holds the page's own items. */
    let path: ToolboxItem[] = [];
    let active: ToolboxItem | null = null;
    // Width and height are taken over all pages, so the frame keeps its size and place when the
    // page changes.
    const width = PAGE + Math.max(...pages.map(({ items }) => widthOf(items)));
    const rows = Math.max(pages.length, ...pages.map(({ items }) => items.length));
    const height = rows * ROW + 8;
    const [mouseX, mouseY] = ctx.mouse;
    const x = Math.round(clamp(mouseX - PAGE - 30, 2, Math.max(2, ctx.raster.w - width - 8)));
    const top = Math.round(clamp(mouseY + 26, Math.min(height + 8, ctx.raster.h - 4), ctx.raster.h - 4));

    let before = { x: mouseX, y: mouseY };
    // Built afresh on each call, so nothing has to be kept in step when `page` or `path` changes.
    const columns = (): Column[] => {
      const list: Column[] = [{ items: pages[page]!.items, x: x + PAGE, top: top - 4, width: width - PAGE - 4 }];
      for (const item of path) {
        const from = list.at(-1)!;
        const items = item.items ?? [];
        const wide = widthOf(items);
        const right = from.x + from.width + 4;
        // A list opens at the right if it fits on the raster, else at the left of its parent, but
        // not beyond x 4.
        const left = right + wide + 8 < ctx.raster.w ? right : Math.max(4, from.x - wide - 8);
        // Puts the first row level with the item that opened the list. The limit below lifts a
        // long list so that its last row ends at 12 or higher: five items need a top of at least
        // 97.
        const wanted = from.top - from.items.indexOf(item) * ROW;
        list.push({ items, x: left, top: Math.max(wanted, items.length * ROW + 12), width: wide });
      }
      return list;
    };
    const itemAt = (event: SuiteEvent): { item: ToolboxItem; column: number } | null => {
      const list = columns();
      // Later lists are drawn over earlier ones, so the search runs from the last to find what is
      // visible under the pointer.
      for (let column = list.length - 1; column >= 0; column--) {
        const { items, x: left, top: high, width: wide } = list[column]!;
        // A pointer 20 below the top gives row 1; past the last row the index finds nothing and
        // the search goes on to the column before.
        const item = items[Math.floor((high - event.y) / ROW)];
        if (event.x >= left && event.x <= left + wide && event.y <= high && item) return { item, column };
      }
      return null;
    };
    const pageAt = (event: SuiteEvent) => {
      const at = Math.floor((top - 4 - event.y) / ROW);
      return event.x >= x && event.x < x + PAGE - 2 && pages[at] ? at : -1;
    };
    const finish = (item: ToolboxItem | null) => {
      ctx.closeOverlay(overlay);
      resolve(item);
    };
    const drawColumn = (r: Raster, { items, x: left, top: high, width: wide }: Column) => {
      items.forEach((item, at) => {
        const low = high - (at + 1) * ROW;
        if (item.separator) {
          r.hline(left + 4, left + wide - 4, low + 8, rgb(130, 130, 126));
          return;
        }
        // The items that opened the lists stay lit too, which shows the way to the active one.
        const on = item === active || path.includes(item);
        if (on) r.rect(left, low, left + wide, low + ROW, lit);
        const colour = on ? white : black;
        r.text('helv12', item.label ?? '', left + 8, low + 5, colour);
        const right = item.items ? '»' : (item.keys ?? '');
        r.text('helv12', right, left + wide - 6 - textWidth('helv12', right), low + 5, colour);
      });
    };
    const overlay = {
      draw(r: Raster) {
        popupFrame(r, x, top - height, x + width, top);
        r.vline(x + PAGE - 3, top - height + 3, top - 3, rgb(130, 130, 126));
        pages.forEach(({ title }, at) => {
          const low = top - 4 - (at + 1) * ROW;
          if (at === page) r.rect(x + 3, low, x + PAGE - 4, low + ROW, rgb(...COL.PURPLE));
          r.text('helv12', title, x + 9, low + 5, at === page ? white : black);
        });
        columns().forEach((column, at) => {
          const { x: left, top: high, width: wide, items } = column;
          // Column 0 lies within the main frame; the lists after it need frames of their own.
          if (at > 0) popupFrame(r, left - 3, high - items.length * ROW - 4, left + wide + 3, high + 4);
          drawColumn(r, column);
        });
      },
      move(event: SuiteEvent) {
        // Open lists widen the area, so a pointer in a list outside the main frame does not
        // dismiss the pop-up.
        const list = columns();
        const left = Math.min(x, ...list.map((column) => column.x));
        const right = Math.max(x + width, ...list.map((column) => column.x + column.width));
        const low = Math.min(top - height, ...list.map((column) => column.top - column.items.length * ROW));
        const away = event.x < left - 40 || event.x > right + 40 || event.y > top + 40 || event.y < low - 40;
        if (away) {
          finish(null);
          return;
        }
        const newPage = pageAt(event);
        const under = itemAt(event);
        // The funnel applies just while the pointer is in the column that holds the last list's
        // opener; elsewhere a move takes effect at once.
        const isOnItsWay =
          path.length > 0 && under?.column === path.length - 1 && isHeadingFor(list.at(-1)!, before, event);
        // Must follow the test above, which needs the old position, and come before the early
        // return, or the next move would be measured from a stale point.
        before = { x: event.x, y: event.y };
        if (isOnItsWay) return;
        if (newPage >= 0 && newPage !== page) {
          page = newPage;
          path = [];
          // A list that was open may have covered what lies beneath.
          ctx.redrawAll();
        }
        // Over a separator or nothing, no item is active, but `path` is left alone and open lists
        // stay.
        const now = under && !under.item.separator ? under.item : null;
        if (now === active) return;
        active = now;
        if (under && now) {
          // Keeps the openers left of the pointer's column and drops the deeper ones. With A's
          // list open, hovering B in column 0 gives [B] if B has a list, else an empty path.
          const next = [...path.slice(0, under.column), ...(now.items ? [now] : [])];
          if (next.length < path.length || next.at(-1) !== path.at(-1)) ctx.redrawAll();
          path = next;
        }
        ctx.schedule();
      },
      down(event: SuiteEvent) {
        const under = itemAt(event);
        // A press on an item with a list, or on a separator, does nothing; one outside the lists
        // and page titles dismisses.
        if (under && !under.item.items && !under.item.separator) finish(under.item);
        else if (!under && pageAt(event) < 0) finish(null);
      },
      key({ key = '', shift }: SuiteEvent) {
        // Keys work on the deepest open list, whichever column holds the active item.
        const items = path.at(-1)?.items ?? pages[page]!.items;
        const at = active ? items.indexOf(active) : -1;
        // Repeating a letter cycles through its matches: an active item that is not among them has
        // index -1, so the first match comes next.
        const named = /^[A-Z]$/.test(key) ? items.filter(({ label }) => label?.toUpperCase().startsWith(key)) : [];
        if (key === 'ESC' || key === 'SPACE') finish(null);
        else if (key === 'TAB') {
          // Adding the length less one steps back without going negative: from page 0 of 4, shift
          // gives 3.
          page = (page + (shift ? pages.length - 1 : 1)) % pages.length;
          path = [];
          active = null;
          ctx.redrawAll();
        } else if (named.length > 0) active = named[(named.indexOf(active!) + 1) % named.length]!;
        else if ((key === 'RET' || key === 'PADENTER') && active && !active.items) finish(active);
        else if (key === 'RIGHTARROW' && active?.items) {
          // Hovering may already have opened this item's list; adding it again would show the list
          // twice.
          if (path.at(-1) !== active) path = [...path, active];
          active = active.items[0] ?? null;
        } else if (key === 'LEFTARROW' && path.length > 0) {
          // The opener becomes active again as its list closes.
          active = path.at(-1) ?? null;
          path = path.slice(0, -1);
          ctx.redrawAll();
        } else if (key === 'UPARROW' || key === 'DOWNARROW') {
          const choices = items.filter((item) => !item.separator);
          // With nothing active, up starts from 0 and wraps to the last choice, while down starts
          // from -1 and reaches the first.
          const from = active ? choices.indexOf(active) : key === 'UPARROW' ? 0 : -1;
          active = choices[(from + (key === 'UPARROW' ? -1 : 1) + choices.length) % choices.length] ?? null;
          if (at >= 0 && path.at(-1) === items[at]) path = path.slice(0, -1);
        }
        ctx.schedule();
      },
      // Lets the awaiting caller go on with null; the overlay is not closed from here.
      cancel: () => resolve(null),
    };
    ctx.openOverlay(overlay);
  });
}
