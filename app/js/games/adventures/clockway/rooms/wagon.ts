// A police van on a night road, seen from three sides by somebody on a bicycle with a rocket.
import { Buf } from '../../kit/paint/buffer.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash, rectFill } from '../../kit/paint/tools.ts';
import type { Hotspot, Room, Script } from '../../kit/records.ts';
import { take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { roadLines } from '../cine/effects.ts';
import { homecoming } from '../epilogue.ts';
import { C } from '../palette.ts';
import { voice } from '../story.ts';
import { paintBicycle } from '../view/bicycle.ts';
import { starAt } from '../view/cast.ts';
import { dfill, paintNight, sign, wheel } from '../view/fixtures.ts';
import { paintVan } from '../view/van.ts';

/**
 * The letter is also the end of a room id, as in wagonb, so a new side needs a name, a room and a
 * place in exits.
 */
type Side = 'b' | 'l' | 'r';
/**
 * Top of the van's body on the screen. Coordinates inside body are 96 less than those of hotspots
 * and actors: the driver's head at y 128 there appears at 224.
 */
const WY = 96;
const names: Record<Side, string> = { b: 'Фургон сзади', l: 'Фургон слева', r: 'Фургон справа' };
const goal = (side: Side) => ({ room: `wagon${side}`, x: 320, y: 420, dir: 'n' as const });
/**
 * The rear is the hub. From it the left edge leads to side l and the right edge to side r; from l
 * only the right edge leads back, from r only the left. Nobody gets from one flank to the other
 * without passing the rear.
 */
const exits = (side: Side): Hotspot[] => {
  const ways: readonly [Side, Side] = side === 'b' ? ['l', 'r'] : ['b', 'b'];
  // The index stands for the screen edge, 0 for left and 1 for right. Returning an empty list
  // drops the edge that leads nowhere, which is why flatMap is used here.
  return ways.flatMap((to, at) =>
    side !== 'b' && at === (side === 'l' ? 0 : 1)
      ? []
      : [
          {
            id: `to${at ? 'Right' : 'Left'}`,
            rect: [at ? 580 : 0, 120, 60, 300] as const,
            name: names[to],
            exit: goal(to),
            walk: [at ? 370 : 270, 420] as const,
          },
        ],
  );
};

/**
 * Shared by the three van rooms and kept for as long as the module lives. It depends on no game
 * state, so it needs no renewal.
 */
let ground: Buf | undefined;
/** The road runs on under everybody. */
function road(frame: Buf, g: Game): void {
  // The grained surface is computed pixel by pixel on the first frame and merely copied
  // afterwards. The moving lines are drawn over the copy each time, since they depend on the
  // clock.
  if (!ground) {
    ground = new Buf(640, 160);
    // Darkness or light shifts slowly with y, from 0.1 at the top by about 0.23 down to the last
    // row. Halving x and y gives each block of two by two pixels the same noise.
    dfill(ground, [0, 0, 640, 160], C.char, (x, y) => 0.1 + y / 700 + 0.05 * hash(x >> 1, y >> 1, 6));
  }
  blit(frame, ground, 0, 320);
  roadLines(frame, g.time, { speed: 420, ys: [352, 462] });
}

/**
 * Paints one view of the van into its own buffer. The key matters for the rear alone, where a
 * truthy value means open doors; the flanks look the same whatever it is.
 */
function body(side: Side, key: unknown): Buf {
  const b = new Buf(640, 300);
  const P = new Pen(b);
  if (side === 'b') {
    P.part(P.rect(190, 10, 260, 226), C.navy, { b: 2 });
    // Two door leaves of 116 pixels, with a gap from 316 to 324. Open ones are painted dark and
    // without window, bars and star.
    for (const x of [200, 324]) {
      P.part(P.rect(x, 24, 116, 196), C.navy, { b: key ? 0 : 3 });
      if (!key) {
        P.part(P.rect(x + 22, 46, 72, 50), C.raven, { b: 0 });
        for (let bar = 0; bar < 5; bar++) P.part(P.rect(x + 28 + bar * 14, 46, 3, 50), C.steel, { b: 3 });
        P.part(P.poly(starAt(x + 58, 144, 22)), C.gold, { b: 3 });
      }
    }
    // The lock plate spans the gap between the leaves, from 308 to 332, so it has to go when they
    // open.
    if (!key) P.part(P.rect(308, 120, 24, 26), C.gold, { b: 2 });
    P.part(P.rect(176, 232, 288, 14), C.steel, { b: 2 });
    for (const x of [214, 426]) wheel(P, x, 250, 26);
    for (const x of [184, 444]) P.part(P.rect(x, 196, 12, 18), C.red, { b: 4 });
    return b;
  }
  // The right flank is the left one mirrored about the 640 width: the box from 120 to 500 lands at
  // 140 to 520 and the nose points right. The lettering further down uses the plain pen P, or it
  // would come out reversed.
  const Q = side === 'l' ? P : new Pen(b, 640, 0, -1, 1);
  Q.part(Q.rect(120, 10, 380, 220), C.navy, { b: 2 });
  Q.part(Q.path('M120 230 L120 90 Q70 90 50 140 L14 160 L14 230 Z'), C.navy, { b: 2 });
  Q.part(Q.poly([116, 100, 82, 104, 62, 146, 116, 146]), side === 'l' ? C.sky : C.night, { b: 2 });
  if (side === 'l') {
    // Mr Brackner at the wheel, as much of him as reaches above the door.
    P.part(P.ell(98, 128, 9, 11), C.skin, { b: 3 });
    P.line(91, 133, 97, 133, C.raven[0]);
    P.dot(93, 126, 2, 2, C.raven[0]);
    P.part(P.path('M88 118 L90 107 Q98 101 107 107 L108 118 Z'), C.plum, { b: 3 });
    P.part(P.ell(98, 119, 15, 3), C.plum, { b: 2 });
    P.part(P.cap(92, 148, 112, 143, 6), C.plum, { b: 3 });
  }
  Q.part(Q.rect(120, 150, 380, 12), C.snow, { b: 3 });
  sign(P, 'ПОЛИЦИЯ', 320, 60, C.snow[4], true);
  for (const x of [80, 430]) wheel(Q, x, 236, 34);
  Q.part(Q.rect(130, 226, 300, 12), C.steel, { b: 2 });
  return b;
}

interface Extra extends Partial<Room> {
  key?(g: Game): unknown;
}
/**
 * Builds a room from shared defaults. Anything in extra replaces them, except hot, which comes
 * last and is made of the exits plus the given hotspots. The key goes to the body layer instead of
 * the room, and the same function feeds its paint, so picture and key agree. By default it is an
 * empty string, which body reads as closed.
 */
function wagonRoom(side: Side, hot: readonly Hotspot[], { key = () => '', ...extra }: Extra = {}): Room {
  return {
    name: names[side],
    w: 640,
    music: 'wagon',
    noSave: true,
    depth: [330, 1, 470, 1],
    paint: paintNight,
    drawBack: road,
    layers: [{ id: `body${side}`, x: 0, y: WY, key, paint: (g) => body(side, key(g)) }],
    floor: [[260, 400, 380, 400, 380, 440, 260, 440]],
    drawFront(frame, g) {
      const { x, y } = g.hero;
      // The bicycle follows the hero's position and shakes by up to 1.4 pixels either way.
      paintBicycle(new Pen(frame, x, y + 22 + Math.sin(g.time * 17) * 1.4), true);
      for (let spark = 0; spark < 10; spark++) {
        // Time is cut into 24 steps per unit, so the sparks jump from place to place instead of
        // gliding. Within one step the hash gives the same positions, and the colour moves on by
        // one of three with each step.
        const q = Math.floor(g.time * 24);
        rectFill(
          frame,
          Math.round(x - 62 - hash(spark, 1, q) * 40),
          Math.round(y - 12 + hash(spark, 2, q) * 12),
          5,
          3,
          C.cycle[(spark + q) % 3]!,
        );
      }
    },
    ...extra,
    hot: [...exits(side), ...hot],
  };
}

/**
 * Trades the recorded order for the keys and the match. The flag at the top keeps both from being
 * handed out twice.
 */
function* orders(g: Game): Script {
  if (g.flags.keysGot) {
    yield* lines`Там уже никого. Только роса.`(g);
    return;
  }
  g.sfx('vcr');
  yield voice(g, 'kidvoice', '«Спускайся вниз, и побыстрее!»', 320, 90);
  yield* lines`
    sulko: Вниз? Прямо сейчас, шеф? Ну, вам, безусловно, виднее, вы сидите спереди.
    Сошёл. В стог. Послушный.
  `(g);
  // Removing sulko and setting keysGot belong together: the setup of wagonr puts him back on the
  // step for as long as the flag is missing.
  g.place('sulko', null);
  g.flags.keysGot = true;
  // Like lines, take first returns a function that wants the game, hence the second pair of
  // brackets.
  yield* take('keys', 'Ключи остались на ручке. Спасибо, Сулко.')(g);
  g.give('match');
  yield* lines`И спичка. Целая. Шесть лет жевал и не зажёг.`(g);
}
/**
 * Follows from orders, which supplies the keys. It opens the van, frees vorn and ends by moving
 * the player to road31, where setup gives vorn his new place.
 */
function* unlock(g: Game): Script {
  g.drop('keys');
  // Feeds the key of wagonb, so the rear is painted with open doors before vorn appears between
  // them.
  g.flags.wagonOpen = true;
  g.sfx('gate');
  g.place('vorn', 'wagonb', 320, 330, 's');
  yield* lines`
    vorn: Кеттрин! Ты опоздал на пятьдесят пять лет и ровно вовремя!
    Прыгай. Багажник свободен.
    vorn: На велосипед? С ракетой? Кто это собрал? Гениально и без тормозов! Я узнаю руку!
    Он передавал привет. Длинный.
    vorn: За рекламным щитом стоит часоход. Вуффл уже за рулём. Домой!
  `(g);
  g.flags.saved = true;
  yield* g.goRoom('road31', { x: 250, y: 410, dir: 'e' });
}

const rear: Hotspot = {
  id: 'lock',
  rect: [190, 110, 260, 220],
  name: 'Задняя дверь',
  walk: [320, 410],
  look: 'Замок. Полицейский. Честный.',
  use: 'Заперто. На скорости сорок миль это особенно обидно.',
  talk: lines`
    Ворн!
    vornbox: Кеттрин? Не стучи, я считаю колёса! Ключи у зелёного, он справа, на подножке!
  `,
  items: { keys: unlock, recorder: 'Замок не подчиняется Бракнеру. Редкая смелость.' },
};
const driver: Hotspot = {
  id: 'driver',
  rect: [50, 190, 80, 80],
  name: 'Водитель',
  walk: [290, 410],
  look: 'Кид Бракнер. Локоть наружу. На лбу моя, то есть Бекеля, то есть чья теперь шляпа?',
  use: (g) => {
    g.sfx('klaxon');
    return lines`kid: Юноша, за рулём попрошу без рук, у меня обрыв!`;
  },
  talk: lines`
    Остановите!
    kid: С превеликим удовольствием, но тормоз, видите ли, ехал в том же супе.
  `,
};
const board: Hotspot = {
  id: 'board',
  rect: [180, 130, 330, 190],
  name: 'Борт',
  walk: [320, 410],
  look: 'Борт. Подножка. На подножке Сулко, и она об этом жалеет.',
  use: 'Постучал. Изнутри ответили формулой.',
  talk: 'Полиция молчит. Она и не едет.',
};

/**
 * Of the three views this one alone passes a key, since no other changes its look when the van is
 * opened.
 */
export const wagonb = wagonRoom('b', [rear], { key: ({ flags }) => flags.wagonOpen });
export const wagonl = wagonRoom('l', [driver]);
export const wagonr = wagonRoom('r', [board], {
  setup: (g) => {
    if (!g.flags.keysGot) g.place('sulko', 'wagonr', 400, 318, 'e');
  },
  actors: {
    sulko: {
      walk: [340, 408],
      look: 'Сулко. На подножке. Держит ключи и спичку. Спичку крепче.',
      talk: lines`sulko: Не отвлекайте меня, пожалуйста: мне велено ехать, и я еду изо всех сил.`,
      use: 'Дотянулся до локтя. Локоть сильнее меня.',
      items: { recorder: orders },
    },
  },
});

/** Where a poster hides a van with a clock. */
export const road31: Room = {
  name: 'За рекламным щитом',
  music: 'farewell',
  noSave: true,
  paint(b) {
    paintNight(b);
    dfill(b, [0, 320, 640, 480], C.olive, (x, y) => 0.12 + (y - 320) / 900 + 0.06 * hash(x >> 1, y >> 1, 3));
    const P = new Pen(b);
    for (const x of [60, 250]) P.part(P.rect(x, 120, 12, 210), C.wood, { b: 1 });
    P.part(P.rect(30, 60, 270, 130), C.cream, { b: 3 });
    sign(P, 'СУП БРАКНЕРА', 165, 84, C.red[1], true);
    sign(P, 'согревает без вопросов', 165, 120, C.wood[1]);
    // The van is painted into the background at 470, 380. The blocked area below, 372 to 572 by
    // 356 to 396, lies round that point and has to move with it.
    paintVan(new Pen(b, 470, 380, 1.15), false);
  },
  floor: [[30, 350, 610, 350, 620, 470, 20, 470]],
  blocks: [[372, 356, 572, 356, 572, 396, 372, 396]],
  // Places all four on every entry, whatever room they were in before, so farewell can count on
  // its speakers being present.
  setup(g) {
    g.place('vorn', 'road31', 330, 420, 'e');
    g.place('vornel', 'road31', 130, 410, 'e');
    g.place('brelda', 'road31', 190, 418, 'e');
    g.place('woffle', 'road31', 560, 424, 'w');
  },
  hot: [
    {
      id: 'van',
      rect: [384, 200, 180, 194],
      name: 'Часоход',
      walk: [440, 424],
      look: 'Часоход. Иней растаял. Часы показывают «ну наконец-то».',
      use: farewell,
      talk: 'Тик. Сейчас, сейчас.',
    },
    {
      id: 'poster',
      rect: [28, 58, 274, 134],
      name: 'Щит',
      walk: [170, 372],
      look: '«Согревает без вопросов». Надо же. Слоган-то хороший.',
      use: 'Не трону. Мало ли что из него вырастет.',
      talk: 'Реклама всегда говорит первой.',
    },
  ],
};
/**
 * A function declaration is hoisted, so road31 above can already name it as the use of its van.
 */
function* farewell(g: Game): Script {
  yield* lines`
    vornel: Позвольте спросить, не сочтите за дерзость: тот старик, который вылез из фургона и сразу обругал мой галстук, он ведь счастлив?
    Он опаздывает, взрывает сараи и не носит галстуков. Да.
    vornel: Благодарю вас. Этого, кажется, достаточно, чтобы не спать ещё лет пятьдесят.
  `(g);
  // The tie is given once; the flag is set before the gift, and a second run skips straight to the
  // departure.
  if (!g.flags.had_tie) {
    g.flags.had_tie = true;
    g.give('tie');
    yield* lines`vornel: И передайте ему вот это: галстук обыкновенной длины, который я купил впервые в жизни сам.`(g);
  }
  g.sfx('whoosh');
  yield* lines`
    brelda: А где же мой велосипед, который только что стоял за щитом и дымился?
    Вон. Над лесом.
    vorn: Мадам, он… ушёл вперёд своего времени!
    brelda: Но вы ведь сказали, что вернёте.
    Верну.
    brelda: Тогда я подожду. Я куплю рамку, повешу её пустой и буду собирать газеты: вдруг о вас напишут.
    woffle: Гав.
    vorn: Вуффл говорит: пристегнитесь!
  `(g);
  g.sfx('alarm');
  g.fx.flash = 0.8;
  // The yield hands control back between the flash and the epilogue; without it homecoming would
  // start in the same step that set the flash.
  yield 0.6;
  yield* homecoming(g);
}
