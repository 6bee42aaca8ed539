/*
 * Builds the street, the hub from which doors lead to the office, the shop and the studio of
 * tears, and the car leads to the television building. The room takes a shared street set and
 * paints a news box over it, whose look and use follow flags.paperOut. Two scripts are exported
 * for other scenes: ratsFlee borrows the street for a short escape and then returns, and
 * rideToStudios carries the player to 'warp'. The car's handler chooses between riding straight
 * there and offering a choice, depending on whether the rats have fled and have not yet been
 * caught.
 */
import { startDrive } from '../../kit/drive/drive.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { thing as at, street } from '../../kit/places/plans.ts';
import { shadowUnder, textCentred, thing } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Handler, Room, Script } from '../../kit/records.ts';
import { greet, reach, study } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { ratChase } from '../chase.ts';
import { freed } from '../stage.ts';

/**
 * One source for both the picture and the hotspot: paintNewsBox reads its rect, and the hot list
 * spreads the whole object. Moving the box here moves what is seen and what is clicked together.
 */
const newsBox = at(340, 106, 24, 38, 352, 152);

/**
 * Paints the box from the ground up: shadow, legs, body, window, page. Later shapes cover earlier
 * ones, so the order matters. isFresh changes the colours and adds the mark at the end, while the
 * geometry stays the same.
 */
function paintNewsBox(buf: Buf, isFresh: boolean): void {
  const [x, y, w, h] = newsBox.rect;
  const pen = new Pen(buf);
  shadowUnder(buf, x + 12, y + h, 15, 3);
  // The legs start at 26 and are 12 high, so they end at 38, the full height of the box. The body
  // drawn next is 28 high and hides their top two pixels, which leaves no gap between them.
  for (const leg of [3, 18]) thing(pen, pen.rect(x + leg, y + 26, 3, 12), C.grey, { b: 1, sh: 0 });
  thing(pen, pen.rect(x, y, w, 28), C.red, { b: 2 });
  // The window runs from 3 to 17 below the top. Everything on the page must stay inside that: the
  // picture ends at 15 and the last row of print at 14.
  thing(pen, pen.rect(x + 3, y + 3, w - 6, 14), C.cream, { b: isFresh ? 4 : 2, sh: 0 });
  rectFill(buf, x + 5, y + 5, 14, 2, C.grey[isFresh ? 0 : 2]);
  rectFill(buf, x + 5, y + 9, 6, 6, isFresh ? C.orange[3] : C.grey[3]);
  // Rows one pixel high at 9, 11 and 13 leave a blank pixel between them and stand beside the
  // picture, which takes up x + 5 to x + 11. The print begins at x + 13.
  for (const row of [9, 11, 13]) rectFill(buf, x + 13, y + row, 6, 1, C.grey[2]);
  rectFill(buf, x + 9, y + 21, 6, 1, C.black);
  // Painted after the body, since it sits on the lower part of the box and would be covered
  // otherwise.
  if (isFresh) textCentred(buf, '!', x + 20, y + 19, C.yellow[4]);
}

/** Today's paper, in which one is mentioned beside a lampshade. */
function* buyPaper(g: Game): Script {
  // Does no checking of its own. useNewsBox has already made sure that the issue is out, that no
  // copy is owned and that there is a coin to spend.
  yield reach(g);
  // The coin goes first and the paper comes after a short pause, each with its own sound, so that
  // paying and receiving are heard as two events.
  g.drop('coin');
  g.sfx('chips');
  yield 0.3;
  g.sfx('pickup');
  g.give('paper');
  // The paper is in the inventory before it is opened for reading, so the purchase is complete by
  // the time the close view and the talk begin.
  yield* study(g, { kind: 'press', edition: 'star' }, '«Рядом неизвестный». Это я. Полностью не поместился.');
  yield* lines`
    plimb: Ты в газете! Ты неизвестный! Теперь тебя все узнают!
    drovik: Про нас написали. Мельче, чем про погоду, но написали.
  `(g);
}

/**
 * Serves both a plain use and the coin used on the box, which works because it asks what is in the
 * inventory and not what was clicked with. The order of the tests matters: an old issue is refused
 * first, then a second copy, and the coin is looked for last. With the paper and a coin both in
 * hand, the coin is kept.
 */
