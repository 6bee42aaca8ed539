import { isRecord } from '../../lib/records.ts';
import { allPrograms } from '../programs.ts';
import { baseTree } from './base-tree.ts';
import { type Children, childOf, type FileNode, putChild, type RecycledItem } from './node.ts';

const isNode = (value: unknown): value is FileNode => typeof value === 'object' && value !== null;

const isText = (value: unknown) => typeof value === 'string';
/** Fields that somebody would stumble over. */
const kinds: Readonly<Record<string, (value: unknown) => boolean>> = {
  name: isText,
  icon: isText,
  content: isText,
  files: Array.isArray,
  targetPath: (value) => Array.isArray(value) && value.every(isText),
  attrs: isRecord,
};

/** Throws out what is no record, and gives the others the fields without which nobody can show them. */
function mendRecords(children: Children): boolean {
  let changed = false;
  for (const [key, node] of Object.entries(children)) {
    if (!isNode(node)) {
      delete children[key];
      changed = true;
      continue;
    }
    if (!node.type) {
      node.type = node.children ? 'folder' : 'file';
      changed = true;
    }
    if (node.children !== undefined && !isRecord(node.children)) {
      node.children = {};
      changed = true;
    }
    for (const [field, fits] of Object.entries(kinds)) {
      if (node[field] === undefined || fits(node[field])) continue;
      delete node[field];
      changed = true;
    }
    if (node.children && mendRecords(node.children)) changed = true;
  }
  return changed;
}

function addMissing(wanted: FileNode, present: FileNode): boolean {
  let changed = false;
  if (!isNode(present.children)) {
    present.children = {};
    changed = true;
  }
  for (const [key, node] of Object.entries(wanted.children ?? {})) {
    const found = childOf(present.children, key);
    if (found && node.children && Object.keys(node.children).length === 0 && !found.children) {
      found.children = {}; // What is computed is never stored, and no reason to store.
      continue;
    }
    if (!found) putChild(present.children, key, node);
    changed = !found || (node.children !== undefined && addMissing(node, found)) || changed;
  }
  return changed;
}

/** Every program that names a file stands with it in C:\ORVANE. */
function addProgramFiles(system: FileNode | undefined): boolean {
  let changed = false;
  for (const { id, icon, file, disc } of allPrograms()) {
    if (!file || disc || !system?.children || childOf(system.children, file)) continue;
    const kilobytes = 18 + ((file.length * 7919 + id.length * 104729) % 310);
    const program: FileNode = {
      type: 'executable',
      name: file,
      icon,
      app: id,
      size: `${kilobytes} KB`,
      date: '11.05.98 20:01',
    };
    putChild(system.children, file, program);
    changed = true;
  }
  return changed;
}

/** Throws out of the recycle bin what could be neither shown nor brought back. */
function mendBin(bin: FileNode | undefined): boolean {
  if (!bin) return false;
  const items: unknown[] = Array.isArray(bin.items) ? bin.items : [];
  const sound = (items as (RecycledItem | null)[]).filter(
    (item): item is RecycledItem => isNode(item?.node) && typeof item?.name === 'string' && Array.isArray(item.path),
  );
  for (const item of sound) item.key ??= item.name;
  const isMended = bin.items !== undefined && (items !== bin.items || sound.length < items.length);
  if (isMended) bin.items = sound;
  return isMended;
}

/** Answers whether anything was missing or broken. */
export function repair(root: FileNode): boolean {
  const binMended = mendBin(childOf(root.children, 'Recycle Bin'));
  const mended = mendRecords(root.children ?? {}) || binMended;
  const completed = addMissing(baseTree(), root);
  const system = root.children?.['My Computer']?.children?.['C:']?.children?.ORVANE;
  return addProgramFiles(system) || mended || completed;
}
