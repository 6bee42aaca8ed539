/*
 * Builds the street outside the office, with its doors, car, robot, icicles and Nibbet's boxing
 * ring, and runs the scripts for the match, the prize and the car. The room record spreads a
 * shared street set and lays its own snow, props and actors over it. What is drawn, offered and
 * placed depends on story flags and on robotHere, which are read afresh on every frame or lookup,
 * so a script changes the scene by setting a flag. box hands boxWon to the match, boxWon sets
 * warGot, and from then on the ring is gone and setup no longer seats Nibbet there.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { street } from '../../kit/places/plans.ts';
import { snowCap, textCentred } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { Boxing } from '../games/boxing.ts';
import { finale, robotHere } from '../story.ts';
import { garland, snowedIn, snowfall, snowfalls } from '../view/places.ts';
import { robot } from '../view/props.ts';

/**
 * The floor point under Nibbet's stool. The stool drawing, his seat in setup and the start of his
 * walk in boxWon all use it, so moving it moves all three together.
 */
const PERCH = { x: 300, y: 178 } as const;

/** After the last bout. */
export function* boxWon(g: Game): Script {
  // warGot is set before a word is said, and the ring sprite tests it on each draw, so ring, crate
  // and stool vanish at once. Nibbet himself stays up where setup put him until the place call
  // below brings him down.
  g.flags.warGot = true;
  g.give('war');
  yield* lines`
    nibbet: Кукла. Три раунда. Меня побила кукла с ценником. Забирайте приз, он мне завидует.
  `(g);
  g.sfx('pickup');
  yield* lines`nibbet: Пойду посмотрю на город сверху. Снизу я его уже продал.`(g);
  // He comes down to the floor before he walks. place moves him from y 148 on the seat to y 178
  // beneath it, and z drops from 30 to 0 to match; left at 30, it would still count him as raised
  // while he walks off.
  const rat = g.actor('nibbet');
  g.place('nibbet', 'street', PERCH.x, PERCH.y, 'w');
  Object.assign(rat, { scripted: true, z: 0 });
  yield g.walkTo('nibbet', 260, 150);
  // He leaves the room first and loses the scripted mark after. Clearing it while he still stood
  // in view would end the scripted state before his exit was complete.
  g.place('nibbet', 'nowhere');
  rat.scripted = false;
  yield* lines`plimb: Бетти чемпион! Бетти, скажи что-нибудь! Она сказала «клац»! Какая речь!`(g);
}
export function* box(g: Game): Script {
  // An unwound Betty ends the script here, before any mode is entered, so Boxing can count on a
  // wound fighter.
  if (!g.flags.bettyWound) {
    yield* lines`nibbet: Боец не заведён. Выставлять такого на ринг жестоко. Смешно, но жестоко.`(g);
    return;
  }
  // The arrow function puts off building Boxing until enterMode asks for it. boxWon is passed as a
  // function, not called, so the prize is given when the match runs it and not on the way in.
  // yield* keeps box going until the mode has finished.
  yield* g.enterMode('box', () => new Boxing(g, boxWon), { music: 'box21' });
}
export function* drive(g: Game): Script {
  // The order of the tests matters. Without a read label there is nowhere to go, whatever else has
  // happened; next the finale blocks the car; and the choice of destination comes last. A player
  // with the label read but Santa at the door gets the second line and no trip menu.
  if (!g.flags.labelRead) yield* lines`drovik: Куда? Посылка пришла ниоткуда. Туда не ходят даже автобусы.`(g);
  else if (finale(g)) yield* lines`drovik: Санта стоит у двери. До машины надо ещё дожить.`(g);
  else {
    // A lines template gives back a function that still wants the game, so the choice is made
    // between two such functions and the (g) after the bracket starts the chosen one. The test on
    // roomId is there because the same script also serves the car at the pole.
    yield* (
      g.roomId === 'pole'
        ? lines`drovik: Машина замёрзла насмерть. Значит, заведётся. Куда теперь?`
        : lines`drovik: В машину. Куда?`
    )(g);
    yield g.talkTo('trip');
  }
}