const useNewsBox: Handler = function* (g: Game): Script {
  // paperOut is set when the comedy is finally filmed. Until then the box holds the old issue, and
  // a coin offered for it is not spent.
  if (!g.flags.paperOut) yield g.say('drovik', 'Позавчерашняя. Новости протухли, гороскоп сбылся. Не нужна.');
  else if (g.has('paper') || g.flags.proofPaper)
    yield g.say('drovik', 'Одного экземпляра хватит. Слава не любит, когда её скупают.');
  else if (g.has('coin')) yield* buyPaper(g);
  else yield g.say('drovik', 'Пятьдесят центов номер. В карманах пух и старый билет в кино. Фильм был так себе.');
};

/** With the foam, a mechanical engine and no remorse. */
export function* ratsFlee(g: Game): Script {
  // Remembered before setRoom changes the room, because the return at the end needs it. That
  // return names 'vottle' outright, so the scene has to be started from there; a spot saved in
  // another room would be applied to the wrong place.
  const spot = g.saveSpot();
  g.setRoom('street');
  // Fixes the view on the stretch of street where the car will pass, and the next line brings the
  // camera there.
  g.camLock = 400;
  g.centerCam(true);
  const car = g.actor('ratcar');
  g.place('ratcar', 'street', 606, 178, 'e');
  // The car is placed first and shown after, so it does not appear at wherever it stood before.
  Object.assign(car, { visible: true, scripted: true });
  g.sfx('engine');
  yield g.say(null, 'Пена наша! Жми, шеф! Педаль слева! Нет, СЛЕВА! Это моя лапа!', {
    key: 'rats',
    color: C.rat[4],
    x: 250,
    y: 150,
  });
  g.sfx('engine');
  // Drives from 606 to 760 along the same line, 154 pixels to the right. The script waits for the
  // end of the trip before hiding the car.
  yield g.walkTo('ratcar', 760, 178, { free: true, speed: 3 });
  car.visible = false;
  // Hidden and also moved out of the street, so the actor does not remain at the end of its run
  // when the player next walks here.
  g.place('ratcar', 'nowhere');
  // Released before leaving. Left at 400, the lock would still be in force after the return to the
  // shop.
  g.camLock = null;
  yield* lines`
    plimb: Они удрали! На игрушечной машинке! Дровик, она лучше нашей!
    drovik: Она целая, вот и вся разница. Берём «Вельмонт».
  `(g);
  // Goes back to the spot saved at the start, so the player carries on from where the scene
  // interrupted him.
  yield* g.goRoom('vottle', spot, { fade: 3 });
}

/** To the television building; the first time one sees the way. */
export function* rideToStudios(g: Game): Script {
  g.sfx('engine');
  // Shared by both ways of travelling, so the arrival is in the same place whether the drive is
  // shown or skipped.
  const spot = { x: 60, y: 156, dir: 'e' } as const;
  // The first trip goes through the drive scene, which is told where to end up. Later trips change
  // the room directly with a fade. Asking g.first is also what marks the first ride as used, so it
  // belongs here, at the moment of leaving.
  if (g.first('firstRide')) yield* startDrive(g, 'travel', { dest: 'warp', spot });
  else yield* g.goRoom('warp', spot, { fade: 2 });
}

/**
 * Used for both using the car and leaving by it. A choice is offered just while the rats have fled
 * and the chase is not won. Before that there is nobody to follow, and afterwards nobody left to
 * catch, so in both cases the car goes straight to the studios.
 */
const driveAway: Handler = function* (g: Game): Script {
  if (g.flags.ratsFled && !g.flags.chaseWon) {
    yield* lines`
      drovik: Куда едем?
      plimb: Туда! Или туда! Я за!
    `(g);
    // The ride itself is not started here; in this case it depends on the answer picked in the
    // dialogue.
    yield g.talkTo('ride');
  } else yield* rideToStudios(g);
};

/**
 * Each option ends the dialogue. The first two then run a script, the chase or the trip to the
 * studios, while the last has no run, so picking it leaves the player standing by the car.
 */
export const rideTalk = {
  options: [
    { id: 'rats', text: 'За крысами. Пена сама себя не вернёт.', icon: 'gun', end: true, run: ratChase },
    { id: 'studio', text: 'В телецентр.', icon: 'plimb', end: true, run: rideToStudios },
    { id: 'bye', text: 'Никуда. Я просто люблю сидеть в машине.', icon: 'bye', end: true },
  ],
} as const;

