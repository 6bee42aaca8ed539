import type { Gear, Perk, Skill, Talent } from './records.ts';
import { tellGear } from './tell-gear.ts';

/** Bonuses, or the words for a rule of its own. */
type PerkRow = readonly [id: string, name: string, gives: Gear | string];
type Row = readonly [id: string, name: string, values: Skill['values'], about: string, perks: readonly PerkRow[]];

const rows: readonly Row[] = [
  [
    'march',
    'Походный шаг',
    [0.1, 0.2, 0.3],
    'Ход по земле +%',
    [
      ['earlystart', 'Ранний подъём', 'В первый день недели герой проходит на 6 шагов больше.'],
      ['lightpack', 'Лёгкий мешок', { steps: 1 }],
      ['secondwind', 'Второе дыхание', { steps: 2 }],
    ],
  ],
  [
    'pathfinding',
    'Знание троп',
    [0.25, 0.5, 0.75],
    'Трудная земля отнимает меньше сил: −%',
    [
      ['goatfeet', 'Козья тропа', { steps: 1, sight: 1 }],
      ['campcook', 'Кашевар', { morale: 1 }],
    ],
  ],
  [
    'sailing',
    'Парус',
    [4, 8, 12],
    'Ход под парусом +#',
    [
      ['pilot', 'Лоцманское чутьё', { boatSteps: 4, sight: 1 }],
      ['seasalt', 'Солёная шкура', { def: 1, boatSteps: 2 }],
    ],
  ],
  [
    'scouting',
    'Дозор',
    [1, 2, 3],
    'Обзор +#',
    [
      ['treasure', 'Нюх на клады', 'В сундуках на четверть больше золота.'],
      ['hawkeye', 'Соколиный глаз', { sight: 2 }],
    ],
  ],
  [
    'treasury',
    'Казна',
    [125, 250, 500],
    'Каждый день # золотых',
    [
      ['collector', 'Собиратель', 'В первый день недели приносит единицу редкого.'],
      ['miser', 'Скупой платит дважды', { dayGold: 200 }],
      ['lumberman', 'Дровяной подряд', { dayWood: 1 }],
    ],
  ],
  [
    'trade',
    'Торг',
    [0.05, 0.1, 0.15],
    'Вещи и наёмники дешевле на %',
    [
      ['stonecart', 'Каменный подряд', { dayOre: 1 }],
      ['luckydeal', 'Лёгкая рука', { luck: 1 }],
    ],
  ],
  [
    'diplomacy',
    'Переговоры',
    [0.15, 0.3, 0.45],
    'Стража чаще идёт на службу: +%',
    [
      ['halfransom', 'Знакомый писарь', 'Откуп стоит вдвое дешевле.'],
      ['sweettalk', 'Медовые речи', 'Кто идёт на службу, идёт даром.'],
    ],
  ],
  [
    'learning',
    'Ученье',
    [0.1, 0.2, 0.3],
    'Опыт +%',
    [
      ['notebook', 'Полевая тетрадь', { xp: 0.1, wis: 1 }],
      ['oldscars', 'Старые шрамы', { def: 1, atk: 1 }],
    ],
  ],
  [
    'wisdom',
    'Книжность',
    [1, 2, 3],
    'Учит заклинания # круга',
    [
      ['bookworm', 'Книжный червь', { wis: 2 }],
      ['marginalia', 'Пометки на полях', { power: 1, wis: 1 }],
    ],
  ],
  [
    'mystic',
    'Затворничество',
    [2, 4, 7],
    'Мана за ночь +#',
    [
      ['memory', 'Цепкая память', 'За ночь возвращается ещё 3 маны.'],
      ['deepwell', 'Глубокий колодец', { mana: 20 }],
    ],
  ],
  [
    'sorcery',
    'Чародейство',
    [0.06, 0.12, 0.18],
    'Сила заклинаний +%',
    [
      ['thrift', 'Без лишних слов', { manaCut: 1 }],
      ['focus', 'Острый взгляд', { power: 2 }],
      ['afterglow', 'Послесвечение', { sorcery: 0.06 }],
    ],
  ],
  [
    'yasna',
    'Ясна',
    [1, 2, 3],
    'Школа ясны: ступень #',
    [
      ['morningstar', 'Утренняя звезда', { morale: 1, wis: 1 }],
      ['clearhead', 'Светлая голова', { mana: 15 }],
    ],
  ],
  [
    'morok',
    'Морок',
    [1, 2, 3],
    'Школа морока: ступень #',
    [
      ['shade', 'Своя тень', 'Заклинания морока дешевле на 1.'],
      ['lullaby', 'Колыбельная', 'Дрёма берёт отряды в полтора раза больше.'],
    ],
  ],
  [
    'zhar',
    'Жар',
    [1, 2, 3],
    'Школа жара: ступень #',
    [
      ['blaze', 'Искры летят', 'После огненного заклинания земля под врагом горит.'],
      ['kindling', 'Сухая щепа', { power: 1, atk: 1 }],
    ],
  ],
  [
    'tlen',
    'Тлен',
    [1, 2, 3],
    'Школа тлена: ступень #',
    [
      ['reap', 'Жнец', 'Четверть урона тлена лечит слабейший свой отряд.'],
      ['patience', 'Терпение могил', { def: 2 }],
    ],
  ],
  [
    'glub',
    'Глубь',
    [1, 2, 3],
    'Школа глуби: ступень #',
    [
      ['coldwater', 'Студёная вода', 'Сковывающие чары ещё и снимают десятую часть защиты.'],
      ['stillwater', 'Тихий омут', { manaDay: 3 }],
    ],
  ],
  [
    'leadership',
    'Голос',
    [1, 2, 3],
    'Боевой дух +#',
    [
      ['warcry', 'Боевой клич', 'Раз за бой отряд подгоняет всех своих.'],
      ['fatherly', 'Как родных', { hp: 1 }],
      ['kinship', 'Одна семья', { morale: 1 }],
    ],
  ],
  [
    'luck',
    'Везение',
    [1, 2, 3],
    'Удача +#',
    [
      ['clover', 'Лишний листок', { luck: 1 }],
      ['gambler', 'Игрок', { luck: 1, dayGold: 50 }],
    ],
  ],
  [
    'offence',
    'Рукопашная',
    [0.06, 0.12, 0.18],
    'Урон в ближнем бою +%',
    [
      ['firststrike', 'Первый удар', { init: 0.05 }],
      ['heavyhand', 'Тяжёлая рука', { atk: 2 }],
      ['shouldertoshoulder', 'Плечо к плечу', { offence: 0.05 }],
    ],
  ],
  [
    'archery',
    'Стрельба',
    [0.08, 0.16, 0.25],
    'Урон стрелков +%',
    [
      ['quiver', 'Полный тул', 'Выстрелов вдвое больше.'],
      ['steadybreath', 'Ровное дыхание', { shotPct: 0.06 }],
      ['windreader', 'Поправка на ветер', { shotPct: 0.04, luck: 1 }],
    ],
  ],
  [
    'armour',
    'Броня',
    [0.05, 0.1, 0.15],
    'Урон по войску −%',
    [
      ['thickskin', 'Толстая кожа', { hp: 1 }],
      ['buckler', 'Щит не опускать', { def: 2 }],
      ['quilted', 'Стёганка', { armour: 0.03 }],
    ],
  ],
  [
    'resist',
    'Упрямство',
    [0.08, 0.14, 0.2],
    'Возвращает врагу часть чужого колдовства: %',
    [
      ['deafness', 'Глух к уговорам', { spellBack: 0.05 }],
      ['stubborn', 'Ни шагу', { def: 1, morale: 1 }],
    ],
  ],
  [
    'tactics',
    'Расстановка',
    [2, 3, 4],
    'До боя войско встаёт на # полосах',
    [
      ['vanguard', 'Передовой полк', { speed: 1 }],
      ['goodground', 'Удобный холм', { atk: 1, def: 1 }],
      ['signalflags', 'Сигнальные флажки', { init: 0.04 }],
    ],
  ],
  [
    'machines',
    'Машины',
    [1, 2, 3],
    'Боевые машины: ступень #',
    [
      ['fieldmedic', 'Полевой лекарь', 'Палатка лечит сразу двоих.'],
      ['rangefinder', 'Дальномер', { machinePct: 0.3 }],
      ['sparewheel', 'Запасное колесо', { machinePct: 0.2, def: 1 }],
    ],
  ],
];

