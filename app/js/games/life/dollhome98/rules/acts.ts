/*
 * Runs the daily life of each person who has needs, one tick at a time. A tick first lets the
 * needs fall, then either advances the current act or picks a new one, from the queue of orders
 * first and by his own choice only after a short idle spell. An act goes from start through walk
 * to run for each of its steps, and the phase, the time left and the place in use all live on the
 * act itself. Choosing scores what stands in the home by need, distance and duty, and a fire or a
 * critical need can break off what was chosen that way. Walking orders are handed to the sim
 * module, and effects at the beginning, during and at the end of a step are looked up in the deeds
 * table.
 */
import { clamp } from '#lib/numbers.ts';
import { ADS, type Ad, adsOf, type Step } from '../tables/ads.ts';
import { KINDS } from '../tables/objects.ts';
import { BOOK_CAP } from '../tables/skills.ts';
import { SOCIALS } from '../tables/socials.ts';
import { traitOf } from '../tables/traits.ts';
import { boost } from './art.ts';
import { choose, roll, WAYS } from './core.ts';
import { deeds, isReady } from './deeds.ts';
import { burning, factor } from './food.ts';
import * as House from './house.ts';
import { busyInside, canWork, wakeAt } from './jobs.ts';
import { actDropped, addMood, afterAct, bubble, urge } from './moods.ts';
import { status as oppStatus } from './opps.ts';
import { adAct, adAllowed, add, adOf, dropCurrent, goAct, list } from './queue.ts';
import { unpaid } from './services.ts';
import {
  chairAt,
  faceTo,
  go,
  hold,
  isSeatTaken,
  order,
  orderItem,
  placesOf,
  release,
  seatsOf,
  setClip,
} from './sim.ts';
import { practice } from './skills.ts';
import { begin, finish, listenGain, PHONE_WHY, whyNot as whyNotSay } from './social.ts';
import { hasPerk } from './stats.ts';
import {
  type Act,
  has,
  type Item,
  isAtLeast,
  type Lot,
  type Need,
  nowOf,
  post,
  type Sim,
  type World,
} from './types.ts';
import { breakChance, breakItem, brokenKind, duty, urge as mopUrge, repairMins } from './upkeep.ts';
import { actDone, needRate, socDone } from './wishes.ts';

/**
 * The order also settles ties: sorting is stable, so two equally pressing needs are tried in this
 * sequence.
 */
export const NEED_ORDER: readonly Need[] = ['hunger', 'bladder', 'energy', 'hygiene', 'social', 'fun'];
/**
 * Waking hours in which a need falls from 100 to 0 at rate 1. Hunger at 15 loses 100 / 900, about
 * 0.11 points a minute.
 */
const NEED_HOURS: Readonly<Record<Need, number>> = {
  hunger: 15,
  bladder: 10,
  energy: 19,
  hygiene: 27,
  social: 36,
  fun: 25,
};
/**
 * Below these values a need may interrupt an act somebody chose himself. For bladder and hunger it
 * also brings the extra urgency of FIRST.
 */
const CRITICAL: Readonly<Record<Need, number>> = { hunger: 12, bladder: 12, energy: 7, hygiene: 5, social: 3, fun: 3 };
/** From here on somebody looks after a need by himself. */
const WANTED: Readonly<Record<Need, number>> = {
  hunger: 48,
  bladder: 34,
  energy: 22,
  hygiene: 40,
  social: 36,
  fun: 42,
};
/**
 * One need below this is enough to make somebody refuse to listen.
 */
const LISTEN_FLOOR = 10;
/**
 * At this distance the score of an item is halved, at twice the distance it is a third.
 */
const DISTANCE_SOFTEN = 14;
/**
 * Clock values are minutes since midnight, so this is 390 and the bedtime below is 1290.
 */
const MORNING = 6 * 60 + 30;
const BEDTIME = 21 * 60 + 30;
/**
 * A sleeper whose step has run out at night gets this many more minutes, again and again until
 * sleepsOn lets him go.
 */
const NIGHT_STEP = 30;
const STROLL_RANGE = 6;
/**
 * Minutes before the same pastime may be drawn again by the same person.
 */
const PASTIME_REST = 260;
const GAIN_RATE = 1;
/**
 * Funds needed for each family member before anybody starts cooking by himself: a family of four
 * needs 48.
 */
const SOUP = 12;
const EGG = 2;

const bySex = (sim: Sim, his: string, hers: string) => (sim.sex === 'm' ? his : hers);
const baseOf = (item: Item): string => KINDS[item.kind]!.base;
const lotOf = (world: World, act: Act): Lot | undefined => world.lots[act.lot];

/**
 * The clip covers sleep of whatever cause. The second test catches a running bed_sleep whose clip
 * is another one.
 */
export const isAsleep = ({ act, clip }: Sim): boolean =>
  clip === 'sleep' || clip === 'sleepFloor' || (act?.ad === 'bed_sleep' && act.phase === 'run');
/**
 * Night spans midnight, hence the "or": 1300 and 100 are both night, 700 is not.
 */
const isNight = ({ clock }: World): boolean => clock >= BEDTIME || clock < MORNING;
/** In the small hours whoever got up for a moment goes back to bed. */
const isLate = ({ clock }: World): boolean => clock >= 23 * 60 || clock < 5 * 60 + 30;
/**
 * Bed attracts more the later it is: with energy at 60 one stays up by day (22), goes to bed after
 * 21:30 (74), and in the small hours even 95 is low enough (99).
 */
const sleepyBelow = (world: World): number => (isLate(world) ? 99 : isNight(world) ? 74 : WANTED.energy);

// Needs.

function drain(sim: Sim, dt: number, step?: Step): void {
  const { needs } = sim;
  if (!needs) return;
  for (const need of NEED_ORDER) {
    // A resting step raises energy through gain, so draining it here as well would eat into the
    // sleep.
    if (need === 'energy' && step?.rests) continue;
    // The factors of all traits multiply; a trait that says nothing about this need counts as 1.
    const rate = sim.traits.reduce((all, id) => all * (traitOf(id)?.needs[need] ?? 1), 1) * needRate(sim, need);
    // Sleep slows the other needs to 35 percent, but the bladder keeps its full pace and can still
    // get a sleeper up.
    const asleep = step?.rests && need !== 'bladder' ? 0.35 : 1;
    // Eight hours awake cost 480 * 100 / 900 = 53 points of hunger at rate 1, eight hours asleep
    // only about 19.
    needs[need] = clamp(needs[need] - (dt * 100 * rate * asleep) / (NEED_HOURS[need] * 60), 0, 100);
  }
}

/**
 * Amounts are meant for a whole step and are spread evenly over step.mins. A sleep that is
 * prolonged therefore goes on gaining at the same pace.
 */
