/*
 * Draws small surfaces in code and packs them into one square canvas, so that a single texture
 * serves them all. Each recipe paints onto a canvas of its own; `paint` copies the result with a
 * border into the next free place and notes where it lies, and `get` hands that place out. The
 * `white` surface has to be painted before anything is looked up, because unknown names fall back
 * to it. Random details come from generators with fixed seeds, so the order of the draws within a
 * recipe is part of its look.
 */
import { mulberry32 } from '#lib/random.ts';
import type { Cell } from './geo.ts';

/** Paints one surface; those here are laid out for 64 × 64. */
export type Recipe = (pen: CanvasRenderingContext2D, w: number, h: number) => void;

const ATLAS_CELL = 64;
/**
 * With its border a cell takes 64 + 2 · 4 = 72 pixels, and 1152 is 16 times that, so 256 surfaces
 * fit.
 */
const ATLAS_SIZE = 1152;
/** Around each cell its edge goes on, or its neighbours would shine through. */
const border = 4;

/** All surfaces in one picture. */
export class Atlas {
  readonly canvas: HTMLCanvasElement;
  /**
   * Besides answering lookups, its size serves as the number of the next free place.
   */
  private readonly cells = new Map<string, Cell>();
  private readonly pen: CanvasRenderingContext2D;

  constructor() {
    this.canvas = Object.assign(document.createElement('canvas'), { width: ATLAS_SIZE, height: ATLAS_SIZE });
    this.pen = this.canvas.getContext('2d', { willReadFrequently: true })!;
  }

  /** An unknown name is the white cell, so that a thing keeps its own colour. */
  get(name: string): Cell {
    return this.cells.get(name) ?? this.cells.get('white')!;
  }

  paint(name: string, recipe: Recipe): void {
    const pitch = ATLAS_CELL + 2 * border;
    const across = Math.floor(ATLAS_SIZE / pitch);
    const at = this.cells.size;
    // Places fill row by row. Number 17 is column 1 of row 1, so both figures are 72 + 4 = 76,
    // just inside the border.
    const [px, py] = [(at % across) * pitch + border, Math.floor(at / across) * pitch + border];
    // Number 255 ends at pixel 1148 and still fits; number 256 would begin at 1156. The check
    // comes before anything is drawn, so a full atlas stays intact.
    if (py + ATLAS_CELL > ATLAS_SIZE) throw new Error('No room for another surface');
    // A canvas for each recipe starts with fresh settings, so a line width or colour left behind
    // does not reach the next one, and strokes that overshoot are cut off at the edge.
    const small = Object.assign(document.createElement('canvas'), { width: ATLAS_CELL, height: ATLAS_CELL });
    recipe(small.getContext('2d', { willReadFrequently: true })!, ATLAS_CELL, ATLAS_CELL);
    const { pen } = this;
    // Four copies, each shifted by the width of the border, leave the outer four pixels of the
    // picture standing on each side. The corners of the border stay empty.
    for (const [dx, dy] of [
      [-border, 0],
      [border, 0],
      [0, -border],
      [0, border],
    ] as const) {
      pen.save();
      pen.beginPath();
      pen.rect(px - border, py - border, ATLAS_CELL + 2 * border, ATLAS_CELL + 2 * border);
      pen.clip();
      pen.drawImage(small, px + dx, py + dy);
      pen.restore();
    }
    // The shifted copies also lie beneath the cell itself. Without clearing they would show
    // through see-through surfaces such as `flame` and `blob`.
    pen.clearRect(px, py, ATLAS_CELL, ATLAS_CELL);
    pen.drawImage(small, px, py);
    // The place leaves out the border, so texture places from 0 to 1 stay within the picture. For
    // the first cell `u0` is 4 / 1152 and `u1` is 68 / 1152.
    this.cells.set(name, {
      px,
      py,
      pw: ATLAS_CELL,
      ph: ATLAS_CELL,
      u0: px / ATLAS_SIZE,
      v0: py / ATLAS_SIZE,
      u1: (px + ATLAS_CELL) / ATLAS_SIZE,
      v1: (py + ATLAS_CELL) / ATLAS_SIZE,
    });
  }
}

/** Brighter or darker, as a colour for a canvas. */
export function shade(colour: string, factor: number): string {
  const bits = Number.parseInt(colour.slice(1), 16);
  // Each part is scaled, rounded and held between 0 and 255. `#5a8a4a` at 1.2 turns 90, 138 and 74
  // into 108, 166 and 89.
  const part = (shift: number) => Math.max(0, Math.min(255, Math.round(((bits >> shift) & 255) * factor)));
  return `rgb(${part(16)},${part(8)},${part(0)})`;
}

