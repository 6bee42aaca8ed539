/*
 * Decides what somebody does when left to himself. An idea first passes through the duties of work
 * and school, then through what the senses notice, and at last through a free choice: things, own
 * deeds, company and outings are gathered as scored candidates, and one of the best is drawn and
 * queued. The scores share one scale, so raising one kind of candidate pushes back all the others.
 * Much of it rests on game.luck(), and whatever is chosen is carried out by game.agenda, not here.
 */
import { OBJECTS } from '../tables/objects.ts';
import { SOCIAL_KEYS, SOCIALS } from '../tables/socials.ts';
import { TRAITS } from '../tables/traits.ts';
import { ACTS } from './action.ts';
import { leaveCrib } from './arms.ts';
import { ageIdx, HOUR } from './core.ts';
import type { Game } from './game.ts';
import { sendHome } from './guests.ts';
import { privateRooms } from './manners.ts';
import { socialTest } from './people.ts';
import { sense } from './senses.ts';
import type { NeedKey, Sim } from './sim.ts';
import { currentShift, schoolShift } from './work.ts';
import type { Lot } from './world.ts';

interface Candidate {
  key: string;
  // biome-ignore lint/suspicious/noExplicitAny: a thing, a person, a tile or a lot.
  target: any;
  score: number;
  opt?: Record<string, unknown>;
}

/** How badly somebody lacks something: 0 when full, 1 half-way, 4 when empty. */
export const urgency = (sim: Sim, need: NeedKey): number => ((100 - sim.needs[need]) / 100) ** 2;

/** What so much of a need is worth to somebody now. */
export const worth = (sim: Sim, need: NeedKey, amount: number): number =>
  (Math.min(amount, 100 - sim.needs[need]) * urgency(sim, need)) / 8;

const hourOf = (game: Game) => (game.t / HOUR) % 24;
export const isNight = (game: Game): boolean => hourOf(game) >= 22 || hourOf(game) < 6;

/**
 * Each trait that likes the deed adds 0.9, and each time it was done among the last nine memories
 * takes the factor 0.55. Liked by one trait and done twice lately, it counts 1.9 * 0.3025, about
 * 0.57, so people vary what they do.
 */
function liking(sim: Sim, key: string): number {
  let times = 1;
  for (const trait of sim.traits) if (TRAITS[trait]?.likes.includes(key)) times += 0.9;
  let lately = 0;
  for (const memory of sim.memory.slice(-9)) if (memory.k === 'do' && memory.what === key) lately++;
  return times * 0.55 ** lately;
}

/**
 * What remains open to somebody whose autonomy is low; the other deeds are skipped for him.
 */
const basics = new Set([
  'sleep',
  'use_toilet',
  'quick_meal',
  'serve_plate',
  'leftovers',
  'take_shower',
  'take_bath',
  'eat_plate',
]);
/** What a guest leaves alone. */
const privately = new Set([
  'sleep',
  'relax',
  'take_bath',
  'take_shower',
  'cook_meal',
  'quick_meal',
  'snack',
  'change_outfit',
  'write_novel',
  'find_job',
  'laundry',
  'get_mail',
  'nap',
  'leftovers',
]);

