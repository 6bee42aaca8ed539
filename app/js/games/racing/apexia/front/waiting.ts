/*
 * Paints one still of the loading screen on a 2D canvas, back to front: sky, skyline, three
 * spires, lit windows, river, progress bar. It keeps no state, so the caller repaints with a new
 * share and time to get growth and movement.
 */
import { hash2 } from '../core/math.ts';

/** What one sees while the city is built: its outline, which fills with light. */
export function paintWaiting(canvas: HTMLCanvasElement, share: number, time: number, isAsked: boolean): void {
  const pen = canvas.getContext('2d')!;
  const { width: w, height: h } = canvas;
  const sky = pen.createLinearGradient(0, 0, 0, h);
  for (const [at, colour] of [
    [0, '#20364e'],
    [0.5, '#c8826a'],
    [0.66, '#f2c48a'],
  ] as const)
    sky.addColorStop(at, colour);
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  const ground = h * 0.7;
  // Sizes are written for a canvas 720 high; at 1080, k is 1.5 and a 26-unit house step becomes 39
  // pixels.
  const k = h / 720;
  pen.fillStyle = '#1c2836';
  // Dividing by k feeds the hash 0, 26, 52 at any canvas size, so the roofs keep their heights.
  // Width 27 on a step of 26 overlaps and hides seams.
  for (let x = 0; x < w; x += 26 * k)
    pen.fillRect(x, ground - (20 + hash2(Math.round(x / k), 1, 3) * 34) * k, 27 * k, 90 * k);
  for (const [at, wide, high] of [
    [0.3, 15, 128],
    [0.43, 11, 96],
    [0.56, 17, 176],
  ] as const) {
    const x = w * at;
    pen.fillRect(x - wide * k, ground - high * 0.5 * k, wide * 2 * k, high * k);
    pen.beginPath();
    pen.moveTo(x - wide * k, ground - high * 0.5 * k);
    pen.lineTo(x, ground - high * 1.5 * k);
    pen.lineTo(x + wide * k, ground - high * 0.5 * k);
    pen.fill();
  }
  // One window after the other.
  pen.fillStyle = '#ffd98a';
  for (let at = 0; at < 160; at++) {
    // Each window has its own threshold, so one that is lit stays lit as share grows.
    if (hash2(at, 2, 5) > share) continue;
    pen.fillRect(hash2(at, 3, 5) * w, ground - (4 + hash2(at, 4, 5) * 26) * k, 3 * k, 4 * k);
  }
  pen.fillStyle = '#2c4456';
  pen.fillRect(0, ground, w, h);
  pen.fillStyle = 'rgba(242,196,138,0.22)';
  for (let at = 0; at < 40; at++)
    pen.fillRect(
      (hash2(at, 6, 5) * w + Math.sin(time + at) * 9 * k) % w,
      ground + hash2(at, 7, 5) * h * 0.3,
      60 * k,
      2 * k,
    );
  pen.fillStyle = 'rgba(0,0,0,0.35)';
  pen.fillRect(w * 0.3, h * 0.93, w * 0.4, 5 * k);
  pen.fillStyle = '#ffd45a';
  pen.fillRect(w * 0.3, h * 0.93, w * 0.4 * share, 5 * k);
  if (!isAsked) return;
  pen.font = `italic 500 ${15 * k}px Arial`;
  pen.textAlign = 'center';
  pen.fillText(share < 0.5 ? 'Стелим улицы' : share < 0.75 ? 'Красим фасады' : 'Зажигаем окна', w / 2, h * 0.91);
}
