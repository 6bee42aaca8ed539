/*
 * Defines the things that can stand on a map, from towns and mines to bushes, and joins them in
 * OBJ under their ids. Rows keep the four fields that all types share apart from the optional ones
 * in more; the last step flattens both into one ObjectType. Places get their entry cell from small
 * or door, whereas scenery is made from bare triples and has none. The tables only describe: the
 * amounts that a mine or a ruin pays stand in constants.ts, so a change there may need a change of
 * text here.
 */
import type { ObjectType } from './records.ts';

/**
 * An entry as it is written down, before OBJ flattens it. The shared fields are required here, so
 * the compiler reports a row without a kind or a foot, while what is peculiar to a type goes into
 * more. Nothing outside this module sees this shape; users of OBJ find worth, res or sight
 * directly on the type, beside id and name.
 */
interface Row {
  /**
   * Becomes the key in OBJ, so it must be unique across places and scenery together. The compiler
   * does not notice a repeated id: Object.fromEntries lets the later entry win, and as scenery is
   * joined on after places, a scenery row would silently replace a place of the same id. The ids
   * of the resource piles, such as gold and ember, equal the resource they hold, but the resource
   * itself is still given separately in res.
   */
  id: string;
  /**
   * Text for the player and not a key, so it may be changed freely and may repeat. Ore the pile
   * and ore the resource in RESOURCES bear the same name, but they are two separate strings, and
   * renaming the resource means changing both.
   */
  name: string;
  /**
   * Groups types that differ only in their data: seven mines share mine, nine camps and dens share
   * dwelling, and the sword stone, the moon pool and the old teacher are all growth. It often
   * differs from the id, as with questhut, whose kind is quest, or sign, whose kind is lore.
   * Within a kind the id can still matter: portal and portal1 have equal data apart from id, name
   * and text. As a plain string it is not checked for spelling.
   */
  kind: string;
  /**
   * The size in cells, columns first and rows second, so a town of [5, 3] is five wide and three
   * deep. The entry cell is counted in the same order and from 0, which means that it has to stay
   * below these numbers: in a foot of [3, 2] the furthest cell is column 2, row 1. When a foot
   * changes, look at the entry in the same row too, because no check compares the two.
   */
  foot: ObjectType['foot'];
  /**
   * Everything that only some types have. The four omitted names cannot be written here, which
   * matters because OBJ spreads this part last and a second id or foot would override the first.
   * Many of the fields are optional: the mines have no worth, the wolf den has no flagged, and
   * only the town and the outpost are held. A reader of OBJ therefore has to expect undefined.
   * Pairs such as span [5, 10] or gold [400, 800] give the lower number first.
   */
  more: Omit<ObjectType, 'id' | 'name' | 'kind' | 'foot'>;
}

/** One cell on which something lies and is taken. */
const small = { entry: [0, 0] } as const;
/**
 * Gives the entry cell of a larger place, counted from 0 within its foot. In the rows below it
 * lies on the last row: door(2, 2) is the middle column of a town of [5, 3], door(1, 0) the middle
 * of a gate of [3, 1]. The const assertion keeps a pair of exactly two numbers, where a plain
 * array would be typed as a list of any length. Each call makes a new pair, while the rows that
 * spread small share a single one, so changing an entry in place would affect them all.
 */
const door = (column: number, row: number) => ({ entry: [column, row] as const });

/**
 * The places with an entry cell, grouped by use. Several texts repeat numbers kept elsewhere and
 * must be changed along with them: the gold mine promises a thousand a day, as MP.mine has it, the
 * ruin 250 a week, as MP.ruinGold has it, and the tree of knowledge a level for two thousand, as
 * MP.treePrice has it. The shares in a loot list have no fixed total: those of flotsam add up to 3
 * + 3 + 1 = 7, those of beehive to 4. Keys in unit name creatures, and some of them, such as
 * crossbow and quill, also serve in DUELLISTS.
 */
