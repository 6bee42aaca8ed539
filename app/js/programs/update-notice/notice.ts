/*
 * Shows a waiting update as a tray icon and as a dialog. The icon is added at each call and opens
 * the dialog when used. The dialog also opens by itself, once for each version, and the version
 * last announced is kept in local storage.
 */
import { escape } from '#lib/escape.ts';
import { writeText } from '#lib/stored.ts';
import { sizeText } from '#shell/backup/size-text.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import type { PendingUpdate } from '#shell/neighbours/native.ts';
import { addTrayIcon } from '#shell/taskbar/tray-icon.ts';
import { addTexts, inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { seenKey } from './app.ts';

addTexts({
  'update.title': ['Обновление Orvane', 'Orvane Update'],
  'update.tip': ['Есть обновление Orvane: {0}', 'There is an update for Orvane: {0}'],
  'update.found': ['Вышла версия {0}', 'Version {0} is out'],
  'update.size': ['Загрузить нужно {0}.', 'The download takes {0}.'],
  'update.how': [
    'Установить обновление можно в окне запуска. Сначала сохраните документы: система перезапустится.',
    'Install it in the launcher. Save your documents first: the system will restart.',
  ],
  'update.open': ['Окно запуска', 'Launcher'],
  'update.later': ['Позже', 'Later'],
});

function openNotice({ remote, plan, title, summary }: PendingUpdate): void {
  // A missing title or summary drops out, so no empty line is left. The message is markup, hence
  // each text is escaped before the tags are added.
  const news = [title, summary].flatMap((text) => (text ? [escape(inLanguage(text))] : []));
  const paragraphs = [
    `<b>${escape(t('update.found', remote?.version ?? ''))}</b>`,
    news.join('<br>'),
    escape([plan && t('update.size', sizeText(plan.bytes)), t('update.how')].filter(Boolean).join(' ')),
  ];
  winManager.openDialog({
    title: t('update.title'),
    icon: 'orvane-update',
    width: 380,
    parent: null,
    message: paragraphs.filter(Boolean).join('<br><br>'),
    buttons: [
      {
        text: t('update.open'),
        isDefault: true,
        // Without a host the whole chain gives undefined, and the button merely closes the dialog.
        onClick: () => void window.orvaneNative?.openLauncher?.().catch(console.error),
      },
      { text: t('update.later'), isCancel: true },
    ],
  });
}

/** An icon beside the clock for as long as the update waits; each release speaks up by itself only once. */
export function showNotice(update: PendingUpdate): void {
  const version = update.remote?.version ?? '';
  addTrayIcon(
    'orvane-update',
    () => t('update.tip', version),
    () => openNotice(update),
  );
  // Stands after the icon, which has to appear for an announced version too.
  if (localStorage.getItem(seenKey) === version) return;
  // Looks once a second until the machine is on, then ends itself before it opens the dialog.
  const watch = setInterval(() => {
    if (isMachineOff()) return;
    clearInterval(watch);
    // Noted before the dialog opens, so a page closed with the dialog still up does not announce
    // it again.
    writeText(seenKey, version);
    openNotice(update);
  }, 1000);
}
