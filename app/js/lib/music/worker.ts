// Plays a whole tune aside and answers with the bytes of its recording, or sings a score and answers with its sides.
import { performScore } from './perform-score.ts';
import { type Recording, recordSong, type Said, type SungRecording } from './record.ts';

const say = (said: Said, transfer: ArrayBuffer[] = []) => self.postMessage(said, { transfer });

self.addEventListener('message', ({ data }: MessageEvent<Recording | SungRecording>) => {
  if ('score' in data) {
    const sides = performScore(data.score, data.sampleRate, say);
    say(
      sides,
      sides.map(({ buffer }) => buffer),
    );
  } else {
    const bytes = recordSong(data);
    say(bytes, [bytes.buffer]);
  }
});
