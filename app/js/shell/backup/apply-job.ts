import './restore-screen.css';
import { exchange } from '../../lib/exchange.ts';
import { make } from '../../lib/make.ts';
import { ownValue } from '../../lib/records.ts';
import { storageIsSafe } from '../safe-storage.ts';
import { ARCHIVE_DB, clearPending, readPending } from './archive.ts';
import { deleteDatabase, restoreDatabase } from './databases.ts';
import {
  type Dumps,
  isJobTaken,
  keepReport,
  PENDING_KEY,
  type PendingJob,
  type Report,
  type RestorePart,
  withJob,
} from './job.ts';

/** How long the window that left the job may take to start anew: it is the one that tells the user of it. */
const courtesy = 1500;

function readStaged(): PendingJob | undefined {
  try {
    const job: PendingJob | null = JSON.parse(localStorage.getItem(PENDING_KEY) ?? 'null');
    return Array.isArray(job?.drop) && Array.isArray(job.put) ? job : undefined;
  } catch {
    return undefined;
  }
}

/** One window does the job; others that start meanwhile wait, and find it done. */
export const finishJob = (): Promise<void> => showWhile(waitAndApply());

async function waitAndApply(): Promise<void> {
  if (await isJobTaken()) {
    await withJob(async () => {});
    await new Promise((done) => setTimeout(done, courtesy));
  }
  await withJob(async () => {
    if (localStorage.getItem(PENDING_KEY) !== null) await applyJob();
  });
}

/** Cut off at any point, it begins anew at the next start: what it needs is thrown away only when all is safe. */
export async function applyJob(): Promise<void> {
  const job = readStaged();
  if (job) keepReport(await (job.isRestore ? restore(job) : changeStaged(job)));
  localStorage.removeItem(PENDING_KEY);
  await storageIsSafe();
  if (!job?.drop.includes(ARCHIVE_DB)) await clearPending();
}

/** Gives databases the contents of their dumps; those without one are deleted. Answers which could not be changed. */
async function changeDatabases(names: Iterable<string>, dumps: Dumps): Promise<string[]> {
  const failed: string[] = [];
  for (const name of names) {
    const dump = ownValue(dumps, name);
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

async function changeStaged({ drop, put, report }: PendingJob): Promise<Report> {
  const dumps = put.length > 0 ? await readDumps() : {};
  const missing = put.filter((name) => !Object.hasOwn(dumps, name)); // Better an old database than none.
  const names = new Set([...drop, ...put].filter((name) => !missing.includes(name)));
  return { ...report, failed: [...missing, ...(await changeDatabases(names, dumps))] };
}

async function restore({ report }: PendingJob): Promise<Report> {
  const [parts, dumps] = [(await readPending<RestorePart[]>('parts')) ?? [], await readDumps()];
  const components: string[] = [];
  const unchanged: string[] = [];
  const failed: string[] = [];
  for (const { component, before, databases } of parts) {
    const lost = await changeDatabases(databases, dumps);
    if (lost.length > 0) exchange(before);
    (lost.length > 0 ? unchanged : components).push(component);
    failed.push(...lost);
  }
  return { ...report, components, unchanged, failed };
}

/** Says why the screen stays black, if it takes longer than a moment. */
async function showWhile<T>(work: Promise<T>): Promise<T> {
  const screen = make('div', 'restore-screen');
  screen.textContent =
    localStorage.getItem('orvane_language') === 'en'
      ? 'Please wait while your data is put in its place.\nThis may take a few minutes. Do not switch the computer off.'
      : 'Подождите, пока данные раскладываются по местам.\nЭто может занять несколько минут. Не выключайте компьютер.';
  const timer = setTimeout(() => document.body.append(screen), 400);
  try {
    return await work;
  } finally {
    clearTimeout(timer);
    screen.remove();
  }
}
