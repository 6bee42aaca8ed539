/**
 * Keeps the fixed data of the game's world: teams with their kits, ratings and players, stadiums,
 * kinds of weather and the formation each team prefers. The records are keyed by short ids, and
 * other code passes those ids around and looks the entry up when it needs one. teamOf and
 * weatherOf replace an unknown id with a default, so their callers get a full entry to work with.
 * The one real decision is in kitsFor, which measures how far two shirt colours lie apart and
 * sends the guests out in their second kit when they are too close.
 */
export interface Kit {
  shirt: string;
  trim: string;
  shorts: string;
  socks: string;
  /**
   * Left out for a plain shirt; the key is then absent rather than undefined.
   */
  pattern?: 'stripes' | 'hoops' | 'sash' | 'checks' | 'halves';
}
/**
 * The key of a team in TEAMS matters beyond lookup: planOfDay in tournament.ts reads its first two
 * letters to pick a stadium and the weather, so renaming a key moves that team's matches
 * elsewhere.
 */
export interface Team {
  name: string;
  /**
   * The teams here lie between 70 and 90. Two places depend on that scale: simulateAiScore divides
   * the sum of the three by 300 to get a strength below 1, and the bars in screens.ts begin at 55
   * and are full at about 93.
   */
  ratings: { att: number; mid: number; def: number };
  kit: Kit;
  /** Worn when both sides would look alike. */
  away: Kit;
  /** The goalkeeper first, then from the back to the front. */
  players: readonly string[];
  /** What the commentator has read about them. */
  about: string;
}

/**
 * Spreading an undefined pattern adds nothing, so a kit without one has four keys.
 */
const kit = (shirt: string, trim: string, shorts: string, socks: string, pattern?: Kit['pattern']): Kit => ({
  shirt,
  trim,
  shorts,
  socks,
  ...(pattern && { pattern }),
});
/**
 * Splits at single spaces, so a name can't contain one, and a doubled space would put an empty
 * name into the list and shift everybody after it. The portrait in screens.ts takes the tenth
 * name, so a list needs at least that many.
 */
const names = (list: string) => list.split(' ');