function candidates(game: Game, sim: Sim, level: string): Candidate[] {
  const home = game.hh(sim)?.lot ?? -1;
  const lot = game.lots[sim.lot];
  // Somebody without a home has home -1, the same number as no lot, so the second test keeps him
  // from being at home in the street.
  const isHome = sim.lot === home && home >= 0;
  const isVenue = lot?.zone === 'venue';
  const isGuest = sim.visitor?.lot === sim.lot && !sim.visitor?.waiting;
  const found: Candidate[] = [];
  const isLow = level === 'low' || level === 'off';
  if (isHome || isVenue || isGuest) {
    const closed = privateRooms(game, sim);
    for (const ob of game.world.eachInLot(sim.lot)) {
      const { acts } = OBJECTS[ob.t]!;
      // Closed rooms are looked up for the floor he is on; things on other floors pass this test.
      if (closed.size > 0 && ob.lv === sim.lv && closed.has(game.world.roomAt(ob.x, ob.y, ob.lv))) continue;
      // A thing he found no way to is left alone for 600 minutes, ten hours of the game. The -999
      // lets things without such an entry through from the first minute.
      if (acts.length === 0 || game.t - (sim.noRoute.get(ob.id) ?? -999) < 600) continue;
      if (ob.broken && !acts.includes('repair') && !sim.isGrown) continue;
      // A broken thing offers its repair and nothing else until it is mended.
      for (const key of ob.broken ? ['repair'] : acts) {
        const def = ACTS[key];
        if (!def?.appeal || (isLow && !basics.has(key)) || (!isHome && !isVenue && privately.has(key))) continue;
        // Somebody else's hold on the place 'use' rules the thing out, while his own does not.
        const holder = ob.use.use;
        if (holder !== undefined && holder !== sim.id) continue;
        const appeal = def.appeal(game, sim, ob);
        // The agenda answers true when the deed is allowed; any other answer counts as a refusal,
        // hence the strict comparison.
        if (appeal <= 0 || game.agenda.allows(key, sim, ob) !== true) continue;
        const away = Math.hypot(ob.x - sim.x, ob.y - sim.y) + 6 * Math.abs(ob.lv - sim.lv);
        // Distance weakens a score without ruling it out: at 40 tiles it is halved, and each floor
        // counts as 6 tiles. Under low autonomy taste and repetition are left out, so a need is
        // not put off because the same meal was eaten lately.
        found.push({ key, target: ob, score: (appeal * (isLow ? 1 : liking(sim, key))) / (1 + away / 40) });
      }
    }
  }
  for (const key of ownDeeds) {
    const appeal = ACTS[key]?.appeal?.(game, sim, sim) ?? 0;
    if (appeal > 0 && !isLow && game.agenda.allows(key, sim, sim) === true)
      found.push({ key, target: sim, score: appeal * liking(sim, key) });
  }
  if (!isLow) {
    // Whoever is played gets such ideas only after standing idle for more than 8.
    if (!game.isActive(sim) || sim.idleT > 8) found.push(...curious(game, sim));
    found.push(...company(game, sim));
    found.push(...outings(game, sim, isHome, isVenue, isGuest, lot));
  }
  return found;
}

/** What is not done for its own sake. */
const notForFun = new Set([
  'sleep',
  'use_toilet',
  'take_shower',
  'take_bath',
  'cook_meal',
  'quick_meal',
  'grill_food',
  'serve_plate',
  'call_to_meal',
  'repair',
  'teleport',
  'find_job',
  'go_in',
  'write_novel',
  'care',
]);

/** While nothing presses, one tries what nobody has touched for the longest time. */
function curious(game: Game, sim: Sim): Candidate[] {
  // Goes on in about two cases of five, and not at all while some need is below -20.
  if (game.luck() > 0.4 || Math.min(...Object.values(sim.needs)) < -20) return [];
  const { world } = game;
  const isHome = sim.lot === game.hh(sim)?.lot;
  const near = isHome
    ? []
    : [...world.eachInLot(-1)].filter(({ x, y }) => Math.abs(x - sim.x) + Math.abs(y - sim.y) < 34);
  const things = [...world.eachInLot(sim.lot), ...near].filter(
    ({ t, id, broken, use }) =>
      !broken && OBJECTS[t]!.acts.length > 0 && use.use === undefined && game.t - (sim.noRoute.get(id) ?? -999) > 600,
  );
  if (things.length === 0) return [];
  // Counted by type of thing, not by the single piece; -1 puts types never used in front.
  const tried = (t: string) => game.agenda.lastUse.get(t) ?? -1;
  // The random part is up to 600 minutes, so types last used within ten hours of each other may
  // change places. It is drawn once for each thing before sorting, because a comparison that drew
  // anew would contradict itself.
  const drawn = things
    .map((ob) => ({ ob, rank: tried(ob.t) + 600 * game.luck() }))
    .sort((a, b) => a.rank - b.rank)
    .slice(0, 14)
    .map(({ ob }) => ob);
  for (const ob of drawn) {
    const keys = OBJECTS[ob.t]!.acts.filter(
      (key) => !notForFun.has(key) && (isHome || !privately.has(key)) && game.agenda.allows(key, sim, ob) === true,
    );
    // The first thing with a permitted deed ends the search, so at most one candidate comes from
    // here, with a fixed score and without regard to appeal.
    if (keys.length) return [{ key: keys[Math.floor(game.luck() * keys.length)]!, target: ob, score: 8 }];
  }
  return [];
}

/** Deeds that need no thing. */
const ownDeeds = [
  'quirk',
  'sleep_floor',
  'jog',
  'do_homework',
  'phone',
  'care',
  'tidy',
  'plant',
  'stroll',
  'go_bathe',
  'fish',
  'check_stove',
];

