import { recoverStorage } from '../safe-storage.ts';
import { pendingKey } from './job.ts';

/** A reset or a restore has left something to this start. */
export const isJobWaiting = (): boolean => localStorage.getItem(pendingKey) !== null;

async function finish(): Promise<void> {
  if (await recoverStorage()) {
    location.reload(); // The firmware may have read what was there before.
    await new Promise(() => {});
  }
  if (!isJobWaiting()) return;
  const { applyJob } = await import('./apply-job.ts');
  await applyJob().catch((error) => console.error('A reset or a restore could not be finished', error));
}

let finished: Promise<void> | undefined;

/** After a power cut, a reset or a restore: brings what is stored into order before the desktop reads it. */
export function bringIntoOrder(): Promise<void> {
  finished ??= finish();
  return finished;
}

/** Settles when this start has done what was left to it. */
export const isInOrder = (): Promise<void> => finished ?? Promise.resolve();
