/*
 * Composes the song of the clip and its sound effects. Tunes and chords are written as text,
 * arrange turns the parts and their order into a song, and score spreads that song and puts
 * hand-written sections and effects over it. The parts are counted in bars, while the effects and
 * the length are given in seconds, so both sides have to be kept in step by hand. The helper bars
 * repeats a pattern up to a number of bars at 16 steps each and cuts off what is too long.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Section } from '#lib/music/notation.ts';
import type { Score } from '#lib/music/score.ts';

/** Patterns one after the other, each for so many bars. */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts
    .map(([count, pattern]) => pattern.repeat(Math.ceil((count * 16) / pattern.length)).slice(0, count * 16))
    .join('');

/**
 * A number is the length of a note, z is a rest, and the lengths in a bar add up to 8. Small
 * letters lie an octave above capitals, which is what higher relies on: G becomes g, and c becomes
 * c'. Two bars hold eight notes for the eight syllables of a line of words, so a changed note
 * count needs changed words. The same tune also serves the toy and, in the room, the vibes.
 */
const hook =
  'G c2 z G A2 z | E G A G4 z | A G E D2 E D C | D4 z4 | G c2 z G A2 z | E G A G4 z | A G E G2 A c d | c4 z4';
/**
 * One chord for each of the tune's eight bars. The room uses them too, under the same tune.
 */
const hookChords = 'Am7 C Dm7 G Am7 C F C';
/**
 * The same way of writing; the comma in A, puts the note an octave lower. Two bars have ten notes
 * here, one for each syllable of a line such as "Ворота, ворота, ворота… дом?".
 */
const gates =
  'E A2 G E A2 G | E A2 G E3 z | D G2 E D G2 E | D E2 D C3 z | E A2 G E A2 G | A c2 A G3 z | D G2 E D G2 E | D E2 D A,3 z';
/** An octave higher, for bells and whistles. */
const higher = (tune: string) =>
  tune.replace(/([A-G])|([a-g])/g, (_, low: string | undefined, high: string) => low?.toLowerCase() ?? `${high}'`);

/**
 * At 120 beats a minute a bar of four beats lasts 2 seconds, and the song starts at 1. The 88 bars
 * before the crash therefore end at 1 + 176 = 177 seconds, just before the whoosh at 177.1, and
 * the tape stops at 129, where "full" begins after 64 bars. Whoever changes the tempo, the form or
 * the number of chords in a part must move the effects below, and scenes that compare the time
 * with fixed seconds.
 */
