/*
 * Holds the catalogue entry of one film as plain data and leaves the film itself unloaded until
 * `load` is called. The texts come twice, in Russian at the top level and in English under
 * `english`, and both describe the same chapters. Times are in seconds from the start of the film.
 * The talk below it is one flat list, built with `comment` and `answer`.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Chapter starts rise from 0 to 69.2 and stay below the duration of 80. The English chapters have
 * titles but no times, so they depend on having the same count and order: the fifth, «Interval»,
 * belongs to 41.2. Adding or moving a chapter means changing both lists. An `answer` carries no
 * reference to what it answers, so it has to stay behind its `comment`.
 */
export const video: VideoEntry = {
  id: 'meLLik0a0a0',
  title: 'Мальчик кричит восемьдесят секунд. Перевод',
  description:
    'Новогодний подарок от студии «Пульмок»! Озвучка в прямом эфире! Переводчик уехал за ёлкой, в студии спортивный комментатор! Какой это вид спорта, он узнал одновременно с вами! Восемьдесят секунд без замен!',
  tags: ['заставка', 'спутник', 'школа', 'рисование', 'перевод', 'репортаж', 'крик', 'студия пульмок'],
  channel: 'pulmok',
  category: 'television',
  added: '31.12.1999',
  duration: 80,
  favorited: 1874,
  views: 26418,
  rating: { average: 4.7, count: 733 },
  sound: 'Мальчик кричит восемьдесят секунд.mp3',
  stills: [27.1, 65.3, 33.9],
  chapters: [
    [0, 'Выход на лёд'],
    [4.8, 'Первая атака'],
    [16.4, 'Ход конём'],
    [32.4, 'Гонг'],
    [41.2, 'Перерыв'],
    [57.6, 'Стадион не дышит'],
    [60.8, 'Гол'],
    [69.2, 'Решение судьи'],
  ],
  notes: {
    mood: '🤧',
    line: 'Считайте головы на рисунках. <strong>На третьем</strong> можно не успеть.',
    end: 'Портрет не закончен. Теперь позировать будет художница, и ей тоже есть что сказать на «а».',
    draft:
      'Уважаемый комментатор!\nБолели всей семьёй, кот за нос.\nПодскажите счёт: жена говорит, один — ноль, а у меня записано «три с минусом».\nЗритель с первого ряда',
  },
  english: {
    title: 'A boy screams for eighty seconds. Translated',
    description:
      'A New Year’s present from the Pulmok studio! Dubbed live! The translator has gone to fetch a fir tree, and there is a sports commentator in the booth! Which sport it is, he learnt together with you! Eighty seconds without a substitution!',
    chapters: [
      'Taking the ice',
      'First attack',
      'Knight’s move',
      'The gong',
      'Interval',
      'The stadium holds its breath',
      'Goal',
      'The judge decides',
    ],
    line: 'Count the heads in the drawings. <strong>In the third one</strong> you may not make it in time.',
    end: 'The portrait is not finished. Next the artist herself will pose, and she has something to say that begins with “a”, too.',
    draft:
      'Dear commentator,\nThe whole family cheered, the cat for the nose.\nWhat was the score? My wife says one–nil, and I have written down “C minus”.\nA viewer from the front row',
  },
  comments: [
    comment(
      'allergik_so_stazhem',
      '31.12.1999',
      'Народ, у кого так же: амброзия, тополь, кошки? Мне укололи в поликлинике, помогает часа на три, потом спать хочу. Что сейчас есть нового?',
    ),
    answer(
      'sestra_procedur',
      '31.12.1999',
      'Спать не хочется от таблеток нового поколения, спросите у врача, рецепт не нужен. Полы мойте каждый день, подушку перьевую выбросьте. Не отдайте, а выбросьте.',
    ),
    answer('allergik_so_stazhem', '31.12.1999', 'Подушка бабушкина.'),
    answer('sestra_procedur', '31.12.1999', 'Тогда наволочку плотную, две. Бабушку понимаю.'),
    comment('rita_6g', '31.12.1999', 'я тоже рисую и у меня тоже никто не сидит спокойно. брат вообще съел ластик'),
    answer('mama_rity', '31.12.1999', 'Рита, я посижу. После курантов.'),
    comment('v_originale', '31.12.1999', 'Здесь претензий к переводу не имею. С наступающим, коллеги.'),
  ],
  // The import sits inside the function, so listing this entry does not pull in the film's module.
  // Repeated calls get the same module from the module cache. A failed import rejects the promise,
  // which is left to the caller.
  load: async () => (await import('./film.ts')).film,
};
