import { make, rustle, Soundtrack, thump, whistle } from '#kits/films/soundtrack.ts';
import { speak } from '#kits/films/speech.ts';
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import type { Throat } from '#lib/music/singer.ts';
import { mulberry32 } from '#lib/random.ts';
import { paths } from './acting.ts';
import { type CastId, castIds } from './cast.ts';
import { duration, speech } from './lines.ts';
import { placeAt } from './moves.ts';
import { drama, evil, hello, late, post, quarrel, secrets } from './music.ts';

const scenes: readonly (readonly [song: Song, from: number, to: number, level: number, soft?: number])[] = [
  [drama, 0, 41.2, 0.4],
  [post, 40.9, 53.2, 0.36, 0.5],
  [drama, 52.4, 60.6, 0.36],
  [evil, 60.4, 77, 0.42, 0.2],
  [secrets, 76.9, 94.8, 0.5, 0.4],
  [quarrel, 94.6, 113.5, 0.3, 0.15],
  [hello, 113.2, 131.6, 0.48, 0.8],
  [late, 133, duration, 0.42, 0.15],
];

const throats: Record<CastId, Throat & { pan: number }> = {
  lad: { size: 1.08, breath: 0.12, pan: -0.2 },
  girl: { size: 1.2, breath: 0.1, pan: 0.15 },
  pal: { size: 1.06, breath: 0.08, growl: 0.08, pan: 0.3 },
  warlock: { size: 0.97, breath: 0.14, growl: 0.2, pan: 0.1 },
  reader: { size: 1.22, breath: 0.2, pan: 0 },
};

/** Each foot is heard when it comes down. */
function addSteps(track: Soundtrack, who: CastId, from: number, to: number, level: number): void {
  let last = 0;
  for (let time = from; time < to; time += 0.01) {
    const { phase, walk } = placeAt(paths[who], time);
    const step = Math.floor(phase / Math.PI);
    if (step !== last && time > from && walk > 0.1) {
      track.add(thump(track.rate, 95 + (step % 2) * 18, 0.05), time, level * (0.6 + walk * 0.3), 0, 0.35);
    }
    last = step;
  }
}

export function renderSound(rate: number): [Float32Array, Float32Array] {
  const track = new Soundtrack(duration, rate);
  const random = mulberry32(3);
  for (const [song, from, to, level, soft] of scenes)
    track.addMusic(renderSong(song, rate), from, level, from, to, soft);
  addSteps(track, 'lad', 0, 11, 0.3);
  addSteps(track, 'girl', 8, 11.2, 0.16);
  addSteps(track, 'warlock', 60.2, 65, 0.32);
  for (const who of castIds) addSteps(track, who, 133, duration, 0.34);
  const paper = (seconds: number, seed: number) =>
    rustle(
      seconds,
      rate,
      1800,
      9000,
      (time) => Math.sin((time / seconds) * Math.PI) * (0.5 + 0.5 * Math.sin(time * 70)),
      seed,
    );
  // Wings, then the letter; the door; pages; a mantle that tears a little.
  for (let time = 40.9; time < 43.2; time += 0.37)
    track.add(
      rustle(0.2, rate, 200, 1600, (at) => Math.sin((at / 0.2) * Math.PI), 9),
      time,
      1.1,
      0.2,
    );
  track.add(
    whistle(
      0.5,
      rate,
      (time) => 620 - time * 260,
      (time) => Math.sin(time * 6.28) ** 2 * (0.7 + 0.3 * Math.sin(time * 190)),
    ),
    41.3,
    0.16,
    0.2,
    0.6,
  );
  for (const time of [43, 59.6, 80.6, 98.1, 104.9]) track.add(paper(0.35, Math.round(time)), time, 0.5);
  track.add(thump(rate, 62, 0.3), 60.4, 0.9, 0.5, 0.7);
  track.add(
    rustle(3, rate, 150, 900, (time) => Math.sin((time / 3) * Math.PI), 5),
    60.4,
    0.5,
    0.5,
  );
  for (let time = 107.8; time < 113.2; time += 0.13 + random() * 0.16) {
    const slap = make(0.08, rate, (at, chance) => (chance() * 2 - 1) * Math.exp(-at / 0.012), Math.round(time * 100));
    track.add(slap, time, 0.22 + random() * 0.2, random() - 0.5, 0.4);
  }
  // The bell of every school in the country.
  const bell = make(1.8, rate, (time) => {
    const strokes = 0.55 + 0.45 * Math.sin(2 * Math.PI * 24 * time);
    const partials = [1, 1.51, 2.3, 3.62].reduce(
      (sum, part, at) => sum + Math.sin(2 * Math.PI * 940 * part * time) / (at + 1),
      0,
    );
    return partials * strokes * Math.min(1, time * 30, (1.8 - time) * 8);
  });
  track.add(bell, 131.3, 0.13, 0.4, 0.5);
  for (const who of castIds) {
    const { pan, ...throat } = throats[who];
    track.speak(speech, who, throat, who === 'reader' ? 0.85 : 1, pan, 0.14);
  }
  const sobs = [118, 118.7, 119.3].map((at) =>
    speak({ at, who: 'warlock', text: 'ы-ы' }, { key: 52, pace: 1.5, range: 2 }),
  );
  track.speak(sobs, 'warlock', { size: 0.97, breath: 0.5 }, 0.4, 0.1, 0.2);
  return track.finish();
}
