/*
 * Cuts the film to the song: it turns bars into seconds and lists which scene and camera is seen
 * from when to when. cut chains shots from a starting bar, and SHOTS joins these chains to one row
 * without gaps. The shared clock, song, and its reader, music, are made here from the score, and
 * the poses and views take their beat from them.
 */
import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

/**
 * Tempo, offset and duration are repeated from the score, and bar reckons with these copies. If
 * they differ, the picture drifts away from the sound.
 */
export const BPM = 148.7;
export const BEAT0 = 0.15;
export const DURATION = 190.6;
export const song = new SongTime(score);
export const music = song.reader;
export const { beatAt } = song;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

const cut = (from: number, ...cuts: readonly (readonly [scene: string, cam: string, bars: number])[]): Shot[] => {
  let at = from;
  // Depends on map going from first to last, since `at` moves on with each shot. cut(2, …) with
  // lengths 2, 2, 1, 1 gives shots that begin at bars 2, 4, 6 and 7 and end at 8.
  return cuts.map(([scene, cam, bars]) => {
    const start = bar(at);
    at += bars;
    return { scene, cam, start, end: bar(at) };
  });
};

/** The current fails here, and a finger brings it back. */
export const DARK = bar(76);
/**
 * At this tempo a bar lasts about 1.614 seconds, so the dark reaches from about 122.81 to 140.57
 * seconds.
 */
export const LIGHT = bar(87);

/**
 * The bars of each cut have to add up to the number that opens the next one, as 8 + 16 = 24. The
 * first shot starts at 0 and not at bar 0, and the last ends with the film, so that the whole
 * duration is covered.
 */
export const SHOTS: readonly Shot[] = [
  { scene: 'yard', cam: 'gate', start: 0, end: bar(2) },
  ...cut(2, ['yard', 'stalls', 2], ['hall', 'wide2', 2], ['hall', 'sticks', 1], ['hall', 'trio', 1]),
  ...cut(
    8,
    ['yard', 'poster', 2],
    ['yard', 'waffles', 2],
    ['hall', 'singer', 2],
    ['hall', 'quillet', 2],
    ['hall', 'drumsTop', 2],
    ['hall', 'bassist', 2],
    ['yard', 'plug', 2],
    ['hall', 'low', 2],
  ),
  ...cut(
    24,
    ['hall', 'fists', 2],
    ['hall', 'guitarist', 2],
    ['hall', 'keeper', 2],
    ['hall', 'behind', 2],
    ['hall', 'fists2', 2],
    ['hall', 'clock', 1],
    ['hall', 'singerSide', 1],
    ['hall', 'quilletRow', 2],
    ['hall', 'finger', 2],
  ),
  ...cut(40, ['hall', 'frets', 1], ['hall', 'pedal', 1], ['hall', 'crane', 2]),
  ...cut(
    44,
    ['yard', 'stallsBack', 2],
    ['yard', 'lemonade', 2],
    ['yard', 'bench', 3],
    ['hall', 'cape', 1],
    ['hall', 'keeperFront', 2],
    ['hall', 'knob', 2],
    ['yard', 'plug2', 2],
    ['hall', 'trio2', 2],
  ),
  ...cut(
    60,
    ['hall', 'crane', 2],
    ['hall', 'singer2', 2],
    ['hall', 'keeper2', 2],
    ['hall', 'drums', 2],
    ['hall', 'fists', 1],
    ['hall', 'singerSide', 1],
    ['hall', 'bassHands', 1],
    ['hall', 'behind2', 1],
    ['hall', 'quilletRow2', 2],
    ['yard', 'short', 2],
  ),
  // Nobody cuts while it is dark: from her face to his finger.
  ...cut(76, ['hall', 'dark', 8], ['hall', 'finger2', 1], ['hall', 'fuse', 2]),
  ...cut(
    87,
    ['hall', 'blast', 1],
    ['hall', 'solo', 2],
    ['hall', 'soloHands', 2],
    ['hall', 'quilletBack', 1],
    ['hall', 'soloLow', 2],
    ['yard', 'run', 2],
    ['hall', 'soloBack', 2],
  ),
  ...cut(
    99,
    ['hall', 'fists2', 2],
    ['hall', 'trio', 2],
    ['hall', 'keeperJoins', 2],
    ['hall', 'behind', 1],
    ['hall', 'drumsTop', 1],
    ['hall', 'low', 2],
    ['hall', 'guests', 2],
    ['hall', 'quilletWide', 2],
    ['hall', 'finger3', 2],
  ),
  ...cut(115, ['hall', 'jump', 1.5]),
  { scene: 'hall', cam: 'off', start: bar(116.5), end: DURATION },
];
