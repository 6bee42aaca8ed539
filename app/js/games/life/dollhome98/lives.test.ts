/*
 * Plays single strands of life to their end, such as jobs, a theft, a fire, dreams, a wedding and
 * errands, then checks that the tables name only what exists. The tests that play share one game,
 * world and hero and run in the order written, so a marriage, a burnt stove or a stolen thing from
 * one is still there in the next. Where an outcome needs time, a loop steps the game in small
 * strides until it shows or a countdown runs out. Outcomes are read from the state or, through
 * told, from the messages in the events.
 */
import { expect, test } from 'vitest';
import { GEO_STRIDE } from '../kit/geo.ts';
import { hasIcon } from './play/icons.ts';
import { hasSound } from './play/sounds.ts';
import { publish, writeTick } from './rules/art.ts';
import { item } from './rules/econ.ts';
import { burning, ignite } from './rules/food.ts';
import { Game, STARTS } from './rules/game.ts';
import { hire, promote, quit, title } from './rules/jobs.ts';
import { accept, deliver, progressText, step as stepErrands } from './rules/opps.ts';
import { adAct, list } from './rules/queue.ts';
import * as Rel from './rules/rel.ts';
import { recover, sendBurglar } from './rules/services.ts';
import { practice } from './rules/skills.ts';
import { join, leave, marry, planParty } from './rules/social.ts';
import { bump } from './rules/stats.ts';
import { create, finishNow } from './rules/town.ts';
import type { Sim } from './rules/types.ts';
import { checkDream, chooseDream } from './rules/wishes.ts';
import { ADS } from './tables/ads.ts';
import { CAREERS, PART_TIME } from './tables/careers.ts';
import { FINDS } from './tables/hobbies.ts';
import { MOODLETS } from './tables/moods.ts';
import { KINDS } from './tables/objects.ts';
import { OPPS } from './tables/opps.ts';
import { PLACES } from './tables/places.ts';
import { SKILLS } from './tables/skills.ts';
import { SOCIALS } from './tables/socials.ts';
import { traitOf } from './tables/traits.ts';
import { DREAMS, WISHES } from './tables/wishes.ts';
import { CLIPS } from './view/clips.ts';
import { buildKind } from './view/models.ts';

const game = new Game(finishNow(create(4)));
game.start(STARTS[0].family, STARTS[0].funds);
const { world } = game;
const [hero] = world.family as [(typeof world.family)[number]];
/**
 * Looks through all events still in the list, so a message from an earlier test counts as well.
 */
const told = (part: string): boolean => world.events.some(({ text }) => text?.includes(part));

test('every trade has three steps up, each with a name of its own', () => {
  // Part-time work is found below as hero.side only while hero.job is empty, so a job left from
  // the start would be promoted in its place.
  hero.job = null;
  for (const { id } of [...Object.values(CAREERS), ...Object.values(PART_TIME)]) {
    expect(hire(world, hero, id)).toBe(true);
    const job = hero.job ?? hero.side!;
    const names = [title(hero, job)];
    for (let step = 0; step < 2; step++) {
      promote(world, hero, job, false);
      names.push(title(hero, job));
    }
    // The set merges equal titles, so three remain only if the starting title and both later ones
    // differ.
    expect(new Set(names).size).toBe(3);
    // Leaves the hero without work, so the next trade starts from its own first step.
    quit(world, hero, job);
  }
});

test('somebody from the town marries into the household', () => {
  const bride = world.dollhome.find(({ free, age, sex }) => free && age === 'adult' && sex !== hero.sex)!;
  marry(world, Rel.make(world, hero, bride), hero, bride);
  // The marriage itself only reports that somebody wants to join; the move into the household is
  // the separate call to join below.
  expect(world.events.at(-1)).toMatchObject({ type: 'join', sim: bride.id, with: hero.id });
  expect(join(world, bride)).toBe(true);
  expect([world.family.at(-1), bride.home, Rel.statusOf(Rel.make(world, hero, bride))]).toEqual([
    bride,
    hero.home,
    'spouse',
  ]);
});

