/**
 * Builds the list of prefixes and suffixes for items, together with the words for rare names. Each
 * call of pre or suf turns one compact family of grades into Affix records through family, which
 * also works out at which item level a grade retires. Prefixes are Russian adjectives and get four
 * forms from A4 to agree with a noun; suffixes stay fixed phrases. A Spec is a fixed number, a
 * range, or, for elemental damage, one range for the low end and one for the high end.
 */
type Spec = number | readonly [number, number] | readonly [readonly [number, number], readonly [number, number]];
/**
 * Read by position: A4 fills it from a row of endings in the same order, so Остр becomes Острый,
 * Острая, Острое, Острые.
 */
type Forms = readonly [masculine: string, feminine: string, neuter: string, plural: string];

/**
 * One grade and not a whole family: the first ed call alone yields six of these.
 */
export interface Affix {
  kind: 'pre' | 'suf';
  /**
   * Follows kind: a prefix built by family has Forms, a suffix a plain string. The type does not
   * tie the two, so checking kind alone won't narrow name for the compiler.
   */
  name: string | Forms;
  /**
   * Not the same as the stat: groups 'mf' and 'mfp' both give mf, while the prefixes and suffixes
   * for ias share the group 'ias'. The seven class families all go under 'cls', though their stats
   * differ.
   */
  group: string;
  /**
   * One affix may give several stats. Class skills use a composed key such as cls:paladin.
   */
  stats: Readonly<Record<string, Spec>>;
  /**
   * With max it forms a window: Стальной opens at 12 and gives way at 30.
   */
  lvl: number;
  /** From this item level on, its better brothers take its place. */
  max: number;
  types: readonly string[];
}

/**
 * The key is what follows the bar in a grade's name, and picks the endings its stem needs:
 * 'Стальн|o' gives Стальной, 'Крепк|k' Крепкий, 'Колюч|ch' the neuter Колючее, 'Дракон|p' the
 * feminine Драконья. Each row must keep the order of Forms.
 */
const endings: Readonly<Record<string, Forms>> = {
  o: ['ой', 'ая', 'ое', 'ые'],
  k: ['ий', 'ая', 'ое', 'ие'],
  ch: ['ий', 'ая', 'ее', 'ие'],
  n: ['ий', 'яя', 'ее', 'ие'],
  p: ['ий', 'ья', 'ье', 'ьи'],
};
/**
 * Used when no declension is given, and also when the given one has no row: a mistyped key raises
 * no error and only shows as a wrong ending. Зл would come out as Злый this way, so the ed family
 * swaps in Злой for the grade whose level is 12; whoever moves that level must move the condition
 * too.
 */
const hard: Forms = ['ый', 'ая', 'ое', 'ые'];
/** An adjective for all genders, from its stem and how it declines. */
export const A4 = (stem: string, declension = ''): Forms =>
  (endings[declension] ?? hard).map((ending) => stem + ending) as unknown as Forms;

/** From the lowest: what it is called, from which level it comes, and how much it gives. */
type Grades = Readonly<Record<string, readonly [lvl: number, spec: Spec]>>;
/**
 * Used by str, dex, vit and ene. Their affixes hold this very array and not a copy, so changing it
 * in place would reach them all.
 */
const all = ['weapon', 'armor', 'ring', 'amulet', 'charm'];
/**
 * Serves the four single resistances, as prefixes and as suffixes, and hpReg; the hp suffix adds
 * weapons to it. A type added here widens all of these at once.
 */
const worn = ['armor', 'ring', 'amulet', 'charm'];
/**
 * Has circlet where worn has armor. The mana families put staff, wand and orb before it; allStats
 * takes it as it is.
 */
const jewels = ['ring', 'amulet', 'circlet', 'charm'];

/**
 * Grades must be written from low to high, since max is found by position and not by comparing
 * levels. Names that look like whole numbers would upset this, because JavaScript lists such keys
 * first. A grade added to an older call would shift the saved places behind it; in a call of its
 * own at the end of AFFIXES, its max sees just the grades of that call.
 */
