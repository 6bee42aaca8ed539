/*
 * Builds every item base of the game from short rows and formulas, then gathers them into one list
 * and one lookup by id. Weapons take their numbers from a kind and a level, armour from its type
 * and a level; potions, gems, runes and quest things go through a helper that fills in plain
 * defaults. All of it runs once, while the module loads, so the tables must stand above the list
 * that uses them. Runes are drawn from the rune table, which must not come to depend on this
 * module in turn, or the rows might not be ready.
 */
import type { Base, ClassId, Pair, Stats } from '../rules/types.ts';
import { RUNE_ROWS } from './runes.ts';

/**
 * Grammatical gender for the Russian names, with the empty string for masculine; `gendered` drops
 * that one, so a base without `g` is masculine.
 */
type Gender = '' | 'f' | 'n' | 'pl';
/**
 * The bounds belong to the higher tier: 19 gives 0, 20 gives 1, 33 still gives 1 and 34 gives 2.
 */
const tierOf = (qlvl: number) => (qlvl < 20 ? 0 : qlvl < 34 ? 1 : 2);
const gendered = (g: Gender) => (g ? { g } : {});

/** How a kind of weapon strikes: force, spread, seconds of a swing, cells, wear, strength and dexterity it asks for. */
interface Kind {
  type: string;
  /**
   * A factor on the power that comes from the level, not damage in itself.
   */
  force: number;
  /**
   * The share taken off and put on around the middle: 0.35 runs from 65% to 135% of the power.
   */
  spread: number;
  speed: number;
  size: readonly [number, number];
  /**
   * Zero means the weapon does not wear at all, and then the base has no `dur` field.
   */
  dur: number;
  /**
   * A share of the level's demand, not points of strength; zero here or in `dex` asks for nothing,
   * whatever the level.
   */
  str: number;
  dex: number;
  hands?: 2;
  /**
   * The ceiling for sockets; low levels get fewer, as `weapon` works out.
   */
  sock: number;
}
/**
 * Leaves `hands` out altogether for one-handed kinds, so its presence is the sign of a two-handed
 * weapon.
 */
const kind = (
  type: string,
  force: number,
  spread: number,
  speed: number,
  size: readonly [number, number],
  dur: number,
  [str, dex]: readonly [number, number],
  sock: number,
  hands?: 2,
): Kind => ({ type, force, spread, speed, size, dur, str, dex, sock, ...(hands && { hands }) });

/**
 * Keys here are not types: sword and great both have the type 'sword', so anything that goes by
 * type treats them alike. `as const` keeps the key names exact for WeaponRow.
 */
const kinds = {
  sword: kind('sword', 1, 0.35, 0.62, [1, 3], 32, [1, 0.7], 4),
  great: kind('sword', 1.65, 0.4, 0.82, [2, 4], 44, [1.4, 0.8], 6, 2),
  axe: kind('axe', 1.1, 0.45, 0.68, [2, 3], 28, [1.2, 0.3], 5),
  greataxe: kind('axe', 1.75, 0.5, 0.88, [2, 4], 40, [1.6, 0.3], 6, 2),
  mace: kind('mace', 1.05, 0.25, 0.68, [1, 3], 52, [1.2, 0], 3),
  club: kind('club', 0.95, 0.4, 0.64, [1, 3], 30, [0.9, 0], 3),
  hammer: kind('hammer', 1.15, 0.2, 0.74, [2, 3], 55, [1.4, 0], 4),
  maul: kind('hammer', 1.8, 0.25, 0.95, [2, 4], 60, [1.8, 0], 6, 2),
  scepter: kind('scepter', 0.95, 0.25, 0.64, [1, 3], 50, [1, 0], 4),
  spear: kind('spear', 1.5, 0.55, 0.8, [2, 4], 30, [1, 1], 6, 2),
  polearm: kind('polearm', 1.7, 0.6, 0.9, [2, 4], 50, [1.5, 0.6], 6, 2),
  staff: kind('staff', 0.85, 0.3, 0.7, [1, 4], 34, [0.3, 0], 6, 2),
  wand: kind('wand', 0.55, 0.3, 0.6, [1, 2], 16, [0.2, 0], 2),
  dagger: kind('dagger', 0.7, 0.45, 0.5, [1, 2], 18, [0.4, 0.9], 3),
  claw: kind('claw', 0.85, 0.35, 0.52, [1, 3], 40, [0.8, 0.8], 3),
  orb: kind('orb', 0.6, 0.5, 0.6, [1, 2], 22, [0, 0], 3),
  bow: kind('bow', 1, 0.55, 0.7, [2, 4], 0, [0.6, 1], 6, 2),
  xbow: kind('xbow', 1.45, 0.35, 0.95, [2, 3], 0, [1, 0.8], 5, 2),
} as const;

