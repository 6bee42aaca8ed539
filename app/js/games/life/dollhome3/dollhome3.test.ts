/*
 * Checks that the tables agree with each other, that the rules keep their measures, and that the
 * window can be played from the title on. The rule tests work on a town raised and settled from
 * fixed seeds; they write needs, bonds, jobs or time straight into it, then call one rule or let
 * the town live in half-minute steps. Most checks collect the offenders in a list and compare it
 * with an empty one, so a failure prints their names. Where a person is moved by hand, his deeds
 * are stopped first, or an old deed could go on from the new place.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { unasked } from '../../../testing/unasked.ts';
import { poolArea } from './acts/hobby.ts';
import { novelHours } from './acts/home.ts';
import { rehearse } from './matches.ts';
import { buildMove } from './play/build.ts';
import { startPlacing } from './play/buy.ts';
import { slotName } from './play/records.ts';
import { ACTS } from './rules/action.ts';
import { decide } from './rules/choice.ts';
import { DAY, HOUR, Rng, TER } from './rules/core.ts';
import { birth, marry, tryForBaby } from './rules/family.ts';
import { startFire } from './rules/fires.ts';
import { Game, type Household } from './rules/game.ts';
import { wordGossip } from './rules/gossip.ts';
import { inviteOver, startParty } from './rules/guests.ts';
import { kill, plantsDaily, relDecay } from './rules/life.ts';
import { makeRoom } from './rules/manners.ts';
import { mayLove, moveInto, newHousehold, randomSim } from './rules/people.ts';
import { fromSave, isSavedGame, serialize } from './rules/saves.ts';
import { settle } from './rules/settle.ts';
import { type Memory, Sim } from './rules/sim.ts';
import { buildTown, type Town } from './rules/town.ts';
import { lacks } from './rules/upkeep.ts';
import { bought, checkLTW, gainSkill, heard } from './rules/wishes.ts';
import { hire, promote, sell } from './rules/work.ts';
import { adjTiles } from './rules/world.ts';
import { GOSSIP } from './tables/gossip.ts';
import { MOODS } from './tables/moods.ts';
import { OBJECTS, shapeless } from './tables/objects.ts';
import { COLLECT, PLANTS, RECIPES, SKILL_CHALLENGES, SKILL_KEYS } from './tables/skills.ts';
import { SOCIALS } from './tables/socials.ts';
import { PLACES, SEASIDE } from './tables/town.ts';
import { TRAITS } from './tables/traits.ts';
import { LTW, OPPORTUNITIES, REWARDS, WISHES } from './tables/wishes.ts';
import { UI } from './ui.ts';
import { effects } from './view/audio.ts';
import { iconNames } from './view/icons.ts';
import { Lightning } from './view/lightning.ts';
import { moves } from './view/poses.ts';

/**
 * buildTown is a generator that works in portions. The town is its return value, which a for...of
 * loop would throw away, so the steps are taken by hand until done.
 */
const raise = (): Town => {
  const work = buildTown();
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
};
/**
 * Advances in steps of half a minute, so live(game, 1) makes two steps. A remainder smaller than a
 * step still costs a whole one: 0.7 minutes become 1.
 */
const live = (game: Game, minutes: number) => {
  for (let left = minutes; left > 0; left -= 0.5) game.step(0.5);
};
/**
 * Gives the first match in the order of dollhome. The exclamation mark merely quiets the type
 * checker: an unknown name gives undefined, and the test breaks later, where the person is used.
 */
const personIn = (game: Game, first: string): Sim => [...game.dollhome.values()].find((sim) => sim.first === first)!;

