// A car park at night, before a mall with two firs. It is dreamt.

import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { play as film } from '../cine/play.ts';
import { C } from '../palette.ts';
import { setChapter } from '../story.ts';
import { dfill, paintMallSign, paintNight, pine, sign } from '../view/fixtures.ts';
import { paintVan } from '../view/van.ts';

/**
 * Three pictures from two flags. In the dream, before home is set, there are two firs whatever
 * planted says. Back home without planted one fir is gone, and with planted there are two again.
 */
function paint(b: Parameters<NonNullable<Room['paint']>>[0], g: Game): void {
  paintNight(b);
  const isBack = Boolean(g.flags.home);
  const lone = isBack && !g.flags.planted;
  // dfill takes corners, not width and height. The tone climbs from 0.18 at y 300 to 0.30 at y
  // 480, and the remainder by 17 adds a grain of less than 0.05. At 10, 310 the remainder is 3,
  // which gives roughly 0.187 + 0.009.
  dfill(
    b,
    [0, 300, 640, 480],
    C.char,
    (x, y) => 0.18 + 0.12 * ((y - 300) / 180) + (((x * 7 + y * 13) % 17) / 17) * 0.05,
  );
  const P = new Pen(b);
  P.part(P.rect(250, 150, 390, 152), C.stone, { b: 1 });
  P.part(P.rect(250, 150, 390, 26), C.teal, { b: 1 });
  for (let x = 270; x < 620; x += 62) P.part(P.rect(x, 196, 46, 104), C.sky, { b: x % 124 ? 1 : 2 });
  sign(
    P,
    isBack ? 'СУПЫ БРАКНЕРА. С 1931 ГОДА' : 'ТОРГОВЫЙ ДВОР',
    isBack ? 458 : 446,
    156,
    isBack ? C.red[4] : C.cream[4],
    true,
  );
  if (isBack) {
    P.line(560, 62, 566, 78, C.cream[3]);
    P.part(P.poly([552, 80, 582, 76, 586, 90, 556, 94]), C.yellow, { b: 4 });
    sign(P, '9.95', 569, 81, C.red[1]);
  }
  // The sign gets the same lone flag as the firs below, so the two can't fall out of step.
  paintMallSign(new Pen(b, 20, 96, 1.3), lone);
  pine(P, 214, 312, 96, C.green);
  // The second fir is 80 in the dream and 74 once replanted. If it is missing, a flat wooden stump
  // marks the place.
  if (!lone) pine(P, 240, 318, isBack ? 74 : 80, C.green);
  else P.part(P.ell(240, 314, 9, 4), C.wood, { b: 3 });
  // Parking lines, leaning right and narrowing from 8 wide at the bottom edge to 4 at the top,
  // which makes the ground recede.
  for (let x = 20; x < 640; x += 110)
    P.part(P.poly([x, 480, x + 8, 480, x + 30, 330, x + 26, 330]), C.snow, { b: 1, ol: 0, sh: 0, hi: 0 });
  paintVan(new Pen(b, 560, 386, 1), false);
}

/**
 * Both using Vorn and talking to him lead here, and it ends the dream for good: talk, film,
 * bedroom, first chapter. Without Vorn in the cast nothing happens.
 */
function* nightmare(g: Game): Script {
  const { vorn } = g.actors;
  if (!vorn) return;
  vorn.scripted = true;
  yield g.walkTo('kettrin', vorn.x - 50, vorn.y + 4);
  g.faceTo('kettrin', vorn.x);
  yield* lines`
    vorn: Три в уме. Семь на манжете. Ель минус ель… Кеттрин! Не стой на знаменателе!
    Здесь что-то написано?
    vorn: Здесь всё написано! Я забыл тридцать первый год. Целиком. Он выпал, и в него дует.
    vorn: Ошибка. Ужасная, изящная ошибка!
  `(g);
  // From here on setup no longer places Vorn in the car park.
  g.flags.nightmare = true;
  g.fx.flash = 0.8;
  g.sfx('boom');
  yield 0.6;
  yield* film(g, 'nightmare');
  // Hidden between the two films. startChapter1 makes him visible again, so the two belong
  // together.
  vorn.visible = false;
  vorn.scripted = false;
  yield* film(g, 'bedroom');
  yield* startChapter1(g);
}