function gain(world: World, sim: Sim, act: Act, step: Step, dt: number): void {
  const { needs } = sim;
  if (!needs) return;
  // In a food step the gain stored on the act, if there is one, replaces the one in the table.
  const gains = step.food && act.gain ? act.gain : step.gain;
  for (const [need, amount] of Object.entries(gains) as [Need, number][]) {
    const isTiring = need === 'energy' && amount < 0;
    const isDance = adOf(act)?.skill?.[0] === 'dance';
    // Matters only where a step costs energy: dancing is free for a dancer, and endurance halves
    // the cost of everything but dancing.
    const effort = isDance && hasPerk(sim, 'dancer') ? 0 : !isDance && hasPerk(sim, 'endurance') ? 0.5 : 1;
    // Only positive amounts are boosted by the surroundings. With endurance, a cost of 20 energy
    // over 40 minutes comes to 0.25 a minute; losses of other needs stay as they are.
    const rate = amount > 0 ? GAIN_RATE * boost(world, act, need) : isTiring ? effort : 1;
    needs[need] = clamp(needs[need] + (amount / step.mins) * dt * rate, 0, 100);
  }
}

// Who is free to be used.

const shared = [
  'sofa',
  'tv',
  'stereo',
  'table',
  'counter',
  'picnic',
  'fountain',
  'fireplace',
  'pool_table',
  'trampoline',
  'hot_tub',
  'statue',
  'bench',
];
/**
 * Somebody on his way counts as a user too, so two people do not set out for the same shower.
 */
const isUsing = (one: Sim, lot: Lot, item: Item): boolean =>
  one.act?.item === item.index && one.act.lot === lot.index && one.act.phase !== 'start';
/** Who was told to do something sends away who only felt like it. */
function isBusy(world: World, sim: Sim, lot: Lot, item: Item, isTold: boolean): boolean {
  const kind = KINDS[item.kind]!;
  // Seats are judged by free places alone. Being told does not help here, and an item whose places
  // are all taken, or that offers none, is busy.
  if (kind.seat > 0) return !seatsOf(item).some((place) => !isSeatTaken(world, lot, item, place, sim));
  if (shared.includes(kind.base)) return false;
  // Only family members can occupy a thing. For an order, those who use it of their own accord are
  // overlooked, because makeRoom sends them off when the step starts.
  return world.family.some((one) => one !== sim && isUsing(one, lot, item) && !(isTold && one.act!.auto));
}
function makeRoom(world: World, sim: Sim, lot: Lot, item: Item): void {
  // The same exceptions as in isBusy. If the two drifted apart, an order would be accepted for an
  // item that nobody then clears, or people would be chased from things they could share.
  if (KINDS[item.kind]!.seat > 0 || shared.includes(baseOf(item))) return;
  for (const one of world.family)
    if (one !== sim && one.act?.auto && isUsing(one, lot, item)) {
      bubble(one, 'storm');
      dropCurrent(world, one);
    }
}

/** Why an action cannot be taken now; nothing when it can. */
export function whyNot(world: World, sim: Sim, lot: Lot, item: Item, ad: Ad, isTold = false): string | null {
  // The first reason that applies is the one returned, so lasting obstacles come before passing
  // ones such as being occupied.
  if (!adAllowed(ad, sim)) return 'Не по возрасту и характеру';
  if (item.gone) return 'Этого здесь больше нет';
  // A leaking thing can still be used. Anything otherwise broken admits only repair and tinker,
  // and mendFor relies on that exception.
  if (brokenKind(lot, item.index) && !['repair', 'tinker'].includes(ad.id) && brokenKind(lot, item.index) !== 'leak')
    return 'Сломано';
  // Only those younger than a child fit into a crib.
  if (baseOf(item) === 'crib' && ad.id === 'bed_sleep' && isAtLeast(sim, 'child')) return 'Не по росту';
  if (!isReady(world, sim, lot, item, ad.when)) return 'Не сейчас';
  // A thing on the wall needs a reachable place in front of it, which furniture can take away.
  if (KINDS[item.kind]!.isHung && placesOf(lot, item).length === 0) return 'Мебель не пускает';
  return isBusy(world, sim, lot, item, isTold) ? 'Занято' : null;
}

// Choosing.

const home = (sim: Sim): Lot | null => (sim.home && sim.lot === sim.home && !sim.inside && !sim.car ? sim.home : null);

/** Who is grown up looks for a bed of his length first. */
const bedFit = (sim: Sim, item: Item, ad: Ad): number =>
  ad.id === 'bed_sleep' && (item.kind === 'bed_kid') === isAtLeast(sim, 'teen') ? 0.3 : 1;

/**
 * Scores every suitable ad of every item at home and queues the best. The answer is false away
 * from home, when nothing helps, or when add refuses; decide then tries a repair or the next need.
 */
export function forNeed(world: World, sim: Sim, need: Need): boolean {
  const lot = home(sim);
  if (!lot) return false;
  let [best, most]: [Act | null, number] = [null, 0];
  for (const item of lot.house.items) {
    if (item.gone) continue;
    // Another storey counts as six tiles of distance, so something on the same floor usually wins.
    const away = Math.hypot(lot.x + item.x - sim.x, lot.z + item.z - sim.z) + 6 * Math.abs(item.floor - sim.floor);
    for (const ad of adsOf(baseOf(item))) {
      // Nobody picks by himself what is reserved for the player, hidden or bound to a trait, nor
      // an egg the household cannot pay for.
      if (ad.player || ad.hidden || ad.traits.length > 0 || (ad.id === 'eat_egg' && world.funds < EGG)) continue;
      // The gains of all steps are added up. A laid meal gets 20 extra for hunger, so that it is
      // preferred to snacks of similar worth.
      const sum =
        ad.steps.reduce((all, step) => all + (step.gain[need] ?? 0), 0) +
        (ad.id === 'eat_meal' && need === 'hunger' ? 20 : 0);
      if (sum <= 0) continue;
      // A gain of 60 at distance 14 scores 60 / 2 = 30 and loses to a gain of 40 right beside him.
      // By day a bed for sleeping counts 0.7, and a bed of the wrong length 0.3.
      const score =
        (sum *
          factor(world, lot, ad.id) *
          bedFit(sim, item, ad) *
          (need === 'energy' && !isNight(world) && ad.id === 'bed_sleep' ? 0.7 : 1)) /
        (1 + away / DISTANCE_SOFTEN);
      // The costlier check runs only for a candidate that would win. Because of the strict
      // comparison the earlier item keeps the place on a tie.
      if (score > most && !whyNot(world, sim, lot, item, ad))
        [best, most] = [adAct(ad.id, lot, item.index, { auto: true }), score];
    }
  }
  // Whoever can cook does so when nothing is on the table.
  if (
    need === 'hunger' &&
    best &&
    !['eat_meal', 'eat_leftovers'].includes(best.ad!) &&
    isAtLeast(sim, 'teen') &&
    // Whoever cannot pay for a soup eats what is there.
    world.funds >= SOUP * world.family.length &&
    roll(world) < 0.72
  ) {
    // The first usable stove is taken, not the nearest. The die is cast last, after age, funds and
    // the present choice have allowed cooking.
    const stove = lot.house.items.find(
      (item) => baseOf(item) === 'stove' && !whyNot(world, sim, lot, item, ADS.cook_meal!),
    );
    // Cooking replaces the snack only while its factor is at least 1; otherwise the earlier choice
    // stands.
    if (stove && factor(world, lot, 'cook_meal') >= 1) best = adAct('cook_meal', lot, stove.index, { auto: true });
  }
  return best ? add(world, sim, best) : false;
}

