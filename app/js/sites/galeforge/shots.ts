/*
 * Paints small game screenshots on a canvas and hands them out as data URLs. Each entry in shots
 * describes a scene in tile coordinates: a floor colour per tile, things standing on tiles, one
 * light and a bar. paintShot works from back to front, floor, things, snow and then the bar, and
 * place() turns tiles into dots while shadeAt() darkens colours by distance. The random numbers
 * have fixed seeds, so a shot comes out the same each time, and shotAddress() keeps the result.
 */
import { createSurface, fillBox } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
type Colour = readonly [red: number, green: number, blue: number];
/**
 * Position and reach are measured in tiles, not in dots.
 */
interface Light {
  x: number;
  y: number;
  reach: number;
  /** What the darkness beyond it looks like. */
  dark: Colour;
}
/** Something that stands on a tile; `at` is the middle of the tile on the picture. */
type Thing = (pen: Pen, at: { x: number; y: number }, shade: (colour: Colour) => string) => void;

/**
 * The id is the cache key and the data-id in the gallery, so it must be unique; gameId has to
 * equal the id of a game for the picture to appear there. floor gets a random chance from 0 up to
 * 1 for speckles. snow is the seed of the flakes, and without it none fall.
 */
interface Shot {
  id: string;
  gameId: string;
  title: string;
  floor(x: number, y: number, chance: number): Colour;
  things: readonly (readonly [x: number, y: number, thing: Thing])[];
  light: Light;
  snow?: number;
  /** What the game writes over its picture. */
  bar: 'globes' | 'gold';
}

/**
 * The bars are drawn at fixed positions that assume this size, such as the lower one from 180 down
 * to 200, so a new size needs new numbers there.
 */
const width = 320;
const height = 200;
/** Tiles of 24 × 12, seen from a corner. */
const place = (x: number, y: number) => ({ x: 160 + (x - y) * 12, y: 88 + (x + y) * 6 });

/**
 * Takes the light and the tile first and returns a function that a thing can use for all its
 * colours, so a whole thing is lit by the one tile it stands on.
 */
const shadeAt =
  ({ x, y, reach, dark }: Light, tileX: number, tileY: number) =>
  (colour: Colour): string => {
    // Light falls off with the square of the distance. At half the reach far is 0.5 and share
    // 0.75, so a channel of 200 against a dark of 8 becomes 152. From the full reach on the colour
    // is exactly dark; without the cap share would turn negative and overshoot it.
    const far = Math.min(1, Math.hypot(tileX - x, tileY - y) / reach);
    const share = 1 - far * far;
    const [red, green, blue] = colour.map((each, at) => Math.round(each * share + dark[at]! * (1 - share)));
    return `rgb(${red} ${green} ${blue})`;
  };

function shape(pen: Pen, colour: string, ...points: (readonly [x: number, y: number])[]): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // On an empty path the first lineTo just sets the starting point, so no moveTo is needed, and
  // fill closes the outline by itself.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.fill();
}

/**
 * Half a dot larger on each side than the 24 × 12 grid, so neighbours overlap and no thin seams
 * show between their smoothed edges.
 */
const tile = (pen: Pen, colour: string, x: number, y: number) =>
  shape(pen, colour, [x, y - 6.5], [x + 12.5, y], [x, y + 6.5], [x - 12.5, y]);

/** A block as wide as some tiles. */
const block =
  (colour: Colour, tall: number, size = 1): Thing =>
  (pen, { x, y }, shade) => {
    // Half the width and half the depth of a tile, scaled by size; the block's foot thus covers
    // the same diamond as its tile. Just the left, right and top faces are painted, since the back
    // ones cannot be seen. The left face has 75% of the colour and the right one 50%.
    const [wide, deep] = [12 * size, 6 * size];
    const darker = (by: number) => shade([colour[0] * by, colour[1] * by, colour[2] * by]);
    shape(pen, darker(0.75), [x - wide, y], [x, y + deep], [x, y + deep - tall], [x - wide, y - tall]);
    shape(pen, darker(0.5), [x + wide, y], [x, y + deep], [x, y + deep - tall], [x + wide, y - tall]);
    shape(pen, shade(colour), [x, y - deep - tall], [x + wide, y - tall], [x, y + deep - tall], [x - wide, y - tall]);
  };

