// Home: a mat on which lies what nobody has written yet, and three doors that make a triangle.
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { office, practice, shop, street } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { officeSet, practiceSet, shopSet, streetSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { answeringMachine } from '../../kit/stage/answering-machine.ts';
import { reach, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { type Paper, waiting, warp } from '../story.ts';
import { paintStudio } from '../view/places.ts';

// ── The bureau ──

export function* opening(g: Game): Script {
  // Here t0 notes the game time at which the card goes up. The card has to be taken away by hand
  // after the wait of 4; without the null below it would still be set while the two start talking.
  g.closeup = { kind: 'titlecard', t0: g.time, lines: ['CASEWORKS', 'Дело 202', 'STONEBROW'] };
  yield 4;
  g.closeup = null;
  yield* lines`
    plimb: Дровик! Почта! Пришла раньше почтальона!
    drovik: Почтальон приходит в девять. Сейчас восемь. Вчера.
    plimb: Как вчера?
    drovik: Так на штемпеле. Завтрашнем.
  `(g);
}
/**
 * What he says of each paper as he picks it up. Record<Paper, string> demands a text for every
 * paper, so a new one in the story will not compile until it has its line here. Each paper buys
 * one thing further down: the receipt the ship, the thanks the compass, the order the fish.
 */
const said: Record<Paper, string> = {
  receipt: 'Чек на один корабль в бутылке. Подпись Воттла, печать 2098 года. Оплачено. Кем, не помню.',
  thanks: 'Письмо. «Спасибо. Квенна». Её почерк, её духи, дата через неделю.',
  order: 'Приказ: «Внук, верни рыбу». Чернила свежие. Год 1898.',
};
/**
 * One use, one piece of mail. The first use gives the postcard and stops, even if a paper is
 * waiting too; later uses give the paper that waiting(g) names, or say that the mat is empty. The
 * flag goes up before take runs, so the postcard counts as found while its words are still being
 * spoken.
 */
function* mat(g: Game): Script {
  if (!g.f.postcardGot) {
    g.f.postcardGot = true;
    yield* take('postcard', 'Открытка. Три каменных лица: «Остров спасён. Спасибо. Рыба счастлива». Подписи наши.')(g);
    yield* lines`
      plimb: Мы спасли остров! Когда?!
      drovik: Судя по всему, ещё нет.
    `(g);
    return;
  }
  const paper = waiting(g);
  if (!paper) {
    yield* lines`drovik: Пусто. Её ещё не отправили. И, кажется, отправлять придётся мне.`(g);
    return;
  }
  // The name of the flag is built from the paper: receipt sets receiptCame, thanks sets
  // thanksCame, order sets orderCame. Rename a paper and its flag changes too, so any place that
  // spells the flag out has to follow.
  g.f[`${paper}Came`] = true;
  yield* take(paper, said[paper])(g);
}
const machine = answeringMachine({
  messages: [
    lines`
      drovikv: Это я. То есть ты. Возьми трубку. А, ты же меня слушаешь. Тогда просто кивни.
      plimb: Я кивнул! Он не увидел?
    `,
    lines`
      gosha: Хр-р-р. Хр-р… Билд… хр-р… в пятницу.
      drovik: Отдел тестирования. Работает.
    `,
    lines`
      drovikv: Опять я. Не садись на…
      drovik: На что? На что не садись?
    `,
    lines`
      mortv: …поэтому.
      drovik: Длинное сообщение. Судя по счётчику, началось в прошлом веке.
    `,
  ],
  none: 'Сообщений нет. Завтра были.',
});

/**
 * Kept under a name of its own because the room's drawBack replaces the one of the set and still
 * has to call it. The spread comes first in the room, so what is written after it wins.
 */
const officePlace = officeSet(() => ({ cheese: 'none' }));
export const officeRoom: Room = {
  ...officePlace,
  name: 'Бюро',
  music: 'office',
  drawBack(frame, g, camX) {
    officePlace.drawBack(frame, g, camX);
    // The pen is shifted by -camX, so the numbers below are places in the room and not on the
    // screen. The set is drawn before, so that mat and letter lie on top of it.
    const pen = new Pen(frame, -camX, 0);
    pen.part(pen.poly([18, 134, 56, 134, 60, 141, 14, 141]), C.olive, { b: 1 });
    // The same test as in the look of the mat: a letter lies there until the postcard is taken,
    // and again whenever a paper waits. Change one without the other and the picture and the words
    // disagree.
    if (!g.f.postcardGot || waiting(g)) {
      pen.part(pen.rect(28, 131, 14, 8), C.cream, { b: 4 });
      pen.dot(37, 133, 3, 3, C.red[2]);
    }
  },
  hot: [
    {
      id: 'mat',
      rect: [14, 128, 46, 14],
      name: 'Коврик с почтой',
      walk: [50, 150],
      over: true,
      look: (g) =>
        !g.f.postcardGot || waiting(g)
          ? 'На коврике письмо. Пришло раньше, чем отправили.'
          : 'Коврик. «Вытирайте ноги, когда вернётесь». Когда-то это была шутка.',
      use: mat,
      talk: 'Вытер ноги. Он не возразил.',
    },
    { id: 'door', ...office.door, name: 'Дверь', exit: { room: 'street', x: 300, y: 148, dir: 's' } },
    {
      id: 'phone',
      ...office.phone,
      name: 'Автоответчик',
      look: 'Мигает. Звонил кто-то с моим голосом.',
      use: machine,
      talk: 'Оставлю сообщение. Кажется, я его уже слышал.',
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта',
      look: [
        'Карта города. Воттл, Квенна, Громбл. Если соединить, выходит треугольник.',
        'Внутри треугольника пропали два зонта, почтальон и вторник.',
      ],
      use: 'Соединил линиями. Линии исчезли.',
      talk: 'Север молчит. Юг поддакивает.',
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: 'Город. Снизу поднимается дождь. Первые капли уже дома.',
      use: 'Открою, и вылетит то, что ещё не влетало.',
      talk: 'Оно ответило раньше. Я не расслышал.',
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф',
      look: 'Вембрик вернулся с праздников. Стул тоже. Загорели оба.',
      use: 'wembricv: Закройте. Я ещё не приехал.',
      talk: 'wembricv: Меня нет до среды. Приходите вчера.',
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Холодильник',
      look: 'Бутерброд. Сделан завтра. Надкушен мной.',
      use: 'Съел завтрашний. Завтра буду голодный. Справедливо.',
      talk: 'Гудит. Уже догудел.',
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      look: 'Шоу «Громбл и рыба». Рыба ведёт, Громбл кивает. Рейтинг вырос.',
      use: 'Переключил. Там тоже рыба. Думает.',
      talk: 'Буль, сказал телевизор с чувством.',
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: 'Отчёт по делу 202. Уже написан. Последняя строчка: «Не забыть открытку».',
      use: 'Дочитывать нечестно. И почерк ужасный. Мой.',
      talk: 'Скрипит. Завтрашним голосом.',
    },
  ],
};

// ── The street ──

export function* sail(g: Game): Script {
  // Checked before anything is dropped, so trying without the compass costs nothing and the ship
  // stays in the pocket. The ship itself needs no check, for this runs as the answer to the ship
  // being used on the sign.
  if (!g.has('compass')) {
    yield* lines`drovik: Корабль есть. Куда плыть, нет. Такие корабли называют квартирой.`(g);
    return;
  }
  yield reach(g);
  for (const item of ['ship', 'compass']) g.drop(item);
  // Ship and compass are spent by now, so this flag is what keeps the way open: while it is set,
  // the sign lets one through by use and by walking in. It goes up before the warp, so it already
  // holds on the other side.
  g.f.triOpen = true;
  g.sfx('swell');
  g.fx.shake = 0.6;
  yield* lines`
    drovik: Поставил корабль под знак. Стрелка покрутилась и показала на нас.
    plimb: Он пропал! Корабль пропал! И мы пропадаем! Как весе-е-е…
  `(g);
  yield* warp(g, 'triangle', 160, 166);
}
const streetPlace = streetSet(() => ({ left: '42!', right: 'УЖЕ БЫЛ', car: true }));
export const streetRoom: Room = {
  ...streetPlace,
  name: 'Улица',
  music: 'street',
  // The entries under actors hold words and no position. Where somebody stands is said here: who,
  // in which room, x, y, and the side he faces.
  setup: (g) => g.place('nibbet', 'street', 210, 152, 's'),
  sprites: (g) => [
    {
      y: 146,
      // The y of 146 given with this sprite is the foot of the post, 108 + 38. Move the post and
      // it has to move too.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(626, 108, 4, 38), C.grey, { b: 2 });
        pen.part(pen.poly([628, 76, 650, 112, 606, 112]), C.red, { b: 2 });
        pen.part(pen.poly([628, 84, 643, 108, 613, 108]), C.cream, { b: 4, sh: 0 });
        textCentred(frame, '!', 628 - camX, 94, C.black, 0);
        if (g.f.triOpen)
          for (let spark = 0; spark < 12; spark++) {
            // Twelve sparks at steps of 0.52 make 6.24, nearly the 6.28 of a full turn, so they
            // stand almost evenly round the sign. The ring turns by 2 radians for each unit of
            // g.time. At time 0 and camX 0, spark 0 sits at 658, 100 and spark 3, at angle 1.56,
            // sits at 628, 126.
            const angle = g.time * 2 + spark * 0.52;
            // Set straight into the frame and not through the pen, so camX has to be taken off by
            // hand. Sine and cosine give fractions, hence the rounding to whole pixels.
            frame.set(
              Math.round(628 - camX + Math.cos(angle) * 30),
              Math.round(100 + Math.sin(angle) * 26),
              C.neonB[4]!,
            );
          }
      },
    },
  ],
  actors: {
    nibbet: {
      name: 'Ниббет',
      look: 'Ниббет. Турагентство «Куда-нибудь». Билеты обратно дороже.',
      use: 'nibbet: Потрогал, считай, забронировал.',
      talkTo: (g: Game) => g.talkTo('nibbet'),
    },
  },
  hot: [
    { id: 'officeDoor', ...street.officeDoor, name: 'Бюро', exit: { room: 'office', x: 40, y: 150, dir: 'e' } },
    { id: 'shopDoor', ...street.shopDoor, name: 'Лавка Воттла', exit: { room: 'vottle', x: 66, y: 150, dir: 'e' } },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Квенна',
      exit: { room: 'quenna', x: 40, y: 150, dir: 'e' },
    },
    { id: 'studio', ...street.alley, name: 'Студия Громбла', exit: { room: 'gromble', x: 44, y: 150, dir: 'e' } },
    {
      id: 'sign',
      rect: [604, 74, 48, 72],
      // Name, look, use and exit ask for triOpen at the moment they are needed, so the sign
      // changes its mind without the room being set up again.
      name: ({ f }) => (f.triOpen ? 'Треугольник' : 'Знак «Осторожно»'),
      walk: [628, 158],
      over: true,
      look: ({ f }) =>
        f.triOpen
          ? 'Знак больше не предупреждает. Он приглашает.'
          : 'Дорожный знак. Треугольник, внутри «!». Корабли под ним не ходят. Потому что пропадают.',
      use: (g) =>
        g.f.triOpen
          ? warp(g, 'triangle', 84, 168)
          : 'Рука вошла по локоть и вышла с песком. Нужен корабль. Так принято.',
      // Walking in goes by the same flag as use and leads to the same spot, 84, 168. The first
      // crossing by ship lands elsewhere, at 160, 166. Before the flag is set both give back a
      // sentence in place of a script, and nobody goes anywhere.
      exit: (g) => (g.f.triOpen ? warp(g, 'triangle', 84, 168) : 'Просто войти нельзя. В треугольник вплывают.'),
      talk: 'Эхо ответило до вопроса.',
      items: { ship: sail, compass: 'Стрелка показывает на знак и краснеет.' },
    },
    {
      id: 'car',
      ...street.car,
      name: 'Машина',
      look: 'Наша. На крыше водоросли. Я её там ещё не парковал.',
      use: 'На остров по суше не доехать. Пробовали завтра.',
      talk: 'plimb: Машина говорит «буль»! Раньше она так не говорила!',
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь',
      look: 'Горит днём. Ночью, наверное, отдохнёт.',
      use: 'Тёплый. Как после вечера.',
      talk: 'Мигнул заранее.',
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кот на карнизе',
      look: 'Спит с прошлой серии. Проснётся в позапрошлой.',
      use: 'Он высоко и выше этого.',
      talk: 'Мяу, сказал он вчера.',
    },
  ],
};

