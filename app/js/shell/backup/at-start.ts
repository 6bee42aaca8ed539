import { readPending } from './archive.ts';
import { pendingKey, type Restore } from './job.ts';

const patience = 3000;

/** A database that hangs must not keep the machine from starting. */
const orNothing = <T>(reading: Promise<T | undefined>): Promise<T | undefined> =>
  Promise.race([
    reading.catch((error) => void console.error('The archive of backups cannot be read', error)),
    new Promise<undefined>((resolve) => setTimeout(resolve, patience)),
  ]);

export const isJobWaiting = (): boolean => localStorage.getItem(pendingKey) !== null;

async function finish(): Promise<void> {
  const restore = await orNothing(readPending<Restore>('restore'));
  if (!restore && !isJobWaiting()) return;
  const { applyJob } = await import('./apply-job.ts');
  await applyJob(restore).catch((error) => console.error('The databases could not be changed', error));
}

let finished: Promise<void> | undefined;

/** Does what a reset or a restore has left to this start of the machine. Until then nothing stored may be read. */
export function finishJob(): Promise<void> {
  finished ??= finish();
  return finished;
}

/** Settles when this start has done what was left to it. */
export const jobFinished = (): Promise<void> => finished ?? Promise.resolve();
