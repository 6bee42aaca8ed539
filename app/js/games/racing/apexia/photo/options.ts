/*
 * Defines the photo settings, their defaults and the rows of the panel that edit them. A row is a
 * small object that reads its text from an Options and writes the next value back into it, so the
 * screen can treat a list, a number and a special case alike. The builders list() and number()
 * make most of them: lists wrap round, numbers stop at their limits. optionsFrom() lays stored
 * choices over fresh defaults.
 */
import { clamp } from '../core/math.ts';
import { WEATHER } from '../drive/weather.ts';
import { FILTERS, FRAMES, hourText } from './looks.ts';

export interface Options {
  mode: 'orbit' | 'free';
  /** Width by height; 0 for that of the screen. */
  aspect: number;
  /** Millimetres of the lens. */
  fl: number;
  roll: number;
  clock: number;
  wx: string;
  lights: 'auto' | 'on' | 'off';
  brake: 'auto' | 'on' | 'off';
  /**
   * Degrees, or null for the angle the car already has.
   */
  steer: number | null;
  driver: 'show' | 'hide';
  gaze: 'road' | 'camera';
  car: 'show' | 'hide';
  others: 'show' | 'hide';
  ev: number;
  con: number;
  sat: number;
  vig: number;
  blur: number;
  grain: number;
  filter: string;
  /**
   * The f-number; 0 turns depth of field off.
   */
  ap: number;
  /** Metres; 0 follows the car. */
  focus: number;
  frame: string;
  stamp: boolean;
}
/**
 * A function rather than a constant, because callers change the object they receive.
 */
export const defaults = (): Options => ({
  mode: 'orbit',
  aspect: 0,
  fl: 35,
  roll: 0,
  clock: 12,
  wx: '',
  lights: 'auto',
  brake: 'auto',
  steer: null,
  driver: 'show',
  gaze: 'road',
  car: 'show',
  others: 'show',
  ev: 0,
  con: 0,
  sat: 100,
  vig: 34,
  blur: 0,
  grain: 0,
  filter: 'none',
  ap: 0,
  focus: 0,
  frame: 'none',
  stamp: true,
});

/** What belongs to the picture's looks is remembered; car, hour and weather are not. */
const kept = ['aspect', 'fl', 'ev', 'con', 'sat', 'vig', 'blur', 'grain', 'filter', 'ap', 'frame', 'stamp'] as const;
/**
 * Takes a stored value only if its type matches the default's, so missing or foreign data falls
 * back quietly. Values themselves are not checked: an unknown filter name gets through, and the
 * panel then shows the first item while post() uses the plain filter.
 */
export function optionsFrom(stored: Record<string, unknown> | null): Options {
  const options = defaults();
  for (const key of kept)
    if (typeof stored?.[key] === typeof options[key]) Object.assign(options, { [key]: stored![key] });
  return options;
}

export interface Row {
  key: keyof Options;
  label: string;
  text(o: Options): string;
  step(o: Options, way: number): void;
  isOff?: (o: Options) => boolean;
}
type Item = readonly [value: Options[keyof Options], text: string];

/** Goes round; whatever is not on the list counts as its first item. */
const list = (key: keyof Options, label: string, items: readonly Item[], isOff?: Row['isOff']): Row => {
  // Compares with ===, and findIndex() gives -1 for a stranger, which max() lifts to 0.
  const at = (o: Options) =>
    Math.max(
      0,
      items.findIndex(([value]) => value === o[key]),
    );
  return {
    key,
    label,
    text: (o) => items[at(o)]![1],
    // Adding the length before the remainder keeps a backward step from going negative: of 7
    // items, index 0 stepped by -1 gives 6.
    step: (o, way) => void Object.assign(o, { [key]: items[(at(o) + way + items.length) % items.length]![0] }),
    ...(isOff && { isOff }),
  };
};
const number = (
  key: keyof Options,
  label: string,
  [by, low, high]: readonly [number, number, number],
  unit: string,
): Row => ({
  key,
  label,
  text: (o) => `${String(o[key]).replace('.', ',')}${unit}`,
  // Rounding to thousandths stops fractions from piling up. The ends hold instead of wrapping:
  // with a step of 10, 94 goes to 100, and one step back gives 90.
  step: (o, way) =>
    void Object.assign(o, { [key]: clamp(Math.round(((o[key] as number) + way * by) * 1000) / 1000, low, high) }),
});
/**
 * Passed as isOff to rows about the car; adjust() ignores such a row while it applies.
 */
