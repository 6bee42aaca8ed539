/*
 * Holds the quest log of the game as one constant table: what the player reads at each step, where
 * that step points, and what is told afterwards. The two small helpers turn short arguments into
 * targets while the table is being built, with the first level as default, so the literals stay
 * brief. A reader goes from a quest's key to its stages by index, and from a stage to its target
 * or alternative. Nothing here records progress or decides when a stage is done; the table is
 * shared, constant data. The one import is a type, so the module loads nothing else at runtime.
 */
import type { Text } from '../rules/records.ts';

/** A person, or a point of a level. */
export type Target = { actor: string; level: string } | { level: string; x: number; z: number };

/**
 * A stage has no id and no condition for being finished, so its position in the list is its
 * identity. Inserting one in the middle shifts the index of those after it. The target can't stand
 * in for an id either: in q_marrik, stages 0 and 2 both point at marrik on the garbage level, and
 * what tells them apart is their place before or after the trip for the bag.
 */
export interface Stage {
  /**
   * A pair in fixed order, Russian first and English second, the same order that lines() builds.
   * Prices and conditions live here as prose and not as fields: the five hundred roubles for the
   * bridge in q_garbage and the 1500 for the stamp in q_marrik are just words. A change to such a
   * number in the rules therefore has to be carried into both languages by hand, as the compiler
   * can't notice that they disagree.
   */
  text: Text;
  /**
   * Required, so a reader may use it without a check, but it has two shapes and no tag field. Test
   * for the key, as in 'actor' in target, before reading actor or x and z; TypeScript narrows the
   * union by that test. The coordinates themselves are no good as a test, since x is 0 in
   * q_garbage and q_plough and would count as false.
   */
  target: Target;
  /**
   * A second place to go for the same stage, left out where there is just one, so it reads as
   * undefined. It may be another way in (shpala or sluice in q_quillan), another person to hand
   * the thing to (barterov or raya in q_kettle), or a spot already visited: in the second stage of
   * q_boot it is the point where the boot was found, for those who'd rather not deliver it. Don't
   * take it for a full list of choices: q_button names Barterov as a buyer in its text, yet
   * neither of its targets is him.
   */
  alt?: Target;
}

/**
 * A quest doesn't carry its own id; that is its key in QUESTS, so code that passes a quest around
 * must pass the key as well if it needs to know which one it is. The type lets main and ends vary
 * freely, but the table keeps a pattern: the quests of the main story have no ends, and each
 * errand has both. Code that reads ends has to allow for undefined, or it fails on the main story.
 */
export interface Quest {
  /**
   * Russian, then English, and the second is an adaptation rather than a word for word copy. In
   * q_strings the title is the name of a musical note, so «Ми» becomes “E”, because the two
   * languages name the same note differently. Translating such a title by its sound would lose the
   * meaning.
   */
  title: Text;
  /**
   * Says which of the two groups a quest belongs to. The comments that divide the table can't be
   * read by a program, so this flag is what code can go by; a quest moved from one group to the
   * other needs it changed too.
   */
  main: boolean;
  /**
   * Kept in the order in which they are played, from one stage up to three in q_marrik. The type
   * would accept an empty list, but every quest here has a first stage, so stages[0] can be relied
   * on as long as that holds. The array is readonly to the compiler: push or sort on it is an
   * error, and a caller who wants another order has to copy it first.
   */
  stages: readonly Stage[];
  /** What is told of both ways in which it may end: by people, and by the radio, which has it wrong. */
  ends?: readonly [End, End];
}
/**
 * One outcome, told twice. Outcomes have no names, so their place in the pair is their meaning,
 * and swapping them would tell the wrong story without any type error. In q_kettle, ends[0] has
 * the kettle on Barterov's shelf and ends[1] has it on Raya's fire, matching target and alt of the
 * last stage. That match is no general rule: q_compass and q_pelka have two ends and no alt, and
 * there the second tells how things went when no help came.
 */