const song = arrange({
  title: 'Ещё тарелку',
  style: 'synthPop',
  bpm: 120,
  offset: 1,
  singers: {
    tro: { size: 1.24, vibrato: 0.12, breath: 0.14, level: 1.16 },
    drone: { size: 1.55, shift: 5, vibrato: 0, nose: 0.3, level: 0.8, pan: 0.3 },
    all: { size: 1.36, vibrato: 0.1, breath: 0.12, level: 0.55 },
  },
  players: {
    pluck: { like: 'arp', level: 0.13, echo: 0.35 },
    toy: { like: 'musicBox', level: 0.13, octave: 0 },
    last: { like: 'musicBox', level: 0.34, octave: 0 },
    koto: { like: 'harp', level: 0.3 },
    deep: { like: 'synthBass', level: 0.4, cutoff: 340, sweep: 1.2 },
    siren: { like: 'hoover', level: 0.1 },
  },
  parts: {
    hook: {
      as: 'refrain',
      chords: hookChords,
      singer: 'tro',
      melody: hook,
      words: 'Ещё, ещё, ещё одну — / и я пластинку поверну! / Ещё, ещё, ещё одну — / и мы взлетаем на Луну!',
      plays: { toy: higher(hook), pluck: 'x..x..x...x.x...' },
    },
    power: { as: 'intro', chords: 'Am7 C F G' },
    count: {
      chords: 'Am7 Am7 C C Dm7 Dm7 G G',
      singer: 'tro',
      melody: 'C E G E2 z3 | z8 | D E A G2 z3 | z8 | E G c A2 z3 | z8 | c A G c2 z3 | z8',
      words: 'Раз — тарелка. / Два — тарелка. / Три — тарелка. / И добавка!',
      // An empty bowl is put down on each beat.
      plays: { ding: 'x...x...x...x...', 'bells, answering': '', pad: '', pluck: '1.3.5.3.1.3.5.7.' },
    },
    room: {
      as: 'bridge',
      chords: hookChords,
      level: '0.7>0.85',
      plays: {
        vibes: hook,
        softKick: 'x.......x.x.....',
        rim: '....x.......x...',
        shaker: 'o.x.o.x.o.x.o.xo',
        rhodes: 'x-----..x---....',
        arp: '',
      },
    },
    gates: {
      chords: 'Am7 Am7 F G Am7 Am7 F E7',
      singer: 'tro',
      melody: gates,
      words:
        'Ворота, ворота, ворота… дом? / Нет, снова ворота. А дом потом. / Ворота, ворота, уже бегом, / а дом отступает. Характер, дом!',
      plays: {
        koto: '1.5.3.5.1.5.7.5.',
        arp: '',
        tom: 'x.....x...x.....',
        snare: '....o.......o...',
        'bells, answering': '',
      },
    },
    crack: {
      as: 'bridge',
      chords: 'F F G E7',
      level: '0.6>1.05',
      plays: {
        koto: '1357135713571357',
        tom: bars([2, 'x...x...x...x...'], [1, 'x.x.x.x.x.x.x.x.'], [1, 'xxxxxxxxXXXXXXXX']),
        siren: bars([2, '.'], [2, 'r---------------']),
        pad: 'x---------------',
      },
    },
    tape: {
      chords: 'Am7 C Dm7 G Am7 C Dm7 G',
      singer: 'tro',
      melody: 'E E G E2 z3 | z8 | G G A G2 z3 | z8 | A G E D2 z3 | z8 | E E E D C2 z2 | z8',
      words: 'Я на плёнке. / Ты на плёнке. / Кто снимает? / Дыня снимает.',
      level: '0.75',
      plays: {
        pad: '',
        rhodes: 'x--x--x---x-x---',
        arp: '',
        wow: 'z8 | G2 A2 c2 z2 | z8 | A2 G2 E2 z2 | z8 | c2 A2 G2 z2 | z8 | E2 G2 c2 z2',
      },
    },
    street: {
      as: 'bridge',
      chords: 'Am7 Am7 F F C C G G',
      level: '0.42>0.6',
      vocals: [
        {
          singer: 'tro',
          melody: 'c6 A2 | G8 | A6 G2 | E8 | G6 E2 | D4 E4 | G8 | z8',
          words: 'У _ _ _ _ _ _ _ _ _ _',
          isBehind: true,
        },
      ],
      plays: {
        pad: 'x---------------',
        bells: '1.......5...3...',
        softKick: 'x...............',
        deep: 'r---------------',
        synthBass: '',
        arp: '1.....3.....5...',
      },
    },
    full: {
      as: 'bridge',
      chords: 'Am7 Am7 F E7',
      level: '0.6>0.3',
      singer: 'tro',
      melody: 'z2 E4 z2 | z2 D D C4 | z8 | z2 C C A,4',
      words: 'Всё. / Не могу. / Ни ложки.',
      plays: {
        arp: '',
        softKick: 'x...............',
        synthBass: '',
        deep: 'r---------------',
        pad: 'x---------------',
      },
    },
    more: {
      as: 'bridge',
      chords: 'Dm7 Dm7 G E7',
      level: '0.4>1.05',
      vocals: [
        { singer: 'drone', melody: 'z2 c A G A c2 | z8 | z8 | z8', words: 'А ещё одну?' },
        {
          singer: 'tro',
          melody: 'z8 | D G2 z5 | E A2 z E A2 z | E G E G A c A c',
          words: 'Ещё… / Ещё… ещё… / Ещё, ещё, ещё, ещё!',
        },
      ],
      plays: {
        kick: bars([2, '.'], [1, 'X...X...X...X...'], [1, 'X.X.X.X.XXXXXXXX']),
        snare: bars([2, '.'], [1, 'x...x...x...x...'], [1, 'x.x.x.x.xxxxXXXX']),
        ding: bars([1, '.'], [1, '........x...x...'], [1, 'x...x...x...x...'], [1, 'x.x.x.x.xxxxxxxx']),
        siren: bars([2, '.'], [2, 'r---------------']),
        arp: '1357135713571357',
        softKick: '',
      },
    },
    flight: { like: 'hook' },
    crash: { as: 'ending', chords: 'F G Am7' },
    end: { as: 'ending', chords: 'Am7 C' },
  },
  form: 'power count room hook gates crack hook tape street full more hook flight crash end',
});

/**
 * Taken out so that score can spread them first and name its own after them: in an object the
 * later key wins, so the crash and the end written by hand replace those that came from the parts
 * above, while the other sections stay as they were arranged.
 */
const { sections } = song.song;
/** The tower tips over: one hears it, then each single bowl. */
const crash: Section = {
  chords: 'F G Am7',
  kick: bars([1, 'X...X...X...X...'], [1, 'X.......X.......'], [1, 'X...............']),
  crash: bars([1, 'X.......X.......'], [1, 'X...X...X...X...'], [1, 'X...............']),
  ding: bars([1, 'x.x.x.x.x.x.x.x.'], [1, 'xxxxxxxxxxxxxxxx'], [1, 'x.xx.x..x...x...']),
  pad: 'x---------------',
  siren: 'a4 g4 | f4 e4 | d4 c4',
};

/** "One more bowl", which is also "one more cymbal": ninety-four bars at a bowl a beat. */
export const score: Score = {
  ...song,
  duration: 190.5,
  effects: [
    [0.3, 'powerUp', { level: 0.5 }],
    [72.9, 'poof', { level: 0.5 }],
    [129, 'tapeStop', { level: 0.7 }],
    [177.1, 'whoosh', { level: 0.7 }],
    ...Array.from({ length: 16 }, (_, at): NonNullable<Score['effects']>[number] => [
      178 + at * 0.27 + (at % 3) * 0.07,
      at % 4 === 1 ? 'crash' : 'plate',
      { level: 0.45 - at * 0.015, pan: ((at * 7) % 11) / 5.5 - 1, pitch: 0.85 + ((at * 5) % 7) * 0.08, seed: at + 1 },
    ]),
    [186.9, 'coin', { level: 0.5 }],
  ],
  song: {
    ...song.song,
    sections: {
      ...sections,
      crash,
      end: { chords: 'Am7 C', last: 'G c2 z G A2 z | E G A G4 z' },
      close: { chords: 'C', last: 'z4 c' },
    },
  },
};
