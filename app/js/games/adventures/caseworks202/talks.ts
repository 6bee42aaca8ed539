/*
 * Holds what people say when spoken to and the story flags their answers raise. A conversation
 * opens with a round of greetings and offers options; a when test reads flags or the inventory to
 * decide whether an option shows, and run gives the answer or a script that also changes the
 * state. Three townspeople ask for a paper and three people on the island write those same papers,
 * which ties this code to the mat and to the box. The joke runs between two talks in the same way,
 * through flags. At the end the conversations are joined with topics, late talks and faces.
 */
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { withFaces, withTopics } from '../kit/stage/topics.ts';
import { plimbHint } from './advice.ts';
import { phone } from './phone.ts';
import { stare } from './rooms/island.ts';
import { agree, type Paper } from './story.ts';
import { lateTalks } from './talks-late.ts';
import { topics } from './topics.ts';

/**
 * Builds a farewell from the shared bye, with its own text on top. The run key is added only when
 * one is given, because a key holding undefined would overwrite a run that came with bye.
 */
const leave = (text: string, run?: DialogOption['run']): DialogOption => ({ ...bye, text, ...(run && { run }) });

/** Somebody writes a paper that has long arrived. */
const write = (paper: Paper, before: (g: Game) => Script, after: (g: Game) => Script) =>
  function* (g: Game): Script {
    // The writer speaks to the end before the paper changes hands, so it is not in the inventory
    // while it is still being talked about. The closing lines come after it is given.
    yield* before(g);
    g.give(paper);
    g.sfx('pickup');
    yield* after(g);
  };
/**
 * Makes the when test for a request. Not written yet: true. In hand: false. Posted: still false,
 * although the box has taken it out of the inventory, because the Sent flag is up. Without the
 * flag test the same paper could be written again after posting.
 */
const missing = (paper: Paper) => (g: Game) => !g.flags[`${paper}Sent`] && !g.has(paper);

/**
 * The first option is a function, so the hint is worked out from the state of the game at the
 * moment of asking. The name before the colon tells who speaks, and the hint gets it added here.
 */
const plimb: Conversation = {
  start: round(
    'plimb.hello',
    'plimb: Да? Я уже отвечаю! Вчера ответил!',
    'plimb: Слушаю! Уши сухие, готовы!',
    'plimb: Ты хотел спросить, и я хотел, чтобы ты спросил!',
  ),
  options: [
    { id: 'next', text: 'Что делаем дальше?', icon: 'q', run: (g: Game) => `plimb: ${plimbHint(g)}` },
    {
      id: 'time',
      text: 'Ты понимаешь, что происходит?',
      run: [
        lines`
          plimb: Да! Сначала случается потом, а потом случается сначала!
          drovik: …Точнее никто не скажет.
        `,
        lines`
          plimb: Я завтра всё понял! Сегодня пока нет!
          drovik: И как там, завтра?
          plimb: Мы вместе!
        `,
        'plimb: Время как шарф! Если потянуть, кому-то холодно!',
      ],
    },
    {
      id: 'face',
      text: 'Какое у тебя каменное лицо?',
      run: [
        lines`
          plimb: Вот!
          drovik: Ты улыбаешься.
          plimb: Камень тоже улыбался! Внутри!
        `,
        lines`
          plimb: А ты покажи!
          drovik: …
          plimb: Ого! Ты настоящий! А можно, я в тебя постучу?
        `,
      ],
    },
    {
      id: 'fish',
      text: 'Как рыба?',
      // Tied to the inventory and not to a flag, so the question goes away as soon as the fish has
      // been handed over.
      when: (g) => g.has('fish'),
      run: [
        'plimb: Она сказала «буль»! Я сказал «буль»! Мы уже на «ты»!',
        lines`
          plimb: Она смотрит на запад!
          drovik: Там океан.
          plimb: Там кто-то! Я так на тебя смотрю, когда ты за хлебом!
        `,
      ],
    },
    leave('Пошли.', lines`plimb: Мы уже пошли! Я видел следы! Наши!`),
  ],
};

