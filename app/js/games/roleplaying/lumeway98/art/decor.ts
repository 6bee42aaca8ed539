/*
 * Paints the small pieces of furniture and scenery as pixel pictures, from code alone. A piece is
 * looked up by id and gives its width and its reach above the tile; a picture of that size is
 * made, wrapped in a pen, and handed to the piece's draw function. The pen moves the base line
 * down by that reach, so drawing code can count rows from its own tile and use negative ones for
 * what stands higher. Later strokes cover earlier ones, which makes the order of calls inside a
 * draw function part of the drawing. Irregular details such as stems, books and lit windows come
 * from a hash of fixed numbers and the loop index.
 */
import { type Colour, hex, Picture, rgb } from '#lib/pixels.ts';
import { dark, hash, light, readColour } from '../../kit/lumeway/figures/ink.ts';

/** Sprite pixels: y grows downwards, and what is above the base line has a negative one. */
export interface DecorPen {
  (x: number, y: number, w: number, h: number, colour: string): void;
  dot(x: number, y: number, colour: string): void;
  line(x0: number, y0: number, x1: number, y1: number, colour: string, width?: number): void;
  tri(x0: number, y0: number, x1: number, y1: number, x2: number, y2: number, colour: string): void;
  oval(cx: number, cy: number, rx: number, ry: number, colour: string): void;
  ring(cx: number, cy: number, rx: number, ry: number, colour: string): void;
  /**
   * Angles are in radians and 0 points right. As y grows downwards, half of pi points down, and
   * the span from pi to twice pi is the upper half.
   */
  arc(cx: number, cy: number, rx: number, ry: number, start: number, end: number, colour: string): void;
  /** Darkens the ground. */
  shadow(cx: number, cy: number, rx: number, ry: number): void;
  /** A block with a lit top. */
  box(x: number, y: number, w: number, depth: number, height: number, top: string, front: string, edge: string): void;
  /**
   * Takes no height, since that follows from the width. The seed sets the lengths of the bars, so
   * screens side by side are given different seeds.
   */
  screen(x: number, y: number, w: number, colour: string, seed: number): void;
}

/**
 * Each entry is a seven-character hex string, which the pen reads directly by its short path.
 */
export const C = {
  white: '#f0f0f4',
  whiteDk: '#b8bccc',
  gold: '#e0b850',
  goldDk: '#a07828',
  pink: '#e880b0',
  pinkDk: '#a84878',
  pinkHi: '#ffc0dc',
  leaf: '#58a860',
  leafDk: '#2c6840',
  leafHi: '#a0e090',
  steel: '#8090a8',
  steelDk: '#4c5870',
  steelHi: '#c0ccdc',
  navy: '#242c50',
  cyan: '#70d8f0',
  yellow: '#f8e080',
  orange: '#e88038',
  out: '#1c1c30',
} as const;

