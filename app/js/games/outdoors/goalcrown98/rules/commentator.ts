/*
 * Chooses the next line for the commentator. find takes the lines of a subject, or of small talk
 * when nothing happens, leaves out those that need a missing name, and prefers what he has not
 * said yet. The shared set `said` spans all subjects during a match.
 */
import { pick, type Random } from '#lib/random.ts';
import { favourites, lines, ofTeams, type Subject } from './lines.ts';
import type { Match } from './match.ts';
import { STADIUMS } from './teams.ts';

interface Named {
  player: string | undefined;
  team: string | undefined;
  match: Match;
}

/** Eduard Rovny. He has chance of his own, so that no match is played otherwise because of him. */
export class Commentator {
  private readonly random: Random;
  private readonly said = new Set<string>();

  constructor(random: Random) {
    this.random = random;
  }

  find(subject: Subject, { player, match }: Named): string | undefined {
    const list = subject === 'idle' ? this.smallTalk(match, player) : lines[subject];
    const fitting = list.filter((line) => !line.includes('{player}') || player);
    const fresh = fitting.filter((line) => !this.said.has(line));
    // When all fitting lines are used up, only these are forgotten, so other subjects keep their
    // memory.
    if (fresh.length === 0) for (const line of fitting) this.said.delete(line);
    const line = pick(this.random, fresh.length ? fresh : fitting);
    if (!line) return undefined;
    this.said.add(line);
    return line.replaceAll('{player}', player ?? '');
  }

  /** While nothing happens there is always something: the weather, the hour, somebody he likes. */
  private smallTalk(match: Match, player?: string): readonly string[] {
    const { random } = this;
    if (player && favourites.includes(player) && random() < 0.45) return lines.favourite;
    // One draw runs down the list, and a case that does not apply falls through: 0.05 on a day
    // without weather lines and outside a night stadium ends at the teams.
    const chance = random();
    const weather = match.options.weather ?? 'clear';
    if (chance < 0.09 && weather in lines) return lines[weather as 'rain'];
    if (chance < 0.13 && STADIUMS[match.options.stadium ?? '']?.isNight) return lines.night;
    if (chance < 0.3) return ofTeams[random() < 0.5 ? match.homeTeamId : match.awayTeamId] ?? lines.idle;
    if (chance < 0.45 && match.getDisplayMinute() > 78) return lines.late;
    const lead = match.score.home - match.score.away;
    if (chance < 0.5 && lead) return lead > 0 ? lines.ahead : lines.behind;
    return lines.idle;
  }
}
