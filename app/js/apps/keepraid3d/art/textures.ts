/*
 * Paints the pictures for walls, doors and switches out of plain fills, seeded noise and simple
 * shapes. buildTextures gives pictureSet a table of painters. A painter usually makes a base
 * surface, such as stone or wood, and hands it to helpers that draw straight onto it and return
 * it, so calls can be nested. Whatever is drawn later covers what was there, so the order of calls
 * decides what stands in front. Chance comes from generators with fixed seeds, so adding or moving
 * a draw changes everything drawn after it from the same generator.
 */
import { pick } from '../../../lib/random.ts';
import { type Colour, hex, mix, shade } from './colours.ts';
import { humanoid, standPose } from './figures.ts';
import { renderModel } from './model.ts';
import { Pic, type PictureSet, pictureSet } from './picture.ts';
import { SPEC } from './specs.ts';
import { blocks, bricks, doorLeaf, eagle, frame, metal, rng, SIDE, stained, valueNoise, wood } from './surfaces.ts';

const greyStone = ['#8a8a90', '#80828a', '#94949a', '#787a82'];
/**
 * A function and not a shared picture, because cracked, crest, banner and the other helpers paint
 * onto the wall they are given.
 */
const stone = (seed = 11) => blocks(seed, greyStone, '#3c3c44');
const cell = (seed = 21) => blocks(seed, ['#44567c', '#3c4c70', '#4c6088'], '#161c30', 4);
const brick = (seed = 31) => bricks(seed, ['#8c3c2c', '#7c3426', '#984434', '#863a2e'], '#4a4038');
const violet = (seed = 41) => bricks(seed, ['#5c3878', '#543270', '#643e82'], '#2c1a3c', 32, 16);
const tiles = (seed = 51) => bricks(seed, ['#b8c4c4', '#b0bcbe', '#c0cccc'], '#78888c', 16, 16);

/** Draws one picture over another, its transparent pixels left out. */
function put(target: Pic, pic: Pic, x: number, y: number): Pic {
  // A colour of 0 counts as transparent, which is what renderModel leaves where nothing was hit.
  // The index runs row by row: in a picture 34 wide, index 70 is column 2 of row 2, and with x =
  // 15 and y = 9 it lands at (17, 11).
  pic.px.forEach((colour, at) => {
    if (colour) target.set(x + (at % pic.w), y + Math.floor(at / pic.w), colour);
  });
  return target;
}

/**
 * Draws four cracks as random walks. Each starts in the upper part and takes 26 steps, moving down
 * by 0.5 to 1.5 and sideways by up to 1.2 at a time.
 */
function cracked(pic: Pic, seed: number): Pic {
  const random = rng(seed);
  for (let crack = 0; crack < 4; crack++) {
    let x = random() * SIDE;
    let y = random() * 30;
    for (let step = 0; step < 26; step++) {
      // Shades the colour already there and sets no new one, so joints and stones still show
      // through the crack. The lighter pixel to the right looks like its lit edge.
      pic.set(x, y, shade(pic.get(x | 0, y | 0), 0.42));
      pic.set(x + 1, y, shade(pic.get((x + 1) | 0, y | 0), 1.15));
      x += random() * 2.4 - 1.2;
      y += 0.5 + random();
    }
  }
  return pic;
}

/** Hangs in folds, and is lighter where it bulges. */
function cloth(pic: Pic, x: number, y: number, w: number, h: number, colour: string, hem: string, points = 1): Pic {
  const base = hex(colour);
  const edge = hex(hem);
  for (let column = 0; column < w; column++) {
    // Runs from 0 to 1 across each point of the lower edge. With w = 52 and points = 4, a point is
    // 13 columns wide.
    const along = ((column * points) / w) % 1;
    // The middle of a point reaches the full h and its sides end 6 rows higher. For a banner with
    // w = 36 and h = 50, column 0 ends at 44 and column 18 at 50.
    const end = h - Math.abs(along - 0.5) * 12;
    for (let row = 0; row < end; row++) {
      // The sine repeats about every 8 columns, and the small share of the row makes the folds
      // slant. The top two rows are darkened, as if in the shadow of the rod.
      const fold = 0.86 + 0.2 * Math.sin(column * 0.75 + row * 0.03) + (row < 2 ? -0.3 : 0);
      const isEdge = row > end - 3 || column < 2 || column >= w - 2;
      pic.set(x + column, y + row, shade(isEdge ? edge : base, fold));
    }
    // The loop stops before end, so this is the first row below the cloth. It halves the
    // brightness of the wall there, as a shadow.
    pic.set(x + column, y + Math.ceil(end), shade(pic.get(x + column, y + Math.ceil(end)), 0.5));
  }
  // The rod comes last because its dark underside covers the first row of the cloth.
  return pic.rect(x - 2, y - 2, w + 4, 2, hex('#d0a040')).rect(x - 2, y, w + 4, 1, hex('#503410'));
}

