/*
 * Runs whole towns for hours or days and checks what must hold: a fixed order of lots and people,
 * saves that load into the same state, bad files that change nothing, and record slots that take
 * turns. Games come from begin with a seed, and time mostly passes through game.step in minutes.
 * What file returns goes through copy before it is loaded, so two games share no objects. The game
 * in first serves several tests, and one of them changes its family, so its state carries over.
 */
import { expect, test, vi } from 'vitest';
import { playMatch } from './matches.ts';
import { TownSaves } from './play/records.ts';
import { clockText } from './rules/core.ts';
import { Game, STARTS } from './rules/game.ts';
import { growOlder, stepGrowth } from './rules/growth.ts';
import { hire } from './rules/jobs.ts';
import { apply, file, migrate, TOWN_SUM, townSum } from './rules/save.ts';
import { nannyFee } from './rules/services.ts';
import { create, finishNow, step } from './rules/town.ts';
import type { Sim, World } from './rules/types.ts';
import { breakChance } from './rules/upkeep.ts';
import { weightOf } from './rules/wishes.ts';
import { KINDS } from './tables/objects.ts';

/**
 * The way through JSON cuts shared references and loses undefined values, as writing to a real
 * file would.
 */
const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T;
const begin = (seed: number): Game => {
  const game = new Game(finishNow(create(seed)));
  game.start(STARTS[0].family, STARTS[0].funds);
  return game;
};

const first = begin(1);

test('the town keeps its order, since saves name lots, people and things by it', () => {
  // Ids serve as places in the saved dollhome array, so a changed order would make old saves point
  // at other people even if the counts still agreed.
  const { world } = first;
  expect([world.lots.length, world.dollhome.length]).toEqual([110, 200]);
  expect(townSum(world)).toBe(TOWN_SUM);
});

test('numbers that somebody has promised', () => {
  const { world } = first;
  const lot = world.lots[0]!;
  const odds = (price: number) => {
    // The price is changed in the shared table, because breakChance is given only the id of the
    // kind. It has to be put back, or later tests would reckon with it.
    const kind = Object.values(KINDS).find((one) => one.base === 'tv')!;
    const before = kind.price;
    kind.price = price;
    const chance = breakChance(world, null, lot, { index: 0, kind: kind.id, floor: 0, x: 0, z: 0, facing: 0 });
    kind.price = before;
    return chance;
  };
  // Four times the price halves the chance, and below 100 a lower price changes nothing more.
  expect(odds(400)).toBeCloseTo(odds(100) / 2);
  expect(odds(50)).toBe(odds(100));
  expect(nannyFee(90)).toBe(2 * nannyFee(10));
  const sim = Object.assign(world.family[0]!, { traits: ['loner', 'naturalCook'], dream: null });
  const goal = { kind: 'act', key: 'x', n: 1, abs: false };
  expect(weightOf(sim, { traits: ['loner'], likedBy: ['naturalCook'], group: 'growth', goal })).toBe(24);
  // Minutes wrap around the day of 1440: -60 becomes 1380, which is 23:00, and 1500 becomes 60,
  // which is 1:00 without a leading zero.
  expect([clockText(-60), clockText(1500), clockText(1140)]).toEqual(['23:00', '1:00', '19:00']);
});

test('a household that is left alone for a day eats, sleeps and works', () => {
  const day = playMatch(1, 1);
  expect(day).toMatchObject({ starved: 0, stuck: 0, missed: 0, still: [] });
});

