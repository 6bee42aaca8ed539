/*
 * Holds the companions, the words for their tactics and a small rehearsal that shows what a set of
 * rows would lead to. A row pairs a condition with an action, and the order of rows is their
 * priority. tryOut runs rows through fixed moments without touching storage. What the visitor
 * changes is kept separately under one storage key: ownTactics reads and tidies it, teach replaces
 * or removes one companion's entry. The built-in companions are never altered by this.
 */
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';

/** What a row of tactics may wait for, and what it may order. */
export const conditions: Readonly<Record<string, string>> = {
  'ally-low': 'Друг: здоровья меньше четверти',
  'self-low': 'Сам: здоровья меньше половины',
  'foe-near': 'Враг: подошёл вплотную',
  'foe-caster': 'Враг: колдует',
  'foe-many': 'Врагов: трое и больше',
  any: 'Всегда',
};

/**
 * The condition is a key of conditions. The action is either an id from baseActions or 'ab:'
 * followed by a key of abilities, as in 'ab:mend'; the tables themselves hold the bare key.
 */
export interface TacticSlot {
  condition: string;
  action: string;
}

export interface Tactics {
  behavior: string;
  slots: readonly TacticSlot[];
}

export interface Companion {
  id: string;
  name: string;
  about: string;
  behavior: string;
  slots: readonly TacticSlot[];
  abilities: readonly string[];
}

/**
 * The same keys appear in left, which tells what each behaviour does when no row applies. A new
 * behaviour without a line there would act like the default one.
 */
export const behaviors: Readonly<Record<string, string>> = {
  default: 'Обычное',
  aggressive: 'Лезет первым',
  defensive: 'Бережёт друзей',
  passive: 'Стоит и осуждает',
};

/**
 * Applied when stored tactics are read: of ten saved rows the first eight survive.
 */
export const mostSlots = 8;

export const baseActions: readonly { id: string; name: string }[] = [
  { id: 'attack', name: 'Ударить чем держит' },
  { id: 'potion', name: 'Выпить зелье' },
  { id: 'switch', name: 'Сменить оружие' },
  { id: 'retreat', name: 'Отойти и сделать вид, что так и надо' },
];

export const abilities: Readonly<Record<string, string>> = {
  shieldwall: 'Стена из одного щита',
  taunt: 'Обозвать по имени',
  mend: 'Зашить без наркоза',
  lullaby: 'Колыбельная для троих',
  pinning: 'Пришпилить стрелой за рукав',
  vanish: 'Исчезнуть (кошелёк тоже)',
  frost: 'Заморозить вместе с суповой миской',
  stump: 'Стать пнём',
  verdict: 'Огласить приговор и исполнить',
  fetch: 'Принести посох (чужой)',
  lick: 'Облизать до готовности',
};

/**
 * Rows are tried from the top, so 'any' stands last wherever it is used; a row below it would
 * never be reached. Companions without such a row fall back on their behaviour in some moments.
 */
export const companions: readonly Companion[] = [
  {
    id: 'ilda',
    name: 'Ильда Порог',
    about: 'Щитоносица. Однажды держала дверь трое суток. Дверь была не закрыта.',
    behavior: 'defensive',
    slots: [
      { condition: 'ally-low', action: 'ab:taunt' },
      { condition: 'foe-many', action: 'ab:shieldwall' },
      { condition: 'any', action: 'attack' },
    ],
    abilities: ['shieldwall', 'taunt'],
  },
  {
    id: 'rogned',
    name: 'Рогнед',
    about: 'Лекарь с руками мясника. Был мясником с руками лекаря, сменил вывеску.',
    behavior: 'default',
    slots: [
      { condition: 'ally-low', action: 'ab:mend' },
      { condition: 'foe-near', action: 'retreat' },
      { condition: 'foe-many', action: 'ab:lullaby' },
    ],
    abilities: ['mend', 'lullaby'],
  },
  {
    id: 'soroka',
    name: 'Сорока',
    about: 'Лучница и, возможно, воровка. Вещи просто идут за ней сами.',
    behavior: 'aggressive',
    slots: [
      { condition: 'foe-caster', action: 'ab:pinning' },
      { condition: 'self-low', action: 'ab:vanish' },
      { condition: 'any', action: 'attack' },
    ],
    abilities: ['pinning', 'vanish'],
  },
  {
    id: 'pen',
    name: 'Дядька Пень',
    about: 'Маг. Сорок лет назад превратился в пень, чтобы отдохнуть. Отдохнул.',
    behavior: 'passive',
    slots: [
      { condition: 'foe-many', action: 'ab:frost' },
      { condition: 'self-low', action: 'ab:stump' },
    ],
    abilities: ['frost', 'stump'],
  },
  {
    id: 'gamza',
    name: 'Гамза Полтроля',
    about: 'По матери тролль, по отцу нотариус. Бьёт сильно, но сначала зачитывает, за что.',
    behavior: 'aggressive',
    slots: [
      { condition: 'foe-near', action: 'ab:verdict' },
      { condition: 'self-low', action: 'potion' },
    ],
    abilities: ['verdict', 'shieldwall'],
  },
  {
    id: 'sumka',
    name: 'Собака Сумка',
    about: 'Носит общее имущество. Половину считает своим и закапывает.',
    behavior: 'defensive',
    slots: [
      { condition: 'foe-caster', action: 'ab:fetch' },
      { condition: 'ally-low', action: 'ab:lick' },
    ],
    abilities: ['fetch', 'lick'],
  },
];

