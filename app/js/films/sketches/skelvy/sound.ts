/*
 * Puts together the soundtrack of the film: voices, speech, music and effects, each set to a time
 * in seconds. Footsteps are worked out from the same paths that move the actors, so they follow
 * when a path changes. Most other cues are written by hand and have to be moved together with the
 * pictures they belong to.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { type Cast, speak, voice } from '#kits/films/speech.ts';
import { mulberry32 } from '#lib/random.ts';
import { paths } from './acting.ts';
import type { CastId } from './cast.ts';
import { duration, speech } from './lines.ts';
import { placeAt } from './moves.ts';
import { drama, evil, hello, late, post, quarrel, secrets } from './music.ts';

const cast: Cast<CastId> = {
  lad: voice('youth', { size: 1.08, breath: 0.12, pan: -0.2 }),
  girl: voice('girl', { size: 1.2, pan: 0.15 }),
  pal: voice('youth', { size: 1.04, breath: 0.08, growl: 0.08, nose: 0.25, pan: 0.3 }),
  warlock: voice('bass', { size: 0.95, breath: 0.14, growl: 0.22, pan: 0.1 }),
  reader: voice('lady', { size: 1.2, breath: 0.2, level: 0.85 }),
};

/** When each foot of somebody comes down. */
function footfalls(who: CastId, from: number, to: number): number[] {
  const times: number[] = [];
  let last = 0;
  for (let time = from; time < to; time += 0.01) {
    const { phase, walk } = placeAt(paths[who], time);
    const step = Math.floor(phase / Math.PI);
    // A foot comes down when the phase passes a multiple of π: from 3.1 to 3.2 the step goes from
    // 0 to 1. The first sample is left out, because last does not yet hold a real step, and so is
    // anybody who hardly walks.
    if (step !== last && time > from && walk > 0.1) times.push(time);
    last = step;
  }
  return times;
}

/** Two people, one book, and the mantles of both. */
function blows(): EffectCue[] {
  // A fixed seed gives the same fight each time.
  const random = mulberry32(3);
  const cues: EffectCue[] = [];
  // Gaps of 0.16 to 0.38 seconds give between 15 and 34 blows.
  for (let time = 107.8; time < 113.2; time += 0.16 + random() * 0.22) {
    // Cloth is listed twice and so makes up about half of the sounds.
    const sound = (['slap', 'cloth', 'punch', 'cloth'] as const)[Math.floor(random() * 4)]!;
    cues.push([time, sound, { seed: cues.length, level: 0.4 + random() * 0.3, pan: random() - 0.5 }]);
  }
  return cues;
}

/**
 * These join the soundtrack only; the mouth signs in SPEECH are made from speech without them.
 */
const sobs = [118, 118.7, 119.3].map((at) =>
  speak({ at, who: 'warlock', text: 'ы-ы', way: 'tearful' }, { key: 50, pace: 1.5, range: 2 }),
);

export const sound: FilmSound = {
  duration,
  cast,
  speech: [...speech, ...sobs],
  room: 1.6,
  beds: [['room', 0, duration]],
  music: [
    [drama, 0, 41.2, 0.4],
    [post, 40.9, 53.2, 0.36, 0.5],
    [drama, 52.4, 60.6, 0.36],
    [evil, 60.4, 77, 0.42, 0.2],
    [secrets, 76.9, 94.8, 0.5, 0.4],
    [quarrel, 94.6, 113.5, 0.3, 0.15],
    [hello, 113.2, 131.6, 0.48, 0.8],
    [late, 133, duration, 0.42, 0.15],
  ],
  effects: [
    ...steps('stepWood', footfalls('lad', 0, 11)),
    ...steps('stepWood', footfalls('girl', 8, 11.2), { level: 0.6 }),
    ...steps('stepWood', footfalls('warlock', 60.2, 65), { level: 1.2 }),
    ...(Object.keys(cast) as CastId[]).flatMap((who) => steps('stepWood', footfalls(who, 133, duration))),
    // Wings, then the letter.
    ...steps('cloth', [40.9, 41.27, 41.64, 42.01, 42.38, 42.75], { level: 1.3, pan: 0.2, pitch: 0.6 }),
    [41.2, 'owl', { level: 0.8, pan: 0.2 }],
    ...steps('paper', [43, 59.6, 80.6, 98.1, 104.9], { level: 1.2 }),
    [60.3, 'doorSlam', { pan: 0.5 }],
    [60.6, 'thunder', { level: 0.5, pan: 0.4 }],
    [106.9, 'tear', { level: 0.7 }],
    ...blows(),
    [131.3, 'schoolBell', { seconds: 1.8, level: 0.7, pan: 0.4 }],
  ],
};
