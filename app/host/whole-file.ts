import { mkdir, open, readFile, rename } from 'node:fs/promises';
import { dirname } from 'node:path';

const writing = new Map<string, Promise<void>>();

/**
 * Writes a file so that a reader, also after a power failure, finds the old content or the new one, whole. Writes of the
 * same file wait for each other. What is `isPrivate` can be read by this user only.
 */
export function writeWhole(path: string, content: string | Uint8Array, isPrivate = false): Promise<void> {
  const written = (writing.get(path) ?? Promise.resolve()).catch(() => {}).then(() => write(path, content, isPrivate));
  writing.set(path, written);
  return written;
}

async function write(path: string, content: string | Uint8Array, isPrivate: boolean): Promise<void> {
  await mkdir(dirname(path), { recursive: true });
  const file = await open(`${path}.new`, 'w', isPrivate ? 0o600 : 0o666);
  try {
    if (isPrivate) await file.chmod(0o600); // One that was left by a cut off write has kept its own mode.
    await file.writeFile(content);
    await file.sync();
  } finally {
    await file.close();
  }
  await rename(`${path}.new`, path);
  await keepNames(dirname(path));
}

/** After a rename only the folder knows of it: this puts the folder itself on the disk. */
export async function keepNames(folder: string): Promise<void> {
  if (process.platform === 'win32') return; // Folders cannot be opened there; its file system keeps the order.
  const names = await open(folder, 'r');
  try {
    await names.sync();
  } finally {
    await names.close();
  }
}

/** The parsed document, or nothing when there is no such file. An unreadable one is an error. */
export async function readDocument(path: string): Promise<unknown> {
  try {
    return JSON.parse(await readFile(path, 'utf8'));
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
