/*
 * Turns folders of the disk into the lines of a directory listing or a folder tree. `list` settles
 * the folder and name pattern, passes the entries of each folder through a filter and a sort, and
 * keeps them all for the totals at the end. `tree` goes down the folders by itself, with no filter
 * or order of its own. Free space is not stored anywhere but counted anew from all that lies on
 * the drive.
 */
import { formFor } from '../../lib/counted.ts';
import { readFileDate } from '../../lib/file-date.ts';
import type { FileNode, FilePath } from '../files.ts';
import { i18n, inLanguage } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { grouped, message } from './messages.ts';
import { bytesOf, splitName, toDos83 } from './names.ts';
import {
  choose,
  type DosDisk,
  driveOf,
  type Entry,
  entriesOf,
  findFolder,
  findPlace,
  type Place,
  showFolder,
  showPath,
} from './places.ts';
import { type DosReply, say } from './reply.ts';
import { inPages } from './text-commands.ts';

/** As the explorer shows it, which knows one for every file. */
const dateOf = ({ key, node }: Entry): string =>
  node.date ?? window.appExplorer?.getItemModifiedStr?.({ ...node, key }) ?? '';

function listingLine(entry: Entry): string {
  const { key, node, isFolder } = entry;
  const size = isFolder ? '' : grouped(bytesOf(node)).padStart(10);
  return `${toDos83(key, isFolder)}${size}  ${dateOf(entry).padEnd(15)} ${key}`;
}

/**
 * Four cells of 20 make a row of 80. A name is cut at 18, so two blanks always remain, and a long
 * folder name loses its closing bracket. Five entries give two rows, the second with one cell.
 */
function wideLines(entries: Entry[]): string[] {
  const cells = entries.map(({ key, isFolder }) => (isFolder ? `[${key}]` : key).slice(0, 18).padEnd(20));
  return Array.from({ length: Math.ceil(cells.length / 4) }, (_, row) =>
    cells
      .slice(row * 4, row * 4 + 4)
      .join('')
      .trimEnd(),
  );
}

export const floppyBytes = 1_457_664;
/**
 * Stands for every drive but A: and D:. The `??` below lets the 0 of D: through, where `||` would
 * turn it into this size.
 */
const driveBytes = 2_147_483_648;

/** What a drive holds when it is empty; a disc is always full. */
export const sizeOfDrive = (folder: FilePath): number =>
  ({ 'A:': floppyBytes, 'D:': 0 })[driveOf(folder)] ?? driveBytes;

/** Everything below a node, for what is left of its drive. */
const bytesBelow = (node: FileNode): number =>
  Object.values(node.children ?? {}).reduce((sum, child) => sum + bytesBelow(child), bytesOf(node));

/**
 * `entries` may come from many folders, but the free space is that of the whole drive, whose path
 * is the first two parts of `folder`. It stops at 0, as on D:, whose size of 0 less its content
 * would be negative.
 */
function sumLines(entries: Entry[], folder: FilePath, disk: DosDisk): string[] {
  const drive = disk.resolvePath(folder.slice(0, 2));
  const free = Math.max(0, sizeOfDrive(folder) - (drive ? bytesBelow(drive) : 0));
  const files = entries.filter(({ isFolder }) => !isFolder);
  const bytes = files.reduce((sum, { node }) => sum + bytesOf(node), 0);
  const folders = entries.length - files.length;
  const count = (number: number) => String(number).padStart(9);
  const size = (number: number) => grouped(number).padStart(15);
  if (i18n.currentLang === 'en') {
    return [
      `${count(files.length)} file${files.length === 1 ? ' ' : 's'} ${size(bytes)} bytes`,
      `${count(folders)} dir${folders === 1 ? ' ' : 's'}  ${size(free)} bytes free`,
    ];
  }
  // The longest form, `каталогов`, has nine letters, so padding to 9 keeps the numbers of both
  // lines in one column.
  return [
    `${count(files.length)} ${formFor(files.length, 'файл', 'файла', 'файлов').padEnd(9)}${size(bytes)} байт`,
    `${count(folders)} ${formFor(folders, 'каталог', 'каталога', 'каталогов').padEnd(9)}${size(free)} байт свободно`,
  ];
}

/**
 * An empty label counts as none, hence `||`.
 */
export function labelLines(folder: FilePath, disk: DosDisk): string[] {
  const label = disk.resolvePath(folder.slice(0, 2))?.volumeLabel || inLanguage(['не задана', 'none']);
  const drive = driveOf(folder).charAt(0);
  return [inLanguage([` Метка диска ${drive}: ${label}`, ` Label of drive ${drive}: ${label}`])];
}

/**
 * The keys are capitals because `parse` raises all switches. A node without `attrs` has none of
 * the marks.
 */
const attributeOf: Readonly<Record<string, (entry: Entry) => boolean>> = {
  D: ({ isFolder }) => isFolder,
  H: ({ node }) => Boolean(node.attrs?.hidden),
  R: ({ node }) => Boolean(node.attrs?.readonly),
  S: ({ node }) => Boolean(node.attrs?.system),
  A: ({ node }) => Boolean(node.attrs?.archive),
};

/** `/A` shows everything, `/AD` directories only, `/A-H` what is not hidden; without it hidden things stay hidden. */
function areShown(wanted: string | undefined): (entry: Entry) => boolean {
  if (wanted === undefined) return (entry) => !attributeOf.H?.(entry) && !attributeOf.S?.(entry);
  // `D-H` falls into `D` and `-H`; the longer mark asks for the opposite. A bare `/A` gives no
  // marks, so everything passes, and a letter without a test is passed over.
  const tests = (wanted.match(/-?\w/g) ?? []).map((mark) => [attributeOf[mark.slice(-1)], mark.length === 1] as const);
  return (entry) => tests.every(([test, isWanted]) => !test || test(entry) === isWanted);
}

