/*
 * Holds the game's item data as constant tables and joins them into ITEMS, the one lookup for
 * name, price, weight, size and text. Short tuple tables pass through rows, which turns them into
 * full definitions; ammunition is built from CALIBRES and boxes instead. What an item does is kept
 * apart, in WEAPONS, OUTFITS, ARTIFACTS and CONSUMABLES, under the same ids as in ITEMS. The
 * tables are built once as the module loads, from top to bottom, so a table must stand below those
 * it reads.
 */
import type {
  ArtifactDef,
  Consumable,
  ItemDef,
  ItemType,
  Protection,
  SlotName,
  Upgrade,
  WeaponDef,
} from '../records.ts';

/**
 * Fields go by position, and four numbers stand side by side, so the compiler will not notice two
 * of them swapped. Price comes first, then weight, then the width and height of the item: 3100,
 * 1.2, 2, 2 is a price of 3100, a weight of 1.2 and a size of two by two.
 */
type Row = readonly [name: string, price: number, weight: number, wide: number, high: number, desc: string];
/**
 * Gives every row of a table the same type and folds the last two numbers into size. The twin row
 * becomes type weapon, price 2000, weight 3.2 and size [5, 1], still under the key twin.
 */
const rows = (type: ItemType, table: Readonly<Record<string, Row>>): Record<string, ItemDef> =>
  Object.fromEntries(
    Object.entries(table).map(([id, [name, price, weight, wide, high, desc]]) => [
      id,
      { type, name, price, weight, size: [wide, high], desc },
    ]),
  );

// ── Weapons ──

const arms: Readonly<Record<string, Row>> = {
  knife: ['Нож «Плотва»', 120, 0.2, 1, 2, 'Чистит рыбу, режет хлеб, в остальном скромничает.'],
  cleaver: ['Камышовый тесак', 480, 0.9, 1, 3, 'Сделан из рессоры автобуса. Автобус не возражал.'],
  baken: ['Пистолет «Бакен»', 900, 0.7, 2, 1, 'Выдавали речникам от пиратов. Пираты не приплыли, пистолеты остались.'],
  baken_s: ['«Бакен» с глушителем', 2400, 1, 3, 1, 'Стреляет так тихо, что извиняться не перед кем.'],
  lotsman: ['Револьвер «Лоцман»', 3100, 1.2, 2, 2, 'Шесть мнений, и все веские.'],
  shurup: [
    'Автомат «Шуруп»',
    4200,
    2.3,
    3,
    2,
    'Собран на лодочной станции. Лишних деталей осталось три, работает и без них.',
  ],
  obrez: ['Обрез', 1300, 1.9, 3, 1, 'Был ружьём, но не помещался под плащ.'],
  twin: ['Двустволка «Утка»', 2000, 3.2, 5, 1, 'Утки её узнают и отлетают вежливо, на тридцать метров.'],
  pump: ['Дробовик «Насос»', 5600, 3.6, 5, 1, 'Восемь патронов, заряжается по одному. Учит терпению обе стороны.'],
  kamysh: ['Автомат «Камыш»', 7400, 2.7, 4, 2, 'Короткий, не цепляется за заросли. За жизнь цепляетесь вы сами.'],
  osoka: ['Автомат «Осока»', 11200, 3.4, 5, 2, 'Длинный, ровный, режет издалека. Смазывать по чётным.'],
  sazan: ['Автомат «Сазан»', 13800, 4.1, 5, 2, 'Тяжёлый. Отдача здоровается с плечом за руку.'],
  vydra: ['Бесшумный автомат «Выдра»', 21500, 2.9, 4, 2, 'Слышно только, как падает гильза. Гильзу можно ловить.'],
  heronry: ['Винтовка «Цапля»', 24500, 4.4, 6, 2, 'Стоит долго, смотрит далеко, бьёт один раз.'],
};

/**
 * Behaviour of each weapon, under the same ids as arms. In modes, 0 fires as long as the trigger
 * is held, 1 fires once a press and a larger number is a burst of that length. The first entry is
 * the mode of an item that has none set, and the list must not be empty, because updateHands takes
 * a remainder by its length. The order of ammo matters too: startReload takes the first carried
 * calibre when the loaded one has run out. Blades need melee: true, since with mag 0 they would
 * otherwise count as empty guns.
 */
