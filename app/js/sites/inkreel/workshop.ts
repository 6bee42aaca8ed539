/** Ways to write Japanese words in Russian letters. */
export const schools = [
  ['polivanov', 'По профессору', 'суси, Сидзука, Фудзи'],
  ['popular', 'На слух', 'суши, Шизука, Фуджи'],
  ['videosalon', 'Видеосалон', 'то же самое, но прищепка на носу'],
] as const;
/**
 * The union of the first column. It stays a set of exact strings only because of `as const` above;
 * without it the type would widen to plain string.
 */
export type School = (typeof schools)[number][0];

/** Name, what it is called, its colour, and the same as the subtitle format writes it: blue, green, red in one number. */
export const subColors = [
  ['yellow', 'жёлтый', '#ffff00', 65535],
  ['white', 'белый', '#ffffff', 16777215],
  ['green', 'салатовый', '#9cff5a', 5963676],
  ['pink', 'розовый, Юлин', '#ff9ccf', 13606143],
] as const;
/**
 * Adding a row widens this union too. The number in a new row must agree with its hex colour:
 * `#ff9ccf` is 207 × 65536 + 156 × 256 + 255 = 13606143.
 */
export type SubColor = (typeof subColors)[number][0];

export interface SubLine {
  /** Seconds. */
  start: number;
  end: number;
  /** Japanese words in backquotes. */
  text: string;
}

export interface FilmScene {
  id: string;
  tape: string;
  title: string;
  lines: readonly SubLine[];
}

/**
 * Turns durations into start and end times, so a scene needs just its first second and changing
 * one duration shifts the lines after it. With first 83.456 and rows of 2.8 and 3.2, the lines run
 * 83.456 to 86.056 and 86.256 to 89.256, give or take floating point error.
 */
const timed = (first: number, rows: readonly (readonly [seconds: number, text: string])[]): SubLine[] => {
  // Carried from row to row by the callback below, which therefore depends on map visiting the
  // rows in order.
  let at = first;
  return rows.map(([seconds, text]) => {
    const start = at;
    at += seconds;
    // The 0.2 second gap keeps neighbouring lines from touching. A row has to last longer than
    // that, or its end would not come after its start.
    return { start, end: at - 0.2, text };
  });
};

export const scenes: readonly FilmScene[] = [
  {
    id: 'letter',
    tape: 'starpost',
    title: 'Письмо без адреса',
    lines: timed(83.456, [
      [2.8, '`Shizuka`! Опять письмо без адреса.'],
      [3.2, 'Тогда это нам. Нам все пишут без адреса.'],
      [3.4, 'А вдруг оно просто потерялось?'],
      [3.6, 'Все, кто пишет звёздам, немного потерялись.'],
      [2.6, 'Отдай. Я отнесу.'],
    ]),
  },
  {
    id: 'carnation',
    tape: 'danjuro',
    title: 'Возьмите гвоздику',
    lines: timed(1204.1, [
      [3, 'Сдавайся, `Danjūrō`! Сопротивление бесполезно!'],
      [2.6, 'Вам в бумаге или с лентой?'],
      [2.4, '…что?'],
      [3.2, 'У вас лицо человека, который забыл годовщину.'],
      [3.4, 'Какое сегодня число? `Masaka`… С лентой!!'],
    ]),
  },
  {
    id: 'sea',
    tape: 'lasttrain',
    title: 'Конечная',
    lines: timed(3922, [
      [2.6, 'Станция «`Umi`». Конечная.'],
      [3, 'Господин `Kenji`, вы выходите? Вы же никогда…'],
      [2.8, 'Тридцать лет вожу сюда людей.'],
      [3.4, 'Они всегда возвращаются какие-то другие.'],
      [3.2, 'Подержи фуражку, `Sōta`. Я на минуту.'],
    ]),
  },
  {
    id: 'noodles',
    tape: 'noodle',
    title: 'Бульон молчит',
    lines: timed(611.3, [
      [2.4, 'Этот бульон… молчит!'],
      [2.4, 'Потому что слушает.'],
      [3.2, 'Мастер `Jirō`, так не бывает. Это `rāmen`.'],
      [3, 'Скажи ему, почему ты пришёл.'],
      [3.6, '…Дома никто не ждёт. (бульон: буль)'],
    ]),
  },
];

export interface Pack {
  file: string;
  tape: string;
  /**
   * Matches an `id` in scenes when given. The type is a plain string, so the compiler will not
   * notice if a scene is renamed there and not here.
   */
  scene?: string;
  eps: string;
  /**
   * Kept as text so that `1.0` does not lose its zero.
   */
  ver: string;
  by: string;
}

export const scripts: readonly Pack[] = [
  { file: 'STARPOST.ZIP', tape: 'starpost', scene: 'letter', eps: 'серия 3, сцена', ver: '2.1', by: 'Капитан Дубль' },
  { file: 'DANJURO.ZIP', tape: 'danjuro', scene: 'carnation', eps: 'серия 11, сцена', ver: '1.0', by: 'Юля-тян' },
  { file: 'TANUKI.ZIP', tape: 'tanuki', eps: 'серии 1-4', ver: '0.9', by: 'Мотя Перемотка' },
  { file: 'PIXELPAW.ZIP', tape: 'pixelpaw', eps: 'серии 1-16', ver: '3.0', by: 'все вместе, там одно слово' },
  { file: 'UMBRELLA.ZIP', tape: 'umbrella', eps: 'фильм', ver: '1.0', by: 'Юля-тян, плакала' },
  { file: 'GHOSTS.ZIP', tape: 'ghosts', eps: 'серия 12', ver: '13', by: 'не подписано, мы не делали' },
];
