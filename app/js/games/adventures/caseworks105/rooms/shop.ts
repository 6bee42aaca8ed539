/*
 * Runs the shop, where binoculars, a toy cannon and a cold can be had, each by its own trick. Two
 * timers in g.visit drive it: turnT while Vottle looks behind himself, and reload while Nibbet
 * loads his cannon. Scripts set them, other scripts read whether they are defined, and update
 * clears them once their time has passed and nobody is talking. What is gained for good lives in
 * g.flags, which setup, the drawing and the hotspots read, so a thing once taken stays gone. enter
 * pays out the bargain first and greets otherwise.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { shop } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { greet, reach, study } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { cannon, weeniesArt } from '../view/props.ts';

/** How long a rat needs for a cannon, and a shopkeeper to find out that nobody is there. */
const [reloading, searching] = [9, 12];

/**
 * The field being defined is the whole test; the time in it is not compared here. He counts as
 * turned until update clears it.
 */
const isTurned = ({ visit }: Game) => visit.turnT !== undefined;

/** He looks behind himself; what he has forgotten stands on the back of his head. */
export function* turnAround(g: Game): Script {
  // An open dialog would stop update from running his timer, so it is closed before anything else.
  g.endDialog();
  yield* lines`
    drovik: Воттл, за вами кто-то стоит.
    vottle: С товаром?!
  `(g);
  // Set after the talk, so the lines above cost nothing of the twelve. If they end at time 100, he
  // turns back at the first idle update after 112.
  g.visit.turnT = g.time + searching;
  g.face('vottle', 'n');
}

/**
 * Can be taken in two situations: while Vottle is still in the net and sees nothing of the shop,
 * or when he is awake but has been made to look away. Awake and facing the room, he stops it.
 */
export function* takeBinoc(g: Game): Script {
  if (g.flags.vottleOut && !isTurned(g)) {
    yield g.say('vottle', 'Положите бинокль! Он для наблюдения за теми, кто берёт бинокль!');
    return;
  }
  yield reach(g, 0.4);
  // This flag takes the binoculars off the wall in things and closes their hotspot through its
  // when, so it must go up together with the gift; otherwise a second pair could be picked up.
  g.flags.binocTaken = true;
  g.give('binoc');
  g.sfx('pickup');
  yield g.say(
    'drovik',
    g.flags.vottleOut
      ? 'Смотрит в другую сторону. Бинокль тоже теперь смотрит в другую.'
      : 'Глаза открыты, видит только цены. Бинокль взял. На нём написано «не брать», мелко.',
  );
}

/**
 * Passes two gates before it gives anything: his back must be turned, and there must be a bargain
 * that makes the password worth reading. Failing either one gives a remark and leaves knowPass
 * alone.
 */
function* readNape(g: Game): Script {
  // Asked once, at the start. update does nothing while the game is busy, so he does not turn
  // round in the middle of the reading.
  if (!isTurned(g)) {
    yield* g.exec(
      [
        g.flags.vottleOut
          ? 'С этой стороны у него нос. Он красный, и я его уже рассмотрел.'
          : 'Очки в бинокль. В очках эльф. Эльф считает сдачу.',
        'plimb: А сзади у него что? У всех сзади самое интересное! У меня хвостик!',
      ],
      'nape.vain',
    );
    return;
  }
  // He may have his back turned before any bargain is struck. The tag is then noticed but not
  // read, and the trick has to be repeated later.
  if (!g.flags.deal) {
    yield g.say('drovik', 'На затылке бирка. Мелко. Пока мне от Воттла ничего не надо, даже затылка.');
    return;
  }
  // Raised before the close-up, so the password is known from the moment the picture opens.
  g.flags.knowPass = true;
  yield* study(
    g,
    { kind: 'nape5' },
    'drovik: Бирка. «Пароль, чтоб не забыть». И четыре точки.',
    'plimb: Он спрятал его за точками?',
    'drovik: Нет, Плимб. Это и есть пароль.',
  );
}