type WeaponRow = [kind: keyof typeof kinds, id: string, name: string, g: Gender, qlvl: number, more?: Partial<Base>];
/**
 * The first number multiplies the power for a throw and is no damage in itself; the second is how
 * many make a full stack.
 */
const thrown = (force: number, qty: number) => ({ thrown: force, qty });

/**
 * The cast to `never` switches off the check against WeaponRow, so the compiler will not notice a
 * wrong kind or a missing level. A kind that is not in `kinds` would throw on unpacking while the
 * module loads.
 */
const weapons: readonly WeaponRow[] = [
  ['sword', 'short_sword', 'Короткий меч', '', 1],
  ['sword', 'scimitar', 'Сабля', 'f', 4],
  ['sword', 'long_sword', 'Длинный меч', '', 9],
  ['sword', 'broad_sword', 'Широкий меч', '', 15],
  ['sword', 'gladius', 'Гладий', '', 22],
  ['sword', 'battle_sword', 'Боевой меч', '', 29],
  ['sword', 'crystal_sword', 'Хрустальный меч', '', 37],
  ['sword', 'champion_sword', 'Меч поединщика', '', 46],
  ['great', 'two_handed_sword', 'Двуручный меч', '', 8],
  ['great', 'claymore', 'Клеймор', '', 17],
  ['great', 'great_sword', 'Большой меч', '', 28],
  ['great', 'executioner_sword', 'Меч палача', '', 41],
  ['axe', 'hand_axe', 'Топорик', '', 1],
  ['axe', 'axe', 'Топор', '', 6],
  ['axe', 'double_axe', 'Двойной топор', '', 13],
  ['axe', 'war_axe', 'Военный топор', '', 24],
  ['axe', 'silver_axe', 'Посеребрённый топор', '', 38],
  ['greataxe', 'battle_axe', 'Боевой топор', '', 11],
  ['greataxe', 'great_axe', 'Большой топор', '', 25],
  ['greataxe', 'grim_axe', 'Мрачный топор', '', 42],
  ['mace', 'mace', 'Булава', 'f', 5],
  ['mace', 'morning_star', 'Шестопёр', '', 14],
  ['mace', 'flail', 'Кистень', '', 26],
  ['mace', 'crowned_mace', 'Венценосная булава', 'f', 40],
  ['club', 'club', 'Дубина', 'f', 1],
  ['club', 'spiked_club', 'Дубина с гвоздями', 'f', 7],
  ['club', 'barbed_club', 'Дубина с доводами', 'f', 23],
  ['hammer', 'war_hammer', 'Боевой молот', '', 16],
  ['hammer', 'forge_hammer', 'Кузнечный молот', '', 31],
  ['maul', 'maul', 'Кувалда', 'f', 12],
  ['maul', 'bell_maul', 'Колокольная кувалда', 'f', 35],
  ['scepter', 'scepter', 'Скипетр', '', 3],
  ['scepter', 'grand_scepter', 'Большой скипетр', '', 15],
  ['scepter', 'war_scepter', 'Военный скипетр', '', 27],
  ['scepter', 'holy_scepter', 'Святой скипетр', '', 40],
  ['spear', 'spear', 'Копьё', 'n', 5],
  ['spear', 'trident', 'Трезубец', '', 10],
  ['spear', 'pike', 'Пика', 'f', 19],
  ['spear', 'hunting_spear', 'Рогатина', 'f', 28],
  ['spear', 'war_pike', 'Военная пика', 'f', 39],
  ['polearm', 'bardiche', 'Бердыш', '', 6],
  ['polearm', 'scythe', 'Коса', 'f', 12],
  ['polearm', 'halberd', 'Алебарда', 'f', 21],
  ['polearm', 'partisan', 'Протазан', '', 31],
  ['polearm', 'giant_scythe', 'Большая коса', 'f', 43],
  ['staff', 'short_staff', 'Короткий посох', '', 1],
  ['staff', 'long_staff', 'Длинный посох', '', 7],
  ['staff', 'gnarled_staff', 'Сучковатый посох', '', 16],
  ['staff', 'battle_staff', 'Боевой посох', '', 27],
  ['staff', 'elder_staff', 'Посох старейшины', '', 40],
  ['wand', 'yew_wand', 'Тисовый жезл', '', 2],
  ['wand', 'bone_wand', 'Костяной жезл', '', 10],
  ['wand', 'grim_wand', 'Мрачный жезл', '', 24],
  ['wand', 'lich_wand', 'Жезл старого мертвеца', '', 39],
  ['dagger', 'dagger', 'Кинжал', '', 2],
  ['dagger', 'dirk', 'Кортик', '', 9],
  ['dagger', 'kris', 'Крис', '', 20],
  ['dagger', 'stiletto', 'Стилет', '', 34],
  ['dagger', 'throwing_knife', 'Метательный нож', '', 3, thrown(1.15, 60)],
  ['dagger', 'balanced_knife', 'Выверенный нож', '', 22, thrown(1.15, 80)],
  ['axe', 'throwing_axe', 'Метательный топор', '', 12, thrown(1.25, 60)],
  ['claw', 'katar', 'Катар', '', 3],
  ['claw', 'wrist_blade', 'Наручный клинок', '', 11],
  ['claw', 'claws', 'Когти', 'pl', 21],
  ['claw', 'scissor_claws', 'Когти-ножницы', 'pl', 35],
  ['orb', 'glass_orb', 'Стеклянный шар', '', 3],
  ['orb', 'swirling_orb', 'Шар с метелью', '', 17],
  ['orb', 'star_orb', 'Звёздный шар', '', 36],
  ['bow', 'short_bow', 'Короткий лук', '', 1],
  ['bow', 'hunter_bow', 'Охотничий лук', '', 6],
  ['bow', 'long_bow', 'Длинный лук', '', 12],
  ['bow', 'composite_bow', 'Составной лук', '', 20],
  ['bow', 'war_bow', 'Боевой лук', '', 30],
  ['bow', 'shadow_bow', 'Теневой лук', '', 42],
  ['xbow', 'light_crossbow', 'Лёгкий арбалет', '', 5],
  ['xbow', 'crossbow', 'Арбалет', '', 15],
  ['xbow', 'heavy_crossbow', 'Тяжёлый арбалет', '', 27],
  ['xbow', 'siege_crossbow', 'Осадный арбалет', '', 41],
  ['spear', 'javelin', 'Дротик', '', 2, thrown(1.25, 60)],
  ['spear', 'pilum', 'Пилум', '', 12, thrown(1.25, 60)],
  ['spear', 'long_javelin', 'Длинный дротик', '', 25, thrown(1.3, 80)],
  ['spear', 'harpoon', 'Гарпун', '', 38, thrown(1.3, 80)],
] as never;

