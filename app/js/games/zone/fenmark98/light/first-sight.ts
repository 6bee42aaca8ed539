/*
 * Paints a still of a river landing, 320 by 200 pixels, and returns its canvas. The base colour of
 * a pixel follows from its row and some noise: sky, far trees, water that mirrors both, then the
 * near bank. Ship and reeds go over that as canvas shapes, so later ones cover earlier ones.
 */
import { createSurface } from '#lib/canvas.ts';
import { clouds, speck } from '#lib/noise.ts';
import { clamp, mix } from '#lib/numbers.ts';
import { pixels } from '../screens/skin/paint.ts';

const [width, height] = [320, 200];
/** Rows: where the sky ends, where the river begins and where it ends. */
const [edge, shore, bank] = [98, 103, 146];

type Colour = readonly [number, number, number];
const high: Colour = [92, 106, 128];
const low: Colour = [214, 176, 128];
const blend = (one: Colour, other: Colour, share: number): Colour => [
  mix(one[0], other[0], share),
  mix(one[1], other[1], share),
  mix(one[2], other[2], share),
];

function sky(x: number, y: number): Colour {
  const veil = clamp((clouds(x / 70 + y / 40, y / 9, 4, { count: 3 }) - 0.45) * 2.4);
  // A glow centred on column 60 at the skyline, row 98. It adds 44 to red there and about 16 at
  // column 130.
  const glow = Math.exp(-(((x - 60) / 70) ** 2) - ((y - edge) / 34) ** 2);
  const [r, g, b] = blend(blend(high, low, (y / edge) ** 1.7), [206, 190, 170], veil * 0.55);
  return [r + 44 * glow, g + 26 * glow, b + 2 * glow];
}

/** How high the trees of the other bank stand there. */
const woods = (x: number): number => 5 + 12 * clouds(x / 26, 3, 8, { count: 2 }) + 4 * speck(Math.floor(x / 3), 1, 5);

function colourAt(x: number, y: number): Colour {
  const grain = 0.94 + 0.12 * speck(x, y, 2);
  const lit = ([r, g, b]: Colour, by = grain): Colour => [r * by, g * by, b * by];
  if (y < edge - woods(x)) return sky(x, y);
  if (y < shore) {
    const isGold = clouds(x / 9, y / 7, 12, { count: 2 }) > 0.56;
    return blend(lit(isGold ? [136, 100, 48] : [70, 68, 50]), low, 0.28);
  }
  const wave = Math.round(3 * clouds(x / 30, y / 2, 6, { count: 2 }));
  // Rows below the shore look back up 1.6 times as fast: without a wave, row 133 shows row 55.
  const mirrored = shore - (y - shore) * 1.6 + wave * 2;
  if (y < bank + 8 * clouds(x / 40, 1, 9, { count: 2 })) {
    const isTree = mirrored > edge - woods(x + wave);
    // The row is held at 0 or more, since `sky` raises it to the power 1.7 and a negative base
    // gives NaN. The second argument replaces the grain, so the water has none.
    return lit(isTree ? [72, 66, 52] : sky(x, Math.max(0, mirrored)), isTree ? 1 : 0.74);
  }
  const near = (y - bank) / (height - bank);
  return lit(blend([92, 84, 48], [34, 32, 20], near), 0.7 + 0.6 * clouds(x / 12, y / 5, 10, { count: 3 }));
}

/** The river landing in the evening: what one sees until the land itself can be drawn. */
export function firstSight(): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  // Must come before the shapes: `putImageData` replaces pixels instead of blending with them.
  context.putImageData(new ImageData(pixels(width, height, colourAt), width, height), 0, 0);
  const box = (colour: string, x: number, y: number, w: number, h: number) => {
    context.fillStyle = colour;
    context.fillRect(x, y, w, h);
  };
  // The ship that has lain here since 1986, and her red lamp.
  context.fillStyle = '#2c2a2a';
  context.beginPath();
  // On an empty path the first `lineTo` acts as `moveTo`, and `fill` closes the outline itself.
  for (const [x, y] of [
    [212, 100],
    [304, 97],
    [298, 114],
    [220, 114],
  ] as const)
    context.lineTo(x, y);
  context.fill();
  box('#5a3426', 221, 111, 76, 3);
  box('#57534a', 262, 84, 28, 15);
  box('#6d675a', 266, 76, 18, 9);
  box('#38342e', 274, 66, 7, 11);
  for (let x = 265; x < 288; x += 5) box('#d8a850', x, 88, 2, 2);
  box('#2c2a2a', 236, 58, 1, 42);
  box('#2c2a2a', 229, 68, 15, 1);
  box('#ff5030', 235, 56, 3, 3);
  box('#ff503040', 233, 54, 7, 7);
  box('#1c1a18a0', 222, 115, 74, 7);
  // Reeds.
  for (let at = 0; at < 240; at++) {
    const [x, tall] = [speck(at, 1, 3) * width, 8 + 22 * speck(at, 2, 3)];
    // With `speck` at 0.5 throughout, a reed is 19 rows tall and stands on row 178.
    const foot = bank + 10 + 44 * speck(at, 3, 3);
    context.strokeStyle = speck(at, 4, 3) > 0.5 ? '#6e6238' : '#3c3820';
    context.beginPath();
    context.moveTo(x, foot);
    context.quadraticCurveTo(x, foot - tall * 0.7, x + 6 * (speck(at, 5, 3) - 0.3), foot - tall);
    context.stroke();
  }
  canvas.className = 'is-hard';
  return canvas;
}
