/*
 * Describes one lecture film for a catalogue: title, texts, tags, figures, chapter marks and a
 * thread of remarks in Russian, with English wording for part of the texts. All of it is plain
 * data except load, which fetches the film itself when called. The thread is built with comment
 * and answer, and each answer stands below the comment it belongs to, so the order of that list
 * carries meaning.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Times are in seconds and stay within the duration, 96: the chapters climb from 0 to 82.4 and the
 * last still is at 84.4. The English chapters carry no times and pair with the Russian ones by
 * position: the fifth, "The thermometer", goes with 42.2. A chapter added or removed in one list
 * needs the same change at the same place in the other. In the notes, line contains markup, while
 * draft breaks its lines with newline characters.
 */
export const video: VideoEntry = {
  id: 'dR0mikCold1',
  title: 'Холод — это мнение',
  description:
    'Лекция о закаливании. Три аргумента, один градусник. Снято в моей комнате в тот вечер, когда в доме отключили отопление, а я это заметил последним. Куртки, шторы и ковёр в лекции не участвуют. Где они, кстати?',
  tags: ['дромик', 'закаливание', 'холод', 'толстовка', 'гуси', 'лекция', 'здоровье'],
  channel: 'dromik',
  category: 'people',
  added: '26.12.1999',
  duration: 96,
  favorited: 704,
  views: 11260,
  rating: { average: 4.6, count: 318 },
  sound: 'Холод это мнение.mp3',
  stills: [39.9, 64, 84.4],
  chapters: [
    [0, 'Меня видно?'],
    [9, 'Мнение'],
    [17.4, 'Птицы'],
    [26.6, 'Движение'],
    [42.2, 'Градусник'],
    [47.8, 'Одежда'],
    [66.97, 'Это не одеяло'],
    [82.4, 'Возражение'],
  ],
  notes: {
    mood: '🧊',
    line: 'На 25-й секунде за его спиной <strong>уходит штора</strong>. Сама. Почти.',
    end: 'Я тоже не мёрзну. Вентилятор крутится от волнения.',
    draft:
      'Уважаемый Дромик!\nПосле вашей лекции я снял пальто, и его тут же надели. Не гусь. Прошу четвёртый аргумент.\nС уважением, слушатель',
  },
  english: {
    title: 'Cold is an opinion',
    description:
      'A lecture on hardening oneself. Three arguments, one thermometer. Filmed in my room on the evening when they turned the heating off in our building and I was the last to notice. Jackets, curtains and the carpet do not take part in the lecture. Where are they, by the way?',
    chapters: [
      'Can you see me?',
      'An opinion',
      'Birds',
      'Movement',
      'The thermometer',
      'Clothes',
      'This is no blanket',
      'An objection',
    ],
    line: 'At the 25th second, behind his back, the <strong>curtain leaves</strong>. By itself. Almost.',
    end: 'I am never cold either. The fan turns out of excitement.',
    draft:
      'Dear Dromik,\nAfter your lecture I took my coat off, and somebody put it on at once. Not a goose. A fourth argument, please.\nRespectfully, a listener',
  },
  comments: [
    comment(
      'kotelnaya_3',
      '26.12.1999',
      'Отопление не отключали. У вас на стояке кран. Вентиль красный, круглый, против часовой до упора. Если капает, подтяните гайку, но полоборота, не больше. Потом ладонью сверху донизу: верх горячий, низ холодный — воздух, спускайте отвёрткой в миску.',
    ),
    answer('dromik', '26.12.1999', 'Уже тепло! Это я своим примером!'),
    answer('lentava', '26.12.1999', 'Это я открутила. В миску.'),
    comment(
      'mariya_pavlovna_shkola',
      '27.12.1999',
      'Показала шестому классу на уроке логики. Найдите ошибки в доказательстве. Нашли одиннадцать. Один мальчик нашёл двенадцатую: «он просто не хочет просить помощи».',
    ),
    answer('dromik', '27.12.1999', 'Я? Я не мёрзну с 1971 года'),
    answer('mariya_pavlovna_shkola', '27.12.1999', 'Садись, Дромик. Четыре.'),
    comment(
      'gusi_lebedi_cirk',
      '28.12.1999',
      'Гуся не продаёте? Держит паузу, входит под музыку. Нам такой нужен, у нас партнёр болеет.',
    ),
    answer('dromik', '28.12.1999', 'Он сам решит.'),
  ],
  // The film's module is imported when load is called, not along with this entry, so listing the
  // video does not pull in the drawing code. Later calls get the same module, which is evaluated
  // once.
  load: async () => (await import('./film.ts')).film,
};
