import { PITCH_HALF_H, PITCH_HEIGHT } from '../rules/pitch.ts';

export interface Spot {
  x: number;
  y: number;
  scale: number;
}
export const picture = { width: 840, height: 460 };

/** Where a place on the pitch, and so high above it, lies in the picture. */
export function projectPoint(
  x: number,
  y: number,
  height = 0,
  canvasWidth = picture.width,
  canvasHeight = picture.height,
): Spot {
  const near = (y + PITCH_HALF_H) / PITCH_HEIGHT;
  const scale = 0.78 + 0.28 * near;
  return {
    x: canvasWidth / 2 + 0.86 * x * scale,
    y: 54 + near * (canvasHeight - 86) - 0.85 * height,
    scale,
  };
}
