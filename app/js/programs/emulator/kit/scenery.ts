/*
 * Builds scenery from small filled rectangles instead of canvas curves and lines, whose edges
 * would be smoothed. Round shapes all come down to `disc`, and the lines of `tree` and `slabs` to
 * `stroke`; `repeat` alone copies a finished picture. Later shapes cover earlier ones, so the
 * order of painting inside each function is part of the drawing. Chance comes from a seed or a
 * passed `random`, so the same seed gives the same hills and stars again.
 */
import { fillBox as fill } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import type { Brush } from './cartridge.ts';

/** Simple shapes in hard pixels, of which the backgrounds are painted once. */

export { fill };

/** Bands of colour from top to bottom; where two meet, their rows mix. */
export function sky(
  context: Brush,
  colours: readonly string[],
  x: number,
  y: number,
  width: number,
  height: number,
): void {
  const band = height / colours.length;
  colours.forEach((colour, index) => {
    const top = Math.round(y + index * band);
    // Rounded tops lie unevenly, so a band is painted a little too tall and the next one covers
    // the surplus: from y 0, 100 rows in three colours start at 0, 33 and 67. The last band runs
    // past the bottom, here to row 101.
    fill(context, colour, x, top, width, Math.ceil(band) + 1);
    if (index === 0) return;
    context.fillStyle = colours[index - 1]!;
    for (let column = 0; column < width; column += 2) {
      context.fillRect(x + column, top, 1, 1);
      // Every other dot moves aside by one, to columns 1, 2, 5, 6, so that the two dotted rows do
      // not line up.
      context.fillRect(x + column + (column % 4 ? 0 : 1), top + 2, 1, 1);
    }
    context.fillStyle = colour;
    for (let column = 0; column < width; column += 4) context.fillRect(x + column, top - 2, 1, 1);
  });
}

export function disc(context: Brush, colour: string, x: number, y: number, radius: number, squeeze = 1): void {
  context.fillStyle = colour;
  const height = Math.round(radius * squeeze);
  for (let row = -height; row <= height; row++) {
    // The half added to `height` leaves the outermost rows some width and avoids 0 / 0 on a flat
    // disc. With radius 4 the last row is five pixels wide, the middle one nine.
    const half = Math.round(radius * Math.sqrt(Math.max(0, 1 - (row / (height + 0.5)) ** 2)));
    context.fillRect(Math.round(x) - half, Math.round(y) + row, half * 2 + 1, 1);
  }
}

/** A ball of three tones, lit from the upper left. */
export function ball(
  context: Brush,
  tones: readonly [string, string, string],
  x: number,
  y: number,
  radius: number,
  squeeze = 1,
): void {
  // From dark and large to light and small, since each disc covers part of the one before; a dark
  // crescent stays at the lower right.
  disc(context, tones[2], x, y, radius, squeeze);
  disc(context, tones[1], x - radius * 0.12, y - radius * 0.14 * squeeze, radius * 0.82, squeeze);
  disc(context, tones[0], x - radius * 0.3, y - radius * 0.34 * squeeze, radius * 0.45, squeeze);
}

export function cloud(context: Brush, tones: readonly [string, string], x: number, y: number, size: number): void {
  const puffs = [
    [0, 0, 1],
    [-1.2, 0.35, 0.7],
    [1.2, 0.3, 0.75],
    [0.55, -0.45, 0.8],
    [2, 0.55, 0.45],
    [-2, 0.6, 0.4],
  ] as const;
  // All shaded puffs come first: painted puff by puff, the shade of one would cut into the light
  // of its neighbour.
  for (const [dx, dy, r] of puffs) disc(context, tones[1], x + dx * size, y + dy * size + 2, r * size, 0.75);
  for (const [dx, dy, r] of puffs) disc(context, tones[0], x + dx * size, y + dy * size - 1, r * size - 1, 0.7);
}