/**
 * The second answer about the family is a function among ready lines. It reads ballDown when it is
 * spoken, so Nibbet's reply changes once the ball has been put down in the cavern.
 */
const nibbet: Conversation = {
  start: round(
    'nibbet.hello',
    'nibbet: Куда? Туда? Туда дорого. Оттуда дороже.',
    'nibbet: Горящие туры! Потушим за доплату!',
  ),
  options: [
    {
      id: 'island',
      text: 'Есть остров с каменными лицами?',
      run: [
        lines`
          nibbet: Есть. Корабли ходят отсюда. Доходят, не знаю, никто не жаловался.
          drovik: Откуда ходят?
          nibbet: Из-под знака. Ставишь корабль, машешь платком, сдаёшь мне квартиру.
        `,
        'nibbet: Корабль у Воттла. Компас у докторши. Совесть дома оставьте, перевес.',
      ],
    },
    {
      id: 'family',
      text: 'У вас там родня?',
      run: [
        lines`
          nibbet: Прапрадед. Большой Ниббет. Ушёл подержать чей-то шар на минутку.
          nibbet: Мы до сих пор начисляем ему за простой.
        `,
        (g: Game) =>
          g.flags.ballDown
            ? lines`
                drovik: Он поставил шар на пол.
                nibbet: …На пол? А что, так можно было?
              `(g)
            : lines`nibbet: Передайте ему, что минутка вышла.`(g),
      ],
    },
    leave('Подумаем.', lines`nibbet: Думанье почасовое.`),
  ],
};

const vottle: Conversation = {
  start: round(
    'vottle.hello',
    'vottle: Добрый день. Добрый с вас доллар, день бесплатно.',
    'vottle: Опять вы. Или ещё не вы?',
  ),
  options: [
    {
      id: 'ship',
      text: 'Нам нужен корабль в бутылке.',
      // Hidden by the Used flag and not by the Asked one, so the player who forgot what was wanted
      // can ask again until the receipt is handed over. Asking again only sets the same flag to
      // true.
      when: ({ flags }) => !flags.receiptUsed,
      // A script and not plain lines, because it has to change the story as well as speak.
      *run(g: Game): Script {
        yield* lines`
          vottle: Он продан. Вам. Ярлык есть, чека нет. Без чека не отдам, у меня порядок.
          drovik: Я его не покупал.
          vottle: А ярлык говорит, что да. Кому мне верить, вам или ярлыку?
        `(g);
        // This is what puts the receipt on the mat: waiting in story.ts looks for a paper with
        // Asked up and both Came and Used down. With only this flag raised it returns receipt.
        g.flags.receiptAsked = true;
      },
    },
    {
      id: 'till',
      text: 'Касса теперь вежливая?',
      run: [
        lines`
          vottle: Говорит «спасибо». Каждый раз. Я сначала проверял, не списывает ли.
          vottle: …Вчера я ей сказал «не за что». Ночью. Никто не слышал.
        `,
        'vottle: Она добрее меня. Думаю повысить её до меня.',
      ],
    },
    {
      id: 'future',
      text: 'Каким ты себя видишь через сто лет?',
      run: lines`
        vottle: Работающим. Без обеда. Из металла, он не просит прибавки.
        plimb: Так и вышло!
        vottle: Что вышло?
        drovik: Ничего. Не вышло ещё.
      `,
    },
    leave('Зайдём.', lines`vottle: Выход бесплатный. Временно.`),
  ],
};

