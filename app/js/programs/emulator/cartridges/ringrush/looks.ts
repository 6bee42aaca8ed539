/*
 * Holds the scenery of the zones as data and paint functions: sky colours, layers that scroll at
 * their own speeds, the colours of the ground's edge and a square of earth. Nothing is painted
 * when the module loads. skyOf, layerOf and earthOf run a paint function when its picture is first
 * asked for and hand back the same canvas from then on. Scatter comes from seeds or fixed
 * arithmetic, so a picture comes out the same each time.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { ball, cloud, disc, fill, ridge, sky, stars, stroke } from '../../kit/scenery.ts';

/**
 * The paint functions run once for each picture and not once a frame, so they can afford thousands
 * of small fills.
 */
export interface Look {
  sky: readonly string[];
  /** Pictures that lie behind one another, the farthest first. */
  layers: readonly { speed: number; paint(brush: Brush): void }[];
  /** The edge of the ground: light, body, dark. */
  edge: readonly [string, string, string];
  /** Sixty-four pixels square; the earth is covered with it. */
  earth(brush: Brush): void;
}

const width = 512;
/**
 * Shared by the ridges; it matches the 512 by 260 canvas that layerOf makes.
 */
const wide = { width, bottom: 260 };

/**
 * The size must go into 64 an even number of times, as 16 and 32 do, or two squares of one tone
 * would meet where the tile repeats.
 */
function checks(brush: Brush, tones: readonly [string, string, string, string], size: number): void {
  for (let y = 0; y < 64; y += size) {
    for (let x = 0; x < 64; x += size) {
      const isLight = (x / size + y / size) % 2 === 0;
      fill(brush, isLight ? tones[1] : tones[2], x, y, size, size);
      fill(brush, isLight ? tones[0] : tones[1], x, y, size, 1);
      fill(brush, isLight ? tones[0] : tones[1], x, y, 1, size);
      // The dark right and bottom edges come after the light ones and so win at the corners.
      fill(brush, tones[3], x + size - 1, y, 1, size);
      fill(brush, tones[3], x, y + size - 1, size, 1);
    }
  }
}

function dots(brush: Brush, colour: string, seed: number, count: number, size = 1): void {
  // Positions run from 0 to 61, so a dot of size 2 ends at 63 at the latest and isn't cut by the
  // edge of the tile.
  const random = mulberry32(seed);
  for (let dot = 0; dot < count; dot++)
    fill(brush, colour, Math.floor(random() * 62), Math.floor(random() * 62), size, size);
}

const steppe: Look = {
  sky: ['#3858c8', '#5880e0', '#88a8f0', '#b8c8f8', '#f0d0e0', '#fce0c8'],
  edge: ['#e8b0f8', '#a860d0', '#6038a0'],
  layers: [
    {
      speed: 0.1,
      paint: (brush) => {
        for (const [x, y, size] of [
          [60, 40, 14],
          [210, 66, 10],
          [340, 34, 16],
          [450, 70, 9],
        ] as const)
          cloud(brush, ['#fff', '#c8d0f8'], x, y, size);
        ridge(brush, '#8890d0', { ...wide, seed: 3, base: 130, height: 34, sharp: true, light: '#b0b8e8' });
      },
    },
    {
      speed: 0.25,
      paint: (brush) => {
        ridge(brush, '#9068c0', { ...wide, seed: 14, base: 168, height: 18, light: '#c090e0' });
        for (let mill = 0; mill < 3; mill++)
          windmill(brush, 90 + mill * 170, 142 + (mill % 2) * 8, ['#f8f0e0', '#b0a0b8']);
        // Rows of flowers, with every other row shifted by 5. The strokes grow from 5 to 10.5 wide
        // while their spacing stays 10, so the gaps close towards the bottom, as if the field came
        // nearer.
        for (let row = 0; row < 12; row++)
          for (let x = row % 2 ? 0 : 5; x < width; x += 10)
            fill(brush, row % 3 ? '#7848b0' : '#c080e8', x, 178 + row * 6, 5 + row / 2, 2);
      },
    },
  ],
  earth: (brush) => {
    checks(brush, ['#e8a860', '#c07838', '#a05c28', '#683818'], 16);
    for (const [x, y] of [
      [8, 8],
      [40, 8],
      [24, 40],
      [56, 40],
    ] as const)
      fill(brush, '#f8c880', x - 2, y - 2, 4, 4);
  },
};