export const WEAPONS: Readonly<Record<string, WeaponDef>> = {
  knife: { mag: 0, ammo: [], reload: 0, npc: 'knife', slot: 'knife', rpm: 90, dmg: 34, range: 1.7, spread: 0, kick: 0.4, melee: true, modes: [1] }, // biome-ignore format: a row
  cleaver: { mag: 0, ammo: [], reload: 0, npc: 'knife', slot: 'knife', rpm: 62, dmg: 58, range: 1.9, spread: 0, kick: 0.6, melee: true, modes: [1] }, // biome-ignore format: a row
  baken: { mag: 8, ammo: ['9x18'], reload: 1.8, npc: 'pistol', slot: 'pistol', rpm: 320, dmg: 22, range: 60, spread: 0.018, kick: 0.7, modes: [1] }, // biome-ignore format: a row
  baken_s: { mag: 8, ammo: ['9x18'], reload: 1.8, npc: 'pistol', slot: 'pistol', rpm: 300, dmg: 21, range: 55, spread: 0.014, kick: 0.5, silent: true, modes: [1] }, // biome-ignore format: a row
  lotsman: { mag: 6, ammo: ['7.62'], reload: 3, shellReload: true, npc: 'pistol', slot: 'pistol', rpm: 140, dmg: 48, range: 80, spread: 0.012, kick: 1.6, modes: [1] }, // biome-ignore format: a row
  shurup: { mag: 24, ammo: ['9x18'], reload: 2.2, npc: 'smg', slot: 'rifle', rpm: 720, dmg: 20, range: 70, spread: 0.026, kick: 0.5, wear: 1.3, modes: [0, 1] }, // biome-ignore format: a row
  obrez: { mag: 2, ammo: ['12x70', '12x76', 'flare'], reload: 2.2, npc: 'shotgun', slot: 'pistol', rpm: 160, dmg: 13, range: 24, spread: 0.09, kick: 2.4, pellets: 9, modes: [1] }, // biome-ignore format: a row
  twin: { mag: 2, ammo: ['12x70', '12x76'], reload: 2.4, npc: 'shotgun', slot: 'rifle', rpm: 150, dmg: 15, range: 42, spread: 0.042, kick: 2, pellets: 9, modes: [1] }, // biome-ignore format: a row
  pump: { mag: 8, ammo: ['12x70', '12x76'], reload: 4, shellReload: true, npc: 'shotgun', slot: 'rifle', rpm: 75, dmg: 15, range: 38, spread: 0.048, kick: 1.9, pellets: 9, modes: [1] }, // biome-ignore format: a row
  kamysh: { mag: 30, ammo: ['5.45', '5.45ap'], reload: 2.4, npc: 'rifle', slot: 'rifle', rpm: 660, dmg: 27, range: 120, spread: 0.02, kick: 0.6, modes: [0, 1] }, // biome-ignore format: a row
  osoka: { mag: 30, ammo: ['5.45', '5.45ap'], reload: 2.5, npc: 'rifle', slot: 'rifle', rpm: 620, dmg: 32, range: 170, spread: 0.013, kick: 0.55, zoom: 1.6, modes: [0, 3, 1] }, // biome-ignore format: a row
  sazan: { mag: 20, ammo: ['7.62'], reload: 2.8, npc: 'rifle', slot: 'rifle', rpm: 500, dmg: 44, range: 190, spread: 0.016, kick: 1.1, modes: [0, 1] }, // biome-ignore format: a row
  vydra: { mag: 20, ammo: ['9x39'], reload: 2.5, npc: 'rifle', slot: 'rifle', rpm: 640, dmg: 42, range: 130, spread: 0.011, kick: 0.5, zoom: 2.2, silent: true, modes: [0, 1] }, // biome-ignore format: a row
  heronry: { mag: 10, ammo: ['7.62x54'], reload: 3, npc: 'sniper', slot: 'rifle', rpm: 50, dmg: 105, range: 420, spread: 0.004, kick: 2.2, zoom: 5, modes: [1] }, // biome-ignore format: a row
};

// ── Rounds ──

export interface Calibre {
  /**
   * Shown to the player in two places: after the word for cartridges in the item's name, and in
   * the message when nextCalibre changes the rounds.
   */
  name: string;
  /** Kilograms of one round. */
  weight: number;
  /**
   * Factor on the weapon's own dmg, not points of damage, and it applies to each pellet. The pump
   * with 12x76 does 15 * 1.35 = 20.25 a pellet, or 182.25 if all nine hit; with 12x70 it is 15 and
   * 135.
   */
  dmg: number;
  /** Share of the armour that it passes by. */
  pierce: number;
}
/**
 * The key is the calibre's identity throughout: it stands in the ammo lists of WEAPONS, in an
 * item's ammoType and, after ammo_, in the bag. A new calibre needs a row here and one in boxes;
 * with a row here alone it has no item in ITEMS. The armour-piercing 5.45ap trades damage for
 * pierce: the osoka's 32 becomes 30.4, while pierce rises from 0.15 to 0.55.
 */
