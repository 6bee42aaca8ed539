/*
 * Holds the song as data: short note and rhythm strings are combined into sections, and `form`
 * gives the order in which they are played. Vocals are joined to sections by name, so a key under
 * `vocals` must match one under `sections`; `riff`, `solo` and `fall` have none. Melodies are in
 * ABC-style notation with eight units to a bar, and rhythms have sixteen signs to a bar. The form
 * adds up to 79 bars, which at 85 beats a minute and four beats a bar last about 223 seconds, a
 * little less than `duration`. Changing a section's length or the tempo therefore means changing
 * `duration` too.
 */
import type { Score, VocalPart } from '#lib/music/score.ts';

/** Lines of a bar each, sung by turns to the same notes. */
function byTurns(lines: readonly (readonly [singer: string, words: string])[], tunes: readonly string[]): VocalPart[] {
  // A `Set` keeps the order of first appearance, so the parts come out in the order in which the
  // singers enter.
  const singers = [...new Set(lines.map(([singer]) => singer))];
  // Each singer gets a full-length melody with the rest `z8` in bars that belong to someone else,
  // which keeps the parts in step. The tune is picked by the bar's number and not by how often the
  // singer has sung. With two lines, one for teo and one for ruvo, teo gets the first tune and
  // then a rest, and ruvo a rest and then the second tune. Words hold just the singer's own lines,
  // since rests take none.
  return singers.map((singer) => ({
    singer,
    melody: lines.map(([who], bar) => (who === singer ? tunes[bar % tunes.length]! : 'z8')).join(' | '),
    words: lines
      .filter(([who]) => who === singer)
      .map(([, words]) => words)
      .join(' / '),
  }));
}

/**
 * Four tunes of one bar, so an eight-line verse goes through them twice. Each has seven notes and
 * adds up to eight units, the last note counting two. A line set to them needs seven syllables,
 * one for each note.
 */
const rap = ['A, A, C A, A, G, A,2', 'A, C A, A, G, A, C2', 'C C D C A, C A,2', 'A, A, C D C A, G,2'];
/**
 * Kick and snare are two bars long and the hat is one, so the drums vary from one bar to the next
 * while the hat stays the same.
 */
const groove = {
  kick: 'X.....x...x.....X..x..x...x.....',
  snare: '....X.......X..o....X..o....X...',
  hat: 'x.o.x.oox.o.x.oo',
};
/**
 * Fills the rest of the section with silence so that the sign sounds at its start alone:
 * `once('X', 8)` is one hit and 127 dots. `bars` must equal the section's number of chords, one
 * chord being one bar.
 */
const once = (sign: string, bars: number) => sign.padEnd(bars * 16, '.');

/**
 * Eight chords for eight bars, the number of lines that each verse hands to `byTurns`.
 */
const verseChords = 'Am Am F E7 Am Am Dm E7';
const chorusChords = 'Am F C G Am F Dm E7';
/**
 * The base for `riff` and the three verses, which spread it and then add or replace parts. `riff`
 * replaces the chords with a single one and so lasts one bar. A change here is heard in all four.
 */
const verse = {
  chords: verseChords,
  ...groove,
  bass: 'r--r..o-..r-f.a.',
  rhodes: 'x-----..x---....',
  pizzicato: '....1.3...5.3...',
};
/**
 * Also the base for `solo` and `outro`. The crash is written for eight bars, which is why the
 * four-bar `solo` has to replace it along with the chords.
 */
const chorus = {
  chords: chorusChords,
  ...groove,
  openHat: '..............x.',
  crash: once('X', 8),
  bass: 'r-r-..o-r-r-f-a-',
  strings: 'x---------------',
  stab: '......x.....x.x.',
  arp: '1.3.2.4.3.5.4.3.',
};
/**
 * Eight bars parted by `|`, each adding up to eight units, to match the eight chords of the
 * chorus.
 */
