import type { Song } from '../../lib/music/notation.ts';
import { grimtavernSongs } from './songs/grimtavern.ts';
import { magazineSongs } from './songs/magazine.ts';
import { neonbrassSongs } from './songs/neonbrass.ts';
import { officeSongs } from './songs/office.ts';
import { playerSongs } from './songs/player.ts';
import { thumpdromeSongs } from './songs/thumpdrome.ts';

/** All tunes that somebody on this machine has written down. */
export const songs = {
  ...playerSongs,
  ...magazineSongs,
  ...officeSongs,
  ...grimtavernSongs,
  ...neonbrassSongs,
  ...thumpdromeSongs,
};

export type SongName = keyof typeof songs;
export const songNamed = (name: SongName): Song => songs[name];

/** The name of a file without its folders and its ending: `[Standard MIDI File: ORVANE98\HARBOUR.MID]` is `harbour`. */
export const stemOf = (file: string): string =>
  file
    .replace(/[\][]/g, '')
    .split(/[\\/:]/)
    .pop()!
    .trim()
    .replace(/\.\w+$/, '')
    .toLowerCase();

/** The tune that somebody has written down under the name of a file, wherever the file lies. */
export function writtenSong(file: string): Song | undefined {
  const known = (Object.keys(songs) as SongName[]).find((name) => name.toLowerCase() === stemOf(file));
  return known && songs[known];
}
