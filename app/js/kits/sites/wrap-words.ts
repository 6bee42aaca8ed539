import { fillLines } from '#lib/fill-lines.ts';

interface WrapRules {
  width: number;
  /**
   * `blanks`: the text is one paragraph, any white space parts its words. `lines`: its lines stay apart, one that fits
   * stays as it is, a longer one parts at single blanks.
   */
  split?: 'blanks' | 'lines';
  lineEnd?: '\n' | '\r\n';
}

/** Fills lines of a plain text greedily; a word wider than a line stands alone on one. */
export function wrapWords(text: string, { width, split = 'blanks', lineEnd = '\r\n' }: WrapRules): string {
  const lines =
    split === 'blanks'
      ? fillLines(text.split(/\s+/).filter(Boolean), width)
      : text.split(/\r?\n/).flatMap((line) => (line.length <= width ? [line] : fillLines(line.split(' '), width)));
  return lines.join(lineEnd);
}
