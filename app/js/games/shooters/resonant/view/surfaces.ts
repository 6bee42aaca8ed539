/*
 * Paints the materials of walls, floors and ceilings into pictures of 256 by 256, with y growing
 * towards the floor. The `painters` table is the one source: its keys make the type Surface, and
 * their order gives the number that material returns and the place in surfacePainters, which have
 * to agree. Most painters lay down flat colours first and let grain and dirt go over them. At the
 * end, `looks` picks a set of surfaces and a tint for each kind of room.
 */
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import type { Look } from '../rules/level.ts';
import type { Colour } from './geometry.ts';

type Pen = CanvasRenderingContext2D;
/** Each surface covers three metres. */
const metre = 256 / 3;

/**
 * Scatters specks, half of them black and half white, each with a random share of the strength, so
 * the average tone hardly changes. Sides are from 1 to 1 + size long.
 */
function grain(pen: Pen, random: Random, count: number, strength: number, size = 3): void {
  for (let spot = 0; spot < count; spot++) {
    pen.fillStyle =
      random() < 0.5 ? `rgb(0 0 0 / ${strength * random()})` : `rgb(255 255 255 / ${strength * random()})`;
    const [w, h] = [1 + random() * size, 1 + random() * size];
    pen.fillRect(Math.floor(random() * 256), Math.floor(random() * 256), w, h);
  }
}

/**
 * Covers the whole picture unless told otherwise.
 */
function fill(pen: Pen, colour: string, x = 0, y = 0, w = 256, h = 256): void {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
}

/** Drips and dirt that come up from the floor. */
function dirt(pen: Pen, random: Random, strength: number): void {
  // The shade is strongest at the bottom edge and has gone at 150, a little above a metre from the
  // floor.
  const shade = pen.createLinearGradient(0, 256, 0, 150);
  shade.addColorStop(0, `rgb(30 22 10 / ${strength})`);
  shade.addColorStop(1, 'rgb(30 22 10 / 0)');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, 256, 256);
  for (let drip = 0; drip < 9; drip++) {
    pen.fillStyle = `rgb(40 30 16 / ${strength * 0.35 * random()})`;
    // Drips start in the upper 120 and are 40 to 150 long; what would pass the bottom is cut off
    // by the canvas.
    pen.fillRect(random() * 256, random() * 120, 1 + random() * 3, 40 + random() * 110);
  }
}

/**
 * Fills a band between `from` and `to` with the colour of the joints and lays tiles on it, each 1
 * smaller on every side, which leaves joints 2 wide. A side that does not divide the band evenly
 * makes the last row stick out of it.
 */
function tiles(pen: Pen, side: number, colour: string, gap: string, from = 0, to = 256): void {
  fill(pen, gap, 0, from, 256, to - from);
  for (let y = from; y < to - 1; y += side)
    for (let x = 0; x < 255; x += side) {
      fill(pen, colour, x + 1, y + 1, side - 2, side - 2);
      // A light upper edge and a dark lower one make the tile look raised.
      fill(pen, 'rgb(255 255 255 / 22%)', x + 1, y + 1, side - 2, 1.5);
      fill(pen, 'rgb(0 0 0 / 14%)', x + 1, y + side - 3, side - 2, 1.5);
    }
}

/** Oil paint below, whitewash above, and the line between them that every institute has. */
function painted(pen: Pen, random: Random, below: string, line: string, above: string): void {
  // Heights are measured up from the floor: 1.45 metres are about 124 pixels, which puts the edge
  // near 132.
  const edge = 256 - 1.45 * metre;
  // Each layer covers part of the one before: the upper colour everywhere, then the lower paint,
  // the line over their border and the dark skirting. Grain and dirt come last, to lie on all of
  // them.
  fill(pen, above);
  fill(pen, below, 0, edge);
  fill(pen, line, 0, edge - 3, 256, 5);
  fill(pen, 'rgb(0 0 0 / 35%)', 0, 249, 256, 7);
  grain(pen, random, 700, 0.07);
  dirt(pen, random, 0.34);
}

/**
 * Adding an entry in the middle renumbers those after it and, as the seeds depend on the number,
 * changes their grain too.
 */
