/*
 * Names each wall, door and switch texture and says how to paint it. Most are layered: a base
 * material is painted from a seed, then cracks, stains, hangings or ornaments go over it, so the
 * order of the nested calls is the order of the layers. The painters here cover what the surfaces,
 * fittings and hangings do not have ready-made. buildTextures ties them to their names and gives
 * the table to pictureSet.
 */
import { hex, mix, Picture, type PictureSet, pictureSet, shade } from '#lib/pixels.ts';
import { door, elevator, exitSwitch, jamb, lockedDoor, machines, pipes, warning } from './fittings.ts';
import { banner, barredWindow, bars, books, cloth, crest, portrait, shield, warMap } from './hangings.ts';
import { blocks, bricks, eagle, frame, metal, rng, SIDE, stained, valueNoise, wood } from './surfaces.ts';

const greyStone = ['#8a8a90', '#80828a', '#94949a', '#787a82'];
/**
 * The default seed is for the plain wall. Variants pass their own, so their blocks differ from the
 * plain wall beside them.
 */
const stone = (seed = 11) => blocks(seed, greyStone, '#3c3c44');
const cell = (seed = 21) => blocks(seed, ['#44567c', '#3c4c70', '#4c6088'], '#161c30', 4);
const brick = (seed = 31) => bricks(seed, ['#8c3c2c', '#7c3426', '#984434', '#863a2e'], '#4a4038');
/**
 * Bricks of 32 by 16 leave two to a row and four rows.
 */
const violet = (seed = 41) => bricks(seed, ['#5c3878', '#543270', '#643e82'], '#2c1a3c', 32, 16);
const tiles = (seed = 51) => bricks(seed, ['#b8c4c4', '#b0bcbe', '#c0cccc'], '#78888c', 16, 16);

/**
 * Draws into the picture it gets, so the caller has to pass a fresh one.
 */
function cracked(pic: Picture, seed: number): Picture {
  const random = rng(seed);
  for (let crack = 0; crack < 4; crack++) {
    let x = random() * SIDE;
    let y = random() * 30;
    for (let step = 0; step < 26; step++) {
      // Darkens the pixel already there, which lets the crack follow the stone's own colours. The
      // coordinates are fractions, so they are cut to whole numbers before reading.
      pic.set(x, y, shade(pic.get(x | 0, y | 0), 0.42));
      // A lighter pixel on the right gives the crack a lit edge. The next step may darken it again
      // where the crack wanders.
      pic.set(x + 1, y, shade(pic.get((x + 1) | 0, y | 0), 1.15));
      x += random() * 2.4 - 1.2;
      // Each step goes down by 0.5 to 1.5, so a crack that starts low can run off the bottom.
      y += 0.5 + random();
    }
  }
  return pic;
}

function marble(seed: number): Picture {
  const random = rng(seed);
  const noise = valueNoise(seed, 8);
  const fine = valueNoise(seed + 5, 16);
  return new Picture(SIDE, SIDE).map((_, x, y) => {
    // The sine is near 0 only along narrow bands, and the noise bends these. Since 1.7 times the
    // value is capped at 1, anything above about 0.59 is fully light, which leaves thin dark
    // veins.
    const vein = Math.abs(Math.sin((x + y * 0.6) * 0.098 + noise(x, y) * 5 + fine(x, y) * 2));
    // Slabs of 32 pixels. The dark joint is tested first and so wins over the light edge where
    // both meet.
    const slab = x % 32 === 31 || y % 32 === 31 ? 0.62 : x % 32 === 0 || y % 32 === 0 ? 1.08 : 1;
    return shade(mix(hex('#8c98a0'), hex('#dcdcd4'), Math.min(1, vein * 1.7)), slab * (0.93 + 0.05 * random()));
  });
}