function banner(wall: Pic, colour: string): Pic {
  cloth(wall, 14, 7, 36, 50, colour, '#c89830');
  return eagle(wall, 18, 15, 28, 30, hex('#e8c050'));
}

/**
 * Draws the same eagle three times: dark one pixel to the lower right, light one pixel to the
 * upper left, then the face between them. Only thin rims of the first two remain, which makes it
 * look raised.
 */
function crest(wall: Pic, colour: string): Pic {
  const raised = hex(colour);
  eagle(wall, 10, 14, 46, 44, shade(raised, 0.35));
  eagle(wall, 8, 12, 46, 44, shade(raised, 1.35));
  return eagle(wall, 9, 13, 46, 44, raised);
}

/** Dawn over the mountains behind iron bars. */
function barredWindow(wall: Pic): Pic {
  frame(wall, 16, 12, 32, 34, '#5c5c64', '#000000');
  const peaks = valueNoise(7, 8);
  for (let y = 14; y < 44; y++) {
    for (let x = 18; x < 46; x++) {
      // The power keeps the blue for longer: halfway down, at y = 29, only about 0.41 of the
      // orange is mixed in.
      const sky = mix(hex('#20305c'), hex('#f0a860'), ((y - 14) / 30) ** 1.3);
      // The second coordinate stays fixed, so the noise gives one ridge height for each column. A
      // value of 0.5 puts the ridge at row 30, with rock below it.
      const isRock = y > 36 - 12 * peaks(x * 2, 5);
      wall.set(x, y, isRock ? shade(hex('#2c3450'), 0.7 + (y - 20) / 50) : sky);
    }
  }
  for (let x = 21; x < 46; x += 6) wall.rect(x, 14, 2, 30, hex('#24242c')).rect(x, 14, 1, 30, hex('#6c6c78'));
  return wall.rect(14, 46, 36, 3, hex('#a0a0a8')).rect(14, 49, 36, 1, hex('#34343c'));
}

function bars(wall: Pic, bones: boolean): Pic {
  frame(wall, 10, 8, 44, 56, '#3c4458', '#05060c');
  if (bones) {
    const ivory = hex('#d8d0b8');
    const dark = hex('#8c8470');
    wall.ellipse(31, 24, 5.5, 6, () => ivory).rect(28, 29, 7, 3, dark);
    wall.rect(28, 23, 2, 3, hex('#100c10')).rect(33, 23, 2, 3, hex('#100c10')).set(31, 27, hex('#100c10'));
    wall.rect(30, 32, 3, 16, dark);
    // Each rib is a pixel shorter than the one above, and every second one starts a pixel further
    // in, so they taper on both sides: widths 13, 12, 11 and 10 from columns 25, 25, 26 and 26.
    for (let rib = 0; rib < 4; rib++) wall.rect(25 + (rib >> 1), 34 + rib * 3, 13 - rib, 1, ivory);
    wall.line(25, 34, 20, 46, ivory).line(38, 34, 42, 46, ivory);
    wall.rect(26, 47, 11, 3, ivory).line(27, 50, 22, 62, ivory).line(36, 50, 40, 62, ivory);
  } else {
    wall.rect(14, 50, 34, 3, hex('#4c3418')).rect(14, 48, 34, 2, hex('#78705c')).rect(16, 46, 9, 3, hex('#a09884'));
  }
  // The bars are drawn after the contents of the cell, so that these lie behind them. Each is 3
  // wide, light on the left and dark on the right, with gaps of 3. The crossbar and the plate
  // follow, to cover the bars.
  for (let x = 14; x < 54; x += 6) {
    wall
      .rect(x, 10, 3, 54, hex('#4c5468'))
      .rect(x, 10, 1, 54, hex('#9098ac'))
      .rect(x + 2, 10, 1, 54, hex('#20242c'));
  }
  return wall
    .rect(10, 34, 44, 3, hex('#5c6478'))
    .rect(10, 36, 44, 1, hex('#20242c'))
    .rect(44, 31, 8, 10, hex('#70788c'));
}

