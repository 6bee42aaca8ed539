/*
 * Describes the film for the site that lists it: texts in Russian and English, figures, chapters,
 * stills and the viewers' comments. All of it is plain data that can be shown without the film,
 * whose code is reached only through load. The times are seconds of the film and are written out
 * here, not taken from the script, so a change in the cutting has to be carried over by hand.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The English chapters have no times of their own: they are eleven titles in the same order as the
 * eleven Russian ones, so a chapter added or moved in one list needs the same in the other. The
 * last two starts, 77.55 and 83.4, go with the beginning and end of the row in the stage code.
 */
export const video: VideoEntry = {
  id: 'kRv4shMan3r',
  title: 'Личное дело № 2: Корваш и хорошие манеры',
  description:
    'Открытый урок для личного состава. Три правила, к каждому практический пример. Посещаемость стопроцентная, с урока никто не ушёл. Барабанщика просим зайти в кабинет 9.',
  tags: ['наёмники', 'Vardune Quarrel', 'этикет', 'ракета', 'барабанщик', 'личное дело'],
  channel: 'otdel_kadrov9',
  category: 'games',
  added: '17.12.1999',
  duration: 90,
  favorited: 2764,
  views: 41218,
  rating: { average: 4.8, count: 1102 },
  sound: 'Личное дело № 2.mp3',
  stills: [27.6, 48.5, 63],
  chapters: [
    [0, 'Тема занятия'],
    [13.4, 'Правило первое'],
    [15.7, 'Есть кто дома'],
    [28.35, 'Правило второе'],
    [33.15, 'Подарок'],
    [41.67, 'Ещё один'],
    [50.9, 'Правило третье'],
    [55.3, 'В гостях'],
    [68.35, 'Повторение'],
    [77.55, 'Все девять'],
    [83.4, 'После уроков'],
  ],
  notes: {
    mood: '🚀',
    line: 'Я тоже всегда сначала <strong>стучу</strong>. Просто вы не слышите: я изнутри.',
    end: 'Постучал, принёс, ушёл. Третье у меня пока не выходит.',
    draft:
      'Отдел кадров!\nПрошу уточнить, кто на снимке шестой слева и почему у него перо. Он единственный, кто слушал.\nЗритель с последней парты',
  },
  english: {
    title: 'Personal file No. 2: Korvash and good manners',
    description:
      'Open lesson for all personnel. Three rules, each with a practical example. Attendance one hundred per cent, nobody left. The drummer is asked to come to room 9.',
    chapters: [
      'Today’s subject',
      'Rule one',
      'Anybody home',
      'Rule two',
      'A present',
      'One more',
      'Rule three',
      'On a visit',
      'Revision',
      'All nine',
      'After class',
    ],
    line: 'I always <strong>knock</strong> first, too. You just don’t hear it: I am on the inside.',
    end: 'Knocked, gave, left. The third one I cannot manage yet.',
    draft:
      'Personnel department!\nPlease tell me who is sixth from the left in the picture, and why he has a feather. He was the only one who listened.\nA viewer from the back bench',
  },
  comments: [
    comment(
      'ryadovoy_shilov',
      '17.12.1999',
      'Нам это замполит поставил вместо занятия. Всей роте. Теперь старшина перед тем как войти СТУЧИТ. Лучше б не стучал, мы за эти две секунды поседели',
    ),
    answer('mama_shilova', '18.12.1999', 'Лёша! Это ты? Ты кушаешь?'),
    answer('ryadovoy_shilov', '18.12.1999', 'Мам не тут'),
    answer('mama_shilova', '18.12.1999', 'А где? Ты же не пишешь.'),
    answer('ryadovoy_shilov', '19.12.1999', 'Написал. Отправил. Две страницы.'),
    comment(
      'ledi_aprel',
      '18.12.1999',
      '«БЕГ СКВОЗЬ ПЛАМЯ». Глава 2.\nКорваш был из тех мужчин, чьи руки созданы для ракет, а глаза для разлуки. Три раза постучал он в дверь её сердца. «Кто там?» — спросила она. Но там была уже только пыль, и красная лента, и запах пороха, и одинокая кукуруза…',
    ),
    answer('otdel_kadrov9', '18.12.1999', 'Кукуруза списана. В остальном близко к тексту рапорта.'),
    answer('ledi_aprel', '18.12.1999', 'Вы ПРОЧИТАЛИ???'),
    comment(
      'etiket_i_my',
      '19.12.1999',
      'Уважаемые, дарить гостю и хозяину одновременно один предмет не принято. Также подарок вручают правой рукой и не с расстояния ста метров. Молодым людям рекомендую брошюру «За столом и в гостях», магазин на Садовой, полка слева.',
    ),
  ],
  // The import runs only when load is called, which keeps the film out of whatever merely lists
  // this entry. Later calls get the same film, since a module is evaluated once. If the import
  // fails, the promise rejects, and the caller has to deal with it.
  load: async () => (await import('./film.ts')).film,
};
