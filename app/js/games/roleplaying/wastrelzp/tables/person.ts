/*
 * Holds the data a character is built from: stats, skills, traits, perks and the perks tied to
 * companions, all as constant arrays. Rows refer to one another by string id: a skill's `stat`
 * names a row of STATS, and the keys in `mods` are ids of stats and skills, beside others such as
 * `carry`, `dt` or `hp`. A row with empty or absent `mods` has its effect in words alone, so code
 * that looks for its id must apply it. Nothing compares a description with its numbers, so the two
 * have to be edited together.
 */
import type { Mods } from '../rules/records.ts';

export interface StatDef {
  id: string;
  name: string;
  /**
   * Three letters in each row, for places too narrow for `name`.
   */
  short: string;
  desc: string;
}
export const STATS: readonly StatDef[] = [
  { id: 'str', name: 'Сила', short: 'СИЛ', desc: 'Сколько вы унесёте и кого сможете уговорить молча.' },
  {
    id: 'per',
    name: 'Глаз',
    short: 'ГЛЗ',
    desc: 'Видит дальше, стреляет туда, куда смотрит. У продавца замечает большой палец на весах.',
  },
  { id: 'end', name: 'Живучесть', short: 'ЖИВ', desc: 'Здоровье. Его не купишь, но торговаться можно.' },
  { id: 'cha', name: 'Обаяние', short: 'ОБА', desc: 'Вам наливают полнее и врут складнее.' },
  { id: 'int', name: 'Голова', short: 'ГОЛ', desc: 'Учит быстрее. Шапку выбирайте по размеру.' },
  { id: 'agi', name: 'Ловкость', short: 'ЛОВ', desc: 'Очки действия, тихий шаг и пирожок с чужого прилавка.' },
  { id: 'luck', name: 'Удача', short: 'УДЧ', desc: 'Одна на всех. Вам досталось вот столько.' },
];

/**
 * `stat` is a plain string, so the compiler will not catch a misspelt one. It has to equal an `id`
 * in STATS, as it does in each row below. No skill rests on `luck`.
 */
export interface SkillDef {
  id: string;
  name: string;
  stat: string;
  desc: string;
}
export const SKILLS: readonly SkillDef[] = [
  { id: 'guns', name: 'Стволы', stat: 'per', desc: 'Всё, что громко и далеко.' },
  { id: 'melee', name: 'Холодное', stat: 'str', desc: 'Всё, что тихо и близко.' },
  { id: 'unarmed', name: 'Кулаки', stat: 'end', desc: 'Разговор без посредников.' },
  { id: 'explosives', name: 'Взрывное', stat: 'per', desc: 'Бросить дальше, чем отбежал.' },
  { id: 'sneak', name: 'Тихий ход', stat: 'agi', desc: 'Пришли, взяли, вас не было.' },
  { id: 'lockpick', name: 'Замки', stat: 'per', desc: 'Дверь тоже хочет, чтобы её поняли.' },
  { id: 'repair', name: 'Ремонт', stat: 'int', desc: 'Лишняя деталь после сборки считается прибылью.' },
  { id: 'science', name: 'Наука', stat: 'int', desc: 'С машиной говорят вежливо и дырками.' },
  { id: 'medicine', name: 'Медицина', stat: 'int', desc: 'Лекарства лечат лучше, а вас хуже обманывают.' },
  { id: 'barter', name: 'Торг', stat: 'cha', desc: 'Цена начинается там, где продавец хватается за сердце.' },
  { id: 'speech', name: 'Язык', stat: 'cha', desc: 'Доводит куда угодно. Куда угодно далеко, доведёт хоть до ворот.' },
  { id: 'survival', name: 'Хозяйство', stat: 'end', desc: 'Из ничего суп, из супа ужин на двоих.' },
];

