/**
 * Holds the fixed data for skills and for what those skills work on: dishes, garden plants,
 * scattered finds and fish. The tables are plain objects built once when the module loads; the
 * small builders for dishes and finds stand above the tables that call them, because a const arrow
 * function can't be used before its own line has run. Skill ids tie the skill list to the
 * challenge list, while the other rows carry a level, a weight or both for a caller to filter and
 * draw by. Readonly guards the tables at compile time; nothing is frozen at run time.
 */
interface Skill {
  name: string;
  icon: string;
  desc: string;
  /**
   * Sparse, keyed by the level a line belongs to, from 1 to 10. Logic has entries at 3, 5, 8 and
   * 10, so unlock[4] is undefined there even though the type promises a string.
   */
  unlock: Readonly<Record<number, string>>;
}

/**
 * The property name is the skill id. Keys are typed as plain strings, so a misspelt id compiles
 * and yields undefined. The cooking levels also live as lvl numbers in RECIPES: pizza stands at 5
 * in both places, and moving one means moving the other by hand.
 */
export const SKILLS: Readonly<Record<string, Skill>> = {
  cooking: {
    name: 'Кулинария',
    icon: 'sk_cooking',
    desc: 'От бутерброда до того, что просят повторить.',
    unlock: {
      1: 'омлет и каша',
      2: 'спагетти',
      3: 'борщ',
      4: 'котлеты',
      5: 'пицца',
      6: 'пельмени на всю улицу',
      7: 'утка',
      8: 'торт',
      9: 'пирог основателя',
      10: 'блюдо, о котором пишет «Вестник»',
    },
  },
  logic: {
    name: 'Логика',
    icon: 'sk_logic',
    desc: 'Кто, с кем и почему в четверг.',
    unlock: { 3: 'уроки помогает делать быстрее', 5: 'звёзды с именами', 8: 'обыгрывает Пугача', 10: 'уже всё понял' },
  },
  athletic: {
    name: 'Спорт',
    icon: 'sk_athletic',
    desc: 'Поднимает шкаф. Один раз.',
    unlock: {
      3: 'бегает и не падает',
      5: 'бодрость после тренировки',
      8: 'вору не убежать',
      10: 'носит диван в одиночку',
    },
  },
  charisma: {
    name: 'Обаяние',
    icon: 'sk_charisma',
    desc: 'Занял у Ткача. Ткач благодарил.',
    unlock: {
      2: 'анекдот без бумажки',
      4: 'новым людям нравится сразу',
      6: 'тост, после которого плачут',
      8: 'мирит чужих',
      10: 'ему отдают рецепт',
    },
  },
  handiness: {
    name: 'Умелые руки',
    icon: 'sk_handiness',
    desc: 'Лишних деталей остаётся всё меньше.',
    unlock: {
      2: 'краны',
      4: 'телевизоры',
      6: 'чинит так, что не ломается',
      8: 'делает вещи на продажу',
      10: 'разобрал лифт, собрал два',
    },
  },
  writing: {
    name: 'Писательство',
    icon: 'sk_writing',
    desc: 'Имена изменены. Все узнали.',
    unlock: {
      1: 'роман на тетрадке',
      4: 'роман с сюжетом',
      7: 'роман с читателями',
      10: 'роман, за который обиделись',
    },
  },
  painting: {
    name: 'Живопись',
    icon: 'sk_painting',
    desc: 'Похоже. На кого, не скажем.',
    unlock: {
      2: 'фрукты узнаются',
      4: 'люди узнаются',
      6: 'покупают не из жалости',
      8: 'шедевры',
      10: 'вешают в мэрии',
    },
  },
  music: {
    name: 'Музыка',
    icon: 'sk_music',
    desc: 'Сначала стучат в стену. Потом в ладоши.',
    unlock: {
      2: 'три аккорда',
      4: 'песня целиком',
      6: 'играет за монетки',
      8: 'под него танцуют',
      10: 'соседи открывают окна',
    },
  },
  gardening: {
    name: 'Садоводство',
    icon: 'sk_gardening',
    desc: 'Знает, чьи помидоры выше. На сколько.',
    unlock: {
      2: 'редкие семена',
      4: 'сорняки его уважают',
      6: 'урожай на продажу',
      8: 'плод жизни',
      10: 'огород, который фотографируют через забор',
    },
  },
  fishing: {
    name: 'Рыбалка',
    icon: 'sk_fishing',
    desc: 'Тишина, вода и никого из родственников.',
    unlock: { 1: 'пескарь', 3: 'окунь', 5: 'щука', 7: 'сом с именем', 10: 'рыба, про которую не верят' },
  },
};
/**
 * Object.keys keeps the order in which these ids are written, from cooking to fishing, so
 * reordering SKILLS reorders whatever walks this list. It reads SKILLS while loading and must stay
 * below it.
 */
