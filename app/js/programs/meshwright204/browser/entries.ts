/*
 * Makes the rows of the file browser from three sources: folders of the virtual file system, the
 * contents of a scene file, and the data blocks in memory. `listEntries` picks the source by
 * `mode` and `libPath`, and the three give the same `Entry` form, so that drawing can treat them
 * alike. Kinds of data go by their two-letter code, from which label and icon are looked up.
 */
import type { FileNode } from '#shell/files.ts';
import { LISTS } from '../data/main.ts';
import type { Id } from '../data/types.ts';
import { libContents } from '../files/append.ts';
import { isPicture } from '../files/pictures.ts';
import type { Ctx } from '../hooks.ts';
import type { FileBrowser } from './space.ts';

export interface Entry {
  /**
   * What selection, paths and `dataPath` work with; for a kind of data this is the code, not the
   * word shown.
   */
  name: string;
  /** What is read, if not the name itself. */
  label?: string;
  /**
   * `choose` compares this with `folder` to tell a folder from a scene file that opens.
   */
  icon: string;
  /** A folder, or a list that can be looked into. */
  opens: boolean;
  /**
   * Characters of text for a file, users for a data block, and the number of blocks for a kind.
   */
  size: number;
  date: string;
}

export const kindNames: Record<string, string> = {
  SC: 'Scene',
  OB: 'Object',
  ME: 'Mesh',
  CU: 'Curve',
  MB: 'MetaBall',
  LT: 'Lattice',
  IK: 'Ika',
  MA: 'Material',
  TE: 'Texture',
  IM: 'Image',
  LA: 'Lamp',
  CA: 'Camera',
  WO: 'World',
  IP: 'Ipo',
  KE: 'Key',
  TX: 'Text',
};
const kindIcons: Record<string, string> = {
  SC: 'scene',
  OB: 'object',
  ME: 'mesh',
  CU: 'curve',
  MB: 'mball',
  LT: 'lattice',
  IK: 'ika',
  MA: 'material',
  TE: 'texture',
  IM: 'imageData',
  LA: 'lamp',
  CA: 'cameraData',
  WO: 'world',
  IP: 'ipoData',
  KE: 'key',
  TX: 'textData',
};

const icons: [RegExp, string][] = [
  [/\.mwb$/i, 'sceneFile'],
  [/\.(txt|py|dxf|wrl|obj|vid|ini|bat|log)$/i, 'textFile'],
];
/**
 * The first pattern that fits decides, and an unknown ending gets the general icon.
 */
const iconOf = (name: string) => icons.find(([ending]) => ending.test(name))?.[1] ?? 'otherFile';

const kindEntry = (code: string, count: number): Entry => ({
  name: code,
  label: kindNames[code] ?? code,
  icon: kindIcons[code] ?? 'library',
  opens: true,
  size: count,
  date: '',
});
const blockEntry = (code: string, name: string, users = 0): Entry => ({
  name,
  icon: kindIcons[code] ?? 'library',
  opens: false,
  size: users,
  date: '',
});

function fileEntry(name: string, node: FileNode): Entry {
  const opens = node.children !== undefined;
  // Only content held as text has a length here; folders and other content count as 0.
  const size = typeof node.content === 'string' ? node.content.length : 0;
  const icon = opens ? 'folder' : isPicture(name, node) ? 'pictureFile' : iconOf(name);
  return { name, icon, opens, size, date: node.date ?? '' };
}

/** "14.11.98 20:01" as a text that sorts by time. */
const timeOf = ({ date }: Entry) =>
  date.replace(/^(\d+)\.(\d+)\.(\d+)/, (_, day, month, year) => `${year.slice(-2)}${month}${day}`);

const orders: Record<FileBrowser['sort'], (a: Entry, b: Entry) => number> = {
  // Zero passes the decision on to `byName` in `files`.
  name: () => 0,
  // Newest first, as `b` is compared with `a`: `981114 20:01` comes before `981103 09:15`.
  time: (a, b) => timeOf(b).localeCompare(timeOf(a)),
  size: (a, b) => b.size - a.size,
};

function files({ dir, filter, showHidden, sort, mode }: FileBrowser): Entry[] {
  // Without a file system or with an unknown folder the list is simply empty.
  const children = window.vfs?.resolvePath(dir)?.children ?? {};
  const passes = (name: string, node: FileNode) =>
    !filter || (filter instanceof RegExp ? filter.test(name) : filter(name, node));
  // Special nodes are left out even when hidden ones are shown. Folders pass whatever the filter
  // says, or files deeper down could not be reached.
  const entries = Object.entries(children)
    .filter(([, { type, attrs }]) => type !== 'special' && (showHidden || !attrs?.hidden))
    .filter(([name, node]) => node.children !== undefined || passes(name, node))
    .map(([name, node]) => fileEntry(name, node));
  // Numbers in names compare by value, so `cup2` comes before `cup10`.
  const byName = (a: Entry, b: Entry) => a.name.localeCompare(b.name, undefined, { numeric: true });
  // Folders go first, then the chosen order, and the name settles what is equal.
  const sorted = entries.sort((a, b) => Number(b.opens) - Number(a.opens) || orders[sort](a, b) || byName(a, b));
  // A scene file opens like a folder where something is taken out of it.
  return mode === 'append' ? sorted.map((entry) => ({ ...entry, opens: true })) : sorted;
}

function library({ libPath, libType }: FileBrowser): Entry[] {
  // Contents that cannot be had become an empty list, for which the drawing has its own text.
  const contents = libContents(libPath!) ?? {};
  if (!libType) return Object.entries(contents).map(([code, names]) => kindEntry(code, names.length));
  return (contents[libType] ?? []).map((name) => blockEntry(libType, name));
}

function data(ctx: Ctx, [kind]: readonly string[]): Entry[] {
  if (kind) return (ctx.main.list(kind) as Id[]).map(({ name, us }) => blockEntry(kind, name, us));
  // Kinds without blocks are not offered, and `SR` is left out even if it has some.
  const kinds = Object.keys(LISTS).filter((code) => code !== 'SR' && ctx.main.list(code).length > 0);
  return kinds.map((code) => kindEntry(code, ctx.main.list(code).length));
}

/** What the browser lists, in its order. */
export function listEntries(ctx: Ctx, space: FileBrowser): Entry[] {
  // Tested before `libPath`, since this mode reads memory and no files.
  if (space.mode === 'data') return data(ctx, space.dataPath);
  return space.libPath ? library(space) : files(space);
}