export function noise(
  pen: CanvasRenderingContext2D,
  w: number,
  h: number,
  base: string,
  amplitude: number,
  seed: number,
  size = 1,
): void {
  // The same seed gives the same speckles, so a surface looks alike each time it is painted.
  const draw = mulberry32(seed);
  pen.fillStyle = base;
  pen.fillRect(0, 0, w, h);
  for (let y = 0; y < h; y += size) {
    for (let x = 0; x < w; x += size) {
      // Runs from minus half to plus half the amplitude; the sign chooses white or black and the
      // size becomes the opacity. An amplitude of 0.14 thus gives at most 0.07.
      const v = (draw() - 0.5) * amplitude;
      // Faint squares, about three in ten, keep the base colour. The number has been drawn by
      // then, so skipping one does not shift those that follow.
      if (Math.abs(v) < 0.15 * amplitude) continue;
      pen.fillStyle = v > 0 ? `rgba(255,255,255,${v.toFixed(3)})` : `rgba(0,0,0,${(-v).toFixed(3)})`;
      pen.fillRect(x, y, size, size);
    }
  }
}

/** Strokes along the grain. */
function grain(pen: CanvasRenderingContext2D, w: number, h: number, seed: number, isUpright: boolean): void {
  const draw = mulberry32(seed);
  pen.fillStyle = '#f2f2f2';
  pen.fillRect(0, 0, w, h);
  for (let at = 0; at < 46; at++) {
    const place = draw() * (isUpright ? w : h);
    // The two control points are pushed opposite ways, which bends the stroke like an S. It ends
    // at the offset where it began, so strokes meet when the picture is repeated along the grain.
    const bend = draw() * 3 - 1.5;
    // About six strokes in ten are dark, with an opacity from 0.05 to 0.18. Only those draw a
    // second number here, so changing the share also moves all later strokes.
    pen.strokeStyle = draw() < 0.6 ? `rgba(70,50,30,${0.05 + draw() * 0.13})` : 'rgba(255,255,255,0.35)';
    pen.lineWidth = 0.6 + draw();
    pen.beginPath();
    if (isUpright) {
      pen.moveTo(place, 0);
      pen.bezierCurveTo(place + bend, h * 0.3, place - bend, h * 0.7, place, h);
    } else {
      pen.moveTo(0, place);
      pen.bezierCurveTo(w * 0.3, place + bend, w * 0.7, place - bend, w, place);
    }
    pen.stroke();
  }
}

/**
 * The path is still current after filling, and `clock` relies on that to stroke the rim.
 */
function ellipse(pen: CanvasRenderingContext2D, colour: string, x: number, y: number, rx: number, ry = rx, turn = 0) {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fill();
}

function shape(pen: CanvasRenderingContext2D, colour: string, ...points: number[]): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // The points are pairs of x and y. On an empty path the first `lineTo` only sets the start, and
  // filling closes the outline by itself.
  for (let at = 0; at < points.length; at += 2) pen.lineTo(points[at]!, points[at + 1]!);
  pen.fill();
}

/**
 * Without measures it covers a whole cell of 64 × 64.
 */
const fill = (pen: CanvasRenderingContext2D, colour: string | CanvasGradient, x = 0, y = 0, w = 64, h = 64): void => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, w, h);
};

function slope(pen: CanvasRenderingContext2D, w: number, h: number, ...stops: [number, string][]): CanvasGradient {
  // The line of the gradient starts at the upper left corner, so a width of 0 makes it run
  // straight down and equal sides make it run diagonally.
  const made = pen.createLinearGradient(0, 0, w, h);
  for (const [at, colour] of stops) made.addColorStop(at, colour);
  return made;
}

