/*
 * Stages Vottle's shop, which has declared itself a country, and the three things that can leave
 * it: a beacon, a weenie and a serum. The beacon and the weenie are taken by hand, each behind its
 * own checks, while the serum is handed over once the shop has its funding. Flags record what has
 * happened, and the drawings, names and descriptions read those same flags. On entry a single
 * chain of tests picks one scene at most, with news of the missile ahead of everything else.
 */
import { flat } from '../../kit/cast/figure.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { shop } from '../../kit/places/plans.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';

/** It is what the first missile looks for. */
export function* takeBeacon(g: Game): Script {
  // Tested before knowBeacon, which nothing here clears. In the other order nothing would go wrong
  // for an ignorant visitor, but this test still has to stand before the taking, or the beacon
  // could be given twice.
  if (g.flags.beaconTaken) {
    yield g.say('drovik', 'За ценником пусто. Остался гвоздь и лёгкий испуг.');
    return;
  }
  // Seeing the light is not enough; something has to have set knowBeacon first. Until then Drovik
  // leaves it alone and the flags stay as they were.
  if (!g.flags.knowBeacon) {
    yield g.say('drovik', 'За ценником что-то мигает красным. В чужом мигающем я не копаюсь. Без повода.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.6);
  // Stops the red light behind the sign and changes the sign's name and description, all of which
  // read this flag.
  g.flags.beaconTaken = true;
  g.give('beacon');
  g.sfx('pickup');
  yield* lines`
    drovik: Приводной маяк. Эмблема министерства обороны. И ценник Воттла.
    vottle: Эй! Что вы там трогаете?
    drovik: Поправил ценник. Висел дёшево.
    vottle: Спасибо! Наконец-то порядочный человек!
  `(g);
}

function* takeWeenie(g: Game): Script {
  // Two tests for two stretches of time. While the weenie is carried, has() refuses a second.
  // After the dating it has been dropped and has() no longer helps, so weeniesDated goes on
  // refusing. A visitor with neither gets one.
  if (g.has('weenie') || g.flags.weeniesDated) {
    yield g.say('vottle', 'Одну на экспертизу! Вторая уже обед, а за обед платят!');
    return;
  }
  yield g.anim('drovik', 'reach', 0.4);
  // No flag is set here: the inventory itself is the record that a weenie is out, up to the moment
  // it is dated.
  g.give('weenie');
  g.sfx('thump');
  yield* lines`
    vottle: На пробу! С возвратом! Жевать нельзя, царапать нельзя!
    drovik: Тяжёлая. Звенит.
    vottle: Значит, созрела!
  `(g);
}

/** A hundred million loosens many things. */
export function* giveSerum(g: Game): Script {
  // Set before the first yield, so the entry test for a serum still owed already fails while
  // Vottle is talking, and the scene is not chosen again.
  Object.assign(g.flags, { serumGot: true });
  yield* lines`
    vottle: ГРАЖДАНЕ! ДОРОГИЕ! Пришло! Сто миллионов! За старость! Я и не знал, что я мел!
    drovik: Вы обещали сыворотку.
    vottle: Берите! Даром! …То есть оплачено! Не пугайте так.
  `(g);
  // The serum changes hands between the two halves of the talk, after Vottle offers it and before
  // Drovik names it.
  g.give('serum');
  g.sfx('pickup');
  yield* lines`
    drovik: Сыворотка правды. Воттл, а сами пробовали?
    vottle: Один раз. Назвал себестоимость. Неделю лежал.
  `(g);
}

/**
 * Takes seen as well as flags, because the mark on the wall and the rest of the drawings do not
 * follow the same record.
 */
function things({ flags, time, seen }: Game): Drawable[] {
  return [
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The light is on for half a unit of time and off for the next: at 0.6 the floor is 1 and
        // it shows, at 1.2 it is 2 and it does not. It is painted before the sign, which covers
        // its left part up to x 162 and lets the rest peep out as far as 170.
        if (!flags.beaconTaken && Math.floor(time * 2) % 2)
          pen.part(pen.ell(164, 36, 6, 5), C.red, { ...flat(4), ol: C.red[2] });
        pen.part(pen.rect(104, 18, 58, 26), C.cream, { b: 4 });
        // The font draws straight onto the frame and knows nothing of the pen's shift, so camX is
        // taken off by hand. 133 is the middle of the sign, 104 plus half of 58.
        font.drawCentered(frame, 'ВСЁ', 133 - camX, 20, C.red[2]);
        font.drawCentered(frame, 'ДОРОЖЕ', 133 - camX, 31, C.red[2]);
        // The customs, which is a rope.
        for (const x of [40, 92]) pen.part(pen.rect(x, 116, 3, 24), C.red, { b: 2, sh: 0 });
        // The rope starts and ends at y 119 on the two posts at x 40 and 92, and its control point
        // at y 132 makes it sag between them. The customs hot spot is boxed around the same
        // figures.
        pen.curve('M42 119 Q66 132 92 119', C.gold[3]);
      },
    },
    {
      y: 167,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // Four weenies hang here until one has been dated, then three. The one on the right goes,
        // since the loop simply stops sooner.
        for (let at = 0; at < (flags.weeniesDated ? 3 : 4); at++) {
          // Spaced 7 apart: 262, 269, 276 and 283. The rail drawn below runs from 256 to 290, so
          // there is room for four but a fifth at 290 would hang off its end.
          const x = 262 + at * 7;
          pen.part(pen.cap(x, 108, x, 119, 2.6), C.rose, { b: at % 2 ? 1 : 2 });
          pen.line(x, 100, x, 105, C.sand[3]);
        }
        // Painted after the strings, so the rail lies over whatever of them it meets.
        pen.part(pen.rect(256, 98, 34, 2.4), C.wood, { b: 2, sh: 0 });
        // Waits for seen.vottleShot, the key the entry scene passes to g.first, and not for the
        // flag of the same name.
        if (seen.vottleShot) pen.dot(296, 66, 8, 5, C.black);
      },
    },
  ];
}

