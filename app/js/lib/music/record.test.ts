import { expect, test } from 'vitest';
import { recordAside } from './record.ts';
import { type Score, ScoreReader } from './score.ts';

const sampleRate = 16000;
/** Two bars without a band: whatever sounds is the singer, and the room around her. */
const score: Score = {
  song: { title: 'Да', bpm: 120, sections: { line: { chords: 'C C' } }, form: 'line' },
  offset: 0.5,
  duration: 6,
  vocals: { line: [{ singer: 'vera', melody: 'c4 z4 | E2 E2 z4', words: 'да, / да-да' }] },
  singers: { vera: { size: 1.16, vibrato: 0 } },
};

/** Turns of the wave in a second, by the delay at which it is most like itself. */
function pitchAt(sound: Float32Array, time: number): number {
  const from = Math.round(time * sampleRate);
  const likeness = (delay: number) => {
    let sum = 0;
    for (let at = from; at < from + 1600; at++) sum += sound[at]! * sound[at + delay]!;
    return sum;
  };
  const delays = Array.from({ length: 40 }, (_, index) => index + 20); // 800 to 270 hertz.
  return sampleRate / delays.reduce((best, delay) => (likeness(delay) > likeness(best) ? delay : best));
}

test('a score is sung aside: its words sound when and as high as it says, and the way there is told', async () => {
  const shares: number[] = [];
  const song = await recordAside({ score, sampleRate }, { told: (share) => shares.push(share) });
  expect([song.duration, song.numberOfChannels]).toEqual([6, 2]);
  expect(shares.length).toBeGreaterThan(1);
  expect(shares).toEqual(shares.toSorted((one, other) => one - other));

  const sound = song.getChannelData(0);
  const loudness = (from: number, to: number) =>
    Math.hypot(...sound.subarray(from * sampleRate, to * sampleRate)) / Math.sqrt((to - from) * sampleRate);
  const reader = new ScoreReader(score);
  for (const { at, end } of reader.lines) {
    const inside = loudness(at + 0.05, end - 0.05);
    for (const outside of [loudness(at - 0.25, at - 0.15), loudness(end + 0.15, end + 0.25)])
      expect(outside).toBeLessThan(inside / 4);
  }
  for (const { at, key } of reader.notesOf('vera'))
    expect(12 * Math.log2(pitchAt(sound, at + 0.2) / 440) + 69).toBeCloseTo(key, 0);
});

test('whoever stops a song hears nothing more of it', async () => {
  const stop = new AbortController();
  const heard: string[] = [];
  const told = () => {
    heard.push('some');
    stop.abort();
  };
  void recordAside({ score, sampleRate }, { told, signal: stop.signal }).finally(() => heard.push('all'));
  void recordAside({ score, sampleRate }, { signal: AbortSignal.abort() }).finally(() => heard.push('late'));
  await recordAside({ score, sampleRate });
  await recordAside({ score, sampleRate });
  expect(heard).toEqual(['some']);
});

test('a tune without singers becomes a file', async () => {
  const bytes = await recordAside({ song: score.song, sampleRate });
  expect(new TextDecoder().decode(bytes.subarray(0, 4))).toBe('RIFF');
});
