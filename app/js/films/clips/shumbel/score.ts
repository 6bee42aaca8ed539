/*
 * Holds the whole song as data: singers, words with melodies, instruments, and the order of the
 * sections. Two helpers turn lines of text into vocal parts, one for the quiet verses and one for
 * the loud ones. The vocals and the sections are joined by name, and form lists those names in
 * playing order, so a renamed section has to change in all three places. Bars of melody and chords
 * have to agree within a section. The form adds up to 72 bars, about 123.4 seconds at 140 beats a
 * minute, which fits into the duration of 126.
 */
import type { Score, VocalPart } from '#lib/music/score.ts';

/** Quiet lines go in quarters over two bars each. */
const told = [
  'E2 E2 G2 G2 | A2 G2 E2 C2',
  'D2 D2 F2 F2 | E2 D2 G,4',
  'E2 E2 G2 G2 | c2 A2 G2 E2',
  'F2 E2 D2 B,2 | C2 D2 C4',
];
/**
 * Takes as many melody lines as there are lines of text, so the moral with its two lines gets four
 * bars, matching its four chords. There are four melody lines to draw from. They hold 8, 7, 8 and
 * 7 notes, one per syllable, and new words have to keep that count.
 */
const tale = (...lines: string[]): VocalPart[] => [
  { singer: 'rassk', melody: told.slice(0, lines.length).join(' | '), words: lines.join(' / ') },
];

const cry = 'E2 E2 G4';
/** Two cries and a line, twice over. */
const roar = (lines: readonly string[]): VocalPart[] => [
  {
    singer: 'rassk',
    melody: `${cry} | ${cry} | E E G E E D E2 | z8 | ${cry} | ${cry} | E E G E D D C2 | z8`,
    words: lines.join(' / '),
  },
  {
    singer: 'all',
    melody: `z8 | E,2 E,2 G,4 | z8 | E,4 E,4 | z8 | E,2 E,2 G,4 | z8 | E,4 E,4`,
    words: `${lines[1]} / Эй! Эй! / ${lines[4]} / Эй! Эй!`,
  },
];

/**
 * Sixteen characters make one bar, so a character is a sixteenth note. Spread into the quiet
 * sections, which add their own chords and extras.
 */
const box = {
  musicBox: '1...3...5...3...',
  pizzicato: 'r.......f.......',
  triangle: '............x...',
};
/**
 * The crash is padded to 64 steps, four bars, so it strikes on bars 1 and 5 of an eight-bar
 * section instead of on every bar. Sections that spread this put their own chords after it, since
 * the later key wins.
 */
const loud = {
  chords: 'E5 E5 G5 A5 E5 E5 C5 D5',
  kick: 'X.x.X.x.X.x.X.xx',
  snare: '....X.......X...',
  crash: 'X'.padEnd(64, '.'),
  openHat: 'x...x...x...x...',
  riff: 'x.xxx.x.x.xxx.xx',
  deepRiff: 'r.rrr.r.r.rrr.rr',
  synthBass: 'r.rrr.r.r.rrr.ro',
};
/**
 * One chord per bar, eight bars for four lines of two bars.
 */
const taleChords = 'C G Am F C G F C';

