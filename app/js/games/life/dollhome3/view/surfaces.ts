/*
 * Paints the pictures that the game lays on its triangles, cell by cell, with plain 2D canvas
 * calls. Small factories turn colours, sizes and seeds into recipes, the tables give those recipes
 * names, and `recipes` strings the tables together with the furniture and sign cells. `paintAtlas`
 * works through that list in portions, and `buildAtlas` runs it to the end in one go. The
 * scattered details come from seeded generators, so a cell comes out alike on each run. Many
 * measures are fixed for a cell of 64 by 64, even where width and height are passed in.
 */
import { mulberry32 } from '#lib/random.ts';
import { Atlas, furnitureSurfaces, noise, type Recipe, shade } from '../../kit/surfaces.ts';
import { signRecipes } from './street.ts';

type Pen = CanvasRenderingContext2D;

const box = (pen: Pen, colour: string, x: number, y: number, w: number, h: number): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
/**
 * The ellipse stays the pen's current path after the fill. The `path` recipe counts on this when
 * it strokes a stone's outline right afterwards.
 */
const dot = (pen: Pen, colour: string, x: number, y: number, rx: number, ry = rx, turn = 0): void => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
};

/** Soft spots and blades, which go on over the edges. */
export function grass(pen: Pen, w: number, h: number, seed: number, ground: string, blade: string): void {
  const draw = mulberry32(seed);
  box(pen, ground, 0, 0, w, h);
  for (let patch = 0; patch < 26; patch++) {
    // The generator is read in a fixed order, so one draw more or less changes everything painted
    // after it.
    const [x, y, radius] = [draw() * w, draw() * h, 4 + 10 * draw()];
    const colour = draw() < 0.5 ? 'rgba(20,50,10,0.18)' : 'rgba(170,220,90,0.14)';
    // Each spot is painted nine times, shifted by a whole cell each way. One at x 60 with radius
    // 10 also appears at -4 and colours the first 6 pixels on the left, so the edges match when
    // the cell repeats.
    for (const dx of [-w, 0, w])
      for (const dy of [-h, 0, h]) {
        const soft = pen.createRadialGradient(x + dx, y + dy, 0, x + dx, y + dy, radius);
        soft.addColorStop(0, colour);
        soft.addColorStop(1, 'rgba(0,0,0,0)');
        pen.fillStyle = soft;
        pen.fillRect(x + dx - radius, y + dy - radius, 2 * radius, 2 * radius);
      }
  }
  for (let at = 0; at < 260; at++) {
    // Blades are one pixel wide and one or two high, half of them on average in the pale colour.
    const [x, y] = [draw() * w, draw() * h];
    const colour = draw() < 0.5 ? blade : 'rgba(210,240,140,0.35)';
    box(pen, colour, x, y, 1, 1 + Math.floor(2 * draw()));
  }
}

const asphalt = (pen: Pen, w: number, h: number): void => {
  // Both seeds are fixed, so lanes and crossings share the same grain and cracks and differ in
  // their markings alone.
  noise(pen, w, h, '#64666c', 0.1, 71, 2);
  const draw = mulberry32(72);
  for (let crack = 0; crack < 3; crack++) box(pen, 'rgba(30,30,34,0.16)', draw() * w, draw() * h, 1 + 5 * draw(), 1);
};

