/*
 * Runs the shop's part of the same caper: a bear is planted with the shopkeeper, the camera that
 * watches him is sent away, and the stolen mug is filled with ketchup. A detector over the door
 * throws back whatever carries the delivery label, first the box and later, on purpose, the
 * camera. The scripts move the story through labelOff, bearPlaced, camGone and vottleDone, and
 * write start times into g.visit. things() turns the time since those stamps into positions, so a
 * script has to stamp the start, wait out the flight and then clear the stamp.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit } from '../../kit/paint/tools.ts';
import { shop } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Drawable, Handler, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';

/** Where the family looks in. */
export const CAM = { x: 160, y: 20 } as const;

/**
 * The warning shared by eject and labelCamera. It has no speaker, so it carries its own colour and
 * a position near the sign over the door. Both callers finish it before they release the spring.
 */
function* alarm(g: Game): Script {
  g.sfx('alarm');
  yield g.say(null, 'ДОСТАВКА ОБНАРУЖЕНА! ВОЗВРАТ ОТПРАВИТЕЛЮ!', { key: 'ads', color: C.red[4], x: 110, y: 40 });
}

/** The detector has found a delivery, and returns it to its sender. */
export function* eject(g: Game, what: string): Script {
  // The stamps below must come after the warning. If they were set first, the flight would be over
  // before the text had gone.
  yield* alarm(g);
  // One moment starts both movements: springT drives the glove and the lamp, flyT the thrown
  // thing. flyWhat is the name of the icon to draw, so the caller decides what flies.
  Object.assign(g.visit, { springT: g.time, flyT: g.time, flyWhat: what });
  g.sfx('spring');
  g.fx.shake = 0.4;
  // The flight is finished when 1 has passed, so this pause lets it reach the end. The detector's
  // lamp also stays red for 1.1, which keeps the two in step.
  yield 1.1;
  // Zero means that nothing is flying, and things() stops drawing the icon. springT needs no such
  // reset, because an old stamp already shows the detector at rest.
  g.visit.flyT = 0;
  g.sfx('crash');
}

/** The box comes back by itself, because the partner likes to fetch. */
const deliver: Handler = function* (g: Game): Script {
  // labelOff divides the two outcomes of the same action. Before it is set, the box is thrown back
  // and stays with the player, since only placeBear drops it. Afterwards the box goes through and
  // the bear is placed.
  if (g.flags.labelOff) {
    yield* placeBear(g);
    return;
  }
  yield reach(g);
  yield g.say('drovik', 'Ставлю коробку и ухожу. Ничего подозрительного.');
  // The whole flight plays before any talk, so the partner speaks of the catch after the crash has
  // sounded.
  yield* eject(g, 'bearbox');
  yield* g.exec(
    [
      lines`
        vottle: Ха! Детектор доставки! Сам собрал! Три года никто не приносил мне того, что я не заказывал!
        drovik: А то, что заказывали?
        vottle: Тоже! Такая экономия!
        plimb: Я поймал коробку! На ней наклейка! Она кричала «доставка», когда летела!
      `,
      lines`
        vottle: Летает ровно! Хотите, продам траекторию?
        drovik: Он чует доставку. А чем коробка отличается от доставки?
        plimb: Наклейкой!
      `,
      function* (this: Game): Script {
        // The turning point of the puzzle: from here deliver takes its other branch, and the
        // player holds the label that labelCamera needs. The function works on the g of the
        // enclosing deliver, not on its own this.
        g.flags.labelOff = true;
        g.give('label');
        yield* lines`
          plimb: Я поймал её за наклейку! Теперь у меня наклейка, а коробка отдельно!
          drovik: Плимб, ты только что раскрыл дело. Часть дела. Уголок.
        `(g);
      },
    ],
    'eject',
  );
};

