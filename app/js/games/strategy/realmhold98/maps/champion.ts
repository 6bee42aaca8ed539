/*
 * Plays whole campaigns by itself and reports how they went. playMatch takes the missions in order
 * with one shared Run, and playMission drives a mission through playOn and playDay until the state
 * is over or the days run out. On the turns of player 0, errandsOf turns open events and win goals
 * into wishes for the turn runner; other players get none. The state is changed in place, and a
 * won mission is played again from the save of its worst week.
 */
import * as Adventure from '../rules/adv.ts';
import type { Errands } from '../rules/ai/plan.ts';
import { begin } from '../rules/ai/turn.ts';
import { armyValue, filled, moveStack, slotFor, slotsOf } from '../rules/armies.ts';
import { type CampaignEntry, finish, newRun, type Run, setup } from '../rules/campaign.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { newGame } from '../rules/new-game.ts';
import { unpack, write } from '../rules/save.ts';
import { eventsOf } from '../rules/script.ts';
import * as Towns from '../rules/towns.ts';
import type { GameEvent, GameState, Hero, MapEvent, MapObject, ResourceId } from '../rules/types.ts';
import { UNITS } from '../tables/units.ts';
import { CAMPAIGNS } from './campaign-titles.ts';
import { drawMission } from './missions.ts';
import { happens, hurry, leadsTo, settle } from './trial.ts';

// Somebody who has read the story and wants to win it: plays whole campaigns, with the hero carried on.
// node tools/matches.mjs app/js/games/strategy/realmhold98/maps/champion.ts --matches 6 [--from 1]

/** What is still to be done for the story, and what is better left alone. */
export function errandsOf(state: GameState): Errands & { res: [ResourceId, number][]; army: [string, number][] } {
  const scenes = state.map.scenes ?? '';
  // The index is the event's place in the full list, which is what script.done holds, so it has to
  // be read before anything is filtered out.
  const open = eventsOf(state).filter((_, index) => !state.script.done.includes(index));
  const isGood = ({ go, repeat }: MapEvent) => {
    // Where one may come again, one comes when it is of use.
    const text = repeat ? happens(state, go) : leadsTo(scenes, go);
    // A bare "add" counts as good, so the second test takes back noise and blood: "! add blood 2"
    // passes the first and fails the second. One losing line spoils the whole text, even beside a
    // win.
    return /^! (done|finishGame win|goal|add)\b/m.test(text) && !/^! (finishGame lose|add (noise|blood))/m.test(text);
  };
  const isPlace = ({ on }: MapEvent) => ['visit', 'defeat', 'capture', 'caravan'].includes(on);
  const wanted = open.filter(isGood);
  const tags = new Set(wanted.filter(isPlace).map(({ tag }) => tag));
  // What the story asks about each day, and what is not his yet.
  for (const { on, go } of open)
    if (on === 'day') for (const [, tag] of happens(state, go).matchAll(/^! mine (\S+)/gm)) tags.add(tag);
  const feared = new Set(open.filter((event) => event.on === 'defeat' && !isGood(event)).map(({ tag }) => tag));
  const win = state.goals.win;
  for (const { kind, tag } of win) if (tag && ['town', 'hero'].includes(kind)) tags.add(tag);
  const arts = win.filter(({ kind }) => kind === 'artifact').map(({ art }) => art);
  const needsHeart = win.some(({ kind }) => kind === 'heart');
  const res = wanted.flatMap((event): [ResourceId, number][] =>
    event.on === 'res' ? [[event.res as ResourceId, event.amount ?? 0]] : [],
  );
  const purse = state.players[0]!.res;
  // Comparing the two booleans picks gold alone or everything but gold. If both are short, goods
  // are saved for on days 12 to 16, and from day 17 the gold test comes first and asks for 'all'.
  const lacks = (what: 'gold' | 'goods', since: number) =>
    state.day > since && res.some(([id, amount]) => (id === 'gold') === (what === 'gold') && purse[id] < amount);
  // Settled when the errands are made, so a town taken during the turn counts only from the next
  // one.
  const isHomeless = Holdings.list(state, 0).length === 0;
  const isObject = (target: MapObject | Hero): target is MapObject => !('army' in target);
  return {
    seeks: (target) => {
      // First of all one needs a home.
      if (isHomeless) return isObject(target) && target.t === 'town';
      // This stands before the question of tags, or a tagged monster that is already his would
      // still be sought.
      if (isObject(target) && target.t === 'monster' && target.owner === 0) return false;
      if (target.tag && tags.has(target.tag)) return true;
      if (!isObject(target)) return false;
      if (target.art && target.t === 'artifact' && arts.includes(target.art)) return true;
      return needsHeart && target.t === 'menhir' && !state.players[0]!.menhirs.includes(target.id);
    },
    spares: (target) => target.tag !== undefined && feared.has(target.tag),
    builds: wanted.flatMap(({ on, built }) => (on === 'built' && built ? [built] : [])),
    byScreen: true,
    saves: lacks('gold', 16) ? 'all' : lacks('goods', 11) ? 'goods' : undefined,
    res,
    army: wanted.flatMap(({ on, unit, amount = 0 }): [string, number][] =>
      on === 'army' && unit ? [[unit, amount]] : [],
    ),
  };
}

