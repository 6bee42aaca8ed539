import { escape } from '#lib/escape.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { gameManager } from '#shell/catalogue.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import {
  type Download,
  downloads,
  keepUnfinished,
  lineSpeed,
  packingOf,
  settings,
  sizeInKB,
  titleOf,
} from './store.ts';
import './texts.ts';

const tick = 250;
const keepEvery = 5;
let ticking: Lifetime | undefined;
let refresh: () => void = () => {};

/** What is drawn again after each step of a download. */
export const onProgress = (draw: () => void): void => {
  refresh = draw;
};

export const progressWindowId = (id: string): string => `gantry_update_${id}`;

/** Begins or resumes; nothing for a game that is not owned or already installed. */
export function beginDownload(id: string): Download | undefined {
  if (gameManager.isInstalled(id) || !gameManager.ownsOnGantry(id)) return undefined;
  let download = downloads.get(id);
  if (!download) {
    download = { id, doneKB: 0, totalKB: sizeInKB(id), paused: false, autoLaunch: false, kbps: 0 };
    downloads.set(id, download);
  }
  download.paused = false;
  keepTicking();
  refresh();
  return download;
}

export function cancelDownload(id: string): void {
  downloads.delete(id);
  keepUnfinished();
  refresh();
}

/** The line is shared by all that is fetched at the moment; without anything to fetch nothing ticks. */
function keepTicking(): void {
  if (ticking) return;
  ticking = new Lifetime();
  let last = performance.now();
  ticking.every(keepEvery * 1000, keepUnfinished);
  ticking.onEnd(keepUnfinished);
  ticking.every(tick, () => {
    const now = performance.now();
    const seconds = (now - last) / 1000;
    last = now;
    if (isMachineOff()) return; // It goes on after the next start.
    const running = [...downloads.values()].filter(({ paused }) => !paused);
    if (running.length === 0) {
      ticking?.end();
      ticking = undefined;
    }
    for (const download of running) advance(download, seconds, lineSpeed() / running.length);
    refresh();
  });
}

export function advance(download: Download, seconds: number, speed: number): void {
  download.kbps = speed * (0.9 + Math.random() * 0.1);
  download.doneKB = Math.min(download.totalKB, download.doneKB + download.kbps * packingOf(download) * seconds);
  if (download.doneKB >= download.totalKB) completeDownload(download);
}

export function completeDownload(download: Download): void {
  const { id, autoLaunch } = download;
  const hasWindow = winManager.hasWindow(progressWindowId(id));
  downloads.delete(id);
  if (!gameManager.state.downloaded.includes(id)) gameManager.state.downloaded.push(id);
  if (!gameManager.finishInstallation(id)) {
    downloads.set(id, { ...download, paused: true }); // Resumed with more room on the disk, it only has to be installed.
    refresh();
    return;
  }
  refresh();
  window.soundSys?.playDing();
  if (autoLaunch) {
    winManager.closeWindow(progressWindowId(id));
    setTimeout(() => launchGame(id), 300);
  } else if (settings.notify && !hasWindow) {
    const notice = winManager.openDialog({
      title: 'Gantry',
      icon: 'info',
      message: t('gantry.ready', escape(titleOf(id))),
      parent: null,
      buttons: [{ text: t('gantry.play'), primary: true, onClick: () => launchGame(id) }, { text: t('gantry.later') }],
    });
    notices.set(id, notice.id);
    notice.life.onEnd(() => notices.delete(id));
  }
}

/** The open windows that say that a game is ready to start. */
const notices = new Map<string, string>();

export function launchGame(id: string): unknown {
  const notice = notices.get(id);
  if (notice) winManager.closeWindow(notice);
  return gameManager.getGame(id)?.launch?.();
}
