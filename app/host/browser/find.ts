import { existsSync, realpathSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, join } from 'node:path';

const commands = [
  'google-chrome-stable',
  'google-chrome',
  'chromium',
  'chromium-browser',
  'microsoft-edge-stable',
  'microsoft-edge',
  'chrome',
  'msedge',
];
const macPlaces = ['Google Chrome', 'Chromium', 'Microsoft Edge'].flatMap((name) =>
  ['', process.env.HOME ?? ''].map((home) => `${home}/Applications/${name}.app/Contents/MacOS/${name}`),
);
const windowsPlaces = ['Google/Chrome/Application/chrome.exe', 'Microsoft/Edge/Application/msedge.exe'].flatMap(
  (name) =>
    [process.env.PROGRAMFILES, process.env['PROGRAMFILES(X86)'], process.env.LOCALAPPDATA]
      .filter((folder) => folder !== undefined)
      .map((folder) => join(folder, name)),
);

/** The browser that shows the windows: the one named by ORVANE_BROWSER, the one used last time, else the first found. */
export function findBrowser(usedLast = ''): string | undefined {
  const onPath = (process.env.PATH ?? '').split(delimiter).filter(Boolean);
  const places = [
    ...commands.flatMap((name) => onPath.map((folder) => join(folder, name))),
    ...(process.platform === 'darwin' ? macPlaces : []),
    ...(process.platform === 'win32' ? windowsPlaces : []),
  ];
  return process.env.ORVANE_BROWSER || [usedLast, ...places].find((place) => place && existsSync(place));
}

/** Where the browser keeps the saved machine. One that came as a snap may write nowhere but below its own folder. */
export function profileFolder(program: string, home: string): string {
  const isSnap = existsSync('/snap/bin/chromium') && /\/snap$|\/chromium-browser$/.test(realpathSync(program));
  return isSnap ? join(homedir(), 'snap/chromium/common/orvane') : join(home, 'profile');
}
