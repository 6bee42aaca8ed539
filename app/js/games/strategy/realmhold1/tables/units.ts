import type { Cost, FactionId, Unit, UnitFlags } from '../rules/types.ts';

type Row = readonly [
  id: string,
  name: string,
  one: string,
  tier: number,
  hp: number,
  atk: number,
  def: number,
  min: number,
  max: number,
  speed: number,
  growth: number,
  cost: Cost,
  flags: UnitFlags & { shots?: number },
  about: string,
];

const peoples: Readonly<Record<FactionId | 'nobody', readonly Row[]>> = {
  // Holds: thick armour, answers every blow.
  knight: [
    ['pike', 'Копейщики', 'Копейщик', 1, 7, 3, 5, 1, 2, 3, 13, { gold: 32 }, {}, 'Стоят там, где поставили. Иногда спят там же.'],
    ['crossbow', 'Арбалетчики', 'Арбалетчик', 2, 10, 5, 4, 2, 3, 3, 8, { gold: 85 }, { ranged: true, shots: 10 }, 'Перезаряжают дольше, чем целятся.'],
    ['mail', 'Латники', 'Латник', 3, 24, 7, 10, 3, 5, 3, 6, { gold: 165 }, {}, 'Внутри доспеха жарко, снаружи — обидно.'],
    ['rider', 'Рыцари', 'Рыцарь', 4, 38, 11, 11, 6, 9, 6, 4, { gold: 310 }, { wide: true }, 'Конь знает дорогу, рыцарь — девиз.'],
    ['oath', 'Клятвенники', 'Клятвенник', 5, 58, 12, 16, 8, 13, 4, 3, { gold: 500 }, { unlimitedRetaliation: true }, 'Поклялись ответить каждому. Отвечают.'],
    ['lion', 'Гербовые львы', 'Гербовый лев', 6, 150, 17, 17, 16, 25, 6, 2, { gold: 1300, amber: 1 }, { doubleStrike: true, wide: true }, 'Сошли с герба, когда дела стали совсем плохи.'],
  ],
  // Shoots, and falls over when touched.
  wood: [
    ['cone', 'Шишкобои', 'Шишкобой', 1, 4, 4, 2, 1, 2, 3, 12, { gold: 40 }, { ranged: true, shots: 8 }, 'Шишка — это аргумент, если бросить тысячу.'],
    ['fox', 'Лисы-приставы', 'Лиса-пристав', 2, 11, 5, 4, 2, 3, 6, 8, { gold: 75 }, { noRetaliation: true }, 'Описывают имущество на бегу.'],
    ['archer', 'Лучницы', 'Лучница', 3, 15, 7, 5, 2, 4, 4, 6, { gold: 210 }, { ranged: true, doubleShot: true, shots: 16 }, 'Вторая стрела вежливо уточняет первую.'],
    ['stag', 'Судебные олени', 'Судебный олень', 4, 34, 10, 8, 6, 8, 7, 4, { gold: 290 }, { wide: true, magicResist: 0.25 }, 'Рога занесены в протокол.'],
    ['owl', 'Совы-присяжные', 'Сова-присяжная', 5, 46, 12, 10, 8, 12, 7, 3, { gold: 480 }, { flying: true }, 'Видят в темноте, решают единогласно.'],
    ['oak', 'Дубы-судьи', 'Дуб-судья', 6, 200, 15, 18, 18, 26, 3, 2, { gold: 1250, salt: 1 }, { regenerates: true }, 'Приговор выносит медленно, но корнями.'],
  ],
  // Hurries: everything is there before the others wake up.
  steppe: [
    ['runner', 'Гонцы', 'Гонец', 1, 5, 4, 2, 1, 2, 5, 14, { gold: 30 }, {}, 'Плохие вести приносят первыми, поэтому бегут быстро.'],
    ['hound', 'Степные псы', 'Степной пёс', 2, 10, 6, 3, 2, 3, 6, 9, { gold: 70 }, {}, 'Не кусают своих. Своих они запомнили.'],
    ['bowrider', 'Конные лучники', 'Конный лучник', 3, 18, 7, 5, 3, 4, 6, 5, { gold: 190 }, { ranged: true, wide: true, shots: 8 }, 'Стреляют назад, потому что вперёд скучно.'],
    ['ram', 'Бараны-тараны', 'Баран-таран', 4, 33, 11, 8, 6, 9, 6, 4, { gold: 280 }, { siegeSmasher: true }, 'Думают лбом. Стены с ними не спорят.'],
    ['eagle', 'Беркуты', 'Беркут', 5, 42, 13, 9, 9, 12, 9, 3, { gold: 470 }, { flying: true, noRetaliation: true }, 'Сверху степь похожа на стол.'],
    ['thunder', 'Громовые кони', 'Громовой конь', 6, 125, 18, 13, 18, 26, 9, 2, { gold: 1200, quartz: 1 }, { wide: true, elementalImmune: true }, 'Сначала топот, потом дождь.'],
  ],
  // Rises again: whoever falls before it, stands up behind it.
  parish: [
    ['bones', 'Костяки', 'Костяк', 1, 6, 4, 3, 1, 2, 3, 12, { gold: 32 }, { undead: true }, 'Ничего лишнего.'],
    ['bat', 'Нетопыри', 'Нетопырь', 2, 9, 5, 3, 2, 3, 6, 8, { gold: 80 }, { undead: true, flying: true }, 'Живут на колокольне и недовольны звоном.'],
    ['mourner', 'Плакальщицы', 'Плакальщица', 3, 17, 7, 5, 3, 5, 3, 6, { gold: 185 }, { undead: true, ranged: true, shots: 9 }, 'Плачут прицельно.'],
    ['headless', 'Всадники без голов', 'Всадник без головы', 4, 36, 10, 9, 6, 9, 6, 4, { gold: 300 }, { undead: true, wide: true }, 'Где голова, знает только лошадь.'],
    ['digger', 'Могильщики', 'Могильщик', 5, 50, 11, 11, 8, 11, 4, 3, { gold: 520 }, { undead: true, soulSteal: true }, 'Берут учеников прямо на рабочем месте.'],
    ['hearse', 'Катафалки', 'Катафалк', 6, 145, 16, 15, 17, 24, 6, 2, { gold: 1250, quartz: 1 }, { undead: true, wide: true, halveChance: true }, 'Подвезут каждого второго.'],
  ],
  // Grows: late, slow, and then everywhere.
  mire: [
    ['frog', 'Квакши', 'Квакша', 1, 5, 3, 3, 1, 2, 4, 15, { gold: 26 }, {}, 'Поодиночке смешны. Поодиночке их никто не видел.'],
    ['leech', 'Пиявки', 'Пиявка', 2, 12, 5, 4, 2, 3, 3, 10, { gold: 72 }, { regenerates: true }, 'Привязываются к людям.'],
    ['heron', 'Цапли', 'Цапля', 3, 18, 7, 5, 3, 5, 6, 6, { gold: 165 }, { noRetaliation: true }, 'Стоит на одной ноге, бьёт с обеих сторон.'],
    ['crone', 'Кикиморы', 'Кикимора', 4, 27, 9, 8, 5, 7, 4, 4, { gold: 300 }, { ranged: true, shots: 8 }, 'Кидает всё, что вы потеряли в болоте.'],
    ['catfish', 'Сомы-трёхглавы', 'Сом-трёхглав', 5, 62, 11, 11, 7, 11, 4, 3, { gold: 480 }, { allAroundAttack: true, wide: true }, 'Ест за троих, спорит сам с собой.'],
    ['bogking', 'Болотные цари', 'Болотный царь', 6, 175, 15, 15, 16, 24, 4, 2, { gold: 1200, salt: 1 }, { regenerates: true }, 'Корону нашёл на дне. Дно — тоже его.'],
  ],
  // Few, dear, and deaf to spells.
  guild: [
    ['prentice', 'Подмастерья', 'Подмастерье', 1, 6, 4, 4, 1, 2, 3, 12, { gold: 34 }, {}, 'Держат ключ и мечтают стать гайкой.'],
    ['spring', 'Прыгуны', 'Прыгун', 2, 11, 5, 5, 2, 3, 5, 8, { gold: 82 }, { flying: true }, 'Пружина внутри, паника снаружи.'],
    ['bombard', 'Бомбардиры', 'Бомбардир', 3, 17, 7, 6, 3, 5, 3, 5, { gold: 205 }, { ranged: true, siegeSmasher: true, shots: 8 }, 'Фитиль короткий, характер тоже.'],
    ['copper', 'Медные сторожа', 'Медный сторож', 4, 44, 9, 13, 5, 8, 3, 4, { gold: 290 }, { elementalImmune: true, magicResist: 0.5 }, 'Заводятся с полуоборота, раз в неделю.'],
    ['glass', 'Стеклянные дамы', 'Стеклянная дама', 5, 40, 12, 10, 8, 11, 5, 3, { gold: 540 }, { ranged: true, magicImmune: true, shots: 12 }, 'Смотреть можно. Бросать камни нельзя.'],
    ['clock', 'Башенные часы', 'Башенные часы', 6, 160, 16, 17, 16, 24, 4, 2, { gold: 1400, amber: 1 }, { magicImmune: true, twoHexBreath: true }, 'Бьют каждый час. Больно.'],
  ],
  nobody: [
    ['goose', 'Гуси', 'Гусь', 1, 5, 4, 2, 1, 2, 4, 14, { gold: 30 }, { unlimitedRetaliation: true }, 'Никому не служат. Никого не боятся.'],
    ['brigand', 'Разбойники', 'Разбойник', 2, 10, 6, 4, 2, 3, 4, 9, { gold: 80 }, {}, 'Бывшие сборщики налогов.'],
    ['boar', 'Кабаны', 'Кабан', 3, 22, 8, 6, 3, 5, 5, 6, { gold: 170 }, {}, 'Идут напрямик. Поворачивать их не учили.'],
    ['drowned', 'Утопленники', 'Утопленник', 3, 20, 7, 7, 3, 4, 3, 6, { gold: 165 }, { undead: true }, 'Пришли узнать, который час.'],
    ['troll', 'Мостовые тролли', 'Мостовой тролль', 4, 42, 10, 9, 6, 9, 4, 4, { gold: 320 }, { regenerates: true }, 'Берут плату за проход. Сдачи не дают.'],
    ['glutton', 'Обжоры', 'Обжора', 5, 70, 11, 9, 9, 13, 4, 3, { gold: 480 }, { soulSteal: true }, 'Спрашивают, кто последний.'],
    ['serpent', 'Каменные полозы', 'Каменный полоз', 5, 55, 13, 13, 9, 13, 5, 3, { gold: 520 }, { twoHexBreath: true, wide: true }, 'Кто греется на полозе, тот греется недолго.'],
    ['giant', 'Сонные великаны', 'Сонный великан', 6, 190, 17, 16, 20, 32, 4, 1, { gold: 1500 }, { unlimitedRetaliation: true }, 'Разбудили. Зря.'],
  ],
};

const read =
  (people: string) =>
  ([id, name, one, tier, hp, atk, def, min, max, speed, growth, cost, { shots = 0, ...flags }, about]: Row): Unit => ({
    id,
    name,
    one,
    ...(people !== 'nobody' && { faction: people as FactionId }),
    tier,
    hp,
    atk,
    def,
    dmg: [min, max],
    speed,
    growth,
    cost,
    shots,
    about,
    ...flags,
  });

export const UNIT_LIST: readonly Unit[] = Object.entries(peoples).flatMap(([people, rows]) => rows.map(read(people)));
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
