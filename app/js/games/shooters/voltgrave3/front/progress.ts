import { HeldRecord } from '#kits/games/held-record.ts';
import { readStored } from '#lib/stored.ts';
import type { Game } from '../rules/game.ts';
import type { Award } from '../rules/records.ts';
import { hasWon } from '../rules/score.ts';
import { TIERS } from '../texts/tiers.ts';

const key = 'orvane_voltgrave3_progress';

export interface Progress {
  /** "1.4" → the highest difficulty on which that match was won, 1 to 5. */
  won: Record<string, number>;
  awards: Partial<Record<Award, number>>;
  frags: number;
  matches: number;
}

export const matchName = (tier: number, match: number): string => `${tier}.${match}`;

export const loadProgress = (): Progress => readStored(key, { won: {}, awards: {}, frags: 0, matches: 0 } as Progress);
export const holdProgress = (progress: Progress): HeldRecord => new HeldRecord(key, progress);

export const isWon = ({ won }: Progress, tier: number, match: number): boolean =>
  (won[matchName(tier, match)] ?? 0) > 0;

/** The duel ends a tier and opens the next one; it comes after the three others. */
export function isOpen(progress: Progress, tier: number, match: number): boolean {
  if (tier > 1 && !isWon(progress, tier - 1, 4)) return false;
  return match < 4 || [1, 2, 3].every((one) => isWon(progress, tier, one));
}

export const isTierWon = (progress: Progress, tier: number): boolean =>
  [1, 2, 3, 4].every((match) => isWon(progress, tier, match));

/** Where one goes on: the first match that is open and not won. */
export function nextMatch(progress: Progress): { tier: number; match: number } {
  for (let tier = 1; tier <= TIERS.length; tier++)
    for (let match = 1; match <= 4; match++)
      if (isOpen(progress, tier, match) && !isWon(progress, tier, match)) return { tier, match };
  return { tier: TIERS.length, match: 4 };
}

export interface MatchResult {
  isVictory: boolean;
  game: Game;
  opensTier: boolean;
}

/** Adds what a match was worth. One that was won with codes opens nothing. */
export function countMatch(
  progress: Progress,
  game: Game,
  sp: { tier: number; match: number } | undefined,
  skill: number,
): MatchResult {
  const me = game.local!;
  const isVictory = hasWon(game, me);
  const wasWon = sp !== undefined && isTierWon(progress, sp.tier);
  progress.matches++;
  progress.frags += Math.max(0, me.score);
  for (const [award, count] of Object.entries(me.stats.awards) as [Award, number][])
    progress.awards[award] = (progress.awards[award] ?? 0) + count;
  if (sp && isVictory && !game.isCheated) {
    const name = matchName(sp.tier, sp.match);
    progress.won[name] = Math.max(progress.won[name] ?? 0, skill);
  }
  return { isVictory, game, opensTier: sp !== undefined && !wasWon && isTierWon(progress, sp.tier) };
}

/** What the announcer has to say of a whole match of the tiers. */
export function praiseOf(
  progress: Progress,
  { isVictory, game, opensTier }: MatchResult,
  tier: number,
): string | undefined {
  const { deaths, stats } = game.local!;
  const count = (list: readonly number[]) => list.reduce((sum, one) => sum + one, 0);
  if (opensTier) return isTierWon(progress, TIERS.length) ? 'all_done' : tier % 2 ? 'new_tier' : 'tier_done';
  if (isVictory && deaths === 0) return 'perfect';
  return isVictory && count(stats.hits) > count(stats.shots) / 2 ? 'accuracy' : undefined;
}
