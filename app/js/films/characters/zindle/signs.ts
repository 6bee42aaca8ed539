/*
 * Paints the flat pictures for a street and a barber's shop with canvas calls: ground, house
 * fronts, boards, lists and stickers. A painter gets a pen and the size w by h in pixels and
 * places things mostly as fractions of these, so the order of its calls decides what covers what.
 * The small helpers set the pen's style before they draw and leave it set afterwards. facade puts
 * a whole front together from a Shop record, calling bricks first and then the record's own
 * inside, sign and extra. Random variation comes from rand, made anew with a seed in each call, so
 * painters share no stream.
 */
import { type Pen, specks } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';

type Align = 'left' | 'right' | 'center';
type Weight = '900' | 'bold' | 'normal';
const { floor, PI, round } = Math;

/**
 * Fixes the font family and returns the function that writes. That function sets font, alignment,
 * baseline and colour on each call, so it does not depend on what was drawn before. y is the
 * middle of the line, not its foot.
 */
const textIn =
  (family: string) =>
  (
    pen: Pen,
    text: string,
    x: number,
    y: number,
    size: number,
    colour: string,
    weight: Weight = 'bold',
    align: Align = 'center',
  ): void => {
    // Sizes arrive as fractions of a texture, so they are rounded to whole pixels: 4.4 becomes
    // 4px, and anything below 0.5 becomes 0px.
    pen.font = `${weight} ${round(size)}px ${family}`;
    pen.textAlign = align;
    pen.textBaseline = 'middle';
    pen.fillStyle = colour;
    pen.fillText(text, x, y);
  };
export const sansText = textIn('Arial, "Liberation Sans", sans-serif');
export const signText = textIn('Georgia, "Liberation Serif", serif');

const fill = (pen: Pen, colour: string, x: number, y: number, w: number, h: number): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};
/**
 * A canvas stroke lies half on each side of its path, so a line of 6 at an inset of 8 covers the
 * pixels from 5 to 11 from the edge.
 */
const frame = (pen: Pen, colour: string, line: number, inset: number, w: number, h: number): void => {
  pen.strokeStyle = colour;
  pen.lineWidth = line;
  pen.strokeRect(inset, inset, w - 2 * inset, h - 2 * inset);
};
/**
 * Without ry it is a circle. Angles run clockwise from the right because y points down, so PI to 2
 * * PI fills the upper half, closed by a straight edge.
 */
const oval = (pen: Pen, colour: string, x: number, y: number, rx: number, ry = rx, from = 0, to = 2 * PI): void => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, 0, from, to);
  pen.fill();
};

// ── The street ──

export const texAsphalt: TexturePainter = (pen, w, h) => {
  fill(pen, '#56575b', 0, 0, w, h);
  // The count follows the area, so the grain is equally dense at different sizes: 256 by 256 gives
  // 19660 specks. The patches below have radii in plain pixels and do not grow with the texture.
  specks(pen, w, h, rand(21), { count: floor(w * h * 0.3), alpha: 0.22 });
  const g = rand(22);
  for (let patch = 0; patch < 5; patch++) {
    pen.fillStyle = `rgba(30,30,32,${0.08 + 0.08 * g()})`;
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 20 + 40 * g(), 8 + 20 * g(), g() * PI, 0, 2 * PI);
    pen.fill();
  }
};

/**
 * Red, green and blue as numbers rather than colour strings, because bricks multiplies each part.
 */
