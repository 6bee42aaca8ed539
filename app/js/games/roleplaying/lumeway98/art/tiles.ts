/*
 * Turns a map's rows of signs into one large picture of its floors and walls. The map names a
 * palette, whose colours are parsed once and handed to a painter for each cell; the painter works
 * in the cell's own 16 by 16 pixels and knows nothing of its place in the picture. Variety comes
 * from hashing cell coordinates instead of random numbers, with a different last number for
 * separate choices. Shadows come after a cell is painted, because they darken the pixels already
 * there.
 */
import { type Colour, hex, Picture, shade } from '#lib/pixels.ts';
import { hash } from '../../kit/lumeway/figures/ink.ts';
import { TILES } from '../data/tiles.ts';
import { type GameMap, groundAt, tileAt } from '../rules/maps.ts';

export const tileSize = 16;

interface Tone {
  /** Front and top of walls, their lower half, floors, and what trims them. */
  wall: string;
  top: string;
  low: string;
  floor: string;
  carpet: string;
  stone: string;
  trim: string;
  sky: string;
  /** Boards, or slabs. */
  isWood?: boolean;
}
export const tones: Readonly<Record<string, Tone>> = {
  coach: {
    wall: '#a86a3c',
    top: '#4a2a1c',
    low: '#7a4426',
    floor: '#8a5a38',
    carpet: '#9a2c34',
    stone: '#a89888',
    trim: '#e8c060',
    sky: '#141838',
    isWood: true,
  },
  night: {
    wall: '#4a5488',
    top: '#20243f',
    low: '#343c68',
    floor: '#3f4568',
    carpet: '#5a3a78',
    stone: '#585e80',
    trim: '#a8b0e0',
    sky: '#0c1028',
    isWood: true,
  },
  diner: {
    wall: '#b8884c',
    top: '#4a3018',
    low: '#8a5c2c',
    floor: '#9a3a34',
    carpet: '#c8a068',
    stone: '#d8c8a8',
    trim: '#f0d080',
    sky: '#18204a',
    isWood: true,
  },
  wood: {
    wall: '#7a6a50',
    top: '#352c20',
    low: '#5c4e3a',
    floor: '#6a5840',
    carpet: '#7a4a30',
    stone: '#787060',
    trim: '#c0a060',
    sky: '#10142c',
    isWood: true,
  },
  station: {
    wall: '#c8d0e0',
    top: '#5a6480',
    low: '#98a4bc',
    floor: '#a8b0c4',
    carpet: '#3c68a0',
    stone: '#b8bcc8',
    trim: '#e0b850',
    sky: '#101440',
  },
  steel: {
    wall: '#7888a0',
    top: '#343e54',
    low: '#566680',
    floor: '#667388',
    carpet: '#48586c',
    stone: '#7c8898',
    trim: '#e08838',
    sky: '#0c1028',
  },
  whit: {
    wall: '#b0a884',
    top: '#5c5a40',
    low: '#88805c',
    floor: '#a09878',
    carpet: '#7a7048',
    stone: '#b4ac90',
    trim: '#e0d8a0',
    sky: '#304868',
  },
  office: {
    wall: '#98a484',
    top: '#484f3a',
    low: '#6f7a5c',
    floor: '#80715a',
    carpet: '#4f6a4a',
    stone: '#a0a088',
    trim: '#d8c888',
    sky: '#304868',
    isWood: true,
  },
  palace: {
    wall: '#a878a8',
    top: '#4a2c54',
    low: '#7c4c80',
    floor: '#d8ccdc',
    carpet: '#b82c50',
    stone: '#c0b0c8',
    trim: '#f0cc60',
    sky: '#281438',
  },
  dusk: {
    wall: '#58589a',
    top: '#24244c',
    low: '#3c3c74',
    floor: '#56567c',
    carpet: '#48487c',
    stone: '#6a6a94',
    trim: '#b8b8f0',
    sky: '#1c1848',
  },
  ghost: {
    wall: '#6a7aa8',
    top: '#252c4c',
    low: '#485684',
    floor: '#4c5880',
    carpet: '#586aa8',
    stone: '#6c7898',
    trim: '#c8d8ff',
    sky: '#0a0c24',
    isWood: true,
  },
};

const ink = hex('#141220');

/**
 * The palette after parsing. The wood flag is no colour, so it travels to the painters separately,
 * in Around.
 */
type Colours = Record<Exclude<keyof Tone, 'isWood'>, Colour>;
type TilePainter = (put: Put, tone: Colours, x: number, y: number, around: Around) => void;
type Put = (x: number, y: number, w: number, h: number, colour: Colour) => void;
interface Around {
  /** A wall shows its front where there is a floor below it. */
  isFront: boolean;
  isWood: boolean;
}

/**
 * Also the base for the seat and bed tiles, which paint over it.
 */
