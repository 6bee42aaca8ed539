/*
 * Draws the arena's team buildings, standing or destroyed, from flat ellipses, discs and polygons.
 * Each builder gives make a size, an origin and a callback; make creates the canvas, moves the
 * origin, runs the callback with the tools of K and hands the finished canvas to crisp.
 * Coordinates in a builder therefore count from its ground point, with negative y going up.
 * Layering comes from call order alone, so the ground rings go first and the glints late.
 */
import { crisp as crispPicture } from '#kits/games/pictures.ts';
import { fillDisc, fillShape } from '#lib/canvas.ts';
import { shade } from './kit.ts';

type Pen = CanvasRenderingContext2D;

/** The Sun in the lower left, the Moon in the upper right. */
export const TEAM = [
  { main: '#f0a028', light: '#ffe070', dark: '#a85818' },
  { main: '#8058e0', light: '#c8a8ff', dark: '#48289a' },
  { main: '#80a080', light: '#c0e0b0', dark: '#405848' },
] as const;

/** The simpler tools: shapes in one colour. */
export const K = (ctx: Pen) => ({
  ell(x: number, y: number, rx: number, ry: number, colour: string) {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2);
    ctx.fill();
  },
  // points is a flat run of x, y pairs and needs an even length: [0, -58, 11, -34] becomes [0,
  // -58] and [11, -34].
  poly(points: readonly number[], colour: string) {
    const list: [number, number][] = [];
    for (let at = 0; at < points.length; at += 2) list.push([points[at]!, points[at + 1]!]);
    fillShape(ctx, colour, list);
  },
  circ(x: number, y: number, r: number, colour: string) {
    fillDisc(ctx, colour, x, y, r);
  },
});
export type Tools = ReturnType<typeof K>;

/** With no colour the picture gets hard edges only. */
export const crisp = (canvas: HTMLCanvasElement, outline: string | undefined = '#140c08'): HTMLCanvasElement =>
  crispPicture(canvas, outline ? { outline } : {});

/**
 * x and y place the origin in the canvas: with 72, 80, 36, 74 there is room from -36 to 36 across
 * and from -74 to 6 down, and what lies outside is clipped.
 */
export function make(
  width: number,
  height: number,
  x: number,
  y: number,
  draw: (k: Tools, pen: Pen) => void,
  outline = '#140c08',
): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  pen.translate(x, y);
  draw(K(pen), pen);
  return crisp(canvas, outline);
}

const shards = (k: Tools, colour: string, one: readonly number[], other: readonly number[]) => {
  k.poly(one, shade(colour, 0.5));
  k.poly(other, shade(colour, 0.4));
};

/**
 * team must be an index of TEAM, 0 to 2; another number fails at colours.main.
 */
export const buildInhib = (team: number, destroyed: boolean): HTMLCanvasElement =>
  make(72, 80, 36, 74, (k) => {
    const colours = TEAM[team]!;
    k.ell(0, -6, 30, 10, '#5a5a62');
    k.ell(0, -9, 26, 8, '#8a8a94');
    // 1.047 is about a third of pi, so the six posts go once round an ellipse of 22 by 7; a = 3
    // lands near x = -22.
    for (let a = 0; a < 6; a++) {
      const [x, y] = [22 * Math.cos(a * 1.047), 7 * Math.sin(a * 1.047) - 10];
      k.poly([x - 3, y, x + 3, y, x + 1, y - 14, x - 1, y - 14], '#a0a0aa');
    }
    if (destroyed) {
      shards(k, colours.main, [-6, -16, -2, -26, 4, -16], [2, -14, 7, -22, 10, -13]);
      return;
    }
    k.poly([0, -58, 11, -34, 0, -16, -11, -34], colours.main);
    k.poly([0, -58, 0, -16, -11, -34], colours.light);
    k.circ(-2, -42, 2.5, '#ffffff');
  });

