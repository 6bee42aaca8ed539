/*
 * Drives the terminal from outside and its games by their functions. The app tests use the window
 * that is opened anew before a test and read what the screen and keys show; the game tests pass a
 * state in and compare the state that comes back. Where a result hangs on chance or time, these
 * are fixed by a mocked Math.random, a function handed in, or fake timers. The hooks around the
 * tests run for the game tests too.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { colouredLine, plainText, withoutColours } from './colours.ts';
import { AppDialmere } from './dialmere.ts';
import { guess, lettersShown, mistakes } from './games/cat.ts';
import { fly, loadOf, room, startHaul, trade } from './games/haul.ts';
import { places } from './games/lift.ts';
import { liveDay, troubleOf } from './games/winter.ts';
import { stationAt, stations } from './stations/index.ts';

let app: AppDialmere;
const keys = () => [...document.querySelectorAll('.dialmere-key')].map(({ textContent }) => textContent);
/** Lets the line carry everything until the screen shows a text. */
const until = (text: string) =>
  vi.waitFor(() => {
    // Needs fake timers to be on. While the text is missing, expect throws and waitFor tries
    // again, and each try moves the clock on by 400 ms.
    vi.advanceTimersByTime(400);
    expect(app.screen?.text).toContain(text);
  });

beforeEach(async () => {
  app = new AppDialmere();
  await app.open();
});
afterEach(() => {
  winManager.closeAllWindows();
  vi.restoreAllMocks();
});

test.each([
  ['', 'Moonwick_BBS.dm'],
  ['Board.DM', 'Board.DM'],
])('a session called "%s" is saved as %s', (typed, name) => {
  // saveSessionFile finds its input by id, so a bare one with the right id is enough. It is
  // removed afterwards, or the next row would read this one first.
  document.body.insertAdjacentHTML('beforeend', `<input id="${app.winId}-nw-name" value="${typed}">`);
  expect(app.saveSessionFile()).toBe(name);
  document.getElementById(`${app.winId}-nw-name`)!.remove();
  expect(vfs.resolvePath([...paths.documents, name])).toMatchObject({ app: 'dialmere', stationId: 'moonwick' });
  expect(vfs.readFile(paths.documents, name)).toBe('Dialmere Session\nStation=moonwick\nIcon=file-dm');
});

test('after hanging up the only key dials again', () => {
  app.disconnectStation();
  expect(keys()).toEqual(['[Вызов] Набрать номер BBS']);
  expect(app.screen?.text.split('\n').slice(0, 2)).toEqual(['ATH0', 'NO CARRIER (Связь с узлом завершена)']);
});

test('the modem dials by command, the station asks and answers, and hanging up ends it', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  vi.useFakeTimers();
  app.screen!.enter('atx3dt 555-18-47');
  await until('УЗЕЛ МИШКИ');
  await until('Выход');
  expect(app.connected).toBe(true);
  app.screen!.enter('1');
  await until('запомни, как было');
  app.screen!.enter('ATH0');
  expect([app.connected, app.screen?.text.includes('УЗЕЛ')]).toEqual([false, false]);
  vi.useRealTimers();
});

test('strokes and marks that the user types are only text', () => {
  const typed = '<b>|14x||';
  // Equal text means that neither the tag nor the colour mark was swallowed on the way.
  const page = new DOMParser().parseFromString(colouredLine(`|12${plainText(typed)}`), 'text/html').body;
  expect([page.textContent, page.children.length]).toEqual([typed, page.querySelectorAll('span').length]);
  expect(withoutColours(`|12${plainText(typed)}`)).toBe(typed);
});

test('every number of the book is answered', () => {
  expect(stations.map(({ number }) => stationAt(number))).toEqual(stations);
  expect(stationAt('5550347')?.id).toBe('moonwick');
});

test('the carrier buys what he can pay and load, and sells what he has', () => {
  const haul = { ...startHaul(() => 0.5), money: 200, prices: { чай: 10, сыр: 1, лампочки: 50, валенки: 90 } };
  // 200 coins at 10 pay for 20, though 24 would fit; cheese at 1 is stopped by the room instead.
  // Selling 50 when 20 are held moves 20, which brings back the first state.
  const full = trade(haul, 'чай', 99);
  expect([full.money, full.hold.чай]).toEqual([0, 20]);
  expect(loadOf(trade(haul, 'сыр', 99))).toBe(room);
  expect(trade(full, 'чай', -50)).toEqual(haul);
  expect(fly(full, 3, () => 0.99).haul).toMatchObject({ day: 2, place: 3, money: 0 });
});

test('letters open the word, each mistake is one step of the cat', () => {
  // The «е» opens ё, «К» is lowered to к, «ы» is one mistake and its repeat nothing, and q is no
  // Russian letter.
  const after = ['е', 'К', 'ы', 'ы', 'q'].reduce(guess, { word: 'ёлка', tried: [] });
  expect([lettersShown(after), mistakes(after)]).toEqual(['ё _ к _', 1]);
  expect(lettersShown(guess(after, 'елка'))).toBe('ё л к а');
});

test('the winter can be lived through, and ends badly without a fire', () => {
  const works = ['топить', 'рыбачить', 'радио', 'спать'] as const;
  let good = { day: 1, heat: 7, food: 6, mood: 7 };
  for (let day = 0; day < 15 && !troubleOf(good); day++) {
    const { heat, food, mood } = good;
    const least = Math.min(heat, food, mood);
    // Lifts whatever is lowest; on a tie heat goes before food, and food before mood.
    good = liveDay(good, least === heat ? 'топить' : least === food ? 'рыбачить' : 'радио', day % 3 === 0 ? 1 : 0);
  }
  expect([good.day, troubleOf(good)]).toEqual([16, undefined]);
  let cold = { day: 1, heat: 7, food: 6, mood: 7 };
  // Fishing costs 2 heat a day: 7, 5, 3, 1, then 0, where it stays. Mood is still 1 after six
  // days, so it is the stove that ends this winter.
  for (let day = 0; day < 6; day++) cold = liveDay(cold, works[1], 0);
  expect(troubleOf(cold)).toContain('Печь остыла');
});

test('every way in the lift leads somewhere', () => {
  for (const { ways } of Object.values(places)) for (const [, to] of ways) expect(places).toHaveProperty(to);
});
