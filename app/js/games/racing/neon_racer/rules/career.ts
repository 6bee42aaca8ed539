import { cars, type Upgrades, upgrades } from './cars.ts';
import { districts } from './districts.ts';
import type { RacePlan } from './race.ts';

/** A race of the career, as the radio announces it. */
export interface Night extends RacePlan {
  title: string;
  /** Said before the start, and to whoever has won. */
  intro: string;
  won: string;
  prize: number;
  /** Lowest and highest rank of the cars that may start. */
  allows: readonly [number, number];
}

type Line = readonly [
  course: number,
  flags: '' | 'r' | 'w' | 'rw',
  rivals: string,
  title: string,
  intro: string,
  won: string,
];

/** Six nights of four races: three courses, and then one of them the other way round, against whoever owns the night. */
const nights: readonly (readonly Line[])[] = [
  [
    [
      0,
      '',
      'sonya gvozd',
      'Первый круг',
      'Ты выезжаешь на причал. В конце прямой шпилька: просто руля там мало. Входишь, Space, и город сам поворачивается к тебе.',
      'Причал кончился раньше тебя. Чайки это видели.',
    ],
    [
      1,
      '',
      'sonya gvozd taksa',
      'Между контейнерами',
      'Железо справа, железо слева. Встречные едут с работы. Проходи близко: бутылка это любит.',
      'Контейнеры стоят, где стояли. Ты нет.',
    ],
    [
      2,
      'w',
      'gvozd taksa sonya',
      'Свет маяка',
      'Начинается дождь. Маяк ищет корабли и находит тебя. Тормози раньше, чем хочется.',
      'Маяк провожает тебя до поворота. Дальше ты сам.',
    ],
    [
      0,
      'r',
      'taksa gvozd sonya',
      'Причал, обратно',
      'Такса ждёт у последнего крана. Он зелёный, ты голодный. Шпилька теперь с другой стороны.',
      'Порт твой. Порт пожимает плечами.',
    ],
  ],
  [
    [
      0,
      '',
      'sonya taksa brat',
      'Лапша 24',
      'Розовый свет на мокрых окнах. Повар машет половником. Первый поворот приходит быстрее, чем кажется.',
      'Повар ставит вторую миску. Ты не останавливаешься.',
    ],
    [
      1,
      'w',
      'brat taksa gvozd',
      'Последний сеанс',
      'Кино кончилось, люди выходят. Дождь. Держись за чужим светом: там нет ветра.',
      'Титры идут. Твоё имя первое.',
    ],
    [
      2,
      '',
      'brat flora taksa',
      'Ломбард открыт',
      'В витрине чьи-то часы. Они спешат. Ты тоже.',
      'Часы в витрине встали. Ты нет.',
    ],
    [
      0,
      'rw',
      'brat flora sonya',
      'Младший Брат',
      'Он толкается. Ему девятнадцать, ему можно. Тебе нужно быть впереди.',
      'Он молчит. Для него это много.',
    ],
  ],
  [
    [
      0,
      '',
      'flora priliv gvozd',
      'Два моста',
      'Мост поднимает тебя над водой. На секунду ты ничего не весишь. Потом весишь.',
      'Вода повторяет тебя вверх ногами. Получается не хуже.',
    ],
    [
      1,
      'w',
      'priliv flora taksa',
      'Набережная',
      'Ты третий. За мостом дождь. Прилив уже в нём.',
      'Дождь остаётся ему. Первое место тебе.',
    ],
    [
      2,
      '',
      'flora brat priliv',
      'Восьмой шлюз',
      'Шлюзовщик спит. Не буди его тормозами.',
      'Он перевернулся на другой бок. Чисто.',
    ],
    [
      1,
      'rw',
      'priliv flora dvor',
      'Прилив',
      'Вода поднимается, и он вместе с ней. Ты идёшь против течения.',
      'Отлив. Канал отдаёт тебе ночь.',
    ],
  ],
  [
    [
      0,
      '',
      'dvor flora brat',
      'Колокольня',
      'Холм спит под одеялом из крыш. Колокол бьёт два. Один раз за тебя.',
      'Колокол молчит. Он проспал твой финиш.',
    ],
    [
      1,
      'w',
      'dvor priliv flora',
      'Мокрый булыжник',
      'Каждый камень помнит дождь тысяча девятьсот какого-то года. Не спорь с ними.',
      'Камни блестят. Это они так хлопают.',
    ],
    [
      2,
      '',
      'dvor brat shpilka',
      'Фонарная',
      'Фонари горят через один. В темноте между ними ты быстрее.',
      'Ты считаешь фонари. Двадцать шесть. Соперников сзади меньше.',
    ],
    [
      1,
      'r',
      'dvor priliv shpilka',
      'Дворник',
      'Он мёл здесь каждый двор. Если он пропал из виду, он уже впереди.',
      'Он снимает перчатку и машет. Двор подметён.',
    ],
  ],
  [
    [
      0,
      '',
      'shpilka brat flora',
      'Полный круг',
      'Круг почти без углов. Один всё-таки есть: съезд закручен пружиной. Входишь боком, выходишь с полной бутылкой.',
      'Круг замкнулся. Ты внутри, остальные сзади.',
    ],
    [
      1,
      'w',
      'shpilka priliv dvor',
      'Развязка',
      'Город завязал дороги узлом. Дождь затянул. Ты развязываешь.',
      'Узел в кармане. На память.',
    ],
    [
      2,
      '',
      'shpilka priliv brat',
      'Восьмое кольцо',
      'Семь колец ты уже проехал. Это длиннее, чем все.',
      'Заправщик снимает кепку. Ты проезжаешь слишком быстро, чтобы заметить. Но замечаешь.',
    ],
    [
      0,
      'rw',
      'shpilka priliv dvor',
      'Шпилька',
      'Прямая длинная, мокрая, её. Пока её.',
      'Красные точки теперь у тебя. Она смотрит на них.',
    ],
  ],
  [
    [
      0,
      '',
      'shpilka dvor priliv',
      'Биржа закрыта',
      'Днём здесь считают чужое. Ночью ты считаешь секунды.',
      'Курс вырос. Ты знаешь, чей.',
    ],
    [
      1,
      'w',
      'shpilka priliv dvor',
      'Стекло',
      'В каждом окне едет ещё один ты. Обгони их всех.',
      'Отражения отстали. Остался один. Это ты.',
    ],
    [
      2,
      '',
      'priliv shpilka dvor',
      'Последний этаж',
      'Наверху горит окно. Сегодня в нём никого. Она спустилась к машине.',
      'Окно гаснет. Внизу заводится мотор. Ты его слышал раньше.',
    ],
    [
      2,
      'rw',
      'ona shpilka priliv',
      'Она',
      'Это я. Шесть ночей я говорю, а ты едешь. Теперь едем молча.',
      'Светает. Радио молчит: я стою рядом с тобой и смотрю на пустую улицу. Доброе утро.',
    ],
  ],
];

