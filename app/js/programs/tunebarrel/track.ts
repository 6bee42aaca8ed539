/** One entry of the playlist. */
export interface Track {
  title: string;
  artist: string;
  src: string;
  live: boolean;
  /** As it is shown: "3:48", "MIDI", "LIVE", or empty until it is known. */
  duration: string;
  /** 0 until it is known. */
  seconds: number;
  /** The file of the machine's disk that it was read from, such as `C:\My Documents\A.WAV`. */
  file?: string;
}

type TrackKind = 'file' | 'midi' | 'stream';

const soundEnding = /\.(mp3|wav|ogg|midi?)$/i;
const nameOf = (src: string) => src.replace(/[?#].*$/, '');

export function trackKind({ src, live }: Pick<Track, 'src' | 'live'>): TrackKind {
  if (live) return 'stream';
  const isMidi = /^\[.*\]$/.test(src.trim()) || /\.midi?$/i.test(nameOf(src)) || /^data:audio\/midi?[;,]/i.test(src);
  return isMidi ? 'midi' : 'file';
}

export const defaultPlaylist = (): Track[] => [
  {
    title: 'Tunebarrel Intro',
    artist: 'Brasswick',
    src: 'content/music/Intro.mp3',
    live: false,
    duration: '0:05',
    seconds: 5,
  },
  {
    title: 'Tillrattle',
    artist: 'Orrin Tabbet',
    src: 'content/music/Tillrattle.mp3',
    live: false,
    duration: '3:48',
    seconds: 228,
  },
];

export const withoutEnding = (name: string): string => name.replace(/\.[^./\\]*$/, '');

/** A track from an address that the user typed; without a file name it has no title of its own. */
export function trackFromAddress(address: string): { title: string; artist: string; src: string; live: boolean } {
  const last = address.slice(address.lastIndexOf('/') + 1);
  return { title: decoded(last), artist: 'Web Radio', src: address, live: !soundEnding.test(address) };
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** The entries of an M3U playlist. */
export function readPlaylistFile(text: string): { title: string; artist: string; src: string; live: boolean }[] {
  const entries = [];
  let about = '';
  for (const line of text.split(/\r?\n/).map((each) => each.trim())) {
    if (line.startsWith('#EXTINF')) about = line.slice(line.indexOf(',') + 1);
    if (!line || line.startsWith('#')) continue;
    const [, artist = '', title = about] = /^(.+?) - (.+)$/.exec(about) ?? [];
    const isStream = /^https?:/i.test(line) && !soundEnding.test(line);
    entries.push({ title: title || withoutEnding(line.split(/[\\/]/).pop()!), artist, src: line, live: isStream });
    about = '';
  }
  return entries;
}

export const writePlaylistFile = (tracks: readonly Track[]): string =>
  [
    '#EXTM3U',
    ...tracks.flatMap(({ title, artist, seconds, src, file }) => [
      `#EXTINF:${seconds ? Math.round(seconds) : -1},${artist ? `${artist} - ` : ''}${title}`,
      file ?? src,
    ]),
    '',
  ].join('\r\n');