/**
 * Sets up everything the chapter needs by itself and takes nothing from the nightmare, so it can
 * be called from elsewhere as a starting point.
 */
export function* startChapter1(g: Game): Script {
  setChapter(g, 1);
  const { vorn } = g.actors;
  // Visible again but in no room. If he stayed hidden, a later scene that places him would show
  // nobody.
  if (vorn) Object.assign(vorn, { visible: true, room: null });
  g.place('gorvey', 'lab', 236, 352, 's');
  g.place('grell', 'labback', 470, 380, 'w');
  g.place('breldaOld', 'brelda86', 420, 372, 's');
  // The screen is covered before the room changes and the cast already stands in place, so the
  // fade opens on a finished scene.
  g.fade = 1;
  g.setRoom('lab', { x: 90, y: 420, dir: 'e' });
  yield g.fadeIn(2);
  yield* lines`
    gorvey: Проспал. С девяти берут. Уже две лампы и один потолок.
    Приснился Ворн.
    Считал ёлки.
    gorvey: Полгода нет Ворна. Банк есть. Хватай своё, пока не вынесли.
    Где моё?
    gorvey: Коробка. На столе. Ценник не я клеил.
  `(g);
}

export const mall: Room = {
  name: 'Стоянка',
  paint,
  // Two flags in one string. A flag not yet set joins as nothing, so the dream gives a lone comma,
  // home alone gives "true," and home with planted gives "true,true".
  bgKey: ({ flags }) => [flags.home, flags.planted].join(),
  floor: [[20, 360, 500, 360, 520, 470, 20, 470]],
  music: 'dream',
  noSave: true,
  // The dream effect depends on home and Vorn on the nightmare flag, so each is decided separately
  // on arrival.
  setup(g) {
    g.fx.dream = !g.flags.home;
    if (!g.flags.nightmare) g.place('vorn', 'mall', 400, 404, 's');
  },
  hot: [
    {
      id: 'sign',
      rect: [30, 116, 240, 120],
      name: 'Вывеска',
      walk: [150, 390],
      look: [
        '«Пара елей». И правда, пара. Я пересчитал, это недолго.',
        'Час двадцать ночи. Во сне магазины работают честнее.',
        'Буква «Е» мигает. Морзянка? «Просыпайся». Рано.',
      ],
      use: 'Высоко. Во сне я летаю только вниз.',
      talk: 'Она уже всё сказала.',
    },
    {
      id: 'firs',
      rect: [180, 210, 90, 108],
      name: 'Две ели',
      walk: [210, 380],
      look: ['Левая пониже. Правая в курсе.', 'Их посадили в один день. С тех пор молчат рядом.'],
      use: 'Колется. Значит, сон качественный.',
      talk: 'Шумят. Одна всё время перебивает.',
    },
    {
      id: 'van',
      rect: [490, 270, 150, 130],
      name: 'Часоход',
      walk: [480, 420],
      look: 'Фургон химчистки. Сзади напольные часы. Бабушка бы поняла, патруль не поймёт.',
      use: 'Дверь приснилась запертой.',
      talk: 'Тик. Больше ничего не добавил.',
    },
    {
      id: 'mall',
      rect: [300, 170, 330, 110],
      name: 'Витрины',
      walk: [420, 370],
      look: 'Манекены в пальто. Один моргнул. Продолжаем спать.',
      use: 'Закрыто. До утра и до 1986 года.',
      talk: 'Манекены слушают лучше многих.',
    },
  ],
  actors: {
    vorn: {
      name: 'Ворн',
      dist: 60,
      look: 'Ворн. Пропал полгода назад. Стоит и считает.',
      use: nightmare,
      talk: nightmare,
    },
  },
};
