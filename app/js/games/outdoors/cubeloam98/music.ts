/** A bar: notes that lie below it, and eight places above for a melody. */
interface Bar {
  /**
   * In hertz, as are the high ones; 0 stands for silence and keeps its place in the row.
   */
  low: number[];
  high: number[];
}
export interface Piece {
  beat: number;
  wave: OscillatorType;
  bars: Bar[];
}

/**
 * Semitones above the C of the same octave.
 */
const steps: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
/** `F#4` in hertz; a dot is silence. */
function pitch(note: string): number {
  // Wants a capital letter, perhaps a sharp or flat, and one digit. Whatever does not fit becomes
  // 0, so a misspelt note is not reported but falls silent.
  const parts = /^([A-G])([#b]?)(\d)$/.exec(note);
  if (!parts) return 0;
  const shift = parts[2] === '#' ? 1 : parts[2] === 'b' ? -1 : 0;
  // Counts semitones from A4, at 440 Hz, and each twelve double the pitch. A4 gives 9 + 0 - 9 = 0,
  // thus 440; C4 gives -9, about 261.6; F#4 gives 5 + 1 - 9 = -3, about 370.
  return 440 * 2 ** ((steps[parts[1]!]! + shift + 12 * (Number(parts[3]) - 4) - 9) / 12);
}
/**
 * The trim matters: a space in front would yield an empty first entry, which `pitch` turns into a
 * silence that pushes the bar one place on.
 */
const notes = (text: string) => text.trim().split(/\s+/).map(pitch);

/** Written as `chord | melody`, a bar in each line; `order` tells which part follows which. */
function piece({
  beat,
  wave,
  parts,
  order,
}: {
  beat: number;
  wave: OscillatorType;
  /**
   * Names have to be a single letter, as `order` is read letter by letter.
   */
  parts: Record<string, string>;
  order: string;
}): Piece {
  // With four lines in `a` and in `b` and one in `z`, the order `aabaz` becomes 4 + 4 + 4 + 4 + 1
  // = 17 bars. A letter without a part throws here.
  const bars = [...order].flatMap((name) =>
    parts[name]!.trim()
      .split('\n')
      .map((line) => {
        // Both sides are needed: a line without the stroke leaves `high` undefined, and `notes`
        // throws on it.
        const [low, high] = line.split('|') as [string, string];
        return { low: notes(low), high: notes(high) };
      }),
  );
  return { beat, wave, bars };
}

/**
 * Worked out once, when the module loads, so a mistake in a part's name or a missing stroke shows
 * up at once and not when the piece is played.
 */
export const pieces: readonly Piece[] = [
  // Morning on grass.
  piece({
    beat: 0.46,
    wave: 'triangle',
    parts: {
      a: `G2 D3 B3 | D5 . . B4 . . G4 .
        E2 B2 G3 | . . E4 . G4 . B4 .
        C3 G3 E4 | C5 . . . B4 . G4 .
        D3 A3 F#4 | A4 . . . . . . .`,
      b: `E2 B2 G3 | . . B4 . D5 . E5 .
        C3 G3 E4 | D5 . . B4 . . . .
        A2 E3 C4 | . . C5 . B4 . A4 .
        D3 A3 D4 | . . . . A4 . . .`,
      z: 'G2 D3 B3 | G4 . . D4 . . B3 .',
    },
    order: 'aabaz',
  }),
  // Rain that does not come.
  piece({
    beat: 0.52,
    wave: 'sine',
    parts: {
      a: `A2 E3 C4 | . E5 . C5 . B4 . .
        F2 C3 A3 | . A4 . C5 . . . .
        C3 G3 E4 | . G4 . . E4 . . .
        E2 B2 G3 | . B4 . . . G4 . .`,
      b: `D3 A3 F4 | F5 . E5 . D5 . . .
        A2 E3 C4 | E5 . C5 . A4 . . .
        F2 C3 A3 | A4 . . G4 . . F4 .
        E2 B2 G#3 | E4 . . . . . . .`,
      z: 'A2 E3 A3 | A4 . . . . . . .',
    },
    order: 'abaz',
  }),
  // A light in the cave.
  piece({
    beat: 0.6,
    wave: 'triangle',
    parts: {
      a: `D2 A2 F3 | . . . A4 . . F4 .
        D2 A2 F3 | . . . . E4 . . .
        Bb2 F3 D4 | . . . D5 . . A4 .
        C3 G3 E4 | . . G4 . . . . .`,
      b: `F2 C3 A3 | C5 . . . A4 . . .
        G2 D3 Bb3 | . . Bb4 . . . G4 .
        Bb2 F3 D4 | . . F4 . G4 . A4 .
        A2 E3 C#4 | . . . . . . . .`,
      z: 'D2 A2 D3 | D4 . . . . . . .',
    },
    order: 'aabaz',
  }),
  // The bridge to the house.
  piece({
    beat: 0.4,
    wave: 'triangle',
    parts: {
      a: `C3 G3 E4 | E4 . G4 . C5 . . .
        A2 E3 C4 | B4 . . G4 . . . .
        F2 C3 A3 | A4 . C5 . E5 . . .
        G2 D3 B3 | D5 . . . . . . .`,
      b: `E2 B2 G3 | . E5 . D5 . B4 . .
        A2 E3 C4 | . C5 . . A4 . . .
        D3 A3 F4 | . A4 . F4 . . . .
        G2 D3 B3 | . G4 . . . . D4 .`,
      z: `F2 C3 A3 | . . C5 . A4 . . .
        C3 G3 E4 | G4 . . . E4 . . .`,
    },
    order: 'abaabz',
  }),
  // Snow, seen through glass.
  piece({
    beat: 0.56,
    wave: 'sine',
    parts: {
      a: `E3 B3 G#4 | G#5 . . E5 . . B4 .
        C#3 G#3 E4 | . . . E5 . . . .
        A2 E3 C#4 | C#5 . . B4 . . A4 .
        B2 F#3 D#4 | . . . F#4 . . . .`,
      b: `A2 E3 C#4 | . E5 . . C#5 . . .
        E3 B3 G#4 | . B4 . . G#4 . . .
        F#2 C#3 A3 | . A4 . . F#4 . . .
        B2 F#3 B3 | . . . . . . . .`,
      z: 'E2 B2 E3 | E4 . . . B3 . . .',
    },
    order: 'abaz',
  }),
  // A lamp, a long way off.
  piece({
    beat: 0.66,
    wave: 'triangle',
    parts: {
      a: `F2 C3 A3 | . . A4 . . . . .
        Bb2 F3 D4 | . . Bb4 . A4 . . .
        F2 C3 A3 | . . C5 . . . . .
        C3 G3 E4 | . . G4 . . . . .`,
      b: `D3 A3 F4 | F5 . . . D5 . . .
        Bb2 F3 D4 | . . D5 . C5 . Bb4 .
        G2 D3 Bb3 | Bb4 . . . . . A4 .
        C3 G3 E4 | G4 . . . . . . .`,
      z: `Bb2 F3 D4 | . . D4 . . . . .
        F2 C3 F3 | F4 . . . . . . .`,
    },
    order: 'aabaz',
  }),
];
