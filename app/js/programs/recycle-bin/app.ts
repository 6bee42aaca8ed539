// The recycle bin's window: deleted files, their size, restoring them; the shell itself deletes and empties.
import type { RecycledItem } from '#shell/files.ts';
import { vfs } from '#shell/files.ts';
import { Icons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';

/** The window of the recycle bin, and the bin's picture on the desktop. */
export class AppRecycleBin {
  selectedItem: RecycledItem | null = null;

  async open(): Promise<void> {
    (await import('./window.ts')).openRecycleBin(this);
  }

  /** Full or empty, in the pictures that the user has chosen for the two. */
  updateDesktopBinIcon(): void {
    const slot = vfs.getRecycleBinItems().length > 0 ? 'recycle-bin' : 'recycle-bin-empty';
    const key = window.desktop?.systemIcon?.(slot) ?? slot;
    const picture = document.querySelector('.desktop-icon[data-id="recycle-bin"] .desktop-icon-img');
    if (picture) picture.innerHTML = Icons[key] ?? '';
  }
}

export function register(): void {
  const appRecycleBin = new AppRecycleBin();
  window.appRecycleBin = appRecycleBin;
  registerProgram({ id: 'recycle-bin', title: 'bin.title', icon: 'recycle-bin', open: () => appRecycleBin.open() });
}
