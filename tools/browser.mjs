import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
  'msedge',
];

/** The browser that tests and tools use: the one named in ORVANE_BROWSER, else the first on the PATH. */
export function findChromium() {
  if (process.env.ORVANE_BROWSER) return process.env.ORVANE_BROWSER;
  for (const name of names) {
    for (const folder of (process.env.PATH ?? '').split(delimiter)) {
      const file = join(folder, name);
      if (existsSync(file)) return file;
    }
  }
  return undefined;
}