export const brickTones = [
  [150, 74, 52],
  [138, 66, 46],
  [164, 86, 60],
  [126, 62, 46],
  [172, 98, 70],
] as const;
/** Bricks are cut at the left and right edge; the last row may reach below the lower one. */
export function bricks(
  pen: Pen,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  scale: number,
  seed: number,
  tones: readonly (readonly number[])[] = brickTones,
): void {
  // This ground is the mortar. Each brick is drawn 0.6 pixels short on its sides, so joints of 1.2
  // pixels remain whatever the scale.
  fill(pen, '#9c8a78', x0, y0, x1 - x0, y1 - y0);
  const g = rand(seed);
  // scale is pixels to a metre: at 100 a brick with its joint is 7.5 high and 22.5 wide.
  const [high, wide] = [0.075 * scale, 0.225 * scale];
  for (let row = 0; y0 + row * high < y1; row++) {
    const y = y0 + row * high;
    // Odd rows begin half a brick to the left, so that the upright joints do not line up; the max
    // and min below cut off what would stick out.
    for (let x = row % 2 ? x0 - wide / 2 : x0; x < x1; x += wide) {
      // Two numbers are drawn for each brick, first the tone, then a brightness from 0.9 to 1.1.
      // Another draw in between would change the look of the bricks that follow.
      const tone = tones[floor(g() * tones.length)]!;
      const k = 0.9 + 0.2 * g();
      const [left, right] = [Math.max(x0, x + 0.6), Math.min(x1, x + wide - 0.6)];
      fill(pen, `rgb(${tone.map((part) => round(part * k)).join(',')})`, left, y + 0.6, right - left, high - 1.2);
    }
  }
}

/**
 * The rectangle is the pane in pixels, and scale is pixels to a metre.
 */
export type WindowPainter = (pen: Pen, x: number, y: number, w: number, h: number, scale: number) => void;
/** Goods behind a shop's window. */
export const insideShelves =
  (a: string, b: string): WindowPainter =>
  (pen, x, y, w, h) => {
    const g = rand(31);
    fill(pen, 'rgba(240,236,226,0.35)', x, y + 0.05 * h, w, 0.5 * h);
    for (let shelf = 0; shelf < 4; shelf++) {
      // Shelves lie at 0.2, 0.36, 0.52 and 0.68 of the pane's height, and the goods stand on them,
      // 0.07 high. The last of the 14 ends at 0.932 of the width, just inside the shelf's end at
      // 0.95.
      const top = y + h * (0.2 + 0.16 * shelf);
      fill(pen, 'rgba(30,30,34,0.55)', x + 0.05 * w, top, 0.9 * w, 2);
      for (let thing = 0; thing < 14; thing++) {
        pen.globalAlpha = 0.6;
        fill(pen, g() < 0.5 ? a : b, x + w * (0.06 + 0.064 * thing), top - 0.07 * h, 0.04 * w, 0.07 * h);
        // Must go back to 1, or the next shelf and what facade paints afterwards, bars and name
        // included, would be see-through.
        pen.globalAlpha = 1;
      }
    }
  };

// ── Shops across the street ──

export type SignPainter = (pen: Pen, cx: number, cy: number, k: number) => void;
/**
 * Width is in metres and sets the scale of the whole front. The fascia colour serves the name
 * board and the window bars alike. Without tones the front gets brickTones, since an undefined
 * argument takes the default in bricks.
 */
export interface Shop {
  width: number;
  fascia: string;
  sign: SignPainter;
  extra?: (pen: Pen, w: number, h: number, k: number, Y: (metres: number) => number) => void;
  inside: WindowPainter;
  tones?: readonly (readonly number[])[];
}
const pale = [
  [214, 204, 184],
  [206, 196, 176],
  [220, 212, 194],
];
const yellow = [
  [190, 158, 106],
  [178, 146, 96],
  [200, 170, 118],
];

/**
 * Keyed by plain strings, so the compiler cannot tell which names exist.
 */
