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
    ['bread_knife', 'Хлеборез', 'short_sword', 3, { ed: [40, 60], lifeSteal: 3, ias: 10, hpReg: 2 }],
    ['curtain_call', 'Занавес', 'scimitar', 7, { ed: [60, 80], dex: 5, ias: 20, resAll: 8 }],
    ['long_goodbye', 'Долгие проводы', 'long_sword', 11, { ed: [70, 100], knock: 1, hp: [15, 25], slow: 15 }],
    ['neighbour', 'Сосед сверху', 'broad_sword', 18, { ed: [90, 120], crush: 15, str: 10, fhr: 20 }],
    ['alarm_clock', 'Будильник', 'gladius', 26, { ed: [110, 140], ias: 40, lightDmg: [1, 90], mp: -10 }],
    ['bookkeeper', 'Бухгалтер', 'battle_sword', 32, { ed: [140, 170], gf: 100, lifeKill: 5, crit: 20 }],
    [
      'clear_conscience',
      'Чистая совесть',
      'crystal_sword',
      40,
      { ed: [150, 190], allSkills: 1, undead: 150, resAll: 20 },
    ],
    [
      'last_word',
      'Последнее слово',
      'champion_sword',
      48,
      { ed: [180, 230], itd: 1, lifeSteal: 7, ias: 30, allStats: 10 },
    ],
    ['oar', 'Весло', 'two_handed_sword', 10, { ed: [70, 100], knock: 1, resCold: 20, vit: 8 }],
    ['barn_door', 'Дверь от сарая', 'claymore', 20, { ed: [100, 130], edef: 50, block: 10, hp: 40 }],
    ['ruler', 'Линейка завуча', 'great_sword', 31, { ed: [140, 170], arPct: 40, crit: 25, xp: 5 }],
    ['bill', 'Счёт за всё', 'executioner_sword', 44, { ed: [200, 250], crush: 30, lifeSteal: 8, gf: 80 }],
    ['kindling', 'Щепка', 'hand_axe', 3, { ed: [40, 70], fireDmg: [3, 8], str: 3 }],
    ['dacha', 'Дачный сезон', 'axe', 9, { ed: [70, 90], maxdmg: 6, hpReg: 4, resPoison: 25 }],
    ['both_hands', 'И нашим и вашим', 'double_axe', 16, { ed: [90, 120], ias: 20, thorns: 12, str: 8 }],
    ['woodcutter', 'Лесоруб с дипломом', 'war_axe', 28, { ed: [130, 160], 'cls:barbarian': 1, ias: 20, lifeSteal: 5 }],
    ['snowplough', 'Снегоуборщик', 'battle_axe', 14, { ed: [90, 120], coldDmg: [12, 24], frw: 15, resCold: 30 }],
    ['great_argument', 'Весомый довод', 'great_axe', 29, { ed: [140, 180], crush: 25, fhr: 30, itdPct: 25 }],
    ['woe', 'Топор горе', 'grim_axe', 45, { ed: [210, 260], crit: 30, manaSteal: 6, str: 20 }],
    ['potato_masher', 'Толкушка', 'mace', 8, { ed: [60, 90], crush: 15, hpReg: 5 }],
    ['good_night', 'Спокойной ночи', 'morning_star', 17, { ed: [90, 120], crush: 20, slow: 20, ene: 8 }],
    ['keyring', 'Связка ключей', 'flail', 29, { ed: [130, 160], lightDmg: [1, 110], ias: 20, mf: 20 }],
    ['table_leg', 'Ножка стола', 'club', 2, { ed: [40, 60], knock: 1, hp: 10 }],
    ['debate', 'Аргумент с гвоздями', 'spiked_club', 10, { ed: [70, 100], 'cls:druid': 1, resLight: 20 }],
    ['doorbell', 'Звонок в дверь', 'war_hammer', 19, { ed: [100, 130], lightDmg: [1, 70], knock: 1, fhr: 20 }],
    ['five_o_clock', 'Гудок к смене', 'forge_hammer', 34, { ed: [150, 180], crush: 25, fireDmg: [30, 60], vit: 15 }],
    ['moving_day', 'Переезд', 'maul', 15, { ed: [90, 130], crush: 30, str: 12, req: -20 }],
    ['noon', 'Полдень', 'bell_maul', 38, { ed: [180, 220], crush: 35, resAll: 15, lightDmg: [1, 160] }],
    ['night_light', 'Ночник', 'scepter', 5, { ed: [50, 70], light: 3, 'cls:paladin': 1, undead: 60 }],
    [
      'headmaster',
      'Директор',
      'grand_scepter',
      19,
      { ed: [90, 120], 'cls:paladin': 1, resAll: 15, aura: 'might', auraLvl: 3 },
    ],
    [
      'saint_monday',
      'Святой понедельник',
      'war_scepter',
      31,
      { ed: [130, 160], 'cls:paladin': 2, fcr: 20, demon: 120 },
    ],
    ['curtain_rod', 'Карниз', 'spear', 7, { ed: [60, 90], ar: 60, dex: 6 }],
    ['fork', 'Вилка Бориса', 'trident', 13, { ed: [90, 120], lifeKill: 6, hpReg: 6, poisonDmg: [16, 30] }],
    ['queue', 'Кто последний', 'pike', 23, { ed: [120, 150], slow: 25, itdPct: 20, vit: 10 }],
    ['mowing', 'Покос', 'scythe', 15, { ed: [90, 130], lifeSteal: 6, maxdmg: 10 }],
    ['street_sweeper', 'Дворник', 'halberd', 25, { ed: [120, 160], knock: 1, resPoison: 40, str: 12 }],
    ['umbrella', 'Зонтик', 'short_staff', 3, { 'cls:sorceress': 1, resCold: 15, mp: 15, ed: 30 }],
    ['walking_stick', 'Грибная палка', 'long_staff', 10, { allSkills: 1, poisonDmg: [12, 24], hp: 25, mpReg: 20 }],
    ['hat_stand', 'Вешалка', 'gnarled_staff', 19, { allSkills: 1, fcr: 20, resAll: 12, edef: 30 }],
    ['weather_vane', 'Флюгер', 'battle_staff', 30, { allSkills: 2, fcr: 30, lightDmg: [1, 120], mp: 50 }],
    ['toothpick', 'Зубочистка', 'yew_wand', 4, { 'cls:necromancer': 1, mp: 12, ed: 20 }],
    ['finger', 'Чужой палец', 'bone_wand', 13, { 'cls:necromancer': 1, fcr: 20, mpReg: 25, hp: 20 }],
    ['baton', 'Дирижёр', 'grim_wand', 27, { 'cls:necromancer': 2, fcr: 30, resAll: 15, ene: 15 }],
    ['sharpener', 'Точилка', 'dagger', 4, { ed: [50, 80], crit: 15, ias: 15 }],
    ['paperknife', 'Нож для писем', 'dirk', 12, { ed: [80, 110], poisonDmg: [24, 40], mp: 25, fcr: 10 }],
    ['stapler', 'Степлер', 'katar', 6, { ed: [60, 90], 'cls:knight': 1, ias: 20 }],
    ['cat_opinion', 'Мнение кошки', 'claws', 24, { ed: [110, 140], 'cls:knight': 1, lifeSteal: 6, ias: 30 }],
    ['snow_globe', 'Снежный шар', 'glass_orb', 6, { 'cls:sorceress': 1, coldDmg: [4, 9], fcr: 10, resCold: 20 }],
    ['goldfish', 'Аквариум', 'swirling_orb', 20, { 'cls:sorceress': 2, fcr: 20, mp: 45, hp: 25 }],
    ['hair_pin', 'Шпилька', 'short_bow', 4, { ed: [50, 70], ias: 20, dex: 5 }],
    ['clothesline', 'Бельевая верёвка', 'hunter_bow', 9, { ed: [70, 100], ias: 20, resAll: 8, hp: 15 }],
    ['gossip_line', 'Дальняя родня', 'long_bow', 15, { ed: [90, 120], 'cls:huntress': 1, fireDmg: [8, 18], ar: 90 }],
    ['harp', 'Арфа', 'composite_bow', 24, { ed: [120, 150], 'cls:huntress': 1, ias: 30, manaSteal: 5 }],
    ['washing_day', 'Большая стирка', 'war_bow', 34, { ed: [150, 180], 'cls:huntress': 2, coldDmg: [24, 50], ias: 20 }],
    ['stapler2', 'Скобозабиватель', 'light_crossbow', 8, { ed: [70, 100], knock: 1, maxdmg: 8 }],
    ['doorstop', 'Дверной довод', 'crossbow', 18, { ed: [110, 140], itdPct: 30, ias: 20, str: 8 }],
    ['tea_cosy', 'Баба на чайник', 'cap', 3, { edef: 50, resCold: 20, hp: 10 }],
    ['bucket', 'Ведро', 'skull_cap', 8, { edef: 70, dmgRed: 3, light: -1, vit: 6 }],
    ['lampshade', 'Абажур', 'helm', 14, { edef: 80, light: 4, allSkills: 1, mp: 20 }],
    ['someone_else', 'Кто-то другой', 'mask', 19, { edef: 90, resAll: 18, dex: 10, mf: 15 }],
    ['king_for_a_day', 'Король на час', 'crown', 31, { edef: 110, allSkills: 1, allStats: 8, gf: 60 }],
    ['thinking_cap', 'Обруч отличницы', 'circlet', 15, { allSkills: 1, ene: 12, xp: 5, fcr: 10 }],
    ['dressing_gown', 'Халат', 'quilted_armor', 4, { edef: 50, hpReg: 5, hp: 15, sp: 20 }],
    ['old_sofa', 'Обивка дивана', 'leather_armor', 8, { edef: 70, dmgRed: 4, resFire: 15, gf: 30 }],
    ['chain_letter', 'Письмо счастья', 'ring_mail', 15, { edef: 80, mf: 25, resAll: 10, lightDmg: [1, 20] }],
    ['wardrobe', 'Шкаф', 'splint_mail', 24, { edef: 110, hp: 50, dmgRed: 8, str: 12 }],
    ['samovar', 'Самовар', 'plate_mail', 29, { edef: 120, resFire: 50, hpReg: 12, fireDmg: [8, 20] }],
    ['night_shift', 'Ночная смена', 'wyrm_hide', 39, { edef: 130, allSkills: 1, resAll: 25, frw: 15 }],
    ['tray', 'Поднос', 'buckler', 4, { edef: 60, block: 10, dex: 4 }],
    ['manhole', 'Крышка люка', 'small_shield', 9, { edef: 80, block: 15, dmgRed: 3 }],
    ['coat_of_arms', 'Герб с опечаткой', 'kite_shield', 16, { edef: 90, resAll: 18, 'cls:paladin': 1 }],
    ['mirror', 'Зеркало в прихожей', 'tower_shield', 25, { edef: 110, thorns: 40, resAll: 20, fbr: 30 }],
    ['oven_mitts', 'Прихватки', 'leather_gloves', 5, { edef: 60, resFire: 30, ias: 10 }],
    ['white_gloves', 'Белые перчатки', 'chain_gloves', 21, { edef: 90, ias: 20, crit: 10, dex: 10 }],
    ['slippers', 'Тапки', 'boots', 5, { edef: 50, frw: 20, hpReg: 3 }],
    ['felt_boots', 'Валенки', 'heavy_boots', 12, { edef: 80, frw: 20, resCold: 50, hp: 25 }],
    ['string', 'Верёвочка', 'sash', 4, { edef: 60, hp: 20, sp: 20 }],
    ['tool_belt', 'Пояс электрика', 'belt', 15, { edef: 80, resLight: 40, str: 8, ias: 10 }],
    ['key_ring', 'Кольцо от ключей', 'ring', 8, { mf: 20, dex: 6, hp: 15 }],
    ['wedding', 'Бабушкино кольцо', 'ring', 24, { allSkills: 1, mp: 25, hpReg: 5, lifeSteal: 3 }],
    ['medal', 'Медаль «За всё»', 'amulet', 12, { allStats: 6, resAll: 14, arPct: 15 }],
    ['lucky_button', 'Счастливая пуговица', 'amulet', 27, { allSkills: 1, resAll: 22, mf: 30, fcr: 10 }],
    ['goose_feather', 'Гусиное перо', 'charm1', 20, { resAll: 6, mf: 7, frw: 3 }],
  ] as readonly Row[]
).map(special);
export const UNIQUE_MAP: Readonly<Record<string, Special>> = Object.fromEntries(UNIQUES.map((one) => [one.id, one]));

