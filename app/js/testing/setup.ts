import { beforeEach, vi } from 'vitest';
import page from '../../index.html?raw';

/** Parts of the shell look for the fixed elements of the page as soon as they are loaded. */
const body = new DOMParser().parseFromString(page, 'text/html').body;
for (const script of body.querySelectorAll('script')) script.remove();
document.body.append(...body.childNodes);

beforeEach(() => {
  localStorage.clear(); // It would leak from one file to the next.
  sessionStorage.clear();
});

/** Waiting ends as soon as it can; on a busy machine a second would not always be enough. */
const { waitFor } = vi;
vi.waitFor = (act, options = { timeout: 240_000 }) => waitFor(act, options);