/** Pictures of four painters; each has six. The last figure of a cell's name tells which. */
const painters: readonly ((pen: CanvasRenderingContext2D, draw: () => number, number: number) => void)[] = [
  // Landscapes, with more and more sky.
  (pen, draw, number) => {
    // From 40 for number 0 to 20 for number 5. As y runs down, the ground takes up more of the
    // picture each time.
    const horizon = 40 - number * 4;
    const skies = [
      ['#f2b56a', '#8a4a7a'],
      ['#bfe0f0', '#5a9ad0'],
      ['#f0d8b0', '#c8705a'],
      ['#203058', '#7a6aa8'],
      ['#d8e8d0', '#7ab0a8'],
      ['#f8c8b8', '#e07858'],
    ];
    // The second colour of a pair is at the top and the first at the horizon. Below that the last
    // colour goes on until the hills cover it.
    fill(pen, slope(pen, 0, horizon, [0, skies[number]![1]!], [1, skies[number]![0]!]));
    ellipse(pen, 'rgba(255,250,210,0.9)', 14 + number * 7, horizon - 10, 5);
    // Each hill is filled down to the lower edge and covers part of the one before, so they must
    // be painted from far to near. The shade falls from 1.2 to 0.6 on the way.
    for (let hill = 0; hill < 4; hill++) {
      const y = horizon + hill * 7;
      pen.fillStyle = shade(
        ['#5a8a4a', '#6a7a9a', '#c8a050', '#2a4a5a', '#7a9a5a', '#4a6a3a'][number]!,
        1.2 - hill * 0.2,
      );
      pen.beginPath();
      pen.moveTo(0, 64);
      pen.lineTo(0, y + draw() * 8);
      pen.bezierCurveTo(20, y - draw() * 12, 40, y + draw() * 14, 64, y + draw() * 4);
      pen.lineTo(64, 64);
      pen.fill();
    }
    // Odd numbers get a little house. The comma joins wall and roof into one statement, so the
    // condition holds for both.
    if (number % 2)
      fill(pen, '#f0ead8', 40, horizon + 4, 8, 7),
        shape(pen, '#a04030', 38, horizon + 4, 44, horizon - 2, 50, horizon + 4);
  },
  // Still lifes on a table.
  (pen, draw, number) => {
    fill(pen, ['#4a3a3a', '#3a4a44', '#d8c8a8', '#6a4a5a', '#a8b8b0', '#2a2a34'][number]!);
    fill(pen, ['#8a5a32', '#b88a58', '#6a7a8a', '#c89a68', '#5a3a2a', '#9a4a3a'][number]!, 0, 42, 64, 22);
    const colours = ['#d84a3a', '#e8b040', '#6a9a3a', '#e87a4a', '#8a4a8a', '#f0e8d0'];
    ellipse(pen, colours[(number + 5) % 6]!, 20, 34, 8, 12);
    fill(pen, colours[(number + 5) % 6]!, 17, 16, 6, 10);
    for (let fruit = 0; fruit < 3 + number; fruit++) {
      const [x, y] = [28 + fruit * 6 + draw() * 3, 44 + draw() * 6];
      // Counting to five leaves out the last, pale colour, which only the vase of number 0 takes.
      ellipse(pen, colours[(fruit + number) % 5]!, x, y, 5);
      ellipse(pen, 'rgba(255,255,255,0.4)', x - 1.5, y - 2, 1.4);
    }
  },
  // Squares and lines that cost a lot.
  (pen, draw, number) => {
    fill(pen, ['#f0ece0', '#e8e0c8', '#202020', '#f4f4f4', '#d8d0c0', '#b83a2a'][number]!);
    const colours = ['#c8322a', '#2a4a9a', '#e8c030', '#202020', '#f0f0e8', '#2a8a7a'];
    for (let part = 0; part < 6 + number; part++) {
      const [x, y] = [Math.floor(draw() * 5) * 12, Math.floor(draw() * 5) * 12];
      // The first three pictures have rectangles, the others circles. A rectangle draws two
      // numbers and a circle one, so the two kinds run through the random series differently.
      if (number < 3) fill(pen, colours[part % 6]!, x + 2, y + 2, 8 + draw() * 18, 8 + draw() * 18);
      else ellipse(pen, colours[part % 6]!, x + 8, y + 8, 3 + draw() * 9);
    }
    for (let line = 0; line < 4; line++)
      fill(pen, '#181818', line * 17 + number, 0, 1.5, 64), fill(pen, '#181818', 0, line * 19 + 4, 64, 1.5);
  },
  // Portraits of somebody's relatives.
  (pen, draw, number) => {
    const back = ['#5a4a3a', '#3a5a5a', '#7a3a3a', '#4a4a6a', '#a89a78', '#2a3a2a'][number]!;
    fill(pen, slope(pen, 64, 64, [0, shade(back, 1.5)], [1, shade(back, 0.7)]));
    const skin = ['#e8c0a0', '#d8a888', '#f0d0b8', '#b88868', '#e0b898', '#f0c8a8'][number]!;
    const hair = ['#3a2418', '#c8c8c8', '#a85a2a', '#181818', '#e0c080', '#6a4a2a'][number]!;
    // The middle of this ellipse lies below the lower edge, so only its upper part shows, as
    // shoulders.
    ellipse(pen, ['#2a3a5a', '#8a2a3a', '#e8e0d0', '#3a6a4a', '#181820', '#a86a9a'][number]!, 32, 66, 24, 20);
    // Painted from back to front: the hair, the face over it, then a strip of hair over the
    // forehead. Another order would hide the face.
    ellipse(pen, hair, 32, 26, 14, 15 + (number % 3) * 3);
    ellipse(pen, skin, 32, 30, 10, 13);
    ellipse(pen, hair, 32, 19, 11, 5);
    for (const side of [-1, 1])
      ellipse(pen, '#202020', 32 + side * 4, 29, 1.3, 1.6), fill(pen, hair, 30 + side * 4, 25, 4, 1);
    fill(pen, '#a04a40', 29, 37, 6, 1.4);
    // Odd numbers get a bar in the colour of the hair just above the mouth, 2 to 3 pixels high.
    if (number % 2) fill(pen, hair, 27, 34.5, 10, 2 + draw());
  },
];

