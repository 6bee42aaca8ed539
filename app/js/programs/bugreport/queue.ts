import { committed, finished, openDatabase } from '#lib/database.ts';
import { askReceiver, deliver, type ReportFile } from '#shell/bugreport/deliver.ts';
import { readSettings } from '#shell/bugreport/settings.ts';
import type { Report } from './collect.ts';
import type { ReportStatus } from './sent.ts';

/** A report with its files: kept until it has been delivered, and for as long as the list remembers it. */
interface QueuedReport {
  id: string;
  report: Report;
  files: ReportFile[];
  isWaiting: boolean;
  /** When it was first tried to send it, in milliseconds. */
  since: number;
}

type QueueEvent = 'bugreport-sent' | 'bugreport-rejected' | 'bugreport-dropped';
export type OnQueueEvent = (type: QueueEvent, detail: { id: string; local?: boolean; error?: string }) => void;

const databaseName = 'orvane_bugreports';
const day = 86_400_000;
const givenUpAfter = 7 * day;
const firstPause = 60_000;
const longestPause = 3_600_000;

async function useReports<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => Promise<T>): Promise<T> {
  const database = await openDatabase(databaseName, { reports: { keyPath: 'id' } });
  try {
    const transaction = database.transaction('reports', mode);
    const done = committed(transaction);
    const result = await act(transaction.objectStore('reports'));
    await done;
    return result;
  } finally {
    database.close();
  }
}

export const readReport = (id: string): Promise<QueuedReport | undefined> =>
  useReports('readonly', (store) => finished(store.get(id)));

const keep = (queued: QueuedReport) => useReports('readwrite', (store) => finished(store.put(queued)));

/** Forgets the files of reports that the list no longer shows. */
export const keepOnly = (ids: readonly string[]): Promise<void> =>
  useReports('readwrite', async (store) => {
    for (const id of await finished(store.getAllKeys())) if (!ids.includes(String(id))) store.delete(id);
  });

export class ReportQueue {
  private readonly onEvent: OnQueueEvent;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private pause = firstPause;
  private sending: Promise<void> = Promise.resolve();

  constructor(onEvent: OnQueueEvent) {
    this.onEvent = onEvent;
  }

  /** Resolves when the report is safe on this computer; it fails when there is no room for it. */
  async add(report: Report, files: QueuedReport['files']): Promise<void> {
    await keep({ id: report.id, report, files, isWaiting: true, since: Date.now() });
  }

  /** Sends what waits, now and from time to time; without an address it stays here. */
  run(): Promise<void> {
    clearTimeout(this.timer);
    // One after the other, also in several windows of the machine, so none is sent twice.
    const send = () => navigator.locks.request('bugreport-queue', () => this.sendAll());
    this.sending = this.sending.catch(() => {}).then(send);
    return this.sending;
  }

  private async sendAll(): Promise<void> {
    const { address } = readSettings();
    const queued = await useReports<QueuedReport[]>('readonly', (store) => finished(store.getAll()));
    let isLeft = false;
    for (const each of queued.filter(({ isWaiting }) => isWaiting)) {
      if (!(await this.send(address, each))) isLeft = true;
    }
    if (!isLeft) {
      this.pause = firstPause;
      return;
    }
    this.timer = setTimeout(() => this.run().catch(console.error), this.pause);
    this.pause = Math.min(this.pause * 2, longestPause);
  }

  /** Answers whether something came of it. */
  private async send(address: string, queued: QueuedReport): Promise<boolean> {
    const { id, since } = queued;
    const answer = address ? await deliver(address, queued.report, queued.files) : 'taken';
    const isGivenUp = answer === 'later' && Date.now() - since > givenUpAfter;
    if (answer === 'later' && !isGivenUp) return false;
    await keep({ ...queued, isWaiting: false });
    if (isGivenUp) this.onEvent('bugreport-dropped', { id });
    else if (answer === 'taken') this.onEvent('bugreport-sent', { id, local: !address });
    else if (typeof answer === 'object') this.onEvent('bugreport-rejected', { id, error: answer.refused });
    return true;
  }

  /** Lets a report wait for the next run; answers false when its files are gone. */
  async putBack(id: string): Promise<boolean> {
    const queued = await readReport(id);
    if (queued) await keep({ ...queued, isWaiting: true, since: Date.now() });
    return queued !== undefined;
  }

  /** What has become of reports: asked with `?ids=one,two`, the receiver answers `{ "one": "fixed" }`. */
  async statuses(ids: readonly string[]): Promise<Record<string, ReportStatus> | undefined> {
    const { address } = readSettings();
    if (!address) return undefined;
    try {
      const asked = new URL(address);
      asked.searchParams.set('ids', ids.join(','));
      const response = await askReceiver(asked.href);
      const answer: unknown = response.ok ? await response.json() : undefined;
      return typeof answer === 'object' && answer !== null ? (answer as Record<string, ReportStatus>) : undefined;
    } catch {
      return undefined;
    }
  }
}
