/*
 * Turns patterns of letters and plain rectangles into small canvases that can be copied onto the
 * field. `MinesweeperArt.get` is the way in: it looks in `painted` and calls `paintSprites` when
 * the wanted colour setting has not been asked for yet. That function builds the squares from two
 * backs, a raised and an open one, lays the patterns over them, and then makes the faces and the
 * digits of the counters. The canvases are shared by everyone who asks, so drawing on one of them
 * would change it for all later users.
 */
import { type Bitmap, bitmap, type Context, paintArt, rect, rowsOf } from '#kits/cards/bitmap.ts';
import { palette } from '#shell/icons/palette.ts';

export const tileSize = 16;
export const faceSize = 26;

/**
 * The keys are plain strings, so a misspelt one passes the type check. `tile` has `n1` to `n8`,
 * `flower0` to `flower4` and the names written out in `paintSprites`; `face` goes by mood, `led`
 * by digit or `-`.
 */
export interface Sprites {
  tile: Readonly<Record<string, HTMLCanvasElement>>;
  face: Readonly<Record<string, HTMLCanvasElement>>;
  led: Readonly<Record<string, HTMLCanvasElement>>;
}

const light: string = '#ffffff';
const dark: string = '#808080';
const ground = '#c0c0c0';

/**
 * The number n stands at index n - 1. Each art is 7 wide and 9 high, written in one line with
 * spaces that become line breaks before `rowsOf` reads it.
 */
const numbers: readonly (readonly [color: string, art: Bitmap])[] = [
  ['#0000e0', rowsOf('...XX.. ..XXX.. .XXXX.. ...XX.. ...XX.. ...XX.. ...XX.. ...XX.. .XXXXXX'.replaceAll(' ', '\n'))],
  ['#008000', rowsOf('.XXXXX. XX...XX .....XX ....XXX ..XXXX. .XXX... XXX.... XX..... XXXXXXX'.replaceAll(' ', '\n'))],
  ['#e00000', rowsOf('XXXXXX. .....XX .....XX .....XX ..XXXX. .....XX .....XX .....XX XXXXXX.'.replaceAll(' ', '\n'))],
  ['#000080', rowsOf('...XXX. ..XXXX. ..X.XX. .XX.XX. .X..XX. XXXXXXX XXXXXXX ....XX. ....XX.'.replaceAll(' ', '\n'))],
  ['#800000', rowsOf('XXXXXXX XX..... XX..... XXXXXX. .....XX .....XX .....XX XX...XX .XXXXX.'.replaceAll(' ', '\n'))],
  ['#008080', rowsOf('.XXXXX. XX...XX XX..... XXXXXX. XX...XX XX...XX XX...XX XX...XX .XXXXX.'.replaceAll(' ', '\n'))],
  ['#000000', rowsOf('XXXXXXX XXXXXXX .....XX ....XX. ....XX. ...XX.. ...XX.. ..XX... ..XX...'.replaceAll(' ', '\n'))],
  ['#707070', rowsOf('.XXXXX. XX...XX XX...XX XX...XX .XXXXX. XX...XX XX...XX XX...XX .XXXXX.'.replaceAll(' ', '\n'))],
];

/**
 * The letters are keys into the colours handed to `paintArt`, so one drawing serves both the
 * coloured and the grey set.
 */
const things = {
  mine: rowsOf(`
    .......0.......
    .......0.......
    ..0...000...0..
    ...0.02220.0...
    ....0222220....
    ...099222220...
    ..02992222220..
    00022222222200.
    ..02222222210..
    ...022222210...
    ....0222110....
    ...0.01110.0...
    ..0...000...0..
    .......0.......
    .......0.......`),
  flag: rowsOf(`
    ...............
    ...0r..........
    ...0rrr........
    ...0rrrrr......
    ...0rrrrrrr....
    ...0rrrrrXXX...
    ...0rrrXXX.....
    ...0XXXX.......
    ...0X..........
    ...0...........
    ...0...........
    ..000..........
    .00000.........
    0000000........`),
  /** `P` stands for its petals. */
  flower: rowsOf(`
    ....PPP....
    ..PPPPPPP..
    .PPPPhPPPP.
    .PPPhhhPPP.
    .PPPPhPPPP.
    ..PPPPPPP..
    ....PPP....
    .....L.....
    .LL..L..LL.
    ..LLLLLLL..
    .....L.....
    .....L.....`),
  question: rowsOf(`
    ..0000..
    .00..00.
    .00..00.
    .....00.
    ....00..
    ...00...
    ...00...
    ........
    ...00...
    ...00...`),
  cross: rowsOf(`
    r...........r
    .r.........r.
    ..r.......r..
    ...r.....r...
    ....r...r....
    .....r.r.....
    ......r......
    .....r.r.....
    ....r...r....
    ...r.....r...
    ..r.......r..
    .r.........r.
    r...........r`),
  /** A yellow face under a sapper's helmet. */
  face: rowsOf(`
    ......0000000......
    ....00LLllLLL00....
    ...0LLllLLLLLLJ0...
    ..0LLlLLLLLLLLLJ0..
    ..0LLLLLLLLLLLJJ0..
    .000000000000000000
    .0LLLLLLLLLLLLLLJJ0
    ..00000000000000000
    .0hyyyyyyyyyyyyyyh0
    .0hyyyyyyyyyyyyyyh0
    .0hyyyyyyyyyyyyyyh0
    .0hyyyyyyyyyyyyyyh0
    .0hhyyyyyyyyyyyyhh0
    ..0hyyyyyyyyyyyyh0.
    ..0hhyyyyyyyyyyhh0.
    ...0hhyyyyyyyyhh0..
    ....00hhhhhhhh00...
    ......00000000.....`),
} as const;

