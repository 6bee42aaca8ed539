/**
 * Holds the radio's tunes and stations as plain data for the player in audio.ts. A Tune is a short
 * score: its lead is a string that repeats until the bars are full, while bass and chords give the
 * harmony bar by bar. RADIO_STATIONS refers to tunes by their keys in TUNES, so renaming a key
 * means changing the station lists too.
 */
export interface Tune {
  /** Seconds of a beat. */
  beat: number;
  /**
   * Counted at four beats each, and together with beat this fixes how long the tune lasts.
   */
  bars: number;
  /** Notes above the A of the small octave, with their lengths in beats; a dash is a rest. */
  lead: string;
  /**
   * One root for each bar, in semitones, starting over at the end of the list.
   */
  bass: readonly number[];
  /**
   * Semitones above the root of the same bar: a root of 5 with minor gives 5, 8 and 12.
   */
  chords: readonly (readonly number[])[];
  voice: OscillatorType;
  drum: boolean;
}
const minor = [0, 3, 7] as const;
const major = [0, 4, 7] as const;

/**
 * The lead need not fill the tune: that of kadril has 8 beats against 80 in its 20 bars, and so is
 * heard ten times. The title tune is on no station; music reaches it by name.
 */
export const TUNES: Readonly<Record<string, Tune>> = {
  bazar: {
    beat: 0.34,
    bars: 16,
    voice: 'square',
    drum: true,
    bass: [0, 0, 5, 7],
    chords: [minor, minor, minor, major],
    lead: '0/.5 3/.5 7/1 8/.5 7/.5 5/1 3/.5 5/.5 7/1 5/.5 3/.5 2/1 0/.5 2/.5 3/1 5/1 7/1 11/.5 12/.5 11/.5 8/.5 7/2',
  },
  parohod: {
    beat: 0.52,
    bars: 12,
    voice: 'triangle',
    drum: false,
    bass: [0, 5, 7, 0],
    chords: [major, major, major, major],
    lead: '7/1.5 9/.5 7/1 4/1 5/1.5 7/.5 5/1 2/1 4/1 5/1 7/1 11/1 12/3 -/1',
  },
  kadril: {
    beat: 0.29,
    bars: 20,
    voice: 'sawtooth',
    drum: true,
    bass: [0, 7, 0, 7],
    chords: [major, major, major, major],
    lead: '0/.5 4/.5 7/.5 4/.5 9/.5 7/.5 4/1 2/.5 5/.5 9/.5 5/.5 7/.5 4/.5 0/1',
  },
  step: {
    beat: 0.66,
    bars: 10,
    voice: 'triangle',
    drum: false,
    bass: [0, -4, -2, 0],
    chords: [minor, major, major, minor],
    lead: '0/2 3/1 5/1 7/3 5/.5 3/.5 5/2 2/1 3/1 0/4',
  },
  kosa: {
    beat: 0.44,
    bars: 16,
    voice: 'sawtooth',
    drum: true,
    bass: [0, 3, 5, 0],
    chords: [minor, major, minor, minor],
    lead: '12/.5 12/.5 10/.5 8/.5 7/1 5/1 3/.5 5/.5 7/.5 8/.5 7/2 0/.5 3/.5 7/.5 12/.5 10/1 8/1 7/2',
  },
  smena: {
    beat: 0.4,
    bars: 16,
    voice: 'square',
    drum: true,
    bass: [0, 0, 5, 5],
    chords: [major, major, major, major],
    lead: '0/1 0/.5 4/.5 7/1 7/1 9/.5 7/.5 5/.5 4/.5 2/2 5/1 5/.5 9/.5 12/1 11/1 9/.5 7/.5 5/.5 2/.5 0/2',
  },
  otchet: {
    beat: 0.5,
    bars: 12,
    voice: 'square',
    drum: false,
    bass: [0, 1, 0, -2],
    chords: [
      [0, 7],
      [0, 6],
      [0, 7],
      [0, 5],
    ],
    lead: '0/.25 12/.25 0/.25 7/.25 3/1 0/.25 12/.25 0/.25 8/.25 1/1 12/.5 11/.5 8/.5 7/.5 3/1 -/1',
  },
  kolybel: {
    beat: 0.6,
    bars: 12,
    voice: 'sine',
    drum: false,
    bass: [0, 5, 3, 0],
    chords: [major, major, minor, major],
    lead: '4/1 7/1 12/2 11/1 9/1 7/2 5/1 9/1 7/1.5 5/.5 4/4',
  },
  title: {
    beat: 0.58,
    bars: 24,
    voice: 'triangle',
    drum: false,
    bass: [0, -4, 3, -2, 0, -4, 5, 7],
    chords: [minor, major, major, major, minor, major, minor, major],
    lead: '7/2 5/1 3/1 0/3 3/1 5/2 7/1 8/1 7/4 12/2 10/1 8/1 7/2 5/1 3/1 2/2 3/1 5/1 2/2 -/2',
  },
};

/**
 * Tunes play in the order listed and then start again. The id is what setStation takes, and plan
 * also gets a slower, deeper voice in djLine.
 */
export const RADIO_STATIONS = [
  {
    id: 'privoz',
    name: 'Радио «Привет, базар»',
    desc: 'Цены, сплетни и музыка для примерки обуви. Ведёт Роза Львовна, которая вас уже видела.',
    tunes: ['bazar', 'parohod', 'kadril'],
  },
  {
    id: 'volya',
    name: 'Радио «Воля»',
    desc: 'С острова, из бочки. Ведущий Грицько сначала поёт, потом думает.',
    tunes: ['step', 'kosa'],
  },
  {
    id: 'plan',
    name: 'Радио «План»',
    desc: 'АСУ «Днепр» читает проценты. Торгуется в прямом эфире.',
    tunes: ['smena', 'otchet', 'kolybel'],
  },
] as const;