/** "The cockroach and the worm": a tale that cannot stay quiet. */
export const score: Score = {
  offset: 0.2,
  duration: 126,
  singers: {
    rassk: { size: 0.97, shift: -12, vibrato: 0.25, breath: 0.1, growl: 0.12, level: 1.15 },
    worm: { size: 1.5, vibrato: 0.5, breath: 0.05, level: 0.9, pan: 0.2 },
    roach: { size: 1.32, shift: -3, vibrato: 0.2, breath: 0.12, level: 0.9, pan: -0.2 },
    all: { size: 0.95, growl: 0.6, breath: 0.2, vibrato: 0, level: 0.95 },
  },
  vocals: {
    tale1: tale('Жили-были на окошке', 'Таракан и с ним червяк', 'Таракан носил сапожки', 'А червяк носил рюкзак'),
    loud1: roar(['Таракан!', 'И червяк!', 'Кто сказал, что так нельзя?', 'Таракан!', 'И червяк!', 'Самые мои друзья!']),
    tale2: tale(
      'Утром мыли уши в ванне',
      'Мыли лапки, мыли хвост',
      'А червяк в одном стакане',
      'Чистил зубы в полный рост',
    ),
    loud2: roar(['Не сливай!', 'Погоди!', 'Там червяк внутри сидит', 'Не сливай!', 'Погоди!', 'Унесло! И всё гудит']),
    tale3: tale(
      'Он проплыл под всей страною',
      'Видел трубы, видел мрак',
      'И вернулся к нам весною',
      'Накрахмаленный червяк',
    ),
    loud3: roar(['Таракан!', 'И червяк!', 'Кто сказал, что так нельзя?', 'Таракан!', 'И червяк!', 'Самые мои друзья!']),
    moral: tale('В чём мораль у этой сказки?', 'Сам не знаю. Но ори:'),
    last: [
      {
        singer: 'rassk',
        melody: `${cry} | ${cry} | E E G E E D E2 | z8 | ${cry} | ${cry} | E E G E D D C2 | z8 | E2 E2 G2 E2 | E2 E2 A2 E2 | E2 G2 A2 G2 | E2 D2 E4`,
        words:
          'Таракан! / И червяк! / Кто сказал, что так нельзя? / Таракан! / И червяк! / Самые мои друзья! / Мойте руки! / Мойте руки! / Будьте счастливы, друзья!',
      },
      {
        singer: 'worm',
        melody: 'z8 | z8 | z8 | z4 e2 g2 | z8 | z8 | z8 | z4 e2 g2 | z8 | z8 | z8 | z8',
        words: 'Ля-ля / Ля-ля',
      },
      {
        singer: 'roach',
        melody: 'z8 | z8 | z8 | c2 c2 z4 | z8 | z8 | z8 | c2 c2 z4 | z8 | z8 | z8 | z8',
        words: 'Ха-ха / Ха-ха',
      },
    ],
    end: [{ singer: 'rassk', melody: 'E2 E2 G2 G2 | E2 D2 C4 | z8 | z8', words: 'Тут и сказочке конец' }],
  },
  song: {
    title: 'Таракан и червяк',
    bpm: 140,
    level: 0.72,
    players: {
      riff: {
        like: 'guitar',
        unison: 16,
        cutoff: 3400,
        sweep: 0.3,
        decay: 3,
        sustain: 0.8,
        release: 0.04,
        level: 0.13,
        pan: -0.45,
        echo: 0.04,
      },
      deepRiff: {
        like: 'guitar',
        octave: -1,
        unison: 24,
        cutoff: 2600,
        sweep: 0.2,
        decay: 3,
        sustain: 0.85,
        release: 0.04,
        level: 0.21,
        pan: 0.45,
        echo: 0.04,
      },
      tune: { like: 'accordion', level: 0.12 },
    },
    sections: {
      open: { chords: 'C G F C', ...box, bells: '5.......3.......' },
      tale1: { chords: taleChords, ...box, brush: '....x.......x...' },
      loud1: loud,
      tale2: {
        chords: taleChords,
        ...box,
        tune: "z4 e2 g2 | z8 | z4 a2 g2 | z8 | z4 e2 g2 | z8 | z4 a2 b2 | c'4 z4",
        brush: '....x.......x.x.',
      },
      loud2: { ...loud, chords: 'E5 E5 F5 E5 E5 E5 F5 G5', tom: '..............xx' },
      tale3: { chords: 'Am F G C Am F G C', ...box, pad: 'x---------------', harp: '1...3...5...7...' },
      loud3: loud,
      moral: { chords: 'C G F G', ...box },
      last: {
        ...loud,
        chords: 'E5 E5 G5 A5 E5 E5 C5 D5 E5 G5 A5 E5',
        lead: "z8 | z8 | z8 | z8 | z8 | z8 | z8 | z8 | e2 g2 a2 g2 | e2 g2 b2 a2 | e'2 d'2 b2 a2 | g2 a2 e4",
      },
      end: { chords: 'C G F C', ...box },
    },
    form: 'open tale1 loud1 tale2 loud2 tale3 loud3 moral last end',
  },
};