test('a thief takes one thing away, and the police may bring it back', () => {
  // Ten past two at night.
  world.clock = 130;
  expect(sendBurglar(world)).not.toBe(null);
  // At most 60 strides of five minutes. Either message ends the wait, since the thief may succeed
  // or be driven off.
  for (let left = 300; left > 0 && !told('Украли') && !told('прогоняет вора'); left -= 5) game.step(5);
  const [theft] = world.service.stolen;
  // With nothing stolen there is nothing to recover, and the test passes only if the thief was
  // driven off.
  if (!theft) {
    expect(told('прогоняет вора')).toBe(true);
    return;
  }
  const thing = hero.home!.house.items[theft.item]!;
  // A stolen thing keeps its place in the items and is only marked, so the index in the theft
  // still finds it.
  expect(thing.gone).toBeTruthy();
  recover(world);
  // Recovery may fail, so the test asks only that the mark on the thing and the theft record
  // agree.
  expect(Boolean(thing.gone)).toBe(theft.lost === 1);
});

test('a fire in the kitchen ends, one way or another', () => {
  const home = hero.home!;
  const stove = home.house.items.find(({ kind }) => KINDS[kind]!.base === 'stove')!;
  expect(ignite(world, home, stove)).toBe(true);
  // Ends as soon as the fire does; a fire still burning after 300 minutes fails below.
  for (let left = 300; left > 0 && burning(home); left -= 5) game.step(5);
  expect(burning(home)).toBe(false);
});

test('whoever is sent to the stove and then elsewhere eats first', () => {
  const home = hero.home!;
  const stove = home.house.items.find(({ kind, gone }) => KINDS[kind]!.base === 'stove' && !gone)!;
  const orders = ['cook_meal', 'job_find'].map((ad) => adAct(ad, home, stove.index));
  // The fire in the test before may have left this stove burnt, so it is made usable again.
  Object.assign(stove, { burnt: false, up: ['fireproof'] });
  Object.assign(hero, { act: null, queue: orders });
  hero.needs!.hunger = 40;
  // Single minutes, so that the moment when the meal moves to the front is not stepped over.
  for (let left = 200; left > 0 && list(hero)[0]?.ad !== 'eat_meal'; left--) game.step(1);
  // Eating was never ordered: cooking puts it into the queue, ahead of the order that was already
  // waiting.
  expect(list(hero).map(({ ad }) => ad)).toEqual(['eat_meal', 'job_find']);
  // Later tests use the same hero and should not find these orders.
  hero.queue = [];
});

test('a novel is written, published, and paid for', () => {
  const desk = hero.home!.house.items[0]!;
  // With the bag empty the novel comes first in it, which is where the 0 given to publish points.
  hero.bag!.length = 0;
  // The last number is large enough to finish the whole novel in a single tick.
  expect(writeTick(world, hero, adAct('write_novel', hero.home, desk.index), 1e5)).toBe(true);
  const { funds } = world;
  publish(world, hero, 0);
  expect([world.funds > funds, world.books.length]).toEqual([true, 1]);
});

test('a dream comes true once', () => {
  const rich = Object.values(DREAMS).find(({ goal }) => goal.kind === 'funds')!;
  hero.dream = null;
  expect(chooseDream(hero, rich.id)).toBe(true);
  world.funds = rich.goal.n;
  const before = hero.happy!;
  // The second check must add nothing, or the difference would be twice the points.
  for (let times = 0; times < 2; times++) checkDream(world, hero);
  expect(hero.happy! - before).toBe(rich.points);
});