export const OPP: Readonly<Record<string, Shop>> = {
  cafe: {
    width: 12,
    fascia: '#1a1b20',
    inside: insideShelves('#d8a04a', '#7a3a2a'),
    sign(pen, cx, cy, k) {
      sansText(pen, 'THE TAPWREN', cx - 1.4 * k, cy, 0.36 * k, '#f4f4f0', '900');
      pen.strokeStyle = '#f4f4f0';
      pen.lineWidth = 0.05 * k;
      for (const x of [2.2, -4.6]) {
        pen.beginPath();
        pen.arc(cx + x * k, cy, 0.22 * k, 0, 2 * PI);
        pen.stroke();
      }
    },
  },
  quillen: {
    width: 8,
    fascia: '#20301f',
    inside: insideShelves('#c8b48a', '#4a5a4a'),
    tones: yellow,
    sign(pen, cx, cy, k) {
      const gold = '#d8b46a';
      signText(pen, 'The Quillen', cx + 0.35 * k, cy - 0.06 * k, 0.34 * k, gold);
      sansText(pen, '— BARBERSHOP —', cx + 0.35 * k, cy + 0.2 * k, 0.11 * k, gold);
      // The emblem's middle lies 3 metres left of the centre; on a front of 8 metres that leaves
      // one metre to the edge.
      const elk = cx - 3 * k;
      pen.strokeStyle = gold;
      pen.lineWidth = 0.035 * k;
      pen.beginPath();
      pen.arc(elk, cy + 0.05 * k, 0.14 * k, 0, 2 * PI);
      // One side mirrors the other. moveTo starts a new stretch of the same path, so no line joins
      // the ring to the branches, and one stroke draws it all.
      for (const side of [-1, 1]) {
        pen.moveTo(elk + side * 0.08 * k, cy - 0.08 * k);
        pen.lineTo(elk + side * 0.25 * k, cy - 0.3 * k);
        pen.lineTo(elk + side * 0.32 * k, cy - 0.2 * k);
      }
      pen.stroke();
    },
    extra(pen, w, _h, k, Y) {
      // Y gives the upper edge here, as rectangles grow downwards: the pole starts at 3.55 metres
      // and hangs 0.45 down from there.
      const [x, top] = [w - 0.25 * k, Y(3.55)];
      fill(pen, '#f2f2f2', x - 0.08 * k, top, 0.16 * k, 0.45 * k);
      for (let band = 0; band < 4; band++) {
        fill(pen, '#c61a24', x - 0.08 * k, top + (0.11 * band + 0.02) * k, 0.16 * k, 0.04 * k);
        fill(pen, '#2b5fb0', x - 0.08 * k, top + (0.11 * band + 0.07) * k, 0.16 * k, 0.03 * k);
      }
      // The board reaches from 5.9 metres down to 5.35, so the lettering at 5.62 sits in its
      // middle. Being painted last, it may cover part of a window.
      fill(pen, '#e8e4da', 0.4 * k, Y(5.9), 1.1 * k, 0.55 * k);
      sansText(pen, 'TO LET', 0.95 * k, Y(5.62), 0.16 * k, '#c0252c');
    },
  },
  hearing: {
    width: 7,
    fascia: '#eef2f6',
    inside: insideShelves('#8ab0d8', '#e8e8e8'),
    tones: pale,
    sign(pen, cx, cy, k) {
      oval(pen, '#2f7fd0', cx - 1.75 * k, cy, 0.17 * k);
      sansText(pen, 'Vellmora', cx + 0.2 * k, cy - 0.06 * k, 0.3 * k, '#244f86');
      sansText(pen, 'Hearing Centre', cx + 0.2 * k, cy + 0.2 * k, 0.11 * k, '#3a4f6a', 'normal');
    },
  },
  umbrellas: {
    width: 7,
    fascia: '#5a2038',
    inside: insideShelves('#b8344a', '#2a4a7a'),
    sign: (pen, cx, cy, k) => signText(pen, 'Dripwick & Daughter, Umbrellas', cx, cy, 0.3 * k, '#f0dcc0'),
  },
  buttons: {
    width: 6,
    fascia: '#2a5a5a',
    inside: insideShelves('#e8c04a', '#4a9a8a'),
    tones: yellow,
    sign: (pen, cx, cy, k) => signText(pen, 'One Button', cx, cy, 0.36 * k, '#f4ecd8'),
  },
};
/** Shops beside the barber's. */
export const beside: Readonly<Record<string, Shop>> = {
  books: {
    width: 5.9,
    fascia: '#1f4a34',
    inside: insideShelves('#a83a2a', '#2a4a7a'),
    sign: (pen, cx, cy, k) => signText(pen, 'Half-Read Books', cx, cy, 0.34 * k, '#f0e0b0'),
  },
  cheese: {
    width: 7,
    fascia: '#d8a020',
    inside: insideShelves('#f0c840', '#f4ecd0'),
    tones: pale,
    sign: (pen, cx, cy, k) => sansText(pen, 'CHEESE, PROBABLY', cx, cy, 0.32 * k, '#3a2410', '900'),
  },
  kettles: {
    width: 6.4,
    fascia: '#7a2430',
    inside: insideShelves('#c8ccd4', '#5a7a9a'),
    sign: (pen, cx, cy, k) => signText(pen, 'Kettles of Distinction', cx, cy, 0.32 * k, '#f4e4c4'),
  },
};

