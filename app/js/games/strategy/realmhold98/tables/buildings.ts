/*
 * Puts together the full building list of every faction from shared rules and per-faction names.
 * Costs and effects of the common buildings are written once; names and the rare resource come
 * from the faction's own entry, and dwellings are generated from the tiers that unitsOf returns.
 * All of it runs at load, when BUILDINGS at the bottom calls buildingsOf for each faction. That
 * table has to stay last, because withRare is a const arrow function and can't be called before
 * its own line has run.
 */
import type { FactionId, ResourceId, Resources } from '../rules/types.ts';
import type { Building } from './records.ts';
import { UNITS, unitsOf } from './units.ts';

/** Thirty buildings for each people: twenty-eight that all have under names of their own, and two that nobody else has. */
const common = [
  'hall1',
  'hall2',
  'hall3',
  'fort1',
  'fort2',
  'fort3',
  'tavern',
  'market',
  'smithy',
  'caravan',
  'altar',
  'guild1',
  'guild2',
  'guild3',
] as const;
/**
 * Since costs and effects are records over this union, a new id in the common list won't compile
 * until both have an entry for it. The names are not covered: each faction's common array also
 * needs one more string at the same position.
 */
type CommonId = (typeof common)[number];

/**
 * Base prices shared by all factions, without any rare resource. The rare part of guild2, guild3,
 * fort3 and altar is added in withRare, so the price seen in BUILDINGS can be higher than the one
 * written here.
 */
const costs: Readonly<Record<CommonId, Resources>> = {
  hall1: {},
  hall2: { gold: 2500 },
  hall3: { gold: 7000, wood: 5, ore: 5 },
  fort1: { gold: 2000, wood: 5, ore: 8 },
  fort2: { gold: 4000, wood: 5, ore: 10 },
  fort3: { gold: 8000, wood: 10, ore: 15 },
  tavern: { gold: 500, wood: 5 },
  market: { gold: 800, wood: 5 },
  smithy: { gold: 1000, wood: 5, ore: 2 },
  caravan: { gold: 1500, wood: 8 },
  altar: { gold: 5000, wood: 10, ore: 10 },
  guild1: { gold: 1500, wood: 5, ore: 5 },
  guild2: { gold: 2500, wood: 5, ore: 5 },
  guild3: { gold: 4000, wood: 5, ore: 5 },
};

/**
 * Rules of the common buildings, the same for all factions. Leaving id, name and cost out of the
 * type matters, because buildingsOf spreads an entry over its record last and such a field would
 * overwrite the faction's own. The needs lists name only direct requirements: hall3 asks for
 * hall2, market and fort2, and through them also for hall1, tavern and fort1. The texts are
 * written by hand, so a changed number such as gold: 1000 in hall2 must be changed in its about as
 * well.
 */
const effects: Readonly<Record<CommonId, Omit<Building, 'id' | 'name' | 'cost'>>> = {
  hall1: { needs: [], gold: 500, about: 'Приносит 500 золотых в день.' },
  hall2: { needs: ['hall1', 'tavern'], gold: 1000, about: 'Приносит 1000 золотых в день. Здесь вывешивают контракты.' },
  hall3: {
    needs: ['hall2', 'market', 'fort2'],
    gold: 2500,
    capital: true,
    about: 'Приносит 2500 золотых в день. Столица у державы одна.',
  },
  fort1: { needs: [], guard: 1, about: 'Стены, ворота и две башни. Защитники крепче.' },
  fort2: { needs: ['fort1'], guard: 2, growthPct: 25, about: 'Стены выше, башни злее. Прирост существ +25 %.' },
  fort3: { needs: ['fort2', 'guild1'], guard: 3, hp: 1, growthPct: 25, about: 'Ров, три башни и ещё +25 % прироста.' },
  tavern: { needs: [], morale: 1, about: 'Здесь нанимают героев и слушают новости. Защитники веселее.' },
  market: { needs: [], about: 'Меняет одно на другое. Чем больше рынков, тем честнее.' },
  smithy: { needs: ['fort1'], about: 'Продаёт боевые машины герою, который зашёл.' },
  caravan: { needs: ['market'], about: 'Принимает обозы с новобранцами из других городов.' },
  altar: {
    needs: ['hall2'],
    heart: true,
    heroRise: 2,
    growthPct: 50,
    gold: 2000,
    about: 'Дом для Сердца Восьмой луны. Павшие герои возвращаются сюда на третий день, всё растёт вдвое охотнее.',
  },
  guild1: { needs: [], about: 'Учит заклинаниям первого и второго круга. Герой восстанавливает здесь всю ману.' },
  guild2: { needs: ['guild1'], about: 'Учит заклинаниям третьего круга.' },
  guild3: { needs: ['guild2'], about: 'Учит заклинаниям четвёртого круга.' },
};