/** Without a label it is only a bear. */
function* placeBear(g: Game): Script {
  // Reached through deliver once the label is off. The box leaves the player before bearPlaced is
  // set, so the bear is not in the pocket and on the counter together.
  yield reach(g);
  g.drop('bearbox');
  // Opens the hypnosis, which lasts until vottleDone. During that time the bear spins, the
  // shopkeeper's look, use and talk change, and the camera can be dealt with.
  g.flags.bearPlaced = true;
  g.sfx('thump');
  yield 0.4;
  g.sfx('hypno');
  // This lives on the actor and not in the flags, so setup works it out again from bearPlaced and
  // vottleDone when the room is set up.
  g.actor('vottle').hypno = true;
  yield* lines`
    shopbear: Обними меня. Отдай всё.
    vottle: Берите… всё… даром…
    plimb: Дровик, мне страшно! Он сказал «даром»!
    vottle: И полку… берите… и сдачу…
    drovik: Камера под потолком кивнула. Семья довольна. Теперь её надо ослепить, пока он не раздал стены.
  `(g);
}

/** The family's eye becomes a parcel. */
function* labelCamera(g: Game): Script {
  // The camera has to see the bear in place first. Returning before g.drop leaves the label with
  // the player for a later try.
  if (!g.flags.bearPlaced) {
    yield g.say('drovik', 'Рано. Пусть сначала увидит мишку на месте. Семья любит смотреть.');
    return;
  }
  yield reach(g);
  g.drop('label');
  yield g.say('drovik', 'Наклейка «Доставка». Прямо на объектив. Плимб, отойди от двери.');
  yield* alarm(g);
  // Set before the flight, so the camera's hotspot is gone at once. The picture stays, because
  // things() keeps drawing the camera while camFlyT is not zero.
  g.flags.camGone = true;
  // Uses the same glove as eject, but stamps camFlyT instead of flyT, so the camera takes its own
  // path from the ceiling.
  Object.assign(g.visit, { springT: g.time, camFlyT: g.time });
  g.sfx('spring');
  g.fx.shake = 0.4;
  yield 1.1;
  // With camGone already true, clearing the stamp is what finally removes the camera from the
  // picture.
  g.visit.camFlyT = 0;
  g.sfx('glass');
  yield* lines`
    plimb: Я повернул мишку лицом к стене! Он теперь любит стену!
  `(g);
  // Follows the line about turning the bear to the wall, because this flag switches the drawing to
  // the bear's back. It also ends the hypnosis in the handlers, and the next statement ends it on
  // the actor.
  g.flags.vottleDone = true;
  g.actor('vottle').hypno = false;
  yield* lines`
    vottle: …и крышу берите. Что? Где я? Кто сказал «даром»?
    drovik: Вы.
    vottle: Вслух?! Сколько раз?!
    plimb: Четыре! Я загибал уши, потом кончились!
    vottle: Никому ни слова. Вот. Подарок. Чтобы вы молчали. Сержант, служите новым хозяевам!
  `(g);
  // The bug is the reward for this whole chain, given after the shopkeeper has come round.
  g.give('bug');
  g.sfx('pickup');
  yield* lines`
    roachvoice: СЕРЖАНТ ТАРАКАН ПРИБЫЛ, СЭР! СЛУШАЮ ВСЁ, СЭР!
    drovik: Жучок. Живой. Бесплатно. Воттл, вам точно лучше?
  `(g);
}

/**
 * Trades the empty mug for the filled one, kmug, which is the item that the doctor's room accepts.
 * The swap leaves no mug to fill a second time, and mugFilled changes what the bottle answers when
 * used.
 */
function* fillMug(g: Game): Script {
  yield g.anim('drovik', 'reach', 0.6);
  g.sfx('splat');
  g.swap('mug', 'kmug');
  g.flags.mugFilled = true;
  yield* lines`
    drovik: Издалека похоже на кофе. Вблизи похоже на преступление.
    vottle: Кетчуп для клиентов! …Ладно. Вы почти клиент.
  `(g);
}