// ── The shop ──

export const vottleRoom: Room = {
  ...shopSet(() => ({ tapes: true })),
  name: 'Лавка Воттла',
  music: 'shop',
  setup: (g) => g.place('vottle', 'vottle', 250, 150, 's'),
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [226, 178],
      look: 'Воттл. Читает чек, который ещё не пробил. Волнуется.',
      use: 'vottle: Руки на прилавок платно.',
      talkTo: (g: Game) => g.talkTo('vottle'),
      items: {
        // Paper against ship. The receipt is dropped and receiptUsed set before the first word, so
        // the bottle is gone from the shelf while they still talk; the ship reaches the pocket
        // only after the last line. With the receipt gone there is nothing left to pay with twice.
        *receipt(g: Game): Script {
          g.drop('receipt');
          Object.assign(g.f, { receiptUsed: true });
          yield* lines`
            vottle: Моя подпись. Моя печать. Сумма… сумма прекрасная. Когда это я?
            drovik: Через сто лет.
            vottle: Значит, доживу. Забирайте корабль. Бутылку верните, она залоговая.
          `(g);
          g.give('ship');
          g.sfx('pickup');
        },
      },
    },
  },
  hot: [
    { id: 'door', ...shop.door, name: 'Улица', exit: { room: 'street', x: 408, y: 150, dir: 's' } },
    {
      id: 'ship',
      ...shop.shelves,
      name: 'Корабль в бутылке',
      when: ({ f }) => !f.receiptUsed,
      look: 'Корабль в бутылке. Паруса надуты. Ветер внутри свой.',
      // Asking for the ship gives no ship. It leaves receiptAsked behind, set before the talk, and
      // the shelf stays usable, so one may ask again and hear the same.
      *use(g: Game): Script {
        g.f.receiptAsked = true;
        yield* lines`
          vottle: Продан! Вот ярлык: «Оплачено». Чека только нет. Приносите чек, отдам.
          drovik: Кому продан?
          vottle: Вам. Вы разве не помните? Я тоже.
        `(g);
      },
      talk: 'Полный вперёд, пискнуло в бутылке.',
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: 'После праздников говорит «спасибо». Воттл делает вид, что привык.',
      use: 'Спасибо, сказала касса. Пожалуйста, сказал я. Растрогались оба.',
      talk: 'Спасибо!',
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Кассеты',
      look: '«Рыба и я». «Рыба и я 2: без меня».',
      use: 'Перемотана вперёд. Дальше, чем снято.',
      talk: 'Шелестят титрами.',
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Уценка',
      look: 'Песочные часы. Песок сыплется вверх. «Брак или подарок», написано.',
      use: 'Перевернул. Теперь сыплется вбок.',
      talk: 'Ш-ш-ш.',
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: 'Прилавок. Царапины от завтрашнего спора.',
      use: 'Постучал. Ответили снизу, но это Воттл ногой.',
      talk: 'Тук.',
    },
  ],
};