export const CALIBRES: Readonly<Record<string, Calibre>> = {
  '9x18': { name: '9×18', weight: 0.01, dmg: 1, pierce: 0 },
  '7.62': { name: '7,62', weight: 0.016, dmg: 1, pierce: 0.2 },
  '5.45': { name: '5,45', weight: 0.011, dmg: 1, pierce: 0.15 },
  '5.45ap': { name: '5,45 БП', weight: 0.012, dmg: 0.95, pierce: 0.55 },
  '12x70': { name: 'дробь 12×70', weight: 0.05, dmg: 1, pierce: 0 },
  '12x76': { name: 'картечь 12×76', weight: 0.056, dmg: 1.35, pierce: 0.2 },
  '9x39': { name: '9×39', weight: 0.023, dmg: 1, pierce: 0.4 },
  '7.62x54': { name: '7,62×54', weight: 0.022, dmg: 1, pierce: 0.6 },
  flare: { name: 'сигнальный', weight: 0.05, dmg: 1, pierce: 0 },
};
/**
 * Trade side of the calibres, kept apart from how they shoot. The weight is missing on purpose
 * from these rows, as it comes from CALIBRES and is that of one round, not of the box: 24 rounds
 * of 9x18 weigh 0.24 kilograms.
 */
const boxes: Readonly<Record<string, readonly [price: number, box: number, desc: string]>> = {
  '9x18': [80, 24, 'Мелочь, которую всегда берут без сдачи.'],
  '7.62': [210, 20, 'Для тех, кто привык говорить один раз.'],
  '5.45': [180, 30, 'Ходовой товар. Ходит быстро, возвращается редко.'],
  '5.45ap': [390, 30, 'Бронебойные. С бронёй разговаривают первыми.'],
  '12x70': [90, 12, 'Дробь утиная. Утки в курсе.'],
  '12x76': [190, 12, 'Картечь. Объясняет даже кабану.'],
  '9x39': [420, 20, 'Тяжёлый тихий патрон. Как сосед сверху, только наоборот.'],
  '7.62x54': [360, 10, 'Старый винтовочный. Помнит, куда летел.'],
  flare: [60, 3, 'Сигнальные ракеты. Красные. Лезут в обрез. Зверь уходит, друзья приходят.'],
};
/**
 * Builds the ammunition items, so 5.45ap becomes ammo_5.45ap. The same prefix is written out in
 * hands.ts wherever rounds are counted, added or removed; change it in one place only and weapons
 * no longer find their rounds. All boxes take a single cell, whatever the calibre.
 */
const ammo: Record<string, ItemDef> = Object.fromEntries(
  Object.entries(boxes).map(([caliber, [price, box, desc]]) => {
    // The exclamation mark only quiets the compiler. A key in boxes that CALIBRES lacks would
    // throw here, while the module is still loading.
    const { name, weight } = CALIBRES[caliber]!;
    return [
      `ammo_${caliber}`,
      { type: 'ammo', name: `Патроны ${name}`, price, weight, size: [1, 1], desc, box, caliber },
    ];
  }),
);

// ── Outfits ──

const clothes: Readonly<Record<string, Row>> = {
  pea_coat: ['Бушлат речника', 600, 4, 2, 3, 'Пуговицы с якорями. Якоря держат только пуговицы.'],
  oilskin: ['Рыбацкий плащ', 1500, 3.5, 2, 3, 'Кислота стекает, дождь тоже. Пуля не в курсе, что это плащ.'],
  bliter: ['Костюм вольного блайтера', 5200, 7, 2, 3, 'Брезент, войлок и четыре кармана, о которых знаете только вы.'],
  bandit_coat: ['Кожанка', 2300, 5, 2, 3, 'Скрипит. Поэтому хозяина слышно раньше, чем видно, и это вежливо.'],
  merc_suit: ['Костюм наёмника', 12500, 9, 2, 3, 'Шесть застёжек, из них три объяснили в инструкции.'],
  diver: ['Водолазный костюм', 16800, 14, 2, 3, 'Медь, резина, тишина. В аномалии держится солидно.'],
  lab_suit: ['Комбинезон лаборанта', 19500, 8, 2, 3, 'На спине написано «Не трясти».'],
  armor_suit: ['Бронекостюм «Шлюз»', 31000, 17, 2, 3, 'Закрывается с шипением. Открывается по настроению.'],
};