function portrait(wall: Pic): Pic {
  frame(wall, 13, 7, 38, 46, '#c09030', '#301c14');
  // The origin of the model lies at row 87, far below the 42 rows of the picture. At 1.35 pixels a
  // unit, the lower edge cuts the figure about 33 units above its origin, so only what is higher
  // is seen.
  const head = renderModel(humanoid(SPEC.brunwald, standPose()), { w: 34, h: 42, scale: 1.35, cx: 17, cy: 87 });
  put(wall, head, 15, 9);
  return wall.rect(24, 55, 16, 4, hex('#d8b050')).rect(26, 57, 12, 1, hex('#70501c'));
}

function warMap(wall: Pic): Pic {
  frame(wall, 6, 10, 52, 38, '#604020', '#d8c890');
  const land = valueNoise(61, 8);
  for (let y = 12; y < 46; y++) {
    for (let x = 8; x < 56; x++) {
      const height = land(x, y);
      // The coast is a narrow band around 0.45 and is tested before land and water. A height of
      // 0.44 is coast, 0.40 is water, 0.60 is plain land and 0.80 is high ground.
      const coast = Math.abs(height - 0.45) < 0.02;
      wall.set(
        x,
        y,
        coast ? hex('#5c4828') : height < 0.45 ? hex('#90b0b8') : height > 0.72 ? hex('#b89c60') : hex('#dcc890'),
      );
    }
  }
  for (const [x, y] of [
    [16, 20],
    [30, 32],
    [45, 18],
    [38, 40],
    [22, 38],
  ] as const) {
    wall.rect(x, y, 2, 2, hex('#c82018')).set(x, y - 1, hex('#ff7060'));
  }
  return wall.line(17, 21, 30, 32, hex('#a02018')).line(31, 32, 45, 19, hex('#a02018'));
}

const spines = ['#7c2820', '#2c4c74', '#3c6838', '#8c6c28', '#583468', '#9c8c74', '#38383c'];

function books(): Pic {
  const random = rng(71);
  const pic = wood(72).map((old) => shade(old, 0.55));
  for (let shelf = 0; shelf < 4; shelf++) {
    // A shelf takes 16 rows: a dark opening of 13 and a board of 2 at its floor. Books are 8 to 12
    // high, so even the tallest stays inside the opening.
    const floor = shelf * 16 + 14;
    pic.rect(2, shelf * 16 + 1, 60, 13, hex('#140c08'));
    for (let x = 2; x < 61; ) {
      const width = 2 + Math.floor(random() * 3);
      const height = 8 + Math.floor(random() * 5);
      // The width, height and colour are drawn before the choice of a gap, so a gap uses up their
      // draws too. Testing for the gap earlier would rearrange all the books after it.
      const colour = hex(pick(random, spines));
      if (random() < 0.08) {
        x += 4;
        continue;
      }
      // Stops at column 62, so that the last book is cut off and does not cover the side of the
      // case.
      for (let column = 0; column < width && x + column < 62; column++) {
        const k = column === 0 ? 1.3 : column === width - 1 ? 0.6 : 1;
        pic.rect(x + column, floor - height, 1, height, shade(colour, k));
        pic.set(x + column, floor - height + 2, hex('#d8b860'));
      }
      x += width;
    }
    pic.rect(0, floor, 64, 2, hex('#7c5028')).rect(0, floor + 1, 64, 1, hex('#3c2410'));
  }
  return pic;
}

