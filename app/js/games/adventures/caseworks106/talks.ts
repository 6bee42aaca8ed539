/*
 * Holds the conversations of the adventure and gives them out in one table, by the name under
 * which they are opened. A conversation has options, often an opening line, and each option runs a
 * string, a list, a played dialogue or a script. Tests in 'when' hide options by the state of the
 * game, and start or options may be functions where the whole talk changes, as it does under the
 * beam. Some answers do more than speak: they split Plimb, fly the car, start the keypad or call
 * the next trap, and then the dialogue is closed on the way.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { chiefHint, plimbHint } from './advice.ts';
import { keypadWon } from './badge.ts';
import { queenCall } from './calls.ts';
import { greenmered, HELLO, husk } from './facts.ts';
import { fight, nextTrap } from './fight.ts';
import { playKeypad } from './keypad.ts';
import { split } from './split.ts';
import { atSea, walk } from './walk.ts';

/**
 * The labels here are deeds, such as calling somebody, and not words to the other side, so the
 * options carry say: false.
 */
const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      icon: 'phone',
      say: false,
      // A greeting first, then the hint, whatever the state. Awake, the chief goes through three
      // greetings by remainder: counts 1, 2, 3, 4 pick indexes 1, 2, 0, 1, so the index cannot
      // leave the list.
      *run(g: Game): Script {
        if (greenmered(g)) {
          yield g.line('chief', HELLO);
          // Explains in the story why a man in a trance can still give useful advice: he reads it
          // from his notebook. Without this line the hint below would not fit his mood.
          yield g.line('chief', 'Я тут раньше записал в блокнот. Читаю, что написано:');
        } else
          yield g.line(
            'chief',
            [
              'Комиссар. Дышу. Ненавижу это.',
              'Комиссар. У меня гладкий лоб. Это пугает подчинённых.',
              'Комиссар. Жалоб по-прежнему нет. Пожалуйтесь мне на что-нибудь.',
            ][g.count('chiefCall') % 3]!,
          );
        // Outside the branches on purpose of the flow: the beam changes how the chief answers, but
        // the player gets the current hint either way.
        yield g.line('chief', chiefHint(g));
      },
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      icon: 'phone',
      say: false,
      // The two rounds have names of their own, 'motherBeam' and 'mother', so each keeps its
      // place. Hearing the calm mother does not use up any talk with the worried one.
      run: (g: Game) =>
        greenmered(g)
          ? round(
              'motherBeam',
              lines`
                mother: Мир тебе, сынок. Дыши. Тебе хорошо.
                drovik: Мама, ты не спросила, поел ли я.
                mother: Мне хорошо.
                drovik: …Плимб. Заводи машину.
              `,
              lines`
                drovik: Мама, я не надел шапку.
                mother: И хорошо.
                drovik: Это не она. Это точно не она.
              `,
            )
          : round(
              'mother',
              lines`
                mother: Ты где?
                drovik: Собираюсь на Луну.
                mother: Там холодно. Возьми кофту. И сырников.
              `,
              lines`
                mother: Соседка улетела дышать. Муж её тоже. Кот остался. Кормлю кота.
                drovik: А тебя не тянет?
                mother: Кто же тогда кота?
              `,
              lines`
                mother: Твой отец тоже однажды был спокоен. Я сразу поняла: что-то купил.
              `,
            ),
    },
    {
      id: 'guide',
      text: 'Позвонить ведущему медитации.',
      icon: 'cloud',
      say: false,
      *run(g: Game): Script {
        // Tested first and closed with a return, so once the guide is at the sea the call can no
        // longer open the walk.
        if (atSea(g)) {
          // round gives a value to be run and not a script to step through, so g.exec stands
          // between it and yield*. An option that has round as its run, like the mother's, does
          // not need this.
          yield* g.exec(
            round(
              'seaCall',
              lines`
              guide: Это вы! Послушайте! …Слышите? Это оно!
              drovik: Слышу. Шумит.
              guide: Я боялся его сорок лет. А оно просто большое и не умеет говорить.
            `,
              'guide: Я тут построил хижину. Из песка. Заходите, когда проснётесь.',
            ),
            'seaCall#',
          );
          return;
        }
        // Only the introduction is limited to the first call. The two lines after it stand outside
        // the condition, so later calls go straight to the walk.
        if (g.first('guideCall'))
          yield* lines`
            guide: Вы позвонили внутрь себя. Кто это?
            drovik: Слушатель. Вы где?
            guide: Я веду шесть миллиардов человек к морю. И никто не знает дороги. Вы первый, кто спросил. Побудьте на линии. Пожалуйста.
          `(g);
        // The phone's conversation is closed before another is opened. In the other order the
        // close would fall on the walk and not on the phone.
        g.endDialog();
        yield g.talkTo('walk');
      },
    },
    {
      id: 'police',
      text: 'Позвонить в полицию.',
      icon: 'cops',
      say: false,
      run: [
        'vessin: Пип. Оставьте преступление после сигнала. Пип.',
        lines`
          drovik: Я хочу заявить о пропаже тревоги.
          vessin: Пип.
          plimb: Он говорит, нашедшему просьба не возвращать!
        `,
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false },
  ],
};

