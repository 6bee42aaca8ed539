import type { FilePath } from '../files.ts';
import { i18n, inLanguage, type TextPair } from '../texts.ts';
import { bytesOf, isPattern, isValidName, toDos83 } from './names.ts';
import {
  choose,
  type DosDisk,
  driveOf,
  type Entry,
  entriesOf,
  findFolder,
  findKey,
  findPlace,
  type Place,
  showFolder,
} from './places.ts';
import { ask, type DosReply, say } from './reply.ts';

export interface DosContext {
  disk: DosDisk;
  folder: FilePath;
  now: Date;
}

interface Command {
  names: readonly string[];
  /** One line for HELP. */
  about: TextPair;
  usage: string;
  run(words: string[], switches: ReadonlySet<string>, context: DosContext): DosReply;
}

const texts = {
  noFile: ['Файл не найден', 'File not found'],
  noFolder: ['Нет такого каталога', 'There is no such directory'],
  missing: [
    'Чего-то не хватает. Как пишется команда, покажет HELP',
    'Something is missing. HELP shows how to write it',
  ],
  badName: ['Такое имя не подходит', 'That name cannot be used'],
  taken: ['Это имя уже занято', 'That name is taken already'],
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

const text = (key: keyof typeof texts, value: string | number = ''): string =>
  inLanguage(texts[key]).replace('{0}', () => String(value));
const isYes = (answer: string): boolean => /^\s*[yд]/i.test(answer);
const grouped = (count: number): string => count.toLocaleString('ru').replace(/\s/g, ' ');
const isReadOnly = (folder: FilePath): boolean => driveOf(folder) === 'D:';

// ── Listings ──

const pageLength = 22;

function inPages(lines: string[]): DosReply {
  if (lines.length <= pageLength) return { lines };
  return ask(text('more'), () => inPages(lines.slice(pageLength)), lines.slice(0, pageLength));
}

function listingLine({ key, node, isFolder }: Entry): string {
  const size = isFolder ? '' : grouped(bytesOf(node)).padStart(10);
  return `${toDos83(key, isFolder)}${size}  ${(node.date ?? '').padEnd(15)} ${key}`;
}

function wideLines(entries: Entry[]): string[] {
  const cells = entries.map(({ key, isFolder }) => (isFolder ? `[${key}]` : key).slice(0, 18).padEnd(20));
  return Array.from({ length: Math.ceil(cells.length / 4) }, (_, row) =>
    cells
      .slice(row * 4, row * 4 + 4)
      .join('')
      .trimEnd(),
  );
}

const diskBytes = 2_111_537_152;

const ending = (count: number, [one, few, many]: readonly [string, string, string]): string => {
  const tens = Math.floor(count / 10) % 10;
  if (tens === 1 || count % 10 === 0 || count % 10 > 4) return many;
  return count % 10 === 1 ? one : few;
};

function sumLines(entries: Entry[]): string[] {
  const files = entries.filter(({ isFolder }) => !isFolder);
  const bytes = files.reduce((sum, { node }) => sum + bytesOf(node), 0);
  const folders = entries.length - files.length;
  const count = (number: number) => String(number).padStart(9);
  const size = (number: number) => grouped(number).padStart(15);
  if (i18n.currentLang === 'en') {
    return [
      `${count(files.length)} file${files.length === 1 ? ' ' : 's'} ${size(bytes)} bytes`,
      `${count(folders)} dir${folders === 1 ? ' ' : 's'}  ${size(diskBytes - bytes)} bytes free`,
    ];
  }
  return [
    `${count(files.length)} ${ending(files.length, ['файл', 'файла', 'файлов']).padEnd(9)}${size(bytes)} байт`,
    `${count(folders)} ${ending(folders, ['каталог', 'каталога', 'каталогов']).padEnd(9)}${size(diskBytes - bytes)} байт свободно`,
  ];
}

function labelLines(folder: FilePath, disk: DosDisk): string[] {
  const label = disk.resolvePath(folder.slice(0, 2))?.volumeLabel || inLanguage(['не задана', 'none']);
  const drive = driveOf(folder).charAt(0);
  return [inLanguage([` Метка диска ${drive}: ${label}`, ` Label of drive ${drive}: ${label}`])];
}

function list(words: string[], switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const wanted = words.join(' ');
  const inner = findFolder(wanted, here, disk);
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted, here, disk);
  if (!place) return say(text('noFolder'));
  const entries = choose(place, disk);
  const head = [
    ...labelLines(place.folder, disk),
    ` ${inLanguage(['Каталог', 'Directory of'])} ${showFolder(place.folder)}`,
    '',
  ];
  if (entries.length === 0 && !inner) return say(...head, text('noFile'));
  const rows = switches.has('W') ? wideLines(entries) : entries.map(listingLine);
  const lines = [...head, ...rows, ...sumLines(entries)];
  return switches.has('P') ? inPages(lines) : { lines };
}

