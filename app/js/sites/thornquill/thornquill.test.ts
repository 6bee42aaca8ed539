/*
 * Checks the site object, the companions' tactics and the story of the door through saved keys,
 * rendered markup and clicks made by script. Several tests use the one imported site, whose fields
 * outlive a test, while localStorage is emptied after each. The games are stood in for by globals
 * that a test puts on window and deletes at its end. A page is tried by putting the result of
 * renderSite into an element and only then calling attachEvents on it, since the handlers need the
 * markup to be there.
 */
import { afterEach, expect, test } from 'vitest';
import { thornquillSite as site, ThornquillSite, thornquillData } from './site.ts';
import { companions, tryOut } from './tactics.ts';
import { firstScene, scenes, Tale } from './tale.ts';

afterEach(() => localStorage.clear());

// Nothing saved, a number as low as 12 and a word all give the same starting number. Only 48291 is
// counted on, to 48292, and the result is padded to six digits.
test.each([
  [null, '048291'],
  ['48291', '048292'],
  ['12', '048291'],
  ['много', '048291'],
])('after the visitor %s comes %s', (stored, shown) => {
  if (stored) localStorage.setItem('orvane_thornquill_hits_v1', stored);
  expect(site.bumpVisitorCounter()).toBe(shown);
});

test('votes and guests of earlier days', () => {
  localStorage.setItem('orvane_thornquill_poll_v1', JSON.stringify({ votedId: 'inn' }));
  // The saved vote brings no counts along, yet all four must come back as numbers.
  expect(site.getPollState().counts).toEqual({ talk: 412, fight: 268, rogue: 531, inn: 101 });
  // This is valid JSON of the wrong shape, an object where a list belongs, so it checks more than
  // a failed parse: the seeds must be shown.
  localStorage.setItem('orvane_thornquill_guestbook_v1', '{"no":"list"}');
  expect(site.getGuestbookEntries()).toEqual(thornquillData.guestbookSeeds);
});

test('companions follow the first row that applies', () => {
  const [ilda] = companions;
  // The last argument names an action. Returning it unchanged keeps raw keys such as ab:taunt in
  // the lines, so the expectation does not hang on displayed names.
  const fight = tryOut(ilda?.slots ?? [], 'default', (action) => action);
  expect(fight.map((line) => line.split('→ ')[1])).toEqual([
    'ab:shieldwall.',
    'ab:shieldwall.',
    'attack.',
    'ab:taunt.',
    'attack.',
  ]);
});

test('the card game begins anew with another opponent', () => {
  // Until the global of the card game exists there is nothing to deal, and the answer is null.
  expect(site.ensureTwenticGame()).toBeNull();
  const dealt: Record<string, unknown>[] = [];
  class Twentic {
    oppId: string;
    constructor(rules: Record<string, unknown>) {
      this.oppId = String(rules.oppId);
      dealt.push(rules);
    }
  }
  // Only lena has an entry here, so the second match shows that an unlisted opponent still plays
  // for 30.
  Object.assign(window, { Orbalis98: { Twentic, TWENTIC_OPP: { lena: { wager: 30 } }, RNG: class {} } });
  // Two calls in a row must return one object; that dealt holds just two records in the end proves
  // that only the change of opponent dealt anew.
  expect(site.ensureTwenticGame()).toBe(site.ensureTwenticGame());
  site.twenticOppId = 'nobody';
  site.ensureTwenticGame();
  expect(dealt.map(({ oppId, wager }) => [oppId, wager])).toEqual([
    ['lena', 30],
    ['nobody', 30],
  ]);
  Reflect.deleteProperty(window, 'Orbalis98');
});