/** A pen over a picture whose base line has `above` rows over it. */
export function decorPen(picture: Picture, above: number): DecorPen {
  // Full hex strings go straight to hex. Other notations go through readColour, and the first
  // three numbers of its result are kept, so a fourth would be dropped.
  const tint = (colour: string): Colour =>
    colour.startsWith('#') && colour.length === 7
      ? hex(colour)
      : rgb(...(readColour(colour).slice(0, 3) as [number, number, number]));
  // Floors its position, so callers that want the nearest pixel round first, as dot does. The arc
  // hands over its points unrounded.
  const put = (x: number, y: number, colour: Colour) => picture.set(Math.floor(x), Math.floor(y) + above, colour);
  // Position and size are rounded separately, so callers may pass fractions such as a hashed
  // height. A height of 3.4 becomes 3 rows, and one below 0.5 becomes none.
  const pen = ((x, y, w, h, colour) => {
    picture.rect(Math.round(x), Math.round(y) + above, Math.round(w), Math.round(h), tint(colour));
  }) as DecorPen;
  pen.dot = (x, y, colour) => void put(Math.round(x), Math.round(y), tint(colour));
  pen.line = (x0, y0, x1, y1, colour, width = 1) => {
    // Thickness comes from repeating the line one pixel further right, so it widens upright
    // strokes but merely lengthens level ones. A line at x 8 with width 2 fills columns 8 and 9.
    for (let side = 0; side < width; side++) picture.line(x0 + side, y0 + above, x1 + side, y1 + above, tint(colour));
  };
  pen.tri = (x0, y0, x1, y1, x2, y2, colour) =>
    void picture.poly(
      [
        [x0, y0 + above],
        [x1, y1 + above],
        [x2, y2 + above],
      ],
      tint(colour),
    );
  pen.oval = (cx, cy, rx, ry, colour) => void picture.ellipse(cx, cy + above, rx, ry, tint(colour));
  pen.arc = (cx, cy, rx, ry, start, end, colour) => {
    // The turn times the larger radius is the longest the curve can be, and dividing it by 0.7
    // keeps neighbouring dots less than a pixel apart, so no gaps show. A full ring with radii 15
    // and 6 gives 94.2 / 0.7, rounded up to 135, plus 1, so 136 steps. The added 1 also keeps the
    // division by steps valid when start and end are equal.
    const steps = Math.ceil((Math.abs(end - start) * Math.max(rx, ry)) / 0.7) + 1;
    for (let i = 0; i <= steps; i++) {
      const angle = start + ((end - start) * i) / steps;
      put(cx + Math.cos(angle) * rx, cy + Math.sin(angle) * ry, tint(colour));
    }
  };
  pen.ring = (cx, cy, rx, ry, colour) => pen.arc(cx, cy, rx, ry, 0, 2 * Math.PI, colour);
  // shadowColour is declared further down. That works because it is read when a shadow is painted,
  // not when the pen function is defined.
  pen.shadow = (cx, cy, rx, ry) => void picture.ellipse(cx, cy + above, rx, ry, shadowColour);
  // The top face takes the first depth rows and the front the next height rows, so a box covers
  // depth + height rows in all. With y 2, depth 5 and height 7 the top fills rows 2 to 6, the
  // front rows 7 to 13, and the edge lies on row 13. The shaded right column comes last and takes
  // the corner pixel from the edge.
  pen.box = (x, y, w, depth, height, top, front, edge) => {
    pen(x, y, w, depth, top);
    pen(x, y, w, 1, light(top, 0.4));
    pen(x, y + depth, w, height, front);
    pen(x, y + depth + height - 1, w, 1, edge);
    pen(x + w - 1, y + depth, 1, height, dark(front, 0.25));
  };
  pen.screen = (x, y, w, colour, seed) => {
    // The height is 0.7 of the width but at least 4, so width 11 gives 8 rows and width 26 gives
    // 18. Pieces that place something on or under a screen depend on these numbers.
    const h = Math.max(4, Math.round(w * 0.7));
    pen(x, y, w, h, C.out);
    pen(x + 1, y + 1, w - 2, h - 2, dark(colour, 0.55));
    // Bars lie on every second row. The limit h - 3 puts the last one no lower than the row just
    // inside the bottom frame, and the length of 1 up to w - 4 leaves a dark column free on either
    // side, as long as the hash stays between 0 and 1.
    for (let row = 0; row < h - 3; row += 2) pen(x + 2, y + 2 + row, 1 + hash(row, seed, 5) * (w - 5), 1, colour);
  };
  return pen;
}
/** Half of the pixels below are covered by it: the map paints it darker, not black. */
export const shadowColour: Colour = hex('#14121e');

/**
 * A piece has rows from -up to 15 to paint on: its reach above the tile and the 16 rows of the
 * tile itself. Raising a drawing means raising up with it.
 */
export interface Decor {
  /** Width in sprite pixels; what stands there takes a tile for each sixteen. */
  w: number;
  /** How far it reaches above its tile. */
  up: number;
  /**
   * A variant that the piece does not recognise gives its ordinary look.
   */
  draw(pen: DecorPen, variant?: string): void;
}

/**
 * The block's top starts at row 6, so plants are rooted there. The default width suits a piece of
 * 16 pixels, and a wider piece passes its own width less 2.
 */
const planterBlock = (p: DecorPen, w = 14) => {
  p.shadow(w / 2 + 1, 14, w / 2, 2);
  p.box(1, 6, w, 2, 7, C.white, C.whiteDk, C.goldDk);
  p(1, 13, w, 1, C.gold);
};
/**
 * Paints a chequerboard of pale dots, leaving half of the pixels as they were, so whatever is
 * inside must be painted before the glass. The bright left and darker right columns then close the
 * sides.
 */
