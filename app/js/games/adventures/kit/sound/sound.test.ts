/*
 * Checks music and sound effects by their numbers: first the score reader on tiny inputs with
 * known results, then each theme found in the folders, then each entry of SOUNDS. The themes are
 * gathered once, when the module loads, so a theme file that fits the glob is tested without being
 * listed here.
 */
import { expect, test } from 'vitest';
import { makeEffect } from '#lib/music/effects.ts';
import { readSong } from '#lib/music/notation.ts';
import { Sampler } from '#lib/music/samples.ts';
import { SOUNDS } from './effects.ts';
import { bandSong, songOf, songSeq, type Theme, voices } from './score.ts';
import { THEMES } from './themes.ts';

test('a score is read in sixteenths, and written out once', () => {
  const heard: unknown[] = [];
  // A note without a number lasts one sixteenth, a rest only moves the clock on, and the bar line
  // takes no time: 2 + 1 + 1 + 4 = 8.
  expect(songSeq('C4:2 r E4 | G4:4', (...note) => heard.push(note))).toBe(8);
  expect(heard).toEqual([
    [0, 2, 'C4'],
    [3, 1, 'E4'],
    [4, 4, 'G4'],
  ]);
  const theme: Theme = { bpm: 60, band: {}, song: [{ bars: 2, lead: 'C4', chords: 'Am:4' }, { bars: 1 }] };
  const flat = songOf(theme);
  // toBe compares identity, so a second call has to hand back the very same object, not an equal
  // one.
  expect(songOf(theme)).toBe(flat);
  // Three bars of 16 make 48, and the second part starts after two of them, at 32. The lead may be
  // shorter than its part here.
  expect(flat).toMatchObject({ total: 48, first: { 0: true, 32: true }, lead: { 0: { m: 60, len: 1 } } });
  // A chord fills each sixteenth it lasts, 0 to 3, while its length stands only where it starts.
  expect([flat.chord[3], flat.chord[4], flat.chordLen[0]]).toEqual(['Am', undefined, 4]);
});

const ofCases = import.meta.glob<{ THEMES?: object; themes?: object }>('../../*/theme*.ts', { eager: true });
/**
 * The glob looks one folder below adventures and so misses the kit's own themes, which are
 * therefore spread in first. A case that reuses an id replaces the earlier theme.
 */
const allThemes = { ...THEMES, ...Object.assign({}, ...Object.values(ofCases).map((one) => one.THEMES ?? one.themes)) };

test('every theme fills its bars and can be played by the band', () => {
  expect(Object.keys(THEMES)).toHaveLength(20);
  expect(Object.keys(allThemes).length).toBeGreaterThan(50);
  for (const [id, theme] of Object.entries<Theme>(allThemes)) {
    for (const part of theme.song)
      for (const line of ['chords', ...voices] as const)
        if (part[line])
          expect(
            songSeq(part[line], () => {}),
            `${id}, ${line}: ${part[line]}`,
          ).toBe(part.bars * 16);
    const { seconds, events } = readSong(bandSong(id, theme));
    // A sixteenth is a quarter of a beat, so it lasts 60 / bpm / 4 = 15 / bpm seconds.
    expect(seconds).toBeCloseTo((songOf(theme).total * 15) / theme.bpm);
    expect(events.length, id).toBeGreaterThan(id in THEMES ? 100 : 20);
  }
});

test('every sound can be heard', () => {
  for (const [id, recipe] of Object.entries(SOUNDS)) {
    const sound =
      typeof recipe === 'function'
        ? recipe(new Sampler(8000))
        : makeEffect(
            ...((typeof recipe === 'string' ? [recipe, 8000] : [recipe[0], 8000, recipe[1]]) as [never, number]),
          );
    // The peak is taken from absolute values, since a wave swings below zero as well.
    const loudest = sound.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
    expect(loudest, id).toBeGreaterThan(0.05);
    expect(loudest, id).toBeLessThanOrEqual(1);
  }
});
