/*
 * Describes the film for the listing and its page: texts in two languages, figures, chapters,
 * stills and the talk below it. It is plain data apart from load, which fetches the film itself on
 * demand, so the entry can be read without the drawing code.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The duration is written out and has to equal the one in script.ts. Chapters and stills are
 * seconds of the film and have to lie within it. The English chapters have no times of their own
 * and are matched by position, so both lists need the same length and order; there are five in
 * each. An answer names no comment it belongs to, so its place in the list is the only tie: keep
 * it below the one it replies to. The line in the notes contains HTML in both languages.
 */
export const video: VideoEntry = {
  id: 'dRv4063Dima',
  title: 'Марк Дравель рассказывает об игре будущего',
  description:
    'Манифест, пункт 4: фильм, который нельзя снять за одну ночь, не нужен никому. Пункт 5: герой обязан опоздать. Пункт 6: и мы обязаны его простить. Студия «Двадцать три кадра».',
  tags: ['Марк Дравель', 'Вольтрейвен', 'презентация', 'будущее', 'интервью', 'Дима'],
  channel: 'dvadtsat_tri',
  category: 'games',
  added: '28.12.1999',
  duration: 58.6,
  favorited: 1533,
  views: 19004,
  rating: { average: 4.9, count: 520 },
  sound: 'Марк Дравель рассказывает об игре будущего.mp3',
  stills: [26.2, 9.2, 38.3],
  chapters: [
    [0, 'Пауза. Взгляд вдаль'],
    [10.4, 'Какой в ней год'],
    [20.5, 'Оборот'],
    [33.2, 'Главный герой'],
    [48.6, 'Уже и ещё'],
  ],
  notes: {
    mood: '🥔',
    line: 'Год 4063. Человечество выжило. Ему нужны <strong>батарейки</strong> и два кило картошки.',
    end: 'Я проверил: за вами в садик никто не опаздывает. А вы ни за кем?',
    draft:
      'Уважаемый Марк!\nПрошу сообщить, куплен ли кефир. Вопрос задаю как зритель и как человек, который тоже пишет на обороте.\nС уважением, зритель',
  },
  english: {
    title: 'Mark Dravel talks about the game of the future',
    description:
      'Manifesto, point 4: a film that cannot be shot in one night is of use to nobody. Point 5: the hero must be late. Point 6: and we must forgive him. Studio “Twenty-Three Frames”.',
    chapters: ['A pause. A distant look', 'What year it is in there', 'Overleaf', 'The hero', 'Already and still'],
    line: 'The year 4063. Mankind has survived. It needs <strong>batteries</strong> and two kilos of potatoes.',
    end: 'I checked: nobody is late to fetch you from kindergarten. And are you late for anybody?',
    draft:
      'Dear Mark,\nPlease let me know whether the kefir has been bought. I ask as a viewer, and as somebody who writes on the back of things, too.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'vospit_lidiya',
      '28.12.1999',
      'Дима сидел на стульчике в пальто и говорил, что папа в будущем. Я ему поставила чайник и достала машинки. Я на часы не смотрела, честное слово, только один раз.',
    ),
    answer('mark_dravel', '28.12.1999', 'Лидия Сергеевна. Я вам должен полтора часа жизни.'),
    answer('vospit_lidiya', '28.12.1999', 'Приходите завтра в шесть, и в расчёте.'),
    answer('vospit_lidiya', '29.12.1999', '17:58!!!'),
    comment('otec_dvoih', '28.12.1999', 'Смотрел на работе. Потом на часы. Потом бежал. Успел. Спасибо, мужики.'),
    comment(
      'odna_s_rebyonkom',
      '29.12.1999',
      'а я всегда последняя. всегда. мой уже не спрашивает почему, сам застёгивается. не смогла досмотреть',
    ),
    answer(
      'sosedka_po_shkafchiku',
      '29.12.1999',
      'А вы в каком саду? Если в 4063-м, то давайте я вашего буду забирать со своей, мне в пять удобно. Мы живём напротив, жёлтый дом.',
    ),
    answer('odna_s_rebyonkom', '29.12.1999', 'в нём. вы правда?'),
    answer('sosedka_po_shkafchiku', '29.12.1999', 'Шкафчик с ёжиком? Наш рядом, с грушей. Конечно, правда.'),
  ],
  // The dynamic import keeps film.ts, and the art and script it pulls in, from loading together
  // with this entry. A static import at the top would undo that.
  load: async () => (await import('./film.ts')).film,
};
