import type { FilePath } from '../files.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import { copy, edit, erase, rename, type } from './file-commands.ts';
import { changeFolder, makeFolder, removeFolder } from './folder-commands.ts';
import { inPages, labelLines, list, tree } from './listings.ts';
import { memory, showDate, showTime, version } from './machine-commands.ts';
import type { DosDisk } from './places.ts';
import { type DosReply, say } from './reply.ts';

export interface DosContext {
  disk: DosDisk;
  folder: FilePath;
  now: Date;
}

/** A command as it was typed: its words, and its switches without their strokes. */
export interface DosCall extends DosContext {
  words: string[];
  switches: ReadonlySet<string>;
}

type Run = (call: DosCall) => DosReply;

const leave = (): DosReply => ({ lines: [], leaves: true });

const table: readonly (readonly [names: string, usage: string, about: TextPair, run: Run])[] = [
  ['DIR', 'DIR [C:\\GAMES\\*.EXE] [/W] [/P]', ['Список файлов и каталогов', 'Lists files and directories'], list],
  ['CD CHDIR', 'CD [C:\\GAMES]   CD ..', ['Переход в другой каталог', 'Goes to another directory'], changeFolder],
  ['TREE', 'TREE [C:\\]', ['Дерево каталогов', 'Shows the tree of directories'], tree],
  ['TYPE', 'TYPE README.TXT', ['Показ текста файла', 'Shows the text of a file'], type],
  ['EDIT', 'EDIT README.TXT', ['Редактор текста', 'Edits a text'], edit],
  ['COPY', 'COPY README.TXT A:\\', ['Копирование файлов', 'Copies files'], copy],
  ['REN RENAME', 'REN OLD.TXT NEW.TXT', ['Переименование', 'Renames a file or directory'], rename],
  ['DEL ERASE', 'DEL *.TMP', ['Удаление файлов, мимо корзины', 'Deletes files, past the recycle bin'], erase],
  ['MD MKDIR', 'MD LETTERS', ['Новый каталог', 'Makes a directory'], makeFolder],
  ['RD RMDIR', 'RD LETTERS', ['Удаление пустого каталога', 'Removes an empty directory'], removeFolder],
  ['DATE', 'DATE [/T]', ['Сегодняшнее число', 'Shows the date'], showDate],
  ['TIME', 'TIME [/T]', ['Который час', 'Shows the time'], showTime],
  ['MEM', 'MEM', ['Сколько в машине памяти', 'Shows the memory of the machine'], memory],
  [
    'VOL',
    'VOL',
    ['Метка диска', 'Shows the label of the drive'],
    ({ folder, disk }) => say(...labelLines(folder, disk)),
  ],
  [
    'ECHO',
    'ECHO Hello   ECHO Hello > HELLO.TXT',
    ['Вывод текста на экран', 'Writes a text on the screen'],
    ({ words }) => say(words.join(' ')),
  ],
  ['VER', 'VER', ['Версия системы', 'Shows the version'], () => say(...version())],
  ['CLS', 'CLS', ['Очистка экрана', 'Clears the screen'], () => ({ lines: [], clears: true })],
  ['HELP ?', 'HELP [COPY]', ['Эта справка', 'This list'], help],
  ['EXIT WIN', 'EXIT', ['Возврат в Orvane', 'Back to Orvane'], leave],
];

const findRow = (name: string) => table.find(([names]) => names.split(' ').includes(name.toUpperCase()));

export const findCommand = (name: string): Run | undefined => findRow(name)?.[3];

function help({ words: [wanted = ''] }: DosCall): DosReply {
  const row = findRow(wanted);
  if (row) return say(inLanguage(row[2]), '', `  ${row[1]}`);
  const lines = table.map(([names, , about]) => `${names.split(' ')[0]!.padEnd(8)}${inLanguage(about)}`);
  return inPages([...lines, '', inLanguage(['Подробнее о команде: HELP COPY', 'More about one of them: HELP COPY'])]);
}
