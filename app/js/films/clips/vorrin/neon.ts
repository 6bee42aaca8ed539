import { ease } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { bar, beatAt } from './shots.ts';

/** When the first word of the sign is out. Whoever is near it believes what is left to read. */
const faults = [
  [0, 1.5],
  [bar(10.75), bar(11.5)],
  [bar(31.5), bar(31.75)],
  [bar(61), bar(67)],
  [203.4, 999],
] as const;

/** How bright «НЕ» and «СПИ» are, 0 to 1. */
export function signAt(t: number): { no: number; sleep: number } {
  const flicker = (since: number, length: number) =>
    since < 0 ? 0 : since < length && hash(Math.floor(since * 26), 3) < 0.5 ? 0.15 : 1;
  const fault = faults.find(([from, to]) => t >= from - 0.45 && t < to);
  const isOut = fault && t >= fault[0];
  const dying = fault && !isOut && hash(Math.floor(t * 24), 1) < 0.45;
  const back = Math.min(...faults.map(([, to]) => (t >= to ? t - to : 9)));
  return { no: isOut ? 0 : dying ? 0.2 : flicker(back, 0.3), sleep: flicker(t - 0.5, 0.5) };
}

/** How deeply they sleep, 0 to 1; each of them some time later than the sign asks for. */
export function asleepAt(t: number, late = 0): number {
  for (const [from, to] of faults.slice(1)) {
    const slow = to - from > 5 && to < 900 ? 2.2 : 0.45;
    if (t > from && t < to + 0.4) return ease((t - from - late) / slow) * (1 - ease((t - to) / 0.22));
  }
  return 0;
}

/** The share of the town's windows with a light: one after the other goes to bed, and in the end nobody can. */
export function townAt(t: number): number {
  if (t >= 203.4) return 0;
  if (t >= bar(83)) return Math.min(1, 0.05 + Math.floor(beatAt(t) - 83 * 4) / 24);
  return Math.max(0.05, 0.75 - Math.max(0, Math.floor(beatAt(t) - 10)) / 44);
}
/** How far the sun has come. */
export const dawnAt = (t: number): number => ease((t - bar(85)) / 16);
