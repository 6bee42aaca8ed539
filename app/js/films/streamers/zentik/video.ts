/*
 * Holds what is shown about one film, from its title, figures and chapters to the remarks under
 * it, in Russian with an English version of part of the texts. It is all fixed data except for
 * load, which brings in the film itself on request. Chapters and stills are times on the film's
 * own clock, and several chapter starts are also the moments when the soundtrack changes its music
 * or beds.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The English chapters carry no times and match the Russian ones by position, so adding, removing
 * or moving a chapter has to be done in both lists. Answers do not name the remark they belong to;
 * their place in the list is all that ties them to it, so keep them below it.
 */
export const video: VideoEntry = {
  id: 'zh98Loser21',
  title: 'Неудачники года. Номер один: Дромик',
  description:
    'СЕНСАЦИЯ! ОН ПОТЕРЯЛ ВСЁ! ДАЖЕ ГРЕЦИЮ! Шок-расследование «Ж98»: от сытых снегов до голодного дна! ТОЛЬКО У НАС! ТОЛЬКО СЕГОДНЯ! Соседка: «Это мои трусы»!',
  tags: ['дромик', 'новости', 'неудачники', 'греция', 'расследование', 'пакет', 'срочно'],
  channel: 'zh98',
  category: 'television',
  added: '28.12.1999',
  duration: 50,
  favorited: 933,
  views: 17402,
  rating: { average: 4.7, count: 402 },
  sound: 'Неудачники года.mp3',
  stills: [22.2, 37.9, 46.6],
  chapters: [
    [0, 'Правила'],
    [1, 'Город'],
    [5.8, 'Виновный'],
    [9.6, 'Побег'],
    [15, 'Чужбина'],
    [23, 'Дно'],
    [39, 'Что он скрывает'],
    [45.2, 'Улика'],
  ],
  notes: {
    mood: '📺',
    line: 'Выключите звук: получится самый <strong>счастливый человек</strong> года. Включите: бедняга.',
    end: 'Ведущему пора в отпуск. Говорят, на дне хорошо.',
    draft:
      'Уважаемая редакция «Ж98»!\nПрошу и меня объявить неудачником. Море, голубь и уточка у меня есть. Пакета нет.\nС уважением, зритель',
  },
  english: {
    title: 'Losers of the year. Number one: Dromik',
    description:
      'SENSATION! HE LOST EVERYTHING! EVEN GREECE! Shock investigation by “Zh98”: from the well-fed snows to the hungry bottom! ONLY HERE! ONLY TODAY! Neighbour: “Those are my underpants!”',
    chapters: [
      'The rules',
      'The city',
      'The culprit',
      'The escape',
      'Foreign parts',
      'The bottom',
      'What he is hiding',
      'The evidence',
    ],
    line: 'Switch the sound off, and you see the <strong>happiest man</strong> of the year. Switch it on: poor fellow.',
    end: 'The presenter needs a holiday. They say it is nice at the bottom.',
    draft:
      'Dear editors of “Zh98”,\nPlease declare me a loser, too. I have the sea, a pigeon and a rubber duck. No plastic bag.\nRespectfully, a viewer',
  },
  comments: [
    comment('kv_12_prachechnaya', '28.12.1999', 'Пакет верните. Молча. Под дверь.'),
    answer('zh98', '28.12.1999', 'СКАНДАЛ В ПОДЪЕЗДЕ! КВАРТИРА 12 НАРУШАЕТ МОЛЧАНИЕ!'),
    answer('kv_12_prachechnaya', '28.12.1999', 'Я сейчас поднимусь.'),
    answer('zh98', '28.12.1999', 'ОНА ПОДНИМАЕТСЯ! ПРЯМОЕ ВКЛЮЧЕНИЕ!'),
    answer('zh98', '28.12.1999', 'Извините, пожалуйста. Всё поглажено.'),
    comment(
      'staryi_gazetchik',
      '29.12.1999',
      'Сорок лет в областной газете. Мы тоже так умели: фото весёлое, подпись грустная. Один раз подписали «сломленный стяжатель», а человек взял и сломался. Хороший был, баянист. Помните об этом, когда смеётесь. Смеялся.',
    ),
    comment('dromik', '29.12.1999', 'Меня показали по телевизору!!! Я там кто?'),
    answer('lentava', '29.12.1999', 'Ты там счастливый.'),
  ],
  // The import runs only when load is called, so this entry alone does not pull in the film's
  // code. If the module cannot be loaded, the promise rejects and the caller has to deal with it.
  load: async () => (await import('./film.ts')).film,
};
