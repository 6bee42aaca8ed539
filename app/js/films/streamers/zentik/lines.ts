/*
 * Holds the spoken track of the film: how long it runs, who says what and when, and how far a
 * mouth stands open at a given moment. `cast` gives every speaker key a voice, `speech` sets lines
 * on the film's clock under those same keys, and `voiceOf` reads the opening back from the
 * finished track. The pictures take their length and lip movement from here, so a line that is
 * moved takes the mouth with it.
 */
import { dialogue, mouthOf, voice } from '#kits/films/speech.ts';

export const DURATION = 50;

const news = 'reporter';
export const cast = {
  /** He means it more and more. */
  [news]: voice('announcer', { pace: 1.12, level: 1.05 }),
  dromik: voice('bass', { shift: 3, room: 0.1 }),
  /** The same microphone, the same mouth. */
  off: voice('bass', { shift: 3, level: 1.05 }),
};

/**
 * Start times are seconds of the whole film, not of a shot. The pie line at 11.8 must stay inside
 * the airport picture, whose man is in view until 13.25.
 */
export const speech = dialogue(cast, [
  [1.05, news, 'Го́род голода́ет.', { en: 'The city is starving.' }],
  [2.95, news, 'Лю́ди распродаю́тся.', { en: 'People sell what they have.' }],
  [4.5, news, 'Мо́лодость угрю́ма.', { en: 'Youth is sullen.' }],
  [6, news, 'А винова́т во всём э́тот челове́к. Он сло́млен.', { en: 'And this is the man to blame. He is broken.' }],
  [9.75, news, 'О́сенью он пыта́лся бежа́ть.', { en: 'In autumn he tried to flee.' }],
  [11.8, 'dromik', 'Я́ сюда́ за пирожко́м!', { en: 'I’m here for a pie!' }],
  [13.45, news, 'Не взя́ли.', { way: 'solemn', en: 'He was not let on.' }],
  [15.3, news, 'В Гре́ции его́ не узна́л никто́.', { way: 'solemn', en: 'In Greece nobody knew him.' }],
  [18.9, news, 'Он проси́л во́ду. Ему́ отка́зывали.', { way: 'solemn', en: 'He begged for water. He was refused.' }],
  [23.3, news, 'И тогда́ он опусти́лся на са́мое дно́.', { way: 'solemn', en: 'And then he sank to the very bottom.' }],
  [27.6, news, 'Там его́ никто́ не ждал.', { way: 'solemn', en: 'Nobody was waiting for him there.' }],
  [31.1, news, 'Он звал на по́мощь.', { way: 'tearful', en: 'He cried for help.' }],
  [33, 'dromik', 'Вода́ тёплая! Залеза́йте!', { way: 'shout', en: 'The water’s warm! Come on in!' }],
  [35.9, news, 'И никто́ не пришёл.', { way: 'tearful', en: 'And no one came.' }],
  [39.05, news, 'Он бои́тся ка́меры.', { way: 'tearful', en: 'He fears the camera.' }],
  [40.4, 'dromik', 'О, снима́ем?', { en: 'Oh, are we rolling?' }],
  [42.3, 'dromik', 'Я́ не́ был в Гре́ции.', { en: 'I’ve never been to Greece.' }],
  [45.3, 'dromik', 'Э́то не моё! Э́то из паке́та!', { en: 'It isn’t mine! It was in the bag!' }],
  [48, news, 'С ва́ми был…', { way: 'tearful', en: 'This has been…' }],
  [49, 'off', 'Я́.', { en: 'Me.' }],
]);

/**
 * Callers treat small values, up to 0.04 or 0.05, as silence.
 */
export const voiceOf = (who: 'dromik', t: number): number => mouthOf(speech, who, t).open;
