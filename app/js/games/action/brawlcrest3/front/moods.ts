/*
 * Picks a fighter's face by the first rule that fits: a knockout outranks pain, pain outranks
 * victory, and victory outranks a shout.
 */
import type { Fighter } from '../rules/fighter.ts';
import type { Mood } from '../view/face.ts';

const suffers: ReadonlySet<string> = new Set(['hit', 'air', 'thrown', 'crumple']);

/** What somebody's face says at the moment; `clock` makes him blink. */
export function moodOf(f: Fighter, clock: number, hasWon = false): Mood {
  const { state, move, mf, t } = f;
  if (state === 'ko') return f.koLanded && t > 40 ? 'shut' : 'hurt';
  if (suffers.has(state) || (state === 'down' && t < 20)) return 'hurt';
  if (hasWon) return 'glad';
  if (state === 'move' && move && move.d >= 13 && mf > move.st * 0.6 && mf < move.st + move.act + 6) return 'shout';
  // Eyes are shut for 6 counts in 190, shifted by 53 per idx so that two fighters blink apart.
  return (clock + f.idx * 53) % 190 < 6 ? 'shut' : 'calm';
}
