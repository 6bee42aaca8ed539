/*
 * Defines the plain things from which items are made: weapons, armour, jewels, potions, scrolls
 * and quest things. Compact rows are grouped by class, and a builder for each sort of row expands
 * them into objects, all through one helper that fills the fields they share. The finished list is
 * exported as it is and also as a lookup by id. The notes must be initialised before the list,
 * because the builders read them while the list is being made.
 */
import type { Gender } from '../../kit/endings.ts';
import type { Range, StatKey } from '../rules/types.ts';

/**
 * Each class is a key for the affix tables too, which name the classes that an affix may go on.
 * Those from potion to quest appear in no affix row.
 */
export type ItemClass =
  | 'sword'
  | 'axe'
  | 'mace'
  | 'bow'
  | 'staff'
  | 'shield'
  | 'helm'
  | 'armor'
  | 'ring'
  | 'amulet'
  | 'potion'
  | 'scroll'
  | 'book'
  | 'gold'
  | 'quest';

export interface Base {
  /**
   * Must be unique in the whole list, not just within its class, because the lookup has one key
   * for each id. The starting weapon and shield of a hero class are also given by this id.
   */
  id: string;
  name: string;
  /**
   * Grammatical gender of the Russian name. The value p goes with nouns that are plural in form,
   * such as латы.
   */
  gender: Gender;
  cls: ItemClass;
  /**
   * Width, the first number of the row's size: a sabre of 1x2 is 1 wide and 2 high.
   */
  w: number;
  h: number;
  /**
   * Worn gear and weapons run from 1 to 13. Elixirs stand at 15, the nameless scroll at 99 and
   * gold at 0, so code that picks by level has to reckon with values outside the usual span.
   */
  qlvl: number;
  value: number;
  color: string;
  /**
   * Least and most damage. Set by the weapon builder and absent on everything else, so it must be
   * checked before use.
   */
  dmg?: Range;
  /**
   * Least and most armour, a range and not a fixed number. Set for shields, helms and body armour
   * alone.
   */
  ac?: Range;
  /**
   * Present on weapons and armour; rings, amulets and things to be used up have none.
   */
  dur?: number;
  /**
   * Names just the qualities that are demanded. When the whole field is absent, as on the club,
   * the thing asks for nothing.
   */
  req?: Partial<Record<StatKey, number>>;
  /**
   * Either true or absent, never false in this table.
   */
  twoHanded?: boolean;
  jewel?: boolean;
  /**
   * Set for ordinary potions and for scrolls, but not for elixirs, although those are of the class
   * potion as well. The class alone therefore does not tell whether this holds.
   */
  belt?: boolean;
  quest?: boolean;
  /** For a scroll, the spell that it casts. */
  spell?: string;
  /**
   * Comes from the notes by id, not from the row itself. Most things have none.
   */
  note?: string;
}

/**
 * The order of places is the contract here: builders take rows apart by position, so a new column
 * has to be added in the type and in each of them.
 */
type Row = readonly [
  id: string,
  name: string,
  gender: Gender,
  size: string,
  qlvl: number,
  value: number,
  color: string,
];
/**
 * The worth is damage or armour, depending on the builder that reads it. A two-handed thing
 * without demands must write undefined in the place of req, as the short bow does, or its 1 would
 * land there.
 */
type Worn = readonly [...Row, worth: Range, dur: number, req?: Base['req'], twoHanded?: 1];

const row = (cls: ItemClass, [id, name, gender, size, qlvl, value, color]: Row): Base => {
  // Splits '2x3' into 2 and 3. The cast only quiets the type checker; a size without the letter x
  // would leave the height undefined, and a part that is not a number would become NaN.
  const [w, h] = size.split('x').map(Number) as [number, number];
  return { id, name, gender, cls, w, h, qlvl, value, color };
};
/**
 * Spreading undefined adds nothing, so a missing demand or hand mark leaves no key at all on the
 * object. The 1 of a row becomes true.
 */
const weapons = (cls: ItemClass, rows: readonly Worn[]): Base[] =>
  rows.map(([id, name, gender, size, qlvl, value, color, dmg, dur, req, twoHanded]) => ({
    ...row(cls, [id, name, gender, size, qlvl, value, color]),
    dmg,
    dur,
    ...(req && { req }),
    ...(twoHanded && { twoHanded: true }),
  }));
