import { recoverStorage } from '../safe-storage.ts';
import { askNoMore } from '../unsaved.ts';
import { holdStorage } from './hold-storage.ts';
import { PENDING_KEY } from './job.ts';

/** A reset or a restore has left something to this start. */
export const isJobWaiting = (): boolean => localStorage.getItem(PENDING_KEY) !== null;

async function finish(): Promise<void> {
  if (await recoverStorage()) {
    location.reload(); // The firmware may have read what was there before.
    await new Promise(() => {});
  }
  if (!isJobWaiting()) return;
  const { finishJob } = await import('./apply-job.ts');
  await finishJob().catch((error) => console.error('A reset or a restore could not be finished', error));
}

/**
 * A machine that is open in several windows starts anew in all of them when one resets or restores it, or the others
 * would write back what they still hold in memory. So does one that the browser had kept aside while others wrote.
 */
function followOtherWindows(): void {
  window.addEventListener('storage', ({ key, newValue }) => {
    if (key !== null && (key !== PENDING_KEY || newValue === null)) return;
    holdStorage();
    askNoMore();
    location.reload();
  });
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) location.reload();
  });
}

let finished: Promise<void> | undefined;

/** After a power cut, a reset or a restore: brings what is stored into order before the desktop reads it. */
export function bringIntoOrder(): Promise<void> {
  if (!finished) followOtherWindows();
  finished ??= finish();
  return finished;
}

/** For a game's own page, which has no desktop: a reset or a restore is no business of an old game either. */
export async function startWithMachine(): Promise<void> {
  if (isJobWaiting()) await bringIntoOrder();
  else followOtherWindows();
}

/** Settles when this start has done what was left to it. */
export const isInOrder = (): Promise<void> => finished ?? Promise.resolve();
