/*
 * Paints the roof and runs the errand of the stuck sword. drawBack lays down sky, houses, roof and
 * the gap at the left edge, while things draws the sign and, until sword2Got is set, the hilt in
 * it. Using a slime on the hilt starts greaseSword, which trades the slime for the sword and sets
 * the two flags that change both the picture and the answers. The way out is the left edge, which
 * drops the hero back into the street.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, rectFill } from '../../kit/paint/tools.ts';
import { textOn } from '../../kit/places/scenery.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { netMusic } from '../music.ts';
import { netSun, synth } from '../view/net.ts';
import { online } from '../world.ts';

/** Where the parapet ends: a step, and the pavement of the net four metres below. */
function edge(frame: Buf, time: number): void {
  const pen = new Pen(frame);
  // The gap widens from x 34 at the top to 44 at the bottom. The room's second block covers it
  // with a margin, 48 to 56, so the hero stops short of the drop; move one and the other must
  // follow.
  const gap = pen.poly([0, 146, 34, 146, 44, 200, 0, 200]);
  pen.part(gap, C.purple, { ...flat(0), ol: C.neonB[3]! });
  for (let row = 0; row < 5; row++) rectFill(frame, 0, 166 + row * 8, 30 + row * 2, 1, C.neonA[1]!);
  for (const [at, x] of [6, 18, 28].entries()) pen.dot(x, 176 + at * 7, 3, 2, C.lamp);
  pen.part(pen.rect(43, 152, 3, 34), C.navy, { b: 3, sh: 0 });
  pen.part(pen.rect(28, 150, 35, 12), C.orchid, { b: 1 });
  textOn(frame, 'ВНИЗ', 31, 152, C.lamp, 0);
  // Flips between 0 and 1 twice a second, which makes the yellow arrow dip by one pixel.
  const nod = Math.floor(time * 2) % 2;
  pen.part(pen.poly([12, 158 + nod, 24, 158 + nod, 18, 166 + nod]), C.yellow, flat(4));
}

/** What does not come out with strength comes out with a slime. */
export function* greaseSword(g: Game): Script {
  yield reach(g, 0.5);
  g.sfx('splat');
  g.drop('slime');
  // Set while the hilt is still in the sign. It shows only after sword2Got removes the hilt, when
  // things picks slime instead of black for the empty slot.
  g.flags.slimeOnSword = true;
  yield g.say('drovik', 'Слизень стёк в щель. Ему там понравилось. Щели тоже.');
  yield reach(g, 0.5);
  g.sfx('whoosh');
  // From here on the hilt is gone from this roof and from the street sign, and the hot spots in
  // both rooms answer for an empty slot. Flag and item are set with no yield between them, so no
  // frame sees one without the other.
  g.flags.sword2Got = true;
  g.give('sword2');
  g.sfx('fanfare');
  yield g.say(null, 'Получен МЕЧ +2.', { key: 'narr', x: 160, y: 40, color: C.lamp });
  yield* lines`
    plimb: Мы избранные! Нас избрал слизень! Он видел нас изнутри!
  `(g);
}

function things({ flags, time }: Game): Drawable[] {
  return [
    {
      y: 151,
      draw(frame) {
        const pen = new Pen(frame);
        // The sign from behind, where nobody has painted it.
        pen.part(pen.rect(176, 122, 84, 28), C.purple, { b: 1 });
        textOn(frame, 'БОСС-ЗАЛ', 194, 131, C.purple[3], 0, true);
        for (const x of [182, 250]) pen.part(pen.rect(x, 120, 3, 32), C.navy, { b: 3, sh: 0 });
        if (!flags.sword2Got) {
          pen.part(pen.rect(215, 112, 4, 12), C.neonB, { b: 4, sh: 0 });
          pen.part(pen.rect(209, 108, 16, 3), C.gold, { b: 3, sh: 0 });
          pen.part(pen.rect(215.4, 99, 3, 10), C.wood, { b: 2, sh: 0 });
          if (Math.floor(time * 3) % 3 === 0) pen.part(pen.ell(217, 98, 2.4, 2.4), C.glow, { ...flat(4), ol: 0 });
        } else pen.dot(214, 122, 6, 3, flags.slimeOnSword ? C.slime[3] : C.black);
      },
    },
  ];
}

