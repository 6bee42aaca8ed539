import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { siteAddress, siteHosts } from '../app/js/shell/sites/hosts.ts';
import { gamePages } from '../tools/game-pages.mjs';
import { Machine } from './machine.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

test('a script that slips into the page does not run, and nothing that does can reach another machine', async () => {
  const heard: string[] = [];
  const thief = createServer(({ url = '' }, response) => {
    heard.push(url);
    response.setHeader('Access-Control-Allow-Origin', '*').end();
  }).listen(0, '127.0.0.1');
  await once(thief, 'listening');
  const away = `http://127.0.0.1:${(thief.address() as AddressInfo).port}`;
  const complaints: string[] = [];
  const page = await machine.open(await machine.visitor(), undefined, complaints);
  const tries = ['/picture', '/inner', 'Framing', '/style', '/import', '/gateway', '/form', '/fetch', '/beacon'];
  await page.evaluate((away) => {
    const script = document.createElement('script');
    script.textContent = 'window.ran = "script"';
    document.body.append(script);
    const place = document.body.appendChild(document.createElement('div'));
    place.innerHTML = `<img src="${away}/picture" onerror="window.ran = 'attribute'"><iframe src="${away}/frame"></iframe>
      <iframe srcdoc="<script>parent.ran = 'frame'</script><img src='${away}/inner'>"></iframe>
      <link rel="stylesheet" href="${away}/style"><style>@import url(${away}/import);</style>
      <p style="background: url(/skyglass/page?url=${away}/gateway)">x</p><form action="${away}/form"></form>`;
    place.querySelector('form')!.submit();
    fetch(`${away}/fetch`, { mode: 'no-cors' }).catch(() => {});
    navigator.sendBeacon(`${away}/beacon`);
  }, away);
  const unnoticed = () => tries.filter((name) => !complaints.some((text) => text.includes(name)));
  await expect.poll(unnoticed).toEqual([]);
  expect(complaints.filter((text) => text.startsWith('Executing inline'))).toHaveLength(3);
  expect([await page.evaluate('window.ran'), heard]).toEqual([undefined, []]);
  thief.close();
});

/** As a backup may bring them: each of these has once kept the desktop from coming up, at every start. */
function forgedRecords(): Record<string, string> {
  const file = { type: 'file', content: '' };
  const many = Object.fromEntries(Array.from({ length: 5000 }, (_, at) => [`${at}.txt`, file]));
  const tree = { children: { ...many, ['x'.repeat(200_000)]: file, text: { type: 'folder', children: 'text' } } };
  const deep = `${'{"a":{"children":'.repeat(9000)}{}${'}}'.repeat(9000)}`;
  return {
    orvane_vfs_data: JSON.stringify({ ...tree, largeContent: 'DEEP' }).replace('"DEEP"', deep),
    orvane_display_settings: '{"colorDepth":"constructor","wallpaper":"x","wallpaperMode":"constructor"}',
    orvane_desktop_titles: JSON.stringify({ 'my-computer': 'x'.repeat(200_000) }),
  };
}

test('no record keeps the machine from starting, and after failed starts there is a way back', async () => {
  const visitor = await machine.visitor();
  const page = await visitor.newPage();
  const startWith = async (records: Record<string, string>) => {
    await page.goto(`${machine.address}orvane/empty/`);
    await page.evaluate((records) => Object.assign(localStorage, records), records);
    await page.goto(`${machine.address}?start=desktop`);
  };
  await startWith(forgedRecords());
  await page.waitForSelector('body.programs-ready');
  await startWith({ orvane_failed_starts: '3', diary: 'mine' });
  await Promise.all([page.waitForEvent('load'), page.locator('.restore-screen button').last().click()]);
  await page.waitForSelector('body.programs-ready');
  expect(await page.evaluate(() => localStorage.diary)).toBeUndefined();
  await page.evaluate(() => (window as unknown as Shell).appBackup.open());
  await page.getByText('Восстановление', { exact: true }).click();
  await page.getByText('До чистой системы').waitFor();
  await visitor.close();
});

const planted = `'"></textarea></style><b data-planted></b>`;

/** Bytes and dates stay: they are no texts, and packed as they are here, no numbers. */
function poison(value: unknown, isText: boolean): unknown {
  if (typeof value === 'number') return `${value}${planted}`;
  if (typeof value === 'string') return isText ? planted : value;
  if (Array.isArray(value)) return value.map((each) => poison(each, isText));
  const kind = Object(value).$orvane;
  if (!value || typeof value !== 'object' || (kind && kind !== 'map' && kind !== 'set')) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, each]) => [name, name === '$orvane' ? each : poison(each, isText)]),
  );
}

