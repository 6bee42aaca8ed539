/*
 * Describes the film for a list of videos: titles, figures, chapters, notes and comments in
 * Russian, with an English wording for part of them. It is all fixed data except `load`, which
 * fetches the film itself when called.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Times are in seconds of the film, and `stills` and the starts of `chapters` must lie within
 * `duration`. The English chapters carry no times: they belong to the Russian ones by position,
 * nine to nine, so one added, removed or moved in one list needs the same in the other. The `line`
 * notes contain markup, and the drafts contain line breaks; keep both in each language. In
 * `comments` an `answer` names no addressee and simply stands after the comment it replies to, so
 * the order of the list carries the conversation.
 */
export const video: VideoEntry = {
  id: 'sAbr3lDo18h',
  title: 'Сабрель: одна дама, один номер, до шести',
  description:
    'Впервые на экране! Женщина! Дворец! Сорок мужчин кричат ей одно слово! Студия «Пульмок» перевела всё, кроме слова! Слово слишком прекрасно!',
  tags: ['сабрель', 'lumeway', 'дворец', 'перевод', 'зонт', 'спутник', 'ролик'],
  channel: 'pulmok',
  category: 'games',
  added: '26.12.1999',
  duration: 118.6,
  favorited: 4127,
  views: 58316,
  rating: { average: 4.9, count: 1618 },
  sound: 'Сабрель.mp3',
  stills: [49.9, 74, 111.35],
  chapters: [
    [0, 'Караул'],
    [24.42, 'Лазерный зал'],
    [37.15, 'Переводчик вышел'],
    [46.5, 'Переводчик пришёл'],
    [64.98, 'Лифт'],
    [78.85, 'Шесть'],
    [87.35, 'Антракт'],
    [98.15, 'Не конец'],
    [104.18, 'То самое слово'],
  ],
  notes: {
    mood: '☂️',
    line: 'Смотрите дважды. Во второй раз <strong>вы знаете слово</strong>, а переводчик ещё нет.',
    end: 'Я бы тоже искала на «г». Там полторы тысячи статей, и «гарпун» самая убедительная.',
    draft:
      'Уважаемая студия «Пульмок»!\nПрошу передать артистке, озвучившей Сабрель, что она очень похожа на артиста, озвучившего охрану.\nС уважением, зритель',
  },
  english: {
    title: 'Sabrel: one lady, one number, before six',
    description:
      'For the first time on any screen! A woman! A palace! Forty men shout one word at her! The Pulmok studio has translated everything except the word! The word is too beautiful!',
    chapters: [
      'The guard',
      'The laser hall',
      'The translator has left',
      'The translator is back',
      'The lift',
      'Six',
      'Interval',
      'Not the end',
      'That very word',
    ],
    line: 'Watch it twice. The second time <strong>you know the word</strong>, and the translator does not yet.',
    end: 'I would have looked under “h”, too. There are fifteen hundred entries, and “harpoon” is the most convincing.',
    draft:
      'Dear Pulmok studio,\nPlease tell the lady who speaks Sabrel that she sounds very much like the gentleman who speaks the guards.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'garderob_filarmonii',
      '26.12.1999',
      'Двадцать два года за стойкой. Они всегда приходят в последнюю минуту, и всегда на каблуках, и всегда им надо срочно. И ни одна не сказала «здравствуйте». Эта сказала «спасибо». Я досмотрела и сижу.',
    ),
    answer('v_originale', '26.12.1999', 'По тексту она говорит не «спасибо», а «вы меня дождались».'),
    answer('garderob_filarmonii', '26.12.1999', 'Ой.'),
    comment(
      'mech_i_kofe',
      '27.12.1999',
      'Прохожу Lumeway второй раз, застрял там же, где она снимает перчатки. Пауки бесконечные? Кто прошёл, подскажите',
    ),
    answer('timur_dvoechnik', '27.12.1999', 'не дерись с ними, беги по левой стене. и не жми прыжок на ковре'),
    answer('mech_i_kofe', '28.12.1999', 'ПРОШЁЛ! Левая стена, чёрт, три недели'),
    comment('zloy_98', '29.12.1999', 'Тётка с мечом. Мужики-то в стране остались?'),
    answer(
      'garderob_filarmonii',
      '29.12.1999',
      'Остались. Пальто вот своё с октября забрать не могут. Номерок 98, не ваше?',
    ),
    answer('zloy_98', '30.12.1999', 'откуда вы знаете'),
    comment(
      'ignatiy_lvovich',
      '30.12.1999',
      'Здравствуйте. Похожий дворец я видел в Кисловодске, куда мы с супругой ездили в семьдесят четвёртом году по путёвке, причём путёвку давали мне одному, и супруге пришлось снимать угол у одной женщины, Раисы, а у Раисы была коза. Так вот, про козу.',
    ),
    answer('ignatiy_lvovich', '30.12.1999', 'Не поместилось, продолжу под другим роликом.'),
  ],
  // Imported on demand, so listing this entry does not pull in the film module and all it needs. A
  // static import at the top would load it along with the list.
  load: async () => (await import('./film.ts')).film,
};