/** What stands on the counter today, and what flies. */
function things(g: Game): Drawable[] {
  // Everything is read from the game at the moment of the call and kept by the draw functions, so
  // the list describes one instant and has to be built anew for movement to show.
  const { flags, visit, time, art } = g;
  const found: Drawable[] = [
    {
      y: 167,
      draw(frame) {
        const pen = new Pen(frame);
        // The bottle has no condition and is part of the list in every state. The label and the
        // white cap are painted after the body, so that they lie on top of it.
        pen.part(
          pen.path('M270 122 L269 112 Q270 108 273 107 L273 103 L277 103 L277 107 Q280 108 281 112 L280 122 Z'),
          C.red,
          { b: 2 },
        );
        pen.part(pen.rect(270, 112, 10, 5), C.cream, flat(4));
        pen.dot(273, 100, 4, 3, C.white);
      },
    },
  ];
  if (flags.bearPlaced)
    found.push({
      y: 168,
      draw(frame) {
        // Until vottleDone the bear turns through eight frames, eight per unit of time: at time
        // 2.3, floor(18.4) is 18, which gives frame 2. Both branches use the same place and the
        // same 0.8 scale, so the change to the back view happens on the spot.
        if (!flags.vottleDone)
          art.spr(frame, 'hbear', { dir: 's', act: 'spin', anim: Math.floor(time * 8) % 8 }, 0.8, 228, 124);
        else bearFromBehind(new Pen(frame, 228, 124, 0.8));
      },
    });
  // Zero and a missing stamp both mean that nothing is in the air.
  const box = Number(visit.flyT ?? 0);
  if (box) {
    // Progress from 0 to 1, held at 1, so the thing waits at the end of its path until eject
    // clears the stamp.
    const k = Math.min(1, time - box);
    // An arc to the left that ends lower than it began. At k 0 it is at (66, 112), at k 0.5 at
    // (36, 72), and at k 1 at (6, 152). The sine gives the rise and the 40 * k the drop.
    const [x, y] = [66 - 60 * k, 112 - 60 * Math.sin(Math.PI * k) + 40 * k];
    // The depth of 400 puts the flying thing in front, one step above the sprung detector at 399.
    found.push({ y: 400, draw: (frame) => blit(frame, art.icon(String(visit.flyWhat ?? 'bearbox')), x - 12, y - 10) });
  }
  // A spring that has never gone off counts as 9 old. Any value from 1.1 up would do, since by
  // then the glove is back and the lamp is green.
  const sprung = visit.springT === undefined ? 9 : time - Number(visit.springT);
  // The detector belongs to the background at depth 1 and comes forward only while the glove is
  // out.
  found.push({ y: sprung < 1 ? 399 : 1, draw: (frame) => detector(new Pen(frame), sprung) });
  const cam = Number(visit.camFlyT ?? 0);
  // Drawn while it hangs there, and also during its flight, when camGone is already true. Without
  // the first test it would vanish at the moment the glove strikes.
  if (cam || !flags.camGone) {
    const k = cam ? Math.min(1, time - cam) : 0;
    // The same kind of arc, from the camera's place down to the door: (160, 20) at the start, (83,
    // 55) halfway and (6, 130) at the end.
    const [x, y] = [CAM.x + (6 - CAM.x) * k, 20 - 20 * Math.sin(Math.PI * k) + 110 * k];
    found.push({
      y: cam ? 400 : 1,
      draw(frame) {
        const pen = new Pen(frame);
        pen.part(pen.rect(x - 8, y - 4, 16, 9), C.blue, { b: 2 });
        // The eye wanders two pixels to each side while the camera hangs, and stays fixed in its
        // box during the flight.
        pen.part(pen.ell(x - 7 + (cam ? 0 : Math.sin(time * 0.8) * 2), y + 1, 4, 4), C.wood, { b: 2 });
        pen.dot(x + 4, y - 2, 2, 2, Math.floor(time * 2) % 2 ? C.red[3] : C.red[0]);
      },
    });
  }
  return found;
}