function windmill(brush: Brush, x: number, y: number, [light, shade]: readonly [string, string]): void {
  for (let row = 0; row < 34; row++) {
    // The tower widens from 5 on each side at the top to 10.5 at the foot, light on the left half
    // and shaded on the right.
    const half = 5 + row / 6;
    fill(brush, light, Math.round(x - half), y + row, Math.round(half), 1);
    fill(brush, shade, x, y + row, Math.round(half), 1);
  }
  disc(brush, '#a83848', x, y - 1, 6, 0.7);
  // Four sails a quarter turn apart. Each is a thin pole 20 long with a wide cloth from 6 to 19
  // along it, set 2 to the right.
  for (const turn of [0.4, 1.97, 3.54, 5.11]) {
    stroke(brush, '#584868', x, y, x + Math.cos(turn) * 20, y + Math.sin(turn) * 20, 1);
    stroke(
      brush,
      light,
      x + Math.cos(turn) * 6 + 2,
      y + Math.sin(turn) * 6,
      x + Math.cos(turn) * 19 + 2,
      y + Math.sin(turn) * 19,
      3,
    );
  }
}

const canyon: Look = {
  sky: ['#2080a8', '#40a8b8', '#88c8b8', '#e0d8a0', '#f8c078', '#f0985c'],
  edge: ['#f8e088', '#e0a038', '#985018'],
  layers: [
    {
      speed: 0.1,
      paint: (brush) => {
        ball(brush, ['#fffce8', '#fcf0b0', '#f8d888'], 380, 62, 18);
        mesas(brush, '#c87858', '#e09870', 130, 5);
      },
    },
    { speed: 0.28, paint: (brush) => mesas(brush, '#984838', '#c06848', 168, 11) },
  ],
  earth: (brush) => {
    // Eight bands of 8 rows make up the 64. The sine makes one whole wave over the width, so the
    // bands meet at the sides of the tile, and adding 64 keeps the index from going below 0: at y
    // 0 and x 48 the wave is -3, which gives 61 and the last band.
    const strata = ['#c86838', '#d87840', '#b85830', '#a04828', '#c06030', '#e08848', '#a85028', '#903c20'];
    for (let y = 0; y < 64; y++) {
      for (let x = 0; x < 64; x += 4)
        fill(brush, strata[Math.floor(((y + Math.sin((x / 64) * 6.283) * 3 + 64) % 64) / 8)]!, x, y, 4, 1);
    }
    dots(brush, '#702c18', 4, 40, 2);
    dots(brush, '#f0a868', 9, 40);
  },
};

/**
 * Every mesa takes its width, its height and the gap after it from the same random row, in that
 * order. One more draw in between would change all the mesas that follow.
 */
function mesas(brush: Brush, face: string, light: string, base: number, seed: number): void {
  const random = mulberry32(seed);
  for (let x = -20; x < width - 30; ) {
    const size = 30 + random() * 50;
    const top = base - 10 - random() * 54;
    for (let row = top; row < 260; row++) {
      // The sides step out by 3 every 14 rows, so a mesa 42 rows down is 18 wider than at its top.
      const out = Math.floor((row - top) / 14) * 3;
      fill(brush, face, Math.round(x - out), Math.round(row), Math.round(size + out * 2), 1);
      fill(brush, light, Math.round(x - out), Math.round(row), Math.round(6 + ((row * 7) % 5)), 1);
    }
    fill(brush, light, Math.round(x), Math.round(top), Math.round(size), 2);
    x += size + 12 + random() * 40;
  }
  // Joins the feet of the mesas into solid ground, hiding the gaps between them from 26 below the
  // base on.
  fill(brush, face, 0, base + 26, width, 120);
}

