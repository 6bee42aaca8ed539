/*
 * Lists the spells of all four levels as plain data and indexes them by id. Each row spreads in
 * one of two small presets that mark it as a battle spell or an adventure spell, then adds its own
 * details. Battle rows say by kind, effect and numbers per unit of power what they do; adventure
 * rows carry only a text and a level, so the id is all that distinguishes their effects.
 */
import type { Spell } from '../rules/types.ts';

/**
 * Without as const the category would widen to string and the rows would no longer fit a type that
 * expects exact words. The kind is missing here because each battle row brings its own.
 */
const combat = { category: 'combat' } as const;
/**
 * Sets kind as well, so that adventure rows need not. Figures such as the 12 tiles of candle or
 * the 400 steps of boots stand only in the texts, with no field behind them.
 */
const adventure = { category: 'adventure', kind: 'adventure' } as const;

/**
 * Numbers per power are multiplied by the caster's power: at power 5, spark deals 10 × 5 = 50 and
 * bolt 25 × 5 = 125. The texts repeat these figures, so a change has to be made twice. An effect
 * is not a spell id: bless and bless_all share the effect bless and differ by isMass, and nap
 * causes sleep. Flags are left out when they do not apply; muster has undeadImmune, while encore
 * lacks it and so can raise the undead too.
 */