/** Where the car can go; the way is up or down. */
const trip: Conversation = {
  // The options are a function of the room, because one car serves both ends: from the moon it
  // offers home, from anywhere else the moon. Label and icon use the same test and must change
  // together.
  options: ({ roomId }) => [
    {
      id: 'go',
      text: roomId === 'moon' ? 'Домой.' : 'На Луну.',
      icon: roomId === 'moon' ? 'earth' : 'moon',
      end: true,
      // Flies to the other end: close the talk, fade out, put the flight picture up in the dark,
      // fade in, speak or wait, fade out, take the picture down, change rooms. Both changes of
      // picture fall behind a faded screen, so the player does not see a jump.
      *run(g: Game): Script {
        // Settled once at the start and used to the end: for the picture, for the talk on the way
        // and for the place of arrival.
        const isUp = g.roomId !== 'moon';
        g.endDialog();
        g.sfx('engine');
        yield g.fadeOut(4);
        g.closeup = { kind: 'flight', t0: g.time, up: isUp, words: { x: 160, y: 190 } };
        g.sfx('whoosh');
        yield g.fadeIn(4);
        // Up and down have their own first time, so each direction gets its short talk once. On
        // later flights a pause of 1.6 takes its place; without it the picture would fade again as
        // soon as it had appeared.
        if (g.first(isUp ? 'flightUp' : 'flightDown'))
          yield* isUp
            ? lines`
                plimb: Дровик, мы едем по небу! А правила те же?
                drovik: Помеха справа: спутник. Пропускаем.
              `(g)
            : lines`
                plimb: Мы падаем!
                drovik: Мы экономим.
              `(g);
        else yield 1.6;
        // From here the way in is repeated backwards, with the picture cleared before the new room
        // is entered, so the flight does not cover it.
        yield g.fadeOut(4);
        g.closeup = null;
        // Goes up to (136, 176) on the moon, facing east, or down to (436, 178) in the street,
        // facing west. The room is told that the player came from 'fly' and not through a door.
        yield* g.goRoom(isUp ? 'moon' : 'street', isUp ? { x: 136, y: 176, dir: 'e' } : { x: 436, y: 178, dir: 'w' }, {
          from: 'fly',
        });
      },
    },
    {
      id: 'orbit',
      text: 'Просто покататься.',
      icon: 'disc',
      run: [
        'plimb: Врум! Врум! Бип! Мы приехали! Куда? Сюда же!',
        'Покатал напарника вокруг счётчика. Счётчик насчитал.',
        'plimb: Ещё кружочек! Я в прошлом кружочке что-то забыл!',
      ],
    },
    { id: 'stay', text: 'Никуда. Постоим.', icon: 'bye', run: (g: Game) => g.endDialog() },
  ],
};

/**
 * The hello is a round, so the first meeting and the later ones differ without a flag of their
 * own. Two options follow the story: 'free' before the split and 'back' while Plimb is a husk.
 */
