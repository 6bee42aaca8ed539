/*
 * Defines what a command of the prompt is and keeps the table from which commands are looked up
 * and the help is drawn. A handler receives a DosCall, the context around it plus the words typed,
 * and answers with a DosReply: lines to show, or signals such as jumps, starts, clears and leaves
 * for the caller to act on. IF, FOR and CALL hand a line back through runLine, so they can lead to
 * any other entry. The table needs the batch handlers at load time, while batch.ts takes only
 * types from here, so the two do not depend on each other in a circle when running.
 */
import type { FilePath } from '../files.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import { runFor, runIf } from './batch.ts';
import { checkDisk, format, label, volume } from './disk-commands.ts';
import { attributes, copy, edit, erase, rename } from './file-commands.ts';
import { changeFolder, makeFolder, removeFolder } from './folder-commands.ts';
import { list, tree } from './listings.ts';
import { memory, showDate, showTime, version } from './machine-commands.ts';
import { addresses, ping } from './network-commands.ts';
import type { DosDisk } from './places.ts';
import { type DosReply, say } from './reply.ts';
import type { DosSession } from './session.ts';
import { chooseKey, echo, pause, setPath, setPrompt, setVariable } from './session-commands.ts';
import { find, inPages, more, sort, type } from './text-commands.ts';
import { copyTree, move, removeTree } from './tree-commands.ts';

/**
 * The surroundings in which a line runs. runBatch copies it for each line with the folder, words
 * and depth of its own, but the session stays one shared object, so a change to its echo or
 * variables outlasts the line.
 */
export interface DosContext {
  /**
   * The outermost batch file replaces it with a sparing disk, which the batch files it calls go on
   * using.
   */
  disk: DosDisk;
  /**
   * Where names without a full path start from. A batch file follows a change of directory through
   * the folder in the reply, not through this field.
   */
  folder: FilePath;
  now: Date;
  session: DosSession;
  /** How many lines the screen holds. */
  rows?: number;
  /** What the command before the bar has said, or what stands in a file. */
  input?: readonly string[];
  /** What is said goes into a file or to another command: nothing waits for a reader. */
  isCaptured?: boolean;
  /** The words with which the running batch file was called. */
  given?: string[];
  /** How many batch files have called each other. */
  depth?: number;
}

/** A command as it was typed: its words, and its switches without their strokes. */
export interface DosCall extends DosContext {
  /**
   * The command's own name is not among them: the first word after it is at index 0. Joining them
   * again loses the original spacing, so IF and FOR parse the rest instead.
   */
  words: string[];
  switches: ReadonlySet<string>;
  /** Everything after the name, as it was typed. */
  rest: string;
  /**
   * Runs a text as a command line of its own. IF passes what follows its condition, FOR calls it
   * once for each value, and CALL passes on everything typed after its name.
   */
  runLine(line: string): DosReply;
}

/**
 * One row of the table. The names must be in capitals, because a lookup raises only the word it is
 * given. The first name stands in the help list; the others are found just the same.
 */
export interface Command {
  names: readonly string[];
  /**
   * Several examples are parted by exactly three spaces, where helpFor breaks them into lines; a
   * single space belongs to the example.
   */
  usage: string;
  /**
   * Russian first, then English.
   */
  about: TextPair;
  run(call: DosCall): DosReply;
  /** It lies as a file in the system's folder, so a program of the same name in the folder one is in comes first. */
  isFile: boolean;
}

/** What `WIN` asks of the system behind the prompt. */
export const startOfSystem = 'win';

/**
 * The first call settles where the command lives, the second fills in the row. Names are split at
 * single spaces, so 'CD CHDIR' becomes two names for one handler.
 */
const command =
  (isFile: boolean) =>
  (names: string, usage: string, about: TextPair, run: Command['run']): Command => ({
    names: names.split(' '),
    usage,
    about,
    run,
    isFile,
  });
const own = command(false);
const filed = command(true);

/**
 * The order here is the order of the help list. A lookup takes the first row that matches, so a
 * name used twice would hide the later row.
 */
