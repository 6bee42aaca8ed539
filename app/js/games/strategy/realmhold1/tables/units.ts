import type { FactionId, ResourceKey, Unit, UnitFlags } from '../rules/types.ts';

/** Of many, of one, what is said of them, and what they can do. */
const words: Readonly<Record<string, { name: string; one: string; about: string; flags?: UnitFlags }>> = {
  pike: { name: 'Копейщики', one: 'Копейщик', about: 'Стоят стеной, пока платят казной.' },
  crossbow: {
    name: 'Арбалетчики',
    one: 'Арбалетчик',
    about: 'Крутит час, целит час, а попал — и нет вас.',
    flags: { ranged: true },
  },
  mail: { name: 'Латники', one: 'Латник', about: 'Латы звенят, коленки скрипят, а стоят!' },
  rider: {
    name: 'Рыцари',
    one: 'Рыцарь',
    about: 'Конь боевой, пан удалой, оба с дурной головой.',
    flags: { wide: true },
  },
  oath: {
    name: 'Клятвенники',
    one: 'Клятвенник',
    about: 'Ударь его раз — он ответит за нас, за вас и про запас.',
    flags: { unlimitedRetaliation: true },
  },
  lion: {
    name: 'Гербовые львы',
    one: 'Гербовый лев',
    about: 'С герба сошли, дважды куснули — и обратно ушли.',
    flags: { doubleStrike: true, wide: true },
  },
  cone: { name: 'Шишкобои', one: 'Шишкобой', about: 'Шишка легка, да летит издалека.', flags: { ranged: true } },
  fox: {
    name: 'Лисы-приставы',
    one: 'Лиса-пристав',
    about: 'Цап — и нет, лови её след!',
    flags: { noRetaliation: true },
  },
  archer: {
    name: 'Лучницы',
    one: 'Лучница',
    about: 'Первая стрела шапку сняла. Вторая — что под шапкой нашла.',
    flags: { ranged: true, doubleShot: true },
  },
  stag: {
    name: 'Судебные олени',
    one: 'Судебный олень',
    about: 'Рога до облаков, не слушает колдунов.',
    flags: { wide: true, magicResist: 0.25 },
  },
  owl: {
    name: 'Совы-присяжные',
    one: 'Сова-присяжная',
    about: 'Ухнет во тьму — и конец тому.',
    flags: { flying: true },
  },
  oak: {
    name: 'Дубы-судьи',
    one: 'Дуб-судья',
    about: 'Махнёт веткой — кругом пусто, аж листве грустно.',
    flags: { allAroundAttack: true },
  },
  runner: { name: 'Гонцы', one: 'Гонец', about: 'Сам босой, вести с бородой, а пыль за ним — стеной!' },
  hound: { name: 'Степные псы', one: 'Степной пёс', about: 'Своих не кусают, чужих не бросают.' },
  bowrider: {
    name: 'Конные лучники',
    one: 'Конный лучник',
    about: 'Скачет туда — стреляет сюда!',
    flags: { ranged: true, wide: true },
  },
  ram: {
    name: 'Бараны-тараны',
    one: 'Баран-таран',
    about: 'Лбом в ворота — вот и вся работа!',
    flags: { siegeSmasher: true },
  },
  eagle: {
    name: 'Беркуты',
    one: 'Беркут',
    about: 'Пал с высоты — и где же ты?',
    flags: { flying: true, noRetaliation: true },
  },
  thunder: {
    name: 'Громовые кони',
    one: 'Громовой конь',
    about: 'Топнул — гроза, а молния им что слеза.',
    flags: { wide: true, elementalImmune: true },
  },
  bones: { name: 'Костяки', one: 'Костяк', about: 'Ни кожи, ни рожи, а дерутся тоже.', flags: { undead: true } },
  bat: {
    name: 'Нетопыри',
    one: 'Нетопырь',
    about: 'С колокольни вниз — и в шею вгрызлись.',
    flags: { undead: true, flying: true },
  },
  mourner: {
    name: 'Плакальщицы',
    one: 'Плакальщица',
    about: 'Всплакнёт издалека — и нет мужика.',
    flags: { undead: true, ranged: true },
  },
  headless: {
    name: 'Всадники без голов',
    one: 'Всадник без головы',
    about: 'Нет головы — и не болит. Конь глядит, куда сам велит.',
    flags: { undead: true, wide: true },
  },
  digger: {
    name: 'Могильщики',
    one: 'Могильщик',
    about: 'Кого закопал, того с собою позвал.',
    flags: { undead: true, soulSteal: true },
  },
  hearse: {
    name: 'Катафалки',
    one: 'Катафалк',
    about: 'Подвезём до погоста! Полотряда — запросто.',
    flags: { undead: true, wide: true, halveChance: true },
  },
  frog: { name: 'Квакши', one: 'Квакша', about: 'Одна — смех, сто — грех, тыща съест всех.' },
  leech: {
    name: 'Пиявки',
    one: 'Пиявка',
    about: 'Приляжет, присосётся — рана и зашьётся.',
    flags: { regenerates: true },
  },
  heron: {
    name: 'Цапли',
    one: 'Цапля',
    about: 'Клюнет и стоит, будто в речку глядит.',
    flags: { noRetaliation: true },
  },
  crone: { name: 'Кикиморы', one: 'Кикимора', about: 'Кочкой, горшком, старым сапожком!', flags: { ranged: true } },
  catfish: {
    name: 'Сомы-трёхглавы',
    one: 'Сом-трёхглав',
    about: 'Три пасти на три стороны: ни рыбака, ни вороны.',
    flags: { allAroundAttack: true, wide: true },
  },
  bogking: {
    name: 'Болотные цари',
    one: 'Болотный царь',
    about: 'Кто царя тронет, тот и потонет.',
    flags: { unlimitedRetaliation: true },
  },
  prentice: { name: 'Подмастерья', one: 'Подмастерье', about: 'Ключ с него ростом, а бьёт просто.' },
  spring: { name: 'Прыгуны', one: 'Прыгун', about: 'Скок-поскок — да врагу на висок!', flags: { flying: true } },
  bombard: {
    name: 'Бомбардиры',
    one: 'Бомбардир',
    about: 'Бух в ворота! Кто там? Пехота!',
    flags: { ranged: true, siegeSmasher: true },
  },
  copper: {
    name: 'Медные сторожа',
    one: 'Медный сторож',
    about: 'Гром его бьёт, а медь поёт.',
    flags: { elementalImmune: true, magicResist: 0.5 },
  },
  glass: {
    name: 'Стеклянные дамы',
    one: 'Стеклянная дама',
    about: 'Колдун колдовал, да себя увидал.',
    flags: { ranged: true, magicImmune: true },
  },
  clock: {
    name: 'Башенные часы',
    one: 'Башенные часы',
    about: 'Бом! — первый ряд. Бом! — и второй не рад.',
    flags: { magicImmune: true, twoHexBreath: true },
  },
  goose: {
    name: 'Гуси',
    one: 'Гусь',
    about: 'Ущипнёт короля, не спросив, чья земля.',
    flags: { unlimitedRetaliation: true },
  },
  brigand: { name: 'Разбойники', one: 'Разбойник', about: 'Кошелёк или жизнь? Кошелёк? Ну, держись!' },
  boar: { name: 'Кабаны', one: 'Кабан', about: 'Прёт напрямик: дуб — и тот поник.' },
  drowned: {
    name: 'Утопленники',
    one: 'Утопленник',
    about: 'Вышел со дна, спросил: «Где жена?»',
    flags: { undead: true },
  },
  troll: {
    name: 'Мостовые тролли',
    one: 'Мостовой тролль',
    about: 'Мост мой, плата мне, сдача — на дне.',
    flags: { regenerates: true },
  },
  glutton: {
    name: 'Обжоры',
    one: 'Обжора',
    about: 'Съел полк с кашей — стал вдвое краше.',
    flags: { soulSteal: true },
  },
  serpent: {
    name: 'Каменные полозы',
    one: 'Каменный полоз',
    about: 'Думал — камень, присел с друзьями. Поминайте с нами.',
    flags: { twoHexBreath: true, wide: true },
  },
  giant: {
    name: 'Сонные великаны',
    one: 'Сонный великан',
    about: 'Кто будил? Ты будил? Ну, пожил — и пожил.',
    flags: { unlimitedRetaliation: true },
  },
};

