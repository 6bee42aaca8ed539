import { clamp, hash2, lerp, smooth } from '../rules/core.ts';

export type Pen = OffscreenCanvasRenderingContext2D | CanvasRenderingContext2D;
export type Colour = readonly [number, number, number];

export const rgb = ([r, g, b]: Colour, k = 1): string =>
  `rgb(${Math.round(r * k)},${Math.round(g * k)},${Math.round(b * k)})`;
export const rgba = ([r, g, b]: Colour, a: number): string => `rgba(${r},${g},${b},${a})`;

/** A square to paint on, in whatever thread one is. */
export function sheet(side: number): Pen {
  const canvas =
    typeof OffscreenCanvas === 'undefined'
      ? Object.assign(document.createElement('canvas'), { width: side, height: side })
      : new OffscreenCanvas(side, side);
  return canvas.getContext('2d', { willReadFrequently: true }) as Pen;
}

/** Soft noise that repeats after `period`. */
export function tn(x: number, y: number, period: number, seed: number, periodY = period): number {
  const [ix, iy] = [Math.floor(x), Math.floor(y)];
  const [fx, fy] = [x - ix, y - iy];
  const [u, v] = [fx * fx * (3 - 2 * fx), fy * fy * (3 - 2 * fy)];
  const wrap = (at: number, every: number) => ((at % every) + every) % every;
  const [x0, x1, y0, y1] = [wrap(ix, period), wrap(ix + 1, period), wrap(iy, periodY), wrap(iy + 1, periodY)];
  const top = lerp(hash2(x0, y0, seed), hash2(x1, y0, seed), u);
  return lerp(top, lerp(hash2(x0, y1, seed), hash2(x1, y1, seed), u), v);
}
export function tfbm(x: number, y: number, period: number, octaves: number, seed: number, periodY = period): number {
  let [sum, weight, all] = [0, 0.5, 0];
  for (let octave = 0; octave < octaves; octave++) {
    const times = 2 ** octave;
    sum += tn(x * times, y * times, period * times, seed + octave * 17, periodY * times) * weight;
    all += weight;
    weight /= 2;
  }
  return sum / all;
}

type Area = readonly [x: number, y: number, width: number, height: number];

export function noiseFill(
  pen: Pen,
  S: number,
  base: Colour,
  amplitude: number,
  scale: number,
  seed: number,
  area: Area = [0, 0, S, S],
): void {
  const [x0, y0, width, height] = area.map(Math.round) as [number, number, number, number];
  const image = pen.createImageData(width, height);
  const { data } = image;
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const [u, v] = [(x0 + x) / S, (y0 + y) / S];
      const n = tfbm(u * scale, v * scale, scale, 4, seed) - 0.5;
      const fine = tn(u * 128, v * 128, 128, seed + 3) - 0.5;
      const k = 1 + n * amplitude + fine * amplitude * 0.35;
      const at = (y * width + x) * 4;
      for (let channel = 0; channel < 3; channel++) data[at + channel] = base[channel]! * k;
      data[at + 3] = 255;
    }
  pen.putImageData(image, x0, y0);
}

type PixelWork = (
  u: number,
  v: number,
  colour: readonly [number, number, number, number],
) => readonly number[] | undefined;
export function modulate(pen: Pen, S: number, work: PixelWork, area: Area = [0, 0, S, S]): void {
  const [x0, y0, width, height] = area.map(Math.round) as [number, number, number, number];
  const image = pen.getImageData(x0, y0, width, height);
  const { data } = image;
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) {
      const at = (y * width + x) * 4;
      const answer = work((x0 + x) / S, (y0 + y) / S, [data[at]!, data[at + 1]!, data[at + 2]!, data[at + 3]!]);
      if (answer)
        for (let channel = 0; channel < answer.length; channel++) data[at + channel] = clamp(answer[channel]!, 0, 255);
    }
  pen.putImageData(image, x0, y0);
}
export const shade = (pen: Pen, S: number, work: (u: number, v: number) => number, area?: Area): void =>
  modulate(pen, S, (u, v, [r, g, b]) => [r * work(u, v), g * work(u, v), b * work(u, v)], area);

