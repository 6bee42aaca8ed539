/*
 * Chooses what the assistant says on the pages of the game's site, signs the guestbook when asked
 * and offers to install the game once it is downloaded. A remark depends on the page and on how
 * far the user has got with the game. `lumewaySeen` and `lumewayQuiet` are shared by the functions
 * here and last only as long as the loaded module.
 */
import { twoDigits } from '#lib/clock-text.ts';
import { paths, vfs } from '#shell/files.ts';
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import { readAddress } from '#shell/sites/address.ts';
import { isHeard } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { openPage } from './say.ts';

const installer = 'Lumeway98_Setup.exe';
/** Pages of the game's site, each with the state of the game, of which it has spoken. */
const lumewaySeen = new Set<string>();
/**
 * Set by `hush` and never set back here.
 */
let lumewayQuiet = false;

/**
 * The site's own answer comes first. Without it, being installed is tested before the file on the
 * disk, since the installer may still lie there afterwards.
 */
const stateOfGame = () =>
  window.lumewaySite?.installState?.() ??
  (window.gameManager?.isInstalled('lumeway98')
    ? 'installed'
    : vfs.exists(paths.downloads, installer)
      ? 'installer'
      : 'none');

function signLumewayGuestbook(now = new Date()): void {
  const site = window.lumewaySite;
  if (!site) return;
  const date = `${twoDigits(now.getDate())}.${twoDigits(now.getMonth() + 1)}.${now.getFullYear()}`;
  const text = 'Хороший сайт: всё на своих местах. Экспрессу счастливого пути! И сохраняйтесь.';
  site.addGuestbookEntry?.('Pinnet', 'Brennhold', text, date);
  const voyant = window.appVoyant;
  const shown = window.winManager.windows.get('app_voyant');
  // Draws the open page anew, after the entry was added, so that it can show at once.
  if (shown && voyant?.currentUrl) voyant.renderPage(shown, voyant.currentUrl);
  appPinnet.speak('Готово, я в гостевой книге. Теперь ваша очередь, если захотите.', [], '✍️', 6000);
}

const hush = {
  text: '• Здесь больше не подсказывайте',
  action: () => {
    lumewayQuiet = true;
    appPinnet.speak('Понял. Еду молча, смотрю в окно.', [], '🤫', 5000);
  },
};

/** A comment for each page in each state of the game, once. */
export function lumewaySiteReaction(address: string): Reaction | undefined {
  // Drops the leading slash: '/download' becomes 'download', and a bare '/' leaves nothing and
  // counts as 'home'.
  const page = readAddress(address).path.slice(1) || 'home';
  const state = stateOfGame();
  const key = `${page}:${state}`;
  if (lumewayQuiet || lumewaySeen.has(key)) return undefined;
  // The exact state goes before the page alone: 'home:installed' has its own remark, while
  // 'home:none' falls back to 'home'.
  const reaction = reactions[key] ?? reactions[page];
  // Noted by state, so the same page may be spoken of again once the game has got further.
  if (reaction) lumewaySeen.add(key);
  return reaction;
}

const reactions: Readonly<Record<string, Reaction>> = {
  home: {
    mood: '🚀',
    text: 'Космический экспресс! Билет бесплатный, ремни не предусмотрены. Держаться можно за меня.',
    actions: [{ text: '• Где скачать игру?', action: () => openPage('lumeway', '/download') }, hush],
  },
  'home:installed': {
    mood: '🚀',
    text: 'Игра уже установлена. Экспресс ждёт, и проводница смотрит на часы.',
    actions: [{ text: '▶ Поехали!', action: () => window.gameManager?.getGame('lumeway98')?.launch?.() }, hush],
  },
  'download:none': {
    mood: '📡',
    text: 'На модеме 56K быстрее всех зеркало в Москве: 5,1 КБ/с, около десяти минут. Шанхай дальше, днём он перегружен.',
    actions: [
      { text: '• Загрузить с Москвы', action: () => window.lumewaySite?.startDownload?.('moscow') },
      { text: '• Я выберу сам' },
    ],
  },
  guestbook: {
    mood: '✍️',
    text: 'Гостевая книга! Можно я тоже распишусь? Я аккуратно.',
    actions: [{ text: '• Распишитесь', action: () => signLumewayGuestbook() }, { text: '• Лучше не надо' }],
  },
};

export function onLumewayDownloaded(): void {
  lumewaySeen.add('download:installer');
  // Compared with false itself, so an option that was never set does not silence the offer.
  if (!isHeard() || lumewayQuiet || appPinnet.opt('siteReactions') === false) return;
  appPinnet.speak(
    `Похоже, загрузка закончилась. ${installer} в «Мои документы\\Downloads». Запустим установку?`,
    [{ text: '• Установить', action: () => window.lumewaySite?.openSetup?.() }, { text: '• Позже' }],
    '💾',
  );
}
