import type { Affix } from './affixes.ts';

export interface Special {
  id: string;
  name: string;
  base: string;
  lvl: number;
  stats: Affix['stats'] & Readonly<Record<string, unknown>>;
  set?: string;
}
type Row = readonly [id: string, name: string, base: string, lvl: number, stats: Special['stats']];
const special = ([id, name, base, lvl, stats]: Row): Special => ({ id, name, base, lvl, stats });

export const UNIQUES: readonly Special[] = (
  [
    ['bread_knife', 'Погибель Караваев', 'short_sword', 3, { ed: [40, 60], lifeSteal: 3, ias: 10, hpReg: 2 }],
    ['curtain_call', 'Последний Занавес', 'scimitar', 7, { ed: [60, 80], dex: 5, ias: 20, resAll: 8 }],
    ['long_goodbye', 'Семикратное Прощание', 'long_sword', 11, { ed: [70, 100], knock: 1, hp: [15, 25], slow: 15 }],
    ['neighbour', 'Топот Небес', 'broad_sword', 18, { ed: [90, 120], crush: 15, str: 10, fhr: 20 }],
    ['alarm_clock', 'Глас, Будящий Мёртвых', 'gladius', 26, { ed: [110, 140], ias: 40, lightDmg: [1, 90], mp: -10 }],
    ['bookkeeper', 'Сборщик Душ', 'battle_sword', 32, { ed: [140, 170], gf: 100, lifeKill: 5, crit: 20 }],
    [
      'clear_conscience',
      'Чистая Совесть',
      'crystal_sword',
      40,
      { ed: [150, 190], allSkills: 1, undead: 150, resAll: 20 },
    ],
    [
      'last_word',
      'Последнее Слово Богов',
      'champion_sword',
      48,
      { ed: [180, 230], itd: 1, lifeSteal: 7, ias: 30, allStats: 10 },
    ],
    ['oar', 'Весло Великой Реки', 'two_handed_sword', 10, { ed: [70, 100], knock: 1, resCold: 20, vit: 8 }],
    ['barn_door', 'Створа Небесного Хлева', 'claymore', 20, { ed: [100, 130], edef: 50, block: 10, hp: 40 }],
    ['ruler', 'Мера Всех Вещей', 'great_sword', 31, { ed: [140, 170], arPct: 40, crit: 25, xp: 5 }],
    ['bill', 'Расплата', 'executioner_sword', 44, { ed: [200, 250], crush: 30, lifeSteal: 8, gf: 80 }],
    ['kindling', 'Щепа Мирового Древа', 'hand_axe', 3, { ed: [40, 70], fireDmg: [3, 8], str: 3 }],
    ['dacha', 'Лето Без Пощады', 'axe', 9, { ed: [70, 90], maxdmg: 6, hpReg: 4, resPoison: 25 }],
    ['both_hands', 'Топор о Двух Сердцах', 'double_axe', 16, { ed: [90, 120], ias: 20, thorns: 12, str: 8 }],
    ['woodcutter', 'Вдовец Лесов', 'war_axe', 28, { ed: [130, 160], 'cls:barbarian': 1, ias: 20, lifeSteal: 5 }],
    ['snowplough', 'Расторгающий Снега', 'battle_axe', 14, { ed: [90, 120], coldDmg: [12, 24], frw: 15, resCold: 30 }],
    ['great_argument', 'Довод Титанов', 'great_axe', 29, { ed: [140, 180], crush: 25, fhr: 30, itdPct: 25 }],
    ['woe', 'Горе Всем', 'grim_axe', 45, { ed: [210, 260], crit: 30, manaSteal: 6, str: 20 }],
    ['potato_masher', 'Толкущий Горы', 'mace', 8, { ed: [60, 90], crush: 15, hpReg: 5 }],
    ['good_night', 'Спокойной Ночи, Мир', 'morning_star', 17, { ed: [90, 120], crush: 20, slow: 20, ene: 8 }],
    ['keyring', 'Ключи от Бездны', 'flail', 29, { ed: [130, 160], lightDmg: [1, 110], ias: 20, mf: 20 }],
    ['table_leg', 'Опора Великого Пира', 'club', 2, { ed: [40, 60], knock: 1, hp: 10 }],
    ['debate', 'Спор Пророков', 'spiked_club', 10, { ed: [70, 100], 'cls:druid': 1, resLight: 20 }],
    ['doorbell', 'Стучащий во Врата Рока', 'war_hammer', 19, { ed: [100, 130], lightDmg: [1, 70], knock: 1, fhr: 20 }],
    [
      'five_o_clock',
      'Пятый Удар Солнца',
      'forge_hammer',
      34,
      { ed: [150, 180], crush: 25, fireDmg: [30, 60], vit: 15 },
    ],
    ['moving_day', 'Сдвигающий Дома Царей', 'maul', 15, { ed: [90, 130], crush: 30, str: 12, req: -20 }],
    ['noon', 'Полдень', 'bell_maul', 38, { ed: [180, 220], crush: 35, resAll: 15, lightDmg: [1, 160] }],
    ['night_light', 'Ночной Светоч', 'scepter', 5, { ed: [50, 70], light: 3, 'cls:paladin': 1, undead: 60 }],
    [
      'headmaster',
      'Наставник Царей',
      'grand_scepter',
      19,
      { ed: [90, 120], 'cls:paladin': 1, resAll: 15, aura: 'might', auraLvl: 3 },
    ],
    [
      'saint_monday',
      'Первый День Творения',
      'war_scepter',
      31,
      { ed: [130, 160], 'cls:paladin': 2, fcr: 20, demon: 120 },
    ],
    ['curtain_rod', 'Хребет Завесы', 'spear', 7, { ed: [60, 90], ar: 60, dex: 6 }],
    ['fork', 'Вилка Бориса', 'trident', 13, { ed: [90, 120], lifeKill: 6, hpReg: 6, poisonDmg: [16, 30] }],
    ['queue', 'Замыкающий Строй', 'pike', 23, { ed: [120, 150], slow: 25, itdPct: 20, vit: 10 }],
    ['mowing', 'Жатва Голов', 'scythe', 15, { ed: [90, 130], lifeSteal: 6, maxdmg: 10 }],
    ['street_sweeper', 'Метущий Империи', 'halberd', 25, { ed: [120, 160], knock: 1, resPoison: 40, str: 12 }],
    ['umbrella', 'Купол Над Бурей', 'short_staff', 3, { 'cls:sorceress': 1, resCold: 15, mp: 15, ed: 30 }],
    [
      'walking_stick',
      'Посох Владыки Грибов',
      'long_staff',
      10,
      { allSkills: 1, poisonDmg: [12, 24], hp: 25, mpReg: 20 },
    ],
    ['hat_stand', 'Рогатый Посох Вождей', 'gnarled_staff', 19, { allSkills: 1, fcr: 20, resAll: 12, edef: 30 }],
    ['weather_vane', 'Повелитель Ветров', 'battle_staff', 30, { allSkills: 2, fcr: 30, lightDmg: [1, 120], mp: 50 }],
    ['toothpick', 'Игла Великана', 'yew_wand', 4, { 'cls:necromancer': 1, mp: 12, ed: 20 }],
    ['finger', 'Чужой Перст', 'bone_wand', 13, { 'cls:necromancer': 1, fcr: 20, mpReg: 25, hp: 20 }],
    ['baton', 'Жезл, Коему Внемлет Хор', 'grim_wand', 27, { 'cls:necromancer': 2, fcr: 30, resAll: 15, ene: 15 }],
    ['sharpener', 'Вечно Острый', 'dagger', 4, { ed: [50, 80], crit: 15, ias: 15 }],
    ['paperknife', 'Вскрывающий Вести', 'dirk', 12, { ed: [80, 110], poisonDmg: [24, 40], mp: 25, fcr: 10 }],
    ['stapler', 'Скоба Судьбы', 'katar', 6, { ed: [60, 90], 'cls:knight': 1, ias: 20 }],
    ['cat_opinion', 'Суждение Львицы', 'claws', 24, { ed: [110, 140], 'cls:knight': 1, lifeSteal: 6, ias: 30 }],
    ['snow_globe', 'Зима в Темнице', 'glass_orb', 6, { 'cls:sorceress': 1, coldDmg: [4, 9], fcr: 10, resCold: 20 }],
    ['goldfish', 'Пленённое Море', 'swirling_orb', 20, { 'cls:sorceress': 2, fcr: 20, mp: 45, hp: 25 }],
    ['hair_pin', 'Шпилька Валькирии', 'short_bow', 4, { ed: [50, 70], ias: 20, dex: 5 }],
    ['clothesline', 'Тетива Небесной Прачки', 'hunter_bow', 9, { ed: [70, 100], ias: 20, resAll: 8, hp: 15 }],
    ['gossip_line', 'Стоустая Молва', 'long_bow', 15, { ed: [90, 120], 'cls:huntress': 1, fireDmg: [8, 18], ar: 90 }],
    ['harp', 'Арфа Погибели', 'composite_bow', 24, { ed: [120, 150], 'cls:huntress': 1, ias: 30, manaSteal: 5 }],
    [
      'washing_day',
      'Великое Омовение',
      'war_bow',
      34,
      { ed: [150, 180], 'cls:huntress': 2, coldDmg: [24, 50], ias: 20 },
    ],
    ['stapler2', 'Пригвождающий', 'light_crossbow', 8, { ed: [70, 100], knock: 1, maxdmg: 8 }],
    ['doorstop', 'Камень Преткновения', 'crossbow', 18, { ed: [110, 140], itdPct: 30, ias: 20, str: 8 }],
    ['tea_cosy', 'Покров Горячей Мысли', 'cap', 3, { edef: 50, resCold: 20, hp: 10 }],
    ['bucket', 'Черпающий Глубины', 'skull_cap', 8, { edef: 70, dmgRed: 3, light: -1, vit: 6 }],
    ['lampshade', 'Нимб Домашнего Солнца', 'helm', 14, { edef: 80, light: 4, allSkills: 1, mp: 20 }],
    ['someone_else', 'Лик Иного', 'mask', 19, { edef: 90, resAll: 18, dex: 10, mf: 15 }],
    ['king_for_a_day', 'Царь на Час', 'crown', 31, { edef: 110, allSkills: 1, allStats: 8, gf: 60 }],
    ['thinking_cap', 'Обруч Первой Ученицы', 'circlet', 15, { allSkills: 1, ene: 12, xp: 5, fcr: 10 }],
    ['dressing_gown', 'Ризы Отдыхающего Бога', 'quilted_armor', 4, { edef: 50, hpReg: 5, hp: 15, sp: 20 }],
    ['old_sofa', 'Шкура Зверя Дивана', 'leather_armor', 8, { edef: 70, dmgRed: 4, resFire: 15, gf: 30 }],
    ['chain_letter', 'Цепь Ста Посланий', 'ring_mail', 15, { edef: 80, mf: 25, resAll: 10, lightDmg: [1, 20] }],
    ['wardrobe', 'Несокрушимый Шкаф Предков', 'splint_mail', 24, { edef: 110, hp: 50, dmgRed: 8, str: 12 }],
    ['samovar', 'Кипящее Чрево Дракона', 'plate_mail', 29, { edef: 120, resFire: 50, hpReg: 12, fireDmg: [8, 20] }],
    ['night_shift', 'Не Спавший Тысячу Ночей', 'wyrm_hide', 39, { edef: 130, allSkills: 1, resAll: 25, frw: 15 }],
    ['tray', 'Щит Пирующих', 'buckler', 4, { edef: 60, block: 10, dex: 4 }],
    ['manhole', 'Врата Нижнего Мира', 'small_shield', 9, { edef: 80, block: 15, dmgRed: 3 }],
    ['coat_of_arms', 'Герб Забытого Рода', 'kite_shield', 16, { edef: 90, resAll: 18, 'cls:paladin': 1 }],
    ['mirror', 'Зеркало, Бьющее в Ответ', 'tower_shield', 25, { edef: 110, thorns: 40, resAll: 20, fbr: 30 }],
    ['oven_mitts', 'Длани, Не Знающие Огня', 'leather_gloves', 5, { edef: 60, resFire: 30, ias: 10 }],
    ['white_gloves', 'Руки Без Греха', 'chain_gloves', 21, { edef: 90, ias: 20, crit: 10, dex: 10 }],
    ['slippers', 'Неслышная Поступь Рассвета', 'boots', 5, { edef: 50, frw: 20, hpReg: 3 }],
    ['felt_boots', 'Поступь Старца-Мороза', 'heavy_boots', 12, { edef: 80, frw: 20, resCold: 50, hp: 25 }],
    ['string', 'Вервие Мироздания', 'sash', 4, { edef: 60, hp: 20, sp: 20 }],
    ['tool_belt', 'Пояс Укротителя Молний', 'belt', 15, { edef: 80, resLight: 40, str: 8, ias: 10 }],
    ['key_ring', 'Кольцо Ключника', 'ring', 8, { mf: 20, dex: 6, hp: 15 }],
    ['wedding', 'Обет Праматери', 'ring', 24, { allSkills: 1, mp: 25, hpReg: 5, lifeSteal: 3 }],
    ['medal', 'Награда За Всё', 'amulet', 12, { allStats: 6, resAll: 14, arPct: 15 }],
    ['lucky_button', 'Пуговица Судьбы', 'amulet', 27, { allSkills: 1, resAll: 22, mf: 30, fcr: 10 }],
    ['goose_feather', 'Перо Гуся', 'charm1', 20, { resAll: 6, mf: 7, frw: 3 }],
  ] as readonly Row[]
).map(special);
export const UNIQUE_MAP: Readonly<Record<string, Special>> = Object.fromEntries(UNIQUES.map((one) => [one.id, one]));

