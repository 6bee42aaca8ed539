import type { ObjectType, Vendor } from '../rules/records.ts';

export interface Interior {
  id: string;
  name: string;
  /** The house whose door leads here, by its name in the layout. */
  house: string;
  plan: readonly string[];
  wall?: string;
  floor?: string;
  light?: readonly [number, number, number];
  /** Height of the ceiling; 3 m, when nothing is said. */
  high?: number;
  owner?: string;
  /** Who lives here, and on which mark he stands. */
  npcs?: readonly { id: string; mark: string }[];
  /** What lies in the containers: letters of the plan, or `c2` for the second chest. */
  loot?: Readonly<Record<string, Vendor['stock']>>;
  /** Names and ids of containers: `{ v: ['firma_chest', 'Сундук Фирмы', 40] }`, the last a lock. */
  named?: Readonly<Record<string, readonly [id: string, name: string, lock?: number, key?: string]>>;
  /** Notes that lie on marks. */
  notes?: Readonly<Record<string, string>>;
  /** Things that lie about. */
  things?: Readonly<Record<string, readonly [item: string, n?: number]>>;
  sign?: string;
  locked?: number;
  /** Creatures and nameless people: kind and mark, and the spawn's name. */
  spawns?: readonly (readonly [kind: string, mark: string, spawnKey?: string])[];
}

const type = (name: string, size: ObjectType['size'], more: Partial<ObjectType> = {}): ObjectType => ({
  name,
  size,
  solid: true,
  ...more,
});
export const TYPES: Readonly<Record<string, ObjectType>> = {
  item: { name: 'Вещь', size: [0.35, 0.3, 0.35] },
  door: type('Дверь', [1, 2.1, 0.3], { door: true }),
  bars: type('Решётка', [1, 2.2, 0.2], { door: true, use: 'bars' }),
  bed: type('Кровать', [0.95, 0.6, 1.9], { bed: true }),
  chest: type('Сундук', [0.9, 0.6, 0.55], { box: true }),
  shelf: type('Полки', [1, 1.9, 0.36], { box: true }),
  rack: type('Стеллаж', [1.6, 2, 0.5], { box: true }),
  desk: type('Письменный стол', [1.4, 0.78, 0.7], { box: true }),
  table: type('Стол', [1.2, 0.76, 0.8]),
  chair: type('Стул', [0.45, 0.9, 0.45], { solid: false }),
  stove: type('Плита', [0.8, 0.9, 0.6], { use: 'cook' }),
  fridge: type('Холодильник «Днепр»', [0.7, 1.6, 0.65], { box: true }),
  computer: type('Шкаф ЭВМ', [0.8, 1.9, 0.6]),
  panel: type('Пульт', [2, 1.3, 0.5], { use: 'panel' }),
  wardrobe: type('Шкаф', [1.1, 2, 0.6], { box: true }),
  locker: type('Железный шкафчик', [0.5, 1.8, 0.5], { box: true }),
  barrel: type('Бочка', [0.65, 0.9, 0.65], { box: true }),
  safe: type('Сейф', [0.6, 0.9, 0.55], { box: true }),
  sink: type('Раковина', [0.6, 0.9, 0.45], { use: 'drink' }),
  sofa: type('Диван', [1.8, 0.8, 0.8], { bed: true }),
  piano: type('Пианино', [1.4, 1.2, 0.6], { use: 'piano' }),
  counter: type('Прилавок', [1, 1, 0.6]),
  bench: type('Лавка', [1.4, 0.45, 0.4], { solid: false }),
  machine: type('Станок', [1.3, 1.3, 0.8], { use: 'bench' }),
  plant: type('Фикус', [0.5, 1.3, 0.5]),
  radio: type('Радиола', [0.8, 1, 0.45], { use: 'radio' }),
  samovar: type('Самовар', [0.5, 1.1, 0.5], { use: 'tea' }),
  crate: type('Ящик', [0.8, 0.7, 0.8], { box: true }),
  lamp: type('Лампа', [0.4, 1.6, 0.4]),
  pillar: type('Колонна', [0.7, 3, 0.7]),
  curtain: type('Занавеска', [1, 2, 0.1]),
  tank: type('Бак', [1.1, 1.8, 1.1]),
  bus: type('Кресла', [0.96, 0.9, 0.5]),
  wagon: type('Трамвай на ремонте', [1, 2.7, 1.9]),
  screen: type('Экран', [1, 2.9, 0.1]),
  body: type('Покойный', [0.6, 0.5, 0.6], { box: true, solid: false }),
};

