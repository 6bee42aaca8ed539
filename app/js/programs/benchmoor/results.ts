/*
 * Turns firmware settings into benchmark results and results into a verdict. `measure` multiplies
 * a base value for the metric by factors for clock, caches and other options, then adds a little
 * chance. `totalScore` compares four such results with the same base values, and `verdict` puts
 * the score into words. The base values therefore appear twice and have to be changed together.
 */
import { getEffectiveCpuSpecs } from '#shell/firmware/machine.ts';
import type { Settings } from '#shell/firmware/settings.ts';
import type { TextPair } from '#shell/texts.ts';

export type Metric = 'cpuInt' | 'video2d' | 'video3d' | 'diskIo';
/**
 * A metric that has not been measured yet is simply absent.
 */
export type Results = Partial<Record<Metric, number>>;

export const metrics: Readonly<Record<Metric, { title: TextPair; unit: TextPair }>> = {
  cpuInt: { title: ['Процессор', 'Processor'], unit: ['очков', 'points'] },
  video2d: { title: ['Графика 2D', '2D Graphics'], unit: ['Мпикс/с', 'Mpix/s'] },
  video3d: { title: ['Графика 3D', '3D Graphics'], unit: ['кадр/с', 'fps'] },
  diskIo: { title: ['Диск', 'Disk'], unit: ['КБ/с', 'KB/s'] },
};

/** What others get, to compare with. */
export const others: readonly { name: TextPair; results: Required<Results> }[] = [
  {
    name: ['Калькулятор бухгалтерии', "Bookkeeper's calculator"],
    results: { cpuInt: 3, video2d: 0.1, video3d: 0.2, diskIo: 1 },
  },
  {
    name: ['Kestor 166, институт', 'Kestor 166, the institute'],
    results: { cpuInt: 402, video2d: 31, video3d: 9.8, diskIo: 2600 },
  },
  {
    name: ['Cindrel 233, Оля', 'Cindrel 233, Olya'],
    results: { cpuInt: 588, video2d: 52, video3d: 17.5, diskIo: 3900 },
  },
  {
    name: ['Cindrel 400, Мишка (врёт)', 'Cindrel 400, Mishka (he lies)'],
    results: { cpuInt: 1090, video2d: 94, video3d: 48, diskIo: 6800 },
  },
];

/** What the settings of the firmware make of a metric: who switches the caches off will see it here. */
export function measure(metric: Metric, settings: Settings, chance: number): number {
  const { frequency, pciClock } = getEffectiveCpuSpecs(settings);
  const { features, chipset, peripherals } = settings;
  const isOff = (option: string | undefined) => option === 'Disabled';
  // The factors multiply: with both caches off, 0.18 × 0.62 leaves about 0.11.
  const caches = (isOff(features.internalCache) ? 0.18 : 1) * (isOff(features.externalCache) ? 0.62 : 1);
  const memory = chipset.casLatency === '2' ? 1.04 : 1;
  const agp = chipset.agpMode === '2X' ? 1 : 0.86;
  // A frequency of 300 gives 1, and 450 gives 1.5.
  const clock = frequency / 300;
  // Functions, so that only the formula of the requested metric is worked out.
  const values: Record<Metric, () => number> = {
    cpuInt: () => 812 * clock * caches * memory,
    // Only part of the value follows clock and caches. With the internal cache off and the other
    // factors at 1, 74 × (0.4 + 0.6 × 0.18) gives about 37.6.
    video2d: () =>
      74 * (0.5 + 0.5 * clock) * (isOff(features.videoShadow) ? 0.9 : 1) * (0.4 + 0.6 * caches) * (pciClock / 33),
    video3d: () => 33.4 * (0.35 + 0.65 * clock) * agp * (0.3 + 0.7 * caches),
    diskIo: () => 5120 * (isOff(peripherals.ultraDma) ? 0.55 : 1) * (isOff(peripherals.blockMode) ? 0.8 : 1),
  };
  // A `chance` from 0 to 1 shifts the value by at most 1.5 percent either way; 0.5 leaves it as it
  // is.
  const value = values[metric]() * (0.985 + 0.03 * chance);
  // Whole numbers from 100 up, one decimal below: 812.4 becomes 812, and 37.592 becomes 37.6.
  return value >= 100 ? Math.round(value) : Number(value.toFixed(1));
}

/** 1000 for a machine of this kind as it left the factory; nothing while a result is missing. */
export function totalScore(results: Results): number | undefined {
  const usual: Required<Results> = { cpuInt: 812, video2d: 74, video3d: 33.4, diskIo: 5120 };
  const shares = (Object.keys(usual) as Metric[]).map((metric) => (results[metric] ?? 0) / usual[metric]);
  // A missing result counts as 0 and would pull the whole product down to 0.
  if (shares.includes(0)) return undefined;
  // The geometric mean, so no metric outweighs the others by its larger numbers. Shares of 2, 1, 1
  // and 1 give 2 to the power of 1/4, a score of 1189.
  return Math.round(1000 * shares.reduce((product, share) => product * share, 1) ** (1 / shares.length));
}

/**
 * Each limit belongs to the range above it: 500 is no longer the first verdict, 940 to 1079 is the
 * usual range around 1000, and 1080 already counts as overclocked.
 */
export function verdict(score: number): TextPair {
  if (score < 500)
    return ['Кто-то выключил кэш. Загляните в BIOS.', 'Somebody has switched the cache off. Have a look at the BIOS.'];
  if (score < 940) return ['Машина бережёт силы.', 'The machine is saving its strength.'];
  if (score < 1080) return ['Всё как обещал продавец. Редкий случай.', 'Just as the seller promised. That is rare.'];
  return [
    'Разогнана. Пахнет победой и немного пластиком.',
    'Overclocked. It smells of victory, and a little of plastic.',
  ];
}
