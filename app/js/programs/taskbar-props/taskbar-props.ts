/*
 * Joins the dialogs of the taskbar settings to the start menu and the virtual disk. Each dialog is
 * loaded when it is first opened and, where it needs to call back, receives this object. The
 * wizard reaches an open remove dialog only through the function kept here.
 */
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { vfsCommandFor } from '#shell/start-menu/commands.ts';
import { clearPersonalHistory } from '#shell/start-menu/recent.ts';
import { t } from '#shell/texts.ts';
import './texts.ts';

export interface TaskbarOptions {
  autoHide: boolean;
  alwaysOnTop: boolean;
  showClock: boolean;
  smallIcons: boolean;
}

/** The properties of the taskbar and of the start menu. */
export class AppTaskbarProps {
  private refreshRemoval: (() => void) | undefined;

  async open(): Promise<void> {
    (await import('./applet.ts')).openTaskbarApplet(this);
  }

  /** Shows on a small screen what the options do. */
  paintPreview(preview: HTMLElement, { alwaysOnTop, autoHide, smallIcons, showClock }: TaskbarOptions): void {
    // Two of the classes stand for an option that is off, so their values are turned round.
    const states = {
      'is-below': !alwaysOnTop,
      'is-autohide': autoHide,
      'is-small': smallIcons,
      'no-clock': !showClock,
    };
    for (const [name, isOn] of Object.entries(states)) preview.classList.toggle(name, isOn);
    const clock = preview.querySelector('.tbp-pv-clock');
    // `||` lets an empty clock fall back to the fixed time as well, not just a missing one.
    if (clock) clock.textContent = document.getElementById('tray-clock')?.textContent || '12:45';
  }

  clearDocuments(button: HTMLButtonElement): void {
    const { taskbar } = window;
    if (!taskbar) return;
    const had = clearPersonalHistory();
    button.disabled = true;
    window.soundSys?.playRecycle?.();
    // Sent even when there was nothing to clear; `had` tells the two cases apart.
    window.appPinnet?.onStartMenuChanged?.('clear', { had });
  }

  async openAddWizard(): Promise<void> {
    (await import('./shortcut-wizard.ts')).openShortcutWizard(this);
  }

  async openRemoveDialog(): Promise<void> {
    // Undefined means that the dialog was already open, and then the function from its first
    // opening must be kept.
    this.refreshRemoval = (await import('./remove-dialog.ts')).openRemoveDialog() ?? this.refreshRemoval;
  }

  refreshRemoveDialog(): void {
    this.refreshRemoval?.();
  }

  browseForCommand(onPick: (command: string) => void): void {
    const { taskbar } = window;
    if (!taskbar) return;
    fileDialog.show({
      mode: 'open',
      title: t('btn.browse').replace(/\.+$/, ''),
      path: paths.programs,
      filters: [{ label: t('tbp.filterPrograms'), exts: ['exe', 'com', 'bat'] }, allFiles()],
      onOk: (path, key) => onPick(vfsCommandFor(path, key)),
    });
  }

  renameFolder(parent: FilePath, key: string, name: string): boolean {
    const isRenamed = vfs.renameItem(parent, key, name);
    // The menu is drawn again only after a rename that worked.
    if (isRenamed) window.taskbar?.startMenu.render();
    return isRenamed;
  }
}