const oddrick: Conversation = {
  start: round(
    'oddrickHello',
    'oddrick: Мир вам. Присаживайтесь в себя.',
    'oddrick: Вы снова здесь. Мы снова рады. Это не одно и то же, но похоже.',
  ),
  options: [
    {
      id: 'free',
      text: 'Чего вам не хватает, гуру?',
      icon: 'plimb',
      // split sets plimbSplit, so the question that starts it hides itself and the scene cannot be
      // played twice from here. The name f reaches the same flags as the longer one: what is
      // written through one is tested through the other.
      when: ({ f }) => !f.plimbSplit,
      run: split,
    },
    {
      id: 'soap',
      text: 'Вы же стояли на ящике из-под мыла.',
      icon: 'q',
      run: [
        lines`
          oddrick: Мы стояли. Потом нас задела одна мысль. Влажная. С тех пор нас много.
          drovik: Мысль чихнула?
          oddrick: Откуда вы знаете?
        `,
        'oddrick: Мыло нам теперь неприятно. Не спрашивайте почему. Просто не доставайте.',
      ],
    },
    {
      id: 'why',
      text: 'Зачем вам вся Земля?',
      icon: 'earth',
      run: [
        lines`
          oddrick: Она беспокойная. Бегает, кричит, моет руки.
          drovik: Последнее вас волнует отдельно?
          oddrick: Нас ничего не волнует. Но последнее отдельно.
        `,
        'oddrick: Шесть миллиардов тёплых, влажных, спокойных людей. Разве не дом?',
      ],
    },
    {
      id: 'we',
      text: 'Почему вы говорите «мы»?',
      icon: 'q',
      run: [
        'oddrick: А вы почему говорите «я»? Вас там тоже не один, мы видели.',
        'oddrick: Из вежливости. Некоторые из нас стесняются.',
      ],
    },
    {
      id: 'back',
      text: 'Верните мне напарника.',
      icon: 'plimb',
      when: husk,
      run: [
        lines`
          oddrick: Он у вас. Лишнее разошлось. Красное любит аттракционы, зелёное еду, синее ничего не любит.
          drovik: Я его соберу.
          oddrick: Собирайте. Это успокаивает.
        `,
        'oddrick: Вам с ним не спорится? Странно. Людям обычно нравится.',
      ],
    },
    { ...bye, text: 'Нам пора. Тут душно от покоя.', run: lines`oddrick: Дышите. Мы всё равно уже внутри.` },
  ],
};

/**
 * The talk between the numbers of the show. Its first option drives the fight onward, and the
 * others only pass the time or drop hints, such as the guru's dislike of a hot stage.
 */
const fightTalk: Conversation = {
  // Made from the game each time because the first label depends on the fight: applause when
  // oddrickIn is set, a plain request otherwise. The ?. covers a game in which no fight record
  // exists, which gets the plain wording.
  options: (g) => [
    {
      id: 'next',
      text: fight(g)?.oddrickIn ? 'Браво. Следующий номер!' : 'Следующий номер.',
      icon: 'disc',
      end: true,
      // The dialogue is closed before nextTrap takes over, so the trap's own scene does not run
      // under an open menu.
      *run(game: Game): Script {
        game.endDialog();
        yield* nextTrap(game);
      },
    },
    {
      id: 'secret',
      text: 'В чём секрет фокуса?',
      icon: 'q',
      run: [
        'oddrick: Секрет в том, что вам хорошо. Вам хорошо?',
        'oddrick: Второе дно. У нас их девять миллиардов.',
        'oddrick: Главное, чтобы сцена была не горячая. Это мы так, про софиты.',
      ],
    },
    {
      id: 'boo',
      text: 'Я видел это в цирке. Там был кролик.',
      icon: 'plimb',
      run: ['plimbvox: Я тут! Я и есть кролик! Скажи ему!', 'oddrick: Освистывайте тише. Земля спит.'],
    },
    { ...bye, text: 'Минуту. Я проверяю шляпу.' },
  ],
};

