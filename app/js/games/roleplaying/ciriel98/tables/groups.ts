/** Something of the place that acts by itself, after so many turns of anybody. */
export interface Pulse {
  name: string;
  /**
   * The tips repeat this number in words: roof_raiders has 5 and speaks of every fifth turn,
   * dance_guard has 4 and speaks of the count of four. Change the tip together with the number, or
   * the player is told the wrong moment.
   */
  every: number;
  /** Whom it reaches. */
  hits: 'front' | 'back' | 'party' | 'all';
  /** Share of the greatest health that it takes. */
  share?: number;
  /**
   * In GROUPS a pulse has either share or effect, not both. A share of 0.25 takes 15 from somebody
   * whose greatest health is 60, so it weighs equally on the strong and the weak. An effect can be
   * narrowed by kind after hits has chosen the rows: depot reaches 'all' with 'stun', but only
   * 'mech' feels it, and so the heroes' side is not simply spared by the choice of hits.
   */
  effect?: 'stun' | 'back' | 'slow' | 'blind' | 'late' | 'heal';
  /** Only these feel it. */
  kind?: string;
  text: string;
}

/**
 * One fight as data: who stands where, what the place does and what is forbidden in it. The
 * yes-or-no marks are left out where they do not apply, so a missing mark has to be read the same
 * as false.
 */
export interface Group {
  name: string;
  /** How many heroes the foes reckon with; one where nothing is said. */
  among?: number;
  /** Enemy key, row and place in the row. */
  foes: readonly (readonly [key: string, row: 'front' | 'back', slot: number])[];
  bg: string;
  /**
   * A key of HAZARDS. It is a plain string, so a misspelt one compiles and finds undefined. Places
   * without a hazard, such as cellar_crabs and kvarn, leave it out, and whoever looks it up has to
   * allow for that.
   */
  hazard?: string;
  /** What one should know of this place. */
  tip: string;
  /**
   * Independent of hazard: roof_raiders has both, mine_guard only the hazard, crane_yard only the
   * pulse, and shade neither.
   */
  pulse?: Pulse;
  /**
   * Not to be derived from the key of the group: kestor_spar has 'spar', though the others repeat
   * their own key. It does not promise a single foe either, for forest brings both sec_mech and
   * mirval.
   */
  duel?: string;
  /** Nobody may die here. */
  spare?: boolean;
  /**
   * Each group with a duel sets this as well, but the two marks are not the same: shade and
   * gate_machine refuse talk without being a duel. A new duel does not get it by itself.
   */
  noTalk?: boolean;
}

/**
 * What lies behind the fighters, by the key that a group names in hazard. Here gone keeps two
 * outcomes apart: whoever goes over the edge, into the canal or down the stairs 'fell', whoever
 * ends in the cell, the pit or under the brace is 'trapped'. The fall text is written for one
 * victim at a time and tells of the same outcome, so the two should be changed together.
 */
export const HAZARDS: Readonly<Record<string, { name: string; gone: 'fell' | 'trapped'; fall: string }>> = {
  shaft: { name: 'шахта', gone: 'fell', fall: 'Снизу доносится ругань. Значит, там мягко.' },
  edge: { name: 'обрыв', gone: 'fell', fall: 'Внизу кусты. Кусты возмущаются.' },
  canal: { name: 'канал', gone: 'fell', fall: 'Всплеск, потом ещё один: шапка.' },
  cell: { name: 'открытая камера', gone: 'trapped', fall: 'Дверь закрывается сама, она так устроена.' },
  pit: { name: 'погреб', gone: 'trapped', fall: 'В погребе сухо и есть варенье.' },
  stairs: { name: 'лестница', gone: 'fell', fall: 'Ступенек было сорок. Посчитал все.' },
  surf: { name: 'прибой', gone: 'fell', fall: 'Прибой уносит его на два шага и кладёт в водоросли.' },
  brace: { name: 'гнилая подпорка', gone: 'trapped', fall: 'Потолок садится, как уставший человек.' },
};

/**
 * Fills a whole row with one kind: three('crab') gives ['crab', 'front', 0], ['crab', 'front', 1]
 * and ['crab', 'front', 2]. Without as const each entry would widen to an array of strings and
 * numbers, and the result would no longer fit the tuples that foes asks for. Each call makes new
 * arrays, so groups that use it share nothing.
 */
const three = (key: string, row: 'front' | 'back' = 'front') => [0, 1, 2].map((slot) => [key, row, slot] as const);

/**
 * Slots run from 0 to 2 in each row, and no two foes of a group have the same row and slot; keep
 * it so when adding one. A foe who stands alone, like kvarn or vorrak, takes the middle, slot 1 in
 * front. The back row may be fuller than the front, as in fir_moths with three behind and one
 * ahead. Groups that say nothing of among, such as tunnel_rats and shade, count as made for one
 * hero, so a fight for a larger party must give the number.
 */