/**
 * Adds the look of an outfit to its protection. armor, burn, shock and chem are shares from 0 to 1
 * of a blow kept off, and harmPlayer caps the share it uses at 0.85, so higher values gain nothing
 * there. carry is no share: it runs from 0 to 12 in this table.
 */
export interface OutfitDef extends Protection {
  /** Packed colour of its sleeve in the picture. */
  sleeve: number;
}
/**
 * Six bare numbers in a fixed order, so a swapped pair would compile without a word. The diver row
 * reads as armour 0.34, burn 0.5, shock 0.55, chem 0.6 and carry 0, then the sleeve colour. The
 * none row has zero protection and is the one key without a row in clothes, so ITEMS has no entry
 * for it.
 */
const outfit = (armor: number, burn: number, shock: number, chem: number, carry: number, sleeve: number): OutfitDef =>
  ({ armor, burn, shock, chem, carry, sleeve }); // biome-ignore format: a row
export const OUTFITS: Readonly<Record<string, OutfitDef>> = {
  none: outfit(0, 0, 0, 0, 0, 0xff5a6470),
  pea_coat: outfit(0.08, 0.08, 0.02, 0.05, 2, 0xff4a3a30),
  oilskin: outfit(0.1, 0.12, 0.08, 0.3, 3, 0xff2c6c74),
  bliter: outfit(0.26, 0.22, 0.2, 0.22, 8, 0xff3e5a5c),
  bandit_coat: outfit(0.16, 0.1, 0.04, 0.06, 4, 0xff22262c),
  merc_suit: outfit(0.42, 0.22, 0.2, 0.2, 8, 0xff5c4c3c),
  diver: outfit(0.34, 0.5, 0.55, 0.6, 0, 0xff3a5270),
  lab_suit: outfit(0.2, 0.6, 0.6, 0.7, 6, 0xff2878c8),
  armor_suit: outfit(0.62, 0.4, 0.3, 0.35, 12, 0xff46524a),
};

// ── What improves them ──

const upgrade = (
  id: string,
  name: string,
  price: number,
  fx: Record<string, number>,
  desc: string,
): Upgrade => ({ id, name, price, fx, desc }); // biome-ignore format: a row
export const UPGRADES: Readonly<Record<'outfit' | 'weapon', readonly Upgrade[]>> = {
  outfit: [
    upgrade('plates', 'Пластины из бакена', 1800, { armor: 0.08, weight: 1.5 }, 'Красные, с номером. Номер не ваш.'),
    upgrade('pockets', 'Ещё карманы', 900, { carry: 6 }, 'Кардан шьёт их ночью, чтобы не сбиться со счёта.'),
    upgrade('felt', 'Войлочная подкладка', 1300, { burn: 0.12, weight: 0.6 }, 'Бывшие валенки. Жарко, зато не больно.'),
    upgrade('galoshes', 'Калоши и провод в землю', 1300, { shock: 0.14 }, 'Провод волочится. Не наступайте на чужие.'),
    upgrade('wax', 'Пропитка', 1100, { chem: 0.14 }, 'Воск с пасеки. Пчёлы узнают вас издалека.'),
    upgrade('light', 'Облегчение', 1500, { weight: -2.5 }, 'Кардан убрал всё, чего вы не замечали.'),
  ],
  weapon: [
    upgrade('barrel', 'Ровный ствол', 1600, { spread: 0.7 }, 'Правился о рельс. Рельс теперь кривой.'),
    upgrade('spring', 'Тугая пружина', 1400, { rpm: 1.12, reload: 0.85 }, 'Из матраса капитана. Капитан спит стоя.'),
    upgrade('magazine', 'Длинный магазин', 1900, { mag: 1.34 }, 'Ещё треть поводов не перезаряжаться.'),
    upgrade('pad', 'Мягкий приклад', 1000, { kick: 0.65 }, 'Обтянут куском сапога. Спрашивали: не левого.'),
    upgrade('polish', 'Притирка', 1200, { wear: 0.5 }, 'Всё, что тёрлось, теперь скользит.'),
  ],
};

