/** A number from 0 to 1 for a place: always the same, with no pattern to see. */
export function speck(x: number, y: number, seed = 0): number {
  let mixed = Math.imul(x | 0, 374761393) ^ Math.imul(y | 0, 668265263) ^ Math.imul(seed + 1, 974634777);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

const smooth = (share: number) => share * share * (3 - 2 * share);

/** Soft spots about one unit wide. */
export function cloud(x: number, y: number, seed = 0): number {
  const [left, top] = [Math.floor(x), Math.floor(y)];
  const [across, down] = [smooth(x - left), smooth(y - top)];
  const row = (below: number) =>
    speck(left, top + below, seed) * (1 - across) + speck(left + 1, top + below, seed) * across;
  return row(0) * (1 - down) + row(1) * down;
}

/** Clouds of several sizes on each other. */
export const clouds = (x: number, y: number, seed = 0): number =>
  cloud(x, y, seed) * 0.55 + cloud(x * 2.1, y * 2.1, seed + 1) * 0.29 + cloud(x * 4.3, y * 4.3, seed + 2) * 0.16;
