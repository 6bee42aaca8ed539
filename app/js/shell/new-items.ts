import { makeShortcuts } from './file-transfer.ts';
import { type FilePath, paths, vfs } from './files.ts';
import { resolveVfsCommand } from './start-menu/commands.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

/** What the desktop and folders make anew. */

/** A white sheet, so that a new picture opens as a picture. */
export function blankPicture(): string {
  const canvas = document.createElement('canvas');
  canvas.width = 320;
  canvas.height = 240;
  const context = canvas.getContext('2d')!;
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/png');
}

/** Asks what a new shortcut shall lead to. A name that is nowhere else is taken for a program of the system. */
export function askForShortcut(folder: FilePath, onMade: (names: string[]) => void): void {
  winManager.openPromptDialog({
    title: t('desktop.shortcutTitle'),
    icon: 'folder',
    message: t('desktop.shortcutPrompt'),
    value: 'C:\\ORVANE\\NOTEPAD.EXE',
    onOk: (answer) => {
      const program = answer.trim().split('\\').pop();
      if (!program) return;
      const { path, key } = resolveVfsCommand(answer) ?? { path: paths.system, key: program };
      const icon = vfs.resolvePath([...path, key])?.icon ?? 'file-exe';
      onMade(makeShortcuts([{ type: 'file', icon, key }], path, folder));
    },
  });
}
