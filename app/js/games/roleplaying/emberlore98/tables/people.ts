/*
 * Holds the tables behind a character: attribute labels and hints, races, classes, injuries,
 * difficulty levels and ready-made faces. It is plain data built once when the module loads, with
 * no logic beyond the small helper that assembles faces. The short attribute ids tie it together:
 * they key the labels and hints, recur in the `attr` of races and classes, and appear in some
 * injury `mods`. Race ids do the same for `RACES` and `PRESETS`, so renaming an id means changing
 * it in each of these tables.
 */
import type { Look } from '../rules/types.ts';

export const ATTR_NAME: Readonly<Record<string, string>> = {
  str: 'Сила',
  dex: 'Ловкость',
  con: 'Стойкость',
  wil: 'Воля',
  mag: 'Магия',
  cun: 'Смекалка',
};
export const ATTR_HINT: Readonly<Record<string, string>> = {
  str: 'Урон тяжёлым оружием, латы',
  dex: 'Попадание, уклонение, лук и ножи',
  con: 'Здоровье',
  wil: 'Мана, стойкость к чарам',
  mag: 'Сила заклинаний',
  cun: 'Разговор, криты, чужие карманы',
};

interface Kin {
  name: string;
  desc: string;
  /**
   * Sparse: an attribute the entry does not touch is left out rather than set to 0. The elf has no
   * `str`, so reading it gives undefined although the type says number.
   */
  attr: Record<string, number>;
}
/**
 * Each race spreads exactly 4 points: the human 1+1+1+1, the elf 2+2, the dwarf 2+1+1. Keep that
 * sum when changing a race, or the choice stops being even.
 */
export const RACES: Readonly<Record<string, Kin>> = {
  human: {
    name: 'Человек',
    desc: 'Их много, и каждый уверен, что он исключение.',
    attr: { str: 1, cun: 1, con: 1, wil: 1 },
  },
  elf: {
    name: 'Эльф',
    desc: 'Живут долго, обижаются надолго, миндаль в тесто кладут тоже надолго.',
    attr: { wil: 2, mag: 2 },
  },
  dwarf: {
    name: 'Гном',
    desc: 'Магии не видят, потому что заняты. Спорят о небе, которого не видели.',
    attr: { con: 2, str: 1, dex: 1 },
  },
};
/**
 * Each class spreads 9 points, for example 4+2+3 for the warrior and 5+3+1 for the mage. Unlike
 * the attributes, `hp` and `mp` are fractions around 1, so the warrior's 1.2 and 0.8 trade one for
 * the other.
 */
export const CLASSES: Readonly<Record<string, Kin & { hp: number; mp: number }>> = {
  warrior: {
    name: 'Воин',
    desc: 'Стоит впереди и получает первым. И в лоб, и добавку.',
    attr: { str: 4, dex: 2, con: 3 },
    hp: 1.2,
    mp: 0.8,
  },
  mage: {
    name: 'Маг',
    desc: 'Может всё, кроме как промолчать. Прячьте за воином.',
    attr: { mag: 5, wil: 3, cun: 1 },
    hp: 0.85,
    mp: 1.3,
  },
  rogue: {
    name: 'Разбойник',
    desc: 'Был не здесь, взял не он, ударил со спины.',
    attr: { dex: 4, cun: 4, wil: 1 },
    hp: 1,
    mp: 0.95,
  },
};

interface Injury {
  id: string;
  name: string;
  /**
   * Keys are not limited to attribute ids: `dmg`, `moveAdd`, `att` and `def` occur as well, so a
   * lookup in `ATTR_NAME` can come back undefined.
   */
  mods: Record<string, number>;
}
/**
 * Every value is negative, and the scales differ by key: -0.3 for `moveAdd` stands beside -6 for
 * `att`.
 */