/** Nobody breaks off his supper for a toilet that does not work. */
const isHopeless = (world: World, sim: Sim, need: Need): boolean =>
  nowOf(world) - (sim.traitState[`no_${need}`] ?? -1e9) < 90;

/** What would help is broken: whoever is old enough mends it. */
function mendFor(world: World, sim: Sim, need: Need): boolean {
  const lot = home(sim);
  if (!lot || !isAtLeast(sim, 'teen')) return false;
  // Only things with a step that gives more than 20 of this need are worth mending for it. The
  // first match in the list is taken, whatever the distance.
  const item = lot.house.items.find(
    (one) =>
      brokenKind(lot, one.index) &&
      adsOf(baseOf(one)).some(({ steps }) => steps.some((step) => (step.gain[need] ?? 0) > 20)) &&
      !whyNot(world, sim, lot, one, ADS.repair!),
  );
  return item ? add(world, sim, adAct('repair', lot, item.index, { auto: true })) : false;
}

/** Red bills are paid even by people who hide from the postman. */
const billsUrge = (world: World, sim: Sim): number =>
  isAtLeast(sim, 'adult') && unpaid(world).some(({ red }) => red) ? 9 : 0;

/** Deeds that nobody asked for, because of what is lying about. */
function chore(world: World, sim: Sim): Act | null {
  const lot = home(sim);
  if (!lot) return null;
  // Mopping comes before the scored chores and does not depend on the die below.
  const mop = mopUrge(world, sim);
  if (mop) return mop;
  let [best, most]: [Act | null, number] = [null, 0];
  for (const item of lot.house.items)
    for (const ad of adsOf(baseOf(item))) {
      // Bills have a score of their own, 9 or 0; every other ad gets its score from duty.
      const score = ad.id === 'pay_bills' ? billsUrge(world, sim) : duty(world, sim, lot, item, ad.id);
      if (score > most && !whyNot(world, sim, lot, item, ad))
        [best, most] = [adAct(ad.id, lot, item.index, { auto: true }), score];
    }
  // The score is also the chance: 9 for red bills means 9 / 12, three times out of four at each
  // decision, and from 12 on the chore is certain.
  return best && roll(world) < most / 12 ? best : null;
}

/**
 * These need no object, so they are created without a lot and with item -1.
 */
const outdoorPastimes = ['jog', 'cloud_watch', 'sing_yard', 'tell_jokes', 'meditate', 'stretch'];
/**
 * Draws from a weighted pool until something fits or the pool is empty. Each round removes its
 * candidate, which is why the loop must end.
 */
function pastime(world: World, sim: Sim): Act | null {
  const now = nowOf(world);
  const lot = home(sim);
  // What was never done counts as done ages ago and is therefore free.
  const isFree = (id: string) => (sim.traitState[`p:${id}`] ?? -1e9) < now - PASTIME_REST;
  const options = sim.traits.flatMap((id) => traitOf(id)?.pastimes ?? []);
  // Nobody runs off from a small child that has only him.
  const isNeeded =
    lot !== null &&
    world.family.some((one) => !isAtLeast(one, 'child') && one.lot === lot) &&
    !world.family.some((one) => one !== sim && isAtLeast(one, 'teen') && one.lot === lot && !one.inside);
  // Things at home add their ads at 22 percent of their weight, so the pastimes of his traits
  // stand out. Two items with the same ad put it into the pool twice and double its chance.
  const usual = lot
    ? lot.house.items.flatMap((item) =>
        adsOf(baseOf(item))
          .filter(({ weight, player, hidden }) => weight > 0 && !player && !hidden)
          .map(({ id, weight }): [string, number] => [id, weight * 0.22]),
      )
    : [];
  const pool = [...options, ...usual].filter(([id]) => isFree(id));
  while (pool.length > 0) {
    // With weights 3 and 1 and a roll of 0.8, left starts at 3.2; the first leaves 0.2, the second
    // takes it below zero and is chosen.
    let left = roll(world) * pool.reduce((sum, [, weight]) => sum + weight, 0);
    const found = pool.findIndex(([, weight]) => (left -= weight) <= 0);
    // Should rounding leave nothing found, the last entry is taken.
    const [[id]] = pool.splice(found < 0 ? pool.length - 1 : found, 1) as [[string, number]];
    const ad = ADS[id]!;
    // An ad with limits is meant for lower needs: one need above its limit rules it out.
    if (!adAllowed(ad, sim) || Object.entries(ad.below).some(([need, limit]) => sim.needs![need as Need] > limit!))
      continue;
    // Noted before a free item has been found, so a pastime that fails here also rests for 260
    // minutes.
    sim.traitState[`p:${id}`] = now;
    // Comes after the note above, so a parent kept at home does not consider jogging again at
    // once.
    if (id === 'jog' && isNeeded) continue;
    if (outdoorPastimes.includes(id)) return adAct(id, null, -1, { auto: true });
    const item = lot?.house.items
      .filter((one) => ad.objs.includes(baseOf(one)))
      .find((one) => !whyNot(world, sim, lot, one, ad));
    if (lot && item) return adAct(id, lot, item.index, { auto: true });
  }
  return null;
}

function stroll(world: World, sim: Sim): Act | null {
  const lot = home(sim);
  // Strolls are planned on the ground floor of the own lot only.
  if (!lot || sim.floor > 0 || has(sim, 'agoraphobic')) return null;
  const x = Math.floor(sim.x + (roll(world) * 2 - 1) * STROLL_RANGE);
  const z = Math.floor(sim.z + (roll(world) * 2 - 1) * STROLL_RANGE);
  // The grid of a lot counts from its own corner, hence the subtraction. A blocked tile ends the
  // attempt; there is no second draw.
  if (!lot.nav.isFree(0, x - lot.x, z - lot.z)) return null;
  // Half a tile is added to aim at the middle of the tile.
  return goAct({ x: x + 0.5, z: z + 0.5, lot, car: false }, { auto: true });
}

/**
 * Gathers the possible lines, drops those the partner or the speaker's character rules out, and
 * picks one. With nothing left it gives null, so choose never gets an empty list.
 */
function talkTo(world: World, sim: Sim, partner: Sim): Act | null {
  const list = [
    'sim_chat',
    'joke',
    'weather',
    'news_share',
    'compliment',
    'listen_life',
    'gossip',
    'complain',
    'tickle',
    'play_child',
    'tell_tale',
    'carry_child',
  ];
  // Harsh lines enter the list only now and then, and even then compete with all the friendly
  // ones.
  if (has(sim, 'hotHeaded') && roll(world) < 0.15) list.push('criticize', 'yell');
  if (has(sim, 'evil') && roll(world) < 0.2) list.push('mock', 'prank');
  const allowed = list.filter((id) => !whyNotSay(world, sim, partner, SOCIALS[id]!) && adAllowed(ADS[id]!, sim));
  return allowed.length > 0 ? adAct(choose(world, allowed), sim.home, -1, { auto: true, with: partner.id }) : null;
}

/**
 * Everybody within 16 tiles on the same lot who could listen, family or not. A floor difference
 * below 1 still counts as the same storey.
 */
