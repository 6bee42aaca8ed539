import { writeWav } from '../wav.ts';
import type { Song } from './notation.ts';
import { renderSong } from './performance.ts';

export interface Recording {
  song: Song;
  sampleRate: number;
  /** The end leads into the beginning without a seam. */
  loop?: boolean;
  /** One channel in place of two. */
  mono?: boolean;
  /** No longer than this. */
  seconds?: number;
}

/** A tune as the bytes of a WAV file. */
export function recordSong({
  song,
  sampleRate,
  loop = false,
  mono = false,
  seconds,
}: Recording): Uint8Array<ArrayBuffer> {
  let sides = renderSong(song, sampleRate, { loop });
  if (seconds !== undefined) sides = sides.map((side) => side.subarray(0, seconds * sampleRate)) as typeof sides;
  const [left, right] = sides;
  return writeWav(mono ? [left.map((sample, at) => (sample + right[at]!) / 2)] : sides, sampleRate);
}

/** The same in a worker, for whole tunes: the page goes on meanwhile. */
export async function recordAside(recording: Recording): Promise<Uint8Array<ArrayBuffer>> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  try {
    return await new Promise((done, fail) => {
      worker.onmessage = ({ data }) => done(data);
      worker.onerror = fail;
      worker.postMessage(recording);
    });
  } finally {
    worker.terminate();
  }
}
