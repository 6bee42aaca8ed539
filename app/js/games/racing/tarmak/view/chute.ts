import { clamp } from '#lib/numbers.ts';
import type { CarState } from '../rules/car.ts';

type Pen = CanvasRenderingContext2D;
const [red, white, line] = ['#d7352b', '#f4efe0', '#e8e4d8'];

/** How far the canopy is open, 0 to 1; it falls when nothing pulls at it any more. */
export const chuteShare = ({ chuteAfter, coasted, speed }: CarState): number =>
  chuteAfter === undefined ? 0 : clamp((coasted - chuteAfter) / 0.22) * clamp((speed - 14) / 20);

/** Seen along the strip: the canopy sways over `x`, `y`, and its lines meet at the car's boot. */
export function drawChuteAlong(
  pen: Pen,
  [x, y]: readonly [number, number],
  boot: readonly [number, number],
  radius: number,
  share: number,
): void {
  const [wide, high] = [radius * (0.35 + 0.65 * share), radius * 0.82 * (0.55 + 0.45 * share)];
  pen.strokeStyle = line;
  pen.lineWidth = Math.max(0.7, radius * 0.022);
  pen.beginPath();
  for (const side of [-1, -0.6, -0.2, 0.2, 0.6, 1]) {
    pen.moveTo(x + wide * side, y + Math.sqrt(1 - side * side) * radius * 0.12);
    pen.lineTo(...boot);
  }
  pen.stroke();
  pen.fillStyle = '#5a0c08'; // One looks into it from below.
  pen.beginPath();
  pen.ellipse(x, y, wide, radius * 0.13, 0, 0, 7);
  pen.fill();
  for (const [at, part] of [1, 0.8, 0.5, 0.18].entries()) {
    pen.fillStyle = at % 2 ? white : red;
    pen.beginPath();
    pen.ellipse(x, y, wide * part, high, 0, Math.PI, 0);
    pen.fill();
  }
}

/** Seen from the fence: `x`, `y` is the middle of the canopy, the car is 130 to its right. */
export function drawChuteBeside(pen: Pen, x: number, y: number, radius: number): void {
  pen.strokeStyle = line;
  pen.lineWidth = 2;
  pen.beginPath();
  for (const share of [-1, -0.4, 0.4, 1]) {
    pen.moveTo(x + 130, y + 10);
    pen.lineTo(x, y + radius * share);
  }
  pen.stroke();
  for (const [share, colour] of [
    [1, red],
    [0.6, white],
    [0.25, red],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(x, y, radius * 0.6, radius * share, 0, Math.PI / 2, Math.PI * 1.5);
    pen.fill();
  }
}

/** The driver's mirror: the strip that lies behind him, and what hangs there. */
export function drawMirror(
  pen: Pen,
  car: CarState,
  { x, y, width, height }: { x: number; y: number; width: number; height: number },
  { sky, grass, road }: { sky: readonly string[]; grass: readonly string[]; road: readonly string[] },
  time: number,
): void {
  pen.save();
  pen.fillStyle = '#0c0d10';
  pen.beginPath();
  pen.roundRect(x - 4, y - 4, width + 8, height + 8, 9);
  pen.fill();
  pen.beginPath();
  pen.roundRect(x, y, width, height, 6);
  pen.clip();
  const horizon = y + height * 0.46;
  pen.fillStyle = sky[1]!;
  pen.fillRect(x, y, width, height);
  pen.fillStyle = grass[0]!;
  pen.fillRect(x, horizon, width, height);
  pen.fillStyle = road[0]!;
  const middle = x + width / 2;
  pen.beginPath();
  pen.moveTo(middle, horizon);
  pen.lineTo(middle + width * 0.5, y + height);
  pen.lineTo(middle - width * 0.36, y + height);
  pen.fill();
  const share = chuteShare(car);
  if (share > 0) {
    const sway = Math.sin(time * 5.3) * 4;
    drawChuteAlong(pen, [middle + sway, y + height * 0.62], [middle, y + height * 1.1], height * 0.5, share);
  }
  pen.restore();
}
