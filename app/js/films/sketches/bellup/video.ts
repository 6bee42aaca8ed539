/*
 * Describes one film for the pages that list and show it: titles, chapters, stills, notes and the
 * comments under it, in Russian with an English version of the main texts. It is plain data, apart
 * from the last entry, which fetches the film itself. The times in it are seconds of the film and
 * have to be kept in step with the script by hand, since nothing here is taken from there.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration repeats the one in script.ts. Each chapter after the first starts a little before
 * the words that open it, as 27.6 does for the line at 28. The English chapters carry no times and
 * go by position, so both lists need the same number in the same order. The stills fall into
 * gestures: 6.9 into the wave, 26.2 into the wide arms, 36 into the ears. The notes called line
 * contain markup, the descriptions none. An answer stands below the comment it belongs to, so
 * moving one means moving both.
 */
export const video: VideoEntry = {
  id: 'kQ7Slon4Zvo',
  title: 'Я и слоны',
  description:
    'Самое первое видео на Zevvo. Субботнее утро, зоопарк, я и четыре слона. Рассказываю о слонах всё, что знаю. Знаю немного, поэтому ролик короткий и быстро качается.',
  tags: ['слоны', 'зоопарк', 'первое видео', 'дискеты', 'сено'],
  channel: 'harnel',
  category: 'animals',
  added: '06.11.1999',
  duration: 76,
  favorited: 2318,
  views: 48112,
  rating: { average: 4.6, count: 912 },
  sound: 'Я и слоны.mp3',
  stills: [6.9, 26.2, 36],
  chapters: [
    [0, 'Лампочка горит'],
    [14.5, 'Почему слоны'],
    [27.6, 'Слон в дискетах'],
    [34.2, 'Для чего уши'],
    [51.2, 'Бревно и монетка'],
    [63, 'Как это выключается'],
  ],
  notes: {
    mood: '🐘',
    line: 'Слоны! <strong>Харнел</strong> говорит, что слон весит как 280 тысяч дискет. Я проверил: если класть их стопкой, слон пониже.',
    end: 'Всё, выключил. А слон, наверное, до сих пор ест.',
    draft:
      'Уважаемый Харнел!\nНастоящим сообщаю, что просмотрел Ваш ролик о слонах и остался доволен. Прошу рассмотреть возможность съёмки бегемота.\nС уважением, зритель',
  },
  english: {
    title: 'Me and the elephants',
    description:
      'The very first video on Zevvo. A Saturday morning, the zoo, me and four elephants. I tell you everything I know about elephants. I don’t know much, so the video is short and quick to download.',
    chapters: [
      'The light is on',
      'Why elephants',
      'An elephant in floppy disks',
      'What the ears are for',
      'A log and a coin',
      'How to switch this off',
    ],
    line: 'Elephants! <strong>Harnel</strong> says that an elephant weighs as much as 280 thousand floppy disks. I checked: in a pile they are taller than the elephant.',
    end: 'That’s it, he has switched it off. And the elephant is probably still eating.',
    draft:
      'Dear Harnel,\nI hereby inform you that I have watched your video about elephants and remain satisfied. Kindly consider filming a hippopotamus.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'kolyan99',
      '06.11.1999',
      'Если это первое видео, то я первый зритель на свете. Можно справку? Мне в институт.',
    ),
    answer('harnel', '06.11.1999', 'Справка: Коля первый зритель на свете. Печать поставлю, когда куплю печать.'),
    comment(
      'pavel_28800',
      '07.11.1999',
      'Качал с 23:10 до 4:05. На 98 процентах мама сняла трубку и позвонила тёте Свете. Качаю заново.',
    ),
    answer('pavel_28800', '08.11.1999', 'Докачал. Не жалею.'),
    comment(
      'zoo_vahta',
      '07.11.1999',
      'Я сторож этого зоопарка. Справа Буся, слева Граф. Маленькую зовут Точка, она весит полторы тонны.',
    ),
    comment(
      'prof_lomov',
      '08.11.1999',
      'Пять тонн делим на восемнадцать граммов: 277 778 дискет. Автор округлил в бóльшую сторону. Для первого видео приемлемо, для второго уже нет.',
    ),
    comment(
      'tyotya_galya',
      '10.11.1999',
      'Сынок, куртка хорошая, а шапка где? Ноябрь на дворе. Слонам-то ладно, они толстые.',
    ),
    answer('harnel', '10.11.1999', 'Мам, мы же договаривались писать сюда под чужим именем.'),
    answer('tyotya_galya', '10.11.1999', 'Я и пишу под чужим. Шапку надень.'),
    comment(
      'kinoman_s_galyorki',
      '14.11.1999',
      'Один план, ни одной склейки. Камера дрожит от волнения, зритель тоже. Слон на втором плане переигрывает всех.',
    ),
    comment('svetlana_d', '21.11.1999', 'А что за белый браслет на ноге у того, который справа?'),
    answer(
      'zoo_vahta',
      '21.11.1999',
      'Это чтобы не перепутать с левой ногой. Шутка. Это бинт, Буся наступила на ведро. Ведро похоронили.',
    ),
    comment(
      'marina_k',
      '02.12.1999',
      'Сын трёх лет смотрит перед сном вместо сказки. Засыпает на дискетах. Спасибо вам и слонам.',
    ),
    comment('harnel', '04.12.1999', 'Отвечаю всем сразу: красная кнопка. Она выключается красной кнопкой.'),
  ],
  // The import runs only when somebody calls this, so a list of films can be shown without loading
  // the code of each. The module system keeps it, and a second call does not load it again.
  load: async () => (await import('./film.ts')).film,
};
