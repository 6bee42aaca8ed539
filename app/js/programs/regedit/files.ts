/*
 * Carries the registry between the tree in memory and text, either in files the user picks or in
 * one backup in a fixed folder. Reading text in waits for a question to be answered; saveRegistry
 * then runs before render, because it may read machine settings back into the tree that the window
 * is about to show. Names from the file system are escaped, since a dialog message is markup.
 */
import { escape } from '#lib/escape.ts';
import { writeFileDate } from '#lib/file-date.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { ensureFolder, paths, vfs } from '#shell/files.ts';
import { readRegistryText, registryHeading, writeRegistryText } from '#shell/registry/registry-text.ts';
import { registryRoot } from '#shell/registry.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppRegEdit } from './regedit.ts';

const say = (icon: string, message: string) =>
  winManager.openDialog({ title: t('regedit.title'), icon, message, width: 340 });

const confirm = (message: string, yes: () => void) =>
  winManager.openDialog({
    title: t('regedit.title'),
    icon: 'question',
    message,
    width: 360,
    buttons: yesOrNo(yes, 'no'),
  });

const filters = () => [{ label: t('regedit.files'), exts: ['reg'] }];

/** Asks first: what a file replaces cannot be taken back. */
export function offerImport(regedit: AppRegEdit, name: string, text: string): void {
  if (!text.trimStart().startsWith(registryHeading)) {
    say('error', t('regedit.notAFile', escape(name)));
    return;
  }
  confirm(t('regedit.importQuestion', escape(name)), () => {
    // An import reads into the live tree itself, unlike a restore, which fills a tree of its own
    // and swaps it in.
    const count = readRegistryText(text, regedit.registry) ?? 0;
    const isKept = regedit.saveRegistry(); // If not, it has said so.
    regedit.render();
    if (isKept) say('info', t('regedit.imported', count));
  });
}

export function importFile(regedit: AppRegEdit): void {
  fileDialog.show({
    mode: 'open',
    title: t('regedit.import').replace('...', ''),
    path: paths.documents,
    filters: filters(),
    onOk: (path, name) => offerImport(regedit, name, vfs.readFile(path, name) ?? ''),
  });
}

/** Writes the chosen key with all below it. */
export function exportKey(regedit: AppRegEdit): void {
  const { selectedPath, selectedKey } = regedit;
  if (!selectedKey) return;
  fileDialog.show({
    mode: 'save',
    title: t('regedit.export').replace('...', ''),
    path: paths.documents,
    fileName: `${selectedPath.at(-1)}.reg`,
    filters: filters(),
    // The key and its path were taken when the dialog opened, so choosing another key meanwhile
    // does not change what is written.
    onOk: (path, name) => {
      const text = writeRegistryText(selectedKey, selectedPath);
      if (vfs.writeFile(path, name, text)) say('info', t('regedit.exported', escape(name)));
    },
  });
}

const backupFolder = [...paths.system, 'SYSBCKUP'];
const backupName = 'RB001.CAB';

/** There is one backup: a registry that has been spoilt meanwhile must not take its place unasked. */
export function backUp(regedit: AppRegEdit): void {
  // Written out before the question, so the backup holds the registry as it stood when it was
  // asked for.
  const text = writeRegistryText(regedit.registry, [registryRoot]);
  if (!ensureFolder(backupFolder)) return;
  const before = vfs.resolvePath([...backupFolder, backupName]);
  // Only a backup with other content needs a question. Writing the same text again loses nothing
  // and renews the date.
  if (!before?.content || before.content === text) writeBackup(text);
  else confirm(t('regedit.backupQuestion', escape(before.date ?? '')), () => writeBackup(text));
}

function writeBackup(text: string): void {
  const file = {
    type: 'file' as const,
    icon: 'file-reg',
    app: 'regedit',
    content: text,
    date: writeFileDate(new Date()),
  };
  // The message and the hook below must follow a write that succeeded.
  if (!vfs.writeFile(backupFolder, backupName, file)) return;
  say('info', t('regedit.backedUp', `C:\\ORVANE\\SYSBCKUP\\${backupName}`));
  window.pinnetSystem?.onRegistryBackup?.();
}

export function restoreBackup(regedit: AppRegEdit): void {
  const backup = vfs.resolvePath([...backupFolder, backupName]);
  if (!backup?.content) {
    say('info', t('regedit.noBackup'));
    return;
  }
  const { content, date = '' } = backup;
  confirm(t('regedit.restoreQuestion', escape(date)), () => {
    // A fresh tree, so a text that cannot be read leaves the present registry untouched.
    const restored = {};
    if (readRegistryText(content, restored) === undefined) {
      say('error', t('regedit.notAFile', backupName));
      return;
    }
    // Must come before saveRegistry, which compares this tree with the last known settings and
    // applies the differences to the machine.
    regedit.registry = restored;
    regedit.saveRegistry();
    regedit.render();
  });
}
