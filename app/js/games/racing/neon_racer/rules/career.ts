/*
 * Expands a compact table of races into full race plans and keeps the player's progress through
 * them. The table is flattened once into `career`, and from then on a race is known by its index
 * there: dividing it by four gives the night, the remainder the place within that night. The same
 * index addresses `places` and `times` in the player's record. Stored data goes through
 * `readCareer`, which gives both lists one entry per race, so the functions after it index them
 * without checks. `isOpenRace` and `nextRace` only read the record, while `enterResult` changes it
 * in place.
 */
import { cars, type Upgrades, upgrades } from './cars.ts';
import { districts } from './districts.ts';
import type { RacePlan } from './race.ts';

/** A race of the career, as the radio announces it. */
export interface Night extends RacePlan {
  title: string;
  /** Said before the start, and to whoever has won. */
  intro: string;
  won: string;
  /**
   * What a first win pays. `enterResult` gives other places and repeated wins a share of it.
   */
  prize: number;
  /** Lowest and highest rank of the cars that may start. */
  allows: readonly [number, number];
}

/**
 * One race as written in the table. In `flags`, r stands for reversed and w for wet. `rivals`
 * holds ids of people with exactly one space between them, because it is split on a single space
 * and a second one would add an empty id.
 */
interface Line {
  course: number;
  flags: '' | 'r' | 'w' | 'rw';
  rivals: string;
  title: string;
  intro: string;
  won: string;
}