const prizes = [400, 520, 680, 860, 1080, 1400];
const allowed: readonly (readonly [number, number])[] = [
  [0, 3],
  [0, 4],
  [1, 5],
  [2, 6],
  [3, 7],
  [4, 7],
];
/** How much of what they can the rivals show. */
const paces = [0.82, 0.845, 0.855, 0.875, 0.85, 0.875];

export const career: readonly Night[] = nights.flatMap((lines, district) =>
  lines.map(
    ([course, flags, rivals, title, intro, won], at): Night => ({
      district,
      course,
      isReversed: flags.includes('r'),
      isWet: flags.includes('w'),
      laps: 2,
      rivals: rivals.split(' '),
      traffic: 8 + district,
      // The very first race belongs to whoever lets it slide once.
      pace: district + at === 0 ? 0.79 : paces[district]! + at * 0.008,
      title,
      intro,
      won,
      prize: prizes[district]! + (at === 3 ? 300 : 0),
      allows: allowed[district]!,
    }),
  ),
);
export const racesOfNight = 4;

/** What a player has: kept after every race and every purchase. */
export interface Career {
  money: number;
  car: string;
  owned: string[];
  /** Of each car: its paint, −1 for the one it came in, and its upgrades. */
  paint: Record<string, number>;
  upgrades: Record<string, Upgrades>;
  /** The best place of each race, 0 before the first time. */
  places: number[];
  /** Seconds. */
  times: number[];
}
export const newCareer = (): Career => ({
  money: 150,
  car: 'volna',
  owned: ['volna'],
  paint: {},
  upgrades: {},
  places: career.map(() => 0),
  times: career.map(() => 0),
});

