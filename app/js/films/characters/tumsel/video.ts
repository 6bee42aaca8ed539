import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'tUm5eLL0op1',
  title: 'Идёт на совещание',
  description:
    'Девять часов утра! Шестой этаж! Эдуард Эдуардович Тумсель выходит на совещание по итогам квартала! Пожелаем ему трудовых успехов! (Плёнка склеена в кольцо, киномеханик на больничном.)',
  tags: ['офис', 'совещание', 'походка', 'портфель', 'коридор', 'повтор'],
  channel: 'smena_do_pyati',
  category: 'people',
  added: '29.12.1999',
  duration: 28,
  favorited: 871,
  views: 30412,
  rating: { average: 4.6, count: 388 },
  sound: 'Идёт на совещание.mp3',
  stills: [1.2, 5.6, 15.9],
  notes: {
    mood: '💼',
    line: 'Включите <strong>повтор</strong> и второй раз смотрите не на него, а на портфель.',
    end: 'Это был не конец, а коридор.',
    draft:
      'Уважаемые коллеги!\nЯ уже выхожу и буду через четырнадцать секунд. Если задержусь, то ещё через четырнадцать.\nТумсель',
  },
  english: {
    title: 'On his way to a meeting',
    description:
      'Nine in the morning! Sixth floor! Mr Eduard Tumsel sets out for the quarterly meeting! Let us wish him every success! (The film has been glued into a loop, the projectionist is on sick leave.)',
    line: 'Switch on <strong>repeat</strong>, and the second time watch the briefcase, not him.',
    end: 'That was not the end, it was the corridor.',
    draft:
      'Dear colleagues,\nI am leaving now and shall be there in fourteen seconds. Should I be late, then in fourteen more.\nTumsel',
  },
  comments: [
    comment('nochnoy_vahta7', '29.12.1999', '23:10. Дежурю на складе, один. Поставил на повтор.'),
    answer('nochnoy_vahta7', '29.12.1999', '23:50. Ждал, что надоест.'),
    answer(
      'nochnoy_vahta7',
      '30.12.1999',
      '1:15. Вспомнил, как в 1987-м сам шёл устраиваться в институт. Костюм отцовский, портфель у брата взял. Не дошёл: на мосту встретил Таню, у неё каблук сломался.',
    ),
    answer(
      'nochnoy_vahta7',
      '30.12.1999',
      '2:40. Позвонил Тане. Отругала, что бужу. Потом спрашивает: ты чего, плачешь там?',
    ),
    answer(
      'nochnoy_vahta7',
      '30.12.1999',
      '5:55. Смену сдаю. Выключил. Хороший мужик. Пусть и он кого-нибудь встретит.',
    ),
    comment('kinoshnik_33', '30.12.1999', 'а долго ещё? у меня курсовая'),
    comment(
      'ats_lyudmila',
      '30.12.1999',
      'Телефонный шнур по паспорту тянется на метр восемьдесят. Здесь метров двенадцать. Мужчина в белой рубашке, где брали?',
    ),
  ],
  load: async () => (await import('./film.ts')).film,
};
