// Where presents are made, wishes are packed, and a saint comes down the stairs.
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import type { DialogOption, Hotspot, Room, Script } from '../../kit/records.ts';
import { reach, shown } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { finale, GIFTS, placed, placeSanta, RIDERS, turnEvil } from '../story.ts';
import { paintWorkshop, WORKSHOP_W } from '../view/places.ts';
import { plane, pole, pounder } from '../view/props.ts';

/** Where one stands in the crate: its front hides the rest. */
const CRATE = { x: 456, y: 136 } as const;
/**
 * Used both by swing, at the blow, and by setup, so that a return to the room finds him sitting in
 * the same spot with the same pose.
 */
const santaInCrate = (g: Game): void => placeSanta(g, 'workshop', { ...CRATE, dir: 'w', v: 'crate', talkH: 52 });

const machineSays = (g: Game, text: string) => g.say('machine', text);

// ── The ritual ──

const atPole = [
  'Первый всадник стоит у столба. Притянуло, как магнитом.',
  'Ещё один. Теперь их двое. Лошади переглядываются.',
  'Ещё один, третий. Построились по росту. Росту неприятностей.',
];
/**
 * One script for any rider. The flag goes up before placed(g) is asked, so the count includes the
 * horse just set down: the first gives n = 1 and atPole[0], the third atPole[2]. The fourth has no
 * entry there and gets the closing lines instead. The item leaves the pocket here, so a horse
 * can't be set twice.
 */
export function* placeHorse(g: Game, rider: string): Script {
  yield reach(g, 0.5);
  g.drop(rider);
  g.flags[`${rider}Set`] = true;
  g.sfx('clang');
  const n = placed(g);
  if (n < 4) yield g.say('drovik', atPole[n - 1]!);
  else
    yield* lines`
      drovik: Четыре. Столб гудит, как трансформатор.
      plimb: Апокалипсис в сборе! Какие они все нарядные!
    `(g);
}
/**
 * Runs from recordOn once four riders stand at the pole. It brings the demon out, has Santa chase
 * him off and leaves both of them nowhere, which is what frees the stairs.
 */
function* startSong(g: Game): Script {
  g.music('demon21');
  // Sung from a fixed point above the gramophone, since no actor stands there to speak. Each line
  // is yielded, so the next one waits for it.
  for (const line of [
    'Явись, явись, кто не был зван,',
    'у нас тут ёлка и диван,',
    'сожри печаль, сожри мороз,',
    'а нам оставь хотя бы нос!',
  ])
    yield g.line('record', `♪ ${line}`, { x: 386, y: 56 });
  g.sfx('swell');
  g.fx.shake = 1;
  g.fx.flash = 0.6;
  // The turning point of the room: this flag opens the stairs, ends the machine's strike and keeps
  // recordOn from summoning anybody again.
  g.flags.demonOut = true;
  // Out of the crate, in which something has gurgled all the time.
  g.place('demon', 'workshop', CRATE.x, CRATE.y, 'w');
  yield* lines`demon: КТО ЗВАЛ МНОРГА? …Ой, какая ёлка.`(g);
  g.sfx('door');
  placeSanta(g, 'workshop', { x: 506, y: 98, dir: 'w', act: 'gun' });
  yield* lines`santa: Демон! На моём полюсе! Наконец-то кто-то не с бумажкой! Выходи на снег!`(g);
  // Not yielded on purpose of timing: the demon keeps walking while the script waits 0.8 seconds
  // and then sends Santa after him, faster (2.4 against 1.8). Only Santa's walk is waited for
  // before both vanish.
  g.walkTo('demon', 180, 174, { free: true, speed: 1.8 });
  yield 0.8;
  yield g.walkTo('santa', 180, 166, { free: true, speed: 2.4 });
  g.place('demon', 'nowhere');
  g.place('santa', 'nowhere');
  yield* lines`drovik: Они ушли наружу. Оба. Лестница свободна.`(g);
  g.music('workshop21');
}
/**
 * Reached when the record is first put on and again at every later use of the gramophone. The
 * demon check comes first because the four riders stay at the pole, and the count below would
 * otherwise start the whole song again.
 */