const planks: TilePainter = (put, { floor }, x, y, { isWood }) => {
  put(0, 0, 16, 16, floor);
  if (!isWood) {
    put(0, 0, 16, 1, shade(floor, 1.12));
    put(0, 0, 1, 16, shade(floor, 1.06));
    put(0, 15, 16, 1, shade(floor, 0.82));
    put(15, 0, 1, 16, shade(floor, 0.82));
    // Slabs alternate like a chessboard: where x + y is odd, the inner 14 by 14 pixels are a
    // little darker, and the bevelled edge stays.
    if ((x + y) % 2) put(1, 1, 14, 14, shade(floor, 0.95));
    return;
  }
  // Three boards, 5, 6 and 5 pixels high. Their hash numbers run 0 to 3, 5 to 8 and 11 to 14, so
  // no two boards of a cell share a choice.
  for (const row of [0, 5, 11]) {
    put(0, row, 16, 1, shade(floor, 0.88));
    put(0, row + 1, 16, 1, shade(floor, 1.05));
    // Some boards get an upright joint. The factor 15 keeps it in columns 0 to 14, and the grain
    // mark below, 5 wide from column 9 at most, stays inside the cell too.
    if (hash(x, y, row) > 0.78) put(Math.floor(hash(x, y, row + 3) * 15), row, 1, 5, shade(floor, 0.84));
    if (hash(x, y, row + 1) > 0.5) put(Math.floor(hash(x, y, row + 2) * 10), row + 3, 5, 1, shade(floor, 0.95));
  }
};
/**
 * A wall with more wall beneath it shows only its flat top. The front is layered downwards: top
 * edge, light line, upper half, trim on row 9, lower half, and a dark foot on row 15.
 */
const wall: TilePainter = (put, { wall: front, top, low, trim }, x, _y, { isFront }) => {
  if (!isFront) {
    put(0, 0, 16, 16, top);
    put(0, 0, 16, 1, shade(top, 1.25));
    return;
  }
  put(0, 0, 16, 9, front);
  put(0, 0, 16, 2, top);
  put(0, 2, 16, 1, shade(front, 1.2));
  put(0, 9, 16, 7, low);
  put(0, 9, 16, 1, trim);
  // Even cells have the joint on their right edge and odd cells on their left, so the two meet.
  // Between cells 0 and 1 it fills pixels 15 and 16, and the next lies 32 pixels on.
  put(x % 2 ? 0 : 15, 10, 1, 6, shade(low, 0.8));
  put(0, 15, 16, 1, ink);
};

const painters: Readonly<Record<string, TilePainter>> = {
  '.': planks,
  ',': (put, { carpet, trim }, x, y) => {
    put(0, 0, 16, 16, carpet);
    // Odd rows of cells shift these dots by 2, to 2, 6, 10 and 14, while the darker dots below
    // shift the opposite way. This staggers the pattern from row to row and keeps it within the
    // cell.
    for (let i = 0; i < 4; i++) put(i * 4 + (y % 2) * 2, 3, 1, 1, shade(carpet, 1.25));
    for (let i = 0; i < 4; i++) put(i * 4 + 2 - (y % 2) * 2, 11, 1, 1, shade(carpet, 0.8));
    if ((x + y) % 2 === 0) put(7, 7, 2, 2, shade(trim, 0.8));
  },
  ':': (put, { stone }, x, y) => {
    put(0, 0, 16, 16, shade(stone, 0.94 + hash(x, y, 3) * 0.1));
    put(0, 0, 16, 1, shade(stone, 1.1));
    put(0, 15, 16, 1, shade(stone, 0.8));
    put(15, 0, 1, 16, shade(stone, 0.8));
    if (hash(x, y, 4) > 0.8) put(3 + hash(x, y, 5) * 8, 5 + hash(x, y, 6) * 6, 3, 1, shade(stone, 0.84));
  },
  '"': (put, _tone, x, y) => {
    const grass = hex('#4a8a50');
    put(0, 0, 16, 16, shade(grass, 0.92 + hash(x, y, 1) * 0.14));
    // Seven blades per cell. Multiplying a coordinate by 9 before adding i leaves neighbouring
    // cells no hash inputs in common, since i stays below 9. The positions are fractions here, and
    // the put function of mapGround rounds them down.
    for (let i = 0; i < 7; i++)
      put(hash(x * 9 + i, y, 2) * 15, hash(x, y * 9 + i, 3) * 13, 1, 3, shade(grass, i % 2 ? 1.3 : 0.75));
    if (hash(x, y, 7) > 0.8) put(hash(x, y, 8) * 13, hash(x, y, 9) * 12, 2, 2, hex('#f0e080'));
  },
  '#': wall,
  '=': (put, tone, x, y, around) => {
    // The plain wall comes first and the pane covers part of it. Seen from above, there is just a
    // dark strip.
    wall(put, tone, x, y, around);
    if (!around.isFront) {
      put(1, 5, 14, 8, shade(tone.top, 0.6));
      return;
    }
    put(1, 2, 14, 8, ink);
    put(2, 3, 12, 6, tone.sky);
    put(2, 3, 12, 1, shade(tone.sky, 1.6));
    put(1, 10, 14, 1, shade(tone.trim, 0.9));
  },
  '^': (put, tone, x, y, around) => {
    wall(put, tone, x, y, around);
    if (!around.isFront) return;
    put(4, 2, 8, 7, tone.trim);
    // Picking one of three colours relies on hash staying below 1: a value of 0.7 gives index 2,
    // while 1 would give index 3 and no colour.
    put(5, 3, 6, 5, [hex('#3868a0'), hex('#a85848'), hex('#4f8a5a')][Math.floor(hash(x, y, 4) * 3)]!);
    put(6, 5, 4, 3, [hex('#e0d8b0'), hex('#f0c8a8'), hex('#c8e0f0')][Math.floor(hash(x, y, 5) * 3)]!);
  },
  $: (put, tone, x, y, around) => {
    planks(put, tone, x, y, around);
    const seat = shade(tone.carpet, 1.1);
    put(1, 0, 14, 15, shade(seat, 0.6));
    put(2, 1, 12, 6, seat);
    put(2, 8, 12, 6, shade(seat, 1.18));
    put(2, 7, 12, 1, shade(seat, 0.7));
    put(2, 1, 12, 1, tone.trim);
    put(1, 14, 14, 2, shade(tone.top, 0.8));
  },
  '&': (put, tone, x, y, around) => {
    planks(put, tone, x, y, around);
    // The bedding spans all 16 columns, so cells side by side join without a gap.
    put(0, 2, 16, 12, hex('#e0e4f0'));
    put(0, 2, 5, 7, hex('#ffffff'));
    put(5, 2, 11, 12, shade(tone.carpet, 1.15));
    put(5, 2, 11, 1, hex('#ffffff'));
    put(0, 13, 16, 2, shade(tone.top, 0.8));
  },
  '~': (put, { sky }, x, y) => {
    // The sky brightens down the map, from 0.9 in row 0 to 1.3 in row 5.
    put(0, 0, 16, 16, shade(sky, 0.9 + y * 0.08));
    for (let i = 0; i < 3; i++)
      if (hash(x * 5 + i, y, 7) > 0.55)
        put(hash(x * 5 + i, y, 8) * 15, hash(x, y * 5 + i, 9) * 15, 1, 1, hex(i ? '#a8b0e8' : '#fff4c8'));
  },
  '+': (put, tone) => {
    put(0, 0, 16, 16, hex('#4a4440'));
    // Two sleepers 8 pixels apart repeat evenly across cells, and the rails run the full width to
    // join up.
    for (const x of [1, 9]) put(x, 1, 5, 14, hex('#6a4c34'));
    put(0, 4, 16, 2, hex('#b8c0cc'));
    put(0, 11, 16, 2, hex('#98a0b0'));
    put(0, 0, 16, 1, shade(tone.stone, 0.6));
  },
  ' ': (put) => put(0, 0, 16, 16, hex('#08080f')),
};

