/*
 * Holds the wording that the commands share and picks the language at the moment of each call.
 * Commands name a text by its key and may hand over one value to be put in. Beside that stand the
 * reading of a yes, the grouping of digits and the answer to an unknown command, which may point
 * to the name used here.
 */
import { ownValue } from '../../lib/records.ts';
import { inLanguage, numberText, type TextPair } from '../texts.ts';

/**
 * Russian comes first and English second in each pair. `satisfies` checks the pairs yet keeps the
 * exact keys, so `message` refuses a misspelt key at compile time.
 */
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
  notEmpty: ['Каталог не пуст, или вы находитесь в нём', 'The directory is not empty, or you are in it'],
  toItself: ['Файл нельзя скопировать в него самого', 'A file cannot be copied onto itself'],
  diskFull: [
    'Записать не удалось: диск полон или файл защищён',
    'Not written: the disk is full or the file is protected',
  ],
  replace: ['Заменить {0}? (Д/Н) ', 'Replace {0}? (Y/N) '],
  eraseAll: ['Удалить все файлы каталога? (Д/Н) ', 'Erase all files of the directory? (Y/N) '],
  copied: ['Скопировано файлов: {0}', 'Files copied: {0}'],
  more: ['-- Далее --', '-- More --'],
  pause: ['Нажмите любую клавишу . . . ', 'Press any key to continue . . . '],
  denied: ['Отказано в доступе: {0}', 'Access denied: {0}'],
  moved: ['Перенесено: {0}', 'Moved: {0}'],
  eraseTree: ['Удалить {0} со всем, что в нём? (Д/Н) ', 'Delete {0} and everything in it? (Y/N) '],
  holds: ['Файлов в нём: {0}', 'Files in it: {0}'],
  intoItself: ['Каталог нельзя поместить в него самого', 'A directory cannot be put into itself'],
  noVariable: ['Нет такой переменной: {0}', 'There is no such variable: {0}'],
  tooLong: ['Столько в переменную не помещается', 'That is too long for a variable'],
  tooMany: ['Слишком много программ сразу. Остановлено', 'Too many programs at once. Stopped'],
  noPrinter: ['Принтер не отвечает. Его и нет', 'The printer does not answer. There is none'],
  noLabel: ['Метка не найдена: {0}', 'Label not found: {0}'],
  tooDeep: ['Командные файлы вызывают друг друга по кругу', 'The batch files call each other in circles'],
  readOnly: ['Диск D: доступен только для чтения', 'Drive D: can only be read'],
} satisfies Record<string, TextPair>;

/**
 * The value goes in through a function because `replace` would read signs such as `$&` in a plain
 * string, and a file name may contain them. Only the first `{0}` is filled.
 */
export const message = (key: keyof typeof texts, value: string | number = ''): string =>
  inLanguage(texts[key]).replace('{0}', () => String(value));

/**
 * Either letter counts in either language, and only the first one after blanks matters. An empty
 * answer is a no.
 */
export const isYes = (answer: string): boolean => /^\s*[yд]/i.test(answer);

/**
 * `\s` also matches the no-break spaces that number formats put between digits; plain blanks take
 * their place.
 */
export const grouped = (count: number): string => numberText(count).replace(/\s/g, ' ');

/** What people type who have learned on other machines. */
const elsewhere: Readonly<Record<string, string>> = {
  ls: 'DIR',
  cat: 'TYPE',
  clear: 'CLS',
  cp: 'COPY',
  grep: 'FIND',
  ifconfig: 'IPCONFIG',
  less: 'MORE',
  man: 'HELP',
  mv: 'MOVE',
  pwd: 'CD',
  rm: 'DEL',
  vi: 'EDIT',
};

/**
 * The lookup ignores case, but the answer repeats the word as typed: `LS` is reported as `LS`,
 * followed by the hint that it is `DIR` here.
 */
export function unknown(word: string): string {
  const here = ownValue(elsewhere, word.toLowerCase());
  const hint = here ? inLanguage([`. Здесь это ${here}`, `. Here it is ${here}`]) : '';
  return (
    inLanguage([`Нет такой команды или программы: ${word}`, `There is no command or program called ${word}`]) + hint
  );
}
