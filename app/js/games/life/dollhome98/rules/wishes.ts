/*
 * Runs what people wish for, from small wishes up to the one big dream, and the rewards bought
 * with the happiness they earn. Finished acts and talks are counted in sim.wish.memo, and step
 * compares those counters with the promises. An offered wish grows old and disappears, while a
 * promised one remembers the counter's value at that moment, so that only later deeds count.
 * Fulfilling wishes and dreams adds to sim.happy, which buy spends. Most functions do nothing for
 * somebody without wish state.
 */
import { bySex } from '#lib/by-sex.ts';
import { ADS } from '../tables/ads.ts';
import { PLANTS } from '../tables/hobbies.ts';
import { MOODLETS } from '../tables/moods.ts';
import { KINDS } from '../tables/objects.ts';
import { NOW } from '../tables/skills.ts';
import type { Social } from '../tables/socials.ts';
import { traitOf } from '../tables/traits.ts';
import { DREAMS, OFFER_LIFE, OFFER_SLOTS, REWARDS, STREAK_MOODS, WISHES } from '../tables/wishes.ts';
import { choose, money, roll } from './core.ts';
import { item, keep } from './econ.ts';
import { copy, kitchenOf } from './food.ts';
import { addMood } from './moods.ts';
import { adAllowed } from './queue.ts';
import { friendsOf, LOVE, listOf, SPOUSE } from './rel.ts';
import { level } from './stats.ts';
import {
  type Act,
  AGE_RANK,
  type Age,
  isAtLeast,
  isOpen,
  type Lot,
  nowOf,
  post,
  type Sim,
  type Stored,
  type WishState,
  type World,
} from './types.ts';

type Wish = (typeof WISHES)[string];

/**
 * Traits unknown to the table add no tags.
 */
const tagsOf = (sim: Sim): Set<string> => new Set(sim.traits.flatMap((id) => traitOf(id)?.wishes ?? []));

/** Whether a wish helps somebody's dream along. */
export function forDream(sim: Sim, { goal }: Pick<Wish, 'goal'>): boolean {
  const dream = sim.dream && DREAMS[sim.dream.id]?.goal;
  if (!dream || sim.dream!.done) return false;
  if (dream.kind === 'career') return ['shifts', 'promoted', 'hired'].includes(goal.key);
  if (dream.kind === 'friends') return ['friend', 'best', 'invites'].includes(goal.key) || goal.kind === 'strangers';
  if (dream.kind === 'finds') return goal.key === 'newFind' || goal.key.startsWith('set_');
  if (dream.kind === 'masters') return goal.kind === 'skill' || goal.key === 'level';
  if (dream.kind === 'funds') return goal.kind === 'funds' || goal.key === 'earned' || goal.key === 'sold';
  // Only the part before the first underscore is compared, so a dream key beginning with paint_ is
  // helped by paint_portrait but not by painted.
  return dream.key.split('_')[0] === goal.key.split('_')[0];
}

/**
 * The weight in the draw of offer, where 0 rules a wish out. A wish that names traits is only for
 * those who have one of them. A shared trait gives 6, liking it makes 24, a trip for a lover of
 * nature 60, and helping the dream along 120.
 */
export function weightOf(sim: Sim, wish: Pick<Wish, 'traits' | 'likedBy' | 'group' | 'goal'>): number {
  const hasTrait = wish.traits.some((id) => sim.traits.includes(id));
  if (wish.traits.length > 0 && !hasTrait) return 0;
  const tags = tagsOf(sim);
  const any = (...list: string[]) => list.some((tag) => tags.has(tag));
  let weight = hasTrait ? 6 : 1;
  if (wish.likedBy.some((id) => sim.traits.includes(id))) weight *= 4;
  if (wish.group === 'trips' && any('adventure', 'nature', 'freedom', 'fitness')) weight *= 2.5;
  if (wish.group === 'social' && any('friends', 'family')) weight *= 2.5;
  if (wish.group === 'places' && any('nature', 'friends', 'adventure')) weight *= 2;
  if (wish.group === 'daily' && any('calm')) weight *= 1.5;
  return forDream(sim, wish) ? weight * 2 : weight;
}

