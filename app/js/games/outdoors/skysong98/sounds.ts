/*
 * Holds the tunes and sound effects as data and makes a sound card of them. Tunes are mostly built
 * by one helper that puts a shared accompaniment under a melody, and each person in the data gets
 * a voice of his own pitch. The record of songs belongs to the caller and stays shared after the
 * card is made, which lets a recording be added during play.
 */
import { speech } from '#kits/games/babble.ts';
import { createSoundCard, type Recipe, type SoundCard } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { people } from './rules/data.ts';

/**
 * The caller gives only melody, chords and pace; pluck, bass and strings are the same for all. The
 * drum part is left out when it has no figure. A lead has one bar per chord, parted by "|", whose
 * lengths add up to 16, as in "d5:12 .:4", and the figures have 16 places too.
 */
const tune = ({
  bpm,
  chords,
  lead,
  by,
  drum = '',
}: {
  bpm: number;
  chords: string;
  lead: string;
  by: 'flute' | 'bell' | 'pluck' | 'organ';
  drum?: string;
}): Tune => ({
  bpm,
  chords,
  parts: [
    { by, vol: 0.13, tune: lead },
    { by: 'pluck', vol: 0.07, figure: '1...5...3...5...', octave: 4 },
    { by: 'bass', vol: 0.14, figure: '1.......5.......', octave: 2 },
    { by: 'strings', vol: 0.035, figure: '3---------------', octave: 4 },
    ...(drum ? [{ by: 'drum' as const, vol: 0.1, figure: drum }] : []),
  ],
});

const village = 'Am F C G Am F G Am';
/**
 * The keys matter: the game looks for the tune name of a map among them, and falls back to another
 * tune or to silence if it is missing. "hum" is written out in full because the helper would add
 * pluck, bass and strings. With satisfies the exact keys are kept, from which Title is made.
 */
const music = {
  title: tune({
    bpm: 92,
    chords: village,
    lead: 'a4:4 c5:4 d5:4 e5:4 | d5:4 c5:4 a4:8 | e5:4 g5:4 e5:4 d5:4 | d5:12 .:4 | c5:4 d5:4 e5:4 g5:4 | a5:4 g5:4 e5:8 | d5:4 e5:4 d5:4 c5:4 | a4:12 .:4',
    by: 'flute',
  }),
  dvor: tune({
    bpm: 104,
    chords: village,
    lead: 'e5:2 e5:2 d5:4 c5:4 d5:4 | c5:2 c5:2 a4:4 c5:8 | e5:2 g5:2 e5:4 d5:4 c5:4 | d5:12 .:4 | e5:2 e5:2 d5:4 c5:4 a4:4 | c5:2 d5:2 c5:4 a4:8 | g4:4 a4:4 c5:4 d5:4 | a4:12 .:4',
    by: 'pluck',
    drum: 'k...h...k.k.h...',
  }),
  brod: tune({
    bpm: 84,
    chords: 'Am Am F F C G Am Am',
    lead: 'a4:8 e5:8 | d5:6 c5:2 a4:8 | c5:8 a4:8 | g4:12 .:4 | e5:8 g5:8 | d5:6 c5:2 d5:8 | c5:4 a4:4 g4:4 a4:4 | a4:12 .:4',
    by: 'flute',
  }),
  hum: {
    bpm: 60,
    chords: 'Am Am Am Am',
    parts: [
      { by: 'organ', vol: 0.07, figure: '1---------------', octave: 3 },
      { by: 'organ', vol: 0.03, figure: '1-------1-------', octave: 2 },
    ],
  },
  gorod: tune({
    bpm: 116,
    chords: 'C F G C Am F G C',
    lead: 'g5:2 e5:2 c5:4 e5:4 g5:4 | a5:4 g5:2 e5:2 c5:8 | d5:4 g5:4 d5:4 e5:4 | c5:12 .:4 | e5:2 e5:2 a5:4 g5:4 e5:4 | c5:4 d5:4 e5:8 | g5:4 e5:4 d5:4 e5:4 | c5:12 .:4',
    by: 'bell',
    drum: 'k.h.s.h.k.h.s.hh',
  }),
  zal: tune({
    bpm: 72,
    chords: 'Am Dm G C Am Dm G Am',
    lead: 'c5:8 e5:8 | d5:12 .:4 | g4:8 d5:8 | e5:12 .:4 | a4:8 c5:8 | d5:8 a4:8 | g4:8 a4:8 | a4:12 .:4',
    by: 'organ',
  }),
  ambar: tune({
    bpm: 66,
    chords: 'Am F Am G Am F G Am',
    lead: 'e5:4 .:12 | c5:4 a4:4 .:8 | e5:4 d5:4 .:8 | d5:4 .:12 | c5:4 e5:4 .:8 | a4:4 c5:4 .:8 | d5:4 c5:4 .:8 | a4:8 .:8',
    by: 'bell',
  }),
  doroga: tune({
    bpm: 110,
    chords: 'C G Am F C G F C',
    lead: 'e5:4 g5:4 e5:4 c5:4 | d5:6 e5:2 d5:8 | c5:4 e5:4 a5:4 g5:4 | g5:8 e5:8 | e5:4 g5:4 c5:4 e5:4 | d5:4 g4:4 d5:8 | c5:4 a4:4 c5:4 d5:4 | c5:12 .:4',
    by: 'flute',
    drum: 'k...h.h.k...h...',
  }),
} satisfies Record<string, Tune>;