const company = (world: World, sim: Sim): Sim[] =>
  world.live.filter(
    (one) =>
      one !== sim &&
      one.lot === sim.lot &&
      !one.inside &&
      !one.car &&
      !one.duty &&
      canListen(one) &&
      Math.abs(one.floor - sim.floor) < 1 &&
      Math.hypot(one.x - sim.x, one.z - sim.z) < 16,
  );

/** The lower the sooner. A full bladder waits for nobody, and a hungry one does not sleep. */
const pressing = (sim: Sim, need: Need): number =>
  sim.needs![need] / WANTED[need] - (sim.needs![need] < CRITICAL[need] ? (FIRST[need] ?? 0) : 0);
/**
 * Subtracted once a need is critical. Bladder 10 gives 10 / 34 - 2 = -1.7, hunger 10 gives 10 / 48
 * - 1 = -0.8, energy 5 gives 0.23, so they are served in that order. pressing reads this only when
 * called, so standing below it does no harm.
 */
const FIRST: Partial<Record<Need, number>> = { bladder: 2, hunger: 1 };

/** What somebody does whom nobody tells what to do. */
function decide(world: World, sim: Sim): void {
  // Goes down a ladder and stops at the first rung that holds: fire, low needs, an urge from a
  // mood, the way home, homework, then chores, talk, pastimes and a stroll.
  const needs = sim.needs!;
  const lot = home(sim);
  if (lot && burning(lot)) {
    const fire = lot.kitchen!.fires[0]!;
    // One adult fights the fire while the others run. Without the last test everybody brave would
    // go for the extinguishing at once.
    const isBrave =
      isAtLeast(sim, 'adult') &&
      !has(sim, 'coward') &&
      !world.family.some((one) => one !== sim && one.act?.ad === 'extinguish');
    // doorOut is in town coordinates. Front 0 faces towards smaller z, so two tiles further out
    // means -2 there and +2 otherwise.
    const [x, z] = lot.doorOut;
    add(
      world,
      sim,
      isBrave
        ? adAct('extinguish', lot, fire.item, { auto: true })
        : goAct({ x, z: z + (lot.front === 0 ? -2 : 2), lot, run: true, car: false }, { auto: true, mode: 'flee' }),
    );
    return;
  }
  // At four in the morning nobody who is tired looks for company or a game.
  const isForBed = isLate(world) && needs.energy < 90;
  // Energy is measured against the hour, the rest against WANTED. At two in the morning with
  // energy 80, sleep is on the list while fun and company are left out.
  const low = NEED_ORDER.filter(
    (need) =>
      needs[need] < (need === 'energy' ? sleepyBelow(world) : WANTED[need]) &&
      !(isForBed && (need === 'fun' || need === 'social')),
  ).sort((a, b) => pressing(sim, a) - pressing(sim, b));
  for (const need of low) {
    if (need === 'social') {
      // Company is tried first; without a partner the social need goes on to the things in the
      // house like any other.
      const mates = company(world, sim);
      const act = mates.length > 0 ? talkTo(world, sim, choose(world, mates)) : null;
      if (act && add(world, sim, act)) return;
    }
    if (forNeed(world, sim, need) || mendFor(world, sim, need)) return;
    // Remembers that nothing could be done. For 90 minutes isUrgent does not break off an act for
    // this need, which would only lead back here.
    sim.traitState[`no_${need}`] = nowOf(world);
    // Exhausted and without a usable bed, he lies down where he is.
    if (need === 'energy' && needs.energy < 3) {
      add(world, sim, adAct('floor_sleep', sim.lot, -1, { auto: true }));
      return;
    }
  }
  const spur = urge(world, sim, nowOf(world));
  if (spur?.with && add(world, sim, adAct(spur.ad, sim.home, -1, { auto: true, with: spur.with.id }))) return;
  // Everything below needs things on the own lot, so whoever is elsewhere goes back first.
  if (!lot) {
    goHome(world, sim);
    return;
  }
  if (sim.school?.homeworkDue && world.clock > 16 * 60 && world.clock < 21 * 60) {
    const desk = lot.house.items.find(
      (item) =>
        ['desk', 'computer', 'table'].includes(baseOf(item)) && !whyNot(world, sim, lot, item, ADS.homework_do!),
    );
    // The chance applies to each decision between 16:00 and 21:00, so homework not begun now may
    // well be begun later.
    if (
      desk &&
      roll(world) < (has(sim, 'genius') ? 0.9 : 0.45) &&
      add(world, sim, adAct('homework_do', lot, desk.index, { auto: true }))
    )
      return;
  }
  const mates = company(world, sim);
  const social =
    mates.length > 0 && roll(world) < (has(sim, 'friendly') ? 0.4 : 0.2)
      ? talkTo(world, sim, choose(world, mates))
      : null;
  // Each later choice is worked out only if the one before gave null. The talk is drawn beforehand
  // but yields to a chore.
  const act = chore(world, sim) ?? social ?? pastime(world, sim) ?? stroll(world, sim);
  if (act) add(world, sim, act);
}

/**
 * Heads for the free tile nearest to a point just inside the lot, before the door.
 */
export function goHome(world: World, sim: Sim, run = false): void {
  const lot = sim.home!;
  // The grid wants local coordinates, and the offset is the reverse of the one for fleeing,
  // because here the way leads inwards.
  const node = lot.nav.nearestFree(
    0,
    Math.floor(lot.doorOut[0] - lot.x),
    Math.floor(lot.doorOut[1] - lot.z) + (lot.front === 0 ? 2 : -2),
  );
  // A negative node means no free tile was found; then the middle of the lot has to do.
  const [x, z] = node < 0 ? [lot.w / 2, lot.d / 2] : lot.nav.tileOf(node);
  add(world, sim, goAct({ x: lot.x + x + 0.5, z: lot.z + z + 0.5, lot, run }, { auto: true }));
}

/** So much lower another need must lie, or one would go to and fro between bed and bath all night. */
const LEAD = 0.2;
/** What is soon done, and up to where it goes before anything else. */
const QUICK: readonly Need[] = ['hunger', 'bladder', 'hygiene'];
/**
 * Eating, relieving oneself or washing, once begun, is not interrupted until its need has reached
 * 60.
 */
const ENOUGH = 60;
/** A need that can wait no longer, or a fire, breaks off what somebody had chosen by himself. */
function isUrgent(world: World, sim: Sim, act: Act): boolean {
  const ad = adOf(act);
  // Orders and walks are never broken off here, and neither are three acts that must run to their
  // end.
  if (!act.auto || act.go || ['floor_sleep', 'pee_self', 'repair'].includes(act.ad ?? '')) return false;
  // Stands before the test for acts under way, so a fire interrupts even a half-eaten supper.
  if (burning(home(sim))) return act.ad !== 'extinguish' && act.mode !== 'flee';
  const isServed = (need: Need) =>
    ad?.steps.some((step) => (step.gain[need] ?? 0) > 0 || (need === 'hunger' && step.food)) === true;
  // Whoever has begun to eat or to wash ends it: else he would run from one half-done thing to the next all night.
  const isUnderWay = act.phase === 'run' || act.step > 0;
  if (isUnderWay && QUICK.some((need) => isServed(need) && sim.needs![need] < ENOUGH)) return false;
  // An act that serves no need gives Math.min an empty list and so Infinity, which makes it yield
  // to any critical need.
  const served = Math.min(...NEED_ORDER.filter(isServed).map((need) => pressing(sim, need)));
  // Asleep with energy 5 (0.23), hygiene 4 (0.1) is not 0.2 lower and he sleeps on. With energy 10
  // (0.45) the same hygiene gets him up.
  return NEED_ORDER.some(
    (need) =>
      sim.needs![need] < CRITICAL[need] &&
      !isHopeless(world, sim, need) &&
      need !== 'social' &&
      need !== 'fun' &&
      !isServed(need) &&
      pressing(sim, need) < served - LEAD,
  );
}

