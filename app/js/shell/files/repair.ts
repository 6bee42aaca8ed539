import { allPrograms } from '../programs.ts';
import { baseTree } from './base-tree.ts';
import { type Children, childOf, type FileNode, putChild } from './node.ts';

const isNode = (value: unknown): value is FileNode => typeof value === 'object' && value !== null;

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

/** Answers whether anything was missing or broken. */
export function repair(root: FileNode): boolean {
  const mended = mendRecords(root.children ?? {});
  const completed = addMissing(baseTree(), root);
  const system = root.children?.['My Computer']?.children?.['C:']?.children?.ORVANE;
  return addProgramFiles(system) || mended || completed;
}
