/*
 * Runs the elf's shop, where two small errands meet: the machine that puts a slime on the circle,
 * and the coin that turns the elf into a machine himself. spawnSlime marks visit.slime and payElf
 * marks flags.vottleOut. setup reads both marks to place and dress the actors when the room is set
 * up, and things reads them while drawing. A slime on the circle can be used to start a battle,
 * unless one is already in the pocket.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { shop } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach, shown } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { startBattle } from '../battle.ts';
import { netMusic } from '../music.ts';
import { glossy } from '../view/gloss.ts';
import { online } from '../world.ts';

/**
 * Of the five switches only tapes is left on. No painting callback is passed here, so the machine,
 * the circle, the sweets and the potions all come from things.
 */
const set = glossy(
  shopSet(() => ({ launcher: false, cheese: false, tapes: true, colander: false, ball: false })),
  139,
);

/** One for each customer. */
export function* spawnSlime(g: Game): Script {
  // One slime at a time: the mark is set below once the slime stands on the circle, and setup
  // reads the same mark when it places the actors. Nothing has been moved or played yet when this
  // refusal returns.
  if (g.visit.slime) {
    yield g.say('drovik', 'На круге уже сидит слизень. Один в руки. Автомат строгий.');
    return;
  }
  yield reach(g, 0.4);
  g.sfx('slurp');
  yield 0.4;
  g.sfx('splat');
  // The spot 70, 153 is also the centre of the circle in things and the place used by setup. All
  // three have to agree, or the slime will stand beside its light.
  g.place('slime', 'vottle2', 70, 153, 'e');
  // The same actor serves for every slime, so whatever pose an earlier one was left in is cleared
  // before this one is shown.
  Object.assign(g.actor('slime'), { visible: true, act: '', keepAct: false, v: '' });
  g.visit.slime = true;
  // The first slime gets the long scene. Later ones draw on the two short remarks, kept under the
  // key 'slime.again'.
  if (g.first('slime'))
    yield* lines`
      drovik: Автомат выдал слизня. Зелёный, мокрый, смотрит как налоговый инспектор в отпуске.
      plimb: Давай возьмём его домой! Я буду с ним гулять! Он будет за мной стекать!
    `(g);
  else
    yield* g.exec(['Ещё один. Свежий. Этот косит.', 'Слизень. Похож на предыдущего, но с характером.'], 'slime.again');
}

/** A coin that rings wakes whoever has missed that sound. */
function* payElf(g: Game): Script {
  // After the first coin the automatic elf only thanks. This returns before g.drop, so the second
  // coin stays in the pocket.
  if (g.flags.vottleOut) {
    yield g.say('elf', 'Благодарю за покупку. Покупка не совершена. Благодарю.');
    return;
  }
  g.drop('coin');
  g.sfx('chime');
  yield* lines`
    elf: Что это? Звенит. Звенит?! Тут ничего не звенит, тут пишут слово «звон»!
    drovik: Пять копеек. Настоящие.
    elf: На зуб! Дай на зуб! …Не кусается. Зубы нарисованные! Где мои зубы?!
    plimb: Они дома! В лавке! Они за вами скучают!
  `(g);
  g.sfx('flip');
  g.fx.flash = 0.4;
  g.flags.vottleOut = true;
  // The flag will dress the elf as 'bot' the next time setup runs, but setup does not run again in
  // the middle of a visit. Setting v by hand makes the change at once, under the flash.
  g.actor('elf').v = 'bot';
  // Vottle's waking is a script inside a script: it holds for 1.7 seconds, then he speaks. The
  // yield* waits for all of it, so the automatic elf greets the customer only after Vottle has
  // finished.
  yield* shown(g, { kind: 'wake5', words: { x: 190, y: 40 } }, function* () {
    yield 1.7;
    yield* lines`
      vottle: ДЗЫНЬ! Я слышал «дзынь»! Где?! …Почему тут пыльно? Почему у меня сосулька на носу?
      vottle: КТО ТРИ ДНЯ НЕ ЗАКРЫВАЛ ХОЛОДИЛЬНИК?! …Я. Апчхи!
    `(g);
  });
  yield* lines`
    elf: Здравствуйте. Эльф вышел. Вас обслуживает автоэльф. Улыбка включена в стоимость.
    drovik: Воттл снял очки. Из-за пяти копеек. Деньги всё-таки лечат.
  `(g);
}