// Listening.

function canListen(sim: Sim): boolean {
  // People without needs have no acts to protect; they only have to be present and not driving.
  if (!sim.needs) return !sim.car && !sim.inside && sim.state !== 'drive';
  if (sim.inside || sim.car || isAsleep(sim)) return false;
  if (NEED_ORDER.some((need) => sim.needs![need] < LISTEN_FLOOR)) return false;
  const { act } = sim;
  // Those already listening may be spoken to again. Otherwise the act must not be urgent, and must
  // be self-chosen, a walk or not yet begun.
  return (
    !act || act.listen === true || (!adOf(act)?.urgent && (act.phase === 'start' || act.go !== undefined || act.auto))
  );
}

export function listen(_world: World, sim: Sim, speaker: Sim, mins: number, react?: string, ad = 'sim_chat'): void {
  faceTo(sim, speaker.x, speaker.z);
  if (!sim.needs) {
    // Nothing counts down an act for people without needs, so they are merely held in the pose.
    hold(sim, mins + 0.2, react ?? 'idle');
    return;
  }
  // An order is left alone even where canListen would allow the talk; overwriting sim.act here
  // would lose it.
  if ((sim.act && !sim.act.auto) || !canListen(sim)) return;
  // Clears the route along with the state, so that no walk is left over while he listens.
  if (sim.state === 'walk') Object.assign(sim, { state: 'idle', path: [], goal: null, order: null });
  // Made directly in the run phase: a listener has nowhere to go and no deed to start. runStep
  // counts the minutes down and gives him his share through listenGain.
  sim.act = adAct(ad, sim.lot, -1, {
    listen: true,
    auto: true,
    with: speaker.id,
    react: react ?? 'talk',
    phase: 'run',
    left: mins,
    mins,
  });
  hold(sim, mins, react ?? 'talk');
}

// Doing.

function end(world: World, sim: Sim, act: Act): void {
  // A deed may have dropped or replaced the act in the meantime. Ending it then would clear the
  // new one.
  if (sim.act !== act) return;
  sim.act = null;
  sim.useClip = null;
  if (sim.state === 'use') release(sim);
  // A listener gets neither credit nor after-effects for the talk, since the speaker's act
  // accounts for it.
  if (act.ad && !act.listen) {
    actDone(world, sim, act);
    const partner = world.dollhome[act.with];
    afterAct(world, sim, act.ad, partner);
    wear(world, sim, act);
  } else if (act.go) actDone(world, sim, act);
}

/** Whatever is used breaks some day. */
function wear(world: World, sim: Sim, act: Act): void {
  // Wear falls on the item the act was aimed at, not on the chair used for it. Acts without an
  // item end here, because index -1 finds nothing.
  const lot = lotOf(world, act);
  const item = lot?.house.items[act.item];
  if (!lot || !item || act.fail || act.ad === 'repair' || act.ad === 'extinguish') return;
  if (roll(world) < breakChance(world, sim, lot, item))
    breakItem(world, lot, item, `${sim.name} ${bySex(sim, 'ни при чём', 'ни при чём')}`);
}

function giveUp(world: World, sim: Sim, act: Act, reason: string): void {
  // Set before end, so that wear spares an item that was never properly used.
  act.fail = true;
  post(world, 'fail', `${sim.name}: ${reason}`, { sim: sim.id, bad: true, quiet: act.auto });
  // Starts the idle wait afresh, so a failed choice is not repeated on the very next tick.
  sim.traitState.idle = 0;
  end(world, sim, act);
}

/** The thing at which a step is done: its own, or the nearest of a kind. */
function itemFor(world: World, sim: Sim, act: Act, step: Step): Item | undefined {
  const lot = lotOf(world, act);
  if (!lot) return undefined;
  const ad = ADS[act.ad!]!;
  const own =
    lot.house.items[act.item] ??
    // Whoever was only told what to do looks for the thing himself.
    (ad.person ? undefined : lot.house.items.find((item) => ad.objs.includes(baseOf(item)) && !item.gone));
  // A step can call for another kind of thing than the act was aimed at. The nearest reachable one
  // is taken, and if there is none the act's own item serves.
  if (step.at && !(own && baseOf(own) === step.at)) {
    const away = (item: Item) =>
      Math.hypot(lot.x + item.x - sim.x, lot.z + item.z - sim.z) + 6 * Math.abs(item.floor - sim.floor);
    return (
      lot.house.items
        .filter((item) => baseOf(item) === step.at && !item.gone && !item.burnt && placesOf(lot, item).length > 0)
        .reduce<Item | undefined>((best, item) => (best && away(best) <= away(item) ? best : item), undefined) ?? own
    );
  }
  return own;
}

/** Where one sits for it: a chair before it, or for a screen a sofa in the same room. */
function seatFor(world: World, sim: Sim, lot: Lot, item: Item): Item | undefined {
  // Kitchen places and bookshelves accept a seat anywhere on the storey, other things only one in
  // the same room.
  const chair = chairAt(world, lot, item, sim);
  if (chair || baseOf(item) !== 'tv')
    return (
      chair ??
      nearSeat(
        world,
        sim,
        lot,
        item,
        baseOf(item) === 'counter' ||
          baseOf(item) === 'fridge' ||
          baseOf(item) === 'stove' ||
          baseOf(item) === 'bookshelf',
      )
    );
  return nearSeat(world, sim, lot, item, false);
}
function nearSeat(world: World, sim: Sim, lot: Lot, item: Item, isAnywhere: boolean): Item | undefined {
  const room = House.roomAt(lot.house, item.floor, item.x, item.z);
  // When the whole storey is searched, a chair counts four tiles nearer: one at distance 5 beats a
  // sofa at 2.
  const away = (one: Item) =>
    Math.hypot(one.x - item.x, one.z - item.z) + (isAnywhere && baseOf(one) === 'chair' ? -4 : 0);
  return lot.house.items
    .filter(
      (one) =>
        ['sofa', 'armchair', 'chair'].includes(baseOf(one)) &&
        !one.gone &&
        one.floor === item.floor &&
        (isAnywhere || House.roomAt(lot.house, one.floor, one.x, one.z) === room) &&
        seatsOf(one).some((place) => !isSeatTaken(world, lot, one, place, sim)) &&
        placesOf(lot, one).length > 0,
    )
    .sort((a, b) => away(a) - away(b))[0];
}

