/*
 * Holds the timed script and derives from it the count of words the announcer has left. `dialogue`
 * turns the lines into speech with notes; paidWords takes a start time for each of his words from
 * those notes, and wordsLeft subtracts the ones already begun from the number ordered. The count
 * is not stopped at zero: the sneeze uses up the last word, and his thanks bring it to −1.
 */
import { dialogue, type Spoken, voice, withoutStress } from '#kits/films/speech.ts';

/** A man praises a game, and is paid by the word. */
export const duration = 118;

export const cast = {
  palych: voice('announcer', { level: 1.1, room: 0.05 }),
  timur: voice('nerd', { through: 'radio', pan: 0.3 }),
  ogre: voice('giant', { level: 1.3 }),
};

/**
 * Counts as three paid words wherever it is used, the one-letter preposition included.
 */
const full = 'в по́лном изда́нии';

/**
 * Each line gives its start in seconds, the speaker, the text with stress marks, and options. The
 * soundman reads the counter aloud, so his numbers depend on the announcer's wording: 77 words
 * before 85.0 leave nine, the two of the question leave seven, and the shout leaves six. Changing
 * an earlier line means changing `ordered` or those replies.
 */
export const speech = dialogue(cast, [
  [0.5, 'palych', 'Оце́нка — твёрдая тро́йка!', { en: 'Our mark: a solid C!' }],
  [4.3, 'palych', 'Зо́на. Ме́сто, где ко́нчился бюдже́т.', { en: 'The Zone. The place where the budget ran out.' }],
  [10.1, 'palych', 'Откры́тый мир! Откры́т с девяти́ до шести́.', { en: 'An open world! Open from nine to six.' }],
  [15.9, 'palych', 'Враги́ па́дают зара́нее. Патро́ны це́лы!', { en: 'Enemies fall in advance. Saves ammunition!' }],
  [23.0, 'palych', 'Непроходи́мые препя́тствия!', { en: 'Impassable obstacles!' }],
  [
    27.0,
    'palych',
    'Двена́дцать жи́телей. Одно́ лицо́! Легко́ запо́мнить.',
    { en: 'Twelve villagers. One face! Easy to remember.' },
  ],
  [32.9, 'palych', 'Ско́рость! Мощь! Пла́вность! Пла́в… ность…', { en: 'Speed! Power! Smoothness! Smooth… ness…' }],
  [
    40.9,
    'palych',
    'Рюкза́к на три́дцать килогра́ммов! Сам ве́сит два́дцать де́вять.',
    { en: 'A backpack for thirty kilos! It weighs twenty-nine.' },
  ],
  [46.7, 'palych', 'Броня́ от лу́чшего портно́го! Спе́реди.', { en: 'Armour by the finest tailor! In front.' }],
  [52.7, 'palych', `Колесо́ обозре́ния! Болты́ — ${full}.`, { en: 'A Ferris wheel! Bolts are in the full edition.' }],
  [57.9, 'palych', 'Оши́бок нет. Э́то ме́стные.', { en: 'There are no bugs. Those are locals.' }],
  [61.9, 'palych', 'Жильё от двухсо́т ли́тров!', { en: 'Housing from two hundred litres!' }],
  [65.9, 'palych', 'А в подва́ле у́жас. Счёт за свет.', { en: 'And in the cellar, horror. The electricity bill.' }],
  [71.9, 'palych', 'Чудо́вище! Озву́чено по́лностью: одно́ сло́во.', { en: 'A monster! Fully voiced: one word.' }],
  [79.3, 'palych', 'Бережёт.', { way: 'whisper', en: 'He’s saving it.' }],
  [81.6, 'palych', `Поворо́ты — ${full}.`, { en: 'Turning round is in the full edition.' }],
  [85.0, 'timur', 'Па́лыч, у вас де́вять слов.', { en: 'Palych, you have nine words left.' }],
  [87.0, 'palych', 'Каки́х слов?', { en: 'What words?' }],
  [88.1, 'timur', 'Семь.', { en: 'Seven.' }],
  [89.0, 'palych', 'Что́?!', { way: 'shout', en: 'What?!' }],
  [90.0, 'timur', 'Шесть.', { en: 'Six.' }],
  [92.0, 'palych', 'Заво́д.', { way: 'solemn', en: 'A factory.' }],
  [95.0, 'palych', 'Прочти́!', { en: 'Read it!' }],
  [95.9, 'timur', 'И́мени… э́р тэ́… кого́-то.', { en: 'In honour of… R. T.… somebody.' }],
  [100.9, 'palych', 'О́!', { en: 'Oh!' }],
  [102.7, 'palych', 'Цена́…', { en: 'The price…' }],
  [104.1, 'palych', 'всего́…', { en: 'is only…' }],
  [106.2, 'palych', 'Апчхи́!', { way: 'shout', en: 'Achoo!' }],
  [107.5, 'timur', 'Засчи́тано.', { en: 'That counts.' }],
  [110.9, 'ogre', 'Ру́бль.', { en: 'One rouble.' }],
  [111.8, 'timur', 'Ско́лько?!', { en: 'How much?!' }],
  [113.2, 'palych', 'Спаси́бо.', { en: 'Thank you.' }],
  [114.4, 'timur', 'Вы́чтем.', { en: 'We’ll deduct it.' }],
]);

/**
 * Stress marks go first, since they would cut a word in two. Hyphenated words stay whole and a
 * lone dash is no word, but an ellipsis does separate, so the faltering «Плав… ность» costs two.
 */
const wordsOf = (text: string) => withoutStress(text).match(/[а-яё-]*[а-яё][а-яё-]*/gi) ?? [];

/** When each word of the man who is paid for them begins. */
export const paidWords: readonly number[] = speech
  .filter(({ who }) => who === 'palych')
  .flatMap(({ text, notes, at }: Spoken) => {
    // Vowels passed so far serve as the index of a word's first note. In «Каких слов» the first
    // word has two vowels, so the second begins at note 2.
    let syllable = 0;
    return wordsOf(text).map((word) => {
      // The index stops at the last note if there are fewer notes than vowels; with no notes at
      // all the line's own start is taken.
      const start = notes[Math.min(syllable, notes.length - 1)]?.at ?? at;
      // A word without a vowel, such as «в», adds nothing, so the word after it starts at the same
      // moment and the counter drops by two at once.
      syllable += word.match(/[аеёиоуыэюя]/gi)?.length ?? 0;
      return start;
    });
  });

/** As many words were ordered. */
export const ordered = 86;
/** What the game shows at the lower right, where others count their bullets. */
export const wordsLeft = (t: number): number => ordered - paidWords.filter((at) => at <= t).length;