// ── Artifacts ──

const finds: Readonly<Record<string, Row>> = {
  tetherball: ['Поплавок', 1900, 0.3, 1, 1, 'Не тонет. Вы с ним тоже немножко не тонете.'],
  plumb: ['Отвес', 3400, 1.8, 1, 1, 'Всегда висит к чему-то, но не к центру земли.'],
  deepwater: ['Глубина', 8200, 0.6, 1, 1, 'Внутри видно дно. Вчера там кто-то помахал.'],
  spark_jar: ['Банка гроз', 2300, 0.5, 1, 1, 'Щёлкает перед дождём. После дождя обижается.'],
  eel: ['Угорь', 4100, 0.7, 1, 1, 'Тёплый, гладкий, даёт сдачи.'],
  north: ['Север', 9000, 0.4, 1, 1, 'Все компасы показывают на него. На север больше не показывает никто.'],
  ember: ['Уголёк', 2000, 0.3, 1, 1, 'Греет карман с 1986 года. Карман сменили трижды.'],
  samovar: ['Самовар', 4600, 1.1, 1, 1, 'Круглый, горячий, булькает. Чая внутри нет, проверяли.'],
  noon: ['Полдень', 9600, 0.5, 1, 1, 'Светит ровно двенадцать часов. Потом всё равно светит.'],
  pickle: ['Огурец', 1800, 0.4, 1, 1, 'Зелёный, хрустит. Есть нельзя, хотя все думали об этом.'],
  amber: ['Янтарь', 3900, 0.4, 1, 1, 'Внутри комар. Комар шевелится и явно чего-то ждёт.'],
  lullaby: ['Колыбельная', 11000, 0.2, 1, 1, 'Если приложить к уху, слышно, как вас кто-то ждёт дома.'],
};
/**
 * Effects of the artifacts, under the same ids as finds. The keys of fx are those of an outfit's
 * protection and carry, while aura names the player's own values: hp, stamina, food, bleed and
 * rad. Signs matter, for a negative number may be a gain: lullaby has rad -0.15 and amber has
 * bleed -0.6, but samovar pays for its hp 0.25 with food -0.02. Names are written out again here,
 * so renaming an artifact means changing its row in finds as well.
 */
export const ARTIFACTS: Readonly<Record<string, ArtifactDef>> = {
  tetherball: { name: 'Поплавок', type: 'gravity', fx: { carry: 6 } },
  plumb: { name: 'Отвес', type: 'gravity', fx: { armor: 0.08 }, aura: { stamina: -1 } },
  deepwater: { name: 'Глубина', type: 'gravity', fx: { armor: 0.1, carry: 12 }, aura: { rad: 0.05 } },
  spark_jar: { name: 'Банка гроз', type: 'electro', fx: { shock: 0.15 } },
  eel: { name: 'Угорь', type: 'electro', fx: { shock: 0.1 }, aura: { stamina: 3 } },
  north: { name: 'Север', type: 'electro', fx: { shock: 0.3, armor: 0.06 }, aura: { stamina: 2 } },
  ember: { name: 'Уголёк', type: 'fire', fx: { burn: 0.15 } },
  samovar: { name: 'Самовар', type: 'fire', fx: { burn: 0.12 }, aura: { hp: 0.25, food: -0.02 } },
  noon: { name: 'Полдень', type: 'fire', fx: { burn: 0.3 }, aura: { hp: 0.5, rad: 0.05 } },
  pickle: { name: 'Огурец', type: 'chem', fx: { chem: 0.15 }, aura: { food: 0.02 } },
  amber: { name: 'Янтарь', type: 'chem', fx: { chem: 0.12 }, aura: { bleed: -0.6 } },
  lullaby: { name: 'Колыбельная', type: 'chem', fx: { chem: 0.2, armor: 0.05 }, aura: { hp: 0.4, rad: -0.15 } },
};

// ── What is eaten, drunk and bound round a leg ──

