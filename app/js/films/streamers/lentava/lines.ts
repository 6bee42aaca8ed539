/*
 * Turns a table of timed lines into one speech and reads from it how loud each of the two speakers
 * is at a given second. Every row names its voice by a key of the cast, and the loudness functions
 * ask the speech by the same keys. One character speaks under three keys, because his voice
 * changes with his size. The staging takes its gestures, nods and mouths from here, so a row that
 * is moved in time moves the acting with it.
 */
import { dialogue, mouthOf, voice } from '#kits/films/speech.ts';

/**
 * In seconds. The last line begins at 124.9, which leaves it 5.1 seconds; the staging clamps its
 * time to this value and sizes its tables by it.
 */
export const DURATION = 130;

/**
 * Used as cast keys, as speakers in the rows and as names for the mouth, so that the three cannot
 * drift apart.
 */
const she = 'lentava';
const he = 'dromik';
/**
 * His three entries share one bass and differ in shift, pace and level.
 */
export const cast = {
  [she]: voice('woman', { pan: -0.1, level: 1.05 }),
  [he]: voice('bass', { shift: 3 }),
  /** What is left of his voice when he is one metre high, and when he is flat. */
  small: voice('bass', { shift: 15 }),
  flat: voice('bass', { shift: -2, pace: 0.8, level: 1.15 }),
};

/**
 * A row is start in seconds, voice key, text and options, in rising order of time. Starts are tied
 * to the gags of the staging: the small voice at 47.3 falls in the squeeze from 43.6 to 49.1, and
 * the flat one at 109.8 just before he springs back at 109.95.
 */
export const speech = dialogue(cast, [
  [0.5, she, 'Мы́ идём за хле́бом. Со мно́й Дро́мик.', { en: 'We’re going to buy bread. This is Dromik.' }],
  [3.7, he, 'Я́ зна́ю здесь всё.', { en: 'I know everything around here.' }],
  [5.6, she, 'Что́ э́то за до́м?', { en: 'What’s this house?' }],
  [7.4, he, 'Э́тот? Постро́ен за одну́ но́чь.', { en: 'This one? Built in one night.' }],
  [10.5, she, 'В нём де́вять этаже́й.', { en: 'It has nine floors.' }],
  [12.5, he, 'Но́чь была́ поля́рная.', { en: 'It was a polar night.' }],
  [14.7, she, 'Отку́да ты зна́ешь?', { en: 'How would you know?' }],
  [16.8, he, 'Я́ здесь вы́рос!', { way: 'shout', en: 'I grew up here!' }],
  [19.2, she, 'Ви́жу. Ве́тка.', { en: 'So I see. Mind the branch.' }],
  [23.6, he, 'Коля́ска. Но́вая моде́ль. Сра́зу с ребёнком.', { en: 'A pram. New model. Comes with the baby.' }],
  [28.4, he, 'Э́ту маши́ну угоня́ли четы́ре ра́за.', { en: 'This car has been stolen four times.' }],
  [31.4, she, 'И что́?', { en: 'And?' }],
  [32.6, he, 'Возвраща́ли.', { en: 'They brought it back.' }],
  [35, she, 'Дро́мик, ты́ всё э́то выду́мываешь.', { en: 'Dromik, you’re making all this up.' }],
  [37.4, he, 'Я́ ещё и не на́чал.', { en: 'I haven’t even started.' }],
  [39.3, she, 'Три́ста де́вять ты́сяч за ме́тр.', { en: 'Three hundred and nine thousand a metre.' }],
  [42.3, he, 'Э́ти це́ны меня́ да́вят.', { en: 'These prices are crushing me.' }],
  [45.2, she, 'Тепе́рь в тебе́ ро́вно ме́тр.', { en: 'Now there’s exactly one metre of you.' }],
  [47.3, 'small', 'Три́ста де́вять ты́сяч!', { en: 'Three hundred and nine thousand!' }],
  [50.2, he, 'Э́тот забо́р поста́вили из-за меня́.', { en: 'They put up this fence because of me.' }],
  [53, she, 'Ты́ через него́ ла́зил?', { en: 'You used to climb over it?' }],
  [55, he, 'Я́ на нём висе́л.', { en: 'I used to hang on it.' }],
  [57.7, she, 'Нас опя́ть обгоня́ет коля́ска.', { en: 'That pram is overtaking us again.' }],
  [60.2, he, 'Я́ её отпуска́ю.', { en: 'I’m letting it go.' }],
  [62.5, she, 'А ши́ны? Что́ ска́жешь про ши́ны?', { en: 'And tyres? What about tyres?' }],
  [65.3, he, 'У меня́ от ни́х голова́ кру́гом!', { en: 'They make my head spin!' }],
  [68.9, she, 'И но́ги.', { en: 'And your legs.' }],
  [71.8, he, 'Зато́ я́ худе́ю на глаза́х.', { en: 'At least I’m losing weight before your eyes.' }],
  [75.1, she, 'Ты́ где́?', { en: 'Where are you?' }],
  [76.4, 'small', 'Зде́сь! Смотри́ спе́реди!', { en: 'Here! Try the front!' }],
  [81.4, he, 'Меня́ тут все́ пропуска́ют.', { en: 'Everybody gives way to me here.' }],
  [84.6, he, 'Гудя́т от уваже́ния.', { en: 'They honk out of respect.' }],
  [91.6, she, '«Проду́кты, два́дцать четы́ре».', { en: '“Food, 24 hours.”' }],
  [94.1, he, 'Никогда́ не закрыва́ется.', { en: 'It never closes.' }],
  [96.2, she, 'Закры́то. Учёт.', { en: 'Closed. Stocktaking.' }],
  [98.6, he, 'Зна́чит, сейча́с два́дцать пя́тый.', { en: 'Then this must be hour twenty-five.' }],
  [101.6, she, 'А вон после́дний бато́н пое́хал.', { en: 'And there goes the last loaf.' }],
  [104.2, he, 'Я́ разда́влен.', { way: 'sad', en: 'I’m flattened.' }],
  [107.3, she, 'Встава́й. У меня́ бутербро́д.', { en: 'Get up. I’ve got a sandwich.' }],
  [109.8, 'flat', 'С колбасо́й?', { en: 'With sausage?' }],
  [111.5, she, 'С любо́вью.', { en: 'With love.' }],
  [114.6, he, 'А колбаса́ где́?', { en: 'And where’s the sausage?' }],
  [116.2, she, 'Под любо́вью.', { en: 'Under the love.' }],
  [118.5, she, 'М-м. Я́ на седьмо́м не́бе.', { read: 'М-м. Я на седьмом небе.', en: 'Mmm. I’m in seventh heaven.' }],
  [122, he, 'Э́й! Э́то мо́й приём!', { way: 'shout', en: 'Hey! That’s my trick!' }],
  [124.9, she, 'Отсю́да ви́дно бу́лочную!', { way: 'shout', en: 'I can see a bakery from up here!' }],
]);

/**
 * Loudness is taken from how far the mouth is open, so sound and lips follow one curve.
 */
const loud = (who: string, t: number) => mouthOf(speech, who, t).open;
/** How loud he speaks, however small he is, and how loud she does. */
export const DV = (t: number): number => Math.max(loud(he, t), loud('small', t), loud('flat', t));
/**
 * One key is enough for her, since her voice has no variants.
 */
export const OPV = (t: number): number => loud(she, t);
