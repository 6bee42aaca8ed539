/*
 * Decides who drops out and whether the game has ended. dropOut strikes out players who have too
 * little left and then calls conclude, which tries the losing goals for all humans together and
 * after them the winning goals player by player. Both kinds go through one table of tests, asked
 * for a player's whole side. The first goal that holds sets `state.over`, and from then on
 * conclude does nothing. The texts at the end put the same goals into words.
 */
import { ARTIFACTS } from '../tables/artifacts.ts';
import { MAP, RESOURCES } from '../tables/constants.ts';
import { dropHeart } from './heart.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import { byTag, sharers } from './realm.ts';
import type { GameEvent, GameState, Goal, Goals, Player, WorldMap } from './types.ts';

// Who has won, and who is out.

type Side = readonly Player[];
/**
 * Without the check an absent tag would match the first hero who has none.
 */
const heroTagged = (state: GameState, tag: string | undefined) =>
  state.heroes.find((hero) => tag !== undefined && hero.tag === tag);

/** Whether a goal is reached by this player and his allies. */
const tests: Readonly<Record<Goal['kind'], (state: GameState, goal: Goal, side: Side) => boolean>> = {
  // Compares the player objects themselves, so a side must hold the entries of `state.players`,
  // not copies.
  defeat: (state, _goal, side) => state.players.every((player) => player.out || side.includes(player)),
  all: (_state, _goal, side) => side.every(({ out }) => out),
  town: (state, { tag }, side) => side.some(({ id }) => id === byTag(state, tag ?? '')?.owner),
  // True once the town is lost, the exact opposite of `town`; a town that can't be found counts as
  // lost.
  keep: (state, { tag }, side) => {
    const town = byTag(state, tag ?? '');
    return !town || !side.some(({ id }) => id === town.owner);
  },
  hero: (state, { tag }, side) => {
    // A tag that no hero bears leaves the goal unreached: who has not appeared yet is not beaten.
    const hero = heroTagged(state, tag);
    // An enemy who has fled is beaten; one's own comes back.
    return hero !== undefined && !hero.alive && !(hero.away && side.some(({ id }) => id === hero.owner));
  },
  artifact: (state, { art }, side) =>
    side.some(({ id }) =>
      Heroes.heroesOf(state, id).some(
        (hero) => art !== undefined && (hero.bag.includes(art) || Heroes.worn(hero).includes(art)),
      ),
    ),
  heart: (state, _goal, side) => side.some(({ id }) => Holdings.list(state, id).some(({ heart }) => heart)),
  // Allies are not added up: two with 600 each do not reach 1000.
  goods: (_state, { res, amount = 0 }, side) => side.some((player) => res !== undefined && player.res[res] >= amount),
  // Day 10 has to be played to its end: the goal holds from day 11.
  days: (state, { day = 0 }) => state.day > day,
};

const over = (state: GameState, winner: number, why: string, events: GameEvent[]): void => {
  state.over = { winner, why };
  state.ver++;
  events.push({ t: 'over', winner, why });
};

/** Looks whether the game has ended; called whenever something may have decided it. */
export function conclude(state: GameState, events: GameEvent[]): void {
  // A scene puts the verdict off, so conclude has to be called again after it.
  if (state.over || state.scene) return;
  const humans = state.players.filter(({ human }) => human);
  const ownSide = (player: Player) => sharers(state, player.id);
  // `every` is true for an empty list, so without the length check a game among computers would be
  // lost at the first such goal. With several humans it must hold for each.
  const isLost = (goal: Goal) =>
    humans.length > 0 && humans.every((player) => tests[goal.kind](state, goal, ownSide(player)));
  // Loss is looked at first: if goals of both kinds hold in one call, the humans have lost.
  const lost = state.goals.lose.find(isLost);
  if (lost) {
    over(state, -1, lost.kind === 'all' ? 'lost' : lost.kind, events);
    return;
  }
  for (const player of state.players) {
    if (player.out) continue;
    // Among computers alone whoever is left has won, whatever the story wanted of people.
    const goals: Goal[] = humans.length > 0 ? state.goals.win : [{ kind: 'defeat' }];
    const won = goals.find((goal) => {
      // A computer may only win as everybody can.
      if (!player.human && goal.kind !== 'defeat') return false;
      return tests[goal.kind](state, goal, ownSide(player));
    });
    if (won) {
      over(state, player.id, won.kind, events);
      return;
    }
  }
}

