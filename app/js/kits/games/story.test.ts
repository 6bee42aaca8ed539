import { describe, expect, test } from 'vitest';
import { Beats, type BeatTable } from './beats.ts';
import { Calendar, changes, rowAt } from './calendar.ts';
import { addTables, neverWorth, playLeague } from './league.ts';
import { Nearby } from './nearby.ts';
import { Pops } from './pops.ts';
import { type Condition, checkTales } from './tales.ts';
import { Talk, type Tree } from './talk.ts';

describe('a talk', () => {
  interface State {
    gold: number;
    log: string[];
  }
  const tree: Tree<State> = {
    start: {
      says: ({ gold }) => `You have ${gold}.`,
      answers: [
        { text: 'A gift?', once: true, to: 'start', act: (state) => void (state.gold += 5) },
        { text: 'Buy', when: ({ gold }) => gold >= 5, to: 'TRADE' },
        { text: 'Threaten', needs: { name: 'strength', met: () => false } },
        { text: 'Chance', act: ({ gold }) => (gold > 5 ? 'rich' : 'poor') },
      ],
    },
    poor: { says: 'Poor you.', next: 'rich', act: ({ log }) => void log.push('poor') },
    rich: { says: 'Goodbye.', answers: [{ text: 'Bye' }] },
  };
  const texts = (talk: Talk<State>) => talk.answers.map(({ text }) => text);

  test('offers what can be said now, goes where a deed leads, and tells how it ended', () => {
    const state: State = { gold: 0, log: [] };
    const used = {};
    const talk = new Talk(tree, state, { start: 'start', ends: ['END', 'TRADE'], used });
    expect(texts(talk)).toEqual(['A gift?', 'Chance']);
    talk.answer(0);
    expect([talk.says, texts(talk)]).toEqual(['You have 5.', ['Buy', 'Chance']]);
    expect([talk.answer(7), talk.answer(1), talk.says]).toEqual([false, true, 'Poor you.']);
    talk.next();
    talk.answer(0);
    expect([talk.isOver, talk.left, state.log]).toEqual([true, '', ['poor']]);
    const again = new Talk(tree, state, { start: 'start', ends: ['TRADE'], used });
    expect(texts(again)).toEqual(['Buy', 'Chance']);
    again.answer(0);
    expect([again.left, again.says, again.answers]).toEqual(['TRADE', '', []]);
  });
});

test('conversations are searched for dead ends, missing names and replies that nobody can choose', () => {
  const atLeast = (name: string, count: number): Condition => ({
    reads: { [name]: [count - 1, count] },
    test: (values) => Number(values[name]) >= count,
  });
  const both = (one: Condition, isOther: boolean): Condition => ({
    reads: { ...one.reads, isFriend: [true, false] },
    test: (values) => one.test(values) && values.isFriend === isOther,
  });
  const never: Condition = { reads: { gold: [0, 9] }, test: ({ gold }) => Number(gold) < 5 && Number(gold) > 7 };
  const passages = [
    { id: 'a', ways: [{ to: 'b' }, { to: 'lost' }, { to: 'END', when: never, label: 'Both' }] },
    {
      id: 'b',
      ways: [
        { to: 'a', when: atLeast('gold', 3) },
        { to: 'END', when: both(atLeast('gold', 1), true) },
      ],
      names: [['item', 'rope']] as const,
    },
    { id: 'c', isEmpty: true, ways: [] },
  ];
  const errors = checkTales([{ id: 'guard', starts: ['a'], passages }], { names: { item: new Set(['sword']) } });
  expect(errors).toEqual([
    'guard: a: leads to lost, which is missing',
    'guard: a: nobody can ever choose "Both"',
    'guard: b: names the item rope, which is missing',
    expect.stringContaining('guard: b: no way is left with'),
    'guard: c: nothing happens here',
    'guard: c: nobody comes here',
  ]);
  expect(checkTales([{ id: 'sound', starts: ['a'], passages: [{ id: 'a', ways: [{ to: 'END' }] }] }])).toEqual([]);
});

