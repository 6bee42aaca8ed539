/*
 * Holds the households of the town and the feelings between people of different houses, as plain
 * data built once while the module loads. Members go through `person`, which unpacks a short text
 * into name, gender and age, and `job`, whose result is spread into the same member. Names serve
 * as links: `parents` and `pairs` point at a `first` of the same household, while TIES reaches
 * across households with a `key`, a dot and a `first`. Entries in `extras` are keys of the object
 * table. All these links are plain strings, so the compiler misses a misspelt one.
 */
import type { Age, Gender } from '../rules/core.ts';
import type { Look, Outfit } from './looks.ts';

/**
 * One person as the table writes him. Name, gender, age and traits are required; everything else
 * may be absent, and nothing here fills the gap, so whoever reads a member has to cope with
 * undefined.
 */
interface Member {
  /**
   * Must contain no blank, because `person` cuts its text at blanks, and must be unique within the
   * household, because `parents`, `pairs` and TIES find people by it. In this table no two people
   * share a first name even across households.
   */
  first: string;
  /**
   * Taken from the second word given to `person`. The type comes from a cast and not from a check,
   * so a wrong letter there would compile.
   */
  gender: Gender;
  /**
   * Taken from the third word given to `person`, again by a cast. The age governs what else the
   * table gives: only `ya` and `adult` members have a job, and nobody younger than a teen has
   * skills.
   */
  age: Age;
  /**
   * The table keeps a count by age that the type does not enforce: one trait for a baby, two for a
   * toddler, three for a child, four for a teen and five for everybody older. A new member should
   * follow it, since nothing here trims or pads the list.
   */
  traits: readonly string[];
  /**
   * A key such as `hands` or `angler`. Every member from teen upwards has one and no child,
   * toddler or baby does, so its absence is normal for the young and not a slip in the data.
   */
  ltw?: string;
  /**
   * Normally filled by spreading the result of `job`. In this table `branch` is present for every
   * level of 6 or more and absent for every level of 5 or less: `press` at 5 has none, `press` at
   * 6 has `editor`. Keep to that when raising or lowering a level.
   */
  job?: { c: string; lvl: number; branch?: string };
  /** Names of his parents in the house. */
  parents?: readonly string[];
  /**
   * Levels by skill name, from 1 to 10 in this table. A skill that is not listed is simply missing
   * and not 0, so a lookup can give undefined even when the record itself is there.
   */
  skills?: Readonly<Record<string, number>>;
  /** Where chance shall not decide how he looks. */
  look?: Partial<Look>;
  /**
   * Parts of one outfit, kept apart from `look` for a reason: `makeLook` spreads its `base` one
   * level deep, so an `outfits` object placed there would replace the whole set of outfits instead
   * of changing a few parts of one.
   */
  wears?: Partial<Outfit>;
}

/**
 * One household. `pairs`, `extras` and `isShared` may be left out, and a single person needs no
 * `pairs`; the remaining fields are required, so the compiler does catch a household without
 * funds, level or plan.
 */
interface Family {
  /**
   * The stable id of the household and the first half of every address in TIES, as in
   * `moroz.Аркадий`. Renaming it here without renaming it there leaves those ties pointing at
   * nobody. It must be unique and must hold no dot, or the address could be read in two ways.
   */
  key: string;
  name: string;
  /**
   * Prose, yet it tells the same story as the data. The unpaid debt told under `kisel` stands in
   * TIES as -42 between `kisel.Борис` and `tkach.Роман`, so a change to one calls for a look at
   * the other.
   */
  bio: string;
  /**
   * Runs from 310 to 48_000. It moves together with `level` but is not derived from it: level 0
   * households have at most 7400, level 1 from 8200 to 18_300, level 2 from 22_800 upwards. Both
   * have to be set by hand, and only habit keeps them in step.
   */
  funds: number;
  /** How they live: 0, 1 or 2. */
  level: 0 | 1 | 2;
  /**
   * A number from 0 to 15 in this table. It is not unique: 0, 1, 2 and 9 each appear for two
   * households, so it cannot serve as an id of the household.
   */
  plan: number;
  /**
   * Order is free as far as links go, because parents and pairs are given by name and not by
   * index. The table lists the grown first and the children after them.
   */
  members: readonly Member[];
  /** Who is with whom, by first name, and how. */
  pairs?: readonly (readonly [one: string, other: string, kind: 'married' | 'steady' | 'engaged'])[];
  /**
   * Keys of OBJECTS, such as `piano` or `slot_machine`. Each household with a baby or a toddler
   * lists a `crib` here, so remember it when adding a small child. A key that OBJECTS lacks would
   * compile, as this is a list of plain strings.
   */
  extras?: readonly string[];
  /** They only share the rent; all others who are no pair are kin. */
  isShared?: boolean;
}

