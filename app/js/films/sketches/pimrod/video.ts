import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'piMrod47sub',
  title: 'Мой год в шести фотографиях. Всё честно',
  description:
    'Нас уже сорок семь! По этому поводу показываю, как прошёл год: вершина, поклонники, автомобиль, диета, кино и подвиг. Фотографии не обрабатывал, они сами такие. Второй игрок, я помню, одну минуту.',
  tags: ['дромик', 'итоги года', 'фотографии', 'гуси', 'приставка', 'моя очередь'],
  channel: 'dromik',
  category: 'people',
  added: '30.12.1999',
  duration: 108,
  favorited: 612,
  views: 8934,
  rating: { average: 4.7, count: 247 },
  sound: 'Мой год в шести фотографиях.mp3',
  stills: [22.4, 47.2, 78.3],
  chapters: [
    [0, 'Нас сорок семь'],
    [9.2, 'Вершина'],
    [17.3, 'Поклонники'],
    [30, 'Спортивная машина'],
    [41, 'Диета'],
    [51, 'Известный актёр'],
    [60.4, 'Подвиг'],
    [71, 'Моя очередь'],
    [93.2, 'Спасибо'],
  ],
  notes: {
    mood: '🎮',
    line: 'На каждой фотографии кто-то <strong>ждёт</strong>. Он заметил только гусей.',
    end: 'Теперь ваша очередь. Только недолго, за вами занимали.',
    draft:
      'Уважаемый Дромик!\nВысылаю жетон на одну минуту. Отдайте его второму игроку, она стоит на всех фотографиях.\nС уважением, сорок восьмой',
  },
  english: {
    title: 'My year in six photographs. All true',
    description:
      'There are forty-seven of us now! To celebrate, here is how my year went: a summit, fans, a car, a diet, the cinema and a heroic deed. I did not touch up the photos, they are like that by themselves. Player two, I have not forgotten, just a minute.',
    chapters: [
      'Forty-seven of us',
      'The summit',
      'The fans',
      'A sports car',
      'The diet',
      'A famous actor',
      'The deed',
      'My turn',
      'Thank you',
    ],
    line: 'In each photograph somebody is <strong>waiting</strong>. He noticed only the geese.',
    end: 'Now it is your turn. But not for long, there is a queue behind you.',
    draft:
      'Dear Dromik,\nI enclose a token for one minute. Give it to player two: she stands in every photo.\nRespectfully, number forty-eight',
  },
  comments: [
    comment(
      'kseniya_vtoroy_igrok',
      '30.12.1999',
      'Здравствуйте. Это я стою на фотографиях. С апреля. Мне девять лет. Он сказал «одну минуту».',
    ),
    answer('dromik', '30.12.1999', 'Она почти прошла!'),
    answer('tovarish_mayor_v_otstavke', '30.12.1999', 'Гражданин Дромик. Передайте ребёнку приставку.'),
    answer('dromik', '30.12.1999', 'Передаю! Уже передаю! Вот!'),
    answer(
      'kseniya_vtoroy_igrok',
      '30.12.1999',
      'Передал. Я дошла до замка за десять минут. Он сидит рядом и говорит, куда прыгать. Не туда говорит.',
    ),
    answer('lentava', '30.12.1999', 'Ксюша, я тебе чай принесу. И ему.'),
    comment(
      'ptitsevod_nechaev',
      '30.12.1999',
      'Гуси холмогорские, три гусака и гусыня, гусыня слева. Не окружили они его. Он между ними и водой встал, вот и всё. Не стойте между гусем и водой.',
    ),
    comment(
      'foto_za_chas',
      '31.12.1999',
      'Плёнку вам перепроявили, отсюда розовые снега. Приносите негативы, напечатаем нормально, для сорока семи подписчиков скидка.',
    ),
    comment('sorok_vosmoy', '31.12.1999', 'Подписался.'),
    answer('dromik', '31.12.1999', 'СОРОК ВОСЕМЬ!!! ЛЕНТАВА! СОРОК ВОСЕМЬ!'),
  ],
  load: async () => (await import('./film.ts')).film,
};