/** All these players are invented, and so is what they can do. */
export const TEAMS: Readonly<Record<string, Team>> = {
  RUS: {
    name: 'Россия',
    ratings: { att: 78, mid: 79, def: 78 },
    kit: kit('#f2f4f8', '#1f4fae', '#1f4fae', '#c8283c'),
    away: kit('#c8283c', '#f2f4f8', '#c8283c', '#f2f4f8'),
    players: names('Сенников Жаворонок Полуянцев Коростель Дубинчук Вьюшкин Мерзлов Ладейкин Шустров Пичугин Забегаев'),
    about: 'Играют так, будто автобус ждёт. Автобус ждёт.',
  },
  FRA: {
    name: 'Франция',
    ratings: { att: 85, mid: 88, def: 86 },
    kit: kit('#2348a8', '#e8eaf0', '#f2f4f8', '#c62f3a'),
    away: kit('#f2f4f8', '#2348a8', '#2348a8', '#f2f4f8'),
    players: names('Перрюше Тавернон Лакомб Руазель Бошандре Мальвуазен Корнийе Дюкрасси Фламбо Вервиль Сентонж'),
    about: 'Хозяева. Тапочки им выдали первыми.',
  },
  BRA: {
    name: 'Бразилия',
    ratings: { att: 90, mid: 87, def: 80 },
    kit: kit('#f4cf2c', '#1f8a4c', '#2a55b8', '#f2f4f8'),
    away: kit('#2a55b8', '#f4cf2c', '#f2f4f8', '#2a55b8'),
    players: names('Тукандо Марелио Зекинья Бранкозо Аракажу Доминьо Силвейро Пипоко Жоанете Фарофа Луандро'),
    about: 'Передач у них больше, чем адресатов.',
  },
  MEX: {
    name: 'Мексика',
    ratings: { att: 74, mid: 74, def: 73 },
    kit: kit('#1e7a48', '#f2f4f8', '#f2f4f8', '#b82e34'),
    away: kit('#f2f4f8', '#1e7a48', '#1e7a48', '#f2f4f8'),
    players: names(
      'Камполанте Рохорес Тамалес Вальехуа Сомбрано Чиламонте Пасторино Куэрвано Лусеро Агавес Эстрельито',
    ),
    about: 'Вратарь у них выше ростом, когда выходит из ворот. Выходит часто.',
  },
  ITA: {
    name: 'Италия',
    ratings: { att: 82, mid: 82, def: 90 },
    kit: kit('#2d62bd', '#f2f4f8', '#f2f4f8', '#2d62bd'),
    away: kit('#f2f4f8', '#2d62bd', '#2d62bd', '#f2f4f8'),
    players: names(
      'Портонелли Мурандо Кьюзотти Серратини Баррико Пацьентелли Лентоццо Рифинато Спицци Стокатти Убалдини',
    ),
    about: 'Оборона у них семейное дело. Чужих не пускают.',
  },
  ENG: {
    name: 'Англия',
    ratings: { att: 83, mid: 80, def: 82 },
    kit: kit('#f4f5f7', '#1c2f5e', '#1c2f5e', '#f4f5f7'),
    away: kit('#bb2836', '#f4f5f7', '#f4f5f7', '#bb2836'),
    players: names('Пеббелтон Грифтхорп Мадлоу Хейбридж Торнвик Кеттлби Фенниман Данстрод Уиллоупорт Харкнелл Брамвуд'),
    about: 'Навешивают с любой точки. Однажды с трибуны.',
  },
  ESP: {
    name: 'Испания',
    ratings: { att: 82, mid: 86, def: 80 },
    kit: kit('#c22a34', '#f0c436', '#223a7a', '#18203c'),
    away: kit('#f2f4f8', '#c22a34', '#f2f4f8', '#c22a34'),
    players: names(
      'Пуэртальба Кастаньедо Монтерруэло Олива Гальиндес Сьестано Рондаль Пасеро Маравилло Торрентес Абаникос',
    ),
    about: 'Мяч у них всё время. Что с ним делать, обсуждается.',
  },
  NGA: {
    name: 'Нигерия',
    ratings: { att: 80, mid: 77, def: 72 },
    kit: kit('#2a9a58', '#f2f4f8', '#2a9a58', '#f2f4f8'),
    away: kit('#f2f4f8', '#2a9a58', '#f2f4f8', '#2a9a58'),
    players: names('Олуфеде Адебимбо Окорандо Эзенвуко Ибекачи Нванкоро Чидубем Акпоборо Удезекве Олашени Эмеруво'),
    about: 'Бегут раньше, чем свистнут, и дальше, чем надо.',
  },
  NED: {
    name: 'Нидерланды',
    ratings: { att: 87, mid: 85, def: 82 },
    kit: kit('#ee7a22', '#f2f4f8', '#f2f4f8', '#ee7a22'),
    away: kit('#f2f4f8', '#ee7a22', '#ee7a22', '#f2f4f8'),
    players: names(
      'Вандерклюйс Хейлстра Дейкема Молендам Тюльпема Вейстра Грахтен Ветерхоф Ронкема Зейлстра Бломсвейк',
    ),
    about: 'У них каждый умеет всё. Спорят, чья очередь.',
  },
  ARG: {
    name: 'Аргентина',
    ratings: { att: 86, mid: 83, def: 82 },
    kit: kit('#86b9e4', '#f6f8fb', '#1c2434', '#f6f8fb', 'stripes'),
    away: kit('#22335c', '#86b9e4', '#22335c', '#22335c'),
    players: names(
      'Кантальедо Фриасоль Гауделло Пампарино Мильонгас Росальдес Бандонео Тангарелли Вентура Орильяс Суэньо',
    ),
    about: 'Падают красиво. Встают тоже, но этого не показывают.',
  },
  CRO: {
    name: 'Хорватия',
    ratings: { att: 82, mid: 80, def: 78 },
    kit: kit('#f2f4f8', '#cc3038', '#f2f4f8', '#2a4fa0', 'checks'),
    away: kit('#2a4fa0', '#cc3038', '#2a4fa0', '#2a4fa0'),
    players: names('Маслинич Каменчич Брдарович Еленко Оштрич Водопивич Бурабич Стрелинич Галебович Златокоп Муневич'),
    about: 'Форма в клетку. Считать удобно: десять полевых, два ферзя.',
  },
  JPN: {
    name: 'Япония',
    ratings: { att: 70, mid: 76, def: 74 },
    kit: kit('#27479c', '#e4e8f2', '#f2f4f8', '#27479c'),
    away: kit('#f2f4f8', '#27479c', '#f2f4f8', '#f2f4f8'),
    players: names('Морикадзе Исибаси Хосигаки Тамурано Отокава Сирамизу Каванэки Хаятори Накадзима Юкиносэ Асагири'),
    about: 'Извиняются после отбора. Мяч не возвращают.',
  },
  GER: {
    name: 'Германия',
    ratings: { att: 84, mid: 85, def: 86 },
    kit: kit('#f4f5f6', '#1b1b1e', '#1b1b1e', '#f4f5f6'),
    away: kit('#2a6a48', '#f4f5f6', '#f4f5f6', '#2a6a48'),
    players: names(
      'Торвальдер Штеллмахер Ригельманн Бокштедт Пфостенберг Майсенброк Тактмейер Шрауберт Зайтенвек Фольтрефф Кноппель',
    ),
    about: 'Приезжают вовремя и забивают вовремя. Чемодан один на всех.',
  },
  DEN: {
    name: 'Дания',
    ratings: { att: 78, mid: 79, def: 78 },
    kit: kit('#c92d3b', '#f2f4f8', '#f2f4f8', '#c92d3b'),
    away: kit('#f2f4f8', '#c92d3b', '#c92d3b', '#f2f4f8'),
    players: names(
      'Клитмёллер Хавгорд Брюннсен Торсвиг Фьордгор Лирхольм Винтерлунд Вестерскоу Смёргор Хедебек Солунд',
    ),
    about: 'Собрались в последний момент. Не хватало одного, взяли соседа.',
  },
  YUG: {
    name: 'Югославия',
    ratings: { att: 81, mid: 82, def: 77 },
    kit: kit('#2747a4', '#f2f4f8', '#f2f4f8', '#c83240'),
    away: kit('#f2f4f8', '#2747a4', '#2747a4', '#f2f4f8'),
    players: names(
      'Катанчев Дуньяш Виноградич Сомборац Тополич Лимунович Рекалич Ветрогон Чардакич Бубанский Сунцокрет',
    ),
    about: 'Каждый мог бы сыграть один. Каждый пробует.',
  },
  COL: {
    name: 'Колумбия',
    ratings: { att: 76, mid: 78, def: 73 },
    kit: kit('#f2c834', '#2446a0', '#2446a0', '#c8303a'),
    away: kit('#2446a0', '#f2c834', '#f2c834', '#2446a0'),
    players: names(
      'Кафеталь Маригуэло Орквидес Эсмеральдо Палмарес Кумбианчо Сафиро Каскабель Вальенато Гуаябаль Кондорес',
    ),
    about: 'Причёски у них играют отдельно. Сегодня 4-4-2.',
  },
};