/** A whole front: bricks, sash windows, a shop's window and its name. `k` are the pixels of a metre. */
export const facade =
  ({ width, fascia, sign, extra, inside, tones }: Shop, seed: number, height = 10.4): TexturePainter =>
  (pen, w, h) => {
    const k = w / width;
    // Turns a height above the pavement into a canvas y, which counts from the top: with h = 1040
    // and height = 10.4, Y(3.62) is 678. Widths use k instead, so a texture whose sides are not as
    // width to height comes out stretched.
    const Y = (metres: number) => h - (metres * h) / height;
    // Bricks go down to the top of the shop alone. A last row that reaches lower is covered by the
    // fascia fill further down, so that fill has to come later. The factor 1.5 makes the bricks
    // half as big again as their true size.
    bricks(pen, 0, 0, w, Y(3.62), k * 1.5, seed, tones);
    // About one window to 2.4 metres, but at least two: 12 metres give 5, and 5.9 give 2.
    const count = Math.max(2, round(width / 2.4));
    // The sills of two storeys, in metres. With a height of 1.8 the windows span 4.4 to 6.2 and
    // 7.3 to 9.1, above the shop and below the top at 10.4.
    for (const low of [4.4, 7.3])
      for (let column = 0; column < count; column++) {
        // Each window is one metre wide, centred in its column: for 12 metres and 5 columns the
        // first is centred at 1.2 and starts at 0.7.
        const [x, top, wide, high] = [((column + 0.5) * w) / count - 0.5 * k, Y(low + 1.8), k, Y(low) - Y(low + 1.8)];
        fill(pen, '#d8d0c0', x - 0.12 * k, top - 0.2 * k, wide + 0.24 * k, 0.2 * k);
        fill(pen, '#f2efe6', x - 0.06 * k, top, wide + 0.12 * k, high);
        // Gradient points are canvas positions, not relative to the shape, so each window needs
        // one at its own height. The four panes share it and look like one sheet of glass.
        const glass = pen.createLinearGradient(0, top, 0, top + high);
        glass.addColorStop(0, '#b8ccd8');
        glass.addColorStop(1, '#4a5a68');
        pen.fillStyle = glass;
        // The corner of each quarter. The panes are 0.03 metres short on each side, which leaves
        // the pale fill beneath visible as glazing bars.
        for (const [dx, dy] of [
          [0, 0],
          [0.5, 0],
          [0, 0.5],
          [0.5, 0.5],
        ] as const)
          pen.fillRect(x + dx * wide + 0.03 * k, top + dy * high + 0.03 * k, wide / 2 - 0.06 * k, high / 2 - 0.06 * k);
        // Every third column gets a curtain, on both storeys; the seed shifts which: 3 starts with
        // the first column, 2 with the second.
        if ((column + seed) % 3 === 0)
          fill(pen, 'rgba(240,232,214,0.8)', x + 0.03 * k, top + 0.03 * k, 0.2 * k, high * 0.9);
        fill(pen, '#cfc6b4', x - 0.14 * k, top + high, wide + 0.28 * k, 0.1 * k);
      }
    // The shop: a frame in the colour of its name board, glass, a door.
    fill(pen, fascia, 0, Y(3.62), w, h - Y(3.62));
    // Darkens what lies below 3 metres, so the strip from there to 3.62 keeps the full colour and
    // reads as the name board.
    fill(pen, 'rgba(0,0,0,0.28)', 0, Y(3), w, h - Y(3));
    // An odd seed puts the door on the right, an even one on the left, and the window takes the
    // other side. Both ways it is the width less 1.75 metres, so a front must be wider than that.
    const door = seed % 2 ? w - 1.35 * k : 0.25 * k;
    const from = seed % 2 ? 0.25 * k : 1.5 * k;
    const [top, wide, high] = [Y(2.85), w - 1.75 * k, Y(0.55) - Y(2.85)];
    const glass = pen.createLinearGradient(0, top, w, top + high);
    glass.addColorStop(0, '#7a8c96');
    glass.addColorStop(0.5, '#3a4650');
    glass.addColorStop(1, '#5c6c76');
    pen.fillStyle = glass;
    pen.fillRect(from, top, wide, high);
    pen.fillRect(door + 0.12 * k, Y(2.2), 0.86 * k, Y(0.3) - Y(2.2));
    // The goods come after the glass and before the bars, so that they seem to stand behind the
    // window.
    inside(pen, from, top, wide, high, k);
    for (let bar = 1; bar < 3; bar++) fill(pen, fascia, from + (wide * bar) / 3 - 0.03 * k, top, 0.06 * k, high);
    // 3.31 is the middle of the board between 3 and 3.62 metres.
    sign(pen, w / 2, Y(3.31), k);
    extra?.(pen, w, h, k, Y);
  };