export const buildNexus = (team: number, destroyed: boolean): HTMLCanvasElement =>
  make(128, 136, 64, 128, (k) => {
    const colours = TEAM[team]!;
    k.ell(0, -10, 58, 18, '#4a4a52');
    k.ell(0, -14, 52, 15, '#7a7a84');
    k.ell(0, -16, 40, 11, colours.dark);
    for (let a = 0; a < 8; a++) {
      const [x, y] = [46 * Math.cos(a * 0.785), 13 * Math.sin(a * 0.785) - 16];
      k.poly([x - 4, y, x + 4, y, x + 2, y - 26, x - 2, y - 26], '#9a9aa6');
      k.circ(x, y - 27, 2.5, colours.light);
    }
    // The posts and their lamps are already painted, so the ruin keeps them.
    if (destroyed) {
      shards(k, colours.main, [-18, -24, -8, -44, 0, -24], [2, -22, 14, -40, 22, -20]);
      return;
    }
    k.poly([0, -122, 22, -70, 0, -26, -22, -70], colours.main);
    k.poly([0, -122, 0, -26, -22, -70], colours.light);
    k.poly([0, -104, 10, -72, 0, -44, -10, -72], shade(colours.light, 1.3));
    k.circ(-5, -84, 4, '#ffffff');
  });

/** A spire with a mirror that looks for enemies. The ground lies at (44, 100). */
export const buildTower = (team: number, destroyed: boolean, isTall: boolean): HTMLCanvasElement =>
  make(88, 108, 44, 100, (k, pen) => {
    const colours = TEAM[team]!;
    // Index 0 is falsy and gets the warm stone; the other two share the cool one.
    const stone = team ? '#8c90b0' : '#c8b090';
    k.ell(0, -5, 26, 9, shade(stone, 0.5));
    k.ell(0, -8, 23, 8, shade(stone, 0.75));
    if (destroyed) {
      k.poly([-16, -8, -12, -24, -6, -18, 2, -26, 8, -14, 15, -20, 17, -8], shade(stone, 0.7));
      k.poly([-8, -8, -4, -18, 4, -10], shade(stone, 0.5));
      k.poly([6, -4, 16, -8, 22, -3, 12, 0], shade(colours.main, 0.5));
      return;
    }
    // The band and the mirror hang from this y, so the tall form lifts them by 8.
    const top = isTall ? -62 : -54;
    k.poly([-15, -8, -10, top, 10, top, 15, -8], stone);
    k.poly([3, -6, 3, top, 10, top, 15, -8], shade(stone, 0.75));
    // The highest row ends at -17.5 - 33 = -50.5, below both wall tops, so four rows fit either
    // height.
    for (let row = 0; row < 4; row++)
      k.poly(
        [-13 + row * 1.2, -16 - row * 11, -4, -16 - row * 11, -4, -17.5 - row * 11, -13 + row * 1.2, -17.5 - row * 11],
        shade(stone, 0.7),
      );
    k.poly([-14, top + 3, -16, top - 6, 16, top - 6, 14, top + 3], colours.main);
    k.poly([-14, top + 3, -15, top - 1, 15, top - 1, 14, top + 3], colours.dark);
    // The tools draw on this same context, so moving it puts the mirror's centre at (0, 0);
    // restore brings back the tower's own coordinates.
    pen.save();
    pen.translate(0, top - 18);
    k.ell(0, 0, 13, 15, colours.dark);
    k.ell(0, 0, 11.5, 13.5, colours.light);
    k.ell(0, 0, 8.6, 10.6, team ? '#b0d0ff' : '#fff4d0');
    k.poly([-5, 5, 2, -8, 5, -7, -2, 7], '#ffffff');
    pen.restore();
    if (!isTall) return;
    k.poly([-4, top - 32, 0, top - 44, 4, top - 32], colours.light);
  });

export const GFX = { K, crisp, buildInhib, buildNexus, buildTower };
