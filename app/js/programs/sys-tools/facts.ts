/*
 * Gathers what the system information window shows, as a table of sections that each have a title
 * in two languages, an icon and a function for the rows. Sections name their parent by key, which
 * lets the window build a tree from the flat table. The rows are put together afresh at each call
 * from the settings, firmware, file system, open windows and program list, so they follow the
 * current state and language.
 */
import { ownValue } from '#lib/records.ts';
import { gameManager } from '#shell/catalogue.ts';
import { getDisplaySettings } from '#shell/display/settings.ts';
import { themes } from '#shell/display/themes.ts';
import { vfs } from '#shell/files.ts';
import { board, getPciDevices } from '#shell/firmware/machine.ts';
import { readStoredSettings } from '#shell/firmware/settings.ts';
import { deviceClasses, memoryMegabytes, processorName, upTime } from '#shell/machine-facts.ts';
import { programOfWindow } from '#shell/program-of-window.ts';
import { allPrograms } from '#shell/programs.ts';
import { inLanguage, numberText, type TextPair, t } from '#shell/texts.ts';
import { wallpapers } from '#shell/wallpapers/catalogue.ts';
import { winManager } from '#shell/windows.ts';

export type Row = readonly [label: string, value: string];

export interface Section {
  title: TextPair;
  icon: string;
  /** The section it stands below. */
  within?: string;
  /**
   * The save function takes this out of its section and calls it bare, so an implementation must
   * not rely on "this".
   */
  rows(): Row[];
}

/**
 * Belongs inside rows(): called while the module loads, it would fix the text in the language of
 * that moment.
 */
const label = (pair: TextPair) => inLanguage(pair);

function runningFor(): string {
  // Begun minutes are dropped: 125 gives 2, and anything below 60 gives 0.
  const minutes = Math.floor(upTime() / 60);
  return inLanguage([`${minutes} мин.`, `${minutes} min`]);
}

/**
 * Gives two rows for a drive, the second indented to show that it belongs to the first. A drive
 * that is not found still appears, under its letter, with no label and 0 items. An empty volume
 * label also reads as "no label".
 */
const driveRows = (drive: string): Row[] => {
  const node = vfs.resolvePath(['My Computer', drive]);
  const items = Object.keys(node?.children ?? {}).length;
  return [
    [vfs.getNodeDisplayName(node ?? undefined, drive) ?? drive, node?.volumeLabel || label(['без метки', 'no label'])],
    [label(['    Объектов в корне', '    Items at the top']), String(items)],
  ];
};

/**
 * An id with no entry in the catalogue is taken for a picture of the user's own.
 */
const titleOfWallpaper = (id: string): TextPair => ownValue(wallpapers, id)?.title ?? ['свой', 'your own'];

/**
 * Programs that name no requirement count as installed; the others are listed once the game they
 * depend on is installed. The count in the software section and the program list both use this, so
 * they agree.
 */
const installedPrograms = () =>
  allPrograms().filter(({ requiresInstalled: id }) => id === undefined || gameManager.isInstalled(id));

