/*
 * Serves the application on a local port and shows it in windows of an installed browser, or only
 * prints the address when no window is wanted or possible. `run` settles port and browser, then
 * leaves the windows to `showWindows`, which returns once the browser has ended. After that the
 * server and the page bridge are closed, and if a restart was asked for, `startAgain` runs a new
 * host. The parts share the `OpenSite` record: its origins, secret and `show` are filled in step
 * by step while the server can already be asked.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Server } from 'node:http';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { answerLauncher, type StartReport } from './answer-launcher.ts';
import { answerSystem } from './answer-system.ts';
import { type AppWindow, Browser, type WindowOptions } from './browser/browser.ts';
import { findBrowser, profileFolder } from './browser/find.ts';
import { homeFolder, readRecord, writeRecord } from './home.ts';
import { announce, answerKnock, showRunningCopy } from './instance.ts';
import { type Options, readOptions } from './options.ts';
import { closePageBridge, loadPageBridge } from './page-bridge.ts';
import { createSite, listenOn } from './server/server.ts';

const usualPort = 19980;
const endSignals = ['SIGINT', 'SIGTERM', 'SIGHUP'] as const;

export async function run(folder: string, recovered: StartReport): Promise<void> {
  const options = readOptions(process.argv.slice(2));
  const settings = await readRecord('host.json', { port: 0, browser: '' });
  const program = findBrowser(settings.browser);
  const obstacle = options.window ? whyNoWindow(program) : undefined;
  // A port of 0 on the command line counts and takes a free one, hence `??`. In the record 0 means
  // that none was saved, hence `||`.
  const port = options.port ?? (settings.port || usualPort);
  const site = openSite(folder);
  // Without a window `run` returns early, but the listening server keeps the process alive.
  if (!options.window || obstacle) {
    if (obstacle) console.error(obstacle);
    try {
      site.origins.push(`http://127.0.0.1:${await listenOn(site.server, port)}`);
      console.log(`${site.origins[0]}/`);
    } catch (error) {
      console.error(`Port ${port} cannot be used (${(error as Error).message}). Choose another one with --port.`);
      process.exitCode = 1;
    }
    return;
  }

  // Asked before listening, so that a second start only brings up the first one's window and ends.
  if (await showRunningCopy()) return;
  const servedOn = await listenOn(site.server, port).catch(() => listenOn(site.server, 0));
  // The saved machine belongs to the port under which it was first seen: the windows keep that address for good.
  const ownPort = settings.port || servedOn;
  // The order is relied on: the windows use the first, the second is where the server really
  // listens. With 19980 saved but taken and 51000 given instead, the windows still open 19980 and
  // the browser is told of 51000.
  site.origins.push(`http://127.0.0.1:${ownPort}`, `http://127.0.0.1:${servedOn}`);
  // `program` is certain here: without one `whyNoWindow` gives a text, and the branch above has
  // returned.
  const browser = new Browser({
    program: program!,
    profile: profileFolder(program!, homeFolder()),
    origin: site.origins[0]!,
    servedOn: servedOn === ownPort ? undefined : servedOn,
  });
  // Writes `ownPort`, so a port that merely stood in for a taken one does not replace the saved
  // one. Knocks are answered only once the secret is set.
  const remember = async () => {
    await writeRecord('host.json', { ...settings, port: ownPort, browser: program });
    site.secret = await announce(servedOn);
  };
  const endBrowser = () => void browser.close();
  // A signal closes the browser, so the program ends by the same way as when the user closes the
  // last window.
  for (const signal of endSignals) process.once(signal, endBrowser);
  let next: string[] | undefined;
  try {
    next = await showWindows({ browser, site, options, folder, recovered, remember });
  } catch (error) {
    // Another copy may have started at the same moment, and been faster.
    for (let attempt = 0; attempt < 10; attempt++) {
      // Ten tries with 200 ms between them give the other copy about two seconds to become
      // reachable.
      if (await showRunningCopy()) process.exit(0);
      await pause(200);
    }
    // From here the site is served without windows. With the handlers gone, a signal ends the
    // process again.
    for (const signal of endSignals) process.off(signal, endBrowser);
    console.error(`No window could be opened: ${(error as Error).message}. Open this address in a browser:`);
    // The second origin, because another browser knows nothing of the lasting address and needs
    // the port that is really in use.
    console.log(`${site.origins[1]}/`);
    return;
  }
  // `close` only refuses new connections; the call after it ends those still open. Both come
  // before `startAgain`, as the new host will want the port.
  site.server.close();
  site.server.closeAllConnections();
  await closePageBridge();
  if (next) await startAgain(folder, next);
}

interface OpenSite {
  readonly server: Server;
  readonly origins: string[];
  secret?: string;
  show(): void;
}

function openSite(folder: string): OpenSite {
  const site: OpenSite = {
    origins: [],
    // Does nothing until `showWindows` puts in the real one.
    show: () => {},
    server: createSite({
      pages: join(folder, 'app'),
      launcher: join(folder, 'host/launcher'),
      // A function, because the origins are added only after the server has been made and is
      // listening.
      origins: () => site.origins,
      pageBridge: loadPageBridge,
      onKnock: (knock) => {
        // Before `remember` has run there is no secret: the knock gets no answer and no window is
        // raised.
        const said = site.secret && answerKnock(site.secret, knock);
        if (said) site.show();
        return said;
      },
    }),
  };
  return site;
}

interface Stage {
  readonly browser: Browser;
  readonly site: OpenSite;
  readonly options: Options;
  readonly folder: string;
  readonly recovered: StartReport;
  /** Called once a window stands: only then is it sure that the saved machine lives here. */
  remember(): Promise<void>;
}

