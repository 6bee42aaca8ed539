/*
 * Checks that wishes come true, and that skill challenges count, through choices a player could
 * make in the menus. A bot resets one member of the family, gives him a single promised wish,
 * picks menu options and lets only him live until the promise is gone. The goal's kind and key
 * decide which deed is tried, with a table for deeds that need preparation. All tests share one
 * world built when the module loads, so what one test leaves behind is there for the next.
 */
import { expect, test } from 'vitest';
import { step as act } from './rules/acts.ts';
import type { Option } from './rules/econ.ts';
import { item as thing } from './rules/econ.ts';
import { ignite, kitchenOf } from './rules/food.ts';
import { Game, STARTS } from './rules/game.ts';
import { spots, stepSpots } from './rules/garden.ts';
import { menu, type Target, take } from './rules/menus.ts';
import { luck } from './rules/opps.ts';
import { COUPLE, ENGAGED, listOf, MET, make, SPOUSE } from './rules/rel.ts';
import { sendBurglar } from './rules/services.ts';
import { atRest, step as move } from './rules/sim.ts';
import { check, socialStats } from './rules/skills.ts';
import { planParty, stepParty } from './rules/social.ts';
import { statOf } from './rules/stats.ts';
import { create, finishNow, syncLevels } from './rules/town.ts';
import { type Item, isOpen, type Lot, nowOf, type Sim } from './rules/types.ts';
import { addPuddle, breakItem, giveBack, upkeepOf } from './rules/upkeep.ts';
import { counter, step as stepWishes, usable } from './rules/wishes.ts';
import { ADS } from './tables/ads.ts';
import { FINDS, FISH, RECIPES } from './tables/hobbies.ts';
import { KINDS } from './tables/objects.ts';
import { SKILL_CHALLENGES } from './tables/skills.ts';
import { SOCIALS } from './tables/socials.ts';
import { WISHES } from './tables/wishes.ts';

type Wish = (typeof WISHES)[string];

const game = new Game(finishNow(create(11)));
game.start(STARTS[0].family, 9000);
game.step(2);
const { world } = game;
const home = world.family[0]!.home!;
/**
 * Copied before anybody moves, in the order of the family, so that promise can put each sim back
 * where he began.
 */
const start = structuredClone(world.family.map(({ x, y, z }) => ({ x, y, z })));

/** Everything that stands in a ring of choices, with what opens behind it. */
const flat = (options: readonly Option[]): Option[] => options.flatMap((one) => [one, ...flat(one.section ?? [])]);

/**
 * The relation's f is a set of bits, so one flag is tested with a mask.
 */
const isMarried = (sim: Sim): boolean => listOf(world, sim).some(({ f }) => f & SPOUSE);

/** Somebody who does nothing but what a player can choose for him. */
class Bot {
  /**
   * Set by promise; the other methods rely on it, so promise or isMasterUntil has to come first.
   */
  sim!: Sim;
  private isDone = () => false;

  promise(wish: Wish): void {
    // A wish that ends with childhood or youth goes to the third of the family, any other to the
    // first.
    const isYoung = ['child', 'teen'].includes(wish.max);
    this.sim = world.family[isYoung ? 2 : 0]!;
    const at = world.family.indexOf(this.sim);
    const ad = ADS[wish.goal.key];
    // Later entries win: the rest state comes first, then the starting place, then an empty queue
    // and bag. Methods that use bag index 0 depend on that empty bag.
    Object.assign(this.sim, { ...atRest(), ...start[at], floor: 0, lot: home, act: null, queue: [], bag: [] });
    // The trait the wish asks for, else one its action asks for, so that the option is not
    // withheld for lack of it.
    this.sim.traits = [wish.traits[0] ?? ad?.traits[0] ?? 'lucky'];
    if (wish.level) this.sim.skill!.xp[wish.level[0]] = 4200;
    this.sim.knows = {};
    // The clock counts minutes, so this is noon; deeds that need the night set it later
    // themselves.
    world.clock = 12 * 60;
    // What burnt, broke or was carried off before is as new.
    for (const { index } of home.house.items.filter(({ gone }) => gone)) giveBack(world, home, index);
    for (const item of home.house.items) item.burnt = false;
    Object.assign(home, { kitchen: undefined, upkeep: undefined });
    const { goal, id } = wish;
    // The base is what the counter shows now, because earlier deeds in this shared world have
    // already raised it. Quiet and absolute goals start from 0.
    this.sim.wish!.promised = [{ id, base: goal.kind === 'quiet' || goal.abs ? 0 : counter(world, this.sim, goal) }];
    this.isDone = () => this.sim.wish!.promised.length === 0;
  }

