/*
 * Turns compact text scores into complete modules and offers them under fixed keys. Four scores go
 * in for each module, one for a channel; `readPart` makes a column of cells from each, and
 * `compose` turns the columns into rows of four cells, the shape that a `Pattern` has. All this
 * runs once, on import, so every reader of a preset gets the same cell objects and has to copy
 * them before changing a note. Titles are the exception: they are looked up at each reading.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { type Module, readPart } from './pattern.ts';

/**
 * The number is an `id` from `instruments`, counted from 1. `readPart` writes it in hexadecimal
 * into each note that names no instrument, so 10 becomes `0A`; rests keep `00`. The place of a
 * part among the four decides its channel.
 */
type Part = readonly [instrument: number, score: string];

/** Milliseconds of a row are `speed` × 2500 / `bpm`. */
function compose(title: TextPair, bpm: number, speed: number, parts: readonly [Part, Part, Part, Part]): Module {
  // Each word gives one cell, so a score needs 32 words for a full pattern: four bars of eight.
  // With instrument 1, `E5=445` becomes note `E-5`, inst `01`, vol `40`, fx `445`. A word that
  // does not fit the form becomes an empty cell without an error, so a slip of the pen is heard
  // only as a rest.
  const channels = parts.map(([instrument, score]) => readPart(score, instrument));
  // Columns become rows here: `channels[2][5]` ends up as `rows[5][2]`. The first score sets the
  // number of rows; a shorter one after it would leave undefined cells, which the `!` hides from
  // the type checker, and a longer one would lose its end.
  return {
    // A getter, because `compose` runs on import and the language may change later. Destructuring
    // or spreading a module reads it once and keeps the text of that moment.
    get title() {
      return inLanguage(title);
    },
    bpm,
    speed,
    rows: channels[0]!.map((_, row) => channels.map((cells) => cells[row]!)),
  };
}

