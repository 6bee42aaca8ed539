/*
 * Writes out a disco song and hands it over as a score. `arrange` turns chords, tunes, words and a
 * form into sections; some of these are then replaced by sections written by hand, and sound
 * effects are added at fixed seconds. Two grids run side by side: drum patterns have sixteen
 * characters to a bar, melodies count eight units to a bar, so one melody unit is as long as two
 * pattern steps.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Section } from '#lib/music/notation.ts';
import type { Score } from '#lib/music/score.ts';

/** A pattern for so many bars, one after the other. */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts
    .map(([count, pattern]) => pattern.repeat(Math.ceil((count * 16) / pattern.length)).slice(0, count * 16))
    .join('');
/**
 * Whole bars of silence for melodies, eight units each; `rest(2)` gives `z8 | z8`. It has no bar
 * line at either end, so the caller writes those.
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');

/**
 * The lone E before the first bar line is an upbeat, and each bar up to the seventh ends with the
 * upbeat to the next. The closing `z` leaves that place free.
 */
const hook = 'E | e3 d c3 F | d3 c B3 E | c3 B A3 A | B3 c d3 E | e3 d c3 F | d3 c B3 E | c3 A B3 G | G3 B c3 z';
/**
 * Eight bars like the tune; the comma puts Dm and G together into the seventh.
 */
const hookChords = 'F Em Dm E7 F Em Dm,G C';
/**
 * Thirty-two syllables for the thirty-two notes of `hook`; other words need the same count to fit.
 */
const hookWords =
  'Не спи со мной, не спи со мной — / танцуй со мной, пока темно! / Не спи со мной, не спи со мной — / досмотрим ночку, как кино';

/** Two lines that swing around one note, then the same a step higher. */
const told = 'E | A2 A A2 B c B | A4 z3 A | A2 G F2 E F G | A4 z3 G | B2 B B2 c d c | B4 z3 B | ';
const asks = `${told}c2 B G2 E G A | ^G4 z4`;
/**
 * Differs from `asks` only at the end. There ^G, the third of E7, stays open and pulls back to Am;
 * here the line comes to rest on A, over an A7 that leads into the Dm of `pillow`.
 */
const leadsOn = `${told}c2 B G2 E G B | A4 z4`;
const askChords = 'Am Am Dm Dm G G C E7';
const leadChords = 'Am Am Dm Dm G G C A7';

/** The broom of the neighbour below answers wherever the singer takes breath. */
const broom = `${'.'.repeat(16)}........x.x.x...`;

/**
 * A part with `like` names another one and writes down only what differs. The parts in `form` add
 * up to 95 bars, and `close`, added at the end, is the 96th. At 112.28 beats a minute a bar of
 * four beats lasts about 2.1375 seconds, so 1.59 + 96 × 2.1375 gives about 206.8, the `duration`
 * below. The effects are set in seconds too: the last bar begins near 204.65 and the snore comes
 * at 204.7. A change of tempo, offset or form means working these out again.
 */
const song = arrange({
  title: 'Не спи со мной',
  style: 'disco',
  bpm: 112.28,
  offset: 1.59,
  singers: {
    vorrin: { size: 0.98, shift: -12, vibrato: 0.5, breath: 0.12, level: 1.1 },
    girls: { size: 1.18, vibrato: 0.3, breath: 0.18, level: 0.42, pan: 0.25 },
  },
  players: { riff: { like: 'brass', level: 0.15 }, box: { like: 'musicBox', level: 0.16 } },
  parts: {
    intro: { chords: 'F Em Dm E7' },
    evening: {
      chords: askChords,
      singer: 'vorrin',
      melody: asks,
      words: 'Уже зевает светофор, / трамвай накрылся до утра, / храпит под окнами мотор, / и все решили, что пора',
      plays: { strings: 'x---------------' },
    },
    stance: {
      like: 'evening',
      chords: leadChords,
      melody: leadsOn,
      words: 'А я не знаю, где кровать, / я не умею вальс-бостон. / Зато умею так стоять / и брать рукою микрофон',
    },
    pillow: {
      chords: 'Dm Em F G,E7',
      singer: 'vorrin',
      melody: 'G | A2 A A G A2 A | B2 B B A B2 B | c2 c c B c2 c | d2 d d c B2 z',
      words: 'Подушка подождёт, / будильник подождёт, / рассвет не подождёт — / и ладно, пусть идёт!',
      level: '0.7>1',
      plays: { clap: bars([2, '....x.......x...'], [1, 'x...x...x...x...'], [1, 'x.x.x.x.x.x.xxxx']) },
    },
    refrain: {
      chords: hookChords,
      singer: 'vorrin',
      melody: hook,
      words: hookWords,
      vocals: [
        {
          singer: 'girls',
          melody: 'A8 | G8 | F8 | ^G8 | A8 | G8 | A4 B4 | c6 z2',
          words: 'У _ _ _ У _ _ _ _',
          isBehind: true,
        },
      ],
    },
    barman: {
      like: 'stance',
      words:
        'Наш бармен трёт один стакан / уже четвёртый час подряд. / Он видит в нём меридиан, / а может, просто он женат',
    },
    neighbour: {
      like: 'evening',
      words:
        'Внизу стучат. Какой талант! / Какая доля, чёрт возьми! / Сосед, вы скрытый музыкант: / берите швабру — и к восьми!',
      plays: { knock: broom, 'brass, answering': '' },
    },
    quiet: {
      chords: 'F Em Dm Am F E7',
      singer: 'vorrin',
      melody: 'E | c2 B A2 G F G | E4 z3 E | A2 G F2 E F D | E4 z3 C | A2 G F3 z E | E2 z2 D4',
      words: 'Ну ладно. Только пять минут… / Я не ложусь, я прислонюсь… / Я слышу всё… я всё… я…',
      level: '0.8>0.35',
      plays: { hat: '', slapBass: '', box: '1...3...5...3...', rhodes: 'x---------------' },
    },
    ceiling: { chords: 'E7', as: 'verse' },
    dance: { chords: `${hookChords} ${hookChords}`, as: 'solo' },
    tag: {
      chords: 'F G C C',
      as: 'ending',
      singer: 'vorrin',
      melody: 'E | e3 d c3 G | f6 d2 | e10 z6',
      words: 'Не спи со мной, не спи со мной!',
      vocals: [{ singer: 'girls', melody: 'A8 | B8 | c10 z6', words: 'У _ А', isBehind: true }],
    },
  },
  form: 'intro evening stance pillow refrain barman pillow refrain neighbour quiet ceiling dance refrain tag',
});

