/*
 * Stages the approach to the studio, where a clockwork monkey holds the gate until it is given a
 * signed form. The form box hands out 'form', the monkey refuses that and accepts 'formok', and
 * accepting it sets gateOpen, which the background, the gate's description and the monkey's
 * greeting all read. enterStudio then decides from the flags and the pockets whether the hero is
 * sent away, stopped for want of a helmet, or let through to one of two studio scenes. Other
 * flags, such as drovikHypno, drovikCured and plimbAway, are only read here.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { drawGate, paintGate } from '../view/gate.ts';
import { finaleStart, firstVisit } from './studio.ts';

/**
 * Wraps one line of speech in a cymbal clap. Callers need `yield*`, since the clap, the sound and
 * the reset are steps of this script and not of the say call alone.
 */
function* monkeySay(g: Game, text: string): Script {
  const monkey = g.actor('monkey');
  // act and keepAct are set as a pair and cleared as a pair once the line is over. Leaving out the
  // second assignment would keep the monkey clapping after it has finished speaking.
  Object.assign(monkey, { act: 'clap', keepAct: true });
  g.sfx('cymbal');
  yield g.say('monkey', text);
  Object.assign(monkey, { act: '', keepAct: false });
}

/**
 * Holds the wording apart from the picking up, so that the form can be read out without being
 * given again; the form box below gives the item first and then runs this.
 */
export function* readForm(g: Game): Script {
  yield* lines`
    drovik: «Заявка на приём к Мастеру. Имя. Любимая передача. Причина любви».
    drovik: «Приложить: справку от врача, что заявитель сумасшедший. Здоровых не беспокоить».
  `(g);
}

/**
 * The checks run from the most special state to the plainest, and each refusal returns before the
 * hero walks. With gateOpen set and drovikCured unset he goes straight to firstVisit; with both
 * set he needs the helmet, and then gets finaleStart.
 */
function* enterStudio(g: Game): Script {
  // The flags are read once, up front. The choice of scene on the last line therefore rests on
  // what held at the gate, whatever changes during the walk and the room change.
  const { drovikCured, gateOpen, drovikHypno } = g.flags;
  // Has to come before the gate and helmet checks: a hypnotised hero gets tapes or a scolding and
  // never reaches the studio by this path. The box is given only if he carries none, so repeated
  // tries do not pile up tapes.
  if (drovikHypno) {
    if (!g.has('tapes')) {
      g.give('tapes');
      yield g.line('flinder', 'Уже отнёс? Умница! Вот тебе ещё коробочка! В лавку, в лавку!');
    } else yield g.line('flinder', 'Сначала кассеты, потом ласка! В лавку!');
    return;
  }
  if (!gateOpen) {
    yield* monkeySay(g, 'ЗАЯВКА! ГДЕ ЗАЯВКА! С ПЕЧАТЬЮ!');
    return;
  }
  // Asks for the helmet only once he is cured. The first visit has to work without it, so dropping
  // the drovikCured half would block that visit for a player who has none.
  if (drovikCured && !g.has('helmet')) {
    yield* lines`
      drovik: Без защиты не пойду. В прошлый раз я вышел оттуда с кругами в глазах.
      drovik: Спрошу у Воттла или у Квенны, чем прикрыть голову.
    `(g);
    return;
  }
  yield g.walkTo('drovik', 244, 156);
  g.face('drovik', 'n');
  g.sfx('gate');
  yield* g.goRoom('studio', { x: 44, y: 172, dir: 'e' });
  // Still the same script, now running in the studio: goRoom is finished with `yield*` first, so
  // the scene starts after the arrival and not at the gate.
  yield* drovikCured ? finaleStart(g) : firstVisit(g);
}