/** Four lanes of tiles: kerb, middle line on both sides, kerb. */
const lane =
  (upright: boolean, number: number): Recipe =>
  (pen, w, h) => {
    asphalt(pen, w, h);
    // Takes its place across the road first and then its start and length along it, so one set of
    // numbers serves both directions.
    const line = (colour: string, at: number, from: number, length: number, thick: number) =>
      upright ? box(pen, colour, at, from, thick, length) : box(pen, colour, from, at, length, thick);
    // The outer lanes mirror each other: kerb at 0 to 5 and line at 7 to 9 here, line at 55 to 57
    // and kerb at 59 to 64 in lane 3.
    if (number === 0) line('rgba(30,30,34,0.3)', 0, 0, 64, 5), line('#d8d4c4', 7, 0, 64, 2);
    if (number === 3) line('rgba(30,30,34,0.3)', 59, 0, 64, 5), line('#d8d4c4', 55, 0, 64, 2);
    // The middle line is shared: 2 pixels at the end of lane 1 and 2 at the start of lane 2 make
    // 4. A dash of 36 in a cell of 64 leaves a gap of 28 before the next.
    if (number === 1) line('#e8e4d8', 62, 8, 36, 2);
    if (number === 2) line('#e8e4d8', 0, 8, 36, 2);
  };
const zebra =
  (upright: boolean): Recipe =>
  (pen, w, h) => {
    asphalt(pen, w, h);
    // Stripes start at 4, 25 and 46 and are 12 wide, so the last ends at 58 and the spacing
    // carries on almost evenly into the next cell.
    for (let at = 4; at < 64; at += 21)
      upright ? box(pen, '#e8e6dc', at, 8, 12, 48) : box(pen, '#e8e6dc', 8, at, 48, 12);
  };

const planks =
  (colours: readonly string[], seed: number, width = 16, length = 32): Recipe =>
  (pen, w, h) => {
    const draw = mulberry32(seed);
    box(pen, shade(colours[0]!, 0.6), 0, 0, w, h);
    // A width of 16 gives four columns. 10.67 gives six, because 64 divided by it is just under 6;
    // at 10.66 a seventh sliver would be started.
    for (let column = 0; column < w / width; column++)
      for (let part = -1; part < h / length + 1; part++) {
        const y = part * length + (column % 2) * (length / 2);
        const colour = shade(colours[Math.floor(draw() * colours.length)]!, 0.93 + 0.12 * draw());
        box(pen, colour, column * width + 0.5, y + 0.5, width - 1, length - 1);
        for (let at = 0; at < 4; at++)
          box(pen, 'rgba(40,20,0,0.07)', column * width + 1 + draw() * (width - 2), y, 0.8, length);
      }
  };
const parquet =
  (one: string, other: string): Recipe =>
  (pen, w, h) => {
    // The darker ground shows through as the joint around each strip.
    box(pen, shade(one, 0.65), 0, 0, w, h);
    for (let row = 0; row < 4; row++)
      for (let column = 0; column < 4; column++)
        for (let strip = 0; strip < 4; strip++) {
          const [x, y] = [column * 16, row * 16];
          const colour = shade((strip + row) % 2 ? one : other, 0.95 + 0.05 * ((strip * 3 + column) % 3));
          // Blocks of four strips lie across where row plus column is odd and upright elsewhere,
          // which gives the basket weave.
          if ((row + column) % 2) box(pen, colour, x + 0.4, y + strip * 4 + 0.4, 15.2, 3.4);
          else box(pen, colour, x + strip * 4 + 0.4, y + 0.4, 3.4, 15.2);
        }
  };
const tiles =
  (one: string, other: string, size: number, joint = 'rgba(80,80,80,0.4)'): Recipe =>
  (pen, w, h) => {
    box(pen, joint, 0, 0, w, h);
    box(pen, '#d8d8d4', 0, 0, w, h);
    // The step has to reach the cell's end: 21.34 gives tiles at 0, 21.34 and 42.68 and stops at
    // 64.02, whereas 21.33 would add a fourth, cut off at the edge.
    for (let y = 0; y < h; y += size)
      for (let x = 0; x < w; x += size) {
        // A remainder of zero picks `other`: at size 32 that is the tile at 0, 0 and the one at
        // 32, 32, while the two between them get `one`.
        box(pen, (x + y) % (2 * size) ? one : other, x + 0.6, y + 0.6, size - 1.2, size - 1.2);
        box(pen, 'rgba(255,255,255,0.22)', x + 1.5, y + 1.5, size - 5, 1);
      }
  };
