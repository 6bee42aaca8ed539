/*
 * Describes one film for a catalogue of videos: its names, figures, chapters, notes and a thread
 * of comments, in Russian with an English version of most texts beside them. It is data
 * throughout, except for load, which brings in the film itself on demand. The times in it are film
 * times and have to agree with the cuts in timeline.ts.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Chapters after the first start exactly on a cut in SHOTS: 46.28 is where first.harluneLegsShot
 * begins. If a cut moves, its chapter has to move too, or a jump lands inside a neighbouring shot.
 * Stills are picked the same way: 26.9 lies in own.dueDate, 35.9 in first.blastFront and 89.4 in
 * own.reading. The English chapters carry no times and pair with the Russian ones by position, so
 * a new chapter needs a name at the same place in both lists. In the thread, an answer names no
 * comment; its place in the list ties it to the talk.
 */
export const video: VideoEntry = {
  id: 'fiZZ0ra1800',
  title: 'Записано с тарелки: девочка, книга и взрывы',
  description:
    'Студия «Пульмок» имеет честь! Ночной показ, прямой перехват, синхронный перевод! Драма о любви к чтению! Все роли исполняет прославленный коллектив артистов. Аплодисменты просим присылать письмом.',
  tags: ['мультфильм', 'спутник', 'перевод', 'библиотека', 'взрывы', 'студия пульмок'],
  channel: 'pulmok',
  category: 'television',
  added: '28.12.1999',
  duration: 96,
  favorited: 874,
  views: 12418,
  rating: { average: 4.8, count: 391 },
  sound: 'Записано с тарелки, девочка, книга и взрывы.mp3',
  stills: [26.9, 35.9, 89.4],
  chapters: [
    [0, 'Темно'],
    [14.23, 'Песня про книгу'],
    [25.6, 'Уже сегодня'],
    [46.28, 'Высокая женщина'],
    [54.5, 'Библиотека'],
    [65, 'Тише'],
    [70.35, 'Вечер, ночь, день, закат'],
    [87, 'Чем кончилось'],
  ],
  notes: {
    mood: '📕',
    line: 'На последней карточке титров всё написано <strong>разборчиво</strong>. Сравните с переводом.',
    end: 'Второй том ждут. Адрес вы знаете лучше меня.',
    draft:
      'Уважаемая библиотека!\nКнига нашлась за телевизором. Сдам в понедельник, если вы не будете смотреть на меня так, как в этом мультфильме.\nС уважением, читатель',
  },
  english: {
    title: 'Off the satellite dish: a girl, a book and explosions',
    description:
      'The Pulmok studio has the honour! A night broadcast, directly intercepted, simultaneously translated! A drama about the love of reading! All parts are played by our celebrated ensemble. Please send your applause by letter.',
    chapters: [
      'Dark',
      'Song about a book',
      'Today already',
      'A tall woman',
      'The library',
      'Quiet',
      'Evening, night, day, sunset',
      'How it ended',
    ],
    line: 'On the last card of the credits everything is written <strong>legibly</strong>. Compare it with the translation.',
    end: 'They are waiting for the second volume. You know the address better than I do.',
    draft:
      'Dear library,\nThe book turned up behind the television. I shall return it on Monday, if you promise not to look at me the way they do in this cartoon.\nRespectfully, a reader',
  },
  comments: [
    comment(
      'v_originale',
      '28.12.1999',
      'Я переводчик, диплом филфака, одиннадцать лет стажа, и я обязан это сказать, хотя меня никто не спрашивал. «Фини» не значит «чем кончилось». Это вопрос о сроке, а не о сюжете. Девочку весь фильм спрашивают, не вышло ли её время. Пересмотрите. Она не читает, она прощается. А у вас хихиканье и взрывы. Мне стыдно за профессию.',
    ),
    answer('pulmok', '28.12.1999', 'Коллектив потрясён. Коллектив просит вас прийти работать.'),
    answer('v_originale', '29.12.1999', 'На каких условиях?'),
    answer('pulmok', '29.12.1999', 'Стул один.'),
    answer('v_originale', '29.12.1999', 'Я подумаю.'),
    comment(
      'rayonnaya_biblioteka',
      '29.12.1999',
      'Добрый день. Читаю эту переписку уже как заведующая. Том второй взят в марте 1987 года студентом филфака. Фамилию называть не буду, он сам знает.',
    ),
    answer('v_originale', '30.12.1999', 'Я потерял. Я искал. Простите меня.'),
    answer('rayonnaya_biblioteka', '30.12.1999', 'Приходите. Я вам расскажу, чем кончилось.'),
    comment('katyusha_2b', '30.12.1999', 'а можно такое же кино только без взрывов у меня братик боится'),
  ],
  // The import runs when load is called, so reading this entry does not pull in the code of the
  // film. Later calls get the same module, and a failed import rejects the promise for the caller
  // to handle.
  load: async () => (await import('./film.ts')).film,
};