  /** Somebody who can do everything well, until it is done. */
  isMasterUntil(isDone: () => boolean): void {
    // Any wish would do here, as only the reset is needed. The condition is replaced afterwards,
    // since promise sets its own.
    this.promise(Object.values(WISHES)[0]!);
    for (const skill of Object.keys(this.sim.skill!.xp)) this.sim.skill!.xp[skill] = 1e5;
    this.isDone = isDone;
  }

  /** Lets only him live: the town would take its time. */
  live(minutes: number, isOver = this.isDone): void {
    // Half-minute steps, with the end tested before each: 60 minutes are at most 120 steps, and
    // none if it is already over.
    for (let left = minutes; left > 0 && !isOver(); left -= 0.5) {
      // Needs are refilled at every step, so that long spells of work are not spoilt by hunger or
      // tiredness.
      for (const need of ['hunger', 'bladder', 'energy', 'hygiene', 'social', 'fun'] as const)
        this.sim.needs![need] = 80;
      move(world, this.sim, 0.5);
      act(world, this.sim, 0.5);
      stepWishes(world, this.sim, 0.5);
    }
  }
  /**
   * Takes the first option that is open, leads to no further ring and passes the test. False means
   * nothing suited, which ends repeat.
   */
  choose(target: Target, test: (option: Option) => boolean): boolean {
    const option = flat(menu(world, this.sim, target)).find((one) => !one.closed && !one.section && test(one));
    if (option) take(world, this.sim, option);
    return option !== undefined;
  }
  /** Until it is done, with a new order whenever the last one is over. */
  repeat(order: () => unknown, minutes = 2500): void {
    // Thirty orders at most, so a deed that never succeeds ends the loop and shows up as an
    // unfulfilled wish instead of hanging the test.
    for (let times = 0; times < 30 && !this.isDone(); times++) {
      if (order() === false) return;
      // Idle means no act and an empty queue; then the next order is given without waiting for the
      // minutes to run out.
      this.live(minutes, () => this.isDone() || (!this.sim.act && this.sim.queue.length === 0));
    }
  }

