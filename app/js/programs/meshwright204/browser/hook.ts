/*
 * Registers the file browser as a space and turns presses, wheel, movement and keys into its
 * actions. A press is looked up with `itemAt` in the list of the last draw; it opens or selects
 * the entry, and a second quick one executes the choice. While saving, typed characters go to the
 * name field first, and the `keys` table gets the rest. `last` is module state, shared between
 * browser areas.
 */
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { entryKey, startEntry } from '../ui/entry.ts';
import * as actions from './actions.ts';
import { browserHeader, drawBrowser, FILE_NAME } from './draw.ts';
import { type FileBrowser, geometry, itemAt } from './space.ts';

const { choose, close, countName, execute, goParent } = actions;

const keys: Record<string, (ctx: Ctx, area: Area) => void> = {
  RET: execute,
  PADENTER: execute,
  ESC: close,
  P: goParent,
  BACKSPACE: goParent,
  PADPLUS: (ctx, area) => countName(ctx, area, 1),
  PADMINUS: (ctx, area) => countName(ctx, area, -1),
  PAGEUP: (ctx, area) => scroll(ctx, area, -1),
  PAGEDOWN: (ctx, area) => scroll(ctx, area, 1),
  A(ctx, area) {
    const space = area.space as FileBrowser;
    const { sel, listCache } = space;
    // Works as a switch: with something selected it ends up empty, otherwise it takes the entries
    // that do not open. The names have to be gathered before `sel` is cleared.
    const names = sel.size > 0 ? [] : listCache.filter(({ opens }) => !opens).map(({ name }) => name);
    sel.clear();
    for (const name of names) sel.add(name);
    // `execute` passes on the whole selection only if `file` is part of it, so the first name goes
    // there.
    if (space.mode === 'load') space.file = names[0] ?? '';
    ctx.redraw(area);
  },
};

/** Whoever saves may simply type: letters go into the file name, and are no commands. */
function typeName(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  // Keypad keys are left out so that plus and minus still reach `countName` while saving.
  const isTyped = event.char && event.key !== 'SPACE' && !event.key?.startsWith('PAD');
  const field = area.winBlock?.buttons.find(({ tip }) => tip === FILE_NAME);
  if (!isTyped || !field || (area.space as FileBrowser).mode !== 'save') return false;
  startEntry(ctx, field);
  // The key that started the entry is fed in as well, or the first letter would be lost.
  entryKey(event);
  return true;
}

function scroll(ctx: Ctx, area: Area, by: number): void {
  const space = area.space as FileBrowser;
  space.scroll = Math.max(0, space.scroll + by); // Drawing keeps it within the list.
  ctx.redraw(area);
}

let last = { at: -1, time: 0, opened: false };

function press(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const space = area.space as FileBrowser;
  const at = itemAt(area, event.x, event.y);
  const now = performance.now();
  const soon = now - last.time < 500;
  if (soon && last.opened) {
    last.opened = false; // A folder opens at the first press; the second of a double click is not for what it shows.
    return true;
  }
  const entry = at === null ? undefined : space.listCache[at];
  if (!entry) return true;
  // Needs the same entry within half a second; shift is kept for adding to the selection.
  const twice = last.at === at && soon && !event.shift;
  // With -1 a third quick press begins anew and does not count as another double click.
  last = { at: twice || entry.opens ? -1 : at!, time: now, opened: entry.opens };
  // Button 1 does in one press what otherwise takes two, so it has to choose the entry first; at a
  // double click the first press did that. Data mode has nothing to execute.
  if (twice || event.button === 1) {
    if (event.button === 1) choose(ctx, area, entry);
    if (!entry.opens && space.mode !== 'data') execute(ctx, area);
    return true;
  }
  choose(ctx, area, entry, event.shift || event.button === 2);
  return true;
}

MW204.SPACES.file = {
  title: 'File Window',
  create: actions.newBrowser,
  header: browserHeader,
  draw: drawBrowser,
  event(ctx, area, event) {
    const space = area.space as FileBrowser;
    if (event.type === 'down') return press(ctx, area, event);
    if (event.type === 'wheel') {
      // For a wheel event `button` carries the step, here in columns.
      scroll(ctx, area, event.button);
      return true;
    }
    if (event.type === 'move') {
      const hover = itemAt(area, event.x, event.y) ?? -1;
      // Redraws only when the pointer reaches another entry; -1 stands for none.
      if (hover !== (space._hover ?? -1)) {
        space._hover = hover;
        ctx.redraw(area);
      }
      return false;
    }
    if (event.type !== 'key' || event.ctrl || event.alt) return false;
    if (typeName(ctx, area, event)) return true;
    const act = keys[event.key ?? ''];
    act?.(ctx, area);
    return act !== undefined;
  },
};

export const FileSpace = { ...actions, geometry, itemAt };
MW204.FileSpace = FileSpace;