export const SPELL_LIST: readonly Spell[] = [
  // ── First level ──
  { id: 'spark', name: 'Искра', about: 'Бьёт один отряд: 10 урона за каждую единицу силы.', ...combat, level: 1, kind: 'damage', elemental: true, dmgPerPower: 10 },
  { id: 'bless', name: 'Крепкая рука', about: 'Отряд бьёт всегда в полную силу.', ...combat, level: 1, kind: 'buff', effect: 'bless', durationPerPower: 1, undeadImmune: true },
  { id: 'curse', name: 'Дрожь', about: 'Отряд бьёт вполсилы.', ...combat, level: 1, kind: 'debuff', effect: 'curse', durationPerPower: 1 },
  { id: 'shield', name: 'Дощатый щит', about: 'Стрелы ранят отряд вдвое слабее.', ...combat, level: 1, kind: 'buff', effect: 'shield', durationPerPower: 2 },
  { id: 'slow', name: 'Липкая трава', about: 'Отряд ходит вдвое медленнее.', ...combat, level: 1, kind: 'debuff', effect: 'slow', durationPerPower: 1 },
  { id: 'patch', name: 'Заплатка', about: 'Лечит 15 ран за единицу силы. Павших не поднимает.', ...combat, level: 1, kind: 'heal', healPerPower: 15, undeadImmune: true },
  { id: 'candle', name: 'Дальняя свеча', about: 'Открывает карту на 12 клеток вокруг героя.', ...adventure, level: 1 },
  { id: 'boots', name: 'Второе дыхание', about: 'Ещё 400 шагов сегодня.', ...adventure, level: 1 },
  { id: 'ledger', name: 'Опись недр', about: 'Показывает все рудники, чьи бы они ни были.', ...adventure, level: 1 },
  // ── Second level ──
  { id: 'haste', name: 'Сквозняк', about: 'Отряд ходит на три клетки дальше.', ...combat, level: 2, kind: 'buff', effect: 'haste', durationPerPower: 1 },
  { id: 'hail', name: 'Град', about: 'Бьёт все вражеские отряды: по 6 урона за единицу силы.', ...combat, level: 2, kind: 'damage_all', elemental: true, dmgPerPower: 6 },
  { id: 'dispel', name: 'Мокрая тряпка', about: 'Стирает с отряда всё наколдованное.', ...combat, level: 2, kind: 'dispel' },
  { id: 'requiem', name: 'Добрые слова', about: 'Успокаивает нежить: 18 урона за единицу силы.', ...combat, level: 2, kind: 'damage_undead', dmgPerPower: 18 },
  { id: 'bark', name: 'Дубовая кора', about: 'Защита отряда растёт на пять.', ...combat, level: 2, kind: 'buff', effect: 'bark', durationPerPower: 1 },
  { id: 'fury', name: 'Красная тряпка', about: 'Нападение отряда растёт на пять.', ...combat, level: 2, kind: 'buff', effect: 'fury', durationPerPower: 1 },
  { id: 'whistle', name: 'Свист лодочника', about: 'Свободная лодка причаливает рядом с героем.', ...adventure, level: 2 },
  { id: 'song', name: 'Походная песня', about: 'Дух войска выше до ближайшего боя.', ...adventure, level: 2 },
  { id: 'crow', name: 'Ворона-счетовод', about: 'Показывает всех вражеских героев на карте.', ...adventure, level: 2 },
  // ── Third level ──
  { id: 'bolt', name: 'Молния по адресу', about: 'Бьёт один отряд: 25 урона за единицу силы.', ...combat, level: 3, kind: 'damage', elemental: true, dmgPerPower: 25 },
  { id: 'nap', name: 'Тихий час', about: 'Отряд спит, пока его не ударят.', ...combat, level: 3, kind: 'debuff', effect: 'sleep', durationPerPower: 1, undeadImmune: true },
  { id: 'muster', name: 'Перекличка', about: 'Поднимает павших отряда: 30 жизней за единицу силы.', ...combat, level: 3, kind: 'raise', hpPerPower: 30, undeadImmune: true },
  { id: 'wax', name: 'Воск в ушах', about: 'Отряд глух к любому колдовству, своему тоже.', ...combat, level: 3, kind: 'buff', effect: 'antimagic', durationPerPower: 1 },
  { id: 'quake', name: 'Тряска', about: 'Роняет три куска крепостной стены.', ...combat, level: 3, kind: 'quake' },
  { id: 'leap', name: 'Чужое место', about: 'Свой отряд встаёт вплотную к врагу.', ...combat, level: 3, kind: 'jump' },
  { id: 'home', name: 'Дверь домой', about: 'Герой оказывается в ближайшем своём городе.', ...adventure, level: 3 },
  { id: 'clover', name: 'Четвёртый лист', about: 'Удача с героем до ближайшего боя.', ...adventure, level: 3 },
  { id: 'spade', name: 'Лопата помнит', about: 'Открывает один кусок карты клада.', ...adventure, level: 3 },
  // ── Fourth level ──
  { id: 'comet', name: 'Комета по расписанию', about: 'Бьёт все вражеские отряды: по 18 урона за единицу силы.', ...combat, level: 4, kind: 'damage_all', elemental: true, dmgPerPower: 18 },
  { id: 'bless_all', name: 'Общая присяга', about: 'Все свои отряды бьют в полную силу.', ...combat, level: 4, kind: 'buff', effect: 'bless', isMass: true, durationPerPower: 1, undeadImmune: true },
  { id: 'slow_all', name: 'Понедельник', about: 'Все враги ходят вдвое медленнее.', ...combat, level: 4, kind: 'debuff', effect: 'slow', isMass: true, durationPerPower: 1 },
  { id: 'haste_all', name: 'Последний день отпуска', about: 'Все свои ходят на три клетки дальше.', ...combat, level: 4, kind: 'buff', effect: 'haste', isMass: true, durationPerPower: 1 },
  { id: 'encore', name: 'На бис', about: 'Поднимает павших, нежить тоже: 60 жизней за единицу силы.', ...combat, level: 4, kind: 'raise', hpPerPower: 60 },
  { id: 'needle', name: 'Последнее слово', about: 'Бьёт один отряд: 45 урона за единицу силы.', ...combat, level: 4, kind: 'damage', dmgPerPower: 45 },
  { id: 'door', name: 'Дверь куда надо', about: 'Герой оказывается в самом крепком своём городе.', ...adventure, level: 4 },
  { id: 'sun', name: 'Лишний час', about: 'Герой снова полон сил, как утром.', ...adventure, level: 4 },
  { id: 'levy', name: 'Добровольцы', about: 'К герою приходит десяток новобранцев за единицу силы.', ...adventure, level: 4 },
];

/**
 * Holds the same objects as the list, for lookup by id. Ids must be unique: with a duplicate, the
 * later row would silently replace the earlier one here, while the list kept both.
 */
export const SPELLS: Readonly<Record<string, Spell>> = Object.fromEntries(SPELL_LIST.map((spell) => [spell.id, spell]));
