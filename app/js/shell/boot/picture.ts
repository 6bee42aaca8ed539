import type { Lifetime } from '../../lib/lifetime.ts';
import { linear32 } from '../../lib/random.ts';
import { hoistFlag } from './flag.ts';
import { paintSky } from './sky.ts';

/** One sky of many: the clouds of this one leave room for the name. */
const skySeed = 18;

/** Paints the sky and hoists the flag, which waves as long as `life` lasts. */
export function showBootPicture(screen: HTMLElement, life: Lifetime): void {
  const canvas = screen.querySelector<HTMLCanvasElement>('#boot-sky');
  const context = canvas?.getContext('2d');
  if (canvas && context) {
    const image = context.createImageData(canvas.width, canvas.height);
    paintSky(image.data, canvas.width, canvas.height, linear32(skySeed));
    context.putImageData(image, 0, 0);
  }

  const flag = screen.querySelector<SVGSVGElement>('.boot-flag');
  if (!flag) return;
  const wave = hoistFlag(flag);
  wave(0);
  life.frames((_seconds, now) => wave(now / 1000));
}
