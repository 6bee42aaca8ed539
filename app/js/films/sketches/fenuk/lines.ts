/*
 * Holds all that is spoken in the film as one timed list, together with the voice settings of
 * every speaker. Each entry gives a start time, a key of the cast, the Russian text with its
 * stresses marked, and options with the English wording; one entry also asks for a whisper. The
 * cast goes into dialogue along with the entries, so those keys tie text to voice. The resulting
 * speech is handed to every Play that people.ts builds, next to the roles of the sketch.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

/**
 * In seconds, like the start times below. The last line starts at 127.9, which leaves it 3.1
 * seconds; moving the closing lines later eats into that gap.
 */
export const DURATION = 131;

/** Everybody who is heard. The announcer sits in every loudspeaker of the film. */
export const cast = {
  announcer: voice('announcer', { level: 0.95, room: 0.15 }),
  host: voice('man', { level: 1 }),
  boss: voice('bass', { pan: 0.2 }),
  clerk: voice('nerd', { pan: -0.25 }),
  typist: voice('woman', { pan: 0.1 }),
  alla: voice('lady', { pan: -0.2 }),
  valya: voice('woman', { pan: 0.2, shift: -1 }),
  bun: voice('grandmother', { pan: 0.35, level: 0.9 }),
  driver: voice('bass', { pan: 0.2 }),
  mate: voice('youth', { pan: -0.2 }),
  nose: voice('grandfather'),
  eye: voice('robot', { through: 'megaphone', level: 0.8 }),
  pilot: voice('youth', { through: 'radio' }),
  radar: voice('man', { shift: 2 }),
};
/**
 * Taken from the keys of cast, so a new voice extends the union by itself. Voices and roles
 * overlap only in part: announcer, eye and pilot speak but have no role in people.ts, while quiet
 * and guest have a role there and no line here.
 */
export type Who = keyof typeof cast;

/**
 * Start times count from the beginning of the film, not of the sketch, and they ascend. The
 * gestures, looks and moods in people.ts repeat such times as plain numbers, so a line that moves
 * does not take its acting along. For example, the nose answers at 94.6, and his raised hand and
 * angry mood are set to 94.6 over there as well.
 */
export const speech = dialogue(cast, [
  [
    3.3,
    'announcer',
    'Вы́ смо́трите кана́л Ю́кл. Кана́л Ю́кл смо́трит ва́с.',
    { en: 'You are watching YUKL. YUKL is watching you.' },
  ],
  [12.7, 'announcer', 'Пира́т Я́шка. Мя́гкий, е́сли согре́ть.', { en: 'Yashka the pirate. Soft when warm.' }],
  [
    18.3,
    'announcer',
    'Сня́то скры́той ка́мерой. Ка́мера не зна́ла.',
    { en: 'Filmed with a hidden camera. The camera had no idea.' },
  ],

  [23.1, 'boss', 'Опя́ть сиди́м сложа́ ру́ки?', { en: 'Sitting around with your arms folded again?' }],
  [25.6, 'clerk', 'Ника́к не́т. Рабо́таем по плака́ту.', { en: 'Certainly not. We work by the poster.' }],
  [29.0, 'boss', 'Мы́ не сиди́м. Запята́я. Сложа́ ру́ки.', { en: 'We do not sit. Comma. Arms folded.' }],
  [33.8, 'clerk', 'По запято́й и стои́м.', { en: 'So we stand. By the comma.' }],
  [36.1, 'boss', 'Хм. А удо́бно.', { en: 'Hm. Rather comfortable.' }],
  [38.2, 'typist', 'То́лько не сади́тесь. Уво́лят.', { en: 'Just don’t sit down. They’ll fire you.' }],

  [
    42.1,
    'announcer',
    'Прямо́й эфи́р! Полны́й за́л! Не упади́те!',
    { en: 'Live on air! A full house! Mind you don’t fall off!' },
  ],
  [46.7, 'host', 'До́брый ве́чер! И ва́м, на дива́не.', { en: 'Good evening! And to you, on the sofa.' }],
  [50.6, 'announcer', 'В гла́вной ро́ли: но́с.', { en: 'Starring: the nose.' }],
  [53.3, 'host', 'Носки́ у ва́с ра́зные. Но я́ никому́.', { en: 'Your socks don’t match. But I won’t tell a soul.' }],

  [57.9, 'announcer', 'Уточне́ние. Э́то жва́чка.', { en: 'A correction. This is chewing gum.' }],

  [
    61.3,
    'alla',
    'То́лько ва́м. У Зо́и по́лная ва́нна топинамбу́ра.',
    { en: 'Strictly between us. Zoya has a bathtub full of topinambur.' },
  ],
  [65.4, 'valya', 'Я́ моги́ла.', { en: 'I’m silent as the grave.' }],
  [
    67.2,
    'announcer',
    'Росси́я начнёт поставля́ть топинамбу́р в Кита́й.',
    { en: 'Russia is to supply topinambur to China.' },
  ],
  [71.0, 'alla', 'Ва́ля?', { en: 'Valya?' }],
  [72.1, 'valya', 'Я то́лько но́с пу́дрить ходи́ла!', { en: 'I only went to powder my nose!' }],
  [
    74.4,
    'bun',
    'Орёл, я́ Бу́лка. Ва́нна вы́ехала.',
    { way: 'whisper', en: 'Eagle, this is Bun. The bathtub is on the move.' },
  ],

  [78.0, 'driver', 'До Кита́я неде́ля. Ключи́ взя́л?', { en: 'A week to China. Did you bring the keys?' }],
  [80.9, 'mate', 'Взя́л.', { en: 'I did.' }],
  [81.9, 'driver', 'А топинамбу́р?', { en: 'And the topinambur?' }],

  [85.6, 'nose', 'Но́вый де́нь, но́вая жи́знь.', { en: 'New day, new life.' }],
  [90.3, 'nose', 'То́-то коле́но не боли́т.', { en: 'No wonder the knee stopped hurting.' }],
  [92.7, 'eye', 'Ва́с заме́тили.', { en: 'You have been noticed.' }],
  [94.6, 'nose', 'А меня́ тогда́ до́ма не́ было!', { en: 'But I wasn’t home that year!' }],

  [99.6, 'pilot', 'База, ви́димость отли́чная.', { en: 'Base, visibility is excellent.' }],
  [102.3, 'pilot', 'Ба́за, ви́жу четвёртое ию́ля.', { en: 'Base, I can see the fourth of July.' }],
  [105.3, 'radar', 'У на́с тридца́тое декабря́.', { en: 'It’s the thirtieth of December here.' }],
  [108.0, 'pilot', 'Зна́чит, я́ о́чень бы́стро лечу́.', { en: 'Then I must be flying very fast.' }],

  [112.5, 'radar', 'Трево́га! На экра́не ле́то!', { en: 'Red alert! Summer on the screen!' }],
  [115.0, 'radar', 'Бегу́ доложи́ть!', { en: 'Running to report it!' }],
  [118.4, 'radar', 'Отбо́й. Ле́то.', { en: 'Summer. Stand down.' }],
  [121.2, 'pilot', 'Ба́за, мо́жно сади́ться?', { en: 'Base, may I land?' }],
  [123.7, 'bun', 'Говори́т Бу́лка. Сади́сь, ми́лый.', { en: 'Bun speaking. Come on down, dear.' }],
  [127.9, 'host', 'Носки́ поменя́йте.', { en: 'Do change those socks.' }],
]);