/** Child folders only, joined by lines. */
export function treeLines(folder: FilePath, disk: DosDisk, prefix = ''): string[] {
  const folders = entriesOf(folder, disk).filter(({ isFolder }) => isFolder);
  return folders.flatMap(({ key }, index) => {
    const isLast = index === folders.length - 1;
    const inner = treeLines([...folder, key], disk, prefix + (isLast ? '    ' : '│   '));
    return [`${prefix}${isLast ? '└───' : '├───'}${key}`, ...inner];
  });
}

// ── Files ──

/** Keeps what a text screen can show of a file that is no text; a real one stops at its first end mark. */
function showBinary(address: string): string {
  const [, data = ''] = /^data:[^,]*;base64,(.*)$/s.exec(address) ?? [];
  const bytes = Uint8Array.from(atob(data.slice(0, 1200)), (character) => character.charCodeAt(0));
  const end = bytes.indexOf(26);
  const shown = new TextDecoder('ibm866').decode(end < 0 ? bytes : bytes.subarray(0, end));
  return shown.replace(/[\p{Cc}]/gu, '·');
}

function type(words: string[], _switches: ReadonlySet<string>, { disk, folder }: DosContext): DosReply {
  const place = findPlace(words.join(' '), folder, disk);
  const [found] = place?.name ? choose(place, disk) : [];
  if (!found) return say(text(words.length ? 'noFile' : 'missing'));
  if (found.isFolder) return say(text('isFolder'));
  const { content = '' } = found.node;
  const shown = content.startsWith('data:') ? showBinary(content) : content;
  return say(...shown.split(/\r\n|\r|\n/));
}

function erase(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(text('missing'));
  const inner = findFolder(wanted, here, disk); // A folder's name stands for the files in it.
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted, here, disk);
  const files = place ? choose(place, disk).filter(({ isFolder }) => !isFolder) : [];
  if (!place || files.length === 0) return say(text('noFile'));
  if (isReadOnly(place.folder)) return say(text('readOnly'));
  const remove = () => {
    const done = files.every(({ key }) => disk.deleteItem(place.folder, key, false));
    return done ? say() : say(text('diskFull'));
  };
  if (place.name !== '*.*' && place.name !== '*') return remove();
  return ask(text('eraseAll'), (answer) => (isYes(answer) ? remove() : say()));
}

interface Copy {
  from: Entry;
  folder: FilePath;
  name: string;
}

/** `COPY A B`: B is a folder, or the new name of a single file. */
function planCopies(
  files: Entry[],
  source: Place,
  wanted: string,
  { disk, folder: here }: DosContext,
): Copy[] | string {
  const inner = findFolder(wanted, here, disk);
  if (inner) return files.map((from) => ({ from, folder: inner, name: from.key }));
  const target = findPlace(wanted, here, disk);
  if (!target) return text('noFolder');
  const keepsName = target.name === '*.*' || target.name === '*';
  if (!keepsName && (files.length > 1 || !isValidName(target.name))) return text('badName');
  return files.map((from) => ({ from, folder: target.folder, name: keepsName ? from.key : target.name }));
}

function copy(words: string[], _switches: ReadonlySet<string>, context: DosContext): DosReply {
  const { disk, folder: here } = context;
  const [wanted = '', ...rest] = words;
  const source = wanted ? findPlace(wanted, here, disk) : undefined;
  if (!wanted) return say(text('missing'));
  if (!source) return say(text('noFolder'));
  const files = choose(source, disk).filter(({ isFolder }) => !isFolder);
  if (files.length === 0) return say(text('noFile'));
  const copies = planCopies(files, source, rest.join(' '), context);
  if (typeof copies === 'string') return say(copies);
  return copyOneByOne(copies, source.folder, disk, 0);
}

