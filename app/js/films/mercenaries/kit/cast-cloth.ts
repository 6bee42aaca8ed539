/*
 * Paints the clothing of each cast member as one flat picture that wraps around a trunk, with its
 * middle at the front and its left and right edges meeting at the back. A painter is made from a
 * cast id and a team, and the drawing happens when it is later called with a canvas. It lays down
 * the plain cloth colour, then the drawing for that cast member, then a shadow over everything.
 * The drawings share one pen, so later shapes cover earlier ones, and any pen state that is
 * changed must be put back.
 */
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { type Palette, paletteOf } from './cast-measures.ts';
import type { CastId, Team } from './types.ts';

type Pen = CanvasRenderingContext2D;
/**
 * Takes a whole number from 0 to 0xffffff. The padding matters for dark colours: 0x0000ff gives
 * "ff", which becomes "#0000ff".
 */
const css = (colour: number) => `#${colour.toString(16).padStart(6, '0')}`;

/** Blotches in the first colour and the others. */
export function camo(pen: Pen, w: number, h: number, colours: readonly number[], seed = 3): void {
  // Covers the whole canvas, so anything painted before is lost. At least two colours are needed,
  // as the blotches pick from index 1 upwards.
  pen.fillStyle = css(colours[0]!);
  pen.fillRect(0, 0, w, h);
  const g = rand(seed);
  for (let blot = 0; blot < 90; blot++) {
    // Every blotch draws six numbers from g in a fixed order: colour, x, y, both radii, turn. An
    // added, removed or moved call shifts the numbers of all that follows and changes the whole
    // pattern.
    pen.fillStyle = css(colours[1 + Math.floor(g() * (colours.length - 1))]!);
    const x = g() * w;
    const y = g() * h;
    const rx = 6 + 16 * g();
    const ry = 4 + 9 * g();
    const turn = g() * Math.PI;
    pen.beginPath();
    pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
    pen.fill();
  }
}

/** The sides of a chest are darker than its front. */
export function shadeTorso(pen: Pen, w: number, h: number): void {
  // Runs across the width, so stop 0.5 is the front and stops 0 and 1 are the back. The colours
  // are nearly transparent and tint whatever is already painted.
  const light = pen.createLinearGradient(0, 0, w, 0);
  for (const [at, colour] of [
    [0, 'rgba(0,0,0,0.18)'],
    [0.25, 'rgba(0,0,0,0.04)'],
    [0.5, 'rgba(255,255,255,0.05)'],
    [0.75, 'rgba(0,0,0,0.04)'],
    [1, 'rgba(0,0,0,0.18)'],
  ] as const)
    light.addColorStop(at, colour);
  pen.fillStyle = light;
  pen.fillRect(0, 0, w, h);
}

/** Paints clothes: `x` from −1 (back) over 0 (front) to 1 (back), `y` from 0 (belt) to 1 (neck). */
class Tailor {
  readonly pen: Pen;
  private readonly w: number;
  private readonly h: number;
  constructor(pen: Pen, w: number, h: number) {
    this.pen = pen;
    this.w = w;
    this.h = h;
  }
  private at(x: number, y: number): [number, number] {
    // The vertical axis is flipped because canvas rows count downwards. On a 512 by 256 canvas the
    // point (0.5, 0.25) lands at pixel (384, 192).
    return [(0.5 + x / 2) * this.w, (1 - y) * this.h];
  }
  fill(colour: number, ...points: readonly (readonly [number, number])[]): void {
    const { pen } = this;
    pen.fillStyle = css(colour);
    pen.beginPath();
    // After beginPath the first lineTo only sets the starting point, so no moveTo is needed.
    // Filling closes the outline by itself.
    for (const [x, y] of points) pen.lineTo(...this.at(x, y));
    pen.fill();
  }
  rect(colour: number, x0: number, y0: number, x1: number, y1: number): void {
    // The corners may come in either order, which lets callers multiply x by a side of -1 without
    // swapping the ends.
    this.fill(colour, [x0, y0], [x1, y0], [x1, y1], [x0, y1]);
  }
  line(colour: number, width: number, ...points: readonly (readonly [number, number])[]): void {
    const { pen } = this;
    pen.strokeStyle = css(colour);
    // Widths, like the radii of dots, are in canvas pixels and do not grow with the texture,
    // unlike the points. A stroke is not closed either: an outline has to repeat its first point.
    pen.lineWidth = width;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(...this.at(x, y));
    pen.stroke();
  }
  dot(colour: number, x: number, y: number, r: number): void {
    const { pen } = this;
    pen.fillStyle = css(colour);
    pen.beginPath();
    pen.arc(...this.at(x, y), r, 0, 2 * Math.PI);
    pen.fill();
  }
  /** The same on both sides of the buttons. */
  both(draw: (side: 1 | -1) => void): void {
    draw(1);
    draw(-1);
  }
}

