/*
 * Paints windows with a 2D canvas pen and keeps the rectangle of each pane in `glassRects`.
 * `surround` fills the whole opening along with its frame, so it has to run before `pane`, which
 * would otherwise be painted over. Once the picture is finished, `markGlass` takes the collected
 * rectangles and lowers the alpha of the pixels that look like glass.
 */
import type { Pen } from './tex.ts';

export interface Palette {
  trim: string;
  shade: string;
  deep: string;
  iron?: string;
  stone?: string;
}
type Rect = readonly [x: number, y: number, width: number, height: number];

/** The windows of a facade, and where they hold glass. */
export class Windows {
  readonly glassRects: Rect[] = [];
  readonly pen: Pen;
  readonly palette: Palette;

  constructor(pen: Pen, palette: Palette) {
    this.pen = pen;
    this.palette = palette;
  }

  /**
   * Leaves a path for the caller to fill. Under an arch the curve is centred at y + w / 2 with
   * radius w / 2 + pad: for w = 20 and pad = 3 that is 13 around y + 10, so the top lies at y − 3.
   */
  private outline(x: number, y: number, w: number, h: number, arch: boolean, pad = 0): void {
    const { pen } = this;
    pen.beginPath();
    if (arch) {
      pen.moveTo(x - pad, y + h + pad);
      pen.lineTo(x - pad, y + w / 2);
      pen.arc(x + w / 2, y + w / 2, w / 2 + pad, Math.PI, 0);
      pen.lineTo(x + w + pad, y + h + pad);
      pen.closePath();
    } else pen.rect(x - pad, y - pad, w + 2 * pad, h + 2 * pad);
  }

  pane(x: number, y: number, w: number, h: number, arch = false): void {
    const { pen, palette } = this;
    const glass = pen.createLinearGradient(x, y, x + w, y + h);
    glass.addColorStop(0, '#5a6e80');
    glass.addColorStop(0.45, '#2c3a48');
    glass.addColorStop(1, '#1e2834');
    pen.fillStyle = glass;
    this.outline(x, y, w, h, arch);
    pen.fill();
    pen.fillStyle = 'rgba(190,215,235,0.28)';
    // Under an arch the reflection starts where the curve has reached full width, so it stays
    // inside the glass.
    pen.fillRect(x + 2, y + (arch ? w / 2 : 2), w * 0.35, h * 0.3);
    pen.fillStyle = palette.trim;
    const top = y + (arch ? 2 : 0);
    pen.fillRect(x + w / 2 - 1.5, top, 3, y + h - top);
    pen.fillRect(x, y + h * (arch ? 0.52 : 0.38), w, 3);
    this.glassRects.push([x, y, w, h]);
  }

  surround(x: number, y: number, w: number, h: number, pad: number, arch = false): void {
    const { pen, palette } = this;
    pen.fillStyle = palette.shade;
    pen.fillRect(x - pad + 2, y - pad + 2, w + 2 * pad, h + 2 * pad);
    pen.fillStyle = palette.trim;
    this.outline(x, y, w, h, arch, pad);
    pen.fill();
    pen.fillStyle = palette.deep;
    pen.fillRect(x - 1, arch ? y + w / 2 : y - 1, w + 2, 3);
  }
}

/** Glass is half clear, so that the light knows it; frames and bars within it stay. */
export function markGlass(pen: Pen, width: number, height: number, rects: readonly Rect[]): void {
  const image = pen.getImageData(0, 0, width, height);
  const { data } = image;
  for (const [x, y, w, h] of rects) {
    for (let py = Math.max(0, Math.floor(y)); py < Math.min(height, y + h); py++) {
      for (let px = Math.max(0, Math.floor(x)); px < Math.min(width, x + w); px++) {
        // The middle glass tone #2c3a48 has red 44 and blue 72, so it passes the test below: 72 >=
        // 48 and 44 < 150.
        const at = (py * width + px) * 4;
        // Only what is bluish or dark: bars are lighter and warmer.
        if (data[at + 2]! >= data[at]! + 4 && data[at]! < 150) data[at + 3] = 128;
      }
    }
  }
  pen.putImageData(image, 0, 0);
}
