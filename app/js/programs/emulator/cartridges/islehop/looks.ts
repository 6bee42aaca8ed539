/*
 * Gives each shore its colours and its painted background. looks is the table; its land and sea
 * colours are also read by the painter of the cells, while far and near draw on a canvas 512 wide.
 * Within each of them later shapes cover earlier ones, so the order of calls is part of the
 * picture. backOf paints a part when it is first asked for and keeps it. Nothing here depends on
 * the running game, and scattered shapes come from seeds or remainders, so they look the same each
 * time.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { ball, cloud, disc, fill, ridge, sky, stars, stroke } from '../../kit/scenery.ts';
import type { Shore } from './courses.ts';

/**
 * The colours are taken apart by position, so their order within sky, sea and land must not
 * change.
 */
export interface Look {
  sky: readonly string[];
  /** Surf, light, middle and deep water. */
  sea: readonly [string, string, string, string];
  /** Grass or sand: light and shade; earth: light, middle, dark. */
  land: readonly [string, string, string, string, string];
  /**
   * Both are handed on as bare functions by backOf, so they must not rely on this.
   */
  far(brush: Brush): void;
  near(brush: Brush): void;
}

const width = 512;
/**
 * Shared by the ridges, which are to span the whole picture down to its lower edge.
 */
const wide = { width, bottom: 230 };

export function palm(
  brush: Brush,
  x: number,
  y: number,
  size: number,
  trunk: string,
  leaf: string,
  light: string,
): void {
  // The trunk is built from single rows, top to bottom, with a dark ring at each fifth.
  for (let row = 0; row < size; row++) {
    // The bend grows with the square of the height. For size 50 the top leans 11 pixels to the
    // right, the middle 3 and the foot none.
    const lean = Math.round(((size - row) / size) ** 2 * size * 0.22);
    fill(brush, row % 5 === 0 ? '#503018' : trunk, x + lean, y - size + row, 3 + Math.floor((row / size) * 3), 1);
  }
  // The same 0.22 as in the trunk, or the leaves would not sit on its end.
  const top = { x: x + size * 0.22 + 2, y: y - size };
  // Direction in radians and length as a share of the size. As y grows downwards, 3.4 to 5.8 point
  // up and 0.35 and 2.8 slightly down.
  for (const [turn, length] of [
    [3.4, 0.5],
    [3.9, 0.42],
    [4.5, 0.34],
    [5.2, 0.42],
    [5.8, 0.5],
    [0.35, 0.44],
    [2.8, 0.42],
  ] as const) {
    for (let step = 0; step < size * length; step++) {
      // Tips hang lowest: half way out the leaf has sunk by a quarter of its full sag.
      const sag = (step / (size * length)) ** 2 * size * 0.2;
      const [px, py] = [top.x + Math.cos(turn) * step, top.y + Math.sin(turn) * step + sag];
      fill(brush, leaf, Math.round(px), Math.round(py), 2, 4 - Math.floor((step / (size * length)) * 2));
      if (step % 2) fill(brush, light, Math.round(px), Math.round(py), 1, 1);
    }
  }
  for (const dx of [-2, 2]) disc(brush, '#6c4020', top.x + dx, top.y + 2, 2);
}

/**
 * Dashes grow longer and wider apart towards the viewer: 5 long every 17 pixels in the first row,
 * 22 every 34 in the last. The differing starts keep them from forming columns.
 */
function waves(brush: Brush, colours: readonly string[], top: number): void {
  fill(brush, colours[2]!, 0, top, width, 240 - top);
  for (let row = 0; row < 18; row++) {
    for (let x = (row * 31) % 21; x < width; x += 17 + row)
      fill(brush, row % 3 ? colours[1]! : colours[0]!, x, top + 2 + row * 4, 5 + row, 1);
  }
}

function isles(brush: Brush, colour: string, light: string, y: number, seed: number): void {
  // A fixed seed gives the same isles each time. Another call of random in the loop would change
  // those that follow.
  const random = mulberry32(seed);
  for (let x = 20; x < width - 90; x += 90 + random() * 70) {
    const size = 26 + random() * 34;
    for (let row = 0; row < size * 0.5; row++) {
      // The root makes a round hill: with size 40 it is 20 rows high, and row 5 is already 40
      // wide, half of the full width.
      const half = Math.sqrt(row / (size * 0.5)) * size;
      fill(brush, colour, Math.round(x + size - half), Math.round(y - size * 0.5 + row), Math.round(half * 2), 1);
      fill(
        brush,
        light,
        Math.round(x + size - half),
        Math.round(y - size * 0.5 + row),
        Math.max(2, Math.round(half * 0.4)),
        1,
      );
    }
  }
}

