import { appForName } from './files/kinds.ts';
import type { FolderItem } from './files.ts';
import { findProgram, type Program } from './programs.ts';

/** What can open a document: the program that its kind asks for, then those that show any text or any picture. */
export function programsFor({ type, key, app, content = '', targetPath }: FolderItem): Program[] {
  if (type !== 'file' || targetPath || app === 'shortcut') return [];
  const pictures = content.startsWith('data:image') ? ['paint', 'image-viewer'] : [];
  const others = content.startsWith('data:') ? pictures : ['notepad', 'quilldesk'];
  const ids = new Set([app ?? '', appForName(key) ?? '', ...others]);
  return [...ids].flatMap((id) => findProgram(id) ?? []).filter(({ openFile }) => openFile);
}
