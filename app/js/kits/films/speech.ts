import { type MouthShape, mouthAt, readWords, type SungNote } from '#lib/music/singing.ts';

/**
 * Russian speech as notes for a throat. Stressed vowels carry an acute (`молоко́`), or are the only one of their word.
 */
export interface Speech {
  /** Seconds. */
  at: number;
  who: string;
  text: string;
}
export interface Speaker {
  /** Key around which the voice moves; 69 is the a of 440 hertz. */
  key: number;
  /** How fast, 1 when left out. */
  pace?: number;
  /** How far the voice rises and falls, 1 when left out. */
  range?: number;
}
/** A syllable; stressed ones are louder. */
export type SpokenNote = SungNote & { loud: number };
export interface Spoken extends Speech {
  end: number;
  notes: readonly SpokenNote[];
}

const acute = '\u0301';
const vowel = /[аеёиоуыэюя]/;
const unstressed =
  /^(и|а|в|во|к|ко|с|со|на|по|за|из|от|до|об|не|ни|но|же|бы|ли|у|о|для|как|что|это|то|или|да|мы|ты|я|он|вы|он|их|его)$/;
const ends: Record<string, string> = { б: 'п', в: 'ф', г: 'к', д: 'т', ж: 'ш', з: 'с' };

/** The text as it is read. */
export const withoutStress = (text: string): string => text.replaceAll(acute, '');

interface Word {
  letters: string;
  /** Which of its vowels is stressed; −1 none. */
  stress: number;
}

/** A word as it sounds: what is written and what is said differ most in vowels without stress. */
export function soundOf(written: string): Word {
  const plain = withoutStress(written);
  const vowels = [...plain].filter((letter) => vowel.test(letter)).length;
  const marked = written.indexOf(acute);
  const yo = plain.indexOf('ё');
  let stress = -1;
  if (marked > 0) stress = [...written.slice(0, marked)].filter((letter) => vowel.test(letter)).length - 1;
  else if (yo >= 0) stress = [...plain.slice(0, yo + 1)].filter((letter) => vowel.test(letter)).length - 1;
  else if (vowels === 1 && !unstressed.test(plain)) stress = 0;
  let count = -1;
  const said = plain
    .replace(/^что/, 'што')
    .replace(/^сч|зч|жч/, 'щ')
    .replace(/ться$|тся$/, 'ца')
    .replace(/(?<=[а-я]{2})(?<!мн)([ое])го$/, '$1во')
    .replace(/[бвгджз](?=ь?$)/, (letter) => ends[letter]!)
    .replace(/[аеёиоуыэюя]/g, (letter) => {
      count++;
      if (count === stress || vowels === 1) return letter;
      if (letter === 'о') return 'а';
      return letter === 'е' || (letter === 'я' && count < vowels - 1) ? 'и' : letter;
    });
  return { letters: said, stress };
}

const pauses: Record<string, number> = {
  ',': 0.16,
  '—': 0.26,
  ':': 0.28,
  ';': 0.28,
  '.': 0.42,
  '!': 0.42,
  '?': 0.45,
  '…': 0.7,
};

/** Says a text from its time on. */
export function speak({ at, who, text }: Speech, { key, pace = 1, range = 1 }: Speaker): Spoken {
  const notes: SpokenNote[] = [];
  let time = at;
  for (const [, phrase = '', sign = '.'] of text.toLowerCase().matchAll(/([^.,!?…:;—]+)([.,!?…:;—]?)/g)) {
    const words = (phrase.match(/(?:[а-яё]|\u0301)+/g) ?? []).map(soundOf);
    const syllables = readWords(words.map(({ letters }) => letters).join(' '));
    const stresses = words.flatMap(({ letters, stress }) =>
      [...letters].filter((letter) => vowel.test(letter)).map((_, index) => index === stress),
    );
    const heart = stresses.lastIndexOf(true);
    syllables.forEach((syllable, index) => {
      const isStressed = stresses[index] === true;
      const isLast = index === syllables.length - 1;
      // Consonants need their time, or nobody understands a word.
      const length = ((isStressed ? 0.14 : 0.082) + syllable.coda.length * 0.07 + (isLast ? 0.07 : 0)) / pace;
      time += (syllable.onset.length * 0.064) / pace;
      const share = index / Math.max(1, syllables.length - 1);
      const loud = (isStressed ? 1 : 0.72) * (1.08 - share * 0.25);
      const pitch = key + range * melody(sign, share, index - heart, isStressed);
      notes.push({ at: time, length, key: pitch, loud, ...syllable });
      time += length;
    });
    if (syllables.length > 0) time += (pauses[sign] ?? 0.05) / pace;
  }
  return { at, who, text, notes, end: notes.length ? notes.at(-1)!.at + notes.at(-1)!.length : at };
}

/** Half tones above the speaker's own key. `after` counts from the last stressed syllable of the phrase. */
function melody(sign: string, share: number, after: number, isStressed: boolean): number {
  const course = 2 - share * 3 + (isStressed ? 1.8 : 0);
  if (after < 0) return course;
  if (sign === '?') return after === 0 ? 7 : 1;
  if (sign === ',' || sign === '—') return after === 0 ? 3.5 : 3;
  if (sign === '…') return -0.5;
  return after === 0 ? (sign === '!' ? 4 : 0.5) : -4;
}

/** What somebody's mouth does at a time. */
export function mouthOf(lines: readonly Spoken[], who: string, time: number): MouthShape {
  const line = lines.find((each) => each.who === who && time >= each.at - 0.1 && time < each.end + 0.1);
  return line ? mouthAt(line.notes, time) : { open: 0, wide: 0 };
}

/** What can be read along while it is said. */
export const linesOf = (lines: readonly Spoken[]): [from: number, to: number, text: string][] =>
  lines.map(({ at, end, text }, index) => [
    at - 0.15,
    Math.min(end + 0.8, lines[index + 1]?.at ?? Number.POSITIVE_INFINITY),
    withoutStress(text),
  ]);
