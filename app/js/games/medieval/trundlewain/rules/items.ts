/**
 * Holds the catalogue of gear, food and goods as two tables keyed by id. The helper weapon()
 * builds the records of WEAPONS, and ITEMS spreads that table in before adding what thing()
 * builds, so a sword is the same object in both. Actors keep only ids in their equip slots:
 * weaponOf resolves them through WEAPONS, while shieldOf and recognized go through ITEMS. A record
 * therefore describes a kind of item, not one particular copy of it.
 */
export type AttackKind = 'swing' | 'chop' | 'thrust' | 'bow' | 'xbow' | 'bite';
/**
 * These four names are also keys of an actor's equip. Shields leave the slot unset, because they
 * are looked up under equip.off.
 */
export type Slot = 'head' | 'body' | 'arms' | 'legs';
export type ItemType =
  'weapon' | 'shield' | 'armor' | 'ammo' | 'remedy' | 'food' | 'light' | 'goods' | 'pros' | 'quest';

/**
 * An item does not carry its own id: the key in ITEMS is the id, and only a Weapon repeats it
 * inside. Code that passes an Item on and still needs the id must carry it alongside.
 */
export interface Item {
  name: string;
  type: ItemType;
  /**
   * Zero stands on the quest things and on the weapons of the body: fists, kick, teeth, horns and
   * claws. Only the quest things are hidden as well, so the two marks do not select the same
   * entries.
   */
  price: number;
  /** What a seller shouts about it. */
  cry: string;
  hidden?: boolean;
  /**
   * Remedies and food share this field and their ranges overlap: ale gives 6, a bandage 8, bread
   * 10, a potion 60. The amount cannot tell a remedy from a meal; type does.
   */
  heal?: number;
  color?: number;
  /**
   * Several items may share a look: jerkin and blackcoat are both 'leather', shirt and elfcloak
   * both 'cloth'. So recognized has to compare ids for those two coats and can go by the look only
   * for 'tabard', which a single item has. A look is not an id either: the sickle has the look
   * 'hook', while the id hook is a prosthesis.
   */
  look?: string;
  /** Armour: where it is worn, and the share of a blow that it takes. */
  slot?: Slot;
  /**
   * A fraction of 1. Worn pieces run from 0.02 for the shirt to 0.5 for plate, so chainmail with
   * 0.36 stands for 36 of a blow of 100. Shields have no slot and run from 0.6 to 0.92.
   */
  armor?: number;
  /**
   * Says arm or leg without a side. The side appears only in an actor's pros, where armL, armR,
   * legL or legR leads to the item's id.
   */
  limb?: 'arm' | 'leg';
}
export interface Weapon extends Item {
  type: 'weapon';
  /**
   * Becomes the key in WEAPONS, so key and id cannot drift apart. Of two weapons with the same id
   * only the later one would stay in the table.
   */
  id: string;
  /**
   * The three 'bite' weapons, teeth, horns and claws, are the same three that spawn equips without
   * putting them into the bag. A new one needs its id in that list too, or its owner carries it as
   * an item.
   */
  kind: AttackKind;
  /** Seconds of an attack. */
  time: number;
  /**
   * Weigh it against time: sabre and mace both have 25, but over 0.7 and 0.88 seconds that makes
   * about 35.7 and 28.4 per second.
   */
  dmg: number;
  len: number;
  /**
   * Cannot be derived from len: a spear of 1.5 needs one hand, a fork of 1.3 needs two, and the
   * bows have a len of 0 and need two.
   */
  hand: 1 | 2;
}

/**
 * Fixes type to 'weapon' for each entry. The fighting numbers are required by the Pick, so a
 * weapon that lacks one does not compile, while look stays optional as it is in Item.
 */
const weapon = (
  id: string,
  name: string,
  price: number,
  cry: string,
  more: Pick<Weapon, 'kind' | 'time' | 'dmg' | 'len' | 'hand' | 'look'>,
): Weapon => ({ id, name, price, cry, type: 'weapon', ...more });

/**
 * The entry 'fists' must stay, because weaponOf falls back on it. A string that is no id gives
 * undefined at run time, whatever the value type says. Readonly forbids replacing an entry, not
 * changing a field inside one, and such a change would show up in ITEMS too.
 */
