/*
 * Builds the number from one list of parts: their notes, chords and band patterns go into `theme`,
 * while their words become the timed captions and the vocals. Time is counted in steps, sixteen to
 * a bar, and `STEP` turns steps into seconds. `lyricAt` answers from a table made once at load;
 * `score` takes the lead melody of the sung parts away from the band and gives it to the singers.
 * The cuts in show.ts keep bar counts of their own, which add up to the same 80 bars, so a part
 * that changes its length needs its cuts changed too.
 */
import type { Score } from '#lib/music/score.ts';
import { bandSong, type Part, songOf, type Theme } from '../../kit/sound/score.ts';

/**
 * Two minutes and a half about a room that does not exist. Mouths, lines, cuts and the recording are all read from this
 * one score.
 */
interface SungPart extends Part {
  /** Who sings here, and his lines; each takes as many bars as the others. */
  singer?: string;
  lines?: readonly string[];
  /** The same as it sounds: nobody understands an "о" that is sung where none is heard. */
  sung?: readonly string[];
}

/** Lengths of the syllables of a line, in steps; a rest fills its bars. */
const rhythms: Readonly<Record<number, readonly number[]>> = {
  /** Two bars of a verse. */
  8: [3, 1, 4, 4, 4, 4, 4, 6, -2],
  7: [3, 1, 4, 4, 4, 4, 8, -4],
  /** One bar of the refrain, with seven and with five syllables. */
  17: [2, 2, 2, 2, 3, 1, 4],
  15: [2, 2, 2, 2, 6, -2],
};

/**
 * Deals the notes out to the lengths of a rhythm, one after the other. There must be as many names
 * as lengths above zero: one too few writes `undefined` into the score, one too many is dropped
 * without a word.
 */
const line = (rhythm: number, notes: string): string => {
  const names = notes.split(' ');
  // A negative length is a rest and uses up no name. Rhythm 15 with 'D5 D5 F5 E5 D5' gives 'D5:2
  // D5:2 F5:2 E5:2 D5:6 r:2', which is 16 steps.
  return rhythms[rhythm]!.map((length) => (length < 0 ? `r:${-length}` : `${names.shift()}:${length}`)).join(' ');
};
const melody = (...parts: readonly (readonly [number, string])[]): string =>
  parts.map((part) => line(...part)).join(' | ');

/**
 * Eight lines of 32 steps make the 16 bars of a verse. Rhythms 8 and 7 differ only in how they
 * end, 6 and a rest of 2 or 8 and a rest of 4, so both fill two bars.
 */
const verse = melody(
  [8, 'A4 A4 C5 B4 A4 E5 D5 C5'],
  [7, 'B4 B4 E5 D5 B4 G#4 A4'],
  [8, 'A4 A4 C5 E5 G5 F5 E5 C#5'],
  [7, 'D5 D5 F5 E5 D5 A4 D5'],
  [8, 'F5 F5 F5 E5 D5 F5 E5 D5'],
  [7, 'E5 E5 E5 D5 C5 B4 A4'],
  [8, 'G#4 B4 D5 C5 B4 E5 D5 B4'],
  [7, 'C5 B4 A4 G#4 A4 B4 A4'],
);
/** The brass has its word where the singer breathes. */
const verseHorn = ['E5 A5', 'B4 E5', 'G5 A5', 'A5 F5', 'F5 A5', 'E5 C5', 'G#5 B5', 'A5 A5']
  .map((notes) => `r:28 ${notes.replace(' ', ':2 ')}:2`)
  .join(' | ');
/**
 * These lengths add up to 256 steps, the same 16 bars as the melody and the horn; a change in one
 * has to be made up for in the others.
 */
const verseChords = 'Am:32 E7:16 Am:16 Am:16 A7:16 Dm:32 Dm:32 Am:32 E7:32 Am:32';
/**
 * One bar to a line, seven and five syllables by turns, just as `refrainLines` has them. The
 * chords below also fill these 128 steps.
 */
const refrain = melody(
  [17, 'G5 G5 E5 E5 G5 F5 E5'],
  [15, 'D5 D5 F5 E5 D5'],
  [17, 'F5 F5 D5 D5 F5 E5 D5'],
  [15, 'C5 D5 E5 F5 G5'],
  [17, 'A5 A5 F5 F5 A5 G5 F5'],
  [15, 'E5 F5 G5 E5 C5'],
  [17, 'D5 E5 F5 D5 G5 F5 D5'],
  [15, 'B4 C5 D5 B4 C5'],
);
const refrainChords = 'C:16 G7:16 G7:16 C:16 F:16 C:16 G7:16 C:16';
const refrainLines = [
  'Нет военной комнаты!',
  'Не было и нет!',
  'Это просто лампочка!',
  'Красный, в общем, свет!',
  'Это просто вывеска!',
  'Буквы на заказ!',
  'Нет военной комнаты!',
  'Ни одной у нас!',
] as const;

