/*
 * Describes one video for the catalogue: texts in Russian and English, figures, chapter starts,
 * and a thread of remarks with their answers. It holds data and next to no logic; `comment` and
 * `answer` build the entries of the thread. The film itself stays out of the entry and is reached
 * through `load`, so reading the title or the chapters does not pull in the drawing code.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Times are seconds from the start and must rise and stay below `duration`: the last chapter
 * begins at 112 and so has 19 of the 131 seconds. The English chapters carry titles without times,
 * so they pair with the ten above by position; a chapter added, removed or moved in one list needs
 * the same change in the other. In `comments` an answer stands after the remark it belongs to, so
 * the order of the array is the order of the talk.
 */
export const video: VideoEntry = {
  id: 'feNuk4Jul84',
  title: 'Записал ночью с телевизора. Передача знает про мои носки',
  description:
    'Кас. 241, ст. А, с начала. Канал не опознан, 02:47–02:49. SP. Изобр. 9 (!), звук 9 (!!). В программе здесь таблица. Не стирать. Не меняю. Не спрашивайте.',
  tags: ['телевизор', 'юмор', 'носки', 'топинамбур', 'ночной эфир', 'кассета'],
  channel: 'kasseta240',
  category: 'television',
  added: '28.12.1999',
  duration: 131,
  favorited: 1407,
  views: 21563,
  rating: { average: 4.8, count: 512 },
  sound: 'Передача знает про мои носки.mp3',
  stills: [30.9, 65.9, 103.4],
  chapters: [
    [0, 'Юкл смотрит вас'],
    [12.3, 'Пират Яшка'],
    [22.4, 'Запятая'],
    [41.6, 'Полный зал'],
    [57.2, 'Уточнение'],
    [60.9, 'Только вам'],
    [77.9, 'До Китая неделя'],
    [84, 'Новый день'],
    [98.6, 'Видимость отличная'],
    [112, 'Лето на экране'],
  ],
  notes: {
    mood: '📼',
    line: 'Следите за листком календаря. Он пролетает <strong>пять</strong> передач и ни разу не опаздывает.',
    end: 'Теперь посмотрите на свои носки. Я никому.',
    draft:
      'Уважаемый канал «Юкл»!\nНосок и правда был один синий, другой очень синий. Откуда вы знаете и где третий?\nС уважением, диван',
  },
  english: {
    title: 'Taped off the TV at night. The programme knows about my socks',
    description:
      'Tape 241, side A, from the start. Channel unknown, 02:47–02:49. SP. Picture 9 (!), sound 9 (!!). The TV guide has a test card here. Do not erase. Not for swap. Do not ask.',
    chapters: [
      'Yukl is watching you',
      'Yashka the pirate',
      'A comma',
      'A full house',
      'A correction',
      'Only for you',
      'A week to China',
      'A new day',
      'Excellent visibility',
      'Summer on the screen',
    ],
    line: 'Watch the leaf of the calendar. It flies through <strong>five</strong> programmes and is never late.',
    end: 'Now look at your socks. I shall tell nobody.',
    draft:
      'Dear channel Yukl,\nOne sock was indeed blue, and the other very blue. How do you know, and where is the third?\nRespectfully, a sofa',
  },
  comments: [
    comment(
      'boyus_spat',
      '28.12.1999',
      'Я серьёзно спрашиваю. Он сказал про носки. У меня были разные. Я выключил из розетки, а на экране ещё секунды три кто-то был. Это у всех так?',
    ),
    answer(
      'tv_master_egorov',
      '28.12.1999',
      'У всех. Это кинескоп остывает, точка в середине. Тридцать лет чиню, ни разу никто не вышел.',
    ),
    answer('boyus_spat', '28.12.1999', 'Точно никто?'),
    answer('tv_master_egorov', '28.12.1999', 'Точно. Накрой телевизор салфеткой и ложись.'),
    answer('boyus_spat', '29.12.1999', 'Спал. Спасибо вам.'),
    comment('zoya_vanna', '28.12.1999', 'Валька. Я тебе одной сказала.'),
    answer('valya_mogila', '28.12.1999', 'Зой, клянусь, ни одной живой душе!'),
    answer('zoya_vanna', '28.12.1999', 'Про меня в телевизоре говорят!'),
    answer(
      'valya_mogila',
      '29.12.1999',
      'Ну я рассказала Люсе. Зой. Ну Зой. Ну прости. Хочешь, я тебе помогу чистить?',
    ),
    answer('zoya_vanna', '29.12.1999', 'Сто двадцать кило. Приходи с ножом.'),
    comment(
      'kinoman_s_galyorki',
      '30.12.1999',
      'Десять передач, одна история, и ни в одной её не рассказывают. Роман с продолжением для тех, кто переключает.',
    ),
  ],
  // The import sits inside the function, so the film module is fetched and run at the first call.
  // Later calls get the same module again from the cache of the loader.
  load: async () => (await import('./film.ts')).film,
};
