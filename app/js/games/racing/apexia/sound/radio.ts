/*
 * Composes the radio's music from numbers alone and plays it one sixteenth at a time. songOf draws
 * a song's scale, root, chords and pattern from a seed; playStep then works out the bar, chord and
 * part, and lets the player for the station's style send notes and drums to a Band. Nothing is
 * kept between steps but song.bars, which the caller counts up after each 16 steps. Each chance is
 * drawn from a seed too, so a song sounds the same whenever it is played.
 */
import { type Rng, rng } from '../core/math.ts';
import { STATIONS, type Station, type Style } from './stations.ts';

/**
 * root is a note number; prog and arp hold steps of the scale, not notes, and go through pitch()
 * first. bars is the only field that changes while the song plays.
 */
export interface Song {
  root: number;
  scale: readonly number[];
  prog: readonly number[];
  arp: readonly number[];
  seed: number;
  bars: number;
}
export interface NowPlaying {
  station: string;
  dj: string;
  title: string;
  artist: string;
}
/** Makes one sound at an exact time. */
export interface Band {
  note(midi: number, at: number, length: number, volume: number, voice: Voice): void;
  drum(kind: 'kick' | 'snare' | 'hat' | 'open' | 'ride' | 'clap', at: number, volume: number): void;
}
export type Voice = 'bass' | 'pad' | 'pluck' | 'lead' | 'organ' | 'guitar' | 'piano' | 'accordion';

const minor = [0, 2, 3, 5, 7, 8, 10] as const;
const major = [0, 2, 4, 5, 7, 9, 11] as const;
/**
 * Chords as steps of the scale, one to a bar, so each row comes round every four bars.
 */
const progs = [
  [0, 5, 3, 4],
  [0, 3, 4, 3],
  [5, 3, 0, 4],
  [0, 6, 5, 4],
] as const;
export const BARS = 48;

/** The same station and track always give the same piece. */
export function songOf(station: number, track: number): Song {
  // Stations count from 1, as 0 is the radio turned off. The order of the draws below is part of
  // the result: moving one changes the songs.
  const { style } = STATIONS[station - 1]!;
  const seed = station * 17 + track * 5;
  const random = rng(seed);
  const scale = random.chance(style === 'rock' ? 0.4 : 0.8) ? minor : major;
  // Draws from 0 up to 1 give a root from 45 to 51.
  const root = 45 + Math.floor(7 * random());
  const prog = progs[Math.floor(4 * random())]!;
  return { root, scale, prog, arp: Array.from({ length: 16 }, () => Math.floor(5 * random())), seed, bars: 0 };
}

/** A step of the scale as a note; steps go on through the octaves. */
const pitch = ({ root, scale }: Song, step: number, octave = 0): number =>
  root + scale[((step % 7) + 7) % 7]! + 12 * (Math.floor(step / 7) + octave);

interface Moment {
  song: Song;
  /** Of 16 in a bar. */
  step: number;
  at: number;
  /** Seconds of a sixteenth. */
  length: number;
  /**
   * The step of the scale the bar's chord stands on; players add 2 and 4 to it for the rest of the
   * chord.
   */
  chord: number;
  bar: number;
  /** Which instruments are in: a piece grows, breathes and comes back. */
  part: 'intro' | 'verse' | 'chorus' | 'break';
  random: Rng;
}

/**
 * Over 48 bars: intro 0 to 3, verse to 7, chorus 8 to 15, verse 16 to 23, chorus 24 to 27, break
 * 28 to 31, verse 32 to 39, chorus to the end.
 */
const partOf = (bar: number): Moment['part'] =>
  bar < 4 ? 'intro' : bar >= 28 && bar < 32 ? 'break' : Math.floor(bar / 8) % 2 ? 'chorus' : 'verse';

/** A tune of a few notes that comes back, and goes on differently. */
function melody({ song, step, bar, chord }: Moment, every: number): number | undefined {
  if (step % every) return undefined;
  // A fresh generator for each place in the bar, so no state is needed. Of each four bars the
  // first and third share a seed and repeat the tune over their own chords; the second adds 40 and
  // the fourth 90, and so they differ.
  const phrase = rng(song.seed * 7 + Math.floor(step / every) + (bar % 4 === 3 ? 90 : (bar % 2) * 40));
  if (!phrase.chance(0.62)) return undefined;
  const steps = [0, 2, 4, 7, 4, 2, 1, 5];
  return chord + steps[Math.floor(phrase() * steps.length)]!;
}