/** Tier, health, attack, defence, damage, speed, growth in a week, shots, and price. The sixth tier also costs a rare thing. */
const numbers = `
  knight
    pike       1    7   3   5    1-2  3  13   0    32
    crossbow   2   10   5   4    2-3  3   8  10    85
    mail       3   23   7  10    3-5  3   6   0   165
    rider      4   38  11  11    6-9  6   4   0   310
    oath       5   58  12  16   8-13  4   3   0   500
    lion       6  150  17  17  16-25  6   2   0  1300  amber
  wood
    cone       1    5   4   2    1-2  3  12   8    40
    fox        2   12   5   4    2-3  6   8   0    75
    archer     3   15   7   5    2-4  4   6  16   210
    stag       4   34  10   8    6-8  7   4   0   290
    owl        5   52  12  10   8-12  7   3   0   480
    oak        6  200  15  18  18-26  3   2   0  1250  salt
  steppe
    runner     1    5   4   2    1-2  5  13   0    30
    hound      2   11   6   3    2-3  6   9   0    70
    bowrider   3   18   7   5    3-4  6   5   8   190
    ram        4   36  11   8    6-9  6   4   0   280
    eagle      5   42  13   9   9-12  9   3   0   470
    thunder    6  132  18  13  18-26  9   2   0  1200  quartz
  parish
    bones      1    7   4   3    1-2  3  12   0    32
    bat        2   10   5   3    2-3  6   8   0    80
    mourner    3   19   8   5    3-5  3   6   9   185
    headless   4   38  10   9    6-9  6   4   0   300
    digger     5   54  11  11   8-11  4   3   0   520
    hearse     6  152  16  15  17-24  6   2   0  1250  quartz
  mire
    frog       1    5   4   3    1-2  4  15   0    26
    leech      2   12   5   4    2-3  3  10   0    72
    heron      3   19   8   5    3-5  6   6   0   165
    crone      4   27   9   8    5-7  4   4   8   300
    catfish    5   62  11  11   7-11  4   3   0   480
    bogking    6  175  15  15  16-24  4   2   0  1200  salt
  guild
    prentice   1    7   4   4    1-2  3  12   0    34
    spring     2   12   5   5    2-3  5   9   0    82
    bombard    3   18   7   6    3-5  3   6   8   205
    copper     4   50   9  13    5-8  3   4   0   290
    glass      5   42  12  10   8-11  5   3  12   500
    clock      6  160  16  17  16-24  4   2   0  1400  amber
  nobody
    goose      1    5   4   2    1-2  4  14   0    30
    brigand    2   10   6   4    2-3  4   9   0    80
    boar       3   22   8   6    3-5  5   6   0   170
    drowned    3   20   7   7    3-4  3   6   0   165
    troll      4   42  10   9    6-9  4   4   0   320
    glutton    5   70  11   9   9-13  4   3   0   480
    serpent    5   55  13  13   9-13  5   3   0   520
    giant      6  190  17  16  20-32  4   1   0  1500
`;

