/*
 * Changes the state of a file browser: opens it in an area, moves between folders and lists,
 * selects entries and ends with or without a result. `start` notes in `restore` what the area
 * showed and keeps the `onOk` callback; `execute` reads the choice, lets `close` put the area back
 * and then calls `onOk`. Moving to another place goes through `fromStart`, which drops the scroll,
 * selection and hover of the old list.
 */
import type { SceneObject } from '../data/types.ts';
import { ensureDir, folderExists } from '../files/disk.ts';
import { DEFAULT_DIR, partsToPath, pathToParts } from '../files/paths.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { error, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import type { Entry } from './entries.ts';
import type { BrowserOptions, FileBrowser } from './space.ts';

const spaceOf = (area: Area) => area.space as FileBrowser;

/**
 * `dir` is copied because `goParent` pops it in place, which would otherwise shorten the shared
 * `DEFAULT_DIR`.
 */
export const newBrowser = (): FileBrowser => ({
  mode: 'data',
  title: 'LOAD FILE',
  filter: null,
  onOk: null,
  file: '',
  dir: [...DEFAULT_DIR],
  sel: new Set(),
  scroll: 0,
  libPath: null,
  libType: null,
  dataPath: [],
  longInfo: false,
  showHidden: false,
  sort: 'name',
  listCache: [],
  geom: null,
  restore: null,
});

/** The area under the pointer if a list has room there, else the largest one. */
function hostArea(ctx: Ctx): Area | null {
  const fits = (area: Area | undefined) => area && area.type !== 'info' && area.winx > 380 && area.winy > 150;
  const under = ctx.screen.areaAt(...ctx.mouse);
  if (fits(under)) return under!;
  const size = ({ winx, winy }: Area) => winx * winy;
  // `filter` makes a new array, so sorting leaves the order of the screen's own areas alone. With
  // nothing but info areas the result is null, and `start` gives up.
  return ctx.screen.shown.filter(({ type }) => type !== 'info').sort((a, b) => size(b) - size(a))[0] ?? null;
}

/** Turns an area into a file browser until a file is chosen. */
export function start(ctx: Ctx, options: BrowserOptions = {}): void {
  // Nothing but the preferences is seen: they make room.
  const { full, shown } = ctx.screen;
  if (full && shown.every(({ type }) => type === 'info')) ctx.toggleFull(full);
  // A browser that still has something to restore is used again. Its `restore` is carried over, so
  // closing leads back to what was there before the first of the two.
  const open = ctx.screen.shown.find(({ type, space }) => type === 'file' && (space as FileBrowser)?.restore);
  const area = open ?? hostArea(ctx);
  if (!area) return;
  const { mode = 'load', title = 'LOAD FILE', filter = null, onOk = null, file = '', dir } = options;
  const before = area.spaces.file as FileBrowser | undefined;
  const restore = open ? before!.restore : { type: area.type, headertype: area.headertype };
  // Has to follow the line that fills `restore`: `close` can then hide the header again.
  if (area.headertype === 'none') area.headertype = 'bottom';
  ctx.setSpaceType(area, 'file');
  // The view settings survive from the area's last browser; folder, selection and scroll start
  // anew.
  const { longInfo = false, showHidden = false, sort = 'name' } = before ?? {};
  area.space = { ...newBrowser(), longInfo, showHidden, sort, mode, title, filter, onOk, file, restore };
  // A folder that does not exist is ignored, and the default one stays.
  if (dir && folderExists(dir)) spaceOf(area).dir = [...dir];
  ctx.redrawAll();
}

const fromStart = (space: FileBrowser) => {
  space.scroll = 0;
  space.sel.clear();
  delete space._hover;
};

/**
 * Climbs one level at a time. From the meshes inside a scene file the first call leads to its
 * kinds, the second to the folder holding the file, the third to that folder's parent. The first
 * part of `dir` is kept.
 */
export function goParent(ctx: Ctx, area: Area): void {
  const space = spaceOf(area);
  if (space.mode === 'data') space.dataPath.pop();
  else if (space.libType) space.libType = null;
  else if (space.libPath) space.libPath = null;
  else if (space.dir.length > 1) space.dir.pop();
  fromStart(space);
  ctx.redraw(area);
}

function showFolder(ctx: Ctx, area: Area, dir: string[]): void {
  const space = spaceOf(area);
  space.dir = dir;
  space.libPath = space.libType = null;
  fromStart(space);
  ctx.redraw(area);
}

/** Goes to a folder that was typed; one that does not exist can be made. */
export async function setDir(ctx: Ctx, area: Area, text: string): Promise<void> {
  const dir = pathToParts(text);
  if (!folderExists(dir)) {
    if (!(await okee(ctx, `Makedir ${text}`))) return;
    if (!ensureDir(dir)) {
      error(ctx, `Can't make ${text}`);
      return;
    }
  }
  // Reached only with a folder that exists or was just made; a refusal or a failure leaves the
  // browser where it was.
  showFolder(ctx, area, dir);
}