test('events are shown one after the other; a long frame ends several, and skipping leaves all as it would stand', () => {
  type Event = { kind: 'hit' | 'move' | 'note'; who: string };
  const play = (run: (beats: Beats<Event>) => void) => {
    const seen: string[] = [];
    const tell = (what: string) => (event: Event) => void seen.push(`${event.who} ${what}`);
    const table: BeatTable<Event> = {
      hit: {
        seconds: 1,
        begin: tell('swings'),
        deeds: [
          [0, tell('shouts')],
          [0.5, tell('strikes')],
        ],
        end: tell('rests'),
      },
      move: { seconds: ({ who }) => who.length, end: tell('stands') },
    };
    const beats = new Beats(table);
    beats.add({ kind: 'hit', who: 'wolf' }, { kind: 'note', who: 'nobody' }, { kind: 'move', who: 'elf' });
    run(beats);
    return { seen, isIdle: beats.isIdle };
  };
  const all = ['wolf swings', 'wolf shouts', 'wolf strikes', 'wolf rests', 'elf stands'];
  expect(play((beats) => beats.run(0.4))).toEqual({ seen: all.slice(0, 2), isIdle: false });
  expect(play((beats) => beats.run(3.9))).toEqual({ seen: all.slice(0, 4), isIdle: false });
  expect(play((beats) => beats.run(4))).toEqual({ seen: all, isIdle: true });
  expect(play((beats) => beats.skip())).toEqual({ seen: all, isIdle: true });
  expect(play((beats) => beats.drop())).toEqual({ seen: [], isIdle: true });
});

describe('a calendar', () => {
  test('does everything at its time, in order, also when days are skipped', () => {
    const calendar = new Calendar({ now: 6 * 60, weekday: 5 });
    const log: string[] = [];
    const note = (what: string) => () => void log.push(`${calendar.day} ${calendar.clock} ${what}`);
    calendar.at(7.5, note('bell'));
    calendar.each(720, note('tide'));
    for (const _ of calendar.skip(30, 120)) expect(calendar.weekday).toBeOneOf([5, 6]);
    expect(log).toEqual(['0 07:30 bell', '0 12:00 tide', '1 00:00 tide', '1 07:30 bell', '1 12:00 tide']);
    expect([calendar.clock, calendar.day]).toEqual(['12:00', 1]);
  });

  test('people change what they do, only so many at once', () => {
    const plan = [
      [360, 'work'],
      [1080, 'home'],
    ] as const;
    expect([rowAt(plan, 100), rowAt(plan, 360), rowAt(plan, 1439)]).toEqual([1, 0, 1]);
    const known = new Map<string, number>();
    const began: string[] = [];
    const options = {
      planOf: (who: string) => (who === 'ghost' ? undefined : plan),
      begin: (who: string) => began.push(who) > 0 && who !== 'there',
      most: 1,
    };
    for (let tick = 0; tick < 3; tick++) changes(['ghost', 'there', 'anna', 'boris'], 400, known, options);
    expect(began).toEqual(['there', 'anna', 'boris']);
  });
});

test('a league tells who is never worth a place, and the same from several workers', () => {
  const strength = { dragon: 9, knight: 6, squire: 2 };
  const meet = (one: number, other: number, seed: number) => Math.sign(one - other + ((seed % 3) - 1));
  const table = playLeague(strength, { seeds: 6, meet });
  expect(table.map(({ name }) => name)).toEqual(['dragon', 'knight', 'squire']);
  expect(neverWorth(table)).toEqual(['knight', 'squire']);
  const parts = [0, 1].map((part) => playLeague(strength, { seeds: 6, meet, part, of: 2 }));
  expect(addTables(parts)).toEqual(table);
});

test('whoever is near wakes, nobody flickers on the border, and hunters stay', () => {
  const wolves = { one: 5, two: 9, three: 11, chief: 99 };
  const log: string[] = [];
  const nearby = new Nearby<keyof typeof wolves>({
    place: (name) => ({ x: wolves[name], y: 0 }),
    wake: (name) => void log.push(`+${name}`),
    sleep: (name) => void log.push(`-${name}`),
    near: 10,
    far: 14,
    most: 2,
    isAlways: (name) => name === 'chief',
    mayStay: (name) => name === 'one',
  });
  const names = Object.keys(wolves) as (keyof typeof wolves)[];
  const update = (x: number) => {
    log.length = 0;
    nearby.update(names, { x, y: 0 });
    return log.join(' ');
  };
  expect(update(0)).toBe('+chief +one');
  expect(update(-8)).toBe('');
  expect(update(10)).toBe('+two');
  expect(update(60)).toBe('-two');
});

test('small things rise, fly to their goal and make room for new ones', () => {
  const pops = new Pops({ most: 5, random: () => 0.5 });
  let purse = 0;
  const text = pops.text('+5', 10, 10);
  const coin = pops.coin(0, 0, { x: 100, y: 50 }, { arrive: () => void purse++ });
  for (let frame = 0; frame < 35; frame++) pops.step(1 / 60);
  expect(Math.hypot(coin.x - 100, coin.y - 50)).toBeLessThan(3);
  pops.step(0.1);
  expect([purse, pops.list, text.y < 0]).toEqual([1, [text], true]);
  pops.puff(0, 0, 9);
  expect(pops.list).toHaveLength(5);
  pops.step(5);
  expect(pops.list).toHaveLength(0);
});