/** What the machine knows about itself. Most of it is asked for when the section is shown. */
export const sections: Readonly<Record<string, Section>> = {
  summary: {
    title: ['Сведения о системе', 'System Information'],
    icon: 'my-computer',
    rows: () => [
      [label(['Система', 'System']), 'Quorvex Orvane 98 Second Edition 4.10.1998'],
      [label(['Процессор', 'Processor']), processorName()],
      [label(['Память', 'Memory']), `${memoryMegabytes} MB RAM`],
      [label(['Системная плата', 'System board']), board.model],
      ['BIOS', board.firmware],
      [label(['Каталог системы', 'System directory']), 'C:\\ORVANE'],
      [label(['Работает без перезагрузки', 'Running since start']), runningFor()],
      [label(['Открыто окон', 'Open windows']), String(winManager.windows.size)],
      [label(['Настроение', 'Mood']), label(['рабочее', 'industrious'])],
    ],
  },
  hardware: {
    title: ['Ресурсы аппаратуры', 'Hardware Resources'],
    icon: 'system',
    // The firmware settings are read at each call because the list of devices is worked out from
    // them.
    rows: () => getPciDevices(readStoredSettings()).map(({ class: name, vendor, id }) => [name, `${vendor}:${id}`]),
  },
  irqs: {
    title: ['Прерывания', 'IRQs'],
    icon: 'system',
    within: 'hardware',
    // Joins fixed lines with those of the PCI devices. Devices marked NA have no line and are left
    // out, which also keeps the sort below from comparing a value that is not a number.
    rows: () => {
      const rows: Row[] = [
        ['0', label(['Системный таймер', 'System timer'])],
        ['1', label(['Клавиатура', 'Keyboard'])],
        ['3', 'COM2'],
        ['4', 'COM1'],
        ['6', label(['Гибкий диск', 'Floppy disk'])],
        ['8', label(['Часы', 'Clock'])],
        ...getPciDevices(readStoredSettings())
          .filter(({ irq }) => irq !== 'NA')
          .map(({ irq, class: name }): Row => [String(irq), name]),
        ['21', label(['занято', 'in use'])],
      ];
      // The numbers are texts here and must be converted, since as texts "10" would come before
      // "3". Devices sharing a line keep their order, as the sort is stable.
      return rows.sort((a, b) => Number(a[0]) - Number(b[0]));
    },
  },
  devices: {
    title: ['Компоненты', 'Components'],
    icon: 'multimedia',
    rows: () => deviceClasses().map(({ title, devices }) => [label(title), devices.join(', ')]),
  },
  drives: {
    title: ['Диски', 'Storage'],
    icon: 'drive-c',
    within: 'devices',
    // Each drive letter contributes two rows, and flatMap puts them in one list below the hard
    // disk.
    rows: () => [
      [
        label(['Жёсткий диск', 'Hard disk']),
        `${board.drives.primaryMaster.model}, ${numberText(board.drives.primaryMaster.size)} MB`,
      ],
      ...['A:', 'C:', 'D:'].flatMap(driveRows),
    ],
  },
  display: {
    title: ['Экран', 'Display'],
    icon: 'display',
    within: 'devices',
    // Stored values are spaced out for reading: 800x600 becomes 800 × 600, and 16bit becomes 16
    // bit. A theme that is not in the list is shown as the user's own.
    rows: () => {
      const { resolution, colorDepth, themeId, wallpaper } = getDisplaySettings();
      return [
        [label(['Адаптер', 'Adapter']), 'Lumen 3D/98, 8 MB'],
        [label(['Монитор', 'Monitor']), 'Quorvex ColorView 15'],
        [label(['Размер', 'Size']), resolution.replace('x', ' × ')],
        [label(['Цвета', 'Colors']), colorDepth.replace('bit', label([' бит', ' bit']))],
        [label(['Тема', 'Theme']), label(ownValue(themes, themeId)?.title ?? ['своя', 'your own'])],
        [label(['Рисунок', 'Wallpaper']), label(wallpaper === 'none' ? ['нет', 'none'] : titleOfWallpaper(wallpaper))],
      ];
    },
  },
  software: {
    title: ['Программная среда', 'Software Environment'],
    icon: 'programs',
    rows: () => [
      [label(['Программ', 'Programs']), String(installedPrograms().length)],
      [label(['Установлено из магазина', 'Installed from the store']), String(gameManager.state.installed.length)],
      [label(['Язык', 'Language']), label(['русский', 'English'])],
    ],
  },
  tasks: {
    title: ['Работающие программы', 'Running Tasks'],
    icon: 'application',
    within: 'software',
    // The file name stays empty for a window that belongs to no known program, or to one without a
    // file.
    rows: () => [...winManager.windows.values()].map((each) => [each.title, programOfWindow(each)?.file ?? '']),
  },
  programs: {
    title: ['Список программ', 'Program List'],
    icon: 'file-exe',
    within: 'software',
    // A program without a file is listed under its first command in capitals, so "sndvol" would
    // give SNDVOL, and with neither the value is empty. Sorting follows the translated titles, by
    // Russian collation in both languages.
    rows: () =>
      installedPrograms()
        .map(({ title, file, commands }): Row => [t(title), file ?? commands?.[0]?.toUpperCase() ?? ''])
        .sort((a, b) => a[0].localeCompare(b[0], 'ru')),
  },
};