export interface SetDef {
  id: string;
  name: string;
  /** What two, three ... pieces worn together give more. */
  bonus: readonly Readonly<Record<string, number>>[];
}
interface SetRow {
  id: string;
  name: string;
  bonus: SetDef['bonus'];
  pieces: readonly Row[];
}

const sets: readonly SetRow[] = [
  {
    id: 'grandma',
    name: 'Забота Праматери',
    bonus: [{ hp: 20 }, { resCold: 30, hpReg: 6 }],
    pieces: [
      ['grandma_hat', 'Шапка Праматери', 'cap', 4, { def: 8, resCold: 15 }],
      ['grandma_gloves', 'Рукавицы Праматери', 'leather_gloves', 4, { def: 5, hp: 12 }],
      ['grandma_belt', 'Кушак Праматери', 'sash', 4, { def: 4, hpReg: 3 }],
    ],
  },
  {
    id: 'postman',
    name: 'Вестник Богов',
    bonus: [{ frw: 10 }, { ias: 15, sp: 60 }, { frw: 20, resAll: 15 }],
    pieces: [
      ['postman_boots', 'Сапоги Вестника', 'heavy_boots', 10, { frw: 20, def: 10 }],
      ['postman_cap', 'Шлем Вестника', 'skull_cap', 10, { def: 14, hp: 18 }],
      ['postman_belt', 'Ремень Вестника', 'light_belt', 10, { str: 8, hp: 14 }],
      ['postman_stick', 'Посох Против Псов', 'long_staff', 10, { ed: 70, knock: 1, allSkills: 1 }],
    ],
  },
  {
    id: 'watchman',
    name: 'Не Смыкающий Очей',
    bonus: [{ block: 10 }, { resAll: 15 }, { allSkills: 1, dmgRed: 6 }],
    pieces: [
      ['watchman_shield', 'Щит Недремлющего', 'kite_shield', 16, { def: 20, block: 12 }],
      ['watchman_mail', 'Тулуп Недремлющего', 'ring_mail', 16, { def: 30, resCold: 30 }],
      ['watchman_helm', 'Шлем Недремлющего', 'helm', 16, { def: 14, light: 2, fhr: 15 }],
      ['watchman_club', 'Колотушка Недремлющего', 'mace', 16, { ed: 90, crush: 15 }],
    ],
  },
  {
    id: 'choir',
    name: 'Хор Громогласных',
    bonus: [{ mp: 30 }, { allSkills: 1 }, { fcr: 20, resAll: 20 }],
    pieces: [
      ['choir_ring', 'Кольцо Тенора', 'ring', 18, { mp: 20, ene: 6 }],
      ['choir_amulet', 'Камертон Мира', 'amulet', 18, { resAll: 12, mpReg: 20 }],
      ['choir_robe', 'Ряса Баса', 'scale_mail', 18, { def: 30, hp: 25 }],
      ['choir_scepter', 'Жезл Регента', 'grand_scepter', 18, { ed: 90, 'cls:paladin': 1 }],
    ],
  },
  {
    id: 'hunter',
    name: 'Великая Охота на Уток',
    bonus: [{ dex: 10 }, { ias: 20 }, { arPct: 30, lifeSteal: 5 }],
    pieces: [
      ['hunter_set_bow', 'Лук Утиной Погибели', 'composite_bow', 22, { ed: 110, 'cls:huntress': 1 }],
      ['hunter_set_gloves', 'Рукавицы Камыша', 'chain_gloves', 22, { def: 14, ias: 20 }],
      ['hunter_set_boots', 'Сапоги Топи', 'chain_boots', 22, { def: 14, frw: 20, resPoison: 30 }],
      ['hunter_set_hat', 'Шлем с Уткой', 'mask', 22, { def: 18, arPct: 25 }],
    ],
  },
  {
    id: 'plumber',
    name: 'Повелитель Вод',
    bonus: [{ str: 12 }, { resCold: 40 }, { ed: 80, crush: 20 }],
    pieces: [
      ['plumber_hammer', 'Молот Потопа', 'forge_hammer', 32, { ed: 140, crush: 15 }],
      ['plumber_belt', 'Пояс Семи Ключей', 'plated_belt', 32, { def: 25, hp: 40 }],
      ['plumber_gloves', 'Рукавицы Безгрозья', 'gauntlets', 32, { def: 22, resLight: 40 }],
    ],
  },
  {
    id: 'opera',
    name: 'Ложа Бессмертных',
    bonus: [{ mf: 20 }, { allSkills: 1 }, { allSkills: 1, resAll: 25 }],
    pieces: [
      ['opera_mask', 'Тиара Примадонны', 'tiara', 34, { allSkills: 1, fcr: 20 }],
      ['opera_gown', 'Мантия Бархатной Ночи', 'mage_robe', 34, { edef: 80, mp: 50 }],
      ['opera_glass', 'Око Галёрки', 'star_orb', 36, { 'cls:sorceress': 2, fcr: 20 }],
      ['opera_ring', 'Кольцо Примы', 'ring', 34, { hp: 30, mpReg: 20 }],
    ],
  },
  {
    id: 'bogatyr',
    name: 'Трое Как Один',
    bonus: [{ str: 20 }, { hp: 80 }, { lifeSteal: 6, ed: 60 }, { allSkills: 2, resAll: 30 }],
    pieces: [
      ['bogatyr_helm', 'Шлем Среднего Брата', 'winged_helm', 46, { edef: 90, vit: 15 }],
      ['bogatyr_mail', 'Броня Старшего Брата', 'court_plate', 46, { edef: 100, dmgRed: 12 }],
      ['bogatyr_shield', 'Щит Младшего Брата', 'monarch', 47, { edef: 90, block: 20, resAll: 15 }],
      ['bogatyr_sword', 'Меч Троих', 'champion_sword', 47, { ed: 180, ias: 30, lifeSteal: 5 }],
      ['bogatyr_boots', 'Сапоги, Одни На Всех', 'war_boots', 46, { edef: 80, frw: 30 }],
    ],
  },
];
export const SETS: readonly SetDef[] = sets.map(({ id, name, bonus }) => ({ id, name, bonus }));
export const SET_ITEMS: Readonly<Record<string, Special>> = Object.fromEntries(
  sets.flatMap(({ id: set, pieces }) => pieces.map((row) => [row[0], { ...special(row), set }])),
);
