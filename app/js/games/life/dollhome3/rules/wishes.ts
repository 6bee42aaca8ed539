/*
 * Runs what sims want and what they are asked to do, from the offer to the reward. A wish's when
 * text decides whether it can be offered and about whom, and its match text which deed fulfils it;
 * errands are matched the same way. Happiness points gather in sim.lh, where wishes and the
 * lifetime dream add to them and rewards spend them. A finished errand can train a skill, and a
 * new skill level checks the dream in turn.
 */
import { OBJECTS } from '../tables/objects.ts';
import { PLANTS, SKILL_CHALLENGES, SKILLS } from '../tables/skills.ts';
import { LTW, OPPORTUNITIES, REWARDS, WISHES } from '../tables/wishes.ts';
import { ageIdx, fmtMoney } from './core.ts';
import type { Game } from './game.ts';
import { mayLove, takenElsewhere } from './people.ts';
import type { Memory, Offer, Sim } from './sim.ts';
import { lotValue } from './town.ts';
import { unpaid } from './work.ts';

export function gainSkill(game: Game, sim: Sim, skill: string, xp: number): void {
  const def = SKILLS[skill];
  if (!def || xp <= 0 || sim.isBaby || sim.isToddler) return;
  const result = sim.addXP(skill, xp);
  // Below zero means the skill has just been begun, zero that no level was reached, and above zero
  // is the new level.
  if (result < 0) {
    game.note(sim, { k: 'skill', skill, level: 0, learn: true });
    game.notify(`${sim.first} начинает осваивать навык «${def.name}».`, { sim, icon: def.icon, minor: true });
    return;
  }
  if (result === 0) return;
  game.note(sim, { k: 'skill', skill, level: result });
  if (game.isActive(sim)) {
    const more = def.unlock[result] ? ` Открыто: ${def.unlock[result]}.` : '';
    game.notify(`${sim.first}: навык «${def.name}» повышен до уровня ${result}.${more}`, {
      sim,
      icon: def.icon,
      kind: 'skill',
    });
    game.fx('skill', sim, String(result));
    game.sound('skillup', sim);
  }
  // Dreams may ask for skill levels, so each new level is a moment when one can come true.
  checkLTW(game, sim);
}

export function checkChallenges(game: Game, sim: Sim): void {
  for (const [skill, { stat, goal, name, reward }] of Object.entries(SKILL_CHALLENGES)) {
    // The flag makes each challenge pay out once, however far the count climbs afterwards.
    if ((sim.stats[stat] ?? 0) < goal || sim.flags[`ch_${skill}`]) continue;
    sim.flags[`ch_${skill}`] = true;
    game.notify(`${sim.first} выполняет испытание навыка «${name}». Награда: ${reward.toLowerCase()}.`, {
      sim,
      icon: SKILLS[skill]!.icon,
    });
  }
}

/** Whether a deed is what was asked for. */
function answers(match: string, memory: Memory, who?: unknown): boolean {
  // The text reads kind:what:more, and later parts may be missing. 'skill:any' accepts a memory of
  // level 3 in whatever skill but not the level 0 of a beginner.
  const [kind, what, more] = match.split(':');
  if (kind !== memory.k) return false;
  switch (kind) {
    case 'do':
      return memory.what === what;
    case 'cook':
      // With nothing after the kind, any dish will do; 'great' asks for a quality of 4 or more.
      return !what || (what === 'great' ? Number(memory.q) >= 4 : memory.recipe === what);
    case 'rel':
      return memory.state === what;
    case 'social':
      // A missing ok counts as success; only false fails. The person matters only if the text ends
      // in who and the caller names somebody, which errands don't.
      return memory.what === what && memory.ok !== false && (more !== 'who' || who === undefined || memory.who === who);
    case 'party':
      return what !== 'good' || memory.good === true;
    case 'career':
      return memory.event === what;
    case 'grade':
      return String(memory.grade).startsWith(what!);
    case 'sell':
      return !what || memory.what === what;
    case 'skill':
      return Number(memory.level) > 0 && (what === 'any' || memory.skill === what);
    case 'fish':
      return what !== 'big' || memory.big === true;
    case 'visit':
      return memory.lot === what;
    case 'buy':
      return String(memory.type).startsWith(what!);
    // For other kinds, having the same kind is enough.
    default:
      return true;
  }
}

/** What is still there when the catalogue closes has been bought, for everybody who lives there. */
export function bought(game: Game, types: Iterable<string>): void {
  const members = game.active ? game.members(game.active) : [];
  // The set makes several things of one type count as one purchase.
  for (const type of new Set(types)) for (const sim of members) heard(game, sim, { k: 'buy', type, t: game.t });
}

