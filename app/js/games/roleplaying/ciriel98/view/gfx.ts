import { H, LH, LW, W } from '../rules/state.ts';
import type { Pen } from './kit.ts';

export function surface(w: number, h: number): { canvas: HTMLCanvasElement; pen: Pen } {
  const canvas = document.createElement('canvas');
  canvas.width = w;
  canvas.height = h;
  return { canvas, pen: canvas.getContext('2d')! };
}

/** The screen, and the layer of half its size for everything that moves. */
export class Gfx {
  readonly canvas: HTMLCanvasElement;
  readonly g: Pen;
  readonly low: HTMLCanvasElement;
  readonly lowPen: Pen;

  constructor() {
    ({ canvas: this.canvas, pen: this.g } = surface(W, H));
    ({ canvas: this.low, pen: this.lowPen } = surface(LW, LH));
    this.g.imageSmoothingEnabled = false;
    this.lowPen.imageSmoothingEnabled = false;
  }

  showLow(): void {
    this.g.imageSmoothingEnabled = false;
    this.g.drawImage(this.low, 0, 0, W, H);
  }

  destroy(): void {
    for (const canvas of [this.canvas, this.low]) canvas.width = canvas.height = 0;
  }
}
