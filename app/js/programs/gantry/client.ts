/*
 * Ties the parts of the store's client together and is the module through which it is loaded. Once
 * loaded, it looks for unfinished downloads and then redraws the open windows whenever games or
 * downloads change.
 */
import { gameManager, onGamesChanged } from '#shell/catalogue.ts';
import { winManager } from '#shell/windows.ts';
import { refreshDetails } from './details-window.ts';
import { onProgress } from './downloading.ts';
import { refreshLibrary } from './library-window.ts';
import { refreshProgress } from './progress-window.ts';
import { downloads, findUnfinished } from './store.ts';

export { startDownload } from './actions.ts';
export { openDetails } from './details-window.ts';
export { completeDownload, launchGame } from './downloading.ts';
export { openLibrary } from './library-window.ts';
export { downloads, getGameState, recordOrder, settings } from './store.ts';

export function refreshOpenWindows(): void {
  refreshLibrary();
  refreshDetails();
  refreshProgress();
}

/** A client that has been removed leaves no window open and fetches nothing more. */
function follow(): void {
  if (!gameManager.isInstalled('gantry')) {
    // Emptied before the windows close and the rest is redrawn, so nothing still shows a download.
    downloads.clear();
    for (const id of winManager.windows.keys()) if (id.startsWith('gantry_')) winManager.closeWindow(id);
  }
  refreshOpenWindows();
}

findUnfinished();
gameManager.addListener(follow);
onGamesChanged(refreshOpenWindows);
// onProgress holds one function, so a second call elsewhere would replace this one.
onProgress(refreshOpenWindows);
