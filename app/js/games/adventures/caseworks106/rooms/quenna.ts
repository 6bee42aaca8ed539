/*
 * Sets up the queen's room and the scripts that run in it. Much of what is said, played and drawn
 * here hangs on greenmered(g), asked afresh when needed instead of being stored, so the room
 * changes over without being built again. setup puts quenna in her place, enter greets whoever
 * comes in, and after that clicks reach the actor and the hotspots. The glove leads to wake, which
 * lifts the trance for a few lines and puts it back. The hotspots take their places from the
 * shared practice plan and their words from here.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { practice } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach, round, study } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { greenmered, HELLO, husk } from '../facts.ts';
import { guide } from '../guide.ts';
import { stretch } from '../waking.ts';

/** A queen who is beside herself is herself for a moment. */
export function* wake(g: Game): Script {
  // Outside the trance the glove earns a refusal and the script ends before the blow, so the last
  // steps cannot put her under by mistake.
  if (!greenmered(g)) {
    yield g.say('quenna', 'Ударить нас? За это у нас полагается остров. Необитаемый. Вместо головы.');
    return;
  }
  const quenna = g.actor('quenna');
  yield reach(g, 0.3);
  g.sfx('punch');
  g.fx.shake = 0.3;
  // Awake from here until hypno is set again near the end. A return slipped in between would leave
  // it off after the script is over.
  quenna.hypno = false;
  // The handle is kept, not yielded, so her outburst comes before the wait for it. Yielding here
  // would hold the words back until the shock had played out.
  const shock = g.anim('quenna', 'shock', 1.6);
  yield* g.exec(
    round(
      'queenWakes',
      'quenna: Нам свело улыбку! Сколько мы так сидим? Где наш жезл?! КТО ДЫШИТ ЗА НАС?!',
      'quenna: Опять вы! Мы видели сон! Нас ВСЕХ любили! Поровну! Какой ужас!',
      'quenna: Скажите стене, что мы не опаздываем! Мы арестованы улыбкой!',
    ),
    'queenWakes#',
  );
  // Words and animation must both be over before the trance returns, or she would go back under in
  // mid-shock.
  yield shock;
  g.sfx('hypno');
  quenna.hypno = true;
  yield g.say('quenna', HELLO);
  yield g.say('drovik', 'Перчатка против луча слабовата. Лечить надо не её. Лечить надо Луну.');
}

/**
 * Shared by look and use on the rules, so either click counts as reading. The flag goes up after
 * study has run through; a second reading sets it to true again and changes nothing.
 */
function* readRules(g: Game): Script {
  yield* study(g, { kind: 'rules' }, 'Правила. Кто звонит ей, пусть сперва прочтёт. Дважды.');
  g.flags.rulesRead = true;
}

function things(g: Game): Drawable[] {
  return [
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(258, 56, 30, 42), C.cream, { b: 4 });
        // textCentred gets the frame and not the pen, so the camera has to be taken off by hand.
        // 273 is the middle of the sheet: 258 + 30 / 2.
        textCentred(frame, 'МЫ', 273 - camX, 59, C.red[2]);
        // The remainder makes the rows uneven, like writing: 12, 19, 15, 22, 18 wide. The longest
        // ends at 262 + 22 = 284, inside the sheet's right edge at 288, and the last row sits at
        // 92, above its foot at 98.
        for (let row = 0; row < 5; row++) pen.dot(262, 72 + row * 5, 12 + ((row * 7) % 11), 1, C.plum[1]);
      },
    },
    {
      y: 155,
      draw(frame, camX) {
        // The couch has been promoted.
        const pen = new Pen(frame, -camX, 0);
        // Smaller y is higher, so the crown has its points at x 62, 74 and 86, the middle one
        // tallest at y 92, with dips to 104 between them.
        pen.part(pen.path('M62 122 L62 96 L68 104 L74 92 L80 104 L86 96 L86 122 Z'), C.gold, { b: 3 });
        // The stones sit nine apart around the middle point at 74. The const assertion keeps each
        // pair a tuple; without it x and ramp would both be typed as either a number or a ramp.
        for (const [x, ramp] of [
          [65, C.sky],
          [74, C.red],
          [83, C.sky],
        ] as const)
          pen.part(pen.ell(x, 112, 2, 2), ramp, { b: 3, sh: 0 });
        // Asked at every draw, so the sceptre needs no rebuilding of the list to appear. Crown and
        // stones must stay above this return, or they would vanish outside the trance.
        if (!greenmered(g)) return;
        pen.part(pen.cap(92, 151, 122, 155, 1.6), C.gold, { b: 3 });
        pen.part(pen.ell(123, 155, 3, 3), C.red, { b: 3 });
      },
    },
  ];
}

