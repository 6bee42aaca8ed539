import { join } from 'node:path';
import type { Bridge } from './browser/bridge.ts';
import type { AppWindow } from './browser/browser.ts';
import { readRecord, writeRecord } from './home.ts';
import { openOutside } from './open-outside.ts';
import { type CheckResult, checkRelease } from './update/check.ts';
import { TransferStopped, UpdaterError } from './update/errors.ts';
import { canReturnTo, demandFinished, isUnfinished, placesIn, type Recovery } from './update/journal.ts';
import type { Manifest } from './update/plan.ts';
import shippedTexts from './update/shipped-texts.json' with { type: 'json' };
import { type FeedTexts, readTexts } from './update/texts.ts';
import { createUpdater } from './update/updater.ts';

interface AfterUpdate {
  readonly version: string;
  readonly rolledBack?: boolean;
  readonly repaired?: boolean;
}

interface LauncherSettings {
  cache: FeedTexts;
  read: string[];
  checkOnStart: boolean;
  checkedAt: number;
  channel: string;
  afterUpdate: AfterUpdate | null;
  /** Address and key of the feed; empty means those that the installed release names. */
  feed: string;
  key: string;
  /** What the installed release named last, for the day when its own record cannot be read. */
  lastFeed: { address: string; key: string };
}
const defaults: LauncherSettings = {
  cache: shippedTexts as unknown as FeedTexts,
  read: [],
  checkOnStart: true,
  checkedAt: 0,
  channel: 'stable',
  afterUpdate: null,
  feed: '',
  key: '',
  lastFeed: { address: '', key: '' },
};

export type StartReport = Recovery | { readonly recovered: 'failed'; readonly message: string };

interface LauncherHost {
  /** The installation folder. */
  readonly folder: string;
  readonly dev: boolean;
  /** What the start found and finished, before anything else was loaded. */
  readonly recovered: StartReport;
  readonly window: () => AppWindow | undefined;
  /** Whether the desktop is open beside the launcher. */
  readonly isRunning: () => boolean;
  openDesktop(): Promise<void>;
  /** Ends this host and starts the one that is now installed. */
  restart(options: { desktop: boolean }): void;
}

export type Launcher = Awaited<ReturnType<typeof answerLauncher>>;
export type StartRecord = Awaited<ReturnType<Launcher['operations']['init']>>;

const short = (release: Manifest | null) => release && { version: release.version, date: release.date ?? '' };

const summarizeError = (error: Error | null) =>
  error && {
    code: error instanceof UpdaterError ? error.code : 'error',
    message: error.message,
    status: error instanceof UpdaterError ? error.status : 0,
  };

/** What the pages are told of a check. */
export const summary = ({ state, local, remote, plan, error }: CheckResult) => ({
  state,
  local: short(local),
  remote: short(remote),
  plan: plan && { files: plan.put.length, remove: plan.remove.length, bytes: plan.bytes, unpacked: plan.unpacked },
  error: summarizeError(error),
});
export type Summary = ReturnType<typeof summary>;