/**
 * Builds a member from two texts cut at single blanks, so that a table row stays short. 'Юля f
 * child' with 'adventurous lucky artistic' becomes first 'Юля', gender 'f', age 'child' and three
 * traits. Two blanks in a row would yield an empty word, which shifts the fields in `text` and
 * adds an empty trait in `traits`.
 */
const person = (text: string, traits: string, more: Partial<Member> = {}): Member => {
  // The defaults apply only to words that are missing at the end: 'Павел' alone would be an adult
  // of gender 'm'. The order is fixed, so 'Павел ya' would put 'ya' into gender and leave the age
  // at adult.
  const [first = '', gender = 'm', age = 'adult'] = text.split(' ');
  // `more` is spread last and therefore wins over whatever the two texts gave, should it carry
  // `age` or `traits` as well. The casts only satisfy the compiler; a word that is no known gender
  // or age travels on unchanged.
  return { first, gender: gender as Gender, age: age as Age, traits: traits.split(' '), ...more };
};
/**
 * Returns an object with the single field `job`, made to be spread into the third argument of
 * `person` beside `ltw` and `skills`. Without a branch the inner spread receives undefined and
 * adds nothing, so job('press', 5) gives { c: 'press', lvl: 5 } with no `branch` key at all, while
 * job('business', 7, 'trade') has one.
 */
const job = (c: string, lvl: number, branch?: string) => ({ job: { c, lvl, ...(branch && { branch }) } });

/**
 * Eighteen households with fifty people. `parents` can name only people of the same house, so a
 * generation that is absent cannot be expressed: in `lebed` the two grandchildren list no parents,
 * and they count as kin of the grandmother only because `isShared` is not set. `hmel` sets it,
 * which is what keeps its three tenants from being taken for a family. When adding a household,
 * check every name in `parents` and `pairs` against `first` letter by letter, and add ties to
 * other houses in TIES and not here.
 */
