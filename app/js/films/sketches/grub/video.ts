import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

export const video: VideoEntry = {
  id: 'gRub7KotHvo',
  title: 'Говорящий кот: все варианты ответов',
  description:
    '1. Кот говорит «Ты стоишь на…». 1.1. Распутье. 1.2. Страже добра. 1.3. Пороге великой тайны. 1.4. Посмотреть под ноги (не выбирать до 14-й минуты, иначе ветки 2–9 закрыты). Полная схема: 61 узел, обои в коридоре.',
  tags: ['говорящий кот', 'ролевая игра', 'диалоги', 'привал', 'под ноги', 'прохождение'],
  channel: 'vsyo_nazhal',
  category: 'games',
  added: '14.12.1999',
  duration: 166,
  favorited: 1877,
  views: 26540,
  rating: { average: 4.8, count: 690 },
  sound: 'Говорящий кот.mp3',
  stills: [93.6, 117.2, 135],
  chapters: [
    [0, 'Здесь безопасно'],
    [7.2, 'Ты стоишь на…'],
    [32.2, 'Шаг навстречу судьбе'],
    [54.7, 'Волшебный меч'],
    [79.8, 'Дракон'],
    [97, 'Медленно'],
    [121, 'Под ноги'],
    [152, 'Это надолго'],
  ],
  notes: {
    mood: '🐈',
    line: 'Пока вы смотрите, проверьте, на чём <strong>стоит</strong> ваш стул. Я подожду. У меня нет хвоста, но есть провод.',
    end: 'Кот получил всё, чего хотел. Повар пока нет.',
    draft:
      'Уважаемый Герой!\nОбращаю Ваше внимание, что в справочнике «Подвиги, том 2» смотреть под ноги рекомендуется до подвига.\nС уважением, зритель',
  },
  english: {
    title: 'The talking cat: all answers',
    description:
      '1. The cat says “You are standing on…”. 1.1. A crossroads. 1.2. Guard over the good. 1.3. The threshold of a great mystery. 1.4. Look down (do not choose before minute 14, or branches 2–9 are closed). Full diagram: 61 nodes, wallpaper, in the corridor.',
    chapters: [
      'It is safe here',
      'You are standing on…',
      'A step towards destiny',
      'The magic sword',
      'The dragon',
      'Slowly',
      'Look down',
      'This may take a while',
    ],
    line: 'While you watch, check what your chair is <strong>standing</strong> on. I can wait. I have no tail, but I have a cable.',
    end: 'The cat has got all he wanted. The cook not yet.',
    draft:
      'Dear Hero,\nMay I draw your attention to the handbook “Heroic Deeds, vol. 2”, which recommends looking down before the deed.\nRespectfully, a viewer',
  },
  comments: [
    comment('barsik_i_ko', '14.12.1999', 'Напишите, кого как зовут! У меня Барсик, Клёпа и Лейтенант.'),
    answer('nyura_s_pyatogo', '14.12.1999', 'Мурка. Четвёртая Мурка подряд, не могу иначе.'),
    answer('otec_andrey_k', '14.12.1999', 'Фома. Пока в рыбу лапу не сунет, не верит.'),
    answer('devochka_lyusya', '15.12.1999', 'у меня нет кота мне не разрешают'),
    answer('barsik_i_ko', '15.12.1999', 'Люся, а ты где живёшь? Клёпа в январе рожает.'),
    answer('mama_lyusi', '16.12.1999', 'Здравствуйте. Это мама. Я прочитала. Давайте одного. Рыжего, если будет.'),
    comment(
      'hvost_eto_bolno',
      '15.12.1999',
      'Фельдшер ветлечебницы. Наступили на хвост: если держит трубой — обошлось. Если висит и не даёт трогать, везите сразу, до утра не ждите. И уберите руки от морды, он вас любит, но не сейчас.',
    ),
    comment(
      'chital_i_dumal',
      '17.12.1999',
      'Вдумайтесь: семь предложений судьбы, и герой ни разу не спросил, чего хочет тот, кто с ним говорит. Это про мой брак.',
    ),
    answer('vsyo_nazhal', '17.12.1999', 'У меня такая ветка есть. 7.3. Она длинная, но оттуда можно выйти.'),
  ],
  load: async () => (await import('./film.ts')).film,
};
