import { writeFileDate } from '../lib/file-date.ts';
import type { Lifetime } from '../lib/lifetime.ts';
import { Listeners } from '../lib/listeners.ts';
import { watchRefusals } from '../lib/stored.ts';
import { baseTree } from './files/base-tree.ts';
import { type CdRomState, discLabel, discState, keepCdRom, readCdRom } from './files/cd-rom.ts';
import { connectFolders, connectNetwork, hasComputedChildren } from './files/computed-folders.ts';
import { displayName } from './files/display-names.ts';
import { appForName, iconForName } from './files/kinds.ts';
import { LargeContents } from './files/large-contents.ts';
import {
  type Children,
  childOf,
  type FileNode,
  type FilePath,
  freeName,
  putChild,
  type RecycledItem,
  snapshot,
} from './files/node.ts';
import { repair } from './files/repair.ts';
import { StoredTree, storageKey } from './files/stored-tree.ts';
import { tellAboutDisk, tellOfRefusal } from './files/trouble.ts';
import { watchSafety } from './safe-storage.ts';
import { registerSavedKeys } from './saved-keys.ts';

export type { CdRomState } from './files/cd-rom.ts';
export type { Children, FileAttributes, FileNode, FilePath, NodeType, RecycledItem } from './files/node.ts';
export { freeName } from './files/node.ts';

export const paths = {
  documents: ['My Computer', 'C:', 'My Documents'],
  downloads: ['My Computer', 'C:', 'My Documents', 'Downloads'],
  pictures: ['My Computer', 'C:', 'My Documents', 'Мои рисунки'],
  system: ['My Computer', 'C:', 'ORVANE'],
  programs: ['My Computer', 'C:', 'Program Files'],
  games: ['My Computer', 'C:', 'Games'],
};

/** An item of a folder as lists show it: a copy of its record with the key under which the folder holds it. */
export type FolderItem = FileNode & { key: string };

const specialEntries = ['My Computer', 'Recycle Bin', 'Network Neighborhood'];
/** A batch file can make folders within folders until nothing gets through them any more. */
const longestPath = 100;
const now = (): string => writeFileDate(new Date());

export class VirtualFileSystem {
  root: FileNode;
  cdRomState: CdRomState;
  private readonly storage: StoredTree;
  private readonly listeners = new Listeners();
  /** What the records held before the changes that are being made together. */
  private before: Map<object, () => void> | undefined;

  constructor(storage = new StoredTree(new LargeContents())) {
    this.storage = storage;
    this.cdRomState = readCdRom();
    this.root = storage.load() ?? baseTree();
    this.ensureIntegrity();
  }

  /** The live record at a path, or null. */
  resolvePath(path?: FilePath | null): FileNode | null {
    let node = this.root;
    const keys = path?.[0] === 'Desktop' && !childOf(node.children, 'Desktop') ? path.slice(1) : (path ?? []);
    for (const key of keys) {
      const next = findChild(node.children, key);
      if (!next) return null;
      node = next;
    }
    return node;
  }
  getNode(path?: FilePath | null): FileNode | null {
    return this.resolvePath(path);
  }

  readFile(folder: FilePath, name: string): string | null {
    return findChild(this.resolvePath(folder)?.children, name)?.content ?? null;
  }

  /** Creates or replaces exactly this child; `content` is a text or a whole record. */
  writeFile(folder: FilePath, name: string, content: string | Partial<FileNode>, app = appForName(name)): boolean {
    const children = this.writableChildren(folder);
    if (!children) return false;
    const old = childOf(children, name);
    const attrs = old?.attrs && { attrs: old.attrs }; // A hidden file stays hidden.
    const node: FileNode =
      typeof content === 'string'
        ? { type: 'file', name, icon: iconForName(name), ...(app && { app }), ...attrs, content, date: now() }
        : { type: 'file', ...content, name };
    if (folder.length > longestPath) {
      tellAboutDisk('disk.tooDeep');
      return false;
    }
    if (old?.children && !node.children) return false; // A file never takes the place of a whole folder.
    if (old?.attrs?.readonly) {
      tellAboutDisk('disk.fileReadOnly');
      return false;
    }
    if (typeof content === 'string' && !fitsOn(folder, { ...node, key: name }, old)) {
      tellAboutDisk('disk.noRoom');
      return false;
    }
    if (old) this.storage.replace(old, node);
    return this.change([children], () => putChild(children, name, node));
  }