/**
 * The set takes a list of what to show: tapes and cheese are on, while the launcher, the colander
 * and the ball are off. The launcher's hot spot stays and describes the empty place.
 */
export const shopRoom: Room = {
  ...shopSet(() => ({ launcher: false, cheese: true, tapes: true, colander: false, ball: false })),
  name: 'Вольная лавка',
  music: 'shop',
  setup(g) {
    // Vottle is placed without a condition, as he does not leave his country in this chapter of
    // events here. The first name is the actor and the second the place, spelled the same.
    g.place('vottle', 'vottle', 250, 150, 's');
    // Clears a pose left from elsewhere and puts on the 'free' variant, so the shopkeeper looks
    // the same at each setup.
    Object.assign(g.actor('vottle'), { visible: true, v: 'free', act: '', keepAct: false });
  },
  // One scene at most for each entry, in order of urgency. If the missile has been shot down and
  // the funding has come as well, the first visit tells of the missile, and the serum is handed
  // over on the next, when g.first no longer lets the missile through. The ordinary greeting waits
  // behind both.
  *enter(g): Script {
    // The flag is tested before g.first, so the key is not asked about until there is a missile to
    // report. The president's welcome at the end of the chain is guarded in the same order.
    if (g.flags.vottleShot && g.first('vottleShot'))
      yield* lines`
        vottle: РАКЕТА! Прямо над крышей! Я её сбил! Тарелкой! За двенадцать долларов!
        plimb: Это не мы! Это я! То есть палец!
        vottle: Обломки продаю! Сувенир! Пока тёплые, дороже!
      `(g);
    else if (g.flags.vottleFunded && !g.flags.serumGot) yield* giveSerum(g);
    else if (g.first('shop104'))
      yield* lines`
        vottle: Стой! Государственная граница! Цель визита?
        drovik: Посмотреть.
        vottle: Туризм! Доллар! Раньше я это отдавал даром, ужас какой!
      `(g);
    else if (g.flags.elected && g.first('shopPresident'))
      yield* lines`
        vottle: Господин президент! Вольная лавка признаёт вас! За скромные чаевые!
        plimb: А я вас тоже признаю! Вы Воттл!
      `(g);
  },
  sprites: things,
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [216, 178],
      face: 'n',
      look: [
        'Воттл в меховой шапке. На шапке ценник. Население страны: он. Недовольных: он.',
        'Он отделился от государства и сразу ввёл налоги. Платит сам себе и скандалит.',
      ],
      use: 'vottle: Руки от главы державы!',
      talk: (g: Game) => g.talkTo('vottle'),
      items: {
        gun: 'vottle: Вторжение?! Пятнадцать долларов! За вход с оружием!',
        flyer: 'vottle: Агитация на моей земле? Разместим! По прейскуранту!',
        poster: 'vottle: Вы мне тоже нужны! С кошельком!',
        delivery: 'vottle: «Доставка»?! У меня на это слово была пружина. Продал. Теперь жалею!',
        head: 'vottle: Бывший президент? Дуб? Дам четыре. За лак пять.',
        glove: 'vottle: Одной перчаткой не торгуют! Хотя… две по цене трёх?',
        ribbon: 'vottle: Награда? Мне? За что? …Сколько она стоит?',
        beacon: 'vottle: Похож на мой! У меня такой же уценённый! …Где мой?',
        weenie: 'vottle: Не понравилась? Возврат через ледниковый период!',
        serum: 'vottle: Не открывайте при мне! У меня инвентаризация!',
        bug: lines`
          roachvoice: Страна Воттла, сэр! Армия: ноль! Казна: триста двенадцать долларов!
          vottle: ШПИОН! …Триста тринадцать!
        `,
        plimb: 'plimb: Здравствуйте, страна! Я Плимб, я тоже маленький!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'За границу',
      look: 'Верёвочка и табличка: «Дальше дёшево. Не ходите».',
      talk: 'Мы эмигрируем.',
      // The chime sounds first, then the destination goes back to the caller: the street at x 408,
      // where the office of Quenna opens at 121.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'street', x: 408, y: 148, dir: 's' };
      },
    },
    {
      id: 'priceSign',
      rect: [102, 14, 70, 32],
      walk: [132, 148],
      face: 'n',
      // The name is a function so that it can give the blinking away until the beacon is taken.
      // Afterwards it is a plain price sign.
      name: ({ flags }) => (flags.beaconTaken ? 'Ценник' : 'Ценник, за которым мигает'),
      // Two remarks while the light is there and a single one afterwards. The second remark hints
      // that the blinking is military, before Drovik has any reason to reach for it.
      look: ({ flags }: Game) =>
        flags.beaconTaken
          ? '«ВСЁ ДОРОЖЕ». Больше не мигает. Но пугает по-прежнему.'
          : ['«ВСЁ ДОРОЖЕ». За табличкой что-то мигает красным. Наверное, совесть.', 'Мигает ровно, по-военному.'],
      use: takeBeacon,
      talk: lines`
        drovik: Воттл, у вас что-то мигает.
        vottle: Это скидка! Аварийная! Не подходите!
      `,
    },
    {
      id: 'weenies',
      rect: [254, 96, 38, 26],
      walk: [284, 178],
      face: 'n',
      name: 'Сосиски',
      // Changes with the dating and not with the taking, as the row of weenies on the rail does.
      look: ({ flags }: Game) =>
        flags.weeniesDated
          ? '«Сосиски, меловой период». Воттл уже приписал: «Руками не трогать, динозавры трогали».'
          : ['«Свежие. С открытия лавки». На одной мох.', 'Они не висят. Они стоят и так застыли.'],
      use: takeWeenie,
      talk: 'Расскажите, каково было до огня.',
      items: {
        weenie: 'Вернуть родне? Рано. У неё ещё экспертиза.',
        gun: 'vottle: Они пережили ледник! И вас переживут!',
      },
    },
    {
      id: 'customs',
      rect: [38, 114, 58, 26],
      walk: [72, 150],
      face: 'n',
      name: 'Таможня',
      look: 'Верёвочка на двух столбиках. Один столбик тоже продаётся.',
      use: 'Перешагнул. Вернулся. Перешагнул. «Многократная виза, шесть долларов!»',
      talk: 'Декларирую: усталость. Одна штука.',
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Нейтральная территория',
      look: '«Туалет. Нейтральная территория. Обе стороны платят».',
      use: lines`
        vottle: Вы гражданин?
        drovik: Не ваш.
        vottle: Тогда терпите, как иностранец.
      `,
      talk: 'Есть кто? Переговоры. Не мешаю.',
      items: { plimb: 'plimb: Я посол! Меня послали!' },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка с кассетами',
      look: [
        '«Речь президента. Полная версия». Девяносто минут «да».',
        '«Мишкино зовёт». Уценено. Никто не хочет вспоминать, что обнимался.',
      ],
      use: 'plimb: А есть кассета, где мы побеждаем? Есть! Три!',
      talk: 'Перемотайте на место, где всё было тихо.',
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: ['Обещания прошлых выборов. Три на доллар, носятся один раз.', 'Корона. Бумажная. Воттл мерил.'],
      use: 'Примерил корону. Воттл побледнел: переворот. Снял.',
      talk: 'Вы были чьей-то надеждой. Теперь вы корзина.',
    },
    {
      id: 'launcher',
      ...shop.launcher,
      name: 'Министерство обороны',
      // Reads the flag itself, so the dish is described from the moment Vottle has fired, whether
      // or not he has told the story yet.
      look: ({ flags }: Game) =>
        flags.vottleShot
          ? 'На месте гранатомёта тарелка антенны. С вмятиной и медалью.'
          : 'Место для гранатомёта. Подписано: «Мин. обороны. Бюджет: свечка».',
      use: 'vottle: Секретно! Пустота секретная!',
      talk: 'plimb: Здравствуйте, армия! Её нет! Она спит!',
    },
    {
      id: 'cheese',
      ...shop.cheese,
      name: 'Национальный сыр',
      look: 'Сыр под флажком. Символ страны. На цепи, чтобы не эмигрировал.',
      use: 'vottle: Это герб! Герб не нарезают!',
      talk: 'plimb: Ваше сырнейшество!',
      items: { gun: 'vottle: НЕ СМЕТЬ! Дырявый герб это уже другая страна!' },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Казна',
      // The funding alone changes this text, so the full till is described both before and after
      // the serum has been handed over.
      look: ({ flags }: Game) =>
        flags.vottleFunded
          ? 'Касса не закрывается. Воттл накрыл её одеялом и дышит рядом.'
          : 'Касса. Над ней портрет кассы.',
      use: 'vottle: Посягательство на казну! Пальцы конфискую!',
      talk: 'plimb: Дзынь! Это гимн! Я встал!',
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: [
        'Здесь заседает парламент: Воттл и его локти.',
        'Под стеклом конституция: «1. Не трогать. 2. Платить. 3. См. пункт 1».',
      ],
      use: 'vottle: Не опирайтесь на государство! Оно съёмное!',
      talk: 'Прошу слова. Дорого? Беру молчание.',
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: 'Военно-морской флот Вольной лавки. Море пока на втором этапе.',
      use: 'vottle: Флот не раскачивать!',
      talk: 'Когда-нибудь, дружище. После холодильника.',
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: 'Кошка машет. Здесь это считается голосованием. Воттла избрали сорок восемь тысяч раз.',
      use: 'vottle: Не трогайте избирателя!',
      talk: 'Спасибо, я воздержусь.',
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: 'Министерство тяжёлой промышленности. Тяжёлый там только молоток.',
      use: 'vottle: Промышленность не лапать!',
      talk: 'plimb: ♪ Пила, ты меня помни-и-ила! ♪',
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      look: [
        'Импорт: всё, что было тут вчера. Вчера это был внутренний рынок.',
        '«Завтрак туриста» теперь по иностранному тарифу: турист это я.',
      ],
      use: 'vottle: Вывоз культурных ценностей! Это горох!',
      talk: 'Вольно.',
    },
  ],
};