const hasNoCar = ({ car }: Options) => car === 'hide';
const lamps: readonly Item[] = [
  ['auto', 'Как есть'],
  ['on', 'Горят'],
  ['off', 'Нет'],
];
const seen: readonly Item[] = [
  ['show', 'Видно'],
  ['hide', 'Нет'],
];

/**
 * Shown in this order in the panel. Rows that depend on others say so through isOff, such as
 * focus, which means nothing while the aperture is 0.
 */
export const rows: readonly Row[] = [
  list('mode', 'Камера', [
    ['orbit', 'Вокруг'],
    ['free', 'Свободно'],
  ]),
  list('aspect', 'Формат', [
    [0, 'Экран'],
    [16 / 9, '16 : 9'],
    [3 / 2, '3 : 2'],
    [4 / 3, '4 : 3'],
    [1, '1 : 1'],
    [2 / 3, '2 : 3'],
    [2.39, '2,39 : 1'],
  ]),
  {
    key: 'fl',
    label: 'Объектив',
    text: ({ fl }) => `${Math.round(fl)} мм`,
    // Steps by a factor, so one press feels alike at both ends: 35 goes to 40.25, and back by
    // dividing.
    step: (o, way) => void (o.fl = clamp(o.fl * 1.15 ** way, 12, 300)),
  },
  list('ap', 'Диафрагма', [
    [0, 'Всё резко'],
    ...[1.4, 2, 2.8, 4, 5.6, 8].map((ap): Item => [ap, `f/${String(ap).replace('.', ',')}`]),
  ]),
  list(
    'focus',
    'Резкость',
    [[0, 'На машину'], ...[1, 2, 4, 8, 15, 30, 80].map((far): Item => [far, `${far} м`])],
    ({ ap }) => ap === 0,
  ),
  number('roll', 'Наклон', [3, -45, 45], '°'),
  {
    key: 'clock',
    label: 'Час',
    text: ({ clock }) => hourText(clock),
    // Snaps to half hours and wraps at midnight: 13.2 stepped forwards gives 13.5, and 0 stepped
    // back gives 23.5.
    step: (o, way) => void (o.clock = (Math.round((o.clock + way * 0.5) * 2) / 2 + 24) % 24),
  },
  list('wx', 'Погода', [['', 'Как есть'], ...Object.entries(WEATHER).map(([id, { name }]): Item => [id, name])]),
  list(
    'filter',
    'Фильтр',
    Object.entries(FILTERS).map(([id, { name }]): Item => [id, name]),
  ),
  number('ev', 'Экспозиция', [0.25, -2, 2], ''),
  number('con', 'Контраст', [5, -50, 50], '%'),
  number('sat', 'Цвет', [10, 0, 200], '%'),
  number('vig', 'Тёмные углы', [10, 0, 100], '%'),
  number('blur', 'Смаз', [10, 0, 100], '%'),
  number('grain', 'Зерно', [10, 0, 100], '%'),
  list(
    'frame',
    'Рамка',
    Object.entries(FRAMES).map(([id, { name }]): Item => [id, name]),
  ),
  list(
    'stamp',
    'Подпись',
    [
      [true, 'Есть'],
      [false, 'Нет'],
    ],
    ({ frame }) => frame === 'instant',
  ),
  list('car', 'Машина', seen),
  list('lights', 'Фары', lamps, hasNoCar),
  list('brake', 'Стоп-сигналы', lamps, hasNoCar),
  list(
    'steer',
    'Колёса',
    [[null, 'Как есть'], ...[-30, -15, 0, 15, 30].map((turn): Item => [turn, `${turn}°`])],
    hasNoCar,
  ),
  list('driver', 'Водитель', seen, hasNoCar),
  list(
    'gaze',
    'Смотрит',
    [
      ['road', 'На дорогу'],
      ['camera', 'В камеру'],
    ],
    ({ car, driver }) => car === 'hide' || driver === 'hide',
  ),
  list('others', 'Остальные', seen),
];
