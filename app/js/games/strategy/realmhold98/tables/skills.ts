/*
 * Holds the skills, their perks and the talents as hand-written rows, and turns them once, at
 * import, into three lookup tables keyed by id. A skill row nests its perks; building splits them,
 * so that the skill keeps just the perk ids and each perk carries the id of its skill. Perks and
 * talents share one row shape and one helper, which either takes a written sentence as it is or
 * has the words made from the bonuses. Ranks run from 1 to 3, and the function at the middle of
 * the file fills the number of a rank into the text of a skill.
 */
import type { Gear, Perk, Skill, Talent } from './records.ts';
import { tellGear } from './tell-gear.ts';

/** Bonuses, or the words for a rule of its own. */
interface PerkRow {
  /**
   * Becomes the key in `PERKS` or `TALENTS`. With a written sentence in `gives` it is also the
   * word by which a rule finds the perk, so renaming it here means renaming it there.
   */
  id: string;
  name: string;
  /**
   * The type decides the path: an object ends up as `fx` with generated words, a string ends up as
   * `about` and leaves no `fx`. A number inside such a string is text alone, so changing the 6
   * steps of `earlystart` here changes the words and not the rule.
   */
  gives: Gear | string;
}
/**
 * A `Skill` with its perks written out in place, which spares the author of a row from keeping two
 * lists in step.
 */
interface Row {
  id: string;
  name: string;
  /**
   * Index 0 belongs to rank 1. Shares such as 0.1 go with a `%` in `about`, whole amounts such as
   * 4 with a `#`; mixing them up would print 0.1 as it is, or 4 as 400 %.
   */
  values: Skill['values'];
  /**
   * Holds one marker, `%` or `#`, where `tellSkill` puts the number. A second marker of the same
   * kind would stay in the text, since `replace` with a string changes the first match only.
   */
  about: string;
  perks: readonly PerkRow[];
}

/**
 * The order of rows is the order in which `SKILLS` and `PERKS` are walked. Perk ids must differ
 * across all skills, not just within one, because they land in a single table. The number of perks
 * varies, two for `pathfinding` and three for `march`, so nothing may count on a fixed length.
 * Bonus amounts differ in scale from key to key: `steps: 1` is a whole step, while `xp: 0.1` is a
 * share.
 */