const glass = (p: DecorPen, x: number, y: number, w: number, h: number) => {
  // Odd rows start one column further in, which turns the dots into a chequerboard instead of
  // stripes.
  for (let row = 0; row < h; row++)
    for (let column = row % 2; column < w; column += 2) p.dot(x + column, y + row, '#a8e0ec');
  p(x, y, 1, h, C.steelHi);
  p(x + w - 1, y, 1, h, C.steel);
};
/**
 * The legs start at row 10 and must be painted before the table top, which may overlap their upper
 * rows.
 */
const legs = (p: DecorPen, w: number) => {
  p.shadow(w / 2, 14, w / 2 - 1, 2);
  p(2, 10, 2, 5, C.steelDk);
  p(w - 4, 10, 2, 5, C.steelDk);
};

/** Exhibits of the display case. */
export const CURIO_ART: Readonly<Record<string, (p: DecorPen) => void>> = {
  // Exhibits use the coordinates of the display case, whose block begins at row 6 and whose glass
  // covers rows -9 to 5. The four layers have their bases at rows 6, 4, 2 and 0, and each later
  // one covers the tip of the one below.
  cake: (p) => {
    for (let i = 0; i < 4; i++) p.tri(3, 6 - i * 2, 13, 6 - i * 2, 8, 2 - i * 2, i % 2 ? '#f8ecd0' : '#e0c898');
  },
  cube: (p) => {
    p(5, 0, 6, 6, C.white);
    p(6, 1, 4, 4, C.cyan);
  },
  orb: (p) => {
    p.oval(8, 2, 3, 3, '#30204c');
    p.ring(8, 2, 5, 2, C.gold);
  },
  // The default exhibit of the case, painting nothing.
  empty: () => {},
  shard: (p) => {
    p(5, -1, 6, 6, '#9060d8');
    p.dot(7, 1, C.white);
  },
};

/**
 * Where a piece has a shadow it is painted first, so that the body covers the part beneath it.
 */
