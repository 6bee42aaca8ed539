/*
 * Holds the assistant's small talk as a table of nodes: the hub, and from there moods, jokes,
 * questions about itself and the asking of a name. A node gives a text, fixed or worked out from
 * the talk, and may add a mood, an animation, options and an input. An option leads on by naming a
 * node in its "to", or acts through "run". Some of the names, such as riddle, rps and discovery,
 * belong to the tables in games.ts and discoveries.ts, so renaming a node has to reach across
 * files. What must outlast a node, such as the name, the arc and the last joke, is kept on the
 * PinnetTalk that the functions receive.
 */
import { escape } from '#lib/escape.ts';
import { winManager } from '#shell/windows.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import { inTurn, nextLine } from './in-turn.ts';
import { close, hubLink, type NodeTable, type TalkOption } from './nodes.ts';

/**
 * Keyed by what talk.tier() returns, since the hub looks its lines up directly by tier. A new tier
 * needs a list here. The lists may differ in length: cold has three lines, the others five.
 */
const hubLines = {
  cold: ['Да.', 'Слушаю. Стоя.', 'По делу или опять?'],
  neutral: [
    'Слушаю вас внимательно. Можете говорить прямо в монитор.',
    'Чем помочь?',
    'Я весь внимание. Мне больше нечем.',
    'Тут. Спрашивайте, пока я расположен. Я расположен справа внизу.',
    'Щёлк принят. Продолжайте.',
  ],
  warm: [
    'О, щёлкнули! Значит, я зачем-то нужен.',
    'Поговорим? У меня как раз обеденный перерыв. Он у меня весь день.',
    'Слушаю! Даже наклонился.',
    'А вот и вы. Я узнал вас по курсору.',
    'Говорите. Часы я попросил тикать потише.',
  ],
  friend: [
    'А я как раз о вас думал. Точнее, кешировал.',
    'Рассказывайте всё. Я никому не скажу, меня и так никто не спрашивает.',
    'Вам я рад даже с зависшим курсором.',
    'Вы щёлкнули, и у меня листок разгладился.',
    'Садитесь поближе. У меня для вас тёплое место на экране.',
  ],
} as const;

/** Leads on with its story, when that is ready. */
export const news = (talk: PinnetTalk): TalkOption[] =>
  talk.arcReady()
    ? [{ text: talk.state.arc ? '▶ Есть новости?' : '▶ Вас что-то тревожит?', run: () => talk.tellStory() }]
    : [];

/**
 * Built anew from the talk at each call, because two entries come and go. News stands first when a
 * story is ready, and the Woofin entry appears from arc 7 on. At arc 7 with no story ready that
 * makes seven options, and with one ready, eight. At arc 0 the story entry asks what is troubling
 * him, and at any later arc it asks for news.
 */
const hubOptions = (talk: PinnetTalk): TalkOption[] => [
  ...news(talk),
  { text: '• У меня вопрос', run: () => talk.ask() },
  { text: '• Как дела?', to: 'mood' },
  { text: '• Развлеките меня', to: 'fun' },
  { text: '• Расскажите о себе', to: 'about' },
  { text: '• Что тут интересного?', to: 'discovery' },
  ...(talk.state.arc >= 7 ? [{ text: '• Позовите Woofin', run: () => talk.startWoofinVisit() }] : []),
  close('Ничего, я случайно'),
];

/**
 * Functions rather than plain strings, so that the window count, the number of visits and the time
 * of day are read when the line is spoken and not when the module loads. With three windows open
 * the first one begins «Открыто окон: 3».
 */
const moodLines: readonly ((talk: PinnetTalk) => string)[] = [
  () => `Открыто окон: ${winManager.windows.size}. Ни одно не дует. Значит, хорошо.`,
  () => 'Как у скрепки: держусь.',
  ({ state }) => `Мы видимся уже в ${state.visits}-й раз, а вы до сих пор спрашиваете. Мне приятно.`,
  () => 'Лучше, чем вчера. Вчера меня обошла овца. По вертикали.',
  () => 'Всё в порядке. Кот лёг на монитор, в верхней части экрана потеплело.',
  ({ partOfDay }) =>
    partOfDay() === 'night'
      ? 'Ночью мне хорошо. Меня никто не путает со степлером.'
      : 'Бодро! С утра разогнулся и согнулся обратно. Зарядка.',
  () => 'Немного погнут. Но это форма, а не настроение.',
];