/** The launcher's host side: its settings, the last check, and the update engine behind the page's buttons. */
export async function answerLauncher(host: LauncherHost) {
  const settings = await readRecord('launcher.json', defaults);
  settings.cache = readTexts(settings.cache);
  const save = () => writeRecord('launcher.json', settings);
  /** What has just been done stays done when the user's own disk has no room for a note of it. */
  const note = () => save().catch(console.error);
  const places = placesIn(host.folder);
  let lastCheck: CheckResult | undefined;
  let transfer: AbortController | undefined;
  let working: Promise<unknown> = Promise.resolve();
  let { recovered } = host;
  /** What changes files waits for its turn: a new launcher window may ask while the last one's work goes on. */
  const inTurn = <Result>(act: () => Promise<Result>): Promise<Result> => {
    const done = working.then(act);
    working = done.catch(() => {});
    return done;
  };

  const installed = async () => {
    if (host.dev) return { version: 'dev', files: [] };
    return (
      (await connect()
        .installed()
        .catch(() => undefined)) ?? null
    ); // An unreadable record is as good as none.
  };
  const connect = (feed = '', key = '') =>
    createUpdater({ pointer: feed && new URL(`${settings.channel}.json`, feed).href, publicKey: key, places });

  async function connected() {
    const local = await installed();
    if (local?.feed) settings.lastFeed = local.feed;
    const named = local ? local.feed : settings.lastFeed;
    const feed = settings.feed || named?.address;
    const key = settings.key || named?.key;
    if (!feed || !key) throw new Error('no update feed is set');
    return { local, feed, updater: connect(feed, key) };
  }

  async function check() {
    try {
      const { local, feed, updater } = await connected();
      const { notes, news, result } = await checkRelease(updater, feed, local);
      settings.cache = readTexts({ notes, news });
      settings.checkedAt = Date.now();
      await note();
      lastCheck = result;
    } catch (error) {
      const local = await installed();
      lastCheck = { state: 'error', local, remote: null, plan: null, error: error as Error, blobsUrl: '' };
    }
    return { ...summary(lastCheck), cache: settings.cache, checkedAt: settings.checkedAt };
  }

  function offered() {
    const { remote, plan, blobsUrl } = lastCheck ?? {};
    if (!remote || !plan || !blobsUrl) throw new Error('there is nothing to install');
    return { manifest: remote, plan, blobsUrl };
  }

  function download() {
    transfer?.abort();
    const started = new AbortController();
    transfer = started;
    host.window()?.closed.then(() => started.abort()); // Nobody would see it, nor could stop it.
    return inTurn(() => fetchUpdate(started.signal));
  }

  async function fetchUpdate(signal: AbortSignal) {
    let told = 0;
    try {
      const update = offered();
      await demandFinished(places); // Or its contents would be thrown away here.
      const { updater } = await connected();
      await updater.forgetStaged(update.manifest.files);
      const space = await updater.space(update);
      if (!space.ok) return { ok: false, space };
      await updater.download(update, {
        signal,
        onProgress: (progress) => {
          if (progress.done < progress.total && performance.now() - told < 50) return;
          told = performance.now();
          host.window()?.tell('onProgress', progress);
        },
      });
      return { ok: true };
    } catch (error) {
      if (error instanceof TransferStopped) return { ok: false, stopped: true };
      await restartIfUnfinished();
      return { ok: false, error: summarizeError(error as Error) };
    }
  }

  /** The answer must reach the page before the window goes. */
  const restartSoon = (desktop: boolean) => void setTimeout(() => host.restart({ desktop }), 800);

  /** Stopped halfway, some files are of the other release: only a new start brings them in order. */
  const restartIfUnfinished = async () => (await isUnfinished(places)) && restartSoon(false);

  async function apply({ start = false }: { start?: boolean } = {}) {
    try {
      const { updater } = await connected();
      const { version } = await updater.apply(offered());
      settings.afterUpdate = { version, ...(lastCheck?.state === 'repair' && { repaired: true }) };
      await note();
      restartSoon(start);
      return { ok: true };
    } catch (error) {
      await restartIfUnfinished();
      return { ok: false, error: summarizeError(error as Error) };
    }
  }

  const previous = async () => {
    const version = host.dev ? undefined : (await installed())?.previous;
    return version && (await canReturnTo(places, version)) ? version : null;
  };

  async function rollback() {
    try {
      const version = await previous();
      if (!version) throw new Error('no earlier release is kept');
      await connect().runRollback(version);
      settings.afterUpdate = { version, rolledBack: true };
      await note();
      restartSoon(false);
      return { ok: true };
    } catch (error) {
      await restartIfUnfinished();
      return { ok: false, error: summarizeError(error as Error) };
    }
  }

  const operations = {
    init: async () => {
      const after = settings.afterUpdate;
      settings.afterUpdate = null;
      if (after) await note();
      const found = recovered;
      // Told once; a failure stays until a start mends it.
      if (found.recovered !== 'failed') recovered = { recovered: null };
      return {
        settings,
        local: short(await installed()),
        previous: await previous(),
        dev: host.dev,
        running: host.isRunning(),
        after,
        recovered: found.recovered && found,
      };
    },
    ready: () => true,
    check,
    download,
    pause: () => transfer?.abort(),
    cancel: () => {
      transfer?.abort();
      return inTurn(() => connect().forgetStaged([]));
    },
    apply: (options?: { start?: boolean }) => inTurn(() => apply(options)),
    rollback: () => inTurn(rollback),
    settings: async (changes: Partial<LauncherSettings>) => {
      const { checkOnStart, channel } = Object(changes) as Partial<LauncherSettings>;
      if (typeof checkOnStart === 'boolean') settings.checkOnStart = checkOnStart;
      if (typeof channel === 'string' && /^\w+$/.test(channel)) settings.channel = channel;
      await save();
      return settings;
    },
    read: async (ids: string[]) => {
      settings.read = [...new Set([...settings.read, ...ids.map(String)])];
      await note();
    },
    start: () => host.openDesktop(),
    minimize: () => host.window()?.minimize(),
    close: () => host.window()?.close(),
    openFolder: async () => {
      const folder = host.dev ? join(host.folder, '..') : host.folder;
      const isOpened = await openOutside(folder).then(
        () => true,
        () => false, // The system has no file manager: the user is told where to look.
      );
      return { folder, isOpened };
    },
    openUrl: (address: string) => {
      if (!/^https?:\/\//i.test(address) || !URL.canParse(address)) throw new Error('only web addresses are opened');
      return openOutside(new URL(address).href);
    },
  };

  /** The update that waits, as the desktop is told of it. */
  function pending() {
    if (!lastCheck || !['update', 'full'].includes(lastCheck.state)) return null;
    const note = settings.cache.notes?.versions.find(({ version }) => version === lastCheck?.remote?.version);
    return { ...summary(lastCheck), ...(note && { title: note.title, summary: note.summary }) };
  }

  /** Resolves when nothing is at work on the files any more. A download stops, and goes on another time. */
  function finish(): Promise<void> {
    transfer?.abort();
    return inTurn(async () => {});
  }

  const bridge: Bridge = { name: 'orvaneLauncher', operations, events: ['onProgress'] };
  return { bridge, operations, pending, finish };
}