const rows: readonly Row[] = [
  {
    id: 'march',
    name: 'Походный шаг',
    values: [0.1, 0.2, 0.3],
    about: 'Ход по земле +%',
    perks: [
      { id: 'earlystart', name: 'Ранний подъём', gives: 'В первый день недели герой проходит на 6 шагов больше.' },
      { id: 'lightpack', name: 'Лёгкий мешок', gives: { steps: 1 } },
      { id: 'secondwind', name: 'Второе дыхание', gives: { steps: 2 } },
    ],
  },
  {
    id: 'pathfinding',
    name: 'Знание троп',
    values: [0.25, 0.5, 0.75],
    about: 'Трудная земля отнимает меньше сил: −%',
    perks: [
      { id: 'goatfeet', name: 'Козья тропа', gives: { steps: 1, sight: 1 } },
      { id: 'campcook', name: 'Кашевар', gives: { morale: 1 } },
    ],
  },
  {
    id: 'sailing',
    name: 'Парус',
    values: [4, 8, 12],
    about: 'Ход под парусом +#',
    perks: [
      { id: 'pilot', name: 'Лоцманское чутьё', gives: { boatSteps: 4, sight: 1 } },
      { id: 'seasalt', name: 'Солёная шкура', gives: { def: 1, boatSteps: 2 } },
    ],
  },
  {
    id: 'scouting',
    name: 'Дозор',
    values: [1, 2, 3],
    about: 'Обзор +#',
    perks: [
      { id: 'treasure', name: 'Нюх на клады', gives: 'В сундуках на четверть больше золота.' },
      { id: 'hawkeye', name: 'Соколиный глаз', gives: { sight: 2 } },
    ],
  },
  {
    id: 'treasury',
    name: 'Казна',
    values: [125, 250, 500],
    about: 'Каждый день # золотых',
    perks: [
      { id: 'collector', name: 'Собиратель', gives: 'В первый день недели приносит единицу редкого.' },
      { id: 'miser', name: 'Скупой платит дважды', gives: { dayGold: 200 } },
      { id: 'lumberman', name: 'Дровяной подряд', gives: { dayWood: 1 } },
    ],
  },
  {
    id: 'trade',
    name: 'Торг',
    values: [0.05, 0.1, 0.15],
    about: 'Вещи и наёмники дешевле на %',
    perks: [
      { id: 'stonecart', name: 'Каменный подряд', gives: { dayOre: 1 } },
      { id: 'luckydeal', name: 'Лёгкая рука', gives: { luck: 1 } },
    ],
  },
  {
    id: 'diplomacy',
    name: 'Переговоры',
    values: [0.15, 0.3, 0.45],
    about: 'Стража чаще идёт на службу: +%',
    perks: [
      { id: 'halfransom', name: 'Знакомый писарь', gives: 'Откуп стоит вдвое дешевле.' },
      { id: 'sweettalk', name: 'Медовые речи', gives: 'Кто идёт на службу, идёт даром.' },
    ],
  },
  {
    id: 'learning',
    name: 'Ученье',
    values: [0.1, 0.2, 0.3],
    about: 'Опыт +%',
    perks: [
      { id: 'notebook', name: 'Полевая тетрадь', gives: { xp: 0.1, wis: 1 } },
      { id: 'oldscars', name: 'Старые шрамы', gives: { def: 1, atk: 1 } },
    ],
  },
  {
    id: 'wisdom',
    name: 'Книжность',
    values: [1, 2, 3],
    about: 'Учит заклинания # круга',
    perks: [
      { id: 'bookworm', name: 'Книжный червь', gives: { wis: 2 } },
      { id: 'marginalia', name: 'Пометки на полях', gives: { power: 1, wis: 1 } },
    ],
  },
  {
    id: 'mystic',
    name: 'Затворничество',
    values: [2, 4, 7],
    about: 'Мана за ночь +#',
    perks: [
      { id: 'memory', name: 'Цепкая память', gives: 'За ночь возвращается ещё 3 маны.' },
      { id: 'deepwell', name: 'Глубокий колодец', gives: { mana: 20 } },
    ],
  },
  {
    id: 'sorcery',
    name: 'Чародейство',
    values: [0.06, 0.12, 0.18],
    about: 'Сила заклинаний +%',
    perks: [
      { id: 'thrift', name: 'Без лишних слов', gives: { manaCut: 1 } },
      { id: 'focus', name: 'Острый взгляд', gives: { power: 2 } },
      { id: 'afterglow', name: 'Послесвечение', gives: { sorcery: 0.06 } },
    ],
  },
  {
    id: 'yasna',
    name: 'Ясна',
    values: [1, 2, 3],
    about: 'Школа ясны: ступень #',
    perks: [
      { id: 'morningstar', name: 'Утренняя звезда', gives: { morale: 1, wis: 1 } },
      { id: 'clearhead', name: 'Светлая голова', gives: { mana: 15 } },
    ],
  },
  {
    id: 'morok',
    name: 'Морок',
    values: [1, 2, 3],
    about: 'Школа морока: ступень #',
    perks: [
      { id: 'shade', name: 'Своя тень', gives: 'Заклинания морока дешевле на 1.' },
      { id: 'lullaby', name: 'Колыбельная', gives: 'Дрёма берёт отряды в полтора раза больше.' },
    ],
  },
  {
    id: 'zhar',
    name: 'Жар',
    values: [1, 2, 3],
    about: 'Школа жара: ступень #',
    perks: [
      { id: 'blaze', name: 'Искры летят', gives: 'После огненного заклинания земля под врагом горит.' },
      { id: 'kindling', name: 'Сухая щепа', gives: { power: 1, atk: 1 } },
    ],
  },
  {
    id: 'tlen',
    name: 'Тлен',
    values: [1, 2, 3],
    about: 'Школа тлена: ступень #',
    perks: [
      { id: 'reap', name: 'Жнец', gives: 'Четверть урона тлена лечит слабейший свой отряд.' },
      { id: 'patience', name: 'Терпение могил', gives: { def: 2 } },
    ],
  },
  {
    id: 'glub',
    name: 'Глубь',
    values: [1, 2, 3],
    about: 'Школа глуби: ступень #',
    perks: [
      { id: 'coldwater', name: 'Студёная вода', gives: 'Сковывающие чары ещё и снимают десятую часть защиты.' },
      { id: 'stillwater', name: 'Тихий омут', gives: { manaDay: 3 } },
    ],
  },
  {
    id: 'leadership',
    name: 'Голос',
    values: [1, 2, 3],
    about: 'Боевой дух +#',
    perks: [
      { id: 'warcry', name: 'Боевой клич', gives: 'Раз за бой отряд подгоняет всех своих.' },
      { id: 'fatherly', name: 'Как родных', gives: { hp: 1 } },
      { id: 'kinship', name: 'Одна семья', gives: { morale: 1 } },
    ],
  },
  {
    id: 'luck',
    name: 'Везение',
    values: [1, 2, 3],
    about: 'Удача +#',
    perks: [
      { id: 'clover', name: 'Лишний листок', gives: { luck: 1 } },
      { id: 'gambler', name: 'Игрок', gives: { luck: 1, dayGold: 50 } },
    ],
  },
  {
    id: 'offence',
    name: 'Рукопашная',
    values: [0.06, 0.12, 0.18],
    about: 'Урон в ближнем бою +%',
    perks: [
      { id: 'firststrike', name: 'Первый удар', gives: { init: 0.05 } },
      { id: 'heavyhand', name: 'Тяжёлая рука', gives: { atk: 2 } },
      { id: 'shouldertoshoulder', name: 'Плечо к плечу', gives: { offence: 0.05 } },
    ],
  },
  {
    id: 'archery',
    name: 'Стрельба',
    values: [0.08, 0.16, 0.25],
    about: 'Урон стрелков +%',
    perks: [
      { id: 'quiver', name: 'Полный тул', gives: 'Выстрелов вдвое больше.' },
      { id: 'steadybreath', name: 'Ровное дыхание', gives: { shotPct: 0.06 } },
      { id: 'windreader', name: 'Поправка на ветер', gives: { shotPct: 0.04, luck: 1 } },
    ],
  },
  {
    id: 'armour',
    name: 'Броня',
    values: [0.05, 0.1, 0.15],
    about: 'Урон по войску −%',
    perks: [
      { id: 'thickskin', name: 'Толстая кожа', gives: { hp: 1 } },
      { id: 'buckler', name: 'Щит не опускать', gives: { def: 2 } },
      { id: 'quilted', name: 'Стёганка', gives: { armour: 0.03 } },
    ],
  },
  {
    id: 'resist',
    name: 'Упрямство',
    values: [0.08, 0.14, 0.2],
    about: 'Возвращает врагу часть чужого колдовства: %',
    perks: [
      { id: 'deafness', name: 'Глух к уговорам', gives: { spellBack: 0.05 } },
      { id: 'stubborn', name: 'Ни шагу', gives: { def: 1, morale: 1 } },
    ],
  },
  {
    id: 'tactics',
    name: 'Расстановка',
    values: [2, 3, 4],
    about: 'До боя войско встаёт на # полосах',
    perks: [
      { id: 'vanguard', name: 'Передовой полк', gives: { speed: 1 } },
      { id: 'goodground', name: 'Удобный холм', gives: { atk: 1, def: 1 } },
      { id: 'signalflags', name: 'Сигнальные флажки', gives: { init: 0.04 } },
    ],
  },
  {
    id: 'machines',
    name: 'Машины',
    values: [1, 2, 3],
    about: 'Боевые машины: ступень #',
    perks: [
      { id: 'fieldmedic', name: 'Полевой лекарь', gives: 'Палатка лечит сразу двоих.' },
      { id: 'rangefinder', name: 'Дальномер', gives: { machinePct: 0.3 } },
      { id: 'sparewheel', name: 'Запасное колесо', gives: { machinePct: 0.2, def: 1 } },
    ],
  },
];