const harbor: Look = {
  sky: ['#081848', '#103878', '#2068a8', '#48a0c8', '#90d8e0', '#d8f8f0'],
  edge: ['#e8fcfc', '#58d0d8', '#187090'],
  layers: [
    {
      speed: 0.08,
      paint: (brush) => {
        stars(brush, 4, 40, width, 60, ['#fff', '#90b8e0']);
        towers(brush, ['#3078a0', '#58a8c8', '#184868'], 150, 7);
      },
    },
    {
      speed: 0.22,
      paint: (brush) => {
        towers(brush, ['#185878', '#38a0b8', '#0c3450'], 176, 19);
        // The water has to follow the towers, since they reach 90 below their base and it covers
        // that part.
        fill(brush, '#0c4868', 0, 176, width, 90);
        // Glints on the water get longer and further apart row by row, and each row starts at
        // another offset so they don't line up.
        for (let row = 0; row < 16; row++)
          for (let x = (row * 23) % 19; x < width; x += 18 + row)
            fill(brush, row % 2 ? '#38a0b8' : '#a0f0f0', x, 180 + row * 5, 7 + row / 2, 1);
      },
    },
  ],
  earth: (brush) => {
    checks(brush, ['#b0f0f0', '#3898b0', '#287c98', '#104058'], 32);
    // One slanting glint for each of the four squares, rising to the right by one pixel a step.
    for (const [x, y] of [
      [4, 4],
      [36, 36],
      [36, 4],
      [4, 36],
    ] as const)
      for (let step = 0; step < 12; step++) fill(brush, '#88e0e8', x + step, y + 14 - step, 2, 1);
  },
};

function towers(
  brush: Brush,
  [face, light, dark]: readonly [string, string, string],
  base: number,
  seed: number,
): void {
  const random = mulberry32(seed);
  // The next tower starts 16 to 50 further on while this one is 12 to 30 wide, so some overlap,
  // the later in front.
  for (let x = 0; x < width - 24; x += 16 + random() * 34) {
    const [size, high] = [12 + random() * 18, 30 + random() * 76];
    const [left, top] = [Math.round(x), Math.round(base - high)];
    fill(brush, face, left, top, Math.round(size), high + 90);
    fill(brush, light, left, top, 3, high + 90);
    fill(brush, dark, left + Math.round(size) - 3, top, 3, high + 90);
    // A stepped roof, each row 2 narrower than the one below: a tower 20 wide gets ten rows, from
    // 20 down to 2.
    for (let row = 0; row < size / 2; row++) fill(brush, face, left + row, top - row, Math.round(size - row * 2), 1);
    // A band of windows every 6 rows, lit seven times in ten. The number of draws depends on the
    // tower's height, so a changed height also shifts what comes after it.
    for (let row = top + 6; row < base - 4; row += 6)
      if (random() < 0.7) fill(brush, light, left + 5, row, Math.round(size - 10), 2);
  }
}

const railway: Look = {
  sky: ['#08040c', '#180c28', '#301844', '#582858', '#a04860', '#e07858'],
  edge: ['#f8d070', '#907888', '#403048'],
  layers: [
    {
      speed: 0.07,
      paint: (brush) => {
        stars(brush, 11, 90, width, 110, ['#fff', '#c8a8d0', '#806890']);
        ball(brush, ['#fffcf0', '#f8e8c8', '#d8b8a0'], 120, 48, 16);
        ridge(brush, '#281438', { ...wide, seed: 6, base: 150, height: 26, sharp: true });
      },
    },
    {
      speed: 0.3,
      paint: (brush) => {
        for (let x = 0; x < width; x += 64) {
          fill(brush, '#1c1028', x, 150, 6, 110);
          // Two shallow arches hang between neighbouring pillars. This one is at its highest, 150,
          // in the middle and comes down to 164 at the pillar; the deck painted below covers its
          // crown.
          for (let step = 0; step < 30; step++)
            fill(brush, '#1c1028', x + 6 + step, 150 + Math.round((step - 15) ** 2 / 16), 2, 3);
          for (let step = 0; step < 28; step++)
            fill(brush, '#1c1028', x + 36 + step, 150 + Math.round((step - 14) ** 2 / 16), 2, 3);
        }
        fill(brush, '#1c1028', 0, 143, width, 9);
        fill(brush, '#885060', 0, 143, width, 1);
        // A night train stands on the viaduct.
        for (let car = 0; car < 5; car++) {
          const x = 70 + car * 62;
          fill(brush, '#3c1c3c', x, 122, 58, 18);
          fill(brush, '#70385c', x, 122, 58, 2);
          // Every fourth window is dark, and adding the car's number moves the dark one along from
          // car to car.
          for (let pane = 0; pane < 6; pane++)
            fill(brush, (pane + car) % 4 ? '#f8d070' : '#684058', x + 4 + pane * 9, 127, 6, 6);
          for (const wheel of [8, 18, 40, 50]) disc(brush, '#100818', x + wheel, 141, 2);
        }
      },
    },
  ],
  earth: (brush) => {
    checks(brush, ['#786078', '#584860', '#483c54', '#201828'], 16);
    for (let x = 0; x < 64; x += 16) for (let y = 0; y < 64; y += 16) fill(brush, '#988098', x + 2, y + 2, 2, 2);
  },
};