// ── The practice ──

export const quennaRoom: Room = {
  ...practiceSet(() => ({})),
  name: 'Квенна',
  music: 'practice',
  setup: (g) => g.place('quenna', 'quenna', 206, 146, 's'),
  actors: {
    quenna: {
      name: 'Квенна',
      look: 'Квенна. Складывает чемодан. Уже распакованный.',
      use: 'quenna: Я знала и отодвинулась. Видите?',
      talkTo: (g: Game) => g.talkTo('quenna'),
      items: {
        // The same trade as in the shop, with the thanks for the compass. The name given out here
        // has to stay 'compass', for sail asks for it by that name and refuses to leave without
        // it.
        *thanks(g: Game): Script {
          g.drop('thanks');
          g.f.thanksUsed = true;
          yield* lines`
            quenna: «Спасибо. Квенна». Это же я. Это я себе.
            quenna: Сорок лет всем говорю, что будет. Первый раз кто-то сказал мне, что было хорошо.
            drovik: Компас.
            quenna: Берите. Он показывает не на север. Он показывает туда, где вас ждут. Осторожнее с этим.
          `(g);
          g.give('compass');
          g.sfx('pickup');
        },
      },
    },
  },
  hot: [
    { id: 'door', ...practice.door, name: 'Улица', exit: { room: 'street', x: 121, y: 150, dir: 's' } },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Кушетка',
      look: 'На кушетке вмятина. Моя. Я туда ещё не ложился.',
      use: 'Лёг. Вспомнил детство. Чужое. Встал.',
      talk: 'Слушает. За это и платят.',
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: 'Стрелки идут навстречу друг другу. Сеанс закончится в полдень, обиженными.',
      use: 'Подвёл. Они меня тоже.',
      talk: 'Так-тик.',
    },
    {
      id: 'suitcase',
      ...practice.cupboard,
      name: 'Чемодан в шкафу',
      look: 'Внутри песок, ракушка и загар. «Отпуск, следующий вторник».',
      use: 'quenna: Не трогайте, я это ещё не привезла!',
      talk: 'Шумит море. В чемодане.',
    },
    {
      id: 'desk',
      ...practice.desk,
      name: 'Стол',
      look: 'Запись на завтра: «Дровик. Пришёл вчера».',
      use: 'Ящик открылся сам. Доктор знала.',
      talk: 'Тук.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Кляксы',
      look: ['Вижу рыбу.', 'Опять рыба. И она меня.'],
      use: 'Не размазывать. Там чья-то мама.',
      talk: 'plimb: Это я! И это я! А это вулкан, которому грустно!',
    },
  ],
};

