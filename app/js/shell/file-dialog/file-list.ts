/*
 * Sets up the shared list control for the files and folders of the dialog: columns, icons, marks
 * on the rows and callbacks. Size, type and date are asked of `window.appExplorer` first, and come
 * from the item's own fields if it is absent or gives nothing.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { createList, type List } from '../controls/create-list.ts';
import type { FolderItem } from '../files.ts';
import { nameOfItem } from '../item-name.ts';
import { t } from '../texts.ts';
import { isFolder } from './names.ts';

/**
 * The last resort counts characters, not bytes, and rounds up: 1 gives `1 KB`, 1025 gives `2 KB`,
 * and no content gives `0 KB`.
 */
const sizeOf = (item: FolderItem): string =>
  window.appExplorer?.getItemSizeStr?.(item) ?? item.size ?? `${Math.ceil((item.content?.length ?? 0) / 1024)} KB`;
const typeOf = (item: FolderItem): string => window.appExplorer?.getItemTypeDesc?.(item) ?? '';
const dateOf = (item: FolderItem): string => window.appExplorer?.getItemModifiedStr?.(item) ?? item.date ?? '';

interface Uses {
  onChoose(item: FolderItem | undefined): void;
  onOpen(item: FolderItem): void;
  onMenu(item: FolderItem | undefined, x: number, y: number): void;
}

/** The items of the folder shown. Each row carries its key and whether one goes into it. */
export function createFileList({ onChoose, onOpen, onMenu }: Uses, life: Lifetime): List<FolderItem> {
  const list = createList<FolderItem>(
    {
      columns: [
        { label: () => t('fdlg.name'), text: nameOfItem, width: 132 },
        {
          label: () => t('fdlg.size'),
          text: (item) => (isFolder(item) ? '' : sizeOf(item)),
          width: 56,
          align: 'right',
        },
        { label: () => t('fdlg.type'), text: typeOf, width: 92 },
        { label: () => t('fdlg.modified'), text: dateOf, width: 94 },
      ],
      icon: (item) => item.icon ?? 'file-txt',
      view: 'list',
      // Puts key and kind on the element, so that a row can be found or judged without its item;
      // `dataset` holds text, hence `String`.
      onRow: (row, item) => {
        row.classList.add('fdlg-item');
        row.dataset.key = item.key;
        row.dataset.folder = String(isFolder(item));
      },
      // Only the first chosen item is passed on, or undefined when nothing is chosen.
      onChoose: (chosen) => onChoose(chosen[0]),
      onOpen,
      onMenu,
    },
    life,
  );
  list.element.classList.add('fdlg-files');
  return list;
}
