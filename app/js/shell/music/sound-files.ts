import { composeSong, seedOf } from '../../lib/music/compose.ts';
import { readSong, type Song } from '../../lib/music/notation.ts';
import { recordAside } from '../../lib/music/record.ts';
import { siteHosts } from '../sites/hosts.ts';
import { writtenSong } from './songs.ts';
import { stylesFor } from './styles.ts';

const hosts = new Set<string>(Object.values(siteHosts));

/** Whether an address belongs to the machine's own web: its endings do not exist anywhere else. */
function isOfOwnWeb(address: string): boolean {
  const host = /^https?:\/\/([^/:?#]+)/i.exec(address)?.[1]?.toLowerCase() ?? '';
  return /\.(firm|arts|rec|nom)$/.test(host) || hosts.has(host);
}

interface SoundFile {
  seconds: number;
  /** An address that the browser can play; the tune is recorded when it is first asked for. */
  address(): Promise<string>;
}

const files = new Map<string, SoundFile>();

/** The recording that lies at an address of the machine's own web; nothing for every other address. */
export function soundFile(address: string): SoundFile | undefined {
  if (!isOfOwnWeb(address)) return undefined;
  let file = files.get(address);
  if (!file) {
    const song = writtenSong(address) ?? composeSong(address.toLowerCase(), stylesFor(address));
    let recorded: Promise<string> | undefined;
    file = {
      seconds: readSong(song).seconds,
      address: () => {
        recorded ??= recordAside({ song, sampleRate: 32000 }).then((bytes) =>
          URL.createObjectURL(new Blob([bytes], { type: 'audio/wav' })),
        );
        return recorded;
      },
    };
    files.set(address, file);
  }
  return file;
}

/** What a station of that web plays next, without an end. */
export function station(address: string): (() => Song) | undefined {
  if (!isOfOwnWeb(address)) return undefined;
  const choice = stylesFor(address);
  let count = Math.abs(seedOf(address)) % 1000;
  return () => composeSong(`${address} ${count++}`, choice);
}