function gilded(): Picture {
  const pic = marble(82);
  pic.rect(0, 4, 64, 3, hex('#d8a830')).rect(0, 7, 64, 1, hex('#705010')).rect(0, 56, 64, 3, hex('#d8a830'));
  // Painted after the gold bands and before the emblem, since each layer covers the one below.
  frame(pic, 19, 12, 26, 40, '#e0b040', '#50283c');
  return eagle(pic, 20, 18, 25, 28, hex('#f4d060'));
}

function skulls(): Picture {
  // crypt is a constant declared further down. That works because it is read only when skulls
  // runs, after the module has loaded.
  const pic = crypt(102);
  for (const y of [6, 28]) {
    pic.rect(3, y, 58, 17, hex('#14100c')).rect(3, y + 17, 58, 2, hex('#9c8c70'));
    // Gives skulls at 11, 25, 39 and 53. The last one ends before 59, inside the niche that closes
    // at 61.
    for (let x = 11; x < 60; x += 14) {
      // A sine of the position varies the light from 0.75 to 1.05 without a random generator.
      const light = 0.9 + 0.15 * Math.sin(x * 3 + y);
      pic.ellipse(x, y + 9, 5.6, 6, (_x, _y, dx, dy) => shade(hex('#d8ccac'), light * (1 - 0.25 * dx - 0.2 * dy)));
      pic.rect(x - 3, y + 13, 6, 4, shade(hex('#c0b494'), light));
      pic
        .rect(x - 4, y + 8, 3, 3, hex('#181010'))
        .rect(x + 1, y + 8, 3, 3, hex('#181010'))
        .rect(x - 1, y + 12, 1, 1, hex('#181010'));
      // Steps of 2 leave a gap between the three dark lines, so the jaw shows as teeth.
      for (let tooth = -2; tooth < 3; tooth += 2) pic.rect(x + tooth, y + 15, 1, 2, hex('#605440'));
    }
  }
  return pic;
}

const crypt = (seed = 101) =>
  stained(blocks(seed, ['#7c7058', '#746850', '#847860'], '#2c2418'), seed + 9, '#48402c', 0.8);

function rock(seed: number): Picture {
  const coarse = valueNoise(seed, 8);
  const fine = valueNoise(seed + 1, 16);
  const dust = valueNoise(seed + 2, 32);
  // Three layers, each finer and weaker than the one before, add up to at most 1.72.
  const height = (x: number, y: number) => coarse(x, y) + 0.5 * fine(x, y) + 0.22 * dust(x, y);
  return new Picture(SIDE, SIDE).map((_, x, y) => {
    // Compares each point with one two pixels to the right and below, so ground that falls that
    // way is brighter. Reading past the edge is fine because the noise repeats there.
    const slope = height(x, y) - height(x + 2, y + 2);
    return shade(hex('#7c6450'), 0.62 + 0.25 * height(x, y) + slope * 2.1);
  });
}

function roots(): Picture {
  const pic = rock(112);
  const random = rng(113);
  for (let root = 0; root < 7; root++) {
    let x = random() * SIDE;
    const length = 24 + random() * 36;
    for (let y = 0; y < length; y++) {
      pic.set(x, y, hex('#503820'));
      pic.set(x + 1, y, hex('#8c6c40'));
      pic.set(x + 2, y, hex('#2c1c10'));
      // The root number shifts the sine, so neighbouring roots do not bend in step.
      x += Math.sin(y * 0.3 + root) * 0.7;
    }
  }
  return pic;
}

