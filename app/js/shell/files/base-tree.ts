/*
 * Builds a fresh tree on each call, nested just as the calls are nested. The makers further down
 * turn lists of children into records keyed by name; they are constants, so the tree can be built
 * only once this module has been evaluated.
 */
import type { Children, FileNode, NodeType } from './node.ts';

/** What the shell and the programs rely on. A repair puts back whatever is missing of it. */
export function baseTree(): FileNode {
  return folder('Desktop', 'desktop', [
    special('My Computer', 'my-computer', [
      drive('A:', 'drive-floppy', 'BACKUP', []),
      drive('C:', 'drive-c', 'ORVANE98', [
        folder('My Documents', 'my-documents', [
          folder('Downloads', 'folder-downloads'),
          folder('Мои рисунки', 'folder-pictures'),
        ]),
        folder('ORVANE'),
        folder('Program Files'),
        folder('Games'),
      ]),
      drive('D:', 'drive-d', '', []),
      special('Control Panel', 'control-panel', []),
    ]),
    { type: 'special', name: 'Recycle Bin', icon: 'recycle-bin-empty', items: [] },
  ]);
}

/**
 * The first call fixes the type, the second fills in the record. Of two children with one name
 * only the later would remain.
 */
const make =
  (type: NodeType) =>
  (name: string, icon = 'folder', children: FileNode[] = []): FileNode => ({
    type,
    name,
    icon,
    children: Object.fromEntries(children.map((child) => [child.name, child])) as Children,
  });
const folder = make('folder');
const special = make('special');
const drive = (name: string, icon: string, volumeLabel: string, children: FileNode[]): FileNode => ({
  ...make('drive')(name, icon, children),
  volumeLabel,
});