/** Over the door: wire, a lamp, a sign, and a spring with a boxing glove for whatever says "delivery". */
function detector(pen: Pen, since: number): void {
  pen.part(pen.rect(44, 43, 38, 9), C.cream, { b: 4 });
  textCentred(pen.b, 'ЧУЮ!', 63, 44, C.red[2]);
  for (const turn of [0, 1, 2]) pen.part(pen.ell(88 + turn * 3, 50, 2.6, 5), C.orange, { b: 2, sh: 0 });
  pen.part(pen.ell(88, 42, 2.4, 2.4), since < 1.1 ? C.red : C.green, { b: 3 });
  // Half a sine wave: the reach is 0 at the start, 34 at 0.45 and 0 again at 0.9. After that it is
  // held at 0, or the wave would go on.
  const out = since < 0.9 ? Math.sin((since / 0.9) * Math.PI) * 34 : 0;
  // Seven equal strokes share the reach, going down and up in turn between y 54 and 60 to make a
  // zigzag. At full reach each is about 4.9 wide; at rest they lie on one another at x 92.
  for (let coil = 0; coil < 7; coil++) {
    const x = 92 - (coil * out) / 7;
    pen.line(x, 54 + (coil % 2) * 6, x - out / 7, 60 - (coil % 2) * 6, C.grey[4]);
  }
  // The spring ends at 92 - out, two pixels from the glove's centre, so the glove covers its tip.
  // Painting it last keeps it on top.
  pen.part(pen.ell(90 - out, 57, 5, 4.4), C.red, { b: 2 });
}

/**
 * Coordinates are relative to the pen's origin, with the feet near 0 and the ears near -27, so the
 * caller sets place and size.
 */
function bearFromBehind(pen: Pen): void {
  // Mirrors one foot and one ear about the middle line. They come first, so that body and head
  // overlap their inner edges.
  for (const side of [-1, 1]) {
    pen.part(pen.ell(side * 6, -3, 4, 3.2), C.red, { b: 2 });
    pen.part(pen.ell(side * 6.4, -27, 3.4, 3.4), C.red, { b: 2 });
  }
  pen.part(pen.ell(0, -9, 7, 7), C.red, { b: 2 });
  pen.part(pen.ell(0, -20, 8.4, 7), C.red, { b: 2 });
  // The small tail is painted last, because it lies within the body's outline and would otherwise
  // be covered.
  pen.part(pen.ell(0, -5, 2.4, 2.4), C.red, { b: 3 });
}