/**
 * An unknown id plays as France instead of failing, which also means that a mistyped id shows up
 * as a wrong team and not as an error.
 */
export const teamOf = (id: string): Team => TEAMS[id] ?? TEAMS.FRA!;

/**
 * Reads red, green and blue as numbers: '#f2f4f8' gives 242, 244 and 248. The colour has to be
 * written with six digits; a short form such as '#fff' would yield NaN, and the comparison below
 * would then call no pair alike.
 */
const parts = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
/**
 * Adds up the differences of the three channels, from 0 for equal colours to 765 for black against
 * white. France's '#2348a8' and Italy's '#2d62bd' differ by 10 + 26 + 21 = 57, so they are alike.
 * France and Brazil differ by 209 + 135 + 124 = 468 and are not.
 */
const isAlike = (one: string, other: string) => {
  const [a, b] = [parts(one), parts(other)];
  return a.reduce((sum, part, at) => sum + Math.abs(part - b[at]!), 0) < 190;
};

/** What both sides wear, so that nobody passes to the wrong colour. */
export function kitsFor(homeId: string, awayId: string): { home: Kit; away: Kit } {
  // The home side keeps its first kit whatever the guests wear, so the order of the two ids
  // matters.
  const home = teamOf(homeId).kit;
  const guest = teamOf(awayId);
  // Only the shirts are compared; shorts, socks and trim play no part. The second kit isn't
  // measured again, so a team's two shirts should differ clearly from each other. A team that
  // meets itself has a difference of 0 and gets its second kit on the away side.
  return { home, away: isAlike(home.shirt, guest.kit.shirt) ? guest.away : guest.kit };
}