function copyOneByOne([next, ...rest]: Copy[], source: FilePath, disk: DosDisk, done: number): DosReply {
  if (!next) return say(text('copied', done));
  const { from, folder, name } = next;
  if (isReadOnly(folder)) return say(text('readOnly'));
  const taken = findKey(disk.resolvePath(folder)?.children, name);
  if (taken === from.key && showFolder(folder) === showFolder(source))
    return say(text('toItself'), text('copied', done));
  const write = (): DosReply => {
    const written = disk.writeFile(folder, taken ?? name, structuredClone(from.node));
    return written ? copyOneByOne(rest, source, disk, done + 1) : say(text('diskFull'), text('copied', done));
  };
  if (taken === undefined) return write();
  const question = ask(text('replace', taken), (answer) =>
    isYes(answer) ? write() : copyOneByOne(rest, source, disk, done),
  );
  return question;
}

function rename(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const [wanted = '', ...rest] = words;
  const name = rest.join(' ');
  if (!wanted || !name) return say(text('missing'));
  const place = findPlace(wanted, here, disk);
  const [found] = place && !isPattern(place.name) ? choose(place, disk) : [];
  if (!place || !found) return say(text('noFile'));
  if (!isValidName(name)) return say(text('badName'));
  if (isReadOnly(place.folder)) return say(text('readOnly'));
  const taken = findKey(disk.resolvePath(place.folder)?.children, name);
  if (taken !== undefined && taken !== found.key) return say(text('taken'));
  return disk.renameItem(place.folder, found.key, name) ? say() : say(text('diskFull'));
}

// ── Folders ──

function changeFolder(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  if (words.length === 0) return say(showFolder(here));
  const folder = findFolder(words.join(' '), here, disk);
  return folder ? { lines: [], folder } : say(text('noFolder'));
}

function makeFolder(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const wanted = words.join(' ').replace(/\\$/, '');
  if (!wanted) return say(text('missing'));
  const place = findPlace(wanted, here, disk);
  if (!place) return say(text('noFolder'));
  if (!isValidName(place.name)) return say(text('badName'));
  if (isReadOnly(place.folder)) return say(text('readOnly'));
  if (findKey(disk.resolvePath(place.folder)?.children, place.name) !== undefined) return say(text('taken'));
  return disk.createFolder(place.folder, place.name) ? say() : say(text('diskFull'));
}

function removeFolder(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(text('missing'));
  const folder = findFolder(wanted, here, disk);
  if (!folder || folder.length < 3) return say(text('noFolder'));
  if (isReadOnly(folder)) return say(text('readOnly'));
  const isAround = showFolder(here).startsWith(showFolder(folder));
  if (isAround || entriesOf(folder, disk).length > 0) return say(text('notEmpty'));
  return disk.deleteItem(folder.slice(0, -1), folder.at(-1) ?? '', false) ? say() : say(text('diskFull'));
}

// ── The machine ──

const locale = () => (i18n.currentLang === 'en' ? 'en-GB' : 'ru-RU');

/** The clock is that of the real machine, which a program of this one cannot set. */
const clock =
  (now: TextPair, change: TextPair, show: (now: Date) => string): Command['run'] =>
  (_words, switches, context) => {
    const first = `${inLanguage(now)} ${show(context.now)}`;
    if (switches.has('T')) return say(first);
    const refused = inLanguage(['Часы этой машины идут верно сами', 'The clock of this machine keeps itself right']);
    return ask(inLanguage(change), (answer) => (answer.trim() ? say(refused) : say()), [first]);
  };

export const version = (): string[] => [
  '',
  inLanguage(['Brennic DOS [версия 7.1.1998]', 'Brennic DOS [Version 7.1.1998]']),
  '',
];

function memory(): DosReply {
  const rows: [TextPair, number][] = [
    [['Обычная', 'Conventional'], 640],
    [['Верхняя', 'Upper'], 155],
    [['Зарезервированная', 'Reserved'], 229],
    [['Расширенная', 'Extended'], 64_512],
  ];
  const line = (name: string, kilobytes: number) => `${name.padEnd(20)}${grouped(kilobytes).padStart(9)}K`;
  const total = rows.reduce((sum, [, kilobytes]) => sum + kilobytes, 0);
  return say(
    '',
    ...rows.map(([name, kilobytes]) => line(inLanguage(name), kilobytes)),
    '-'.repeat(30),
    line(inLanguage(['Всего памяти', 'Total memory']), total),
    '',
  );
}

