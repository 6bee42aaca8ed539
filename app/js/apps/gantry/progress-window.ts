/*
 * Opens one window per game that shows its download and lets the user pause, resume, cancel or
 * hide it. The window keeps no figures of its own: each draw reads the record in `downloads`
 * afresh, and refreshProgress runs the draw function of each open window. Hiding just closes the
 * window and leaves the record alone.
 */
import './gantry.css';
import { createProgress } from '../../shell/controls/create-progress.ts';
import { pushButton } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { beginDownload, cancelDownload, launchGame, progressWindowId } from './downloading.ts';
import { downloads, getGameState, titleOf } from './store.ts';
import { progressText, sizeText } from './wording.ts';

/**
 * Keyed by game id. An entry is added when a window is built and removed when its life ends, so
 * closed windows are not drawn.
 */
const drawers = new Map<string, () => void>();

/** Each open progress window shows where its download stands. */
export const refreshProgress = (): void => {
  for (const draw of drawers.values()) draw();
};

/**
 * Up to 90 seconds are shown as seconds, so 90 gives '90 с' and 91 gives '2 мин'. The lower bound
 * of 1 avoids '0 с' near the end.
 */
const minutes = (seconds: number) =>
  seconds > 90 ? `${Math.round(seconds / 60)} мин` : `${Math.max(1, Math.round(seconds))} с`;

export function openProgress(id: string): WindowRecord {
  const progressWindow = winManager.createWindow({
    id: progressWindowId(id),
    title: `${titleOf(id)} - загрузка`,
    icon: 'gantry',
    width: 360,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  if (progressWindow.body.firstChild) return progressWindow;
  const { life } = progressWindow;

  const status = make('div');
  const bar = createProgress();
  const speed = make('div');
  const autoLaunch = make('input');
  autoLaunch.type = 'checkbox';
  const label = make('label', 'checkbox', autoLaunch, 'Запустить игру после загрузки');
  // The tick is stored on the download record, from which draw restores it, so it outlives a
  // hidden window.
  autoLaunch.addEventListener('change', () => {
    const download = downloads.get(id);
    if (download) download.autoLaunch = autoLaunch.checked;
  });
  // One button with three jobs. Installed is tested first and starts the game, a running download
  // is paused, and anything else goes to beginDownload, which is how a paused one resumes. Its
  // caption is set in draw and must match these cases.
  const pause = pushButton('Пауза', () => {
    const download = downloads.get(id);
    if (getGameState(id) === 'installed') {
      winManager.closeWindow(progressWindow.id);
      launchGame(id);
    } else if (download && !download.paused) {
      download.paused = true;
      draw();
    } else {
      beginDownload(id);
    }
  });
  const stop = pushButton('Отменить', () => {
    cancelDownload(id);
    winManager.closeWindow(progressWindow.id);
  });
  const buttons = make(
    'div',
    'dialog-buttons',
    pause,
    stop,
    pushButton('Скрыть', () => winManager.closeWindow(progressWindow.id)),
  );
  progressWindow.body.append(make('div', 'gantry-form', status, bar.element, speed, label, buttons));

  const draw = () => {
    const download = downloads.get(id);
    // A missing record means that the download is over, and the game state tells whether it
    // finished or was cancelled. Just the finished case keeps the button, now for playing.
    if (!download) {
      const isDone = getGameState(id) === 'installed';
      status.textContent = isDone ? 'Загрузка завершена. Игра установлена.' : 'Загрузка отменена.';
      speed.textContent = '';
      bar.value = isDone ? 1 : 0;
      label.hidden = true;
      stop.hidden = true;
      pause.hidden = !isDone;
      pause.textContent = 'Играть';
      return;
    }
    const { doneKB, totalKB, paused, kbps } = download;
    status.textContent = `${sizeText(doneKB)} из ${sizeText(totalKB)} (${progressText(id)})`;
    bar.value = doneKB / totalKB;
    // A speed of 0 shows dots, as dividing by it would give Infinity. With 2400 KB left at 20
    // KB/s, 120 seconds remain, shown as '2 мин'.
    speed.textContent = paused
      ? 'Загрузка приостановлена'
      : `${Math.round(kbps)} КБ/с, осталось ${kbps ? minutes((totalKB - doneKB) / kbps) : '...'}`;
    autoLaunch.checked = download.autoLaunch;
    pause.textContent = paused ? 'Продолжить' : 'Пауза';
  };
  drawers.set(id, draw);
  life.onEnd(() => drawers.delete(id));
  draw();
  return progressWindow;
}
