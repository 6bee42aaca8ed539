/*
 * Paints the basic materials of the walls and the ornaments that go on them, pixel by pixel. The
 * material painters take a seed and return a new square picture; stained, frame and eagle work on
 * a picture they are given and return one, so calls can be nested or chained. Most shading is a
 * factor around 1 multiplied into a base colour, with light edges at the top and left and dark
 * ones at the bottom and right, which makes parts look raised.
 */
import { tilingClouds } from '#lib/noise.ts';
import { type Colour, hex, mix, Picture, shade } from '#lib/pixels.ts';
import { mulberry32, pick, type Random } from '#lib/random.ts';

/**
 * Changing this alone is not enough: the planks of wood, the rivets of metal, the cuts of blocks
 * and the edges of doorLeaf are written out for 64.
 */
export const SIDE = 64;
/**
 * The same seed gives the same series of numbers. Adding, dropping or reordering a random call in
 * a painter therefore changes everything it paints afterwards.
 */
export const rng = mulberry32;

const tile = (colour: (x: number, y: number) => Colour): Picture =>
  new Picture(SIDE, SIDE).map((_, x, y) => colour(x, y));

/** Smooth noise of 0 to 1 that goes on over the edges of a texture. */
export const valueNoise = (seed: number, cells: number) => tilingClouds(seed, cells, SIDE);

/**
 * Spreads evenly around the middle: 1 and 0.1 give 0.9 up to just under 1.1.
 */
const around = (random: Random, middle: number, away: number): number => middle + (random() * 2 - 1) * away;

/**
 * bw has to divide SIDE, or bricksInRow is not a whole number, and it has to be even so that the
 * half-brick offset falls on whole pixels.
 */
export function bricks(seed: number, pal: readonly string[], mortar: string, bw = 16, bh = 8): Picture {
  const random = rng(seed);
  const colours = pal.map(hex);
  const joint = hex(mortar);
  const pic = new Picture(SIDE, SIDE);
  for (let row = 0; row * bh < SIDE; row++) {
    const offset = row % 2 ? bw / 2 : 0;
    const bricksInRow = SIDE / bw;
    const first = Array.from({ length: bricksInRow }, () => shade(pick(random, colours), 0.85 + 0.3 * random()));
    // Starting at -1 fills the gap that the offset leaves on the left. With bricks of 16, column
    // -1 of an odd row covers x from -8 to 7 and takes the colour of column 3, which is cut at the
    // right edge.
    for (let column = -1; column < bricksInRow; column++) {
      const base = first[(column + bricksInRow) % bricksInRow]!; // A cut brick goes on at the other side.
      for (let y = 0; y < bh; y++) {
        for (let x = 0; x < bw; x++) {
          const isJoint = y === bh - 1 || x === bw - 1;
          const k = around(random, 1, 0.1) * (!isJoint && y === 0 ? 1.15 : 1);
          pic.set(column * bw + offset + x, row * bh + y, shade(isJoint ? joint : base, k));
        }
      }
    }
  }
  return pic;
}

const planks = ['#8a5a2c', '#7a4c24', '#946231', '#83532a'].map(hex);

export function wood(seed: number): Picture {
  const random = rng(seed);
  const pic = new Picture(SIDE, SIDE);
  for (let plank = 0; plank < 8; plank++) {
    const colour = pick(random, planks);
    // Each plank gets its own phase and frequency, so the grain does not run across the joints.
    const phase = random() * 10;
    const frequency = 0.18 + 0.2 * random();
    for (let x = 0; x < 8; x++) {
      const edge = x === 0 ? 1.18 : x === 7 ? 0.55 : 1;
      for (let y = 0; y < SIDE; y++) {
        // The share of x in the sine slants the waves; the factor stays between 0.74 and 1.06.
        const grain = around(random, 0.9 + 0.12 * Math.sin(y * frequency + phase + 0.6 * x), 0.04);
        // Three darker rows at the top and bottom, each closed off by a still darker line, read as
        // rails across the planks.
        const rim = y < 3 || y > 60 ? 0.7 : y === 3 || y === 60 ? 0.5 : 1;
        pic.set(plank * 8 + x, y, shade(colour, grain * edge * rim));
      }
    }
  }
  return pic;
}

