/*
 * Describes the car that the garage changes, the screws that change it, and how it is kept between
 * visits. Each screw carries its bounds together with a getter and a setter, so the same list
 * serves for turning and for checking a stored record. Loading starts from a fresh factory car and
 * lets each screw put in the stored value if it lies within its bounds. Setters also keep
 * dependent fields in step, such as the upper gears and the nitrous flag.
 */
import { clamp } from '#lib/numbers.ts';
import { readStored, writeStored } from '#lib/stored.ts';

/**
 * The order matters here and in the bars below: a screw's value is the index in the list, and its
 * shown names follow the same order.
 */
export const compounds = ['Soft Slicks', 'Medium Slicks', 'Hard Slicks'] as const;
export const bars = ['Low', 'Medium', 'High'] as const;

/** What the garage changes and the run feels. Lengths in feet, weights in pounds, pressures in psi. */
export interface Setup {
  carName: string;
  baseHP: number;
  baseTorque: number;
  revLimiter: number;
  idleRpm: number;
  launchRpm: number;
  blowerBoostPsi: number;
  tirePressurePsi: number;
  tireCompound: (typeof compounds)[number];
  wheelieBarHeight: (typeof bars)[number];
  nitrousShotHP: number;
  hasNitrous: boolean;
  gearRatios: number[];
  finalDrive: number;
  weightLbs: number;
}

/**
 * A function and not a constant, because the screws write into the setup they are given and each
 * caller needs its own.
 */
export const factorySetup = (): Setup => ({
  carName: '1969 Ostrand Maul 540 Supercharged',
  baseHP: 1650,
  baseTorque: 1350,
  revLimiter: 8200,
  idleRpm: 1100,
  launchRpm: 5500,
  blowerBoostPsi: 24,
  tirePressurePsi: 16,
  tireCompound: 'Soft Slicks',
  wheelieBarHeight: 'Medium',
  nitrousShotHP: 250,
  hasNitrous: true,
  gearRatios: [2.65, 1.85, 1.34, 1.0],
  finalDrive: 4.1,
  weightLbs: 2750,
});

/** The upper gears follow the first one, so that the steps between them stay alike. */
export const gearsFrom = (first: number): number[] =>
  [2.65, 1.85, 1.34, 1].map((ratio) => Number((1 + ((ratio - 1) * (first - 1)) / 1.65).toFixed(3)));

/** One of the nine things that can be turned. What more and less of it cost is told in the garage. */
export interface Screw {
  /**
   * Mostly the name of the field that is turned; firstGear is no field of the setup, so readSetup
   * has to look it up apart.
   */
  id: string;
  name: string;
  unit: string;
  /**
   * Both bounds belong to the range.
   */
  from: number;
  to: number;
  step: number;
  get(setup: Setup): number;
  set(setup: Setup, value: number): void;
  /** For those that count kinds, not measures. */
  names?: readonly string[];
  less: string;
  more: string;
}

/**
 * Limited to plain number fields, which is what lets one getter and one setter serve them all.
 */
type Measure = 'launchRpm' | 'blowerBoostPsi' | 'tirePressurePsi' | 'finalDrive' | 'weightLbs';
const measure = (
  id: Measure,
  name: string,
  unit: string,
  [from, to, step]: readonly [number, number, number],
  less: string,
  more: string,
): Screw => ({
  id,
  name,
  unit,
  from,
  to,
  step,
  less,
  more,
  get: (setup) => setup[id],
  set: (setup, value) => {
    setup[id] = value;
  },
});

