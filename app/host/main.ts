import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type AppWindow, Browser } from './browser/browser.ts';
import { findBrowser } from './browser/find.ts';
import { homeFolder, readRecord, writeRecord } from './home.ts';
import { announce, showRunningCopy } from './instance.ts';
import { readOptions } from './options.ts';
import { closePageBridge, loadPageBridge } from './page-bridge.ts';
import { createSite, listenOn } from './server/server.ts';
import { answerSystem, type SystemState } from './system.ts';

const folder = fileURLToPath(new URL('../', import.meta.url));
const usualPort = 19980;

export async function run(_start: { recovered: null; dev: boolean }): Promise<void> {
  const options = readOptions(process.argv.slice(2));
  const settings = await readRecord('host.json', { port: 0, browser: '' });
  const program = findBrowser(settings.browser);
  const obstacle = options.window ? whyNoWindow(program) : undefined;
  const opensWindow = options.window && !obstacle;
  if (opensWindow && (await showRunningCopy())) return;

  const origins: string[] = [];
  let show = () => {};
  let secret: string | undefined;
  const server = createSite({
    pages: join(folder, 'app'),
    launcher: join(folder, 'host/launcher'),
    origins: () => origins,
    pageBridge: loadPageBridge,
    onKnock: (said) => {
      if (said === secret) show();
      return said === secret;
    },
  });

  if (!opensWindow) {
    if (obstacle) console.error(obstacle);
    const port = await listenOn(server, options.port ?? (settings.port || usualPort));
    origins.push(`http://127.0.0.1:${port}`);
    console.log(`${origins[0]}/`);
    return;
  }

  const servedOn = await listenOn(server, options.port ?? (settings.port || usualPort)).catch(() =>
    listenOn(server, 0),
  );
  // The saved machine belongs to the port under which it was first seen: the windows keep that address for good.
  const port = settings.port || servedOn;
  const origin = `http://127.0.0.1:${port}`;
  origins.push(origin, `http://127.0.0.1:${servedOn}`);
  await writeRecord('host.json', { ...settings, port, browser: program });
  secret = await announce(servedOn);

  const browser = new Browser({
    program: program!,
    profile: join(homeFolder(), 'profile'),
    origin,
    servedOn: servedOn === port ? undefined : servedOn,
  });
  let mainWindow: AppWindow | undefined;
  const state: SystemState = {
    origin,
    get mainWindow() {
      return mainWindow;
    },
    pendingUpdate: null,
    reopenLauncher: async () => {},
  };
  mainWindow = await browser.openWindow({
    name: 'desktop',
    address: `${origin}/`,
    bridge: answerSystem(state),
    size: { width: 1024, height: 768 },
    remembered: true,
  });
  show = () => void mainWindow?.show();
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, () => void browser.close());
  await browser.ended;
  server.close();
  server.closeAllConnections();
  await closePageBridge();
}

function whyNoWindow(program: string | undefined): string | undefined {
  const hasScreen = process.platform !== 'linux' || process.env.DISPLAY || process.env.WAYLAND_DISPLAY;
  if (!hasScreen) return 'There is no display to open a window on. Open this address in a browser:';
  if (!program) return 'No browser was found: install Chromium, Chrome or Edge, or open this address in another one:';
  return undefined;
}
