import { createSurface } from '#lib/canvas.ts';
import { campSpots, type GameMap, hash2, polyDist, secretShops, vnoise } from '../rules/map.ts';
import { MAP } from '../rules/numbers.ts';
import { mk } from './model.ts';

/** Pixels of the picture for a unit of the world, along and across the screen. */
export const [KX, KY] = [0.16, 0.08];
export const [landWidth, landHeight] = [2 * MAP * KX, 2 * MAP * KY];

type Rgb = readonly [number, number, number];
const blend = (a: Rgb, b: Rgb, share: number): Rgb => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];
const soft = (from: number, to: number, value: number) => {
  const share = Math.max(0, Math.min(1, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
};

const colours = {
  dawn: [
    [74, 112, 46],
    [98, 134, 58],
  ],
  dusk: [
    [84, 80, 52],
    [102, 78, 66],
  ],
  river: [
    [38, 92, 110],
    [62, 128, 138],
  ],
  sand: [150, 132, 90],
  road: [
    [142, 114, 74],
    [164, 136, 92],
  ],
  paved: [
    [124, 120, 100],
    [92, 76, 88],
  ],
  cliff: [70, 60, 50],
  out: [20, 34, 18],
  outDusk: [34, 22, 24],
} as const;

const step = 4;
const specks = 52_000;

/** What the ground is like at a place. */
function groundAt(map: GameMap, x: number, y: number): Rgb {
  if (x < 0 || y < 0 || x > MAP || y > MAP) return y > x ? colours.out : colours.outDusk;
  const noise = vnoise(x / 420, y / 420) * 0.6 + vnoise(x / 130, y / 130) * 0.4;
  const fine = vnoise(x / 45, y / 45);
  // The two halves of the land meet at the river.
  const side = soft(-700, 700, x - y);
  let colour = blend(
    blend(colours.dawn[0], colours.dawn[1], noise),
    blend(colours.dusk[0], colours.dusk[1], noise),
    side,
  );
  const fromBase = Math.min(Math.hypot(x, y - MAP), Math.hypot(x - MAP, y));
  const height = map.heightFn(x, y);
  if (fromBase < 3300)
    colour = blend(colour, colours.paved[side < 0.5 ? 0 : 1], soft(3300, 2300, fromBase + fine * 500) * 0.75);
  const along = x + y;
  const bend = 230 * Math.sin(along / 1700) + 60 * Math.sin(along / 610 + 1.3);
  // The river narrows to its springs at both ends.
  const end = Math.min(along - 1400, 2 * MAP - 1400 - along);
  const fromRiver = Math.abs(x - y - bend) - 470 * soft(0, 1100, end);
  if (fromBase > 4200 && end > 0) {
    colour = blend(colour, colours.sand, soft(150, 0, fromRiver + fine * 90) * 0.85);
    const deep = soft(0, -320, fromRiver + fine * 90) * (0.7 + noise * 0.4);
    colour = blend(colour, blend(colours.river[1], colours.river[0], deep), soft(0, -90, fromRiver + fine * 60));
  }
  let road = 0;
  for (const lane of Object.values(map.lanes)) road = Math.max(road, soft(260, 150, polyDist(x, y, lane) + fine * 90));
  for (const path of map.paths) road = Math.max(road, soft(130, 60, polyDist(x, y, path) + fine * 70) * 0.8);
  for (const { p } of campSpots)
    road = Math.max(road, soft(300, 130, Math.hypot(x - p[0], y - p[1]) + fine * 110) * 0.75);
  if (height === 0) road *= 0.45;
  colour = blend(colour, blend(colours.road[0], colours.road[1], fine), road * 0.9);
  const [pitX, pitY] = map.grothak;
  colour = blend(colour, [52, 36, 48], soft(650, 380, Math.hypot(x - pitX, y - pitY) + fine * 90) * 0.85);
  const cliff = soft(85, 25, Math.abs(fromBase - 4200));
  if (cliff > 0 && road < 0.3) colour = blend(colour, colours.cliff, cliff * 0.85);
  // Light from the upper left, over small hills.
  const slope = vnoise(x / 260 + 0.15, y / 260) - vnoise(x / 260 - 0.15, y / 260);
  const bright = 1 + slope * 0.5 + (fine - 0.5) * 0.16;
  const edge = Math.min(x, y, MAP - x, MAP - y);
  const dim = 0.25 + 0.75 * soft(0, 420, edge);
  return [colour[0] * bright * dim, colour[1] * bright * dim, colour[2] * bright * dim];
}

/** The whole land as the camera sees it, painted once, in steps that tell how much of it is there. */
export function* paintLand(map: GameMap): Generator<number, HTMLCanvasElement> {
  const [width, height] = [landWidth / step, landHeight / step];
  const base = mk(width, height);
  const pen = base.getContext('2d')!;
  const image = pen.createImageData(width, height);
  for (let row = 0; row < height; row++) {
    if (row % 4 === 0) yield (0.7 * row) / height;
    for (let column = 0; column < width; column++) {
      const sum = (column * step + 2) / KX;
      const gap = (row * step + 2 - landHeight / 2) / KY;
      const [r, g, b] = groundAt(map, (sum - gap) / 2, (sum + gap) / 2);
      const at = (row * width + column) * 4;
      image.data[at] = r;
      image.data[at + 1] = g;
      image.data[at + 2] = b;
      image.data[at + 3] = 255;
    }
  }
  pen.putImageData(image, 0, 0);
  const { canvas, context } = createSurface(landWidth, landHeight, { alpha: false, willReadFrequently: true });
  context.imageSmoothingEnabled = true;
  context.drawImage(base, 0, 0, landWidth, landHeight);
  for (let from = 0; from < specks; from += 2000) {
    yield 0.7 + (0.2 * from) / specks;
    scatter(context, map, from, from + 2000);
  }
  markPlaces(context, map);
  yield* growBeyond(context);
  return canvas;
}

const oval = (pen: CanvasRenderingContext2D, x: number, y: number, rx: number, ry: number, colour: string) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
  pen.fill();
};

/** Beyond the right edge there is grass, and the first donkey. */
export const pasture = { x: 14_625, y: 16_375 };
const meadow = { x: KX * (pasture.x + pasture.y), y: KY * (pasture.y - pasture.x) + landHeight / 2 };

/** Beyond the edge the wood goes on. */
function* growBeyond(pen: CanvasRenderingContext2D): Generator<number> {
  const [across, down] = [30, 15];
  oval(pen, meadow.x, meadow.y, 92, 46, '#5c8a3c');
  oval(pen, meadow.x - 8, meadow.y - 4, 70, 32, '#74a648');
  for (let at = 0; at < 90; at++) {
    const [angle, away] = [at * 2.4, Math.sqrt(at / 90)];
    pen.fillStyle = at % 9 === 0 ? '#fff0a0' : '#a8d070';
    pen.fillRect(meadow.x + Math.cos(angle) * away * 78, meadow.y + Math.sin(angle) * away * 38, 1.6, 3);
  }
  for (let row = 0; row * down < landHeight + 40; row++) {
    if (row % 6 === 0) yield 0.9 + (0.1 * row * down) / (landHeight + 40);
    for (let column = 0; column * across < landWidth + 40; column++) {
      const x = (column + (row % 2) * 0.5 + (hash2(column, row) - 0.5) * 0.6) * across;
      const y = row * down + (hash2(row, column) - 0.5) * 9;
      // How far beyond the nearest edge, in pixels across the screen.
      const beyond = Math.abs(x - landWidth / 2) / 2 + Math.abs(y - landHeight / 2) - landHeight / 2;
      if (beyond < -26 + hash2(column, row + 9) * 22 || beyond > 420) continue;
      if (Math.hypot(x - meadow.x, (y - meadow.y) * 2) < 88) continue;
      const isDusk = y < landHeight / 2;
      const shade = hash2(column + 5, row);
      const dim = Math.max(0.3, 1 - beyond / 380);
      const [r, g, b] = isDusk
        ? [92 + shade * 36, 48 + shade * 18, 44 + shade * 10]
        : [40 + shade * 26, 82 + shade * 30, 34 + shade * 10];
      const tone = (light: number) => `rgb(${r * dim * light},${g * dim * light},${b * dim * light})`;
      oval(pen, x, y + 8, 17, 8, `rgba(6,8,4,${0.5 * dim})`);
      oval(pen, x, y - 6, 17, 15, tone(0.62));
      oval(pen, x - 2, y - 10, 14, 11, tone(0.86));
      oval(pen, x - 5, y - 14, 8, 6, tone(1.12));
    }
  }
}

/** Grass, pebbles, flowers, ripples and paving: what makes a ground of a colour. */
function scatter(pen: CanvasRenderingContext2D, map: GameMap, from: number, to: number): void {
  for (let at = from; at < to; at++) {
    const [x, y] = [hash2(at, 1) * MAP, hash2(at, 2) * MAP];
    const [px, py] = [Math.round(KX * (x + y)), Math.round(KY * (y - x) + landHeight / 2)];
    const height = map.heightAt(x, y);
    const kind = hash2(at, 3);
    if (height === 0) {
      if (Math.min(x + y - 1400, 2 * MAP - 1400 - x - y) < 900) continue;
      if (kind < 0.5) {
        pen.fillStyle = `rgba(210,244,240,${0.1 + kind * 0.3})`;
        pen.fillRect(px, py, 4 + kind * 16, 1);
      } else if (kind > 0.985) {
        oval(pen, px, py, 5, 2.4, '#4c8a4a');
        oval(pen, px + 1, py - 1, 1.6, 1.2, '#f8d0e0');
      }
      continue;
    }
    const isDawn = y > x;
    if (height === 2 && kind < 0.45) {
      pen.fillStyle = kind < 0.22 ? 'rgba(255,246,214,0.12)' : 'rgba(20,14,10,0.16)';
      pen.fillRect(px, py, 7, 3);
      continue;
    }
    if (kind < 0.8) {
      const shade = isDawn ? ['#3c6a26', '#86b04a', '#5a8a34'] : ['#57482c', '#9a7c4a', '#6e4a44'];
      pen.fillStyle = shade[at % 3]!;
      const tall = 2 + (at % 3);
      pen.fillRect(px, py - tall, 1, tall);
      pen.fillRect(px + 2, py - tall + 1, 1, tall - 1);
      if (at % 2) pen.fillRect(px - 2, py - tall + 1, 1, tall - 1);
    } else if (kind < 0.9) {
      oval(pen, px, py + 1, 3.4, 1.8, 'rgba(20,16,10,0.35)');
      oval(pen, px, py, 2.8, 1.8, isDawn ? '#a8a490' : '#8a7c86');
    } else if (kind < 0.94) {
      const flower = isDawn ? ['#ffe860', '#ffffff', '#f090b0'] : ['#c05068', '#e09040', '#a890e0'];
      pen.fillStyle = flower[at % 3]!;
      pen.fillRect(px, py, 2, 2);
      pen.fillRect(px + 4, py + 2, 2, 2);
    } else if (kind > 0.988) {
      const leaf = isDawn ? '#3f7030' : '#6a4434';
      oval(pen, px, py + 2, 11, 4, 'rgba(16,14,8,0.3)');
      oval(pen, px - 4, py - 3, 6, 5, leaf);
      oval(pen, px + 4, py - 2, 7, 5, leaf);
      oval(pen, px, py - 5, 5, 3.4, isDawn ? '#64984a' : '#96603c');
    }
  }
}

function markPlaces(pen: CanvasRenderingContext2D, map: GameMap): void {
  for (const [x, y] of [...map.powerRunes, ...map.bountyRunes, ...secretShops]) {
    const [px, py] = [KX * (x + y), KY * (y - x) + landHeight / 2];
    pen.strokeStyle = 'rgba(230,220,180,0.5)';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.ellipse(px, py, 22, 11, 0, 0, 2 * Math.PI);
    pen.stroke();
  }
}

/** The land on a small square that stands on its corner. */
export function paintMini(tex: HTMLCanvasElement, side: number): HTMLCanvasElement {
  const mini = mk(side, side);
  const pen = mini.getContext('2d')!;
  pen.beginPath();
  for (const [x, y] of [
    [0, side / 2],
    [side / 2, 0],
    [side, side / 2],
    [side / 2, side],
  ] as const)
    pen.lineTo(x, y);
  pen.clip();
  pen.imageSmoothingEnabled = true;
  pen.imageSmoothingQuality = 'high';
  pen.filter = 'saturate(1.3)';
  pen.drawImage(tex, 0, 0, side, side);
  return mini;
}