const turbine: Look = {
  sky: ['#5878b0', '#7898c8', '#a0b8dc', '#c8d8ec', '#e8f0f8'],
  edge: ['#ffffff', '#c8e4fc', '#7098c8'],
  layers: [
    {
      speed: 0.08,
      paint: (brush) =>
        ridge(brush, '#88a4cc', { ...wide, seed: 21, base: 116, height: 58, sharp: true, light: '#fff' }),
    },
    {
      speed: 0.24,
      paint: (brush) => {
        for (let tower = 0; tower < 4; tower++) {
          const x = 60 + tower * 128;
          const top = 92 + (tower % 2) * 26;
          // The mast gains a pixel of width every 25 rows and its left edge moves out every 50,
          // which keeps it centred on x while it thickens.
          for (let row = top; row < 250; row++)
            fill(
              brush,
              row % 24 < 3 ? '#a8bcd4' : '#e0e8f4',
              x - 2 - Math.floor((row - top) / 50),
              row,
              5 + Math.floor((row - top) / 25),
              1,
            );
          // Three blades a third of a turn apart. The tower's number is added as an angle, so no
          // two rotors stand alike.
          for (const turn of [0.3, 2.39, 4.49])
            stroke(brush, '#f8fcff', x, top, x + Math.cos(turn + tower) * 34, top + Math.sin(turn + tower) * 34, 3);
          disc(brush, '#8098b8', x, top, 4);
        }
        ridge(brush, '#b8cce4', { ...wide, seed: 9, base: 186, height: 14, light: '#fff' });
      },
    },
  ],
  earth: (brush) => {
    fill(brush, '#78a0cc', 0, 0, 64, 64);
    // Blocks of ice in two columns, the right one half a block lower. The block that would cross
    // the bottom edge is given as two pieces 16 high, one at the bottom and one at the top, so the
    // tile can repeat.
    for (const [x, y, size] of [
      [0, 0, 30],
      [32, 16, 30],
      [0, 32, 30],
      [32, 48, 16],
      [32, 0, 16],
    ] as const) {
      for (let row = 0; row < size; row++)
        fill(brush, row < 3 ? '#c8e4f8' : row > size - 4 ? '#5880b0' : '#8cb4dc', x + 1, y + row, 30, 1);
      for (let step = 0; step < Math.min(size, 12); step++) fill(brush, '#e8f8ff', x + 4 + step, y + 12 - step, 1, 1);
    }
  },
};

const depot: Look = {
  sky: ['#f89878', '#f8b088', '#fcc8a0', '#fce0c0', '#f8f0e0'],
  edge: ['#ffffff', '#fce0e8', '#e0a0b8'],
  layers: [
    {
      speed: 0.06,
      paint: (brush) => {
        // Multiplying and taking the remainder scatters the puffs without a random source: puff 7
        // lands at 581 % 512 = 69 across, 44 + 79 = 123 down, with size 13.
        for (let puff = 0; puff < 12; puff++)
          cloud(brush, ['#fff4e8', '#f8c8b0'], (puff * 83) % width, 44 + ((puff * 37) % 90), 9 + (puff % 5) * 2);
      },
    },
    {
      speed: 0.22,
      paint: (brush) => {
        for (const [x, y] of [
          [70, 80],
          [250, 56],
          [410, 100],
        ] as const)
          balloon(brush, x, y);
        for (let puff = 0; puff < 22; puff++)
          cloud(brush, ['#ffffff', '#f0b8b8'], (puff * 53) % width, 176 + ((puff * 29) % 70), 14 + (puff % 4) * 3);
      },
    },
  ],
  earth: (brush) => {
    fill(brush, '#f8d0d8', 0, 0, 64, 64);
    for (let puff = 0; puff < 16; puff++) {
      // Odd rows are shifted half a puff to the left, so their first puff has its middle at -8.
      const [x, y] = [(puff % 4) * 16 + (Math.floor(puff / 4) % 2 ? -8 : 0), Math.floor(puff / 4) * 16 + 8];
      // Drawn once more 64 to the right, so what the left edge cuts off appears at the right one
      // and the tile repeats without a seam.
      for (const dx of [0, 64]) disc(brush, '#e8a8bc', x + 1 + dx, y + 1, 7);
      for (const dx of [0, 64]) disc(brush, '#fce8ec', x + dx, y, 6);
    }
  },
};