function family(kind: 'pre' | 'suf', group: string, key: string, types: readonly string[], grades: Grades): Affix[] {
  // Gathered first, as each grade looks two places ahead: for ar this is 1, 5, 12, 20, 30, 42, and
  // the grades end at 12, 20, 30, 42, 99 and 99. So two neighbours overlap: at item level 11 the
  // first and second are open, at 12 the second and third.
  const levels = Object.values(grades).map(([lvl]) => lvl);
  return Object.entries(grades).map(([name, [lvl, spec]], at) => {
    // 'Крепк|k' parts into Крепк and k; without a bar the declension is undefined and A4 uses its
    // default. Suffixes take the whole name below, so a bar in one would stay in the name.
    const [stem, declension] = name.split('|');
    // A key holding several stats, parted by blanks, gives each the same spec: 'block fbr' at its
    // first grade puts [6, 10] under both. A family of one or two grades, such as knock, gets 99
    // throughout.
    return {
      kind,
      name: kind === 'pre' ? A4(stem!, declension) : name,
      group,
      stats: Object.fromEntries(key.split(' ').map((one) => [one, spec])),
      lvl,
      max: levels[at + 2] ?? 99,
      types,
    };
  });
}
/**
 * Grade names are stems here, since family runs them through A4. The class prefixes come from a
 * table of seven rows, two grades each: one from level 9 giving 1, one from 26 giving 1 to 2. That
 * makes fourteen places in AFFIXES, so the order of those rows counts for saved things as well.
 */
const pre = (group: string, key: string, types: readonly string[], grades: Grades) =>
  family('pre', group, key, types, grades);
/**
 * Grade names are kept as written, so they have to be finished genitive phrases like силы or
 * 'вечной мерзлоты'.
 */
const suf = (group: string, key: string, types: readonly string[], grades: Grades) =>
  family('suf', group, key, types, grades);

