/*
 * Paints the file browser and builds its buttons and header. A draw fetches the list anew, works
 * out the geometry, limits the scroll and leaves list and geometry on the space, where the event
 * code looks up what was hit. Entries run down one column and go on in the next, and `scroll`
 * counts whole columns. Heights are measured upwards from the lower edge, so rows are placed by
 * subtracting from the top.
 */
import { partsToPath } from '../files/paths.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { fitText, textWidth } from '../raster/font.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { close, execute, goParent, recentMenu, setDir } from './actions.ts';
import { type Entry, kindNames, listEntries } from './entries.ts';
import { type FileBrowser, geometry } from './space.ts';

/**
 * More than a tip: `typeName` finds the name field by this text, so both have to use the constant.
 */
export const FILE_NAME = 'File name';
const BACK = rgb(128, 128, 134);
const EVEN = rgb(121, 121, 127);
const CHOSEN = rgb(82, 92, 138);
const HOVER = rgb(148, 148, 158);

/**
 * 9999 stays as it is, 10240 becomes `10 K` and 20000000 becomes `19 M`.
 */
function sizeText(size: number): string {
  if (size < 10_000) return `${size}`;
  return size < 10_000_000 ? `${Math.round(size / 1024)} K` : `${Math.round(size / 1_048_576)} M`;
}

/** Where the browser is, as the user reads it. */
function placeText({ mode, dir, libPath, libType, dataPath }: FileBrowser): string {
  if (mode === 'data') return dataPath.map((code) => `${kindNames[code]}\\`).join('');
  if (!libPath) return partsToPath(dir);
  // Inside a scene file the path is followed by the kind, once one is opened.
  return `${libPath}\\${libType ? `${kindNames[libType]}\\` : ''}`;
}

function buttons(ctx: Ctx, area: Area, block: Block, space: FileBrowser): void {
  const { winx, winy } = area;
  const [upper, lower] = [winy - 24, winy - 46];
  // Leaves 46 on the left for the icon, 96 for a gap of 4 and a button of 92, and 10 at the right
  // edge. An area 500 wide gets fields of 348, and the buttons run from 398 to 490.
  const wide = winx - 46 - 10 - 96;
  const { mode, title } = space;
  block.quiet = true;
  block.col = COL.GREY;
  block.icon(ICON('parentFolder'), 10, upper, 31, 20, () => goParent(ctx, area), 'Parent directory (P)');
  block.text({
    label: '',
    x: 46,
    y: upper,
    w: wide,
    h: 20,
    get: () => placeText(space),
    // What is typed here goes to `setDir`, which may ask before it makes a folder; the result is
    // not awaited.
    set: (text) => void setDir(ctx, area, text),
    maxlen: 200,
    tip: 'Directory',
  });
  // Looking through the data in memory ends in no file, so the name field and the two closing
  // buttons are left out.
  if (mode !== 'data') {
    block.pull('...', 10, lower, 31, 20, () => recentMenu(ctx, area), 'Well-known directories');
    const setFile = (name: string) => {
      space.file = name;
    };
    const name = block.text({
      label: '',
      x: 46,
      y: lower,
      w: wide,
      h: 20,
      get: () => space.file,
      set: setFile,
      maxlen: 80,
      tip: FILE_NAME,
    });
    if (mode !== 'append') name.enter = () => execute(ctx, area);
    // The colour holds for the buttons added after it, hence the change back to grey below.
    block.col = COL.SALMON;
    block.but(title, 46 + wide + 4, upper, 92, 20, () => execute(ctx, area), `${title} (ENTER)`);
    block.col = COL.GREY;
    block.but('Cancel', 46 + wide + 4, lower, 92, 20, () => close(ctx, area), 'Leave the browser (ESC)');
  }
}

function scrollBar(
  r: Raster,
  space: FileBrowser,
  { rows, columns, top, bottom, left }: ReturnType<typeof geometry>,
): void {
  // Counted in columns, like `scroll`. 100 entries in 20 rows make 5; with 2 visible the body
  // takes 0.4 of the track, and at scroll 1 it starts 0.2 down.
  const all = Math.ceil(space.listCache.length / rows);
  const [x1, x2] = [left - 30, left - 12];
  r.rect(x1, bottom, x2, top, rgb(100, 100, 106));
  r.frame(x1, bottom, x2, top, rgb(60, 60, 64));
  const height = top - bottom - 4;
  // The inner `Math.max` avoids dividing by zero for an empty list, and the outer limit keeps the
  // body within the track when there is more room than entries.
  const part = Math.min(1, columns / Math.max(1, all));
  const from = all > columns ? space.scroll / all : 0;
  const high = Math.round(top - 2 - from * height);
  MW204.UI.drawBody(r, { x1: x1 + 2, x2: x2 - 2, y2: high, y1: Math.round(high - part * height) }, COL.GREY);
}

