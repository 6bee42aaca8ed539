import { make } from '#lib/make.ts';
import { mulberry32 } from '#lib/random.ts';

/** Drops on the glass, as a cloud leaves them: many small ones, few large, in no order. */
export function makeDrops(): HTMLCanvasElement {
  const drops = make('canvas');
  const [width, height] = [960, 720];
  Object.assign(drops, { width, height });
  const pen = drops.getContext('2d')!;
  const random = mulberry32(7);
  for (let drop = 0; drop < 110; drop++) {
    const [x, y, radius] = [random() * width, random() * height, 3 + random() ** 4 * 15];
    const light = pen.createRadialGradient(x - radius * 0.3, y - radius * 0.4, 0, x, y, radius);
    light.addColorStop(0, '#fff9');
    light.addColorStop(0.35, '#fff2');
    light.addColorStop(0.8, '#0002');
    light.addColorStop(1, '#0000');
    pen.fillStyle = light;
    pen.fillRect(x - radius, y - radius, radius * 2, radius * 2);
  }
  return drops;
}
