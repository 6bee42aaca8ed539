/*
 * Draws the pictures of blocks and plants in code, pixel by pixel. groundTiles gives each name a
 * painter, a function that draws on the tile it is handed. Many painters are made by functions
 * that take colours and a salt, and others begin with a whole picture such as boards, stone or
 * hewn and draw on top of it. Later strokes cover earlier ones, so their order matters. The
 * roughness comes from t.n, which is asked with a place and a salt; shifting the place to the
 * right, as in `x >> 1`, makes neighbouring pixels share one value.
 */
import { makeRandom } from '../rules/core.ts';
import { wools } from '../rules/kinds.ts';
import { C, type Colour, mix, type Painter, rgb, scale, T, type Tile } from './tile.ts';

const boards: Painter = (t) => {
  t.each((x, y) => {
    const board = y >> 2;
    // Where the joint between two planks falls in each of the four boards, moved about so that the
    // joints do not line up.
    const seam = [5, 13, 2, 9][board]!;
    if (y % 4 === 3 || (x === seam && y % 4 < 3)) return scale(C.wood, 0.62);
    // Three layers: streaks four pixels long, fine grain, and one tone for the whole plank on
    // either side of the joint.
    const grain =
      (t.n(x >> 2, y, 3) - 0.5) * 22 + (t.n(x, y, 4) - 0.5) * 8 + (t.n(board, x > seam ? 1 : 0, 6) - 0.5) * 22;
    // The first row of a board is 9 brighter, like an edge that catches the light.
    return C.wood.map((part) => part + grain + (y % 4 === 0 ? 9 : 0));
  });
};

const bark =
  (dark: Colour, light: Colour, salt: number): Painter =>
  (t) =>
    t.each((x, y) => {
      // Four pixels below each other share a value, and adding x * 5 moves the breaks from column
      // to column, so that the furrows do not end in one row.
      const furrow = t.n(x, (y + x * 5) >> 2, salt);
      // The salt after the given one is used too, so a caller should leave a gap of two, as 50, 52
      // and 54 do.
      return mix(dark, light, furrow * 0.75 + t.n(x, y, salt + 1) * 0.25);
    });

const rings =
  (edge: Colour): Painter =>
  (t) =>
    t.each((x, y) => {
      // The larger of both distances makes square rings. It runs from 0.5 to 7.5, so only the
      // outermost pixels pass 7 and become bark.
      const away = Math.max(Math.abs(x - 7.5), Math.abs(y - 7.5));
      if (away > 7) return scale(edge, 0.85 + t.n(x, y, 12) * 0.3);
      return scale(C.wood, (Math.floor(away) % 2 ? 1.12 : 0.92) + (t.n(x, y, 13) - 0.5) * 0.08);
    });

const foliage =
  (colour: Colour, salt: number, holes: number): Painter =>
  (t) =>
    t.each((x, y) => {
      // Tufts of two by two pixels weigh a little more than the single pixels.
      const clump = t.n(x >> 1, y >> 1, salt) * 0.55 + t.n(x, y, salt + 1) * 0.45;
      const tone = scale(colour, 0.62 + clump * 0.75);
      // Pixels with a low value become holes. They keep a dark leaf colour under their alpha of 0,
      // so that whatever blends neighbouring pixels meets leaf and not black.
      return clump < holes ? [...scale(colour, 0.6), 0] : tone;
    });

const stone: Painter = (t) => {
  t.mottle(C.stone, 14, 34, 1, 5);
  for (const [x, y, w] of [
    [2, 4, 4],
    [9, 9, 5],
    [5, 13, 3],
    [12, 2, 3],
  ] as const) {
    // Each crack is a dark line with a lighter one below it, which makes it look cut in.
    t.line(x, y, x + w, y, scale(C.stone, 0.82));
    t.line(x, y + 1, x + w - 1, y + 1, scale(C.stone, 1.08));
  }
};

/** Lumps in the stone, lit from the upper left. */
const ore =
  (colour: Colour, salt: number): Painter =>
  (t) => {
    // The stone has to come first, since the lumps are drawn over it.
    stone(t);
    // The lumps are placed by the salt and not by the tile, so two ores need different salts to
    // look different.
    const random = makeRandom(salt);
    for (let lump = 0; lump < 6; lump++) {
      // Two rows of three, each lump moved a little within its own field: lump 4 starts from x = 6
      // and y = 9. The ranges are small enough to keep lump and shadow within the 16 pixels.
      const [x, y] = [1 + (lump % 3) * 5 + random.int(3), 2 + Math.floor(lump / 3) * 7 + random.int(4)];
      t.rect(x, y, 3, 2, colour);
      t.set(x + random.int(3), y - 1, colour);
      t.set(x, y, mix(colour, C.white, 0.5));
      t.set(x + 2, y + 1, scale(colour, 0.62));
      t.line(x, y + 2, x + 2, y + 2, scale(C.stone, 0.6));
    }
  };

