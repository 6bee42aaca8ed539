import { writeWav } from '../wav.ts';
import type { Song } from './notation.ts';
import { renderSong } from './performance.ts';
import type { Score } from './score.ts';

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

/** A song with everybody who sings in it. */
export interface SungRecording {
  score: Score;
  sampleRate: number;
}

export interface Waiting {
  /** Hears how much is done, from 0 to 1. */
  told?: (share: number) => void;
  /** Once it is aborted, the work ends and nothing arrives any more, not even an error. */
  signal?: AbortSignal;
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
export async function recordAside(recording: Recording): Promise<Uint8Array<ArrayBuffer>>;
/** A song that was put together in play is sung while the game goes on. */
export async function recordAside(recording: SungRecording, waiting?: Waiting): Promise<AudioBuffer>;
export async function recordAside(
  recording: Recording | SungRecording,
  waiting: Waiting = {},
): Promise<Uint8Array | AudioBuffer> {
  const answer = await ask(recording, waiting);
  if (answer instanceof Uint8Array) return answer;
  const { sampleRate } = recording;
  const buffer = new AudioBuffer({ numberOfChannels: answer.length, length: answer[0]!.length, sampleRate });
  for (const [index, side] of answer.entries()) buffer.copyToChannel(side, index);
  return buffer;
}

/** What the worker says: how much is done, then the bytes of a file or the sides of a sung song. */
export type Said = number | Answer;
type Answer = Uint8Array<ArrayBuffer> | Float32Array<ArrayBuffer>[];

async function ask(recording: Recording | SungRecording, { told, signal }: Waiting): Promise<Answer> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
  const stop = () => worker.terminate();
  signal?.addEventListener('abort', stop);
  if (signal?.aborted) stop();
  try {
    return await new Promise((done, fail) => {
      worker.onmessage = ({ data }: MessageEvent<Said>) => (typeof data === 'number' ? told?.(data) : done(data));
      worker.onerror = fail;
      worker.postMessage(recording);
    });
  } finally {
    signal?.removeEventListener('abort', stop);
    stop();
  }
}
