// Moves the dog while it visits: quickly when it runs, now and then when it sits. The page has nothing to do for it.
import { Raster } from '../figure/raster.ts';
import { paintWoofin, woofinSize } from './woofin.ts';

const { width, height } = woofinSize;
let sits = false;
let barks = false;

function move(canvas: OffscreenCanvas): void {
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const image = context.createImageData(width, height);
  const raster = new Raster(width, height, image.data.buffer);
  let step = 0;
  const paint = () => {
    step++;
    if (sits && !barks && step % 3) return;
    const open = barks ? Number(step % 4 < 2) : sits ? 0 : 0.25;
    raster.clear();
    paintWoofin(raster, { open, stride: step * 1.1, sits, wag: step * 0.9 });
    context.putImageData(image, 0, 0);
  };
  paint();
  setInterval(paint, 80);
}

/** The first message brings the canvas, the others what it does. */
self.onmessage = ({ data }: MessageEvent<OffscreenCanvas | { sits: boolean; barks: boolean }>) => {
  if (data instanceof OffscreenCanvas) move(data);
  else ({ sits, barks } = data);
};
