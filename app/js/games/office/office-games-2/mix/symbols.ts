/*
 * Paints the seven kinds of things on tiles, and the moving marks of special tiles. A thing is
 * painted by its entry in `symbols` through a `Pen`, once per type, onto a small canvas that is
 * kept; after that `drawSymbol` copies that canvas to the wanted place and size. Marks are painted
 * afresh at each call, around the origin of the context, so the caller moves the origin to the
 * middle of the tile first. Some marks leave the context turned, so the caller also has to save it
 * before and restore it after.
 */
import { fillDisc, fillShape } from '#lib/canvas.ts';

type Context = CanvasRenderingContext2D;

/** Each type's colours: pin, pencil, eraser, mandarin, mug, cactus, stamp. */
export const TILE_BACK = ['#c4d6f4', '#f8e890', '#f8c4d2', '#f8c88c', '#e8e8e2', '#b4e4b4', '#d8c4f2'] as const;
export const TILE_EDGE = ['#6c88b8', '#b89a28', '#b8687e', '#b8742c', '#8c8c84', '#569a5a', '#8464ac'] as const;

/** Paints around the middle of a tile, in a square of 30. */
class Pen {
  readonly context: Context;
  constructor(context: Context) {
    this.context = context;
  }
  box(colour: string, x: number, y: number, width: number, height: number): void {
    this.context.fillStyle = colour;
    this.context.fillRect(x, y, width, height);
  }
  oval(colour: string, x: number, y: number, halfWidth: number, halfHeight = halfWidth): void {
    this.context.fillStyle = colour;
    this.context.beginPath();
    this.context.ellipse(x, y, halfWidth, halfHeight, 0, 0, 2 * Math.PI);
    this.context.fill();
  }
  shape(colour: string, ...points: (readonly [number, number])[]): void {
    fillShape(this.context, colour, points);
  }
  /**
   * Turns by radians, clockwise on screen, around the middle of the tile. The save and restore
   * keep the turn from leaking into what is painted next.
   */
  turned(angle: number, paint: () => void): void {
    this.context.save();
    this.context.rotate(angle);
    paint();
    this.context.restore();
  }
}

/**
 * The place in this list is the type number, in the same order as `TILE_BACK` and `TILE_EDGE`;
 * move one and the others must move too. Within an entry, later shapes cover earlier ones.
 */
const symbols: readonly ((pen: Pen) => void)[] = [
  (pen) =>
    pen.turned(0.5, () => {
      pen.shape('#7c8694', [-1.2, 3], [1.2, 3], [0, 15]);
      pen.oval('#8c1c18', 0, 4, 8, 3.5);
      pen.shape('#c8322a', [-4, -7], [4, -7], [6, 3], [-6, 3]);
      pen.oval('#d83c34', 0, -8, 8, 4.5);
      pen.oval('#f08078', -2, -9.5, 4, 1.6);
    }),
  (pen) =>
    pen.turned(Math.PI / 4, () => {
      // One unit wider on both sides than the yellow box painted over it, so its rim stays visible
      // as an outline.
      pen.box('#8a6410', -4.5, -14, 9, 21);
      pen.box('#f0b820', -3.5, -13, 7, 20);
      pen.box('#ffdc68', -3.5, -13, 2.4, 20);
      pen.box('#d06868', -4.5, -16, 9, 4);
      pen.box('#a8a8a8', -4.5, -12.5, 9, 3);
      pen.shape('#f4dcb0', [-4.5, 7], [4.5, 7], [0, 16]);
      // Has to follow the slope of the wooden cone: at 12.6 the cone is 4.5 * (16 - 12.6) / 9 =
      // 1.7 wide to either side.
      pen.shape('#30303c', [-1.7, 12.6], [1.7, 12.6], [0, 16]);
    }),
  (pen) =>
    pen.turned(-0.45, () => {
      pen.box('#8c3450', -14, -7, 28, 15);
      pen.box('#e8688c', -13, -6, 13, 13);
      pen.box('#4c78c0', 0, -6, 13, 13);
      pen.box('#f8a8bc', -13, -6, 13, 3);
      pen.box('#88acE4', 0, -6, 13, 3);
    }),
  (pen) => {
    pen.oval('#a84c0c', 0, 2, 12.5, 11.5);
    pen.oval('#f08418', 0, 1.5, 11.5, 10.5);
    pen.oval('#ffb858', -4, -2.5, 4.5, 3);
    pen.shape('#2c7a38', [0, -8], [4, -14], [12, -14], [8, -8]);
    pen.box('#5c4020', -1, -11, 2, 4);
  },
  (pen) => {
    pen.oval('#1c3c78', 9, 1, 6, 6.5);
    // The hole in the handle is paint, not a gap. It is the same colour as this type's entry in
    // `TILE_BACK`, so change both together.
    pen.oval('#e8e8e2', 9, 1, 3, 3.8);
    pen.box('#1c3c78', -12, -9, 21, 21);
    pen.box('#2c5cb0', -11, -8, 19, 19);
    pen.box('#6c98e0', -9, -7, 3, 17);
    pen.oval('#1c3c78', -1.5, -9, 10.5, 3.5);
    pen.oval('#6a3c1c', -1.5, -8.6, 8.5, 2.2);
  },
  (pen) => {
    pen.box('#1c5c2c', -5, -15, 10, 20);
    pen.box('#1c5c2c', -13, -9, 5, 9);
    pen.box('#1c5c2c', -13, -4, 10, 5);
    pen.box('#1c5c2c', 8, -12, 5, 9);
    pen.box('#1c5c2c', 3, -7, 10, 5);
    pen.box('#38a050', -3.5, -14, 7, 18);
    pen.box('#80d080', -2, -13, 2, 16);
    pen.shape('#a04c28', [-9, 4], [9, 4], [6, 15], [-6, 15]);
    pen.box('#c86838', -10, 3, 20, 4);
  },
  (pen) => {
    pen.box('#44206c', -12, 8, 24, 6);
    pen.box('#8040b8', -11, 3, 22, 6);
    pen.box('#b080e0', -11, 3, 22, 2);
    pen.box('#6a3c1c', -4, -6, 8, 10);
    pen.oval('#5a3014', 0, -9, 7.5, 6);
    pen.oval('#a87044', -2, -11, 3, 2);
  },
];