export const GROUPS: Readonly<Record<string, Group>> = {
  tunnel_rats: {
    name: 'Крысы у подпорки',
    foes: [
      ['rat', 'front', 0],
      ['rat', 'front', 2],
      ['rat', 'back', 1],
    ],
    bg: 'tunnels',
    hazard: 'brace',
    tip: 'Сзади что-то трещит. Толкните кого-нибудь в стену.',
  },
  mine_guard: {
    name: 'Сторож и его лампа',
    foes: [
      ['watchman', 'front', 1],
      ['lampboy', 'back', 0],
    ],
    bg: 'mine',
    hazard: 'shaft',
    tip: 'За лампой шахта. Но у сторожа урчит в животе, и это слышно.',
  },
  cell_warders: {
    name: 'Коридор солёных камер',
    foes: [
      ['warder', 'front', 0],
      ['keykeeper', 'back', 1],
    ],
    bg: 'cells',
    hazard: 'cell',
    tip: 'Камеры открыты, и двери захлопываются сами.',
  },
  kvarn: {
    name: 'К-ВАРН',
    among: 2,
    foes: [['kvarn', 'front', 1]],
    bg: 'ramp',
    duel: 'kvarn',
    tip: 'Он замахивается три хода. На третьем лучше стоять не там.',
    noTalk: true,
  },
  stair_watch: {
    name: 'Лестница наверх',
    among: 2,
    foes: [
      ['warder', 'front', 0],
      ['drakhun', 'back', 1],
    ],
    bg: 'ramp',
    hazard: 'stairs',
    tip: 'Кто стоит сзади, стоит на верхней ступеньке.',
  },
  kestor_spar: {
    name: 'До первого «хватит»',
    among: 2,
    foes: [['kestor_spar', 'front', 1]],
    bg: 'yard',
    duel: 'spar',
    spare: true,
    noTalk: true,
    tip: 'Проиграть тут можно. Ужин от этого не остынет.',
  },
  gate_raiders: {
    name: 'Чужие у калитки',
    among: 2,
    foes: [
      ['raider', 'front', 0],
      ['netman', 'front', 1],
      ['raider', 'back', 2],
    ],
    bg: 'yard',
    hazard: 'canal',
    tip: 'За ними вода, и она холодная.',
  },
  roof_raiders: {
    name: 'На мокрой крыше',
    among: 3,
    foes: [
      ['raider', 'front', 1],
      ['raider', 'back', 0],
      ['raider', 'back', 2],
    ],
    bg: 'roof',
    hazard: 'edge',
    pulse: {
      name: 'Порыв ветра',
      every: 5,
      hits: 'front',
      effect: 'back',
      text: 'Ветер сдувает передних назад.',
    },
    tip: 'Каждый пятый ход ветер делает Толчок за вас.',
  },
  court_captain: {
    name: 'Список на вынос',
    among: 3,
    foes: [
      ['bargeman', 'back', 1],
      ['raider', 'front', 0],
      ['netman', 'front', 2],
    ],
    bg: 'yard',
    hazard: 'canal',
    tip: 'Старший целится за спинами. Вытащите его вперёд раньше выстрела.',
  },
  cellar_crabs: {
    name: 'Кто ест варенье',
    among: 3,
    foes: three('crab'),
    bg: 'cellar',
    tip: 'Панцирь из тельмита, клинок скользит. Толкайте, бейте тупым.',
    pulse: {
      name: 'Полка с банками',
      every: 6,
      hits: 'front',
      share: 0.25,
      text: 'Падает банка. Судя по запаху, сливовая.',
    },
  },
  garden_hounds: {
    name: 'Собаки коменданта',
    among: 3,
    foes: [
      ['hound', 'front', 0],
      ['hound', 'front', 1],
      ['hound', 'front', 2],
    ],
    bg: 'garden',
    spare: true,
    tip: 'Быстрые. Бейте коротко, иначе они сходят дважды.',
    pulse: {
      name: 'Кухонное окно',
      every: 7,
      hits: 'front',
      effect: 'late',
      kind: 'beast',
      text: 'В окне режут колбасу. Собаки слушают.',
    },
  },
  lamp_thieves: {
    name: 'Тёмный коридор',
    among: 3,
    foes: [
      ['thief', 'front', 0],
      ['thief', 'front', 2],
      ['thief', 'back', 1],
    ],
    bg: 'manor',
    hazard: 'pit',
    pulse: {
      name: 'Лампа мигает',
      every: 8,
      hits: 'all',
      effect: 'blind',
      text: 'Лампа гаснет на вдох. Бьют больше мимо.',
    },
    tip: 'Перед темнотой встаньте в стойку, после неё бейте.',
  },
  dance_guard: {
    name: 'Последний танец',
    among: 3,
    foes: [
      ['footman', 'front', 1],
      ['sentry', 'back', 0],
      ['sentry', 'back', 2],
    ],
    bg: 'ballroom',
    hazard: 'stairs',
    pulse: {
      name: 'Оркестр',
      every: 4,
      hits: 'front',
      effect: 'back',
      text: 'Па назад. Лакей привык слушаться музыки.',
    },
    tip: 'Играет оркестр, и на счёт четыре передний ряд отступает.',
  },
  ash_eels: {
    name: 'То, что живёт в пепле',
    among: 3,
    foes: [
      ['eel', 'front', 0],
      ['eel', 'front', 2],
      ['eel', 'back', 1],
    ],
    bg: 'ash',
    tip: 'Угрей вытягивают. Задний плюётся, впереди он только кусается.',
    pulse: { name: 'Горячий порыв', every: 6, hits: 'front', share: 0.2, text: 'Порыв проходит понизу.' },
  },
  ash_robbers: {
    name: 'Пыльники у колодца',
    among: 3,
    foes: [
      ['robber', 'front', 1],
      ['robber', 'back', 0],
      ['robber', 'back', 2],
    ],
    bg: 'ash',
    hazard: 'pit',
    tip: 'Сначала целятся, потом попадают. Отражение любит точные выстрелы.',
  },
  grusk: {
    name: 'Груск',
    among: 3,
    foes: [['grusk', 'front', 1]],
    bg: 'shelter',
    duel: 'grusk',
    noTalk: true,
    pulse: {
      name: 'Буря в щелях',
      every: 5,
      hits: 'all',
      effect: 'late',
      text: 'Ветер входит в хижину и ждёт, пока все отвернутся.',
    },
    tip: 'Каждый третий удар по кругу. Перед ним поднимайте раненых.',
  },
  fir_moths: {
    name: 'Бражницы на свет',
    among: 3,
    foes: [
      ['moth', 'back', 0],
      ['moth', 'back', 1],
      ['moth', 'back', 2],
      ['moth', 'front', 1],
    ],
    bg: 'forest',
    tip: 'Летают сзади. Притяните, достаньте броском или подождите.',
  },
  fir_trappers: {
    name: 'Чужие силки',
    among: 3,
    foes: [
      ['trapper', 'front', 0],
      ['trapper', 'front', 1],
      ['hound', 'front', 2],
    ],
    bg: 'forest',
    hazard: 'pit',
    tip: 'Яма за ними вырыта для вас. Они помнят, где она. Пока не отвлеклись.',
  },
  forest: {
    name: 'Мирваль и машина',
    among: 3,
    foes: [
      ['sec_mech', 'front', 1],
      ['mirval', 'back', 2],
    ],
    bg: 'forest',
    duel: 'forest',
    hazard: 'edge',
    noTalk: true,
    tip: 'Ей платят за машину, а не за победу.',
  },
  shore_crab: {
    name: 'Завтрак сопротивляется',
    foes: [
      ['shorecrab', 'front', 0],
      ['shorecrab', 'front', 2],
    ],
    bg: 'shore',
    hazard: 'surf',
    pulse: { name: 'Волна', every: 4, hits: 'front', effect: 'back', text: 'Волна сносит передних назад.' },
    tip: 'Руки знают, что делать. Спорить с ними не надо.',
  },
  shore_scavengers: {
    name: 'Чьи это сапоги',
    foes: [
      ['scavenger', 'front', 0],
      ['scavenger', 'front', 2],
    ],
    bg: 'shore',
    hazard: 'surf',
    pulse: { name: 'Волна', every: 5, hits: 'front', effect: 'back', text: 'Волна сносит передних назад.' },
    tip: 'Можно спросить про обувь.',
  },
  shade: {
    name: 'Та, что помнит',
    foes: [['shade', 'front', 1]],
    bg: 'palace',
    spare: true,
    noTalk: true,
    tip: 'Она делает то, чему вы научились. Целится перед лучшим ударом, как вы.',
  },
  patrol_square: {
    name: 'Патруль на Хлебной',
    among: 4,
    foes: [
      ['patrol', 'front', 0],
      ['patrol', 'front', 2],
      ['drone', 'back', 1],
    ],
    bg: 'city',
    hazard: 'canal',
    tip: 'Шар видит всех, кто стоит. Он и сам видим.',
  },
  bakery_siege: {
    name: 'Очередь за хлебом',
    among: 4,
    foes: [
      ['patrol', 'front', 1],
      ['patrol', 'back', 0],
      ['fixer', 'back', 2],
    ],
    bg: 'bakery',
    hazard: 'pit',
    pulse: { name: 'Печь', every: 5, hits: 'front', share: 0.22, text: 'Открывают печь. Передним жарко.' },
    tip: 'Когда поспеет хлеб, впереди должен стоять не ваш.',
  },
  crane_yard: {
    name: 'Двор с краном',
    among: 4,
    foes: [
      ['patrol', 'front', 0],
      ['fixer', 'front', 2],
      ['drone', 'back', 0],
      ['drone', 'back', 2],
    ],
    bg: 'city',
    pulse: {
      name: 'Балка на кране',
      every: 5,
      hits: 'back',
      share: 0.45,
      text: 'Балка проходит над задним рядом. Почти над.',
    },
    tip: 'Балка бьёт задних. Толчок и терпение.',
  },
  depot: {
    name: 'Склад тихих машин',
    among: 4,
    foes: [
      ['sec_mech', 'front', 1],
      ['fixer', 'back', 1],
    ],
    bg: 'citadel',
    pulse: {
      name: 'Обед',
      every: 8,
      hits: 'all',
      effect: 'stun',
      kind: 'mech',
      text: 'Гудок на обед. Машины приучены.',
    },
    tip: 'Ремонтник чинит. Машина слушается гудка.',
  },
  yard_watch: {
    name: 'Двор цитадели',
    among: 4,
    foes: [
      ['elder', 'front', 0],
      ['elder', 'front', 2],
      ['patrol', 'back', 1],
    ],
    bg: 'citadel',
    hazard: 'edge',
    tip: 'Каждый третий удар шеста по кругу. Считайте за обоих.',
  },
  gate_machine: {
    name: 'Привратная машина',
    among: 4,
    foes: [
      ['gatekeeper', 'front', 1],
      ['fixer', 'back', 0],
    ],
    bg: 'citadel',
    hazard: 'edge',
    noTalk: true,
    pulse: { name: 'Створка ворот', every: 6, hits: 'back', share: 0.3, text: 'Створка отходит назад, не глядя.' },
    tip: 'Пресс опускается на каждый четвёртый её ход. Собейте замах.',
  },
  stair_drakhun: {
    name: 'Лестница, где не здороваются',
    among: 4,
    foes: [
      ['elder', 'front', 0],
      ['elder', 'front', 1],
      ['elder', 'front', 2],
      ['fixer', 'back', 1],
    ],
    bg: 'citadel',
    hazard: 'stairs',
    tip: 'Три шеста на одной лестнице мешают друг другу. Помогите им.',
  },
  vorrak: {
    name: 'Воррак',
    among: 4,
    foes: [['vorrak', 'front', 1]],
    bg: 'dam',
    duel: 'vorrak',
    noTalk: true,
    pulse: {
      name: 'Река за стеной',
      every: 6,
      hits: 'all',
      effect: 'late',
      text: 'Стена вздрагивает, и оба слушают воду.',
    },
    tip: 'Он всегда смотрит на вас. Пока смотрит, другие свободны.',
  },
};

