/*
 * Shows the deleted files in a window from which they can be taken back, dragged out or deleted
 * for good. Changes go to `vfs`, and the window does not redraw after its own actions:
 * `vfs.onChange` calls `showItems`, which refills the list, the count, the toolbar and the desktop
 * icon together. Toolbar, menu bar and context menus share the same few actions and the same two
 * tests for greying out. Controls and subscriptions are tied to the window's `life`, and the first
 * chosen item is mirrored in `app.selectedItem`.
 */
import './recycle-bin.css';
import './texts.ts';
import { escape } from '../../lib/escape.ts';
import { createList, type List } from '../../shell/controls/create-list.ts';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { make } from '../../shell/controls/make.ts';
import { menuBar } from '../../shell/controls/menu-bar.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { yesOrNo } from '../../shell/dialogs.ts';
import { askToEmptyBin, questionForGood } from '../../shell/file-deletion.ts';
import { dragItems } from '../../shell/file-drag.ts';
import { acceptFiles, type DropPlace } from '../../shell/file-drop.ts';
import { canTakeFiles } from '../../shell/file-transfer.ts';
import { type FilePath, type RecycledItem, vfs } from '../../shell/files.ts';
import { i18n, showInLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import type { AppRecycleBin } from './app.ts';

const windowId = 'app_recycle_bin';
const line: MenuItem = { separator: true };

/** `C:\My Documents` or the desktop. */
function placeOf(path: FilePath): string {
  // The leading place is dropped: `['My Computer', 'C:', 'My Documents']` gives `C:\My Documents`.
  // For `['Desktop']` nothing remains, the join is empty, and the translated name of the desktop
  // stands in.
  const keys = path[0] === 'My Computer' || path[0] === 'Desktop' ? path.slice(1) : path;
  return keys.join('\\') || t('bin.desktop');
}

function momentOf({ deleted }: RecycledItem): string {
  const moment = new Date(deleted);
  // A text that is no date is shown as it was stored instead of as "Invalid Date".
  if (Number.isNaN(moment.getTime())) return deleted;
  const locale = i18n.currentLang === 'en' ? 'en-US' : 'ru-RU';
  const [day, month, year, hour, minute] = Array(5).fill('2-digit');
  // English gives "11/25/98, 03:40 PM", shown as "11/25/98 03:40 PM". Some engines put a narrow
  // no-break space before AM or PM, which becomes a plain one here.
  return moment.toLocaleString(locale, { day, month, year, hour, minute }).replace(',', '').replaceAll('\u202f', ' ');
}

/**
 * Empty while the explorer is not there to answer; `describe` then leaves the size line out.
 */
const sizeOf = ({ node, key }: RecycledItem): string => window.appExplorer?.getItemSizeStr?.({ ...node, key }) ?? '';

const iconOf = ({ node }: RecycledItem): string => node.icon ?? (node.children ? 'folder' : 'file-txt');

export function openRecycleBin(app: AppRecycleBin): void {
  const bin = winManager.createWindow({
    id: windowId,
    title: t('bin.title'),
    icon: 'recycle-bin',
    width: 540,
    height: 350,
  });
  app.selectedItem = null;
  // A body that already has content belongs to a window built earlier; going on would append a
  // second set of controls and listeners.
  if (bin.body.firstChild) return;
  const { life, body } = bin;

  const restore = (items: readonly RecycledItem[]) => {
    const failed: RecycledItem[] = [];
    // The filter does the restoring: every item is tried, even after one has failed, and those
    // that fail are collected. The callback answers true only if none did.
    vfs.together(() => {
      failed.push(...items.filter((item) => !vfs.restoreRecycleBinItem(item).success));
      return failed.length === 0;
    });
    // However many items failed, only the first is named, in a single message.
    if (failed[0]) {
      const message = t('bin.notRestored', escape(failed[0].name));
      winManager.openDialog({ title: t('bin.title'), icon: 'error', message });
    }
  };
  const confirm = (message: string, act: () => void) =>
    winManager.openDialog({
      title: t('bin.title'),
      icon: 'recycle-bin',
      message,
      buttons: yesOrNo(act),
    });
  // The names in the question and the items removed come from the same reading of the choice.
  // Nothing is asked when nothing is chosen.
  const remove = () => {
    const items = list.chosen;
    if (!items[0]) return;
    confirm(questionForGood(items.map(({ name }) => name)), () => vfs.removeFromRecycleBin(items));
  };

  /** What is known of an item. Nothing in the bin opens before it is taken out. */
  const describe = (item: RecycledItem) => {
    const type = window.appExplorer?.getItemTypeDesc?.({ ...item.node, key: item.key }) ?? '';
    // Pairs of label and fact; a pair whose fact is empty is filtered out, so no label stands
    // without a value.
    const facts = [
      [t('bin.type'), type],
      [t('bin.from'), placeOf(item.path)],
      [t('bin.deleted'), momentOf(item)],
      [t('bin.size'), sizeOf(item)],
    ].filter(([, fact]) => fact);
    // The message is markup joined by line breaks, so the name and each fact are escaped before
    // they are put in.
    winManager.openDialog({
      title: t('bin.about', item.name),
      icon: iconOf(item),
      message: [`<b>${escape(item.name)}</b>`, ...facts.map((fact) => escape(fact.join(': ')))].join('<br>'),
      buttons: [
        { text: t('bin.restore'), onClick: () => restore([item]) },
        { text: t('btn.close'), isDefault: true, isCancel: true },
      ],
    });
  };

  // Kept as functions, not values: the toolbar takes them as they are, to be asked again later,
  // while the menus call them each time their items are built.
  const nothingChosen = () => list.chosen.length === 0;
  const isEmpty = () => vfs.getRecycleBinItems().length === 0;
  const itemMenu = (): MenuItem[] => [
    { label: t('bin.restore'), bold: true, disabled: nothingChosen(), action: () => restore(list.chosen) },
    { label: t('menu.delete'), shortcut: 'Del', disabled: nothingChosen(), action: remove },
    line,
    {
      label: t('menu.properties'),
      shortcut: 'Alt+Enter',
      disabled: nothingChosen(),
      action: () => list.chosen[0] && describe(list.chosen[0]),
    },
  ];
  // Restore all works on a copy of the items, since restoring takes them out of the bin while
  // `restore` is still walking through them.
  const binMenu = (): MenuItem[] => [
    { label: t('bin.restoreAll'), disabled: isEmpty(), action: () => restore([...vfs.getRecycleBinItems()]) },
    { label: t('bin.empty'), disabled: isEmpty(), action: askToEmptyBin },
  ];

  const list: List<RecycledItem> = createList<RecycledItem>(
    {
      multiple: true,
      columns: [
        { label: () => t('bin.name'), width: 140, text: ({ name }) => name },
        { label: () => t('bin.from'), width: 190, text: ({ path }) => placeOf(path) },
        {
          label: () => t('bin.deleted'),
          width: 110,
          text: momentOf,
          // Compares the stored texts, not the shown ones: "11/25/98" would sort by month before
          // year. For ISO dates the order of the texts is the order in time.
          compare: (a, b) => (a.deleted < b.deleted ? -1 : a.deleted > b.deleted ? 1 : 0),
        },
        { label: () => t('bin.size'), width: 70, align: 'right', text: sizeOf },
      ],
      icon: iconOf,
      onChoose: ([item]) => {
        app.selectedItem = item ?? null;
        // `tools` is declared further down, so the list must not report a choice before the
        // toolbar exists. It gets its first items from `showItems`, after everything is built.
        tools.refresh();
      },
      onOpen: (item) => restore([item]),
      // A click on an item offers actions for the choice, one on the empty part actions for the
      // whole bin.
      onMenu: (item, x, y) => window.contextMenu.show(x, y, item ? itemMenu() : binMenu()),
    },
    life,
  );
  // What is carried out of the bin comes back in another place than it was in.
  const bringTo = (items: RecycledItem[], { folder }: DropPlace) => {
    // A drop back into the bin, or on a place that takes no files, leaves the items and their
    // paths untouched.
    if (folder[0] === 'Recycle Bin' || !canTakeFiles(folder)) return;
    // The path has to be changed before `restore`, which hands over nothing but the item itself.
    // Each item gets its own copy of the folder, so that no two share an array.
    for (const item of items) item.path = [...folder];
    restore(items);
  };
  dragItems(list, { isMovable: () => true, onDrop: bringTo }, life.signal);
  acceptFiles(list.element, () => ({ folder: ['Recycle Bin'] }), life);
  const tools = createToolbar(
    {
      buttons: [
        { label: () => t('bin.restore'), disabled: nothingChosen, action: () => restore(list.chosen) },
        { label: () => t('menu.delete'), disabled: nothingChosen, action: remove },
        { separator: true },
        { label: () => t('bin.empty'), disabled: isEmpty, action: askToEmptyBin },
      ],
    },
    life,
  );
  const menus = menuBar(
    {
      shortcuts: true,
      menus: () => [
        {
          label: t('menu.file'),
          items: () => [
            ...itemMenu(),
            line,
            ...binMenu(),
            line,
            { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(windowId) },
          ],
        },
        {
          label: t('menu.edit'),
          items: () => {
            const all = vfs.getRecycleBinItems();
            // Inverting the choice means choosing whatever is in the bin and not chosen now.
            const others = all.filter((item) => !list.chosen.includes(item));
            return [
              { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => list.choose(all) },
              { label: t('bin.invert'), action: () => list.choose(others) },
            ];
          },
        },
        {
          label: t('menu.view'),
          items: () =>
            (['icons', 'small', 'list', 'details'] as const).map((view) => ({
              label: t(`bin.${view}`),
              checked: list.view === view && 'dot',
              action: () => {
                list.view = view;
              },
            })),
        },
        {
          label: t('menu.help'),
          items: [{ label: t('bin.help'), action: () => window.appDialogs?.openHelp('recycle-bin') }],
        },
      ],
    },
    life,
  );
  const count = make('div', 'status-pane');
  body.append(make('div', 'recycle-bin', menus.element, tools.element, list.element, make('div', 'status-bar', count)));
  list.element.focus();

  // The one place where the window catches up with the bin. The toolbar is refreshed here too,
  // because its buttons depend on the choice and on whether the bin is empty.
  const showItems = () => {
    const items = vfs.getRecycleBinItems();
    list.show(items);
    count.textContent = items.length > 0 ? t('bin.count', items.length) : t('bin.isEmpty');
    tools.refresh();
    app.updateDesktopBinIcon();
  };
  vfs.onChange(showItems, life);
  // The title and the count are plain texts set by hand, so a change of language has to set them
  // again.
  showInLanguage(life, () => {
    winManager.setTitle(windowId, t('bin.title'));
    showItems();
  });
}
