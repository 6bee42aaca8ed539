export interface Tune {
  /** Hertz, one for each step; 0 is a rest. */
  notes: readonly number[];
  /** Starts over whenever the melody does. */
  bass?: readonly number[];
  /** Milliseconds of a step. */
  tempo: number;
  wave: OscillatorType;
  bassWave?: OscillatorType;
}

const names = 'c d ef g a b'; // The place of a letter tells its half tones above c.

/** From half tones above the c of the lowest octave. */
const pitchOf = (half: number): number => Math.round(44000 * 2 ** ((half - 57) / 12)) / 100;

/** A letter is a note and a point a rest, each a step long; # makes it sharp, a digit chooses the octave. */
export function melody(text: string): number[] {
  let octave = 4;
  return [...text.matchAll(/([a-g])(#?)|(\d)|\./g)].flatMap(([, letter, sharp, digit]) => {
    if (digit) octave = Number(digit);
    if (digit) return [];
    return letter ? [pitchOf(octave * 12 + names.indexOf(letter) + (sharp ? 1 : 0))] : [0];
  });
}

/** The steps above a chord's root that a pattern may ask for: root, third, fifth, octave. */
const above = (chord: string): Record<string, number> => ({ r: 0, 3: chord.endsWith('m') ? 3 : 4, 5: 7, 8: 12 });

/** One round of the pattern for each chord: `accompany('Am F', 'r.8.')`. */
export function accompany(chords: string, pattern: string): number[] {
  return chords.split(' ').flatMap((chord) => {
    const root = 24 + names.indexOf(chord.charAt(0).toLowerCase()) + (chord.includes('#') ? 1 : 0);
    const low = root < 29 ? root + 12 : root;
    return [...pattern].map((letter) => (letter === '.' ? 0 : pitchOf(low + above(chord)[letter]!)));
  });
}

/** Each word of the chords lasts as long as a word of the melody. */
export function tune({
  tempo,
  wave,
  chords,
  pattern,
  notes,
  bassWave,
}: {
  tempo: number;
  wave: OscillatorType;
  chords: string;
  pattern: string;
  notes: string;
  bassWave?: OscillatorType;
}): Tune {
  return { tempo, wave, notes: melody(notes), bass: accompany(chords, pattern), ...(bassWave && { bassWave }) };
}

const major = [0, 2, 4, 5, 7, 9, 11];
const minor = [0, 2, 3, 5, 7, 8, 10];
const halfOf = (chord: string): number => names.indexOf(chord.charAt(0).toLowerCase()) + (chord.includes('#') ? 1 : 0);

/** Half tones from a chord's root to the so-manieth note of the key above it. */
function stepAbove(key: string, chord: string, degree: number): number {
  const scale = key.endsWith('m') ? minor : major;
  const root = scale.indexOf((halfOf(chord) - halfOf(key) + 12) % 12);
  const octaves = Math.floor((degree - 1) / 7);
  const place = (degree - 1) % 7;
  // The chord itself decides about its third and fifth, also where it leaves the key.
  if (place === 2) return octaves * 12 + (chord.endsWith('m') ? 3 : 4);
  if (place === 4) return octaves * 12 + 7;
  if (root < 0) return octaves * 12 + major[place]!;
  return octaves * 12 + ((scale[(root + place) % 7]! - scale[root]! + 12) % 12);
}

/** Figures that wander from chord to chord; a digit is a note of the key, counted from the chord's root. */
export function sequence(key: string, chords: string, figures: string): number[] {
  const shapes = figures.split(' ');
  return chords.split(' ').flatMap((chord, bar) => {
    const half = halfOf(chord);
    const root = 60 + half - (half > 6 ? 12 : 0);
    return [...shapes[bar % shapes.length]!].map((letter) =>
      letter === '.' ? 0 : pitchOf(root + stepAbove(key, chord, Number(letter))),
    );
  });
}

/** The whole song: the tune twice, a middle part, and the tune again. */
export function withMiddle(
  first: Tune,
  { key, chords, pattern, figures }: { key: string; chords: string; pattern: string; figures: string },
): Tune {
  const bass = first.bass ?? [];
  const [middle, low] = [sequence(key, chords, figures), accompany(chords, pattern)];
  return {
    ...first,
    notes: [...first.notes, ...first.notes, ...middle, ...first.notes],
    bass: [...bass, ...bass, ...low, ...bass],
  };
}

/** By occasion; the tune without a name is the cartridge's own. */
export type Tunes = Readonly<Record<string, Tune>>;
