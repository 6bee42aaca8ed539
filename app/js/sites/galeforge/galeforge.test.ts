/*
 * Exercises GaleforgeSite without a browser page: the tests set its fields, call its methods and
 * compare the returned values or HTML. Storage is emptied before each test because votes and posts
 * outlive a site object. Rune data comes from the global window.Duskmire2, which a test installs
 * through tables() and the teardown removes again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/icons.ts';
import { paths, vfs } from '#shell/files.ts';
import { GaleforgeSite } from './site.ts';

beforeEach(() => localStorage.clear());
afterEach(() => {
  delete window.Duskmire2;
});

/**
 * Each rune row holds id, name, level and the stats for weapon, armor and shield. Here statText
 * turns hidden into an empty text, which is why Vex is expected with an empty armor text.
 */
const tables = () => {
  window.Duskmire2 = {
    RUNES: [
      ['vex', 'Vex', 3, { dmg: 5 }, { hidden: 1 }, {}],
      ['oss', 'Oss', 13, { dmg: 7, cold: 2 }, {}, {}],
    ],
    RUNEWORDS: [{ id: 'steel', name: 'Сталь', runes: ['vex', 'oss'], types: ['sword', 'axe'], stats: { dmg: 20 } }],
    statText: (key, value) => (key === 'hidden' ? '' : `${key} ${value}`),
    statLines: (stats) => Object.keys(stats),
  };
};

test('runes make their word only in the right order and in the right base', () => {
  const site = new GaleforgeSite();
  expect([site.runes(), site.runewords()]).toEqual([[], []]);
  expect(site.renderSite(`${site.baseUrl}/refugium`)).toContain('Горн остывает');
  // Installed after the first checks on the same site object, so the tables have to be looked up
  // at call time and not kept from the constructor.
  tables();
  expect(site.runes()[0]).toEqual({ id: 'vex', name: 'Vex', lvl: 3, weapon: 'dmg 5', armor: '', shield: '' });
  expect(site.evaluateForge().exact).toMatchObject({
    bases: 'Меч, Топор',
    rlvl: 13,
    sockets: 2,
    runeNames: ['Vex', 'Oss'],
  });
  site.forgeBase = 'shield';
  expect(site.evaluateForge()).toMatchObject({ exact: undefined, wrongBase: { id: 'steel' } });
  // Reversed order spoils the word for any base, so wrongBase goes too; the unknown id is dropped
  // from runeObjs.
  site.slottedRunes = ['oss', 'vex', 'lost'];
  expect(site.evaluateForge()).toMatchObject({
    exact: undefined,
    wrongBase: undefined,
    runeObjs: [{ id: 'oss' }, { id: 'vex' }],
  });
});

// The rows cover a size without a number, a tiny size that still shows one minute, and sixty
// minutes carried over into an hour.
test.each([
  ['1.2 GB', 'isdn', '24 ч 58 мин'],
  ['a few', '56k', '1 ч 49 мин'],
  ['0.1 MB', '56k', '1 мин'],
  ['17.5 MB', '56k', '1 ч 0 мин'],
])('%s over %s take %s', (size, modem, time) => {
  const site = new GaleforgeSite();
  site.selectedModem = modem;
  expect(site.computeDownloadTime(size)).toBe(time);
});

test('from the fourth click on a unit is annoyed', () => {
  const site = new GaleforgeSite();
  const said: string[] = [];
  for (let click = 0; click < 5; click++) {
    site.orderUnit('horde');
    said.push(site.lastUnitQuote);
  }
  const unit = site.selectedUnit()!;
  expect(said).toEqual([...unit.hordeQuotes, ...unit.hordePissed.slice(0, 2)]);
  expect(site.lastUnitSpeaker).toBe(`${unit.hordeName} (раздражён)`);
});

test('there is one vote, and it stays', () => {
  const site = new GaleforgeSite();
  const { votes } = site.loadPoll();
  // An unknown choice is refused without using up the vote; after goose is accepted, even a valid
  // choice is refused.
  expect([site.savePollVote('dragon'), site.savePollVote('goose'), site.savePollVote('light')]).toEqual([
    false,
    true,
    false,
  ]);
  expect(new GaleforgeSite().loadPoll()).toEqual({ votes: { ...votes, goose: votes.goose! + 1 }, voted: 'goose' });
});

test('twenty-five chat posts are kept', () => {
  const site = new GaleforgeSite();
  // Runs 26 times, from 0 to 25, so the oldest post must fall out and the newest come first.
  for (let post = 0; post <= 25; post++) site.addSkirmnetPost('', '', '', `${post}`);
  expect(site.getSkirmnetPosts()).toHaveLength(25);
  expect(site.getSkirmnetPosts()[0]).toMatchObject({ nick: 'Wanderer_98', channel: 'Harrowmere-RUS-1', text: '25' });
});

test('pages are counted when their address changes; news are saved under their id', () => {
  const site = new GaleforgeSite();
  const shown = () => /title="(\d+)"/.exec(site.renderSite(`${site.baseUrl}/news`))?.[1];
  expect([shown(), shown()]).toEqual(['492811', '492811']);
  const open = vi.fn();
  const notepad = window.appNotepad;
  window.appNotepad = { open } as never;
  site.exportNews(site.data.news[0]!);
  expect(vfs.readFile(paths.documents, 'GALEFORGE_BANNERYARD_ALPHA.TXT')).toContain('\r\n25 ноября 1998. ');
  expect(open).toHaveBeenCalledTimes(1);
  window.appNotepad = notepad;
});

test('the same seed gives the same snow', () => {
  // Taken off the object on purpose or not, snowDots has to work without this.
  const { snowDots } = new GaleforgeSite();
  expect(snowDots(100, 50, 2, 1)).toBe(
    '<rect x="51" y="8" width="1" height="1" fill="#7f9fcc"/><rect x="28" y="46" width="1" height="1" fill="#cfe4ff"/>',
  );
});