  /** Never replaces: a second file of the same name gets a number. A folder that is gone is made again. */
  createFile(folder: FilePath, name: string, content: string, icon = iconForName(name)): boolean {
    const free = freeName(ensureFolder(folder, this)?.children, name);
    const app = appForName(name);
    return this.writeFile(folder, free, { type: 'file', icon, ...(app && { app }), content, date: now() });
  }

  /**
   * For whoever puts a file into somebody's folder: nothing that lies there is written over. An equal file stays as it
   * is, any other leaves its name, and the new one takes the next free one. A folder that is gone is made again. Answers
   * the name under which it lies; nothing when the disk refused, which it has said by itself.
   */
  keepFile(
    folder: FilePath,
    name: string,
    content: string | Partial<FileNode>,
    app = appForName(name),
  ): string | undefined {
    const children = ensureFolder(folder, this)?.children;
    const isTaken = (wanted: string) => {
      const there = findChild(children, wanted);
      return there !== undefined && !isEqual(there, content);
    };
    const place = freeName(children, name, isTaken);
    return findKey(children, place) ?? (this.writeFile(folder, place, content, app) ? place : undefined);
  }

  /** Answers false when something of that name is there already. */
  createFolder(folder: FilePath, name: string): boolean {
    if (!name || this.exists(folder, name)) return false;
    return this.writeFile(folder, name, { type: 'folder', icon: 'folder', children: {}, date: now() });
  }
  mkdir(folder: FilePath, name: string): boolean {
    return this.createFolder(folder, name);
  }

  exists(folder: FilePath, name: string): boolean {
    return childOf(this.resolvePath(folder)?.children, name) !== undefined;
  }

  list(folder: FilePath): FolderItem[] {
    return Object.entries(this.resolvePath(folder)?.children ?? {}).map(([key, node]) => ({ ...node, key }));
  }

  /** To the recycle bin, or with `false` for good. */
  deleteItem(folder: FilePath, key: string, toRecycleBin = true): boolean {
    const children = this.writableChildren(folder);
    const node = childOf(children, key);
    if (!children || !node || ['drive', 'special'].includes(node.type)) return false;
    const item = { name: node.name ?? key, key, node, path: [...folder], deleted: new Date().toISOString() };
    return this.change([children], () => {
      delete children[key];
      if (toRecycleBin) this.fillBin([...this.getRecycleBinItems(), item]);
    });
  }

  /** Answers false when something else has that name already. */
  renameItem(folder: FilePath, oldKey: string, newName: string): boolean {
    const children = this.writableChildren(folder);
    const node = childOf(children, oldKey);
    if (!children || !node || !newName || ['drive', 'special'].includes(node.type)) return false;
    if (newName !== oldKey && childOf(children, newName)) return false;
    return this.change([children, node], () => {
      node.name = newName;
      delete children[oldKey];
      putChild(children, newName, node);
    });
  }

  getDesktopItems(): FolderItem[] {
    return this.list([]).filter(({ key }) => !specialEntries.includes(key));
  }

  getNodeDisplayName(node?: FileNode, key?: string): string | undefined {
    const isDisc = node?.type === 'drive' && (key ?? node.name) === 'D:' && this.cdRomState.inserted;
    return isDisc ? discLabel(this.cdRomState) : displayName(node, key);
  }

  getRecycleBinItems(): RecycledItem[] {
    return childOf(this.root.children, 'Recycle Bin')?.items ?? [];
  }

  /** The item itself, or the one last deleted under a name, goes back; its folder is made again when it is gone. */
  restoreRecycleBinItem(wanted: string | RecycledItem): { success: boolean } {
    const items = this.getRecycleBinItems();
    const isWanted = (item: RecycledItem) =>
      typeof wanted === 'string' ? item.name === wanted : isSameItem(item, wanted);
    const item = items.findLast(isWanted);
    if (!item) return { success: false };
    const children = ensureFolder(item.path, this)?.children ?? this.root.children ?? {};
    const success = this.change([children, item.node], () => {
      const key = freeName(children, item.key);
      if (key !== item.key) item.node.name = key;
      putChild(children, key, item.node);
      this.fillBin(items.filter((other) => other !== item));
    });
    return { success };
  }

