/*
 * Describes the cars, their paints and upgrades, and turns a car into the numbers the drivetrain
 * takes. Each entry of `cars` starts from `usual` and states only where it departs from an
 * ordinary car. Other code keeps ids, which `carOf` turns back into a model; `driveOf` takes such
 * a model together with the level of its motor. Positions carry meaning as well: career.ts takes
 * the rank of a car from its place in the list.
 */
import { gears } from '../../kit/drivetrain.ts';

/** What the garage shows and the road feels. Metres, kilograms, watts. */
export interface CarModel {
  id: string;
  name: string;
  price: number;
  /** Races allow cars from one rank to another. */
  rank: number;
  told: string;
  /**
   * Words only. The effect comes from the factors below, so text and numbers have to be changed
   * together.
   */
  trait: string;
  width: number;
  length: number;
  height: number;
  cabin: number;
  color: readonly [number, number, number];
  spoiler: boolean;
  mass: number;
  power: number;
  torque: number;
  /** Metres a second, and metres a second squared to the side. */
  top: number;
  grip: number;
  /** More than numbers: what fills the bottle, what a bump costs, how it slides. */
  fillsByDrift: number;
  fillsByMiss: number;
  fillsByWind: number;
  /** Share of the speed that bumps and walls take. */
  softness: number;
  /** Grip that rain takes, and how much tighter a drift is. */
  rainLoss: number;
  slide: number;
  /**
   * A multiple of the usual size, like the other factors for which 1 is ordinary.
   */
  bottle: number;
}

/**
 * Spread first in each entry, so that the car's own values win. Spread last, it would set every
 * trait back to 1.
 */
const usual = {
  fillsByDrift: 1,
  fillsByMiss: 1,
  fillsByWind: 1,
  softness: 1,
  rainLoss: 0.1,
  slide: 1,
  bottle: 1,
  spoiler: false,
};

export const cars: readonly CarModel[] = [
  {
    ...usual,
    id: 'volna',
    name: 'Волна-21',
    price: 0,
    rank: 0,
    told: 'Седан. Пережил двух хозяев и один мост. Теперь он твой.',
    trait: 'За чужой спиной бутылка наполняется втрое быстрее.',
    width: 1.8,
    length: 4.5,
    height: 0.62,
    cabin: 2.1,
    color: [0.1, 0.42, 0.62],
    mass: 1180,
    power: 203_000,
    torque: 330,
    top: 56,
    grip: 15.0,
    fillsByWind: 3,
  },
  {
    ...usual,
    id: 'spark',
    name: 'Искра',
    price: 700,
    rank: 1,
    told: 'Маленькая. В поворот входит раньше, чем ты решил.',
    trait: 'Скользит круче всех. Бутылка любит её за это.',
    width: 1.7,
    length: 3.8,
    height: 0.64,
    cabin: 1.9,
    color: [0.95, 0.35, 0.08],
    mass: 960,
    power: 158_000,
    torque: 270,
    top: 56,
    grip: 15.6,
    fillsByDrift: 1.5,
    slide: 1.12,
  },
  {
    ...usual,
    id: 'kometa',
    name: 'Комета-такси',
    price: 1300,
    rank: 2,
    told: 'Счётчик ещё тикает. Не смотри на него.',
    trait: 'Разминулся с чужим бампером: бутылка пьёт вдвойне.',
    width: 1.85,
    length: 4.7,
    height: 0.66,
    cabin: 2.3,
    color: [0.93, 0.7, 0.06],
    mass: 1290,
    power: 238_000,
    torque: 380,
    top: 58,
    grip: 15.4,
    fillsByMiss: 2.4,
  },
  {
    ...usual,
    id: 'vandal',
    name: 'Вандал',
    price: 2100,
    rank: 3,
    told: 'Длинный капот. Короткий разговор.',
    trait: 'Толкает других и почти не теряет скорость.',
    width: 1.95,
    length: 4.9,
    height: 0.55,
    cabin: 1.9,
    color: [0.5, 0.06, 0.1],
    mass: 1560,
    power: 300_000,
    torque: 560,
    top: 61,
    grip: 14.8,
    softness: 0.35,
  },
  {
    ...usual,
    id: 'shalash',
    name: 'Шалаш',
    price: 3000,
    rank: 4,
    told: 'Фургон. Днём возит цветы. Сейчас не день.',
    trait: 'Баллон вдвое больше.',
    width: 1.9,
    length: 4.6,
    height: 0.95,
    cabin: 3.1,
    color: [0.72, 0.74, 0.78],
    mass: 1450,
    power: 305_000,
    torque: 520,
    top: 60,
    grip: 15.3,
    bottle: 2,
  },
  {
    ...usual,
    id: 'lunohod',
    name: 'Луноход',
    price: 4200,
    rank: 5,
    told: 'Четыре колеса тянут. Дождь его не замечает. Это взаимно.',
    trait: 'В дождь держит, как посуху.',
    width: 1.86,
    length: 4.3,
    height: 0.68,
    cabin: 2.2,
    color: [0.12, 0.5, 0.34],
    spoiler: true,
    mass: 1330,
    power: 285_000,
    torque: 470,
    top: 62,
    grip: 15.8,
    rainLoss: 0,
  },
  {
    ...usual,
    id: 'igla',
    name: 'Игла',
    price: 5800,
    rank: 6,
    told: 'Узкая. На прямой слышно только радио.',
    trait: 'Быстрее всех по прямой.',
    width: 1.78,
    length: 4.4,
    height: 0.48,
    cabin: 1.7,
    color: [0.84, 0.86, 0.95],
    spoiler: true,
    mass: 1190,
    power: 338_000,
    torque: 440,
    top: 69,
    grip: 15.7,
  },
  {
    ...usual,
    id: 'dusk',
    name: 'Сумрак',
    price: 8000,
    rank: 7,
    told: 'Машина без прошлого. Ты её прошлое.',
    trait: 'Держит, скользит, помнит каждый поворот.',
    width: 1.88,
    length: 4.5,
    height: 0.5,
    cabin: 1.8,
    color: [0.24, 0.1, 0.5],
    spoiler: true,
    mass: 1220,
    power: 352_000,
    torque: 470,
    top: 67.5,
    grip: 16.9,
    slide: 1.06,
    fillsByDrift: 1.2,
  },
];
/**
 * An unknown id gives the first car, so callers always get a model and a misspelt id goes
 * unnoticed.
 */