function things({ flags, time, visit }: Game): Drawable[] {
  return [
    {
      y: 1,
      draw(frame, camX) {
        // The pen carries the camera shift, so what it draws uses room coordinates. The lettering
        // below goes straight to the frame and has to subtract camX itself; forget that and the
        // word slides off the machine as the view scrolls.
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(162, 78, 32, 58), C.slime, { b: 1 });
        pen.part(pen.rect(166, 83, 24, 22), C.green, { b: 0, sh: 0 });
        // Each drop slides 12 pixels and starts over, at 4 pixels a second, so a round takes three
        // seconds. The offsets are multiples of 6, which leaves two heights in turn: at time 0 the
        // drops stand at 90, 96, 90, 96, 90.
        for (let drop = 0; drop < 5; drop++)
          pen.part(pen.ell(170 + drop * 4, 90 + ((time * 4 + drop * 6) % 12), 2, 2), C.slime, {
            b: 3,
            sh: 0,
            ol: C.green[0],
          });
        textCentred(frame, 'БЛУП', 178 - camX, 107, C.white, C.green[0]);
        // Where it comes out.
        pen.part(pen.ell(70, 153, 18, 5), C.neonB, { b: visit.slime ? 1 : 2, sh: 0, ol: C.neonB[4] });
        pen.part(pen.ell(70, 153, 11, 3), C.night, { b: 1, sh: 0, ol: C.neonB[3] });
        const sweets = [C.neonA, C.yellow, C.mint, C.orange];
        // Fourteen sweets hang from x 42 to 302. Adding the index to the sine's argument puts each
        // a little ahead of the one before, so the row moves as a wave of two pixels up and down.
        for (let at = 0; at < 14; at++) {
          const [x, y] = [42 + at * 20, 15 + Math.round(Math.sin(time * 2 + at) * 2)];
          pen.part(pen.ell(x, y, 5, 5), sweets[at % 4]!, { b: 3 });
          pen.dot(x - 1, y - 2, 2, 4, C.white);
        }
      },
    },
    {
      y: 167,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The index picks the colour, so places and colours must stay equal in number and order.
        // The flasks span x 208 to 304, just inside the potions hot spot, and lose their white
        // glint once Vottle is out.
        for (const [at, x] of [216, 274, 296].entries()) {
          pen.part(pen.ell(x, 114, 8, 8), [C.red, C.blue, C.pink][at]!, { b: 3, hi: 2 });
          pen.part(pen.rect(x - 3, 100, 6, 7), C.grey, { b: 4, sh: 0 });
          if (!flags.vottleOut) pen.dot(x - 3, 111, 2, 2, C.white);
        }
      },
    },
  ];
}

