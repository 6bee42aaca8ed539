/*
 * Picks the dialog that tells about an item. Drives get a window built here, with their capacity
 * and a label that can be edited; other items go to window.appFileProperties when it is there, and
 * otherwise to a short summary message. Only the drive window writes anything back, and only
 * through its OK button.
 */
import { pushButton } from '../../shell/controls/form.ts';
import './explorer.css';
import { escape } from '../../lib/escape.ts';
import { make, picture } from '../../shell/controls/make.ts';
import { type FilePath, vfs } from '../../shell/files.ts';
import { addTexts, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { bytesText, capacityOf, drawCapacity } from './capacity.ts';
import { iconOf } from './folder-items.ts';
import { getItemModifiedStr, getItemSizeStr, getItemTypeDesc, type Item } from './item-info.ts';
import { addressOf } from './places.ts';

// Each pair holds the Russian text first and the English one second; {0} takes the first value
// handed to t.
addTexts({
  'driveProperties.title': ['Свойства: {0}', '{0} Properties'],
  'driveProperties.label': ['Метка:', 'Label:'],
  'driveProperties.system': ['Файловая система:', 'File system:'],
  'driveProperties.place': ['Размещение', 'Location'],
  'driveProperties.noDisc': ['В дисководе нет диска.', 'There is no disc in the drive.'],
});

/** A drive has a dialog of its own here; everything else is left to the file properties. */
export function openPropertiesDialog(item: Item, folder: FilePath, explorerWindow: WindowRecord | null): void {
  if (item.type === 'drive') openDrive(item, folder, explorerWindow);
  else if (window.appFileProperties?.show) window.appFileProperties.show(item, folder);
  else showSummary(item, folder);
}

function showSummary(item: Item, folder: FilePath): void {
  // Rows whose text is empty are filtered out, so an item with no size, say, gets no size line.
  const rows = [
    [t('explorer.type'), getItemTypeDesc(item)],
    [t('driveProperties.place'), addressOf(folder)],
    [t('explorer.size'), getItemSizeStr(item)],
    [t('explorer.modified'), getItemModifiedStr(item)],
  ].filter(([, text]) => text);
  // The message is markup, so the name and the row texts are escaped before they go into it.
  const name = escape(vfs.getNodeDisplayName(item, item.key) ?? item.key);
  winManager.openDialog({
    title: t('driveProperties.title', vfs.getNodeDisplayName(item, item.key) ?? item.key),
    icon: iconOf(item),
    message: `<b>${name}</b><br><br>${rows.map((row) => row.map(escape).join(': ')).join('<br>')}`,
  });
}

function openDrive(item: Item, folder: FilePath, explorerWindow: WindowRecord | null): void {
  const name = vfs.getNodeDisplayName(item, item.key) ?? item.key;
  // The id comes from the drive letter: 'C:' gives app_explorer_drive_c. Each drive thus has one
  // window id, which close uses too.
  const id = `app_explorer_drive_${item.key.charAt(0).toLowerCase()}`;
  const dialog = winManager.createWindow({
    id,
    title: t('driveProperties.title', name),
    width: 300,
    height: 'auto',
    isDialog: true,
    resizable: false,
    parent: explorerWindow?.id,
  });
  // A body that already has content belongs to a dialog built by an earlier call; going on would
  // append the controls a second time.
  if (dialog.body.firstChild) return;
  const isDisc = item.key === 'D:';
  const label = make('input', 'field');
  label.value = item.volumeLabel ?? '';
  label.maxLength = 11;
  label.readOnly = isDisc;
  const capacity = capacityOf(item.key);
  const row = (title: string, value: string | Node) => make('div', 'drive-row', make('span', '', title), value);
  // With no capacity to show, the figures and the chart give way to the text about a missing disc.
  const facts = capacity
    ? [
        row('', t('explorer.used', bytesText(capacity.used))),
        row('', t('explorer.free', bytesText(capacity.free))),
        row('', t('explorer.capacity', bytesText(capacity.total))),
        make('div', 'drive-cake', drawCapacity(capacity)),
      ]
    : [make('p', '', t('driveProperties.noDisc'))];

  const close = () => winManager.closeWindow(id);
  const button = (key: string, className: string, act: () => void) => pushButton(t(key), act, className);
  const keepLabel = () => {
    // The drive is looked up when OK is pressed, since the item passed in may be only a copy. The
    // label must be set on the node before saveToStorage runs. For D:, or when the drive is no
    // longer found, nothing is written and the window just closes.
    const drive = vfs.resolvePath([...folder, item.key]);
    if (drive && !isDisc) {
      drive.volumeLabel = label.value.trim();
      vfs.saveToStorage();
    }
    close();
  };
  // The file system is told from the key alone: D: shows CDFS, A: shows FAT and other drives show
  // FAT32.
  dialog.body.append(
    make(
      'div',
      'drive-properties',
      row('', picture(iconOf(item), 32)),
      row(t('driveProperties.label'), label),
      row(`${t('explorer.type')}:`, getItemTypeDesc(item)),
      row(t('driveProperties.system'), isDisc ? 'CDFS' : item.key === 'A:' ? 'FAT' : 'FAT32'),
      make('div', 'explorer-info-line'),
      ...facts,
      make(
        'div',
        'dialog-buttons',
        button('btn.ok', 'is-default', keepLabel),
        button('btn.cancel', 'is-cancel', close),
      ),
    ),
  );
  label.focus();
}
