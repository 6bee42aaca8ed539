import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'viVreL9v8sh',
  title: 'Танец с линейкой. И с тенью, она опаздывает',
  description:
    'Танцует Вика. Свет держала Лера, сорок минут, и она просила это написать. Киноклуб девятого «Б» поздравляем с премьерой заранее: вдруг у них что-нибудь выйдет.',
  tags: ['танец', 'линейка', 'веер', 'тень', 'школа', 'киноклуб', 'девятый в'],
  channel: 'kinoklub9v',
  category: 'music',
  added: '30.12.1999',
  duration: 59.84,
  favorited: 702,
  views: 9318,
  rating: { average: 4.6, count: 284 },
  sound: 'Танец с линейкой.mp3',
  stills: [27.5, 48.6, 39.6],
  chapters: [
    [0, 'Вопрос на доске'],
    [5.98, 'Репетиция'],
    [17.95, 'Все восемь шагов'],
    [31.4, 'Шарик'],
    [37.4, 'Мак'],
    [41.9, 'Поймала'],
    [47.9, 'Вовремя'],
    [56.85, 'Опять опоздала'],
  ],
  notes: {
    mood: '🪭',
    line: 'Учите шаги по словам. <strong>Линейка</strong> лежит во втором ящике.',
    end: 'Танцовщица ушла, а тень задержалась. Не выключайте сразу, дайте ей уйти.',
    draft:
      'Дорогой киноклуб 9 «В»!\nТень опаздывает ровно на полтакта. Это лучший ансамбль, который я видел, и там одна девочка.\nЗритель с линейкой',
  },
  english: {
    title: 'Dance with a ruler. And with a shadow, which is late',
    description:
      'Vika dances. Lera held the light, for forty minutes, and asked us to write that down. We congratulate the film club of 9 “B” on their premiere in advance: something might come of it.',
    chapters: [
      'A question on the blackboard',
      'Rehearsal',
      'All eight steps',
      'The balloon',
      'The poppy',
      'Caught it',
      'On time',
      'Late again',
    ],
    line: 'Learn the steps by their words. The <strong>ruler</strong> is in the second drawer.',
    end: 'The dancer has left, the shadow has stayed a little. Don’t switch off at once, let it go.',
    draft:
      'Dear film club 9 “V”,\nThe shadow is late by exactly half a beat. It is the best ensemble I have seen, and it consists of one girl.\nA viewer with a ruler',
  },
  comments: [
    comment('oksana_7v', '30.12.1999', 'девочки как делать ласточку?? я падаю на диван'),
    answer(
      'vika_tantsuet',
      '30.12.1999',
      'Смотри в одну точку на стене. Не вниз! И живот подтяни. Первые три дня все падают.',
    ),
    answer('oksana_7v', '30.12.1999', 'а если точка это папа и он смеётся'),
    answer('vika_tantsuet', '30.12.1999', 'Выгони папу.'),
    answer('oksana_7v', '31.12.1999', 'ПОЛУЧИЛОСЬ!!! четыре секунды!!! папа считал'),
    comment(
      'marianna_horeograf',
      '30.12.1999',
      'Руки у девочки свои, не поставленные, и не дай бог их кому-нибудь поставить. Над стопой надо работать. Четверг, шесть часов, Дом пионеров, второй этаж, скажете, что от Марианны.',
    ),
    answer('vika_tantsuet', '30.12.1999', 'Это вы мне?'),
    answer('marianna_horeograf', '30.12.1999', 'Тебе, тебе.'),
    comment('rita_scenariy', '31.12.1999', 'Мы в «Б» посмотрели. Молчали минуту. Ключ принесём сами.'),
  ],
  load: async () => (await import('./film.ts')).film,
};
