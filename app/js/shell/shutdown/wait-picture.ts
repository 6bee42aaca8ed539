import { linear32 } from '../../lib/random.ts';
import { paintEvening, paintStars } from './evening-sky.ts';

const [width, height] = [320, 240];

/** Puts the evening sky and the name of the system behind the text of the wait screen. */
export function paintWaitPicture(screen: HTMLElement): void {
  const canvas = Object.assign(document.createElement('canvas'), { className: 'evening-sky', width, height });
  const context = canvas.getContext('2d');
  if (!context) return;
  const random = linear32(98);
  const image = context.createImageData(width, height);
  paintEvening(image.data, width, height, random);
  context.putImageData(image, 0, 0);
  paintStars(context, width, height, random);
  const wordmark = document.querySelector('.boot-wordmark')?.cloneNode(true);
  screen.prepend(canvas, ...(wordmark ? [wordmark] : []));
}
