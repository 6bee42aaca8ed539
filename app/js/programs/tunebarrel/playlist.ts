import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { paths, vfs } from '#shell/files.ts';
import { defaultPlaylist, type Track } from './track.ts';

export const LIST_KEY = 'orvane_tunebarrel_list';

const blank: Track = { title: '', artist: '', src: '', live: false, duration: '', seconds: 0 };

/** What stands for the contents of a tune that the sound card plays. */
export const tuneOf = (name: string): string => `[Standard MIDI File: ${name}]`;

/** The sound of a file such as `C:\\My Documents\\A.WAV`; nothing when it has been moved or deleted. */
export function soundOf(file: string): string | undefined {
  const node = vfs.resolvePath([paths.documents[0]!, ...file.split('\\')]);
  return node ? node.content || tuneOf(file) : undefined;
}

/** The list of the last evening. Files of the disk are only named in it. */
export function loadPlaylist(): Track[] {
  const { tracks } = readStored<{ tracks?: unknown[] }>(LIST_KEY, {}, (_, stored) => {
    const { tracks } = Object(stored);
    return Array.isArray(tracks) ? { tracks } : {};
  });
  return (
    tracks?.flatMap((stored) => {
      const file: unknown = Object(stored).file;
      const track = { ...layOver(blank, stored), ...(typeof file === 'string' && { file }) };
      const src = track.file ? soundOf(track.file) : track.src;
      return src ? [{ ...track, src }] : [];
    }) ?? defaultPlaylist()
  );
}

/** A sound that is no file of the disk is too large to be kept. */
export const keepPlaylist = (playlist: readonly Track[]): boolean =>
  writeStored(LIST_KEY, {
    tracks: playlist.flatMap((track) => {
      if (track.file) return [{ ...track, src: '' }];
      return /^(data|blob):/i.test(track.src) ? [] : [track];
    }),
  });
