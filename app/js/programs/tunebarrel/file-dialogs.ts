/*
 * Asks the user for music to open, a place for the playlist or a web address, and passes the
 * answer to the player or the disk. Each function only opens its dialog and returns; the work
 * happens in onOk, so a cancelled dialog changes nothing here.
 */
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { WIN_ID } from './state.ts';
import { trackFromAddress, writePlaylistFile } from './track.ts';
import type { AppTunebarrel } from './tunebarrel.ts';

const musicFolder: FilePath = [...paths.documents, 'Моя музыка'];
/**
 * Checked at each opening, because the music folder may come or go while the player runs.
 */
const startFolder = (): FilePath => (vfs.resolvePath(musicFolder) ? musicFolder : paths.documents);

export function askForFile(app: AppTunebarrel): void {
  fileDialog.show({
    mode: 'open',
    path: startFolder(),
    filters: [{ label: t('tunebarrel.filterMusic'), exts: ['mp3', 'wav', 'mid', 'ogg', 'm3u', 'tbs'] }, allFiles()],
    parent: WIN_ID,
    onOk: (path, name) => app.openFile(name, vfs.readFile(path, name) ?? '', path),
  });
}

export function savePlaylist({ playlist }: AppTunebarrel): void {
  fileDialog.show({
    mode: 'save',
    path: startFolder(),
    fileName: t('tunebarrel.listName'),
    filters: [{ label: t('tunebarrel.filterList'), exts: ['m3u'] }],
    parent: WIN_ID,
    onOk: (path, name) => vfs.writeFile(path, name, writePlaylistFile(playlist)),
  });
}

export function askForAddress(app: AppTunebarrel, playNow: boolean): void {
  winManager.openPromptDialog({
    title: t('tunebarrel.urlTitle'),
    icon: 'tunebarrel',
    message: t('tunebarrel.urlPrompt'),
    value: 'http://',
    onOk: (answer) => {
      const address = answer.trim();
      // The prefix that the dialog starts with counts as no answer if left as it was.
      if (!address || address === 'http://') return;
      const track = trackFromAddress(address);
      // A track without a title gets a general name. The index that addTrack returns is what play
      // needs below.
      const index = app.addTrack({ ...track, title: track.title || t('tunebarrel.webStream') });
      if (playNow) app.play(index);
    },
  });
}