const nibbet: Conversation = {
  start: round(
    'nibbetHello',
    'nibbet: Автографы после представления. Деньги сейчас.',
    'nibbet: Опять поклонники. То есть вы.',
  ),
  options: [
    {
      id: 'job',
      text: 'Ты же крыса.',
      icon: 'nibbet',
      run: [
        lines`
          nibbet: Я кролик по договору. Уши дорисуют светом.
          plimb: Я могу дать свои! У меня два!
        `,
        'nibbet: Публика видит то, за что заплатила. А публика не платила.',
      ],
    },
    {
      id: 'guru',
      text: 'Что скажешь о гуру?',
      icon: 'oddrick',
      run: [
        'nibbet: Платит сыром и не ест сам. Не доверяю никому, кто не ест сам.',
        'nibbet: Ночью он чихает. Хором. Я в шляпе лежу и считаю: девять миллиардов, а «будьте здоровы» сказать некому.',
      ],
    },
    {
      id: 'door',
      text: 'Как он открывает дверь?',
      icon: 'q',
      // Tells how the lamp opens the door, so it is of use only until doorOpen is set.
      when: ({ f }) => !f.doorOpen,
      run: lines`
        nibbet: Роняет шар с этого бра на кнопку. Силой мысли. Потом сам же вешает обратно, на табуретке.
        drovik: А без силы мысли?
        nibbet: Так же, только погнуть надо. Я не дотягиваюсь, у меня контракт.
      `,
    },
    {
      id: 'hat',
      text: 'Вылезай. Есть работа.',
      icon: 'hat',
      // Appears after the split, when the green part needs a meal and the hat becomes worth
      // having. The answer names the price and where it lies: the cheese in Vottle's shop, which a
      // blow with the glove sets free.
      when: ({ f }) => f.plimbSplit,
      run: [
        'nibbet: Бесплатно я только дышу. И то не здесь. Сыр есть? Семейный, у Воттла под салфеткой. Вот это разговор.',
        'nibbet: Сыр. Круг. Вперёд. Я артист, а не благотворитель.',
      ],
    },
    { ...bye, text: 'Ломай лапу.', run: 'nibbet: И вам того же, по прейскуранту.' },
  ],
};

/**
 * The talk turns around one flag. Before gastroGot, Gavelton can be asked about his love and the
 * talisman; afterwards both questions go and the one about Thursday comes, so he does not offer
 * what he has already given.
 */
const gavelton: Conversation = {
  start: round(
    'gaveltonHello',
    'gavelton: Подойдите! Ближе! Я не могу отойти дальше!',
    'gavelton: Снова вы. Снова я. Кворум.',
  ),
  options: [
    {
      id: 'how',
      text: 'Как вы сюда попали?',
      icon: 'moon',
      run: [
        lines`
          gavelton: Меня взорвали. Я пошёл вверх. Через месяц верх кончился, началась Луна.
          plimb: Вид хороший?
          gavelton: Крыши текут у всех. Я предупреждал.
        `,
        'gavelton: Посадка была жёсткая. Кратер назвали в мою честь. Потом продали.',
      ],
    },
    {
      id: 'love',
      text: 'Вы вздыхаете. Что-то личное?',
      icon: 'hearts',
      when: ({ f }) => !f.gastroGot,
      // The first answer tells the story and sets knowLove; later ones only remind the player of
      // the telephone. So the question can be asked again without the long version.
      *run(g: Game): Script {
        if (g.f.knowLove)
          yield* lines`
            gavelton: Я вижу её остров отсюда. На нём скала. Я ревную к скале.
            drovik: Телефон рядом. Позвоню.
            gavelton: Скажите ей, что я… твёрдый. Нет. Скажите, что я скучаю. Нет! Скажите как надо!
          `(g);
        else {
          // Set before the dialogue and not after it, so the knowledge is there even while the
          // words are still being spoken. The walkthrough tests this flag to see that the step is
          // done.
          g.f.knowLove = true;
          yield* lines`
            gavelton: Я клялся не любить никого, кроме родины. Потом одна женщина спросила меня по телефону, кто я. Четыре вопроса. Я ответил не своим голосом. То есть вашим монтажом.
            drovik: Квенна. Она теперь королева.
            gavelton: Королева… А я голова. Мы могли бы стать гербом.
            drovik: Устрою вам четверг, отдадите талисман?
            gavelton: Отдам. От него у меня урчит в том, чего нет.
          `(g);
        }
      },
    },
    {
      id: 'talisman',
      text: 'Что за талисман?',
      icon: 'gastro',
      when: ({ f }) => !f.gastroGot,
      run: [
        'gavelton: Подарок гуру. «Всё, что внутри, просится наружу». У политика! Издевательство!',
        'gavelton: Вчера из меня вышла клятва сенату. Целиком. С аплодисментами.',
      ],
    },
    {
      id: 'thursday',
      text: 'Готовитесь к четвергу?',
      icon: 'hearts',
      // The opposite of the test on the two options above; whoever changes one should change the
      // others, or old and new talk will stand side by side.
      when: ({ f }) => f.gastroGot,
      run: [
        'gavelton: Учу слова. «Мы». «Стена». «Не сутулюсь». Последнее даётся.',
        'gavelton: Попросил Тессика покатать меня в сторону заката. Закат тут две недели. Успеем.',
      ],
    },
    { ...bye, text: 'Держите голову выше.', run: 'gavelton: У меня нет выбора! Я весь она!' },
  ],
};