export const carOf = (id: string): CarModel => cars.find((car) => car.id === id) ?? cars[0]!;

/**
 * Stored by position, so a new paint belongs at the end: anywhere else it would repaint cars that
 * are already owned. Shares of red, green and blue run from 0 to 1.
 */
export const paints: readonly (readonly [name: string, colour: readonly [number, number, number]])[] = [
  ['Ночная бирюза', [0.05, 0.55, 0.6]],
  ['Вишня', [0.55, 0.04, 0.14]],
  ['Неоновый розовый', [0.95, 0.12, 0.55]],
  ['Лимон', [0.9, 0.85, 0.1]],
  ['Снег', [0.85, 0.88, 0.92]],
  ['Уголь', [0.07, 0.08, 0.1]],
  ['Медь', [0.72, 0.36, 0.12]],
  ['Сирень', [0.5, 0.35, 0.85]],
];

/**
 * The keys are the source of the types below and of the levels `readCareer` looks for. A new one
 * also needs its zero in `noUpgrades`, which the type enforces.
 */
export const upgrades = {
  motor: { name: 'Мотор', told: 'Больше голоса. Больше тяги.' },
  tyres: { name: 'Шины', told: 'Асфальт тебя узнаёт.' },
  nitro: { name: 'Нитро', told: 'Синее пламя дольше.' },
} as const;
export type UpgradeName = keyof typeof upgrades;
export type Upgrades = Record<UpgradeName, number>;
/**
 * A new object each time, so that raising a level for one car does not raise it for another.
 */
export const noUpgrades = (): Upgrades => ({ motor: 0, tyres: 0, nitro: 0 });
/**
 * `readCareer` has the same limit written out as 3; raised only here, higher levels would fall
 * back to 0 on reading.
 */
export const highest = 3;
/**
 * Level 0 gives 300, level 1 gives 600 and level 2 gives 900.
 */
export const upgradePrice = (level: number): number => 300 * (level + 1);

/** The motor and gears of a car, as the drivetrain reads them. */
export const driveOf = ({ power, torque, top }: CarModel, motor = 0) => {
  // Radius in metres. It sets the final ratio and is handed on as `wr`, so both have to use the
  // same value.
  const wheel = 0.36;
  // Turns a minute, hence the division by 60 in the final ratio.
  const red = 7600;
  // Ratio of the highest gear. Dividing the final ratio by it puts the red line in that gear at
  // 1.16 times `top`: with a top of 56 the final ratio is about 5.38, and the red line comes at
  // about 65 metres a second. The motor level does not enter here: it adds 9% of torque and power
  // per level, 27% at level 3, and leaves the gearing alone.
  const last = 0.82;
  return {
    spec: {
      T: torque * (1 + motor * 0.09),
      P: power * (1 + motor * 0.09),
      idle: 900,
      rpmT: 3900,
      rpmP: 6700,
      red,
      ratios: gears(5, 3.1, last),
      final: (red * 2 * Math.PI * wheel) / (60 * top * 1.16 * last),
      shift: 0.14,
    },
    k: { fric: 40, Ie: 0.2, wr: wheel },
  };
};
