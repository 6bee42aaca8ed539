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
  ['breadknife', 'Хлебный Нож', 'shortsword', 1, { dmgp: 60, life: 10 }, 'Резал буханки. Помнит.'],
  ['sabrina', 'Соседская Сабля', 'sabre', 2, { dmgp: 50, haste: 15, gold: 30 }, 'Брали до среды.'],
  ['lastword', 'Последнее Слово', 'longsword', 4, { dmgp: 80, hit: 20, fireDmg: 6 }, 'Всегда остаётся за ним.'],
  ['understudy', 'Дублёр', 'broadsword', 7, { dmgp: 90, dex: 10, haste: 12 }, 'Основной меч заболел.'],
  ['halfpast', 'Половина Седьмого', 'bastard', 10, { dmgp: 110, lightDmg: 18 }, 'Всегда приходит вовремя.'],
  ['ferryman', 'Весло Перевозчика', 'twohander', 9, { dmgp: 90, resAll: 15, life: 30 }, 'Им же и гребут.'],
  ['cathedral', 'Опора Собора', 'greatsword', 13, { dmgp: 130, str: 15, steal: 4 }, 'Поэтому подвал и не ровный.'],
  ['kindling', 'Щепка', 'hatchet', 2, { dmgp: 70, fireDmg: 5 }, 'Растопка делает своё дело.'],
  ['butchers', 'Тесак Мясника', 'cleaver', 2, { dmgp: 100, str: 6, steal: 4 }, 'Больше не здоровается.', 1],
  ['woodpecker', 'Дятел', 'broadaxe', 6, { dmgp: 80, haste: 20 }, 'Работает с шести утра.'],
  ['signature', 'Размашистая Подпись', 'greataxe', 11, { dmgp: 120, hit: 25, gold: 50 }, 'Заверено.'],
  ['rollingpin', 'Скалка Марты', 'club', 1, { dmgp: 90, vit: 5 }, 'Просили вернуть. Не очень настойчиво.'],
  ['doorbell', 'Дверной Молоток', 'mace', 3, { dmgp: 70, knockback: 1, hit: 15 }, 'Стучите — откроют.'],
  ['pendulum', 'Маятник', 'flail', 7, { dmgp: 95, haste: 15, lightDmg: 10 }, 'Туда — и туда.'],
  ['argument', 'Веский Довод', 'hammer', 9, { dmgp: 110, str: 10 }, 'Второго обычно не нужно.'],
  ['earthquake', 'Ремонт у Соседей', 'maul', 12, { dmgp: 120, knockback: 1, fireDmg: 15 }, 'По выходным тоже.'],
  ['harpstring', 'Струна Арфы', 'shortbow', 1, { dmgp: 50, dex: 5, mana: 10 }, 'Ля-бемоль.'],
  ['gossip', 'Сплетница', 'huntbow', 3, { dmgp: 70, hit: 20 }, 'Достаёт кого угодно.'],
  [
    'farsight',
    'Дальний Родственник',
    'longbow',
    6,
    { dmgp: 80, dex: 10, haste: 15 },
    'Появляется издалека и сразу по делу.',
  ],
  ['postman', 'Почтальон', 'siegebow', 9, { dmgp: 95, hit: 30, lightDmg: 14 }, 'Доставка без подписи.'],
  [
    'comet',
    'Хвост Кометы',
    'warbow',
    13,
    { dmgp: 120, fireDmg: 24, dex: 12 },
    'Раз в семьдесят шесть лет натягивают заново.',
  ],
  ['broom', 'Метла Вессали', 'shortstaff', 1, { mana: 20, mag: 5 }, 'Подметает даже то, чего нет.'],
  ['pointer', 'Указка', 'longstaff', 5, { mana: 35, mag: 8, spell: 1 }, 'Не отвлекаемся.'],
  ['antenna', 'Антенна', 'warstaff', 9, { mana: 50, resLight: 30, spell: 1 }, 'Ловит второй канал и мелких бесов.'],
  ['thesis', 'Диссертация', 'archstaff', 13, { mana: 80, mag: 18, spell: 2 }, 'Защищает. Один раз, с отличием.'],
  ['potlid', 'Крышка от Кастрюли', 'buckler', 1, { ac: 6, block: 15 }, 'Кастрюля осталась дома.'],
  ['tabletop', 'Столешница', 'roundshield', 3, { ac: 8, life: 15, block: 10 }, 'Круг от чашки не отмывается.'],
  ['homedoor', 'Входная Дверь', 'towershield', 10, { ac: 16, resAll: 15, block: 15 }, 'Заперто.'],
  ['earflaps', 'Ушанка Звонаря', 'cap', 1, { ac: 4, resLight: 25, vit: 4 }, 'Что? Говорите громче!'],
  ['colander', 'Дуршлаг', 'skullcap', 3, { ac: 5, sight: 2, mag: 6 }, 'Мысли стекают, лапша остаётся.'],
  ['oscrown', 'Корона Осгрейва', 'crown', 4, { ac: 8, life: 20, thorns: 2, str: 5 }, 'Жмёт. Он тоже жаловался.', 1],
  ['hangover', 'Утро Понедельника', 'greathelm', 10, { ac: 14, vit: 12, sight: -1 }, 'Тяжёлый.'],
  ['sundaycoat', 'Выходной Костюм', 'rags', 1, { ac: 12, gold: 40, dex: 4 }, 'В театр, и в подземелье.'],
  ['eiderdown', 'Бабушкино Одеяло', 'quilted', 2, { ac: 12, resFire: 20, life: 20 }, 'Под ним не страшно.'],
  ['hedgecoat', 'Ежовый Жилет', 'studded', 5, { ac: 14, thorns: 4, vit: 6 }, 'Обниматься через переводчика.'],
  ['payday', 'Получка', 'chain', 7, { ac: 18, gold: 100, life: 25 }, 'Звенит два раза в месяц.'],
  ['parade', 'Парадный Панцирь', 'plate', 11, { ac: 26, resAll: 20, str: 10 }, 'Блестит там, где видно.'],
  ['dressing', 'Халат Профессора', 'robe', 6, { mana: 60, mag: 12, regen: 2 }, 'С карманом для мела.'],
  ['ringpurr', 'Мурлычущее Кольцо', 'ring', 6, { all: 4, regen: 2, resFire: 20 }, 'Гладить по часовой стрелке.', 1],
  [
    'founder',
    'Клинок Основателя',
    'longsword',
    10,
    { dmgp: 170, all: 5, fireDmg: 20, haste: 15 },
    'Не требует силы: держится сам.',
    1,
  ],
  ['keyring', 'Кольцо от Ключей', 'ring', 5, { dex: 8, hit: 15 }, 'Ключи кто-то потерял.'],
  ['washer', 'Шайба М12', 'ring', 9, { life: 35, resAll: 12 }, 'Держит всё, если затянуть.'],
  ['whistle', 'Свисток Судьи', 'amulet', 7, { hit: 20, haste: 12, all: 3 }, 'Положение вне игры.'],
  ['bulb', 'Лампочка на Шнурке', 'amulet', 12, { sight: 3, mana: 50, spell: 1 }, 'Шестьдесят ватт. Откуда — неясно.'],
  ['fork', 'Вилка', 'shortsword', 16, { dmgp: 200, haste: 25, hit: 40, all: 5 }, 'Все мечи в игре — это она.', 1],
];

export const UNIQUES: Readonly<Record<string, Unique>> = Object.fromEntries(
  rows.map(([id, name, base, qlvl, props, note, isGift]) => [
    id,
    { id, name, base, qlvl, props, note, ...(isGift && { isGift: true }) },
  ]),
);