export const SKILL_KEYS = Object.keys(SKILLS);

/**
 * Uses the same ten ids as SKILLS, though the compiler doesn't check that the two agree. The goal
 * is in the unit of the counter named by stat: athletic counts minutes, and 1800 / 60 = 30 hours,
 * the figure its title spells out. Several titles name their goal in words like this, so change
 * both together. The reward is display text and carries no effect by itself.
 */
export const SKILL_CHALLENGES: Readonly<Record<string, { stat: string; goal: number; name: string; reward: string }>> =
  {
    cooking: {
      stat: 'greatMeals',
      goal: 25,
      name: 'Двадцать пять пустых тарелок',
      reward: 'Ниже «хорошо» больше не готовит',
    },
    logic: { stat: 'chessWon', goal: 10, name: 'Шах Пугачу', reward: 'Учится быстрее' },
    athletic: { stat: 'workoutMin', goal: 1800, name: 'Тридцать часов пота', reward: 'Устаёт медленнее' },
    charisma: { stat: 'friends', goal: 12, name: 'Дюжина друзей', reward: 'Первое слово всегда удачное' },
    handiness: { stat: 'repairs', goal: 15, name: 'Лишних деталей нет', reward: 'Починенное не ломается' },
    writing: { stat: 'novels', goal: 5, name: 'Полка с одной фамилией', reward: 'Гонорары вдвое' },
    painting: { stat: 'paintingsSold', goal: 15, name: 'Стена в каждом доме', reward: 'Картины дороже' },
    music: { stat: 'played', goal: 40, name: 'Сорок раз на бис', reward: 'Монетки в шляпу' },
    gardening: { stat: 'harvests', goal: 30, name: 'Тридцать урожаев', reward: 'Сорняки растут медленнее' },
    fishing: { stat: 'fishCaught', goal: 40, name: 'Сорок хвостов', reward: 'Крупная клюёт чаще' },
  };

/**
 * Total time is prep plus cook, kept apart because they are spent in two places: borscht takes 16
 * minutes at the counter and 28 on the stove, 44 in all. The optional fields are missing, not
 * false, on rows that don't set them, so test them for truth.
 */
export interface Recipe {
  name: string;
  cost: number;
  /** Minutes at the counter. */
  prep: number;
  /** Minutes on the stove; 0 for what is cold. */
  cook: number;
  /**
   * From 0 to 10, on the scale of the cooking unlocks: spaghetti is 2, duck 7 and cake 8 in both
   * tables.
   */
  lvl: number;
  /** What a serving gives. */
  food: number;
  /**
   * Set by hand, not worked out from the times: the salad has cook 0 as well, but its 10 minutes
   * of prep leave it unmarked.
   */
  quick?: boolean;
  /**
   * Covers fish too, as on the fish soup and the fish pie.
   */
  meat?: boolean;
  /**
   * Shared between dishes that look alike: the macaroni borrows 'spaghetti' and the vinaigrette
   * 'salad'. Undefined for most rows, so a reader needs a fallback.
   */
  look?: string;
}
/**
 * Builds a row from positions, so the sandwich's 6, 4, 0, 0, 60 become cost, prep, cook, lvl and
 * food. Five numbers in a row means a swapped pair still compiles. The extras are spread last and
 * would override a positional value, even with an explicit undefined.
 */
