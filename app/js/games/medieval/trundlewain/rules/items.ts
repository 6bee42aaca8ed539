export type AttackKind = 'swing' | 'chop' | 'thrust' | 'bow' | 'xbow' | 'bite';
export type Slot = 'head' | 'body' | 'arms' | 'legs';
export type ItemType =
  'weapon' | 'shield' | 'armor' | 'ammo' | 'remedy' | 'food' | 'light' | 'goods' | 'pros' | 'quest';

export interface Item {
  name: string;
  type: ItemType;
  price: number;
  /** What a seller shouts about it. */
  cry: string;
  hidden?: boolean;
  heal?: number;
  color?: number;
  look?: string;
  /** Armour: where it is worn, and the share of a blow that it takes. */
  slot?: Slot;
  armor?: number;
  limb?: 'arm' | 'leg';
}
export interface Weapon extends Item {
  type: 'weapon';
  id: string;
  kind: AttackKind;
  /** Seconds of an attack. */
  time: number;
  dmg: number;
  len: number;
  hand: 1 | 2;
}

type Blow = readonly [kind: AttackKind, time: number, dmg: number, len: number, hand: 1 | 2];

const weapon = (
  id: string,
  name: string,
  price: number,
  [kind, time, dmg, len, hand]: Blow,
  look: string,
  cry: string,
): Weapon => ({
  id,
  name,
  price,
  kind,
  time,
  dmg,
  len,
  hand,
  look,
  cry,
  type: 'weapon',
});

export const WEAPONS: Readonly<Record<string, Weapon>> = Object.fromEntries(
  [
    weapon('fists', 'Кулаки', 0, ['thrust', 0.5, 6, 0, 1], 'none', 'Всегда с собой! Две штуки!'),
    weapon('kick', 'Пинок', 0, ['thrust', 0.7, 5, 0, 1], 'none', 'Сапог в подарок!'),
    weapon('teeth', 'Зубы', 0, ['bite', 0.75, 9, 0, 1], 'none', 'Свои!'),
    weapon('horns', 'Рога', 0, ['bite', 0.9, 12, 0, 1], 'none', 'Два по цене коровы!'),
    weapon('claws', 'Когти', 0, ['bite', 1.05, 21, 0, 1], 'none', 'Не стрижены!'),
    weapon('knife', 'Кухонный нож', 8, ['thrust', 0.5, 11, 0.35, 1], 'blade', 'Нож! Лук режет до слёз! Хозяина тоже!'),
    weapon(
      'dagger',
      'Кинжал',
      22,
      ['thrust', 0.48, 15, 0.42, 1],
      'blade',
      'Кинжал! Прячется в сапог! Вынимайте осторожно!',
    ),
    weapon('club', 'Дубинка', 10, ['chop', 0.8, 15, 0.7, 1], 'club', 'Дубинка! Инструкция не нужна! Её и нет!'),
    weapon('sickle', 'Серп', 9, ['swing', 0.62, 13, 0.5, 1], 'hook', 'Серп! Кривой с рождения! Мастер тоже!'),
    weapon('hatchet', 'Топорик', 18, ['chop', 0.7, 17, 0.6, 1], 'axe', 'Топорик! Маленький, зато злопамятный!'),
    weapon(
      'shortsword',
      'Короткий меч',
      38,
      ['swing', 0.66, 19, 0.68, 1],
      'blade',
      'Короткий меч! За длину не доплачиваете!',
    ),
    weapon(
      'sword',
      'Меч стражи',
      70,
      ['swing', 0.76, 23, 0.88, 1],
      'blade',
      'Меч! Стоял на посту! Пост украли, меч остался!',
    ),
    weapon(
      'elfblade',
      'Эльфийский клинок',
      150,
      ['swing', 0.62, 25, 0.92, 1],
      'elven',
      'Эльфийский! Тонкий, как намёк! Доходит сразу!',
    ),
    weapon(
      'cleaver',
      'Тесак',
      46,
      ['chop', 0.78, 22, 0.6, 1],
      'cleaver',
      'Тесак! Мясник ушёл в монахи! Тесак не взяли!',
    ),
    weapon('mace', 'Булава', 64, ['chop', 0.88, 25, 0.62, 1], 'mace', 'Булава! Шлемы от неё плачут! Внутри тоже!'),
    weapon('sabre', 'Сабля Злого', 110, ['swing', 0.7, 25, 0.86, 1], 'sabre', 'Сабля! Злая! Кусает ножны!'),
    weapon('axe', 'Боевой топор', 82, ['chop', 0.95, 30, 0.8, 1], 'axe', 'Топор! Дверь открывает без стука! Один раз!'),
    weapon('spear', 'Копьё', 44, ['thrust', 0.8, 21, 1.5, 1], 'spear', 'Копьё! Здоровайтесь издалека!'),
    weapon('fork', 'Вилы', 14, ['thrust', 0.9, 18, 1.3, 2], 'fork', 'Вилы! Три удара по цене одного!'),
    weapon('scythe', 'Коса', 20, ['swing', 1.05, 24, 1.2, 2], 'scythe', 'Коса! Трава боится! Соседи здороваются!'),
    weapon(
      'halberd',
      'Алебарда',
      120,
      ['chop', 1.1, 35, 1.5, 2],
      'halberd',
      'Алебарда! Топор, копьё и перекладина для белья!',
    ),
    weapon(
      'greatsword',
      'Двуручный меч',
      160,
      ['swing', 1.08, 37, 1.25, 2],
      'great',
      'Двуручный! Третью руку приводите, научим!',
    ),
    weapon('maul', 'Кувалда', 74, ['chop', 1.25, 42, 0.95, 2], 'maul', 'Кувалда! Уговаривает ворота! Без слов!'),
    weapon('shortbow', 'Охотничий лук', 40, ['bow', 0.75, 19, 0, 2], 'bow', 'Лук! Не тот, что в суп! Проверено супом!'),
    weapon(
      'longbow',
      'Длинный лук',
      95,
      ['bow', 0.95, 28, 0, 2],
      'longbow',
      'Длинный лук! Достаёт до вчерашней ссоры!',
    ),
    weapon('crossbow', 'Арбалет', 105, ['xbow', 1.5, 36, 0, 2], 'xbow', 'Арбалет! Взвёл и забыл! Ногу уберите!'),
    weapon(
      'arbalest',
      'Крепостной арбалет',
      190,
      ['xbow', 2.1, 52, 0, 2],
      'xbow',
      'Крепостной! Крепость продали, он отдельно!',
    ),
  ].map((one) => [one.id, one]),
);