/**
 * Harnic guards the way into the blister. His talk only explains the rule about the red level; it
 * sets no flag, and the walkthrough opens the way by using the uni on him.
 */
const harnic: Conversation = {
  start: round('harnicHello', 'harnic: Стоп. Вдох. Кто идёт? Выдох.', 'harnic: Стоп. Вы уже были. Отпускаю это.'),
  options: [
    {
      id: 'level',
      text: 'Как пройти в пузырь?',
      icon: 'uni',
      // Directions to the blister make no sense once it is open, so the option goes while the
      // small talk stays.
      when: ({ f }) => !f.blisterOpen,
      run: [
        lines`
          harnic: По уровню. С красного. Уровни выдаёт Бромет, вон там, он вместо двери.
          drovik: А если я просто зайду?
          harnic: Я вас просто остановлю. Но мягко. Меня учили три дня.
        `,
        'harnic: Красный это когда внутри тепло. У меня внутри проводок, он тёплый, но чужой.',
      ],
    },
    {
      id: 'country',
      text: 'Вы же правили страной.',
      icon: 'pres',
      run: [
        lines`
          harnic: Два дня. Страна не заметила. Я горд.
          drovik: А потом?
          harnic: Потом позвали охранять что-то повыше. Я спросил, насколько. Мне показали пальцем.
        `,
        'harnic: На третий день я нашёл себе замену. Стул. Справляется.',
      ],
    },
    {
      id: 'room',
      text: 'А военная комната тут есть?',
      icon: 'harnic',
      run: [
        'harnic: Тут её нет. И я впервые говорю это без музыки.',
        'harnic: Не спрашивайте второй раз. У меня нет здесь сорока коллег. …♪ Не-е-ет… ♪ Видите, что вы наделали.',
      ],
    },
    { ...bye, text: 'Стойте дальше.', run: 'harnic: Стою. Это моя форма движения.' },
  ],
};

/**
 * The shopkeeper's answers carry the clues to the next puzzle: what bends spoons, what breaks the
 * glass, how to get past the frame and where the remote went. None of them changes the game.
 */