/** Six nights of four races: three courses, and then one of them the other way round, against whoever owns the night. */
const nights: readonly (readonly Line[])[] = [
  [
    {
      course: 0,
      flags: '',
      rivals: 'sonya gvozd',
      title: 'Первый круг',
      intro:
        'Ты выезжаешь на причал. В конце прямой шпилька: просто руля там мало. Входишь, Space, и город сам поворачивается к тебе.',
      won: 'Причал кончился раньше тебя. Чайки это видели.',
    },
    {
      course: 1,
      flags: '',
      rivals: 'sonya gvozd taksa',
      title: 'Между контейнерами',
      intro: 'Железо справа, железо слева. Встречные едут с работы. Проходи близко: бутылка это любит.',
      won: 'Контейнеры стоят, где стояли. Ты нет.',
    },
    {
      course: 2,
      flags: 'w',
      rivals: 'gvozd taksa sonya',
      title: 'Свет маяка',
      intro: 'Начинается дождь. Маяк ищет корабли и находит тебя. Тормози раньше, чем хочется.',
      won: 'Маяк провожает тебя до поворота. Дальше ты сам.',
    },
    {
      course: 0,
      flags: 'r',
      rivals: 'taksa gvozd sonya',
      title: 'Причал, обратно',
      intro: 'Такса ждёт у последнего крана. Он зелёный, ты голодный. Шпилька теперь с другой стороны.',
      won: 'Порт твой. Порт пожимает плечами.',
    },
  ],
  [
    {
      course: 0,
      flags: '',
      rivals: 'sonya taksa brat',
      title: 'Лапша 24',
      intro: 'Розовый свет на мокрых окнах. Повар машет половником. Первый поворот приходит быстрее, чем кажется.',
      won: 'Повар ставит вторую миску. Ты не останавливаешься.',
    },
    {
      course: 1,
      flags: 'w',
      rivals: 'brat taksa gvozd',
      title: 'Последний сеанс',
      intro: 'Кино кончилось, люди выходят. Дождь. Держись за чужим светом: там нет ветра.',
      won: 'Титры идут. Твоё имя первое.',
    },
    {
      course: 2,
      flags: '',
      rivals: 'brat flora taksa',
      title: 'Ломбард открыт',
      intro: 'В витрине чьи-то часы. Они спешат. Ты тоже.',
      won: 'Часы в витрине встали. Ты нет.',
    },
    {
      course: 0,
      flags: 'rw',
      rivals: 'brat flora sonya',
      title: 'Младший Брат',
      intro: 'Он толкается. Ему девятнадцать, ему можно. Тебе нужно быть впереди.',
      won: 'Он молчит. Для него это много.',
    },
  ],
  [
    {
      course: 0,
      flags: '',
      rivals: 'flora priliv gvozd',
      title: 'Два моста',
      intro: 'Мост поднимает тебя над водой. На секунду ты ничего не весишь. Потом весишь.',
      won: 'Вода повторяет тебя вверх ногами. Получается не хуже.',
    },
    {
      course: 1,
      flags: 'w',
      rivals: 'priliv flora taksa',
      title: 'Набережная',
      intro: 'Ты третий. За мостом дождь. Прилив уже в нём.',
      won: 'Дождь остаётся ему. Первое место тебе.',
    },
    {
      course: 2,
      flags: '',
      rivals: 'flora brat priliv',
      title: 'Восьмой шлюз',
      intro: 'Шлюзовщик спит. Не буди его тормозами.',
      won: 'Он перевернулся на другой бок. Чисто.',
    },
    {
      course: 1,
      flags: 'rw',
      rivals: 'priliv flora dvor',
      title: 'Прилив',
      intro: 'Вода поднимается, и он вместе с ней. Ты идёшь против течения.',
      won: 'Отлив. Канал отдаёт тебе ночь.',
    },
  ],
  [
    {
      course: 0,
      flags: '',
      rivals: 'dvor flora brat',
      title: 'Колокольня',
      intro: 'Холм спит под одеялом из крыш. Колокол бьёт два. Один раз за тебя.',
      won: 'Колокол молчит. Он проспал твой финиш.',
    },
    {
      course: 1,
      flags: 'w',
      rivals: 'dvor priliv flora',
      title: 'Мокрый булыжник',
      intro: 'Каждый камень помнит дождь тысяча девятьсот какого-то года. Не спорь с ними.',
      won: 'Камни блестят. Это они так хлопают.',
    },
    {
      course: 2,
      flags: '',
      rivals: 'dvor brat shpilka',
      title: 'Фонарная',
      intro: 'Фонари горят через один. В темноте между ними ты быстрее.',
      won: 'Ты считаешь фонари. Двадцать шесть. Соперников сзади меньше.',
    },
    {
      course: 1,
      flags: 'r',
      rivals: 'dvor priliv shpilka',
      title: 'Дворник',
      intro: 'Он мёл здесь каждый двор. Если он пропал из виду, он уже впереди.',
      won: 'Он снимает перчатку и машет. Двор подметён.',
    },
  ],
  [
    {
      course: 0,
      flags: '',
      rivals: 'shpilka brat flora',
      title: 'Полный круг',
      intro:
        'Круг почти без углов. Один всё-таки есть: съезд закручен пружиной. Входишь боком, выходишь с полной бутылкой.',
      won: 'Круг замкнулся. Ты внутри, остальные сзади.',
    },
    {
      course: 1,
      flags: 'w',
      rivals: 'shpilka priliv dvor',
      title: 'Развязка',
      intro: 'Город завязал дороги узлом. Дождь затянул. Ты развязываешь.',
      won: 'Узел в кармане. На память.',
    },
    {
      course: 2,
      flags: '',
      rivals: 'shpilka priliv brat',
      title: 'Восьмое кольцо',
      intro: 'Семь колец ты уже проехал. Это длиннее, чем все.',
      won: 'Заправщик снимает кепку. Ты проезжаешь слишком быстро, чтобы заметить. Но замечаешь.',
    },
    {
      course: 0,
      flags: 'rw',
      rivals: 'shpilka priliv dvor',
      title: 'Шпилька',
      intro: 'Прямая длинная, мокрая, её. Пока её.',
      won: 'Красные точки теперь у тебя. Она смотрит на них.',
    },
  ],
  [
    {
      course: 0,
      flags: '',
      rivals: 'shpilka dvor priliv',
      title: 'Биржа закрыта',
      intro: 'Днём здесь считают чужое. Ночью ты считаешь секунды.',
      won: 'Курс вырос. Ты знаешь, чей.',
    },
    {
      course: 1,
      flags: 'w',
      rivals: 'shpilka priliv dvor',
      title: 'Стекло',
      intro: 'В каждом окне едет ещё один ты. Обгони их всех.',
      won: 'Отражения отстали. Остался один. Это ты.',
    },
    {
      course: 2,
      flags: '',
      rivals: 'priliv shpilka dvor',
      title: 'Последний этаж',
      intro: 'Наверху горит окно. Сегодня в нём никого. Она спустилась к машине.',
      won: 'Окно гаснет. Внизу заводится мотор. Ты его слышал раньше.',
    },
    {
      course: 2,
      flags: 'rw',
      rivals: 'ona shpilka priliv',
      title: 'Она',
      intro: 'Это я. Шесть ночей я говорю, а ты едешь. Теперь едем молча.',
      won: 'Светает. Радио молчит: я стою рядом с тобой и смотрю на пустую улицу. Доброе утро.',
    },
  ],
];