/**
 * What sets one faction's buildings apart. The three string lists are matched purely by position,
 * so swapping two entries swaps the names of two buildings without any error.
 */
interface Names {
  /**
   * The resource demanded by the dearer buildings: guild2, guild3, fort3 and altar, dwellings from
   * the fourth tier and improved dwellings from the third.
   */
  rare: ResourceId;
  /**
   * Fourteen names in the order of the common id list above. Index 6 is the tavern, for example,
   * which is 'Трактир «Сдача»' for league.
   */
  common: readonly string[];
  /**
   * Seven names, the lowest tier first, so index 0 belongs to dwell1.
   */
  dwellings: readonly string[];
  /** The better dwelling of each tier. */
  better: readonly string[];
  /**
   * Complete records that enter the result unchanged. Their rare cost is written out in place,
   * since withRare never sees them, and about is required here. An id equal to a common or
   * dwelling id would replace that building in the final table.
   */
  own: readonly (Omit<Building, 'about'> & { about: string })[];
}

/**
 * The keys of this table decide which factions BUILDINGS contains, and the record type makes the
 * compiler ask for every one. Rare resources are shared in two cases: league and tide both use
 * salt, barrows and throne both use moonsilver. In the own buildings, growth is keyed by tier, so
 * { 1: 6, 2: 3 } means six more of the first tier and three more of the second each week. Their
 * needs may name any building id of the same faction, including generated ones such as dwell1.
 */