const tell = (gives: Gear | string) =>
  typeof gives === 'string' ? { about: gives } : { about: `${tellGear(gives)}.`, fx: gives };

export const SKILLS: Readonly<Record<string, Skill>> = Object.fromEntries(
  rows.map(([id, name, values, about, perks]) => [id, { id, name, values, about, perks: perks.map(([perk]) => perk) }]),
);
export const PERKS: Readonly<Record<string, Perk>> = Object.fromEntries(
  rows.flatMap(([skill, , , , perks]) =>
    perks.map(([id, name, gives]) => [id, { id, name, skill, ...tell(gives) }] as const),
  ),
);

export const RANKS = ['', 'Основы', 'Навык', 'Мастерство'] as const;

/** What a skill gives at a rank, in words. */
export function tellSkill(skill: string, rank: 1 | 2 | 3): string {
  const { about, values } = SKILLS[skill]!;
  const value = values[rank - 1]!;
  // There are four circles, and two are open to everybody.
  if (skill === 'wisdom')
    return rank < 3 ? about.replace('#', `${value + 2}-го`) : 'Все круги, и каждое заклинание дешевле на 1';
  return about.replace('%', `${Math.round(value * 100)} %`).replace('#', String(value));
}

// ── Talents: what only one people can learn ──

const talentRows: readonly PerkRow[] = [
  ['league-1', 'Оптовая закупка', { dayGold: 250 }],
  ['league-2', 'Дорожный сбор', 'Рынки ваших городов приносят ещё 15 % их золота.'],
  ['league-3', 'Ополчение', 'Приказ в бою: на поле выходят ополченцы.'],
  ['league-4', 'Круговая порука', { morale: 1, armour: 0.03 }],
  ['league-5', 'Почётный клиент', { luck: 2 }],
  ['league-6', 'Расчёт по весу', { offence: 0.06, shotPct: 0.06 }],

  ['barrows-1', 'Долгая память', { wis: 2, manaDay: 2 }],
  ['barrows-2', 'Степной ветер', 'В степи, белотравье и на солонцах герой проходит на 5 шагов больше.'],
  ['barrows-3', 'Зов кургана', 'Приказ в бою: павший отряд встаёт снова.'],
  ['barrows-4', 'Тесная родня', 'В курган попадает больше павших.'],
  ['barrows-5', 'Мёртвые не устают', { init: 0.06 }],
  ['barrows-6', 'Голос деда', { atk: 2, power: 2 }],

  ['thicket-1', 'Лесной народ', { plant: 1 }],
  ['thicket-2', 'Звериная тропа', 'В лесу, топи и грибнице герой проходит на 5 шагов больше.'],
  ['thicket-3', 'Лес идёт', 'Приказ в бою: кусты хватают врагов рядом.'],
  ['thicket-4', 'Крепкая кора', { armour: 0.06 }],
  ['thicket-5', 'Урожайный год', { growth: 10 }],
  ['thicket-6', 'Общий корень', { hp: 1, luck: 1 }],

  ['forge-1', 'С жару', { heat: 1 }],
  ['forge-2', 'Шлак', 'Перегретый отряд обжигает соседей-врагов.'],
  ['forge-3', 'Полный поддув', 'Приказ в бою: все свои раскаляются.'],
  ['forge-4', 'Закалка', { def: 2, hp: 1 }],
  ['forge-5', 'Вторая смена', { growth: 10 }],
  ['forge-6', 'Точное литьё', { machinePct: 0.4, shotPct: 0.06 }],

  ['tide-1', 'Ходить по воде', 'Вода для героя — как тропа.'],
  ['tide-2', 'Полная вода', 'Приказ в бою: полоса поля уходит под воду, враги на ней вязнут.'],
  ['tide-3', 'Отлив', 'Приказ в бою: врагов относит назад.'],
  ['tide-4', 'Попутная волна', { speed: 1 }],
  ['tide-5', 'Жемчужный промысел', { dayGold: 250, luck: 1 }],
  ['tide-6', 'Песня в три голоса', { morale: 2 }],

  ['throne-1', 'Вторая рама', { mirror: 1 }],
  ['throne-2', 'Наследные развалины', 'Ваши развалины приносят лунное серебро каждый день.'],
  ['throne-3', 'Высочайший указ', 'Приказ в бою: сильнейший враг теряет ход.'],
  ['throne-4', 'Немилость', { spellBack: 0.1 }],
  ['throne-5', 'Парадный расчёт', { init: 0.05, atk: 1 }],
  ['throne-6', 'Охранная грамота', { armour: 0.05, morale: 1 }],
];
export const TALENTS: Readonly<Record<string, Talent>> = Object.fromEntries(
  talentRows.map(([id, name, gives]) => [id, { id, name, ...tell(gives) }]),
);