export interface End {
  rumour: Text;
  /**
   * The same event as in the rumour, seen from outside and without its cause: when Raya gets her
   * kettle, the rumour has Barterov sitting down beside her, and the report knows just that the
   * shop is closed, reason unknown. Keep that gap when editing, or the pair loses its point.
   * Measures are converted for the English: in q_lid, «метр шестьдесят» is 160 cm, and five foot
   * three is 63 inches, or 63 × 2.54 ≈ 160 cm.
   */
  news: Text;
}

/**
 * The level that both helpers fall back on, so changing this string moves every target written
 * without a level. This constant, the next one and the helpers must stay above QUESTS: the table
 * calls the helpers while the module loads, and a const that is read before its own line has run
 * throws a ReferenceError.
 */
const here = 'stoneweir';
/**
 * The id differs from the name that players read: the texts say “the Dump”, the data says garbage.
 * It has to be passed explicitly, and leaving it out is no type error. For instance, who('marrik')
 * would give { actor: 'marrik', level: 'stoneweir' }, a well-formed target on the wrong level.
 */
const dump = 'garbage';
/**
 * Points at a person by id and gives no coordinates, so finding where that person stands is left
 * to whoever reads the target. Ids are plain strings that the compiler doesn't check, and they
 * needn't resemble the name in the text: Vadik is compass and Ryaskin is artist. Each call returns
 * a new object, so two targets for the same person are not equal by ===; compare actor and level
 * instead.
 */
const who = (actor: string, level = here): Target => ({ actor, level });
/**
 * Takes x, then z, and the level last so that it can be left out; there is no height. The level is
 * part of the place and not a label: at(0, 212) gives { level: 'stoneweir', x: 0, z: 212 } for
 * q_garbage, while at(0, 212, dump) gives the same numbers on the other level for q_plough.
 * Comparing x and z alone would confuse the two. Places are written out anew wherever they are
 * used, so moving the old post office at (150, -58) means changing both q_marrik and q_post.
 */
const at = (x: number, z: number, level = here): Target => ({ level, x, z });

/**
 * Keyed by plain strings, so a mistyped id compiles and yields undefined at runtime; check the
 * result when the id comes from elsewhere, such as stored progress. Renaming a key breaks whatever
 * refers to the old one. The keys aren't integers, so Object.keys and Object.entries return them
 * as written: the main story from q_window to q_plough, then the errands. Readonly covers the set
 * of keys and, through the types above, the lists, but not the single fields of a quest. As all
 * readers share these objects, keep the state of a running game elsewhere, or it would outlast
 * that game.
 */