/** Floors and walls of a whole map; furniture and people are drawn over it. */
export function mapGround(map: GameMap): Picture {
  // Keeps the text values and parses them, dropping the wood flag. The inner pair of brackets
  // survives flatMap as one entry. The map's tone has to be a key of tones, or this throws.
  const tone = Object.fromEntries(
    Object.entries(tones[map.tone]!).flatMap(([part, colour]) =>
      typeof colour === 'string' ? [[part, hex(colour)]] : [],
    ),
  ) as Colours;
  const [width, height] = [map.rows[0]!.length, map.rows.length];
  const picture = new Picture(width * tileSize, height * tileSize);
  const { isWood = false } = tones[map.tone]!;
  // A door that is sometimes shut is part of the wall; the map view shows it open.
  const doors = new Set(
    map.entities.filter(({ type, when }) => type === 'exit' && when.length > 0).map(({ x, y }) => `${x},${y}`),
  );
  const signAt = (x: number, y: number) => (doors.has(`${x},${y}`) ? '#' : groundAt(map, x, y));
  // The blank sign counts as wall too, so a wall with nothing below it shows its top and not its
  // front.
  const isWall = (x: number, y: number) => doors.has(`${x},${y}`) || '#=^ '.includes(tileAt(map, x, y));
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      // Moves a painter's box to its cell. Only the corner is rounded down; width and height pass
      // through, so painters give them as whole numbers.
      const put: Put = (px, py, w, h, colour) =>
        void picture.rect(x * tileSize + Math.floor(px), y * tileSize + Math.floor(py), w, h, colour);
      // Every sign that can occur needs an entry both in TILES and in painters, since neither
      // lookup has a fallback.
      const sign = signAt(x, y);
      const isOpen = !TILES[sign]!.solid;
      // The last row of the map never shows a front, as there is no floor below it to see it from.
      painters[sign]!(put, tone, x, y, { isFront: y + 1 < height && !isWall(x, y + 1), isWood });
      // Walls throw a shadow on what lies below and beside them.
      if (isOpen && isWall(x, y - 1))
        for (let row = 0; row < 3; row++)
          darken(picture, x * tileSize, y * tileSize + row, tileSize, 0.72 + row * 0.09);
    }
  }
  return picture;
}

/**
 * Reads each pixel back and writes it darker, so a second pass over the same row would dim it
 * further.
 */
function darken(picture: Picture, x: number, y: number, width: number, k: number): void {
  for (let at = 0; at < width; at++) picture.set(x + at, y, shade(picture.get(x + at, y), k));
}
