import type { Song } from '../../lib/music/notation.ts';
import { grimtavernSongs } from './songs/grimtavern.ts';
import { magazineSongs } from './songs/magazine.ts';
import { neonbrassSongs } from './songs/neonbrass.ts';
import { officeSongs } from './songs/office.ts';
import { playerSongs } from './songs/player.ts';

/** All tunes that somebody on this machine has written down. */
export const songs = { ...playerSongs, ...magazineSongs, ...officeSongs, ...grimtavernSongs, ...neonbrassSongs };

export type SongName = keyof typeof songs;
export const songNamed = (name: SongName): Song => songs[name];
