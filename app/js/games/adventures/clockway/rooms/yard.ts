// The yard between two houses, into which something has fallen that has come a long way.

import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import { take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { play as film } from '../cine/play.ts';
import { C } from '../palette.ts';
import { pocket } from '../speech.ts';
import { setChapter } from '../story.ts';
import { bricks, dfill, door, pine, sash, street } from '../view/fixtures.ts';
import { paintVan } from '../view/van.ts';

/** What is still wanted before one can leave. */
const missing = ({ flags }: Game): string | undefined => {
  // The checks stop at the first thing lacking, so the hero names one at a time. The date stands
  // before the alarm because the alarm clock will not be wound on the van until dateKnown is set.
  if (!flags.dateKnown) return 'Год есть. День есть? Дня нет. Промахнусь мимо июня.';
  if (!flags.dressed) return 'В жилете спасателя в тридцать первый. Там решат, что тонут.';
  if (!flags.alarmSet) return 'Часы стоят. Часоходу нужен тот, кто его разбудит.';
  // Undefined means that nothing in this list is lacking. The notebook is not asked about here;
  // the van's own use checks it.
  return undefined;
};

/**
 * Carries the hero from the yard to 1931. Chapter 3 is set before the first word because
 * setChapter also calls dress, which puts Vorn into his 1931 costume from that chapter on.
 */
export function* depart(g: Game): Script {
  setChapter(g, 3);
  g.music('highway');
  yield* lines`
    Ремень. Зеркало. Будильник, не подведи.
    gorvey: Шарф!
    Там июнь, пап!
    gorvey: Там ты!
  `(g);
  for (const shot of ['circuitsSet', 'highway', 'arrival']) yield* film(g, shot);
  // Set once all three films have run to their end. The step '1931' in solution.ts takes this flag
  // as its proof.
  g.flags.arrived = true;
  setChapter(g, 4);
  g.place('woffle', 'square', 540, 400, 's');
  g.place('brelda', 'square', 1180, 390, 'w');
  g.place('kid', 'square', 1480, 404, 's');
  g.place('baldry', 'kitchen', 330, 298, 's');
  g.place('sulko', 'square', 1522, 408, 'w');
  g.place('vorn', 'jail', 470, 318, 's');
  g.place('guard31', 'jail', 180, 392, 'e');
  // Nobody asks here whether the things are held: jar, ice and spring are not among those the
  // story needs, so the hero may have none of them.
  for (const item of ['alarm', 'jar', 'ice', 'spring']) g.drop(item);
  // The others are placed before the room changes, so that they already stand there when the hero
  // comes in. Brelda's lines follow, since she speaks in the square.
  yield* g.goRoom('square', { x: 1300, y: 400, dir: 'w' });
  yield* lines`
    Тринадцатое. Полдень проспали оба. Будильник весь в меня.
    Город тот же. Только новее. И все в шляпах.
    brelda: Добрый день! Простите, что обращаюсь к незнакомому человеку без предисловия, но вы стоите на моей благотворительности.
    Извините. Подвинусь.
    brelda: Как необыкновенно коротко вы выражаетесь. Вы, должно быть, телеграфист.
  `(g);
}

export const yard: Room = {
  name: 'Двор',
  music: ({ flags }) => (flags.home ? 'home' : 'yard'),
  paint(b, g) {
    const P = street(b, { sky: C.sky, ground: C.stone, light: 0.66 });
    bricks(b, [420, 60, 640, 322], C.brick, 0.55);
    door(P, 560, 190, 60, 132, C.green);
    sash(P, [456, 120, 64, 80]);
    // The shade starts at 0.62, grows slowly to the right and falls by 0.3 on every twelfth row,
    // which draws the boards. At x 160 it is 0.72 on a plain row and 0.42 on row 108.
    dfill(b, [0, 100, 210, 322], C.cream, (x, y) => 0.62 + (y % 12 === 0 ? -0.3 : 0) + x / 1600);
    P.part(P.poly([-10, 104, 222, 104, 190, 50, -10, 50]), C.plum, { b: 2 });
    door(P, 96, 196, 58, 126, C.red);
    sash(P, [20, 176, 52, 60], { frame: C.salmon });
    P.part(P.rect(70, 318, 108, 8), C.wood, { b: 2 });
    pine(P, 250, 322, 120, C.green);
    // Eleven pickets, from x 274 to 414: each is ten wide with a point in the middle, and a step
    // of 14 leaves a gap of four.
    for (let x = 274; x < 420; x += 14)
      P.part(P.poly([x, 322, x, 252, x + 5, 246, x + 10, 252, x + 10, 322]), C.snow, { b: 3 });
    // The scorched ground and the van come after this return, so neither is painted before the
    // boom. The dark patch goes first and the van stands on top of it.
    if (!g.flags.boom) return;
    P.part(P.ell(330, 400, 120, 22), C.char, { b: 0, ol: 0 });
    paintVan(new Pen(b, 330, 388, 1.05), true);
  },
  // Boom is the one flag that paint reads, and the key is that same flag. If the picture comes to
  // depend on another flag, the key must change with it.
  bgKey: ({ flags }) => flags.boom,
  floor: [[20, 346, 620, 346, 630, 470, 10, 470]],
  blocks: [[240, 366, 424, 366, 424, 404, 240, 404]],
  hot: [
    {
      id: 'lab',
      rect: [554, 184, 72, 138],
      name: 'Лаборатория',
      walk: [590, 356],
      exit: { room: 'lab', x: 60, y: 410, dir: 'e' },
    },
    {
      id: 'house',
      rect: [90, 190, 70, 132],
      name: 'Дом старой Брельды',
      walk: [124, 356],
      // Gives either a script or a place to go. While the hero is an outcast who has not returned,
      // the door answers with words and no room is entered; otherwise it leads to brelda86.
      exit: (g) =>
        g.flags.outcast && !g.flags.returned
          ? lines`
              breldaOld: Закрыто. Навсегда. И после.
              ${g.flags.home ? 'Не откроет. Она ждёт не меня. Она ждёт звонка.' : 'Обещания она держит. Все.'}
            `(g)
          : { room: 'brelda86', x: 120, y: 410, dir: 'e' },
    },
    {
      id: 'van',
      rect: [252, 226, 164, 176],
      name: 'Часоход',
      walk: [330, 424],
      // The opposite of the fence's condition. Their rectangles overlap, so exactly one of the two
      // is there at any time.
      when: ({ flags }) => flags.boom,
      look: [
        'Часоход Ворна. Пришёл один. Весь в инее, в октябре.',
        'На дверце «Белее». Внутри собачья шерсть и магнитофон.',
        'Спидометр: годы в час. Стрелка погнута об сорок третий.',
        'Напольные часы сзади. Маятник качается поперёк времени.',
      ],
      // The first use always yields the recorder and ends there, even if all is ready for the
      // journey. Leaving takes another use, which is why the solution uses the van in two separate
      // steps.
      *use(g): Script {
        if (!g.flags.recorderGot) {
          g.flags.recorderGot = true;
          yield* take('recorder', 'Магнитофон Ворна. Плёнка внутри. Тёплая.')(g);
          return;
        }
        const lack = missing(g);
        // With no lack left, the notebook is the one thing that can still hold the hero back, so
        // the text after ?? speaks of it.
        if (!lack && g.flags.notebookGot) yield* depart(g);
        else yield* lines`${lack ?? 'Без тетради я уеду. Но не приеду.'}`(g);
      },
      items: {
        *alarm(g: Game): Script {
          if (!g.flags.dateKnown) {
            yield* lines`Заведу, когда узнаю, на какое утро.`(g);
            return;
          }
          g.flags.alarmSet = true;
          g.sfx('alarm');
          yield* lines`
            Двенадцатое июня тридцать первого. Полдень. Не проспи.
            Тикает. Оба тикают. Познакомились.
          `(g);
        },
        notebook: 'Страница четыре: «Завести. Дать повод. Пристегнуть собаку».',
      },
      talk: 'Тик-так. Это он о погоде.',
    },
    {
      id: 'fence',
      rect: [272, 244, 146, 76],
      name: 'Забор',
      walk: [400, 360],
      when: ({ flags }) => !flags.boom,
      look: 'Забор. За забором дом, где газеты живут лучше людей.',
      use: 'Крепкий. Тридцатых годов.',
      talk: 'Сосед у нас такой же.',
    },
    {
      id: 'fir',
      rect: [226, 200, 48, 122],
      name: 'Ёлка',
      walk: [250, 356],
      look: [
        'Ёлка. Ворн говорил, её бабушка видела его молодым.',
        'Мы под ней закопали письмо себе. Забыли где. Это и было в письме.',
      ],
      // A refusal comes if the cone was already taken or if first('yard.cone') holds. Otherwise
      // pocket takes it, and sets had_cone only when there is room, so full pockets leave the cone
      // for a later try.
      use: (g) =>
        g.flags.had_cone || g.first('yard.cone')
          ? 'Шишка. Оставлю. Ей ещё расти.'
          : pocket(g, 'cone', 'Ладно. Одну. Расти можно и в кармане.'),
      talk: 'Шумит. По делу.',
    },
    {
      id: 'window',
      rect: [452, 116, 72, 88],
      name: 'Окно лаборатории',
      walk: [490, 356],
      look: 'Папа продаёт окно, в которое я смотрю.',
      use: 'Уже чужое.',
      talk: 'Папа! Не слышит. Торг.',
    },
  ],
  *enter(g): Script {
    if (!g.flags.boom || g.seen['yard.van']) return;
    // Counted before the lines are spoken, under the same key that the check above reads, so that
    // the arrival is remarked on once.
    g.count('yard.van');
    yield* lines`
      Часоход. Ворна нет. Собаки нет. Зато мороз.
      Уехали вдвоём. Вернулась машина. Кто-то там остался.
    `(g);
  },
};
