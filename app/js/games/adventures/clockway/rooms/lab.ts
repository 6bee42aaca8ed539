// The laboratory on the day of its sale: everything has a price, most of it is wrong.
import type { Room, Script } from '../../kit/records.ts';
import { take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { C } from '../palette.ts';
import { pocket } from '../speech.ts';
import { dress } from '../story.ts';
import { catClock, clock, door, interior, sash, shelves, sign, sunbeam, table } from '../view/fixtures.ts';

/**
 * Rects read as left, top, width, height. The back rect wraps the door painted at 522, 176 (68 by
 * 150) with a small margin, so moving the door in paint means moving this too.
 */
const exits = {
  back: {
    id: 'back',
    rect: [516, 170, 80, 160],
    name: 'Задняя комната',
    exit: { room: 'labback', x: 90, y: 410, dir: 'e' },
    walk: [556, 350],
  },
  front: {
    id: 'front',
    rect: [0, 190, 50, 200],
    name: 'Во двор',
    exit: { room: 'yard', x: 560, y: 410, dir: 'w' },
    walk: [50, 400],
  },
} as const;

/**
 * Plays once. Looking at the box and using it both come through here, and boxOut makes every later
 * call return at once, so callers need no check of their own.
 */
function* boxScene(g: Game): Script {
  if (g.flags.boxOut) return;
  const { gorvey } = g.actors;
  // Gorvey may be absent from the cast, hence the guard here and again at the end. The two guarded
  // lines are a pair: whatever is set to scripted must be handed back after the talk.
  if (gorvey) gorvey.scripted = true;
  g.faceTo('gorvey', g.hero.x);
  yield* lines`
    gorvey: Вот она. Коробка. «Разное, юное». Доллар двадцать.
    Меня оценили.
    gorvey: Со скидкой.
  `(g);
  // Raised only after the dialogue has run through, so a scene that was cut short does not count
  // as played.
  g.flags.boxOut = true;
  if (gorvey) gorvey.scripted = false;
}

/** A whole childhood, one thing after the other. */
function* emptyBox(g: Game): Script {
  // One thing per call, in a fixed order. Repeated use gives the alarm clock, then a badge that is
  // still glued on, then the badge, then the player, and from the fifth time on the box is empty.
  // alarmGot remembers the taking and not the having, so the clock is not handed out again once it
  // has left the pockets.
  if (!g.flags.alarmGot) {
    g.flags.alarmGot = true;
    yield* take('alarm', 'Мой будильник. Звонит вчера, если завести сильнее.')(g);
  } else if (!g.flags.had_badge) {
    // The first try only reports that the badge is stuck; the next one pockets it. This function
    // does not set had_badge itself, so the ladder counts on pocket to do that before it can move
    // on to the player.
    if (g.first('lab.badge')) yield* lines`Ещё значок. «Помощник гения». Приклеен. Гений клеил.`(g);
    else yield* pocket(g, 'badge', 'Оторвался. Вместе с дном. Теперь коробка без дна. Как детство.');
  } else if (!g.flags.had_player) yield* pocket(g, 'player', 'Плеер. Без пружины. Песня внутри, наружу никак.');
  else yield* lines`Пусто. Дна нет. Вижу стол. Стол видит меня.`(g);
}
/** Under the clothes lies what a grandmother has kept. */
function* searchChest(g: Game): Script {
  // Ribbon first, then moth, one for each visit, then only a remark. The sole caller is dressUp,
  // and it comes here only once Kettrin is in costume.
  if (!g.flags.had_ribbon) yield* pocket(g, 'ribbon', 'На дне лента. Зелёная. Завязана так, будто её дарили.');
  else if (!g.flags.had_moth) yield* pocket(g, 'moth', 'Моль пересела ко мне. Говорит, засиделась.');
  else yield* lines`Я уже одет. В лучшее, что носили до моего рождения.`(g);
}

/**
 * Three states in order. Without dateKnown there is no reason to change, so nothing happens but a
 * remark. The first use after that changes the clothes, and any use after the change searches the
 * chest instead. Ribbon and moth therefore can't be reached before the costume.
 */
function* dressUp(g: Game): Script {
  if (!g.flags.dateKnown) {
    yield* lines`Карнавал без повода. Сначала повод.`(g);
    return;
  }
  if (g.flags.dressed) {
    yield* searchChest(g);
    return;
  }
  // The change happens between the two fades, so the new clothes are not seen popping on. The
  // dressed flag is already true when dress runs; keep that order.
  yield g.fadeOut(3);
  g.flags.dressed = true;
  dress(g);
  yield g.fadeIn(3);
  yield* lines`
    Жилет. Рубашка. Штаны до подмышек. Тридцать первый, встречай.
    gorvey: Дедушка.
    Спасибо.
    gorvey: Нет. Правда. Вылитый.
  `(g);
}

/**
 * One room in two states: the sale, and the same laboratory once flags.home is set. The music, the
 * poster and the price tags all follow that one flag.
 */
export const lab: Room = {
  name: 'Лаборатория',
  music: ({ flags }) => (flags.home ? 'home' : 'sale'),
  // home is the one flag that paint reads, so it alone makes the key. If paint starts to depend on
  // another flag, that flag belongs in here as well.
  bgKey: ({ flags }) => flags.home,
  // Shapes are painted from back to front and later ones cover earlier ones, so the order of these
  // calls is part of the picture.
  paint(b, g) {
    const P = interior(b, { wall: C.teal, floor: C.wood, light: 0.62, stripes: 32 });
    sash(P, [80, 90, 90, 110], { frame: C.cream });
    sunbeam(b, 150, 84, C.oak);
    // Each entry is x, y, radius and the reading handed to clock. The five readings all differ, so
    // no two dials agree. Radii above 18 get gold: 24 and 20 do, while 18 itself, 16 and 14 stay
    // steel.
    for (const [x, y, r, t] of [
      [210, 60, 18, 0.1],
      [258, 88, 24, 0.73],
      [312, 58, 16, 0.42],
      [356, 96, 20, 0.9],
      [226, 122, 14, 0.25],
    ] as const)
      clock(P, x, y, r, r > 18 ? C.gold : C.steel, t);
    // The sixth clock. The look text of the clocks counts six, so adding or removing one here or
    // in the list above means changing that line too.
    catClock(P, 404, 66);
    P.part(P.rect(424, 40, 78, 110), C.snow, { b: 3 });
    // The poster has two readings built on one fixed word. At the sale it says that everything is
    // for sale except father. At home an extra word goes above, the last two lines are swapped,
    // and it says that nothing is for sale except soup.
    if (g.flags.home) sign(P, 'НЕ', 463, 44, C.blue[1], true);
    sign(P, 'ПРОДАЁТСЯ', 463, 60, C.red[1]);
    sign(P, g.flags.home ? 'НИЧЕГО' : 'ВСЁ', 463, 76, g.flags.home ? C.blue[1] : C.red[1], !g.flags.home);
    sign(P, g.flags.home ? 'кроме супа' : 'кроме отца', 463, 104, C.grey[1]);
    door(P, 522, 176, 68, 150, C.oak);
    P.part(P.rect(0, 186, 44, 160), C.sky, { b: 3 });
    P.part(P.rect(0, 180, 48, 8), C.wood, { b: 2 });
    table(P, 270, 296, 190, 60, C.oak);
    // Side and then lid of the box. The hot spot 'box' spans 292 to 366 across and 252 to 292
    // down, which just covers both.
    P.part(P.poly([300, 262, 356, 262, 360, 290, 296, 290]), C.tan, { b: 3 });
    P.part(P.rect(296, 256, 66, 9), C.tan, { b: 2 });
    sign(P, 'КЕТТРИН', 328, 274, C.wood[0]);
    P.part(P.rect(390, 264, 44, 24), C.steel, { b: 2 });
    P.part(P.ell(412, 258, 12, 9), C.red, { b: 3 });
    // A folding screen, and what hangs over it.
    for (let fold = 0; fold < 3; fold++)
      P.part(
        P.poly([
          104 + fold * 28,
          232 + (fold % 2) * 8,
          132 + fold * 28,
          240 - (fold % 2) * 8,
          132 + fold * 28,
          344 - (fold % 2) * 8,
          104 + fold * 28,
          336 + (fold % 2) * 8,
        ]),
        C.plum,
        { b: 2 },
      );
    // Has to come after the screen. The folds start at y 232 to 240 and the cloth at 224, so it
    // lies over their upper edge.
    P.part(P.poly([116, 226, 152, 224, 158, 262, 112, 264]), C.cocoa, { b: 3 });
    shelves(P, 606, 120, 34, 204, 4, 3);
    // At home the list is empty and no tags are drawn. At the sale there are four, and the one at
    // 410, 244 sits on the thing that the hot spot 'tags' covers.
    for (const [x, y] of g.flags.home
      ? []
      : ([
          [282, 30],
          [240, 104],
          [410, 244],
          [612, 110],
        ] as const)) {
      P.part(P.rect(x, y, 26, 12), C.yellow, { b: 4 });
      // sign centres its text on x, so 13, half of the tag's width of 26, puts the price in the
      // middle.
      sign(P, '5 ц.', x + 13, y + 3, C.red[1]);
    }
  },
  floor: [[30, 344, 620, 344, 636, 470, 10, 470]],
  blocks: [[268, 340, 464, 340, 464, 366, 268, 366]],
  hot: [
    exits.back,
    exits.front,
    {
      id: 'box',
      rect: [292, 252, 74, 40],
      name: 'Коробка «Разное, юное»',
      walk: [328, 378],
      // Before the scene has played, looking starts it instead of describing. Afterwards the text
      // depends on whether the alarm clock is in the pockets at this moment, so it can change back
      // if the clock goes.
      look: (g) =>
        g.flags.boxOut
          ? g.has('alarm')
            ? 'Значок, плеер без пружины. Остаток биографии.'
            : 'Будильник, значок, плеер без пружины. Вся биография.'
          : boxScene(g),
      *use(g): Script {
        // The scene comes first and in full, so the first use both plays it and hands over the
        // alarm clock. If looking has already played it, this line does nothing and the box is
        // emptied straight away.
        yield* boxScene(g);
        yield* emptyBox(g);
      },
      talk: 'Коробка. Я дома.',
    },
    {
      id: 'tags',
      rect: [388, 248, 48, 42],
      name: 'Ценники',
      walk: [412, 378],
      look: '«5 ц.», «50 ц.», «Договоримся» и один «НЕ ПРОДАЁТСЯ». Его берегли.',
      // The tag can be taken once. It is the item that wins the notebook in the back room, where
      // takeNotebook drops it; tagGot stays set after that, so no second tag turns up.
      *use(g): Script {
        if (g.flags.tagGot) yield* lines`Остались только цены. Цены я не беру.`(g);
        else {
          g.flags.tagGot = true;
          yield* take('tag', '«НЕ ПРОДАЁТСЯ». Самый дорогой ценник в комнате.')(g);
        }
      },
      talk: 'Торговаться с ценником. Папа так начинал.',
    },
    {
      id: 'clocks',
      rect: [190, 36, 236, 106],
      name: 'Часы',
      walk: [300, 376],
      look: [
        'Шесть штук. Семь мнений.',
        'Кот показывает не время. Кот показывает отношение.',
        'Средние спешат. Их и купят.',
      ],
      // The first try gives only the remark, the second yields the spring, and after that it is
      // the remark again. had_spring is tested first, so once the spring is taken the right-hand
      // check is not even asked.
      use: (g) =>
        g.flags.had_spring || g.first('lab.clocks')
          ? 'Завёл одни. Остальные обиделись и встали.'
          : pocket(g, 'spring', 'Кот чихнул. Вылетела пружина. Поймал зубами. Почти.'),
      talk: 'Тик. Так. Спорить бесполезно.',
    },
    {
      id: 'screen',
      rect: [100, 222, 92, 124],
      name: 'Ширма и старые вещи',
      walk: [146, 366],
      look: 'Сундук бабушки Ворна. Тридцатые годы. Моль одета лучше меня.',
      use: dressUp,
      talk: 'Кто там? Моль. Вежливая.',
    },
    {
      id: 'poster',
      rect: [430, 40, 66, 110],
      name: 'Плакат',
      walk: [470, 360],
      look: ['«Продаётся всё, кроме отца». Папа сам дописал.', 'Последнюю строчку обводили дважды.'],
      use: 'Банк приклеил. Банк клеит на совесть, больше ему не на что.',
      talk: 'Спорить с банком. Нет.',
    },
    {
      id: 'window',
      rect: [78, 88, 94, 114],
      name: 'Окно',
      walk: [140, 362],
      look: 'Двор. Покупатели. Один примеряет дверь.',
      use: 'Продано. Без стекла дешевле.',
      talk: 'Ветер. Торгуется.',
    },
  ],
  // boom is raised in the back room by takeNotebook, so this call from Gorvey catches Kettrin on
  // his way out. It is marked as seen before the line is spoken, which keeps it from repeating on
  // a later entry.
  *enter(g): Script {
    if (g.flags.boom && !g.flags.home && !g.seen['lab.boom']) {
      g.count('lab.boom');
      yield* lines`gorvey: Двор! Грохнуло. Иди глянь. Я при кассе.`(g);
    }
  },
};

/**
 * Runs when the tag is used on the notebook. Bare hands get only Grell's offer, so this is the way
 * to the notebook in this room.
 */
function* takeNotebook(g: Game): Script {
  yield g.anim('kettrin', 'reach', 0.5);
  g.give('notebook');
  g.drop('tag');
  // This flag does two things at once: it takes away the notebook's hot spot and, through bgKey,
  // asks for a background without the book on the desk.
  g.flags.notebookGot = true;
  yield* lines`
    Тетрадь Ворна. Целая. Даже жирное пятно на месте.
    grell: Эй! Моё! Я первый смотрел!
    Читай ценник. «Не продаётся». Не продаётся, значит, забираю.
  `(g);
  yield 0.5;
  // The story flags go up before the noise and the last lines. boom is what the laboratory's enter
  // waits for.
  Object.assign(g.flags, { boom: true, frost: true });
  g.sfx('boom');
  g.fx.shake = 0.8;
  yield 0.4;
  yield* lines`
    gorvey: Что это?!
    Во дворе что-то упало. Большое. И тикает.
  `(g);
}

export const labback: Room = {
  name: 'Задняя комната',
  music: ({ flags }) => (flags.home ? 'home' : 'back'),
  // Whether the notebook still lies on the desk is the one thing in this picture that changes, so
  // that flag is the whole key.
  bgKey: ({ flags }) => flags.notebookGot,
  paint(b, g) {
    const P = interior(b, { wall: C.stone, floor: C.oak, light: 0.5 });
    shelves(P, 240, 60, 170, 250, 5, 9);
    // The way out lies in the wall beside us, and the laboratory shines in.
    P.part(P.poly([0, 382, 38, 334, 104, 348, 40, 404, 0, 412]), C.oak, { b: 4, ol: 0 });
    P.part(P.poly([0, 104, 36, 138, 36, 336, 0, 386]), C.wood, { b: 2 });
    // Teal is the wall colour of the laboratory, so the opening looks through to the room next
    // door. It is laid over the wooden frame and is smaller, which leaves the frame's edge
    // showing.
    P.part(P.poly([0, 120, 27, 146, 27, 340, 0, 376]), C.teal, { b: 4 });
    // An amplifier that takes up more room than some flats.
    P.part(P.rect(44, 60, 184, 262), C.char, { b: 1 });
    // One large speaker and two small ones, each as three discs around one centre: the full
    // radius, 0.72 of it and 0.24 of it. For the large one that is 74, about 53 and about 18. The
    // widest must come first or it would hide the others.
    for (const [x, y, r] of [
      [136, 210, 74],
      [92, 104, 28],
      [180, 104, 28],
    ] as const) {
      P.part(P.ell(x, y, r, r), C.raven, { b: 1 });
      P.part(P.ell(x, y, r * 0.72, r * 0.72), C.grey.slice(0, 5), { b: 1 });
      P.part(P.ell(x, y, r * 0.24, r * 0.24), C.steel, { b: 2 });
    }
    P.part(P.rect(440, 190, 120, 130), C.oak, { b: 2 });
    P.part(P.rect(434, 184, 132, 9), C.oak, { b: 3 });
    if (!g.flags.notebookGot) P.part(P.poly([476, 184, 512, 184, 518, 172, 482, 172]), C.teal, { b: 3 });
    P.part(P.rect(584, 120, 50, 200), C.wood, { b: 1 });
    // Neck before body: the neck runs down to y 300, and the body, which spans 262 to 310, covers
    // its lower end.
    P.part(P.cap(608, 160, 600, 300, 6, 9), C.gold, { b: 3 });
    P.part(P.ell(604, 286, 20, 24), C.gold, { b: 2 });
  },
  floor: [[40, 346, 600, 346, 630, 470, 10, 470]],
  hot: [
    {
      id: 'door',
      rect: [0, 104, 40, 376],
      name: 'В лабораторию',
      walk: [50, 420],
      exit: { room: 'lab', x: 540, y: 380, dir: 'w' },
    },
    {
      id: 'notebook',
      rect: [470, 164, 56, 24],
      name: 'Тетрадь',
      walk: [520, 366],
      when: ({ flags }) => !flags.notebookGot,
      look: 'Тетрадь Ворна. На обложке: «Не читать раньше 1931».',
      // Without the tag this only plays the haggling and changes no flag, so it can be repeated
      // freely.
      *use(g): Script {
        yield* lines`
          grell: Лапы. Моё. Плачу доллар.
          Она бесценная.
          grell: Тогда полдоллара.
        `(g);
      },
      items: { tag: takeNotebook, alarm: 'Грелл проснётся. Пусть лучше считает доллар.' },
      talk: 'Тетрадь молчит. В ней и так всё.',
    },
    {
      id: 'speaker',
      rect: [44, 60, 184, 262],
      name: 'Усилитель',
      walk: [150, 366],
      look: [
        'Ручка громкости. Деления: «тихо», «громко», «соседи», «их соседи».',
        'Однажды я взял на нём аккорд. Улицу потом перекрасили.',
      ],
      use: 'Не при людях. Люди ещё пригодятся.',
      talk: 'Раз. Раз. Выключен. Слава богу.',
    },
    {
      id: 'shelf',
      rect: [240, 60, 170, 250],
      name: 'Полки',
      walk: [320, 362],
      look: [
        'Изобретения и книги. Книги про то, почему изобретения не работают.',
        '«Как починить вчера». Том второй. Первый выйдет позже.',
        'Папка «Провалы». Толстая. Папка «Успехи». В ней закладка.',
        '«Физика для собак». С погрызенной главой про кошек.',
      ],
      use: 'Вынул книгу. Полка вздохнула. Поставил. Вздохнула обратно.',
      talk: 'Ложка слушает. Остальные заняты.',
    },
    {
      id: 'guitar',
      rect: [580, 150, 54, 170],
      name: 'Гитара',
      walk: [566, 372],
      look: 'Моя. Ценник: «Отдам с соседями».',
      *use(g): Script {
        yield g.anim('kettrin', 'guitar', 1.6);
        g.sfx('spring');
        yield* lines`
          grell: Хватит.
          Это был припев.
        `(g);
      },
      talk: 'Ля. Ответила.',
    },
  ],
};