function shield(wall: Pic): Pic {
  const points = [
    [18, 12],
    [46, 12],
    [46, 34],
    [32, 52],
    [18, 34],
  ] as const;
  wall.poly(
    points.map(([x, y]) => [x + 2, y + 2] as const),
    hex('#28100c'),
  );
  // The two comparisons agree in the upper left and lower right quarters, which become gold; the
  // other two become blue. The brightness falls from 1.15 at the left edge to about 0.76 at the
  // right.
  wall.poly(points, (x, y) => shade(hex(x < 32 === y < 30 ? '#d0a030' : '#284880'), 1.15 - (x - 18) * 0.014));
  return wall
    .line(18, 12, 46, 12, hex('#fff0c0'))
    .line(18, 12, 18, 34, hex('#f0d890'))
    .line(46, 34, 32, 52, hex('#604010'));
}

function marble(seed: number): Pic {
  const random = rng(seed);
  const noise = valueNoise(seed, 8);
  const fine = valueNoise(seed + 5, 16);
  return new Pic(SIDE, SIDE).map((_, x, y) => {
    // The veins lie where the sine passes through zero, and the two noises bend them. Multiplied
    // by 1.7 below, any value from about 0.59 up is fully pale, which keeps the dark veins narrow.
    const vein = Math.abs(Math.sin((x + y * 0.6) * 0.098 + noise(x, y) * 5 + fine(x, y) * 2));
    const slab = x % 32 === 31 || y % 32 === 31 ? 0.62 : x % 32 === 0 || y % 32 === 0 ? 1.08 : 1;
    return shade(mix(hex('#8c98a0'), hex('#dcdcd4'), Math.min(1, vein * 1.7)), slab * (0.93 + 0.05 * random()));
  });
}

function gilded(): Pic {
  const pic = marble(82);
  pic.rect(0, 4, 64, 3, hex('#d8a830')).rect(0, 7, 64, 1, hex('#705010')).rect(0, 56, 64, 3, hex('#d8a830'));
  frame(pic, 19, 12, 26, 40, '#e0b040', '#50283c');
  return eagle(pic, 20, 18, 25, 28, hex('#f4d060'));
}

function pipes(): Pic {
  const pic = metal(91, '#4c545c');
  for (const [y, colour, thick] of [
    [10, '#a05830', 9],
    [26, '#78848c', 12],
    [46, '#5c7c50', 8],
  ] as const) {
    for (let row = 0; row < thick; row++) {
      // Rounds the pipe: dark at its edges and bright near the middle, with the upper half
      // favoured. For a thickness of 12, row 0 gets a brightness of about 0.54 and row 5 about
      // 1.39.
      const round = Math.sin(((row + 0.7) / thick) * Math.PI);
      pic.rect(0, y + row, 64, 1, shade(hex(colour), 0.35 + 0.95 * round * (row < thick / 2 ? 1.1 : 0.85)));
    }
    for (const x of [8, 40]) {
      pic.rect(x, y - 1, 5, thick + 2, shade(hex(colour), 0.8)).rect(x, y - 1, 1, thick + 2, shade(hex(colour), 1.4));
      pic.rect(x + 5, y - 1, 1, thick + 2, shade(hex(colour), 0.35));
    }
  }
  return pic.ellipse(54, 32, 6, 6, (_x, _y, dx, dy) => (dx * dx + dy * dy > 0.5 ? hex('#c83020') : hex('#e8e0d0')));
}

function warning(): Pic {
  const pic = metal(92);
  pic.rect(12, 18, 40, 26, hex('#181818'));
  for (let y = 20; y < 42; y++) {
    for (let x = 14; x < 50; x++) pic.set(x, y, (x + y) % 12 < 6 ? hex('#e8b820') : hex('#201c14'));
  }
  // Covers the middle of the stripes, so that they remain only as a border around the sign.
  pic.rect(18, 24, 28, 14, hex('#e8e4d8'));
  return pic
    .poly(
      [
        [32, 25],
        [39, 37],
        [25, 37],
      ],
      hex('#c02418'),
    )
    .rect(31, 29, 2, 4, hex('#ffffff'))
    .rect(31, 34, 2, 1, hex('#ffffff'));
}

