import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import fs from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { setTimeout as pause } from 'node:timers/promises';
import { UpdaterError } from './errors.ts';

export const errorCode = (error: unknown): string => (error as NodeJS.ErrnoException).code ?? '';
const isMissing = (error: unknown) => ['ENOENT', 'ENOTDIR'].includes(errorCode(error));
/** A virus scanner or a program that is just closing holds a file for a moment. */
const busyCodes = ['EBUSY', 'EPERM', 'EACCES', 'ETXTBSY'];
const attempts = 7;

/** Moves a file into place, making the folders it needs. A busy target is tried again for some seconds. */
export async function moveFile(source: string, target: string): Promise<void> {
  for (let attempt = 1; ; attempt++) {
    try {
      await fs.mkdir(dirname(target), { recursive: true });
      await fs.rename(source, target);
      return;
    } catch (error) {
      const code = errorCode(error);
      if (attempt === attempts || !busyCodes.includes(code)) {
        throw new UpdaterError('write', `cannot replace ${target}: ${code}`, { cause: error });
      }
      await pause(150 * attempt);
    }
  }
}

export async function isFile(path: string): Promise<boolean> {
  try {
    return !(await fs.lstat(path)).isDirectory();
  } catch (error) {
    if (isMissing(error)) return false;
    throw error;
  }
}

/** Deletes a file, when there is one, and the folders below `root` that it leaves empty. */
export async function deleteFile(root: string, path: string): Promise<void> {
  if (await isFile(join(root, path))) await fs.unlink(join(root, path));
  for (let folder = dirname(path); folder !== '.'; folder = dirname(folder)) {
    try {
      await fs.rmdir(join(root, folder));
    } catch {
      return; // It holds something else, or was never there.
    }
  }
}

/** Copies through a file beside the target, so that the target is never seen half written. */
export async function copyWhole(source: string, target: string, beside: string): Promise<void> {
  await fs.mkdir(dirname(beside), { recursive: true });
  try {
    await fs.copyFile(source, beside);
    const { mode } = await fs.stat(beside);
    await fs.chmod(beside, mode | 0o200); // The copy of a protected file is protected too, and could not be synced.
  } catch (error) {
    await fs.rm(beside, { force: true }); // Half a copy may have taken the last room on the disk.
    throw error;
  }
  const copy = await fs.open(beside, 'r+');
  try {
    await copy.sync();
  } finally {
    await copy.close();
  }
  await moveFile(beside, target);
}

/** Every file below the folder, as paths joined by `/`; none when there is no such folder. */
export async function listFiles(folder: string): Promise<string[]> {
  let names: Awaited<ReturnType<typeof readNames>>;
  try {
    names = await readNames(folder);
  } catch (error) {
    if (isMissing(error)) return [];
    throw error;
  }
  const lists = names.map(async (entry) => {
    if (!entry.isDirectory()) return [entry.name];
    return (await listFiles(join(folder, entry.name))).map((path) => `${entry.name}/${path}`);
  });
  return (await Promise.all(lists)).flat();
}
const readNames = (folder: string) => fs.readdir(folder, { withFileTypes: true });

export async function hashFile(path: string): Promise<string> {
  const hash = createHash('sha256');
  await pipeline(createReadStream(path), hash);
  return hash.digest('hex');
}
