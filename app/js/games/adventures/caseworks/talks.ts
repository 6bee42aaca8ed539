/*
 * Holds the conversations of the case, keyed by the id under which each is opened. A conversation
 * is a list of options, some with a when test on flags or inventory, and its replies are strings,
 * tagged line blocks, lists of these, or generator scripts. Two scripts do more than talk: prize
 * ends the call and stages a delivery, and nextTest hands the player on to whichever sanity test
 * is due. Many replies double as hints, so their wording has to stay in step with the puzzles and
 * with the deeds in solution.ts.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { advice } from './advice.ts';
import { commands } from './commands.ts';
import { assocTalk, blotTalk, signForm, test3 } from './tests.ts';

/** Who stays sane to the end of the tape wins, which nobody had reckoned with. */
function* prize(g: Game): Script {
  // The tagged block yields a function that takes the game, hence the trailing (g); yield* then
  // plays it inside this script, so the next statement waits for the last line.
  yield* lines`
    flinder: Вы досмотрели «Счастье за сорок минут»! Скажите: кого вы любите больше всех?
    drovik: Зарплату.
    flinder: Странно. Должны были сказать «Флиндера». Вы точно смотрели?
    drovik: Одним глазом. Второй был под шляпой.
    flinder: Катя, тут нормальный! Что делать с нормальным? Как платить? Из чьих? Из МОИХ?
    flinder: …Поздравляем. Десять тысяч. Курьер уже выбежал.
  `(g);
  // The phone menu is closed before the hang-up sound, because the rest of the scene happens in
  // the room and not on the line.
  g.endDialog();
  g.sfx('hangup');
  yield 0.5;
  g.place('nibbet', 'office', 211, 130, 'e');
  // Nibbet may have been sent to "nowhere" when his own conversation ended, so he is placed in the
  // office anew and his visibility and any held pose are reset before he walks.
  Object.assign(g.actor('nibbet'), { visible: true, act: '', keepAct: false });
  g.sfx('squeak');
  yield g.walkTo('nibbet', 204, 176, { free: true });
  yield* lines`
    nibbet: Срочная доставка. Распишитесь тут. И тут. И вот тут, это за аренду стены.
    drovik: Ты у него работаешь?
    nibbet: Я у всех работаю. Стены везде одинаковые.
  `(g);
  g.give('cash');
  g.sfx('cash');
  // nibbetOut tells the end hook of Nibbet's conversation to leave him on stage. prizeWon
  // withdraws the prize option, so the cash is handed out once, and it also completes the "ten
  // thousand" step.
  g.flags.nibbetOut = true;
  g.flags.prizeWon = true;
  yield* lines`
    plimb: Десять тысяч! Это больше, чем у нас было! Это больше, чем есть!
    drovik: И платит Флиндер. Против Флиндера. Люблю такую бухгалтерию.
  `(g);
}

/**
 * The options carry say: false because their texts name actions, such as calling mother, and are
 * not words to speak. Where run is a list, its order counts: the second answer about the time
 * complains that the caller has only just rung, which makes sense only after the first. The
 * farewell spreads bye first, so the text, say and run written after it override the shared
 * values.
 */