/** Everything that happens passes here: promised wishes and errands come true. */
export function heard(game: Game, sim: Sim, memory: Memory): void {
  if (!game.isActive(sim)) return;
  // Goes over a copy, since the list is replaced whenever a wish comes true. One deed may fulfil
  // several wishes.
  for (const wish of [...sim.wishes]) {
    const def = WISHES[wish.k];
    if (!def || !answers(def.match, memory, wish.p.who)) continue;
    // Taken off before the reward, so nothing that follows can find it still open.
    sim.wishes = sim.wishes.filter((one) => one !== wish);
    sim.lh += wish.lh;
    sim.addMood('wish_done', game.t);
    game.fx('wish', sim, `+${wish.lh}`);
    game.sound('wish', sim);
    game.notify(`${sim.first}: «${wishName(game, wish)}». Сбылось! +${wish.lh} очков счастья.`, {
      sim,
      icon: def.icon,
      minor: true,
      kind: 'wish',
    });
  }
  for (const opp of [...sim.opps]) {
    const def = OPPORTUNITIES[opp.k];
    if (!def || !answers(def.match, memory)) continue;
    sim.opps = sim.opps.filter((one) => one !== opp);
    game.earn(sim, def.money, 'Поручение');
    if (def.perf && sim.job) sim.job.perf = Math.min(100, sim.job.perf + def.perf);
    // This may bring a new level and with it the lifetime dream. The errand is already off the
    // list by then.
    if (def.src.skill) gainSkill(game, sim, def.src.skill, 60);
    sim.count('errands');
    game.notify(`Поручение «${def.name}» выполнено: ${fmtMoney(def.money)}. Сказали спасибо и сразу про следующее.`, {
      sim,
      icon: 'm_star',
    });
  }
}

export const wishName = (game: Game, wish: Offer): string => {
  // A wish about nobody gives NaN here, finds no one and falls back to a general word. So does a
  // person who is gone.
  const other = game.dollhome.get(Number(wish.p.who));
  return (WISHES[wish.k]?.name ?? '').replace('[имя]', other?.first ?? 'кем-нибудь');
};

/**
 * The bond may be missing for people who have nothing to do with each other, hence the optional
 * check on met below.
 */
const pairs = (game: Game, sim: Sim) =>
  [...game.dollhome.values()]
    .filter((other) => other !== sim && !other.dead && !other.svc && !other.isBaby)
    .map((other) => ({ other, rel: game.bonds.peek(sim, other) }));

/** Who a wish may be about; nobody when it cannot be wanted now. An empty place stands for wishes about nobody. */
function about(game: Game, sim: Sim, when: string): (Sim | undefined)[] {
  // One empty place means yes, but about nobody in particular. An empty list means no, and the
  // wish is dropped.
  const yes = [undefined];
  const [kind, what, least] = when.split(':');
  const known = () => pairs(game, sim).filter(({ rel }) => rel?.met);
  // The tests see only people already met whom this sim may love, so rel is there and needs no
  // check in them.
  const lovers = (test: (flags: Record<string, boolean>, v: number) => boolean) =>
    known()
      .filter(({ other, rel }) => mayLove(game, sim, other) && test(rel!.flags, rel!.v))
      .map(({ other }) => other);
  switch (kind) {
    case '':
      return yes;
    case 'grown':
      return sim.isGrown ? yes : [];
    case 'teen':
      return ageIdx(sim.age) >= 3 ? yes : [];
    case 'kid':
      return sim.isKid ? yes : [];
    case 'school':
      return sim.school ? yes : [];
    case 'homework':
      return sim.inv.some(({ k }) => k === 'homework') ? yes : [];
    case 'job':
      return sim.job ? yes : [];
    case 'jobless':
      return !sim.job && (sim.age === 'ya' || sim.age === 'adult') ? yes : [];
    case 'bills':
      return game.hh(sim) && unpaid(game.hh(sim)!) > 0 && sim.isGrown ? yes : [];
    case 'garden':
    case 'broken':
    case 'has': {
      const lot = game.hh(sim)?.lot ?? -1;
      const test = (ob: { t: string; broken: boolean }) =>
        kind === 'garden' ? ob.t === 'plant_garden' : kind === 'broken' ? ob.broken : ob.t.startsWith(what!);
      // The first fitting object settles it.
      for (const ob of game.world.eachInLot(lot)) if (test(ob)) return yes;
      return [];
    }
    case 'skill':
      return sim.skillLevel(what!) >= Number(least) ? yes : [];
    case 'known':
      return known().map(({ other }) => other);
    case 'friend':
      return known()
        .filter(({ rel }) => rel!.v >= 30)
        .map(({ other }) => other);
    case 'foe':
      return known()
        .filter(({ rel }) => rel!.v <= -10)
        .map(({ other }) => other);
    case 'fancy':
      // Strictly between 10 and 60: some liking, but not yet too close.
      return sim.isGrown ? lovers((flags, v) => !flags.married && v > 10 && v < 60) : [];
    case 'crush':
      return lovers(
        (flags, v) =>
          (flags.crush || flags.romance || v > 40) === true && !flags.steady && !flags.married && !flags.kissed,
      );
    case 'partner':
      return lovers((flags) => (flags.steady || flags.married || flags.romance) === true);
    case 'steady':
      // Somebody bound to another person is left out, though the pair itself is steady.
      return lovers((flags) => flags.steady === true && !flags.engaged && !flags.married).filter(
        (other) => !takenElsewhere(game, sim, other),
      );
    case 'engaged':
      return lovers((flags) => flags.engaged === true);
    case 'married':
      // Being married is a plain condition here. The spouse isn't passed on, unlike the partner in
      // 'engaged'.
      return lovers((flags) => flags.married === true).length ? yes : [];
    default:
      // A condition not listed above doesn't hold a wish back.
      return yes;
  }
}

