/*
 * Holds what there is to know about one 92-second film as a plain object: texts, times, figures
 * and viewers' comments. The texts are in Russian, and `english` repeats the title, description,
 * chapter names and most of the notes in a second language. The picture is kept apart: `load`
 * fetches the film module when it is called, so importing this object does not pull the film in.
 * Chapter starts and stills are seconds on the same clock as `duration`, so a changed length means
 * checking them as well.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Chapters ascend from 0 and the last starts at 76, inside the 92 seconds. The English names carry
 * no times, so position alone pairs them: 'Paid by the centimetre' is third and belongs to 20.9.
 * Insert or move a chapter in both lists. An answer names no comment either; it stands below the
 * one it replies to, which is why a thread may reach 23.12 before the next comment begins at
 * 22.12.
 */
export const video: VideoEntry = {
  id: 'hLm417zAb0r',
  title: 'Личное дело № 5: Хулмар и забор',
  description:
    'Утрата забора, форма 417. Заявитель рассказал трижды, и каждый раз пострадал сильнее. Приложены: плёнка соседа, 92 секунды, и один предмет, который заявитель просит не замечать.',
  tags: ['наёмники', 'Vardune Quarrel', 'забор', 'страховка', 'репа', 'личное дело'],
  channel: 'otdel_kadrov9',
  category: 'games',
  added: '21.12.1999',
  duration: 92,
  favorited: 2110,
  views: 31540,
  rating: { average: 4.8, count: 902 },
  sound: 'Личное дело № 5.mp3',
  stills: [36.1, 67.5, 70.8],
  chapters: [
    [0, 'Форма 417'],
    [11.2, 'Вот такая'],
    [20.9, 'Плата за сантиметр'],
    [28.1, 'Забор с меня'],
    [43.9, 'Забор до неба'],
    [57, 'Какая плёнка'],
    [65.8, 'Как было'],
    [73.2, 'Какой мячик'],
    [76, 'Все девять'],
  ],
  notes: {
    mood: '🎺',
    line: 'За три рассказа забор вырос в <strong>шестьдесят пять раз</strong>. Репа у соседа растёт медленнее.',
    end: 'Мяч я видел с третьей секунды. Молчал. Он большой, а я живу в углу экрана.',
    draft:
      'Отдел кадров!\nУ меня тоже пропал забор. Высота: рабочий стол. Ширина: 800. Готов вспомнить 1024.\nСвидетель с монитора',
  },
  english: {
    title: 'Personal file No. 5: Hulmar and the fence',
    description:
      'Loss of a fence, form 417. The applicant told it three times, and suffered more each time. Enclosed: the neighbour’s film, 92 seconds, and one object that the applicant asks us not to notice.',
    chapters: [
      'Form 417',
      'This big',
      'Paid by the centimetre',
      'The fence is on me',
      'A fence up to the sky',
      'What film',
      'How it was',
      'What ball',
      'All nine',
    ],
    line: 'In three tellings the fence has grown <strong>sixty-five times</strong> taller. The neighbour’s turnip grows more slowly.',
    end: 'I saw the ball at the third second. I said nothing. He is big, and I live in the corner of the screen.',
    draft:
      'Personnel department!\nI have lost a fence, too. Height: the desktop. Width: 800. Ready to remember 1024.\nA witness from the monitor',
  },
  comments: [
    comment(
      'shest_sotok_valya',
      '21.12.1999',
      'Сосед с репой, миленький, а сорт какой? У меня третий год мелкая и горчит.',
    ),
    answer(
      'sosed_s_repoy',
      '21.12.1999',
      'Петровская. Горчит, потому что сухо. Поливать не сверху, а между рядами, и золы горсть, когда третий лист.',
    ),
    answer('shest_sotok_valya', '21.12.1999', 'А блошка?'),
    answer('sosed_s_repoy', '22.12.1999', 'Золой же, по росе. Два раза.'),
    answer('dacha_lyuban', '22.12.1999', 'Можно табачной пылью ещё'),
    answer('sosed_s_repoy', '22.12.1999', 'Можно. Но потом руки.'),
    answer('shest_sotok_valya', '23.12.1999', 'А морковь рядом сажать ничего?'),
    answer(
      'sosed_s_repoy',
      '23.12.1999',
      'Ничего. Пишите весной, я семян дам. Забора у меня теперь нет, заходите прямо.',
    ),
    comment(
      'ledi_aprel',
      '22.12.1999',
      '«БЕГ СКВОЗЬ ПЛАМЯ». Глава 4.\nОн был огромен, как осень. «Где твой дом?» — спросила она. Он показал руками: вот такой. И она поняла, что дом этот — его объятие, и забора у него нет…',
    ),
    answer('ya_hulmar_sinij', '22.12.1999', 'да'),
    comment('zloy_98', '22.12.1999', 'Толстый и врёт.'),
    answer('vasya_s_myachom', '22.12.1999', 'сам ты толстый. он нам мячик отдал и ещё поиграл'),
  ],
  // The import sits inside the function, so the module is evaluated at the first call; later calls
  // get the same `film` object from the module cache. If the import fails, the promise rejects and
  // the caller has to deal with it.
  load: async () => (await import('./film.ts')).film,
};