const places = [
  ['My Computer', 'C:'],
  DEFAULT_DIR,
  [...DEFAULT_DIR, 'Downloads'],
  ['My Computer', 'C:', 'Program Files'],
  ['My Computer', 'D:'],
];

export async function recentMenu(ctx: Ctx, area: Area): Promise<void> {
  const choice = await popupMenu(ctx, `DIRECTORIES %t|${places.map(partsToPath).join('|')}`);
  // The menu rows follow `places`, so the choice is an index into it. The copy protects the entry
  // from the `pop` in `goParent`.
  if (choice !== null && places[choice]) showFolder(ctx, area, [...places[choice]]);
}

/**
 * Puts back what the area showed before. A browser without `restore`, such as one made by
 * `newBrowser` alone, stays open and is only redrawn.
 */
export function close(ctx: Ctx, area: Area): void {
  const space = spaceOf(area);
  const { restore } = space;
  // Without this, `start` would later take the old space for a browser that is still waiting.
  space.restore = null;
  space.onOk = null;
  if (restore) {
    ctx.setSpaceType(area, restore.type);
    area.headertype = restore.headertype;
    area.layout();
  }
  ctx.redrawAll();
}

/** Ends the browser with what is chosen. */
export function execute(ctx: Ctx, area: Area): void {
  // `onOk` has to be taken out here, because `close` sets it to null on the space.
  const { mode, onOk, file, dir, sel, libPath, libType, listCache } = spaceOf(area);
  if (mode === 'data') {
    close(ctx, area);
    return;
  }
  if (mode === 'append') {
    // Selected names come first; the typed name counts only when nothing is selected.
    const names = sel.size > 0 ? [...sel] : file ? [file] : [];
    if (!libPath || !libType || names.length === 0) {
      error(ctx, 'No files selected');
      return;
    }
    close(ctx, area);
    onOk?.(
      libPath,
      names.map((name) => ({ code: libType, name })),
    );
    return;
  }
  if (mode === 'load' && !file) {
    error(ctx, 'No files selected');
    return;
  }
  // If the named file is part of the selection, the whole selection goes along in the order of the
  // list, not of the clicks. A typed name outside it goes alone.
  const names = sel.has(file) ? listCache.flatMap(({ name }) => (sel.has(name) ? [name] : [])) : [file];
  close(ctx, area);
  // Called after `close`, so the callback finds the area restored and can open a browser of its
  // own.
  onOk?.(partsToPath(dir) + file, undefined, names);
}

/** A click on an entry: folders and lists open, names are taken over; `more` adds to what is selected. */
export function choose(ctx: Ctx, area: Area, entry: Entry, more = false): void {
  const space = spaceOf(area);
  const { name, opens } = entry;
  if (opens && space.mode === 'data') space.dataPath = [name];
  else if (opens && space.libPath) space.libType = name;
  else if (opens && entry.icon !== 'folder') space.libPath = partsToPath(space.dir) + name;
  else if (opens) space.dir = [...space.dir, name];
  if (opens) {
    fromStart(space);
  } else {
    const had = space.sel.has(name);
    if (!more) space.sel.clear();
    if (more && had) space.sel.delete(name);
    else space.sel.add(name);
    space.file = name;
    if (space.mode === 'data' && space.dataPath[0] === 'OB') selectObjects(ctx, space.sel);
  }
  ctx.redraw(area);
}

function selectObjects(ctx: Ctx, names: ReadonlySet<string>): void {
  const isChosen = ({ name }: SceneObject) => names.has(name);
  for (const base of ctx.scene.bases) base.sel = isChosen(base.object);
  // The last selected object in scene order becomes active; with none selected the active one
  // stays.
  ctx.scene.basact = ctx.scene.bases.findLast(({ sel }) => sel) ?? ctx.scene.basact;
  MW204.Buts.activeChanged(ctx);
  ctx.redrawAll();
}

/** `cup.mwb`, `cup2.mwb`, `cup3.mwb`: the next number in the typed name, or the one before. */
export function countName(ctx: Ctx, area: Area, by: 1 | -1): void {
  const space = spaceOf(area);
  // `cup12.mwb` splits into `cup`, `12` and `.mwb`; the lazy stem leaves the trailing digits to
  // the second group.
  const [, stem = '', digits = '', ending = ''] = /^(.*?)(\d*)(\.[^.]*)?$/.exec(space.file) ?? [];
  // A name without digits counts as 1, so `cup.mwb` goes up to `cup2.mwb`. Padding keeps the
  // width: `cup009` becomes `cup010`. A result of zero or an empty stem leaves the name as it is.
  const next = (digits ? Number(digits) : 1) + by;
  if (stem && next > 0) space.file = `${stem}${String(next).padStart(digits.length, '0')}${ending}`;
  ctx.redraw(area);
}