const cobble: Painter = (t) => {
  // This dark ground remains as the joints between the stones.
  t.fill(rgb(80, 80, 80));
  // Left, top, width and height of each stone, joint included.
  const stones = [
    [0, 0, 6, 5],
    [6, 0, 5, 4],
    [11, 0, 5, 6],
    [0, 5, 4, 6],
    [4, 5, 7, 5],
    [11, 6, 5, 4],
    [0, 11, 7, 5],
    [7, 10, 4, 6],
    [11, 10, 5, 6],
  ] as const;
  // The first row and column of each field are left out and show the ground. The stone's number
  // gives one tone to all its pixels, and finer grain is added on top.
  for (const [k, [x, y, w, h]] of stones.entries()) {
    const v = 118 + (t.n(k, 9, 8) - 0.5) * 50;
    for (let px = x + 1; px < x + w; px++)
      for (let py = y + 1; py < y + h; py++) {
        const grey = v + (t.n(px, py, 8) - 0.5) * 24;
        t.set(px, py, rgb(grey, grey, grey));
      }
  }
};

const hewn: Painter = (t) => {
  t.mottle(scale(C.stone, 1.05), 10, 16, 15);
  for (const y of [0, 8]) {
    t.line(0, y + 7, 15, y + 7, scale(C.stone, 0.66));
    t.line(0, y, 15, y, scale(C.stone, 1.2));
    // The upright joint is at 12 in the upper course and at 4 in the lower one, as in a wall. It
    // is drawn last, so it also cuts through the light upper edge.
    const seam = y ? 4 : 12;
    t.line(seam, y, seam, y + 7, scale(C.stone, 0.66));
  }
};

const dirt: Painter = (t) => {
  t.mottle(C.dirt, 26, 24, 20, 5);
  for (const [x, y] of [
    [3, 4],
    [11, 2],
    [7, 9],
    [13, 12],
    [2, 13],
  ] as const)
    t.set(x, y, rgb(158, 130, 102));
};
const turf: Painter = (t) => {
  t.mottle(C.grass, 26, 26, 22, 5);
  // Sixteen blades, each a light pixel with a dark one under it. The salts are alike, and the 1
  // and 2 keep x and y apart.
  for (let blade = 0; blade < 16; blade++) {
    const [x, y] = [Math.floor(t.n(blade, 1, 24) * 16), Math.floor(t.n(blade, 2, 24) * 16)];
    t.set(x, y, scale(C.grass, 1.22));
    t.set(x, y + 1, scale(C.grass, 0.8));
  }
};
const sod =
  (colour: Colour): Painter =>
  (t) => {
    dirt(t);
    for (let x = 0; x < T; x++) {
      // The cover hangs 3 to 5 pixels down over the dirt, by column, which gives it a ragged edge.
      const deep = 3 + Math.floor(t.n(x, 3, 25) * 3);
      // The uppermost row is lighter and the lowest one of each column darker, so that the cover
      // seems to lie on the dirt.
      for (let y = 0; y < deep; y++)
        t.set(
          x,
          y,
          scale(colour, (y === 0 ? 1.12 : 0.96) - (y === deep - 1 ? 0.16 : 0) + (t.n(x, y, 26) - 0.5) * 0.16),
        );
    }
  };
const sand: Painter = (t) => {
  t.mottle(C.sand, 16, 12, 30);
  // Each ripple makes one whole wave across the tile, so it meets its continuation in the next
  // block. At x = 4 the wave is highest, and row 3 moves to row 4.
  for (const y of [3, 8, 13])
    for (let x = 0; x < T; x++)
      t.set(x, (y + Math.round(Math.sin((x / T) * 2 * Math.PI) * 1.2)) & 15, scale(C.sand, 0.92));
};
const sandstone: Painter = (t) => {
  t.mottle(scale(C.sand, 0.95), 9, 10, 31);
  // Layers with gaps: where the value is 0.2 or less, two pixels of the line stay out.
  for (const y of [0, 5, 6, 11, 15])
    for (let x = 0; x < T; x++) if (t.n(x >> 1, y, 32) > 0.2) t.set(x, y, scale(C.sand, 0.8));
};
const snow: Painter = (t) => t.mottle(C.snow, 8, 12, 33);
const ice: Painter = (t) => {
  t.mottle(rgb(150, 194, 236), 8, 22, 34);
  for (const [x0, y0, x1, y1] of [
    [1, 12, 7, 5],
    [7, 5, 14, 3],
    [7, 5, 9, 12],
  ] as const)
    t.line(x0, y0, x1, y1, rgb(214, 236, 252));
};
const metal =
  (colour: Colour): Painter =>
  (t) => {
    t.mottle(colour, 6, 8, 36);
    // Light comes from the upper left. The dark edges are drawn after the light ones and win the
    // two corners where they cross.
    t.rect(0, 0, T, 1, mix(colour, C.white, 0.45));
    t.rect(0, 0, 1, T, mix(colour, C.white, 0.3));
    t.rect(0, 15, T, 1, scale(colour, 0.66));
    t.rect(15, 0, 1, T, scale(colour, 0.66));
    // Rivets, each with a bright pixel at its upper left to match the edges.
    for (const [x, y] of [
      [3, 3],
      [12, 3],
      [3, 12],
      [12, 12],
    ] as const) {
      t.set(x, y, scale(colour, 0.7));
      t.set(x - 1, y - 1, mix(colour, C.white, 0.5));
    }
  };