export const roofRoom: Room = {
  name: 'Крыша 2.0',
  floor: [[10, 150, 310, 150, 316, 194, 4, 194]],
  blocks: [
    [170, 146, 266, 146, 266, 156, 170, 156],
    [0, 140, 48, 140, 56, 200, 0, 200],
  ],
  depth: [150, 0.95, 194, 1.1],
  music: netMusic,
  drawBack(frame, { time }) {
    synth(frame, time, 118, 0.2);
    netSun(frame, 70, 118, 34);
    // Twenty houses, 17 pixels apart, run from x -6 to 317 and so reach past the left edge and up
    // to the right one. Their sizes come from the house number and fixed seeds, not from time,
    // which keeps the skyline from flickering.
    for (let house = 0; house < 20; house++) {
      const [w, h] = [10 + hash(house, 1, 5) * 16, 8 + hash(house, 2, 5) * 30];
      rectFill(frame, Math.round(house * 17 - 6), Math.round(118 - h), Math.round(w), Math.round(h), C.purple[0]);
      for (let y = 118 - h + 3; y < 114; y += 5) if (hash(house, y, 6) > 0.4) frame.set(house * 17 - 2, y, C.neonB[4]);
    }
    // The roof itself.
    rectFill(frame, 0, 140, 320, 60, C.navy[0]);
    for (let y = 144; y < 200; y += 9) rectFill(frame, 0, y, 320, 1, C.navy[1]);
    // The seams fan out from the middle at x 160 as they come nearer. The seam that starts at 240
    // has moved 50 * 80 / 200 = 20 pixels by y 190 and stands at 260; those left of 160 lean the
    // other way.
    for (let x = 0; x < 320; x += 24)
      for (let y = 140; y < 200; y += 2) frame.set(x + ((y - 140) * (x - 160)) / 200, y, C.navy[2]);
    rectFill(frame, 0, 138, 320, 3, C.neonB[3]);
    const pen = new Pen(frame);
    pen.part(pen.rect(40, 118, 26, 30), C.orchid, { b: 1 });
    pen.part(pen.rect(36, 114, 34, 5), C.orchid, { b: 3, sh: 0 });
    // The four puffs share one cycle of about 3.3 seconds, a quarter apart. Age runs from 0 to 1
    // while a puff climbs 40 pixels and shrinks from 5 to 2: at time 0 puff 2 has age 0.5, so it
    // is at y 88 and 3.5 wide.
    for (let puff = 0; puff < 4; puff++) {
      const age = (time * 0.3 + puff / 4) % 1;
      pen.part(pen.rect(50 + Math.round(Math.sin(age * 6) * 4), 108 - age * 40, 5 - age * 3, 5 - age * 3), C.lilac, {
        ...flat(3),
        ol: 0,
      });
    }
    edge(frame, time);
  },
  sprites: things,
  *enter(g: Game): Script {
    if (!g.first('roof2')) return;
    yield* lines`
      drovik: Крыша. Отсюда видно всю сеть. Она плоская.
      plimb: Я запрыгнул за тобой! Я всегда за тобой! Тут высоко и красиво, и я не смотрю вниз!
    `(g);
  },
  hot: [
    {
      id: 'down',
      rect: [2, 146, 60, 50],
      walk: [66, 174],
      face: 'w',
      name: 'Вниз',
      look: 'Четыре метра до тротуара. Тротуар нарисован мягким.',
      talk: 'Внизу! Берегись! Некому. Значит, самому.',
      *exit(g: Game): Script {
        g.sfx('boing');
        // The word 'roof' reaches the street's enter, which then stays silent and leaves its
        // first-visit scene unspent.
        yield* g.goRoom('street2', { x: 121, y: 150, dir: 's' }, { from: 'roof' });
      },
      items: {
        plimb: 'plimb: Я первый! Нет, ты первый! Нет, давай я буду первый вторым!',
        slime: 'Слизень посмотрел вниз и прилип ко мне сильнее.',
      },
    },
    {
      id: 'hilt',
      rect: [200, 94, 34, 34],
      walk: [217, 164],
      face: 'n',
      name: ({ flags }) => (flags.sword2Got ? 'Скользкая щель' : 'Рукоять меча'),
      look: ({ flags }: Game) =>
        flags.sword2Got
          ? 'Щель довольна. Впервые за сезон.'
          : 'Меч +2. Застрял по рукоять. Сюда бы масла. Или кого-нибудь похожего.',
      use: ({ flags }: Game) =>
        flags.sword2Got
          ? 'Меч уже со мной. Щель скучает.'
          : [
              'Потянул. Меч ни с места, спина с места.',
              lines`
                plimb: Он застрял! Ему сухо! Слизень бы его утешил!
              `,
            ],
      talk: 'Ты кого ждёшь? «Избранного или скользкого».',
      items: {
        coin: 'Монетой меч не поддеть. Ни в каком смысле.',
        plimb: 'plimb: Тяну! Я сильный! Меч сильнее! Он чемпион!',
        jam: 'Варенье скользкое, но оно для больных. Меч здоров.',

        // The check keeps the trade to one sword. Without it a second slime would run greaseSword
        // again, be dropped, and hand out another sword2.
        slime: (g: Game) => (g.flags.sword2Got ? 'Меч уже вышел. Слизень может просто полежать.' : greaseSword(g)),
        cannon: 'Выстрелить по мечу? Он улетит без нас.',
      },
    },
    {
      id: 'chimney',
      rect: [36, 100, 34, 48],
      walk: [60, 158],
      face: 'n',
      name: 'Труба',
      look: 'Дым из квадратиков. Каждый квадратик подписан: «дым».',
      use: 'Заглянул. Внизу топят комментариями.',
      talk: 'Кхм. И вам.',
      items: {
        slime: 'Слизень заглянул в трубу. Закашлялся квадратиками.',
        sword2: 'Прочистил трубу мечом. Посыпались старые мнения.',
      },
    },
    {
      id: 'sunset',
      rect: [84, 40, 150, 78],
      walk: [150, 156],
      face: 'n',
      name: 'Закат',
      look: ['Закат в жалюзи. Солнце садится с прошлого вторника.', 'Красиво. Не верю, но стою и смотрю.'],
      use: 'Не достать. Наконец-то в этом мире хоть что-то не достать.',
      talk: online`
        drovik: Выключите закат, людям пора спать.
        internet: Если стемнеет, они пойдут домой.
      `,
      items: {
        cannon: 'Выстрелить в закат? Красиво. И бессмысленно. Почти искусство.',
        plimb: 'plimb: Солнышко! Ложись! Мы никому не скажем!',
      },
    },
  ],
};