describe('the tables', () => {
  test('name only what there is', () => {
    expect(shapeless()).toEqual([]);
    const deeds = Object.values(OBJECTS).flatMap(({ acts }) => acts);
    expect(deeds.filter((key) => !ACTS[key])).toEqual([]);
    const liked = Object.values(TRAITS).flatMap(({ likes }) => likes);
    expect(liked.filter((key) => !ACTS[key])).toEqual([]);
    // An entry without an icon counts as m_hand, so that fallback has to be among the drawn icons
    // as well.
    const icons = [MOODS, SOCIALS, REWARDS, WISHES, ACTS].flatMap((table) =>
      Object.values(table as Record<string, { icon?: string }>).map(({ icon }) => icon ?? 'm_hand'),
    );
    expect(icons.filter((icon) => !iconNames.includes(icon))).toEqual([]);
    const shown = [...Object.values(TRAITS).map(({ quirk }) => quirk.anim)];
    expect(shown.filter((anim) => !moves[anim])).toEqual([]);
    const against = Object.values(TRAITS).flatMap(({ conflicts }) => conflicts);
    expect(against.filter((key) => !TRAITS[key])).toEqual([]);
  });

  test('gossip is about deeds that there are, and knows whose they are', () => {
    // Events that may be gossiped about although no act has their key. Splitting into words makes
    // the comparison exact; searching the string itself would also let a fragment such as "fire"
    // pass.
    const news =
      'affair romance jilted quarrel married birth enemy friend fired promoted hired skip fire_out cook fish novel';
    expect(Object.keys(GOSSIP).filter((key) => !ACTS[key] && !news.split(' ').includes(key))).toEqual([]);
    // A woman as the first person and a man as the second, so that a mix-up of whose gender
    // chooses the ending becomes visible.
    const [her, him] = [
      new Sim({ first: 'Вера', last: 'Кот', gender: 'f' }),
      new Sim({ first: 'Ян', last: 'Кот', gender: 'm' }),
    ];
    const said = Object.values(GOSSIP).flatMap(({ lines }) => lines.map((line) => wordGossip(line, her, him)));
    // Any bracket, brace or bar left in a line means that a part of its template was not filled
    // in.
    expect(said.filter((line) => /[[\]{}<>|]/.test(line))).toEqual([]);
    // Square brackets follow the gender of a, angle brackets that of b; the man's form stands
    // first. Here a is a woman and takes the second form, b is a man and takes the first.
    expect(wordGossip('{a} [пришёл|пришла], {b} <молчал|молчала>', her, him)).toBe('Вера Кот пришла, Ян Кот молчал');
  });

  test('wish only for deeds, things and places that there are', () => {
    const shop = Object.keys(OBJECTS).filter((key) => !OBJECTS[key]!.hidden && !OBJECTS[key]!.build);
    const places = [...Object.values(PLACES), ...SEASIDE].map(({ key }) => key as string);
    // How to look up the part after the colon, for each kind of match that names something. A
    // purchase is compared by its beginning, so buy:tv would be satisfied by tv_big.
    const there: Readonly<Record<string, (what: string) => boolean>> = {
      do: (what) => ACTS[what] !== undefined,
      social: (what) => SOCIALS[what] !== undefined,
      cook: (what) => what === 'great' || RECIPES[what] !== undefined,
      buy: (what) => shop.some((key) => key.startsWith(what)),
      visit: (what) => places.includes(what),
    };
    const asked = [WISHES, OPPORTUNITIES].flatMap((table) => Object.values(table).map(({ match }) => match));
    const missing = asked.filter((match) => {
      const [kind = '', what] = match.split(':');
      // Compared with false on purpose: a kind that is not in the table gives undefined and
      // passes, and so does a match with nothing after its colon.
      return what && there[kind]?.(what) === false;
    });
    expect(missing).toEqual([]);
  });

  // These are lower bounds, so tables may grow freely; taking entries out can bring one below its
  // number.
  test('are as large as the town is told to be', () => {
    const size = (table: object) => Object.keys(table).length;
    expect(size(OBJECTS)).toBeGreaterThanOrEqual(240);
    expect(size(TRAITS)).toBeGreaterThanOrEqual(45);
    expect(size(MOODS)).toBeGreaterThanOrEqual(90);
    expect(size(SOCIALS)).toBeGreaterThanOrEqual(70);
    expect(size(WISHES)).toBeGreaterThanOrEqual(110);
    expect(size(LTW)).toBeGreaterThanOrEqual(25);
    expect(size(OPPORTUNITIES)).toBeGreaterThanOrEqual(40);
    expect(size(moves)).toBeGreaterThanOrEqual(90);
  });
});

