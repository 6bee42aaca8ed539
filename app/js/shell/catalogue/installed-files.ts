/*
 * Makes up the files that an installed program has in its folder, and tells them later from what
 * somebody added or changed. `installedNames` fixes the names for both tasks. `installedFiles`
 * gives the files one common date, and `foreignFiles` relies on that date, so the two must change
 * together.
 */
import { writeFileDate } from '../../lib/file-date.ts';
import type { CatalogueEntry } from '../catalogue.ts';
import type { Children, FileNode } from '../files/node.ts';
import { inLanguage } from '../texts.ts';
import { developerOf } from './developer.ts';

const titleOf = ({ title, name, id }: CatalogueEntry) => title ?? name ?? id;

function readMe(entry: CatalogueEntry): string {
  const title = titleOf(entry);
  const about = entry.about ? inLanguage(entry.about) : '';
  const [start, remove] = [
    inLanguage([
      `ЗАПУСК\nМеню «Пуск» или ${entry.targetExe} в этой папке.`,
      `HOW TO START IT\nThe Start menu, or ${entry.targetExe} in this folder.`,
    ]),
    inLanguage([
      'ЕСЛИ КОНЧИЛОСЬ МЕСТО\nПанель управления, «Установка и удаление программ». Сохранения останутся и будут ждать.',
      'IF THE DISK IS FULL\nControl Panel, Add/Remove Programs. Your saves will stay, and wait.',
    ]),
  ];
  // Without a developer the line drops out instead of leaving a gap.
  const heading = [title, '='.repeat(title.length), developerOf(entry)].filter(Boolean).join('\n');
  return [heading, ...about.split('\n').filter(Boolean), start, remove].join('\n\n');
}

/** The contents of a package of data as its first bytes tell it to whoever looks inside. */
const packed = (entry: CatalogueEntry, parts: readonly string[]) =>
  [
    `PACK 1.2  ${titleOf(entry)}`,
    ...parts.map((part, at) => `${(at * 40_961 + 64).toString(16).padStart(8, '0')}  ${part}`),
  ].join('\n');

/**
 * Never less than 1 KB, so the sizes of a very small entry can add up to more than its weight.
 */
const sized = (kilobytes: number) => `${Math.max(1, Math.round(kilobytes))} KB`;

/**
 * `WASTREL.EXE` gives `WASTREL.DAT`; a name without an ending just gets `.DAT` added.
 */
const dataName = (targetExe: string) => `${targetExe.replace(/\.\w+$/, '')}.DAT`;

/**
 * `installedFiles` takes these names by position, so their order matters.
 */
export const installedNames = ({ targetExe = 'PROGRAM.EXE' }: CatalogueEntry): string[] => [
  targetExe,
  dataName(targetExe),
  'SOUND.DAT',
  'README.TXT',
];

/** What an installation puts into its folder; the sizes add up to what the entry weighs. */
export function installedFiles(entry: CatalogueEntry, program: FileNode): Children {
  const { targetExe = 'PROGRAM.EXE', sizeKB = 640, shots = [], maps = [] } = entry;
  const [, packedData, sound, text] = installedNames(entry) as [string, string, string, string];
  const data = (name: string, share: number, parts: readonly string[]): FileNode => ({
    type: 'file',
    name,
    icon: 'file-sys',
    app: 'notepad',
    size: sized(sizeKB * share),
    content: packed(entry, parts),
  });
  // The program comes with its own size, an eighth of the weight as the catalogue reckons it. With
  // 640 KB that is 80, and the data files add 400 and 160. The README has no size here.
  const files: FileNode[] = [
    { ...program, name: targetExe },
    data(packedData, 5 / 8, [...shots.map(inLanguage), ...maps]),
    data(sound, 1 / 4, ['CLICK', 'DING', 'SILENCE']),
    { type: 'file', name: text, icon: 'file-txt', app: 'notepad', content: readMe(entry) },
  ];
  // Taken once for all the files: separate dates could differ and make a fresh file look foreign.
  const date = writeFileDate(new Date());
  return Object.fromEntries(files.map((file) => [file.name, { ...file, date }]));
}

/** What somebody has put into a program's folder, or written there: an installation dates all its files alike. */
export function foreignFiles(installed: readonly string[], folder: Children): string[] {
  // The first installed file that still has a date sets the measure, in the order of
  // `installedNames`. If the program was deleted, the data file takes its place.
  const date = installed.map((name) => folder[name]?.date).find(Boolean);
  // A README with another date than the program counts as foreign although its name came with the
  // installation.
  return Object.keys(folder).filter((name) => !installed.includes(name) || folder[name]?.date !== date);
}
