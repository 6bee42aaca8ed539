import type { FileAttributes, FileNode } from '#shell/files.ts';

export const attributes = ['readonly', 'hidden', 'archive', 'system'] as const satisfies (keyof FileAttributes)[];
type Attribute = (typeof attributes)[number];

const files = ['file', 'executable', 'app', 'shortcut'];

/** Files that nobody has touched are still to be archived. */
export const hasAttribute = (item: FileNode, attribute: Attribute): boolean =>
  item.attrs?.[attribute] ?? (attribute === 'archive' && files.includes(item.type));
