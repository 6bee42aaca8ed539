/*
 * Draws base colours, blotches, grain, brickwork, planks and needles straight onto a 2D canvas,
 * each painter working over what is there already. Their chance values come from one generator
 * shared by the module, so a picture depends on the seed and on the order and number of draws
 * since then. Adding or dropping a single draw shifts everything painted after it until the next
 * reseed. The uneven pattern behind the grain is kept apart from that generator and outlives a
 * reseed.
 */
import { clouds } from '#lib/noise.ts';
import { mulberry32 } from '#lib/random.ts';

/** Tools for painters of surfaces that repeat: every one paints a square of 128. `reseed` makes a surface look the same each time. */
export type Pen = CanvasRenderingContext2D;
export const size = 128;
export const whole = 2 * Math.PI;

let next = mulberry32(1);
export const R = () => next();
export function reseed(name: string): void {
  // The order of letters counts: "ab" gives (7 * 31 + 97) * 31 + 98 = 9832, "ba" gives 9862. `| 0`
  // folds the sum to 32 bits.
  next = mulberry32([...name].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), 7) | 0);
}
export const rr = (a: number, b: number) => a + R() * (b - a);
export const col = (r: number, g: number, b: number, a = 1) => `rgba(${r | 0},${g | 0},${b | 0},${a})`;

export function fill(pen: Pen, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, size, size);
}

export function dot(pen: Pen, x: number, y: number, rx: number, ry = rx, turn = 0): void {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, whole);
  pen.fill();
}

/** Soft blotches that go on over the edges. */
export function stains(pen: Pen, w: number, h: number, count: number, colour: string, least = 5, most = 18): void {
  for (let at = 0; at < count; at++) {
    // Drawn once, before the copies, so that all of them match at the seams.
    const [x, y, r] = [R() * w, R() * h, rr(least, most)];
    for (const dx of [-w, 0, w]) {
      for (const dy of [-h, 0, h]) {
        // Leaves out copies that cannot touch the canvas. With w = 128, x = 120 and r = 18, the
        // copy at -8 stays and brings the spilt part in on the left.
        if (x + dx < -r || x + dx > w + r || y + dy < -r || y + dy > h + r) continue;
        const soft = pen.createRadialGradient(x + dx, y + dy, 0, x + dx, y + dy, r);
        soft.addColorStop(0, colour);
        soft.addColorStop(1, 'rgba(0,0,0,0)');
        pen.fillStyle = soft;
        pen.fillRect(x + dx - r, y + dy - r, r * 2, r * 2);
      }
    }
  }
}

const patterns = new Map<string, Float64Array>();

/** The unevenness under surfaces: reckoned once for each size and scale. */
function unevenness(w: number, h: number, scale: number): Float64Array {
  const key = `${w} ${h} ${scale}`;
  let pattern = patterns.get(key);
  if (!pattern) {
    pattern = Float64Array.from({ length: w * h }, (_, at) => {
      const [x, y] = [at % w, Math.floor(at / w)];
      return (clouds(x / (8 * scale), y / (8 * scale), 7) - 0.5) * 2;
    });
    patterns.set(key, pattern);
  }
  return pattern;
}

/** One pattern under every surface, and fresh specks on it. */
export function grain(pen: Pen, w: number, h: number, amount: number, scale = 1): void {
  if (amount === 0) return;
  const image = pen.getImageData(0, 0, w, h);
  const { data } = image;
  const pattern = unevenness(w, h, scale);
  for (let at = 0; at < pattern.length; at++) {
    // One n for red, green and blue shifts brightness alone; alpha is left as it was. The clamped
    // pixel array keeps sums within 0 to 255.
    const n = pattern[at]! * amount + (R() - 0.5) * amount;
    for (let channel = at * 4; channel < at * 4 + 3; channel++) data[channel] = data[channel]! + n;
  }
  pen.putImageData(image, 0, 0);
}

export function blocksPatch(pen: Pen, x: number, y: number, w: number, h: number): void {
  pen.fillStyle = '#6a5a48';
  pen.fillRect(x, y, w, h);
  for (let row = 0; row * 5 < h - 1; row++) {
    for (let k = 0; k * 9 < w - 2; k++) {
      pen.fillStyle = col(rr(140, 165), rr(78, 92), rr(56, 66));
      // The last brick of a row is cut short: with w = 32 the fourth starts at 28 and is 3 wide,
      // which leaves a pixel of ground.
      pen.fillRect(x + 1 + k * 9, y + 1 + row * 5, Math.min(8, w - k * 9 - 2), 4);
    }
  }
}

export function boards(
  pen: Pen,
  count: number,
  low: readonly [number, number, number],
  high: readonly [number, number, number],
  isUpright = true,
): void {
  const step = size / count;
  for (let at = 0; at < count; at++) {
    // One share for all three channels keeps each board on the straight line between both colours.
    const share = R();
    const [r, g, b] = low.map((from, channel) => from + share * (high[channel]! - from));
    pen.fillStyle = col(r!, g!, b!);
    if (isUpright) pen.fillRect(at * step + 1, 0, step - 2, size);
    else pen.fillRect(0, at * step + 1, size, step - 2);
  }
}

export function needles(pen: Pen, isSnowy: boolean): void {
  for (let tier = 0; tier < 16; tier++) {
    // The last tier has y = 115 and w = 62, so its tips stay within 2 to 126.
    const [y, w] = [10 + 7 * tier, 8 + 3.6 * tier];
    for (let each = 0; each < 1.6 * w; each++) {
      const hasSnow = isSnowy && R() < 0.45;
      if (hasSnow) pen.strokeStyle = col(rr(210, 240), rr(215, 242), rr(225, 250));
      else
        pen.strokeStyle = isSnowy ? col(rr(30, 60), rr(50, 80), rr(35, 55)) : col(rr(30, 60), rr(55, 90), rr(30, 50));
      pen.lineWidth = 2;
      pen.beginPath();
      pen.moveTo(64, y);
      pen.lineTo(64 + (R() - 0.5) * 2 * w, y + (isSnowy ? rr(3, 8) : rr(4, 10)));
      pen.stroke();
    }
  }
}