const carpet =
  (colour: string, seed: number): Recipe =>
  (pen, w, h) =>
    noise(pen, w, h, colour, 0.16, seed, 1);
const lino =
  (colour: string, speck: string, seed: number): Recipe =>
  (pen, w, h) => {
    noise(pen, w, h, colour, 0.05, seed, 2);
    const draw = mulberry32(seed + 1);
    for (let at = 0; at < 60; at++) box(pen, speck, draw() * w, draw() * h, 2.5, 1.4);
  };

/**
 * In `recipes` these names get `fl_` in front, so `planks` is painted as `fl_planks`; ground and
 * walls keep theirs as written.
 */
const floors: Readonly<Record<string, Recipe>> = {
  planks: planks(['#b98a58', '#c29564', '#ad7f4e'], 81),
  parquet: parquet('#b9824c', '#cc9960'),
  dark: parquet('#6a4228', '#7c5234'),
  lino: lino('#c8a878', 'rgba(120,80,40,0.25)', 82),
  lino_green: lino('#9ab08a', 'rgba(60,90,50,0.25)', 83),
  tile_white: tiles('#f2f2ee', '#f7f7f4', 16),
  tile_blue: tiles('#a8ccd8', '#bcdce6', 16),
  tile_check: tiles('#f2f0e8', '#3a3a40', 32),
  tile_terra: tiles('#c07850', '#b86c46', 21.34),
  marble: (pen, w, h) => {
    noise(pen, w, h, '#ece8e2', 0.05, 84, 4);
    const draw = mulberry32(85);
    pen.strokeStyle = 'rgba(120,110,110,0.3)';
    // Each vein runs from the top edge to the bottom one, with random places across for both ends
    // and both bends.
    for (let vein = 0; vein < 6; vein++)
      pen.beginPath(),
        pen.moveTo(draw() * w, 0),
        pen.bezierCurveTo(draw() * w, 20, draw() * w, 40, draw() * w, h),
        pen.stroke();
    pen.strokeStyle = 'rgba(90,80,80,0.35)';
    pen.strokeRect(0, 0, w, h);
  },
  carpet_red: carpet('#9a4038', 86),
  carpet_blue: carpet('#4a6a94', 87),
  carpet_sand: carpet('#c8b48c', 88),
  carpet_kids: (pen, w, h) => {
    noise(pen, w, h, '#8ac0dc', 0.1, 89, 1);
    // Two clouds of three flat ellipses each; the first reaches from x 4 to 28, so neither is cut
    // by the cell's edge.
    for (const [x, y] of [
      [16, 18],
      [46, 46],
    ] as const)
      for (const [dx, r] of [
        [-7, 5],
        [0, 7],
        [7, 5],
      ] as const)
        dot(pen, 'rgba(255,255,255,0.85)', x + dx, y, r, r * 0.7);
  },
  concrete: (pen, w, h) => noise(pen, w, h, '#a4a4a0', 0.14, 90, 2),
  brick: (pen, w, h) => bricks(pen, w, h, '#b8a898', ['#a85a40', '#b4644a', '#9a4e38']),
  slab: tiles('#b4b0a4', '#aaa69a', 32),
  deck: planks(['#b88a5a', '#c49a6a'], 91, 10.67, 64),
  mosaic: (pen, w, h) => {
    const draw = mulberry32(92);
    box(pen, '#d8d0c0', 0, 0, w, h);
    for (let y = 0; y < h; y += 8)
      for (let x = 0; x < w; x += 8)
        box(
          pen,
          ['#4a8a9a', '#8ac0c8', '#e8d8a8', '#c87a5a', '#3a5a7a'][Math.floor(draw() * 5)]!,
          x + 0.6,
          y + 0.6,
          6.8,
          6.8,
        );
  },
};