/**
 * One entry per night, as in the two lists below: a seventh night needs a value in each. The
 * fourth race adds 300, so the first night pays 400 three times and then 700.
 */
const prizes = [400, 520, 680, 860, 1080, 1400];
/**
 * Both ends are included. From the third night the lowest rank is 1, so the car of the beginning,
 * rank 0, may no longer start and another has to be bought.
 */
const allowed: readonly (readonly [number, number])[] = [
  [0, 3],
  [0, 4],
  [1, 5],
  [2, 6],
  [3, 7],
  [4, 7],
];
/** How much of what they can the rivals show. */
const paces = [0.765, 0.775, 0.79, 0.81, 0.85, 0.82];

/**
 * The order is part of what is stored: places and times are kept by index, so a race inserted in
 * the middle would shift old results onto other races. Pace grows by 0.008 within a night, so the
 * third race of the third night has 0.79 + 2 * 0.008 = 0.806.
 */
export const career: readonly Night[] = nights.flatMap((lines, district) =>
  lines.map(
    ({ course, flags, rivals, title, intro, won }, at): Night => ({
      district,
      course,
      isReversed: flags.includes('r'),
      isWet: flags.includes('w'),
      laps: 2,
      rivals: rivals.split(' '),
      traffic: 8 + district,
      // The very first race belongs to whoever brakes before the corners.
      pace: district + at === 0 ? 0.72 : paces[district]! + at * 0.008,
      title,
      intro,
      won,
      prize: prizes[district]! + (at === 3 ? 300 : 0),
      allows: allowed[district]!,
    }),
  ),
);
/**
 * Has to equal the number of lines in each night above. The bonus for `at === 3` and the threes in
 * `isOpenRace` assume four as well, so all of them change together.
 */
export const racesOfNight = 4;

/** What a player has: kept after every race and every purchase. */
export interface Career {
  money: number;
  car: string;
  /**
   * Ids of cars. `car` is one of them after reading, and `readCareer` puts them in the order of
   * the garage.
   */
  owned: string[];
  /** Of each car: its paint, −1 for the one it came in, and its upgrades. */
  paint: Record<string, number>;
  /**
   * Empty in a new career, like `paint`. Only `readCareer` fills in an entry for each owned car,
   * so a lookup has to allow for a missing one.
   */
  upgrades: Record<string, Upgrades>;
  /** The best place of each race, 0 before the first time. */
  places: number[];
  /** Seconds. */
  times: number[];
}
/**
 * Builds new lists and records on each call. `readCareer` writes into what it gets from here,
 * which would spoil a shared constant.
 */
export const newCareer = (): Career => ({
  money: 150,
  car: 'volna',
  owned: ['volna'],
  paint: {},
  upgrades: {},
  places: career.map(() => 0),
  times: career.map(() => 0),
});

/**
 * Both ends are included, and nothing is converted: the text "3" is refused like 2.5 or NaN. The
 * answer is undefined rather than 0, so that callers can tell a refusal from a real zero and use
 * `??` for their own default.
 */
const wholeIn = (value: unknown, least: number, most: number): number | undefined =>
  Number.isInteger(value) && (value as number) >= least && (value as number) <= most ? (value as number) : undefined;

