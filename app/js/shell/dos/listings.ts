import { formFor } from '../../lib/counted.ts';
import type { FileNode, FilePath } from '../files.ts';
import { i18n, inLanguage } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { grouped, message } from './messages.ts';
import { bytesOf, toDos83 } from './names.ts';
import { choose, type DosDisk, driveOf, type Entry, entriesOf, findFolder, findPlace, showFolder } from './places.ts';
import { ask, type DosReply, say } from './reply.ts';

const pageLength = 22;

export function inPages(lines: string[]): DosReply {
  if (lines.length <= pageLength) return { lines };
  return ask(message('more'), () => inPages(lines.slice(pageLength)), lines.slice(0, pageLength));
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

/** Everything below a node, for what is left of its drive. */
const bytesBelow = (node: FileNode): number =>
  Object.values(node.children ?? {}).reduce((sum, child) => sum + bytesBelow(child), bytesOf(node));

function sumLines(entries: Entry[], drive: FileNode | null): string[] {
  const free = Math.max(0, diskBytes - (drive ? bytesBelow(drive) : 0));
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
  return [
    `${count(files.length)} ${formFor(files.length, 'файл', 'файла', 'файлов').padEnd(9)}${size(bytes)} байт`,
    `${count(folders)} ${formFor(folders, 'каталог', 'каталога', 'каталогов').padEnd(9)}${size(free)} байт свободно`,
  ];
}

export function labelLines(folder: FilePath, disk: DosDisk): string[] {
  const label = disk.resolvePath(folder.slice(0, 2))?.volumeLabel || inLanguage(['не задана', 'none']);
  const drive = driveOf(folder).charAt(0);
  return [inLanguage([` Метка диска ${drive}: ${label}`, ` Label of drive ${drive}: ${label}`])];
}

export function list({ words, switches, disk, folder: here }: DosCall): DosReply {
  const wanted = words.join(' ');
  const inner = findFolder(wanted, here, disk);
  const place = inner ? { folder: inner, name: '*.*' } : findPlace(wanted, here, disk);
  if (!place) return say(message('noFolder'));
  const entries = choose(place, disk);
  const head = [
    ...labelLines(place.folder, disk),
    ` ${inLanguage(['Каталог', 'Directory of'])} ${showFolder(place.folder)}`,
    '',
  ];
  if (entries.length === 0 && !inner) return say(...head, message('noFile'));
  const rows = switches.has('W') ? wideLines(entries) : entries.map(listingLine);
  const lines = [...head, ...rows, ...sumLines(entries, disk.resolvePath(place.folder.slice(0, 2)))];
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

export function tree({ words, disk, folder: here }: DosCall): DosReply {
  const folder = findFolder(words.join(' '), here, disk);
  if (!folder) return say(message('noFolder'));
  return say(showFolder(folder), ...treeLines(folder, disk));
}
