/*
 * Holds what can be said to each character of the case, as tables of options gathered in one
 * record at the end. An option has an id, which the walkthrough's 'say' deeds use, a text, an
 * icon, sometimes a `when` test on the game state, and a `run` that gives the reply. A reply may
 * be a line written as 'speaker: words', a block made by `lines`, a list of such replies, a
 * function that picks one, or a generator that acts on the game. Much of the talk doubles as
 * hints, so wording and conditions must agree with the puzzles in solution.ts.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { advice } from './advice.ts';
import { playCards } from './cards.ts';
import { induct, remaining } from './family.ts';
import { tasks } from './rooms/backroom.ts';
import { lockAway, spillCards } from './rooms/office.ts';

/**
 * The texts here name actions, such as calling someone or hanging up, not words for Drovik to
 * speak, which is why the options carry say: false. The last entry spreads `bye` first and then
 * overrides it; with the spread placed last, the shared values could replace the text and the
 * hang-up sound.
 */
const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      icon: 'phone',
      say: false,
      // A generator is used because the call has two parts, a random greeting and then advice
      // worked out from the state of the game. A fixed block of lines could hold neither.
      *run(g: Game): Script {
        // The greeting is drawn through the game's own rng and not Math.random, so a game with a
        // set generator stays repeatable. Each choice is bare text, since g.line already takes the
        // speaker as its first argument.
        yield g.line(
          'chief',
          g.rng.pick([
            'Комиссар. Говорите тише, меня обнимали.',
            'Комиссар. Копилку нашли? Тогда слушаю.',
            'Комиссар. У меня тут мишка. Он не мой. Говорите.',
          ]),
        );
        // Worked out after the greeting has been yielded, so the hint fits the game as it stands
        // at that point. Plimb's 'next' option reads the same advice through its `plimb` field, so
        // both wordings of a hint belong together in advice.ts.
        yield g.line('chief', advice(g).chief);
      },
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      icon: 'phone',
      say: false,
      run: [
        lines`
          mother: Ты ел?
          drovik: Мама, я вступаю в мафию.
          mother: Натощак?!
        `,
        lines`
          mother: Соседский сын тоже в мафии. В стоматологической.
          drovik: Он зубной врач, мама.
          mother: Вот и я говорю.
        `,
        lines`
          mother: Мне подарили мишку. Просит копилку. Я сказала: сначала помой лапы.
          drovik: И что?
          mother: Моет. Третий час.
        `,
        lines`
          mother: Шапку надел?
          drovik: Шляпу, мама.
          mother: Шапку под шляпу!
        `,
      ],
    },
    {
      id: 'bears',
      text: 'Позвонить на горячую линию «Мишкина».',
      icon: 'lovey',
      say: false,
      run: [
        lines`
          hotline: Вы позвонили в «Мишкино». Если вас обняли, нажмите один. Если не отпускают, нажмите носом.
        `,
        lines`
          hotline: Ваш звонок очень важен для нас. Ваша копилка важнее.
        `,
        lines`
          hotline: Дровик, положите трубку. Мы же вас видим.
          drovik: …Чирик.
        `,
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};

/**
 * The first argument of `round` is the name of the set, 'plimb.hello', and not a line to be
 * spoken; the openings follow it. Give a new set a name of its own. The 'next' reply is a function
 * so that the advice is computed when asked for, not when this module loads.
 */
const partnerTalk: Conversation = {
  start: round(
    'plimb.hello',
    'plimb: Я слушаю! Левым ухом тебя, правым город!',
    'plimb: Да, босс! Это я тренируюсь для мафии!',
    'plimb: Что? Уже обниматься?',
  ),
  options: [
    { id: 'next', text: 'Что делаем дальше?', icon: 'q', run: (g: Game) => `plimb: ${advice(g).plimb}` },
    {
      id: 'mood',
      text: 'Как настроение?',
      icon: 'duck',
      run: [
        lines`
          plimb: Плюшевое! А твоё?
          drovik: Набивное.
        `,
        lines`
          plimb: Я придумал себе мафиозное имя! Плимб Мягкое Ухо!
          drovik: А мне?
          plimb: Дровик!
        `,
        lines`
          plimb: Мне было грустно, но я его не дождался и ушёл!
        `,
      ],
    },
    {
      id: 'bear',
      text: 'Где ты взял зелёного мишку?',
      icon: 'firebear',
      run: [
        lines`
          plimb: Мне его не хотели давать! Он лежал в ящике «Не отдавать»! А я же не отдавал, я брал!
          drovik: И что он умеет?
          plimb: Кричать во сне! Мы так похожи!
        `,
        lines`
          plimb: Вчера он крикнул «ведро!» Я принёс ведро. Мы оба успокоились!
        `,
      ],
    },
    {
      id: 'word',
      text: 'Я проиграл честное слово.',
      icon: 'ace',
      // Fits the stretch between a lost game and a won one. Before the first loss there is nothing
      // to complain about, and after a win the word has been regained.
      when: ({ flags }) => flags.pokerLost && !flags.pokerWon,
      run: lines`
        plimb: Возьми моё! Я его почти не тратил!
        drovik: Честное слово, Плимб, ты… А. Нечем.
      `,
    },
    { ...bye, text: 'Работаем дальше.', run: lines`plimb: Я уже работаю! Вот! Видишь?` },
  ],
};

/**
 * Nibbet deals in exchanges: a token for the ace, a fortune in tokens for the sandwich. The talk
 * only names the prices. The trades themselves are made by using the item on his hole, as in
 * 'token > hole' and 'sack > hole', so a changed price here needs a matching change there.
 */
const nibbet: Conversation = {
  start: round(
    'nibbet.hello',
    'nibbet: Слушаю. Минута двадцать центов.',
    'nibbet: Опять вы. Я про вас только что забыл.',
    'nibbet: Быстро. У меня сделка на проводе. Я её доедаю.',
  ),
  options: [
    {
      id: 'ace',
      text: 'У тебя есть карты?',
      icon: 'ace',
      // Gone once the ace is in hand or the game is won, the same two flags that finish the step
      // 'an ace'. The first reply explains the bargain in full and the second merely recalls it,
      // so their order matters.
      when: ({ flags }) => !flags.aceGot && !flags.pokerWon,
      run: [
        lines`
          nibbet: Была колода. Осталась одна карта, туз. Остальные были без масла.
          drovik: Продашь?
          nibbet: За жетон казино. Деньги нынче у медведей, а жетоны в цене.
        `,
        'nibbet: Туз за жетон. Погрызы бесплатно.',
      ],
    },
    {
      id: 'sandwich',
      text: 'Верни Бутерброд.',
      icon: 'sandwich',
      // Open from the moment Wembric is caught until the sandwich is recovered. The second reply
      // lays out the whole chain: the bandit in the casino lacks an arm, the arm is at playland,
      // and the winnings pay for the sandwich.
      when: ({ flags }) => flags.wembricCaught && !flags.meatGot,
      run: [
        lines`
          nibbet: Двадцать тысяч. Жетонами. Я их коллекционирую, они не плесневеют.
          drovik: У меня пуговица.
          nibbet: Пуговица у вас последняя. Держитесь за неё.
        `,
        lines`
          nibbet: В казино стоит бандит без руки. В нём застряло счастье. Говорят, миллионов на десять.
          drovik: А рука где?
          nibbet: Бьёт моих коллег по головам. В детском городке.
        `,
      ],
    },
    {
      id: 'trio',
      text: 'Это ты поёшь в «Мишкине»?',
      icon: 'nibbet',
      // Needs the rats' song to have been heard, the same flag that unlocks the right answer at
      // the peephole. The second reply repeats the jacket line, so a player who forgot the
      // password can find it here.
      when: ({ flags }) => flags.jingle,
      run: [
        lines`
          nibbet: Нет.
          drovik: Там крыса с твоей улыбкой.
          nibbet: У нас у всех одна улыбка. Носим по очереди.
        `,
        'nibbet: ♪ Тот уйдёт без пиджа… ♪ Тьфу. Вы ничего не слышали.',
      ],
    },
    {
      id: 'bears',
      text: 'Почему мишки тебя не берут?',
      icon: 'hbear',
      run: [
        lines`
          nibbet: Один пришёл. Говорит: «Обними меня, отдай копилку».
          drovik: И что?
          nibbet: Теперь у меня диван.
        `,
        'nibbet: Гипноз действует на тех, кому чего-то не хватает. Мне всего хватает. Вашего.',
      ],
    },
    { ...bye, text: 'Сиди дальше.', run: lines`nibbet: Это не сидение. Это управление.` },
  ],
  // Runs when the talk closes and moves Nibbet to the room 'nowhere', which takes him off the
  // scene. Nothing in this conversation brings him back, so whatever opens it has to place him
  // first.
  end: (g) => g.place('nibbet', 'nowhere'),
};

/**
 * Vottle's lines prepare the bear job. His detector reacts to the word for delivery, so the box
 * flies back while it is labelled and is welcome as goods once it is not. That is why the
 * walkthrough uses the box on itself between two tries at the counter.
 */
const vottle: Conversation = {
  start: round(
    'vottle.hello',
    'vottle: Слушаю, гражданин. По старой цене, из сострадания.',
    'vottle: Опять сыск! Опять гражданин! Когда же вы станете дорогим?',
    'vottle: Нет! Скидок нет! А что вы хотели?',
  ),
  options: [
    {
      id: 'detector',
      text: 'Зачем вам детектор доставки?',
      icon: 'bearbox',
      run: [
        lines`
          vottle: Приносят мишек. «Бесплатно!» А я слово «бесплатно» слышу спиной. Оно ползёт.
          vottle: Теперь всё, на чём написано «доставка», летит обратно. Вчера улетел почтальон. Значок на кепке.
        `,
        lines`
          drovik: А если написано не будет?
          vottle: Тогда это товар. Товару я рад. Вы что-то задумали?
          drovik: Нет, чест… Нет.
        `,
      ],
    },
    {
      id: 'bear',
      text: 'Не хотите мишку в лавку?',
      icon: 'bear',
      // Makes sense once the family has handed out its jobs and before the bear stands in the
      // shop. He refuses here, and no flag changes: the bear is placed by using the box on the
      // counter.
      when: ({ flags }) => flags.joined && !flags.bearPlaced,
      run: lines`
        vottle: Мишку? Мне? Который просит копилку?
        drovik: Он просит вежливо.
        vottle: Вежливо разоряют только налоги.
      `,
    },
    {
      id: 'ketchup',
      text: 'Можно кетчупа?',
      icon: 'kmug',
      // Tells the player to bring a vessel and that there is one helping. It disappears when
      // mugFilled is set, as the offer is then used up; the filling is done with 'mug > ketchup'.
      when: ({ flags }) => !flags.mugFilled,
      run: lines`
        vottle: Для клиентов! Со своей посудой! Один раз!
        plimb: А если я буду посудой?
        vottle: Два раза.
      `,
    },
    {
      id: 'watched',
      text: 'Я видел вас на мониторе.',
      icon: 'q',
      // Requires the monitors to have been looked at, otherwise Drovik would speak of something he
      // has not seen. It ends with vottleDone, when the watching of the shop has been dealt with.
      when: ({ flags }) => flags.sawCam && !flags.vottleDone,
      run: [
        lines`
          vottle: Меня показывают? Почём билет?
          drovik: Вы там считаете деньги. Потом в обратную сторону.
          vottle: Значит, они знают, сколько у меня! С двух сторон!
        `,
        'vottle: Считаю теперь под прилавком. На ощупь. Так выходит больше.',
      ],
    },
    {
      id: 'free',
      text: 'Вы сказали «даром».',
      icon: 'coin',
      // Refers back to what Vottle was heard to say when the shop job was finished, so it waits
      // for vottleDone. The previous option ends on that very flag, and the two are never offered
      // together.
      when: ({ flags }) => flags.vottleDone,
      run: [
        lines`
          vottle: Клевета! Я сказал… «Дарёному коню»! «Дар… мовой хлеб»!
          plimb: Вы сказали: «Берите крышу»!
          vottle: Крыша и так течёт.
        `,
        'vottle: Мне с тех пор снится, что я благотворитель. Просыпаюсь в холодном поту и пересчитываю пот.',
      ],
    },
    {
      id: 'bug',
      text: 'Откуда у вас сержант?',
      icon: 'bug',
      // Shares its condition with the option above, so both appear at the same moment. The
      // sergeant speaks under the separate speaker id roachvoice, which has to stay known wherever
      // speakers are looked up.
      when: ({ flags }) => flags.vottleDone,
      run: lines`
        vottle: Жил под кассой. Докладывал, сколько у меня. По ночам. Вслух. При людях.
        roachvoice: СЛУЖУ ОТЧИЗНЕ, СЭР! ТРИСТА ДВЕНАДЦАТЬ ДОЛЛАРОВ, СЭР!
        vottle: УНЕСИТЕ!
      `,
    },
    { ...bye, text: 'Я ещё посмотрю.', run: lines`vottle: Смотрите. Глазами. Закрытыми.` },
  ],
};

/**
 * Talk with the doctor who is to be the staged victim. Her replies supply the reasons for the
 * puzzle: the bear's secrets are why the family wants her gone, and the camera in the corner is
 * why a performance will do.
 */
const quenna: Conversation = {
  start: round(
    'quenna.hello',
    'quenna: Я вас слушаю. Это моя слабость и мой прейскурант.',
    'quenna: Вы вернулись. Почему? Не отвечайте мне, ответьте себе. Потом мне.',
  ),
  options: [
    {
      id: 'bear',
      text: 'К вам ходил медведь?',
      icon: 'lovey',
      run: [
        lines`
          quenna: Врачебная тайна. Сорок килограммов плюша, боится стирки, плачет опилками.
          quenna: Имени не назову. Его зовут Лави.
          drovik: Он говорил о работе?
          quenna: Он говорил только о ней. Теперь я знаю про мафию всё. И про его маму.
        `,
        lines`
          quenna: Мама его была пледом. Отсюда потребность в объятиях.
        `,
      ],
    },
    {
      id: 'witness',
      text: 'Доктор, вас велено убрать.',
      icon: 'gun',
      // Shown after joining and until the fake has been played. She asks for a red prop and then
      // points at her coffee mug, which leads to the ketchup. The option itself stages nothing:
      // the walkthrough puts the filled mug on the desk and then talks to her again.
      when: ({ flags }) => flags.joined && !flags.quennaFaked,
      run: [
        lines`
          quenna: Убрать? У меня убирают по средам.
          drovik: Совсем убрать.
          quenna: О. О-о! Публично? При камере? С последними словами?
          plimb: Она обрадовалась!
          quenna: Я десять лет слушаю чужие драмы. Дайте мне повод. И реквизит. Красный.
        `,
        lines`
          quenna: Я готова. Я всегда готова. Только допью кофе. Или что там будет в кружке.
        `,
      ],
    },
    {
      id: 'camera',
      text: 'У вас в углу камера.',
      icon: 'q',
      run: [
        lines`
          quenna: Третий год. Я делаю вид, что не знаю. Он делает вид, что не смотрит. У нас всё хорошо.
        `,
        'quenna: Левый профиль, Дровик. Не заслоняйте.',
      ],
    },
    {
      id: 'plimb',
      text: 'Почему гипноз не берёт Плимба?',
      icon: 'plimb',
      run: lines`
        quenna: Гипноз обещает счастье. А тут занято.
        plimb: У меня аншлаг!
      `,
    },
    { ...bye, text: 'Мне пора.', run: lines`quenna: Время вышло. Не переживайте, оно ко всем так.` },
  ],
};

/**
 * None of Lovey's options has a condition, so the talk reads the same at any point in the case.
 * Two replies still carry clues: the rats sing the password daily and the visitor must finish what
 * the door begins, and the Tuesday couch explains the order against Quenna.
 */
const lovey: Conversation = {
  start: round(
    'lovey.hello',
    'lovey: Обниматься будем, солнышко? Или сперва поговорим, пока есть чем?',
    'lovey: Опять необнятенький ходите. А вечера сейчас прохладные.',
  ),
  options: [
    {
      id: 'door',
      text: 'Что за чёрной дверью?',
      icon: 'q',
      run: [
        lines`
          lovey: Кладовка.
          drovik: Оттуда музыка и звон монет.
          lovey: Музыкальная кладовка. Слово знаете? Нет? Крысы знают. Они его каждый день поют, а никто не слушает.
        `,
        'lovey: Дверь начинает, вы заканчиваете. Как в хорошем браке.',
      ],
    },
    {
      id: 'banks',
      text: 'Куда деваются копилки?',
      icon: 'coin',
      run: [
        lines`
          lovey: Какие копилки?
          drovik: Вон человек несёт.
          lovey: Это он обнимает свинью. У нас свобода.
        `,
        'lovey: Копилке у нас хорошо. Тепло, рядом другие копилки. Они поют.',
      ],
    },
    {
      id: 'cry',
      text: 'Вы ходите к психологу?',
      icon: 'quenna',
      run: [
        lines`
          lovey: Кто сказал?! Я не… Я по вторникам просто лежу. На чужой кушетке. И рассказываю.
          lovey: Семья узнала. Теперь доктору грустно не будет. Никогда. Понимаете?
          drovik: Понимаю.
          lovey: А кто же меня будет слушать? Я не плачу. Это аллергия на людей.
        `,
        'lovey: Во вторник мне опять некуда лечь.',
      ],
    },
    { ...bye, text: 'Мы погуляем.', run: lines`lovey: Погуляйте, золотко. Далеко не уйдёте, тут кругом мягонько.` },
  ],
};

/**
 * There is no `start`, so nobody speaks before the choices appear. The pit answer tells that
 * tokens lie at the bottom and has Plimb offer to dive, which is the deed 'plimb > pit' that
 * yields the token for Nibbet.
 */
const dorrin: Conversation = {
  options: [
    {
      id: 'son',
      text: 'Кого вы ждёте?',
      icon: 'dorrin',
      run: [
        lines`
          dorrin: Сына. Сказал: «Папа, пять минут». В апреле девяносто пятого.
          drovik: И он всё ещё там?
          dorrin: У него там друзья. И, кажется, работа.
        `,
        lines`
          dorrin: На прошлой неделе вынырнул. Попросил ключи от машины. Я сказал: «Сначала шапку».
        `,
        'dorrin: Куртка уже мала. Но я держу. Вдруг он замёрзнет обратно.',
      ],
    },
    {
      id: 'pit',
      text: 'Что там, на дне?',
      icon: 'token',
      run: [
        lines`
          dorrin: Жетоны. Зубы. Носки, по одному. Где-то есть мир, где все вторые.
          plimb: Я нырну! Я привезу вам носок!
        `,
        'dorrin: Туда падает всё, что выпадает из взрослых, когда они делают вид, что дети.',
      ],
    },
    {
      id: 'mafia',
      text: 'Вы знаете, что тут мафия?',
      icon: 'guard',
      run: lines`
        dorrin: Мафия? А я думал, управляющая компания.
        drovik: Чем они занимаются?
        dorrin: Обнимают, берут деньги, ничего не чинят.
      `,
    },
    { ...bye, text: 'Удачи.', run: lines`dorrin: Ему скажите. Он в синих шариках, слева.` },
  ],
};

/** The first line of the jingle asks, the second one opens; what rhymes does not. */
const peephole: Conversation = {
  start: 'hole: Кто обнимет крепче всех…',
  options: [
    {
      id: 'success',
      text: 'Тот имеет свой успех.',
      icon: 'q',
      run: ['hole: В рифму. Значит, чужой.', 'hole: Красиво. Нет.', 'hole: Вы поэт? Уходите, пока целы.'],
    },
    {
      id: 'laugh',
      text: 'Тот услышит детский смех.',
      icon: 'duck',
      run: ['hole: Жутковато. Но нет.', 'hole: Мне теперь это ночью вспоминать.'],
    },
    {
      id: 'police',
      text: 'Откройте, сыск.',
      icon: 'gun',
      run: lines`
        hole: Сыск никогда не говорит, что он сыск.
        drovik: Верно. Я пошутил.
        hole: Вот и я смеюсь. Ха.
      `,
    },
    {
      id: 'jacket',
      text: 'Тот уйдёт без пиджака.',
      icon: 'nibbet',
      // Before the jingle is known the player sees three wrong answers and the way out, so the
      // password cannot be found by trying them all. Once the rats have been heard, this fourth
      // answer joins them.
      when: ({ flags }) => flags.jingle,
      // The one right answer has to change the game as well as speak, so it is a generator: close
      // the talk, open the casino, let the door answer, then walk in.
      *run(g: Game): Script {
        // Comes first because the scene is about to change rooms, and the list of answers must not
        // stay up over the door's line and the move.
        g.endDialog();
        // Set before anything is yielded, so the casino already counts as open while the line is
        // still being spoken. The walkthrough's first step ends on this flag, and it is the single
        // flag this module writes directly.
        g.flags.casinoOpen = true;
        // `lines` gives back a function that wants the game. Elsewhere that function is handed
        // over as `run` and called for us; inside a generator it must be called with g and
        // delegated to with yield*, or the block would not be played.
        yield* lines`
          hole: …Свои. Проходите. Пиджак можете оставить, он к вам ещё не привык.
        `(g);
        // Placed after the delegated line, so the door is heard once its owner has finished
        // speaking and just before the party goes through.
        g.sfx('door');
        // Delegating keeps this script alive until the move is finished. The coordinates are a
        // spot in the casino, not at playland, with 's' as the direction to face on arrival.
        yield* g.goRoom('casino', { x: 36, y: 150, dir: 's' });
      },
    },
    { ...bye, text: 'Я забыл слова.', run: lines`hole: Их поют на каждом углу. На том, где крысы.` },
  ],
};

/**
 * Wembric at his card table. Two further conversations below cover him armed and then tied up, so
 * lines about sitting belong here; from the hold-up on he is on his feet.
 */
const wembric: Conversation = {
  start: round(
    'wembric.hello',
    'wembric: Простите, что сижу. Я всегда сижу.',
    'wembric: А, человек с пуговицами.',
    'wembric: Слушаю вас, глядя немного мимо.',
  ),
  options: [
    {
      id: 'play',
      text: 'Сыграем?',
      icon: 'ace',
      // A loss does not close this option, since the case needs at least two games: one lost, and
      // one won after the ace has been stuck on the nose. Only a win removes it.
      when: ({ flags }) => !flags.pokerWon,
      // Starting a game takes control away from the talk, so this is a script and not a spoken
      // reply.
      *run(g: Game): Script {
        // The card game needs the screen and the input, so the talk is closed before it begins.
        g.endDialog();
        // Delegation makes this script last as long as the game does. The result is not looked at
        // here; the options and the walkthrough read pokerLost and pokerWon afterwards.
        yield* playCards(g);
      },
    },
    {
      id: 'chair',
      text: 'Почему вы не встаёте?',
      icon: 'q',
      run: [
        lines`
          wembric: Если встать, из меня выпадут… подробности.
          drovik: Какие?
          wembric: Пиковые. Бубновые. Разные.
        `,
        lines`
          wembric: Один раз я встал. В девяносто пятом. Из левого рукава ушла вся удача и два короля.
        `,
      ],
    },
    {
      id: 'look',
      text: 'Куда вы всё время смотрите?',
      icon: 'duck',
      // Offered after a loss, when the player has reason to wonder how he was beaten. The reply
      // gives it away: Wembric reads the guest's cards in the bronze nose behind him, which points
      // to 'look nose' and 'ace > nose'.
      when: ({ flags }) => flags.pokerLost && !flags.pokerWon,
      run: [
        lines`
          wembric: На искусство. За вами чудесный бронзовый нос.
          drovik: Что вы в нём находите?
          wembric: То девятку, то даму. Я хотел сказать, то светотень, то блик!
        `,
        'wembric: Не поворачивайтесь! То есть поворачивайтесь, но вместе с картами!',
      ],
    },
    {
      id: 'place',
      text: 'Как вам после проигрыша?',
      icon: 'token',
      // Takes over exactly where 'play' stops, as one needs pokerWon and the other its absence.
      // Plimb's offer of a sandwich plants the theft that the hold-up later turns on, so keep it
      // if the lines are rewritten.
      when: ({ flags }) => flags.pokerWon,
      run: lines`
        wembric: Я подавлен. Я унижен. Я, кажется, проголодался.
        plimb: Бедный! Может, вам бутерброд?
        wembric: …Бутерброд. Мальчик, ты гений.
      `,
    },
    { ...bye, text: 'Сидите.', run: lines`wembric: Благодарю за понимание моей природы.` },
  ],
};

/**
 * The croupier explains how the case moves on from the casino. Beating Wembric opens the family's
 * door, and since he believes he holds all the aces, one from outside would undo him. Together
 * with Banda's remark about the nose this gives the whole trick.
 */
const cuddly: Conversation = {
  options: [
    {
      id: 'family',
      text: 'Как попасть в семью?',
      icon: 'cuddly',
      // Tests the backroom flag and not pokerWon, so the question follows entry to the back room
      // and not the result at the table. Once that way is open, asking how to get in has no point.
      when: ({ flags }) => !flags.backroom,
      run: [
        lines`
          cuddly: В семью попадают по крови. У нас вместо неё опилки, так что по заслугам.
          drovik: По каким?
          cuddly: Обыграйте вот этого. Он сидит тут три года. Мы пробовали всё. Мы пробовали убрать стол.
        `,
        'cuddly: Закон семьи: кто обыграет Вембрика, того дверь обнимет сама.',
      ],
    },
    {
      id: 'aces',
      text: 'Сколько в колоде тузов?',
      icon: 'ace',
      run: [
        lines`
          cuddly: Утром четыре. К обеду все у Вембрика. Новые не печатаем, бумага плачет.
          drovik: То есть чужой туз его удивит?
          cuddly: Чужой туз его УБЬЁТ.
        `,
        'cuddly: Все тузы у него. Он это знает. Он в этом УВЕРЕН. Делайте выводы, я крупье, мне нельзя.',
      ],
    },
    {
      id: 'buttons',
      text: 'Откуда пуговицы?',
      icon: 'hbear',
      run: lines`
        cuddly: Гости проигрывают. Потом ходят с одним глазом и делают вид, что так и было.
        plimb: А у меня глаза не пуговицы!
        cuddly: Это пока вы не играли.
      `,
    },
    { ...bye, text: 'Сдавайте.', run: lines`cuddly: Закон семьи: крупье сдаёт всегда и не сдаётся никогда.` },
  ],
};

/**
 * The openings are a plain list here, without `round` and a name. They build on each other, the
 * third saying that nothing has changed since last time, so keep them in this order. No answer
 * sets a flag or lets anyone through: talking is a dead end, and his reply about the family sends
 * the player back to the card table.
 */
const guard: Conversation = {
  start: ['guard: Нет.', 'guard: Опять нет.', 'guard: Нет. С прошлого раза не изменилось.'],
  options: [
    {
      id: 'who',
      text: 'Я ещё не спросил.',
      icon: 'guard',
      run: lines`
        guard: Отвечаю заранее. Экономлю день.
      `,
    },
    {
      id: 'family',
      text: 'Мы из семьи.',
      icon: 'duck',
      run: [
        lines`
          guard: Имя прабабушки.
          drovik: …Плед?
          guard: Моя была шторой. Нет.
        `,
        'guard: Семья обыгрывает Вембрика. Вы не обыграли. Я видел. Я стою лицом.',
      ],
    },
    {
      id: 'toilet',
      text: 'Нам в туалет.',
      icon: 'key',
      run: lines`
        guard: Медведи ходят в лес.
        plimb: А кролики?
        guard: Кролики терпят.
      `,
    },
    { ...bye, text: 'Хорошо стоите.', run: lines`guard: Спасибо. Тренируюсь.` },
  ],
};

/**
 * The barmaid mixes jokes with two clues, the nose and what sings behind the iron door. Her forty
 * centimetres prepare the discovery that the boss is small, so the figure must suit the later
 * scene in the factory.
 */
const banda: Conversation = {
  start: round(
    'banda.hello',
    'banda: Молоко, милый. Я не спрашиваю, я вижу.',
    'banda: Садись, милый. На этом табурете и не такие падали.',
  ),
  options: [
    {
      id: 'milk',
      text: 'Молока.',
      icon: 'banda',
      run: [
        lines`
          banda: Взболтать, милый? Или пожалеть?
          drovik: Как себе.
          banda: Тогда с коньяком. Без молока.
        `,
        lines`
          plimb: Мне тоже! У меня будут усы!
          banda: Усы за счёт заведения.
        `,
        'banda: Третья, милый. Бросили? Или сам ушёл, а теперь делаешь вид, что бросили?',
      ],
    },
    {
      id: 'nose',
      text: 'Чей это нос?',
      icon: 'borrel',
      // Explains the cheat from another side: Wembric pays to have the nose polished, and guests
      // are seated with their backs to it. Needed until the game is won, and hidden after that.
      when: ({ flags }) => !flags.pokerWon,
      run: lines`
        banda: Босса, милый. Я его по утрам натираю, а Вембрик приплачивает, чтобы блестел сильнее.
        drovik: Зачем шулеру блестящий нос?
        banda: Вот и я третий год не спрашиваю. А гостя сажают к носу спиной. Удобно, милый. Только проигрышно.
      `,
    },
    {
      id: 'sandwich',
      text: 'Расскажите о Том Самом Бутерброде.',
      icon: 'sandwich',
      // Waits for joined because the sandwich is a family relic, and Drovik has cause to ask about
      // it when he works for them. It stays available afterwards, even when the sandwich has been
      // returned.
      when: ({ flags }) => flags.joined,
      run: [
        lines`
          banda: Девяносто первый. Дождь. Заходит медведь, мне по колено. «Бутерброд», говорит. «С горчицей».
          banda: Откусил. Задумался. И говорит: «А ведь людям тоже не хватает тепла».
          drovik: И купил фабрику.
          banda: Не заплатив за бутерброд. Вот с чего начинаются империи.
        `,
        'banda: Доллар сорок. Я не забыла.',
      ],
    },
    {
      id: 'gossip',
      text: 'Что слышно?',
      icon: 'q',
      run: [
        'banda: Пабет копит на отпуск. Второй век.',
        'banda: Гард пишет стихи. Все на «нет».',
        'banda: За железной дверью по ночам кто-то поёт себе колыбельную. Низко. Метров с сорока. Сантиметров.',
      ],
    },
    { ...bye, text: 'Сдачи не надо.', run: lines`banda: Её и не было.` },
  ],
};

/**
 * Pabbet keeps the list of jobs and admits the pair to the family. The list shown comes from
 * `tasks` and the permission from `remaining`, two functions in different modules, so a job added
 * to one must be matched in the other or he may name work that no longer holds the player back.
 */
const pabbet: Conversation = {
  start: round(
    'pabbet.hello',
    'pabbet: Тише, сын мой. Дебет только уснул.',
    'pabbet: Я слушаю вас. Мой дед тоже слушал. Он был портьерой и знал всё.',
    'pabbet: Я вас внимательно записываю.',
  ),
  options: [
    { id: 'jobs', text: 'Что осталось сделать?', icon: 'bearbox', run: (g: Game) => `pabbet: ${tasks(g)}` },
    {
      id: 'ready',
      text: 'Мы готовы к посвящению.',
      icon: 'pabbet',
      // Takes the whole game, not just its flags, because `remaining` needs it. With two jobs left
      // the length is 2 and the option is hidden; with an empty list it is 0 and the option shows.
      when: (g) => !remaining(g).length,
      // The way into the ceremony, which the walkthrough reaches with 'say ready'. No second check
      // is made inside, so the `when` above is what holds the player back until the work is done.
      *run(g: Game): Script {
        // The ceremony is a scene with its own course, so the choices are taken away before it
        // starts.
        g.endDialog();
        // Everything the induction changes is left to `induct`. Delegating to it keeps the order
        // of the scene in one place, and this script ends when that one does.
        yield* induct(g);
      },
    },
    {
      id: 'door',
      text: 'Что за железной дверью?',
      icon: 'hbear',
      run: [
        lines`
          pabbet: Производство.
          drovik: Чего?
          pabbet: Любви. Сорок тысяч единиц в месяц. С браком один зелёный. Мы его спрятали, а кто-то взял!
          plimb: Вот негодяй! Ой.
        `,
        'pabbet: Туда ходит босс. Обратно он оттуда не выходит. Говорит, там потолки ниже.',
      ],
    },
    {
      id: 'boss',
      text: 'Какой он, босс?',
      icon: 'borrel',
      run: [
        lines`
          pabbet: Он велик, сын мой. Он грозен. Он огромен.
          drovik: Насколько?
          pabbet: В душе.
        `,
        lines`
          pabbet: Он не боится никого. Но в этом доме не держат спичек. И не произносят слова на букву «П».
          plimb: Плимб?
          pabbet: Другое.
        `,
      ],
    },
    { ...bye, text: 'Мы пошли.', run: lines`pabbet: Идите мягко.` },
  ],
};

/** Whoever wants to see how it is done must let go of what he holds. The last answer always leads on. */
const holdupTalk: Conversation = {
  // The choices depend on the stage of this dialog and not on the game, hence the ignored first
  // argument. In the stage 'up' there are three answers, and 'show' is the one that ends the scene
  // through spillCards. Neither set includes the usual `bye`: one does not walk away from a
  // pistol, so each set needs an answer that moves things on.
  options(_, dialog) {
    if (dialog.stage === 'up')
      return [
        {
          id: 'time',
          text: 'А который час?',
          icon: 'duck',
          run: [
            lines`
              wembric: Без четверти…
              drovik: Повернул запястье. Из рукава выглянул король.
              wembric: Вас не касается!
              plimb: Там дядя в рукаве!
            `,
            'wembric: На этот раз я не поверну! Я учусь!',
          ],
        },
        {
          id: 'fair',
          text: 'Отдайте Бутерброд по-честному.',
          icon: 'sandwich',
          run: lines`
            wembric: Честное слово я вам вернул. Больше честного у меня не было.
          `,
        },
        {
          id: 'show',
          text: 'Не понимаю. Выше это как? Покажите.',
          icon: 'wembric',
          run: spillCards,
        },
      ];
    // Reached for any stage other than 'up', so also when none has been set yet. Three answers
    // here are talk; 'hands' is the one that leads to the second set.
    return [
      {
        id: 'gun',
        text: 'У меня тоже есть пистолет.',
        icon: 'gun',
        run: lines`
          wembric: В левом кармане, под платком. Не удивляйтесь, я привык знать, что у людей на руках.
        `,
      },
      {
        id: 'buy',
        text: 'Сколько вы хотите?',
        icon: 'coin',
        // The bag is looked into when the question is asked, so the reply fits what the player
        // carries then. With the sack Wembric scorns the tokens while Nibbet says he would take
        // them, a hint at 'sack > hole'; without it there is just the button to offer. The
        // function returns the block uncalled, like any other reply.
        run: ({ inv }: Game) =>
          inv.includes('sack')
            ? lines`
                wembric: Двадцать тысяч.
                drovik: У меня десять миллионов. Жетонами.
                wembric: Это фантики с медведем. Я шулер, а не именинник.
                nibbet: А я бы взял!
              `
            : lines`
                wembric: Двадцать тысяч.
                drovik: Пуговица.
                wembric: Моя же.
              `,
      },
      {
        id: 'plimb',
        text: 'Плимб, поговори с ним.',
        icon: 'plimb',
        run: lines`
          plimb: Здравствуйте! А вы уже стоите! Поздравляю!
          wembric: …Спасибо. Никто не заметил, что это подвиг.
        `,
      },
      {
        id: 'hands',
        text: 'Хорошо. Руки вверх. Вот так?',
        icon: 'duck',
        // A function and not a fixed line, as it must move the dialog on besides giving the reply.
        // It closes over the `dialog` handed to `options`, so it changes the very object that is
        // read at the top.
        run: () => {
          // From here the next call of `options` gives the second set. The stage sits on the
          // dialog and not in g.flags, so the wider game does not learn of it; wembricCaught is
          // what marks the scene as over.
          dialog.stage = 'up';
          return 'wembric: Выше! Вы что, никогда не сдавались?';
        },
      },
    ];
  },
};

/**
 * Wembric after his capture, when he can be questioned. His answer about the boss holds the key to
 * the finale: the boss fears fire, even the mere word, and believes whatever his bears say. That
 * is what the green voice put on the line makes use of.
 */
const tied: Conversation = {
  start: 'wembric: Вы развязали бы, а? Я бы сел.',
  options: [
    {
      id: 'why',
      text: 'Зачем вы украли Бутерброд?',
      icon: 'sandwich',
      run: lines`
        wembric: Вы отняли у меня непобедимость. Я хотел отнять у семьи завтрак. Это называется симметрия.
        drovik: Это называется кража.
        wembric: У вас нет чувства формы.
      `,
    },
    {
      id: 'how',
      text: 'Как вы вошли незаметно?',
      icon: 'q',
      run: lines`
        wembric: Три года меня видели только сидящим. Встал, и никто не узнал. «Пардон», «мерси», и ты невидимка.
      `,
    },
    {
      id: 'boss',
      text: 'Чего боится босс?',
      icon: 'borrel',
      run: lines`
        wembric: Однажды за столом закурили. Из-за железной двери вышел такой вопль, что у меня из рукава выпал весь марьяж.
        drovik: Значит, огня.
        wembric: Даже слова. Он же плюшевый. И верит всему, что говорят его мишки.
      `,
    },
    {
      id: 'closet',
      text: 'Посидите пока в шкафу.',
      icon: 'wembric',
      // Has no condition and can be chosen at once, without asking the other questions. The
      // walkthrough takes it directly with 'say closet' and then expects wembricCloset to be set.
      *run(g: Game): Script {
        // Wembric is about to be moved, so the talk with him is closed before he goes.
        g.endDialog();
        // The locking away lives with the office, where the closet is. Delegating to it plays the
        // scene to its end as part of this script.
        yield* lockAway(g);
      },
    },
    { ...bye, text: 'Постойте пока.', run: lines`wembric: Как жестоко.` },
  ],
};

/**
 * The boss gives himself away while boasting. He counts four screws on his machine every evening,
 * which suggests the screwdriver, and he panics over the green voice that is said not to exist.
 * None of the replies alters the game; the finale is done with items.
 */
const borrel: Conversation = {
  options: [
    {
      id: 'work',
      text: 'Что тут делают?',
      icon: 'hbear',
      run: [
        lines`
          borrel: Любовь! Раньше её ждали годами! А у меня сорок тысяч в месяц, и каждая говорит одно и то же!
          plimb: А если человек хочет другую?
          borrel: Пусть приходит с двумя копилками!
        `,
        'borrel: Красный голос просит любви. Зелёный… о зелёном мы не говорим. Его нет. Он в ящике. Где ящик?!',
      ],
    },
    {
      id: 'robot',
      text: 'Хорошая машина.',
      icon: 'borrel',
      run: [
        lines`
          borrel: Это не машина! Это я! Я такой!
          drovik: У вас из груди торчит медвежонок.
          borrel: Это сердце!
        `,
        'borrel: Четыре винта. ЧЕТЫРЕ. Я считаю их каждый вечер. А что?',
      ],
    },
    {
      id: 'hug',
      text: 'Вас давно обнимали?',
      icon: 'lovey',
      run: lines`
        borrel: Сегодня! Триста раз! По тарифу!
        plimb: А без тарифа?
        borrel: …Пабет! ПАБЕТ! Уведите кролика, он спрашивает!
      `,
    },
    { ...bye, text: 'Мы поработаем.', run: lines`borrel: Улыбайтесь! Я вычту за грусть!` },
  ],
};

/**
 * Conversations are found here by string key, which mostly equals the constant's name; plimb and
 * holdup are the two that differ. Wembric has three entries, wembric, holdup and tied, and
 * choosing between them is left to the code that opens the talk. The string index type accepts any
 * key, so a misspelt one is not caught by the compiler and yields undefined.
 */
export const talks: Readonly<Record<string, Conversation>> = {
  phone,
  plimb: partnerTalk,
  nibbet,
  vottle,
  quenna,
  lovey,
  dorrin,
  peephole,
  wembric,
  cuddly,
  guard,
  banda,
  pabbet,
  holdup: holdupTalk,
  tied,
  borrel,
};