const clothes: Readonly<Record<CastId, (on: Tailor, p: Palette, w: number, h: number) => void>> = {
  zippet(on, p) {
    on.rect(p.trim, -1, 0.9, 1, 1);
    on.rect(0xe8dcc8, -0.34, 0.5, 0.34, 0.56);
    on.line(shade(p.cloth, 0.84), 3, [-1, 0.04], [1, 0.04]);
    // Number 7 on his back, where the others see it.
    on.both((side) => on.line(0xe8dcc8, 9, [side, 0.2], [side * 0.96, 0.68]));
  },
  korvash(on, p, w, h) {
    // Has to come first, since the camouflage paints over the entire canvas. The cloth colour is
    // the ground and the other three are the blotches.
    camo(on.pen, w, h, [p.cloth, p.trim, shade(p.cloth, 1.16), shade(p.trim, 0.85)], 3);
    on.line(shade(p.trim, 0.7), 4, [0.08, 0], [0.08, 0.86]);
    for (const y of [0.1, 0.28, 0.46, 0.64]) on.dot(0xd8c088, 0.05, y, 4.5);
    on.both((side) => {
      on.rect(p.trim, side * 0.2, 0.5, side * 0.4, 0.68);
      // The flap is a little wider than the pocket and overlaps its top, from 0.64 to 0.70 against
      // 0.50 to 0.68, so it must be painted second.
      on.rect(shade(p.trim, 1.25), side * 0.19, 0.64, side * 0.41, 0.7);
      on.fill(shade(p.trim, 0.9), [0, 0.78], [side * 0.24, 1], [0, 1]);
    });
  },
  torchel(on, p) {
    const { pen } = on;
    // Half transparent folds let the cloth show through. The setting stays on the pen, so without
    // the reset below the zip and the final shading would be faint as well.
    pen.globalAlpha = 0.5;
    for (let fold = 0; fold < 9; fold++) {
      const y = 0.06 + fold * 0.1;
      // The fold starts and ends at the same height y, so its two ends join where the edges of the
      // texture meet at the back.
      on.line(shade(p.cloth, 0.76), 4, [-1, y], [-0.4, y + 0.05], [0.1, y - 0.01], [0.6, y + 0.04], [1, y]);
    }
    pen.globalAlpha = 1;
    on.rect(0x2e2a28, -0.035, 0, 0.035, 1);
    on.rect(0x9a958a, -0.01, 0, 0.01, 1);
    on.rect(0xe0a83a, -0.3, 0.52, -0.14, 0.64);
    on.fill(0x2e2a28, [-0.22, 0.62], [-0.28, 0.535], [-0.16, 0.535]);
  },
  grennik(on, p) {
    on.both((side) => {
      // Each half runs from the open front to x = 1 or -1. The halves meet at the back and make
      // one closed piece there, while the shirt stays visible in the middle.
      on.fill(p.trim, [side * 0.09, 0], [side * 0.05, 0.66], [side * 0.34, 0.97], [side, 0.97], [side, 0]);
      on.line(0x6a625a, 3, [side * 0.1, 0.02], [side * 0.06, 0.64], [side * 0.34, 0.95]);
      on.rect(0x4c4640, side * 0.2, 0.28, side * 0.42, 0.5);
      on.rect(0x5a544c, side * 0.19, 0.44, side * 0.43, 0.52);
    });
    for (const y of [0.12, 0.32, 0.52]) on.dot(0xd8cdb8, 0, y, 3);
  },
  hulmar(on, p) {
    on.both((side) => {
      on.fill(p.trim, [side * 0.14, 0], [side * 0.12, 0.42], [side * 0.3, 0.94], [side, 0.94], [side, 0]);
      on.line(0x6a5646, 4, [side * 0.15, 0], [side * 0.13, 0.42], [side * 0.31, 0.94]);
      on.rect(0x4e4034, side * 0.3, 0.12, side * 0.52, 0.32);
      on.rect(0x5a4a3c, side * 0.29, 0.27, side * 0.53, 0.34);
    });
    on.line(shade(p.cloth, 0.8), 3, [0, 0.5], [0, 0.94]);
    for (const y of [0.62, 0.76, 0.9]) on.dot(0x3a2a22, 0, y, 3.5);
  },
  tinkrel(on, p) {
    on.rect(p.trim, -1, 0, 1, 0.24);
    on.fill(p.trim, [-0.4, 0.2], [-0.3, 0.62], [0.3, 0.62], [0.4, 0.2]);
    // Two mirrored halves at the outer edges, which join into a single piece in the middle of the
    // back.
    on.both((side) => on.fill(p.trim, [side, 0.2], [side, 0.55], [side * 0.84, 0.55], [side * 0.74, 0.2]));
    on.rect(shade(p.trim, 0.84), -0.2, 0.28, 0.2, 0.5);
    // The first corner is repeated at the end to close the stitched outline of the pocket.
    on.line(0xd8b070, 2, [-0.2, 0.28], [-0.2, 0.5], [0.2, 0.5], [0.2, 0.28], [-0.2, 0.28]);
    on.line(0xd8b070, 2, [-0.4, 0.22], [-0.3, 0.6], [0.3, 0.6], [0.4, 0.22]);
    on.line(shade(p.cloth, 0.78), 3, [0, 0.62], [0, 1]);
    for (const y of [0.72, 0.86]) on.dot(0xe8dcc0, 0, y, 3.5);
  },
  salvik(on, p) {
    on.line(0xb8b2a2, 3, [0.1, 0], [0.1, 0.9]);
    // The pairs sit around x = 0.02 and not around the middle: one button at 0.09, the other at
    // -0.05.
    for (const y of [0.1, 0.28, 0.46, 0.64, 0.82]) on.both((side) => on.dot(0x8a8578, 0.02 + side * 0.07, y, 4));
    on.rect(p.trim, 0.56, 0.62, 0.74, 0.86);
    // Two bars crossing at (0.65, 0.74). Both are 0.06 thick, which is about 15 pixels either way
    // on the 512 by 256 texture.
    on.rect(0xf4f0e4, 0.62, 0.66, 0.68, 0.82);
    on.rect(0xf4f0e4, 0.58, 0.71, 0.72, 0.77);
    on.both((side) => on.rect(0xd4cebe, side * 0.24, 0.5, side * 0.44, 0.52));
    on.rect(p.trim, -1, 0.9, 1, 1);
    on.rect(0x5a4a3a, -1, 0.02, 1, 0.07);
  },
  farsel(on, p) {
    on.both((side) => {
      on.fill(p.trim, [side * 0.16, 0], [side * 0.2, 0.5], [side * 0.38, 0.94], [side, 0.94], [side, 0]);
      on.line(shade(p.trim, 0.66), 4, [side * 0.17, 0], [side * 0.21, 0.5], [side * 0.39, 0.94]);
      on.rect(shade(p.trim, 0.8), side * 0.3, 0.18, side * 0.52, 0.36);
    });
    on.line(shade(p.cloth, 0.78), 3, [0, 0], [0, 0.9]);
    for (const y of [0.14, 0.34, 0.54, 0.74]) on.dot(0xe4d8c0, 0, y, 3.5);
  },
  slinque(on, p, w) {
    const { pen } = on;
    pen.globalAlpha = 0.22;
    // Steps of 0.07 from -1 give 29 stripes, the last near 0.96. Their width follows the canvas:
    // 512 / 400 is 1.28 pixels.
    for (let stripe = -1; stripe < 1; stripe += 0.07) on.line(0xe8dcd0, w / 400, [stripe, 0], [stripe, 1]);
    pen.globalAlpha = 1;
    // Shirt, tie and lapels are stacked in this order. The lapels start at 0.3, below the tip of
    // the shirt at 0.34, and so cover its lower edge.
    on.fill(0xf0ece4, [0, 0.34], [-0.28, 1], [0.28, 1]);
    on.fill(0x1c1a20, [0, 0.36], [-0.07, 0.5], [-0.04, 0.92], [0.04, 0.92], [0.07, 0.5]);
    on.both((side) => {
      on.fill(
        shade(p.cloth, 0.72),
        [0, 0.3],
        [side * 0.16, 0.62],
        [side * 0.36, 0.74],
        [side * 0.3, 1],
        [side * 0.24, 1],
      );
    });
    on.line(shade(p.cloth, 0.6), 3, [0, 0.32], [0.03, 0]);
    for (const y of [0.08, 0.24]) on.dot(0x1c1a20, 0.05, y, 4);
  },
  man(on, p) {
    on.fill(0xe8e0cc, [-0.1, 0], [-0.24, 1], [0.24, 1], [0.1, 0]);
    for (const y of [0.1, 0.28, 0.46, 0.64, 0.82]) on.dot(0x9a8a70, 0, y, 3);
    on.both((side) => {
      on.fill(
        shade(p.cloth, 0.8),
        [side * 0.1, 0],
        [side * 0.17, 0.5],
        [side * 0.42, 0.72],
        [side * 0.3, 1],
        [side * 0.22, 1],
      );
      on.rect(shade(p.cloth, 0.82), side * 0.3, 0.12, side * 0.5, 0.28);
    });
  },
};

/**
 * Twice as wide as high, because x spans two units and y one. A unit is then 256 pixels in both
 * directions, and shapes keep their proportions on the canvas.
 */
export const clothSize = { width: 512, height: 256 };

export const clothPainter =
  (cls: CastId, team: Team): TexturePainter =>
  (pen, w, h) => {
    // The palette is looked up on each painting, not when the painter is made.
    const palette = paletteOf(cls, team);
    pen.fillStyle = css(palette.cloth);
    pen.fillRect(0, 0, w, h);
    // The plain cloth must already be there, since most drawings leave parts of it bare, and the
    // shading must follow so that it darkens trim and buttons too.
    clothes[cls](new Tailor(pen, w, h), palette, w, h);
    shadeTorso(pen, w, h);
  };