const table: readonly Command[] = [
  own(
    'DIR',
    'DIR [C:\\GAMES\\*.EXE] [/W] [/P] [/S] [/B] [/A:H] [/O:NSED]',
    ['Список файлов и каталогов', 'Lists files and directories'],
    list,
  ),
  own('CD CHDIR', 'CD [C:\\GAMES]   CD ..', ['Переход в другой каталог', 'Goes to another directory'], changeFolder),
  filed('TREE', 'TREE [C:\\] [/F]', ['Дерево каталогов', 'Shows the tree of directories'], tree),
  own('TYPE', 'TYPE README.TXT', ['Показ текста файла', 'Shows the text of a file'], type),
  filed('MORE', 'MORE README.TXT   DIR | MORE', ['Показ текста по страницам', 'Shows a text page by page'], more),
  filed('EDIT', 'EDIT README.TXT', ['Редактор текста', 'Edits a text'], edit),
  filed('FIND', 'FIND "овца" README.TXT [/I] [/V] [/N] [/C]', ['Поиск строк в файлах', 'Finds lines in files'], find),
  filed('SORT', 'SORT LIST.TXT [/R]   DIR /B | SORT', ['Сортировка строк', 'Sorts lines'], sort),
  own(
    'COPY',
    'COPY README.TXT A:\\   COPY CON NEW.TXT   COPY A.TXT+B.TXT C.TXT',
    ['Копирование файлов', 'Copies files'],
    copy,
  ),
  filed('XCOPY', 'XCOPY LETTERS A:\\LETTERS', ['Копирование каталогов целиком', 'Copies whole directories'], copyTree),
  filed('MOVE', 'MOVE README.TXT C:\\GAMES', ['Перенос файлов и каталогов', 'Moves files and directories'], move),
  own(
    'REN RENAME',
    'REN OLD.TXT NEW.TXT   REN *.TXT *.BAK',
    ['Переименование', 'Renames files or a directory'],
    rename,
  ),
  own('DEL ERASE', 'DEL *.TMP', ['Удаление файлов, мимо корзины', 'Deletes files, past the recycle bin'], erase),
  filed(
    'ATTRIB',
    'ATTRIB [+R] [-R] [+H] [-H] README.TXT',
    ['Атрибуты файлов', 'Shows or changes the attributes of files'],
    attributes,
  ),
  own('MD MKDIR', 'MD LETTERS', ['Новый каталог', 'Makes a directory'], makeFolder),
  own('RD RMDIR', 'RD LETTERS', ['Удаление пустого каталога', 'Removes an empty directory'], removeFolder),
  filed(
    'DELTREE',
    'DELTREE LETTERS',
    ['Удаление каталога со всем, что в нём', 'Removes a directory with everything in it'],
    removeTree,
  ),
  own('VOL', 'VOL [A:]', ['Метка диска', 'Shows the label of a drive'], volume),
  filed('LABEL', 'LABEL [A:] BACKUP', ['Новая метка диска', 'Gives a drive another label'], label),
  filed(
    'FORMAT',
    'FORMAT A:',
    ['Разметка дискеты: всё на ней пропадёт', 'Formats a floppy disk: everything on it is lost'],
    format,
  ),
  filed('DISKTEST CHKDSK', 'DISKTEST [C:]', ['Проверка диска', 'Checks a drive'], checkDisk),
  own('DATE', 'DATE [/T]', ['Сегодняшнее число', 'Shows the date'], showDate),
  own('TIME', 'TIME [/T]', ['Который час', 'Shows the time'], showTime),
  filed('MEM', 'MEM', ['Сколько в машине памяти', 'Shows the memory of the machine'], memory),
  filed('PING', 'PING BURROWTOWN.REC', ['Отвечает ли узел сети', 'Asks whether a machine of the net answers'], ping),
  filed('IPCONFIG', 'IPCONFIG', ['Адреса машины в сети', 'Shows the addresses of this machine'], addresses),
  own(
    'ECHO',
    'ECHO Hello   ECHO Hello > HELLO.TXT   ECHO OFF',
    ['Вывод текста на экран', 'Writes a text on the screen'],
    echo,
  ),
  own('SET', 'SET [TEMP=C:\\ORVANE\\TEMP]', ['Переменные', 'Shows or sets variables'], setVariable),
  own('PATH', 'PATH [C:\\ORVANE;C:\\GAMES]', ['Где искать программы', 'Where programs are looked for'], setPath),
  own('PROMPT', 'PROMPT $P$G', ['Вид приглашения', 'Changes the prompt'], setPrompt),
  filed('START', 'START README.TXT', ['Запуск программы или документа', 'Opens a program or document'], ({ words }) =>
    words.length > 0 ? { lines: [], starts: [words.join(' ')] } : { lines: [], starts: ['dos'] },
  ),
  own('IF', 'IF EXIST A.TXT TYPE A.TXT   IF "%1"=="" GOTO END', ['Условие', 'Runs a command on a condition'], runIf),
  own(
    'FOR',
    'FOR %A IN (*.TXT) DO TYPE %A',
    ['Одна команда для многих файлов', 'Runs a command for many files'],
    runFor,
  ),
  own(
    'GOTO',
    'GOTO END',
    ['Переход к метке в командном файле', 'Goes to a label of a batch file'],
    ({ words: [name = ''] }) => ({
      lines: [],
      jumps: name.replace(/^:/, '').toUpperCase(),
    }),
  ),
  own('CALL', 'CALL OTHER.BAT', ['Вызов командного файла', 'Calls a batch file'], ({ rest, runLine }) => runLine(rest)),
  own('SHIFT', 'SHIFT', ['Сдвиг параметров %1, %2', 'Moves the words %1, %2 by one'], ({ given }) => {
    // Shortened in place, because runBatch fills its later lines from this same array. With given
    // as T, A, B, the sign %1 stands for A before and for B after, and %0 becomes A. Outside a
    // batch file there is no array and nothing happens.
    given?.shift();
    return say();
  }),
  own('PAUSE', 'PAUSE', ['Ждёт нажатия клавиши', 'Waits for a key'], pause),
  filed('CHOICE', 'CHOICE /C:YN Continue', ['Ждёт одной из клавиш', 'Waits for one of several keys'], chooseKey),
  own('REM', 'REM ...', ['Примечание', 'A remark'], () => say()),
  filed('RUSKEYS', 'RUSKEYS', ['Русские буквы', 'Russian letters'], () =>
    say(inLanguage(['RUSKEYS: русские буквы на месте.', 'RUSKEYS: the Russian letters are in place.'])),
  ),
  own('VER', 'VER', ['Версия системы', 'Shows the version'], () => say(...version())),
  own('CLS', 'CLS', ['Очистка экрана', 'Clears the screen'], () => ({ lines: [], clears: true })),
  own('HELP ?', 'HELP [COPY]', ['Эта справка', 'This list'], (call) => helpFor(call.words[0] ?? '', call)),
  own('WIN', 'WIN', ['Запуск Orvane', 'Starts Orvane'], () => ({ lines: [], starts: [startOfSystem] })),
  own('EXIT', 'EXIT', ['Возврат в Orvane', 'Back to Orvane'], () => ({ lines: [], leaves: true })),
];

/**
 * Case does not matter, and an unknown or empty name gives undefined.
 */
export const findCommand = (name: string): Command | undefined =>
  table.find(({ names }) => names.includes(name.toUpperCase()));

/**
 * Without a name, or with one that is not in the table, the whole list is the answer rather than
 * an error.
 */
export function helpFor(name: string, context: DosContext): DosReply {
  const wanted = findCommand(name);
  // For REN this gives the description, an empty line, and two indented lines: REN OLD.TXT NEW.TXT
  // and REN *.TXT *.BAK.
  if (wanted) return say(inLanguage(wanted.about), '', ...wanted.usage.split('   ').map((usage) => `  ${usage}`));
  // Names are padded to ten signs so that the descriptions line up: DISKTEST, with eight, gets two
  // spaces after it.
  const lines = table.map(({ names: [first = ''], about }) => `${first.padEnd(10)}${inLanguage(about)}`);
  const more = inLanguage(['Подробнее о команде: COPY /?', 'More about one of them: COPY /?']);
  // The list can be longer than the screen, so it goes out in pages; the context carries the
  // number of rows and whether the output is captured.
  return inPages([...lines, '', more], context);
}
