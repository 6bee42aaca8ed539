/*
 * Checks the plov house at three depths: single rules on a `Game` that is set up and stepped by
 * hand, whole days played by the bot, and the real screens driven by keys and clicks. The small
 * helpers open a day without lessons or tips and run it until something holds, so the tests wait
 * for a state instead of counting frames. Seeds are fixed throughout the rule and bot tests, and
 * some expected numbers depend on the tables of levels and tuning.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Bot, simulate } from './bot.ts';
import { endingOf } from './rules/ending.ts';
import { Game, type GameOptions, placeOf } from './rules/game.ts';
import type { Group, TypeId, UpgradeId } from './rules/records.ts';
import { UI } from './screens/ui.ts';
import { LEVELS } from './tables/levels.ts';
import { endings, stories } from './tables/texts.ts';
import { TUNE } from './tables/tune.ts';
import { affordable, UPGRADES } from './tables/upgrades.ts';

/**
 * Days count from 1, the list of levels from 0. Lessons and tips are off unless `more` turns them
 * on again, so that no card stops the clock of a test.
 */
const start = (day: number, more: Partial<GameOptions> = {}): Game =>
  new Game({ level: LEVELS[day - 1]!, seed: 5, skipTutorial: true, noTips: true, ...more });
/** Runs until it is so, or a minute has gone. */
function until(game: Game, isSo: () => unknown): void {
  // 1800 frames of a thirtieth make the minute. The condition is asked before the first frame, so
  // nothing moves if it holds already.
  for (let frame = 0; frame < 1800 && !isSo(); frame++) game.update(1 / 30);
  expect(isSo()).toBeTruthy();
}
const firstGroup = (game: Game, is: (group: Group) => unknown = () => true): Group => {
  until(game, () => game.groups.some(is));
  return game.groups.find(is)!;
};

test('the cook remembers five things, and nobody walks into a table', () => {
  const game = start(3);
  // No update runs between the clicks, so none of the five jobs has been begun and the sixth finds
  // the memory full. An unknown id is refused as well and leaves the five as they are.
  for (let job = 0; job < 5; job++) expect(game.click('bin')).toBe(true);
  expect(game.click('kazan')).toBe(false);
  expect(game.drain()).toContainEqual({ kind: 'refused', text: 'Ошпаз помнит только пять дел' });
  expect([game.click('nowhere'), game.hero.queue.length]).toEqual([false, 5]);
  const { x, y } = game.tab.t1!;
  expect(game.grid.isFree({ x, y })).toBe(false);
  const way = game.grid.path({ x: 60, y: 500 }, { x, y });
  expect(way.every((point) => game.grid.isFree(point))).toBe(true);
});

test('three guests who walk to one point stand 16 apart, and the line moves up', () => {
  const game = start(10);
  const group = firstGroup(game, ({ size }) => size === 3);
  game.walkGroup(group, [{ x: 400, y: 520 }]);
  // The middle guest gets the point itself, the others 400 - 16 and 400 + 16.
  expect(group.members.map(({ tx }) => tx)).toEqual([384, 400, 416]);
  const line = start(6);
  until(line, () => line.queue.filter(({ state }) => state === 'queue').length >= 3);
  // Both are taken before the first leaves, since the second then moves up to slot 0.
  const [first, second] = line.queue;
  line.leaveAngry(first!);
  expect([second!.slot, line.money, line.stats.lost]).toEqual([0, -TUNE.angryPerHead * first!.size, 1]);
});