const dorrin: Conversation = {
  start: round(
    'dorrinHello',
    'dorrin: Чем могу помочь? Серьёзно. Кому угодно.',
    'dorrin: Вы вернулись! Обычно возвращают товар.',
  ),
  options: [
    {
      id: 'son',
      text: 'Как сын?',
      icon: 'dorrin',
      run: [
        lines`
          dorrin: Ему девять. Он говорит, что я мало гуляю. Я улетел на Луну. Он сказал: «Не настолько».
          plimb: А куртка?
          dorrin: Куртку он подарил мне обратно. На вырост. Моего терпения.
        `,
        'dorrin: Звонит по воскресеньям. Я беру трубку в пятницу, чтобы не пропустить.',
      ],
    },
    {
      id: 'case',
      text: 'Что в витрине?',
      icon: 'case',
      // Hidden as soon as the case is taken, since it asks what is in the showcase.
      when: ({ f }) => !f.caseTaken,
      run: [
        lines`
          dorrin: Ложкоталисман. Гуру оставил в залог за тапочки. Гнёт всё, что считает себя ложкой.
          drovik: Стекло крепкое?
          dorrin: Небьющееся. Разве что три тысячи градусов. Но кто же потащит сюда три тысячи градусов?
        `,
        'dorrin: Можно вынести только через рамку. А рамка честная, она меня самого через раз не выпускает.',
      ],
    },
    {
      id: 'lander',
      text: 'Модуль у входа ещё летает?',
      icon: 'remote',
      // Lasts longer than the question about the case, because the lander is still needed after
      // the case has been taken: its heat is what breaks the glass. With caseBroken the clue has
      // served.
      when: ({ f }) => !f.caseBroken,
      run: [
        'dorrin: Мотор заправлен. Пульт потеряли в шестьдесят девятом. Говорят, он всплыл на Земле, в какой-то лавке, под колпаком.',
        'dorrin: Второй такой модуль купил гуру. На верёвку. Пульт у них один на двоих.',
      ],
    },
    {
      id: 'calm',
      text: 'А вы почему не медитируете?',
      icon: 'q',
      run: [
        'dorrin: Пробовал. Закрыл глаза. А вдруг в этот момент кто-нибудь зайдёт? Открыл. Никого. Но вдруг.',
        'dorrin: Я спокоен, когда жду. Гуру говорит, это тоже путь. Только в очереди.',
      ],
    },
    { ...bye, text: 'Мы ещё зайдём.', run: 'dorrin: Я подожду. Я умею.' },
  ],
};

/**
 * Brommet gives out levels through a game that the player has to lose. The 'rules' option says
 * how: he takes the first cell that does not win for him, so he must be left without one.
 */
const brommet: Conversation = {
  start: round(
    'brommetHello',
    'brommet: Ваш проигрыш очень важен для нас. Оставайтесь внизу.',
    'brommet: Вы снова первый в очереди. Сочувствую.',
  ),
  options: [
    {
      id: 'play',
      text: 'Сыграем.',
      icon: 'keypad',
      end: true,
      when: ({ f }) => !f.uniGot,
      // Ends the talk first, because the keypad takes over the controls, and hands it keypadWon as
      // the script for the outcome. The game's result is therefore handled in that script and not
      // here.
      *run(g: Game): Script {
        g.endDialog();
        yield* playKeypad(g, keypadWon);
      },
    },
    {
      id: 'rules',
      text: 'Какие правила?',
      icon: 'q',
      // Goes together with the option to play: once uniGot is set there is nothing left to win by
      // losing.
      when: ({ f }) => !f.uniGot,
      run: [
        lines`
          brommet: Крестики, нолики. Кто выиграл, тот не отпустил. Уровень получает проигравший.
          drovik: То есть надо, чтобы выиграли вы.
          brommet: Не получится. Я очень не хочу. Я обхожу свои победы за клетку.
        `,
        'brommet: Я всегда беру первую клетку, где не выигрываю. Когда такой нет… не будем об этом.',
      ],
    },
    {
      id: 'inside',
      text: 'Почему вы не внутри, с коллегами?',
      icon: 'cops',
      run: [
        'brommet: Меня не пустили. Я всё время дозванивался.',
        'brommet: Тессик и Вессин дышат. Я перевожу. С вдоха на выдох.',
      ],
    },
    { ...bye, text: 'Не вешайте трубку.', run: 'brommet: Я сам трубка. Мне некуда.' },
  ],
};

/**
 * Vottle has two whole conversations, one awake and one under the beam. Both start and options ask
 * greenmered for themselves, so the greeting and the menu change together and no option needs a
 * beam test of its own.
 */
