import { composeSong } from '../../lib/music/compose.ts';
import type { Song } from '../../lib/music/notation.ts';
import { stemOf, writtenSong } from './songs.ts';
import { stylesFor } from './styles.ts';

export { type Playing, playSong } from '../../lib/music/play-song.ts';

/** The tune of a name such as `[Standard MIDI File: ORVANE98\HARBOUR.MID]`; unknown ones are made up from the name. */
export const songOfFile = (name: string): Song =>
  writtenSong(name) ?? composeSong(stemOf(name), stylesFor(stemOf(name)));