/**
 * The shared set is spread first, so the keys written after it win wherever both have one.
 */
export const practiceRoom: Room = {
  ...practiceSet(() => ({})),
  name: 'Посольство острова',
  music: (g) => (greenmered(g) ? 'trance' : 'practice'),
  setup(g) {
    g.place('quenna', 'quenna', 240, 148, 's');
    // Costume and act are reset on arrival, so a pose left from elsewhere does not follow her in.
    // hypno is not in this list.
    Object.assign(g.actor('quenna'), { costume: 'queen', visible: true, act: '', keepAct: false, v: '' });
  },
  *enter(g): Script {
    // Comes first and returns, so once boiled is set neither greeting is spoken and neither key is
    // used up.
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // The state is tested before g.first, so one greeting's key is not spent while the other state
    // holds. Whoever visits both before and during the trance can hear both.
    if (!greenmered(g) && g.first('queen'))
      yield* lines`
        quenna: Мы вас принимаем. Не садитесь, у нас трон один.
        drovik: Доктор. Адвокат. Психолог. Сваха. Теперь королева?
        quenna: На острове была вакансия. И скала. Скала молчит, но держится с достоинством.
      `(g);
    else if (greenmered(g) && g.first('queenBeam'))
      yield g.say('drovik', 'Улыбается всей династией. Глаза закрыты, корона прямо. Жезл укатился, и никто не казнён.');
  },
  ambient: guide,
  sprites: things,
  actors: {
    quenna: {
      name: 'Квенна Первая',
      walk: [206, 164],
      face: 'n',
      look: (g: Game) =>
        greenmered(g)
          ? 'Королева в трансе. Впервые говорит меньше двух голосов сразу.'
          : [
              'Квенна Первая. Корона настоящая, из фольги девяносто шестой пробы.',
              'Сидит прямо. Ждёт стену. Теперь государственную.',
            ],
      use: (g: Game) =>
        greenmered(g) ? `quenna: ${HELLO}` : 'quenna: Нас не трогают. Нам кланяются. Можно через плечо.',
      talk: (g: Game) => g.talkTo('quenna'),
      items: {
        glove: wake,
        // Turns on husk(g), not on the queen's trance like the replies around it.
        plimb: (g: Game) =>
          husk(g)
            ? 'plimb: Ваше спокойствие.'
            : 'plimb: Я был президентом! Мы почти коллеги! У меня была лента, у вас шапка!',
        bill: (g: Game) =>
          greenmered(g) ? `quenna: ${HELLO}` : 'quenna: Наша валюта ракушка. Ваши триллионы не шумят морем.',
        gun: 'quenna: Революция? По четвергам, после двух.',
        uni: 'quenna: У нас тепло души не измеряют. Его принимают на веру и по записи.',
        cheese: 'quenna: Мы не завтракаем из рук. Мы завтракаем из принципа.',
        spoon: 'quenna: Столовое серебро не тревожить. Оно фамильное. Чьё-то.',
        gastro: 'quenna: Уберите. Внутренние дела мы решаем внутри.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На материк',
      look: 'Дверь. «Граница вод». На коврике нарисован прибой.',
      talk: 'Отчаливаем.',
      // The sound is played at once; the returned record then says where to come out, on the
      // street at 121, 146.
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'street', x: 121, y: 146, dir: 's' };
      },
    },
    {
      id: 'rules',
      rect: [256, 54, 34, 46],
      walk: [272, 142],
      face: 'n',
      name: 'Правила разговора с нами',
      look: readRules,
      use: readRules,
      talk: 'Мы поняли. Мы запомнили. …Заразно.',
    },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Трон',
      look: [
        'Кушетка с короной на спинке. Сколько тайн она слышала. Теперь они государственные.',
        'Продавлена посередине. Там лежал весь город, по очереди.',
      ],
      use: (g: Game) =>
        greenmered(g)
          ? 'Сел на трон. Никто не возразил. Процарствовал минуту. Скучно, когда все согласны.'
          : [
              'Сел. «Узурпатор», сказали мне. Встал с чувством выполненной истории.',
              'quenna: Второй раз? Это уже династия! Встаньте!',
            ],
      talk: 'Вы всё ещё помните, что я говорил в девяносто шестом? Забудьте. Указ.',
    },
    {
      id: 'diploma',
      ...practice.diploma,
      name: 'Диплом',
      look: [
        '«Королевские курсы. Три вечера. С отличием и чаем».',
        'Под ним пять других дипломов. Они вежливо выглядывают.',
      ],
      use: 'Поправил. Поправили меня: «Мы сами».',
      talk: 'Поздравляю. Опять.',
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: (g: Game) =>
        greenmered(g)
          ? 'Часы стоят на четверге. Им хорошо. Четвергу тоже, он наконец никуда не прошёл.'
          : 'Часы. Все цифры заменены на «чт».',
      use: 'Подвёл. Четверг не сдвинулся.',
      talk: 'Который четверг?',
    },
    {
      id: 'desk',
      ...practice.desk,
      name: 'Стол',
      look: [
        'Указ номер один: «Указы отменяются». Указ номер два: «Политики тоже». Указ номер три: «См. указ номер один».',
        'Печать. Вырезана из редиски. Вянет, но держава держится.',
      ],
      use: 'Приложил печать к ладони. Теперь я официальный.',
      talk: 'Государственный стол молчит на государственном языке.',
    },
    {
      id: 'books',
      ...practice.books,
      name: 'Книги',
      look: [
        '«Одиночество для двоих». «Короны: уход и мытьё». «Стены, которые я знала».',
        'Между книгами засушенная ромашка. Лепестков нет. Ответ, значит, получен.',
      ],
      use: 'Открыл наугад: «Не открывайте наугад».',
      talk: 'Ш-ш-ш. Читаю корешки.',
    },
    {
      id: 'cupboard',
      ...practice.cupboard,
      name: 'Шкаф',
      look: 'Гардероб королевы: мантия, халат врача, мантия адвоката. Две мантии из одной шторы.',
      use: 'quenna: Это государственная тайна! И там не прибрано!',
      talk: 'Тук-тук. Нафталин не отвечает посторонним.',
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Папоротник',
      look: 'Папоротник. Королевский лес. Охота запрещена.',
      use: 'Погладил лес. Лес осыпался.',
      talk: 'plimb: Он дворянин! Он просит не поливать его при всех!',
    },
    {
      id: 'lamp',
      ...practice.lamp,
      name: 'Торшер',
      look: 'Маяк острова. Моряки жалуются, что он в помещении.',
      use: 'Щёлкнул. Где-то разбился корабль. Нет, чашка.',
      talk: 'Свети, маяк. Мы почти дома.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Пятна на картине',
      look: [
        'Карта острова. Раньше это была клякса «Ваша мать».',
        'Вижу скалу. Вижу женщину. Вижу, что скала не перезвонит.',
      ],
      use: 'Повернул. Теперь остров похож на кредит.',
      talk: 'Что вы во мне видите?',
    },
  ],
};