/**
 * Eight rows of bricks, 16 by 8 with their joints, odd rows shifted by half a brick. The seed is
 * fixed, so the cells made here share one layout and differ in colour.
 */
function bricks(pen: Pen, w: number, h: number, joint: string, colours: readonly string[]): void {
  const draw = mulberry32(93);
  box(pen, joint, 0, 0, w, h);
  for (let row = 0; row < 8; row++)
    for (let at = -1; at < 4; at++)
      box(
        pen,
        shade(colours[Math.floor(draw() * colours.length)]!, 0.92 + 0.16 * draw()),
        at * 16 + (row % 2) * 8 + 0.8,
        row * 8 + 0.8,
        14.4,
        6.6,
      );
}

/**
 * One seed for every colour, so painted walls have the same faint grain.
 */
const paint =
  (colour: string): Recipe =>
  (pen, w, h) =>
    noise(pen, w, h, colour, 0.035, 95, 2);
const siding =
  (colour: string): Recipe =>
  (pen, w, h) => {
    noise(pen, w, h, colour, 0.04, 96, 2);
    // As with the planks, 10.67 makes exactly six boards; each gets a dark line with a light one
    // below it, which reads as an edge.
    for (let y = 0; y < h; y += 10.67)
      box(pen, 'rgba(0,0,0,0.2)', 0, y, w, 1.4), box(pen, 'rgba(255,255,255,0.2)', 0, y + 1.6, w, 1);
  };
const pattern =
  (base: string, put: (pen: Pen, x: number, y: number, at: number) => void): Recipe =>
  (pen, w, h) => {
    noise(pen, w, h, base, 0.03, 97, 2);
    // Sixteen motifs on a grid of 4 by 4, with every other column 8 lower. Number 5, for example,
    // lands at x 24 and y 28.
    for (let at = 0; at < 16; at++) put(pen, (at % 4) * 16 + 8, Math.floor(at / 4) * 16 + (at % 2) * 8 + 4, at);
  };

