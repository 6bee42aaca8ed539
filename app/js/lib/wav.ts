const headerLength = 44;

/** A sound as a WAV file of 16 bits: one array of samples from −1 to 1 for each channel. */
export function writeWav(channels: readonly Float32Array[], sampleRate: number): Uint8Array<ArrayBuffer> {
  const frames = channels[0]?.length ?? 0;
  const frameSize = channels.length * 2;
  const bytes = new Uint8Array(headerLength + frames * frameSize);
  const view = new DataView(bytes.buffer);
  const word = (at: number, text: string) => bytes.set(new TextEncoder().encode(text), at);
  word(0, 'RIFF');
  view.setUint32(4, bytes.length - 8, true);
  word(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true); // Plain samples.
  view.setUint16(22, channels.length, true);
  view.setUint32(24, sampleRate, true);
  view.setUint32(28, sampleRate * frameSize, true);
  view.setUint16(32, frameSize, true);
  view.setUint16(34, 16, true);
  word(36, 'data');
  view.setUint32(40, frames * frameSize, true);
  const samples = new Int16Array(bytes.buffer, headerLength); // Every machine that shows this page stores the low byte first.
  channels.forEach((channel, offset) => {
    for (let frame = 0, at = offset; frame < frames; frame++, at += channels.length) {
      const sample = channel[frame]!;
      samples[at] = sample >= 1 ? 32767 : sample <= -1 ? -32768 : Math.round(sample * 32767);
    }
  });
  return bytes;
}

/** Bytes as a `data:` address. */
export function dataAddress(bytes: Uint8Array, type: string): string {
  let binary = '';
  const atOnce = 0x8000; // More arguments than this and a call fails.
  for (let at = 0; at < bytes.length; at += atOnce) {
    binary += String.fromCharCode(...bytes.subarray(at, at + atOnce));
  }
  return `data:${type};base64,${btoa(binary)}`;
}
