/*
 * Plays the election from the statue's candidacy to his flight. The stand holds a stack of card
 * ids in flags.cards, which flipCards() rotates and placeCard() adds to; whatever lies on top
 * finishes the sentence that a question to the candidate begins. When topic and card match,
 * reply() sets that topic's flag, and the hints read the same flags and the same stack to tell
 * what to do next. The closing scene makes the rabbit president and sets flags.rampage, after
 * which the stand only gives refusals.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { CARDS, phrase, TOPICS, type Topic } from './facts.ts';

/** The cards on the stand, the top one first. */
export const cardsOf = ({ flags }: Pick<Game, 'flags'>): string[] =>
  (Array.isArray(flags.cards) ? flags.cards : ['taxes', 'oath']) as string[];

// ── The stand ──

export function* flipCards(g: Game): Script {
  // Asked before the election flag, because scandal() sets rampage without clearing election; the
  // other way round, the stand would go on working after the candidate has left.
  if (g.flags.rampage) {
    yield g.say('drovik', 'Читать обещания больше некому.');
    return;
  }
  if (!g.flags.election) {
    yield g.say('drovik', 'Подставка для речей. Речей пока нет, страна отдыхает.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.4);
  // The top card goes to the bottom and the length stays the same. An untouched stand reads as
  // taxes, oath, so the first flip gives oath, taxes and also writes the stack into the flags for
  // the first time.
  const [first, ...others] = cardsOf(g);
  g.flags.cards = [...others, first!];
  g.sfx('click');
  // Reads the stack anew, after it was stored, so the card named is the one that has come up and
  // not the one put away.
  yield g.say('drovik', `Теперь сверху: «${CARDS[cardsOf(g)[0]!]}».`);
  if (g.first('cardPeek')) yield g.say('plimb', 'А Пабет даже не посмотрел! Он считает избирателей! Он на третьем!');
}

const remarks = [
  'Почерк не его. Но он и свой не узнаёт: мрамор.',
  'Легло ровно. Как будто так и обещали.',
  'Прочтёт. Он бы и меню прочёл.',
] as const;

/**
 * Takes the card id now and gives back the script to run later, so one function serves every card
 * that can be laid down.
 */
export const placeCard = (id: string) =>
  function* (g: Game): Script {
    if (g.flags.rampage) {
      yield g.say('drovik', 'Кандидат ушёл. Громко. Читать некому.');
      return;
    }
    if (!g.flags.election) {
      yield g.say('drovik', 'Подставка пуста, кандидатов нет. Придержу до выборов.');
      return;
    }
    yield g.anim('drovik', 'reach', 0.5);
    // The card leaves the pocket only here, past both refusals, so a visit at the wrong time costs
    // nothing.
    g.drop(id);
    // Goes on top of whatever is there and removes nothing, so earlier cards can still be reached
    // by flipping.
    g.flags.cards = [id, ...cardsOf(g)];
    g.sfx('click');
    // The remarks go round in turn: a count of 1 gives the first, and a count of 4 gives (4 - 1) %
    // 3 = 0, the first again.
    yield g.say('drovik', `Сверху теперь «${CARDS[id]}». ${remarks[(g.count('placed') - 1) % remarks.length]}`);
  };

// ── What he says ──

const recorded = [
  'roachvoice: ЗАПИСАНО, СЭР! Звучит как предложение, сэр! Руки и постамента!',
  'roachvoice: ЕСТЬ, СЭР! Усы встали дыбом, сэр! Обе штуки!',
  'roachvoice: НА ПЛЁНКЕ, СЭР! Моя жена такого не слышала, сэр! И не услышит!',
  'roachvoice: ПОЙМАЛ, СЭР! Разрешите вытереть глаз, сэр!',
];

/** How the wrong end of a sentence goes down with the public: topic, card. */
const crowd: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  who: {
    taxes: 'voter1: Он представился налоговой! Расходимся!',
    poster: 'voter2: Мы ему нужны! А он нам? Надо подумать.',
    delivery: 'voter3: Он доставка! А где пицца?',
    flyer: 'voter1: Зовут «Раз и Навсегда». Двойная фамилия. Солидно.',
  },
  army: {
    oath: 'voter2: Солдатам это не поможет. Но звучит высоко.',
    taxes: 'voter1: Армия заплакала. И заплатила.',
    delivery: 'voter3: Он вызвал армию на крыльцо! Кто будет мыть крыльцо?',
    flyer: 'voter2: «Раз и навсегда»? Солдаты просятся домой.',
  },
  roads: {
    oath: 'voter1: Все дороги ведут к нему. То-то пробки.',
    taxes: 'voter2: Дороги платные. И улыбчивые. Врёт на половину.',
    poster: 'voter3: Ему нужны дороги? Сегодня же? Пусть в очередь встанет!',
    flyer: 'voter1: Дорогу построят раз. И навсегда закроют.',
  },
  term: {
    oath: 'voter2: Его спросили, на сколько. Он ответил, что он высокий. Ну, логично.',
    taxes: 'voter3: Пока не заплатим, не уйдёт!',
    poster: 'voter1: Мы нужны ему сегодня. А завтра? Типичный мужчина.',
    delivery: 'voter2: Он пробудет до доставки. Это может быть и вечность.',
  },
};

const nonsense = [
  'roachvoice: Не клеится, сэр! На это ни одна женщина не приедет! Плёнку не трачу!',
  'roachvoice: Бессмыслица, сэр! Избиратели записывают, а я нет!',
  'roachvoice: Начал про одно, кончил про другое, сэр! Политик!',
];

/**
 * Heard in three cases: the topic is already on tape, a phrase has just been recorded and others
 * are left, or crowd has no line for the pair.
 */
const cheers = [
  'slogan: НАРОД В ВОСТОРГЕ! НАРОДУ ПОДСКАЖУТ, ОТ ЧЕГО!',
  'voter1: Я ничего не понял. Мой кандидат!',
  'voter2: Как он сказал! А что он сказал?',
  'voter3: Твёрдо! Главное, твёрдо!',
];

/** He begins by heart and ends by the card, whatever lies there. */
function* reply(g: Game, topic: Topic): Script {
  // The stack has at least one card here: the default holds two, flipping keeps the length and
  // laying a card adds to it.
  const top = cardsOf(g)[0]!;
  // The card is put in sentence case to fit the opening. After a colon it begins small, so 'who'
  // with oath gives «Отвечу коротко: я Гэвелтон. Шесть метров характера.»; after a full stop, as
  // with 'roads', it keeps its capital.
  yield g.say('gavelton', phrase(topic, top));
  // A recorded topic brings cheers whatever card is on top, so the wrong pairs in crowd are heard
  // only until that topic is done.
  if (g.flags[topic.flag]) yield* g.exec(cheers, 'cheers');
  else if (top === topic.card) {
    // Has to be set before the count below, or the phrase just recorded would still be missing and
    // the closing talk would not come with the fourth.
    g.flags[topic.flag] = true;
    g.sfx('click');
    yield* g.exec(recorded, 'recorded');
    const left = TOPICS.filter(({ flag }) => !g.flags[flag]).length;
    // Zero is the only falsy count, so the lines about all four phrases play once the last flag is
    // set, in whatever order the topics were solved.
    yield* left
      ? g.exec(cheers, 'cheers')
      : lines`
          drovik: Четыре фразы. Если прокрутить их кому надо по телефону, выйдет роман.
          plimb: Квенна ищет мужчину как каменную стену! Так на вывеске! А он вообще весь стена!
          drovik: А он клялся в верности одной стране. При свидетелях.
        `(g);
  } else {
    // crowd lists four wrong cards for each topic and leaves out the right one, which never gets
    // here. The key joins topic and card, such as crowd.army.taxes, so each pair is kept apart.
    yield* g.exec(crowd[topic.id]?.[top] ?? cheers, `crowd.${topic.id}.${top}`);
    yield* g.exec(nonsense, 'nonsense');
  }
}

/**
 * The first four options are made from TOPICS, so a new topic appears here by itself, though it
 * also needs lines in crowd and fallbacks. The oath given under 'wife' prepares the crack in
 * scandal(): keep the two in step when changing the words.
 */
export const gaveltonTalk: Conversation = {
  start: round(
    'gavelton.hello',
    lines`
      gavelton: Избиратель! Подойди! Не топчи, я сам!
      drovik: У меня вопрос.
      gavelton: Дождись, пока Пабет поправит мне карточки. Без них я памятник.
    `,
    'gavelton: Спрашивай! Двести лет никто ничего не спрашивал, только голуби!',
    'gavelton: Опять ты! Твоя шляпа мне снилась! Я на ней стоял!',
    'gavelton: Ближе! Громче! Ниже! Нет, это я сам!',
    'gavelton: Слушаю! Карточки слушают тоже!',
  ),
  options: [
    ...TOPICS.map((topic) => ({ id: topic.id, text: topic.ask, icon: 'gavelton', run: (g: Game) => reply(g, topic) })),
    {
      id: 'wife',
      text: 'Вы женаты?',
      icon: 'hearts',
      run: [
        lines`
          gavelton: Я поклялся: в моём сердце одна страна! Если полюблю кого-то ещё, пусть тресну!
          pabbet: Он это сам придумал. Рейтинг вырос на двадцать. Женщины верят камню.
          drovik: А если треснет?
          pabbet: Сын мой, зачем такие слова при мраморе.
        `,
        'gavelton: Одна страна! Остальные пусть ревнуют!',
      ],
    },
    {
      id: 'view',
      text: 'Что вы видели за двести лет?',
      icon: 'duck',
      run: [
        lines`
          gavelton: Двадцать четыре президента! Сверху все одинаковые! Лысина, шляпа, лысина!
          drovik: И кто был лучше?
          gavelton: Один кормил голубей! Мерзавец!
        `,
        lines`
          gavelton: Я видел, как у ваших детектив… ДЕТЕКТИВОВ не было холодильника!
          drovik: Отсюда видно?
          gavelton: Отсюда чувствуется!
        `,
        'gavelton: И ещё я видел, как одна женщина каждую весну идёт мимо и вздыхает. Про стену. Я думал, она архитектор.',
      ],
    },
    { id: 'bye', text: 'Не смею задерживать.', icon: 'bye', end: true, run: lines`gavelton: Я и так стою!` },
  ],
};

/**
 * What one is told about one of the four phrases: nothing when it is on tape; else to ask, to flip, to lay the card, or how to
 * come by it.
 */
export function signHint(g: Game, flag: string, card: string, topic: string, fallback: string): string | null {
  // Null means there is nothing left to do for this phrase, and phraseHint() skips it to reach the
  // next one.
  if (g.flags[flag]) return null;
  const text = `«${CARDS[card]}»`;
  const at = cardsOf(g).indexOf(card);
  // The place in the stack decides the advice. With taxes, oath on the stand, oath is at 1 and the
  // advice is to flip; after one flip it is at 0 and the advice is to ask.
  if (at === 0) return `На подставке сверху ${text}. Самое время спросить статую: ${topic}`;
  if (at > 0)
    return `Карточка ${text} уже в стопке. Листайте подставку, пока она не ляжет сверху, и спросите: ${topic}`;
  // The card is not in the stack at all: either it is in the pocket and should be laid down, or
  // the fallback tells where to get it.
  return g.has(card) ? `У вас в кармане ${text}. Положите на подставку и спросите статую: ${topic}` : fallback;
}

/**
 * Keyed by card, and needs an entry for the card of each topic, since phraseHint() takes it
 * without a check. No topic asks for taxes, so it has none.
 */
const fallbacks: Readonly<Record<string, string>> = {
  oath: 'Пусть статуя представится.',
  poster: 'На вашей улице висит вербовочный плакат. Там усатый кому-то признаётся.',
  delivery: 'Гуру у вас на улице доставляет просветление. Вывеска нужнее вам. Только при нём её не снять.',
  flyer: 'На лужайке раздают листовки кандидата. Возьмите одну. Там короче, чем кажется.',
};

/** The first phrase that is still missing. */
export const phraseHint = (g: Game): string | null =>
  TOPICS.map(({ flag, card, ask }) => signHint(g, flag, card, `«${ask}»`, fallbacks[card]!)).find(Boolean) ?? null;

// ── The beginning and the end ──

/** A monument has heard that there is a vacancy. */
export function* nomination(g: Game): Script {
  // The camera is held at one spot during the arrival and let go before the last talk.
  g.camLock = 400;
  yield g.walkTo('drovik', 372, 178, { speed: 1.8 });
  g.fx.shake = 0.6;
  g.sfx('thump');
  yield* lines`
    slogan: ВЫБОРЫ! СЕГОДНЯ! КАНДИДАТЫ, СОЙДИТЕСЬ!
    gavelton: Я СОШЁЛ!
    plimb: Дровик! Памятник слез! Он большой! Он шевелит бровью!
    gavelton: Двести лет я смотрел на этот дом! Теперь хочу смотреть из него!
    pabbet: Голосуйте за новую куклу! То есть главу! Ниток нет, проверяйте!
    drovik: Пабет. Он же искал цент.
    pabbet: Нашёл, сын мой. Под памятником. Разговорились.
  `(g);
  // The rabbit writes himself in as the second candidate here; scandal() relies on that line of
  // the ballot for its winner.
  yield* lines`
    voter1: А кто второй в бюллетене?
    gavelton: Никто! Так надёжнее!
    plimb: Я! Можно я? Я уже вписал! Печатными!
    pabbet: Кролик? Против шести метров мрамора? Пусть. Кому-то надо проиграть.
  `(g);
  g.camLock = null;
  yield* lines`
    drovik: Плимб, зачем?
    plimb: Там была пустая строчка! Ей было одиноко!
    drovik: Статуя на нитках мафии. Её надо свалить до подсчёта голосов. Спихнуть не выйдет: она тяжелее аргументов.
    roachvoice: Могу записывать её слова, сэр! Карточки ей подкладывает кто попало, сэр!
  `(g);
}

/** Four phrases have brought somebody to the steps, in a veil that she had ready. */
export function* scandal(g: Game): Script {
  yield* g.goRoom('lawn', { x: 420, y: 178, dir: 'e' }, { fade: 3 });
  g.camLock = 400;
  // The interface stays hidden and the camera held until the end of this script. Both have to be
  // given back there, whatever is added in between.
  g.hideUI = true;
  yield* lines`
    gavelton: …и в последний раз, граждане! Клянусь! Кроме страны, в моём сердце нет ни од…
  `(g);
  g.place('quenna', 'lawn', 352, 150, 'e');
  // Clears any act left over from before and puts on the veil, before she is walked in.
  Object.assign(g.actor('quenna'), { visible: true, act: '', keepAct: false, scripted: true, v: 'veil' });
  g.sfx('chime');
  yield g.walkTo('quenna', 500, 168, { speed: 1.5, free: true });
  g.face('quenna', 'e');
  yield* lines`
    quenna: Я здесь! На крыльце не дождалась! Раз и навсегда!
    gavelton: Женщина, я вас впервые ви…
    quenna: «Вы мне нужны. Сегодня же». Это ваш голос. Я узнаю баритон из карьера.
    voter2: Он ей звонил!
    voter3: Он же нам клялся!
  `(g);
  g.sfx('clang');
  Object.assign(g.actor('gavelton'), { act: 'think', keepAct: true, v: 'love' });
  // Marks the moment when the hearts begin; the crack sets it back to 0.
  g.visit.hearts = g.time;
  yield* lines`
    gavelton: Я… Что это? Слева. Где у людей мотор. Тёплое.
    quenna: Вы покраснели.
    pabbet: Это гранит просвечивает! Граждане, это подсветка!
    gavelton: Она смотрит на меня не как голубь.
  `(g);
  Object.assign(g.fx, { shake: 0.9, flash: 0.3 });
  g.sfx('crunch');
  g.visit.hearts = 0;
  g.actor('gavelton').v = 'crack';
  yield* lines`
    voter1: Он треснул! Он клялся, что треснет, если полюбит!
    slogan: ГЭВЕЛТОН! ТВЁРДЫЙ ВЫБ… ПОПРАВКА! ПОПРАВКА!
    drovik: Клятва нарушена. Подсчёт окончен. Кто там второй в бюллетене?
    voter2: Какой-то «ПЛИМБ». Печатными. С ушами над «И».
    plimb: Это я! Это моя строчка!
  `(g);
  g.sfx('fanfare');
  // From here on openBudget() no longer turns the detective away with the first refusal.
  Object.assign(g.flags, { elected: true });
  g.actor('plimb').v = 'pres';
  for (const id of ['voter1', 'voter2', 'voter3']) g.actor(id).v = 'ears';
  yield* lines`
    slogan: НОВЫЙ ПРЕЗИДЕНТ! ПЛИМБ! УШИ ДЛЯ НАРОДА!
    gavelton: Меня… променяли… на зайца?!
    plimb: На кролика! Зайцы не идут в политику!
  `(g);
  Object.assign(g.actor('gavelton'), { act: 'rage', keepAct: true });
  Object.assign(g.fx, { shake: 1.2 });
  g.sfx('crash');
  yield* lines`
    gavelton: ЕСЛИ СТРАНА НЕ МОЯ, Я ЕЁ ОБОЙДУ! НОГАМИ! ПО ВСЕМУ, ЧТО СТОИТ!
  `(g);
  // Closes the stand for good: both of its scripts test this flag first.
  g.flags.rampage = true;
  g.place('pabbet', 'nowhere');
  // The rage was set with keepAct, so it is cleared before he walks off. His cracked look is left
  // as it is.
  Object.assign(g.actor('gavelton'), { act: '', keepAct: false, scripted: true });
  yield g.walkTo('gavelton', 690, 156, { free: true, speed: 1.4 });
  // Removed only after the walk has ended, so he goes out of the picture on his own feet.
  g.place('gavelton', 'nowhere');
  yield* lines`
    quenna: Он ушёл. Какая спина. Сколько в ней тонн невысказанного.
    drovik: Доктор, он идёт топтать страну.
    quenna: Все они так. Я буду в конторе. Определю, сколько лет моему терпению.
  `(g);
  yield g.walkTo('quenna', 690, 180, { free: true, speed: 1.3 });
  g.place('quenna', 'nowhere');
  g.camLock = null;
  g.hideUI = false;
  yield* lines`
    drovik: Он пошёл по девяносто пятому шоссе. Пуля его не берёт. Нужно что-нибудь крупнее.
    plimb: Я же президент! У президента есть кнопка! В комнате! В военной!
    drovik: Пошли в кабинет. И вытри лапы, там теперь твой ковёр.
  `(g);
}
