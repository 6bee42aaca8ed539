/*
 * Turns a list of names into the vocals of a dance song. Rows of names become sung lines through
 * said(), the vocals are filed under the same names as the sections they belong to, and form puts
 * the sections in order. Sections such as walk and back have no vocals. The last row never goes
 * through said(): stuck writes it out by hand, with an unfinished "и" behind it.
 */
import type { Score } from '#lib/music/score.ts';

/** Forty people, a beat for each. One of them is missing, and he is painting the hall. */
export const names = [
  'Саша Маша Паша Даша',
  'Витя Митя Катя Надя',
  'Коля Оля Поля Толя',
  'Веня Женя Сеня Ксеня',
  'Люба Люда Лёша Гоша',
  'Рита Зина Нина Инна',
  'Вова Лёва Слава Клава',
  'Боря Жора Лара Тома',
  'Аня Таня Ваня Саня',
  'Петя Федя Алла',
] as const;

/**
 * Eight notes for the eight syllables of a row, such as Саша Маша Паша Даша.
 */
const low = 'C C E C D C G, G,';
const high = 'E E G E F E D D';
const groove = {
  chords: 'Am Am',
  kick: 'X...X...X...X..x',
  clap: '....X.......X...',
  hat: 'x.o.x.o.x.o.x.o.',
  openHat: '..x...x...x...x.',
  bass: 'r..r.r..o..r.ra.',
  guitar: '....x..x....x.x.',
};
/**
 * Takes the rows from `from` up to, but not including, `to`, and starts the tunes again when they
 * run out: said(2, 6, [low, high]) gives rows 2 to 5 low, high, low, high. Melody and words get
 * one part for each row, so their separators stay in step. tunes must not be empty.
 */
const said = (from: number, to: number, tunes: readonly string[]) => [
  {
    singer: 'bommer',
    melody: names
      .slice(from, to)
      .map((_, at) => tunes[at % tunes.length]!)
      .join(' | '),
    words: names.slice(from, to).join(' / '),
  },
];

/**
 * Where a section spreads groove, its own keys come after the spread, so that they win.
 */
export const score: Score = {
  offset: 0,
  duration: 45,
  singers: { bommer: { size: 0.98, shift: -12, fall: -1.2, vibrato: 0, breath: 0.08, growl: 0.06, level: 1.1 } },
  vocals: {
    first: said(0, 2, [low, high]),
    hello: [{ singer: 'bommer', melody: 'e c z6', words: 'Привет!' }],
    second: said(2, 6, [low, high]),
    third: said(6, 9, [low, high, 'G G B G A G E E']),
    stuck: [{ singer: 'bommer', melody: 'C C E C D C D z', words: 'Петя Федя Алла и' }],
    refrain: [
      {
        singer: 'bommer',
        melody: 'e d e2 c B c2 | d d c B c A A2 | e d e2 c B c2 | d d c B A B A2',
        words: 'Всем привет, всем привет / Никого я не забыл / Всем привет, всем привет / Всех по списку полюбил',
      },
    ],
  },
  song: {
    title: 'Сорок приветов',
    bpm: 120,
    level: 0.85,
    sections: {
      walk: { ...groove, level: '0.5>1' },
      first: groove,
      hello: { ...groove, chords: 'E7', brass: 'X...X...........' },
      second: { ...groove, chords: 'Am Am Dm E7', strings: 'x---------------' },
      turn: { ...groove, chords: 'F,E7', brass: 'x.x.x.x.X...X...', tom: '........x.x.xxxx' },
      third: { ...groove, chords: 'Am Dm E7', strings: 'x---------------' },
      // Everybody waits for the last name.
      stuck: {
        chords: 'Am',
        kick: 'X...X...X.......',
        clap: '....X...........',
        bass: 'r..r.r..o.......',
        rim: '..............x.',
      },
      refrain: {
        ...groove,
        chords: 'Am F Dm E7',
        crash: `X${'.'.repeat(63)}`,
        brass: '..x...x...x.x...',
        strings: 'x---------------',
        guitar: '..x.x..x..x.x.x.',
      },
      back: { ...groove, chords: 'Am F Dm E7', rhodes: '..x...x...x...x.', clap: '....X.......X.X.' },
      end: { chords: 'Am Am', softKick: 'X...X...X.......', bass: 'r..r.r..r-------', rhodes: 'x-------x-------' },
    },
    form: 'walk first hello second turn third stuck refrain back end',
  },
};
