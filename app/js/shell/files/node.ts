import { ownValue } from '../../lib/records.ts';

export type NodeType =
  'folder' | 'file' | 'drive' | 'special' | 'executable' | 'app' | 'shortcut' | 'briefcase' | 'action';

export type Children = Record<string, FileNode>;

/** Child keys from the root on, such as `['My Computer', 'C:', 'My Documents']`. */
export type FilePath = string[];

export interface FileAttributes {
  /** Nothing replaces what the file holds. */
  readonly?: boolean;
  hidden?: boolean;
  archive?: boolean;
  system?: boolean;
}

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
  attrs?: FileAttributes;
  requiresInstalled?: string;
  items?: RecycledItem[];
  dynamic?: boolean;
  comment?: string;
  volumeLabel?: string;
  [field: string]: unknown;
}

export interface RecycledItem {
  name: string;
  /** Its key in the folder it came from. */
  key: string;
  node: FileNode;
  path: FilePath;
  /** When it was deleted, ISO 8601. */
  deleted: string;
}

/** Only own keys count: `constructor` is a file name like any other. */
export const childOf = (children: Children | undefined, key: string): FileNode | undefined => ownValue(children, key);

/** A plain assignment would take `__proto__` for something else than a file. */
export function putChild(children: Children, key: string, node: FileNode): void {
  Object.defineProperty(children, key, { value: node, enumerable: true, configurable: true, writable: true });
}

/** `Letter.txt`, then `Letter (2).txt`, `Letter (3).txt` …, the first that no child has. */
export function freeName(
  children: Children | undefined,
  wanted: string,
  isTaken = (name: string) => childOf(children, name) !== undefined,
): string {
  const dot = wanted.lastIndexOf('.');
  const [stem, ending] = dot > 0 ? [wanted.slice(0, dot), wanted.slice(dot)] : [wanted, ''];
  let name = wanted;
  for (let count = 2; isTaken(name); count++) name = `${stem} (${count})${ending}`;
  return name;
}

/** The same, but no name that differs from another only in case: whoever looks one up would hardly tell them apart. */
export function uniqueChildKey(children: Children | undefined, wanted: string): string {
  const taken = new Set(Object.keys(children ?? {}).map((key) => key.toLowerCase()));
  return freeName(children, wanted, (name) => taken.has(name.toLowerCase()));
}

/** Remembers the fields of a record, in their order; the answer puts them back. */
export function snapshot(record: object): () => void {
  const fields = Object.getOwnPropertyDescriptors(record);
  return () => {
    for (const key of Object.keys(record)) delete (record as Record<string, unknown>)[key];
    Object.defineProperties(record, fields);
  };
}
