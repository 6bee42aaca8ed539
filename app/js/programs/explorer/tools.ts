/*
 * Builds the explorer's toolbar from a list of buttons whose state is given as functions. They
 * read the explorer and the view's commands when they are called, so after a change the view
 * refreshes the toolbar instead of building it again.
 */
import { createToolbar, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { canUndo, undoEntry, undoLast } from '#shell/file-undo.ts';
import { addIcons } from '#shell/icons.ts';
import { t } from '#shell/texts.ts';
import type { AppExplorer } from './explorer.ts';
import { isDesktop } from './places.ts';
import { toolIcons } from './tool-icons.ts';
import type { ExplorerView } from './view.ts';

export function createTools(explorer: AppExplorer, view: ExplorerView): Toolbar {
  addIcons(toolIcons);
  // Commands and folder menus are read while the toolbar is being built, so the view must have
  // created both before it calls this.
  const { commands } = view;
  // Shared by cut, copy and delete: they go by what can be moved, which need not be everything
  // that is chosen.
  const nothing = () => commands.movable.length === 0;
  return createToolbar(
    {
      buttons: [
        {
          icon: 'tool-back',
          tooltip: () => t('explorer.back'),
          action: () => explorer.travel(-1),
          // With three entries in the history and the index at 2, back is enabled and forward
          // disabled, as 2 is the last index. An empty history disables both.
          disabled: () => explorer.historyIndex < 1,
        },
        {
          icon: 'tool-forward',
          tooltip: () => t('explorer.forward'),
          action: () => explorer.travel(1),
          disabled: () => explorer.historyIndex >= explorer.history.length - 1,
        },
        {
          icon: 'tool-up',
          tooltip: () => t('explorer.up'),
          action: () => view.goUp(),
          disabled: () => isDesktop(explorer.currentPath),
        },
        { separator: true },
        { icon: 'tool-cut', tooltip: () => t('menu.cut'), action: () => commands.take('cut'), disabled: nothing },
        { icon: 'tool-copy', tooltip: () => t('menu.copy'), action: () => commands.take('copy'), disabled: nothing },
        {
          icon: 'tool-paste',
          tooltip: () => t('menu.paste'),
          action: commands.paste,
          disabled: () => !commands.canPaste,
        },
        { icon: 'tool-undo', tooltip: () => undoEntry().label ?? '', action: undoLast, disabled: () => !canUndo() },
        { separator: true },
        { icon: 'tool-delete', tooltip: () => t('menu.delete'), action: () => commands.delete(), disabled: nothing },
        { icon: 'tool-properties', tooltip: () => t('menu.properties'), action: () => commands.properties() },
        { separator: true },
        {
          icon: 'tool-folders',
          tooltip: () => t('explorer.tree'),
          action: () => view.showTree(!explorer.showFoldersTree),
          pressed: () => explorer.showFoldersTree,
        },
        { icon: 'tool-views', tooltip: () => t('explorer.view'), menu: view.folderMenus.viewMenu },
      ],
    },
    view.window.life,
  );
}