describe('the rules', () => {
  let game: Game;
  // A new town for each test, since they place things, kill people and move the clock. Both
  // sources of chance are fixed, so a failure can be repeated.
  beforeEach(() => {
    game = settle({ town: raise(), seed: 4, luck: mulberry32(8) });
  });

  test('friends who do not meet drift apart, friendly ones more slowly', () => {
    const all = [...game.dollhome.values()].filter(({ isGrown }) => isGrown);
    const plain = all.filter((sim) => !sim.has('friendly'));
    // Both partners come from households other than that of a, and a himself is not friendly, so
    // the trait of the other one alone makes the difference.
    const [a, b] = [plain[0]!, plain.find(({ hh }) => hh !== plain[0]!.hh)!];
    const kind = all.find((sim) => sim.has('friendly') && sim.hh !== a.hh)!;
    for (const other of [b, kind])
      Object.assign(game.bonds.of(a, other), { met: true, v: 21, last: game.t - 2 * DAY - 1 });
    relDecay(game);
    // One run of relDecay takes 1.5 from the plain bond, 21 to 19.5, and half as much, 0.75, from
    // the one with a friendly person.
    expect([game.bonds.of(a, b).v, game.bonds.of(a, kind).v]).toEqual([19.5, 20.25]);
  });

  test('who is not free to choose still sleeps before he eats', () => {
    const sim = personIn(game, 'Аркадий');
    game.opts.autonomy = 'off';
    sim.npc = false;
    // Hunger is deliberately the lower of the two, -90 against -85. A choice by the lowest need
    // would send him to eat, so this holds the order of the rules and not of the numbers.
    Object.assign(sim.needs, { energy: -85, hunger: -90, bladder: 50 });
    expect(decide(game, sim)?.key).toBe('sleep');
  });

  test('a novel, a garden and a pool keep their measures', () => {
    const sim = new Sim({ skills: { writing: { lvl: 12, xp: 0 } } });
    expect(novelHours(sim, 1)).toBe(5);
    const { world } = game;
    // The test on floorAt keeps the bed of tomatoes on open ground, outside any house.
    const [x, y] = world.nearestWalkable(50, 70, 9, (tx, ty) => !world.floorAt(tx, ty))!;
    const plot = (weeds: number) =>
      world.placeObject('plant_garden', x, y, 0, { st: { p: 'tomato', water: 70, weeds, growth: 0, dry: 0 } });
    // The two plots differ in nothing but their weeds, and both begin with no growth, so the ratio
    // below compares a single day.
    const [wild, neat] = [plot(45), plot(0)];
    plantsDaily(game);
    // A day costs 40 of water, 70 to 30, and adds 15 weeds, 45 to 60. The weedy plot grows at 0.6
    // of the speed of the neat one.
    expect([wild.st.water, wild.st.weeds]).toEqual([30, 60]);
    expect(Number(wild.st.growth) / Number(neat.st.growth)).toBeCloseTo(0.6);
    // Digs a rectangle 25 tiles wide and 20 deep, from 20, 60 to 44, 79, which makes 500 tiles.
    // Starting inside it, poolArea has to stop at 400.
    for (let at = 0; at < 500; at++) world.terrain[world.idx(20 + (at % 25), 60 + Math.floor(at / 25))] = TER.pool;
    expect(poolArea(world, 25, 65)).toHaveLength(400);
  });

  test('romance is for grown-ups, and never within a family', () => {
    // Pairs up the members of each household; comparing the ids keeps a pair from appearing twice
    // and anybody from being paired with himself.
    const couples = [...game.households.values()].flatMap((hh) => {
      const members = game.members(hh);
      return members.flatMap((a) =>
        members
          .filter((b) => a.id < b.id && mayLove(game, a, b))
          .map((b) => ({ hh: hh.key, flags: game.bonds.of(a, b).flags, isGrown: a.isGrown && b.isGrown })),
      );
    });
    // Whoever mayLove lets through must be grown, and under one roof also steady. The household
    // hmel is excused from being steady, but not from being grown.
    expect(couples.filter(({ hh, flags, isGrown }) => !isGrown || (hh !== 'hmel' && !flags.steady))).toEqual([]);
    // Guards the line above: if mayLove refused everybody, the list would be empty and the check
    // would pass without having tested a pair.
    expect(couples.length).toBeGreaterThan(10);
  });

  test('every house can be lived in, but the one into which somebody has just moved', () => {
    const poor = [...game.households.values()].filter((hh) => lacks(game, hh)).map(({ key }) => key);
    expect(poor).toEqual(['snegir']);
  });

  test('a day of eighteen families: sounds and scripts are all there, and loaded people go on', () => {
    const heard = new Set<string>();
    game.hooks.sound = (name) => heard.add(name);
    live(game, 9 * HOUR);
    // What neighbours have told they do not tell again.
    game.told.push('romance');
    // Going through JSON text proves that the save is plain data: a Map or a Set would not survive
    // the journey.
    const saved: unknown = JSON.parse(JSON.stringify(serialize(game)));
    expect(isSavedGame(saved)).toBe(true);
    // Narrows the type for fromSave. At run time the expectation above has already stopped the
    // test.
    if (!isSavedGame(saved)) return;
    // The save is laid over a newly raised town, so that nothing can be shared with the game that
    // was saved.
    const again = fromSave(raise(), saved, { seed: 4 });
    expect(again.told).toEqual(['romance']);
    // Whole hours worked by those who are at work now; people off shift are left out.
    const shifts = (one: Game) =>
      [...one.dollhome.values()].flatMap(({ job }) => (job?.inShift ? [Math.floor((job.worked ?? 0) / 60)] : []));
    const hours = shifts(game);
    // Somebody must have at least four full hours behind him, or a save that loses the hours
    // worked would go unnoticed.
    expect(Math.max(...hours)).toBeGreaterThan(3);
    // A key that ends in _join becomes an empty string here, and the comparison skips people whose
    // deed before saving is empty. Hunger is not compared; it stands there to be printed with a
    // failure.
    const doing = (one: Game) =>
      [...one.dollhome.values()]
        .filter(({ svc }) => !svc)
        .map((sim) => [sim.name, sim.queue[0]?.key.replace(/.*_join$/, ''), Math.round(sim.needs.hunger)]);
    const [before, after] = [doing(game), doing(again)];
    // Matches people by position, so both games must list them in the same order.
    expect(after.filter(([, key], at) => before[at]![1] && key !== before[at]![1])).toEqual([]);
    live(again, 1);
    // A minute after loading, the hours are still those from before: the shift goes on and does
    // not begin anew.
    expect(shifts(again)).toEqual(hours);
    const asleep = () => {
      const all = [...again.dollhome.values()].filter(({ svc, isBaby }) => !svc && !isBaby);
      return all.filter(({ sleeping }) => sleeping).length / all.length;
    };
    live(again, 3 * HOUR);
    expect(asleep()).toBeLessThan(0.1); // Eight in the evening belongs to everybody.
    // Six hours after eight in the evening it is two at night; the next six lead to the morning.
    live(again, 6 * HOUR);
    expect(asleep()).toBeGreaterThan(0.8);
    live(again, 6 * HOUR);
    expect([...game.troubles, ...again.troubles]).toEqual([]);
    // The hook hangs on the first game alone, so these are the sounds of its nine hours. Babble
    // needs no entry in effects.
    expect([...heard].filter((name) => name !== 'babble' && !effects[name])).toEqual([]);
    const starved = [...again.dollhome.values()].filter(({ needs }) => needs.hunger < -80);
    expect(starved.map(({ name }) => name)).toEqual([]);
  });

  test('a family moves in, marries, has a child, puts out a fire, is promoted and sees a dream come true', () => {
    const rng = new Rng(5);
    const pair = [
      randomSim(rng, { gender: 'f', age: 'ya', traits: ['brave'] }),
      randomSim(rng, { gender: 'm', age: 'ya', traits: ['brave'] }),
    ];
    const hh = newHousehold(game, 'Проба', pair);
    // The price has to be below the family's funds, or moveInto could not be expected to succeed.
    const cheap = game.lots.find(({ zone, price }) => zone === 'sale' && price < hh.funds)!;
    expect(moveInto(game, hh, cheap.id)).toBe(true);
    const [her, him] = game.members(hh) as [Sim, Sim];
    game.activeHH = hh.id;
    game.sel = her.id;
    const told: string[] = [];
    // Keeps the kinds of the notices, for the check at the end; a notice without a kind is passed
    // over.
    game.hooks.notify = ({ kind }) => void (kind && told.push(kind));
    // Writes the courtship straight into the bond, up to the engagement, so that marry finds a
    // couple that is ready.
    Object.assign(game.bonds.of(her, him), {
      met: true,
      v: 90,
      flags: { romance: true, kissed: true, steady: true, engaged: true },
    });
    marry(game, her, him);
    // The label tells what the second person is to the first: he is her husband.
    expect(game.bonds.label(her, him)).toBe('Муж');
    // A child is a matter of chance, hence up to 40 tries, ended by the first success.
    for (let night = 0; night < 40 && !her.preg; night++) tryForBaby(game, her, him);
    birth(game, her);
    const [baby] = game.members(hh).filter(({ isBaby }) => isBaby);
    // The order counts: the mother's id comes first, then the father's.
    expect(baby?.parents).toEqual([her.id, him.id]);
    // The fire starts on the tile on which he stands, and the couple, both brave, have four hours
    // to get rid of it.
    startFire(game, Math.floor(him.x), Math.floor(him.y), him);
    live(game, 4 * HOUR);
    expect(game.fires).toEqual([]);
    him.dead || (him.job = { c: 'medicine', lvl: 1, branch: '', perf: 99, inShift: false, startT: 0, doneDay: -1 });
    promote(game, him);
    expect(him.job?.lvl).toBe(2);
    her.ltw = 'chef';
    her.job = { c: 'culinary', lvl: 6, branch: '', perf: 0, inShift: false, startT: 0, doneDay: -1 };
    her.skills.cooking = { lvl: 10, xp: 0 };
    checkLTW(game, her);
    // Asks merely that these three kinds be among the notices; others may come between them, in
    // whatever order.
    expect(told).toEqual(expect.arrayContaining(['fire', 'promotion', 'ltw']));
    expect(game.troubles).toEqual([]);
  });

  test('every dream of a life comes true by its deed', () => {
    const sim = personIn(game, 'Павел');
    const hh = game.hh(sim)!;
    Object.assign(game, { activeHH: hh.id, sel: sim.id });
    const others = [...game.dollhome.values()].filter((one) => one !== sim);
    const count = (stats: readonly string[]) => {
      for (const stat of stats) sim.count(stat);
    };
    // For each kind of goal, the way to reach it. Careers and skills go through hire, promote and
    // gainSkill, so those rules are tested along with the dream; the rest is written into the
    // state from which checkLTW reads.
    const deeds: Readonly<Record<string, (what: string, n: number) => void>> = {
      job: (career) => {
        hire(game, sim, career);
        for (let step = 0; step < 12; step++) promote(game, sim);
      },
      skill: (skill) => {
        for (let hour = 0; hour < 40; hour++) gainSkill(game, sim, skill, 1e4);
      },
      stat: (stat, n) => count(Array.from({ length: n }, () => stat)),
      funds: (_, n) => {
        hh.funds = n;
      },
      value: (_, n) => {
        const { x, y } = game.lots[hh.lot]!;
        // Adds up catalogue prices until the sum reaches n, so the last piano may carry it over.
        for (let sum = 0; sum < n; sum += OBJECTS.piano_grand!.price)
          game.world.placeObject('piano_grand', x + 2, y + 2);
      },
      finds: (_, n) =>
        count(
          Object.keys(COLLECT)
            .slice(0, n)
            .map((id) => `found_${id}`),
        ),
      grown: (_, n) =>
        count(
          Object.keys(PLANTS)
            .slice(0, n)
            .map((id) => `grown_${id}`),
        ),
      children: (_, n) => {
        for (const one of others.slice(0, n)) one.parents = [sim.id];
      },
      // What sim knows of somebody is kept in their common bond under the id of sim, the one who
      // knows.
      known: () => {
        for (const one of others) game.bonds.of(sim, one).known[sim.id] = [...one.traits];
      },
      skills6: (_, n) => {
        for (const skill of SKILL_KEYS.slice(0, n)) sim.skills[skill] = { lvl: 6, xp: 0 };
      },
    };
    const open = Object.keys(LTW).filter((key) => {
      // Flags, stats and skills are emptied for each dream, so that a count or a finished mark
      // from the one before cannot make it come true.
      Object.assign(sim, { ltw: key, flags: {}, stats: {}, skills: {} });
      for (const [what, n] of LTW[key]!.goal) {
        const [kind = '', of = ''] = what.split(':');
        // A goal of the kind count is looked up by its second part: count:grown would run
        // deeds.grown, while skill:cooking runs deeds.skill with cooking.
        deeds[kind === 'count' ? of : kind]?.(of, n);
      }
      checkLTW(game, sim);
      return !sim.flags.ltwDone;
    });
    expect(open).toEqual([]);
  });

  test('every errand and every wish ends with the deed that it asks for', () => {
    const sim = personIn(game, 'Павел');
    Object.assign(game, { activeHH: sim.hh, sel: sim.id });
    /** What is noted of a deed, for each kind of them. */
    const noted = (match: string): Memory => {
      const [k = '', what = ''] = match.split(':');
      const isGreat = what === 'great';
      // Puts the same word into each field that a match might look at, so one memory serves every
      // kind. Quality is 5 for great and 2 otherwise.
      return {
        k,
        t: game.t,
        what,
        state: what,
        event: what,
        lot: what,
        type: what,
        grade: what,
        who: 5,
        recipe: what,
        q: isGreat ? 5 : 2,
        good: true,
        big: true,
        level: 3,
        skill: what,
      };
    };
    // One errand at a time, with an hour left, so that it can disappear from the list by being
    // fulfilled and not by running out.
    const open = Object.entries(OPPORTUNITIES).filter(([k, { match }]) => {
      sim.opps = [{ k, until: game.t + 60 }];
      heard(game, sim, noted(match));
      return sim.opps.length > 0;
    });
    const vain = Object.entries(WISHES).filter(([k, { match }]) => {
      // The wish is about person 5, the same number that the memory has in who; with another
      // number a wish about a certain person would stay open.
      sim.wishes = [{ k, p: { who: 5 }, key: k, until: game.t + 60, lh: 1 }];
      heard(game, sim, noted(match));
      return sim.wishes.length > 0;
    });
    expect([...open, ...vain].map(([k]) => k)).toEqual([]);
    // And each kind of deed is noted by a rule.
    const rules = Object.values(
      import.meta.glob<string>('./{acts,rules}/*.ts', { query: '?raw', import: 'default', eager: true }),
    ).join();
    const kinds = [OPPORTUNITIES, WISHES].flatMap((table) =>
      Object.values(table).map(({ match }) => match.split(':')[0]),
    );
    // Searches the sources as text. A deed has to be noted as an object literal that begins with k
    // in single quotes; written with another field first, it would be reported here although the
    // game works.
    expect([...new Set(kinds)].filter((kind) => !rules.includes(`{ k: '${kind}'`))).toEqual([]);
  });

  test('what one has made is sold, what is bought was wished for, and both are paid once', () => {
    const sim = personIn(game, 'Аркадий');
    const hh = game.hh(sim)!;
    Object.assign(game, { activeHH: hh.id, sel: sim.id });
    const promised = (k: string) => ({ k, p: {}, key: k, until: game.t + 60, lh: 100 });
    sim.wishes = ['sell_paint', 'buy_tv', 'call'].map(promised);
    const picture = { k: 'painting', name: 'Чайка', value: 90 };
    // A picture, a found piece of amber and homework: two things that can be sold and one that
    // stays in the bag.
    sim.inv = [picture, { k: 'collect', c: 'amber' }, { k: 'homework' }];
    const before = hh.funds;
    sell(game, sim, () => true);
    bought(game, ['tv_big']);
    // The funds rise by 150, to which the picture's value of 90 belongs. One thing is left, and
    // one painting is counted as sold.
    expect([hh.funds - before, sim.inv.length, sim.stats.paintingsSold]).toEqual([150, 1, 1]);
    // Selling fulfils sell_paint and the new television fulfils buy_tv; the wish to call has
    // nothing to do with either and must survive.
    expect(sim.wishes.map(({ k }) => k)).toEqual(['call']);
  });

  test('a house whose family is gone can be had, and the last one dies with or without a flower', () => {
    const [gone, ours] = ['Аркадий', 'Павел'].map((first) => game.hh(personIn(game, first))!) as [Household, Household];
    Object.assign(game, { activeHH: ours.id, sel: ours.members[0] });
    const asked: string[] = [];
    game.hooks.dialog = (kind) => void asked.push(kind);
    const { lot } = gone;
    for (const sim of game.members(gone)) kill(game, sim, 'old');
    const graves = [...game.world.objects.values()].filter(({ t, st }) => t === 'tombstone' && st.sim !== undefined);
    // Each stone needs a year of the twentieth century and words without a bar, which would be a
    // choice of forms left open.
    expect(graves.map(({ st }) => `${st.year} ${st.words}`).filter((said) => !/^19\d\d [^|]+$/.test(said))).toEqual([]);
    // A copy, so that loading cannot change the objects of the running game. The house must be for
    // sale in both.
    const again = fromSave(raise(), structuredClone(serialize(game)));
    for (const one of [game, again]) expect(one.lots[lot]).toMatchObject({ zone: 'sale', hh: null });
    ours.funds = 1e6;
    expect(moveInto(game, ours, lot)).toBe(true);
    expect(game.lots[lot]!.zone).toBe('home');
    const [last, ...others] = game.members(ours) as [Sim, ...Sim[]];
    for (const sim of others) kill(game, sim, 'old');
    last.inv.push({ k: 'harvest', p: 'deathflower' });
    kill(game, last, 'old');
    // Up to here somebody with the flower was still among them, so the end of the game must not
    // have been announced.
    expect(asked).toEqual([]);
    // The flower needs some time of the town's clock. Afterwards he is alive, and the second death
    // finds him without one.
    live(game, 20);
    expect([last.dead, game.troubles]).toEqual([false, []]);
    kill(game, last, 'old');
    expect(asked).toEqual(['gameover']);
  });

  test('whoever works at night comes in the morning, and not while he works', () => {
    const [host, guest] = [personIn(game, 'Павел'), personIn(game, 'Аркадий')];
    Object.assign(game.bonds.of(host, guest), { met: true, v: 100 });
    // Replaces chance by a fixed number, so that the two answers below can differ by the hour
    // alone.
    game.rng.range = () => 90;
    const day = Math.floor(game.t / DAY);
    hire(game, guest, 'law');
    Object.assign(guest.job!, { lvl: 9, branch: 'detective' }); // From six in the evening to midnight.
    // Undoes what an earlier invitation has left behind before setting the clock, so the second
    // call starts as the first did.
    const comes = (hour: number) => {
      game.agenda.hardStop(guest);
      Object.assign(guest, { visitor: null, sleeping: false });
      game.t = day * DAY + hour * HOUR;
      return inviteOver(game, host, guest);
    };
    // Ten in the morning lies outside his shift; nine in the evening lies between six and
    // midnight.
    expect([comes(10), comes(21)]).toEqual([true, false]);
  });

  test('a party begins when somebody comes, and not with nobody', () => {
    const [host, guest] = [personIn(game, 'Павел'), personIn(game, 'Аркадий')];
    game.rng.range = () => 0;
    game.t = Math.floor(game.t / DAY) * DAY + 12 * HOUR;
    const begins = () => {
      startParty(game, host);
      return !!game.hh(host)!.party;
    };
    // With nobody known to the host there is nobody to ask. One acquaintance, awake and without a
    // job, is then enough.
    for (const other of game.dollhome.values()) if (other !== host) game.bonds.of(host, other).met = false;
    const alone = begins();
    game.bonds.of(host, guest).met = true;
    Object.assign(guest, { sleeping: false, job: null });
    expect([alone, begins()]).toEqual([false, true]);
  });

  test('a save is called after the family, and tells where it lives', () => {
    const hh = game.hh(personIn(game, 'Аркадий'))!;
    // Only the game is handed over in place of a whole window, so slotName may read nothing else
    // of it here. Its lines are the family, the house and the people.
    const name = () => slotName({ game } as UI).split('\n');
    expect(name()[0]).toBe('Без семьи');
    game.activeHH = hh.id;
    expect(name()[0]).toBe(`Семья ${hh.name}`);
    expect(name()[1]).toContain(game.lots[hh.lot]!.name);
    expect(name()[2]).toContain('Аркадий');
  });

  test('a guest is let in, and nobody stays where somebody else washes', () => {
    const saturday = settle({ town: raise(), seed: 3, t: 5 * DAY + 10 * HOUR });
    const host = [...saturday.households.values()].find(({ key }) => key === 'korzh')!;
    const [guest, bather] = [personIn(saturday, 'Павел'), saturday.members(host).find(({ isGrown }) => isGrown)!];
    Object.assign(saturday, { activeHH: guest.hh, sel: guest.id });
    const lot = saturday.lots[host.lot]!;
    // The order matters: stop the old deed, stand at the curb, and only then set out, so that the
    // visit is the first thing in the queue.
    saturday.agenda.hardStop(guest);
    saturday.putAt(guest, lot.curb[0], lot.curb[1]);
    saturday.agenda.queue(guest, 'visit_lot', lot, { user: true });
    live(saturday, 45);
    expect(guest.visitor).toMatchObject({ lot: lot.id, waiting: false });
    expect(saturday.world.indoor(Math.floor(guest.x), Math.floor(guest.y))).toBe(true);
    const [shower] = saturday.world.objectsInLot(lot.id, ({ t }) => t.startsWith('shower') || t.startsWith('bathtub'));
    const [x, y, lv = 0] = adjTiles(saturday.world, shower!)[0]!;
    // Both stand on the same tile beside the shower or bath, the worst case: the guest has to
    // leave the room before the washing begins.
    for (const sim of [guest, bather]) {
      saturday.agenda.hardStop(sim);
      saturday.putAt(sim, x, y, lv);
    }
    bather.needs.hygiene = -50;
    saturday.agenda.queue(bather, OBJECTS[shower!.t]!.acts.find((key) => key.startsWith('take_'))!, shower!, {
      user: true,
    });
    live(saturday, 8);
    const roomOf = (sim: Sim) => saturday.world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
    // Eight minutes later the bather is washing, and the guest is in another room.
    expect([bather.censor, roomOf(guest) === roomOf(bather)]).toEqual([true, false]);
  });

  test('whoever makes room for somebody does not step into the furniture', () => {
    const { world } = game;
    const pair = [personIn(game, 'Павел'), personIn(game, 'Аркадий')] as const;
    for (const sim of pair) game.agenda.hardStop(sim);
    const shutIn: string[] = [];
    for (const ob of world.objects.values()) {
      if (!ob.t.startsWith('counter')) continue;
      for (const [x, y, lv = 0] of adjTiles(world, ob)) {
        // Two people on one tile are what makeRoom has to resolve. The tiles beside counters are
        // tried because a step aside could easily end in the furniture there.
        for (const sim of pair) game.putAt(sim, x, y, lv);
        makeRoom(game, pair[0]);
        for (const sim of pair) {
          const { aside } = sim;
          if (aside && !world.walkable(Math.floor(aside.x), Math.floor(aside.y), lv))
            shutIn.push(`${ob.t} at ${x}, ${y}`);
          // Cleared before the next tile, or an old step aside would be judged again there.
          sim.aside = null;
        }
      }
    }
    expect(shutIn).toEqual([]);
  });

  test('whoever waits at a door makes room without going in', () => {
    const [host, guest] = [personIn(game, 'Павел'), personIn(game, 'Аркадий')];
    for (const sim of [host, guest]) game.agenda.hardStop(sim);
    const wentIn = game.lots.filter(({ id, entrance: [x, y] }) => {
      for (const sim of [host, guest]) game.putAt(sim, x, y);
      guest.visitor = { lot: id, until: game.t + 300, waiting: true };
      makeRoom(game, host);
      const { aside } = guest;
      // The target was taken out above, so both can be reset before it is judged. No step aside at
      // all is fine, too.
      for (const sim of [host, guest]) Object.assign(sim, { aside: null, visitor: null });
      // A room number above zero is indoors, where a guest who is still waiting must not end up.
      return aside && game.world.roomAt(Math.floor(aside.x), Math.floor(aside.y)) > 0;
    });
    expect(wentIn.map(({ name }) => name)).toEqual([]);
  });

  test('whatever can be used is used', () => {
    // Made without settle, and with autonomy off, so that people do not choose deeds of their own
    // while things are tried out.
    const lonely = new Game({ town: raise(), seed: 2, t: DAY, opts: { autonomy: 'off' } });
    expect(rehearse(lonely)).toEqual([]);
  });
});

