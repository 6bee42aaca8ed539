/*
 * Finds out which skins are present as files on the machine's disk and writes new ones there. The
 * disk is read afresh on each question, so there is no list to keep in step.
 */
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { findSkin, isSkinFile, parseSkinId, skins, skinText } from './skins.ts';

export const PROGRAM_PATH: FilePath = [...paths.programs, 'Tunebarrel'];
export const SKINS_PATH: FilePath = [...PROGRAM_PATH, 'Skins'];

/** The skins whose files lie in the player's folder, and the one that it brings along. */
export function installedSkinIds(): string[] {
  const files = vfs.list(SKINS_PATH).filter(({ key }) => isSkinFile(key));
  const installed = new Set(['classic', ...files.map(({ content }) => parseSkinId(content))]);
  // Filtering the known skins gives their fixed order, drops unknown ids and shows a skin once
  // even if two files hold it.
  return skins.map(({ id }) => id).filter((id) => installed.has(id));
}

export function installSkin(id: string): boolean {
  const skin = findSkin(id);
  if (!skin) return false;
  if (installedSkinIds().includes(id)) return true;
  if (!vfs.resolvePath(PROGRAM_PATH)) return false;
  // The program's folder is checked first, because the skins folder is created inside it.
  if (!vfs.resolvePath(SKINS_PATH) && !vfs.createFolder(PROGRAM_PATH, 'Skins')) return false;
  return vfs.writeFile(SKINS_PATH, skin.file, skinText(skin), 'tunebarrel');
}
