import { readMelody } from './notation.ts';

/**
 * Russian words on the notes of a melody. Every vowel takes a note; `_` in the words holds the last one over a further
 * note.
 */
export interface SungNote {
  /** Seconds. */
  at: number;
  length: number;
  /** Number of the key; 69 is the a of 440 hertz. */
  key: number;
  /** Consonants before the vowel, softened ones followed by `'`. */
  onset: readonly string[];
  /** а, о, у, э, и, ы or ə, the weak one of unstressed syllables; nothing when the last vowel goes on. */
  vowel: string;
  /** Consonants at the end of a word. */
  coda: readonly string[];
}

const vowels: Record<string, [vowel: string, soft: boolean]> = {
  а: ['а', false],
  о: ['о', false],
  у: ['у', false],
  э: ['э', false],
  ы: ['ы', false],
  и: ['и', true],
  я: ['а', true],
  ё: ['о', true],
  ю: ['у', true],
  е: ['э', true],
  ə: ['ə', false],
};
const alwaysHard = 'жшц';

const voiceless: Record<string, string> = { б: 'п', в: 'ф', г: 'к', д: 'т', ж: 'ш', з: 'с' };
const voiced = Object.fromEntries(Object.entries(voiceless).map(([loud, soft]) => [soft, loud]));

/** Consonants that touch are voiced or voiceless together, as the last one is; at the end of a word they have no voice. */
function agree(sounds: readonly string[], isEnd = false): string[] {
  const agreed = [...sounds];
  let change = isEnd ? voiceless : undefined;
  for (let at = agreed.length - 1; at >= 0; at--) {
    const [letter = '', mark = ''] = agreed[at]!;
    const said = change?.[letter] ?? letter;
    agreed[at] = said + mark;
    if ('пфктшсхцчщ'.includes(said)) change = voiceless;
    else if ('бгджз'.includes(said)) change = voiced;
    else change = undefined;
  }
  return agreed;
}

interface Syllable {
  onset: string[];
  vowel: string;
  coda: string[];
}

/** Takes words apart into what is sung; `_` becomes a syllable without a vowel. */
export function readWords(words: string): Syllable[] {
  const syllables: Syllable[] = [];
  const pending: string[] = [];
  for (const word of words.toLowerCase().match(/[а-яёə]+|_/g) ?? []) {
    if (word === '_') {
      syllables.push({ onset: [], vowel: '', coda: [] });
      continue;
    }
    let onset: string[] = [];
    let last: Syllable | undefined;
    [...word].forEach((letter, index) => {
      const sound = vowels[letter];
      if (!sound) {
        if (letter === 'ь') soften(onset);
        else if (letter !== 'ъ') onset.push(letter);
        return;
      }
      const [vowel, soft] = sound;
      const before = word[index - 1];
      if (soft && letter !== 'и' && (!before || vowels[before] || before === 'ь' || before === 'ъ')) onset.push('й');
      else if (soft) soften(onset);
      last = { onset: agree(onset), vowel, coda: [] };
      syllables.push(last);
      onset = [];
    });
    if (last) last.coda = agree(onset, true);
    else pending.push(...onset); // "в", "к" and "с" are sung with the next word.
    if (last && pending.length > 0) {
      const first = syllables[syllables.length - countVowels(word)]!;
      first.onset = agree([...pending, ...first.onset]);
      pending.length = 0;
    }
  }
  return syllables;
}
const countVowels = (word: string) => [...word].filter((letter) => vowels[letter]).length;

function soften(onset: string[]): void {
  const last = onset.at(-1);
  if (last && last !== 'й' && !last.endsWith("'") && !alwaysHard.includes(last)) onset[onset.length - 1] = `${last}'`;
}

/** `step` is the length of a sixteenth in seconds, `from` where the melody begins. */
export function readSinging(melody: string, words: string, step: number, from = 0): SungNote[] {
  const notes = readMelody(melody).filter(({ keys }) => keys.length > 0);
  const syllables = readWords(words);
  if (notes.length !== syllables.length)
    throw new Error(
      `${notes.length} notes for ${syllables.length} syllables: ${words
        .split(' / ')
        .map((line) => `${line} (${readWords(line).length})`)
        .join(' / ')}`,
    );
  return notes.map(({ at, length, keys }, index) => ({
    at: from + at * step,
    length: length * step,
    key: keys[0]!,
    ...syllables[index]!,
  }));
}

/** How a mouth stands: open from 0 to 1, and wide from −1 (rounded) to 1 (a smile). */
export interface MouthShape {
  open: number;
  wide: number;
}
const shapes: Record<string, MouthShape> = {
  а: { open: 1, wide: 0.2 },
  о: { open: 0.75, wide: -0.6 },
  у: { open: 0.35, wide: -1 },
  э: { open: 0.6, wide: 0.5 },
  и: { open: 0.3, wide: 1 },
  ы: { open: 0.35, wide: 0.6 },
  ə: { open: 0.4, wide: 0.1 },
};
const closed: MouthShape = { open: 0, wide: 0 };

/** The mouth of whoever sings these notes. Notes stand in the order of their times. */
export function mouthAt(notes: readonly SungNote[], time: number): MouthShape {
  let from = 0;
  let to = notes.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if (notes[middle]!.at - 0.05 <= time) from = middle + 1;
    else to = middle;
  }
  const note = notes[from - 1];
  if (!note) return closed;
  const left = note.at + note.length - time;
  if (left <= 0) return closed;
  let vowel = note.vowel;
  for (let at = from - 2; !vowel && at >= 0; at--) vowel = notes[at]!.vowel;
  const shape = shapes[vowel] ?? closed;
  // Opens as the vowel comes, and closes for the consonants of the next syllable.
  const share = Math.min(1, (time - note.at + 0.05) / 0.07, left / 0.06);
  return { open: shape.open * share, wide: shape.wide * Math.min(1, share * 1.5) };
}
