/*
 * Gathers the functions that other code uses from Gantry and keeps its open windows current.
 * Merely importing it subscribes `refreshOpenWindows` to game, catalogue and download changes, and
 * each such event redraws library, details and progress together.
 */
import { gameManager, onGamesChanged } from '../../shell/catalogue.ts';
import { refreshDetails } from './details-window.ts';
import { onProgress } from './downloading.ts';
import { refreshLibrary } from './library-window.ts';
import { refreshProgress } from './progress-window.ts';

export { startDownload } from './actions.ts';
export { openDetails } from './details-window.ts';
export { completeDownload, launchGame } from './downloading.ts';
export { openLibrary } from './library-window.ts';
export { downloads, getGameState, recordOrder } from './store.ts';

export function refreshOpenWindows(): void {
  refreshLibrary();
  refreshDetails();
  refreshProgress();
}

gameManager.addListener(refreshOpenWindows);
onGamesChanged(refreshOpenWindows);
onProgress(refreshOpenWindows);
