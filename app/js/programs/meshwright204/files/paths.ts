import type { Ctx } from '../hooks.ts';

/** Child keys from the root of the machine's disk. */
export type Folder = string[];

export const DEFAULT_DIR: Folder = ['My Computer', 'C:', 'My Documents'];

/** `C:\My Documents` as the disk's tree has it; what stands on the desktop begins with `Desktop`. */
export function pathToParts(path: string): Folder {
  const pieces = path
    .replaceAll('/', '\\')
    .split('\\')
    .filter((piece) => piece !== '');
  const [first] = pieces;
  if (first === undefined) return ['My Computer'];
  if (first === 'Desktop' || first === 'My Computer') return pieces;
  if (/^[a-z]:$/i.test(first)) pieces[0] = first.toUpperCase();
  return ['My Computer', ...pieces];
}

/** A folder as the user reads it, with a backslash at its end. */
export function partsToPath(parts: readonly string[]): string {
  const shown = parts[0] === 'My Computer' ? parts.slice(1) : parts;
  return `${shown.join('\\')}\\`;
}

export function splitFile(path: string): { dir: Folder; name: string } {
  const at = Math.max(path.lastIndexOf('\\'), path.lastIndexOf('/')) + 1;
  return { dir: at === 0 ? [...DEFAULT_DIR] : pathToParts(path.slice(0, at)), name: path.slice(at).trim() };
}

/** The folder of the scene file; a scene that has none yet counts as one of My Documents. */
export const sceneFolder = (ctx: Ctx): Folder =>
  ctx.main.fileName ? splitFile(ctx.main.fileName).dir : [...DEFAULT_DIR];

/** A path that begins with "//" goes on from the folder of the scene file. */
export const fullPath = (ctx: Ctx, path: string): string =>
  /^[\\/]{2}/.test(path) ? partsToPath(sceneFolder(ctx)) + path.slice(2) : path;