function readUnits(): Unit[] {
  const units: Unit[] = [];
  let people: FactionId | 'nobody' = 'nobody';
  for (const line of numbers.trim().split('\n')) {
    const [id = '', ...values] = line.trim().split(/\s+/);
    if (values.length === 0) {
      people = id as FactionId;
      continue;
    }
    const { name, one, about, flags } = words[id]!;
    const [tier, hp, atk, def] = values.map(Number) as [number, number, number, number];
    const [speed, growth, shots, gold] = values.slice(5).map(Number) as [number, number, number, number];
    const dmg = values[4]!.split('-').map(Number) as [number, number];
    const rare = values[9] as ResourceKey | undefined;
    const faction = people === 'nobody' ? {} : { faction: people };
    const cost = { gold, ...(rare && { [rare]: 1 }) };
    units.push({ id, name, one, ...faction, tier, hp, atk, def, dmg, speed, growth, cost, shots, about, ...flags });
  }
  return units;
}

export const UNIT_LIST: readonly Unit[] = readUnits();
export const UNITS: Readonly<Record<string, Unit>> = Object.fromEntries(UNIT_LIST.map((unit) => [unit.id, unit]));

/** From the smallest creature to the largest, with the points from which one is worth it. */
export const RANKS: readonly (readonly [score: number, unit: string])[] = [
  [0, 'frog'],
  [250, 'cone'],
  [400, 'goose'],
  [550, 'leech'],
  [700, 'prentice'],
  [850, 'bones'],
  [1000, 'runner'],
  [1150, 'fox'],
  [1300, 'brigand'],
  [1450, 'boar'],
  [1600, 'mail'],
  [1750, 'troll'],
  [1900, 'rider'],
  [2100, 'oath'],
  [2300, 'eagle'],
  [2550, 'thunder'],
  [2850, 'lion'],
  [3200, 'giant'],
];
