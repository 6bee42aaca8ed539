/*
 * Holds the song as data: what is sung, what the instruments play and in which order the sections
 * come. Verse and refrain are written once and spread into the sections that vary them. The vocals
 * use the same section names as the song, and the form string sets the sections in order. The
 * lengths have to agree: 44 bars of four beats at 96 a minute give 110 seconds, which is the
 * duration stated in the score.
 */
import type { Score } from '#lib/music/score.ts';

/**
 * "She is high": forty-four bars about a note that waits at the end of the refrain. Whoever listens to the words only takes
 * it for a love song.
 */
const verse = {
  chords: 'C Am F G C Am F G',
  softKick: 'x.......x.....x.',
  rim: '....x.......x...',
  shaker: 'x.o.x.o.x.o.x.o.',
  bass: 'r-----o-f-----a-',
  nylon: '1.3.4.3.5.3.4.3.',
};
/**
 * Eight chords, one to a bar, with patterns of 16 steps to the bar. The crash is written out for
 * all 128 steps, so it sounds once at the start of the refrain and not in every bar.
 */
const refrain = {
  chords: 'F G C Am F G Am G',
  kick: 'X.....x.X.......',
  snare: '....X.......X...',
  hat: 'x.o.x.o.x.o.x.o.',
  crash: `X${'.'.repeat(127)}`,
  bass: 'r--r..o-r--r..a-',
  piano: 'x---..x-x---....',
  strings: 'x---------------',
};
/**
 * Eight bars for both verses, the second four the same as the first. Notes and syllables must
 * match: the first two bars have 8 and 7 notes, for the 8 and 7 syllables of the first two lines
 * of words.
 */
const verseTune =
  'E E G G A G E D | C E A, C E D C2 | F F A A c A F E | D G B, D G F D2 | ' +
  'E E G G A G E D | C E A, C E D C2 | F F A A c A F E | D G B, D G F D2';
/**
 * Seven bars that end on an open bar line, because each refrain adds its own eighth. The first
 * sings that bar to its end; the second has two notes and a rest of six, where the words break off
 * in the middle.
 */
const refrainTune =
  'c/ c/ f2 e c/ d/ c3 | B/ B/ e2 d B/ c/ B3 | c c e e d c G2 | A A c c B A c2 | ' +
  'c/ c/ f2 e c/ d/ c3 | B/ B/ g2 f d/ c/ d3 | A B c d e f g2 |';

/**
 * In a section that spreads verse or refrain, the keys after the spread win: the note takes the
 * refrain but puts four chords in place of eight.
 */
export const score: Score = {
  offset: 0,
  duration: 110,
  singers: { plunty: { size: 1.02, shift: -12, vibrato: 0.25, breath: 0.12, level: 1.05 } },
  vocals: {
    verse1: [
      {
        singer: 'plunty',
        melody: verseTune,
        words:
          'Ты живёшь в конце припева / выше труб и проводов / Я дышал направо, влево / я к тебе почти готов / ' +
          'Шарф на горло, мёд на блюдце / форточка закрыта в срок / Мне б до верха дотянуться / и не рухнуть в потолок',
      },
    ],
    refrain1: [
      {
        singer: 'plunty',
        melody: `${refrainTune} G, G, G, G, A, A, G,2`,
        words:
          'Высоко ты, высоко / Мне к тебе так нелегко / Ждёт подъезд и ждёт диван / Я всё выше, как туман / ' +
          'Высоко ты, высоко / Там, где дышится легко / Я сейчас тебя возьму / в следующий раз возьму',
      },
    ],
    verse2: [
      {
        singer: 'plunty',
        melody: verseTune,
        words:
          'Говорят, тебя видали / в опере, в конце зимы / Там такие люди брали / не такие, как вот мы / ' +
          'У меня диван и штора / под ногами шнур лежит / Я возьму тебя, и скоро / весь подъезд наш задрожит',
      },
    ],
    refrain2: [
      {
        singer: 'plunty',
        melody: `${refrainTune} G, G, z6`,
        words:
          'Высоко ты, высоко / Мне к тебе так нелегко / Ждёт подъезд и ждёт диван / Я всё выше, как туман / ' +
          'Высоко ты, высоко / Там, где дышится легко / Я сейчас тебя возьму / в следу',
      },
    ],
    // From a yelp up to where she lives.
    note: [{ singer: 'plunty', melody: "e/ g/ b/ ^c'/ d'6 | d'8 | d'8 | d'8", words: 'А _ _ _ _ _ _ _' }],
  },
  song: {
    title: 'Высоко ты',
    bpm: 96,
    level: 0.8,
    sections: {
      intro: {
        chords: 'C G',
        nylon: '1.3.4.3.5.3.4.3.',
        rim: `${'.'.repeat(16)}x...x...x...x...`,
        bass: 'r---------------',
      },
      verse1: verse,
      refrain1: refrain,
      gap: { chords: 'C G', softKick: 'x.......x.......', nylon: '1.3.4.3.5.3.4.3.', bass: 'r-------r-------' },
      verse2: { ...verse, accordion: 'x-------x-------', hat: '..x...x...x...x.' },
      refrain2: { ...refrain, brass: '....x.......x.x.' },
      stop: { chords: 'G G', snare: 'oooooooooooooooooooooooooooooooo', level: '0.15>0.9' },
      note: {
        ...refrain,
        chords: 'G Em C D',
        crash: 'X...............',
        brass: 'x---x---x---x---',
        choir: 'x---------------',
        tom: '..............xx',
      },
      end: { chords: 'G G', piano: 'x-------........................', bass: 'r-------........................' },
    },
    form: 'intro verse1 refrain1 gap verse2 refrain2 stop note end',
  },
};
