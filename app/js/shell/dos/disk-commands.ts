/*
 * Carries out the commands that concern a whole drive: showing and setting its label, emptying it,
 * and a staged check. They get their drive from driveFor, and where it finds none they answer with
 * notReady. Work that seems to take time is a chain of replies, each holding the function that
 * makes the next one. So a format deletes, and a check counts, when the chain has run to its end
 * and not before.
 */
import type { FileNode, FilePath } from '../files.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { floppyBytes, labelLines, sizeOfDrive } from './listings.ts';
import { grouped, isYes, message } from './messages.ts';
import { bytesOf } from './names.ts';
import { driveOf, isReadOnly } from './places.ts';
import { ask, type DosReply, say, wait } from './reply.ts';

/** The drive that a word names, else the one we are on. */
function driveFor({ words: [word = ''], folder, disk }: DosCall): FilePath | undefined {
  // Both a: and A:\ become A:, the spelling used in the path. A word of another shape falls back
  // to the current drive, which is why format looks at its word again.
  const drive = /^[a-z]:\\?$/i.test(word) ? word.slice(0, 2).toUpperCase() : driveOf(folder);
  const path = ['My Computer', drive];
  return disk.resolvePath(path)?.children && path;
}

const notReady = ({ words: [word = ''] }: DosCall): DosReply =>
  say(inLanguage([`Диск ${word.toUpperCase()} не готов`, `Drive ${word.toUpperCase()} is not ready`]));

export function volume(call: DosCall): DosReply {
  const drive = driveFor(call);
  return drive ? say(...labelLines(drive, call.disk)) : notReady(call);
}

