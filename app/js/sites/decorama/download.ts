/*
 * Shows a download as a small window whose bar fills in the time the file would take at the given
 * speed. Nothing is fetched here: progress is worked out from the clock, and the real work is
 * done(), called when the time is up. The fixed window id is what keeps it to one download at a
 * time.
 */
import { createProgress } from '#shell/controls/create-progress.ts';
import { make } from '#shell/controls/make.ts';
import { winManager } from '#shell/windows.ts';

export interface Download {
  file: string;
  /** Kilobytes. */
  size: number;
  bytesPerSec: number;
  /** Runs once everything has arrived; the window waits for it. */
  done(): unknown;
}

const windowId = 'app_decorama_download';

/**
 * At least one second, so that step never divides by zero: 48 KB at 110,000 bytes a second take
 * 0.45 seconds, which would round to 0.
 */
export const seconds = (kilobytes: number, bytesPerSec: number): number =>
  Math.max(1, Math.round((kilobytes * 1024) / bytesPerSec));

/**
 * 65 gives '1 мин 5 с'. For 120 the seconds are left out and trim removes the space before them.
 */
export const timeText = (whole: number): string =>
  whole < 60 ? `${whole} с` : `${Math.floor(whole / 60)} мин ${whole % 60 ? `${whole % 60} с` : ''}`.trim();

/** One file at a time: there is one line. Answers whether it has begun. */
export function startDownload({ file, size, bytesPerSec, done }: Download): boolean {
  if (winManager.hasWindow(windowId)) {
    winManager.bringToTop(windowId);
    return false;
  }
  const shown = winManager.createWindow({
    id: windowId,
    title: `0% — ${file}`,
    icon: 'folder-downloads',
    width: 330,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  const progress = createProgress();
  const left = make('p');
  const cancel = make('button');
  cancel.type = 'button';
  cancel.textContent = 'Отмена';
  cancel.addEventListener('click', () => winManager.closeWindow(windowId));
  const name = make('p');
  name.textContent = `Загружается ${file}, ${size} КБ`;
  shown.body.append(
    make('div', 'decorama-download', name, progress.element, left, make('div', 'dialog-buttons', cancel)),
  );

  const whole = seconds(size, bytesPerSec);
  const begun = performance.now();
  let isOver = false;
  const step = () => {
    const passed = (performance.now() - begun) / 1000;
    const share = Math.min(1, passed / whole);
    progress.value = share;
    winManager.setTitle(windowId, `${Math.floor(share * 100)}% — ${file}`);
    left.textContent = `Осталось ${timeText(Math.ceil(whole - passed))}, ${(bytesPerSec / 1024).toFixed(1).replace('.', ',')} КБ/с`;
    if (share < 1 || isOver) return;
    // The timer can tick again while done is still pending; the flag keeps done from being called
    // twice.
    isOver = true;
    left.textContent = 'Записывается на диск...';
    // The window closes whether the promise is fulfilled or rejected.
    void Promise.resolve(done()).finally(() => winManager.closeWindow(windowId));
  };
  shown.life.every(200, step);
  step();
  return true;
}