function company(game: Game, sim: Sim): Candidate[] {
  if (sim.isToddler) return [];
  // Left out are those who are asleep, engaged with somebody or busy with something the player
  // ordered, so that autonomy does not pull them away.
  const others = game.nearby
    .people(sim, 13)
    .filter(
      (other) =>
        other.lot === sim.lot &&
        other.isThere &&
        !other.isBaby &&
        !other.sleeping &&
        !other.censor &&
        !other.svc &&
        other.engage === null &&
        !other.queue[0]?.user,
    );
  if (others.length === 0) return [];
  const found: Candidate[] = [];
  const lack = worth(sim, 'social', 45);
  for (const other of others.slice(0, 5)) {
    const v = game.bonds.peek(sim, other)?.v ?? 0;
    // The first draw is the plain opening, 'greet' for strangers and 'chat' for acquaintances; the
    // other four are random. The same key may be drawn twice and then stands in the list twice.
    for (let draw = 0; draw < 5; draw++) {
      const key =
        draw === 0
          ? game.bonds.peek(sim, other)?.met
            ? 'chat'
            : 'greet'
          : SOCIAL_KEYS[Math.floor(game.luck() * SOCIAL_KEYS.length)]!;
      const social = SOCIALS[key]!;
      const isAsked = [
        'try_baby',
        'woohoo',
        'break_up',
        'divorce',
        'move_in',
        'wed',
        'propose',
        'borrow',
        'ask_stay',
        'say_goodbye',
      ].includes(key);
      // Steps with lasting consequences are not taken by the played person on his own, and for
      // others they survive about one draw in eight.
      if (isAsked && (game.isActive(sim) || game.luck() > 0.12)) continue;
      // Nobody leaves somebody with whom he gets on.
      if ((key === 'divorce' || key === 'break_up') && v > -15) continue;
      if (socialTest(game, sim, other, key) !== true) continue;
      const fits = (social.traits ?? '').split(' ').filter((trait) => sim.has(trait)).length;
      // With the social need at 0, one fitting trait and an ease of 0.95 this makes 5 + 5.6 + 7 +
      // 1, about 18.6.
      let score = 5 + lack + 7 * fits + 4 * (social.ease - 0.7);
      // Meanness replaces the friendly score instead of adding to it. Bond -45 and mood -36
      // without a fitting trait give 5 + 5 + 3 = 13; in good temper it is 0 and falls out below.
      if (social.mean)
        score =
          sim.mood < -25 || v < -25 || sim.has('evil') || sim.has('hot_headed')
            ? 5 + 4 * fits - v / 9 - sim.mood / 12
            : 0;
      // For the unflirty the score becomes 1, which just fails the test for more than 1, so
      // romance is dropped for them. Being bound to somebody else costs 14, which mostly outweighs
      // the 7 for a romantic nature.
      if (social.romance)
        score = sim.has('unflirty')
          ? 1
          : score +
            (sim.has('romantic') || sim.has('flirty') ? 7 : 0) +
            (game.bonds.peek(sim, other)?.flags.married ? 4 : 0) -
            (isSpokenFor(game, sim, other) ? 14 : 0);
      if (score > 1) found.push({ key: `soc_${key}`, target: other, score: score * liking(sim, `soc_${key}`) });
    }
  }
  return found;
}

/** He is with somebody else, and this one is not it. */
function isSpokenFor(game: Game, sim: Sim, other: Sim): boolean {
  // The flirty are treated as free whatever bonds they have, so they escape the deduction for
  // romance.
  if (sim.has('flirty')) return false;
  for (const member of game.dollhome.values()) {
    const flags = member === other || member === sim ? undefined : game.bonds.peek(sim, member)?.flags;
    if (flags?.married || flags?.steady || flags?.engaged) return true;
  }
  return false;
}