/**
 * Replacement clips for a seated step when no seat was found and the item is none itself. Clips
 * not listed stay as they are.
 */
const standing: Readonly<Record<string, string>> = {
  sitWatch: 'watch',
  cheerSit: 'cheer',
  eat: 'eatStand',
  type: 'use',
  write: 'use',
  ponder: 'think',
  read: 'readStand',
};

function startStep(world: World, sim: Sim, act: Act): void {
  // Begins every step, not just the first, and decides where to go: to a person, a spot, an item
  // or its seat, or nowhere.
  const ad = ADS[act.ad!]!;
  const step = ad.steps[act.step]!;
  const lot = lotOf(world, act);
  sim.useClip = step.clip;
  if (ad.person) {
    approach(world, sim, act);
    return;
  }
  if (act.spot) {
    order(world, sim, {
      x: act.spot.x,
      z: act.spot.z,
      floor: act.spot.floor,
      lot: world.ground.lotAt(act.spot.x, act.spot.z),
      enter: null,
    });
    act.phase = 'walk';
    return;
  }
  const item = itemFor(world, sim, act, step);
  if (!item || !lot) {
    // An ad that names objects fails without one. One that names none is carried out on the spot,
    // with at set to -1 to mark that no item holds him.
    if (ad.objs.length > 0) {
      giveUp(world, sim, act, 'здесь этого нет');
      return;
    }
    act.at = -1;
    if (ad.id === 'jog' || ad.id === 'walk_town') {
      wander(world, sim, act, ad.id === 'jog');
      return;
    }
    run(world, sim, act, step);
    return;
  }
  const seat = step.sit ? seatFor(world, sim, lot, item) : undefined;
  if (!seat && standing[step.clip] && !KINDS[item.kind]!.seat) sim.useClip = standing[step.clip]!;
  // He walks to the seat if there is one, while act.item still points to the thing itself, such as
  // the screen he watches.
  const goal = seat ?? item;
  const clip = sim.useClip;
  // Whoever stands or sits there already goes on without a step.
  if (sim.state === 'use' && act.at === goal.index && !sim.wantUp) {
    run(world, sim, act, step);
    return;
  }
  // Lets the next step see that he is already in the right place and need not get up.
  act.at = goal.index;
  // Only an order drives others off; whoever chose for himself has already been kept from occupied
  // things by whyNot.
  if (!act.auto) makeRoom(world, sim, lot, item);
  if (!orderItem(world, sim, lot, goal, clip)) {
    giveUp(world, sim, act, `${KINDS[item.kind]!.name} не пускает к себе`);
    return;
  }
  // Set again after orderItem, so the clip chosen above is the one used on arrival.
  sim.useClip = clip;
  act.phase = 'walk';
}

/** A round through the town on foot. */
function wander(world: World, sim: Sim, act: Act, isRunning: boolean): void {
  // Picks a park whose entrance is within 120 tiles, otherwise the first lot of the town.
  const parks = world.lots.filter(
    (lot) => lot.kind === 'park' && Math.hypot(lot.doorOut[0] - sim.x, lot.doorOut[1] - sim.z) < 120,
  );
  const lot = parks.length > 0 ? choose(world, parks) : world.lots[0]!;
  act.mode = isRunning ? 'jog' : 'walk';
  // Turns the act into a plain walk. With ad cleared and the phase back at start, stepGo takes
  // over on the next tick, and enter -1 means he stays outside.
  act.go = { x: lot.doorOut[0], z: lot.doorOut[1], floor: 0, lot: lot.index, enter: -1, run: isRunning, car: false };
  act.ad = undefined;
  act.phase = 'start';
}

function approach(world: World, sim: Sim, act: Act): void {
  // Runs again each time the walk is over, because the other may have moved on meanwhile.
  const other = world.dollhome[act.with];
  if (!other || other.inside || other.car) {
    giveUp(world, sim, act, `${other?.name ?? 'никого'} уже не здесь`);
    return;
  }
  if (isAsleep(other)) {
    giveUp(world, sim, act, `${other.name} спит`);
    return;
  }
  const away = Math.hypot(other.x - sim.x, other.z - sim.z);
  // A distance of 1.5 takes in the diagonal neighbour at 1.41.
  if (away < 1.5 && other.floor === sim.floor && sim.state !== 'walk') {
    speak(world, sim, other, act);
    return;
  }
  act.tries = (act.tries ?? 0) + 1;
  // Eight walks are allowed; the ninth attempt gives up, or he would follow a moving partner
  // forever.
  if (act.tries > 8) {
    giveUp(world, sim, act, `${other.name} ходит быстрее разговора`);
    return;
  }
  const spots = [...WAYS.map(([dx, dz]) => [dx, dz] as const), [1, 1] as const, [-1, 1] as const].map(
    ([dx, dz]) => [other.x + dx, other.z + dz] as const,
  );
  // On a lot the tiles are counted from its corner, outside from the origin of the town.
  const isFree = ([x, z]: readonly [number, number]) =>
    other.lot
      ? other.lot.nav.isFree(other.floor, Math.floor(x - other.lot.x), Math.floor(z - other.lot.z))
      : world.ground.isFree(0, Math.floor(x), Math.floor(z));
  // The nearest free neighbour tile is the goal. If all are blocked he heads for the partner's own
  // place.
  const [x, z] = spots
    .filter(isFree)
    .sort((a, b) => Math.hypot(a[0] - sim.x, a[1] - sim.z) - Math.hypot(b[0] - sim.x, b[1] - sim.z))[0] ?? [
    other.x,
    other.z,
  ];
  order(world, sim, { x, z, floor: other.floor, lot: other.lot, enter: null, car: false });
  act.phase = 'walk';
}

function speak(world: World, sim: Sim, other: Sim, act: Act): void {
  const step = ADS[act.ad!]!.steps[0]!;
  // Asked again on arrival, since the partner may have started something else during the walk.
  if (other.needs && !canListen(other) && !other.act?.listen) {
    giveUp(world, sim, act, `${other.name} сейчас не слушает`);
    return;
  }
  begin(world, sim, other, act);
  listen(world, other, sim, step.mins, act.react, act.ad);
  // Sets the times itself instead of going through run, so neither the quickHand shortening nor a
  // starting deed applies to talks.
  act.phase = 'run';
  act.left = step.mins;
  act.mins = step.mins;
  hold(sim, step.mins, step.clip);
}

function run(world: World, sim: Sim, act: Act, step: Step): void {
  act.phase = 'run';
  // quickHand turns 40 minutes into 34, but never shortens rest.
  const quick = sim.rewards?.includes('quickHand') && !step.rests ? 0.85 : 1;
  act.mins = step.mins * quick * (act.ad === 'repair' ? repairMins(sim) : 1);
  // What was half done when the game was saved is finished, and not begun and paid for again.
  const { kept } = act;
  // Cleared at once, so that the saved remainder counts for one step only.
  act.kept = undefined;
  act.left = kept ?? act.mins;
  // A starting deed answers with a text when it cannot be done, and that text becomes the reason
  // for failure. A resumed step skips it.
  const answer = step.first && kept === undefined ? deeds[`!${step.first}`]?.(world, sim, act, 0) : true;
  if (typeof answer === 'string') {
    giveUp(world, sim, act, answer);
    return;
  }
  if (act.spot) {
    faceTo(sim, act.spot.tx, act.spot.tz);
    hold(sim, act.mins, step.clip);
  } else if (act.at === -1) hold(sim, act.mins, step.clip);
  show(world, act, true);
}

