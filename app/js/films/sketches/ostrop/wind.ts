import { ease, lerp } from '#kits/films/frame.ts';
import { moments } from './script.ts';

const { closed, opened, lane, field, shut, lift } = moments;

/** How strong the wind is from a moment on, and in how many seconds it becomes so; 1 carries a washing machine. */
const keys = [
  [0, 0.25, 1],
  [12, 0.4, 2],
  [21.5, 0.6, 1],
  [closed, 0, 0.25],
  [opened, 1, 0.5],
  [lane, 1.15, 1],
  [field, 1.2, 1],
  [104, 1.5, 5],
  [shut, 0, 0.15],
  [lift, 1.6, 1.6],
] as const;

export function windAt(t: number): number {
  let wind = 0;
  for (const [at, strength, seconds] of keys) if (t >= at) wind = lerp(wind, strength, ease((t - at) / seconds));
  return wind;
}
