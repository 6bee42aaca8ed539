import { readStored, writeStored } from '../lib/stored.ts';
import { defaultTree } from './files/default-tree.ts';
import { iconForName } from './files/kinds.ts';
import { t } from './texts.ts';

export type NodeType =
  'folder' | 'file' | 'drive' | 'special' | 'executable' | 'app' | 'shortcut' | 'briefcase' | 'action';

export type Children = Record<string, FileNode>;

/** A record of the disk's tree. Programs may add fields of their own, as long as they survive JSON. */
export interface FileNode {
  type: NodeType;
  /** The displayed name, normally also the key among its folder's children. */
  name?: string;
  icon?: string;
  /** Id of the program that opens it. */
  app?: string;
  /** Text, markup or a data address; of a link `action:ID` or `run:COMMAND LINE`. */
  content?: string;
  children?: Children;
  /** Displayed size with its unit (B, KB, MB). */
  size?: string;
  date?: string;
  targetPath?: FilePath;
  files?: unknown[];
  isShortcut?: boolean;
  requiresInstalled?: string;
  items?: RecycledItem[];
  dynamic?: boolean;
  comment?: string;
  volumeLabel?: string;
  [field: string]: unknown;
}

/** Child keys from the root on, such as `['My Computer', 'C:', 'My Documents']`. */
export type FilePath = string[];

export interface RecycledItem {
  name: string;
  key: string;
  node: FileNode;
  path: FilePath;
  deleted: string;
}

export interface CdRomState {
  inserted: boolean;
  discId: string;
  label: string;
  volumeLabel: string;
}

export const paths = {
  documents: ['My Computer', 'C:', 'My Documents'],
  downloads: ['My Computer', 'C:', 'My Documents', 'Downloads'],
  pictures: ['My Computer', 'C:', 'My Documents', 'Мои рисунки'],
  system: ['My Computer', 'C:', 'ORVANE'],
  programs: ['My Computer', 'C:', 'Program Files'],
  games: ['My Computer', 'C:', 'Games'],
};

const treeKey = 'orvane_vfs_data';
const discKey = 'orvane_cdrom_state';
const specialEntries = ['My Computer', 'Recycle Bin', 'Network Neighborhood'];

const childOf = (children: Children | undefined, key: string): FileNode | undefined =>
  children && Object.hasOwn(children, key) ? children[key] : undefined;

/** A plain assignment would take a file called `__proto__` for something else. */
function putChild(children: Children, key: string, node: FileNode): void {
  Object.defineProperty(children, key, { value: node, enumerable: true, configurable: true, writable: true });
}

export class VirtualFileSystem {
  root: FileNode;
  cdRomState: CdRomState;

  constructor() {
    this.cdRomState = readStored(discKey, {
      inserted: true,
      discId: 'playmoor_09_1998',
      label: 'Playmoor (D:)',
      volumeLabel: 'PLAYMOOR_09_98',
    });
    const stored = readStored<{ tree?: FileNode }>(treeKey, {}, (_, tree) => ({ tree: tree as FileNode }));
    this.root = stored.tree?.children ? stored.tree : defaultTree();
  }

  /** The live record at a path, or null. */
  resolvePath(path?: FilePath | null): FileNode | null {
    let node = this.root;
    const keys = path?.[0] === 'Desktop' && !childOf(node.children, 'Desktop') ? path.slice(1) : (path ?? []);
    for (const key of keys) {
      const children = node.children;
      if (!children) return null;
      const wanted = key.toLowerCase();
      const next =
        childOf(children, key) ?? children[Object.keys(children).find((k) => k.toLowerCase() === wanted) ?? ''];
      if (!next) return null;
      node = next;
    }
    return node;
  }
  getNode(path?: FilePath | null): FileNode | null {
    return this.resolvePath(path);
  }

  readFile(folder: FilePath, name: string): string | null {
    return childOf(this.resolvePath(folder)?.children, name)?.content ?? null;
  }

