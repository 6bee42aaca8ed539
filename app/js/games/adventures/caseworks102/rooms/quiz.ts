/*
 * Runs a quiz show that is won only after it has been properly lost. The desk starts play, a reply
 * goes through answer to consolation, and three refusals to be comforted reach lose, which sets
 * cardsIn. Only then will swapCards trade the song lyrics for the guru's cards and set
 * cardsSwapped, after which play opens the rhyming round, whose second right reply leads to
 * winQuiz and a photo. Progress sits in g.flags in that order: cardsIn, cardsSwapped, quizWon.
 * Beside it runs oddrickColor, written by recolor, which decides how he looks and which photo
 * takePhoto hands over.
 */
import type { Conversation, DialogOption, Room, Script, Wait } from '../../kit/records.ts';
import { greet, reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { squeak, waitInFront } from '../stage.ts';
import { quiz, quizSet } from '../view/quiz.ts';
import { plain, VERSES } from './idol.ts';

// The guru speaks in questions. Only a defeat makes him say something that ends with a full stop.
export const oddrickSay = (g: Game, text: string): Wait => g.say('oddrick', text);

/**
 * Key order is the wheel's order, since colours is taken from these keys. Recolor speaks the entry
 * at index 0 of the chosen pair. A new key adds a stop to the wheel, but colourTalk keeps a
 * separate list and needs its own entry.
 */
export const COLOR_LINE = {
  blue: ['Разве я не спокоен, как море, которое никому не должно?', 'Разве синий не всё ещё синий?'],
  red: ['Разве это гнев? Разве не стыд за то, что вы просите?', 'Разве можно покраснеть сильнее?'],
  green: [
    'Почему у вас такая шляпа, а у меня такой обруч? Разве это справедливо?',
    'Разве ваша шляпа не стала ещё лучше?',
  ],
  yellow: [
    'Разве вы не читали обо мне в утренних газетах? А я не читал ли о вас?',
    'Разве солнце тоже спрашивает, идёт ли ему?',
  ],
  purple: ['Разве не всё равно? А вам? А кому?', 'Разве не всё равно ещё раз?'],
} as const;
type Colour = keyof typeof COLOR_LINE;
const colours = Object.keys(COLOR_LINE) as Colour[];

/** He breathes in as one colour, and out as another. */
export function* recolor(g: Game, c: Colour): Script {
  // Asking for the colour he already has ends here, before any animation or flag change. An unset
  // flag matches no Colour, so the first request goes through whatever it names.
  if ((g.flags.oddrickColor ?? '') === c) {
    yield oddrickSay(g, 'Разве я уже не такой? Разве дважды вдыхают одно и то же?');
    return;
  }
  yield g.anim('oddrick', 'magic', 1.2);
  g.sfx('chime');
  yield oddrickSay(g, 'Вдох? …Выдох?');
  // The flash, the flag and the actor's look change with no yield between them, so the new skin
  // appears in the same step as the flash. The flag is the lasting record: setup copies it back
  // into v, and takePhoto builds the photo's id from it. Setting only v would lose the colour at
  // the next setup.
  g.fx.flash = 0.35;
  g.flags.oddrickColor = c;
  g.actor('oddrick').v = c;
  yield oddrickSay(g, COLOR_LINE[c][0]);
  if (c === 'blue' && g.first('blueJoke'))
    yield* lines`
      drovik: Вы посинели. Может, выдохнете?
      oddrick: А разве я вдыхал?
    `(g);
}

/** Nobody loses here: whoever is wrong is consoled, until he cannot be. */
export function* consolation(g: Game): Script {
  g.endDialog();
  // The coin is paid only while neither it nor the paper is held and proofPaper is unset.
  // Otherwise he offers kind words, so losing again and again does not pile up coins: a second
  // loss with the first coin still in the pocket takes the else branch.
  if (!g.has('coin') && !g.has('paper') && !g.flags.proofPaper) {
    yield oddrickSay(g, 'Разве вы не огорчены? Разве пятьдесят центов не утешат вас?');
    g.give('coin');
    g.sfx('pickup');
    yield g.say('drovik', 'Утешительный приз. Пятьдесят центов. Мне уже заметно легче, центов на сорок.');
  } else yield oddrickSay(g, 'Разве вы не огорчены? Разве доброе слово не утешит вас: не ужасно?');
  // Once cardsIn is set the comforting is over. Opening 'comfort' again would let the player
  // refuse three more times and replay lose. The coin or the kind words above still happen, so a
  // later wrong answer gets its reply.
  if (g.flags.cardsIn) return;
  if (g.first('noLosing'))
    yield* lines`
      drovik: Я проиграл?
      oddrick: Разве у меня можно проиграть? Разве утешенный проиграл? Разве за двадцать лет от меня ушёл хоть один безутешный?
    `(g);
  yield g.talkTo('comfort');
}

/** The first defeat in twenty years. */
function* lose(g: Game): Script {
  g.endDialog();
  yield* lines`
    oddrick: Вы…
    oddrick: Вы проиграли.
    plimb: Дровик! Он сказал точку!
    oddrick: Двадцать лет. Ни одного безутешного. Мне нужно подышать. Подержите вечность.
  `(g);
  g.sfx('thump');
  // The flag changes between the two scenes, after he breaks down and before Drovik remarks that
  // the cards are in the stand. From here the set is built with cards true, swapCards stops
  // refusing, and consolation no longer leads to 'comfort'.
  g.flags.cardsIn = true;
  yield* lines`
    drovik: Положил карточки в подставку и дышит. Первый раз в жизни у него нет вопросов.
    plimb: Ты проиграл! Ты проиграл непроигрываемое! Я так горжусь!
  `(g);
}

export const comfortTalk: Conversation = {
  // The options follow dialog.stage: unset counts as 0 and each refusal adds one, so the sad line
  // goes through indexes 0, 1 and 2. The third refusal has to close the dialogue through lose,
  // since index 3 has no text. The 'ok' reply ends the talk without setting cardsIn, so the next
  // lost round can open it again.
  options: (_, dialog): DialogOption[] => {
    const stage = Number(dialog.stage ?? 0);
    const sad = ['Нет. Я безутешен.', 'Всё ещё безутешен.', 'Безутешен. Окончательно. Совсем.'][stage]!;
    return [
      {
        id: 'sad',
        text: sad,
        icon: 'cloud',
        *run(g: Game): Script {
          // The constant stage was captured when the options were built, so writing dialog.stage
          // first does not disturb the tests below. On the second refusal stage is 1 and
          // dialog.stage becomes 2: the hug line plays, and the next build offers the final
          // refusal.
          dialog.stage = stage + 1;
          if (stage === 0)
            yield oddrickSay(g, 'Но… разве вы не красивы внутри? Разве шляпа не сидит? Разве это не помогает всем?');
          else if (stage === 1) {
            yield oddrickSay(g, 'А если… обнять? Разве объятия не за счёт канала?');
            yield g.say('plimb', 'Меня! Меня обнимите! Я очень утешный!');
          } else yield* lose(g);
        },
      },
      {
        id: 'ok',
        text: 'Спасибо, отпустило.',
        icon: 'bye',
        end: true,
        run: (g: Game) => oddrickSay(g, 'Разве не всегда отпускает?'),
      },
    ];
  },
};

/**
 * No answer is marked as right, and that is the rule of this round: each choice goes to the same
 * script, whatever it says.
 */
interface Question {
  asked: string;
  answers: readonly string[];
}
const questions: readonly Question[] = [
  {
    asked: 'Кто вы, когда никто не спрашивает?',
    answers: ['Дровик. Сыскное бюро. Второй этаж.', 'Тот, кому не мешают.', 'Я. Могу показать документы.'],
  },
  {
    asked: 'Сколько углов у круга, если он очень старается?',
    answers: ['Ноль. Стараться надо было в школе.', 'Один. Пятый. Я в нём живу.', 'Спросите Плимба. Он круглый.'],
  },
  {
    asked: 'Если дерево падает в лесу, кто платит?',
    answers: ['Воттл. То есть нам.', 'Лес. Он за всё отвечает.', 'Никто. Поэтому я и не люблю природу.'],
  },
  {
    asked: 'Что останется, если вычесть вас из вашей шляпы?',
    answers: ['Шляпа. Она и была главной.', 'Вмятина.', 'Тишина и перхоть.'],
  },
];
/**
 * The remainder turns a growing round counter into an index, so after the fourth question comes
 * the first again. A counter of 5 gives 5 % 4 = 1, the question about the circle. An untouched
 * counter reads as 0.
 */
const questionOf = (g: Game): Question => questions[(g.seen.quizround ?? 0) % questions.length]!;

/** The answer, its echo, and doubt. */
function* answer(g: Game, text: string): Script {
  const { seen } = g;
  // One full stop at the very end is cut so the reply fits inside the quotation marks: 'Вмятина.'
  // comes back as «Вмятина»? Stops inside a longer answer stay.
  yield oddrickSay(g, `«${text.replace(/\.$/, '')}»? Это ваш окончательный ответ?`);
  yield g.say('drovik', 'Окончательный.');
  yield 0.8;
  // Counted before the consolation, so the next quizTalk starts on the following question. The
  // rhyming round sends its wrong replies here as well, and they move the counter too.
  seen.quizround = (seen.quizround ?? 0) + 1;
  yield* g.exec(
    [
      'oddrick: А кто знает правильный? Разве кто-нибудь? Разве когда-нибудь?',
      'oddrick: Правильно ли это? Откуда же мне знать? А откуда вам?',
      'oddrick: Разве правильный ответ кто-нибудь видел? Разве он оставил адрес?',
    ],
    'unknown',
  );
  yield* consolation(g);
}

export const quizTalk: Conversation = {
  // Both start and options look the question up for themselves. They agree because the counter
  // moves only inside answer, once a reply has been picked; raising it earlier would show one
  // question with another's answers.
  start: (g: Game) => oddrickSay(g, questionOf(g).asked),
  options: (g) =>
    questionOf(g).answers.map((text, at) => ({
      id: `a${at}`,
      text,
      run: (game: Game) => answer(game, text),
    })),
};

/** From the swapped cards he reads a song, and a question that rhymes is an answer at last. */
const couplets = [
  {
    asked: plain(VERSES[0]),
    right: plain(VERSES[1]),
    wrong: ['В розетку. Ночует там.', 'К соседям. У них всегда светло.'],
  },
  {
    asked: plain(VERSES[2]),
    right: plain(VERSES[3]),
    wrong: ['Две запасные.', 'Спросите кота. Он не ответит, но с чувством.'],
  },
] as const;

export const rhymeTalk: Conversation = {
  start: (g: Game) => oddrickSay(g, couplets[0].asked),
  options: (_, dialog): DialogOption[] => {
    const at = dialog.stage === 1 ? 1 : 0;
    const { right, wrong } = couplets[at]!;
    // Each wrong list must hold exactly two lines, because they are laid out on either side of the
    // right one. A third would be dropped without notice, and a missing one would leave a hole in
    // the options.
    const [first, second] = wrong.map(
      (text, i): DialogOption => ({ id: `no${i}`, text, run: (g: Game) => answer(g, text) }),
    );
    return [
      first!,
      {
        id: 'rhyme',
        text: right,
        icon: 'lyrics',
        *run(g: Game): Script {
          g.sfx('chime');
          // The index at belongs to the couplet shown when the options were built. After the first
          // rhyme the stage becomes 1 before he asks the next verse, so the following options come
          // from couplets[1], and a right reply there goes to winQuiz. A wrong reply at either
          // point leaves through answer, which closes the dialogue.
          if (at === 0) {
            dialog.stage = 1;
            yield oddrickSay(g, 'Вопрос… на вопрос? В рифму? Разве… разве это не правильно?');
            yield oddrickSay(g, couplets[1].asked);
          } else yield* winQuiz(g);
        },
      },
      second!,
    ];
  },
};

function* winQuiz(g: Game): Script {
  g.endDialog();
  g.sfx('fanfare');
  // With quizWon set, play goes back to the ordinary questions and the 'quizLost' greeting no
  // longer applies. It is set before the photo, so the win stands even when takePhoto returns
  // early.
  g.flags.quizWon = true;
  yield* lines`
    oddrick: Правильно.
    oddrick: Я сказал «правильно». Как странно во рту.
    plimb: Ещё одна точка! Он выздоравливает!
    oddrick: Разве победителю не положена фотография с ведущим? Разве я не могу быть на ней любого цвета?
  `(g);
  yield* takePhoto(g);
}

/**
 * For example, 'green' gives 'polaroidgreen', the key under which he answers for that photo in his
 * items. A flag that was never set is not a string, so it gives plain 'polaroid'. The colour menu
 * uses the same ids for its icons.
 */
export const photoOf = (colour: unknown): string => `polaroid${typeof colour === 'string' ? colour : ''}`;

/** Three on a white card; an earlier one goes into the incense. */
export function* takePhoto(g: Game): Script {
  const id = photoOf(g.flags.oddrickColor);
  if (g.has(id)) {
    yield oddrickSay(g, 'Разве у вас не такая же? Разве одинаковое не скучает?');
    return;
  }
  yield g.say('plimb', 'Скажите «сы-ы-ыр»!');
  g.sfx('click');
  g.fx.flash = 0.8;
  // The prefix matches a photo of whatever colour: holding 'polaroidblue' and posing with him
  // green drops the blue one and then gives 'polaroidgreen'. Filter makes a new array, so drop
  // cannot upset the loop by changing the inventory. The loop has to come before give, or the new
  // photo would match the prefix as well.
  for (const old of g.inv.filter((one) => one.startsWith('polaroid'))) g.drop(old);
  g.give(id);
  g.sfx('pickup');
  yield g.say(
    'drovik',
    g.flags.oddrickColor === 'green'
      ? 'Гуру зелёный. От зависти. Такого друга не стыдно показать.'
      : 'Я, Плимб и гуру. Плимб моргнул. Двумя ушами.',
  );
}

/** His questions for a song's. */
export function* swapCards(g: Game): Script {
  // Both guards return before anything changes hands, so the lyrics are kept when the attempt
  // comes too early.
  if (!g.flags.cardsIn) {
    yield g.say(
      'drovik',
      'Карточки у гуру в руках. Он их положит, если расстроится. А расстроится, если у него кто-нибудь проиграет. По-настоящему.',
    );
    return;
  }
  if (g.flags.cardsSwapped) {
    yield g.say('drovik', 'Песня уже там. Лежит и притворяется мудростью.');
    return;
  }
  // The pose is put on before the reach and taken off once the items have changed hands. An early
  // return added in between would leave his act at 'magic'.
  Object.assign(g.actor('oddrick'), { act: 'magic', keepAct: true });
  yield reach(g, 0.6);
  g.drop('lyrics');
  g.give('cards');
  g.flags.cardsSwapped = true;
  g.sfx('pickup');
  Object.assign(g.actor('oddrick'), { act: '', keepAct: false });
  yield* lines`
    drovik: Его вопросы у меня, вопросы Толлапа у него. Никто не заметит: ответов нет ни там, ни тут.
    plimb: А на песню мы ответы знаем! Надо просто петь дальше!
  `(g);
}

export function* play(g: Game): Script {
  g.endDialog();
  yield g.walkTo('drovik', 132, 156);
  g.face('drovik', 'e');
  g.sfx('cymbal');
  if (g.first('quizrules'))
    yield* lines`
      oddrick: Готовы ли вы? Готов ли кто-нибудь? Кто первый спросил?
      drovik: Какие правила?
      oddrick: А какие бывают?
    `(g);
  // The song round needs the swap and no win yet. Before the swap and after the win the ordinary
  // questions are opened, so the desk does not lead to the fanfare a second time.
  yield g.talkTo(g.flags.cardsSwapped && !g.flags.quizWon ? 'quizsong' : 'quizq');
}

export const colourTalk: Conversation = {
  options: [
    ...(
      [
        ['green', 'Позеленейте, пожалуйста.'],
        ['blue', 'Сделайтесь синим.'],
        ['red', 'Покраснейте.'],
        ['yellow', 'Можно пожелтеть?'],
        ['purple', 'Фиолетовый есть?'],
      ] as const
    ).map(([c, text]) => ({ id: c, text, icon: photoOf(c), end: true, run: (g: Game) => recolor(g, c) })),
    { id: 'bye', text: 'Оставайтесь как есть.', icon: 'bye', end: true },
  ],
};

export const quizRoom: Room = {
  ...quizSet(({ flags }) => ({ cards: Boolean(flags.cardsIn) })),
  name: 'Вопрос',
  music: 'guru',
  setup(g) {
    g.place('oddrick', 'quiz', 214, 152, 'w');
    Object.assign(g.actor('oddrick'), { act: '', keepAct: false, v: g.flags.oddrickColor ?? '' });
  },
  update(g) {
    const { x, y } = g.hero;
    // The spot 132, 156, where play sends Drovik, passes this test: 132 is over 112 and 156 is
    // under 166. A hero at y 166 or lower on the screen does not.
    waitInFront(g, { x: 78, y: 172 }, x > 112 && y < 166); // Nor does he hide the guru.
  },
  *enter(g): Script {
    if (g.first('quiz102'))
      yield* lines`
        oddrick: Кто вы? Откуда? Почему вы, а не, например, стул?
        drovik: Дровик. Из коридора. Стул не пришёл.
        plimb: Дровик, он разговаривает одними вопросами!
        oddrick: Разве?
      `(g);
    else
      yield* greet(g, [
        {
          key: 'quizFree',
          when: ({ flags }) => flags.bearFried,
          say: lines`
            oddrick: Сегодня вторник.
            plimb: Что?
            oddrick: Просто вторник. Я попробовал не спрашивать. Как легко! …Или нет?
          `,
        },
        {
          key: 'quizHigh',
          when: ({ flags }) => flags.high,
          *say(game): Script {
            yield squeak(game, 'Здравствуйте.');
            yield oddrickSay(game, 'Это голос истины? Почему она такая маленькая?');
          },
        },
        {
          key: 'quizLost',
          // True only between his defeat and the win, the stretch in which the swap is still to be
          // made or put to use.
          when: ({ flags }) => flags.cardsIn && !flags.quizWon,
          say: lines`
            oddrick: Вы вернулись? Вам всё ещё безутешно? А почему мне теперь тоже?
          `,
        },
      ]);
  },
  actors: {
    oddrick: {
      name: 'Оддрик',
      dist: 34,
      look: [
        'Гуру Оддрик. Нашёл себя. Вход платный.',
        'Обруч, борода, сандалии. Носки под сандалиями. Просветление неполное.',
        'Цвет кожи меняет по настроению. По чужому, если попросить.',
      ],
      use: ['Потрогал рукав. Рукав настоящий. Остальное под вопросом.', 'oddrick: А кто кого сейчас трогает?'],
      talk: (g: Game) => g.talkTo('guru'),
      items: {
        lyrics: lines`
          oddrick: Одни вопросы? Кто этот мудрец?
          drovik: Толлап. Он ещё был почтальоном и бабушкой.
          oddrick: Разве не все мы были?
        `,
        cards: 'oddrick: Разве это не мои? Разве что-нибудь вообще моё? Разве не оставите себе?',
        coin: 'oddrick: Разве утешение возвращают?',
        gun: lines`
          oddrick: Выстрелит ли он, если о нём не думать?
          drovik: Предлагаю не проверять.
        `,
        plimb: lines`
          plimb: Я Плимб! А вы?
          oddrick: А вы уверены?
          plimb: Да!
          oddrick: …Первый раз вижу.
        `,
        cream: 'oddrick: Борода во мне или я в бороде? Разве пена что-нибудь решит?',
        paper: 'oddrick: Разве новости не случились уже? Зачем тогда огорчаться утром?',
        tape: 'oddrick: Если корова играет человека, кто тогда мы? Когда премьера?',
        lampshade: 'oddrick: Прячет ли абажур свет? Или бережёт нас от правды?',
        plate: 'oddrick: Пуста ли она? Или полна мной?',
        polaroidgreen: 'oddrick: Разве я завидую? А почему у вас фотография со мной, а у меня нет?',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...quiz.door,
      name: 'В коридор',
      look: [
        'На двери написано: «Выход?»',
        lines`
        drovik: Вопрос на десять очков: зачем двери ручка с обеих сторон? Отвечает Плимб.
        plimb: Чтобы они держались за руки!
      `,
      ],
      talk: 'Ты закрыта? А я? …Так. Это заразно.',
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('warp', { x: 489, y: 150, dir: 's' });
      },
    },
    {
      id: 'gong',
      ...quiz.gong,
      name: 'Гонг',
      look: [
        lines`
          drovik: Вопрос: что это? А: гонг. Б: крышка от большой кастрюли. В: обед.
          plimb: В!
        `,
        'Моё лицо в меди, широкое и доброе. Вот таким меня, наверное, видит Плимб.',
      ],
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('cymbal');
        g.fx.shake = 0.3;
        yield oddrickSay(
          g,
          g.rng.pick(['Слышите ли вы тишину? А теперь? А сейчас, когда вы ударили?', 'Кто там?', 'Разве обед?']),
        );
      },
      talk: 'Время на размышление вышло. Хорошее было время. Я в нём почти отдохнул.',
      items: {
        plate: 'Тарелкой по гонгу? Тогда уже вопрос Квенне, а не мне.',
        gun: 'Пуля, рикошет, просветление. Нет.',
        plimb: 'plimb: Ушами! БОМ! Я теперь внутри звука!',
      },
    },
    {
      id: 'question',
      ...quiz.question,
      name: 'Вопрос',
      look: [
        'Вопросительный знак с меня ростом. Сгорбился, смотрит под ноги. Вот и спросите, как у меня дела.',
        lines`
          drovik: Точка внизу отклеилась, и Плимб её забрал.
          plimb: Она теперь со мной! Я её ни о чём не спрашиваю, и ей легче!
        `,
      ],
      use: 'plimb: Я его обнял, и он спросил, кто я! А я не знаю, что ответить, чтобы он не расстроился.',
      talk: 'Когда я был стажёром, мне сказали: «Вопросы здесь задаём мы». С тех пор и задаю. А отвечать так никто и не научился.',
      items: { gun: 'Вопрос ребром, пистолет дулом. Ничья.' },
    },
    {
      id: 'desk',
      ...quiz.desk,
      name: 'Стойка игрока',
      look: [
        'На стойке счёт: ноль. Он у всех ноль. Никто не проигрывал и не выигрывал.',
        'Красная кнопка. Протёрта до дыры, в дыре вопросительный знак.',
      ],
      use: play,
      talk: play,
      items: {
        coin: 'Поставил бы на себя. Но я себя видел.',
        lyrics: 'Шпаргалка из вопросов. Здесь она сойдёт за знания. Только лежать должна не у меня.',
      },
    },
    {
      id: 'slot',
      ...quiz.slot,
      name: 'Подставка для карточек',
      // The swap is tested first because cardsIn is still true after it. In the other order the
      // text about his cards would hide the one about the song. The use handler below keeps the
      // same order.
      look: ({ flags }: Game) =>
        flags.cardsSwapped
          ? 'Там слова песни. Чёрным по белому, вопрос на вопросе.'
          : flags.cardsIn
            ? 'Карточки гуру. «Кто я?», «Зачем обед?», «Который вы?» Колода на двадцать лет.'
            : 'Подставка для карточек. Гуру держит их в руках. Они ему как чётки.',
      use: ({ flags }: Game) =>
        flags.cardsSwapped
          ? 'Не трогаю. Там лежит его победа. Точнее, моя.'
          : flags.cardsIn
            ? 'Украсть? Бесполезно. У него есть запасные вопросы. Вот если подсунуть другие.'
            : 'Пусто. Рука вышла с пылью и сомнением.',
      talk: 'За вопрос тут дают сто очков. За ответ отбирают двести.',
      items: {
        lyrics: swapCards,
        paper: 'Он прочтёт газету вслух, с вопросом после каждой строчки. Как все по утрам.',
        coin: 'Монету не приняла. Мудрость тут без автомата.',
        cards: 'Вернуть его вопросы? Тогда и мои проблемы вернутся.',
        gun: 'Засунул бы, да он не по формату.',
      },
    },
    {
      id: 'wheel',
      ...quiz.wheel,
      name: 'Колесо цвета',
      look: ['Колесо с пятью цветами. Куда стрелка, туда и гуру.', 'Зелёный сектор подписан: «Почему не у меня?»'],
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('chips');
        // Steps to the next colour and wraps round. With no colour set indexOf gives -1, and -1 +
        // 1 = 0 picks blue; purple is index 4, and 5 % 5 = 0 comes back to blue. The result
        // differs from the current colour each time, so the wheel does not run into the refusal at
        // the top of recolor.
        const next = colours[(colours.indexOf(g.flags.oddrickColor as Colour) + 1) % colours.length]!;
        yield* recolor(g, next);
      },
      talk: 'Ставлю на сиреневый. Я всегда ставил на сиреневый. Его тут нет.',
      items: {
        coin: 'plimb: Загадай! Если выпадет орёл, мы друзья! Если решка, мы друзья! Кидай!',
        plimb: 'plimb: Покрути меня! Ещё! Я теперь всех цветов! Внутри!',
      },
    },
    {
      id: 'cushion',
      ...quiz.cushion,
      name: 'Подушка',
      look: 'Вопрос: чья это вмятина? А: мудрости. Б: сандалии. В: кошки, которую мы все ищем.',
      use: 'oddrick: Мягко ли вам? А мне? А подушке?',
      talk: 'Плимб, не садись. Плимб, встань. Плимб, это не гнездо.',
    },
    {
      id: 'incense',
      ...quiz.incense,
      name: 'Благовония',
      look: [
        'Пахнет так: первый ряд сандал, второй ряд сандалии. Дальше противогазы.',
        'Дым из палочки идёт вопросительным знаком. Сверху его ждёт пожарный датчик с восклицательным.',
      ],
      use: lines`
        drovik: Апчхи.
        oddrick: Правда ли?
        drovik: Апчхи.
        oddrick: Окончательно ли?
      `,
      talk: 'У тёти Розы пахло так же. Она гадала соседям. Всем выходила дорога, и однажды весь дом уехал.',
      items: {
        lyrics: 'Сжечь? Рано. Она мне ещё споёт.',
        cards: 'А если вопросы сжечь, пепел будет ответом? Чёрт. Заразно.',
      },
    },
  ],
};
