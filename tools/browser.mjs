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

/** The browser that shows windows: the one named in ORVANE_BROWSER, else the first on the PATH. */
export const findChromium = () => findProgram(names);

/** For tests and pictures: a browser without windows opens a page for a quarter of the cost. */
export const findUnseenChromium = () => findProgram(['chromium-headless-shell', ...names]);

function findProgram(names) {
  if (process.env.ORVANE_BROWSER) return process.env.ORVANE_BROWSER;
  for (const name of names) {
    for (const folder of (process.env.PATH ?? '').split(delimiter)) {
      const file = join(folder, name);
      if (existsSync(file)) return file;
    }
  }
  return undefined;
}

/**
 * How it is started where nobody sees its windows. Without a GPU pages are drawn six times as cheaply, and WebGL still
 * works. Of the features, the first two keep two pages ready under the address bar of every window: a third of the cost
 * of a start. The others are those that Playwright switches off, whose own list would be lost.
 */
export const unseen = [
  '--disable-gpu',
  '--enable-unsafe-swiftshader',
  '--autoplay-policy=no-user-gesture-required',
  `--disable-features=${[
    'WebUIOmniboxPopup',
    'WebUIOmniboxAimPopup',
    'AimEnabled',
    'AvoidUnnecessaryBeforeUnloadCheckSync',
    'DestroyProfileOnBrowserClose',
    'HttpsUpgrades',
    'LensOverlay',
    'MediaRouter',
    'NetworkTimeServiceQuerying',
    'OptimizationHints',
    'PaintHolding',
    'PreconnectToSearch',
    'SuppressFullscreenFromUnfocusedView',
    'ThirdPartyStoragePartitioning',
  ]}`,
];