/** Whoever has neither towns nor heroes is out, and whoever is too long without a town. */
export function dropOut(state: GameState, events: GameEvent[], isNewDay = false): void {
  for (const player of state.players) {
    if (player.out) continue;
    const towns = Holdings.list(state, player.id);
    const heroes = Heroes.heroesOf(state, player.id);
    // Only a call with `isNewDay` counts a day, so the calls after battles cost nobody time. A
    // single town sets the count back.
    if (towns.length > 0) player.townless = 0;
    else if (isNewDay && player.hadTown) player.townless++;
    // Who never had a town can't be homeless and stays in while he has a hero. If the limit is 7,
    // the seventh counted day puts a player out, heroes or not.
    const isHomeless = player.hadTown && player.townless >= MAP.townless;
    if (towns.length > 0 || (heroes.length > 0 && !isHomeless)) continue;
    player.out = true;
    for (const hero of heroes) {
      dropHeart(state, hero, null, events);
      hero.alive = false;
    }
    // `returning` holds hero ids, which serve as indexes into `state.heroes`.
    state.returning = state.returning.filter(({ hero }) => state.heroes[hero]!.owner !== player.id);
    state.caravans = state.caravans.filter(({ owner }) => owner !== player.id);
    state.ver++;
    events.push({ t: 'out', player: player.id });
  }
  conclude(state, events);
}

const nameOf = (map: WorldMap, tag: string | undefined) =>
  map.objs.find((object) => object.tag === tag)?.name ?? 'отмеченное место';
/**
 * The first wording is for winning by the goal, the second for losing by it; goalText picks by
 * position.
 */
const words: Readonly<Record<Goal['kind'], (map: WorldMap, goal: Goal) => readonly [win: string, lose: string]>> = {
  defeat: () => ['Победить всех врагов', 'Враги победят'],
  all: () => ['Выжить', 'Не останется ни городов, ни героев'],
  town: (map, { tag }) => [`Взять: ${nameOf(map, tag)}`, `Враг возьмёт: ${nameOf(map, tag)}`],
  keep: (map, { tag }) => [`Удержать: ${nameOf(map, tag)}`, `Потерять: ${nameOf(map, tag)}`],
  hero: () => ['Победить вражеского героя', 'Погибнет главный герой'],
  artifact: (_map, { art }) => [
    `Добыть: ${ARTIFACTS[art ?? '']?.name ?? 'вещь'}`,
    `Враг добудет: ${ARTIFACTS[art ?? '']?.name ?? 'вещь'}`,
  ],
  heart: () => ['Принести в город Сердце Восьмой луны', 'Враг принесёт в город Сердце'],
  goods: (_map, { res, amount }) => [
    `Собрать: ${RESOURCES.find(({ id }) => id === res)?.name.toLowerCase()} ${amount}`,
    'Враг соберёт раньше',
  ],
  days: (_map, { day }) => [`Продержаться до конца дня ${day}`, `Пройдёт день ${day}`],
};
/** The goals in words, for the set-up. */
export const goalText = (map: WorldMap, { win, lose }: Goals): string[] => [
  ...win.map((goal) => `Победа: ${words[goal.kind](map, goal)[0].toLowerCase()}`),
  ...lose.map((goal) => `Поражение: ${words[goal.kind](map, goal)[1].toLowerCase()}`),
];