/** Out into the town, and home again. */
function outings(
  game: Game,
  sim: Sim,
  isHome: boolean,
  isVenue: boolean,
  isGuest: boolean,
  lot: Lot | undefined,
): Candidate[] {
  const hour = hourOf(game);
  const home = game.homeLot(sim);
  if (sim.isToddler) return home && !isHome ? [{ key: 'go_home', target: sim, score: 90 }] : [];
  if (!isHome && home) {
    // The most pressing bodily need decides; fun and company do not send anybody home.
    const low = Math.min(sim.needs.hunger, sim.needs.energy, sim.needs.bladder, sim.needs.hygiene);
    const stays = isVenue || isGuest;
    // Hours since he came; without a noted arrival this is 0, and time does not draw him home.
    const stayed = (game.t - Number(sim.flags.cameAt ?? game.t)) / 60;
    // Whoever was asked to a party does not run off to his own fridge.
    const isParty = sim.visitor?.party === true;
    const isLate = (hour >= 21 || hour < 7) && !isParty;
    // Three hours at a venue, at ten in the evening, with no need below -15, give 45 + 15 = 60. At
    // a party lateness and length of stay count nothing, and a need must fall below -65. Where he
    // neither visits nor is a guest, 80 sends him home quickly.
    const score = stays ? (low < (isParty ? -65 : -15) ? 60 : 0) + (isLate ? 45 : 0) + (isParty ? 0 : stayed * 5) : 80;
    // Away from home this is the sole outing offered, so nobody goes from one venue straight to
    // the next.
    return [{ key: 'go_home', target: sim, score }];
  }
  const isFree =
    hour > 9 &&
    hour < 19.5 &&
    !game.isRaining &&
    sim.needs.hunger > 10 &&
    sim.needs.energy > 15 &&
    sim.needs.bladder > 0 &&
    sim.needs.hygiene > -10;
  // Trips begin at home, by day, in dry weather and with the needs in fair order. The played
  // person does not set out by himself.
  if (!isFree || !isHome || (sim.isKid && ageIdx(sim.age) < 2) || game.isActive(sim)) return [];
  if (game.luck() < 0.2 && sim.isGrown) {
    const rabbits = game.lots.filter(({ zone }) => zone === 'rabbit');
    const [house] = game.world.objectsInLot(
      rabbits[Math.floor(game.luck() * rabbits.length)]!.id,
      ({ t }) => OBJECTS[t]!.rabbit !== undefined,
    );
    // If the house is missing or not allowed, the search goes on to an ordinary venue below.
    if (house && game.agenda.allows('go_in', sim, house) === true) return [{ key: 'go_in', target: house, score: 7 }];
  }
  const venues = game.lots.filter(({ zone }) => zone === 'venue');
  const venue = venues[Math.floor(game.luck() * venues.length)]!;
  const tastes: Readonly<Record<string, string>> = {
    park: 'loves_outdoors genius',
    beach: 'loves_outdoors athletic',
    pier: 'angler romantic',
    library: 'bookworm genius loner',
    club: 'party_animal flirty',
    pool: 'athletic',
    graveyard: 'gloomy calm',
    lighthouse: 'adventurous brave',
  };
  // Each matching trait adds 6 to the score. With one match and both social and fun at 0 it is 5 +
  // 6 + 4.4 + 1.9, about 17.3.
  const fits = (tastes[venue.key] ?? '').split(' ').filter((trait) => sim.has(trait)).length;
  if (venue.key === 'club' && ageIdx(sim.age) < 3) return [];
  const isShut = lot === venue;
  return isShut
    ? []
    : [
        {
          key: 'visit_lot',
          target: venue,
          score: 5 + 6 * fits + worth(sim, 'social', 35) + worth(sim, 'fun', 30) * 0.5,
        },
      ];
}

/** The best, or nearly: equals take turns. */
function pickBest(game: Game, _sim: Sim, list: readonly Candidate[]): Candidate | null {
  if (list.length === 0) return null;
  const best = list.toSorted((a, b) => b.score - a.score).slice(0, 5);
  const top = best[0]!.score;
  // Of the scores 10, 8 and 5 the last falls below 5.5 and is out. The others are drawn by their
  // squares, 100 to 64, so the best wins about 61 times in 100.
  const near = best.filter(({ score }) => score > top * 0.55);
  let draw = game.luck() * near.reduce((sum, { score }) => sum + score * score, 0);
  // The draw is used up candidate by candidate until it reaches zero. The fallback serves when
  // nothing is near, as with a top score of 0, or when rounding leaves a remainder.
  return near.find(({ score }) => (draw -= score * score) <= 0) ?? best[0]!;
}

