import type { TarmakPhysics } from './physics.ts';
import { weathers } from './weather.ts';

/** What somebody drives, by its outline. */
export type Body = 'coupe' | 'sedan' | 'wagon' | 'pickup' | 'rod';

/** Somebody on the ladder: numbers of his own, and a habit that can be used. */
export interface Rival {
  name: string;
  car: string;
  /** Of the bodywork, and of its stripes. */
  colours: readonly [string, string];
  body: Body;
  /** Said before the race. */
  note: string;
  /** Told when one has lost to him. */
  habit: string;
  /** What is printed of him when he has lost to you. */
  lost: string;
  et: number;
  reaction: readonly [number, number];
  shiftRpm: number;
  /** Seconds that his start comes later or earlier for what happens at the line. */
  waits?(race: TarmakPhysics): number;
  /** How much of his time passes in a second of the race: below 1 he loses. */
  pace?(race: TarmakPhysics): number;
}

export const rivals: readonly Rival[] = [
  {
    name: 'Гена Перекур',
    car: 'Пикап, 1,9 тонны',
    colours: ['#8a9a4a', '#e8e0c0'],
    body: 'pickup',
    note: 'Реакция: 0,80. Курит между жёлтым и зелёным.',
    habit: 'Спит на старте. Уезжайте сразу.',
    lost: 'Сосед: докурил. Полоса оказалась короче сигареты.',
    et: 7.3,
    reaction: [0.74, 0.88],
    shiftRpm: 7000,
  },
  {
    name: 'Рая Трамвай',
    car: 'Седан, 4 двери, 1 скорость мысли',
    colours: ['#e0a92c', '#8f2a20'],
    body: 'sedan',
    note: 'До 1000 футов: по расписанию. Дальше: депо.',
    habit: 'После 1000 футов отпускает газ. Не отпускайте свой.',
    lost: 'Сосед: просит считать 1000 футов конечной. Отказано.',
    et: 7.12,
    reaction: [0.5, 0.6],
    shiftRpm: 7200,
    pace: ({ rival }) => (rival.pos > 1000 ? 0.84 : 1),
  },
  {
    name: 'Дед Мазут',
    car: 'Купе, старше судьи',
    colours: ['#3b3f46', '#d88a2a'],
    body: 'coupe',
    note: 'Терпение: 5 секунд. Измерено дважды.',
    habit: 'Не умеет ждать у луча. Заставьте его постоять 5 секунд.',
    lost: 'Сосед: 74 года. Сказал: «В моё время зелёный был позже».',
    et: 7,
    reaction: [0.42, 0.5],
    shiftRpm: 7500,
    waits: ({ rivalWaited }) => (rivalWaited > 5 ? -0.75 : 0),
  },
  {
    name: 'Шура Эхо',
    car: 'Копия вашей. Почти',
    colours: ['#6a4fa0', '#d9c8f2'],
    body: 'coupe',
    note: 'Греет шины столько же, сколько вы. Секунда в секунду.',
    habit:
      'Повторяет ваш прогрев, а резина у него мёрзнет. Отпускайте Space, едва шины позеленеют: вам хватит, ему нет.',
    lost: 'Сосед: сказал «поздравляю» через 0,02 с после вас.',
    et: 6.92,
    reaction: [0.44, 0.52],
    shiftRpm: 7600,
    // Forty degrees a second, from those that the track has.
    pace: ({ burnTime, weather, rival }) => (weathers[weather].track + burnTime * 40 < 84 && rival.pos < 500 ? 0.9 : 1),
  },
  {
    name: 'Лидия Нониус',
    car: 'Универсал с линейкой на крыле',
    colours: ['#2f8f86', '#e9f5ee'],
    body: 'wagon',
    note: 'Погрешность: 0,01. Мотор бережёт.',
    habit: 'Впереди у 660 футов: считает, что победила, и бережёт мотор. Пустите её вперёд. Закись: только после 660.',
    lost: 'Сосед: перемерила полосу. 402,336 м. Ваша победа в допуске.',
    et: 6.84,
    reaction: [0.45, 0.5],
    shiftRpm: 7700,
    pace: ({ rival, player, clock }) => ((player.times[2] ?? clock) - (rival.times[2] ?? clock) > 0.02 ? 0.82 : 1),
  },
  {
    name: 'Бурый',
    car: 'Два баллона и сиденье',
    colours: ['#6b3d1e', '#ffd34a'],
    body: 'rod',
    note: 'Закись: вся. Когда: сразу.',
    habit: 'К 660 футам пустой. В начале пусть едет. Свою закись держите до финиша.',
    lost: 'Сосед: баллоны пустые, сиденье тёплое. Просит толкнуть.',
    et: 6.86,
    reaction: [0.46, 0.54],
    shiftRpm: 7900,
    pace: ({ rival }) => (rival.pos < 400 ? 1.07 : rival.pos > 660 ? 0.9 : 1),
  },
  {
    name: 'Жанна Нерв',
    car: 'Купе, розовое, злое',
    colours: ['#d8467a', '#ffe3ee'],
    body: 'coupe',
    note: 'Лучшая на полосе. Пока первая.',
    habit: 'Кто впереди неё на 60 футах, тот дарит ей промах на третьей.',
    lost: 'Сосед: сломала 1 ноготь и 1 рычаг. Рычаг жалко.',
    et: 6.76,
    reaction: [0.53, 0.6],
    shiftRpm: 7800,
    pace: ({ rival, wasAheadAt60 }) => (wasAheadAt60 && rival.pos > 300 && rival.pos < 560 ? 0.75 : 1),
  },
  {
    name: 'Тихий',
    car: 'Чёрная. Без номеров',
    colours: ['#15171c', '#9aa4b2'],
    body: 'coupe',
    note: 'Дерево не смотрит. Слушает ваш мотор.',
    habit: 'Стартует на ваш рёв. Стойте без газа до зелёного: он проспит.',
    lost: 'Сосед: сказал «хорошо». Это 100 % его речи за сезон.',
    et: 6.66,
    reaction: [0.4, 0.44],
    shiftRpm: 7800,
    waits: ({ hasRevved }) => (hasRevved ? 0 : 0.32),
  },
];