const supplies: Readonly<Record<string, Row>> = {
  bandage: ['Бинт', 60, 0.1, 1, 1, 'Белый, пока не понадобился.'],
  medkit: ['Аптечка', 220, 0.4, 1, 1, 'Жгут, йод и открытка «Поправляйся».'],
  medkit_army: ['Военная аптечка', 480, 0.5, 1, 1, 'Инструкция начинается словами «Если читаете, уже легче».'],
  medkit_lab: ['Лабораторная аптечка', 900, 0.4, 1, 1, 'Помогает. Чем именно, лаборанты ещё спорят.'],
  antirad: ['Антирадин', 380, 0.2, 1, 1, 'Горький. Радиация его тоже не любит.'],
  iodine: ['Йод', 90, 0.1, 1, 1, 'Щиплет, значит, живой.'],
  zelenka: ['Зелёнка', 70, 0.1, 1, 1, 'Кровь останавливает, гордость тоже.'],
  valerian: ['Капли', 110, 0.1, 1, 1, 'От сердца. Химеры сбегаются, но это совпадение.'],
  vodka: ['Водка «Фарватер»', 95, 0.6, 1, 2, 'После второй фарватер раздваивается. Держитесь левого.'],
  energy: ['Напиток «Турбина»', 120, 0.3, 1, 1, 'Бодрит. Потом вы ещё час договариваетесь с ногами.'],
  tea: ['Чай во фляге', 70, 0.5, 1, 1, 'С тавровского самовара. Крепкий, как обещание.'],
  kompot: ['Компот', 60, 0.6, 1, 1, 'Из сухофруктов. Один сухофрукт вчера шевелился, вынули.'],
  bread: ['Хлеб', 40, 0.5, 1, 1, 'Пекут в Малой Гати, на золе и самолюбии.'],
  sausage: ['Колбаса', 75, 0.5, 1, 1, '«Докторская». Доктор просил не спрашивать.'],
  conserva: ['Консервы', 90, 0.4, 1, 1, 'Килька в томате. Открыть ножом, есть молча.'],
  vobla: ['Вобла', 35, 0.2, 1, 1, 'Стучать о борт, пока не откроют.'],
  sgushch: ['Сгущёнка', 130, 0.4, 1, 1, 'Валюта, в которой считают дружбу.'],
  pickles: ['Солёные огурцы', 65, 0.7, 1, 1, 'Настоящие. Хрустят и не светятся.'],
  honey: ['Болотный мёд', 240, 0.4, 1, 1, 'Чёрный, тягучий, пахнет дождём. Лечит всё, кроме любопытства.'],
};
/**
 * Joins what a consumable does with its name, which is read from the first field of its supplies
 * row, so the name is kept in one place. An id without such a row would throw while the module
 * loads; a supplies row without an entry here raises no error and is just an item with no use.
 * Amounts are signed changes: vobla gives food 12 and stamina -5, antirad has rad -60. Healing is
 * called health here but hp in the auras of ARTIFACTS, so entries cannot be copied across
 * unchanged.
 */
export const CONSUMABLES: Readonly<Record<string, Consumable>> = Object.fromEntries(
  Object.entries({
    bandage: { health: 6, bleed: -1 },
    medkit: { health: 40, bleed: -0.6 },
    medkit_army: { health: 70, bleed: -1.5 },
    medkit_lab: { health: 85, bleed: -2, rad: -30 },
    antirad: { rad: -60 },
    iodine: { rad: -12, health: 2 },
    zelenka: { bleed: -0.6 },
    valerian: { health: 4, stamina: 25 },
    vodka: { drunk: 30, rad: -20, food: 2 },
    energy: { stamina: 80 },
    tea: { stamina: 30, food: 3, health: 3 },
    kompot: { food: 8, stamina: 15 },
    bread: { food: 18 },
    sausage: { food: 26 },
    conserva: { food: 32 },
    vobla: { food: 12, stamina: -5 },
    sgushch: { food: 28, stamina: 30 },
    pickles: { food: 8, drunk: -20 },
    honey: { food: 15, health: 30, rad: -10 },
  } satisfies Record<string, Consumable['use']>).map(([id, use]) => [id, { name: supplies[id]![0], use }]),
);

// ── Parts, and what mutants leave ──

