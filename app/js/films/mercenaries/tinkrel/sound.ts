/*
 * Puts voices, noises of the place, music and effects on one clock, in seconds of film. Moments
 * that the picture shares are taken from the modules that set them: arrivals, rockets, drinks,
 * claps and the quiet one, so sound follows when they move. The other times are written by hand
 * and must be moved by hand along with the cuts. The beds start with the cut at 4.3; they and the
 * piece stop at 69.68, when the row appears, and the fanfare fills the time until the card at
 * 80.68.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Song } from '#lib/music/notation.ts';
import { fanfare } from '../kit/fanfare.ts';
import { drinks } from './acting.ts';
import { arrivals, beatOfGuns, hits, quietOne, rocketFlight, rocketsLeave, sheetFalls } from './camp.ts';
import { begins, piece, steelStrings } from './piece.ts';
import { cast, duration, speech } from './script.ts';
import { claps } from './stage.ts';

/** Before he plays, he tunes. The last string needs a second thought. */
const tuning: Song = {
  title: 'Настройка',
  bpm: 120,
  players: { strings: { ...steelStrings, level: 0.3 } },
  sections: { a: { chords: 'Em Em', strings: 'E,,2 A,,2 D,2 G,2 | B,2 _E E3 z2' } },
  form: 'a',
};

/** Guns that keep time. */
const salvos: EffectCue[] = arrivals.flatMap(({ die, by, from }, at): EffectCue[] => {
  // The gun on the cliff counts as far: one soft shot just before the hit, a faint fall and a
  // blast, where the near guns fire five times.
  const isFar = by === 's3cliff';
  const start = die - beatOfGuns * 0.5;
  const pan = by === 's1' ? -0.4 : 0.4;
  // Five shots a third of a beat apart, from half a beat before the hit to five sixths of a beat
  // after it, so that the burst stays in time with the music.
  const shots = Array.from({ length: 5 }, (_, shot) => start + (shot * beatOfGuns) / 3);
  // Only the first five arrivals get shots here, which makes their order matter. The long bursts
  // at 38.74 and 41.95 stand among the effects.
  const fires =
    at > 4 ? [] : steps('shot', isFar ? [die - 0.12] : shots, { level: isFar ? 0.25 : 0.55, pitch: 1.2, pan });
  // The body falls 0.78 seconds after the hit, on the side he came from: an x of 4 gives a pan of
  // 0.5. The index as seed sets one fall apart from another.
  return [
    ...fires,
    [die + 0.78, 'bodyFall', { level: isFar ? 0.05 : 0.4, pan: from[0]! / 8, seed: at }],
    ...(isFar ? ([[die, 'blast', { level: 0.14, pitch: 1.5, pan: -0.3 }]] as const) : []),
  ];
});