/** What somebody must have for a deed. */
const NEEDED: Readonly<Record<string, string>> = {
  egg: 'stove',
  cooked: 'stove',
  vegMeal: 'stove',
  tank: 'aquarium',
  painted: 'easel',
  paint_portrait: 'easel',
  paintingSold: 'easel',
  paintingBig: 'easel',
  novel: 'computer',
  published: 'computer',
  gadget: 'workbench',
  chessWins: 'chess',
  planted: 'garden',
  watered: 'garden',
  harvest: 'garden',
};

/** Whether such a thing stands at home, or where everybody may use it. */
function isAtHand(world: World, sim: Sim, base: string): boolean {
  const isIn = (lot: Lot | null) => lot?.house.items.some((one) => KINDS[one.kind]!.base === base && !one.gone);
  return !!isIn(sim.home) || world.lots.some((lot) => isOpen(lot) && isIn(lot));
}

/** Nobody wishes for what he cannot do or has done. */
export function usable(world: World, sim: Sim, wish: Wish): boolean {
  const { kind, key, n } = wish.goal;
  if (AGE_RANK[sim.age] < AGE_RANK[wish.age] || (wish.max && AGE_RANK[sim.age] > AGE_RANK[wish.max as Age]))
    return false;
  if (wish.level && level(sim, wish.level[0]) < wish.level[1]) return false;
  // Only a goal within two levels is worth wishing for: level 5 is offered at 3 and 4.
  if (kind === 'skill') return level(sim, key) < n && level(sim, key) >= n - 2;
  // Likewise for money: a goal of 6000 needs more than 1000 in hand, and less than 6000.
  if (kind === 'funds') return world.funds < n && world.funds > n / 6;
  if (kind === 'act') {
    const ad = ADS[key];
    if (!ad || !adAllowed(ad, sim)) return false;
    // A guitar carried in the bag will do for a concert, which the general check of objects at
    // hand would miss.
    if (key === 'music_concert') return isAtHand(world, sim, 'guitar') || !!sim.bag?.some(({ k }) => k === 'guitar');
    // An act without a list of objects can be done anywhere; otherwise one of those listed is
    // enough.
    return ad.objs.length === 0 || ad.objs.some((base) => isAtHand(world, sim, base));
  }
  // Having the thing does not settle it: the checks by key below still apply to deeds.
  if (kind === 'deed' && NEEDED[key] && !isAtHand(world, sim, NEEDED[key])) return false;
  if (key === 'hired') return !sim.job;
  if (['shifts', 'promoted'].includes(key)) return sim.job !== null;
  // f is a set of bit flags, so one relation with the LOVE bit rules these out.
  if (['kiss+', 'couple'].includes(key)) return !listOf(world, sim).some(({ f }) => f & LOVE);
  if (key === 'wedding') return !listOf(world, sim).some(({ f }) => f & SPOUSE);
  if (key === 'bills') return world.service.mail.bills.length > 0;
  if (key === 'repaired') return Object.keys(sim.home?.upkeep?.broken ?? {}).length > 0;
  return true;
}

/**
 * Fills the free slots by a weighted draw without putting back. What is already offered or
 * promised is not drawn again, and if candidates run out, slots stay empty.
 */
export function offer(world: World, sim: Sim): void {
  if (!sim.wish) return;
  const { offered, promised } = sim.wish;
  const isKnown = (id: string) => [...offered, ...promised].some((one) => one.id === id);
  const candidates = Object.values(WISHES)
    .filter((wish) => !isKnown(wish.id) && usable(world, sim, wish))
    .map((wish) => ({ wish, weight: weightOf(sim, wish) }))
    .filter(({ weight }) => weight > 0);
  let sum = candidates.reduce((all, { weight }) => all + weight, 0);
  while (offered.length < OFFER_SLOTS && candidates.length > 0) {
    let left = roll(world) * sum;
    // Walks along the weights until the rolled share is used up. With weights 1, 6 and 3 a roll of
    // 0.5 gives 5, which passes the first and ends in the second; the sum then drops to 4 for the
    // next draw.
    const at = candidates.findIndex(({ weight }) => (left -= weight) <= 0);
    // Rounding in the running sum can leave a little over after the last candidate, and then the
    // last one is taken.
    const [taken] = candidates.splice(at < 0 ? candidates.length - 1 : at, 1);
    sum -= taken!.weight;
    offered.push({ id: taken!.wish.id, left: OFFER_LIFE });
  }
}