/**
 * Goes line by line with `refrainLines`: the captions show those, the vocals get these.
 */
const refrainSung = [
  'Нет ваеннай комнаты',
  'не была и нет',
  'эта проста лампачка',
  'красный, в общем, свет',
  'эта проста вывеска',
  'буквы на заказ',
  'нет ваеннай комнаты',
  'ни адной у нас',
] as const;

/**
 * One character is one step, so each pattern is a bar of sixteen. Several parts share this object;
 * the last refrain spreads it into a new one to add its crash, which leaves the others as they
 * are.
 */
const loud = {
  kick: 'X...X...X...X...',
  clap: '....X.......X...',
  openHat: '..x...x...x...x.',
  shaker: 'xoxoxoxoxoxoxoxo',
  slapBass: 'r.o.r.o.r.o.f.a.',
  piano: '..x..x..x.x..x..',
  strings: 'x---------------',
};
/**
 * Two bars, written twice for the four of the opening. `dance` has four and is doubled for eight.
 */
const answer = 'E5:2 r:2 E5:2 D5:2 C5:4 A4:4 | r:8 E5:2 D5:2 C5:2 B4:2';
const dance = 'C5:2 E5:2 G5:4 E5:2 C5:2 r:4 | D5:2 F5:2 A5:4 F5:2 D5:2 r:4 | E5:2 G5:2 C6:4 B5:4 G5:4 | A5:4 F5:4 D5:8';

/**
 * The order is the timetable: a part starts where the bars before it end, and its index gives the
 * name of its section, `part0` and so on, by which `score` finds it.
 */
const parts: readonly SungPart[] = [
  { bars: 4, chords: 'Am:32 E7:32', horn: `${answer} | ${answer}`, band: { snare: '....o.......o.oo' } },
  {
    bars: 16,
    lead: verse,
    horn: verseHorn,
    chords: verseChords,
    singer: 'harnic',
    lines: [
      'Я стою у этой двери',
      'восемнадцать лет подряд.',
      'Тут и двери нет, поверьте,',
      'это стены так стоят.',
      'За стеной у нас кладовка:',
      'веник, тряпка и перо.',
      'А ракеты там неловко',
      'ставить прямо на ведро.',
    ],
    sung: [
      'Я стаю у этай двери',
      'васемнадцать лет падряд',
      'тут и двери нет, паверьте',
      'эта стены так стаят',
      'за стеной у нас кладофка',
      'веник, тряпка и перо',
      'а ракеты там нелофка',
      'ставить пряма на ведро',
    ],
  },
  { bars: 8, lead: refrain, chords: refrainChords, singer: 'all', lines: refrainLines, sung: refrainSung, band: loud },
  {
    bars: 16,
    lead: verse,
    horn: verseHorn,
    chords: verseChords,
    singer: 'harnic',
    band: { strings: 'x---------------' },
    lines: [
      'Что за красная табличка?',
      'Натюрморт. Висит давно.',
      'Что за странная привычка',
      'спрашивать опять одно!',
      'Мы за вас не спим ночами,',
      'репетируем шаги.',
      'Нас не видно за очками,',
      'помаши и помоги.',
    ],
    sung: [
      'Што за красная табличка',
      'натюрморт, висит давно',
      'што за странная привычка',
      'спрашивать апять адно',
      'мы за вас не спим начами',
      'репетируем шаги',
      'нас не видна за ачками',
      'памаши и памаги',
    ],
  },
  { bars: 8, lead: refrain, chords: refrainChords, singer: 'all', lines: refrainLines, sung: refrainSung, band: loud },
  {
    bars: 8,
    chords: 'F:32 C:32 Dm:32 E7:32',
    lead: melody(
      [8, 'C5 C5 A4 C5 F5 E5 D5 C5'],
      [7, 'E5 E5 G5 E5 C5 D5 E5'],
      [8, 'F5 F5 D5 F5 A5 G5 F5 D5'],
      [7, 'E5 E5 D5 C5 B4 G#4 B4'],
    ),
    singer: 'tenor',
    lines: ['Тихо плавает в бассейне', 'тот, кого на свете нет.', 'Он агент. Он весь рассеян', 'и согласен на балет.'],
    sung: ['Тиха плавает в бассейне', 'тот, каво на свете нет', 'он агент, он весь рассеян', 'и сагласен на балет'],
    band: {
      kick: 'x.......x.......',
      clap: '',
      slapBass: 'r-------f-------',
      rhodes: 'x--x--x-x--x--x-',
      strings: 'x---------------',
    },
  },
  { bars: 8, chords: 'C:16 Dm:16 C:16 G7:16 C:16 Dm:16 C:16 G7:16', horn: `${dance} | ${dance}`, band: loud },
  {
    bars: 8,
    lead: refrain,
    chords: refrainChords,
    singer: 'all',
    lines: refrainLines,
    sung: refrainSung,
    band: { ...loud, crash: 'x...............' },
  },
  {
    bars: 4,
    chords: 'F:16 G7:16 C:32',
    lead: `r:32 | ${line(15, 'G4 A4 B4 D5 C5')} | r:16`,
    horn: 'A5:4 F5:4 C5:8 | B4:4 D5:4 G5:8 | r:32',
    singer: 'harnic',
    lines: ['Дверь открыта… Ой!'],
    sung: ['Дверь аткрыта. Ой'],
    band: { kick: 'X...X...........', clap: '' },
  },
];

