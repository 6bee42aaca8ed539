/*
 * Paints wall textures, most of them 128 by 128 pixels, and exports them as a table of functions
 * without arguments. A painter fills a Pic from seeded noise or a recipe, then draws shapes over
 * it; later paint covers earlier, so the order of calls is the order of layers. Cracks go on
 * before grime where a wall has both, and things that should stay free of dirt are drawn after it.
 * The painters share no state: each starts from seeds written here, and its look depends on them
 * and on the order of its random draws.
 */
import { blob, limb, line, poly } from './marks.ts';
import { fbm, rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';
import { bevel, bricks, cracks, grime, hazard, panelWall, pipe, plank, rivets, speckle } from './recipes.ts';

type Painter = () => Pic;

/** Whitewash above, oil paint below, a line between them: every stairwell there ever was. */
function twoTone(ramp: number, base: number, seed: number): Pic {
  const noise = fbm(
    128,
    128,
    [
      [20, 0.5],
      [6, 0.3],
      [2, 0.2],
    ],
    seed,
  );
  const flakes = fbm(
    128,
    128,
    [
      [9, 0.6],
      [4, 0.4],
    ],
    seed + 3,
  );
  const pic = new Pic(128, 128).fill((x, y) => {
    if (y >= 56 && y < 58) return C(ramp, base - 4);
    if (y < 56) return C(R.TAN, 10 + (noise(x, y) - 0.5) * 3);
    // Where the flake noise passes 0.74 the paint has come off and the plaster shows. From 0.71 to
    // 0.74 the paint stays but is 2 shades lighter, which draws a rim round each bare patch.
    if (flakes(x, y) > 0.74) return C(R.TAN, 7 + noise(x, y) * 2);
    return C(ramp, base + (noise(x, y) - 0.5) * 2.5 + (flakes(x, y) > 0.71 ? 2 : 0));
  });
  pic.rect(0, 118, 128, 10, (x, y) => C(R.BROWN, y === 118 ? 7 : 4 + noise(x, y)));
  return grime(cracks(pic, seed, 4), seed, 2);
}

function tiles(size: number, ramp: number, base: number, seed: number): Pic {
  const random = rng(seed);
  // One shade offset per tile: about one in twenty-five is 5 darker, the rest vary by up to 0.7
  // either way. A dark tile uses one random draw and an ordinary one two, so changing the 0.04
  // reshuffles the table.
  const shades = Array.from({ length: 512 }, () => (random() < 0.04 ? -5 : (random() - 0.5) * 1.4));
  const pic = new Pic(128, 128).fill((x, y) => {
    const [inX, inY] = [x % size, y % size];
    if (inX === 0 || inY === 0) return C(R.GRAY, 4);
    // The number of a tile is its row times 32 plus its column: with size 16, pixel (20, 35) is in
    // row 2, column 1, so 65. The mask below keeps the index inside the 512 shades for small tiles
    // too.
    const tile = Math.floor(y / size) * 32 + Math.floor(x / size);
    // Light falls from the upper left: the first row and column inside the joint gain 1.5, the
    // last ones lose 1.5, and at size 16 the face between runs from 0.75 down to -0.75.
    const shine =
      inX === 1 || inY === 1 ? 1.5 : inX === size - 1 || inY === size - 1 ? -1.5 : (size - inX - inY) / size;
    return C(ramp, base + shades[tile & 511]! + shine);
  });
  return grime(cracks(pic, seed, 5), seed + 2, 2);
}

function lockers(): Pic {
  const pic = panelWall(128, 128, R.PAINT, 7, 31);
  for (let door = 0; door < 4; door++) {
    const x = door * 32;
    pic.rect(x, 0, 32, 4, C(R.PAINT, 3)).rect(x, 122, 32, 6, C(R.GRAY, 2));
    bevel(pic, x + 1, 5, 30, 116, 3);
    for (let slot = 0; slot < 4; slot++)
      pic.rect(x + 8, 14 + slot * 5, 16, 2, C(R.PAINT, 2)).rect(x + 8, 16 + slot * 5, 16, 1, C(R.PAINT, 10));
    pic.rect(x + 25, 62, 3, 8, C(R.STEEL, 12)).rect(x + 26, 64, 1, 4, C(R.STEEL, 4));
    pic.rect(x + 11, 42, 10, 6, C(R.TAN, 12)).rect(x + 13, 44, 6, 1, C(R.GRAY, 3));
  }
  limb(pic, 70, 96, 84, 92, 3, 2, R.PAINT, 3, 1);
  return grime(pic, 32, 2);
}

function pipes(): Pic {
  // The wall gets its grime before the pipes go on, so the dirt stays behind them.
  const pic = grime(panelWall(128, 128, R.TAN, 6, 41), 42, 3);
  pipe(pic, 14, 11, R.RUST, 7, false);
  pipe(pic, 32, 6, R.PAINT, 7, false);
  pipe(pic, 104, 9, R.STEEL, 6, false);
  pipe(pic, 88, 14, R.OLIVE, 6, true);
  blob(pic, 95, 66, 10, 10, R.RED, 7);
  blob(pic, 95, 66, 6, 6, R.TAN, 5, 2);
  for (let spoke = 0; spoke < 3; spoke++)
    line(pic, 95 + 8 * Math.cos(spoke * 2.1), 66 + 8 * Math.sin(spoke * 2.1), 95, 66, C(R.RED, 9), 2);
  return pic;
}

function rock(ramp: number, base: number, seed: number, ore?: number): Pic {
  const large = fbm(
    128,
    128,
    [
      [32, 0.6],
      [12, 0.4],
    ],
    seed,
  );
  const small = fbm(
    128,
    128,
    [
      [8, 0.6],
      [3, 0.4],
    ],
    seed + 4,
  );
  // Taking the distance of the small noise from 0.5 folds it, so that its smooth swell turns into
  // a sharp crease wherever it crosses the middle.
  const height = (x: number, y: number) => large(x, y) * 9 + Math.abs(small(x, y) - 0.5) * 7;
  const veins = fbm(
    128,
    128,
    [
      [22, 0.7],
      [7, 0.3],
    ],
    seed + 8,
  );
  return new Pic(128, 128).fill((x, y) => {
    // The light comes from the height difference to the pixel one to the right and two down. The
    // mask wraps 127 + 1 to 0, which works because 128 is a power of two, so edge pixels are lit
    // against the opposite side.
    const slope = height(x, y) - height((x + 1) & 127, (y + 2) & 127);
    // Points where smooth noise is nearly 0.5 form thin winding lines, and those are the ore.
    // Comparing with undefined, not testing for truth, keeps a ramp numbered 0 usable.
    const isOre = ore !== undefined && Math.abs(veins(x, y) - 0.5) < 0.018;
    return C(isOre ? ore! : ramp, base + slope * 2.6 + (large(x, y) - 0.5) * 3 + (isOre ? 3 : 0));
  });
}

function timber(): Pic {
  const pic = rock(R.BROWN, 4, 51);
  // Board tops lie 21 rows apart, from 8 to 113. The posts follow, so that they stand in front,
  // and the rivets sit on them at the height of the first, third and fifth board.
  for (let board = 0; board < 6; board++) plank(pic, 0, 8 + board * 21, 128, 13, R.BROWN, 6 + (board % 2), 52 + board);
  plank(pic, 0, 0, 16, 128, R.BROWN, 8, 58);
  plank(pic, 64, 0, 16, 128, R.BROWN, 8, 59);
  return rivets(pic, [
    [7, 14],
    [7, 56],
    [7, 98],
    [71, 14],
    [71, 56],
    [71, 98],
  ]);
}

function marble(ramp: number, base: number, seed: number): Pic {
  const warp = fbm(
    128,
    128,
    [
      [32, 0.7],
      [12, 0.3],
    ],
    seed,
  );
  const veins = fbm(
    128,
    128,
    [
      [24, 0.6],
      [8, 0.4],
    ],
    seed + 1,
  );
  const pic = new Pic(128, 128).fill((x, y) => {
    // Shifting the lookup by up to 30 columns, as a second noise tells, bends the veins. The mask
    // drops the fraction and wraps: x 120 with a warp of 0.5 reads column 7.
    const vein = Math.abs(veins((x + warp(x, y) * 30) & 127, y) - 0.5);
    return C(ramp, base + (warp(x, y) - 0.5) * 2 - (vein < 0.02 ? 3 : vein < 0.04 ? 1.5 : 0));
  });
  for (const x of [0, 64]) {
    bevel(pic, x, 0, 64, 64, 1);
    bevel(pic, x, 64, 64, 64, 1);
  }
  return pic;
}

/** Heroes of the works, in stone: they hold up a hammer, a lamp, and the ceiling. */
function relief(): Pic {
  const pic = marble(R.TAN, 8, 61);
  pic.rect(4, 4, 120, 120, (x, y) => C(R.TAN, 5 + ((x * 7 + y * 3) % 5) / 5));
  bevel(pic, 4, 4, 120, 120, -3);
  // lift raises one arm and what it holds: at 1 the hand is at row 26 and the object starts at row
  // 14, at 0 they are at rows 34 and 20.
  for (const [x, lift] of [
    [30, 1],
    [64, 0],
    [98, 1],
  ] as const) {
    limb(pic, x - 5, 112, x - 3, 84, 5, 6, R.TAN, 9);
    limb(pic, x + 6, 112, x + 3, 84, 5, 6, R.TAN, 9);
    limb(pic, x, 84, x, 58, 9, 12, R.TAN, 10);
    blob(pic, x, 40, 7, 8, R.TAN, 11);
    blob(pic, x, 34, 8, 4, R.TAN, 12);
    limb(pic, x + 10, 56, x + 13, 34 - lift * 8, 4, 3, R.TAN, 10);
    limb(pic, x - 10, 56, x - 13, 72, 4, 3, R.TAN, 10);
    pic.rect(x + 8, 20 - lift * 6, 11, 6, C(R.TAN, 12));
  }
  return pic;
}

/** The board of honour. Somebody has been keeping it up to date. */
function honours(): Pic {
  const pic = new Pic(128, 128).fill(() => C(R.RED, 4));
  const weave = fbm(
    128,
    128,
    [
      [4, 0.5],
      [2, 0.5],
    ],
    71,
  );
  pic.fill((x, y) => C(R.RED, 5 + weave(x, y) * 2));
  bevel(pic, 0, 0, 128, 128, 2);
  for (let frame = 0; frame < 6; frame++) {
    const x = 8 + (frame % 3) * 40;
    const y = 14 + Math.floor(frame / 3) * 56;
    pic
      .rect(x, y, 32, 44, C(R.YELLOW, 8))
      .rect(x + 2, y + 2, 28, 32, C(R.TAN, 10))
      .rect(x + 2, y + 36, 28, 6, C(R.TAN, 12));
    bevel(pic, x, y, 32, 44, 3);
    pic.rect(x + 6, y + 38, 20, 1, C(R.GRAY, 4)).rect(x + 9, y + 40, 14, 1, C(R.GRAY, 4));
    blob(pic, x + 16, y + 32, 12, 6, R.GRAY, 5, 4);
    // The shoulders hang down to about row y + 38, so this bar of the frame is painted again to
    // put it back in front of them.
    pic.rect(x + 2, y + 34, 28, 2, C(R.YELLOW, 8));
    blob(pic, x + 16, y + 18, 7, 9, frame === 4 ? R.GREEN : R.SKIN, 8, 5);
    blob(pic, x + 16, y + 11, 8, 4, R.BROWN, 4, 4);
    // Frames 1 and 4, the middle ones of both rows, grow horns here and get red eyes below; frame
    // 4 has a green face as well.
    if (frame === 1 || frame === 4) {
      line(pic, x + 10, y + 11, x + 7, y + 4, C(R.TAN, 8), 2);
      line(pic, x + 21, y + 11, x + 24, y + 4, C(R.TAN, 8), 2);
    }
    const eyes = frame === 1 || frame === 4 ? C(R.RED, 12) : C(R.GRAY, 2);
    pic.rect(x + 12, y + 17, 2, 2, eyes).rect(x + 18, y + 17, 2, 2, eyes);
    if (frame === 5) {
      line(pic, x + 2, y + 8, x + 12, y + 2, C(R.GRAY, 1), 3);
      line(pic, x + 22, y + 34, x + 30, y + 26, C(R.GRAY, 1), 3);
    }
  }
  return pic;
}

function panelled(): Pic {
  const pic = new Pic(128, 128);
  for (let board = 0; board < 4; board++) plank(pic, board * 32, 0, 32, 128, R.BROWN, 6, 81 + board);
  for (let board = 0; board < 4; board++) {
    bevel(pic, board * 32 + 5, 10, 22, 46, -2);
    bevel(pic, board * 32 + 5, 64, 22, 46, -2);
  }
  pic.rect(0, 118, 128, 10, (_x, y) => C(R.BROWN, y === 118 ? 9 : 4));
  return pic;
}

/** Drawers up to the ceiling. One is open; do not look. */
function cabinet(): Pic {
  const pic = panelWall(128, 128, R.OLIVE, 6, 91);
  for (let row = 0; row < 5; row++) {
    for (let column = 0; column < 4; column++) {
      const [x, y] = [column * 32 + 1, row * 25 + 2];
      bevel(pic, x, y, 30, 23, 3);
      pic.rect(x + 9, y + 5, 12, 6, C(R.TAN, 12)).rect(x + 11, y + 7, 7, 1, C(R.GRAY, 4));
      pic.rect(x + 11, y + 15, 8, 2, C(R.STEEL, 12)).rect(x + 11, y + 17, 8, 1, C(R.GRAY, 2));
    }
  }
  // The open drawer lies over the one in the third row and third column, whose corner is 2 * 32 +
  // 1 = 65 and 2 * 25 + 2 = 52, so it has to come after the loop.
  pic.rect(65, 52, 30, 23, C(R.GRAY, 2)).rect(66, 58, 28, 8, (x) => C(R.TAN, 9 + ((x * 5) % 4)));
  pic.rect(78, 55, 2, 8, C(R.RED, 8)).rect(84, 54, 2, 9, C(R.RED, 8)).rect(66, 66, 28, 9, C(R.OLIVE, 8));
  return grime(pic, 92, 1);
}

/** Folders, by year and by guilt. */
function folders(): Pic {
  const random = rng(95);
  const pic = new Pic(128, 128).fill(() => C(R.GRAY, 2));
  for (let shelf = 0; shelf < 4; shelf++) {
    let x = 2;
    while (x < 124) {
      // Each folder takes four draws in a fixed order: width 5 to 9, height 22 to 26, colour and
      // shade. One draw more or less changes every folder after it.
      const w = 5 + Math.floor(random() * 5);
      const tall = 22 + Math.floor(random() * 5);
      const ramp = [R.BROWN, R.RUST, R.TAN, R.OLIVE, R.BLUE][Math.floor(random() * 5)]!;
      const base = 5 + random() * 4;
      // Folders stand on row 28 of their shelf and grow upwards. The width is clipped at column
      // 126; as x is at most 123 here, at least 3 columns remain, and the label, 2 narrower, still
      // has 1.
      pic.rect(x, shelf * 32 + 28 - tall, Math.min(w, 126 - x), tall, (column) =>
        C(ramp, base + (column === x ? 2 : 0) - (column === x + w - 1 ? 3 : 0)),
      );
      pic.rect(x + 1, shelf * 32 + 34 - tall, Math.min(w, 126 - x) - 2, 6, C(R.TAN, 11));
      x += w;
    }
    pic.rect(0, shelf * 32 + 28, 128, 4, (_x, y) => C(R.STEEL, y % 32 === 28 ? 10 : 5));
  }
  return pic;
}

function wallpaper(): Pic {
  const noise = fbm(
    128,
    128,
    [
      [26, 0.6],
      [5, 0.4],
    ],
    101,
  );
  const pic = new Pic(128, 128).fill((x, y) => C(R.TAN, 9 + (x % 32 < 16 ? 0.8 : 0) + (noise(x, y) - 0.5) * 3));
  for (let flower = 0; flower < 16; flower++) {
    // Every second row is moved by 16 columns, half the distance between flowers: 8, 40, 72, 104
    // against 24, 56, 88, 120.
    const x = (flower % 4) * 32 + (Math.floor(flower / 4) % 2 ? 24 : 8);
    const y = Math.floor(flower / 4) * 30 + 14;
    for (let leaf = 0; leaf < 5; leaf++)
      blob(pic, x + 4 * Math.cos(leaf * 1.26), y + 4 * Math.sin(leaf * 1.26), 2.4, 2.4, R.FLESH, 8, 3);
    blob(pic, x, y, 1.8, 1.8, R.YELLOW, 10, 2);
    line(pic, x, y + 6, x + 2, y + 12, C(R.OLIVE, 7));
  }
  pic.rect(0, 116, 128, 12, (_x, y) => C(R.BROWN, y === 116 ? 8 : 4));
  return grime(pic, 102, 2);
}

/** A window of glass blocks; light comes through, nobody else does. */
function glass(): Pic {
  const noise = fbm(
    128,
    128,
    [
      [12, 0.6],
      [4, 0.4],
    ],
    111,
  );
  const pic = new Pic(128, 128).fill((x, y) => {
    const [inX, inY] = [x % 16, y % 16];
    if (inX === 0 || inY === 0) return C(R.GRAY, 4);
    const glint = inX + inY < 9 ? 2 : inX + inY > 22 ? -2 : 0;
    return C(R.PAINT, 9 + glint + (noise(x, y) - 0.5) * 4);
  });
  pic.rect(0, 0, 128, 8, C(R.GRAY, 6)).rect(0, 112, 128, 16, (x, y) => C(R.TAN, 6 + noise(x, y) * 2));
  return grime(pic, 112, 1, 0);
}

/** The sea, in oil paint, by the works' own artist. He had never been there. */
function sea(): Pic {
  const noise = fbm(
    128,
    128,
    [
      [24, 0.5],
      [8, 0.3],
      [3, 0.2],
    ],
    121,
  );
  const pic = new Pic(128, 128).fill((x, y) => {
    if (y < 54) return C(R.BLUE, 12 - y / 18 + (noise(x, y) > 0.58 ? 3 : 0));
    // The waves come from a sine over the rows, about 7 rows from crest to crest, and the noise
    // shifts its phase so that the crests break up. The water grows lighter from 5 near the
    // horizon to almost 9 at the beach.
    if (y < 100) return C(R.CYAN, 5 + (y - 54) / 12 + (Math.sin(y * 0.9 + noise(x, y) * 9) > 0.75 ? 3 : 0));
    return C(R.YELLOW, 11 + (noise(x, y) - 0.5) * 3);
  });
  blob(pic, 96, 22, 11, 11, R.YELLOW, 13, 2);
  poly(
    pic,
    [
      [28, 62],
      [52, 62],
      [47, 69],
      [32, 69],
    ],
    C(R.RED, 7),
  );
  poly(
    pic,
    [
      [39, 28],
      [39, 60],
      [56, 60],
    ],
    C(R.TAN, 14),
  );
  poly(
    pic,
    [
      [37, 34],
      [37, 60],
      [26, 60],
    ],
    C(R.TAN, 11),
  );
  for (const [x, y] of [
    [70, 30],
    [78, 36],
    [14, 22],
  ] as const) {
    line(pic, x - 4, y - 2, x, y, C(R.GRAY, 13));
    line(pic, x, y, x + 4, y - 2, C(R.GRAY, 13));
  }
  pic.rect(0, 52, 128, 1, C(R.BLUE, 8));
  return cracks(pic, 122, 5);
}

/** A poster on safety at work. */
function poster(): Pic {
  const pic = grime(bricks(128, 128, R.TAN, 8, 32, 16, 131, 5), 131, 2);
  pic.rect(20, 14, 88, 96, C(R.TAN, 12)).rect(24, 18, 80, 62, C(R.RED, 7));
  bevel(pic, 20, 14, 88, 96, 2);
  limb(pic, 48, 76, 48, 56, 5, 7, R.BLUE, 6);
  limb(pic, 60, 76, 54, 56, 5, 6, R.BLUE, 6);
  blob(pic, 51, 44, 6, 7, R.SKIN, 9);
  blob(pic, 51, 39, 8, 4, R.YELLOW, 10);
  poly(
    pic,
    [
      [72, 22],
      [94, 22],
      [98, 44],
      [70, 44],
    ],
    C(R.GRAY, 5),
  );
  line(pic, 83, 18, 83, 22, C(R.GRAY, 2), 2);
  limb(pic, 58, 54, 70, 46, 3, 2, R.SKIN, 8);
  // Three lines of text, 68, 54 and 40 wide; row 0 counts as false and so becomes the red heading.
  for (let row = 0; row < 3; row++) pic.rect(30, 86 + row * 7, 68 - row * 14, 3, C(row ? R.GRAY : R.RED, row ? 5 : 8));
  return pic;
}

/** Dials of what is too hot, too full and too late. */
function gauges(): Pic {
  const pic = panelWall(
    128,
    128,
    R.STEEL,
    6,
    141,
    [
      [4, 8],
      [112, 10],
    ],
    R.STEEL,
  );
  for (const [x, y, r, angle] of [
    [30, 40, 18, 2.4],
    [74, 34, 13, 0.8],
    [106, 36, 11, 2.8],
    [78, 78, 20, 2.7],
  ] as const) {
    blob(pic, x, y, r, r, R.GRAY, 5, 4);
    blob(pic, x, y, r - 3, r - 3, R.TAN, 13, 1);
    // Seven marks run from 2.4 to about 6.96 radians, and the last two, from 6.2 on, are the red
    // zone.
    for (let mark = 0; mark < 7; mark++)
      line(
        pic,
        x + (r - 5) * Math.cos(2.4 + mark * 0.76),
        y + (r - 5) * Math.sin(2.4 + mark * 0.76),
        x + (r - 4) * Math.cos(2.4 + mark * 0.76),
        y + (r - 4) * Math.sin(2.4 + mark * 0.76),
        C(mark > 4 ? R.RED : R.GRAY, mark > 4 ? 8 : 3),
      );
    // The needle points to the angle from the table times 2.3. The dial with 2.8 comes to 6.44, in
    // the red, while the one with 2.4 comes to 5.52 and stays short of it.
    line(pic, x, y, x + (r - 6) * Math.cos(angle * 2.3), y + (r - 6) * Math.sin(angle * 2.3), C(R.RED, 7));
  }
  for (let lamp = 0; lamp < 5; lamp++) blob(pic, 14 + lamp * 9, 74, 3, 3, lamp % 3 === 1 ? R.RED : R.GREEN, 10, 5);
  for (let lever = 0; lever < 4; lever++)
    pic.rect(10 + lever * 11, 86, 5, 18, C(R.GRAY, 2)).rect(9 + lever * 11, 88 + ((lever * 5) % 11), 7, 5, C(R.RED, 8));
  return pic;
}

/** The flank of something large that hums. */
function machine(): Pic {
  const pic = panelWall(
    128,
    128,
    R.OLIVE,
    6,
    151,
    [
      [0, 6],
      [60, 8],
      [120, 8],
    ],
    R.STEEL,
  );
  for (let fin = 0; fin < 10; fin++)
    pic.rect(10, 12 + fin * 4, 108, 2, C(R.OLIVE, 3)).rect(10, 14 + fin * 4, 108, 1, C(R.OLIVE, 10));
  for (const x of [34, 94]) {
    blob(pic, x, 94, 20, 20, R.STEEL, 7, 5);
    blob(pic, x, 94, 15, 15, R.GRAY, 3, 3);
    for (let blade = 0; blade < 6; blade++)
      line(pic, x, 94, x + 13 * Math.cos(blade * 1.05), 94 + 13 * Math.sin(blade * 1.05), C(R.STEEL, 8), 3);
    blob(pic, x, 94, 4, 4, R.STEEL, 10);
  }
  return grime(pic, 152, 1);
}

function curtain(): Pic {
  const noise = fbm(
    128,
    128,
    [
      [30, 0.7],
      [4, 0.3],
    ],
    161,
  );
  // One fold is about 25 columns wide, from the sine of x / 4, and the noise makes it sway. Before
  // the hem and the top rows are adjusted, shades run from 2 to 10.
  return new Pic(128, 128).fill((x, y) =>
    C(R.RED, 6 + 4 * Math.sin(x / 4 + noise(x, y) * 3) - (y > 120 ? 2 : 0) + (y < 5 ? 3 : 0)),
  );
}

export const walls: Readonly<Record<string, Painter>> = {
  BRICK: () => grime(bricks(128, 128, R.RUST, 7, 32, 16, 11), 11, 2),
  SILICATE: () => grime(bricks(128, 128, R.TAN, 8, 32, 16, 12, 5), 12, 2),
  PANEL: () =>
    grime(cracks(bevel(bevel(speckle(128, 128, R.GRAY, 8, 13, 2), 0, 0, 128, 64, 2), 0, 64, 128, 64, 2), 13, 3), 13, 3),
  PAINT: () => twoTone(R.PAINT, 7, 21),
  PAINTB: () => twoTone(R.STEEL, 7, 22),
  TILE: () => tiles(16, R.TAN, 12, 23),
  // The arguments are those of TILE, so both walls have the same tiles and joints beneath the
  // drops; change them together.
  TILEB: () => {
    const pic = tiles(16, R.TAN, 12, 23);
    const random = rng(24);
    for (let drop = 0; drop < 26; drop++) {
      const [x, y, size] = [20 + random() * 88, 24 + random() * 50, 1 + random() * 5];
      blob(pic, x, y, size, size, R.RED, 6, 3);
      limb(pic, x, y, x, y + random() * 40, size / 3, 0.7, R.RED, 5, 2);
    }
    return pic;
  },
  BATH: () => tiles(16, R.PAINT, 11, 25),
  LOCKER: lockers,
  METAL: () =>
    grime(
      rivets(bevel(bevel(speckle(128, 128, R.STEEL, 7, 33, 1.6), 0, 0, 64, 128), 64, 0, 64, 128), [
        [4, 4],
        [58, 4],
        [4, 120],
        [58, 120],
        [68, 4],
        [122, 4],
        [68, 120],
        [122, 120],
      ]),
      33,
      2,
    ),
  RUST: () =>
    grime(
      panelWall(
        128,
        128,
        R.RUST,
        6,
        34,
        [
          [8, 10],
          [100, 10],
        ],
        R.RUST,
      ),
      34,
      3,
    ),
  PIPES: pipes,
  ROCK: () => rock(R.BROWN, 6, 43),
  GRANITE: () => rock(R.GRAY, 6, 44),
  ORE: () => rock(R.GRAY, 5, 45, R.RED),
  TIMBER: timber,
  MARBLE: () => marble(R.TAN, 11, 62),
  BLACKMARBLE: () => marble(R.GRAY, 5, 63),
  RELIEF: relief,
  HONOURS: honours,
  WOOD: panelled,
  CABINET: cabinet,
  FOLDERS: folders,
  WALLPAPER: wallpaper,
  GLASS: glass,
  SEA: sea,
  POSTER: poster,
  GAUGES: gauges,
  MACHINE: machine,
  CURTAIN: curtain,
  COUNTER: () => {
    const pic = new Pic(128, 64);
    for (let board = 0; board < 4; board++) plank(pic, board * 32, 8, 32, 56, R.BROWN, 6, 171 + board);
    return pic.rect(0, 0, 128, 8, (_x, y) => C(R.TAN, y < 2 ? 11 : 7 - y / 3));
  },
  RAIL: () => {
    const pic = speckle(64, 64, R.STEEL, 7, 175, 1.5);
    for (let bar = 0; bar < 4; bar++) pic.rect(bar * 16 + 6, 8, 6, 56, C(R.GRAY, 2));
    return bevel(pic, 0, 0, 64, 8, 3);
  },
  STEP: () => bevel(speckle(64, 32, R.GRAY, 7, 176, 2), 0, 0, 64, 32, 3),
  FRAME: () => bevel(panelWall(32, 128, R.STEEL, 5, 177), 0, 0, 32, 128, 2),
  // The remainder is 0 for one pixel in eleven, and those pass 3 to hazard, a regular scatter that
  // needs no random stream.
  HAZARD: () =>
    grime(
      new Pic(64, 64).fill((x, y) => hazard(x, y, (x * 7 + y * 13) % 11 === 0 ? 3 : 0)),
      178,
      1,
      0,
    ),
  GATE: () => {
    const pic = panelWall(
      128,
      128,
      R.PAINT,
      6,
      179,
      [
        [10, 8],
        [108, 8],
      ],
      R.PAINT,
    );
    for (let bar = 0; bar < 8; bar++) bevel(pic, bar * 16 + 2, 22, 12, 82, 2);
    // The seam takes columns 62 to 65, exactly the gap between the fourth bar, which ends at 61,
    // and the fifth, which starts at 66.
    return grime(pic.rect(62, 0, 4, 128, C(R.GRAY, 2)), 180, 3);
  },
};
