import type { Children, FileNode } from './node.ts';

const computed = new WeakSet<FileNode>();

export const hasComputedChildren = (node: FileNode): boolean => computed.has(node);

/** From now on the children are worked out on each read, and the stored tree says nothing of them. */
export function computeChildren(node: FileNode, children: () => Children): void {
  computed.add(node);
  Object.defineProperty(node, 'children', { get: children, enumerable: true, configurable: true });
  Object.defineProperty(node, 'toJSON', { value: () => ({ ...node, children: undefined }), configurable: true });
}
