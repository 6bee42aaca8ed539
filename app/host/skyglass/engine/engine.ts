import { type ChildProcess, spawn } from 'node:child_process';
import { mkdir, readdir, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { Connection } from '../../browser/connection.ts';
import { findBrowser, profileFolder } from '../../browser/find.ts';
import { homeFolder, readRecord } from '../../home.ts';
import type { Door } from '../outside/door.ts';
import { userAgent } from '../outside/fetch.ts';
import { openOutlet } from '../outside/outlet.ts';

/** The installed browser, drawing pages where nobody sees them. */
export interface Engine {
  readonly connection: Connection;
  /** Fails as soon as the engine has ended, and never before. */
  readonly gone: Promise<never>;
  /** It has ended, or is about to. */
  readonly isGone: boolean;
  close(): Promise<void>;
}

export class NoEngine extends Error {}

/** All ways out lead to the outlet: also those of sockets, of look-ups made ahead, and of calls between browsers. */
const closedIn = (port: number) => [
  `--proxy-server=http://127.0.0.1:${port}`,
  '--proxy-bypass-list=<-loopback>',
  '--webrtc-ip-handling-policy=disable_non_proxied_udp',
  '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE 127.0.0.1',
  '--disable-quic',
];
const flags = [
  '--headless=new',
  '--autoplay-policy=user-gesture-required',
  '--remote-debugging-pipe',
  '--no-first-run',
  '--no-default-browser-check',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-extensions',
  '--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup', // Two pages kept ready under an address bar nobody sees.
  '--disable-sync',
  '--disable-gpu',
  '--hide-scrollbars',
  '--mute-audio',
  '--no-pings',
  '--password-store=basic',
  `--user-agent=${userAgent}`,
];

export async function startEngine(door: Door): Promise<Engine> {
  const program = findBrowser((await readRecord('host.json', { browser: '' })).browser);
  if (!program) throw new NoEngine('Движок не установлен');
  const profile = await emptyProfile(program);
  const outlet = await openOutlet(door);
  const words = [...flags, ...closedIn(outlet.port), `--user-data-dir=${profile}`];
  if (process.getuid?.() === 0) words.push('--no-sandbox');
  const browser = spawn(program, [...words, 'about:blank'], { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] });
  const connection = new Connection(browser.stdio[4] as Readable, browser.stdio[3] as Writable);
  connection
    .session()
    .send('Browser.setDownloadBehavior', { behavior: 'deny' })
    .catch(() => {});
  let isGone = false;
  const ended = new Promise<void>((resolve) => {
    browser.once('exit', () => resolve());
    browser.once('error', () => resolve());
  }).then(async () => {
    isGone = true;
    outlet.close();
    await rm(profile, { recursive: true, force: true, maxRetries: 5 }).catch(() => {}); // The next one clears it away.
  });
  const gone = new Promise<never>((_, reject) => {
    browser.once('exit', () => reject(new Error('движок неожиданно завершился')));
    browser.once('error', () => reject(new NoEngine('Движок не запускается')));
  });
  gone.catch(() => {}); // Whoever waits for it hears of it.
  return {
    connection,
    gone,
    get isGone() {
      return isGone;
    },
    close() {
      isGone = true;
      return endProcess(browser, connection, ended);
    },
  };
}

async function endProcess(browser: ChildProcess, connection: Connection, ended: Promise<void>): Promise<void> {
  const kill = setTimeout(() => browser.kill('SIGKILL'), 3000);
  connection
    .session()
    .send('Browser.close')
    .catch(() => {});
  await ended;
  clearTimeout(kill);
}

/** A new folder for each run; what a host left behind that ended in the middle is removed. */
async function emptyProfile(program: string): Promise<string> {
  const own = `${profileFolder(program, homeFolder())}-skyglass-`;
  const folder = dirname(own);
  await mkdir(folder, { recursive: true });
  for (const name of await readdir(folder)) {
    const [, owner] = name.startsWith(basename(own)) ? (/-(\d+)-\d+$/.exec(name) ?? []) : [];
    if (owner && !isRunning(Number(owner))) await rm(join(folder, name), { recursive: true, force: true });
  }
  return `${own}${process.pid}-${++runs}`;
}
let runs = 0;

function isRunning(id: number): boolean {
  try {
    process.kill(id, 0);
    return true;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}
