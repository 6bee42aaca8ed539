// Plays a whole tune aside and answers with the bytes of its recording.
import { type Recording, recordSong } from './record.ts';

self.addEventListener('message', ({ data }: MessageEvent<Recording>) => {
  const bytes = recordSong(data);
  self.postMessage(bytes, { transfer: [bytes.buffer] });
});
