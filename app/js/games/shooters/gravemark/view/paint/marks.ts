/*
 * Gives the other painters their basic strokes: shaded balls and capsules, filled polygons, lines
 * and tiny letters, and two steps that work on whole pictures, darkening the rim and turning. The
 * solid shapes get their light from shadeAt, so they look lit from one side wherever they are
 * used. Strokes write straight into the Pic they are given, and edge changes its picture in place
 * too, whereas rotate returns a new one. Colour 0 means an empty pixel.
 */
import { glyphs } from './glyphs.ts';
import { rng } from './noise.ts';
import { C } from './palette.ts';
import { Pic, shift } from './pic.ts';

/** The shade of a sphere at a normal; light falls from the upper left, in front. */
function shadeAt(nx: number, ny: number, nz: number, base: number, contrast: number): number {
  // Expects a normal of length 1. At contrast 6 the spot facing the light gains about 3.3 shades,
  // the middle about 1.3, and the lower right rim loses about 7.2.
  return base + contrast * (-0.42 * nx - 0.62 * ny + 0.66 * nz - 0.45);
}

/** A ball, or an egg. */
export function blob(
  pic: Pic,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
  ramp: number,
  base: number,
  contrast = 6,
  noise = 0,
  seed = 1,
): void {
  const random = rng(seed);
  for (let y = Math.floor(cy - ry); y <= cy + ry; y++) {
    for (let x = Math.floor(cx - rx); x <= cx + rx; x++) {
      // Tests the centre of the pixel, scaled so that the rim is at distance 1. Both radii must be
      // above zero, as they divide here.
      const nx = (x + 0.5 - cx) / rx;
      const ny = (y + 0.5 - cy) / ry;
      const away = nx * nx + ny * ny;
      if (away > 1) continue;
      // Random numbers are used only with noise, and the same seed gives the same grain again.
      const rough = noise ? (random() - 0.5) * noise : 0;
      pic.set(x, y, C(ramp, shadeAt(nx, ny, Math.sqrt(1 - away), base, contrast) + rough));
    }
  }
}

/** A capsule between two points. */
export function limb(
  pic: Pic,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  r0: number,
  r1: number,
  ramp: number,
  base: number,
  contrast = 5,
): void {
  const dx = x1 - x0;
  const dy = y1 - y0;
  // The 1 stands in when both ends coincide: share is then 0 and a ball of radius r0 is drawn,
  // without dividing by zero.
  const length2 = dx * dx + dy * dy || 1;
  const reach = Math.max(r0, r1);
  for (let y = Math.floor(Math.min(y0, y1) - reach); y <= Math.max(y0, y1) + reach; y++) {
    for (let x = Math.floor(Math.min(x0, x1) - reach); x <= Math.max(x0, x1) + reach; x++) {
      // The nearest place on the axis, from 0 at the first end to 1 at the second. The clamp makes
      // the ends round, and the radius follows it: from 4 to 2 it is 3 halfway.
      const share = Math.max(0, Math.min(1, ((x + 0.5 - x0) * dx + (y + 0.5 - y0) * dy) / length2));
      const radius = r0 + (r1 - r0) * share;
      const nx = (x + 0.5 - x0 - dx * share) / radius;
      const ny = (y + 0.5 - y0 - dy * share) / radius;
      const away = nx * nx + ny * ny;
      if (away <= 1) pic.set(x, y, C(ramp, shadeAt(nx, ny, Math.sqrt(1 - away), base, contrast)));
    }
  }
}

type Colouring = number | ((x: number, y: number) => number);