/** Stalks, leaves and blossoms on a clear ground of the leaves' colour. */
const plant =
  (rows: readonly string[], palette: Readonly<Record<string, Colour>>): Painter =>
  (t) => {
    t.fill(C.leaf, 0);
    // The palette is spread last, so a caller can replace the usual stalk and leaf colours, as the
    // sapling does with `|`.
    t.sprite(rows, { '|': rgb(60, 120, 40), l: rgb(70, 150, 50), d: rgb(44, 92, 30), ...palette });
  };

const bricks: Painter = (t) =>
  t.each((x, y) => {
    const course = y >> 2;
    // Every other course is moved by half a brick: its joints fall at x = 3 and 11 instead of 7
    // and 15.
    const shift = course % 2 ? 4 : 0;
    if (y % 4 === 3 || (x + shift) % 8 === 7) return rgb(170, 160, 150);
    // One value for the whole brick; only the red gets grain from pixel to pixel.
    const v = (t.n(course, (x + shift) >> 3, 28) - 0.5) * 30;
    return [C.brick[0]! + v + (t.n(x, y, 29) - 0.5) * 12, C.brick[1]! + v, C.brick[2]! + v];
  });

const tnt: Painter = (t) => {
  t.fill(rgb(220, 60, 50));
  // Returning undefined leaves a pixel as it was, so only the speckles above and below the band
  // change.
  t.each((x, y) => ((y < 5 || y > 10) && t.n(x, y, 30) < 0.2 ? rgb(190, 50, 40) : undefined));
  t.rect(0, 5, T, 6, rgb(235, 235, 220));
  for (const y of [0, 15]) t.rect(0, y, T, 1, rgb(160, 40, 30));
  // For each row, the columns that are dark. They lie on the pale band, rows 5 to 10, which has to
  // be there before.
  const letters: Record<number, number[]> = { 6: [1, 2, 3, 5, 7, 9, 10, 11], 7: [2, 5, 6, 9, 11], 8: [2, 5, 7, 9, 11] };
  for (const [y, columns] of Object.entries(letters)) for (const x of columns) t.set(x, Number(y), rgb(40, 40, 40));
};

const cactus: Painter = (t) => {
  t.fill(C.cactus);
  t.each((x, y) => (t.n(x, y, 37) > 0.85 ? rgb(120, 190, 90) : undefined));
  for (const x of [0, 15]) t.rect(x, 0, 1, T, rgb(30, 90, 20));
  // Pale spines just inside the dark edges.
  for (const y of [2, 6, 10, 14]) for (const x of [1, 14]) t.set(x, y, rgb(200, 220, 180));
  for (const y of [4, 8, 12]) t.set(8, y, rgb(40, 110, 30));
};

const tallGrass: Painter = (t) => {
  t.fill(C.leaf, 0);
  // Blades are placed by the tile's own seed, and every number drawn counts: one more or one fewer
  // call would change all that follows.
  const random = makeRandom(t.seed + 3);
  for (let blade = 0; blade < 9; blade++) {
    const x = 1 + random.int(14);
    const tall = 6 + random.int(9);
    const lean = random() < 0.5 ? -1 : 1;
    for (let up = 0; up < tall; up++) {
      const y = 15 - up;
      const colour = [C.grass[0]! + random.range(-20, 20), C.grass[1]! + random.range(-20, 20), C.grass[2]!];
      // Only the part above row 9 is moved, by one pixel, so that tall blades bend while those of
      // 6 or 7 pixels stay straight. With x from 1 to 14 the tip stays within the tile.
      t.set(x + (y < 9 ? lean : 0), y, colour);
    }
  }
};

const frame = (t: Tile, colour: Colour) => {
  for (const at of [0, 15]) {
    t.rect(at, 0, 1, T, colour);
    t.rect(0, at, T, 1, colour);
  }
};
const glass: Painter = (t) => {
  // The pane itself is wholly clear; what can be seen is the frame and the two slanting glints.
  t.fill(C.glass, 0);
  frame(t, rgb(176, 206, 216));
  for (const [x, y] of [
    [3, 5],
    [4, 4],
    [5, 3],
    [3, 7],
    [4, 6],
    [10, 12],
    [11, 11],
    [12, 10],
  ] as const)
    t.set(x, y, C.white);
};

const furnaceFront =
  (isLit: boolean): Painter =>
  (t) => {
    hewn(t);
    // The opening covers rows 7 to 13. The flames begin at row 9 and are five rows high, so they
    // end at its floor.
    t.rect(3, 7, 10, 7, rgb(46, 42, 42));
    t.rect(2, 6, 12, 1, scale(C.stone, 1.25));
    t.rect(3, 2, 10, 2, rgb(70, 68, 70));
    if (!isLit) return;
    const flames = ['..o....o..', '.oyo..oyo.', 'oyyyooyyyo', 'yywyyyywyy', 'ywwwyywwwy'];
    for (const [y, row] of flames.entries())
      for (const [x, letter] of [...row].entries()) {
        const colour = { o: rgb(226, 92, 28), y: rgb(250, 176, 48), w: rgb(255, 240, 170) }[letter];
        // A dot has no colour in the table, and the dark opening shows there.
        if (colour) t.set(x + 3, y + 9, colour);
      }
  };