test('every dream comes true by its deed', () => {
  const master = (skill: string) => practice(world, hero, skill, 1, 1e7);
  // One way for each kind of goal to bring it about directly, given the key and amount of that
  // goal.
  const deeds: Readonly<Record<string, (key: string, n: number) => void>> = {
    skill: master,
    masters: (_, n) => {
      for (const skill of Object.keys(SKILLS).slice(0, n)) master(skill);
    },
    deed: (key, n) => bump(hero, key, n),
    finds: (_, n) => {
      for (const id of Object.keys(FINDS).slice(0, n)) bump(hero, `find_${id}`);
    },
    funds: (_, n) => {
      world.funds = n;
    },
    friends: (_, n) => {
      // One more than needed, because the hero may be among them and is passed over: for n = 3,
      // four people leave at least three friends.
      for (const one of world.dollhome.slice(0, n + 1))
        if (one !== hero) Object.assign(Rel.make(world, hero, one), { v: 90, f: Rel.MET });
    },
    career: (key, n) => {
      // The old job has to go first, so that the promotions below count in the wanted career.
      if (hero.job) quit(world, hero, hero.job);
      hire(world, hero, key);
      while (hero.job!.level < n) promote(world, hero, hero.job!, false);
    },
  };
  const open = Object.values(DREAMS).filter(({ id, goal: { kind, key, n } }) => {
    hero.dream = null;
    chooseDream(hero, id);
    // A kind without a deed is passed over, so its dream stays open and is named in the failure.
    deeds[kind]?.(key, n);
    checkDream(world, hero);
    // After the null assigned above, TypeScript takes the dream to be null still; the cast brings
    // back the full type.
    return !(hero.dream as Sim['dream'])?.done;
  });
  expect(open.map(({ id }) => id)).toEqual([]);
  // The career dreams leave the hero employed.
  quit(world, hero, hero.job!);
});

test('a wedding with guests is planned by telephone and ends in a marriage', () => {
  const [groom, bride] = world.dollhome.filter(({ free, age }) => free && age === 'adult').slice(4, 6) as [Sim, Sim];
  for (const one of [groom, bride]) join(world, one, true);
  Object.assign(Rel.make(world, groom, bride), { v: 90, f: Rel.MET | Rel.ROMANCE | Rel.COUPLE | Rel.ENGAGED });
  // High needs keep the groom from leaving his own wedding to eat or sleep.
  Object.assign(groom.needs!, { hunger: 90, bladder: 90, energy: 90 });
  // Both are put at home without work, so no place or shift holds them back.
  for (const one of [groom, bride]) Object.assign(one, { inside: null, lot: one.home, job: null });
  planParty(world, groom, 'wedding', [groom.id, bride.id]);
  for (let left = 1300; left > 0 && !told('поженились'); left -= 5) game.step(5);
  expect(Rel.statusOf(Rel.make(world, groom, bride))).toBe('spouse');
  // Both go back out and the party is cleared, so the tests after this find the household without
  // them.
  for (const one of [groom, bride]) leave(world, one);
  world.party = null;
});

test('an errand may be about somebody: whoever becomes his friend has done it', () => {
  const { id } = Object.values(OPPS).findLast(({ goal }) => goal[0] === 'friend')!;
  world.opps.offer = { id, sim: hero.id, at: 0, work: 0 };
  accept(world);
  const task = world.opps.active.at(-1)!;
  const one = world.dollhome[task.target]!;
  const rel = Rel.make(world, hero, one);
  // Making the relation may find one that already exists, so it is set to zero to start from
  // strangers.
  rel.v = 0;
  expect([one.free, progressText(world, task)]).toEqual([true, 'пока не друзья']);
  rel.v = Rel.FRIEND;
  stepErrands(world, 1);
  expect(world.opps.active).not.toContain(task);
});