/**
 * Works out a weapon from its kind and level. The long sword, level 9: power 4 + 9 * 0.95 = 12.55,
 * which a spread of 0.35 makes 8 to 17; strength 12 + 9 * 1 * 1.6 = 26 and dexterity 22 after
 * rounding; sockets 1 + ceil(9 / 6) = 3, under the sword's ceiling of 4.
 */
function weapon([name, id, title, g, qlvl, more]: WeaponRow): Base {
  const { type, force, spread, speed, size, dur, str, dex, hands, sock } = kinds[name];
  // Only these two are read from `more`. Unlike `piece`, this function does not spread the rest
  // into the base, so another override put in a weapon row would have no effect.
  const { thrown: throwing, qty } = (more ?? {}) as { thrown?: number; qty?: number };
  // Throwing spears become a type of their own: 1 by 3 cells, without `hands`, with force 0.9 in
  // place of the spear's 1.5. Speed, spread and demands are still the spear's. Throwing knives and
  // axes keep their own type.
  const isJavelin = throwing && type === 'spear';
  const power = (4 + qlvl * 0.95) * (isJavelin ? 0.9 : force);
  // Serves blows and throws alike, with factor 1 for a blow. The javelin, level 2, has power 5.31:
  // that is 2 to 8 in the hand and, at 1.25, 3 to 10 in flight. The floors of 1 and 2 keep
  // rounding from ever giving zero damage.
  const range = (factor: number): Pair => [
    Math.max(1, Math.round(power * factor * (1 - spread))),
    Math.max(2, Math.round(power * factor * (1 + spread))),
  ];
  // Levels 1 and 2 ask for nothing, so a new hero can hold them. From level 3 the fixed 12 comes
  // in at once: the katar, with a share of 0.8, asks for 12 + 3.84, rounded to 16.
  const asks = (share: number) => (qlvl > 2 && share ? Math.round(12 + qlvl * share * 1.6) : 0);
  // Conditional spreads leave a field out instead of setting it to zero. Throwing weapons get
  // `tdmg` and `qty` but neither `dur` nor `sock`; bows and crossbows have zero wear, so they lack
  // `dur` too. Orbs alone are tied to a class.
  return {
    id,
    name: title,
    ...gendered(g),
    cat: 'weapon',
    type: isJavelin ? 'javelin' : type,
    qlvl,
    w: isJavelin ? 1 : size[0],
    h: isJavelin ? 3 : size[1],
    dmg: range(1),
    ...(throwing ? { tdmg: range(throwing), qty: qty! } : dur && { dur: dur + tierOf(qlvl) * 10 }),
    ...(hands && !isJavelin && { hands }),
    ...(!throwing && { sock: Math.min(sock, 1 + Math.ceil(qlvl / 6)) }),
    speed,
    str: asks(str),
    dex: asks(dex),
    tier: tierOf(qlvl),
    ...(type === 'orb' && { cls: 'sorceress' as ClassId }),
  };
}