describe('on the page', () => {
  test('one gets from the title into life, buys a bed, and leaves nothing behind', () => {
    const opened = openGame(UI, { width: 640, height: 440 });
    const { game: ui, run, press, end } = opened;
    // Gives the loading at most 300 runs of 0.1, so a start that hangs fails at the next line
    // instead of looping for ever.
    for (let tries = 0; ui.mode === 'boot' && tries < 300; tries++) run(0.1);
    expect(ui.mode).toBe('menu');
    press('Enter');
    expect(ui.state).toBe('play');
    const { game } = ui;
    run(0.5);
    expect(game.t % DAY).toBeGreaterThan(9.5 * HOUR);
    press('KeyB');
    const home = game.lots[game.active!.lot]!;
    const funds = game.active!.funds;
    startPlacing(ui, 'bed_cot');
    const { world } = game;
    const free = adjTiles(world, world.objectsInLot(home.id, ({ t }) => t.startsWith('table'))[0]!)[0]!;
    const at = ui.renderer.cam.toScreen(free[0] + 0.5, free[1] + 0.5);
    // The camera counts in its own pixels and buildMove in those of the frame, so the point is
    // scaled by the ratio of their widths.
    const k = ui.frame.width / ui.renderer.cam.w;
    buildMove(ui, at.x * k, at.y * k);
    expect(ui.building.work?.hover?.kind).toBe('place');
    // The bed has only hovered over a free tile, so leaving must bring back the funds seen before.
    press('Escape', 'Escape');
    expect([ui.pursuit, game.active!.funds]).toEqual(['live', funds]);
    press('F1', 'Escape', 'Escape');
    expect(ui.isPaused).toBe(true);
    end();
  });
});