/** The colours of the flowers. */
export const petals = ['x', 'S', 'q', 'v', '9'] as const;

/** Eyes and mouth, laid over the face from its ninth row. */
const moods = {
  smile: rowsOf(`
    ...................
    .....00.....00.....
    .....00.....00.....
    ...................
    ....0.........0....
    .....00.....00.....
    .......00000.......`),
  worried: rowsOf(`
    .....00.....00.....
    ....0990...0990....
    ....0900...0900....
    .....00.....00.....
    ........000........
    ........0X0........
    ........000........`),
  lost: rowsOf(`
    ....0.0.....0.0....
    .....0.......0.....
    ....0.0.....0.0....
    ...................
    .......00000.......
    .....00.....00.....
    ....0.........0....`),
  won: rowsOf(`
    ....0000...0000....
    ...000000000000....
    ....0000...0000....
    ...................
    ....00000000000....
    .....099999990.....
    ......0000000......`),
} as const;

/** Which of the seven bars burn: top, upper left, upper right, middle, lower left, lower right, bottom. */
const bars: Readonly<Record<string, string>> = {
  0: '1110111',
  1: '0010010',
  2: '1011101',
  3: '1011011',
  4: '0111010',
  5: '1101011',
  6: '1101111',
  7: '1010010',
  8: '1111111',
  9: '1111011',
  '-': '0001000',
};
/**
 * As x, y, width and height within a digit of 13 by 23, in the same order as the signs in `bars`.
 * Changing one order without the other lights the wrong bars.
 */
const barPlaces = [
  [2, 1, 9, 3],
  [1, 2, 3, 9],
  [9, 2, 3, 9],
  [2, 10, 9, 3],
  [1, 12, 3, 9],
  [9, 12, 3, 9],
  [2, 19, 9, 3],
] as const;

/** What a screen without colours makes of one. */
function greyOf(color: string): string {
  // Expects the form `#rrggbb`: a shorter one would leave the last part empty, and the NaN from it
  // would find no grey at the end.
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16)) as [
    number,
    number,
    number,
  ];
  // The weights add up to ten, so the brightness stays between 0 and 255.
  const brightness = (red * 3 + green * 6 + blue) / 10;
  // Four steps of 60 each, the last one open upwards: pure white gives 255 / 60, so 4, and is held
  // at 3. `#ff0000` has a brightness of 76.5 and lands on step 1, `#808080`.
  return ['#000000', '#808080', ground, light][Math.min(3, Math.floor(brightness / 60))]!;
}

/**
 * Paints the complete set for one setting at once. It uses `MinesweeperArt`, which is declared
 * further down; that works because nothing here runs before `get` is called.
 */
