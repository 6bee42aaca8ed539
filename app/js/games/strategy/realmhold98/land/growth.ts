/*
 * Scatters small decorations over the cells of a map, chosen by the kind of ground. The helpers at
 * the top take colours and return a painter that is given a foot point and a chance; `grows` lists
 * the painters for each ground along with how often they are tried. `growth` finds the row for a
 * cell, draws its chances from the cell's place and hands each chosen painter its position.
 * Nothing is remembered between calls, and painters may reach well above the cell they stand in,
 * which the caller has to allow for.
 */
import { speck } from '#lib/noise.ts';
import * as MapData from '../rules/map-data.ts';
import type { WorldMap } from '../rules/types.ts';

type Pen = CanvasRenderingContext2D;
/**
 * `x` and `y` mark the foot, so most parts have a negative offset and rise from there. `chance`
 * varies the size; painters made by `dots` ignore it.
 */
type Sprig = (pen: Pen, x: number, y: number, chance: number) => void;

// Small things that nobody can take: grass, flowers, stones, little firs, ridges.

const dots =
  (...list: readonly (readonly [colour: string, x: number, y: number, w: number, h: number])[]): Sprig =>
  (pen, x, y) => {
    // Later rectangles cover earlier ones, so shadows and dark parts must come first in a list.
    for (const [colour, dx, dy, w, h] of list) {
      pen.fillStyle = colour;
      pen.fillRect(x + dx, y + dy, w, h);
    }
  };
const tuft = (dark: string, light: string) =>
  dots([dark, 0, -3, 1, 4], [light, 2, -5, 1, 6], [dark, 4, -3, 1, 4], [light, -2, -1, 1, 2], [dark, 6, -1, 1, 2]);
const flower = (petal: string) =>
  dots(['#2c5c20', 1, 0, 1, 3], [petal, 0, -2, 3, 1], [petal, 1, -3, 1, 3], ['#fff0a0', 1, -2, 1, 1]);
const pebble = (dark: string, mid: string, light: string) =>
  dots(['rgba(0,0,0,0.25)', 0, 2, 7, 2], [dark, 0, 0, 6, 3], [mid, 1, -1, 4, 3], [light, 1, -1, 2, 1]);

/** A fir of three floors, lit from the left. */
const fir =
  (dark: string, mid: string, light: string): Sprig =>
  (pen, x, y, chance) => {
    // Gives 15 to 22 rows for a chance from 0 up to, but not including, 1.
    const high = 15 + Math.floor(chance * 8);
    pen.fillStyle = 'rgba(8,20,10,0.3)';
    pen.fillRect(x - 4, y, 13, 3);
    pen.fillStyle = '#4a3220';
    pen.fillRect(x, y - 3, 2, 4);
    for (let row = 0; row < high; row++) {
      // Runs from 0 towards 1 within each third of the height and then falls back, which makes the
      // three floors. With 18 rows, row 5 has a half width of 4 and row 6, where the second floor
      // starts, only 2.
      const floor = (row % (high / 3)) / (high / 3);
      const half = 1 + Math.floor(((row / high) * 0.55 + floor * 0.45) * 7);
      pen.fillStyle = dark;
      // The full row is dark; the next two fills start at the same left end but are no wider, so
      // the light stays on the left.
      pen.fillRect(x + 1 - half, y - 3 - high + row, half * 2, 1);
      pen.fillStyle = mid;
      pen.fillRect(x + 1 - half, y - 3 - high + row, half + 1, 1);
      pen.fillStyle = light;
      pen.fillRect(x + 1 - half, y - 3 - high + row, Math.max(1, half >> 1), 1);
    }
  };
const leafy =
  (dark: string, mid: string, light: string): Sprig =>
  (pen, x, y, chance) => {
    const radius = 5 + chance * 3;
    const disc = (colour: string, dx: number, dy: number, r: number) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x + dx, y + dy, r, 0, 2 * Math.PI);
      pen.fill();
    };
    pen.fillStyle = 'rgba(8,20,10,0.3)';
    pen.fillRect(x - 6, y - 1, 15, 3);
    pen.fillStyle = '#553822';
    pen.fillRect(x, y - 6, 2, 7);
    // Each disc is smaller and lies further up and left than the one before, leaving a dark rim at
    // the lower right.
    disc(dark, 1, -9, radius + 1);
    disc(mid, 0, -10, radius - 0.6);
    disc(light, -2, -12, radius * 0.45);
  };
