/*
 * Shows one download per window, with its progress, the time left and buttons to pause, cancel or
 * hide it. Each window registers its draw function in drawers, and refreshProgress calls them all
 * when downloads have moved on. Nothing about the download is stored here: each draw and each
 * click looks it up anew in the shared map, because it may have ended meanwhile.
 */
import './gantry.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { createProgress } from '#shell/controls/create-progress.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { beginDownload, cancelDownload, launchGame, progressWindowId } from './downloading.ts';
import { fillWindow } from './fill-window.ts';
import { downloads, getGameState, packingOf, titleOf } from './store.ts';
import { progressText, speedText } from './wording.ts';

/**
 * Keyed by the id of the game, so there is one function for each open window.
 */
const drawers = new Map<string, () => void>();

/** Each open progress window shows where its download stands. */
export const refreshProgress = (): void => {
  for (const draw of drawers.values()) draw();
};

/**
 * Up to 90 seconds are told in seconds, so 90 stays 90 while 100 becomes 2 minutes. Less than a
 * second counts as 1.
 */
const minutes = (seconds: number) =>
  seconds > 90 ? t('gantry.minutes', Math.round(seconds / 60)) : t('gantry.seconds', Math.max(1, Math.round(seconds)));

export function openProgress(id: string): WindowRecord {
  const progressWindow = winManager.createWindow({
    id: progressWindowId(id),
    icon: 'gantry',
    width: 360,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  if (!progressWindow.body.firstChild)
    fillWindow(
      progressWindow,
      () => t('gantry.downloadOf', titleOf(id)),
      (life) => formOf(id, life, () => winManager.closeWindow(progressWindow.id)),
    );
  return progressWindow;
}

function formOf(id: string, life: Lifetime, close: () => void): HTMLElement {
  const status = make('div');
  const bar = createProgress();
  const speed = make('div');
  const autoLaunch = make('input');
  autoLaunch.type = 'checkbox';
  const label = make('label', 'checkbox', autoLaunch, t('gantry.startAfter'));
  autoLaunch.addEventListener('change', () => {
    const download = downloads.get(id);
    if (download) download.autoLaunch = autoLaunch.checked;
  });
  // One button with three uses: it plays an installed game, pauses a running download and
  // otherwise starts it again. The state is asked at the click, whatever the label said.
  const pause = pushButton(t('gantry.pause'), () => {
    const download = downloads.get(id);
    if (getGameState(id) === 'installed') {
      close();
      launchGame(id);
    } else if (download && !download.paused) {
      download.paused = true;
      draw();
    } else {
      beginDownload(id);
    }
  });
  const stop = pushButton(t('gantry.cancel'), () => {
    cancelDownload(id);
    close();
  });
  const buttons = make('div', 'dialog-buttons', pause, stop, pushButton(t('gantry.hide'), close));

  const draw = () => {
    const download = downloads.get(id);
    // No entry means that the download has ended; whether it was completed or cancelled is told by
    // the game being installed.
    if (!download) {
      const isDone = getGameState(id) === 'installed';
      status.textContent = t(isDone ? 'gantry.isComplete' : 'gantry.isCancelled');
      speed.textContent = '';
      bar.value = isDone ? 1 : 0;
      label.hidden = true;
      stop.hidden = true;
      pause.hidden = !isDone;
      pause.textContent = t('gantry.play');
      return;
    }
    const { doneKB, totalKB, paused, kbps } = download;
    status.textContent = t('gantry.doneOf', sizeText(doneKB), sizeText(totalKB), progressText(id));
    bar.value = doneKB / totalKB;
    const packing = packingOf(download);
    // The line's speed is multiplied by the packing: 1,000 KB left at 5 kbps and a packing of 2
    // take 100 seconds, shown as 2 minutes. At a speed of zero the division is avoided and dots
    // appear.
    const left = kbps ? minutes((totalKB - doneKB) / (kbps * packing)) : '...';
    speed.textContent = paused
      ? t('gantry.isPaused')
      : t('gantry.timeLeft', speedText(kbps), left) + (packing > 1 ? t('gantry.packing', packing) : '');
    // Read back from the download, which is where the choice is kept.
    autoLaunch.checked = download.autoLaunch;
    pause.textContent = t(paused ? 'gantry.resume' : 'gantry.pause');
  };
  drawers.set(id, draw);
  // Old and new contents of a window use the same key, so the old lifetime has to end before
  // formOf registers again.
  life.onEnd(() => drawers.delete(id));
  draw();
  return make('div', 'gantry-form', status, bar.element, speed, label, buttons);
}