/** Field by field: what cannot be is as in the beginning. */
export function readCareer(stored: unknown): Career {
  // Object(null) and Object(undefined) give an empty object, so reading fields from an absent
  // record does not throw.
  const record = Object(stored) as Record<string, unknown>;
  const fresh = newCareer();
  // Filters the known cars instead of the stored list. Unknown ids and duplicates drop out this
  // way, and the first car is there even if nothing was stored.
  const owned = cars.filter(({ id }) => id === 'volna' || (Array.isArray(record.owned) && record.owned.includes(id)));
  const list = (name: string) => (Array.isArray(record[name]) ? (record[name] as unknown[]) : []);
  const levels = Object.keys(upgrades) as (keyof Upgrades)[];
  for (const { id } of owned) {
    // Wrapped twice: the whole record of upgrades may be absent, or just the entry of this car.
    const kept = Object(Object(record.upgrades)[id]) as Record<string, unknown>;
    // The 3 is the limit that `highest` holds in cars.ts. An upgrade the stored data does not know
    // yet starts at level 0.
    fresh.upgrades[id] = Object.fromEntries(levels.map((name) => [name, wholeIn(kept[name], 0, 3) ?? 0])) as Upgrades;
    // 0 to 7 are the positions of the eight paints, so a ninth would be refused here until the
    // limit grows.
    fresh.paint[id] = wholeIn(Object(record.paint)[id], -1, 7) ?? -1;
  }
  // Places and times are mapped over the fresh lists, so a stored list that is too short is filled
  // with zeros and one that is too long is cut. A chosen car that is not owned gives way to the
  // first.
  return {
    ...fresh,
    money: wholeIn(record.money, 0, 1e7) ?? fresh.money,
    owned: owned.map(({ id }) => id),
    car: owned.find(({ id }) => id === record.car)?.id ?? 'volna',
    places: fresh.places.map((_, at) => wholeIn(list('places')[at], 0, 9) ?? 0),
    times: fresh.times.map((_, at) => {
      // Times have fractions, so `wholeIn` does not fit. NaN fails both comparisons and becomes 0,
      // which means no time yet.
      const time = list('times')[at];
      return typeof time === 'number' && time > 0 && time < 1e4 ? time : 0;
    }),
  };
}

/** The next night opens when three races of the one before have been won; its last race, when the other three have. */
export function isOpenRace({ places }: Career, race: number): boolean {
  // Race 6 lies in night 1, whose races are 4 to 7.
  const night = Math.floor(race / racesOfNight);
  const wins = (of: number) =>
    places.slice(of * racesOfNight, (of + 1) * racesOfNight).filter((place) => place === 1).length;
  // The first night has none before it. Any three wins count, so the last race of a night may stay
  // unwon while the next night is already open.
  if (night > 0 && wins(night - 1) < 3) return false;
  const isLast = race % racesOfNight === racesOfNight - 1;
  // For race 7 these are races 4, 5 and 6.
  return !isLast || places.slice(race - 3, race).every((place) => place === 1);
}

/** The first open race that is not won yet; after everything, the last. */
export const nextRace = (state: Career): number => {
  // An earlier gap comes first: with races 0 to 2 won, this gives 3, although 4 is open too. The
  // earliest race not won has only wins before it and is therefore open, so −1 can only mean that
  // all are won.
  const at = career.findIndex((_, race) => isOpenRace(state, race) && state.places[race] !== 1);
  return at < 0 ? career.length - 1 : at;
};

/**
 * The rank is the position in `cars`, not the field `rank`, so the list has to stay sorted by rank
 * without gaps. An unknown id gives −1, which is below every lower limit.
 */
export const mayStart = ({ allows }: Night, carId: string): boolean => {
  const rank = cars.findIndex(({ id }) => id === carId);
  return rank >= allows[0] && rank <= allows[1];
};

/** Enters a result and answers what it earned: a race that was won before pays a third. */
export function enterResult(state: Career, race: number, place: number, time: number): number {
  const { prize } = career[race]!;
  // Places count from 1, and from the fourth on the share is a tenth. With a prize of 400, second
  // place earns 180; winning again earns 136, rounded to 140.
  const share = [1, 0.45, 0.25][place - 1] ?? 0.1;
  // Has to come before the place is entered below: otherwise a first win would already look like a
  // repeated one and pay a third.
  const earned = Math.round((prize * share * (state.places[race] === 1 ? 0.34 : 1)) / 10) * 10;
  state.money += earned;
  // 0 means not driven yet and would win every `Math.min`, so it counts as 9, the worst place that
  // `readCareer` accepts.
  state.places[race] = Math.min(state.places[race] || 9, place);
  // The best time is kept whatever the place was.
  if (!state.times[race] || time < state.times[race]!) state.times[race] = time;
  return earned;
}

export const districtOf = (race: number) => districts[career[race]!.district]!;