/**
 * The weight w sets both the order and the chance of being offered; bonus is added to the points
 * the wish pays.
 */
interface WishCandidate {
  k: string;
  p: Record<string, unknown>;
  w: number;
  bonus: number;
}

function wishCandidates(game: Game, sim: Sim): WishCandidate[] {
  return Object.entries(WISHES).flatMap(([k, wish]) => {
    const people = about(game, sim, wish.when ?? '');
    if (people.length === 0) return [];
    // One person is drawn at random for each wish. For a list with one empty place this gives
    // undefined.
    const other = people[Math.floor(game.rng.next() * people.length)];
    const needsSomebody = wish.match.endsWith(':who') || wish.name.includes('[имя]');
    // A wish that has to name somebody can't go with a condition that yields nobody.
    if (needsSomebody && !other) return [];
    const fits = (wish.traits ?? '').split(' ').filter((trait) => trait && sim.has(trait)).length;
    // Traits weigh most. Two fitting traits and a bond of 50 give 0.5 + 2.4 + 0.3 = 3.2, and a
    // bonus of 100 points; a wish with neither stays at 0.5.
    const w = 0.5 + 1.2 * fits + (other && game.bonds.of(sim, other).v > 40 ? 0.3 : 0);
    return [{ k, p: needsSomebody ? { who: other!.id } : {}, w, bonus: fits * 50 }];
  });
}

export function offerWishes(game: Game, sim: Sim): void {
  if (sim.offers.length >= 3) return;
  // Sorting keeps the order of equal weights, so the shuffle before it decides among them;
  // otherwise the table's order would.
  const candidates = game.rng.shuffle(wishCandidates(game, sim)).sort((a, b) => b.w - a.w);
  for (const { k, p, w, bonus } of candidates) {
    if (sim.offers.length >= 3) return;
    // The person is part of the key, so the same wish may stand twice about two people but not
    // twice about one.
    const key = k + JSON.stringify(p);
    if ([...sim.offers, ...sim.wishes].some((one) => one.key === key)) continue;
    // Weight 0.5 passes about one time in six, 1.7 about 57 times in a hundred, and from 2.85 up
    // it stays at 95. A call may therefore leave fewer than three offers.
    if (game.rng.next() > Math.min(0.95, w / 3)) continue;
    // An offer is stamped to last 480 minutes, or eight hours.
    sim.offers.push({ k, p, key, until: game.t + 480, lh: (WISHES[k]?.lh ?? 0) + bonus });
  }
}

/** From 0 to 1, and 1 only when all of it is done. */
export function ltwProgress(game: Game, sim: Sim): number {
  const dream = LTW[sim.ltw];
  if (!dream) return 0;
  const hh = game.hh(sim);
  // Kept as functions so that only the count a goal asks for is worked out; some go through all
  // sims or all bonds.
  const counts: Readonly<Record<string, () => number>> = {
    children: () => [...game.dollhome.values()].filter(({ parents }) => parents.includes(sim.id)).length,
    finds: () => Object.keys(sim.stats).filter((key) => key.startsWith('found_')).length,
    grown: () => Object.keys(PLANTS).filter((key) => sim.stats[`grown_${key}`]).length,
    known: () => [...game.bonds.rels.values()].reduce((sum, { known }) => sum + (known[sim.id]?.length ?? 0), 0),
    skills6: () => Object.values(sim.skills).filter(({ lvl }) => lvl >= 6).length,
  };
  const shares = dream.goal.map(([what, count]) => {
    const [kind, key] = what.split(':');
    // A job counts only in the career that was asked for. A kind not named here is measured by the
    // worth of the house, which is 0 without a lot.
    const have =
      kind === 'job'
        ? sim.job?.c === key
          ? sim.job!.lvl
          : 0
        : kind === 'skill'
          ? sim.skillLevel(key!)
          : kind === 'stat'
            ? (sim.stats[key!] ?? 0)
            : kind === 'count'
              ? counts[key!]!()
              : kind === 'funds'
                ? (hh?.funds ?? 0)
                : hh && hh.lot >= 0
                  ? lotValue(game.world, game.lots[hh.lot]!)
                  : 0;
    // Capped so that plenty in one goal can't make up for another. With 5 of 10 and 30 of 10 the
    // shares are 0.5 and 1, and the whole is 0.75.
    return Math.min(1, have / count);
  });
  return shares.reduce((sum, share) => sum + share, 0) / shares.length;
}