/**
 * The order of the entries in STADIUMS counts, because planOfDay picks one by its index. Adding or
 * moving a stadium changes where matches are held. The final is tied to the id 'phare'.
 */
export interface Stadium {
  name: string;
  seats: string;
  roof: string;
  /**
   * Two colours of the sky, always given as a pair.
   */
  sky: readonly [string, string];
  isNight?: boolean;
}
/** Neither can anybody buy a ticket there. */
export const STADIUMS: Readonly<Record<string, Stadium>> = {
  couronne: { name: 'Стад де ла Куронн', seats: '#56627e', roof: '#8b94a8', sky: ['#5d9bd4', '#c8e0f0'] },
  tilleul: { name: 'Парк Тийёль', seats: '#6e5a52', roof: '#9c8a7c', sky: ['#d98a52', '#f4d6a2'] },
  phare: { name: 'Арена дю Фар', seats: '#3e4e66', roof: '#66768c', sky: ['#0c1430', '#27396a'], isNight: true },
  mirabel: { name: 'Мирабель', seats: '#5b6e58', roof: '#8ea088', sky: ['#87a8bc', '#dbe4e6'] },
};

/**
 * Clear weather is the measure for the others: roll, grip and heat are 1 there, and a smaller or
 * larger value weakens or strengthens the effect. Wind is different, an acceleration with 0 for
 * still air. Snow, for instance, cuts both roll and grip to 0.78.
 */
export interface Weather {
  name: string;
  /** How much longer a ball rolls. */
  roll: number;
  /** How much grip feet have. */
  grip: number;
  /** What a minute takes out of the legs. */
  heat: number;
  /** Pushes high balls, units a second squared. */
  wind: number;
}
/**
 * The ids 'wind' and 'heat' are also names of fields, so keep the two apart when reading a lookup.
 * planOfDay chooses among clear, rain, wind and heat by id.
 */
export const WEATHERS: Readonly<Record<string, Weather>> = {
  clear: { name: 'Ясно', roll: 1, grip: 1, heat: 1, wind: 0 },
  rain: { name: 'Дождь', roll: 1.22, grip: 0.86, heat: 0.95, wind: 0 },
  wind: { name: 'Ветер', roll: 1, grip: 1, heat: 1, wind: 46 },
  heat: { name: 'Жара', roll: 0.94, grip: 1, heat: 1.5, wind: 0 },
  snow: { name: 'Снег', roll: 0.78, grip: 0.78, heat: 1.05, wind: 0 },
  sun: { name: 'Низкое солнце', roll: 1, grip: 1, heat: 1.1, wind: 0 },
};
/**
 * Unknown ids become clear weather, which leaves roll, grip and heat at 1 and adds no wind.
 */
export const weatherOf = (id: string): Weather => WEATHERS[id] ?? WEATHERS.clear!;

/** How each of them likes to stand. */
export const plans: Readonly<Record<string, string>> = {
  RUS: '4-4-2',
  FRA: '4-3-3',
  BRA: '4-4-2',
  MEX: '3-5-2',
  ITA: '5-3-2',
  ENG: '4-4-2',
  ESP: '4-5-1',
  NGA: '4-3-3',
  NED: '4-3-3',
  ARG: '3-5-2',
  CRO: '3-5-2',
  JPN: '5-3-2',
  GER: '5-3-2',
  DEN: '4-5-1',
  YUG: '4-4-2',
  COL: '4-5-1',
};
