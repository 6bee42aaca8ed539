/*
 * Describes the film for the site that shows it: title, figures, notes and comments, with English
 * for part of the text. Everything here is plain data except load, which fetches the film itself
 * when it is called.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration is written out and has to equal DURATION in lines.ts; the stills are seconds within
 * it, here the closing doors, the steering and the second waking. The texts under english stand
 * beside their Russian namesakes, so a change in one needs the same in the other, the strong tags
 * in line included. An answer names no comment that it belongs to, so the order of the list alone
 * keeps each exchange together and readable.
 */
export const video: VideoEntry = {
  id: 'bELv1k0602a',
  title: 'Первый рейс, 6:02',
  description:
    'Говорит и показывает «Смена до пяти»! Шесть часов утра. Спит город, но не спит депо! На первый маршрут заступает Белвик, одиннадцать лет безаварийной работы. В добрый путь, товарищ водитель!',
  tags: ['автобус', 'водитель', 'сон', 'депо', 'утро', 'работа'],
  channel: 'smena_do_pyati',
  category: 'humour',
  added: '13.12.1999',
  duration: 36,
  favorited: 512,
  views: 7743,
  rating: { average: 4.6, count: 268 },
  sound: 'Первый рейс, 6-02.mp3',
  stills: [16.6, 23.4, 35.1],
  notes: {
    mood: '🚌',
    line: 'Чай остывает ровно столько, сколько идёт фильм. <strong>Проверено</strong> буфетом.',
    end: 'Конечная. Просьба освободить кровать.',
    draft:
      'Уважаемое депо!\nВо вторник я вышла у рынка, как просила. Водителя не видела, но вёл мягко. Прошу объявить ему благодарность, когда проснётся.\nС уважением, пассажирка',
  },
  english: {
    title: 'First run, 6:02 a.m.',
    description:
      'This is “Shift till Five”, telling and showing! Six in the morning. The city sleeps, but the depot does not! Taking the first route is Belvik, eleven years without an accident. Safe journey, comrade driver!',
    line: 'Tea cools for exactly as long as the film runs. <strong>Tested</strong> by the clipboard.',
    end: 'Terminus. Please vacate the bed.',
    draft:
      'Dear depot,\nOn Tuesday I got off at the market, as I had asked. I did not see the driver, but the ride was smooth. Please thank him when he wakes up.\nRespectfully, a passenger',
  },
  comments: [
    comment(
      'marshrut_16',
      '13.12.1999',
      'Я сам водитель, девять лет на 16-м. Смеётесь, а у нас подъём в 3:40. Три сорок! Жена спит, дети спят, собака и та спит. Потом народ орёт, что опоздал на две минуты',
    ),
    answer('ulitsa_pochtovaya', '13.12.1999', 'Не на две, а на двадцать две. Я с ребёнком стою на морозе.'),
    answer('marshrut_16', '13.12.1999', 'а дорогу у элеватора вы видели? я что, по воздуху летаю'),
    answer('ulitsa_pochtovaya', '14.12.1999', 'Я вижу ребёнка. У него губы синие.'),
    answer('marshrut_16', '14.12.1999', 'Когда стоите, где?'),
    answer('ulitsa_pochtovaya', '14.12.1999', '7:25, «Почтовая», к рынку.'),
    answer('marshrut_16', '14.12.1999', 'понял, поговорю с ребятами'),
    answer(
      'ulitsa_pochtovaya',
      '18.12.1999',
      'Четвёртый день ровно в 7:25. Я вам варенье передала через кондуктора, крыжовенное. Извините, что кричала.',
    ),
    comment('nadya_8klass', '15.12.1999', 'бабушка в окне как моя. моя тоже махала пока автобус не повернёт'),
    comment('lev_gorb', '20.12.1999', '2All: на что снято? Хочу камеру до шести тысяч, посоветуйте'),
    answer(
      'smena_do_pyati',
      '21.12.1999',
      'Hi8, взята у профкома. За шесть тысяч, товарищ, вам продадут сумку от неё!',
    ),
    comment('zloy_98', '22.12.1999', 'Отстой. Кто это смотрит вообще.'),
  ],
  // The import inside the function keeps the film and whatever it needs from being loaded along
  // with this entry. Turned into an ordinary import at the top, it would come with every listing
  // that merely shows the title.
  load: async () => (await import('./film.ts')).film,
};
