/*
 * Decides what opening an item leads to and hands it to the part of the shell that can do it. A
 * link, shortcut target or installer is settled in openFile itself, and the rest goes through
 * openWithProgram, which looks for a program, then for a game, and at last offers the text editor.
 * The paths that end in a program meet in startProgram, which also keeps the list of recent
 * documents.
 */
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { appForName } from '#shell/files/kinds.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { allPrograms, findProgram, type Program } from '#shell/programs.ts';
import { openVfsItem, showMissingShortcut } from '#shell/start-menu/commands.ts';
import { addRecentDocument } from '#shell/start-menu/recent.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { endingOf, type Item } from './item-info.ts';

/** Opens a file as its kind asks: links lead on, installers install, programs start, documents go to their program. */
export function openFile(item: Item, folder: FilePath): void {
  // Content defaults to an empty string so that the pattern and prefix checks below also work for
  // items without any.
  const { content = '', key } = item;
  const name = item.name ?? key;
  window.appFileProperties?.beforeOpening?.(item);
  // The order of the cases matters: an item whose game is not installed stops here, even if it
  // also carries a link or a target.
  if (item.requiresInstalled && !gameManager.isInstalled(item.requiresInstalled)) {
    showMissingShortcut(name);
  } else if (/^(action|run):/.test(content) && (item.app === 'shortcut' || item.type === 'action')) {
    window.taskbar?.startMenu.openLink({ ref: content, name });
  } else if (item.targetPath) {
    openTarget(item.targetPath, name);
  } else if (content.startsWith('setup:')) {
    gameManager.openSetupWizard(content.slice('setup:'.length));
  } else {
    openWithProgram(item, folder);
  }
}

/** A target that is no file may still be a place or program of the machine. */
function openTarget(target: FilePath, name: string): void {
  // An empty target gives an empty key instead of failing here.
  const key = target.at(-1) ?? '';
  const program = allPrograms().find(({ file }) => file?.toLowerCase() === key.toLowerCase());
  if (!vfs.resolvePath(target) && program) program.open();
  else openVfsItem(target.slice(0, -1), key, name);
}

function openWithProgram(item: Item, folder: FilePath): void {
  const { key, app } = item;
  const node = vfs.resolvePath([...folder, key]) ?? item;
  const byFile = allPrograms().find(({ file }) => file?.toLowerCase() === key.toLowerCase());
  // The item's own `app` wins, then a program whose file has this name in any case, then the one
  // that appForName gives for the name.
  const program = findProgram(app ?? '') ?? byFile ?? findProgram(appForName(key) ?? '');
  if (program) {
    startProgram(program, { path: [...folder], key, node }, item.type === 'file');
    return;
  }
  const game = gameManager.getGame(app ?? '');
  // A game that can be launched but is not installed is reported as a missing shortcut. Without
  // such a game, the text editor is offered.
  if (game?.launch && gameManager.isInstalled(game.id)) game.launch();
  else if (game?.launch) showMissingShortcut(item.name ?? key);
  else offerTextEditor(item, { path: [...folder], key, node });
}

/** Opens a document with this program, whatever its kind. */
export function openWith(program: Program, item: Item, folder: FilePath): void {
  // The node on the disk is preferred; the item itself stands in when the path leads to nothing.
  const node = vfs.resolvePath([...folder, item.key]) ?? item;
  startProgram(program, { path: [...folder], key: item.key, node }, true);
}

type OpenedFile = Parameters<NonNullable<Program['openFile']>>[0];

function startProgram(program: Program, file: OpenedFile, isDocument: boolean): void {
  // Opening a program's own file starts the program bare instead of handing it its own file as a
  // document.
  const isItself = file.key.toLowerCase() === program.file?.toLowerCase();
  if (!program.openFile || isItself) {
    program.open();
    return;
  }
  program.openFile(file);
  if (isDocument) addRecentDocument(file.path, { ...file.node, key: file.key });
}

/** Nobody knows the kind; what is text can be read all the same. */
function offerTextEditor(item: Item, file: OpenedFile): void {
  const editor = findProgram('notepad');
  // Content that is no string, or that holds a data URL, cannot be offered as text.
  const isText = typeof item.content === 'string' && !item.content.startsWith('data:');
  const ending = endingOf(item.key).toUpperCase();
  // The message is markup, so names from the disk are escaped before they go into it.
  const unknown = t('explorer.noProgram', escape(item.name ?? item.key), escape(ending));
  if (!editor || !isText) {
    winManager.openDialog({ title: t('explorer.openWith'), icon: 'info', message: unknown });
    return;
  }
  winManager.openDialog({
    title: t('explorer.openWith'),
    icon: 'question',
    message: `${unknown}<br><br>${t('explorer.readAsText', escape(t(editor.title)))}`,
    buttons: yesOrNo(() => setTimeout(() => startProgram(editor, file, true))),
  });
}
