import type { Props } from '../rules/types.ts';

export interface Unique {
  id: string;
  name: string;
  base: string;
  qlvl: number;
  props: Props;
  note: string;
  /** Given for a quest and never found. */
  isGift?: boolean;
}

type Row = readonly [id: string, name: string, base: string, qlvl: number, props: Props, note: string, isGift?: 1];

const rows: readonly Row[] = [
  ['breadknife', 'Нож Вдовы', 'shortsword', 1, { dmgp: 60, life: 10 }, 'Им резали хлеб. Потом не хлеб.'],
  ['sabrina', 'Сабля Изгнанницы', 'sabre', 2, { dmgp: 50, haste: 15, gold: 30 }, 'Взята взаймы у мёртвой.'],
  ['lastword', 'Последнее Слово', 'longsword', 4, { dmgp: 80, hit: 20, fireDmg: 6 }, 'Сказано на костре.'],
  ['understudy', 'Брат Убиенного', 'broadsword', 7, { dmgp: 90, dex: 10, haste: 12 }, 'Первый меч сломали над гробом.'],
  ['halfpast', 'Час Волка', 'bastard', 10, { dmgp: 110, lightDmg: 18 }, 'В этот час никто не рождается.'],
  ['ferryman', 'Весло Перевозчика', 'twohander', 9, { dmgp: 90, resAll: 15, life: 30 }, 'Обратно он не возит.'],
  ['cathedral', 'Столп Собора', 'greatsword', 13, { dmgp: 130, str: 15, steal: 4 }, 'Его вынули, и своды просели.'],
  ['kindling', 'Щепа Костра', 'hatchet', 2, { dmgp: 70, fireDmg: 5 }, 'Жгли невиновную. Щепа помнит.'],
  ['butchers', 'Тесак Мясника', 'cleaver', 2, { dmgp: 100, str: 6, steal: 4 }, 'Точен двадцать вёсен. Не на людей.', 1],
  ['woodpecker', 'Стук в Полночь', 'broadaxe', 6, { dmgp: 80, haste: 20 }, 'Не открывай.'],
  ['signature', 'Приговор', 'greataxe', 11, { dmgp: 120, hit: 25, gold: 50 }, 'Прочтён прежде суда.'],
  ['rollingpin', 'Скалка Марты', 'club', 1, { dmgp: 90, vit: 5 }, 'В первую ночь ею отбились трое.'],
  ['doorbell', 'Стучащий у Врат', 'mace', 3, { dmgp: 70, knockback: 1, hit: 15 }, 'Отворят, рано или поздно.'],
  ['pendulum', 'Маятник', 'flail', 7, { dmgp: 95, haste: 15, lightDmg: 10 }, 'Качнулся, и тебя нет.'],
  ['argument', 'Молот Ереси', 'hammer', 9, { dmgp: 110, str: 10 }, 'На этом спор окончился.'],
  [
    'earthquake',
    'Гнев Основания',
    'maul',
    12,
    { dmgp: 120, knockback: 1, fireDmg: 15 },
    'Земля помнит, кто на ней стоит.',
  ],
  ['harpstring', 'Струна Плакальщицы', 'shortbow', 1, { dmgp: 50, dex: 5, mana: 10 }, 'Поёт о том, кто не вернётся.'],
  ['gossip', 'Дурная Весть', 'huntbow', 3, { dmgp: 70, hit: 20 }, 'Доходит до каждого.'],
  ['farsight', 'Взор Беркута', 'longbow', 6, { dmgp: 80, dex: 10, haste: 15 }, 'Он видел твою смерть и молчит.'],
  ['postman', 'Вестник Суда', 'siegebow', 9, { dmgp: 95, hit: 30, lightDmg: 14 }, 'Придёт и к тебе.'],
  ['comet', 'Хвост Кометы', 'warbow', 13, { dmgp: 120, fireDmg: 24, dex: 12 }, 'В тот год умер король.'],
  ['broom', 'Метла Вессали', 'shortstaff', 1, { mana: 20, mag: 5 }, 'Метёт пепел. Чей, не говорит.'],
  ['pointer', 'Перст Наставника', 'longstaff', 5, { mana: 35, mag: 8, spell: 1 }, 'Указывает, и повинуются.'],
  [
    'antenna',
    'Громовая Ветвь',
    'warstaff',
    9,
    { mana: 50, resLight: 30, spell: 1 },
    'Молния ищет её от начала времён.',
  ],
  ['thesis', 'Двенадцать Замков', 'archstaff', 13, { mana: 80, mag: 18, spell: 2 }, 'Одиннадцать уже отперты.'],
  ['potlid', 'Щит Сироты', 'buckler', 1, { ac: 6, block: 15 }, 'Сбит из крышки сундука.'],
  [
    'tabletop',
    'Стол Последней Трапезы',
    'roundshield',
    3,
    { ac: 8, life: 15, block: 10 },
    'Все сидевшие за ним мертвы.',
  ],
  ['homedoor', 'Дверь Отчего Дома', 'towershield', 10, { ac: 16, resAll: 15, block: 15 }, 'Дома нет. Дверь держится.'],
  ['earflaps', 'Шапка Звонаря', 'cap', 1, { ac: 4, resLight: 25, vit: 4 }, 'Он оглох и оттого уцелел.'],
  ['colander', 'Чело Прозорливца', 'skullcap', 3, { ac: 5, sight: 2, mag: 6 }, 'Зрит сквозь закрытые веки.'],
  ['oscrown', 'Корона Осгрейва', 'crown', 4, { ac: 8, life: 20, thorns: 2, str: 5 }, 'Тяжела и мёртвому.', 1],
  ['hangover', 'Ночь без Звёзд', 'greathelm', 10, { ac: 14, vit: 12, sight: -1 }, 'Надевший видит только врага.'],
  ['sundaycoat', 'Саван Богача', 'rags', 1, { ac: 12, gold: 40, dex: 4 }, 'В складках зашито золото.'],
  ['eiderdown', 'Покров Кормилицы', 'quilted', 2, { ac: 12, resFire: 20, life: 20 }, 'Под ним не снится ничего.'],
  ['hedgecoat', 'Терновый Кафтан', 'studded', 5, { ac: 14, thorns: 4, vit: 6 }, 'В нём нельзя обнять никого.'],
  ['payday', 'Тридцать Сребреников', 'chain', 7, { ac: 18, gold: 100, life: 25 }, 'По монете на звено.'],
  ['parade', 'Доспех Невернувшегося', 'plate', 11, { ac: 26, resAll: 20, str: 10 }, 'Домой пришёл один.'],
  ['dressing', 'Мантия Чернокнижника', 'robe', 6, { mana: 60, mag: 12, regen: 2 }, 'Рукава прожжены изнутри.'],
  ['ringpurr', 'Мурлычущее Кольцо', 'ring', 6, { all: 4, regen: 2, resFire: 20 }, 'Греет, когда страшно.', 1],
  [
    'founder',
    'Клинок Основателя',
    'longsword',
    10,
    { dmgp: 170, all: 5, fireDmg: 20, haste: 15 },
    'Им очерчены стены города.',
    1,
  ],
  ['keyring', 'Кольцо Ключаря', 'ring', 5, { dex: 8, hit: 15 }, 'Ключи он проглотил.'],
  ['washer', 'Обруч Мученика', 'ring', 9, { life: 35, resAll: 12 }, 'Сжимается, когда лжёшь.'],
  ['whistle', 'Зов Ловчего', 'amulet', 7, { hit: 20, haste: 12, all: 3 }, 'Слышат псы. И не только псы.'],
  ['bulb', 'Негасимая Слеза', 'amulet', 12, { sight: 3, mana: 50, spell: 1 }, 'Горит, а масла в ней нет.'],
  [
    'fork',
    'Вилка',
    'shortsword',
    16,
    { dmgp: 200, haste: 25, hit: 40, all: 5 },
    'Все мечи, что звенели во тьме, — она.',
    1,
  ],
];

export const UNIQUES: Readonly<Record<string, Unique>> = Object.fromEntries(
  rows.map(([id, name, base, qlvl, props, note, isGift]) => [
    id,
    { id, name, base, qlvl, props, note, ...(isGift && { isGift: true }) },
  ]),
);
