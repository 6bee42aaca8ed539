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
    about: 'Две штуки. На костяшках соль.',
    kind: 'weapon',
    damage: [1, 4],
    cost: 3,
    reach: 1.5,
  },
  spear: {
    name: 'Острога',
    about: 'Рыбы нет. Острога есть. Достаёт через клетку.',
    kind: 'weapon',
    damage: [3, 9],
    cost: 4,
    reach: 2.3,
  },
  wrench: {
    name: 'Газовый ключ',
    about: 'Чугун, старое масло, чья-то изолента. Вплотную ломает всё.',
    kind: 'weapon',
    damage: [6, 12],
    cost: 4,
    reach: 1.5,
  },
  harpoon: {
    name: 'Гарпунное ружьё',
    about: 'С сухогруза «Заря-40». Отдача в зубы. Бьёт далеко, заряжать долго.',
    kind: 'weapon',
    damage: [9, 18],
    cost: 6,
    reach: 8,
    ammunition: 'bolt',
  },
  bolt: { name: 'Гарпун', about: 'Стальной прут, зазубрина. Летит раз. Хватает.', kind: 'ammunition' },
  jacket: {
    name: 'Штормовка',
    about: 'Брезент, колом стоит от соли. Удар держит.',
    kind: 'clothes',
    armour: 2,
    padding: 0,
  },
  vest: {
    name: 'Спасательный жилет',
    about: 'Пробка, облезлая краска, чужой пот. Клешня в нём вязнет.',
    kind: 'clothes',
    armour: 4,
    padding: 2,
  },
  kelp: {
    name: 'Сушёная ламинария',
    about: 'Горькая, жуётся как ремень. Возвращает 6–10 ОЗ.',
    kind: 'aid',
    heals: [6, 10],
  },
  kit: {
    name: 'Аптечка экипажа',
    about: 'Жестянка, внутри спирт и бинты. В Гавани за такую режут. Возвращает 18–26 ОЗ.',
    kind: 'aid',
    heals: [18, 26],
  },
  antidote: {
    name: 'Противоядие',
    about: 'Жжёт язык, гонит яд. Возвращает 3–5 ОЗ.',
    kind: 'aid',
    heals: [3, 5],
    cures: true,
  },
  token: {
    name: 'Жетон допуска',
    about: 'Алюминий, мягкий на зуб. «Допущен». Суй в щель у гермодвери.',
    kind: 'thing',
  },
  charge: {
    name: 'Подрывной заряд',
    about: 'Воск, миндаль, часы от плиты. Под дверь, завести, бежать.',
    kind: 'thing',
  },
  lamp: {
    name: 'Лампа маяка',
    about: 'Гладкая, холодная, тяжёлая, как ребёнок. Уронишь, не возвращайся.',
    kind: 'thing',
  },
};