/** Saved things know their affixes by the place in this list: new ones go to its end. */
export const AFFIXES: readonly Affix[] = [
  ...pre('ed', 'ed', ['weapon'], {
    Зазубренн: [1, [10, 20]],
    Остр: [6, [21, 35]],
    Зл: [12, [36, 55]],
    Свиреп: [20, [56, 80]],
    Безжалостн: [30, [81, 110]],
    Кровав: [42, [111, 150]],
  }).map((affix) => (affix.lvl === 12 ? { ...affix, name: A4('Зл', 'o') } : affix)),
  ...pre('edef', 'edef', ['armor'], {
    Плотн: [1, [10, 20]],
    'Крепк|k': [6, [21, 35]],
    Прочн: [13, [36, 55]],
    Непробиваем: [22, [56, 80]],
    Несокрушим: [34, [81, 120]],
  }),
  ...pre('ar', 'ar', ['weapon', 'gloves', 'ring', 'amulet', 'charm'], {
    Бронзов: [1, [10, 20]],
    Железн: [5, [21, 45]],
    'Стальн|o': [12, [46, 80]],
    Серебрян: [20, [81, 130]],
    'Золот|o': [30, [131, 190]],
    Метеоритн: [42, [191, 280]],
  }),
  ...pre('def', 'def', ['armor', 'ring', 'amulet', 'charm'], {
    Толст: [1, [4, 9]],
    Стёган: [8, [10, 20]],
    Клёпан: [18, [21, 38]],
    Кован: [30, [39, 70]],
  }),
  ...pre('resFire', 'resFire', worn, {
    Багрян: [2, [6, 12]],
    Огнеупорн: [10, [13, 20]],
    Рубинов: [22, [21, 30]],
    'Дракон|p': [36, [31, 40]],
  }),
  ...pre('resCold', 'resCold', worn, {
    'Голуб|o': [2, [6, 12]],
    Тёпл: [10, [13, 20]],
    Сапфиров: [22, [21, 30]],
    Полярн: [36, [31, 40]],
  }),
  ...pre('resLight', 'resLight', worn, {
    Янтарн: [2, [6, 12]],
    Громоотводн: [10, [13, 20]],
    Топазов: [22, [21, 30]],
    'Грозов|o': [36, [31, 40]],
  }),
  ...pre('resPoison', 'resPoison', worn, {
    Болотн: [2, [6, 12]],
    Целебн: [10, [13, 20]],
    Изумрудн: [22, [21, 30]],
    Противоядн: [36, [31, 40]],
  }),
  ...pre('resAll', 'resAll', ['shield', 'amulet', 'body', 'circlet', 'charm'], {
    'Мерцающ|ch': [7, [4, 7]],
    Радужн: [16, [8, 12]],
    'Призматическ|k': [28, [13, 18]],
    'Хроматическ|k': [40, [19, 25]],
  }),
  ...pre('mp', 'mp', ['staff', 'wand', 'orb', ...jewels], {
    Ящеричн: [1, [4, 10]],
    Змеин: [7, [11, 22]],
    Ужов: [16, [23, 38]],
    Чешуйчат: [28, [39, 60]],
    'Морск|o': [40, [61, 85]],
  }),
  ...pre('thorns', 'thorns', ['armor'], { 'Колюч|ch': [4, [2, 5]], Шипаст: [12, [6, 14]], Терновн: [26, [15, 32]] }),
  ...pre('undead', 'undead', ['weapon'], {
    Благословенн: [3, [40, 80]],
    'Свят|o': [14, [81, 130]],
    Упокойн: [28, [131, 200]],
  }),
  ...pre('demon', 'demon', ['weapon'], { Освящённ: [6, [40, 80]], Праведн: [18, [81, 130]], Небесн: [32, [131, 200]] }),
  ...pre('mfp', 'mf', ['ring', 'amulet', 'boots', 'circlet'], {
    'Везуч|ch': [6, [5, 10]],
    Счастлив: [18, [11, 18]],
    Богоизбранн: [32, [19, 28]],
  }),
  ...pre('sp', 'sp', ['boots', 'belt', 'charm'], { Бодр: [1, [8, 16]], Неутомим: [10, [17, 40]] }),
  ...pre('light', 'light', ['armor', 'ring', 'amulet'], { Светл: [1, 1], 'Сияющ|ch': [10, 2] }),
  ...pre('maxdmg', 'maxdmg', ['weapon', 'ring', 'charm'], {
    Тяжёл: [2, [1, 3]],
    Весом: [12, [4, 8]],
    Увесист: [24, [9, 16]],
    'Исполинск|k': [38, [17, 28]],
  }),
  ...pre('hpp', 'hp', ['armor', 'amulet'], {
    'Цветущ|ch': [3, [4, 9]],
    Полнокровн: [14, [10, 20]],
    Бессмертн: [28, [21, 40]],
  }),
  ...pre('arPct', 'arPct', ['weapon', 'gloves'], { Пристальн: [8, [8, 15]], Ястребин: [22, [16, 30]] }),
  ...pre('allSkills', 'allSkills', ['amulet', 'circlet'], { Волшебн: [28, 1], Чудесн: [42, 2] }),
  ...(
    [
      ['paladin', 'Паладинск|k', 'Рыцарственн', ['scepter', 'shield', 'amulet', 'circlet']],
      ['necromancer', 'Кладбищенск|k', 'Замогильн', ['wand', 'amulet', 'circlet']],
      ['sorceress', 'Колдовск|o', 'Чародейск|k', ['orb', 'staff', 'amulet', 'circlet']],
      ['barbarian', 'Варварск|k', 'Дик|k', ['axe', 'hammer', 'amulet', 'circlet']],
      ['huntress', 'Охотнич|p', 'Лесн|o', ['bow', 'javelin', 'spear', 'amulet', 'circlet']],
      ['druid', 'Зверин', 'Медвеж|p', ['club', 'staff', 'amulet', 'circlet']],
      ['knight', 'Рыцарск|k', 'Орденск|k', ['claw', 'sword', 'amulet', 'circlet']],
    ] as const
  ).flatMap(([cls, one, two, types]) => pre('cls', `cls:${cls}`, types, { [one]: [9, 1], [two]: [26, [1, 2]] })),
  // What stands behind the name.
  ...suf('str', 'str', all, { силы: [1, [1, 3]], мощи: [9, [4, 7]], быка: [19, [8, 12]], великана: [32, [13, 20]] }),
  ...suf('dex', 'dex', all, {
    ловкости: [1, [1, 3]],
    сноровки: [9, [4, 7]],
    кошки: [19, [8, 12]],
    акробата: [32, [13, 20]],
  }),
  ...suf('vit', 'vit', all, { здоровья: [3, [1, 3]], закалки: [12, [4, 7]], гранита: [24, [8, 14]] }),
  ...suf('ene', 'ene', all, { ума: [1, [1, 3]], учёности: [9, [4, 7]], оракула: [21, [8, 14]] }),
  ...suf('hp', 'hp', [...worn, 'weapon'], {
    шакала: [1, [3, 8]],
    лисы: [6, [9, 16]],
    волка: [14, [17, 28]],
    тигра: [24, [29, 44]],
    кита: [36, [45, 70]],
  }),
  ...suf('fire', 'fireDmg', ['weapon', 'ring', 'amulet', 'charm'], {
    искры: [
      2,
      [
        [1, 3],
        [4, 7],
      ],
    ],
    пламени: [
      10,
      [
        [4, 8],
        [10, 18],
      ],
    ],
    пожара: [
      22,
      [
        [10, 18],
        [24, 38],
      ],
    ],
    извержения: [
      36,
      [
        [22, 36],
        [50, 80],
      ],
    ],
  }),
  ...suf('cold', 'coldDmg', ['weapon', 'ring', 'amulet', 'charm'], {
    инея: [
      2,
      [
        [1, 2],
        [3, 5],
      ],
    ],
    мороза: [
      10,
      [
        [3, 6],
        [8, 13],
      ],
    ],
    вьюги: [
      22,
      [
        [8, 14],
        [18, 28],
      ],
    ],
    'вечной мерзлоты': [
      36,
      [
        [18, 28],
        [38, 60],
      ],
    ],
  }),
  ...suf('lightning', 'lightDmg', ['weapon', 'ring', 'amulet', 'charm'], {
    зарницы: [
      2,
      [
        [1, 1],
        [6, 10],
      ],
    ],
    перуна: [
      10,
      [
        [1, 2],
        [16, 28],
      ],
    ],
    молнии: [
      22,
      [
        [1, 4],
        [36, 60],
      ],
    ],
    грозы: [
      36,
      [
        [1, 8],
        [80, 130],
      ],
    ],
  }),
  ...suf('poison', 'poisonDmg', ['weapon', 'ring', 'charm'], {
    плесени: [
      2,
      [
        [4, 8],
        [9, 14],
      ],
    ],
    отравы: [
      12,
      [
        [14, 24],
        [26, 40],
      ],
    ],
    мора: [
      24,
      [
        [34, 50],
        [54, 80],
      ],
    ],
    чумы: [
      38,
      [
        [80, 110],
        [120, 170],
      ],
    ],
  }),
  ...suf('ias', 'ias', ['weapon', 'gloves'], { готовности: [4, 10], спешки: [15, 20], скорости: [28, 30] }),
  ...suf('fcr', 'fcr', ['staff', 'wand', 'orb', 'ring', 'amulet', 'circlet'], {
    ученика: [5, 10],
    заклинателя: [22, 20],
  }),
  ...suf('fhr', 'fhr', ['armor', 'charm'], {
    равновесия: [5, [8, 12]],
    устойчивости: [18, [15, 22]],
    невозмутимости: [32, [24, 32]],
  }),
  ...suf('frw', 'frw', ['boots', 'charm'], { странника: [4, 10], скорохода: [16, 20], 'вестника богов': [30, 30] }),
  ...suf('lifeSteal', 'lifeSteal', ['melee', 'bow', 'ring', 'gloves'], {
    пиявки: [7, [2, 4]],
    комара: [22, [5, 6]],
    вампира: [38, [7, 8]],
  }),
  ...suf('manaSteal', 'manaSteal', ['melee', 'bow', 'ring', 'gloves'], {
    'летучей мыши': [7, [2, 4]],
    бессонницы: [22, [5, 6]],
    призрака: [38, [7, 8]],
  }),
  ...suf('gf', 'gf', ['ring', 'amulet', 'gloves', 'belt', 'boots', 'charm'], {
    жадности: [2, [15, 40]],
    богатства: [14, [41, 70]],
    купца: [28, [71, 110]],
  }),
  ...suf('mf', 'mf', ['armor', 'ring', 'amulet', 'charm'], {
    удачи: [8, [5, 10]],
    находчивости: [20, [11, 18]],
    сороки: [34, [19, 28]],
  }),
  ...suf('hpReg', 'hpReg', worn, { заживления: [4, [1, 3]], целителя: [16, [4, 7]], тролля: [30, [8, 12]] }),
  ...suf('mpReg', 'mpReg', ['staff', 'wand', 'orb', ...jewels], {
    бодрости: [4, [8, 15]],
    вдохновения: [18, [16, 30]],
  }),
  ...suf('dmgRed', 'dmgRed', ['armor', 'charm'], { мха: [6, [1, 2]], скалы: [20, [3, 5]], горы: [34, [6, 10]] }),
  ...suf('mindmg', 'mindmg', ['weapon', 'ring', 'charm'], {
    усердия: [3, [1, 2]],
    мастерства: [14, [3, 6]],
    ремесла: [28, [7, 13]],
  }),
  ...suf('block', 'block fbr', ['shield'], {
    заслона: [3, [6, 10]],
    стены: [16, [11, 16]],
    'последних врат': [30, [17, 22]],
  }),
  ...suf('crit', 'crit', ['weapon', 'gloves'], { пророчества: [12, [5, 10]], судьбы: [30, [11, 20]] }),
  ...suf('knock', 'knock', ['mace', 'hammer', 'club', 'bow', 'xbow', 'gloves'], { тарана: [5, 1] }),
  ...suf('manaKill', 'manaKill', ['weapon', 'ring'], { зависти: [5, [1, 2]], жажды: [22, [3, 5]] }),
  ...suf('lifeKill', 'lifeKill', ['weapon', 'ring'], { голода: [5, [1, 3]], пира: [22, [4, 8]] }),
  ...suf('itd', 'itdPct', ['weapon'], { прокола: [14, [10, 20]], бездны: [32, [21, 40]] }),
  ...suf('slow', 'slow', ['weapon', 'gloves'], { оцепенения: [18, [10, 20]] }),
  ...suf('xp', 'xp', ['circlet', 'amulet', 'charm'], { прилежания: [12, [2, 4]], избранного: [30, [5, 8]] }),
  ...suf('crush', 'crush', ['mace', 'hammer', 'club', 'polearm', 'gloves'], {
    ступки: [14, [5, 9]],
    жернова: [32, [10, 16]],
  }),
  // Later ones.
  ...pre('ias', 'ias', ['weapon', 'gloves'], { Проворн: [8, 10], Стремительн: [24, 20] }),
  ...pre('block', 'block', ['shield'], { Надёжн: [4, [5, 9]], Упрям: [20, [10, 16]] }),
  ...pre('lifeSteal', 'lifeSteal', ['weapon', 'ring'], { 'Кусач|ch': [12, [2, 3]], Голодн: [30, [4, 6]] }),
  ...pre('fcr', 'fcr', ['staff', 'wand', 'orb', 'amulet', 'circlet'], { Красноречив: [10, 10], Златоуст: [28, 20] }),
  ...pre('strp', 'str', ['body', 'belt', 'gloves'], { Плечист: [8, [3, 6]], 'Богатырск|k': [26, [7, 12]] }),
  ...pre('gfp', 'gf', ['belt', 'boots', 'gloves', 'ring'], { 'Скуп|o': [5, [20, 45]], 'Купеческ|k': [20, [46, 80]] }),
  ...suf('resFire', 'resFire', worn, { очага: [5, [5, 10]], водопада: [20, [11, 18]] }),
  ...suf('resCold', 'resCold', worn, { шубы: [5, [5, 10]], печки: [20, [11, 18]] }),
  ...suf('resLight', 'resLight', worn, { янтаря: [5, [5, 10]], 'высокой ели': [20, [11, 18]] }),
  ...suf('resPoison', 'resPoison', worn, { чеснока: [5, [5, 10]], единорога: [20, [11, 18]] }),
  ...suf('allStats', 'allStats', jewels, { гармонии: [18, [2, 4]], совершенства: [36, [5, 8]] }),
  ...suf('light', 'light', ['helm', 'circlet', 'amulet', 'ring'], { свечи: [2, 1], маяка: [14, 2] }),
  ...suf('thorns', 'thorns', ['armor'], { шиповника: [10, [4, 9]], ежа: [26, [10, 24]] }),
  ...suf('sp', 'sp', ['boots', 'belt'], { неутомимых: [3, [12, 30]] }),
];