export function metal(seed: number, base = '#6c7888'): Picture {
  const random = rng(seed);
  const colour = hex(base);
  const pic = tile((x, y) => {
    const [px, py] = [x % 32, y % 32];
    // Four plates of 32 pixels. Light edges are tested first, so they win in corners where a light
    // and a dark edge meet.
    const line = px === 0 || py === 0 ? 1.25 : px === 31 || py === 31 ? 0.5 : px === 30 || py === 30 ? 0.8 : 1;
    return shade(colour, around(random, 0.94, 0.04) * line);
  });
  for (let scratch = 0; scratch < 14; scratch++) {
    const [x, y] = [Math.floor(random() * SIDE), Math.floor(random() * SIDE)];
    const length = 3 + Math.floor(random() * 6);
    // The shift moves a scratch down one pixel for every two to the right.
    for (let step = 0; step < length; step++) pic.set(x + step, y + (step >> 1), shade(colour, 1.12));
  }
  // The rivets sit at 3 and 27 within each plate, and they come after the scratches so that none
  // runs over them.
  for (const x of [3, 27, 35, 59]) {
    for (const y of [3, 27, 35, 59]) {
      pic.set(x, y, shade(colour, 1.45));
      pic.set(x + 1, y, shade(colour, 1.1));
      pic.set(x + 1, y + 1, shade(colour, 0.45));
    }
  }
  return pic;
}

export function doorLeaf(seed: number, base: string): Picture {
  const random = rng(seed);
  const colour = hex(base);
  return tile((x, y) => {
    const row = y % 16;
    let k = row === 0 ? 1.3 : row === 15 ? 0.45 : row === 14 ? 0.75 : around(random, 0.95, 0.03);
    // Replaces the factor for the middle of each 16-row board. Dark above and light below is the
    // reverse of the board's own edges, so the field looks sunk.
    if (x >= 6 && x < 58 && row >= 4 && row < 12) k = row === 4 ? 0.6 : row === 11 ? 1.2 : 0.82;
    // The side edges multiply instead of replacing, so the boards still show: the light top row at
    // x = 0 becomes 1.3 * 0.5 = 0.65.
    if (x === 0 || x === 63) k *= 0.5;
    else if (x === 1) k *= 1.2;
    return shade(colour, k);
  });
}

/** Hewn blocks of uneven length, each a little raised. */
export function blocks(seed: number, pal: readonly string[], joint: string, rows = 4): Picture {
  // rows should divide SIDE, since the height of a block is used directly as a step between pixel
  // rows.
  const random = rng(seed);
  const noise = valueNoise(seed + 1, 16);
  const colours = pal.map(hex);
  const gap = hex(joint);
  const height = SIDE / rows;
  const pic = new Picture(SIDE, SIDE);
  for (let row = 0; row < rows; row++) {
    const cuts = row % 2 ? [0, 22, 44] : [11, 33, 54];
    cuts.forEach((from, index) => {
      // The last block runs over the edge to the first cut: from 54 to 11 is (11 - 54 + 64) % 64 =
      // 21. A single cut would give 0, which stands for the full width.
      const width = (cuts[(index + 1) % cuts.length]! - from + SIDE) % SIDE || SIDE;
      const colour = shade(pick(random, colours), around(random, 1, 0.1));
      for (let y = 0; y < height; y++) {
        for (let x = 0; x < width; x++) {
          const isJoint = x === width - 1 || y === height - 1;
          // Corner pixels take the colour of the joint, which rounds the blocks.
          const isCorner = (x === 0 || x === width - 2) && (y === 0 || y === height - 2);
          const light = y === 0 || x === 0 ? 1.18 : y === height - 2 || x === width - 2 ? 0.74 : 1;
          const column = (from + x) % SIDE;
          const grain = 0.82 + 0.3 * noise(column, row * height + y) + around(random, 0, 0.05);
          pic.set(column, row * height + y, isJoint || isCorner ? shade(gap, grain) : shade(colour, light * grain));
        }
      }
    });
  }
  return pic;
}