const house =
  (wall: Colour, roof: Colour, tall = 18): Thing =>
  (pen, at, shade) => {
    // Size 2 makes the walls reach 24 dots to each side, and the roof goes to 27, which leaves
    // eaves of 3. The two roof halves meet along the vertical line at x. The window skips shade,
    // so it glows even in the dark, unlike the door.
    block(wall, tall, 2)(pen, at, shade);
    const { x, y } = at;
    const top = y - tall;
    shape(pen, shade([roof[0] * 0.8, roof[1] * 0.8, roof[2] * 0.8]), [x - 27, top], [x, top + 14], [x, top - 18]);
    shape(pen, shade([roof[0] * 0.55, roof[1] * 0.55, roof[2] * 0.55]), [x + 27, top], [x, top + 14], [x, top - 18]);
    fillBox(pen, '#ffd060', x - 15, y - 8, 4, 5);
    fillBox(pen, shade([40, 24, 12]), x + 9, y - 6, 6, 11);
  };

/** Somebody of 8 × 18 dots, with what he holds. */
const person =
  (coat: Colour, head: Colour = [226, 180, 140], holds?: Colour): Thing =>
  (pen, { x, y }, shade) => {
    // The shadow is painted first so that the legs cover it. They end just below the middle of the
    // tile, which is where the person stands.
    fillBox(pen, 'rgb(0 0 0 / 35%)', x - 5, y, 11, 3);
    fillBox(pen, shade([coat[0] * 0.6, coat[1] * 0.6, coat[2] * 0.6]), x - 3, y - 6, 3, 7);
    fillBox(pen, shade([coat[0] * 0.6, coat[1] * 0.6, coat[2] * 0.6]), x + 1, y - 6, 3, 7);
    fillBox(pen, shade(coat), x - 4, y - 14, 8, 9);
    fillBox(pen, shade(head), x - 2, y - 19, 5, 5);
    if (holds) fillBox(pen, shade(holds), x + 5, y - 20, 2, 14);
  };

const tree: Thing = (pen, { x, y }, shade) => {
  fillBox(pen, shade([92, 60, 36]), x - 1, y - 8, 3, 9);
  // Three tiers from the bottom up, each narrower and lighter than the one below and painted over
  // its tip: the lowest is 20 wide in (46, 110, 72), the highest 10 wide in (61, 155, 102).
  for (const [low, half] of [
    [6, 10],
    [14, 8],
    [21, 5],
  ] as const)
    shape(
      pen,
      shade([40 + low, 92 + low * 3, 60 + low * 2]),
      [x - half, y - low],
      [x + half, y - low],
      [x, y - low - 13],
    );
};
/**
 * Takes no shade, so the goose stays equally bright wherever it stands.
 */