export const INJURIES: readonly Injury[] = [
  { id: 'bump', name: 'шишка с характером', mods: { cun: -1 } },
  { id: 'rib', name: 'ребро, которое всё помнит', mods: { con: -2 } },
  { id: 'wrist', name: 'рука, которой машут на прощание', mods: { dmg: -2 } },
  { id: 'knee', name: 'колено к перемене погоды', mods: { moveAdd: -0.3 } },
  { id: 'ear', name: 'звон в ухе', mods: { wil: -2 } },
  { id: 'eye', name: 'подбитый глаз', mods: { att: -6 } },
  { id: 'pride', name: 'задетая гордость', mods: { def: -5 } },
];

/**
 * `normal` is the baseline with 1 for both numbers; `calm` lies below it and `hard` above it on
 * both.
 */
export const DIFFICULTY: Readonly<Record<string, { name: string; foeHp: number; foeDmg: number }>> = {
  calm: { name: 'Ужин', foeHp: 0.75, foeDmg: 0.65 },
  normal: { name: 'Поход', foeHp: 1, foeDmg: 1 },
  hard: { name: 'Свадьба', foeHp: 1.35, foeDmg: 1.3 },
};

/**
 * Presets refer to these by position, so reordering or removing a colour repaints existing faces;
 * new ones belong at the end.
 */
const skins = ['#e8bd98', '#d8a47c', '#f0cdb0', '#b98258', '#8e5c3c', '#caa07c'];
/**
 * Turns a skin index into its colour: `preset(4, ...)` yields '#8e5c3c'. The `!` only quiets the
 * compiler, so an index outside 0 to 5 would leave `skin` undefined. `more` is spread last and
 * therefore overrides the named fields.
 */
const preset = (
  skin: number,
  hair: string,
  cut: number,
  beard: number,
  eyes: string,
  more: Partial<Look> = {},
): Partial<Look> => ({ skin: skins[skin]!, hair, cut, beard, eyes, ...more });
/** Faces to choose from, by race and sex. `cut` and `beard` are shapes of `view/models.ts`. */
export const PRESETS: Readonly<Record<string, Readonly<Record<string, readonly Partial<Look>[]>>>> = {
  human: {
    m: [
      preset(0, '#4a2e1a', 1, 1, '#4a6a3a'),
      preset(1, '#1a1412', 3, 0, '#4a3420'),
      preset(2, '#a8642a', 2, 3, '#3a5a8a'),
      preset(4, '#161010', 1, 2, '#3a2414'),
      preset(5, '#8a8a86', 5, 3, '#5a6a7a'),
    ],
    f: [
      preset(2, '#6a3418', 4, 0, '#3a6a4a'),
      preset(0, '#c89a4a', 6, 0, '#3a5a8a'),
      preset(3, '#1a1210', 7, 0, '#4a3018'),
      preset(1, '#8a2a1a', 4, 0, '#4a7a5a'),
      preset(5, '#2a2020', 8, 0, '#2a3a4a'),
    ],
  },
  elf: {
    m: [
      preset(2, '#d8c89a', 3, 0, '#4a8a5a'),
      preset(0, '#5a3a22', 2, 0, '#7a9a3a'),
      preset(3, '#241a18', 6, 0, '#8a6a2a'),
      preset(5, '#9aa0a4', 3, 0, '#4a7a9a'),
    ],
    f: [
      preset(2, '#e0d0a0', 4, 0, '#4a8a6a'),
      preset(0, '#8a3a1a', 8, 0, '#5a8a3a'),
      preset(3, '#201818', 6, 0, '#9a7a2a'),
      preset(1, '#6a5a8a', 7, 0, '#6a5a9a'),
    ],
  },
  dwarf: {
    m: [
      preset(1, '#8a4a1a', 1, 4, '#4a5a3a'),
      preset(0, '#2a1c14', 5, 5, '#3a3a2a'),
      preset(5, '#b8b0a0', 0, 5, '#4a5a6a'),
      preset(3, '#c8761e', 2, 4, '#5a4a2a'),
    ],
    f: [
      preset(0, '#3a2218', 8, 0, '#4a3a2a'),
      preset(1, '#a8541a', 7, 1, '#4a5a3a'),
      preset(2, '#c8a04a', 4, 0, '#3a5a7a'),
      preset(4, '#1a1210', 7, 0, '#3a2a1a'),
    ],
  },
};