/**
 * The sections as arranged, needed here for the chords of `dance` and spread again in `score`.
 * There the handwritten ones come after the spread, because the later key wins; each replaces its
 * namesake whole, so a pattern that is not written out in it is not carried over. In `dance` the
 * patterns have to fill sixteen bars: `riff` has 4 + 4 + 4 + 3 + 1, and the leading strings come
 * in at bars 5 and 13, just when the riff falls silent.
 */
const { sections } = song.song;
/** Four times four bars, one for each dancer; the last one gets everybody. */
const dance: Section = {
  chords: sections.dance!.chords,
  level: '0.95',
  kick: 'X...X...X...X...',
  clap: bars([4, '....X.......X...'], [4, '....X.......X.x.'], [7, '....X.......X...'], [1, 'x...x...x.x.xxxx']),
  openHat: '..x...x...x...x.',
  crash: bars([4, 'X'.padEnd(64, '.')], [4, 'X'.padEnd(64, '.')], [4, 'X'.padEnd(64, '.')], [4, 'X'.padEnd(64, '.')]),
  shaker: bars([8, '.'], [8, 'xoxoxoxoxoxoxoxo']),
  cowbell: bars([4, 'x..x..x.x..x..x.'], [12, '.']),
  conga: bars([8, '.'], [4, 'x.xx.xx.x.xxx.xx'], [4, '..x...xx..x...xx']),
  knock: bars([3, '.'], [1, '........x.x.x...'], [3, '.'], [1, '........x.x.x...'], [7, '.'], [1, '........x.x.x...']),
  slapBass: 'r.o.r.o.r.or..oar.o.r.o.r.o.f.a.',
  wah: bars([4, 'x.xx..x.x.xx.xx.'], [12, 'x..x..x...x..xx.']),
  strings: bars([4, '.'], [12, 'x---------------']),
  housePiano: bars([8, '.'], [8, '..x...x..x....x.']),
  // The first notes of the refrain, cut into blows; then the whole of it.
  riff: `z2 e d c2 z2 | z2 d c B2 z2 | z2 c B A2 z2 | z2 B c d2 e2 | ${rest(4)} | e/e/ z e z c2 z2 | d/d/ z d z B2 z2 | c/c/ z c z A2 z2 | B2 c2 d4 | ${rest(3)} | G2 B2 c2 z2`,
  'strings2, leading': `${rest(4)} | e3 d c3 F | d3 c B3 E | c3 A B3 G | G3 B c4 | ${rest(4)} | e3 d c3 F | d3 c B3 E | c3 A B3 G | G3 B c4`,
};
/** The band stops with the last word; what is left is a musical box. */
const tag: Section = {
  chords: 'F G C C',
  kick: bars([2, 'X...X...X...X...'], [1, 'X'.padEnd(16, '.')], [1, '.']),
  clap: bars([1, '....X.......X...'], [1, '....X...x.x.xxxx'], [2, '.']),
  openHat: bars([2, '..x...x...x...x.'], [2, '.']),
  crash: bars([2, 'X'.padEnd(32, '.')], [2, 'X'.padEnd(32, '.')]),
  slapBass: bars([2, 'r.o.r.o.r.o.f.a.'], [2, `${'r'.padEnd(21, '-')}`.padEnd(32, '.')]),
  strings: bars([1, 'x---------------'], [1, 'x---------------'], [2, 'x'.padEnd(21, '-').padEnd(32, '.')]),
  riff: "a2 z2 f2 z2 | g2 z2 b2 z2 | [gc'e']10",
};

/** "Do not sleep with me": ninety-six bars, and only the last two are quiet. */
export const score: Score = {
  ...song,
  duration: 206.8,
  effects: [
    [0.35, 'switch', { level: 0.8 }],
    [0.5, 'zap', { level: 0.35 }],
    [203.4, 'zap', { level: 0.6 }],
    [204.7, 'snore', { level: 0.55, pan: 0.2 }],
  ],
  song: {
    ...song.song,
    sections: {
      ...sections,
      ceiling: { chords: 'E7', knock: 'X...X...X.X.X...' },
      dance,
      tag,
      close: { chords: 'C', box: 'E2 D2 C4' },
    },
  },
};
