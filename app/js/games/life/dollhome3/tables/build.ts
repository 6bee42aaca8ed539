/** Floors, by the number under which a tile keeps its own; 0 is none. */
export const FLOORS: readonly (readonly [key: string, name: string, price: number])[] = [
  ['', '', 0],
  ['planks', 'Доски, скрипят', 3],
  ['parquet', 'Паркет ёлочкой', 8],
  ['dark', 'Тёмный паркет', 9],
  ['lino', 'Линолеум под паркет', 2],
  ['lino_green', 'Линолеум школьный', 2],
  ['tile_white', 'Белая плитка', 5],
  ['tile_blue', 'Голубая плитка', 5],
  ['tile_check', 'Шашечки', 6],
  ['tile_terra', 'Терракота', 6],
  ['marble', 'Мрамор', 16],
  ['carpet_red', 'Ковролин, красный', 6],
  ['carpet_blue', 'Ковролин, синий', 6],
  ['carpet_sand', 'Ковролин, как песок', 6],
  ['carpet_kids', 'Ковролин с облаками', 7],
  ['concrete', 'Бетон', 1],
  ['brick', 'Кирпич', 4],
  ['slab', 'Плиты', 4],
  ['deck', 'Терраса', 5],
  ['mosaic', 'Мозаика', 12],
];
/**
 * Keeps the order of FLOORS, so a position here is the number a tile stores: 'planks' is 1,
 * 'marble' is 10 and 'mosaic' is 19. New floors belong at the end; a row put in the middle or a
 * sorted table would give tiles already laid another floor.
 */
export const FLOOR_LIST = FLOORS.map(([key]) => key);

/** What walls are covered with; a face keeps the key. */
export const PAINTS: readonly (readonly [key: string, name: string, price: number])[] = [
  ['paint_white', 'Побелка', 2],
  ['paint_cream', 'Топлёное молоко', 3],
  ['paint_blue', 'Небо над Даскмедоу', 3],
  ['paint_green', 'Больничный', 3],
  ['paint_yellow', 'Желток', 3],
  ['paint_rose', 'Как у Стеллы', 3],
  ['paint_dark', 'Траур по ремонту', 4],
  ['wp_stripe', 'Обои в полоску', 5],
  ['wp_flower', 'Обои в цветочек', 5],
  ['wp_leaf', 'Обои с листьями', 6],
  ['wp_gold', 'Обои, дорогие', 11],
  ['wp_stars', 'Обои со звёздами', 6],
  ['wp_boats', 'Обои с корабликами', 6],
  ['wood_panel', 'Вагонка', 7],
  ['tile_wall', 'Кафель', 7],
  ['tile_wall_blue', 'Кафель голубой', 7],
  ['brick_red', 'Кирпич красный', 6],
  ['brick_white', 'Кирпич белый', 6],
  ['siding_white', 'Белая доска', 5],
  ['siding_blue', 'Синяя доска', 5],
  ['siding_yellow', 'Жёлтая доска', 5],
  ['siding_green', 'Зелёная доска', 5],
  ['siding_red', 'Красная доска', 5],
  ['stucco', 'Штукатурка', 4],
  ['stucco_pink', 'Штукатурка розовая', 4],
  ['stone', 'Камень', 9],
];

/**
 * Looked up by key, unlike the floors, so the order of entries carries no meaning and a renamed
 * key breaks whatever has stored it. glass and arch are set on one entry each and are simply
 * absent elsewhere, so test them for truth rather than comparing with false.
 */
export const DOORS: Readonly<
  Record<string, { name: string; price: number; colour: string; glass?: boolean; arch?: boolean }>
> = {
  door_wood: { name: 'Дверь', price: 90, colour: '#8a5a32' },
  door_white: { name: 'Дверь, крашеная трижды', price: 110, colour: '#f0ece4' },
  door_red: { name: 'Дверь, чтобы не перепутать', price: 160, colour: '#a83a32' },
  door_green: { name: 'Дверь с чужим номером', price: 150, colour: '#3a6a4a' },
  door_glass: { name: 'Стеклянная дверь: видно, кто', price: 320, colour: '#5a4a3a', glass: true },
  arch: { name: 'Арка', price: 120, colour: '#e8e0d0', arch: true },
};

