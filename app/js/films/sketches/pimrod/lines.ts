/*
 * Sets the length of the film, its voices and the timetable of what is said. Each row of `speech`
 * holds a start time, a speaker, the Russian words and an English translation. The speaker is a
 * key of `cast`, so a new one needs a voice there first.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

/**
 * Has to stay beyond the last cue: that one starts at 102.5 and has 5.5 left to be heard.
 */
export const DURATION = 108;

/**
 * One voice per speaker, with its own settings; the keys are the names used in the rows below.
 */
export const cast = {
  dromik: voice('bass', { shift: 3, room: 0.06 }),
  boy: voice('child', { pan: 0.3 }),
  girl: voice('girl', { level: 0.95 }),
};

/**
 * Rows stand in order of their start times. Moving one shifts no other, so check the gap to its
 * neighbours: "Одну́ мину́ту!" at 77.9 has 1.5 before the girl answers.
 */
export const speech = dialogue(cast, [
  [0.9, 'dromik', 'Приве́т! Я́ Дро́мик. На́с уже́ со́рок се́мь!', { en: 'Hi! I’m Dromik. There are forty-seven of us now!' }],
  [
    5.0,
    'dromik',
    'Мо́й го́д в шести́ фотогра́фиях. Всё че́стно.',
    { en: 'My year in six photographs. Nothing but the truth.' },
  ],
  [9.2, 'dromik', 'Э́то я́ на верши́не.', { en: 'This is me at the summit.' }],
  [12.9, 'boy', 'Дя́дя, слеза́йте! Моя́ о́чередь!', { en: 'Mister, get down! It’s my turn!' }],

  [17.3, 'dromik', 'Э́то меня́ окружи́ли покло́нники.', { en: 'Here I’m surrounded by fans.' }],
  [27.3, 'dromik', 'Лю́бят. Не оторва́ть.', { en: 'They love me. You can’t tear them off.' }],

  [30.4, 'dromik', 'Э́то моя́ маши́на. Спорти́вная.', { en: 'This is my car. A sports car.' }],
  [37.0, 'boy', 'Дя́дя! Моя́ о́чередь!', { en: 'Mister! It’s my turn!' }],

  [41.3, 'dromik', 'Э́то я́ на дие́те. Меня́ почти́ не ви́дно.', { en: 'This is me on a diet. You can hardly see me.' }],

  [51.3, 'dromik', 'Э́то я́ и изве́стный актёр.', { en: 'This is me with a famous actor.' }],
  [57.0, 'dromik', 'Он про́сто уста́л.', { en: 'He’s just tired.' }],

  [60.9, 'dromik', 'А э́то я́ спаса́ю де́вушку!', { en: 'And this is me rescuing a girl!' }],

  [71.3, 'dromik', 'Во́т тако́й я́. Показа́ть ещё ра́з?', { en: 'That’s me for you. Shall I show them again?' }],
  [75.0, 'girl', 'Прости́те. А когда́ моя́ о́чередь?', { en: 'Excuse me. When is it my turn?' }],
  [77.9, 'dromik', 'Одну́ мину́ту!', { en: 'One minute!' }],
  [79.4, 'girl', 'Ты́ э́то сказа́л в сентябре́.', { en: 'You said that in September.' }],
  [82.2, 'girl', 'Старт.', { en: 'Start.' }],
  [84.3, 'dromik', 'Э́й! Э́то не я́!', { en: 'Hey! That isn’t me!' }],
  [88.7, 'dromik', 'Коле́ни! Коле́ни!', { en: 'My knees! My knees!' }],
  [93.7, 'dromik', 'Спаси́бо, что жда́ли!', { en: 'Thank you for waiting!' }],
  [97.4, 'girl', 'Пожа́луйста.', { en: 'You’re welcome.' }],
  [102.5, 'girl', 'Тепе́рь ва́ша о́чередь.', { en: 'Now it’s your turn.' }],
]);