  things(base: string): [Lot, Item][] {
    // Home comes first, then open lots that are not closed, then all open ones. Repeated lots do
    // no harm, because callers stop at the first item that works.
    const lots = [home, ...world.lots.filter((lot) => isOpen(lot) && !lot.closed), ...world.lots.filter(isOpen)];
    return lots.flatMap((lot) =>
      lot.house.items.filter(({ kind }) => KINDS[kind]!.base === base).map((item): [Lot, Item] => [lot, item]),
    );
  }
  /**
   * Tries each item that offers the action until one choice is taken. A wanted pick is matched
   * only where the option has a pick at all.
   */
  use(ad: string, pick?: string): void {
    this.repeat(() =>
      ADS[ad]!.objs.flatMap((base) => this.things(base)).some(([lot, item]) =>
        this.choose({ type: 'item', lot, item }, (one) => one.ad === ad && (!pick || one.pick === pick || !one.pick)),
      ),
    );
  }
  /**
   * Options are matched by the text in the menu, so changing a label there means changing it here
   * too.
   */
  visit(id: string, label = 'Зайти'): void {
    const lot = world.lots.find((one) => one.id === id)!;
    this.repeat(() => this.choose({ type: 'lot', lot }, (one) => one.label === label));
  }
  /** Somebody who stands beside him, as well known as is needed. */
  friend(v: number, f = MET): Sim {
    // Free, adult, unmarried and of the other sex, so that the same helper serves for greetings as
    // well as for courtship and a wedding.
    const one = world.dollhome.find(
      (sim) => sim.free && sim.age === 'adult' && sim.sex !== this.sim.sex && !isMarried(sim),
    )!;
    Object.assign(one, { ...atRest(), lot: this.sim.lot, floor: 0, day: null });
    Object.assign(one, { x: this.sim.x + 1, y: this.sim.y, z: this.sim.z });
    Object.assign(make(world, this.sim, one), { v, f });
    return one;
  }
  /**
   * For a stranger the relation is set to v and f before every try, so failed tries do not pile
   * up. The family's child keeps the relation it has, and v and f are not used.
   */
  say(id: string, v = 80, f = MET, isStranger = true): void {
    const row = SOCIALS[id]!;
    const child = world.family[3]!;
    this.repeat(() => {
      const other = isStranger
        ? this.friend(v, f)
        : Object.assign(child, { ...atRest(), x: this.sim.x + 1, z: this.sim.z, act: null });
      return this.choose({ type: 'sim', sim: other }, (one) => one.ad === row.id);
    }, 60);
  }
  bag(k: string, id: string, use: string, v = 20): void {
    // Pushed into the bag that promise emptied, so the thing lies at index 0, where the order
    // below looks for it.
    this.sim.bag!.push(thing(k, id, { v, at: nowOf(world) }));
    this.repeat(() => this.choose({ type: 'bag', index: 0 }, (one) => one.use === use));
  }
  fish(wanted = 'fish_here'): void {
    // The fish named in the wish decides the water; without a match it is the sea.
    const water = FISH.find(({ id }) => `fish_${id}` === wishKey)?.water ?? 'sea';
    // Fish that bite at night need a late hour: 23 * 60 = 1380 minutes.
    if (FISH.some(({ id, night }) => night && `fish_${id}` === wishKey)) world.clock = 23 * 60;
    const [x, z] = water === 'sea' ? [120, 290] : [190, 200];
    // Searches along x for a point whose menu offers the action, up to 60 units away, and orders
    // only at the first one found. If there is none, nothing is done and the wish stays open.
    for (let away = 0; away < 60; away++)
      if (flat(menu(world, this.sim, ground(x + away, z))).some(({ ad }) => ad === wanted)) {
        this.repeat(() => this.choose(ground(x + away, z), ({ ad }) => ad === wanted), 900);
        return;
      }
  }
  find(set = ''): void {
    // Takes the first spot whose find belongs to a set with this beginning. One must exist, or
    // reading its place throws.
    const spot = spots(world).find(({ find }) => find && FINDS[find]?.set.startsWith(set))!;
    this.repeat(() => this.choose(ground(spot.x, spot.z), ({ ad }) => ad === 'collect_pick'));
  }
}
/**
 * Declared after the class that uses it, which works because the methods run only once the whole
 * module has loaded.
 */
const ground = (x: number, z: number): Target => ({ type: 'ground', x, z, floor: 0, lot: world.ground.lotAt(x, z) });
/**
 * Set by fulfil for Bot.fish, because the deeds in the table are handed the bot and not the wish.
 */
let wishKey = '';

