/** What sixty levels, twenty-four habits and five wristbands give. */

export const MOST_LEVEL = 60;
/** Experience that the next level takes. */
export const xpFor = (level: number): number => 900 + 130 * level + Math.round(level ** 1.65 * 4) * 5;

/** Cars that come with a level; the others bring money, and every third one something to wear. */
export const GIFT_CARS: Readonly<Record<string, number>> = {
  spidi: 4,
  clubman: 8,
  duetta: 13,
  falter: 18,
  turbo900: 23,
  delfina: 28,
  bandit: 34,
  rasen: 40,
  arashi: 47,
  katana: 54,
  perkons: 60,
};
/**
 * What reaching a level brings. Money comes at every level, with a car or without: level 4 gives
 * 900 and spidi, level 10 gives 500 + 1000 + 2500 = 4000, level 60 gives 9000 and perkons.
 * GIFT_CARS is searched by its values, so of two cars at one level only the first would ever be
 * given.
 */
export const rewardOf = (level: number): { cr: number; car?: string } => {
  const car = Object.keys(GIFT_CARS).find((id) => GIFT_CARS[id] === level);
  // Every tenth level adds 2500. Spreading undefined adds nothing, so a level without a car has no
  // car key at all.
  return { cr: 500 + 100 * level + (level % 10 ? 0 : 2500), ...(car && { car }) };
};

/** Points for places in races; a wristband for so many. */
export const BANDS = [
  { name: 'без ленты', at: 0, col: '#9aa4aa' },
  { name: 'жёлтая', at: 250, col: '#ffd23a' },
  { name: 'оранжевая', at: 750, col: '#ff8a1e' },
  { name: 'розовая', at: 1300, col: '#f0306a' },
  { name: 'синяя', at: 1750, col: '#3a8af0' },
  { name: 'белая', at: 2150, col: '#f4f4f0' },
] as const;
/** For the first place, the second, and so on. */
export const PLACE_POINTS = [100, 70, 50, 35, 25, 20, 15, 10] as const;

/**
 * The id is what learn writes into profile.perks and what rules ask for, so a changed id takes the
 * perk from whoever has bought it. The cost is paid from the profile's sp.
 */
export interface Perk {
  id: string;
  name: string;
  about: string;
  cost: number;
}
/**
 * The cost stands second here, before the two texts, unlike the order of the fields.
 */
const perk = (id: string, cost: number, name: string, about: string): Perk => ({ id, name, about, cost });
/**
 * The texts only tell the player what a perk does; the numbers that work are in the rules that ask
 * hasPerk, so both must be changed together. A test looks for each id in single quotes in those
 * rules. All twenty-four cost 40 sp together.
 */
export const PERKS: readonly Perk[] = [
  perk('fans', 2, 'Две бабушки на остановке', 'Они хлопают: за связки на четверть больше опыта.'),
  perk('tourist', 2, 'Проездной', 'Переезд между площадками вдвое дешевле.'),
  perk('breath', 1, 'Задержать дыхание', 'Связка ждёт на полторы секунды дольше.'),
  perk('links', 3, 'Памятливый', 'Множитель связки растёт до семи, а не до пяти.'),
  perk('close', 1, 'На волосок', 'За впритирку в полтора раза больше.'),
  perk('wake', 1, 'Чужая спина', 'За спиной чужой машины очки идут уже через секунду.'),
  perk('sideways', 1, 'Не прямо', 'За занос на треть больше.'),
  perk('wings', 1, 'Куриные крылья', 'За полёт в полтора раза больше.'),
  perk('broom', 1, 'Метла', 'За снесённые заборы вдвое больше. Заборам всё равно.'),
  perk('owl', 2, 'Сова', 'С десяти вечера до пяти утра все очки в полтора раза дороже.'),
  perk('umbrella', 2, 'Без зонта', 'В дождь все очки в полтора раза дороже.'),
  perk('thick', 3, 'Толстая шкура', 'Лёгкий удар связку не рвёт.'),
  perk('memory', 2, 'Хорошая память', 'Отмотать можно на треть дальше.'),
  perk('roadside', 1, 'Изолента', 'У обочины мотор оживает вдвое быстрее.'),
  perk('uncle', 2, 'Дядя в сервисе', 'Ремонт за полцены.'),
  perk('coupons', 2, 'Купоны', 'Детали на пятнадцать процентов дешевле.'),
  perk('charm', 1, 'Обаяние', 'За проданную машину дают семьдесят процентов, а не шестьдесят.'),
  perk('prize', 3, 'Пожали руку дважды', 'Призовые на пятнадцать процентов больше.'),
  perk('notebook', 2, 'Тетрадь', 'Опыта за гонки на пятнадцать процентов больше.'),
  perk('nose', 2, 'Чутьё', 'Щиты ближе трёхсот метров видны на карте.'),
  perk('gossip', 1, 'Знакомые на радио', 'Слухи о сараях точнее: круг на карте вдвое меньше.'),
  perk('raincoat', 1, 'Воск', 'Грязь пристаёт вдвое медленнее.'),
  perk('swimmer', 1, 'Водолаз', 'Из воды возвращаются с целой связкой.'),
  perk('calm', 2, 'Спокойствие', 'После отмотки связка продолжается.'),
];
