/*
 * Creates the list of a folder's items and ties it to the explorer, its commands, its menus and
 * the stored look. Columns and icons are functions over an item, so the list can ask for them as
 * needed; choosing, opening and menus are passed on to the view and the commands. No items are put
 * in here: the caller gets the list and fills it.
 */
import { createList, type List, type ListView } from '#shell/controls/create-list.ts';
import { setTip } from '#shell/controls/make.ts';
import { dragItems } from '#shell/file-drag.ts';
import { acceptFiles, type DropPlace, dropFiles } from '#shell/file-drop.ts';
import { isMovable } from '#shell/file-transfer.ts';
import { t } from '#shell/texts.ts';
import type { AppExplorer } from './explorer.ts';
import { byDate, byName, bySize, iconOf, labelOf } from './folder-items.ts';
import { getItemModifiedStr, getItemSizeStr, getItemTypeDesc, type Item, isFolder } from './item-info.ts';
import { type SortKey, saveLook, type ViewMode } from './look.ts';
import type { ExplorerView } from './view.ts';

export const listViews: Record<ViewMode, ListView> = {
  large: 'icons',
  small: 'small',
  list: 'list',
  details: 'details',
};
/** In the order of the columns. */
export const sortKeys: readonly SortKey[] = ['name', 'size', 'type', 'date'];

export function createItemList(explorer: AppExplorer, view: ExplorerView): List<Item> {
  const { commands } = view;
  const { life } = view.window;
  const list = createList<Item>(
    {
      multiple: true,
      view: listViews[explorer.viewMode],
      columns: [
        {
          label: () => t('explorer.name'),
          width: 180,
          text: (item) => labelOf(item, explorer.folderOptions),
          compare: byName,
        },
        { label: () => t('explorer.size'), width: 70, align: 'right', text: getItemSizeStr, compare: bySize },
        { label: () => t('explorer.type'), width: 130, text: getItemTypeDesc },
        { label: () => t('explorer.modified'), width: 100, text: getItemModifiedStr, compare: byDate },
      ],
      icon: iconOf,
      onRow: (row, item) => {
        // The comparison with true matters: `toggle` with undefined as its second argument would
        // flip the class instead of removing it.
        row.classList.toggle('is-shortcut', item.type === 'shortcut' || item.isShortcut === true);
        row.classList.toggle('is-hidden', item.attrs?.hidden === true);
        if (item.comment) setTip(row, item.comment);
      },
      onChoose: () => view.showChoice(),
      onSort: (column, descending) => {
        const [sortBy, sortAsc] = [sortKeys[column] ?? 'name', !descending];
        // An order that is already in force is not stored again, for instance when it was the
        // explorer that asked for it.
        if (sortBy === explorer.sortBy && sortAsc === explorer.sortAsc) return;
        Object.assign(explorer, { sortBy, sortAsc });
        saveLook({ sortBy, sortAsc });
      },
      onOpen: commands.open,
      onMenu: (item, x, y) => {
        // No item means empty space, which gets the menu of the folder.
        window.contextMenu.show(x, y, item ? view.folderMenus.itemMenu(item) : view.folderMenus.folderMenu());
      },
    },
    life,
  );
  // The list takes "descending", the explorer keeps "ascending", hence the negation here and in
  // `onSort`.
  list.sort(sortKeys.indexOf(explorer.sortBy), !explorer.sortAsc);
  dragItems(
    list,
    { isMovable, onDrop: (items, place, held) => dropFiles(items, explorer.currentPath, place, held) },
    life.signal,
  );
  // A folder under the pointer takes what is dropped, otherwise the one that is shown.
  const dropPlace = (under: Element): DropPlace => {
    const item = list.itemOf(under);
    // A chosen folder may be among the dragged items and must not take itself in; the drop then
    // goes to the folder shown.
    const isTaking = item && isFolder(item) && !list.chosen.includes(item);
    return isTaking
      ? { folder: [...explorer.currentPath, item.key], element: list.rowOf(item) }
      : { folder: explorer.currentPath };
  };
  acceptFiles(list.element, dropPlace, life);
  list.element.addEventListener('click', (event) => {
    // Clicks with Ctrl or Shift are left for extending the choice, even when a single click opens.
    const isPlain = !event.ctrlKey && !event.shiftKey && explorer.folderOptions.singleClick;
    if (isPlain && (event.target as Element).closest('.list-row')) commands.open();
  });
  return list;
}