function paintSprites(isColored: boolean): Sprites {
  const ink = isColored ? (color: string) => color : greyOf;
  const inks = Object.fromEntries(Object.entries(palette).map(([key, color]) => [key, ink(color)]));
  // The size has to be set before painting, since setting the width or height of a canvas clears
  // it.
  const make = (width: number, height: number, paint: (ctx: Context) => void) => {
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width, height });
    paint(canvas.getContext('2d')!);
    return canvas;
  };
  const tile = (paint: (ctx: Context) => void) => make(tileSize, tileSize, paint);
  const closed = (ctx: Context) => {
    rect(ctx, 0, 0, tileSize, tileSize, ground);
    MinesweeperArt.raised(ctx, 0, 0, tileSize, tileSize, 2);
  };
  // The dark fill shows through only as one line at the top and left, because the second rectangle
  // starts at 1, 1. `color` is used as it comes, so the caller must already have put it through
  // `ink`.
  const open = (ctx: Context, color = ground) => {
    rect(ctx, 0, 0, tileSize, tileSize, dark);
    rect(ctx, 1, 1, tileSize - 1, tileSize - 1, color);
  };
  // `back` must run first, as it fills the whole square and would cover the art.
  const withThing = (back: (ctx: Context) => void, art: Bitmap, x: number, y: number) =>
    tile((ctx) => {
      back(ctx);
      paintArt(ctx, art, x, y, inks);
    });
  const { mine, flag, flower, question, cross } = things;
  // Without colours every number is black. `greyOf` would make the blue 1 black but the green 2
  // grey, which looks like a difference with a meaning.
  const digits = numbers.map(([color, art], index) => [
    `n${index + 1}`,
    tile((ctx) => {
      open(ctx);
      bitmap(ctx, art, 5, 4, isColored ? color : '#000000');
    }),
  ]);
  // A mine with a cross over it. The cross goes onto the finished canvas, so it lies above the
  // mine; without colours it is given white directly, not the grey that `greyOf` would find.
  const wrong = withThing(open, mine, 1, 1);
  paintArt(wrong.getContext('2d')!, cross, 2, 2, isColored ? inks : { r: '#ffffff' });
  // The position in `petals` becomes the number in the key, so reordering the colours changes
  // which flower a key shows. The back is the closed one, as flowers grow on squares that were not
  // opened.
  const flowers = petals.map((petal, index) => [
    `flower${index}`,
    withThing(
      closed,
      flower.map((row) => row.replaceAll('P', petal)),
      2,
      2,
    ),
  ]);
  return {
    tile: {
      ...Object.fromEntries([...digits, ...flowers]),
      closed: tile(closed),
      open: tile(open),
      flag: withThing(closed, flag, 4, 1),
      question: withThing(closed, question, 4, 3),
      questionPressed: withThing(open, question, 5, 4),
      mine: withThing(open, mine, 1, 1),
      exploded: withThing((ctx) => open(ctx, ink('#ff0000')), mine, 1, 1),
      wrong,
    },
    face: Object.fromEntries(
      Object.entries(moods).map(([mood, art]) => [
        mood,
        make(19, 18, (ctx) => {
          // Face first, then the mood: both are 19 wide, and the seven rows of the mood cover rows
          // 8 to 14.
          paintArt(ctx, things.face, 0, 0, inks);
          paintArt(ctx, art, 0, 8, inks);
        }),
      ]),
    ),
    led: Object.fromEntries(
      Object.entries(bars).map(([sign, burning]) => [
        sign,
        make(13, 23, (ctx) => paintDigit(ctx, burning, isColored ? ['#ff1808', '#500000'] : ['#ffffff', '#202020'])),
      ]),
    ),
  };
}

function paintDigit(ctx: Context, burning: string, [on, off]: readonly [string, string]): void {
  rect(ctx, 0, 0, 13, 23, '#000000');
  barPlaces.forEach(([x, y, width, height], bar) => {
    // A bar that does not burn is painted too, in the dim colour, so the whole 8 stays faintly
    // visible behind each digit.
    const color = burning[bar] === '1' ? on : off;
    const isFlat = width > height;
    for (let line = 0; line < 3; line++) {
      // The bars taper towards their ends, so that they do not touch.
      const cut = line === 1 ? 0 : 1;
      // For the top bar, at x 2 with a width of 9, the outer lines run from 3 to 9 and the middle
      // one from 2 to 10.
      if (isFlat) rect(ctx, x + cut, y + line, width - 2 * cut, 1, color);
      else rect(ctx, x + line, y + cut, 1, height - 2 * cut, color);
    }
  });
}

/**
 * Holds at most two sets, one for each setting, and keeps them as long as the page lives.
 */
const painted = new Map<boolean, Sprites>();

export const MinesweeperArt = {
  ground,
  /** An edge of so many lines; light falls from the upper left. */
  raised(
    ctx: Context,
    x: number,
    y: number,
    w: number,
    h: number,
    size: number,
    colors: readonly [string, string] = [light, dark],
  ) {
    // Each round draws one line further in and one pixel shorter, which slants the corners. On a
    // square of 16 the first light line covers x 0 to 14 and the first dark one x 1 to 15. The
    // pixels on the slant at the upper right and lower left are left as they were, so the ground
    // must be painted before.
    for (let i = 0; i < size; i++) {
      rect(ctx, x, y + i, w - i - 1, 1, colors[0]);
      rect(ctx, x + i, y, 1, h - i - 1, colors[0]);
      rect(ctx, x + i + 1, y + h - 1 - i, w - i - 1, 1, colors[1]);
      rect(ctx, x + w - 1 - i, y + i + 1, 1, h - i - 1, colors[1]);
    }
  },

  // The same edge with its colours exchanged, so the light seems to fall into a hollow.
  sunken(ctx: Context, x: number, y: number, w: number, h: number, size: number): void {
    MinesweeperArt.raised(ctx, x, y, w, h, size, [dark, light]);
  },

  get(isColored: boolean): Sprites {
    let sprites = painted.get(isColored);
    if (!sprites) painted.set(isColored, (sprites = paintSprites(isColored)));
    return sprites;
  },
};