export const QUESTS: Readonly<Record<string, Quest>> = {
  // ── The way to window 4 ──
  q_window: {
    title: ['Явиться лично', 'Appear in Person'],
    main: true,
    stages: [
      {
        text: [
          'В деревне есть торговец Бартеров. Говорят, он знает дорогу к окну 4. Говорят, сам туда не ходит.',
          'There’s a trader in the village, Barterov. They say he knows the way to window 4. They say he doesn’t go there himself.',
        ],
        target: who('barterov'),
      },
    ],
  },
  q_quillan: {
    title: ['Девятый день', 'Day Nine'],
    main: true,
    stages: [
      {
        text: [
          'Квиллана держат на автобазе. Шпала с ребятами ждут у поворота. Можно поговорить с человеком у ворот. Можно с той стороны, через забор и крышу.',
          'They’re holding Quillan at the depot. Sleeper and his lads are waiting at the bend. There’s a man on the gate you can talk to. And there’s the far side, the fence and the roof.',
        ],
        target: who('shpala'),
        alt: who('sluice'),
      },
      {
        text: [
          'Квиллан в гараже, в задней комнате. Вывести его.',
          'Quillan is in the garage, in the back room. Get him out.',
        ],
        target: who('quillan'),
      },
    ],
  },
  q_flash: {
    title: ['Тридцать шесть кадров', 'Thirty-Six Frames'],
    main: true,
    stages: [
      {
        text: [
          'Плёнка во вспышке, на месте батареек. Отдать Бартерову в руки.',
          'The film is in the flash lamp, where the batteries go. Put it in Barterov’s own hands.',
        ],
        target: who('barterov'),
      },
    ],
  },
  q_garbage: {
    title: ['На тот берег', 'The Far Bank'],
    main: true,
    stages: [
      {
        text: [
          'Свалка за рекой. Мост держит Боркалин: пятьсот рублей, или ночь и быстрые ноги. Ещё есть камни у запруды и плотина у мельницы.',
          'The Dump is across the river. Borkalin holds the bridge: five hundred roubles, or darkness and quick legs. There are also the stones at the weir, and the dam by the mill.',
        ],
        target: at(0, 212),
        alt: who('borkalin'),
      },
    ],
  },
  q_marrik: {
    title: ['Рука помнит', 'The Hand Remembers'],
    main: true,
    stages: [
      {
        text: [
          'Найти на Свалке Маррика, вагон с синей крышей. Без его печати на поле не выйти.',
          'Find Marrik on the Dump, the carriage with the blue roof. Nobody gets to the field without his stamp.',
        ],
        target: who('marrik', dump),
      },
      {
        text: [
          'Маррик просит сумку Почтальона из старой почты. Или 1500 рублей, и тогда он не смотрит в лицо.',
          'Marrik wants the Postman’s bag from the old post office. Or 1500 roubles, and then he won’t look you in the face.',
        ],
        target: at(150, -58, dump),
        alt: who('marrik', dump),
      },
      {
        text: ['Сумка тяжёлая. Донести до Маррика.', 'The bag is heavy. Get it to Marrik.'],
        target: who('marrik', dump),
      },
    ],
  },
  q_plough: {
    title: ['Плужный Знак', 'Ploughmark'],
    main: true,
    stages: [
      {
        text: [
          'Северные ворота Свалки, за ними поле. Идти по вчерашней борозде и не сходить с неё.',
          'The north gate of the Dump, and beyond it the field. Walk in yesterday’s furrow and don’t leave it.',
        ],
        target: at(0, 212, dump),
      },
    ],
  },

  // ── Errands ──
  q_kettle: {
    title: ['Синий чайник', 'The Blue Kettle'],
    main: false,
    stages: [
      {
        text: [
          'Дом за гудящим лугом, чайник на столе. Кинуть болт, дождаться треска, досчитать до трёх и бежать. В комнате больше ничего не трогать.',
          'The house beyond the humming meadow, a kettle on the table. Throw a bolt, wait for the crack, count to three and run. Touch nothing else in the room.',
        ],
        target: at(-152, -128),
      },
      {
        text: [
          'Чайник тёплый. Бартеров ждёт его. Рая, наверное, узнает его тоже.',
          'The kettle is warm. Barterov is waiting for it. Raya would know it, too.',
        ],
        target: who('barterov'),
        alt: who('raya'),
      },
    ],
    ends: [
      {
        rumour: [
          'У Бартерова на полке синий чайник. Один хотел купить. Вылетел на улицу вместе с деньгами.',
          'Barterov’s got a blue kettle on his shelf. Somebody tried to buy it. He went out of the door with his money after him.',
        ],
        news: [
          'Камнеброд, сводка. Ночью в лавке горел свет. Торговец на вызов не ответил.',
          'Stoneweir, report. A light in the shop all night. The trader did not answer our call.',
        ],
      },
      {
        rumour: [
          'Рая вчера поставила на огонь синий чайник. Бартеров вышел, сел рядом с ней. Двенадцать лет не садился.',
          'Raya put a blue kettle on the fire last night. Barterov came out and sat down beside her. First time in twelve years.',
        ],
        news: [
          'Камнеброд, сводка. Лавка закрыта. Повторяю, закрыта. Причина неизвестна.',
          'Stoneweir, report. The shop is closed. I repeat, closed. Reason unknown.',
        ],
      },
    ],
  },
  q_button: {
    title: ['Лёнькина пуговица', 'Lyonka’s Button'],
    main: false,
    stages: [
      {
        text: [
          'В сквозной лощине гудит «Пуговица». Пищит детектор, значит, беда; гудит само, значит, она. Бартеров купит. Кеша просил принести ему.',
          'There’s a Button humming in the draughty hollow. If the detector beeps it’s trouble; if it hums by itself, that’s the one. Barterov will buy it. Kesha asked for it.',
        ],
        target: at(-168, -56),
        alt: who('kesha'),
      },
    ],
    ends: [
      {
        rumour: [
          'Бартеров «Пуговицу» купил. Кеша к нему заходил, посмотрел на неё и ничего не выменял. Первый раз в жизни.',
          'Barterov bought that Button. Kesha went in, looked at it and swapped nothing. First time in his life.',
        ],
        news: [
          'Сквозная лощина, сводка. Гул прекратился. Подходить не советуем.',
          'Draughty Hollow, report. The humming has stopped. We advise you to keep away.',
        ],
      },
      {
        rumour: [
          'Кеша теперь одну долю берёт. И куртку застегнул. Ходит тихий, никого не обжуливает, аж страшно.',
          'Kesha only takes one share now. And he’s done up his jacket. He’s quiet, he cheats nobody, it’s frightening.',
        ],
        news: [
          'Сквозная лощина, сводка. Ночью там кто-то свистел. Детский свист, два пальца.',
          'Draughty Hollow, report. Somebody was whistling there at night. The way children do, with two fingers.',
        ],
      },
    ],
  },
  q_mill: {
    title: ['Пальмины внуки', 'Palma’s Grandchildren'],
    main: false,
    stages: [
      {
        text: [
          'Собаки у плотины не пускают Мельника домой. Это его собаки. Прогнать их или накормить: колбасу кинуть поближе и отойти.',
          'The dogs at the dam won’t let the Miller go home. They’re his own dogs. Drive them off, or feed them: throw sausage near them and step back.',
        ],
        target: at(158, 22),
        alt: who('miller'),
      },
    ],
    ends: [
      {
        rumour: [
          'У мельницы шесть холмиков. Мельник каждому доску поставил, с именем. Откуда он имена-то помнит.',
          'There are six little mounds by the mill. The Miller’s put a board on each, with a name. How does he remember the names.',
        ],
        news: [
          'Плотина, сводка. Стрельба. Лай прекратился. Проход свободен.',
          'The dam, report. Shots fired. The barking has stopped. The way is clear.',
        ],
      },
      {
        rumour: [
          'На мельнице свет, и собаки у крыльца лежат. Подойдёшь, встают. А он выглянет, скажет слово, и ложатся.',
          'There’s a light at the mill, and dogs lying by the steps. You come up, and they rise. He looks out, says a word, and they lie down.',
        ],
        news: [
          'Плотина, сводка. Человек среди стаи. Идёт спокойно. Наблюдаем.',
          'The dam, report. A man among the pack. Walking calmly. We’re watching.',
        ],
      },
    ],
  },
  q_strings: {
    title: ['Ми', 'E'],
    main: false,
    stages: [
      {
        text: [
          'В автобусе № 14 у дороги лежит гитара, на ней целы две струны, которых нет у Мурашкина. Сам он в автобус не пойдёт.',
          'There’s a guitar in bus No. 14 by the road, with the two strings that Murashkin hasn’t got. He won’t go into that bus himself.',
        ],
        target: at(17, -158),
      },
      { text: ['Отнести струны Мурашкину.', 'Take the strings to Murashkin.'], target: who('murashkin') },
    ],
    ends: [
      {
        rumour: [
          'Мурашкин ту песню сыграл. До конца. Шпала встал и ушёл за сарай.',
          'Murashkin played that song. To the end. Sleeper got up and went behind the shed.',
        ],
        news: [
          'Камнеброд, сводка. На волне музыка. Источник не глушить. Просят с моста.',
          'Stoneweir, report. Music on the frequency. Do not jam it. Request from the bridge.',
        ],
      },
      {
        rumour: [
          'Мурашкин струны в кармане носит. Достанет, посмотрит и обратно.',
          'Murashkin carries those strings in his pocket. He takes them out, has a look and puts them back.',
        ],
        news: [
          'Дорога, сводка. В автобусе четырнадцатого маршрута больше никто не сидит.',
          'The road, report. There’s nobody sitting in the number 14 any more.',
        ],
      },
    ],
  },
  q_lid: {
    title: ['Крышка', 'The Lid'],
    main: false,
    stages: [
      {
        text: [
          'Дуршлаг, мальчишка из деревни, носит под курткой крышку от кастрюли. Рая просит вернуть и не кричать на него.',
          'Colander, a boy from the village, wears the lid of a pot under his jacket. Raya wants it back, and no shouting.',
        ],
        target: who('colander'),
        alt: who('raya'),
      },
    ],
    ends: [
      {
        rumour: [
          'Дуршлаг крышку отдал. Ходит вдоль забора, пригнувшись. Рая ему теперь велела дрова носить, подальше от забора.',
          'Colander’s given back the lid. He walks along the fence bent double. Raya’s got him carrying wood now, well away from it.',
        ],
        news: [
          'Камнеброд, сводка. На посту у забора ребёнок. Чей ребёнок?',
          'Stoneweir, report. There’s a child on guard at the fence. Whose child is it?',
        ],
      },
      {
        rumour: [
          'Дуршлагу куртку справили, настоящую. Рукава до колен. Он в ней третий день спит, а за забор не просится.',
          'Somebody got Colander a jacket, a real one. The sleeves hang to his knees. He’s slept in it for three nights, and he’s stopped asking to go over the fence.',
        ],
        news: [
          'Камнеброд, сводка. Новый боец. Броня полная. Рост метр шестьдесят.',
          'Stoneweir, report. A new fighter. Full armour. Height, five foot three.',
        ],
      },
    ],
  },
  q_compass: {
    title: ['Кто-то стучит', 'Tapping'],
    main: false,
    stages: [
      {
        text: [
          'В трубе под насыпью лежит Вадик, нога. Нужна аптечка. Вчера он стучал длиннее.',
          'Vadik’s lying in the pipe under the embankment, it’s his leg. He needs a first-aid kit. Yesterday his messages were longer.',
        ],
        target: who('compass'),
      },
    ],
    ends: [
      {
        rumour: [
          'Вадик дошёл. Сел у костра и всех по очереди за руку потрогал.',
          'Vadik’s made it. He sat down by the fire and touched everybody’s hand, one after the other.',
        ],
        news: [
          'Насыпь, сводка. Стук прекратился. Четвёртый, подтвердите. Четвёртый?',
          'The embankment, report. The tapping has stopped. Four, confirm. Four?',
        ],
      },
      {
        rumour: [
          'Вадик сам приполз, злой, пьяный, живой. Про трубу молчит. Только свет на ночь гасить не даёт.',
          'Vadik crawled in by himself, angry, drunk and alive. He won’t talk about the pipe. But he won’t let us put out the light.',
        ],
        news: [
          'Насыпь, сводка. Из трубы вышел один. Стук продолжается.',
          'The embankment, report. One man has left the pipe. The tapping goes on.',
        ],
      },
    ],
  },
  q_tea: {
    title: ['Коля и Миша', 'Kolya and Misha'],
    main: false,
    stages: [
      {
        text: [
          'Бабушка у моста знает, куда нельзя ходить, а показать не может: руки замёрзли. Термос с горячим есть у Раи. Солдаты говорят, лучше водки.',
          'Grandmother at the bridge knows where not to go, but she can’t show it: her hands are frozen. Raya has a flask of something hot. Vodka’s better, say the soldiers.',
        ],
        target: who('babushka'),
      },
    ],
    ends: [
      {
        rumour: [
          'Бабка у моста кому-то карту разметила. Крестов столько, что дорог не видно. И ведь все правильные.',
          'The old woman at the bridge marked somebody’s map. So many crosses you can’t see the roads. And every one of them right.',
        ],
        news: [
          'Мост, сводка. Гражданское лицо указывает направления. Направления верные. Не отгонять.',
          'The bridge, report. A civilian is giving directions. The directions are correct. Let her be.',
        ],
      },
      {
        rumour: [
          'Бабка вчера пела. Весь пост вышел слушать, и Боркалин вышел, и шапку снял.',
          'The old woman sang last night. The whole post came out to listen, Borkalin, too, and he took off his cap.',
        ],
        news: [
          'Мост, сводка. Пост на вызов не отвечал сорок минут. Говорят, слушали.',
          'The bridge, report. The post did not answer for forty minutes. They say they were listening.',
        ],
      },
    ],
  },
  q_letter: {
    title: ['Не читайте', 'Don’t Read It'],
    main: false,
    stages: [
      {
        text: [
          'Письмо рядового Пуговкина маме. Отдать Клаве на почту. Он просил не читать.',
          'Private Pugovkin’s letter to his mum. Give it to Klava at the post office. He asked not to have it read.',
        ],
        target: who('klava'),
        alt: who('pugovkin'),
      },
    ],
    ends: [
      {
        rumour: [
          'Пуговкину с почты ответ пришёл. Он с ним по мосту бегал, чуть в воду не упал.',
          'Pugovkin’s had an answer from home. He ran up and down the bridge with it, nearly fell in.',
        ],
        news: [
          'Мост, сводка. Крики на посту. Отбой. Это радость.',
          'The bridge, report. Shouting at the post. Stand down. It’s joy.',
        ],
      },
      {
        rumour: [
          'Вскрыли письмо того солдатика. Теперь вся деревня знает, чего он боится. И ходит мимо, глаза прячет.',
          'Somebody opened that young soldier’s letter. Now the whole village knows what he’s afraid of. And they look away when they pass him.',
        ],
        news: [
          'Мост, сводка. Рядовой просит больше не принимать для него почту.',
          'The bridge, report. One private asks us to take no more mail for him.',
        ],
      },
    ],
  },
  q_boot: {
    title: ['Левый', 'The Left One'],
    main: false,
    stages: [
      {
        text: [
          'Художника Ряскина вытащили из болота без левого сапога. Из болота ему пишут, его же почерком. Искать у насосной, за рекой.',
          'They pulled the painter Ryaskin out of the bog without his left boot. Somebody writes to him from there, in his own hand. Look by the pump house, across the river.',
        ],
        target: at(-168, 128),
      },
      {
        text: [
          'Сапог внутри тёплый. Отнести Ряскину. Или не относить.',
          'The boot is warm inside. Take it to Ryaskin. Or don’t.',
        ],
        target: who('artist'),
        alt: at(-168, 128),
      },
    ],
    ends: [
      {
        rumour: [
          'Ряскин в двух сапогах ходит. Открытки кончились. Клава говорит, пришла одна, пустая.',
          'Ryaskin’s got both his boots on. The postcards have stopped. There was one more, Klava says, with nothing on it.',
        ],
        news: [
          'Болото, сводка. На настиле следы. Босые. Ведут сюда.',
          'The bog, report. Tracks on the planking. Barefoot. Coming this way.',
        ],
      },
      {
        rumour: [
          'Ряскин босой рисует. На картине человек в болоте, и обут хорошо, и улыбается.',
          'Ryaskin paints barefoot. There’s a man in the picture, in the bog, with good boots on, smiling.',
        ],
        news: [
          'Болото, сводка. У насосной видели Ряскина. Ряскин в деревне. Разберитесь.',
          'The bog, report. Ryaskin has been seen by the pump house. Ryaskin is in the village. Look into it.',
        ],
      },
    ],
  },
  q_pelka: {
    title: ['Говорит Свалка', 'This Is the Dump'],
    main: false,
    stages: [
      {
        text: [
          'Радист Пелька зовёт на помощь: будка у мачты, собаки. Долго он не продержится.',
          'The radio operator Pelka is calling for help: the cabin by the mast, dogs. He won’t hold out long.',
        ],
        target: who('pelka', dump),
      },
    ],
    ends: [
      {
        rumour: [
          'Пельку отбили. Он теперь в каждую передачу вставляет, как его спасали. С каждым разом собак больше.',
          'They got Pelka out. He puts it in every broadcast now, how he was saved. There are more dogs each time.',
        ],
        news: [
          'Говорит Свалка! Я жив! Повторяю, потому что приятно: я жив!',
          'This is the Dump! I’m alive! I repeat it because it feels good: I’m alive!',
        ],
      },
      {
        rumour: [
          'К Пельке никто не пришёл. Он собакам до утра стихи читал, в открытую дверь. Ушли. Он обижен, говорит, на самом лучшем месте.',
          'Nobody came for Pelka. He recited poems to the dogs till morning, through the open door. They left. He’s hurt, he says it was at the best part.',
        ],
        news: [
          'Говорит Свалка. Помощь больше не нужна. Я запомню, кто слушал.',
          'This is the Dump. No help needed any more. I’ll remember who was listening.',
        ],
      },
    ],
  },
  q_valve: {
    title: ['Сорок имён', 'Forty Names'],
    main: false,
    stages: [
      {
        text: [
          'Передатчику Пельки нужна лампа. Такая есть в почтовом вагоне. Стоять на досках.',
          'Pelka’s transmitter needs a valve. There’s one in the mail van. Stand on the boards.',
        ],
        target: at(-152, -82, dump),
      },
      {
        text: [
          'У Пельки список тех, кто ушёл в поле. Отдать лампу и решить, что услышат те, кто ждёт.',
          'Pelka has a list of those who went into the field. Give him the valve, and decide what the people waiting will hear.',
        ],
        target: who('pelka', dump),
      },
    ],
    ends: [
      {
        rumour: [
          'Пелька имена читал, до утра. Мы сидели и слушали. Моего не назвал. Я и не понял, хорошо это или нет.',
          'Pelka read out the names till morning. We sat and listened. Mine wasn’t among them. I couldn’t tell if that was good.',
        ],
        news: [
          '...Яшин Олег. Яшина Вера. Конец списка. Говорит Свалка. Простите.',
          '...Oleg Yashin. Vera Yashina. End of the list. This is the Dump. I’m sorry.',
        ],
      },
      {
        rumour: [
          'По радио сказали, все живы и домой идут. У калитки всю ночь люди с фонарями стояли. Встречали.',
          'The radio said they’re all alive and on their way home. There were people at the wicket all night, with lanterns. To meet them.',
        ],
        news: [
          'Говорит Свалка! Сегодня вернутся ещё двое! Ждите у калитки!',
          'This is the Dump! Two more are coming back today! Wait at the wicket!',
        ],
      },
    ],
  },
  q_lom: {
    title: ['Братья Лом', 'The Lom Brothers'],
    main: false,
    stages: [
      {
        text: [
          'Отца братьев Лом засыпало. Старший копает вниз, младший кричит, что вбок. Экскаватор один, ключ от него в яме у козлов.',
          'The Lom brothers’ father was buried when the heap slid. The elder digs down, the younger shouts that it’s sideways. There’s one excavator, and its key is in the goats’ pit.',
        ],
        target: at(-122, 62, dump),
        alt: who('lom1', dump),
      },
      {
        text: [
          'Ключ один. Кому отдать, туда и будут копать.',
          'There’s one key. Whoever gets it decides where they dig.',
        ],
        target: who('lom1', dump),
        alt: who('lom2', dump),
      },
    ],
    ends: [
      {
        rumour: [
          'Ломы каску отцову нашли и два куска хлеба под ней. Поделили. Рядом сидят, не лаются.',
          'The Loms found their father’s helmet, and two pieces of bread under it. They shared it out. They’re sitting side by side, not even shouting.',
        ],
        news: [
          'Свалка, сводка. Экскаватор заглушён. Двое сидят. Всё.',
          'The Dump, report. The excavator’s been switched off. Two men, sitting. That’s all.',
        ],
      },
      {
        rumour: [
          'Младший Лом до штольни дорылся. Там отец мелом написал, что пошёл дальше! Братья за ним собираются, сухари сушат.',
          'The younger Lom dug through to the gallery. Their father had written there, in chalk, that he’d gone on! The brothers are going after him, they’re packing biscuits.',
        ],
        news: [
          'Свалка, сводка. Под землёй поют. Трое. Нет, двое. Эхо.',
          'The Dump, report. Singing underground. Three of them. No, two. It’s an echo.',
        ],
      },
    ],
  },
  q_post: {
    title: ['Повестка', 'The Summons'],
    main: false,
    stages: [
      {
        text: [
          'Страже нужен покой от Почтальона. Он идёт, пока на него не смотрят. Убить его. Или забрать сумку: без неё ему некуда идти.',
          'The Vowkeep want to be rid of the Postman. He walks while nobody looks. Kill him. Or take his bag: without it he has nowhere to go.',
        ],
        target: at(150, -58, dump),
        alt: who('ustav', dump),
      },
    ],
    ends: [
      {
        rumour: [
          'Почтальона убили. А письма утром опять на столе. Кто ж их тогда носил?',
          'The Postman’s been killed. And in the morning there were letters on the table again. So who’s been bringing them?',
        ],
        news: [
          'Старая почта, сводка. Чисто. Повторяю, чисто. На двери свежая записка: «Буду завтра».',
          'The old post office, report. Clear. I repeat, clear. There’s a fresh note on the door: “Back tomorrow.”',
        ],
      },
      {
        rumour: [
          'Почтальон на крыльце сидит, без сумки, и на небо глядит. Я мимо шёл, он кивнул. И я кивнул.',
          'The Postman’s sitting on the steps without his bag, looking at the sky. I went past, and he nodded. So I nodded.',
        ],
        news: [
          'Старая почта, сводка. Объект не движется. Смотрели, не смотрели, не движется.',
          'The old post office, report. The target isn’t moving. We looked, we looked away, it isn’t moving.',
        ],
      },
    ],
  },
  q_note: {
    title: ['Своей рукой', 'In Your Own Hand'],
    main: false,
    stages: [
      {
        text: [
          'У Вчерашнего Луга записка: «Не ходи». Рука ваша. Послушаться и отдать её человеку у луга. Или пройти насквозь.',
          'By Yesterday’s Meadow there’s a note: “Don’t go.” It’s your hand. Listen to it, and give it to the man by the meadow. Or walk through.',
        ],
        target: who('watchman', dump),
      },
    ],
    ends: [
      {
        rumour: [
          'У луга один записку прочёл и повернул. Стоял потом долго, как будто смотрел кому-то вслед.',
          'One fellow read the note by the meadow and turned back. He stood there a long time after, as if he was watching somebody walk away.',
        ],
        news: [
          'Северный луг, сводка. Вчера туда вошёл человек. Сегодня он не входил.',
          'The northern meadow, report. A man went in there yesterday. Today he didn’t.',
        ],
      },
      {
        rumour: [
          'Прошёл один луг насквозь. Вышел и первым делом спросил карандаш.',
          'Somebody walked right through the meadow. He came out, and the first thing he asked for was a pencil.',
        ],
        news: [
          'Северный луг, сводка за завтра. Без происшествий.',
          'The northern meadow, report for tomorrow. Nothing to report.',
        ],
      },
    ],
  },
};
