/*
 * Shows the user's own start menu entries as a tree in a dialog and deletes the chosen one.
 * Drawing goes through `refresh`, which runs on a change of language and after a deletion, and is
 * answered to the caller so that other code can update the open list.
 */
import { createTree } from '#shell/controls/create-tree.ts';
import { translatedButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type OwnEntry, ownEntries } from './folders.ts';

const id = 'app_taskbar_remove';

/** Lets the user take own entries out of the start menu; answers what shows the list anew. */
export function openRemoveDialog(): (() => void) | undefined {
  const { body, life } = winManager.createWindow({
    id,
    title: t('tbp.removeTitle'),
    icon: 'taskbar',
    width: 320,
    height: 'auto',
    isDialog: true,
    resizable: false,
  });
  // Content in the body means the dialog is already open. Building again would append a second
  // tree, so the caller gets undefined and keeps the function it has.
  if (body.firstChild) return undefined;
  const tree = createTree<OwnEntry>(
    {
      roots: () => ownEntries(),
      // `ownEntries` makes new objects at each call, so a choice can only be recognised by its
      // full path.
      same: (a, b) => [...a.path, a.key].join('\\') === [...b.path, b.key].join('\\'),
      onChoose: () => check(),
    },
    life,
  );
  tree.element.style.height = '180px';
  const removeChosen = () => {
    const { chosen } = tree;
    // A failed deletion leaves both the menu and the list as they were.
    if (!chosen || !vfs.deleteItem(chosen.path, chosen.key)) return;
    window.taskbar?.startMenu.render();
    refresh();
  };
  const remove = translatedButton('tbp.removeButton', removeChosen, life);
  const check = () => {
    remove.disabled = tree.chosen === undefined;
  };
  const refresh = () => {
    tree.refresh();
    if (!tree.element.firstChild) tree.element.textContent = t('tbp.nothing');
    check();
  };
  body.classList.add('property-sheet', 'tbp-remove');
  body.append(
    make('div', 'sheet-page', make('p', '', translatedText('tbp.removeText', life)), tree.element),
    make(
      'div',
      'dialog-buttons',
      remove,
      translatedButton('btn.close', () => winManager.closeWindow(id), life, 'is-cancel'),
    ),
  );
  showInLanguage(life, () => {
    winManager.setTitle(id, t('tbp.removeTitle'));
    refresh();
  });
  return refresh;
}