/** The shopkeeper keeps his side of a bargain; it costs him nothing but his nose. */
export function* handOver(g: Game): Script {
  yield* lines`
    vottle: МИЛЛИАРД! На счету! Мне звонили! Какой-то интернет, плакал от счастья! Откуда вы узнали пароль?!
    drovik: Вы носите его на затылке.
    vottle: Там же никто не смотрит! Даже я! …Уговор есть уговор. Держите платок. Ниже. А…
  `(g);
  // The sneeze is held with keepAct through the pause and the shout, and released before 'give' is
  // played, so that the two poses do not meet.
  Object.assign(g.actor('vottle'), { act: 'sneeze', keepAct: true, dir: 'w' });
  g.sfx('spray');
  yield 0.9;
  yield g.say('vottle', 'А-А-АПЧХИ-НА-ЦАТЬ-ПРОЦЕНТОВ!');
  Object.assign(g.actor('vottle'), { act: '', keepAct: false });
  yield g.anim('vottle', 'give', 1.2);
  // Closes the condition in enter (paid and not coldGot). Without it the handkerchief would be
  // handed over again at the next visit.
  g.flags.coldGot = true;
  g.give('hanky');
  g.sfx('pickup');
  yield* lines`
    vottle: Свежий! Сегодняшний! И не дышите им на телевизор, он у меня в рассрочку!
    plimb: Ура! У нас есть насморк! Я буду его беречь! Только не носом!
  `(g);
}

/** He fires at whoever touches him, and then he has to reload. */
function* touchRat(g: Game): Script {
  // reload tells the two cases apart. Undefined means the cannon is loaded, so a touch sets it
  // off; defined means his paws are full, and a second touch takes the cannon away. Too late, and
  // update has cleared the field, so the next touch is met with another shot.
  if (g.visit.reload === undefined) {
    // Counted from the shot itself, so the lines below run inside the nine: fired at time 50, it
    // stands until the first idle update after 59.
    g.visit.reload = g.time + reloading;
    // No reset follows in this script. The loading pose stays until update ends the reload or
    // setup runs again.
    Object.assign(g.actor('nibbet'), { act: 'reach', keepAct: true });
    g.sfx('gun');
    Object.assign(g.fx, { shake: 0.5, flash: 0.3 });
    yield* lines`
      nibbet: ПЛИ!
      drovik: Сыр. В шляпу. Плавленый.
      nibbet: Предупредительный! Следующий будет твёрдых сортов! Заряжаю! Не подглядывать!
    `(g);
    return;
  }
  yield reach(g, 0.4);
  // Cleared along with the taking, or update would later have him announce that a cannon he no
  // longer owns is loaded.
  g.visit.reload = undefined;
  g.flags.cannonTaken = true;
  g.give('cannon');
  g.sfx('pickup');
  yield* lines`
    nibbet: Эй! Я ещё не зарядил! Это против конвенции!
    drovik: Пушка изъята. Сыр остаётся вам.
    nibbet: Я увольняюсь! Пойду домой! У меня там нора простаивает!
  `(g);
  // Comes last because he still has lines to say. The flag above keeps setup from putting him
  // back.
  g.place('nibbet', 'nowhere');
}