  /** Drops items of the recycle bin for good. */
  removeFromRecycleBin(removed: readonly RecycledItem[]): boolean {
    const stays = (item: RecycledItem) => !removed.some((each) => isSameItem(item, each));
    return this.change([], () => this.fillBin(this.getRecycleBinItems().filter(stays)));
  }

  emptyRecycleBin(): boolean {
    if (!childOf(this.root.children, 'Recycle Bin')) return false;
    const removed = [...this.getRecycleBinItems()];
    if (!this.change([], () => this.fillBin([]))) return false;
    window.soundSys?.playRecycle();
    window.appPinnet?.onRecycleBinEmptied?.(removed);
    return true;
  }

  isCdRomInserted(): boolean {
    return this.cdRomState.inserted;
  }

  /** `insertCdRom('D:', disc)` or `insertCdRom(disc)`. */
  insertCdRom(drive: string, disc = drive): boolean {
    return this.changeDisc(discState(disc));
  }

  ejectCdRom(): boolean {
    return this.changeDisc({ ...this.cdRomState, inserted: false });
  }

  /** Answers whether the disk really holds the tree as it is now. A program that changes records itself calls this. */
  saveToStorage(): boolean {
    const kept = this.storage.save(this.root);
    if (!kept) tellAboutDisk('disk.full');
    else this.listeners.tell();
    return kept;
  }
  save(): boolean {
    return this.saveToStorage();
  }

  /** Takes over what another window of this machine has just saved, or the next save here would undo it. */
  async followOtherWindow(text: string): Promise<void> {
    if (!(await this.storage.follow(this.root, text))) return;
    this.listeners.tell();
    window.desktop?.renderIcons?.();
  }

  /** For windows that show files: called after each change that was kept, until the life ends. */
  onChange(listener: () => void, life: Lifetime): void {
    this.listeners.add(listener, life);
  }

  ensureIntegrity(): void {
    try {
      const repaired = repair(this.root);
      connectNetwork(this); // Network Neighborhood shows the machines that are there.
      connectFolders(this);
      this.labelDisc();
      if (repaired) this.saveToStorage();
    } catch (error) {
      console.error('ensureIntegrity error:', error);
    }
  }

  private labelDisc(): void {
    const drive = this.resolvePath(['My Computer', 'D:']);
    if (drive) drive.volumeLabel = this.cdRomState.inserted ? this.cdRomState.volumeLabel : '';
  }

  private changeDisc(state: CdRomState): boolean {
    this.cdRomState = state;
    this.labelDisc();
    window.appExplorer?.refresh?.();
    window.taskbar?.tray?.updateCdRomTray();
    return keepCdRom(state);
  }

  /** Nothing can be written on discs, into the network and into the control panel. */
  isReadOnly(folder: FilePath): boolean {
    return folder.some((_, depth) => {
      const node = this.resolvePath(folder.slice(0, depth + 1));
      return node !== null && hasComputedChildren(node);
    });
  }

  /** The children of a folder that may be written to. */
  private writableChildren(folder: FilePath): Children | undefined {
    if (!this.isReadOnly(folder)) {
      const node = this.resolvePath(folder);
      if (node?.type === 'briefcase') node.children ??= {}; // It is a folder from the first thing that is put into it.
      return node?.children;
    }
    tellAboutDisk('disk.readOnly');
    return undefined;
  }

  /**
   * Makes many changes as one: saved once at the end and, refused by the disk, all taken back. Answers false when the
   * disk or one of the changes refused.
   */
  together(edits: () => boolean): boolean {
    if (this.before) return edits();
    const before = new Map<object, () => void>();
    const wasEmpty = this.getRecycleBinItems().length === 0;
    let isWhole = false;
    this.before = before;
    try {
      isWhole = edits();
    } finally {
      this.before = undefined;
    }
    if (before.size > 0 && !this.saveToStorage()) {
      for (const putBack of before.values()) putBack();
      return false;
    }
    // Until the desktop is built, that name stands for the page's element of this id.
    const isOnDesktop = before.has(this.root.children!) || wasEmpty !== (this.getRecycleBinItems().length === 0);
    if (isOnDesktop) window.desktop?.renderIcons?.();
    return isWhole;
  }

