/*
 * Turns a list of shots, with lengths counted in beats, into an edit list in seconds. A row holds
 * a length, a name with an optional sign in front, and the function that yields the picture; one
 * pass over the rows adds up the beats and gives every shot its start, its end and its flags.
 * timeOf looks up a start by name, which is how the soundtrack hangs its effects on the cuts, and
 * entryAt finds the shot for a given moment. Changing one length therefore moves the later cuts
 * together with the sounds tied to them.
 */
import {
  bigMori,
  bigType,
  kanaCard,
  kanaMoko,
  kanaMorikumo,
  kanaRiponde,
  kanaTitle,
  logoShot,
  mokoriponde,
  nightDate,
  puddleRows,
} from './cards.ts';
import {
  annoyed,
  devilFlash,
  devilGreen,
  devilGrin,
  magazineHold,
  senpaiYell,
  shout,
  spiralGlasses,
  terror,
} from './people.ts';
import type { Shot } from './shots.ts';
import {
  aftermath,
  blownTitle,
  drawing,
  dream,
  ending,
  firstLeaf,
  friend,
  herTurn,
  hush,
  itch,
  lastLeaf,
  measure,
  offer,
  oneLine,
  relief,
  sneeze,
  stampede,
} from './story.ts';

export const DURATION = 80;
export const BPM = 150;
/**
 * This comes to 0.4 s, so the 80 seconds hold 200 beats.
 */
export const BEAT = 60 / BPM;
/** Steps a second of the counter by which drawn lines tremble. */
export const STEPS = 10;

export interface Entry {
  /**
   * Has to be unique, since timeOf stops at the first match; hence the numbers in は 2 and は 3. The
   * soundtrack also picks groups of shots by how the name begins.
   */
  name: string;
  from: number;
  to: number;
  shot: Shot;
  /** Letters that fly are painted for each picture, not for each step. */
  flows: boolean;
  /** The leaf before it is turned over. */
  turned: boolean;
}

const ha = (text: string, bg: string, fill: string, size: number, strewn: string) =>
  kanaCard(text, bg, fill, strewn, { size });

/** Length in beats, name, shot; `~` flows, `/` turns a leaf. */
const rows: readonly (readonly [beats: number, name: string, shot: Shot])[] = [
  [4, '~firstLeaf', firstLeaf],
  [4, 'mokoriponde', mokoriponde],
  [4, 'measure', measure()],
  [3, '/shout 0', shout(0)],
  [3, '/drawing 2', drawing(2, '3−')],
  [4, 'devilGrin', devilGrin],
  [2, 'kanaMoko', kanaMoko],
  [2, 'kanaRiponde', kanaRiponde],
  [2, 'kanaMorikumo', kanaMorikumo],
  [3, 'shout 1', shout(1)],
  [3, '~SIT STAY', bigType('SIT', 'STAY', '#ff3d5a', 1)],
  [4, 'annoyed', annoyed],
  [3, 'friend, far', friend(-22, -19, '#ffb03a')],
  [4, 'magazineHold', magazineHold],
  [1, '~は', ha('は', '#12d8a0', '#ffe020', 190, '#5af0c4')],
  [2, '~はっ', ha('はっ', '#ff5a9a', '#ffffff', 190, '#ff9ac4')],
  [2, 'shout 2', shout(2)],
  [3, 'spiralGlasses', spiralGlasses],
  [4, 'itch, and nothing', itch(true)],
  [3, '/drawing 5', drawing(5, '2')],
  [3, '~bigMori', bigMori],
  [4, 'devilGreen', devilGreen],
  [4, 'senpaiYell', senpaiYell],
  [4, '~puddleRows', puddleRows],
  [3, 'friend, less far', friend(-11, -9, '#30c8c0')],
  [3, '~nightDate', nightDate],
  [5, 'devilFlash', devilFlash],
  [4, 'terror', terror],
  [3, 'shout 3', shout(3)],
  [3, 'shout 4', shout(4)],
  [3, 'measure, lost', measure(true)],
  [4, 'kanaTitle', kanaTitle],
  [6, '/dream', dream],
  [3, '/itch', itch()],
  [1, '~は 2', ha('は', '#ffe000', '#f0206a', 210, '#fff08a')],
  [2, '~はっは', ha('はっは', '#8a30f0', '#ffe020', 170, '#b07aff')],
  [4, 'shout 5', shout(5)],
  [4, '/drawing 11', drawing(11, '1')],
  [3, 'friend, near', friend(-4.5, -3, '#ff6a8a')],
  ...[0, 3, 1, 4, 2, 5].map(
    (phase, at) =>
      [
        1,
        `stampede ${phase}`,
        stampede(phase, ['#f0206a', '#00b8f0', '#ff9a00', '#30c850', '#8a30f0', '#ffd000'][at]!),
      ] as const,
  ),
  [3, 'friend, here', friend(-0.8, 1.15, '#7a5af0')],
  [4, 'itch, more', itch()],
  [1, '~は 3', ha('は', '#00c8f0', '#ffffff', 150, '#60e0ff')],
  [1, '~はっは 2', ha('はっは', '#ff8a00', '#ffffff', 160, '#ffb860')],
  [1, '~はっはっ', ha('はっはっ', '#f0206a', '#ffe020', 126, '#ff70a0')],
  [2, '~はっはっは', ha('はっはっは', '#101018', '#ffffff', 102, '#30304a')],
  [4, 'hush', hush],
  [4, '~oneLine', oneLine],
  [2, 'sneeze', sneeze],
  [6, '~blownTitle', blownTitle],
  [3, '~ハックション', kanaCard('ハックション', '#07fd36', '#ff2a7a', '#a0ffb0', { size: 82, finish: true })],
  [3, '~aftermath', aftermath],
  [4, 'offer', offer],
  [3, 'relief', relief],
  [7, '/lastLeaf', lastLeaf],
  [3, 'herTurn', herTurn],
  [5, '~logoShot', logoShot],
  [0, '~ending', ending],
];

/**
 * Running total of the beats laid so far. The rows have to be mapped once and in order, because
 * every start is read from it.
 */
let beats = 0;
/** Every cut lies on a beat. The last shot fills what is left. */
export const timeline: readonly Entry[] = rows.map(([length, name, shot]) => {
  // Read before the row's own length is added. Seconds are multiplied out from the beat count, not
  // summed, so rounding does not pile up and one shot's end equals the next one's start. The last
  // row has length 0: it starts at beat 188, which is 75.2 s, and runs to DURATION.
  const from = beats * BEAT;
  beats += length;
  return {
    name: name.replace(/^[~/]/, ''),
    from,
    to: length ? beats * BEAT : DURATION,
    shot,
    flows: name.startsWith('~'),
    turned: name.startsWith('/'),
  };
});
/**
 * With an unknown name find gives undefined and this throws, which for the soundtrack happens as
 * soon as it is imported.
 */
export const timeOf = (name: string): number => timeline.find((entry) => entry.name === name)!.from;

export function entryAt(t: number): number {
  // A frame time that rounding has left just under a cut, such as 1.5999999 for 1.6, already
  // belongs to the new shot. From the end of the film on nothing matches, and the last shot stays.
  const index = timeline.findIndex(({ to }) => t < to - 1e-6);
  return index < 0 ? timeline.length - 1 : index;
}