const walls: Readonly<Record<string, Recipe>> = {
  paint_white: paint('#efece6'),
  paint_cream: paint('#eadfc2'),
  paint_blue: paint('#b4cde0'),
  paint_green: paint('#bcd2b4'),
  paint_yellow: paint('#efd78e'),
  paint_rose: paint('#e6bfc0'),
  paint_dark: paint('#5d5a68'),
  wp_stripe: (pen, w, h) => {
    noise(pen, w, h, '#ece2cc', 0.03, 98, 2);
    for (let x = 0; x < w; x += 16)
      box(pen, 'rgba(160,90,80,0.34)', x, 0, 7, h), box(pen, 'rgba(160,90,80,0.4)', x + 9.5, 0, 1, h);
  },
  wp_flower: pattern('#f0e4d4', (pen, x, y) => {
    // The angle of 1.257 is a fifth of a full turn, so the five petals close into a ring around
    // the yellow centre.
    for (let petal = 0; petal < 5; petal++)
      dot(pen, 'rgba(200,90,100,0.62)', x + 2.6 * Math.cos(petal * 1.257), y + 2.6 * Math.sin(petal * 1.257), 1.8);
    dot(pen, '#e8c050', x, y, 1.3);
    dot(pen, 'rgba(90,140,80,0.7)', x + 4.5, y + 3.5, 2.2, 1, 0.7);
  }),
  wp_leaf: pattern('#dfe6d2', (pen, x, y, at) => {
    for (const side of [-1, 1])
      dot(pen, 'rgba(90,130,90,0.5)', x + side * 2.4, y, 3.4, 1.5, side * (0.8 + (at % 2) * 0.3));
    box(pen, 'rgba(90,130,90,0.5)', x - 0.4, y - 4, 0.8, 9);
  }),
  wp_gold: pattern('#7a3038', (pen, x, y) => {
    pen.strokeStyle = 'rgba(228,190,110,0.75)';
    pen.lineWidth = 1;
    pen.beginPath(),
      pen.moveTo(x, y - 6),
      pen.lineTo(x + 4, y),
      pen.lineTo(x, y + 6),
      pen.lineTo(x - 4, y),
      pen.closePath(),
      pen.stroke();
    dot(pen, 'rgba(228,190,110,0.85)', x, y, 1.2);
  }),
  wp_stars: pattern('#41537e', (pen, x, y, at) => dot(pen, at % 3 ? '#f4e6a0' : '#ffffff', x, y, 1 + (at % 3) * 0.5)),
  wp_boats: pattern('#cfe3ec', (pen, x, y) => {
    box(pen, '#a8503c', x - 4, y + 1, 8, 2);
    pen.fillStyle = '#ffffff';
    pen.beginPath(), pen.moveTo(x, y - 5), pen.lineTo(x + 4, y), pen.lineTo(x, y), pen.fill();
  }),
  // Seed 99 and a plank as long as the cell give six narrow boards, with the joints of every other
  // one half a cell lower.
  wood_panel: (pen, w, h) => {
    planks(['#b98a58', '#c29564'], 99, 10.67, 64)(pen, w, h);
  },
  tile_wall: (pen, w, h) => tiles('#f4f4f0', '#eeeeea', 16)(pen, w, h),
  tile_wall_blue: (pen, w, h) => tiles('#b4d4e0', '#c4e0ea', 16)(pen, w, h),
  brick_red: (pen, w, h) => bricks(pen, w, h, '#c8b8a8', ['#a4573e', '#b06248', '#964c36']),
  brick_white: (pen, w, h) => bricks(pen, w, h, '#c8c4bc', ['#eae6de', '#e0dcd2', '#f0ece6']),
  siding_white: siding('#eeeae0'),
  siding_blue: siding('#8fb0c8'),
  siding_yellow: siding('#e8cc80'),
  siding_green: siding('#9db890'),
  siding_red: siding('#b8604e'),
  stucco: (pen, w, h) => noise(pen, w, h, '#dcd2bc', 0.13, 101, 2),
  stucco_pink: (pen, w, h) => noise(pen, w, h, '#dfb4a4', 0.13, 102, 2),
  stone: (pen, w, h) => {
    const draw = mulberry32(103);
    box(pen, '#8a867c', 0, 0, w, h);
    // Five rows of 12.8 fill the height of 64. Odd rows start at -6, so the upright joints don't
    // all begin in line.
    for (let row = 0; row < 5; row++)
      for (let x = -6 * (row % 2); x < w; ) {
        // Stones are 10 to 20 wide, and this width also moves the loop on, as its head has no step
        // of its own. The last stone may run over the right edge.
        const width = 10 + 10 * draw();
        box(pen, shade('#b0aa9c', 0.82 + 0.3 * draw()), x + 0.8, row * 12.8 + 0.8, width - 1.6, 11.4);
        x += width;
      }
  },
};

/** A town building's front: two windows in each cell. */
function facade(pen: Pen, _w: number, _h: number, wall: string, glass: string, frame: string): void {
  box(pen, wall, 0, 0, 64, 64);
  // The second window is the first moved by 32, so frames stand at 6 to 26 and 38 to 58, and the
  // middle bar halves each pane.
  for (const at of [0, 1]) {
    box(pen, frame, 32 * at + 6, 10, 20, 34);
    box(pen, glass, 32 * at + 8, 12, 16, 30);
    box(pen, 'rgba(255,255,255,0.25)', 32 * at + 9, 13, 6, 12);
    box(pen, frame, 32 * at + 15, 12, 2, 30);
  }
}

/**
 * Numbered names are put together in loops: `grass0` to `grass3` take the seeds 21 to 24 and
 * slightly different greens, so neighbouring cells needn't look alike. The roads give `road_h0` to
 * `road_v3`, where the number is the lane.
 */