/**
 * Only the two sides have a line. When neither has the advantage there is no key to look up, and
 * an unknown key gives undefined.
 */
export const ADVANTAGE: Readonly<Record<string, string>> = {
  party: 'Вы подошли неслышно',
  enemy: 'Вас ждали',
};
/**
 * Labels for the ways of speaking to a foe. The ids on the left are what other code can hold on
 * to, while the texts may be reworded freely. Object.entries gives them in the order written here,
 * so a list built that way changes when the lines are moved.
 */
export const TALK: { approaches: Readonly<Record<string, string>> } = {
  approaches: {
    weather: 'О погоде',
    bread: 'Спросить, ел ли',
    shoes: 'Про сапоги',
    persuade: 'Привести довод',
    mind: 'Внушить',
  },
};
export const BET = { fast: 6, clean: 0.6, pays: 2 };

/**
 * Two factors on the foes and one switch. The heroes' own numbers have no field here, so a setting
 * makes the fight harder or easier from the foes' side.
 */
export interface Difficulty {
  name: string;
  /** Of foes. */
  hp: number;
  /** What their blows do. */
  blows: number;
  /**
   * Not tied to the factors: normal leaves both at 1 and still has help, and only hard goes
   * without.
   */
  help: boolean;
}
/**
 * The normal row is the measure, with both factors at 1. A foe of 40 health has 28 on easy and 52
 * on hard, and a blow of 10 becomes 7 or 12. On hard the health grows more than the blows, so
 * fights get longer rather more than they get deadlier. Products can be fractions, 15 times 0.7
 * being 10.5, and no rounding is fixed here.
 */
export const DIFFICULTY: Readonly<Record<string, Difficulty>> = {
  easy: { name: 'Прогулка', hp: 0.7, blows: 0.7, help: true },
  normal: { name: 'Дорога', hp: 1, blows: 1, help: true },
  hard: { name: 'Непогода', hp: 1.3, blows: 1.2, help: false },
};