test('what a companion was taught he knows after others were looked at, and after a new start', () => {
  const page = document.createElement('div');
  // Hides the imported site, so this test starts without anything kept in memory by the others.
  const site = new ThornquillSite();
  const [first, second] = companions;
  const rows = () => page.querySelectorAll('.thornquill-slots tr').length;
  const choose = (id = '') => {
    const select = page.querySelector<HTMLSelectElement>('[name=companion]')!;
    select.value = id;
    // Setting value from a script fires no event, so the change has to be sent by hand.
    select.dispatchEvent(new Event('change'));
  };
  const show = (shown: ThornquillSite) => {
    page.innerHTML = shown.renderSite('http://www.thornquill.firm/tactics');
    shown.attachEvents(undefined as never, page);
  };
  show(site);
  const before = rows();
  page.querySelector<HTMLElement>('[data-add]')!.click();
  // Goes to the second companion and back to the first, whose rows are then counted.
  for (const id of [second?.id, first?.id]) {
    show(site); // Without a browser the front page comes after each change.
    choose(id);
  }
  show(site);
  expect(rows()).toBe(before + 1);
  show(new ThornquillSite());
  expect(rows()).toBe(before + 1);
  page.querySelector<HTMLElement>('[data-unteach]')!.click();
  show(new ThornquillSite());
  expect(rows()).toBe(before);
});

test('the page on tactics borrows the names of abilities from the game', async () => {
  // The names reach window only when the engine is asked for, so the first drawing must do with
  // the site's own.
  const lend = async () => Object.assign(window, { Emberlore98: { AB: { taunt: { name: 'Позвать по отчеству' } } } });
  Object.assign(window, { appEmberlore98: { engine: lend } });
  const page = document.createElement('div');
  const show = () => {
    page.innerHTML = site.renderSite('http://www.thornquill.firm/tactics');
    site.attachEvents(undefined as never, page);
  };
  show();
  expect(page.textContent).toContain('Обозвать по имени');
  await Promise.resolve();
  show();
  expect(page.textContent).toContain('Способность: Позвать по отчеству');
  for (const key of ['Emberlore98', 'appEmberlore98']) Reflect.deleteProperty(window, key);
});

test('every scene of the door can be reached, and every way leads on', () => {
  const reached = new Set([firstScene]);
  // A Set may grow while it is being walked: scenes added in the loop are visited too, and one
  // already present is not visited twice, so circles in the story come to an end.
  for (const id of reached)
    for (const { to, against, missed } of scenes[id]?.choices ?? []) {
      reached.add(to);
      if (against) reached.add(missed ?? '');
    }
  // Comparing whole lists catches both a scene that nothing leads to and a way to a scene that
  // does not exist.
  expect([...reached].sort()).toEqual(Object.keys(scenes).sort());
});

test('a one misses the easiest throw, a twenty the hardest never', () => {
  const tale = new Tale();
  // The second argument fixes the throw, which takes chance out of the test.
  tale.choose(1, 20);
  expect(tale.render()).toContain('Концовок найдено: 1 из 5');
  tale.choose(-1, 10);
  tale.choose(1, 1);
  expect(tale.render()).toContain('Отмычка сломалась');
});

test('a match of cards is laid on the page, and its moves reach the game', () => {
  // The card '<3' would break the markup if it were not escaped; reading it back as text shows
  // that it was.
  const seat = { sum: 12, table: ['9', '<3'], hand: ['card_f2', 'card_m3'], wins: 1, hasPlayed: false };
  const moves: unknown[] = [];
  class Twentic {
    oppId = 'lena';
    state = { player: seat, opp: seat, winner: '', told: [], said: 'Стоп.' };
    play = (move: unknown) => moves.push(move);
  }
  Object.assign(window, { Orbalis98: { Twentic, TWENTIC_OPP: { lena: { n: 'Лена' } }, RNG: class {} } });
  // The shared site still holds the match and the opponent of the earlier test, so both are set
  // again.
  Object.assign(site, { twenticOppId: 'lena', twenticGame: null });
  const page = document.createElement('div');
  page.innerHTML = site.renderSite('http://www.thornquill.firm/calvane');
  expect(page.querySelector('kbd + kbd')?.textContent).toBe('<3');
  site.attachEvents(undefined as never, page);
  for (const button of page.querySelectorAll<HTMLElement>('[data-move]')) button.click();
  // The first card can be laid with either sign and the second only as a minus, which makes three
  // buttons; moves of other buttons are cut off.
  expect(moves.slice(0, 3)).toEqual([
    { do: 'card', index: 0, sign: 1 },
    { do: 'card', index: 0, sign: -1 },
    { do: 'card', index: 1, sign: -1 },
  ]);
  Reflect.deleteProperty(window, 'Orbalis98');
});
