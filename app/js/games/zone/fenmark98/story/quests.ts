/*
 * Describes what the journal shows for each quest, as a function of the present state of the game.
 * Nothing is stored here: every `objectives` call reads the bag, the flags and the active quests
 * anew and returns lines of text, most of them with a position to head for. `towards` finds that
 * position by name, and `fetch` builds the common errand of finding a thing and bringing it to
 * somebody. Starting, finishing and paying for a quest happen elsewhere; these functions only
 * report.
 */
import type { Objective } from '../records.ts';
import { countItem, hasItem } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { markerOf } from '../rules/markers.ts';
import type { Quest } from '../rules/story.ts';
import { backsAhead } from './figures.ts';
import { openNotices } from './notices.ts';

/** To a person, a marker or a place, whichever there is by that name. */
export function towards(game: Game, where: string, text: string, isDone = false): Objective {
  // The position is copied at the moment of the call. For a person who walks about by schedule the
  // objective has to be built again to follow them.
  const { places } = game.world;
  // Lets a compound name fall back on the place it belongs to: `stoyanka_case` is tried as
  // `stoyanka`, then as `case`, and the first part that is a place wins.
  const byPart = where.split('_').find((part) => places[part]);
  // The order matters where names are shared. `forester` is both a person's id and a spot in his
  // schedule, and the line leads to the man, wherever he is. If nothing fits, the objective keeps
  // its text but has no `x` and `y`, which the tests reject for any active quest.
  const spot = game.person(where) ?? markerOf(game.world, where) ?? places[byPart ?? ''];
  // Both spreads leave their keys out altogether when they do not apply, so an open objective has
  // no `done` at all instead of a false one.
  return { text, ...(isDone && { done: true }), ...(spot && { x: spot.x, y: spot.y }) };
}

/**
 * Returns the `objectives` function of a two-step errand. Without the ladle, Марта's errand has
 * one open line pointing to the pumphouse; with it, that line is ticked and a second one leads to
 * her. The second is never ticked, as handing the thing over ends the quest.
 */
const fetch =
  ({ item, place, look, giver, bring }: { item: string; place: string; look: string; giver: string; bring: string }) =>
  (game: Game): Objective[] => {
    // Asked of the bag, not of a flag, so an item that was found before the errand was given
    // counts at once, and one that leaves the bag opens the search again.
    const has = hasItem(game, item);
    return [towards(game, place, look, has), ...(has ? [towards(game, giver, bring)] : [])];
  };

/**
 * The key is the quest's id in `game.quests`. Entries without `main` are errands, and the tests
 * demand that each of them can be finished by talking to everybody and gathering the things. A
 * quest must return at least one objective in any state while it is active.
 */