export const WEAPONS: Readonly<Record<string, Weapon>> = Object.fromEntries(
  [
    weapon('fists', 'Кулаки', 0, 'Всегда с собой! Две штуки!', {
      kind: 'thrust',
      time: 0.5,
      dmg: 6,
      len: 0,
      hand: 1,
      look: 'none',
    }),
    weapon('kick', 'Пинок', 0, 'Сапог в подарок!', {
      kind: 'thrust',
      time: 0.7,
      dmg: 5,
      len: 0,
      hand: 1,
      look: 'none',
    }),
    weapon('teeth', 'Зубы', 0, 'Свои!', { kind: 'bite', time: 0.75, dmg: 9, len: 0, hand: 1, look: 'none' }),
    weapon('horns', 'Рога', 0, 'Два по цене коровы!', {
      kind: 'bite',
      time: 0.9,
      dmg: 12,
      len: 0,
      hand: 1,
      look: 'none',
    }),
    weapon('claws', 'Когти', 0, 'Не стрижены!', { kind: 'bite', time: 1.05, dmg: 21, len: 0, hand: 1, look: 'none' }),
    weapon('knife', 'Кухонный нож', 8, 'Нож! Лук режет до слёз! Хозяина тоже!', {
      kind: 'thrust',
      time: 0.5,
      dmg: 11,
      len: 0.35,
      hand: 1,
      look: 'blade',
    }),
    weapon('dagger', 'Кинжал', 22, 'Кинжал! Прячется в сапог! Вынимайте осторожно!', {
      kind: 'thrust',
      time: 0.48,
      dmg: 15,
      len: 0.42,
      hand: 1,
      look: 'blade',
    }),
    weapon('club', 'Дубинка', 10, 'Дубинка! Инструкция не нужна! Её и нет!', {
      kind: 'chop',
      time: 0.8,
      dmg: 15,
      len: 0.7,
      hand: 1,
      look: 'club',
    }),
    weapon('sickle', 'Серп', 9, 'Серп! Кривой с рождения! Мастер тоже!', {
      kind: 'swing',
      time: 0.62,
      dmg: 13,
      len: 0.5,
      hand: 1,
      look: 'hook',
    }),
    weapon('hatchet', 'Топорик', 18, 'Топорик! Маленький, зато злопамятный!', {
      kind: 'chop',
      time: 0.7,
      dmg: 17,
      len: 0.6,
      hand: 1,
      look: 'axe',
    }),
    weapon('shortsword', 'Короткий меч', 38, 'Короткий меч! За длину не доплачиваете!', {
      kind: 'swing',
      time: 0.66,
      dmg: 19,
      len: 0.68,
      hand: 1,
      look: 'blade',
    }),
    weapon('sword', 'Меч стражи', 70, 'Меч! Стоял на посту! Пост украли, меч остался!', {
      kind: 'swing',
      time: 0.76,
      dmg: 23,
      len: 0.88,
      hand: 1,
      look: 'blade',
    }),
    weapon('elfblade', 'Эльфийский клинок', 150, 'Эльфийский! Тонкий, как намёк! Доходит сразу!', {
      kind: 'swing',
      time: 0.62,
      dmg: 25,
      len: 0.92,
      hand: 1,
      look: 'elven',
    }),
    weapon('cleaver', 'Тесак', 46, 'Тесак! Мясник ушёл в монахи! Тесак не взяли!', {
      kind: 'chop',
      time: 0.78,
      dmg: 22,
      len: 0.6,
      hand: 1,
      look: 'cleaver',
    }),
    weapon('mace', 'Булава', 64, 'Булава! Шлемы от неё плачут! Внутри тоже!', {
      kind: 'chop',
      time: 0.88,
      dmg: 25,
      len: 0.62,
      hand: 1,
      look: 'mace',
    }),
    weapon('sabre', 'Сабля Злого', 110, 'Сабля! Злая! Кусает ножны!', {
      kind: 'swing',
      time: 0.7,
      dmg: 25,
      len: 0.86,
      hand: 1,
      look: 'sabre',
    }),
    weapon('axe', 'Боевой топор', 82, 'Топор! Дверь открывает без стука! Один раз!', {
      kind: 'chop',
      time: 0.95,
      dmg: 30,
      len: 0.8,
      hand: 1,
      look: 'axe',
    }),
    weapon('spear', 'Копьё', 44, 'Копьё! Здоровайтесь издалека!', {
      kind: 'thrust',
      time: 0.8,
      dmg: 21,
      len: 1.5,
      hand: 1,
      look: 'spear',
    }),
    weapon('fork', 'Вилы', 14, 'Вилы! Три удара по цене одного!', {
      kind: 'thrust',
      time: 0.9,
      dmg: 18,
      len: 1.3,
      hand: 2,
      look: 'fork',
    }),
    weapon('scythe', 'Коса', 20, 'Коса! Трава боится! Соседи здороваются!', {
      kind: 'swing',
      time: 1.05,
      dmg: 24,
      len: 1.2,
      hand: 2,
      look: 'scythe',
    }),
    weapon('halberd', 'Алебарда', 120, 'Алебарда! Топор, копьё и перекладина для белья!', {
      kind: 'chop',
      time: 1.1,
      dmg: 35,
      len: 1.5,
      hand: 2,
      look: 'halberd',
    }),
    weapon('greatsword', 'Двуручный меч', 160, 'Двуручный! Третью руку приводите, научим!', {
      kind: 'swing',
      time: 1.08,
      dmg: 37,
      len: 1.25,
      hand: 2,
      look: 'great',
    }),
    weapon('maul', 'Кувалда', 74, 'Кувалда! Уговаривает ворота! Без слов!', {
      kind: 'chop',
      time: 1.25,
      dmg: 42,
      len: 0.95,
      hand: 2,
      look: 'maul',
    }),
    weapon('shortbow', 'Охотничий лук', 40, 'Лук! Не тот, что в суп! Проверено супом!', {
      kind: 'bow',
      time: 0.75,
      dmg: 19,
      len: 0,
      hand: 2,
      look: 'bow',
    }),
    weapon('longbow', 'Длинный лук', 95, 'Длинный лук! Достаёт до вчерашней ссоры!', {
      kind: 'bow',
      time: 0.95,
      dmg: 28,
      len: 0,
      hand: 2,
      look: 'longbow',
    }),
    weapon('crossbow', 'Арбалет', 105, 'Арбалет! Взвёл и забыл! Ногу уберите!', {
      kind: 'xbow',
      time: 1.5,
      dmg: 36,
      len: 0,
      hand: 2,
      look: 'xbow',
    }),
    weapon('arbalest', 'Крепостной арбалет', 190, 'Крепостной! Крепость продали, он отдельно!', {
      kind: 'xbow',
      time: 2.1,
      dmg: 52,
      len: 0,
      hand: 2,
      look: 'xbow',
    }),
  ].map((one) => [one.id, one]),
);

