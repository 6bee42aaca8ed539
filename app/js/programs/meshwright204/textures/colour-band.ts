import type { ColorBand } from '../data/types.ts';

type Rgba = [red: number, green: number, blue: number, alpha: number];

/** The colour of a band at a place from 0 to 1. */
export function colorband(band: ColorBand | null, t: number): Rgba {
  const keys = band?.keys ?? [];
  if (keys.length === 0) return [t, t, t, 1];
  const next = keys.findIndex(({ pos }) => pos >= t);
  if (next === 0) return [...keys[0]!.col];
  if (next < 0) return [...keys.at(-1)!.col];
  const [a, b] = [keys[next - 1]!, keys[next]!];
  const gap = b.pos - a.pos;
  let share = gap === 0 ? 1 : (t - a.pos) / gap;
  if (band!.ipo === 'ease') share = share * share * (3 - 2 * share);
  if (band!.ipo === 'constant') share = 0;
  return a.col.map((value, at) => value + (b.col[at]! - value) * share) as Rgba;
}

/** What a new band shows: from see-through black to light blue. */
export const newColorBand = (): ColorBand => ({
  keys: [
    { pos: 0, col: [0, 0, 0, 0] },
    { pos: 1, col: [0, 1, 1, 1] },
  ],
  ipo: 'linear',
  cur: 0,
});
