/*
 * Lets each team's bots plan at intervals and holds votes on giving up. update opens a vote when a
 * team is far behind, bots and the player put their answers into its map, and a later update
 * closes it once its time is over. The vote object in votes.open is the shared state: while it is
 * there, no second vote starts for that team.
 */
import { plan } from './bots/plans.ts';
import { say } from './bots/talk.ts';
import type { Game } from './game.ts';
import type { Unit } from './types.ts';

export interface Vote {
  team: number;
  until: number;
  /** Who has answered what. */
  answers: Map<Unit, boolean>;
}
export interface Votes {
  open: (Vote | undefined)[];
  next: number[];
}

/**
 * Both lists are indexed by team. No vote is considered before 900.
 */
export const newVotes = (): Votes => ({ open: [undefined, undefined], next: [900, 900] });

/** Kills and three for each tower: how a match stands. */
export const score = (game: Game, team: number): number =>
  game.teamStats[team]!.kills + 3 * game.teamStats[team]!.towers;
/**
 * Exactly 5 behind isn't losing yet: 11 against 6 is false, 12 against 6 true.
 */
export const isLosing = (game: Game, team: number): boolean => score(game, 1 - team) > score(game, team) + 5;

/** Once a second: plans are made, and votes are held. */
export function update(game: Game): void {
  for (const team of [0, 1]) {
    // Each team plans every 180 ticks, three seconds apart: team 0 at tick 180, team 1 at tick 90.
    // This needs calls on multiples of 30, since otherwise the remainder isn't 0.
    if ((game.tick / 30 + team * 3) % 6 === 0) plan(game, team);
    const vote = game.votes.open[team];
    if (vote) {
      if (game.time >= vote.until) close(game, vote);
    } else if (game.time >= game.votes.next[team]! && !game.isLesson) consider(game, team);
  }
}

const heart = (game: Game, team: number) => game.structs.find((one) => one.kind === 'nexus' && one.team === team)!;

function consider(game: Game, team: number): void {
  // Set before the conditions are checked, so an attempt that comes to nothing also waits another
  // 150.
  game.votes.next[team] = game.time + 150;
  const behind = score(game, 1 - team) - score(game, team);
  const members = game.champs.filter((one) => one.team === team);
  const bots = members.filter(({ brain }) => brain);
  // Being 22 behind equals ten kills and four towers. Even then four in ten attempts are dropped
  // by chance.
  if (behind < 22 || game.time < 1530 || game.rng() < 0.4 || bots.length === 0) return;
  const vote: Vote = { team, until: game.time + 14, answers: new Map() };
  game.votes.open[team] = vote;
  game.emit({ type: 'vote', team });
  bots.forEach((bot, index) => {
    // The first bot always agrees. At 22 behind the others do so with a chance of 0.725, or 0.425
    // during a streak above 1.
    const isTired = index === 0 || game.rng() < 0.45 + behind / 80 - (bot.streak > 1 ? 0.3 : 0);
    game.later(1 + index * 1.7, () => {
      // Compares the object itself, so an answer that comes after its vote has closed is dropped,
      // even if a new one is open.
      if (game.votes.open[team] !== vote) return;
      vote.answers.set(bot, isTired);
      say(game, bot, isTired ? 'voteYes' : 'voteNo', { isSure: true });
    });
  });
}

/** The player raises a hand. */
export function answer(game: Game, unit: Unit, isFor: boolean): void {
  const vote = game.votes.open[unit.team];
  // The first answer stands; a second one is ignored.
  if (!vote || vote.answers.has(unit)) return;
  vote.answers.set(unit, isFor);
  // With five answers in, the wait is cut to 1 at most, and never prolonged.
  if (vote.answers.size >= 5) vote.until = Math.min(vote.until, game.time + 1);
}

function close(game: Game, vote: Vote): void {
  // Cleared first, which frees the team for a later vote and makes delayed answers void.
  game.votes.open[vote.team] = undefined;
  const ayes = [...vote.answers.values()].filter(Boolean).length;
  // Four ayes are needed, whatever the number of answers, so silence works like a no.
  const isOver = ayes >= 4;
  const side = vote.team ? ['Луна', 'The Moon'] : ['Солнце', 'The Sun'];
  game.emit({
    type: 'sys',
    text: isOver
      ? [
          `${side[0]} сдаётся: ${ayes}/5. Сожаления начнутся через минуту.`,
          `${side[1]} surrenders: ${ayes}/5. Regrets begin in a minute.`,
        ]
      : [
          `Сдаваться не будем: ${ayes}/5. Кто голосовал «за», тот мебель.`,
          `No surrender: ${ayes}/5. Whoever said yes is furniture.`,
        ],
  });
  // Giving up means that the team's own nexus is killed, with no killer named.
  if (isOver) game.killUnit(heart(game, vote.team));
}
