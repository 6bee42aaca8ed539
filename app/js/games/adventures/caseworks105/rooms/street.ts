/*
 * Dresses the shared street for this case and lets the player pull one cable. Layout and hot spot
 * places come from streetSet and street, while things paints the local changes over them: signs, a
 * flag and the cable. The state that matters is f.jackTaken: pullPlug sets it, things then draws
 * the cable hanging loose, and the 'plug' hot spot changes its name and description. Pulling is
 * possible only once f.auntieLost is set.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { street } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { dish } from '../view/props.ts';

/** Somebody is connected here, with priority. */
function* pullPlug(g: Game): Script {
  // The finished state is tested first, so a second try gets only a remark and the sound and the
  // scene can't repeat.
  if (g.f.jackTaken) {
    yield g.say('drovik', 'Штекер лежит в луже. Луже теперь есть что посмотреть.');
    return;
  }
  // Keeps the player from cutting the connection before there is a reason to. Nothing is changed
  // here, so the same click works later, once auntieLost is set.
  if (!g.f.auntieLost) {
    yield g.say('drovik', 'Чей-то провод. Толстый, красный, «приоритетный». Чужое соединение я без повода не рву.');
    return;
  }
  yield reach(g, 0.5);
  g.sfx('zap');
  // Set before the conversation, so the cable already hangs loose while they talk about it, and a
  // later click finds the deed done.
  g.f.jackTaken = true;
  yield* lines`
    drovik: На бирке «Тётушка. Скорость максимальная». Выдернул. Теперь скорость средняя.
    plimb: Прости, проводок! Ты не виноват! Ты просто быстрый!
  `(g);
}

/**
 * f is kept as an object and jackTaken is looked up inside draw, but time is a value taken when
 * the list is built. The flag waves only if the list is built again for each frame.
 */
function things({ f, time }: Game): Drawable[] {
  return [
    {
      y: 1,
      // The pen is shifted by -camX, so everything drawn through it uses street coordinates.
      // Helpers that take the frame directly know nothing of that shift and need camX subtracted
      // by hand. With camX at 100, the plate from 92 to 150 lands at -8 to 50, and its text is
      // centred at 121 - 100 = 21, the middle of the plate.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        dish(pen.moved(36, 2));
        // The office of the doctor has a new sign, the shop a green flag.
        pen.part(pen.rect(92, 54, 58, 16), C.purple, { b: 1 });
        textCentred(frame, 'РЕЙД-ЗАЛ', 121 - camX, 58, C.neonB[4]);
        pen.part(pen.rect(506, 22, 2, 28), C.wood, { b: 2, sh: 0 });
        // Swings between -1.6 and 1.6, about once in 2.1 units of time. The middle of the flag
        // takes it with a plus and the free end with a minus, so one rises as the other falls.
        // Upper and lower edges get the same offset, which keeps the height of the cloth, and the
        // side at x 508 stays fixed to the pole.
        const wave = Math.sin(time * 3) * 1.6;
        pen.part(
          pen.path(`M508 23 Q518 ${21 + wave} 532 ${24 - wave} L532 ${38 - wave} Q518 ${36 + wave} 508 38 Z`),
          C.green,
          { b: 2 },
        );
        // Mirrors one triangle around x 519: the outer tip is at 528 for side 1 and at 510 for
        // side -1.
        for (const side of [-1, 1])
          pen.part(pen.poly([519 + side * 2, 30, 519 + side * 9, 26, 519 + side * 3, 33]), C.cream, { b: 4, sh: 0 });
        // Whoever lives on the first floor has priority.
        pen.part(pen.rect(158, 112, 14, 16), C.grey, { b: 3 });
        // The dark opening of the socket goes down first, so a connected plug can be painted over
        // it.
        pen.dot(162, 116, 6, 4, C.black);
        if (f.jackTaken) {
          // Both states of the cable start at 168, 30, so only the lower end seems to move.
          // Pulled, it runs past the socket to 174, 147, with the connector lying at its end near
          // the ground.
          pen.curve('M168 30 Q176 70 178 118 Q180 140 174 147', C.red[3]);
          pen.dot(171, 145, 5, 3, C.grey[4]);
        } else {
          // Connected, the cable ends at 166, 118, inside the socket opening, and the plug is
          // drawn on top of that end. The second stroke is the same curve one pixel to the right
          // in another red, which gives the cable thickness; if the path changes, both copies must
          // change.
          pen.curve('M168 30 Q186 74 166 118', C.red[3]);
          pen.moved(1, 0).curve('M168 30 Q186 74 166 118', C.red[1]);
          pen.dot(163, 117, 4, 3, C.red[4]);
        }
      },
    },
    {
      y: 139,
      // This sign has an entry of its own with y 139 instead of 1, so in y order it comes after
      // the other decorations. It needs its own shifted pen for the same reason as above.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(672, 78, 38, 12), C.maroon, { b: 2 });
        textCentred(frame, 'БАР', 691 - camX, 80, C.yellow[4]);
        // A thin shadow right under the plate, whose lower edge is 78 + 12 = 90. It is drawn
        // straight on the frame, hence the camX.
        rectFill(frame, 676 - camX, 90, 30, 1, C.black);
      },
    },
  ];
}