const mushroom =
  (cap: string): Sprig =>
  (pen, x, y, chance) => {
    // Only the stalk grows, from 4 to 10 pixels; the cap keeps its size and rides on top.
    const high = 4 + Math.floor(chance * 7);
    pen.fillStyle = 'rgba(0,0,0,0.25)';
    pen.fillRect(x - 2, y, 8, 2);
    pen.fillStyle = '#e8dcd0';
    pen.fillRect(x, y - high, 3, high + 1);
    pen.fillStyle = cap;
    pen.fillRect(x - 3, y - high - 1, 9, 2);
    pen.fillRect(x - 2, y - high - 3, 7, 2);
    pen.fillStyle = 'rgba(255,255,255,0.6)';
    pen.fillRect(x - 1, y - high - 2, 2, 1);
  };

/** A ridge of rock: a light side, a dark one, and snow on the highest. */
const ridge: Sprig = (pen, x, y, chance) => {
  // Up to 42 pixels high, while the foot stands as little as 8 below the top of its cell. The peak
  // can thus reach 34 pixels above it, past the whole cell overhead, which is why `chunk` looks
  // two cells beyond its piece.
  const high = 20 + chance * 22;
  const half = 14 + chance * 8;
  const shape = (colour: string, points: readonly (readonly [number, number])[]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    // No `moveTo` is needed: on an empty path the first `lineTo` only sets the starting point.
    for (const [dx, dy] of points) pen.lineTo(x + dx, y + dy);
    pen.closePath();
    pen.fill();
  };
  // Draws a second, unrelated looking number below 7 from the same chance, to lower the right
  // corner of the peak. A chance of 0.5 gives 48.5, which leaves 6.5.
  const bend = (chance * 97) % 7;
  shape('rgba(10,8,10,0.35)', [
    [-half, 2],
    [half + 8, 2],
    [half - 2, -8],
  ]);
  shape('#3a3430', [
    [-half, 0],
    [-4, -high],
    [3, -high + bend],
    [half, 0],
  ]);
  shape('#7d7468', [
    [-half, 0],
    [-4, -high],
    [1, -high * 0.55],
    [-3, -high * 0.3],
    [2, 0],
  ]);
  shape('#9c9284', [
    [-half + 4, -2],
    [-4, -high],
    [-6, -high * 0.5],
    [-10, -high * 0.2],
  ]);
  // Snow needs a height of 30, so a chance of about 0.455 or more. Its cap repeats the two peak
  // corners of the body; change them together or the snow will stand off the rock.
  if (high < 30) return;
  shape('#f0f4f8', [
    [-4, -high],
    [-9, -high * 0.72],
    [-5, -high * 0.76],
    [-2, -high * 0.66],
    [1, -high * 0.78],
    [4, -high * 0.74],
    [3, -high + bend],
  ]);
};

interface Growth {
  /** How many tries a cell has, and how likely each is. */
  tries: number;
  /**
   * The chance of one try, not of the whole cell: 4 tries at 0.42 give about 1.7 plants if the
   * chances are evenly spread.
   */
  share: number;
  sprigs: readonly Sprig[];
}
/**
 * Read by ground number, so the order of rows matters and a ground where nothing grows still needs
 * its row with 0 tries. Within a row each entry is equally likely; naming a sprig twice doubles
 * its weight, as with the first tuft here.
 */