test('after a save and a load at any hour everything goes on as it would have', () => {
  const game = begin(5);
  const other = begin(8);
  hire(game.world, game.world.family[0]!, 'press');
  // Of the people only needs and bags are compared, and of levelsLeft only whether it is below
  // zero, so other differences there do not fail the test.
  const blocks = (one: Game) => {
    const { dollhome, levelsLeft, ...state } = copy(file(one, {}).state) as {
      dollhome: { needs?: object; bag?: object }[];
      levelsLeft: number;
    };
    return { ...state, needs: dollhome.map(({ needs, bag }) => [needs, bag]), hasTime: levelsLeft >= 0 };
  };
  // Ids instead of objects, since each world has its own copies of lots and jobs.
  const doings = ({ world }: Game) =>
    world.family.map(({ act, inside, queue, job }) => [act?.ad, inside?.id, queue.length, job?.id, job?.level]);
  // Empties the events after counting, so the next call sees only the pay that came in between.
  const wages = ({ world }: Game) => {
    const paid = world.events.filter(({ text }) => text?.includes('зарплата')).length;
    world.events.length = 0;
    return paid;
  };
  // On the way to work, at supper, before the alarm clock, and in the evening.
  for (const minutes of [100, 0, 0, 300]) {
    // Each round ends with another 660 minutes, so the saves fall 100, 760, 1420 and 2380 minutes
    // into the game.
    game.step(minutes);
    apply(other, copy(file(game, { x: 1 })));
    expect(blocks(other)).toEqual(blocks(game));
    expect(doings(other)).toEqual(doings(game));
    // The count is thrown away; the call is there to clear pay messages from before the save.
    wages(game);
    for (const one of [game, other]) one.step(660);
    expect(wages(other)).toBe(wages(game));
    expect(other.world.family.every(({ needs }) => needs!.hunger > 0)).toBe(true);
  }
});

test('whoever has waited in the menu finds everybody free to go, and a household that was kept frozen thaws', () => {
  const isFree = ({ car, after, inside, state }: Sim) => !car && !after && !inside && state === 'idle';
  for (const minutes of [5, 20, 40]) {
    // The waiting time doubles as the seed, so each round also has another town.
    const game = new Game(finishNow(create(minutes)));
    const { world } = game;
    // The town behind the menu lives on: by now somebody sits in her car.
    world.clock = 8 * 60 + 10;
    for (let left = minutes; left > 0; left -= 0.1) step(world, 0.1, 190, 190);
    game.start(STARTS[0].family, STARTS[0].funds);
    // Starting sets the clock to 398, which is 6:38, however late it had become behind the menu.
    expect([world.clock, world.family.map(isFree)]).toEqual([398, world.family.map(() => true)]);
    game.step(10 * 60);
    expect(world.family.map(({ needs }) => needs!.bladder > 0 && needs!.hunger > 0)).not.toContain(false);
  }
  const game = begin(2);
  const kept = copy(file(game, {}));
  // Taken from the copy, so what is changed below reaches the file and not the running game.
  const mother = kept.state.dollhome[game.world.family[1]!.id];
  const road = [
    [20, 20],
    [80, 20],
  ];
  const car = { line: road, i: 1, x: 20, z: 20, y: 0, dx: 1, dz: 0, wait: 0 };
  // Idle and yet in a car with something still to follow: a mixture that isFree above would not
  // accept. Loading it must still leave her able to look after herself.
  Object.assign(mother, { state: 'idle', car, after: [road, [80, 20, 0, -1, -1, 0, 0], null] });
  apply(game, kept);
  game.step(8 * 60);
  expect(game.world.family[1]!.needs!.hunger).toBeGreaterThan(0);
});

