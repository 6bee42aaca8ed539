/*
 * Takes the desktop out of use around a change to stored data. `leaveDesktop` asks the windows
 * first, then covers the screen, waits, and runs the change; `restartNow` covers the screen and
 * reboots after a pause. Both go through `coverDesktop` and share `cover`, so a second call
 * replaces the text but adds no second key listener or picture.
 */
import { Lifetime } from '#lib/lifetime.ts';
import { holdStorage } from '#shell/backup/hold-storage.ts';
import { BackupStore } from '#shell/backup/store.ts';
import { askWindows } from '#shell/shutdown/ask-windows.ts';
import { winManager } from '#shell/windows.ts';

/** Programs that have just closed still write; the notice can be read, and the sound heard. */
const settling = 600;
const farewell = 2200;

const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

/**
 * Set while the boot screen covers the desktop; ending it hides the screen and clears this again.
 */
let cover: Lifetime | undefined;

/** The boot screen, with the text at its foot. */
function coverDesktop(text: string): void {
  winManager.closeAllWindows();
  const screen = document.getElementById('boot-screen');
  const footer = screen?.querySelector('.boot-footer');
  if (!screen || !footer) return;
  footer.textContent = text;
  screen.style.display = 'flex';
  screen.classList.remove('fade-out');
  if (cover) return;
  const life = new Lifetime();
  cover = life;
  life.onEnd(() => {
    footer.textContent = '';
    screen.style.display = 'none';
    cover = undefined;
  });
  // Capturing on the window comes before listeners deeper in the page, so keys do not reach what
  // lies under the cover.
  const swallow = (event: Event) => event.stopImmediatePropagation();
  window.addEventListener('keydown', swallow, { capture: true, signal: life.signal });
  import('#shell/boot/picture.ts').then(({ showBootPicture }) => showBootPicture(screen, life), console.error);
}

/** Asks and closes the windows, then lets something change what is stored. */
export async function leaveDesktop(
  text: string,
  change: () => Promise<boolean>,
): Promise<'refused' | 'changed' | 'unchanged'> {
  if (!(await askWindows())) return 'refused';
  coverDesktop(text);
  await pause(settling);
  // A rejected change counts as `false`, so the cover is lifted instead of staying up for good.
  const isChanged = await change().catch((error) => {
    console.error('What is stored could not be changed', error);
    return false;
  });
  // After a change the cover stays, ready for `restartNow` to write its own text on it.
  if (isChanged) holdStorage();
  else cover?.end();
  return isChanged ? 'changed' : 'unchanged';
}

export async function restartNow(text: string): Promise<void> {
  coverDesktop(text);
  window.soundSys?.playShutdown();
  await pause(farewell);
  await BackupStore.reboot();
}
