import './restore-screen.css';
import { archiveName, clearPending, keepPending, readPending } from './archive.ts';
import { deleteDatabase, restoreDatabase } from './databases.ts';
import {
  type Dumps,
  keepReport,
  type PendingJob,
  pendingKey,
  type Report,
  type Restore,
  type RestorePart,
} from './job.ts';
import { type Entries, exchange } from './web-storage.ts';

/** After this time web storage has surely reached the disk, and a finished restore need not be repeated. */
const safeAfter = 3_600_000;

function readStaged(): (Partial<PendingJob> & { done?: string }) | undefined {
  try {
    return JSON.parse(localStorage.getItem(pendingKey) ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}

export async function applyJob(restore: Restore | undefined): Promise<void> {
  const staged = readStaged();
  if (restore && staged?.done === restore.id) {
    if (Date.now() - restore.started > safeAfter) await forget();
  } else if (restore && staged?.restore === restore.id) {
    await showWhile(finishRestore(restore));
  } else if (restore?.isBegun) {
    // The power failed before the new entries had reached the disk. The firmware has already read the old ones.
    localStorage.setItem(pendingKey, JSON.stringify(restore.job));
    location.reload();
    await new Promise(() => {});
  } else if (restore) {
    await takeBack();
  } else if (staged?.drop) {
    await showWhile(changeStaged(staged as PendingJob));
  } else {
    localStorage.removeItem(pendingKey);
  }
}

async function forget(): Promise<void> {
  await clearPending();
  localStorage.removeItem(pendingKey);
}

const readParts = async () => (await readPending<RestorePart[]>('parts')) ?? [];

const join = (parts: readonly RestorePart[], side: 'before' | 'after'): Entries =>
  Object.assign({}, ...parts.map((part) => part[side]));

/** The power failed before anything was decided: whatever had already changed goes back. */
async function takeBack(): Promise<void> {
  if (Date.now() < 0) exchange(join(await readParts(), 'before'));
  await forget();
}

/** Gives databases the contents of their dumps; those without one are deleted. Answers which could not be changed. */
async function changeDatabases(names: Iterable<string>, dumps: Dumps): Promise<string[]> {
  const failed: string[] = [];
  for (const name of names) {
    const dump = Object.hasOwn(dumps, name) ? dumps[name] : undefined;
    try {
      await (dump ? restoreDatabase(name, dump) : deleteDatabase(name));
    } catch (error) {
      console.error(`The database ${name} could not be changed`, error);
      failed.push(name);
    }
  }
  return failed;
}

const readDumps = async () => (await readPending<Dumps>('put')) ?? {};

async function changeStaged({ drop, put, report }: PendingJob): Promise<void> {
  const dumps = put.length > 0 ? await readDumps() : {};
  const missing = put.filter((name) => !Object.hasOwn(dumps, name)); // Better an old database than none.
  const names = new Set([...drop, ...put].filter((name) => !missing.includes(name)));
  const failed = [...missing, ...(await changeDatabases(names, dumps))];
  if (names.has(archiveName)) localStorage.removeItem(pendingKey);
  else await forget();
  keepReport({ ...report, failed });
}

async function finishRestore(restore: Restore): Promise<void> {
  const [parts, dumps] = [await readParts(), await readDumps()];
  await keepPending({ restore: { ...restore, isBegun: true } });
  const report: Required<Pick<Report, 'components' | 'unchanged' | 'failed'>> = {
    components: [],
    unchanged: [],
    failed: [],
  };
  for (const { component, before, after, databases } of parts) {
    const fits = exchange(after);
    const failed = fits ? await changeDatabases(databases, dumps) : databases;
    const isWhole = fits && failed.length === 0;
    if (!isWhole) exchange(before);
    report[isWhole ? 'components' : 'unchanged'].push(component);
    report.failed.push(...failed);
  }
  localStorage.setItem(pendingKey, JSON.stringify({ done: restore.id }));
  keepReport({ ...restore.job.report, ...report });
}

/** Says why the screen stays black, if it takes longer than a moment. */
async function showWhile(work: Promise<void>): Promise<void> {
  const screen = document.createElement('div');
  screen.className = 'restore-screen';
  screen.textContent =
    localStorage.getItem('orvane_language') === 'en'
      ? 'Please wait while your data is put in its place.\nThis may take a few minutes. Do not switch the computer off.'
      : 'Подождите, пока данные раскладываются по местам.\nЭто может занять несколько минут. Не выключайте компьютер.';
  const timer = setTimeout(() => document.body.append(screen), 400);
  try {
    await work;
  } finally {
    clearTimeout(timer);
    screen.remove();
  }
}
