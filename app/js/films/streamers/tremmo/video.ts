/*
 * Holds the catalogue entry of one film: its title, figures, notes, an English version of the
 * texts and the comments under it. It is plain data apart from load, which fetches the film itself
 * on demand. The length stands here as a number of its own, so it has to be kept equal to the
 * film's, and the stills have to lie within it.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * An answer names no comment that it belongs to; only its place in the list, after that comment,
 * tells. Answers must therefore move together with it. The line in the notes carries markup, which
 * its English version has to repeat.
 */
export const video: VideoEntry = {
  id: 'tr3MmoFark9',
  title: 'Фарк против короля. Почти без помощи',
  description: 'ФИНАЛ!!! ЧИСТЫЙ СКИЛЛ!!! БЕЗ ЧИТОВ БЕЗ СОХРОВ БЕЗ ПОМОЩИ!!! ну почти. жилетку на видео НЕ ОБСУЖДАТЬ',
  tags: ['Фарк', 'король', 'финал', 'звонок', 'кусты', 'стрим'],
  channel: 'tr3mmo',
  category: 'games',
  added: '16.12.1999',
  duration: 48,
  favorited: 1122,
  views: 19384,
  rating: { average: 4.8, count: 520 },
  sound: 'Фарк против короля.mp3',
  stills: [13, 31.6, 45.5],
  notes: {
    mood: '🎮',
    line: 'До победы один удар, и тут <strong>звонит мама</strong>. Она прочла весь чат. Весь. С карандашом.',
    end: 'Секундочка длилась пятнадцать секунд. Для мамы это рекорд.',
    draft:
      'Уважаемая мама Треммо!\nПрошу просмотреть и мой чат. Подозреваю, что справа в кустах тоже кто-то есть.\nС уважением, зритель',
  },
  english: {
    title: 'Farque against the king. Almost without help',
    description:
      'THE FINAL!!! PURE SKILL!!! NO CHEATS NO SAVES NO HELP!!! well almost. the waistcoat in the video is NOT UP FOR DISCUSSION',
    line: 'One blow from victory, and then <strong>mum calls</strong>. She has read the whole chat. All of it. With a pencil.',
    end: 'The “just a second” lasted fifteen. For a mum that is a record.',
    draft:
      'Dear mother of Tremmo,\nPlease look through my chat as well. I suspect that there is somebody in the bushes on the right.\nRespectfully, a viewer',
  },
  comments: [
    comment('nagibator99', '16.12.1999', 'МЫ СДЕЛАЛИ ЭТО!!!! кто завтра?'),
    answer('tyomnyi_pelmen', '16.12.1999', 'я не могу у меня сольфеджио'),
    answer('nagibator99', '16.12.1999', 'ТЁМНЫЙ ПЕЛЬМЕНЬ НЕ МОЖЕТ У НЕГО СОЛЬФЕДЖИО'),
    answer('tyomnyi_pelmen', '16.12.1999', 'ну а что'),
    answer(
      'anna_sergeevna',
      '16.12.1999',
      'Мишенька, не кричи на Сашу. В субботу в два, у нас. Я испеку. Королю тоже скажите.',
    ),
    answer('nagibator99', '16.12.1999', 'тёть Ань а король это кто'),
    answer('korol_papa_sashi', '17.12.1999', 'Король это я. Буду.'),
    comment('noob_vasiliy', '18.12.1999', 'как получить жилетку? прошёл 4 раза не падает'),
    answer('tr3mmo', '18.12.1999', 'Её нельзя получить'),
    answer('anna_sergeevna', '18.12.1999', 'Нитки простые, спицы третий номер. Какой у тебя рост, Василий?'),
    answer('noob_vasiliy', '18.12.1999', '148'),
    comment('zloy_98', '20.12.1999', 'Маменькин сынок.'),
    answer('anna_sergeevna', '20.12.1999', 'А ты чей? Ты поел?'),
  ],
  // The import runs only when load is called, so reading the entry doesn't pull in the film and
  // its models. Later calls get the same module again.
  load: async () => (await import('./film.ts')).film,
};
