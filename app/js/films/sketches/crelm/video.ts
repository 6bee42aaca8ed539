/*
 * Describes one video for a catalogue: its texts, numbers, chapter list and comment thread,
 * written in Russian with an English block beside them. The record is plain data apart from the
 * calls to comment and answer, which run as soon as the module is loaded. The film is kept out of
 * that step: load fetches it when called, so listing this entry does not pull in the film's code.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * English chapter titles carry no times and follow the order of the Russian ones: the fourth,
 * 'Glowing? Call us', belongs to the chapter that starts at 48.74. Add, remove or move a chapter
 * in both lists together. Starts rise and stay below the duration of 130, as do the stills, the
 * last of which is at 125.72. Both versions of notes.line contain markup, so the strong tags must
 * stay paired.
 */
export const video: VideoEntry = {
  id: 'cR3LimonMel',
  title: 'Светится — значит, свежий',
  description:
    'Кас. 240, ст. Б, счётчик 1140–1271. 2-я прогр., 01:40, SP. Изобр. 8, звук 9, снег в углу. Сериал про учителя химии и лимонад, сводный монтаж мой, под барабаны. Меняю на «Горн пустыни», любые серии.',
  tags: ['лимонад', 'химия', 'учитель', 'сериал', 'песня', 'мел', 'светится'],
  channel: 'kasseta240',
  category: 'television',
  added: '28.12.1999',
  duration: 130,
  favorited: 3104,
  views: 41870,
  rating: { average: 4.8, count: 1290 },
  sound: 'Светится — значит, свежий.mp3',
  stills: [5.9, 44.3, 125.72],
  chapters: [
    [0, 'Темно. Химия'],
    [16.25, 'Кто дежурный?'],
    [32.5, 'Припев'],
    [48.74, 'Светитесь? Звоните'],
    [64.98, 'Припев, но громче'],
    [81.23, 'Доктор думает'],
    [97.47, 'Рукав'],
    [113.71, 'Теперь знают все'],
  ],
  notes: {
    mood: '🍋',
    line: 'Лимон, сахар, вода. <strong>А дальше стёрто.</strong> Я спросил у доктора из ролика. Он думает.',
    end: 'Проверено: если выключить монитор, песня всё равно играет. В голове.',
    draft:
      'Уважаемый Келбрант!\nСвечусь с понедельника. По указанному номеру никто не отвечает, но слышно, как танцуют.\nС уважением, зритель',
  },
  english: {
    title: 'If it glows, it’s fresh',
    description:
      'Tape 240, side B, counter 1140–1271. Channel 2, 01:40, SP. Picture 8, sound 9, snow in one corner. Series about a chemistry teacher and lemonade, my own edit, to drums. Will swap for “Bugle of the Desert”, any episodes.',
    chapters: [
      'Dark. Chemistry',
      'Whose turn is it to wipe the board?',
      'Chorus',
      'Glowing? Call us',
      'Chorus, but louder',
      'The doctor is thinking',
      'The sleeve',
      'Now everybody knows',
    ],
    line: 'Lemon, sugar, water. <strong>The rest is rubbed out.</strong> I asked the doctor in the video. He is thinking.',
    end: 'I checked: with the monitor off, the song goes on. In one’s head.',
    draft:
      'Dear Kelbrant,\nI have been glowing since Monday. Nobody answers the number you gave, but one can hear them dance.\nRespectfully, a viewer',
  },
  comments: [
    comment('slova_pesen_ru', '28.12.1999', 'Спишите слова кто-нибудь!'),
    answer('kasseta240', '28.12.1999', 'Лимон. Сахар. Вода. А дальше стёрто.'),
    answer('slova_pesen_ru', '28.12.1999', 'Это весь текст?'),
    answer('kasseta240', '28.12.1999', 'Там два куплета, второй такой же.'),
    comment(
      'volodya_vhs',
      '28.12.1999',
      'Есть: «Капитан Роза» 1–12 (LP, кач. 6), «Ночной трамвай» с переводом, хоккей-87. Ищу: этот сериал целиком, концерт для машиностроителей, май 89-го, там моя сестра во втором ряду.',
    ),
    answer('kasseta240', '28.12.1999', 'Концерт есть. Касс. 61. Девушка с косой?'),
    answer('volodya_vhs', '29.12.1999', 'С косой! Она! Сколько хотите?'),
    answer('kasseta240', '29.12.1999', 'Нисколько. Приезжай с чистой кассетой.'),
    comment(
      'himik_praktik',
      '29.12.1999',
      'Светящийся напиток в домашних условиях: тоник и ультрафиолетовая лампа. Светится хинин, голубым. Безвредно, проверено на студентах. А мел в воде просто оседает, и спор окончен.',
    ),
    comment('zloy_98', '30.12.1999', 'Прилипло. Ненавижу вас.'),
  ],
  // The import is dynamic, so it gives a promise, and a failure to fetch or run the film module
  // rejects the promise that load returns.
  load: async () => (await import('./film.ts')).film,
};
