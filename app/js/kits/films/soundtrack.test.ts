/*
 * Renders short films whole and measures what comes back: how far music sinks under a voice, how
 * loud the mix is and whether it repeats. One set of spoken lines is shared, so mouths and
 * subtitles are checked against the same notes that the voices sing out. Times are seconds,
 * strengths decibels.
 */
import { expect, test } from 'vitest';
import { loudnessOf } from '#lib/music/loudness.ts';
import type { Song } from '#lib/music/notation.ts';
import { Sampler } from '#lib/music/samples.ts';
import { renderFilmSound, steps } from './soundtrack.ts';
import { dialogue, linesOf, mouthOf, stressesOf, voice } from './speech.ts';

const rate = 22050;
const hum: Song = { title: '', bpm: 60, form: 'A', sections: { A: { chords: 'C C C', organ: 'x---------------' } } };
const cast = { ann: voice('woman'), tin: voice('robot', { pan: 0.5 }) };
const speech = dialogue(cast, [
  [4, 'ann', 'Кто́ там? Э́то ты́?'],
  [8.5, 'tin', 'Я́.', { read: 'Это я.' }],
]);

/**
 * Mean power in decibels between two times: an average square of 0.01 gives −20.
 */
const strength = (sound: Float32Array, from: number, to: number) => {
  const part = sound.subarray(from * rate, to * rate);
  return 10 * Math.log10(part.reduce((sum, sample) => sum + sample * sample, 0) / part.length);
};

test('music gives way by ten decibels to a voice, and returns', () => {
  const silent = { ...cast, ann: voice('woman', { level: 0.08 }) }; // Hardly more than what counts as speech.
  const [left] = renderFilmSound(
    { duration: 12, cast: silent, speech: [speech[0]!], music: [[hum, 0, 12, 1, 0.1]] },
    rate,
  );
  const s = new Sampler(rate);
  // Two low-passes take most of the voice away, so that chiefly the hum is measured.
  const tune = s.biquad(s.biquad(left, { type: 'lowpass', at: 300 }), { type: 'lowpass', at: 300 });
  const [before, during, after] = [strength(tune, 2, 3.5), strength(tune, 4.4, 5), strength(tune, 8, 10)] as const;
  expect(before - during).toBeGreaterThan(7);
  expect(before - during).toBeLessThan(11);
  expect(Math.abs(before - after)).toBeLessThan(1.5);
});

test('every film is as loud as the others, never breaks, and sounds the same each time', () => {
  // The steps get seeds 1 to 3 and pitches 0.94, 1 and 1.06.
  const film = {
    duration: 5,
    cast,
    speech: dialogue(cast, [[2.5, 'tin', 'Я́ ла́мпа.']]),
    beds: [['rain', 0, 5]] as const,
    effects: [[1, 'blast'] as const, ...steps('stepWood', [2, 2.5, 3])],
  };
  const [one, again] = [renderFilmSound(film, rate), renderFilmSound(film, rate)];
  // Passes from −16.5 to −15.5.
  expect(Math.abs(loudnessOf(one, rate) + 16)).toBeLessThan(0.5);
  expect(
    Math.max(...one.map((side) => side.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0))),
  ).toBeLessThan(0.9);
  expect(one[0]).toEqual(again[0]);
});

test('lines move mouths and hands, and may be read otherwise than they are said', () => {
  expect(linesOf(speech).map(([, , text]) => text)).toEqual(['Кто там? Это ты?', 'Это я.']);
  const [first] = stressesOf(speech, 'ann');
  // Tin speaks only from 8.5 on, so no line of his is found here and his mouth stays shut.
  expect(mouthOf(speech, 'ann', first!.at + 0.06).open).toBeGreaterThan(0.3);
  expect(mouthOf(speech, 'tin', first!.at + 0.06).open).toBe(0);
});