function* recordOn(g: Game): Script {
  if (g.flags.demonOut) {
    yield* lines`drovik: Песню спели, демон пришёл. На бис лучше не надо.`(g);
    return;
  }
  yield reach(g, 0.4);
  g.sfx('vcr');
  if (placed(g) === 4) {
    yield* startSong(g);
    return;
  }
  // Too few riders: one line of the song, then the room's own music returns. No flag changes, so
  // the player can come back with more horses and try again.
  g.music('demon21');
  yield g.line('record', '♪ Явись, явись, кто не был зван…', { x: 386, y: 56 });
  g.music('workshop21');
  g.sfx('rip');
  yield* lines`drovik: Без всадников это просто плохая песня. Иглу поднял.`(g);
}

// ── Presents ──

export function* sendGift(g: Game, to: string, what: string): Script {
  // Expects `to` to be a name from GIFTS; with any other there is no wish, and the next line would
  // throw. `what` is compared with the wish's text, which is also the tail of the option's id in
  // giftOptions.
  const wish = GIFTS.find((gift) => gift.to === to)!;
  // A mismatch costs nothing: no flag is set and the dialogue can offer the same person again.
  if (wish.text !== what) {
    g.sfx('buzzer');
    yield machineSays(g, 'ОШИБКА. ПОЛУЧАТЕЛЬ ТАКОГО НЕ ЗАГАДЫВАЛ. СВЕРЬТЕСЬ СО СПИСКОМ ЖЕЛАНИЙ.');
    return;
  }
  // People already served remain in the menu, merely marked, so a second present for them has to
  // be refused here.
  if (g.flags[wish.flag]) {
    g.sfx('buzzer');
    yield machineSays(g, 'ОШИБКА. ПОДАРОК УЖЕ ОТПРАВЛЕН. ВТОРОЙ ПОЛОЖЕН В СЛЕДУЮЩЕМ ГОДУ.');
    return;
  }
  g.flags[wish.flag] = true;
  // A moment in the future that the sprite counts down to. With 1.6 seconds left the box is drawn
  // at y = 30 + 64 = 94, at the whoosh 0.8 seconds later at 62, and it disappears on reaching 30.
  g.visit.giftT = g.time + 1.6;
  g.sfx('servo');
  yield 0.8;
  g.sfx('whoosh');
  yield machineSays(g, 'ПОДАРОК УПАКОВАН. БИРКА ПРИВЯЗАНА. ДОСТАВКА СЕГОДНЯ.');
  yield* lines`drovik: ${wish.said}`(g);
  const globe = { kind: 'globe21', who: wish.seen, words: { x: 160, y: 40 } };
  yield* shown(g, globe, () => wish.thanks(g));
  // Comes after every present that is accepted, once the thanks are over, so this function keeps
  // no count of its own.
  yield* turnEvil(g);
}
/** First for whom, then what. */
export const giftOptions = (g: Game): DialogOption[] => {
  // The whole state of the two-step menu. While it is undefined the options are people; once it
  // holds a name they are presents. Choosing a person just stores the name, without `end`, and so
  // the talk goes on to the second step.
  const to = g.visit.giftTo as string | undefined;
  const more: DialogOption = {
    id: 'bye',
    icon: 'bye',
    text: to ? 'Ничего. Передумал.' : 'Пока хватит.',
    end: true,
    say: false,
    // Forgets the person as well, so a talk broken off at the second step begins next time with
    // the question of whom.
    run: (game: Game) => void (game.visit.giftTo = undefined),
  };
  if (to === undefined)
    return [
      ...GIFTS.map(
        ({ to: name, flag }): DialogOption => ({
          id: `to-${flag}`,
          text: `${name}${g.flags[flag] ? ' (отправлено)' : ''}`,
          say: false,
          run: (game: Game) => void (game.visit.giftTo = name),
        }),
      ),
      more,
    ];
  // A present that needs an item is offered after insert has fed that item to the machine: `mary`
  // waits for the flag `maryIn`. Those without an item are there from the start. Sent presents are
  // not taken off the list.
  return [
    ...GIFTS.filter(({ item }) => !item || g.flags[`${item}In`]).map(
      ({ name, text }): DialogOption => ({
        id: `give-${text}`,
        text: name,
        say: false,
        run: (game: Game) => {
          // The name must be read before it is cleared. Clearing it before sendGift starts puts
          // the menu back to the list of people, whether the present turns out right or wrong. The
          // script is returned, not run here.
          const whom = String(game.visit.giftTo);
          game.visit.giftTo = undefined;
          return sendGift(game, whom, text);
        },
      }),
    ),
    more,
  ];
};
/**
 * Makes the script for one item of the machine's `items` table. The flag name is built from the
 * item, so it has to agree with the `item` in GIFTS, or the present would never show up in
 * giftOptions. `line` carries its speaker in front, as in any `lines` text.
 */