/**
 * low and high bound the opening from below and above, and low must stay the smaller. Plain glass
 * runs from 0.95 to 2.05, which is 1.1 tall; win_small keeps the same top but starts at 1.45,
 * leaving 0.6. Where bars is left out it reads as undefined, not 0, so arithmetic on it needs a
 * default.
 */
export const WINDOWS: Readonly<
  Record<
    string,
    { name: string; price: number; colour: string; low: number; high: number; wide: number; bars?: number }
  >
> = {
  win_plain: { name: 'Окно', price: 80, colour: '#f4f0e8', low: 0.95, high: 2.05, wide: 0.36, bars: 1 },
  win_wood: { name: 'Окно с рамой', price: 100, colour: '#8a5a32', low: 0.95, high: 2.05, wide: 0.38, bars: 2 },
  win_wide: { name: 'Окно, чтобы видеть', price: 180, colour: '#f4f0e8', low: 0.8, high: 2.15, wide: 0.46 },
  win_small: { name: 'Окошко', price: 60, colour: '#f4f0e8', low: 1.45, high: 2.05, wide: 0.26 },
  win_tall: { name: 'Окно до пола', price: 260, colour: '#4a4a52', low: 0.12, high: 2.25, wide: 0.44 },
};

/**
 * Prices for work that has no table of variants here; floors, paints, doors and windows carry
 * their price in their own rows. The const assertion fixes the numbers for the type checker alone
 * and does not freeze the object at run time.
 */
export const BUILD_COSTS = { wall: 40, fence: 12, pool: 60, roof: 14, terrain: 2 } as const;

/** Each with its key, its icon, its name and what it does. */
export const BUILD_TOOLS: readonly (readonly [key: string, icon: string, name: string, desc: string])[] = [
  ['wall', 'b_wall', 'Стена', 'Тяните от угла к углу. Соседи услышат.'],
  ['room', 'b_room', 'Комната', 'Четыре стены сразу. Тяните по диагонали.'],
  ['fence', 'b_fence', 'Забор', 'Чтобы было через что разговаривать.'],
  ['door', 'b_door', 'Дверь', 'Щёлкните стену. Иначе гости останутся.'],
  ['win', 'b_window', 'Окно', 'Щёлкните стену. Видно будет в обе стороны.'],
  ['paper', 'b_paint', 'Стены', 'Щёлкните стену. С Shift красит всю комнату.'],
  ['floor', 'b_floor', 'Пол', 'Тяните по клеткам. С Shift снимает.'],
  ['terrain', 'b_terrain', 'Земля', 'Трава, песок, дорожки.'],
  ['pool', 'm_wave', 'Бассейн', 'Тяните по клеткам. Потом лесенку. Лесенку!'],
  ['stair', 'b_stairs', 'Этажи', 'Лестница или лифт. Наверху нужен пол.'],
  ['roof', 'b_roof', 'Крыша', 'Навес над верандой или крыша над чем угодно.'],
  ['hammer', 'b_hammer', 'Молоток', 'Щёлкните или тяните. Деньги вернут, не все.'],
];

/**
 * The terrain number is written in the row and is not its position: the path is 8 yet stands
 * seventh, ahead of 7, and 6 is not offered. Read the first element instead of the index; the rows
 * may then be reordered without changing what any ground means.
 */
export const GROUNDS: readonly (readonly [terrain: number, name: string])[] = [
  [0, 'Трава'],
  [1, 'Трава погуще'],
  [2, 'Земля'],
  [3, 'Цветы'],
  [4, 'Гравий'],
  [5, 'Песок'],
  [8, 'Дорожка'],
  [7, 'Плиты'],
];

/**
 * 'none' is a style with a row like the others, so having no roof is a key that can be looked up
 * and named, not a missing value.
 */
export const ROOF_STYLES: readonly (readonly [key: string, name: string])[] = [
  ['hip', 'Шатром'],
  ['gable', 'Двускатная'],
  ['flat', 'Плоская'],
  ['none', 'Без крыши'],
];
