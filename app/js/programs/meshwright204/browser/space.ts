import type { FileNode } from '#shell/files.ts';
import type { Area, HeaderType } from '../frame/area.ts';
import type { Entry } from './entries.ts';

type BrowserMode = 'load' | 'save' | 'append' | 'data';

export type FileFilter = RegExp | ((name: string, file: FileNode) => boolean) | null;

export interface BrowserOptions {
  mode?: BrowserMode;
  title?: string;
  /** Only files whose names match, or that pass, are listed. */
  filter?: FileFilter;
  file?: string;
  /** The folder it begins in. */
  dir?: string[] | undefined;
  /** The chosen path; appending also gives what was chosen inside that file, loading the names of all selected files. */
  onOk?(path: string, blocks?: { code: string; name: string }[], names?: readonly string[]): void;
}

/** What a file browser remembers. */
export interface FileBrowser {
  mode: BrowserMode;
  title: string;
  filter: FileFilter;
  onOk: BrowserOptions['onOk'] | null;
  file: string;
  dir: string[];
  sel: Set<string>;
  /** The first column that is shown. */
  scroll: number;
  /** The scene file that is looked into, and the kind of data that is listed. */
  libPath: string | null;
  libType: string | null;
  /** In data mode the kind that is listed. */
  dataPath: string[];
  longInfo: boolean;
  showHidden: boolean;
  sort: 'name' | 'time' | 'size';
  listCache: Entry[];
  geom: Geometry | null;
  /** What the area showed before. */
  restore: { type: string; headertype: HeaderType } | null;
  /** The entry under the pointer. */
  _hover?: number;
}

export interface Geometry {
  rowHeight: number;
  columnWidth: number;
  left: number;
  right: number;
  top: number;
  bottom: number;
  rows: number;
  columns: number;
}

/** Where the list lies in the window. */
export function geometry({ win }: Pick<Area, 'win'>, { longInfo }: Pick<FileBrowser, 'longInfo'>): Geometry {
  const rowHeight = 15;
  const columnWidth = longInfo ? 320 : 175;
  const left = win.x1 + 46;
  const right = win.x2 - 10;
  const top = win.y2 - 52;
  const bottom = win.y1 + 8;
  return {
    rowHeight,
    columnWidth,
    left,
    right,
    top,
    bottom,
    rows: Math.max(1, Math.floor((top - bottom - 4) / rowHeight)),
    columns: Math.max(1, Math.floor((right - left) / columnWidth)),
  };
}

/** The number of the entry at a point: they run down each column, then on to the next. */
export function itemAt(area: Area, x: number, y: number): number | null {
  const space = area.space as FileBrowser;
  const { rowHeight, columnWidth, left, right, top, bottom, rows, columns } = geometry(area, space);
  if (x < left || x > right || y < bottom || y > top - 4) return null;
  const column = Math.floor((x - left) / columnWidth);
  const row = Math.floor((top - 4 - y) / rowHeight);
  if (column >= columns || row >= rows) return null;
  const at = (space.scroll + column) * rows + row;
  return at < space.listCache.length ? at : null;
}