export const FAMILIES: readonly Family[] = [
  {
    key: 'snegir',
    name: 'Снегирь',
    funds: 4200,
    level: 0,
    plan: 1,
    bio: 'Приехали в субботу, в дождь, на чужом грузовике. Кроватей нет. Коробок девять, а у всех нормальных людей восемь. Что в девятой, девочка не говорит.',
    members: [
      person('Павел m ya', 'handy clumsy cheerful family couch_potato', { ltw: 'hands', skills: { handiness: 2 } }),
      person('Вера f ya', 'bookworm neurotic good green_thumb romantic', { ltw: 'writer', skills: { writing: 1 } }),
      person('Юля f child', 'adventurous lucky artistic', {
        parents: ['Павел', 'Вера'],
        look: { hair: 'tails', hairColor: '#b07a3c', glasses: '', fat: 0.3 },
        wears: { top: 'dress', tc: '#e8b840', bottom: 'none', bc: 'skin', shoes: '#b83a3a', sleeves: 0 },
      }),
    ],
    pairs: [['Павел', 'Вера', 'married']],
    extras: ['boxes'],
  },
  {
    key: 'moroz',
    name: 'Мороз',
    funds: 12_400,
    level: 1,
    plan: 0,
    bio: 'Аркадий был помолвлен с Маргаритой Синицей, а женился на Лидии. Лидия знает. Маргарита знает, что Лидия знает. Здороваются очень вежливо.',
    members: [
      person('Аркадий m adult', 'calm angler romantic couch_potato friendly', {
        ltw: 'angler',
        ...job('press', 5),
        skills: { fishing: 5, writing: 4 },
      }),
      person('Лидия f adult', 'neat jealous natural_cook perfectionist family', {
        ltw: 'family',
        ...job('teaching', 5),
        skills: { cooking: 5, logic: 4 },
      }),
      person('Тимофей m teen', 'virtuoso slob loner hot_headed', {
        ltw: 'musician',
        parents: ['Аркадий', 'Лидия'],
        skills: { music: 3 },
      }),
      person('Соня f child', 'gossip cheerful genius', { parents: ['Аркадий', 'Лидия'] }),
    ],
    pairs: [['Аркадий', 'Лидия', 'married']],
    extras: ['drums', 'piano'],
  },
  {
    key: 'kisel',
    name: 'Кисель',
    funds: 310,
    level: 0,
    plan: 2,
    bio: 'Борис занял у Ткача четыреста «до среды». Среда была в марте. С тех пор Борис ходит в булочную через кладбище, чтобы не мимо Ткача.',
    members: [
      person('Борис m adult', 'cheerful shopaholic glutton party_animal lucky', {
        ltw: 'rich',
        ...job('sports', 3),
        skills: { athletic: 3, charisma: 3 },
      }),
      person('Тамара f adult', 'frugal grumpy handy neat family', {
        ltw: 'hands',
        ...job('culinary', 4),
        skills: { cooking: 4, handiness: 4 },
      }),
    ],
    pairs: [['Борис', 'Тамара', 'married']],
    extras: ['slot_machine'],
  },
  {
    key: 'tkach',
    name: 'Ткач',
    funds: 48_000,
    level: 2,
    plan: 7,
    bio: 'Живёт один в двух этажах. Расписка Киселя висит в рамке над камином. Говорит, ради рамки.',
    members: [
      person('Роман m adult', 'frugal loner perfectionist workaholic snob', {
        ltw: 'rich',
        ...job('business', 7, 'trade'),
        skills: { charisma: 5, logic: 6 },
      }),
    ],
    extras: ['fireplace', 'painting_founder'],
  },
  {
    key: 'lebed',
    name: 'Лебедь',
    funds: 9600,
    level: 1,
    plan: 10,
    bio: 'Антонина вырастила внуков одна и теперь проверяет, доели ли они. Марку двадцать пять. Он доедает.',
    members: [
      person('Антонина f elder', 'natural_cook family good gossip neat', {
        ltw: 'chef',
        skills: { cooking: 9, gardening: 4 },
      }),
      person('Марк m ya', 'genius unflirty computer_whiz coward vegetarian', {
        ltw: 'sage',
        ...job('medicine', 3),
        skills: { logic: 5 },
      }),
      person('Дина f ya', 'flirty brave athletic hot_headed adventurous', {
        ltw: 'champion',
        ...job('sports', 4),
        skills: { athletic: 5 },
      }),
    ],
    extras: ['samovar', 'treadmill'],
  },
  {
    key: 'chernyh',
    name: 'Черных',
    funds: 39_000,
    level: 2,
    plan: 15,
    bio: 'Глеб обещал починить фонарь на Морской. Фонарь ждёт, Глеб выдвигается снова. Близнецы знают, кто фонарь разбил, и просят за молчание мопед.',
    members: [
      person('Глеб m adult', 'ambitious friendly snob workaholic hates_kids', {
        ltw: 'mayor',
        ...job('politics', 7, 'mayor'),
        skills: { charisma: 7, writing: 4 },
      }),
      person('Инна f adult', 'snob artistic perfectionist jealous neat', {
        ltw: 'house',
        ...job('teaching', 7, 'head'),
        skills: { painting: 5, logic: 5 },
      }),
      person('Ева f teen', 'evil genius gossip flirty', { ltw: 'know_all', parents: ['Глеб', 'Инна'] }),
      person('Лев m teen', 'evil athletic lucky slob', { ltw: 'champion', parents: ['Глеб', 'Инна'] }),
    ],
    pairs: [['Глеб', 'Инна', 'married']],
    extras: ['pool_table', 'piano_grand'],
  },
  {
    key: 'vorobey',
    name: 'Воробей',
    funds: 15_200,
    level: 1,
    plan: 2,
    bio: 'Пятьдесят один год вместе. Не разговаривают со вторника из-за шторы: он сказал «нормальная». Записки друг другу носит почтальон.',
    members: [
      person('Савелий m elder', 'grumpy handy angler technophobe calm', {
        ltw: 'golden',
        skills: { handiness: 8, fishing: 7 },
      }),
      person('Зинаида f elder', 'neurotic romantic green_thumb gossip neat', {
        ltw: 'golden',
        skills: { gardening: 8, cooking: 5 },
      }),
    ],
    pairs: [['Савелий', 'Зинаида', 'married']],
    extras: ['clock_cuckoo', 'workbench', 'curtain_floral'],
  },
  {
    key: 'hmel',
    isShared: true,
    name: 'Хмель',
    funds: 870,
    level: 0,
    plan: 9,
    bio: 'Снимают втроём. Группа «Тихий час», первый концерт закончился участковым. Злата спит в ванной, потому что там акустика.',
    members: [
      person('Егор m ya', 'virtuoso slob party_animal cheerful unflirty', {
        ltw: 'musician',
        ...job('stage', 3),
        skills: { music: 6 },
      }),
      person('Ярослав m ya', 'computer_whiz loner glutton coward genius', {
        ltw: 'all_sides',
        ...job('press', 2),
        skills: { logic: 3 },
      }),
      person('Злата f ya', 'artistic flirty slob adventurous hot_headed', {
        ltw: 'star',
        ...job('stage', 4),
        skills: { music: 4, charisma: 3 },
      }),
    ],
    extras: ['drums', 'guitar', 'stereo_cheap', 'lamp_lava'],
  },
  {
    key: 'korzh',
    name: 'Корж',
    funds: 18_300,
    level: 1,
    plan: 8,
    bio: 'Ресторан «У Полины» назван в честь Полины, готовит Семён, а жалуются Матвею: он выходит первым. Аня пока только ест.',
    members: [
      person('Семён m adult', 'natural_cook hot_headed family perfectionist glutton', {
        ltw: 'chef',
        ...job('culinary', 8, 'chef'),
        skills: { cooking: 8 },
      }),
      person('Полина f adult', 'ambitious friendly good frugal cheerful', {
        ltw: 'popular',
        ...job('business', 5),
        skills: { charisma: 6 },
      }),
      person('Матвей m child', 'glutton friendly clumsy', { parents: ['Семён', 'Полина'] }),
      person('Аня f baby', 'cheerful', { parents: ['Семён', 'Полина'] }),
    ],
    pairs: [['Семён', 'Полина', 'married']],
    extras: ['stove_lux', 'bar', 'crib'],
  },
  {
    key: 'sinica',
    name: 'Синица',
    funds: 22_800,
    level: 2,
    plan: 4,
    bio: 'Была почти за Аркадием Морозом. Платье висит. Говорит, театральное.',
    members: [
      person('Маргарита f adult', 'virtuoso romantic snob artistic flirty', {
        ltw: 'star',
        ...job('stage', 8, 'actor'),
        skills: { charisma: 8, music: 5 },
      }),
    ],
    extras: ['wall_neon', 'mirror_full', 'piano'],
  },
  {
    key: 'belyh',
    name: 'Белых',
    funds: 14_100,
    level: 1,
    plan: 5,
    bio: 'Фамилия одна, познакомились из-за неё на почте. Она ловит воров, он зашивает. Свадьбу отложили: то смена, то вор.',
    members: [
      person('Герман m ya', 'workaholic calm neat unflirty good', {
        ltw: 'surgeon',
        ...job('medicine', 6, 'surgery'),
        skills: { logic: 6 },
      }),
      person('Кира f ya', 'brave athletic jealous handy loner', {
        ltw: 'detective',
        ...job('law', 4),
        skills: { athletic: 6, logic: 3 },
      }),
    ],
    pairs: [['Герман', 'Кира', 'engaged']],
    extras: ['punch_bag', 'burglar_alarm'],
  },
  {
    key: 'drozd',
    name: 'Дрозд',
    funds: 6700,
    level: 0,
    plan: 11,
    bio: 'Фёдор третий год один с детьми. Галстук ему завязывает Варя, и видно, что с душой. На скамейке решают, кого ему подсадить.',
    members: [
      person('Фёдор m adult', 'family calm clumsy bookworm gloomy', {
        ltw: 'family',
        ...job('teaching', 4),
        skills: { logic: 4, writing: 3 },
      }),
      person('Варя f teen', 'natural_cook neat ambitious family', {
        ltw: 'surgeon',
        parents: ['Фёдор'],
        skills: { cooking: 3 },
      }),
      person('Миша m child', 'angler adventurous slob', { parents: ['Фёдор'] }),
    ],
    extras: ['aquarium', 'globe'],
  },
  {
    key: 'chereshnya',
    name: 'Черешня',
    funds: 8200,
    level: 1,
    plan: 0,
    bio: 'Клавдия не сплетничает. Она поливает цветы. Цветов два, поливает с шести до девяти, и окно выходит на всю улицу.',
    members: [
      person('Клавдия f elder', 'gossip neurotic frugal natural_cook neat', {
        ltw: 'know_all',
        skills: { cooking: 6, charisma: 5 },
      }),
      person('Эльвира f adult', 'shopaholic romantic couch_potato hot_headed vegetarian', {
        ltw: 'heart',
        ...job('press', 6, 'editor'),
        skills: { writing: 6 },
      }),
    ],
    extras: ['telescope', 'violets', 'curtain'],
  },
  {
    key: 'zhuk',
    name: 'Жук',
    funds: 7400,
    level: 0,
    plan: 1,
    bio: 'Илья строит лодку в гостиной. Дверь уже, чем лодка. Нонна это видит с апреля и ждёт, когда заметит он.',
    members: [
      person('Илья m adult', 'handy clumsy adventurous angler cheerful', {
        ltw: 'hands',
        ...job('business', 3),
        skills: { handiness: 6, fishing: 3 },
      }),
      person('Нонна f adult', 'calm computer_whiz bookworm evil family', {
        ltw: 'sage',
        ...job('medicine', 4),
        skills: { logic: 5 },
      }),
      person('Платон m toddler', 'evil loner', { parents: ['Илья', 'Нонна'] }),
    ],
    pairs: [['Илья', 'Нонна', 'married']],
    extras: ['workbench', 'ship_bottle', 'crib'],
  },
  {
    key: 'kot',
    name: 'Кот',
    funds: 3300,
    level: 0,
    plan: 9,
    bio: 'Кота у Юлиана нет. Миска есть, лежанка есть, шерсть на свитере есть. А кота нет, и не спрашивайте.',
    members: [
      person('Юлиан m ya', 'good loner artistic coward lucky', {
        ltw: 'painter',
        ...job('press', 3),
        skills: { painting: 5, writing: 2 },
      }),
    ],
    extras: ['easel', 'doghouse', 'rug_round'],
  },
  {
    key: 'golub',
    name: 'Голуб',
    funds: 11_900,
    level: 1,
    plan: 3,
    bio: 'Помидоры у них выше человека. Раиса говорит: поливаем любовью. Воробьи считают, что чем-то ещё, и берут пробы через забор.',
    members: [
      person('Степан m adult', 'green_thumb grumpy athletic frugal loves_outdoors', {
        ltw: 'gardener',
        ...job('sports', 6, 'coach'),
        skills: { gardening: 8, athletic: 5 },
      }),
      person('Раиса f adult', 'green_thumb gossip natural_cook snob family', {
        ltw: 'gardener',
        ...job('politics', 4),
        skills: { gardening: 7, cooking: 6, charisma: 4 },
      }),
      person('Глаша f teen', 'romantic loves_outdoors clumsy good', { ltw: 'golden', parents: ['Степан', 'Раиса'] }),
      person('Кузьма m child', 'couch_potato slob lucky', {
        parents: ['Степан', 'Раиса'],
      }),
    ],
    pairs: [['Степан', 'Раиса', 'married']],
    extras: ['compost'],
  },
  {
    key: 'zayac',
    name: 'Заяц',
    funds: 27_500,
    level: 2,
    plan: 14,
    bio: 'Виктор забил тот самый гол, про который никто не помнит. Напоминает. Стелла купила телевизор побольше, чтобы его было меньше слышно.',
    members: [
      person('Виктор m adult', 'athletic snob glutton brave technophobe', {
        ltw: 'champion',
        ...job('sports', 7, 'player'),
        skills: { athletic: 8 },
      }),
      person('Стелла f adult', 'shopaholic flirty snob party_animal jealous', {
        ltw: 'house',
        ...job('stage', 5),
        skills: { charisma: 6 },
      }),
    ],
    pairs: [['Виктор', 'Стелла', 'married']],
    extras: ['tv_lux', 'trophy', 'hot_tub'],
  },
  {
    key: 'pugach',
    name: 'Пугач',
    funds: 5100,
    level: 0,
    plan: 12,
    bio: 'Шестеро и одна ванная, очередь расписана по часам. Григорий играет в парке в шахматы сам с собой и спорит. Выигрывает Фаина, из окна.',
    members: [
      person('Григорий m adult', 'genius hot_headed bookworm gloomy family', {
        ltw: 'sage',
        ...job('law', 5),
        skills: { logic: 8 },
      }),
      person('Ульяна f adult', 'family cheerful slob natural_cook brave', {
        ltw: 'family',
        ...job('medicine', 7, 'family'),
        skills: { cooking: 5, logic: 5, charisma: 4 },
      }),
      person('Фаина f elder', 'genius evil frugal calm grumpy', { ltw: 'know_all', skills: { logic: 10 } }),
      person('Назар m teen', 'computer_whiz loner slob neurotic', {
        ltw: 'all_sides',
        parents: ['Григорий', 'Ульяна'],
      }),
      person('Тася f child', 'athletic hot_headed brave', { parents: ['Григорий', 'Ульяна'] }),
      person('Ефим m toddler', 'cheerful glutton', { parents: ['Григорий', 'Ульяна'] }),
    ],
    pairs: [['Григорий', 'Ульяна', 'married']],
    extras: ['chess', 'crib'],
  },
];

