/*
 * Describes the film for the site around it: titles, numbers, chapters, notes and the talk below
 * it, in Russian with an English version of some of the texts. It is plain data apart from load,
 * which fetches the film itself when called.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Some values repeat what is fixed elsewhere and have to be changed together: the duration is that
 * of the score, and the chapters at 5, 25, 45, 50, 70 and 105 fall on the starts of song sections.
 * The English chapters have no times, so they must keep the number and order of the Russian ones.
 * An answer does not name the comment it belongs to; its place in the list after that comment
 * tells, which is why a reply of 20.12 can stand before a comment of 13.12.
 */
export const video: VideoEntry = {
  id: 'pLuntyNota9',
  title: 'Плунти берёт её',
  description:
    'Есть ноты, к которым идут всю жизнь. Я шёл к этой три месяца, по вечерам, после работы, с мёдом и открытой форточкой. Октябрь. Сорок квартир слушали, как я не дохожу. Простите меня, соседи. Я дошёл.',
  tags: ['караоке', 'песня', 'высоко ты', 'нота', 'вери плунти', 'люстра', 'шнур'],
  channel: 'plunty',
  category: 'music',
  added: '12.12.1999',
  duration: 110,
  favorited: 1406,
  views: 23871,
  rating: { average: 4.8, count: 611 },
  sound: 'Плунти берёт её.mp3',
  stills: [41.2, 95.95, 103.2],
  chapters: [
    [0, 'Меня слышно?'],
    [5, 'Выше труб и проводов'],
    [25, 'Почти взял'],
    [45, 'Это была разминка'],
    [50, 'Под ногами шнур лежит'],
    [70, 'Опять почти'],
    [88, 'Вери плунти'],
    [94.5, 'Она'],
    [105, 'Кровать'],
  ],
  notes: {
    mood: '🎤',
    line: 'Полторы минуты боится одной <strong>ноты</strong>. Потом шнур всё решил за него.',
    end: 'Взял! Люстру жалко. Но ноту жальче было бы не взять.',
    draft:
      'Уважаемый Плунти!\nПрошу принять заявку: «Музыка 55р». На вери плунти пока коплю, и потолок у нас слабый.\nС уважением, зритель',
  },
  english: {
    title: 'Plunty hits it',
    description:
      'There are notes to which one walks all one’s life. I walked to this one for three months, in the evenings, after work, with honey and the window open. October. Forty flats listened to me not getting there. Forgive me, neighbours. I got there.',
    chapters: [
      'Can you hear me?',
      'Above pipes and wires',
      'Nearly got it',
      'That was the warm-up',
      'There is a cable underfoot',
      'Nearly again',
      'Very plunty',
      'The note',
      'The bed',
    ],
    line: 'For a minute and a half he is afraid of one <strong>note</strong>. Then a cable settled it for him.',
    end: 'He hit it! A pity about the chandelier. It would have been more of a pity about the note.',
    draft:
      'Dear Plunty,\nPlease accept my request: “Music 55 r”. I am still saving up for a very plunty, and our ceiling is weak.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'vokal_irina_l',
      '12.12.1999',
      'Педагог по вокалу, консерватория. Голубчик, вы тянете шею, как гусёнок, и поёте горлом. Это «ре» лежит не вверху, оно лежит внизу, под рёбрами. Лягте на пол, книгу на живот, и дышите, чтоб книга ходила. Неделю не пойте вообще.',
    ),
    answer('plunty', '12.12.1999', 'Неделю?!'),
    answer('sosed_snizu', '12.12.1999', 'Неделю!'),
    answer('plunty', '19.12.1999', 'Лёг. Дышал. Встал. Взял. Без шнура. Без падения. Как воду из крана.'),
    answer('vokal_irina_l', '19.12.1999', 'Приходите. Денег не возьму.'),
    answer('sosed_snizu', '20.12.1999', 'Подтверждаю. Не люстра, а прямо в груди что-то звякнуло.'),
    comment(
      'taksist7',
      '13.12.1999',
      'Стоял тогда в пробке с пассажиром, включили. Он опаздывал на развод. Дослушали. Сказал: поворачивай домой.',
    ),
    comment('LenaVKedah', '14.12.1999', 'а песня про кого'),
    answer('plunty', '14.12.1999', 'Про ноту.'),
    answer('LenaVKedah', '14.12.1999', 'точно?'),
    answer('plunty', '15.12.1999', 'Нет.'),
  ],
  // Importing here, and not at the top, keeps the film out of whatever reads this entry for its
  // title or stills. The module is evaluated once, so a later call gets the same film. If the
  // import fails, the promise is rejected and the caller has to deal with it.
  load: async () => (await import('./film.ts')).film,
};