const ground: Readonly<Record<string, Recipe>> = {
  ...Object.fromEntries(
    [0, 1, 2, 3].map((at): [string, Recipe] => [
      `grass${at}`,
      (pen, w, h) =>
        grass(pen, w, h, 21 + at, ['#5c9433', '#5a9032', '#5e9636', '#5b9234'][at]!, 'rgba(50,100,25,0.5)'),
    ]),
  ),
  ...Object.fromEntries(
    [0, 1].map((at): [string, Recipe] => [
      `grass2_${at}`,
      (pen, w, h) => grass(pen, w, h, 41 + at, '#4f8630', 'rgba(40,85,20,0.55)'),
    ]),
  ),
  dirt: (pen, w, h) => noise(pen, w, h, '#8a6a48', 0.2, 61, 2),
  flowers: (pen, w, h) => {
    // The flowers go on top of a finished grass cell and use a seed of their own, so the two can
    // be changed separately.
    grass(pen, w, h, 33, '#4e8a2a', 'rgba(40,90,20,0.6)');
    const draw = mulberry32(8);
    const colours = ['#e84a6a', '#f0d040', '#f0f0f0', '#9a5ad8', '#f08a3a'];
    for (let at = 0; at < 40; at++) {
      const [x, y, radius] = [draw() * w, draw() * h, 1.6 + draw()];
      // The five colours take turns, which gives eight flowers of each among the forty.
      dot(pen, colours[at % 5]!, x, y, radius);
      dot(pen, '#fff6a0', x, y, 1);
    }
  },
  gravel: (pen, w, h) => noise(pen, w, h, '#b8ac96', 0.3, 62, 2),
  sand: (pen, w, h) => noise(pen, w, h, '#e2cf9e', 0.11, 63, 1),
  walk: (pen, w, h) => {
    noise(pen, w, h, '#bdb8ac', 0.08, 64, 2);
    // Joints are drawn at the left and top of each 32 pixel slab only; the right and bottom ones
    // come from the next cell.
    for (const at of [0, 32])
      box(pen, 'rgba(70,66,60,0.32)', at, 0, 1, h), box(pen, 'rgba(70,66,60,0.32)', 0, at, w, 1);
  },
  plaza: (pen, w, h) => tiles('#cfc4ac', '#c4b89e', 16)(pen, w, h),
  path: (pen, w, h) => {
    grass(pen, w, h, 55, '#52882a', 'rgba(40,90,20,0.6)');
    const draw = mulberry32(9);
    for (let stone = 0; stone < 5; stone++) {
      const colour = shade('#a89c88', 0.85 + 0.3 * draw());
      // Stones step from left to right and back: even ones centre between x 8 and 24, odd ones
      // between 38 and 54, each 12 lower than the last.
      const [x, y] = [8 + 30 * (stone % 2) + 16 * draw(), 8 + 12 * stone];
      const [rx, ry] = [10 + 4 * draw(), 6 + 2 * draw()];
      const turn = draw();
      dot(pen, colour, x, y, rx, ry, turn);
      pen.strokeStyle = 'rgba(0,0,0,0.2)';
      pen.lineWidth = 1;
      // Outlines the stone itself, whose ellipse is still the current path; anything that begins a
      // new path must not come between.
      pen.stroke();
    }
  },
  bridge: planks(['#a07a50', '#ac865a'], 65, 64, 10.67),
  road: asphalt,
  ...Object.fromEntries(
    [0, 1, 2, 3].flatMap((at): [string, Recipe][] => [
      [`road_h${at}`, lane(false, at)],
      [`road_v${at}`, lane(true, at)],
    ]),
  ),
  cross_h: zebra(false),
  cross_v: zebra(true),
  hill: (pen, w, h) => grass(pen, w, h, 66, '#4c7f33', 'rgba(40,85,30,0.5)'),
  glass_office: (pen, w, h) => {
    const sky = pen.createLinearGradient(0, 0, w, h);
    sky.addColorStop(0, '#8ab8d8');
    sky.addColorStop(1, '#3a5a7a');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, w, h);
    for (let at = 0; at <= 4; at++) box(pen, '#2a3440', 16 * at, 0, 2, h), box(pen, '#2a3440', 0, 16 * at, w, 2);
    for (const [x, y] of [
      [3, 3],
      [35, 19],
    ] as const)
      box(pen, 'rgba(255,255,255,0.2)', x, y, 10, 5);
  },
  facade_brick: (pen, w, h) => {
    box(pen, '#9a4a32', 0, 0, w, h);
    // These bricks are 32 wide, twice those of `bricks`, and column -1 again fills the left half
    // of the shifted rows. The windows are painted afterwards, at the same places as in `facade`.
    for (let row = 0; row < 8; row++)
      for (let column = -1; column < 3; column++)
        box(
          pen,
          shade('#a8583a', 0.85 + 0.06 * ((5 * column + 3 * row) % 5)),
          32 * column + 16 * (row % 2) + 1,
          8 * row + 1,
          30,
          6,
        );
    for (const at of [0, 1])
      box(pen, '#e8e0d0', 32 * at + 6, 10, 20, 34),
        box(pen, '#3a4a5a', 32 * at + 8, 12, 16, 30),
        box(pen, 'rgba(255,255,255,0.25)', 32 * at + 9, 13, 6, 12);
  },
  facade_cream: (pen, w, h) => facade(pen, w, h, '#e8dcc0', '#4a6478', '#f6f0e0'),
  facade_white: (pen, w, h) => facade(pen, w, h, '#f0f0ec', '#5a8098', '#c8d0d4'),
  facade_blue: (pen, w, h) => facade(pen, w, h, '#7a8aa8', '#2c3a50', '#d0d6e0'),
  facade_theatre: (pen, w, h) => facade(pen, w, h, '#c8a050', '#4a2430', '#f0e0b0'),
  facade_shop: (pen, _w, _h) => {
    box(pen, '#d8c8a4', 0, 0, 64, 64);
    box(pen, '#5a4030', 3, 18, 58, 40);
    box(pen, '#88aebc', 6, 21, 52, 34);
    box(pen, 'rgba(255,255,255,0.3)', 9, 23, 14, 20);
    // The awning has eight stripes of 8. An even number lets red and white go on alternating into
    // the next cell of the front.
    for (let at = 0; at < 8; at++) box(pen, at % 2 ? '#f4f0e4' : '#c04a3a', at * 8, 4, 8, 12);
  },
};

/** Everything that this game lays on its triangles, in the order in which it is painted. */
export const recipes: readonly (readonly [name: string, recipe: Recipe])[] = [
  ...Object.entries(furnitureSurfaces),
  ...Object.entries(ground),
  ...Object.entries(floors).map(([name, recipe]) => [`fl_${name}`, recipe] as const),
  ...Object.entries(walls),
  ...signRecipes,
];

/**
 * Made as a generator so that the caller can let the browser breathe between portions. The atlas
 * comes as the return value, once `done` is true, and has to be taken from there.
 */
export function* paintAtlas(): Generator<number, Atlas> {
  const atlas = new Atlas();
  for (const [at, [name, recipe]] of recipes.entries()) {
    atlas.paint(name, recipe);
    // Reports the share done after each twelfth recipe: the first pause comes at index 11. The
    // value stays below 1, so the end can't be read from it.
    if (at % 12 === 11) yield at / recipes.length;
  }
  return atlas;
}

export function buildAtlas(): Atlas {
  const painting = paintAtlas();
  // Throws the progress values away and holds up the thread until the last cell is painted.
  for (;;) {
    const { done, value } = painting.next();
    if (done) return value;
  }
}
