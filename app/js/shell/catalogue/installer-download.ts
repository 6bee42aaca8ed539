/*
 * Plays a download by the clock and leaves an installer in the Downloads folder. A timer bound to
 * the progress window works out the amount fetched from the time gone by. At the full amount it
 * closes the window and hands over to `finish`, which writes the file, notes the download in the
 * shared game state and offers to run the installer.
 */
import '../../../css/setup.css';
import { type CatalogueEntry, gameManager } from '../catalogue.ts';
import { createProgress } from '../controls/create-progress.ts';
import { make } from '../controls/make.ts';
import { askBeforeBreakingOff } from '../dialogs.ts';
import { vfs } from '../files.ts';
import { t } from '../texts.ts';
import { winManager } from '../windows.ts';
import { sizeOfEntry, sizeText } from './sizes.ts';
import './texts.ts';

const downloads = ['My Computer', 'C:', 'My Documents', 'Downloads'];
const kilobytesASecond = 480; // A line of the time, with a little mercy.

/** Fetches an entry's installer into the Downloads folder, and then offers to run it. */
export function startInstallerDownload(entry: CatalogueEntry): void {
  // An entry without `setupExe` gets a name from its id: `wastrel2` gives `WASTREL2_SETUP.EXE`.
  const file = entry.setupExe ?? `${entry.id.toUpperCase()}_SETUP.EXE`;
  const total = sizeOfEntry(entry);
  const progressWindow = winManager.createWindow({
    id: `app_download_${entry.id}`,
    title: t('setup.download'),
    icon: 'folder-downloads',
    width: 340,
    height: 'auto',
    resizable: false,
    maximizable: false,
  });
  // A window that already has content shows a download of this entry, so a second call adds
  // neither content nor a timer.
  if (progressWindow.body.firstChild) return;

  const content = make('div', 'setup-download');
  const name = make('div', 'setup-file');
  name.textContent = t('setup.saving', file);
  const target = make('div');
  target.textContent = t('setup.from');
  const progress = createProgress();
  const left = make('div');
  const buttons = make('div', 'dialog-buttons');
  const cancel = make('button');
  cancel.type = 'button';
  cancel.textContent = t('btn.cancel');
  cancel.addEventListener('click', () => winManager.closeWindow(progressWindow.id));
  buttons.append(cancel);
  content.append(name, target, progress.element, left, buttons);
  progressWindow.body.append(content);

  const begun = performance.now();
  let done = 0;
  askBeforeBreakingOff(progressWindow, {
    isUnderWay: () => done < total,
    title: () => t('setup.download'),
    question: () => t('setup.stopDownload', file),
  });
  const step = () => {
    // Reckoned from the start and not added up per step, so late timer calls do not slow the
    // download. With 960 KB, one second gives 480 KB, half the bar and one second left.
    done = Math.min(total, ((performance.now() - begun) / 1000) * kilobytesASecond);
    progress.value = done / total;
    left.textContent = t('setup.left', Math.ceil((total - done) / kilobytesASecond), sizeText(done), sizeText(total));
    if (done < total) return;
    // By now `done` equals `total`, so `isUnderWay` answers false when the window closes.
    stop();
    winManager.closeWindow(progressWindow.id);
    finish(entry, file, total);
  };
  const stop = progressWindow.life.every(200, step);
  // Shows the first figures without waiting 200 ms. It must follow the line above, since `step`
  // may use `stop`.
  step();
}

function finish(entry: CatalogueEntry, file: string, total: number): void {
  const kept = vfs.keepFile(downloads, file, {
    type: 'executable',
    icon: 'setup-installer',
    app: 'setup',
    size: sizeText(total),
    content: `setup:${entry.id}`,
  });
  if (!kept) return; // The disk has already said why.
  // Noted only once the file is kept, and once per id, however often it is fetched.
  if (!gameManager.state.downloaded.includes(entry.id)) gameManager.state.downloaded.push(entry.id);
  gameManager.saveState();
  window.soundSys?.playDing?.();
  winManager.openDialog({
    title: t('setup.download'),
    icon: 'info',
    message: t('setup.downloaded', kept),
    buttons: [
      { text: t('setup.runNow'), primary: true, onClick: () => gameManager.openSetupWizard(entry.id) },
      { text: t('btn.close') },
    ],
  });
}