const worn = (
  name: string,
  price: number,
  slot: Slot,
  [armor, look, color]: readonly [number, string, number],
  cry: string,
): Item => ({
  name,
  price,
  slot,
  armor,
  look,
  color,
  cry,
  type: 'armor',
});
const thing = (type: ItemType, name: string, price: number, cry: string, more: Partial<Item> = {}): Item => ({
  name,
  type,
  price,
  cry,
  ...more,
});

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
  hood: worn('Капюшон', 9, 'head', [0.04, 'cloth', 0x4a4438], 'Капюшон! Родня не узнает! Долги тоже!'),
  strawhat: worn('Соломенная шляпа', 6, 'head', [0.03, 'straw', 0xd0b060], 'Шляпа! От солнца! Корову не подпускать!'),
  leathercap: worn('Кожаный шлем', 18, 'head', [0.15, 'leather', 0x6a4628], 'Шлем! Кожаный! Бык просил не бить!'),
  chaincoif: worn(
    'Кольчужный капюшон',
    48,
    'head',
    [0.28, 'chain', 0x9098a0],
    'Кольчуга на голову! Расчёска не входит!',
  ),
  helmet: worn('Шлем стражи', 74, 'head', [0.38, 'plate', 0xa8aeb8], 'Шлем! Вмятина бесплатно! Она счастливая!'),
  hornhelm: worn('Рогатый шлем', 84, 'head', [0.36, 'horned', 0x4a4650], 'С рогами! В двери боком! Зато входят молча!'),
  shirt: worn('Рубаха', 7, 'body', [0.02, 'cloth', 0xc8b890], 'Рубаха! Белая! Была! Будет!'),
  jerkin: worn(
    'Кожаная куртка',
    30,
    'body',
    [0.16, 'leather', 0x7a5230],
    'Куртка! Скрипит за троих! Врагов больше кажется!',
  ),
  gambeson: worn('Стёганка', 42, 'body', [0.22, 'cloth', 0x8a7a52], 'Стёганка! Внутри перина! Упал, полежал, встал!'),
  chainmail: worn('Кольчуга', 120, 'body', [0.36, 'chain', 0x8e96a0], 'Кольчуга! Дырок тысяча! Все нужные!'),
  tabard: worn(
    'Накидка дворца',
    55,
    'body',
    [0.24, 'tabard', 0x2f4f8a],
    'Накидка дворца! Честь издалека отдают! Вблизи просят назад!',
  ),
  plate: worn('Латы', 260, 'body', [0.5, 'plate', 0xb0b6c0], 'Латы! Хозяин вышел! До сих пор выходит!'),
  blackplate: worn('Чёрные латы', 280, 'body', [0.5, 'plate', 0x3c3646], 'Латы! Чёрные! Впитывают смех!'),
  elfcloak: worn(
    'Плащ Листвы',
    130,
    'body',
    [0.26, 'cloth', 0x3e6a34],
    'Плащ! В лесу невидим! Повесил и ищу третий день!',
  ),
  blackcoat: worn('Чёрный кафтан', 60, 'body', [0.25, 'leather', 0x2c2830], 'Кафтан! Чёрный! Пятна приносите свои!'),
  bracers: worn('Наручи', 24, 'arms', [0.18, 'bracers', 0x7a5230], 'Наручи! Локоть говорит спасибо!'),
  gauntlets: worn(
    'Латные рукавицы',
    70,
    'arms',
    [0.34, 'plate', 0xa8aeb8],
    'Рукавицы! Нос чесать запрещено! Проверено носом!',
  ),
  boots: worn('Сапоги', 20, 'legs', [0.12, 'boots', 0x4a3626], 'Сапоги! Почти пара! Левый видел короля, правый врёт!'),
  greaves: worn('Поножи', 66, 'legs', [0.32, 'plate', 0x9aa2ac], 'Поножи! Колено в доме хозяин!'),
  arrows: thing('ammo', 'Стрелы', 30, 'Стрелы! Десяток! Обратную дорогу найдут сами!'),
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
