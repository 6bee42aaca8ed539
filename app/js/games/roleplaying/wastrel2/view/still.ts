import type { Surface } from '#lib/canvas.ts';

/**
 * A surface that the processor paints. Pictures that are put together once from hundreds of parts belong on it: a
 * graphics card would fetch each part back first.
 */
export function createStill(width: number, height: number): Surface {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('No drawing surface could be made');
  context.imageSmoothingEnabled = false;
  return { canvas, context };
}