/** How deeds are done that are more than one choice; all others are an action of the same name. */
const ways: Readonly<Record<string, (bot: Bot) => void>> = {
  egg: (bot) => bot.use('eat_egg'),
  cooked: (bot) => bot.use('cook_meal'),
  // A meal without meat that is neither for the morning nor bound to a skill level, so the menu
  // can offer it to anybody.
  vegMeal: (bot) => bot.use('cook_meal', RECIPES.find(({ meat, morning, level }) => !meat && !morning && !level)!.id),
  chores: (bot) => bot.use('wash_dishes'),
  bills: (bot) => {
    // There must be a bill before one can be paid.
    world.service.mail.bills.push({ amount: 20, day: 0, red: 0, from: '', paid: 0 });
    bot.use('pay_bills');
  },
  homework: (bot) => {
    Object.assign(bot.sim.school!, { homeworkDue: true, homework: false, hwDone: 0 });
    bot.use('homework_do');
  },
  fishFreed: (bot) => bot.bag('fish', 'perch', 'free'),
  tank: (bot) => bot.bag('fish', 'perch', 'tank'),
  found: (bot) => bot.find(),
  newFind: (bot) => bot.find(),
  // The number is where the relation stands before each try; the deed itself has to bring about
  // the rest.
  friend: (bot) => bot.say('greet', 38),
  best: (bot) => bot.say('compliment', 82),
  couple: (bot) => bot.say('ask_couple', 90),
  wedding: (bot) => {
    // Clears just the marriage bit in all his relations, since he may be married already. The
    // partner then starts as engaged.
    for (const rel of listOf(world, bot.sim)) rel.f &= ~SPOUSE;
    bot.say('wed', 95, MET | COUPLE | ENGAGED);
  },
  invites: (bot) => bot.say('invite_in'),
  hired: (bot) => bot.use('job_find'),
  sold: (bot) => {
    bot.sim.bag!.push(thing('find', 'stones0', { v: 2 }));
    bot.visit('shop', 'Сдать улов, урожай и находки');
  },
  painted: (bot) => bot.use('paint'),
  paint_portrait: (bot) => bot.use('paint', 'portrait:small'),
  paintingSold: (bot) => bot.bag('painting', 'doodle', 'sell'),
  paintingBig: (bot) => bot.bag('painting', 'epic', 'sell', 900),
  novel: (bot) => bot.use('write_novel'),
  published: (bot) => bot.bag('manuscript', 'notes', 'publish'),
  planted: (bot) => {
    bot.sim.bag!.push(thing('seed', 'cucumber'));
    bot.use('garden_plant');
  },
  watered: (bot) => {
    // Dried out first, so that there is something to water. Without a garden the loop does
    // nothing.
    for (const plant of home.garden?.values() ?? []) plant.water = 10;
    bot.use('garden_water');
  },
  harvest: (bot) => {
    for (const plant of home.garden?.values() ?? []) plant.fruit = true;
    bot.use('garden_harvest');
  },
  chessWins: (bot) => bot.use('chess_play'),
  repaired: (bot) => {
    breakItem(world, home, home.house.items.find(({ kind }) => KINDS[kind]!.base === 'toilet')!);
    bot.use('repair');
  },
  upgraded: (bot) => {
    bot.sim.skill!.xp.handiness = 4200;
    // Home's things are listed first, so this is its own set if it has one. The pair is fixed
    // here, so all tries work on the same item.
    const [[lot, item]] = bot.things('tv') as [[Lot, Item]];
    bot.repeat(() => bot.choose({ type: 'item', lot, item }, ({ ad }) => ad === 'upgrade'));
  },
  gadget: (bot) => bot.use('build_thing'),
  workout: (bot) => bot.use('tv_workout'),
  fireOut: (bot) => {
    ignite(world, home, home.house.items.find(({ kind }) => KINDS[kind]!.base === 'stove')!);
    bot.use('extinguish');
  },
  catchThief: (bot) => {
    const thief = sendBurglar(world)!;
    bot.choose({ type: 'sim', sim: thief }, ({ label }) => label === 'Прогнать вора');
  },
  wallet: (bot) => {
    // Luck is a matter of chance and not of choice, so it is called directly, often enough for the
    // find to be expected.
    bot.sim.lot = null;
    for (let times = 0; times < 999; times++) luck(world);
  },
  level: (bot) => bot.use('mirror_speech'),
  challenge: (bot) => {
    // The numbers are set by hand and check is called at once, so no games of chess have to be
    // played.
    bot.sim.skill!.xp.logic = 50;
    bot.sim.skill!.stats.chessWins = 20;
    check(world, bot.sim);
  },
  earned: (bot) => bot.bag('painting', 'epic', 'sell', 900),
  party: (bot) => {
    const guest = bot.friend(90);
    // The party must be planned before its guests and points can be filled in, because planning
    // creates it.
    planParty(world, bot.sim);
    Object.assign(world.party!, { guests: [guest.id], wins: 20, food: 25 });
    guest.visit = {
      kind: 'guest',
      host: 0,
      lot: home.index,
      from: 0,
      until: 1e6,
      sent: 1,
      follow: 0,
      came: 1,
      wins: 0,
    };
    // Steps at the start, at the start again and 300 later, so the party is carried from its
    // beginning past its course without living through the hours.
    for (const later of [0, 0, 300]) stepParty(world, world.party!.start + later, 1);
  },
};

