/*
 * Holds the spoken lines of the film and the voices that speak them, timed in seconds of film.
 * Each entry gives its start, a key of the cast, the text with stress marks, and options: the
 * manner, an English rendering and, for some, `read`, a second Russian spelling without those
 * marks. The entries stand in order of time, from 9.5 to 69.1. The last breaks off in mid-word,
 * just over half a second before the picture cuts to the closing row at 69.68. The piece and the
 * soundtrack take their length from `duration`.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// Every evening he gives a concert in the desert, and nobody comes. What his guns think of people who talk during music, he
// has never connected with that.

export const duration = 88;

/**
 * The keys are what the entries of the speech use as speaker, and they are not the names of the
 * voice kinds: the key `man` speaks with the 'sergeant' voice, while the voice 'man' belongs to
 * tinkrel. The four from behind share a room of 0.3 and differ in pan, 0.1 to 0.5, which keeps
 * them apart when their shouts follow 1.48 seconds after one another, from 27.2 to 31.64.
 */
export const cast = {
  tinkrel: voice('man', { key: 44, pace: 0.98, range: 0.95, breath: 0.1 }),
  /** The woman of the staff office stands behind the camera. */
  office: voice('lady', { key: 55, pace: 1.08, range: 0.85, pan: 0.25 }),
  /** Those who come from behind. */
  lad: voice('youth', { pan: 0.4, level: 0.8, room: 0.3 }),
  nerd: voice('nerd', { pan: 0.2, level: 0.8, room: 0.3 }),
  man: voice('sergeant', { pan: 0.5, level: 0.8, room: 0.3 }),
  old: voice('grandfather', { pan: 0.1, level: 0.85, room: 0.3 }),
};

/** Whatever he says lies between two strokes of his guitar. */
export const speech = dialogue(cast, [
  [9.5, 'office', 'Ти́нкрел! Отде́л ка́дров!', { way: 'excited', en: 'Tinkrel! Staff office!' }],
  [14, 'tinkrel', 'Ти́ше.', { way: 'whisper', en: 'Quiet.' }],
  [15.42, 'tinkrel', 'Во́ вре́мя му́зыки?', { way: 'whisper', read: 'Во время музыки?', en: 'During music?' }],
  [16.95, 'office', 'Извини́те.', { way: 'whisper', en: 'Sorry.' }],
  [21.4, 'office', 'Что́ вы де́лаете?', { way: 'whisper', read: 'Что вы делаете?', en: 'What are you doing?' }],
  [22.88, 'tinkrel', 'Даю́ конце́рт.', { en: 'Giving a concert.' }],
  [24.36, 'office', 'Для кого́?', { way: 'whisper', en: 'For whom?' }],
  [25.85, 'tinkrel', 'Никто́ не хо́дит.', { way: 'sad', en: 'Nobody comes.' }],
  [27.2, 'lad', 'Бра́во!', { way: 'shout', en: 'Bravo!' }],
  [28.68, 'man', 'Би́с!', { way: 'shout', en: 'Encore!' }],
  [30.16, 'nerd', 'Авто́граф!', { way: 'shout', en: 'An autograph!' }],
  [31.64, 'old', 'Погро́мче!', { way: 'shout', en: 'Louder!' }],
  [33.25, 'tinkrel', 'Ни души́.', { way: 'sad', en: 'Not a soul.' }],
  [34.72, 'office', 'Мо́жет, пу́шки?', { way: 'whisper', read: 'Может, пушки?', en: 'The guns, maybe?' }],
  [36.2, 'tinkrel', 'А что́ пу́шки?', { read: 'А что пушки?', en: 'What about the guns?' }],
  [39.75, 'tinkrel', 'Сверчки́.', { en: 'Crickets.' }],
  [40.65, 'nerd', 'Как игра́ет!', { way: 'whisper', en: 'How he plays!' }],
  [43.6, 'tinkrel', 'Дя́тел.', { en: 'A woodpecker.' }],
  [44.5, 'office', 'Пу́шки заче́м?', { way: 'whisper', en: 'Why the guns?' }],
  [
    45.75,
    'tinkrel',
    'Что́бы пу́блике не меша́ли.',
    { read: 'Чтобы публике не мешали.', en: 'So nobody disturbs the audience.' },
  ],
  [47.8, 'old', 'Бра́во-о́!', { way: 'shout', read: 'Браво-о-о!', en: 'Bravo-o-o!' }],
  [49.75, 'tinkrel', 'Салю́т.', { en: 'Fireworks.' }],
  [51.05, 'tinkrel', 'У кого́-то пра́здник.', { en: 'Somebody is celebrating.' }],
  [52.5, 'tinkrel', 'А ко мне́ никто́.', { way: 'sad', en: 'And nobody comes to me.' }],
  [58, 'tinkrel', 'Винова́т.', { way: 'whisper', en: 'My fault.' }],
  [64.85, 'tinkrel', 'Но́ль.', { en: 'Zero.' }],
  [65.8, 'tinkrel', 'Зато́ никто́ не ка́шляет.', { en: 'At least nobody coughs.' }],
  [69.1, 'tinkrel', 'Кто́ та…', { read: 'Кто та…', en: 'Who’s th…' }],
]);