test('every errand that the telephone offers is ended by its deed', () => {
  // The counters are changed in place, through the same object that the hero's wishes hold.
  const { memo } = hero.wish!;
  const open = Object.values(OPPS).filter(({ id, goal: [kind, key, n, place] }) => {
    world.opps.offer = { id, sim: hero.id, at: 0, work: 0 };
    accept(world);
    const task = world.opps.active.at(-1)!;
    // Only the four counted kinds have a record here; friend, visit and deliver get undefined and
    // are handled one by one below.
    const record = { deed: memo.deeds, soc: memo.soc, act: memo.acts, go: memo.go }[kind];
    if (record) record[key] = (record[key] ?? 0) + n;
    if (kind === 'friend') Rel.make(world, hero, world.dollhome[task.target]!).v = Rel.FRIEND;
    if (kind === 'visit') hero.inside = world.lots.find((lot) => lot.id === place) ?? null;
    if (kind === 'deliver') {
      hero.bag = Array.from({ length: n }, () => item(key, key === 'find' ? 'stones0' : 'perch', { v: 2 }));
      deliver(world, hero, id);
    }
    // Gives n hours at once, so a visit that must last n hours is complete in one step.
    stepErrands(world, n * 60);
    // Otherwise the next errand would begin with the hero still inside the last place.
    hero.inside = null;
    return world.opps.active.includes(task);
  });
  expect(open.map(({ title }) => title)).toEqual([]);
});

test('behind every name there is what it names', () => {
  const ads = Object.values(ADS);
  const bases = new Set(Object.values(KINDS).map(({ base }) => base));
  // Collects names from all tables into one list, so a failure shows every gap at once and not
  // just the first.
  const missing = [
    ...ads.flatMap(({ objs }) => objs).filter((base) => !bases.has(base)),
    ...[...ads, ...Object.values(MOODLETS)].map(({ icon }) => icon).filter((icon) => icon && !hasIcon(icon)),
    ...ads
      .flatMap(({ steps }) => steps.map(({ clip }) => clip))
      .concat(Object.values(SOCIALS).flatMap(({ clip, react, miss }) => [clip, react, miss]))
      .filter((clip) => clip && !CLIPS[clip]),
    ...Object.values(WISHES)
      .flatMap(({ traits, likedBy }) => [...traits, ...likedBy])
      .filter((id) => !traitOf(id)),
    ...Object.values(WISHES)
      .filter(({ goal }) => goal.kind === 'act' && !ADS[goal.key])
      .map(({ goal }) => goal.key),
    ...Object.values(OPPS)
      .map(({ goal }) => String(goal[3] ?? ''))
      .filter((place) => place && !PLACES[place]),
  ];
  expect([...new Set(missing)]).toEqual([]);
  // Beyond being defined, each kind has to stand in some house of the town; cars are exempt by
  // their prefix.
  const seen = new Set(world.lots.flatMap(({ house }) => house.items.map(({ kind }) => kind)));
  expect(Object.keys(KINDS).filter((kind) => !seen.has(kind) && !kind.startsWith('car_'))).toEqual([]);
});

test('behind every name there are words, a picture and a sound', () => {
  const named = [ADS, MOODLETS, KINDS, WISHES, SOCIALS, PLACES, CAREERS].flatMap((table) =>
    Object.entries(table as Record<string, { name: string }>).filter(([, { name }]) => !name),
  );
  // Each kind is built plain, switched on and burnt. Too little data or a single number that is
  // not finite in any of the three makes it bare.
  const bare = Object.keys(KINDS).filter((id) =>
    [{}, { on: true }, { burnt: true }].some((variant) => {
      const { data } = buildKind(undefined, id, variant);
      return data.length < 4 * GEO_STRIDE || !data.every(Number.isFinite);
    }),
  );
  const dumb = Object.values(SOCIALS).filter(({ sound }) => sound && !hasSound(sound));
  // A social without a sound is allowed, but one that names a sound must have it. The two asked
  // for by hand are checked whether or not a social names them.
  expect([named, bare, dumb, hasSound('kiss') && hasSound('dial')]).toEqual([[], [], [], true]);
});