const tableTop: Painter = (t) => {
  boards(t);
  frame(t, scale(C.bark, 0.9));
  for (const at of [5, 10]) {
    t.line(at, 2, at, 13, scale(C.bark, 0.8));
    t.line(2, at, 13, at, scale(C.bark, 0.8));
  }
};
const tools: Painter = (t) => {
  boards(t);
  t.rect(0, 0, T, 3, scale(C.bark, 1.05));
  t.line(3, 6, 3, 13, scale(C.bark, 0.7));
  t.rect(2, 5, 4, 2, C.iron);
  t.line(10, 5, 10, 13, C.iron);
  t.line(11, 5, 11, 13, rgb(150, 150, 154));
  t.rect(9, 11, 4, 3, scale(C.bark, 0.8));
};
const chest =
  (hasLock: boolean): Painter =>
  (t) => {
    boards(t);
    frame(t, scale(C.bark, 0.62));
    t.rect(0, 6, T, 1, scale(C.bark, 0.6));
    // The lock lies across the line of the lid, so it must be drawn after it.
    if (hasLock) {
      t.rect(7, 4, 2, 5, C.iron);
      t.set(7, 7, C.black);
    }
  };
const door =
  (isUpper: boolean): Painter =>
  (t) => {
    boards(t);
    frame(t, scale(C.bark, 0.8));
    if (isUpper) {
      // Two panes with alpha 0, each below a dark strip that is one pixel wider on both sides.
      for (const x of [3, 9]) {
        t.rect(x, 3, 4, 7, C.glass, 0);
        t.rect(x - 1, 2, 6, 1, scale(C.bark, 0.7));
      }
    } else {
      t.rect(3, 3, 10, 10, scale(C.wood, 0.86));
      // The handle is near the top of the lower half, which puts it at about the middle of the
      // whole door.
      t.rect(12, 1, 2, 2, C.gold);
    }
  };

const lampSide =
  (isLit: boolean): Painter =>
  (t) => {
    const pane = isLit ? rgb(255, 236, 150) : rgb(150, 178, 186);
    t.fill(pane);
    // The rings of the lens, as in every lighthouse.
    t.each((x, y) => {
      // Whole steps of the distance from the centre make round rings, pale and strong by turns; a
      // lit lamp has the stronger ones, 0.75 instead of 0.4.
      const away = Math.hypot(x - 7.5, y - 7.5);
      return away < 6.5 ? mix(pane, C.white, Math.floor(away) % 2 ? 0.1 : isLit ? 0.75 : 0.4) : undefined;
    });
    // The copper is drawn last, so that it closes around the rings.
    frame(t, C.copper);
    t.rect(0, 0, T, 2, C.copper);
    t.rect(0, 14, T, 2, scale(C.copper, 0.8));
  };

const crack =
  (stage: number): Painter =>
  (t) => {
    t.fill(C.black, 0);
    // The same seed for every stage is what makes a crack grow: stage 3 repeats the six lines of
    // stage 2 and adds two. A seed or an order of draws that hung on the stage would make it jump
    // about.
    const random = makeRandom(77);
    // Line ends may be drawn up to four pixels beyond the tile and are pulled back to its edge.
    const hold = (value: number) => Math.max(0, Math.min(15, value));
    for (let line = 0; line < 2 + 2 * stage; line++) {
      const [x, y] = [random.int(16), random.int(16)];
      t.line(x, y, hold(x + random.int(9) - 4), hold(y + random.int(9) - 4), rgb(20, 20, 20));
    }
    // Gives all the lines one half-clear black, so places where they cross are no darker than the
    // rest.
    t.each((x, y) => (t.alphaAt(x, y) ? [15, 15, 15, 170] : undefined));
  };

const liquid =
  (colour: Colour, amount: number, opacity: number, salt: number): Painter =>
  (t) => {
    t.mottle(colour, 6, amount, salt, 4);
    // The mottling sets only the colour; here each pixel gets the opacity as its alpha, 168 for
    // water.
    t.each((x, y) => [...t.at(x, y).slice(0, 3), opacity]);
  };

const wheat =
  (tall: number, colour: Colour, ear: Colour): Painter =>
  (t) => {
    t.fill(C.leaf, 0);
    for (const [at, x] of [1, 3, 6, 8, 11, 13].entries()) {
      // Neighbouring stalks differ by up to two pixels: with a height of 12 they begin at rows 4,
      // 3 and 2.
      const top = 16 - tall - (at % 3);
      t.line(x, 15, x, top, colour);
      // Above a height of 7 the stalk bears an ear, two wide and four high; below that it has just
      // one leaf pixel beside it.
      if (tall > 7) t.rect(x, top, 2, 4, ear);
      else t.set(x + 1, top + 2, colour);
    }
  };

