import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'fD2DazheSva',
  title: 'Фёдор смотрит школу магии',
  description:
    'Смотрю сериал девятого «Б». Там одному мальчику никто не пишет, даже сова. Я человек крепкий, но тут попал в самое больное.',
  tags: ['Фёдор смотрит', 'школа магии', 'драма', 'сова', 'контрольная', 'письмо'],
  channel: 'fedor_smotrit',
  category: 'cinema',
  added: '09.12.1999',
  duration: 21.5,
  favorited: 655,
  views: 11304,
  rating: { average: 4.7, count: 318 },
  sound: 'Фёдор смотрит школу магии.mp3',
  stills: [9.6, 19.2, 21.3],
  notes: {
    mood: '✉️',
    line: 'Фёдору никто не пишет. Справа от Фёдора <strong>пишут</strong>. Не говорите ему, он сейчас сам.',
    end: 'Письмо дошло! Почта работает, когда у неё есть крылья.',
    draft: 'Уважаемый Фёдор!\nПишу Вам. Вот, собственно, и всё: пишу.\nС уважением, зритель',
  },
  english: {
    title: 'Fyodor watches the school of magic',
    description:
      'I am watching the series by 9 “B”. There is a boy to whom nobody writes, not even the owl. I am a tough man, but this hit the sorest spot.',
    line: 'Nobody writes to Fyodor. On the right of Fyodor they are <strong>writing</strong>. Don’t tell him, he will get there.',
    end: 'The letter has arrived! The post works when it has wings.',
    draft: 'Dear Fyodor,\nI am writing to you. That is all, really: I am writing.\nRespectfully, a viewer',
  },
  comments: [
    comment('rita_scenariy', '09.12.1999', 'Фёдор, это не наша сова! Наша наволочка лежит в шкафу, мы проверили.'),
    comment(
      'fanat_fedora',
      '09.12.1999',
      'Это я. Нашла человека с совой, сова берёт недорого. Просили вернуть до девяти, вернулась в одиннадцать и пахнет пельменями.',
    ),
    answer(
      'fedor_smotrit',
      '10.12.1999',
      'В письме написано: «Вы назначаетесь дежурным по чату до пятницы». Дежурю. Лапшой не мусорить.',
    ),
    comment('dark_lord_9v', '10.12.1999', 'А до меня вы досмотрели? Я там в конце здороваюсь.'),
    answer('fedor_smotrit', '11.12.1999', 'Досмотрел. Здравствуй.'),
    comment(
      'svetlana_d',
      '11.12.1999',
      'У нас в бухгалтерии теперь на всё один ответ. Аванс был? Нет. Премия? Даже сова.',
    ),
    comment(
      'kinoman_s_galyorki',
      '12.12.1999',
      'Актёр пьёт из кружки с закрытыми глазами, пока слева от зрителя рушится мир, а справа его восстанавливает чат. Уровень.',
    ),
    comment('pavel_28800', '13.12.1999', 'Моё «пишу» дошло двумя кусками. Но дошло же.'),
  ],
  load: async () => (await import('./film.ts')).film,
};
