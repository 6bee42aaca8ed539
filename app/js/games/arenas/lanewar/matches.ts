import { mulberry32, shuffled } from '#lib/random.ts';
import { assignRoles, Game } from './rules/game.ts';
import { HERO_ORDER } from './tables/heroes.ts';

export interface Result {
  seed: number;
  winner: number;
  minutes: number;
  teams: readonly (readonly string[])[];
  kills: readonly number[];
}

/** Heroes that make a team: whoever fits no place goes to the other side. */
export function draft(seed: number): string[][] {
  const heroes = shuffled(mulberry32(seed), HERO_ORDER).slice(0, 10);
  return [0, 1].map((team) =>
    assignRoles(
      team,
      heroes.slice(team * 5, team * 5 + 5).map((hero) => ({ hero })),
    ).map(({ hero }) => hero),
  );
}

/** Ten bots play a match to its end, without a page. */
export function playMatch(seed: number, diff = 2, { walls = 1, most = 90 } = {}): Result {
  const teams = draft(seed);
  const picks = teams.flatMap((heroes, team) => heroes.map((hero) => ({ hero, team, bot: true, name: hero })));
  const game = new Game({ picks, diff, rng: mulberry32(seed * 7919), isQuiet: true, walls });
  while (game.winner < 0 && game.time < most * 60) {
    game.tick();
    game.events.length = 0;
  }
  return { seed, winner: game.winner, minutes: game.time / 60, teams, kills: game.teamStats.map(({ kills }) => kills) };
}

/** Who won, with whom, and how long it took. */
export function report(results: readonly Result[]): string {
  const won = [0, 1].map((team) => results.filter(({ winner }) => winner === team).length);
  const minutes = results.map((one) => one.minutes).sort((a, b) => a - b);
  const inTime = minutes.filter((one) => one >= 30 && one <= 45).length;
  const heroes = HERO_ORDER.map((hero) => {
    const played = results.filter(({ teams }) => teams.flat().includes(hero));
    const wins = played.filter(({ teams, winner }) => teams[winner]?.includes(hero)).length;
    return { hero, wins, games: played.length };
  }).sort((a, b) => b.wins / b.games - a.wins / a.games);
  return [
    ...results.map(
      ({ seed, winner, minutes: long, teams, kills }) =>
        `${String(seed).padStart(3)}  ${winner < 0 ? 'nobody' : `team ${winner}`}  ${long.toFixed(1)} min  ${kills.join(':').padEnd(6)} ${teams.map((team) => team.join(' ')).join('  |  ')}`,
    ),
    `won: ${won.join(' to ')}; ${inTime} of ${results.length} lasted 30 to 45 minutes; shortest ${minutes[0]?.toFixed(1)}, longest ${minutes.at(-1)?.toFixed(1)}`,
    ...heroes.map(
      ({ hero, wins, games }) => `${hero.padEnd(12)} ${wins} of ${games}  ${Math.round((wins / games) * 100)}%`,
    ),
  ].join('\n');
}