/** A line of hills or peaks that meets itself after `width` pixels. */
export function ridge(
  context: Brush,
  colour: string,
  options: {
    seed: number;
    width: number;
    base: number;
    height: number;
    bottom: number;
    sharp?: boolean;
    light?: string;
  },
): void {
  const { seed, width, base, height, bottom, sharp, light } = options;
  const random = mulberry32(seed);
  // Whole numbers of turns bring each wave back to its start at `width`, so the ends join. Phase
  // is drawn before size; another order would change the hills of every seed.
  const waves = [1, 2, 3, 5, 8, 13].map((turns) => ({ turns, phase: random() * 6.3, size: random() / turns ** 0.8 }));
  // Dividing by this sum keeps the line within `height` above and below `base`.
  const total = waves.reduce((sum, { size }) => sum + size, 0);
  const shape = (angle: number) =>
    sharp ? 1 - 2 * Math.abs(((((angle / Math.PI) % 2) + 2) % 2) - 1) : Math.sin(angle);
  const topAt = (x: number) =>
    Math.round(
      base -
        (waves.reduce((sum, { turns, phase, size }) => sum + size * shape((x / width) * turns * 6.2832 + phase), 0) /
          total) *
          height,
    );
  for (let x = 0; x < width; x++) {
    const top = topAt(x);
    fill(context, colour, x, top, 1, bottom - top);
    // Light falls where the ground climbs or stays level to the right. On peaks its depth runs
    // through 5, 7, 9, 6, 8 for a ragged rim.
    if (light && topAt(x + 2) <= top) fill(context, light, x, top, 1, sharp ? 5 + ((x * 7) % 5) : 2);
  }
}

export function stars(
  context: Brush,
  seed: number,
  count: number,
  width: number,
  height: number,
  colours: readonly string[],
): void {
  const random = mulberry32(seed);
  for (let star = 0; star < count; star++) {
    fill(context, colours[star % colours.length]!, Math.floor(random() * width), Math.floor(random() * height), 1, 1);
  }
}

/** Copies a picture side by side over a width, moved by so much. */
export function repeat(context: Brush, picture: OffscreenCanvas, shift: number, y: number, width: number): void {
  // `%` keeps the sign, hence the second remainder: for a picture 64 wide, shift 70 starts at -6
  // and shift -10 at -54. The start is never right of 0, so no gap opens on the left.
  const start = -(((Math.round(shift) % picture.width) + picture.width) % picture.width);
  for (let x = start; x < width; x += picture.width) context.drawImage(picture, x, y);
}

/** A hard line. */
export function stroke(
  context: Brush,
  colour: string,
  x: number,
  y: number,
  toX: number,
  toY: number,
  width = 1,
): void {
  // At least one step, or a line without length would divide by zero.
  const steps = Math.max(Math.abs(toX - x), Math.abs(toY - y), 1);
  context.fillStyle = colour;
  for (let step = 0; step <= steps; step++) {
    const [px, py] = [x + ((toX - x) * step) / steps, y + ((toY - y) * step) / steps];
    context.fillRect(Math.round(px - width / 2), Math.round(py - width / 2), width, width);
  }
}

/** A bare tree; each branch divides in two. */
export function tree(
  context: Brush,
  colour: string,
  x: number,
  y: number,
  length: number,
  angle: number,
  random: () => number,
): void {
  const [toX, toY] = [x + Math.cos(angle) * length, y + Math.sin(angle) * length];
  stroke(context, colour, x, y, toX, toY, Math.max(1, Math.round(length / 7)));
  // The twig is already drawn here. Children get less than 0.78 of the length, so the splitting
  // ends.
  if (length < 5) return;
  for (const side of [-1, 1])
    tree(context, colour, toX, toY, length * (0.62 + random() * 0.16), angle + side * (0.25 + random() * 0.45), random);
}

/** A floor of boards or slabs that runs towards the eye. */
export function slabs(
  context: Brush,
  colours: { light: string; face: string; line: string },
  top: number,
  bottom: number,
  count: number,
  width = 256,
): void {
  fill(context, colours.face, 0, top, width, bottom - top);
  for (let slab = -count; slab <= count; slab++) {
    // Near ends lie wider apart than far ones: 51.2 against 30.4 pixels for a count of 8 on a
    // width of 256.
    const near = width / 2 + (slab * width * 1.6) / count;
    const back = width / 2 + (slab * width * 0.95) / count;
    stroke(context, colours.line, back, top, near, bottom, 1);
  }
  let y = top;
  // Rows lie at `top`, then 3, 7.8 and 15.48 pixels below it.
  for (let gap = 3; y < bottom; gap *= 1.6) {
    fill(context, colours.line, 0, Math.round(y), width, 1);
    fill(context, colours.light, 0, Math.round(y) + 1, width, 1);
    y += gap;
  }
}
