/*
 * Builds the table of party members, keyed by short ids such as `ilda` or `dog`, once when the
 * module loads. Long-term companions are written out in full, while short-lived friends pass
 * through `temp`, which fills in level, attributes and tactics from their class and abilities. Two
 * small parsers, `row` and `words`, keep the entries compact. Both are constants, so they must
 * stay above the table that calls them; `temp` is a hoisted function and may stand below it.
 */
import type { Look, Tactic } from '../rules/types.ts';

export interface CompanionRecord {
  name: string;
  race: string;
  cls: string;
  sex: string;
  /**
   * The dog is described by `kind` and `col` instead of skin, hair and eyes. The troll repeats her
   * race inside the look, while the elves and dwarves here do not.
   */
  look: Look;
  lvl: number;
  /**
   * Partial by design: Ilda has no `mag` and the dog has neither `wil` nor `cun`, so a reader of
   * this map must cope with a missing key.
   */
  attr: Record<string, number>;
  /**
   * Slot name to item id, and the ids have to exist in `ITEMS`. An empty slot is simply absent.
   */
  equip: Record<string, string>;
  /**
   * A second pair of hands, here used by Soroka alone: a bow in `equip`, two daggers in this set.
   * Both keys are required, so an empty hand is written as null rather than left out.
   */
  set2?: { main: string | null; off: string | null };
  abilities: readonly string[];
  skills: Record<string, number>;
  build?: string;
  behavior: string;
  /**
   * Kept in written order. An action is a plain word such as `attack`, or `ab:` plus an id that
   * should also stand in `abilities`. In the full records an `any` row, where present, comes last,
   * after the narrower conditions.
   */
  tactics: readonly Tactic[];
  /**
   * Set by `temp` and absent from the full records, so undefined has to be read as false.
   */
  temp?: boolean;
  /**
   * Not always the table key: `bofur` points to `dn_grimm`, so neither can be derived from the
   * other.
   */
  dlg?: string;
  about: string;
}

const row = (cond: string, act: string): Tactic => ({ cond, act });
/**
 * Turns `main:staff1 boots:boots_felt` into `{ main: 'staff1', boots: 'boots_felt' }`. Extra
 * spaces are dropped, but a word without a colon would yield an undefined value that the cast
 * hides from the type checker. A slot named twice keeps its last item.
 */
const words = (text: string): Record<string, string> =>
  Object.fromEntries(
    text
      .split(' ')
      .filter(Boolean)
      .map((word) => word.split(':') as [string, string]),
  );