const quenna: Conversation = {
  start: round(
    'quenna.hello',
    'quenna: Вы пришли за компасом. Я ещё не знаю, что у меня есть компас.',
    'quenna: Садитесь. Нет, вы откажетесь. Тогда стойте.',
  ),
  options: [
    {
      id: 'compass',
      text: 'Есть что-нибудь, что показывает дорогу?',
      // Same rule as for the ship in the shop: the question stays until the paper has been used,
      // so it can be heard more than once.
      when: ({ flags }) => !flags.thanksUsed,
      *run(g: Game): Script {
        yield* lines`
          quenna: Компас. Он семейный, отдаю только за «спасибо». За письменное.
          drovik: Спасибо.
          quenna: Не от вас. Мне должно прийти письмо. Я его чувствую, как погоду. Сорок лет чувствую, а почты нет.
        `(g);
        // Lets the mat offer the thanks. If the receipt is asked for and still waiting, that one
        // is found first, since waiting goes through the papers in the order of PAPERS.
        g.flags.thanksAsked = true;
      },
    },
    {
      id: 'holiday',
      text: 'Вы куда-то едете?',
      run: [
        lines`
          quenna: В отпуск. Я уже видела фотографии. Там я улыбаюсь. Хочу узнать, чему.
        `,
        'quenna: Не рассказывайте, хорошо ли там. Я хочу один раз приехать и удивиться.',
      ],
    },
    {
      id: 'loop',
      text: 'Что будет, если не отправить то, что пришло?',
      run: lines`
        quenna: Тогда оно не придёт. Но оно пришло. Значит, вы отправите.
        drovik: А если я упрусь?
        quenna: Вы упрётесь в почтовый ящик.
      `,
    },
    leave('До вчера.', lines`quenna: До вчера. Наденьте шарф, там вы чихали.`),
  ],
};

const gromble: Conversation = {
  start: round(
    'gromble.hello',
    'gromble: В эфире Громбл! И рыба. То есть рыба! И Громбл.',
    'gromble: Она опять перебила меня молчанием!',
  ),
  options: [
    {
      id: 'fish',
      text: 'Отдайте рыбу.',
      // Shares orderUsed with the last question of this talk, the other way round: this one leaves
      // when that one arrives, so he is not asked for a fish he has already given up.
      when: ({ flags }) => !flags.orderUsed,
      *run(g: Game): Script {
        yield* lines`
          gromble: Спатулу?! Она звезда! Её привёз дед, завещал папе, папа мне! Семейная реликвия! Ест мало, говорит по делу!
          drovik: С острова просят обратно.
          gromble: Только по приказу деда. С подписью. Шах и мат, деда не видели с тысяча восемьсот девяносто восьмого!
        `(g);
        // Third in PAPERS, so the mat gives the order only when neither the receipt nor the thanks
        // is waiting there.
        g.flags.orderAsked = true;
      },
    },
    {
      id: 'grandfather',
      text: 'Каким был ваш дед?',
      run: [
        lines`
          gromble: Великим! Купил рыбу за две бусины и уплыл делать шоу. Доплыла рыба.
          drovik: А он?
          gromble: Вернулся за бусинами. Говорят, стыдно стало. Чушь! В нашей семье такого гена нет! …Наверное.
        `,
        'gromble: На портрете он смотрит на меня так, будто хочет извиниться. Я встаю поярче.',
      ],
    },
    {
      id: 'alone',
      text: 'Как вы теперь, один?',
      // Makes sense only after he has parted with the fish, which happens when the order is used.
      when: ({ flags }) => flags.orderUsed,
      run: lines`
        gromble: Прекрасно! Весь кадр мой! Вся тишина моя! …Вы не останетесь на передачу?
        plimb: Буль!
        gromble: Спасибо. Похоже.
      `,
    },
    leave('Смотрим вас.', lines`gromble: Я чувствовал!`),
  ],
};

const billy: Conversation = {
  start: round(
    'billy.hello',
    'billy: …и именно поэтому я против.',
    'billy: …а если хорошенько подумать, то тоже против.',
    'billy: …нет.',
  ),
  options: [
    {
      id: 'why',
      text: 'Против чего?',
      run: [
        lines`
          billy: …забыл. Но возражение помню. Оно было сильное.
          drovik: Это больше, чем есть у большинства.
        `,
        'billy: …вулкан шумит. Люди ходят. Если каждый будет ходить к вулкану, кто останется стоять?',
      ],
    },
    {
      id: 'stare',
      text: 'Решим взглядом.',
      // Open until Billy has agreed, so a lost or abandoned contest can be tried again. The script
      // is passed uncalled and gets the game when the option is chosen; it leads into a stare mode
      // of its own, which shots.mjs waits for.
      when: ({ flags }) => !flags.billyYes,
      say: false,
      end: true,
      run: stare,
    },
    {
      id: 'card',
      text: 'Вы подписали эту открытку?',
      // Needs the card in hand. Posting it drops it and ends the game, so the question stays for
      // as long as the card is held.
      when: (g) => g.has('postcard'),
      run: lines`
        billy: …чем? У меня нет рук. У меня и шеи-то нет.
        drovik: Подпись ваша.
        billy: …значит, отрастут.
      `,
    },
    leave('Стойте.', lines`billy: …с удовольствием.`),
  ],
};