function machines(): Pic {
  const random = rng(93);
  const pic = metal(94, '#54606c');
  frame(pic, 5, 8, 26, 20, '#78828c', '#04140c');
  for (let x = 8; x < 28; x++) pic.set(x, Math.round(18 - 5 * Math.sin(x * 0.7)), hex('#40f070'));
  // Drawn after the curve, so it replaces the points of the curve that fall on row 18.
  pic.rect(8, 18, 20, 1, hex('#104424'));
  frame(pic, 35, 8, 24, 40, '#78828c', '#20262c');
  for (let y = 11; y < 45; y += 4) {
    for (let x = 38; x < 56; x += 4) {
      // The dark colour is in the list twice and so holds two of the five places.
      const colour = pick(random, ['#f04030', '#f0c040', '#40d060', '#303840', '#303840']);
      pic.rect(x, y, 2, 2, hex(colour)).set(x, y, shade(hex(colour), 1.5));
    }
  }
  for (const x of [8, 16, 24]) {
    pic
      .ellipse(x + 2, 37, 4, 4, (_x, _y, _dx, dy) => shade(hex('#b0b4b8'), 1 - dy * 0.35))
      .line(x + 2, 37, x + 4, 34, hex('#c02020'));
  }
  return pic.rect(5, 50, 54, 8, hex('#30363c')).rect(7, 52, 50, 1, hex('#0c1014')).rect(7, 55, 50, 1, hex('#0c1014'));
}

function skulls(): Pic {
  // crypt is a constant declared further down, so skulls must not be called before the module has
  // finished loading. Within the table of buildTextures it is only passed on, not called.
  const pic = crypt(102);
  for (const y of [6, 28]) {
    pic.rect(3, y, 58, 17, hex('#14100c')).rect(3, y + 17, 58, 2, hex('#9c8c70'));
    for (let x = 11; x < 60; x += 14) {
      const light = 0.9 + 0.15 * Math.sin(x * 3 + y);
      pic.ellipse(x, y + 9, 5.6, 6, (_x, _y, dx, dy) => shade(hex('#d8ccac'), light * (1 - 0.25 * dx - 0.2 * dy)));
      pic.rect(x - 3, y + 13, 6, 4, shade(hex('#c0b494'), light));
      pic
        .rect(x - 4, y + 8, 3, 3, hex('#181010'))
        .rect(x + 1, y + 8, 3, 3, hex('#181010'))
        .rect(x - 1, y + 12, 1, 1, hex('#181010'));
      for (let tooth = -2; tooth < 3; tooth += 2) pic.rect(x + tooth, y + 15, 1, 2, hex('#605440'));
    }
  }
  return pic;
}

const crypt = (seed = 101) =>
  stained(blocks(seed, ['#7c7058', '#746850', '#847860'], '#2c2418'), seed + 9, '#48402c', 0.8);

function rock(seed: number): Pic {
  const coarse = valueNoise(seed, 8);
  const fine = valueNoise(seed + 1, 16);
  const dust = valueNoise(seed + 2, 32);
  const height = (x: number, y: number) => coarse(x, y) + 0.5 * fine(x, y) + 0.22 * dust(x, y);
  return new Pic(SIDE, SIDE).map((_, x, y) => {
    // Compares the height with a point two pixels to the right and down. Ground that falls that
    // way is lightened and ground that rises is darkened: a difference of 0.1 changes the
    // brightness by 0.21.
    const slope = height(x, y) - height(x + 2, y + 2);
    return shade(hex('#7c6450'), 0.62 + 0.25 * height(x, y) + slope * 2.1);
  });
}

function roots(): Pic {
  const pic = rock(112);
  const random = rng(113);
  for (let root = 0; root < 7; root++) {
    let x = random() * SIDE;
    const length = 24 + random() * 36;
    for (let y = 0; y < length; y++) {
      pic.set(x, y, hex('#503820'));
      pic.set(x + 1, y, hex('#8c6c40'));
      pic.set(x + 2, y, hex('#2c1c10'));
      // Sways the root from row to row; adding its number shifts the wave, so that neighbours do
      // not bend in step.
      x += Math.sin(y * 0.3 + root) * 0.7;
    }
  }
  return pic;
}