/**
 * `more` holds what the formulas cannot give: block for shields, rows for belts, and a lower
 * strength for two of the body armours.
 */
type ArmourRow = [
  type: string,
  id: string,
  name: string,
  g: Gender,
  qlvl: number,
  size: readonly [number, number],
  more?: Partial<Base>,
];
/** Defence for a level of 1 and for each further one, wear, strength, sockets. */
const armours: Readonly<Record<string, readonly [number, number, number, number, number]>> = {
  helm: [4, 1.3, 24, 1, 3],
  circlet: [3, 1, 20, 0, 2],
  body: [9, 3.1, 36, 1.4, 4],
  shield: [5, 1.5, 30, 1.1, 4],
  gloves: [2, 0.75, 16, 0.7, 0],
  boots: [2, 0.8, 16, 0.7, 0],
  belt: [2, 0.7, 16, 0.7, 0],
};
/**
 * The type must be a key of `armours`. It is a plain string here, so the compiler lets a misspelt
 * one through and `piece` would throw on it at load.
 */
const armour: readonly ArmourRow[] = [
  ['helm', 'cap', 'Шапка', 'f', 1, [2, 2]],
  ['helm', 'skull_cap', 'Шлем-черепник', '', 6, [2, 2]],
  ['helm', 'helm', 'Шлем', '', 11, [2, 2]],
  ['helm', 'mask', 'Маска', 'f', 16, [2, 2]],
  ['helm', 'full_helm', 'Полный шлем', '', 21, [2, 2]],
  ['helm', 'crown', 'Корона', 'f', 28, [2, 2]],
  ['helm', 'casque', 'Шишак', '', 35, [2, 2]],
  ['helm', 'winged_helm', 'Крылатый шлем', '', 44, [2, 2]],
  ['circlet', 'circlet', 'Обруч', '', 12, [2, 2]],
  ['circlet', 'tiara', 'Тиара', 'f', 26, [2, 2]],
  ['circlet', 'diadem', 'Диадема', 'f', 40, [2, 2]],
  ['body', 'quilted_armor', 'Стёганка', 'f', 1, [2, 3]],
  ['body', 'leather_armor', 'Кожаный доспех', '', 4, [2, 3]],
  ['body', 'studded_leather', 'Клёпаная кожа', 'f', 8, [2, 3]],
  ['body', 'ring_mail', 'Кольчуга', 'f', 12, [2, 3]],
  ['body', 'scale_mail', 'Чешуйчатый доспех', '', 16, [2, 3]],
  ['body', 'splint_mail', 'Пластинчатый доспех', '', 21, [2, 3]],
  ['body', 'plate_mail', 'Латы', 'pl', 26, [2, 3]],
  ['body', 'mage_robe', 'Мантия с подкладкой', 'f', 27, [2, 3], { str: 40 }],
  ['body', 'full_plate', 'Полные латы', 'pl', 31, [2, 3]],
  ['body', 'wyrm_hide', 'Шкура змея', 'f', 36, [2, 3], { str: 62 }],
  ['body', 'court_plate', 'Придворные латы', 'pl', 41, [2, 3]],
  ['body', 'last_plate', 'Латы последнего довода', 'pl', 47, [2, 3]],
  ['shield', 'buckler', 'Баклер', '', 1, [2, 2], { block: 10 }],
  ['shield', 'small_shield', 'Малый щит', '', 5, [2, 2], { block: 14 }],
  ['shield', 'heater', 'Треугольный щит', '', 9, [2, 2], { block: 16 }],
  ['shield', 'kite_shield', 'Вытянутый щит', '', 13, [2, 3], { block: 18 }],
  ['shield', 'spiked_shield', 'Щит с шипами', '', 16, [2, 3], { block: 16 }],
  ['shield', 'bone_shield', 'Костяной щит', '', 18, [2, 3], { block: 18 }],
  ['shield', 'tower_shield', 'Башенный щит', '', 22, [2, 3], { block: 24 }],
  ['shield', 'round_shield', 'Круглый щит', '', 24, [2, 2], { block: 20 }],
  ['shield', 'scutum', 'Скутум', '', 28, [2, 3], { block: 24 }],
  ['shield', 'pavise', 'Павеза', 'f', 32, [2, 3], { block: 26 }],
  ['shield', 'dragon_shield', 'Драконий щит', '', 36, [2, 3], { block: 24 }],
  ['shield', 'defender', 'Щит заступника', '', 39, [2, 2], { block: 24 }],
  ['shield', 'aegis', 'Эгида', 'f', 43, [2, 3], { block: 28 }],
  ['shield', 'monarch', 'Королевский щит', '', 47, [2, 3], { block: 28 }],
  ['gloves', 'leather_gloves', 'Кожаные перчатки', 'pl', 2, [2, 2]],
  ['gloves', 'heavy_gloves', 'Толстые рукавицы', 'pl', 9, [2, 2]],
  ['gloves', 'chain_gloves', 'Кольчужные рукавицы', 'pl', 18, [2, 2]],
  ['gloves', 'gauntlets', 'Латные рукавицы', 'pl', 29, [2, 2]],
  ['gloves', 'war_gauntlets', 'Боевые рукавицы', 'pl', 41, [2, 2]],
  ['boots', 'boots', 'Сапоги', 'pl', 2, [2, 2]],
  ['boots', 'heavy_boots', 'Тяжёлые сапоги', 'pl', 9, [2, 2]],
  ['boots', 'chain_boots', 'Кольчужные сапоги', 'pl', 18, [2, 2]],
  ['boots', 'greaves', 'Поножи', 'pl', 29, [2, 2]],
  ['boots', 'war_boots', 'Боевые сапоги', 'pl', 41, [2, 2]],
  ['belt', 'sash', 'Кушак', '', 1, [2, 1], { rows: 2 }],
  ['belt', 'light_belt', 'Лёгкий пояс', '', 6, [2, 1], { rows: 3 }],
  ['belt', 'belt', 'Пояс', '', 12, [2, 1], { rows: 3 }],
  ['belt', 'heavy_belt', 'Тяжёлый пояс', '', 20, [2, 1], { rows: 4 }],
  ['belt', 'plated_belt', 'Пояс с бляхами', '', 32, [2, 1], { rows: 4 }],
  ['belt', 'war_belt', 'Боевой пояс', '', 43, [2, 1], { rows: 4 }],
];