// ── The barber's ──

export const texPole: TexturePainter = (pen, w, h) => {
  fill(pen, '#f6f6f4', 0, 0, w, h);
  const band = h / 4;
  // The stripes fall by 1.2 bands on their way across, so those that fill the upper right corner
  // begin above the picture; hence the negative start. What lies outside the canvas is clipped. As
  // h is four whole bands, the pattern meets itself when stacked.
  for (let i = -4; i <= 11; i++)
    for (const [colour, offset] of [
      ['#c41e2a', 0],
      ['#2650a8', 0.5],
    ] as const) {
      const y = (i + offset) * band;
      pen.fillStyle = colour;
      pen.beginPath();
      pen.moveTo(0, y);
      pen.lineTo(w, y + 1.2 * band);
      pen.lineTo(w, y + 1.46 * band);
      // A stripe is 0.26 of a band thick. With h = 400 the first red one covers 0 to 26 on the
      // left and 120 to 146 on the right.
      pen.lineTo(0, y + 0.26 * band);
      pen.fill();
    }
};

export const prices = [
  ['Skin Fade', '£15'],
  ['Scissor Cut', '£14'],
  ['Clipper Cut', '£12'],
  ['Beard Trim', '£8'],
  ['Hot Towel', '£10'],
  ['Kids Cut', '£10'],
  ['Wash & Style', '£6'],
] as const;
export const texPriceList: TexturePainter = (pen, w, h) => {
  fill(pen, '#1d4a3c', 0, 0, w, h);
  frame(pen, '#d7c27a', 6, 8, w, h);
  sansText(pen, 'STUDIO 98', 0.5 * w, 0.08 * h, 0.13 * w, '#f2e8c6', '900');
  sansText(pen, 'PRICE LIST', 0.5 * w, 0.15 * h, 0.07 * w, '#d7c27a');
  prices.forEach(([name, price], at) => {
    // Seven rows run from 0.26 to 0.86 of the height; an eighth would land at 0.96, close to the
    // frame.
    const y = (0.26 + 0.1 * at) * h;
    sansText(pen, name, 0.1 * w, y, 0.06 * w, '#f4f0e2', 'bold', 'left');
    // Aligned right at 0.9, so that prices of different length end flush.
    sansText(pen, price, 0.9 * w, y, 0.06 * w, '#f4f0e2', 'bold', 'right');
  });
};

export const discounts = ['MON – TUE', 'OAP’S', 'STUDENTS', 'CHILDREN', 'CHILDREN'] as const;
export const texDiscount: TexturePainter = (pen, w, h) => {
  fill(pen, '#16302a', 0, 0, w, h);
  fill(pen, '#c8202c', 0, 0, w, 0.17 * h);
  sansText(pen, 'DISCOUNT DAYS', 0.5 * w, 0.085 * h, 0.1 * w, '#ffffff', '900');
  discounts.forEach((line, at) => {
    // The first entry holds days and is longer, so it is set smaller and paler than the groups
    // below it.
    const [size, colour] = at === 0 ? [0.07, '#f0e6c8'] : [0.11, '#e8414c'];
    sansText(pen, line, 0.5 * w, (0.28 + 0.15 * at) * h, size * w, colour, '900');
  });
};