export const DECOR: Readonly<Record<string, Decor>> = {
  planter: {
    w: 16,
    up: 16,
    draw(p, variant) {
      planterBlock(p);
      for (let i = 0; i < 7; i++) {
        const [x, tall] = [3 + 1.7 * i, 6 + hash(i, 3, 44) * 5];
        const isPink = i % 2 === 1 && variant !== 'g';
        // Stem 3 stands upright and the others lean outwards by 1.4 pixels for each place away
        // from it, which spreads the bunch like a fan.
        const tip = x + (i - 3) * 1.4;
        // The dark stroke is two pixels wide and the lighter one covers its left column, leaving
        // the right column as shading.
        p.line(x, 6, tip, 6 - tall, isPink ? C.pinkDk : C.leafDk, 2);
        p.line(x, 6, tip, 6 - tall, isPink ? C.pink : C.leaf);
        p.dot(tip, 6 - tall, isPink ? C.pinkHi : C.leafHi);
      }
    },
  },
  palm: {
    w: 16,
    up: 26,
    draw(p) {
      planterBlock(p);
      p.line(8, 6, 8, -10, '#8a6038', 2);
      for (let i = 0; i < 7; i++) {
        // Seven fronds in steps of 30 degrees sweep the upper half circle: the first points left,
        // the fourth straight up, the last right.
        const angle = Math.PI + (i * Math.PI) / 6;
        p.line(8, -10, 8 + Math.cos(angle) * 8, -10 + Math.sin(angle) * 7, C.leafDk, 2);
        // The light stroke is shorter and one row higher than the dark one, so the dark shows
        // underneath as the shaded side.
        p.line(8, -11, 8 + Math.cos(angle) * 7, -11 + Math.sin(angle) * 7, C.leaf);
        p.dot(8 + Math.cos(angle) * 8, -9 + Math.sin(angle) * 7, C.leafHi);
      }
    },
  },
  desk: {
    w: 32,
    up: 12,
    draw(p, variant) {
      p.shadow(16, 14, 15, 2);
      p.box(1, 2, 30, 5, 7, C.white, C.whiteDk, C.goldDk);
      p.screen(4, -7, 11, variant === 'r' ? '#f05040' : C.cyan, 1);
      p.screen(17, -7, 11, C.cyan, 2);
      p(12, 4, 8, 1, C.steelDk);
    },
  },
  kiosk: {
    w: 16,
    up: 14,
    draw(p, variant) {
      p.shadow(8, 14, 6, 2);
      p.box(3, 0, 10, 2, 12, C.steelHi, C.steel, C.steelDk);
      p.screen(3, -9, 10, variant === 'a' ? C.orange : C.cyan, 4);
      p(5, 5, 6, 1, C.gold);
    },
  },
  crate: {
    w: 16,
    up: 4,
    draw(p, variant) {
      const [top, front] = variant === 'o' ? ['#c89858', '#9a6a38'] : [C.steelHi, C.steel];
      p.shadow(8, 14, 7, 2);
      p.box(1, 0, 14, 4, 10, top, front, C.out);
      if (variant === 'o') for (const y of [6, 10]) p(2, y, 12, 1, '#70481f');
      else for (let i = 0; i < 4; i++) p.line(2 + i * 4, 12, 5 + i * 4 - (i === 3 ? 1 : 0), 9, C.yellow);
    },
  },
  furnace: {
    w: 32,
    up: 22,
    draw(p) {
      p.shadow(16, 14, 15, 2);
      p.box(2, -16, 28, 4, 25, C.steel, C.steelDk, C.out);
      // The three ovals shrink and sink as they go, so they must be painted from largest to
      // smallest for the inner glow to show.
      p.oval(16, 1, 8, 7, C.out);
      p.oval(16, 2, 6, 5, C.orange);
      p.oval(16, 3, 3, 3, C.yellow);
      p(22, -22, 4, 8, C.steelDk);
    },
  },
  shelf: {
    w: 32,
    up: 20,
    draw(p) {
      p.shadow(16, 14, 15, 2);
      p(1, -18, 30, 32, C.steelDk);
      for (let row = 0; row < 3; row++) {
        p(2, -16 + row * 10, 28, 8, C.navy);
        for (let i = 0; i < 6; i++) {
          // Books are 3 to 7 rows high and grow up from the shelf board, so they fit in the 8 rows
          // of navy behind them.
          const tall = 3 + hash(i, row, 8) * 4;
          // The colour index needs a hash below 1: a value of 0.99 gives index 4, while 1 would
          // give 5, past the end of the list.
          p(
            4 + i * 4,
            -8 + row * 10 - tall,
            3,
            tall,
            [C.orange, C.cyan, C.gold, C.pink, C.leaf][Math.floor(hash(i, row, 9) * 5)]!,
          );
        }
        p(2, -8 + row * 10, 28, 1, C.steelHi);
      }
    },
  },
  column: {
    w: 64,
    up: 104,
    draw(p) {
      p.shadow(32, 13, 28, 3);
      p.oval(32, 9, 26, 6, C.whiteDk);
      p.oval(32, 7, 26, 6, C.white);
      p.ring(32, 7, 22, 4, C.gold);
      p(22, -96, 20, 102, C.white);
      p(36, -96, 6, 102, C.whiteDk);
      p(24, -96, 2, 102, '#ffffff');
      for (const y of [-92, -60, -28]) p(22, y, 20, 2, C.gold);
      p(17, -104, 30, 8, C.white);
      p(17, -97, 30, 1, C.goldDk);
    },
  },
  ring: {
    w: 32,
    up: 30,
    draw(p) {
      p.shadow(16, 14, 10, 2);
      p(13, 6, 6, 8, C.steelDk);
      // Three rings one pixel apart make a band, with the bright one in the middle at radius 13,
      // the radius the sparks below also use.
      for (const r of [14, 13, 12]) p.ring(16, -10, r, r, r === 13 ? C.gold : C.goldDk);
      for (let i = 0; i < 40; i++) {
        const angle = (i / 40) * 2 * Math.PI;
        if (hash(i, 10, 1) > 0.4) p.dot(16 + Math.cos(angle) * 13, -10 + Math.sin(angle) * 13, C.yellow);
      }
    },
  },
  screen: {
    w: 32,
    up: 20,
    draw(p, variant) {
      p.shadow(16, 14, 8, 2);
      p(15, 2, 2, 11, C.steelDk);
      p(10, 12, 12, 2, C.steel);
      p.screen(3, -18, 26, C.cyan, variant === 'map' ? 90 : 11);
      if (variant !== 'map') return;
      // Covers exactly the inside of the screen frame, replacing its bars: the screen is 26 by 18,
      // less one frame pixel on every side.
      p(4, -17, 24, 16, C.navy);
      for (const r of [3, 6]) p.ring(16, -9, r * 1.6, r, C.cyan);
      p.dot(16, -9, C.yellow);
      p.dot(23, -12, C.orange);
    },
  },
  door: {
    w: 32,
    up: 28,
    draw(p) {
      p(0, -24, 32, 38, C.steelDk);
      p(2, -22, 28, 36, C.steel);
      p(5, -18, 22, 32, C.navy);
      p(15, -18, 2, 32, C.out);
      p(8, -28, 16, 4, C.gold);
      p(10, -27, 12, 2, C.yellow);
    },
  },
  counter: {
    w: 48,
    up: 12,
    draw(p) {
      p.shadow(24, 14, 23, 2);
      p.box(1, 1, 46, 5, 8, '#d8b080', '#9a6840', C.out);
      p(1, 6, 46, 1, C.gold);
      p.screen(6, -7, 10, C.cyan, 13);
      p.screen(32, -7, 10, C.orange, 14);
    },
  },
  train: {
    w: 224,
    up: 40,
    draw(p) {
      p.shadow(112, 14, 110, 2);
      p(2, -34, 220, 44, C.navy);
      p(2, -36, 220, 3, C.steelHi);
      p(2, -8, 220, 2, C.gold);
      for (let i = 0; i < 11; i++) {
        // The second and tenth of the eleven openings are doors. They share the spacing of 19
        // pixels with the windows but reach down to row 7 instead of -14.
        const isDoor = i === 1 || i === 9;
        p(9 + i * 19, isDoor ? -27 : -26, 12, isDoor ? 35 : 13, isDoor ? C.steelDk : C.out);
        p(10 + i * 19, -25, 10, 11, hash(i, 14, 2) > 0.25 ? C.yellow : '#404870');
        // The block fills rows -19 to -15 and so ends level with the bottom of the pane, which
        // must be painted before it.
        if (hash(i, 14, 3) > 0.6) p(13 + i * 19, -19, 4, 5, '#604838');
      }
      for (let i = 0; i < 8; i++) p.oval(20 + i * 26, 11, 4, 3, C.out);
    },
  },
  tube: {
    w: 16,
    up: 22,
    draw(p, variant) {
      p.shadow(8, 14, 6, 2);
      p(3, 10, 10, 4, C.steel);
      if (variant === 'p') {
        p.oval(8, -2, 4, 4, '#9060d8');
        p.dot(6, -4, '#e0c8ff');
      } else {
        p.line(8, 9, 8, -6, C.leafDk);
        // Each leaf starts on the stalk three rows below its tip, so all of them slant upwards.
        for (const [x, y] of [
          [5, -2],
          [11, -5],
          [6, 3],
          [11, 2],
        ] as const)
          p.line(8, y + 3, x, y, C.leaf, 2);
      }
      // Comes after the contents, and ends at row 9, just above the base.
      glass(p, 3, -16, 10, 26);
      p(3, -19, 10, 3, C.steel);
    },
  },
  trough: {
    w: 32,
    up: 14,
    draw(p) {
      planterBlock(p, 30);
      for (let i = 0; i < 12; i++)
        p.line(3 + i * 2.2, 6, 3 + i * 2.2, 1 - hash(i, 16, 1) * 6, i % 3 ? C.leaf : C.leafHi);
      // Ends at row 5, right above the planter's top, and covers stalks whose tips lie between
      // rows 1 and -5.
      glass(p, 2, -9, 28, 15);
    },
  },
  chart: {
    w: 32,
    up: 20,
    draw(p) {
      p.shadow(16, 14, 8, 2);
      p(8, 2, 2, 11, C.steelDk);
      p(22, 2, 2, 11, C.steelDk);
      p(2, -18, 28, 21, C.white);
      p(4, -16, 24, 17, C.navy);
      const points = [
        [7, -3],
        [13, -9],
        [19, -6],
        [25, -14],
      ] as const;
      // Dropping the first point makes index i name the previous one, so four points give three
      // segments, the first from 7, -3 to 13, -9.
      points.slice(1).forEach(([x, y], i) => void p.line(points[i]![0], points[i]![1], x, y, C.cyan));
      for (const [x, y] of points) p.oval(x, y, 1.6, 1.6, C.yellow);
    },
  },
  star: {
    w: 48,
    up: 44,
    draw(p) {
      p.shadow(24, 14, 16, 2);
      p(16, 8, 16, 5, C.gold);
      for (const [dx, dy] of [
        [0, -24],
        [0, 20],
        [-18, -2],
        [18, -2],
      ] as const) {
        // Every arm is a triangle with a base 10 pixels long through the centre at 24, -14. The
        // base is level for the upright arms, where dx is 0, and upright for the side arms. The
        // first arm has its base from 19 to 29 on row -14 and its tip at 24, -38.
        p.tri(24 - (dx ? 0 : 5), -14 - (dx ? 5 : 0), 24 + (dx ? 0 : 5), -14 + (dx ? 5 : 0), 24 + dx, -14 + dy, C.cyan);
        p.line(24, -14, 24 + dx, -14 + dy, '#e8fcff');
      }
      p.oval(24, -14, 3, 3, C.white);
    },
  },
  books: {
    w: 32,
    up: 20,
    draw(p) {
      p.shadow(16, 14, 15, 2);
      p(1, -19, 30, 33, '#704828');
      for (let row = 0; row < 3; row++) {
        p(3, -17 + row * 10, 26, 8, '#3c2414');
        for (let i = 0; i < 12; i++) {
          // The books are 5 to 8 rows high in a compartment of 8, and stand two pixels apart at
          // two pixels wide, so there are no gaps between them.
          const tall = 5 + hash(i, row, 19) * 3;
          p(
            3 + i * 2,
            -9 + row * 10 - tall,
            2,
            tall,
            ['#b04040', '#4068a8', '#c8a048', '#508050', '#8858a0'][Math.floor(hash(i, row, 20) * 5)]!,
          );
        }
      }
    },
  },
  arch: {
    w: 192,
    up: 84,
    draw(p) {
      // The position in the list sets the radius: each colour lies 2 pixels further in, from 92 by
      // 84 down to 84 by 76, and the symmetrical order gives the band a white core.
      [C.goldDk, C.gold, C.white, C.gold, C.goldDk].forEach((colour, ring) => {
        for (let i = 0; i <= 120; i++) {
          const angle = Math.PI + (i / 120) * Math.PI;
          p(96 + Math.cos(angle) * (92 - ring * 2), 6 + Math.sin(angle) * (84 - ring * 2), 2, 2, colour);
        }
      });
      // Painted after the bands so that the feet cover their ends.
      for (const x of [2, 180]) p(x, 4, 10, 10, C.whiteDk);
    },
  },
  case: {
    w: 16,
    up: 16,
    draw(p, variant = 'empty') {
      p.shadow(8, 14, 7, 2);
      p.box(1, 6, 14, 2, 6, C.white, C.whiteDk, C.goldDk);
      // The optional call lets a variant without an exhibit leave the case empty instead of
      // failing.
      CURIO_ART[variant]?.(p);
      // The shard stands in the open, without glass. Other exhibits must already be painted when
      // the glass goes over them.
      if (variant !== 'shard') glass(p, 1, -9, 14, 15);
    },
  },
  dais: {
    w: 48,
    up: 24,
    draw(p) {
      p.shadow(24, 14, 23, 2);
      p.box(1, 8, 46, 2, 4, C.whiteDk, C.steel, C.out);
      // The tiers are painted from the lowest up, because this one's front reaches row 8 and
      // overlaps the top of the tier below.
      p.box(6, 4, 36, 2, 3, C.white, C.whiteDk, C.goldDk);
      p.box(14, -14, 20, 3, 15, C.steelHi, C.steel, C.steelDk);
      p.screen(17, -9, 10, C.leaf, 22);
      p.oval(24, -19, 3, 3, C.yellow);
      p(23, -16, 2, 2, C.steelDk);
    },
  },
  holo: {
    w: 64,
    up: 36,
    draw(p) {
      p.shadow(32, 14, 30, 2);
      // The beams start 2 pixels apart and end 6 apart, so the cone is three times as wide at the
      // top. For negative odd numbers the remainder is -1, which still counts as true, so the two
      // blues alternate on both sides.
      for (let i = -4; i <= 4; i++) p.line(32 + i * 2, 4, 32 + i * 6, -32, i % 2 ? '#3c80a8' : '#58b0d0');
      p.ring(32, -18, 15, 6, C.cyan);
      p.oval(32, -18, 4, 4, C.yellow);
      p.oval(45, -21, 2, 2, C.pink);
      // Comes after the beams so that the table covers their feet at row 4.
      p.box(3, 3, 58, 5, 6, C.steelHi, C.steelDk, C.out);
      p(12, 4, 40, 2, C.cyan);
    },
  },
  lamp: {
    w: 16,
    up: 18,
    draw(p) {
      p.shadow(7, 14, 5, 2);
      p(4, 11, 7, 3, C.steelDk);
      p.line(7, 11, 3, -2, C.gold);
      p.line(3, -2, 10, -10, C.gold);
      p.tri(7, -8, 15, -8, 11, -14, C.goldDk);
      p(8, -7, 6, 2, C.yellow);
    },
  },
  cabinet: {
    w: 16,
    up: 26,
    draw(p, variant) {
      p.shadow(8, 14, 7, 2);
      p(1, -24, 14, 38, C.steelDk);
      p(2, -22, 12, 34, C.navy);
      if (variant === 'cone') {
        p.tri(4, 4, 12, 4, 8, -12, C.gold);
        p.line(8, -10, 6, 2, C.yellow);
      } else for (const y of [-12, -2, 8]) p(2, y, 12, 1, C.steelHi);
      p(3, -21, 1, 32, '#a8e0ec');
      p(5, -21, 1, 20, '#587890');
    },
  },
  heater: {
    w: 16,
    up: 2,
    draw(p) {
      p.shadow(8, 14, 7, 1);
      p(1, 2, 14, 11, C.whiteDk);
      for (let i = 0; i < 5; i++) p(2 + i * 3, 1, 2, 12, C.white);
      p(1, 12, 14, 1, C.goldDk);
    },
  },
  tanks: {
    w: 32,
    up: 18,
    draw(p) {
      p.shadow(16, 14, 15, 2);
      [C.leaf, C.orange, C.cyan].forEach((colour, i) => {
        const x = 2 + i * 10;
        p(x, -12, 8, 25, C.steelHi);
        p(x + 5, -12, 3, 25, C.steel);
        // The levels start at rows -4, -1 and 2 with heights 12, 9 and 6, so all three end on row
        // 7. A change to one term needs the same change in the other.
        p(x + 1, -4 + i * 3, 5, 12 - i * 3, colour);
        p(x + 2, -16, 4, 4, C.steelDk);
      });
      p(4, -17, 24, 1, C.gold);
    },
  },
  pylon: {
    w: 64,
    up: 72,
    draw(p) {
      p.shadow(32, 14, 26, 3);
      // Two triangles meet tip to tip at 32, -26. The darker triangle after each one repaints its
      // right half as the side in shade, and the light at the joint goes on top.
      p.tri(10, 10, 54, 10, 32, -26, C.white);
      p.tri(32, 10, 54, 10, 32, -26, C.whiteDk);
      p.tri(14, -70, 50, -70, 32, -26, C.white);
      p.tri(32, -70, 50, -70, 32, -26, C.whiteDk);
      p.oval(32, -26, 5, 5, C.cyan);
      p.oval(32, -27, 2, 2, C.white);
      p(10, 9, 44, 2, C.gold);
      p(14, -72, 36, 2, C.gold);
    },
  },
  sign: {
    w: 16,
    up: 12,
    draw(p) {
      p.shadow(8, 14, 4, 1);
      p(7, 0, 2, 13, '#704828');
      p(1, -9, 14, 9, '#c89858');
      p(1, -9, 14, 1, '#e8c088');
      for (const y of [-6, -4]) p(3, y, 9, 1, '#503018');
    },
  },
  starmap: {
    w: 32,
    up: 4,
    draw(p) {
      legs(p, 32);
      p.box(1, -2, 30, 11, 3, C.navy, '#704828', C.out);
      // The hashed ranges keep the stars within columns 3 to 29 and rows 0 to 8, inside the navy
      // top, which covers rows -2 to 8.
      for (let i = 0; i < 12; i++) p.dot(3 + hash(i, 30, 1) * 26, hash(i, 30, 2) * 8, i % 4 ? C.white : C.yellow);
      p.line(6, 6, 14, 2, C.cyan);
      p.line(14, 2, 24, 6, C.cyan);
    },
  },
  longdesk: {
    w: 96,
    up: 12,
    draw(p) {
      p.shadow(48, 14, 46, 2);
      p.box(1, 1, 94, 5, 8, C.white, C.whiteDk, C.goldDk);
      p(1, 9, 94, 1, C.gold);
      for (const [i, colour] of [C.cyan, C.leaf, C.orange].entries()) p.screen(12 + i * 30, -8, 12, colour, 31 + i);
    },
  },
  glasscol: {
    w: 16,
    up: 62,
    draw(p) {
      p.shadow(8, 14, 7, 2);
      // Nine shoots leave the stem at x 8, 7 rows apart, and rise 6 rows to a tip between columns
      // 4 and 12. The stem is painted next and covers their roots, and the glass follows after
      // both.
      for (let i = 0; i < 9; i++) p.line(8, 8 - i * 7, 4 + hash(i, 32, 1) * 8, 2 - i * 7, i % 3 ? C.leaf : C.pink, 2);
      p.line(8, 10, 8, -54, C.leafDk);
      glass(p, 2, -58, 12, 68);
      p(1, 10, 14, 4, C.white);
      p(1, -62, 14, 4, C.white);
      p(1, 13, 14, 1, C.gold);
    },
  },
  medic: {
    w: 48,
    up: 20,
    draw(p) {
      p.shadow(24, 14, 22, 2);
      p.tri(2, 4, 12, -6, 12, 13, C.white);
      p.tri(46, 4, 36, -6, 36, 13, C.whiteDk);
      p(12, -6, 24, 20, C.white);
      p(12, 12, 24, 1, C.gold);
      p(22, -3, 4, 12, '#40b890');
      // Both bars of the cross have their centre at 24, 3, so moving one means moving the other.
      p(18, 1, 12, 4, '#40b890');
      p.screen(18, -18, 12, C.leaf, 33);
    },
  },
  notice: {
    w: 32,
    up: 26,
    draw(p) {
      p.shadow(16, 14, 4, 1);
      p(15, -4, 2, 18, C.steelDk);
      p(2, -24, 28, 18, C.orange);
      p(2, -24, 28, 1, C.yellow);
      p(5, -20, 22, 2, C.out);
      p(5, -16, 16, 2, C.out);
      p(5, -12, 19, 1, C.out);
    },
  },
  locked: {
    w: 32,
    up: 28,
    draw(p) {
      p(0, -24, 32, 38, C.steelDk);
      p(2, -22, 28, 36, '#5a6070');
      for (let i = 0; i < 4; i++) p.line(4 + i * 7, 12, 9 + i * 6, -20, '#484e5c', 2);
      p(15, -22, 2, 36, C.out);
      for (const x of [10, 20]) p.oval(x + 1, -4, 2, 2, '#f03830');
      p(8, -28, 16, 4, '#f03830');
    },
  },
  table: {
    w: 16,
    up: 4,
    draw(p) {
      legs(p, 16);
      p.box(1, 3, 14, 5, 2, '#d8b080', '#9a6840', C.out);
      p(4, 3, 5, 3, C.white);
      p(8, 5, 4, 2, '#f8ecd0');
    },
  },
  rack: {
    w: 16,
    up: 18,
    draw(p) {
      p.shadow(8, 14, 7, 1);
      for (const x of [2, 13]) p(x, -16, 1, 30, C.steelHi);
      // The index picks the two colours of a row, so both lists need as many entries as there are
      // rows. The items are 4 and 3 pixels high but start a row apart, so they stand on the same
      // board at y + 4.
      for (const [i, y] of [-12, -3, 6].entries()) {
        p(2, y + 4, 12, 1, C.steel);
        p(4, y, 4, 4, [C.pink, C.cyan, C.gold][i]!);
        p(9, y + 1, 3, 3, [C.leaf, C.orange, C.white][i]!);
      }
    },
  },
  figurine: {
    w: 16,
    up: 18,
    draw(p) {
      p.shadow(8, 14, 6, 2);
      p.box(2, 7, 12, 2, 5, '#704828', '#503018', C.out);
      p.oval(8, -3, 2.6, 2.6, '#f0c8a8');
      p.tri(4, 7, 12, 7, 8, -1, C.pink);
      glass(p, 2, -12, 12, 19);
      p(2, -14, 12, 2, C.gold);
    },
  },
};

/** The sprite of a piece, with the rows above its tile. */
export function decorPicture(id: string, variant?: string): Picture {
  // The id must be a key of DECOR, as taking an unknown one apart throws. The draw function is
  // called on its own afterwards, without its piece, so draw functions must not use this.
  const { w, up, draw } = DECOR[id]!;
  // The 16 extra rows are the tile. A desk reaches 12 rows up, so its picture is 28 rows high and
  // its row -7 lands on picture row 5.
  const picture = new Picture(w, up + 16);
  draw(decorPen(picture, up), variant);
  return picture;
}