/**
 * A date that cannot be read counts as 0 and so comes before later ones. `G` gives folders the
 * lower number to put them first.
 */
const keysOf: Readonly<Record<string, (entry: Entry) => string | number>> = {
  N: ({ key }) => key.toLowerCase(),
  E: ({ key }) => splitName(key.toLowerCase())[1],
  S: ({ node }) => bytesOf(node),
  D: (entry) => readFileDate(dateOf(entry))?.getTime() ?? 0,
  G: ({ isFolder }) => (isFolder ? 0 : 1),
};

/** `/O` is directories first, then names; `/O-S` the largest first. */
function inOrder(entries: Entry[], wanted: string | undefined): Entry[] {
  // No `/O` means no rules, which leaves the entries as they came; a bare `/O` arrives as an empty
  // string and becomes `GN`.
  const rules = wanted === undefined ? [] : ((wanted || 'GN').match(/-?\w/g) ?? []);
  const compare = (a: Entry, b: Entry, rule: string) => {
    const key = keysOf[rule.slice(-1)];
    if (!key) return 0;
    const [one, other] = [key(a), key(b)];
    const order = typeof one === 'string' ? one.localeCompare(String(other), 'ru') : one - Number(other);
    return rule.length > 1 ? -order : order;
  };
  // A later rule is asked only while the earlier ones give 0. The sort works in place, which is
  // harmless because `list` hands in the fresh array made by `filter`.
  return entries.sort((a, b) => rules.reduce((order, rule) => order || compare(a, b, rule), 0));
}

export function list(call: DosCall): DosReply {
  const { words, switches, disk, folder: here } = call;
  const wanted = words.join(' ');
  // Words are joined again, so a name with blanks works without quotes. An existing folder is
  // listed whole; otherwise the last part of the path serves as the pattern.
  const inner = findFolder(wanted, here, disk);
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted, here, disk);
  if (!place) return say(message('noFolder'));
  // `/O:N` arrives as `ON` and gives `N`, `/O` gives an empty string, and a switch not typed gives
  // undefined. The filter and the sort tell these last two apart.
  const argumentOf = (letter: string) => [...switches].find((each) => each.startsWith(letter))?.slice(1);
  const isShown = areShown(argumentOf('A'));
  const [isBare, isWide, isDeep, isLower] = ['B', 'W', 'S', 'L'].map((letter) => switches.has(letter));
  const entriesAt = (each: Place) => inOrder(choose(each, disk).filter(isShown), argumentOf('O'));

  // The folder itself comes first, then each child with all below it. The `/A` filter is not
  // applied here, so files in a folder it leaves out are still listed.
  const foldersBelow = (folder: FilePath): FilePath[] => [
    folder,
    ...entriesOf(folder, disk).flatMap(({ key, isFolder }) => (isFolder ? foldersBelow([...folder, key]) : [])),
  ];
  const all: Entry[] = [];
  const lines: string[] = isBare ? [] : labelLines(place.folder, disk);
  for (const folder of isDeep ? foldersBelow(place.folder) : [place.folder]) {
    const entries = entriesAt({ folder, name: place.name });
    all.push(...entries);
    if (entries.length === 0 && isDeep) continue;
    if (isBare) {
      lines.push(...entries.map(({ key }) => (isDeep ? showPath(folder, key) : key)));
      continue;
    }
    lines.push(` ${inLanguage(['Каталог', 'Directory of'])} ${showFolder(folder)}`, '');
    lines.push(...(isWide ? wideLines(entries) : entries.map(listingLine)));
    if (isDeep) lines.push('');
  }
  // A pattern that finds nothing ends here without totals, while an empty folder named outright
  // still gets them.
  if (all.length === 0 && !inner) return say(...lines, message('noFile'));
  if (!isBare) lines.push(...sumLines(all, place.folder, disk));
  const shown = isLower ? lines.map((line) => line.toLowerCase()) : lines;
  return switches.has('P') ? inPages(shown, call) : { lines: shown };
}

/** Child folders, joined by lines; with their files when asked for. */
function treeLines(folder: FilePath, disk: DosDisk, withFiles = false, prefix = ''): string[] {
  const entries = entriesOf(folder, disk);
  const folders = entries.filter(({ isFolder }) => isFolder);
  const files = withFiles ? entries.filter(({ isFolder }) => !isFolder) : [];
  // Files hang beside the bar that leads to the first subfolder; without subfolders there is no
  // bar to draw.
  const besides = prefix + (folders.length > 0 ? '│   ' : '    ');
  const lines = folders.flatMap(({ key }, index) => {
    const isLast = index === folders.length - 1;
    // Below the last folder nothing more follows at this level, so its content is indented with
    // blanks in place of the bar.
    const inner = treeLines([...folder, key], disk, withFiles, prefix + (isLast ? '    ' : '│   '));
    return [`${prefix}${isLast ? '└───' : '├───'}${key}`, ...inner];
  });
  return [...files.map(({ key }) => besides + key), ...lines];
}

export function tree({ words, switches, disk, folder: here }: DosCall): DosReply {
  const folder = findFolder(words.join(' '), here, disk);
  if (!folder) return say(message('noFolder'));
  return say(showFolder(folder), ...treeLines(folder, disk, switches.has('F')));
}
