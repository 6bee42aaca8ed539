// A beach with three opinions, a queue, a kitchen, and a mountain that misses somebody.
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside, onBeach } from '../chatter.ts';
import { Stare } from '../games/stare.ts';
import { agree, PAPERS, posted, votes, warp } from '../story.ts';
import { BEACH_W, fountainWater, lava, paintBeach, paintCavern, paintFountain, paintVolcano } from '../view/places.ts';

// ── The beach ──

export function* stare(g: Game): Script {
  // Once billyYes is set there is no second round. Without this check the contest could be entered
  // again, and agree be called twice for the same stone.
  if (g.f.billyYes) {
    yield* lines`billy: …нет, второй раз не буду. Глаза до сих пор помнят.`(g);
    return;
  }
  yield* lines`billy: …кто моргнёт, тот и не прав. Так решили в тысяча восьмисотом, и никто не моргнул.`(g);
  // The contest is handed over as a factory, and the winning script as a generator function not
  // yet started. Stare keeps it and passes it to leaveMode when his patience is gone, or after
  // enough lost rounds. The vote is given inside that script, so walking out by the button brings
  // none.
  yield* g.enterMode(
    'stare',
    () =>
      new Stare(g, function* (game: Game): Script {
        yield* lines`
          billy: …ай. Песчинка. Не считается.
          plimb: Он моргнул! Камень моргнул! Пыль пошла!
          billy: …ладно. Считается. Я «за». Сто лет не плакал, а приятно.
        `(game);
        yield* agree(game, 'billy');
      }),
    { music: 'stare22' },
  );
}
/** One word a day; who listens long enough hears the end. */
const words = ['Я…', '…думаю…', '…что…', '…если…', '…вернуть…', '…ему…', '…рыбу…', '…станет…', '…тихо.'];
/**
 * One word per talk. The count starts at 1, so the index is one less: talk 1 gives words[0], talk
 * 9 gives words[8], talk 10 is back at words[0]. The count itself is not wrapped, so the remarks
 * on the first and the last word come in the first round only. Listening brings no vote; that
 * takes the water in refresh.
 */
function* mortSays(g: Game): Script {
  const word = g.count('mortWord');
  yield g.say('mort', words[(word - 1) % words.length]!);
  if (word === 1)
    yield* lines`
      drovik: И?
      bernie: …он начал в тысяча восемьсот девяносто восьмом! Не перебивайте, у него темп!
    `(g);
  else if (word === words.length)
    yield* lines`drovik: «Я думаю, что если вернуть ему рыбу, станет тихо». Сто лет. Стоило подождать.`(g);
}
/**
 * Wants water in the dish. An empty one is refused before anything changes, and that matters:
 * mary22 gives out one dish and no more, so it may be dropped only with the water in it. The flag
 * waterIn is cleared along with it, as the water goes where the dish goes.
 */
function* refresh(g: Game): Script {
  if (!g.f.waterIn) {
    yield* lines`drovik: Пустая тарелка. Он и так сто лет не ел.`(g);
    return;
  }
  yield reach(g, 0.6);
  g.f.waterIn = false;
  g.drop('dish');
  g.sfx('splash');
  yield* lines`
    mort: О. О! Мох щекочет! Слушайте: ядумаючтоесливернутьемурыбустанеттихо!
    drovik: Помолодел. Лет на триста.
    mort: И ещё я «за»! Я с самого начала был «за»! Меня никто не дослушал!
  `(g);
  yield* agree(g, 'mort');
}
/**
 * An exit that is either a place or a talk. With exactly three votes, one per stone, it is an
 * object with room and position; otherwise it is the script of the two who object, already called
 * with g. The signs to the cavern and the fountain are plain exits and ask for no votes.
 */
const way = (g: Game): Script | object =>
  votes(g) === 3
    ? { room: 'volcano', x: 250, y: 170, dir: 'w' }
    : lines`
        billy: …и потому к вулкану нельзя. Пока мы не проголосуем.
        bernie: …один «против», один смеётся, один ещё говорит! Ха!
      `(g);

