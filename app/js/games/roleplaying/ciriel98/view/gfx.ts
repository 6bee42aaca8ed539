import { H, LH, LW, W } from '../rules/state.ts';
import type { Pen } from './kit.ts';

export function surface(w: number, h: number): { canvas: HTMLCanvasElement; pen: Pen } {
  const canvas = document.createElement('canvas');
  canvas.width = w;
  canvas.height = h;
  return { canvas, pen: canvas.getContext('2d')! };
}

/** How the game lies on the dots of its window. */
export interface Fit {
  /** Dots for a unit of the layout, which is 640 by 480, and where it begins. */
  scale: number;
  x: number;
  y: number;
  /** Whole dots for a pixel of the small layer, which fills the window, and where its middle 320 by 240 begin. */
  step: number;
  layer: readonly [w: number, h: number];
  stage: readonly [x: number, y: number];
}

export function fit(width: number, height: number): Fit {
  const exact = Math.min(width / W, height / H);
  const scale = exact >= 1 && exact < 1.08 ? 1 : exact; // A little air around it costs less than letters that are not quite hit.
  // Two in a hundred may be cut off, or a window that lacks three lines would show everything a size smaller.
  const step = Math.max(1, Math.floor(Math.min((width * 1.02) / LW, (height * 1.02) / LH)));
  const [w, h] = [Math.ceil(width / step), Math.ceil(height / step)];
  return {
    scale,
    x: Math.round((width - W * scale) / 2),
    y: Math.round(height - H * scale), // People stand on the lower edge.
    step,
    layer: [w, h],
    stage: [Math.floor((w - LW) / 2), Math.floor((h - LH) / 2)],
  };
}

/** The window in its own dots, and the small layer for everything that moves. */
export class Gfx {
  readonly canvas: HTMLCanvasElement;
  readonly g: Pen;
  readonly low: HTMLCanvasElement;
  readonly lowPen: Pen;
  fit = fit(W, H);

  constructor(width = W, height = H) {
    ({ canvas: this.canvas, pen: this.g } = surface(W, H));
    ({ canvas: this.low, pen: this.lowPen } = surface(LW, LH));
    this.resize(width, height);
  }

  resize(width: number, height: number): void {
    this.fit = fit(width, height);
    if (this.canvas.width !== width || this.canvas.height !== height) Object.assign(this.canvas, { width, height });
    const [w, h] = this.fit.layer;
    if (this.low.width !== w || this.low.height !== h) Object.assign(this.low, { width: w, height: h });
    this.lowPen.imageSmoothingEnabled = false;
    this.onLayout();
  }

  /** From here on, `g` draws in units of the layout. */
  onLayout(): void {
    const { scale, x, y } = this.fit;
    this.g.setTransform(scale, 0, 0, scale, x, y);
  }

  /** From here on, `g` draws over the small layer, in halves of its pixels. */
  onLayer(): void {
    const half = this.fit.step / 2;
    this.g.setTransform(half, 0, 0, half, 0, 0);
  }

  /** The same, from the corner of the stage of fights and flights. */
  onStage(): void {
    this.onLayer();
    const [x, y] = this.fit.stage;
    this.g.translate(2 * x, 2 * y);
  }

  /** The small layer with the corner of the stage as its origin, then shown. */
  showStage(draw: (pen: Pen) => void): void {
    this.lowPen.setTransform(1, 0, 0, 1, ...this.fit.stage);
    draw(this.lowPen);
    this.lowPen.resetTransform();
    this.showLow();
  }

  showLow(): void {
    const { g, low, fit } = this;
    g.save();
    g.resetTransform();
    g.imageSmoothingEnabled = false;
    g.drawImage(low, 0, 0, low.width * fit.step, low.height * fit.step);
    g.restore();
  }

  /** A dot of the window in units of what is drawn there. */
  pointAt(x: number, y: number, where: 'onLayout' | 'onLayer' | 'onStage'): readonly [x: number, y: number] {
    this[where]();
    const point = this.g.getTransform().inverse().transformPoint({ x, y });
    this.onLayout();
    return [point.x, point.y];
  }

  destroy(): void {
    for (const canvas of [this.canvas, this.low]) canvas.width = canvas.height = 0;
  }
}
