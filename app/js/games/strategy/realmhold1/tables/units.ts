import type { FactionId, ResourceKey, Unit, UnitFlags } from '../rules/types.ts';

/** Of many, of one, what is said of them, and what they can do. */
const words: Readonly<Record<string, readonly [name: string, one: string, about: string, flags?: UnitFlags]>> = {
  pike: ['Копейщики', 'Копейщик', 'Стоят там, где поставили. Иногда спят там же.'],
  crossbow: ['Арбалетчики', 'Арбалетчик', 'Перезаряжают дольше, чем целятся.', { ranged: true }],
  mail: ['Латники', 'Латник', 'Внутри доспеха жарко, снаружи — обидно.'],
  rider: ['Рыцари', 'Рыцарь', 'Конь знает дорогу, рыцарь — девиз.', { wide: true }],
  oath: ['Клятвенники', 'Клятвенник', 'Поклялись ответить каждому. Отвечают.', { unlimitedRetaliation: true }],
  lion: [
    'Гербовые львы',
    'Гербовый лев',
    'Сошли с герба, когда дела стали совсем плохи.',
    { doubleStrike: true, wide: true },
  ],
  cone: ['Шишкобои', 'Шишкобой', 'Шишка — это аргумент, если бросить тысячу.', { ranged: true }],
  fox: ['Лисы-приставы', 'Лиса-пристав', 'Описывают имущество на бегу.', { noRetaliation: true }],
  archer: ['Лучницы', 'Лучница', 'Вторая стрела вежливо уточняет первую.', { ranged: true, doubleShot: true }],
  stag: ['Судебные олени', 'Судебный олень', 'Рога занесены в протокол.', { wide: true, magicResist: 0.25 }],
  owl: ['Совы-присяжные', 'Сова-присяжная', 'Видят в темноте, решают единогласно.', { flying: true }],
  oak: ['Дубы-судьи', 'Дуб-судья', 'Приговор выносит медленно, но всем сразу.', { allAroundAttack: true }],
  runner: ['Гонцы', 'Гонец', 'Плохие вести приносят первыми, поэтому бегут быстро.'],
  hound: ['Степные псы', 'Степной пёс', 'Не кусают своих. Своих они запомнили.'],
  bowrider: [
    'Конные лучники',
    'Конный лучник',
    'Стреляют назад, потому что вперёд скучно.',
    { ranged: true, wide: true },
  ],
  ram: ['Бараны-тараны', 'Баран-таран', 'Думают лбом. Стены с ними не спорят.', { siegeSmasher: true }],
  eagle: ['Беркуты', 'Беркут', 'Сверху степь похожа на стол.', { flying: true, noRetaliation: true }],
  thunder: ['Громовые кони', 'Громовой конь', 'Сначала топот, потом дождь.', { wide: true, elementalImmune: true }],
  bones: ['Костяки', 'Костяк', 'Ничего лишнего.', { undead: true }],
  bat: ['Нетопыри', 'Нетопырь', 'Живут на колокольне и недовольны звоном.', { undead: true, flying: true }],
  mourner: ['Плакальщицы', 'Плакальщица', 'Плачут прицельно.', { undead: true, ranged: true }],
  headless: [
    'Всадники без голов',
    'Всадник без головы',
    'Где голова, знает только лошадь.',
    { undead: true, wide: true },
  ],
  digger: ['Могильщики', 'Могильщик', 'Берут учеников прямо на рабочем месте.', { undead: true, soulSteal: true }],
  hearse: ['Катафалки', 'Катафалк', 'Подвезут каждого второго.', { undead: true, wide: true, halveChance: true }],
  frog: ['Квакши', 'Квакша', 'Поодиночке смешны. Поодиночке их никто не видел.'],
  leech: ['Пиявки', 'Пиявка', 'Привязываются к людям.', { regenerates: true }],
  heron: ['Цапли', 'Цапля', 'Стоит на одной ноге, бьёт с обеих сторон.', { noRetaliation: true }],
  crone: ['Кикиморы', 'Кикимора', 'Кидает всё, что вы потеряли в болоте.', { ranged: true }],
  catfish: [
    'Сомы-трёхглавы',
    'Сом-трёхглав',
    'Ест за троих, спорит сам с собой.',
    { allAroundAttack: true, wide: true },
  ],
  bogking: ['Болотные цари', 'Болотный царь', 'Корону нашёл на дне. Дно — тоже его.', { unlimitedRetaliation: true }],
  prentice: ['Подмастерья', 'Подмастерье', 'Держат ключ и мечтают стать гайкой.'],
  spring: ['Прыгуны', 'Прыгун', 'Пружина внутри, паника снаружи.', { flying: true }],
  bombard: ['Бомбардиры', 'Бомбардир', 'Фитиль короткий, характер тоже.', { ranged: true, siegeSmasher: true }],
  copper: [
    'Медные сторожа',
    'Медный сторож',
    'Заводятся с полуоборота, раз в неделю.',
    { elementalImmune: true, magicResist: 0.5 },
  ],
  glass: [
    'Стеклянные дамы',
    'Стеклянная дама',
    'Смотреть можно. Бросать камни нельзя.',
    { ranged: true, magicImmune: true },
  ],
  clock: ['Башенные часы', 'Башенные часы', 'Бьют каждый час. Больно.', { magicImmune: true, twoHexBreath: true }],
  goose: ['Гуси', 'Гусь', 'Никому не служат. Никого не боятся.', { unlimitedRetaliation: true }],
  brigand: ['Разбойники', 'Разбойник', 'Бывшие сборщики налогов.'],
  boar: ['Кабаны', 'Кабан', 'Идут напрямик. Поворачивать их не учили.'],
  drowned: ['Утопленники', 'Утопленник', 'Пришли узнать, который час.', { undead: true }],
  troll: ['Мостовые тролли', 'Мостовой тролль', 'Берут плату за проход. Сдачи не дают.', { regenerates: true }],
  glutton: ['Обжоры', 'Обжора', 'Спрашивают, кто последний.', { soulSteal: true }],
  serpent: [
    'Каменные полозы',
    'Каменный полоз',
    'Кто греется на полозе, тот греется недолго.',
    { twoHexBreath: true, wide: true },
  ],
  giant: ['Сонные великаны', 'Сонный великан', 'Разбудили. Зря.', { unlimitedRetaliation: true }],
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
    const [name, one, about, flags] = words[id]!;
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
