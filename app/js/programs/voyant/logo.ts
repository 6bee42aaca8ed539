/*
 * Draws the turning globe as text, one character per pixel, where each character is a colour key.
 * Every pixel inside the circle is projected back onto a sphere, looked up in the flat `world` map
 * and shaded by its position. Reading `logo.frames` computes all sixteen positions anew.
 */
import type { MovingArt } from '#shell/icons.ts';

/** The round world, two characters a hand's breadth: land is `#`. */
const world = `
......####..##..........######..
..########.###....#############.
..#########.....##############..
...######......##.############..
....####......####.##########...
.....##.......######..###.#.....
.......##.....######...#...#....
.......#####....####.....#......
.......####.....###......####...
........###.....##.......####...
........##.................#....
........#.......................`
  .trim()
  .split('\n');

const size = 22;
const frames = 16;

/** One position of the turning globe in the colours of the icons: lit from the upper left, dark at its rim. */
function globe(turn: number): string {
  const radius = size / 2;
  const rows = Array.from({ length: size }, (_, y) =>
    Array.from({ length: size }, (_, x) => {
      const [across, down] = [(x + 0.5 - radius) / radius, (y + 0.5 - radius) / radius];
      const distance = across * across + down * down;
      if (distance > 1) return '.';
      const depth = Math.sqrt(1 - distance);
      const row = Math.min(world.length - 1, Math.floor((Math.asin(down) / Math.PI + 0.5) * world.length));
      // Measured in whole turns: the visible half spans -0.25 to 0.25 around `turn`.
      const longitude = Math.atan2(across, depth) / (2 * Math.PI) + turn;
      const width = world[0]!.length;
      // The double remainder wraps negative longitudes: -0.25 becomes 0.75, which is column 24 of
      // 32.
      const isLand = world[row]!.charAt(Math.floor((((longitude % 1) + 1) % 1) * width)) === '#';
      const light = depth * 0.6 - across * 0.4 - down * 0.4;
      if (isLand) return light > 0.62 ? 'l' : light > 0.2 ? 'L' : 'E';
      return light > 0.85 ? 's' : light > 0.5 ? 'd' : light > 0.12 ? 'D' : 'I';
    }).join(''),
  );
  return rows.join('\n');
}

export const logo: MovingArt = {
  get frames() {
    // Negative turns move the land to the right. The last frame stands at -15/16, one step short
    // of the first, so the loop has no doubled frame.
    return Array.from({ length: frames }, (_, frame) => globe(-frame / frames));
  },
  seconds: 1.6,
};