const goose: Thing = (pen, { x, y }) => {
  fillBox(pen, '#f4f4ec', x - 4, y - 6, 9, 5);
  fillBox(pen, '#f4f4ec', x + 3, y - 12, 2, 7);
  fillBox(pen, '#f08020', x + 5, y - 11, 3, 2);
  fillBox(pen, '#f08020', x - 1, y - 1, 1, 3);
};
const fire: Thing = (pen, { x, y }) => {
  // The widest flame comes first, and the smaller, brighter ones are painted on top of it. None is
  // shaded, as the fire has to look bright in a dark scene.
  for (const [colour, half, tall] of [
    ['#e04810', 6, 16],
    ['#ff9c20', 4, 12],
    ['#fff0a0', 2, 7],
  ] as const)
    shape(pen, colour, [x - half, y], [x + half, y], [x, y - tall]);
};
const chair: Thing = (pen, { x, y }, shade) => {
  fillBox(pen, shade([150, 96, 50]), x - 4, y - 7, 9, 2);
  fillBox(pen, shade([150, 96, 50]), x - 4, y - 16, 2, 16);
  fillBox(pen, shade([120, 74, 40]), x + 3, y - 6, 2, 7);
};
const door: Thing = (pen, { x, y }, shade) => {
  fillBox(pen, shade([128, 104, 80]), x - 10, y - 34, 21, 36);
  fillBox(pen, shade([150, 44, 24]), x - 7, y - 31, 15, 33);
  fillBox(pen, '#ffd060', x + 4, y - 14, 2, 3);
};
const banner =
  (cloth: Colour): Thing =>
  (pen, { x, y }, shade) => {
    fillBox(pen, shade([110, 84, 50]), x, y - 28, 2, 29);
    fillBox(pen, shade(cloth), x + 2, y - 28, 12, 9);
  };
/**
 * The mark goes over the finished block, on its left face, and ignores the light so that it seems
 * to glow.
 */
const rune: Thing = (pen, { x, y }, shade) => {
  block([120, 116, 128], 12)(pen, { x, y }, shade);
  fillBox(pen, '#ffb030', x - 7, y - 7, 2, 8);
  fillBox(pen, '#ffb030', x - 5, y - 4, 3, 2);
};

/**
 * A chequered floor: tiles with an odd x + y are 10 lighter, and chance adds up to 22. An odd tile
 * with a chance of 0.5 gets 92 + 10 + 11 = 113 for red and a little less for green and blue. The &
 * 1 test also works for negative coordinates.
 */
const stone = (x: number, y: number, chance: number): Colour => {
  const light = 92 + ((x + y) & 1) * 10 + chance * 22;
  return [light, light * 0.94, light * 0.86];
};
const wall = block([118, 108, 100], 26);
const bones: Colour = [226, 222, 200];
/**
 * The row runs along x, downward to the right on the picture: row(9, -5, -5, wall) fills x from -5
 * to 3.
 */
const row = (count: number, x: number, y: number, thing: Thing) =>
  Array.from({ length: count }, (_, at) => [x + at, y, thing] as const);

/**
 * The order matters for the first picture of each game, which serves as its cover. Things may be
 * listed in any order, as paintShot sorts them by depth.
 */