export const beachRoom: Room = {
  name: 'Пляж',
  w: BEACH_W,
  music: 'beach22',
  paint: (buf) => paintBeach(buf),
  floor: [[6, 148, 554, 148, 558, 196, 2, 196]],
  blocks: [[40, 138, 142, 138, 142, 156, 40, 156]],
  depth: [140, 0.95, 196, 1.1],
  setup(g) {
    // With three votes the stones are put 8 pixels to the left: billy at 188 and not 196, bernie
    // at 254, mort at 320. The machine stays at 514. The step is worked out in the setup, so a
    // vote won on the beach moves nobody until the setup runs again.
    const step = votes(g) === 3 ? -8 : 0;
    g.place('billy', 'beach', 196 + step, 148, 's');
    g.place('bernie', 'beach', 262 + step, 146, 's');
    g.place('mort', 'beach', 328 + step, 148, 's');
    g.place('vottle22', 'beach', 514, 152, 's');
    // Sets his look afresh from bernieYes at each setup, so a good mood earned earlier is still
    // there when one comes back.
    Object.assign(g.actor('bernie'), { v: g.f.bernieYes ? 'happy' : '' });
  },
  enter: arrive,
  ambient: onBeach,
  actors: {
    billy: {
      name: 'Билли',
      walk: [229, 166],
      look: ['Билли. Каменный. Против.', 'Бровь тонны на две. Поднимает её по праздникам.'],
      use: [
        'Постучал. Внутри кто-то не согласен.',
        'billy: …дома никого. И я против гостей.',
        'billy: …ниже. Левее. …Я против, но левее.',
      ],
      talkTo: (g: Game) => g.talkTo('billy'),
      items: { postcard: 'billy: …это не я. Это я?' },
    },
    bernie: {
      name: 'Берни',
      walk: [295, 166],
      look: ['Берни. Каменный. Уже смеётся, а анекдот ещё не кончился.', 'Трещина от улыбки. Почётная.'],
      use: [
        'bernie: …ха-ха, щекотно! В девятнадцатом веке тоже было!',
        'bernie: …ой! Ещё трещина! Ничего, она к лицу!',
      ],
      talkTo: (g: Game) => g.talkTo('bernie'),
    },
    mort: {
      name: 'Морт',
      walk: [361, 166],
      look: ({ f }) =>
        f.mortYes ? 'Морт. Мох зацвёл. Говорит и не может остановиться.' : 'Морт. Зарос мхом на полуслове.',
      use: ({ f }) =>
        f.mortYes ? 'mort: Щекотно! Какое слово! Раньше бы я его до весны говорил!' : 'Мох мягкий. Под мхом терпение.',
      // There are two ways to speak with him: word by word through mortSays until mortYes is set,
      // and an ordinary conversation after that. The flag is asked at each talk, so the change
      // comes at once.
      talk: (g: Game) => (g.f.mortYes ? g.talkTo('mort') : mortSays(g)),
      items: { dish: refresh },
    },
    vottle22: {
      name: 'ВОТТЛ-98',
      look: [
        'Торговый автомат в виде Воттла. Год выпуска 2098. Жадность заводская.',
        'На боку вмятина. Кто-то однажды требовал сдачу.',
        'Внутри один кокос и засушенный цветок. Цветок без цены.',
      ],
      use: 'vottle22: СПАСИБО ЗА КАСАНИЕ. С ВАС КАСАНИЕ.',
      talkTo: (g: Game) => g.talkTo('vottle22'),
      items: { gun: 'vottle22: ОГРАБЛЕНИЕ? ВЫБЕРИТЕ РАЗМЕР.' },
    },
  },
  hot: [
    {
      id: 'back',
      rect: [0, 70, 26, 120],
      name: 'Треугольник',
      walk: [20, 172],
      look: 'Воздух у воды треугольный. Туда мы и пришли.',
      exit: (g: Game) => warp(g, 'triangle', 250, 168),
      talk: 'Буль-вчера.',
    },
    { id: 'volcano', rect: [402, 92, 62, 13], name: '«Вулкан»', walk: [434, 156], over: true, exit: way },
    {
      id: 'cavern',
      rect: [402, 106, 62, 13],
      name: '«Пещера»',
      walk: [434, 156],
      over: true,
      exit: { room: 'cavern', x: 60, y: 168, dir: 'e' },
    },
    {
      id: 'fountain',
      rect: [402, 120, 62, 13],
      name: '«Фонтан»',
      walk: [434, 156],
      over: true,
      exit: { room: 'fountain', x: 40, y: 170, dir: 'e' },
    },
    {
      id: 'boat',
      rect: [62, 106, 76, 48],
      name: 'Лодка',
      walk: [146, 162],
      look: ['В лодке спит человек. На рубашке: «Отдел тестирования». Рядом лежит остров в коробке.', 'gosha: Хр-р-р.'],
      use: lines`
        gosha: Хр… а? Работает? …Хр-р-р.
        drovik: Пусть спит. Проснётся, и пятница кончится.
      `,
      talk: [
        'gosha: Хр-р-р. Воспроизводится. Хр-р-р.',
        'gosha: Хр… Пляж грузится дольше чаек… Хр-р.',
        'gosha: Хр… Кролик проходит сквозь пальму… Оставим… он рад… Хр-р.',
        'gosha: Хр… Кто сказал «пятница»?.. Хр-р-р.',
        'gosha: Хр-р-р.',
      ],
    },
    {
      id: 'palm',
      rect: [16, 64, 44, 84],
      name: 'Пальма',
      walk: [62, 164],
      look: [
        'Пальма. Кокос упал завтра. Шишка уже есть.',
        'На стволе вырезано: «Тут был Д.». Я тут первый раз. Буква моя.',
        'Растёт наклонно. Слушает, что говорит Билли, и старается отойти.',
      ],
      use: 'Потряс. Упал не кокос. Упал Плимб. Он там был.',
      talk: 'plimb: Пальма, ты лохматая! Это тебе идёт! Куда?',
    },
  ],
};