/**
 * Since more is spread last and may hold any field of Item, it could even replace the name or
 * type; the calls below only add to them. An entry made here with type 'weapon' would lack damage
 * and time, and weaponOf would not find it.
 */
const thing = (type: ItemType, name: string, price: number, cry: string, more: Partial<Item> = {}): Item => ({
  name,
  type,
  price,
  cry,
  ...more,
});

/**
 * The weapons come first, so a later key equal to a weapon's id would replace it here while
 * WEAPONS kept the old record. Some ids are spelled out in rules elsewhere and must not be renamed
 * here alone: blackcoat and elfcloak in recognized, ironarm, woodarm and hook in armUse, woodleg
 * in mobility. Position means nothing: meat stands among the goods, but its type makes it food.
 */
export const ITEMS: Readonly<Record<string, Item>> = {
  ...WEAPONS,
  buckler: thing('shield', 'Кулачный щит', 20, 'Щит! Маленький! Удары просим поменьше!', {
    color: 0x7a7f88,
    armor: 0.6,
    look: 'small',
  }),
  roundshield: thing('shield', 'Круглый щит', 36, 'Щит! Был крышкой! Бочка не возражает!', {
    color: 0x8a6438,
    armor: 0.75,
    look: 'round',
  }),
  kite: thing('shield', 'Щит стражи', 68, 'Щит! За ним спит вся застава! По очереди!', {
    color: 0x2f4f8a,
    armor: 0.85,
    look: 'kite',
  }),
  door: thing('shield', 'Дверь', 30, 'Дверь! Кто там? Уже никто!', { color: 0x6a4628, armor: 0.92, look: 'door' }),
  hood: thing('armor', 'Капюшон', 9, 'Капюшон! Родня не узнает! Долги тоже!', {
    slot: 'head',
    armor: 0.04,
    look: 'cloth',
    color: 0x4a4438,
  }),
  strawhat: thing('armor', 'Соломенная шляпа', 6, 'Шляпа! От солнца! Корову не подпускать!', {
    slot: 'head',
    armor: 0.03,
    look: 'straw',
    color: 0xd0b060,
  }),
  leathercap: thing('armor', 'Кожаный шлем', 18, 'Шлем! Кожаный! Бык просил не бить!', {
    slot: 'head',
    armor: 0.15,
    look: 'leather',
    color: 0x6a4628,
  }),
  chaincoif: thing('armor', 'Кольчужный капюшон', 48, 'Кольчуга на голову! Расчёска не входит!', {
    slot: 'head',
    armor: 0.28,
    look: 'chain',
    color: 0x9098a0,
  }),
  helmet: thing('armor', 'Шлем стражи', 74, 'Шлем! Вмятина бесплатно! Она счастливая!', {
    slot: 'head',
    armor: 0.38,
    look: 'plate',
    color: 0xa8aeb8,
  }),
  hornhelm: thing('armor', 'Рогатый шлем', 84, 'С рогами! В двери боком! Зато входят молча!', {
    slot: 'head',
    armor: 0.36,
    look: 'horned',
    color: 0x4a4650,
  }),
  shirt: thing('armor', 'Рубаха', 7, 'Рубаха! Белая! Была! Будет!', {
    slot: 'body',
    armor: 0.02,
    look: 'cloth',
    color: 0xc8b890,
  }),
  jerkin: thing('armor', 'Кожаная куртка', 30, 'Куртка! Скрипит за троих! Врагов больше кажется!', {
    slot: 'body',
    armor: 0.16,
    look: 'leather',
    color: 0x7a5230,
  }),
  gambeson: thing('armor', 'Стёганка', 42, 'Стёганка! Внутри перина! Упал, полежал, встал!', {
    slot: 'body',
    armor: 0.22,
    look: 'cloth',
    color: 0x8a7a52,
  }),
  chainmail: thing('armor', 'Кольчуга', 120, 'Кольчуга! Дырок тысяча! Все нужные!', {
    slot: 'body',
    armor: 0.36,
    look: 'chain',
    color: 0x8e96a0,
  }),
  tabard: thing('armor', 'Накидка дворца', 55, 'Накидка дворца! Честь издалека отдают! Вблизи просят назад!', {
    slot: 'body',
    armor: 0.24,
    look: 'tabard',
    color: 0x2f4f8a,
  }),
  plate: thing('armor', 'Латы', 260, 'Латы! Хозяин вышел! До сих пор выходит!', {
    slot: 'body',
    armor: 0.5,
    look: 'plate',
    color: 0xb0b6c0,
  }),
  blackplate: thing('armor', 'Чёрные латы', 280, 'Латы! Чёрные! Впитывают смех!', {
    slot: 'body',
    armor: 0.5,
    look: 'plate',
    color: 0x3c3646,
  }),
  elfcloak: thing('armor', 'Плащ Листвы', 130, 'Плащ! В лесу невидим! Повесил и ищу третий день!', {
    slot: 'body',
    armor: 0.26,
    look: 'cloth',
    color: 0x3e6a34,
  }),
  blackcoat: thing('armor', 'Чёрный кафтан', 60, 'Кафтан! Чёрный! Пятна приносите свои!', {
    slot: 'body',
    armor: 0.25,
    look: 'leather',
    color: 0x2c2830,
  }),
  bracers: thing('armor', 'Наручи', 24, 'Наручи! Локоть говорит спасибо!', {
    slot: 'arms',
    armor: 0.18,
    look: 'bracers',
    color: 0x7a5230,
  }),
  gauntlets: thing('armor', 'Латные рукавицы', 70, 'Рукавицы! Нос чесать запрещено! Проверено носом!', {
    slot: 'arms',
    armor: 0.34,
    look: 'plate',
    color: 0xa8aeb8,
  }),
  boots: thing('armor', 'Сапоги', 20, 'Сапоги! Почти пара! Левый видел короля, правый врёт!', {
    slot: 'legs',
    armor: 0.12,
    look: 'boots',
    color: 0x4a3626,
  }),
  greaves: thing('armor', 'Поножи', 66, 'Поножи! Колено в доме хозяин!', {
    slot: 'legs',
    armor: 0.32,
    look: 'plate',
    color: 0x9aa2ac,
  }),
  arrows: thing('ammo', 'Стрелы', 30, 'Стрелы! Обратную дорогу найдут сами!'),
  potion: thing('remedy', 'Зелье', 45, 'Зелье! Мёртвого не поднимет! Остальных бодро!', { heal: 60 }),
  herbs: thing('remedy', 'Травы', 12, 'Травы! Корова одобрила! Вся!', { heal: 22 }),
  bandage: thing('remedy', 'Бинт', 8, 'Бинт! Держит всё! Кроме слова!', { heal: 8 }),
  bread: thing('food', 'Хлеб', 3, 'Хлеб! Свежий! Спросите вчера!', { heal: 10 }),
  pie: thing('food', 'Пирог', 6, 'Пирог! С чем? С гордостью!', { heal: 18 }),
  cheese: thing('food', 'Сыр', 5, 'Сыр! Дырки свои! Мыши не местные!', { heal: 14 }),
  fish: thing('food', 'Рыба', 4, 'Рыба! Утром плавала! Вечером жалела!', { heal: 12 }),
  ale: thing('food', 'Эль', 4, 'Эль! Пена сверху! Совесть на дне!', { heal: 6 }),
  torch: thing('light', 'Факел', 6, 'Факел! Ночь отступает! Усы тоже!'),
  ironarm: thing('pros', 'Железная рука', 240, 'Железная рука! Пожатие запомнят!', { limb: 'arm', color: 0x9aa2ac }),
  woodarm: thing('pros', 'Деревянная рука', 70, 'Рука! Дуб! Весной не поливать!', { limb: 'arm', color: 0x8a6438 }),
  hook: thing('pros', 'Крюк', 40, 'Крюк! Пальцы больше не прищемите!', { limb: 'arm', color: 0x9aa2ac }),
  ironleg: thing('pros', 'Железная нога', 210, 'Нога! Железная! Магниты обходите!', { limb: 'leg', color: 0x9aa2ac }),
  woodleg: thing('pros', 'Деревянная нога', 60, 'Нога! Берёза! Ходит сама, если под горку!', {
    limb: 'leg',
    color: 0x8a6438,
  }),
  cloth: thing('goods', 'Сукно', 24, 'Сукно! Кафтан выйдет! Погулять и обратно!'),
  salt: thing('goods', 'Соль', 18, 'Соль! Рану не сыпьте! Сыпьте соседскую!'),
  spice: thing('goods', 'Пряности', 38, 'Пряности! Чихнёте на всю ярмарку!'),
  silverware: thing('goods', 'Серебряная посуда', 60, 'Серебро! Герб соскоблим при вас!'),
  wool: thing('goods', 'Шерсть', 14, 'Шерсть! Овца сдала сама! Почти!'),
  honey: thing('goods', 'Мёд', 16, 'Мёд! Пчёлы против! Двое ещё здесь!'),
  wine: thing('goods', 'Вино', 30, 'Вино! Из королевского погреба! Погреб жив!'),
  pelt: thing('goods', 'Волчья шкура', 26, 'Шкура! Волк больше не носит!'),
  hide: thing('goods', 'Коровья шкура', 15, 'Шкура! Молока не даёт! Уже!'),
  meat: thing('food', 'Мясо', 7, 'Мясо! Чьё? Теперь ваше!', { heal: 16 }),
  candles: thing('goods', 'Свечи', 5, 'Свечи! Темнота кончается! Осталось немного!'),
  nails: thing('goods', 'Гвозди', 4, 'Гвозди! Прямые отдельно! Оба!'),
  amber: thing('goods', 'Янтарь', 46, 'Янтарь! Внутри муха! Муха не продаётся!'),
  soap: thing('goods', 'Мыло', 7, 'Мыло! Злой покупает! Никому не говорит!'),
  leftboot: thing('goods', 'Левый сапог', 6, 'Левый! Правый служит во дворце!'),
  seal: thing('goods', 'Сломанная печать', 34, 'Печать! Половина короля! Лучшая!'),
  bell: thing('quest', 'Язык колокола', 0, 'Молчит! Пока!', { hidden: true }),
  diary: thing('quest', 'Дневник Злого', 0, 'Читать вслух! Он ненавидит вслух!', { hidden: true }),
  letter: thing('quest', 'Письмо', 0, 'Письмо! Чужое! Самое интересное!', { hidden: true }),
  plans: thing('quest', 'Чертёж ворот', 0, 'Чертёж! Ворота в профиль!', { hidden: true }),
  purse: thing('quest', 'Кошель хутора', 0, 'Кошель! Звенит! Обидно звенит!', { hidden: true }),
  soapbar: thing('quest', 'То самое мыло', 0, 'Мыло! С уточкой! Никому ни слова!', { hidden: true }),
  bootright: thing('quest', 'Правый сапог короля', 0, 'Правый! Наконец-то правый!', { hidden: true }),
};

/** Sums of gold as the game writes them. */
export const goldText = (amount: number): string => `${amount} зол.`;