export function decide(game: Game, sim: Sim): Candidate | null {
  if (sim.dead || sim.isBaby || sim.hidden || sim.carriedBy !== null) return null;
  // The setting for autonomy binds the player's people; an npc decides freely whatever it says.
  const level = sim.npc ? 'full' : game.opts.autonomy;
  if (level !== 'off') return pickBest(game, sim, candidates(game, sim, level));
  const { energy, bladder, hunger } = sim.needs;
  // With autonomy off somebody still looks after himself in an emergency. The order matters: at
  // energy -85 and bladder -90 he seeks sleep, and the toilet is not considered.
  const wanted =
    energy < -80
      ? ['sleep']
      : bladder < -70
        ? ['use_toilet']
        : hunger < -60
          ? ['quick_meal', 'serve_plate', 'leftovers']
          : [];
  if (wanted.length === 0) return null;
  // Asks with 'low', so the ordinary tests of distance, rooms and permission hold here too.
  return pickBest(
    game,
    sim,
    candidates(game, sim, 'low').filter(({ key }) => wanted.includes(key)),
  );
}

export function haveIdea(game: Game, sim: Sim): void {
  // Set before any of the returns below, so even a refused idea puts off the next by 1.5 to 3.5 of
  // idle time.
  sim.nextIdea = sim.idleT + 1.5 + 2 * game.luck();
  if (sim.inCrib !== null && !sim.isBaby && !sim.isToddler) leaveCrib(game, sim); // He has outgrown it.
  if (sim.svc || sim.isBaby || !sim.canAct || sim.inCrib !== null || sim.visitor?.waiting) return;
  // Stands before the pause granted to the player, so work and school are not delayed by it.
  if (checkDuties(game, sim)) return;
  // Whoever is played may first be told what to do.
  if (game.isActive(sim) && !sim.npc && sim.idleT < 4 && Math.min(...Object.values(sim.needs)) > -40) return;
  const isFree = sim.npc || game.opts.autonomy !== 'off';
  // At least 45 minutes lie between two reactions. The cheap tests come first, and sense is not
  // asked when they fail.
  const felt = isFree && game.t - Number(sim.flags.feltAt ?? -999) > 45 && game.luck() < 0.7 ? sense(game, sim) : null;
  if (felt) {
    sim.flags.feltAt = game.t;
    game.agenda.queue(sim, 'react', sim, { ...felt });
    return;
  }
  // A score of 0.8 is passed over at first and accepted once he has been idle for more than 15.
  const chosen = decide(game, sim);
  // Whoever has stood for long takes what there is.
  if (chosen && chosen.score > (sim.idleT > 15 ? 0.2 : 1.5))
    game.agenda.queue(sim, chosen.key, chosen.target, chosen.opt);
}

/** Work and school begin whether one feels like it or not; true when somebody sets out. */
export function checkDuties(game: Game, sim: Sim): boolean {
  if (sim.svc || !sim.canAct || sim.preg?.labor) return false;
  // A duty already queued counts as begun. Otherwise a deed he chose himself is cancelled, while
  // one ordered by the player is left running and the duty is queued quietly. False means that the
  // agenda did not take it.
  const due = (key: string) => {
    if (sim.queue.some((action) => action.key === key)) return true;
    const [running] = sim.queue;
    if (running?.auto) running.cancel();
    return game.agenda.queueFront(sim, key, sim, { quiet: running?.user === true }) !== null;
  };
  const school = schoolShift(game, sim);
  // For school from 480 to 840 the window is open between 430 and 780. With less than an hour left
  // it is no longer worth setting out. School is looked at first and hides a shift at the same
  // time.
  if (school && game.t > school.start - 50 && game.t < school.end - 60) return due('go_school');
  const shift = currentShift(game, sim);
  if (shift && game.t > shift.start - 55 && game.t < shift.end - 60) return due('go_work');
  const [running] = sim.queue;
  // With no duty due, a self-chosen pastime is broken off for a pressing need. The listed deeds
  // are spared, since they answer a need or a duty themselves, but sleep yields to a bladder below
  // -75.
  if (running?.auto) {
    const { bladder, hunger, energy } = sim.needs;
    const isCare = [
      'use_toilet',
      'quick_meal',
      'serve_plate',
      'eat_plate',
      'leftovers',
      'cook_meal',
      'go_home',
      'sleep',
      'sleep_floor',
      'pass_out',
      'panic',
      'go_work',
      'go_school',
      'burn',
      'extinguish',
    ].includes(running.key);
    const isWoken = running.key === 'sleep' && bladder < -75;
    if ((!isCare && (bladder < -55 || hunger < -70 || energy < -75)) || isWoken) running.cancel();
  }
  return false;
}

export function haveVisitorsLeave(game: Game): void {
  for (const sim of game.dollhome.values())
    if (sim.visitor && !sim.dead && game.t > sim.visitor.until) sendHome(game, sim);
}
