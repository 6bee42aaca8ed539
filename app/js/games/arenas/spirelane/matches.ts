import { mulberry32 } from '#lib/random.ts';
import { Game } from './rules/game.ts';
import { seatsFor } from './rules/seats.ts';
import { CHAMP_ORDER, CHAMPS } from './tables/champions.ts';

export interface Result {
  seed: number;
  winner: number;
  minutes: number;
  teams: readonly (readonly string[])[];
  kills: readonly number[];
}

const chanceOf = (seed: number) => mulberry32(Math.imul(seed, 0x9e3779b1));

/** Ten bots play a match to its end. With `rivals`, the first is on one side and the second on the other. */
export function playOut(seed: number, diff = 2, most = 3900, rivals: readonly string[] = []): Game {
  const random = chanceOf(seed);
  const taken = rivals.map((cid, team) => ({ cid, team, name: cid, lane: CHAMPS[cid]!.lanes[0]! }));
  const game = new Game({ seats: seatsFor(random, taken), random, diff, isQuiet: true });
  while (game.winner < 0 && game.time < most) game.step();
  return game;
}

export function playMatch(seed: number, diff = 2): Result {
  const { winner, time, champs, teamStats } = playOut(seed, diff);
  const teams = [0, 1].map((team) => champs.filter((one) => one.team === team).map(({ cid }) => cid));
  return { seed, winner, minutes: time / 60, teams, kills: teamStats.map(({ kills }) => kills) };
}

/** Who won, with whom, and how long it took. */
export function report(results: readonly Result[]): string {
  const won = [0, 1].map((team) => results.filter(({ winner }) => winner === team).length);
  const minutes = results.map((one) => one.minutes).sort((one, other) => one - other);
  const inTime = minutes.filter((one) => one >= 25 && one <= 40).length;
  const champs = CHAMP_ORDER.map((cid) => {
    const played = results.filter(({ teams }) => teams.flat().includes(cid));
    const wins = played.filter(({ teams, winner }) => teams[winner]?.includes(cid)).length;
    return { cid, wins, games: played.length, share: played.length ? wins / played.length : 0 };
  }).sort((one, other) => other.share - one.share);
  return [
    ...results.map(({ seed, winner, minutes: long, teams, kills }) =>
      [
        seed,
        winner < 0 ? 'nobody' : `team ${winner}`,
        `${long.toFixed(1)} min`,
        kills.join(':'),
        ...teams.map((team) => team.join(' ')),
      ].join('  '),
    ),
    `won: ${won.join(' to ')}; ${inTime} of ${results.length} lasted 25 to 40 minutes, ${minutes[0]?.toFixed(1)} to ${minutes.at(-1)?.toFixed(1)}`,
    ...champs.map(({ cid, wins, games, share }) => `${cid.padEnd(9)} ${wins} of ${games}  ${Math.round(share * 100)}%`),
  ].join('\n');
}

/** For `tools/league.mjs`: each champion against each other one, with four more on both sides. */
export const sides: Readonly<Record<string, string>> = Object.fromEntries(CHAMP_ORDER.map((cid) => [cid, cid]));
export const meet = (one: string, other: string, seed: number): number => {
  const { winner } = playOut(seed, 2, 3900, [one, other]);
  return winner < 0 ? 0 : winner === 0 ? 1 : -1;
};