/**
 * Makes a wrong ending to the joke. The id comes from the length of the answer: the two used below
 * have 54 and 34 characters and so become joke54 and joke34. Any further answer must differ in
 * length from these, and rewording one changes its id.
 */
const joke = (text: string, answer: string): DialogOption => ({
  id: `joke${answer.length}`,
  text,
  // Wrong endings show from the moment the joke is told until Bernie agrees, even when the right
  // one is already known. They raise no flag, so trying them costs nothing.
  when: ({ flags }) => flags.jokeAsked && !flags.bernieYes,
  run: `bernie: ${answer}`,
});
const bernie: Conversation = {
  start: round(
    'bernie.hello',
    'bernie: …ха-ха! А дальше ещё смешнее! Наверное!',
    'bernie: …и тут он ему говорит! Ха! Что он ему говорит?',
  ),
  options: [
    {
      id: 'joke',
      text: 'Над чем смеёмся?',
      // The joke can be told again until he agrees, since jokeAsked does not hide it.
      when: ({ flags }) => !flags.bernieYes,
      *run(g: Game): Script {
        yield* lines`
          bernie: Заходит крыса в бар и говорит: «Мне как обычно!» А бармен ей…
          drovik: Что?
          bernie: Тут рассказчика смыло! В девяносто восьмом! Сто лет смеюсь, а над чем, не знаю! Помогите!
        `(g);
        // Opens three things at once: the two wrong endings here and the question about the rat in
        // Big Nibbet's talk. The right ending still waits for punchKnown.
        g.flags.jokeAsked = true;
      },
    },
    joke('…«Крысам не наливаем».', 'Ха… нет. Это грустно. Это я каждый день слышу от чаек.'),
    joke('…«Обычно вы платите».', 'Ха! Нет. Это жизнь. А было смешно!'),
    {
      id: 'punch',
      text: '…«Так вы же первый раз!»',
      // Shows only when the joke has been heard here, its ending learned from Big Nibbet, and the
      // vote not yet given. The last test keeps him from being won over twice.
      when: ({ flags }) => flags.jokeAsked && flags.punchKnown && !flags.bernieYes,
      *run(g: Game): Script {
        yield* lines`
          bernie: «Так вы же…» …«первый раз»…
          bernie: ХА! ХА-ХА-ХА! Она «как обычно», а он… ОЙ. ОЙ, ТРЕЩИНА!
          plimb: Я не понял, но как смешно!
          bernie: Я «за»! За всё! Спрашивайте ещё!
        `(g);
        // His look changes after he has laughed and before the vote is announced, so the tally is
        // spoken over the new face.
        Object.assign(g.actor('bernie'), { v: 'happy' });
        // The vote goes through agree and not straight into the flag, because agree also counts
        // the heads. If Billy is already for it, this makes two, and the hero says that 3 - 2 = 1
        // face is left. The flag it raises closes the joke options above.
        yield* agree(g, 'bernie');
      },
    },
    {
      id: 'billy',
      text: 'Почему Билли всегда против?',
      run: lines`
        bernie: …он проспорил мне в восьмисотом! С тех пор тренируется!
        billy: …неправда.
        bernie: Вот видите!
      `,
    },
    leave('Держитесь.', lines`bernie: …за что? За живот? Ха!`),
  ],
};

/**
 * Listed under vottle22 further down, though the constant has another name. The receipt written
 * here is the same item that came on the mat in the city, and it is offered again because that
 * first one has been handed in by then.
 */