/** Where a goal's counter stands. */
export function counter(world: World, sim: Sim, { kind, key }: Wish['goal']): number {
  const { memo } = sim.wish!;
  if (kind === 'act') return memo.acts[key] ?? 0;
  if (kind === 'deed') return memo.deeds[key] ?? 0;
  if (kind === 'soc') return memo.soc[key] ?? 0;
  if (kind === 'go') return memo.go[key] ?? 0;
  if (kind === 'strangers') return memo.strangers;
  if (kind === 'skill') return level(sim, key);
  if (kind === 'funds') return world.funds;
  if (kind === 'last') return memo.last[key] ?? 0;
  return 0;
}

export const target = (id: string): number => WISHES[id]!.goal.n;
export function progress(world: World, sim: Sim, { id, base }: WishState['promised'][number]): number {
  const { goal } = WISHES[id]!;
  const { memo } = sim.wish!;
  // Time without the thing, counted from the promise or from the last lapse, whichever is later.
  // Promised at 1000, done at 1300 and now 1500 gives 200.
  if (goal.kind === 'quiet') return memo.now - Math.max(memo.last[`${goal.key}:p`] ?? 0, memo.last[goal.key] ?? 0);
  // The base is the time of the last occurrence before the promise, so any later one fulfils it at
  // once.
  if (goal.kind === 'last') return (memo.last[goal.key] ?? 0) > base ? 1 : 0;
  return counter(world, sim, goal) - base;
}
export const pointsOf = (sim: Sim, { points }: Pick<Wish, 'points'>): number =>
  Math.round(points * (sim.age === 'child' ? 1.2 : 1));

/**
 * Moves an offer to the promises. It fails if the index is empty or four promises are already
 * held, and then the offer stays where it is.
 */
export function promise(world: World, sim: Sim, index: number): boolean {
  const wish = sim.wish?.offered[index];
  if (!wish || sim.wish!.promised.length >= 4) return false;
  sim.wish!.offered.splice(index, 1);
  const { goal } = WISHES[wish.id]!;
  const { memo } = sim.wish!;
  // Marks when the quiet began; progress reads it under the same key with :p added.
  if (goal.kind === 'quiet') memo.last[`${goal.key}:p`] = memo.now;
  // With the counter at 7 now, a later 9 means a progress of 2. Goals marked abs start from 0 and
  // so count what was reached before as well.
  sim.wish!.promised.push({ id: wish.id, base: goal.kind === 'quiet' || goal.abs ? 0 : counter(world, sim, goal) });
  return true;
}
/**
 * Dropping an offer costs nothing, giving up a promise ends the streak.
 */
export const dismiss = (sim: Sim, index: number, isPromise = false): void => {
  sim.wish?.[isPromise ? 'promised' : 'offered'].splice(index, 1);
  if (isPromise && sim.wish) sim.wish.streak = 0;
};

/**
 * Takes the promise off the list first, so whoever loops over the promises must allow for the list
 * getting shorter.
 */
export function fulfil(world: World, sim: Sim, index: number): void {
  const { wish } = sim;
  const [kept] = wish!.promised.splice(index, 1);
  if (!kept) return;
  const row = WISHES[kept.id]!;
  const points = pointsOf(sim, row);
  wish!.streak++;
  sim.happy += points;
  // The first fulfilled wish in a row takes the first mood, and a streak longer than the table
  // stays at the last one.
  addMood(world, sim, STREAK_MOODS[Math.min(wish!.streak, STREAK_MOODS.length) - 1]!);
  post(world, 'wish', `${sim.name}: «${row.name}» исполнено, +${money(points)} счастья`, {
    sim: sim.id,
    name: sim.name,
    wish: row.name,
    points,
  });
}