/** Screens light up and pans steam while somebody is at them. */
function show(world: World, act: Act, isOn: boolean): void {
  // Switches the act's own item, not the seat. The item is redrawn only when its state really
  // changes.
  const item = lotOf(world, act)?.house.items[act.item];
  if (
    !item ||
    !['tv', 'stereo', 'computer', 'stove', 'grill', 'fireplace', 'shower', 'bath'].includes(baseOf(item)) ||
    item.on === isOn
  )
    return;
  item.on = isOn;
  world.reskin.add(item);
}

function stepDone(world: World, sim: Sim, act: Act, step: Step): void {
  const ad = ADS[act.ad!]!;
  if (ad.person) {
    const other = world.dollhome[act.with]!;
    finish(world, sim, other, act);
    const row = SOCIALS[ad.id]!;
    // Both sides are told of the talk, one as the speaker and one as the person addressed.
    socDone(world, sim, row, other, act.win === 1, 'by');
    socDone(world, other, row, sim, act.win === 1, 'to');
    end(world, sim, act);
    return;
  }
  if (step.last) {
    // The closing deed can still refuse; then the item is switched off and the whole act fails,
    // including steps that went well.
    const answer = deeds[`>${step.last}`]?.(world, sim, act, 0);
    if (typeof answer === 'string') {
      show(world, act, false);
      giveUp(world, sim, act, answer);
      return;
    }
  }
  // The closing deed may itself have replaced the act, and then nothing of the old one may be
  // carried on.
  if (sim.act !== act) return;
  // Back to the start phase, because the next step may need another item. What is switched on
  // stays on until the last step.
  if (act.step + 1 < ad.steps.length) {
    act.step++;
    act.phase = 'start';
    return;
  }
  show(world, act, false);
  if (ad.id === 'bed_sleep') addMood(world, sim, (sim.needs?.energy ?? 0) > 85 ? 'rested' : 'wokenUp');
  if (ad.id === 'floor_sleep') addMood(world, sim, 'floorBack');
  if (['shower_take', 'bath_take', 'shower_sing', 'bath_bubbles'].includes(ad.id)) addMood(world, sim, 'fresh');
  end(world, sim, act);
}

/** By night one sleeps on until morning, or until work. */
function sleepsOn(world: World, sim: Sim, act: Act, step: Step): boolean {
  // Only a step that gives more than 60 energy counts as a night's sleep; a nap ends on time.
  if (!step.rests || !(step.gain.energy! > 60)) return false;
  const { clock } = world;
  const wake = wakeAt(world, sim);
  // From the hour of waking until 10:30 the sleep is not extended.
  if (wake !== null && clock >= wake && clock < MORNING + 240) return false;
  if (clock >= MORNING && clock < BEDTIME) return false;
  // The remaining time is filled up to 30 minutes, and true keeps runStep from finishing the step.
  // Someone without work goes on like this until 6:30.
  act.left = Math.max(act.left, NIGHT_STEP);
  return true;
}

function wakes(world: World, sim: Sim, act: Act): boolean {
  if (act.ad !== 'bed_sleep') return false;
  const wake = wakeAt(world, sim);
  // The window lasts an hour, so whoever lies down long after it is not roused immediately.
  const isTime = wake !== null && world.clock >= wake && world.clock < wake + 60;
  // Between 7:00 and 19:30 a sleeper also gets up by himself once his energy reaches 99.
  return isTime || (world.clock > MORNING + 30 && world.clock < BEDTIME - 120 && sim.needs!.energy >= 99);
}

function runStep(world: World, sim: Sim, act: Act, dt: number): void {
  const ad = ADS[act.ad!]!;
  const step = ad.steps[act.step]!;
  if (act.listen) {
    listenGain(sim, act, dt);
    if ((act.left -= dt) <= 0) end(world, sim, act);
    return;
  }
  gain(world, sim, act, step, dt);
  // The third entry of a skill names the one step in which it is practised; books teach only up to
  // a cap.
  if (ad.skill && ad.skill[2] === act.step)
    practice(world, sim, ad.skill[0], ad.skill[1], dt, ad.book ? BOOK_CAP : undefined);
  // A deed that runs along with the step can finish it early by answering true.
  const isOver = step.during ? deeds[`~${step.during}`]?.(world, sim, act, dt) : undefined;
  act.left -= dt;
  if (isOver === true) act.left = 0;
  // Waking is asked first. The other way round, sleepsOn could prolong a sleep that is due to end.
  if (wakes(world, sim, act)) act.left = 0;
  else if (act.left <= 0 && sleepsOn(world, sim, act, step)) return;
  // Nobody showers on when he is clean, or sits when he is full.
  const gains = Object.entries(step.food && act.gain ? act.gain : step.gain).filter(([, amount]) => amount! > 0) as [
    Need,
    number,
  ][];
  // Cutting short applies to self-chosen acts without a closing deed, when everything they give is
  // at 99.5 or more. Over 40 percent of the time must have passed: at least 20 of 50 minutes.
  const isFull =
    act.auto &&
    !step.rests &&
    !step.last &&
    gains.length > 0 &&
    gains.every(([need]) => sim.needs![need] >= 99.5) &&
    act.left < act.mins * 0.6;
  if (act.left <= 0 || isFull) stepDone(world, sim, act, step);
}

function stepGo(world: World, sim: Sim, act: Act): void {
  const { go: to } = act;
  if (!to) return;
  if (act.phase === 'start') {
    // Whoever has asked for the same job twice has it already.
    if (act.job && canWork(sim, { id: act.job })) {
      end(world, sim, act);
      return;
    }
    // An index of -1 finds no lot and becomes null, which stands for open ground or for not
    // entering.
    const lot = world.lots[to.lot] ?? null;
    const enter = world.lots[to.enter] ?? null;
    act.phase = 'walk';
    // Whoever has no car takes the bus to work and school, and home again.
    const ride = !sim.hasCar && isAtLeast(sim, 'child') && (act.work || lot === sim.home) ? 'car_bus' : undefined;
    go(world, sim, { x: to.x, z: to.z, floor: to.floor, lot, enter, run: to.run, car: to.car ?? undefined, ride });
    return;
  }
  // As long as one of these is set he is still on the way; testing for arrival earlier would end
  // the walk before it began.
  if (sim.goal || sim.order || sim.after || sim.car || sim.state === 'standUp' || sim.wantUp) return;
  // The walking code reports a hopeless way through this counter. It is reset so that the next
  // walk does not fail at once.
  if (sim.stuck >= 99) {
    sim.stuck = 0;
    giveUp(world, sim, act, 'туда не пройти');
    return;
  }
  deeds['>arrive']?.(world, sim, act, 0);
  end(world, sim, act);
}