/**
 * Works out armour from its type and level. The leather armour, level 4: top defence 9 + 3.1 * 3 =
 * 18.3, so it rolls between 14 and 18; strength (10 + 6) * 1.4 = 22 after rounding; sockets 1 +
 * ceil(4 / 8) = 2.
 */
function piece([type, id, name, g, qlvl, [w, h], more]: ArmourRow): Base {
  const [first, each, dur, str, sock] = armours[type]!;
  // Counts from level 1, so a base of that level has exactly the first number: the buckler tops
  // out at 5.
  const top = first + each * (qlvl - 1);
  // `more` comes last and beats the formulas: the mage robe, level 27, would ask for 71 strength
  // but its row says 40. Gloves, boots and belts have a socket ceiling of zero and so get no
  // `sock` field.
  return {
    id,
    name,
    ...gendered(g),
    cat: 'armor',
    type,
    qlvl,
    w,
    h,
    def: [Math.max(1, Math.round(top * 0.78)), Math.round(top)],
    dur: dur + tierOf(qlvl) * 8,
    str: qlvl > 2 ? Math.round((10 + qlvl * 1.5) * str) : 0,
    tier: tierOf(qlvl),
    ...(sock && { sock: Math.min(sock, 1 + Math.ceil(qlvl / 8)) }),
    ...more,
  };
}

