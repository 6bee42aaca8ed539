import { surface } from './gfx.ts';
import type { Pen } from './kit.ts';

/** The last picture of a place that is left gives way to the next one. */
export class Melt {
  private shown = '';
  private since = -1;
  private readonly before = surface(1, 1);

  /** Called before the place is drawn, with a name for it. */
  note(place: string, canvas: HTMLCanvasElement, time: number): void {
    if (place === this.shown) return;
    this.shown = place;
    this.since = time;
    Object.assign(this.before.canvas, { width: canvas.width, height: canvas.height });
    this.before.pen.drawImage(canvas, 0, 0);
  }

  draw(g: Pen, time: number): void {
    const left = 1 - (time - this.since) / 0.35;
    if (left <= 0 || left > 1) return;
    g.save();
    g.resetTransform();
    g.globalAlpha = left;
    g.drawImage(this.before.canvas, 0, 0, g.canvas.width, g.canvas.height);
    g.restore();
  }
}
