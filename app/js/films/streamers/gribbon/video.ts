/*
 * Describes the fifteen-second village reaction for a catalogue: texts, tags, figures, still
 * times, English wording and a thread of remarks with answers. It is plain data apart from load,
 * which brings in the film on request.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration repeats DURATION from the script by hand, so both must change together. The stills
 * have to lie within it: 4.45 falls in the first outburst, 10 in the second, and 14.85 when the
 * hopping machine has nearly finished its approach, which ends at 14.9. The entry has no chapters,
 * and so its English part lists none either. Each answer follows the comment it replies to.
 */
export const video: VideoEntry = {
  id: 'fD4NeGlyuk1',
  title: 'Фёдор смотрит деревню',
  description:
    'Тихая деревня, сарай, вертолёт на дереве. Думал, отдохну. Пятнадцать секунд, из них спокойных три. Говорят, это глюк игры. Я эту фазу стирки узнаю из тысячи.',
  tags: ['Фёдор смотрит', 'деревня', 'стиральная машина', 'таз', 'глюки', 'вертолёт'],
  channel: 'fedor_smotrit',
  category: 'games',
  added: '25.12.1999',
  duration: 15,
  favorited: 873,
  views: 15240,
  rating: { average: 4.8, count: 407 },
  sound: 'Фёдор смотрит деревню.mp3',
  stills: [4.45, 10, 14.85],
  notes: {
    mood: '🌀',
    line: 'Прыгает, значит, живая. <strong>Фёдор</strong> всё объяснил: это не глюк, это отжим.',
    end: 'Дальше была сушка. Её он не показал.',
    draft:
      'Уважаемый Фёдор!\nПодложите под левую переднюю ножку линолеум в два слоя. Это для начала.\nС уважением, зритель',
  },
  english: {
    title: 'Fyodor watches a village',
    description:
      'A quiet village, a barn, a helicopter in a tree. I thought I would have a rest. Fifteen seconds, three of them calm. They say it is a glitch in the game. I would know that phase of the wash among thousands.',
    line: 'It jumps, so it is alive. <strong>Fyodor</strong> explained it all: that is no glitch, that is the spin cycle.',
    end: 'Next came the drying. He did not show it.',
    draft:
      'Dear Fyodor,\nPut two layers of linoleum under the left front foot. That is for a start.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'kapitan_tapok',
      '25.12.1999',
      'У меня такая же. В апреле ушла в ванную из кухни, в мае вернулась. Летом они спокойнее.',
    ),
    comment(
      'prof_lomov',
      '25.12.1999',
      'Резонанс. Восемьсот оборотов, бетонная плита, один валенок внутри. Фёдор, зачем там валенок?',
    ),
    answer('fedor_smotrit', '25.12.1999', 'Он был грязный.'),
    comment(
      'svetlana_d',
      '26.12.1999',
      'Начальник спросил, почему у меня в отчёте цифры скачут. Сказала: это не глюк, это отжим. Выписали премию. Маленькую, но сухую.',
    ),
    comment('pavel_28800', '27.12.1999', 'У меня всё ещё забор. Красивый забор. За ним что-то есть, я слышу.'),
    comment('masha_u_okna', '27.12.1999', 'Она же просто соскучилась! Фёдор, вы к ней хоть раз зашли не с бельём?'),
    answer('fedor_smotrit', '28.12.1999', 'Зашёл. Посидели. Таз ей оставил.'),
  ],
  // Importing inside the function delays the film's module, and the script it reads, until load is
  // called.
  load: async () => (await import('./film.ts')).film,
};
