/*
 * Checks the auction through the site object, with real storage and a clock that moves only when a
 * test moves it. Bids, robots and the hammer all depend on stored time stamps, so a test places a
 * bid, shifts the date and reads the lot again. Building a new GavelrySite stands for a restart,
 * since it knows only what storage holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/icons.ts';
import { paths, vfs } from '#shell/files.ts';
import { roubles } from './receipt.ts';
import { GavelrySite } from './site.ts';

const key = 'orvane_gavelry_v3';
const stored = () => JSON.parse(localStorage.getItem(key) ?? 'null');
const receipt = (id: string) => vfs.readFile(paths.documents, `GAVELRY_${id.toUpperCase()}.TXT`);
const pass = (milliseconds: number) => vi.setSystemTime(Date.now() + milliseconds);

beforeEach(() => {
  localStorage.removeItem(key);
  // Only Date is faked: the auction compares time stamps and does not wait for timers, so moving
  // the date is enough.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(1998, 10, 28) });
});
afterEach(() => vi.useRealTimers());

test('a robot answers after its delay, also when the machine was off meanwhile', () => {
  expect(new GavelrySite().placeBid('blazecard2')).toEqual({ ok: true, msg: 'Ставка 100 у.е. принята, вы впереди.' });
  pass(2499);
  expect(new GavelrySite().lot('blazecard2')).toMatchObject({ bid: 100, leader: 'Вы', mine: true, count: 24 });
  // This completes the 2500 ms of the robot's delay. The reader's 95 + 5 = 100 is then answered
  // with 100 + 5 = 105, and reading the lot is what records it.
  pass(1);
  const view = new GavelrySite().lot('blazecard2');
  expect(view).toMatchObject({ bid: 105, count: 25, mine: true });
  expect(view?.history.map(({ amount }) => amount)).toEqual([105, 100]);
  expect(view?.leader).not.toBe('Вы');
});

test('whoever buys at once has the lot and a receipt, and hears no more of robots', () => {
  const site = new GavelrySite();
  site.placeBid('gogol');
  expect(site.buyNow('gogol').msg).toBe('Лот ваш за 80 у.е. Квитанция сохранена в «Мои документы».');
  expect(receipt('gogol')).toContain('БЛИЦ-ЦЕНА («Купить сейчас»)');
  // Twice the robot's delay. Buying has dropped the answer that was pending from the first bid, so
  // nothing may change here.
  pass(5000);
  expect(site.lot('gogol')).toMatchObject({ bid: 80, leader: 'Вы', won: true, closed: true });
  expect(site.buyNow('gogol')).toEqual({ ok: false, msg: 'Торги по этому лоту окончены.' });
  pass(72 * 60_000);
  site.startClock();
  expect(site.state.round).toBe(2);
  expect(site.lot('gogol')?.won).toBe(true);
  expect(site.lot('blazecard2')?.bid).toBe(95);
});

// The hammer falls a second after the bid. Read before the robot's delay is over, the lot is the reader's.
test.each([
  [1000, true],
  [3000, false],
])('read %i ms after the last bid, won is %s', (wait, won) => {
  const site = new GavelrySite();
  site.startClock();
  // One second before the lot's five hours are over, at a minute for each hour. After 3000 ms the
  // robot's answer is due and is entered before the lot closes; after 1000 ms it is not.
  pass(5 * 60_000 - 1000);
  site.placeBid('chick');
  pass(wait);
  expect(site.lot('chick')).toMatchObject({ closed: true, won });
  if (won) expect(receipt('chick')).toContain('АУКЦИОН (ваша ставка оказалась последней)');
});

test('a lot that one leads is won though nobody looks in before the next round', () => {
  const site = new GavelrySite();
  site.startClock();
  // A robot would say 51, and 51 + 5 reaches the price for buying at once, so none answers and the
  // reader stays in the lead.
  site.placeBid('blazecard1', 49);
  expect(site.lot('blazecard1')).toMatchObject({ leader: 'Вы', closed: false });
  pass(80 * 60_000);
  const next = new GavelrySite();
  // Starting the next round first reads each stored lot, which closes it and writes the receipt;
  // only then are the lots that were not won removed.
  next.startClock();
  expect([next.state.round, next.lot('blazecard1')?.won]).toEqual([2, true]);
  expect(receipt('blazecard1')).toContain('№ 001');
});

test('a clock that is set back a year begins the round anew', () => {
  const site = new GavelrySite();
  site.placeBid('blazecard2');
  pass(-365 * 24 * 3_600_000);
  site.startClock();
  // The robot's time stamp now lies in the future, which counts as due, so the bid is 105 at once.
  // The lots stay; only the start of the round is moved.
  expect(site.lot('blazecard2')).toMatchObject({ bid: 105, closed: false });
  expect(site.lot('blazecard2')!.left).toBeLessThanOrEqual(72 * 60_000);
});

test.each([
  [3_725_000, '2 дн. 14 ч.'],
  [125_000, '2 ч. 5 мин.'],
  [59_000, '59 мин.'],
  [0, 'торги окончены'],
])('%i ms left reads %s', (left, text) => expect(new GavelrySite().timeLeft({ closed: false, left })).toBe(text));

test('nobody pays more than the price at which the lot is sold at once', () => {
  const site = new GavelrySite();
  // The clock stands still, so no robot's answer falls due and each accepted bid tops the reader's
  // own: 100, 105, 110 and so on until the next step is refused.
  const answers = Array.from({ length: 30 }, () => site.placeBid('blazecard2'));
  expect(answers.at(-1)?.ok).toBe(false);
  expect(site.lot('blazecard2')?.bid).toBeLessThan(170);
});

test('nothing is said to be bought when it could not be written down', () => {
  const site = new GavelrySite();
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  expect(site.buyNow('clip').ok).toBe(false);
  expect(site.placeBid('clip').ok).toBe(false);
  full.mockRestore();
  // Both failed calls must put the lot back in memory as well, not just report the failure.
  expect(site.lot('clip')).toMatchObject({ bid: 1, won: false, mine: false });
});

test('bids of an earlier version are taken over once; those of others are not', () => {
  const older = 'orvane_gavelry_lots_v2';
  const list = [
    { id: 'clip', currentBid: 4, bidsCount: 40, leader: 'Вы', myBid: true },
    { id: 'wire', currentBid: 9 },
  ];
  localStorage.setItem(older, JSON.stringify(list));
  new GavelrySite();
  expect(Object.keys(stored().lots)).toEqual(['clip']);
  expect(localStorage.getItem(older)).toBeNull();
  localStorage.setItem(older, JSON.stringify(list));
  // An empty object still counts as a stored state, so the older list is not read again.
  localStorage.setItem(key, '{}');
  new GavelrySite();
  expect(stored()).toEqual({ start: 0, lots: {} });
});

test('a flame burns from fifteen bids on', () => {
  const site = new GavelrySite();
  const row = (count: number) => site.lotRow({ ...site.lot('clip')!, count });
  expect([14, 15].map((count) => row(count).includes('Горячий'))).toEqual([false, true]);
});

test('sums have two digits of kopecks or none', () => {
  // The \s also matches non-breaking spaces, so the comparison does not depend on which kind
  // separates the thousands. One unit is 20.5 roubles here: 95 give 1947.5 and 96 give 1968.
  expect([95, 96].map((units) => roubles(units).replace(/\s/g, ' '))).toEqual(['1 947,50', '1 968']);
});