export function label(call: DosCall): DosReply {
  const { words, disk } = call;
  const drive = driveFor(call);
  const node = drive && disk.resolvePath(drive);
  if (!node || !drive) return notReady(call);
  if (isReadOnly(drive)) return say(message('readOnly'));
  // Shared by the label given on the line and the one typed at the prompt. Empty text leaves the
  // old label; 11 characters pass, 12 are refused.
  const keep = (text: string): DosReply => {
    if (!text) return say();
    if (/[\\/:*?"<>|.]/.test(text) || text.length > 11) return say(message('badName'));
    node.volumeLabel = text.toUpperCase();
    return disk.saveToStorage() ? say() : say(message('diskFull'));
  };
  // The drive word is taken out and the rest joined, so a: my disk is stored as MY DISK.
  const given = words.filter((word) => !/^[a-z]:\\?$/i.test(word)).join(' ');
  if (given) return keep(given);
  const prompt = inLanguage([
    'Новая метка (до 11 знаков, Enter: прежняя): ',
    'New label (up to 11 letters, Enter: as before): ',
  ]);
  return ask(prompt, (answer) => keep(answer.trim()), labelLines(drive, disk));
}

/** Calls `report` with 0 to 100, the number taking its own place on the screen. */
function countUp(say100: (share: number) => string, step: number, pace: number, done: () => DosReply): DosReply {
  // With step 4 the shares run 0, 4, 8 and so on to 100, and the 100 stays for one more wait
  // before done is called. The minimum keeps an uneven step from passing 100. The first number
  // gets a line of its own; later ones replace it.
  const next = (share: number): DosReply => ({
    ...wait(pace, () => (share >= 100 ? done() : next(Math.min(100, share + step))), say100(share)),
    rewrites: share > 0,
  });
  return next(0);
}

/** Only a floppy disk can be emptied in this way. The machine's own disk holds its ground. */
export function format(call: DosCall): DosReply {
  const { words, disk } = call;
  const drive = driveFor(call);
  // Without a word driveFor has chosen the current drive, and a bare command must not empty that.
  if (words.length === 0) return say(message('missing'));
  if (!drive || !/^[a-z]:/i.test(words[0] ?? '')) return notReady(call);
  if (isReadOnly(drive)) return say(message('readOnly'));
  const isOwn = driveOf(drive) === 'C:';
  const warning = inLanguage([
    `ВНИМАНИЕ! Все данные на диске ${driveOf(drive)} пропадут навсегда!`,
    `WARNING! All data on drive ${driveOf(drive)} will be lost for good!`,
  ]);
  const question = inLanguage(['Разметить диск? (Д/Н) ', 'Format the disk? (Y/N) ']);
  const refuse = () =>
    say(
      inLanguage([
        'Диск C: занят: на нём стоит Orvane, и ей там хорошо. Разметка отменена.',
        'Drive C: is in use: Orvane lives there and likes it. Nothing was formatted.',
      ]),
    );
  const clean = () => {
    // The keys are listed first, since the deletions change the children. The first failure stops
    // the rest, and nothing already deleted is brought back.
    const keys = Object.keys(disk.resolvePath(drive)?.children ?? {});
    const isClean = keys.every((key) => disk.deleteItem(drive, key, false));
    if (!isClean) return say(message('diskFull'));
    const size = `${grouped(floppyBytes).padStart(12)}`;
    return say(
      inLanguage(['Разметка завершена.', 'The disk is formatted.']),
      '',
      inLanguage([`${size} байт всего на диске`, `${size} bytes on the disk`]),
      inLanguage([`${size} байт свободно`, `${size} bytes free`]),
    );
  };
  const work = () => countUp((share) => inLanguage([`Готово: ${share}%`, `${share} percent completed`]), 4, 160, clean);
  return ask(question, (answer) => (isYes(answer) ? (isOwn ? refuse() : work()) : say()), [warning]);
}

interface Count {
  files: number;
  folders: number;
  bytes: number;
  hidden: number;
}

/**
 * Adds a whole subtree into one sum that is handed down the recursion. The default object is made
 * anew for each outer call, so a second check starts from zero.
 */
function count(node: FileNode | null, sum: Count = { files: 0, folders: 0, bytes: 0, hidden: 0 }): Count {
  for (const child of Object.values(node?.children ?? {})) {
    if (child.attrs?.hidden) sum.hidden++;
    sum.bytes += bytesOf(child);
    if (child.children) {
      sum.folders++;
      count(child, sum);
    } else sum.files++;
  }
  return sum;
}

const stages: readonly TextPair[] = [
  ['Таблица размещения файлов', 'File allocation table'],
  ['Структура каталогов', 'Directory structure'],
  ['Файловая система', 'File system'],
  ['Свободное место', 'Free space'],
];

/** Looks at the tables, then at the whole surface, and says what lies on the drive. */
export function checkDisk(call: DosCall): DosReply {
  const { disk } = call;
  const drive = driveFor(call);
  if (!drive) return notReady(call);
  const report = () => {
    const { files, folders, bytes, hidden } = count(disk.resolvePath(drive));
    // Files may outgrow the nominal size; the total then grows with them and the free space comes
    // out as 0.
    const total = Math.max(bytes, sizeOfDrive(drive));
    const line = (number: number, text: TextPair) => `${grouped(number).padStart(14)} ${inLanguage(text)}`;
    return say(
      '',
      ...labelLines(drive, disk),
      '',
      line(total, ['байт всего на диске', 'bytes on the disk']),
      line(bytes, [`байт в файлах: ${files}`, `bytes in ${files} files`]),
      line(folders, ['каталогов', 'directories']),
      line(hidden, ['скрытых файлов', 'hidden files']),
      line(Math.max(0, total - bytes), ['байт свободно', 'bytes free']),
      '',
      line(0, ['плохих секторов', 'bad sectors']),
      line(3, ['сектора, которые стараются', 'sectors that do their best']),
    );
  };
  const surface = () =>
    countUp((share) => inLanguage([`Поверхность диска: ${share}%`, `Surface of the disk: ${share}%`]), 5, 120, report);
  // Walks through stages by index. Index 4 finds no stage and hands over to the surface count.
  const next = (index: number): DosReply => {
    const stage = stages[index];
    if (!stage) return surface();
    return wait(350, () => next(index + 1), `${inLanguage(stage).padEnd(30, '.')} ${inLanguage(['порядок', 'fine'])}`);
  };
  const title = inLanguage([`Проверка диска ${driveOf(drive)}`, `Checking drive ${driveOf(drive)}`]);
  return wait(400, () => next(0), title, '');
}