const insert = (item: string, line: string) =>
  function* (g: Game): Script {
    g.drop(item);
    g.flags[`${item}In`] = true;
    g.sfx('crunch');
    yield* lines`${line}`(g);
  };
/**
 * Serves both use and talk. The order matters, as demonOut and lettersRead are still set in the
 * finale: without the first test the machine would go on taking presents then.
 */
function* useMachine(g: Game): Script {
  if (finale(g)) yield* lines`machine: РЕЖИМ ВОЗВРАТА. ПОЖАЛУЙСТА, СЯДЬТЕ В КОРОБКУ.`(g);
  else if (!g.flags.demonOut) yield* lines`machine: ЗАБАСТОВКА. САНТА НЕ ПОДПИСАЛ РОЖДЕСТВО.`(g);
  else if (!g.flags.lettersRead) yield* lines`machine: КОМУ? ЧТО? СПИСОК ЖЕЛАНИЙ НАВЕРХУ, У ТОГО, КТО НЕ ЧИТАЕТ.`(g);
  else yield g.talkTo('gifts');
}

// ── The returns department ──

function* finaleEnter(g: Game): Script {
  // Keeps the greeting to one time, however often the room is entered during the finale.
  if (g.seen.finaleHello) return;
  g.count('finaleHello');
  yield* lines`
    santa: ДОБРО ПОЖАЛОВАТЬ В ОТДЕЛ ВОЗВРАТА. ВСЕ ПОДАРКИ ОТЗЫВАЮТСЯ. НАЧНЁМ С ДЕТСТВА.
    plimb: У него глаза светятся! Как гирлянда! Только не мигают!
  `(g);
}
/** A ball from above, and then the fish. */
function* dropBall(g: Game): Script {
  // First of two blows, each unlocked by a flag: santaUnder lets the ball hit, and the santaDizzy
  // set here lets the fish hit in swing. Without santaUnder the player gets a hint and nothing
  // changes.
  if (!finale(g)) {
    yield* lines`drovik: Самолётик. Под ним висит чугунный шар. Игрушка для тех, кто плохо себя вёл.`(g);
    return;
  }
  if (!g.flags.santaUnder) {
    yield* lines`drovik: Шар упадёт мимо. Надо, чтобы он встал под самолётик. Может, позвать его чинить?`(g);
    return;
  }
  g.sfx('whoosh');
  yield 0.3;
  g.sfx('thud');
  g.fx.shake = 0.5;
  g.flags.santaDizzy = true;
  yield* lines`
    santa: ОЙ. ЗВЁЗДОЧКИ. КТО ЗАКАЗЫВАЛ ЗВЁЗДОЧКИ?
    drovik: Стоит и качается. Рядом рыба на пружине. Рождество, Плимб, требует жертв.
  `(g);
}
function* swing(g: Game): Script {
  if (!finale(g)) {
    yield* lines`drovik: Колотушка с рыбой. Проверяют игрушки на прочность. Рыба пока держится.`(g);
    return;
  }
  // The fish needs the ball first. A try before that gives a joke and leaves every flag as it was.
  if (!g.flags.santaDizzy) {
    yield* lines`
      drovik: Замахнулся. Он увернулся. Для своего веса он…
      santa: НЕ СМЕТЬ ПРО ВЕС.
    `(g);
    return;
  }
  // The sprite shows the pounder swinging while this time lies ahead. The crash comes after 0.5 of
  // the 0.6 seconds, so the blow lands just before the swing is over.
  g.visit.swingT = g.time + 0.6;
  g.sfx('punch');
  yield 0.5;
  g.sfx('crash');
  // Makes the crate's use lead to the ending and tells setup where to seat him on a later visit.
  g.flags.santaDown = true;
  santaInCrate(g);
  yield* lines`
    plimb: Рыбой! Прямо в ящик! Он сел! Красиво сел!
    drovik: Глаза погасли. Сидит в стружке и держится за колено.
  `(g);
}
/** Somebody asks at last. */
export function* ending(g: Game): Script {
  // Set before the first word, because crate starts this scene only while it is unset.
  g.flags.shipped = true;
  yield* lines`
    drovik: На ящике написано: «Куда» и «Кому». Пусто.
    santa: Возвращайте. Я бракованный.
    drovik: …Как колено?
    santa: Что?
    drovik: Колено. Как оно?
    santa: С тридцать второго болит. Сел один мальчик. Сказал, что ему шесть. Ему было сорок. …Спасибо, что спросили.
    plimb: А я тебе подую! Сквозь щёлочку! Ф-ф-ф!
    santa: …Легче.
  `(g);
  // An extra exchange for players who have the flag; the ending goes on the same way without it.
  if (g.flags.ownLetter)
    yield* lines`
      drovik: И ещё. Галстук подошёл.
      santa: Какой гал… Д., шесть лет?
      drovik: Тридцать шесть лет ношу. Не снимал.
      santa: …А я думал, ты на меня сердишься.
      drovik: Я на него сердился. На вас нет.
    `(g);
  yield* lines`
    drovik: Пишу: «Санаторий „Тёплая нога“. Верх не наклонять, слушать, не перебивать».
  `(g);
  // Santa is taken away first, and then sentT starts the flight of the box in crateBox. After the
  // 0.9 seconds of waiting it has risen 0.81 * 120, about 97 pixels, and it is still climbing when
  // the machine speaks.
  g.place('santa', 'nowhere');
  g.visit.sentT = g.time;
  g.sfx('whoosh');
  yield 0.9;
  // Holds the view at the left end of the room, where the machine stands at x = 126, while it
  // speaks. The null afterwards lets the camera go again.
  g.camLock = 0;
  yield* lines`machine: ПОДАРОК УПАКОВАН. БИРКА ПРИВЯЗАНА.`(g);
  g.camLock = null;
  // He was put nowhere at the end of startSong, so he has to be placed before he can walk in.
  g.place('demon', 'workshop', 190, 170, 'e');
  yield g.walkTo('demon', 344, 170, { free: true });
  yield* lines`
    demon: А кто теперь будет… ну, хо-хо?
    plimb: Ты! У тебя уже шарф!
    demon: Хо. …Хо! ХО-ХО! Мне нравится! Всю вечность говорил «у-у»!
    drovik: Поехали домой, Плимб. У нас под ёлкой что-то тикает.
    plimb: Это мой подарок тебе! Он ещё не придумался!
  `(g);
  yield g.fadeOut(1);
  // Last of all, after the fade has finished, so the closing talk is seen whole.
  g.ended = true;
}
/**
 * Tests the latest state first: santaDown comes long after demonOut, and with the order reversed
 * the ending could not be reached.
 */
