/** What the day does to motor, tyres and air. */
export interface Weather {
  name: string;
  note: string;
  /** Power that the air gives. */
  air: number;
  /** Degrees of the track, from which cold tyres begin. */
  track: number;
  grip: number;
  /** Feet a second, from the front. */
  wind: number;
  /** Seconds that everybody on the ladder has found in a garage of his own since noon. */
  gained: number;
  /** And how much sooner they leave: they, too, have learnt to start on the last amber. */
  sooner: number;
  /** Seconds that the nine screws can do on such a day, with a good foot. */
  best: number;
}

export const weathers = {
  noon: {
    name: 'Полдень',
    note: 'Асфальт 48°. Воздух жидкий. Мягкая резина плывёт.',
    air: 0.97,
    track: 48,
    grip: 1,
    wind: 0,
    gained: 0,
    sooner: 0,
    best: 6.8,
  },
  wind: {
    name: 'Встречный ветер',
    note: '13 м/с в лоб. Последние 300 футов длиннее остальных.',
    air: 1,
    track: 26,
    grip: 1,
    wind: 44,
    gained: 0.03,
    sooner: 0.1,
    best: 6.82,
  },
  morning: {
    name: 'Сырое утро',
    note: 'Асфальт 9°. Роса. Кто погрел, тот и прав.',
    air: 1.02,
    track: 9,
    grip: 0.955,
    wind: 0,
    gained: 0.08,
    sooner: 0.18,
    best: 6.76,
  },
  evening: {
    name: 'Холодный вечер',
    note: 'Асфальт 14°. Воздух густой, мотор злой, сцепления меньше, чем сил.',
    air: 1.05,
    track: 14,
    grip: 0.97,
    wind: 0,
    gained: 0.19,
    sooner: 0.26,
    best: 6.71,
  },
} as const satisfies Record<string, Weather>;
export type WeatherName = keyof typeof weathers;
export const weatherNames = Object.keys(weathers) as WeatherName[];
