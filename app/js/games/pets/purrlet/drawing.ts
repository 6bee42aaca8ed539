import type { Coat } from './coats.ts';
import { pictureOf } from './pictures.ts';

export { CatPainter } from './painter.ts';

/** Where the face is in the picture of the sitting cat. */
const face = { left: 7, top: 2, size: 17 };

/** The face in a coat, as markup for the tray. */
export function faceOf({ palette }: Coat): string {
  const runs = pictureOf({ name: 'sit', frame: 0, isMirrored: false }).filter(([, , y]) => y < 16);
  const drawn = runs.map(
    ([colour, x, y, width]) => `<path fill="${palette[colour]}" d="M${x} ${y}h${width}v1h-${width}z"/>`,
  );
  const { left, top, size } = face;
  return `<svg viewBox="${left} ${top} ${size} ${size}" shape-rendering="crispEdges">${drawn.join('')}</svg>`;
}
