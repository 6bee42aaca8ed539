import { readSong } from '#lib/music/notation.ts';
import { type Score, ScoreReader } from '#lib/music/score.ts';
import { ease, lerp } from './frame.ts';
import { hash } from './tracks.ts';

/** Films on twelve pictures a second: faces that are drawn by hand do not flow. */
export const heldTo = (time: number, perSecond = 12): number => Math.floor(time * perSecond + 1e-6) / perSecond;

/** Whether somebody blinks, 0 to 1. Each seed has a rhythm of its own, and sometimes blinks twice. */
export function blinkAt(time: number, seed = 0): number {
  const every = 2.7 + hash(seed, 1) * 1.9;
  const place = time / every + hash(seed, 2);
  const [count, since] = [Math.floor(place), (place - Math.floor(place)) * every];
  const start = 0.2 + hash(count, seed) * 0.8;
  const lid = (at: number) => Math.max(0, 1 - Math.abs(since - at) / 0.075);
  return Math.min(1, 1.4 * Math.max(lid(start), hash(count, seed + 5) < 0.2 ? lid(start + 0.28) : 0));
}

/** The time of a song: what everybody and everything on a stage moves by. */
export class SongTime {
  readonly reader: ScoreReader;
  readonly offset: number;
  /** Seconds. */
  readonly beat: number;
  private readonly score: Score;
  private hits?: Map<string, number[]>;

  constructor(score: Score, reader = new ScoreReader(score)) {
    this.score = score;
    this.reader = reader;
    this.offset = score.offset;
    this.beat = reader.beat;
  }

  beatAt = (time: number): number => (time - this.offset) / this.beat;
  timeOf = (beat: number): number => this.offset + beat * this.beat;

  /** Down and up with each beat: 1 on it, 0 between two. Those behind come later by `delay` beats. */
  bob = (time: number, delay = 0): number => 0.5 + 0.5 * Math.cos(2 * Math.PI * (this.beatAt(time) - delay));

  /** A blow on each beat that dies away before the next one, by the count of beats. */
  bang = (beat: number): number => (1 - (beat - Math.floor(beat))) ** 3;
  /** The same by time. */
  punch = (time: number): number => this.bang(this.beatAt(time));

  /** How loud somebody sings, 0 to 1: higher notes are louder, and a held one breathes. */
  voiceAt = (who: string, time: number): number => {
    const open = this.reader.mouth(who, time).open;
    if (open <= 0) return 0;
    const note = [...this.reader.notesOf(who), ...this.reader.notesOf('all')].findLast(({ at }) => at - 0.05 <= time);
    const high = note ? Math.max(-0.2, Math.min(0.25, (note.key - 66) / 40)) : 0;
    return Math.min(1, open * (0.72 + high + 0.06 * Math.sin(time * 33)));
  };

  /** Whether a line of somebody is under way, also between its notes. */
  singing = (who: string, time: number): boolean =>
    this.reader.lines.some(
      ({ singer, at, end }) => (singer === who || singer === 'all') && at - 0.1 <= time && time < end + 0.1,
    );

  /** A value for each so many beats, which comes within `share` of that time and then stays. */
  glide = (time: number, beats: number, valueOf: (count: number) => number, share = 0.2): number => {
    const place = this.beatAt(time) / beats;
    const count = Math.floor(place);
    return lerp(valueOf(count - 1), valueOf(count), ease((place - count) / share));
  };

  /** Where a strumming hand is, 0 to 1, so many strokes a beat; it is down on the beat. */
  strumAt = (time: number, perBeat = 1, range = 1): number =>
    0.5 + 0.5 * range * Math.cos(2 * Math.PI * perBeat * this.beatAt(time));

  /** The times at which a drum is struck. */
  hitsOf(drum: string): readonly number[] {
    if (!this.hits) {
      this.hits = new Map();
      for (const event of readSong(this.score.song).events) {
        if (event.drum) this.hits.set(event.drum, [...(this.hits.get(event.drum) ?? []), this.offset + event.at]);
      }
    }
    return this.hits.get(drum) ?? [];
  }

  /** How a stick moves for its drum: 0 raised, 1 on the skin. It is lifted in time for the next blow. */
  stickAt = (drum: string, time: number, reach = 0.22): number => {
    const hits = this.hitsOf(drum);
    let from = 0;
    let to = hits.length;
    while (from < to) {
      const middle = (from + to) >> 1;
      if (hits[middle]! <= time) from = middle + 1;
      else to = middle;
    }
    const since = time - (hits[from - 1] ?? Number.NEGATIVE_INFINITY);
    const until = (hits[from] ?? Number.POSITIVE_INFINITY) - time;
    return Math.max(0, 1 - since / reach, 1 - (until / reach) * 2.2);
  };
}

/** The name of a face for a voice: the first row that the voice reaches, else the mood. */
export const singingFace = <T extends string>(
  voice: number,
  steps: readonly (readonly [from: number, face: T])[],
  mood: T,
): T => steps.find(([from]) => voice > from)?.[1] ?? mood;

/** The jaw of somebody who speaks: an expression that has opened it already leaves less to the voice. */
export const jawOf = (
  expression: number,
  voice: number,
  { gain = 0.95, share = 0.75, less = 0.4, most = 1.15 } = {},
): number =>
  Math.max(0, Math.min(most, expression + Math.min(1, Math.max(0, voice * gain)) * (share - less * expression)));