function things({ flags, time }: Game): Drawable[] {
  return [
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // Garlands, and a machine that sells cold.
        for (let at = 0; at < 16; at++) {
          // Sixteen pennants, each 12 wide with a gap of 6, their tops between y 9 and 15. The
          // first hangs at (40, 12), the last begins at x 310, and the colours repeat after four.
          const [x, y] = [40 + at * 18, 12 + Math.sin(at * 1.1) * 3];
          pen.part(pen.poly([x, y, x + 12, y, x + 6, y + 9]), [C.red, C.yellow, C.green, C.sky][at % 4]!, {
            b: 2,
            sh: 0,
          });
        }
        pen.part(pen.rect(162, 78, 32, 58), C.blue, { b: 2 });
        pen.part(pen.rect(166, 83, 24, 22), C.sky, { b: 3, sh: 0 });
        // Each bubble climbs from y 100 to just short of 85 and starts again, which keeps it
        // within the glass (83 to 105). At time 1 the first is at 100 - 6 = 94 and the second, 5
        // further on, at 89.
        for (let bubble = 0; bubble < 6; bubble++)
          pen.dot(169 + bubble * 3.4, 100 - ((time * 6 + bubble * 5) % 15), 2, 2, C.white);
        // Drawn on the frame and not through the pen, so camX has to be taken off by hand here.
        // 178 is the middle of the machine, 162 + 32 / 2.
        textCentred(frame, 'БРРР', 178 - camX, 107, C.white, C.navy[0]);
        pen.part(pen.rect(170, 119, 16, 10), C.night, { b: 0, sh: 0 });
        // Leaves the whole drawing, not just a block. Anything added below this line would
        // disappear together with the binoculars.
        if (flags.binocTaken) return;
        // Two tubes and a bridge across them, inside the hotspot's rectangle (198 to 226, 48 to
        // 68). Move one and the other has to follow.
        for (const x of [206, 217]) pen.part(pen.cap(x, 62, x + 2, 54, 4, 3), C.grey, { b: 1 });
        pen.part(pen.rect(208, 57, 10, 4), C.grey, { b: 2, sh: 0 });
      },
    },
    ...(flags.cannonTaken
      ? []
      : [
          {
            y: 152,
            // Stands in a list that becomes empty once cannonTaken is set, so the cannon goes as a
            // separate piece and the rest of the scenery is untouched.
            draw(frame, camX) {
              cannon(new Pen(frame, -camX, 0), 142, 124, 1);
            },
          } satisfies Drawable,
        ]),
    {
      y: 167,
      draw(frame, camX) {
        weeniesArt(new Pen(frame, 264 - camX, 97), time);
      },
    },
  ];
}

