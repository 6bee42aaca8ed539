import { clamp } from '#lib/numbers.ts';

/** A burst of fire from one time to another. */
export type Burst = readonly [from: number, to: number];
export interface Shot {
  /** 1 at the shot, 0 when the next one is due. */
  k: number;
  /** Its number within the burst. */
  n: number;
}

/** The shot that is heard at a time. Bursts stand in order; `rate` are shots a second. */
export function shotAt(bursts: readonly Burst[], rate: number, t: number): Shot | null {
  const burst = bursts.find(([from, to]) => t >= from && t <= to + 0.08);
  if (!burst) return null;
  const [from, to] = burst;
  const n = Math.floor((Math.min(t, to) - from) * rate);
  const k = (t - from - n / rate) * rate;
  return t > to + 0.0001 && k > 1 ? null : { k: clamp(1 - k), n };
}
