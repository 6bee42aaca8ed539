/*
 * Holds what can be told about one film without running it: titles and texts in Russian and
 * English, counts, chapter marks and the viewers' talk. It is plain data but for load, which
 * fetches the film itself from the neighbouring film.ts when somebody calls it. Stills and chapter
 * starts are times in that film and stay below its duration of 140. The talk is a flat list in
 * which answers stand after the comment they belong to, so its order carries meaning.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The chapters rise in time from 0, and each lasts until the next begins; the last one runs from
 * 126.7 to 140. The English titles carry no times, so their place in the list is the only link:
 * the fifth, about the diary, belongs to 76.8. A chapter added or removed in one list needs the
 * same change in the other.
 */
export const video: VideoEntry = {
  id: 'mR2Skel9vYx',
  title: 'Школа магии, 9 «Б». Серия первая',
  description:
    'Наш киноклуб состоит из пяти человек. В этом полугодии мы сняли фильм «Школа магии, 9 „Б“». Главная мысль фильма: надо здороваться. Работа проделана большая. Рита сказала дописать, что сова не настоящая.',
  tags: ['школа магии', 'драма', 'сова', 'дневник', 'тёмный властелин', 'контрольная'],
  channel: 'kinoklub9b',
  category: 'cinema',
  added: '05.12.1999',
  duration: 140,
  favorited: 1674,
  views: 21940,
  rating: { average: 4.4, count: 538 },
  sound: 'Школа магии, 9 «Б».mp3',
  stills: [62.4, 103.2, 132.6],
  chapters: [
    [0, 'Его никто не понимает'],
    [19.6, 'Под партой'],
    [38.3, 'Почта'],
    [60.4, 'Приходит зло'],
    [76.8, 'Чей это дневник'],
    [101, 'Отдай!'],
    [113.4, 'Привет'],
    [126.7, 'Контрольная'],
  ],
  notes: {
    mood: '🦉',
    line: 'Школа магии, но все грустные. <strong>Тёмный Властелин</strong> ведёт дневник: это правильно, документы надо вести аккуратно.',
    end: 'Убежали. А стулья кто поднимет? Тихон дежурный до пятницы.',
    draft:
      'Уважаемый киноклуб 9 «Б»!\nС интересом ознакомился с первой серией. Прошу сообщить, здоровается ли теперь Тихон.\nС уважением, зритель',
  },
  english: {
    title: 'School of Magic, 9 “B”. Episode one',
    description:
      'Our film club consists of five people. This term we made the film “School of Magic, 9 ‘B’”. The main idea of the film is that one should say hello. A lot of work was done. Rita told me to add that the owl is not real.',
    chapters: [
      'Nobody understands him',
      'Under the desk',
      'The post',
      'Evil arrives',
      'Whose diary is this',
      'Give it back!',
      'Hello',
      'The test',
    ],
    line: 'A school of magic, but everybody is sad. The <strong>Dark Lord</strong> keeps a diary, and rightly: documents should be kept with care.',
    end: 'They ran away. And who will put up the chairs? It is Tikhon’s turn until Friday.',
    draft:
      'Dear film club 9 “B”,\nI watched the first episode with interest. Please let me know whether Tikhon says hello now.\nRespectfully, a viewer',
  },
  comments: [
    comment('rita_scenariy', '05.12.1999', 'УРА МЫ ВЫЛОЖИЛИ!!! у всех видно?'),
    answer('zhora_ryzhiy', '05.12.1999', 'у меня видно! у бабушки видно! она позвала соседей'),
    answer('tihon_eto_ya', '05.12.1999', 'я не выйду завтра в школу'),
    answer('zhora_ryzhiy', '06.12.1999', 'ты чего тебя в столовой без очереди пустили'),
    comment(
      'nina_petrovna_him',
      '06.12.1999',
      'Кинематографисты! Кто брал ключ от 214-го? Почему скелет в шляпе? Почему на доске «Зелье бодрости»? Контрольную перепишете в среду. Жора играет хорошо. Ключ на стол.',
    ),
    comment(
      'dark_lord_9v',
      '08.12.1999',
      'это я, тёмный. меня взяли потому что я опоздал и всё уже разобрали. а теперь со мной здороваются. я раньше думал меня никто не видит',
    ),
    answer('rita_scenariy', '08.12.1999', 'Приходи на вторую серию. У тебя там речь.'),
    answer('dark_lord_9v', '08.12.1999', 'длинная??'),
    answer('rita_scenariy', '08.12.1999', 'Страница.'),
    answer('dark_lord_9v', '08.12.1999', 'я уже учу'),
    comment(
      'tyotya_galya',
      '10.12.1999',
      'Ребята, худые все. Адрес школы напишите, я пирожков передам, с капустой и с яйцом.',
    ),
    comment('zloy_98', '14.12.1999', 'Детский сад.'),
    answer('zhora_ryzhiy', '14.12.1999', '9 класс!!!'),
  ],
  // Only a call runs film.ts and what it imports; reading this entry does not. A second call gets
  // the same module again, as a module is evaluated once.
  load: async () => (await import('./film.ts')).film,
};