function poisonText(text: string, isText: boolean): string {
  try {
    const value: unknown = JSON.parse(text);
    if (value && typeof value === 'object') return JSON.stringify(poison(value, isText));
  } catch {
    // It is no record.
  }
  return isText || Number(text) ? `${text}${planted}` : text;
}

/** What somebody has left on all sites and saved in the games, with every number a text, and if wanted every text markup. */
function forgedBackup(isText: boolean): Buffer {
  const set = JSON.parse(readFileSync('test/friend.obk', 'utf8'));
  for (const [key, text] of Object.entries<string>(set.data.ls)) set.data.ls[key] = poisonText(text, isText);
  for (const { stores } of Object.values<{ stores: { records: [unknown, unknown][] }[] }>(set.data.idb))
    for (const store of stores) store.records = store.records.map(([key, value]) => [key, poison(value, isText)]);
  return Buffer.from(JSON.stringify(set));
}

interface Shell {
  appBackup: { open(): Promise<void> };
  appVoyant: { open(): Promise<object>; navigate(window: object, address: string): void };
  [site: `${string}Site`]: { renderSite(address: string, browser: object): string };
}

async function restore(visitor: BrowserContext, buffer: Buffer, troubles: string[]): Promise<Page> {
  const page = await machine.open(visitor, undefined, troubles);
  await page.evaluate(() => (window as unknown as Shell).appBackup.open());
  await page.getByText('Восстановление', { exact: true }).click();
  await page.locator('input[type=file]').setInputFiles({ name: 'friend.obk', mimeType: 'text/plain', buffer });
  await page.locator('.bk-list-row').click();
  await page.locator('.bk-restore').click();
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Да', exact: true }).click()]);
  await page.getByText('Восстановление завершено.').waitFor();
  return page;
}

/** Opens the site, then makes every page that its links lead to; answers where something foreign stands in the markup. */
async function walkSite([key, front]: readonly [string, string]): Promise<string[]> {
  const shell = window as unknown as Shell;
  const browser = shell.appVoyant;
  browser.navigate(await browser.open(), front);
  for (let tries = 0; !shell[`${key}Site`] && tries < 1000; tries++) await new Promise((done) => setTimeout(done, 10));
  const site = shell[`${key}Site`];
  if (!site) return [`${key} does not open`];
  const found: string[] = [];
  const look = (page: ParentNode, address: string) => {
    const [first] = page.querySelectorAll('[data-planted]');
    if (first) found.push(`${address}: ${first.parentElement?.outerHTML.slice(0, 200)}`);
  };
  look(document, front);
  const open = [front];
  const seen = new Set(open);
  const page = document.createElement('div');
  for (let address = open.shift(); address && seen.size < 150; address = open.shift()) {
    try {
      page.innerHTML = site.renderSite(address, browser);
    } catch (error) {
      found.push(`${address}: ${error}`);
    }
    look(page, address);
    for (const { dataset } of page.querySelectorAll<HTMLElement>('[data-url]')) {
      const { url = '' } = dataset;
      if (!url.startsWith(front) || seen.has(url)) continue;
      seen.add(url);
      open.push(url);
    }
  }
  return found;
}

const sites = Object.keys(siteHosts)
  .filter((key) => key !== 'pellory') // Nothing but its name is known of it.
  .map((key) => [key, siteAddress(key as keyof typeof siteHosts, '/')] as const);

async function openGame(visitor: BrowserContext, name: string): Promise<string[]> {
  const troubles: string[] = [];
  const page = await machine.open(visitor, name, troubles);
  await page.waitForFunction(() => document.getElementById('game')?.childElementCount);
  await page.waitForLoadState('networkidle');
  const found = await page.locator('[data-planted]').count();
  await page.close();
  return [...troubles, ...(found > 0 ? ['foreign markup'] : [])].map((trouble) => `${name}: ${trouble}`);
}

test.each([
  ['every number is a text', false],
  ['every text is markup, too', true],
])("a friend's backup in which %s puts nothing into any site or game", async (_name, isText) => {
  const visitor = await machine.visitor();
  const problems: string[] = [];
  const page = await restore(visitor, forgedBackup(isText), problems);
  for (const site of sites) problems.push(...(await page.evaluate(walkSite, site)));
  if (isText) {
    const names = gamePages().map(({ name }) => name);
    const work = async () => {
      for (let name = names.pop(); name; name = names.pop()) problems.push(...(await openGame(visitor, name)));
    };
    await Promise.all([1, 2, 3, 4, 5, 6].map(work));
  }
  await visitor.close();
  expect(problems).toEqual([]);
});