const grows: readonly Growth[] = [
  {
    tries: 4,
    share: 0.42,
    sprigs: [
      tuft('#356a24', '#86bc54'),
      tuft('#2f6020', '#78ae48'),
      tuft('#356a24', '#86bc54'),
      flower('#f0e8ff'),
      flower('#f0c850'),
      flower('#e07890'),
    ],
  },
  {
    tries: 4,
    share: 0.42,
    sprigs: [
      tuft('#8a7a30', '#dccc80'),
      tuft('#7c6e2c', '#d0c070'),
      tuft('#8a7a30', '#dccc80'),
      pebble('#6a6040', '#948a60', '#c8bc8c'),
    ],
  },
  {
    tries: 3,
    share: 0.62,
    sprigs: [
      fir('#123a20', '#1f5230', '#3a7a44'),
      fir('#163e22', '#245a32', '#44844a'),
      leafy('#1a4a20', '#2f6c30', '#5a9a48'),
      tuft('#174420', '#4c8a48'),
    ],
  },
  {
    tries: 4,
    share: 0.5,
    sprigs: [tuft('#7a9a7c', '#e4f0dc'), tuft('#84a486', '#f0f8ea'), flower('#ffffff'), flower('#b8c8f0')],
  },
  {
    tries: 2,
    share: 0.3,
    sprigs: [
      dots(['#b89858', 0, 0, 9, 1], ['#f4e4b0', 2, 1, 8, 1]),
      pebble('#a08858', '#c8b080', '#f0e0b8'),
      dots(['#c09c5c', 0, 0, 7, 1], ['#f4e4b0', 1, 1, 6, 1]),
    ],
  },
  {
    tries: 3,
    share: 0.35,
    sprigs: [
      dots(['#a8acac', 0, 0, 8, 1], ['#a8acac', 7, 1, 1, 5], ['#ffffff', 1, 1, 6, 1]),
      dots(['#a8acac', 0, 0, 1, 6], ['#a8acac', 1, 5, 6, 1]),
      pebble('#b0b4b4', '#e0e4e4', '#ffffff'),
    ],
  },
  {
    tries: 3,
    share: 0.4,
    sprigs: [
      pebble('#4c4234', '#8a7c66', '#c0b498'),
      pebble('#544838', '#94866e', '#ccc0a4'),
      tuft('#5c5a34', '#a8a468'),
      pebble('#4c4234', '#8a7c66', '#c0b498'),
    ],
  },
  {
    tries: 3,
    share: 0.36,
    sprigs: [
      pebble('#262226', '#58505a', '#8c848c'),
      dots(['#f07830', 1, 0, 2, 1], ['#ffc060', 1, 0, 1, 1]),
      dots(['#1e1a1c', 0, -7, 1, 8], ['#1e1a1c', 1, -5, 3, 1], ['#1e1a1c', -2, -3, 2, 1]),
    ],
  },
  {
    tries: 4,
    share: 0.5,
    sprigs: [
      tuft('#24402c', '#8aa460'),
      dots(['#1c3a34', -1, 0, 11, 3], ['#5c8a80', 1, 0, 6, 1]),
      dots(['#2c4a2c', 0, -8, 1, 9], ['#6a4424', 0, -11, 1, 4], ['#2c4a2c', 3, -5, 1, 6], ['#6a4424', 3, -8, 1, 3]),
      tuft('#24402c', '#8aa460'),
    ],
  },
  { tries: 2, share: 0.4, sprigs: [dots(['#3c120a', 0, 0, 9, 3], ['#7a2410', 1, 0, 6, 1])] },
  { tries: 0, share: 0, sprigs: [] },
  { tries: 1, share: 0.82, sprigs: [ridge] },
  {
    tries: 3,
    share: 0.34,
    sprigs: [
      pebble('#2e2838', '#6c627c', '#a89cb8'),
      pebble('#342c3e', '#746a86', '#b0a4c0'),
      mushroom('#7aa0b0'),
      dots(['#8ad0e0', 1, -4, 2, 5], ['#d0f4ff', 1, -4, 1, 3]),
    ],
  },
  {
    tries: 4,
    share: 0.42,
    sprigs: [mushroom('#c05880'), mushroom('#b08ad0'), mushroom('#e0a060'), tuft('#5a3c68', '#c0a0d0')],
  },
];

/** Paints what grows on a cell; nothing on ways, under things, or where a hero enters. */
export function growth(pen: Pen, map: WorldMap, level: number, c: number, r: number, x: number, y: number): void {
  const at = MapData.idx(map, c, r);
  const kind = map.ter[level]![at]!;
  const rule = grows[kind];
  // An unknown ground, a road or a river leaves the cell bare.
  if (!rule || map.road[level]?.[at] || map.river[level]?.[at]) return;
  for (let tried = 0; tried < rule.tries; tried++) {
    // Every try owns five seeds in a row, so changing one try does not disturb the others.
    const seed = 100 + tried * 5;
    if (speck(c, r, seed) > rule.share) continue;
    // Relies on `speck` staying below 1; exactly 1 would point past the end of the list.
    const sprig = rule.sprigs[Math.floor(speck(c, r, seed + 1) * rule.sprigs.length)]!;
    const px = Math.floor(x + 4 + speck(c, r, seed + 2) * 22);
    // Each try has its own band of the cell's height, from top to bottom, so later sprigs stand
    // lower and rightly cover earlier ones. The third of 4 tries with a chance of 0.5 comes to
    // 12.5 and stands 20 pixels below the cell's top.
    const py = Math.floor(y + 8 + ((tried + speck(c, r, seed + 3)) / rule.tries) * 20);
    sprig(pen, px, py, speck(c, r, seed + 4));
  }
}
