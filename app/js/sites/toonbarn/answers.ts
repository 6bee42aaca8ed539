import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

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
  { words: inEnglish, author: 'Toonbarn', text: 'Hello! We speak cartoon: BONK, WHOOSH, oh no. The rest we draw.' },
  { words: inEnglish, author: 'Вовка', text: 'my english is good. cat. bat. rat. that is all i draw' },
  {
    words: isCross,
    author: 'Toonbarn',
    text: 'Ай. Прищемили лапу, дуем. Скажите, где не смешно, и мы уроним туда пианино.',
  },
  {
    words: isCross,
    author: 'Бабушка Вовки',
    text: 'А вы покушайте и пересмотрите. Мне тоже сперва не понравилось, а потом я себя узнала.',
  },
  { author: 'Toonbarn', text: 'Прочли вслух корове. Жевала внимательно.' },
];
