import type { Answer } from '#kits/sites/answers.ts';

/** Whoever passes the barn writes something below. */
export const barnAnswers: readonly Answer[] = [
  { words: /модем/i, author: 'Toonbarn', text: 'Передали модему. Он покраснел одним огоньком.' },
  { words: /пуфк/i, author: 'Стас_Правда', text: 'Если что, руки мои.' },
  {
    words: /начальник|шеф|работе|офис/i,
    author: 'Начальник (настоящий)',
    text: 'Вижу время вашей записи. Оно рабочее. Подвиньтесь, я тоже смотрю.',
  },
  {
    words: /когда|нов(?:ая|ую|ые) сери|продолжен/i,
    author: 'Toonbarn',
    text: 'Новая серия готова на две руки. Осталось остальное и шутка.',
  },
  { words: /шапк|холод|снег/i, author: 'Бабушка Вовки', text: 'Вот и я говорю.' },
  { words: /рису/i, author: 'Toonbarn', text: 'Рисуем вечером, стираем утром. Что не успели стереть, то и серия.' },
  { author: 'Toonbarn', text: 'Нарисовали вас третьим слева в толпе. Толпы пока нет, но место ваше.' },
  { author: 'Вовка', text: 'а вы художник или просто взрослый' },
  { author: 'Принтер, 2 этаж', text: 'И ЭТО ТОЖЕ' },
];
