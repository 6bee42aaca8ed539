/*
 * Builds a whole tree as one nested literal, with new records on each call, so that changing one
 * result leaves the next untouched.
 */
import type { Children, FileNode } from '../files.ts';

/**
 * The default record of children is made anew for each call, so two empty folders never share one.
 */
const folder = (name: string, children: Children = {}, icon = 'folder'): FileNode => ({
  type: 'folder',
  name,
  icon,
  children,
});

export function defaultTree(): FileNode {
  const documents = folder('My Documents', {
    Downloads: folder('Downloads', {}, 'folder-downloads'),
    'Мои рисунки': folder('Мои рисунки', {}, 'folder-pictures'),
  });
  const hardDisk: FileNode = {
    type: 'drive',
    name: 'C:',
    icon: 'drive-c',
    volumeLabel: 'ORVANE98',
    children: {
      'My Documents': documents,
      ORVANE: folder('ORVANE'),
      'Program Files': folder('Program Files'),
      Games: folder('Games'),
    },
  };
  // Keys and names are written out separately, so a renaming has to touch both. `dynamic` tells
  // `connectNetwork` that the network node holds no stored files to move out.
  return {
    type: 'folder',
    name: 'Desktop',
    icon: 'desktop',
    children: {
      'My Computer': {
        type: 'special',
        name: 'My Computer',
        icon: 'my-computer',
        children: {
          'A:': { type: 'drive', name: 'A:', icon: 'drive-floppy', children: {} },
          'C:': hardDisk,
          'D:': { type: 'drive', name: 'D:', icon: 'drive-d', children: {} },
        },
      },
      'Recycle Bin': { type: 'special', name: 'Recycle Bin', icon: 'recycle-bin-empty', items: [] },
      'Network Neighborhood': { type: 'special', name: 'Network Neighborhood', icon: 'network', dynamic: true },
    },
  };
}