export const gateRoom: Room = {
  name: 'Телехолм, 1',
  music: 'home',
  floor: [[4, 148, 316, 148, 316, 195, 4, 195]],
  depth: [148, 0.95, 195, 1.1],
  paint: paintGate,
  drawBack: drawGate,
  // The key follows gateOpen, so it turns from 'shut' to 'open' as soon as the monkey's formok
  // script sets that flag, without leaving the room.
  bgKey: ({ flags }) => (flags.gateOpen ? 'open' : 'shut'),
  setup(g) {
    g.place('monkey', 'homegate', 196, 152, 's');
  },
  *enter(g, from): Script {
    // The origin is tested first, so arriving from anywhere but the street does not touch
    // 'gateFirst' and leaves the greeting for a later arrival by car.
    if (from === 'street' && g.first('gateFirst'))
      yield* lines`
        plimb: Какой красивый забор! Он прямо просит, чтобы его обошли!
        drovik: Он просит заявку. Видишь обезьяну?
        plimb: Вижу! Я её уже люблю!
      `(g);
  },
  actors: {
    monkey: {
      name: 'Обезьяна с тарелками',
      pad: 10,
      dist: 22,
      look: ['Заводная обезьяна. Тарелки медные, взгляд железный.', 'Ключ в спине. Кто её заводит, тот и заводила.'],
      use: lines`
        drovik: Попробовал отобрать тарелку.
        monkey: НЕ ПО ФОРМЕ!
      `,
      *talk(g: Game): Script {
        yield* monkeySay(g, g.flags.gateOpen ? 'ЗАЯВКА ПРИНЯТА! ХОРОШЕГО БЕЗУМИЯ!' : 'ЗАЯВКА! ПРЕДЪЯВИТЕ ЗАЯВКУ!');
        // Plimb speaks only while he is around; the same test guards his remark at the form box.
        if (!g.flags.plimbAway) yield g.say('plimb', 'Дровик, давай заберём её домой! Она будет нас будить!');
      },
      items: {
        // The one place here that opens the gate. The paper is dropped before the flag is set, and
        // gateOpen then keeps the form box from handing out another, so the exchange happens once.
        // The plain form below gets a refusal and stays in the pocket.
        *formok(g: Game): Script {
          yield reach(g);
          g.drop('formok');
          yield* monkeySay(g, 'СУМАСШЕДШИЙ? С ПЕЧАТЬЮ? ДОБРО ПОЖАЛОВАТЬ!');
          g.sfx('gate');
          g.flags.gateOpen = true;
          g.fx.shake = 0.3;
          yield* lines`
            drovik: Впервые бумага открыла передо мной дверь, а не закрыла.
            plimb: Обезьянка прочитала! Она умеет читать! Я не умею так быстро!
          `(g);
        },
        form: lines`
          monkey: НЕ ПОДПИСАНО! ЗДОРОВЫХ НЕ ПУСКАЕМ!
        `,
        gun: 'Застрелить обезьяну с тарелками? Об этом напишут. Мелко, но напишут.',
        swiss: lines`
          monkey: СЫР НЕ ЯВЛЯЕТСЯ ДОКУМЕНТОМ!
        `,
        glove: 'Она и сама себя бьёт. По сути, всю жизнь.',
        plimb: lines`
          plimb: Бум! Бум! Мы дуэт!
          monkey: ТИШЕ НА ПОСТУ!
        `,
        tape: lines`
          monkey: УЖЕ СМОТРЕЛА! ОТ ЭТОГО И СТУЧУ!
        `,
      },
    },
  },
  hot: [
    {
      id: 'car',
      rect: [0, 118, 74, 54],
      walk: [84, 176],
      face: 'w',
      name: 'Вернуться в квартал',
      look: '«Вельмонт» остывает и пощёлкивает. Так отец щёлкал пальцами, когда забывал слово.',
      talk: 'Мы скоро. Не угоняйся.',
      *exit(g: Game): Script {
        g.sfx('engine');
        yield* g.goRoom('street', { x: 436, y: 178, dir: 'w' }, { fade: 2 });
      },
    },
    {
      id: 'gate',
      rect: [214, 62, 66, 84],
      walk: [244, 156],
      face: 'n',
      name: 'Ворота',
      // Reads the flag on each call, so the description changes with the gate while the player
      // stands in front of it.
      look: ({ flags }: Game) =>
        flags.gateOpen
          ? 'Открыты. Приличные ворота так себя не ведут.'
          : 'Ворота в виде спирали. Смотрю на петли. Только на петли.',
      talk: 'Сезам. Откройся. Пожалуйста. Слово не то, вежливость та.',
      exit: enterStudio,
      items: {
        gun: 'Пуля войдёт в спираль и будет там ходить до вечера.',
        hanger: 'Замок тут один: обезьяна.',
        formok: 'Воротам бумага не нужна. Бумага нужна той, что с тарелками.',
      },
    },
    {
      id: 'formbox',
      rect: [146, 98, 24, 52],
      walk: [158, 158],
      face: 'n',
      name: 'Ящик с заявками',
      look: 'Заявки на приём. «Берите одну. Мы считаем. Нам одиноко».',
      talk: 'Ящик, что внутри? Правильно, бюрократия.',
      // Gives a form only when neither version is carried, the hero is not cured and the gate is
      // shut. The order picks the reply: after the monkey has taken formok he holds no paper, so
      // the first test fails, and an uncured hero gets the gateOpen line. A cured hero has his own
      // line, which must be tested before gateOpen or it would be hidden by it.
      *use(g: Game): Script {
        if (g.has('form') || g.has('formok'))
          yield g.say('drovik', 'Одна заявка есть. Вторая понадобится, если меня станет двое.');
        else if (g.flags.drovikCured)
          yield g.say('drovik', 'Ворота открыты. Заявка больше не нужна. Справка, жаль, осталась бы на память.');
        else if (g.flags.gateOpen) yield g.say('drovik', 'Меня уже признали. Не будем искушать печать.');
        else {
          yield reach(g);
          // Given before it is read aloud, so the form is already in the pocket while the text
          // runs and a further use of the box takes the first branch.
          g.give('form');
          g.sfx('pickup');
          yield* readForm(g);
          if (!g.flags.plimbAway) yield g.say('plimb', 'А у тебя есть что-нибудь из этого? Любимая передача? Безумие?');
        }
      },
      items: { gun: 'Угрожать ящику. Хотя некоторые заявки так и подают.' },
    },
    {
      id: 'bust',
      rect: [100, 84, 34, 62],
      walk: [118, 158],
      face: 'n',
      name: 'Бюст Флиндера',
      look: ['Бюст Флиндера. Подлокотники вместо плеч. Странный скульптор.', 'Надпись: «Он держал всех».'],
      use: 'Прислонился. Очень удобно. Я прожил жизнь и ни разу не сидел на памятнике, а зря.',
      talk: lines`
        drovik: Вы меня слышите?
        plimb: Он каменный!
        drovik: Я уточняю насколько.
      `,
      items: { glove: 'Бить камень полезно только камню.', gun: 'Отстрелить нос памятнику. Классика, но нет.' },
    },
    {
      id: 'house',
      rect: [196, 8, 108, 52],
      name: 'Дом на холме',
      look: [
        'Дом с антенной выше дома. Кто-то очень хочет, чтобы его принимали.',
        'Окна светятся синим. Все. Одновременно. Одной передачей.',
      ],
      use: 'Далеко. И высоко. И не хочется.',
      talk: 'Эхо вернулось и попросило купить кассету.',
    },
    {
      id: 'fence',
      rect: [278, 84, 42, 62],
      walk: [292, 158],
      face: 'n',
      name: 'Забор',
      look: 'Колючая проволока, сверху подушечки. Заботливый человек.',
      use: lines`
        plimb: Я перелезу!
        drovik: И?
        plimb: И перелезу обратно!
      `,
      talk: 'Я по ту сторону заборов бывал. Там стоят такие же люди и думают, что хорошо тут.',
      items: { hanger: 'Проволока к проволоке. Семейная встреча.' },
    },
    {
      id: 'topiary',
      rect: [8, 48, 44, 40],
      name: 'Стриженый куст',
      look: [
        'Куст подстрижен под кресло. Второй тоже. Садовнику виднее. Или хозяину.',
        'На кусте табличка: «Не садиться». С тремя восклицательными знаками.',
      ],
      use: 'Потрогал подлокотник. Колется. Заслуженно.',
      talk: 'Куст, кто твой садовник? Шелестит. Выгораживает.',
      items: { gun: 'Подстричь пулей? Выйдет табуретка.' },
    },
    {
      id: 'bird',
      rect: [58, 70, 18, 16],
      name: 'Птица',
      look: ['Птица на заборе. Досмотрела всё до конца и теперь сидит.', 'Она качает головой. Не одобряет жанр.'],
      use: 'Улетит. И расскажет остальным, какой я.',
      talk: lines`
        drovik: Чирик.
        bird: Перематывать не надо.
        drovik: И ты, птица.
      `,
      items: { swiss: 'Птица посмотрела на дырки и решила, что сыр уже склевали.' },
    },
    {
      id: 'bell',
      rect: [282, 112, 10, 12],
      walk: [284, 158],
      face: 'n',
      name: 'Звонок',
      look: 'Кнопка. Под ней написано «не нажимать». Под этим «ну пожалуйста».',
      use: [
        lines`
          flinder: Вы позвонили счастью! Счастье в душе! Перезвоните!
        `,
        lines`
          flinder: Я же сказал, в душе! Как ударение ни ставь!
        `,
        'Больше не буду. Человек мокрый.',
      ],
      talk: 'Дзынь, сказал я. Не сработало.',
    },
  ],
};
