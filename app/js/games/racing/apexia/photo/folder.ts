/*
 * Finds, and if need be creates, the folder for pictures in the machine's file system, and reads
 * the pictures back out of it.
 */
import type { FilePath, VirtualFileSystem } from '#shell/files.ts';

const FOLDER = 'Apexia';
export interface PictureFolder {
  fs: VirtualFileSystem;
  path: FilePath;
}

/** Where the machine keeps pictures; nowhere, where there is no machine round the game. */
export async function vfsDir(hasMachine: boolean): Promise<PictureFolder | null> {
  if (!hasMachine) return null;
  const { paths, vfs } = await import('#shell/files.ts');
  // Pictures are preferred to documents; a path that does not resolve to something with children
  // is passed over.
  const base = [paths.pictures, paths.documents].find((path) => vfs.resolvePath(path)?.children);
  if (!base) return null;
  const path = [...base, FOLDER];
  // Merely asking for the folder creates it, and a failed creation counts as having none.
  if (!vfs.resolvePath(path) && !vfs.createFolder(base, FOLDER)) return null;
  return { fs: vfs, path };
}

export interface Shot {
  name: string;
  content: string;
}
export const shotsIn = ({ fs, path }: PictureFolder): Shot[] =>
  fs.list(path).flatMap(({ key, content }) => (content?.startsWith('data:image/') ? [{ name: key, content }] : []));