/** Shows the launcher, then the desktop; settles when the last window is closed, with the words for a next start. */
async function showWindows({
  browser,
  site,
  options,
  folder,
  recovered,
  remember,
}: Stage): Promise<string[] | undefined> {
  const origin = site.origins[0]!;
  // `opening` is filled as soon as a window is asked for, `open` only when it stands. The first
  // prevents a second window, the second tells what can be used now.
  const opening: Partial<Record<'desktop' | 'launcher', Promise<AppWindow>>> = {};
  const open: Partial<Record<keyof typeof opening, AppWindow>> = {};
  let next: string[] | undefined;

  /** There is one of each: two desktops would write over each other's files. */
  const show = async (name: keyof typeof opening, window: Omit<WindowOptions, 'name'>) => {
    // A second call during the opening waits for the same promise and then raises that window.
    if (opening[name]) return (await opening[name]).show();
    opening[name] = browser.openWindow({ name, ...window });
    const forget = () => {
      delete opening[name];
      delete open[name];
    };
    // A failed opening is forgotten, so that a later call tries again and does not meet the old
    // failure.
    open[name] = await opening[name].catch((error) => {
      forget();
      throw error;
    });
    open[name].closed.then(forget);
  };
  // This and `openDesktop` use `launcher` and `system`, which are assigned further down; neither
  // may be called before that.
  const openLauncher = () =>
    show('launcher', { address: `${origin}/launcher/`, bridge: launcher.bridge, size: { width: 700, height: 540 } });
  const openDesktop = async () => {
    await show('desktop', {
      address: `${origin}/`,
      bridge: system,
      size: { width: 1024, height: 768 },
      remembered: true,
    });
    // Closed only after the desktop stands, so that there is no moment without a window, which
    // would count as the end.
    await open.launcher?.close();
  };

  const launcher = await answerLauncher({
    folder,
    dev: options.dev,
    recovered,
    // Passed as functions, since no window exists yet and the answers change as windows come and
    // go.
    window: () => open.launcher,
    isRunning: () => open.desktop !== undefined,
    openDesktop,
    restart: ({ desktop }) => {
      // Any earlier `--desktop` is taken out first, so the word neither piles up over several
      // restarts nor stays when the launcher is wanted.
      next = process.argv.slice(2).filter((word) => word !== '--desktop');
      if (desktop) next.push('--desktop');
      // Ends the wait for `browser.ended` below; `next` must be set by then, as it is returned
      // after it.
      void browser.close();
    },
  });
  const system = answerSystem({
    origin,
    // Getters, so each access sees the present window and the pending update, and not those of
    // this moment.
    get mainWindow() {
      return open.desktop;
    },
    get pendingUpdate() {
      return launcher.pending();
    },
    reopenLauncher: openLauncher,
  });

  site.show = () => void (open.desktop ?? open.launcher)?.show();
  await (options.desktop ? openDesktop() : openLauncher());
  // A failure here is only reported: the windows stand and can be used.
  await remember().catch((error) => console.error(`The next start may not find this one: ${error.message}`));
  await browser.ended;
  // While files are being replaced, a second start must find this one.
  await launcher.finish();
  return next;
}

/** The new host takes this one's place at the terminal. */
async function startAgain(folder: string, words: string[]): Promise<void> {
  const host = spawn(process.execPath, [join(folder, 'host/start.mjs'), ...words], { stdio: 'inherit' });
  // Signals are passed on and this process stays until the new host exits, so the terminal does
  // not come back too early.
  for (const signal of endSignals) process.on(signal, () => host.kill(signal));
  const [code] = await once(host, 'exit');
  // The code is null when a signal ended the host; that is passed on as 1.
  process.exit(code ?? 1);
}

function whyNoWindow(program: string | undefined): string | undefined {
  // Only Linux is asked for a display, under X11 or Wayland; an empty variable counts as none.
  const hasScreen = process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  if (!hasScreen) return 'There is no display to open a window on. Open this address in a browser:';
  if (!program) return 'No browser was found: install Chromium, Chrome or Edge, or open this address in another one:';
  return undefined;
}