  /** Creates or replaces exactly this child; `content` is a text or a whole record. */
  writeFile(folder: FilePath, name: string, content: string | Partial<FileNode>, app?: string): boolean {
    const children = this.resolvePath(folder)?.children;
    if (!children) return false;
    const node: FileNode =
      typeof content === 'string'
        ? { type: 'file', name, icon: iconForName(name), content, ...(app && { app }) }
        : { type: 'file', ...content, name };
    putChild(children, name, node);
    return this.saveToStorage();
  }

  createFile(folder: FilePath, name: string, content: string, icon = iconForName(name)): boolean {
    if (this.exists(folder, name)) return false;
    return this.writeFile(folder, name, { type: 'file', icon, content });
  }

  createFolder(folder: FilePath, name: string): boolean {
    if (this.exists(folder, name)) return false;
    return this.writeFile(folder, name, { type: 'folder', icon: 'folder', children: {} });
  }
  mkdir(folder: FilePath, name: string): boolean {
    return this.createFolder(folder, name);
  }

  exists(folder: FilePath, name: string): boolean {
    return childOf(this.resolvePath(folder)?.children, name) !== undefined;
  }

  list(folder: FilePath): (FileNode & { key: string })[] {
    return Object.entries(this.resolvePath(folder)?.children ?? {}).map(([key, node]) => ({ ...node, key }));
  }

  deleteItem(folder: FilePath, key: string, toRecycleBin = true): boolean {
    const parent = this.resolvePath(folder);
    const node = childOf(parent?.children, key);
    if (!parent?.children || !node) return false;
    delete parent.children[key];
    const bin = childOf(this.root.children, 'Recycle Bin');
    if (toRecycleBin && bin) {
      const item = { name: node.name ?? key, key, node, path: [...folder], deleted: new Date().toISOString() };
      bin.items = [...(bin.items ?? []), item];
      bin.icon = 'recycle-bin';
    }
    return this.saveToStorage();
  }

  renameItem(folder: FilePath, oldKey: string, newName: string): boolean {
    const children = this.resolvePath(folder)?.children;
    const node = childOf(children, oldKey);
    if (!children || !node) return false;
    if (newName !== oldKey && childOf(children, newName)) return false;
    delete children[oldKey];
    node.name = newName;
    putChild(children, newName, node);
    return this.saveToStorage();
  }

  getDesktopItems(): (FileNode & { key: string })[] {
    return this.list([]).filter(({ key }) => !specialEntries.includes(key));
  }

  getNodeDisplayName(node: FileNode | undefined, key?: string): string {
    const text = `disk.${key ?? node?.name}`;
    const translated = t(text);
    return translated === text ? (node?.name ?? key ?? '') : translated;
  }

  getRecycleBinItems(): RecycledItem[] {
    return childOf(this.root.children, 'Recycle Bin')?.items ?? [];
  }

  restoreRecycleBinItem(name: string): { success: boolean } {
    const items = this.getRecycleBinItems();
    const item = items.find((candidate) => candidate.name === name);
    const children = item && this.resolvePath(item.path)?.children;
    if (!children || childOf(children, item.key)) return { success: false };
    items.splice(items.indexOf(item), 1);
    putChild(children, item.key, item.node);
    return { success: this.saveToStorage() };
  }

  emptyRecycleBin(): boolean {
    const bin = childOf(this.root.children, 'Recycle Bin');
    if (!bin) return false;
    bin.items = [];
    bin.icon = 'recycle-bin-empty';
    return this.saveToStorage();
  }

  isCdRomInserted(): boolean {
    return this.cdRomState.inserted;
  }

  insertCdRom(driveOrDisc: string, disc = driveOrDisc): boolean {
    this.cdRomState = { ...this.cdRomState, inserted: true, discId: disc };
    return writeStored(discKey, this.cdRomState);
  }

  ejectCdRom(): boolean {
    this.cdRomState = { ...this.cdRomState, inserted: false };
    return writeStored(discKey, this.cdRomState);
  }

  /** For programs that changed records directly. */
  saveToStorage(): boolean {
    return writeStored(treeKey, this.root);
  }
  save(): boolean {
    return this.saveToStorage();
  }

  ensureIntegrity(): void {}
  installNetworkNode(): void {}
}

export const vfs = new VirtualFileSystem();
window.vfs = vfs;

declare global {
  interface Window {
    vfs: VirtualFileSystem;
  }
}