export const shopRoom: Room = {
  ...shopSet(() => ({ launcher: false, cheese: true, tapes: true, colander: false, ball: true })),
  name: 'Лавка',
  music: 'shop',
  setup(g) {
    // Both timers start empty. One left over would have Vottle count as turned while he is placed
    // facing the room, or let the rat be robbed before he has fired.
    Object.assign(g.visit, { reload: undefined, turnT: undefined });
    g.place('vottle', 'vottle', 250, 150, 's');
    // The pose is wiped as well, since a sneeze may have been the last thing he did. 'vr' marks
    // him until vottleOut is set.
    Object.assign(g.actor('vottle'), { visible: true, act: '', keepAct: false, v: g.flags.vottleOut ? '' : 'vr' });
    if (g.flags.cannonTaken) {
      // He is sent away only if he is still in this room; if he has been placed elsewhere, he is
      // left where he is.
      if (g.actor('nibbet').room === 'vottle') g.place('nibbet', 'nowhere');
      return;
    }
    g.place('nibbet', 'vottle', 122, 124, 'e'); // Up on the basket with the bargains.
    // z raises him 27.5 above the floor. Clearing act matters when the player left during a
    // reload: the timer that would have ended the pose was dropped above.
    Object.assign(g.actor('nibbet'), { visible: true, act: '', keepAct: false, v: '', z: 27.5 });
  },
  *enter(g: Game): Script {
    // The bargain comes before any greeting, and the return keeps the two from running into each
    // other. The greetings below are left for an entry with nothing owed.
    if (g.flags.paid && !g.flags.coldGot) {
      yield* handOver(g);
      return;
    }
    yield* greet(g, [
      {
        key: 'vottle105',
        when: () => true,
        say: lines`
          plimb: У Воттла уши! Длинные! И музыка с каруселью!
          drovik: Уши пластмассовые. Азарт натуральный.
        `,
      },
      {
        key: 'vottleWoke',
        // Needs vottleOut, because he speaks here as a man who is awake. The entry above has no
        // such condition and may come first.
        when: ({ flags }) => flags.vottleOut,
        say: lines`
          vottle: Кто здесь?! Почему всё такое… шершавое? Апчхи!
          drovik: Это ваша лавка. С возвращением.
          vottle: Я три дня стоял у открытого холодильника?! Кто платил за свет?!
        `,
      },
    ]);
  },
  update(g) {
    // Timers are not looked at during a script or a dialog. One that runs out meanwhile waits for
    // the first quiet update, so nobody breaks into another's lines.
    if (g.busy || g.dialog) return;
    const { visit, time } = g;
    // The typeof check covers the empty state and lets the compiler treat the value as a number.
    // The comparison is strict: a reload due at 59 is still on at exactly 59.
    if (typeof visit.reload === 'number' && time > visit.reload) {
      // Emptied before the announcement. Otherwise this branch would be true again at the next
      // quiet update and he would repeat himself.
      visit.reload = undefined;
      Object.assign(g.actor('nibbet'), { act: '', keepAct: false });
      // There is no yield, because update is a plain method and cannot wait; the line is started
      // and left to run.
      g.say('nibbet', 'Заряжено! Швейцарским! С дырками, летит со свистом!');
    }
    if (typeof visit.turnT === 'number' && time > visit.turnT) {
      // From here isTurned is false again, so the binoculars are guarded once more and the tag is
      // out of sight.
      visit.turnT = undefined;
      g.face('vottle', 's');
      g.say('vottle', 'Никого там не было! Я проверил! Дважды! И себя тоже!');
    }
  },
  sprites: things,
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [238, 178],
      look: ({ flags }: Game) =>
        flags.vottleOut
          ? [
              'Воттл. Нос красный, уши острые. Одно из двух пройдёт.',
              'Чихает с прибылью: каждый раз проверяет карманы.',
            ]
          : ['Воттл в очках. Торгуется с воздухом. Воздух уступает.', 'Улыбка до ушей. До длинных.'],
      use: ({ flags }: Game) =>
        flags.vottleOut
          ? 'vottle: Руки! Я снова всё вижу!'
          : 'Снял с него очки. Он надел обратно, не просыпаясь. Нужна причина посильнее.',
      talkTo: function* (this: Game): Script {
        // The game arrives as this and not as an argument, so it has to stay a function* and must
        // be called on the game; an arrow function would lose it.
        if (this.flags.vottleOut) {
          yield this.talkTo('vottle5');
          return;
        }
        yield* this.exec(
          [
            lines`
              drovik: Воттл!
              vottle: Приветствую тебя, путник! Кольчуга сорок, скидка минус пять!
              drovik: Он не мне.
            `,
            lines`
              vottle: Монету на зуб! Настоящую! Эх… Тут все монеты нарисованные!
              plimb: Он скучает по настоящим! Даже там!
            `,
          ],
          'vottle.vr',
        );
      },
      items: {
        binoc: readNape,
        gun: 'vottle: В кредит не стреляют!',
        glove: 'plimb: Он не загипнотизирован! Он просто счастлив! Это лечат?',
        coin: 'Монета сетевая. Отсюда он её не услышит.',
        hanky: 'vottle: Возврат насморка не принимаю!',
        jam: 'vottle: Уже отдал! Не напоминайте! Мне и так тепло! Непривычно!',
        cannon: 'vottle: Это моя охрана! …Где моя охрана?',
        plimb: 'plimb: Здравствуйте! У меня тоже уши! Свои!',
      },
    },
    nibbet: {
      name: 'Ниббет при пушке',
      walk: [162, 156],
      // The look tells the player which of touchRat's two cases is waiting: undefined promises a
      // shot, a running reload means the cannon is free to take.
      look: ({ visit }: Game) =>
        visit.reload === undefined
          ? 'Ниббет охраняет лавку. Пушка игрушечная, сыр боевой.'
          : 'Заряжает. Обеими лапами. Пушка ничья.',
      use: touchRat,
      talk: [
        lines`
          drovik: Ниббет. Вы же отдыхали.
          nibbet: Отдых платный. А тут платят мне. Сыром. Не подходи, у меня норматив!
        `,
        'nibbet: Разговоры в рабочее время по тарифу. Пушка по другому.',
      ],
      items: { gun: 'nibbet: У меня калибр больше! И вкуснее!', '*': 'nibbet: Взяток не беру. Кладите сюда.' },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу',
      look: 'Дверь с колокольчиком. Колокольчик входит в счёт.',
      talk: 'Мы уходим. Колокольчик, запишите.',
      // A function and not a plain record, so that the bell rings at the moment of leaving; the
      // destination is what it returns.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'street', x: 408, y: 148, dir: 's' };
      },
      items: {
        roach: 'roachvoice: Колокольчик слышит всё, сэр! Двойной агент!',
        plimb: 'plimb: Можно я ещё раз войду? Он так радуется!',
      },
    },
    {
      id: 'binocs',
      rect: [198, 48, 28, 20],
      walk: [194, 174],
      face: 'e',
      // Goes by the same flag as the drawing, so the place cannot be clicked once the wall is
      // bare.
      when: ({ flags }) => !flags.binocTaken,
      name: 'Бинокль',
      look: 'Полевой. Воттл разглядывает в него чужие ценники.',
      use: takeBinoc,
      talk: 'Вижу, ты меня видишь.',
      items: {
        gun: 'Прицел есть, ствола не надо.',
        roach: 'roachvoice: Смотрю в него, сэр! Я огромный! А вы далеко!',
      },
    },
    {
      id: 'drinks',
      rect: [160, 76, 36, 62],
      walk: [178, 146],
      face: 'n',
      name: 'Автомат «Бррр»',
      look: '«Бррр. Теперь ещё холоднее». Угроза с трубочкой.',
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('slurp');
        yield* lines`
          plimb: Вкусно! Вку… Ой. У меня мысль замёрзла. Одна. Она была последняя.
          drovik: Оттает. Запишем, о чём была.
        `(g);
      },
      talk: 'Брр. И вам.',
      items: {
        roach: 'roachvoice: Минус, сэр! Ноги сложились сами!',
        jam: '«Бррр малиновый». Не надо им подсказывать.',
        hanky: 'Ещё один простуженный автомат городу не нужен.',
      },
    },
    {
      id: 'weenies',
      rect: [262, 95, 32, 28],
      walk: [284, 178],
      face: 'n',
      name: 'Сосиски',
      look: 'Те самые, меловой период. Их положили крутиться, чтобы не скучали.',
      use: 'Обжёгся. Впервые за миллионы лет они кого-то задели.',
      talk: 'Как оно, на пенсии? Крутитесь.',
      items: {
        hanky: 'Сосиски пережили ледник. Насморк переживут тоже. Но зачем.',
        binoc: 'На срезе видны кольца. Одно широкое: был урожайный год. Динозавров.',
        plimb: 'plimb: Вы крутитесь! Я тоже! Ой! Всё крутится!',
      },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Удобства',
      look: '«Только для подключённых». А нам и не срочно.',
      use: 'Заперто. Изнутри играет та же карусель.',
      talk: 'Занято? «Не в сети».',
      items: {
        plimb: 'plimb: Занято? А чем? А можно тоже?',
        roach: 'roachvoice: Под дверью сквозит карусель, сэр!',
      },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка с кассетами',
      look: [
        '«Никакой военной комнаты. Караоке». Хит месяца.',
        '«Как выйти из сети за 12 шагов». Кассета запечатана. Никто не дошёл.',
      ],
      use: 'plimb: Вот эту! Где все поют и никого нет!',
      talk: 'Перемотайте меня на пятницу.',
      items: {
        binoc: '«Полиция: первые серии». На обложке три прибора и слеза.',
        roach: 'roachvoice: Плёнка хорошая, сэр! Хрустит!',
      },
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: 'Старые версии. «Мир 1.0, б/у, поцарапан». Свой.',
      use: 'Порылся. Нашёл вчерашний день. Три за доллар.',
      talk: 'plimb: Вещички, вы не старые! Вы с историей!',
      items: {
        sword2: 'Положил меч в уценку. Ценник сам себя переписал. Забрал меч.',
        plimb: 'plimb: Я посижу тут! Я тоже уценённый! Возьмите меня! Ты взял! Спасибо!',
      },
    },
    {
      id: 'cheese',
      ...shop.cheese,
      name: 'Боеприпасы',
      look: 'Сыр. Разложен по калибрам.',
      use: 'nibbet: Склад! Не курить! Не нюхать!',
      talk: 'plimb: Сыр, ты полетишь! Тебе понравится!',
      items: {
        gun: 'nibbet: Разоружение? Только взаимное! И только вприкуску!',
        roach: 'roachvoice: Это диверсия, сэр? Разрешите возглавить!',
      },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      // Money in the till depends on paid, not on whether he is awake, so this look asks about a
      // different flag than the use below it.
      look: ({ flags }: Game) =>
        flags.paid ? 'Касса греется. В неё пытается влезть миллиард.' : 'Касса закрыта. Хозяин копит в другом мире.',
      use: ({ flags }: Game) =>
        flags.vottleOut
          ? 'vottle: Мои пальцы! То есть ваши! От моих денег!'
          : 'Чужая касса и спящий хозяин. Отец узнал бы. Отошёл.',
      talk: 'Дзынь? Шёпотом.',
      items: {
        roach: 'roachvoice: Внутри мелочь, сэр! Мелочнее меня!',
        gun: 'Ограбление? Нет. Я тут по другой статье.',
        binoc: 'В щёлке виднеется копейка. Она испуганно отвернулась.',
      },
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: 'На прилавке крошки, под прилавком холодильник. Дверца открыта. Дует на хозяина третий день.',
      use: 'Прикрыл дверцу. Она открылась обратно. Насморк неизбежен.',
      talk: 'Что почём? Прилавок молчит. Профессионал.',
      items: {
        hanky: 'Вытереть прилавок? Этим платком его можно только закрыть на карантин.',
        binoc: 'Под стеклом долговая книга. На странице «Д» мы. Крупно и без бинокля.',
      },
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      // The jar is pointed out only while it matters: somebody is infected and the jam has not
      // been got. Before and after that, the shelf is ordinary.
      look: ({ flags }: Game) =>
        flags.infected && !flags.jamGot
          ? 'Горох, горох, свечка. И одна банка малинового, в самом углу. Спрятана за слово «Не продаётся».'
          : 'Горох, свечи, хлеб. Пыль отдельным товаром.',
      // Neither answer gives anything. Awake or not, his goods cannot be had by reaching for them
      // here.
      use: ({ flags }: Game) =>
        flags.vottleOut ? 'vottle: Сначала цена! Потом руки!' : 'Без хозяина не беру. С хозяином не хочу.',
      talk: 'Вольно, консервы.',
      items: {
        binoc: 'За горохом притаилась банка. «Малиновое. Не продаётся. Даже мне».',
        roach: 'roachvoice: Крупа, сэр! Разрешите прочесать!',
      },
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: 'Висит. Из всего транспорта города один он не сломан и не в сети.',
      use: 'Крутанул педаль. Приехал туда же. Как все сегодня.',
      talk: 'Когда-нибудь, дружище.',
      items: {
        plimb: 'plimb: Велосипедик! Ты висишь! Я тоже один раз висел! За уши! Сам!',
      },
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: 'Машет лапой. Сегодня так делает весь город. Она была первой.',
      use: 'Пожал лапу. Она не остановилась.',
      talk: 'plimb: Ты им всем показала, как махать?',
      items: {
        glove: 'plimb: Она под гипнозом! Нет, она просто приветливая! Трудно различать!',
        plimb: 'plimb: Я помахал! Она помахала! Я помахал! Дровик, мы отсюда не уйдём!',
      },
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: 'Пила, молоток, клещи. Всё для ремонта сети. Рыболовной.',
      use: 'Взвесил молоток. «Перезагрузка, ручная».',
      talk: 'Железо. Уважаю.',
      items: {
        sword2: 'Меч среди отвёрток. Отвёртки завидуют молча.',
        roach: 'roachvoice: Оружейная, сэр! Все больше меня!',
      },
    },
  ],
};
