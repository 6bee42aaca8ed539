import type { MenuBarEntry } from './controls/menu-bar.ts';
import type { MenuItem } from './controls/open-menu.ts';
import type { OpenDocument } from './document.ts';
import { showPrintNotice } from './print-notice.ts';
import { t } from './texts.ts';
import { winManager } from './windows.ts';

interface FileMenuOptions {
  /** The program's name, as a key of texts, and its icon. */
  program: string;
  icon: string;
  windowId: string;
  /** Asked for when the menu opens: windows make their menus before their document. */
  document(): OpenDocument;
  startAnew(): void;
  openOther(): void;
  /** What the program has of its own, in a part of the menu above printing. */
  more?(): MenuItem[];
}

const line: MenuItem = { separator: true };

/** The File menu of a program with one document in a window. */
export const fileMenu = ({ more, ...options }: FileMenuOptions): MenuBarEntry => ({
  label: t('menu.file'),
  items: () => [
    { label: t('menu.new'), shortcut: 'Ctrl+N', action: options.startAnew },
    { label: t('menu.open'), shortcut: 'Ctrl+O', action: options.openOther },
    { label: t('menu.save'), shortcut: 'Ctrl+S', action: () => options.document().save() },
    { label: t('menu.saveAs'), action: () => options.document().saveAs() },
    line,
    ...(more ? [...more(), line] : []),
    {
      label: t('menu.print'),
      action: () => showPrintNotice(t(options.program), options.icon, options.document().displayName),
    },
    line,
    { label: t('menu.exit'), action: () => winManager.closeWindow(options.windowId) },
  ],
});