export const texOpen: TexturePainter = (pen, w, h) => {
  fill(pen, '#1c1d22', 0, 0, w, h);
  frame(pen, '#e6e6e6', 4, 6, w, h);
  sansText(pen, 'STUDIO', 0.24 * w, 0.5 * h, 0.18 * h, '#f0f0f0');
  fill(pen, '#f0f0f0', 0.42 * w, 0.2 * h, 3, 0.6 * h);
  sansText(pen, 'OPEN', 0.7 * w, 0.52 * h, 0.42 * h, '#ffffff');
};

/**
 * The const assertion keeps each entry a pair; otherwise it would widen to an array of strings,
 * and day and hours would lose their fixed places.
 */
export const openingTimes = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'].map(
  (day) => [day, day === 'Sun' ? '10 – 4' : '9 – 6'] as const,
);
/**
 * Paints no ground: apart from the dark bar there is lettering alone, and the rest of the canvas
 * stays as it was.
 */
export const texTimes: TexturePainter = (pen, w, h) => {
  sansText(pen, 'Studio 98', 0.5 * w, 0.06 * h, 0.14 * w, '#22262e');
  fill(pen, '#22262e', 0.1 * w, 0.11 * h, 0.8 * w, 0.07 * h);
  sansText(pen, 'Opening Times', 0.5 * w, 0.145 * h, 0.09 * w, '#f0f0f0');
  openingTimes.forEach(([day, hours], at) => {
    const y = (0.25 + 0.09 * at) * h;
    sansText(pen, day, 0.14 * w, y, 0.075 * w, '#22262e', 'bold', 'left');
    sansText(pen, hours, 0.86 * w, y, 0.075 * w, '#22262e', 'bold', 'right');
  });
};

export const texStickers: TexturePainter = (pen, w, h) => {
  fill(pen, '#e8eef4', 0, 0, 0.46 * w, h);
  fill(pen, '#e3742a', 0.03 * w, 0.35 * h, 0.4 * w, 0.6 * h);
  sansText(pen, 'CARDS', 0.23 * w, 0.55 * h, 0.15 * h, '#ffffff', '900');
  sansText(pen, 'ACCEPTED', 0.23 * w, 0.75 * h, 0.11 * h, '#ffffff');
  sansText(pen, 'HIGH ST', 0.23 * w, 0.16 * h, 0.12 * h, '#c8202c', '900');
  // Right of 0.46 nothing but this disc is painted. Its radius depends on the height, so it stays
  // round in a wide texture.
  oval(pen, '#ee7b30', 0.76 * w, 0.55 * h, 0.36 * h);
  sansText(pen, 'trusted', 0.76 * w, 0.55 * h, 0.14 * h, '#ffffff');
};

export const texPay: TexturePainter = (pen, w, h) => {
  fill(pen, '#2f68c8', 0, 0, w, h);
  sansText(pen, 'Pay', 0.38 * w, 0.52 * h, 0.5 * h, '#ffffff');
  // Taller bars start higher: 0.82 less the bar's height is its top, so the three share a foot at
  // 0.82.
  for (const [at, high] of [0.2, 0.32, 0.44].entries())
    fill(pen, '#ffffff', (0.66 + 0.1 * at) * w, (0.82 - high) * h, 0.06 * w, high * h);
};

export const texFascia: TexturePainter = (pen, w, h) => {
  fill(pen, '#26324a', 0, 0, w, h);
  fill(pen, 'rgba(255,255,255,0.1)', 0, 0, w, 0.08 * h);
  signText(pen, 'STUDIO 98', 0.42 * w, 0.46 * h, 0.52 * h, '#e2c27c');
  sansText(pen, 'GENTLEMEN’S BARBERS', 0.42 * w, 0.84 * h, 0.15 * h, '#e2c27c');
  for (const x of [0.12, 0.72]) {
    fill(pen, '#f2f2f2', x * w, 0.18 * h, 0.03 * w, 0.64 * h);
    for (let band = 0; band < 4; band++) fill(pen, '#c41e2a', x * w, (0.22 + 0.15 * band) * h, 0.03 * w, 0.05 * h);
  }
};

