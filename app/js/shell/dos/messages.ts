import { inLanguage, type TextPair } from '../texts.ts';

const texts = {
  noFile: ['Файл не найден', 'File not found'],
  noFolder: ['Нет такого каталога', 'There is no such directory'],
  missing: [
    'Чего-то не хватает. Как пишется команда, покажет HELP',
    'Something is missing. HELP shows how to write it',
  ],
  badName: ['Такое имя не подходит', 'That name cannot be used'],
  taken: ['Это имя уже занято', 'That name is taken already'],
  noText: ['Это не текст', 'That is no text'],
  isFolder: ['Это каталог, а не файл', 'That is a directory, not a file'],
  notEmpty: ['Каталог не пуст, или вы находитесь в нем', 'The directory is not empty, or you are in it'],
  toItself: ['Файл нельзя скопировать в него самого', 'A file cannot be copied onto itself'],
  diskFull: ['Диск полон или защищен от записи', 'The disk is full or write-protected'],
  replace: ['Заменить {0}? (Д/Н) ', 'Replace {0}? (Y/N) '],
  eraseAll: ['Удалить все файлы каталога? (Д/Н) ', 'Erase all files of the directory? (Y/N) '],
  copied: ['Скопировано файлов: {0}', 'Files copied: {0}'],
  more: ['Нажмите Enter, чтобы продолжить . . . ', 'Press Enter to go on . . . '],
  readOnly: ['Диск D: доступен только для чтения', 'Drive D: can only be read'],
} satisfies Record<string, TextPair>;

export const message = (key: keyof typeof texts, value: string | number = ''): string =>
  inLanguage(texts[key]).replace('{0}', () => String(value));

export const isYes = (answer: string): boolean => /^\s*[yд]/i.test(answer);

export const grouped = (count: number): string => count.toLocaleString('ru').replace(/\s/g, ' ');
