// The square of 1931: everybody greets everybody, in whole sentences.
import { font } from '../../kit/paint/font.ts';
import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import { take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { play as film } from '../cine/play.ts';
import { C } from '../palette.ts';
import { card, isSeen } from '../story.ts';
import { paintBicycle } from '../view/bicycle.ts';
import { awning, bricks, clock, dfill, door, lamp31, sash, sign, street, windows } from '../view/fixtures.ts';

/**
 * A chapter that is not set counts as 0, which is day. Night starts at 6; persuade sets 5, so
 * winning Vornel over leaves the square in daylight. Music, background and the two closed doors
 * all ask this one function.
 */
const isNight = ({ flags }: Game): boolean => Number(flags.chapter ?? 0) >= 6;

// ── Vornel ──

function* meetVornel(g: Game): Script {
  // Raised first, because the court door tests it to decide whether to start this scene at all.
  g.flags.vornelMet = true;
  g.sfx('door');
  const vornel = g.actor('vornel');
  g.place('vornel', 'square', 928, 330, 's');
  // vornelMet is already true, so the errand loop would now feel free to walk him about. scripted
  // holds it off until the end of the talk.
  vornel.scripted = true;
  // He starts in the doorway at y 330, above the floor's upper edge at 340, so this walk is marked
  // as free.
  yield g.walkTo('vornel', 940, 360, { free: true });
  g.faceTo('vornel', g.hero.x);
  yield* lines`
    Ворнель Клейвер? Тот самый?
    vornel: Тот самый, если вы из канцелярии, и совершенно другой, если вы от кредиторов моего портного.
    Я… по науке.
    vornel: Тише, умоляю! Мой отец, который сидит вон за тем окном, полагает, что науку я уже перерос, как корь.
    vornel: Простите великодушно, но я на службе, и бумаги, которых ждёт отец, сами себя не отнесут, хотя я над этим работал.
  `(g);
  // From here the errand loop has him.
  vornel.scripted = false;
}
const mutters = [
  'Корень из вчера… нет, из завтра…',
  'Если время лениво, его надо подтолкнуть. Сзади.',
  'Плюс пар, плюс искра, плюс… или минус?',
  'Папа скажет «нет». Подставим «нет» в уравнение.',
  'Искра минус пар… плюс суп? Откуда здесь суп?',
  'Допустим, я прав. Нет, этого папа не допустит.',
  'Бесконечность… унести в левое крыло, под расписку.',
  'Если мисс Т. посмотрит, скорость света… ой.',
  'Плюс. Минус. Плюс. Хоть бы кто-нибудь решил за меня.',
  'Четверть четвёртого. Время стоит. Я хожу. Кто из нас дурак?',
];
/**
 * The muttering mark is up just as long as the line is being spoken. record waits for it, and the
 * errand loop stands still meanwhile. The lines come in turn and start over after the last.
 */
export function* mutter(g: Game): Script {
  g.visit.muttering = true;
  yield g.say('vornel', mutters[g.count('mutter') % mutters.length]!);
  g.visit.muttering = false;
}
/**
 * Three places, with the middle one listed twice so that he paces to and fro: 928, 995, 1062, 995
 * and again from the start. He speaks only in the middle, and at the two ends he pauses instead.
 */
const walk = [
  [928, 352, false],
  [995, 360, true],
  [1062, 354, false],
  [995, 360, true],
] as const;
/**
 * Vornel's pacing in the background, without end. It has to look everything up afresh on each
 * turn, since scenes and the recorder change his state while it waits.
 */
function* errand(g: Game): Script {
  let [step, allowed] = [0, 0];
  for (;;) {
    // Comes before all the checks on purpose. Each continue leads back here, so even an idle turn
    // gives control back; without it the loop would spin forever and freeze the game.
    yield 0.3;
    const { vornel } = g.actors;
    // Nothing to do if he is elsewhere, already helping, not yet met or in the middle of a line.
    if (vornel?.room !== 'square' || g.flags.vornelHelps || !g.flags.vornelMet || g.visit.muttering) continue;
    // hold is a moment in game time that record sets when it wants him to stand still.
    const isHeld = Number(g.visit.hold ?? 0) > g.time;
    if (vornel.scripted || g.dialog || isHeld) {
      // While he is held and otherwise free, he mutters on the spot instead of walking. The next
      // line may start no sooner than 3 after the last one began, which still fits into the 6 that
      // record is ready to wait.
      if (isHeld && !vornel.scripted && !g.dialog && g.time > allowed) {
        allowed = g.time + 3;
        yield* mutter(g);
      }
      continue;
    }
    // The step advances only when he really sets off, so after an interruption he goes on to the
    // next place in the round.
    const [x, y, speaks] = walk[step++ % walk.length]!;
    yield g.walkTo('vornel', x, y);
    if (!speaks) yield 1;
    else if (!g.dialog && !vornel.scripted && isSeen(g, 'vornel')) yield* mutter(g);
  }
}
/**
 * What the recorder does to Vornel, with the furthest stage tested first. Nothing here clears
 * mutter once it is set, so testing it before answer would keep persuade out of reach.
 */
function* record(g: Game): Script {
  if (g.flags.vornelHelps) {
    yield* lines`Он уже всё сказал. Теперь делает.`(g);
    return;
  }
  if (g.flags.answer) {
    yield* persuade(g);
    return;
  }
  if (g.flags.mutter) {
    yield* lines`Бормотание записано. Теперь его надо показать тому, кто поймёт. Он сидит за углом.`(g);
    return;
  }
  // If he is already speaking, the recording succeeds without any waiting.
  if (!g.visit.muttering) {
    // He is held longer than the wait lasts, so he can't stroll off in the middle of it. Started
    // at time 100, the hold runs to 108 and the wait gives up at 106, or ends earlier as soon as
    // the errand loop lets him mutter.
    g.visit.hold = g.time + 8;
    const end = g.time + 6;
    yield g.until(() => Boolean(g.visit.muttering) || g.time > end);
    // A wait that ran out leaves no flag behind, so the player can simply try again. If the player
    // is skipping, the recording counts as made even though no line was heard.
    if (!g.visit.muttering && !g.skipping) {
      yield* lines`Молчит. Нечего записывать.`(g);
      return;
    }
  }
  g.flags.mutter = true;
  g.sfx('click');
  yield* lines`
    Есть. «Плюс пар, плюс искра, плюс… или минус?»
    vornel: Позвольте, этот портсигар только что щёлкнул.
    Он от сырости.
  `(g);
}
/**
 * Reached only through record, once answer is set.
 */
function* persuade(g: Game): Script {
  g.sfx('vcr');
  yield* lines`
    vornbox: Минус, дурень! Минус! И купи себе нормальный галстук!
    vornel: …Минус. Боже мой. Минус!
    vornel: Кто этот невежливый старик, который, совершенно не стесняясь, знает всё, о чём я едва осмеливаюсь думать?
    Вы удивитесь.
    vornel: Я не удивлюсь, я уже занят: если там минус, то топливо возможно, а если возможно топливо, то отец может ждать свои бумаги до второго пришествия!
    vornel: Остаются два затруднения, о которых я, к сожалению, помню. Во-первых, я должен до вечера вручить повестку некоему Бекелю, а он не выходит. Во-вторых, топливо варят из того, что в этой стране запрещено пить.
    В супе у Бракнера запрещено всё, кроме супа.
    vornel: Тогда я буду всюду, где вы меня ожидаете. Этому учат рассыльных.
  `(g);
  // vornelHelps ends his pacing and makes record reply with a single remark from now on.
  g.flags.vornelHelps = true;
  g.flags.chapter = 5;
}

// ── The hat ──

function* findOwner(g: Game): Script {
  yield* lines`
    Вуффл. Шляпа. Чья?
    woffle: Гав!
  `(g);
  // Opens the way from the station door to Tobrin, and turns the hat shown to the dog into a short
  // reply, so this scene is not played twice.
  g.flags.tobrinFound = true;
  // The dog is sent ahead before the room changes, so he is already there when Kettrin arrives.
  g.place('woffle', 'tobrin', 300, 420, 'e');
  yield* card(g, '', [
    'Вуффл тащит Кеттрина в переулок за участком, к дому номер десять, что над бильярдной. По дороге они дважды здороваются с одной и той же кошкой.',
  ]);
  yield* g.goRoom('tobrin', { x: 420, y: 420, dir: 'w' });
}
/**
 * Set off by showing the hat to the kid. chased goes up first, and a second showing then gets only
 * a polite answer.
 */
export function* chase(g: Game): Script {
  g.flags.chased = true;
  yield* lines`
    kid: Сулко. Вон тот, в шляпе. Это шляпа моего бухгалтера, под которой, если я ничего не путаю, должен находиться мой бухгалтер.
    sulko: Шеф, под ней кто-то другой, и он уже бежит, если позволите заметить.
  `(g);
  yield* film(g, 'squareChase');
  // The three pursuers stand below at y 440 or so, while Kettrin comes in at y 250, on the roof of
  // the bandstand.
  g.place('kid', 'bandstand', 260, 440, 'n');
  g.place('sulko', 'bandstand', 400, 446, 'n');
  g.place('woffle', 'bandstand', 520, 440, 'w');
  yield* g.goRoom('bandstand', { x: 320, y: 250, dir: 's' });
  yield* lines`Крыша беседки. Кончилась площадь. Думай, Кеттрин.`(g);
}
function* fetchHat(g: Game): Script {
  // The bone is spent only if there is a hat to fetch. This check must stay ahead of the drop, or
  // the bone would be lost for nothing.
  if (!g.flags.kidHasHat || g.flags.hatBack) {
    yield* lines`Косточка ещё пригодится. Вуффл со мной согласен, но недолго.`(g);
    return;
  }
  g.drop('bone');
  yield* lines`
    Вуффл. Аванс. Принеси лучшее, что увидишь.
    woffle: Гав.
  `(g);
  g.camLock = 1000; // Where the hat is.
  yield g.walkTo('woffle', 1452, 408, { speed: 2.4 });
  yield* lines`
    kid: Какая приятная собака, и как она смотрит на мою… Стой! Стой, мохнатый элемент!
    sulko: Я бы догнал, шеф, но у неё четыре.
  `(g);
  // Gives the camera back before the dog runs home; left locked, it would go on showing the place
  // where the hat was.
  g.camLock = null;
  // The hero's position is read only now, after the dialogue, so the dog heads for where he stands
  // at this point.
  yield g.walkTo('woffle', g.hero.x + 60, 408, { speed: 2.6 });
  g.flags.hatBack = true;
  yield* take('hat', 'Шляпа. Сверху немного собаки. Винтаж.')(g);
}

// ── The night ──

function* rocketBike(g: Game): Script {
  // Spends the rocket. The flag also removes the bicycle's hot spot, so the ride can't be started
  // again.
  g.drop('rocket');
  g.flags.rocketBike = true;
  yield* lines`
    brelda: Но это мой велосипед, на который я копила два года, отказывая себе в лентах!
    Верну.
    brelda: Вы говорите это так коротко, что я почему-то верю.
  `(g);
  yield* film(g, 'rocketRide');
  // The kid and Vorn are taken out of every room, and Sulko is put into the next wagon before
  // Kettrin enters his own.
  g.place('kid', null);
  g.place('vorn', null);
  g.place('sulko', 'wagonr', 380, 412, 'w');
  yield* g.goRoom('wagonb', { x: 320, y: 420, dir: 'n' });
}

export const square: Room = {
  name: 'Площадь',
  w: 1640,
  music: (g) => (isNight(g) ? 'night31' : 'square'),
  bgKey: isNight,
  paint(b, g) {
    const night = isNight(g);
    const P = street(b, { sky: night ? C.night : C.sky, ground: night ? C.char : C.stone, light: night ? 0.25 : 0.66 });
    // The base tone for the walls. The fills below add to it or take from it, so day and night
    // need only this one number.
    const tone = night ? 0.2 : 0.58;
    // The station.
    bricks(b, [0, 90, 260, 322], C.brick, tone);
    P.part(P.rect(-6, 80, 274, 14), C.stone, { b: 2 });
    door(P, 110, 190, 70, 132, C.navy);
    sign(P, 'УЧАСТОК', 154, 162, C.gold[4], true);
    windows(P, 20, 100, { y: 130, w: 26, h: 40, gap: 16, night, lit: (x) => x < 40 });
    // An alley, the shop with its corrected sign, the court, the kitchen.
    dfill(b, [260, 110, 330, 322], C.raven, (x, y) => 0.1 + ((x * y) % 7) / 90);
    // Every fourteenth row is 0.2 darker, which draws level joints across the plaster. The court
    // further on does the same with every fortieth column, for upright ones.
    dfill(b, [330, 120, 780, 322], C.cream, (_, y) => tone + (y % 14 === 0 ? -0.2 : 0));
    P.part(P.rect(324, 106, 462, 18), C.wood, { b: 2 });
    // A window and its gap take 60 together, so dividing by 60 numbers the windows and one in
    // three is lit. At x 470 the quotient is 7, and 7 % 3 is 1: lit. At 530 it is 8, which leaves
    // 2: dark.
    windows(P, 350, 770, { y: 140, w: 34, h: 44, gap: 26, night, lit: (x) => Math.floor(x / 60) % 3 === 1 });
    awning(P, 560, 206, { n: 10, w: 20, a: C.red, b: C.cream });
    P.part(P.rect(560, 226, 128, 94), C.teal, { b: 1 });
    P.part(P.rect(568, 236, 112, 58), night ? C.night : C.sky, { b: 2 });
    for (const [x, w] of [
      [576, 16],
      [600, 24],
      [632, 12],
      [652, 20],
    ] as const)
      P.part(P.rect(x, 262, w, 32), C.steel, { b: 3 });
    door(P, 706, 206, 56, 116, C.teal);
    P.part(P.rect(556, 186, 210, 20), C.green, { b: 1 });
    sign(P, 'СКОБЯНЫЕ ТОВАРЫ', 661, 192, C.cream[4]);
    // The last letter of its first word has been pasted over.
    const pasted = 661 - font.measure('СКОБЯНЫЕ ТОВАРЫ') / 2 + font.measure('СКОБЯНЫ');
    P.part(P.rect(pasted + 2, 189, 9, 13), C.cream, { b: 4 });
    sign(P, 'Е', pasted + 7, 192, C.red[2]);
    dfill(b, [800, 50, 1090, 322], C.stone, (x) => tone + 0.1 + (x % 40 === 0 ? -0.2 : 0));
    P.part(P.poly([786, 54, 945, 2, 1104, 54]), C.stone, { b: 3 });
    // The gap between the second and third columns, from 890 to 1000, leaves room for the court
    // door at 904 to 968.
    for (const x of [814, 866, 1000, 1052]) P.part(P.rect(x, 74, 24, 248), C.snow, { b: 3 });
    P.part(P.rect(796, 56, 298, 18), C.stone, { b: 3 });
    sign(P, 'СУД', 945, 58, C.gold[1], true);
    clock(P, 945, 34, 14, C.gold, night ? 0.8 : 0.26);
    door(P, 904, 176, 64, 146, C.wood);
    P.part(P.rect(884, 318, 104, 10), C.stone, { b: 3 });
    P.part(P.rect(980, 220, 10, 14), C.gold, { b: 3 });
    bricks(b, [1110, 100, 1640, 322], C.wood, tone);
    P.part(P.rect(1104, 88, 540, 14), C.wood, { b: 3 });
    windows(P, 1130, 1360, { y: 130, w: 34, h: 46, gap: 26, night, lit: () => true });
    awning(P, 1390, 196, { n: 11, w: 20, a: C.gold, b: C.snow });
    P.part(P.rect(1396, 214, 216, 108), C.wood, { b: 1 });
    sash(P, [1410, 226, 70, 56], { frame: C.gold, glass: C.yellow });
    door(P, 1510, 212, 60, 110, C.red);
    P.part(P.rect(1390, 158, 224, 36), C.cream, { b: 4 });
    sign(P, 'СУП. ДАРОМ', 1502, 168, C.red[1], true);
    P.part(P.rect(1130, 290, 120, 8), C.cream, { b: 4 });
    for (const x of [1136, 1236]) P.part(P.rect(x, 298, 6, 44), C.wood, { b: 2 });
    for (const x of [1140, 1240]) P.part(P.rect(x, 196, 4, 96), C.wood, { b: 2 });
    P.part(P.rect(1116, 194, 152, 28), C.peri, { b: 3 });
    sign(P, 'ТРЕЗВОСТЬ', 1192, 202, C.purple[0], true);
    for (const x of [300, 780, 1100, 1372]) lamp31(P, b, x, night);
    if (!g.flags.rocketBike) paintBicycle(new Pen(b, 396, 352, 1));
  },
  floor: [[20, 340, 1620, 340, 1630, 470, 10, 470]],
  ambient: errand,
  hot: [
    {
      id: 'jail',
      rect: [256, 150, 74, 172],
      name: 'Переулок к камере',
      walk: [294, 356],
      exit: { room: 'jail', x: 560, y: 420, dir: 'w' },
    },
    {
      id: 'station',
      rect: [100, 150, 90, 172],
      name: 'Участок',
      walk: [145, 356],
      look: 'Участок. Внутри один полицейский и одна тишина.',
      use: 'Войти легко. Ворн проверил.',
      talk: 'Не надо привлекать закон. Он впечатлительный.',
      // A way out with a condition. Until the dog has shown whose hat it is, there is only a
      // remark and Kettrin stays in the square.
      *exit(g): Script {
        if (g.flags.tobrinFound) yield* g.goRoom('tobrin', { x: 480, y: 430, dir: 'w' });
        else yield* lines`За участком переулок и сто одинаковых дверей. Мне нужна чья-то собака. Или чей-то нос.`(g);
      },
    },
    {
      id: 'kitchen',
      rect: [1504, 206, 72, 116],
      name: 'Кухня Бракнера',
      walk: [1540, 360],
      exit: { room: 'kitchen', x: 740, y: 420, dir: 'w' },
      // At night the kitchen can't be entered, and the court door goes the same way.
      when: (g) => !isNight(g),
    },
    {
      id: 'court',
      rect: [898, 170, 96, 152],
      name: 'Дверь суда',
      walk: [944, 360],
      when: (g) => !isNight(g),
      look: 'Суд. Дверь тяжёлая, чтобы успели передумать.',
      // Using the door and talking to it both bring Vornel out, whichever comes first. After that
      // only the judge answers.
      use: (g) => (g.flags.vornelMet ? lines`judge: Приём окончен! Начнётся, когда я решу!`(g) : meetVornel(g)),
      talk: (g) => (g.flags.vornelMet ? 'Судью лучше не будить. Он просыпается с приговором.' : meetVornel(g)),
    },
    {
      id: 'shopsign',
      rect: [556, 184, 212, 24],
      name: 'Вывеска',
      walk: [660, 356],
      look: [
        '«Скобяные товары». Одну букву переклеили. Аккуратно. Мальчишка, лет девяти.',
        'Теперь ни одной ошибки. Даже жалко.',
      ],
      use: 'Не трогаю. История подсохла.',
      talk: 'Читаю вслух: «Скобяные». Прохожий снял шляпу.',
    },
    {
      id: 'shop',
      rect: [560, 226, 130, 96],
      name: 'Витрина',
      walk: [624, 358],
      look: 'Гвозди. По одному на человека. Кризис.',
      use: 'Закрыто на обед. Обед тоже закрыт.',
      talk: 'Отражение в шляпах. Я один лохматый.',
    },
    {
      id: 'bicycle',
      rect: [350, 290, 96, 64],
      name: 'Велосипед Брельды',
      walk: [396, 380],
      when: ({ flags }) => !flags.rocketBike,
      // Once the jail plan has failed, look and use turn into hints that the bicycle needs the
      // rocket. The rocket itself works through items and does not ask for that flag.
      look: (g) =>
        g.flags.jailFailed
          ? 'Велосипед. Догонит фургон, если его попросить как следует.'
          : 'Велосипед. Красный. На раме «Б. Талвик, просьба не завидовать».',
      use: (g) =>
        g.flags.jailFailed
          ? 'Педалями не догнать. Нужен повод. Реактивный.'
          : lines`brelda: Полюбуйтесь, пожалуйста, издалека!`(g),
      items: { rocket: rocketBike, drill: 'Бур и велосипед. Получится дыра с педалями.' },
      talk: 'Дзынь. Общительный.',
    },
    {
      id: 'clock',
      rect: [928, 18, 34, 34],
      name: 'Городские часы',
      walk: [944, 360],
      look: 'Четверть четвёртого. Для 1931-го очень современно.',
      use: 'Высоко. И не моё время.',
      talk: 'Бом. Они согласны.',
    },
  ],
  actors: {
    vornel: { items: { recorder: record } },
    woffle: {
      items: {
        // The hat leads to its owner once, and then only the same address again.
        hat: (g: Game) => (g.flags.tobrinFound ? lines`woffle: Гав. (Тот же адрес.)`(g) : findOwner(g)),
        bone: fetchHat,
      },
    },
    kid: {
      items: {
        hat: (g: Game) => (g.flags.chased ? lines`kid: Благодарю, я уже примерял.`(g) : chase(g)),
        recorder: 'На площади он говорит вполголоса. Мне нужен крик.',
      },
    },
  },
  // Brelda's call is heard once, on the first entry after the jail plan failed. It is counted
  // before she speaks, so coming back does not repeat it.
  *enter(g): Script {
    if (!g.flags.jailFailed || g.seen['square.late']) return;
    g.count('square.late');
    yield* lines`brelda: Они уехали по верхней дороге, и если вы намерены бежать, то бегите, пожалуйста, быстрее, чем думаете!`(
      g,
    );
  },
};
