/*
 * Paints the tiles for floors and ceilings and offers them by name in two tables of functions that
 * take no arguments. A painter starts from an empty picture or from one made by a helper such as
 * blocks or boards, and recolours it pixel by pixel or draws on top. Seeds are fixed numbers, and
 * random draws are used up in loop order, so adding or moving a draw changes everything painted
 * after it. Earth appears in both tables, as a floor and as a rough ceiling.
 */
import { hex, mix, Picture, shade } from '#lib/pixels.ts';
import { pick } from '#lib/random.ts';
import { blocks, bricks, metal, rng, SIDE, stained, valueNoise } from './surfaces.ts';

/** What lies underfoot and overhead. All of them are painted bright: each floor of the castle gives them its tone. */

const flags = (): Picture => blocks(9, ['#94948c', '#8c8c84', '#9c9c94'], '#5c5c58', 2);

/** Boards as long as a tile, nailed at both ends, the joints of every second one half a tile further. */
function boards(seed: number, colours: readonly string[], width: number): Picture {
  const random = rng(seed);
  const grain = valueNoise(seed + 1, 32);
  const pic = new Picture(SIDE, SIDE);
  for (let board = 0; board * width < SIDE; board++) {
    // Even boards have their joint at row 0, odd ones half a tile down.
    const end = board % 2 ? SIDE / 2 : 0;
    const colour = shade(hex(pick(random, colours)), 0.9 + 0.2 * random());
    for (let x = 0; x < width; x++) {
      for (let y = 0; y < SIDE; y++) {
        const isGap = x === width - 1 || y === end;
        // The remainder wraps nails around the tile edge. With a side of 64 and the joint at 32
        // they land on rows 35 and 29, three to either side of it.
        const isNail = (y === (end + 3) % SIDE || y === (end + 61) % SIDE) && x === width >> 1;
        // The gap is tested first, then the nail, and only the rest shows grain. The offset of 9
        // per board gives each its own stretch of noise, which changes four times as slowly along
        // the board as across it.
        const k = isGap ? 0.5 : isNail ? 0.6 : (x === 0 ? 1.12 : 1) * (0.86 + 0.26 * grain(board * 9 + x * 2, y * 0.5));
        pic.set(board * width + x, y, shade(colour, k));
      }
    }
  }
  return pic;
}

/** Light and dark slabs in turn, polished. */
function slabs(): Picture {
  const vein = valueNoise(171, 8);
  const fine = valueNoise(172, 16);
  return new Picture(SIDE, SIDE).map((_, x, y) => {
    // Both comparisons are made before the !==, so a slab is dark when exactly one of them holds:
    // (40, 5) is dark, (5, 5) and (40, 40) are light.
    const isDark = x < 32 !== y < 32;
    const [px, py] = [x % 32, y % 32];
    const k = px === 31 || py === 31 ? 0.62 : px === 0 || py === 0 ? 1.12 : 1;
    // Where the sine passes through zero a thin dark vein appears. From 0.625 upwards the streak
    // is capped below at 1, so the stone between the veins stays even.
    const streak = Math.abs(Math.sin((x + y * 0.7) * 0.1 + vein(x, y) * 5 + fine(x, y) * 2));
    return shade(isDark ? hex('#6c645c') : hex('#b4aca0'), k * (0.86 + 0.18 * Math.min(1, streak * 1.6)));
  });
}

function cobbles(): Picture {
  const random = rng(181);
  const pic = new Picture(SIDE, SIDE).map(() => hex('#4c463e'));
  for (let row = 0; row < 8; row++) {
    for (let column = 0; column < 8; column++) {
      const x = column * 8 + (row % 2 ? 4 : 0) + 3.5;
      // Drawn once per stone, before the loop below, so that both halves of a stone cut by the
      // edge have the same colour.
      const colour = shade(hex(pick(random, ['#94887c', '#887e74', '#a0948a'])), 0.88 + 0.24 * random());
      // The last stone of a row goes on at the other side.
      for (const at of [x, x - SIDE])
        pic.ellipse(at, row * 8 + 3.5, 3.9, 3.8, (_x, _y, dx, dy) => shade(colour, 1.06 - 0.2 * dx - 0.24 * dy));
    }
  }
  return pic;
}