// ── The fountain ──

function* draw(g: Game): Script {
  // The order of the three answers counts. A full dish is turned away first, so water is not drawn
  // twice; then the queue holds until gaveltonTold is set; only then is the dish filled. The dish
  // stays the same item throughout, and waterIn alone tells whether there is anything in it.
  if (g.f.waterIn) yield* lines`drovik: Уже полная. Ещё глоток, и придётся покупать ползунки.`(g);
  else if (!g.f.gaveltonTold)
    yield* lines`gavelton22: Простите, сударь, здесь очередь. Я стою с одна тысяча восемьсот шестьдесят второго.`(g);
  else {
    yield reach(g, 0.6);
    g.sfx('splash');
    g.f.waterIn = true;
    yield* lines`
      drovik: Зачерпнул молодости. Тарелка стала глиной, потом опять тарелкой.
      plimb: Можно лизнуть? Я уже молодой! Я стану вчерашний!
    `(g);
  }
}
export const fountainRoom: Room = {
  name: 'Фонтан молодости',
  music: 'fountain22',
  enter: arrive,
  ambient: aside,
  paint: paintFountain,
  floor: [[8, 146, 312, 146, 318, 196, 2, 196]],
  depth: [140, 0.95, 196, 1.1],
  setup(g) {
    g.place('gavelton22', 'fountain', 96, 152, 's');
    g.place('quenna22', 'fountain', 238, 156, 's');
  },
  // The moving water is drawn here, apart from paint. It gets the frame and the time and no flags,
  // so nothing that happens in the story changes it.
  drawBack: (frame, g) => fountainWater(frame, g.time),
  actors: {
    gavelton22: {
      name: 'Гэвелтон, живой',
      look: [
        'Высокий господин в цилиндре. Лицо я уже видел. Оно баллотировалось.',
        'Оранжевый сюртук с точками. В мраморе точки не вышли.',
      ],
      use: 'gavelton22: Осторожно, сударь, я ещё не памятник.',
      talkTo: (g: Game) => g.talkTo('gavelton22'),
    },
    quenna22: {
      name: 'Квенна в отпуске',
      look: [
        'Квенна. Та же, но со следующего вторника. Загорела.',
        'Смотрит на каплю и не знает, куда та упадёт. Лицо, как у Плимба.',
      ],
      use: 'quenna22: В отпуске меня можно трогать только будущим.',
      talkTo: (g: Game) => g.talkTo('quenna22'),
    },
  },
  hot: [
    {
      id: 'back',
      rect: [0, 60, 18, 130],
      name: 'Пляж',
      walk: [18, 168],
      exit: { room: 'beach', x: 420, y: 166, dir: 's' },
    },
    {
      id: 'fountain',
      rect: [102, 56, 116, 92],
      name: 'Фонтан',
      walk: [160, 160],
      look: [
        'Вода молодости. Каждая вторая капля падает вверх.',
        'На дне монеты. Чеканка всё свежее, профиль короля всё моложе. На последней он в чепчике.',
        'Отражение помахало первым. Шляпа на нём новая. Я её помню.',
      ],
      use: 'Сполоснул палец. Палец вспомнил рояль.',
      talk: 'Агу, сказал фонтан.',
      items: {
        dish: draw,
        gun: 'Окунуть? Станет рогаткой.',
        plimb: 'plimb: Я мокрый и мне опять два года! Всё как было!',
      },
    },
    {
      id: 'queue',
      rect: [28, 94, 60, 30],
      name: 'Табличка',
      walk: [60, 158],
      look: '«Очередь с 1862». Один человек. Очень воспитанный.',
      use: 'Перевернул: «Очередь». Тоже вариант.',
      talk: 'Кто последний? Никто. Все первые.',
    },
  ],
};

