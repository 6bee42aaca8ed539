/*
 * Turns the score of a song into a timed list of camera shots. A named part of the song gives the
 * moment its cameras begin, and bar counts from there set the cuts, so the picture stays on the
 * music. The joined list is then stretched at both ends to cover the film from zero to `DURATION`.
 */
import type { Shot } from '#kits/films/frame.ts';
import { ScoreReader } from '#lib/music/score.ts';
import { score } from './score.ts';

export const music = new ScoreReader(score);
export const DURATION = score.duration;
export const BEAT0 = score.offset;
export const BPM = score.song.bpm;
/**
 * Beats count from `BEAT0`, so the result is negative before it. With an offset of 1 second and
 * 120 BPM, a time of 3 seconds gives (3 - 1) * 120 / 60 = beat 4.
 */
export const beatAt = (time: number): number => ((time - BEAT0) * BPM) / 60;
const barLength = (4 * 60) / BPM;

/** Cameras of one part of the song, each for so many bars. */
function part(name: string, ...cams: readonly (readonly [scene: string, cam: string, bars: number])[]): Shot[] {
  // Moves on to the end of the shot just made, so cameras follow one another without gaps. A new
  // part reads its start from the score again; bars that don't add up to the part's length would
  // leave a gap or an overlap before the next one.
  let start = music.start(name);
  return cams.map(([scene, cam, bars]) => {
    const shot = { scene, cam, start, end: start + bars * barLength };
    start = shot.end;
    return shot;
  });
}

const shots = [
  ...part('open', ['room', 'table', 2], ['room', 'cover', 2]),
  ...part('tale1', ['room', 'window', 2], ['room', 'sill', 2], ['school', 'boots', 2], ['school', 'walk', 2]),
  ...part(
    'loud1',
    ['stage', 'scream', 1],
    ['stage', 'wide', 1],
    ['stage', 'face', 1],
    ['stage', 'drums', 1],
    ['stage', 'heads', 1],
    ['stage', 'crowd', 1],
    ['stage', 'guitar', 1],
    ['stage', 'critters', 1],
  ),
  ...part('tale2', ['bath', 'tub', 2], ['bath', 'wash', 2], ['bath', 'glass', 2], ['bath', 'teeth', 2]),
  ...part(
    'loud2',
    ['bath', 'flush', 1],
    ['stage', 'scream', 1],
    ['bath', 'whirl', 1],
    ['stage', 'heads', 1],
    ['bath', 'flush', 1],
    ['stage', 'face', 1],
    ['bath', 'gone', 1],
    ['stage', 'drums', 1],
  ),
  ...part('tale3', ['pipe', 'ride', 2], ['pipe', 'dark', 2], ['school', 'spring', 2], ['school', 'stiff', 2]),
  ...part(
    'loud3',
    ['stage', 'critters', 1],
    ['stage', 'scream', 1],
    ['stage', 'worm', 1],
    ['stage', 'crowd', 1],
    ['stage', 'roach', 1],
    ['stage', 'wide', 1],
    ['stage', 'face', 1],
    ['stage', 'heads', 1],
  ),
  ...part('moral', ['room', 'chair', 2], ['room', 'breath', 2]),
  ...part(
    'last',
    ['stage', 'scream', 1],
    ['stage', 'critters', 1],
    ['stage', 'face', 1],
    ['stage', 'roach', 1],
    ['stage', 'wide', 1],
    ['stage', 'heads', 1],
    ['stage', 'guitar', 1],
    ['stage', 'worm', 1],
    ['stage', 'soap', 2],
    ['stage', 'around', 2],
  ),
  ...part('end', ['room', 'sill', 2], ['room', 'close', 2]),
];
/**
 * Needs at least two shots, since a single one would come out twice, as both first and last.
 */
export const SHOTS: readonly Shot[] = [
  { ...shots[0]!, start: 0 },
  ...shots.slice(1, -1),
  { ...shots.at(-1)!, end: DURATION },
];