/** What must be there before an action can be chosen. */
const before: Readonly<Record<string, (bot: Bot) => void>> = {
  // A meal with four portions left, put into the fridge, as leftovers are offered only if there
  // are some.
  eat_leftovers: () =>
    kitchenOf(home).fridge.push({
      recipe: 'oatmeal',
      quality: 3,
      left: 4,
      made: nowOf(world),
      item: 0,
      by: 0,
      own: null,
    }),
  telescope_look: () => (world.clock = 22 * 60),
  paper_read: () => (world.service.paper = world.day),
  trash_out: () => (upkeepOf(home).trash = 9),
};

/**
 * Chooses the deed by kind and then by key. Special keys such as mop and music_concert are tested
 * before the general action branch, which would otherwise take them with a plain use. What falls
 * through everything is looked up in the table, and a key unknown there does nothing, leaving the
 * wish open.
 */
function fulfil(bot: Bot, { goal }: Wish): void {
  const { kind, key } = goal;
  wishKey = key;
  if (kind === 'act') before[key]?.(bot);
  if (kind === 'skill') bot.sim.skill!.xp[key] = 4200;
  else if (kind === 'funds') world.funds = goal.n;
  else if (kind === 'quiet') world.day++;
  else if (kind === 'last' || kind === 'strangers') {
    // A new day begins before the talk, so that it counts as today's and not as that of earlier
    // wishes.
    world.day++;
    bot.say('sim_chat');
  } else if (kind === 'go')
    bot.repeat(() =>
      bot.choose({ type: 'sim', sim: bot.sim }, ({ ad }) => ad === (key === 'jog' ? 'jog' : 'walk_town')),
    );
  else if (kind === 'soc') {
    // Marks at the end of the key are cut off to get the name in the table: a key "x+@" becomes
    // "x".
    const id = key.replace(/[+@]+$/, '');
    bot.say(id, 80, MET, SOCIALS[id]!.section !== 'family');
  } else if (key === 'mop') {
    // The nearest free tile to (10, 10) on the ground floor. Tiles count from the lot's corner, so
    // tile (10, 10) has its middle at home.x + 10.5, and puddle and order must use the same point.
    const node = home.nav.nearestFree(0, 10, 10);
    const [x, z] = home.nav.tileOf(node);
    addPuddle(world, home, home.x + x + 0.5, home.z + z + 0.5, 0, -1);
    bot.repeat(() =>
      bot.choose(
        { type: 'ground', x: home.x + x + 0.5, z: home.z + z + 0.5, floor: 0, lot: home },
        ({ ad }) => ad === 'mop',
      ),
    );
  } else if (key === 'music_concert') {
    // The instrument has to be in the bag before the concert is offered, so he lives until it is
    // there. The bag was empty, hence index 0.
    bot.use('guitar_take');
    bot.live(60, () => bot.sim.bag!.length > 0);
    bot.repeat(() => bot.choose({ type: 'bag', index: 0 }, ({ ad }) => ad === key));
  } else if (kind === 'act') bot.use(key);
  else if (key.startsWith('in_')) bot.visit(key.slice(3));
  else if (key.startsWith('at_')) bot.visit(key.slice(3), 'Подойти');
  else if (key.startsWith('set_')) bot.find(key.slice(4));
  else if (key.startsWith('fish') && key !== 'fishFreed') bot.fish();
  else ways[key]?.(bot);
  // Goals reached by setting a value, such as funds or skill, are noticed only when the wishes are
  // stepped, so he lives a moment more.
  bot.live(1);
}