/** Promises are looked after, offers grow old. */
export function step(world: World, sim: Sim, dt: number): void {
  if (!sim.wish) return;
  const { wish } = sim;
  // Must come first: quiet promises are measured against memo.now, and actDone stamps its times
  // with it.
  wish.memo.now = nowOf(world);
  for (const one of wish.offered) one.left -= dt;
  wish.offered = wish.offered.filter(({ left }) => left > 0);
  if (wish.offered.length < OFFER_SLOTS) offer(world, sim);
  // Runs backwards because fulfil removes the entry, which would make a forward loop skip the next
  // one.
  for (let at = wish.promised.length - 1; at >= 0; at--)
    if (progress(world, sim, wish.promised[at]!) >= target(wish.promised[at]!.id)) fulfil(world, sim, at);
  checkDream(world, sim);
}

// Rewards.

export function buy(world: World, sim: Sim, id: string): boolean {
  const reward = REWARDS[id];
  if (!reward || !sim.rewards || sim.happy < reward.price) return false;
  // Lasting rewards can be bought once. Those that work at once can be bought again, and so can
  // changeDream.
  if (sim.rewards.includes(id) && !reward.item && id !== 'changeDream') return false;
  sim.happy -= reward.price;
  // It is not noted among the rewards; the emptied dream is its whole effect and lets chooseDream
  // accept a new one.
  if (id === 'changeDream') sim.dream = null;
  else sim.rewards.push(id);
  post(world, 'reward', `${sim.name} получает награду: ${reward.name}`, {
    sim: sim.id,
    name: sim.name,
    reward: reward.name,
  });
  if (reward.item) unwrap(world, sim, id);
  return true;
}

/** What works at once, and only once. */
function unwrap(world: World, sim: Sim, id: string): void {
  const { home } = sim;
  if (id === 'windfall') world.funds += 1000;
  // Members of the family without needs are passed over.
  if (id === 'fullRest') for (const one of world.family) if (one.needs) one.needs.energy = 100;
  if (id === 'seedBox')
    for (const { id: plant } of PLANTS.filter(({ rarity }) => rarity === 'rare'))
      keep(world, sim, item('seed', plant, { q: 3, v: 30, at: nowOf(world) }));
  if (id === 'copier') copy(world, sim);
  // Only the mess is replaced. Broken things and their leaks remain, so new puddles can still
  // appear.
  if (id === 'cleanSweep' && home?.upkeep) Object.assign(home.upkeep, { dishes: 0, trash: 0, dirt: {}, puddles: [] });
  if (id === 'makePeace')
    for (const rel of listOf(world, sim)) if (rel.v < 0) Object.assign(rel, { v: 5, f: rel.f & ~32 });
  if (id === 'feast' && home) {
    const table = home.house.items.find((one) => ['table', 'counter'].includes(KINDS[one.kind]!.base));
    // The meal has to stand on something, so without a table or counter nothing is served.
    if (table)
      kitchenOf(home).meals.push({
        recipe: 'duck',
        quality: 5,
        left: 6,
        made: nowOf(world),
        item: table.index,
        by: sim.id,
        own: null,
      });
  }
}

/**
 * Bad moods always go. On a roll below 0.3 the good ones go with them, and only those of value 0
 * and newHome stay. Returns false, without rolling, if the reward or the list of moods is missing.
 */
export function useMoodRemover(world: World, sim: Sim): boolean {
  if (!sim.rewards?.includes('moodRemover') || !sim.moods) return false;
  const isBad = ([id]: [string, number]) => MOODLETS[id]!.value < 0;
  // Counted before the filter, since afterwards there are no bad ones left to report.
  const count = sim.moods.filter(isBad).length;
  const isThorough = roll(world) < 0.3;
  sim.moods = sim.moods.filter(
    (mood) => !isBad(mood) && (!isThorough || MOODLETS[mood[0]]!.value === 0 || mood[0] === 'newHome'),
  );
  post(world, 'reward', 'Убиратель настроения сработал', { sim: sim.id, count });
  return true;
}

