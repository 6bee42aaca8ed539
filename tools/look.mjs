// npm run look -- NAME OUT.png [--at SECONDS] [--do "SCRIPT"] [--size 1024x768] [--scale 2] [--lang en] [--all]
//   NAME: a program's page-wide name (appNotepad), the name of its folder, an address of a site, a page of its own
//   (controls.html), "desktop", or "power-on" (the way from the self-test on).
//   "film:NAME" shows a film at the second given with --at; tools/film.mjs makes whole sheets of such pictures.
//   SCRIPT runs in the page after opening, may use `await`, and `pause(milliseconds)`.
// Others may look at the same time, and half-written files of other programs do no harm.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { findRoom } from './rooms.mjs';
import { installPackages } from './setup.mjs';

if (!existsSync('node_modules')) installPackages();
const { withPage } = await import('./pages.mjs');

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    at: { type: 'string', default: '0.3' },
    do: { type: 'string' },
    size: { type: 'string', default: '1024x768' },
    scale: { type: 'string', default: '1' },
    lang: { type: 'string' },
    all: { type: 'boolean', default: false },
  },
});
const [name = 'desktop', picture = 'look.png'] = positionals;
if (name.startsWith('film:')) {
  const words = ['tools/film.mjs', name.slice(5), picture, '--at', values.at, '--height', '540'];
  process.exit(spawnSync(process.execPath, words, { stdio: 'inherit' }).status ?? 1);
}
const folderOf = (wanted) => {
  const word = wanted.replace(/^app(?=[A-Z])/, '');
  const spellings = [wanted, word.toLowerCase(), word.replace(/(?<=[a-z0-9])(?=[A-Z])/g, '-').toLowerCase()];
  return spellings.find((spelling) => existsSync(`${findRoom(spelling, 'programs', 'sites', 'games')}/app.ts`));
};
/** A site needs the browser and its own program, if it has one under its key. */
const siteOf = (address) => {
  const [host] = address.split('/');
  const [, key] = new RegExp(`(\\w+): '${host}'`).exec(readFileSync('app/js/shell/sites/hosts.ts', 'utf8')) ?? [];
  return key && existsSync(`app/js/sites/${key}/app.ts`) ? `voyant,${key}` : undefined;
};

/** A page of its own, not one of a site. */
const isPage = /^[\w-]+\.html(\?|$)/.test(name);
const [width, height] = values.size.split('x').map(Number);
await withPage({ viewport: { width, height }, deviceScaleFactor: Number(values.scale) }, async (page) => {
  if (values.lang) await page.addInitScript((lang) => localStorage.setItem('orvane_language', lang), values.lang);

  // A broken module of the shell keeps the desktop from coming: nothing is worth waiting for then.
  await page.addInitScript(() => {
    const notice = () => {
      globalThis.hasFailed ||= performance.getEntriesByName('desktop-ready').length === 0;
    };
    addEventListener('error', notice);
    addEventListener('unhandledrejection', notice);
  });
  const folder = folderOf(name);
  if (isPage) {
    await page.goto(name);
  } else if (name === 'power-on') {
    await page.goto('');
  } else {
    const programs = values.all ? undefined : (folder ?? siteOf(name));
    await page.goto(`?start=desktop${programs ? `&programs=${programs}` : ''}`);
    await page.waitForFunction(() => document.body?.matches('.programs-ready') || globalThis.hasFailed);
    if (await page.evaluate(() => globalThis.hasFailed)) {
      console.error('The desktop does not start');
      process.exit(1);
    }
  }
  await page.evaluate(
    async ({ name, isPage, folder, script }) => {
      globalThis.pause = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));
      const own = (key) => (key && typeof globalThis[key]?.open === 'function' ? globalThis[key] : undefined);
      const fromFolder = folder && `app${folder.replace(/(^|-)(\w)/g, (_, _dash, letter) => letter.toUpperCase())}`;
      const program = own(name) ?? own(fromFolder);
      if (program) await program.open();
      else if (!isPage && /^[\w-]+(\.[\w-]+)+/.test(name)) await globalThis.appVoyant?.open(name);
      else if (!isPage && !['desktop', 'power-on'].includes(name)) console.error(`no program is called ${name}`);
      if (script) await new (Object.getPrototypeOf(async () => {}).constructor)(script)();
    },
    { name, isPage, folder, script: values.do },
  );
  // Games and sites may still be on their way.
  await page.waitForFunction(() => {
    const shown = document.querySelector('.web-page');
    return !document.querySelector('.win-window.is-busy') && (!shown || shown.childElementCount > 0);
  });
  await page.waitForTimeout(Number(values.at) * 1000);
  await page.screenshot({ path: picture });
  console.log(`${picture} shows ${name}`);
});
