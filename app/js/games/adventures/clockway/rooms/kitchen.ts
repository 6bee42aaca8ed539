// The charitable kitchen of Mr Brackner: the soup warms, and nobody asks.
import { Buf } from '../../kit/paint/buffer.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit } from '../../kit/paint/tools.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { C } from '../palette.ts';
import { barrelRadius, handcart, paintLift, rollingBarrel } from '../view/barrel.ts';
import { door, interior, paintCounter, sash, table } from '../view/fixtures.ts';
import { checkBoth } from './evening.ts';

/** The right half of the room, where the pipe is and the lift. */
const atThePipe = 160;

/** Lets something go from 0 to 1 before the player's eyes. */
function* moving(g: Game, seconds: number, show: (share: number) => void): Script {
  // The share is taken from the game's clock and not from a count of frames, so the speed does not
  // depend on the frame rate: 0.45 seconds into a move of 0.9 it is 0.5.
  const from = g.time;
  while (!g.skipping && g.time - from < seconds) {
    show((g.time - from) / seconds);
    yield;
  }
  // The end is shown exactly and also when the move is skipped. roll relies on that: only a share
  // of precisely 1 puts the barrel in the cart.
  show(1);
}
function* lift(g: Game, way: 'down' | 'up'): Script {
  g.sfx('thump');
  // visit.lift is 0 with the lift up and 1 with it down, so the way up is the same movement with
  // the share turned round.
  yield* moving(g, 0.9, (share) => {
    g.visit.lift = way === 'down' ? share : 1 - share;
  });
}

function* delivery(g: Game): Script {
  // Set at the very start, so enter does not bring a second delivery.
  g.flags.barrels = true;
  g.place('sulko', 'kitchen', 760, 420, 'w');
  const sulko = g.actor('sulko');
  sulko.scripted = true;
  yield g.walkTo('sulko', 560, 330, { free: true });
  yield* lines`
    sulko: Свежая поставка, мистер Болдри, первоклассного… э… су… супа. Крепкого. Наваристого.
    baldry: Поставьте, голубчик, на полку, и будьте с ним так осторожны, словно он умеет гореть.
  `(g);
  // He first walks off to the right and only then is moved to the square, so he does not vanish
  // before the player's eyes.
  yield g.walkTo('sulko', 790, 420, { free: true });
  g.place('sulko', 'square', 1522, 408, 'w');
  sulko.scripted = false;
}
export function* signal(g: Game): Script {
  const baldry = g.actor('baldry');
  baldry.scripted = true;
  // The view is held on the pipe and the lift for the whole demonstration, and given free again at
  // the end by null.
  g.camLock = atThePipe;
  yield g.walkTo('baldry', 720, 330, { free: true });
  g.face('baldry', 'e');
  g.sfx('clang');
  yield* lines`baldry: Тук. И ещё раз, извольте заметить, тук.`(g);
  yield* lift(g, 'down');
  yield* lines`Бочки поехали вниз. Значит, есть подвал.`(g);
  // The knocks are learnt once the barrels have gone down. Until this flag is set, knock takes the
  // pipe for nothing but a pipe.
  g.flags.signal = true;
  yield g.walkTo('baldry', 330, 298, { free: true });
  Object.assign(baldry, { dir: 's', scripted: false });
  yield* lift(g, 'up');
  yield* lines`Бочки снова наверху. Подвал не готов. Или не голоден.`(g);
  g.camLock = null;
}
export function* spice(g: Game): Script {
  yield* lines`
    baldry: Пресно?! Мой суп?! Юноша, вы сейчас либо оскорбили меня, либо спасли, и я предпочитаю второе!
    baldry: Укроп! Немедленно укроп!
  `(g);
  // His own conversation has to end before he walks off to the stove.
  if (g.dialog?.id === 'baldry') g.endDialog();
  const baldry = g.actor('baldry');
  baldry.scripted = true;
  yield g.walkTo('baldry', 130, 320, { free: true });
  Object.assign(baldry, { dir: 'w', scripted: false });
  // Seconds he stays at the stove, counted from his arrival there. Only while this is above zero
  // does he leave the pipe unguarded, so it is the time the player has for knocking.
  g.visit.cooking = 14;
}
export function* vornelK(g: Game): Script {
  yield* lines`
    vornel: Позвольте рассудить: бочки справа, столы посередине, а слева пол, и всё это, если приподнять один край, превращается в наклонную плоскость, о которой папа говорил, что она меня погубит.
  `(g);
  const vornel = g.actor('vornel');
  vornel.scripted = true;
  g.camLock = atThePipe;
  yield g.walkTo('vornel', 676, 330, { free: true });
  g.sfx('thud');
  // The flag is also the key of the background, so the tables are repainted aslant from this
  // moment.
  g.flags.wedge = true;
  yield* lines`vornel: Столы подпёрты. Отныне всё, что способно катиться, покатится туда, где его ждут.`(g);
  g.camLock = null;
  yield g.walkTo('vornel', 120, 410, { free: true });
  vornel.scripted = false;
}
function* breldaTakes(g: Game): Script {
  yield* lines`brelda: Целая бочка супа, и никто не просит взамен расписки! Общество трезвости будет тронуто до глубины тарелок.`(
    g,
  );
  yield g.walkTo('brelda', 830, 444, { free: true, speed: 2 });
  g.place('brelda', 'square', 820, 404, 'w');
  g.actor('brelda').scripted = false;
  // The cart is drawn as long as this is set, so it is cleared only after she has left with it.
  // knock sets hoochSent without a pause after this, and so the lift does not show its barrels
  // again in between.
  g.visit.barrel = undefined;
}