export const QUESTS: Readonly<Record<string, Quest>> = {
  // ── Operation «Стремнина» ──
  landing: {
    title: 'Высадка',
    main: true,
    objectives: (game) => [
      towards(
        game,
        'tutorial_bus',
        'Бросить болт в автобус у тропы и посмотреть, что будет',
        game.encyclopedia.has('anom_electra'),
      ),
      towards(game, 'lukich', 'Идти берегом на запад, на красный огонь мачты. На «Тавровске» найти Лукича'),
    ],
  },
  kitehawk2: {
    title: '«Кречет-2»',
    main: true,
    objectives: (game) => [
      towards(game, 'wreck_kitehawk2', 'Осмотреть «Кречет-2» посреди горелого поля. Идти за болтом'),
    ],
  },
  kitehawk3: {
    title: '«Кречет-3»',
    main: true,
    // Looking into the cabin does not end the quest but changes its aim: the wreck is ticked and
    // the trail goes on to the sawmill. Before that, the second line would give the clue away.
    objectives: (game) =>
      game.flag('kitehawk3_seen')
        ? [
            towards(game, 'wreck_kitehawk3', 'Осмотреть «Кречет-3» за рекой', true),
            towards(game, 'brackwen', 'Самописец вывинтили. На полу сосновые опилки: искать на лесопилке'),
          ]
        : [towards(game, 'wreck_kitehawk3', 'Осмотреть «Кречет-3» за рекой')],
  },
  // Nobody has to fill this in, but the Centre will ask.
  crews: {
    title: 'Семь человек',
    main: true,
    // One line for each crew, in a fixed order. While `backsAhead` has something to show, it takes
    // the place of the first line, and only when it gives nothing does the railway platform
    // appear. The other two name a person only after the cabin was seen. Flags are numbers, hence
    // `> 0` where `done` wants a boolean.
    objectives: (game) => [
      backsAhead(game) ??
        towards(
          game,
          'zaev',
          '«Кречет-2»: ушли пешком на юг. Следы кончаются у железной дороги, платформа 14 км',
          game.flag('crew2') > 0,
        ),
      game.flag('kitehawk3_seen')
        ? towards(game, 'miller', '«Кречет-3»: на кресле ладонь в муке. Мельница здесь одна', game.flag('crew3') > 0)
        : towards(game, 'wreck_kitehawk3', '«Кречет-3»: заглянуть в кабину'),
      game.flag('kitehawk5_seen')
        ? towards(
            game,
            'mechanic5',
            '«Кречет-5»: дверь заложена свежей ольховой щепкой. Люди на плотах жгут ольху',
            game.flag('crew5') > 0,
          )
        : towards(game, 'wreck_kitehawk5', '«Кречет-5»: заглянуть в кабину'),
    ],
  },
  kitehawk5: {
    title: '«Кречет-5»',
    main: true,
    objectives: (game) => [towards(game, 'wreck_kitehawk5', 'Дойти по сухим кочкам до «Кречет-5» в западной топи')],
  },
  recorder: {
    title: 'Самописец',
    main: true,
    objectives: (game) => [
      towards(game, 'grumlet', 'Самописец у Грамлета, на станции переработки. Купить или отработать'),
      towards(game, 'crate_blackbox', 'Или унести. Ящик в задней комнате, у неё две двери, сторож спит после полуночи'),
    ],
  },
  parcel: {
    title: 'Не открывать',
    main: true,
    // Three states: at first two lines, Султан or Кремень; with `parcel_dummy` set only Султан
    // remains; with `parcel_done` both give way to the return to Грамлет.
    objectives: (game) =>
      game.flag('parcel_done')
        ? [towards(game, 'grumlet', 'Вернуться к Грамлету за самописцем')]
        : [
            towards(game, 'sultan', 'Отнести посылку Грамлета Султану, на краны'),
            ...(game.flag('parcel_dummy')
              ? []
              : [towards(game, 'kremen', 'Или сперва показать её Кременю: в ней что-то стучит')]),
          ],
  },
  report: {
    title: 'Связь с Центром',
    main: true,
    // A checklist whose lines can be ticked in any order. The recorder itself or its decoded text
    // will do for the third. The talk with the radioman is listed only while `crews` is active, so
    // the list has four or five lines.
    objectives: (game) => [
      towards(
        game,
        'substation',
        'Достать аккумулятор: в щитовой подстанции, у Кардана или у Ноя',
        hasItem(game, 'accum'),
      ),
      towards(game, 'wreck_kitehawk2', 'Осмотреть «Кречет-2»', game.flag('kitehawk2_done') > 0),
      towards(
        game,
        'grumlet',
        'Иметь самописец «Кречет-3» или его расшифровку',
        hasItem(game, 'blackbox') || game.flag('box_decoded') > 0,
      ),
      ...(game.isActive('crews')
        ? [towards(game, 'radioman', 'Решить со связистом Помехиным, что сказать про экипажи')]
        : []),
      towards(game, 'transmitter', 'Выйти на связь с радиомачты. После этого небо не даст и минуты'),
    ],
  },
  last_storm: {
    title: 'Красная',
    main: true,
    objectives: (game) => [towards(game, 'mast', 'Под крышу. Железная будка у мачты открыта')],
  },
  home: {
    title: 'Домой',
    main: true,
    // Three ways out and not three steps, so none of them is ever ticked.
    objectives: (game) => [
      towards(game, 'wreck_kitehawk4', '«Кречет-4» ждёт на холме, за лесопилкой. В кабине свет'),
      towards(game, 'som', 'Сом держит лодку у высадки'),
      towards(game, 'captain', 'На «Тавровске» у капитана Гальса есть одно место в команде'),
    ],
  },

  // ── Errands ──
  notices: {
    title: 'Доска «Тавровска»',
    // An empty array is truthy, so the length has to be tested. The line about Лукич keeps the
    // quest from showing nothing once the board is bare.
    objectives: (game) => {
      const open = openNotices(game);
      return open.length ? open : [towards(game, 'lukich', 'Доска пустая. Сказать Лукичу')];
    },
  },
  ladle: {
    title: 'Мамин черпак',
    objectives: fetch({
      item: 'ladle',
      place: 'pumphouse',
      look: 'Медный черпак у крыс, в старой насосной',
      giver: 'marta',
      bring: 'Вернуть черпак Марте',
    }),
  },
  case: {
    title: 'Кофр Квиллана',
    objectives: fetch({
      item: 'quillan_case',
      place: 'stoyanka_case',
      look: 'Забрать кофр у контейнеров на Стоянке. Там слепые собаки',
      giver: 'quillan',
      bring: 'Отдать кофр Квиллану',
    }),
  },
  photo: {
    title: 'Четвёртый',
    // Written out instead of using `fetch`, because here the delivery is shown from the start and
    // not only once the picture is in the bag.
    objectives: (game) => [
      towards(
        game,
        'wreck_kitehawk4',
        'Постучать в четвёртый вертолёт и снять, что в кабине',
        hasItem(game, 'photo_plate'),
      ),
      towards(game, 'quillan', 'Отдать снимок Квиллану'),
    ],
  },
  boot: {
    title: 'Левый, сорок второй',
    objectives: fetch({
      item: 'left_boot',
      place: 'hide',
      look: 'Сапог видели на вышке посреди Топи',
      giver: 'artist',
      bring: 'Вернуть сапог Ряскину',
    }),
  },
  strings: {
    title: 'Первая и четвёртая',
    objectives: fetch({
      item: 'guitar_strings',
      place: 'halt',
      look: 'Струны в камере хранения на платформе 14 км',
      giver: 'murashkin',
      bring: 'Отнести струны Мурашкину',
    }),
  },
  glasses: {
    title: 'Очки капитана',
    objectives: fetch({
      item: 'spectacles',
      place: 'lighthouse',
      look: 'Очки остались на маяке',
      giver: 'captain',
      bring: 'Отдать очки капитану. Или сперва поговорить с Лукичом',
    }),
  },
  rats: {
    title: 'Две руки',
    // Capped for display: with 3 tails it says 3, with 14 it says 10, never more than was asked
    // for.
    objectives: (game) => [
      towards(
        game,
        'pyatak',
        `Принести Пятаку десять крысиных хвостов (есть ${Math.min(10, countItem(game, 'rat_tail'))})`,
      ),
    ],
  },
  lamp: {
    title: 'Огонь на маяке',
    objectives: fetch({
      item: 'buoy_lamp',
      place: 'graveyard',
      look: 'Снять лампу с буксира на Кладбище кораблей',
      giver: 'keeper',
      bring: 'Отнести лампу маячнику Ефиму',
    }),
  },
  bell: {
    title: 'Язык колокола',
    // The search line is replaced, not ticked, once the item is carried. `frogs`, `pump` and
    // `chimera` work alike; the last two ask a flag, as turning a valve or killing a beast leaves
    // nothing to carry that could be checked.
    objectives: (game) =>
      hasItem(game, 'bell_tongue')
        ? [towards(game, 'bell', 'Подвесить язык и ударить один раз')]
        : [towards(game, 'kiln', 'Найти язык колокола. Его снесли на Кирпичный завод, в печь')],
  },
  journal: {
    title: 'Все присутствуют',
    objectives: fetch({
      item: 'class_journal',
      place: 'pioneers',
      look: 'Забрать журнал из лагеря «Чайка»',
      giver: 'teacher',
      bring: 'Отдать журнал учителю',
    }),
  },
  queen: {
    title: 'Сироты',
    objectives: fetch({
      item: 'queen_bee',
      place: 'farm',
      look: 'Найти на ферме улей, в котором кто-то один жив',
      giver: 'beekeeper',
      bring: 'Отнести матку Клавдии, на дачи',
    }),
  },
  chess: {
    title: 'Партия через реку',
    objectives: fetch({
      item: 'rook',
      place: 'petrol',
      look: 'Белая ладья в кассе заправки',
      giver: 'sultan',
      bring: 'Отдать ладью Султану. Или прапорщику: он играет чёрными',
    }),
  },
  serum: {
    title: 'Двадцать девять',
    // The serum counts for the key as well: whoever holds it has been inside, so the first line
    // stays ticked even if the key is no longer in the bag.
    objectives: (game) => [
      towards(
        game,
        'forester',
        'Взять ключ от Объекта 7 у лесника Коржа',
        hasItem(game, 'key_bunker') || hasItem(game, 'serum'),
      ),
      towards(
        game,
        'bunker',
        'Забрать сыворотку из холодильника. Внизу дышун: фонарь не гасить',
        hasItem(game, 'serum'),
      ),
      towards(game, 'solvane', 'Отнести сыворотку доктору Солвейн'),
    ],
  },
  forecast: {
    title: 'Четверг Вени',
    objectives: fetch({
      item: 'weather_log',
      place: 'watertower',
      look: 'Журнал погоды у водонапорной башни. Там химера',
      giver: 'rozhkov',
      bring: 'Отнести журнал профессору Рожкову',
    }),
  },
  anchor: {
    title: 'Якорь 0417',
    objectives: fetch({
      item: 'anchor_tag',
      place: 'tanks',
      look: 'Бирка в сейфе нефтебазы. Ключ от сейфа в леднике у Коржа',
      giver: 'noah',
      bring: 'Отдать бирку Ною',
    }),
  },
  frogs: {
    title: 'Ночной хор',
    objectives: (game) =>
      hasItem(game, 'frog_tape')
        ? [towards(game, 'vera', 'Отнести катушку Вере')]
        : [towards(game, 'pond', 'Ночью стать у пруда и полминуты не шевелиться')],
  },
  pump: {
    title: 'Вентиль',
    objectives: (game) =>
      game.flag('pump_turned')
        ? [towards(game, 'elder', 'Вода ушла. Сказать Прохору')]
        : [towards(game, 'pumphouse', 'Повернуть вентиль в старой насосной. Только вправо')],
  },
  ferry: {
    title: 'Рукоять',
    objectives: fetch({
      item: 'ferry_handle',
      place: 'northpost',
      look: 'Рукоять руля в тумбочке на Северном посту',
      giver: 'som',
      bring: 'Отдать рукоять Сому',
    }),
  },
  chimera: {
    title: 'Химера',
    objectives: (game) =>
      game.flag('chimera_dead')
        ? [towards(game, 'ferrisk', 'Вернуться к Ферриску')]
        : [towards(game, 'watertower', 'Застрелить химеру у водонапорной башни. После прыжка она две секунды стоит')],
  },
  thermos: {
    title: 'Какао',
    objectives: fetch({
      item: 'thermos',
      place: 'wreck_kitehawk5',
      look: 'Термос остался в кабине «Кречет-5»',
      giver: 'mechanic5',
      bring: 'Отдать термос тому, чей он',
    }),
  },
};
