/*
 * Describes the twenty-second elephant reaction for a catalogue: texts, tags, figures, still
 * times, English wording and a thread of remarks. Nothing is computed here, and the film is
 * fetched only through load.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration, 20, is DURATION from the script written out again, so the two must change
 * together. All three stills lie before 18.45, when the camera goes off and the picture turns
 * dark; a later one would show hardly anything. The one at 13.2 falls in the seconds when the
 * trunk is feeling about his head. Dates are text with the day first, the remarks run from the
 * 13th to the 17th, and the one answer stands right below the comment it replies to.
 */
export const video: VideoEntry = {
  id: 'fD1Szad1Sln',
  title: 'Фёдор смотрит слонов',
  description:
    'Смотрю ролик про мужика и четырёх слонов. Мужик стоит спиной и ничего не замечает. Кричал ему двадцать секунд. Потом у меня выключилась камера, сама.',
  tags: ['Фёдор смотрит', 'слоны', 'зоопарк', 'дискеты', 'сено'],
  channel: 'fedor_smotrit',
  category: 'animals',
  added: '13.11.1999',
  duration: 20,
  favorited: 402,
  views: 9120,
  rating: { average: 4.5, count: 231 },
  sound: 'Фёдор смотрит слонов.mp3',
  stills: [7.1, 13.2, 17.8],
  notes: {
    mood: '🐘',
    line: 'Мужик не видит слона, <strong>Фёдор</strong> видит слона у мужика. Теперь посмотрите, чего не видит Фёдор.',
    end: 'Камера выключилась сама. Конечно. У меня тоже так бывает, когда рядом хобот.',
    draft:
      'Уважаемый Фёдор!\nНастоящим сообщаю, что сзади Вас был слон. Писал Вам об этом одновременно с сорока другими зрителями.\nС уважением, зритель',
  },
  english: {
    title: 'Fyodor watches elephants',
    description:
      'I am watching a video about a fellow and four elephants. He stands with his back to them and notices nothing. I shouted at him for twenty seconds. Then my camera went off, by itself.',
    line: 'The fellow does not see the elephant, <strong>Fyodor</strong> sees the fellow’s elephant. Now watch what Fyodor does not see.',
    end: 'The camera went off by itself. Of course. That happens to me, too, when there is a trunk nearby.',
    draft:
      'Dear Fyodor,\nI hereby inform you that there was an elephant behind you. I wrote to you about it at the same time as forty other viewers.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'harnel',
      '13.11.1999',
      'Фёдор, спасибо за внимание к моему ролику! Только не понял, о каком слоне речь. Пересмотрел два раза, я там один.',
    ),
    comment('masha_u_okna', '13.11.1999', 'Фёдор, мы написали вам сорок одно сообщение. Сорок из них: «сзади».'),
    answer('fedor_smotrit', '14.11.1999', 'Прочитал утром. Обернулся. Никого.'),
    comment(
      'zoo_vahta',
      '14.11.1999',
      'Граф пришёл домой в шесть утра, весь в чьих-то волосах. Каша съедена, вопросов не задаю.',
    ),
    comment(
      'pavel_28800',
      '14.11.1999',
      'Первое видео в моей жизни, которое скачалось раньше, чем остыла картошка. Снимайте лица, товарищи.',
    ),
    comment(
      'kolyan99',
      '16.11.1999',
      '«Вот люди, ничего вокруг не видят». Говорю это теперь в трамвае всем, кто стоит в дверях. Один раз вынесли вместе с дверями.',
    ),
    comment(
      'prof_lomov',
      '17.11.1999',
      'Кнопка камеры рассчитана на два ньютона. Хобот даёт две тысячи. Проверьте корпус.',
    ),
  ],
  // The import waits for the call, so an entry that is merely listed costs no film code; a second
  // call reuses the loaded module.
  load: async () => (await import('./film.ts')).film,
};
