/*
 * Describes one video for its page: titles, figures, notes, comments and an English version of the
 * texts. All of it is plain data except load, which fetches the film itself on demand.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The length of 45 also stands in the score of song.ts, so both must change together. The note
 * that counts thirty-nine names agrees with the list there, nine rows of four and one of three. An
 * answer carries no reference to its comment, so only its place in the list ties the two: new
 * answers go below their own thread, even when the next thread has an earlier date.
 */
export const video: VideoEntry = {
  id: 'b0mmerPriv1',
  title: 'Сорок приветов за сорок пять секунд',
  description:
    'ЭЙ-ЭЙ-ЭЙ! ДК «Прокат» на связи! Танцуем! Сорок человек, сорок приветов, с первого дубля! Ты есть в списке? Руки вверх! Тебя нет в списке? Вторник и четверг, 18:00, сменка обязательна!',
  tags: ['танцы', 'привет', 'сорок имён', 'ремонт', 'Валера', 'кожаная куртка'],
  channel: 'bommer',
  category: 'music',
  added: '22.12.1999',
  duration: 45,
  favorited: 967,
  views: 17430,
  rating: { average: 4.7, count: 466 },
  sound: 'Сорок приветов.mp3',
  stills: [29.1, 27.6, 43.9],
  notes: {
    mood: '🕺',
    line: 'Сорок имён в столбик. Я посчитал: <strong>тридцать девять</strong>. Сороковое на стене.',
    end: 'Никого не забыл. Особенно спиной.',
    draft: 'Уважаемый Гена!\nПрошу передать привет и мне. Можно без танца, но лучше с танцем.\nС уважением, зритель',
  },
  english: {
    title: 'Forty greetings in forty-five seconds',
    description:
      'HEY-HEY-HEY! This is the “Rolling Mill” house of culture! Let’s dance! Forty people, forty greetings, in one take! Are you on the list? Hands up! Not on the list? Tuesdays and Thursdays, 6 p.m., bring other shoes!',
    line: 'Forty names in a column. I counted: <strong>thirty-nine</strong>. The fortieth is on the wall.',
    end: 'He forgot nobody. Least of all with his back.',
    draft:
      'Dear Gena,\nPlease send me a greeting, too. It need not be danced, but better if it is.\nRespectfully, a viewer',
  },
  comments: [
    comment('vsem_privet_1', '22.12.1999', 'Народ, передавайте приветы тут!'),
    answer('galka_iz_uhty', '22.12.1999', 'Привет маме в Ухту! Мама, мы доехали!'),
    answer('brat_2_brata', '22.12.1999', 'Серёга, если читаешь: деньги нашлись, вернись, никто не сердится.'),
    answer('seryoga_m', '24.12.1999', 'правда нашлись?'),
    answer('brat_2_brata', '24.12.1999', 'ЗА ШКАФОМ. СЕРЁГА. ТЫ ГДЕ'),
    answer('seryoga_m', '24.12.1999', 'на вокзале. еду'),
    answer('bommer', '24.12.1999', 'ВСЕМ ТАНЦЕВАТЬ!!!'),
    comment(
      'valera_malyar',
      '23.12.1999',
      'Меня опять забыли. Меня всегда забывают. В школе на общем фото я за флагом.',
    ),
    answer('bommer', '23.12.1999', 'Валера. Это я лично. Прости, брат. Приходи сегодня, первый танец твой.'),
    answer('valera_malyar', '23.12.1999', 'Я не умею'),
    answer('bommer', '23.12.1999', 'НИКТО НЕ УМЕЕТ'),
    answer('valera_malyar', '24.12.1999', 'Сходил. Болит всё. Пойду в четверг.'),
  ],
  // Imported here and not at the top, so that reading this entry does not load the film's code.
  load: async () => (await import('./film.ts')).film,
};