/**
 * Works as the weapon builder does, but stores the worth as armour and does not read a two-handed
 * mark.
 */
const armours = (cls: ItemClass, rows: readonly Worn[]): Base[] =>
  rows.map(([id, name, gender, size, qlvl, value, color, ac, dur, req]) => ({
    ...row(cls, [id, name, gender, size, qlvl, value, color]),
    ac,
    dur,
    ...(req && { req }),
  }));
/**
 * Later spreads win: the shared fields go over the basic ones, a row's own extras go over the
 * shared, and the note comes last. For example, scroll_heal gets belt from the shared part and
 * spell 'heal' from its own, and has no note because its id is not among them.
 */
const others = (cls: ItemClass, more: Partial<Base>, rows: readonly (readonly [...Row, Partial<Base>?])[]): Base[] =>
  rows.map(([id, name, gender, size, qlvl, value, color, own]) => ({
    ...row(cls, [id, name, gender, size, qlvl, value, color]),
    ...more,
    ...own,
    ...(notes[id] && { note: notes[id] }),
  }));

/** What a thing says of itself when one looks at it. */
const notes: Readonly<Record<string, string>> = {
  potion_heal: 'Возвращает часть здоровья',
  potion_mana: 'Возвращает часть маны',
  potion_rejuv: 'Возвращает часть здоровья и маны',
  potion_fullheal: 'Возвращает всё здоровье',
  potion_fullmana: 'Возвращает всю ману',
  first_scroll: 'Купец даст за него монету. Прочти его прежде',
  elixir_str: 'Сила +1, навсегда',
  elixir_mag: 'Магия +1, навсегда',
  elixir_dex: 'Ловкость +1, навсегда',
  elixir_vit: 'Живучесть +1, навсегда',
  magicrock: 'Мурлычет во сне. Вессали ждёт его',
  anvil: 'Двенадцать пудов. Брандок ждёт её всю жизнь',
};

/**
 * Has to stay below the notes, since building potions reads them at once and a const cannot be
 * read before its line has run. Rows within a class are not strictly ordered by level: the bastard
 * sword at 10 stands before the two-hander at 9.
 */