function balloon(brush: Brush, x: number, y: number): void {
  // Each disc is 4 smaller in radius than the last, and its final argument makes up for that: 19 *
  // 1, 15 * 19/15 and so on all come to 19. The largest must go first or it would hide the others.
  for (let stripe = 0; stripe < 5; stripe++)
    disc(brush, stripe % 2 ? '#f8f0e0' : '#d84868', x, y, 19 - stripe * 4, 19 / (19 - stripe * 4));
  stroke(brush, '#784050', x - 9, y + 16, x - 4, y + 30);
  stroke(brush, '#784050', x + 9, y + 16, x + 4, y + 30);
  fill(brush, '#a86838', x - 5, y + 30, 11, 8);
  fill(brush, '#d89858', x - 5, y + 30, 11, 2);
}

const engine: Look = {
  sky: ['#0c0810', '#1c1020', '#381828', '#602028', '#983028'],
  edge: ['#f8f0a0', '#d8a028', '#704010'],
  layers: [
    {
      speed: 0.08,
      paint: (brush) => {
        for (let x = 0; x < width; x += 64) {
          fill(brush, '#24141c', x, 0, 36, 260);
          fill(brush, '#48242c', x, 0, 3, 260);
          // Windows are 34 apart, so the remainder by 68 lights every other one: 10 is lit, 44 is
          // dark, 78 is lit.
          for (let y = 10; y < 250; y += 34) {
            fill(brush, '#100810', x + 8, y, 20, 22);
            fill(brush, y % 68 < 34 ? '#e86030' : '#582428', x + 10, y + 2, 16, 18);
          }
        }
      },
    },
    {
      speed: 0.26,
      paint: (brush) => {
        for (let pipe = 0; pipe < 6; pipe++) {
          const y = 40 + pipe * 34;
          fill(brush, '#100810', 0, y, width, 10);
          fill(brush, '#684048', 0, y + 1, width, 3);
          fill(brush, '#3c2430', 0, y + 4, width, 5);
          // The joints start at 0, 41, 12, 53, 24 and 65 on the six pipes, so they don't stand in
          // one column.
          for (let x = (pipe * 41) % 70; x < width; x += 90) {
            fill(brush, '#100810', x, y - 3, 8, 16);
            fill(brush, '#98606c', x + 1, y - 2, 2, 14);
          }
        }
        for (const [x, y] of [
          [90, 110],
          [340, 150],
        ] as const) {
          disc(brush, '#100810', x, y, 38);
          disc(brush, '#58303c', x, y, 34);
          // Eight blades, 0.785 being about an eighth of a turn; the hub is painted last to cover
          // where they meet.
          for (let blade = 0; blade < 8; blade++)
            stroke(brush, '#a06870', x, y, x + Math.cos(blade * 0.785) * 32, y + Math.sin(blade * 0.785) * 32, 5);
          disc(brush, '#100810', x, y, 7);
        }
      },
    },
  ],
  earth: (brush) => {
    checks(brush, ['#a8707c', '#784854', '#683c48', '#281018'], 32);
    for (let x = 0; x < 64; x += 32)
      for (let y = 0; y < 64; y += 32)
        for (const [dx, dy] of [
          [4, 4],
          [26, 4],
          [4, 26],
          [26, 26],
        ] as const)
          fill(brush, '#d09898', x + dx, y + dy, 2, 2);
  },
};

/**
 * The order counts: the zone's number picks the look, and a number past the end makes the
 * functions below throw.
 */
export const looks: readonly Look[] = [steppe, canyon, harbor, railway, turbine, depot, engine];

const painted = new Map<string, OffscreenCanvas>();
/**
 * The key must name everything the picture depends on, since on a later call with the same key the
 * size and paint function are ignored.
 */
const once = (key: string, side: number, height: number, paint: (brush: Brush) => void) => {
  let picture = painted.get(key);
  if (!picture) painted.set(key, (picture = paintOnce(side, height, paint)));
  return picture;
};

export const skyOf = (zone: number): OffscreenCanvas =>
  once(`sky${zone}`, 256, 224, (brush) => sky(brush, looks[zone]!.sky, 0, 0, 256, 224));
export const layerOf = (zone: number, layer: number): OffscreenCanvas =>
  once(`${zone}layer${layer}`, width, 260, looks[zone]!.layers[layer]!.paint);
export const earthOf = (zone: number): OffscreenCanvas => once(`earth${zone}`, 64, 64, looks[zone]!.earth);
