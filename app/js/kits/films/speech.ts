import { type MouthShape, mouthAt } from '#lib/music/singing.ts';
import {
  pronounce,
  type Speaker,
  type SpeakerName,
  type SpokenNote,
  speakers,
  type Way,
  withoutStress,
} from '#lib/music/speaking.ts';

export type { Speaker, SpokenNote };
export { withoutStress };

import type { Subtitle } from './video.ts';

/**
 * Who says what, and when. A film writes its lines down once: voices, mouths, gestures and subtitles come out of them.
 *
 *     const cast = { lev: voice('youth', { pan: -0.2 }), lamp: voice('robot') };
 *     const speech = dialogue(cast, [
 *       [1.2, 'lev', 'Приве́т! Ты кто?'],
 *       [3.4, 'lamp', 'Я ла́мпа.', { way: 'bored', read: 'Я — лампа. И давно.' }],
 *     ]);
 *
 * Stressed vowels carry an acute (`молоко́`), or are the only one of their word.
 */
export interface Speech {
  /** Seconds. */
  at: number;
  who: string;
  text: string;
  way?: Way;
  /** What is read along, when it differs from what is said. */
  read?: string;
  /** What English machines read. */
  en?: string;
}
export interface Spoken extends Speech {
  end: number;
  notes: readonly SpokenNote[];
}
/** A voice in a film: −1 left to 1 right, its loudness, and how much of the room is heard. */
export type FilmVoice = Speaker & { pan?: number; level?: number; room?: number };
export type Cast<Who extends string = string> = Readonly<Record<Who, FilmVoice>>;
export type ScriptLine<Who extends string = string> = readonly [
  at: number,
  who: Who,
  text: string,
  more?: { way?: Way; read?: string; en?: string },
];

export const voice = (like: SpeakerName, changes: Partial<FilmVoice> = {}): FilmVoice => ({
  ...speakers[like],
  ...changes,
});

/** Says a text from its time on. */
export function speak(line: Speech, manner: Pick<Speaker, 'key' | 'pace' | 'range'>): Spoken {
  const notes = pronounce(line.text, manner, line.at, line.way);
  const last = notes.at(-1);
  return { ...line, notes, end: last ? last.at + last.length : line.at };
}

export const dialogue = <Who extends string>(cast: Cast<Who>, script: readonly ScriptLine<Who>[]): Spoken[] =>
  script.map(([at, who, text, more]) => speak({ at, who, text, ...more }, cast[who]));

const lineAt = (lines: readonly Spoken[], who: string, time: number) =>
  lines.find((each) => each.who === who && time >= each.at - 0.1 && time < each.end + 0.1);

/** What somebody's mouth does at a time. */
export function mouthOf(lines: readonly Spoken[], who: string, time: number): MouthShape {
  const line = lineAt(lines, who, time);
  return line ? mouthAt(line.notes, time) : { open: 0, wide: 0 };
}

/** Times of the syllables that somebody stresses, with their strength: hands and brows move with them. */
export const stressesOf = (lines: readonly Spoken[], who: string): { at: number; loud: number }[] =>
  lines
    .filter((line) => line.who === who)
    .flatMap(({ notes }) => notes.filter(({ isStressed }) => isStressed).map(({ at, loud }) => ({ at, loud })));

/** What can be read along while it is said. */
export const linesOf = (lines: readonly Spoken[]): Subtitle[] =>
  lines.map(({ at, end, text, read = withoutStress(text), en }, index) => [
    at - 0.15,
    Math.min(end + 0.8, lines[index + 1]?.at ?? Number.POSITIVE_INFINITY),
    en ? [read, en] : read,
  ]);