const vottle: Conversation = {
  start: (g) =>
    greenmered(g)
      ? `vottle: ${HELLO}`
      : round(
          'vottleHello',
          'vottle: Чего вам, деточка? Бесплатного нет.',
          'vottle: Опять вы! Мама только присела! На кассу!',
        ),
  // The menu under the beam is a short one and leaves out the question about the bell, yet the
  // remote can still be had, because pay does not ask whether he is awake.
  options: (g) =>
    greenmered(g)
      ? [
          {
            id: 'price',
            text: 'Воттл, вам не жалко денег?',
            icon: 'cash',
            run: ['vottle: Сначала оплатите. Потом дышите.', 'vottle: Деньги это бумага. Мир вам. Бумагу сюда.'],
          },
          { ...bye, text: 'Дышите, мама.', run: `vottle: ${HELLO}` },
        ]
      : [
          {
            id: 'where',
            text: 'Где Воттл?',
            icon: 'vottle',
            run: [
              lines`
                vottle: Уехал! Далеко! Налоговая спрашивала, мы плакали вместе!
                drovik: А страна его?
                vottle: Присоединилась обратно! Со слезами и пенями!
              `,
              'vottle: Он мне как сын! Потому что сын!',
              'vottle: Ну хорошо, это я. Но если вы налоговая, то это мама.',
            ],
          },
          {
            id: 'bell',
            text: 'Что под колпаком?',
            icon: 'remote',
            // After the sale the bell is empty and the question is dropped, in step with the
            // bell's own look and drawing.
            when: ({ f }) => !f.remoteGot,
            *run(game: Game): Script {
              // Remembers that the player has been told of the remote's purpose. It is set before
              // the lines, like knowLove, so the telling counts from its first word.
              game.f.knowQuake = true;
              yield* lines`
                vottle: Пульт от лунотрясения! Нашла на чердаке! Воттл нашёл! Мы нашли!
                drovik: И сколько?
                vottle: Сто триллионов! Вчера было сто долларов, но вы СМОТРЕЛИ!
              `(game);
            },
          },
          {
            id: 'oven',
            text: 'А печка работает?',
            icon: 'micro',
            run: [
              'vottle: Всё греет! Суп, руки, одиночество! Доллар раз!',
              'vottle: Звоночек входит в стоимость! Плакать под звоночек отдельно!',
            ],
          },
          { ...bye, text: 'Берегите себя, мама.', run: 'vottle: Себя не продаю! …Обсудим?' },
        ],
};

/**
 * Quenna has the same two faces as Vottle, chosen by the same test. Her awake side holds the clue
 * to the Thursday puzzle: matters of the heart are settled by telephone, and the rules must be
 * read first.
 */
const quenna: Conversation = {
  // Under the beam the fixed greeting stands outside the round, so trance visits do not use up her
  // proper first welcome.
  start: (g) =>
    greenmered(g)
      ? `quenna: ${HELLO}`
      : round('quennaHello', 'quenna: Мы вас слушаем. Обеими нами.', 'quenna: Подданный вернулся. Ноги вытер?'),
  // Both lists end with a way out built from the shared bye, whose text and answer are replaced. A
  // new list needs one as well, or the player has no polite way to leave.
  options: (g) =>
    greenmered(g)
      ? [
          {
            id: 'crown',
            text: 'Ваш жезл укатился.',
            icon: 'q',
            run: ['quenna: Пусть катится. Ему хорошо.', `quenna: ${HELLO}`],
          },
          { ...bye, text: 'Дышим, дышим.', run: `quenna: ${HELLO}` },
        ]
      : [
          {
            id: 'island',
            text: 'Как на острове?',
            icon: 'crown',
            run: [
              lines`
                quenna: Тепло. Население: мы, скала и краб. Краб в оппозиции.
                plimb: А скала?
                quenna: Скала держится. Мы ей улыбались всё лето. Она обветрилась.
              `,
              'quenna: Казна полна ракушек. В каждой шумит долг.',
            ],
          },
          {
            id: 'stone',
            text: 'Есть один каменный мужчина…',
            icon: 'hearts',
            run: [
              'quenna: О личном мы с подданными лицом к лицу не говорим. По телефону другое дело. По телефону не видно, что мы ждём.',
              'quenna: Звоните. Только прочтите правила, они на шкафу. Мы бросаем трубку профессионально.',
            ],
          },
          {
            id: 'six',
            text: 'Это какая у вас профессия?',
            icon: 'q',
            run: [
              'quenna: Шестая. Дальше только космос, но там, говорят, уже дышат.',
              'quenna: Мы не меняем профессии. Мы меняем вывески, а клиент всё тот же: вы.',
            ],
          },
          { ...bye, text: 'Мы пошли.', run: 'quenna: «Мы». Уже лучше.' },
        ],
};

