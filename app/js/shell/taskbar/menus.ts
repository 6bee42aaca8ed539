/*
 * Builds the item lists for the menus of the taskbar, its window buttons and the speaker, drive
 * and power icons of the tray. The functions read the state of windows, sound and disc while they
 * build, so labels, ticks and greyed entries are a snapshot, and a menu has to be built afresh
 * each time it opens. The work itself waits in the actions, which go to the window manager or to
 * programs found on `window`.
 */
import type { MenuItem } from '../context-menu.ts';
import { discMenu } from '../disc-menu.ts';
import { vfs } from '../files.ts';
import { t } from '../texts.ts';
import { systemMenuItems } from '../windows/system-menu.ts';
import { winManager } from '../windows.ts';
import { canUndoShowDesktop, toggleShowDesktop } from './show-desktop.ts';

const separator: MenuItem = { separator: true };

/**
 * The outer call only fixes the direction; the module that arranges is loaded when the entry is
 * chosen, so building the menu costs no loading.
 */
const arrange = (direction: 'rows' | 'columns') => async () => (await import('./arrange.ts')).arrangeWindows(direction);

/** An entry in a group of its own, unless the program behind it is missing. */
const offer = (label: string, action: (() => unknown) | undefined): MenuItem[] =>
  action ? [separator, { label: t(label), action }] : [];

/** The menu of the bar itself. */
export function barMenu(openDateTime?: () => void): MenuItem[] {
  // Minimized windows do not count. With three windows, all minimized, cascading and tiling are
  // greyed, while the show-desktop entry stays usable as long as its last step can be undone.
  const hasWindows = [...winManager.windows.values()].some(({ isMinimized }) => !isMinimized);
  // `offer` brings its own separator, so a missing program leaves no stray line behind. Its
  // methods are bound because the menu gets them as bare functions and they would lose their
  // `this`.
  return [
    ...(openDateTime ? [{ label: t('taskbar.dateTime'), action: openDateTime, bold: true }, separator] : []),
    { label: t('taskbar.cascade'), action: () => winManager.cascadeWindows(), disabled: !hasWindows },
    { label: t('taskbar.tileDown'), action: arrange('rows'), disabled: !hasWindows },
    { label: t('taskbar.tileAcross'), action: arrange('columns'), disabled: !hasWindows },
    separator,
    {
      label: t(canUndoShowDesktop() ? 'taskbar.restoreAll' : 'taskbar.minimizeAll'),
      action: toggleShowDesktop,
      disabled: !hasWindows && !canUndoShowDesktop(),
    },
    ...offer('taskbar.taskManager', window.appTaskManager?.open?.bind(window.appTaskManager)),
    ...offer('btn.properties', window.appTaskbarProps?.open?.bind(window.appTaskbarProps)),
  ];
}

/** The menu of a window's button, the same as that of its title bar. */
export const windowMenu = (id: string): MenuItem[] => systemMenuItems(winManager, id);

export function speakerMenu(): MenuItem[] {
  // Without a sound system the mute entry shows no tick and choosing it does nothing.
  const sound = window.soundSys;
  return [
    { label: t('tray.openVolume'), bold: true, action: () => window.appSysTools?.openVolumeControl?.() },
    { label: t('tray.audioProps'), action: () => window.appCPanel?.openMultimediaProperties?.() },
    separator,
    { label: `${sound?.muted ? '✓ ' : '   '}${t('tray.mute')}`, action: () => sound?.toggleMute() },
  ];
}

export const driveMenu = (): MenuItem[] => [
  {
    label: t('tray.cdOpen'),
    bold: true,
    disabled: !vfs.isCdRomInserted(),
    action: () => window.appExplorer?.open(['My Computer', 'D:']),
  },
  separator,
  ...discMenu(),
];

export function powerMenu(): MenuItem[] {
  // Looked up once, when the menu is built; if there is no panel then, the entries still show but
  // do nothing.
  const panel = window.appCPanel;
  return [
    { label: t('tray.powerProps'), bold: true, action: () => panel?.openPowerProperties?.() },
    separator,
    { label: t('tray.standby'), action: () => panel?.enterMonitorStandby?.('tray') },
    { label: t('tray.spinDown'), action: () => panel?.spinDownHardDisks?.('tray') },
  ];
}