export function bricks(
  pen: Pen,
  [x0, y0, width, height]: Area,
  brick: Colour,
  mortar: Colour,
  [bw, bh]: readonly [number, number],
  seed: number,
): void {
  pen.fillStyle = rgb(mortar);
  pen.fillRect(x0, y0, width, height);
  for (let r = 0; r * bh < height; r++) {
    const shift = r % 2 ? bw / 2 : 0;
    for (let c = -1; c * bw < width + bw; c++) {
      pen.fillStyle = rgb(brick, 0.82 + 0.3 * hash2(c, r, seed));
      pen.fillRect(x0 + c * bw + shift + 1, y0 + r * bh + 1, bw - 2, bh - 2);
    }
  }
}

/** States: whole, curtained, cracked, without glass. */
export function windowPane(
  pen: Pen,
  [x, y, w, h]: Area,
  state: number,
  frame: Colour,
  more: { panes?: readonly [number, number]; glass?: Colour } = {},
): void {
  const panes = more.panes ?? ([2, 1] as const);
  const glass = more.glass ?? ([46, 58, 66] as const);
  pen.fillStyle = rgb(frame, 0.62);
  pen.fillRect(x - 2, y - 2, w + 4, h + 4);
  pen.fillStyle = rgb(frame);
  pen.fillRect(x, y, w, h);
  const [across, down] = panes;
  const bar = Math.max(2, w * 0.035);
  const [pw, ph] = [(w - bar * (across + 1)) / across, (h - bar * (down + 1)) / down];
  for (let r = 0; r < down; r++)
    for (let c = 0; c < across; c++) {
      const [px, py] = [x + bar + c * (pw + bar), y + bar + r * (ph + bar)];
      const isGone = state === 3 && (r + c) % 3 !== 1;
      const light = pen.createLinearGradient(px, py, px + pw * 0.7, py + ph);
      light.addColorStop(0, isGone ? 'rgb(16,15,15)' : rgb(glass, 1.75));
      light.addColorStop(0.45, isGone ? 'rgb(10,9,9)' : rgb(glass, 1.05));
      light.addColorStop(1, isGone ? 'rgb(22,19,17)' : rgb(glass, 0.7));
      pen.fillStyle = light;
      pen.fillRect(px, py, pw, ph);
      if (state === 1) {
        pen.fillStyle = 'rgba(196,182,150,0.72)';
        const wide = pw * (c === 0 ? 0.42 : 0.36);
        pen.fillRect(c === across - 1 && across > 1 ? px + pw - wide : px, py, wide, ph);
      }
      if (state === 2 && c === 0) {
        pen.fillStyle = 'rgb(110,90,64)';
        pen.fillRect(px, py + ph * 0.25, pw, ph * 0.2);
        pen.fillRect(px, py + ph * 0.6, pw, ph * 0.2);
      }
      if (isGone) {
        pen.fillStyle = rgba([150, 170, 178], 0.55);
        pen.beginPath();
        pen.moveTo(px, py + ph);
        pen.lineTo(px + pw * 0.3, py + ph * 0.62);
        pen.lineTo(px + pw * 0.42, py + ph);
        pen.fill();
      }
    }
}

export function soot(pen: Pen, x: number, y: number, w: number, h: number, strength: number): void {
  const [cx, cy] = [x + w / 2, y + h * 0.2];
  const dark = pen.createRadialGradient(cx, cy, w * 0.1, cx, cy, w * 0.9);
  dark.addColorStop(0, `rgba(18,14,12,${0.85 * strength})`);
  dark.addColorStop(0.6, `rgba(24,18,15,${0.45 * strength})`);
  dark.addColorStop(1, 'rgba(24,18,15,0)');
  pen.fillStyle = dark;
  pen.fillRect(x - w * 0.5, y - h * 0.8, w * 2, h * 2);
}

export const streaks = (pen: Pen, S: number, seed: number, strength: number, area?: Area): void =>
  shade(pen, S, (u, v) => 1 - strength * smooth(0.52, 0.85, tfbm(u * 24, v * 2, 24, 2, seed, 2)), area);
