/*
 * Paints the view behind the game onto a canvas of its own: sky, stars, sun or moon, clouds and
 * two rows of houses, from back to front. The level picks the colours and the place of the sun,
 * while a random source with a fixed seed places the stars and houses, so the same level always
 * gives the same picture.
 */
import { createSurface, fillDisc } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';

/** The hours of the day: the sky above and at its edge, the far and the near houses, the share of lit windows. */
const hours = [
  ['#7fb2de', '#ffe3b8', '#a9a6b4', '#6e7286', 0.25],
  ['#5c9cd8', '#cfe6f4', '#9fb0c2', '#647488', 0.1],
  ['#4a90d8', '#bfe2f8', '#98b0c8', '#5c7088', 0.05],
  ['#4888cc', '#d8e8ec', '#98aabc', '#5e6c80', 0.08],
  ['#5a7fb8', '#f6dca8', '#a0948f', '#605c68', 0.15],
  ['#5868a8', '#f8b878', '#98707c', '#54485e', 0.35],
  ['#443f80', '#ee8460', '#744c6c', '#3c304e', 0.55],
  ['#262c5c', '#a4506c', '#46345c', '#281f3c', 0.7],
  ['#141a3c', '#3e3a6c', '#242444', '#161628', 0.55],
  ['#0a0f26', '#1e2448', '#161a34', '#0c0e1c', 0.25],
] as const;

/**
 * The upper bound is left out: 0 to 3 gives 0, 1 or 2.
 */
const wholeNumber = (random: () => number, from: number, to: number) => from + Math.floor(random() * (to - from));

/** What is seen from the office: each level is an hour later, and the tenth is night. */
export function paintOutside(width: number, height: number, level: number): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  // Levels above ten keep the last colours; a level below 1 would find no entry.
  const [zenith, edge, far, near, lit] = hours[Math.min(level, hours.length) - 1]!;
  // Levels 1 to 7 share the same houses. From 8 on, the stars first use up 120 numbers, which
  // gives those levels another skyline.
  const random = mulberry32(900);
  const sky = context.createLinearGradient(0, 0, 0, height * 0.8);
  sky.addColorStop(0, zenith);
  sky.addColorStop(1, edge);
  context.fillStyle = sky;
  context.fillRect(0, 0, width, height);
  if (level > 7) {
    context.fillStyle = '#e8ecff';
    for (let star = 0; star < 60; star++) {
      context.fillRect(wholeNumber(random, 0, width), wholeNumber(random, 0, height / 2), 1, 1);
    }
  }
  const isNight = level > 8;
  // Runs from 0 at level 1 to 1 at level 8, carrying the sun from left to right; its height goes
  // from 0.62 of the picture up to 0.1 and back.
  const arc = Math.min(1, (level - 1) / 7);
  const [x, y] = isNight
    ? [width - 50, 70]
    : [40 + arc * (width - 80), height * (0.62 - 0.52 * Math.sin(arc * Math.PI))];
  fillDisc(context, isNight ? '#e8e8f4' : '#fff4c8', x, y, isNight ? 12 : 16);
  paintClouds(context, width, isNight);
  const row = (colour: string, bottom: number, tallest: number, house: number) => {
    for (let left = -6; left < width; left += house) {
      const top = bottom - wholeNumber(random, tallest / 2, tallest);
      context.fillStyle = colour;
      // Reaches down to the bottom edge, so no gap shows between the far houses and the near ones.
      context.fillRect(left, top, house - 2, height - top);
      for (let windowY = top + 6; windowY < height; windowY += 9) {
        for (let windowX = left + 4; windowX < left + house - 8; windowX += 8) {
          // One number is drawn for each window whatever the share, so a window lit at 0.25 is
          // also lit at 0.35 on the same skyline.
          context.fillStyle = random() < lit ? '#ffdf88' : 'rgba(0,0,0,0.16)';
          context.fillRect(windowX, windowY, 4, 5);
        }
      }
    }
  };
  // The far row stands 70 pixels higher and goes first, so the near row covers its foot.
  row(far, height - 70, 170, 38);
  row(near, height, 150, 52);
  return canvas;
}

function paintClouds(context: CanvasRenderingContext2D, width: number, isNight: boolean): void {
  context.fillStyle = isNight ? 'rgba(120,130,180,0.18)' : 'rgba(255,255,255,0.6)';
  // Places are shares of the width, near the left and right edges, leaving the middle to the well.
  for (const [x, y, size] of [
    [0.06, 60, 1],
    [0.82, 110, 1.2],
    [0.1, 190, 0.8],
    [0.88, 30, 0.7],
  ] as const) {
    context.fillRect(x * width, y, 44 * size, 8 * size);
    context.fillRect(x * width + 9 * size, y - 7 * size, 24 * size, 8 * size);
    context.fillRect(x * width - 10 * size, y + 5 * size, 36 * size, 5 * size);
  }
}
