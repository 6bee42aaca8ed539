import { expect, test } from 'vitest';
import { arrange } from './arrange.ts';
import { type BandName, bands } from './bands.ts';
import { readSong } from './notation.ts';
import { ScoreReader } from './score.ts';

const plan = (style: BandName) =>
  arrange({
    title: 'Фикус',
    style,
    singers: { vera: { size: 1.16 } },
    parts: {
      verse1: { chords: 'Am F C G', singer: 'vera', words: 'Вот стои́т у окна́ / ста́рый фи́кус оди́н' },
      verse2: { like: 'verse1', words: 'Он не спи́т до утра́ / сторожи́т магази́н' },
      refrain: {
        chords: 'F G Am Am',
        singer: 'vera',
        melody: 'c2 c2 d2 c2 | z8 | A4 c4 | A8',
        words: 'Фикус ты мой, / не грусти',
      },
      bridge: { chords: 'Dm E7' },
    },
    form: 'intro verse1 refrain verse2 refrain solo bridge refrain ending',
  });

test.each(Object.keys(bands) as BandName[])('%s plays a whole song out of verse and refrain', (style) => {
  const score = plan(style);
  const { events, seconds } = readSong(score.song);
  const reader = new ScoreReader(score);
  expect(score.duration).toBeGreaterThan(seconds);
  expect(reader.sections.map(({ name }) => name).join(' ')).toBe(
    'intro verse1 refrain verse2 refrain solo bridge refrain! ending close',
  );
  const strength = (name: string) => {
    const { at, end } = reader.sections.find((section) => section.name === name)!;
    const played = events.filter(
      (event) => event.at >= at - score.offset - 0.01 && event.at < end - score.offset - 0.01,
    );
    return played.reduce((sum, { velocity }) => sum + velocity, 0) / (end - at);
  };
  expect(strength('refrain'), 'the refrain is fuller than the verse').toBeGreaterThan(strength('verse1'));
  expect(strength('bridge'), 'the bridge is quieter').toBeLessThan(strength('verse1'));
});

test('words find a tune: accents fall on beats, verses are alike, and everybody sings the last refrain', () => {
  const reader = new ScoreReader(plan('disco'));
  const { beat } = reader;
  const notes = reader.notesOf('vera').slice(0, 6); // Вот сто-и́т у ок-на́
  const inBeats = notes.map(({ at }) => (at - reader.start('verse1')) / beat);
  for (const stressed of [2, 5]) expect(inBeats[stressed]!).toBeCloseTo(Math.round(inBeats[stressed]!), 3);
  expect(reader.lines.map(({ text }) => text)).toContain('старый фикус один');
  expect(reader.notesOf('all')[0]!.at).toBeCloseTo(reader.start('refrain!'), 3);
});

test('a first bar that is not whole is sung before its part, and the band waits for the whole ones', () => {
  const score = arrange({
    title: 'Затакт',
    style: 'disco',
    parts: { refrain: { chords: 'C F', singer: 'oleg', melody: 'E2 | G4 E4 | F8', words: 'Не спи со мной' } },
    form: 'intro refrain',
  });
  const reader = new ScoreReader(score);
  expect(reader.notesOf('oleg')[0]!.at).toBeCloseTo(reader.start('refrain') - reader.beat, 5);
  expect(score.song.sections.intro!['strings2, leading']!.trim()).toBe('G4 E4 | F8');
});
