/*
 * Turns a player's wishes about a game into purchases, downloads, launches and removals, asking
 * first where something is bought or deleted. The state from `getGameState` decides what is
 * offered: the wide button, the context menu and the server connection each read it when called.
 * Buying can lead straight into `startDownload`, which begins the transfer and then shows its
 * progress.
 */
import { escape } from '../../lib/escape.ts';
import { gameManager } from '../../shell/catalogue.ts';
import { contextMenu } from '../../shell/context-menu.ts';
import { dialogs } from '../../shell/dialogs.ts';
import { winManager } from '../../shell/windows.ts';
import { openDetails } from './details-window.ts';
import { beginDownload, launchGame } from './downloading.ts';
import { openProgress } from './progress-window.ts';
import { buyGame, getGameState, settings, titleOf } from './store.ts';
import { priceText, primaryLabels } from './wording.ts';

/**
 * The progress window opens only if `beginDownload` reports success.
 */
export function startDownload(id: string): void {
  if (beginDownload(id)) openProgress(id);
}

export function confirmPurchase(id: string): void {
  // The message is markup, with its own line breaks and bold price, so inserted texts are escaped
  // to appear as plain characters.
  const title = escape(titleOf(id));
  winManager.openDialog({
    title: 'Оформление заказа',
    icon: 'gantry',
    message: `Покупка игры «${title}»<br><br>Цена: <b>${escape(priceText(id))}</b><br>Счёт: ${escape(settings.account)}<br><br>Квитанция придёт по почте. Загрузить игру сразу после покупки?`,
    buttons: [
      { text: 'Купить и загрузить', primary: true, onClick: () => buyAnd(id, () => startDownload(id)) },
      { text: 'Только купить', onClick: () => buyAnd(id, () => {}) },
      { text: 'Отмена', isCancel: true },
    ],
  });
}

/**
 * Goes on to `next` if the game is owned by now, whether through this purchase or an earlier one.
 * The state is read on the click, not when the question opened, so answering two open questions
 * does not buy twice. If `buyGame` fails, `next` is skipped and an alert appears.
 */
function buyAnd(id: string, next: () => void): void {
  const isBoughtAlready = getGameState(id) !== 'store'; // A second question was still open.
  if (isBoughtAlready || buyGame(id)) next();
  else
    dialogs.alert('Покупку не удалось записать: на диске нет места. Деньги остались у вас.', 'Gantry', {
      icon: 'error',
    });
}

export function confirmUninstall(id: string): void {
  winManager.openDialog({
    title: 'Gantry',
    icon: 'warning',
    message: `Удалить локальные файлы игры «${escape(titleOf(id))}»?<br>Игра останется в вашей библиотеке, её можно будет загрузить снова.`,
    buttons: [
      { text: 'Удалить', primary: true, onClick: () => gameManager.uninstallGame(id) },
      { text: 'Отмена', isCancel: true },
    ],
  });
}

/**
 * The keys are the states that `getGameState` can return; a new state needs an entry here, or the
 * wide button would have nothing to call.
 */
const primaryActions = {
  installed: launchGame,
  downloading: openProgress,
  owned: startDownload,
  store: confirmPurchase,
};

/** What the wide button of a game does now. */
export const actPrimary = (id: string): unknown => primaryActions[getGameState(id)](id);
/**
 * Looks up the same state as `actPrimary`, so caption and action agree as long as the caption is
 * redrawn after each change.
 */
export const primaryLabel = (id: string): string => primaryLabels[getGameState(id)];

/**
 * The state is read once, when the menu opens. Entries that do not fit it are disabled rather than
 * left out, except that a running download replaces the download entry with its progress.
 */
export function showGameMenu(id: string, x: number, y: number): void {
  const state = getGameState(id);
  contextMenu.show(x, y, [
    { label: 'Играть', bold: true, disabled: state !== 'installed', action: () => launchGame(id) },
    state === 'downloading'
      ? { label: 'Ход загрузки', action: () => openProgress(id) }
      : { label: 'Загрузить', disabled: state !== 'owned', action: () => startDownload(id) },
    { label: 'Купить...', disabled: state !== 'store', action: () => confirmPurchase(id) },
    { separator: true },
    { label: 'Удалить локальные файлы', disabled: state !== 'installed', action: () => confirmUninstall(id) },
    { label: 'Подробнее', action: () => openDetails(id) },
  ]);
}

export function connectToServer(id: string): void {
  const state = getGameState(id);
  const title = escape(titleOf(id));
  if (state === 'installed') {
    launchGame(id);
    return;
  }
  // A game still in the store leads to its page, not directly to a purchase. The other branch
  // serves both owned and downloading games.
  const [message, text, onClick] =
    state === 'store'
      ? [
          `Для подключения нужна игра «${title}». Её можно получить в Gantry.`,
          'Открыть в магазине',
          () => openDetails(id),
        ]
      : [`Игра «${title}» ещё не загружена.`, 'Загрузить', () => startDownload(id)];
  winManager.openDialog({
    title: 'Gantry',
    icon: 'info',
    message,
    buttons: [
      { text, primary: true, onClick },
      { text: 'Отмена', isCancel: true },
    ],
  });
}