export function checkLTW(game: Game, sim: Sim): void {
  // The flag stays set, so a dream pays once even if its progress later falls and rises again.
  if (!game.isActive(sim) || !sim.ltw || sim.flags.ltwDone || ltwProgress(game, sim) < 1) return;
  sim.flags.ltwDone = true;
  sim.lh += 20_000;
  sim.addMood('ltw_done', game.t);
  game.notify(`${sim.first} исполняет мечту всей жизни: «${LTW[sim.ltw]!.name}»! +20 000 очков счастья.`, {
    sim,
    icon: 'm_star',
    kind: 'ltw',
  });
  game.sound('ltw', sim);
}

export function buyReward(game: Game, sim: Sim, key: string): boolean {
  const reward = REWARDS[key];
  if (!reward || sim.lh < reward.cost) return false;
  // Rewards that are things can be bought again and again; the others only once. Both checks come
  // before the points are taken.
  const isKept = !reward.item && !reward.obj;
  if (isKept && sim.hasReward(key)) return false;
  sim.lh -= reward.cost;
  if (reward.item === 'elixir') sim.inv.push({ k: 'elixir' });
  else if (reward.item?.startsWith('seed:')) sim.inv.push({ k: 'seed', p: reward.item.slice(5) });
  else if (reward.obj) sim.inv.push({ k: 'obj', t: reward.obj, value: OBJECTS[reward.obj]?.price ?? 0 });
  else if (key !== 'midlife_crisis') sim.rewards.push(key);
  // This one opens a dialog, if there is one to open, and isn't added to the rewards. Its points
  // are spent either way.
  if (key === 'midlife_crisis') game.hooks.dialog?.('midlife', sim);
  game.notify(`${sim.first} получает награду «${reward.name}».`, { sim, icon: reward.icon, minor: true });
  return true;
}

export function oppExpire(game: Game, sim: Sim): void {
  // Backwards, because splice moves the later entries down and a forward loop would skip one.
  for (let at = sim.opps.length - 1; at >= 0; at--) {
    const { k, until } = sim.opps[at]!;
    if (until > game.t) continue;
    sim.opps.splice(at, 1);
    const def = OPPORTUNITIES[k];
    // Only career errands hurt the job when they lapse, by 10 points and never below -100.
    if (def?.src.career && sim.job) sim.job.perf = Math.max(-100, sim.job.perf - 10);
    game.notify(`Время на «${def?.name ?? ''}» вышло.`, { sim, icon: 'm_clock', minor: true });
  }
}

/** Somebody is asked for something, at most one thing at a time. */
export function offerErrand(game: Game, sim: Sim): void {
  if (sim.opps.length > 0 || !sim.isGrown) return;
  // A career errand needs that very career, a skill errand at least level 1, and the rest suit any
  // grown sim.
  const fits = Object.entries(OPPORTUNITIES).filter(([, { src }]) =>
    src.career ? sim.job?.c === src.career : src.skill ? sim.skillLevel(src.skill) >= 1 : true,
  );
  if (fits.length === 0) return;
  const [k, def] = game.rng.pick(fits);
  // The time runs from the offer, not from the answer, so a late yes leaves less of it.
  const until = game.t + def.hours * 60;
  const take = () => {
    // Asked again on taking, since the notice may be answered after another errand was accepted or
    // the time ran out.
    if (sim.opps.length === 0 && game.t < until) sim.opps.push({ k, until });
  };
  game.notify(`${def.name}. ${def.text} Обещают ${fmtMoney(def.money)}.`, {
    sim,
    icon: 'm_phone',
    kind: 'errand',
    // The same two conditions close the notice.
    isOver: () => sim.opps.length > 0 || game.t >= until,
    actions: [
      { label: 'Ладно', act: take },
      { label: 'Пусть другие', act: () => {} },
    ],
  });
}