// ── The cavern ──

export const cavernRoom: Room = {
  name: 'Пещера',
  music: 'cavern22',
  enter: arrive,
  ambient: aside,
  paint: paintCavern,
  floor: [[8, 140, 262, 140, 300, 156, 316, 196, 2, 196]],
  depth: [136, 0.95, 196, 1.1],
  // The flags remember what has happened in the cavern, and the v of the actors shows it. Both are
  // set again from the flags here, so whoever comes back finds the two as they were left. A change
  // of these flags in the middle of a scene has to set v itself, as the soup below does.
  setup(g) {
    g.place('bnibbet22', 'cavern', 150, 152, 's');
    g.place('mary22', 'cavern', 232, 156, 's');
    Object.assign(g.actor('bnibbet22'), { v: g.f.ballDown ? 'down' : '' });
    Object.assign(g.actor('mary22'), { v: g.f.dishGot ? 'empty' : '' });
  },
  actors: {
    bnibbet22: {
      name: 'Большой Ниббет',
      look: ({ f }) =>
        f.ballDown
          ? 'Большой Ниббет. Рука висит. Он на неё смотрит с любовью.'
          : 'Прапрадед нашего Ниббета. Держит золотой шар. Просили подержать минутку.',
      use: 'bnibbet22: Не толкайте! Уроню, и кончится эпоха!',
      talkTo: (g: Game) => g.talkTo('bnibbet22'),
    },
    mary22: {
      name: 'Мэри-кухарка',
      look: ({ f }) =>
        f.dishGot
          ? 'Мэри. Варит следующий. Грозится добавкой.'
          : 'Мэри. Держит тарелку супа, и глаза такие, что есть придётся.',
      use: 'mary22: Не хватай! Ложкой!',
      talkTo: (g: Game) => g.talkTo('mary22'),
      items: {
        // The item here is plimb himself, used on the cook like a thing from the pocket. dishGot
        // makes the dish a single gift: with the flag set he gets his line and nothing else. The
        // dish then goes to the fountain for water, and from there to mort.
        *plimb(g: Game): Script {
          if (g.f.dishGot) {
            yield* lines`plimb: Я уже поел! Я дважды поел! Один раз завтра!`(g);
            return;
          }
          yield* lines`
            mary22: Худой! Уши одни! На, ешь!
            plimb: Вкусно! Там что-то шевелится и очень вкусное!
            mary22: Первый, кто доел. Сто лет варю. На, тарелку себе оставь.
          `(g);
          g.f.dishGot = true;
          g.give('dish');
          // The setup has already run for this visit, so the flag alone would not change her look
          // until the next one. Hence v is set by hand, to the same value the setup would pick.
          Object.assign(g.actor('mary22'), { v: 'empty' });
          g.sfx('pickup');
        },
      },
    },
  },
  hot: [
    {
      id: 'back',
      rect: [0, 60, 18, 130],
      name: 'Пляж',
      walk: [18, 168],
      exit: { room: 'beach', x: 434, y: 166, dir: 's' },
    },
    {
      id: 'mural',
      rect: [80, 44, 166, 68],
      name: 'Рисунок на стене',
      walk: [160, 146],
      look: lines`
        drovik: Гора с рыбой. Гора с рыбой. Гора без рыбы, из горы палки.
        plimb: Ей больно?
        drovik: Ей скучно. Рыбу увезли. Внизу подпись: «Извините. Г.».
      `,
      use: 'Охра свежая. Художник где-то рядом и стыдится.',
      talk: 'Стена помнит. Молчит из вежливости.',
    },
    {
      id: 'pot',
      rect: [264, 126, 44, 26],
      name: 'Котёл',
      walk: [256, 164],
      look: [
        'Суп. Из чего, спрашивать поздно: он уже спрашивает сам.',
        'Кипит с 1898 года. Рецепт передаётся от супа к супу.',
        'На поверхности пузырь. В пузыре отражаюсь я, голодный. Подлец, а не суп.',
      ],
      use: 'mary22: Руки! Только через тарелку!',
      talk: 'Буль, ответил суп с угрозой.',
    },
    {
      id: 'torches',
      rect: [48, 70, 24, 52],
      name: 'Факел',
      walk: [66, 146],
      look: ['Горит с конца. С начала он погас.', 'Тени от него пляшут раньше пламени.'],
      use: 'Горячий. Как вчерашний чай завтра.',
      talk: 'Потрескивает намёками.',
    },
  ],
};