test('orders: fast in the last moment, combos, and a table left before ordering stays clean', () => {
  const game = start(1);
  const group = firstGroup(game, ({ state }) => state === 'queue');
  const { x, y } = placeOf(group);
  game.seat(group.id, 't1');
  until(game, () => group.state === 'waitOrder');
  game.takeOrder(group);
  // Set exactly to the limit, to show that the last moment still counts as fast.
  game.t = group.fastUntil;
  game.orderDone(group, { x, y });
  expect(game.stats.fast).toBe(1);
  // A hundredth of a second past the window, so the first of the seven ticks starts a new row and
  // earns nothing. The other six earn 2, 3, 4, 5, 5 and 5 steps, 24 in all, as the row stops
  // growing at its maximum.
  game.combo.last = game.t - TUNE.comboWindow - 0.01;
  const before = game.money;
  for (let order = 0; order < 7; order++) game.tickCombo(x, y);
  expect(game.combo.n).toBe(TUNE.comboMax);
  expect(game.money - before).toBe(TUNE.comboStep * (2 + 3 + 4 + 5 + 5 + 5));
  game.leaveAngry(group);
  expect(game.tab.t1!.dirty).toBe(true);
  const other = firstGroup(game, ({ state }) => state === 'queue');
  game.seat(other.id, 't2');
  until(game, () => other.state === 'waitOrder');
  game.leaveAngry(other);
  expect(game.tab.t2!.dirty).toBe(false);
});

test('of two tables under the pointer the smaller is taken, of a table and a waiting party the party', () => {
  const game = start(18);
  const { t5, t8 } = game.tab;
  Object.assign(t5!, { hit: { x: 300, y: 300, w: 100, h: 100 } });
  Object.assign(t8!, { hit: { x: 290, y: 290, w: 140, h: 140 } });
  // The point lies in both squares, and the one with sides of 100 wins over that with sides of
  // 140.
  expect(game.targetAt(350, 395)?.id).toBe('t5');
  const group = firstGroup(game, ({ state }) => state === 'queue');
  const { x, y } = group.members[0]!;
  // Now the small table lies right over the first guest, and the party must still win.
  Object.assign(t5!, { hit: { x: x - 10, y: y - 20, w: 20, h: 20 } });
  expect(game.targetAt(x, y - 10)?.id).toBe(`q${group.id}`);
  Object.assign(game.hero, { x: 556, y: 420 });
  expect(game.focus()).toBeUndefined();
});

test('the day ends with its stars', () => {
  const level = { ...LEVELS[0]!, target: 100, expert: 150 };
  // The amounts sit exactly on the marks, so each mark is shown to be inclusive. The one for two
  // stars is 130, not the plain mean of 125.
  for (const [money, stars, passed] of [
    [100, 1, true],
    [130, 2, true],
    [150, 3, true],
    [90, 0, false],
  ] as const) {
    const day = new Game({ level, seed: 1 });
    day.money = money;
    day.finish();
    expect([day.result!.mid, day.result!.stars, day.result!.passed]).toEqual([130, stars, passed]);
  }
});

test('the first day teaches a newcomer, and the bot sees all days to their ends', () => {
  // The lesson stays on here and the bot thinks slowly; that `tut` is gone at the end shows it was
  // gone through.
  const lesson = simulate(LEVELS[0]!, { slow: 1.5 });
  expect(lesson.result!.stars).toBeGreaterThan(0);
  expect(lesson.game.tut).toBeUndefined();
  for (const level of LEVELS) {
    const upgrades = Object.fromEntries(affordable(level.day).map((id) => [id, true]));
    const runs = [1, 2, 3].map((seed) =>
      simulate(level, { slow: 0.25, seed: seed * 31, mood: seed, upgrades, skipTutorial: true }),
    );
    expect(
      runs.every(({ result }) => result),
      level.name,
    ).toBe(true);
    // All three runs must reach a result, but only the best needs a star, so one unlucky seed does
    // not fail a level.
    expect(Math.max(...runs.map(({ result }) => result!.stars)), level.name).toBeGreaterThan(0);
  }
  // Two runs with the same seeds must agree in full, which fails as soon as a rule or the bot
  // draws on any other chance or on the clock.
  const again = () => simulate(LEVELS[8]!, { seed: 4, mood: 4 }).result;
  expect(again()).toEqual(again());
});

