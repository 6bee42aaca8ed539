import { escape } from '../lib/escape.ts';
import { yesOrNo } from './dialogs.ts';
import { deleteItems, isMovable, samePath } from './file-transfer.ts';
import { type FilePath, type FolderItem, vfs } from './files.ts';
import { addTexts, t } from './texts.ts';
import { winManager } from './windows.ts';

addTexts({
  'explorer.confirmDeleteMany': [
    'Переместить выбранные объекты ({0}) в корзину?',
    'Are you sure you want to send these {0} items to the Recycle Bin?',
  ],
  'delete.forGood': [
    'Удалить «{0}» насовсем? Вернуть это будет нельзя.',
    "Delete '{0}' for good? It cannot be brought back.",
  ],
  'delete.manyForGood': [
    'Удалить выбранные объекты ({0}) насовсем? Вернуть их будет нельзя.',
    'Delete these {0} items for good? They cannot be brought back.',
  ],
  'delete.system': [
    'В папке ORVANE живёт сама система. Без неё машина заработает, но будет вздыхать.',
    'The system itself lives in the folder ORVANE. Without it the machine will run, but sigh.',
  ],
});

const hasSystem = (items: readonly FolderItem[], from: FilePath): boolean =>
  samePath(from, ['My Computer', 'C:']) && items.some(({ key }) => key === 'ORVANE');

export const questionForGood = (names: readonly string[]): string =>
  names.length === 1 ? t('delete.forGood', escape(names[0] ?? '')) : t('delete.manyForGood', names.length);

/** Asks, and then throws away for good what lies in the recycle bin. */
export function askToEmptyBin(): void {
  winManager.openDialog({
    title: t('bin.title'),
    icon: 'recycle-bin',
    message: t('bin.confirmEmpty'),
    buttons: yesOrNo(() => void vfs.emptyRecycleBin()),
  });
}

/** A disk that is full to the brim has no room in the recycle bin either: then the user may let the items go for good. */
export function throwAway(items: readonly FolderItem[], from: FilePath): void {
  if (deleteItems(items, from) || vfs.isReadOnly(from)) return;
  const left = items.filter((item) => isMovable(item) && vfs.exists(from, item.key));
  askToDelete(left, from, left[0]?.name ?? left[0]?.key ?? '', true);
}

/** Asks, and then puts the items into the recycle bin or, `forGood`, away. `label` is the name of a single one. */
export function askToDelete(items: readonly FolderItem[], from: FilePath, label: string, forGood = false): void {
  if (items.length === 0) return;
  const toBin =
    items.length > 1 ? t('explorer.confirmDeleteMany', items.length) : t('explorer.confirmDelete', escape(label));
  const question = forGood ? questionForGood(items.length > 1 ? items.map(({ key }) => key) : [label]) : toBin;
  winManager.openDialog({
    title: t('explorer.confirmDeleteTitle'),
    icon: 'warning',
    message: hasSystem(items, from) ? `${question}<br><br>${t('delete.system')}` : question,
    buttons: yesOrNo(() => void (forGood ? deleteItems(items, from, true) : throwAway(items, from))),
  });
}