/** Colours a picture where a pattern of noise is strong: moss, damp, slime. */
export function stained(pic: Picture, seed: number, colour: string, strength: number, fromBelow = false): Picture {
  const noise = valueNoise(seed, 8);
  const fine = valueNoise(seed + 1, 32);
  const stain = hex(colour);
  return pic.map((old, x, y) => {
    // With fromBelow the sum drops by 0.35 at the top and gains almost as much at the bottom, so
    // the stain gathers near the floor.
    const here = noise(x, y) * 0.7 + fine(x, y) * 0.5 + (fromBelow ? (y / SIDE) * 0.7 - 0.35 : 0);
    // Just over the threshold a strength of 1 already mixes in 40 percent, which gives the stain a
    // clear rim. The cap of 0.9 is reached at about 0.845 and lets the old surface show through.
    return here > 0.72
      ? mix(old, shade(stain, 0.6 + 0.6 * fine(x, y)), Math.min(0.9, (here - 0.62) * 4 * strength))
      : old;
  });
}

/** A frame with raised edges around what follows inside. */
export function frame(
  pic: Picture,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
  inside: string,
): Picture {
  const own = hex(colour);
  // The shadow lies one pixel to the right and below and must come first; the frame then covers
  // all but a thin strip of it.
  pic.rect(x + 1, y + 1, w, h, shade(own, 0.3));
  pic.rect(x, y, w, h, own);
  pic.rect(x, y, w, 1, shade(own, 1.4)).rect(x, y, 1, h, shade(own, 1.3));
  pic.rect(x, y + h - 1, w, 1, shade(own, 0.5)).rect(x + w - 1, y, 1, h, shade(own, 0.6));
  // The border takes two pixels on each side, so w and h must be above 4. A frame of 26 by 40
  // leaves 22 by 36 inside.
  return pic.rect(x + 2, y + 2, w - 4, h - 4, hex(inside));
}

/** The emblem of the castle: a raven with spread wings and a key in its claws. */
export function eagle(p: Picture, x: number, y: number, w: number, h: number, c: Colour): Picture {
  // Points are shares of the box, so one drawing serves any size: 0.5 in a box at 20 with a width
  // of 25 lands on 32.5.
  const at = (points: readonly (readonly [number, number])[]) =>
    points.map(([px, py]) => [x + px * w, y + py * h] as const);
  // Draws the shape and its mirror image, with 0.5 as the axis, so only the left half is written
  // down.
  const both = (points: readonly (readonly [number, number])[]) => {
    p.poly(at(points), c);
    p.poly(at(points.map(([px, py]) => [1 - px, py] as const)), c);
  };
  p.poly(
    at([
      [0.44, 0.3],
      [0.56, 0.3],
      [0.6, 0.5],
      [0.56, 0.72],
      [0.44, 0.72],
      [0.4, 0.5],
    ]),
    c,
  );
  p.ellipse(x + 0.49 * w, y + 0.2 * h, 0.065 * w, 0.1 * h, () => c);
  p.poly(
    at([
      [0.44, 0.14],
      [0.34, 0.2],
      [0.44, 0.24],
    ]),
    c,
  );
  p.poly(
    at([
      [0.45, 0.22],
      [0.55, 0.2],
      [0.57, 0.36],
      [0.43, 0.36],
    ]),
    c,
  );
  both([
    [0.43, 0.3],
    [0.34, 0.2],
    [0.2, 0.12],
    [0.02, 0.1],
    [0, 0.18],
    [0.1, 0.24],
    [0.42, 0.44],
  ]);
  both([
    [0.42, 0.36],
    [0.06, 0.25],
    [0.05, 0.33],
    [0.15, 0.38],
    [0.42, 0.5],
  ]);
  both([
    [0.42, 0.42],
    [0.12, 0.41],
    [0.12, 0.49],
    [0.21, 0.52],
    [0.42, 0.56],
  ]);
  both([
    [0.42, 0.5],
    [0.19, 0.55],
    [0.2, 0.62],
    [0.3, 0.63],
    [0.43, 0.62],
  ]);
  both([
    [0.5, 0.7],
    [0.4, 0.7],
    [0.31, 0.9],
    [0.39, 0.88],
    [0.42, 0.97],
    [0.5, 0.88],
  ]);
  return p;
}