const wholeIn = (value: unknown, least: number, most: number): number | undefined =>
  Number.isInteger(value) && (value as number) >= least && (value as number) <= most ? (value as number) : undefined;

/** Field by field: what cannot be is as in the beginning. */
export function readCareer(stored: unknown): Career {
  const record = Object(stored) as Record<string, unknown>;
  const fresh = newCareer();
  const owned = cars.filter(({ id }) => id === 'volna' || (Array.isArray(record.owned) && record.owned.includes(id)));
  const list = (name: string) => (Array.isArray(record[name]) ? (record[name] as unknown[]) : []);
  const levels = Object.keys(upgrades) as (keyof Upgrades)[];
  for (const { id } of owned) {
    const kept = Object(Object(record.upgrades)[id]) as Record<string, unknown>;
    fresh.upgrades[id] = Object.fromEntries(levels.map((name) => [name, wholeIn(kept[name], 0, 3) ?? 0])) as Upgrades;
    fresh.paint[id] = wholeIn(Object(record.paint)[id], -1, 7) ?? -1;
  }
  return {
    ...fresh,
    money: wholeIn(record.money, 0, 1e7) ?? fresh.money,
    owned: owned.map(({ id }) => id),
    car: owned.find(({ id }) => id === record.car)?.id ?? 'volna',
    places: fresh.places.map((_, at) => wholeIn(list('places')[at], 0, 9) ?? 0),
    times: fresh.times.map((_, at) => {
      const time = list('times')[at];
      return typeof time === 'number' && time > 0 && time < 1e4 ? time : 0;
    }),
  };
}

/** The next night opens when three races of the one before have been won; its last race, when the other three have. */
export function isOpenRace({ places }: Career, race: number): boolean {
  const night = Math.floor(race / racesOfNight);
  const wins = (of: number) =>
    places.slice(of * racesOfNight, (of + 1) * racesOfNight).filter((place) => place === 1).length;
  if (night > 0 && wins(night - 1) < 3) return false;
  const isLast = race % racesOfNight === racesOfNight - 1;
  return !isLast || places.slice(race - 3, race).every((place) => place === 1);
}

/** The first open race that is not won yet; after everything, the last. */
export const nextRace = (state: Career): number => {
  const at = career.findIndex((_, race) => isOpenRace(state, race) && state.places[race] !== 1);
  return at < 0 ? career.length - 1 : at;
};

export const mayStart = ({ allows }: Night, carId: string): boolean => {
  const rank = cars.findIndex(({ id }) => id === carId);
  return rank >= allows[0] && rank <= allows[1];
};

/** Enters a result and answers what it earned: a race that was won before pays a third. */
export function enterResult(state: Career, race: number, place: number, time: number): number {
  const { prize } = career[race]!;
  const share = [1, 0.45, 0.25][place - 1] ?? 0.1;
  const earned = Math.round((prize * share * (state.places[race] === 1 ? 0.34 : 1)) / 10) * 10;
  state.money += earned;
  state.places[race] = Math.min(state.places[race] || 9, place);
  if (!state.times[race] || time < state.times[race]!) state.times[race] = time;
  return earned;
}

export const districtOf = (race: number) => districts[career[race]!.district]!;
