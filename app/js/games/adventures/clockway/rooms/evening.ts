// A mansion with two evenings: temperance upstairs, rocket fuel downstairs.
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { Fuel } from '../overlays/fuel.ts';
import { play } from '../overlays/overlay.ts';
import { C } from '../palette.ts';
import { card, setChapter, voice } from '../story.ts';
import { clock, interior, shelves, sign, table } from '../view/fixtures.ts';

/** Both halves of the plan are done: the evening begins, once. */
export function* checkBoth(g: Game): Script {
  // All must hold: the barrel sent, the soup served, and a chapter below 6, where a missing
  // chapter counts as 0. The next line sets 6, which makes any later call return here. A call made
  // when only one half is done changes nothing, so it must be repeated after the other.
  if (!g.flags.hoochSent || !g.flags.served || Number(g.flags.chapter ?? 0) >= 6) return;
  setChapter(g, 6);
  yield* card(g, '13 июня 1931, вечер', [
    'Особняк Клейверов. Наверху собралось общество трезвости и хвалит суп мисс Брельды, который почему-то подают в рюмках.',
    'Внизу Ворнель разжигает аппарат, о котором его отец думает, что это граммофон.',
  ]);
  // Vornel is put at his place, and Baldry taken off the stage, before the room changes, so the
  // laboratory is already peopled when the player arrives.
  g.place('vornel', 'clayverlab', 360, 380, 'w');
  g.place('baldry', null);
  yield* g.goRoom('clayverlab', { x: 220, y: 400, dir: 'e' });
  yield* lines`vornel: Прошу вас, говорите тише: над нами поют, и пока они поют, нас не существует.`(g);
}

function* fuel(g: Game): Script {
  // The game is won once. After that the apparatus only gives this remark.
  if (g.flags.fuel) {
    yield* lines`Топливо готово. Лучше на него не дышать.`(g);
    return;
  }
  g.keep();
  yield;
  g.music('fuel');
  // The continuation gets a result only if the game was finished. Otherwise it restores the
  // mansion's music and stops, and since the fuel flag is still unset the apparatus can be tried
  // again.
  yield* play(g, new Fuel(g.rng), function* (result) {
    // Upstairs the judge has begun to sing.
    g.music(result ? 'postman' : 'mansion');
    if (!result) return;
    // Any finished game counts as success. Whether it was clean is kept separately and here only
    // chooses Vornel's words.
    g.flags.fuel = true;
    g.flags.fuelClean = result.clean;
    yield g.say(
      'vornel',
      result.clean
        ? 'Чисто! Ни капли мимо! Если бы отец видел… хорошо, что он не видит!'
        : 'Получилось! Обои догорят сами, они давно собирались!',
    );
    yield voice(g, 'judge', 'Ворнель! Мы с тобой не договорили!', 590, 80);
    yield* lines`
      vornel: Мы договорили, папа! Я учёный! А канцелярия пусть растёт без меня!
      vornel: …Я сказал это вслух?
    `(g);
    // The talk follows directly, because the way out stays shut until flags.patent is set.
    yield g.talkTo('patent');
  });
}

export const clayverlab: Room = {
  name: 'Лаборатория Клейверов',
  // The same choice as at the end of fuel, so coming back into the room does not change the tune.
  music: ({ flags }) => (flags.fuel ? 'postman' : 'mansion'),
  paint(b) {
    const P = interior(b, { wall: C.maroon, floor: C.wood, light: 0.42, stripes: 26 });
    shelves(P, 20, 80, 120, 236, 5, 21);
    clock(P, 200, 80, 26, C.gold, 0.79);
    P.part(P.rect(240, 60, 150, 100), C.raven, { b: 1 });
    for (const [text, y] of [
      ['Т = лень * папа', 72],
      ['- искра!', 92],
      ['минус!!', 112],
      ['купить галстук', 134],
    ] as const)
      sign(P, text, 314, y, C.snow[4]);
    // The apparatus.
    P.part(P.rect(430, 150, 130, 170), C.steel, { b: 2 });
    // The dome is centred on the upper edge of the boiler at y = 150, so its lower half overlaps
    // the body.
    P.part(P.ell(495, 150, 66, 40), C.steel, { b: 3 });
    for (const [x, ramp] of [
      [456, C.gold],
      [494, C.snow],
      [532, C.red],
    ] as const)
      P.part(P.ell(x, 230, 13, 13), ramp, { b: 3 });
    P.part(P.cap(560, 170, 610, 120, 7), C.gold, { b: 2 });
    // The pipe runs up to y = 0. The ceiling beam is painted after it and covers its end, which
    // makes it vanish into the floor above.
    P.part(P.cap(610, 120, 610, 0, 7), C.gold, { b: 2 });
    P.part(P.path('M470 130 Q495 60 560 70 L540 120 Z'), C.gold, { b: 3 });
    P.part(P.rect(0, 0, 640, 16), C.wood, { b: 1 });
    table(P, 260, 300, 130, 54, C.oak);
    for (const [x, ramp] of [
      [282, C.red],
      [306, C.mint],
      [332, C.sky],
      [360, C.plum],
    ] as const) {
      // Four points make a flask that widens from 8 pixels to 18. The neck reaches down to 269,
      // one pixel into the body, so no gap shows between them.
      P.part(P.poly([x - 4, 268, x + 4, 268, x + 9, 290, x - 9, 290]), ramp, { b: 3 });
      P.part(P.rect(x - 3, 258, 6, 11), C.snow, { b: 3 });
    }
    P.part(P.rect(590, 150, 48, 172), C.wood, { b: 1 });
  },
  floor: [[20, 350, 620, 350, 630, 470, 10, 470]],
  blocks: [[256, 346, 394, 346, 394, 364, 256, 364]],
  hot: [
    {
      id: 'out',
      rect: [586, 146, 54, 176],
      name: 'На площадь',
      walk: [604, 366],
      // An exit may be worked out at the click: with the patent it is a place to go, without it a
      // script in which Vornel objects and the player stays.
      exit: (g) =>
        g.flags.patent
          ? { room: 'square', x: 820, y: 400, dir: 'w' }
          : lines`vornel: Умоляю, не сейчас: если открыть дверь, трезвость спустится к нам!`(g),
    },
    {
      id: 'apparatus',
      rect: [426, 70, 140, 250],
      name: 'Аппарат',
      walk: [470, 372],
      look: 'Три вентиля, один котёл. Труба уходит в рояль.',
      use: fuel,
      talk: 'Он гудит в ля. Наверху подпевают.',
    },
    {
      id: 'board',
      rect: [238, 58, 154, 104],
      name: 'Доска',
      walk: [250, 376],
      look: ['«Время равно лень, умноженная на папу». Глубоко.', '«Купить галстук». Дошло.'],
      use: 'Стереть? История не простит. И Ворнель.',
      talk: 'Формулы не спорят. Скучные.',
    },
    {
      id: 'shelf',
      rect: [18, 76, 124, 240],
      name: 'Книги',
      walk: [130, 376],
      look: 'Право, право, право. За правом спрятана физика.',
      use: 'Вынул том. Внутри бутерброд.',
      talk: 'Тихо. Читальный зал.',
    },
    {
      id: 'bottles',
      rect: [268, 254, 108, 44],
      name: 'Пробирки',
      walk: [330, 384],
      look: 'Красная, зелёная, синяя и «не нюхать». Понюхал.',
      use: 'Синяя подмигнула. Отхожу.',
      talk: 'Буль в четыре голоса.',
    },
  ],
};