test('whoever is married does not wish to be kissed for the first time', () => {
  // The first married member of the family; of the three wishes only the one for a date remains
  // usable for him.
  const [husband] = world.family.filter(isMarried);
  expect(
    ['soc_kissOk_1', 'deed_couple_1', 'soc_dateOk_1'].filter((id) => usable(world, husband!, WISHES[id]!)),
  ).toEqual(['soc_dateOk_1']);
});

test('only a pair may part, not a father and his son', () => {
  const [father, mother, son] = world.family as [Sim, Sim, Sim];
  const part = (sim: Sim) => flat(menu(world, father, { type: 'sim', sim })).find(({ ad }) => ad === 'break_up');
  // Null means the option is there and can be chosen; undefined means the son's menu does not
  // contain it at all.
  expect([part(mother)?.closed, part(son)]).toEqual([null, undefined]);
});

test('one wish of every kind that is offered comes true by what a player can choose', () => {
  const kinds = new Map<string, Wish>();
  // Sorted by the number needed, so the first wish kept for each kind and key is the one quickest
  // to fulfil. The sort works on a fresh array and leaves the table alone.
  for (const wish of Object.values(WISHES).sort((a, b) => a.goal.n - b.goal.n)) {
    const key = `${wish.goal.kind}:${wish.goal.key}`;
    // Shifts and promotions take days: the household that is left alone has them.
    if (!kinds.has(key) && !['shifts', 'promoted'].includes(wish.goal.key)) kinds.set(key, wish);
  }
  stepSpots(world);
  syncLevels(world, home.x, home.z);
  const bot = new Bot();
  const open: string[] = [];
  const missing: string[] = [];
  for (const [key, wish] of kinds) {
    bot.promise(wish);
    // Nobody is offered what his house does not have.
    if (wish.goal.kind === 'act' && !usable(world, bot.sim, wish)) {
      missing.push(key);
      continue;
    }
    fulfil(bot, wish);
    // Failures are collected and not asserted one by one, so a single run names every wish that
    // stayed open.
    if (bot.sim.wish!.promised.length > 0) open.push(key);
  }
  // Singing in the shower is the one action expected to be unavailable in this house; another
  // missing one fails the test too.
  expect([open, missing]).toEqual([[], ['act:shower_sing']]);
});

test('whatever a challenge of a skill counts is counted by its deed', () => {
  const bot = new Bot();
  // All others are counted while wishes come true.
  const deeds: Readonly<Record<string, () => void>> = {
    perfectMeals: () => bot.use('cook_meal'),
    punchMins: () => bot.use('punchbag_hit'),
    watersSeen: () => bot.fish('fish_look'),
    perfectPlants: () => {
      // Plants are set to high quality, fed and healthy before the harvest, which itself marks
      // them as ripe.
      for (const plant of home.garden?.values() ?? []) Object.assign(plant, { q: 6, fed: 2, health: 100 });
      ways.harvest!(bot);
    },
    friendsNow: () => bot.say('greet', 90),
    friendsNoFoes: () => bot.say('greet', 90),
  };
  const uncounted = SKILL_CHALLENGES.filter(({ stat }) => {
    const isCounted = () => world.family.some((sim) => statOf(sim, stat) > 0);
    // Much has been counted by the wishes of the test before; those challenges need no deed here,
    // so this test leans on the order of tests.
    if (isCounted()) return false;
    // Comes before the deed, because repeat asks this condition whether to go on.
    bot.isMasterUntil(isCounted);
    deeds[stat]?.();
    // Statistics about friends are worked out by this call, so it has to run before the last look
    // at the count.
    socialStats(world, bot.sim);
    return !isCounted();
  });
  // Names instead of a number, so a failure tells which challenges were not counted.
  expect(uncounted.map(({ id }) => id)).toEqual([]);
});