const parts: Readonly<Record<string, Row>> = {
  repair_kit: [
    'Ремнабор',
    700,
    1.2,
    2,
    1,
    'Чинит то, что в руках, прямо в поле. Инструкцию съели мыши, мыши починились.',
  ],
  tape: ['Изолента', 80, 0.1, 1, 1, 'Синяя. На ней держится «Тавровск», в хорошем смысле.'],
  oil: ['Оружейное масло', 110, 0.2, 1, 1, 'Пахнет порядком.'],
  rope: ['Бухта каната', 130, 1.5, 2, 1, 'Никогда не знаешь, что к чему придётся привязать.'],
  wire: ['Медный провод', 150, 0.5, 1, 1, 'Любит электричество и заразил этим многих.'],
  lens: ['Линза с маяка', 420, 0.4, 1, 1, 'Собирает свет. Отдаёт неохотно.'],
  valve: ['Радиолампа', 260, 0.1, 1, 1, 'Тёплая. Внутри маленький вечер.'],
  spring_steel: ['Пружина', 90, 0.2, 1, 1, 'Сжата и готова.'],
  nails: ['Гвозди', 45, 0.6, 1, 1, 'Семидесятка. На болоте всё держится на семидесятке.'],
  dog_tail: ['Собачий хвост', 130, 0.2, 1, 1, 'Иногда виляет. Не вам.'],
  boar_hoof: ['Кабанье копыто', 220, 0.5, 1, 1, 'Прибивают над дверью. Дверь начинает топать.'],
  flesh_eye: ['Глаз плоти', 180, 0.1, 1, 1, 'Смотрит мимо. Тактичный.'],
  chimera_claw: ['Коготь химеры', 1400, 0.4, 1, 1, 'Им открывают консервы, письма и разговоры.'],
  sucker_feeler: ['Ус кровососа', 760, 0.2, 1, 1, 'В темноте его не видно. Держите при свете.'],
  rat_tail: ['Крысиный хвост', 40, 0.1, 1, 1, 'Завхоз «Тавровска» платит поштучно.'],
  heron_plume: ['Перо цапли', 300, 0.1, 1, 1, 'Пишет само, но только про рыбу.'],
  toad_gland: ['Жабья железа', 340, 0.3, 1, 1, 'Разъедает карман. Карман жалко.'],
  wader_knee: ['Колено водомера', 620, 0.6, 1, 2, 'Гнётся в обе стороны и в одну лишнюю.'],
};

// ── What somebody waits for ──

const quests: Readonly<Record<string, Row>> = {
  kitehawk2_log: ['Бортжурнал «Кречет-2»', 0, 0.4, 1, 2, 'Последняя запись сделана ровным почерком. Это хуже всего.'],
  blackbox: [
    'Самописец «Кречет-3»',
    0,
    4.5,
    2,
    2,
    'Оранжевый, хотя зовут чёрным. К этому привыкаешь раньше, чем к весу.',
  ],
  accum: ['Аккумулятор', 0, 6, 2, 1, 'Полный. На болоте так говорят о людях и аккумуляторах.'],
  quillan_case: ['Кофр Квиллана', 0, 2, 2, 2, 'Плёнка, линзы и бутерброд 1997 года в отдельном отсеке.'],
  noah_letter: ['Письмо Ноя', 0, 0.1, 1, 1, 'Адрес: «Кому понадобится». Понадобилось вам.'],
  looter_pda: ['КПК мародёра', 0, 0.2, 1, 1, 'Пароль написан на обороте: «пароль».'],
  left_boot: ['Левый сапог художника', 0, 0.8, 1, 2, 'Сорок второй. Обжился, внутри сухо, на подошве открытка.'],
  guitar_strings: ['Две струны', 0, 0.1, 1, 1, 'Первая и четвёртая. Именно их и не хватало.'],
  ladle: ['Почётный половник', 0, 0.3, 1, 2, 'Гравировка: «За спасение супа».'],
  buoy_lamp: ['Лампа бакена', 0, 1.1, 1, 1, 'Мигает раз в четыре секунды, даже в мешке.'],
  bell_tongue: ['Язык колокола', 0, 5, 1, 2, 'Молчит по-особенному.'],
  class_journal: ['Классный журнал', 0, 0.5, 1, 2, 'Все присутствуют. Последняя отметка вчерашняя.'],
  frog_tape: ['Катушка с лягушками', 0, 0.3, 1, 1, 'Сорок минут. На тридцать первой кто-то говорит «спасибо».'],
  queen_bee: ['Матка в коробке', 0, 0.1, 1, 1, 'Гудит так, будто уже всё решила.'],
  rook: ['Белая ладья', 0, 0.1, 1, 1, 'Единственная ладья на болоте, которая не течёт.'],
  ferry_handle: ['Рукоять парома', 0, 2.2, 2, 1, 'Отполирована теми, кто не доплыл.'],
  thermos: ['Термос «Кречет-5»', 0, 0.7, 1, 2, 'Чай внутри ещё горячий. Лучше об этом не думать.'],
  spectacles: ['Очки капитана', 0, 0.1, 1, 1, 'Минус шесть. Многое объясняют.'],
  grumlet_parcel: ['Посылка Грамлета', 0, 3, 2, 2, 'Не открывать. Подписано дважды, второй раз с нажимом.'],
  serum: ['Ящик сыворотки', 0, 1.6, 2, 1, '«Хранить в холоде». Холода на болоте хватает, дело в ящике.'],
  weather_log: ['Журнал погоды', 0, 0.4, 1, 2, 'Записи на неделю вперёд. Пока сходится.'],
  key_bunker: ['Ключ от бункера', 0, 0.1, 1, 1, 'На бирке: «от погреба». Скромные были люди.'],
  key_icehouse: ['Ключ от ледника', 0, 0.1, 1, 1, 'Холодный даже у костра.'],
  key_tanks: ['Ключ от нефтебазы', 0, 0.1, 1, 1, 'Пахнет бензином и хозяином.'],
  photo_plate: ['Снимок без номера', 0, 0.1, 1, 1, 'Вертолёт, кабина, свет. В кабине кто-то фотографирует вас.'],
  anchor_tag: ['Бирка якоря', 0, 0.1, 1, 1, 'Номер 0417. Якорь ищет хозяина, хозяин ищет дно.'],
  pump_key: ['Вентиль шлюза', 0, 1.2, 1, 1, 'Поворачивать вправо. Куда он идёт влево, проверять не стали.'],
};

