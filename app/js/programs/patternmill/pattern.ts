import { clamp } from '#lib/numbers.ts';

export const rowCount = 32;
export const channelCount = 4;
export const emptyNote = '---';
export const noteNames: readonly string[] = 'C- C# D- D# E- F- F# G- G# A- A# B-'.split(' ');

export interface Cell {
  /** `F#3`, `C-4`, or `---`. */
  note: string;
  /** Two hexadecimal digits; `00` is the channel's own instrument. */
  inst: string;
  /** `00` to `40`. */
  vol: string;
  /** A letter for what happens and two digits for how much. */
  fx: string;
}

/** 32 rows of four cells. */
export type Pattern = Cell[][];

export const emptyCell = (): Cell => ({ note: emptyNote, inst: '00', vol: '00', fx: '000' });

export const emptyPattern = (): Pattern =>
  Array.from({ length: rowCount }, () => Array.from({ length: channelCount }, emptyCell));

export const copyPattern = (pattern: Pattern): Pattern => pattern.map((row) => row.map((cell) => ({ ...cell })));

export const hex = (value: number, digits = 2): string => value.toString(16).toUpperCase().padStart(digits, '0');

/** Hertz of a note, 0 for none. */
export function noteToFreq(note: string | undefined): number {
  if (!note || note === emptyNote || note.length < 3) return 0;
  const semitone = noteNames.indexOf(note.slice(0, 2));
  const octave = Number.parseInt(note.slice(2), 10);
  if (semitone < 0 || Number.isNaN(octave)) return 0;
  return 440 * 2 ** (((octave + 1) * 12 + semitone - 69) / 12);
}

/**
 * Reads the score of one channel: a word for each row, `.` for nothing. `A#4/06*28=037` is a note with an instrument, a
 * volume and an effect, all but the note may be left out. Bars are only for the eye.
 */
export function readPart(text: string, instrument: number): Cell[] {
  const words = text.replaceAll('|', ' ').trim().split(/\s+/);
  return words.map((word) => {
    const [, letter, sharp, octave, inst, vol, fx] =
      /^([A-G])(#?)(\d)(?:\/(\w\w))?(?:\*(\w\w))?(?:=(\w{3}))?$/.exec(word) ?? [];
    if (!letter) return emptyCell();
    return {
      note: `${letter}${sharp || '-'}${octave}`,
      inst: inst ?? hex(instrument),
      vol: vol ?? '40',
      fx: fx ?? '000',
    };
  });
}

export interface Module {
  title: string;
  bpm: number;
  speed: number;
  rows: Pattern;
}

/** A module as a text that people can read and change. */
export function writeModule({ title, bpm, speed, rows }: Module): string {
  const lines = rows.map((row) => row.map(({ note, inst, vol, fx }) => `${note} ${inst} ${vol} ${fx}`).join(' | '));
  return [`PATTERNMILL 1`, `TITLE ${title}`, `BPM ${bpm}`, `SPEED ${speed}`, ...lines].join('\n');
}

/** Nothing when the text is no module; cells that cannot be read stay empty. */
export function readModule(text: string): Module | undefined {
  const [heading, ...lines] = text.split(/\r?\n/);
  if (heading?.trim() !== 'PATTERNMILL 1') return undefined;
  const field = (name: string) => lines.find((line) => line.startsWith(`${name} `))?.slice(name.length + 1) ?? '';
  const rows = emptyPattern();
  const written = lines.filter((line) => line.includes('|')).slice(0, rowCount);
  for (const [index, line] of written.entries()) {
    for (const [channel, cell] of line.split('|').slice(0, channelCount).entries()) {
      const [, note, inst, vol, fx] =
        /^\s*([A-G][-#]\d|---) ([\dA-F]{2}) ([\dA-F]{2}) ([\dA-F]{3})\s*$/.exec(cell) ?? [];
      if (note && inst && vol && fx) rows[index]![channel] = { note, inst, vol, fx };
    }
  }
  return {
    title: field('TITLE').slice(0, 60),
    bpm: clamp(Number.parseInt(field('BPM'), 10) || 125, 32, 255),
    speed: clamp(Number.parseInt(field('SPEED'), 10) || 6, 1, 31),
    rows,
  };
}
