import { readStored, writeStored } from '#lib/stored.ts';

/** How folders are shown, for the explorer as a whole. */
export interface FolderOptions {
  /** `web` shows a folder with a description beside it, `classic` only its items. */
  style: string;
  /** Items open with one click. */
  singleClick: boolean;
  /** Also what is hidden or belongs to the system. */
  showAllFiles: boolean;
  /** Names of known kinds of file stand without their ending. */
  hideKnownExt: boolean;
}

const storageKey = 'orvane_folder_options';

const defaults: Readonly<FolderOptions> = { style: 'web', singleClick: false, showAllFiles: true, hideKnownExt: false };

export const readOptions = (): FolderOptions => readStored(storageKey, { ...defaults });
export const saveOptions = (options: FolderOptions): boolean => writeStored(storageKey, options);
