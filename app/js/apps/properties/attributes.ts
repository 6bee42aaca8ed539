import type { FileAttributes, FileNode } from '../../shell/files.ts';

export const attributes = ['readonly', 'hidden', 'archive', 'system'] as const satisfies (keyof FileAttributes)[];
export type Attribute = (typeof attributes)[number];

/** Files that nobody has touched are still to be archived. */
export const hasAttribute = (item: FileNode, attribute: Attribute): boolean =>
  item.attrs?.[attribute] ?? (attribute === 'archive' && item.children === undefined && item.type !== 'folder');