export function poly(pic: Pic, pts: readonly (readonly [number, number])[], colour: Colouring): void {
  const top = Math.floor(Math.min(...pts.map(([, y]) => y)));
  const bottom = Math.ceil(Math.max(...pts.map(([, y]) => y)));
  for (let y = top; y < bottom; y++) {
    const middle = y + 0.5;
    const crossings: number[] = [];
    pts.forEach(([x1, y1], at) => {
      const [x2, y2] = pts[(at + 1) % pts.length]!;
      // An edge counts when its ends lie on different sides of the row's middle. So a corner is
      // not counted twice, and level edges, which would divide by zero, drop out.
      if (y1 > middle !== y2 > middle) crossings.push(x1 + ((middle - y1) * (x2 - x1)) / (y2 - y1));
    });
    crossings.sort((one, other) => one - other);
    for (let at = 0; at + 1 < crossings.length; at += 2) {
      // Fills pixels whose centre lies between a pair of crossings. Crossings at 2 and 5 give
      // pixels 2, 3 and 4; a neighbouring shape that starts at 5 neither overlaps nor leaves a
      // gap.
      for (let x = Math.ceil(crossings[at]! - 0.5); x < Math.ceil(crossings[at + 1]! - 0.5); x++) {
        pic.set(x, y, typeof colour === 'number' ? colour : colour(x, y));
      }
    }
  }
}

/** Darkens the rim, so that a figure stands out against any wall. */
export function edge(pic: Pic, amount = 3): Pic {
  // Neighbours are looked up in a copy, so pixels already darkened cannot affect the test for
  // those that follow.
  const before = pic.copy();
  for (let y = 0; y < pic.h; y++) {
    for (let x = 0; x < pic.w; x++) {
      const colour = before.get(x, y);
      if (!colour) continue;
      const isRim = !before.get(x - 1, y) || !before.get(x + 1, y) || !before.get(x, y - 1) || !before.get(x, y + 1);
      if (isRim) pic.set(x, y, shift(colour, -amount));
    }
  }
  return pic;
}

/** Turns a picture about a point, which lands on another one. */
export function rotate(
  source: Pic,
  angle: number,
  [pivotX, pivotY]: readonly [number, number],
  [toX, toY]: readonly [number, number],
  w: number,
  h: number,
): Pic {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  // Goes backwards from each target pixel to its source, so no holes appear. As y runs down, a
  // positive angle turns clockwise on the screen.
  return new Pic(w, h).fill((x, y) => {
    const dx = x + 0.5 - toX;
    const dy = y + 0.5 - toY;
    return source.get(Math.floor(pivotX + dx * cos + dy * sin), Math.floor(pivotY - dx * sin + dy * cos));
  });
}

export function line(pic: Pic, x0: number, y0: number, x1: number, y1: number, colour: number, thick = 1): void {
  // At least one step, so a line of no length draws its point and does not divide by zero.
  const steps = Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0), 1));
  for (let step = 0; step <= steps; step++) {
    const x = Math.round(x0 + ((x1 - x0) * step) / steps);
    const y = Math.round(y0 + ((y1 - y0) * step) / steps);
    pic.rect(x, y, thick, thick, colour);
  }
}

/** Small letters of 3 × 5 points. */
export function text3(pic: Pic, text: string, x: number, y: number, colour: number, scale = 1, shadow?: number): void {
  [...text.toUpperCase()].forEach((letter, at) => {
    const glyph = glyphs[letter];
    // An unknown letter draws nothing but still takes its place of four points.
    if (!glyph) return;
    const draw = (away: number, ink: number) => {
      [...glyph].forEach((cell, index) => {
        if (cell !== '#') return;
        const left = x + (at * 4 + (index % 3)) * scale + away;
        pic.rect(left, y + Math.floor(index / 3) * scale + away, scale, scale, ink);
      });
    };
    // The shadow is one pixel off at any scale, and goes first so the letter covers it.
    if (shadow) draw(1, shadow);
    draw(0, colour);
  });
}

/**
 * Four points per letter less the gap after the last: three letters at scale 2 are 22 pixels wide.
 */
export const width3 = (text: string, scale = 1): number => ([...text].length * 4 - 1) * scale;
