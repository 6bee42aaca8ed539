import { linear32, type Random } from '../../lib/random.ts';

type Color = readonly [red: number, green: number, blue: number];

export const skySize = { width: 320, height: 240 };

/** From the top of the sky to the ground. */
const dusk: readonly (readonly [at: number, color: Color])[] = [
  [0, [6, 8, 40]],
  [0.35, [28, 22, 84]],
  [0.6, [92, 40, 112]],
  [0.78, [196, 84, 84]],
  [0.9, [248, 156, 80]],
  [1, [252, 212, 128]],
];

const mix = (from: number, to: number, share: number): number => from + (to - from) * share;
const mixColors = (from: Color, to: Color, share: number): Color => [
  mix(from[0], to[0], share),
  mix(from[1], to[1], share),
  mix(from[2], to[2], share),
];

function duskAt(height: number): Color {
  const above = dusk.findLastIndex(([at]) => at <= height);
  const [from, color] = dusk[above]!;
  const next = dusk[above + 1];
  return next ? mixColors(color, next[1], (height - from) / (next[0] - from)) : color;
}

/** Smooth noise from 0 to 1 over a grid of chance values, three times as fine each time. */
function createNoise(random: Random): (x: number, y: number) => number {
  const side = 64;
  const values = Float32Array.from({ length: side * side }, random);
  const at = (x: number, y: number) => values[(y & (side - 1)) * side + (x & (side - 1))]!;
  const ease = (share: number) => share * share * (3 - 2 * share);
  const smooth = (x: number, y: number) => {
    const [left, top] = [Math.floor(x), Math.floor(y)];
    const [right, down] = [ease(x - left), ease(y - top)];
    return mix(
      mix(at(left, top), at(left + 1, top), right),
      mix(at(left, top + 1), at(left + 1, top + 1), right),
      down,
    );
  };
  return (x, y) => smooth(x, y) * 0.55 + smooth(x * 2.1, y * 2.1) * 0.28 + smooth(x * 4.3, y * 4.3) * 0.17;
}

const pattern = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
const steps = 32; // Between two of the few levels that the screen had for a colour.

/** Long clouds lit from below by a sun that has just gone. */
export function paintEvening(context: CanvasRenderingContext2D, random: Random = linear32(1998)): void {
  const { width, height } = skySize;
  const noise = createNoise(random);
  const image = context.createImageData(width, height);
  for (let y = 0; y < height; y++) {
    const down = y / height;
    const sky = duskAt(down);
    const lit = duskAt(Math.min(1, down + 0.22));
    const stretch = 0.012 + 0.05 * (1 - down); // Clouds near the ground are further away, so flatter.
    for (let x = 0; x < width; x++) {
      const cover = noise(x * 0.018 + 7, y * (0.11 - stretch));
      const cloud = Math.min(1, Math.max(0, (cover - 0.5) * 4)) * Math.min(1, down * 2.4);
      const color = mixColors(
        sky,
        mixColors(lit, [58, 26, 78], Math.min(1, Math.max(0, (cover - 0.58) * 5))),
        cloud * 0.85,
      );
      const threshold = ((pattern[(y & 3) * 4 + (x & 3)]! + 0.5) / 16) * steps;
      const place = (y * width + x) * 4;
      for (let channel = 0; channel < 3; channel++) {
        image.data[place + channel] = Math.floor((color[channel]! + threshold) / steps) * steps;
      }
      image.data[place + 3] = 255;
    }
  }
  context.putImageData(image, 0, 0);
  paintStars(context, random);
}

function paintStars(context: CanvasRenderingContext2D, random: Random): void {
  for (let star = 0; star < 46; star++) {
    const y = Math.floor(random() ** 2 * 120);
    context.fillStyle = star % 4 === 0 ? '#fff' : '#8c8cc8';
    context.fillRect(Math.floor(random() * skySize.width), y, 1, 1);
  }
}