/**
 * The partner's talk depends on husk and not on greenmered, since what matters is his own state
 * and not the planet's. The hint option has no condition, so advice remains to be had from either
 * Plimb.
 */
const plimb: Conversation = {
  // Two rounds under two names, so the empty Plimb begins with his own first line however often
  // the lively one has been greeted before.
  start: (g) =>
    husk(g)
      ? round('huskHello', 'plimb: Привет. Хорошо, что ты есть. Хорошо, если б и не было.', 'plimb: Дровик. Вдох.')
      : round('plimbHello', 'plimb: Да? Да! ДА!', 'plimb: Я как раз думал о тебе! И о бутерброде! О вас!'),
  options: [
    { id: 'hint', text: 'Что делать дальше?', icon: 'q', run: (g: Game) => `plimb: ${plimbHint(g)}` },
    {
      id: 'moon',
      text: 'Как тебе Луна?',
      icon: 'moon',
      // The opposite of the next option's test, so exactly one of the two is shown: excitement
      // about the moon before he is a husk, worry about him while he is one.
      when: (g) => !husk(g),
      run: [
        'plimb: Она не из сыра! Я проверил! В четырёх местах! Зато хрустит!',
        'plimb: Тут мой вес шесть раз помещается в меня! Я почти мысль!',
        lines`
          plimb: Дровик, а если отсюда громко крикнуть, мама твоя услышит?
          drovik: Она и без этого слышит.
        `,
      ],
    },
    {
      id: 'feel',
      text: 'Ты как?',
      icon: 'plimb',
      when: husk,
      run: [
        lines`
          plimb: Хорошо.
          drovik: А если я скажу, что у нас кончился сыр?
          plimb: Хорошо.
          drovik: …Мы тебя починим.
          plimb: Хорошо.
        `,
        'plimb: Я помню, что тебя люблю. Просто не помню, где это лежало.',
        'plimb: Можно я посижу рядом? Можно и не рядом. Всё равно хорошо.',
      ],
    },
    {
      id: 'song',
      text: 'Спой что-нибудь.',
      icon: 'disc',
      // A function and not a fixed list, because the same request has to give one flat note or two
      // songs, depending on how he is when it is made.
      run: (g: Game) =>
        husk(g)
          ? 'plimb: ♪ М-м-м. ♪ Всё. Там одна нота. Ей хорошо.'
          : [
              'plimb: ♪ Мы летим! Мы сидим! Под нами дым! Мы его хотим! ♪',
              'plimb: ♪ Гуру! Гуру! Надел халат на сквозняк! ♪ Не рифмуется! Зато правда!',
            ],
    },
    { ...bye, text: 'Пойдём.', run: (g: Game) => (husk(g) ? 'plimb: Пойдём. Или постоим.' : 'plimb: Пойдём! Я уже!') },
  ],
};

/**
 * The keys are the names that g.talkTo asks for, and they are not bound to the names of the
 * constants. The show is listed as 'fight' though its constant is fightTalk, because fight is
 * already the imported function; 'queen' is likewise queenCall. Renaming a key breaks the scripts
 * and walkthrough deeds that use it.
 */
export const talks: Readonly<Record<string, Conversation>> = {
  phone,
  walk,
  trip,
  oddrick,
  fight: fightTalk,
  queen: queenCall,
  nibbet,
  gavelton,
  harnic,
  dorrin,
  brommet,
  vottle,
  quenna,
  plimb,
};
