/*
 * Turns the letters of a zone's plan into rings, platforms and things. Each letter maps to a list
 * of small functions, built beforehand with their sizes and heights, and furnish runs them in turn
 * to push entries onto the zone's own arrays. A letter without a list puts nothing down.
 */
import type { Zone } from './zones.ts';

/** One letter of what stands along a piece: `x` is its middle, `ground` the height there. */
type Furnisher = (zone: Zone, x: number, ground: number) => void;

/** A row of rings; `bow` bends it into an arc. */
const rings =
  (count: number, high: number, bow = 0): Furnisher =>
  (zone, x, ground) => {
    for (let ring = 0; ring < count; ring++) {
      // Steps from the middle of the row. Five rings with bow 7 have out from -2 to 2 and sit 28,
      // 7, 0, 7 and 28 lower, so the ends hang down.
      const out = ring - (count - 1) / 2;
      zone.rings.push({ x: x + out * 22, y: ground - high + bow * out ** 2 });
    }
  };

const platform =
  (high: number, width = 96, aside = 0): Furnisher =>
  (zone, x, ground) =>
    zone.platforms.push({ x: x + aside - width / 2, y: ground - high, width });

const thing =
  (kind: string, aside = 0, high = 0): Furnisher =>
  (zone, x, ground) =>
    zone.things.push({ kind, x: x + aside, y: ground - high });

const furnishers: Readonly<Record<string, readonly Furnisher[] | undefined>> = {
  o: [rings(4, 22)],
  a: [rings(5, 84, 7)],
  q: [rings(5, 150)],
  e: [thing('sweeper')],
  y: [thing('fan', 0, 64)],
  b: [thing('bellows')],
  k: [thing('spikes')],
  '^': [thing('spring')],
  '>': [thing('arrow')],
  B: [thing('boxRings')],
  I: [thing('boxShield')],
  X: [thing('boxSpeed')],
  1: [thing('boxLife')],
  C: [thing('vane')],
  P: [platform(62), rings(3, 84)],
  H: [platform(62, 64), platform(116, 96, 108), thing('boxRings', 108, 116)],
  E: [thing('spring', -60), platform(128, 80), thing('gem', 0, 140)],
};

export function furnish(zone: Zone, letter: string, x: number, ground: number): void {
  for (const put of furnishers[letter] ?? []) put(zone, x, ground);
}