function hedge(): Picture {
  const random = rng(121);
  const pic = new Picture(SIDE, SIDE).map(() => hex('#0c2410'));
  for (let leaf = 0; leaf < 950; leaf++) {
    const [x, y] = [Math.floor(random() * SIDE), Math.floor(random() * SIDE)];
    // Later leaves lie on top and are also brighter, from 0.7 up to 1.15, so the hedge gets
    // lighter towards the front.
    const colour = shade(hex('#3c8430'), (0.45 + 0.75 * random()) * (0.7 + 0.45 * (leaf / 950)));
    // Wraps at the edges, so a leaf cut off on one side goes on at the other and the texture
    // repeats without a seam.
    const spot = (dx: number, dy: number, k: number) => pic.set((x + dx) % SIDE, (y + dy) % SIDE, shade(colour, k));
    spot(0, 0, 1.35);
    spot(1, 0, 1);
    spot(0, 1, 0.9);
    spot(1, 1, 0.6);
  }
  for (let flower = 0; flower < 9; flower++) {
    // 62 instead of SIDE keeps the 2 by 2 flower inside, since it is not wrapped.
    const [x, y] = [Math.floor(random() * 62), Math.floor(random() * 62)];
    pic
      .rect(x, y, 2, 2, hex('#e8d0d8'))
      .set(x, y, hex('#ffffff'))
      .set(x + 1, y + 1, hex('#e0a030'));
  }
  return pic;
}

function crates(): Picture {
  const pic = new Picture(SIDE, SIDE);
  for (const [x, y] of [
    [0, 0],
    [32, 0],
    [0, 32],
    [32, 32],
  ] as const) {
    // Sets the four crates apart: 0.9 and 0.98 in the upper row, 1.06 and 1.14 in the lower one.
    const tone = 0.9 + 0.08 * ((x + y * 2) / 32);
    const random = rng(131 + x + y);
    for (let row = 0; row < 32; row++) {
      for (let column = 0; column < 32; column++) {
        const isRim = row < 4 || row > 27 || column < 4 || column > 27;
        const isBrace = Math.abs(row - column) < 3;
        const line = row === 0 || column === 0 ? 1.3 : row === 31 || column === 31 ? 0.4 : 1;
        // The order matters: the rim covers the ends of the diagonal brace, and the brace covers
        // the dark gaps that come every sixth row between the boards.
        const k = isRim ? 1.06 : isBrace ? 0.98 : row % 6 === 0 ? 0.45 : 0.76;
        pic.set(x + column, y + row, shade(hex('#a87840'), tone * line * k * (0.92 + 0.14 * random())));
      }
    }
    eagle(pic, x + 10, y + 8, 13, 13, hex('#4c2c14'));
  }
  return pic;
}

function tapestry(): Picture {
  const pic = cloth(stone(141), 6, 6, 52, 55, '#243c6c', '#b08830', 4);
  const gold = hex('#d8b050');
  for (let y = 14; y < 48; y += 11) {
    for (let x = 12; x < 54; x += 10) {
      // Every second row moves by 5, half the distance between the marks, which staggers them.
      const shift = ((y - 14) / 11) % 2 ? 5 : 0;
      // Drops the mark that would start at 52 or 57, so each row keeps four.
      if (x + shift > 50) continue;
      pic
        .rect(x + shift + 1, y, 1, 5, gold)
        .rect(x + shift - 1, y + 2, 5, 1, gold)
        .set(x + shift + 1, y - 1, hex('#fff0b0'));
    }
  }
  return pic;
}

/** All textures of walls, doors and switches by name; each is painted when it is first needed. */
export function buildTextures(): PictureSet {
  // Painters with a seed parameter are wrapped in arrows, so they run with the seed meant here
  // whatever pictureSet may pass them. Those without parameters stand as they are.
  return pictureSet({
    stone: () => stone(),
    stonecracked: () => cracked(stone(12), 5),
    stonecrest: () => crest(stone(13), '#9a9aa4'),
    stonebanner: () => banner(stone(14), '#8c1c20'),
    // The last argument makes the moss grow up from the floor, as with the damp and slime below.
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
    door: () => door('#4c7c84'),
    dooroak: () => door('#66503c'),
    doorpine: () => door('#a0703c'),
    doorred: () => door('#842c38'),
    doorlock1: () => lockedDoor(162, '#8c6c30', '#e8c040'),
    doorlock2: () => lockedDoor(163, '#5c6c80', '#c8d0dc'),
    doorjamb: jamb,
  });
}
