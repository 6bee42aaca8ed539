import type { Main } from '../data/main.ts';
import { ensureDir, readVFS, writeVFS } from '../files/disk.ts';
import { fileText } from '../files/format.ts';
import { DEFAULT_DIR } from '../files/paths.ts';

const DONE = 'mw204_samples';

/** Puts scenes and texts into the user's documents, once: what was thrown away stays away. */
export function installSamples(samples: Readonly<Record<string, string | (() => Main)>>): void {
  if (localStorage.getItem(DONE)) return;
  const folder = [...DEFAULT_DIR, 'Meshwright'];
  if (!ensureDir(folder)) return;
  const written = Object.entries(samples).every(([name, sample]) => {
    if (readVFS(folder, name)) return true;
    return writeVFS(folder, name, typeof sample === 'string' ? sample : fileText(sample(), null));
  });
  if (written) localStorage.setItem(DONE, '1');
}
