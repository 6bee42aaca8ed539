// Reads one track and packs it, so that the ripper's window goes on meanwhile.
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import { type Packet, writeOgg } from '#lib/ogg.ts';
import { writeWav } from '#lib/wav.ts';

export interface RipOrder {
  song: Song;
  /** The track's whole length; its tune returns until then. */
  seconds: number;
  /** Kilobits a second, or 0 for plain samples. */
  rate: number;
}

/**
 * A share runs from 0 to 1 and may come many times; the message with bytes comes last and holds
 * the whole file.
 */
export type RipNews = { share: number } | { bytes: Uint8Array<ArrayBuffer>; type: string };

type Sides = [Float32Array, Float32Array];
/**
 * The buffer is moved to the window rather than copied, which leaves the worker's array empty, so
 * bytes must not be used after this call.
 */
const tell = (news: RipNews) => self.postMessage(news, 'bytes' in news ? { transfer: [news.bytes.buffer] } : {});
const fadeSeconds = 3;

/** A piece of the track, which begins again when its tune is over and dies away at the end. */
function piece([left, right]: Sides, from: number, count: number, total: number, sampleRate: number): Float32Array {
  // The layout is planar: all left samples first, then all right ones from index count on.
  const samples = new Float32Array(count * 2);
  for (let at = 0; at < count; at++) {
    const frame = from + at;
    // The level stays 1 until three seconds remain. At 48000 Hz, 72000 frames before the end give
    // 72000 / 144000 = 0.5.
    const level = Math.min(1, (total - frame) / (fadeSeconds * sampleRate));
    samples[at] = left[frame % left.length]! * level;
    samples[count + at] = right[frame % right.length]! * level;
  }
  return samples;
}

async function pack(song: Song, seconds: number, rate: number): Promise<Uint8Array<ArrayBuffer>> {
  const sampleRate = 48000;
  const sides = renderSong(song, sampleRate, { loop: true });
  tell({ share: 0.25 });
  const packets: Packet[] = [];
  // The encoder reports errors through a callback, where a throw would not reject this promise, so
  // the error is kept until the end.
  let failure: DOMException | undefined;
  const encoder = new AudioEncoder({
    output: (chunk) => {
      const bytes = new Uint8Array(chunk.byteLength);
      chunk.copyTo(bytes);
      // Durations are in microseconds: 20000 at 48000 Hz make 960 samples.
      packets.push({ bytes, samples: Math.round(((chunk.duration ?? 20000) * sampleRate) / 1e6) });
    },
    error: (error) => {
      failure = error;
    },
  });
  encoder.configure({ codec: 'opus', sampleRate, numberOfChannels: 2, bitrate: rate * 1000 });
  const total = seconds * sampleRate;
  const atOnce = sampleRate * 2;
  for (let from = 0; from < total; from += atOnce) {
    const count = Math.min(atOnce, total - from);
    const data = new AudioData({
      format: 'f32-planar',
      sampleRate,
      numberOfFrames: count,
      numberOfChannels: 2,
      timestamp: (from / sampleRate) * 1e6,
      data: piece(sides, from, count, total, sampleRate) as Float32Array<ArrayBuffer>,
    });
    encoder.encode(data);
    data.close();
    // Waits while more than two pieces are queued, so that a long track does not pile up in
    // memory.
    while (encoder.encodeQueueSize > 2) await new Promise((done) => setTimeout(done, 5));
    tell({ share: 0.25 + (0.75 * (from + count)) / total });
  }
  // Flushing delivers the last packets; closing first would drop them.
  await encoder.flush();
  encoder.close();
  if (failure) throw failure;
  return writeOgg(packets, 2, 'Ripwell 98');
}

self.addEventListener('message', async ({ data: { song, seconds, rate } }: MessageEvent<RipOrder>) => {
  if (rate > 0 && 'AudioEncoder' in self) {
    tell({ bytes: await pack(song, seconds, rate), type: 'audio/ogg' });
    return;
  }
  const sampleRate = 22050;
  const sides = renderSong(song, sampleRate, { loop: true });
  tell({ share: 0.7 });
  const total = seconds * sampleRate;
  const whole = piece(sides, 0, total, total, sampleRate);
  // The second half of whole is the right side, so total + at matches at; halving the sum keeps
  // the mono sample in range.
  const both = whole.subarray(0, total).map((sample, at) => (sample + whole[total + at]!) / 2);
  tell({ bytes: writeWav([both], sampleRate), type: 'audio/wav' });
});