export const screws: readonly Screw[] = [
  measure('launchRpm', 'Обороты старта', 'об/мин', [3500, 7500, 100], 'тянет лениво', 'рвёт резину'),
  measure('blowerBoostPsi', 'Наддув', 'psi', [14, 34, 1], 'холодный', 'злой, пока не закипит'),
  measure('tirePressurePsi', 'Давление шин', 'psi', [8, 26, 1], 'вязнет', 'скользит'),
  {
    id: 'tireCompound',
    name: 'Резина',
    unit: '',
    from: 0,
    to: 2,
    step: 1,
    names: ['мягкая', 'средняя', 'твёрдая'],
    less: 'рабочая: 85°',
    more: 'рабочая: 125°',
    get: ({ tireCompound }) => compounds.indexOf(tireCompound),
    set: (setup, value) => {
      setup.tireCompound = compounds[value]!;
    },
  },
  {
    id: 'wheelieBarHeight',
    name: 'Упор сзади',
    unit: '',
    from: 0,
    to: 2,
    step: 1,
    names: ['низко', 'средне', 'высоко'],
    less: 'разгружает шины',
    more: 'нос в небо',
    get: ({ wheelieBarHeight }) => bars.indexOf(wheelieBarHeight),
    set: (setup, value) => {
      setup.wheelieBarHeight = bars[value]!;
    },
  },
  {
    id: 'nitrousShotHP',
    name: 'Закись',
    unit: 'л. с.',
    from: 0,
    to: 450,
    step: 25,
    less: 'хватает',
    more: 'кончится на второй',
    get: ({ nitrousShotHP }) => nitrousShotHP,
    // The flag follows the shot, so a shot of 0 takes the nitrous out of the car and any other
    // value puts it back.
    set: (setup, value) => {
      setup.nitrousShotHP = value;
      setup.hasNitrous = value > 0;
    },
  },
  {
    id: 'firstGear',
    name: 'Первая передача',
    unit: '',
    from: 2.1,
    to: 3.3,
    step: 0.05,
    less: 'длинная, ленивая',
    more: 'короткая, злая',
    get: ({ gearRatios }) => gearRatios[0]!,
    // Replaces all four ratios. A first gear of 3.3 gives 3.3, 2.185, 1.474 and 1; the last stays
    // at 1 whatever is turned.
    set: (setup, value) => {
      setup.gearRatios = gearsFrom(value);
    },
  },
  measure('finalDrive', 'Главная пара', '', [3.4, 5, 0.05], 'спит до 330', 'упрётся к 1000'),
  measure('weightLbs', 'Вес с балластом', 'фн', [2550, 3150, 25], 'задирает нос', 'везёт кирпичи'),
];

/** A record of the storage, field by field: what is no number or out of bounds is as the factory made it. */
export function readSetup(stored: unknown): Setup {
  // Object() turns null or undefined into an empty record, so that reading its fields does not
  // throw and the factory car comes out.
  const record = Object(stored) as Partial<Record<keyof Setup, unknown>>;
  const setup = factorySetup();
  if (typeof record.carName === 'string' && record.carName.trim()) setup.carName = record.carName.trim().slice(0, 40);
  // Just the first ratio is taken from the record; its setter works out the others again.
  const ratios: unknown = Array.isArray(record.gearRatios) ? record.gearRatios[0] : undefined;
  // Translates what is not stored as a plain number into the value of its screw. An unknown name
  // becomes -1, which lies below the lower bound and is passed over.
  const kinds = {
    tireCompound: compounds.indexOf(record.tireCompound as never),
    wheelieBarHeight: bars.indexOf(record.wheelieBarHeight as never),
    firstGear: ratios,
  };
  for (const screw of screws) {
    const value: unknown = screw.id in kinds ? kinds[screw.id as keyof typeof kinds] : record[screw.id as keyof Setup];
    // The comparison is written as a negation so that NaN, which is of type number, fails it as
    // well. The step is not checked: 3550 launch revs are accepted although the screw moves by
    // 100.
    if (typeof value !== 'number' || !(value >= screw.from && value <= screw.to)) continue;
    // Going through the setter restores the dependent fields too: a stored hasNitrous is not read
    // but follows from the shot.
    screw.set(setup, value);
  }
  return setup;
}

const store = 'orvane_tarmak_setup';
export const loadSetup = (): Setup => readStored(store, factorySetup(), (_, stored) => readSetup(stored));
/**
 * Stores the whole setup, though readSetup takes back just the name and what the screws cover;
 * fields such as baseHP come from the factory again.
 */
export const keepSetup = (setup: Setup): boolean => writeStored(store, setup);

/** How far a screw is turned, 0 to 1. */
export const turned = (screw: Screw, setup: Setup): number =>
  clamp((screw.get(setup) - screw.from) / (screw.to - screw.from));