/** Where it lies on the lift, on the right table, at the edge of the left one, and in the cart. */
const way = [
  { at: 0, x: 652, y: 264 },
  { at: 0.2, x: 636, y: 343 },
  { at: 0.85, x: 424, y: 354 },
  { at: 1, x: 386, y: 412 },
] as const;
/**
 * Finds the stretch the share falls in and goes along it evenly. For 0.5 that is from 0.2 to 0.85,
 * of which 0.3 / 0.65 = 0.46 is done, so the barrel is at about 538, 348. A share of 0 would find
 * the first point, which has none before it, hence the least index of 1. The share must lie
 * between 0 and 1.
 */
function rolledTo(share: number): { x: number; y: number } {
  const next = Math.max(
    1,
    way.findIndex(({ at }) => at >= share),
  );
  const [from, to] = [way[next - 1]!, way[next]!];
  const part = (share - from.at) / (to.at - from.at);
  return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part };
}
/** Brelda waits with her cart where the tables end. */
function* roll(g: Game): Script {
  g.camLock = atThePipe;
  g.place('brelda', 'kitchen', 830, 444, 'w');
  g.actor('brelda').scripted = true;
  // Without x and y only the empty cart is drawn behind Brelda. The barrel gets its place when it
  // starts to roll.
  g.visit.barrel = { isCarted: false };
  yield* lines`Тук. Тук. Поехали!`(g);
  yield g.walkTo('brelda', 346, 444, { free: true, speed: 2.4 });
  g.face('brelda', 'e');
  g.sfx('thump');
  yield* moving(g, 2.4, (share) => {
    // A new object at each step, with the last one marked as carted; from then on the barrel
    // follows the cart and not the path.
    g.visit.barrel = { ...rolledTo(share), isCarted: share === 1 };
  });
  g.sfx('thud');
  yield* lines`Бочка пошла по столам. Сама. Папа Ворнеля был прав.`(g);
}
interface Barrel {
  x?: number;
  y?: number;
  isCarted: boolean;
}
/** The barrel on its way, and the cart behind whoever pulls it. */
function rolling({ visit, actors }: Game): Drawable[] {
  const barrel = visit.barrel as Barrel | undefined;
  const { brelda } = actors;
  if (!barrel || brelda?.room !== 'kitchen') return [];
  // The cart trails 40 pixels behind her: on the left while she walks east, otherwise on the
  // right. Standing at 346 and facing east she has no path, so it is at 386, exactly where the
  // rolling ends.
  const cartX = brelda.x + (brelda.path && brelda.dir === 'e' ? -40 : 40);
  // In the cart the barrel lies 32 above her feet: 444 - 32 = 412 is the last point of the path,
  // so it does not jump when it is loaded. A y of 0 stands for a barrel that is not there yet.
  const { x = cartX, y = 0 } = barrel.isCarted ? { x: cartX, y: brelda.y - 32 } : barrel;
  const half = barrelRadius + 2;
  return [
    {
      y: brelda.y - 1,
      draw(frame, camX) {
        // Distance divided by the circumference gives the turns, so the barrel rolls without
        // sliding.
        if (y) blit(frame, rollingBarrel(x / (2 * Math.PI * barrelRadius)), x - half - camX, y - half);
        blit(frame, handcart(), cartX - 34 - camX, brelda.y - 30);
      },
    },
  ];
}
function* knock(g: Game): Script {
  if (g.flags.hoochSent) {
    yield* lines`Хватит. Трезвость уже согрета.`(g);
    return;
  }
  if (!g.flags.signal) {
    yield* lines`Труба. Холодная. Может, это чей-то телефон.`(g);
    return;
  }
  // With the knocks known, Baldry still has to be busy at the stove, which is the time started by
  // spice.
  if (!(Number(g.visit.cooking ?? 0) > 0)) {
    yield* lines`baldry: Уберите, сделайте одолжение, руку от трубы, она мне как дочь.`(g);
    return;
  }
  g.sfx('clang');
  yield 0.4;
  g.sfx('clang');
  // Without the slope the barrels ride down and come back, and no flag changes. The player sees
  // what is lacking and may try again.
  if (!g.flags.wedge) {
    g.camLock = atThePipe;
    yield* lift(g, 'down');
    yield* lift(g, 'up');
    g.camLock = null;
    yield* lines`Поднялись. Стоят. Столы ровные, бочки ленивые. Нужен уклон.`(g);
    return;
  }
  if (!g.flags.breldaAsked) {
    yield* lines`Покатятся, и что? Внизу их никто не ждёт. Нужен кто-то с тележкой и чистой совестью.`(g);
    return;
  }
  // Every condition is met: level tables, a missing helper and a watching cook have each been
  // answered above with a hint of their own.
  yield* roll(g);
  yield* breldaTakes(g);
  g.flags.hoochSent = true;
  // Small but not zero: at zero, update returns at once and would never send him back. The last
  // bit is held until this script is over, so he still speaks his line at the stove.
  g.visit.cooking = 0.1; // And back to his counter.
  g.camLock = 0;
  yield 0.7;
  yield* lines`baldry: Мне показалось, или суп ушёл, не попрощавшись?`(g);
  g.camLock = null;
  // The other half of the plan may already be done, so the evening is tried here, after hoochSent
  // has been set.
  yield* checkBoth(g);
}