function earth(): Picture {
  const coarse = valueNoise(191, 8);
  const fine = valueNoise(192, 32);
  const random = rng(193);
  const pic = new Picture(SIDE, SIDE).map((_, x, y) =>
    shade(hex('#a08a70'), 0.62 + 0.34 * coarse(x, y) + 0.3 * fine(x, y)),
  );
  for (let pebble = 0; pebble < 26; pebble++) {
    // Corners go up to 60 only: a pebble with its shadow takes three pixels each way, so it ends
    // at 62 and needs no wrapping.
    const [x, y] = [Math.floor(random() * 61), Math.floor(random() * 61)];
    const colour = shade(hex('#b0a494'), 0.7 + 0.5 * random());
    pic
      .rect(x, y, 2, 2, colour)
      .rect(x, y + 2, 3, 1, shade(colour, 0.45))
      .set(x, y, shade(colour, 1.3));
  }
  return pic;
}

function grass(): Picture {
  const patches = valueNoise(201, 8);
  const random = rng(202);
  const pic = new Picture(SIDE, SIDE).map((_, x, y) => shade(mix(hex('#6c9a54'), hex('#9aa468'), patches(x, y)), 0.82));
  for (let blade = 0; blade < 620; blade++) {
    const [x, y] = [Math.floor(random() * SIDE), Math.floor(random() * SIDE)];
    // Reads the current pixel, so blades that hit the same spot build on each other. The shadow
    // below is derived from this colour too, not from the pixel it replaces.
    const old = pic.get(x, y);
    pic.set(x, y, shade(old, 1.3)).set(x, (y + 1) % SIDE, shade(old, 0.74));
  }
  return pic;
}

/** The underside of a vault: a rib at each edge of a tile, hewn stone between. */
function vault(): Picture {
  const stones = blocks(211, ['#96968e', '#8c8c86', '#a09f98'], '#64645e', 4);
  return stones.map((old, x, y) => {
    // Distance to the nearest tile edge. Below 4 it is rib, with a dark line at 3; further in, the
    // stone brightens from about 0.71 at distance 4 to 0.96 from 22 on, which makes the vault look
    // curved.
    const edge = Math.min(x, y, SIDE - 1 - x, SIDE - 1 - y);
    if (edge < 4) return shade(hex('#a4a49a'), edge === 3 ? 0.6 : 0.86 + 0.05 * edge);
    return shade(old, 0.66 + 0.3 * Math.min(1, edge / 22));
  });
}

/** Two beams a tile, dark boards above them. */
function beams(): Picture {
  const above = boards(221, ['#8c7658', '#827052', '#948060'], 8);
  return above.map((old, x, y) => {
    // Of every 32 rows, 0 to 11 are beam, 12 to 14 the deep shadow under it and the rest boards.
    // The y >> 5 below shifts the grain of the second beam, so the two differ.
    const row = y % 32;
    if (row >= 12) return shade(old, row < 15 ? 0.4 : 0.74);
    return shade(
      hex('#b4946c'),
      (row === 0 ? 1.2 : row > 9 ? 0.62 : 1) * (0.92 + 0.1 * Math.sin(x * 0.35 + (y >> 5) * 2)),
    );
  });
}

/** Sunken panels in a gilded frame. */
function coffers(): Picture {
  return new Picture(SIDE, SIDE).map((_, x, y) => {
    const [px, py] = [x % 32, y % 32];
    // Works inwards from the edge of each 32 pixel panel: frame, gilt line at 3, shadow at 4, then
    // the field with a round boss at its centre, 15.5. The lower right half is lighter, which
    // makes the panel look sunken.
    const edge = Math.min(px, py, 31 - px, 31 - py);
    if (edge < 3) return shade(hex('#b0a89c'), edge === 0 ? 0.8 : 1.1);
    if (edge === 3) return hex('#e0bc70');
    const star = Math.hypot(px - 15.5, py - 15.5);
    if (star < 3.4) return shade(hex('#d8b468'), 1.2 - star * 0.1);
    return shade(hex('#807468'), edge === 4 ? 0.5 : px + py > 31 ? 1.08 : 0.9);
  });
}

const plaster = (): Picture => {
  const noise = valueNoise(231, 16);
  const smooth = new Picture(SIDE, SIDE).map((_, x, y) => shade(hex('#9c9a94'), 0.86 + 0.2 * noise(x, y)));
  return stained(smooth, 232, '#6c6658', 0.5);
};

/**
 * Painters that need a seed, colours or sizes are wrapped in a function, so that each entry can be
 * called the same way.
 */
export const GROUNDS = {
  flags,
  planks: () => boards(241, ['#b08c60', '#a48056', '#b89468', '#9c7a52'], 8),
  slabs,
  cobbles,
  plates: () => metal(251, '#949ca4'),
  tiles: () => bricks(261, ['#a8aca8', '#a0a4a2', '#b0b4b0'], '#6c7474', 16, 16),
  earth,
  grass,
} as const;

export const CEILINGS = {
  vault,
  beams,
  coffers,
  plaster,
  panels: () => metal(271, '#8c9098'),
  rough: earth,
} as const;