test('the game keeps three records of its own, the last one while its window closes, and one of a life set aside', async () => {
  const data = copy(file(first, {}));
  const evening = new TownSaves();
  await evening.ready;
  const read = vi.spyOn(IDBObjectStore.prototype, 'get'); // A page that is being closed gets no answer any more.
  // The promise is taken before close is called and awaited only after it, so the save has to
  // finish while closing is under way.
  const kept = evening.auto(data, 'вечер');
  void evening.close();
  expect(await kept).toBe(true);
  expect(read).not.toHaveBeenCalled();
  read.mockRestore();
  const saves = new TownSaves();
  await saves.ready;
  const slots = () => saves.list.map(({ slot, name }) => `${slot} ${name}`).sort();
  for (const name of ['раз', 'два', 'три']) await saves.auto(data, name);
  // The evening record stood in auto, so the next two fill auto2 and auto3, and the third comes
  // round to auto and replaces it.
  expect(slots()).toEqual(['auto три', 'auto2 раз', 'auto3 два']);
  expect(await saves.move('auto', 4)).toBe(true);
  // Setting a life aside also takes the other two automatic records off the list.
  expect(slots()).toEqual(['4 три']);
  // What cannot be read any more gives way to what stood there before.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await saves.save(4, 'четыре', {} as typeof data);
  // The items run in order, so the load that finds the damage is over before isDamaged is asked.
  expect([(await saves.load(4))?.version, saves.isDamaged(4)]).toEqual([data.version, true]);
  await saves.close();
});

test('a bad file is refused whole, and the running game goes on', () => {
  const game = first;
  const good = copy(file(game, {}));
  // Each case spoils a fresh copy, so no damage adds up.
  const spoilt = (change: (state: World & Record<string, unknown>) => void) => {
    const bad = copy(good);
    change(bad.state);
    return bad;
  };
  const { funds } = game.world;
  const cases: [unknown, string][] = [
    [{}, 'это не файл сохранения'],
    [{ version: 99 }, 'файл записан более новой версией игры'],
    [spoilt((state) => Object.assign(state, { funds: 5, opps: [1] })), 'повреждены возможности'],
    [spoilt((state) => Object.assign(state, { funds: 5, service: { mail: {} } })), 'повреждены службы'],
    [spoilt((state) => Object.assign(state, { funds: 5, kitchen: [[0, 7]] })), 'повреждены вещи города'],
    [
      spoilt((state) => Object.assign(state.dollhome[0]!, { moods: [['nonsense', 3]] })),
      'неизвестный мудлет в файле: nonsense',
    ],
  ];
  for (const [bad, reason] of cases) expect(() => apply(game, bad)).toThrow(reason);
  // Most of the bad files carry funds of 5, a valid value. If apply wrote anything before it had
  // checked everything, the 5 would show here.
  expect(game.world.funds).toBe(funds);
  expect(() => migrate({ version: 1 }, {}, 2)).toThrow('нет перехода с версии 1');
});

test('whoever comes home with nothing left sleeps, washes and eats by the next morning', () => {
  const game = begin(3);
  const [sim] = game.world.family;
  // Minutes until 22:00: from 398 it is 922. Adding 1440 keeps the result from going negative when
  // the clock is already past ten.
  game.step((22 * 60 - game.world.clock + 1440) % 1440);
  Object.assign(sim!.needs!, { hunger: 7, bladder: 11, energy: 1, hygiene: 0, fun: 0 });
  game.step(12 * 60);
  expect(sim!.needs!.energy).toBeGreaterThan(40);
  expect(sim!.needs!.hygiene).toBeGreaterThan(20);
});

test('a child that was born at home grows up, is kept in the record, and is not in an older one', () => {
  const game = begin(6);
  const { world } = game;
  const [father, mother] = world.family as [Sim, Sim];
  // Saved before the birth, for the last step of the test.
  const before = copy(file(game, {}));
  Object.assign(mother.traitState, { stork: 1, storkWith: father.id });
  stepGrowth(world);
  const child = world.family.at(-1)!;
  expect([child.age, child.parents, child.home]).toEqual(['toddler', [mother.id, father.id], father.home]);
  for (let days = 0; days < 7; days++) growOlder(world);
  const after = copy(file(game, {}));
  const other = begin(7);
  apply(other, after);
  expect(other.world.family.at(-1)).toMatchObject({ name: child.name, age: 'child', surname: child.surname });
  // The other game already has the child at this point, so loading the older save has to take it
  // out again and bring the town back to 200.
  apply(other, before);
  expect([other.world.dollhome.length, other.world.family.length]).toEqual([200, 4]);
});
