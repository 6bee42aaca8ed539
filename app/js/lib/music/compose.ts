/*
 * Invents a song from its title. The title becomes a seed, the seed starts one random generator,
 * and each choice draws from that generator in turn: style, lead, chords, the two melodies, tempo
 * and form. The order of the draws is therefore part of the result, and one more draw or a
 * reordered list gives existing titles other tunes. Melodies are worked out as key numbers and
 * written as text at the end.
 */
import { between, mulberry32, pick, type Random } from '../random.ts';
import { readChord, type Section, type Song } from './notation.ts';

/** A way to accompany: who plays what under which chords. */
export interface Style {
  bpm: readonly [from: number, to: number];
  swing?: number;
  /** Who may play the melody. */
  leads: readonly string[];
  chords: readonly string[];
  parts: Readonly<Record<string, string>>;
  /** Joins in the second half. */
  more: Readonly<Record<string, string>>;
}

/**
 * Semitones above the root.
 */
export const scale = { minor: [0, 2, 3, 5, 7, 8, 10], major: [0, 2, 4, 5, 7, 9, 11] };
/** Lengths in eighths that fill a bar. */
const rhythms = ['2 2 2 2', '3 1 4', '2 1 1 4', '3 3 2', '1 1 2 1 1 2', '4 2 2', '2 2 3 1', '6 2', '1 1 1 1 2 2'];
const names = ['C', '^C', 'D', '_E', 'E', 'F', '^F', 'G', '_A', 'A', '_B', 'B'];

/** A number that a text always gives. */
export function seedOf(text: string): number {
  let seed = 7;
  // The | 0 keeps the seed a 32-bit integer. 'A' gives 7 * 31 + 65 = 282, and an empty text stays
  // at 7.
  for (const letter of text) seed = (Math.imul(seed, 31) + letter.charCodeAt(0)) | 0;
  return seed;
}

/** Makes up a tune: the same name always gives the same one. */
export function composeSong(title: string, styles: readonly Style[]): Song {
  const random = mulberry32(seedOf(title), 1);
  const style = pick(random, styles);
  const lead = pick(random, style.leads);
  const [first, second] = [pick(random, style.chords), pick(random, style.chords)];
  const home = readChord(first.split(' ')[0]!);
  // The first chord decides the key for both sections: a third of 3 semitones means minor. With
  // root 9 that gives 9, 11, 0, 2, 4, 5, 7.
  const tones = scale[home.tones[1] === 3 ? 'minor' : 'major'].map((step) => (home.root + step) % 12);
  // The lead comes last so that its melody replaces a part of the same name.
  const a: Section = { chords: first, ...style.parts, [lead]: melody(random, first, tones) };
  const b: Section = { chords: second, ...style.parts, ...style.more, [lead]: melody(random, second, tones) };
  return {
    title,
    bpm: between(random, ...style.bpm),
    ...(style.swing && { swing: style.swing }),
    sections: { intro: { chords: first, ...style.parts }, a, b },
    form: pick(random, ['intro a a b a', 'a a b b a', 'intro a b a b a']),
  };
}

/** Two bars that return, answered in a new way each time; strong beats stand on notes of the chord. */
function melody(random: Random, chords: string, tones: readonly number[]): string {
  const bars = chords.split(' ');
  const motif = [pick(random, rhythms), pick(random, rhythms)];
  // Six moves for each of the two bars of the motif, so a rhythm may have at most six notes.
  const moves = Array.from({ length: 12 }, () => pick(random, [-2, -1, -1, 1, 1, 2, 0]));
  let key = 72 + between(random, -3, 5);
  return bars
    .map((name, bar) => {
      const chord = readChord(name.split(',')[0]!);
      const inChord = chord.tones.map((tone) => (chord.root + tone) % 12);
      const isEnd = bar === bars.length - 1;
      // With eight bars, bars 0, 1, 2, 4, 5 and 6 repeat the motif, bar 3 gets a fresh rhythm, and
      // bar 7 closes with a rest.
      const rhythm = isEnd ? '4 2 2' : bar % 4 === 3 ? pick(random, rhythms) : motif[bar % 2]!;
      let at = 0;
      return rhythm
        .split(' ')
        .map((length, index) => {
          // Counted in eighths before the note's own length is added: '3 3 2' starts at 0, 3 and
          // 6, so only its first note is strong.
          const isStrong = at % 4 === 0;
          at += Number(length);
          if (isEnd && index === 2) return `z${length}`;
          const wanted = key + moves[(bar % 2) * 6 + index]! * 2;
          // Turns the tune back at the edges: from 85 a move of 2 wants 89 and becomes 84. The
          // search for an allowed note follows, so the result may still land slightly outside.
          key = nearest(wanted > 86 ? wanted - 5 : wanted < 64 ? wanted + 5 : wanted, isStrong ? inChord : tones);
          return `${writeKey(key)}${length}`;
        })
        .join(' ');
    })
    .join(' | ');
}

export function nearest(key: number, allowed: readonly number[]): number {
  // Looks below first, so a tie goes down: 61 with 0, 4, 7 gives 60. The loop ends only if key is
  // a whole number and allowed holds a pitch from 0 to 11.
  for (let away = 0; ; away++) {
    for (const candidate of [key - away, key + away])
      if (allowed.includes(((candidate % 12) + 12) % 12)) return candidate;
  }
}

export function writeKey(key: number): string {
  const name = names[key % 12]!;
  const octave = Math.floor(key / 12) - 1;
  // 60 is written C, 72 is c, 84 is c' and 48 is C, with a comma.
  if (octave >= 5) return name.toLowerCase() + "'".repeat(octave - 5);
  return name + ','.repeat(4 - octave);
}