/**
 * One cell, level 1 and tier 0 unless `more` says otherwise; it is spread last, so it may even
 * replace the type.
 */
const misc = (id: string, name: string, type: string, more: Partial<Base> = {}): Base => ({
  id,
  name,
  cat: 'misc',
  type,
  qlvl: 1,
  w: 1,
  h: 1,
  tier: 0,
  ...more,
});

/**
 * The position in this list also picks the healing, mana and price below, so a sixth word would
 * need a sixth number in each of those arrays.
 */
const tiers = ['Малое', 'Лёгкое', 'Обычное', 'Большое', 'Огромное'];
/**
 * Ids count from 1 while the arrays count from 0: `hp1` heals 45 for 20 gold and `hp5` heals 400
 * for 380. The starting provisions name some of these ids, so renaming them breaks that list.
 */
const potions: Base[] = [
  ...tiers.map((word, at) =>
    misc(`hp${at + 1}`, `${word} зелье лечения`, 'hpot', {
      g: 'n',
      heal: [45, 90, 160, 260, 400][at]!,
      cost: [20, 50, 110, 210, 380][at]!,
    }),
  ),
  ...tiers.map((word, at) =>
    misc(`mp${at + 1}`, `${word} зелье маны`, 'mpot', {
      g: 'n',
      mana: [35, 70, 120, 190, 290][at]!,
      cost: [20, 50, 110, 210, 380][at]!,
    }),
  ),
  misc('rv1', 'Зелье бодрости', 'rpot', { g: 'n', rejuv: 0.35, cost: 250 }),
  misc('rv2', 'Полное зелье бодрости', 'rpot', { g: 'n', rejuv: 1, cost: 600 }),
];

