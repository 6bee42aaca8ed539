/*
 * Turns kills and hits into scores, awards and announcements, and decides when a match ends.
 * countFrag and countRail book what a player did and hand awards to praise; checkLead and
 * checkLimits then look at the sums. Results leave as events through game.emit, while `lead`,
 * `announced` and `state` on the game remember what was said before, so that a check repeated at
 * each step does not repeat its words.
 */
import type { Game } from './game.ts';
import type { Award, Player, Team } from './records.ts';
import { WP } from './tables.ts';

/**
 * Higher score first, then fewer deaths, then the lower id, so equals keep a fixed order. The copy
 * matters: sort would otherwise reorder the game's own list.
 */
export const standings = ({ players }: Game): Player[] =>
  [...players].sort((one, other) => other.score - one.score || one.deaths - other.deaths || one.id - other.id);

export function rankOf({ players }: Game, p: Player): { rank: number; tied: boolean } {
  // Equal scores share a rank: with 10, 7, 7 and 3 both sevens are second and tied, and the three
  // is fourth.
  const others = players.filter((one) => one !== p);
  return {
    rank: 1 + others.filter(({ score }) => score > p.score).length,
    tied: others.some(({ score }) => score === p.score),
  };
}

/** Tells the player when he takes, shares or loses the first place. */
export function checkLead(game: Game): void {
  const { local, lead: before } = game;
  if (game.gametype !== 'ffa' || !local) return;
  const { rank, tied } = rankOf(game, local);
  // Rank is asked first, so a shared second place counts as 'behind' and not as 'tied'.
  const lead = rank > 1 ? 'behind' : tied ? 'tied' : 'lead';
  if (before && before !== lead && game.state === 'play')
    game.emit({ t: 'announce', say: { lead: 'taken_lead', tied: 'tied_lead', behind: 'lost_lead' }[lead] });
  game.lead = lead;
}

export function praise(game: Game, p: Player, award: Award): void {
  p.stats.awards[award] = (p.stats.awards[award] ?? 0) + 1;
  game.emit({ t: 'award', p, award });
}

/** Two hits with the rail one after the other. */
export function countRail(game: Game, p: Player, hasHit: boolean): void {
  p.railHits = hasHit ? p.railHits + 1 : 0;
  if (p.railHits === 2) {
    // Counting starts anew, so four hits in a row bring two awards, not three.
    p.railHits = 0;
    praise(game, p, 'impressive');
  }
}

export function countFrag(game: Game, victim: Player, attacker: Player | undefined, mod: string): void {
  const { time } = game;
  const teamOf = (p: Player, amount: number) => {
    if (game.gametype === 'team' && p.team) game.teamScores[p.team] += amount;
  };
  // Deaths without a foreign hand cost the victim a point and touch neither stats nor streaks.
  if (!attacker || attacker === victim) {
    victim.score--;
    teamOf(victim, -1);
    return;
  }
  const isFriend = game.sameTeam(attacker, victim);
  attacker.score += isFriend ? -1 : 1;
  teamOf(attacker, isFriend ? -1 : 1);
  if (isFriend) return;
  const wp = mod === 'gauntlet' ? WP.GAUNTLET : attacker.weapon;
  attacker.stats.frags[wp]!++;
  if (mod === 'gauntlet') praise(game, attacker, 'humiliation');
  // Compared with the kill before, so lastKill may be overwritten only after this line.
  if (time - attacker.lastKill < 2.5) praise(game, attacker, 'excellent');
  attacker.lastKill = time;
  attacker.kills++;
  if (attacker.kills % 5 === 0) praise(game, attacker, 'spree');
  if (victim.kills >= 5) praise(game, attacker, 'denied');
  attacker.ai?.onKill(victim);
  victim.ai?.onDeath(attacker);
}

// ── The end ──

const once = (game: Game, say: string) => {
  if (game.announced.has(say)) return;
  game.announced.add(say);
  game.emit({ t: 'announce', say });
};

/** The best and the second best, of players or teams. */
function firstTwo(game: Game): [number, number] {
  const scores = game.gametype === 'team' ? Object.values(game.teamScores) : game.players.map(({ score }) => score);
  const [first = 0, second = 0] = [...scores].sort((one, other) => other - one);
  return [first, second];
}

export function checkLimits(game: Game): void {
  if (game.state === 'over') return;
  const { time, timelimit, fraglimit } = game;
  const [first, second] = firstTwo(game);
  // With a fraglimit of 20 and a best score of 18, two are left and 'frags_2' is said.
  const left = fraglimit - first;
  if (fraglimit > 5 && left >= 1 && left <= 3) once(game, `frags_${left}`);
  if (timelimit > 0) {
    if (timelimit > 360 && time > timelimit - 300) once(game, 'minutes_5');
    if (timelimit > 90 && time > timelimit - 60) once(game, 'minutes_1');
  }
  const isReached = fraglimit > 0 && first >= fraglimit;
  const isLate = timelimit > 0 && time >= timelimit;
  if (!isReached && !isLate) return;
  // Nobody goes home with a draw: the next frag decides.
  if (first === second && game.players.length > 1) {
    // The limit stays reached, so later steps come back here until the first two differ. A lone
    // player is let past, for his missing second counts as 0 and could tie with him for good.
    game.isSuddenDeath = true;
    once(game, 'sudden_death');
    return;
  }
  game.state = 'over';
  for (const p of game.players) p.firing = false;
  game.emit({ t: 'over' });
}

export function hasWon(game: Game, p: Player): boolean {
  if (game.gametype !== 'team') return standings(game)[0] === p;
  // A draw is a win for neither team. Somebody without a team compares red with red and so gets
  // false.
  const other: Team = p.team === 'red' ? 'blue' : 'red';
  return game.teamScores[p.team ?? 'red'] > game.teamScores[other];
}
