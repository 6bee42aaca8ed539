import { pageLife } from '#shell/sites/showing.ts';

/** What is drawn onto a canvas of a page, or nothing when nobody knows such a picture. */
export type PicturePainter = (key: string, canvas: HTMLCanvasElement) => CanvasImageSource | undefined;

/** Milliseconds of painting before the page may draw itself. */
const slice = 12;

/** Canvases with `data-art` are painted in turn, those in sight first: a page with sixty pictures stands at once. */
export function paintInTurn(container: HTMLElement, paint: PicturePainter): void {
  const waiting = [...container.querySelectorAll<HTMLCanvasElement>('canvas[data-art]')];
  if (waiting.length === 0) return;
  const stop = pageLife(container).frames(() => {
    const until = performance.now() + slice;
    while (waiting.length > 0 && performance.now() < until) {
      const bottom = container.getBoundingClientRect().bottom;
      const inSight = waiting.findIndex((canvas) => canvas.getBoundingClientRect().top < bottom);
      const [canvas] = waiting.splice(Math.max(0, inSight), 1);
      showOn(canvas!, paint);
    }
    if (waiting.length === 0) stop();
  });
}

function showOn(canvas: HTMLCanvasElement, paint: PicturePainter): void {
  const pen = canvas.getContext('2d');
  const picture = paint(canvas.dataset.art ?? '', canvas);
  if (!pen || !picture) return;
  pen.imageSmoothingEnabled = canvas.dataset.smooth !== 'no';
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
}