const dish = (
  name: string,
  cost: number,
  prep: number,
  cook: number,
  lvl: number,
  food: number,
  more: Partial<Recipe> = {},
): Recipe => ({ name, cost, prep, cook, lvl, food, ...more });

/**
 * Rows are not sorted by level: the cheese toast at 1 comes before the porridge at 0, and the
 * cheesecake at 3 follows the aspic at 6. A search for what can be cooked has to test each row
 * instead of stopping at the first that is too hard. The key soufflé contains an accented letter,
 * and a lookup must spell it with exactly the same characters.
 */
export const RECIPES: Readonly<Record<string, Recipe>> = {
  sandwich: dish('Бутерброд', 6, 4, 0, 0, 60, { quick: true }),
  cereal: dish('Хлопья', 5, 2, 0, 0, 50, { quick: true }),
  kefir: dish('Кефир с булкой', 5, 2, 0, 0, 50, { quick: true }),
  salad: dish('Салат', 12, 10, 0, 0, 65, { look: 'salad' }),
  toast_cheese: dish('Тосты с сыром', 8, 5, 0, 1, 60, { quick: true }),
  porridge: dish('Каша', 8, 4, 14, 0, 70),
  omelette: dish('Омлет', 12, 6, 10, 1, 75),
  pancakes: dish('Блины', 16, 10, 18, 1, 80),
  macaroni: dish('Макароны по-холостяцки', 10, 4, 14, 0, 72, { look: 'spaghetti' }),
  spaghetti: dish('Спагетти', 20, 10, 18, 2, 82, { look: 'spaghetti' }),
  soup: dish('Суп «Что осталось»', 14, 10, 20, 1, 78),
  borsch: dish('Борщ', 26, 16, 28, 3, 90, { meat: true }),
  fish_soup: dish('Уха', 24, 12, 24, 3, 86, { meat: true }),
  vinaigrette: dish('Винегрет', 14, 16, 0, 2, 70, { look: 'salad' }),
  cutlets: dish('Котлеты', 28, 14, 20, 4, 90, { meat: true }),
  cabbage: dish('Голубцы', 28, 18, 26, 4, 90, { meat: true }),
  pizza: dish('Пицца', 30, 16, 22, 5, 88, { look: 'pizza' }),
  dumplings: dish('Пельмени', 30, 24, 16, 6, 92, { meat: true }),
  plov: dish('Плов', 36, 18, 30, 5, 94, { meat: true }),
  stuffed_pepper: dish('Перец с секретом', 32, 18, 26, 5, 90, { meat: true }),
  mushrooms: dish('Грибы в сметане', 28, 12, 20, 4, 84),
  pie: dish('Пирог с капустой', 26, 20, 28, 5, 86),
  duck: dish('Утка с яблоками', 60, 20, 36, 7, 98, { meat: true }),
  fish_pie: dish('Рыбный пирог', 44, 22, 30, 6, 92, { meat: true }),
  aspic: dish('Холодец. Дрожит', 34, 24, 36, 6, 86, { meat: true }),
  cheesecake: dish('Запеканка', 22, 12, 24, 3, 78),
  cake: dish('Торт «Сама пекла»', 48, 26, 30, 8, 80),
  founder_pie: dish('Пирог основателя', 70, 30, 34, 9, 98, { meat: true }),
  soufflé: dish('Суфле, не дышать', 64, 24, 26, 9, 88),
  town_dish: dish('Даскмедоу по-домашнему', 90, 34, 38, 10, 100, { meat: true }),
};

/**
 * A whole harvest is worth value times yield: a tomato plant gives 9 * 5 = 45, a lifefruit 120 * 2
 * = 240.
 */
interface Plant {
  name: string;
  days: number;
  /** What one fruit is worth. */
  value: number;
  /**
   * Legal as a property name, but yield is a reserved word in module code, so destructuring has to
   * rename it, as in { yield: count }.
   */
  yield: number;
  lvl: number;
}
/**
 * Balance shows per day, not per fruit: tomato makes 45 / 3 = 15, watermelon 96 / 6 = 16,
 * lifefruit 240 / 8 = 30 and deathflower 200 / 9, about 22. Check that figure when changing days,
 * value or yield, since each of them moves it.
 */
