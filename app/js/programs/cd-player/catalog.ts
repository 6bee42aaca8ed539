/*
 * Provides the player's discs: the printed data of musicDiscs, overlaid with the names and
 * playlists stored under storageKey. On reading, withEdits checks the stored value piece by piece
 * and writes it into a new shipped catalog. On saving, keepEdits stores printed names along with
 * given ones, so translate has to tell them apart afterwards.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { type DiscTrack, musicDiscs } from '#shell/music/discs.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

/** A track under the name that the user sees, and may have given. */
export type PlayerTrack = Omit<DiscTrack, 'title'> & { title: string };

export interface PlayerDisc {
  artist: string;
  title: string;
  /** Track numbers in the order of play. */
  playlist: number[];
  tracks: PlayerTrack[];
}
export type Catalog = Record<string, PlayerDisc>;

export const storageKey = 'orvane_cdplayer_discs';

/** The discs as they were pressed. */
export const shippedCatalog = (): Catalog =>
  Object.fromEntries(
    Object.entries(musicDiscs).map(([id, { artist, title, tracks }]) => [
      id,
      {
        artist: inLanguage(artist),
        title: inLanguage(title),
        playlist: tracks.filter(({ isData }) => !isData).map(({ num }) => num),
        tracks: tracks.map((track) => ({ ...track, title: inLanguage(track.title) })),
      },
    ]),
  );

/**
 * A stored name that is blank or not a string gives way to the printed one.
 */
const textOf = (value: unknown, otherwise: string) => (typeof value === 'string' && value.trim() ? value : otherwise);

/** The same with what the user has changed of them. */
export const editedCatalog = (): Catalog => readStored(storageKey, shippedCatalog(), withEdits);

function withEdits(shipped: Catalog, stored: unknown): Catalog {
  for (const [id, disc] of Object.entries(shipped)) {
    // Object turns a missing entry into an empty object, so the reads below give undefined instead
    // of throwing.
    const edits = Object((stored as Record<string, unknown> | null)?.[id]);
    const names = Object(edits.trackNames);
    disc.artist = textOf(edits.artist, disc.artist);
    disc.title = textOf(edits.title, disc.title);
    if (Array.isArray(edits.playlist)) {
      // Unknown track numbers are dropped, repeated ones stay: [2, 2, 99] becomes [2, 2] on a disc
      // without track 99. If nothing is left, the shipped playlist remains.
      const known = edits.playlist.filter((num: unknown) => disc.tracks.some((track) => track.num === num));
      if (known.length > 0) disc.playlist = known;
    }
    for (const track of disc.tracks) track.title = textOf(names[track.num], track.title);
  }
  // Stored printed names may be in the language of an earlier session.
  translate(shipped);
  return shipped;
}

/** What is printed on the discs follows the language; names that the user has given stay. */
export function translate(catalog: Catalog): void {
  // A name equal to either printed form counts as printed, even if the user typed it.
  const named = (text: string, printed: TextPair | undefined) => (printed?.includes(text) ? inLanguage(printed) : text);
  for (const [id, disc] of Object.entries(catalog)) {
    const printed = musicDiscs[id];
    disc.artist = named(disc.artist, printed?.artist);
    disc.title = named(disc.title, printed?.title);
    disc.tracks.forEach((track, index) => {
      // Tracks are matched by index, so a catalog must keep them in the order of musicDiscs.
      track.title = named(track.title, printed?.tracks[index]?.title);
    });
  }
}

export function keepEdits(catalog: Catalog): boolean {
  const edits = Object.entries(catalog).map(([id, { artist, title, playlist, tracks }]) => [
    id,
    {
      artist,
      title,
      playlist: [...playlist],
      trackNames: Object.fromEntries(tracks.map((each) => [each.num, each.title])),
    },
  ]);
  return writeStored(storageKey, Object.fromEntries(edits));
}