/**
 * Kept under its own name because streetRoom spreads it and then replaces paint; the new paint
 * still needs the old one to call.
 */
const set = streetSet(() => ({ left: 'ХО', right: 'НОСКИ ТУТ', car: true }));
export const streetRoom: Room = {
  ...set,
  // This paint hides the one from the spread, so it has to call it by hand. Snow goes on second:
  // painted first, it would be covered by the houses and the road.
  paint(buf, g) {
    set.paint(buf, g);
    snowedIn(buf);
  },
  name: 'Улица',
  music: 'street21',
  enter: arrive,
  ambient: aside,
  // Actors keep their state between rooms, so setup states both outcomes, here or nowhere, and
  // does not rely on where the last visit left them. The x of 236 for robotv is the same x at
  // which the big legs are drawn.
  setup(g) {
    if (robotHere(g)) g.place('robotv', 'street', 236, 60);
    else g.place('robotv', 'nowhere');
    const rat = g.actor('nibbet');
    // Zeroed before the cases below, so a height of 30 left from an earlier visit can't follow
    // Nibbet when he isn't on the stool.
    rat.z = 0;
    if (!robotHere(g) && !g.flags.warGot) {
      // On a perch, 30 high: there he stands 30 higher, and before whatever is behind the perch.
      g.place('nibbet', 'street', PERCH.x, PERCH.y - 30, 'w');
      // The y given above is 178 - 30 = 148, the top of the red seat. Adding the 30 back gives
      // 178, the floor line of the perch, which is past the ring sprite's y of 172, so he comes in
      // front of the ring and his own stool. Seat height and z have to change together.
      rat.z = 30;
    } else if (rat.room === 'street') g.place('nibbet', 'nowhere');
    // Wipes any pose, scripted mark or scale an earlier scene left on him. The branch above
    // removes him just when he is in the street, so a Nibbet placed in another room keeps that
    // place, though these fields are reset there too.
    Object.assign(rat, { act: '', keepAct: false, scripted: false, scale: null });
  },
  sprites: (g) => [
    {
      y: 1,
      // Positions here are in room units and the street scrolls, so camX is taken off each x. A
      // garland starting at 250 with the camera at 100 begins at 150 on the frame. Forgetting it
      // for one item would make that item slide along with the view.
      draw(frame, camX) {
        // Each row is a start, an end and a height. The last argument steps through 0, 1, 2, 3 and
        // round again, two steps per unit of g.time: at 1.6 it is 3, at 2.1 it is back to 0.
        for (const [x0, x1, y] of [
          [90, 250, 71],
          [250, 384, 70],
          [384, 512, 70],
        ] as const)
          garland(frame, x0 - camX, x1 - camX, y, 5, Math.floor(g.time * 2) % 4);
        for (const [x0, x1, y] of [
          [92, 150, 51],
          [252, 348, 50],
          [388, 504, 46],
        ] as const)
          snowCap(frame, x0 - camX, x1 - camX, y);
        // This pen carries the camera shift itself, so the shapes drawn with it take plain room
        // coordinates. Subtracting camX again would shift them twice.
        const pen = new Pen(frame, -camX, 0);
        // Three downward triangles, 4 wide, hung from y 66, with tips at 78, 84 and 75. They go
        // together on one flag, and they fit inside the icicles hot spot, which runs from 560 to
        // 584 and from 64 to 88; keep the two in step.
        if (!g.flags.icicleUsed)
          for (const [x, h] of [
            [566, 12],
            [572, 18],
            [578, 9],
          ] as const)
            pen.part(pen.poly([x - 2, 66, x + 2, 66, x, 66 + h]), C.sky, { b: 4 });
        // One robot in two states. Awake, it stands large at x 236 with its face left out;
        // otherwise it is drawn small at 612 with its base at 138, the bottom edge of the toy hot
        // spot.
        if (robotHere(g)) robot(pen, 236, 206, { face: false, k: Math.floor(g.time * 4) }, 0.9);
        else robot(new Pen(frame, 612 - camX, 138, 0.34), 0, 0, { eye: false });
      },
    },
    {
      y: 172,
      draw(frame, camX) {
        // The ring spans x 200 to 284 and the standing robot's hot spot 196 to 280, so they would
        // share the same ground. The ring gives way when the robot comes, and also for good once
        // the prize is won.
        if (robotHere(g) || g.flags.warGot) return;
        const pen = new Pen(frame, -camX, 0);
        for (const x of [206, 274]) pen.part(pen.rect(x, 146, 4, 32), C.gold, { b: 2 });
        for (const y of [150, 158, 166]) pen.line(208, y, 276, y, C.red[3]);
        pen.part(pen.rect(200, 176, 84, 5), C.oak, { b: 3 });
        textCentred(frame, 'БОКС', 242 - camX, 136, C.yellow[4], C.black);
        // A stool on a crate, for whoever is referee, cashier and favourite.
        pen.part(pen.rect(PERCH.x - 12, PERCH.y - 14, 24, 16), C.oak, { b: 2 });
        pen.line(PERCH.x - 11, PERCH.y - 6, PERCH.x + 11, PERCH.y - 6, C.oak[0]);
        // The two stool legs run from 151 down to 164, which is the top of the crate, and the seat
        // below covers their upper ends. All of it is measured from PERCH, so crate, legs, seat
        // and Nibbet stay lined up.
        for (const x of [-8, 6]) pen.part(pen.rect(PERCH.x + x, PERCH.y - 27, 2, 13), C.gold, { b: 1 });
        pen.part(pen.rect(PERCH.x - 10, PERCH.y - 30, 20, 4), C.red, { b: 2 });
      },
    },
  ],
  drawFront: (frame, g) => snowfall(frame, g.time, snowfalls.street),
  actors: {
    nibbet: {
      name: 'Ниббет',
      walk: [334, 184],
      look: [
        'Ниббет. Сегодня он промоутер. Вчера был снег, который он продавал.',
        'На шее колокольчик от гонга. На колокольчике ценник.',
        'В углу ринга стульчик, ведёрко и коврик. На коврик он потом и упадёт. Предусмотрительный.',
      ],
      use: [
        'nibbet: Руки в кулаки и на ринг. Остальное платно.',
        'nibbet: Пожал руку промоутеру. Считаю до десяти пальцев. Девять! Верните!',
      ],
      talk: (g: Game) => g.talkTo('ring'),
      items: { betty: box, key: 'nibbet: Ключ? Люблю ключи. Они всегда от чего-то чужого.' },
    },
  },
  hot: [
    { id: 'officeDoor', ...street.officeDoor, name: 'Бюро', exit: { room: 'office', x: 40, y: 146, dir: 'e' } },
    { id: 'shopDoor', ...street.shopDoor, name: 'Лавка Воттла', exit: { room: 'vottle', x: 66, y: 150, dir: 'e' } },
    {
      id: 'studio',
      ...street.practiceDoor,
      name: 'Студия «Знайка»',
      exit: { room: 'gromble', x: 40, y: 150, dir: 'e' },
    },
    { id: 'garage', ...street.alley, name: 'Штрафстоянка', exit: { room: 'garage', x: 50, y: 150, dir: 'e' } },
    {
      id: 'car',
      ...street.car,
      name: 'Машина',
      look: [
        'Наша. Снега на ней столько, что впервые видно, какой она формы.',
        'На крыше кто-то слепил снеговика в шляпе. Похож. Грустный.',
      ],
      use: drive,
      exit: drive,
      talk: [
        'plimb: Машина, ты замёрзла? Она говорит «дыр-дыр»! Это она зубами!',
        'plimb: Я надел ей шарф на антенну! Теперь она ловит тёплую музыку!',
      ],
    },
    {
      id: 'robot',
      rect: [196, 60, 84, 90],
      name: 'Робот',
      walk: [240, 150],
      when: robotHere,
      look: [
        'Ноги, пульт, живот. Голова наверху, в нашем окне.',
        'На пятке клеймо: «Сделано с любовью. Потом устали».',
        'Между пальцами застрял почтовый ящик. Мой.',
      ],
      use: [
        'До ключа отсюда не достать. Он в затылке, а затылок на втором этаже.',
        'Постучал по ноге. Наверху сказали: «ВОЙДИТЕ». Мы и так внутри.',
      ],
      talk: [
        lines`
          robotv: ПРИВЕТ. Я ИГРУШКА. ВОЗРАСТ ОТ ТРЁХ. ЛЕТ ИЛИ ЭТАЖЕЙ.
          drovik: Кто тебя прислал?
          robotv: ТОТ, КТО ВСЕМ ПРИСЫЛАЕТ. ОН ОБИДЕЛСЯ.
        `,
        lines`
          drovik: На кого обиделся?
          robotv: СПИСОК ПРИЛАГАЕТСЯ. НАЧИНАЕТСЯ НА «А». КОНЧАЕТСЯ НА «ВСЕ».
          plimb: А я на букву «П»! Я в середине! Там тепло!
        `,
        lines`
          robotv: СО МНОЙ ДАВНО НИКТО НЕ РАЗГОВАРИВАЛ С НОГАМИ. ОБЫЧНО КРИЧАТ В ЛИЦО.
        `,
        'robotv: ПРИХОДИТЕ НА ВТОРОЙ ЭТАЖ. ТАМ Я ИНТЕРЕСНЕЕ.',
      ],
    },
    {
      id: 'toy',
      rect: [586, 60, 50, 78],
      name: 'Робот без завода',
      walk: [600, 150],
      // The exact opposite of the test on the big robot, so one of the two hot spots is offered at
      // any moment and not both.
      when: (g) => !robotHere(g),
      look: [
        'Спит у забора. Дети уже написали на нём «С новым годом».',
        'На груди уже висит табличка «Горка». Очередь из пяти человек и одного дедушки.',
        'Из уха вылетел воробей. Поселился. Быстро у них.',
      ],
      use: ['Ключ у меня. Пусть отдохнёт, он большой.', 'Поправил ему гирлянду. Чтобы проснулся красивый.'],
      talk: [
        'plimb: Он храпит шестерёнкой!',
        'plimb: Он улыбнулся во сне! Ему снится пол! Большой, чистый, и на нём играют!',
      ],
    },
    {
      id: 'icicles',
      rect: [560, 64, 24, 24],
      name: 'Сосульки',
      walk: [570, 150],
      when: ({ flags }) => !flags.icicleUsed,
      look: [
        'Сосульки. На табличке: «Не облизывать». Табличка облизана.',
        'Одна длиннее. Плимб назвал её Игорем и стоит под ней с открытым ртом.',
      ],
      // The reach comes first, so the icicles are still there while the hand goes up. Both flags
      // then change in one step with the crunch: icicleUsed removes the drawing and this hot spot,
      // so it can't be eaten twice, and sick is what lets Plimb through the sneeze script in the
      // shop.
      *use(g): Script {
        yield reach(g);
        g.flags.icicleUsed = true;
        g.flags.sick = true;
        g.sfx('crunch');
        yield* lines`
          plimb: Я съел! Она как мороженое, только без вкуса и очень гордая!
          drovik: Сейчас ты…
          plimb: А-а-а…
          plimb: …апчхи! У меня насморк! Настоящий! Мой!
        `(g);
      },
      talk: ['Кап.', 'Кап. Это она Плимбу. У них что-то серьёзное.'],
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь',
      look: [
        'Фонарь в шапке. Соседи связали.',
        'Под ним следы. Кто-то стоял, ждал, ушёл, вернулся. На снегу вообще всё видно, поэтому его и убирают.',
      ],
      use: [
        'Холодный. Лизнуть? Нет. У меня уже есть один такой напарник.',
        'Похлопал. С него упал снег. На меня. Спасибо, брат.',
      ],
      talk: ['Мигнул. С наступающим.', 'Мигнул дважды. И вас.'],
    },
  ],
};