/** First words of rare names, by what the thing is; the second ones serve all. */
export const RARE_A: Readonly<Record<string, readonly string[]>> = {
  weapon: ['Гнев', 'Зуб', 'Коготь', 'Грех', 'Клык', 'Жало', 'Укус', 'Плач', 'Вопль', 'Коса', 'Приговор', 'Поцелуй'],
  helm: ['Лоб', 'Взгляд', 'Венец', 'Череп', 'Рог', 'Гребень', 'Нимб', 'Свод'],
  gloves: ['Хват', 'Кулак', 'Захват', 'Замах', 'Длань', 'Узел'],
  boots: ['Шаг', 'След', 'Исход', 'Поступь', 'Марш', 'Топот'],
  belt: ['Узел', 'Обхват', 'Ремень', 'Аркан', 'Виток'],
  ring: ['Круг', 'Виток', 'Глаз', 'Обет', 'Завиток', 'Венец'],
  amulet: ['Оберег', 'Глаз', 'Сердце', 'Талисман', 'Медальон', 'Вздох'],
  charm: ['Камешек', 'Секрет', 'Шёпот', 'Узелок'],
  armor: ['Панцирь', 'Кокон', 'Заслон', 'Покров', 'Саван', 'Оплот', 'Твердыня', 'Утёс'],
};
/**
 * Genitive phrases, so they follow a first word of any gender unchanged: Гнев бури, Коса бури. A
 * new one has to stand in the same case.
 */
export const RARE_B = [
  'бури',
  'ворона',
  'бездны',
  'полуночи',
  'мертвеца',
  'проклятых',
  'зимы',
  'палача',
  'гуся',
  'тумана',
  'крови',
  'забвения',
  'сумерек',
  'дракона',
  'погоста',
  'титана',
  'рока',
  'совы',
  'пепла',
  'скорби',
  'волка',
  'последней ночи',
  'кузнеца',
  'молчания',
] as const;
/**
 * Gives Отличный, Отличная, Отличное, Отличные. It stands outside AFFIXES, so it has no level,
 * stats or saved place there.
 */
export const SUP = A4('Отличн');