/**
 * Each place is x, y and size.
 */
const clouds = (
  brush: Brush,
  tones: readonly [string, string],
  places: readonly (readonly [number, number, number])[],
) => {
  for (const [x, y, size] of places) cloud(brush, tones, x, y, size);
};

export const looks: Record<Shore, Look> = {
  beach: {
    sky: ['#2080e0', '#40a0f0', '#70c0f8', '#a8e0fc', '#e0f8fc'],
    sea: ['#f0ffff', '#60e0d8', '#28b0c8', '#1880b0'],
    land: ['#fcf0b0', '#f0d080', '#e0b468', '#b88848', '#805828'],
    far: (brush) => {
      clouds(
        brush,
        ['#fff', '#c0e8fc'],
        [
          [70, 40, 14],
          [220, 60, 10],
          [360, 32, 16],
          [470, 64, 9],
        ],
      );
      // The isles go first, so the water from 128 on covers their lowest rows.
      isles(brush, '#58a098', '#80c0a8', 130, 3);
      waves(brush, ['#f0ffff', '#50c8d8', '#2898c8'], 128);
    },
    near: (brush) => {
      for (const [x, size] of [
        [40, 60],
        [150, 76],
        [210, 52],
        [330, 70],
        [440, 62],
      ] as const)
        palm(brush, x, 186, size, '#a87848', '#389048', '#78c858');
      // Bushes along the foot of the palms hide where the trunks end. Every second one is lighter.
      for (let x = 0; x < width; x += 26) disc(brush, x % 52 ? '#389048' : '#48a858', x, 186, 13, 0.6);
    },
  },
  jungle: {
    sky: ['#105048', '#187858', '#38a068', '#88c878', '#d0f0a0'],
    sea: ['#e0fff0', '#50d0a0', '#209880', '#106860'],
    land: ['#a0e860', '#58b038', '#a07040', '#785030', '#482c1c'],
    far: (brush) => {
      for (let trunk = 0; trunk < 22; trunk++) {
        // Stepping by 67 and wrapping at 512 scatters the trunks without chance: number 8 comes to
        // 536 and stands at 24.
        const x = (trunk * 67) % width;
        fill(brush, '#186050', x, 0, 7 + (trunk % 4) * 2, 230);
        fill(brush, '#288068', x, 0, 2, 230);
      }
      // The remainder keeps the leaves between -6 and 43, a roof along the upper edge.
      for (let leaf = 0; leaf < 60; leaf++)
        disc(brush, leaf % 2 ? '#187050' : '#208058', (leaf * 43) % width, ((leaf * 17) % 50) - 6, 12);
    },
    near: (brush) => {
      for (const [x, size] of [
        [30, 110],
        [130, 92],
        [250, 120],
        [350, 84],
        [450, 104],
      ] as const)
        palm(brush, x, 190, size, '#705030', '#208038', '#60c048');
      for (let x = 0; x < width; x += 18) disc(brush, x % 36 ? '#187038' : '#289048', x, 186, 12, 0.9);
      // Hanging plants, drawn in bits of two pixels that swing by 3 to either side.
      for (const x of [80, 200, 300, 410])
        for (let y = 0; y < 74; y += 2) fill(brush, '#48a040', x + Math.round(Math.sin(y / 9) * 3), y, 2, 2);
    },
  },
  cave: {
    sky: ['#100c28', '#181038', '#201848', '#282058'],
    sea: ['#c0fcfc', '#48b0e0', '#2060b0', '#103878'],
    land: ['#90a8f0', '#5868c0', '#584c98', '#3c3470', '#201c40'],
    far: (brush) => {
      ridge(brush, '#181040', { ...wide, seed: 5, base: 120, height: 40, sharp: true });
      // Place and size are drawn in this order from one seed, so an added gem at the end leaves
      // the others alone.
      const random = mulberry32(7);
      for (let gem = 0; gem < 26; gem++) {
        const [x, y, size] = [random() * width, 40 + random() * 150, 6 + random() * 14];
        const colour = ['#8058d0', '#4098e0', '#d060b8'][gem % 3]!;
        // A gem opens downwards from its tip: row 12 starts 3 to the left and is 7 wide, with a
        // white left edge.
        for (let row = 0; row < size; row++) {
          fill(brush, colour, Math.round(x - row / 4), Math.round(y + row), Math.round(row / 2) + 1, 1);
          fill(brush, '#fff', Math.round(x - row / 4), Math.round(y + row), 1, 1);
        }
      }
    },
    near: (brush) => {
      // Spikes hang from the upper edge, 20 to 53 long, 11 wide at the root and narrowing to a
      // point while they drift right.
      for (let spike = 0; spike < 26; spike++) {
        const x = spike * 20 + ((spike * 7) % 9);
        const size = 20 + ((spike * 13) % 34);
        for (let row = 0; row < size; row++)
          fill(
            brush,
            row < 2 ? '#5848a0' : '#2c2460',
            x + Math.floor(row / 6),
            row,
            Math.max(1, 11 - Math.floor((row / size) * 11)),
            1,
          );
      }
    },
  },
  reef: {
    sky: ['#f87858', '#f89868', '#fcb880', '#fcd8a0', '#fcf0c8'],
    sea: ['#fff8e8', '#f8a890', '#c86888', '#804878'],
    land: ['#fce8d0', '#f8a8a0', '#e87888', '#b85070', '#703058'],
    far: (brush) => {
      // Painted before the sea, which begins at 128 and cuts off its lower part.
      ball(brush, ['#fffff0', '#fff0b0', '#fcd878'], 300, 112, 26);
      clouds(
        brush,
        ['#fcd0b0', '#f0a090'],
        [
          [90, 46, 12],
          [220, 30, 9],
          [420, 54, 14],
        ],
      );
      waves(brush, ['#fff0d0', '#f0a080', '#c07080'], 128);
      // Here the isles come after the water and stand in it, a little below the horizon.
      isles(brush, '#985878', '#c87888', 132, 12);
    },
    near: (brush) => {
      for (let branch = 0; branch < 24; branch++) {
        const x = branch * 22 + ((branch * 11) % 13);
        const colour = ['#d04870', '#8848a0', '#e07848'][branch % 3]!;
        // Three arms spread from one foot, the outer ones ending 12 pixels to each side.
        for (const lean of [-0.5, 0, 0.5]) stroke(brush, colour, x, 190, x + lean * 24, 160 - ((branch * 7) % 22), 4);
      }
    },
  },
  volcano: {
    sky: ['#281820', '#502028', '#883028', '#d05828', '#f8a048'],
    sea: ['#fffcc0', '#fcb030', '#e85010', '#a02008'],
    land: ['#f8c880', '#b87858', '#705058', '#4c343c', '#281c24'],
    far: (brush) => {
      // The mountain widens from a crater of 40 pixels to about 311 at its foot, with a lighter
      // strip along the left slope.
      for (let row = 0; row < 130; row++) {
        const half = 20 + row * 1.05;
        fill(brush, '#3c2028', Math.round(250 - half), 60 + row, Math.round(half * 2), 1);
        fill(brush, '#583038', Math.round(250 - half), 60 + row, Math.round(half * 0.35), 1);
      }
      // The stream starts at the same height as the crater and winds by 6 pixels; three of each
      // seven rows glow brighter.
      for (let row = 0; row < 96; row++)
        fill(brush, row % 7 < 3 ? '#fcc040' : '#f06018', 246 + Math.round(Math.sin(row / 8) * 6), 60 + row, 6, 1);
      clouds(
        brush,
        ['#785058', '#503038'],
        [
          [250, 44, 16],
          [290, 26, 18],
          [350, 18, 14],
        ],
      );
      // Comes last to cover the foot of the mountain.
      ridge(brush, '#301820', { ...wide, seed: 4, base: 178, height: 14 });
    },
    near: (brush) => {
      for (const [x, size] of [
        [60, 54],
        [210, 64],
        [400, 50],
      ] as const)
        palm(brush, x, 188, size, '#483028', '#503830', '#886050');
      ridge(brush, '#241218', { ...wide, seed: 16, base: 190, height: 10, sharp: true });
    },
  },
  night: {
    sky: ['#080c30', '#101850', '#183070', '#285090', '#4078a8'],
    sea: ['#f0f8ff', '#68a8e0', '#204890', '#102860'],
    land: ['#b0d8c0', '#488878', '#50587c', '#343c60', '#1c2040'],
    far: (brush) => {
      stars(brush, 3, 110, width, 120, ['#fff', '#a8c8f0', '#6888c0']);
      ball(brush, ['#fffff8', '#f0f0d8', '#c8c8b8'], 390, 44, 18);
      waves(brush, ['#d8e8f8', '#4878b8', '#183868'], 132);
      // Broken strips below the moon make its reflection. They must follow the waves, which would
      // paint over them.
      for (let row = 0; row < 22; row++)
        fill(brush, '#f0f0d8', 376 + ((row * 7) % 12), 134 + row * 3, 16 - (row % 5) * 2, 1);
      isles(brush, '#10204c', '#204070', 136, 8);
    },
    near: (brush) => {
      for (const [x, size] of [
        [70, 62],
        [190, 78],
        [300, 56],
        [430, 70],
      ] as const)
        palm(brush, x, 188, size, '#283050', '#183848', '#386878');
      // Lamps: a post two pixels wide and a light centred on it.
      for (const x of [110, 250, 380]) {
        fill(brush, '#182040', x, 150, 2, 40);
        ball(brush, ['#fffce0', '#fcd868', '#e89838'], x + 1, 148, 5);
      }
    },
  },
  cliffs: {
    sky: ['#4868d0', '#6890e8', '#98b8f8', '#c8dcfc', '#f0f8fc'],
    sea: ['#fff', '#b8d8fc', '#88b0e8', '#5880c8'],
    land: ['#d8f888', '#80c850', '#d0c0a8', '#a08c78', '#685848'],
    far: (brush) => {
      clouds(
        brush,
        ['#fff', '#d0e0fc'],
        [
          [50, 60, 16],
          [170, 90, 20],
          [290, 50, 14],
          [420, 96, 22],
        ],
      );
      ridge(brush, '#a0b0d8', { ...wide, seed: 19, base: 150, height: 50, sharp: true, light: '#e0e8f8' });
    },
    near: (brush) => {
      for (let cliff = 0; cliff < 6; cliff++) {
        const x = cliff * 88 + 10;
        // The tops lie between 110 and 155, so 130 rows reach past the lower edge of the picture
        // from each of them.
        const top = 110 + ((cliff * 31) % 46);
        fill(brush, '#b0a898', x, top, 38, 130);
        fill(brush, '#d8d0c0', x, top, 8, 130);
        for (let y = top + 8; y < 230; y += 12) fill(brush, '#888078', x + 4, y, 30, 2);
        disc(brush, '#78b850', x + 19, top, 21, 0.3);
      }
      // Clouds come after the cliffs and hide their feet.
      for (let puff = 0; puff < 10; puff++) cloud(brush, ['#fff', '#d8e8fc'], puff * 54, 196 + (puff % 3) * 6, 14);
    },
  },
  lighthouse: {
    sky: ['#302058', '#603878', '#a85088', '#e88080', '#fcc890'],
    sea: ['#fff0e0', '#e898a0', '#785088', '#402860'],
    land: ['#e0f0b0', '#90a868', '#98809c', '#68587c', '#382c48'],
    far: (brush) => {
      stars(brush, 6, 40, width, 60, ['#fff', '#d0a8d8']);
      waves(brush, ['#fcd8c8', '#c07898', '#604080'], 134);
      // The tower widens from 14 to about 29 pixels, in bands of 15 rows. A translucent strip on
      // the right shades both colours alike.
      for (let row = 0; row < 92; row++) {
        const half = 7 + row / 12;
        fill(
          brush,
          Math.floor(row / 15) % 2 ? '#d84858' : '#f8f0e8',
          Math.round(380 - half),
          50 + row,
          Math.round(half * 2),
          1,
        );
        fill(brush, '#00000030', Math.round(380 + half * 0.3), 50 + row, Math.round(half * 0.7), 1);
      }
      fill(brush, '#402848', 370, 36, 20, 14);
      fill(brush, '#fffca0', 373, 39, 14, 9);
      // The roof grows by 4 pixels a row and ends at 35, right above the lamp room.
      for (let row = 0; row < 7; row++) fill(brush, '#a03048', 380 - row * 2, 29 + row, row * 4, 1);
      // The beam runs left in translucent slices, from 2 pixels high at the lamp to 38 at its far
      // end. It rises by less than it grows, so it opens both ways.
      for (let x = 0; x < 200; x += 2)
        fill(brush, '#fff0b050', 370 - x, Math.round(43 - x * 0.06), 2, Math.round(2 + x * 0.18));
      isles(brush, '#382450', '#583868', 142, 21);
    },
    near: (brush) => ridge(brush, '#302044', { ...wide, seed: 13, base: 186, height: 12, light: '#604870' }),
  },
};

const painted = new Map<string, OffscreenCanvas>();
/**
 * Returns the kept canvas itself, so callers may copy from it but must not draw on it. The sky is
 * just 256 wide, half of the other parts, which matters to whoever scrolls them.
 */
export function backOf(shore: Shore, part: 'sky' | 'far' | 'near'): OffscreenCanvas {
  const key = `${shore}${part}`;
  let picture = painted.get(key);
  if (!picture) {
    const look = looks[shore];
    picture = paintOnce(
      part === 'sky' ? 256 : width,
      230,
      part === 'sky' ? (brush) => sky(brush, look.sky, 0, 0, 256, 170) : look[part],
    );
    painted.set(key, picture);
  }
  return picture;
}
