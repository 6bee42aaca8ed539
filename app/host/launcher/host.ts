import type { Launcher, StartRecord } from '../answer-launcher.ts';
import type { DownloadProgress } from '../update/updater.ts';

type Operations = Launcher['operations'];

/** The host's side, seen from this page: the same operations, each answering later. */
export type LauncherBridge = {
  readonly [Name in keyof Operations]: (
    ...words: Parameters<Operations[Name]>
  ) => Promise<Awaited<ReturnType<Operations[Name]>>>;
} & { onProgress(listen: (progress: DownloadProgress) => void): void };

export type Summary = Awaited<ReturnType<Operations['check']>>;
export type { StartRecord };

declare global {
  interface Window {
    readonly orvaneLauncher?: LauncherBridge;
  }
}
