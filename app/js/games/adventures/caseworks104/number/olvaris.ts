import type { Closeup, Script } from '../../kit/records.ts';
import { songOf } from '../../kit/sound/score.ts';
import type { Game } from '../../kit/stage/game.ts';
import { END, type Lyric, lyricAt, STEP, theme } from './song.ts';

export interface Show extends Closeup {
  kind: 'olvaris';
  /** Seconds into the music. */
  clock: number;
  /** Where the music was when it was last asked. */
  audio: number;
}

/** Farther back than this, the clock does not follow the music. */
const patience = 0.6;

/** The clock follows the music forward at any distance, and back only a little. */
export function follow(show: Pick<Show, 'clock' | 'audio'>, position: { id: string; t: number } | null): void {
  if (position?.id !== 'olvaris') return;
  const { t } = position;
  const hasMoved = t > show.audio + 0.0001;
  if (hasMoved && (t > show.clock || show.clock - t < patience)) show.clock = t;
  show.audio = t;
}

/** The whole number. What comes after it is the caller's, the closeup included. */
export function* olvaris(g: Game): Script {
  const show: Show = { kind: 'olvaris', t0: g.time, clock: 0, audio: Number.NEGATIVE_INFINITY };
  g.closeup = show;
  g.music('olvaris');
  let last = g.time;
  const logged = new Set<Lyric>();
  while (!g.skipping && show.clock < END) {
    show.clock += g.time - last;
    last = g.time;
    follow(show, g.musicPos);
    const lyric = lyricAt(show.clock);
    if (lyric && !logged.has(lyric)) {
      logged.add(lyric);
      g.bubbles.note(`${lyric.singer}: ${lyric.text}`);
    }
    yield;
  }
}

let mouths: Uint8Array | undefined;

/** Which steps of a tune have open mouths: all of each note but its last step, so that two notes are two movements. */
export function mouthsOf(lead: Readonly<Record<number, { len: number }>>, total: number): Uint8Array {
  const mask = new Uint8Array(total);
  for (const [at, { len }] of Object.entries(lead)) mask.fill(1, Number(at), Number(at) + Math.max(1, len - 1));
  return mask;
}

/** Whether the chorus has its mouths open. */
export function singing(T: number): boolean {
  if (!mouths) {
    const { lead, total } = songOf(theme);
    mouths = mouthsOf(lead, total);
  }
  return mouths[Math.floor(T / STEP)] === 1;
}
