/*
 * Runs the bench, the address and crew reading, the crew search and the rendered pages of the site
 * against the real game engine, which is loaded once and shared. The tests meet through two things
 * alone: localStorage, emptied before each of them, and the global engine, put back after each of
 * them. Sites are made anew inside the tests, so nothing chosen in one reaches the next.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { loadPrograms } from '#shell/load-programs.ts';
import type { LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import { Bench } from './bench.ts';
import type { Picks } from './crews.ts';
import { TarnlockSite } from './site.ts';

let engine: LumewayEngine;
beforeAll(async () => {
  await loadPrograms();
  engine = await window.appLumeway98!.engine!();
});
beforeEach(() => localStorage.clear());
// The test of built crews takes the engine off the window; without this, the tests after it would
// find no game there.
afterEach(() => {
  window.Lumeway98 = engine;
});

const page = (path: string) => new TarnlockSite().renderSite(`http://tarnlock.rec${path}`);

test('the tiers were measured by the rules that the game has now: else run make.mjs of this folder', () => {
  expect(new TarnlockSite().isMeasured()).toBe(true);
});

test('on the bench everybody is dressed alike, and the same seeds give the same fights', () => {
  const bench = new Bench(engine);
  const game = bench.makeGame(['sabrel', 'trail_p'], { level: 60, cone: 'sig' });
  // The second form of the traveller sits in the party as plain trail, and the form itself is kept
  // in mcPath.
  expect([game.state.party, game.state.mcPath, game.state.flags.fh_met]).toEqual([['sabrel', 'trail'], 'trail_p', 1]);
  expect([game.kitOf('trail').path, game.state.roster.sabrel!.lvl]).toEqual(['ward', 60]);
  const run = () => bench.hallRun(['sabrel', 'velia', 'grevald', 'mirrel'], 9, 1, { seeds: 2 });
  expect(run()).toMatchObject({ win: 1, runs: [expect.any(Number), expect.any(Number)] });
  // Both calls fight from the start, so chance that does not come from the seeds would show up
  // here as a difference.
  expect(run()).toEqual(run());
  expect(bench.bossRun(['dorrin'], 'forty', { level: 1, seeds: 2 })).toMatchObject({ win: 0, cycles: 40 });
  expect(bench.hallRun(['vessmark', 'thevessmark'], 0, 0)).toBeUndefined();

  const refusing = new Bench({
    ...engine,
    Game: class extends engine.Game {
      /**
       * A class field is set on the instance once the base constructor is done, so it hides the
       * inherited method. The bench then gets no relic and has to throw, instead of measuring
       * somebody half dressed.
       */
      override debugRelic = () => undefined;
    },
  });
  expect(() => refusing.makeGame(['sabrel'])).toThrow('relic stargazer head hpF');
});

test.each([
  [{}, '/lumeway98/tier?mode=hall'],
  [{ mode: 'moon', cone: 'std', rar: '3', mine: '1' }, '/lumeway98/tier?mode=hall&cone=std'],
  [
    { mode: 'boss', cone: 'sig', rar: '5', path: 'edge', free: '1' },
    '/lumeway98/tier?mode=boss&rar=5&path=edge&free=1',
  ],
])('the question %o has one address', (parameters, address) => {
  // Defaults are left out of the address: sig and 3 vanish, std and 5 stay. The unknown mode falls
  // back to hall, and mine is dropped because storage holds no save.
  const site = new TarnlockSite();
  expect(site.tierAddress(site.readQuery(parameters as Record<string, string>))).toBe(address);
});

