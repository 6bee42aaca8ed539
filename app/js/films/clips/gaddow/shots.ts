import { type Shot, shotIn } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import { score } from './score.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
export const music = song.reader;
export const { beat: BEAT, offset: BEAT0, beatAt, punch } = song;
export const energyAt = (t: number): number => music.energyAt(t);
/** When a bar begins. */
export const bar = (count: number): number => BEAT0 + count * 4 * BEAT;

/** Somebody finds the switch. */
export const WHITE = bar(84);
/** The one who waited all night is let in. */
export const INSIDE = bar(88);
export const MORNING = bar(96);

type Row = readonly [bars: number, scene: string, cam: string];
const rows: readonly Row[] = [
  [2, 'street', 'arrive'],
  [2, 'street', 'queue'],
  // Three nights with a song, and here is a latch.
  [1, 'club', 'floor1'],
  [2.5, 'club', 'toWc'],
  [1.5, 'wc', 'enter'],
  [1, 'wc', 'heroNose'],
  [1, 'wc', 'wide1'],
  [1, 'wc', 'close1'],
  // Occupied!
  [1, 'wc', 'close2'],
  [1.5, 'wc', 'tank'],
  [2, 'wc', 'spin'],
  [1.5, 'wc', 'drums1'],
  [1, 'wc', 'chat'],
  [1, 'club', 'bar1'],
  // Cream on the right, leggings in January.
  [1, 'wc', 'creamFace'],
  [1, 'wc', 'creamWide'],
  [1, 'wc', 'busker'],
  [1, 'wc', 'buskerWide'],
  [1, 'wc', 'clerk1'],
  [1, 'wc', 'clerk2'],
  [2, 'wc', 'clerk3'],
  [1, 'wc', 'doorOpen'],
  [1, 'club', 'floor2'],
  [1, 'wc', 'twoGirls'],
  [1, 'wc', 'tankKnocks'],
  [2, 'wc', 'turn'],
  [2, 'wc', 'robotWalk'],
  // The band has a solo, and everybody a cabin.
  [1.5, 'wc', 'robot'],
  [1.5, 'club', 'solo'],
  [1, 'wc', 'maid'],
  [1, 'wc', 'maidClose'],
  [1, 'wc', 'blind'],
  [1, 'club', 'bar2'],
  [1, 'wc', 'drumsPail'],
  // She came to sit without anybody.
  [2, 'wc', 'girl1'],
  [1, 'wc', 'see1'],
  [1, 'wc', 'girl2'],
  [1, 'wc', 'bend'],
  [1, 'wc', 'see2'],
  [1, 'macro', 'lips'],
  [1, 'wc', 'smile1'],
  [1, 'wc', 'pair'],
  [1, 'wc', 'party'],
  [1, 'wc', 'pair2'],
  [1, 'wc', 'sleeper'],
  [1, 'club', 'floor4'],
  [1, 'wc', 'clerkPoses'],
  [2, 'wc', 'pair3'],
  // What is said through a hole.
  [1, 'wc', 'hole1'],
  [1, 'wc', 'see3'],
  [1, 'wc', 'whisper'],
  [1, 'wc', 'see4'],
  [1, 'wc', 'hole2'],
  [1, 'wc', 'see5'],
  [1, 'wc', 'tongue'],
  [1, 'wc', 'latch'],
  // Somebody really needs to.
  [2, 'wc', 'sleeperAgain'],
  [1, 'wc', 'date1'],
  [1, 'wc', 'date2'],
  [2, 'wc', 'queueTank'],
  [1, 'wc', 'tankFace'],
  [1, 'wc', 'dogHall'],
  [1, 'wc', 'close5'],
  [2, 'wc', 'rescue'],
  [1, 'club', 'floor5'],
  [1, 'wc', 'tankSees'],
  [1, 'wc', 'dogCream'],
  [2, 'wc', 'party2'],
  // Five in the morning.
  [1, 'wc', 'white1'],
  [1, 'club', 'white2'],
  [1, 'wc', 'white3'],
  [1, 'wc', 'tankGoes'],
  [1, 'wc', 'locked'],
  [1, 'wc', 'choir1'],
  [2, 'wc', 'smile2'],
  [1, 'wc', 'tankSits'],
  [1, 'wc', 'choir3'],
  [2, 'wc', 'choir4'],
  [2, 'street', 'carpet'],
  [2, 'street', 'post'],
];

let count = 0;
export const SHOTS: readonly Shot[] = rows.map(([bars, scene, cam], at) => {
  const start = bar(count);
  count += bars;
  return { scene, cam, start, end: at === rows.length - 1 ? DURATION : bar(count) };
});
export const BARS = count;
export const shotAt = (t: number): Shot => shotIn(SHOTS, t);