const painters = {
  plain: (pen, random) => {
    fill(pen, '#fff');
    grain(pen, random, 900, 0.06);
  },
  corridor: (pen, random) => painted(pen, random, '#5f8f7c', '#c8b26a', '#d5d4c4'),
  office: (pen, random) => painted(pen, random, '#a7865c', '#6b4a2c', '#d8cfb4'),
  store: (pen, random) => painted(pen, random, '#6d7f5b', '#d6a83c', '#b9bda6'),
  tiled: (pen, random) => {
    fill(pen, '#cfd6d2');
    tiles(pen, 16, '#e4ece8', '#98a6a2', 96, 256);
    // Drawn after the tiles, as it covers their upper edge at 96.
    fill(pen, '#4f8a9a', 0, 92, 256, 6);
    grain(pen, random, 500, 0.06);
    dirt(pen, random, 0.24);
  },
  concrete: (pen, random) => {
    fill(pen, '#8d8c86');
    grain(pen, random, 2600, 0.11, 5);
    // Joints make slabs of 128, which is a metre and a half, and the small dark squares mark the
    // four corners of each slab.
    for (const x of [0, 128]) fill(pen, 'rgb(0 0 0 / 28%)', x, 0, 2, 256);
    fill(pen, 'rgb(0 0 0 / 24%)', 0, 128, 256, 2);
    for (const x of [16, 112, 144, 240]) for (const y of [20, 108, 148, 236]) fill(pen, 'rgb(0 0 0 / 38%)', x, y, 4, 4);
    dirt(pen, random, 0.4);
  },
  linoleum: (pen, random) => {
    // Squares of 32 are 37.5 centimetres wide; the sum of column and row decides the colour, so
    // neighbours always differ.
    for (let y = 0; y < 8; y++)
      for (let x = 0; x < 8; x++) fill(pen, (x + y) % 2 ? '#8a6a4c' : '#b59a74', x * 32, y * 32, 32, 32);
    grain(pen, random, 2200, 0.09, 4);
  },
  floorTiles: (pen, random) => {
    tiles(pen, 32, '#a9b0ac', '#5d6664');
    grain(pen, random, 1400, 0.09, 4);
  },
  floor: (pen, random) => {
    fill(pen, '#6f6e6a');
    grain(pen, random, 3200, 0.13, 5);
    for (let crack = 0; crack < 5; crack++) {
      pen.strokeStyle = 'rgb(20 18 16 / 45%)';
      pen.beginPath();
      let [x, y] = [random() * 256, random() * 256];
      pen.moveTo(x, y);
      // Each part goes up to 15 sideways and between -12 and 18 down, so a crack tends to wander
      // downwards.
      for (let part = 0; part < 7; part++) pen.lineTo((x += random() * 30 - 15), (y += random() * 30 - 12));
      pen.stroke();
    }
  },
  ceiling: (pen, random) => {
    fill(pen, '#c9c8bc');
    // Panels of 64 are 75 centimetres wide. The sign `stains` repeats these two colours, so change
    // them in both places.
    for (let at = 0; at < 256; at += 64) {
      fill(pen, '#8f8e84', at, 0, 2, 256);
      fill(pen, '#8f8e84', 0, at, 256, 2);
    }
    grain(pen, random, 2200, 0.12, 2);
  },
  plate: (pen, random) => {
    fill(pen, '#8a9096');
    for (let y = 0; y < 4; y++)
      for (let x = 0; x < 4; x++) {
        // Light above, dark below and on the right: each sheet seems to stand out a little. The
        // bolts sit near its corners.
        fill(pen, 'rgb(255 255 255 / 18%)', x * 64, y * 64, 64, 2);
        fill(pen, 'rgb(0 0 0 / 40%)', x * 64, y * 64 + 62, 64, 2);
        fill(pen, 'rgb(0 0 0 / 30%)', x * 64 + 62, y * 64, 2, 64);
        for (const [dx, dy] of [
          [6, 6],
          [54, 6],
          [6, 54],
          [54, 54],
        ] as const)
          fill(pen, '#5b6066', x * 64 + dx, y * 64 + dy, 4, 4);
      }
    grain(pen, random, 1300, 0.1, 4);
  },
  wood: (pen, random) => {
    fill(pen, '#b08a5a');
    for (let board = 0; board < 16; board++) {
      // The tone is drawn anew for each board, and the dark joint comes after the fibres so that
      // they do not cross it.
      fill(pen, `rgb(${90 + random() * 40} 60 25 / ${0.1 + random() * 0.2})`, 0, board * 16, 256, 16);
      for (let line = 0; line < 4; line++) fill(pen, 'rgb(70 40 14 / 22%)', 0, board * 16 + random() * 16, 256, 1);
      fill(pen, 'rgb(40 22 8 / 60%)', 0, board * 16, 256, 1.5);
    }
    grain(pen, random, 400, 0.12, 4);
  },
  machine: (pen, random) => {
    fill(pen, '#5c6a70');
    for (const y of [28, 60, 176]) {
      // The shadow goes first and the pipe over its top row, which leaves 6 of it showing below.
      // Clamps come last, since they reach around the pipe.
      fill(pen, '#33403f', 0, y + 12, 256, 7);
      fill(pen, '#8b9a98', 0, y, 256, 13);
      fill(pen, 'rgb(255 255 255 / 35%)', 0, y + 3, 256, 2);
      for (const x of [20, 148]) fill(pen, '#48565a', x, y - 3, 9, 19);
    }
    for (let x = 0; x < 256; x += 64) fill(pen, 'rgb(0 0 0 / 35%)', x, 84, 2, 84);
    fill(pen, '#c29a2c', 0, 216, 256, 9);
    // Starts left of the picture so that the first slanted stripe fills the corner. Stripes are 10
    // wide and 24 apart, and as high as the yellow band they lie on.
    for (let x = -10; x < 256; x += 24) {
      pen.fillStyle = '#26241f';
      pen.beginPath();
      pen.moveTo(x, 225);
      pen.lineTo(x + 9, 216);
      pen.lineTo(x + 19, 216);
      pen.lineTo(x + 10, 225);
      pen.fill();
    }
    grain(pen, random, 1500, 0.1, 4);
    dirt(pen, random, 0.42);
  },
  duct: (pen, random) => {
    fill(pen, '#7f898d');
    // Six ribs each way, about half a metre apart: 43 goes into 256 almost six times, so the last
    // space is a little narrower.
    for (let at = 0; at < 256; at += 43) {
      fill(pen, '#aab4b7', at, 0, 4, 256);
      fill(pen, '#4a5256', at + 4, 0, 3, 256);
      fill(pen, '#aab4b7', 0, at, 256, 4);
      fill(pen, '#4a5256', 0, at + 4, 256, 3);
    }
    grain(pen, random, 1400, 0.14, 5);
  },
  paper: (pen, random) => {
    fill(pen, '#e2d3ac');
    for (let x = 0; x < 256; x += 32) fill(pen, '#d3bf8c', x, 0, 12, 256);
    for (let y = 12; y < 250; y += 32)
      for (let x = 6; x < 256; x += 32) {
        fill(pen, '#a8683c', x - 1, y, 3, 7);
        fill(pen, '#c8744a', x - 3, y - 3, 7, 4);
      }
    fill(pen, '#7b5430', 0, 244, 256, 12);
    grain(pen, random, 200, 0.04);
  },
  parquet: (pen, random) => {
    for (let y = 0; y < 8; y++)
      for (let x = 0; x < 8; x++)
        for (let board = 0; board < 4; board++) {
          // One tone for all three channels varies the brightness of a board but not its hue: 150
          // gives 150, 102 and 57.
          const tone = 150 + random() * 34;
          const colour = `rgb(${tone} ${tone * 0.68} ${tone * 0.38})`;
          // The direction changes from block to block. Boards are 0.6 short of their place both
          // ways, which leaves the thin joints.
          if ((x + y) % 2) fill(pen, colour, x * 32, y * 32 + board * 8, 31.4, 7.4);
          else fill(pen, colour, x * 32 + board * 8, y * 32, 7.4, 31.4);
        }
  },
} satisfies Record<string, (pen: Pen, random: Random) => void>;

