import { addTexts, t } from '../texts.ts';
import type { WindowRecord } from '../windows.ts';

addTexts({
  'disk.title': ['Диск', 'Disk'],
  'disk.readOnly': ['Диск защищён от записи.', 'The disk is write-protected.'],
  'disk.noRoom': [
    'На дискете не хватает места. Удалите с неё что-нибудь или сохраните файл в другом месте.',
    'There is not enough room on the floppy disk. Delete something from it, or save the file somewhere else.',
  ],
  'disk.fileReadOnly': [
    'Файл доступен только для чтения. Сохраните его под другим именем или снимите этот атрибут в его свойствах.',
    'This file is read-only. Save it under another name, or clear that attribute in its properties.',
  ],
  'disk.tooDeep': [
    'Слишком длинный путь: папки лежат друг в друге слишком глубоко. Выберите место повыше.',
    'The path is too long: the folders lie too deep in one another. Choose a place further up.',
  ],
  'disk.writeFailed': [
    'Последние изменения пока не удалось записать: возможно, на диске вашего компьютера нет места. Запись будет повторяться; до сообщения об успехе не выключайте машину.',
    'The latest changes could not be written yet: perhaps the disk of your own computer is full. Writing will be tried again; please do not switch the machine off until it has succeeded.',
  ],
  'disk.writeDone': ['Последние изменения записаны на диск.', 'The latest changes have been written to the disk.'],
});

export type Trouble =
  | 'disk.full'
  | 'disk.noRoom'
  | 'disk.tooDeep'
  | 'disk.readOnly'
  | 'disk.fileReadOnly'
  | 'disk.writeFailed'
  | 'disk.writeDone';

const shown = new Map<Trouble, WindowRecord>();
const pauseBetweenRefusals = 3 * 60_000;
let refusedAt = Number.NEGATIVE_INFINITY;

/** Tells the user. While the box is open, the same news opens no second one. */
export function tellAboutDisk(news: Trouble): void {
  if (shown.get(news)?.life.ended === false) return;
  const outdated = news === 'disk.writeDone' && shown.get('disk.writeFailed');
  if (outdated) window.winManager?.closeWindow(outdated.id);
  const box = window.dialogs?.alert(t(news), t('disk.title'), { icon: news === 'disk.writeDone' ? 'info' : 'error' });
  if (box) shown.set(news, box);
}

/** A record found no room. Games and letters try again every minute: whoever has read it once needs a while to tidy up. */
export function tellOfRefusal(): void {
  const now = performance.now();
  if (!window.dialogs || now - refusedAt < pauseBetweenRefusals) return;
  refusedAt = now;
  tellAboutDisk('disk.full');
}