/**
 * Counts heads, not worth: ten weak creatures weigh as much as ten strong ones. Garrisons are left
 * out.
 */
const strength = (state: GameState) =>
  Heroes.heroesOf(state, 0).reduce((sum, hero) => sum + filled(hero.army).reduce((all, one) => all + one.count, 0), 0);

/** Hires one kind of creature everywhere, and lets whoever is at home take all of them along. */
function muster(state: GameState, unit: string): void {
  const { tier } = UNITS[unit]!;
  for (const town of Holdings.list(state, 0)) {
    const purse = state.players[0]!.res;
    // Tiers count from 1 and the pool from 0. With 5 in the pool, 1000 gold and a cost of 300, the
    // smaller of 5 and 3 is hired.
    const count = Math.min(town.pool[tier - 1] ?? 0, Math.floor(purse.gold / UNITS[unit]!.cost));
    Towns.recruit(state, town, tier, unit, Math.floor(count));
    const hero = Holdings.visitor(state, town);
    if (!hero) continue;
    for (const slot of slotsOf(town.garrison)) {
      // The base is compared, so a stack of another unit with the same base comes along too; the
      // rest of the garrison stays.
      if (UNITS[town.garrison[slot]!.unit]!.base !== unit) continue;
      const free = slotFor(hero.army, town.garrison[slot]!.unit);
      moveStack(town.garrison, slot, hero.army, free >= 0 ? free : 6);
    }
  }
}

/** A day of everybody. */
export function playDay(state: GameState, tally: Tally, answer: number): void {
  // One call covers the turn of a single player, and both tallies grow only on the turns of player
  // 0.
  const pid = state.turn;
  const errands = pid === 0 ? errandsOf(state) : undefined;
  const note = (events: readonly GameEvent[]) => {
    if (pid === 0) for (const { t } of events) if (t === 'battle') tally.battles++;
  };
  if (errands) {
    tally.days++;
    for (const town of Holdings.list(state, 0)) Towns.raiseAll(state, town);
    const goods = Object.fromEntries(errands.res.filter(([id]) => id !== 'gold'));
    // Recruits come first: they wait on Mondays.
    if (state.day > 7 && (state.day - 1) % 7 > 2) Towns.tradeFor(state, 0, goods);
  }
  for (const [unit] of errands?.army ?? []) muster(state, unit);
  const runner = begin(state, pid, errands);
  // A battle handed back by the runner has to be settled before run is called again. A game that
  // ends midway leaves the loop without waiting for done.
  for (let done = false; !done && !state.over; ) {
    const progress = runner.run();
    done = progress.done;
    note(progress.events);
    if (progress.battle) settle(state, [progress.battle]);
    hurry(state, answer);
  }
  if (state.over) return;
  // Asked a second time, because heroes may have reached a town, or gold may have come in, during
  // the turn.
  for (const [unit] of errands?.army ?? []) muster(state, unit);
  Adventure.endTurn(state);
  hurry(state, answer);
}

/** What was left undone, and how strong everybody is. */
const openOf = (state: GameState): string => {
  const { seeks } = errandsOf(state);
  const left = [...state.map.objs, ...state.heroes].filter((one) => seeks?.(one) && !('gone' in one && one.gone));
  const worth = (owner: number) =>
    Heroes.heroesOf(state, owner).map(
      (hero) => `${hero.hid} ${Math.round(armyValue(hero.army))} at ${hero.c},${hero.r}`,
    );
  return `${left.map((one) => `${one.tag ?? ('t' in one ? one.t : one.hid)} at ${one.c},${one.r}`).join(', ')}; ${worth(0).join(', ')}; towns ${Holdings.list(state, 0).length}; gold ${state.players[0]!.res.gold}; foes ${state.players
    .slice(1)
    .map(({ id }) => worth(id).join(', '))
    .join(' / ')}`;
};