export const texPortrait: TexturePainter = (pen, w, h) => {
  const ground = pen.createLinearGradient(0, 0, w, h);
  ground.addColorStop(0, '#5f7488');
  ground.addColorStop(1, '#283442');
  pen.fillStyle = ground;
  pen.fillRect(0, 0, w, h);
  oval(pen, '#c9b2a0', 0.55 * w, 0.45 * h, 0.17 * w, 0.2 * h);
  // The upper half of an oval, painted over the face so that it sits on the head like hair.
  oval(pen, '#d8d8dc', 0.55 * w, 0.3 * h, 0.19 * w, 0.1 * h, PI, 2 * PI);
  pen.fillStyle = '#1f2630';
  pen.beginPath();
  pen.moveTo(0.2 * w, h);
  // The curve does not reach its control point: its top lies at 0.8 of the height, halfway between
  // 0.6 and the lower edge. The band painted next hides its foot from 0.86 on.
  pen.quadraticCurveTo(0.55 * w, 0.6 * h, 0.95 * w, h);
  pen.fill();
  fill(pen, '#8a2a20', 0, 0.86 * h, w, 0.14 * h);
  sansText(pen, 'BRISKEL & CO', 0.5 * w, 0.93 * h, 0.08 * h, '#f6efe2', '900');
};

export const texFrames: TexturePainter = (pen, w, h) => {
  fill(pen, '#121214', 0, 0, w, h);
  fill(pen, '#f2f0ea', 0.08 * w, 0.08 * h, 0.84 * w, 0.84 * h);
  const photo = pen.createLinearGradient(0, 0, 0, h);
  photo.addColorStop(0, '#6a6a6a');
  photo.addColorStop(1, '#1e1e1e');
  pen.fillStyle = photo;
  pen.fillRect(0.2 * w, 0.18 * h, 0.6 * w, 0.64 * h);
  oval(pen, '#cfcfcf', 0.5 * w, 0.4 * h, 0.12 * w, 0.12 * h);
  fill(pen, '#cfcfcf', 0.32 * w, 0.52 * h, 0.36 * w, 0.3 * h);
};

export const texHeater: TexturePainter = (pen, w, h) => {
  fill(pen, '#ecebe6', 0, 0, w, h);
  fill(pen, '#c9c7c0', 0.12 * w, 0.1 * h, 0.76 * w, 0.55 * h);
  // The last of the 14 lines lies at 0.826 of the width, inside the grille, which ends at 0.88.
  // Their thickness is 2 pixels at any size.
  for (let line = 0; line < 14; line++) fill(pen, '#8c8a84', (0.15 + 0.052 * line) * w, 0.12 * h, 2, 0.51 * h);
};

/** Bottles before a mirror. */
export const texProducts: TexturePainter = (pen, w, h) => {
  const mirror = pen.createLinearGradient(0, 0, w, h);
  mirror.addColorStop(0, '#dfe8ec');
  mirror.addColorStop(0.5, '#a8b8c0');
  mirror.addColorStop(1, '#d0dce0');
  pen.fillStyle = mirror;
  pen.fillRect(0, 0, w, h);
  const g = rand(45);
  // Both values are the shelf's upper edge, where the bottles stand. The tallest with its cap
  // takes 0.25 of the height, so the lower row ends at 0.71, clear of the upper board.
  for (const shelf of [0.62, 0.96]) {
    for (let at = 0; at < 17; at++) {
      const [x, high, wide] = [(0.04 + at * 0.055) * w, (0.1 + g() * 0.12) * h, 0.035 * w];
      // The 6 has to match the number of colours in the list.
      const colour = ['#c8404a', '#2a6a8a', '#e8c46a', '#f4f0e4', '#4a3a5a', '#5a9a6a'][floor(g() * 6)]!;
      fill(pen, colour, x, shelf * h - high, wide, high);
      fill(pen, '#22242a', x + wide * 0.3, shelf * h - high - 0.03 * h, wide * 0.4, 0.03 * h);
      fill(pen, 'rgba(255,255,255,0.7)', x + wide * 0.12, shelf * h - high * 0.6, wide * 0.76, high * 0.25);
    }
    fill(pen, '#6a4a30', 0, shelf * h, w, 0.03 * h);
  }
};

