/*
 * Lays out the toolbar of the browser window and binds each button to the browser or the side
 * pane. The buttons hold no state: whether one is disabled or pressed is computed from the history
 * and the pane when asked, so the toolbar has to be refreshed after either changes.
 */
import { createToolbar, type ToolButton, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import type { AppVoyant } from './browser.ts';
import type { SidePage, SidePane } from './side-pane.ts';

export function createTools(browser: AppVoyant, shownIn: WindowRecord, side: SidePane): Toolbar {
  // Makes a button that looks pressed while its page is the one open in the pane.
  const pane = (page: SidePage, icon: string): ToolButton => ({
    icon,
    label: () => t(`voyant.${page}`),
    action: () => side.toggle(page),
    pressed: () => side.page === page,
  });
  const buttons: ToolButton[] = [
    {
      icon: 'tool-back',
      label: () => t('voyant.back'),
      action: () => browser.travel(shownIn, -1),
      // True both for an empty history, at index -1, and on the first entry, at 0.
      disabled: () => browser.historyIndex < 1,
    },
    {
      icon: 'tool-forward',
      tooltip: () => t('voyant.forward'),
      action: () => browser.travel(shownIn, 1),
      // With three entries this disables the button at index 2, the last one.
      disabled: () => browser.historyIndex >= browser.history.length - 1,
    },
    { icon: 'tool-stop', tooltip: () => t('voyant.stop'), action: () => browser.stop(shownIn) },
    { icon: 'tool-refresh', tooltip: () => t('voyant.refresh'), action: () => browser.reload(shownIn) },
    {
      icon: 'tool-home',
      tooltip: () => t('voyant.home'),
      action: () => browser.navigate(shownIn, browser.defaultUrl),
    },
    { separator: true },
    {
      icon: 'tool-find',
      label: () => t('voyant.search'),
      action: () => browser.navigate(shownIn, siteAddress('lookwell', '/')),
    },
    pane('favorites', 'tool-favorites'),
    pane('journal', 'tool-history'),
  ];
  return createToolbar({ buttons }, shownIn.life);
}