const players: Readonly<Record<Style, (band: Band, moment: Moment) => void>> = {
  synth(band, moment) {
    const { song, step, at, length, chord, part } = moment;
    if (part !== 'intro' && step % 4 === 0) band.drum('kick', at, 0.8);
    if (part !== 'intro' && step % 8 === 4) band.drum('snare', at, 0.55);
    if (step % 2 === 0 && part !== 'break') band.drum('hat', at, step % 4 === 2 ? 0.3 : 0.16);
    // Low on the beat and an octave higher between beats, a bass that bounces.
    if (step % 2 === 0) band.note(pitch(song, chord, step % 4 ? 0 : -1), at, length * 1.7, 0.4, 'bass');
    if (step === 0)
      for (const third of [0, 2, 4]) band.note(pitch(song, chord + third, 1), at, length * 15, 0.13, 'pad');
    // Doubling the pattern lands on every other scale step, so the pluck stays on stacked thirds
    // of the chord.
    if (part !== 'break') band.note(pitch(song, chord + song.arp[step]! * 2, 2), at, length * 1.2, 0.11, 'pluck');
    const tune = part === 'chorus' ? melody(moment, 2) : undefined;
    if (tune !== undefined) band.note(pitch(song, tune, 2), at, length * 3.4, 0.2, 'lead');
  },
  rock(band, moment) {
    const { song, step, at, length, chord, part } = moment;
    const isLoud = part === 'chorus';
    if ([0, 6, 8].includes(step) && part !== 'break') band.drum('kick', at, 0.85);
    if (step % 8 === 4) band.drum('snare', at, 0.7);
    if (step % 2 === 0) band.drum(isLoud && step % 4 === 0 ? 'open' : 'hat', at, 0.24);
    if (step % 2 === 0) band.note(pitch(song, chord, -1), at, length * 1.8, 0.42, 'bass');
    const hits = isLoud ? [0, 2, 4, 6, 8, 10, 12, 14] : [0, 3, 6, 10, 12];
    // Steps 0, 4 and 7 of the scale are root, fifth and octave, with no third between them.
    if (hits.includes(step) && part !== 'intro')
      for (const third of [0, 4, 7])
        band.note(pitch(song, chord + third), at, length * (isLoud ? 2.2 : 1.3), 0.13, 'guitar');
    if (part === 'intro') band.note(pitch(song, chord + song.arp[step]!, 1), at, length * 2, 0.12, 'guitar');
    const tune = part === 'break' || isLoud ? melody(moment, 2) : undefined;
    if (tune !== undefined) band.note(pitch(song, tune, 1), at, length * 3, 0.17, 'lead');
  },
  folk(band, moment) {
    // Twelve of the sixteen steps are a bar in three.
    const { song, step, at, length, chord, part } = moment;
    // Counts on across bars, as 16 is no multiple of 12: bar 1 begins at beat 4, and both line up
    // again after three bars. The chord still changes every 16 steps.
    const beat = (moment.bar * 16 + step) % 12;
    if (beat === 0) band.note(pitch(song, chord, -1), at, length * 3.6, 0.42, 'bass');
    if (beat === 4 || beat === 8)
      for (const third of [0, 2, 4]) band.note(pitch(song, chord + third, 1), at, length * 2.2, 0.1, 'accordion');
    if (beat % 4 === 0 && part !== 'intro') band.drum(beat ? 'hat' : 'kick', at, 0.28);
    const tune = melody(moment, 2);
    if (tune !== undefined && part !== 'intro') band.note(pitch(song, tune, 2), at, length * 3.2, 0.2, 'accordion');
  },
  jazz(band, moment) {
    const { song, step, at, length, chord, bar, random } = moment;
    // Every second eighth comes late.
    const swing = step % 4 === 2 ? at + length * 0.7 : at;
    if (step % 4 === 0) {
      // A walking bass, one chord tone to a beat; its last note alternates between bars.
      const walk = [0, 2, 4, bar % 2 ? 6 : 5][step / 4]!;
      band.note(pitch(song, chord + walk, -1), at, length * 3.7, 0.42, 'bass');
      band.drum('ride', at, 0.2);
    }
    if (step === 6 || step === 14) band.drum('ride', swing, 0.15);
    if (step % 8 === 4) band.drum('hat', at, 0.2);
    // The chord falls on step 2 or 6 by turns, both of them late eighths, and leaves out the root
    // that the bass has.
    if (step === (bar % 2 ? 6 : 2))
      for (const third of [2, 4, 6, 8]) band.note(pitch(song, chord + third, 1), swing, length * 3, 0.1, 'piano');
    // The tune rests for the first two bars of every eight.
    const tune = bar % 8 > 1 ? melody(moment, 2) : undefined;
    if (tune !== undefined) band.note(pitch(song, tune + random.int(0, 1), 2), swing, length * 2.6, 0.17, 'piano');
  },
  dance(band, moment) {
    const { song, step, at, length, chord, part } = moment;
    if (step % 4 === 0 && part !== 'break') band.drum('kick', at, 1);
    if (step % 4 === 2) band.drum('open', at, 0.26);
    if (step % 8 === 4 && part !== 'intro') band.drum('clap', at, 0.45);
    // Silent on the beat, which leaves room for the kick.
    if (step % 4 !== 0) band.note(pitch(song, chord, -1), at, length * 0.9, 0.44, 'bass');
    if ([0, 3, 6, 8, 11, 14].includes(step) && part !== 'intro')
      for (const third of [0, 2, 4]) band.note(pitch(song, chord + third, 1), at, length * 1.2, 0.1, 'organ');
    if (part === 'chorus' || part === 'break')
      band.note(pitch(song, chord + song.arp[step]! * 2, 2), at, length, 0.15, 'lead');
  },
};

/**
 * Plays all that falls on one step, 0 to 15, at the given time. It reads the bar from song.bars
 * but does not move it on.
 */
export function playStep(band: Band, { style, bpm }: Station, song: Song, step: number, at: number): void {
  const bar = song.bars;
  players[style](band, {
    song,
    step,
    at,
    length: 60 / bpm / 4,
    chord: song.prog[bar % 4]!,
    bar,
    part: partOf(bar),
    random: rng(song.seed + bar * 16 + step),
  });
}