const hook =
  'A c e2 d c e2 | c c c d e d c2 | G c e2 d e g2 | d d d e d c B2 | A c e2 d c e2 | f f e d c d e2 | d e f f e d a2 | e f e d c B e2';
/**
 * One phrase for each bar of `hook`, parted by `/`, with a syllable for each note: the first bar
 * has six notes and its phrase six syllables. Changing either string means counting the other
 * again.
 */
const hookWords =
  'Выше крыш, выше крыш / мы летим, а город спит / Выше крыш, ты услышь / как антенна нам гудит / ' +
  'Выше крыш, выше крыш / нас не видит ни один / Выше крыш, где ты стоишь / там луна, как апельсин';
/**
 * Sings along in bars 1, 3 and 5, an octave below `hook` and in the same rhythm, and rests in the
 * other five. The rests are written out so that it lasts as long as `hook`.
 */
const everybody = 'A, C E2 D C E2 | z8 | G, C E2 D E G2 | z8 | A, C E2 D C E2 | z8 | z8 | z8';
/**
 * Three phrases for the three sung bars. Rests have no entry here, so the third phrase falls in
 * bar 5.
 */
const sungByAll = 'Выше крыш, выше крыш / Выше крыш, ты услышь / Выше крыш, выше крыш';
/**
 * Used for the section `chorus`, which the form plays three times, with the same words each time.
 * The lead and the group sound together, and the group's lower level in `singers` keeps it behind.
 */
const chorusVocals: VocalPart[] = [
  { singer: 'miro', melody: hook, words: hookWords },
  { singer: 'all', melody: everybody, words: sungByAll },
];