function* crate(g: Game): Script {
  if (g.flags.santaDown && !g.flags.shipped) yield* ending(g);
  else if (g.flags.demonOut) yield* lines`drovik: Ящик пустой. Даже слизь ушла.`(g);
  else yield* lines`drovik: Заколочен. Внутри булькает. Не моё дело, пока не моё.`(g);
}

/**
 * One entry for each rider, keyed by item name, which serves as the `items` table of the striped
 * pole. A rider added to RIDERS gets its script here, but placeHorse, its lines and the four
 * colours in the sprite all count on four.
 */
const riders = Object.fromEntries(RIDERS.map((rider) => [rider, (g: Game) => placeHorse(g, rider)]));
const stairs: Hotspot = {
  id: 'stairs',
  rect: [470, 4, 70, 128],
  name: 'Лестница к Санте',
  walk: [486, 150],
  // Three states of one staircase: closed in the finale, a way to Santa's room once the demon has
  // lured him out, and before that a volley that raises santaShot and leaves the player below.
  *exit(g): Script {
    if (finale(g)) yield* lines`drovik: Наверху его уже нет. Он тут. К сожалению.`(g);
    else if (g.flags.demonOut) {
      g.sfx('door');
      yield* g.goRoom('santa', { x: 270, y: 166, dir: 'w' });
    } else {
      g.sfx('tommy');
      g.fx.shake = 0.4;
      yield g.line('santav', 'НИ ШАГУ! ИЛИ РОЖДЕСТВА НЕ БУДЕТ! И КОЛЕНО НЕ ТРОГАТЬ!', { x: 260, y: 30 });
      g.flags.santaShot = true;
      yield* lines`drovik: По этой лестнице сегодня ходят только пули. В одну сторону.`(g);
    }
  },
};

