const names = ['C', 'C#', 'D', 'D#', 'E', 'F', 'F#', 'G', 'G#', 'A', 'Bb', 'B'];
const sameAs: Record<string, string> = { Db: 'C#', Eb: 'D#', Gb: 'F#', Ab: 'G#', 'A#': 'Bb', H: 'B' };

const onlyChords = /^[\sA-Hbm\d|#()/\-–—,:ВЕИКПРаеиклнопрстуф]*$/;
const someChord = /(?<!\w)(?:Am|Em|Dm|C|G|F|D|E7|A7|B7|E|A)(?!\w)/;
/** A line over the words: nothing but chords and names such as "Припев". */
export const isChordLine = (line: string): boolean => onlyChords.test(line) && someChord.test(line);

const symbol = /(?<!\w)([A-H])([#b]?)(maj7|sus4|dim|m|7)?(?:(?<=#)|(?!\w))/g;

/** `Am F#` is `Bm G#` two half tones up; what is no chord stays. */
export function transposeChordToken(text: string, offset: number): string {
  if (offset === 0) return text;
  return text.replace(symbol, (whole, root: string, accidental: string, suffix = '') => {
    const at = names.indexOf(sameAs[root + accidental] ?? root + accidental);
    return at < 0 ? whole : names[(((at + offset) % 12) + 12) % 12] + suffix;
  });
}

export const transposeLines = (lines: readonly string[], offset: number): string[] =>
  lines.map((line) => (isChordLine(line) ? transposeChordToken(line, offset) : line));

/** For the screen: each chord stays over its syllable, also when its name has grown. */
export function transposeInPlace(line: string, offset: number): string {
  let result = '';
  for (const { 0: chord, index } of line.matchAll(/\S+/g)) {
    const gap = Math.max(index - result.length, result ? 1 : 0);
    result += ' '.repeat(gap) + transposeChordToken(chord, offset);
  }
  return result;
}