const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      icon: 'phone',
      say: false,
      // A generator is used because the reply is put together at call time: one of three random
      // greetings, then a hint.
      *run(g: Game): Script {
        yield g.line(
          'chief',
          g.rng.pick([
            'Комиссар. Значит, так: у меня щи стынут, у вас одна минута.',
            'Комиссар. Опять вы? Хорошо, что не крыса.',
            'Комиссар. Погодите, проглочу. Докладывайте.',
          ]),
        );
        // advice is asked afresh on each call, so the hint follows the state of the game. Plimb's
        // "what next" option draws on the same source through its plimb field, which keeps the two
        // advisers on the same topic.
        yield g.line('chief', advice(g).chief);
      },
    },
    {
      id: 'prize',
      text: 'Позвонить насчёт приза.',
      icon: 'cash',
      say: false,
      // All three conditions must hold. Before the tape is watched there is nothing to claim,
      // after the win there is nothing left, and a hypnotised hero cannot claim at all:
      // tapeWatched with drovikHypno set still hides the option.
      when: ({ flags }) => flags.tapeWatched && !flags.prizeWon && !flags.drovikHypno,
      run: prize,
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      icon: 'phone',
      say: false,
      run: [
        lines`
          mother: Ты ел?
          drovik: Мама, я на работе.
          mother: Значит, не ел.
        `,
        lines`
          mother: Ты в шляпе?
          drovik: Да, мама.
          mother: Сними, в помещении лысеют.
        `,
        lines`
          mother: Соседский сын стал зубным врачом.
          drovik: А я расследую гипноз.
          mother: Вот и зубы у него хорошие.
        `,
        lines`
          mother: Я смотрю телевизор, там такой приятный мужчина со спиралью…
          drovik: МАМА, ВЫКЛЮЧИ!
          mother: Уже. Он сказал «не перематывать», а я мужчин не слушаю.
        `,
      ],
    },
    {
      id: 'time',
      text: 'Узнать точное время.',
      icon: 'q',
      say: false,
      run: [
        lines`
          clock: Точное время: поздновато.
        `,
        lines`
          clock: Точное время то же. Вы же только что звонили.
        `,
        lines`
          clock: Мужчина, купите часы.
        `,
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};

/**
 * Nibbet's talk changes with the story: the questions about the telephone and the cheese disappear
 * once phoneBack is set, the one about Flinder appears after the tape is watched, and the one
 * about rent has no condition beyond being asked once.
 */
const nibbet: Conversation = {
  options: [
    {
      id: 'phone',
      text: 'Зачем тебе телефон?',
      icon: 'phone',
      once: true,
      when: ({ flags }) => !flags.phoneBack,
      run: lines`
        nibbet: А зачем он вам? Вам же не звонят. А мне уже трижды.
        plimb: Кто?!
        nibbet: Пиццерия. Ещё пиццерия. И один, по делу. Я сказал, что мы с дырками не работаем, мы только берём с дырками.
      `,
    },
    {
      id: 'cheese',
      text: 'Какой тебе нужен сыр?',
      icon: 'swiss',
      // Unlike the question above, this one is not marked once, because its answers carry the
      // puzzle: he wants holes, and his second reply suggests that someone make them in the pile
      // in the closet.
      when: ({ flags }) => !flags.phoneBack,
      run: [
        lines`
          nibbet: С дырками. Без дырок это не сыр, это стройматериал.
        `,
        lines`
          nibbet: Шкаф у вас знатный. Гора! Цельная. Ни одной дырки. Кто-нибудь бы их… сделал.
        `,
      ],
    },
    {
      id: 'flinder',
      text: 'Что знаешь о Флиндере?',
      icon: 'q',
      // The hint about the armchair waits for the tape, where Flinder is first heard of as a
      // presenter.
      when: ({ flags }) => flags.tapeWatched,
      run: [
        lines`
          nibbet: Живёт на холме. Стены сухие, провода вкусные. Сам печальный.
          nibbet: Ночью садится в кресло и шепчет ему: «Я тебя понимаю».
          drovik: Креслу?
          nibbet: Я крыса, я не осуждаю.
        `,
        lines`
          nibbet: Больше не скажу. У меня там вечерняя смена.
        `,
      ],
    },
    {
      id: 'rent',
      text: 'Ты платишь за стену?',
      icon: 'cash',
      once: true,
      run: lines`
        nibbet: Я её держу. Уберите меня, и увидите.
        drovik: Что увижу?
        nibbet: Воттла. Он снизу.
      `,
    },
    { ...bye, text: 'Сиди дальше.', end: true, run: lines`nibbet: Сижу. Работа такая.` },
  ],
  end(g) {
    // Leaving the talk takes Nibbet off stage, "nowhere" being no room of this case. After the
    // prize delivery nibbetOut is true and he stays where he stands; without the test, the courier
    // would vanish at the end of a chat.
    if (!g.flags.nibbetOut) g.place('nibbet', 'nowhere');
  },
};

/**
 * Filed under the id plimb, which is what the partner's talkTo in shockwire.ts opens. The greeting
 * comes from round under the key plimb.hello; Vottle and Quenna use keys of their own, and a new
 * greeting should do the same.
 */
const partnerTalk: Conversation = {
  start: round(
    'plimb.hello',
    'plimb: Я тут! Я всегда тут! Даже когда там!',
    'plimb: Что? Что? Что? Что?',
    'plimb: Я пересчитал уши! Два! Вчера тоже было два! Нам так везёт!',
  ),
  options: [
    {
      id: 'next',
      text: 'Что делаем дальше?',
      icon: 'q',
      // Written as a function so that the hint is computed when the question is asked. A fixed
      // string would freeze the advice at the moment the module loads.
      run: (g: Game) => `plimb: ${advice(g).plimb}`,
    },
    {
      id: 'mood',
      text: 'Как настроение?',
      icon: 'duck',
      run: [
        lines`
          plimb: Отличное! А у тебя?
          drovik: Не завёл.
        `,
        lines`
          plimb: Ещё отличнее! Я утром наступил в лужу, а в ней был я!
        `,
        lines`
          plimb: ♪ Плимб, Плимб, Плимб идёт, Плимб за кем-то вслед идёт! ♪ Там ещё девять куплетов, они все такие!
        `,
      ],
    },
    {
      id: 'chair',
      text: 'Что за «Трое в одном кресле»?',
      icon: 'tape',
      // The show comes up only once the case is open; before that the player has no reason to ask
      // about it.
      when: ({ flags }) => flags.caseOpen,
      run: [
        lines`
          plimb: Лучшая передача! Трое детей сидят в одном кресле и спорят, чья очередь сидеть!
          plimb: И кресло их мирит! Таким добрым голосом!
          drovik: Кресло говорило?
          plimb: А кто же ещё? Они же все на нём сидели!
        `,
        lines`
          plimb: Офри сидел слева, Зенок справа. А посередине кто-то всё время переодевался!
        `,
      ],
    },
    { ...bye, text: 'Ничего. Просто проверял.', run: lines`plimb: Я работаю! Проверяй почаще!` },
  ],
};

/**
 * Besides selling, Vottle explains his shop's puzzles: Zenock's reflex with the basket, the fright
 * that anyone leaping out of the toilet causes, and the price of the launcher, ten thousand, which
 * is the sum the prize pays.
 */
const vottle: Conversation = {
  start: round(
    'vottle.hello',
    'vottle: Слушаю кошельком.',
    'vottle: Опять с вопросами, гражданин? Спрашивать бесплатно. А вот отвечать буду я, и это уже деньги.',
    'vottle: Да-да, нет-нет, скидок нет.',
  ),
  options: [
    {
      id: 'zenock',
      text: 'Кто это ходит кругами?',
      icon: 'q',
      // Either flag alone removes the question. With homeKnown set it is gone even if Zenock has
      // not been cured.
      when: ({ flags }) => !flags.zenockCured && !flags.homeKnown,
      run: [
        lines`
          vottle: Зенок. Лучший покупатель. Третий день набирает и до кассы не доходит.
          drovik: И вас это не беспокоит?
          vottle: Он создаёт очередь. Из одного человека, зато какую!
        `,
        lines`
          vottle: Не пугайте его только. Он, когда вздрогнет, корзину над головой поднимает. Рефлекс с детства, с телевидения.
        `,
      ],
    },
    {
      id: 'tapes',
      text: 'Откуда кассеты?',
      icon: 'tape',
      run: [
        lines`
          vottle: Привозит фургон. Без окон, без дверей, полна горница затей.
          drovik: Вы их смотрели?
          vottle: Я торговец. Я товар не употребляю.
        `,
        lines`
          vottle: Берут хорошо! Кто посмотрит, приходит ещё. И говорит одно и то же. Сервис!
        `,
      ],
    },
    {
      id: 'launcher',
      text: 'Есть что-нибудь от очень быстрых людей?',
      icon: 'launcher',
      // The condition tests the purchase and not the money, so the player can learn the price long
      // before having the cash.
      when: ({ flags }) => !flags.launcherBought,
      run: lines`
        vottle: Под прилавком. Гранатомёт со слезоточивым газом. Десять тысяч.
        drovik: Сколько?!
        vottle: Вот и я ахнул, когда назначал! Ночь не спал, такую цену назначил!
      `,
    },
    {
      id: 'helmet',
      text: 'Чем защитить голову от гипноза?',
      icon: 'helmet',
      // This hint stops when the colander is taken, while Quenna's version stops when the helmet
      // is in the inventory. Between the two, with the colander in hand but no helmet yet, only
      // hers remains, and she is the one who mentions the piece of wire.
      when: ({ flags }) => flags.drovikCured && !flags.colanderTaken,
      run: lines`
        vottle: Мой дед при слове «телевизор» надевал дуршлаг. Дожил до ста.
        drovik: Вот этот дуршлаг?
        vottle: В этом макароны.
        drovik: Макароны потерпят.
      `,
    },
    {
      id: 'toilet',
      text: 'Почему в туалет нельзя?',
      icon: 'key',
      run: [
        lines`
          vottle: Там склад. И ещё там страшно. Кто оттуда выскочит, от того вся лавка вздрогнет.
        `,
        lines`
          vottle: Туалет для клиентов. Клиент у меня тот, кто уже заплатил. Видите, как просто?
        `,
      ],
    },
    { ...bye, text: 'Я ещё посмотрю.', run: lines`vottle: Смотрите, смотрите. Счётчик тикает.` },
  ],
};

/**
 * Ofrey under hypnosis, speaking of himself in the third person. Two answers are clues for his
 * cure: he moves to another wall if the portrait turns ugly, and a jolt makes him stick.
 */
const ofrey: Conversation = {
  options: [
    {
      id: 'who',
      text: 'Кто вас послал?',
      icon: 'q',
      run: [
        'ofrey: Мастер. Мастер добрый. Мастер мягкий.',
        'ofrey: Мастер нас держал. Всех троих. Девять сезонов.',
        'ofrey: Купи кассету.',
      ],
    },
    {
      id: 'wall',
      text: 'Почему именно эта стена?',
      icon: 'cloud',
      run: lines`
        ofrey: Стена чистая. Портрет красивый. Пока портрет красивый, Офри рисует здесь.
        plimb: А если станет некрасивый?
        ofrey: Тогда другая стена. Офри аккуратный.
      `,
    },
    {
      id: 'rewind',
      text: 'А если перемотать?',
      icon: 'tape',
      once: true,
      run: lines`
        ofrey: Не… надо… Перема… от… Ой. Заело.
        drovik: Пять секунд он был похож на человека. Запомним: от встряски заедает.
      `,
    },
    { ...bye, text: 'Творите.', run: lines`ofrey: Перематывать не надо.` },
  ],
};

/**
 * A second conversation for the same actor, for use after the cure. The lines still carry the
 * ofrey prefix, so only the id under which the talk is opened tells the two apart.
 */
const ofreyOk: Conversation = {
  options: [
    {
      id: 'master',
      text: 'Кто такой Мастер?',
      icon: 'q',
      run: [
        lines`
          ofrey: Флиндер. Он вёл наше шоу. Только я не помню, чтобы он входил в кадр.
          drovik: Как можно вести шоу и не быть в кадре?
          ofrey: Вот и мы удивлялись. Голос есть, а человека нет. Садились обратно и удивлялись дальше.
        `,
        lines`
          ofrey: Он говорил очень близко. Прямо из-под нас.
        `,
      ],
    },
    {
      id: 'middle',
      text: 'Кто сидел посередине?',
      icon: 'duck',
      run: [
        lines`
          ofrey: По понедельникам почтальон. По средам чья-то бабушка. Однажды лошадь. Мы думали, это гости.
          plimb: А на самом деле кто?!
          ofrey: Вот соберёмся втроём, я их и спрошу.
        `,
        lines`
          plimb: Почтальон, бабушка и лошадь! Двадцать лет я жду, а их стало ещё больше!
        `,
      ],
    },
    {
      id: 'bump',
      text: 'Как голова?',
      icon: 'ball',
      run: lines`
        ofrey: Гудит. Но это теперь мои мысли. Им там просторно.
      `,
    },
    { ...bye, text: 'Не стойте под окнами.', run: lines`ofrey: Я теперь вообще только в полях.` },
  ],
};

/**
 * Tollup posing as the doctor, so the talk is named after the role while the lines are prefixed
 * tollup. His wish to see the tape's cover points to showing him the tape, and the voice from the
 * closet points to the real doctor, whom the walkthrough frees with the hanger. The greeting is a
 * plain list of two here, the second written for a returning visitor.
 */
const fakequenna: Conversation = {
  start: [
    lines`
      tollup: Здравствуйте, больной. Я доктор Квенна. На что жалуетесь? Купите кассету.
    `,
    lines`
      tollup: Снова вы? Прогресса не вижу. Кассету купили?
    `,
  ],
  options: [
    {
      id: 'moustache',
      text: 'Доктор, у вас усы.',
      icon: 'q',
      run: [
        lines`
          tollup: Это брови. Они опустились от сочувствия.
          plimb: У меня тоже так бывает, только с ушами!
        `,
        lines`
          tollup: Повторяю, брови. Не нервируйте брови.
        `,
      ],
    },
    {
      id: 'hat',
      text: 'Меня беспокоит шляпа.',
      icon: 'cloud',
      run: lines`
        tollup: Шляпа: ваша мать. Плащ: ваш отец. Плимб… это что?
        plimb: Я друг семьи!
      `,
    },
    {
      id: 'closet',
      text: 'Кто у вас в шкафу?',
      icon: 'key',
      run: lines`
        tollup: Никого! Там скелет! У каждого порядочного врача в шкафу скелет!
        closet: Ммм! Обесцениваете! Ммм!
        drovik: Скелет с образованием.
      `,
    },
    {
      id: 'tape',
      text: 'А вы сами кассету видели?',
      icon: 'tape',
      run: lines`
        tollup: Обложку никогда не показывают… Если бы кто-нибудь показал мне обложку, я бы смотрел, смотрел…
      `,
    },
    {
      ...bye,
      text: 'Мне уже лучше.',
      run: lines`tollup: С вас сто. И с кролика сто. И вот кассета… где же она… нету.`,
    },
  ],
};

/**
 * Each request for the certificate moves the player on by one stage, in the fixed order words,
 * blots, dream, signature. The done flags are the only memory of progress, so the option can be
 * chosen again at any time and resumes at the first unfinished test.
 */
function* nextTest(g: Game): Script {
  // The flags are copied before the explanation plays. That is enough because the explanation
  // changes only testsExplained, which is not consulted again below.
  const { assocDone, blotsDone, dreamDone, testsExplained } = g.flags;
  if (!testsExplained) {
    g.flags.testsExplained = true;
    yield* lines`
      quenna: Двадцать лет у меня просят справку о том, что они здоровы, и вы первый, кто пришёл без иллюзий.
      quenna: Три теста. Слова, кляксы, сон. Провалите все, и я с удовольствием подпишу.
    `(g);
  }
  // Quenna's own menu has to close first, since the word and blot tests are conversations
  // themselves and open through talkTo.
  g.endDialog();
  // With assocDone true and blotsDone false, the blots open; with all three done, signForm runs.
  // The first two are yielded as talks for the game to open, whereas test3 and signForm are
  // scripts, which yield* plays as part of this one.
  if (!assocDone) yield g.talkTo('assoc');
  else if (!blotsDone) yield g.talkTo('blots');
  else if (!dreamDone) yield* test3(g);
  else yield* signForm(g);
}

/**
 * The real doctor. Her answer on hypnosis lays out the later plot: a sharp blow lifts it, and in a
 * deep case the blow leads to a dream where the one inside the head must be beaten.
 */
const quenna: Conversation = {
  start: round(
    'quenna.hello',
    'quenna: Можете сесть, можете стоять, а можете уйти, и всё это я запишу одним и тем же словом.',
    'quenna: Вы вернулись, и я уже десять секунд не спрашиваю почему, хотя это стоит мне больших усилий.',
    'quenna: Я слушаю вас внимательно, а осуждаю совсем чуть-чуть, по-родственному.',
  ),
  options: [
    {
      id: 'test',
      text: 'Мне нужна справка, что я сумасшедший.',
      icon: 'form',
      // The blank form is the entry ticket, so the walkthrough collects it at the gate before the
      // first test. Without it the option, and with it every test, stays hidden.
      when: ({ inv }) => inv.includes('form'),
      run: nextTest,
    },
    {
      id: 'hypno',
      text: 'Что такое гипноз?',
      icon: 'cloud',
      run: [
        lines`
          quenna: Это когда человек целый день делает то, чего не хочет, и при этом улыбается. В быту это называется работой.
          drovik: А как снять?
          quenna: Резким ударом. В институте это проходили на заднем дворе.
        `,
        lines`
          quenna: Если гипноз очень глубокий, удар отправляет человека в сон. Там надо победить того, кто сидит в голове. Лично.
        `,
      ],
    },
    {
      id: 'flinder',
      text: 'Вы знали Флиндера?',
      icon: 'q',
      run: [
        lines`
          quenna: Он пришёл один раз, присел на корточки, развёл руки и попросил на него не садиться.
          drovik: И что вы ему сказали?
          quenna: К сожалению, ничего, потому что я на нём уже сидела.
          quenna: И мне, должна признаться, было удобно.
        `,
        lines`
          quenna: Остальное врачебная тайна, и предыдущее, кажется, тоже было.
        `,
      ],
    },
    {
      id: 'helmet',
      text: 'Чем защититься от гипноза?',
      icon: 'helmet',
      // The hint lasts until the finished helmet is held, so it still helps a player who has only
      // part of what it takes.
      when: ({ flags, inv }) => flags.drovikCured && !inv.includes('helmet'),
      run: lines`
        quenna: Вам нужен металл вокруг головы, с дырками, чтобы мысли не прели, и кусок проволоки, чтобы лишнее стекало.
        drovik: Вы это сейчас придумали?
        quenna: Я это сейчас запатентовала.
      `,
    },
    {
      id: 'plimb',
      text: 'Посмотрите моего напарника.',
      icon: 'plimb',
      // Plimb answers in this exchange, so it is offered only while he is around.
      when: ({ flags }) => !flags.plimbAway,
      run: [
        lines`
          quenna: Что вас тревожит?
          plimb: Ничего!
          quenna: А давно?
          plimb: Всегда!
          quenna: Не трогайте его. Он последний.
        `,
        lines`
          quenna: Я третий год пишу о нём диссертацию, и пока в ней одно слово, зато какое: «Ура».
        `,
      ],
    },
    { ...bye, text: 'Спасибо, доктор.', run: lines`quenna: Время вышло. Но вы ещё нет. Всё, теперь и вы.` },
  ],
};

/**
 * The keys are the ids given to talkTo, and four differ from the constant they hold: plimb, assoc,
 * blots and cmd. Renaming a key means changing its callers too, for instance nextTest, which opens
 * assoc and blots, and the shot that opens blots directly.
 */
export const talks: Readonly<Record<string, Conversation>> = {
  phone,
  nibbet,
  plimb: partnerTalk,
  vottle,
  ofrey,
  ofreyOk,
  fakequenna,
  quenna,
  assoc: assocTalk,
  blots: blotTalk,
  cmd: commands,
};