export const shopRoom: Room = {
  ...shopSet(() => ({ launcher: false, cheese: true, tapes: true, colander: false, ball: false })),
  name: 'Лавка Воттла',
  music: 'shop',
  setup(g) {
    g.place('vottle', 'vottle', 250, 150, 's');
    // Repeats the rule that the handlers use: hypnotised from the placing of the bear until
    // vottleDone. A player who leaves in between finds him in the same state on return.
    Object.assign(g.actor('vottle'), { visible: true, hypno: Boolean(g.flags.bearPlaced && !g.flags.vottleDone) });
  },
  *enter(g): Script {
    // One scene at most per entry, tried in this order. If the wreath scene and the one after the
    // chase are both due, the wreaths come first and the other is left for a later visit. The
    // flags are tested before g.first, so a key is not asked for too early.
    if (g.first('shop103'))
      yield* lines`
        vottle: Стойте! Вы не доставка?
        drovik: Мы сыск.
        vottle: Слава богу. Доставка вчера летела красиво, но громко.
      `(g);
    else if (g.flags.quennaFaked && g.flags.vottleDone && g.first('wreath'))
      yield* lines`
        vottle: Говорят, доктора убрали! Горе какое! Венки по двадцать, слёзы по три!
        drovik: Она жива.
        vottle: Венки по десять.
      `(g);
    else if (g.flags.chaseWon && g.first('shopAfter'))
      yield* lines`
        vottle: По улице проехала мафия без крыши! Я продал им зонт! Через окно! На ходу!
        plimb: Вы великий человек!
        vottle: Они не заплатили. Я уже скучаю.
      `(g);
  },
  sprites: things,
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [216, 178],
      face: 'n',
      look: ({ flags }: Game) =>
        flags.bearPlaced && !flags.vottleDone
          ? 'Воттл улыбается всем лицом. Вторую половину я раньше не видел. Лучше бы и дальше.'
          : [
              'Весь город отнёс копилки. Воттл свою проглотил и теперь не наклоняется.',
              'Он протирает монеты бархоткой и каждой желает спокойной ночи. По имени.',
            ],
      use: ({ flags }: Game) =>
        flags.bearPlaced && !flags.vottleDone
          ? 'vottle: Берите и меня… мне не жалко…'
          : 'vottle: Помяли! Плечо по новой цене!',
      // The hypnotised branch returns the lines function without calling it, while the other
      // starts the usual conversation. Testing the state here keeps that conversation closed until
      // he is himself again.
      talk: (g: Game) =>
        g.flags.bearPlaced && !g.flags.vottleDone
          ? lines`
              drovik: Воттл, сколько стоит мыло?
              vottle: Мыло… бесценно… берите два…
              plimb: Дровик, верни его! Он меня пугает!
            `
          : g.talkTo('vottle'),
      items: {
        bearbox: deliver,
        gun: 'vottle: Пистолет? Пятнадцать. Это я вам предлагаю, не вы мне.',
        sack: 'vottle: Золотой мой! Отец родной! Семья моя! Это же… жетоны? Гражданин, это фантики с медведем.',
        token: 'vottle: Один жетон? На него я могу на вас посмотреть. Всё, время вышло.',
        mug: 'vottle: Пустая? Налить не дам. Кетчуп вон стоит, для клиентов. Смотрите не на меня.',
        kmug: 'vottle: Это мой кетчуп! Я узнаю его густоту!',
        sandwich: 'vottle: С чужим нельзя! Хотя… с горчицей? Четыре. Нет? Три. Ну дайте понюхать.',
        ace: 'vottle: Пожёван. Отдам за него пожёванного короля.',
        bug: 'vottle: Обратно не беру! Он знает, сколько у меня!',
        arm: 'vottle: Рука помощи? Сколько просите за помощь?',
        plimb: 'plimb: Продайте меня мне! Я себе понравлюсь!',
        label: 'vottle: Уберите! У меня на это слово пружина!',
        screwdriver: 'vottle: Открутить хотите? Здесь всё держится на цене.',
        firebear: 'vottle: «Пожар»? У меня? Выносите товар! Хотя стойте. Сначала оплатите.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу',
      look: 'Над дверью моток проводов и пружина. Табличка: «Детектор доставки. Улыбнитесь, вас возвращают».',
      talk: 'Я уже ухожу. Не надо пружинить.',
      // Gives the street position at which the player comes out, facing south. The doctor's door
      // does the same with an x of its own.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'street', x: 408, y: 148, dir: 's' };
      },
      items: {
        bearbox: deliver,
        label: 'Наклеить на дверь? Тогда она выкинет лавку.',
        screwdriver: 'Развинтить детектор? Он ещё понадобится. Такие вещи чувствуешь спиной.',
      },
    },
    {
      id: 'cam',
      rect: [CAM.x - 12, CAM.y - 8, 26, 24],
      walk: [150, 148],
      face: 'n',
      // Hidden as soon as camGone is set, so the label can't be used on a camera that is already
      // on its way out.
      when: ({ flags }) => !flags.camGone,
      name: 'Синяя коробочка',
      look: [
        'Под потолком синяя коробочка с деревянным глазом. Глаз повернулся ко мне.',
        'На ней написано: «Я птичка». Почерк плюшевый.',
      ],
      use: 'Не достаю. А наклеить что-нибудь длинной рукой смог бы.',
      talk: lines`
        drovik: Кто там?
        cam: …чирик.
      `,
      items: {
        label: labelCamera,
        gun: 'Прострелить камеру? Семья обидится и пришлёт две.',
        plimb: 'plimb: Здравствуйте! Я Плимб! Передаю привет маме и мафии!',
        bearbox: 'Показал камере коробку. Она одобрительно прожужжала.',
        kmug: 'Плеснуть кетчупом в объектив? Кетчуп у меня под другую роль.',
      },
    },
    {
      id: 'ketchup',
      rect: [264, 98, 22, 24],
      walk: [284, 178],
      face: 'n',
      name: 'Кетчуп для клиентов',
      look: [
        'Кетчуп. «Только для клиентов. Нажимать один раз. Мысленно».',
        'Густой, красный, как в кино. В плохом кино. В хорошем вишнёвый сок.',
      ],
      // Using the bottle by itself never fills anything. The filling happens through the mug item
      // below, and this line only tells whether that has been done.
      use: ({ flags }: Game) =>
        flags.mugFilled
          ? 'vottle: Норма исчерпана! Вы налили за весь квартал!'
          : 'Нажать некуда. Нужна посуда. Желательно чужая и непрозрачная.',
      talk: 'Помидоры молчат. Их раздавили.',
      items: {
        mug: fillMug,
        kmug: 'Доливать некуда. Уже с горкой.',
        sandwich: 'vottle: Полить Тот Самый?! Даже я на это не пойду. Пятнадцать.',
        plimb: 'plimb: Можно я сделаю себе усы? Я сделал! Я теперь Вембрик!',
        gun: 'В кетчуп стреляют, когда нет бюджета.',
      },
    },
    {
      id: 'placedBear',
      rect: [217, 96, 22, 28],
      walk: [216, 178],
      face: 'n',
      // The hotspot stays after vottleDone, because the bear remains on the counter with its face
      // to the wall. The handlers below choose their text by that flag.
      when: ({ flags }) => flags.bearPlaced,
      name: 'Мишка семьи',
      look: ({ flags }: Game) =>
        flags.vottleDone
          ? 'Мишка лицом к стене. Стена уже улыбается.'
          : 'Глаза крутятся. Я смотрю поверх. После дуршлага у меня иммунитет, но рисковать не буду.',
      // Before vottleDone the answer doubles as a hint that the camera has to go first.
      use: ({ flags }: Game) =>
        flags.vottleDone ? 'Пусть стоит. В углу ему и место.' : 'Убрать нельзя: камера смотрит. Сначала камера.',
      talk: ({ flags }: Game) =>
        flags.vottleDone
          ? 'shopbear: Стена, обними меня.'
          : 'shopbear: Обними меня. У тебя есть копилка? А если найду?',
      items: {
        label: 'Отправить мишку обратно? Семья узнает. Отправлять надо того, кто смотрит.',
        gun: 'Свидетель в лице мишки. Под камерой. Нет.',
      },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Туалет',
      look: '«Только для клиентов». Перчатку на пружине Воттл снял. Теперь она на двери. На пружине.',
      use: lines`
        vottle: Вы клиент?
        drovik: В душе.
        vottle: Душа отдельно, за шторкой.
      `,
      talk: 'В этом туалете я однажды потерял сознание и нашёл себя. Второй раз столько счастья не выдержу.',
      items: { plimb: 'plimb: Опять прятаться? Ура! Кого пугаем? Никого? Тогда просто посижу!' },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка с кассетами',
      look: [
        '«Счастье за сорок минут». Уценка. Счастье подешевело вдвое, минут столько же.',
        '«Ситком с коровой», режиссёрская версия. Мычания больше на час.',
      ],
      use: 'plimb: Давай купим нас! Мы там маленькие и всё время дома!',
      talk: 'Перематывать не надо. Тьфу. Привязалось.',
      items: { bug: 'roachvoice: Плёнки, сэр! Будем вербовать!' },
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: [
        'Два сапога. Они подружились и теперь продаются парой.',
        'Каска от мишки-пожарного. Самого мишки нет. Где-то он есть.',
      ],
      use: 'Примерил каску. Мала. Она на голову с двумя ушами сверху.',
      talk: 'Держитесь, ребята. Я тоже однажды стоил дороже.',
      items: { token: 'vottle: Жетон туда не бросать! Скатится к сапогам и станет моим!' },
    },
    {
      id: 'launcher',
      ...shop.launcher,
      name: 'Место для гранатомёта',
      look: 'Картинка гранатомёта. Проданному гранатомёту Воттл поставил свечку.',
      use: 'vottle: Увезли! Вы же и увезли! Я каждый вечер ставлю тут свечку! Свечка, кстати, продаётся!',
      talk: 'plimb: Я по нему не плачу! Это он по мне плакал! И по всем!',
    },
    {
      id: 'cheese',
      ...shop.cheese,
      name: 'Головка сыра',
      look: 'Новая головка сыра. На цепи, на гвоздях и под присягой.',
      use: 'vottle: Второй раз вы её не унесёте! Я её прибил!',
      talk: 'plimb: Я знал твою маму!',
      items: {
        gun: 'vottle: НЕТ! Один раз вы уже делали швейцарский!',
        sandwich: 'Сыр к Бутерброду. Улучшить историю? Нет. Историю не мажут.',
      },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: ['Касса поёт. Воттл подпевает вторым голосом.', 'Банка «На чай» наполнилась. Там кофе.'],
      use: 'vottle: Пальцы! Один палец, один доллар!',
      talk: lines`
        plimb: Она спела «дзынь», и Воттл заплакал! Воттл, вы чего?
        vottle: Это наша песня.
      `,
      items: {
        sack: 'vottle: Не кормите её жетонами! Она потом всю ночь звенит впустую!',
        ace: 'Туз в кассу? Воттл играет только краплёными долларами.',
      },
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: [
        'Дерево, стекло, жадность. Между слоями можно положить мишку.',
        'Под стеклом «Пуговица мафии. Настоящая». Похожа на мою.',
      ],
      use: 'vottle: Опять этот локоть! Я на него уже вторую книгу веду! С картинками!',
      talk: lines`
        drovik: Тук-тук.
        vottle: Никого нет, есть только цены!
      `,
      items: { bearbox: deliver, sandwich: 'vottle: Своё не есть! Чужое тоже!' },
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: 'Велосипед висит третье дело. Пыль на нём уже едет сама.',
      use: 'vottle: Снять? Сначала заплатите за то, что он вам не упал на голову!',
      talk: 'Когда найдём копилку, куплю. Доеду до угла. А там посмотрим, какая теперь за углом улица.',
      items: { screwdriver: 'Открутить колесо? Он и так никуда не спешит.' },
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: 'Машет. Плимб машет в ответ. Счёт за три дела: ничья.',
      use: 'vottle: Сорок восемь тысяч взмахов! Ни одного бесплатного! А вы её отвлекаете!',
      talk: 'Привет. Всё, хватит, я это уже проходил.',
      items: { arm: 'Приложил к кошке руку бандита. Замахала обеими. Воттл прослезился и вырвал обратно.' },
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: [
        'Пила, черпак, топорик. Отвёрток нет. «Кончились, спросите у крысы».',
        'На ценнике «Б/у два раза». Кто-то вернулся.',
      ],
      use: 'vottle: Острое весёлым не продаю! И грустным! И вам!',
      talk: 'plimb: ♪ Пила, пила, пила… ♪ Она меня помнит! Она подпевает! Ой, палец! Ничего, подпевай!',
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      look: [
        'Место между консервами. Как раз для одного мишки. Воттл его бережёт для ничего.',
        'Лампочки б/у, идеи б/у, «Завтрак туриста». Турист прислал открытку.',
      ],
      use: 'vottle: Выше второй полки только для родственников! У меня нет родственников! Я следил!',
      talk: 'Равняйсь. Смирно. Уценяйсь.',
      items: { bearbox: deliver },
    },
  ],
};