export const shots: readonly Shot[] = [
  {
    id: 'floor4',
    gameId: 'duskmire',
    title: 'Скелеты ожидают отпущения грехов в течение трёхсот лет. Пожалуйста, не встаньте перед ними',
    floor: stone,
    things: [
      ...row(9, -5, -5, wall),
      ...Array.from({ length: 9 }, (_, at) => [-5, at - 4, wall] as const),
      [0, 0, person([60, 84, 150], undefined, [220, 224, 232])],
      [-3, 1, person(bones, bones)],
      [-3, 2, person(bones, bones)],
      [-3, 3, person(bones, bones, [150, 96, 50])],
      [3, -3, block([130, 84, 44], 9, 0.7)],
      [4, 2, block([130, 84, 44], 9, 0.7)],
      [1, -4, fire],
    ],
    light: { x: 0, y: -1, reach: 9, dark: [6, 4, 8] },
    bar: 'globes',
  },
  {
    id: 'well',
    gameId: 'duskmire',
    title: 'Harrowmere. Гусь у колодца смотрит прямо на вас',
    // The horizontal position depends on x - y, so this condition draws a path three tiles wide
    // straight down the middle of the picture.
    floor: (x, y, chance) => (Math.abs(x - y) < 2 ? [128, 110, 80] : [56 + chance * 14, 86 + chance * 22, 46]),
    things: [
      [-5, -1, house([150, 126, 100], [150, 60, 40])],
      [1, -6, house([140, 130, 120], [90, 80, 110])],
      [0, 1, block([140, 140, 146], 8, 0.9)],
      [2, 2, goose],
      [-1, 4, person([120, 60, 60])],
      [4, -1, tree],
      [5, 2, tree],
      [-4, 5, tree],
      [3, -4, person([60, 84, 150], undefined, [220, 224, 232])],
    ],
    light: { x: 1, y: 0, reach: 15, dark: [16, 20, 46] },
    bar: 'globes',
  },
  {
    id: 'door',
    gameId: 'duskmire2',
    title: 'Акт третий. Лишняя дверь. Стул наш, дежурим по очереди',
    floor: (_x, _y, chance) => [206 + chance * 20, 168 + chance * 18, 104 + chance * 14],
    things: [
      [-1, -2, door],
      [2, 0, chair],
      [1, 2, person([160, 50, 40], undefined, [230, 200, 90])],
      [-5, 1, block([214, 184, 130], 30, 1.4)],
      [4, -4, block([214, 184, 130], 22, 1.4)],
      [5, 3, block([150, 110, 70], 6, 0.6)],
    ],
    light: { x: 0, y: 0, reach: 17, dark: [96, 50, 40] },
    bar: 'globes',
  },
  {
    id: 'runes',
    gameId: 'duskmire2',
    title: 'Рунный круг. Камни поют, если переставить, ворчат',
    floor: (x, y, chance) => (Math.hypot(x, y) < 3.4 ? stone(x, y, chance) : [44, 60 + chance * 16, 52]),
    things: [
      ...Array.from({ length: 7 }, (_, at) => {
        // Seven stones on a circle of radius 4, rounded to whole tiles: for at = 1 the angle is
        // about 51 degrees, which gives tile (2, 3).
        const angle = (at / 7) * Math.PI * 2;
        return [Math.round(Math.cos(angle) * 4), Math.round(Math.sin(angle) * 4), rune] as const;
      }),
      [0, 0, fire],
      [1, 1, person([110, 60, 140], undefined, [200, 170, 110])],
      [-6, 0, tree],
      [0, -7, tree],
      [7, -3, tree],
    ],
    light: { x: 0, y: 0, reach: 10, dark: [8, 10, 26] },
    bar: 'globes',
  },
  {
    id: 'valley',
    gameId: 'banneryard',
    title: 'Армии встретились. Снег идёт с обеих сторон',
    // The height on the picture depends on x + y, so this is a level band across it, for sums of
    // -2, -1 and 0. The two armies stand at sums up to -3 and from 6 on, one on each side.
    floor: (x, y, chance) => (Math.abs(x + y + 1) < 2 ? [120, 160, 200] : [214 + chance * 24, 224 + chance * 20, 240]),
    things: [
      ...row(4, -5, -1, person([50, 90, 190], undefined, [220, 224, 232])),
      ...row(4, -6, -2, person([50, 90, 190])),
      ...row(4, 1, 5, person([170, 50, 36], [110, 150, 80], [120, 80, 40])),
      ...row(4, 2, 6, person([170, 50, 36], [110, 150, 80])),
      [-7, 0, banner([50, 90, 190])],
      [6, 4, banner([190, 50, 36])],
      [4, -4, tree],
      [6, -6, tree],
      [5, -3, tree],
      [-5, 6, tree],
    ],
    light: { x: 0, y: 0, reach: 22, dark: [90, 110, 160] },
    snow: 612,
    bar: 'gold',
  },
  {
    id: 'teahouse',
    gameId: 'banneryard',
    title: 'Чайная «Ничья». Оружие на вешалке, номерок не терять',
    floor: (_x, _y, chance) => [204 + chance * 24, 214 + chance * 20, 234],
    things: [
      [-2, -2, house([160, 120, 84], [230, 236, 246], 22)],
      [2, 1, person([50, 90, 190])],
      [3, 1, person([170, 50, 36], [110, 150, 80])],
      [1, 4, fire],
      [0, 5, person([140, 100, 60])],
      [5, -2, tree],
      [-6, 2, tree],
      [4, 4, block([130, 84, 44], 8, 0.7)],
    ],
    light: { x: 0, y: 1, reach: 11, dark: [36, 48, 100] },
    snow: 1312,
    bar: 'gold',
  },
];

