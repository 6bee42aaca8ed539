import { inLanguage, type TextPair } from '../texts.ts';
import type { FileNode } from './node.ts';

/** The system's own folders are called by their names in the language in use; on the disk the key stays. */
const names = new Map<string, TextPair>([
  ['My Computer', ['Мой компьютер', 'My Computer']],
  ['Recycle Bin', ['Корзина', 'Recycle Bin']],
  ['Network Neighborhood', ['Сетевое окружение', 'Network Neighborhood']],
  ['A:', ['Диск 3,5 (A:)', '3½ Floppy (A:)']],
  ['C:', ['Orvane (C:)', 'Orvane (C:)']],
  ['D:', ['Компакт-диск (D:)', 'CD-ROM (D:)']],
  ['Control Panel', ['Панель управления', 'Control Panel']],
  ['My Documents', ['Мои документы', 'My Documents']],
  ['Мои рисунки', ['Мои рисунки', 'My Pictures']],
  ['Моя музыка', ['Моя музыка', 'My Music']],
  ['Мои видео', ['Мои видео', 'My Videos']],
  ['Fonts', ['Шрифты', 'Fonts']],
  ['Start Menu', ['Главное меню', 'Start Menu']],
]);

/** The one file that a newcomer has to find in any language. */
export const note = 'Прочти меня.txt';
names.set(note, [note, 'Read me.txt']);

/** Under these labels the drives leave the factory; one that the user has given stands before the letter. */
const firstLabels: Readonly<Record<string, string>> = { 'A:': 'BACKUP', 'C:': 'ORVANE98' };

export function displayName(node: FileNode | undefined, key = node?.name): string | undefined {
  const first = node?.type === 'drive' && key !== undefined ? firstLabels[key] : undefined;
  if (first && node?.volumeLabel && node.volumeLabel !== first) return `${node.volumeLabel} (${key})`;
  const isOwn = key === note || !['file', 'shortcut'].includes(node?.type ?? 'file');
  const pair = isOwn && key !== undefined ? names.get(key) : undefined;
  return pair ? inLanguage(pair) : (node?.name ?? key);
}