interface Tally {
  days: number;
  battles: number;
}
export interface Report {
  mission: string;
  won: boolean;
  why: string;
  day: number;
  battles: number;
  level: number;
  /** About how long a person plays it: reading, riding, towns and fights. */
  minutes: number;
  worst: string;
  ms: number;
}
/**
 * Day 90 is still played. When day 91 begins the loop stops with state.over unset, and the mission
 * counts as not won.
 */
const mostDays = 90;

function playOn(state: GameState, tally: Tally, answer: number, each?: (state: GameState) => void): void {
  while (!state.over && state.day <= mostDays) {
    playDay(state, tally, answer);
    // True when the turn has come back to player 0 on day 8, 15, 22 and so on, before he has
    // moved.
    if (state.turn === 0 && state.day % 7 === 1) each?.(state);
  }
}

/** Plays a mission to its end; then once more from the week in which things stood worst. */
export function playMission(campaign: CampaignEntry, run: Run, index: number, seed: number): [Report, GameState] {
  const begun = performance.now();
  const { state } = newGame(setup(campaign, run, index, { seed, bonus: seed % 3 }));
  const answer = seed % 2;
  hurry(state, answer);
  const tally: Tally = { days: 0, battles: 0 };
  let worst = { text: '', fall: 0, day: 0 };
  let before = strength(state);
  playOn(state, tally, answer, (now) => {
    const all = strength(now);
    // The first week is kept whatever it brought, since the text is still empty. Growth is a
    // negative fall: 40 to 60 gives -20, then 60 to 55 gives 5, and the later save replaces the
    // first.
    if (before - all > worst.fall || !worst.text) worst = { text: write(now), fall: before - all, day: now.day };
    before = all;
  });
  let again = '';
  if (worst.text && state.over?.winner === 0) {
    const back = unpack(worst.text);
    // The second run gets a tally of its own that is thrown away, so the reported battles and
    // minutes belong to the first run alone.
    playOn(back, { days: 0, battles: 0 }, answer);
    again = `from day ${worst.day}: ${back.over?.winner === 0 ? `won on day ${back.day}` : `NOT won, day ${back.day}`}`;
  }
  const hero = state.heroes.find(({ hid }) => hid === campaign.hero);
  if (!state.over) again = `still open: ${openOf(state)}`;
  // With 50 entries read, 20 days and 10 battles, the minutes come to 10 + 24 + 15 = 49.
  return [
    {
      mission: campaign.missions[index]!.name,
      won: state.over?.winner === 0,
      why: state.over?.why ?? 'no end',
      day: state.day,
      battles: tally.battles,
      level: hero?.level ?? 0,
      minutes: Math.round(state.script.read.length * 0.2 + tally.days * 1.2 + tally.battles * 1.5),
      worst: again,
      ms: Math.round(performance.now() - begun),
    },
    state,
  ];
}

/** A whole campaign; a lost mission is begun again, as people do. */
export function playMatch(seed: number): Report[] {
  // Seeds count from 1: seed 1 takes the first campaign, and past the last one they begin again.
  const { id, name, hero, ring, missions } = CAMPAIGNS[(seed - 1) % CAMPAIGNS.length]!;
  const campaign: CampaignEntry = {
    id,
    name,
    hero,
    ring,
    missions: missions.map((mission) => ({ ...mission, name: mission.id, doc: drawMission(mission.id) })),
  };
  const run = newRun();
  const reports: Report[] = [];
  for (const at of missions.keys()) {
    for (let attempt = 0; attempt < 2; attempt++) {
      // Adding 7 changes the answer and the bonus as well as the seed: 3 plays with answer 1 and
      // bonus 0, 10 with answer 0 and bonus 1.
      const [report, state] = playMission(campaign, run, at, seed + attempt * 7);
      reports.push(report);
      if (!report.won) continue;
      finish(state, campaign, run);
      break;
    }
    // After two defeats the mission is marked as done all the same, so the run goes on to the
    // next.
    if (!run.done.includes(at)) run.done.push(at);
  }
  return reports;
}
export const report = (all: readonly (readonly Report[])[]): string =>
  all
    .flatMap((list) => [
      ...list.map(
        ({ mission, won, why, day, battles, level, minutes, worst, ms }) =>
          `${mission}: ${won ? 'won' : 'LOST'} (${why}) on day ${day}, ${battles} battles, level ${level}, some ${minutes} min; ${worst}; ${ms} ms`,
      ),
      `  ${list.filter(({ won }) => won).reduce((sum, { minutes }) => sum + minutes, 0)} minutes`,
    ])
    .join('\n');
