/*
 * Sets up the shop, where a can of mint foam is stolen before it can be bought. Using the foam
 * runs stealFoam: after the haggling, raid brings in three rats, ratsFlee from the street room
 * takes over, and Vottle then offers the can to whoever brings it back. The flag ratsFled, set
 * inside raid, is what the rest follows: paint draws the stand empty, bgKey changes, and the
 * hotspot's name, texts and use switch to the aftermath. The other flags are only read here, to
 * choose greetings and the state of the video shelf.
 */
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { thing as at, shop } from '../../kit/places/plans.ts';
import { shadowUnder, thing } from '../../kit/places/scenery.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { greet, reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { squeak } from '../stage.ts';
import { ratsFlee } from './street.ts';

/**
 * One place serves two uses: paintFoam takes its rect for drawing, and the hotspot spreads it
 * whole. Changing the numbers moves both together, but the offsets inside paintFoam are fitted to
 * a stand 28 wide and must be changed by hand.
 */
const foam = at(166, 102, 28, 40, 146, 156, 'e');

/** A stand for one can, which looked like a bargain. */
function paintFoam(buf: Buf, isThere: boolean): void {
  const [x, y, w, h] = foam.rect;
  const pen = new Pen(buf);
  shadowUnder(buf, x + 14, y + h, 17, 3);
  // The sides come in from 2 to 5 pixels, so with w = 28 the stand narrows from 24 at the floor to
  // 18 at its top.
  thing(
    pen,
    pen.path(`M${x + 2} ${y + h} L${x + 5} ${y + 18} L${x + w - 5} ${y + 18} L${x + w - 2} ${y + h} Z`),
    C.mint,
    { b: 2 },
  );
  // The board spans y + 15 to y + 20 and so covers the stand's upper edge at y + 18. Its top is
  // also where the can's body ends, 2 + 13 = 15, which makes the can seem to rest on it.
  thing(pen, pen.rect(x + 1, y + 15, w - 2, 5), C.cream, { b: 4, sh: 0 });
  rectFill(buf, x + 9, y + 27, 10, 2, C.cream[4]);
  rectFill(buf, x + 11, y + 31, 6, 2, C.cream[4]);
  // The stand, its board and its shadow are drawn in both states; only the can depends on the
  // flag. The can is centred, 9 + 10 + 9 = 28, and its cap starts at y - 2, two pixels above the
  // rect.
  if (!isThere) return;
  thing(pen, pen.rect(x + 9, y + 2, 10, 13), C.mint, { b: 3 });
  thing(pen, pen.rect(x + 11, y - 2, 6, 4), C.grey, { b: 4, sh: 0 });
  rectFill(buf, x + 10, y + 7, 8, 3, C.white);
}

/**
 * Order matters to raid, which uses each rat's index to spread them out. The ids are also the
 * speaker names in its lines, so renaming one means changing both.
 */
export const thieves = ['rat1', 'rat2', 'rat3'] as const;

/** In by the toilet, out by the door, and the can goes with them. */
function* raid(g: Game): Script {
  g.sfx('squeak');
  // Here at is the loop index and hides the imported helper of the same name. It sets the spacing:
  // the rats start at y 168, 173 and 178 and head for x 164, 177 and 190, so they end up in a
  // slanted row and not on one spot.
  for (const [at, id] of thieves.entries()) {
    g.place(id, 'vottle', 30, 168 + at * 5, 'e');
    Object.assign(g.actor(id), { visible: true, scripted: true });
    // The walk is not yielded, so the loop goes straight on and all three run at once. Yielding it
    // would send them in one after another. The pause after the loop is the time they have before
    // the first line.
    g.walkTo(id, 164 + at * 13, 158 + at * 5, { free: true, speed: 2.2 });
  }
  yield 1.1;
  yield* lines`
    rat1: На счёт три! Раз! ТРИ!
    rat2: А «два»?!
    rat3: «Два» в машине!
  `(g);
  g.fx.shake = 0.4;
  // Set before the rats turn to run, so the stand counts as empty while the thieves are still in
  // sight. From here using it takes the short branch of stealFoam, and the theft cannot be played
  // again.
  g.flags.ratsFled = true;
  g.sfx('whoosh');
  // These walks are not waited for either; Vottle's shout is the only wait between the start of
  // the run and the removal below. Putting the rats in 'nowhere' ends the scene wherever each of
  // them has got to.
  for (const id of thieves) g.walkTo(id, 62, 142, { free: true, speed: 3 });
  yield g.say('vottle', 'ГРАБЯТ! И даже не торгуются!');
  g.sfx('chime');
  for (const id of thieves) g.place(id, 'nowhere');
}