// ── The studio ──

export const grombleRoom: Room = {
  name: 'Студия Громбла',
  music: 'studio',
  // The one flag that paint reads is orderUsed, for whether there is a fish, so the key is that
  // flag. If paint comes to read another flag, the key has to tell its values apart as well.
  bgKey: ({ f }) => f.orderUsed,
  paint: (buf, { f }) => paintStudio(buf, { fish: !f.orderUsed }),
  floor: [[10, 138, 310, 138, 318, 196, 2, 196]],
  depth: [134, 0.95, 196, 1.1],
  setup: (g) => g.place('gromble', 'gromble', 136, 142, 's'),
  sprites: (g) => [
    {
      y: 139,
      // Draws nothing once the order is used, as the && stops there. The flag is asked at each
      // drawing, so the fish goes at once. The animation frame is 0 or 1 and changes four times
      // per unit of time: at 0.3 it is floor(1.2) % 2 = 1, at 0.6 it is floor(2.4) % 2 = 0.
      draw: (frame) =>
        !g.f.orderUsed && g.art.spr(frame, 'spatula22', { t: g.time, anim: Math.floor(4 * g.time) % 2 }, 0.8, 184, 100),
    },
  ],
  actors: {
    gromble: {
      name: 'Громбл',
      walk: [132, 164],
      look: 'Громбл. Улыбка новая, соведущая старая. Ей сто с чем-то лет.',
      use: 'gromble: Осторожно! Ведущий под током славы!',
      talkTo: (g: Game) => g.talkTo('gromble'),
      items: {
        // Setting orderUsed before the talk takes away the sprite and the hotspot together and
        // changes the background key. The fish comes into the pocket only after the last line, so
        // during the talk it is in neither place. Whoever splits this script has to keep the flag
        // and the give together.
        *order(g: Game): Script {
          g.drop('order');
          Object.assign(g.f, { orderUsed: true });
          yield* lines`
            gromble: Почерк деда! «Внук, верни рыбу». Но он же… я же его только на портрете…
            gromble: Он всё-таки знал, что я буду.
            plimb: Он вас очень любит! Он три слова написал! Чернилами!
            gromble: Берите. Она и так меня не слушала. Спатула, ты была великолепна.
          `(g);
          g.give('fish');
          g.sfx('splash');
        },
      },
    },
  },
  hot: [
    {
      id: 'door',
      rect: [8, 54, 40, 80],
      name: 'Улица',
      walk: [32, 142],
      exit: { room: 'street', x: 680, y: 150, dir: 's' },
    },
    {
      id: 'fish',
      rect: [170, 64, 28, 38],
      name: 'Рыба Спатула',
      walk: [184, 146],
      over: true,
      when: ({ f }) => !f.orderUsed,
      look: ['Рыба. Розовая. Ведёт шоу и мысль.', 'Смотрит на запад. Там море, а за ним кто-то дымит.'],
      // The fish cannot be taken by hand. This only notes in orderAsked that somebody wanted it,
      // as the shop does with the ship, and the order does the rest.
      *use(g: Game): Script {
        g.f.orderAsked = true;
        yield* lines`
          gromble: Руки! Рыба семейная! Дед привёз её с острова в девяносто восьмом. В том девяносто восьмом.
          drovik: Ей там скучают.
          gromble: Отдам только по приказу деда. Письменному. А деда нет с тех самых пор! Ха-ха. …Ха.
        `(g);
      },
      talk: 'Буль. Пауза. Буль. Она держит паузу лучше ведущего.',
    },
    {
      id: 'portrait',
      rect: [60, 44, 40, 50],
      name: 'Портрет деда',
      walk: [84, 144],
      look: 'Громбл-старший. Шляпа, пряжка, борода. Глаза виноватые.',
      use: 'Висит ровно. Совесть криво.',
      talk: 'Кажется, он хотел что-то написать.',
    },
    {
      id: 'camera',
      rect: [236, 66, 34, 70],
      name: 'Камера',
      walk: [236, 150],
      look: 'Снимает рыбу. Громбла обрезает по кадру.',
      use: 'Заглянул. Увидел себя вчера. Ничего, держался.',
      talk: 'plimb: Привет, мама всех кто смотрит!',
    },
  ],
};