/** What a companion does whom no row tells anything. */
const left: Readonly<Record<string, string>> = {
  default: 'Ждёт приказа и чешет нос',
  aggressive: 'Бежит бить того, кто ближе',
  defensive: 'Встаёт перед тем, кому хуже',
  passive: 'Стоит и осуждает',
};

/** A short fight: what is true at each of its moments. */
const moments: readonly (readonly [told: string, ...truths: string[]])[] = [
  ['Из кустов вышли трое с вилами', 'foe-many'],
  ['Четвёртый открыл книгу и нехорошо забормотал', 'foe-many', 'foe-caster'],
  ['Вилы оказались рядом', 'foe-near', 'self-low', 'foe-caster'],
  ['Ваш герой упал и говорит, что в порядке', 'ally-low', 'foe-near'],
  ['Враг кончился, но об этом ещё никто не знает'],
];

/** The first row that applies is followed; answers a line for each moment. */
export function tryOut(slots: readonly TacticSlot[], behavior: string, nameOf: (action: string) => string): string[] {
  return moments.map(([told, ...truths]) => {
    // Order decides when several truths hold. In the fourth moment both 'ally-low' and 'foe-near'
    // are true, and Rogned mends because that row stands above his retreat. In the third only
    // 'foe-near' suits him, so he retreats.
    const slot = slots.find(({ condition }) => condition === 'any' || truths.includes(condition));
    // In the last moment nothing is true, so only an 'any' row can apply there. Rogned has none
    // and gets the line for 'default', which also serves a behaviour that left does not know.
    const deed = slot ? nameOf(slot.action) : (left[behavior] ?? left.default);
    return `${told}. → ${deed}.`;
  });
}

const tacticsKey = 'orvane_thornquill_tactics_v1';

/** What the visitor has made of each companion whom he has taught something. */
export const ownTactics = (): Record<string, Tactics> =>
  readStored<Record<string, Tactics>>(tacticsKey, {}, (_nothing, stored) => {
    // Object() turns null or undefined into an empty object, so damaged storage yields no entries
    // instead of an exception. The same wrapping guards each companion's value below.
    const taught = Object.entries(Object(stored)).map(([id, tactics]) => {
      const { behavior, slots } = Object(tactics);
      const rows = (Array.isArray(slots) ? slots : []).filter((slot) => isRecord(slot)) as Partial<TacticSlot>[];
      // String() makes even a missing field text. A lost condition becomes 'undefined', which
      // matches no moment, so the row stays in the list but is never followed in tryOut.
      const known = rows.map(({ condition, action }) => ({ condition: String(condition), action: String(action) }));
      return [id, { behavior: String(behavior), slots: known.slice(0, mostSlots) }] as const;
    });
    return Object.fromEntries(taught);
  });

/** Without tactics he does again what he always did. */
export function teach(id: string, tactics?: Tactics): boolean {
  // The whole record is read and written back, because all companions share one key. Taking this
  // id out first means that omitting tactics drops the entry altogether, while the others are
  // kept. The answer is whatever writeStored reports.
  const { [id]: _before, ...others } = ownTactics();
  return writeStored(tacticsKey, tactics ? { ...others, [id]: tactics } : others);
}
