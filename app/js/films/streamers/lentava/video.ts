/*
 * Describes one film as plain data: its texts in two languages, its chapters, its figures and the
 * talk below it. A list of films can show all this without the film itself, which is fetched when
 * load is called. Times are seconds from the start and lie within the duration of 130.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The English chapters carry no times and are matched by their place in the list: the fourth,
 * 'From a metre away', belongs to the fourth Russian one, at 39 seconds. A chapter added or moved
 * in one list must be added or moved in the other. Nothing in an answer names the comment it
 * belongs to, so its place in the list matters as well.
 */
export const video: VideoEntry = {
  id: 'leNtaVa24hr',
  title: 'Идём с Дромиком за хлебом',
  description:
    'Сто шагов до магазина. Дромик знает каждый дом, каждую машину и каждый забор, а я знаю Дромика. Картинку не обрабатывала. Она сама его слушается.',
  tags: ['дромик', 'прогулка', 'хлеб', 'двор', 'осень', 'бутерброд', 'учёт'],
  channel: 'lentava',
  category: 'people',
  added: '27.12.1999',
  duration: 130,
  favorited: 1240,
  views: 19873,
  rating: { average: 4.9, count: 588 },
  sound: 'Идём с Дромиком за хлебом.mp3',
  stills: [2.4, 46.6, 113.4],
  chapters: [
    [0, 'Он знает здесь всё'],
    [16.6, 'Вырос'],
    [28, 'Машина'],
    [39, 'За метр'],
    [49.4, 'Забор'],
    [62.4, 'Шины'],
    [80, 'Пропускают'],
    [91.2, 'Продукты 24'],
    [111, 'С любовью'],
    [120.4, 'Отсюда видно'],
  ],
  notes: {
    mood: '🥪',
    line: 'Следите за <strong>коляской</strong>. Она одна здесь знает, куда идёт.',
    end: 'Хлеб был за углом. Всё хорошее там и стоит.',
    draft:
      'Уважаемая Лентава!\nЯ тоже на седьмом небе, но у меня там нет окна. Опишите, пожалуйста, булочную.\nС уважением, зритель',
  },
  english: {
    title: 'Dromik and I go for bread',
    description:
      'A hundred steps to the shop. Dromik knows every house, every car and every fence, and I know Dromik. I did not touch up the picture. It obeys him by itself.',
    chapters: [
      'He knows everything here',
      'He has grown',
      'A car',
      'From a metre away',
      'The fence',
      'Tyres',
      'They let us pass',
      'Food 24 hours',
      'With love',
      'One can see it from here',
    ],
    line: 'Keep an eye on the <strong>pram</strong>. It is the only one here that knows where it is going.',
    end: 'The bread was round the corner. That is where all good things are.',
    draft:
      'Dear Lentava,\nI am in seventh heaven, too, but there is no window there. Please describe the bakery.\nRespectfully, a viewer',
  },
  comments: [
    comment('podruzhki_lena', '27.12.1999', 'девочки я одна считаю что ей надо от него бежать???'),
    answer('katya_s_vokzala', '27.12.1999', 'Он врёт не переставая!'),
    answer(
      'irina_41',
      '27.12.1999',
      'Врёт. А вы видели, как он на неё смотрит, когда она бутерброд достаёт? Мой за двадцать лет ни разу не соврал. И ни разу так не посмотрел.',
    ),
    answer('podruzhki_lena', '27.12.1999', '…'),
    answer(
      'lentava',
      '28.12.1999',
      'Спасибо, что волнуетесь. Я знаю, что за углом нет никакого пекаря-друга. Мне нравится идти.',
    ),
    comment(
      'hleb_na_uglu',
      '28.12.1999',
      'Открыты с семи. Учёт закончили, извините. Для той девушки с коляской батон отложен.',
    ),
    comment(
      'mama_s_kolyaskoy',
      '28.12.1999',
      'Ой, это мне! Бегу! (Я там три раза мимо прошла, мы просто гуляли, он на ходу засыпает.)',
    ),
    comment(
      'zhenatyi_fizik',
      '30.12.1999',
      'Если человек врёт о каждом доме на улице, за вечер получается другая улица. И она интереснее. Жене показал, гуляли два часа, я наврал про почту.',
    ),
    answer('zhena_fizika', '30.12.1999', 'Про почту было хорошо.'),
  ],
  // The import is dynamic, so the film's module is evaluated at the first call and later calls get
  // the same module again. If it can't be fetched, the promise is rejected and the caller has to
  // deal with it.
  load: async () => (await import('./film.ts')).film,
};