export const shop2Room: Room = {
  ...set,
  name: 'Лавка эльфа',
  music: netMusic,
  setup(g) {
    g.place('elf', 'vottle2', 250, 150, 's');
    // v is worked out from the flag on each setup, so the elf stays automatic after the player has
    // left and come back. The empty string puts the ordinary look back if the actor carried
    // another.
    Object.assign(g.actor('elf'), { visible: true, act: '', keepAct: false, v: g.flags.vottleOut ? 'bot' : '' });
    // Without a slime on the circle the actor is parked in 'nowhere'. It is made visible either
    // way, since it is the place that keeps it out of the room.
    g.place('slime', g.visit.slime ? 'vottle2' : 'nowhere', 70, 153, 'e');
    g.actor('slime').visible = true;
  },
  *enter(g: Game): Script {
    if (!g.first('vottle2')) return;
    yield* lines`
      drovik: Лавка из леденцов. Зубам страшно, кошельку страшнее.
      plimb: А за прилавком кто-то высокий, красивый и с луком! Это точно не Воттл!
      elf: Сорок монет за комплимент!
      plimb: …Это Воттл.
    `(g);
  },
  sprites: things,
  actors: {
    elf: {
      name: ({ flags }) => (flags.vottleOut ? 'Автоэльф' : 'Эльф'),
      walk: [238, 178],
      look: ({ flags }: Game) =>
        flags.vottleOut
          ? 'Автоэльф. Вежлив, блестит, сдачи не понимает.'
          : ['Высокий, статный, глаза считают. Эльф. Воттл в мечтах о себе.', 'Лук за спиной. С ценником.'],
      use: ({ flags }: Game) =>
        flags.vottleOut
          ? 'elf: Рукопожатие принято. Рукопожатие обработано.'
          : 'elf: Кожа эльфа! Десять монет! Левое ухо двадцать!',
      talkTo: (g) => g.talkTo('elf5'),
      items: {
        coin: payElf,
        slime: 'elf: Слизень? Возврат только вместе с автоматом!',
        sword2: 'elf: Меч +2! Даю один! …плюс один!',
        cannon: 'elf: Узнаю пушку. Она с той стороны. Там дешевле.',
        hanky: 'elf: Уберите это! Оно смотрит на меня моим носом!',
        jam: 'elf: Малиновое. У кого-то там была совесть.',
        '*': 'elf: Куплю за ноль! Продам за сорок!',
      },
    },
    slime: {
      name: 'Слизень',
      dist: 30,
      look: 'Сила 2. Взгляд 10.',
      *use(g: Game): Script {
        // Only one slime fits in the pocket, so the battle is refused before it starts. The
        // machine makes no such check: it will still put a slime on the circle.
        if (g.has('slime')) yield g.say('drovik', 'Один слизень уже в кармане. Второй кармана не переживёт.');
        else yield* startBattle(g, 'slime');
      },
      talk: lines`
        drovik: Вы драться или так?
        slime: Бульк.
        plimb: Он говорит, что у него никого нет! Кроме булька!
      `,
      items: { '*': 'slime: Бульк? (Он это съел. Нет, вернул. Мокрым.)' },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу 2.0',
      look: 'Дверь-леденец. Ручку облизали до меня.',
      talk: 'elf: Выход бесплатный! Первый раз!',
      // A plain function will do here: it rings the chime and returns the place to go to, with no
      // scene to play on the way.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'street2', x: 408, y: 148, dir: 's' };
      },
      items: {
        slime: 'Слизень прилип к карамели. Разлучил.',
        plimb: 'plimb: Я лизнул ручку! Она лизнула меня!',
      },
    },
    {
      id: 'blup',
      rect: [160, 76, 36, 62],
      walk: [178, 146],
      face: 'n',
      name: 'Автомат «Блуп»',
      look: 'Там, где у Воттла холодный напиток, у эльфа тёплый слизень. Прогресс.',
      use: spawnSlime,
      talk: 'Блуп. Убедительно.',
      items: {
        coin: 'Щель просит «1 решимость». Копейки не берёт.',
        sword2: 'Пригрозил мечом. Автомат выдал «бл…» и передумал.',
        slime: 'Слизень заглянул внутрь и узнал маму.',
        '*': 'Автомат принимает только решимость.',
      },
    },
    {
      id: 'circle',
      rect: [50, 146, 40, 14],
      walk: [98, 158],
      face: 'w',
      name: 'Светящийся круг',
      look: '«Место появления. Просьба появляться по одному».',
      use: 'Наступил. Появился. Там же.',
      talk: 'plimb: Круг, а можно появиться второму мне? Мы бы поладили!',
      items: {
        slime: 'Посадил слизня на место появления. Он появился ещё раз, для порядка.',
        coin: 'Монета покатилась по кругу. Три круга. Красивая цифра.',
      },
    },
    {
      id: 'potions',
      rect: [206, 98, 100, 26],
      walk: [250, 178],
      face: 'n',
      name: 'Зелья',
      look: '«ХП», «Мана», «Шарм». Понюхал. Сок, чернила, одеколон.',
      use: 'elf: Попробовал, купил! Понюхал, купил! Подумал: уже скидка!',
      talk: 'Что из вас помогает от города? Булькнули все три.',
      items: {
        coin: 'elf: За пять копеек? Понюхать издали! …Постойте, что это звенит?',
        jam: '«Зелье от температуры». Эльф бы подписал так же и взял сорок.',
        slime: 'Слизень узнал в зелье дядю.',
      },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка заклинаний',
      look: [
        '«Заклинание перемотки». «Заклинание паузы». То же самое, только в мантии.',
        '«Как выйти из сети». Обложка есть. Внутри зеркало.',
      ],
      use: 'Прочёл заклинание. Часы показали «12:00». Работает.',
      talk: 'Сим-сим. Список пуст.',
      items: {
        sword2: 'Ткнул мечом в «Паузу». Всё остановилось. Нет, это я остановился.',
      },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Дверь без смысла',
      look: 'В сети никому не надо. Но дверь нарисовали. Из уважения.',
      use: 'За дверью белая комната и подпись: «Зачем вам сюда?»',
      talk: 'Справедливый вопрос.',
      items: {
        plimb: 'plimb: Комната! Я спрошу у неё: «А тебе зачем мы?» Она думает!',
      },
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Броня и горох',
      look: 'Латы из консервной жести. На груди ещё видно: «Завтрак туриста».',
      use: 'Примерил шлем. Горошек закатился в ухо. Нарисованный, а щекотно.',
      talk: 'plimb: Доспехи, вы тоже раньше были едой?',
      items: {
        sword2: 'Меч к доспехам. Горошек отсалютовал.',
        coin: 'elf: Шлем четыре тысячи! Отдам за… что у вас там звякает?',
      },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Сундук',
      look: 'Миллион золотых. Плоских. Эльф смотрит на них, как на фотографию обеда.',
      use: 'elf: Бери! Всё равно не звенят! …Нет! Не бери!',
      talk: 'Дзынь? Сундук показал слово «дзынь».',
      items: {
        coin: 'Монета звякнула над сундуком. Миллион нарисованных завистливо промолчал.',
        sword2: 'elf: Ограбление? Наконец-то! Хоть какое-то движение средств!',
      },
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Единорог',
      look: 'Велосипед, но с рогом. Руль всегда был рогом, просто никто не приглядывался.',
      use: 'Звонок ржёт.',
      talk: online`
        drovik: Кто это придумал?
        internet: Все! Я только сложил!
      `,
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Кошка удачи',
      look: 'Машет в три раза быстрее. Удача та же.',
      use: 'Лапа прошла насквозь. Чья, вопрос.',
      talk: 'plimb: Она устала! Давай помашем за неё!',
      items: {
        coin: 'Кошка перестала махать и посмотрела на монету. Одну секунду.',
      },
    },
  ],
};
