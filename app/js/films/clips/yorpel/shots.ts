/*
 * Cuts the song into shots and offers its clock to the rest of the film. A table of start times
 * becomes `SHOTS`, in which each shot lasts until the next begins and the last until the score is
 * over. The times of the photographs and of the solos are kept beside it in the same seconds, so
 * all of them have to be moved together when the music is.
 */
import type { Shot } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
export const music = song.reader;
/**
 * `beatAt` and `bob` are taken off the instance and called without it, so neither may depend on
 * being called as a method of `song`.
 */
export const { beat: BEAT, beatAt, bob } = song;

export type Daylight = 'day' | 'back' | 'sunset' | 'golden' | 'night';
export interface Take extends Shot {
  light: Daylight;
}
type Row = readonly [start: number, scene: string, cam: string, light?: Daylight];
/**
 * Starts must rise from row to row, since nothing sorts them and an end is read from the row
 * below. Each `cam` should occur once, because `shotOf` stops at the first match.
 */
const rows: readonly Row[] = [
  [0, 'ident', 'ident'],
  [4.6, 'canyon', 'air'],
  [8.84, 'steppe', 'leanCar'],
  [16.6, 'canyon', 'drive'],
  [19.6, 'canyon', 'lampMan'],
  [23, 'canyon', 'waveBack'],
  [25.4, 'canyon', 'standUp'],
  [28.4, 'canyon', 'air2'],
  [31, 'field', 'soloSun1', 'back'],
  [33.6, 'canyon', 'wheelHands'],
  [35.4, 'canyon', 'low'],
  [37.6, 'canyon', 'drive2'],
  [39.5, 'steppe', 'fishMan'],
  [41.5, 'steppe', 'ballet'],
  [43.9, 'steppe', 'chin'],
  [47.2, 'steppe', 'trumpet'],
  [49.3, 'steppe', 'flippers'],
  [51.4, 'steppe', 'selfie'],
  [53.2, 'steppe', 'selfieClose'],
  [55.48, 'field', 'walkIn', 'back'],
  [62.4, 'field', 'dance1'],
  [65, 'field', 'soloSun2', 'back'],
  [67, 'field', 'dancersL'],
  [69, 'field', 'dance2'],
  [71.5, 'field', 'dolly'],
  [74.2, 'steppe', 'triesWheel'],
  [76.6, 'field', 'soloClose', 'back'],
  [79, 'field', 'lampField', 'night'],
  [81.4, 'field', 'dancersR', 'night'],
  [83.5, 'field', 'frame', 'back'],
  // How the others have come, and how these two did.
  [87.5, 'canyon', 'march', 'golden'],
  [91.4, 'steppe', 'caravan', 'sunset'],
  [95.4, 'steppe', 'overtaken', 'golden'],
  [99.4, 'field', 'shadows', 'sunset'],
  [101.4, 'field', 'golden3', 'golden'],
  [103.5, 'field', 'dance3', 'golden'],
  [106.2, 'field', 'ballerinas', 'golden'],
  [108.2, 'steppe', 'circle', 'golden'],
  [112, 'field', 'feet', 'golden'],
  [113.9, 'field', 'dance4', 'golden'],
  [117, 'field', 'shadows2', 'sunset'],
  [119.4, 'field', 'keys', 'golden'],
  [123, 'field', 'golden4', 'golden'],
  [126, 'field', 'hands', 'sunset'],
  [129.4, 'steppe', 'carFull', 'golden'],
  [133.4, 'steppe', 'thumbs', 'sunset'],
  [136.2, 'table', 'photos'],
];
/**
 * The shot `air` runs from 4.6 to 8.84, the start of `leanCar`. The last row has no successor and
 * ends at `DURATION`. A row without a light is in daylight.
 */
export const SHOTS: readonly Take[] = rows.map(([start, scene, cam, light = 'day'], at) => ({
  scene,
  cam,
  light,
  start,
  end: rows[at + 1]?.[0] ?? DURATION,
}));
/**
 * The `!` checks nothing: a name that is not in the table, such as the `cam` of a photograph,
 * gives undefined.
 */
export const shotOf = (cam: string): Take => SHOTS.find((shot) => shot.cam === cam)!;

/** What lies on the table in the end: when it was taken, and what somebody wrote under it. */
export const PHOTOS = [
  { at: 23.2, cam: 'photoLamp', text: 'Псих. Но какой торшер!' },
  { at: 45.6, cam: 'photoChin', text: 'У тебя тут муха. Была' },
  { at: 54.9, cam: 'photoSelfie', text: 'Все вышли. Кроме меня' },
  { at: 70.4, cam: 'photoAll', text: 'Мест нет (слева направо)' },
  { at: 86.6, cam: 'photoFrame', text: 'Рама — не наша' },
  { at: 102.9, cam: 'photoGolden', text: 'Моргнул' },
  { at: 132.6, cam: 'photoCar', text: 'Наша машина. Вид сзади' },
] as const;

/** One has put everything down in order to dance. Every eight seconds somebody cannot do without what is his. */
const solos = [
  ...['yorpelTrumpet', 'yorpelAthlete', 'yorpelFlippers', 'yorpelLamp'],
  ...['yorpelCook', 'yorpelPink', 'yorpelFish', 'yorpelCactus'],
] as const;
/**
 * A solo fills 84 parts in a hundred of its eight seconds, so the first lasts from 61 to about
 * 67.7. At 70 the place is 1.125, which is the second name; at 68 it is 0.875, a pause. From 125
 * on the index runs past the list and the answer is undefined again.
 */
export const soloist = (t: number): string | undefined => {
  const place = (t - 61) / 8;
  return t < 61 || place % 1 > 0.84 ? undefined : solos[Math.floor(place)];
};