const machine22: Conversation = {
  start: round(
    'vottle22.hello',
    'vottle22: ДОБРО ПОЖАЛОВАТЬ В 2098. ВХОД ПЛАТНЫЙ. ВЫ УЖЕ ВОШЛИ.',
    'vottle22: СПАСИБО ЗА ВОЗВРАТ. ВОЗВРАТОВ НЕТ.',
  ),
  options: [
    {
      id: 'receipt',
      text: 'Чек за корабль, пожалуйста.',
      when: missing('receipt'),
      run: write(
        'receipt',
        lines`
          vottle22: КОРАБЛЬ В БУТЫЛКЕ. АРХИВ: 1998. НЕ ОПЛАЧЕНО СТО ЛЕТ. ПЕНИ: ОСТРОВ.
          plimb: А можно просто так? Вы же добрый! У вас лампочка зелёная!
          vottle22: ДОБРЫЙ. …СЛОВО НЕ НАЙДЕНО. СЛОВО ДОБАВЛЕНО.
          vottle22: ОПЛАЧЕНО. СПАСИБО. НЕ ЗА ЧТО.
        `,
        lines`drovik: Тот самый чек. Только теперь его надо отправить себе.`,
      ),
    },
    {
      id: 'who',
      text: 'Ты Воттл?',
      run: [
        lines`
          vottle22: Я ЕГО ПОСЛЕДНЯЯ ВОЛЯ. ОН ХОТЕЛ РАБОТАТЬ И ПОСЛЕ.
          drovik: И как он, «после»?
          vottle22: В ЗАПИСИ ЕСТЬ «СПАСИБО». СЕМЬДЕСЯТ ТЫСЯЧ РАЗ. КТО-ТО ЕГО НАУЧИЛ.
        `,
        'vottle22: ВЫБЕРИТЕ: КОКОС, ЗОНТ, ОТВЕТ. ОТВЕТ РАСПРОДАН.',
      ],
    },
    leave('Спасибо.', lines`vottle22: НЕ ЗА ЧТО. …НЕ ЗА ЧТО. ПРИЯТНО ПОВТОРИТЬ.`),
  ],
};

const gavelton22: Conversation = {
  start: round(
    'gavelton22.hello',
    'gavelton22: Сударь. Прошу за мной. То есть за мной в очереди.',
    'gavelton22: Терпение, сограждане. Я репетирую.',
  ),
  options: [
    {
      id: 'monument',
      text: 'Вам поставили памятник.',
      // Can be told only once. After that the queue question and the farewell are left.
      when: ({ flags }) => !flags.gaveltonTold,
      *run(g: Game): Script {
        yield* lines`
          gavelton22: Мне? За что?
          drovik: Никто не помнит. Но стоит. Потом сошёл и баллотировался.
          gavelton22: Памятник… в президенты? И какова была программа?
          plimb: Она была тяжёлая и мраморная! Я выиграл!
          gavelton22: Поздравляю вас. Знаете, я стоял здесь, чтобы успеть стать кем-нибудь. А я, выходит, уже. Проходите вперёд. Я подожду.
        `(g);
        // Raised after the whole exchange, when he has given up his place. The walkthrough does
        // this before it takes the dish to the fountain.
        g.flags.gaveltonTold = true;
      },
    },
    {
      id: 'queue',
      text: 'Давно стоите?',
      run: [
        lines`
          gavelton22: С тысяча восемьсот шестьдесят второго. Передо мной никого.
          drovik: Так идите.
          gavelton22: А вдруг кто-нибудь отошёл? Было бы невежливо.
        `,
        'gavelton22: Один раз пришла черепаха. Я уступил. Она ещё пьёт.',
      ],
    },
    leave('Честь имею.', lines`gavelton22: Берегите её. У нас её было больше, но она мялась.`),
  ],
};

/**
 * Writes the letter that her earlier self asks for in the city. The request is hidden while the
 * letter is in hand and after it is posted, and the other options stay open throughout.
 */