/** "Higher than roofs": seventy-nine bars from the clapper to the clapper. */
export const score: Score = {
  offset: 0.105,
  duration: 224.05,
  singers: {
    teo: { fall: -2.2, vibrato: 0, breath: 0.08, pan: -0.1, level: 1.05 },
    ruvo: { size: 0.94, shift: -4, fall: -1.6, vibrato: 0, breath: 0.1, pan: 0.15, level: 1.05 },
    miro: { size: 1.18, vibrato: 0.4, breath: 0.12, level: 0.95 },
    all: { size: 1, vibrato: 0.2, breath: 0.1, level: 0.6 },
  },
  vocals: {
    set: [
      { singer: 'ruvo', melody: 'z8 | z4 C2 A,2 | z8', words: 'Дубль семь!' },
      { singer: 'teo', melody: 'z8 | z8 | z2 C C A,2 C C', words: 'Камера! Мотор!' },
    ],
    verse1: byTurns(
      [
        ['teo', 'Мы идём по крышам вниз'],
        ['teo', 'Камера снимает нас'],
        ['ruvo', 'Тихо, Лев, не оступись'],
        ['ruvo', 'Шахта ждёт тебя как раз'],
        ['teo', 'Робот встал, как истукан'],
        ['teo', 'Фары светят нам в окно'],
        ['ruvo', 'Бо заводит свой рыдван'],
        ['ruvo', 'Мы уедем всё равно'],
      ],
      rap,
    ),
    chorus: chorusVocals,
    verse2: byTurns(
      [
        ['ruvo', 'Робот вышел на проспект'],
        ['ruvo', 'У него железный взгляд'],
        ['teo', 'У него приказов нет'],
        ['teo', 'Кроме как догнать ребят'],
        ['ruvo', 'Руво сел на мотоцикл'],
        ['ruvo', 'Тео держит объектив'],
        ['teo', 'Мы снимаем этот цирк'],
        ['teo', 'Потому что он красив'],
      ],
      rap,
    ),
    verse3: byTurns(
      [
        ['teo', 'Лев построил дельтаплан'],
        ['teo', 'Из палатки и гвоздей'],
        ['ruvo', 'Ниже нас плывёт туман'],
        ['ruvo', 'Выше нас не ждут гостей'],
        ['teo', 'Ветер рвёт за клином клин'],
        ['ruvo', 'Гвоздь летит, за ним второй'],
        ['teo', 'Мы снимаем фильм один'],
        ['ruvo', 'Кадр последний — под водой'],
      ],
      rap,
    ),
    deep: [
      {
        singer: 'miro',
        melody: 'A3 B c4 e4 | d2 c2 z4 | A3 B c2 d2 | e6 z2 | A3 B c4 e4 | f2 e2 z4 | e3 d c2 B2 | A6 z2',
        words: 'Тихо на дне, тихо / лампочка горит / Старый телевизор / нас ещё хранит',
      },
    ],
    climb: [
      {
        singer: 'all',
        melody: 'A, A, C C E4 | E E D C D E E2 | A, A, C C E4 | E E D C D E ^G2',
        words: 'Руку! Руку! Вверх! / Пузыри, а мы быстрей / Ногу! Ногу! Вверх! / К небу, к небу, из дверей!',
      },
    ],
    outro: [
      {
        singer: 'miro',
        melody: 'A c e2 d c e2 | z8 | G c e2 d e g2 | z8 | a2 g e4 z | z8 | a2 g e4 z | z8',
        words: 'Выше крыш, выше крыш / Выше крыш, ты услышь / Выше крыш / Выше крыш',
      },
      {
        singer: 'all',
        melody: 'z8 | A, C E2 z4 | z8 | G, C E2 z4 | z8 | A, C E2 z4 | z8 | A, C E2 z4',
        words: 'Выше крыш / Выше крыш / Выше крыш / Выше крыш',
      },
    ],
    end: [{ singer: 'teo', melody: 'C2 z C A,2 z2', words: 'Стоп! Снято!' }],
  },
  song: {
    title: 'Выше крыш',
    bpm: 85,
    swing16: 0.18,
    level: 0.78,
    players: {
      solo: { like: 'guitar', level: 0.24, octave: 0, echo: 0.4 },
      low: { like: 'synthBass', level: 0.22 },
    },
    sections: {
      set: {
        chords: 'Am Am E7',
        shaker: 'x.o.x.oox.o.x.oo',
        rim: `${'.'.repeat(16)}x...x...x...x...x...x...x.x.xxxx`,
        rhodes: `${'.'.repeat(32)}x---------------`,
      },
      riff: { ...verse, chords: 'Am' },
      verse1: verse,
      chorus,
      verse2: { ...verse, low: '..r...r...r...r.', vibes: '5...4...3...4...' },
      solo: {
        ...chorus,
        chords: 'Am F Dm E7',
        crash: once('X', 4),
        solo: "a3 g e4 | f/g/ a c'4 a2 | d'3 c' a/g/ f d2 | e2 ^g2 b4",
      },
      verse3: { ...verse, strings: 'x---------------', harp: '1.2.3.4.5.4.3.2.' },
      fall: {
        chords: 'F E7',
        strings: 'x---------------',
        tom: 'x...x...x.x.x.x.x.x.xxxxxxxxxxxx',
        bass: 'r---------------',
      },
      deep: {
        chords: 'Am Am F F Dm Dm E7 E7',
        pad: 'x---------------',
        choir: 'x---------------',
        harp: '1...3...5...4...',
        musicBox: '....5.......7...',
        bass: 'r---------------',
        softKick: 'x.........x.....',
      },
      climb: {
        chords: 'Am F C E7',
        kick: 'X...X...X...X...',
        snare: `${'o...o...o...o...'.repeat(2)}o.o.o.o.o.o.o.o.xxxxxxxxXXXXXXXX`,
        bass: 'r.r.r.r.r.r.r.r.',
        strings: 'x---------------',
        tom: 'x..x..x.x..x..x.',
      },
      outro: { ...chorus, bells: '5...4...3...1...' },
      end: {
        chords: 'Am',
        crash: 'X...............',
        kick: 'X...............',
        rhodes: 'x---------------',
        bass: 'r---------------',
      },
    },
    form: 'set riff verse1 chorus verse2 chorus solo verse3 fall deep climb chorus outro end',
  },
};