function hedge(): Pic {
  const random = rng(121);
  const pic = new Pic(SIDE, SIDE).map(() => hex('#0c2410'));
  for (let leaf = 0; leaf < 950; leaf++) {
    const [x, y] = [Math.floor(random() * SIDE), Math.floor(random() * SIDE)];
    // The last factor grows from 0.7 to almost 1.15, so later leaves, which cover earlier ones,
    // are brighter on the whole and seem nearer.
    const colour = shade(hex('#3c8430'), (0.45 + 0.75 * random()) * (0.7 + 0.45 * (leaf / 950)));
    // Leaves that cross the right or lower edge go on at the opposite one, so the hedge repeats
    // without a seam.
    const spot = (dx: number, dy: number, k: number) => pic.set((x + dx) % SIDE, (y + dy) % SIDE, shade(colour, k));
    spot(0, 0, 1.35);
    spot(1, 0, 1);
    spot(0, 1, 0.9);
    spot(1, 1, 0.6);
  }
  for (let flower = 0; flower < 9; flower++) {
    const [x, y] = [Math.floor(random() * 62), Math.floor(random() * 62)];
    pic
      .rect(x, y, 2, 2, hex('#e8d0d8'))
      .set(x, y, hex('#ffffff'))
      .set(x + 1, y + 1, hex('#e0a030'));
  }
  return pic;
}

function crates(): Pic {
  const pic = new Pic(SIDE, SIDE);
  for (const [x, y] of [
    [0, 0],
    [32, 0],
    [0, 32],
    [32, 32],
  ] as const) {
    // Gives the four crates the tones 0.9, 0.98, 1.06 and 1.14.
    const tone = 0.9 + 0.08 * ((x + y * 2) / 32);
    const random = rng(131 + x + y);
    for (let row = 0; row < 32; row++) {
      for (let column = 0; column < 32; column++) {
        const isRim = row < 4 || row > 27 || column < 4 || column > 27;
        const isBrace = Math.abs(row - column) < 3;
        const line = row === 0 || column === 0 ? 1.3 : row === 31 || column === 31 ? 0.4 : 1;
        // The rim goes over the diagonal brace, and the brace over the planks. The dark gaps, one
        // every 6 rows, therefore show only between them.
        const k = isRim ? 1.06 : isBrace ? 0.98 : row % 6 === 0 ? 0.45 : 0.76;
        pic.set(x + column, y + row, shade(hex('#a87840'), tone * line * k * (0.92 + 0.14 * random())));
      }
    }
    eagle(pic, x + 10, y + 8, 13, 13, hex('#4c2c14'));
  }
  return pic;
}

function tapestry(): Pic {
  const pic = cloth(stone(141), 6, 6, 52, 55, '#243c6c', '#b08830', 4);
  const gold = hex('#d8b050');
  for (let y = 14; y < 48; y += 11) {
    for (let x = 12; x < 54; x += 10) {
      // Moves every second row of stars by half their spacing of 10. The test below then drops
      // those too close to the right edge, which leaves four in each row.
      const shift = ((y - 14) / 11) % 2 ? 5 : 0;
      if (x + shift > 50) continue;
      pic
        .rect(x + shift + 1, y, 1, 5, gold)
        .rect(x + shift - 1, y + 2, 5, 1, gold)
        .set(x + shift + 1, y - 1, hex('#fff0b0'));
    }
  }
  return pic;
}

function elevator(): Pic {
  const pic = metal(151, '#8a8270');
  for (let x = 4; x < 64; x += 8) pic.rect(x, 8, 1, 48, hex('#5c5648')).rect(x + 1, 8, 1, 48, hex('#b8b098'));
  return pic.rect(0, 56, 64, 2, hex('#4c4638')).rect(0, 6, 64, 2, hex('#4c4638'));
}

/** The switch of an exit; its lamps and lever tell whether it was used. */
function exitSwitch(down: boolean): Pic {
  const pic = elevator();
  pic.rect(19, 14, 26, 36, hex('#262630')).rect(20, 15, 24, 34, hex('#4c4c58')).rect(20, 15, 24, 1, hex('#787884'));
  pic.rect(30, 19, 4, 26, hex('#0c0c10'));
  pic.rect(23, 17, 3, 3, hex(down ? '#401010' : '#30e040')).rect(38, 17, 3, 3, hex(down ? '#ff3030' : '#103010'));
  // The rod meets the knob in both positions: up, the knob fills rows 20 to 25 and the rod 26 to
  // 33; down, the rod fills 30 to 37 and the knob 38 to 43.
  pic.rect(31, down ? 30 : 26, 2, 8, hex('#b0b0b8'));
  const knob = down ? 38 : 20;
  return pic
    .rect(29, knob, 6, 6, hex('#c02020'))
    .rect(29, knob, 6, 1, hex('#ff7070'))
    .rect(29, knob + 5, 6, 1, hex('#600808'));
}