test('nothing that is bought makes a house earn less', () => {
  const level = LEVELS[17]!;
  const earned = (id?: UpgradeId) =>
    [1, 2, 3, 4, 5, 6].reduce(
      (sum, seed) =>
        sum +
        simulate(level, { slow: 0.4, seed, mood: seed, skipTutorial: true, upgrades: id ? { [id]: true } : {} }).result!
          .money,
      0,
    );
  // The sum of six days without purchases. Each upgrade is then tried alone on the same seeds and
  // may fall short by less than 1800 in total, or 300 a day.
  const plain = earned();
  // Chance moves a few parties to another evening; a bad purchase would show far more.
  for (const { id } of UPGRADES) expect(earned(id), id).toBeGreaterThan(plain - 1800);
});

test('with a card open the bot only reads it', () => {
  const game = new Game({ level: LEVELS[0]!, seed: 1 });
  const bot = new Bot(game);
  until(game, () => game.modal);
  const waiting = game.queue.length;
  // One tick closes the card and returns before the seating, so the queue keeps its length and the
  // cook gets no job.
  bot.tick(1 / 30);
  expect([game.modal, game.queue.length, game.hero.queue.length]).toEqual([undefined, waiting, 0]);
});

test('every evening has its toast, every kind of guest its ending', () => {
  expect(stories).toHaveLength(LEVELS.length - 1);
  expect(endings[endingOf({})]).toBeTruthy();
  const upgrades = Object.fromEntries(affordable(24).map((id) => [id, true]));
  const seen: TypeId[] = [];
  // Goes on counting across all kinds, so each try has seeds of its own: 1, 8, 15 and so on. A
  // kind has three tries, and one that turned up while another was favoured needs none.
  let play = 0;
  for (const likes of Object.keys(endings) as TypeId[])
    for (let tries = 0; !seen.includes(likes); tries++, play++) {
      expect(tries, `the ending of ${likes}`).toBeLessThan(3);
      const { result } = simulate(LEVELS[23]!, {
        likes,
        seed: 7 * play + 1,
        mood: play + 1,
        upgrades,
        skipTutorial: true,
      });
      if (result!.passed) seen.push(endingOf(result!.care, seen));
    }
});

test('a day is opened, paused and left by keys alone, and questions begin at no', () => {
  const { game: ui, press, run, end } = openGame(UI, { width: 800, height: 600 });
  run(0.1);
  press('Enter', 'Enter');
  expect(ui.screens.name).toBe('play');
  press('Enter', 'Enter');
  expect(ui.state).toBe('play');
  expect(ui.save.days[1]!.plays).toBe(1);
  run(9);
  // The first card waits for the first guests, and whoever does what it shows has read it.
  expect(ui.play.game.modal?.step).toBe('seat');
  const { rect } = ui.play.game.targets().find(({ kind }) => kind === 'queue')!;
  ui.play.click(rect.x + rect.w / 2, rect.y + rect.h / 2, 0);
  // The click on the party does what the card shows, so it closes the card and selects the party
  // at once.
  expect([ui.play.game.modal, ui.play.selected]).toEqual([undefined, 1]);
  ui.play.selected = undefined;
  run(6);
  press('Tab');
  expect(ui.play.selected).toBe(1);
  // Released elsewhere than pressed, a drag seats them; a small one does not.
  const { x, y } = ui.play.game.tab.t1!;
  // The short drag must come first, as the long one takes the party out of the queue. Five pixels
  // count as a shaky click, forty as a drag.
  for (const [from, state] of [
    [5, 'queue'],
    [40, 'toSeat'],
  ] as const) {
    ui.play.drag = { x: x - from, y };
    ui.play.release({ x, y });
    expect(ui.play.game.groups[0]!.state).toBe(state);
  }
  press('KeyP');
  expect(ui.play.paused).toBe(true);
  expect(ui.mayClose()).toBe(false);
  run(0.1);
  // Enter takes the answer that is marked at the start. The question closes and the day stays
  // open, so that answer is no.
  press('Enter');
  expect([ui.boxes.open, ui.screens.name]).toEqual([undefined, 'play']);
  end();
});