const sprites = new Map<number, HTMLCanvasElement>();

/** Twice as large as it is shown, so that it stays smooth when it grows. */
function spriteOf(type: number): HTMLCanvasElement {
  let sprite = sprites.get(type);
  if (!sprite) {
    sprite = document.createElement('canvas');
    // Setting the size resets a canvas, so it comes before the scaling.
    sprite.width = sprite.height = 72;
    const context = sprite.getContext('2d')!;
    context.scale(2, 2);
    // Puts the origin in the middle: 18 units at scale 2 are 36 of the 72 pixels. The square of 30
    // then has 3 units to spare all round.
    context.translate(18, 18);
    // A type outside 0 to 6 throws here, before anything is stored in the map.
    symbols[type]!(new Pen(context));
    sprites.set(type, sprite);
  }
  return sprite;
}

/** The thing itself; `size` 36 is its size on a tile. */
export function drawSymbol(context: Context, type: number, x: number, y: number, size = 36): void {
  // `x` and `y` are the middle: at 100 with size 36 the picture runs from 82 to 118. Beyond size
  // 72 the sprite itself is enlarged and begins to blur.
  context.drawImage(spriteOf(type), x - size / 2, y - size / 2, size, size);
}

/** What tells a special tile, moving a little. */
export const marks = {
  row(context: Context, time: number) {
    const shift = 1.5 * Math.sin(time * 6);
    drawArrows(context, shift);
  },
  column(context: Context, time: number) {
    // A quarter turn makes the sideways arrows point up and down. It is not undone here.
    context.rotate(Math.PI / 2);
    drawArrows(context, 1.5 * Math.sin(time * 6));
  },
  blast(context: Context, time: number) {
    // The corner swings between 14 and 16 from the middle, and both legs of the triangle stay 11
    // long.
    const reach = 15 + Math.sin(time * 6);
    for (let corner = 0; corner < 4; corner++) {
      // Four quarter turns paint the same triangle in all four corners and end at the angle they
      // began with.
      context.rotate(Math.PI / 2);
      context.fillStyle = '#ffe85c';
      context.strokeStyle = '#30303c';
      context.lineWidth = 1;
      context.beginPath();
      // On an empty path the first `lineTo` just sets the starting point, so no `moveTo` is
      // needed.
      for (const [x, y] of [
        [reach, reach],
        [reach - 11, reach],
        [reach, reach - 11],
      ] as const)
        context.lineTo(x, y);
      context.closePath();
      context.fill();
      context.stroke();
    }
  },
  color(context: Context, time: number) {
    // The circle is shared out by the length of `TILE_BACK`, so the colours below must be just as
    // many, seven, or wedges would be missing or overlap.
    const wedge = (2 * Math.PI) / TILE_BACK.length;
    context.rotate(time * 1.2);
    for (const [type, colour] of [
      '#d83c34',
      '#f0c020',
      '#e8688c',
      '#f08418',
      '#2c5cb0',
      '#38a050',
      '#8040b8',
    ].entries()) {
      context.fillStyle = colour;
      context.beginPath();
      context.moveTo(0, 0);
      context.arc(0, 0, 14, type * wedge, (type + 1) * wedge);
      context.fill();
    }
    context.strokeStyle = '#20202c';
    context.lineWidth = 2;
    context.beginPath();
    context.arc(0, 0, 14, 0, 2 * Math.PI);
    context.stroke();
    fillDisc(context, '#ffffff', 0, 0, 4.5 + Math.sin(time * 5));
  },
} as const;

/**
 * Two arrowheads pointing away from the middle, mirrored by `side`. With `shift` 0 the tips lie at
 * 17 and the bases at 9; a positive shift moves both outwards.
 */
function drawArrows(context: Context, shift: number): void {
  for (const side of [-1, 1]) {
    context.fillStyle = '#ffe85c';
    context.strokeStyle = '#30303c';
    context.lineWidth = 1;
    context.beginPath();
    context.moveTo(side * (17 + shift), 0);
    context.lineTo(side * (9 + shift), -9);
    context.lineTo(side * (9 + shift), 9);
    context.closePath();
    context.fill();
    context.stroke();
  }
}
