/*
 * Turns the score into time: when each beat and bar falls, which shot is on, and who opens his
 * mouth. The shots are laid out in bars and converted to seconds by bar, so picture and music
 * share BPM and BEAT0. The spans of the singers are read from the music once, at load, and
 * mouthFor checks them for a role at a given moment.
 */
import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

/**
 * Half of the 177.44 in the score; the two have to change together, and so do BEAT0 with the
 * offset and DURATION with the duration.
 */
export const BPM = 88.72;
export const BEAT0 = 2.263;
export const DURATION = 175.4;
export const song = new SongTime(score);
export const music = song.reader;
/** The band plays two beats to each of these. */
export const beatAt = (t: number): number => ((t - BEAT0) * BPM) / 60;
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + (count * 240) / BPM;

/**
 * Each end is computed by the same call as the next start, so shots meet without a gap. From bar
 * 8, a shot of one bar runs from 23.904 to 26.609 seconds.
 */
const cut = (from: number, ...cuts: readonly (readonly [scene: string, cam: string, bars: number])[]): Shot[] => {
  let at = from;
  return cuts.map(([scene, cam, bars]) => {
    const start = bar(at);
    at += bars;
    return { scene, cam, start, end: bar(at) };
  });
};

/**
 * The lengths in each group add up to the start of the next: 3+1+3+1 = 8, then 8+1+1+2+1 = 13.
 * Lengthen one shot and another in its group has to give way.
 */
export const SHOTS: readonly Shot[] = [
  { scene: 'oval', cam: 'plate', start: 0, end: BEAT0 },
  ...cut(0, ['oval', 'wDeskPresident', 3], ['oval', 'wPartnerClose', 1], ['oval', 'wCalendar', 3], ['oval', 'wTwo', 1]),
  // The law has many shelves.
  ...cut(8, ['oval', 'shelf', 1], ['oval', 'readers', 1], ['oval', 'wShelfClose', 2], ['oval', 'wNutcracker', 1]),
  ...cut(
    13,
    ['oval', 'wFireplace', 1.5],
    ['oval', 'wEagle', 1.5],
    ['oval', 'no', 1],
    ['oval', 'line', 1.5],
    ['oval', 'rug', 1.5],
    ['oval', 'no2', 1],
  ),
  // What he would rather have.
  ...cut(
    21,
    ['oval', 'rod', 1],
    ['oval', 'bin', 1],
    ['oval', 'worms', 1],
    ['oval', 'peek', 1],
    ['oval', 'idea', 0.5],
    ['oval', 'wDoor', 0.5],
  ),
  ...cut(
    26,
    ['stage', 'wWarWide', 1],
    ['stage', 'wWarTilt', 1],
    ['stage', 'wWarSide', 1.5],
    ['stage', 'boots', 0.5],
    ['stage', 'guests', 1],
    ['stage', 'stop', 1],
  ),
  ...cut(
    32,
    ['posters', 'wPortrait', 1.5],
    ['posters', 'chin', 0.5],
    ['globe', 'march', 1],
    ['globe', 'wRim', 1],
    ['globe', 'toe', 0.5],
    ['globe', 'fish', 0.75],
    ['globe', 'star', 0.75],
  ),
  ...cut(
    38,
    ['posters', 'wGiveMe', 2],
    ['flag', 'wKicks', 1],
    ['flag', 'no3', 1],
    ['flag', 'row', 1.5],
    ['flag', 'hero', 1.5],
    ['flag', 'hole', 1],
  ),
  // Nobody cuts: he has never told that to anybody.
  ...cut(46, ['oval', 'wAbove', 4], ['oval', 'invite', 1], ['oval', 'may', 1]),
  ...cut(
    52,
    ['oval', 'wMonkey', 2],
    ['oval', 'wBell', 1.5],
    ['oval', 'glasses', 0.5],
    ['oval', 'alarm', 1],
    ['oval', 'guards', 1],
    ['oval', 'wFinal', 1.2],
    ['oval', 'sink', 0.8],
  ),
  ...cut(60, ['oval', 'chair', 0.5], ['oval', 'phone', 1], ['oval', 'scream', 0.5], ['oval', 'clap', 0.5]),
  { scene: 'river', cam: 'boat', start: bar(62.5), end: DURATION },
];

// ── Who sings ──

type Span = readonly [start: number, end: number];
const spansOf = (...singers: readonly string[]): Span[] =>
  music.lines.filter(({ singer }) => singers.includes(singer)).map(({ at, end }) => [at, end]);
export const SOLO = spansOf('crooner');
export const CHORUS = spansOf('agents', 'all');
export const SCAT = spansOf('scat');
export const LINES = music.lines
  .filter(({ singer }) => ['president', 'partner', 'nut', 'general'].includes(singer))
  .map(({ singer, at, end }) => ({ who: singer, start: at, end }));

/**
 * The end is excluded, so at the border of two adjoining spans only the later one counts.
 */
export const within = (list: readonly Span[], t: number): boolean => list.some(([start, end]) => start <= t && t < end);

/** How far whoever sings now opens his mouth. */
export const voiceAt = (t: number): number => Math.max(...music.singers.map((singer) => music.mouth(singer, t).open));

export function mouthFor(role: string, t: number): number {
  // The widest mouth of all singers, not that of this role; the spans below decide whether the
  // role may use it.
  const v = voiceAt(t);
  if (role === 'crooner') return within(SOLO, t) || within(CHORUS, t) ? v : within(SCAT, t) ? 0.7 * v : 0;
  if (role === 'agent') return within(CHORUS, t) ? 0.9 * v : 0;
  return LINES.some(({ who, start, end }) => who === role && start <= t && t < end) ? v : 0;
}