const quenna22: Conversation = {
  start: round(
    'quenna22.hello',
    'quenna22: О, вы. Я вас ждала вчера, но вчера я ещё не приехала.',
    'quenna22: Тише. Я удивляюсь. Первый раз получается.',
  ),
  options: [
    {
      id: 'thanks',
      text: 'Напишите «спасибо». Себе.',
      when: missing('thanks'),
      run: write(
        'thanks',
        lines`
          quenna22: Себе? За что?
          drovik: За всех, кому вы сказали правду вовремя.
          quenna22: …Мне за это обычно хлопали дверью.
          quenna22: «Спасибо. Квенна». Передайте ей. Той. Скажите, море тёплое. Нет, не говорите. Пусть сама.
        `,
        lines`drovik: Письмо, которого она ждёт сорок лет. Недописано ещё ни одной минуты.`,
      ),
    },
    {
      id: 'smile',
      text: 'Вы улыбаетесь.',
      run: [
        lines`
          quenna22: Фонтан. Он каждый раз другой. Я не знаю, какая капля куда полетит. Вы представляете?
        `,
        'quenna22: Прибор показывает «сейчас». Раньше у него такой отметки не было.',
      ],
    },
    leave('Отдыхайте.', lines`quenna22: Отдыхаю. Смотрите: и ничего не происходит!`),
  ],
};

const bnibbet22: Conversation = {
  start: round('bnibbet22.hello', 'bnibbet22: Вы от него? Минутка уже прошла?', 'bnibbet22: Не смешите. Уроню.'),
  options: [
    {
      id: 'ball',
      text: 'Поставьте шар на пол.',
      // The ball goes down once and is not lifted again by this talk, so the option goes for good.
      when: ({ flags }) => !flags.ballDown,
      *run(g: Game): Script {
        yield* lines`
          bnibbet22: На… пол.
          bnibbet22: НА ПОЛ.
        `(g);
        // The change falls between the two blocks of lines: he has just understood, and the next
        // words already speak of the ball lying there. Moved to the end, the picture would lag
        // behind the talk.
        Object.assign(g.actor('bnibbet22'), { v: 'down' });
        g.sfx('thud');
        // Read in two other places: by the rat question below, which he answers only with free
        // hands, and by Nibbet's talk about his family in the city.
        g.flags.ballDown = true;
        yield* lines`
          bnibbet22: Сто лет. Две войны. Одна экономика. А он на полу стоит! Сам!
          plimb: Какой умный шарик!
          bnibbet22: Просите что хотите. Только не подержать.
        `(g);
      },
    },
    {
      id: 'joke',
      text: 'Заходит крыса в бар…',
      // Needs the joke from Bernie first, and goes once the ending is known.
      when: ({ flags }) => flags.jokeAsked && !flags.punchKnown,
      *run(g: Game): Script {
        // With the ball still up he only says that he is busy, and the return leaves punchKnown
        // down, so the question stays. Told to put the ball down and asked again, he gives the
        // ending.
        if (!g.flags.ballDown) {
          yield* lines`bnibbet22: Знаю! Это я заходил! Но не сейчас, я сейчас держу!`(g);
          return;
        }
        yield* lines`
          bnibbet22: Это же я! Захожу, говорю: «Мне как обычно!» А бармен: «Так вы же первый раз!»
          drovik: И что вы?
          bnibbet22: Вышел и зашёл ещё раз. Теперь обычно.
        `(g);
        // Lets the right ending appear in Bernie's talk and removes this question here.
        g.flags.punchKnown = true;
      },
    },
    {
      id: 'grandson',
      text: 'У вас правнук в городе.',
      run: lines`
        bnibbet22: Порядочный?
        drovik: Деловой.
        bnibbet22: Весь в меня. Скажите ему: бери дорого, держи недолго.
      `,
    },
    leave('Мы пойдём.', lines`bnibbet22: Идите. Ничего не держите.`),
  ],
};

/**
 * Talking to Mary raises no flag and gives nothing. The dish is won by offering her Plimb, as the
 * walkthrough does, so her soup answer serves as the hint.
 */