const places: readonly Row[] = [
  {
    id: 'town',
    name: 'Город',
    kind: 'town',
    foot: [5, 3],
    more: { ...door(2, 2), held: true, flagged: true, worth: 20000, about: 'Дом, казна и кухня войны.' },
  },
  {
    id: 'outpost',
    name: 'Застава',
    kind: 'outpost',
    foot: [3, 2],
    more: {
      ...door(1, 1),
      held: true,
      flagged: true,
      worth: 3000,
      sight: 5,
      about: 'Здесь можно оставить войско. Дорогу оно держит, пока не уснёт.',
    },
  },
  {
    id: 'monster',
    name: 'Стража',
    kind: 'monster',
    foot: [1, 1],
    more: { ...small, about: 'Они здесь живут. Или делают вид.' },
  },

  // ── What one takes along ──
  {
    id: 'artifact',
    name: 'Вещь',
    kind: 'artifact',
    foot: [1, 1],
    more: { ...small, worth: 2000, about: 'Блестит. Иногда блестит не зря.' },
  },
  {
    id: 'scroll',
    name: 'Свиток',
    kind: 'scroll',
    foot: [1, 1],
    more: { ...small, worth: 1200, about: 'Заклинание, которое кто-то не дочитал.' },
  },
  {
    id: 'gold',
    name: 'Золото',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'gold', span: [500, 1000], about: 'Чьи-то сбережения на чёрный день. Он настал.' },
  },
  {
    id: 'wood',
    name: 'Брёвна',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'wood', span: [5, 10], about: 'Строитель ушёл за гвоздями.' },
  },
  {
    id: 'ore',
    name: 'Руда',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'ore', span: [5, 10], about: 'Тяжёлая, зато никуда не убежала.' },
  },
  {
    id: 'moonsilver',
    name: 'Лунное серебро',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'moonsilver', span: [2, 5], about: 'Капает по ночам, если луна в духе.' },
  },
  {
    id: 'amber',
    name: 'Янтарь',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'amber', span: [2, 5], about: 'С мухой дороже. Муха не согласна.' },
  },
  {
    id: 'salt',
    name: 'Соль',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'salt', span: [2, 5], about: 'Пуд. С кем съесть, решайте сами.' },
  },
  {
    id: 'ember',
    name: 'Жар-уголь',
    kind: 'resource',
    foot: [1, 1],
    more: { ...small, res: 'ember', span: [2, 5], about: 'Тлеет третий год. Голыми руками не брать.' },
  },
  {
    id: 'campfire',
    name: 'Брошенный костёр',
    kind: 'campfire',
    foot: [1, 1],
    more: { ...small, gold: [400, 800], span: [2, 4], worth: 1000, about: 'Ушли в спешке. Каша ещё тёплая.' },
  },
  {
    id: 'chest',
    name: 'Сундук',
    kind: 'chest',
    foot: [1, 1],
    more: { ...small, worth: 1500, about: 'Золото себе или славу людям.' },
  },
  {
    id: 'flotsam',
    name: 'Обломки',
    kind: 'loot',
    foot: [1, 1],
    more: {
      ...small,
      wet: true,
      worth: 800,
      loot: [
        { share: 3, gold: 500 },
        { share: 3, res: { wood: 6 } },
        { share: 1, rank: 'plain' },
      ],
      about: 'Чей-то корабль, по частям.',
    },
  },
  {
    id: 'wagon',
    name: 'Брошенный воз',
    kind: 'loot',
    foot: [1, 1],
    more: {
      ...small,
      worth: 1200,
      loot: [
        { share: 3, res: { wood: 5, ore: 5 } },
        { share: 2, gold: 800 },
        { share: 2, rank: 'plain' },
      ],
      about: 'Колесо цело, возницы нет.',
    },
  },
  {
    id: 'bones',
    name: 'Путник',
    kind: 'loot',
    foot: [1, 1],
    more: {
      ...small,
      worth: 900,
      loot: [
        { share: 3, rank: 'plain' },
        { share: 3, gold: 300 },
      ],
      about: 'Он бы поделился.',
    },
  },
  {
    id: 'beehive',
    name: 'Дуплистая борть',
    kind: 'loot',
    foot: [1, 1],
    more: {
      ...small,
      worth: 700,
      loot: [
        { share: 2, res: { amber: 2 } },
        { share: 2, xp: 500 },
      ],
      about: 'Мёд, опыт и три укуса.',
    },
  },

  // ── Mines and mills ──
  {
    id: 'goldmine',
    name: 'Золотая копь',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'gold', flagged: true, sight: 3, about: 'Тысяча золотых в день.' },
  },
  {
    id: 'sawmill',
    name: 'Лесопилка',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'wood', flagged: true, sight: 3, about: 'Два бревна в день.' },
  },
  {
    id: 'orepit',
    name: 'Рудник',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'ore', flagged: true, sight: 3, about: 'Две меры руды в день.' },
  },
  {
    id: 'silverwell',
    name: 'Лунный колодец',
    kind: 'mine',
    foot: [2, 2],
    more: { ...door(0, 1), res: 'moonsilver', flagged: true, sight: 3, about: 'Ведро лунного серебра в день.' },
  },
  {
    id: 'amberpit',
    name: 'Янтарный откос',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'amber', flagged: true, sight: 3, about: 'Кусок янтаря в день.' },
  },
  {
    id: 'saltworks',
    name: 'Солеварня',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'salt', flagged: true, sight: 3, about: 'Пуд соли в день.' },
  },
  {
    id: 'emberpit',
    name: 'Угольная яма',
    kind: 'mine',
    foot: [3, 2],
    more: { ...door(1, 1), res: 'ember', flagged: true, sight: 3, about: 'Совок жар-угля в день.' },
  },
  {
    id: 'mill',
    name: 'Ветряная мельница',
    kind: 'weekly',
    foot: [2, 2],
    more: {
      ...door(0, 1),
      span: [3, 6],
      worth: 1500,
      about: 'Раз в неделю мельник отдаёт редкое. Что именно, решает ветер.',
    },
  },
  {
    id: 'watermill',
    name: 'Водяная мельница',
    kind: 'weekly',
    foot: [2, 2],
    more: { ...door(1, 1), gold: [500, 1000], worth: 1500, about: 'Раз в неделю колесо намывает золото.' },
  },
  {
    id: 'ruin',
    name: 'Развалины',
    kind: 'ruin',
    foot: [3, 2],
    more: {
      ...door(1, 1),
      flagged: true,
      sight: 2,
      worth: 2500,
      about: 'Каждую неделю 250 золотых. Престолу ещё и серебро.',
    },
  },

  // ── Learning ──
  {
    id: 'shrine1',
    name: 'Придорожный алтарь',
    kind: 'shrine',
    foot: [2, 2],
    more: { ...door(0, 1), circle: 1, worth: 800, about: 'Учит заклинанию первого круга.' },
  },
  {
    id: 'shrine2',
    name: 'Лесной алтарь',
    kind: 'shrine',
    foot: [2, 2],
    more: { ...door(0, 1), circle: 2, worth: 1600, about: 'Учит заклинанию второго круга.' },
  },
  {
    id: 'shrine3',
    name: 'Высокий алтарь',
    kind: 'shrine',
    foot: [2, 2],
    more: { ...door(0, 1), circle: 3, worth: 3000, about: 'Учит заклинанию третьего круга.' },
  },
  {
    id: 'swordstone',
    name: 'Меч в камне',
    kind: 'growth',
    foot: [1, 2],
    more: { ...door(0, 1), gains: { atk: 1 }, worth: 1500, about: 'Не вынимается. Зато все тренируются.' },
  },
  {
    id: 'shieldwall',
    name: 'Стена щитов',
    kind: 'growth',
    foot: [2, 2],
    more: { ...door(0, 1), gains: { def: 1 }, worth: 1500, about: 'Кто простоял до вечера, тот крепче.' },
  },
  {
    id: 'starwell',
    name: 'Звёздный колодец',
    kind: 'growth',
    foot: [2, 2],
    more: { ...door(0, 1), gains: { power: 1 }, worth: 1500, about: 'Днём видно звёзды. Ночью они смотрят в ответ.' },
  },
  {
    id: 'moonpool',
    name: 'Лунный пруд',
    kind: 'growth',
    foot: [2, 2],
    more: { ...door(0, 1), gains: { wis: 1 }, worth: 1500, about: 'Отражает не лицо, а мысли.' },
  },
  {
    id: 'oldteacher',
    name: 'Старый учитель',
    kind: 'growth',
    foot: [2, 2],
    more: { ...door(1, 1), gains: { xp: 1000 }, worth: 1500, about: 'Рассказывает одно и то же. Каждый слышит своё.' },
  },
  {
    id: 'knowtree',
    name: 'Древо познания',
    kind: 'knowledge',
    foot: [2, 3],
    more: { ...door(0, 2), worth: 4000, about: 'Уровень за две тысячи. Желуди бесплатно.' },
  },
  {
    id: 'witchhut',
    name: 'Изба ведуна',
    kind: 'witchhut',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 2000, about: 'Учит одному. Чему, сам выбирает.' },
  },
  {
    id: 'arena',
    name: 'Арена',
    kind: 'arena',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 3000, about: 'Две победы в одни руки: в нападении или в защите.' },
  },
  {
    id: 'weekaltar',
    name: 'Алтарь лун',
    kind: 'weekaltar',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 1500, about: 'До конца недели школа луны на ступень выше.' },
  },
  {
    id: 'library',
    name: 'Сгоревшая библиотека',
    kind: 'library',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 6000, about: 'Пускают с десятого уровня. Остальные уже разок пустили.' },
  },

  // ── Comfort for the army ──
  {
    id: 'fountain',
    name: 'Говорящий фонтан',
    kind: 'blessing',
    foot: [2, 2],
    more: { ...door(0, 1), fresh: { luck: 1 }, worth: 700, about: 'Удача +1 до следующего боя.' },
  },
  {
    id: 'campsong',
    name: 'Песенный круг',
    kind: 'blessing',
    foot: [2, 2],
    more: { ...door(1, 1), fresh: { morale: 1 }, worth: 700, about: 'Боевой дух +1 до следующего боя.' },
  },
  {
    id: 'idol',
    name: 'Улыбчивый идол',
    kind: 'blessing',
    foot: [1, 2],
    more: {
      ...door(0, 1),
      fresh: { morale: 1, luck: 1 },
      worth: 1000,
      about: 'Улыбается всем. Кому улыбнулся дважды, тот насторожился.',
    },
  },
  {
    id: 'stable',
    name: 'Почтовая станция',
    kind: 'blessing',
    foot: [3, 2],
    more: { ...door(1, 1), week: { steps: 4 }, worth: 1200, about: 'Свежие кони до конца недели.' },
  },
  {
    id: 'graveyard',
    name: 'Погост',
    kind: 'graveyard',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 1800, about: 'Копать можно. Спать потом трудно.' },
  },

  // ── Water and ways ──
  {
    id: 'shipyard',
    name: 'Верфь',
    kind: 'shipyard',
    foot: [3, 2],
    more: { ...door(1, 1), flagged: true, worth: 1500, about: 'Лодка за золото и доски. Парус входит.' },
  },
  { id: 'boat', name: 'Лодка', kind: 'boat', foot: [1, 1], more: { ...small, wet: true, about: 'Течёт умеренно.' } },
  {
    id: 'whirlpool',
    name: 'Водоворот',
    kind: 'whirlpool',
    foot: [2, 2],
    more: { ...door(0, 1), wet: true, about: 'Выпускает в другом месте. Не всех.' },
  },
  { id: 'portal', name: 'Врата', kind: 'portal', foot: [2, 2], more: { ...door(0, 1), about: 'Туда и обратно.' } },
  {
    id: 'portal1',
    name: 'Врата без возврата',
    kind: 'portal',
    foot: [2, 2],
    more: { ...door(0, 1), about: 'Только туда.' },
  },
  {
    id: 'moongate',
    name: 'Лунные врата',
    kind: 'moongate',
    foot: [2, 2],
    more: { ...door(0, 1), about: 'Открываются под своей луной.' },
  },
  {
    id: 'witchring',
    name: 'Ведьмино кольцо',
    kind: 'witchring',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 1000, about: 'Чаща знает, где оно кончается.' },
  },
  {
    id: 'cartographer',
    name: 'Картограф',
    kind: 'cartographer',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 2000, about: 'Рисует точно. Драконов дорисовывает от души.' },
  },
  {
    id: 'lookout',
    name: 'Дозорная вышка',
    kind: 'lookout',
    foot: [1, 2],
    more: { ...door(0, 1), sight: 12, worth: 1000, about: 'Видно на полдня пути.' },
  },

  // ── Trade ──
  {
    id: 'marketplace',
    name: 'Рынок',
    kind: 'marketplace',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 1500, about: 'Дерево и руду берут, редкое продают.' },
  },
  {
    id: 'fair',
    name: 'Ярмарка',
    kind: 'fair',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 2000, about: 'Одна вещь в неделю, зато какая рожа у продавца.' },
  },
  {
    id: 'blackmarket',
    name: 'Ночная лавка',
    kind: 'blackmarket',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 4000, about: 'Три вещи. Чьи, не спрашивают.' },
  },
  {
    id: 'inn',
    name: 'Придорожная таверна',
    kind: 'inn',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 1500, about: 'Герои сидят, пока не закончатся рассказы.' },
  },
  {
    id: 'changeforge',
    name: 'Кузня перемен',
    kind: 'changeforge',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 2500, about: 'Заходят одни, выходят другие. Мнения сохраняются.' },
  },

  // ── People who want something ──
  {
    id: 'prison',
    name: 'Острог',
    kind: 'prison',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 4000, about: 'Внутри герой. Он говорит, что по ошибке.' },
  },
  {
    id: 'questhut',
    name: 'Хижина просителя',
    kind: 'quest',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 2000, about: 'Ему нужно немного. Он долго объясняет сколько.' },
  },
  {
    id: 'questgate',
    name: 'Ворота просителя',
    kind: 'questgate',
    foot: [3, 1],
    more: { ...door(1, 0), about: 'Пропустят, если принести.' },
  },
  {
    id: 'sealkeeper',
    name: 'Хранитель печати',
    kind: 'sealkeeper',
    foot: [2, 2],
    more: { ...door(0, 1), about: 'Даёт печать. Ворота её цвета это оценят.' },
  },
  {
    id: 'sealgate',
    name: 'Запечатанные ворота',
    kind: 'sealgate',
    foot: [3, 1],
    more: { ...door(1, 0), about: 'Открываются печатью того же цвета.' },
  },
  {
    id: 'hamlet',
    name: 'Деревня',
    kind: 'hamlet',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 1000, about: 'Платит, чтобы не сожгли. Просит считать это гостеприимством.' },
  },
  {
    id: 'menhir',
    name: 'Менгир',
    kind: 'menhir',
    foot: [1, 2],
    more: { ...door(0, 1), worth: 600, about: 'Каждый показывает кусочек места, где зарыто Сердце.' },
  },
  {
    id: 'barrowstone',
    name: 'Могильный камень',
    kind: 'barrowstone',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 1500, about: 'Под ним ждут те, кто не договорил.' },
  },
  { id: 'lore', name: 'Камень с надписью', kind: 'lore', foot: [1, 1], more: { ...small, about: 'Читать стоит.' } },
  { id: 'sign', name: 'Указатель', kind: 'lore', foot: [1, 1], more: { ...small, about: 'Указывает. Куда, спорят.' } },

  // ── What is guarded from within ──
  {
    id: 'vault',
    name: 'Склеп сокровищ',
    kind: 'vault',
    foot: [3, 2],
    more: { ...door(1, 1), worth: 5000, about: 'Сокровища и те, кто их считает.' },
  },
  {
    id: 'mimicvault',
    name: 'Лавка, где никого',
    kind: 'vault',
    foot: [2, 2],
    more: { ...door(0, 1), worth: 5000, about: 'Товар сам выбирает покупателя.' },
  },
  {
    id: 'wreck',
    name: 'Затонувший корабль',
    kind: 'vault',
    foot: [2, 2],
    more: { ...door(0, 1), wet: true, worth: 5000, about: 'Команда ещё на борту.' },
  },

  // ── Where creatures live ──
  {
    id: 'campleague',
    name: 'Стрелковая слобода',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'crossbow', flagged: true, sight: 3, about: 'Арбалетчики на вынос.' },
  },
  {
    id: 'campbarrows',
    name: 'Дружинный курган',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'rustman', flagged: true, sight: 3, about: 'Стучать три раза, ждать сто лет.' },
  },
  {
    id: 'campthicket',
    name: 'Колючий овраг',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'hedgehog', flagged: true, sight: 3, about: 'Садиться не предлагают.' },
  },
  {
    id: 'campforge',
    name: 'Выездная кузня',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'hammerer', flagged: true, sight: 3, about: 'Слышно за две горы.' },
  },
  {
    id: 'camptide',
    name: 'Ныряльня',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'diver', flagged: true, sight: 3, about: 'Вход снизу.' },
  },
  {
    id: 'campthrone',
    name: 'Загородная канцелярия',
    kind: 'dwelling',
    foot: [3, 2],
    more: { ...door(1, 1), unit: 'quill', flagged: true, sight: 3, about: 'Приём по вчерашним дням.' },
  },
  {
    id: 'wolfden',
    name: 'Волчье логово',
    kind: 'dwelling',
    foot: [2, 2],
    more: { ...door(0, 1), unit: 'wolves', sight: 2, about: 'Нанимаются за еду и обещание не свистеть.' },
  },
  {
    id: 'eyrie',
    name: 'Орлиное гнездо',
    kind: 'dwelling',
    foot: [2, 2],
    more: { ...door(0, 1), unit: 'eagles', sight: 2, about: 'Разговаривать только снизу вверх.' },
  },
  {
    id: 'hermitage',
    name: 'Скит',
    kind: 'dwelling',
    foot: [2, 2],
    more: { ...door(0, 1), unit: 'hermits', sight: 2, about: 'Отшельники, которых уговорили.' },
  },
];

