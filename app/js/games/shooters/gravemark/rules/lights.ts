import type { Game } from './game.ts';
import type { LightThinker, Sector } from './records.ts';

const GLOW_STEP = 8;
const LONG_DARK = 35;
const SHORT_DARK = 15;
const FLASH = 5;
/** Whole rooms must not flash more than three times a second: quick steps are small, and large ones are rare. */
const WAVER = 8;
const LEAST_BRIGHT = 12;

/** A lamp that is not in order wavers between its own light and the darkest next to it. */
export function lightOf(game: Game, { index, effect, light, neighbors }: Sector): LightThinker | undefined {
  if (!effect) return undefined;
  const darkest = Math.min(...neighbors.map((neighbor) => game.L.sectors[neighbor]!.origLight));
  const min = Math.min(darkest, Math.max(0, light - 64));
  return { kind: 'light', sector: index, fx: effect, min, max: light, count: 1, dir: -1 };
}

export function lightThink(game: Game, lamp: LightThinker): void {
  const sector = game.L.sectors[lamp.sector]!;
  const { min, max } = lamp;
  if (lamp.fx === 'glow') {
    sector.light += GLOW_STEP * lamp.dir;
    if (sector.light <= min) [sector.light, lamp.dir] = [min, 1];
    else if (sector.light >= max) [sector.light, lamp.dir] = [max, -1];
    return;
  }
  if (--lamp.count > 0) return;
  if (lamp.fx === 'flicker') {
    const amount = (game.rng.P() & 3) * WAVER;
    sector.light = sector.light - amount < min ? min : max - amount;
    lamp.count = 4;
    return;
  }
  const goesOut = sector.light === max;
  sector.light = goesOut ? min : max;
  if (lamp.fx === 'random') lamp.count = goesOut ? (game.rng.P() & 7) + 1 : (game.rng.P() & 63) + LEAST_BRIGHT;
  else if (goesOut) lamp.count = lamp.fx === 'blink' ? SHORT_DARK : LONG_DARK;
  else lamp.count = FLASH;
}