const mary22: Conversation = {
  start: round('mary22.hello', 'mary22: Кто не ел?! Все не ели!', 'mary22: Садись! Стой! Ешь стоя!'),
  options: [
    {
      id: 'soup',
      text: 'Что за суп?',
      run: [
        lines`
          mary22: Морской. Что вынесло, то сварила. Вчера вынесло стул.
          drovik: Я сыт.
          mary22: Никто не сыт! Вон ушастый не сыт! Дай ушастого!
        `,
        'mary22: Тарелку отдам тому, кто доест. Сто лет никто не доел. Слабаки.',
      ],
    },
    {
      id: 'home',
      text: 'Как вы сюда попали?',
      run: lines`
        mary22: Вышла за солью. Соли тут полное море.
        mary22: Сын дома теперь сытый, я проверила. Теперь кормлю остальных. Их много.
      `,
    },
    leave('Спасибо, нет.', lines`mary22: «Нет» он ел! Посмотрите на него!`),
  ],
};

/**
 * The order comes from the same write and missing pair as the other two papers. It does not look
 * at whether the grandson has asked for it; the box is what checks that the paper has been used.
 */
const ggromble22: Conversation = {
  start: round(
    'ggromble22.hello',
    'ggromble22: Билет на извержение. Виноватым бесплатно. Я тут один такой.',
    'ggromble22: Опять шумит. Это он мне.',
  ),
  options: [
    {
      id: 'order',
      text: 'Напишите внуку, чтобы вернул рыбу.',
      when: missing('order'),
      run: write(
        'order',
        lines`
          ggromble22: У меня есть внук?
          drovik: Ведущий. Громкий. Боится тишины.
          ggromble22: Весь в меня. Я сто лет сочиняю ему письмо. Всё длинно выходит.
          plimb: А вы напишите коротко! «Внук, верни рыбу»!
          ggromble22: …А «прости»?
          drovik: Он прочтёт.
        `,
        lines`drovik: Три слова и клякса. Клякса, по-моему, и есть «прости».`,
      ),
    },
    {
      id: 'why',
      text: 'Зачем вы увезли рыбу?',
      run: [
        lines`
          ggromble22: За две бусины. Думал, будет шоу. А он за мной пошёл.
          drovik: Кто?
          ggromble22: Он. Вулкан. До самой воды. Лавой. Медленно так. Дальше ему нельзя.
        `,
        'ggromble22: Я вернулся бусины отдать. Он их не взял. Он не за бусинами скучает.',
      ],
    },
    {
      id: 'grandson',
      text: 'Внук вас помнит.',
      // Waits for the order to have been used in the city, so the news of the portrait comes only
      // after the grandson has dealt with his grandfather's paper.
      when: ({ flags }) => flags.orderUsed,
      run: lines`
        ggromble22: Помнит? Как?
        drovik: Портрет. Золотая рама. Разговаривает с ним, когда камера выключена.
        ggromble22: …Пойду проверю кассу. Дым в глаза.
      `,
    },
    leave('Держитесь.', lines`ggromble22: Держусь. За перила. Они горячие.`),
  ],
};

/**
 * The keys are the ids by which people are spoken to, and the faces below are made from them.
 * Someone added here gets a face entry without further work.
 */
const all = {
  plimb,
  nibbet,
  vottle,
  quenna,
  gromble,
  billy,
  bernie,
  vottle22: machine22,
  gavelton22,
  quenna22,
  bnibbet22,
  mary22,
  ggromble22,
};
/**
 * Gives each id itself as its face, so vottle22 maps to vottle22. Mort and lava are added by hand
 * because they have no conversation in the list above.
 */
const faces = Object.fromEntries([...Object.keys(all), 'mort', 'lava'].map((id) => [id, id]));
/**
 * Topics are mixed only into the conversations above; the late talks and the phone are laid over
 * the result as they are. Because they come later, a late talk with the same id would replace the
 * earlier one whole. Spatula is the exception among the faces: its id maps to fish.
 */
export const talks = withFaces(
  { ...withTopics(all, topics), ...lateTalks, phone },
  { ...faces, spatula: 'fish', phone: 'phone' },
);