  /** Runs an edit of these records and of the recycle bin. */
  private change(records: object[], edit: () => void): boolean {
    return this.together(() => {
      const bin = childOf(this.root.children, 'Recycle Bin');
      for (const record of bin ? [...records, bin] : records) {
        if (!this.before?.has(record)) this.before?.set(record, snapshot(record));
      }
      edit();
      return true;
    });
  }

  private fillBin(items: RecycledItem[]): void {
    const bin = childOf(this.root.children, 'Recycle Bin');
    if (!bin) return;
    bin.items = items;
    bin.icon = items.length > 0 ? 'recycle-bin' : 'recycle-bin-empty';
  }
}

/** After another window has saved, the bin holds the same things in records of their own. */
const isSameItem = (a: RecycledItem, b: RecycledItem): boolean =>
  a === b || (a.key === b.key && a.deleted === b.deleted && a.path.join('\\') === b.path.join('\\'));

/** A floppy is soon full. What is written takes the room of what it replaces. */
function fitsOn([place, drive]: FilePath, file: FolderItem, old: FileNode | undefined): boolean {
  if (place !== 'My Computer' || drive !== 'A:') return true;
  const sizeOf = (item: FolderItem) => window.appExplorer?.roomFor?.([item], drive);
  const room = sizeOf(file);
  const freed = old ? (sizeOf({ ...old, key: file.key })?.needed ?? 0) : 0;
  return !room || room.needed <= room.free + freed;
}

/** The date tells nothing of what a file holds, nor does what the user has done with it in its properties. */
function isEqual(there: FileNode, content: string | Partial<FileNode>): boolean {
  if (typeof content === 'string') return !there.children && there.content === content;
  const fields = Object.entries(content).filter(([field]) => !['date', 'name', 'attrs'].includes(field));
  return fields.every(([field, value]) => JSON.stringify(there[field]) === JSON.stringify(value));
}

/** The name as the folder has it: exactly that one, else one that differs in case. */
export function findKey(children: Children | undefined, key: string): string | undefined {
  if (!children || childOf(children, key)) return children && key;
  const wanted = key.toLowerCase();
  return Object.keys(children).find((candidate) => candidate.toLowerCase() === wanted);
}

function findChild(children: Children | undefined, key: string): FileNode | undefined {
  const found = findKey(children, key);
  return found === undefined ? undefined : childOf(children, found);
}

/** The folder at a path, made with all that is missing on the way; nothing where no folder can be. */
export function ensureFolder(path: FilePath, disk: VirtualFileSystem = vfs): FileNode | null {
  for (const [depth, key] of path.entries()) {
    const parent = path.slice(0, depth);
    if (!disk.resolvePath([...parent, key]) && !disk.createFolder(parent, key)) return null;
  }
  const folder = disk.resolvePath(path);
  return folder?.children ? folder : null;
}

registerSavedKeys('files', {
  title: ['Файлы и папки', 'Files and folders'],
  group: 'system',
  keys: ['orvane_cdrom_state'],
  prefixes: ['orvane_vfs_data'],
  databases: ['orvane_files'],
});

const contents = new LargeContents();
const tellOfWriting = (success: boolean) => tellAboutDisk(success ? 'disk.writeDone' : 'disk.writeFailed');
const storage = new StoredTree(contents, tellOfWriting);
watchSafety(tellOfWriting);
watchRefusals(tellOfRefusal);
const patience = 3000;

// Everything is in memory before anybody reads. A database that hangs must not stop the machine: its files come later.
const reading = StoredTree.needsContents() ? contents.read().catch(console.error) : Promise.resolve();
await Promise.race([reading, new Promise((resolve) => setTimeout(resolve, patience))]);
export const vfs = new VirtualFileSystem(storage);
reading.then(() => storage.fill(vfs.root));
window.addEventListener('beforeunload', (event) => storage.isUnsafe && event.preventDefault());
window.addEventListener('storage', ({ key, newValue }) => {
  if (key === storageKey && newValue !== null) vfs.followOtherWindow(newValue).catch(console.error);
});

declare global {
  interface Window {
    vfs: VirtualFileSystem;
  }
}
window.vfs = vfs;