/**
 * All items in one table, whatever their type. Ids must be unique across the groups, not just
 * within one: the spreads run in order, and a later group would silently replace an earlier item
 * of the same id. Near twins exist, such as pickle, an artifact, and pickles, a food. Some ids are
 * also used by name elsewhere: throwGrenade looks for f1, and a shot plays the sound fire_ plus
 * the weapon's id, so renaming one reaches beyond this table.
 */
export const ITEMS: Readonly<Record<string, ItemDef>> = {
  ...rows('weapon', arms),
  ...ammo,
  ...rows('grenade', {
    f1: ['Граната Ф-1', 260, 0.6, 1, 1, 'Три и шесть десятых секунды. Считать вслух не обязательно.'],
  }),
  ...rows('outfit', clothes),
  ...rows('detector', {
    otklik: ['Детектор «Отклик»', 1200, 0.5, 1, 2, 'Пищит. Чем ближе, тем чаще. Если пищит ровно, вы уже внутри.'],
    shmel: ['Детектор «Шмель-2М»', 9500, 4, 2, 2, 'Дальнобойный, весит четыре кило. Зато им можно отмахнуться.'],
  }),
  ...rows('artifact', finds),
  ...rows('consumable', supplies),
  ...rows('part', parts),
  ...rows('quest', quests),
};

/** Metres at which a detector hears an artifact, and an anomaly of each kind. */
export const DETECTORS: Readonly<Record<string, { artifacts: number; heard: Readonly<Record<string, number>> }>> = {
  otklik: { artifacts: 14, heard: { electra: 12, draught: 6, stove: 9, orchard: 0, echo: 20, clock: 7, lift: 3 } },
  shmel: { artifacts: 34, heard: { electra: 30, draught: 14, stove: 22, orchard: 10, echo: 4, clock: 7, lift: 18 } },
};

/**
 * Types whose items may share one stack. Weapons and outfits stay out because each piece has a
 * state of its own: cond for both, and for a weapon also mag, ammoType and mode. Merged into one
 * stack, a worn gun and a new one could not be told apart.
 */
export const stacks: ReadonlySet<ItemType> = new Set(['ammo', 'consumable', 'part', 'grenade']);
export const BELT: readonly SlotName[] = ['belt1', 'belt2', 'belt3', 'belt4', 'belt5'];
/**
 * Both words occur as slots: rifle is the slot of the long guns in WEAPONS, shotguns twin and pump
 * among them, and grenade is a value of player.active. The sawn-off obrez has the slot pistol. The
 * set is typed as plain strings, so any slot name can be tested without a cast.
 */
export const TWO_HANDED: ReadonlySet<string> = new Set(['rifle', 'grenade']);
/**
 * Cells an item takes, width first: heronry gives [6, 2]. An id that ITEMS does not know, such as
 * the outfit key none, counts as one cell instead of throwing, so a misspelt id goes unnoticed
 * here.
 */
export const footprint = (id: string): readonly [wide: number, high: number] => ITEMS[id]?.size ?? [1, 1];