export interface SetDef {
  id: string;
  name: string;
  /** What two, three ... pieces worn together give more. */
  bonus: readonly Readonly<Record<string, number>>[];
}
type SetRow = readonly [id: string, name: string, bonus: SetDef['bonus'], pieces: readonly Row[]];

const sets: readonly SetRow[] = [
  [
    'grandma',
    'Бабушкина забота',
    [{ hp: 20 }, { resCold: 30, hpReg: 6 }],
    [
      ['grandma_hat', 'Бабушкина шапка', 'cap', 4, { def: 8, resCold: 15 }],
      ['grandma_gloves', 'Бабушкины варежки', 'leather_gloves', 4, { def: 5, hp: 12 }],
      ['grandma_belt', 'Бабушкин кушак', 'sash', 4, { def: 4, hpReg: 3 }],
    ],
  ],
  [
    'postman',
    'Почтальон',
    [{ frw: 10 }, { ias: 15, sp: 60 }, { frw: 20, resAll: 15 }],
    [
      ['postman_boots', 'Сапоги почтальона', 'heavy_boots', 10, { frw: 20, def: 10 }],
      ['postman_cap', 'Каска почтальона', 'skull_cap', 10, { def: 14, hp: 18 }],
      ['postman_belt', 'Ремень почтальона', 'light_belt', 10, { str: 8, hp: 14 }],
      ['postman_stick', 'Палка от собак', 'long_staff', 10, { ed: 70, knock: 1, allSkills: 1 }],
    ],
  ],
  [
    'watchman',
    'Сторож без сна',
    [{ block: 10 }, { resAll: 15 }, { allSkills: 1, dmgRed: 6 }],
    [
      ['watchman_shield', 'Дверца сторожа', 'kite_shield', 16, { def: 20, block: 12 }],
      ['watchman_mail', 'Тулуп сторожа', 'ring_mail', 16, { def: 30, resCold: 30 }],
      ['watchman_helm', 'Ушанка сторожа', 'helm', 16, { def: 14, light: 2, fhr: 15 }],
      ['watchman_club', 'Колотушка сторожа', 'mace', 16, { ed: 90, crush: 15 }],
    ],
  ],
  [
    'choir',
    'Церковный хор',
    [{ mp: 30 }, { allSkills: 1 }, { fcr: 20, resAll: 20 }],
    [
      ['choir_ring', 'Кольцо тенора', 'ring', 18, { mp: 20, ene: 6 }],
      ['choir_amulet', 'Камертон', 'amulet', 18, { resAll: 12, mpReg: 20 }],
      ['choir_robe', 'Ряса баса', 'scale_mail', 18, { def: 30, hp: 25 }],
      ['choir_scepter', 'Посох регента', 'grand_scepter', 18, { ed: 90, 'cls:paladin': 1 }],
    ],
  ],
  [
    'hunter',
    'На уток',
    [{ dex: 10 }, { ias: 20 }, { arPct: 30, lifeSteal: 5 }],
    [
      ['hunter_set_bow', 'Утиный лук', 'composite_bow', 22, { ed: 110, 'cls:huntress': 1 }],
      ['hunter_set_gloves', 'Утиные рукавицы', 'chain_gloves', 22, { def: 14, ias: 20 }],
      ['hunter_set_boots', 'Болотники', 'chain_boots', 22, { def: 14, frw: 20, resPoison: 30 }],
      ['hunter_set_hat', 'Шляпа с уткой', 'mask', 22, { def: 18, arPct: 25 }],
    ],
  ],
  [
    'plumber',
    'Водопроводчик',
    [{ str: 12 }, { resCold: 40 }, { ed: 80, crush: 20 }],
    [
      ['plumber_hammer', 'Разводной молот', 'forge_hammer', 32, { ed: 140, crush: 15 }],
      ['plumber_belt', 'Ремень с ключами', 'plated_belt', 32, { def: 25, hp: 40 }],
      ['plumber_gloves', 'Резиновые рукавицы', 'gauntlets', 32, { def: 22, resLight: 40 }],
    ],
  ],
  [
    'opera',
    'Ложа бенуара',
    [{ mf: 20 }, { allSkills: 1 }, { allSkills: 1, resAll: 25 }],
    [
      ['opera_mask', 'Веер-тиара', 'tiara', 34, { allSkills: 1, fcr: 20 }],
      ['opera_gown', 'Бархатная мантия', 'mage_robe', 34, { edef: 80, mp: 50 }],
      ['opera_glass', 'Бинокль', 'star_orb', 36, { 'cls:sorceress': 2, fcr: 20 }],
      ['opera_ring', 'Кольцо примы', 'ring', 34, { hp: 30, mpReg: 20 }],
    ],
  ],
  [
    'bogatyr',
    'Трое в одном',
    [{ str: 20 }, { hp: 80 }, { lifeSteal: 6, ed: 60 }, { allSkills: 2, resAll: 30 }],
    [
      ['bogatyr_helm', 'Шлем среднего', 'winged_helm', 46, { edef: 90, vit: 15 }],
      ['bogatyr_mail', 'Броня старшего', 'court_plate', 46, { edef: 100, dmgRed: 12 }],
      ['bogatyr_shield', 'Щит младшего', 'monarch', 47, { edef: 90, block: 20, resAll: 15 }],
      ['bogatyr_sword', 'Меч на троих', 'champion_sword', 47, { ed: 180, ias: 30, lifeSteal: 5 }],
      ['bogatyr_boots', 'Сапоги одни на всех', 'war_boots', 46, { edef: 80, frw: 30 }],
    ],
  ],
];
export const SETS: readonly SetDef[] = sets.map(([id, name, bonus]) => ({ id, name, bonus }));
export const SET_ITEMS: Readonly<Record<string, Special>> = Object.fromEntries(
  sets.flatMap(([set, , , pieces]) => pieces.map((row) => [row[0], { ...special(row), set }])),
);
