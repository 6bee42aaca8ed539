/*
 * Describes the chat's menu bar and toolbar, and holds the few actions that need more than one
 * call on the app. Entries are built by functions at the moment they are asked for, so labels,
 * ticks and disabled states follow the current connection and tabs. The list of channels is shared
 * by the menu bar and the toolbar.
 */
import type { ToolButton } from '#shell/controls/create-toolbar.ts';
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { channels } from './channels.ts';
import { type AppRelaycove, windowId } from './relaycove.ts';

/** Hangs up, or connects; without a line the dialler opens. */
export function switchConnection(app: AppRelaycove): void {
  // Compared with false on purpose: while isOnline is undefined the line counts as present.
  // Hanging up skips this test, so it works without a line too.
  if (!app.connected && window.isOnline === false) {
    app.addLine(app.activeTab, { type: 'system', text: `*** ${t('relaycove.noLine')}` });
    void window.appDialUp?.open?.();
  } else app.toggleConnect();
}

const askChannel = (app: AppRelaycove) =>
  winManager.openPromptDialog({
    title: t('relaycove.join').replace('...', ''),
    icon: 'relaycove',
    message: t('relaycove.joinText'),
    value: '#demoscene',
    // A blank name joins nothing. The trimmed text serves just for this test, and joinChannel gets
    // the name as it was typed.
    onOk: (name) => name.trim() && app.joinChannel(name),
  });

function saveLog({ tabs, activeTab }: AppRelaycove): void {
  // Taken before the dialog opens, so lines that arrive while it is shown are not in the file.
  // System lines go in without a nick.
  const text = (tabs[activeTab]?.lines ?? [])
    .map((line) => (line.type === 'chat' ? `<${line.nick}> ${line.text}` : line.text))
    .join('\n');
  // The suggested name is the tab's name without # and the characters that file names may not
  // hold: #orvane gives orvane.log.
  fileDialog.show({
    mode: 'save',
    path: paths.documents,
    fileName: `${activeTab.replace(/[#\\/:*?"<>|]/g, '')}.log`,
    filters: [allFiles()],
    onOk: (path, name) => void vfs.writeFile(path, name, `${text}\n`),
  });
}

const channelItems = (app: AppRelaycove): MenuItem[] =>
  Object.keys(channels).map((name) => ({
    label: name,
    checked: Object.hasOwn(app.tabs, name),
    // Also runs for a ticked channel, so choosing it again does not leave it.
    action: () => app.joinChannel(name),
  }));

export const menusOf = (app: AppRelaycove): MenuBarEntry[] => [
  {
    label: t('menu.file'),
    items: () => [
      { label: t(app.connected ? 'relaycove.disconnect' : 'relaycove.connect'), action: () => switchConnection(app) },
      { label: t('relaycove.options'), action: () => app.openOptionsModal() },
      { separator: true },
      { label: t('relaycove.saveLog'), action: () => saveLog(app) },
      { label: t('relaycove.clear'), action: () => app.say('/clear') },
      { separator: true },
      { label: t('menu.exit'), action: () => winManager.closeWindow(windowId) },
    ],
  },
  {
    label: t('relaycove.list'),
    // Status is the one tab that cannot be left from here.
    items: () => [
      ...channelItems(app),
      { separator: true },
      { label: t('relaycove.join'), action: () => askChannel(app) },
      { label: t('relaycove.leave'), disabled: app.activeTab === 'Status', action: () => app.leaveTab() },
    ],
  },
  {
    label: t('relaycove.commands'),
    items: () => [
      { label: t('relaycove.whois'), action: () => app.whoisNick() },
      { label: t('relaycove.joke'), action: () => app.postJoke() },
      { separator: true },
      { label: t('btn.help'), action: () => window.appDialogs?.openHelp('chat') },
    ],
  },
];

/**
 * The labels are functions as well, so they can be read again after a change of language.
 */
export const toolsOf = (app: AppRelaycove): ToolButton[] => [
  { icon: 'tool-add', label: () => t('relaycove.list'), menu: () => channelItems(app) },
  { icon: 'tool-find', label: () => t('relaycove.whois'), action: () => app.whoisNick() },
  { icon: 'gif-laugh', label: () => t('relaycove.joke'), action: () => app.postJoke() },
  { icon: 'tool-settings', label: () => t('relaycove.options'), action: () => app.openOptionsModal() },
];