const list: readonly Base[] = [
  ...weapons('sword', [
    ['shortsword', 'короткий меч', 'm', '1x2', 1, 90, '#b8c0c8', [2, 6], 24],
    ['sabre', 'сабля', 'f', '1x2', 2, 210, '#c8ccd0', [3, 8], 30, { str: 18 }],
    ['longsword', 'длинный меч', 'm', '1x3', 4, 420, '#b0b8c4', [4, 11], 40, { str: 28 }],
    ['broadsword', 'палаш', 'm', '1x3', 7, 900, '#c0c4c0', [6, 14], 50, { str: 38 }],
    ['bastard', 'полуторный меч', 'm', '1x3', 10, 1700, '#a8b4c8', [8, 19], 60, { str: 48 }],
    ['twohander', 'двуручный меч', 'm', '2x3', 9, 1900, '#b4bcc4', [11, 24], 70, { str: 60 }, 1],
    ['greatsword', 'громадный меч', 'm', '2x3', 13, 3800, '#98a8c0', [15, 34], 90, { str: 76 }, 1],
  ]),
  ...weapons('axe', [
    ['hatchet', 'топорик', 'm', '1x2', 2, 180, '#a8a090', [3, 8], 26, { str: 16 }],
    ['cleaver', 'тесак', 'm', '2x2', 4, 400, '#a8a8a0', [5, 12], 34, { str: 26 }],
    ['broadaxe', 'широкий топор', 'm', '2x3', 6, 950, '#a0a4a0', [8, 18], 44, { str: 44 }, 1],
    ['greataxe', 'секира', 'f', '2x3', 11, 2600, '#909ca8', [12, 29], 60, { str: 66 }, 1],
  ]),
  ...weapons('mace', [
    ['club', 'дубина', 'f', '1x3', 1, 40, '#80603c', [1, 6], 22],
    ['mace', 'булава', 'f', '1x3', 3, 330, '#98989c', [3, 9], 36, { str: 20 }],
    ['flail', 'кистень', 'm', '2x3', 7, 880, '#90949c', [4, 15], 40, { str: 36 }],
    ['hammer', 'боевой молот', 'm', '2x3', 9, 1500, '#a09890', [8, 17], 60, { str: 46 }],
    ['maul', 'кувалда', 'f', '2x3', 12, 3100, '#888c98', [13, 28], 80, { str: 70 }, 1],
  ]),
  ...weapons('bow', [
    ['shortbow', 'короткий лук', 'm', '2x3', 1, 120, '#8a6030', [2, 5], 30, undefined, 1],
    ['huntbow', 'охотничий лук', 'm', '2x3', 3, 420, '#7a5028', [3, 8], 40, { dex: 30 }, 1],
    ['longbow', 'длинный лук', 'm', '2x3', 6, 1000, '#9a7038', [5, 12], 46, { dex: 44 }, 1],
    ['siegebow', 'осадный лук', 'm', '2x3', 9, 2100, '#6a4828', [7, 18], 56, { dex: 58 }, 1],
    ['warbow', 'боевой лук', 'm', '2x3', 13, 4000, '#8a4030', [10, 26], 64, { dex: 80 }, 1],
  ]),
  ...weapons('staff', [
    ['shortstaff', 'короткий посох', 'm', '1x3', 1, 60, '#80603c', [2, 4], 26, undefined, 1],
    ['longstaff', 'длинный посох', 'm', '1x3', 5, 260, '#70502c', [3, 8], 36, undefined, 1],
    ['warstaff', 'окованный посох', 'm', '1x3', 9, 800, '#605040', [5, 12], 50, { mag: 40 }, 1],
    ['archstaff', 'посох магистра', 'm', '1x3', 13, 2200, '#503c60', [7, 16], 60, { mag: 70 }, 1],
  ]),
  ...armours('shield', [
    ['buckler', 'кулачный щит', 'm', '2x2', 1, 60, '#a07848', [1, 5], 18],
    ['roundshield', 'круглый щит', 'm', '2x2', 3, 260, '#986838', [4, 8], 26, { str: 22 }],
    ['kiteshield', 'рыцарский щит', 'm', '2x3', 6, 700, '#6878a0', [7, 13], 36, { str: 36 }],
    ['towershield', 'башенный щит', 'm', '2x3', 10, 1600, '#788088', [12, 19], 50, { str: 52 }],
    ['gothicshield', 'соборный щит', 'm', '2x3', 13, 2900, '#8890a0', [16, 24], 60, { str: 72 }],
  ]),
  ...armours('helm', [
    ['cap', 'шапка', 'f', '2x2', 1, 30, '#806040', [1, 3], 16],
    ['skullcap', 'стальной колпак', 'm', '2x2', 3, 180, '#a0a4a8', [3, 6], 22],
    ['helm', 'шлем', 'm', '2x2', 6, 520, '#a8b0b8', [5, 9], 32, { str: 30 }],
    ['greathelm', 'глухой шлем', 'm', '2x2', 10, 1300, '#98a0b0', [9, 14], 44, { str: 48 }],
    ['crown', 'корона', 'f', '2x2', 12, 2600, '#e0b850', [10, 16], 40],
  ]),
  ...armours('armor', [
    ['rags', 'лохмотья', 'p', '2x3', 1, 15, '#7a6850', [2, 5], 10],
    ['quilted', 'стёганка', 'f', '2x3', 2, 160, '#8a7050', [6, 10], 24],
    ['leather', 'кожаный доспех', 'm', '2x3', 3, 360, '#7a5030', [10, 14], 32],
    ['studded', 'клёпаная куртка', 'f', '2x3', 5, 720, '#6a5040', [14, 19], 40, { str: 22 }],
    ['chain', 'кольчуга', 'f', '2x3', 7, 1300, '#98a0a8', [19, 25], 50, { str: 34 }],
    ['scale', 'чешуйчатый доспех', 'm', '2x3', 9, 2100, '#88988c', [25, 32], 60, { str: 46 }],
    ['plate', 'латы', 'p', '2x3', 11, 3300, '#a8b0c0', [33, 42], 74, { str: 58 }],
    ['fullplate', 'полный доспех', 'm', '2x3', 13, 5200, '#b0b8cc', [42, 54], 90, { str: 74 }],
    ['robe', 'мантия', 'f', '2x3', 6, 800, '#503c78', [12, 17], 34, { mag: 30 }],
  ]),
  ...others('ring', { jewel: true }, [['ring', 'кольцо', 'n', '1x1', 3, 500, '#e0b850']]),
  ...others('amulet', { jewel: true }, [['amulet', 'амулет', 'm', '1x1', 5, 800, '#d8a860']]),
  ...others('potion', { belt: true }, [
    ['potion_heal', 'зелье здоровья', 'n', '1x1', 1, 50, '#c02020'],
    ['potion_mana', 'зелье маны', 'n', '1x1', 1, 50, '#2040c8'],
    ['potion_rejuv', 'зелье бодрости', 'n', '1x1', 3, 120, '#c8a020'],
    ['potion_fullheal', 'большое зелье здоровья', 'n', '1x1', 6, 160, '#ff3030'],
    ['potion_fullmana', 'большое зелье маны', 'n', '1x1', 6, 160, '#4060ff'],
  ]),
  ...others('scroll', { belt: true }, [
    ['scroll_identify', 'свиток опознания', 'm', '1x1', 1, 100, '#e8dcb0', { spell: 'identify' }],
    ['scroll_portal', 'свиток портала', 'm', '1x1', 1, 200, '#a0c8f0', { spell: 'portal' }],
    ['scroll_heal', 'свиток исцеления', 'm', '1x1', 1, 60, '#f0b0b0', { spell: 'heal' }],
    ['scroll_firebolt', 'свиток огненной стрелы', 'm', '1x1', 2, 60, '#f0a860', { spell: 'firebolt' }],
    ['scroll_lightning', 'свиток молнии', 'm', '1x1', 4, 150, '#c0d0ff', { spell: 'lightning' }],
    ['scroll_goose', 'свиток гусиного крика', 'm', '1x1', 4, 180, '#f8f8f0', { spell: 'goose' }],
    ['scroll_phase', 'свиток шага во мрак', 'm', '1x1', 5, 120, '#c0a0e0', { spell: 'phase' }],
    ['scroll_map', 'свиток зрячего огня', 'm', '1x1', 5, 150, '#d8e888', { spell: 'glow' }],
    ['scroll_stone', 'свиток окаменения', 'm', '1x1', 8, 400, '#b0b0a8', { spell: 'stone' }],
    ['scroll_fireball', 'свиток огненного шара', 'm', '1x1', 9, 300, '#f08040', { spell: 'fireball' }],
    ['scroll_teleport', 'свиток скачка', 'm', '1x1', 11, 600, '#9080f0', { spell: 'teleport' }],
  ]),
  ...others('scroll', { belt: true }, [['first_scroll', 'свиток без названия', 'm', '1x1', 99, 1, '#c8b890']]),
  ...others('potion', {}, [
    ['elixir_str', 'эликсир силы', 'm', '1x1', 15, 5000, '#e08030'],
    ['elixir_mag', 'эликсир магии', 'm', '1x1', 15, 5000, '#5050e0'],
    ['elixir_dex', 'эликсир ловкости', 'm', '1x1', 15, 5000, '#40b050'],
    ['elixir_vit', 'эликсир живучести', 'm', '1x1', 15, 5000, '#d04060'],
  ]),
  ...others('book', {}, [['book', 'книга', 'f', '2x2', 1, 500, '#703040']]),
  ...others('gold', {}, [['gold', 'золото', 'n', '1x1', 0, 1, '#f0c840']]),
  ...others('quest', { quest: true }, [
    ['magicrock', 'тёплый камень', 'm', '1x1', 1, 1, '#e07040'],
    ['anvil', 'наковальня основателя', 'f', '2x2', 1, 1, '#60687c'],
  ]),
];

/**
 * Holds the same objects as the list, so a change to one would show through both. With a repeated
 * id the later row would win here, while the list kept both.
 */
export const BASES: Readonly<Record<string, Base>> = Object.fromEntries(list.map((base) => [base.id, base]));
export const baseList = list;