/** Greys, which take the colour of the thing that they lie on, and pictures in colours of their own. */
export const furnitureSurfaces: Readonly<Record<string, Recipe>> = {
  white: (pen) => fill(pen, '#ffffff'),
  wood: (pen, w, h) => grain(pen, w, h, 21, true),
  wood_h: (pen, w, h) => {
    grain(pen, w, h, 22, false);
    for (let board = 0; board < 4; board++) fill(pen, 'rgba(40,20,0,0.28)', 0, board * 16, 64, 1);
  },
  fabric: (pen, w, h) => {
    noise(pen, w, h, '#f0f0f0', 0.14, 31, 2);
    for (let at = 0; at < 64; at += 4)
      fill(pen, 'rgba(0,0,0,0.04)', at, 0, 1, 64), fill(pen, 'rgba(255,255,255,0.1)', 0, at, 64, 1);
  },
  plaid: (pen, w, h) => {
    noise(pen, w, h, '#f0f0f0', 0.1, 32, 2);
    // Where two bands cross, their opacities add up: two layers of 0.16 leave 0.84 · 0.84, about
    // 0.71 of the light, which gives the darker squares of the weave.
    for (const at of [4, 20, 36, 52])
      fill(pen, 'rgba(0,0,0,0.16)', at, 0, 7, 64), fill(pen, 'rgba(0,0,0,0.16)', 0, at, 64, 7);
    for (const at of [14, 46])
      fill(pen, 'rgba(255,255,255,0.8)', at, 0, 1.5, 64), fill(pen, 'rgba(255,255,255,0.8)', 0, at, 64, 1.5);
  },
  stripes: (pen, w, h) => {
    noise(pen, w, h, '#ffffff', 0.08, 33, 2);
    for (let at = 0; at < 64; at += 16) fill(pen, 'rgba(0,0,0,0.26)', at, 0, 8, 64);
  },
  dots: (pen, w, h) => {
    noise(pen, w, h, '#e4e4e4', 0.08, 34, 2);
    // Odd rows move by 8, half the distance between columns, so the dots are staggered.
    for (let row = 0; row < 8; row++)
      for (let column = 0; column < 4; column++)
        ellipse(pen, '#ffffff', column * 16 + (row % 2) * 8 + 4, row * 8 + 4, 2);
  },
  floral: (pen, w, h) => {
    noise(pen, w, h, '#f4f0e8', 0.07, 35, 2);
    // A generator apart from the one within `noise`, so changing the speckles does not move the
    // flowers.
    const draw = mulberry32(36);
    for (let flower = 0; flower < 14; flower++) {
      const [x, y] = [draw() * w, draw() * h];
      // 1.257 is about a fifth of a full turn in radians, which spreads the five petals evenly.
      for (let petal = 0; petal < 5; petal++)
        ellipse(pen, 'rgba(120,40,60,0.42)', x + 2.6 * Math.cos(petal * 1.257), y + 2.6 * Math.sin(petal * 1.257), 1.8);
      ellipse(pen, '#f0d060', x, y, 1.3);
      ellipse(pen, 'rgba(60,110,60,0.5)', x + 5, y + 3, 2.6, 1.2, 0.6);
    }
  },
  leather: (pen, w, h) => {
    noise(pen, w, h, '#e8e8e8', 0.16, 37, 1);
    for (const x of [16, 48])
      for (const y of [16, 48])
        ellipse(pen, 'rgba(0,0,0,0.35)', x, y, 2), ellipse(pen, 'rgba(255,255,255,0.3)', x - 0.6, y - 0.8, 0.9);
  },
  wicker: (pen, w, h) => {
    fill(pen, '#b0a898', 0, 0, w, h);
    for (let row = 0; row < 8; row++)
      for (let column = 0; column < 8; column++)
        fill(pen, (row + column) % 2 ? '#f4f0e4' : '#d8d0bc', column * 8 + 0.5, row * 8 + 1, 7, 6);
  },
  metal: (pen, w, h) => {
    fill(pen, slope(pen, 64, 20, [0, '#f4f6f8'], [0.45, '#d4d8de'], [0.55, '#ffffff'], [1, '#dcdfe4']), 0, 0, w, h);
    const draw = mulberry32(41);
    for (let at = 0; at < 50; at++) fill(pen, `rgba(40,50,60,${draw() * 0.05})`, 0, draw() * h, w, 1);
  },
  marble: (pen, w, h) => {
    noise(pen, w, h, '#f0f0ee', 0.05, 42, 4);
    const draw = mulberry32(43);
    for (let vein = 0; vein < 7; vein++) {
      pen.strokeStyle = `rgba(90,90,100,${0.1 + draw() * 0.25})`;
      pen.lineWidth = 0.5 + draw();
      pen.beginPath();
      pen.moveTo(draw() * w, 0);
      pen.bezierCurveTo(draw() * w, h * 0.3, draw() * w, h * 0.6, draw() * w, h);
      pen.stroke();
    }
  },
  tiles: (pen, w, h) => {
    fill(pen, '#b8b8b4', 0, 0, w, h);
    for (let at = 0; at < 16; at++) {
      const [x, y] = [(at % 4) * 16, Math.floor(at / 4) * 16];
      // Each tile is 14.6 wide within 16, so 0.7 of the ground colour is left on each side and two
      // neighbours share a joint of 1.4.
      fill(pen, at % 3 ? '#f6f6f4' : '#ececea', x + 0.7, y + 0.7, 14.6, 14.6);
      fill(pen, 'rgba(255,255,255,0.8)', x + 2, y + 2, 6, 1);
    }
  },
  brick: (pen, w, h) => {
    noise(pen, w, h, '#b8b0a8', 0.1, 44, 2);
    // Odd rows are moved right by half a brick. Counting from -1 puts a brick at -8 there, whose
    // right half fills the gap at the left edge.
    for (let row = 0; row < 8; row++)
      for (let at = -1; at < 4; at++)
        fill(
          pen,
          (row * 3 + at * 5) % 4 ? '#f0ece8' : '#d4ccc8',
          at * 16 + (row % 2) * 8 + 0.7,
          row * 8 + 0.7,
          14.8,
          6.8,
        );
  },
  books: (pen, w) => {
    fill(pen, '#2a1a10');
    const draw = mulberry32(6);
    const colours = ['#8a2a2a', '#2a4a8a', '#2a6a3a', '#c8a040', '#6a3a7a', '#e0d8c0', '#1a1a1a', '#b8582a'];
    for (let row = 0; row < 4; row++) {
      // The shelf boards lie at 15, 31, 47 and 63. Books are 10 to 13 high and measured upwards
      // from there, so they stay within their own shelf.
      const foot = 16 * row + 15;
      // The loop has no step of its own, because each book moves `x` on by its random width and a
      // small gap.
      for (let x = 2; x < w - 2; ) {
        const [width, height] = [3 + Math.floor(4 * draw()), 10 + Math.floor(4 * draw())];
        fill(pen, colours[Math.floor(draw() * colours.length)]!, x, foot - height, width, height);
        fill(pen, 'rgba(255,255,255,0.3)', x, foot - height + 2, width, 1);
        x += width + 0.5;
      }
      fill(pen, '#5a3a22', 0, foot, w, 1);
    }
  },
  foliage: (pen, w, h) => {
    noise(pen, w, h, '#d8d8d8', 0.3, 45, 3);
    const draw = mulberry32(46);
    for (let leaf = 0; leaf < 90; leaf++) {
      // At most 254, so it remains a valid colour part. Taking 20 off the blue gives the leaves a
      // slight warmth.
      const light = 190 + Math.floor(65 * draw());
      ellipse(
        pen,
        `rgb(${light},${light},${light - 20})`,
        draw() * w,
        draw() * h,
        2 + 3 * draw(),
        1.5 + 2 * draw(),
        3 * draw(),
      );
    }
  },
  rock: (pen, w, h) => {
    noise(pen, w, h, '#dcdad6', 0.32, 47, 3);
    const draw = mulberry32(48);
    pen.strokeStyle = 'rgba(50,50,50,0.22)';
    for (let crack = 0; crack < 6; crack++) {
      pen.beginPath();
      pen.moveTo(draw() * w, draw() * h);
      pen.lineTo(draw() * w, draw() * h);
      pen.stroke();
    }
  },
  bark: (pen, w, h) => {
    grain(pen, w, h, 49, true);
    // `noise` would begin by painting over the grain, so the spots come from a function that adds
    // to what is there.
    noiseOver(pen, w, h, 50);
  },
  birch: (pen, w, h) => {
    noise(pen, w, h, '#f4f2ec', 0.08, 51, 2);
    const draw = mulberry32(52);
    for (let mark = 0; mark < 22; mark++)
      fill(pen, '#3a3632', draw() * w, draw() * h, 5 + 9 * draw(), 1 + 1.6 * draw());
  },
  clock: (pen, w, h) => {
    ellipse(pen, '#f0e8d0', w / 2, h / 2, w / 2 - 2);
    pen.strokeStyle = '#3a2a1a';
    pen.lineWidth = 2;
    // Strokes the outline of the ellipse just filled, whose path is still current. Anything that
    // begins a new path in between would take the rim away.
    pen.stroke();
    for (let hour = 0; hour < 12; hour++) {
      const angle = (hour * Math.PI) / 6;
      fill(pen, '#3a2a1a', w / 2 + 24 * Math.cos(angle) - 1, h / 2 + 24 * Math.sin(angle) - 1, 2, 2);
    }
    // Both hands are one bent line: from the top to the middle, then on to the right.
    pen.beginPath();
    pen.moveTo(w / 2, 14);
    pen.lineTo(w / 2, h / 2);
    pen.lineTo(w / 2 + 12, h / 2 + 4);
    pen.stroke();
  },
  lh_stripes: (pen, w) => {
    fill(pen, '#f4f0ea');
    fill(pen, '#c03a30', 0, 0, w, 11);
    fill(pen, '#c03a30', 0, 22, w, 11);
    fill(pen, '#c03a30', 0, 44, w, 11);
  },
  stove_top: (pen) => {
    fill(pen, '#e4e4e6');
    for (const [x, y] of [
      [18, 18],
      [46, 18],
      [18, 46],
      [46, 46],
    ] as const) {
      ellipse(pen, '#3a3a3e', x, y, 11);
      pen.strokeStyle = '#7a7a80';
      pen.lineWidth = 1.4;
      // An angle of 7 is more than a full turn, so the circle closes. A new path for each radius
      // keeps the rings from being joined by lines.
      for (const radius of [8, 5, 2]) pen.beginPath(), pen.arc(x, y, radius, 0, 7), pen.stroke();
    }
  },
  grill_top: (pen) => {
    fill(pen, '#3a2a22');
    const draw = mulberry32(53);
    for (let coal = 0; coal < 60; coal++)
      ellipse(pen, draw() < 0.3 ? '#d85a20' : '#221a18', draw() * 64, draw() * 64, 3);
    // The bars come last, as they lie over the coals.
    for (let bar = 0; bar < 64; bar += 6) fill(pen, '#8a8a8e', bar, 0, 1.6, 64);
  },
  keyboard: (pen) => {
    fill(pen, '#d8d4c8');
    for (let row = 0; row < 5; row++)
      for (let key = 0; key < 14; key++) fill(pen, '#faf8f0', key * 4.4 + 1.5, row * 11 + 5, 3.6, 9);
    // Lies over the lowest row of keys at the same height and in the same colour, so the gaps
    // beneath vanish and one long key remains.
    fill(pen, '#faf8f0', 16, 49, 28, 9);
  },
  piano_keys: (pen) => {
    fill(pen, '#fbf8ee');
    for (let key = 0; key < 14; key++) fill(pen, '#b8b4a8', key * 4.57, 0, 0.6, 64);
    for (let key = 0; key < 14; key++)
      if (![2, 6, 9, 13].includes(key)) fill(pen, '#181818', key * 4.57 + 3.2, 0, 2.6, 40);
  },
  chess: (pen) => {
    fill(pen, '#f0e0c0');
    for (let at = 0; at < 64; at++)
      if ((at + Math.floor(at / 8)) % 2) fill(pen, '#6a3a22', (at % 8) * 8, Math.floor(at / 8) * 8, 8, 8);
  },
  dirt_plot: (pen, w, h) => {
    noise(pen, w, h, '#6a4a32', 0.34, 54, 3);
    for (let row = 0; row < 5; row++) fill(pen, 'rgba(30,16,8,0.3)', 0, row * 13 + 3, w, 4);
  },
  pc_screen: (pen) => {
    fill(pen, '#1a7a80');
    fill(pen, '#c0c0c0', 8, 8, 40, 30);
    fill(pen, '#000080', 9, 9, 38, 5);
    fill(pen, '#ffffff', 10, 16, 36, 20);
    for (let line = 0; line < 5; line++) fill(pen, '#404040', 12, 18 + line * 3.4, 30 - (line % 3) * 7, 1.4);
    fill(pen, '#c0c0c0', 0, 58, 64, 6);
    fill(pen, '#e0e0e0', 1, 59, 12, 4);
  },
  screen_off: (pen, w, h) => {
    fill(pen, slope(pen, w, h, [0, '#34383e'], [0.6, '#15171a'], [1, '#22262a']), 0, 0, w, h);
    shape(pen, 'rgba(255,255,255,0.12)', 0, 0, 0.6 * w, 0, 0, 0.5 * h);
  },
  ...Object.fromEntries(
    [
      ['#3a7ad8', '#e8e070', '#3aa848'],
      ['#e85a3a', '#f0c050', '#6a3aa8'],
      ['#48c8e8', '#f0f0f0', '#2a4a8a'],
      ['#2a8a4a', '#d8e840', '#c83a3a'],
    ].map(([sky, ground, disc], number): [string, Recipe] => [
      `screen_${number}`,
      (pen, w, h) => {
        // The ground begins at 0.55 of the height and the disc is centred at 0.5, so it straddles
        // the line between them. The thin dark lines come last and lie over everything.
        fill(pen, sky!, 0, 0, w, h);
        fill(pen, ground!, 0, 0.55 * h, w, 0.45 * h);
        ellipse(pen, disc!, 0.35 * w, 0.5 * h, 0.22 * h);
        for (let y = 0; y < h; y += 3) fill(pen, 'rgba(0,0,0,0.18)', 0, y, w, 1);
      },
    ]),
  ),
  radio_front: (pen) => {
    fill(pen, '#e0cfa8');
    for (let line = 0; line < 10; line++) fill(pen, 'rgba(80,50,20,0.45)', 4, 6 + line * 3.4, 30, 1.4);
    fill(pen, '#f8e8a0', 38, 8, 22, 14);
    fill(pen, '#c03020', 50, 8, 1.4, 14);
    for (const x of [42, 55]) ellipse(pen, '#4a3020', x, 34, 4);
  },
  pinball_top: (pen) => {
    fill(pen, '#20305a');
    const draw = mulberry32(55);
    for (let lamp = 0; lamp < 16; lamp++)
      ellipse(pen, ['#f0d040', '#e84a4a', '#4ad8e8'][lamp % 3]!, 6 + draw() * 52, 6 + draw() * 44, 3 + draw() * 3);
    // The two pieces mirror each other about the middle at 32: 16 and 48, 30 and 34, 28 and 36.
    shape(pen, '#f0f0f0', 16, 52, 30, 58, 28, 60);
    shape(pen, '#f0f0f0', 48, 52, 34, 58, 36, 60);
  },
  dartboard: (pen) => {
    // The wedges all start at the middle, and the radii shrink from 31 through 24, 17 and 10 to 3.
    // Each ring covers the inside of the one before, so the largest has to come first.
    for (let ring = 0; ring < 5; ring++)
      for (let part = 0; part < 20; part++) {
        pen.fillStyle = ring === 4 ? '#c82a2a' : (part + ring) % 2 ? '#181818' : ring % 2 ? '#2a8a4a' : '#f0e0c0';
        pen.beginPath();
        pen.moveTo(32, 32);
        pen.arc(32, 32, 31 - ring * 7, (part * Math.PI) / 10, ((part + 1) * Math.PI) / 10);
        pen.fill();
      }
  },
  calendar: (pen) => {
    fill(pen, '#fbf8f0');
    fill(pen, '#c83a3a', 0, 0, 64, 16);
    // Seven days make a row, and the last two columns are red. Day 29, the last, stands in the
    // second column of the fifth row.
    for (let day = 0; day < 30; day++)
      fill(pen, day % 7 > 4 ? '#c83a3a' : '#404040', (day % 7) * 8.5 + 4, Math.floor(day / 7) * 9 + 20, 4, 4);
  },
  poster: (pen) => {
    fill(pen, slope(pen, 0, 64, [0, '#281a4a'], [1, '#e8487a']));
    shape(pen, '#f8e040', 32, 8, 37, 24, 54, 24, 41, 34, 46, 50, 32, 40, 18, 50, 23, 34, 10, 24, 27, 24);
    fill(pen, '#f0f0f0', 8, 55, 48, 4);
  },
  map: (pen) => {
    fill(pen, '#9ac8d8');
    const draw = mulberry32(57);
    for (let land = 0; land < 9; land++)
      ellipse(
        pen,
        ['#c8d090', '#e0c890', '#a8c088'][land % 3]!,
        8 + draw() * 48,
        8 + draw() * 46,
        5 + draw() * 9,
        4 + draw() * 6,
        draw() * 3,
      );
    for (let line = 8; line < 64; line += 12)
      fill(pen, 'rgba(60,80,120,0.25)', line, 0, 0.7, 64), fill(pen, 'rgba(60,80,120,0.25)', 0, line, 64, 0.7);
  },
  tapestry: (pen) => {
    fill(pen, '#8a2a2a');
    pen.strokeStyle = '#e8c060';
    pen.lineWidth = 2;
    pen.strokeRect(4, 4, 56, 56);
    ellipse(pen, '#4a6a3a', 32, 44, 22, 9);
    ellipse(pen, '#b87a3a', 30, 34, 12, 7);
    fill(pen, '#b87a3a', 38, 20, 5, 12);
    ellipse(pen, '#b87a3a', 43, 19, 5, 3);
    for (const x of [22, 27, 35, 39]) fill(pen, '#b87a3a', x, 38, 2, 10);
    pen.lineWidth = 1.3;
    // Runs once for each side, so the two curves mirror each other about x = 40.
    for (const side of [-1, 1])
      pen.beginPath(), pen.moveTo(40, 16), pen.quadraticCurveTo(40 + side * 8, 12, 40 + side * 7, 5), pen.stroke();
  },
  rug_persian: (pen, w, h) => {
    fill(pen, '#d8d8d8', 0, 0, w, h);
    pen.strokeStyle = '#707070';
    pen.lineWidth = 3;
    pen.strokeRect(4, 4, w - 8, h - 8);
    pen.lineWidth = 1;
    pen.strokeRect(9, 9, w - 18, h - 18);
    shape(pen, '#909090', w / 2, 14, w - 14, h / 2, w / 2, h - 14, 14, h / 2);
    ellipse(pen, '#f0f0f0', w / 2, h / 2, 6);
  },
  rug_stripe: (pen, w, h) => {
    noise(pen, w, h, '#f0f0f0', 0.12, 61, 2);
    for (let at = 0; at < 64; at += 12)
      fill(pen, 'rgba(0,0,0,0.35)', 0, at, w, 5), fill(pen, 'rgba(255,255,255,0.7)', 0, at + 6, w, 2);
  },
  rug_round: (pen, w, h) => {
    // Full discs from the largest down, with radii from 32 to 5, so that a ring of each stays
    // visible. The corners of the cell are left see-through.
    for (let ring = 0; ring < 6; ring++) ellipse(pen, ring % 2 ? '#f4f4f4' : '#a8a8a8', w / 2, h / 2, 32 - ring * 5.4);
  },
  rug_kids: (pen) => {
    fill(pen, '#e8e8e8');
    fill(pen, '#888888', 0, 26, 64, 12);
    fill(pen, '#888888', 26, 0, 12, 64);
    for (let at = 2; at < 64; at += 8) fill(pen, '#ffffff', at, 31.5, 4, 1), fill(pen, '#ffffff', 31.5, at, 1, 4);
    fill(pen, '#c05a4a', 8, 8, 10, 10);
    fill(pen, '#4a7ac0', 46, 8, 10, 10);
    ellipse(pen, '#5aa05a', 13, 51, 6);
    fill(pen, '#c0a04a', 46, 46, 10, 10);
  },
  shingles: (pen, w, h) => {
    fill(pen, '#b0b0b0', 0, 0, w, h);
    for (let row = 0; row < 8; row++)
      for (let column = -1; column < 5; column++) {
        // Four greys in turn, 190, 204, 218 and 232, picked from column and row so that neighbours
        // differ without any random numbers.
        const level = 190 + 14 * ((3 * column + 5 * row) % 4);
        const x = 16 * column + 8 * (row % 2) + 1;
        fill(pen, `rgb(${level},${level},${level})`, x, 8 * row + 1, 14, 7);
        fill(pen, 'rgba(0,0,0,0.3)', x, 8 * row + 7, 14, 1);
      }
  },
  flame: (pen, w, h) => {
    // The outermost colour is fully see-through, so the flame fades out towards its edge instead
    // of ending at the outline drawn below.
    const glow = pen.createRadialGradient(w / 2, 0.7 * h, 2, w / 2, 0.6 * h, w / 2);
    for (const [at, colour] of [
      [0, 'rgba(255,250,200,1)'],
      [0.35, 'rgba(255,190,40,0.95)'],
      [0.7, 'rgba(230,70,20,0.8)'],
      [1, 'rgba(120,20,0,0)'],
    ] as const)
      glow.addColorStop(at, colour);
    pen.fillStyle = glow;
    pen.beginPath();
    pen.moveTo(w / 2, 0);
    pen.bezierCurveTo(w, 0.5 * h, 0.9 * w, h, w / 2, h);
    pen.bezierCurveTo(0.1 * w, h, 0, 0.5 * h, w / 2, 0);
    pen.fill();
  },
  sink_top: (pen, w, h) => {
    fill(pen, '#e8e8e8', 0, 0, w, h);
    const basin = pen.createRadialGradient(w / 2, h / 2, 2, w / 2, h / 2, 0.4 * w);
    basin.addColorStop(0, '#9aa0a8');
    basin.addColorStop(1, '#c8ccd0');
    pen.fillStyle = basin;
    pen.beginPath();
    pen.ellipse(w / 2, h / 2, 0.36 * w, 0.3 * h, 0, 0, 7);
    pen.fill();
    ellipse(pen, '#5a5a5a', w / 2, h / 2, 3);
  },
  blob: (pen, w, h) => {
    const soft = pen.createRadialGradient(w / 2, h / 2, 0, w / 2, h / 2, w / 2);
    soft.addColorStop(0, 'rgba(255,255,255,1)');
    soft.addColorStop(0.5, 'rgba(255,255,255,0.7)');
    soft.addColorStop(1, 'rgba(255,255,255,0)');
    pen.fillStyle = soft;
    // The whole square may be filled, since the gradient reaches zero opacity at half the width
    // and stays there, which keeps the corners empty.
    pen.fillRect(0, 0, w, h);
  },
  ...Object.fromEntries(
    painters.flatMap((paint, painter) =>
      Array.from({ length: 6 }, (_, number): [string, Recipe] => [
        `art${painter}_${number}`,
        (pen) => {
          // The seeds run from 71 for `art0_0` to 147 for `art3_5`, and no two of these pictures
          // share one.
          paint(pen, mulberry32(painter * 17 + number * 5 + 71), number);
          // A thin film over the finished picture, lighter at the upper left and darker at the
          // lower right. Painted earlier, it would be covered.
          fill(pen, slope(pen, 64, 64, [0, 'rgba(255,255,255,0.12)'], [1, 'rgba(30,20,0,0.14)']));
        },
      ]),
    ),
  ),
};

function noiseOver(pen: CanvasRenderingContext2D, w: number, h: number, seed: number): void {
  const draw = mulberry32(seed);
  // Only adds faint dark flecks, 2 wide and 3 to 8 high, without filling the ground first, so what
  // was painted before stays visible.
  for (let spot = 0; spot < 120; spot++)
    fill(pen, `rgba(30,20,10,${draw() * 0.28})`, draw() * w, draw() * h, 2, 3 + 5 * draw());
}
