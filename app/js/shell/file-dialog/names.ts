import { wildcard } from '../../lib/wildcard.ts';
import { displayName } from '../files/display-names.ts';
import { type Children, childOf, type FileNode, type FilePath } from '../files/node.ts';
import { compareNames } from '../name-order.ts';

export interface FileFilter {
  /** The text shown in the list of file types. */
  label: string;
  /** Endings without the point, in lower case; `['*']` stands for every file. */
  exts: readonly string[];
}

const holders = new Set(['folder', 'drive', 'special', 'briefcase']);

/** Whether one goes into it instead of choosing it. */
export const isFolder = (node: FileNode): boolean => node.children !== undefined || holders.has(node.type);

const endingOf = (name: string): string => (name.lastIndexOf('.') > 0 ? name.slice(name.lastIndexOf('.') + 1) : '');

export const passes = ({ exts }: FileFilter, name: string): boolean =>
  exts.includes('*') || exts.includes(endingOf(name).toLowerCase());

/** The places of the machine stand above the drives, these above what else is there. */
const ranks = ['My Computer', 'Network Neighborhood', 'drive'];
const rankOf = (key: string, { type }: FileNode): number => {
  const rank = ranks.indexOf(type === 'special' ? key : type);
  return rank === -1 ? ranks.length : rank;
};

/**
 * The keys to show: folders first, then the files that pass; a typed pattern counts in place of the file type. Nothing is
 * opened from the recycle bin or saved into it.
 */
export function listed(children: Children, filter: FileFilter | undefined, pattern?: string): string[] {
  const typed = pattern && wildcard(pattern === '*.*' ? '*' : pattern);
  const fits = (name: string) => (typed ? typed.test(name) : !filter || passes(filter, name));
  const labelOf = (key: string) => (children[key]?.type === 'drive' ? key : (displayName(children[key], key) ?? key));
  const keys = Object.keys(children)
    .filter((key) => children[key]!.type !== 'special' || children[key]!.children)
    .sort((a, b) => rankOf(a, children[a]!) - rankOf(b, children[b]!) || compareNames(labelOf(a), labelOf(b)));
  const folders = keys.filter((key) => isFolder(children[key]!));
  const files = keys.filter((key) => !isFolder(children[key]!) && fits(children[key]!.name ?? key));
  return [...folders, ...files];
}

/** The base name, or with the first number from 2 on that makes it new. */
export function newFolderName(base: string, children: Children): string {
  let name = base;
  for (let count = 2; childOf(children, name); count++) name = `${base} (${count})`;
  return name;
}

export const canMakeFolder = (path: FilePath): boolean => path[0] === 'My Computer' && path.length > 1;

/** What the user means by a typed text. */
export type Typed =
  | { kind: 'nothing' }
  | { kind: 'pattern'; pattern: string }
  | { kind: 'folder'; path: FilePath }
  | { kind: 'file'; path: FilePath; key: string }
  | { kind: 'new'; path: FilePath; name: string }
  | { kind: 'bad' };

const findKey = (children: Children, name: string): string | undefined => {
  if (childOf(children, name)) return name;
  const wanted = name.toLowerCase();
  return Object.keys(children).find((key) => key.toLowerCase() === wanted);
};

/** Reads a name, a pattern, or a way such as `..\Letters\mother.txt` and `C:\ORVANE`, from the folder shown. */
export function interpret(
  typed: string,
  here: FilePath,
  childrenAt: (path: FilePath) => Children | undefined,
  filter?: FileFilter,
): Typed {
  const text = typed.trim().replace(/^"(.*)"$/, '$1');
  if (!text) return { kind: 'nothing' };
  const parts = text.split('\\').filter(Boolean);
  let path = /^[a-z]:/i.test(text) ? ['My Computer'] : text.startsWith('\\') ? here.slice(0, 2) : [...here];
  for (const [index, part] of parts.entries()) {
    if (part === '..' || part === '.') {
      if (part === '..') path = path.slice(0, -1);
      continue;
    }
    const children = childrenAt(path);
    const key = children && findKey(children, part);
    if (key !== undefined && isFolder(children![key]!)) {
      path = [...path, key];
      continue;
    }
    if (index < parts.length - 1 || !children) return { kind: 'bad' };
    return interpretName(part, path, children, filter);
  }
  return { kind: 'folder', path };
}

function interpretName(name: string, path: FilePath, children: Children, filter?: FileFilter): Typed {
  if (/[*?]/.test(name)) return { kind: 'pattern', pattern: name };
  if (/[/:"<>|]/.test(name)) return { kind: 'bad' };
  const [ending] = filter?.exts ?? [];
  const full = ending && ending !== '*' && !endingOf(name) ? `${name}.${ending}` : name;
  const key = [name, full].map((wanted) => findKey(children, wanted)).find((found) => found !== undefined);
  return key === undefined ? { kind: 'new', path, name: full } : { kind: 'file', path, key };
}