export const texFlag: TexturePainter = (pen, w, h) => {
  fill(pen, '#c41e2a', 0, 0, w, h);
  fill(pen, '#f6f6f4', 0, 0, w, 0.1 * h);
  fill(pen, '#2650a8', 0, 0.9 * h, w, 0.1 * h);
  pen.save();
  pen.translate(0.5 * w, 0.5 * h);
  // A quarter turn to the left about the middle, so the word reads upwards; its letters are half
  // the texture's width tall. Without the restore, later painting with this pen would stay moved
  // and turned.
  pen.rotate(-PI / 2);
  sansText(pen, 'HAIRCUTS', 0, 0, 0.5 * w, '#ffffff', '900');
  pen.restore();
};
export const texTwo: TexturePainter = (pen, w, h) => signText(pen, '2', 0.5 * w, 0.54 * h, 0.9 * h, '#e2c27c');

export const texBarrier: TexturePainter = (pen, w, h) => {
  fill(pen, '#121214', 0, 0, w, h);
  pen.save();
  pen.translate(0.24 * w, 0.5 * h);
  pen.rotate(-PI / 2);
  sansText(pen, 'TAPWREN', 0, 0, 0.2 * w, '#f6f6f2', '900');
  // Undone before the disc, whose position is again measured from the texture's corner.
  pen.restore();
  oval(pen, '#f6f6f2', 0.68 * w, 0.5 * h, 0.18 * w);
  pen.fillStyle = '#121214';
  pen.beginPath();
  pen.moveTo(0.6 * w, 0.58 * h);
  pen.lineTo(0.68 * w, 0.4 * h);
  pen.lineTo(0.76 * w, 0.58 * h);
  pen.fill();
};

export const texTaxiSide: TexturePainter = (pen, w, h) => {
  fill(pen, '#0f1013', 0, 0, w, h);
  fill(pen, '#f2d21c', 0.18 * w, 0.42 * h, 0.64 * w, 0.38 * h);
  // Lies over the lower edge of the yellow panel; both end at 0.8 of the height.
  fill(pen, '#2a7fd4', 0.18 * w, 0.72 * h, 0.64 * w, 0.08 * h);
  sansText(pen, 'CITY TOURS', 0.5 * w, 0.55 * h, 0.13 * h, '#14161a', '900');
  sansText(pen, 'see the town from the top deck', 0.5 * w, 0.66 * h, 0.06 * h, '#14161a');
};

/** What everybody walks past: the way to the trains. */
export const texStation =
  (way: 1 | -1): TexturePainter =>
  (pen, w, h) => {
    fill(pen, '#f6f4ec', 0, 0, w, h);
    frame(pen, '#c8202c', 0.04 * w, 0.04 * w, w, h);
    sansText(pen, 'STATION', 0.5 * w, 0.34 * h, 0.2 * w, '#c8202c', '900');
    pen.fillStyle = '#22262e';
    pen.beginPath();
    // The outline of an arrow pointing right. way = -1 mirrors it about the middle, so the tip
    // moves from 0.84 to 0.16, while the word above stays readable. On an empty path the first
    // lineTo acts as a moveTo.
    for (const [x, y] of [
      [0.18, 0.62],
      [0.58, 0.62],
      [0.58, 0.5],
      [0.84, 0.7],
      [0.58, 0.9],
      [0.58, 0.78],
      [0.18, 0.78],
    ] as const)
      pen.lineTo((0.5 + (x - 0.5) * way) * w, y * h);
    pen.fill();
  };
export const texTrain: TexturePainter = (pen, w, h) => {
  fill(pen, '#2650a8', 0, 0, w, h);
  frame(pen, '#f6f6f4', 0.03 * w, 0.05 * w, w, h);
  pen.fillStyle = '#f6f6f4';
  pen.beginPath();
  pen.roundRect(0.26 * w, 0.16 * h, 0.48 * w, 0.56 * h, 0.08 * w);
  pen.fill();
  // The windscreen and the two lamps use the ground's blue, so they look cut out of the pale body.
  fill(pen, '#2650a8', 0.32 * w, 0.24 * h, 0.36 * w, 0.2 * h);
  for (const x of [0.36, 0.64]) oval(pen, '#2650a8', x * w, 0.58 * h, 0.05 * w);
  fill(pen, '#f6f6f4', 0.22 * w, 0.8 * h, 0.56 * w, 0.05 * h);
};