/**
 * A beat has four steps, hence the 15 (60 / 4) in `STEP`. At 128 beats a minute a step lasts about
 * 0.117 seconds and a bar 1.875, so a new tempo moves captions and cuts together.
 */
export const theme: Theme = {
  bpm: 128,
  level: 0.66,
  players: {
    lead: { like: 'brass', level: 0.16 },
    horn: { like: 'brass', level: 0.15 },
    slapBass: { like: 'bass', level: 0.36, cutoff: 1400 },
  },
  band: {
    kick: 'X.......x.......',
    clap: '....x.......x...',
    hat: 'x.o.x.o.x.o.x.oo',
    slapBass: 'r...o...r.o.f.a.',
    piano: '....x..x....x...',
  },
  song: parts,
};

/** The length of one step of the score, and of all of it, in seconds. */
export const STEP = 15 / theme.bpm;
/**
 * The 80 bars are 1280 steps, or 150 seconds.
 */
export const END = songOf(theme).total * STEP;

const singers: Readonly<Record<string, string>> = { harnic: 'Харник', all: 'Харники', tenor: 'Харник в бассейне' };

export interface Lyric {
  from: number;
  to: number;
  singer: string;
  text: string;
}

/** What is sung when, as the log shows it. */
export const lyrics: readonly Lyric[] = (() => {
  let start = 0;
  // Parts without words give no captions but are still walked through, since their bars push back
  // all that follows. The division by no lines does no harm there, as nothing is mapped.
  return parts.flatMap(({ bars, lines: all = [], singer = '' }) => {
    // Keeps the beginning of this part before `start` moves on to the next one.
    const [first, bar] = [start, 16 * STEP];
    start += bars * bar;
    // The last words stand alone in the third bar of their part.
    const [lead, long] = all.length === 1 ? [2, 1] : [0, bars / all.length];
    // The first verse begins after four bars, at 7.5 seconds, and has two bars to a line: its
    // first caption lasts from 7.5 to 11.23, the next starts at 11.25. The last part begins at
    // 142.5, and its only line waits two bars, until 146.25.
    return all.map((text, at) => ({
      from: first + (lead + at * long) * bar,
      to: first + (lead + (at + 1) * long) * bar - 0.02,
      singer: singers[singer] ?? singer,
      text,
    }));
  });
})();

/**
 * The start counts, the end does not. Between two lines, and wherever nobody sings, there is no
 * caption and the result is undefined.
 */
export const lyricAt = (clock: number): Lyric | undefined => lyrics.find(({ from, to }) => clock >= from && clock < to);

/** The same song for those who really sing it. */
export function score(): Score {
  const song = bandSong('Олварис', theme);
  const vocals: Record<string, Score['vocals'][string]> = {};
  for (const [at, { singer, sung }] of parts.entries()) {
    // Parts the lead from the rest of the section, so that the band does not play the tune the
    // singer has.
    const { lead, ...others } = song.sections[`part${at}`]!;
    // The opening and the dance have neither singer nor words; their sections stay whole.
    if (!singer || !sung || !lead) continue;
    song.sections[`part${at}`] = others as (typeof song.sections)[string];
    // Filed under the name of the section it was taken from, with ' / ' between the lines.
    vocals[`part${at}`] = [{ singer, melody: lead, words: sung.join(' / ') }];
  }
  // The keys of `singers` are the names used in `parts`; a new singer there wants his entry here.
  return {
    song,
    offset: 0,
    duration: END,
    vocals,
    singers: {
      harnic: { shift: -12, size: 0.96, vibrato: 0.25 },
      tenor: { shift: -12, size: 1.05, vibrato: 0.5, breath: 0.2 },
      all: { shift: -12, size: 0.98 },
    },
  };
}