/**
 * Makes the part of a perk or talent that depends on `gives`. The full stop is added to generated
 * words because the written sentences already end with their own. For a string the `fx` key is
 * left out altogether, and that absence tells readers of the table to look for a rule under the
 * id. The bonus object is passed on, not copied, so the table and the row share it.
 */
const tell = (gives: Gear | string) =>
  typeof gives === 'string' ? { about: gives } : { about: `${tellGear(gives)}.`, fx: gives };

/**
 * Perk rows shrink to their ids here: `march` gets `earlystart`, `lightpack` and `secondwind`, and
 * whoever needs more looks them up in `PERKS`. If two rows had the same id, the later would
 * silently replace the earlier.
 */
export const SKILLS: Readonly<Record<string, Skill>> = Object.fromEntries(
  rows.map(({ id, name, values, about, perks }) => [
    id,
    { id, name, values, about, perks: perks.map(({ id: perk }) => perk) },
  ]),
);
/**
 * Flattens the perks of all skills into one table. The outer `id` is renamed to `skill` because
 * the inner one, the id of the perk, would hide it. So `lightpack` comes out with `skill:
 * 'march'`, generated words and `fx: { steps: 1 }`. `as const` keeps each pair typed as a key and
 * a value rather than as a loose array.
 */
export const PERKS: Readonly<Record<string, Perk>> = Object.fromEntries(
  rows.flatMap(({ id: skill, perks }) =>
    perks.map(({ id, name, gives }) => [id, { id, name, skill, ...tell(gives) }] as const),
  ),
);