function help(words: string[]): DosReply {
  const wanted = words[0]?.toUpperCase();
  const known = wanted && commands.find(({ names }) => names.includes(wanted));
  if (known) return say(inLanguage(known.about), '', `  ${known.usage}`, '');
  const lines = commands.map(({ names, about }) => `${(names[0] ?? '').padEnd(8)}${inLanguage(about)}`);
  return inPages([...lines, '', inLanguage(['Подробнее о команде: HELP COPY', 'More about one of them: HELP COPY'])]);
}

const leave = (): DosReply => ({ lines: [], leaves: true });

export const commands: readonly Command[] = [
  {
    names: ['DIR'],
    usage: 'DIR [C:\\GAMES\\*.EXE] [/W] [/P]',
    about: ['Список файлов и каталогов', 'Lists files and directories'],
    run: list,
  },
  {
    names: ['CD', 'CHDIR'],
    usage: 'CD [C:\\GAMES]   CD ..',
    about: ['Переход в другой каталог', 'Goes to another directory'],
    run: changeFolder,
  },
  { names: ['TREE'], usage: 'TREE [C:\\]', about: ['Дерево каталогов', 'Shows the tree of directories'], run: tree },
  { names: ['TYPE'], usage: 'TYPE README.TXT', about: ['Показ текста файла', 'Shows the text of a file'], run: type },
  { names: ['COPY'], usage: 'COPY README.TXT A:\\', about: ['Копирование файлов', 'Copies files'], run: copy },
  {
    names: ['REN', 'RENAME'],
    usage: 'REN OLD.TXT NEW.TXT',
    about: ['Переименование', 'Renames a file or directory'],
    run: rename,
  },
  {
    names: ['DEL', 'ERASE'],
    usage: 'DEL *.TMP',
    about: ['Удаление файлов, мимо корзины', 'Deletes files, past the recycle bin'],
    run: erase,
  },
  { names: ['MD', 'MKDIR'], usage: 'MD LETTERS', about: ['Новый каталог', 'Makes a directory'], run: makeFolder },
  {
    names: ['RD', 'RMDIR'],
    usage: 'RD LETTERS',
    about: ['Удаление пустого каталога', 'Removes an empty directory'],
    run: removeFolder,
  },
  {
    names: ['DATE'],
    usage: 'DATE [/T]',
    about: ['Сегодняшнее число', 'Shows the date'],
    run: clock(['Сегодня', 'Today is'], ['Новая дата: ', 'New date: '], (now) =>
      now.toLocaleDateString(locale(), { weekday: 'short', day: '2-digit', month: '2-digit', year: 'numeric' }),
    ),
  },
  {
    names: ['TIME'],
    usage: 'TIME [/T]',
    about: ['Который час', 'Shows the time'],
    run: clock(['Сейчас', 'It is'], ['Новое время: ', 'New time: '], (now) => now.toLocaleTimeString(locale())),
  },
  { names: ['MEM'], usage: 'MEM', about: ['Сколько в машине памяти', 'Shows the memory of the machine'], run: memory },
  {
    names: ['VOL'],
    usage: 'VOL',
    about: ['Метка диска', 'Shows the label of the drive'],
    run: (_words, _switches, { folder, disk }) => say(...labelLines(folder, disk)),
  },
  {
    names: ['ECHO'],
    usage: 'ECHO Hello',
    about: ['Вывод текста на экран', 'Writes a text on the screen'],
    run: (words) => say(words.join(' ')),
  },
  { names: ['VER'], usage: 'VER', about: ['Версия системы', 'Shows the version'], run: () => say(...version()) },
  {
    names: ['CLS'],
    usage: 'CLS',
    about: ['Очистка экрана', 'Clears the screen'],
    run: () => ({ lines: [], clears: true }),
  },
  { names: ['HELP', '?'], usage: 'HELP [COPY]', about: ['Эта справка', 'This list'], run: help },
  { names: ['EXIT', 'WIN'], usage: 'EXIT', about: ['Возврат в Orvane', 'Back to Orvane'], run: leave },
];

function tree(words: string[], _switches: ReadonlySet<string>, { disk, folder: here }: DosContext): DosReply {
  const folder = findFolder(words.join(' '), here, disk);
  if (!folder) return say(text('noFolder'));
  return say(showFolder(folder), ...treeLines(folder, disk));
}
