/*
 * Paints square floor and ceiling pictures and lists them by name as painters that draw when
 * called. A typical one starts from seeded speckle, a noise field or planks, then takes bevels,
 * lines, cracks or grime on top. Slag and water are painted for three numbered moments from the
 * same noise, so their pictures belong together. The second table names those sequences: its
 * entries must be keys of the first, and each runs first, second, third, second, so repeating it
 * turns back through the middle picture instead of jumping.
 */
import { blob, line } from './marks.ts';
import { fbm, rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';
import { bevel, cracks, grime, hazard, plank, rivets, speckle } from './recipes.ts';

type Painter = () => Pic;

/**
 * The masks with 127 in slag and water, and the halves of 64 used in several painters, are written
 * for this value; changing it alone would break them.
 */
const SIZE = 128;

function checker(size: number, one: readonly [number, number], other: readonly [number, number], seed: number): Pic {
  const noise = fbm(
    SIZE,
    SIZE,
    [
      [18, 0.5],
      [5, 0.5],
    ],
    seed,
  );
  const pic = new Pic(SIZE, SIZE).fill((x, y) => {
    // An odd sum of column and row picks the first colour: with size 32, pixel (40, 10) gives 1 +
    // 0 and takes one, while (40, 40) gives 2 and takes other. The sizes in use put an even number
    // of squares across 128, so the pattern carries on over the seam.
    const [ramp, base] = (Math.floor(x / size) + Math.floor(y / size)) % 2 ? one : other;
    // Just the first row and column of a square are darkened, so a joint is one pixel wide and
    // does not double where squares or copies meet.
    const isJoint = x % size === 0 || y % size === 0;
    return C(ramp, base + (noise(x, y) - 0.5) * 4 - (isJoint ? 3 : 0));
  });
  return cracks(pic, seed, 4);
}

function parquet(): Pic {
  const pic = new Pic(SIZE, SIZE);
  for (let block = 0; block < 16; block++) {
    const [x, y] = [(block % 4) * 32, Math.floor(block / 4) * 32];
    // Adding the block's row to its number makes the direction alternate downwards too. Block 0 is
    // upright; block 4, right below it, gives 4 + 1 = 5 and lies flat.
    const isUp = (block + Math.floor(block / 4)) % 2 === 0;
    for (let stave = 0; stave < 4; stave++) {
      const along = stave * 8;
      const base = 6 + ((block * 5 + stave * 3) % 4) * 0.6;
      if (isUp) plank(pic, x + along, y, 8, 32, R.BROWN, base, 301 + block + stave);
      else plank(pic, x, y + along, 32, 8, R.BROWN, base, 301 + block + stave);
    }
  }
  return grime(pic, 302, 1, 0);
}

function planks(): Pic {
  const pic = new Pic(SIZE, SIZE);
  for (let row = 0; row < 8; row++) {
    // The step of 53 scatters the joints: rows 0 to 3 get columns 0, 53, 106 and 31, so no two
    // neighbouring rows break at the same place.
    const joint = (row * 53) % SIZE;
    plank(pic, 0, row * 16, SIZE, 16, R.BROWN, 6 + (row % 3) * 0.5, 311 + row);
    pic.rect(joint, row * 16, 1, 16, C(R.BROWN, 2));
  }
  return pic;
}

/** Slag that has not cooled, in three moments. */
function slag(moment: number): Pic {
  const noise = fbm(
    SIZE,
    SIZE,
    [
      [32, 0.5],
      [12, 0.3],
      [5, 0.2],
    ],
    321,
  );
  // The crust field is read without any shift, so its shape stays put from moment to moment while
  // the heat moves between its pieces.
  const crust = fbm(
    SIZE,
    SIZE,
    [
      [20, 0.6],
      [7, 0.4],
    ],
    322,
  );
  return new Pic(SIZE, SIZE).fill((x, y) => {
    const heat = noise((x + moment * 3) & 127, (y + moment * 2) & 127) + 0.05 * Math.sin((x + y) / 9 + moment * 2.1);
    if (crust(x, y) > 0.57) return C(R.RUST, 2 + heat * 4);
    return heat > 0.55 ? C(R.YELLOW, 7 + heat * 8) : heat > 0.42 ? C(R.ORANGE, 6 + heat * 9) : C(R.RED, 5 + heat * 7);
  });
}

function water(moment: number, ramp: number, base: number): Pic {
  const noise = fbm(
    SIZE,
    SIZE,
    [
      [24, 0.5],
      [9, 0.3],
      [4, 0.2],
    ],
    331,
  );
  return new Pic(SIZE, SIZE).fill((x, y) => {
    // Masking with 127 wraps the shifted position back into the noise field, negative values
    // included. At moment 2 the vertical shift is -5, so row 0 reads row 123; a plain remainder
    // would stay negative.
    const wave = noise((x + moment * 5) & 127, (y + Math.round(6 * Math.sin(moment * 2.1))) & 127);
    // Where the wave lies within 0.02 of 0.6 it gains three steps, which draws thin crests along
    // that contour.
    return C(ramp, base + (wave - 0.5) * 7 + (Math.abs(wave - 0.6) < 0.02 ? 3 : 0));
  });
}

function lampCeiling(): Pic {
  const pic = speckle(SIZE, SIZE, R.TAN, 7, 341, 1.5);
  for (const [x, y] of [
    [8, 8],
    [72, 8],
    [8, 72],
    [72, 72],
  ] as const) {
    bevel(pic.rect(x, y, 48, 48, C(R.GRAY, 7)), x, y, 48, 48, -3);
    // Each tube is seven rows high with step 15 on its middle row, falling by 0.7 a row to 12.9 at
    // the edges. The row handed in counts from the top of the picture, hence the subtraction of y
    // and tube.
    for (const tube of [8, 20, 32])
      pic.rect(x + 4, y + tube, 40, 7, (_column, row) => C(R.GRAY, 15 - Math.abs(row - y - tube - 3) * 0.7));
  }
  return pic;
}

function beams(): Pic {
  const pic = speckle(SIZE, SIZE, R.GRAY, 4, 345, 1.5);
  for (const x of [0, 64]) plank(pic, x, 0, 18, SIZE, R.BROWN, 6, 346 + x);
  return pic;
}

function asphalt(): Pic {
  const pic = speckle(SIZE, SIZE, R.GRAY, 5, 351, 1.6, 32);
  const random = rng(352);
  // Positions and signs come from one seeded stream, so adding, dropping or reordering a random
  // call changes the grains that follow.
  for (let grain = 0; grain < 500; grain++)
    pic.tint(Math.floor(random() * SIZE), Math.floor(random() * SIZE), random() < 0.5 ? 2 : -2);
  return cracks(pic, 353, 7);
}

function plate(): Pic {
  const pic = speckle(SIZE, SIZE, R.STEEL, 6, 361, 1.2);
  for (let y = 0; y < SIZE; y += 8) {
    for (let x = 0; x < SIZE; x += 8) {
      if ((x / 8 + y / 8) % 2) line(pic, x + 2, y + 5, x + 5, y + 2, C(R.STEEL, 10));
      else line(pic, x + 2, y + 2, x + 5, y + 5, C(R.STEEL, 9));
    }
  }
  bevel(pic, 0, 0, 64, 64, 1);
  bevel(pic, 64, 0, 64, 64, 1);
  bevel(pic, 0, 64, 64, 64, 1);
  bevel(pic, 64, 64, 64, 64, 1);
  return grime(pic, 362, 1, 0);
}

function grate(): Pic {
  return new Pic(SIZE, SIZE).fill((x, y) => {
    const [inX, inY] = [x % 16, y % 8];
    // The crossbar test comes first, so crossbars win where the two kinds of bar meet. What
    // neither test catches is a gap, painted dark and not left transparent.
    if (inY < 2) return C(R.STEEL, 9 - inY * 2);
    if (inX < 2) return C(R.STEEL, 7 - inX);
    return C(R.GRAY, 1);
  });
}

/** Two plates of the pad that takes people elsewhere. */
function pad(): Pic {
  const pic = plate();
  for (let ring = 0; ring < 3; ring++) {
    for (let step = 0; step < 360; step += 2) {
      // The radii are 54, 38 and 22. Marks two degrees apart are under two pixels from each other
      // at the widest ring, and being four pixels wide they close into a solid line.
      const radius = 54 - ring * 16;
      const angle = (step * Math.PI) / 180;
      pic.rect(
        Math.round(64 + radius * Math.cos(angle)),
        Math.round(64 + radius * Math.sin(angle)),
        4,
        4,
        C(R.RED, 11 + ring),
      );
    }
  }
  return pic;
}

function carpet(): Pic {
  const weave = fbm(
    SIZE,
    SIZE,
    [
      [4, 0.5],
      [2, 0.5],
    ],
    371,
  );
  return new Pic(SIZE, SIZE).fill((x, y) => {
    const [inX, inY] = [Math.abs((x % 64) - 32), Math.abs((y % 64) - 32)];
    // Adding the two distances from the middle of a 64-pixel square gives diamonds. Sums of 6 to
    // 11 are blue, 18 to 23 yellow, the rest red.
    const ring = Math.floor((inX + inY) / 6);
    const ramp = ring === 3 ? R.YELLOW : ring === 1 ? R.BLUE : R.RED;
    return C(ramp, 5 + weave(x, y) * 3 + ((x + y) % 2));
  });
}

function rivetedCeiling(): Pic {
  const pic = speckle(SIZE, SIZE, R.STEEL, 4, 381, 1.5);
  for (const [x, y] of [
    [0, 0],
    [64, 0],
    [0, 64],
    [64, 64],
  ] as const) {
    bevel(pic, x, y, 64, 64, 2);
    rivets(pic, [
      [x + 5, y + 5],
      [x + 57, y + 5],
      [x + 5, y + 57],
      [x + 57, y + 57],
    ]);
  }
  return pic;
}

export const flats: Readonly<Record<string, Painter>> = {
  F_CONCRETE: () =>
    grime(cracks(bevel(speckle(SIZE, SIZE, R.GRAY, 7, 391, 2), 0, 0, SIZE, SIZE, 1), 391, 5), 391, 1, 0),
  F_ASPHALT: asphalt,
  F_LINO: () => checker(32, [R.RUST, 6], [R.TAN, 8], 392),
  F_TILE: () => checker(16, [R.TAN, 11], [R.PAINT, 7], 393),
  F_MARBLE: () => checker(64, [R.TAN, 10], [R.GRAY, 4], 394),
  F_PARQUET: parquet,
  F_PLANK: planks,
  F_PLATE: plate,
  F_GRATE: grate,
  F_ROCK: () => cracks(speckle(SIZE, SIZE, R.BROWN, 5, 395, 4), 395, 8),
  F_GRAVEL: () => speckle(SIZE, SIZE, R.GRAY, 5, 396, 5, 6),
  F_CARPET: carpet,
  F_SAND: () => speckle(SIZE, SIZE, R.YELLOW, 10, 397, 1.5),
  F_GRASS: () => speckle(SIZE, SIZE, R.OLIVE, 6, 398, 3, 8),
  // The remainder picks one pixel in seven along a row, a regular scatter that needs no random
  // numbers.
  F_HAZARD: () => new Pic(SIZE, SIZE).fill((x, y) => hazard(x, y, (x * 3 + y * 5) % 7 === 0 ? 2 : 0)),
  F_PAD: pad,
  F_SLAG: () => slag(0),
  F_SLAG2: () => slag(1),
  F_SLAG3: () => slag(2),
  F_WATER: () => water(0, R.CYAN, 6),
  F_WATER2: () => water(1, R.CYAN, 6),
  F_WATER3: () => water(2, R.CYAN, 6),
  F_SLUDGE: () => water(0, R.OLIVE, 5),
  F_SLUDGE2: () => water(1, R.OLIVE, 5),
  F_SLUDGE3: () => water(2, R.OLIVE, 5),
  C_PLASTER: () => grime(cracks(speckle(SIZE, SIZE, R.TAN, 8, 399, 1.5), 399, 5), 399, 2, 0),
  C_LAMP: lampCeiling,
  C_BEAMS: beams,
  C_ROCK: () => speckle(SIZE, SIZE, R.GRAY, 4, 400, 4),
  C_METAL: rivetedCeiling,
  C_STAR: () => {
    const pic = speckle(SIZE, SIZE, R.TAN, 10, 401, 1);
    // The order matters: the tan disc of radius 40 covers the middle of the yellow one and leaves
    // a ring ten pixels wide.
    for (const radius of [50, 40]) blob(pic, 64, 64, radius, radius, radius === 50 ? R.YELLOW : R.TAN, 9, 2);
    for (let ray = 0; ray < 5; ray++) {
      // The first point is straight up, since y grows downwards. Each stroke turns 144 degrees and
      // so skips a corner: the first runs from (64, 30) to about (84, 91.5), and five of them
      // close the star.
      const angle = -Math.PI / 2 + (ray * Math.PI * 4) / 5;
      const next = angle + (Math.PI * 4) / 5;
      line(
        pic,
        64 + 34 * Math.cos(angle),
        64 + 34 * Math.sin(angle),
        64 + 34 * Math.cos(next),
        64 + 34 * Math.sin(next),
        C(R.RED, 8),
        4,
      );
    }
    return pic;
  },
};

/** Floors whose pictures follow each other. */
export const moving: Readonly<Record<string, readonly string[]>> = {
  F_SLAG: ['F_SLAG', 'F_SLAG2', 'F_SLAG3', 'F_SLAG2'],
  F_WATER: ['F_WATER', 'F_WATER2', 'F_WATER3', 'F_WATER2'],
  F_SLUDGE: ['F_SLUDGE', 'F_SLUDGE2', 'F_SLUDGE3', 'F_SLUDGE2'],
};