export function step(world: World, sim: Sim, dt: number): void {
  // Those without needs are not driven from here.
  if (!sim.needs) return;
  const { act } = sim;
  // Only a step really in progress slows the drain; walking to bed does not count as rest.
  const current = act?.phase === 'run' && !act.listen ? adOf(act)?.steps[act.step] : undefined;
  drain(sim, dt, current);
  // At zero the accident takes the place of the act, unless he is on the toilet, in a building or
  // in a car.
  if (sim.needs.bladder <= 0 && act?.ad !== 'toilet_use' && !sim.inside && !sim.car && act?.ad !== 'pee_self') {
    dropCurrent(world, sim);
    sim.act = adAct('pee_self', sim.lot, -1, { auto: true });
  }
  if (sim.inside) {
    stepInside(world, sim, dt);
    return;
  }
  // On a drive only the needs go on; the act waits for him to get out.
  if (sim.car) return;
  if (act && isUrgent(world, sim, act)) dropCurrent(world, sim, actDropped);
  if (!sim.act) {
    next(world, sim, dt);
    return;
  }
  // Read afresh, since the checks above may have exchanged the act.
  const now = sim.act;
  if (now.go) stepGo(world, sim, now);
  else if (now.phase === 'start') {
    // He has to be on his feet before a step can send him anywhere.
    if (sim.state !== 'standUp' && !sim.wantUp) startStep(world, sim, now);
  } else if (now.phase === 'walk') stepWalkTo(world, sim, now);
  else runStep(world, sim, now, dt);
}

function stepWalkTo(world: World, sim: Sim, act: Act): void {
  // The state "use" means he has arrived and taken his place, so the step can begin.
  if (sim.state === 'use' && !sim.wantUp) {
    run(world, sim, act, ADS[act.ad!]!.steps[act.step]!);
    return;
  }
  if (sim.order || sim.goal || sim.car || sim.after || sim.state === 'standUp' || sim.wantUp) return;
  if (sim.stuck >= 99) {
    sim.stuck = 0;
    giveUp(world, sim, act, 'туда не пройти');
    return;
  }
  // The walk is over without an item in use: a partner is approached again, a spot is worked at,
  // and for anything else the step starts over.
  if (ADS[act.ad!]!.person) approach(world, sim, act);
  else if (act.spot) run(world, sim, act, ADS[act.ad!]!.steps[act.step]!);
  else act.phase = 'start';
}

function next(world: World, sim: Sim, dt: number): void {
  // While he gets up or is held in a pose nothing new begins, not even an order.
  if (sim.state === 'standUp' || sim.wantUp || sim.hold > 0) return;
  // Orders go before his own ideas and need no idle wait.
  const waiting = sim.queue.shift();
  if (waiting) {
    sim.act = waiting;
    sim.traitState.idle = 0;
    return;
  }
  sim.traitState.idle = (sim.traitState.idle ?? 0) + dt;
  // Whoever has just been told something is given a moment for the next order.
  if (sim.traitState.idle < 2.5) return;
  sim.traitState.idle = 0;
  decide(world, sim);
  // Takes up the decision in the same tick rather than waiting for another round.
  if (!sim.act && sim.queue.length > 0) sim.act = sim.queue.shift()!;
}

/** Somebody in a building of the town stays as long as he has something to do there. */
function stepInside(world: World, sim: Sim, dt: number): void {
  const { act } = sim;
  // The act that brought him here is still in its walk phase. With no goal left he has arrived, so
  // it is closed and the stay is counted from zero.
  if (act?.go && act.phase === 'walk' && !sim.goal && !sim.order) {
    deeds['>arrive']?.(world, sim, act, 0);
    end(world, sim, act);
    sim.traitState.inside = 0;
    return;
  }
  if (act && act.phase === 'start') {
    if (act.go) stepGo(world, sim, act);
    else if (act.lot !== sim.inside!.index) goHomeFirst(world, sim);
    else end(world, sim, act);
    return;
  }
  // Work or a running opportunity keeps him inside, and the stay is counted only afterwards.
  if (busyInside(world, sim) || oppStatus(world, sim)) {
    sim.traitState.inside = 0;
    return;
  }
  const isShop = sim.inside!.kind === 'shop' || sim.inside!.kind === 'plot';
  sim.traitState.inside = (sim.traitState.inside ?? 0) + dt;
  const needs = sim.needs!;
  // Shops and plots entertain: 55 minutes bring 27.5 points each of fun and company, less what
  // drains meanwhile.
  if (isShop) for (const need of ['fun', 'social'] as const) needs[need] = clamp(needs[need] + dt * 0.5, 0, 100);
  if (sim.queue.length > 0) {
    sim.act = sim.queue.shift()!;
    return;
  }
  // He leaves a shop or plot after 55 minutes and any other building after 12.
  if (sim.traitState.inside > (isShop ? 55 : 12)) {
    sim.traitState.inside = 0;
    goHomeFirst(world, sim);
  }
}
function goHomeFirst(world: World, sim: Sim): void {
  // A walk is dropped, but an act to be done at a thing or with a person is kept for afterwards.
  const waiting = sim.act && !sim.act.go ? sim.act : null;
  sim.act = null;
  // Emptied before the way home is added, so that it comes first, then the waiting act, then the
  // old orders in their order.
  const queue = sim.queue.splice(0);
  goHome(world, sim);
  if (waiting) sim.queue.push(waiting);
  sim.queue.push(...queue);
  sim.act = sim.queue.shift() ?? null;
}

export { adAct, add, dropCurrent, goAct, list };
export const cancelAct = (world: World, sim: Sim, index: number): void => {
  // Index 0 is the current act if there is one, which shifts the queue by one: index 2 then means
  // queue[1], and without a current act queue[2].
  if (index === 0 && sim.act) {
    const { act } = sim;
    // Switched off before the act is dropped, while it still tells which item was in use.
    show(world, act, false);
    dropCurrent(world, sim, actDropped);
    // next waits for hold to run out, so without this he would stand through the rest of the
    // cancelled step.
    if (sim.hold > 0) sim.hold = 0;
    setClip(sim, 'idle');
  } else sim.queue.splice(index - (sim.act ? 1 : 0), 1);
};

export function label(act: Act, sim: Sim, world: World): string {
  const other = world.dollhome[act.with]?.name;
  if (sim.car && act === sim.act) return 'Ехать';
  // Must come before the ADS lookup, because a walk made by wander has no ad.
  if (act.go) return act.go.enter >= 0 ? 'Зайти внутрь' : act.go.run ? 'Бежать' : 'Идти';
  const ad = ADS[act.ad!]!;
  if (act.listen) return `Слушает: ${other}`;
  // A phone call is named after its purpose where its mode has a name, otherwise like any other
  // ad.
  const name = (ad.id === 'phone_call' && PHONE_WHY[act.mode ?? '']) || ad.name;
  return other ? `${name}: ${other}` : name;
}
export const icon = (act: Act): string => (act.go ? (act.work ? 'job' : 'walk') : (adOf(act)?.icon ?? 'star'));
/** From 0 to 1. */
export const done = (act: Act): number =>
  act.phase !== 'run' || act.mins <= 0 ? 0 : clamp(1 - act.left / act.mins, 0, 1);

export const baseOfKind = (kind: string): string => KINDS[kind]!.base;
