/*
 * Lays out the soundtrack as data: speech, two background beds, timed effects, and the music added
 * by a callback. Nearly all times come from the timeline by shot name, plus a small offset in
 * seconds, so the sounds follow when shots are moved. Groups of shots that share a sound are
 * picked by how their names begin, and a new shot with such a name gets the sound too.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { performScore } from '#lib/music/perform-score.ts';
import { cast, speech } from './lines.ts';
import { score } from './music.ts';
import { BEAT, DURATION, timeline, timeOf } from './script.ts';

/**
 * Starts of all shots whose name passes the test, in film order. The signs ~ and / have already
 * been cut off the names, so a test must not look for them.
 */
const of = (test: (name: string) => boolean) => timeline.filter(({ name }) => test(name)).map(({ from }) => from);
/**
 * Two footfalls for a shot of the friend, 0.53 s apart, which is half a cycle of her walk at 0.94
 * cycles a second. A step that would fall beyond the end of the shot is dropped.
 */
const walked = timeline
  .filter(({ name }) => name.startsWith('friend'))
  .flatMap(({ from, to }) => [from + 0.1, from + 0.63].filter((at) => at < to));

/**
 * Several offsets meet something seen and need working out again if the shot's length changes. The
 * scratch at 0.42 s is lt 0.35 of a three-beat leaf, where the crossing out begins; the slide down
 * at 0.55 s comes as the first itch gives up, at 0.35 of 1.6 s. The gasps from は 3 fall on its
 * card and the next three, the last one 0.08 s late.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    // The commentator has brought his stadium along.
    ['crowdTalks', 0, timeOf('hush'), 0.16],
    ['room', timeOf('hush'), timeOf('sneeze'), 0.25],
  ],
  effects: [
    [0.1, 'writing', { level: 0.5, seconds: 1.3 }],
    ...steps(
      'paper',
      timeline.filter(({ turned }) => turned).map(({ from }) => from),
      { level: 0.5 },
    ),
    ...steps(
      'swish',
      of((name) => name.startsWith('kana') || name === 'mokoriponde'),
      { level: 0.3 },
    ),
    ...steps(
      'pop',
      of((name) => name.startsWith('は')),
      { level: 0.35 },
    ),
    ...steps(
      'scratch',
      of((name) => name.startsWith('drawing')).map((at) => at + 0.42),
      { level: 0.16 },
    ),
    ...steps('stepWood', walked, { level: 0.5 }),
    [timeOf('magazineHold') + 0.7, 'paper', { level: 0.3, seconds: 0.8 }],
    [timeOf('spiralGlasses'), 'slideUp', { level: 0.2 }],
    [timeOf('itch, and nothing') + 0.55, 'slideDown', { level: 0.25 }],
    [timeOf('itch, and nothing') + 0.6, 'crowdSighs', { level: 0.35 }],
    [timeOf('SIT STAY'), 'crowdClaps', { level: 0.25, seconds: 1.2 }],
    // He has to breathe, too.
    ...steps(
      'gasp',
      ['measure, lost', 'dream', 'friend, here', 'offer'].map((name) => timeOf(name) - 0.2),
      { level: 0.4, pitch: 0.75 },
    ),
    [timeOf('drawing 11') + 1, 'crowdBoos', { level: 0.3, seconds: 1.4 }],
    [timeOf('blownTitle') - 0.1, 'crowdCheers', { level: 0.55, seconds: 3 }],
    [timeOf('offer') + 0.3, 'crowdClaps', { level: 0.3, seconds: 2 }],
    [timeOf('devilFlash'), 'zap', { level: 0.2 }],
    [timeOf('devilFlash') + 0.5, 'gong', { level: 0.25 }],
    [timeOf('itch, more'), 'gasp', { level: 0.5 }],
    ...steps(
      'gasp',
      [0, 1, 2, 3.2].map((count) => timeOf('は 3') + count * BEAT),
      { level: 0.6 },
    ),
    [timeOf('oneLine') + 0.1, 'writing', { level: 0.7, seconds: 1.1 }],
    [timeOf('sneeze'), 'sneeze', { level: 1.6 }],
    [timeOf('sneeze') + 0.08, 'blast', { level: 0.45 }],
    [timeOf('blownTitle'), 'wind', { level: 0.8, seconds: 2.4 }],
    ...steps(
      'boing',
      [0.2, 0.6, 1.1, 1.6].map((after) => timeOf('blownTitle') + after),
      { level: 0.16 },
    ),
    [timeOf('aftermath'), 'paper', { level: 0.6, seconds: 1.1 }],
    [timeOf('offer') + 0.5, 'sparkle', { level: 0.35 }],
    [timeOf('relief') + 0.1, 'birds', { level: 0.3, seconds: 1.1 }],
    [timeOf('lastLeaf') + 0.5, 'writing', { level: 0.4, seconds: 1.6 }],
    [timeOf('herTurn') + 0.1, 'gasp', { level: 0.7, pitch: 1.25 }],
    [DURATION - 0.75, 'sneeze', { level: 1, pitch: 1.3 }],
  ],
  // The score is performed when the callback runs, because the rate is known from the track alone.
  more: (track) => track.addMusic(performScore(score, track.rate), 0, 0.8, 0, DURATION, 0.05),
  room: 0.7,
};