/**
 * The Gem type is drawn from this list, so a new gem will not compile until it has both a name and
 * gifts.
 */
export const GEM_TYPES = ['ruby', 'sapphire', 'topaz', 'emerald', 'amethyst', 'skull'] as const;
type Gem = (typeof GEM_TYPES)[number];
const gemNames: Readonly<Record<Gem, readonly [string, Gender]>> = {
  ruby: ['рубин', ''],
  sapphire: ['сапфир', ''],
  topaz: ['топаз', ''],
  emerald: ['изумруд', ''],
  amethyst: ['аметист', ''],
  skull: ['череп', ''],
};
const grades = ['Надколотый', 'Мутный', '', 'Чистый', 'Безупречный'];
/**
 * `grade` runs from 0 to 4. A ruby gives 3 to 6 fire damage, 12 resistance or 8 life at grade 0,
 * and 19 to 34, 40 or 40 at grade 4. The order is weapon, shield, armour, while the rune rows put
 * armour before shield.
 */
const gemGifts: Readonly<Record<Gem, (grade: number) => [weapon: Stats, shield: Stats, armour: Stats]>> = {
  ruby: (n) => [{ fireDmg: [3 + n * 4, 6 + n * 7] }, { resFire: 12 + n * 7 }, { hp: 8 + n * 8 }],
  sapphire: (n) => [{ coldDmg: [2 + n * 3, 5 + n * 5] }, { resCold: 12 + n * 7 }, { mp: 8 + n * 8 }],
  topaz: (n) => [{ lightDmg: [1, 10 + n * 14] }, { resLight: 12 + n * 7 }, { mf: 7 + n * 4 }],
  emerald: (n) => [{ poisonDmg: [6 + n * 9, 10 + n * 14] }, { resPoison: 12 + n * 7 }, { dex: 3 + n * 2 }],
  amethyst: (n) => [{ ar: 30 + n * 30 }, { def: 8 + n * 8 }, { str: 3 + n * 2 }],
  // Rounding down makes the steal grow every second grade: life steal is 2, 2, 3, 3, 4 from grade
  // 0 to 4, and mana steal stays one below it.
  skull: (n) => [
    { lifeSteal: 2 + Math.floor(n / 2), manaSteal: 1 + Math.floor(n / 2) },
    { thorns: 4 + n * 5 },
    { hpReg: 2 + n, mpReg: 8 + n * 4 },
  ],
};
/**
 * Every gem in every grade, the grades of one gem side by side, with ids such as `ruby0` to
 * `ruby4`.
 */
const gems = GEM_TYPES.flatMap((gem) =>
  grades.map((word, grade) => {
    // All three are Stats, so swapping shield and armour here would compile and quietly trade
    // their gifts.
    const [sw, ss, sa] = gemGifts[gem](grade);
    const [noun] = gemNames[gem];
    // The grade words bring their own capital letter; a grade without a word shows the noun alone,
    // which then needs its first letter raised.
    const name = word ? `${word} ${noun}` : noun.charAt(0).toUpperCase() + noun.slice(1);
    // `tier` is the grade itself and goes up to 4, whereas weapons and armour stop at 2.
    return misc(`${gem}${grade}`, name, 'gem', { qlvl: [1, 6, 14, 24, 36][grade]!, tier: grade, sw, ss, sa });
  }),
);

/**
 * `rank` is the place in RUNE_ROWS, from 0 for vex to 29 for zodd, so moving a row changes it. The
 * published table strips the word before the name to get the bare one; change the prefix here and
 * it must change there too.
 */
