/*
 * Carries out what the bin's menus, toolbar and list ask for: putting items back, bringing them to
 * another folder, removing them and showing what is known of them. Restoring goes through restore
 * from whichever side it is asked, and bringTo only rewrites the stored paths before calling it.
 * Results that need the user's eye come as dialogs.
 */
import { escape } from '#lib/escape.ts';
import type { List } from '#shell/controls/create-list.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { questionForGood } from '#shell/file-deletion.ts';
import type { DropPlace } from '#shell/file-drop.ts';
import { canTakeFiles } from '#shell/file-transfer.ts';
import { type RecycledItem, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { iconOf, momentOf, placeOf, sizeOf } from './item-facts.ts';

export function restore(items: readonly RecycledItem[]): void {
  const failed: RecycledItem[] = [];
  vfs.together(() => {
    // An item that fails does not stop the rest: filter tries each one and keeps the failures in
    // the order given.
    failed.push(...items.filter((item) => !vfs.restoreRecycleBinItem(item).success));
    // Tells together whether every item came back.
    return failed.length === 0;
  });
  // However many items failed, a single dialog names the first of them.
  if (!failed[0]) return;
  const message = t('bin.notRestored', escape(failed[0].name));
  winManager.openDialog({ title: t('bin.title'), icon: 'error', message });
}

/** What is carried out of the bin comes back in another place than it was in. */
export function bringTo(items: readonly RecycledItem[], { folder }: DropPlace): void {
  // Items dropped back on the bin itself, or on a place that takes no files, stay as they are.
  if (folder[0] === 'Recycle Bin' || !canTakeFiles(folder)) return;
  // Each item gets its own copy of the path, so the items share no array. This has to come before
  // restore, which is given nothing but the items.
  for (const item of items) item.path = [...folder];
  restore(items);
}

export function askToRemove({ chosen }: List<RecycledItem>): void {
  if (!chosen[0]) return;
  winManager.openDialog({
    title: t('bin.title'),
    icon: 'recycle-bin',
    message: questionForGood(chosen.map(({ name }) => name)),
    buttons: yesOrNo(() => vfs.removeFromRecycleBin(chosen)),
  });
}

/** What is known of an item. Nothing in the bin opens before it is taken out. */
export function describe(item: RecycledItem): void {
  const type = window.appExplorer?.getItemTypeDesc?.({ ...item.node, key: item.key }) ?? '';
  // Facts with an empty text are filtered out, so the type and size lines vanish when the explorer
  // cannot supply them.
  const facts = [
    [t('bin.type'), type],
    [t('bin.from'), placeOf(item.path)],
    [t('bin.deleted'), momentOf(item)],
    [t('bin.size'), sizeOf(item)],
  ].filter(([, fact]) => fact);
  // The message is markup, hence the escaping of the name and of each joined fact.
  winManager.openDialog({
    title: t('bin.about', item.name),
    icon: iconOf(item),
    message: [`<b>${escape(item.name)}</b>`, ...facts.map((fact) => escape(fact.join(': ')))].join('<br>'),
    buttons: [
      { text: t('bin.restore'), onClick: () => restore([item]) },
      { text: t('btn.close'), isDefault: true, isCancel: true },
    ],
  });
}