export interface TraitDef {
  id: string;
  name: string;
  desc: string;
  /**
   * Signed amounts, required even when there are none: a trait whose effect is not a plain sum,
   * such as `quickTrigger`, gives `{}`. A reader can go over the keys without testing for
   * undefined, which does not hold for perks.
   */
  mods: Mods;
}
/** Each costs something. */
export const TRAITS: readonly TraitDef[] = [
  { id: 'quickTrigger', name: 'Горячая рука', desc: 'Стреляете на пятую часть чаще и настолько же шире.', mods: {} },
  { id: 'pedant', name: 'Педант', desc: 'Пули ложатся теснее, зато стреляете реже: вы ещё дышите.', mods: {} },
  { id: 'heavy', name: 'Широкая кость', desc: 'Сила +2, ловкость −2. В дверь боком.', mods: { str: 2, agi: -2 } },
  { id: 'thin', name: 'Худой мешок', desc: 'Ловкость +2, унесёте на тридцать меньше.', mods: { agi: 2, carry: -30 } },
  {
    id: 'gossip',
    name: 'Длинный язык',
    desc: 'Язык +15. Тихий ход −15: вы и крадётесь вслух.',
    mods: { speech: 15, sneak: -15 },
  },
  { id: 'nightOwl', name: 'Сова', desc: 'Глаз +1, живучесть −1. Утро вам никто не обещал.', mods: { per: 1, end: -1 } },
  {
    id: 'greedy',
    name: 'Жадина',
    desc: 'Торг +15, обаяние −1. Здоровья вам желают, но не искренне.',
    mods: { barter: 15, cha: -1 },
  },
  { id: 'bookworm', name: 'Книжный', desc: 'Опыта на десятую часть больше, сила −1.', mods: { str: -1 } },
  {
    id: 'glowing',
    name: 'Местная вода',
    desc: 'Радиация берёт на четверть хуже. И вы немного видны в темноте.',
    mods: { rr: 25, sneak: -10 },
  },
  {
    id: 'lucky',
    name: 'В рубашке',
    desc: 'Удача +3, Стволы и Холодное по −8: везёт, так зачем учиться.',
    mods: { luck: 3, guns: -8, melee: -8 },
  },
];

export interface PerkDef {
  id: string;
  name: string;
  desc: string;
  level: number;
  /**
   * Left out on many rows, and the helper below fills in no default, so a reader has to cope with
   * undefined.
   */
  ranks?: number;
  /**
   * One set of amounts for the whole perk, not one for each rank: `thick` has three ranks and a
   * single `dt: 2`, which is also what its description promises.
   */
  mods?: Mods;
  /**
   * Set where the gain depends on a choice and so cannot stand in `mods`: `gto` raises one stat,
   * still to be named, and `calling` marks one more skill.
   */
  pick?: 'stat' | 'tag';
}
/**
 * Keeps a perk on one line. Mind that `level` comes second here, before the two texts. `more` is
 * spread last, so what it holds wins over the named arguments, and what it lacks stays absent from
 * the object: `perk('reload', 2, …)` has no `ranks` key at all.
 */
const perk = (id: string, level: number, name: string, desc: string, more: Partial<PerkDef> = {}): PerkDef => ({
  id,
  level,
  name,
  desc,
  ...more,
});
/**
 * The order is not by level: the first three rows ask for 2, 4 and 2. Whoever needs them sorted
 * must sort a copy. Ids have to stay unique, because the lookup at the end stops at the first
 * match.
 */