export function drawBrowser(ctx: Ctx, area: Area, r: Raster, block: Block): void {
  const space = area.space as FileBrowser;
  const { win } = area;
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(140, 140, 140));
  // Has to come first: the scroll limit below depends on the length of the new list.
  space.listCache = listEntries(ctx, space);
  const list = geometry(area, space);
  space.geom = list;
  const { left, right, top, bottom, rows, columns, rowHeight, columnWidth } = list;
  // The furthest scroll that still fills the view: 5 columns in total with 2 visible give 3. A
  // list that became shorter thus pulls the scroll back.
  const most = Math.max(0, Math.ceil(space.listCache.length / rows) - columns);
  space.scroll = Math.min(space.scroll, most);
  r.rect(left, bottom, right, top, BACK);
  r.pushClip(left, bottom, right, top);
  // One column more than fits is painted, so that the stripes reach the right edge; the clip cuts
  // it off, and it gets no entries.
  for (let column = 0; column <= columns; column++) {
    for (let row = 0; row < rows; row++) {
      // With 20 rows and a scroll of 1, the fourth row of the first column shows entry 23.
      const at = (space.scroll + column) * rows + row;
      const x = left + column * columnWidth;
      const y = top - 4 - (row + 1) * rowHeight;
      if (row % 2) r.rect(x, y, x + columnWidth, y + rowHeight, EVEN);
      const entry = column < columns && space.listCache[at];
      if (entry) drawEntry(r, entry, x, y, columnWidth, space, at === space._hover);
    }
    if (column > 0) r.vline(left + column * columnWidth - 1, bottom, top, rgb(100, 100, 106));
  }
  r.popClip();
  r.frame(left - 1, bottom - 1, right, top, rgb(60, 60, 64));
  if (space.listCache.length === 0) r.text('helv12', emptyText(space), left + 10, top - 20, rgb(40, 40, 40));
  scrollBar(r, space, list);
  buttons(ctx, area, block, space);
}

const emptyText = ({ libPath, mode }: FileBrowser) =>
  libPath ? 'This is no Meshwright file' : mode === 'data' ? 'Nothing here' : 'No such files here';

function drawEntry(
  r: Raster,
  entry: Entry,
  x: number,
  y: number,
  width: number,
  space: FileBrowser,
  hover: boolean,
): void {
  const { name, label = name, icon, opens, size, date } = entry;
  // A typed name marks its file even if it was not clicked, except in append mode and for entries
  // that open.
  const chosen = space.sel.has(name) || (!opens && space.mode !== 'append' && name === space.file);
  if (chosen || hover) r.rect(x, y, x + width - 1, y + 15, chosen ? CHOSEN : HOVER);
  // The first two repeat the numbers of CHOSEN and HOVER and have to change with them; the third
  // lies between the two stripe colours.
  const tint = chosen ? ([82, 92, 138] as const) : hover ? ([148, 148, 158] as const) : ([126, 126, 132] as const);
  r.pushClip(x, y, x + width, y + 14);
  r.icon(...ICON(icon), x + 3, y - 1, tint);
  r.popClip();
  const colour = chosen || opens ? rgb(255, 255, 255) : rgb(0, 0, 0);
  const right = x + width - 6;
  const detail = space.longInfo && !opens ? `${sizeText(size)}   ${date}` : '';
  if (detail) r.text('helv12', detail, right - textWidth('helv12', detail), y + 4, colour);
  // 24 is kept for the icon and its margin, and 130 more for size and date. A column 300 wide
  // leaves the name 270, or 140 with details.
  const room = right - x - 24 - (detail ? 130 : 0);
  const shown = fitText('helv12', label, room);
  // A label that does not fit is cut a second time, 8 shorter, to make room for the dots.
  r.text('helv12', shown === label ? label : `${fitText('helv12', label, room - 8)}...`, x + 22, y + 4, colour);
}

export function browserHeader(_ctx: Ctx, area: Area, block: Block, start: number): void {
  const space = area.space as FileBrowser;
  block.col = COL.GREY;
  block.quiet = true;
  let x = start;
  for (const [sort, icon, tip] of [
    ['name', 'sortAlpha', 'By name'],
    ['time', 'sortTime', 'By time'],
    ['size', 'sortSize', 'By size'],
  ] as const) {
    // Only the setting changes here; the new order appears when the next draw builds the list.
    const set = () => {
      space.sort = sort;
    };
    block.icontog({ icon: ICON(icon), x, y: 3, w: 21, h: 22, get: () => space.sort === sort, set, tip });
    x += 21;
  }
  const long = (on: boolean) => {
    space.longInfo = on;
    space.scroll = 0;
  };
  block.icontog({
    icon: ICON('longList'),
    x: x + 8,
    y: 3,
    w: 21,
    h: 22,
    get: () => space.longInfo,
    set: long,
    tip: 'Sizes and dates',
  });
  const hidden = (on: boolean) => {
    space.showHidden = on;
  };
  block.icontog({
    icon: ICON('hidden'),
    x: x + 29,
    y: 3,
    w: 21,
    h: 22,
    get: () => space.showHidden,
    set: hidden,
    tip: 'Hidden files, too',
  });
  const { sel, mode, title, listCache } = space;
  // Folders and lists to look into are not counted as files.
  const files = listCache.filter(({ opens }) => !opens).length;
  // Mentioned from two on, as in `5 files, 2 selected`.
  const chosen = sel.size > 1 ? `, ${sel.size} selected` : '';
  block.label(mode === 'data' ? 'Data of this file' : title, x + 64, 8, 0, 14);
  block.label(`${files} file${files === 1 ? '' : 's'}${chosen}`, x + 230, 8, 0, 14);
}
