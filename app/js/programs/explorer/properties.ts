/*
 * Shows the properties of an item in one of three ways. Drives get a property sheet with their
 * label, capacity and, for drive C, the tools; other items go to `window.appFileProperties` when
 * it can show them, or else to a plain summary dialog. The drive sheet keeps the typed label to
 * itself and writes it to the disk when its changes are applied.
 */
import './explorer.css';
import { escape } from '#lib/escape.ts';
import { group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { findProgram } from '#shell/programs.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { addTexts, numberText, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { bytesText, capacityOf, drawCapacity } from './capacity.ts';
import { iconOf } from './folder-items.ts';
import { getItemModifiedStr, getItemSizeStr, getItemTypeDesc, type Item } from './item-info.ts';
import { addressOf } from './places.ts';

// Russian comes first and English second; `{0}` marks where the argument given to `t` goes.
addTexts({
  'driveProperties.title': ['Свойства: {0}', '{0} Properties'],
  'driveProperties.label': ['Метка:', 'Label:'],
  'driveProperties.system': ['Файловая система:', 'File system:'],
  'driveProperties.place': ['Размещение', 'Location'],
  'driveProperties.general': ['Общие', 'General'],
  'driveProperties.tools': ['Сервис', 'Tools'],
  'driveProperties.used': ['Занято', 'Used space'],
  'driveProperties.free': ['Свободно', 'Free space'],
  'driveProperties.capacity': ['Ёмкость', 'Capacity'],
  'driveProperties.bytes': ['{0} байт', '{0} bytes'],
  'driveProperties.drive': ['Диск {0}', 'Drive {0}'],
  'driveProperties.start': ['Запустить...', 'Start Now...'],
  'driveProperties.defrag': [
    'Собирает файлы, которые лежат на диске по частям, и ускоряет работу с ними.',
    'Puts files together that lie on the disk in pieces, so that they are read faster.',
  ],
  'driveProperties.backup': [
    'Сохраняет копии ваших файлов, настроек и игр, пока с ними ничего не случилось.',
    'Keeps copies of your files, settings and games while they are still well.',
  ],
  'driveProperties.noDisc': ['В дисководе нет диска.', 'There is no disc in the drive.'],
});

/** A drive has a dialog of its own here; everything else is left to the file properties. */
export function openPropertiesDialog(item: Item, folder: FilePath): void {
  if (item.type === 'drive') openDrive(item, folder);
  else if (window.appFileProperties?.show) window.appFileProperties.show(item, folder);
  else showSummary(item, folder);
}

function showSummary(item: Item, folder: FilePath): void {
  // Rows without a value are filtered out, so the summary has no labels with nothing behind them.
  const rows = [
    [t('explorer.type'), getItemTypeDesc(item)],
    [t('driveProperties.place'), addressOf(folder)],
    [t('explorer.size'), getItemSizeStr(item)],
    [t('explorer.modified'), getItemModifiedStr(item)],
  ].filter(([, text]) => text);
  const name = escape(nameOfItem(item));
  // The message is markup, so the name and both halves of each row are escaped before the tags are
  // put around them.
  winManager.openDialog({
    title: t('driveProperties.title', nameOfItem(item)),
    icon: iconOf(item),
    message: `<b>${name}</b><br><br>${rows.map((row) => row.map(escape).join(': ')).join('<br>')}`,
  });
}

function openDrive(item: Item, folder: FilePath): void {
  const isDisc = item.key === 'D:';
  // Holds the typed label outside the page, so that a page built anew starts from it and `apply`
  // can read it without the field.
  let label = item.volumeLabel ?? '';
  // The id comes from the drive letter, `app_explorer_drive_c` for `C:`, which gives each drive a
  // sheet of its own.
  const sheet = openPropertySheet({
    id: `app_explorer_drive_${item.key.charAt(0).toLowerCase()}`,
    title: () => t('driveProperties.title', nameOfItem(item)),
    icon: iconOf(item),
    width: 336,
    height: 346,
    pages: [
      {
        title: 'driveProperties.general',
        content: () => {
          const field = make('input', 'field');
          // The label takes at most 11 characters, and that of the disc drive can be read but not
          // edited.
          Object.assign(field, { value: label, maxLength: 11, readOnly: isDisc });
          field.addEventListener('input', () => {
            label = field.value;
            sheet?.setChanged(true);
          });
          return generalPage(item, field);
        },
      },
      ...(item.key === 'C:' ? [{ title: 'driveProperties.tools', content: toolsPage }] : []),
    ],
    apply: () => {
      // The drive is looked up again at this moment, because the label has to go into the node on
      // the disk and the drive may have gone since the sheet was opened.
      const drive = vfs.resolvePath([...folder, item.key]);
      if (!drive || isDisc) return; // Another disc may lie in it by now.
      drive.volumeLabel = label.trim();
      vfs.saveToStorage();
    },
  });
}

function generalPage(item: Item, label: HTMLInputElement): HTMLElement {
  // Strings become spans and nodes go in as they are, so a row can mix plain text with fields and
  // pictures.
  const row = (...cells: (string | Node)[]) =>
    make('div', 'drive-row', ...cells.map((cell) => (typeof cell === 'string' ? make('span', '', cell) : cell)));
  const patch = (kind: string) => make('span', `drive-patch is-${kind}`);
  const capacity = capacityOf(item.key);
  const size = (kind: string, text: string, bytes: number) =>
    row(make('span', '', patch(kind), `${t(text)}:`), t('driveProperties.bytes', numberText(bytes)), bytesText(bytes));
  // Without a capacity there is nothing to measure, and a line saying that the drive holds no disc
  // takes the place of the figures and the chart.
  const facts = capacity
    ? [
        size('used', 'driveProperties.used', capacity.used),
        size('free', 'driveProperties.free', capacity.free),
        make('hr'),
        size('whole', 'driveProperties.capacity', capacity.total),
        make('div', 'drive-cake', drawCapacity(capacity), t('driveProperties.drive', item.key.charAt(0))),
      ]
    : [make('p', '', t('driveProperties.noDisc'))];
  // Goes by the drive's key: `D:` is CDFS, `A:` is FAT and any other is FAT32.
  const system = item.key === 'D:' ? 'CDFS' : item.key === 'A:' ? 'FAT' : 'FAT32';
  return make(
    'div',
    'drive-properties',
    row(picture(iconOf(item), 32), make('label', 'drive-label', t('driveProperties.label'), label)),
    make('hr'),
    row(`${t('explorer.type')}:`, getItemTypeDesc(item)),
    row(t('driveProperties.system'), system),
    make('hr'),
    ...facts,
  );
}

/** What keeps a hard disk in order, as far as it is on the machine. */
function toolsPage(): HTMLElement {
  // A program that is not found turns into an empty list, which flatMap drops, so its group is
  // left out. The ids also form the text keys, such as `driveProperties.defrag`; another tool
  // needs a text of that form.
  const tools = ['defrag', 'backup'].flatMap((id) => findProgram(id) ?? []);
  return make(
    'div',
    'sheet-page',
    ...tools.map(({ id, title, icon, open }) =>
      group(
        t(title),
        make(
          'div',
          'sheet-row',
          picture(icon, 32),
          make('p', 'drive-tool', t(`driveProperties.${id}`)),
          pushButton(t('driveProperties.start'), open),
        ),
      ),
    ),
  );
}
