export interface Item {
  name: string;
  about: string;
  kind: 'weapon' | 'clothes' | 'aid' | 'ammunition' | 'thing' | 'note';
  /** Weapons: least and most damage, price in action points, reach in tiles, what they shoot. */
  damage?: readonly [least: number, most: number];
  cost?: number;
  reach?: number;
  ammunition?: string;
  /** Clothes: how much harder their wearer is hit, and what they take off each hit. */
  armour?: number;
  padding?: number;
  /** Aid: least and most hit points it gives back, and whether it ends a poisoning. */
  heals?: readonly [least: number, most: number];
  cures?: boolean;
}

export const ITEMS_DB: Readonly<Record<string, Item>> = {
  fists: {
    name: 'Кулаки',
    about: 'Всегда с собой. Лучше, чем ничего, и ровно на столько же.',
    kind: 'weapon',
    damage: [1, 4],
    cost: 3,
    reach: 1.5,
  },
  spear: {
    name: 'Острога',
    about: 'Ею били рыбу, пока была рыба. Достаёт через клетку.',
    kind: 'weapon',
    damage: [3, 9],
    cost: 4,
    reach: 2.3,
  },
  wrench: {
    name: 'Газовый ключ',
    about: 'Второй номер. Чугун, сорок сантиметров убедительности. Бьёт больно, но только вплотную.',
    kind: 'weapon',
    damage: [6, 12],
    cost: 4,
    reach: 1.5,
  },
  harpoon: {
    name: 'Гарпунное ружьё',
    about: 'Сухогрузу «Заря-40» оно было ни к чему, поэтому сохранилось. Бьёт далеко, перезаряжается долго.',
    kind: 'weapon',
    damage: [9, 18],
    cost: 6,
    reach: 8,
    ammunition: 'bolt',
  },
  bolt: { name: 'Гарпун', about: 'Стальной прут с зазубриной. Летит один раз.', kind: 'ammunition' },
  jacket: {
    name: 'Штормовка',
    about: 'От шторма. Штормов не было девяносто лет, так что как новая.',
    kind: 'clothes',
    armour: 2,
    padding: 0,
  },
  vest: {
    name: 'Спасательный жилет',
    about: 'Оранжевый, пробковый. На суше спасает от клешней.',
    kind: 'clothes',
    armour: 4,
    padding: 2,
  },
  kelp: {
    name: 'Сушёная ламинария',
    about: 'Бабушка говорила: от всего. Возвращает 6–10 ОЗ, если прожевать.',
    kind: 'aid',
    heals: [6, 10],
  },
  kit: {
    name: 'Аптечка экипажа',
    about: 'Жестяная коробка с красным крестом. Внутри всё, чего нет в посёлке. Возвращает 18–26 ОЗ.',
    kind: 'aid',
    heals: [18, 26],
  },
  antidote: {
    name: 'Противоядие',
    about: 'Пузырёк с надписью «от хвостатых». Снимает отравление и возвращает 3–5 ОЗ.',
    kind: 'aid',
    heals: [3, 5],
    cures: true,
  },
  token: {
    name: 'Жетон допуска',
    about: 'Алюминиевый кружок: «К занятию № 2 допущен». Подходит к щели у гермодвери.',
    kind: 'thing',
  },
  charge: {
    name: 'Подрывной заряд',
    about: 'Брусок в вощёной бумаге и часовой механизм от кухонной плиты. Кладут под дверь и уходят. Быстро.',
    kind: 'thing',
  },
  lamp: {
    name: 'Лампа маяка',
    about: 'Тысяча ватт в стружке и газете. На газете пишут, что море отступило на метр и скоро вернётся.',
    kind: 'thing',
  },
};
