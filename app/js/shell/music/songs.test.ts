import { expect, test } from 'vitest';
import { composeSong } from '../../lib/music/compose.ts';
import { readMelody, readSong, type Song } from '../../lib/music/notation.ts';
import { renderSong } from '../../lib/music/performance.ts';
import { songs } from './songs.ts';
import { styles } from './styles.ts';

for (const [name, song] of Object.entries<Song>(songs)) {
  test(`${name}: every bar of every melody is full, and every part has its player`, () => {
    const bar = song.bar ?? 16;
    const broken = Object.entries(song.sections).flatMap(([section, parts]) =>
      Object.entries(parts)
        .filter(([part, text]) => part !== 'chords' && /[A-Gbcdeg]|\bz/.test(text))
        .flatMap(([part, text]) => {
          const bars = text.split('|').map((each) => readMelody(each).reduce((sum, { length }) => sum + length, 0));
          const wrong = bars.flatMap((length, at) => (length === bar ? [] : `${section} ${part} ${at + 1}: ${length}`));
          const expected = parts.chords.trim().split(/\s+/).length;
          return bars.length === expected ? wrong : [...wrong, `${section} ${part}: ${bars.length} of ${expected}`];
        }),
    );
    expect(broken).toEqual([]);
    expect(readSong(song).events.every(({ at, key, drum }) => at >= 0 && (drum || (key > 20 && key < 115)))).toBe(true);
  });
}

test('a tune is heard in both ears, never breaks, and ends', () => {
  const sides = renderSong(songs.noPointEight, 22050);
  const loudest = (samples: Float32Array) => samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  for (const side of sides) {
    expect(loudest(side)).toBeGreaterThan(0.3);
    expect(loudest(side)).toBeLessThan(1);
    expect(loudest(side.subarray(-2000))).toBeLessThan(0.02);
  }
});

test('a tune made up from a name is always the same, and can be played', () => {
  const all = Object.values(styles);
  for (const name of ['RAVE01', 'колыбельная', 'x', '']) {
    const song = composeSong(name, all);
    expect(composeSong(name, all)).toEqual(song);
    expect(readSong(song).events.length).toBeGreaterThan(200);
  }
});