test('a crew of the builder: four who are known, each once, and whoever has done the work', () => {
  const site = new TarnlockSite();
  // Case is ignored, and trail counts as a double of trail_p. Pellin comes after the fourth place
  // is taken, so that name is in none of the lists.
  expect(site.readTeam('trail_p, nobody,trail,SABREL,velia,mirrel,pellin')).toEqual({
    team: ['trail_p', 'sabrel', 'velia', 'mirrel'],
    unknown: ['nobody'],
    doubles: ['trail'],
  });
  const goal = { kind: 'hall', stage: 0, node: 0 } as const;
  const built = site.build(['sabrel', 'mirrel'], goal);
  expect('shares' in built && built.shares.reduce((sum, [, share]) => sum + share, 0)).toBeCloseTo(1);
  expect(site.build(['dravick', 'bladelin'], goal)).toEqual({ error: 'Она поправила его карту. На людях.' });
  // The site already exists at this point, so build has to look for the engine when it is called.
  window.Lumeway98 = undefined as never;
  expect(site.build(['sabrel'], goal)).toEqual({ error: 'движок игры не загружен' });
});

test('my crew comes from the newest save, and whoever would help most is one who is not there', () => {
  const site = new TarnlockSite();
  expect([site.crew(), site.readQuery({ mine: '1' }).mine]).toEqual([undefined, undefined]);
  const keep = (slot: string, time: number, roster: object) => {
    const { state } = new engine.Game({ seed: 1 });
    const data = { ...state, roster, map: 'coach7' };
    localStorage.setItem(`lumeway98.save.${slot}`, JSON.stringify({ name: '', time, version: 1, data }));
  };
  keep('auto', 5, { trail: { lvl: 1 } });
  keep('2', 9, { trail: { lvl: 8 }, pellin: { lvl: 7 } });
  expect([site.crew(), site.readQuery({ mine: '1' }).mine]).toEqual([['trail', 'pellin'], true]);
  const owned = ['trail', 'ilyena', 'pellin', 'tibbet', 'lirra'];
  const search = site.findPicks(owned);
  let found: Picks | undefined;
  // The search is a generator that hands back control between steps; the crews come as its return
  // value, with the step that is done.
  while (!found) {
    const step = search.next();
    if (step.done) found = step.value;
  }
  const [best] = found.owned;
  expect(best!.team.every((id) => owned.includes(id))).toBe(true);
  expect(found.missing.length).toBeGreaterThan(0);
  for (const { team, missing, win, cycles } of found.missing) {
    expect(team.filter((id) => !owned.includes(id))).toEqual([missing]);
    expect(win > best!.win || (win === best!.win && cycles < best!.cycles)).toBe(true);
  }
});

test('words about extra coaches, tokens, and pages that are not there', () => {
  const site = new TarnlockSite();
  expect(['corridor', 'winter'].map((id) => site.odds(id))).toEqual([
    'случайная из стандартного набора',
    '50%, с попутчиком Селвин 75%, после проигрыша гарантия',
  ]);
  expect(site.expand('[[hero:nobody]] [[page:/about]]')).toMatch(/^\[\[\?hero:nobody\]\] <a .*>О сайте<\/a>$/);
  // Every plain object inherits a constructor, so a careless lookup would find somebody by this
  // name.
  expect(page('/lumeway98/hero?id=constructor')).toContain('Такого на борту нет');
  expect(page('/lumeway98/elements')).toContain('цепенеет с шансом 90%');
  expect(page('/lumeway98/frontier')).toContain('Раздел «Рубеж» строится');
  expect(page('/lumeway98/team?team=<b>')).toContain('&lt;b&gt;');
  const [seen, open] = [new Set<string>(), ['/']];
  // The list grows while it is walked: links found on a page are pushed and reached later by the
  // same loop.
  for (const path of open) {
    if (seen.has(path) || path.includes('/tier?') || path.includes('/team?')) continue;
    seen.add(path);
    const html = page(path);
    expect(html, path).not.toMatch(/Такого на борту нет|\[\[|undefined|NaN/);
    for (const [, next] of html.matchAll(/data-url="http:\/\/(?:www\.)?tarnlock\.rec([^"]*)"/g)) open.push(next!);
  }
  // Keeps the crawl from passing merely because it found hardly any links to follow.
  expect(seen.size).toBeGreaterThan(50);
});
