import { t } from '../texts.ts';
import { askNoMore } from '../unsaved.ts';
import { winManager } from '../windows.ts';
import './texts.ts';

export function confirmFactoryReset(): void {
  winManager.openDialog({
    title: t('run.resetTitle'),
    icon: 'warning',
    width: 380,
    message: t('run.resetConfirm'),
    buttons: [{ text: t('btn.yes'), isDefault: true, onClick: () => void resetMachine() }, { text: t('btn.cancel') }],
  });
}

/** Closes everything, erases all that the machine has stored, and switches it on again. */
async function resetMachine(): Promise<void> {
  winManager.closeAllWindows();
  await eraseDatabases();
  eraseKeys();
  window.addEventListener('pagehide', eraseKeys); // Whatever was still being written.
  askNoMore();
  location.assign(location.pathname);
}

/** The page's storage holds nothing but the machine. */
function eraseKeys(): void {
  localStorage.clear();
  sessionStorage.clear();
}

/** One that is still open is erased as soon as the page is left. */
async function eraseDatabases(): Promise<void> {
  const databases = await indexedDB.databases();
  await Promise.all(databases.map(({ name }) => name && erase(name)));
}

const erase = (name: string): Promise<void> =>
  new Promise((done) => {
    const request = indexedDB.deleteDatabase(name);
    request.onsuccess = () => done();
    request.onerror = () => done();
    request.onblocked = () => done();
  });