/**
 * Tuning ends at 4.5, before the piece begins at 4.96. The fanfare gets its players replaced, so
 * that it sounds on the same steel strings. The click after each hit leaves out the quiet one, who
 * has a run of five clicks and a bell of his own further down.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.3,
  beds: [
    ['wind', 4.3, 69.68, 0.16],
    ['fire', 4.3, 69.68, 0.22, -0.3],
    ['crickets', 33, 69.68, 0.2, 0.3],
  ],
  music: [
    [tuning, 0.55, 4.5, 0.6, 0.05],
    [piece, begins, 69.68, 0.85, 0.03],
    [{ ...fanfare('nylon'), players: { solo: { ...steelStrings, level: 0.4 } } }, 69.68, 80.68, 0.55, 0.1],
  ],
  effects: [
    [0.12, 'clang', { level: 0.5, pitch: 0.6 }],
    [0.32, 'knock', { level: 0.5, pitch: 0.7 }],
    [3.9, 'whoosh', { level: 0.4 }],
    // All four turn to whoever talks.
    ...steps('servo', [11.56, 12.3, 13.04], { level: 0.5 }),
    ...steps('click', [11.95, 12.69, 13.43], { level: 0.5, pitch: 0.7 }),
    [17.85, 'servo', { level: 0.4, pitch: 0.8 }],
    ...salvos,
    ...steps(
      'click',
      hits.filter((at) => at !== quietOne).map((at) => at + 0.14),
      { level: 0.35, pitch: 0.8, pan: 0.3 },
    ),
    // Dust, and somebody with a nose.
    [38.3, 'sneeze', { level: 0.75, pan: 0.3 }],
    [38.74, 'machineGun', { level: 0.75, seconds: 0.68, pan: -0.3 }],
    ...steps('slideDown', [40.1, 43.2, 43.7], { level: 0.13, seconds: 1.4, pan: -0.2 }),
    [39.3, 'ricochet', { level: 0.25, pan: 0.5 }],
    [41.95, 'machineGun', { level: 0.95, seconds: 1.1, pitch: 0.85, pan: 0.3 }],
    ...steps(
      'coin',
      Array.from({ length: 9 }, (_, at) => 42.1 + at * 0.11 + 0.04 * hash(at)),
      { level: 0.12, pan: 0.3 },
    ),
    ...steps('whoosh', rocketsLeave, { level: 0.75, pitch: 0.8, pan: 0.4 }),
    ...rocketsLeave.map(
      (at, i): EffectCue => [at + rocketFlight + 0.12 * i, 'blast', { level: 0.5, pan: -0.5, seed: i }],
    ),
    [50.35, 'slideDown', { level: 0.22, seconds: 3.3, pan: -0.5 }],
    [53.95, 'splat', { level: 0.2, pan: -0.5 }],
    [54.1, 'bodyFall', { level: 0.3, pan: -0.5 }],
    // Two chords that nobody has ever asked for.
    [55.28, 'boing', { level: 0.3, pitch: 1.5 }],
    [56.76, 'boing', { level: 0.4, pitch: 1.2 }],
    [57.1, 'servo', { level: 0.8 }],
    [57.5, 'click', { level: 0.9, pitch: 0.6 }],
    [57.56, 'reload', { level: 0.4 }],
    [58.8, 'gulp', { level: 0.5 }],
    [59.55, 'servo', { level: 0.35, pitch: 0.8 }],
    [drinks.takes, 'glass', { level: 0.12, pitch: 1.3 }],
    ...steps('gulp', [drinks.lips + 0.1, drinks.lips + 0.45, drinks.lips + 0.8], { level: 0.6 }),
    // Somebody large on tiptoe.
    ...steps('stepGravel', [59.6, 60, 60.4, 60.8, 61.2], { level: 0.16, pitch: 0.8, pan: 0.3 }),
    ...steps(
      'click',
      [0.05, 0.12, 0.2, 0.29, 0.4].map((at) => quietOne + 0.1 + at),
      { level: 0.7, pitch: 0.75 },
    ),
    [quietOne + 0.62, 'ding', { level: 0.5, pitch: 0.9 }],
    [sheetFalls, 'paper', { level: 0.6 }],
    ...steps('match', [63.3, 63.42, 63.5, 63.66, 63.78], { level: 0.2 }),
    ...steps('slap', claps, { level: 0.55, pitch: 1.15, pan: 0.35 }),
    [68.95, 'servo', { level: 0.7 }],
    [69.62, 'machineGun', { level: 0.7, seconds: 0.35 }],
    // The row.
    [72.6, 'cloth', { level: 0.3, pan: -0.4 }],
    [76.48, 'whoosh', { level: 0.6 }],
    [77.4, 'swish', { level: 0.5, pitch: 0.7 }],
    [77.59, 'clang', { level: 0.35, pitch: 0.5 }],
    [80.8, 'paper', { level: 0.5 }],
    ...steps('crickets', [81.6], { level: 0.35, seconds: 3.6 }),
    [84.3, 'slap', { level: 0.3, pitch: 1.2 }],
    [84.6, 'slap', { level: 0.3, pitch: 1.15 }],
    [84.95, 'shot', { level: 0.35, pitch: 1.2 }],
    [85.75, 'horse', { level: 0.5, room: 2 }],
  ],
};
