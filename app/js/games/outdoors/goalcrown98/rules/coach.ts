import type { Match } from './match.ts';
import type { Side } from './pitch.ts';

/** The other bench looks at the clock and the score, and now and then at the pitch. */
export function coach(match: Match, side: Side): void {
  const lead = match.score[side] - match.score[side === 'home' ? 'away' : 'home'];
  const minute = match.getDisplayMinute();
  const wanted =
    minute < 55
      ? undefined
      : lead < 0
        ? minute > 75
          ? 'attacking'
          : 'pressing'
        : lead > 0 && minute > 70
          ? 'defensive'
          : 'balanced';
  if (wanted && wanted !== match[`${side}Mentality`]) match.setMentality(side, wanted);
}
