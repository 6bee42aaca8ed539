/*
 * Describes the film for the catalogue: texts, figures, stills, chapters and a thread of comments,
 * with an English version of the texts beside the Russian ones. It is plain data apart from
 * `load`, which fetches the film itself when called. The comments open with one `comment` and go
 * on as `answer` entries in the order of the talk, so a new reply belongs below the one it reacts
 * to.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The length is written out here and has no link to DURATION, so a recut film needs both changed;
 * stills and chapter starts are seconds and have to stay within it. The English chapters are
 * titles without times, in the same order as the timed ones: whoever adds or moves a chapter does
 * it in both lists. The emphasis inside `line` is HTML and appears in both languages.
 */
export const video: VideoEntry = {
  id: 'zInDLe98cut',
  title: 'Английский за 70 секунд. Урок 9: в парикмахерской',
  description:
    'Lesson nine! Сегодня мы идём to the barbershop. Повторяйте за диктором вслух, please, даже если дома люди. Перевод внизу делал я сам, к концу урока I was tired.',
  tags: ['английский', 'урок', 'парикмахерская', 'вокзал', 'скидки', 'папа'],
  channel: 'lesson_klimov',
  category: 'humour',
  added: '18.12.1999',
  duration: 70,
  favorited: 638,
  views: 9214,
  rating: { average: 4.7, count: 302 },
  sound: 'Английский за 70 секунд, урок 9.mp3',
  stills: [13.2, 35.2, 61.6],
  chapters: [
    [0, 'Новые слова'],
    [12, 'Это парикмахерская'],
    [22, 'Цены'],
    [33.4, 'Второй ребёнок'],
    [48, 'Студентка'],
    [58, 'Вокзал'],
  ],
  notes: {
    mood: '💈',
    line: 'Мальчик трижды отвечает на вопрос дамы. <strong>Правильно</strong> отвечает.',
    end: 'Домашнее задание: найти на улице вокзал. Он подписан.',
    draft:
      'Уважаемый мистер Климов!\nДомашнее задание выполнено: спросил у прохожего по-английски, где вокзал. Теперь у меня стрижка.\nС уважением, ваш ученик',
  },
  english: {
    title: 'English in 70 seconds. Lesson 9: at the hairdresser’s',
    description:
      'Lesson nine! Today we are going to the barbershop. Repeat after the speaker, please, aloud, even if there are people at home. The translation below I made myself, and by the end of the lesson I was tired.',
    chapters: ['New words', 'This is a hairdresser’s', 'The prices', 'The second child', 'The student', 'The station'],
    line: 'The boy answers the lady’s question three times. <strong>Correctly</strong>.',
    end: 'Homework: find a station in the street. It has a sign.',
    draft:
      'Dear Mr Klimov,\nI have done my homework: I asked a passer-by, in English, where the station was. Now I have a haircut.\nRespectfully, your pupil',
  },
  comments: [
    comment(
      'mister_klimov',
      '18.12.1999',
      'Домашнее задание: напишите под уроком одно предложение по-английски. Я исправлю. Do not be afraid!',
    ),
    answer('kostya_pogranichnik', '18.12.1999', 'i am go to barbershop yesterday'),
    answer('mister_klimov', '18.12.1999', 'I WENT. Но видно, что сходили. Good.'),
    answer('zina_remont', '18.12.1999', 'My husband is television.'),
    answer('mister_klimov', '18.12.1999', 'Грамматически безупречно. Держитесь.'),
    answer('petrovich_dok', '19.12.1999', 'Where is my ship?'),
    answer('mister_klimov', '19.12.1999', 'Отлично! Вы моряк?'),
    answer('petrovich_dok', '19.12.1999', 'Был. Ship продали в Индию на металл.'),
    answer(
      'mister_klimov',
      '19.12.1999',
      'I am sorry. Это надо говорить с настоящей sorrow в голосе. Я сейчас так и сказал.',
    ),
    answer('petrovich_dok', '20.12.1999', 'Thank you, teacher.'),
    answer('alyona_9a', '21.12.1999', 'I hate english but you are ok'),
    answer('mister_klimov', '21.12.1999', 'English с большой буквы. Остальное повешу на стену.'),
  ],
  // The import waits inside the function, so listing this entry does not pull in the film's code.
  // film.ts has to export the name `film`.
  load: async () => (await import('./film.ts')).film,
};