const names: Readonly<Record<FactionId, Names>> = {
  league: {
    rare: 'salt',
    common: [
      'Сельский сход',
      'Ратуша',
      'Торговая палата',
      'Частокол',
      'Городская стена',
      'Купеческая цитадель',
      'Трактир «Сдача»',
      'Торг',
      'Оружейный ряд',
      'Обозная станция',
      'Палата Сердца',
      'Школа счёта',
      'Палата мер',
      'Обсерватория',
    ],
    dwellings: [
      'Сборный двор',
      'Стрельбище',
      'Караульня',
      'Конюшни',
      'Лавка алхимика',
      'Шёлковый эллинг',
      'Литейный двор',
    ],
    better: [
      'Набатная башня',
      'Двойная мишень',
      'Долговая караульня',
      'Скаковой круг',
      'Пороховая лавка',
      'Воздушный порт',
      'Палата колоссов',
    ],
    own: [
      {
        id: 'exchange',
        name: 'Биржа',
        cost: { gold: 4000, wood: 5, salt: 3 },
        needs: ['market', 'hall2'],
        gold: 400,
        gives: 'exchange',
        about: 'Все ваши рынки торгуют выгоднее, и ещё 400 золотых в день.',
      },
      {
        id: 'beacon',
        name: 'Маяк',
        cost: { gold: 1500, ore: 8 },
        needs: [],
        water: true,
        gives: 'beacon',
        about: 'Каждая лодка и каждый корабль видны, где бы ни плыли.',
      },
    ],
  },
  barrows: {
    rare: 'moonsilver',
    common: [
      'Круг старших',
      'Вече',
      'Княжий стол',
      'Вал',
      'Крепкий вал',
      'Кольцо валов',
      'Поминальная',
      'Мена',
      'Ржавая кузня',
      'Обозная станция',
      'Капище Сердца',
      'Камень слов',
      'Камень имён',
      'Камень молчания',
    ],
    dwellings: [
      'Теневая низина',
      'Дружинный дом',
      'Псарня',
      'Изба плача',
      'Колёсный двор',
      'Живой холм',
      'Княжий курган',
    ],
    better: [
      'Овраг обид',
      'Старая дружина',
      'Зольная псарня',
      'Прядильня',
      'Серповая кузница',
      'Менгирное поле',
      'Курган без имени',
    ],
    own: [
      {
        id: 'barrow1',
        name: 'Большой курган',
        cost: { gold: 2000, ore: 5 },
        needs: ['fort1'],
        barrow: 1,
        gold: 175,
        about: 'Собирает павших. За золото они встают снова. Приношения: ещё 175 золотых в день.',
      },
      {
        id: 'barrow2',
        name: 'Курган курганов',
        cost: { gold: 5000, ore: 10, moonsilver: 5 },
        needs: ['barrow1', 'guild1'],
        barrow: 2,
        about: 'Собирает больше павших, и за неделю встаёт вдвое больше.',
      },
    ],
  },
  thicket: {
    rare: 'amber',
    common: [
      'Первое кольцо',
      'Пятое кольцо',
      'Сотое кольцо',
      'Терновник',
      'Сплошной терновник',
      'Живая стена',
      'Дупло сказок',
      'Поляна мены',
      'Гибкая мастерская',
      'Обозная станция',
      'Гнездо Сердца',
      'Шепчущий ручей',
      'Шепчущий пруд',
      'Шепчущий дождь',
    ],
    dwellings: [
      'Грибная кочка',
      'Колючий лог',
      'Рысья круча',
      'Лесавкин дом',
      'Лосиный брод',
      'Совиный ствол',
      'Дубрава',
    ],
    better: [
      'Ведьмин круг',
      'Шишкин бор',
      'Снежная круча',
      'Терновый дом',
      'Моховой брод',
      'Рассветный ствол',
      'Тысячелетняя дубрава',
    ],
    own: [
      {
        id: 'worldtree',
        name: 'Мировое древо',
        cost: { gold: 5000, wood: 20, amber: 5 },
        needs: ['guild1', 'fort2'],
        gives: 'worldTree',
        about: 'Каждый ваш герой проходит за день на 2 шага больше.',
      },
      {
        id: 'ringyard',
        name: 'Кольцевой двор',
        cost: { gold: 1500, wood: 10 },
        needs: ['dwell1'],
        growth: { 1: 6, 2: 3 },
        about: 'Ещё 6 существ первого яруса и 3 второго в неделю.',
      },
    ],
  },
  forge: {
    rare: 'ember',
    common: [
      'Контора',
      'Заводоуправление',
      'Главный горн',
      'Железный забор',
      'Клёпаная стена',
      'Броневая стена',
      'Буфет смены',
      'Склад обмена',
      'Машинный цех',
      'Обозная станция',
      'Печь Сердца',
      'Чертёжная',
      'Лаборатория',
      'Плавильный совет',
    ],
    dwellings: [
      'Искровая яма',
      'Молотовая',
      'Ствольный цех',
      'Бараний цех',
      'Горячий бассейн',
      'Тигельная',
      'Депо змеев',
    ],
    better: ['Угольная яма', 'Литейный пролёт', 'Ракетный цех', 'Паровой цех', 'Синий бассейн', 'Домна', 'Скорое депо'],
    own: [
      {
        id: 'volcano',
        name: 'Ручной вулкан',
        cost: { gold: 5000, ore: 15, ember: 5 },
        needs: ['smithy', 'fort2'],
        gives: 'volcano',
        about: 'Натиск героев в бою +2, отряды выходят уже горячими.',
      },
      {
        id: 'flume',
        name: 'Угольный жёлоб',
        cost: { gold: 1500, wood: 5, ore: 5 },
        needs: ['dwell1'],
        res: { ember: 1 },
        growth: { 3: 2 },
        about: 'Жар-уголь каждый день и ещё 2 стрелка в неделю.',
      },
    ],
  },
  tide: {
    rare: 'salt',
    common: [
      'Причальный совет',
      'Дом приливов',
      'Чертог волн',
      'Волнолом',
      'Двойной волнолом',
      'Риф-крепость',
      'Трюм',
      'Рыбный торг',
      'Такелажная',
      'Обозная станция',
      'Грот Сердца',
      'Поющий грот',
      'Глубокий грот',
      'Грот эха',
    ],
    dwellings: [
      'Крабья отмель',
      'Ныряльня',
      'Птичий мыс',
      'Дом песен',
      'Прибойная конюшня',
      'Черепаший залив',
      'Чёрный омут',
    ],
    better: [
      'Щёлкающая отмель',
      'Жемчужная ныряльня',
      'Буревой мыс',
      'Дом колыбельных',
      'Глубинная конюшня',
      'Пушечный залив',
      'Бездонный омут',
    ],
    own: [
      {
        id: 'harbor',
        name: 'Большая гавань',
        cost: { gold: 2500, wood: 10 },
        needs: ['fort1'],
        water: true,
        gives: 'harbor',
        about: 'Ваши корабли проходят за день на 4 шага больше.',
      },
      {
        id: 'pearlbed',
        name: 'Жемчужная банка',
        cost: { gold: 2000, wood: 5 },
        needs: ['dwell2'],
        gold: 250,
        growth: { 2: 3 },
        about: 'Ещё 250 золотых в день и 3 ныряльщицы в неделю.',
      },
    ],
  },
  throne: {
    rare: 'moonsilver',
    common: [
      'Приёмная',
      'Канцелярия',
      'Тронный двор',
      'Ограда',
      'Парадная стена',
      'Цитадель Присутствия',
      'Дворцовая кухня',
      'Поставщик двора',
      'Каретный сарай',
      'Обозная станция',
      'Зала Сердца',
      'Архив',
      'Закрытый архив',
      'Архив завтрашнего дня',
    ],
    dwellings: [
      'Лакейская',
      'Писарская',
      'Зеркальная',
      'Часовая мастерская',
      'Рыцарская конюшня',
      'Бальная зала',
      'Гардероб государя',
    ],
    better: [
      'Парадная лакейская',
      'Нотариат',
      'Мастерская отражений',
      'Менуэтная',
      'Клятвенная конюшня',
      'Траурная зала',
      'Пустой гардероб',
    ],
    own: [
      {
        id: 'mirrorhall',
        name: 'Галерея зеркал',
        cost: { gold: 3000, ore: 5, moonsilver: 4 },
        needs: ['guild1'],
        gives: 'mirrorHall',
        gold: 600,
        about: 'Отражения в бою крупнее на десятую часть. За вход платят: ещё 600 золотых в день.',
      },
      {
        id: 'kings',
        name: 'Престол',
        cost: { gold: 6000, ore: 10, moonsilver: 5 },
        needs: ['hall2', 'fort2'],
        seat: true,
        gives: 'kings',
        about: 'Войска ваших героев бьют сильнее, пока бьют первыми. Престол на всю державу один.',
      },
    ],
  },
};

