/*
 * Builds the room in front of the sanctum, which holds two small puzzles. Bending the sconce with
 * the spoon sets doorOpen, and handing over the cheese once plimbSplit is set trades the rat's
 * consent for the hat and sets hatTaken. Those flags carry the results: setup, the set, the
 * replies and the exits read them to rebuild the room on each visit. The moment of bending lives
 * apart in g.visit.sconceT, which setup puts back to zero.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { chatter } from '../chatter.ts';
import { greenmered, husk } from '../facts.ts';
import { ride } from '../lift.ts';
import { vest, vestSet, vestSprites } from '../view/vest.ts';
import { stretch } from '../waking.ts';

/** What thinks it is a spoon. */
export function* bendSconce(g: Game): Script {
  // Once the door is open the bend must not run again, so the script says one line and leaves
  // before touching the timer or the flag.
  if (g.flags.doorOpen) {
    yield g.say('drovik', 'Кронштейн уже согнут. Разгибать не умею, это вторая часть курса.');
    return;
  }
  yield g.say('drovik', 'Кронштейн думает, что он ложка. Талисман не спорит. Даже через свинец.');
  g.sfx('hypno');
  // Records when the bend began; 0 means no bend is under way. It is taken after the spoken line,
  // so the time spent on dialogue is not counted. Starting at 40, the thud comes at about 40.9 and
  // the click at about 41.2.
  g.visit.sconceT = g.time;
  yield 0.9;
  g.sfx('thud');
  yield 0.3;
  g.sfx('click');
  // From the click to the start of the dialogue there is no yield, so the open door, the cleared
  // timer and the shake take effect in one step. A pause between them would expose a half-finished
  // state, such as an open door with the bend still timed.
  g.flags.doorOpen = true;
  g.visit.sconceT = 0;
  g.sfx('gate');
  g.fx.shake = 0.4;
  yield* lines`
    drovik: Согнулся, уронил шар, шар упал на кнопку, дверь уехала в стену. Люблю, когда мебель работает в команде.
    plimb: Дядя гуру! Готовьтесь! Мы идём в гости!
  `(g);
}

/** He has a contract. It says: hat. */
export function* hireNibbet(g: Game): Script {
  // Without plimbSplit the rat refuses and the script returns before g.drop, so the player keeps
  // the cheese for later.
  if (!g.flags.plimbSplit) {
    yield* lines`
      nibbet: Сыр? Мне? До представления? Подозрительно. Приносите, когда у вас будет беда, я тогда беру дороже.
    `(g);
    return;
  }
  yield reach(g);
  // The cheese goes before the talk and the hat arrives after it, so during the conversation the
  // player holds neither.
  g.drop('cheese');
  g.sfx('eat');
  yield* lines`
    nibbet: Семейный, выдержанный, ворованный. Мой любимый сорт. Что за работа?
    drovik: Гастроли. На Землю. В цилиндре.
    nibbet: Роль?
    drovik: Главное блюдо.
    nibbet: Наконец-то главная. Несите. Не трясите, я артист.
  `(g);
  // The flag and the move do different jobs. hatTaken hides the hat spot and tells setup to keep
  // the rat away on later visits, while g.place removes him from the current one, for which setup
  // has already run. With both gone, the trade can't be made twice.
  g.flags.hatTaken = true;
  g.place('nibbet', 'nowhere');
  g.give('hat');
  g.sfx('pickup');
}

/**
 * As with the street, keys written after the spread override those from the set. The set receives
 * open as a real boolean, since doorOpen may be unset before the first bend.
 */
