/*
 * Gathers what the soundtrack of the film is mixed from: voices, room tone, timed effects and the
 * song. Times are in seconds, either plain or worked out by `bar` where an effect has to follow
 * the music. The song is rendered only when `more` is called with the track.
 */
import type { EffectCue, FilmSound } from '#kits/films/soundtrack.ts';
import { renderSong } from '#lib/music/performance.ts';
import { bar, cast, duration, song, speech } from './score.ts';

/**
 * The second number of `bar` counts sixteenths and may be a fraction or negative: `bar(63, -0.5)`
 * is half a sixteenth before bar 63. The splashes of bar 29 belong to the pistol in `Things`,
 * which fires from `bar(29, 8)`.
 */
const effects: EffectCue[] = [
  [0.02, 'switch'],
  [4.78, 'zap', { level: 0.4, pitch: 1.3 }],
  [10.12, 'switch', { level: 1 }],
  [bar(5, 4), 'splash', { level: 0.5, pitch: 1.4 }],
  [10.88, 'zap', { level: 0.4, pitch: 1.4 }],
  [13.3, 'switch'],
  [bar(6, 9), 'tapeStop', { level: 0.35 }],
  [bar(7, 2), 'knock', { level: 1.2, pitch: 0.8, pan: 0.3 }],
  [15.4, 'zap', { level: 0.45, pitch: 1.5 }],
  [bar(9, 8), 'scratch', { level: 0.4 }],
  [bar(13, 12), 'doorClose', { level: 0.5, pan: -0.3 }],
  [bar(14, 8), 'tick', { level: 0.5 }],
  [bar(23, 12), 'rewind', { level: 0.3 }],
  [bar(24, 12), 'telephone', { level: 0.3, seconds: 1, pan: -0.3 }],
  [bar(29, 9), 'splash', { level: 0.6, pan: 0.2, pitch: 1.5 }],
  [bar(29, 12), 'splash', { level: 0.5, pan: 0.3, pitch: 1.7 }],
  [bar(40), 'tapeStop', { level: 0.4 }],
  ...[41, 43, 44.5, 45, 45.5].map((count): EffectCue => [bar(count), 'heartbeat', { level: 0.7 }]),
  [bar(46, 10), 'gasp', { level: 0.5, pan: 0.2 }],
  [bar(47, 4), 'crowdGasps', { level: 0.3 }],
  [bar(55, 1), 'whoosh', { level: 0.7 }],
  ...[113.97, 115.27, 116.57].map(
    (at, index): EffectCue => [at, 'writing', { level: 0.6, seconds: 0.5, seed: index + 1 }],
  ),
  [125.65, 'whoosh', { level: 0.7 }],
  [126, 'switch', { level: 1.2 }],
  [bar(62, 10), 'gulp', { level: 1.2 }],
  [bar(62, 12.5), 'gulp', { level: 1.2, seed: 2 }],
  [bar(63, -0.5), 'zap', { level: 0.35, pitch: 0.9 }],
];

export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [['room', 0, bar(8), 0.5]],
  effects,
  room: 0.5,
  more(track) {
    // The band plays with the voices and does not give way to them.
    const [left, right] = renderSong(song, track.rate);
    track.add(left, 0, 0.34, -1);
    track.add(right, 0, 0.34, 1);
  },
};