/**
 * Indexed by the rank itself, so index 0 only holds a place and 1 to 3 are the ranks that can be
 * learnt. This differs from `values`, which is read at rank minus one.
 */
export const RANKS = ['', 'Основы', 'Навык', 'Мастерство'] as const;

/** What a skill gives at a rank, in words. */
export function tellSkill(skill: string, rank: 1 | 2 | 3): string {
  // The `!` is a promise to the compiler only: an id that is not in `SKILLS` throws right here,
  // when the entry is taken apart.
  const { about, values } = SKILLS[skill]!;
  // Rank 1 reads index 0. A rank of 0 would give undefined, so callers must not ask about a skill
  // that the hero has not learnt.
  const value = values[rank - 1]!;
  // There are four circles, and two are open to everybody.
  if (skill === 'wisdom')
    return rank < 3 ? about.replace('#', `${value + 2}-го`) : 'Все круги, и каждое заклинание дешевле на 1';
  // Both replacements run for each skill, and the one whose marker is absent does nothing. `march`
  // at rank 1 turns 0.1 into «+10 %», `treasury` at rank 3 puts 500 in place of `#`. Rounding is
  // needed because shares are not exact in binary: 0.14 * 100 gives slightly more than 14, and the
  // tail would show in the text of `resist`.
  return about.replace('%', `${Math.round(value * 100)} %`).replace('#', String(value));
}

// ── Talents: what only one people can learn ──