export const PLANTS: Readonly<Record<string, Plant>> = {
  tomato: { name: 'Помидор', days: 3, value: 9, yield: 5, lvl: 0 },
  lettuce: { name: 'Салат', days: 2, value: 6, yield: 4, lvl: 0 },
  apple: { name: 'Яблоко', days: 5, value: 12, yield: 7, lvl: 0 },
  potato: { name: 'Картошка', days: 4, value: 8, yield: 8, lvl: 1 },
  onion: { name: 'Лук', days: 3, value: 7, yield: 6, lvl: 1 },
  grapes: { name: 'Виноград', days: 5, value: 16, yield: 6, lvl: 2 },
  garlic: { name: 'Чеснок', days: 4, value: 14, yield: 5, lvl: 3 },
  watermelon: { name: 'Арбуз', days: 6, value: 32, yield: 3, lvl: 4 },
  lime: { name: 'Лайм', days: 5, value: 18, yield: 6, lvl: 4 },
  pepper: { name: 'Перец', days: 4, value: 15, yield: 6, lvl: 5 },
  lifefruit: { name: 'Плод жизни', days: 8, value: 120, yield: 2, lvl: 7 },
  deathflower: { name: 'Цветок смерти', days: 9, value: 200, yield: 1, lvl: 8 },
};

interface Find {
  name: string;
  value: number;
  color: string;
  /** 0 lies in town, 1 on lots, 2 anywhere. */
  where: 0 | 1 | 2;
  /**
   * Relative, not a percentage, and fractions occur: the button's 9 against the diamond's 0.3 is
   * 30 to 1. Code that draws by it can't assume whole numbers.
   */
  weight: number;
}
/**
 * The narrow type of where catches some swapped arguments: 2, 9 written as 9, 2 fails to compile,
 * but 2, 1 written as 1, 2 passes and changes both place and rarity.
 */
const find = (name: string, value: number, color: string, where: 0 | 1 | 2, weight: number): Find => ({
  name,
  value,
  color,
  where,
  weight,
});

/**
 * Picking for a place has to accept its own number and 2 as well; matching 0 alone would leave the
 * diamond out of town. In a weighted draw the rare rows still carry much of the payout, as value
 * times weight is 600 * 0.3 = 180 for the diamond and 4 * 9 = 36 for the button.
 */
