import type { Objective } from '../records.ts';
import type { Game } from '../rules/game.ts';
import { markerOf } from '../rules/markers.ts';
import type { Quest } from '../rules/story.ts';
import { openNotices } from './notices.ts';

/** To a person, a marker or a place, whichever there is by that name. */
export function towards(game: Game, where: string, text: string, isDone = false): Objective {
  const { places } = game.world;
  const byPart = where.split('_').find((part) => places[part]);
  const spot = game.person(where) ?? markerOf(game.world, where) ?? places[byPart ?? ''];
  return { text, ...(isDone && { done: true }), ...(spot && { x: spot.x, y: spot.y }) };
}

const fetch =
  (item: string, place: string, look: string, giver: string, bring: string) =>
  (game: Game): Objective[] => {
    const has = game.hasItem(item);
    return [towards(game, place, look, has), ...(has ? [towards(game, giver, bring)] : [])];
  };

export const QUESTS: Readonly<Record<string, Quest>> = {
  // ── Operation «Стремнина» ──
  landing: {
    title: 'Высадка',
    main: true,
    objectives: (game) => [
      towards(
        game,
        'tutorial_bus',
        'Дорогой бросить болт в автобус. Просто чтобы знать.',
        game.encyclopedia.has('anom_electra'),
      ),
      towards(game, 'lukich', 'Дойти берегом до «Тавровска» и сказать Лукичу, что приехали'),
    ],
  },
  kitehawk2: {
    title: '«Кречет-2»',
    main: true,
    objectives: (game) => [
      towards(game, 'wreck_kitehawk2', 'Осмотреть «Кречет-2» посреди горелого поля. Болтов не жалеть'),
    ],
  },
  kitehawk3: {
    title: '«Кречет-3»',
    main: true,
    objectives: (game) =>
      game.flag('kitehawk3_seen')
        ? [
            towards(game, 'wreck_kitehawk3', 'Осмотреть «Кречет-3» за рекой', true),
            towards(game, 'brackwen', 'Самописец вывинтили. На полу опилки: спросить на лесопилке'),
          ]
        : [towards(game, 'wreck_kitehawk3', 'Осмотреть «Кречет-3» за рекой')],
  },
  // Nobody has to fill this in, but the Centre will ask.
  crews: {
    title: 'Графа «Экипажи»',
    main: true,
    objectives: (game) => [
      towards(
        game,
        'zaev',
        '«Кречет-2»: ушли вперёд спросить дорогу. Дорогу здесь спрашивают на платформе 14 км',
        game.flag('crew2') > 0,
      ),
      game.flag('kitehawk3_seen')
        ? towards(
            game,
            'miller',
            '«Кречет-3»: на кресле ладонь в муке. Мелют на болоте в одном месте',
            game.flag('crew3') > 0,
          )
        : towards(game, 'wreck_kitehawk3', '«Кречет-3»: заглянуть в кабину'),
      game.flag('kitehawk5_seen')
        ? towards(
            game,
            'mechanic5',
            '«Кречет-5»: дверь закрыта на щепочку. Кто-то любит строгать и живёт у воды',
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
    title: 'Оранжевый чёрный ящик',
    main: true,
    objectives: (game) => [
      towards(game, 'grumlet', 'Самописец у Грамлета, на станции переработки. Можно купить, можно отработать'),
      towards(game, 'crate_blackbox', 'Можно и не спрашивать: ящик стоит в задней комнате, у неё две двери'),
    ],
  },
  parcel: {
    title: 'Не открывать',
    main: true,
    objectives: (game) =>
      game.flag('parcel_done')
        ? [towards(game, 'grumlet', 'Вернуться к Грамлету за самописцем')]
        : [
            towards(game, 'sultan', 'Отнести посылку Грамлета Султану, на краны'),
            ...(game.flag('parcel_dummy')
              ? []
              : [towards(game, 'kremen', 'Или сперва показать Кременю: она тикает в такт его рации')]),
          ],
  },
  report: {
    title: 'Связь с Центром',
    main: true,
    objectives: (game) => [
      towards(
        game,
        'substation',
        'Достать аккумулятор: есть в щитовой подстанции, у Кардана и у Ноя',
        game.hasItem('accum'),
      ),
      towards(game, 'wreck_kitehawk2', 'Знать, что случилось с «Кречет-2»', game.flag('kitehawk2_done') > 0),
      towards(
        game,
        'grumlet',
        'Иметь самописец «Кречет-3» или его расшифровку',
        game.hasItem('blackbox') || game.flag('box_decoded') > 0,
      ),
      ...(game.isActive('crews')
        ? [towards(game, 'radioman', 'Центр спросит про экипажи. Можно прийти и без ответа, но с ответом теплее')]
        : []),
      towards(game, 'transmitter', 'Доложить Центру с радиомачты'),
    ],
  },
  last_storm: {
    title: 'Пересидеть',
    main: true,
    objectives: (game) => [towards(game, 'mast', 'Центр услышал. Небо тоже. Найти крышу и переждать')],
  },
  home: {
    title: 'Домой',
    main: true,
    objectives: (game) => [
      towards(game, 'wreck_kitehawk4', 'Центр выслал «Кречет-4». Он уже здесь. Он был здесь всегда'),
      towards(game, 'som', 'Можно уплыть с Сомом, как приехали'),
      towards(game, 'captain', 'Можно не уезжать. У капитана есть свободная строчка в судовой роли'),
    ],
  },

  // ── Errands ──
  notices: {
    title: 'Доска «Тавровска»',
    objectives: (game) => {
      const open = openNotices(game);
      return open.length ? open : [towards(game, 'lukich', 'Доска пустая. Лукич хотел бы это видеть')];
    },
  },
  ladle: { title: 'Почётный половник', objectives: fetch('ladle', 'pumphouse', 'Отобрать половник у крыс в старой насосной', 'marta', 'Вернуть половник Марте') }, // biome-ignore format: a row
  case: { title: 'Кофр Квиллана', objectives: fetch('quillan_case', 'stoyanka_case', 'Забрать кофр у контейнеров на Стоянке. Собаки тоже его нашли', 'quillan', 'Отдать кофр Квиллану') }, // biome-ignore format: a row
  photo: {
    title: 'Четвёртый',
    objectives: (game) => [
      towards(game, 'wreck_kitehawk4', 'Снять вертолёт, которого нет в списке', game.hasItem('photo_plate')),
      towards(game, 'quillan', 'Отдать снимок Квиллану'),
    ],
  },
  boot: { title: 'Левый, сорок второй', objectives: fetch('left_boot', 'hide', 'Сапог видели на вышке в топи. Он там, говорят, не один', 'artist', 'Вернуть сапог Ряскину') }, // biome-ignore format: a row
  strings: { title: 'Первая и четвёртая', objectives: fetch('guitar_strings', 'halt', 'Струны в камере хранения на платформе 14 км', 'murashkin', 'Отнести струны Мурашкину') }, // biome-ignore format: a row
  glasses: { title: 'Минус шесть', objectives: fetch('spectacles', 'lighthouse', 'Капитан забыл очки на маяке в 1986 году', 'captain', 'Вернуть очки капитану. Или сперва поговорить с Лукичом') }, // biome-ignore format: a row
  rats: {
    title: 'Хвостовой сбор',
    objectives: (game) => [
      towards(
        game,
        'pyatak',
        `Сдать завхозу десять крысиных хвостов (есть ${Math.min(10, game.countItem('rat_tail'))})`,
      ),
    ],
  },
  lamp: { title: 'Раз в четыре секунды', objectives: fetch('buoy_lamp', 'graveyard', 'Снять лампу с буксира на Кладбище кораблей', 'keeper', 'Отнести лампу маячнику Ефиму') }, // biome-ignore format: a row
  bell: {
    title: 'Язык',
    objectives: (game) =>
      game.hasItem('bell_tongue')
        ? [towards(game, 'bell', 'Подвесить язык и ударить один раз')]
        : [towards(game, 'kiln', 'Найти язык колокола. Его снесли на Кирпичный завод, плавить')],
  },
  journal: { title: 'Все присутствуют', objectives: fetch('class_journal', 'pioneers', 'Забрать журнал из лагеря «Чайка»', 'teacher', 'Отдать журнал учителю') }, // biome-ignore format: a row
  queen: { title: 'Ваше величество', objectives: fetch('queen_bee', 'farm', 'Найти пчелиную матку на ферме', 'beekeeper', 'Отнести её Клавдии, на дачи') }, // biome-ignore format: a row
  chess: { title: 'Партия через реку', objectives: fetch('rook', 'petrol', 'Белая ладья заложена в кассу заправки', 'sultan', 'Отдать ладью Султану. Или прапорщику: он играет чёрными') }, // biome-ignore format: a row
  serum: {
    title: 'Холодильник',
    objectives: (game) => [
      towards(game, 'forester', 'Ключ от Объекта 7 у лесника', game.hasItem('key_bunker') || game.hasItem('serum')),
      towards(game, 'bunker', 'Забрать сыворотку из холодильника', game.hasItem('serum')),
      towards(game, 'solvane', 'Отнести сыворотку доктору Солвейн'),
    ],
  },
  forecast: { title: 'Прогноз', objectives: fetch('weather_log', 'watertower', 'Журнал погоды в ящике у водонапорной башни. Ящик не один, с ним химера', 'rozhkov', 'Отнести журнал профессору Рожкову') }, // biome-ignore format: a row
  anchor: { title: 'Якорь 0417', objectives: fetch('anchor_tag', 'tanks', 'Бирка в сейфе нефтебазы. Ключ от неё лесник держит на льду', 'noah', 'Отдать бирку Ною') }, // biome-ignore format: a row
  frogs: {
    title: 'Сорок минут лягушек',
    objectives: (game) =>
      game.hasItem('frog_tape')
        ? [towards(game, 'vera', 'Отнести катушку Вере')]
        : [towards(game, 'pond', 'Ночью постоять у пруда полминуты, не двигаясь. Лягушки стесняются')],
  },
  pump: {
    title: 'Вентиль',
    objectives: (game) =>
      game.flag('pump_turned')
        ? [towards(game, 'elder', 'Вода ушла из погребов. Сказать Прохору')]
        : [towards(game, 'pumphouse', 'Повернуть вентиль в старой насосной. Вправо')],
  },
  ferry: { title: 'Рукоять', objectives: fetch('ferry_handle', 'northpost', 'Рукоять перевоза в тумбочке Северного поста', 'som', 'Отдать рукоять Сому') }, // biome-ignore format: a row
  chimera: {
    title: 'Две головы, одна водокачка',
    objectives: (game) =>
      game.flag('chimera_dead')
        ? [towards(game, 'ferrisk', 'Рассказать Ферриску. Коготь можно оставить себе')]
        : [towards(game, 'watertower', 'Застрелить химеру у водонапорной башни')],
  },
  thermos: { title: 'Ещё горячий', objectives: fetch('thermos', 'wreck_kitehawk5', 'Термос остался в кабине «Кречет-5»', 'mechanic5', 'Отдать термос хозяину') }, // biome-ignore format: a row
};