const talentRows: readonly PerkRow[] = [
  { id: 'league-1', name: 'Оптовая закупка', gives: { dayGold: 250 } },
  { id: 'league-2', name: 'Дорожный сбор', gives: 'Рынки ваших городов приносят ещё 15 % их золота.' },
  { id: 'league-3', name: 'Ополчение', gives: 'Приказ в бою: на поле выходят ополченцы.' },
  { id: 'league-4', name: 'Круговая порука', gives: { morale: 1, armour: 0.03 } },
  { id: 'league-5', name: 'Почётный клиент', gives: { luck: 2 } },
  { id: 'league-6', name: 'Расчёт по весу', gives: { offence: 0.06, shotPct: 0.06 } },

  { id: 'barrows-1', name: 'Долгая память', gives: { wis: 2, manaDay: 2 } },
  {
    id: 'barrows-2',
    name: 'Степной ветер',
    gives: 'В степи, белотравье и на солонцах герой проходит на 5 шагов больше.',
  },
  { id: 'barrows-3', name: 'Зов кургана', gives: 'Приказ в бою: павший отряд встаёт снова.' },
  { id: 'barrows-4', name: 'Тесная родня', gives: 'В курган попадает больше павших.' },
  { id: 'barrows-5', name: 'Мёртвые не устают', gives: { init: 0.06 } },
  { id: 'barrows-6', name: 'Голос деда', gives: { atk: 2, power: 2 } },

  { id: 'thicket-1', name: 'Лесной народ', gives: { plant: 1 } },
  { id: 'thicket-2', name: 'Звериная тропа', gives: 'В лесу, топи и грибнице герой проходит на 5 шагов больше.' },
  { id: 'thicket-3', name: 'Лес идёт', gives: 'Приказ в бою: кусты хватают врагов рядом.' },
  { id: 'thicket-4', name: 'Крепкая кора', gives: { armour: 0.06 } },
  { id: 'thicket-5', name: 'Урожайный год', gives: { growth: 10 } },
  { id: 'thicket-6', name: 'Общий корень', gives: { hp: 1, luck: 1 } },

  { id: 'forge-1', name: 'С жару', gives: { heat: 1 } },
  { id: 'forge-2', name: 'Шлак', gives: 'Перегретый отряд обжигает соседей-врагов.' },
  { id: 'forge-3', name: 'Полный поддув', gives: 'Приказ в бою: все свои раскаляются.' },
  { id: 'forge-4', name: 'Закалка', gives: { def: 2, hp: 1 } },
  { id: 'forge-5', name: 'Вторая смена', gives: { growth: 10 } },
  { id: 'forge-6', name: 'Точное литьё', gives: { machinePct: 0.4, shotPct: 0.06 } },

  { id: 'tide-1', name: 'Ходить по воде', gives: 'Вода для героя — как тропа.' },
  { id: 'tide-2', name: 'Полная вода', gives: 'Приказ в бою: полоса поля уходит под воду, враги на ней вязнут.' },
  { id: 'tide-3', name: 'Отлив', gives: 'Приказ в бою: врагов относит назад.' },
  { id: 'tide-4', name: 'Попутная волна', gives: { speed: 1 } },
  { id: 'tide-5', name: 'Жемчужный промысел', gives: { dayGold: 250, luck: 1 } },
  { id: 'tide-6', name: 'Песня в три голоса', gives: { morale: 2 } },

  { id: 'throne-1', name: 'Вторая рама', gives: { mirror: 1 } },
  { id: 'throne-2', name: 'Наследные развалины', gives: 'Ваши развалины приносят лунное серебро каждый день.' },
  { id: 'throne-3', name: 'Высочайший указ', gives: 'Приказ в бою: сильнейший враг теряет ход.' },
  { id: 'throne-4', name: 'Немилость', gives: { spellBack: 0.1 } },
  { id: 'throne-5', name: 'Парадный расчёт', gives: { init: 0.05, atk: 1 } },
  { id: 'throne-6', name: 'Охранная грамота', gives: { armour: 0.05, morale: 1 } },
];
/**
 * Built like `PERKS`, but without a `skill`, as no skill leads to a talent. The ids carry meaning
 * in their ending: those in `-3` are orders given in battle, and the table tests exempt them by
 * that ending from the search for a rule. Renumbering the rows would therefore move the exemption
 * to another talent.
 */
export const TALENTS: Readonly<Record<string, Talent>> = Object.fromEntries(
  talentRows.map(({ id, name, gives }) => [id, { id, name, ...tell(gives) }]),
);