/**
 * The shared set is spread first, so the name, music, enter, sprites and hot given below replace
 * anything it has under those keys. The hot spots follow the same pattern: a place from street is
 * spread in, and the texts and exits after it win over equal keys. The plug has no such place and
 * brings its own rect, which surrounds the drawn socket.
 */
export const streetRoom: Room = {
  ...streetSet(() => ({ left: 'КТО ЧИТАЕТ, ТОТ НЕ В ОЧКАХ' })),
  name: 'Улица',
  music: 'street',
  // caseOpen is tested first, so first('street105') isn't asked until the case is open. Walking
  // here earlier therefore doesn't use up the opening conversation.
  *enter(g: Game): Script {
    if (!g.f.caseOpen || !g.first('street105')) return;
    yield* lines`
      plimb: Дровик! У Квенны новая вывеска! У Воттла зелёный флажок с ушами! А гуру нет! Совсем! Даже ящиков!
      drovik: И прохожих нет. Первый раз перехожу улицу и не вижу, от кого уворачиваться.
    `(g);
  },
  sprites: things,
  hot: [
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Рейд-зал Квенны',
      look: 'Из-за двери крики: «Лечи меня! Лечи!» Доктор кричит это сама себе.',
      talk: 'Квенна? «Не сейчас, у меня дракон!»',
      exit: { room: 'quenna', x: 30, y: 150, dir: 'e' },
    },
    {
      id: 'practiceSign',
      ...street.practiceSign,
      name: 'Вывеска',
      look: '«РЕЙД-ЗАЛ». Вчера было «Дата». Доктор меняет специальность чаще, чем пациентов.',
      use: 'Высоко. И под ней кто-то шумно побеждает.',
      talk: 'Вывеска мигнула. Значит, сказано всё.',
    },
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'Бюро',
      look: 'Наша дверь. Единственная на улице, за которой кто-то может быть. Например, мы.',
      talk: 'plimb: Дверь, мы ушли! Никому не открывай! Ну, кроме нас!',
      // A function rather than a plain target, so that the sound plays at the moment of leaving;
      // the returned record still says where to arrive. Exits without a sound are plain records.
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'office', x: 38, y: 148, dir: 'e' };
      },
    },
    {
      id: 'officeSign',
      ...street.officeSign,
      name: 'Вывеска бюро',
      look: '«Сыскное бюро». Без точки, без сети, без сайта. Нашли же.',
      use: 'Протёр рукавом. Рукав обновился.',
      talk: 'Молчит. Реклама старой закалки.',
    },
    {
      id: 'officeWindow',
      ...street.officeWindow,
      name: 'Наше окно',
      look: 'Наше окно. Кактус машет колючкой. Нет, это сквозняк.',
      use: 'Второй этаж. Я вхожу через дверь. Обычно.',
      talk: 'plimb: Кактус! Мы скоро!',
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Лавка Воттла',
      look: 'Открыто. Ярмарочная музыка. Воттл включил веселье, значит, кому-то это станет дорого.',
      talk: 'vottle: Эльфам скидка! Ноль процентов!',
      // Same pattern as the office door, with the chime of the shop.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'vottle', x: 66, y: 152, dir: 'e' };
      },
    },
    {
      id: 'shopSign',
      ...street.shopSign,
      name: 'У Воттла',
      look: 'Лампочки бегут по кругу. Им тоже не выйти.',
      use: 'Не достать. Воттл берёт за доставание.',
      talk: 'Сколько стоит поговорить? …Дорого молчит.',
    },
    {
      id: 'shopWindow',
      ...street.shopWindow,
      name: 'Витрина',
      look: 'В витрине кассеты и табличка: «Хозяин в сети. Воровать нехорошо. Камера: вот она (нарисована)».',
      use: 'Постучал. Кассета упала и извинилась. Показалось.',
      talk: 'plimb: Кассеты, вас никто не смотрит! Я на вас смотрю!',
    },
    {
      id: 'alley',
      ...street.alley,
      name: 'Бар «Наискосок»',
      look: 'Дверь в переулке висит наискосок. Бар назвали уже потом.',
      talk: 'Изнутри: «Пип». Это Вессин. Значит, полиция внутри.',
      exit: { room: 'skewbar', x: 40, y: 176, dir: 'e' },
    },
    {
      id: 'plug',
      rect: [154, 108, 24, 24],
      walk: [166, 150],
      face: 'n',
      // Name and look are functions so that they follow jackTaken, which can change while the
      // player stands here. Fixed strings would go on naming a cable that is already pulled.
      name: ({ f }) => (f.jackTaken ? 'Пустая розетка' : 'Толстый провод'),
      look: ({ f }: Game) =>
        f.jackTaken
          ? 'Розетка. Отдыхает. Впервые с прошлого вторника.'
          : 'Красный провод идёт из фонаря в окно второго этажа. На бирке: «Приоритетное соединение. Не трогать, бью».',
      use: pullPlug,
      talk: 'Алло, провод? Из провода пахнет пирогом.',
      items: { gun: 'Перестрелить можно. Но выдернуть тише.', '*': 'В розетку это совать нельзя. Даже мне.' },
    },
    {
      id: 'car',
      ...street.car,
      name: 'Наша машина',
      look: 'Стоит. Заводится с уговором. Номер СКФ, краска «было когда-то». Ехать некуда: все дома.',
      use: lines`
        drovik: Куда? Город пуст, а Интернет, говорят, без парковки.
        plimb: Там, в очках, тоже машина стоит! Я видел! Она блестит и ждёт!
      `,
      talk: 'plimb: Ты у нас самая красивая! Из тех, что шевелятся!',
      items: { jam: 'В бак варенье нельзя. Проверено. Не мной.' },
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь',
      look: 'Светит днём. Некому сказать ему, что хватит.',
      use: 'Обнял фонарь. Просто так держался. Никто не видел.',
      talk: 'plimb: Это я с ним здоровался! Он хороший!',
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка',
      look: 'Пустая. На спинке вырезано «Здесь был я». Кто, не указано. Аноним.',
      use: 'Сел. Встал. Без бабушек она не та.',
      talk: 'Свободно? …Хуже. Пусто.',
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Урна',
      look: 'Коробки от очков. Сорок две. Значит, вся улица.',
      use: 'Порылся. Инструкция на сорок два языка: «Вам понравится».',
      talk: 'Ты одна тут работаешь честно.',
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант',
      look: 'Капает. Единственный поток на улице.',
      use: 'Закрутил. Открутил. Пусть кто-то капает.',
      talk: 'Кап. Согласен.',
    },
    {
      id: 'wallLeft',
      ...street.wallLeft,
      name: 'Надпись',
      look: '«Кто читает, тот не в очках». Верно. И холодно.',
      use: 'Краска сухая. Писали до вторника. Пророк.',
      talk: 'Я читаю. Я не в очках. Что дальше? Стена кончилась.',
    },
    {
      id: 'wallRight',
      ...street.wallRight,
      name: 'Голая стена',
      look: 'Стена без рекламы. Историческая редкость.',
      use: 'Прислонился. Хорошо. Ничего не всплыло.',
      talk: 'Спасибо, что ничего не предлагаешь.',
    },
    {
      id: 'poster',
      ...street.poster,
      name: 'Афиша',
      look: '«Сегодня в кино: никто не пришёл». Рецензии хорошие.',
      use: 'Оторвал уголок. За ним прошлая афиша. За ней кирпич.',
      talk: 'plimb: Я бы сходил! А что такое «никто не пришёл»? Это грустное?',
    },
    {
      id: 'advert',
      ...street.advert,
      name: 'Объявление',
      look: '«Отдам модем в добрые руки. Кричит по ночам».',
      use: 'Бумажки с телефоном все на месте. Оторвал одну, чтоб не было обидно.',
      talk: 'Кричит по ночам. Я тоже.',
    },
    {
      id: 'dumpster',
      ...street.dumpster,
      name: 'Контейнер',
      look: 'Полиция здесь когда-то познакомилась. Романтика.',
      use: 'Заглянул. Телевизор, утюг, надежда. Утюг рабочий.',
      talk: 'plimb: Есть кто-нибудь, кого выбросили по ошибке?',
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кошка на окне',
      look: 'Кошка. В очках. Лапой ловит то, чего нет. Кошки и раньше так умели.',
      use: 'Высоко. И она занята.',
      talk: 'plimb: Кис-кис! …Она поставила мне сердечко! Хвостом!',
    },
  ],
};