/** Everybody who may walk along. The keys stand in conditions and saves; the dog's is `dog`. */
export const COMPANIONS: Readonly<Record<string, CompanionRecord>> = {
  ilda: {
    name: 'Ильда Порог',
    race: 'human',
    cls: 'warrior',
    sex: 'f',
    look: { skin: '#e0b08a', hair: '#8a4a22', cut: 7, eyes: '#4a6a7a', tint: '#7a2a2a', wide: 1.12, size: 1.04 },
    lvl: 3,
    attr: { str: 16, dex: 12, con: 17, wil: 12, cun: 9 },
    equip: words('main:longsword_iron off:shield_oak chest:chain_chest boots:chain_boots gloves:leather_gloves'),
    abilities: ['shieldwall', 'taunt'],
    skills: { listening: 1, cooking: 1 },
    build: 'warrior',
    behavior: 'defensive',
    tactics: [
      row('self-low', 'potion'),
      row('ally-low', 'ab:taunt'),
      row('foe-many', 'ab:shieldwall'),
      row('any', 'attack'),
    ],
    dlg: 'ilda',
    about: 'Щитоносица. Однажды держала дверь трое суток. Дверь была не закрыта.',
  },
  rogned: {
    name: 'Рогнед',
    race: 'human',
    cls: 'mage',
    sex: 'm',
    look: {
      skin: '#d8a47c',
      hair: '#3a2a20',
      cut: 0,
      beard: 3,
      eyes: '#5a4a3a',
      tint: '#d8d0c0',
      wide: 1.3,
      size: 1.08,
    },
    lvl: 3,
    attr: { str: 14, con: 13, wil: 15, mag: 16, cun: 10 },
    equip: words('main:staff1 chest:apprentice_robe boots:leather_boots'),
    abilities: ['mend', 'lullaby'],
    skills: { herbs: 2 },
    build: 'mage',
    behavior: 'default',
    tactics: [
      row('ally-low', 'ab:mend'),
      row('ally-hurt', 'ab:mend'),
      row('foe-near', 'retreat'),
      row('foe-many', 'ab:lullaby'),
    ],
    dlg: 'rogned',
    about: 'Лекарь с руками мясника. Был мясником с руками лекаря, сменил вывеску.',
  },
  soroka: {
    name: 'Сорока',
    race: 'elf',
    cls: 'rogue',
    sex: 'f',
    look: { skin: '#f0cdb0', hair: '#1a1a22', cut: 8, eyes: '#2a3a5a', tint: '#2a2a3a', wide: 0.92, size: 0.96 },
    lvl: 3,
    attr: { dex: 17, cun: 15, con: 11, wil: 10 },
    equip: words('main:shortbow_iron chest:leather_chest boots:leather_boots gloves:gloves_thief'),
    set2: { main: 'dagger_iron', off: 'dagger_iron' },
    abilities: ['pinning', 'vanish'],
    skills: { stealing: 2, locks: 2, survival: 1 },
    build: 'archer',
    behavior: 'aggressive',
    tactics: [row('foe-caster', 'ab:pinning'), row('self-low', 'ab:vanish'), row('any', 'attack')],
    dlg: 'soroka',
    about: 'Лучница, следопыт и, возможно, воровка. Вещи просто идут за ней сами.',
  },
  pen: {
    name: 'Дядька Пень',
    race: 'human',
    cls: 'mage',
    sex: 'm',
    look: { skin: '#b98258', hair: '#a8b088', cut: 2, beard: 5, eyes: '#6a8a4a', tint: '#5a6a3a', size: 0.98 },
    lvl: 4,
    attr: { mag: 19, wil: 16, con: 12 },
    equip: words('main:staff1 chest:robe_circle head:hat_mage boots:boots_felt'),
    abilities: ['frost', 'stump'],
    skills: { herbs: 1, listening: 2 },
    build: 'mage',
    behavior: 'passive',
    tactics: [row('foe-many', 'ab:frost'), row('self-low', 'ab:stump'), row('any', 'attack')],
    dlg: 'pen',
    about: 'Маг. Сорок лет назад превратился в пень, чтобы отдохнуть. Отдохнул.',
  },
  gamza: {
    name: 'Гамза Полтроля',
    race: 'troll',
    cls: 'warrior',
    sex: 'f',
    look: {
      race: 'troll',
      skin: '#8a9a7a',
      hair: '#3a4a2a',
      cut: 6,
      eyes: '#c88a2a',
      tint: '#4a4a3a',
      wide: 1.35,
      size: 1.2,
    },
    lvl: 4,
    attr: { str: 19, con: 16, dex: 10, cun: 12, wil: 11 },
    equip: words('main:axe_steel off:buckler_iron chest:leather_studded boots:leather_boots head:hat_notary'),
    abilities: ['verdict', 'shieldwall'],
    skills: { speech: 1, listening: 1 },
    build: 'warrior',
    behavior: 'aggressive',
    tactics: [row('foe-near', 'ab:verdict'), row('self-low', 'potion'), row('any', 'attack')],
    dlg: 'gamza',
    about: 'По матери тролль, по отцу нотариус. Бьёт сильно, но сначала зачитывает, за что.',
  },
  dog: {
    name: 'Собака Сумка',
    race: 'dog',
    cls: 'rogue',
    sex: 'f',
    look: { kind: 'dog', col: '#b0743a' },
    lvl: 2,
    attr: { str: 12, dex: 15, con: 14 },
    equip: {},
    abilities: ['fetch', 'lick'],
    skills: { survival: 2 },
    build: 'dog',
    behavior: 'defensive',
    tactics: [row('foe-caster', 'ab:fetch'), row('ally-low', 'ab:lick'), row('any', 'attack')],
    dlg: 'dog',
    about: 'Носит общее имущество. Половину считает своим и закапывает. Слову «неси» обучена, слову «верни» нет.',
  },
  // Friends of the origins, who walk along for half an hour.
  mitya: temp({
    name: 'Митяй',
    race: 'human',
    cls: 'warrior',
    sex: 'm',
    look: { skin: '#e8bd98', hair: '#c89a4a', cut: 1, eyes: '#4a7a9a', tint: '#5a6a8a', size: 0.95 },
    equip: words('main:longsword_iron off:buckler_iron chest:leather_chest boots:leather_boots'),
    abilities: ['shieldbash'],
    dlg: 'hn_mitya',
  }),
  fanya: temp({
    name: 'Фаня',
    race: 'human',
    cls: 'mage',
    sex: 'f',
    look: { skin: '#f0cdb0', hair: '#8a3a1a', cut: 4, eyes: '#3a7a4a', tint: '#4a5a8a', size: 0.94 },
    equip: words('main:staff1 chest:apprentice_robe boots:leather_boots'),
    abilities: ['spark', 'mend'],
    dlg: 'mg_fanya',
  }),
  luka: temp({
    name: 'Лука',
    race: 'elf',
    cls: 'warrior',
    sex: 'm',
    look: { skin: '#e8bd98', hair: '#5a3a22', cut: 3, eyes: '#5a8a3a', tint: '#8a3a4a' },
    equip: words('main:rolling_pin chest:wedding_clothes boots:leather_boots'),
    abilities: ['secondwind'],
    dlg: 'ce_luka',
  }),
  yaska: temp({
    name: 'Яська',
    race: 'elf',
    cls: 'rogue',
    sex: 'm',
    look: { skin: '#caa07c', hair: '#d8c89a', cut: 3, eyes: '#4a9a6a', tint: '#4a6a3a', tattoo: 'kinmark' },
    equip: words('main:shortbow_iron chest:sylvar_armor boots:sylvar_boots'),
    abilities: ['twinshot'],
    dlg: 'se_yaska',
  }),
  bofur: temp({
    name: 'Дядя Гримм',
    race: 'dwarf',
    cls: 'warrior',
    sex: 'm',
    look: { skin: '#d8a47c', hair: '#d8d0c0', cut: 0, beard: 5, eyes: '#4a5a6a', tint: '#5a4a2a', wide: 1.2 },
    equip: words('main:axe_iron off:buckler_iron chest:dwarf_heavy_chest boots:chain_boots'),
    abilities: ['taunt', 'shieldwall'],
    dlg: 'dn_grimm',
  }),
  shkvarka: temp({
    name: 'Шкварка',
    race: 'dwarf',
    cls: 'rogue',
    sex: 'f',
    look: { skin: '#caa07c', hair: '#c8541a', cut: 7, eyes: '#5a6a2a', tint: '#6a5a3a', tattoo: 'brand', size: 0.95 },
    equip: words('main:dagger_iron off:dagger_iron chest:grask_leather boots:leather_boots'),
    abilities: ['dirty', 'dual_training'],
    dlg: 'dc_shkvarka',
  }),
  // The two who are tried together with the hero.
  savva: temp({
    name: 'Савва Ножик',
    race: 'human',
    cls: 'rogue',
    sex: 'm',
    look: { skin: '#d8a47c', hair: '#2a2018', cut: 3, beard: 1, eyes: '#3a3020', tint: '#5a4a3a' },
    equip: words('main:dagger_steel off:dagger_iron chest:leather_chest boots:leather_boots'),
    abilities: ['dirty', 'hamstring'],
    dlg: 'kh_savva',
  }),
  tihon: temp({
    name: 'Тихон Дубрава',
    race: 'human',
    cls: 'warrior',
    sex: 'm',
    look: {
      skin: '#f0cdb0',
      hair: '#a8642a',
      cut: 2,
      beard: 3,
      eyes: '#3a6a8a',
      tint: '#3a5a4a',
      size: 1.08,
      wide: 1.15,
    },
    equip: words('main:axe_steel off:kite_iron chest:chain_chest boots:chain_boots'),
    abilities: ['taunt', 'secondwind'],
    dlg: 'kh_tihon',
  }),
};

