// Outside the workshop: snow, a sledge to let, and later three holes in time.

import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import { reach, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { placeSanta } from '../story.ts';
import { frozenCar, POLE_W, paintPole, snowfall, snowfalls } from '../view/places.ts';
import { can, portal, snowPuff, topiary } from '../view/props.ts';
import { drive } from './street.ts';

function* water(g: Game): Script {
  // The two refusals come first and return without touching anything, so a can used too early or
  // too late stays with the player.
  if (g.flags.topiary) {
    yield* lines`drovik: Выше некуда. Дальше окно.`(g);
    return;
  }
  // The can alone is not enough. Tears are a flag and not an item, so using the can is what checks
  // for them.
  if (!g.flags.tears) {
    yield* lines`drovik: Лейка пустая. Снег не льётся, вода замёрзла. Нужно что-нибудь тёплое и мокрое.`(g);
    return;
  }
  yield reach(g, 0.6);
  g.sfx('splash');
  // From here on there is no way back: the can is gone, and the bush must grow in the same run. No
  // refusal may be put after this point, or the can would be lost for nothing.
  g.drop('can');
  yield 0.6;
  g.sfx('swell');
  g.fx.shake = 0.6;
  // One flag changes several things at once: the background is painted with the tall bush, the
  // small one is no longer drawn, and the window of Santa becomes a way in. It is set while the
  // screen shakes, so the change of picture falls inside the jolt.
  g.flags.topiary = true;
  yield 1;
  yield* lines`
    drovik: Эльфийские слёзы. Куст вырос до окна Санты. Горе, если его полить, очень продуктивно.
    plimb: Расти большой, кустик! Он послушался!
  `(g);
}
/**
 * The tests run from the latest state to the earliest. Somebody who carries the snow hears that
 * one is enough; somebody who has given it away hears that no more is needed; only then is it
 * asked whether there is a reason to take it.
 */
function* yellow(g: Game): Script {
  if (g.has('snow')) yield* lines`drovik: Одного хватит. Даже много.`(g);
  else if (g.flags.giftRoach)
    yield* lines`drovik: Больше не нужен. Первый раз говорю это о жёлтом снеге и второй раз думаю.`(g);
  else if (!g.flags.presentSeen) yield* lines`drovik: Жёлтый снег без причины не берут. Меня так воспитали.`(g);
  else {
    // Reached only with presentSeen set, which happens at the end of the talk with the spirit of
    // the present.
    yield reach(g, 0.5);
    g.give('snow');
    // Kept besides the item, because the item leaves the player's hands later and the flag
    // remembers that it was once taken.
    g.flags.snowGot = true;
    yield* lines`drovik: Сержант просил зиму. Вот она. С характером.`(g);
  }
}
/**
 * Floor positions as x and y, keyed by actor id, so setup can place all three in one loop.
 */
const spirits = { gpast: [128, 150], gpres: [200, 154], gfut: [300, 168] } as const;
/** Three who were famous as children want something back. */
const queue = { ofrey: [402, 145], zenock: [422, 148], tollup: [442, 152] } as const;
/**
 * The middle of each hole. The click areas are written out separately, 44 wide: the past one
 * starts at 82, and 82 + 22 is 104. Moving a portal means changing both.
 */
const portals = { past: 104, present: 166, future: 276 } as const;
/**
 * The single test for the time of the portals. Setup, sprites, drawFront and the hotspots all use
 * it, so spirits, holes and click areas come and go together. Boolean is there because an unset
 * flag is undefined and the result must be a true boolean.
 */
const isOpen = ({ flags }: Game): boolean => Boolean(flags.demonOut) && !flags.santaEvil;

/** Somebody of another Christmas stands in its hole while one talks about him. */
function* through(g: Game, who: string, when: { x: number; scale: number }, during: (g: Game) => Script): Script {
  // The visitor is placed first and then lifted and scaled, so these values hold for this
  // appearance whatever was set before.
  g.place(who, 'pole', when.x, 140, 's');
  Object.assign(g.actor(who), { z: 4, scale: when.scale });
  // Waits for the whole conversation. Without the star the visitor would be sent off before a word
  // was said.
  yield* during(g);
  g.place(who, 'nowhere');
}

/**
 * Two kinds of state meet here. Actors are placed in setup, while sprites, drawFront and the
 * hotspot conditions look at the flags as they are called, so a flag that changes during a visit
 * shows in the picture before setup runs again.
 */
export const poleRoom: Room = {
  name: 'Северный полюс',
  w: POLE_W,
  music: 'pole21',
  // Has to name every flag that paint reads. The bush is the only such thing, and a key that did
  // not follow it would give no sign that the picture needs painting anew.
  bgKey: ({ flags }) => flags.topiary,
  paint: (buf, { flags }) => paintPole(buf, { topiary: Boolean(flags.topiary) }),
  floor: [[6, 142, 554, 142, 558, 196, 2, 196]],
  blocks: [[2, 160, 110, 160, 110, 188, 2, 188]],
  layers: [{ id: 'car', x: 0, y: 136, depth: 184, paint: frozenCar }],
  depth: [138, 0.95, 196, 1.1],
  setup(g) {
    for (const [id, [x, y]] of Object.entries(queue)) g.place(id, 'pole', x, y, 'w');
    // Each spirit is placed or sent away explicitly, so one left from an earlier visit does not
    // linger when the portals are shut.
    for (const [id, [x, y]] of Object.entries(spirits))
      if (isOpen(g)) g.place(id, 'pole', x, y, 's');
      else g.place(id, 'nowhere');
    if (isOpen(g)) {
      g.place('demon', 'pole', 500, 166, 'w');
      // Up on the roof, at a little over half size and facing right, towards the demon at 500.
      placeSanta(g, 'pole', { x: 440, y: 44, dir: 'e', act: 'gun', scale: 0.55 });
    } else g.place('demon', 'nowhere');
  },
  // One entry for everything that stands on the line y 143, near the back edge of the floor, so
  // people walking further forward pass in front of it.
  sprites: (g) => [
    {
      y: 143,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // Only the small bush is drawn here. Once it has grown it belongs to the painted
        // background, and drawing it here as well would show two.
        if (!g.flags.topiary) topiary(pen, 462, 146, false, 1.2);
        // Follows the same flag as the hotspot, so the can disappears from both at once.
        if (!g.flags.canGot) can(pen, 332, 143, false, 0.9);
        // Comes after the bush and the can, since those are there with the portals shut too.
        if (!isOpen(g)) return;
        // The helper takes the frame and not the pen, so the camera shift is taken off by hand.
        for (const [kind, x] of Object.entries(portals)) portal(frame, x - camX, 116, kind, g.time, 30);
      },
    },
  ],
  // Snow falls in front of everybody. While the portals are open a shot lands every three seconds:
  // time / 3 picks one of four places, right and left of the demon in turn, and time % 3 is the
  // age of the puff. At 7.5 seconds that is the third place, 530, with the puff 1.5 seconds old.
  drawFront(frame, g, camX) {
    snowfall(frame, g.time, snowfalls.pole);
    // He hits the snow, on all sides of the demon.
    if (isOpen(g))
      snowPuff(new Pen(frame, -camX, 0), [538, 474, 530, 482][Math.floor(g.time / 3) % 4]!, 172, g.time % 3);
  },
  enter: arrive,
  ambient: aside,
  actors: {
    gpast: {
      name: 'Дух прошлого',
      look: ['Дух прошлого. Просвечивает. За ним видно, как было лучше.', 'На рукаве нафталин. На лице выпускной.'],
      use: ['Рука прошла насквозь и помолодела.', 'Вторую не дам. Кто-то из нас должен оставаться взрослым.'],
      talk: (g: Game) => g.talkTo('gpast'),
    },
    gpres: {
      name: 'Дух настоящего',
      walk: [216, 172],
      look: ['Дух настоящего. Круглый, потому что всё время здесь.', 'Жуёт. Всегда застаёшь его на середине пирожка.'],
      use: ['gpres: Не сейчас. Хотя у меня всегда сейчас.', 'gpres: И сейчас не сейчас. Вот было сейчас. Пропустили.'],
      // Once the sergeant has his gift, the spirit has nothing more to show and the scene is cut
      // off at the top. Until then it can be watched again as often as one likes.
      *talk(g: Game): Script {
        if (g.flags.giftRoach) {
          yield* lines`gpres: Я у себя в шаре. Прошу не трясти.`(g);
          return;
        }
        yield* lines`gpres: Это Рождество через неделю. Испортили его на этой. Взгляните.`(g);
        // The sergeant appears in the hole only for these lines, 4 pixels left of its middle. The
        // text goes in uncalled, because through hands it the game itself.
        yield* through(
          g,
          'roach',
          { x: portals.present - 4, scale: 1.4 },
          lines`
            roach: Рядовые! Зимы не будет! Санки отставить! Снеговика разжаловать в лужу!
            plimb: Сержант плачет! Он стоит смирно и плачет!
            drovik: Ему нужна зима. Любая.
          `,
        );
        // Set after the vision has ended. This is what lets the yellow snow be picked up, so the
        // reason is seen before the item can be had.
        g.flags.presentSeen = true;
      },
    },
    gfut: {
      name: 'Дух будущего',
      walk: [328, 174],
      look: ['Дух будущего. Капюшон, два огонька. Молчит, как будущее.', 'Тень у него впереди, куда ни встань.'],
      use: ['Холодно. И немного страшно за пенсию.', 'Потянул за рукав. В рукаве длинный коридор. Отпустил.'],
      // Three stages, the latest first: with the gift given there is only a remark, after the
      // vision there is a conversation, and the first time there is the vision itself.
      *talk(g: Game): Script {
        if (g.flags.giftPlimb) {
          yield* lines`drovik: Молчит в своём шаре. По-моему, доволен.`(g);
          return;
        }
        // Unlike the spirit of the present, this one shows the vision once and afterwards opens a
        // conversation of its own.
        if (g.flags.futureSeen) {
          yield g.talkTo('gfut');
          return;
        }
        // Not yielded, so the nod starts while the question is still being asked. The pause of the
        // same 1.2 after the question makes sure it is over before the answer is read out.
        g.anim('gfut', 'nod', 1.2);
        yield* lines`drovik: Это будущее мы тоже испортили?`(g);
        yield 1.2;
        yield* lines`drovik: Кивнул.`(g);
        yield* through(
          g,
          'fplimb',
          { x: portals.future, scale: 0.85 },
          lines`
            fplimb: Здравствуй, Дровик. Это я, только борода. Ты перестал звонить. Я сижу у телефона. Телефона нет.
            plimb: Это я! Какой я красивый! Почему я грустный?!
            drovik: …Понял. Понял я.
          `,
        );
        // Moves the talk on to the next stage, and only once the old man in the portal has said
        // his piece.
        g.flags.futureSeen = true;
      },
    },
    demon: {
      name: 'Демон',
      look: [
        'Демон. Зелёный, в шарфе. Ждал апокалипсиса, получил очередь.',
        'Рога обмотаны мишурой. Говорит, само. Плимб смотрит в сторону.',
        'Лепит снежного демона. Поменьше. Чтобы было с кем.',
      ],
      use: ['demon: Не трогайте, у меня сыпь от мира сего.', 'demon: Можно погладить рог. Левый. Правый стесняется.'],
      talk: (g: Game) => g.talkTo('demon'),
    },
    santa: {
      name: 'Санта на крыше',
      walk: [478, 168],
      look: [
        'Санта на крыше. Стоит на здоровом колене. Целится тщательно: надо же ещё и не попасть.',
        'Рядом на черепице термос и тарелка с печеньем. Боезапас.',
      ],
      use: 'Высоко. И он занят. Впервые за годы кому-то нужен.',
      talk: [
        'santa: Не мешай, эльф! Это мой демон! Я его двадцать лет ждал!',
        'santa: Передай ему, пусть шарф поправит! Дует же! …То есть трепещет пусть!',
      ],
    },
    ofrey: {
      name: 'Офри',
      walk: [376, 166],
      look: [
        'Офри. Бывший ребёнок-звезда. В очереди первый, на ладони нарисован номер.',
        'Номер он обвёл рамочкой. Рамочку подписал.',
      ],
      use: 'ofrey: Не толкайтесь. Я это место двадцать лет рисовал.',
      // Before the demon is out there are two lines to go through, and after that a single one,
      // which explains why the queue now looks at the roof.
      talk: (g: Game) =>
        g.flags.demonOut
          ? 'ofrey: Приём перенесли на крышу. Стоять дальше, зато видно.'
          : [
              'ofrey: Мы к Санте. За детством. Нам его не выдали, были съёмки.',
              'ofrey: Он кричит, что приёма нет. Режиссёр тоже так кричал. Почти уютно.',
            ],
    },
    zenock: {
      name: 'Зенок',
      walk: [376, 166],
      look: [
        'Зенок. Бывший ребёнок-звезда. В очереди второй. Карманы застёгнуты, сам себя попросил.',
        'Снежинка села ему на рукав. Он оглянулся, чья.',
      ],
      use: 'zenock: Без очереди только олени. И те уехали.',
      talk: [
        'zenock: Хочу санки. Я на них снимался три сезона. Кататься не давали, реквизит.',
        'zenock: Лейку у двери не я положил. И не я возьму. Я держусь.',
      ],
    },
    tollup: {
      name: 'Толлап',
      walk: [376, 166],
      look: [
        'Толлап. Бывший ребёнок-звезда. В очереди последний. За ним занимала метель.',
        'Топчется на месте. Вытоптал себе второго Толлапа, для компании.',
      ],
      use: 'Похлопал по плечу. С плеча сошла небольшая лавина.',
      talk: [
        'tollup: Просили сказать, чтобы за мной не занимали. Никто и не занимает. Как-то обидно.',
        'tollup: Нас опять трое. И опять никто не сел. Хорошее Рождество.',
      ],
    },
  },
  hot: [
    {
      id: 'door',
      rect: [348, 82, 38, 54],
      name: 'Мастерская',
      walk: [367, 146],
      exit: { room: 'workshop', x: 44, y: 150, dir: 'e' },
    },
    {
      id: 'window',
      rect: [440, 50, 42, 42],
      name: 'Окно Санты',
      walk: [462, 150],
      look: ({ flags }) =>
        flags.topiary ? 'Теперь это первый этаж. Для нас.' : 'Окно Санты. Горит свет, кто-то перезаряжает.',
      // An exit may give either a place to go or a script to play. With the small bush the player
      // gets a remark and stays outside; the tall one turns the same click into the way to Santa's
      // room.
      exit: (g) =>
        g.flags.topiary
          ? { room: 'santa', x: 60, y: 150, dir: 'e' }
          : lines`drovik: Второй этаж. Плимб подсадит, но потом забудет.`(g),
      // The voice from the window belongs to the time before the demon is out, after which the
      // room is empty and only a remark is left.
      talk: ({ flags }) =>
        flags.demonOut
          ? 'Свет горит, а кричать некому. Непривычно.'
          : [
              'santav: Никого нет дома! Дома никого нет! Я один!',
              'santav: Я сказал, никого! Это автоответчик! Хо-хо, пи-и-и!',
              'santav: …Вы ещё там? Холодно, наверное. Это я не волнуюсь, это я прицеливаюсь.',
            ],
    },
    {
      id: 'car',
      rect: [4, 148, 104, 34],
      name: 'Машина',
      walk: [122, 176],
      look: [
        'Машина. Сосулька вместо антенны. Ловит лучше.',
        'Пингвин на капоте. Пингвины на другом полюсе. Заблудился или отдыхает.',
      ],
      use: drive,
      exit: drive,
      talk: ['Зубами стучит. Дверцами.', 'Просится домой. Говорит, там масло.'],
    },
    {
      id: 'can',
      rect: [320, 124, 28, 22],
      name: 'Лейка',
      walk: [318, 156],
      over: true,
      // Goes by the flag and not by what is carried, because the can is used up on the bush and
      // would otherwise lie here again.
      when: ({ flags }) => !flags.canGot,
      look: ['Лейка. На полюсе. Кто-то не теряет надежды.', 'Внутри льдинка в форме цветка. Кто-то успел помечтать.'],
      // The flag is set before the script first pauses, so the can is gone from the snow while the
      // player is still talking about it.
      *use(g: Game): Script {
        g.flags.canGot = true;
        yield* take('can', 'Лейка. Пустая, примёрзла к мечте о лете. Отодрал.')(g);
      },
      talk: ['Дзынь. Пустые всегда звонче.', 'Дзынь, ответила погромче. Характер северный.'],
    },
    {
      id: 'bush',
      rect: [448, 118, 30, 30],
      name: 'Куст',
      walk: [440, 154],
      look: ({ flags }) =>
        flags.topiary
          ? 'Шесть шаров до самого окна. Садовник бы плакал. Собственно, кто-то и плакал.'
          : 'Стриженый куст. Мечтал стать деревом, но тут стригут.',
      use: ['Колется. Хочет пить.', 'Погладил против иголок. Обоим стало неловко.'],
      talk: ['plimb: Кустик, не грусти!', 'plimb: Я прочитал ему письмо! Своё! Он дослушал! Он первый!'],
      items: { can: water },
    },
    {
      id: 'snow',
      rect: [248, 146, 30, 12],
      name: 'Жёлтый снег',
      walk: [262, 164],
      look: [
        'Жёлтый снег. Олени уехали, память осталась.',
        'Кто-то воткнул рядом табличку «Не лимон». Почерк Плимба. Опыт Плимба.',
      ],
      use: yellow,
      talk: ['Не отвечает. И правильно.', 'Спросил, чей. Ветер сменил тему.'],
    },
    {
      id: 'sledge',
      rect: [38, 98, 96, 46],
      name: 'Сани',
      walk: [96, 152],
      look: [
        '«Сдаётся». Оленей сдали раньше.',
        'На полозе зарубки, по одной за Рождество. Последняя вырезана криво. Рука, видно, устала.',
        'Под сиденьем термос, плед и второе место. Второе ни разу не примято.',
      ],
      use: ['Без оленей это лавка с амбициями.', 'Сел. Скрипнуло так, что я извинился.'],
      talk: ['Скрип.', 'Скрип. По звуку, просится в июль.'],
    },
    {
      id: 'past',
      rect: [82, 86, 44, 60],
      name: 'Портал прошлого',
      walk: [104, 152],
      when: isOpen,
      look: ['Песочный. Пахнет бабушкой и плёнкой.', 'Изнутри слышно, как кто-то считает до «сейчас».'],
      // The only one of the three portals that can be walked through; the other two just show
      // something. When Nibbet has his gift the way is shut with a remark, though the portal
      // itself stays in the picture.
      exit: (g: Game) =>
        g.flags.giftNibbet
          ? lines`gpast: Там теперь хорошо. Не ходите, наследите.`(g)
          : { room: 'past', x: 60, y: 160, dir: 'e' },
    },
    {
      id: 'present',
      rect: [144, 86, 44, 60],
      name: 'Портал настоящего',
      walk: [166, 158],
      when: isOpen,
      look: ['Зелёный с красным. Показывает следующий четверг.', 'Четверг. Сержант строит роту в луже.'],
      use: ['Я и так в настоящем. По уши.', 'Сунул палец. Там уже четверг, и палец мёрзнет на неделю вперёд.'],
      talk: ['Спросите духа. Он при исполнении.', '«Занято», сказал четверг.'],
    },
    {
      id: 'future',
      rect: [254, 86, 44, 60],
      name: 'Портал будущего',
      walk: [276, 158],
      when: isOpen,
      look: ['Сиреневый. Заглянул и сделал вид, что нет.', 'Там кресло у окна и тихо. Слишком аккуратно тихо.'],
      use: ['Успею. Все успевают.', 'Сунул руку. Кто-то её пожал. Сухо, по-стариковски, и не сразу отпустил.'],
      talk: ['Оттуда кто-то сопит. Знакомо сопит.', '«Дзынь», сказал я туда негромко. Сопение остановилось. Слушает.'],
    },
    {
      id: 'pole',
      rect: [210, 60, 20, 82],
      name: 'Столб «Север»',
      walk: [224, 150],
      look: ['Здесь кончается всё, кроме снега.', 'На столбе телефон ближайшей больницы. Последние цифры облизаны.'],
      use: ['plimb: Я лизнул! …Фы не могли бы фне помофь?', 'plimb: Ф фторой раф не так фтрашно!'],
      talk: ['Гудит. К северу.', 'Спросил дорогу. «Юг», сказал столб. В любую сторону прав.'],
    },
  ],
};