export const COLLECT: Readonly<Record<string, Find>> = {
  button: find('Пуговица с пальто мэра', 4, '#3a3a48', 2, 9),
  cork: find('Пробка с той вечеринки', 3, '#c8a070', 1, 8),
  marble: find('Стеклянный шарик', 6, '#4a9ad8', 2, 9),
  key_small: find('Ключик неизвестно от чего', 9, '#d8b860', 1, 7),
  coin_old: find('Монета с дыркой', 14, '#b89850', 2, 6),
  coin_wish: find('Монетка, мокрая', 5, '#c8c8d0', 2, 8),
  shell_white: find('Ракушка', 7, '#f0e8dc', 0, 8),
  shell_pink: find('Ракушка, в ней шумит сосед', 16, '#e8a8b0', 0, 5),
  amber: find('Янтарь с мухой', 60, '#e89a30', 0, 3),
  amber_big: find('Янтарь с двумя мухами', 140, '#f0a838', 0, 1),
  glass_green: find('Обкатанное стекло', 8, '#5ab88a', 0, 8),
  glass_blue: find('Синее стекло', 18, '#3a7ac8', 0, 4),
  quartz: find('Кварц', 22, '#f0f0f8', 2, 5),
  agate: find('Агат', 38, '#b86a5a', 2, 4),
  amethyst: find('Аметист', 70, '#8a5ac0', 2, 3),
  emerald: find('Изумруд (или бутылка)', 160, '#2aa860', 2, 1),
  ruby: find('Рубин', 240, '#c82a3a', 2, 0.7),
  diamond: find('Алмаз. Никому!', 600, '#e0f4ff', 2, 0.3),
  meteor: find('Метеорит, тёплый', 320, '#4a4448', 0, 0.6),
  fossil: find('Окаменелость, похожа на Виктора', 90, '#b0a080', 2, 2),
  arrowhead: find('Наконечник', 45, '#8a7a6a', 0, 3),
  nail: find('Гвоздь основателя', 30, '#6a5a50', 1, 3),
  ruler: find('Обломок рулетки', 55, '#e8c840', 2, 2),
  spoon: find('Ложка из чужого сервиза', 20, '#d8d8e0', 1, 5),
  thimble: find('Напёрсток', 12, '#c0c4cc', 1, 6),
  earring: find('Серёжка, одна', 48, '#e8c860', 1, 3),
  ring_lost: find('Кольцо с гравировкой «Прости»', 130, '#f0d070', 1, 1),
  letter: find('Письмо без конверта', 24, '#f4ead0', 1, 4),
  photo_half: find('Половина фотографии', 18, '#a89a88', 1, 4),
  photo_other: find('Другая половина', 40, '#98a0a8', 0, 2),
  stamp: find('Марка с чайкой', 26, '#5a8ab0', 1, 4),
  stamp_error: find('Марка с перевёрнутой чайкой', 210, '#b05a5a', 1, 0.7),
  badge: find('Значок «Лучший сосед»', 15, '#c83a3a', 1, 5),
  badge_old: find('Значок «Худший сосед»', 44, '#3a3a3a', 1, 2),
  beetle: find('Жук-носорог', 34, '#5a3a20', 2, 5),
  beetle_gold: find('Бронзовка', 28, '#6aa040', 2, 5),
  butterfly: find('Махаон', 42, '#f0d840', 0, 4),
  butterfly_blue: find('Голубянка', 26, '#6a9ae0', 0, 5),
  moth: find('Моль из шубы Стеллы', 12, '#c8b8a0', 1, 6),
  snail: find('Домик без улитки', 6, '#c89a6a', 2, 8),
  feather: find('Перо чайки', 5, '#f4f4f4', 0, 8),
  feather_owl: find('Перо совы', 32, '#9a8060', 0, 3),
  pine_cone: find('Шишка с биографией', 4, '#8a5a38', 0, 9),
  acorn: find('Жёлудь', 3, '#a87a40', 0, 9),
  clover: find('Четыре листика', 66, '#4aa84a', 0, 2),
  mushroom: find('Гриб, не есть', 19, '#d84a3a', 0, 4),
  bell: find('Колокольчик с ошейника', 52, '#e0b840', 2, 2),
  cat_hair: find('Клок рыжей шерсти', 11, '#d88a3a', 2, 6),
  chess_king: find('Белый король из парка', 58, '#f8f4e8', 0, 2),
  tape: find('Кассета «Не стирать»', 36, '#2a2a30', 1, 3),
};

/**
 * An array without ids, so a row is known by its name or position. The boot, level 0, sits after
 * the level 7 catfish, so a scan must not stop at the first row above the angler's level. Drawn by
 * weight among the level 0 rows, the boot has 3 of 10 + 9 + 3 = 22; with the whole table open it
 * has 3 of 48.
 */
export const FISH: readonly { name: string; value: number; lvl: number; weight: number }[] = [
  { name: 'Пескарь', value: 4, lvl: 0, weight: 10 },
  { name: 'Бычок', value: 6, lvl: 0, weight: 9 },
  { name: 'Окунь', value: 12, lvl: 2, weight: 8 },
  { name: 'Лещ', value: 18, lvl: 3, weight: 6 },
  { name: 'Щука', value: 34, lvl: 4, weight: 5 },
  { name: 'Камбала, обиженная', value: 42, lvl: 5, weight: 4 },
  { name: 'Сом Герасим', value: 90, lvl: 7, weight: 2 },
  { name: 'Сапог. Правый', value: 1, lvl: 0, weight: 3 },
  { name: 'Рыба, про которую не верят', value: 320, lvl: 9, weight: 1 },
];