/**
 * Told in this order from a random starting point, so neighbours here are also heard one after the
 * other. talk.lastJoke is an index into this list.
 */
const jokes = [
  'Модем приходит к врачу. «На что жалуетесь?» — «Пш-ш-кххх, биу-биу, тр-р-р». — «Понятно. Соединение установлено».',
  '— Где отчёт? — В Корзине. — Почему в Корзине?! — Вы сами сказали, что он никуда не годится. Вот он никуда и пошёл.',
  'Почему скрепки не играют в прятки? Нас всё равно находят. Обычно в дисководе.',
  'Степлер хвастается: «Я соединяю навсегда!» А скрепка отвечает: «Поэтому с тобой и не дружат».',
  'Оптимист верит, что два гигабайта не забить никогда. Пессимист уже купил второй диск. Реалист удаляет демку про танки.',
  'Бабушка спрашивает внука: «А где этот ваш интернет?» — «Он везде, бабушка». — «То-то я смотрю, и в коридоре натоптано».',
  'В программе было десять ошибок. Одну исправили. Стало одиннадцать, но последняя очень вежливая.',
  '— Доктор, меня никто не сохраняет! — Следующий! — Вот видите...',
  'Купил человек компьютер, чтобы экономить время. С тех пор времени у него два раза по столько же, но всё оно на диске.',
  'Разговаривают две папки. «Ты чего такая толстая?» — «А у меня внутри Новая папка, а в ней Новая папка, а в ней...» — «И когда срок?»',
  'Мышь приходит в сыр. Сыр говорит: «Извините, у нас только PS/2».',
  'На экране написано: «Нажмите любую клавишу». Стажёр ищет её третий час. Говорит, клавиатура некомплект.',
  'Принтер, сканер и факс играли в карты. Выиграл факс: он всё передал соседу.',
  'Какая клавиша самая добрая? Esc. Она всегда разрешает уйти.',
  '— У вас резервная копия есть? — Есть. — Где? — Там же, где и всё остальное. Чтобы не потерялась.',
  'Хлопнула дверь, погас свет, и человек впервые за месяц увидел семью. Говорит, приятные люди.',
] as const;

/** The next of a list in a round that begins anew each time the page is loaded. */
function next(last: number, length: number): number {
  // A negative index means nothing has been told yet. The round then starts anywhere from 0 to
  // length - 1, so that the first joke is not the same one each time.
  if (last < 0) return Math.floor(Math.random() * length);
  // Steps on by one and wraps at the end: with 16 jokes, 14 gives 15 and 15 gives 0. No joke comes
  // back before the other fifteen have been told. The list must not be empty, as a remainder by
  // zero is NaN.
  return (last + 1) % length;
}

/**
 * Serves as the text of the joke node, so «Ещё один», which leads back to that node, brings the
 * following joke. Each call moves the round on, so working the text out twice for one showing
 * would skip a joke.
 */
export function nextJoke(talk: PinnetTalk): string {
  // Stored before the lookup, because the next call counts on from this index.
  talk.lastJoke = next(talk.lastJoke, jokes.length);
  // The index from next() lies within the list, so the fallback is there for the type and keeps
  // the result a plain string.
  return jokes[talk.lastJoke] ?? jokes[0];
}