function lockedDoor(seed: number, base: string, plate: string): Pic {
  const pic = doorLeaf(seed, base);
  const colour = hex(plate);
  // The dark plate lies one pixel to the lower right of the coloured one, which is drawn over it
  // and leaves a thin shadow.
  pic.rect(23, 21, 19, 23, hex('#14141c'));
  pic.rect(22, 20, 19, 23, colour).rect(22, 20, 19, 1, shade(colour, 1.4)).rect(22, 42, 19, 1, shade(colour, 0.5));
  pic
    .ellipse(31.5, 29, 4, 4, () => hex('#14100c'))
    .poly(
      [
        [30, 31],
        [33, 31],
        [35, 39],
        [28, 39],
      ],
      hex('#14100c'),
    );
  return pic;
}

function door(): Pic {
  const pic = doorLeaf(161, '#4c7c84');
  pic.rect(50, 28, 6, 9, hex('#303c44')).rect(51, 29, 3, 6, hex('#d0c8a0'));
  return pic;
}

function jamb(): Pic {
  const base: Colour = hex('#545c68');
  return new Pic(SIDE, SIDE).map((_, x, y) => {
    const groove = x > 27 && x < 36 ? (x === 28 ? 0.25 : 0.42) : 1;
    const band = y % 16 === 0 ? 1.25 : y % 16 === 15 ? 0.5 : 1;
    // The sine of x * y gives an uneven grain without a generator. It keeps this factor between
    // 0.9 and 1.
    return shade(base, groove * band * (0.95 + 0.05 * Math.sin(x * y)));
  });
}

/** All textures of walls, doors and switches by name; each is painted when it is first needed. */
export function buildTextures(): PictureSet {
  // Painters with a default seed are wrapped, so that no argument from the caller can take its
  // place. Different seeds keep walls of one material from looking alike.
  return pictureSet({
    stone: () => stone(),
    stonecracked: () => cracked(stone(12), 5),
    stonecrest: () => crest(stone(13), '#9a9aa4'),
    stonebanner: () => banner(stone(14), '#8c1c20'),
    stonemoss: () => stained(stone(15), 3, '#4c7c30', 1, true),
    stonewindow: () => barredWindow(stone(16)),
    cell: () => cell(),
    celldamp: () => stained(cell(22), 8, '#204c40', 1, true),
    cellbars: () => bars(cell(23), false),
    cellbones: () => bars(cell(24), true),
    wood: () => wood(33),
    woodcrest: () => crest(wood(34), '#b07838'),
    woodportrait: () => portrait(wood(35)),
    woodmap: () => warMap(wood(36)),
    books,
    brick: () => brick(),
    brickshield: () => shield(brick(32)),
    brickbanner: () => banner(brick(33), '#283c78'),
    violet: () => violet(),
    violetdrape: () => cloth(violet(42), 8, 5, 48, 55, '#a02840', '#e0b040', 3),
    marble: () => marble(81),
    marblegold: gilded,
    metal: () => metal(90),
    metalsign: warning,
    pipes,
    tiles: () => tiles(),
    tilesslime: () => stained(tiles(52), 4, '#50a830', 1.1, true),
    console: machines,
    crypt: () => crypt(),
    cryptskulls: skulls,
    rock: () => rock(111),
    rockroots: roots,
    hedge,
    crates,
    tapestry,
    elevator,
    switch: () => exitSwitch(false),
    switchdown: () => exitSwitch(true),
    door,
    doorlock1: () => lockedDoor(162, '#8c6c30', '#e8c040'),
    doorlock2: () => lockedDoor(163, '#5c6c80', '#c8d0dc'),
    doorjamb: jamb,
  });
}