/** The last can of mint foam has three admirers. */
function* stealFoam(g: Game): Script {
  // This check must stay first. Without it a second use would haggle over a can that is gone and
  // run raid again.
  if (g.flags.ratsFled) {
    yield* lines`
      drovik: Подставка пуста. Пахнет мятой и бензином.
      vottle: Унесли! Последний баллон! Я его ещё и наценить не успел!
    `(g);
    return;
  }
  yield* lines`
    drovik: Почём пена?
    vottle: Мятная! Освежает бороду, придаёт смысл утру! Последний баллон! Хотите почти даром?
    drovik: Хочу.
    vottle: А почти даром нету. Есть только дорого.
  `(g);
  // The reach comes first, so the rats strike as the hand goes out. Raid has to finish before
  // ratsFlee, since it sets ratsFled and clears the rats from this room. Each yield* runs its
  // script to the end, which keeps Vottle's offer last.
  yield reach(g);
  yield* raid(g);
  yield* ratsFlee(g);
  yield* lines`
    vottle: Верните баллон, и он ваш! Только расписку напишите, что я щедрый.
    plimb: Погоня! Дровик, у нас погоня! Я буду держать шляпу!
  `(g);
}

/**
 * Kept under its own name because shopRoom replaces bgKey and paint yet still calls the set's
 * versions. Only tapes depends on a flag. The launcher is off, though the crossed-out poster still
 * uses its place in the plan.
 */
const set = shopSet(({ flags }) => ({
  launcher: false,
  cheese: true,
  tapes: Boolean(flags.sitcomDone),
  colander: true,
  ball: false,
}));