/**
 * "song" has no tune here. It is the place where the game lays the recording of a song before it
 * asks for it.
 */
export type Title = keyof typeof music | 'song';
type Effect =
  | 'step'
  | 'wood'
  | 'page'
  | 'fits'
  | 'wrong'
  | 'listen'
  | 'shout'
  | 'found'
  | 'crack'
  | 'move'
  | 'choose'
  | 'birds'
  | 'stream'
  | 'train';
export type Name = Effect | `voice_${string}`;

/**
 * A recipe is the name of a ready sound, a name with options, or a list of tones. In a list, at is
 * the start in seconds: "fits" plays 440, 587 and 880 at 0, 0.09 and 0.18, so each tone begins
 * just before the last one ends.
 */
const effects: Readonly<Record<Effect, Recipe>> = {
  step: ['stepGrass', { seconds: 0.2 }],
  wood: ['stepWood', { seconds: 0.2 }],
  page: 'paper',
  fits: [
    { f: 440, dur: 0.1, vol: 0.2, wave: 'triangle' },
    { at: 0.09, f: 587, dur: 0.1, vol: 0.2, wave: 'triangle' },
    { at: 0.18, f: 880, dur: 0.3, vol: 0.2, wave: 'triangle', r: 0.2 },
  ],
  wrong: [{ f: 220, to: 185, dur: 0.22, vol: 0.24, wave: 'sawtooth' }],
  listen: [
    { f: 330, dur: 0.3, vol: 0.12, wave: 'sine', a: 0.1, r: 0.2 },
    { at: 0.15, f: 392, dur: 0.4, vol: 0.1, wave: 'sine', a: 0.1, r: 0.3 },
  ],
  shout: 'scream',
  found: [
    { f: 523, dur: 0.08, vol: 0.2, wave: 'triangle' },
    { at: 0.08, f: 659, dur: 0.08, vol: 0.2, wave: 'triangle' },
    { at: 0.16, f: 784, dur: 0.08, vol: 0.2, wave: 'triangle' },
    { at: 0.24, f: 1046, dur: 0.3, vol: 0.2, wave: 'triangle', r: 0.3 },
  ],
  crack: 'glass',
  move: [{ f: 480, dur: 0.02, vol: 0.1, wave: 'triangle' }],
  choose: [
    { f: 480, dur: 0.04, vol: 0.14, wave: 'triangle' },
    { at: 0.04, f: 720, dur: 0.06, vol: 0.14, wave: 'triangle' },
  ],
  birds: ['birds', { seconds: 8 }],
  stream: ['stream', { seconds: 5 }],
  train: ['train', { seconds: 6 }],
};

/** The record is handed in open: a song that was put together is laid beside the tunes when it has been sung. */
export function createSounds(
  songs: Record<string, Tune | AudioBuffer>,
  volumes: { all: number; music: number },
): SoundCard<Name, Title> {
  // Writes into the caller's own record and hands that same object to the card. With a copy, a
  // song laid in later would not be found.
  Object.assign(songs, music);
  // Makes one voice per person under "voice_" and his id, the name that the game plays when he
  // speaks. The last number follows his place in people, 3 for the first and 4 for the second, so
  // a new order there changes the voices.
  const voices = Object.fromEntries(
    Object.entries(people).map(([id, { pitch }], at): [string, Recipe] => [
      `voice_${id}`,
      (s) => speech(s, pitch, 0.75, at + 3),
    ]),
  );
  // The casts cover what the types cannot say: voices are built from the data, and "song" may be
  // missing or be a recording.
  return createSoundCard<Name, Title>({
    sounds: { ...effects, ...voices } as Record<Name, Recipe>,
    music: songs as Record<Title, Tune>,
    volumes,
  });
}