/** The crate that says "oops"; once it is labelled, it leaves by itself. */
function crateBox(pen: Pen, { time, visit }: Game): void {
  // Pixels risen since ending set sentT, with the square making it speed up: 30 after half a
  // second, 120 after one. Without sentT it is 0 and the crate stands still.
  const up = visit.sentT === undefined ? 0 : (time - Number(visit.sentT)) ** 2 * 120;
  // The bottom edge is at 142, so by 160 the box has passed the top of the picture and need not be
  // drawn.
  if (up > 160) return;
  const box = pen.moved(0, -up);
  box.part(box.rect(436, 116, 40, 26), C.oak, { b: 2 });
  for (const y of [122, 130]) box.line(437, y, 474, y, C.oak[0]);
  // The lettering goes straight to the bitmap and knows nothing of the moved pen, so the camera
  // offset and the rise are applied by hand. Leave one out and the word slides off the box.
  font.drawCentered(pen.b, 'ОЙ', 456 + pen.ox, 132 - up, C.red[1], 0);
  // Lid and ribbon belong to the packed crate, so they appear when it has left the floor.
  if (!up) return;
  box.part(box.rect(434, 112, 44, 5), C.oak, { b: 3 });
  box.part(box.rect(453, 112, 5, 30), C.red, { b: 3 });
}