/**
 * Expands a short entry into a full record. The `Pick` lists what the caller must supply, so
 * `build` and `set2` stay undefined on these friends.
 */
function temp(
  friend: Pick<CompanionRecord, 'name' | 'race' | 'cls' | 'sex' | 'look' | 'equip' | 'abilities' | 'dlg'>,
): CompanionRecord {
  // The literal is rebuilt on each call, so no two friends share one attribute object. The `!`
  // silences the check for an unlisted class: a `cls` other than these three would leave `attr`
  // undefined without an error here.
  const attr: Record<string, number> = {
    warrior: { str: 14, con: 13, dex: 12 },
    mage: { mag: 14, wil: 13 },
    rogue: { dex: 14, cun: 13 },
  }[friend.cls]!;
  // The potion row comes first, then one row per ability in the order given. Fanya with `spark`
  // and `mend` gets `self-low` potion, `any` `ab:spark`, `ally-hurt` `ab:mend`; healing is tied to
  // a wounded ally instead of `any`.
  const tactics = [
    row('self-low', 'potion'),
    ...friend.abilities.map((id) => row(id === 'mend' ? 'ally-hurt' : 'any', `ab:${id}`)),
  ];
  // The spread goes first so that the fixed values after it win. `about` is an empty string
  // because the record type demands the field.
  return { ...friend, lvl: 1, attr, skills: {}, behavior: 'default', tactics, temp: true, about: '' };
}