/**
 * Gold by tier, lowest first. The improved dwelling costs 70 % of the same figure: 400 leads to
 * 280 and 10000 to 7000.
 */
const dwellingGold = [400, 900, 1500, 2500, 4000, 6000, 10000];
/**
 * Requirements of the plain dwellings, where index 0 stands for dwell1. The chain isn't a straight
 * line: dwell3 asks for dwell1 and the tavern, dwell6 goes back to dwell4, and no other dwelling
 * waits for dwell2. A new entry must not lead back to its own dwelling, or neither could ever be
 * built.
 */
const dwellingNeeds: readonly (readonly string[])[] = [
  [],
  ['dwell1'],
  ['dwell1', 'tavern'],
  ['dwell3', 'guild1'],
  ['dwell4'],
  ['dwell4', 'fort2'],
  ['dwell5', 'dwell6', 'hall2'],
];

/**
 * Joins unit names for the description. The exclamation mark only quiets the compiler: a key
 * absent from UNITS throws here, while the module loads.
 */
const listed = (keys: readonly string[]) => keys.map((key) => UNITS[key]!.name).join(', ');

/**
 * Makes two buildings for each tier, the dwelling and its improvement, whose id is the same with a
 * 'u' at the end. The improvement needs just its own dwelling, and no needs list in these tables
 * asks for an improved one.
 */
