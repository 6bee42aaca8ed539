import { ease } from '#kits/films/frame.ts';
import { span } from '#kits/films/tracks.ts';
import { bar } from './shots.ts';

/** What she wears from a time on. */
export type Wardrobe = readonly (readonly [time: number, form: string])[];
export interface Worn {
  form: string;
  /** What fades away meanwhile, and how far the new one has come. */
  prev: string | null;
  mix: number;
}

/** Seconds of a cross-fade, whose middle is the time of its change. */
export const MIX = 0.9;

export function costumeAt(t: number, wardrobe: Wardrobe, cuts: ReadonlySet<number>, mix = MIX): Worn {
  let at = 0;
  const changesAt = (index: number) => {
    const time = wardrobe[index]![0];
    return cuts.has(time) ? time : time - mix / 2;
  };
  while (at + 1 < wardrobe.length && t >= changesAt(at + 1)) at++;
  const [time, form] = wardrobe[at]!;
  if (at > 0 && !cuts.has(time)) {
    const k = span(t, time - mix / 2, time + mix / 2);
    if (k < 1) return { form, prev: wardrobe[at - 1]![1], mix: ease(k) };
  }
  return { form, prev: null, mix: 1 };
}

const hard = [24, 44, 68, 76, 80, 92].map(bar);
export const CUT_TIMES: ReadonlySet<number> = new Set(hard);
/** Each window has its costume; the refrains put on again what has gone to sleep. */
export const COSTUMES: Wardrobe = (
  [
    [0, 'lirraScarlet'],
    [8, 'lirraBride'],
    [12, 'lirraGothic'],
    [16, 'lirraSuit'],
    [20, 'lirraSleek'],
    [24, 'lirraScarlet'],
    [44, 'lirraPunk'],
    [48, 'lirraAppend'],
    [52, 'lirraMint'],
    [56, 'lirraBlack'],
    [60, 'lirraScarlet'],
    [64, 'lirraGothic'],
    [68, 'lirraSleek'],
    [72, 'lirraPunk'],
    [76, 'lirraBride'],
    [78, 'lirraSuit'],
    [80, 'lirraMint'],
    [82, 'lirraAppend'],
    [84, 'lirraBlack'],
    [92, 'lirraScarlet'],
    [100, 'lirraBride'],
    [104, 'lirraScarlet'],
  ] as const
).map(([count, form]) => [count ? bar(count) : 0, form] as const);