test('lightning rises and falls once for a strike, and not in every hour that flies past', () => {
  // Makes a new object at each call. That is the point of the test: the same strike seen again
  // must be told from another one.
  const strike = () => [{ kind: 'lightning', x: 0, y: 0, z: 0, t: 0, until: 1 }];
  const flashes = (effects: () => ReturnType<typeof strike>) => {
    const lightning = new Lightning();
    const light = Array.from({ length: 600 }, () => lightning.step(1 / 60, effects()));
    // Counts the frames in which light follows darkness. Before the first frame there is
    // undefined, which is not above zero, so a flash at once is counted as well.
    return light.filter((now, at) => now > 0 && !(light[at - 1]! > 0)).length;
  };
  const standsStill = strike();
  // Over 600 frames, ten seconds, one lasting strike flashes once. A new strike in each frame
  // gives 7 flashes and not 600.
  expect([flashes(() => standsStill), flashes(strike)]).toEqual([1, 7]);
});

test('every reward, trait and mood is asked for or given by a rule, and every challenge is counted', () => {
  // The tables that define moods and traits are left out, or each key would be found in its own
  // definition. So are the families: a trait must be mentioned somewhere besides them.
  const rules = import.meta.glob<string>(
    ['./{acts,play,rules,tables}/**/*.ts', '!./tables/{families,moods,traits}.ts'],
    { query: '?raw', import: 'default', eager: true },
  );
  // Rewards that hand over an item or an object are excused, since no rule has to ask for them by
  // name.
  const rewards = Object.keys(REWARDS).filter((id) => !REWARDS[id]!.item && !REWARDS[id]!.obj);
  const counted = Object.values(SKILL_CHALLENGES).map(({ stat }) => stat);
  expect(unasked([...rewards, ...Object.keys(TRAITS), ...Object.keys(MOODS), ...counted], rules)).toEqual([]);
});