export const kitchen: Room = {
  name: 'Кухня Бракнера',
  w: 800,
  music: 'kitchen',
  paint(b, g) {
    const P = interior(b, { wall: C.gold, floor: C.stone, light: 0.56, stripes: 40 });
    // The stove.
    P.part(P.rect(30, 190, 150, 130), C.char, { b: 1 });
    P.part(P.rect(44, 234, 122, 60), C.raven, { b: 1 });
    P.part(P.rect(54, 242, 102, 44), C.orange, { b: 2 });
    P.part(P.rect(80, 0, 40, 192), C.char, { b: 1 });
    for (const [x, r] of [
      [70, 26],
      [136, 20],
    ] as const) {
      P.part(P.rect(x - r, 156, 2 * r, 36), C.steel, { b: 2 });
      P.part(P.ell(x, 156, r, 6), C.gold, { b: 3 });
    }
    for (let x = 220; x < 470; x += 34) {
      P.line(x, 40, x, 62, C.steel[1]);
      P.part(x % 3 ? P.ell(x, 78, 13, 16) : P.rect(x - 5, 62, 10, 40), C.steel, { b: 3 });
    }
    P.part(P.rect(210, 34, 270, 6), C.wood, { b: 2 });
    sash(P, [520, 70, 80, 90], { frame: C.cream });
    // The pipe through which one talks to the cellar.
    P.part(P.cap(712, 0, 712, 322, 7), C.gold, { b: 2 });
    for (const y of [90, 220]) P.part(P.rect(702, y, 20, 8), C.gold, { b: 3 });
    door(P, 740, 170, 56, 152, C.red);
    for (const [x, tilt] of [
      [420, 0],
      [540, 1],
    ] as const) {
      // Only the right table is lifted, by 10 pixels. It is made taller by the same amount, so its
      // feet stay at 422 like those of the left one.
      const up = g.flags.wedge ? tilt * -10 : 0;
      table(P, x, 372 + up, 104, 50 - up, C.oak);
      P.part(P.ell(x + 40, 366 + up, 16, 4), C.snow, { b: 4 });
    }
  },
  // Painting the background reads this one flag, so it has to be the key; otherwise the tables
  // would stay level after Vornel's work.
  bgKey: ({ flags }) => flags.wedge,
  sprites: rolling,
  layers: [
    {
      id: 'lift',
      x: 610,
      y: 190,
      // The key rounds the lift to 24 steps just as paint does, so a picture is made for each step
      // and not for each frame. The second part changes when the barrels leave the shelf. Both
      // must follow whatever paint reads.
      key: ({ visit, flags }) =>
        [Math.round(Number(visit.lift ?? 0) * 24), Boolean(flags.hoochSent || visit.barrel)].join(),
      paint: ({ visit, flags }) =>
        paintLift(Math.round(Number(visit.lift ?? 0) * 24) / 24, !flags.hoochSent && !visit.barrel),
    },
    {
      id: 'counter',
      depth: 334,
      x: 214,
      y: 238,
      paint() {
        const b = new Buf(308, 100);
        paintCounter(new Pen(b));
        return b;
      },
    },
  ],
  floor: [[20, 346, 780, 346, 790, 470, 10, 470]],
  blocks: [[416, 372, 650, 372, 650, 424, 416, 424]],
  setup(g) {
    // As long as he has promised help and the barrel is not sent, Vornel is found here at each
    // entry.
    if (g.flags.vornelHelps && !g.flags.hoochSent) g.place('vornel', 'kitchen', 120, 410, 'e');
    const { baldry } = g.actors;
    // A fresh entry puts Baldry behind his counter, even if he was at the stove before, but leaves
    // him alone while a script leads him.
    if (baldry && !baldry.scripted) Object.assign(baldry, { room: 'kitchen', x: 330, y: 298, dir: 's' });
  },
  update(g, seconds) {
    const left = Number(g.visit.cooking ?? 0);
    if (left <= 0) return;
    // What is being said is heard out, and so long he stays.
    if (left <= seconds && g.busy) return;
    // Comes down to exactly 0 at the last step, before the walk back is started, so that script
    // starts once for each time he cooks.
    g.visit.cooking = Math.max(0, left - seconds);
    if (left > seconds) return;
    // Not blocking: he walks back to his counter while the player can go on acting. From this
    // moment the pipe is guarded again, since cooking is already 0.
    g.run(
      function* (): Script {
        const baldry = g.actor('baldry');
        baldry.scripted = true;
        yield g.walkTo('baldry', 330, 298, { free: true });
        Object.assign(baldry, { dir: 's', scripted: false });
      },
      { name: 'cook', blocking: false },
    );
  },
  *enter(g): Script {
    if (!g.flags.barrels) yield* delivery(g);
  },
  hot: [
    {
      id: 'door',
      rect: [734, 164, 66, 158],
      name: 'На площадь',
      walk: [764, 360],
      exit: { room: 'square', x: 1540, y: 372, dir: 's' },
    },
    {
      id: 'pipe',
      rect: [700, 60, 26, 262],
      name: 'Труба',
      walk: [700, 362],
      over: true,
      look: ({ flags }) => (flags.signal ? 'Труба. Два стука, и бочки ездят.' : 'Труба. Блестит там, где стучат.'),
      use: knock,
      talk: 'Алло? Снизу икнули.',
    },
    {
      id: 'barrels',
      rect: [606, 186, 92, 136],
      name: 'Бочки',
      walk: [640, 362],
      look: ['«Суп». Написано от руки. Рука спешила.', 'Пахнет так, что моргаю по очереди.'],
      use: (g) => lines`baldry: Не поднимайте, надорвётесь: он очень наваристый.`(g),
      items: { recorder: 'Булькает. Записал бы, но это чужая песня.' },
      talk: 'Буль. Неразборчиво, но искренне.',
    },
    {
      id: 'stove',
      rect: [26, 130, 160, 190],
      name: 'Плита',
      walk: [150, 376],
      look: 'Две кастрюли. Одна с супом. Для вида.',
      use: 'Горячо. Тридцатые уже кусаются.',
      talk: 'Пыхтит. О своём.',
    },
    {
      id: 'tables',
      rect: [416, 352, 236, 70],
      name: 'Столы',
      walk: [540, 440],
      look: ({ flags }) =>
        flags.wedge ? 'Столы под уклоном. Тарелки нервничают.' : 'Ровные столы. Здесь всё, кроме супа, очень ровное.',
      use: 'Я подвину, а объяснит пусть учёный.',
      talk: 'Приятного аппетита. Никто не ест. Все греются.',
    },
  ],
  actors: {
    baldry: { walk: [330, 364] },
    vornel: { items: { recorder: 'Он уже убедился. В себе.' } },
  },
};