/** What is between people of different houses: `family.first`, how much, and marks. */
export const TIES: readonly (readonly [one: string, other: string, value: number, flags?: string])[] = [
  ['moroz.Аркадий', 'sinica.Маргарита', 28, 'ex romance'],
  ['moroz.Лидия', 'sinica.Маргарита', -34],
  ['kisel.Борис', 'tkach.Роман', -42],
  ['kisel.Тамара', 'tkach.Роман', -12],
  ['chernyh.Глеб', 'vorobey.Савелий', -38],
  ['chernyh.Глеб', 'golub.Раиса', 33],
  ['golub.Степан', 'vorobey.Савелий', -25],
  ['golub.Раиса', 'vorobey.Зинаида', -18],
  ['chereshnya.Клавдия', 'vorobey.Зинаида', 72],
  ['chereshnya.Клавдия', 'lebed.Антонина', 58],
  ['chereshnya.Клавдия', 'golub.Раиса', 41],
  ['chereshnya.Клавдия', 'kot.Юлиан', -22],
  ['chereshnya.Эльвира', 'drozd.Фёдор', 24, 'crush'],
  ['chereshnya.Эльвира', 'zayac.Виктор', 12, 'ex'],
  ['zayac.Стелла', 'chereshnya.Эльвира', -40],
  ['zayac.Стелла', 'sinica.Маргарита', -15],
  ['zayac.Виктор', 'kisel.Борис', 48],
  ['belyh.Кира', 'lebed.Дина', 52],
  ['belyh.Герман', 'lebed.Марк', 45],
  ['belyh.Кира', 'hmel.Егор', -20],
  ['hmel.Злата', 'kot.Юлиан', 30, 'crush'],
  ['hmel.Егор', 'moroz.Тимофей', 38],
  ['hmel.Ярослав', 'pugach.Назар', 40],
  ['korzh.Семён', 'lebed.Антонина', 36],
  ['korzh.Семён', 'kisel.Тамара', 22],
  ['korzh.Полина', 'pugach.Ульяна', 61],
  ['korzh.Матвей', 'golub.Кузьма', 55],
  ['moroz.Соня', 'pugach.Тася', 50],
  ['moroz.Соня', 'drozd.Миша', 34],
  ['drozd.Варя', 'golub.Глаша', 62],
  ['drozd.Варя', 'chernyh.Ева', -30],
  ['chernyh.Лев', 'pugach.Назар', -44],
  ['zhuk.Илья', 'vorobey.Савелий', 49],
  ['zhuk.Нонна', 'pugach.Фаина', 46],
  ['zhuk.Илья', 'moroz.Аркадий', 40],
  ['pugach.Григорий', 'tkach.Роман', 21],
  ['lebed.Дина', 'kot.Юлиан', 8],
  ['drozd.Фёдор', 'sinica.Маргарита', 18],
];
