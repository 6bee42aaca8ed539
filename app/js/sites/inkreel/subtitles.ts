/*
 * Turns timed lines into the text of a subtitle script: buildSsa writes fixed headers and one
 * style, then a Dialogue row per line, with fmtTc stamping its start and end.
 */
import { textOfLines } from '#kits/sites/documents.ts';
import { twoDigits } from '#lib/clock-text.ts';
import type { SubLine } from './workshop.ts';

/** A time stamp: 83.456 seconds are `0:01:23.46`. */
export function fmtTc(seconds: number): string {
  // Rounding comes before splitting so that carries work: 59.996 becomes 6000 hundredths and
  // prints `0:01:00.00`. Negative times are held at zero, and `|| 0` turns NaN into zero.
  const hundredths = Math.max(0, Math.round(seconds * 100)) || 0;
  const whole = Math.floor(hundredths / 100);
  return `${Math.floor(whole / 3600)}:${twoDigits(Math.floor(whole / 60) % 60)}:${twoDigits(whole % 60)}.${twoDigits(hundredths % 100)}`;
}

export interface Script {
  title: string;
  /**
   * Written in the order given. Text is the last field of a row, so commas in it are harmless, but
   * a line break would split the row.
   */
  lines: readonly SubLine[];
  /** As the format counts colours. */
  colour: number;
  note?: string;
}

/** A SubStation Alpha script. */
export const buildSsa = ({ title, lines, colour, note }: Script): string =>
  textOfLines([
    '[Script Info]',
    "; Inkreel '99. Копируйте, только не теряйте запятые",
    ...(note ? [`; ${note}`] : []),
    `Title: ${title}`,
    'ScriptType: v4.00',
    'Collisions: Normal',
    'Timer: 100.0000',
    '',
    '[V4 Styles]',
    'Format: Name, Fontname, Fontsize, PrimaryColour, SecondaryColour, TertiaryColour, BackColour, Bold, Italic, BorderStyle, Outline, Shadow, Alignment, MarginL, MarginR, MarginV, AlphaLevel, Encoding',
    `Style: Default,Arial,24,${colour},${colour},0,0,-1,0,1,2,0,2,30,30,24,0,204`,
    '',
    '[Events]',
    'Format: Marked, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text',
    ...lines.map(
      ({ start, end, text }) => `Dialogue: Marked=0,${fmtTc(start)},${fmtTc(end)},Default,,0000,0000,0000,,${text}`,
    ),
    '',
  ]);