/** Modules that come with the program, by their keys. */
export const presetModules: Readonly<Record<string, Module>> = {
  DEMO: compose(['Четыре канала, три аккорда', 'Four Channels, Three Chords'], 136, 12, [
    [1, `E5=445 . C5 D5 E5 . A5 G5 | F5=445 . E5 C5 A4 . C5 . | G5=445 . E5 F5 G5 . C6 B5 | A5 G5 D5=445 . B4 . D5 D5`],
    [
      2,
      `A2 A2 A3 A2 A2=906 A2 A3 G3 | F2 F2 F3 F2 F2=906 F2 F3 E3
     | C3 C3 C4 C3 C3=906 C3 C4 B3 | G2 G2 G3 G2 G2=906 G2 B2 G#2`,
    ],
    [
      3,
      `A4=037 . . A4*30=037 . . A4*28=037 . | A4=038 . . A4*30=038 . . A4*28=038 .
     | G4=059 . . G4*30=059 . . G4*28=059 . | G4=047 . . G4*30=047 . . G4*28=047 .`,
    ],
    [
      4,
      `B4 F#4*28=906 D4 F#4 C4 C4 D4 F#4*28=906 | C4 F#4*28=906 D4 F#4 C4 C4 D4 A#4*28
     | C4 F#4*28=906 D4 F#4 C4 C4 D4 F#4*28=906 | C4 F#4*28=906 D4 C4 D4*28 D4*28=906 D4=906 D4=904`,
    ],
  ]),
  KOFE: compose(['Кофе в полпятого', 'Coffee at Half Past Four'], 120, 14, [
    [9, `D5 . A4 C5 E5 . D5 C5 | B4 . . D5 F5 . E5 D5 | G5 . E5 . C5 . B4 . | C#5 . . E5 G5 . F5 E5`],
    [12, `D2 . . A2 . . C3 A2 | G2 . . D3 . . F3 D3 | C3 . . G2 . . E2 G2 | A2 . . E3 . . G2 C#3`],
    [
      6,
      `. F4=047 . . F4*28=047 . . . | . F4=069 . . F4*28=069 . . .
     | . E4=037 . . E4*28=037 . . . | . G4=069 . . G4*28=069 . . .`,
    ],
    [
      4,
      `E4 . F#4 . G4 . F#4 F#4*20 | E4 . F#4 . G4 . F#4 F#4*20
     | E4 . F#4 . G4 . F#4 F#4*20 | E4 . F#4 E4 G4 . G4*20 G4*28`,
    ],
  ]),
  SNEG: compose(['Снег на антенне', 'Snow on the Aerial'], 88, 12, [
    [16, `B5 . . G5 . E5 . . | G5 . . E5 . . D5 . | D5 . G5 . B5 . . . | A5 . . F#5 . . E5 D5`],
    [12, `E2 . . . B2 . . . | C3 . . . G2 . . . | G2 . . . D3 . . . | D3 . . . A2 . F#2 .`],
    [8, `E4=037 . . . . . . . | E4=038 . . . . . . . | D4=059 . . . . . . . | D4=047 . . . . . . .`],
    [
      5,
      `. E5*14 D5*14 B5*14 . . G5*14 . | E5*14 . . G5*14 . . E5*14 .
     | . D5*14 . D5*14 . G5*14 . B5*14 | . . . A5*14 . . F#5*14 .`,
    ],
  ]),
  SOSED: compose(['Сосед стучит в такт', 'The Neighbor Knocks in Time'], 130, 12, [
    [
      13,
      `A2=906 A3 A2 C3=906 A2 G2=906 A2 E2 | A2=906 A3 A2 D3=906 C3 A2=906 G2 A2=104
     | F2=906 F3 F2 A2=906 C3 F2=906 A2 F2 | G2=906 G3 G2 B2=906 D3 G2=906 G#2 G#2=102`,
    ],
    [
      17,
      `. A4=037 . A4=037 . . A4=037 . | . A4=037 . . . A4*30=037 A4=037 .
     | . A4=038 . A4=038 . . A4=038 . | . G4=047 . . . G4*30=047 G#4=038 .`,
    ],
    [3, `E5 . . . D5 . C5 . | A4 . . . . . . . | F5 . . . E5 . D5 . | B4 . . . G4 . G#4 .`],
    [
      4,
      `B4 A#4*28 G#4 A#4*28 C4 A#4*28 G#4 A#4*28 | C4 A#4*28 G#4 A#4*28 C4 A#4*28 G#4 F#4=903
     | C4 A#4*28 G#4 A#4*28 C4 A#4*28 G#4 A#4*28 | C4 A#4*28 G#4 A#4*28 C4 D4*28=906 G#4 D4=903`,
    ],
  ]),
  SKREPKA: compose(['Марш скрепок', 'March of the Paper Clips'], 100, 8, [
    [10, `G4 . C5 . E5 . C5 . | D5 . E5 D5 G4 . . . | F5 . D5 . B4 . D5 . | C5 . E5 . C5 . . G4`],
    [15, `C3 . . . G2 . . . | C3 . . . G2 . . . | G2 . . . D3 . . . | C3 . G2 . C3 . . .`],
    [
      11,
      `. . E4=038 . . . E4=038 . | . . E4=038 . . . E4=038 . | . . F4=069 . . . F4=069 . | . . E4=038 . E4=038 . . .`,
    ],
    [
      4,
      `D4 . D4*20 D4*20 D4 . D4*28=902 . | D4 . D4*20 D4*20 D4 . D4*28=902 .
     | D4 . D4*20 D4*20 D4 . D4*28=902 . | D4 . D4 . B4 . D4*20=902 D4*30=902`,
    ],
  ]),
  LIFT: compose(['Лифт едет сам', 'The Lift Goes by Itself'], 114, 10, [
    [9, `C5 . . A4 . C5 . E5 | D5 . C5 . A4 . . . | A#4 . . D5 . F5 . A5 | G5 . . E5 . D5 C5 .`],
    [12, `F2 . . F2 C3 . . C3 | D3 . . D3 A2 . . A2 | G2 . . G2 D3 . . D3 | C3 . . C3 G2 . . E2`],
    [
      11,
      `A4=037 . . A4=037 . . A4=037 . | . . A4=038 . . A4=038 . .
     | A#4=047 . . A#4=047 . . A#4=047 . | . . A#4=046 . . A#4=046 . .`,
    ],
    [4, `C#4 . A4 C#4 . A4 C#4 . | A4 . C#4 . C#4 . A4 A4*20 | C#4 . A4 C#4 . A4 C#4 . | A4 . C#4 . C#4 . A4 A4*20`],
  ]),
  PODVAL: compose(['Подвал, свет не горит', 'The Cellar Without a Light'], 100, 12, [
    [14, `D5 . . . F5 . E5 . | D5 . . . A4 . . . | A#4 . . . D5 . C#5 . | E5 . . . . . C#5 .`],
    [2, `D2 . D2 . A2 . D2 . | D2 . D2 . C3 . A2 . | G2 . G2 . D3 . G2 . | A2 . A2 . E3 . C#3 .`],
    [11, `D4 A4 D5 F5 D5 A4 F4 A4 | D4 A4 D5 F5 D5 A4 F4 A4 | G4 A#4 D5 G5 D5 A#4 G4 D4 | A4 C#5 E5 A5 E5 C#5 A4 E4`],
    [4, `E4 . . . C#4*20 . . . | E4 . . . C#4*20 . E4*28 . | E4 . . . C#4*20 . . . | E4 . . F4*28 F4 . F3 F3=906`],
  ]),
};
