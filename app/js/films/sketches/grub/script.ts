/*
 * Holds the timetable of the film: its length, the moments shared by picture and sound, who says
 * what and when, and the menus with the path of their highlight. Times are seconds from the start.
 * The spoken lines go through dialogue, which gives them their ends, and LINES derives the
 * subtitles from the result. MENUS is written by hand to fit into the pauses between lines, so
 * moving a line means looking at the menu next to it.
 */
import { dialogue, voice } from '#kits/films/speech.ts';
import type { TextPair } from '#shell/texts.ts';

/** A cat has one wish, and a hero has a menu. */
export const duration = 166;

/** Moments on which picture and sound agree. */
export const moments = {
  /** The hero comes to a halt, and everything begins. */
  halts: 5.4,
  /** The fur arrives late, as it did on the machines of that year. */
  bald: [25.1, 25.75],
  rocks: [43.2, 47.4],
  crouches: [72.6, 78.4],
  /** A wheel leaves its cart. */
  wheel: 85.6,
  /** The cat's paw has the cursor. */
  paw: [113.4, 119.2],
  looksDown: 127.6,
  lifts: 136.2,
  /** Somebody has crawled out of his tent to help. */
  stepsBack: 153.2,
  lies: 160.6,
} as const;

/**
 * The keys are the names that the lines below use for their speakers, and cookAt finds the cook's
 * mouth by the same name.
 */
export const cast = {
  cat: voice('man', { key: 49, size: 1.12, breath: 0.16, pace: 0.92, range: 1.25, level: 1.1 }),
  hero: voice('bass', { pace: 1, level: 1.05 }),
  cook: voice('grandfather', { pan: 0.5, pace: 0.95, room: 0.15 }),
};

/** Asterisks open and close what is leaned upon. */
export const speech = dialogue(cast, [
  [
    7.6,
    'cat',
    'Стра́нник! Ты стои́шь на…',
    { read: 'Странник! Ты стоишь *на…*', en: 'Wanderer! You are standing *on…*' },
  ],
  [21.2, 'hero', 'На стра́же обе́да! Я зна́ю.', { en: '…on duty, guarding lunch! I know.' }],
  [25.9, 'cat', 'Не́т. Ни́же.', { read: 'Нет. *Ниже.*', en: 'No. *Lower.*' }],
  [
    28.8,
    'cat',
    'Сде́лай шаг навстре́чу судьбе́.',
    { read: 'Сделай *шаг* навстречу судьбе.', en: 'Take one *step* towards your destiny.' },
  ],
  [42, 'hero', 'Я тут покача́юсь.', { en: 'I’ll just rock on my heels a bit.' }],
  [
    44.6,
    'cat',
    'Мя-а́! Мя́-ягче, стра́нник.',
    { read: 'Мя-а… *мягче*, странник.', en: 'Me-*OW*-tstanding balance, wanderer.' },
  ],
  [49.6, 'cook', 'Слы́шь! Под но́ги глянь!', { en: 'Oi! Look at your feet!' }],
  [52.4, 'hero', 'Без подска́зок!', { way: 'shout', en: 'No hints!' }],
  [
    55.2,
    'cat',
    'На се́вере лежи́т волше́бный меч. Иди́.',
    { read: 'На севере лежит волшебный меч. *Иди.*', en: 'In the north there lies a magic sword. *Go.*' },
  ],
  [70.8, 'hero', 'То́лько прися́ду на доро́жку.', { en: 'Just a little sit-down before the journey.' }],
  [74, 'cat', 'Не на́до сади́ться!', { way: 'excited', en: 'There is no need to sit!' }],
  [
    80.2,
    'cat',
    'Беги́! За тобо́й драко́н!',
    { way: 'excited', read: 'Беги! За тобой *дракон!*', en: 'Run! There is a *dragon* behind you!' },
  ],
  [88.2, 'hero', 'Драко́н? С ме́ста не сойду́!', { en: 'A dragon? I shall not budge!' }],
  [92.8, 'cat', 'Како́й же ты хра́брый…', { way: 'tearful', en: 'How very brave you are…' }],
  [97.4, 'cat', 'Хорошо́. Медле́нно.', { read: 'Хорошо. *Медленно.*', en: 'Very well. *Slowly.*' }],
  [100.6, 'cat', 'Ты́. Стои́шь. На́…', { way: 'solemn', read: '*Ты. Стоишь. На…*', en: '*You. Are standing. On…*' }],
  [114.2, 'cat', 'Сюда́. Сюда́, хоро́ший.', { way: 'sly', en: 'This way. There’s a good cursor.' }],
  [121.2, 'hero', 'Посмотре́ть под крова́ть?', { en: 'Look under the bed?' }],
  [125.9, 'hero', 'А́. Под но́ги.', { en: 'Oh. At my feet.' }],
  [133.6, 'hero', 'Ой.', { en: 'Oops.' }],
  [139.2, 'cat', 'Спаси́бо.', { way: 'sad', en: 'Thank you.' }],
  [142, 'hero', 'А меч? А судьба́?', { en: 'And the sword? And my destiny?' }],
  [145.2, 'cat', 'Како́й меч? Я́ кот.', { way: 'bored', en: 'What sword? I am a cat.' }],
  [
    148.6,
    'cat',
    'Я́ всю́ доро́гу говори́л об одно́м.',
    { read: 'Я *всю дорогу* говорил об одном.', en: 'I only ever talked about *one* thing.' },
  ],
  [154.6, 'cook', 'Геро́й! Ты стои́шь на…', { read: 'Герой! Ты стоишь *на…*', en: 'Hero! You are standing *on…*' }],
  [161.2, 'cat', 'О́. Э́то надо́лго.', { read: 'О. Это *надолго.*', en: 'Ah. This will take a while.' }],
]);

