/*
 * Renders notes and noise in offline audio contexts and measures the samples, so most of these
 * checks concern what is heard and not which nodes were made. `hear` reduces a rendering to
 * loudness and pitch, which the table and the noise test compare with expected numbers. The last
 * two tests look at a buffer's samples and at the calls made on a parameter.
 */
import { describe, expect, test } from 'vitest';
import { course, createNoise, follow, glide, type Note, playNoise, playNote, tone } from './voice.ts';

/** What is heard of a note: the loudness of each tenth of a second, and the pitch in its first one. */
async function hear(play: (output: AudioNode) => void, seconds = 0.5) {
  const context = new OfflineAudioContext(1, 44100 * seconds, 44100);
  play(context.destination);
  const heard = (await context.startRendering()).getChannelData(0);
  const tenths = Array.from({ length: seconds * 10 }, (_, tenth) => heard.subarray(tenth * 4410, (tenth + 1) * 4410));
  // Counts changes of sign; the first sample has no predecessor and is skipped. A wave of 440 Hz
  // changes sign about 88 times in a tenth, and times 5 that is 440. Silence gives 0.
  const crossings = tenths[0]!.reduce(
    (count, value, at, all) => count + (at && value >= 0 !== all[at - 1]! >= 0 ? 1 : 0),
    0,
  );
  return {
    peaks: tenths.map((part) => part.reduce((peak, value) => Math.max(peak, Math.abs(value)), 0)),
    pitch: crossings * 5,
  };
}

/**
 * The struck tone falls from 0.5 to 0.001 in three tenths, so each tenth multiplies it by about
 * 0.126: 0.5, 0.063, 0.008. The glide from 400 to 800 averages 600.
 */
const notes: [name: string, note: Note, pitch: number, peaks: number[]][] = [
  ['a struck tone dies away', tone('sine', 440, 0.5, 0.3), 440, [0.5, 0.063, 0.008, 0, 0]],
  ['a note may begin later', { ...tone('sine', 440, 0.5, 0.1), at: 0.2 }, 0, [0, 0, 0.5, 0, 0]],
  [
    'a level may be held',
    { pitch: 440, level: course([0, 0.2], [0.2, 0.2, 'step']), length: 0.2 },
    440,
    [0.2, 0.2, 0, 0, 0],
  ],
  [
    'a pitch may glide',
    { pitch: glide(400, 800, 0.1, 'linear'), level: course([0, 0.2]), length: 0.1 },
    600,
    [0.2, 0, 0, 0, 0],
  ],
];

describe('a note', () => {
  test.each(notes)('%s', async (_name, note, pitch, peaks) => {
    const heard = await hear((output) => playNote(output, 0, note));
    // One change of sign more or less is worth 5 Hz, so three are forgiven.
    expect(Math.abs(heard.pitch - pitch)).toBeLessThanOrEqual(15);
    heard.peaks.forEach((peak, tenth) => {
      expect(peak).toBeCloseTo(peaks[tenth]!, 1);
    });
  });
});

test('noise sounds for its length and through its filter', async () => {
  const level = course([0, 0.5]);
  const open = await hear((output) => playNoise(output, 0, { level, length: 0.2 }));
  const dull = await hear((output) =>
    playNoise(output, 0, { level, length: 0.2, filter: { type: 'lowpass', frequency: 200 } }),
  );
  expect(open.peaks[1]).toBeGreaterThan(0.4);
  expect(open.peaks[2]).toBe(0);
  expect(dull.pitch).toBeLessThan(open.pitch / 10);
});

test('the same chance gives the same noise', () => {
  const context = new OfflineAudioContext(1, 1, 44100);
  // A chance of 1 becomes the sample value 1, which leaves the bare shape. The length is 44.1
  // rounded down, and sample 11 of 44 is 1 − 0.25 = 0.75.
  const noise = createNoise(
    context,
    0.001,
    (sample, samples) => 1 - sample / samples,
    () => 1,
  );
  expect(noise.length).toBe(44);
  expect(noise.getChannelData(0)[11]).toBeCloseTo(0.75);
});

test('a parameter follows its points from the start of the note', () => {
  const said: unknown[] = [];
  // Stands in for the parameter: whatever method is asked for, it notes the name and arguments.
  const parameter = new Proxy({} as AudioParam, {
    get: (_, name) => (value: number, at: number) => said.push([name, value, at]),
  });
  follow(parameter, 2, course([0, 440], [0.5, 550, 'linear'], [1, 330], [1.5, 220, 'step']));
  expect(said).toEqual([
    ['setValueAtTime', 440, 2],
    ['linearRampToValueAtTime', 550, 2.5],
    ['exponentialRampToValueAtTime', 330, 3],
    ['setValueAtTime', 220, 3.5],
  ]);
});
