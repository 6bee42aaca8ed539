/*
 * Builds the menu of a window from its state and options at the moment of the call. The labels are
 * registered on import, and an unknown id gives an empty menu. The actions go back to the manager
 * by id, but they choose their way by the state read here, so the items must be built anew for
 * each opening.
 */
import type { MenuItem } from '../context-menu.ts';
import { addTexts, t } from '../texts.ts';
import type { WindowManager } from '../windows.ts';
import { mayMaximize, mayMinimize, mayResize } from './frame.ts';

addTexts({
  'window.move': ['Переместить', 'Move'],
  'window.size': ['Размер', 'Size'],
});

/** What the icon and the title bar of a window, and its taskbar button, offer. */
export function systemMenuItems(manager: WindowManager, id: string): MenuItem[] {
  const chosen = manager.windows.get(id);
  if (!chosen) return [];
  const { options, isMinimized, isMaximized } = chosen;
  const normal = !isMinimized && !isMaximized;
  // A minimized window is only brought back, even if it is maximized too; the toggle is for one
  // that is maximized and visible.
  const restore = () => (isMinimized ? manager.restoreWindow(id) : manager.toggleMaximize(id));
  const maximize = () => {
    if (isMinimized) manager.restoreWindow(id);
    manager.toggleMaximize(id);
  };
  return [
    { label: t('window.restore'), icon: 'window-restore', disabled: normal, action: restore },
    { label: t('window.move'), disabled: !normal, action: () => manager.moveByKeys(id) },
    { label: t('window.size'), disabled: !normal || !mayResize(options), action: () => manager.moveByKeys(id, 'se') },
    {
      label: t('window.minimize'),
      icon: 'window-minimize',
      disabled: isMinimized || !mayMinimize(options),
      action: () => manager.minimizeWindow(id),
    },
    {
      label: t('window.maximize'),
      icon: 'window-maximize',
      disabled: isMaximized || !mayMaximize(options),
      action: maximize,
    },
    { separator: true },
    {
      label: t('window.close'),
      icon: 'window-close',
      bold: true,
      shortcut: 'Alt+F4',
      action: () => manager.pressClose(id),
    },
  ];
}
