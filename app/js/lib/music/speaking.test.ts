import { expect, test } from 'vitest';
import { effectNames, makeEffect } from './effects.ts';
import { readWords } from './singing.ts';
import { pronounce, say, soundOf, speakers } from './speaking.ts';

const rate = 22050;

const words: [string, string][] = [
  ['молоко́', 'мəлако'],
  ['сего́дня', 'сиводня'],
  ['бои́тся', 'баицə'],
  ['здра́вствуй', 'здраствуй'],
  ['че́стный', 'чесный'],
];
test.each(words)('%s sounds like %s', (written, said) => {
  expect(soundOf(written).letters).toBe(said);
});

test('consonants that touch agree, and none has a voice at the end', () => {
  const sounds = (text: string) =>
    readWords(text)
      .map(({ onset, vowel, coda }) => `${onset.join('')}${vowel}${coda.join('')}`)
      .join('-');
  expect(['вторник', 'сдача', 'друг', 'в школу', 'твой'].map(sounds)).toEqual([
    "фто-рн'ик",
    'зда-ча',
    'друк',
    'фшко-лу',
    'твой',
  ]);
});

test('a question rises on what it asks for; one with a question word begins high and falls', () => {
  const keys = (text: string) => pronounce(text, speakers.man).map(({ key }) => key - speakers.man.key);
  const [plain, asked, where] = [keys('Э́то слон.'), keys('Э́то слон?'), keys('Где слон?')];
  expect(asked.at(-1)! - plain.at(-1)!).toBeGreaterThan(5);
  expect(where[0]! - where.at(-1)!).toBeGreaterThan(5);
});

test('what tells words apart is strong enough: 2.2 to 4 kHz lie less than 19 decibels below the whole voice', () => {
  const sound = say('Скажи́те, где стои́т кассе́та?', speakers.man, rate);
  const shares = [0, 0];
  const size = 512;
  for (let from = 0; from + size < sound.length; from += size * 4) {
    for (let wave = 3; wave < size / 2; wave++) {
      let [real, other] = [0, 0];
      for (let at = 0; at < size; at++) {
        const turn = (2 * Math.PI * wave * at) / size;
        const shaped = sound[from + at]! * Math.sin((Math.PI * at) / size);
        real += shaped * Math.cos(turn);
        other += shaped * Math.sin(turn);
      }
      const hertz = (wave * rate) / size;
      const power = real * real + other * other;
      shares[0]! += power;
      if (hertz > 2200 && hertz < 4000) shares[1]! += power;
    }
  }
  expect(10 * Math.log10(shares[1]! / shares[0]!)).toBeGreaterThan(-19);
});

test('every named sound is heard, ends softly and comes out the same again', () => {
  for (const name of effectNames) {
    const sound = makeEffect(name, 8000, { seed: 2, seconds: 0.8 });
    const peak = sound.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
    expect(peak, name).toBeGreaterThan(0.02);
    expect(Number.isFinite(peak), name).toBe(true);
    expect(Math.abs(sound.at(-1)!), name).toBeLessThan(peak * 0.1);
  }
  expect(makeEffect('glass', 8000)).toEqual(makeEffect('glass', 8000));
  expect(makeEffect('pop', 8000, { pitch: 2 }).length).toBeLessThan(makeEffect('pop', 8000).length * 0.6);
});