// ── The volcano ──

function* home(g: Game): Script {
  // All the papers have to be posted before the fish is let go; all but one is still too few. On
  // refusal the script ends before the reach and the drop, so the fish stays in the pocket and one
  // can come back with it later.
  if (posted(g) < PAPERS.length) {
    yield* lines`
      drovik: Рыба мерцает. Видно банку насквозь.
      plimb: Она пропадает! Почему?!
      drovik: Бумаги, по которым мы её добыли, ещё никто не отправил. Сначала почта, потом рыба.
    `(g);
    return;
  }
  yield reach(g, 0.8);
  // From here there is no way back. The scene hangs on using the fish on the stand, and the fish
  // is now gone, so it plays once. What can add to it, bernieSorry and replyRead, has to be set
  // before.
  g.drop('fish');
  g.closeup = { kind: 'volcano22', t0: g.time };
  g.sfx('swell');
  yield 2.4;
  yield* lines`
    volcano: …РЫБА?
    fishv: Буль.
    volcano: ТЫ ГДЕ БЫЛА?
    fishv: Буль-буль. На телевидении.
    volcano: …И КАК?
    fishv: Не очень. Ты лучше.
    volcano: Я тут… немного… шумел.
    fishv: Я слышала. Оттуда было слышно. Я каждый вечер поворачивалась на запад.
  `(g);
  // Extra lines for those who have the flag; nobody is held up for lack of it. The same goes for
  // replyRead further down.
  if (g.f.bernieSorry)
    yield* lines`
      plimb: Рыбка! Берни просил передать! Он тогда смеялся не над тобой! У него лицо такое!
      fishv: Буль. Я знаю. Только у него «ха» бывает таким грустным.
    `(g);
  // Set before the closeup is cleared, so by the time the room is back the fish already stands on
  // its place. The sprite, the lava, the looks and the talk of the mountain all go by this one
  // flag.
  g.f.saved = true;
  g.closeup = null;
  yield* lines`
    ggromble22: Вот. Две бусины. За неё. Возьмите хоть теперь.
    volcano: …СИНЯЯ КРАСИВАЯ. ПОЛОЖИ ЕЙ В БАНКУ. И САДИСЬ. НЕ ТУДА, ТАМ ГОРЯЧО. РЯДОМ.
    ggromble22: …Сто лет стоял. Спасибо.
  `(g);
  if (g.f.replyRead)
    yield* lines`
      volcano: У ТЕБЯ ИЗ КАРМАНА ПИСЬМО ТОРЧИТ. ЕЗЖАЙ К НЕМУ. МЫ ТЕПЕРЬ НЕ ОДНИ, МЫ ПОДОЖДЁМ.
      fishv: Буль. Привет ему. Пусть говорит помедленнее, он хороший.
    `(g);
  // A second closeup with a t0 of its own, so its time runs from its own start and not from that
  // of the first. Between the two no closeup is set, and the old man has his talk about the beads
  // in the room itself.
  g.closeup = { kind: 'epilogue22', t0: g.time };
  yield 1.6;
  yield* lines`
    billy: …и поэтому остров спасён. Вот. Договорил.
    bernie: …а бармен ей: «Так вы же первый раз!» Ха-ха! Ой. Мне теперь о чём смеяться?
    mort: Обо всём! Смотрите, закат! Смотрите, чайка! Смотрите, я!
    plimb: Можно мы ещё приедем?
    billy: Вы уже приезжали. Было хорошо. Открытку бросить не забудьте.
  `(g);
  g.closeup = null;
  yield* lines`drovik: Открытка. Она у меня с самого утра. Почтовый ящик в треугольнике.`(g);
}
export const volcanoRoom: Room = {
  name: 'Вулкан',
  music: 'volcano22',
  paint: paintVolcano,
  floor: [[8, 146, 312, 146, 318, 196, 2, 196]],
  blocks: [[140, 130, 180, 130, 180, 153, 140, 153]],
  depth: [140, 0.95, 196, 1.1],
  setup: (g) => g.place('ggromble22', 'volcano', 112, 154, 's'),
  // Boolean turns a flag that has not been set yet into a plain false.
  drawBack: (frame, g) => lava(frame, g.time, Boolean(g.f.saved)),
  // The y of 153 is the front edge of the blocked ground round the stand, while the fish itself is
  // drawn higher, at 137. If the stand is moved, the block, this y and the place of the fish have
  // to move together.
  sprites: (g) => [
    {
      y: 153,
      draw: (frame) =>
        g.f.saved && g.art.spr(frame, 'spatula22', { t: g.time, anim: Math.floor(4 * g.time) % 2 }, 0.9, 160, 137),
    },
  ],
  enter: arrive,
  ambient: aside,
  actors: {
    ggromble22: {
      name: 'Громбл-старший',
      look: [
        'Дед с портрета. Продаёт билеты на извержение. Никто не берёт, он и не зовёт.',
        'Пряжка начищена, борода подпалена. Стоит ближе, чем советуют врачи.',
      ],
      use: 'ggromble22: Не бей. Или бей. Заслужил.',
      talkTo: (g: Game) => g.talkTo('ggromble22'),
      items: {
        // The letter is a side path; home goes through without it. Given before the fish, it sets
        // replyRead and earns a few more lines there. Given after, that scene has passed and only
        // this talk remains. It is dropped first, so he reads it once.
        *reply(g: Game): Script {
          g.drop('reply');
          g.f.replyRead = true;
          yield* lines`
            ggromble22: «Дед. Рыба уехала. Есть второй стул. Приезжай».
            ggromble22: …Он пишет «приезжай». Не «объяснись». Не «верни наследство».
            plimb: Там ещё капелька! Видите? Это не чернила! Он сказал, это свет!
            ggromble22: Мокрый свет. У нас это фамильное. Пойду… нет, не пойду. Сначала рыба. Потом стул.
          `(g);
        },
      },
    },
  },
  hot: [
    {
      id: 'back',
      rect: [300, 60, 20, 130],
      name: 'Пляж',
      walk: [300, 170],
      exit: { room: 'beach', x: 448, y: 164, dir: 's' },
    },
    {
      id: 'stand',
      rect: [142, 108, 38, 46],
      name: 'Каменная подставка',
      walk: [160, 164],
      over: true,
      look: ({ f }) =>
        f.saved
          ? 'Рыба дома. Вулкан ей что-то рассказывает. Шёпотом, то есть тонн на пять.'
          : 'Подставка. Круглый след от банки. Пыль кругом вытерта: ждали.',
      use: 'Тёплая. Как стул, с которого только что встали.',
      talk: 'Занято, сказала она. Для неё.',
      items: { fish: home },
    },
    {
      id: 'lava',
      rect: [30, 92, 260, 36],
      name: 'Вулкан',
      walk: [216, 158],
      look: ({ f }) => (f.saved ? 'Булькает. В ритме с рыбой.' : 'Лава. Пузыри лопаются со вздохом.'),
      use: 'Нет. У меня плащ один.',
      // A list of three lines once the fish is home, a conversation before that. The choice is
      // made each time one speaks to the mountain, so no new setup is needed for it.
      talk: (g: Game) =>
        g.f.saved
          ? [
              'volcano: Т-С-С. ОНА РАССКАЗЫВАЕТ.',
              'volcano: ПРО КАКУЮ-ТО РЕКЛАМУ. Я НИЧЕГО НЕ ПОНЯЛ. ПРЕКРАСНО.',
              'fishv: Буль. (Приходите вечером.)',
            ]
          : g.talkTo('lava'),
    },
    {
      id: 'desk',
      rect: [28, 72, 74, 64],
      name: 'Касса',
      walk: [84, 160],
      look: [
        '«Извержение. Взрослый. Детский. Виноватый бесплатно».',
        'На стекле внутри пальцем: «Прости». Наоборот, чтобы читалось снаружи. Снаружи гора.',
      ],
      use: 'Окошко закрыто. Внутри один стул и одна совесть.',
      talk: 'Сеанс не начался. И не надо.',
    },
  ],
};
