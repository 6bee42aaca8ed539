import { beforeEach, vi } from 'vitest';
import page from '../../index.html?raw';

/** Parts of the shell look for the fixed elements of the page as soon as they are loaded. */
const body = new DOMParser().parseFromString(page, 'text/html').body;
for (const script of body.querySelectorAll('script')) script.remove();
document.body.append(...body.childNodes);
// The machine has started.
document.getElementById('bios-post-screen')!.classList.remove('active');
document.getElementById('boot-screen')!.style.display = 'none';

/** It would leak from one test to the next, and from one file to the next, whose modules read it when they load. */
function forget() {
  localStorage.clear();
  sessionStorage.clear();
}
forget();
beforeEach(forget);
// What another file has kept in databases goes, too; whoever opens one waits until it is gone.
for (const { name } of await indexedDB.databases()) if (name) indexedDB.deleteDatabase(name);

/** Waiting ends as soon as it can; on a busy machine a second would not always be enough. */
const { waitFor } = vi;
vi.waitFor = (act, options = { timeout: 240_000 }) => waitFor(act, options);