/**
 * Both flowers share this drawing and differ in the colours of petals and heart.
 */
const blossom = (petal: Colour, heart: Colour) =>
  plant(
    [
      '',
      '',
      '',
      '......ppp',
      '.....ppppp',
      '.....pphpp',
      '.....ppppp',
      '......ppp',
      '.......|',
      '.......|.l',
      '......l|',
      '.....l.|.l',
      '.......|l',
      '.......|',
      '.......|',
    ],
    { p: petal, h: heart },
  );

/**
 * The names are a contract with texturesOf, which looks for a kind's picture plus `_top`,
 * `_bottom` or `_front`, and with addLiquid, which asks for a liquid by its key. Renaming one here
 * means renaming it there.
 */
export const groundTiles: Readonly<Record<string, Painter>> = {
  stone,
  cobble,
  dirt,
  grass_top: turf,
  grass: sod(C.grass),
  grass_bottom: dirt,
  snowy_grass_top: snow,
  snowy_grass: sod(C.snow),
  snowy_grass_bottom: dirt,
  planks: boards,
  bedrock: (t) => t.mottle(rgb(62, 60, 66), 60, 60, 41, 6),
  water: liquid(rgb(42, 92, 172), 34, 168, 42),
  lava: (t) => {
    t.mottle(rgb(222, 96, 24), 20, 120, 43, 4);
    // Turns the brightest spots of the mottling yellow, so it has to read the pixels after they
    // were mottled.
    t.each((x, y) => (t.at(x, y)[0]! > 240 ? rgb(255, 210, 90) : undefined));
  },
  sand,
  gravel: (t) => {
    t.mottle(rgb(134, 126, 122), 60, 30, 44, 8);
    // Pebbles of two by two pixels, wherever the coarse value is above 0.72.
    t.each((x, y) =>
      t.n(x >> 1, y >> 1, 45) > 0.72 ? scale(rgb(168, 158, 150), 0.85 + t.n(x, y, 46) * 0.2) : undefined,
    );
  },
  log: bark(rgb(70, 52, 34), rgb(122, 94, 62), 50),
  log_top: rings(C.bark),
  log_bottom: rings(C.bark),
  birch_log: (t) => {
    t.mottle(rgb(222, 220, 210), 14, 14, 52);
    for (const [x, y, w] of [
      [1, 2, 4],
      [9, 5, 5],
      [3, 9, 3],
      [11, 11, 4],
      [5, 14, 4],
    ] as const)
      t.line(x, y, x + w - 1, y, rgb(52, 48, 46));
  },
  birch_log_top: rings(rgb(214, 210, 200)),
  birch_log_bottom: rings(rgb(214, 210, 200)),
  spruce_log: bark(rgb(48, 34, 24), rgb(88, 62, 42), 54),
  spruce_log_top: rings(rgb(64, 46, 32)),
  spruce_log_bottom: rings(rgb(64, 46, 32)),
  leaves: foliage(C.leaf, 56, 0.2),
  birch_leaves: foliage(C.birch, 58, 0.22),
  spruce_leaves: foliage(C.needle, 60, 0.22),
  glass,
  coal_ore: ore(C.coal, 1),
  copper_ore: ore(C.copper, 2),
  iron_ore: ore(rgb(214, 176, 146), 3),
  gold_ore: ore(C.gold, 4),
  diamond_ore: ore(C.diamond, 5),
  table: tools,
  table_front: tools,
  table_top: tableTop,
  table_bottom: boards,
  furnace: hewn,
  furnace_top: (t) => {
    hewn(t);
    t.rect(5, 5, 6, 6, rgb(58, 54, 54));
  },
  furnace_front: furnaceFront(false),
  furnace_lit: hewn,
  furnace_lit_front: furnaceFront(true),
  chest: chest(false),
  chest_top: chest(false),
  chest_front: chest(true),
  torch: (t) => {
    t.fill(C.wood, 0);
    // Stick and flame fill columns 7 and 8 from row 4 down: two pixels wide and twelve high, the
    // same measures as the box in addTorch.
    t.rect(7, 6, 2, 10, C.wood);
    t.rect(8, 6, 1, 10, scale(C.wood, 0.72));
    t.rect(7, 4, 2, 2, rgb(255, 240, 170));
    t.rect(7, 6, 2, 1, rgb(250, 150, 40));
  },
  ladder: (t) => {
    t.fill(C.wood, 0);
    for (const y of [2, 6, 10, 14]) {
      t.rect(1, y, 14, 1, C.wood);
      t.rect(1, y + 1, 14, 1, scale(C.wood, 0.6));
    }
    // The side rails come after the rungs and cover their ends.
    for (const x of [2, 12]) {
      t.rect(x, 0, 2, T, scale(C.wood, 0.9));
      t.rect(x + 1, 0, 1, T, scale(C.wood, 0.66));
    }
  },
  door: door(false),
  door_top: door(true),
  bed: (t) => {
    boards(t);
    t.rect(0, 8, T, 4, rgb(178, 58, 50));
    t.rect(0, 12, T, 1, rgb(226, 220, 206));
  },
  bed_top: (t) => {
    t.mottle(rgb(188, 62, 52), 12, 10, 62);
    // The pillow takes the first five rows and a dark fold follows it; the seams of the blanket
    // begin only below that.
    t.rect(0, 0, T, 5, C.white);
    t.rect(1, 1, 14, 3, rgb(224, 222, 214));
    t.rect(0, 5, T, 1, rgb(140, 40, 36));
    for (const x of [4, 8, 12]) t.line(x, 7, x, 15, rgb(168, 50, 44));
  },
  tall_grass: tallGrass,
  sapling: plant(
    [
      '',
      '',
      '......ll',
      '.....llll.l',
      '....ldllll',
      '....llldll',
      '...l.ll|ll',
      '....l.l|l',
      '.......|l',
      '......l|',
      '.......|',
      '.......|',
      '.......|',
      '......d|d',
    ],
    { '|': C.bark },
  ),
  flower_yellow: blossom(rgb(240, 220, 60), rgb(200, 150, 30)),
  flower_blue: blossom(rgb(84, 108, 222), rgb(52, 54, 150)),
  mushroom: plant(
    [
      '',
      '',
      '',
      '',
      '',
      '',
      '......rrr',
      '.....rrwrr',
      '....rwrrrrr',
      '....rrrrwrr',
      '......sss',
      '.......ss',
      '.......ss',
      '......sss',
    ],
    { r: rgb(176, 70, 44), w: rgb(236, 220, 200), s: rgb(226, 210, 184) },
  ),
  ice,
  clay: (t) => t.mottle(rgb(156, 162, 176), 8, 16, 64),
  brick: bricks,
  sandstone,
  cactus,
  cactus_top: (t) => {
    cactus(t);
    // Covers the side picture with a square from 2 to 13, in slanting stripes of three tones, and
    // leaves the rim as it was.
    t.each((x, y) =>
      Math.max(Math.abs(x - 7.5), Math.abs(y - 7.5)) < 6 ? scale(C.cactus, 1.12 - ((x + y) % 3) * 0.08) : undefined,
    );
  },
  reed: plant(
    [
      '..b......b',
      '..b...b..b',
      '..b...b..b.b',
      '..b...b..|.b',
      '..|...b..|.b',
      '..|...|..|.|',
      '..|.l.|..|.|',
      '..|.l.|l.|.|',
      '..|l..|l.|.|',
      '..|l..|..|l|',
      '.l|...|..|l|',
      '.l|...|l.|.|',
      '..|...|l.|.|',
      '..|.l.|..|.|',
      '..|l..|..|l|',
      '..|...|..|.|',
    ],
    { b: rgb(104, 66, 36), '|': rgb(112, 150, 66) },
  ),
  tnt,
  tnt_top: (t) => {
    t.mottle(rgb(206, 56, 46), 14, 8, 66);
    t.disc(7.5, 7.5, 3.2, rgb(236, 232, 214));
    t.rect(7, 7, 2, 2, C.black);
  },
  snow,
  stone_brick: hewn,
  sign: (t) => {
    t.fill(C.wood, 0);
    boards(t);
    frame(t, scale(C.bark, 0.8));
    // Row, first and last column of each line of writing.
    for (const [y, from, to] of [
      [4, 3, 12],
      [7, 3, 10],
      [10, 3, 12],
    ] as const)
      t.line(from, y, to, y, scale(C.bark, 0.55));
  },
  bell: (t) => t.mottle(rgb(214, 160, 72), 10, 34, 68),
  lamp: lampSide(false),
  lamp_top: metal(C.copper),
  lamp_bottom: metal(C.copper),
  lamp_lit: lampSide(true),
  lamp_lit_top: metal(C.copper),
  lamp_lit_bottom: metal(C.copper),
  farmland: dirt,
  // Two dark rows and two light ones by turns make the furrows.
  farmland_top: (t) =>
    t.each((x, y) => scale(rgb(98, 66, 42), (y % 4 < 2 ? 0.78 : 1.08) + (t.n(x, y, 70) - 0.5) * 0.16)),
  farmland_bottom: dirt,
  wheat_young: wheat(5, rgb(92, 160, 50), C.leaf),
  wheat_green: wheat(10, rgb(96, 150, 54), rgb(136, 164, 62)),
  wheat_ripe: wheat(12, rgb(178, 150, 60), rgb(232, 192, 80)),
  beet_young: plant(
    [
      '',
      '',
      '',
      '',
      '',
      '',
      '',
      '',
      '...l....l',
      '..lvl..lvl..l',
      '..lvl.l.vl.lvl',
      '...v..l.v...v',
      '...v.lv.v...v',
      '...v..v.v...v',
    ],
    { v: rgb(148, 40, 70) },
  ),
  beet_ripe: plant(
    [
      '',
      '',
      '',
      '..l....l....l',
      '.lll..lll..lll',
      '.lvl.llvl.llvl',
      '.lvll.lvl..lvl',
      '..v....v....v',
      '..v..l.v....v',
      '..v...lv....v',
      '.rrr..rrr..rrr',
      'rrRrrrrRrrrrRr',
      'rrrrrrrrrrrrrr',
      '.rrr..rrr..rrr',
    ],
    { v: rgb(148, 40, 70), r: rgb(132, 28, 62), R: rgb(186, 66, 100) },
  ),
  moss_stone: (t) => {
    cobble(t);
    // Moss grows in patches of two by two, and the second, finer value tears holes in them through
    // which the stones show.
    t.each((x, y) =>
      t.n(x >> 1, y >> 1, 72) > 0.52 && t.n(x, y, 73) > 0.3
        ? scale(rgb(86, 124, 56), 0.8 + t.n(x, y, 74) * 0.4)
        : undefined,
    );
  },
  milestone: (t) => {
    t.mottle(rgb(186, 182, 172), 12, 18, 75);
    t.rect(0, 0, T, 2, rgb(206, 202, 192));
    t.rect(0, 13, T, 3, rgb(110, 118, 84));
    for (const [x, y, w, h] of [
      [4, 4, 1, 7],
      [6, 4, 1, 7],
      [8, 4, 1, 7],
      [10, 4, 1, 3],
      [12, 4, 1, 3],
      [11, 7, 1, 4],
    ] as const)
      t.rect(x, y, w, h, rgb(74, 70, 68));
  },
  milestone_top: (t) => t.mottle(rgb(196, 192, 182), 12, 18, 76),
  milestone_bottom: stone,
  flax: plant(
    [
      '..p.....p',
      '.ppp...ppp..p',
      '..p.....p..ppp',
      '..|..p..|...p',
      '..|.ppp.|...|',
      '..|..p..|...|',
      '..|..|.l|...|',
      '.l|..|..|l..|',
      '..|l.|..|..l|',
      '..|..|l.|...|',
      '..|.l|..|.l.|',
      '..|..|..|...|',
      '..|..|..|...|',
      '..|..|..|...|',
      '..|..|..|...|',
      '..|..|..|...|',
    ],
    { p: rgb(150, 178, 240) },
  ),
  hive: (t) =>
    t.each((x, y) =>
      scale(
        rgb(206, 158, 78),
        (y % 4 === 3 ? 0.7 : 1) + (t.n(x, y, 78) - 0.5) * 0.14 - (Math.hypot(x - 8, y - 9) < 2.4 ? 0.6 : 0),
      ),
    ),
  berry_bush: plant(
    [
      '',
      '',
      '',
      '',
      '',
      '..ll....ll',
      '.llll.lllll.l',
      '.lodllllldlll',
      'lllllolldllol',
      'lldlllllolldll',
      '.llolldlllldl',
      '.dlllll|llol',
      '..ll.l.|.ll',
      '......||',
      '.......|',
      '.......|',
    ],
    { o: rgb(250, 160, 52) },
  ),
  old_ice: (t) => {
    t.mottle(rgb(92, 146, 214), 10, 46, 80, 5);
    // The second stroke of each pair begins where the first one ends, which makes two bent cracks.
    for (const [x0, y0, x1, y1] of [
      [2, 0, 5, 6],
      [5, 6, 3, 12],
      [10, 3, 13, 9],
      [13, 9, 11, 15],
    ] as const)
      t.line(x0, y0, x1, y1, rgb(186, 222, 250));
  },
  dry_bush: plant(
    [
      '',
      '',
      '',
      '.b......b',
      '..b...b..b.b',
      '.b.b..b..bb',
      '..b.b.b.b..b',
      '...bb.bb..b',
      'b...b.b..b',
      '.b..bbb.b',
      '..bb.bbb',
      '....bbb',
      '.....bb',
      '.....bb',
      '.....b',
      '.....b',
    ],
    { b: rgb(138, 104, 62) },
  ),
  fulgurite: plant(
    [
      '',
      '.......y',
      '......yy',
      '......yg....y',
      '...y.yyg...yy',
      '..yy.ygg..yg',
      '..ygyygg.yyg',
      '...yyygyyyg',
      '...ygyyyygg',
      '....yyyggg',
      '....gyyygg',
      '.....yygg',
      '.....yygg',
      '.....yyg',
      '.....yyg',
      '....gyygg',
    ],
    { y: rgb(244, 236, 180), g: rgb(176, 190, 150) },
  ),
  lily: (t) => {
    t.fill(C.leaf, 0);
    t.disc(7.5, 7.5, 6.8, rgb(52, 118, 48));
    // Veins are drawn only where the disc has already put colour, so that they do not run out over
    // the clear ground.
    t.each((x, y) => (t.alphaAt(x, y) && (x === 8 || y === 7 || x - y === 1) ? rgb(72, 146, 62) : undefined));
    // Cuts the notch by making part of the leaf clear again; it has to follow the disc and the
    // veins.
    t.rect(8, 8, 3, 7, C.leaf, 0);
    t.rect(4, 4, 3, 3, rgb(246, 220, 236));
    t.set(5, 5, rgb(240, 190, 60));
  },
  peat: (t) => {
    t.mottle(rgb(66, 48, 36), 26, 22, 82, 6);
    for (const [x, y, w] of [
      [2, 3, 5],
      [9, 7, 5],
      [3, 11, 4],
    ] as const)
      t.line(x, y, x + w, y + 1, rgb(112, 84, 54));
  },
  edelweiss: plant(
    [
      '',
      '',
      '',
      '',
      '.....w...w',
      '......w.w',
      '....wwwyww',
      '......yyy',
      '....wwwyww',
      '......w.w',
      '.....w.|.w',
      '.......|',
      '.....l.|.l',
      '......l|l',
      '.......|',
      '.......|',
    ],
    { w: rgb(244, 246, 240), y: rgb(226, 208, 110) },
  ),
  crystal: plant(
    [
      '',
      '',
      '.......w',
      '......wwp',
      '...w..wwp',
      '..wwp.wwp..w',
      '..wwp.wwp.wwp',
      '..wwp.wwpwwwp',
      '.wwwpwwwppwwp',
      '.wwppwwwppwwp',
      '.wwppwwwppwpp',
      '..wppwwppwwpp',
      '..wppwwppwwp',
      '...ppwwppwpp',
      '...pppwppppp',
      '....pppppppp',
    ],
    { w: rgb(236, 240, 255), p: rgb(158, 160, 220) },
  ),
  copper_block: metal(C.copper),
  gold_block: metal(C.gold),
  iron_block: metal(C.iron),
  diamond_block: metal(C.diamond),
  hay: (t) => {
    // Four pixels below each other share a value, so the straws seem to stand upright.
    t.each((x, y) => scale(rgb(218, 182, 84), 0.8 + t.n(x, y >> 2, 84) * 0.34));
    for (const y of [4, 11]) t.rect(0, y, T, 1, rgb(136, 74, 44));
  },
  hay_top: (t) => t.each((x, y) => scale(rgb(226, 192, 96), 0.76 + t.n(x, y, 85) * 0.4)),
  hay_bottom: (t) => t.each((x, y) => scale(rgb(226, 192, 96), 0.76 + t.n(x, y, 85) * 0.4)),
  basalt: (t) =>
    t.each((x, y) =>
      scale(
        rgb(58, 56, 68),
        0.82 + t.n(x >> 1, y >> 3, 86) * 0.4 + (t.n(x, y, 87) - 0.5) * 0.16 - (x % 5 === 4 ? 0.24 : 0),
      ),
    ),
  lantern: (t) => {
    t.fill(rgb(255, 226, 130));
    t.disc(7.5, 8, 4, rgb(255, 248, 214));
    frame(t, rgb(70, 62, 58));
    t.rect(0, 0, T, 3, rgb(84, 74, 68));
    // The bar is drawn last, right across the glowing disc.
    t.rect(7, 0, 2, T, rgb(84, 74, 68));
  },
  shelf: (t) => {
    boards(t);
    for (const top of [1, 9])
      for (let x = 1; x < 15; x++) {
        // Two columns with the same `x >> 1` make one book, sharing colour and height, one side
        // lighter than the other. As x runs from 1 to 14, the first and the last book are only one
        // pixel wide.
        const colours = [rgb(150, 48, 42), rgb(54, 84, 130), rgb(70, 112, 60), rgb(176, 142, 70), rgb(104, 62, 110)];
        const book = colours[Math.floor(t.n(x >> 1, top, 88) * 5)]!;
        const short = t.n(x >> 1, top, 89) > 0.6 ? 1 : 0;
        t.rect(x, top, 1, 6, scale(C.bark, 0.4));
        // A short book starts one pixel lower, and the dark back of the shelf, painted just
        // before, shows above it.
        t.rect(x, top + short, 1, 6 - short, scale(book, x % 2 ? 1.1 : 0.8));
      }
  },
  shelf_top: boards,
  shelf_bottom: boards,
  tiles: (t) =>
    t.each((x, y) => {
      const row = y >> 2;
      // Odd rows are moved by two pixels, so the joints of one row fall in the middle of the tiles
      // of the next.
      const across = (x + (row % 2 ? 2 : 0)) % 4;
      return scale(
        rgb(180, 84, 56),
        (y % 4 === 3 ? 0.62 : 1.12 - (y % 4) * 0.08) - (across === 3 ? 0.2 : 0) + (t.n(x >> 2, row, 90) - 0.5) * 0.16,
      );
    }),
  white: (t) => t.fill(C.white),
  cloud: (t) => t.fill(rgb(255, 255, 255), 190),
  flame: (t) => t.fill(rgb(255, 222, 120)),
  ...Object.fromEntries(
    wools.map(([key, , , colour], salt): [string, Painter] => [
      key,
      (t) =>
        t.each((x, y) => {
          // The pattern moves by two pixels every two rows, which gives a chequer of small light
          // and dark curls.
          const curl = (x + ((y >> 1) & 1) * 2) % 4;
          return scale(colour, 0.9 + (curl < 2 ? 0.12 : 0) - (y % 2 ? 0.07 : 0) + (t.n(x, y, 92 + salt) - 0.5) * 0.12);
        }),
    ]),
  ),
  ...Object.fromEntries(Array.from({ length: 10 }, (_, stage) => [`crack${stage}`, crack(stage)])),
};
