/*
 * Paints an explosion from its age alone: 14 copies of one cached smoke picture drift outwards,
 * each on a course taken from its number through speck, with a short flash over them. Nothing is
 * stored per blast, and the answer false tells the caller to drop it.
 */
import { createSurface } from '#lib/canvas.ts';
import { clouds, speck } from '#lib/noise.ts';

const smokeSeconds = 2.4;
let puff: HTMLCanvasElement | undefined;

/** One ball of smoke, made once. */
function puffPicture(): HTMLCanvasElement {
  if (puff) return puff;
  const size = 72;
  const { canvas, context } = createSurface(size, size);
  const image = context.createImageData(size, size);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const far = Math.hypot(x - size / 2, y - size / 2) / (size / 2);
      // Before the noise is taken off, thickness falls from 1.95 in the middle to 0.25 at the rim,
      // so the noise frays the edge.
      const thick = (1 - far) * 1.7 - 1.1 * clouds(x / 13, y / 13, 61) + 0.25;
      const light = 60 + 70 * clouds(x / 9 + 4, y / 9, 62) + 40 * (1 - y / size);
      image.data.set(
        [light * 1.06, light * 0.96, light * 0.88, 190 * Math.min(1, Math.max(0, thick))],
        (y * size + x) * 4,
      );
    }
  }
  context.putImageData(image, 0, 0);
  puff = canvas;
  return canvas;
}

/** The flash and the smoke of an explosion so many seconds ago; answers whether it is still seen. */
export function drawBlast(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  seconds: number,
  glow: HTMLCanvasElement,
): boolean {
  if (seconds > smokeSeconds) return false;
  context.save();
  const picture = puffPicture();
  for (let one = 0; one < 14; one++) {
    const angle = speck(one, 1) * 2 * Math.PI;
    // Fast at first, then slowing: after 0.25 seconds a puff has gone 63 % of its way.
    const out = (1 - Math.exp(-seconds * 4)) * (20 + speck(one, 2) * 62);
    const size = (26 + speck(one, 3) * 40) * (0.5 + seconds * 0.9);
    const age = seconds / smokeSeconds;
    // Fades in within a ninth of a second, then out until smokeSeconds.
    context.globalAlpha = 0.85 * (1 - age) * Math.min(1, seconds * 9);
    context.drawImage(
      picture,
      x + Math.cos(angle) * out - size / 2,
      y + Math.sin(angle) * out * 0.5 - seconds * 26 - size / 2,
      size,
      size,
    );
  }
  const flash = Math.max(0, 1 - seconds / 0.45);
  if (flash > 0) {
    // Adds light to the smoke already drawn; restore ends this mode.
    context.globalCompositeOperation = 'lighter';
    context.globalAlpha = flash;
    for (const size of [520, 260, 120]) context.drawImage(glow, x - size / 2, y - size * 0.4, size, size * 0.8);
  }
  context.restore();
  return true;
}