/**
 * The gold bar is a strip at the top, and its branch returns early; the rest of the method draws
 * the globes at the bottom.
 */
function paintBar(pen: Pen, kind: Shot['bar']): void {
  if (kind === 'gold') {
    fillBox(pen, '#2c2014', 0, 0, width, 13);
    fillBox(pen, '#c08c30', 0, 13, width, 1);
    pen.fillStyle = '#ffe090';
    pen.font = '9px Arial, "Liberation Sans", sans-serif';
    pen.fillText('ЗОЛОТО 340    ДЕРЕВО 120    ЧАЙ 7', 8, 10);
    return;
  }
  fillBox(pen, '#241c18', 0, 180, width, 20);
  fillBox(pen, '#8c7048', 0, 179, width, 1);
  // The globes have a radius of 17 around the upper edge of the strip, so they rise above it, 24
  // dots in from either side.
  for (const [x, colour, gleam] of [
    [24, '#a01010', '#ff7060'],
    [296, '#1030a0', '#70a0ff'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x, 180, 17, 0, Math.PI * 2);
    pen.fill();
    fillBox(pen, gleam, x - 8, 170, 5, 3);
  }
  for (let slot = 0; slot < 8; slot++) fillBox(pen, '#0c0808', 96 + slot * 16, 184, 13, 13);
  // The squares sit in the first three slots, 3 dots in from the left edge of each: 96 + 3, 112 +
  // 3 and 128 + 3.
  fillBox(pen, '#c02020', 99, 188, 7, 7);
  fillBox(pen, '#c02020', 115, 188, 7, 7);
  fillBox(pen, '#2050c0', 131, 188, 7, 7);
}

function paintShot(pen: Pen, { floor, things, light, snow, bar }: Shot): void {
  const random = mulberry32(7);
  // Going by x + y paints the far rows first. The sums from -17 to 20 put tile middles at heights
  // from -14 to 208, a little past both edges, so the picture has no bare corners.
  for (let sum = -17; sum <= 20; sum++)
    for (let x = -22; x <= 22; x++) {
      const y = sum - x;
      const at = place(x, y);
      // Drawn before the visibility test, so each tile uses up one number; moving it inside the
      // condition would change the speckles of the whole floor.
      const chance = random();
      if (at.x > -13 && at.x < width + 13) tile(pen, shadeAt(light, x, y)(floor(x, y, chance)), at.x, at.y);
    }
  // A larger x + y is nearer to the viewer and must be painted later to cover what is behind it.
  // Equal sums keep their order in the list, and toSorted leaves the shot's own array as it was.
  for (const [x, y, thing] of things.toSorted((one, other) => one[0] + one[1] - other[0] - other[1]))
    thing(pen, place(x, y), shadeAt(light, x, y));
  if (snow) {
    // A generator of its own, so the snow does not depend on how many numbers the floor took. Each
    // flake takes three numbers in a fixed order, x, y and width, and about three in ten are two
    // dots wide.
    const flakes = mulberry32(snow);
    for (let flake = 0; flake < 220; flake++)
      fillBox(pen, '#ffffff', Math.floor(flakes() * width), Math.floor(flakes() * height), flakes() > 0.7 ? 2 : 1, 1);
  }
  paintBar(pen, bar);
}

/**
 * Keyed by shot id and kept as long as the module is loaded. A page can thus be rendered again and
 * again without repainting, but a changed shot with the same id would still show its old picture.
 */
const painted = new Map<string, string>();

/** The picture as an address; it is painted once. */
export function shotAddress(shot: Shot): string {
  let address = painted.get(shot.id);
  if (!address) {
    const { canvas, context } = createSurface(width, height);
    paintShot(context, shot);
    address = canvas.toDataURL();
    painted.set(shot.id, address);
  }
  return address;
}