/** What the letters of a plan mean; capitals and digits are marks. */
export const LETTERS: Readonly<Record<string, string>> = {
  D: 'door',
  b: 'bed',
  c: 'chest',
  s: 'shelf',
  r: 'rack',
  d: 'desk',
  t: 'table',
  h: 'chair',
  k: 'stove',
  f: 'fridge',
  m: 'computer',
  p: 'panel',
  w: 'wardrobe',
  l: 'locker',
  o: 'barrel',
  v: 'safe',
  i: 'sink',
  a: 'sofa',
  g: 'piano',
  j: 'counter',
  u: 'bench',
  x: 'machine',
  z: 'plant',
  y: 'radio',
  q: 'samovar',
  e: 'lamp',
  n: 'crate',
  '%': 'bars',
  '|': 'pillar',
  '~': 'tank',
  '"': 'screen',
  '=': 'bus',
  '&': 'wagon',
};

/** What is found in a box of its kind when nothing else is said. */
export const LOOT: Readonly<Record<string, Vendor['stock']>> = {
  chest: [
    ['talon', 0.6, 4, 22],
    ['bint', 0.35, 1, 2],
    ['p9', 0.3, 4, 12],
    ['plastinka', 0.2, 1, 1],
    ['rubaha', 0.15, 1, 1],
  ],
  shelf: [
    ['lampa', 0.3, 1, 2],
    ['plastinka', 0.25, 1, 1],
    ['semechki', 0.3, 1, 3],
    ['kn_barter', 0.04, 1, 1],
    ['domino', 0.2, 1, 1],
  ],
  rack: [
    ['provod', 0.5, 1, 3],
    ['podshipnik', 0.4, 1, 2],
    ['klei', 0.3, 1, 1],
    ['nail', 0.35, 8, 30],
    ['shell', 0.25, 2, 8],
  ],
  desk: [
    ['talon', 0.5, 2, 14],
    ['znachok', 0.2, 1, 1],
    ['p9', 0.25, 3, 9],
    ['semechki', 0.3, 1, 2],
  ],
  fridge: [
    ['borsch', 0.35, 1, 2],
    ['salo', 0.35, 1, 1],
    ['voda', 0.5, 1, 2],
    ['kompot', 0.4, 1, 2],
    ['konservy', 0.4, 1, 2],
  ],
  wardrobe: [
    ['talon', 0.3, 2, 10],
    ['vatnik', 0.12, 1, 1],
    ['halat', 0.2, 1, 1],
    ['kosynka', 0.15, 1, 1],
    ['ushanka', 0.12, 1, 1],
  ],
  locker: [
    ['specovka', 0.2, 1, 1],
    ['bint', 0.4, 1, 2],
    ['kaska', 0.15, 1, 1],
    ['r7', 0.2, 3, 9],
    ['antirad', 0.15, 1, 1],
  ],
  barrel: [
    ['taranka', 0.4, 1, 4],
    ['semechki', 0.2, 1, 5],
    ['fuel', 0.2, 10, 40],
  ],
  safe: [
    ['talon', 1, 25, 80],
    ['pm', 0.25, 1, 1],
    ['stimul', 0.3, 1, 2],
    ['limonka', 0.25, 1, 1],
  ],
  crate: [
    ['konservy', 0.5, 1, 3],
    ['shell', 0.35, 3, 12],
    ['r5', 0.2, 6, 24],
    ['kokteil', 0.2, 1, 1],
    ['voda', 0.3, 1, 2],
  ],
  body: [
    ['talon', 0.7, 1, 20],
    ['bint', 0.3, 1, 1],
  ],
};