export type Surface = keyof typeof painters;
/**
 * Object.keys keeps the order in which such keys were written, so a position here is a stable
 * number for the material.
 */
const names = Object.keys(painters) as Surface[];
/** The number of a material, as vertices have it. */
export const material = (name: Surface): number => names.indexOf(name);
/**
 * View appends the signs after this many layers.
 */
export const surfaceCount = names.length;
/**
 * The seed depends only on the position, so a repaint gives the same picture. The side passed to a
 * painter is ignored: all of them draw for 256, the size View asks for.
 */
export const surfacePainters: readonly TexturePainter[] = names.map(
  (name, at) => (pen) => painters[name](pen, mulberry32(at * 77 + 5)),
);

const white: Colour = [1, 1, 1];
/**
 * The type demands an entry for every Look and allows only names that have a painter. Rooms may
 * share surfaces: `lab` and `wash` differ by their tint alone.
 */
export const looks: Readonly<Record<Look, { wall: Surface; floor: Surface; ceiling: Surface; tint: Colour }>> = {
  corridor: { wall: 'corridor', floor: 'linoleum', ceiling: 'ceiling', tint: white },
  lab: { wall: 'tiled', floor: 'floorTiles', ceiling: 'ceiling', tint: white },
  office: { wall: 'office', floor: 'linoleum', ceiling: 'ceiling', tint: [1, 0.97, 0.92] },
  store: { wall: 'store', floor: 'floor', ceiling: 'concrete', tint: [0.94, 1, 0.9] },
  wash: { wall: 'tiled', floor: 'floorTiles', ceiling: 'ceiling', tint: [1, 0.95, 0.86] },
  lift: { wall: 'plate', floor: 'plate', ceiling: 'plate', tint: [1, 0.98, 0.9] },
  concrete: { wall: 'concrete', floor: 'floor', ceiling: 'concrete', tint: [0.95, 0.98, 1] },
  machine: { wall: 'machine', floor: 'plate', ceiling: 'concrete', tint: white },
  duct: { wall: 'duct', floor: 'duct', ceiling: 'duct', tint: white },
  home: { wall: 'paper', floor: 'parquet', ceiling: 'plain', tint: white },
};