/**
 * Scenery needs only an id, a name and a size, so the map call adds the rest: ['peak', 'Вершина',
 * [4, 3]] ends up in OBJ with kind scenery, a foot of [4, 3] and an empty about. No entry is set,
 * so code that looks for the entry cell of an arbitrary type has to allow for its absence. The
 * const assertion is needed for the types: without it the triples would widen to mixed arrays, and
 * foot would no longer be known as a pair of numbers. Something that can be visited belongs in
 * places instead.
 */
const scenery: readonly Row[] = (
  [
    ['tree', 'Дерево', [1, 1]],
    ['grove', 'Роща', [2, 2]],
    ['pines', 'Ельник', [2, 2]],
    ['deadtree', 'Сухое дерево', [1, 1]],
    ['bush', 'Куст', [1, 1]],
    ['stone', 'Валун', [1, 1]],
    ['rocks', 'Камни', [2, 1]],
    ['hill', 'Холм', [2, 2]],
    ['mountain', 'Гора', [3, 2]],
    ['peak', 'Вершина', [4, 3]],
    ['mushrooms', 'Большие грибы', [2, 1]],
    ['crystals', 'Кристаллы', [1, 1]],
    ['pond', 'Лужа', [2, 1]],
    ['fence', 'Плетень', [2, 1]],
    ['statue', 'Безносая статуя', [1, 2]],
    ['fumarole', 'Дымник', [1, 1]],
  ] as const
).map(([id, name, foot]) => ({ id, name, kind: 'scenery', foot, more: { about: '' } }));

/** Everything that may stand on a map, by key. */
export const OBJ: Readonly<Record<string, ObjectType>> = Object.fromEntries(
  [...places, ...scenery].map(({ id, name, kind, foot, more }) => [id, { id, name, kind, foot, ...more }]),
);
