import type { Main } from '../data/main.ts';
import { ensureDir, folderExists, readVFS, writeVFS } from '../files/disk.ts';
import { fileText } from '../files/format.ts';
import { DEFAULT_DIR } from '../files/paths.ts';

const DONE = 'mw204_samples';

const FOLDER = [...DEFAULT_DIR, 'Meshwright'];

/** Whether they are there, or will be in a moment. */
export const hasSamples = (): boolean =>
  folderExists(FOLDER) || (folderExists(DEFAULT_DIR) && !localStorage.getItem(DONE));

/** Puts scenes and texts into the user's documents, once: what was thrown away stays away. */
export function installSamples(samples: Readonly<Record<string, string | (() => Main)>>): void {
  if (localStorage.getItem(DONE)) return;
  if (!ensureDir(FOLDER)) return;
  const written = Object.entries(samples).every(([name, sample]) => {
    if (readVFS(FOLDER, name)) return true;
    return writeVFS(FOLDER, name, typeof sample === 'string' ? sample : fileText(sample(), null));
  });
  if (written) localStorage.setItem(DONE, '1');
}
