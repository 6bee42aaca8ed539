/*
 * Opens the bin's window and keeps it in step with the file system and the language. The list
 * reports its choice to the app and the toolbar, while changes of the bin or of the language run
 * showItems, which redraws the list, the count, the buttons and the desktop picture. Listeners and
 * controls are tied to the window's lifetime.
 */
import { keepView } from '#shell/ticks.ts';
import './recycle-bin.css';
import './texts.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { dragItems } from '#shell/file-drag.ts';
import { acceptFiles } from '#shell/file-drop.ts';
import { type RecycledItem, vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppRecycleBin } from './app.ts';
import { bringTo, restore } from './commands.ts';
import { iconOf, momentOf, placeOf, sizeOf } from './item-facts.ts';
import { binMenu, itemMenu, menusOf, toolsOf } from './menus.ts';

const windowId = 'app_recycle_bin';

export function openRecycleBin(app: AppRecycleBin): void {
  const bin = winManager.createWindow({
    id: windowId,
    title: t('bin.title'),
    icon: 'recycle-bin',
    width: 540,
    height: 350,
  });
  app.selectedItem = null;
  // A body that already has content belongs to a window filled earlier; filling it again would
  // double the controls and the listeners.
  if (!bin.body.firstChild) fill(app, bin);
}

function fill(app: AppRecycleBin, { life, body }: WindowRecord): void {
  // The callback uses tools, which is declared further down. That works as long as nothing is
  // chosen before the toolbar exists; an earlier call would throw.
  const list = createItems((item) => {
    app.selectedItem = item ?? null;
    tools.refresh();
  }, life);
  // The View menu changes the view through this function and not on the list directly.
  const setView = keepView('recycle-bin', list);
  const tools = createToolbar({ buttons: toolsOf(list) }, life);
  const menus = menuBar({ shortcuts: true, menus: () => menusOf(list, windowId, setView) }, life);
  const count = make('div', 'status-pane');
  body.append(make('div', 'recycle-bin', menus.element, tools.element, list.element, make('div', 'status-bar', count)));
  list.element.focus();

  // Tools are refreshed here as well as on choosing, because the Empty button depends on the
  // contents and not on the choice.
  const showItems = () => {
    const items = vfs.getRecycleBinItems();
    list.show(items);
    count.textContent = items.length > 0 ? t('bin.count', items.length) : t('bin.isEmpty');
    tools.refresh();
    app.updateDesktopBinIcon();
  };
  vfs.onChange(showItems, life);
  // Column labels, count and dates depend on the language, so the items are shown again along with
  // the new title.
  showInLanguage(life, () => {
    winManager.setTitle(windowId, t('bin.title'));
    showItems();
  });
}

function createItems(onChoose: (item: RecycledItem | undefined) => void, life: Lifetime): List<RecycledItem> {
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
          // Compares the stored texts, not the shown ones: with the day first, 02.01.2025 would
          // sort before 31.12.2024.
          compare: (a, b) => (a.deleted < b.deleted ? -1 : a.deleted > b.deleted ? 1 : 0),
        },
        { label: () => t('bin.size'), width: 70, align: 'right', text: sizeOf },
      ],
      icon: iconOf,
      // Several items may be chosen, but the app is told of the first only, or undefined when none
      // is left.
      onChoose: ([item]) => onChoose(item),
      onOpen: (item) => restore([item]),
      // A click beside the items brings up the menu of the whole bin.
      onMenu: (item, x, y) => window.contextMenu.show(x, y, item ? itemMenu(list) : binMenu()),
    },
    life,
  );
  dragItems(list, { isMovable: () => true, onDrop: bringTo }, life.signal);
  // This folder name is the one that bringTo looks for, so items dragged within the bin are left
  // alone. The two must stay equal.
  acceptFiles(list.element, () => ({ folder: ['Recycle Bin'] }), life);
  return list;
}
