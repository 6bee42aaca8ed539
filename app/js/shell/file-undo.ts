/*
 * Keeps a short stack of file operations, each paired with a callback that reverses it. Undoing
 * pops the newest and runs its callback inside vfs.together, so the reversal is saved once, and a
 * refusing disk puts every record back. The menu entry only looks at the top of the same stack for
 * its label and disabled state.
 */
import type { MenuItem } from './controls/open-menu.ts';
import { vfs } from './files.ts';
import { addTexts, t } from './texts.ts';
import { winManager } from './windows.ts';

addTexts({
  'undo.copy': ['Отменить копирование', 'Undo Copy'],
  'undo.move': ['Отменить перемещение', 'Undo Move'],
  'undo.delete': ['Отменить удаление', 'Undo Delete'],
  'undo.rename': ['Отменить переименование', 'Undo Rename'],
  'undo.failed': [
    'Отменить это уже нельзя: файлы с тех пор изменились.',
    'This can no longer be undone: the files have changed since then.',
  ],
});

interface Deed {
  kind: 'copy' | 'move' | 'delete' | 'rename';
  /** Answers whether all is as it was. */
  takeBack(): boolean;
}

const deeds: Deed[] = [];
const most = 20;

/** What was last done with files, here or on the desktop, can be taken back. */
export function rememberDeed(kind: Deed['kind'], takeBack: () => boolean): void {
  deeds.push({ kind, takeBack });
  // A 21st deed pushes out the oldest.
  if (deeds.length > most) deeds.shift();
}

export const canUndo = (): boolean => deeds.length > 0;

export function undoLast(): void {
  const deed = deeds.pop();
  // Already popped, a deed that fails is not offered again.
  if (!deed || vfs.together(deed.takeBack)) return;
  winManager.openDialog({ title: t(`undo.${deed.kind}`), icon: 'warning', message: t('undo.failed') });
}

export function undoEntry(): MenuItem {
  const deed = deeds.at(-1);
  const label = t(deed ? `undo.${deed.kind}` : 'menu.undo');
  return { label, shortcut: 'Ctrl+Z', disabled: !deed, action: undoLast };
}