function dwellingsOf(faction: FactionId): Building[] {
  const { rare, dwellings, better } = names[faction];
  // In each tier the first unit key belongs to the plain dwelling and the rest are the forms
  // offered by the improved one; the text promises a choice of two. Returning pairs through
  // flatMap keeps each improvement directly behind its dwelling. Another tier would need an entry
  // in both name lists, dwellingGold and dwellingNeeds, as the lookups by position aren't checked.
  return unitsOf(faction).flatMap(([first, ...forms], at): Building[] => {
    const tier = at + 1;
    const gold = dwellingGold[at]!;
    // Tiers 1 to 3 get an empty object, so the spread below adds nothing. From tier 4 the amount
    // is the tier less two: 2 for tier 4 and 5 for tier 7.
    const rareCost = (tier > 3 && { [rare]: tier - 2 }) || {};
    // Traced for tier 4, the dwelling costs 2500 gold, 6 wood, 5 ore and 2 of the rare resource;
    // its improvement costs 1750 gold, 6 wood and 3 rare. Ore starts with tier 2, and spreading
    // false below that leaves the key out. Improvements take no ore but ask for the rare resource
    // one tier sooner, from tier 3. Math.round keeps the gold whole after the multiplication by
    // 0.7.
    return [
      {
        id: `dwell${tier}`,
        name: dwellings[at]!,
        about: `Здесь нанимают: ${listed([first])}.`,
        cost: { gold, wood: 2 + tier, ...(tier > 1 && { ore: 1 + tier }), ...rareCost },
        needs: dwellingNeeds[at]!,
        dwelling: tier,
      },
      {
        id: `dwell${tier}u`,
        name: better[at]!,
        about: `Одно из двух: ${listed(forms)}. Выбор навсегда.`,
        cost: { gold: Math.round(gold * 0.7), wood: 2 + tier, ...(tier > 2 && { [rare]: tier - 1 }) },
        needs: [`dwell${tier}`],
        upgrade: tier,
      },
    ];
  });
}

/**
 * Common buildings come first, then dwellings, then the faction's own two, and keying by id in
 * BUILDINGS preserves that order. The index in the common list picks the name, while the id picks
 * the cost and the effect.
 */
const buildingsOf = (faction: FactionId): Building[] => [
  ...common.map(
    (id, at): Building => ({
      id,
      name: names[faction].common[at]!,
      cost: withRare(id, names[faction].rare),
      ...effects[id],
    }),
  ),
  ...dwellingsOf(faction),
  ...names[faction].own,
];

/**
 * Returns a new object each time, because costs is shared by all the factions; writing the rare
 * amount into it would leak one faction's resource into another's prices.
 */
const withRare = (id: CommonId, rare: ResourceId): Resources => {
  // Only four ids have a rare amount. Any other id finds undefined, and the spread below then adds
  // nothing. For forge, guild3 comes to 4000 gold, 5 wood, 5 ore and 6 ember, while guild1 keeps
  // its base price.
  const amount = { guild2: 3, guild3: 6, fort3: 3, altar: 5 }[id as string];
  return { ...costs[id], ...(amount && { [rare]: amount }) };
};

/** A people's buildings by key. */
export const BUILDINGS = Object.fromEntries(
  (Object.keys(names) as FactionId[]).map((faction) => [
    faction,
    Object.fromEntries(buildingsOf(faction).map((building) => [building.id, building])),
  ]),
) as Readonly<Record<FactionId, Readonly<Record<string, Building>>>>;
