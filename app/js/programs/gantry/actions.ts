/*
 * Holds what the user can do with a game of the store: buy, download, play, remove, connect to its
 * server. The state from getGameState decides which step is open, and each action leads to the
 * next: a purchase can run on into startDownload, which opens the progress window. Questions are
 * asked in dialogs whose buttons carry the next step, so the state may have changed by the time
 * one is pressed. Names are escaped because the dialog messages contain markup.
 */
import { escape } from '#lib/escape.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { gameManager } from '#shell/catalogue.ts';
import { contextMenu } from '#shell/context-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { openDetails } from './details-window.ts';
import { beginDownload, launchGame } from './downloading.ts';
import { openLibrary } from './library-window.ts';
import { openProgress } from './progress-window.ts';
import { buyGame, downloads, getGameState, settings, sizeInKB, titleOf } from './store.ts';
import { buyLabel, isFree, languageNote, priceText } from './wording.ts';

/** Kilobytes that the disk has left once everything has come that is on its way. */
function freeRoom(id: string): number {
  // Without an explorer to ask, the room counts as endless and no download is held back.
  const free = window.appExplorer?.roomFor?.([], 'C:')?.free ?? Number.POSITIVE_INFINITY;
  // The game itself is left out, since the caller compares its whole size with the result and it
  // would otherwise be counted twice.
  const coming = [...downloads.values()].filter((download) => download.id !== id);
  // Other downloads count in full, however much of them has come. With 10,240 KB free and one
  // other download of 4,000 KB, 6,240 KB are left; a negative remainder becomes 0.
  return Math.max(0, free / 1024 - coming.reduce((sum, { totalKB }) => sum + totalKB, 0));
}

export function startDownload(id: string): void {
  const free = freeRoom(id);
  // The room matters only for a game in the state 'owned'. One that is already downloading passes,
  // so it can be resumed and its progress shown. beginDownload gives nothing for a game that is
  // installed or not owned, and then no window opens.
  if (sizeInKB(id) > free && getGameState(id) === 'owned') tellNoRoom(id, free);
  else if (beginDownload(id)) openProgress(id);
}

function tellNoRoom(id: string, free: number): void {
  winManager.openDialog({
    title: 'Gantry',
    icon: 'warning',
    message: t('gantry.noRoom', escape(titleOf(id)), sizeText(sizeInKB(id)), sizeText(free)),
    buttons: [
      { text: t('gantry.mine'), primary: true, onClick: () => openLibrary('mine') },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
}

export function confirmPurchase(id: string): void {
  const title = escape(titleOf(id));
  const note = languageNote(id);
  const remark = note && `<br><br><b>${note}</b>`;
  winManager.openDialog({
    title: t('gantry.checkout'),
    icon: 'gantry',
    message: isFree(id)
      ? t('gantry.getText', title, escape(settings.account), remark)
      : t('gantry.checkoutText', title, escape(priceText(id)), escape(settings.account), remark),
    buttons: [
      {
        text: t(isFree(id) ? 'gantry.download' : 'gantry.buyAndDownload'),
        primary: true,
        // The download is handed over as a function, because it may begin only after the purchase:
        // beginDownload refuses a game that is not owned.
        onClick: () => buyAnd(id, () => startDownload(id)),
      },
      { text: t(isFree(id) ? 'gantry.justAdd' : 'gantry.justBuy'), onClick: () => buyAnd(id, () => {}) },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
}

function buyAnd(id: string, next: () => void): void {
  const isBoughtAlready = getGameState(id) !== 'store'; // A second question was still open.
  // The order of the two conditions matters: a game that is already bought skips buyGame, so it is
  // not paid for again, and the next step still follows.
  if (isBoughtAlready || buyGame(id)) next();
  else
    dialogs.alert(t('gantry.notBought'), 'Gantry', {
      icon: 'error',
    });
}

export function confirmUninstall(id: string): void {
  winManager.openDialog({
    title: 'Gantry',
    icon: 'warning',
    message: t('gantry.removeText', escape(titleOf(id))),
    buttons: [
      { text: t('gantry.remove'), primary: true, onClick: () => gameManager.uninstallGame(id) },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
}

/**
 * Has one entry for each state that getGameState can return. A new state needs its action here, or
 * the wide button would have nothing to call.
 */
const primaryActions = {
  installed: launchGame,
  downloading: openProgress,
  owned: startDownload,
  store: confirmPurchase,
};

/** What the wide button of a game does now. */
export const actPrimary = (id: string): unknown => primaryActions[getGameState(id)](id);

export function showGameMenu(id: string, x: number, y: number): void {
  // Read once, so all entries of the menu agree with each other.
  const state = getGameState(id);
  contextMenu.show(x, y, [
    { label: t('gantry.play'), bold: true, disabled: state !== 'installed', action: () => launchGame(id) },
    state === 'downloading'
      ? { label: t('gantry.progress'), action: () => openProgress(id) }
      : { label: t('gantry.download'), disabled: state !== 'owned', action: () => startDownload(id) },
    { label: buyLabel(id), disabled: state !== 'store', action: () => confirmPurchase(id) },
    { separator: true },
    { label: t('gantry.removeFiles'), disabled: state !== 'installed', action: () => confirmUninstall(id) },
    { label: t('gantry.details'), action: () => openDetails(id) },
  ]);
}

export function connectToServer(id: string): void {
  const state = getGameState(id);
  const title = escape(titleOf(id));
  if (state === 'installed') {
    launchGame(id);
    return;
  }
  // Whatever is neither installed nor in the store lands in the second branch. For a game that is
  // on its way, startDownload resumes it and shows its progress.
  const [message, text, onClick] =
    state === 'store'
      ? [t('gantry.toConnectBuy', title), t('gantry.openInStore'), () => openDetails(id)]
      : [t('gantry.toConnectDownload', title), t('gantry.download'), () => startDownload(id)];
  winManager.openDialog({
    title: 'Gantry',
    icon: 'info',
    message,
    buttons: [
      { text, primary: true, onClick },
      { text: t('btn.cancel'), isCancel: true },
    ],
  });
}