export const vestRoom: Room = {
  ...vestSet(({ flags }) => ({ open: Boolean(flags.doorOpen) })),
  name: 'Перед святилищем',
  music: ({ flags }) => (flags.boiled ? 'street' : 'sanctum'),
  setup(g) {
    g.visit.sconceT = 0;
    // An unset hatTaken counts as not taken, so a new game finds the rat at home.
    const isHere = !g.flags.hatTaken;
    g.place('nibbet', isHere ? 'vest' : 'nowhere', 122, 119, 's');
    // Both outcomes are written out in full, so nothing from the earlier state lingers: act
    // becomes 'peek' with keepAct true, or empty with keepAct false. visible is true in both,
    // because it is the 'nowhere' placement that takes him out of the room.
    Object.assign(g.actor('nibbet'), {
      costume: 'nibbet6',
      visible: true,
      act: isHere ? 'peek' : '',
      keepAct: isHere,
      z: 26,
    });
  },
  // The boiled case returns first and leaves the keys below unasked, so the arrival scene is still
  // waiting after such a visit.
  *enter(g): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // The first-arrival scene takes precedence. If plimbWhole is already set on that entry, the
    // else branch is skipped and 'vestWhole' stays unasked, so Plimb's line waits for a later
    // visit.
    if (g.first('vest'))
      yield* lines`
        plimb: Радуга нас подняла! Она щекотная! У неё этажи по цветам, мы вышли на фиолетовом!
        drovik: Дверь. Свинец, ладони в две. Ни ручки, ни замка, ни звонка. Спокойные люди себя не запирают. Значит, тут неспокойные.
      `(g);
    else if (g.flags.plimbWhole && !g.flags.boiled && g.first('vestWhole'))
      yield g.say('plimb', 'Дровик, я боюсь! Как же здорово! Я два часа не боялся!');
  },
  ambient: chatter,
  sprites: vestSprites,
  actors: {
    nibbet: {
      name: 'Ниббет в цилиндре',
      walk: [146, 162],
      face: 'w',
      pad: 12,
      look: [
        'Из цилиндра торчит Ниббет. На афише «Кролик». Исправлять дороже.',
        'Крыса в шоу-бизнесе. Наконец все на своих местах.',
      ],
      use: 'nibbet: Руками артиста не трогать! Меня достают за уши и за отдельную плату!',
      // The hat spot's talk makes the same call, so clicking the rat or his hat opens one
      // conversation. The cheese is shared likewise through hireNibbet.
      talk: (g: Game) => g.talkTo('nibbet'),
      items: {
        cheese: hireNibbet,
        gastro: 'nibbet: Уберите! У меня внутри аванс!',
        glove: 'nibbet: Я не под гипнозом. Я под договором. Это хуже.',
        plimb: (g: Game) =>
          husk(g)
            ? 'nibbet: Вот кролик! Пусть он в шляпе сидит! …Нет, он слишком доволен. Зал уснёт.'
            : 'plimb: Ниббет! Ты в моей роли! Тебе идёт!',
        gun: 'nibbet: Пистолет в шляпе, голубь в кобуре. Вы всё перепутали, коллега.',
        uni: 'nibbet: У меня уровень «обслуживающий персонал». Он без цвета, зато с обедом.',
        remote: 'nibbet: Антенна есть, бюджета нет. Моя биография.',
      },
    },
  },
  hot: [
    {
      id: 'lift',
      ...vest.lift,
      name: 'Радуга вниз',
      look: 'Радуга вместо лифта. Кнопок нет, цветов семь. Мы приехали на последнем.',
      talk: 'Вниз, пожалуйста. До красного.',
      exit: (g: Game) => ride(g, false, 'blister', { x: 420, y: 160, dir: 's' }),
      items: { remote: 'Канал не переключился. Радуга на всех одна.' },
    },
    {
      id: 'door',
      ...vest.door,
      // The label is a function too, so it turns from a lead door into a way in as soon as the
      // flag is set, without leaving the room.
      name: ({ flags }) => (flags.doorOpen ? 'В святилище' : 'Свинцовая дверь'),
      look: ({ flags }: Game) =>
        flags.doorOpen
          ? 'Проход открыт. Оттуда светит. Так светит, что хочется отдать кошелёк.'
          : [
              'Свинец. Через него не проходит ни мысль, ни пуля, ни счёт за свет.',
              'Кнопка от двери на полу, под бра. Накрыта решёткой. Сверху до неё достанет только то, что упадёт.',
            ],
      talk: ({ flags }: Game) =>
        flags.doorOpen ? 'Можно? Уже вхожу.' : 'Откройте, милиция. …Дверь знает, что я не милиция.',
      // Returns one of two kinds of answer: a string, which is spoken and keeps the player here,
      // or a destination. The door sound comes after the check, so a refusal stays silent.
      exit: (g: Game) => {
        if (!g.flags.doorOpen) return 'Закрыто. Толкнул плечом. Плечо теперь спокойное.';
        g.sfx('door');
        return { room: 'sanctum', x: 56, y: 168, dir: 'e' };
      },
      items: {
        // The spoon works on the sconce, not here; while the door is shut, this reply points the
        // player to the right spot.
        spoon: ({ flags }: Game) =>
          flags.doorOpen
            ? 'Она уже открыта.'
            : 'Дверь ложкой себя не считает. Она вообще о себе не думает. А вот бра сбоку какое-то изогнутое.',
        gun: 'Пуля вошла в свинец, как в гости. Осталась.',
        glove: 'Постучал перчаткой. Вежливо вышло.',
        remote: 'Гаражная была бы. А тут дверь в нирвану.',
      },
    },
    {
      id: 'sconce',
      ...vest.sconce,
      name: 'Бра на кронштейне',
      // The closed-state lines lay out the whole chain: the bracket looks like a spoon, a heavy
      // ball hangs on it, and the button lies right below. bendSconce plays out exactly that
      // order.
      look: ({ flags }: Game) =>
        flags.doorOpen
          ? 'Кронштейн согнут пополам. Выглядит отдохнувшим.'
          : [
              'Бра. Кронштейн длинный, на конце утолщение. Вылитая ложка.',
              'На кронштейне тяжёлый шар. Прямо под ним, в полу, решётка, а под решёткой кнопка. Кто так строит?',
            ],
      use: ({ flags }: Game) =>
        flags.doorOpen ? 'Тёплое. Устало.' : 'Подёргал. Держится. Сталь в палец. Руками такое не гнут, гнут внушением.',
      talk: 'Светишь? И правильно. Кто-то же должен.',
      items: {
        spoon: bendSconce,
        saw: 'Пила по металлу поёт. Соседи спят.',
        hanger: 'Проволокой сталь не согнуть. Проволока посмеялась.',
      },
    },
    {
      id: 'button',
      ...vest.button,
      name: 'Решётка в полу',
      look: ({ flags }: Game) =>
        flags.doorOpen
          ? 'На кнопке лежит шар. Нажимает за всех.'
          : 'Под решёткой кнопка «ДВЕРЬ». Прутья частые. Палец не лезет, мысль лезет.',
      // Hands never press the button, whatever the state. Before the bend the bars stop the
      // finger, and afterwards the ball already holds it down.
      use: ({ flags }: Game) => (flags.doorOpen ? 'Пусть лежит.' : 'Сунул палец. Вынул палец. Считаю это упражнением.'),
      talk: 'Нажмись.',
      items: {
        hanger: 'Проволока достала. Кнопка тугая: её надо не тронуть, а уронить на неё что-нибудь.',
        gun: 'Стрелять в кнопку? Она ответит «занято».',
      },
    },
    {
      id: 'hat',
      ...vest.hat,
      // Removes the hat spot once hireNibbet has set the flag, so the prop can't be used after it
      // has moved to the inventory.
      when: ({ flags }) => !flags.hatTaken,
      name: 'Цилиндр',
      look: 'Цилиндр фокусника. Двойное дно сдано под склад сыра.',
      use: 'nibbet: Гримёрку не двигать! У меня выход!',
      talk: (g: Game) => g.talkTo('nibbet'),
      items: { cheese: hireNibbet, plimb: 'plimb: Я влез ухом! Ухо теперь волшебное!' },
    },
    {
      id: 'trunk',
      ...vest.trunk,
      name: 'Сундук с реквизитом',
      look: [
        'Сундук. «Оддрик и партнёры. Осторожно, чудеса». Партнёров девять миллиардов, мелким шрифтом.',
        'Внутри платочки. Связаны. Потянул, дошёл до двенадцатого, устал.',
      ],
      use: 'Нашёл голубя. Он спал стоя. Закрыл.',
      talk: 'Крибле. …Нет, это у другой конторы.',
      items: { plimb: 'plimb: Я уже сидел в сундуке! Я там вырос!' },
    },
    {
      id: 'poster',
      ...vest.poster,
      name: 'Афиша',
      // The poster and the porthole both switch on greenmered(g) rather than on this room's own
      // flags, so they report the state of Earth and don't react to the door or the hat.
      look: (g: Game) =>
        greenmered(g)
          ? '«СЕГОДНЯ И ВСЕГДА. Вся планета в зале. Дети бесплатно, взрослые тоже, просто не встают».'
          : '«СКОРО. Четыре номера и один покой. Нужен кролик». Слово «кролик» подчёркнуто. Дважды.',
      use: 'Афиша приклеена слюной. Чужой. Отпустил.',
      talk: 'Анонсы врут. Даже эти.',
    },
    {
      id: 'porthole',
      ...vest.porthole,
      name: 'Иллюминатор',
      look: (g: Game) =>
        greenmered(g)
          ? 'Земля. Улыбается. Отсюда видно, что всеми материками.'
          : 'Земля. Маленькая и беспокойная. Закрыл её пальцем. Стало совестно, убрал.',
      use: 'Не открывается. Спасибо конструктору.',
      talk: 'Эй, дома! Свет выключите, когда уходите.',
    },
  ],
};