export const PERKS: readonly PerkDef[] = [
  perk('gto', 2, 'Сдал нормы ГТО', 'Одна характеристика +1. Бежать уже не надо.', { ranks: 5, pick: 'stat' }),
  perk('calling', 4, 'Призвание', 'Ещё один отмеченный навык.', { pick: 'tag' }),
  perk('movingAim', 2, 'С ходу', 'Однорукое оружие на бегу шатает вдвое меньше.'),
  perk('reload', 2, 'Швейные пальцы', 'Перезарядка на четверть быстрее.'),
  perk('quickSwap', 2, 'Из-под прилавка', 'Оружие меняется сразу.'),
  perk('arsonist', 4, 'Жарко не бывает', 'Огонь жжёт в полтора раза сильнее.'),
  perk('trainer', 4, 'Цып-цып', 'Некрупное зверьё первым не трогает.'),
  perk('crowdLeader', 6, 'Душа компании', 'С вами идут трое.'),
  perk('chumak', 4, 'Чумак', 'Быстрая дорога и с перегрузом. Воз свой, вол тоже вы.'),
  perk('thick', 2, 'Шкура базарная', 'Порог урона +2.', { ranks: 3, mods: { dt: 2 } }),
  perk('healthy', 2, 'Не дождётесь', 'Здоровья больше на 25.', { ranks: 3, mods: { hp: 25 } }),
  perk('carry', 2, 'Две авоськи', 'Ещё сорок килограммов.', { ranks: 2, mods: { carry: 40 } }),
  perk('shooter', 4, 'Глаз-ватерпас', 'Стволы +12.', { ranks: 2, mods: { guns: 12 } }),
  perk('fencer', 4, 'Рубака', 'Холодное +12, кулаки +6.', { ranks: 2, mods: { melee: 12, unarmed: 6 } }),
  perk('shadow', 4, 'Я тут ненадолго', 'Тихий ход +15.', { ranks: 2, mods: { sneak: 15 } }),
  perk('haggler', 2, 'Шо так дорого', 'Торг +15.', { ranks: 2, mods: { barter: 15 } }),
  perk('talker', 2, 'Ой, не начинайте', 'Язык +15.', { ranks: 2, mods: { speech: 15 } }),
  perk('mechanic', 2, 'На соплях, но держит', 'Ремонт +15.', { ranks: 2, mods: { repair: 15 } }),
  perk('programmer', 4, 'Дырочка к дырочке', 'Наука +15.', { ranks: 2, mods: { science: 15 } }),
  perk('medic', 2, 'Откройте рот', 'Лекарства лечат на треть больше.', { mods: { medicine: 10 } }),
  perk('glow', 6, 'Я и так свечусь', 'Радиация берёт на пятую часть хуже.', { mods: { rr: 20 } }),
  perk('burglar', 4, 'Ключ не нужен', 'Замки +20.', { mods: { lockpick: 20 } }),
  perk('cook', 2, 'Добавки', 'Еда и питьё лечат вдвое.', { mods: { survival: 8 } }),
  perk('grenadier', 6, 'Рука метателя', 'Взрывное +20.', { mods: { explosives: 20 } }),
  perk('runner', 6, 'Трамвай уходит', 'Бежите на десятую часть быстрее.'),
  perk('action', 6, 'Кручусь как могу', 'Очков действия больше на 20.', { ranks: 2, mods: { ap: 20 } }),
  perk('crit', 8, 'В самое то', 'Прицельный выстрел вреднее на четверть.'),
  perk('magpie', 4, 'Сорока', 'В ящиках находится вдвое больше талонов.'),
  perk('stone', 10, 'Гранитный человек', 'Порог урона +4, ловкость −1. Набережная одобряет.', {
    mods: { dt: 4, agi: -1 },
  }),
  perk('legend', 12, 'Про вас уже врут', 'Слава приходит в полтора раза быстрее.'),
];
/**
 * Kept out of PERKS, so the lookup below does not find them: `perkDef('zorkaEye')` gives
 * undefined. Code that handles these has to search this array itself.
 */
export const COMPANION_PERKS: readonly PerkDef[] = [
  perk('timofeyTech', 1, 'Тимофей чинит', 'Пока он рядом, худшие ваши вещи понемногу доводятся до ума.'),
  perk('galyaCook', 1, 'Галя кормит', 'Еда лечит на треть больше. Отказаться нельзя.', { mods: { end: 1 } }),
  perk('zorkaEye', 1, 'Зорька смотрит', 'Глаз +1: её два и ваших два.', { mods: { per: 1 } }),
  perk('vosmojLuck', 1, 'Восьмой считает', 'Удача +1, с точностью до сотых.', { mods: { luck: 1 } }),
];
/**
 * Walks PERKS from the start and gives undefined for an unknown id, so callers must allow for
 * that. What comes back is the shared row and not a copy: changing it changes the perk for
 * everybody.
 */
export const perkDef = (id: string): PerkDef | undefined => PERKS.find((one) => one.id === id);