/**
 * The same answer every time: nothing on either wall, and the car at the kerb. What does change in
 * this street, the news box, is added by the room below and not by the set.
 */
const set = streetSet(() => ({ right: '', left: '', car: true }));

/**
 * The set is spread first so that bgKey and paint below replace its own versions. With the spread
 * at the end, the news box would vanish from the picture.
 */
export const streetRoom: Room = {
  ...set,
  name: 'Улица',
  music: 'street',
  // The painted background depends on paperOut, so its key must too. A base key of 'a' becomes
  // 'afalse' before the issue is out and 'atrue' after. Boolean turns a flag that was never set
  // into false, so unset and false do not count as two different pictures.
  bgKey: (g) => `${set.bgKey(g)}${Boolean(g.flags.paperOut)}`,
  paint(buf, g) {
    // The street goes down first and the box on top of it; the other way round, the set would
    // paint over the box.
    set.paint(buf, g);
    paintNewsBox(buf, Boolean(g.flags.paperOut));
  },
  enter: (g) =>
    greet(g, [
      {
        key: 'street102',
        when: ({ flags }) => flags.caseOpen,
        say: lines`
          plimb: Смотри, у доктора Квенны новая табличка! «Уроки слёз»!
          drovik: Опять сменила работу. Надо зайти. Вдруг в этот раз поможет.
        `,
      },
      {
        key: 'streetFoam',
        // Looks at what the hero wears and not at a story flag, so this scene is tied to the foam
        // being on his face at the moment of arrival.
        when: ({ hero }) => hero.v === 'foam',
        say: lines`
          passer: Мама! Собака бешеная!
          drovik: Я детектив.
          passer: Мама! ДЕТЕКТИВ бешеный!
        `,
      },
      {
        key: 'streetFree',
        when: ({ flags }) => flags.bearFried,
        say: lines`
          drovik: Люди. На улице. Моргают. Отвык.
          passer: Мужчина, не стойте на проходе! Я третий день домой иду!
          plimb: Он ругается! Всё снова хорошо!
        `,
      },
      {
        key: 'streetPaper',
        // The passer-by advertises the issue from the day it comes out until proofPaper is set.
        // Having bought a copy does not silence him, since the inventory is not consulted.
        when: ({ flags }) => flags.paperOut && !flags.proofPaper,
        say: lines`
          passer: Свежий номер! Дама без имени, господин без лица!
          plimb: Это про тебя! Про без лица!
        `,
      },
    ]),
  hot: [
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'В бюро',
      look: [
        'За этой дверью мы живём. Соседи снизу зовут нас «эти, с ушами». Меня тоже.',
        'На ручке висит бумажка «Ушли в искусство». Почерк Плимба, ошибка тоже.',
      ],
      talk: 'Жди нас знаменитыми.',
      // The sound comes before the change of room, so it belongs to the door on this side. The
      // shop and the studio doors follow the same order.
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('office', { x: 44, y: 144, dir: 's' });
      },
      items: { paper: 'Повесить статью о себе на собственную дверь? Дождусь, пока это сделает кто-то другой.' },
    },
    {
      id: 'officeSign',
      ...street.officeSign,
      name: 'Вывеска',
      look: [
        'Плимб дописал на обороте «и ЗВЁЗДЫ». Хорошо, что на обороте.',
        'Краску для напарника я открыл. Засохла. Купил новую. Сохнет.',
      ],
      use: 'Если её поправить, придётся поправлять и остальное.',
      talk: lines`
        plimb: Дровик, а что за банка с краской у тебя под столом? Ты хотел что-то написать?
        drovik: Нет.
        plimb: Какое хорошее «нет»! Длинное!
      `,
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Лавка Воттла',
      look: freed(
        'Старую табличку Воттл снял. Новая: «Покупатель, проснись! Всё подорожало!»',
        'На двери: «Телевизор не выключать. Покупатели замирают, их легче обслуживать».',
      ),
      talk: freed(
        'Слышно, как Воттл с кем-то торгуется. Оба кричат, оба счастливы.',
        'Слышно, как Воттл хохочет вместе с телевизором. Вот он спохватился. Бесплатно больше не хохочет.',
      ),
      *exit(g: Game): Script {
        g.sfx('chime');
        yield* g.goRoom('vottle', { x: 66, y: 150, dir: 's' });
      },
    },
    {
      id: 'shopSign',
      ...street.shopSign,
      name: 'Вывеска лавки',
      look: [
        '«У ВОТТЛА». Всё, что пропало у вас, нашлось у Воттла.',
        'Под вывеской мелом: «Завтра скидка». Мел свежий каждое утро.',
      ],
      use: 'vottle: Не висните на вывеске! Висеть у меня имеет право только товар!',
      talk: 'Вывеска меня знает. Я ей должен.',
    },
    {
      id: 'shopWindow',
      ...street.shopWindow,
      name: 'Витрина',
      look: [
        'Пирамида чистых кассет. Воттл стёр с них Флиндера и продаёт тишину.',
        'Ценник: «Тишина, сорок минут». Берут охотно, у всех дома телевизор.',
      ],
      use: 'plimb: Я дышу на стекло и пишу «ПЛИМБ»! Оно исчезает! Я снова пишу! Я тут на весь день!',
      talk: 'Плащ сидит. Шляпа сидит. Один я всё время бегаю.',
      items: {
        gun: 'vottle: Стреляйте! Стекло старое, а вот цена на него уже новая!',
        plate: 'Пустая тарелка в витрине. Современное искусство уже смотрит на неё.',
      },
    },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Студия Квенны',
      look: freed(
        'За дверью плачет один человек. Узнаю дикцию: это преподаватель.',
        'Из-за двери доносятся рыдания. Ровные, с дикцией.',
      ),
      talk: lines`
        drovik: Можно?
        quenna: С каким чувством вы это спросили? Ещё раз, и с ущербом!
      `,
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('quenna', { x: 40, y: 148, dir: 's' });
      },
    },
    {
      id: 'practiceSign',
      ...street.practiceSign,
      name: 'Новая табличка',
      look: [
        '«КВЕННА. УРОКИ СЛЁЗ. Первый всхлип бесплатно».',
        'Под старой краской видно «Психолог», под ней «Новости», под ней «Зоомагазин».',
      ],
      use: 'Табличка ещё липкая. Теперь у меня на рукаве написано «СЛЁЗ».',
      talk: 'Я держусь. Не надо меня учить.',
    },
    {
      id: 'newsbox',
      ...newsBox,
      name: 'Газетный ящик',
      // Follows the same flag as the painted box and useNewsBox, so the description, the picture
      // and the sale change together. A new condition for the fresh issue would have to reach all
      // of them, bgKey included.
      look: ({ flags }: Game) =>
        flags.paperOut
          ? 'Свежий номер! На первой полосе дама в необычном уборе. Рядом моё плечо.'
          : [
              '«Вестник квартала», позавчерашний. «Тавра: зрители в восторге и не могут встать».',
              'Гороскоп: «Вас ждёт корова». Ерунда какая-то.',
            ],
      use: useNewsBox,
      talk: 'plimb: Ящик, что нового? Он говорит: позавчера! Дровик, он из прошлого!',
      items: {
        coin: useNewsBox,
        gun: 'С пистолетом на газетный ящик. Мама вырезала бы и эту заметку.',
        plimb: 'plimb: Я пролезу в щель для монет! Я же бесценный!',
        plate: 'Бросил бы тарелку, но щель узкая, а искушение широкое.',
        paper: 'Назад не берут. Новости только портятся.',
      },
    },
    {
      id: 'wallRight',
      ...street.wallRight,
      name: 'Стена',
      look: [
        'Стену отмыл сам Офри, а потом расписался в углу, и пришлось звать его ещё раз.',
        'Если приглядеться, под побелкой Флиндер. Улыбается. Отойду.',
      ],
      use: 'В одиннадцать лет я бил в такую стену мячом. Один. Стена выигрывала, и я знал, что она не поддаётся.',
      talk: 'Ты и раньше немного разговаривала со мной. Буквами.',
      items: { cream: 'Нарисовать пеной усы? На стене нет лица. Уже нет.' },
    },
    {
      id: 'wallLeft',
      ...street.wallLeft,
      name: 'Стена под окном',
      look: [
        'Вмятина в тротуаре. Шар для боулинга, начало весны.',
        'Кто-то написал мелом «Тут был шар». Шар вернулся и стёр.',
      ],
      use: freed(
        'Стена тёплая. За ней кого-то ругают за немытую чашку. Слушал бы и слушал.',
        'Стена тёплая. За ней смеются, и тоже не знают над чем.',
      ),
      talk: 'Посторонись, если что полетит.',
    },
    {
      id: 'officeWindow',
      ...street.officeWindow,
      name: 'Наше окно',
      // Depends on tvOff, the player's own set, while the window's use text goes through freed.
      // The two can therefore change at different times.
      look: ({ flags }: Game) =>
        flags.tvOff
          ? 'Наше окно тёмное. Единственное на улице. Горжусь.'
          : 'В окне розовый свет. Забыл выключить телевизор. Или он сам.',
      use: freed(
        'Второй этаж. Раньше отсюда смотрели наш телевизор. Теперь просто смотрят под ноги.',
        'passer: Мужчина, вы загораживаете! Мы отсюда вашу Тавру смотрим!',
      ),
      talk: lines`
        drovik: Ниббет! Не трогай мои бумаги!
        nibbet: Какие бумаги? Были бумаги?
      `,
    },
    {
      id: 'car',
      ...street.car,
      name: 'Вельмонт',
      look: [
        'Наш «Вельмонт». Заводится с третьего раза, глохнет с первого.',
        'Дверь после вешалки закрывается только на честное слово.',
        'До моря триста километров. Бензина на триста один. Я каждое утро проверяю и еду на работу.',
      ],
      talk: lines`
        plimb: Би-бип!
        drovik: Она сама умеет.
        plimb: Она стесняется!
      `,
      use: driveAway,
      exit: driveAway,
      items: {
        gun: 'По своим колёсам стреляют от отчаяния. У меня пока только усталость.',
        cream: 'plimb: Побреем машину! Ей станет легче ехать!',
        plimb: 'plimb: Я штурман! Налево! Ой, там стена! Хорошая стена!',
        lampshade: 'Вместо мигалки. Соблазн велик, но я при исполнении.',
      },
    },
    {
      id: 'manhole',
      rect: [312, 166, 34, 11],
      walk: [350, 174],
      face: 'w',
      name: 'Люк',
      // Tied to chaseWon and not to ratsFled: the cover stays open through the whole pursuit and
      // is shut once the rats have been caught. The use text below tests the same flag, so looking
      // and touching agree.
      look: ({ flags }: Game) =>
        flags.chaseWon
          ? 'Крышку закрыли. Ниббет просил, чтобы с обеих сторон.'
          : [
              'Из люка идёт пар и пахнет так вкусно, что я на минуту забыл, кто там живёт.',
              'На других улицах крышки сняли. Ремонт. Осторожнее за рулём.',
            ],
      use: ({ flags }: Game) =>
        flags.chaseWon ? 'nibbet: Закрыто! Приём больных завтра!' : 'Тёплая. Квартал греет ноги.',
      talk: lines`
        drovik: Эй, внизу!
        rats: Никого нет! Особенно крыс!
      `,
      items: {
        coin: 'Щель широкая, удача узкая. Оставлю при себе.',
        gun: 'rats: Не стреляйте! Тут никого! И дети!',
        plimb: 'plimb: Я постоял на пару! Я теперь манты!',
      },
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь',
      look: freed('Фонарь опять мигает просто так, от души.', [
        'Фонарь мигает в такт смеху из окон. Раньше он мигал просто так, от души.',
        'Плимб утверждает, что фонарь похудел.',
      ]),
      use: freed(
        'plimb: Я его простил! Он за нами не следил! Он один боялся!',
        lines`
          plimb: Он мигает вместе с телевизорами. Дровик, а вдруг он за нами следит?
          drovik: Это фонарь.
          plimb: Он мигнул. Пойдём. Не беги.
        `,
      ),
      talk: 'Под таким фонарём я впервые следил за человеком. Она шла домой и не обернулась. Теперь думаю: знала.',
      items: { lampshade: 'Лампе абажур, фонарю свобода.' },
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант',
      look: ['Гидрант. Мы с ним здороваемся глазами.', 'Кто-то повязал ему галстук. Ему идёт больше, чем мне.'],
      use: [
        'Нет. Я теперь почти знаменитость.',
        'Нет. А вдруг фотографы?',
        'plimb: Фотографов нет! Я проверил! Можно!',
      ],
      talk: 'Не ревнуй. Это только работа.',
      items: { cream: 'Мятная свежесть для старого друга. Он бы не понял.' },
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Урна',
      look: [
        'Внутри программа телепередач. Все передачи вычеркнуты, кроме одной.',
        'Пульт от телевизора. Выброшен. Хозяин, видимо, боролся до конца.',
      ],
      use: 'Порылся. Нашёл вторую половину старого билета в кино. Фильм и правда был так себе.',
      talk: 'Урна, ты одна сегодня со мной не улыбаешься.',
      items: {
        coin: 'Последние пятьдесят центов? Нет, я ещё не продюсер.',
        paper: 'В газете про нас. Выброшу завтра, как все.',
      },
    },
    {
      id: 'poster',
      ...street.poster,
      name: 'Старая афиша',
      look: [
        '«Трое в одном кресле». Поверх приклеено: «Ищем замену креслу».',
        'Выцвела. Только зубы Флиндера ещё держат цвет.',
      ],
      use: 'Афишу грызли. Прикус знакомый. Он живёт у нас в стене и говорит, что равнодушен к театру.',
      talk: 'Девять сезонов в одном кресле. А мы с Плимбом в одном бюро. Подвиньтесь.',
    },
    {
      id: 'advert',
      ...street.advert,
      name: 'Объявления',
      look: [
        '«Кастинг! Нужны: бешеная собака и рыдающий кролик. Телецентр». Плимб, кажется, это судьба.',
        '«Пропал муж. Сидит в третьем ряду. Не возвращать до воскресенья».',
        '«Куплю холодильник. Срочно. Суп стоит». Почерк Плимба.',
      ],
      use: 'Оторвал телефон телецентра. Там наш номер. Плимб опять помогал.',
      talk: lines`
        plimb: «Бешеная собака и рыдающий кролик»! Дровик, ты знаешь хоть одного кролика?
        drovik: Одного.
      `,
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка',
      look: [
        'Здесь сидят перед уроком и уже немного плачут, чтобы войти в класс с заделом.',
        'Мокрая. Дождя не было. Учеников было двое.',
      ],
      use: lines`
        plimb: Посидим на дорожку?
        drovik: Мы не едем.
        plimb: Тогда на тротуарчик!
      `,
      talk: 'Держись. Скоро у неё опять сменится профессия.',
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кот на карнизе',
      look: freed('Кот смотрит, как люди ищут свои двери. Вот теперь ему смешно.', [
        'Кот смотрит в чужое окно на чужой телевизор. Он один на всей улице не засмеялся ни разу.',
        'Он видел, куда поехали крысы. И видел смысл молчать.',
      ]),
      use: 'plimb: Кис-кис! Спускайся! Он говорит: «После рекламы»!',
      talk: lines`
        drovik: Куда поехали крысы?
        plimb: Он моргнул два раза! Это адрес!
      `,
      items: {
        plate: 'Пустую? Он посмотрел так, что я извинился.',
        gun: 'Нет. Он единственный в этом городе ещё думает сам.',
      },
    },
    {
      id: 'dumpster',
      ...street.dumpster,
      name: 'Мусорный бак',
      look: freed('Шесть старых телевизоров. Показывают шесть меня. Каждый устал по-своему.', [
        'Шесть старых телевизоров. Все показывают Тавру. Без розетки.',
        'На баке мелом: «Гараж. Не ставить». Ниже отпечаток крысиной лапы.',
      ]),
      use: 'Сунул руку. Мне её пожали. Вынул руку.',
      talk: freed(
        'Никто не ответил. Шесть раз.',
        lines`
          drovik: Кто там смеётся?
          tavra: Мы, мой хороший. Все шестеро.
        `,
      ),
      items: {
        gun: freed(
          'Они и так погасли. Лежачих телевизоров не бьют.',
          'tavra: Оружие, мои хорошие! Какой искренний прохожий! Аплодисменты!',
        ),
      },
    },
    {
      id: 'alley',
      ...street.alley,
      name: 'Переулок',
      look: [
        'Тупик. Уютный. Кто-то жуёт и смотрит телевизор.',
        'Следы игрушечных шин. Ведут к сырной лавке, потом, видимо, к врачу.',
      ],
      use: 'passer: Закройте переулок! Бликует!',
      talk: lines`
        drovik: Вы всё ещё там жуёте?
        passer: У нас сериал!
      `,
    },
  ],
};
