/*
 * Paints the shine of lamps onto a finished picture, frame by frame, with additive blending.
 * drawLampGlow asks centreOf where a lamp stands, skips what lies outside the canvas and stretches
 * a cached round glow over the place. Strongly flickering lamps also get sparks, whose paths
 * follow from now and a seed alone, so no particles are stored.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Place } from '#lib/cells.ts';
import { speck } from '#lib/noise.ts';
import type { Vector } from '#lib/vector.ts';
import type { Lamp } from './light.ts';

const glows = new Map<string, HTMLCanvasElement>();

/** A soft round light of one colour, to be laid over a picture with "lighter". */
export function glowOf(colour: Vector): HTMLCanvasElement {
  const key = colour.join();
  let glow = glows.get(key);
  if (!glow) {
    const { canvas, context } = createSurface(64, 64);
    // Scales the brightest part to 255 and keeps the hue: 0.8, 0.5, 0.22 becomes 255, 159, 70. One
    // part must be above zero, as it divides the others.
    const most = Math.max(...colour);
    const [red, green, blue] = colour.map((part) => Math.round((255 * part) / most));
    const fade = context.createRadialGradient(32, 32, 0, 32, 32, 32);
    fade.addColorStop(0, `rgba(${red},${green},${blue},1)`);
    fade.addColorStop(0.4, `rgba(${red},${green},${blue},0.32)`);
    fade.addColorStop(1, `rgba(${red},${green},${blue},0)`);
    context.fillStyle = fade;
    context.fillRect(0, 0, 64, 64);
    glow = canvas;
    glows.set(key, glow);
  }
  return glow;
}

/** What shines around the lamps: flames are never still, and open ones send sparks up. */
export function drawLampGlow(
  context: CanvasRenderingContext2D,
  lamps: readonly Lamp[],
  now: number,
  centreOf: (x: number, y: number) => Place,
): void {
  const { width, height: tall } = context.canvas;
  context.save();
  context.globalCompositeOperation = 'lighter';
  for (const { x, y, colour, reach, flicker = 0, height = 0 } of lamps) {
    const centre = centreOf(x, y);
    const top = centre.y - height;
    const radius = reach * 14;
    if (centre.x < -radius || top < -radius || centre.x > width + radius || top > tall + radius) continue;
    const beat = Math.sin(now * 9 + x * 5) * 0.5 + Math.sin(now * 23 + y * 3) * 0.3 + speck(now * 14, x) * 0.4;
    // A lamp without flicker keeps a steady 0.2; for the others the beat moves the alpha around
    // that value.
    context.globalAlpha = Math.max(0, 0.2 + flicker * 0.12 * beat);
    context.drawImage(glowOf(colour), centre.x - radius, top - radius * 0.7, radius * 2, radius * 1.4);
    if (flicker >= 0.4) drawSparks(context, centre.x, top, now, x + y);
  }
  context.restore();
}

function drawSparks(context: CanvasRenderingContext2D, x: number, y: number, now: number, seed: number): void {
  context.fillStyle = '#ffb050';
  for (let spark = 0; spark < 5; spark++) {
    // The whole part of life numbers the spark's rebirths and picks a new sideways place each
    // time; the rest is how far it has risen.
    const life = now * (0.35 + speck(spark, seed) * 0.3) + speck(spark, seed, 1);
    const risen = life % 1;
    const aside = Math.sin(risen * 5 + spark * 2) * 6 + (speck(Math.floor(life), spark, seed) - 0.5) * 16;
    context.globalAlpha = 1 - risen;
    context.fillRect(Math.round(x + aside), Math.round(y + 14 - risen * 46), 1, 1);
  }
}