export const shopRoom: Room = {
  ...set,
  name: 'Лавка Воттла',
  music: 'shop',
  // Paint gives a different picture once ratsFled is set, so the flag has to be part of the key:
  // the set's own key gets 'false' or 'true' added. Without it both pictures would share one key.
  // Anything new that paint reads from the game belongs here too.
  bgKey: (g) => `${set.bgKey(g)}${Boolean(g.flags.ratsFled)}`,
  paint(buf, g) {
    // The set goes first because the stand is drawn over it; the other way round the shop would
    // cover the foam.
    set.paint(buf, g);
    paintFoam(buf, !g.flags.ratsFled);
  },
  setup(g) {
    g.place('vottle', 'vottle', 250, 150, 's');
  },
  enter: (g) =>
    greet(g, [
      {
        key: 'shop102',
        when: ({ flags }) => flags.caseOpen,
        say: lines`
          vottle: А, сыск! Сегодня акция: кто смеётся вместе с телевизором, тому без сдачи!
          drovik: А кто не смеётся?
          vottle: Тому тоже без сдачи. Но обидно.
        `,
      },
      {
        key: 'shopFoam',
        // Read from the hero's look and not from a flag, so this greeting fits only while he is
        // wearing the foam.
        when: ({ hero }) => hero.v === 'foam',
        say: lines`
          vottle: Бешенство! Товар руками не кусать! Укушенное считается купленным!
          drovik: Это ваша пена.
          vottle: Тогда сидит превосходно!
        `,
      },
      {
        key: 'shopHigh',
        when: ({ flags }) => flags.high,
        *say(g): Script {
          yield squeak(g, 'Добрый день.');
          yield* lines`
            vottle: Это кто пищит? Кто наступил на товар?
            plimb: Это Дровик! Он теперь звонкий!
          `(g);
        },
      },
      {
        key: 'shopFree',
        when: ({ flags }) => flags.bearFried,
        say: lines`
          vottle: Катастрофа! Покупатели проснулись! Стояли третий день, улыбались, и вдруг: «А почём это?»
          drovik: И что вы?
          vottle: Сказал правду. С непривычки. Чуть не продал.
        `,
      },
      {
        key: 'shopFame',
        when: ({ flags }) => flags.sitcomDone,
        say: lines`
          vottle: Видел вас в комедии! Вы стояли рядом с великой актрисой!
          plimb: Она корова!
          vottle: Все великие такие. Берут роль и жуют.
        `,
      },
    ]),
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [216, 178],
      face: 'n',
      look: [
        'Воттл слушает меня и шевелит губами. Я сначала думал, повторяет. Нет, складывает.',
        'На фартуке пятно в форме доллара. Клянётся, что случайно.',
      ],
      use: 'vottle: Не трогать! Я ещё в плёнке!',
      talk: (g: Game) => g.talkTo('vottle'),
      items: {
        gun: lines`
          vottle: Хотите сдать?
          drovik: Хочу, чтобы вы вели себя тише.
          vottle: Тишина кончилась. Раскупили.
        `,
        coin: lines`
          vottle: Пятьдесят центов? За эти деньги я могу вас только узнать.
          drovik: И всё?
          vottle: О! Дровик!
        `,
        cream: 'vottle: Моя пена! Ладно, она ваша. Но запах мой! За запах платите по вторникам.',
        paper: 'vottle: Про лавку пишут? Нет? Тогда это не газета, а обёртка.',
        tape: 'vottle: Комедия? Могу поставить в прокат. Половина мне, половина корове, остальное вам.',
        lampshade: 'vottle: Абажур! К нему полагается торшер, к торшеру угол, к углу квартира. Начнём с квартиры?',
        plate: 'vottle: Пустая тарелка? Диетическая! Беру!',
        plimb: 'vottle: Опять? Я же сказал, кроликов беру только с инструкцией!',
        banjo: 'vottle: Я доплачу, чтобы вы не играли.',
        cards: 'vottle: Одни вопросы? Это не карты, это моя налоговая.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу',
      look: '«Уже уходите?» И новая наклейка: «А деньги?»',
      talk: 'До свидания, дверь. За слова здесь не берут. Пока.',
      *exit(g: Game): Script {
        g.sfx('chime');
        // The point belongs to the street and not to this room, so moving the shop's door there
        // means changing it here.
        yield* g.goRoom('street', { x: 408, y: 148, dir: 's' });
      },
    },
    {
      id: 'foam',
      ...foam,
      name: ({ flags }) => (flags.ratsFled ? 'Пустая подставка' : 'Мятная пена'),
      // A function, as are name and talk, so the flag is read when the text is asked for. A plain
      // string would be fixed when the room object is built and would still praise a can that is
      // gone.
      look: ({ flags }: Game) =>
        flags.ratsFled
          ? 'Пусто. В пыли отпечатки лап и одна буква «Г». Не успели дописать «Гони».'
          : [
              '«Мятная пена. Для бороды, усов и общего впечатления». Последний баллон.',
              'Если взять её в рот, будешь выглядеть бешеным. Так и написано: «В рот не брать, будете выглядеть бешеным».',
            ],
      use: stealFoam,
      talk: ({ flags }: Game) => (flags.ratsFled ? 'Подставка скорбит.' : 'Пш-ш. Баллон немногословен, но свеж.'),
      items: {
        gun: 'Пробить баллон? Будет мятная лавка и очень чистый Воттл.',
        coin: 'vottle: Пятьдесят центов за пену? За это я дам пузырёк. Один. Он лопнул.',
        cream: 'vottle: Вернули? Сами? Гражданин, сядьте. Вам нехорошо?',
        plimb: 'plimb: Я стоял на подставке! Теперь я товар! Меня никто не купил, но все смотрели!',
      },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Туалет',
      look: [
        'После прошлого раза тут новый замок. И каска на крючке.',
        '«Перчатка снята на ремонт». Можно верить. Можно не входить.',
      ],
      talk: lines`
        drovik: Занято?
        vottle: Сдано! На сутки!
      `,
      use: 'Нет. В прошлый раз я вышел отсюда в собственный сон.',
      items: {
        plimb: 'plimb: Я там уже был! Там темно и хочется выскочить!',
        gun: 'Один раз эта дверь уже дала мне сдачи.',
      },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка «Видео»',
      // Follows sitcomDone, the flag that also gives the set its tapes, so the words and the
      // picture change together. The use handler below tests it too, and a change to one needs the
      // others.
      look: ({ flags }: Game) =>
        flags.sitcomDone
          ? 'Сто кассет с нашей комедией. Наклейка ещё мокрая. Договора мы не видели.'
          : [
              'Полка пуста: «Счастье за сорок минут» забрали как улику, и Воттл каждый день носит следователю счёт за хранение.',
              'Осталась одна пыль. На ней ценник.',
            ],
      talk: 'plimb: Куда они все делись? Их взяли? ВСЕХ? Ура! Всех взяли!',
      use: ({ flags }: Game) =>
        flags.sitcomDone
          ? 'vottle: Себя покупать будете? Родственникам скидка! Вы себе родственник?'
          : 'vottle: Пыль не трогать! Это кинопыль! Коллекционная!',
      items: {
        tape: 'vottle: Несите, несите! Сто первая!',
        gun: 'vottle: По полке не стрелять! Это у меня теперь «просторный зал»!',
      },
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: [
        'Два сапога. Не пара. Но за три месяца привыкли.',
        'Книга «Как разбогатеть». Девяносто процентов скидки. Автор не помог и себе.',
      ],
      talk: 'Держитесь, ребята. Вас ещё полюбят. Один левый, другой правый.',
      use: 'Левый мне мал, правый велик. Если стоять на одной ноге, жить можно.',
      items: {
        plate: 'Положил тарелку. Тут же подешевела.',
        coin: 'За пятьдесят центов можно взять половину сапога. Не скажу какую.',
      },
    },
    {
      id: 'poster',
      ...shop.launcher,
      name: 'Перечёркнутый плакат',
      look: 'Здесь был нарисован гранатомёт, который купили мы. Глаза у меня с тех пор на мокром месте. У всей улицы тоже.',
      talk: 'Минута молчания. С видом на ценник.',
      use: 'vottle: Место продаётся отдельно!',
      items: { gun: 'Пистолет прижался к карману. Понял, кем он не станет.' },
    },
    {
      id: 'cheese',
      ...shop.cheese,
      name: 'Головка сыра',
      look: ['Новый сыр. Прикован цепью. Цепь дороже.', 'На нём написано «Не для туалета».'],
      talk: 'plimb: Здравствуй! Я знал твоего дедушку!',
      use: lines`
        vottle: Руки!
        drovik: Я смотрел.
        vottle: Руками?!
      `,
      items: {
        gun: 'Ниббет на больничном. Дырки пока никому не нужны.',
        plate: 'vottle: Тарелка под сыр! Сначала сыр, потом тарелка, потом чек!',
      },
    },
    {
      id: 'pasta',
      ...shop.pasta,
      name: 'Дуршлаг',
      look: ['Дуршлаг вернулся домой. Вмятина от славы осталась.', 'Под ним табличка: «Спас мир. Руками не сливать».'],
      talk: 'Привет, голова.',
      use: 'Погладил. Мы через многое прошли. Оно через него.',
      items: { cream: 'Процедить пену? Получится воздух. Его Воттл тоже продаёт.' },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: ['Касса. Смеётся вместе с телевизором: дзынь, дзынь, дзынь.', 'На ней наклейка «Улыбайтесь, вас считают».'],
      talk: 'Дзынь? Это вы мне или про меня?',
      use: 'vottle: Ай-ай-ай! Она у меня нервная, она только деньги понимает!',
      items: {
        coin: 'vottle: Опускайте! Нет, сдачи не будет. И товара тоже.',
        gun: 'Нет. Мне ещё в этом квартале жить.',
      },
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: ['Под стеклом «слеза звезды». Сухая. Звезда выдохлась.', 'Цветные шарики. «Мнения». По штуке в руки.'],
      use: 'vottle: Место вашего локтя! С прошлого дела никому не сдавал! С вас за хранение!',
      talk: 'Тук-тук. Кто там? Рассрочка.',
      items: { plate: 'Поставил тарелку на прилавок. Воттл посмотрел на неё и взял за вход.' },
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: [
        'Висит. За три месяца проехал ноль километров и подорожал.',
        'Крысы сняли с него звонок. Теперь звонок ездит быстрее велосипеда.',
      ],
      use: 'vottle: Догонять крыс на велосипеде? Продам! Без колёс дешевле!',
      talk: 'Виси. Там, внизу, одни пробки.',
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: [
        'Машет. Раньше приманивала деньги, теперь просто здоровается.',
        'Плимб проиграл ей в «кто первый устанет». Счёт сорок ноль.',
      ],
      use: 'Дал ей «пять». Она дала мне «пять». Мы квиты.',
      talk: 'Пока. Пока. Пока. Нет, это сильнее меня. Пока.',
      items: { coin: 'Показал монету. Замахала двумя лапами. Вторая была нарисована.' },
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: [
        'Топорик, черпак, пила. Набор «Ужин с последствиями».',
        'Пила подписана «Музыкальная». Кем и для чего, не указано.',
      ],
      use: 'vottle: Острое только по рецепту. Кулинарному.',
      talk: 'plimb: ♪ Пила, пила, пила, зачем ты всё пила? ♪ Это народная! Я и есть народ!',
      items: { banjo: 'Пила и банджо. Дуэт, после которого распадаются города.' },
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      look: [
        'Банка «Слава быстрого приготовления». Добавить воды и жюри.',
        '«Попкорн вчерашний, с мнением».',
        'Свечи «Интим», свечи «Отключили свет», свечи «Опять».',
      ],
      use: 'vottle: С верхней полки отпускаю только высоким! Это не я, это природа!',
      talk: 'Консервы молчат. Их закрыли.',
    },
  ],
};