// What has been done.

export function actDone(world: World, sim: Sim, act: Act): void {
  const memo = sim.wish?.memo;
  if (!memo || act.fail) return;
  const ad = act.ad ? ADS[act.ad] : undefined;
  if (ad) {
    memo.acts[ad.id] = (memo.acts[ad.id] ?? 0) + 1;
    // Whoever calls somebody by name chats on the telephone, too.
    if (ad.id === 'phone_call') memo.acts.phone_chat = (memo.acts.phone_chat ?? 0) + 1;
    const used = world.lots[act.lot]?.house.items[act.item];
    // Goes by the thing really used, since an act may allow other objects besides a computer.
    if (ad.objs.includes('computer') && used && KINDS[used.kind]!.base === 'computer') memo.last.computer = memo.now;
    if (ad.person && world.dollhome[act.with]?.free) memo.strangers++;
  }
  // Stands outside the block above, as going for a walk or a jog counts even when the act has no
  // ad.
  if (act.go && (act.mode === 'jog' || act.mode === 'walk')) memo.go[act.mode] = (memo.go[act.mode] ?? 0) + 1;
}

/**
 * Called for one side of a talk. The one who began it counts up to four keys: a kiss that succeeds
 * with somebody free adds to kiss, kiss+, kiss@ and kiss+@, so a goal can ask for any of these
 * conditions. The other side only notes a romantic attempt that failed.
 */
export function socDone(
  _world: World,
  sim: Sim,
  row: Pick<Social, 'id' | 'romance'>,
  other: Sim,
  hasWon: boolean,
  role: 'by' | 'to',
): void {
  const soc = sim.wish?.memo.soc;
  if (!soc) return;
  const count = (key: string) => {
    soc[key] = (soc[key] ?? 0) + 1;
  };
  if (role === 'to') {
    if (row.romance && !hasWon) count('#rebuff');
    return;
  }
  count(row.id);
  if (hasWon) count(`${row.id}+`);
  if (other.free) count(`${row.id}@`);
  if (hasWon && other.free) count(`${row.id}+@`);
}

// Dreams.

export const dreamName = (id: string, sex: Sim['sex']): string =>
  bySex({ gender: sex }, DREAMS[id]!.name, DREAMS[id]!.her);

/**
 * Returns null without a dream or wish state. The amount is capped at the need, so 12 of 10 shows
 * as 10 of 10.
 */
export function dreamProgress(world: World, sim: Sim): [have: number, need: number] | null {
  const dream = sim.dream && DREAMS[sim.dream.id];
  if (!dream || !sim.wish) return null;
  const { kind, key, n } = dream.goal;
  const { deeds } = sim.wish.memo;
  const have =
    kind === 'career'
      ? sim.job?.id === key
        ? sim.job.level
        : 0
      : kind === 'friends'
        ? friendsOf(world, sim).length
        : kind === 'finds'
          ? Object.keys(deeds).filter((one) => one.startsWith('find_')).length
          : kind === 'masters'
            ? (sim.skill?.certs.length ?? 0)
            : kind === 'skill'
              ? level(sim, key)
              : kind === 'funds'
                ? world.funds
                : (deeds[key] ?? 0);
  return [Math.min(n, have), n];
}

export function checkDream(world: World, sim: Sim): void {
  const dream = sim.dream && DREAMS[sim.dream.id];
  if (!dream || sim.dream!.done || dream.stage > NOW) return;
  // The result is not null here: the dream was checked above, and step, which calls this, has made
  // sure of the wish state.
  const [have, need] = dreamProgress(world, sim)!;
  if (have >= need) dreamDone(world, sim);
}