const runes = RUNE_ROWS.map(({ code, name, level: qlvl, weapon: sw, armour: sa, shield: ss }, at) =>
  misc(`r_${code}`, `Руна ${name}`, 'rune', { g: 'f', qlvl, rune: code, rank: at, sw, sa, ss }),
);

/**
 * Two by two cells by default. Sizes in `more` win, and one given alone leaves the other at 2: the
 * bark with `w: 1` is 1 by 2.
 */
const quest = (id: string, name: string, g: Gender = '', more: Partial<Base> = {}) =>
  misc(id, name, 'quest', { ...gendered(g), w: 2, h: 2, ...more });

/**
 * The leg overrides its type after the spread because `quest` would leave it as 'quest'; put
 * before the spread, the new type would be lost.
 */
export const BASE_LIST: readonly Base[] = [
  ...weapons.map(weapon),
  ...armour.map(piece),
  { id: 'ring', name: 'Кольцо', g: 'n', cat: 'jewel', type: 'ring', qlvl: 2, w: 1, h: 1, tier: 0 },
  { id: 'amulet', name: 'Амулет', cat: 'jewel', type: 'amulet', qlvl: 4, w: 1, h: 1, tier: 0 },
  { id: 'charm1', name: 'Малый оберег', cat: 'charm', type: 'charm', qlvl: 6, w: 1, h: 1, tier: 0, charm: 0.35 },
  { id: 'charm2', name: 'Оберег', cat: 'charm', type: 'charm', qlvl: 12, w: 1, h: 2, tier: 0, charm: 0.5 },
  { id: 'charm3', name: 'Большой оберег', cat: 'charm', type: 'charm', qlvl: 20, w: 1, h: 3, tier: 0, charm: 0.7 },
  misc('arrows', 'Стрелы', 'quiver', { g: 'pl', w: 1, h: 3, maxQty: 350, cost: 60, ammo: 'bow' }),
  misc('bolts', 'Болты', 'quiver', { g: 'pl', w: 1, h: 3, maxQty: 250, cost: 60, ammo: 'xbow' }),
  misc('gold', 'Золото', 'gold', { g: 'n', cost: 1 }),
  misc('key', 'Ключ', 'key', { maxQty: 12, cost: 30 }),
  misc('tp_scroll', 'Свиток портала', 'scroll', { spell: 'tp', cost: 80 }),
  misc('id_scroll', 'Свиток опознания', 'scroll', { spell: 'id', cost: 60 }),
  misc('tp_tome', 'Фолиант порталов', 'tome', { h: 2, spell: 'tp', maxQty: 20, cost: 250 }),
  misc('id_tome', 'Фолиант опознания', 'tome', { h: 2, spell: 'id', maxQty: 20, cost: 200 }),
  ...potions,
  ...gems,
  ...runes,
  quest('q_scroll', 'Кора древа Квеллит', 'f', { w: 1 }),
  quest('q_scroll2', 'Прочитанная кора', 'f', { w: 1 }),
  quest('q_tome', 'Заплесневелый фолиант'),
  quest('q_brakkum', 'Молот Эстеварна', '', { w: 2, h: 3, dmg: [8, 14], speed: 0.8 }),
  {
    ...quest('q_leg', 'Нога Тоббла', 'f', { w: 1, h: 3, dmg: [4, 9], speed: 0.6, dur: 66, sock: 3 }),
    type: 'questweapon',
  },
];
/**
 * Ids must be unique across all the groups: with two alike, the later one silently takes the place
 * of the earlier here, while both stay in the list. An unknown id gives `undefined`, though the
 * type says Base.
 */
export const BASES: Readonly<Record<string, Base>> = Object.fromEntries(BASE_LIST.map((base) => [base.id, base]));
/**
 * Keeps the order of RUNE_ROWS and carries the `r_` prefix, so these are keys for BASES, not the
 * bare codes that runewords are spelled with.
 */
export const RUNE_IDS = runes.map(({ id }) => id);
