import type { Colour } from '#lib/pixels.ts';
import type { Renderer } from '../view/renderer.ts';
import { fizzleOrder, SW } from '../view/screen.ts';

export interface FadeOptions {
  /** Milliseconds. */
  time: number;
  /** The colour that spreads; without one the new picture spreads over the old. */
  color?: Colour;
  /** Only inside the view. */
  viewOnly?: boolean;
  done?(): void;
}

/** Pixel after pixel in an order without a pattern. */
export class Fade {
  /** Pixels done. */
  n = 0;
  readonly total: number;
  readonly color: Colour | undefined;
  readonly viewOnly: boolean;
  /** The frame before the fade. */
  readonly old: Uint32Array;
  private readonly options: FadeOptions;
  private passed = 0;

  constructor(frame: Uint32Array, options: FadeOptions) {
    this.total = frame.length;
    this.old = frame.slice();
    this.color = options.color;
    this.viewOnly = options.viewOnly ?? false;
    this.options = options;
  }

  /** Answers whether it has come to its end. */
  advance(milliseconds: number): boolean {
    this.passed += milliseconds;
    this.n = Math.min(this.total, Math.floor((this.total * this.passed) / this.options.time));
    return this.n === this.total;
  }

  finish(): void {
    this.options.done?.();
  }

  apply(renderer: Renderer): void {
    const { px: fb, vx, vy, vw, vh } = renderer;
    const order = fizzleOrder();
    const { n, total, color, old, viewOnly } = this;
    if (color !== undefined) {
      for (let at = 0; at < n; at++) {
        const pixel = order[at]!;
        const x = pixel % SW;
        const y = (pixel - x) / SW;
        if (!viewOnly || (x >= vx && x < vx + vw && y >= vy && y < vy + vh)) fb[pixel] = color;
      }
      if (viewOnly) return;
    }
    for (let at = n; at < total; at++) {
      const pixel = order[at]!;
      fb[pixel] = old[pixel]!;
    }
  }
}