/**
 * One subtitle: the span during which it shows and its text, Russian first and English second.
 */
export interface Line {
  from: number;
  to: number;
  text: TextPair;
}
/**
 * A question with its choices, open from one time to the other.
 */
export interface Menu {
  from: number;
  to: number;
  /**
   * An option is named by its index in this list, counted from 0, so reordering the options also
   * means changing the hover steps.
   */
  options: readonly TextPair[];
  /** When the highlight comes to which option. */
  hover: readonly (readonly [t: number, option: number])[];
}

/** A line stays until it has been read, or until somebody else speaks. */
export const LINES: readonly Line[] = speech.map(({ at, end, text, read, en }, index) => {
  // The stress marks are there for the voice and must not be read on screen, so the combining
  // accent is removed: «Сюда́» becomes «Сюда». A separate reading text is taken as it stands and
  // has to come without them.
  const russian = read ?? text.replaceAll('\u0301', '');
  // The subtitle comes a tenth of a second before the voice and stays up to 1.1 seconds after it.
  // The line at 42 has to go by 44.6, when the cat starts; the last one is held back by the end of
  // the film. As the next subtitle is already there at 44.5, two of them can overlap for a tenth
  // of a second, so whoever looks one up must choose.
  return {
    from: at - 0.1,
    to: Math.min(end + 1.1, speech[index + 1]?.at ?? duration),
    text: [russian, en ?? russian],
  };
});

/**
 * Shared by four of the five menus, and three times over in the fourth. The third spells out its
 * own version with a plea. The tests look for the words «под ноги» in each menu, so rewording this
 * has to keep them.
 */
const look: TextPair = ['Посмотреть под ноги.', 'Look at my feet.'];

/**
 * In order of time and without overlap; the hover steps inside a menu also go forward in time.
 * Until the first step nobody has touched the menu: the first one opens at 10.6, and the highlight
 * goes to option 2 at 12.2 and to option 3 at 13.5. The first four close 0.3 to 0.6 seconds before
 * the hero speaks. In the fourth, the steps from 115.4 to 118 fall into the time of the paw and
 * lead from the last option up to the first. The fifth stays open until the film ends.
 */
export const MENUS: readonly Menu[] = [
  {
    from: 10.6,
    to: 20.9,
    options: [
      ['…распутье?', '…the crossroads of fate?'],
      ['…страже добра?', '…guard for all that is good?'],
      ['…пороге великой тайны?', '…the threshold of a great mystery?'],
      look,
    ],
    hover: [
      [12.2, 2],
      [13.5, 3],
      [15.6, 2],
      [16.5, 0],
      [17.7, 1],
    ],
  },
  {
    from: 32.4,
    to: 41.7,
    options: [
      ['Шагнуть навстречу судьбе.', 'Step towards destiny.'],
      ['А что мне за это будет?', 'What’s in it for me?'],
      ['Судьба подождёт.', 'Destiny can wait.'],
      look,
    ],
    hover: [
      [33.9, 3],
      [35.8, 1],
      [36.6, 3],
      [38.3, 2],
      [39.2, 0],
    ],
  },
  {
    from: 59.8,
    to: 70.4,
    options: [
      ['А где север?', 'Which way is north?'],
      ['У меня уже есть меч.', 'I already have a sword.'],
      ['Иду немедленно!', 'I leave at once!'],
      ['Посмотреть под ноги. *Пожалуйста.*', 'Look at my feet. *Please.*'],
    ],
    hover: [
      [61.3, 0],
      [62.4, 3],
      [64.9, 2],
      [65.5, 3],
      [66.6, 1],
      [67.6, 2],
    ],
  },
  {
    from: 104.4,
    to: 120.6,
    options: [look, look, look, ['Закончить разговор.', 'End the conversation.']],
    hover: [
      [106, 0],
      [107, 1],
      [108, 2],
      [109.2, 1],
      [110.6, 3],
      [115.4, 2],
      [116.8, 1],
      [118, 0],
    ],
  },
  {
    from: 157.4,
    to: duration,
    options: [
      ['…распутье?', '…the crossroads of fate?'],
      ['…страже добра?', '…guard for all that is good?'],
      ['…пороге великой тайны?', '…the threshold of a great mystery?'],
      look,
    ],
    hover: [[164.8, 1]],
  },
];
