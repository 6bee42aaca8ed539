import { clamp } from '#lib/numbers.ts';

const numberOr = (value: unknown, otherwise: number): number => Number(value) || otherwise;

interface Mp3Sums {
  mins: number;
  bitrate: number;
  modem: number;
  /** With one decimal. */
  sizeMb: string;
  downloadMins: number;
  pocketSongs: number;
  cdAlbums: number;
}

/** What a recording weighs as MP3, and how long a modem needs for it. */
export function calculateMp3(minutes: unknown, kilobits: unknown, speed: unknown): Mp3Sums {
  const mins = clamp(numberOr(minutes, 45), 1, 300);
  const bitrate = numberOr(kilobits, 128);
  const modem = numberOr(speed, 33.6);
  const kilobytes = Math.round((mins * 60 * bitrate) / 8);
  const sizeMb = (kilobytes / 1024).toFixed(1);
  const seconds = Math.round((kilobytes * 8) / (modem * 0.72)); // A line never gives all that the modem promises.
  const songs = Math.max(1, Math.round(mins / 4));
  const song = Math.max(1, kilobytes / songs);
  return {
    mins,
    bitrate,
    modem,
    sizeMb,
    downloadMins: Math.max(1, Math.round(seconds / 60)),
    pocketSongs: Math.max(0, Math.floor((32 * 1024) / song)),
    cdAlbums: Math.max(1, Math.floor(650 / Math.max(0.5, Number(sizeMb)))),
  };
}