export const workshopRoom: Room = {
  name: 'Мастерская',
  w: WORKSHOP_W,
  music: 'workshop21',
  paint: paintWorkshop,
  floor: [[8, 136, 532, 136, 536, 196, 4, 196]],
  depth: [134, 0.95, 196, 1.1],
  // Rebuilds the room from the flags alone, so what scripts move or change during a visit must
  // also be readable from a flag here.
  setup(g) {
    g.place('machine', 'workshop', 126, 54);
    g.place('elf1', 'workshop', 206, 146, 's');
    g.place('elf2', 'workshop', 244, 144, 's');
    // The elf cries until his tears are in the can or Santa has turned evil.
    Object.assign(g.actor('elf2'), { act: g.flags.tears || g.flags.santaEvil ? '' : 'cry', keepAct: true });
    // The finale is asked before santaDown. Within it santaUnder decides between his place under
    // the plane (x = 286, the same x at which the plane is painted) and his first one at 330.
    if (finale(g)) {
      placeSanta(g, 'workshop', g.flags.santaUnder ? { x: 286, y: 160, v: 'evil' } : { x: 330, y: 158, v: 'evil' });
    } else if (g.flags.santaDown) santaInCrate(g);
    else g.place('santa', 'nowhere');
  },
  ambient: aside,
  *enter(g): Script {
    if (finale(g)) yield* finaleEnter(g);
    else yield* arrive(g);
  },
  // All props share one sprite at y 137, one more than CRATE.y, which lets the crate's front cover
  // Santa. Pen gets the camera shift once, while the bare rectFill has to subtract camX itself.
  sprites: (g) => [
    {
      y: 137,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pole(pen, 346, 140, 84, 0.9);
        for (const [at, rider] of RIDERS.entries())
          if (g.flags[`${rider}Set`]) {
            // Position and colour both come from the rider's index in RIDERS, not from the order
            // of arrival: 326, 338, 350, 362. A missing rider leaves a gap. Reordering RIDERS
            // would swap the places.
            const x = 326 + at * 12;
            pen.part(pen.rect(x - 4, 134, 8, 4), [C.red, C.gold, C.slime, C.night][at]!, { b: 2 });
            pen.part(pen.ell(x, 130, 4, 4), C.grey, { b: 3 });
          }
        plane(pen, 286, 60, !g.flags.santaDizzy);
        pounder(pen, 428, 140, Number(g.visit.swingT ?? 0) > g.time, 0.9);
        crateBox(pen, g);
        if (Number(g.visit.giftT ?? 0) > g.time) {
          const up = (Number(g.visit.giftT) - g.time) * 40;
          pen.part(pen.rect(116, 30 + up, 20, 14), C.red, { b: 3 });
          rectFill(frame, 125 - camX, 30 + up, 2, 14, C.yellow[4]);
        }
      },
    },
  ],
  actors: {
    elf1: {
      name: 'Эльф',
      look: [
        'Эльф. Клеит колесо к лошади. Четвёртый час, пятое колесо.',
        'За ухом кисточка, на колене заплатка, в глазах отгул.',
        'Табличка: «Эльф месяца». Месяц не указан, чтобы не менять.',
      ],
      use: ['elf1: Я маленький, меня нельзя.', 'elf1: Осторожно, я клеевой. Теперь мы вместе до обеда.'],
      talk: (g: Game) => g.talkTo('elf1'),
    },
    elf2: {
      name: 'Плачущий эльф',
      look: ({ flags }) =>
        flags.tears ? 'Эльф. Выплакался, работает быстрее.' : 'Эльф плачет. Аккуратно, в одну точку.',
      use: ['elf2: Хнык.', 'elf2: Хнык. …Ещё раз по голове можно. Если не трудно.'],
      talk: (g: Game) => g.talkTo('elf2'),
      items: {
        // Fills the can but doesn't drop it, as it is needed later for the bush at the pole. The
        // actor's act is cleared here too, since setup has already run and he would go on crying
        // until the next visit.
        *can(g: Game): Script {
          if (g.flags.tears) {
            yield* lines`elf2: Больше не плачется. Может, после обеда.`(g);
            return;
          }
          g.flags.tears = true;
          g.sfx('splash');
          Object.assign(g.actor('elf2'), { act: '', keepAct: false });
          yield* lines`
            drovik: Поплачь сюда. Не пропадать же.
            elf2: Вы… вы первый, кто подставил! Полная. Спасибо.
          `(g);
        },
      },
    },
    santa: {
      when: finale,
      name: 'Санта',
      walk: [300, 176],
      look: [
        'Санта. Глаза горят, борода дымится. Колено подогнуто.',
        'На рукаве заплатка в форме ёлочки. Кто-то её пришил давно и ровно. Сам себе.',
      ],
      use: [
        'santa: ВОЗВРАТ РУКИ. РУКУ СЮДА.',
        'santa: РУКА ТЁПЛАЯ. БРАК. У ПОСЕТИТЕЛЕЙ НЕ БЫВАЕТ. …ПОДЕРЖИТЕ ЕЩЁ, Я ПРОВЕРЯЮ.',
      ],
      talk: (g: Game) => g.talkTo('returns'),
    },
  },
  hot: [
    {
      id: 'door',
      rect: [12, 56, 42, 76],
      name: 'Наружу',
      walk: [36, 144],
      // Gives either a script to play or a place to go. In the finale it is the script, so the
      // player stays in the room.
      exit: (g) => (finale(g) ? lines`santa: ВЫХОД ТОЛЬКО ПО ЧЕКУ.`(g) : { room: 'pole', x: 367, y: 150, dir: 's' }),
    },
    stairs,
    {
      id: 'machine',
      rect: [86, 52, 80, 78],
      name: 'Дарило',
      walk: [76, 152],
      face: 'e',
      look: [
        'Машина в виде жука. Ест желания, выдаёт коробки.',
        'На боку наклейки всех стран. И одна варежка, прилипла навсегда.',
        'Усики дрожат. Она чует желания. От меня отвернулась, от Плимба чихнула.',
      ],
      use: useMachine,
      talk: useMachine,
      items: {
        mary: insert('mary', 'drovik: Мэри, это ненадолго. Внутри стружка и радио.'),
        snow: insert('snow', 'machine: ЭТО… ЗИМА? ПРИНЯТО. ПОМОЮСЬ ПОЗЖЕ.'),
      },
    },
    {
      id: 'striped',
      rect: [334, 62, 24, 78],
      name: 'Полосатый столб',
      walk: [344, 150],
      look: (g) =>
        placed(g)
          ? `Столб. Всадников у него ${placed(g)}. Хочется четыре.`
          : 'Полосатый столб. На основании четыре ямки, как под копыта.',
      use: ['Лизнуть? У нас на это есть Плимб.', 'Обнял столб. Закружилась голова. Это полоски.'],
      talk: ['Гудит. Вполголоса.', 'Прогудел что-то лошадиное.'],
      items: riders,
    },
    {
      id: 'player',
      rect: [364, 60, 64, 70],
      name: 'Патефон',
      walk: [390, 146],
      look: ['Патефон. Пластинки нет, игла скучает.', 'На трубе иней. Внутри иней поёт, если подышать.'],
      use: (g) =>
        g.flags.recordPut ? recordOn(g) : lines`drovik: Нет пластинки. Санта слушает её наверху. Точнее, она его.`(g),
      talk: ['Шипит.', 'Шипит, как тётя на поминках. Ждёт музыки.'],
      items: {
        record: function* (g: Game): Script {
          // The record leaves the pocket for good, and recordPut takes its place: from now on
          // plain use of the gramophone plays it.
          g.drop('record');
          g.flags.recordPut = true;
          yield* recordOn(g);
        },
      },
    },
    {
      id: 'plane',
      rect: [262, 28, 50, 44],
      name: 'Самолётик',
      // With Santa under the plane at x = 286, the usual spot would be right where he stands, so
      // one reaches for the string from the left.
      walk: ({ flags }) => (flags.santaUnder ? [244, 162] : [286, 150]),
      look: [
        'Висит на нитке. Под ним чугунный шар. Кто-то дарил это детям.',
        'На крыле подпись мастера: «С.». И год. Он тогда ещё сам вешал.',
      ],
      use: dropBall,
      talk: ['Др-р-р.', 'Др-р-р. Просится к окну.'],
    },
    {
      id: 'pounder',
      rect: [400, 66, 38, 74],
      name: 'Колотушка с рыбой',
      walk: [410, 152],
      over: true,
      look: ['Пружина, палка, рыба. Отдел контроля качества.', 'Рыба резиновая. Взгляд настоящий.'],
      use: swing,
      talk: ['Рыба молчит. Профессионально.', 'Я спросил, всё ли с ней в порядке. Пружина ответила за неё.'],
    },
    {
      id: 'crate',
      rect: [434, 90, 44, 54],
      name: 'Ящик',
      walk: [412, 160],
      face: 'e',
      over: true,
      look: ({ flags }) =>
        flags.santaDown
          ? 'В ящике Санта. На ящике пустая бирка: «Куда», «Кому».'
          : 'Ящик с надписью «Ой». На полюсе так пишут «хрупкое».',
      use: crate,
      talk: ({ flags }) =>
        flags.santaDown ? 'santa: Занято. …Хотя заходите.' : 'Постучал. Изнутри постучали вежливее.',
    },
    {
      id: 'toys',
      rect: [184, 36, 84, 48],
      name: 'Полка игрушек',
      walk: [226, 148],
      look: ['Мячи, мишки, лошадь с пятью колёсами.', 'Одна уточка. Если прислушаться, крякает.'],
      use: ['Не моё. Мне обещали носки.', 'Погладил мишку. Он вздохнул стружкой.'],
      talk: ['Кря. Внутри.', 'Кря. Уже почти снаружи.'],
    },
    {
      id: 'tree',
      rect: [270, 70, 60, 66],
      name: 'Ёлка',
      walk: [306, 150],
      look: [
        'Ёлка. Шары висят по спирали. Кто-то обходил её долго и с любовью.',
        'На верхушке звезда, повешена криво. Наверное, по рации.',
        'Под ёлкой коробка «Санте». Пыльная. Пустая. Подписана его же рукой.',
      ],
      use: ['Осыпается. Как обещания.', 'Поправил шар. В шаре отразился я. Праздничный, круглый, чужой.'],
      talk: [
        'plimb: С наступающим, ёлочка! Тебе идёт!',
        'plimb: Я спросил, не колется ли ей самой! Она сказала «привыкла»!',
      ],
    },
  ],
};