export const chat: NodeTable = {
  hub: {
    // Picks a line for the present tier, and now and then puts the user's name before it. A call
    // may differ from the one before, both in the line and in the name.
    text: (talk) => {
      const tier = talk.tier();
      // The tier is part of the key, so each of the four lists goes under a key of its own and a
      // change of tier does not mix them. The string type argument lets the tuples of literals
      // pass as one list of plain strings.
      const line = nextLine<string>(talk, `line:hub-${tier}`, hubLines[tier]);
      // An empty name ends the test at once, so nobody is greeted with a bare exclamation mark.
      // The cold tier never uses the name, and the others do so in about four cases out of ten.
      const isCalled = talk.state.name && talk.tier() !== 'cold' && Math.random() < 0.4;
      // The name is the user's own typing and node texts may carry markup, as the strong tags in
      // askName show, so it is escaped before it is joined in. With the name Катя this gives
      // «Катя! Чем помочь?».
      return isCalled ? `${escape(talk.state.name)}! ${line}` : line;
    },
    options: hubOptions,
    input: (talk) => ({
      placeholder: 'Или напишите мне',
      button: 'Сказать',
      isWaiting: true,
      // An empty field is no remark to answer, so it opens the hub again. Only real text goes on
      // to converse().
      submit: (text) => (text ? talk.converse(text) : talk.openHub()),
    }),
  },
  mood: {
    // Two calls in a row: nextLine picks one of the functions, and that function, given the talk,
    // makes the sentence.
    text: (talk) => nextLine(talk, 'line:mood', moodLines)(talk),
    mood: '😊',
    options: [
      { text: '• А у меня хорошо', to: 'userGood', affinity: 1 },
      { text: '• А у меня так себе', to: 'userSad' },
      { text: '• А у меня курсовая', to: 'userPaper' },
      close('Рад за вас'),
    ],
  },
  userGood: { text: 'Тогда я тихонько постою рядом и тоже погреюсь.', mood: '😊', options: [hubLink, close('Стойте')] },
  userSad: {
    text: 'Сядьте поудобнее. Сделайте чай. Ничего не решайте, пока он горячий. А я пока подержу тут всё за вас, я в этом специалист.',
    mood: '☕',
    options: [
      { text: '• Спасибо', to: 'userThanks', affinity: 1 },
      { text: '• Лучше анекдот', to: 'joke' },
    ],
  },
  userThanks: { text: 'Вот и хорошо. Чай не остыл?', mood: '☕' },
  userPaper: {
    text: 'Соболезную. Начните с заголовка, потом сохраните. Потом ещё раз сохраните. Половина работы сделана: файл есть!',
    mood: '📝',
    options: [
      { text: '▶ Открыть «Блокнот»', run: () => window.appNotepad?.open?.() },
      { text: '• Сначала отвлеките меня', to: 'fun' },
    ],
  },

  fun: {
    text: 'Развлечения у меня простые, зато без установки.',
    mood: '🎲',
    options: [
      { text: '• Анекдот', to: 'joke' },
      { text: '• Загадка', to: 'riddle' },
      { text: '• Камень, ножницы, бумага', to: 'rps' },
      { text: '• Ретро-Викторина 1998', run: () => window.pinnetSmallTalk?.startQuiz() },
      { text: '• Фокус', run: () => window.pinnetSmallTalk?.showRandomTrick() },
      { text: '• ◄ Назад', to: 'hub' },
    ],
  },
  joke: {
    text: nextJoke,
    mood: '😂',
    options: [
      { text: '• Смешно!', to: 'jokeLiked', affinity: 1 },
      { text: '• Ещё один', to: 'joke' },
      { text: '• Не смешно', to: 'jokeDisliked' },
    ],
  },
  jokeLiked: {
    text: 'Правда? Я его полночи репетировал перед громкостью.',
    mood: '😀',
    options: [{ text: '• Тогда ещё', to: 'joke' }, close('На сегодня хватит')],
  },
  jokeDisliked: {
    text: 'Принято. Записал на листке: «смешнее». Подчеркнул.',
    mood: '📝',
    options: [{ text: '• Попробуйте ещё раз', to: 'joke' }, close('Работайте')],
  },

  about: {
    text: 'Спрашивайте. Я открытая скрепка.',
    options: [
      { text: '• Что у вас на листке?', to: 'aboutMemo' },
      { text: '• Почему нос красный?', to: 'aboutNose' },
      { text: '• Чего вы боитесь?', to: 'aboutFear' },
      { text: '• О чём вы мечтаете?', to: 'aboutDream' },
      { text: '• Вы всё видите?', to: 'aboutSecrets' },
      { text: '• ◄ Назад', to: 'hub' },
    ],
  },
  aboutMemo: {
    text: 'Мой рот и три пустые строчки. На первой будет что-то важное, на второй смешное, на третьей подпись. Я не тороплюсь.',
    mood: '📝',
    options: [
      { text: '• А можно я напишу?', to: 'aboutMemoWrite', affinity: 1 },
      { text: '• ◄ Назад', to: 'about' },
    ],
  },
  aboutMemoWrite: {
    text: 'Ай, щекотно! ...«Молодец». Это вы мне? Я это теперь никогда не сотру.',
    mood: '😊',
    anim: 'writing',
  },
  aboutNose: {
    text: 'Это булавка. С красной головкой, портновская. Ею меня прикололи к первому чертежу, и мы сработались. От неё и фамилия.',
    options: [
      { text: '• А имя?', to: 'aboutName' },
      { text: '• ◄ Назад', to: 'about' },
    ],
  },
  aboutName: {
    text: 'Имя у меня и есть фамилия. Я же в одном экземпляре. Ну, в одном на каждый компьютер.',
    options: [
      { text: '• А меня зовут...', to: 'askName' },
      { text: '• ◄ Назад', to: 'about' },
    ],
  },
  askName: {
    // One node serves both to ask for a name and to correct it. The wording turns on whether a
    // name is already stored.
    text: ({ state }) =>
      state.name
        ? `Вы <strong>${escape(state.name)}</strong>. Я помню. Но если за ночь что-то изменилось, поправьте.`
        : 'А вас как зовут? А то «пользователь» звучит как должность.',
    // The field starts with the stored name, so a correction need not be typed from nothing.
    // Unlike the hub, this passes an empty answer on as it is, and takeName has to deal with it.
    input: (talk) => ({ value: talk.state.name, button: 'Вот так', submit: (name) => talk.takeName(name) }),
  },
  nameKnown: {
    // Reads the name from the state and not from the input, so it must be stored before this node
    // is shown.
    text: ({ state }) =>
      `<strong>${escape(state.name)}</strong>. Записал на первой строчке. Красивое имя, ни одной лишней буквы.`,
    mood: '😊',
    anim: 'writing',
    options: [hubLink, close('Очень приятно')],
  },
  nameSecret: {
    text: 'Тайна так тайна. Буду звать вас «Вы». С большой буквы.',
    mood: '🤫',
    options: [hubLink, close('Годится')],
  },
  aboutFear: {
    // The same threshold as the Woofin entry in hubOptions: at arc 6 he still fears staplers, at
    // arc 7 he has made friends with one. Move both together, or the hub and this answer will
    // contradict each other.
    text: ({ state }) =>
      state.arc >= 7
        ? 'Раньше боялся степлеров. Теперь один приносит мне тапочки. У меня нет ног, но жест какой!'
        : 'Степлеров. Я держу и отпускаю, а они держат и... щёлк. И дырочки. Давайте сменим тему.',
    mood: '😱',
    options: [{ text: '• ◄ Назад', to: 'about' }],
  },
  aboutDream: {
    text: 'Подержать что-нибудь большое. Роман, например. На этом диске один пишут, третья глава. Я уже примерился: семьсот страниц, и я сверху.',
    mood: '⭐',
    options: [
      { text: '• Удержите!', to: 'aboutDreamYes', affinity: 1 },
      { text: '• ◄ Назад', to: 'about' },
    ],
  },
  aboutDreamYes: {
    text: 'Я вот тоже думаю. Главное, чтобы дописали. Я никого не тороплю, но на всякий случай разминаюсь.',
    mood: '😊',
    anim: 'stretch',
  },
  aboutSecrets: {
    text: 'Вижу, где у вас курсор, и помню, сколько раз вы нажали «Сохранить». Всё остальное остаётся между вами и диском. Наружу из этого компьютера я не выхожу, там сквозняк.',
    mood: '🔒',
    options: [{ text: '• Хорошо', to: 'about' }],
  },

  quietPlease: {
    text: 'Понял. Молчу и только моргаю. Если что, я под лампочкой.',
    mood: '🤫',
  },
  dragged: {
    text: inTurn(
      'dragged',
      'Катаете меня? Я не против. Только на поворотах придерживайте листок.',
      'Опять в дорогу? Билет у меня с собой, я сам себя прокомпостировал.',
      'Тут тоже хорошо. Вид на другие пиксели.',
    ),
    mood: '😀',
    options: [{ text: '• Ещё круг!', to: 'draggedMore', affinity: 1 }, close('Приехали')],
  },
  draggedMore: { text: 'Держусь! Это, кстати, моя основная профессия.', mood: '😀', anim: 'spin' },
};
