/*
 * Holds what is said in the film and when. The cast gives each name a voice, dialogue joins that
 * cast with the timed lines into one speech, and VOICE asks the speech how far the mouth is open
 * at a given second. The picture takes its nods, mouth and chattering teeth from VOICE, while the
 * soundtrack takes cast, speech and length, so a line moved here moves in both.
 */
import { dialogue, mouthOf, voice } from '#kits/films/speech.ts';

/**
 * In seconds. The last key in script.ts stands at 96 and its fade is complete at 95.95, so a new
 * length needs both of them moved.
 */
export const DURATION = 96;

/**
 * The names here are what the second column of the lines refers to.
 */
export const cast = {
  dromik: voice('bass', { shift: 3, room: 0.1 }),
  /** The same, from below a blanket. */
  below: voice('bass', { shift: 2, through: 'wall', level: 1.3 }),
};

/**
 * The first number is the second at which a line starts, and the starts ascend. Gestures, moods
 * and shots in script.ts are set to these seconds by hand: the shout at 53.3 falls inside the
 * fight with the hoodie, 52.9 to 55.6.
 */
export const speech = dialogue(cast, [
  [0.4, 'dromik', 'Ра́з, ра́з. Меня́ ви́дно?', { en: 'One, two. Can you see me?' }],
  [3.3, 'dromik', 'А та́к?', { en: 'And now?' }],
  [5.1, 'dromik', 'В до́ме отключи́ли отопле́ние. Я́ не заме́тил.', { en: 'They’ve cut off the heating. I didn’t notice.' }],
  [
    9.2,
    'dromik',
    'Хо́лод э́то мне́ние. Причём чужо́е.',
    { read: 'Холод — это мнение. Причём чужое.', en: 'Cold is an opinion. And not even mine.' },
  ],
  [
    13.2,
    'dromik',
    'Гра́дусник говори́т: де́вять. Он у меня́ пессими́ст.',
    { en: 'The thermometer says nine. It’s a pessimist.' },
  ],
  [17.6, 'dromik', 'Три́ аргуме́нта. Пе́рвый: пти́цы.', { en: 'Three arguments. The first: birds.' }],
  [21.5, 'dromik', 'Вы́ ви́дели пти́цу в толсто́вке?', { en: 'Have you ever seen a bird in a hoodie?' }],
  [24.9, 'dromik', 'Во́т. И я́ не ви́дел.', { en: 'There you are. Neither have I.' }],
  [
    27.1,
    'dromik',
    'Второ́й: движе́ние. Кто́ дви́гается, то́т не мёрзнет.',
    { en: 'The second: movement. Whoever moves can’t freeze.' },
  ],
  [31.8, 'dromik', 'Я́ сейча́с дви́гаюсь. Внутри́.', { en: 'I’m moving right now. On the inside.' }],
  [36.1, 'dromik', 'Ускоря́юсь.', { en: 'Speeding up.' }],
  [39.5, 'dromik', 'Во́семь киломе́тров!', { en: 'Eight kilometres!' }],
  [42.5, 'dromik', 'Четы́ре?', { en: 'Four?' }],
  [45.1, 'dromik', 'Он висе́л вверх нога́ми.', { en: 'It was hanging upside down.' }],
  [
    47.9,
    'dromik',
    'Тре́тий: оде́жда. Толсто́вка тёплая. А чьё́ э́то тепло́?',
    {
      read: 'Третий: одежда. Толстовка тёплая. А чьё это тепло?',
      en: 'The third: clothes. A hoodie is warm. And whose warmth is that?',
    },
  ],
  [53.3, 'dromik', 'Моё! Отда́й!', { way: 'shout', en: 'Mine! Give it back!' }],
  [56.8, 'dromik', 'Всё. Бо́льше меня́ никто́ не обкра́дывает.', { en: 'There. Nobody’s robbing me any more.' }],
  [60.6, 'dromik', 'И не смотри́ та́к.', { en: 'And don’t look at me like that.' }],
  [62.5, 'dromik', 'Э́то я́ себе́ аплоди́рую. Зуба́ми.', { en: 'That’s me applauding myself. With my teeth.' }],
  [67.9, 'below', 'Э́то не одея́ло.', { en: 'This is not a blanket.' }],
  [
    71.4,
    'dromik',
    'Э́то пододея́льник. Про́сто не пусто́й.',
    { en: 'It’s a duvet cover. It just happens not to be empty.' },
  ],
  [77.1, 'dromik', 'Одея́ло замёрзло. Я́ его́ гре́ю.', { en: 'The blanket was freezing. I’m keeping it warm.' }],
  [81.3, 'dromik', 'Кто́ та́м?', { en: 'Who’s there?' }],
  [85.9, 'dromik', 'Пти́ца.', { way: 'sad', en: 'A bird.' }],
  [87.4, 'dromik', 'В толсто́вке.', { way: 'sad', en: 'In a hoodie.' }],
  [89.5, 'dromik', 'Пе́рвый аргуме́нт снима́ется.', { en: 'The first argument is withdrawn.' }],
  [93.1, 'dromik', 'Дыши́ сюда́.', { way: 'whisper', en: 'Breathe over here.' }],
]);

/** How loud he speaks, 0 to 1. */
export const VOICE = (t: number): number => mouthOf(speech, 'dromik', t).open;
