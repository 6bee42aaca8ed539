import { PALETTE } from './paint/palette.ts';

/** The map of somebody whom nothing can hurt: all colours as in a negative. */
export const INVULNERABLE = 32;
const MAPS = 33;
/** Even at the end of a mine one sees that something moves. */
const DARKEST = 29;
/** Depth is looked up in steps of this many units. */
export const DEPTH_SHIFT = 3;
export const DEPTHS = 256;

/** All colours under each light; map 0 is full brightness. */
export function buildColormaps(gamma: number): Uint32Array {
  const maps = new Uint32Array(MAPS * 256);
  const bend = 1 / (1 + gamma * 0.18);
  const channel = (value: number) => Math.round(255 * (Math.min(255, Math.max(0, value)) / 255) ** bend);
  const pack = (red: number, green: number, blue: number) =>
    ((255 << 24) | (channel(blue) << 16) | (channel(green) << 8) | channel(red)) >>> 0;
  PALETTE.forEach(([red, green, blue], index) => {
    for (let map = 0; map < INVULNERABLE; map++) {
      const light = (1 - map / INVULNERABLE) ** 1.15;
      const warm = 0.02 * map; // The dark down here is brown, not black.
      maps[map * 256 + index] = pack(red * light + warm * 8, green * light + warm * 4, blue * light + warm * 2);
    }
    const gray = 255 - (red * 0.3 + green * 0.59 + blue * 0.11);
    maps[INVULNERABLE * 256 + index] = pack(gray, gray, gray);
  });
  return maps;
}

/** The colour map for a sector's light, brighter the larger (thus nearer) things are drawn. */
export function lightLevel(light: number, scale: number): number {
  const dark = (15 - Math.min(15, light / 16)) * 2.7;
  return Math.max(0, Math.min(DARKEST, Math.round(dark - Math.min(48, scale) / 2.6)));
}

/** For each step of 8 in light, and each step of depth, where the colour map begins. */
export function buildDepthLights(): Uint16Array[] {
  return Array.from({ length: 32 }, (_, step) =>
    Uint16Array.from({ length: DEPTHS }, (_unused, depth) => {
      const away = (depth + 0.5) * (1 << DEPTH_SHIFT);
      return lightLevel(step * 8, 4200 / (away + 40)) * 256;
    }),
  );
}