export function dreamDone(world: World, sim: Sim): boolean {
  const dream = sim.dream && DREAMS[sim.dream.id];
  if (!dream || sim.dream!.done) return false;
  // Holds the day of fulfilment, and 0 stands for not yet. On day 0 it must therefore be at least
  // 1, or the dream would be fulfilled again.
  sim.dream!.done = Math.max(1, world.day);
  sim.happy += dream.points;
  addMood(world, sim, 'dreamDone');
  const name = dreamName(dream.id, sim.sex);
  post(world, 'dream', `Мечта сбылась! ${sim.name}: «${name}», +${money(dream.points)} счастья`, {
    sim: sim.id,
    name: sim.name,
    dream: name,
    points: dream.points,
  });
  world.news.push({
    day: world.day,
    text: `${sim.name} ${sim.surname} просит больше не спрашивать, о чём мечтает. Сбылось.`,
  });
  return true;
}

/** Five dreams that suit somebody. */
export function dreamChoices(world: World, sim: Sim): string[] {
  const tags = tagsOf(sim);
  const likes: Record<string, string[]> = {
    fisher: ['nature'],
    gardener: ['nature'],
    friends: ['friends'],
    author: ['culture'],
    painter: ['culture'],
    rich: ['work'],
    finder: ['adventure'],
  };
  // Dreams matching the tags of the traits come first; ties keep the order of the table because
  // the sort is stable.
  const all = Object.keys(DREAMS).sort(
    (a, b) => Number(likes[b]?.some((tag) => tags.has(tag)) ?? 0) - Number(likes[a]?.some((tag) => tags.has(tag)) ?? 0),
  );
  const chosen = all.slice(0, 2);
  if (sim.job && Object.values(DREAMS).some(({ goal }) => goal.key === sim.job!.id))
    chosen.push(Object.values(DREAMS).find(({ goal }) => goal.key === sim.job!.id)!.id);
  // Fills up at random and repeats the draw on a duplicate, so it ends only if the table holds
  // enough different dreams.
  while (chosen.length < 6) {
    const id = choose(world, all);
    if (!chosen.includes(id)) chosen.push(id);
  }
  // The dream of one's own job may already have been among the first two.
  return [...new Set(chosen)];
}
/**
 * A fulfilled dream still occupies the place, so a new one needs changeDream first.
 */
export const chooseDream = (sim: Sim, id: string): boolean => {
  if (!isAtLeast(sim, 'adult') || sim.dream || !DREAMS[id]) return false;
  sim.dream = { id, done: 0 };
  return true;
};

/** How much slower needs fall for whoever has bought that. */
export function needRate(sim: Sim, need: string): number {
  // A need missing from this table falls at the full rate.
  const reward = {
    bladder: 'ironBladder',
    energy: 'lightSleeper',
    hunger: 'hardlyHungry',
    hygiene: 'fresher',
    social: 'ownCompany',
    fun: 'neverBored',
  }[need];
  return reward && sim.rewards?.includes(reward) ? 0.6 : 1;
}

// Saves.

export const pack = ({ wish, happy, dream, rewards }: Sim): unknown =>
  wish && structuredClone({ wish, happy, dream, rewards });
export function unpack(stored: Stored): Pick<Sim, 'wish' | 'happy' | 'dream' | 'rewards'> | null {
  if (stored === null || stored === undefined) return null;
  // Object() lets even a plain number be taken apart, so damaged data reaches the check below and
  // its own message.
  const { wish, happy, dream, rewards } = Object(stored);
  if (!Array.isArray(wish?.offered) || !Array.isArray(wish?.promised) || !Number.isFinite(happy))
    throw new Error('повреждены желания жителя');
  // Later code looks these ids up without checking, so an unknown one has to stop the loading
  // here.
  for (const { id } of [...wish.offered, ...wish.promised])
    if (!WISHES[id]) throw new Error(`неизвестное желание в файле: ${id}`);
  if (dream && !DREAMS[dream.id]) throw new Error(`неизвестная мечта в файле: ${dream.id}`);
  for (const id of rewards ?? []) if (!REWARDS[id]) throw new Error(`неизвестная награда в файле: ${id}`);
  return { wish: structuredClone(wish), happy, dream: dream ?? null, rewards: [...(rewards ?? [])] };
}
